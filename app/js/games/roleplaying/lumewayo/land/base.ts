/*
 * Builds the zone with the id 'base'. layBase makes one Plan and passes it through layHall,
 * layRooms and settleBase, which return nothing and add to that shared plan, before plan.zone
 * turns it into the ZoneDef. Positions are plain numbers: x grows to the east and z to the south,
 * so 'n' is the side with the smaller z. Walls, latches, areas and viewpoints repeat the same
 * coordinates by hand, so whoever moves a wall has to follow it through all three functions.
 */
import type { ZoneDef } from '../rules/records.ts';
import { Plan } from './plan.ts';

/**
 * The ground comes in two strips that meet at z -22: the platform, and a gravel bed at -0.4 for
 * the train. One room encloses both, hence z -36 to 62. The foot gets 'nwe' without 's', because
 * its south side is the platform's own edge.
 */
function layHall(plan: Plan): void {
  plan.floor(-70, -22, 70, 62);
  plan.floor(-70, -36, 70, -22, 'gravel', -0.4);
  plan.room(-70, -36, 70, 62, 9, 'wall');
  plan.foot(-70, -36, 70, -22, 0.4, 'wall', 'nwe');

  // Rails, and the Express
  for (const z of [-29.4, -27.6]) plan.seen(-70, -0.4, z, 70, -0.2, z + 0.16, 'pipe');
  // Starting at -69 and stopping before 70 gives 87 sleepers, the last from 68.6 to 69.1, still
  // inside the wall at 70. They reach up to -0.3 and the rails to -0.2, so the rails stand out by
  // 0.1.
  for (let x = -69; x < 70; x += 1.6) plan.seen(x, -0.4, -30.2, x + 0.5, -0.3, -26.8, 'wood');
  // The first three coaches start 28 apart and are 26 long, which leaves a gap of 2 between
  // neighbours. The last one is shorter: 26 to 46.
  plan.coach(-58, -30.2, 26);
  plan.coach(-30, -30.2, 26);
  plan.coach(-2, -30.2, 26);
  plan.coach(26, -30.2, 20);
  plan.mat(-70, -22, 70, -21.2, 'stripe');

  // The hall with the clock
  for (const x of [-54, -40, -26, -12, 12, 26, 40, 54]) for (const z of [-14, 14]) plan.column(x, z);
  plan.box(0, 0, [2.4, 0.8, 2.4], 'trim');
  plan.box(0, 0, [1, 6, 1], 'panel', 0.8);
  // The wooden case spans heights 6.4 to 9 and the dial 6.65 to 8.75, so both are centred at 7.7.
  // The dial is 0.1 deeper than the case and shows 0.05 on either face; with equal depths the two
  // surfaces would coincide.
  plan.show(0, 0, [2.6, 2.6, 1.4], 'wood', 6.4);
  plan.show(0, 0, [2.1, 2.1, 1.5], 'clock', 6.65);
  plan.mat(-9, -6, 9, 10, 'carpet');
  for (const x of [-20, -33, 19]) for (const z of [-4, 6]) plan.bench(x, z);
  for (const [x, z] of [
    [-46, 4],
    [-16, 18],
    [16, 18],
    [48, 4],
    [30, -17],
    [-30, -17],
  ] as const)
    plan.planter(x, z);
  // Odd positions are warm and even ones cold. Negative numbers work too: -47 % 2 is -1, which
  // counts as true, while -60 % 2 is -0, which counts as false.
  for (const x of [-60, -47, -33, -19, -6, 6, 19, 33, 47, 60]) plan.lamp(x, -8, x % 2 ? 'warm' : 'cold', 17, 6.5);
  for (const x of [-54, -26, 0, 26, 54]) plan.lamp(x, 9, 'warm', 17, 6.5);
  for (const x of [-47, -19, 9, 37]) plan.screen(x, -20.5, 4, 4.6);

  // Ticket windows, where nobody sells any
  plan.room(24, -4, 38, 4, 3.6, 'brick', [
    ['n', 31, 3],
    ['w', 0, 3],
  ]);
  plan.show(31, 0, [14.6, 0.3, 8.6], 'deck', 3.6);
  plan.mat(24, -4, 38, 4, 'wood');
  plan.box(35, 0, [1, 1.1, 3.2], 'wood');
  plan.crates(48, -15, 1);
  plan.crates(58, -17, 2);
  plan.crates(63, -9, 5);
  plan.crates(-62, -17, 4);
  plan.crates(-48, -18, 3);

  // Bunks
  plan.room(-68, 26, -44, 59, 4.5, 'panel', [['e', 40, 3]]);
  plan.mat(-68, 26, -44, 59, 'wood');
  plan.mat(-61, 34, -51, 52, 'carpet');
  for (const z of [30, 37, 44, 51]) plan.bunk(-66.6, z);
  for (const x of [-60, -54, -48]) plan.bunk(x, 57);
  plan.table(-56, 44);
  plan.planter(-46, 57, 1.4);
  plan.lamp(-57, 36, 'warm', 14, 4.2);
  plan.lamp(-57, 50, 'warm', 14, 4.2);
  // The corridor in which the kettle sulks
  plan.wall(-34, 26, -33.5, 59, 4.5, 'panel', [['e', 54, 3, 'dorm']]);
  plan.wall(-43.5, 25.5, -34, 26, 4.5, 'panel', [['n', -39, 4]]);
  plan.wall(-43.5, 59, -34, 59.5, 4.5, 'panel');
  plan.mat(-41, 26, -37, 59, 'carpet');
  plan.crates(-35.5, 30, 3);
  plan.lamp(-39, 34, 'cold', 12, 4.2);
  plan.lamp(-39, 50, 'warm', 12, 4.2);
}

function layRooms(plan: Plan): void {
  // A small garden between two doors
  plan.mat(-26, 28, 12, 56, 'grass');
  for (const [x, z] of [
    [-22, 32],
    [-22, 52],
    [8, 32],
    [8, 52],
    [-7, 54],
  ] as const)
    plan.planter(x, z, 2.6);
  plan.box(-7, 42, [5, 0.6, 5], 'trim');
  plan.show(-7, 42, [4.2, 0.1, 4.2], 'water', 0.56);
  plan.box(-7, 42, [0.8, 1.8, 0.8], 'trim', 0.6);
  for (const [x, z] of [
    [-16, 36],
    [2, 36],
    [-16, 48],
    [2, 48],
  ] as const)
    plan.post(x, z, 'green', 13);
  plan.bench(-7, 36);
  plan.bench(-7, 48.4);

  // The canteen
  plan.room(18, 28, 62, 59, 5, 'brick', [
    ['n', 40, 4],
    ['w', 44, 3],
    ['e', 50, 3, 'canteen'],
  ]);
  plan.mat(18, 28, 62, 59, 'tile');
  plan.box(52, 54, [16, 1.1, 1.2], 'wood');
  plan.box(57, 57.6, [5, 2.2, 1.6], 'metal');
  plan.screen(40, 58.6, 6, 2.4);
  for (const x of [24, 31, 48]) for (const z of [34, 41, 48]) plan.table(x, z);
  for (const x of [28, 40, 52]) for (const z of [37, 50]) plan.lamp(x, z, 'warm', 13, 4.6);

  // A gallery above the doors; who climbs it sees the whole train
  plan.stairs(-30, 22.2, 'e', 4, 2.6);
  plan.gallery(-23, 20.9, 44, 23.5, 4, 'nse');
  plan.show(10, 22, [67, 0.3, 0.3], 'trim', 3.4);

  // The lift hall
  plan.mat(56, 10, 68, 24, 'carpet');
  plan.lamp(62, 16, 'violet', 16, 6);

  plan.npc('tasya', 'Тася', -59, 47, { look: 'tasya', yaw: 0.6 });
  plan.npc('vessmark', 'Вессмарк', 4, 4, { look: 'vessmark', role: 'дежурный по станции' });
  plan.npc('kestrin', 'Кестрин', -14, -18.5, { look: 'kestrin', role: 'сигнальщица', yaw: 0 });
  plan.npc('orlec', 'Орлек', 10, -18, { look: 'orlec', role: 'обходчик', yaw: 0.3 });
  plan.npc('galdo', 'Гальдо', 50, 51.5, { look: 'galdo', role: 'повар', yaw: 0 });
  plan.npc('ludvig', 'Людвиг', -36, 20, { look: 'ludvig', role: 'проспал', yaw: 2 });
  plan.npc('basko', 'Баско', -18, 42, { look: 'basko', role: 'учит заслонов', trains: 'bulwark', yaw: 1.6 });
  plan.npc('nerinna', 'Неринна', -7, 31, { look: 'nerinna', role: 'учит искровиков', trains: 'sparkwright' });
  plan.npc('emmerly', 'Эммерли', 5, 42, { look: 'emmerly', role: 'учит латальщиков', trains: 'mendwell', yaw: -1.6 });
  plan.npc('mulya', 'Муля', 14, 23.9 + 2.6, {
    look: 'mulya',
    role: 'чинит и продаёт',
    repair: true,
    stock: ['head1', 'hands1', 'body1', 'feet1', 'c_key', 'party_hat', 'bun'],
  });
  plan.npc('auto_base', 'АВТОМАТ «ЗАБОТА»', -10, 13, {
    look: 'vendor',
    role: 'еда',
    stock: ['bun', 'potato_pie', 'soup', 'tea_hot'],
  });
  plan.npc('shnurok', 'Шнурок', -28, 10, { look: 'dog', role: 'хороший', r: 0.5, h: 0.9, yaw: 1 });
  plan.npc('little', 'Маленький', -55.5, 47.6, {
    look: 'creature',
    role: 'вылупился',
    r: 0.4,
    h: 0.9,
    yaw: 3,
    after: 'last',
  });
  plan.npc('echo', 'ЭХО-2', 22, 11, { look: 'robot', role: 'повторяет последнее', yaw: -2.4 });
}

/**
 * An id names a kind of thing and not a single one: seven sacks share 'sack' and six wheels share
 * 'wheel'. Code that looks for an id has to expect several hits.
 */
function settleBase(plan: Plan): void {
  plan.thing('tea_machine', 'Автомат с чаем', 'vendor', -46.2, 31, { give: 'tea_glass', yaw: -Math.PI / 2 });
  plan.thing('lift', 'Космический лифт', 'lift', 64, 17, { act: 'lift', r: 1.8, h: 3.4, yaw: -Math.PI / 2 });
  plan.thing('clock_anchor', 'Якорь «Под часами»', 'anchor', 0, 6, { act: 'anchor' });
  plan.thing('canteen_anchor', 'Якорь «У столовой»', 'anchor', 40, 40, { act: 'anchor' });
  plan.thing('board', 'Доска: ищем компанию', 'panel', 36, 30, { act: 'board' });
  for (const [x, z] of [
    [-46, -19.5],
    [-36, -16.5],
    [-25, -19],
    [-16, -10],
    [-3, -19.4],
    [8, -14],
    [-8, 16.8],
  ] as const)
    plan.thing('sack', 'Мешок картошки', 'crate', x, z, { give: 'potato', r: 0.5, h: 0.8 });
  for (const x of [-50, -34, -20, 4, 16, 38]) plan.thing('wheel', 'Колесо Экспресса', 'beacon', x, -23.6, { r: 0.6 });
  plan.thing('vent_base', 'Решётка вентиляции', 'panel', -31.8, 28, { r: 0.5 });
  plan.thing('vent_base', 'Решётка вентиляции', 'panel', 65.5, 40, { r: 0.5, yaw: -Math.PI / 2 });
  for (const [x, z, yaw] of [
    [-66, 20, 0],
    [-24, -16, 0],
    [12, 9, 0],
    [46, 20, 0],
    [67, 5, -1.57],
  ] as const)
    plan.thing('speaker', 'Громкоговоритель', 'panel', x, z, { r: 0.5, yaw });
  plan.thing('sea_case', 'Чемодан с наклейкой', 'chest', 66.5, -17.5, { give: 'sea_case', r: 0.7, h: 0.9, yaw: -0.8 });
  for (const [x, z] of [
    [-58, -19.5],
    [-20, 56],
    [12, 30],
    [-42, -12],
  ] as const)
    plan.thing('ball', 'Мяч (кажется)', 'curio', x, z, { r: 0.4, h: 0.5 });
  plan.thing('cash_bell', 'Звонок кассы', 'curio', 32.6, -1.4, {
    r: 0.4,
    h: 0.8,
    stays: true,
    wakes: { id: 'clerk_punch', lvl: 2, count: 2 },
  });
  plan.thing('mail_base', 'Почтовый ящик', 'capsule', 60, 23, { r: 0.7 });
  plan.thing('coach_six', 'Шестое купе', 'panel', -11, -25.8, { r: 0.5, yaw: Math.PI });
  plan.thing('dorm_gate', 'Щеколда чёрного хода', 'panel', -32, 51.2, { act: 'door', to: 'gate:dorm', r: 0.4 });
  // Stands at x 64, outside the canteen's east wall at x 62, beside the doorway at z 50 that
  // layRooms calls 'canteen'. The dormitory latch above likewise stands on the garden side of its
  // wall.
  plan.thing('canteen_gate', 'Щеколда кухни', 'panel', 64, 46.8, { act: 'door', to: 'gate:canteen', r: 0.4 });
  plan.cot(-64.2, 44);

  plan.pack('kettle_tin', 1, -39, 47, 1);
  plan.pack('dash_pup', 1, -50, -10, 4, 6);
  plan.pack('dash_pup', 1, -30, -8, 4, 6);
  plan.pack('clerk_punch', 2, 23, -8, 4, 6);
  plan.pack('clerk_punch', 2, 43, -10, 3, 6.4);
  plan.pack('dash_cart', 2, 57, -3, 4, 6.4);
  plan.pack('dash_cart', 2, 54, -16, 2, 6);
  plan.pack('kettle_urn', 2, -62, 15, 4, 4.4);

  // Areas may overlap: the point (50, 45) lies in both 'rest_canteen' and 'canteen'. No pack above
  // is centred inside an area whose id starts with 'rest_'.
  plan.area('rest_bunks', 'Общежитие', -68, 26, -44, 59);
  plan.area('rest_canteen', 'Столовая', 18, 28, 62, 59);
  plan.area('canteen', 'Столовая', 36, 31, 62, 58);
  plan.area('platform', 'Перрон', -44, -21, 24, 21);
  plan.area('garden', 'Сквер', -30, 25, 16, 58);
  plan.area('tickets', 'Кассы', 24, -20, 50, 10);
  // The points trace the walk up: before the foot of the stairs, just past their top, then the
  // middle of the rectangle. The height 3.7 is slightly below the gallery's 4. Stairs, gallery and
  // this view have to move together.
  plan.view('view_train', 'Конец галереи', [36, 20.9, 44, 23.5], 3.7, [
    { x: -31.6, z: 22.2 },
    { x: -22, z: 22.2 },
    { x: 40, z: 22.2 },
  ]);
  plan.area('lift_hall', 'Лифтовая', 50, -20, 70, 25);
  plan.roof(-70, -20, 70, 62, 10.5, 16);
  plan.hull(-70, -36, 70, 62, 9);
  plan.mat(-39.6, 10, 0, 13, 'trim');
  plan.mat(-1.5, 10, 1.5, 24, 'trim');
  plan.mat(0, 13, 56, 16, 'trim');
  plan.mat(38, 16, 42, 28, 'trim');
  plan.scatter([-66, 28, -46, 57], 'table plant wardrobe cases bench', 13, 3);
  plan.scatter([-66, -18, 0, 18], 'cases bench plant cart sign cases kiosk barrel', 34, 1);
  plan.scatter([0, -18, 66, 18], 'cases bench cart plant crate kiosk sign cases', 32, 2);
  plan.scatter([-28, 27, 15, 60], 'bench plant kiosk table', 10, 4);
  plan.scatter([20, 30, 61, 57], 'plant barrel crate table', 9, 5);
}

/** The platform: bunks, a canteen, a train that has time, and a clock that does not say how much. */
export function layBase(): ZoneDef {
  // A new Plan for each call, so a second call does not pile the same walls on top of the first.
  const plan = new Plan();
  layHall(plan);
  layRooms(plan);
  settleBase(plan);
  // The spawn is among the bunks. The second medpoint, at z 24.8, fits between the gallery's south
  // edge at 23.5 and the canteen wall at 28.
  return plan.zone('base', 'перрон', {
    spawn: { x: -63.5, y: 0, z: 51, yaw: 0.75 },
    medpoints: [
      { x: -18, z: 33 },
      { x: 44, z: 24.8 },
    ],
    fog: [0.07, 0.08, 0.16],
    fogNear: 40,
    fogFar: 150,
    music: 'station',
  });
}
