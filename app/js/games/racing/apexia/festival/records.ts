/** What a festival is made of: its races, rivals, trials on the road, boards, barns and clothes. */

export type Point = readonly [x: number, z: number];

export const EVENT_TYPES = ['sprint', 'circuit', 'dirt', 'drift', 'rush', 'night', 'special'] as const;
export type EventType = (typeof EVENT_TYPES)[number];

export interface EventDef {
  /** `prologue` and `finale` are two of them. */
  id: string;
  name: string;
  type: EventType;
  /** The way through the city; the first point is the start. */
  via: readonly Point[];
  laps: number;
  /** Rivals by their ids, in the order of the grid. */
  rivals: readonly string[];
  /** The hour and weather it is driven in; without them, those of the city. */
  hour?: number;
  weather?: string;
  /** An opponent with a way of his own. */
  special?: 'train' | 'plane';
  /** The wristband that lets one in, from 0 on. */
  band: number;
  /** The strongest car that is let in, by its index, and the one that is lent at the gate. */
  pi: number;
  loan: string;
  /** How much of their pace the rivals use here, so that a good driver can win on each level; 1 is all of it. */
  pace?: number;
  prize: number;
  /** The one place that everybody will remember. */
  place: string;
  /** Others on the road; 1 is an ordinary day. */
  traffic?: number;
}

export interface RivalDef {
  id: string;
  name: string;
  /** His car in the catalogue, and its paint. */
  car: string;
  c1: string;
  c2: string;
  /** 0 … 1: how near to the edge he goes, and how soon he lifts his foot for others. */
  nerve: number;
  manners: number;
  /** Four words at most: when he has beaten the player, and when he has not. */
  won: string;
  lost: string;
  /** What the others tell of him, and what he does not forgive. */
  habit: string;
  grudge: string;
}

export type StuntKind = 'zone' | 'trap' | 'jump' | 'drift';
export interface StuntDef {
  id: string;
  kind: StuntKind;
  name: string;
  /** Three thresholds, ascending. */
  stars: readonly [number, number, number];
  /** Where a trap or a jump is. */
  at?: Point;
  /** Where a zone begins and ends. */
  a?: Point;
  b?: Point;
}

/** Ids of boards for travelling begin with `ft`. */
export interface BoardDef {
  id: string;
  kind: 'xp' | 'ft';
  at: Point;
}

export interface BarnDef {
  id: string;
  car: string;
  door: Point;
  rumour: string;
}

export type Slot = 'top' | 'outer' | 'legs' | 'feet' | 'head' | 'eyes';

export interface ItemDef {
  id: string;
  slot: Slot;
  kind: string;
  name: string;
  cols: readonly string[];
  /** Nothing when it can only be earned. */
  price: number | null;
  reward?: string;
}

/** An item and the number of its colour. */
export type Worn = readonly [id: string, colour: number];
export type Outfit = Partial<Record<Slot, Worn | null>> & { band?: boolean };
