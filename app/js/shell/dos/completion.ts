/*
 * Splits the last word off a typed line, looks its beginning up in the folder it points to, and
 * returns whole lines, sorted.
 */
import type { FilePath } from '../files.ts';
import { type DosDisk, entriesOf, findPlace } from './places.ts';

/** The line with its last word finished in every way that the folder allows. */
export function completions(line: string, folder: FilePath, disk: DosDisk): string[] {
  // An opened quote may hold spaces: type "Long Na is split into type and "Long Na.
  const [, before = '', word = ''] = /^(.*?)("[^"]*|[^\s"]*)$/s.exec(line) ?? [];
  const begun = word.replaceAll('"', '');
  const place = findPlace(begun, folder, disk);
  if (!place) return [];
  // Cut by length, so the folders stay spelled as they were typed.
  const path = begun.slice(0, begun.length - place.name.length);
  const wanted = place.name.toLowerCase();
  const isForFolders = /^\s*(cd|chdir|rd|rmdir)\s+$/i.test(before);
  return entriesOf(place.folder, disk)
    .filter(({ key, isFolder }) => key.toLowerCase().startsWith(wanted) && (isFolder || !isForFolders))
    .map(({ key }) => path + key)
    .sort((a, b) => a.localeCompare(b, 'ru'))
    .map((text) => before + (/\s/.test(text) ? `"${text}"` : text));
}
