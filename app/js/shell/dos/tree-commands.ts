/*
 * Carries out copying, moving and deleting of whole directories on the virtual disk. Copying and
 * moving both start in `plan`, which turns the typed words into a `Job` or into a message; a
 * string coming back means that nothing was touched and the text is to be said. `copyTree` then
 * creates the folders itself and leaves the files to `copyOneByOne`, while `move` handles one
 * entry after the other. `removeTree` finds its target without a plan and asks before it deletes,
 * unless `/Y` is given.
 */
import type { FileNode, FilePath } from '../files.ts';
import type { DosCall } from './commands.ts';
import { type Copy, copyOneByOne } from './file-commands.ts';
import { isYes, message } from './messages.ts';
import { isPattern, isValidName } from './names.ts';
import { choose, type DosDisk, type Entry, findFolder, findKey, findPlace, isReadOnly, showFolder } from './places.ts';
import { ask, type DosReply, say } from './reply.ts';

/**
 * The closing backslash on both sides makes whole names count: without it `AB` would seem to lie
 * within its neighbour `A`. A folder counts as within itself.
 */
const isWithin = (inner: FilePath, outer: FilePath) =>
  `${showFolder(inner)}\\`.toLowerCase().startsWith(`${showFolder(outer)}\\`.toLowerCase());

/**
 * Goes down through all levels and counts files only, so an empty folder adds 0.
 */
const filesIn = ({ children }: FileNode): number =>
  Object.values(children ?? {}).reduce((sum, child) => sum + (child.children ? filesIn(child) : 1), 0);

/** Where things go: into a folder that is there, or under a new name. */
function targetFor(wanted: string, here: FilePath, disk: DosDisk): { folder: FilePath; name?: string } | string {
  // A folder that exists wins over a new name, and the result then has no `name`: the entries keep
  // their own.
  const inner = findFolder(wanted, here, disk);
  if (inner) return isReadOnly(inner) ? message('readOnly') : { folder: inner };
  const place = findPlace(wanted.replace(/\\$/, ''), here, disk);
  if (!place) return message('noFolder');
  if (!isValidName(place.name)) return message('badName');
  return isReadOnly(place.folder) ? message('readOnly') : place;
}

interface Job {
  from: FilePath;
  entries: Entry[];
  /** One thing was asked for, not whatever fits a pattern. */
  isNamed: boolean;
  to: { folder: FilePath; name?: string };
}

function plan({ words, disk, folder: here }: DosCall): Job | string {
  const [wanted = '', ...rest] = words;
  if (!wanted || rest.length === 0) return message('missing');
  // `C:\DOCS\` fits as well and means the contents, while `C:\DOCS` means the directory itself.
  const isWhole = /^(.*[\\:])?\.{0,2}$/.test(wanted); // `.`, `..\` and `A:` are all that lies there.
  const inner = isWhole ? findFolder(wanted, here, disk) : undefined;
  const place = inner ? { folder: inner, name: '*.*' } : findPlace(wanted.replace(/\\$/, ''), here, disk);
  const entries = place ? choose(place, disk) : [];
  if (!place || entries.length === 0) return message('noFile');
  // Only the first word is the source; the others are joined again, so a target may contain
  // spaces.
  const to = targetFor(rest.join(' '), here, disk);
  if (typeof to === 'string') return to;
  // Without this, `move` would write its copy inside the very folder that it deletes next.
  const isIntoItself = entries.some((entry) => entry.isFolder && isWithin(to.folder, [...place.folder, entry.key]));
  if (isIntoItself) return message('intoItself');
  return { from: place.folder, entries, isNamed: !isPattern(place.name), to };
}

/** Copies whole directories; one that is there already takes in what is new. */
export function copyTree(call: DosCall): DosReply {
  const job = plan(call);
  if (typeof job === 'string') return say(job);
  const { disk, switches } = call;
  const { entries, isNamed, to } = job;
  // Several entries cannot all bear one new name, so the name becomes a folder around them: two
  // files laid into `NEW` end up as `NEW\a` and `NEW\b`. With `name` removed, each keeps its own
  // key below.
  if (entries.length > 1 && to.name !== undefined) {
    if (!disk.createFolder(to.folder, to.name)) return say(message('diskFull'));
    to.folder = [...to.folder, to.name];
    delete to.name;
  }
  const copies: Copy[] = [];
  // Folders are created at once and files only collected, so each target folder is there before
  // `copyOneByOne` starts. An existing folder is entered under the key it already has.
  const lay = ({ key, node }: Omit<Entry, 'isFolder'>, folder: FilePath, name = key): void => {
    const taken = findKey(disk.resolvePath(folder)?.children, name);
    const there = taken === undefined ? undefined : disk.resolvePath([...folder, taken]);
    if (there && Boolean(there.children) !== Boolean(node.children)) return; // A file is no directory.
    if (!node.children) copies.push({ from: { key, node, isFolder: false }, folder, name });
    else if (there || disk.createFolder(folder, name)) layAll(node, [...folder, taken ?? name]);
  };
  const layAll = ({ children = {} }: FileNode, folder: FilePath) => {
    for (const [key, node] of Object.entries(children)) lay({ key, node }, folder);
  };
  for (const entry of entries) {
    // The files of one named directory go straight into the other, as its name says.
    if (isNamed && entry.isFolder && to.name === undefined) layAll(entry.node, to.folder);
    else lay(entry, to.folder, to.name);
  }
  return copyOneByOne(copies, disk, switches.has('Y'));
}

export function move(call: DosCall): DosReply {
  const job = plan(call);
  if (typeof job === 'string') return say(job);
  const { disk } = call;
  const { from, entries, to } = job;
  if (isReadOnly(from)) return say(message('readOnly'));
  if (entries.length > 1 && to.name !== undefined) return say(message('noFolder'));
  const isSame = showFolder(from) === showFolder(to.folder);
  let count = 0;
  for (const { key, node } of entries) {
    const name = to.name ?? key;
    const taken = findKey(disk.resolvePath(to.folder)?.children, name);
    // An entry may meet its own key in the same folder, which is no clash. Any other clash ends
    // the loop; what was moved before stays moved, and the count reports it.
    if (taken !== undefined && !(isSame && taken === key)) return say(message('taken'), message('moved', count));
    // Across folders the copy is written first, and the source is deleted only if that worked, so
    // a failed write loses nothing.
    const isMoved = isSame
      ? disk.renameItem(from, key, name)
      : disk.writeFile(to.folder, name, structuredClone(node)) && disk.deleteItem(from, key, false);
    if (!isMoved) return say(message('denied', key), message('moved', count));
    count++;
  }
  return say(message('moved', count));
}

export function removeTree({ words, switches, disk, folder: here }: DosCall): DosReply {
  const wanted = words.join(' ');
  if (!wanted) return say(message('missing'));
  // A closing backslash is dropped except after a colon: `C:\DOCS\` becomes `C:\DOCS`, but `C:\`
  // stays.
  const place = findPlace(wanted.replace(/(?<=[^:])\\$/, ''), here, disk);
  const [found] = place && !isPattern(place.name) ? choose(place, disk) : [];
  if (!place || !found) return say(message('noFolder'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  // Neither the current directory nor one above it may go, or the prompt would stand in a folder
  // that no longer exists.
  if (found.isFolder && isWithin(here, [...place.folder, found.key])) return say(message('notEmpty'));
  const remove = () => say(...(disk.deleteItem(place.folder, found.key, false) ? [] : [message('denied', found.key)]));
  if (switches.has('Y')) return remove();
  // A single file can be found here too; it gets the question without a count.
  const count = found.isFolder ? [message('holds', filesIn(found.node))] : [];
  return ask(message('eraseTree', found.key), (answer) => (isYes(answer) ? remove() : say()), count);
}
