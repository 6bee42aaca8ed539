/*
 * Builds a quarry hall with a moving belt that ends in a press, and runs both. The function carry,
 * hung on the area, first shifts everybody who stands on the belt, then at every bite strikes
 * those inside the jaws. The two zones overlap, so the belt itself delivers its load.
 */
import { Builder } from '../rules/builder.ts';
import { hitFoe, hurtPlayer } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Zone } from '../rules/records.ts';
import { TICK } from '../rules/tables.ts';
import { isInside } from '../rules/world.ts';
import { around, every, fire, gate, north, south, toEast, toWest, warm } from './parts.ts';

const belt: Zone = [-4.6, 8, 4.6, 37];
/**
 * Begins at z 36 while the belt ends at 37. Without that shared metre, riders would be set down
 * short of the jaws.
 */
const jaws: Zone = [-4.6, 36, 4.6, 39.4];

/** The belt carries everybody to the jaws, and the jaws take whoever comes. */
function carry(game: Game): void {
  const { player, foes, rng } = game;
  // Foes ride faster than the player, 2.4 against 1.9 a second. From z 8 to the jaws at 36 that is
  // about 11.7 seconds for a foe and 14.7 for him. Anyone in the air is not moved.
  for (const one of [player, ...foes])
    if (one.ground && !one.dead && isInside(one, belt)) one.z += (one === player ? 1.9 : 2.4) * TICK;
  if (!every(game, 1.5)) return;
  game.sfx('slam', 0, 1, 37.6, 0.5);
  game.ev({ t: 'explode', x: 0, y: 0.1, z: 37.6, r: 2.6, kind: 'dust' });
  for (const foe of foes) {
    if (foe.dead || !isInside(foe, jaws)) continue;
    // The blow comes from z 41, behind the jaws, with a random step of 1 to either side so that
    // foes are not all struck along one line.
    hitFoe(game, foe, { dmg: 75, kb: 11, up: 7, knock: true, key: 'charge', fromX: foe.x + rng.sign(), fromZ: 41 });
    game.styleHit('jaws', 22);
  }
  // Foes are bitten in the air as well, but the player only on the ground, so a jump at the right
  // moment spares him.
  if (player.ground && isInside(player, jaws)) hurtPlayer(game, 9, undefined, { knock: true, kb: 8 });
}

/** Where the quarry chews its stones. */
export function crusher(usual: Partial<Env>): AreaDef {
  const b = new Builder();
  b.env({ ...usual, fog: [0.4, 0.37, 0.35], far: 52, air: 'dust' }, 'Дробилка');
  b.room(-12, 0, 12, 48, 8, { wall: 'cliff', floor: 'gravel', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'altar:out').door('n', 0, 47.3, south, 'nest:in', { need: 'fight_grist' });
  b.block(belt[0], -0.9, belt[1], belt[2], 0.05, 40, 'grate');
  for (const x of [-5, 5]) {
    b.block(x - 0.2, 0, 9, x + 0.2, 0.35, 35, 'rust');
    b.block(x * 0.94, 0, 36.2, x * 1.2, 4.4, 39.2, 'rust').prop('gears', x * 1.21, 37.7, x < 0 ? toWest : toEast, {
      y: 0.6,
    });
    b.light(x * 0.7, 1.6, 37.6, fire, 2);
  }
  b.block(-6, 4.2, 36, 6, 5.6, 39.4, 'rust', { top: 'iron' });
  // Nine teeth hang from the beam's underside at 4.2 down to 3.4. They are fixed boxes; the bite
  // is timed in carry.
  for (let tooth = -4; tooth <= 4; tooth += 1) b.block(tooth - 0.3, 3.4, 37.2, tooth + 0.3, 4.2, 38.2, 'iron');
  b.solid('crane', -10, 14, 0.3, 8, 1).solid('furnace', 10, 43, 1.4, 4, toWest).light(7.6, 1.8, 43, fire, 1.6);
  b.light(-8, 4, 18, warm, 1.3).light(8, 4, 26, warm, 1.3);
  b.breaks('rockpile', 10, [-10, 6], [10, 8], [10, 32], [-10, 44]).breaks('crate', 8, [-10, 30]);
  b.hint([-9, 2, 9, 7], 'Лента едет в челюсти. Челюсти не спрашивают, кто хороший: толкайте к ним врагов.');
  b.fight(
    'grist',
    [-11.4, 8, 11.4, 45],
    [
      around('pugalo', 6, 0, 24, 7),
      [...around('hodul', 4, 0, 22, 7), ...around('strelok', 2, 0, 16, 6)],
      [{ type: 'mega', x: 0, z: 16 }, ...around('claw', 3, 0, 24, 7)],
      [...around('latnik', 3, 0, 20, 7), ...around('pes', 3, 0, 26, 8)],
    ],
  );
  b.each(carry);
  return b.def;
}
