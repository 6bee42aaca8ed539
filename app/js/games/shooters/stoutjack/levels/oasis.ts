/*
 * Builds a night level in three places along z: a pool, a camp with a wall round it, and an inn
 * that is besieged. The fights 'buzz', 'shore' and 'camp' lead the player north, and 'camp' opens
 * both the way out of the camp and the way into the inn. There a trigger shuts the door behind him
 * and starts 'siege1'. Each siege wave opens the gates that the next one needs, and the level can
 * end once 'siege4' is over.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, flanks, from, litter, supplies, weather, yard } from './parts.ts';

/** Water, stars, and a buzzing that is not mosquitoes. */
export const oasis: Entry = {
  name: ['Оазис, ночная смена', 'An Oasis, Night Shift'],
  sight: [75, 100, 34, 9],
  build,
};

function build() {
  const b = new Builder({
    id: 'oasis',
    name: oasis.name,
    env: weather.night,
    bounds: [0, 0, 150, 332],
    start: { x: 75, z: 10, yaw: 0 },
    intro: ['oasis1'],
    terrain: {
      amp: 1.2,
      base: 2.4,
      scale: 34,
      seed: 55,
      hills: [{ x: 75, z: 104, r: 30, h: -2.6 }],
    },
  });
  // The pool is centred on 75, 104, the same point as the hill with the negative number in the
  // terrain above. Move one without the other and the water no longer lies over its hollow.
  b.water(48, 78, 102, 130, 1.15);
  // Each palm is 87 degrees further round than the last, so four steps fall 12 degrees short of a
  // full turn and the next four stand beside them, not on top. The distance repeats after four
  // palms and the size after five, so the same pair comes back only after twenty. Nothing is
  // random: the grove is the same each time.
  for (let at = 0; at < 26; at++) {
    const angle = at * 0.2417 * 2 * Math.PI;
    const r = 25 + (at % 4) * 3.4;
    b.palm(75 + Math.sin(angle) * r, 104 + Math.cos(angle) * r, 0.9 + (at % 5) * 0.1);
  }
  for (const [x, z] of [
    [66, 20],
    [84, 20],
    [40, 66],
    [110, 66],
    [36, 140],
    [114, 140],
    [75, 158],
    [20, 104],
    [130, 104],
  ] as const)
    b.torch(x, z, 1.9);
  // Two strips, up to z 70 and from 140, which leave the pool between them clear.
  litter(b, [6, 30, 144, 70], 9, 7);
  litter(b, [6, 140, 144, 176], 9, 8);

  fight(
    b,
    'buzz',
    [30, 24, 120, 32],
    [
      from('scarab', 3, { at: [[75, 62]], every: 0.8, after: 0.4 }),
      [
        ...from('scarab', 12, {
          at: [
            [40, 70],
            [110, 70],
          ],
          every: 0.6,
          after: 0.6,
        }),
        ...from('runner', 16, { at: [[75, 68]], every: 0.5, after: 2 }),
      ],
    ],
    ['say', 'oasis2'],
    ['item', 'melon', 75, 56],
    ['say', 'oasis5'],
  );
  altar(b, 75, 64, 'w_launcher');
  b.row('a_grenades', 3, 70, 60, 5, 0);
  // Bullets on one bank and shells on the other, each 10 units from the edge of the water at 48
  // and 102.
  b.row('a_bullets', 4, 38, 82, 0, 9);
  b.row('a_shells', 4, 112, 82, 0, 9);
  b.row('a_bullets', 4, 50, 50, 4, 0);
  const shore = [
    [16, 70],
    [134, 70],
    [16, 140],
    [134, 140],
    [75, 160],
  ] as const;
  // The area stretches from x 20 to 130 before the pool, so it is met whichever bank the player
  // chooses. The first wave comes from z = 130, beyond the water; the others use all five doors.
  fight(
    b,
    'shore',
    [20, 62, 130, 76],
    [
      [
        ...from('runner', 40, {
          at: [
            [16, 130],
            [134, 130],
          ],
          every: 0.16,
          after: 0.6,
          r: 5,
        }),
        ...from('scarab', 8, { at: shore, every: 1.2, after: 5 }),
      ],
      [
        ...from('ram', 5, { at: shore, every: 1.5, after: 1 }),
        ...from('scarab', 16, { at: shore, every: 0.6, after: 2 }),
        ...from('runner', 24, { at: shore, every: 0.35, after: 4 }),
      ],
      [
        ...from('hopper', 16, { at: shore, every: 0.6, after: 1.5 }),
        ...from('slinger', 8, { at: shore, every: 0.8, after: 3 }),
        ...from('runner', 34, { at: shore, every: 0.25, after: 4 }),
      ],
      [
        ...from('scarab', 34, { at: shore, every: 0.3, after: 1.5 }),
        ...from('urn', 14, { at: shore, every: 0.8, after: 4 }),
        ...from('runner', 26, { at: shore, every: 0.3, after: 6 }),
      ],
    ],
    ['gate', 'camp'],
    ['say', 'oasis3'],
    ['item', 'feast', 75, 150],
  );

  // Two places that only those find who do not run.
  b.secret(
    [71, 100, 79, 108],
    [
      'ЛАМПА ДЖИННА! — Три желания, смертный! — Патроны, патроны и зеркало.',
      'A GENIE’S LAMP! “Three wishes, mortal!” “Bullets, bullets and a mirror.”',
    ],
    ['item', 'power', 75, 112],
  );
  b.prop('tent', 12, 178, { rot: 1 });
  // Centred on the tent at 12, 178 with 2.4 to each side. The secret below is in front of it and
  // ends at z 174, short of this hull.
  b.hull(9.6, 175.6, 14.4, 180.4, -1, 5);
  b.secret(
    [3, 166, 14, 174],
    [
      'ШАШЛЫК НА КРАЮ ГИБЕЛИ! Туристы бежали! ДЖЕК ДОЕЛ!',
      'BARBECUE ON THE BRINK OF DOOM! The tourists fled! JACK FINISHED IT!',
    ],
    ['item', 'plate', 8, 170],
  );

  // A caravan's camp behind a wall.
  yard(b, [24, 184, 126, 242], 6, { s: 12, n: 10 });
  // Here it is the near wall of the camp, at 184, that is continued, again from one unit outside
  // the yard's 24 and 126.
  flanks(b, 184, 23, 127, 8);
  // The two gates fit the yard's gaps: 12 wide in the near wall, 10 wide in the far one, both 0.4
  // lower than the wall.
  b.gate('camp', 69, 183, 81, 185, 5.6);
  b.gate('exit', 70, 241, 80, 243, 5.6);
  for (const [x, z, rot] of [
    [44, 226, 2.2],
    [106, 226, 4],
    [40, 200, 1.2],
    [110, 200, 5],
  ] as const) {
    b.prop('tent', x, z, { rot });
    // The top is worked out for each tent, as the ground is not level.
    b.hull(x - 2.4, z - 2.4, x + 2.4, z + 2.4, -1, b.h(x, z) + 3.2);
  }
  for (const [x, z] of [
    [60, 214],
    [90, 214],
    [32, 234],
    [118, 234],
  ] as const)
    b.torch(x, z, 1.6);
  b.row('a_grenades', 3, 56, 192, 4, 0);
  b.row('a_bullets', 4, 52, 222, 5, 0);
  b.row('a_shells', 3, 72, 192, 4, 0);
  b.row('bread', 4, 88, 192, 4, 0);
  const camp = [
    [30, 236],
    [120, 236],
    [30, 190],
    [120, 190],
    [75, 236],
  ] as const;
  // Two gates have to open for one passage: 'exit' in the camp's far wall at 242 and 'fort' in the
  // inn's near wall at 258.
  fight(
    b,
    'camp',
    [50, 196, 100, 206],
    [
      [
        ...from('runner', 44, { at: camp, every: 0.24, after: 0.5 }),
        ...from('scarab', 14, { at: camp, every: 0.7, after: 3 }),
      ],
      [
        ...from('hopper', 14, { at: camp, every: 0.7, after: 2 }),
        ...from('urn', 14, { at: camp, every: 0.8, after: 3 }),
        ...from('runner', 30, { at: camp, every: 0.26, after: 4 }),
      ],
      [
        ...from('scarab', 30, { at: camp, every: 0.35, after: 3 }),
        ...from('ram', 5, { at: camp, every: 2, after: 4 }),
        ...from('runner', 60, { at: camp, every: 0.16, after: 5 }),
      ],
    ],
    ['gate', 'exit'],
    ['gate', 'fort'],
    ['say', 'oasis4'],
  );

  // An inn with thick walls. Its gates give way one after the other.
  yard(b, [35, 258, 115, 318], 7, { s: 10, n: 10, e: 10, w: 10 });
  // Four gates for four sides, each 10 wide like the gaps in the yard. West and east are centred
  // on z = 288, halfway between 258 and 318.
  b.gate('fort', 70, 257, 80, 259, 6.6);
  b.gate('north', 70, 317, 80, 319, 6.6);
  b.gate('west', 34, 283, 36, 293, 6.6);
  b.gate('east', 114, 283, 116, 293, 6.6);
  for (const [x, z] of [
    [58, 274],
    [92, 274],
    [58, 302],
    [92, 302],
  ] as const)
    b.torch(x, z, 1.8);
  b.prop('table', 75, 304, { length: 8, rot: Math.PI / 2 });
  // This table is turned a quarter, so its length of 8 lies along x and the hull is long that way.
  b.hull(71, 303, 79, 305, -1, b.h(75, 304) + 1.6);
  b.row('a_grenades', 4, 64, 282, 7, 0);
  b.row('a_bullets', 4, 64, 294, 7, 0);
  b.row('a_shells', 4, 48, 276, 0, 7);
  b.row('bread', 5, 102, 274, 0, 6);
  b.item('vest', 75, 310);
  // The area begins at z = 270, well clear of the gate at 257 to 259, so the player is inside
  // before it shuts. 'siege3' opens it again.
  b.trigger([45, 270, 105, 306], ['shut', 'fort'], ['say', 'oasis6'], ['wave', 'siege1']);
  const sides = [
    [20, 288],
    [130, 288],
    [75, 250],
  ] as const;
  // All four gates are closed during this wave, and the doors listed in sides lie outside the
  // walls. Only scarabs are sent. 'east' opens at the end of it, for the runners of the next wave.
  b.wave(
    'siege1',
    from('scarab', 30, { at: sides, every: 0.6, after: 6 }),
    ['gate', 'east'],
    ['say', 'oasis7'],
    ...supplies(75, 290, 'a_bullets', 'a_shells'),
    ['wave', 'siege2'],
  );
  // The guests now come from x 130 to 132, straight outside the east gate. The order of the links
  // matters: 'west' has to open here, since 'siege3' sends its rams to that side.
  b.wave(
    'siege2',
    [
      ...from('runner', 60, {
        at: [
          [132, 280],
          [132, 296],
        ],
        every: 0.26,
        after: 2,
        r: 5,
      }),
      ...from('hopper', 8, { at: [[130, 288]], every: 0.9, after: 6 }),
    ],
    ['gate', 'west'],
    ...supplies(75, 288, 'a_bullets', 'melon', 'a_shells'),
    ['wave', 'siege3'],
  );
  b.wave(
    'siege3',
    [
      ...from('ram', 5, { at: [[18, 288]], every: 1.6, after: 2 }),
      ...from('urn', 12, {
        at: [
          [18, 280],
          [18, 296],
        ],
        every: 0.8,
        after: 4,
      }),
      ...from('runner', 40, {
        at: [
          [18, 288],
          [132, 288],
        ],
        after: 6,
      }),
    ],
    ...supplies(75, 288, 'a_bullets', 'a_grenades', 'feast', 'vest', 'a_shells', 'a_bullets'),
    ['item', 'power', 75, 280],
    ['gate', 'fort'],
    ['gate', 'north'],
    ['wave', 'siege4'],
  );
  // Adds a point at z = 326, beyond the north gate, to the three in sides, so that guests come
  // from all four directions.
  b.wave(
    'siege4',
    [
      ...from('runner', 70, { at: [...sides, [75, 326]], after: 4, r: 5 }),
      ...from('scarab', 10, { at: sides, every: 1.2, after: 10 }),
    ],
    ['say', 'oasis8'],
  );
  // The north gate is already open while 'siege4' runs, so without the after the player could walk
  // out in the middle of it.
  b.trigger([60, 322, 90, 332], ['end']).after = 'siege4';
  b.scenes('shore4', 'camp3', 'siege2');
  return b.build();
}
