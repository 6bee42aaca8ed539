/*
 * Maps the ways between places as lists of links that start from each one. Every way is written
 * twice, once from either end, and nothing here derives one from the other, so a change to one end
 * needs its partner changed too. Places without links hold an empty list, not a gap.
 */
import type { AreaId } from '../rules/types.ts';

export type Side = 'north' | 'south' | 'west' | 'east';
/**
 * Each link in the table has either a `side` or a `by`, never both and never neither, though the
 * type would allow it.
 */
export interface Link {
  to: AreaId;
  /**
   * The return link lies on the opposite side: burial is west of the pastures, and the pastures
   * east of burial.
   */
  side?: Side;
  /**
   * The two ends may differ in manner: the marsh reaches the monastery by its north side, but the
   * way back is a gate.
   */
  by?: 'cave' | 'tower' | 'stairs_down' | 'stairs_up' | 'gate';
}

/** How the places hang together. Harrowmere and the strip of desert are reached in other ways. */
export const LINKS: Readonly<Record<AreaId, readonly Link[]>> = {
  town: [{ to: 'heath', side: 'north' }],
  heath: [
    { to: 'town', side: 'south' },
    { to: 'pastures', side: 'north' },
    { to: 'den', by: 'cave' },
  ],
  den: [{ to: 'heath', by: 'stairs_up' }],
  pastures: [
    { to: 'heath', side: 'south' },
    { to: 'burial', side: 'west' },
    { to: 'stonyfield', side: 'north' },
  ],
  burial: [{ to: 'pastures', side: 'east' }],
  stonyfield: [
    { to: 'pastures', side: 'south' },
    { to: 'quellwood', side: 'east' },
  ],
  harrowmere: [],
  quellwood: [
    { to: 'stonyfield', side: 'west' },
    { to: 'marsh', side: 'north' },
  ],
  marsh: [
    { to: 'quellwood', side: 'south' },
    { to: 'monastery', side: 'north' },
    { to: 'tower', by: 'tower' },
  ],
  tower: [
    { to: 'marsh', by: 'stairs_up' },
    { to: 'cellar', by: 'stairs_down' },
  ],
  cellar: [{ to: 'tower', by: 'stairs_up' }],
  monastery: [
    { to: 'marsh', by: 'gate' },
    { to: 'jail', by: 'stairs_down' },
  ],
  jail: [
    { to: 'monastery', by: 'stairs_up' },
    { to: 'catacomb', by: 'stairs_down' },
  ],
  catacomb: [
    { to: 'jail', by: 'stairs_up' },
    { to: 'lair', by: 'stairs_down' },
  ],
  lair: [{ to: 'catacomb', by: 'stairs_up' }],
  desert: [],
};
