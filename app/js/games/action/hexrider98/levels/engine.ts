/*
 * Builds the ferry's engine room and runs its steam vents. One table of vent positions places the
 * grates and lights when the area is built, and also picks where steam bursts during play. The
 * step function registered at the end takes its turn from the game clock, so no counter is kept
 * between steps.
 */
import { Builder } from '../rules/builder.ts';
import { away, hitFoe } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env } from '../rules/records.ts';
import { around, every, fire, gate, north, south, toEast, toWest, warm } from './parts.ts';

const vents = [
  [-6, 12],
  [6, 18],
  [-5, 25],
  [6, 32],
] as const;
/**
 * Seconds between two bursts, so a round of the four vents takes 9.6 seconds.
 */
const period = 2.4;

/** One valve after the other lets off steam, and whoever stands there goes up. */
function steam(game: Game): void {
  const { player, foes, t } = game;
  const turn = Math.floor(t / period);
  // The ring warns of the vent whose turn comes next. With t at 1.2 the turn is 0 and the ring
  // marks vent 1, at (6, 18), which bursts at 2.4 when the turn becomes 1.
  const [nx, nz] = vents[(turn + 1) % vents.length]!;
  if (every(game, period / 2)) game.ev({ t: 'explode', x: nx, y: 0.05, z: nz, r: 1.9, kind: 'ring' });
  if (!every(game, period)) return;
  const [x, z] = vents[turn % vents.length]!;
  const at = { x, z };
  game.ev({ t: 'explode', x, y: 0.4, z, r: 2.1, kind: 'tears' });
  game.sfx('wave', x, 0, z, 0.5);
  for (const foe of foes)
    if (foe.ground && away(foe, at) < 2.2 + foe.r)
      hitFoe(game, foe, { dmg: 16, up: 13, stun: 1, key: 'charge', kb: 0.5, fromX: x, fromZ: z });
  // Only a player on the ground and outside a special is thrown, so a burst cannot relaunch one
  // already in the air, and the style reward below is reached only after a launch.
  if (!player.ground || player.special || away(player, at) > 2.1) return;
  Object.assign(player, { vy: 14, ground: false, jumps: 1, st: 'move', move: undefined });
  game.styleHit('steam', 8, true);
}

/** Under the deck: the ferry has a temper, too. */
export function engine(usual: Partial<Env>): AreaDef {
  const b = new Builder();
  b.env(
    { ...usual, fog: [0.18, 0.09, 0.07], far: 46, sky: [0.5, 0.38, 0.34], sun: [0.2, 0.12, 0.1], air: 'sparks' },
    'Машинное отделение',
  );
  b.room(-11, 0, 11, 42, 9, { wall: 'rust', floor: 'iron', ceil: 'rust', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'deck:n').door('n', 0, 41.3, south, 'saloon:s', { need: 'fight_stokers' });
  for (const [x, z] of vents)
    b.block(x - 1.6, -0.9, z - 1.6, x + 1.6, 0.03, z + 1.6, 'grate').light(x, 1, z, fire, 1.3);
  for (const z of [8, 22, 36])
    for (const x of [-10, 10]) b.solid('pipes', x, z, 0.5, 5, x < 0 ? toEast : toWest).light(x * 0.8, 4, z, warm, 1.3);
  b.solid('gears', 0, 38, 0.6, 3, south).solid('furnace', -9.6, 30, 1.2, 4, toEast).light(-7, 1.6, 30, fire, 2);
  b.breaks('crate', 11, [-10, 4], [10, 4], [10, 39]).breaks('vase', 11, [-10, 39]);
  b.hint([-9, 2, 9, 7], 'Клапаны спускают пар по очереди. Встаньте на решётку, и вас подбросит к воздушным ариям.');
  b.fight(
    'stokers',
    [-10.4, 7, 10.4, 40],
    [
      [...around('hodul', 4, 0, 22, 6), ...around('pugalo', 2, 0, 26, 4)],
      [...around('frost', 2, 0, 22, 5), ...around('strelok', 2, 0, 33, 5)],
      [{ type: 'mega', x: 0, z: 28 }, ...around('claw', 3, 0, 20, 6)],
    ],
  );
  b.each(steam);
  return b.def;
}
