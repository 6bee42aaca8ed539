/*
 * Keeps fires on the tile grid. Each fire is an entry in game.fires and an object in the world,
 * tied by the object's id, so both are made in startFire and dropped in removeFire. fireTick ages
 * the entries, calls for help, spreads flames, burns objects and sets people alight. Its chances
 * are multiplied by dt, so they count per game minute.
 */
import { bySex } from '#lib/by-sex.ts';
import { OBJECTS } from '../tables/objects.ts';
import type { Game } from './game.ts';
import type { Sim } from './sim.ts';
import { sheltered } from './weather.ts';

/**
 * A second call for the same tile and level returns at once, before it can frighten sim again.
 */
export function startFire(game: Game, x: number, y: number, sim: Sim | null, lv = 0): void {
  if (game.fires.some((fire) => fire.x === x && fire.y === y && fire.lv === lv)) return;
  const lot = game.world.lotAt(x, y);
  const ob = game.world.placeObject('fire', x, y, 0, { lot, lv });
  game.fires.push({ x, y, lv, t: game.t, id: ob.id, lot, alarmed: false });
  if (sim) {
    sim.addMood('scared', game.t);
    game.agenda.hardStop(sim);
    game.agenda.queue(sim, 'panic', sim);
  }
  // The new fire is already in the list, so a count of 1 means the first on this lot; later ones
  // there raise no second alarm.
  if (game.active && lot === game.active.lot && game.fires.filter((fire) => fire.lot === lot).length === 1) {
    game.notify('Пожар! Уведите своих подальше от огня.', { icon: 'm_fire', kind: 'fire', force: true });
    game.sound('fire_alarm');
  }
}

export function removeFire(game: Game, id: number): void {
  game.fires = game.fires.filter((fire) => fire.id !== id);
  if (game.world.objects.has(id)) game.world.removeObject(id);
  game.dirtyObjs();
}

/** It spreads to what burns, blackens it, frightens whoever is near, and dies down in the end. */
export function fireTick(game: Game, dt: number): void {
  const { world, luck } = game;
  // The loop runs over a copy, so fires started during this tick wait until the next one.
  for (const fire of [...game.fires]) {
    const age = game.t - fire.t;
    if (!fire.alarmed && age > 4) {
      fire.alarmed = true;
      // Where nobody plays, the neighbours have seen it first.
      const hasAlarm =
        fire.lot !== game.active?.lot ||
        world.objectsInLot(fire.lot, ({ t }) => OBJECTS[t]!.alarm === 'fire').length > 0;
      // One open call serves the whole game, whichever lot it names.
      if (hasAlarm && !game.services.some((one) => one.kind === 'firefighter' && !one.done))
        game.services.push({ kind: 'firefighter', at: game.t + 8, lot: fire.lot });
      for (const sim of game.dollhome.values()) {
        if (
          sim.dead ||
          sim.lot !== fire.lot ||
          sim.lv !== fire.lv ||
          !sim.isThere ||
          sim.isBaby ||
          Math.hypot(sim.x - fire.x, sim.y - fire.y) > 9
        )
          continue;
        if (sim.queue.some(({ key, user }) => key === 'panic' || key === 'extinguish' || user)) continue;
        // The brave always fight, cowards never do, and the rest do so half the time.
        const fights = sim.isGrown && (sim.has('brave') || (!sim.has('coward') && game.chance(0.5)));
        const ob = world.objects.get(fire.id);
        game.agenda.queueFront(sim, fights && ob ? 'extinguish' : 'panic', fights && ob ? ob : sim);
      }
    }
    const wet = game.isRaining && !sheltered(game, fire.x, fire.y, fire.lv);
    // With dt 0.5, rain puts out an unsheltered fire with chance 0.06; past 70 minutes it ends for
    // certain.
    if (age > 70 || (wet && luck() < 0.12 * dt) || (age > 25 && luck() < 0.012 * dt)) {
      removeFire(game, fire.id);
      if (!world.layer.ground[world.li(fire.x, fire.y, fire.lv)])
        world.placeObject('ash', fire.x, fire.y, 0, { lv: fire.lv, lot: fire.lot });
      continue;
    }
    if (game.fires.length < 14 && luck() < 0.035 * dt) {
      // Each offset is -1, 0 or 1. If both are 0, startFire ignores the fire's own tile.
      const [nx, ny] = [fire.x + Math.floor(luck() * 3) - 1, fire.y + Math.floor(luck() * 3) - 1];
      const burns = world.objAt(nx, ny, 'occ', fire.lv);
      if (world.lotAt(nx, ny) === fire.lot && burns && !OBJECTS[burns.t]!.build) startFire(game, nx, ny, null, fire.lv);
    }
    const ob = world.objAt(fire.x, fire.y, 'occ', fire.lv);
    if (ob && age > 12 && luck() < 0.05 * dt && !OBJECTS[ob.t]!.hidden && !OBJECTS[ob.t]!.build) {
      // Whoever sits on the object or has it as a target is stopped before it disappears.
      for (const sim of game.dollhome.values())
        if (sim.seatOf === ob.id || sim.queue.some(({ target }) => target === ob)) game.agenda.hardStop(sim);
      world.removeObject(ob.id);
      game.dirtyObjs();
      if (fire.lot === game.active?.lot)
        game.notify(`Сгорело: ${OBJECTS[ob.t]!.name}. Соседи говорят, оно и так не нравилось.`, {
          icon: 'm_fire',
          minor: true,
        });
    }
    // Distance is taken from the tile's centre, so somebody in the middle of the next tile, 1
    // away, is out of reach.
    for (const sim of game.dollhome.values()) {
      if (
        !sim.isThere ||
        sim.lv !== fire.lv ||
        sim.onFire ||
        sim.hasReward('fireproof') ||
        Math.hypot(sim.x - fire.x - 0.5, sim.y - fire.y - 0.5) > 0.8
      )
        continue;
      if (luck() < 0.12 * dt) setOnFire(game, sim);
    }
  }
}

export function setOnFire(game: Game, sim: Sim): void {
  if (sim.onFire || sim.hasReward('fireproof') || !sim.isGrown) return;
  sim.onFire = game.t;
  game.agenda.hardStop(sim);
  game.agenda.queue(sim, 'burn', sim);
  game.notify(`${sim.first} горит! Буквально. Воды!`, { sim, icon: 'm_fire' });
}

/**
 * Speaks up only once no fire is left on any lot, so the last one must be removed before this
 * call.
 */
export function fireOut(game: Game, sim: Sim): void {
  if (game.fires.length === 0) {
    game.notify(`${sim.first} погасил${bySex(sim, '', 'а')} огонь. Пахнет ужином.`, {
      sim,
      icon: 'm_fire',
      minor: true,
    });
    game.note(sim, { k: 'fire_out' });
  }
}
