/*
 * Describes the mission in which a rocket is mined in a forest clearing. The level function shapes
 * the ground, has clearing, camp and patrols place what stands and walks there, marks the places
 * to be kept free and plants the trees around them before build returns the Level. The mission
 * record below it holds the aims, which meet the map by id: an item from the camp, a charge at the
 * rocket, then a zone in the far corner that opens only after the charge.
 */
import { Builder } from '../rules/builder.ts';
import type { Level, Mission } from '../rules/records.ts';
import { weather } from './weather.ts';

/** No walls, only trees: a clearing with a rocket, and dogs on every path. */
function level(): Level {
  // The flat at 2 is the clearing and the one at 2.6 the camp. The ravine crosses the whole width,
  // x 0 to 170, at z 40 to 48, so the way from the start at z 12 to either of them leads through
  // it. The second road begins where the first ends, at 92, 82, beside the rocket.
  const b = new Builder({
    id: 'forest',
    env: weather.forest,
    bounds: [0, 0, 170, 150],
    terrain: {
      seed: 67,
      amp: 2.6,
      scale: 36,
      base: 1,
      flats: [
        { x0: 70, z0: 66, x1: 112, z1: 98, y: 2, edge: 12 },
        { x0: 26, z0: 92, x1: 48, z1: 110, y: 2.6, edge: 8 },
      ],
      ravines: [
        {
          pts: [
            [0, 44],
            [40, 40],
            [70, 48],
            [120, 40],
            [170, 48],
          ],
          w: 3,
          d: 1.4,
          slope: 2.4,
        },
      ],
      roads: [
        {
          pts: [
            [170, 88],
            [140, 84],
            [112, 82],
            [92, 82],
          ],
          w: 6,
        },
        {
          pts: [
            [92, 82],
            [66, 90],
            [44, 100],
          ],
          w: 3,
        },
      ],
    },
  });
  b.spawn('start', 20, 12, 0.5);
  // The start, 20, 12, lies inside this zone and nothing has to happen first, so its advice comes
  // at the very beginning.
  b.zone('wood', 10, 4, 34, 26, {
    says: [
      'Стен нет, есть стволы. В кустах вас почти не видно, но собаки не смотрят, а нюхают',
      'No walls here, only trunks. In the bushes you are hard to see, but dogs do not look, they sniff',
    ],
  });
  clearing(b);
  camp(b);
  patrols(b);
  // Places to be kept free of trees. The first two are the flats of clearing and camp widened by 2
  // on every side, the third surrounds the start, and the last is exactly the rectangle of the
  // plane zone. They are in the list before the first tree is asked for; a flat or a zone that
  // moves needs its entry moved too.
  b.clear.push(
    { x0: 68, z0: 64, x1: 114, z1: 100 },
    { x0: 24, z0: 90, x1: 50, z1: 112 },
    { x0: 16, z0: 8, x1: 25, z1: 17 },
    { x0: 146, z0: 128, x1: 162, z1: 144 },
  );
  // Pine and bush are named twice among six entries, so an even pick from the list gives each of
  // them two chances in six, and oak and birch one.
  const kinds = ['pine', 'pine', 'oak', 'birch', 'bush', 'bush'];
  // Five blocks with 535 trees asked for in all. Together they leave out x 68 to 114, z 62 to 100,
  // where the clearing is. Start, camp and landing strip do lie inside blocks, and depend on the
  // free places listed above.
  for (const [x0, z0, x1, z1, count] of [
    [2, 2, 84, 62, 135],
    [86, 2, 168, 62, 120],
    [2, 62, 68, 148, 115],
    [114, 62, 168, 148, 95],
    [68, 100, 114, 148, 70],
  ] as const)
    b.forest(x0, z0, x1, z1, count, kinds, { gap: 2.2, smin: 0.9, smax: 1.6 });
  return b.build();
}

function clearing(b: Builder): void {
  b.thing('rocket', 90, 82, [1.2, 6, 2.3], { rot: Math.PI / 2 });
  // The id is used twice elsewhere: by the aim to mine the rocket and by the plane zone, which
  // waits for it. The point is 0.9 above the clearing's ground at 2.
  b.plant('rocket', 88, 79.8, ['Заряд под топливный бак ракеты', 'A charge under the rocket’s fuel tank'], { y: 2.9 });
  b.thing('fuel', 104, 92, [1.2, 2.3, 2.5], { rot: 0.4 });
  // Optional. With the rocket it makes two plant points, and the kit holds two charges.
  b.plant('fuel', 101, 89.6, ['Заряд под цистерну', 'A charge under the storage tank']);
  b.vehicle('truck', 106, 76, -1.2);
  b.vehicle('halftrack', 76, 92, 2.2);
  b.vehicle('kubel', 100, 71, 2.8);
  b.tent(78, 72, 0.3);
  b.tent(86, 70.5, 0);
  b.thing('searchlight', 97, 96, [0.4, 0.4, 1.2], { rot: 2.6 });
  b.thing('generator', 110, 84, [1.1, 2, 2.2]);
  b.bags(95, 88, 99, 88.8);
  b.bags(82, 88.4, 86, 89.2);
  b.bags(80.2, 78, 81, 82);
  for (const [x, z, s] of [
    [92, 92, 1.2],
    [93.4, 92.6, 0.9],
    [74, 80, 1.1],
    [73.6, 81.6, 1],
  ] as const)
    b.crate(x, z, s);
  b.soldier('stahl', 84, 85, { yaw: -1.6 });
  b.soldier('ranger', 96, 79, { yaw: 1.2 });
  b.soldier('tanker', 102, 88, {
    yaw: 2.6,
    says: [
      ['Не курить. Тут на всех хватит.', 'No smoking. There’s enough here for all of us.'],
      ['Она быстрее звука. Они там даже не услышат…', 'She’s faster than sound. They won’t even hear it, over there…'],
    ],
  });
  // Circles the rocket at 90, 82. The gunner below starts at 92, 68, the fifth point, and not at
  // the first.
  b.path('round', [80, 94], [102, 97], [110, 90], [112, 74], [92, 68], [74, 76]);
  b.soldier('gunner', 92, 68, { path: 'round' });
  b.siren(88, 92);
  b.streetLamp(96, 85.4, 9);
}

function camp(b: Builder): void {
  b.tent(32, 98, 1.4);
  b.tent(40, 106, 0.2);
  b.fire(37, 100);
  b.thing('table', 43, 98, [0.8, 0.5, 0.8], { papers: true });
  // An aim of type item asks for this by its item name, schedule.
  b.good('item', 44, 100.6, {
    item: 'schedule',
    name: ['График пусков', 'The Launch Schedule'],
    says: ['Против каждой даты город. Один из них ваш', 'A city beside each date. One of them is yours'],
  });
  // Posted little more than 2 from the schedule, so it can hardly be taken without dealing with
  // him. His leash of 14 is shorter than the 30 given to the officer in the castle's tower.
  b.soldier('officer', 42, 101.6, { yaw: -1.4, leash: 14 });
  b.soldier('ranger', 35, 98.4, {
    yaw: 0.9,
    says: [
      ['В лесу всё слышно. Лучше бы не всё.', 'You hear everything in a wood. I’d sooner not.'],
      [
        'Сын пошёл. Жена пишет: сам, от печки до стола.',
        'My boy’s walking. By himself, she writes. From the stove to the table.',
      ],
    ],
  });
  // The only dog on this map without a path.
  b.dog(35.4, 104.6, { yaw: 2 });
  b.good('medkit', 30.4, 101);
  b.good('rounds', 45, 109.4, { count: 2 });
  b.siren(45, 104);
}

function patrols(b: Builder): void {
  // This walk and the south one have points on both sides of the ravine, so crossing it does not
  // shake them off. In the west, south and north walks a dog starts 2 away from its ranger in both
  // x and z and shares his path.
  b.path('west', [20, 40], [34, 62], [28, 82], [44, 72], [46, 50]);
  b.soldier('ranger', 34, 62, { path: 'west' });
  b.dog(36, 64, { path: 'west' });
  b.path('south', [60, 24], [92, 30], [126, 24], [110, 52], [72, 54]);
  b.soldier('ranger', 92, 30, { path: 'south' });
  b.dog(94, 32, { path: 'south' });
  // One rifleman without a dog. Of the four walks in this function it comes nearest to the landing
  // strip.
  b.path('east', [126, 70], [148, 66], [152, 96], [130, 110]);
  b.soldier('rifleman', 148, 66, { path: 'east' });
  b.path('north', [60, 112], [84, 122], [112, 116], [98, 106]);
  b.soldier('ranger', 84, 122, { path: 'north' });
  b.dog(82, 120, { path: 'north' });
  b.good('item', 64, 41.4, {
    item: 'sausage',
    name: ['Паёк собаковода', 'A Dog Handler’s Ration'],
    says: ['Колбаса и записка: «Рексу без шкурки»', 'Sausage, and a note: “Rex likes it skinned”'],
  });
  // The mission's secret, close to the edge at z 8 and 110 along x from the start, away from every
  // aim.
  b.good('item', 130, 8, {
    item: 'acorn',
    name: ['Золотой жёлудь', 'A Golden Acorn'],
    says: ['Ёлочная игрушка. Кто-то повесил её тут зимой', 'Off a Christmas tree. Somebody hung it here in the winter'],
  });
  // Opens after the rocket alone; the schedule is not asked for here and is left to its own aim.
  // The plane's map pin is the centre of this rectangle, 154, 136.
  b.zone('plane', 146, 128, 162, 144, {
    after: 'rocket',
    says: [
      'Мотор не глушат. Десять минут давно прошли',
      'The engine is still running. The ten minutes were up long ago',
    ],
  });
  // Green is the strongest of the three colour values, which makes this the green lamp that aim
  // and briefing promise.
  b.streetLamp(148, 132, 8, [0.5, 1.1, 0.6]);
  b.soldier('friend', 155, 138, { beh: 'waits', look: 'comrade', yaw: -2.4 });
  b.bags(151, 130, 155, 130.8);
  // Two gunners, and the stahl after them, wait by the road east of the clearing; the third gunner
  // is on its west side. The four rangers in alarm later stand at z 104 to 120, between the
  // clearing and the plane.
  for (const [x, z] of [
    [126, 84],
    [130, 88],
    [66, 74],
  ] as const)
    b.soldier('gunner', x, z, { group: 'alarm' });
  b.soldier('stahl', 132, 82, { group: 'alarm' });
  // They cut off the way out.
  for (const [x, z] of [
    [136, 112],
    [144, 104],
    [126, 120],
    [150, 112],
  ] as const)
    b.soldier('ranger', x, z, { group: 'alarm later' });
}

/**
 * The ids schedule, rocket, plane and fuel must match the item, the two plant points and the zone
 * set out above. The aim marked last is the plane, and its unseen text tells the player why no
 * light shows while the search is on.
 */
export const forest: Mission = {
  id: 'forest',
  name: ['Зелёный огонь', 'Green Light'],
  when: ['Тёмный бор, после дождя', 'The Dark Wood, after rain'],
  kit: { weapons: ['colt', 'garand'], ammo: { acp: 35, rifle: 72, nades: 2, charges: 2 } },
  level,
  aims: [
    {
      id: 'schedule',
      type: 'item',
      ids: ['schedule'],
      text: ['Взять график пусков в лагере', 'Take the launch schedule from the camp'],
    },
    {
      id: 'rocket',
      type: 'do',
      ids: ['rocket'],
      text: ['Заминировать ракету на поляне', 'Lay a charge at the rocket in the clearing'],
    },
    {
      id: 'plane',
      type: 'reach',
      last: true,
      unseen: [
        'Бирн не зажжёт огней, пока воет сирена. Пусть вас потеряют',
        'Byrne shows no light while the siren howls. Let them lose you',
      ],
      text: ['Выйти к площадке самолёта: зелёный фонарь', 'Reach the landing strip: a green lamp'],
    },
    {
      id: 'fuel',
      type: 'do',
      ids: ['fuel'],
      optional: true,
      text: ['Заминировать цистерну', 'Lay a charge at the storage tank'],
    },
    { id: 'quiet', type: 'stealth', optional: true, text: ['Не поднять тревоги', 'Raise no alarm'] },
  ],
  briefing: [
    [
      'Тёмный бор. Ракета на поляне, заряд под бак. График пусков в лагере. Отход самолётом, зелёный фонарь. Хейл.',
      'The Dark Wood. Rocket in the clearing, charge under the tank. Launch schedule in the camp. Leave by air, green light. Hale.',
    ],
    [
      'Патрули с собаками. Пайк отдал вам свою колбасу. «Не тебе. Псу».',
      'Patrols with dogs. Pike has given you his sausage. “Not for you. For the dog.”',
    ],
    [
      'Лётчик Бирн ждёт десять минут. Он всегда говорит «десять» и всегда ждёт двадцать.',
      'Byrne, your pilot, waits ten minutes. He always says ten, and he always waits twenty.',
    ],
  ],
  pins: [
    { x: 20, z: 12, text: ['Вы', 'You'] },
    { x: 38, z: 101, text: ['Лагерь', 'Camp'] },
    { x: 90, z: 82, text: ['Ракета', 'Rocket'] },
    { x: 154, z: 136, text: ['Самолёт', 'Plane'] },
  ],
  quiet: [
    'Ракета осталась на поляне. Бирн ждал двадцать две минуты и всю дорогу домой пел. Плохо. Никто не просил перестать.',
    'The rocket stayed in its clearing. Byrne waited twenty-two minutes and sang all the way home. Badly. Nobody asked him to stop.',
  ],
  loud: [
    'Ракета не взлетела. Бирн ждал под огнём до конца и посадил машину одной рукой. «Десять минут, лейтенант», — сказал он и закрыл глаза.',
    'The rocket never flew. Byrne waited under fire to the end, and landed with one hand. “Ten minutes, Lieutenant,” he said, and closed his eyes.',
  ],
  secret: 'acorn',
};
