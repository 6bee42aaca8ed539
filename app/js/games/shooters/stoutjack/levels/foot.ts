/*
 * Describes a level to the Builder as data, and build() returns what the builder makes of it.
 * Names tie the parts together: an action such as ['gate', 'court'] or ['wave', 'rain1'] points to
 * something declared elsewhere under that name. The way leads up the z axis from 10 to the door at
 * 263: past the fight 'call', through the gates 'court' and 'foot', to the trigger that starts
 * 'steward'. From there one wave names the next, until 'rain4' opens 'exit' and the trigger behind
 * it can end the level.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, flanks, from, litter, pylon, supplies, weather, yard } from './parts.ts';

/** The foot of a pyramid, and somebody who decides who is announced. */
export const foot: Entry = {
  name: ['Подножие, вход по списку', 'The Foot, Entry by List'],
  sight: [75, 238, 62, 18],
  build,
};

function build() {
  const b = new Builder({
    id: 'foot',
    name: foot.name,
    env: weather.evening,
    bounds: [0, 0, 150, 290],
    start: { x: 75, z: 10, yaw: 0 },
    intro: ['foot1'],
    terrain: { amp: 0.6, base: 0.8, scale: 44, seed: 71 },
  });
  // A processional way, with giants who have been waiting longer than anybody.
  for (const z of [28, 44, 60])
    for (const x of [48, 102]) {
      // The rows mirror each other about x = 75, the middle of the level: the giant at 48 gets a
      // quarter turn one way, his partner at 102 the opposite one.
      b.prop('colossus', x, z, { s: 1.1, rot: x > 75 ? -Math.PI / 2 : Math.PI / 2 });
      // The hull shares the giant's x and z but nothing else. At x = 48 it runs from 46.2 to 49.8,
      // and the 1.8 has to be changed by hand if the prop's options change.
      b.hull(x - 1.8, z - 1.8, x + 1.8, z + 1.8, -1, 8);
    }
  // Two strips, x 6 to 40 and 110 to 144, equally far from the middle, so that the road between
  // them stays clear.
  litter(b, [6, 20, 40, 68], 7, 3);
  litter(b, [110, 20, 144, 68], 7, 4);
  const road = [
    [20, 70],
    [130, 70],
    [75, 72],
  ] as const;
  // The first list is the first wave, the second the next; the actions come after both. The gate
  // 'court' opened here stands in the pylon at z = 80, and has only its name in common with the
  // fight 'court' further down.
  fight(
    b,
    'call',
    [46, 22, 104, 30],
    [
      [
        ...from('herald', 1, { at: [[75, 66]], every: 1, after: 0.4 }),
        ...from('runner', 8, { at: [[75, 64]], every: 0.5, after: 0.6 }),
      ],
      [
        ...from('herald', 3, { at: road, every: 1, after: 0.8 }),
        ...from('runner', 26, { at: road, every: 0.35, after: 1.5 }),
        ...from('hopper', 6, { at: road, every: 1.2, after: 6 }),
      ],
    ],
    ['gate', 'court'],
    ['say', 'foot2'],
    ['item', 'melon', 75, 60],
  );
  b.row('a_bullets', 3, 60, 44, 0, 4);
  b.row('a_rockets', 2, 90, 44, 0, 4);
  pylon(b, 80, 0, 150, 'court', { h: 10 });

  altar(b, 75, 96, 'w_flamer');
  b.row('a_fuel', 4, 67, 102, 5, 0);
  yard(b, [14, 84, 136, 166], 6, { s: 10, n: 14 });
  // These numbers follow the yard above: 166 is its far side, 13 and 137 lie one unit outside its
  // 14 and 136. If the yard moves, they have to move too.
  flanks(b, 166, 13, 137);
  // z takes 100, 113, 126, 139 and 152; 165 would be past the limit. That makes five a side.
  for (const x of [34, 116]) for (let z = 100; z < 160; z += 13) b.obelisk(x, z, 11);
  for (const x of [56, 94])
    for (const z of [112, 142]) b.box(x - 4, z - 4, x + 4, z + 4, -1, 2.9, 'glyphs', { top: 'tiles' });
  const court = [
    [22, 158],
    [128, 158],
    [22, 92],
    [128, 92],
    [75, 160],
  ] as const;
  // A wave is one flat list of groups. The first needs a single from() and can pass it as it is;
  // the others join several, so each has to be spread.
  fight(
    b,
    'court',
    [24, 100, 126, 112],
    [
      from('runner', 70, { at: court, every: 0.16, after: 0.5, r: 6 }),
      [
        ...from('herald', 4, { at: court, every: 1, after: 1 }),
        ...from('ram', 6, { at: court, every: 1.3, after: 2 }),
        ...from('runner', 24, { at: court, every: 0.35, after: 4 }),
      ],
      [
        ...from('slinger', 12, { at: court, every: 0.5, after: 1.5 }),
        ...from('brazier', 4, { at: court, every: 2, after: 3 }),
        ...from('urn', 12, { at: court, every: 0.9, after: 4 }),
      ],
      [
        ...from('hopper', 20, { at: court, every: 0.45, after: 2 }),
        ...from('herald', 4, { at: court, every: 2, after: 4 }),
        ...from('runner', 50, { at: court, every: 0.24, after: 5 }),
      ],
    ],
    ['gate', 'foot'],
    ['say', 'foot3'],
    ['item', 'feast', 75, 130],
  );
  // Fills the gap in the yard's far wall: 68 to 82 is the 14 given to the yard, centred on 75, and
  // the leaf straddles the wall line at 166.
  b.gate('foot', 68, 165, 82, 167, 5.6);

  // A quiet terrace, with the pyramid in the last light.
  b.pyramid(75, 330, 62, 66, { cap: 1, collide: true, layers: 10 });
  for (const x of [40, 56, 94, 110]) b.palm(x, 178, 1.2);
  b.prop('table', 24, 180, { length: 8 });
  // The table's length of 8 lies along z, 176 to 184, so the hull is long that way and only 2 wide
  // in x.
  b.hull(23, 176, 25, 184, -1, 1.9);
  b.secret(
    [16, 174, 22, 186],
    [
      'КНИГА ГОСТЕЙ! Все цари мира поставили крестик! Джек поставил АВТОГРАФ!',
      'THE VISITORS’ BOOK! All the kings of the earth made their cross! Jack gave AN AUTOGRAPH!',
    ],
    ['item', 'plate', 19, 188],
  );
  b.secret(
    [128, 172, 142, 186],
    [
      'ТАЙНЫЙ ХОД В ПИРАМИДУ! Герой не ходит тайными ходами! Но КОФЕ выпил!',
      'A SECRET WAY INTO THE PYRAMID! Heroes use the front gate! But he DRANK THE COFFEE!',
    ],
    ['item', 'power', 135, 178],
  );
  // A row starts at the given point and adds the last two numbers for each piece: fuel at x 60, 65
  // and 70, rockets at 84, 89 and 94. The middle is left free.
  b.row('a_fuel', 3, 60, 186, 5, 0);
  b.row('a_rockets', 3, 84, 186, 5, 0);
  b.row('a_shells', 3, 60, 190, 5, 0);
  b.row('a_bullets', 3, 84, 190, 5, 0);
  b.row('a_grenades', 2, 48, 190, 4, 0);

  // The forecourt, where the Steward keeps the list.
  for (const [x, z] of [
    [36, 216],
    [114, 216],
    [36, 248],
    [114, 248],
    [60, 236],
    [90, 236],
  ] as const)
    b.column(x, z, 1.5, 10);
  for (const x of [50, 100]) b.torch(x, 262, 2.4);
  b.row('bread', 5, 18, 210, 0, 6);
  b.row('bread', 5, 132, 210, 0, 6);
  b.row('a_bullets', 3, 24, 230, 0, 5);
  b.row('a_rockets', 3, 126, 230, 0, 5);
  // The strip reaches from x 20 to 130, so that it is hard to pass by on the way to the door.
  b.trigger([20, 198, 130, 208], ['wave', 'steward'], ['say', 'foot4']);
  // The first group is written by hand, since one guest at one spot needs no list of doors. Of the
  // actions, the last matters most: without it 'rain1' would never start, and 'exit' would stay
  // shut.
  b.wave(
    'steward',
    [
      { t: 'steward', n: 1, x: 75, z: 254, r: 1 },
      ...from('runner', 50, {
        at: [
          [16, 258],
          [134, 258],
        ],
        every: 1.4,
        after: 8,
      }),
    ],
    ['say', 'foot5'],
    ['item', 'feast', 75, 240],
    ['say', 'foot6'],
    ['wave', 'rain1'],
  );
  // Nobody can come in any more. So they come from above.
  const rain: typeof from = (t, n, doors) => from(t, n, doors).map((group) => ({ ...group, y: 34, r: 12 }));
  const sky = [
    [50, 226],
    [100, 226],
    [75, 214],
    [75, 246],
    [40, 240],
    [110, 240],
  ] as const;
  // In rain() the y and r are written after the spread group, so they replace whatever from() put
  // there. An r passed in the options here would be lost.
  b.wave('rain1', rain('runner', 40, { at: sky, after: 7 }), ['item', 'melon', 75, 226], ['wave', 'rain2']);
  b.wave(
    'rain2',
    [...rain('ram', 6, { at: sky, every: 1.1, after: 2.5 }), ...rain('runner', 44, { at: sky, after: 4 })],
    ...supplies(75, 226, 'a_fuel', 'melon', 'a_rockets'),
    ['wave', 'rain3'],
  );
  b.wave(
    'rain3',
    [
      ...rain('herald', 4, { at: sky, every: 1.5, after: 3 }),
      ...rain('slinger', 10, { at: sky, every: 0.6, after: 4 }),
      ...rain('hopper', 14, { at: sky, every: 1, after: 6 }),
    ],
    ...supplies(75, 226, 'a_bullets', 'melon', 'a_shells'),
    ['wave', 'rain4'],
  );
  // Last link of the chain. Its name is used again below, where the trigger that ends the level
  // waits for it.
  b.wave(
    'rain4',
    [...rain('runner', 120, { at: sky, every: 0.14, after: 5 }), ...rain('urn', 14, { at: sky, every: 0.7, after: 7 })],
    ['gate', 'exit'],
    ['item', 'feast', 75, 240],
    ['say', 'foot7'],
  );
  // The way in lies in the pyramid's first step.
  b.box(64, 262, 70, 270, -1, 9, 'glyphs');
  b.box(80, 262, 86, 270, -1, 9, 'glyphs');
  // Lintel over the doorway: the posts leave 70 to 80 open, this closes it from height 7 to 9, and
  // the gate fills the 7 below.
  b.box(70, 262, 80, 270, 7, 9, 'winged', { uvs: 10 });
  b.gate('exit', 70, 263, 80, 265, 7);
  // Somebody thin gets round behind the door: he does not leave before the rain is over, either.
  b.trigger([70, 265.5, 80, 269], ['end']).after = 'rain4';
  b.scenes('court2', 'court4', 'steward', 'rain2');
  return b.build();
}
