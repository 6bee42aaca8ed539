/*
 * Lists the patches of ground where anomalies lie and artifacts turn up. It is plain data: `field`
 * turns a short description into a full record, and `FIELDS` holds the results for whoever lays
 * them out. A field is tied to a named place by an offset, so it moves along when that place does.
 */
import type { AnomalyKind } from '../records.ts';

export interface Field {
  /**
   * Must be unique, since `place` is not: `slope` and `crater3` both hang on `kitehawk3`.
   */
  id: string;
  place: string;
  dx: number;
  dy: number;
  /**
   * Radius, in the same measure as the offset.
   */
  r: number;
  /** How many anomalies, of these kinds in turn. */
  n: number;
  /**
   * A kind may be repeated to make it more frequent. With eleven anomalies, `burnt` goes through
   * electra, draught, electra, stove and gets six electra, three draughts and two stoves.
   */
  types: readonly AnomalyKind[];
  arts: readonly string[];
  /** Artifacts on the first day, and after an emission. */
  first: number;
  /**
   * Separate from `first`: `slope` starts with one and has two afterwards.
   */
  later: number;
  /** Stays as it is through all emissions. */
  noRespawn?: boolean;
  fixedMarker?: string;
}
/**
 * Fills in one artifact for both counts when they are left out; a 0 that is written stays 0. It
 * neither takes nor returns `noRespawn` and `fixedMarker`, so an entry that needs them spreads the
 * result and adds its own, as `coils` and `bus` do.
 */
const field = ({
  id,
  place,
  dx,
  dy,
  r,
  n,
  types,
  arts,
  first = 1,
  later = 1,
}: {
  id: string;
  place: string;
  dx: number;
  dy: number;
  r: number;
  n: number;
  types: AnomalyKind[];
  /**
   * Names parted by exactly one space: 'spark_jar eel north' becomes three. A double space would
   * yield an empty name between them.
   */
  arts: string;
  first?: number;
  later?: number;
}): Field => ({ id, place, dx, dy, r, n, types, arts: arts.split(' '), first, later });

/**
 * `arts` is required even where nothing is to be found: `bus` names `spark_jar`, but both its
 * counts are 0. Radius and number together set how crowded a field is: `pit` spreads ten anomalies
 * over a radius of 32, `coils` nine over 19.
 */
export const FIELDS: readonly Field[] = [
  // The first one sits in a bus, and one meets it with a bolt in the hand.
  {
    ...field({
      id: 'bus',
      place: 'start',
      dx: -16,
      dy: -4,
      r: 4,
      n: 1,
      types: ['electra'],
      arts: 'spark_jar',
      first: 0,
      later: 0,
    }),
    fixedMarker: 'tutorial_bus',
  },
  field({
    id: 'shore',
    place: 'pumphouse',
    dx: -26,
    dy: 20,
    r: 8,
    n: 3,
    types: ['electra'],
    arts: 'tetherball spark_jar',
  }),
  field({
    id: 'burnt',
    place: 'kitehawk2',
    dx: 0,
    dy: 0,
    r: 27,
    n: 11,
    types: ['electra', 'draught', 'electra', 'stove'],
    arts: 'tetherball plumb spark_jar eel',
    first: 2,
    later: 2,
  }),
  field({
    id: 'roots',
    place: 'oakpine',
    dx: 0,
    dy: 0,
    r: 19,
    n: 8,
    types: ['draught', 'stove', 'lift'],
    arts: 'plumb ember tetherball',
    first: 2,
    later: 2,
  }),
  {
    ...field({
      id: 'coils',
      place: 'substation',
      dx: 0,
      dy: 0,
      r: 19,
      n: 9,
      types: ['electra'],
      arts: 'spark_jar eel north',
      first: 2,
      later: 2,
    }),
    noRespawn: true,
  },
  field({
    id: 'furnace',
    place: 'kiln',
    dx: 0,
    dy: 0,
    r: 25,
    n: 9,
    types: ['stove', 'stove', 'electra'],
    arts: 'ember samovar noon',
    first: 2,
    later: 2,
  }),
  field({ id: 'reeds', place: 'pond', dx: 8, dy: 14, r: 14, n: 4, types: ['echo', 'orchard'], arts: 'pickle amber' }),
  field({
    id: 'apples',
    place: 'farm',
    dx: -12,
    dy: 14,
    r: 16,
    n: 6,
    types: ['orchard'],
    arts: 'pickle amber',
    first: 2,
    later: 2,
  }),
  field({
    id: 'pit',
    place: 'quarry',
    dx: 0,
    dy: 0,
    r: 32,
    n: 10,
    types: ['draught', 'lift'],
    arts: 'plumb deepwater tetherball',
    first: 2,
    later: 2,
  }),
  field({
    id: 'object',
    place: 'bunker',
    dx: 10,
    dy: 12,
    r: 16,
    n: 6,
    types: ['electra', 'clock'],
    arts: 'north eel deepwater',
  }),
  field({
    id: 'deepfen',
    place: 'kitehawk5',
    dx: 0,
    dy: 0,
    r: 24,
    n: 8,
    types: ['clock', 'orchard', 'draught'],
    arts: 'deepwater lullaby amber',
    first: 2,
    later: 2,
  }),
  field({
    id: 'slope',
    place: 'kitehawk3',
    dx: 6,
    dy: -4,
    r: 20,
    n: 7,
    types: ['stove', 'electra'],
    arts: 'ember samovar eel',
    first: 1,
    later: 2,
  }),
  field({
    id: 'hulls',
    place: 'graveyard',
    dx: 0,
    dy: 10,
    r: 26,
    n: 7,
    types: ['electra', 'lift'],
    arts: 'spark_jar tetherball north',
    first: 2,
    later: 2,
  }),
  field({ id: 'ringing', place: 'bell', dx: 0, dy: 0, r: 16, n: 4, types: ['echo', 'clock'], arts: 'lullaby plumb' }),
  field({
    id: 'rafts',
    place: 'raft',
    dx: 22,
    dy: -18,
    r: 13,
    n: 4,
    types: ['clock', 'echo'],
    arts: 'amber tetherball',
  }),
  field({
    id: 'spill',
    place: 'tanks',
    dx: 0,
    dy: 0,
    r: 24,
    n: 9,
    types: ['stove', 'orchard'],
    arts: 'noon pickle samovar',
    first: 2,
    later: 2,
  }),
  field({ id: 'graves', place: 'chapel', dx: 14, dy: 12, r: 11, n: 3, types: ['clock'], arts: 'amber ember' }),
  field({
    id: 'gardens',
    place: 'dachas',
    dx: 12,
    dy: -16,
    r: 17,
    n: 7,
    types: ['orchard', 'echo'],
    arts: 'pickle lullaby amber',
    first: 1,
    later: 2,
  }),
  field({
    id: 'crater1',
    place: 'oakpine',
    dx: -64,
    dy: -68,
    r: 12,
    n: 6,
    types: ['stove', 'draught'],
    arts: 'ember plumb samovar',
    first: 1,
    later: 1,
  }),
  field({
    id: 'crater2',
    place: 'chapel',
    dx: -60,
    dy: 42,
    r: 10,
    n: 5,
    types: ['draught'],
    arts: 'plumb tetherball',
    first: 1,
    later: 1,
  }),
  field({
    id: 'crater3',
    place: 'kitehawk3',
    dx: -38,
    dy: 42,
    r: 13,
    n: 6,
    types: ['electra', 'draught'],
    arts: 'eel deepwater',
    first: 1,
    later: 1,
  }),
];
