import { HEART } from '../tables/constants.ts';
import { grid, isFree } from './ground.ts';
import * as Heroes from './heroes.ts';
import * as MapData from './map-data.ts';
import type { GameEvent, GameState, Hero, Place } from './types.ts';

// The Heart of the eighth moon: it lies in the ground, is carried, and comes home. It is never lost.

/** The nearest ground that somebody can stand and dig on. */
function groundNear({ map }: GameState, { l, c, r }: Place, isOpen: (c: number, r: number) => boolean): Place {
  let found: Place = { l, c, r };
  let least = Number.POSITIVE_INFINITY;
  for (let row = 0; row < map.h; row++)
    for (let column = 0; column < map.w; column++) {
      const away = (column - c) ** 2 + (row - r) ** 2;
      if (away >= least || MapData.groundCost(map, l, column, row) === 0 || !isOpen(column, row)) continue;
      least = away;
      found = { l, c: column, r: row };
    }
  return found;
}

/** It falls where its bearer leaves the game: to whoever has beaten him, or back into the ground. */
export function dropHeart(state: GameState, bearer: Hero, winner: Hero | null, events: GameEvent[]): void {
  if (!bearer.heart) return;
  bearer.heart = false;
  state.ver++;
  if (winner) {
    winner.heart = true;
    events.push({ t: 'heartFound', hero: winner.id });
    return;
  }
  const { block } = grid(state, bearer.l);
  const isOpen = (c: number, r: number) => !block[MapData.idx(state.map, c, r)];
  state.map.heart = { ...groundNear(state, bearer, isOpen), taken: false };
  events.push({ t: 'heartFell' });
}

/** Digs for the Heart with a whole day's strength. */
export function dig(state: GameState, hero: Hero): { ok: boolean; why?: string; ev: GameEvent[] } {
  const { heart } = state.map;
  if (hero.steps < Heroes.daySteps(state, hero) - 1e-6) return { ok: false, why: 'Копать начинают с утра', ev: [] };
  if (!isFree(state, hero.l, hero.c, hero.r) && MapData.groundCost(state.map, hero.l, hero.c, hero.r) === 0)
    return { ok: false, why: 'Здесь не копается', ev: [] };
  hero.steps = 0;
  state.ver++;
  if (heart && !heart.taken && heart.l === hero.l && heart.c === hero.c && heart.r === hero.r) {
    heart.taken = true;
    hero.heart = true;
    return { ok: true, ev: [{ t: 'heartFound', hero: hero.id }] };
  }
  return { ok: true, ev: [{ t: 'note', text: 'Только земля и корни', color: '#ff9080' }] };
}

export const menhirsOf = ({ map }: Pick<GameState, 'map'>): number => map.objs.filter(({ t }) => t === 'menhir').length;

export interface HeartArea extends Place {
  /** `c` and `r` are its middle. */
  size: number;
}
/** Where a player has to look: each menhir narrows it, and the last one tells the very cell. */
export function heartArea(state: GameState, player: number): HeartArea | null {
  const { heart } = state.map;
  const found = state.players[player]!.menhirs.length;
  if (!heart || heart.taken || found === 0) return null;
  const share = 1 - found / Math.max(1, menhirsOf(state));
  const size = Math.max(1, Math.round(HEART.box * 3 * share));
  const [dc, dr] = state.heartBox;
  return { l: heart.l, c: heart.c + Math.round(dc * share), r: heart.r + Math.round(dr * share), size };
}
