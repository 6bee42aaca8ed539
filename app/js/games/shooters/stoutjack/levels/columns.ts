/*
 * Builds a road north through a hall of columns, a garden, a walled ring and a street, closed off
 * in turn by named gates. Triggers and fights start waves, and the last wave of each chain opens
 * the gate to the next part. Rams are brought in singly, then in numbers, then as a boss in the
 * ring, and last in rows down the street. Wave, gate and speech names are plain strings, and
 * nothing but equal spelling joins them.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, flanks, from, litter, pylon, supplies, weather, yard } from './parts.ts';

/** Columns stand here for a reason: somebody will run into them. */
export const columns: Entry = {
  name: ['Сто колонн, одна лишняя', 'A Hundred Columns, One Too Many'],
  sight: [60, 96, 34, 12],
  build,
};

/**
 * Runs only when the level is called for, after the entry above is complete; that is why it may
 * read columns.name.
 */
function build() {
  const b = new Builder({
    id: 'columns',
    name: columns.name,
    env: weather.haze,
    bounds: [0, 0, 120, 382],
    start: { x: 60, z: 10, yaw: 0 },
    intro: ['columns1'],
    terrain: { amp: 0.5, base: 0.6, scale: 50, seed: 41 },
  });
  // The first ram meets the first column.
  b.column(60, 34, 1.3, 9);
  // The strip at z 20 to 26, the column at z 34 and the ram at z 52 share the line x 60. Whoever
  // walks up the middle has the column between himself and the ram.
  b.trigger([30, 20, 90, 26], ['wave', 'ram']);
  b.wave('ram', [{ t: 'ram', n: 1, x: 60, z: 52, r: 1 }], ['say', 'columns2'], ['wave', 'rams']);
  // Reached only through 'ram', so the pair never comes before the single one. It opens the pylon
  // 'hall' at z 62.
  b.wave(
    'rams',
    [
      ...from('ram', 2, {
        at: [
          [30, 54],
          [90, 54],
        ],
        every: 2,
        after: 1,
      }),
      ...from('runner', 20, {
        at: [
          [20, 54],
          [100, 54],
        ],
        after: 2,
      }),
    ],
    ['gate', 'hall'],
  );
  b.row('bread', 4, 40, 40, 0, 3);
  b.item('feast', 60, 44);
  b.row('a_bullets', 3, 80, 40, 0, 3);
  b.row('a_shells', 3, 84, 40, 0, 3);
  litter(b, [6, 16, 114, 52], 8, 4);
  pylon(b, 62, 0, 120, 'hall');

  // The hall: nine rows, and one column where none should be.
  for (let x = 16; x <= 104; x += 11)
    for (let z = 76; z <= 142; z += 11) if (Math.abs(x - 60) > 6) b.column(x, z, 1.25, 10);
  // The loops above leave out x 60, so 8 by 7 makes 56 columns with an empty aisle down the
  // middle. This thinner, broken one stands in that aisle, off the grid, and the secret's
  // rectangle is centred on it.
  b.column(57, 131, 0.8, 7, { broken: true });
  b.secret(
    [54, 127.5, 60, 134.5],
    [
      'ЛИШНЯЯ КОЛОННА! Джек прислонился к ней покрасивее, и ОНА ОТКРЫЛАСЬ!',
      'THE ONE COLUMN TOO MANY! Jack leaned on it to look good, and IT OPENED!',
    ],
    ['item', 'plate', 60, 124],
  );
  altar(b, 60, 80, 'w_double');
  b.item('vest', 60, 90);
  b.row('a_shells', 5, 50, 86, 5, 0);
  b.row('a_bullets', 4, 60, 100, 0, 10);
  b.row('bread', 4, 56, 105, 0, 10);
  // All five points lie outside the grid of columns, which runs from x 16 to 104 and z 76 to 142,
  // and between the pylons at z 62 and 160. So nobody starts inside a column.
  const hall = [
    [10, 150],
    [110, 150],
    [10, 72],
    [110, 72],
    [60, 152],
  ] as const;
  // The waves are hall1 to hall4. 'hall' is the name of a gate too, but a gate and a wave are
  // called by different actions, so the two do not mix. The fourth wave opens 'garden'.
  fight(
    b,
    'hall',
    [20, 84, 100, 94],
    [
      [
        ...from('runner', 40, { at: hall, every: 0.2, after: 0.6 }),
        ...from('ram', 1, { at: [[60, 150]], every: 1, after: 6 }),
      ],
      [
        ...from('ram', 5, { at: hall, every: 1.4, after: 1 }),
        ...from('runner', 26, { at: hall, every: 0.35, after: 3 }),
      ],
      [
        ...from('hopper', 14, { at: hall, every: 0.7, after: 1.5 }),
        ...from('runner', 30, { at: hall, every: 0.28, after: 3 }),
        ...from('urn', 8, { at: [[60, 152]], every: 1.3, after: 5 }),
      ],
      [
        ...from('ram', 6, { at: hall, every: 1.2, after: 2 }),
        ...from('slinger', 8, { at: hall, every: 0.8, after: 3 }),
        ...from('runner', 36, { at: hall, every: 0.22, after: 4 }),
      ],
    ],
    ['gate', 'garden'],
    ['item', 'melon', 60, 146],
    ['say', 'columns3'],
  );
  pylon(b, 160, 0, 120, 'garden');

  // Between two great fights, a garden of those who have already fallen.
  for (const [x, z, h] of [
    [30, 176, 3],
    [44, 184, 2],
    [82, 178, 4],
    [96, 186, 2.4],
    [22, 190, 2.8],
  ] as const)
    b.column(x, z, 1.2, h, { broken: true });
  for (const x of [54, 66]) for (const z of [174, 186]) b.palm(x, z, 1.1);
  b.prop('table', 100, 172, { length: 5 });
  // Follows the table by hand: 5 long in z, like the length given to the prop, and 2 wide around x
  // 100.
  b.hull(99, 169.5, 101, 174.5, -1, 1.8);
  b.secret(
    [102, 168, 110, 176],
    [
      'СТОЛИК НА ОДНОГО! Здесь ужинают те, кого НЕКОМУ ПЕРЕКРИЧАТЬ!',
      'A TABLE FOR ONE! Here dine those whom NOBODY CAN OUT-SHOUT!',
    ],
    ['item', 'feast', 104, 172],
  );
  b.row('bread', 3, 50, 196, 5, 0);
  b.row('a_shells', 4, 40, 200, 4, 0);
  b.row('a_bullets', 4, 66, 200, 4, 0);
  b.item('vest', 20, 200);

  // A ring of stone for somebody who does not look where he runs.
  yard(b, [10, 210, 110, 284], 8, { s: 12, n: 10 });
  // z 210 is the near end of the yard, and 9 and 111 lie one outside its sides at x 10 and 110.
  // The same call with 284 serves the far end, so all three go together when the yard is moved.
  flanks(b, 210, 9, 111);
  // Ten columns, 36 degrees apart, on an oval of 25 in x and 22 in z around 60, 246. The 0.3 turns
  // the ring off the middle line: the first column comes to about 67.4, 267, where without it one
  // would stand at 60, 268, right before the boss.
  for (let at = 0; at < 10; at++) {
    const angle = (at / 10) * 2 * Math.PI + 0.3;
    b.column(60 + Math.sin(angle) * 25, 246 + Math.cos(angle) * 22, 1.6, 9);
  }
  // Set into the far wall of the yard at z 284 and opened by 'boss', so the ring is closed ahead
  // until that wave is done.
  b.gate('exit', 55, 283, 65, 285, 7);
  b.trigger([30, 224, 90, 232], ['wave', 'boss'], ['say', 'columns4']);
  // Made with b.wave and not with fight, so its name has no number, and scenes asks for plain
  // 'boss'. Runners come from the far corners and hoppers, later, from the near ones.
  b.wave(
    'boss',
    [
      { t: 'bellwether', n: 1, x: 60, z: 272, r: 1 },
      ...from('runner', 40, {
        at: [
          [18, 276],
          [102, 276],
        ],
        every: 1.6,
        after: 6,
      }),
      ...from('hopper', 8, {
        at: [
          [18, 218],
          [102, 218],
        ],
        every: 6,
        after: 20,
      }),
    ],
    ['gate', 'exit'],
    ['say', 'columns5'],
    ['item', 'melon', 60, 270],
  );
  b.row('a_shells', 4, 16, 226, 0, 5);
  b.row('a_bullets', 4, 104, 226, 0, 5);
  b.row('bread', 4, 16, 256, 0, 5);
  b.row('bread', 4, 104, 256, 0, 5);
  flanks(b, 284, 9, 111);

  // He had a family. It comes down a street of columns, the oldest first.
  for (let z = 312; z <= 354; z += 14) for (const x of [32, 60, 88]) b.column(x + (z % 4 ? 5 : -5), z, 1.5, 8);
  // The street's columns reach from x 27 to 93, so this strip and the next keep the litter outside
  // them. Their rows are staggered: z 312 and 340 divide by 4 and shift by -5, while 326 and 354
  // do not and shift by 5.
  litter(b, [4, 290, 16, 366], 5, 11);
  litter(b, [104, 290, 116, 366], 5, 12);
  b.row('a_shells', 5, 50, 292, 5, 0);
  b.row('a_bullets', 3, 24, 296, 0, 5);
  b.row('bread', 5, 96, 292, 0, 5);
  b.item('feast', 60, 334);
  const kin = [
    [24, 362],
    [60, 364],
    [96, 362],
  ] as const;
  // One ram at each of the first n places, all with the same after, so that they come abreast.
  // rank(3, 2) gives x 20, 40 and 60; an n above 5 would still give five. The 'as const' keeps
  // 'ram' a literal type, where it would otherwise widen to string.
  const rank = (n: number, after: number) =>
    [20, 40, 60, 80, 100].slice(0, n).map((x) => ({ t: 'ram' as const, n: 1, x, z: 362, r: 2, after }));
  b.trigger([16, 298, 104, 310], ['say', 'columns6'], ['wave', 'kin1']);
  b.wave('kin1', [{ t: 'ram', n: 1, x: 60, z: 360, r: 1, after: 3 }], ['item', 'melon', 60, 304], ['wave', 'kin2']);
  // Three abreast, with runners following at an after of 4 against the 2 of the rams.
  b.wave('kin2', [...rank(3, 2), ...from('runner', 26, { at: kin, every: 0.5, after: 4 })], ['wave', 'kin3']);
  b.wave(
    'kin3',
    [
      ...rank(5, 3),
      ...from('hopper', 12, { at: kin, every: 0.9, after: 6 }),
      ...from('runner', 24, { at: kin, every: 0.5, after: 8 }),
    ],
    ...supplies(60, 304, 'a_bullets', 'a_shells', 'feast', 'a_shells', 'a_bullets'),
    ['wave', 'kin4'],
  );
  // Three rows in one wave, five, four and five rams, held apart by their after values of 4, 16
  // and 28. It is one wave, so 'home' is opened once for all 14 and the runners among them.
  b.wave(
    'kin4',
    [...rank(5, 4), ...rank(4, 16), ...rank(5, 28), ...from('runner', 50, { at: kin, after: 8 })],
    ['gate', 'home'],
    ['item', 'feast', 60, 350],
    ['say', 'columns7'],
  );
  pylon(b, 372, 0, 120, 'home', { h: 8 });
  // Behind the pylon at z 372 and up to the edge of the map at 382.
  b.trigger([50, 375, 70, 382], ['end']);
  b.scenes('hall2', 'hall4', 'boss', 'kin3');
  return b.build();
}
