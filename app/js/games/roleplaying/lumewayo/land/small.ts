/*
 * Lays out two small zones by hand. Each function starts a fresh Plan, puts floor, walls,
 * furniture, lamps and people on it, and ends with plan.zone, which takes the id, the shown name
 * and the settings for spawn, fog and music. The two share no state, so one can be changed without
 * touching the other.
 */
import type { ZoneDef } from '../rules/records.ts';
import { Plan } from './plan.ts';

/** A test room with one of each. */
export function layGreybox(): ZoneDef {
  const plan = new Plan();
  plan.floor(-30, -30, 30, 30);
  plan.room(-30, -30, 30, 30, 5, 'wall');
  plan.crates(-8, -6, 1);
  plan.wall(6, -14, 6.5, 2, 3, 'panel');
  plan.stairs(-18, 10, 'n', 2, 3);
  // The height 2 is the same figure the stairs above are given; change both together, or the steps
  // no longer end level with the gallery.
  plan.gallery(-20, -8, -15, 6.5, 2, 'w');
  plan.lamp(0, 0, 'warm', 24, 6);
  plan.lamp(-16, 12, 'cold', 18, 6);
  plan.npc('galdo', 'Гальдо', -4, 14, { look: 'galdo', repair: true, stock: ['bun', 'tea_hot', 'head1'] });
  plan.npc('venya', 'дядя Веня', 4, 14, { look: 'venya', trains: 'all' });
  plan.thing('sack', 'Мешок картошки', 'crate', -12, 18, { give: 'potato', r: 0.5, h: 0.8 });
  plan.thing('lift', 'Космический лифт', 'lift', 18, 18, { act: 'lift', r: 1.8, h: 3.4 });
  plan.thing('board', 'Доска: ищем компанию', 'panel', 10, 20, { act: 'board' });
  plan.pack('clerk_punch', 1, 16, -16, 1);
  plan.pack('dash_pup', 1, -10, -20, 1);
  plan.area('rest_box', 'Угол', 12, 12, 29, 29);
  return plan.zone('greybox', 'серая комната', {
    spawn: { x: 0, y: 0, z: 20, yaw: 0 },
    medpoints: [],
    fog: [0.1, 0.11, 0.16],
    fogNear: 50,
    fogFar: 160,
    music: 'station',
  });
}

/** Where heroes are chosen: a landing with a view. */
export function layShowroom(): ZoneDef {
  const plan = new Plan();
  plan.floor(-14, -12, 14, 10);
  plan.mat(-3.2, -3.2, 3.2, 3.2, 'carpet');
  plan.thing('podium', 'Подиум', 'podium', 0, 0);
  plan.wall(-14, -12.5, 14, -12, 1, 'trim');
  // The columns leave out the middle: between -5.5 and 5.5 the view stays open.
  for (const x of [-11, -5.5, 5.5, 11]) plan.column(x, -10.5, 6);
  plan.show(0, -10.5, [25, 0.6, 0.8], 'trim', 6.4);
  plan.planter(-6.5, -6.5);
  plan.planter(6.5, -6.5);
  plan.crates(8.6, -2.5, 1);
  plan.bench(-8, -1.5, true);
  plan.lamp(-4, 3, 'warm', 13, 5);
  plan.lamp(4, 2, 'cold', 13, 5);
  plan.lamp(0, -6, 'violet', 12, 5);
  // The spawn is the middle of the podium at 0, 0.
  return plan.zone('showroom', 'площадка с видом', {
    spawn: { x: 0, y: 0.25, z: 0, yaw: Math.PI },
    medpoints: [],
    fog: [0.06, 0.07, 0.16],
    fogNear: 30,
    fogFar: 120,
    music: 'menu',
  });
}
