/*
 * Builds a test map that sets props, doors, chargers, a hazard, lifts and vehicles side by side in
 * one tiled hall, with a small room, a sand strip and a pool next to it.
 */
import type { PropType } from '../rules/tables.ts';
import { PROPS } from '../rules/tables.ts';
import { Build, grid } from './util.ts';

/** One of everything, for tests and for looking at things. It is no chapter. */
export function hall() {
  // The single H cell at 15, 2 is the passage between the hall and the small room, and the first
  // door stands in it.
  const rows = grid(24, 20, ' ')
    .rect('H', 1, 1, 14, 12)
    .rect('R', 16, 1, 19, 4)
    .rect('H', 15, 2, 15, 2)
    .rect('s', 1, 14, 12, 18)
    .rect('~', 14, 14, 21, 18)
    .rows();
  const b = new Build(
    rows,
    {
      H: { t: 'tile', w: 'plaster', c: 6 },
      R: { t: 'wood', w: 'tile_green', c: 3.2, walled: true },
      s: { f: 0, t: 'sand', smooth: true, sand: true },
      '~': { f: -2.5, t: 'sand', wl: -0.2 },
    },
    'day',
    { x: 3, z: 3, yaw: 0 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun', 'pulsar', 'rpg', 'grenade', 'lurepod'] },
  );
  // Eight props to a row: number 10 lands at 4.8 by 6.7. The skipped ball still uses up its
  // number, so its place stays empty.
  for (const [at, type] of (Object.keys(PROPS) as PropType[]).entries())
    if (type !== 'dominion_ball') b.prop(type, 2 + (at % 8) * 1.4, 5.5 + Math.floor(at / 8) * 1.2, { tag: type });
  b.door(15, 2, 'e', { id: 'door' })
    .door(16, 4, 'n', { id: 'field', type: 'field' })
    .charger('health', 2, 1, 'n')
    .charger('suit', 3, 1, 'n')
    .charger('ammo', 4, 1, 'n')
    .button('button', 5, 1, 'n')
    .hazard('fire', 'fire', 13, 11, 13.5, 11.5, 0, 1)
    .seesaw(11, 10, { yPivot: 0.6, axis: 'x', len: 6, width: 1.4 })
    .lift('lift', 13, 2, 14, 3, 0.05, [0, 3, 0])
    .vehicle('buggy', 4, 16, 0)
    .vehicle('airboat', 17, 16, 0)
    .lamps('HR', 3, 2.9)
    .path('round', [2, 2], [10, 2], [10, 9])
    .cache(17, 3, 18, 4)
    .sign('ЗАЛ ПРОВЕРКИ', 6, 1, 'n')
    .item('medkit', 6, 3);
  return b.done();
}
