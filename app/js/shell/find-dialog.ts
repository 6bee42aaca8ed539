/*
 * Opens a small search window tied to one document window. The dialog and its caller share the
 * `search` object: typing and ticking write straight into it, and `findNext` takes no arguments,
 * so the caller reads the current words from there. Listeners and the observer are bound to the
 * dialog's `life` and go when it closes.
 */
import '../../css/find-dialog.css';
import type { TextSearch } from '../lib/find-text.ts';
import { captionFor, checkBox, group, optionButtons, translatedButton, translatedText } from './controls/form.ts';
import { make } from './controls/make.ts';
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
  // One dialog for each document, since the id comes from the owner's.
  const id = `${owner.id}_find`;
  // Must be asked before `createWindow`, after which the answer would be yes in any case.
  const isOpen = winManager.hasWindow(id);
  const dialog = winManager.createWindow({ id, width: 390, height: 'auto', isDialog: true, minimizable: false });
  // When the dialog is already open, a second call just brings the cursor back and selects the
  // text. The `search` and `findNext` of the first call stay in use.
  if (!isOpen) {
    keepAbove(owner, dialog);
    fill(dialog, search, findNext);
  }
  // Takes the first input in the dialog, so the text field has to stay ahead of the check box.
  const field = dialog.body.querySelector('input');
  field?.focus();
  field?.select();
  return dialog;
}

function fill({ id, life, body }: WindowRecord, search: TextSearch, findNext: () => void): void {
  const what = make('input', 'field');
  what.value = search.text;
  const caption = captionFor(what, 'findText.what', life);

  const next = translatedButton('findText.next', findNext, life, 'is-default');
  const cancel = translatedButton('btn.cancel', () => winManager.closeWindow(id), life, 'is-cancel');
  // Also run once by hand below, so that the button starts disabled when there are no words yet.
  // Spaces count as words.
  const follow = () => {
    search.text = what.value;
    next.disabled = !what.value;
  };
  what.addEventListener('input', follow);
  follow();

  const matchCase = checkBox(translatedText('findText.matchCase', life), search.matchCase, (isOn) => {
    search.matchCase = isOn;
  });
  const choices: HTMLElement[] = [matchCase.element];
  // Compared with undefined because `false` is a real value here, meaning upwards.
  if (search.down !== undefined) {
    const directions = optionButtons(
      [
        ['up', translatedText('findText.up', life)],
        ['down', translatedText('findText.down', life)],
      ],
      search.down ? 'down' : 'up',
      (way) => {
        search.down = way === 'down';
      },
    );
    choices.push(group(translatedText('findText.direction', life), ...directions));
  }
  body.append(make('div', 'find-text', caption, what, next, make('div', 'find-text-options', ...choices), cancel));
  showInLanguage(life, () => winManager.setTitle(id, t('findText.title')));
}

/** The dialog goes with its document: in front of it whenever that is raised, away while it is minimised. */
function keepAbove(owner: WindowRecord, dialog: WindowRecord): void {
  const follow = () => {
    dialog.element.hidden = owner.isMinimized;
    const depth = Number(owner.element.style.zIndex);
    // Raises the dialog just when it is lower: with the owner at 12 and the dialog at 9 it goes to
    // 13. A missing z-index counts as 0.
    if (Number(dialog.element.style.zIndex) < depth) dialog.element.style.zIndex = String(depth + 1);
  };
  const changes = new MutationObserver(follow);
  // Watches the owner alone. `follow` writes to the dialog, so it cannot set itself off again.
  changes.observe(owner.element, { attributeFilter: ['class', 'style'] });
  dialog.life.onEnd(() => changes.disconnect());
  const close = () => winManager.closeWindow(dialog.id);
  // The signal removes this listener with the dialog, so reopening does not pile up listeners on
  // the owner.
  owner.element.addEventListener('window-close', close, { signal: dialog.life.signal });
}
