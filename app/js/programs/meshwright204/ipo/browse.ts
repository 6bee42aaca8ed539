/*
 * Adds the browse button for the shown curve data to a header and tells idBrowse how to read,
 * swap, copy and unlink that data. Adding and making single user are the same step: existing
 * curves are copied, else ensureIpo supplies the data.
 */
import { channels } from '../anim/channels.ts';
import { ensureIpo, frameChanged } from '../anim/evaluate.ts';
import { idBrowse } from '../buttons/id-browse.ts';
import { idUnlink, idUser } from '../data/defaults.ts';
import type { Ipo } from '../data/types.ts';
import { copyRecord } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import type { Block } from '../ui/block.ts';
import { type IpoSpace, owner } from './space.ts';

/** Which curves the shown data follows: copies of an object share them until one gets its own. */
export function browseIpo(ctx: Ctx, block: Block, x: number, { blocktype }: IpoSpace): number {
  const owned = owner(ctx, blocktype);
  if (!owned) return x;
  const set = (ipo: Ipo | null) => {
    idUnlink(owned.ipo);
    owned.ipo = idUser(ipo);
    frameChanged(ctx);
  };
  const copy = () => {
    const { ipo } = owned;
    if (ipo) set(ctx.main.add('IP', ipo.name, { curves: copyRecord(ipo.curves) }));
    else ensureIpo(ctx, owned, blocktype);
  };
  return idBrowse<Ipo>(ctx, block, x, 'IP', {
    get: () => owned.ipo,
    set,
    // Data fits if all its curves name channels of this block type, so data without curves fits
    // anywhere.
    fits: ({ curves }) => curves.every(({ name }) => name in channels[blocktype]),
    addNew: copy,
    singleUser: copy,
    unlink: () => set(null),
  });
}
