/*
 * Describes one long walk up rising z as a list of places, triggers and waves on a Builder. Waves
 * and gates find each other by name alone: a trigger or a fight starts a wave, and the actions
 * listed after its groups open a gate, drop an item or start the next wave. Three pylons across
 * the whole width cut the road into parts, and a chain of four heats must be run before the exit
 * opens. The entry holds only the name, the sight and the build function, so the map is made when
 * build is called.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, from, litter, pylon, supplies, weather } from './parts.ts';

/** A mile of statues. Somebody among the guests carries a jar that fizzes. */
export const avenue: Entry = {
  name: ['Аллея, которая помнит', 'An Avenue That Remembers'],
  sight: [46, 150, 44, 11],
  build,
};

/**
 * Being a function declaration, it can be named in the entry above. It reads avenue.name only when
 * it is called, by which time the constant is set.
 */
function build() {
  const b = new Builder({
    id: 'avenue',
    name: avenue.name,
    env: weather.noon,
    bounds: [0, 0, 92, 346],
    start: { x: 46, z: 10, yaw: 0 },
    intro: ['avenue1'],
    terrain: { amp: 0.8, base: 1, scale: 40, seed: 21 },
  });
  for (let z = 26; z < 330; z += 15) {
    // The three centres are the z of the pylons 'one', 'two' and 'three' below, so moving a pylon
    // means changing this line too. For example z 101, 191 and 266 are left out, while 176 stays,
    // being 10 away from 186.
    if (Math.abs(z - 100) < 9 || Math.abs(z - 186) < 9 || Math.abs(z - 262) < 9) continue;
    if (z > 128 && z < 172) continue; // There are houses.
    b.sphinx(25, z, -Math.PI / 2, 0.62);
    b.sphinx(67, z, Math.PI / 2, 0.62);
  }
  litter(b, [4, 20, 18, 320], 14, 5);
  litter(b, [74, 20, 88, 320], 14, 6);

  // The first jar comes alone, so that one can see what it is.
  b.trigger([30, 24, 62, 30], ['wave', 'jar']);
  // A lone urn straight ahead at z 74, then 'jars' by name. A wave that nothing names in this way
  // would not start from here, so renaming one means renaming both ends.
  b.wave('jar', [{ t: 'urn', n: 1, x: 46, z: 74, r: 1 }], ['say', 'avenue2'], ['wave', 'jars']);
  b.wave(
    'jars',
    [
      ...from('runner', 16, {
        at: [
          [14, 84],
          [78, 84],
        ],
        every: 0.5,
        after: 0.8,
      }),
      ...from('urn', 4, { at: [[46, 88]], every: 2.4, after: 3 }),
    ],
    ['wave', 'jars2'],
  );
  // Brings some runners from z 60, on the near side of the others, and then opens 'one', the pylon
  // at z 100. Without that action the road would stay shut.
  b.wave(
    'jars2',
    [
      ...from('runner', 24, {
        at: [
          [46, 90],
          [10, 60],
          [82, 60],
        ],
        every: 0.35,
        after: 1.5,
      }),
      ...from('urn', 6, { at: [[46, 92]], every: 1.6, after: 4 }),
    ],
    ['gate', 'one'],
    ['say', 'avenue3'],
  );
  b.row('bread', 4, 38, 52, 5, 0);
  pylon(b, 100, 0, 92, 'one');

  // Between the houses of the masons three streets are left, and none of them is wide.
  for (const x of [27, 65]) b.box(x - 8, 132, x + 8, 168, -1, 8, 'block', { top: 'lime' });
  altar(b, 46, 116, 'w_shotgun');
  b.row('a_shells', 3, 42, 121, 4, 0);
  // The houses cover x 19 to 35 and 57 to 73 and z 132 to 168. So x 8 and 84 lie in the two outer
  // streets, and z 172 and 126 just past either end of the walls.
  const doors = [
    [8, 172],
    [84, 172],
    [8, 126],
    [84, 126],
  ] as const;
  // A fight numbers its waves after its own name, shot1 to shot3 here, which is how scenes below
  // can ask for 'shot3'. The rectangle surrounds the altar at 46, 116, so going for the weapon
  // starts it.
  fight(
    b,
    'shot',
    [10, 112, 82, 124],
    [
      from('runner', 22, { at: [[46, 176]], every: 0.26, after: 0.6, r: 6 }),
      [
        ...from('runner', 20, { at: doors, after: 1 }),
        ...from('urn', 8, {
          at: [
            [14, 150],
            [78, 150],
          ],
          every: 1.3,
          after: 4,
        }),
      ],
      [
        ...from('runner', 36, { at: doors, every: 0.24, after: 1.5 }),
        ...from('urn', 8, { at: [[46, 176]], every: 1.2, after: 5 }),
      ],
    ],
    ['gate', 'two'],
    ['item', 'melon', 46, 150],
    ['say', 'avenue4'],
  );
  pylon(b, 186, 0, 92, 'two');

  // A well in the shade, where nobody runs.
  b.water(10, 200, 20, 210, 1.1);
  for (const [x, z] of [
    [8, 198],
    [22, 198],
    [8, 213],
    [22, 213],
    [15, 217],
  ] as const)
    b.palm(x, z, 1.05);
  b.prop('bench', 24, 205, { rot: 1.57 });
  // The rectangle is one unit wider than the water on each side, so the edge of the well counts as
  // well. Besides the item it starts wish1, a side chain off the main road.
  b.secret(
    [9, 199, 21, 211],
    [
      'КОЛОДЕЦ ЖЕЛАНИЙ! — Загадал, Джек? — Загадал. Вон оно, бежит.',
      'A WISHING WELL! “Did you make a wish, Jack?” “I did. Here it comes running.”',
    ],
    ['item', 'plate', 12, 214],
    ['wave', 'wish1'],
  );
  // It is granted at once.
  b.wave(
    'wish1',
    from('runner', 30, {
      at: [
        [46, 192],
        [80, 200],
        [80, 250],
      ],
      every: 0.22,
      after: 3,
    }),
    ['wave', 'wish2'],
  );
  // The side chain ends here: the rewards are supplies alone, with no gate and no further wave, so
  // a player who never finds the well misses nothing that the road needs. supplies gives a list of
  // actions, hence the spread.
  b.wave(
    'wish2',
    [
      ...from('urn', 8, { at: [[80, 230]], every: 0.8, after: 2 }),
      ...from('runner', 30, {
        at: [
          [46, 192],
          [12, 250],
        ],
        every: 0.25,
        after: 3,
      }),
    ],
    ...supplies(30, 206, 'a_shells', 'melon', 'a_shells'),
  );
  b.row('a_shells', 2, 70, 204, 4, 0);
  b.item('vest', 82, 214);

  // The rectangle ends at z 228, so points at z 250 and 254 are ahead, while those at 194 and 196
  // send runners up from behind. The last wave opens 'three'.
  fight(
    b,
    'long',
    [20, 218, 74, 228],
    [
      [
        ...from('urn', 14, { at: [[46, 254]], every: 0.55, after: 0.4, r: 8 }),
        ...from('runner', 16, {
          at: [
            [12, 250],
            [80, 250],
          ],
          every: 0.5,
          after: 3,
        }),
      ],
      [
        ...from('runner', 30, {
          at: [
            [12, 250],
            [80, 250],
            [46, 196],
          ],
          every: 0.3,
          after: 1.5,
        }),
        ...from('urn', 8, { at: [[46, 254]], every: 1, after: 3 }),
      ],
      from('runner', 44, {
        at: [
          [46, 194],
          [12, 250],
          [80, 250],
        ],
        every: 0.24,
        after: 2.5,
      }),
    ],
    ['gate', 'three'],
  );
  pylon(b, 262, 0, 92, 'three');

  // Where the avenue ends there is a place for everybody.
  b.obelisk(34, 300, 17);
  b.obelisk(58, 300, 17);
  b.secret(
    [82, 288, 91, 298],
    [
      'ПОСЛЕДНЯЯ СТАТУЯ! Места рядом хватит ещё на одну! Джек уже примерил позу!',
      'THE LAST STATUE! There is room for one more! Jack has tried the pose!',
    ],
    ['item', 'feast', 86, 293],
  );
  b.row('bread', 5, 36, 276, 5, 0);
  b.row('a_shells', 4, 38, 282, 5, 0);
  // Four points at the sides and one in the middle of the far end. Those at z 272 lie behind
  // somebody who stands in the rectangle at z 284 to 294, so the fight closes in from both ends.
  const round = [
    [10, 334],
    [82, 334],
    [10, 272],
    [82, 272],
    [46, 338],
  ] as const;
  fight(
    b,
    'end',
    [12, 284, 80, 294],
    [
      [...from('runner', 34, { at: round, every: 0.28 }), ...from('urn', 8, { at: [[46, 338]], every: 1.5, after: 2 })],
      [
        ...from('runner', 40, { at: round, every: 0.2, after: 2 }),
        ...from('urn', 16, { at: round, every: 0.7, after: 4 }),
      ],
      [
        ...from('runner', 60, { at: round, every: 0.15, after: 3 }),
        ...from('urn', 14, { at: round, every: 0.9, after: 5 }),
      ],
    ],
    ['item', 'melon', 46, 290],
    ['say', 'avenue6'],
    ['wave', 'heat1'],
  );
  // A race: they start far behind him, where he was long ago, and all want to be first.
  const line = [
    [30, 160],
    [46, 156],
    [62, 160],
  ] as const;
  // Makes one heat: a wave named heat1, heat2 and so on, with the same shells at 46, 296 ahead of
  // its own rewards. The number only builds the name; the order comes from the ['wave', ...] that
  // each call passes. The parameter types are taken from b.wave, so they follow the Builder if it
  // changes.
  const heat = (at: number, groups: Parameters<typeof b.wave>[1], ...then: Parameters<typeof b.wave>[2][]) =>
    b.wave(`heat${at}`, groups, ...supplies(46, 296, 'a_shells', 'a_shells'), ...then);
  // The runners have to come through the pylons at 186 and 262. Both are open by now, since the
  // fights that open them lie before the one that starts this heat.
  heat(1, from('runner', 30, { at: line, every: 0.1, after: 6, r: 6 }), ['say', 'relay'], ['wave', 'heat2']);
  heat(
    2,
    from('urn', 28, { at: [[46, 160]], every: 0.07, after: 6, r: 3 }),
    ['item', 'melon', 46, 304],
    ['wave', 'heat3'],
  );
  heat(
    3,
    [
      ...from('urn', 9, { at: line, every: 0.2, after: 5, r: 6 }),
      ...from('runner', 44, { at: line, every: 0.1, after: 6, r: 6 }),
    ],
    ['item', 'feast', 46, 304],
    ['wave', 'heat4'],
  );
  // Three groups told apart by their after values, 7, 12 and 28, so the second pack of runners
  // comes late. This heat starts no other; it opens 'exit'.
  heat(
    4,
    [
      ...from('runner', 60, { at: line, every: 0.1, after: 7, r: 6 }),
      ...from('urn', 15, { at: line, every: 0.5, after: 12, r: 6 }),
      ...from('runner', 44, { at: line, every: 0.18, after: 28, r: 6 }),
    ],
    ['gate', 'exit'],
    ['say', 'avenue5'],
  );
  // For the winner, and for the winner, and for the winner.
  const y = b.h(46, 322);
  // The three steps take their height from y, read once at the middle, so uneven ground cannot
  // change their order. With half a width of 1.5 they touch: x 41.5 to 44.5, 44.5 to 47.5 and 47.5
  // to 50.5.
  for (const [x, h] of [
    [43, 0.4],
    [46, 0.9],
    [49, 0.25],
  ] as const)
    b.box(x - 1.5, 320.5, x + 1.5, 323.5, -1, y + h, 'lime');
  // Tied to heat4, so standing on the steps earlier gives no feast.
  b.trigger([40, 317, 52, 327], ['say', 'podium'], ['item', 'feast', 46, 322]).after = 'heat4';
  pylon(b, 340, 0, 92, 'exit', { h: 8 });
  // Begins behind the pylon at z 340 and reaches the edge of the map at 346, so the level can end
  // only after 'exit' has opened.
  b.trigger([40, 342, 52, 346], ['end']);
  // These are wave names, so adding or removing a wave in one of these fights shifts which number
  // is its last.
  b.scenes('shot3', 'long3', 'end3');
  return b.build();
}
