/*
 * Fills the pane beside a folder with its picture and name, followed by lines about the choice.
 * `fillInfoPane` picks one description for none, one or several chosen items; the describers
 * return nodes and leave the page alone. All content is replaced in one go, so it can be called
 * after any change without clearing first.
 */
import { make, picture } from '#shell/controls/make.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { nameOfItem } from '#shell/item-name.ts';
import { t } from '#shell/texts.ts';
import { bytesText, capacityOf, drawCapacity } from './capacity.ts';
import { getItemModifiedStr, getItemSizeBytes, getItemSizeStr, getItemTypeDesc, type Item } from './item-info.ts';
import { placeIcon, placeName } from './places.ts';

const line = (text: string) => make('p', '', text);

function describeDrive(drive: string): Node[] {
  const capacity = capacityOf(drive);
  // No capacity means no disc in the drive, and one line says so.
  if (!capacity) return [line(t('explorer.noDisc'))];
  const { total, used, free } = capacity;
  return [
    line(t('explorer.capacity', bytesText(total))),
    line(t('explorer.used', bytesText(used))),
    line(t('explorer.free', bytesText(free))),
    drawCapacity(capacity),
  ];
}

function describeItem(item: Item): Node[] {
  const name = make('b', '', nameOfItem(item));
  const parts: Node[] = [name, line(getItemTypeDesc(item))];
  // Drives leave early: their capacity takes the place of date, size, comment and preview.
  if (item.type === 'drive') return [...parts, ...describeDrive(item.key)];
  const modified = getItemModifiedStr(item);
  const size = getItemSizeStr(item);
  if (modified) parts.push(line(`${t('explorer.modified')}: ${modified}`));
  if (size) parts.push(line(`${t('explorer.size')}: ${size}`));
  if (item.comment) parts.push(line(item.comment));
  // A preview is shown only for content that is itself an image as a data URL; other text never
  // becomes a `src`.
  if (item.content?.startsWith('data:image/')) {
    const preview = make('img', 'explorer-preview');
    preview.src = item.content;
    parts.push(preview);
  }
  return parts;
}

function describeMany(items: readonly Item[]): Node[] {
  // Items without a size report -1 and must not enter the sum: two folders and a file of 5000
  // bytes make 5000, not 4998. With folders alone the size line is left out.
  const sizes = items.map(getItemSizeBytes).filter((size) => size >= 0);
  const bytes = sizes.reduce((sum, size) => sum + size, 0);
  const size = sizes.length > 0 ? [line(`${t('explorer.size')}: ${bytesText(bytes)}`)] : [];
  return [line(t('explorer.chosen', items.length)), ...size];
}

/** The folder's name and picture, and what is known of the chosen items. */
export function fillInfoPane(pane: HTMLElement, folder: FilePath, chosen: readonly Item[], count: number): void {
  const [item] = chosen;
  // A drive sits directly under its root, as in `['My Computer', 'C:']`, so `folder[1]` is its
  // letter.
  const isDrive = folder.length === 2 && vfs.resolvePath(folder)?.type === 'drive';
  const nothing = isDrive
    ? describeDrive(folder[1] as string)
    : [line(t(count > 0 ? 'explorer.chooseItem' : 'explorer.emptyFolder'))];
  const about = chosen.length > 1 ? describeMany(chosen) : item ? describeItem(item) : nothing;
  pane.replaceChildren(
    picture(placeIcon(folder), 32),
    make('h2', '', placeName(folder)),
    make('div', 'explorer-info-line'),
    ...about,
  );
}
