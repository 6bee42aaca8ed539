import { escape } from '../lib/escape.ts';
import { writeFileDate } from '../lib/file-date.ts';
import { placeVfsCopy, shortcutName } from './desktop/files.ts';
import { rememberDeed } from './file-undo.ts';
import { type FilePath, type FolderItem, freeName, vfs } from './files.ts';
import { addTexts, t } from './texts.ts';
import { winManager } from './windows.ts';

addTexts({
  'transfer.title': ['Перемещение и копирование', 'Move or Copy'],
  'transfer.intoItself': [
    'Папку «{0}» нельзя поместить в неё саму: конечная папка лежит внутри неё.',
    "The folder '{0}' cannot be put into itself: the destination lies inside it.",
  ],
  'transfer.noPlace': [
    'Сюда ничего нельзя положить. Выберите диск или папку.',
    'Nothing can be put here. Choose a disk or a folder.',
  ],
  'transfer.noRoom': [
    'На диске {0} мало места: нужно {1}, а свободно {2}.',
    'Disk {0} does not have enough room: {1} are needed, and {2} are free.',
  ],
  'transfer.gone': [
    'Переместить «{0}» нельзя: на прежнем месте этого уже нет.',
    "'{0}' cannot be moved: it is no longer where it was.",
  ],
});

/** The desktop is the root of the disk, whichever way its path is written. */
const fromRoot = (path: FilePath): FilePath => (path[0] === 'Desktop' ? path.slice(1) : path);

export const samePath = (a: FilePath, b: FilePath): boolean =>
  fromRoot(a).join('/').toLowerCase() === fromRoot(b).join('/').toLowerCase();

/** Whether a folder is the other one or lies somewhere within it. */
export const isWithin = (path: FilePath, outer: FilePath): boolean =>
  samePath(fromRoot(path).slice(0, fromRoot(outer).length), outer);

/** The machine's own places stay where they are. */
export const isMovable = ({ type }: FolderItem): boolean => !['drive', 'special', 'action'].includes(type);

/** Whether files can be put there at all: on a disk, into a folder, or on the desktop. */
export const canTakeFiles = (folder: FilePath): boolean =>
  !samePath(folder, ['My Computer']) && !vfs.isReadOnly(folder);

function refuse(reason: string, ...facts: string[]): undefined {
  winManager.openDialog({ title: t('transfer.title'), icon: 'error', message: t(reason, ...facts.map(escape)) });
}

export const driveOf = (path: FilePath): string => (path[0] === 'My Computer' ? (path[1] ?? '') : 'C:');

/** The sizes are those that the explorer shows. */
function refuseForRoom(items: readonly FolderItem[], from: FilePath, to: FilePath, isMove: boolean): boolean {
  const drive = driveOf(to);
  const room = isMove && driveOf(from) === drive ? undefined : window.appExplorer?.roomFor?.(items, drive);
  if (!room || room.needed <= room.free) return false;
  refuse('transfer.noRoom', drive, room.neededText, room.freeText);
  return true;
}

/** Copies under free names; answers those, or nothing when not everything has arrived. */
export function copyItems(items: readonly FolderItem[], from: FilePath, to: FilePath): string[] | undefined {
  return send(items, from, to, false);
}

/** Whatever could not be copied stays where it was, and so does everything on a disc. */
export function moveItems(items: readonly FolderItem[], from: FilePath, to: FilePath): string[] | undefined {
  if (samePath(from, to)) return items.map(({ key }) => key);
  return send(items.filter(isMovable), from, to, !vfs.isReadOnly(from));
}

function send(items: readonly FolderItem[], from: FilePath, to: FilePath, isMove: boolean): string[] | undefined {
  const outer = items.find((item) => item.children && isWithin(to, [...from, item.key]));
  // Since it was taken, a file may have been changed, renamed or deleted.
  const now = items.map((item) => ({ ...(vfs.resolvePath([...from, item.key]) ?? item), key: item.key }));
  const gone = isMove ? items.find(({ key }) => !vfs.exists(from, key)) : undefined;
  if (!canTakeFiles(to)) return refuse('transfer.noPlace');
  if (outer) return refuse('transfer.intoItself', outer.name ?? outer.key);
  if (gone) return refuse('transfer.gone', gone.name ?? gone.key);
  if (refuseForRoom(now, from, to, isMove)) return undefined;
  const sent: { key: string; name: string }[] = [];
  const place = (item: FolderItem): boolean => {
    const name = placeVfsCopy(to, item);
    if (name === undefined) return false;
    sent.push({ key: item.key, name });
    return !isMove || vfs.deleteItem(from, item.key, false);
  };
  const isWhole = vfs.together(() => now.map(place).every(Boolean));
  const arrived = sent.filter(({ name }) => vfs.exists(to, name)); // A full disk has taken all of them back.
  if (arrived.length > 0) {
    rememberDeed(isMove ? 'move' : 'copy', () =>
      arrived
        .map(({ key, name }) => (isMove ? bringBack(to, name, from, key) : vfs.deleteItem(to, name)))
        .every(Boolean),
    );
  }
  return isWhole ? arrived.map(({ name }) => name) : undefined;
}

function bringBack(from: FilePath, key: string, to: FilePath, name: string): boolean {
  const node = vfs.resolvePath([...from, key]);
  return node !== null && placeVfsCopy(to, { ...node, name }) !== undefined && vfs.deleteItem(from, key, false);
}

/** Into the recycle bin, or away for good. */
export function deleteItems(items: readonly FolderItem[], from: FilePath, forGood = false): boolean {
  const before = vfs.getRecycleBinItems().length;
  const isWhole = vfs.together(() => items.map(({ key }) => vfs.deleteItem(from, key, !forGood)).every(Boolean));
  const thrown = vfs.getRecycleBinItems().slice(before);
  if (thrown.length > 0) {
    rememberDeed('delete', () => thrown.map((item) => vfs.restoreRecycleBinItem(item).success).every(Boolean));
  }
  return isWhole;
}

/** Answers false when something else has that name already. */
export function renameItem(folder: FilePath, key: string, name: string): boolean {
  const isDone = vfs.renameItem(folder, key, name);
  if (isDone) rememberDeed('rename', () => vfs.renameItem(folder, name, key));
  return isDone;
}

/** Puts links to the items into a folder; answers their names. */
export function makeShortcuts(items: readonly FolderItem[], from: FilePath, to: FilePath): string[] {
  const names: string[] = [];
  vfs.together(() =>
    items
      .map(({ key, icon = 'file-txt' }) => {
        const name = freeName(vfs.resolvePath(to)?.children, shortcutName(key));
        names.push(name);
        const date = writeFileDate(new Date());
        return vfs.writeFile(to, name, { type: 'shortcut', icon, targetPath: [...from, key], date });
      })
      .every(Boolean),
  );
  return names;
}
