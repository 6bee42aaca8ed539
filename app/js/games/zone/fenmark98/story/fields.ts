import type { AnomalyKind } from '../records.ts';

export interface Field {
  id: string;
  place: string;
  dx: number;
  dy: number;
  r: number;
  /** How many anomalies, of these kinds in turn. */
  n: number;
  types: readonly AnomalyKind[];
  arts: readonly string[];
  /** Artifacts on the first day, and after an emission. */
  first: number;
  later: number;
  /** Stays as it is through all emissions. */
  noRespawn?: boolean;
  fixedMarker?: string;
}
const field = (
  id: string,
  place: string,
  dx: number,
  dy: number,
  r: number,
  n: number,
  types: AnomalyKind[],
  arts: string,
  first = 1,
  later = 1,
): Field => ({ id, place, dx, dy, r, n, types, arts: arts.split(' '), first, later });

export const FIELDS: readonly Field[] = [
  // The first one sits in a bus, and one meets it with a bolt in the hand.
  { ...field('bus', 'start', -16, -4, 4, 1, ['electra'], 'spark_jar', 0, 0), fixedMarker: 'tutorial_bus' },
  field('shore', 'pumphouse', -26, 20, 8, 3, ['electra'], 'tetherball spark_jar'),
  field(
    'burnt',
    'kitehawk2',
    0,
    0,
    27,
    11,
    ['electra', 'draught', 'electra', 'stove'],
    'tetherball plumb spark_jar eel',
    2,
    2,
  ),
  field('roots', 'oakpine', 0, 0, 19, 8, ['draught', 'stove', 'lift'], 'plumb ember tetherball', 2, 2),
  { ...field('coils', 'substation', 0, 0, 19, 9, ['electra'], 'spark_jar eel north', 2, 2), noRespawn: true },
  field('furnace', 'kiln', 0, 0, 25, 9, ['stove', 'stove', 'electra'], 'ember samovar noon', 2, 2),
  field('reeds', 'pond', 8, 14, 14, 4, ['echo', 'orchard'], 'pickle amber'),
  field('apples', 'farm', -12, 14, 16, 6, ['orchard'], 'pickle amber', 2, 2),
  field('pit', 'quarry', 0, 0, 32, 10, ['draught', 'lift'], 'plumb deepwater tetherball', 2, 2),
  field('object', 'bunker', 10, 12, 16, 6, ['electra', 'clock'], 'north eel deepwater'),
  field('deepfen', 'kitehawk5', 0, 0, 24, 8, ['clock', 'orchard', 'draught'], 'deepwater lullaby amber', 2, 2),
  field('slope', 'kitehawk3', 6, -4, 20, 7, ['stove', 'electra'], 'ember samovar eel', 1, 2),
  field('hulls', 'graveyard', 0, 10, 26, 7, ['electra', 'lift'], 'spark_jar tetherball north', 2, 2),
  field('ringing', 'bell', 0, 0, 16, 4, ['echo', 'clock'], 'lullaby plumb'),
  field('rafts', 'raft', 22, -18, 13, 4, ['clock', 'echo'], 'amber tetherball'),
  field('spill', 'tanks', 0, 0, 24, 9, ['stove', 'orchard'], 'noon pickle samovar', 2, 2),
  field('graves', 'chapel', 14, 12, 11, 3, ['clock'], 'amber ember'),
  field('gardens', 'dachas', 12, -16, 17, 7, ['orchard', 'echo'], 'pickle lullaby amber', 1, 2),
  field('crater1', 'oakpine', -64, -68, 12, 6, ['stove', 'draught'], 'ember plumb samovar', 1, 1),
  field('crater2', 'chapel', -60, 42, 10, 5, ['draught'], 'plumb tetherball', 1, 1),
  field('crater3', 'kitehawk3', -38, 42, 13, 6, ['electra', 'draught'], 'eel deepwater', 1, 1),
];
