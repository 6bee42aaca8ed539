import type { Random } from '#lib/random.ts';
import type { World } from '../move/world.ts';
import type { GameEvent, Person, Place, Player, Spot, State, Steering } from '../types.ts';
import type { Caravan } from '../war/types.ts';
import type { Play } from './play.ts';
import type { Reply } from './talk.ts';

type Answer<Extra = object> = ({ ok: true } & Extra) | { ok: false; why: string };

export interface SawnSpot {
  id: string;
  at: Spot;
}
/** What stands on a road and can be acted on, and what a side can do where one stands. */
export type RoadAction =
  | { kind: 'store'; name: string }
  | { kind: 'tree'; spot: SawnSpot }
  | { kind: 'harness'; caravan: Caravan; isLed: boolean }
  | { kind: 'cart'; caravan: Caravan; cart: number; goods: readonly string[] }
  | { kind: 'deed'; text: string; act(play: Play): string }
  | { kind: 'table' };

/** Ox carts, the campaign and its three sides: each lays its module here, and whatever needs it is offered from then on. */
export interface Later {
  caravan: null | {
    KINDS: Readonly<Record<string, { name: string }>>;
    BELLS: number;
    FELL_TIME: number;
    ROAD_REACH: number;
    take(S: State, P: Player, caravan: Caravan, cart: number, goods: string): Answer<{ silver?: number; kg?: number }>;
    fell(S: State, spot: string): boolean;
    /** Takes the harness, or lets it go. */
    lead(S: State, caravan: Caravan): Answer;
    deposit(S: State, P: Player): { n: number; name: string } | null;
    /** Whoever is with one takes what his back holds. */
    friends(S: State, P: Player, caravan: Caravan, cart: number): readonly Person[];
    hears(S: State, pos: ArrayLike<number>): { c: { id: number; kind: string }; at: Place; d: number }[];
    /** What is under the cross-hair, if it belongs to a road. */
    near(play: Play, pos: Place, forward: Place): RoadAction | null;
  };
  world: null | {
    skip(S: State, ctx: { W: World; rnd: Random }, hours: number): number;
    nextTreasury(S: State): number | null;
    spyNews(S: State): boolean;
    readiness(S: State): number;
  };
  village: null | {
    deposit(S: State, P: Player, id: string, n?: number): Answer<{ n: number; gain: number }>;
    take(S: State, P: Player, id: string): Answer;
    build(S: State, id: string): Answer<{ name: string }>;
    rebuild(S: State, id: string): Answer<{ name: string }>;
    trap(S: State, P: Player, kind: 'pit' | 'snare'): string;
  };
  guard: null | {
    lootNote(S: State, id: string, n: number): void;
  };
  army: null | {
    ORDERS: Readonly<Record<string, { name: string }>>;
    TARGETS: Readonly<Record<string, { name: string }>>;
    introStep(S: State): string;
    introGoal(S: State): { text: string } | null;
    order(
      S: State,
      squad: number,
      kind: string,
      target: string,
      options: { W: World; lead: boolean },
    ): Answer<{ text: string; group?: unknown }>;
    startAssault(
      S: State,
      ctx: { W: World; rnd: Random },
      way: 'goat' | 'forest',
      events: GameEvent[],
    ): Answer<{ text: string }>;
  };
  /** What one is about now, and where. */
  goal: null | ((S: State) => { text: string; at?: Spot } | null);
  /** Until when nobody wants anything today. */
  nextHour: null | ((S: State) => number | null);
  /** How somebody walks who belongs to a cart, a group or a fire. */
  duty: null | ((p: Person, S: State, dt: number, W: World) => Steering | undefined);
  /** What somebody without a talk of his own says, and what can be answered. */
  says: null | ((play: Play, p: Person) => string | null);
  replies: null | ((play: Play, p: Person) => Reply[]);
  /** Steps of all of them, after everybody else's. */
  steps: ((S: State, dt: number, ctx: { W: World; rnd: Random; events: readonly GameEvent[] }) => GameEvent[])[];
}

export const later: Later = {
  caravan: null,
  world: null,
  village: null,
  guard: null,
  army: null,
  goal: null,
  nextHour: null,
  duty: null,
  says: null,
  replies: null,
  steps: [],
};
