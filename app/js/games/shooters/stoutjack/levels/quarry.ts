/*
 * Lays out one level as a walk northwards through three arenas, each closed by a gate at its far
 * end. Walking into an area starts the first wave there, each wave starts the next one by its
 * name, and the last opens the gate that leads on; the area behind the third gate ends the level.
 * Everything goes into one builder, which hands over the finished level at the end. Wave and gate
 * names are plain strings, so they have to agree between the calls.
 */
import { Builder, cliff } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, from, litter, ramp, supplies, weather } from './parts.ts';

/** Terraces and ramps: whoever stands above sees more, and is seen. */
export const quarry: Entry = {
  name: ['Карьер, который никто не закрыл', 'A Quarry That Nobody Closed'],
  sight: [70, 120, 50, 22],
  build,
};

function build() {
  const b = new Builder({
    id: 'quarry',
    name: quarry.name,
    env: weather.quarry,
    bounds: [0, 0, 140, 358],
    start: { x: 70, z: 10, yaw: 0 },
    intro: ['quarry1'],
    terrain: { amp: 0.5, base: 0.7, scale: 40, seed: 61 },
    rim: { edge: 28 },
  });
  // The canyon's sides. Their inner faces draw back by up to 1.6 metres, to x 7.4 and 132.6, which
  // is why the terraces below begin at 7 and end at 133: no gap opens behind them.
  cliff(b, 0, 0, 9, 358, 15, 21, { keepW: true });
  cliff(b, 131, 0, 140, 358, 15, 22, { keepE: true });

  // Terraces on both sides; ramps lead up to them.
  const terrace = (x0: number, z0: number, x1: number, z1: number, h: number) =>
    b.box(x0, z0, x1, z1, -1, h, 'lime', { uvs: 5 });
  terrace(7, 54, 40, 128, 3.5);
  terrace(7, 70, 26, 112, 7);
  terrace(100, 54, 133, 128, 3.5);
  terrace(114, 70, 133, 112, 7);
  // The letter names the side of the high end: 'w' climbs towards the west terrace. These first
  // two reach 3.5; the next two stand on that level and go on to 7.
  ramp(b, 40, 74, 47, 84, 0.6, 3.5, 'w', 'lime');
  ramp(b, 93, 98, 100, 108, 0.6, 3.5, 'e', 'lime');
  ramp(b, 26, 86, 33, 94, 3.5, 7, 'w', 'lime');
  ramp(b, 107, 86, 114, 94, 3.5, 7, 'e', 'lime');
  b.prop('crane', 70, 100, { rot: 0.4 });
  // Two invisible posts under the crane, x 67.9 to 68.7 and 71.3 to 72.1, with 2.6 metres to pass
  // between them.
  for (const x of [-1.7, 1.7]) b.hull(70 + x - 0.4, 99.4, 70 + x + 0.4, 100.8, -1, 9);
  for (const [x, z] of [
    [52, 64],
    [88, 66],
    [54, 118],
    [86, 116],
    [62, 84],
  ] as const)
    b.box(x - 2, z - 2, x + 2, z + 2, -1, 3.6, 'lime', { uvs: 4 });
  litter(b, [44, 20, 96, 50], 7, 3);

  // 26 runners through two doors make 13 each. A door sends one every 0.7 seconds, the first from
  // 1 on and the second from 1.35, so together they keep to 0.35.
  fight(
    b,
    'first',
    [20, 22, 120, 30],
    [
      from('brazier', 1, { at: [[70, 48]], every: 1, after: 0.5 }),
      [
        ...from('runner', 26, {
          at: [
            [20, 46],
            [120, 46],
          ],
          every: 0.35,
          after: 1,
        }),
        ...from('brazier', 2, {
          at: [
            [50, 48],
            [90, 48],
          ],
          every: 3,
          after: 3,
        }),
      ],
    ],
    ['say', 'quarry2'],
    ['item', 'melon', 70, 40],
    ['say', 'quarry5'],
  );
  altar(b, 70, 58, 'w_rocket');
  b.row('a_rockets', 3, 65, 54, 5, 0);
  b.row('a_bullets', 4, 48, 54, 0, 3);
  b.row('a_grenades', 2, 94, 54, 0, 4);
  // Items take the top of the boxes already laid beneath them, so the terraces have to come first:
  // these four, at z 60 to 75, lie on the 3.5 level.
  b.row('bread', 4, 30, 60, 0, 5);
  b.item('vest', 122, 76);
  // The order counts: a group smaller than this list uses only the first doors, so four braziers
  // come from the first four. 40 runners are spread as 7 for each of those and 6 for each of the
  // last two.
  const pit = [
    [34, 124],
    [106, 124],
    [48, 138],
    [92, 138],
    [70, 140],
    [34, 60],
  ] as const;
  fight(
    b,
    'pit',
    [42, 62, 98, 74],
    [
      [
        ...from('runner', 40, { at: pit, every: 0.18, after: 0.5 }),
        ...from('slinger', 8, {
          at: [
            [20, 120],
            [120, 120],
          ],
          every: 0.9,
          after: 2,
        }),
      ],
      [
        ...from('brazier', 4, {
          at: [
            [34, 120],
            [106, 120],
          ],
          every: 2,
          after: 1,
        }),
        ...from('runner', 30, { at: pit, every: 0.3, after: 3 }),
      ],
      [
        ...from('hopper', 18, {
          at: [
            [20, 74],
            [120, 74],
          ],
          every: 0.5,
          after: 1.5,
        }),
        ...from('urn', 12, { at: pit, every: 0.8, after: 3 }),
        ...from('runner', 24, { at: pit, every: 0.35, after: 5 }),
      ],
      [
        ...from('ram', 6, { at: [[70, 140]], every: 1.2, after: 2, r: 10 }),
        ...from('brazier', 4, { at: pit, every: 2.5, after: 3 }),
        ...from('scarab', 20, { at: pit, every: 0.5, after: 5 }),
      ],
    ],
    ['gate', 'tunnel'],
    ['say', 'quarry3'],
    ['item', 'feast', 70, 128],
  );
  b.secret(
    [11, 96, 18, 110],
    [
      'КАМЕНЬ, КОТОРЫЙ НЕ СДВИНУЛИ ТЫСЯЧА РАБОВ! Джек толкнул его плечом! КАМЕНЬ СТОИТ! ПЛЕЧО ТОЖЕ!',
      'THE STONE A THOUSAND MEN COULD NOT MOVE! Jack put his shoulder to it! IT STANDS! SO DOES HE!',
    ],
    ['item', 'plate', 14, 104],
    ['item', 'a_rockets', 14, 100],
  );

  // Out through a cut in the rock, and a view over what has been built with all of it.
  cliff(b, 9, 146, 62, 158, 14, 23, { keepW: true });
  // A wall along x is uneven only to the south and north. Its ends lie at exactly 62 and 78, so
  // the gate below fills the gap between the halves.
  cliff(b, 78, 146, 131, 158, 14, 24, { keepE: true });
  b.gate('tunnel', 62, 150, 78, 153, 9);
  // Scenery beyond the bounds, hence without hulls: the nearest foot of this one is at z 394,
  // while the level ends at 358.
  b.pyramid(70, 470, 76, 84, { cap: 1 });
  b.pyramid(-60, 400, 56, 62);
  b.pyramid(210, 410, 64, 70);
  b.prop('bench', 60, 170, {});
  b.secret(
    [57, 165, 63, 169],
    [
      'ЗАВТРАК ФАРАОНА! ЧЕТЫРЕ ТЫСЯЧИ ЛЕТ! Джек понюхал. ДЖЕК СЪЕЛ!',
      'A PHARAOH’S BREAKFAST! FOUR THOUSAND YEARS OLD! Jack sniffed it. JACK ATE IT!',
    ],
    ['item', 'feast', 60, 174],
  );
  b.row('a_rockets', 2, 90, 170, 5, 0);
  b.row('a_shells', 3, 20, 176, 0, 4);
  b.row('a_bullets', 3, 26, 176, 0, 4);
  b.row('a_grenades', 2, 116, 180, 0, 4);

  b.item('feast', 70, 208);
  b.item('plate', 70, 214);
  b.row('bread', 4, 48, 204, 0, 6);
  b.row('a_bullets', 3, 92, 204, 0, 6);

  // The works: blocks in rows, and ramps that lead onto them.
  for (const [x, z] of [
    [34, 206],
    [106, 206],
    [34, 236],
    [106, 236],
  ] as const) {
    b.box(x - 9, z - 7, x + 9, z + 7, -1, 3.6, 'lime', { uvs: 5 });
    // The ramps face the middle of the arena: x 43 to 50 on the west blocks, 90 to 97 on the east
    // ones.
    ramp(b, x > 70 ? x - 16 : x + 9, z - 5, x > 70 ? x - 9 : x + 16, z + 5, 0.6, 3.6, x > 70 ? 'e' : 'w');
  }
  const works = [
    [20, 190],
    [120, 190],
    [20, 252],
    [120, 252],
    [70, 254],
    [70, 222],
  ] as const;
  fight(
    b,
    'works',
    [44, 186, 96, 196],
    [
      [
        ...from('runner', 50, { at: works, every: 0.16, after: 0.5 }),
        ...from('brazier', 3, { at: [[70, 250]], every: 3, after: 4, r: 10 }),
      ],
      [
        ...from('slinger', 12, { at: works, every: 0.5, after: 2 }),
        ...from('hopper', 16, { at: works, every: 0.5, after: 3 }),
        ...from('ram', 4, { at: works, every: 2, after: 5 }),
      ],
      [
        ...from('brazier', 7, { at: works, every: 1.6, after: 3 }),
        ...from('runner', 60, { at: works, every: 0.16, after: 4 }),
        ...from('urn', 12, { at: works, every: 1, after: 8 }),
      ],
    ],
    ['gate', 'exit'],
    ['say', 'quarry4'],
  );
  cliff(b, 9, 256, 62, 266, 12, 25, { keepW: true });
  cliff(b, 78, 256, 131, 266, 12, 26, { keepE: true });
  b.gate('exit', 62, 258, 78, 260, 8);

  // A pyramid of which only three steps were built. Whoever stands on top is what was missing.
  terrace(24, 280, 116, 336, 3);
  // Each step is a full box from -1 up, nested in the one before. The topmost rises only 0.6 above
  // this one and has no ramp of its own.
  terrace(36, 288, 104, 328, 5.5);
  terrace(52, 297, 88, 319, 6.1);
  ramp(b, 60, 272, 80, 280, 0.6, 3, 'n');
  ramp(b, 60, 336, 80, 344, 0.6, 3, 's');
  ramp(b, 60, 281, 80, 288, 3, 5.5, 'n');
  ramp(b, 60, 328, 80, 335, 3, 5.5, 's');
  ramp(b, 28, 300, 36, 316, 3, 5.5, 'e');
  ramp(b, 104, 300, 112, 316, 3, 5.5, 'w');
  b.trigger([50, 267, 90, 272], ['say', 'quarry6']);
  b.item('feast', 70, 270);
  b.row('a_rockets', 3, 56, 300, 14, 0);
  b.row('a_grenades', 3, 56, 316, 14, 0);
  b.row('a_bullets', 4, 42, 293, 18, 0);
  b.row('a_shells', 4, 42, 323, 18, 0);
  b.row('bread', 4, 42, 300, 0, 5);
  b.row('bread', 4, 98, 300, 0, 5);
  const feet = [
    [17, 274],
    [123, 274],
    [17, 342],
    [123, 342],
  ] as const;
  const king = [
    from('runner', 40, { at: feet, every: 0.45, after: 4 }),
    [
      ...from('hopper', 16, { at: feet, every: 0.6, after: 2 }),
      ...from('slinger', 8, {
        at: [
          [30, 284],
          [110, 332],
        ],
        every: 0.9,
        after: 3,
      }),
      ...from('runner', 24, { at: feet, after: 5 }),
    ],
    [
      ...from('brazier', 3, { at: feet, every: 3, after: 2 }),
      ...from('urn', 14, { at: feet, every: 0.8, after: 3 }),
      ...from('runner', 30, { at: feet, after: 5 }),
    ],
    [
      ...from('runner', 70, { at: feet, every: 0.46, after: 4, r: 6 }),
      ...from('scarab', 10, { at: feet, every: 2, after: 8 }),
    ],
  ];
  b.trigger([54, 299, 86, 317], ['say', 'quarry7'], ['wave', 'king1']);
  // Not a fight(), because supplies are laid out between the waves, at x 66, 70 and 74. The 3
  // below is the index of the last wave: with another wave added it has to grow too, or the gate
  // opens early and the new wave is never called.
  king.forEach((groups, at) => {
    if (at < 3)
      b.wave(`king${at + 1}`, groups, ...supplies(70, 309, 'a_bullets', at < 2 ? 'melon' : 'feast', 'a_rockets'), [
        'wave',
        `king${at + 2}`,
      ]);
    else b.wave(`king${at + 1}`, groups, ['gate', 'down'], ['say', 'quarry8']);
  });
  cliff(b, 9, 346, 62, 356, 12, 27, { keepW: true });
  cliff(b, 78, 346, 131, 356, 12, 28, { keepE: true });
  b.gate('down', 62, 348, 78, 350, 8);
  b.trigger([62, 351, 78, 358], ['end']);
  // These names are made from id and position, counted from 1: pit4 and works3 are the last waves
  // of their fights, king2 is halfway through the finale.
  b.scenes('pit4', 'works3', 'king2');
  return b.build();
}
