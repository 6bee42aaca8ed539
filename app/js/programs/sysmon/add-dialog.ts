/*
 * Lets the user pick one sensor from two linked lists and hands its id to the monitor. Choosing a
 * category refills the sensor list, and choosing a sensor shows its explanation and keeps its id
 * in `wanted`. Accepting the dialog reads `wanted`, so each path that changes the choice must go
 * through `explain`.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { group, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { openFormDialog } from '#shell/form-dialog.ts';
import { inLanguage, showInLanguage, type TextPair, t } from '#shell/texts.ts';
import { sensorKinds } from './sensors.ts';
import type { AppSysMon } from './sysmon.ts';

/**
 * The Set compares pairs by reference, so sensors share a category only by using the same array
 * object; an equal copy would be listed twice. The order is that of first appearance in
 * `sensorKinds`.
 */
const categories = [...new Set(Object.values(sensorKinds).map(({ category }) => category))];

/** Offers what is not shown yet, by categories. */
export function openAddDialog(monitor: AppSysMon): void {
  let wanted: string | undefined;
  const content = (life: Lifetime) => {
    const about = make('p', 'sysmon-about');
    const explain = (id: string | undefined) => {
      // Undefined when nothing is chosen; accepting then adds nothing.
      wanted = id;
      about.textContent = id ? inLanguage(sensorKinds[id]?.about ?? ['', '']) : '';
    };
    const showSensors = (category: TextPair | undefined) => {
      const ids = Object.keys(sensorKinds).filter((id) => sensorKinds[id]?.category === category);
      sensors.show(ids);
      sensors.choose(ids.slice(0, 1));
      explain(ids[0]);
    };
    const sensors = createList<string>(
      {
        columns: [{ label: '', text: (id) => monitor.sensorCatalog[id]?.title ?? '', width: 170 }],
        withoutHeader: true,
        onChoose: ([id]) => explain(id),
        // Opening an item stands for pressing OK. `dialog` is assigned only once `openFormDialog`
        // returns, so this has to run from a later event.
        onOpen: () => dialog?.ok.click(),
      },
      life,
    );
    const kinds = createList<TextPair>(
      {
        columns: [{ label: '', text: inLanguage, width: 130 }],
        withoutHeader: true,
        onChoose: ([category]) => showSensors(category),
      },
      life,
    );
    showInLanguage(life, () => {
      // Read before the list is refilled, so a language change keeps the category; with no choice
      // yet the first one is taken.
      const chosen = kinds.chosen.length > 0 ? kinds.chosen : categories.slice(0, 1);
      kinds.show(categories);
      kinds.choose(chosen);
      showSensors(chosen[0]);
    });
    for (const { element } of [kinds, sensors]) element.style.height = '110px';
    const column = (title: string, list: Node) =>
      make('div', 'sheet-column sheet-stretch sheet-fill', make('label', '', translatedText(title, life)), list);
    return [
      make('div', 'sheet-row', column('sysmon.category', kinds.element), column('sysmon.item', sensors.element)),
      group(translatedText('sysmon.explain', life), about),
    ];
  };
  const dialog = openFormDialog({
    id: 'app_sysmon_add',
    title: () => t('sysmon.addTitle'),
    icon: 'sysmon',
    width: 390,
    parent: monitor.winId,
    content,
    accept: () => void (wanted && monitor.addSensor(wanted)),
  });
}
