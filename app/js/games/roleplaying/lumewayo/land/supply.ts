/*
 * Lays out the supply store as one large zone. laySupply makes a single Plan and hands it in turn
 * to three helpers, which return nothing and write straight into it: first the rows, scales and
 * rooms, then the northern halls with the people and things, last the foes, named areas, roof and
 * loose clutter. The helpers are tied together by plain coordinates and ids, so a wall moved in
 * one often needs an area or a thing moved in another.
 */
import type { ZoneDef } from '../rules/records.ts';
import { Plan } from './plan.ts';

function layRows(plan: Plan): void {
  // The outline -66, -66, 66, 62 comes back in the room below and in the roof and hull of
  // settleSupply; all four must change together.
  plan.floor(-66, -66, 66, 62);
  plan.room(-66, -66, 66, 62, 10, 'metal');

  // The scales in the middle
  plan.mat(-11, -9, 11, 9, 'stripe');
  plan.box(0, 0, [14, 0.35, 10], 'deck');
  plan.box(0, -6.4, [3, 5, 1.2], 'panel');
  // The panel behind is 1.2 deep around z -6.4, so its front lies at -5.8. The dial, 0.2 deep
  // around -5.75, reaches to -5.65 and stands 0.15 proud of it.
  plan.show(0, -5.75, [2.4, 2.4, 0.2], 'clock', 2.4);
  plan.lamp(-8, 0, 'warm', 18, 7);
  plan.lamp(8, 0, 'warm', 18, 7);

  // Rows in the west, where coats have settled, and in the east, where paper flies
  for (const x of [-58, -50, -42, -34, -26]) {
    plan.shelf(x, -2, 20, true, 4.8);
    plan.shelf(x, 22, 14, true, 3.6);
  }
  // These rows lie across the western ones: here z changes from shelf to shelf and the fourth
  // argument is false.
  for (const z of [-14, -6, 2, 10, 18]) plan.shelf(43, z, 26, false, 4.8);
  for (const [x, z] of [
    [-54, 12],
    [-38, 12],
    [-54, -16],
    [-38, -16],
    [-20, 2],
  ] as const)
    plan.lamp(x, z, 'cold', 15, 7);
  for (const [x, z] of [
    [34, -10],
    [50, -2],
    [34, 6],
    [50, 14],
    [24, 0],
  ] as const)
    plan.lamp(x, z, 'warm', 15, 7);

  // The sleeping corner of the morning shift
  plan.room(-62, 36, -30, 60, 4.5, 'brick', [
    ['e', 48, 3],
    ['n', -34, 3],
  ]);
  // The same rectangle as the room above and as the area rest_shift in settleSupply, so that
  // walls, floor and named area cover one another.
  plan.mat(-62, 36, -30, 60, 'wood');
  plan.mat(-56, 42, -40, 56, 'carpet');
  for (const z of [40, 47, 54]) plan.bunk(-60.6, z);
  plan.crates(-46, 39, 1);
  plan.crates(-45, 55, 2);
  plan.crates(-38, 57.5, 4);
  plan.table(-50, 50);
  plan.lamp(-52, 44, 'warm', 14, 4.2);
  plan.lamp(-38, 50, 'green', 12, 4.2);

  // A stove for the morning shift
  plan.box(20, 0, [2, 2.4, 2], 'brick');
  // The stove's west face is at x 19. The glow is 0.1 thick around 18.95, so it lies against that
  // face and not inside the brick; the pipe below starts at 2.4, the stove's own height.
  plan.show(18.95, 0, [0.1, 0.9, 1.1], 'lamp_ember', 0.5);
  plan.show(20, 0, [0.5, 6, 0.5], 'pipe', 2.4);
  plan.lamp(16, 0, 'ember', 12, 5);

  // The lift, and those who trade beside it
  plan.mat(-8, 44, 8, 60, 'carpet');
  plan.lamp(0, 52, 'violet', 16, 6);
  plan.lamp(0, 36, 'warm', 16, 6);
  for (const [x, z] of [
    [-14, 34],
    [14, 34],
    [-14, 50],
    [14, 50],
  ] as const)
    plan.planter(x, z);
  // The canteen: its rectangle is repeated by the tiles below and by the area rest_canteen.
  plan.room(24, 34, 60, 58, 4.5, 'brick', [['w', 46, 4]]);
  plan.mat(24, 34, 60, 58, 'tile');
  for (const x of [34, 44, 54]) plan.table(x, 50);
  plan.box(48, 37, [18, 1.1, 1.2], 'wood');
  plan.lamp(36, 46, 'warm', 14, 4.2);
  plan.lamp(52, 46, 'warm', 14, 4.2);
  plan.crates(18, 40, 3);
  plan.crates(-22, 40, 6);
  plan.crates(20, 24, 5);
  plan.crates(-16, 20, 1);
}

function layBelt(plan: Plan): void {
  // Behind a wall the trolley races, and the sorting machine has its hall
  plan.wall(-66, -27, 66, -26.5, 7, 'metal', [
    ['n', -30, 6],
    ['n', 14, 6],
  ]);
  plan.mat(-64, -40, -8, -38.6, 'stripe');
  plan.mat(-64, -30.4, -8, -29, 'stripe');
  // The deck fills exactly the strip between the two striped edges, from z -38.6 to -30.4, without
  // overlapping them.
  plan.mat(-64, -38.6, -8, -30.4, 'deck');
  for (const x of [-56, -40, -24]) plan.lamp(x, -34, 'rose', 16, 7);
  plan.shelf(-52, -45, 18, false, 3.6);
  plan.shelf(-28, -45, 14, false, 3.6);
  plan.crates(-14, -31, 3);
  // The fourth entry of the opening names it 'belt'. The lever belt_gate further down points to it
  // with 'gate:belt', so the two names must stay in step.
  plan.wall(-6, -66, -5.5, -26.5, 7, 'metal', [['w', -58, 4, 'belt']]);
  plan.mat(4, -62, 60, -32, 'tile');
  for (const z of [-60, -34]) {
    plan.box(32, z, [44, 0.9, 2], 'pipe');
    plan.show(32, z, [44, 0.14, 1.6], 'stripe', 0.9);
    // Goods stand at x 14, 20, 26 and so on to 50, seven to a belt. 14 % 4 is 2 and gives a crate,
    // 20 % 4 is 0 and gives a case, so the two alternate. The height 1.04 is the belt's 0.9 plus
    // its 0.14 of stripe.
    for (let x = 14; x < 54; x += 6) plan.show(x, z, [1.3, 0.9, 1.2], x % 4 ? 'crate' : 'case', 1.04);
  }
  for (const [x, z] of [
    [14, -40],
    [50, -40],
    [14, -55],
    [50, -55],
  ] as const) {
    plan.column(x, z, 8);
    plan.lamp(x + 3, z + 2, 'rose', 17, 6);
  }
  plan.lamp(32, -47, 'warm', 20, 8);

  // A gallery over the rows
  plan.stairs(-14, -24, 'w', 4.8, 2.4);
  // As high as the stairs, 4.8. The letters leave out 'e', the side on which the stairs arrive.
  plan.gallery(-64, -25.6, -22.4, -22.8, 4.8, 'nsw');

  plan.npc('ryska', 'Рыська', -54, 46, { look: 'ryska', role: 'утренняя смена', yaw: 0.8 });
  plan.npc('klasha', 'Клаша', 5, 7.5, { look: 'klasha', role: 'весовщица' });
  plan.npc('gosha', 'Гоша', -9, 12, { look: 'gosha', role: 'кладовщик', yaw: 2.4 });
  plan.npc('fennick', 'Фенник', -20, 28, { look: 'fennick', role: 'слышит', yaw: 1 });
  plan.npc('pavrin', 'Паврин', 9, 40, { look: 'pavrin', role: 'почтальон', yaw: -2 });
  plan.npc('tibbet', 'Тиббет', -61, -21, { look: 'tibbet', role: 'роет к морю', yaw: 2 });
  plan.npc('venya', 'дядя Веня', -10, 28, { look: 'venya', role: 'учит всех', trains: 'all', yaw: 2.6 });
  plan.npc('baton', 'Батон', 16, 12, {
    look: 'baton',
    role: 'чинит и продаёт',
    repair: true,
    yaw: -1.9,
    stock: ['head2', 'hands2', 'body2', 'feet2', 'ear_warmers', 'oven_mitts', 'c_fuse', 'jam'],
  });
  plan.npc('auto_supply', 'АВТОМАТ «СМЕНА»', 28, 37, {
    look: 'vendor',
    role: 'еда',
    stock: ['bun', 'potato_pie', 'soup', 'tea_hot'],
  });

  plan.thing('bun_machine', 'Автомат с булками', 'vendor', -32, 57.5, { give: 'bun_hot', yaw: -Math.PI / 2 });
  plan.thing('lift', 'Космический лифт', 'lift', 0, 57, { act: 'lift', r: 1.8, h: 3.4 });
  plan.thing('scales_anchor', 'Якорь «У весов»', 'anchor', 0, 14, { act: 'anchor' });
  plan.thing('belt_anchor', 'Якорь «За лентой»', 'anchor', -44, -42 + 2, { act: 'anchor' });
  plan.thing('board', 'Доска: ищем компанию', 'panel', 27, 52, { act: 'board', yaw: Math.PI / 2 });
  // All eight share one id and give the same item; they differ in nothing but their place.
  for (const [x, z] of [
    [-6, -14],
    [12, -12],
    [-26, 33],
    [20, 30],
    [62, 31],
    [21, 20],
    [-12, 40],
    [14, -20],
  ] as const)
    plan.thing('weight', 'Гирька', 'weight', x, z, { give: 'weight', r: 0.4, h: 0.4 });
  // The listed yaw is turned by half a circle below, so write the opposite of the wanted direction
  // here.
  for (const [x, z, yaw] of [
    [-64.6, 26, 1.57],
    [64.6, 24, -1.57],
    [20, -25.4, 0],
    [40, -25.4, 0],
  ] as const)
    plan.thing('vent_supply', 'Решётка вентиляции', 'panel', x, z, { r: 0.5, yaw: yaw + Math.PI });
  // The test of muddled steps presses these by id, in the order down, nails, anchor; renaming one
  // breaks it.
  for (const [id, name, x, z] of [
    ['load_anchor', 'Якорь (кило)', -14, 4],
    ['load_down', 'Пух (кило)', 13, -6],
    ['load_nails', 'Гвозди (кило)', -13, -6],
  ] as const)
    plan.thing(id, name, 'crate', x, z, { r: 0.6, h: 0.9, stays: true });
  // Using it calls two coats, as count says, and the stove test expects exactly that number.
  plan.thing('stove_supply', 'Дрова для печки', 'crate', 17.8, 1.3, {
    r: 0.6,
    h: 0.9,
    yaw: 0.4,
    stays: true,
    wakes: { id: 'coat_duffel', lvl: 3, count: 2 },
  });
  plan.thing('mail_supply', 'Почтовый ящик', 'capsule', 10, 56, { r: 0.7 });
  plan.thing('book_supply', 'Тетрадка «как назвать»', 'curio', -10, 56, { r: 0.5 });
  // It stands at x -3.4, on the sorting side of the wall that ends at -5.5, and beside the
  // opening, not in it.
  plan.thing('belt_gate', 'Рычаг у ленты', 'panel', -3.4, -54, { act: 'door', to: 'gate:belt', r: 0.4 });
  plan.cot(-58.4, 47);
}

function settleSupply(plan: Plan): void {
  // Foes must keep 8 or more away from the spawn, the medpoints and the people, and stand where
  // one can walk; the tests check this for every pack but kettle_tin, which is let off the
  // distance.
  plan.pack('kettle_tin', 1, -40, 45, 1);
  plan.pack('paper_fly', 1, 28, -12, 4, 6.4);
  plan.pack('paper_fly', 2, 60, 4, 4, 3);
  plan.pack('paper_fly', 2, 46, 25, 3, 7);
  plan.pack('coat_duffel', 3, -46, -18, 4, 3.4);
  // Between the shelves, not where they end: newcomers pass there on their way to the scales.
  plan.pack('coat_duffel', 3, -30, 3, 3, 1.4);
  plan.pack('coat_duffel', 3, -54, 13, 3, 2.6);
  plan.pack('kettle_urn', 3, -16, -14, 3);
  plan.pack('dash_cart', 3, -34, -52, 5, 5);
  plan.pack('trolley', 3, -36, -35, 1);
  plan.pack('sorter', 4, 32, -47, 1);

  plan.area('rest_shift', 'Утренняя смена', -62, 36, -30, 60);
  plan.area('rest_canteen', 'Буфет', 24, 34, 60, 58);
  plan.area('scales', 'Весы', -10, -5, 12, 12);
  plan.area('west_rows', 'Ряды ватников', -66, -26, -22, 34);
  plan.area('east_rows', 'Бумажные ряды', 22, -26, 66, 32);
  plan.area('race', 'Северный ряд', -66, -66, -6, -27);
  // The floor of 4.5 is a little below the gallery's 4.8, so whoever stands up there counts as
  // above it. The three points lead from the foot of the stairs, past the gallery's east edge at
  // -22.4, to the middle of the rectangle at x -57.
  plan.view('beam', 'Галерея кота', [-62, -25.6, -52, -22.8], 4.5, [
    { x: -12.6, z: -24 },
    { x: -23.6, z: -24.2 },
    { x: -57, z: -24.2 },
  ]);
  plan.area('sorting', 'Сортировочная', -5, -66, 66, -27);
  plan.roof(-66, -66, 66, 62, 11, 18);
  plan.hull(-66, -66, 66, 62, 10);
  plan.mat(-1.6, 10, 1.6, 44, 'stripe');
  plan.mat(-30, 44, -8, 47, 'trim');
  plan.mat(8, 44, 24, 47, 'trim');
  plan.scatter([-60, 38, -32, 58], 'table plant wardrobe barrel cases', 9, 2);
  plan.scatter([-24, -24, 26, 34], 'crate cart barrel cases crate sign', 26, 3);
  plan.scatter([24, 20, 64, 32], 'crate cart barrel', 6, 4);
  plan.scatter([-64, -64, -8, -29], 'crate cart barrel shelf', 16, 5);
  plan.scatter([0, -64, 64, -29], 'barrel crate sign', 9, 6);
  plan.scatter([26, 36, 58, 56], 'plant table barrel', 7, 7);
}

/** The store: rows up to the roof, scales as large as a house, and a belt that goes on by itself. */
export function laySupply(): ZoneDef {
  const plan = new Plan();
  layRows(plan);
  layBelt(plan);
  settleSupply(plan);
  // The spawn lies inside the sleeping corner, so a newcomer begins between its walls and leaves
  // by one of its two doors.
  return plan.zone('supply', 'склад снабжения', {
    spawn: { x: -57, y: 0, z: 56, yaw: 0.9 },
    medpoints: [
      { x: -4, z: 32 },
      { x: 6, z: -18 },
    ],
    fog: [0.1, 0.08, 0.07],
    fogNear: 35,
    fogFar: 140,
    music: 'store',
  });
}
