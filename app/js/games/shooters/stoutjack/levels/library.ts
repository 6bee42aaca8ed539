/*
 * Builds a long level in three rooms, one behind another along z: a reading room, a ring of
 * shelves, and three silent aisles. The gates 'door', 'stacks', 'exit' and 'quiet' divide it, and
 * each is opened by the last wave of the part before it. Most waves are started by a fight's area
 * or by the wave before. In the aisles it is triggers that start things, and the one in the middle
 * waits until 'page' is over. The level ends behind 'quiet'.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, flanks, from, pylon, supplies, weather, yard } from './parts.ts';

/** No roof, no catalogue, and readers who move only when nobody looks. */
export const library: Entry = {
  name: ['Библиотека без крыши', 'A Library without a Roof'],
  sight: [75, 92, 44, 16],
  build,
};

function build() {
  const b = new Builder({
    id: 'library',
    name: library.name,
    env: weather.dusk,
    bounds: [0, 0, 150, 332],
    start: { x: 75, z: 8, yaw: 0 },
    intro: ['library1'],
    terrain: { amp: 0.2, base: 0.3, scale: 60, seed: 91 },
  });
  // Puts up a shelf and a hull to match. The two half sizes swap places with the direction:
  // shelf(28, 54, 14) covers x 21 to 35 and z 53.1 to 54.9, and with isAlong false the long side
  // would lie along z.
  const shelf = (x: number, z: number, w: number, isAlong = true) => {
    const [dx, dz] = isAlong ? [w / 2, 0.9] : [0.9, w / 2];
    b.prop('shelf', x, z, { w, h: 5, rot: isAlong ? 0 : Math.PI / 2, y: 0.2 });
    b.hull(x - dx, z - dz, x + dx, z + dz, -1, 5.5, 'books');
  };
  pylon(b, 24, 0, 150, 'door', { h: 10 });
  // The area lies at z 10 to 16, right after the start at 8 and before the door at 24, so the
  // first wave meets the player while he is still shut out.
  b.trigger([40, 10, 110, 16], ['wave', 'card']);
  b.wave(
    'card',
    from('runner', 24, {
      at: [
        [20, 18],
        [130, 18],
        [60, 19],
        [90, 19],
      ],
      after: 1,
    }),
    ['gate', 'door'],
    ['say', 'library2'],
  );

  // The reading room: aisles along which something comes up behind one.
  yard(b, [10, 28, 140, 150], 9, { s: 10, n: 12 }, 'lime');
  // Belongs to the yard above: 150 is its far wall, 9 and 141 are one unit outside its 10 and 140.
  flanks(b, 150, 9, 141, 9);
  // Sixteen shelves in four rows. With a width of 14 they leave gaps of 8 at the sides, x 35 to
  // 43, and a wide hall in the middle from 57 to 93.
  for (const z of [54, 68, 110, 124]) for (const x of [28, 50, 100, 122]) shelf(x, z, 14);
  for (const x of [22, 128]) shelf(x, 90, 18, false);
  for (const [x, z] of [
    [60, 82],
    [90, 82],
    [60, 98],
    [90, 98],
  ] as const)
    b.column(x, z, 1.2, 10);
  for (const [x, z] of [
    [75, 44],
    [40, 90],
    [110, 90],
    [75, 136],
  ] as const)
    b.torch(x, z, 2.2);
  altar(b, 75, 90, 'w_cannon');
  b.row('a_balls', 4, 68, 94, 4.6, 0);
  b.row('a_cells', 3, 36, 80, 0, 4);
  b.row('a_grenades', 3, 114, 80, 0, 4);
  b.row('a_rockets', 3, 66, 76, 9, 0);
  b.row('bread', 5, 66, 104, 4.5, 0);
  b.item('feast', 75, 60);
  b.item('melon', 36, 100);
  b.item('melon', 114, 100);
  const aisles = [
    [16, 40],
    [134, 40],
    [16, 140],
    [134, 140],
    [75, 144],
  ] as const;
  // The first 'hush' is the name of the fight, the others are a kind of guest. One comes alone
  // before five come together. Nothing is opened here; the player simply walks on to 'room'.
  fight(
    b,
    'hush',
    [56, 36, 94, 48],
    [
      from('hush', 1, { at: [[75, 74]], every: 1, after: 0.3 }),
      [...from('hush', 5, { at: aisles, every: 0.8, after: 0.5 }), ...from('runner', 20, { at: aisles, after: 2 })],
    ],
    ['say', 'library3'],
  );
  fight(
    b,
    'room',
    [40, 78, 110, 102],
    [
      [
        ...from('runner', 64, { at: aisles, every: 0.18, after: 0.4, r: 4 }),
        ...from('hush', 4, { at: aisles, every: 2, after: 5 }),
      ],
      [
        ...from('hush', 8, { at: aisles, every: 0.8, after: 1 }),
        ...from('shield', 8, { at: aisles, every: 0.9, after: 2 }),
        ...from('herald', 3, { at: aisles, every: 2, after: 4 }),
      ],
    ],
    ...supplies(75, 104, 'a_shells', 'melon', 'a_cells'),
    ['wave', 'room3'],
  );
  // 'room3' and 'room4' carry on the numbers of the fight 'room', which has two waves. They stand
  // apart because a fight takes its actions once, after its waves, and here there are supplies
  // between the waves as well.
  b.wave(
    'room3',
    [
      ...from('ram', 5, { at: aisles, every: 1.4, after: 1.5 }),
      ...from('hopper', 18, { at: aisles, every: 0.5, after: 3 }),
      ...from('hush', 6, { at: aisles, every: 1.6, after: 5 }),
    ],
    ...supplies(75, 104, 'a_balls', 'feast', 'a_bullets'),
    ['wave', 'room4'],
  );
  b.wave(
    'room4',
    [
      ...from('brazier', 5, { at: aisles, every: 1.6, after: 2 }),
      ...from('scarab', 30, { at: aisles, every: 0.35, after: 3 }),
      ...from('runner', 28, { at: aisles, every: 0.25, after: 6 }),
    ],
    ['gate', 'stacks'],
    ['item', 'feast', 75, 112],
    ['say', 'library4'],
  );
  b.secret(
    [12, 60, 24, 66],
    [
      'ЗАПРЕТНАЯ КНИГА! Кто прочтёт её, СОЙДЁТ С УМА! Джек посмотрел картинки!',
      'THE FORBIDDEN BOOK! Who reads it GOES MAD! Jack looked at the pictures!',
    ],
    ['item', 'plate', 16, 62],
  );
  b.secret(
    [126, 114, 138, 120],
    [
      'ПРОРОЧЕСТВО! «И придёт некто с лопатой…» Дальше ОБГОРЕЛО! Дальше ДЖЕК САМ ПОКАЖЕТ!',
      'A PROPHECY! “And one shall come with a shovel…” The rest is BURNT! JACK WILL SHOW YOU THE REST!',
    ],
    ['item', 'power', 132, 117],
  );
  // Fits the 12 given to the yard, 69 to 81 about x = 75, and stays below the wall's height of 9.
  b.gate('stacks', 69, 149, 81, 151, 8.4);

  // A garden for those who read outside, and then the stacks.
  for (const [x, z] of [
    [40, 164],
    [58, 170],
    [92, 170],
    [110, 164],
  ] as const)
    b.palm(x, z, 1.1);
  b.prop('bench', 75, 168, {});
  b.row('a_balls', 3, 62, 178, 5, 0);
  b.row('a_cells', 3, 80, 178, 5, 0);
  b.row('a_shells', 3, 96, 178, 5, 0);
  b.row('bread', 4, 40, 178, 5, 0);
  b.item('vest', 120, 176);
  // Twelve shelves, 30 degrees apart, on an oval that is 38 wide and 26 deep from its centre at
  // 75, 222. Where the cosine is above 0.6 or below -0.6 the shelf lies along x, otherwise along
  // z, which roughly follows the curve. At 30 degrees it is 0.87, so along x, near 94, 244.5; at
  // 60 degrees it is 0.5, so along z.
  for (let at = 0; at < 12; at++) {
    const angle = (at / 12) * 2 * Math.PI;
    shelf(75 + Math.sin(angle) * 38, 222 + Math.cos(angle) * 26, 8, Math.abs(Math.cos(angle)) > 0.6);
  }
  b.obelisk(75, 222, 16);
  const stacks = [
    [16, 190],
    [134, 190],
    [16, 254],
    [134, 254],
    [75, 256],
  ] as const;
  fight(
    b,
    'stacks',
    [50, 194, 100, 206],
    [
      [
        ...from('runner', 44, { at: stacks, every: 0.14, after: 0.5 }),
        ...from('urn', 16, { at: stacks, every: 0.7, after: 3 }),
      ],
      [
        ...from('hush', 12, { at: stacks, every: 0.5, after: 1.5 }),
        ...from('slinger', 12, { at: stacks, every: 0.6, after: 3 }),
        ...from('herald', 3, { at: stacks, every: 2, after: 5 }),
      ],
      [
        ...from('runner', 64, { at: stacks, every: 0.1, after: 2 }),
        ...from('shield', 10, { at: stacks, every: 0.9, after: 5 }),
        ...from('hush', 8, { at: stacks, every: 1.4, after: 8 }),
      ],
    ],
    ['gate', 'exit'],
    ['say', 'library5'],
  );
  // Despite its name this gate is not the end of the level. It leads to the silent aisles.
  pylon(b, 262, 0, 150, 'exit', { h: 9 });

  // The silent reading room: long aisles, and somebody who must not sneeze.
  const row = (z: number, x0: number, x1: number) => {
    // The three rows share the gate name 'shelves', so a single action opens all of them at once.
    // The 8 units at either end are solid boxes and stay.
    b.gate('shelves', x0 + 8, z - 1, x1 - 8, z + 1, 5.4, 'books');
    b.box(x0, z - 1, x0 + 8, z + 1, -1, 6, 'lime');
    b.box(x1 - 8, z - 1, x1, z + 1, -1, 6, 'lime');
  };
  // The rows stop 12 short of the bounds, first at the right, then at the left, then at the right
  // again. That forces a zigzag through the aisles for as long as the shelves stand.
  row(278, 0, 138);
  row(292, 12, 150);
  row(306, 0, 138);
  for (const [x, z] of [
    [144, 270],
    [6, 285],
    [75, 299],
    [144, 316],
  ] as const)
    b.torch(x, z, 2);
  b.trigger([60, 264, 90, 272], ['say', 'library6']);
  // Lies in the first aisle, between the rows at 278 and 292. Two of the guests come in behind the
  // player at 144, 270, and one ahead of him at 20, 285.
  b.trigger([100, 279.5, 134, 290.5], ['wave', 'page']);
  b.wave('page', [
    { t: 'hush', n: 2, x: 144, z: 270, r: 3, after: 1 },
    { t: 'hush', n: 1, x: 20, z: 285, r: 2, after: 2 },
  ]);
  b.row('a_balls', 4, 20, 285, 22, 0);
  b.row('a_cells', 4, 30, 287, 22, 0);
  b.row('a_grenades', 3, 24, 299, 14, 0);
  b.row('a_rockets', 3, 90, 299, 14, 0);
  b.row('bread', 6, 30, 296, 18, 0);
  b.item('plate', 75, 296);
  // In the second aisle, and held back until 'page' is over. It removes the shelves just before
  // 'sneeze1' starts, so the readers, who appear on both sides, have an open way to the player.
  b.trigger([62, 293.5, 88, 304.5], ['say', 'library7'], ['gate', 'shelves'], ['wave', 'sneeze1']).after = 'page';
  const readers = (n: number, z: number) =>
    [30, 60, 90, 120].map((x) => ({ t: 'runner' as const, n, x, z, r: 8, every: 0.5 }));
  const ends = [
    [12, 270],
    [138, 270],
    [12, 314],
    [138, 314],
  ] as const;
  // Eight groups: four along z = 285 and four along 313, on either side of the aisle where the
  // player stands.
  b.wave('sneeze1', [...readers(6, 285), ...readers(5, 313)], ...supplies(75, 299, 'a_bullets', 'feast', 'a_cells'), [
    'wave',
    'sneeze2',
  ]);
  b.wave(
    'sneeze2',
    [
      ...from('shield', 6, { at: ends, every: 1, after: 2 }),
      ...from('hush', 5, { at: ends, every: 2, after: 3 }),
      ...from('scarab', 14, { at: ends, every: 0.6, after: 5 }),
    ],
    ...supplies(75, 299, 'a_balls', 'a_cells', 'feast', 'a_shells', 'a_rockets'),
    ['wave', 'sneeze3'],
  );
  // Opens the last gate. The end trigger behind it needs no after, since there is no other way to
  // it.
  b.wave(
    'sneeze3',
    [
      ...from('runner', 56, { at: ends, every: 0.25, after: 3, r: 5 }),
      ...from('urn', 12, { at: ends, every: 1.5, after: 5 }),
    ],
    ['gate', 'quiet'],
    ['say', 'library8'],
  );
  pylon(b, 322, 0, 150, 'quiet', { h: 9 });
  b.trigger([70, 325, 80, 332], ['end']);
  b.scenes('hush2', 'room2', 'room3', 'room4', 'stacks3');
  return b.build();
}
