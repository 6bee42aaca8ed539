/*
 * Lays a text field over a parent element and edits one file of the virtual disk in it. Two
 * remembered texts steer it: kept shows whether the user has changed something, onDisk whether the
 * stored file has changed behind the editor. Questions do not block: ask stores what yes and no
 * will do, and a later key press runs one of them through answer. The listeners and the element
 * hang on a child lifetime, which close ends before it tells the caller.
 */
import '../../../css/dos-editor.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../controls/make.ts';
import type { FilePath } from '../files.ts';
import { inLanguage, showInLanguage, type TextPair } from '../texts.ts';
import { askBeforeLeaving } from '../unsaved.ts';
import { message } from './messages.ts';
import { type DosDisk, findKey, isReadOnly, showFolder } from './places.ts';

const save: TextPair = ['Файл (Сохранить)', 'File (Save)'];
const exit: TextPair = ['Выход (Esc)', 'Exit (Esc)'];
const keys: TextPair = [
  'F1=Справка  Ctrl+S=Сохранить  Esc=Выход из редактора Brennic DOS',
  'F1=Help  Ctrl+S=Save  Esc=Exit Brennic DOS Editor',
];
const version: TextPair = ['Редактор Brennic DOS, версия 2.0.026', 'Brennic DOS Editor Version 2.0.026'];
const help: TextPair = [
  'Стрелки водят курсор, Home и End ведут к краям строки. Мышь здесь гость.',
  'The arrows move the cursor, Home and End lead to the ends of a line. The mouse is a guest here.',
];
const saved: TextPair = ['Сохранено.', 'Saved.'];
const unsaved: TextPair = [
  'Файл изменён. Сохранить? (Д/Н, Esc: вернуться к тексту)',
  'The file has been changed. Save it? (Y/N, Esc: back to the text)',
];

const overtaken: TextPair = [
  'Файл изменили с тех пор, как он был открыт здесь. Заменить его? (Д/Н)',
  'The file has been changed since it was opened here. Replace it? (Y/N)',
];

/** A menu entry with its letter marked. */
function menuEntry(text: string, letter: string): (Node | string)[] {
  // Exit (Esc) with the letter x becomes E, an underlined x, and it (Esc). The letter must occur
  // in the text, in each language.
  const at = text.indexOf(letter);
  return [text.slice(0, at), make('u', '', letter), text.slice(at + 1)];
}

interface EditedFile {
  folder: FilePath;
  name: string;
}

/** The text that is being edited, for those who would end it together with the command line. */
export interface DosEdit {
  readonly name: string;
  readonly isModified: boolean;
  /** Answers whether the file is written. */
  write(): boolean;
  /** Asks first when something has changed. */
  leave(): void;
}

/** Edits a text over the whole of `parent`, until the user leaves. */
export function openDosEditor(
  parent: HTMLElement,
  { folder, name }: EditedFile,
  disk: DosDisk,
  owner: Lifetime,
  onClose: () => void,
): DosEdit {
  const life = owner.child();
  // An existing file keeps its own spelling; a name that nobody has yet is used as given.
  const key = findKey(disk.resolvePath(folder)?.children, name) ?? name;
  // Looked up afresh at each call, so that a change made elsewhere is noticed before writing.
  const stored = () => disk.resolvePath([...folder, key]);
  let onDisk = stored()?.content;

  const text = make('textarea');
  text.spellcheck = false;
  text.value = onDisk ?? '';
  // A file with CRLF comes back from the field with LF, so a comparison with onDisk would report a
  // change that nobody made.
  let kept = text.value; // The field has line ends of its own.
  const [saveEntry, exitEntry] = [make('span', 'dos-editor-menu'), make('span', 'dos-editor-menu')];
  const [keyLine, versionLine] = [make('span'), make('span')];
  const question = make('div', 'dos-editor-question');
  question.hidden = true;
  const element = make(
    'div',
    'dos-editor',
    make('div', 'dos-editor-bar', saveEntry, exitEntry, versionLine),
    make('div', 'dos-editor-title', make('span', '', `${showFolder(folder).replace(/\\$/, '')}\\${key}`)),
    text,
    question,
    make('div', 'dos-editor-bar', keyLine),
  );
  showInLanguage(life, () => {
    saveEntry.replaceChildren(...menuEntry(inLanguage(save), inLanguage(['Ф', 'F'])));
    exitEntry.replaceChildren(...menuEntry(inLanguage(exit), inLanguage(['В', 'x'])));
    keyLine.textContent = inLanguage(keys);
    versionLine.textContent = inLanguage(version);
  });
  parent.append(element);
  life.onEnd(() => element.remove());

  const say = (words: string) => {
    question.textContent = words;
    question.hidden = !words;
  };
  /** What the answers to the open question do. */
  let asked: Record<'yes' | 'no', () => void> | undefined;
  const ask = (words: TextPair, yes: () => void, no = () => {}) => {
    asked = { yes, no };
    say(inLanguage(words));
  };
  // True means that the file is written on return. An opened question gives false, and a yes to it
  // writes later. The callback runs after a successful write, so a failed save never closes the
  // editor.
  const write = (then = () => {}): boolean => {
    if (isReadOnly(folder)) {
      say(message('readOnly'));
      return false;
    }
    const now = stored()?.content;
    // A file that has vanished, or was never there, is written without a question.
    if (now !== undefined && now !== onDisk) {
      ask(overtaken, () => {
        // Takes the newer text as known and starts again; yet another change in the meantime would
        // ask once more.
        onDisk = now;
        write(then);
      });
      return false;
    }
    const { value } = text;
    // The spread keeps the other fields of an existing node and replaces its content.
    const isKept = disk.writeFile(folder, key, stored() ? { ...stored(), content: value } : value);
    say(isKept ? inLanguage(saved) : message('diskFull'));
    if (!isKept) return false;
    kept = onDisk = value;
    then();
    return true;
  };
  const close = () => {
    life.end();
    onClose();
  };
  const isModified = () => text.value !== kept;
  askBeforeLeaving(life, isModified);
  const leave = () => {
    if (isModified()) ask(unsaved, () => write(close), close);
    else close();
  };
  const answer = (pressed: string) => {
    // Latin and Cyrillic letters both count, whatever language is shown. Escape drops the question
    // and runs neither callback; other keys leave it open.
    const isYes = /^[yд]$/i.test(pressed);
    const isNo = /^[nн]$/i.test(pressed);
    if (!isYes && !isNo && pressed !== 'Escape') return;
    const { yes, no } = asked ?? {};
    // Cleared before the callback runs, because that may open the next question: yes to saving can
    // lead to the one about a file changed elsewhere.
    asked = undefined;
    say('');
    if (isYes) yes?.();
    else if (isNo) no?.();
  };
  const { signal } = life;
  saveEntry.addEventListener('click', () => write(), { signal });
  exitEntry.addEventListener('click', leave, { signal });
  element.addEventListener('click', () => text.focus(), { signal });
  element.addEventListener(
    'keydown',
    (event) => {
      event.stopPropagation(); // The command line behind it waits.
      // The code stands for the place of the key, so the shortcut works with a Cyrillic layout
      // too.
      const isSave = event.ctrlKey && event.code === 'KeyS';
      // While a question is open every key belongs to it, and none types into the text.
      const isOwn = asked || isSave || ['Escape', 'F1', 'Tab'].includes(event.key);
      if (!isOwn) {
        say('');
        return;
      }
      event.preventDefault();
      if (asked) answer(event.key);
      else if (isSave) write();
      else if (event.key === 'Escape') leave();
      else if (event.key === 'F1') say(inLanguage(help));
      else text.setRangeText('        ', text.selectionStart, text.selectionEnd, 'end');
    },
    { signal },
  );
  text.focus();
  text.setSelectionRange(0, 0);
  text.scrollTop = 0;
  window.pinnetSystem?.onDosEditor?.(key);
  return {
    name: key,
    write,
    leave,
    // A getter, so each reading compares the text as it is at that moment.
    get isModified() {
      return isModified();
    },
  };
}
