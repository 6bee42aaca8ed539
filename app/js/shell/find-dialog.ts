import '../../css/find-dialog.css';
import type { TextSearch } from '../lib/find-text.ts';
import { make, showLabel } from './controls/make.ts';
import { addTexts, showInLanguage, t } from './texts.ts';
import { type WindowRecord, winManager } from './windows.ts';

addTexts({
  'findText.title': ['Поиск', 'Find'],
  'findText.what': ['Что:', 'Find what:'],
  'findText.next': ['Найти далее', 'Find Next'],
  'findText.matchCase': ['С учётом регистра', 'Match case'],
  'findText.direction': ['Направление', 'Direction'],
  'findText.up': ['Вверх', 'Up'],
  'findText.down': ['Вниз', 'Down'],
});

interface FindDialogOptions {
  /** The window of the document. The dialog stays above it and closes with it. */
  owner: WindowRecord;
  /** Changed as the user types. Without `down` no direction is offered. */
  search: TextSearch;
  findNext(): void;
}

/** Looks for words in a document, which can be worked on meanwhile. */
export function openFindDialog({ owner, search, findNext }: FindDialogOptions): WindowRecord {
  const id = `${owner.id}_find`;
  const isOpen = winManager.hasWindow(id);
  const dialog = winManager.createWindow({ id, width: 390, height: 'auto', isDialog: true, minimizable: false });
  if (!isOpen) {
    keepAbove(owner, dialog);
    fill(dialog, search, findNext);
  }
  const field = dialog.body.querySelector('input');
  field?.focus();
  field?.select();
  return dialog;
}

function fill({ id, life, body }: WindowRecord, search: TextSearch, findNext: () => void): void {
  const what = make('input', 'field');
  what.id = `${id}-what`;
  what.value = search.text;
  const caption = make('label');
  caption.htmlFor = what.id;
  showLabel(caption, () => t('findText.what'), life);

  const next = make('button', 'is-default');
  showLabel(next, () => t('findText.next'), life);
  next.addEventListener('click', findNext);
  const cancel = make('button', 'is-cancel');
  showLabel(cancel, () => t('btn.cancel'), life);
  cancel.addEventListener('click', () => winManager.closeWindow(id));

  const follow = () => {
    search.text = what.value;
    next.disabled = !what.value;
  };
  what.addEventListener('input', follow);
  follow();

  const option = (type: 'checkbox' | 'radio', key: string, checked: boolean, act: (checked: boolean) => void) => {
    const box = make('input');
    box.type = type;
    box.name = `${id}-${type}`;
    box.checked = checked;
    box.addEventListener('change', () => act(box.checked));
    const text = make('span');
    showLabel(text, () => t(key), life);
    return make('label', type, box, text);
  };
  const choices: HTMLElement[] = [
    option('checkbox', 'findText.matchCase', search.matchCase, (checked) => {
      search.matchCase = checked;
    }),
  ];
  if (search.down !== undefined) {
    const legend = make('legend');
    showLabel(legend, () => t('findText.direction'), life);
    const direction = (key: string, down: boolean) =>
      option('radio', key, search.down === down, () => {
        search.down = down;
      });
    choices.push(make('fieldset', 'group', legend, direction('findText.up', false), direction('findText.down', true)));
  }
  body.append(make('div', 'find-text', caption, what, next, make('div', 'find-text-options', ...choices), cancel));
  showInLanguage(life, () => winManager.setTitle(id, t('findText.title')));
}

/** The dialog goes with its document: in front of it whenever that is raised, away while it is minimised. */
function keepAbove(owner: WindowRecord, dialog: WindowRecord): void {
  const follow = () => {
    dialog.element.hidden = owner.isMinimized;
    const depth = Number(owner.element.style.zIndex);
    if (Number(dialog.element.style.zIndex) < depth) dialog.element.style.zIndex = String(depth + 1);
  };
  const changes = new MutationObserver(follow);
  changes.observe(owner.element, { attributeFilter: ['class', 'style'] });
  dialog.life.onEnd(() => changes.disconnect());
  const close = () => winManager.closeWindow(dialog.id);
  owner.element.addEventListener('window-close', close, { signal: dialog.life.signal });
}
