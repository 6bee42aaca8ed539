// node tools/league.mjs app/js/games/medieval/kavrel98/bot/duels.ts --seeds 200: how every weapon does against every other.
import { member } from '../flesh/body.ts';
import { fighter } from '../flesh/combat-record.ts';
import * as Flora from '../land/flora.ts';
import * as Terrain from '../land/terrain.ts';
import { World } from '../move/world.ts';
import { Play, rest } from '../play/play.ts';
import { start } from '../play/start.ts';
import { WEAPONS } from '../tables/weapons.ts';
import type { Fighter, State } from '../types.ts';

/**
 * Shared by whoever calls country, so a change to the world made in one duel or life is still
 * there in the next.
 */
let world: World | undefined;
/** The country, made once. */
export function country(): World {
  if (!world) {
    const T = Terrain.build();
    world = new World(T, Flora.build(T));
  }
  return world;
}

/** A meadow on which nobody else is. */
const ring = [1130, 1090] as const;
const patience = 60;
/**
 * Holds one start state, made by the first duel. The spread below copies only its top level: what
 * is not replaced there is shared between duels.
 */
const bare: State[] = [];

/** Two people in shirts fight until one lies there; answers 1, −1, or 0 when both grow tired. */
export function duel(one: Partial<Fighter>, other: Partial<Fighter>, seed: number): number {
  const W = country();
  bare[0] ??= start(W, { side: 'guard', hero: 'guard.m', seed: 1 });
  const S: State = {
    ...bare[0],
    chance: seed * 7919 + 1,
    time: 0,
    people: [],
    bodies: [],
    parts: [],
    items: [],
    blood: [],
    beasts: [],
    missiles: [],
    stuck: [],
    carcasses: [],
  };
  // The two stand 3.4 apart and face each other. The gear overrides the soldier's defaults, but
  // hostile comes last: 901 − 0 and 901 − 1 point each at the other's id.
  S.people = [one, other].map((gear, at) => {
    const p = member(900 + at, 'merc', ring[0] + at * 3.4, ring[1], at ? -Math.PI / 2 : Math.PI / 2, W);
    Object.assign(p.kit, { armor: [], head: null });
    p.sack = [];
    p.fight = { ...fighter({ exp: 'soldier' }), ...gear, hostile: 901 - at };
    return p;
  });
  // The player has to exist, but is put 70 away from the ring.
  S.player = { ...S.player, mv: { ...S.player.mv, pos: [ring[0], 0, ring[1] + 70] } };
  const play = new Play(S, W);
  for (let step = 0; step < patience * 60; step++) {
    play.step(1 / 60, rest());
    play.events.length = 0;
    // Who has gone from the list, is down or means to flee has lost. If both drop out in the same
    // step the difference is 1 − 1 or 0 − 0, so that too counts as a draw.
    const isUp = [900, 901].map((id) => S.people.some((p) => p.id === id && !p.fight.down && p.brain?.plan !== 'flee'));
    if (!isUp[0] || !isUp[1]) return Number(isUp[0]) - Number(isUp[1]);
  }
  return 0;
}

export const sides: Readonly<Record<string, Partial<Fighter>>> = Object.fromEntries(
  Object.keys(WEAPONS).map((weapon) => [weapon, { weapon }]),
);
export const meet = duel;
