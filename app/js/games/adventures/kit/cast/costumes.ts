import type { Costume } from '../records.ts';
import { cops } from './cops.ts';
import { creatures } from './creatures.ts';
import { dorrin } from './dorrin.ts';
import { drovikCostume } from './drovik.ts';
import { family } from './family.ts';
import { flinder } from './flinder.ts';
import { people } from './people.ts';
import { plimbCostume } from './plimb.ts';
import { state } from './state.ts';
import { station } from './station.ts';
import { van } from './van.ts';

/** The figures that return in every case, by id. */
export const costumes: Readonly<Record<string, Costume>> = {
  drovik: drovikCostume,
  plimb: plimbCostume,
  /** Only his head. */
  head: { ...plimbCostume, h: 30, shadow: 0 },
  ...people,
  flinder,
  ...creatures,
  van,
  ...station,
  ...family,
  dorrin,
  ...state,
  ...cops,
};
