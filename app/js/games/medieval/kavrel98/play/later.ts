import type { Random } from '#lib/random.ts';
import type { World } from '../move/world.ts';
import type { GameEvent, Place, Player, Spot, State } from '../types.ts';

type Answer<Extra = object> = ({ ok: true } & Extra) | { ok: false; why: string };

export interface SawnSpot {
  id: string;
  at: Spot;
}
/** What stands on a road and can be acted on. */
export type RoadAction =
  | { kind: 'store'; name: string }
  | { kind: 'tree'; spot: SawnSpot }
  | { kind: 'harness'; caravan: unknown; isLed: boolean }
  | { kind: 'cart'; caravan: unknown; cart: number; goods: readonly string[] };

/** Ox carts, the campaign and its three sides: each lays its module here, and whatever needs it is offered from then on. */
export interface Later {
  caravan: null | {
    KINDS: Readonly<Record<string, { name: string }>>;
    BELLS: number;
    FELL_TIME: number;
    ROAD_REACH: number;
    take(S: State, P: Player, caravan: unknown, cart: number, goods: string): Answer<{ silver?: number; kg?: number }>;
    fell(S: State, spot: string): boolean;
    lead(S: State, caravan: unknown): Answer;
    deposit(S: State, P: Player): { n: number; name: string } | null;
    hears(S: State, pos: ArrayLike<number>): { c: { id: number; kind: string }; at: Place; d: number }[];
    /** What is under the cross-hair, if it belongs to a road. */
    near(S: State, pos: Place, forward: Place): RoadAction | null;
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
    introGoal(S: State): string | null;
  };
  guard: null | {
    line(S: State): string | null;
    talked(S: State, role: string, list?: unknown): string | null;
    lootNote(S: State, id: string, n: number): void;
  };
  army: null | {
    ORDERS: Readonly<Record<string, { name: string }>>;
    TARGETS: Readonly<Record<string, { name: string }>>;
    line(S: State): string | null;
    introStep(S: State): string;
    introGoal(S: State): string | null;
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
  /** Steps of all of them, after everybody else's. */
  steps: ((S: State, dt: number, ctx: { W: World; rnd: Random }) => GameEvent[])[];
}

export const later: Later = { caravan: null, world: null, village: null, guard: null, army: null, steps: [] };
