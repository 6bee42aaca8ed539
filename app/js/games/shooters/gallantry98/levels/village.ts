/*
 * Builds the village mission: one function sets up the ground and then lets three helpers place
 * houses, church and people on the same Builder, and the exported record holds aims, kit and
 * texts. The tank can be met in two ways, with a charge behind its engine or with the launcher in
 * the church, and the main aim asks only that the tank is down. Aims find their targets by id,
 * such as tank, mg, baker and mill, so these strings must stay the same on both sides. Heights
 * indoors rest on the levelled ground, while places outside it have to ask the builder for the
 * height.
 */
import type { Side } from '#kits/games/level-builder.ts';
import { Builder, house } from '../rules/builder.ts';
import type { Level, Mission } from '../rules/records.ts';
import { weather } from './weather.ts';

/** One street, a church, a mill stream, and a tank whose crew is at lunch. */
function level(): Level {
  // The two roads share the point 74, 68, which makes the crossing at the square. Houses stand on
  // the part levelled to 1.2; the start at z 10 and the mill road beyond z 122 lie outside it,
  // where the ground may rise and fall.
  const b = new Builder({
    id: 'village',
    env: weather.noon,
    bounds: [0, 0, 150, 134],
    terrain: {
      seed: 59,
      amp: 0.9,
      scale: 46,
      base: 1,
      flats: [{ x0: 30, z0: 30, x1: 118, z1: 112, y: 1.2, edge: 14 }],
      hills: [
        { x: 14, z: 112, r: 28, h: 5 },
        { x: 140, z: 20, r: 26, h: 4 },
      ],
      roads: [
        {
          pts: [
            [74, 0],
            [76, 24],
            [74, 60],
            [76, 96],
            [74, 134],
          ],
          w: 6,
        },
        {
          pts: [
            [0, 68],
            [40, 66],
            [74, 68],
            [112, 70],
            [150, 66],
          ],
          w: 5,
        },
      ],
    },
  });
  b.spawn('start', 74, 10, 0);
  // The helpers return nothing and write into the same builder, so all three must have run before
  // build().
  houses(b);
  church(b);
  people(b);
  // The woods fill the four corners and leave the street free: here they end at x 60 and begin
  // again at x 90, with the road running near x 75.
  b.forest(2, 2, 60, 26, 22, ['oak', 'bush', 'birch']);
  b.forest(90, 2, 148, 28, 22, ['oak', 'bush', 'birch']);
  b.forest(2, 76, 28, 132, 30, ['oak', 'pine', 'bush']);
  b.forest(122, 76, 148, 132, 28, ['oak', 'pine', 'bush']);
  return b.build();
}

function houses(b: Builder): void {
  // Each row is two opposite corners as x and z, the side of the door, and the wall texture.
  // Houses along the street turn their doors to it, so those west of it have e and those east of
  // it w; the last two stand further off and face s.
  const rows: readonly (readonly [number, number, number, number, Side, string])[] = [
    [56, 32, 67, 41, 'e', 'timber'],
    [84, 34, 95, 44, 'w', 'whitewall'],
    [54, 46, 66, 56, 'e', 'whitewall'],
    [85, 49, 98, 59, 'w', 'timber'],
    [86, 78, 98, 88, 'w', 'whitewall'],
    [85, 93, 97, 103, 'w', 'timber'],
    [54, 94, 66, 104, 'e', 'timber'],
    [104, 50, 114, 60, 's', 'plaster'],
    [103, 80, 114, 89, 's', 'timber'],
  ];
  for (const [x0, z0, x1, z1, side, tex] of rows) {
    const isDeep = side === 'e' || side === 'w';
    // Windows go into the two walls next to the door wall, so they can never collide with the
    // door. A house with its door to the east gets them south and north, one with its door to the
    // south gets them west and east.
    const windows = isDeep
      ? ([
          ['s', 4, 1.3],
          ['n', 4, 1.3],
        ] as const)
      : ([
          ['w', 3, 1.3],
          ['e', 3, 1.3],
        ] as const);
    // The shelf depends on the corner: 56 + 32 is even and gives one, 103 + 80 is odd and does
    // not. With these rows only the last house goes without, and that is where the prisoners are
    // kept, so shifting a corner by one changes the furniture.
    house(b, x0, z0, x1, z1, side, { tex, windows, roofH: 3.2, shelf: (x0 + z0) % 2 === 0 });
  }
  b.thing('well', 81, 69, [0.95, 0.95, 1]);
  b.thing('cart', 70, 76, [0.8, 1.5, 1.1], { rot: 1.9 });
  b.thing('hay', 110, 66, [1.3, 1.3, 1.6]);
  b.thing('hay', 107, 63, [1.3, 1.3, 1.6]);
  b.thing('washing', 101, 66, [0.1, 2.4, 0.2], { rot: 0.3 });
  b.vehicle('wreck', 69, 28, 0.5);
  b.thing('bench', 86, 66.4, [1.3, 0.25, 0.9], { rot: 2.8 });
  for (const [x, z, s] of [
    [68, 44, 1.1],
    [82.6, 46, 1.2],
    [82, 90, 1],
    [68.5, 92, 1.3],
    [83, 61, 1.1],
  ] as const)
    b.crate(x, z, s);
  // This pair leaves a gap from x 73 to 77 for the street. The rifleman and the machine gunner
  // stand just behind it, facing the way the player comes.
  b.bags(70, 60.5, 73, 61.3);
  b.bags(77, 60.5, 80, 61.3);
  b.bags(70, 86, 73, 86.8);
  b.bags(69.2, 22, 72, 22.8);
  b.sign('MÜHLAU', 78.5, 2.8, 26, Math.PI, 2.6);
  b.thing('pole', 79.5, 27, [0.15, 0.15, 6]);
  for (const z of [47, 64, 90, 108]) b.thing('pole', 80.6, z, [0.15, 0.15, 6]);
  b.good('medkit', 71, 24.6);
  // Goods with a height of 1.35 lie inside houses, a little above the ground at 1.2; the ones
  // without a height lie in the open. Moving a house means moving what is in it.
  b.good('medkit', 60, 50, { y: 1.35 });
  b.good('medkit', 70, 62.2);
  b.good('medkit', 74.4, 87.6);
  b.good('medkit', 62, 37, { y: 1.35 });
  b.good('medkit', 92, 98, { y: 1.35 });
  b.good('rounds', 90, 38, { y: 1.35, count: 3 });
  b.good('rounds', 60, 99, { y: 1.35, count: 3 });
  b.good('grenades', 92, 54, { y: 1.35, count: 3 });
}

function church(b: Builder): void {
  const made = b.building(36, 62, 64, 76, {
    h: 7,
    tex: 'stone',
    floorTex: 'tiles',
    roof: 'gable',
    roofTex: 'slate',
    roofH: 6,
    doors: [['e', 5.6, 2.4, 3]],
    windows: [
      ['s', 5, 1.1, 2, 5],
      ['s', 13, 1.1, 2, 5],
      ['s', 21, 1.1, 2, 5],
      ['n', 5, 1.1, 2, 5],
      ['n', 13, 1.1, 2, 5],
      ['n', 21, 1.1, 2, 5],
    ],
    door: { tex: 'gate' },
  });
  const { y } = made;
  // The tower reaches 0.2 into the nave, whose wall is at x 36, so no slit shows between them. It
  // begins 1 below the church floor because its western edge at x 29 is just off the levelled
  // ground.
  b.box(29, 65, 36.2, 73, y - 1, y + 15, 'stone');
  // The tower roof sits on the top of the box and juts out 0.4 on every side, so it has to be
  // changed together with the box.
  b.gables.push({ x0: 28.6, z0: 64.6, x1: 36.6, z1: 73.4, y: y + 15, h: 7, tex: 'slate' });
  // Two rows of five leave an aisle along z 69, the line on which the altar and both lamps stand.
  for (const x of [46, 49, 52, 55, 58])
    for (const z of [65.6, 72.6]) b.thing('bench', x, z, [1.5, 0.25, 0.8], { y, rot: Math.PI / 2 });
  b.thing('altar', 39.4, 69, [1.2, 0.5, 1], { y, rot: Math.PI / 2 });
  b.good('medkit', 60.6, 64.6, { y: y + 0.05 });
  b.good('medkit', 39.4, 65, { y: y + 0.05 });
  // The other means against the tank, for a player who has no charge left or comes too late. The
  // text of the square zone and the briefing both point to the church.
  b.good('bazooka', 41.4, 71, {
    y: y + 0.05,
    count: 4,
    says: ['Священник сказал: «Я этого не прятал. Берите»', 'The priest said: “I never hid that. Take it”'],
  });
  // This item name is the mission's secret.
  b.good('item', 38, 73.8, {
    item: 'candle',
    y: y + 0.05,
    name: ['Огарок свечи', 'A Candle End'],
    says: ['Кто-то поставил за сына. Не гасите', 'Somebody lit it for a son. Don’t put it out'],
  });
  b.lamp(48, y + 4, 69, 14, [1, 0.85, 0.6]);
  b.lamp(40, y + 2.4, 69, 7, [1.3, 0.85, 0.4]);
  // Flowers go by even x, so the graves at 40 and 46 have them and the other three do not.
  for (const [x, z] of [
    [40, 80],
    [43, 81],
    [46, 80],
    [41, 84],
    [45, 84],
  ] as const)
    b.thing('grave', x, z, [0.3, 0.1, 0.9], { flowers: x % 2 === 0 });
}

function people(b: Builder): void {
  // Neighbours, who call to each other all day long.
  b.soldier('friend', 72, 13, { id: 'marta', look: 'marta', weapon: 'garand' });
  b.soldier('friend', 76.5, 12.4, { look: 'grandad', weapon: 'kar98' });
  b.soldier('friend', 78, 9, { weapon: 'thompson' });
  b.soldier('friend', 70, 9, { look: 'comrade', weapon: 'garand' });
  // The rectangle covers the start and all four neighbours, so the player hears at once that they
  // wait for him to begin.
  b.zone('neighbours', 64, 4, 86, 18, {
    says: [
      'Местные идут с вами. Первыми не начнут, ждут вас',
      'The villagers are coming with you. They won’t start it. They wait for you',
    ],
  });
  b.soldier('rifleman', 71.5, 62.4, { yaw: Math.PI });
  // The id makes him the target of the optional aim about the machine gun. His leash is 0, unlike
  // others on this map who are given none.
  b.soldier('gunner', 78.6, 62.4, {
    yaw: Math.PI,
    weapon: 'mg42',
    leash: 0,
    id: 'mg',
    says: [
      [
        'Ставни закрыты. А смотрят. Спиной чувствую.',
        'Shutters closed. They’re watching, though. I can feel it in my back.',
      ],
      ['У нас дома такая же площадь. Колодец такой же.', 'We’ve a square like this at home. The same well.'],
    ],
  });
  b.soldier('rifleman', 62, 44, { yaw: 1.4 });
  b.soldier('sentry', 82, 44, { yaw: 3.4 });
  // The way back passes the middle point again, as the lane below does too, so a repeated walk
  // does not cut straight from end to end.
  b.path('street', [75, 52], [75, 82], [75, 106], [75, 82]);
  b.soldier('gunner', 75, 80, { path: 'street' });
  b.path('lane', [44, 58], [70, 67], [108, 71], [70, 67]);
  b.soldier('rifleman', 100, 70, { path: 'lane' });
  // Stands inside the house whose corner is 86, 78, not out on the street.
  b.soldier('officer', 92, 82, {
    yaw: -1.5,
    id: 'major',
    says: [
      [
        'Двадцать минут на обед. Люди третьи сутки не ели.',
        'Twenty minutes to eat. The men have had nothing for three days.',
      ],
      ['Кто звонил в колокол?', 'Who rang that bell?'],
    ],
  });
  // All three sit in the house with the corner 85, 93, a good way from their tank at 75, 112. Each
  // is given the same three lines.
  for (const [x, z, yaw] of [
    [88.6, 97, 0.6],
    [91, 96, -1],
    [90, 100.4, 2.6],
  ] as const)
    b.soldier('tanker', x, z, {
      yaw,
      says: [
        ['Ешь. Когда ещё придётся.', 'Eat. Who knows when we will again.'],
        ['Люк закрыл? …Ладно, сиди. Кто сюда сунется.', 'Did you shut the hatch? …Never mind, sit. Who’d come here.'],
        ['Мать такие клёцки варит. Точно такие.', 'My mother makes dumplings like these. Just like these.'],
      ],
    });
  b.path('tank', [75, 100], [75, 80], [75, 64], [75, 96]);
  // Faces lower z, up the street towards the square, and its path leads that way. It has the alarm
  // group, like the riflemen further down.
  b.tanks.push({ id: 'tank', x: 75, z: 112, yaw: Math.PI, path: 'tank', group: 'alarm' });
  // The tank looks towards lower z, so this point, 4.4 beyond its centre, is at its back. The
  // target must be the tank's id, and it fits only where the tank is parked.
  b.plant('engine', 74.6, 116.4, ['Заряд под двигатель танка', 'A charge under the tank’s engine'], {
    fuse: 12,
    target: 'tank',
  });
  b.siren(82, 76);
  b.siren(70, 106);
  // The baker and his apprentice wait behind the house at the end.
  b.soldier('prisoner', 109, 85, { id: 'baker', look: 'miller', yaw: 2 });
  // Both prisoners stand within the walls of the last house in the rows, from 103, 80 to 114, 89.
  // The optional aim names both ids.
  b.soldier('prisoner', 107, 84, { id: 'apprentice', yaw: 1 });
  b.spawn('refuge', 120, 46, 0);
  // Posted 3 in front of the door side of the prisoners' house, looking away from it.
  b.soldier('sentry', 108, 77, { yaw: Math.PI });
  for (const [x, z] of [
    [60, 108],
    [90, 108],
    [104, 92],
  ] as const)
    b.soldier('rifleman', x, z, { group: 'alarm' });
  b.soldier('sentry', 84, 110, { group: 'alarm' });
  b.crate(78.4, 17, 0.9);
  // Lies on the crate, which is 0.9 high, with 0.05 to spare. The ground here is not levelled, so
  // the height is asked from the builder instead of written down.
  b.good('bar', 78.4, 17, {
    y: b.h(78.4, 17) + 0.95,
    count: 60,
    says: [
      'Дед Марты держал её под сеном. «Тяжёлая. Мне уже не поднять»',
      'Marta’s grandfather kept it under the hay. “Heavy. I can’t lift it any more”',
    ],
  });
  // Opens after the tank aim and shares its id with the final one, so reaching the road's end
  // beforehand does not bring up the bell.
  b.zone('mill', 66, 122, 84, 132, {
    after: 'tank',
    says: [
      'За спиной ударил колокол. Первый раз с весны',
      'Behind you the bell begins. For the first time since spring',
    ],
  });
  b.zone('square', 62, 60, 90, 78, {
    says: [
      'Церковь открыта. Под алтарём спрятан гранатомёт',
      'The church is open. There is a rocket launcher under the altar',
    ],
  });
}

/**
 * The kit has a single charge, which is why the church matters as a second chance. Only the tank
 * and the mill road are required; the prisoners and the machine gun are optional. The pins repeat
 * positions from the level by hand and do not follow if something there is moved.
 */
export const village: Mission = {
  id: 'village',
  name: ['Обед в Мюлау', 'Lunch in Mühlau'],
  when: ['Деревня Мюлау, ровно час дня', 'The village of Mühlau, one o’clock sharp'],
  kit: { weapons: ['colt', 'thompson', 'garand'], ammo: { acp: 120, rifle: 64, nades: 3, charges: 1 } },
  level,
  aims: [
    { id: 'tank', type: 'down', ids: ['tank'], text: ['Уничтожить танк', 'Destroy the tank'] },
    {
      id: 'mill',
      type: 'reach',
      last: true,
      text: ['Выйти к мельничной дороге за деревней', 'Reach the mill road beyond the village'],
    },
    {
      id: 'baker',
      type: 'saved',
      ids: ['baker', 'apprentice'],
      optional: true,
      text: ['Освободить пекаря и ученика', 'Free the baker and his apprentice'],
    },
    {
      id: 'mg',
      type: 'down',
      ids: ['mg'],
      optional: true,
      text: ['Убрать пулемёт с площади', 'Clear the machine gun from the square'],
    },
  ],
  briefing: [
    [
      'Мюлау, 13:00. Танк на мельничной дороге. Уничтожить. В доме у дороги держат пекаря и ученика. Хейл.',
      'Mühlau, 1300. Tank on the mill road. Destroy it. A baker and his apprentice are held in the house by the road. Hale.',
    ],
    [
      'До двух экипаж обедает. Заряд под двигатель. Не успеете, идите в церковь: священник кое-что сберёг.',
      'The crew eats until two. Charge under the engine. If you are too late, go to the church: the priest has kept something.',
    ],
    [
      'С вами Марта, её дед и соседи. Воюют со вчерашнего дня. Пайк показал им, где предохранитель.',
      'With you: Marta, her grandfather, some neighbours. They have been at war since yesterday. Pike has shown them where the safety catch is.',
    ],
  ],
  pins: [
    { x: 74, z: 10, text: ['Вы и соседи', 'You and the neighbours'] },
    { x: 50, z: 69, text: ['Церковь', 'Church'] },
    { x: 75, z: 112, text: ['Танк', 'Tank'] },
    { x: 108, z: 85, text: ['Пекарь', 'Baker'] },
  ],
  quiet: [
    'Танк сгорел пустым. Вечером пекарь напёк на всю деревню. На столе оставили четыре пустых места, как вчера.',
    'The tank burned empty. In the evening the baker baked for the whole village. They left four places empty at the table, as they had the night before.',
  ],
  loud: [
    'Мюлау свободна. Деда Марты похоронили у колокольни. Она отдала вам его табак: «Он сказал, сержанту».',
    'Mühlau is free. They buried Marta’s grandfather by the bell tower. She gave you his tobacco. “He said it was for the sergeant.”',
  ],
  secret: 'candle',
};
