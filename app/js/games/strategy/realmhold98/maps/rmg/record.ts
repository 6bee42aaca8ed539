import type { FactionId, MapObject, WorldMap } from '../../rules/types.ts';

// What a map is made from while it is being made by chance.

export const TAU = Math.PI * 2;
export type Water = 'none' | 'few' | 'many';
export type Strength = 'weak' | 'normal' | 'strong';
export type ZoneClass = 'start' | 'side' | 'center' | 'sea';
export type BorderKind = 'water' | 'rock' | 'thicket';

/** A step that gives up: the next seed is tried. */
export class GeneratorFailure extends Error {}
export const giveUp = (why: string): never => {
  throw new GeneratorFailure(why);
};

export interface Zone {
  id: number;
  cls: ZoneClass;
  /** Its role in the template. */
  proto: string;
  tier: number;
  l: number;
  wedge: number;
  player: number | null;
  town: boolean;
  /** Its seed, as a share of the side. */
  x: number;
  y: number;
  /** Of an island, in cells. */
  radius: number | null;
  sea: boolean;
  base: string;
  all: number[];
  cx: number;
  cy: number;
  anchors: number[];
  hub: number | null;
  townObj: MapObject | null;
  doors: MapObject[];
  shore: boolean;
}

export interface Rules {
  wedges: number;
  a0: number;
  crossWedge: boolean;
  sea?: boolean;
  islands?: boolean;
  underCross?: boolean;
}
export interface Pass {
  a: Zone;
  b: Zone;
  /** From the side of `a` to that of `b`. */
  path: number[];
  mid: number;
  guard?: number;
}

export interface Generator {
  w: number;
  n: number;
  rng: () => number;
  factions: FactionId[];
  water: Water;
  power: number;
  rules: Rules;
  hasUnder: boolean;
  zones: Zone[];
  ties: [Zone, Zone][];
  stairs: [Zone, Zone][];
  /** By level, for every cell. */
  zone: Int16Array[];
  border: Uint8Array[];
  shared: Map<number, number>[];
  protoGround: Map<string, string>;
  kinds: Map<number, BorderKind>;
  seaMap: boolean;
  sea: Uint8Array[];
  solid: Uint8Array[];
  /** 1 where the ground can be walked; settled once all passes are cut. */
  firm: Uint8Array[];
  door: Int32Array[];
  keep: Uint8Array[];
  mob: Uint8Array[];
  home: Map<number, number>;
  M: WorldMap;
}

export const pairKey = (a: number, b: number): number => Math.min(a, b) * 1000 + Math.max(a, b);
export const isIsland = (zone: Zone): boolean => zone.radius !== null;
export const clamp = (value: number, least: number, most: number): number => Math.max(least, Math.min(most, value));

export function addZone(
  g: Generator,
  proto: string,
  [x, y]: readonly [number, number],
  more: Partial<Zone> = {},
): Zone {
  const zone: Zone = {
    id: g.zones.length,
    cls: 'side',
    proto,
    tier: 2,
    l: 0,
    wedge: 0,
    player: null,
    town: false,
    x,
    y,
    radius: null,
    sea: false,
    base: 'meadow',
    all: [],
    cx: 0,
    cy: 0,
    anchors: [],
    hub: null,
    townObj: null,
    doors: [],
    shore: false,
    ...more,
  };
  g.zones.push(zone);
  return zone;
}

/** The cells around one, with those of the corners or without. */
export function around(w: number, cell: number, act: (next: number, isSlant: boolean) => void): void {
  const [c, r] = [cell % w, Math.floor(cell / w)];
  for (let dr = -1; dr <= 1; dr++)
    for (let dc = -1; dc <= 1; dc++) {
      if ((dc === 0 && dr === 0) || c + dc < 0 || r + dr < 0 || c + dc >= w || r + dr >= w) continue;
      act(cell + dr * w + dc, dc !== 0 && dr !== 0);
    }
}
