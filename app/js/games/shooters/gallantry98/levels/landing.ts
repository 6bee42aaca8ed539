/*
 * Builds a stretch of coast by night and exports it with the kit, aims and texts of its mission.
 * The Builder receives the terrain first; beach, guard house, cape and mill are then added from
 * the shore inland, woods are planted between them, and build() returns the level. The aims find
 * their things by id: the map, the beacon and, as an extra, the radio. The contact zone in the
 * mill names the beacon as what comes before it, so the cape belongs before the meeting.
 */
import { Builder, house } from '../rules/builder.ts';
import type { Level, Mission } from '../rules/records.ts';
import { weather } from './weather.ts';

/** A beach, a path between the rocks, a coast guard with a dog, and a mill beyond the wood. */
function level(): Level {
  // The flats are made to fit what is built later: the plot at 2.2 lies under the guard house, and
  // the one at 3.4 leaves 3 metres round the mill's walls. The hill at 24, 84 carries the beacon.
  // Move a building and its ground has to go with it.
  const b = new Builder({
    id: 'landing',
    env: weather.night,
    bounds: [0, 0, 140, 136],
    terrain: {
      seed: 11,
      amp: 1.1,
      scale: 34,
      base: 1.2,
      hills: [
        { x: 24, z: 84, r: 20, h: 5 },
        { x: 122, z: 62, r: 22, h: 3.5 },
        { x: 70, z: 122, r: 26, h: 2 },
      ],
      flats: [
        { x0: -60, z0: -60, x1: 200, z1: 9, y: -1.3, edge: 17 },
        { x0: 76, z0: 62, x1: 102, z1: 84, y: 2.2, edge: 6 },
        { x0: 106, z0: 106, x1: 122, z1: 122, y: 3.4, edge: 7 },
      ],
      roads: [
        {
          pts: [
            [70, 26],
            [68, 44],
            [70, 60],
            [72, 76],
            [84, 92],
            [104, 102],
            [112, 108],
          ],
          w: 3,
        },
      ],
    },
  });
  // The water ends at z 10.5 and the start is at z 14, so the player begins ashore. The surface at
  // -0.55 is 0.75 above the flat sea bed.
  b.water(-60, -60, 200, 10.5, -0.55);
  b.spawn('start', 70, 14, 0);
  beach(b);
  guardHouse(b);
  cape(b);
  mill(b);
  b.forest(4, 92, 100, 132, 90, ['pine', 'oak', 'pine', 'bush']);
  // This wood and the next leave x 58 to 82 open, which keeps the meadow and the road near x 70
  // free of trees.
  b.forest(4, 34, 58, 60, 24, ['bush', 'bush', 'oak']);
  b.forest(82, 34, 136, 58, 24, ['bush', 'pine', 'bush']);
  b.forest(104, 62, 136, 100, 26, ['pine', 'bush', 'oak']);
  b.forest(40, 62, 62, 90, 14, ['bush', 'oak']);
  return b.build();
}

/**
 * Shapes the shore and teaches the first steps: the hint zones lie one after the other along the
 * main path, so the texts come in the order in which the player needs them.
 */
function beach(b: Builder): void {
  // Rocks leave one path, and a goat's way far to the side.
  for (const [x0, x1, z, h] of [
    [-2, 14, 26, 5],
    [13, 27, 27, 6.5],
    [26, 41, 26, 5.4],
    [40, 53, 27, 6.8],
    [52, 62, 26, 4.6],
    [78, 88, 26, 5],
    [87, 101, 27, 6.4],
    [100, 113, 26, 5.2],
    [119, 130, 27, 6.2],
    [129, 142, 26, 5],
  ] as const) {
    // Neighbouring rocks overlap by a metre, and the row runs from -2 to 142, past both bounds, so
    // nobody slips round the ends. Two gaps remain: x 62 to 78 for the path and x 113 to 119 for
    // the goat's way.
    b.rock(x0, z - 1.8, x1, z + 1.8, -2, h);
  }
  // Each top is worked out from b.h at the rock's centre plus 0.9 of its size, so the 1.3 rock
  // adds 1.17. The row before uses fixed tops, since it has to stay a barrier.
  for (const [x, z, s] of [
    [58, 21, 1.3],
    [83, 22, 1.1],
    [50, 22, 0.9],
    [95, 21, 1.5],
    [112, 21, 1],
  ] as const)
    b.rock(x - s, z - s * 0.8, x + s, z + s, -2, b.h(x, z) + s * 0.9);
  b.thing('boat', 76, 12, [0.9, 2.2, 0.7], { rot: 0.7 });
  b.crate(73.5, 15.4, 0.8);
  b.good('item', 71.6, 17.6, {
    item: 'sausage',
    name: ['Копчёная колбаса', 'Smoked Sausage'],
    says: ['Пахнет домом. Пёс почует за десять шагов', 'It smells of home. A dog will smell it at ten paces'],
  });
  b.good('medkit', 80.5, 17);
  // The start at 70, 14 lies inside, so this is the hint for the very first moment.
  b.zone('first', 60, 8, 80, 19, {
    says: [
      'Идите по тропе между скал. Мышь смотрит, W ведёт',
      'Take the path between the rocks. The mouse looks, W walks',
    ],
  });
  // Spans more than the whole gap in the rocks, so whoever takes the main path crosses it before
  // meeting the sentry at z 36. The goat's way goes round it.
  b.zone('listen', 60, 21.5, 80, 29, {
    says: [
      'Впереди часовой. C: пригнуться, и шагов почти не слышно. F за его спиной: уложить спать',
      'A sentry ahead. C crouches, and your steps are hardly heard. F behind his back sends him to sleep',
    ],
  });
  // Yaw 0 looks towards higher z, so he has his back to a player coming up from the beach, as the
  // hint before him promises.
  b.soldier('sentry', 68, 36, {
    id: 'emil',
    yaw: 0,
    look: 'emil',
    eyes: 0,
    leash: 20,
    says: [
      ['«Дорогой Эмиль, вишня зацвела…»', '“Dear Emil, the cherry tree is in bloom…”'],
      [
        '«…мама спрашивает, носишь ли ты шарф. Носи, она вязала».',
        '“…Mother asks if you wear the scarf. Do wear it, she knitted it.”',
      ],
      ['Я моря раньше не видел. Теперь каждую ночь вижу.', 'I’d never seen the sea. Now I see it every night.'],
    ],
  });
  b.streetLamp(66.4, 38.5, 7);
  b.zone('meadow', 50, 42, 90, 50, {
    says: [
      'Полоска внизу показывает шум, глаз показывает, заметили ли вас. В кустах вас почти не видно',
      'The bar below shows your noise, the eye whether you are noticed. In bushes you are hardly seen',
    ],
  });
  b.path('meadow', [44, 52], [62, 54], [84, 53], [98, 48], [84, 53], [62, 54]);
  b.soldier('sentry', 50, 53, { path: 'meadow' });
}

function guardHouse(b: Builder): void {
  // The fence leaves a front gate from x 66.5 to 73.5, where the road comes in, and a wider gap at
  // the back from x 66 to 76.
  b.wire([60, 62], [66.5, 62]);
  b.wire([73.5, 62], [102, 62], [102, 86], [76, 86]);
  b.wire([60, 62], [60, 86], [66, 86]);
  house(b, 84, 68, 96, 77, 'w', {
    shelf: true,
    windows: [
      ['s', 3, 1.4],
      ['s', 7.5, 1.4],
      ['n', 5, 1.4],
    ],
  });
  // Floor height set by hand, 0.1 above the plot's flat at 2.2. If that flat is raised, this has
  // to rise too, or the map, radio, table and sign stay behind.
  const y = 2.3;
  b.good('item', 90.6, 73.2, {
    item: 'map',
    y: y + 0.85,
    name: ['Карта минных полей', 'Map of the Minefields'],
    says: [
      'На обороте начато письмо: «Дорогие мои, здесь тихо»',
      'On the back, a letter begun: “My dears, it is quiet here”',
    ],
  });
  // The first 'radio' is the id that the optional 'down' aim looks for. The table on the next line
  // shares its x and z and has to move with it.
  b.target('radio', 'radio', 94.6, 70, { y: y + 0.1 });
  b.prop('table', 94.6, 70, { y, w: 0.6, d: 0.5 });
  b.soldier('officer', 92.5, 71, { yaw: -1.2, weapon: 'p38', id: 'captain' });
  b.soldier('clerk', 87, 75, { yaw: 2.2 });
  // The last stop at 99, 80 leads round the house. A walker starting over straight from 84, 82
  // would head through its walls, which fill x 84 to 96 and z 68 to 77.
  b.path('yard', [98, 65.5], [99, 82], [84, 82], [99, 80]);
  b.soldier('sentry', 99, 72, { path: 'yard' });
  b.dog(80, 79, { yaw: -2 });
  b.prop('doghouse', 81.5, 80.5, { rot: -1.9 });
  b.siren(76, 70);
  b.streetLamp(77.5, 64.5, 10);
  b.vehicle('kubel', 63.5, 68, 0.2);
  b.crate(98, 79.5, 1.1);
  b.crate(99.2, 78.6, 0.8);
  b.good('rounds', 98.4, 77.6, { count: 2 });
  b.sign('BERGAMT 7', 83.9, y + 2.5, 73, -Math.PI / 2, 2.2);
  // Covers the front gate from side to side, so the advice about the sausage comes before the dog
  // at 80, 79.
  b.zone('yard', 60, 60, 76, 66, {
    says: [
      'Пёс учует вас и в темноте. Драться с ним незачем. F: угостить колбасой, что лежала у лодки',
      'The dog will smell you in the dark. No need to fight him. F offers the sausage that lay by the boat',
    ],
  });
}

function cape(b: Builder): void {
  const y = b.h(24, 84);
  // The plinth reaches one metre down as well as up, so no gap shows at its foot where the hill
  // falls away. The beacon stands on its top.
  b.box(22.6, 82.6, 25.4, 85.4, y - 1, y + 1, 'stone');
  b.prop('beacon', 24, 84, { y: y + 1 });
  // The working spot is 1.2 in front of the plinth. Both men at the fire face lower z and have it
  // behind them, the nearer about seven metres away, and the work takes three seconds.
  b.work('beacon', 24, 81.4, ['Зажечь маяк', 'Light the beacon'], {
    seconds: 3,
    y: y + 1,
    says: ['С моря мигнули три раза. Пайк вас видит', 'Three blinks from the sea. Pike can see you'],
  });
  b.fire(31, 78);
  b.soldier('rifleman', 32.4, 79.6, { yaw: 2.8 });
  b.soldier('sentry', 29.4, 76.7, {
    yaw: 3.3,
    says: [
      [
        'Отец тут смотрителем был. Сорок лет. Потом велели погасить.',
        'My father was the keeper here. Forty years. Then they had it put out.',
      ],
      ['Он и теперь наверх ходит. Постоит и спустится.', 'He still goes up. Stands there. Comes down.'],
      ['Зажечь бы. Один раз. …Я ничего не говорил.', 'If you could light it. Just once. …I never said that.'],
    ],
  });
  b.good('grenades', 26.6, 87.5, { count: 2 });
  b.bags(28, 72.4, 33, 73.2);
  // Nobody has to find it: a bottle behind the beacon.
  b.good('item', 15.4, 90.5, {
    item: 'bottle',
    name: ['Бутылка с письмом', 'A Bottle with a Letter'],
    says: ['«Кто найдёт: мы дошли. Экипаж „Ласточки“, 1911»', '“To the finder: we made it. Crew of the Swallow, 1911”'],
  });
}

function mill(b: Builder): void {
  const made = b.building(109, 109, 119, 119, {
    h: 5,
    tex: 'stone',
    floorTex: 'floor',
    roof: 'gable',
    roofTex: 'rooftile',
    roofH: 3.5,
    doors: [['s', 4, 1.8]],
    windows: [['w', 4, 1.2, 1, 2.2]],
  });
  // Hangs 0.4 outside the west wall at x 109 and is turned to face away from it.
  b.prop('millsails', 108.6, 114, { y: made.y + 5.4, rot: -Math.PI / 2 });
  b.prop('table', 115, 115, { y: made.y, papers: true });
  b.lamp(114, made.y + 3, 114, 9, [1.1, 0.8, 0.45]);
  b.soldier('agent', 116, 116.5, { yaw: -2.4, id: 'linnet', beh: 'waits', look: 'miller' });
  b.path('wood', [78, 94], [92, 100], [104, 98], [96, 90]);
  b.soldier('gunner', 84, 96, { path: 'wood' });
  b.path('wood2', [50, 100], [66, 108], [86, 112], [66, 108]);
  b.soldier('rifleman', 58, 104, { path: 'wood2' });
  // Has the same outline as the mill, so the meeting counts from the doorway on. 'beacon' here is
  // an aim's id, and 'contact' must equal the id of the last aim.
  b.zone('contact', 109, 109, 119, 119, {
    after: 'beacon',
    says: [
      '«Мука есть?» «Только мелкая… Живой. Я уже не ждала»',
      '“Any flour?” “Only the fine sort… You’re alive. I had stopped waiting”',
    ],
  });
  // Whoever woke everybody meets them on the way.
  b.soldier('rifleman', 64, 90, { group: 'alarm' });
  b.soldier('gunner', 70, 92, { group: 'alarm' });
  b.soldier('rifleman', 98, 94, { group: 'alarm' });
}

/**
 * Two ids tie this record to the code above by spelling alone: 'bottle' is the secret item behind
 * the beacon, and 'radio' is the target in the guard house. A renamed one breaks its link without
 * a type error in these lists of strings.
 */
export const landing: Mission = {
  id: 'landing',
  name: ['Ночная высадка', 'Landing by Night'],
  when: ['Северный берег, 2:40 ночи', 'The northern shore, 2:40 a.m.'],
  kit: { weapons: ['colt', 'thompson'], ammo: { acp: 60, nades: 1 } },
  level,
  aims: [
    {
      id: 'map',
      type: 'item',
      ids: ['map'],
      text: [
        'Взять карту минных полей в домике береговой стражи',
        'Take the map of the minefields from the coast guard’s house',
      ],
    },
    {
      id: 'beacon',
      type: 'do',
      ids: ['beacon'],
      text: ['Зажечь старый маяк на мысу', 'Light the old beacon on the cape'],
    },
    {
      id: 'contact',
      type: 'reach',
      last: true,
      text: ['Встретиться со связным на мельнице', 'Meet the contact at the mill'],
    },
    {
      id: 'radio',
      type: 'down',
      ids: ['radio'],
      optional: true,
      text: ['Разбить рацию береговой стражи', 'Destroy the coast guard’s radio'],
    },
    { id: 'quiet', type: 'stealth', optional: true, text: ['Не поднять тревоги', 'Raise no alarm'] },
  ],
  briefing: [
    [
      'Высадка 2:40. Карта минных полей: домик береговой стражи. Зажечь маяк, без огня лодки не войдут. Связная Коноплянка, мельница. Пароль «Мука есть?». Хейл.',
      'Land 0240. Minefield map: coast guard’s cottage. Light the beacon, boats cannot enter without it. Contact Linnet, at the mill. Password “Any flour?” Hale.',
    ],
    [
      'Пайк: «Сапоги сними, пока гребём. И не смотри так, я тебя ещё никуда не увёз».',
      'Pike: “Boots off while I row. And don’t look like that, I haven’t taken you anywhere yet.”',
    ],
    [
      'Нора: «Носки в левом кармане, и не спорь. Слива прижилась. Я ей рассказываю про тебя».',
      'Nora: “Socks are in your left pocket, and don’t argue. The plum tree has taken. I tell her about you.”',
    ],
  ],
  pins: [
    { x: 70, z: 14, text: ['Высадка', 'Landing'] },
    { x: 90, z: 73, text: ['Стража', 'Coast guard'] },
    { x: 24, z: 84, text: ['Маяк', 'Beacon'] },
    { x: 114, z: 114, text: ['Мельница', 'Mill'] },
  ],
  quiet: [
    'Лодки вошли до рассвета. Все девять. Пайк проспорил вам табак и ворчал до самого завтрака.',
    'The boats were in before dawn. All nine. Pike lost his tobacco to you and grumbled until breakfast.',
  ],
  loud: [
    'Лодки вошли под огнём. Девять вышло, шесть пришло. Пайк до утра вычерпывал воду и молчал.',
    'The boats came in under fire. Nine set out, six arrived. Pike bailed until morning and did not say a word.',
  ],
  secret: 'bottle',
};
