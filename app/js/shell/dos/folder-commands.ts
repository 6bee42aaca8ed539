/*
 * Changes, makes and removes folders. Changing touches nothing here: the new folder goes back in
 * the reply, and the caller has to adopt it. The other two refuse with a message before they touch
 * the disk.
 */
import type { DosCall } from './commands.ts';
import { message } from './messages.ts';
import { isPattern, isValidName } from './names.ts';
import { choose, entriesOf, findFolder, findKey, findPlace, isReadOnly, showFolder } from './places.ts';
import { type DosReply, say } from './reply.ts';

export function changeFolder({ rest, disk, folder: here }: DosCall): DosReply {
  const wanted = rest.trim().replaceAll('"', '').replaceAll('/', '\\');
  if (!wanted) return say(showFolder(here));
  const place = isPattern(wanted) ? findPlace(wanted, here, disk) : undefined;
  const [first] = place ? choose(place, disk).filter(({ isFolder }) => isFolder) : [];
  // A pattern leads to the first folder that fits it. If none does, the text is tried as a plain
  // name.
  const folder = place && first ? [...place.folder, first.key] : findFolder(wanted, here, disk);
  return folder ? { lines: [], folder } : say(message('noFolder'));
}

export function makeFolder({ words, disk, folder: here }: DosCall): DosReply {
  // Without this, x\ would mean an empty name inside x and not x itself.
  const wanted = words.join(' ').replace(/\\$/, '');
  if (!wanted) return say(message('missing'));
  const place = findPlace(wanted, here, disk);
  if (!place) return say(message('noFolder'));
  if (!isValidName(place.name)) return say(message('badName'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  // A file of that name is in the way as much as a folder.
  if (findKey(disk.resolvePath(place.folder)?.children, place.name) !== undefined) return say(message('taken'));
  return disk.createFolder(place.folder, place.name) ? say() : say(message('diskFull'));
}

export function removeFolder({ words, disk, folder: here }: DosCall): DosReply {
  const wanted = words.join(' ');
  if (!wanted) return say(message('missing'));
  const folder = findFolder(wanted, here, disk);
  // A drive is a path of two parts, My Computer and C:, and cannot be removed. From three parts on
  // there is both a parent and a name for the deletion below.
  if (!folder || folder.length < 3) return say(message('noFolder'));
  if (isReadOnly(folder)) return say(message('readOnly'));
  const isAround = showFolder(here).startsWith(showFolder(folder));
  if (isAround || entriesOf(folder, disk).length > 0) return say(message('notEmpty'));
  return disk.deleteItem(folder.slice(0, -1), folder.at(-1) ?? '', false) ? say() : say(message('diskFull'));
}
