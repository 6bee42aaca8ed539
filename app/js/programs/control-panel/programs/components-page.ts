/*
 * Shows the categories of optional components with their sizes, and the dialog with the parts of
 * one category. Both work on copies: the page on the working copy it is given, the dialog on a
 * further copy that flows back with OK. Nothing is saved here. A change to the working copy brings
 * the rows, the space used and the description up to date through `follow`.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { sizeText } from '#shell/catalogue/sizes.ts';
import { group, pushButton, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { openFormDialog } from '#shell/form-dialog.ts';
import { knownPrograms } from '#shell/programs.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { WorkingCopy } from '#shell/working-copy.ts';
import { type CheckedRow, createComponentList } from './component-list.ts';
import type { ComponentCategory } from './components.ts';
import { type ComponentMap, getAppWizCategories, getCategoryInstallState } from './state.ts';

/**
 * Components are weighed in megabytes, while `sizeText` is given kilobytes: 0.5 becomes 512.
 */
const inMegabytes = (size: number) => sizeText(size * 1024);
const programOf = (id: string) => knownPrograms().find((program) => program.id === id);

export function componentsPage(working: WorkingCopy<ComponentMap>, life: Lifetime): HTMLElement {
  const categories = getAppWizCategories();
  // Kept outside the list, because its rows are replaced at each change and the choice has to be
  // made again.
  let chosen = categories[0];
  const list = createComponentList(
    {
      onCheck: (id, isOn) => {
        const category = categories.find((each) => each.id === id);
        // A category has no value of its own; its box sets each part. Clearing `games` sets
        // freecell, hearts, solitaire and pinball to false.
        working.change(Object.fromEntries((category?.subcomponents ?? []).map((part) => [part.id, isOn])));
      },
      onChoose: ({ id }) => {
        chosen = categories.find((category) => category.id === id);
        describe();
      },
      onOpen: () => chosen && openDetails(chosen, working),
    },
    life,
  );
  const space = make('span');
  const about = make('p', 'appwiz-about');
  const count = make('span');
  const details = pushButton(t('appwiz.details'), () => chosen && openDetails(chosen, working));
  const describe = () => {
    if (!chosen) return;
    const { checkedCount, total } = getCategoryInstallState(chosen, working.value);
    // For `appwiz.games` the key is `appwiz.gamesAbout`.
    about.textContent = t(`${chosen.title}About`);
    count.textContent = t('appwiz.selected', checkedCount, total);
  };
  working.follow(life, () => {
    const states = categories.map((category) => getCategoryInstallState(category, working.value));
    const at = categories.findIndex((category) => category === chosen);
    const rows = categories.map(({ id, title, icon }, index): CheckedRow => {
      const { selectedMb = 0, status = 'none' } = states[index] ?? {};
      return { id, title: t(title), icon, size: inMegabytes(selectedMb), status };
    });
    list.show(rows);
    // With `at` 1 this takes the second row. When no category is chosen, `at` is -1 and `slice(-1,
    // 0)` is empty, so no row is chosen.
    list.choose(rows.slice(at, at + 1));
    // With every part checked the categories give 1.4, 3.4, 1 and 6.1, together 11.9 MB.
    space.textContent = t('appwiz.spaceUsed', inMegabytes(states.reduce((sum, { selectedMb }) => sum + selectedMb, 0)));
    describe();
  });
  return make(
    'div',
    'sheet-page',
    make('p', '', t('appwiz.componentsText')),
    make('label', '', t('appwiz.components')),
    list.element,
    space,
    group(t('appwiz.description'), about, make('div', 'sheet-row', make('p', '', count), details)),
  );
}

/** The parts of one category; the page behind takes the changes over with OK. */
function openDetails(category: ComponentCategory, outer: WorkingCopy<ComponentMap>): void {
  // A copy, so that leaving the dialog without OK does not touch the page behind.
  const parts = { ...outer.value };
  const content = (life: Lifetime) => {
    const list = createComponentList({ onCheck: (id, isOn) => ((parts[id] = isOn), show(id)) }, life);
    // Called with undefined, as on the first drawing when no row is chosen, it falls back to the
    // first part of the category.
    const show = (id = category.subcomponents[0]?.id) => {
      const rows = category.subcomponents.flatMap((part): CheckedRow[] => {
        const program = programOf(part.id);
        // A part without a known program gets no row, but its value in `parts` stays as it was.
        if (!program) return [];
        const status = parts[part.id] ? 'all' : 'none';
        return [{ id: part.id, title: t(program.title), icon: program.icon, size: inMegabytes(part.size), status }];
      });
      list.show(rows);
      list.choose(rows.filter((row) => row.id === id));
    };
    showInLanguage(life, () => show(list.chosen[0]?.id));
    list.element.style.height = '150px';
    const label = make('label', '', translatedText('appwiz.components', life));
    return [make('div', 'sheet-column sheet-stretch', label, list.element)];
  };
  openFormDialog({
    id: 'app_appwiz_details',
    title: () => t(category.title),
    icon: category.icon,
    width: 370,
    parent: 'app_appwiz',
    content,
    accept: () => {
      // OK without a difference in this category leaves the outer copy alone, so the sheet is not
      // marked as changed.
      if (category.subcomponents.some(({ id }) => parts[id] !== outer.value[id])) outer.change(parts);
    },
  });
}
