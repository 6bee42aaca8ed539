import type { Id } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { ICON } from '../raster/icons.ts';
import type { Block } from '../ui/block.ts';
import { popupMenu } from '../ui/popup-menu.ts';

interface BrowseOptions<T extends Id> {
  /** The block that is shown. */
  get(): T | null | undefined;
  /** Another one was chosen. */
  set(block: T): void;
  /** Leaves out what does not belong here. */
  fits?(block: T): boolean;
  addNew?(): void;
  unlink?(): void;
  /** Stands before the name; else the kind's code and a colon. */
  prefix?: string;
  /** Makes a copy of one's own of a block that others use, too. */
  singleUser?(): void;
  /** Adds "OPEN NEW" to the menu. */
  open?(): void;
  /** Adds a button that opens a file. */
  openNew?(): void;
}

const ADD = 32767;
const OPEN = 32766;

/** Browses, names, copies and unlinks one kind of data-block in a header; gives the next free x. */
export function idBrowse<T extends Id>(
  ctx: Ctx,
  block: Block,
  x: number,
  code: string,
  options: BrowseOptions<T>,
): number {
  const { get, set, fits = () => true, addNew, unlink, singleUser, open, openNew } = options;
  const y = 3;
  const shown = get();
  const blocks = (ctx.main.list(code) as unknown as T[]).filter(fits);
  const browse = async () => {
    const rows = blocks.map(({ name, us, lib }, at) => `${lib ? 'L ' : us === 0 ? '0 ' : ''}${name}%x${at}`);
    if (addNew) rows.push(`ADD NEW %x${ADD}`);
    if (open) rows.push(`OPEN NEW %x${OPEN}`);
    const current = shown ? blocks.indexOf(shown) : -1;
    const choice = await popupMenu(ctx, rows.join('|'), { currentValue: current });
    if (choice === null || choice === current) return;
    if (choice === ADD) addNew?.();
    else if (choice === OPEN) open?.();
    else if (blocks[choice]) set(blocks[choice]);
    ctx.redrawAll();
  };
  block.icon(ICON('browse'), x, y, 21, 22, browse, 'Browse existing data or add new');
  x += 21;
  if (!shown) {
    if (openNew) {
      block.icon(ICON('open'), x, y, 21, 22, openNew, 'Open a file');
      x += 21;
    }
    return x + 10;
  }
  const { col } = block;
  if (shown.lib) block.col = MW204.UI.COL.BLUE;
  const rename = (name: string) => {
    shown.name = ctx.main.freeName(code, name.trim() || shown.name, shown);
  };
  const prefix = (options.prefix ?? code).replace(/:?$/, ':');
  block.text({ label: prefix, x, y, w: 120, h: 22, get: () => shown.name, set: rename, maxlen: 21, tip: 'Data name' });
  x += 120;
  block.col = col;
  if (singleUser && shown.us > 1) {
    block.but(String(shown.us), x, y, 21, 22, singleUser, 'Number of users: make a copy of your own');
    x += 21;
  }
  if (openNew) {
    block.icon(ICON('open'), x, y, 21, 22, openNew, 'Open a file');
    x += 21;
  }
  if (unlink) {
    block.icon(ICON('unlink'), x, y, 21, 22, unlink, 'Delete the link to this data');
    x += 21;
  }
  return x + 10;
}
