import { ANCHORS } from '../tables/anchors.ts';
import { ZONES } from '../tables/zones.ts';
import { stat } from './auras.ts';
import { MAX_LEVEL, sec } from './base.ts';
import { anchorSpot } from './nav.ts';
import type { GameEvent, Hero, Sheet, Spot } from './records.ts';
import { nearestMed } from './services.ts';
import { World } from './world.ts';

export interface Arrival extends Spot {
  zone: string;
  /** How high, for whoever was there before: a gallery or a lintel may lie over him. */
  y?: number;
}
interface Before {
  hero: Hero;
  world: World;
}

/** A hero steps into a zone, with his friends and the state that he left the last one in. */
export function enterZone(sheet: Sheet, at: Arrival, options: { seed: number; day: number }, before?: Before): World {
  const world = new World({ zone: at.zone, level: sheet.lvl, ...options });
  const hero = world.addHero(0, { sheet });
  for (const { id, after } of world.zone.npcs) {
    const npc = after && !sheet.done[after] && world.npcs().find((one) => one.id === id);
    if (npc) world.remove(npc.uid);
  }
  const { x, z, yaw, y = 50 } = at;
  Object.assign(hero, { x, z, yaw, y: Math.max(0, world.floorBelow(x, z, y, hero.r)) });
  if (!before) {
    hero.hp = stat(hero, 'maxHp');
    lieDown(hero);
    return world;
  }
  const { hp, res, energy, cds } = before.hero;
  const passed = before.world.state.tick;
  Object.assign(hero, { hp: Math.max(1, Math.min(hp, stat(hero, 'maxHp'))), res, energy });
  hero.cds = Object.fromEntries(Object.entries(cds).map(([id, tick]) => [id, Math.max(0, tick - passed)]));
  const friends = companionsOf(before.world, before.hero);
  if (friends.length) {
    const names = Object.fromEntries(friends.map(({ comp, name }) => [comp, name]));
    world.apply({ t: 'hire', seat: 0, ids: friends.map(({ comp }) => comp), names });
  }
  return world;
}

/** Whoever left while he was down is still down: nobody gets up by closing the game. */
function lieDown(hero: Hero): void {
  const { fallen } = hero.sheet;
  if (!fallen) return;
  delete hero.sheet.fallen;
  const { x, z, isGhost } = fallen;
  Object.assign(hero, { dead: !isGhost, ghost: isGhost, hp: Number(isGhost), corpse: { x, z } });
}

export function companionsOf(world: World, hero: Hero): Hero[] {
  const { party } = world.state;
  if (party?.owner !== hero.uid) return [];
  return party.members.map((uid) => world.byUid(uid)).filter((actor): actor is Hero => actor?.kind === 'hero');
}

export const travelOf = (events: readonly GameEvent[], hero: Hero): Arrival | undefined => {
  const event = events.find(({ k, uid }) => k === 'travel' && uid === hero.uid);
  return event && { zone: event.zone!, x: event.x!, z: event.z!, yaw: event.yaw ?? 0 };
};

/** Whoever slept well while he was away learns faster for a while. */
export function restOffline(sheet: Sheet, need: number, now: number): void {
  const { savedAt = 0, restOnSave } = sheet;
  if (savedAt > 0 && restOnSave && need && sheet.lvl < MAX_LEVEL) {
    const hours = Math.max(0, now - savedAt) / 3_600_000;
    sheet.rested = Math.min(need * 1.5, sheet.rested + (need * 0.05 * hours) / 8);
  }
  delete sheet.savedAt;
  delete sheet.restOnSave;
}
export const secondsOf = (ticks: number): number => ticks / sec(1);

/** Where he stands or lies; whoever leaves a fight wakes up at his anchor, or at the nearest bed. */
export function safeSpot(world: World, hero: Hero): Arrival {
  const { zone } = world.state;
  const round = (value: number, part: number) => Math.round(value * part) / part;
  if (!hero.inCombat || hero.corpse)
    return { zone, x: round(hero.x, 10), y: hero.y, z: round(hero.z, 10), yaw: round(hero.yaw, 100) };
  const bound = hero.sheet.anchors[hero.sheet.bind] && ANCHORS[hero.sheet.bind];
  if (bound) return { ...anchorSpot(bound, ZONES), yaw: 0 };
  const { x, z } = nearestMed(world, hero);
  return { zone, x, z, yaw: 0 };
}
