/*
 * Describes the mission in which a bridge must be kept whole. The mission record holds aims,
 * briefing, map pins and closing texts, and its level function lays out the ground and everything
 * on it. A call to level makes one Builder, which span, nearBank and farBank fill in turn before
 * build hands back the Level. Aims and map are tied by strings alone, so an id has to change in
 * both places at once. What happened earlier comes in through past and alters only the bunker.
 * Texts are pairs, Russian first and English second.
 */
import { Builder, house } from '../rules/builder.ts';
import type { Level, Mission } from '../rules/records.ts';
import { weather } from './weather.ts';

/**
 * Height of the roadway. The slab, the charges, the crates and much of the loot are placed from
 * it, and both banks are levelled 0.1 lower, at 2.9.
 */
const deck = 3;

/** The last one: a bridge that is to be blown up, and somebody who once read a letter. */
function level(past: ReadonlySet<string> = new Set()): Level {
  // The river cuts the map between x 72 and 118. Both roads stop at those edges, and the hole
  // takes the ground away between them from z 51 to 61, the width of the slab that span lays
  // there. The river bed, at -4.5, runs from z -60 to 190, far past the bounds of 0 to 112, so the
  // river does not end where the level does.
  const b = new Builder({
    id: 'bridge',
    env: weather.dawn,
    bounds: [0, 0, 190, 112],
    terrain: {
      seed: 83,
      amp: 1,
      scale: 42,
      base: 1.6,
      flats: [
        { x0: 8, z0: 34, x1: 72, z1: 78, y: deck - 0.1, edge: 12 },
        { x0: 118, z0: 34, x1: 184, z1: 78, y: deck - 0.1, edge: 12 },
        { x0: 82, z0: -60, x1: 108, z1: 190, y: -4.5, edge: 9 },
      ],
      holes: [{ x0: 72, z0: 51, x1: 118, z1: 61 }],
      roads: [
        {
          pts: [
            [0, 56],
            [72, 56],
          ],
          w: 7,
        },
        {
          pts: [
            [118, 56],
            [190, 56],
          ],
          w: 7,
        },
      ],
    },
  });
  // Covers the same x range as the gap between the roads. A surface at -1 stands 3.5 above the bed
  // and 4 below the deck.
  b.water(72, -60, 118, 190, -1);
  b.spawn('start', 12, 16, 0.9);
  span(b);
  nearBank(b);
  farBank(b, past);
  // Trees keep to four corner blocks. The band from z 30 to 84 stays free for the road, the houses
  // and the bunker, and x 66 to 124 for the river.
  b.forest(2, 4, 66, 30, 34, ['oak', 'bush', 'pine']);
  b.forest(2, 84, 66, 108, 34, ['oak', 'bush', 'pine']);
  b.forest(124, 4, 186, 30, 34, ['oak', 'bush', 'pine']);
  b.forest(124, 84, 186, 108, 30, ['oak', 'bush', 'pine']);
  return b.build();
}

function span(b: Builder): void {
  // Reaches 2 onto the bank at each end, to 70 and 120 where the hole stops at 72 and 118, so no
  // slit opens between slab and ground. It is 0.7 thick, from 2.3 up to 3.
  b.box(70, 51, 120, 61, deck - 0.7, deck, 'concrete', { top: 'cobble', uvs: 4 });
  // The parapets are 0.4 thick and centred 0.2 inside the slab, which puts their outer faces flush
  // with its edges at z 51 and 61.
  for (const z of [51.2, 60.8]) {
    b.box(70, z - 0.2, 120, z + 0.2, deck, deck + 1.2, 'stone');
    // Six posts on each side, from x 74 to 114. The beam over a post runs from 4 before it to 4.4
    // past it: the first ends at 78.4 and the second starts at 78, so neighbours overlap and the
    // rail has no breaks.
    for (let x = 74; x < 118; x += 8) {
      b.pillar(x, z, 0.35, deck, deck + 4.6, 'metaldoor');
      // The beam hangs more than 4 above the deck, out of a walker's way, so it is left out of
      // collision.
      b.box(x - 4, z - 0.15, x + 4.4, z + 0.15, deck + 4.3, deck + 4.7, 'metaldoor', { collide: false });
    }
  }
  // Embankments: nobody slips into the river by mistake.
  for (const x of [71, 119]) {
    // The break from z 51 to 61 is the way onto the bridge. Elsewhere the walls run 6 past the
    // bounds and down to -5, under the river bed. Their top, 4.25, is just above the parapet's
    // 4.2.
    for (const [z0, z1] of [
      [-6, 51],
      [61, 118],
    ] as const)
      b.box(x - 0.6, z0, x + 0.6, z1, -5, deck + 1.25, 'stone');
  }
  // Two piers. They end at deck - 0.7, the underside of the slab, and start at -6, below the bed
  // at -4.5, so neither end shows a gap.
  for (const x of [84, 106]) b.box(x - 2, 51.4, x + 2, 60.6, -6, deck - 0.7, 'stone');
  // Each crate stands across the deck from the charge nearest to it: the middle charge is at z
  // 52.4, so the crate at x 95 goes to 58.6, and the other two the opposite way round.
  for (const x of [80, 95, 110]) b.crate(x, x === 95 ? 58.6 : 53.4, 1.1, deck);
  // The two rows are staggered, one on each side. Neither reaches into z 55.4 to 56.6, and the
  // deck patrol, which keeps between z 56 and 56.5, walks through that strip.
  b.bags(88, 52, 89, 55.4);
  b.bags(100, 56.6, 101, 60.4);
  const cut = ['Обезвредить заряд', 'Disarm the charge'] as const;
  // The ids near, middle and far are those listed by the charges aim, which needs all three to
  // exist.
  b.work('near', 79, 59.6, cut, {
    seconds: 3,
    y: deck + 0.4,
    says: ['Первый. Провод тёплый от вашей руки', 'The first. The wire is warm from your hand'],
  });
  b.work('middle', 95, 52.4, cut, {
    seconds: 3,
    y: deck + 0.4,
    says: [
      'Второй. Внизу идёт вода, спокойно, как до войны',
      'The second. The water goes by below, calm, as it did before the war',
    ],
  });
  b.work('far', 111, 59.6, cut, {
    seconds: 3,
    y: deck + 0.4,
    says: ['Последний. Можно выдохнуть', 'The last one. You may breathe out'],
  });
  // What the player sees of the charges. Each lies 0.6 closer to the parapet than its work point,
  // for example z 60.2 against 59.6, so move the two together.
  for (const [x, z] of [
    [79, 60.2],
    [95, 51.8],
    [111, 60.2],
  ] as const)
    b.prop('charge', x, z, { y: deck + 0.15 });
  // The middle point is listed again after the far end, so the route comes back along the deck.
  b.path('deck', [74, 56], [94, 56.5], [116, 56], [94, 56.5]);
  b.soldier('rifleman', 94, 56.5, { path: 'deck' });
  b.soldier('gunner', 86.4, 54, {
    yaw: -1.6,
    says: [
      ['На рассвете взрываем. А я тут рыбу ловил…', 'We blow it at dawn. I used to fish from here…'],
      ['Сто лет стоит. Дед мой на нём женился.', 'A hundred years it’s stood. My grandfather was married on it.'],
    ],
  });
}

function nearBank(b: Builder): void {
  house(b, 50, 36, 62, 46, 'n', {
    tex: 'plaster',
    windows: [
      ['e', 3, 1.4],
      ['w', 3, 1.4],
    ],
  });
  house(b, 30, 64, 42, 74, 's', { tex: 'timber', shelf: false });
  b.good('item', 33.6, 69, {
    item: 'uniform',
    y: deck + 0.1,
    name: ['Шинель сапёра', 'A Sapper’s Greatcoat'],
    says: ['В подкладке зашито письмо. Не распечатано', 'A letter sewn into the lining. Unopened'],
  });
  b.good('papers', 40, 72, { y: deck + 0.1 });
  b.good('medkit', 54, 42, { y: deck + 0.1 });
  // Between the two rows z 53 to 59 stays open for the road, whose centre is at 56.
  b.bags(66, 48, 67, 53);
  b.bags(66, 59, 67, 64);
  b.soldier('sentry', 68.5, 54.4, { yaw: -Math.PI / 2, inspects: true });
  b.soldier('rifleman', 68.5, 58.6, { yaw: -Math.PI / 2 });
  b.soldier('officer', 57, 49, { yaw: -2, leash: 10 });
  b.path('bank', [24, 50], [46, 52], [62, 68], [40, 80], [22, 66]);
  b.soldier('rifleman', 46, 52, { path: 'bank' });
  b.dog(44, 54, { path: 'bank' });
  b.good('item', 26, 24, {
    item: 'sausage',
    name: ['Колбаса', 'Sausage'],
    says: ['От Пайка, на дорогу', 'From Pike, for the road'],
  });
  b.siren(64, 47);
  b.vehicle('truck', 52, 60, 1.4);
  b.vehicle('kubel', 62, 52.5, -1.4);
  b.streetLamp(65.4, 61, 10);
  b.sign('BRÜCKE GESPERRT', 69.4, deck + 3, 64, -Math.PI / 2, 3);
  // One of them waits in the cellar yard, with a bandaged hand.
  b.soldier('agent', 58, 33, { id: 'linnet', look: 'miller', yaw: 2, beh: 'captive' });
  // Stands less than 3 from Linnet, whose id is the one the optional aim to free her looks for.
  b.soldier('sentry', 60.5, 34, { yaw: 0.2 });
}

function farBank(b: Builder, past: ReadonlySet<string>): void {
  // The bunker from which the bridge is to go up.
  const made = b.building(128, 64, 140, 74, {
    h: 2.8,
    tex: 'concrete',
    floorTex: 'concrete',
    roofTex: 'concrete',
    doors: [['s', 5, 1.8]],
    windows: [['w', 3, 2.4, 1.1, 1.7]],
    door: { tex: 'metaldoor' },
  });
  // Furniture, loot and lamp in the bunker are set from made.y, the height that building gives
  // back, so they follow the floor if the bunker is moved or raised.
  b.prop('table', 134, 71, { y: made.y, w: 0.8 });
  b.prop('radio', 134, 71, { y: made.y });
  b.work('detonator', 134, 70, ['Вынуть ручку подрывной машинки', 'Take the handle off the blasting machine'], {
    seconds: 2,
    y: made.y + 1,
    says: ['Ручка у вас в кармане. Теперь пусть крутят', 'The handle is in your pocket. Let them turn that'],
  });
  b.lamp(134, made.y + 2.6, 69, 8);
  // The entry has to be spelled exactly so. With it, a helmet and a stahl soldier are placed;
  // without it, as when level is called with no argument, Emil himself sits there. Either way one
  // soldier holds the spot at 131.5, 70, close to the detonator at 134, 70.
  if (past.has('emil asleep')) {
    b.good('item', 131, 67, {
      item: 'helmet',
      y: made.y + 0.1,
      name: ['Каска с надписью «Эмиль»', 'A Helmet Marked “Emil”'],
      says: [
        'Внутри письмо. Страница девятая: «…приезжай к ягодам»',
        'A letter inside. Page nine: “…come when the fruit is ripe”',
      ],
    });
    b.soldier('stahl', 131.5, 70, { yaw: Math.PI });
  } else {
    b.soldier('sentry', 131.5, 70, {
      id: 'emil',
      look: 'emil',
      yaw: 0,
      eyes: 0,
      leash: 6,
      says: [
        [
          'Вишня поспела. Пишет, одна столько не съест.',
          'The cherries are ripe. She says she can’t eat them all by herself.',
        ],
        ['Я вас помню. На берегу. Вы тогда мимо прошли.', 'I remember you. On the beach. You walked past.'],
        ['Идите. Я ничего не слышу. Я читаю.', 'Go on. I can’t hear a thing. I’m reading.'],
      ],
    });
  }
  b.soldier('stahl', 121, 54, { yaw: -Math.PI / 2 });
  b.soldier('gunner', 121, 59, { yaw: -Math.PI / 2 });
  b.soldier('ranger', 146, 50, { yaw: -1.6 });
  // The five points go round the bunker, 2 from its wall on the river side and 4 behind it.
  b.path('far', [126, 46], [152, 50], [166, 66], [150, 78], [126, 78]);
  b.soldier('rifleman', 152, 50, { path: 'far' });
  // Pushed straight into the list as a plain record, so it can name the path a line before that
  // path is made. The id serves twice more: as target of the charge below and in the aim to bring
  // the tank down.
  b.tanks.push({ id: 'tank', x: 162, z: 56, yaw: -Math.PI / 2, path: 'tank', group: 'alarm' });
  b.path('tank', [140, 56], [126, 56], [150, 56]);
  // The only plant point on this map, and the kit holds one charge. The aim asks for the tank to
  // be down, not for this charge to be laid, so the bazooka below is another way to it.
  b.plant('engine', 166.4, 56, ['Заряд под двигатель танка', 'A charge under the tank’s engine'], {
    fuse: 12,
    target: 'tank',
  });
  b.good('bazooka', 144, 42, { count: 3, y: deck });
  b.bags(141, 40, 142, 45);
  b.tent(156, 42, 1.2);
  b.tent(166, 46, 1.9);
  b.fire(160, 47);
  b.good('medkit', 137.6, 72, { y: made.y + 0.05 });
  b.good('rounds', 129.6, 72.4, { y: made.y + 0.05, count: 3 });
  b.siren(124, 63);
  b.siren(150, 60);
  b.vehicle('halftrack', 138, 49, 1.8);
  for (const [x, z, s] of [
    [124, 50, 1.2],
    [125.4, 50.4, 1],
    [145, 64, 1.3],
    [146.4, 65, 1],
  ] as const)
    b.crate(x, z, s, deck);
  b.streetLamp(122, 50, 10);
  // Waits for the detonator to be dealt with. The two friends stand inside this rectangle, and the
  // last map pin marks its centre, 181, 56; move all of them together.
  b.zone('dawn', 174, 48, 188, 64, {
    after: 'detonator',
    says: [
      'По дороге идут свои. Один поёт, остальные не знают слов',
      'Your own people are coming down the road. One is singing, and the rest don’t know the words',
    ],
  });
  b.soldier('friend', 182, 52, { beh: 'waits', look: 'comrade', yaw: -1.5 });
  b.soldier('friend', 182.4, 60, { beh: 'waits', look: 'marta', yaw: -1.7 });
  // Named by the mission as its secret, and placed 30 beyond the zone, well off the road.
  b.good('item', 180, 94, {
    item: 'umbrella',
    name: ['Зонт', 'An Umbrella'],
    says: ['Детский, раскрытый. Лежит посреди дороги', 'A child’s. Open. It lies in the middle of the road'],
  });
  // The same group as the tank. The third gunner stands at x 40, on the near bank, so not all of
  // the group is across the river.
  for (const [x, z] of [
    [156, 64],
    [160, 66],
    [40, 56],
  ] as const)
    b.soldier('gunner', x, z, { group: 'alarm' });
  b.soldier('stahl', 164, 62, { group: 'alarm' });
}

/**
 * Each aim names what it watches by id: do takes work points, free a captive, down the tank. The
 * reach aim lists no ids; its own id, dawn, is that of the zone.
 */
export const bridge: Mission = {
  id: 'bridge',
  name: ['Мост на рассвете', 'The Bridge at Dawn'],
  when: ['Река Альбе, 5:10 утра', 'The river Albe, 5:10 a.m.'],
  kit: { weapons: ['colt', 'stg44', 'papers'], ammo: { acp: 42, kurz: 120, nades: 3, charges: 1 } },
  level,
  aims: [
    {
      id: 'charges',
      type: 'do',
      ids: ['near', 'middle', 'far'],
      text: ['Обезвредить три заряда на мосту', 'Disarm the three charges on the bridge'],
    },
    {
      id: 'detonator',
      type: 'do',
      ids: ['detonator'],
      text: ['Испортить подрывную машинку в бункере', 'Disable the blasting machine in the bunker'],
    },
    {
      id: 'dawn',
      type: 'reach',
      last: true,
      text: ['Встретить своих на дороге за рекой', 'Meet your own people on the road beyond the river'],
    },
    { id: 'linnet', type: 'free', ids: ['linnet'], optional: true, text: ['Найти Коноплянку', 'Find Linnet'] },
    {
      id: 'tank',
      type: 'down',
      ids: ['tank'],
      optional: true,
      text: ['Избавить дорогу от танка', 'Rid the road of its tank'],
    },
    { id: 'quiet', type: 'stealth', optional: true, text: ['Не поднять тревоги', 'Raise no alarm'] },
  ],
  briefing: [
    [
      'Альбе, 5:10. Мост нужен целым. Снять три заряда, испортить машинку в бункере. Свои на том берегу, подойдут на рассвете. Хейл.',
      'The Albe, 0510. Bridge wanted whole. Remove three charges, disable the machine in the bunker. Our own people reach the far bank at dawn. Hale.',
    ],
    [
      'Коноплянка молчит третий день. Последнее, что она передала: «Мост».',
      'Linnet has been silent for three days. The last thing she sent was “Bridge”.',
    ],
    [
      'Пайк идёт со второй ротой, с того берега. Передал: «С меня пиво. Мост не урони».',
      'Pike is with B Company, on the other side. His message: “Beer’s on me. Don’t drop the bridge.”',
    ],
  ],
  pins: [
    { x: 12, z: 16, text: ['Вы', 'You'] },
    { x: 95, z: 56, text: ['Мост', 'Bridge'] },
    { x: 134, z: 69, text: ['Бункер', 'Bunker'] },
    { x: 181, z: 56, text: ['Свои', 'Your people'] },
  ],
  quiet: [
    'Вторая рота перешла мост не пригибаясь. Пайк отдал вам пиво. Тёплое: нёс за пазухой от самого моря.',
    'B Company crossed the bridge with their heads up. Pike gave you the beer. It was warm. He had carried it inside his coat all the way from the sea.',
  ],
  loud: [
    'Мост стоит. Вторая рота переходила под огнём. Пиво вам отдал незнакомый капрал: «Сержант просил. Сказал, вы поймёте».',
    'The bridge stands. B Company crossed under fire. A corporal you had never met gave you the beer. “The sergeant asked me to. He said you would understand.”',
  ],
  secret: 'umbrella',
};
