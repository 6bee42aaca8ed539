import { makeDrawn } from '#lib/make.ts';
import { type FileNode, vfs } from '#shell/files.ts';
import { getItemSizeBytes, type Item, localizeSize } from './item-info.ts';

const units = ['B', 'KB', 'MB', 'GB'];

/** Bytes in the largest unit that leaves at least one of it, with three figures. */
export function bytesText(bytes: number): string {
  const unit = Math.min(units.length - 1, Math.max(0, Math.floor(Math.log2(Math.max(1, bytes)) / 10)));
  const count = bytes / 1024 ** unit;
  const places = unit === 0 || count >= 100 ? 0 : count >= 10 ? 1 : 2;
  return localizeSize(`${count.toFixed(places)} ${units[unit]}`);
}

const sizeWithin = (node: FileNode): number =>
  Object.entries(node.children ?? {}).reduce(
    (sum, [key, child]) =>
      sum + (child.children ? sizeWithin(child) : Math.max(0, getItemSizeBytes({ ...child, key }))),
    0,
  );

export interface Capacity {
  total: number;
  used: number;
  free: number;
}

/** What a drive holds; a disc is always full, and without one there is nothing to say. */
export function capacityOf(drive: string): Capacity | undefined {
  const node = vfs.resolvePath(['My Computer', drive]);
  if (node?.type !== 'drive' || (drive === 'D:' && !vfs.isCdRomInserted())) return undefined;
  const total = getItemSizeBytes({ type: 'drive', key: drive });
  const used = drive === 'D:' ? total : Math.min(total, sizeWithin(node));
  return { total, used, free: total - used };
}

/** How much items take, and how much is left on a drive. */
export function roomFor(items: readonly Item[], drive: string) {
  const free = capacityOf(drive)?.free;
  if (free === undefined) return undefined;
  const needed = sizeWithin({ type: 'folder', children: Object.fromEntries(items.map((item) => [item.key, item])) });
  return { needed, free, neededText: bytesText(needed), freeText: bytesText(free) };
}

/** A flat cake of the drive: blue is used, magenta is free. */
export function drawCapacity({ total, used }: Capacity): SVGElement {
  const share = Math.min(0.999, used / total);
  // The used slice begins at the left and goes over the back; beyond one half it shows at the front edge.
  const angle = share * 2 * Math.PI;
  const end = `${(60 - Math.cos(angle) * 58).toFixed(2)} ${(30 - Math.sin(angle) * 28).toFixed(2)}`;
  const isMost = share > 0.5;
  const cake = makeDrawn('svg', { viewBox: '0 0 120 74', width: 120, height: 74, class: 'explorer-cake' });
  cake.append(
    makeDrawn('path', { d: 'M2 30v12a58 28 0 0 0 116 0v-12z', fill: '#800080' }),
    makeDrawn('path', { d: isMost ? `M118 30A58 28 0 0 1 ${end}v12A58 28 0 0 0 118 42z` : '', fill: '#000080' }),
    makeDrawn('ellipse', { cx: 60, cy: 30, rx: 58, ry: 28, fill: '#ff00ff' }),
    makeDrawn('path', { d: `M60 30H2A58 28 0 ${isMost ? 1 : 0} 1 ${end}z`, fill: '#0000ff' }),
    makeDrawn('path', { d: 'M2 30v12a58 28 0 0 0 116 0V30', fill: 'none', stroke: '#000' }),
    makeDrawn('ellipse', { cx: 60, cy: 30, rx: 58, ry: 28, fill: 'none', stroke: '#000' }),
  );
  return cake;
}
