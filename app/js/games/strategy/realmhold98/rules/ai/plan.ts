import type { GameEvent, GameState, Hero, MapObject } from '../types.ts';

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
  errand: 60000,
  breakOut: 15000,
  /** What new ground is worth to whoever has only the screen to go by: to the leader, and to his helpers. */
  lookAround: [30000, 6000],
  /** Until then nobody takes a neighbour's town. */
  truceDay: 8,
  /** The same for a person's towns in the first chapters of a campaign. */
  peace: [43, 36],
  /** From when on whoever is strong enough looks for the others. */
  warDay: 15,
} as const;

/** How early the computer attacks: until this day no enemy takes this player's towns. */
export const truceOf = ({ campaign, players }: GameState, owner: number): number =>
  (players[owner]!.human && campaign && AI.peace[campaign.mission]) || AI.truceDay;

/** What somebody wants of this turn besides growing strong. */
export interface Errands {
  /** Places, guards and heroes that are worth any detour. */
  seeks?(target: MapObject | Hero): boolean;
  /** Whoever is better left alone. */
  spares?(target: MapObject | Hero): boolean;
  /** Buildings that come first. */
  builds?: readonly string[];
  /** Towns spend nothing today, or nothing but the gold for recruits. */
  saves?: 'all' | 'goods' | undefined;
  /** Knows no more of the land than the screen shows to a person. */
  byScreen?: boolean;
}

export interface Turn extends TurnPlan {
  state: GameState;
  events: GameEvent[];
  errands: Errands;
}
