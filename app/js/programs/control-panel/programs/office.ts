/*
 * Lets the user choose which office programs stay, or remove the whole suite after a question.
 * Both ways end in `commit`, which turns the set `wanted` into `removedBuiltins`, saves it and
 * then tells the caller to redraw. Until then the check boxes change nothing but that set.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { sizeText } from '#shell/catalogue/sizes.ts';
import { pushButton, translatedText } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { openFormDialog } from '#shell/form-dialog.ts';
import { knownPrograms } from '#shell/programs.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { type CheckedRow, createComponentList } from './component-list.ts';
import { officePrograms } from './components.ts';
import { loadAppWizState, saveAppWizState } from './state.ts';

/** The office suite adds and removes its own programs. */
export function openOfficeDialog(onChange: () => void): void {
  const { removedBuiltins } = loadAppWizState();
  const programs = officePrograms.flatMap(({ id, size }) => {
    const program = knownPrograms().find((known) => known.id === id);
    return program ? [{ id, title: t(program.title), icon: program.icon, size: sizeText(size * 1024) }] : [];
  });
  // Holds what is to stay, the reverse of what is stored: with `cellwright` removed, it starts
  // with `quilldesk` alone.
  const wanted = new Set(programs.filter(({ id }) => !removedBuiltins.includes(id)).map(({ id }) => id));
  const commit = () => {
    const state = loadAppWizState();
    // Ids that do not belong to this dialog are carried over. From `pingle` and `cellwright`
    // removed, ticking `cellwright` again leaves `pingle`. The state is loaded anew so that later
    // changes to it are not lost.
    const others = state.removedBuiltins.filter((id) => !programs.some((program) => program.id === id));
    const removed = programs.map(({ id }) => id).filter((id) => !wanted.has(id));
    saveAppWizState({ ...state, removedBuiltins: [...others, ...removed] });
    onChange();
  };
  const content = (life: Lifetime) => {
    const list = createComponentList(
      {
        onCheck: (id, isOn) => {
          if (isOn) wanted.add(id);
          else wanted.delete(id);
          // The rows are built from `wanted`, so the set has to change before they are shown.
          show();
        },
      },
      life,
    );
    const show = () =>
      list.show(programs.map((each): CheckedRow => ({ ...each, status: wanted.has(each.id) ? 'all' : 'none' })));
    show();
    list.element.style.height = '80px';
    return [
      make('div', 'sheet-row', picture('quilldesk', 32), make('p', '', translatedText('appwiz.officeText', life))),
      list.element,
    ];
  };
  // On confirmation the set is emptied before `commit` reads it, which marks each listed program
  // as removed. Cancelling leaves the form open with its boxes unchanged.
  const removeAll = (close: () => void) =>
    winManager.openDialog({
      title: t('appwiz.officeTitle'),
      icon: 'question',
      width: 380,
      message: `${t('appwiz.removeText', t('appwiz.office'))}<br><br>${t('appwiz.comesBack')}`,
      buttons: [
        { text: t('appwiz.remove'), onClick: () => (wanted.clear(), close(), commit()) },
        { text: t('btn.cancel'), isDefault: true, isCancel: true },
      ],
    });
  openFormDialog({
    id: 'app_appwiz_office',
    title: () => t('appwiz.officeTitle'),
    icon: 'quilldesk',
    width: 370,
    parent: 'app_appwiz',
    content,
    accept: commit,
    more: (close) => [pushButton(t('appwiz.officeRemoveAll'), () => removeAll(close))],
  });
}
