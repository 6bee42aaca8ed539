/*
 * Builds a walled port as a level and exports it with the kit, aims and texts of its mission. One
 * Builder is made with the terrain, passed in turn to four functions that add the ground by the
 * wall, the quay, the sheds and the office, then turned into the level by build(). Placed things
 * and aims meet through shared strings: 'codebook' is an item, an aim and what the radio work
 * needs, and the launch zone names 'message' as what comes before it. Texts are pairs, Russian
 * first and English second.
 */
import { Builder, house } from '../rules/builder.ts';
import type { Level, Mission } from '../rules/records.ts';
import { weather } from './weather.ts';

/** A port behind a wall: three people want to see papers, and a radio wants to say something untrue. */
function level(): Level {
  // The flats leave x 112 to 118 between them, where land at 1 drops to a sea bed at -3.2. The
  // hole has the pier's outline, z 53 to 59 out to x 141, so moving the pier in quay() means
  // moving the hole as well.
  const b = new Builder({
    id: 'harbour',
    env: weather.dusk,
    bounds: [0, 0, 150, 124],
    terrain: {
      seed: 23,
      amp: 0.5,
      scale: 40,
      base: 1,
      flats: [
        { x0: 28, z0: -40, x1: 112, z1: 170, y: 1, edge: 8 },
        { x0: 118, z0: -60, x1: 220, z1: 190, y: -3.2, edge: 3 },
      ],
      // The pier stands on its own feet.
      holes: [{ x0: 113.4, z0: 53, x1: 141, z1: 59 }],
      roads: [
        {
          pts: [
            [12, 60],
            [30, 58],
            [60, 58],
            [100, 58],
          ],
          w: 6,
        },
        {
          pts: [
            [64, 14],
            [64, 58],
            [64, 110],
          ],
          w: 5,
        },
      ],
    },
  });
  // A surface at -0.5 stands 2.7 above the sea bed flat and 1.55 below the quay's top at 1.05.
  b.water(114, -60, 220, 190, -0.5);
  b.spawn('start', 10, 20, 0.6);
  outside(b);
  quay(b);
  yards(b);
  office(b);
  b.forest(2, 66, 26, 120, 22, ['oak', 'bush', 'pine']);
  b.forest(2, 2, 26, 16, 8, ['bush', 'bush', 'oak']);
  return b.build();
}

/**
 * Furnishes the side of the wall where the player starts, then the wall with its two ways in. The
 * greatcoat lies on this side, so it can be put on before facing the man at the gate.
 */
function outside(b: Builder): void {
  house(b, 4, 26, 13, 33, 's', { tex: 'logs', shelf: false });
  b.thing('boat', 17, 15, [0.9, 2.2, 0.7], { rot: 2 });
  b.thing('washing', 20, 33, [0.1, 2.4, 0.2], { rot: 0.4 });
  b.good('item', 18.6, 34.6, {
    item: 'uniform',
    name: ['Шинель инспектора', 'The inspector’s greatcoat'],
    says: [
      'В кармане фотография: жена, двое детей, собака',
      'In the pocket, a photograph: a wife, two children, a dog',
    ],
  });
  // The start at 10, 20 is outside this zone and the greatcoat at 18.6, 34.6 is inside it, so the
  // hint about papers belongs to the walk up to the coat.
  b.zone('washing', 12, 24, 27, 42, {
    says: [
      'В форме вас остановят и спросят бумаги. Клавиша 5, подойти, F',
      'In uniform you will be stopped and asked for papers. Key 5, go up to him, F',
    ],
  });
  // The wall of the port, with a gate, and a drain where nobody likes to go.
  b.wall('z', 0, 6, 30, 0.8, 0, 4, 'brick');
  // The wall at x 30 comes in three pieces, z 0 to 6, 9 to 54 and 62 to 124. The gaps between them
  // are the drain, 3 wide, and the gate, 8 wide, with the road at z 58 through its middle.
  b.wall('z', 9, 54, 30, 0.8, 0, 4, 'brick');
  b.wall('z', 62, 124, 30, 0.8, 0, 4, 'brick');
  // Closes the drain from above: it starts at 2.9 and ends at 4, level with the top of the wall.
  b.box(29.4, 6, 30.6, 9, 2.9, 4, 'brick');
  // With a radius of 0.7 the pillars reach 54.1 and 61.9, which hides the cut ends of the wall and
  // leaves 7.8 to drive through.
  for (const z of [53.4, 62.6]) b.pillar(30, z, 0.7, 0, 5, 'stone');
  b.sign('HAFEN', 29.1, 4.2, 58, -Math.PI / 2, 3);
  b.bags(26, 51, 27, 54);
  // A yaw of -PI / 2 looks towards lower x, out through the gate at whoever comes up the road.
  b.soldier('sentry', 32.5, 56, { yaw: -Math.PI / 2, inspects: true, id: 'gate' });
  b.soldier('sailor', 32.5, 61, { yaw: -Math.PI / 2 });
  b.streetLamp(33, 52.5);
  b.siren(36, 64);
  b.good('rounds', 33, 7.6, { count: 1 });
  b.thing('barrels', 34, 11, [0.7, 0.6, 0.9]);
}

function quay(b: Builder): void {
  // The pier reaches out over the water; below it there is no ground for soles.
  b.box(108, 44, 113, 52, -3, 1.05, 'planks');
  // The top at 1.05 lies just above the port's flat at 1, so the paving covers the ground. The
  // slab runs on to 113.4, 0.4 past the start of the pier deck, so no crack opens between them.
  b.box(100, 0, 113.4, 124, -3, 1.05, 'cobble', { uvs: 4 });
  b.box(113, 53, 141, 59, 0.6, 1.05, 'floor');
  // x takes 116, 122, 128, 134 and 140, which gives five pairs of posts. They start at -3.5, below
  // the sea bed, and end 0.55 above the deck.
  for (let x = 116; x < 141; x += 6) for (const z of [53.4, 58.6]) b.pillar(x, z, 0.25, -3.5, 1.6, 'bark');
  b.prop('ship', 122, 84, { y: -1.2, length: 17, rot: 0.03 });
  // Shares its centre and its 17 of length with the ship prop above; move or resize the two
  // together.
  b.solid(122, 84, 3.2, 17, -4, 3.4, 0);
  // The ship's side at x 118 is over water, past the quay's edge at 113.4, while the x in the
  // options is 0.8 inside that edge. The id must stay equal to the one in the optional aim.
  b.plant('hulda', 118, 74, ['Бок «Хульды»: приладить мину', 'The side of the Hulda: fix the mine'], {
    x: 112.6,
    y: 0.7,
  });
  b.thing('crane', 106, 96, [1.7, 1.7, 9], { rot: Math.PI / 2, y: 1.05 });
  b.thing('crane', 106, 28, [1.7, 1.7, 9], { rot: Math.PI / 2, y: 1.05 });
  for (const [x, z, s] of [
    [103, 70, 1.2],
    [104.4, 70.2, 1.2],
    [103.6, 71.6, 1],
    [103, 44, 1.4],
    [104.6, 43.4, 1],
    [108, 88, 1.3],
  ] as const)
    b.crate(x, z, s, 1.05);
  b.soldier('sailor', 110, 56, {
    yaw: -Math.PI / 2,
    inspects: true,
    id: 'pier',
    says: [
      [
        'На «Хульде» брат кочегаром. Месяц не пишет.',
        'My brother’s a stoker on the “Hulda”. A month without a letter.',
      ],
      ['Пирс закрыт. Не моя прихоть, друг.', 'The pier’s closed. Not my idea, friend.'],
    ],
  });
  // The way back is written out as stops of its own, so a walker who begins again after the last
  // stop retraces the quay instead of cutting straight from z 108 to z 16.
  b.path('quay', [104, 16], [104, 40], [103, 64], [104, 108], [103, 64], [104, 40]);
  b.soldier('sailor', 104, 30, { path: 'quay' });
  b.soldier('gunner', 110, 104, { yaw: 1.6 });
  b.siren(101.5, 52, 1.05);
  b.streetLamp(101.5, 60);
  b.streetLamp(101.5, 84);
  // Takes in the last seven metres of the pier at its full width. The reach aim lists no ids, so
  // its own id, 'launch', has to match this zone's.
  b.zone('launch', 134, 53, 141, 59, {
    after: 'message',
    says: [
      'Катер уже дрожит. Пайк молча подаёт руку',
      'The launch is shaking already. Pike holds out a hand and says nothing',
    ],
  });
  b.thing('boat', 138, 61, [0.9, 2.2, 0.7], { y: -0.7, rot: 1.5 });
}

function yards(b: Builder): void {
  const shed = (x0: number, z0: number, x1: number, z1: number, side: 's' | 'n' | 'e' | 'w', tex = 'brick') => {
    const isAcross = side === 's' || side === 'n';
    // Centres a door 2.8 wide: half the wall's length less half the door. A wall of 20 gives 8.6,
    // so the door spans 8.6 to 11.4, the same from either corner.
    const at = (isAcross ? x1 - x0 : z1 - z0) / 2 - 1.4;
    b.building(x0, z0, x1, z1, {
      h: 5,
      tex,
      floorTex: 'concrete',
      roof: 'gable',
      roofTex: 'slate',
      roofH: 2.2,
      doors: [[side, at, 2.8, 3]],
      door: { tex: 'gate', gate: true },
    });
    b.lamp((x0 + x1) / 2, 5.4, (z0 + z1) / 2, 12, [0.8, 0.7, 0.5]);
  };
  shed(38, 68, 58, 84, 's');
  shed(38, 90, 58, 108, 'e');
  shed(40, 14, 58, 30, 'e');
  shed(72, 12, 94, 28, 'w');
  shed(72, 66, 92, 80, 's');
  // Sizes come from the position, so they vary but are the same on each build. At 44, 76 the
  // remainder is 384 % 5 = 4 and the crate is 1.58; at 76, 18 it is 0 and the crate is 1.1.
  for (const [x, z] of [
    [44, 76],
    [45.6, 76.4],
    [44.6, 78],
    [52, 80],
    [76, 18],
    [78, 19],
    [88, 22],
    [82, 74],
    [84, 75.4],
    [46, 98],
    [50, 101],
  ] as const)
    b.crate(x, z, 1.1 + ((x * 7 + z) % 5) * 0.12, 1.1);
  b.good('medkit', 54, 72, { y: 1.15 });
  b.good('grenades', 90, 14.6, { y: 1.15, count: 2 });
  // The mission's secret names 'parrot'; the two strings must stay equal.
  b.good('item', 40.2, 106, {
    item: 'parrot',
    y: 1.15,
    name: ['Перо попугая', 'A Parrot’s Feather'],
    says: [
      'Клетка открыта. Кто-то выпустил его перед отъездом',
      'The cage is open. Somebody let him go before they left',
    ],
  });
  b.vehicle('truck', 46, 62, Math.PI / 2);
  b.vehicle('truck', 68, 88, 0);
  b.vehicle('kubel', 78, 54, -1.3);
  b.thing('fuel', 66, 34, [1.2, 2.3, 2.5]);
  b.thing('barrels', 61, 88, [0.7, 0.6, 0.9]);
  b.streetLamp(61, 54);
  b.streetLamp(67, 72);
  // This beat along z 57 and the lane along x 64 cross at the middle of the port. The lane is
  // shared by a sailor and a dog who start near opposite ends.
  b.path('street', [48, 57], [66, 57], [90, 57], [66, 57]);
  b.soldier('rifleman', 60, 57, { path: 'street' });
  b.path('lane', [64, 18], [64, 50], [64, 104], [64, 50]);
  b.soldier('sailor', 64, 24, { path: 'lane' });
  b.dog(62, 98, { path: 'lane' });
  b.soldier('clerk', 48, 82, { yaw: 0.4 });
  for (const [x, z] of [
    [70, 92],
    [74, 34],
    [96, 40],
  ] as const)
    b.soldier('gunner', x, z, { group: 'alarm' });
}

function office(b: Builder): void {
  const made = b.building(74, 92, 96, 110, {
    h: 3.4,
    tex: 'whitewall',
    floorTex: 'tiles',
    roof: 'gable',
    roofTex: 'rooftile',
    roofH: 3,
    doors: [['s', 9.5, 1.8]],
    windows: [
      ['s', 3, 1.6],
      ['s', 16, 1.6],
      ['w', 6, 1.6],
      ['e', 7, 1.6],
      ['n', 10, 1.6],
    ],
  });
  const { y, h } = made;
  // Openings are measured from the wall's start at 74.3, so these doorways lie at x 77.3 to 79.1
  // and 90.3 to 92.1, one for each back room.
  b.wall('x', 74.3, 95.7, 101, 0.3, y, h, 'whitewall', [
    { a: 3, b: 4.8 },
    { a: 16, b: 17.8 },
  ]);
  // Has no opening, so the way by door from the code book to the radio leads back through the
  // front room, where the commander stands and asks for papers.
  b.wall('z', 101.2, 109.7, 86, 0.3, y, h, 'whitewall');
  b.prop('desk', 80, 106.4, { y, rot: Math.PI });
  b.prop('chair', 80, 107.6, { y, rot: Math.PI });
  b.prop('map', 77, 109.6, { y: y + 1.7, rot: Math.PI });
  b.prop('banner', 82.5, 109.6, { y: y + 1.8, rot: Math.PI });
  b.prop('shelf', 75, 104, { y, rot: Math.PI / 2 });
  b.prop('table', 92, 107, { y, w: 0.9, d: 0.5 });
  b.prop('radio', 92, 107, { y });
  b.prop('poster', 88, 91.95, { y: y + 1.6, rot: Math.PI });
  b.good('item', 82.4, 105, {
    item: 'codebook',
    y: y + 0.05,
    name: ['Кодовая книга', 'The Code Book'],
    says: [
      'Поля исписаны. Комендант учил коды наизусть, как стихи',
      'Notes all down the margins. The harbour master learnt the codes by heart, like verse',
    ],
  });
  // Needing the code book puts the aims in order: book, message, launch. The 'message' aim looks
  // for the id 'radio', not for its own name.
  b.work('radio', 92, 106, ['Передать: «Флот ушёл на север»', 'Send: “The fleet has gone north”'], {
    seconds: 4,
    needs: 'codebook',
    y: y + 1,
    says: ['Ответили: «Понял, север». Голос совсем молодой', 'The answer: “Understood, north.” A very young voice'],
  });
  b.lamp(79, y + 3.2, 96.5, 9);
  b.lamp(80, y + 3.2, 105, 8);
  b.lamp(91, y + 3.2, 105, 8);
  b.soldier('officer', 84, 98, {
    yaw: Math.PI,
    inspects: true,
    id: 'commander',
    says: [
      [
        'Двенадцать лет этот порт мой. Тут апельсинами пахло.',
        'Twelve years this has been my port. It used to smell of oranges.',
      ],
      ['Кто курил у горючего? Кто, я спрашиваю?', 'Who was smoking by the fuel? Who, I ask you?'],
    ],
  });
  b.soldier('clerk', 90, 103.4, { yaw: 0.2 });
  b.soldier('sailor', 87, 89, { yaw: Math.PI });
  b.streetLamp(82, 89);
}

/**
 * The level function is handed over uncalled, so nothing is built on import. Pins repeat
 * coordinates by hand and don't follow when a place above is moved.
 */
export const harbour: Mission = {
  id: 'harbour',
  name: ['Порядок в порту', 'Order in the Port'],
  when: ['Порт Хафенбрук, 18:30', 'The port of Hafenbruck, 6:30 p.m.'],
  kit: { weapons: ['papers', 'colt'], ammo: { acp: 35, nades: 1, charges: 1 } },
  level,
  aims: [
    {
      id: 'codebook',
      type: 'item',
      ids: ['codebook'],
      text: ['Взять кодовую книгу у коменданта порта', 'Take the code book from the harbour master'],
    },
    {
      id: 'message',
      type: 'do',
      ids: ['radio'],
      text: ['Передать ложное сообщение по рации', 'Send the false message by radio'],
    },
    {
      id: 'launch',
      type: 'reach',
      last: true,
      text: ['Уйти на катере с конца пирса', 'Leave by the launch at the end of the pier'],
    },
    {
      id: 'hulda',
      type: 'do',
      ids: ['hulda'],
      optional: true,
      text: ['Приладить мину к борту «Хульды»', 'Fix a mine to the side of the Hulda'],
    },
    { id: 'quiet', type: 'stealth', optional: true, text: ['Не поднять тревоги', 'Raise no alarm'] },
  ],
  briefing: [
    [
      'Хафенбрук, 18:30. Кодовая книга у коменданта порта. Передать по рации: «Флот ушёл на север». Отход катером, конец пирса. Хейл.',
      'Hafenbruck, 1830. Code book: harbour master. Send by radio: “Fleet gone north.” Leave by launch, end of the pier. Hale.',
    ],
    [
      'Вы инспектор Штумм. Шинель сохнет у прачки за стеной. Документы в руке, клавиша 5: спросят у ворот, на пирсе и у коменданта.',
      'You are Inspector Stumm. His coat is drying at the laundry behind the wall. Papers in your hand, key 5: they will ask at the gate, on the pier and at the harbour master’s.',
    ],
    [
      'Нора: «Том приходил чинить забор, спросил, где ты. Сказала, рыбу ловишь. Лови, пожалуйста, осторожно».',
      'Nora: “Tom came about the fence and asked where you were. I said fishing. Do fish carefully.”',
    ],
  ],
  pins: [
    { x: 19, z: 34, text: ['Прачечная', 'Laundry'] },
    { x: 30, z: 58, text: ['Ворота', 'Gate'] },
    { x: 85, z: 101, text: ['Комендант', 'Harbour master'] },
    { x: 138, z: 56, text: ['Катер', 'Launch'] },
  ],
  quiet: [
    'Их флот ушёл на север. Конвой прошёл югом, сорок два судна. Пришли сорок два.',
    'Their fleet went north. The convoy went south, forty-two ships. Forty-two came in.',
  ],
  loud: [
    'Конвой прошёл. Катер дошёл на одном моторе. «Второй всегда был лишний», — сказал Пайк. Никто не засмеялся.',
    'The convoy got through. The launch got home on one engine. “Never needed the other,” said Pike. Nobody laughed.',
  ],
  secret: 'parrot',
};
