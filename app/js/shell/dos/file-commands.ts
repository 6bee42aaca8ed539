/*
 * Turns the words of the file commands into changes on the disk. A command finds the place,
 * chooses the entries there, and answers with a message when something does not fit. Nothing here
 * blocks for the user: a question is returned as a reply with a function for the answer, and the
 * unfinished work lives in that closure. Plain copying goes from copy through planCopies, which
 * settles each target name, to copyOneByOne, which writes; typed text and joined texts have ways
 * of their own.
 */
import type { FilePath } from '../files.ts';
import type { DosCall } from './commands.ts';
import { isYes, message } from './messages.ts';
import { isPattern, isValidName, splitName } from './names.ts';
import {
  choose,
  type DosDisk,
  type Entry,
  findFolder,
  findKey,
  findPlace,
  isReadOnly,
  linesOf,
  readText,
  showPath,
  writeText,
} from './places.ts';
import { ask, type DosReply, say } from './reply.ts';

/** Opens the editor; a name that nobody has yet is a new text. */
export function edit({ words, disk, folder }: DosCall): DosReply {
  // The words are joined again, so a name with spaces needs no quotes.
  const place = findPlace(words.join(' '), folder, disk);
  if (!place) return say(message('noFolder'));
  const [found] = place.name ? choose(place, disk) : [];
  if (found?.isFolder) return say(message('isFolder'));
  if (found?.node.content?.startsWith('data:') || (found && found.node.type !== 'file')) return say(message('noText'));
  // The spelling on the disk comes first, then the typed name, then the default. A pattern that
  // matched nothing arrives here as a typed name and is refused by isValidName, as a*b is.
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
    // The filter deletes as it goes and keeps what would not go: a read-only file is not even
    // tried, and a failed deletion stays in the list. Each of them gets its own message.
    const kept = files.filter(({ key, node }) => node.attrs?.readonly || !disk.deleteItem(place.folder, key, false));
    return say(...kept.map(({ key }) => message('denied', key)));
  };
  // A narrower pattern such as *.tmp is carried out at once; the question is for everything in the
  // folder.
  if (place.name !== '*.*' && place.name !== '*') return remove();
  return ask(message('eraseAll'), (answer) => (isYes(answer) ? remove() : say()));
}

export interface Copy {
  from: Entry;
  folder: FilePath;
  name: string;
}

/** `*.BAK` in place of a name keeps what the stars stand for. */
function nameFrom(pattern: string, name: string): string {
  if (!isPattern(pattern)) return pattern;
  const [base, ending] = splitName(name);
  const point = pattern.lastIndexOf('.');
  const [newBase, newEnding] = point < 0 ? [pattern, ''] : [pattern.slice(0, point), pattern.slice(point + 1)];
  // A star takes the old name from its own position on and swallows the rest of the pattern part:
  // ab*.txt makes abllo.txt of hello.tmp. A question mark takes the one letter at its position, or
  // nothing past the end.
  const merge = (wanted: string, old: string) =>
    wanted.replace(/\*.*$|\?/g, (mark, at: number) => (mark === '?' ? (old[at] ?? '') : old.slice(at)));
  // An empty part goes together with its point, so a lone * makes a of a.tmp.
  return [merge(newBase, base), merge(newEnding, ending)].filter(Boolean).join('.');
}

/** `COPY A B`: B is a folder, or the new name of the files. */
function planCopies(files: Entry[], wanted: string, here: FilePath, disk: DosDisk): Copy[] | string {
  const inner = findFolder(wanted, here, disk);
  if (inner) return files.map((from) => ({ from, folder: inner, name: from.key }));
  const target = findPlace(wanted, here, disk);
  if (!target) return message('noFolder');
  const copies = files.map((from) => ({ from, folder: target.folder, name: nameFrom(target.name, from.key) }));
  // Several files cannot share one plain name. With a.tmp and b.tmp chosen, *.bak gives two names,
  // while c is refused here, since a folder called c would have been taken above.
  const isMany = files.length > 1 && !isPattern(target.name);
  return isMany || copies.some(({ name }) => !isValidName(name)) ? message('badName') : copies;
}

export function copy(call: DosCall): DosReply {
  const { words, disk, folder: here, switches } = call;
  const [wanted = '', ...rest] = words;
  if (!wanted) return say(message('missing'));
  if (/^con:?$/i.test(wanted)) return copyFromKeys(rest.join(' '), call);
  const [sum = '', ...after] = words
    .join(' ')
    .replace(/\s*\+\s*/g, '+')
    .split(' '); // `A + B C` is one sum and a target.
  // From a.tmp + b.tmp both.tmp come the sum a.tmp+b.tmp and the target both.tmp. If the first
  // word can itself be read as a file, the plus belongs to its name and the copy is a plain one.
  if (sum.includes('+') && !readText(wanted, here, disk)) return joinFiles(sum.split('+'), after.join(' '), call);
  const source = findPlace(wanted, here, disk);
  if (!source) return say(message('noFolder'));
  const inner = findFolder(wanted, here, disk); // A folder's name stands for the files in it.
  const from = inner && source.name ? { folder: inner, name: '*.*' } : source;
  const files = choose(from, disk).filter(({ isFolder }) => !isFolder);
  if (files.length === 0) return say(message('noFile'));
  const target = rest.join(' ');
  // With the console as target the texts become lines of the reply, and nothing is written.
  if (/^con:?$/i.test(target)) return { lines: files.flatMap(({ node }) => linesOf(node.content ?? '')) };
  if (/^(prn|lpt\d):?$/i.test(target)) return say(message('noPrinter'));
  const copies = planCopies(files, target, here, disk);
  if (typeof copies === 'string') return say(copies);
  return copyOneByOne(copies, disk, switches.has('Y'));
}

/** What is typed from now on, until Ctrl+Z, is the text of the file. */
function copyFromKeys(name: string, { disk, folder }: DosCall): DosReply {
  const place = name ? findPlace(name, folder, disk) : undefined;
  if (!place) return say(message(name ? 'noFolder' : 'missing'));
  if (!isValidName(place.name)) return say(message('badName'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  const [found] = choose(place, disk);
  if (found && (found.isFolder || found.node.type !== 'file')) return say(message('taken'));
  const lines: string[] = [];
  // Each answer adds to the same list and returns the next question. A line abc^Z still stores
  // abc, a bare ^Z adds no line, and what follows the mark is dropped.
  const next = (): DosReply =>
    ask('', (line) => {
      const [before = '', end] = line.split('^Z');
      if (end === undefined || before) lines.push(before);
      if (end === undefined) return next();
      const text = lines.map((each) => `${each}\r\n`).join('');
      const isKept = writeText(place.folder, found?.key ?? place.name, text, disk);
      return say(isKept ? message('copied', 1) : message('diskFull'));
    });
  const read = next();
  return found ? ask(message('replace', found.key), (answer) => (isYes(answer) ? read : say())) : read;
}

/** Several texts become one. */
function joinFiles(names: string[], wanted: string, { disk, folder }: DosCall): DosReply {
  // All texts are read before anything is written, so the target may be one of the sources.
  const texts = names.map((name) => readText(name.trim(), folder, disk));
  if (texts.some((text) => !text)) return say(message('noFile'));
  const place = findPlace(wanted || (names[0] ?? ''), folder, disk);
  if (!place) return say(message('noFolder'));
  if (!isValidName(place.name)) return say(message('badName'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  const [found] = choose(place, disk);
  if (found?.isFolder) return say(message('isFolder'));
  const write = () => {
    const text = texts.flatMap((lines) => (lines ?? []).map((line) => `${line}\r\n`)).join('');
    const isKept = writeText(place.folder, found?.key ?? place.name, text, disk);
    return say(isKept ? message('copied', 1) : message('diskFull'));
  };
  // Without a target the sum goes into its first file, and that is not asked about.
  const isNew = !found || !wanted;
  return isNew ? write() : ask(message('replace', found.key), (answer) => (isYes(answer) ? write() : say()));
}

/** Before each file that would be written over, it asks. */
export function copyOneByOne(copies: readonly Copy[], disk: DosDisk, replacesAll: boolean, done = 0): DosReply {
  // Rises inside the answers too. If b of a, b, c is already there, a makes it 1, a yes to b makes
  // it 2, and c is copied by a new call that starts from 2.
  let count = done;
  for (const [index, { from, folder, name }] of copies.entries()) {
    if (isReadOnly(folder)) return say(message('readOnly'));
    const taken = findKey(disk.resolvePath(folder)?.children, name);
    // The same node object means that the file would land on itself. The copying ends there, with
    // the number of files done so far.
    if (taken !== undefined && disk.resolvePath([...folder, taken]) === from.node)
      return say(message('toItself'), message('copied', count));
    // A name already there keeps its spelling. The clone shares no objects with the source, so a
    // later change to one leaves the other alone.
    const write = () => disk.writeFile(folder, taken ?? name, structuredClone(from.node));
    const refuse = () => say(message('diskFull'), message('copied', count));
    if (taken !== undefined && !replacesAll) {
      // Hands on the count of the moment it is called, so a yes must raise the count first.
      const goOn = () => copyOneByOne(copies.slice(index + 1), disk, replacesAll, count);
      return ask(message('replace', taken), (answer) => {
        if (!isYes(answer)) return goOn();
        if (!write()) return refuse();
        count++;
        return goOn();
      });
    }
    if (!write()) return refuse();
    count++;
  }
  return say(message('copied', count));
}

export function rename({ words, disk, folder: here }: DosCall): DosReply {
  const [wanted = '', ...rest] = words;
  const pattern = rest.join(' ');
  if (!wanted || !pattern) return say(message('missing'));
  const place = findPlace(wanted, here, disk);
  // A pattern picks files and leaves folders out; a plain name may rename a folder too.
  const found = place ? choose(place, disk).filter((each) => !isPattern(wanted) || !each.isFolder) : [];
  if (!place || found.length === 0) return say(message('noFile'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  for (const { key } of found) {
    const name = nameFrom(pattern, key);
    if (!isValidName(name)) return say(message('badName'));
    const taken = findKey(disk.resolvePath(place.folder)?.children, name);
    // The entry may find its own key here, as when a new name differs from the old in case alone.
    if (taken !== undefined && taken !== key) return say(message('taken'));
    // A failure ends the loop, and the names changed before it stay changed.
    if (!disk.renameItem(place.folder, key, name)) return say(message('diskFull'));
  }
  return say();
}

const attributeNames = { R: 'readonly', H: 'hidden', A: 'archive', S: 'system' } as const;
type Letter = keyof typeof attributeNames;

/** `ATTRIB` shows the attributes, `ATTRIB +R -H NAME` changes them. */
export function attributes({ words, disk, folder }: DosCall): DosReply {
  // Lets through a sign with one of the four letters and nothing else; the cast to Letter further
  // down relies on it.
  const isChange = (word: string) => /^[+-][rhas]$/i.test(word);
  const changes = words.filter(isChange);
  const place = findPlace(words.filter((word) => !isChange(word)).join(' ') || '*.*', folder, disk);
  const found = place ? choose(place, disk).filter(({ isFolder }) => !isFolder || !isPattern(place.name)) : [];
  if (!place || found.length === 0) return say(message('noFile'));
  if (changes.length === 0) {
    const letters = Object.entries(attributeNames) as [Letter, (typeof attributeNames)[Letter]][];
    // Each attribute has its fixed column, in the order of the table, and a blank where it is not
    // set.
    const marks = ({ node }: Entry) => letters.map(([letter, name]) => (node.attrs?.[name] ? letter : ' ')).join(' ');
    return say(...found.map((entry) => `  ${marks(entry)}   ${showPath(place.folder, entry.key)}`));
  }
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  for (const { node } of found) {
    const attrs = { ...node.attrs };
    // The word +r gives the key R and the value true. Of two changes to one letter the later wins.
    for (const change of changes) attrs[attributeNames[change.slice(1).toUpperCase() as Letter]] = change[0] === '+';
    node.attrs = attrs;
  }
  return disk.saveToStorage() ? say() : say(message('diskFull'));
}
