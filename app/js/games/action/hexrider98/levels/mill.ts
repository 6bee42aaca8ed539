/*
 * Builds the rolling mill and drives its two loose blades. They are placed at rest as things of
 * kind gyro, and the step function registered at the end finds them by that kind, sets them going
 * while a fight is on and stops them when none is. No other state is kept: a blade's own velocity
 * decides what happens to it next.
 */
import { Builder } from '../rules/builder.ts';
import { away, hurtPlayer } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env } from '../rules/records.ts';
import { TICK } from '../rules/tables.ts';
import { around, fire, gate, north, south, toEast, toWest } from './parts.ts';

/** As long as somebody fights here, the mill runs: two blades that know neither friend nor foreman. */
function grind(game: Game): void {
  const { player, objs, fight } = game;
  for (const blade of objs) {
    if (blade.kind !== 'gyro') continue;
    // Measured before the changes below, so a blade set off in this step still counts as slow in
    // the hit test.
    const pace = Math.hypot(blade.vx ?? 0, blade.vz ?? 0);
    if (!fight) {
      Object.assign(blade, { moving: false, vx: 0, vz: 0 });
      continue;
    }
    // Whoever has struck it sends it off faster; after a while it is back at its pace.
    if (pace < 0.5) Object.assign(blade, { moving: true, vx: blade.x > 0 ? -6 : 6, vz: 2.4 });
    else if (pace < 6) {
      // Both parts grow by the same factor, which keeps the direction. From pace 3 it takes about
      // a third of a second to get back to 6, where the push ends.
      blade.vx! *= 1 + 2 * TICK;
      blade.vz! *= 1 + 2 * TICK;
    }
    blade.moving = true;
    // The limit spares the player from a blade knocked up to 8 or more. The starting pace,
    // hypot(6, 2.4) or about 6.5, lies below it and hurts.
    if (pace < 8 && player.ground && away(player, blade) < 1.2)
      hurtPlayer(game, 9, undefined, { knock: true, kb: 7, up: 5 });
  }
}

export function mill(usual: Partial<Env>): AreaDef {
  const b = new Builder();
  b.env({ ...usual, fog: [0.26, 0.1, 0.07], far: 54 }, 'Прокатный стан');
  b.room(-15, 0, 15, 42, 9, { wall: 'brick', floor: 'iron', ceil: 'rust', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'bridge:out').door('n', 0, 41.3, south, 'pouring:in', { need: 'fight_rolls' });
  for (const z of [10, 21, 32])
    for (const x of [-14, 14])
      b.prop('gears', x, z, x < 0 ? toEast : toWest, { y: 1 }).light(x * 0.86, 2.4, z, fire, 1.9);
  for (const z of [11, 22, 33]) b.light(0, 6, z, [1, 0.7, 0.46], 2.2);
  for (const [x, z] of [
    [-7, 15],
    [7, 27],
  ] as const)
    b.thing({ kind: 'gyro', x, y: 0, z, r: 0.9, vx: 0, vz: 0, spin: 0, moving: false, t: 0 });
  b.breaks('crate', 10, [-13, 4], [13, 4], [13, 39], [-13, 39]);
  b.hint([-9, 2, 9, 7], 'Стан работает, пока есть кому мешать. Бегущий клинок можно отбить мечом: в кого-нибудь.');
  b.fight(
    'rolls',
    [-14.4, 7, 14.4, 40],
    [
      [...around('pugalo', 5, 0, 22, 7), ...around('strelok', 2, 0, 32, 7)],
      [...around('claw', 4, 0, 22, 7)],
      [...around('latnik', 3, 0, 22, 7), ...around('hodul', 2, 0, 26, 8)],
    ],
  );
  b.each(grind);
  return b.def;
}
