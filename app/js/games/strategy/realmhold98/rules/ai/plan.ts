import type { GameEvent, GameState } from '../types.ts';

/** What a computer player keeps in mind during its turn. */
export interface TurnPlan {
  pid: number;
  /** The main hero. */
  main: number | null;
  /** Towns that an enemy could take. */
  threats: number[];
  level: { days: number };
}

export const AI = {
  heroGold: 500,
  /** Share of gold that is kept for a wished building. */
  keep: 0.6,
  rich: 5000,
  raiseWorth: 40,
  mostCaravans: 3,
  reforges: 6,
  explore: 14,
  secondArmy: 6000,
  garrisonShare: 0.15,
  mainRange: 22,
  /** How near an enemy keeps a hero at home. */
  guardRange: 15,
  ringMargin: 6,
  dealGold: 1.5,
  lossMain: 0.3,
  lossOther: 0.2,
  threatDays: 2,
  heroDecisions: 14,
} as const;

export interface Turn extends TurnPlan {
  state: GameState;
  events: GameEvent[];
}
