/*
 * Builds a room where weight fails for a while every 15 seconds, and runs that rhythm. The
 * function float is hung on the area with each and works from the game clock: a warning, one kick
 * that throws standing foes up, then a steady upward push on whoever is in the air. The builder
 * below only furnishes the room and sets its fight.
 */
import { Builder } from '../rules/builder.ts';
import { setState } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env } from '../rules/records.ts';
import { TICK } from '../rules/tables.ts';
import { around, cold, every, gate, green, north, south, toEast, toWest } from './parts.ts';

/** How often the doctor lets the pressure fall, and for how long nobody then weighs anything. */
const [period, lasts] = [15, 6.5];

function float(game: Game): void {
  const { player, foes, t } = game;
  const since = t % period;
  // True for a single tick, the one in which since passes 13.6; without the second test the
  // message and sound would repeat until the period ends. Outside a fight there is no warning.
  if (since > period - 1.4 && since - TICK <= period - 1.4 && game.fight) {
    game.msg('Давление падает… Пол сейчас отпустит!', 1.6);
    game.sfx('swell');
  }
  if (every(game, period)) {
    game.ev({ t: 'explode', x: player.x, y: player.y + 0.1, z: player.z, r: 11, kind: 'ring' });
    game.sfx('cloak');
    // Only foes standing on the ground are thrown. Their attack is dropped and their token given
    // back, since a foe in the air would otherwise keep holding it.
    for (const foe of foes) {
      if (foe.dead || foe.def.flies || foe.spawnT > 0 || !foe.ground) continue;
      Object.assign(foe, { vy: 9, ground: false, atk: undefined });
      game.tokens.delete(foe.id);
      setState(foe, 'air', 1);
    }
  }
  // The first 6.5 seconds after zero are left out by t < period, as no kick came before them. The
  // push thus runs from 15 to 21.5, then from 30 to 36.5.
  if (t < period || since > lasts) return;
  // The player is not lifted from the floor, only helped once he has jumped, and not during a
  // special.
  if (!player.ground && player.special === undefined) player.vy += 11 * TICK;
  for (const foe of foes) if (!foe.ground && !foe.dead && !foe.def.flies) foe.vy += 9 * TICK;
}

/** A cure for gravity. */
export function chamber(usual: Partial<Env>): AreaDef {
  const b = new Builder();
  b.env({ ...usual, fog: [0.12, 0.2, 0.26], far: 48, sky: [0.4, 0.54, 0.62], sun: [0.2, 0.26, 0.3] }, 'Барокамера');
  b.room(-15, 0, 15, 42, 12, {
    wall: 'labmetal',
    floor: 'tilefloor',
    ceil: 'labmetal',
    gaps: { s: [gate(0)], n: [gate(0)] },
  });
  b.door('s', 0, 0.7, north, 'tanks:n').door('n', 0, 41.3, south, 'office:s', { need: 'fight_weight' });
  for (const z of [9, 21, 33])
    for (const x of [-13, 13])
      b.solid('pipes', x, z, 0.6, 5, x < 0 ? toEast : toWest).light(x * 0.8, 4, z, z === 21 ? green : cold, 1.8);
  b.solid('tank', -9, 38, 1.1, 5).solid('tank', 9, 38, 1.1, 5).light(0, 6, 37, green, 1.6);
  b.breaks('vase', 10, [-13, 5], [13, 5]).breaks('chair', 7, [-6, 12], [7, 15], [-8, 27], [6, 30]);
  b.hint([-9, 2, 9, 7], 'Доктор лечит от тяжести. Когда пол отпустит, прыгайте и пойте в воздухе: там дороже.');
  b.fight(
    'weight',
    [-14.4, 7, 14.4, 40],
    [
      [...around('plaksa', 3, 0, 22, 8), ...around('pugalo', 4, 0, 22, 6)],
      [...around('claw', 3, 0, 22, 7), ...around('strelok', 2, 0, 32, 7)],
      [...around('latnik', 3, 0, 22, 8), ...around('balerina', 1, 0, 26, 0)],
      [{ type: 'mega', x: 0, z: 28 }, ...around('frost', 2, 0, 20, 6)],
    ],
  );
  b.each(float);
  return b.def;
}
