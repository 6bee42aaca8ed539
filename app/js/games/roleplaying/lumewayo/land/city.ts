/*
 * Builds four zones, 'control', 'storage', 'storage2' and 'incubator', each from a Plan of its own
 * that is filled step by step and closed with plan.zone. The first two share the filling among
 * helpers that add to the plan they are given; the last two do it in one function. Door things tie
 * the zones together by id: storage and storage2 lead to each other, so do storage2 and the
 * incubator, and the incubator also leads to 'base'. Foe levels rise along that way, from 4 in
 * control to 10 in the incubator.
 */
import type { ZoneDef } from '../rules/records.ts';
import { Plan } from './plan.ts';

/**
 * One hall cut into parts by long walls: x -30 and 30 split off the west and east wings, z -34 the
 * north. What lies between is the map hall, with two small rooms at its south end. The areas in
 * settleControl repeat these borders by hand.
 */
function layMapHall(plan: Plan): void {
  plan.floor(-64, -62, 64, 46);
  plan.room(-64, -62, 64, 46, 10, 'panel');
  plan.mat(-64, -62, 64, 46, 'tile');

  // The map of the line, as large as a dance floor
  plan.mat(-14, -14, 14, 10, 'star');
  for (const [x, z] of [
    [-17, -17],
    [17, -17],
    [-17, 13],
    [17, 13],
  ] as const)
    plan.column(x, z, 8);
  plan.lamp(-8, -4, 'cold', 18, 7);
  plan.lamp(8, -4, 'cold', 18, 7);
  // Three boxes form a desk that is open to the south: a long one at z -20 and an arm at either
  // end, x -9 and 9. The dispatcher at (2, -17.4) and the three levers at z -18.5 stand between
  // the arms, so the desk cannot shrink without moving them.
  plan.box(0, -20, [20, 1.1, 1.6], 'metal');
  plan.box(-9, -17.6, [1.6, 1.1, 4], 'metal');
  plan.box(9, -17.6, [1.6, 1.1, 4], 'metal');
  for (const x of [-8, 0, 8]) plan.screen(x, -22.4, 7, 3);
  plan.wall(-14, -23.2, 14, -22.6, 8, 'metal');

  // West: the old service. East: where the lights have moved to
  plan.wall(-30, -62, -29.5, 46, 7, 'panel', [
    ['w', -40, 5],
    ['w', 0, 6],
    ['w', 34, 5],
  ]);
  // The openings mirror those of the west wall, at z -40, 0 and 34. The letter stays 'w' although
  // this wall is in the east: on a wall that runs north to south the number after it is a z, and
  // on one that runs west to east it is an x.
  plan.wall(29.5, -62, 30, 46, 7, 'panel', [
    ['w', -40, 5],
    ['w', 0, 6],
    ['w', 34, 5],
  ]);
  for (const z of [-48, -30, -12, 8, 26]) {
    plan.box(-56, z, [6, 2.4, 1], 'metal');
    plan.screen(-56, z + 0.6, 4, 0.6);
    plan.lamp(-46, z + 4, 'rose', 15, 6);
    // z % 4 is 0 or -0 for -48, -12 and 8, which gives green, and -2 or 2 for -30 and 26, which
    // gives violet.
    plan.lamp(46, z + 4, z % 4 ? 'violet' : 'green', 13, 5.5);
    plan.column(50, z, 7);
    // Half of the z values are below zero or close to it, so the sign is dropped: -48 becomes 48.
    // The porters' crates further down reach a positive number with a plain -z, which works there
    // because their z values are all negative.
    plan.crates(60, z + 6, Math.abs(z));
  }
  for (const z of [-38, -2, 18]) plan.shelf(-40, z, 8, false, 3.6);

  // The south: arrival, tea, and somebody's concert
  plan.mat(-8, 24, 8, 44, 'carpet');
  plan.lamp(0, 36, 'violet', 16, 6);
  plan.room(12, 22, 29, 44, 4.5, 'brick', [['w', 33, 4]]);
  plan.mat(12, 22, 29, 44, 'wood');
  plan.table(21, 38);
  plan.lamp(20, 33, 'warm', 14, 4.2);
  plan.room(-29, 22, -12, 44, 4.5, 'brick', [['e', 33, 4]]);
  plan.mat(-29, 22, -12, 44, 'carpet');
  plan.box(-26, 33, [4, 0.4, 12], 'wood');
  plan.lamp(-20, 33, 'rose', 14, 4.2);

  // The north: a kitchen with its own master, and a way for porters
  plan.wall(-29.5, -34, 29.5, -33.5, 7, 'metal', [
    ['n', -20, 5],
    ['n', 20, 5],
  ]);
  // Splits the north into the porters' way in the west and the kitchen in the east. Each half has
  // its own opening from the map hall, at x -20 and 20. The doorway between them is named
  // 'kitchen' and belongs to the lever with 'gate:kitchen' at x 1.6, on the kitchen's side.
  plan.wall(-0.5, -62, 0, -34, 7, 'metal', [['w', -48, 4, 'kitchen']]);
  plan.mat(0, -62, 29, -34, 'tile');
  plan.mat(2, -37.4, 28, -36, 'stripe');
  plan.mat(2, -59, 28, -57.6, 'stripe');
  for (const [x, z] of [
    [5, -40],
    [24, -40],
    [5, -57],
    [24, -57],
  ] as const)
    plan.lamp(x, z, 'ember', 15, 6);
  plan.box(14, -60.5, [20, 1.2, 1.4], 'metal');
  for (const z of [-40, -50, -58]) plan.crates(-25, z, -z);
  plan.lamp(-14, -46, 'warm', 17, 6);
  plan.lamp(-20, -56, 'warm', 15, 6);

  // A gallery around the map
  plan.stairs(-23, 12, 'n', 4.8, 2.6);
  plan.gallery(-24.4, -30, -21.6, 3.5, 4.8, 'we');
  plan.gallery(-24.4, -32.6, 24.4, -30, 4.8, 'nwe');
  // The north piece was laid without an 's' side, so its inner edge gets a rail of its own. It
  // runs from -21.6 to 21.6 and leaves 2.8 free at either end, where the arms join; a rail over
  // the full width would bar the way.
  plan.rail(-21.6, -30.12, 21.6, -30, 4.8);
  plan.gallery(21.6, -30, 24.4, 3.5, 4.8, 'wes');
}

function settleControl(plan: Plan): void {
  plan.npc('velia', 'Велия', -4, 11.5, { look: 'velia', role: 'ведёт карту' });
  plan.npc('dina', 'Дина', 2, -17.4, { look: 'dina', role: 'диспетчер' });
  plan.npc('rufina', 'Руфина', 26, 4, { look: 'rufina', role: 'пожарная', yaw: -1.6 });
  plan.npc('lutessa', 'Лютесса', -19, 36, { look: 'lutessa', role: 'концерт в семь', yaw: 1.6 });
  plan.npc('bladelin', 'Бладелин', -26, 3, { look: 'bladelin', role: 'поправляет', yaw: 1.6 });
  plan.npc('senya', 'Сеня', 57, -54, { look: 'senya', role: 'стажёр', yaw: -2 });
  plan.npc('iskra', 'Искра', 9, 20, { look: 'iskra', role: 'учит всех', trains: 'all' });
  plan.npc('kesha', 'Кеша', 17, 28, {
    look: 'kesha',
    role: 'чинит и продаёт',
    repair: true,
    yaw: -1.6,
    stock: ['head3', 'hands3', 'feet3', 'rain_coat', 'hall_scarf', 'c_star', 'jam', 'elixir'],
  });
  plan.npc('auto_control', 'АВТОМАТ «БДИТЕЛЬНОСТЬ»', 26, 42, {
    look: 'vendor',
    role: 'еда',
    stock: ['soup', 'pancakes', 'tea_hot', 'jam'],
  });
  plan.npc('brosk', 'Броск', -14.5, 26, { look: 'brosk', role: 'в отпуске', yaw: 2 });

  plan.thing('lift', 'Космический лифт', 'lift', 0, 40, { act: 'lift', r: 1.8, h: 3.4 });
  plan.thing('map_anchor', 'Якорь «Под картой»', 'anchor', 0, 12, { act: 'anchor' });
  plan.thing('board', 'Доска: ищем компанию', 'panel', 14, 41, { act: 'board', yaw: 1.57 });
  for (const [x, z] of [
    [-60, -56],
    [60, 40],
    [-60, 40],
    [26, -30],
    [-26, -30],
  ] as const)
    plan.thing('beacon', 'Маяк', 'beacon', x, z, { r: 0.6 });
  for (const [x, z] of [
    [-52, -20],
    [-34, 22],
    [-34, -28],
    [34, 22],
    [40, -54],
    [34, -26],
  ] as const)
    plan.thing('terminal_log', 'Терминал журнала', 'terminal', x, z, { give: 'log_page', r: 0.6 });
  // The table holds 1.57 for the west wall and -1.57 for the east wall, and half a turn is added
  // on placing: -1.57 becomes about 1.57, and 1.57 becomes about 4.71.
  for (const [x, z, yaw] of [
    [-62.8, 14, 1.57],
    [62.8, -24, -1.57],
    [62.8, 30, -1.57],
    [-62.8, -34, 1.57],
  ] as const)
    plan.thing('valve', 'Вентиль', 'panel', x, z, { r: 0.5, yaw: yaw + Math.PI });
  // Without 'as const' TypeScript would read every entry as a mix of strings and numbers, and id,
  // name and x would each be 'string | number'. The tuples keep the three types apart.
  for (const [id, name, x] of [
    ['sig_go', 'Рычаг «Проезжайте»', -5.4],
    ['sig_bye', 'Рычаг «Счастливого пути»', -2.6],
    ['sig_wait', 'Рычаг «Подождите, пожалуйста»', 5.4],
  ] as const)
    plan.thing(id, name, 'beacon', x, -18.5, { r: 0.4, stays: true });
  plan.thing('mic', 'Микрофон станции', 'curio', 6.4, -14.6, { r: 0.5 });
  plan.thing('mail_control', 'Почтовый ящик', 'capsule', 9.5, 43, { r: 0.7 });
  plan.thing('alarm', 'Кнопка учебной тревоги', 'panel', 28.6, -9, {
    r: 0.5,
    yaw: -Math.PI / 2,
    stays: true,
    wakes: { id: 'clerk_guard', lvl: 5, count: 2 },
  });
  plan.thing('stage', 'Сцена', 'podium', -21, 28, {
    r: 1.3,
    h: 0.5,
    stays: true,
    wakes: { id: 'spider_lamp', lvl: 6, count: 3 },
  });
  plan.thing('book_control', 'Тетрадка «как назвать»', 'curio', -9, 43, { r: 0.5 });
  plan.thing('kitchen_gate', 'Рычаг кухни', 'panel', 1.6, -44, { act: 'door', to: 'gate:kitchen', r: 0.4 });

  // Foes keep to their own parts: guards and paper flies in the west wing, lamp spiders in the
  // east, porters behind the north wall, and the samovar in the kitchen. The alarm and the stage
  // wake more guards and spiders outside those wings.
  plan.pack('clerk_guard', 4, -45, -22, 4);
  plan.pack('clerk_guard', 4, -44, 14, 4);
  plan.pack('clerk_guard', 5, -46, 36, 3);
  plan.pack('spider_lamp', 5, 42, -22, 4);
  plan.pack('spider_lamp', 5, 42, 14, 4);
  plan.pack('spider_lamp', 5, 42, 36, 3);
  plan.pack('dash_porter', 6, -12, -44, 4);
  plan.pack('dash_porter', 6, -14, -55, 4);
  plan.pack('paper_fly', 4, -44, -50, 4);
  plan.pack('samovar', 5, 14, -49, 1);

  plan.area('rest_tea', 'Чайная', 12, 22, 29, 44);
  plan.area('desk', 'Пульт', -8, -19, 8, -13);
  plan.area('old_service', 'Старая служба', -64, -62, -30, 46);
  plan.area('lights', 'Где мигает', 30, -62, 64, 46);
  plan.area('kitchen', 'Южная кухня', 0, -62, 29, -34);
  plan.area('porters', 'Служебный ход', -29, -62, -1, -34);
  plan.area('map_hall', 'Зал карты', -29, -33, 29, 21);
  // One point before the stairs, one on the west arm, one at the corner and one in the middle of
  // the rectangle. The corner point is needed because a straight line from (-23, 2.4) to (0,
  // -31.3) would leave the gallery.
  plan.view('view_map', 'Балкон над картой', [-7, -32.6, 7, -30], 4.5, [
    { x: -23, z: 13.4 },
    { x: -23, z: 2.4 },
    { x: -23, z: -31.3 },
    { x: 0, z: -31.3 },
  ]);
  plan.roof(-64, -62, 64, 46, 11, 17);
  plan.hull(-64, -62, 64, 46, 10);
  plan.mat(-1.6, 10, 1.6, 26, 'trim');
  plan.mat(-30, -1.6, -14, 1.6, 'trim');
  plan.mat(14, -1.6, 30, 1.6, 'trim');
  plan.scatter([-62, -60, -32, 44], 'shelf barrel crate table plant', 22, 2);
  plan.scatter([32, -60, 62, 44], 'crate plant barrel shelf sign', 22, 3);
  plan.scatter([-27, -60, 27, -36], 'crate cart barrel', 12, 4);
  plan.scatter([-27, -28, 27, 21], 'bench plant table sign', 14, 5);
  plan.scatter([-28, 23, 28, 43], 'plant table cases bench', 9, 6);
}

/** The control room: a round map on the floor, lights that crawl, and everybody who knows where the trains are. */
export function layControl(): ZoneDef {
  const plan = new Plan();
  layMapHall(plan);
  settleControl(plan);
  // The arrival point lies on the south carpet, between the lift at z 40 and the map. The
  // medpoints are one near the tea room and one behind the desk wall, at z -27.
  return plan.zone('control', 'диспетчерская', {
    spawn: { x: 0, y: 0, z: 30, yaw: 0 },
    medpoints: [
      { x: 8, z: 26 },
      { x: -10, z: -27 },
    ],
    fog: [0.05, 0.07, 0.15],
    fogNear: 40,
    fogFar: 150,
    music: 'control',
  });
}

function layStreets(plan: Plan): void {
  plan.floor(-84, -84, 84, 52);
  plan.room(-84, -84, 84, 52, 11, 'brick');

  // The counter
  plan.mat(-20, 8, 20, 50, 'wood');
  plan.mat(-4, 14, 4, 48, 'carpet');
  // Each half of the counter is 12 wide around x -9 and 9, so they cover -15 to -3 and 3 to 15.
  // The gap of 6 in the middle is the passage along the carpet.
  plan.box(-9, 12, [12, 1.1, 1.4], 'wood');
  plan.box(9, 12, [12, 1.1, 1.4], 'wood');
  plan.lamp(-9, 16, 'warm', 16, 6);
  plan.lamp(9, 16, 'warm', 16, 6);
  plan.lamp(0, 44, 'violet', 16, 6);
  for (const [x, z] of [
    [-18, 28],
    [18, 28],
    [-18, 44],
    [18, 44],
  ] as const)
    plan.planter(x, z);
  plan.bench(-12, 30, true);
  plan.bench(12, 30, true);

  // Streets of shelves
  for (const x of [-72, -62, -52, -42, -32]) {
    plan.shelf(x, 16, 26, true, 6);
    plan.shelf(x, -18, 24, true, 4.8);
  }
  for (const x of [32, 42, 52, 62, 72]) {
    plan.shelf(x, 16, 26, true, 6);
    plan.shelf(x, -16, 20, true, 4.8);
  }
  for (const [x, z] of [
    [-67, 2],
    [-47, 2],
    [-27, 8],
    [-57, 34],
    [-37, 34],
    [-67, -34],
    [-47, -34],
  ] as const)
    plan.lamp(x, z, 'warm', 16, 8);
  for (const [x, z] of [
    [67, 2],
    [47, 2],
    [27, 8],
    [57, 34],
    [37, 34],
    [67, -30],
    [47, -30],
  ] as const)
    plan.lamp(x, z, 'cold', 16, 8);

  // The post of the guard, and the old ballroom behind it
  plan.wall(-26, -40, 26, -39.5, 8, 'panel', [
    ['n', -12, 6],
    ['n', 12, 6],
  ]);
  plan.wall(-26.5, -84, -26, -39.5, 8, 'panel', [['w', -60, 5]]);
  // Both side walls have an opening at z -60, but this one is named 'ball' and the western one is
  // not. The bolt for it is at x 24.4, inside the ballroom, so the ballroom has to be entered
  // another way first.
  plan.wall(26, -84, 26.5, -39.5, 8, 'panel', [['w', -60, 5, 'ball']]);
  plan.mat(-24, -82, 24, -41, 'wood');
  plan.mat(-14, -74, 14, -48, 'star');
  for (const [x, z] of [
    [-20, -46],
    [20, -46],
    [-20, -62],
    [20, -62],
    [-20, -78],
    [20, -78],
  ] as const) {
    plan.column(x, z, 9);
    // 0.7 pulls the lamps from the columns at x 20 in to x 14, the edge of the star mat.
    plan.lamp(x * 0.7, z, 'rose', 15, 7);
  }
  for (const x of [-20, -7, 7, 20]) plan.post(x, -32, 'ember', 12);
  plan.crates(-16, -26, 3);
  plan.crates(15, -27, 6);
}

function layCorners(plan: Plan): void {
  // West: the closet's dead end. East: chess, and a place that is warm for no reason
  plan.room(-82, -82, -44, -44, 5, 'wall', [['e', -60, 5]]);
  plan.mat(-82, -82, -44, -44, 'carpet');
  for (const [x, z] of [
    [-72, -52],
    [-54, -52],
    [-72, -74],
    [-54, -74],
  ] as const)
    plan.lamp(x, z, 'violet', 14, 4.6);
  plan.mat(42, -56, 62, -38, 'tile');
  plan.table(56, -50);
  plan.post(47, -42, 'green', 13);
  plan.post(62, -54, 'green', 13);
  for (const [x, z] of [
    [36, -74],
    [52, -76],
    [68, -74],
    [76, -62],
  ] as const) {
    plan.lamp(x, z, 'ember', 15, 5);
    // The cushion is set 3 off its lamp both ways: the lamp at (76, -62) has one at (79, -59).
    // That one reaches x 80.3, still short of the wall at 84.
    plan.box(x + 3, z + 3, [2.6, 0.5, 2.6], 'cloth');
  }
  plan.crates(76, -80, 2);
  plan.crates(32, -66, 4);

  plan.stairs(-25, -2, 'n', 4.8, 2.6);
  plan.gallery(-26.4, -34, -23.6, -10.4, 4.8, 'we');
  plan.gallery(-26.4, -36.8, 26, -34, 4.8, 'nwe');
  // This gallery has one arm instead of two, so the rail runs on to the east end at 26 and leaves
  // a single gap of 2.8 at the west, where the arm comes in from the stairs.
  plan.rail(-23.6, -34.12, 26, -34, 4.8);

  plan.npc('zelna', 'Зельна', -4, 14.6, { look: 'zelna', role: 'помнит зонты' });
  plan.npc('nyusha', 'баба Нюша', -24, 40, { look: 'nyusha', role: 'вяжет и ждёт', yaw: 2 });
  plan.npc('mirabo', 'Мирабо', 24, 40, { look: 'mirabo', role: 'без кролика', yaw: -2 });
  plan.npc('dorrin', 'Доррин', 0, -24, { look: 'dorrin', role: 'сорок первый' });
  plan.npc('silvette', 'Сильветта', 53, -47, { look: 'silvette', role: 'ждёт хода', yaw: 2.4 });
  plan.npc('maelor', 'Маэлор', -18, 20, {
    look: 'maelor',
    role: 'чинит и продаёт',
    repair: true,
    yaw: 2,
    stock: ['head3', 'body3', 'moth_boots', 'felt_steps', 'night_cap', 'c_button', 'elixir', 'pancakes'],
  });
  plan.npc('auto_storage', 'АВТОМАТ «НОМЕРОК»', 18, 22, {
    look: 'vendor',
    role: 'еда',
    stock: ['soup', 'pancakes', 'feast', 'jam', 'elixir'],
  });
  plan.npc('trainer_far', 'Искра-старшая', 18, 36, { look: 'trainer_far', role: 'учит всех', trains: 'all', yaw: -2 });
}

function settleStorage(plan: Plan): void {
  plan.thing('lift', 'Космический лифт', 'lift', 0, 47, { act: 'lift', r: 1.8, h: 3.4 });
  plan.thing('hall_anchor', 'Якорь «Окно выдачи»', 'anchor', 0, 22, { act: 'anchor' });
  plan.thing('chess_anchor', 'Якорь «У шахматистов»', 'anchor', 52, -46 + 5, { act: 'anchor' });
  plan.thing('board', 'Доска: ищем компанию', 'panel', 13, 24, { act: 'board' });
  // A door's 'to' takes two forms. A bare word such as 'storage2' is the id of a zone and has to
  // match the first argument of its plan.zone call; with 'gate:' in front it is the name of a
  // doorway in this same zone.
  plan.thing('far_door', 'Железная дверь', 'lift', 30, -81.5, { act: 'door', to: 'storage2', r: 1.4, h: 3 });
  for (const [x, z] of [
    [-67, 26],
    [-57, 8],
    [-47, 22],
    [-37, 10],
    [-27, -8],
    [-67, -14],
    [-47, -24],
    [-37, 44],
  ] as const)
    plan.thing('umbrella', 'Зонт', 'umbrella', x, z, { give: 'umbrella', r: 0.4, h: 0.9 });
  for (const [x, z] of [
    [37, 26],
    [57, 8],
    [67, 24],
    [47, 42],
    [78, -4],
  ] as const)
    plan.thing('hat', 'Цилиндр', 'hat', x, z, { r: 0.5, h: 0.6 });
  for (const [x, z] of [
    [44, -70],
    [60, -70],
    [74, -70],
    [58, -80],
    [46, -81],
  ] as const)
    plan.thing('nest', 'Гнездо из одеял', 'nest', x, z, { r: 1, h: 0.8 });
  for (const [x, z] of [
    [37, -30],
    [48, -30.5],
    [58, -30],
    [68, -30.5],
    [78.5, -24],
  ] as const)
    plan.thing('capsule', 'Капсула «Сон на час»', 'capsule', x, z, {
      r: 0.9,
      h: 1.1,
      wakes: { id: 'sleeper_pale', lvl: 7, count: 1 },
    });
  for (const [x, z] of [
    [-37, -2],
    [-67, -3],
    [-77, 6],
    [-57, 41],
    [-37, 36],
  ] as const)
    plan.thing('rift', 'Дырка от слона', 'rift', x, z, {
      r: 0.6,
      h: 2.3,
      wakes: { id: 'paper_fly', lvl: 7, count: 2 },
    });
  plan.thing('first_wall', 'Первая стена', 'wall', -79, -34, { give: 'first_wall', r: 1.6, h: 3, yaw: 0.4 });
  plan.thing('first_floor', 'Первый пол', 'floor', 7, -20, { give: 'first_floor', r: 1.6, h: 0.6 });
  plan.thing('first_pillar', 'Первый столб', 'pillar', 79, 14, { give: 'first_pillar', r: 0.7, h: 4 });
  for (const z of [13, 19, 25]) plan.thing('plinth', 'Музейная тумба', 'podium', -26.5, z, { r: 1.3, h: 0.6 });
  plan.thing('tag41', 'Что-то блестит', 'curio', -78, -78, { give: 'tag41', r: 0.4, h: 0.6 });
  plan.thing('nut42', 'Гайка', 'weight', -79, 46, { give: 'nut42', r: 0.4, h: 0.5 });
  plan.thing('book_storage', 'Тетрадка «как назвать»', 'curio', 9, 47.5, { r: 0.5 });
  plan.thing('ball_gate', 'Засов бального зала', 'panel', 24.4, -54, {
    act: 'door',
    to: 'gate:ball',
    r: 0.4,
    yaw: -1.57,
  });

  plan.pack('coat_fur', 6, -57, -2, 4, 3);
  plan.pack('coat_fur', 6, -67, 36, 4, 3);
  plan.pack('coat_fur', 7, -38, -36, 4);
  plan.pack('guard_helm', 7, -12, -32, 3, 3);
  plan.pack('guard_helm', 7, 14, -33, 3, 3);
  plan.pack('guard_helm', 7, -34, -56, 4, 3);
  plan.pack('sleeper_pale', 7, 57, -2, 4, 3);
  plan.pack('sleeper_pale', 7, 37, -1, 4, 3);
  plan.pack('sleeper_pale', 7, 67, 36, 4, 3);
  plan.pack('dash_porter', 7, 66, -66, 3);
  plan.pack('wardrobe', 7, -64, -64, 1);
  plan.pack('chandelier', 8, 0, -62, 1);

  // The areas do not cover the whole zone. The point (0, 0) is in none of them: the counter starts
  // at z 10, the guard post ends at z -16, and the rows begin beyond x -27 and 28.
  plan.area('rest_counter', 'Окно выдачи', -20, 10, 20, 51);
  plan.area('fur_rows', 'Меховой ряд', -84, -40, -27, 52);
  plan.area('sleepy_rows', 'Сонные ряды', 28, -34, 84, 52);
  plan.area('guard_post', 'Караульный пост', -26, -39, 26, -16);
  plan.area('ballroom', 'Старый зал', -26, -84, 26, -40);
  plan.area('closet', 'Тупик Шкафа', -84, -84, -44, -44);
  plan.area('nests', 'Тёплый край', 28, -84, 84, -57);
  plan.view('view_rows', 'Галерея над постом', [8, -36.8, 22, -34], 4.5, [
    { x: -25, z: -0.6 },
    { x: -25, z: -11.6 },
    { x: -25, z: -35.4 },
    { x: 14, z: -35.4 },
  ]);
  plan.roof(-84, -84, 84, 52, 12, 19);
  plan.hull(-84, -84, 84, 52, 11);
  plan.mat(-26, 6, 26, 8, 'trim');
  plan.mat(-1.6, -39, 1.6, 6, 'carpet');
  plan.scatter([-80, -38, -28, 50], 'cases wardrobe crate cases cart', 30, 2);
  plan.scatter([28, -34, 80, 50], 'cases crate wardrobe cases plant', 30, 3);
  plan.scatter([-24, -36, 24, 50], 'bench cases plant sign', 16, 4);
  plan.scatter([-80, -80, -46, -46], 'wardrobe cases wardrobe', 9, 5);
  plan.scatter([30, -82, 82, -40], 'cases crate wardrobe barrel', 18, 6);
}

/** Left luggage, the largest room of the station: streets of shelves, a ballroom, and people who wait without hurry. */
export function layStorage(): ZoneDef {
  const plan = new Plan();
  layStreets(plan);
  layCorners(plan);
  settleStorage(plan);
  return plan.zone('storage', 'камера хранения', {
    spawn: { x: 0, y: 0, z: 36, yaw: 0 },
    medpoints: [
      { x: -8, z: 36 },
      { x: 46, z: -36 },
      { x: -28.5, z: -12 },
    ],
    fog: [0.1, 0.07, 0.09],
    fogNear: 40,
    fogFar: 160,
    music: 'storage',
  });
}

/** The far one: warm air, a stove, and somebody who hums at three in the morning. */
export function layStorage2(): ZoneDef {
  const plan = new Plan();
  plan.floor(-56, -62, 56, 48);
  plan.room(-56, -62, 56, 48, 9, 'brick');
  plan.mat(-12, 22, 12, 46, 'carpet');
  plan.lamp(0, 34, 'ember', 18, 6);
  plan.bunk(-10, 42);
  plan.table(8, 40);
  plan.box(12, 30, [2.4, 2.6, 2.4], 'metal');
  // The stove's west face is at x 10.8, and this plate, 0.1 thick around 10.75, lies flat against
  // it. The glow therefore shows towards the carpet; a stove that is moved has to take the plate
  // along.
  plan.show(10.75, 30, [0.1, 0.9, 1.2], 'lamp_ember', 0.6);
  for (const x of [-44, -34, -24]) for (const z of [30, 8, -14]) plan.shelf(x, z, 13, true, 3.6);
  for (const [x, z] of [
    [-39, 19],
    [-29, -3],
    [-39, -26],
    [-20, 18],
  ] as const)
    plan.lamp(x, z, 'cold', 15, 6);

  // The old platform in the east
  plan.mat(20, -40, 54, 40, 'tile');
  plan.mat(49, -40, 50, 40, 'stripe');
  for (const z of [-30, -12, 6, 24]) {
    plan.column(32, z, 7);
    plan.lamp(42, z + 6, 'violet', 15, 6);
  }
  plan.coach(20, 42.6, 30);
  plan.bench(26, -2, true);
  plan.bench(26, 16, true);
  // One comes in at the south end; whoever has walked to the other one opens a door to the stove's side.
  plan.wall(19, -43.5, 19.5, 41, 6, 'brick', [
    ['w', 31, 7],
    ['w', -37, 4, 'platform'],
  ]);
  // Up here 'w' and 'n' are enough: the south end is open for the stairs, and the east edge at
  // 55.4 runs beside the room's wall at 56.
  plan.stairs(54, 38, 'n', 4.8, 2.6);
  plan.gallery(52.6, -38, 55.4, 29.6, 4.8, 'wn');

  // The warm wall
  plan.wall(-56, -44, 56, -43.5, 8, 'metal', [['n', 0, 8]]);
  for (const x of [-40, -20, 20, 40]) {
    plan.show(x, -43.2, [0.5, 8, 0.5], 'pipe');
    plan.lamp(x, -38, 'ember', 15, 5);
  }
  for (const [x, z] of [
    [-14, -20],
    [14, -24],
    [-8, -36],
    [12, -8],
  ] as const)
    plan.crates(x, z, Math.abs(x + z));
  plan.mat(-10, -62, 10, -44, 'carpet');
  plan.lamp(0, -52, 'ember', 20, 6);

  plan.npc('lyonya', 'Лёня', -4, 38, { look: 'lyonya', role: 'ночная смена', yaw: 2.6 });
  plan.npc('thevessmark', 'Тот самый Вессмарк', 16, 20, {
    look: 'thevessmark',
    role: 'умер, но не по документам',
    yaw: -1.8,
  });
  plan.npc('ysmene', 'Исмена', -14, 26, {
    look: 'ysmene',
    role: 'чинит и продаёт',
    repair: true,
    yaw: 1.8,
    stock: ['head3s', 'hands3s', 'body3s', 'feet3s', 'sleepers_sleeve', 'elixir'],
  });
  plan.npc('ondrell', 'Ондрелл', -16, 40, {
    look: 'ondrell',
    role: 'продаёт тёплое',
    yaw: 1.6,
    stock: ['pancakes', 'feast', 'jam', 'elixir', 'tea_hot'],
  });

  plan.thing('back_door', 'Железная дверь', 'lift', 0, 46.4, { act: 'door', to: 'storage', r: 1.4, h: 3, yaw: 0 });
  plan.thing('hall_door', 'Тёплая дверь', 'lift', 0, -60, { act: 'door', to: 'incubator', r: 1.4, h: 3, yaw: Math.PI });
  plan.thing('night_anchor', 'Якорь «Ночная смена»', 'anchor', 0, 34, { act: 'anchor' });
  plan.thing('board', 'Доска: ищем компанию', 'panel', 6, 26, { act: 'board' });
  // Placed at x 20.6, on the platform's side of the wall at x 19, so it is reached by way of the
  // southern opening at z 31 and a walk north along the platform.
  plan.thing('platform_gate', 'Щеколда проводника', 'panel', 20.6, -33.4, {
    act: 'door',
    to: 'gate:platform',
    r: 0.4,
    yaw: Math.PI / 2,
  });
  plan.thing('thermos', 'Термос у печи', 'curio', 44, -52, { give: 'thermos', r: 0.4, h: 0.5 });

  // All three pipes hang in front of the warm wall and clear of its opening, which spans x -4 to
  // 4.
  for (const [id, name, x] of [
    ['pipe_cat', 'Труба с котом', -30],
    ['pipe_fish', 'Труба с рыбой', -12],
    ['pipe_samovar', 'Труба с самоваром', 12],
  ] as const)
    plan.thing(id, name, 'panel', x, -42.3, { r: 0.5, stays: true, yaw: Math.PI });
  plan.thing('stove_far', 'Уголь для печи', 'crate', 9.6, 31.6, {
    r: 0.6,
    h: 0.9,
    yaw: 0.4,
    stays: true,
    wakes: { id: 'hatch', lvl: 9, count: 3 },
  });
  plan.thing('far_beacon', 'Старый маяк', 'beacon', 42, -34, {
    r: 0.6,
    stays: true,
    wakes: { id: 'sleeper_deep', lvl: 9, count: 2 },
  });

  plan.pack('sleeper_deep', 8, -20, -30, 4);
  plan.pack('sleeper_deep', 8, -39, -37, 4);
  plan.pack('sleeper_deep', 8, 0, 4, 4);
  plan.pack('paper_swarm', 8, -50, -6, 4, 3);
  plan.pack('paper_swarm', 9, -50, 18, 4, 3);
  plan.pack('hatch', 9, 18, -33, 5);
  plan.pack('hatch', 9, -34, -53, 5);
  plan.pack('hatch', 9, 30, -53, 5);
  plan.pack('conductor', 9, 42, -8, 1);

  plan.area('rest_night', 'Ночная смена', -18, 22, 18, 48);
  plan.area('paper_corner', 'Бумажный угол', -56, -40, -42, 48);
  plan.area('old_platform', 'Старая платформа', 20, -42, 56, 42);
  plan.view('view_far', 'Галерея отсутствия', [52.6, -38, 55.4, -28], 4.5, [
    { x: 54, z: 39.4 },
    { x: 54, z: 28.6 },
    { x: 54, z: -33 },
  ]);
  plan.area('warm_wall', 'Тёплая стена', -56, -62, 56, -43);
  plan.area('far_rows', 'Дальние ряды', -42, -43, 20, 22);
  plan.roof(-56, -62, 56, 48, 10, 18);
  plan.hull(-56, -62, 56, 48, 9);
  plan.mat(-1.6, -43, 1.6, 22, 'carpet');
  plan.scatter([-54, -42, 18, 20], 'cases wardrobe crate cases shelf', 26, 2);
  plan.scatter([20, -40, 48, 40], 'bench cases plant sign cart', 14, 3);
  plan.scatter([-54, -60, 54, -46], 'barrel crate', 10, 4);
  plan.scatter([-17, 23, 17, 46], 'plant table cases', 5, 5);
  return plan.zone('storage2', 'дальняя камера хранения', {
    spawn: { x: 0, y: 0, z: 41, yaw: 0 },
    medpoints: [
      { x: 4, z: 32 },
      { x: -2, z: -40 },
    ],
    fog: [0.11, 0.06, 0.05],
    fogNear: 30,
    fogFar: 120,
    music: 'night',
  });
}

/** The Incubator's hall: round, warm, and built for lost eggs. */
export function layIncubator(): ZoneDef {
  const plan = new Plan();
  plan.floor(-52, -52, 52, 52);
  plan.mat(-52, -52, 52, 52, 'metal');
  plan.room(-52, -52, 52, 52, 12, 'metal');
  plan.mat(-30, -30, 30, 30, 'tile');
  plan.mat(-13, -13, 13, 13, 'star');
  for (let at = 0; at < 12; at++) {
    // Twelve steps of 30 degrees make a full ring. The extra 0.26, about 15 degrees, turns it so
    // that nothing stands on the two axes: the first column is at about (9, 33.8), which leaves
    // the carpet to the south door free.
    const angle = (at * Math.PI) / 6 + 0.26;
    const [x, z] = [Math.sin(angle) * 35, Math.cos(angle) * 35];
    plan.column(x, z, 9, 1.6);
    // Lamps, columns and cushions share one angle and differ in distance from the centre: about
    // 30, 35 and 42. With an even number of steps, rose and ember alternate all the way round.
    plan.lamp(x * 0.86, z * 0.86, at % 2 ? 'ember' : 'rose', 19, 6);
    plan.box(x * 1.2, z * 1.2, [3.4, 0.7, 3.4], 'cloth');
    plan.egg(x * 1.2, z * 1.2, 1.7, 0.7);
  }
  plan.lamp(0, 0, 'ember', 26, 9);
  // All pipes end over one stove, and everything warm that was ever missed stands around it.
  plan.show(0, -4, [2.6, 5, 2.6], 'metal', 8);
  for (const y of [8, 9.6, 11.2]) plan.show(0, -4, [3.1, 0.4, 3.1], 'trim', y);
  for (const side of [-1, 1]) {
    // The flue is 2.6 wide around (0, -4), so its faces are at x -1.3 and 1.3 and at z -5.3 and
    // -2.7. The four pipes end exactly there, and moving the flue means changing these numbers as
    // well.
    plan.seen(side < 0 ? -50 : 1.3, 10, -4.6, side < 0 ? -1.3 : 50, 11.2, -3.4, 'pipe');
    plan.seen(-0.6, 10, side < 0 ? -50 : -2.7, 0.6, 11.2, side < 0 ? -5.3 : 50, 'pipe');
    plan.mat(side * 17 - 0.7, -30, side * 17 + 0.7, 30, 'stripe');
  }
  plan.mat(-2, 14, 2, 48, 'carpet');
  plan.thing('way_back', 'Тёплая дверь', 'lift', 0, 49.5, { act: 'door', to: 'storage2', r: 1.4, h: 3 });
  plan.thing('board', 'Доска: ищем компанию', 'panel', 5, 44, { act: 'board' });
  plan.thing('way_home', 'Служебный ход на перрон', 'lift', 0, -49.5, {
    act: 'door',
    to: 'base',
    r: 1.4,
    h: 3,
    yaw: Math.PI,
  });
  // The one foe of this zone is pushed onto the list directly, without a pack, which fixes its
  // exact place under the flue and its half turn.
  plan.foes.push({ id: 'incubator', lvl: 10, x: 0, z: -4, yaw: Math.PI });
  plan.area('hall', 'Зал Инкубатора', -52, -52, 52, 52);
  for (const side of [-1, 1]) {
    // Both sides are furnished in strips 10 wide. Adding side to the last number keeps it
    // different in all six calls: 3 and 5, 8 and 10, 14 and 16. A kind that is named twice, as in
    // 'nest nest barrel', fills two of the three places in its list.
    plan.scatter([side * 43 - 5, -46, side * 43 + 5, 46], 'rack nest stove nest', 18, 4 + side);
    plan.scatter([-40, side * 43 - 5, 40, side * 43 + 5], 'nest rack cases nest stove', 15, 9 + side);
    plan.scatter([side * 30 - 5, -30, side * 30 + 5, 30], 'nest nest barrel', 5, 15 + side);
  }
  plan.roof(-52, -52, 52, 52, 12.5, 13);
  return plan.zone('incubator', 'зал Инкубатора', {
    spawn: { x: 0, y: 0, z: 44, yaw: 0 },
    medpoints: [{ x: 0, z: 42 }],
    fog: [0.16, 0.06, 0.04],
    fogNear: 40,
    fogFar: 130,
    music: 'warm',
  });
}
