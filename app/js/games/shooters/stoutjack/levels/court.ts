/*
 * Sets out the opening level as a walk north through a courtyard and a lane to a pylon, then back
 * to the tent, and north again to leave. Triggers, fights and waves call one another by name. The
 * places on the way back have been crossed before, so their fights and triggers carry an after
 * that ties them to an earlier wave. Changing the number of waves in a fight therefore also
 * changes the names that the later parts wait for.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { fight, flanks, from, litter, pylon, ramp, weather, yard } from './parts.ts';

/** A courtyard with one statue. It teaches by what it sends: one from the front, then one from behind. */
export const court: Entry = {
  name: ['Двор с одной статуей', 'A Courtyard with One Statue'],
  sight: [55, 112, 30, 9],
  build,
};

/**
 * The order of play is not the order of these calls: it comes from where the rectangles lie, from
 * the wave names and from the after fields.
 */
function build() {
  const b = new Builder({
    id: 'court',
    name: court.name,
    env: weather.morning,
    bounds: [0, 0, 110, 240],
    start: { x: 55, z: 12, yaw: 0 },
    intro: ['hello', 'invitation'],
    terrain: { amp: 0.9, base: 1, scale: 34, seed: 11 },
  });
  // The dig: a tent, crates, and the shovel's hole.
  b.prop('tent', 46, 11, { rot: 0.3 });
  // Centred on the tent at 46, 11, and to be moved with it. The tent is also the place to which
  // the level returns at its end.
  b.hull(43.6, 9, 48.4, 13, -1, 3.6);
  b.prop('crates', 63, 10, { rot: 0.4 });
  b.hull(61.6, 8.8, 64.6, 11.2, -1, 2.4);
  b.prop('sign', 51, 19, { rot: 3.3 });
  b.sphinx(88, 24, 1.2, 0.7);
  b.item('bread', 60, 14);
  litter(b, [6, 20, 104, 66], 16, 3);

  b.trigger([30, 24, 80, 30], ['wave', 'front']);
  // A chain of three: one runner from z 62 ahead, one from z 8 behind the start, then six. Each
  // wave calls the next, so the two lessons cannot overlap.
  b.wave('front', [{ t: 'runner', n: 1, x: 55, z: 62, r: 1 }], ['wave', 'behind'], ['say', 'one']);
  b.wave('behind', [{ t: 'runner', n: 1, x: 55, z: 8, r: 4, after: 1.2 }], ['say', 'behind'], ['wave', 'few']);
  // Gives the colt and opens 'outer', the pylon at z 70, so the courtyard is entered only after
  // these six.
  b.wave(
    'few',
    from('runner', 6, {
      at: [
        [30, 60],
        [80, 60],
        [55, 64],
      ],
      every: 0.7,
      after: 1,
    }),
    ['gate', 'outer'],
    ['item', 'w_colt', 55, 50],
    ['say', 'second'],
  );

  pylon(b, 70, 0, 110, 'outer');

  // The courtyard itself.
  yard(b, [8, 74, 102, 152], 6, { n: 10, s: 10 });
  flanks(b, 152, 7, 103);
  for (const x of [18, 92]) for (let z = 84; z < 150; z += 12) b.column(x, z, 1.1, 8);
  b.sphinx(55, 112, 0, 2);
  // Two terraces: whoever has found out that one can stand higher than a crowd has learned the trade.
  for (const x of [30, 80]) {
    b.box(x - 5, 106, x + 5, 122, -1, 3.6, 'lime', { uvs: 4 });
    // The ramp has to meet the terrace: it ends at z 106, where the box begins, and at its height
    // of 3.6. It climbs 2.6 over a length of 8; raising the box alone would leave a step at the
    // top.
    ramp(b, x - 3, 98, x + 3, 106, 1, 3.6, 'n');
    b.row('bread', 2, x, 112, 0, 5);
  }
  b.torch(46, 92);
  b.torch(64, 92);
  const sides = [
    [24, 144],
    [86, 144],
  ] as const;
  // Adds the two near corners at z 82 to those of sides. The first wave comes only from ahead,
  // while the second and fourth also come from behind. The third does both in turn, with an after
  // of 1.5 in front and 7 behind.
  const all = [
    [24, 144],
    [86, 144],
    [24, 82],
    [86, 82],
  ] as const;
  // yard1 to yard4, the last of which opens 'inner', the gate in the far wall.
  fight(
    b,
    'yard',
    [20, 80, 90, 96],
    [
      from('runner', 12, { at: sides, every: 0.55 }),
      from('runner', 18, { at: all, every: 0.45, after: 1.5 }),
      [
        ...from('runner', 14, { at: [[55, 146]], every: 0.35, after: 1.5 }),
        ...from('runner', 12, {
          at: [
            [24, 82],
            [86, 82],
          ],
          every: 0.5,
          after: 7,
        }),
      ],
      from('runner', 30, { at: all, every: 0.32, after: 2.5 }),
    ],
    ['gate', 'inner'],
    ['say', 'quiet'],
    ['item', 'melon', 55, 98],
    ['item', 'vest', 55, 146],
  );
  b.row('bread', 4, 30, 128, 0, 4);
  b.row('bread', 4, 80, 128, 0, 4);
  b.secret(
    [51, 123, 59, 128],
    [
      'ЧТО СКРЫВАЕТ СФИНКС?! Ужин! Под хвостом! ДЖЕК ЕЛ И НЕ В ТАКИХ МЕСТАХ!',
      'WHAT IS THE SPHINX HIDING?! Dinner! Under its tail! JACK HAS EATEN IN WORSE PLACES!',
    ],
    ['item', 'feast', 55, 126],
  );

  // A quiet lane, with a view to stop for: the pyramids in the morning.
  b.gate('inner', 50, 151, 60, 153, 6);
  // The pyramids stand at z 330 and beyond, outside the bounds that end at 240, so they can be
  // seen but not reached.
  b.pyramid(-70, 330, 60, 62);
  b.pyramid(60, 380, 84, 90);
  b.pyramid(190, 340, 46, 46);
  // Gives z 160, 169 and 178. As 9 divides by 3, the remainder depends on x alone: the palms at x
  // 38 have size 1, those at x 72 have 1.15.
  for (const x of [38, 72]) for (let z = 160; z < 186; z += 9) b.palm(x, z, 1 + ((x + z) % 3) * 0.15);
  b.prop('bench', 44, 172, { rot: 1.57 });
  b.secret(
    [41, 169, 46, 175],
    [
      'НА ЭТОЙ СКАМЬЕ ДЖЕК СТАУТ СИДЕЛ ТРИ СЕКУНДЫ! Скоро она станет музеем!',
      'ON THIS BENCH JACK STOUT SAT FOR THREE SECONDS! It will be a museum soon!',
    ],
    ['item', 'plate', 42.6, 172],
  );

  // Opens nothing and starts nothing further; the next fight waits in its own rectangle farther
  // north.
  fight(
    b,
    'lane',
    [20, 176, 90, 184],
    [
      from('runner', 18, {
        at: [
          [55, 156],
          [55, 190],
        ],
        after: 0.5,
      }),
      from('runner', 22, {
        at: [
          [12, 160],
          [98, 160],
          [55, 190],
        ],
        every: 0.3,
        after: 1.5,
      }),
    ],
    ['item', 'melon', 55, 182],
  );

  // The gate of the avenue: the first great one.
  b.obelisk(34, 206, 13);
  b.obelisk(76, 206, 13);
  litter(b, [8, 186, 102, 226], 10, 8);
  const far = [
    [12, 228],
    [98, 228],
    [12, 190],
    [98, 190],
    [55, 230],
  ] as const;
  // Ends in speech and opens no gate, so the pylon behind it stays shut. Its third wave is what
  // the way back waits for.
  fight(
    b,
    'last',
    [10, 190, 100, 204],
    [
      from('runner', 26, { at: far }),
      from('runner', 34, { at: far, every: 0.28, after: 2.5 }),
      from('runner', 50, { at: far, every: 0.2, after: 3 }),
    ],
    ['say', 'ended'],
    ['say', 'forgot'],
  );
  b.row('bread', 5, 47, 196, 4, 0);
  b.item('melon', 14, 208);
  b.item('melon', 96, 208);
  // Opened only by cup2, the last wave of the level, and not by the fight in front of it.
  pylon(b, 234, 0, 110, 'exit', { h: 8 });

  // A false end: something has been left by the tent. The way back is known, but now they come from the other side.
  const yard3 = [
    [30, 138],
    [80, 138],
    [55, 134],
  ] as const;
  // Part of the same ground as 'lane'. Without the after at the end, this fight could start on the
  // first walk north; with it, it has to wait for last3.
  fight(
    b,
    'back',
    [20, 158, 90, 184],
    [
      from('runner', 24, { at: yard3, every: 0.3, after: 0.5 }),
      [
        ...from('runner', 24, { at: yard3, every: 0.3, after: 1.5 }),
        ...from('runner', 16, {
          at: [
            [12, 226],
            [98, 226],
          ],
          after: 5,
        }),
      ],
    ],
    ['item', 'melon', 55, 162],
  ).after = 'last3';
  const south = [
    [30, 60],
    [80, 60],
    [55, 62],
  ] as const;
  // Waits for back2 in the same manner, because the courtyard too has been crossed already. Its
  // waves come from the tent's side, z 60, and then also from z 162, where the player has just
  // been.
  fight(
    b,
    'statue',
    [20, 96, 90, 140],
    [
      from('runner', 30, { at: south, every: 0.34, after: 0.6 }),
      [
        ...from('runner', 26, { at: south, every: 0.38, after: 2 }),
        ...from('runner', 20, {
          at: [
            [38, 162],
            [72, 162],
          ],
          after: 6,
        }),
      ],
      from('runner', 56, { at: [...south, [38, 162], [72, 162]], every: 0.22, after: 4 }),
    ],
    ['item', 'melon', 40, 100],
    ['item', 'vest', 70, 100],
  ).after = 'back2';
  // The player starts at 55, 12, inside this very rectangle. Only the after keeps the power item
  // and the last two waves from being set off at the beginning.
  b.trigger(
    [38, 5, 68, 22],
    ['item', 'power', 55, 13],
    ['item', 'feast', 55, 24],
    ['say', 'cup'],
    ['wave', 'cup1'],
  ).after = 'statue3';
  const round = [
    [20, 60],
    [90, 60],
    [12, 30],
    [98, 30],
    [55, 64],
  ] as const;
  // Comes from around the clearing, at z 30 to 64, while the player is by the tent. Its reward and
  // cup2 follow from here, so the trigger needs to fire only once.
  b.wave(
    'cup1',
    from('runner', 80, { at: round, every: 0.23, after: 3.5, r: 5 }),
    ['item', 'feast', 55, 20],
    ['wave', 'cup2'],
  );
  // Opens the pylon at the other end of the map, so the whole road must be walked once more.
  // 'cup2' names both a wave and a speech, which are looked up by different actions.
  b.wave('cup2', from('runner', 50, { at: round, after: 5 }), ['gate', 'exit'], ['say', 'cup2']);
  // Lies behind the pylon at z 234 and is tied to cup2 as well, so neither the gate nor the place
  // alone ends the level.
  b.trigger([45, 236, 65, 240], ['end']).after = 'cup2';
  b.scenes('yard4', 'last3', 'statue3');
  return b.build();
}
