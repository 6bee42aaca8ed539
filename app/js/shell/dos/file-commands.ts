import type { FilePath } from '../files.ts';
import type { DosCall } from './commands.ts';
import { isYes, message } from './messages.ts';
import { isPattern, isValidName } from './names.ts';
import { choose, type DosDisk, type Entry, findFolder, findKey, findPlace, isReadOnly, showFolder } from './places.ts';
import { ask, type DosReply, say } from './reply.ts';

/** Keeps what a text screen can show of a file that is no text; a real one stops at its first end mark. */
function showBinary(address: string): string {
  const [, data = ''] = /^data:[^,]*;base64,(.*)$/s.exec(address) ?? [];
  const bytes = Uint8Array.from(atob(data.slice(0, 1200)), (character) => character.charCodeAt(0));
  const end = bytes.indexOf(26);
  const shown = new TextDecoder('ibm866').decode(end < 0 ? bytes : bytes.subarray(0, end));
  return shown.replace(/[\p{Cc}]/gu, '·');
}

export function type({ words, disk, folder }: DosCall): DosReply {
  const place = findPlace(words.join(' '), folder, disk);
  const [found] = place?.name ? choose(place, disk) : [];
  if (!found) return say(message(words.length ? 'noFile' : 'missing'));
  if (found.isFolder) return say(message('isFolder'));
  const { content = '' } = found.node;
  const shown = content.startsWith('data:') ? showBinary(content) : content;
  return say(...shown.split(/\r\n|\r|\n/));
}

/** Opens the editor; a name that nobody has yet is a new text. */
export function edit({ words, disk, folder }: DosCall): DosReply {
  const place = findPlace(words.join(' '), folder, disk);
  if (!place) return say(message('noFolder'));
  const [found] = place.name ? choose(place, disk) : [];
  if (found?.isFolder) return say(message('isFolder'));
  if (found?.node.content?.startsWith('data:') || (found && found.node.type !== 'file')) return say(message('noText'));
  const name = found?.key ?? (place.name || 'NONAME.TXT');
  return isValidName(name) ? { lines: [], edits: { folder: place.folder, name } } : say(message('badName'));
}

export function erase({ words, disk, folder: here }: DosCall): DosReply {
  const wanted = words.join(' ');
  if (!wanted) return say(message('missing'));
  const inner = findFolder(wanted, here, disk); // A folder's name stands for the files in it.
  const place = inner ? { folder: inner, name: '*.*' } : findPlace(wanted, here, disk);
  const files = place ? choose(place, disk).filter(({ isFolder }) => !isFolder) : [];
  if (!place || files.length === 0) return say(message('noFile'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  const remove = () => {
    const done = files.every(({ key }) => disk.deleteItem(place.folder, key, false));
    return done ? say() : say(message('diskFull'));
  };
  if (place.name !== '*.*' && place.name !== '*') return remove();
  return ask(message('eraseAll'), (answer) => (isYes(answer) ? remove() : say()));
}

interface Copy {
  from: Entry;
  folder: FilePath;
  name: string;
}

/** `COPY A B`: B is a folder, or the new name of a single file. */
function planCopies(files: Entry[], wanted: string, here: FilePath, disk: DosDisk): Copy[] | string {
  const inner = findFolder(wanted, here, disk);
  if (inner) return files.map((from) => ({ from, folder: inner, name: from.key }));
  const target = findPlace(wanted, here, disk);
  if (!target) return message('noFolder');
  const keepsName = target.name === '*.*' || target.name === '*';
  if (!keepsName && (files.length > 1 || !isValidName(target.name))) return message('badName');
  return files.map((from) => ({ from, folder: target.folder, name: keepsName ? from.key : target.name }));
}

export function copy({ words, disk, folder: here }: DosCall): DosReply {
  const [wanted = '', ...rest] = words;
  const source = wanted ? findPlace(wanted, here, disk) : undefined;
  if (!wanted) return say(message('missing'));
  if (!source) return say(message('noFolder'));
  const files = choose(source, disk).filter(({ isFolder }) => !isFolder);
  if (files.length === 0) return say(message('noFile'));
  const copies = planCopies(files, rest.join(' '), here, disk);
  if (typeof copies === 'string') return say(copies);
  return copyOneByOne(copies, source.folder, disk, 0);
}

function copyOneByOne([next, ...rest]: Copy[], source: FilePath, disk: DosDisk, done: number): DosReply {
  if (!next) return say(message('copied', done));
  const { from, folder, name } = next;
  if (isReadOnly(folder)) return say(message('readOnly'));
  const taken = findKey(disk.resolvePath(folder)?.children, name);
  if (taken === from.key && showFolder(folder) === showFolder(source))
    return say(message('toItself'), message('copied', done));
  const write = (): DosReply => {
    const written = disk.writeFile(folder, taken ?? name, structuredClone(from.node));
    return written ? copyOneByOne(rest, source, disk, done + 1) : say(message('diskFull'), message('copied', done));
  };
  if (taken === undefined) return write();
  return ask(message('replace', taken), (answer) => (isYes(answer) ? write() : copyOneByOne(rest, source, disk, done)));
}

export function rename({ words, disk, folder: here }: DosCall): DosReply {
  const [wanted = '', ...rest] = words;
  const name = rest.join(' ');
  if (!wanted || !name) return say(message('missing'));
  const place = findPlace(wanted, here, disk);
  const [found] = place && !isPattern(place.name) ? choose(place, disk) : [];
  if (!place || !found) return say(message('noFile'));
  if (!isValidName(name)) return say(message('badName'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  const taken = findKey(disk.resolvePath(place.folder)?.children, name);
  if (taken !== undefined && taken !== found.key) return say(message('taken'));
  return disk.renameItem(place.folder, found.key, name) ? say() : say(message('diskFull'));
}
