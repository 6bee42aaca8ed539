/*
 * Builds the state a new game begins with: the chosen hero as player, the people of the land, two
 * chairs, and a clock set to hour 8 of day 1. The hero is settled first, because kit, fight and
 * bag are made from that one answer; the people are then placed in the world passed in. Much of
 * the rest begins null or empty, so code that reads it has to allow for that.
 */
import { farFrom } from '../core.ts';
import { garrison, strawman } from '../flesh/body.ts';
import { STARTS_AT, STRAWMEN } from '../land/places.ts';
import { body as movement } from '../move/move.ts';
import type { World } from '../move/world.ts';
import { HEROES } from '../tables/people.ts';
import type { Look, Player, State, Team } from '../types.ts';
import { townsfolk } from './folk.ts';
import { later } from './later.ts';
import { heroFight, heroKit, lookOf, startBag } from './save.ts';

export const STARTS: Readonly<Record<Team, { line: string }>> = {
  elf: { line: 'Корни. Каша стынет, а вы проспали. Левая щека ещё в складках от подушки.' },
  guard: { line: 'Дворец. Горн был давно. Сапог жмёт, завтрак кончается.' },
  villain: { line: 'Форт. Спина затекла, котёл уже скребут. Идите, пока скребут.' },
};

export interface StartOptions {
  side: Team;
  hero: string;
  look?: Look | undefined;
  /**
   * Kept for the villain alone, where null or an empty string falls back to the hero's own name.
   * For the other sides the player's name stays null.
   */
  name?: string | null;
  /**
   * Used when the player is not the villain; a villain's campaign takes the player's own name
   * instead.
   */
  villainName?: string | null;
  seed?: number;
}

export function start(W: World, { side, hero, look, name = null, villainName = null, seed = 1 }: StartOptions): State {
  // A hero who is unknown or belongs to another side gives way to the side's default. Asking for a
  // guard's hero with side `elf` yields `elf.m`, so the key used below fits the side.
  const known = HEROES[hero]?.kit.side === side ? hero : `${side}.m`;
  const kit = heroKit(known, look);
  const { at, yaw } = STARTS_AT[side];
  const player: Player = {
    kit,
    look: look ?? lookOf(kit),
    fight: heroFight(known),
    mv: movement(W, at[0], at[1], yaw),
    bag: startBag(known),
    team: side,
    name: side === 'villain' ? name || HEROES[known]!.name : null,
    pitch: 0,
    mode: 'first',
    worn: {},
  };
  // The sides keep their own rosters; the outpost has its two all the same.
  const guards = garrison(W, 1).filter(
    ({ team, mv }) => !later.village || team === 'watch' || farFrom(mv.pos, [988, 310]) < 20,
  );
  const straw = STRAWMEN.map(({ at: [x, z], face }, k) => strawman(guards.length + 1 + k, x, z, face, W));
  const folk = townsfolk(W, guards.length + straw.length + 1, 8);
  const people = [...guards, ...straw, ...folk];
  return {
    player,
    people,
    bodies: [],
    parts: [],
    items: [],
    blood: [],
    bloodVersion: 0,
    chairs: [
      { id: people.length + 1, pos: [900, W.groundAt(900, 944, 9), 944], yaw: 2, speed: 0, pusher: null },
      {
        id: people.length + 2,
        pos: [1186, W.groundAt(1186, 730, W.terrain.heightAt(1186, 730) + 0.5), 730],
        yaw: 1,
        speed: 0,
        pusher: null,
      },
    ],
    missiles: [],
    stuck: [],
    squad: null,
    standing: { service: 0, respect: 0, loyalty: 0 },
    beasts: [],
    carcasses: [],
    fauna: null,
    relations: {},
    prey: {},
    econ: null,
    law: null,
    caravans: null,
    world: null,
    visited: [],
    heard: [],
    village: null,
    campaign: { side, villainName: side === 'villain' ? player.name : villainName },
    guard: null,
    army: null,
    day: 1,
    hour: 8,
    time: 0,
    seed,
    chance: seed * 7919 + 1,
    wxForce: null,
    nextId: people.length + 3,
    version: 1,
    smokes: [],
    rescue: null,
    tale: { marks: {}, errands: {}, lesson: null },
  };
}
