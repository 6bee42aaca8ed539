import { clamp } from '#lib/numbers.ts';
import type { State } from './state.ts';

interface CoverRule {
  name: string;
  /** How much an honest piece of work calms people. */
  duty: number;
  /** How much it worries them to see what does not fit. */
  seen: number;
}

export const COVERS: Readonly<Record<string, CoverRule>> = {
  lisse: { name: 'Лисса, мастер по лампам', duty: 12, seen: 18 },
  porter: { name: 'носильщица с третьей пристани', duty: 10, seen: 15 },
};

export type Reason = 'word' | 'duty' | 'seen';

export function addSuspicion(state: State, add: number, _why: Reason): void {
  if (!state.cover) return;
  state.cover.sus = clamp(state.cover.sus + add, 0, 100);
  state.flags.suspicion = Math.round(state.cover.sus);
  if (state.cover.sus >= 100) state.flags.exposed = true;
}
