/*
 * Walls a rectangular map into halls with cliff blocks, and fills them with triggers, fights and
 * waves that call each other by name. The way goes north, turns east into a river bed, enters a
 * closed hall whose waves double, and comes back to the same bed for a fight that waits for the
 * last of them. Only then does the arch open to the final ground. Walls, gates and spawn points
 * are separate numbers that must agree, so moving one usually means moving its neighbours.
 */
import { Builder, cliff } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, from, litter, supplies, weather } from './parts.ts';

/** Red walls, and guests who think that ledges are stairs. */
export const canyon: Entry = {
  name: ['Каньон с эхом', 'A Canyon with an Echo'],
  sight: [68, 240, 26, 12],
  build,
};

function build() {
  const b = new Builder({
    id: 'canyon',
    name: canyon.name,
    env: weather.canyon,
    bounds: [0, 0, 120, 300],
    start: { x: 30, z: 10, yaw: 0.2 },
    intro: ['canyon1'],
    terrain: { amp: 1, base: 1.2, scale: 26, seed: 33 },
    rim: { edge: 34 },
  });
  // Three halls, each turned against the last one.
  cliff(b, 0, 0, 10, 96, 15, 1, { keepW: true });
  // Ends at z 70, while the block across the north of the first hall begins at z 96. What lies
  // between them is the way round the corner into the river bed.
  cliff(b, 58, 0, 68, 70, 15, 2, { keepE: true });
  cliff(b, 68, 52, 88, 62, 17, 3, { keepE: true, keepW: true });
  // With the block before it this leaves x 88 to 98 free, and the gate 'echo' is set into just
  // that gap. Widening the gap without the gate would open a way past it.
  cliff(b, 98, 52, 120, 62, 17, 14, { keepE: true, keepW: true });
  cliff(b, 110, 0, 120, 52, 17, 15, { keepE: true });
  cliff(b, 68, 0, 110, 8, 17, 16, { keepE: true, keepS: true, keepW: true });
  cliff(b, 0, 96, 52, 108, 16, 4, { keepW: true });
  // On the long blocks at the sides, keepW stands where x is 0 and keepE where x is 120, the
  // borders of the map.
  cliff(b, 108, 62, 120, 190, 16, 5, { keepE: true });
  cliff(b, 0, 108, 14, 230, 15, 6, { keepW: true, keepE: true });
  cliff(b, 66, 178, 120, 190, 16, 7, { keepE: true });
  cliff(b, 0, 230, 30, 300, 17, 8, { keepW: true });
  cliff(b, 104, 190, 120, 300, 16, 9, { keepE: true });
  // An arch that the wind has forgotten to take away, and a face in the rock.
  b.box(24, 182, 32, 192, -1, 17, 'rock', { uvs: 6 });
  b.box(56, 182, 66, 192, -1, 17, 'rock', { uvs: 6 });
  // The lintel. It spans both feet, x 24 to 66, and starts at height 14 while they rise to 17, so
  // the parts overlap by 3. Between the feet, x 32 to 56 stays free below it.
  b.box(24, 183, 66, 191, 14, 20, 'rock', { uvs: 6 });
  b.prop('colossus', 100, 170, { s: 2.2, rot: 3.9 });
  // A box of 3.6 to each side of the colossus at 100, 170. It is given by its own numbers, so it
  // does not follow the prop if that is moved.
  b.hull(96.4, 166.4, 103.6, 173.6, -1, 14);

  // Its last wave opens no gate but goes on to 'ledge', which it starts by name.
  fight(
    b,
    'sling',
    [12, 22, 56, 30],
    [
      from('slinger', 2, { at: [[34, 66]], every: 0.5, after: 0.3 }),
      [
        ...from('slinger', 5, {
          at: [
            [20, 86],
            [48, 86],
          ],
          every: 1,
        }),
        ...from('runner', 16, { at: [[34, 90]], every: 0.5, after: 1 }),
      ],
    ],
    ['say', 'canyon2'],
    ['wave', 'ledge'],
  );
  // Hoppers come from ahead, then runners from z 12, behind whoever has come this far. The chain
  // stops here; the next fight starts from its own rectangle.
  b.wave(
    'ledge',
    [
      ...from('hopper', 3, { at: [[50, 84]], every: 1.4, after: 0.6 }),
      ...from('runner', 14, {
        at: [
          [20, 12],
          [50, 12],
        ],
        every: 0.5,
        after: 4,
      }),
    ],
    ['say', 'canyon3'],
  );
  litter(b, [14, 16, 54, 90], 10, 2);
  b.row('a_shells', 3, 20, 52, 0, 4);
  b.row('bread', 3, 50, 40, 0, 4);

  // Round the corner, a wide bed of a river that has gone elsewhere.
  b.gate('bend', 58, 70, 68, 72, 8);
  altar(b, 80, 84, 'w_tommy');
  b.row('a_bullets', 4, 74, 90, 4, 0);
  // Points all over the river bed, used by two fights: 'bed' now and 'answer' after the echo. A
  // change here alters both.
  const hall = [
    [100, 76],
    [100, 160],
    [24, 120],
    [24, 170],
    [70, 168],
  ] as const;
  // Four waves, bed1 to bed4, the last of which opens 'echo'. Until then the hall in the rock is
  // closed, so the doubling cannot be started early.
  fight(
    b,
    'bed',
    [58, 78, 106, 98],
    [
      [
        ...from('runner', 34, {
          at: [
            [100, 160],
            [24, 120],
          ],
          every: 0.2,
          after: 0.5,
        }),
        ...from('slinger', 5, { at: hall, every: 1, after: 3 }),
      ],
      [
        ...from('hopper', 12, { at: hall, every: 0.9, after: 1.5 }),
        ...from('runner', 22, { at: hall, every: 0.35, after: 3 }),
      ],
      [
        ...from('slinger', 10, { at: hall, every: 0.6, after: 1.5 }),
        ...from('runner', 30, { at: hall, every: 0.25, after: 3 }),
        ...from('urn', 6, { at: [[60, 170]], every: 1.6, after: 5 }),
      ],
      [
        ...from('hopper', 16, { at: hall, every: 0.6, after: 2 }),
        ...from('runner', 34, { at: hall, every: 0.22, after: 4 }),
      ],
    ],
    ['gate', 'echo'],
    ['item', 'melon', 44, 160],
    ['say', 'canyon6'],
  );

  // A hall within the rock, where everything comes twice as often as before.
  b.gate('echo', 88, 56, 98, 58, 10);
  for (const [x, z] of [
    [80, 22],
    [98, 22],
    [80, 40],
    [98, 40],
  ] as const)
    b.column(x, z, 1.3, 11);
  for (const x of [72, 106]) b.torch(x, 30, 2.2);
  b.row('a_bullets', 4, 82, 30, 4, 0);
  b.row('bread', 4, 83, 34, 4, 0);
  b.row('a_shells', 3, 85, 26, 4, 0);
  // Each point is 5 away from two walls of the hall, which is free from x 68 to 110 and z 8 to 52.
  // For example 73 is 68 + 5 and 47 is 52 - 5.
  const corners = [
    [73, 13],
    [105, 13],
    [73, 47],
    [105, 47],
  ] as const;
  b.trigger([72, 12, 106, 44], ['say', 'canyon7'], ['wave', 'echo1']);
  // Seven waves of 1, 2, 4, 8, 16, 32 and 64 guests, 127 in all. The count is for the whole wave,
  // with hoppers taken out of it and not added.
  for (let at = 1; at <= 7; at++) {
    const all = 2 ** (at - 1);
    // From the fifth wave on, one guest in eight is a hopper: 2 of 16, 4 of 32, 8 of 64. The
    // division stays whole because it starts at 16; starting it below 8 would ask for parts of a
    // guest.
    const hoppers = at > 4 ? all / 8 : 0;
    // Even waves take the corners in the opposite order. toReversed returns a new array, so
    // corners itself stays as it was for the hoppers and for the waves that follow.
    const guests = [
      ...from('runner', all - hoppers, { at: at % 2 ? corners : corners.toReversed(), every: 0.28, after: 1.8 }),
      ...from('hopper', hoppers, { at: corners, every: 0.8, after: 4 }),
    ];
    // The first four waves give nothing but the next wave. The fifth and sixth add these supplies,
    // and the seventh gives a feast instead.
    const food = at > 4 ? supplies(89, 30, 'a_bullets', 'melon', 'a_shells') : [];
    // Each wave names its successor, echo1 calling echo2 and so on. The seventh must name none, as
    // there is no echo8; the fight outside is tied to it by after = 'echo7'.
    if (at < 7) b.wave(`echo${at}`, guests, ...food, ['wave', `echo${at + 1}`]);
    else b.wave(`echo${at}`, guests, ['item', 'feast', 89, 30]);
  }
  // Outside, the echo has gone on.
  fight(
    b,
    'answer',
    [70, 68, 106, 92],
    [
      [
        ...from('runner', 50, { at: hall, every: 0.3, after: 0.6 }),
        ...from('hopper', 8, {
          at: [
            [100, 160],
            [24, 120],
          ],
          every: 1,
          after: 4,
        }),
      ],
      [
        ...from('hopper', 14, { at: hall, every: 0.5, after: 2 }),
        ...from('slinger', 8, { at: hall, every: 0.8, after: 3 }),
        ...from('runner', 44, { at: hall, every: 0.36, after: 4 }),
      ],
      [
        ...from('urn', 14, { at: hall, every: 0.7, after: 3 }),
        ...from('runner', 40, {
          at: [
            [100, 160],
            [24, 120],
          ],
          every: 0.25,
          after: 5,
        }),
      ],
    ],
    ['gate', 'arch'],
    ['item', 'melon', 60, 150],
    ['say', 'canyon4'],
  ).after = 'echo7';
  litter(b, [18, 112, 104, 172], 12, 9);
  // Fills the opening between the feet, and at 13 high stays under the lintel at 14. The last wave
  // of 'answer' opens it, so the river bed has to be fought through twice.
  b.gate('arch', 32, 185, 56, 189, 13, 'gate');
  // Closes the strip between the west wall, which ends at x 14, and the foot of the arch, which
  // begins at 24. It goes 1 into the foot; without it one could walk round the gate.
  cliff(b, 14, 180, 25, 192, 16, 11, { keepW: true, keepE: true });
  b.secret(
    [14, 110, 22, 116],
    [
      '— КТО ЗДЕСЬ САМЫЙ КРУТОЙ?! — крикнул Джек. Эхо знало ответ!',
      '“WHO IS THE TOUGHEST?!” cried Jack. The echo knew the answer!',
    ],
    ['item', 'feast', 18, 113],
  );

  // Behind the arch it is quiet: a ladder that leads nowhere, and a view.
  b.prop('tent', 90, 206, { rot: 4 });
  // Reaches 2.6 to each side of the tent's place at 90, 206, and has to be moved together with it.
  b.hull(87.4, 203.4, 92.6, 208.6, -1, 3.4);
  b.secret(
    [84, 196, 98, 202],
    [
      'ПРОПАВШАЯ ЭКСПЕДИЦИЯ! Её искали сорок лет! Она СПИТ!',
      'THE LOST EXPEDITION! They searched for it for forty years! It is ASLEEP!',
    ],
    ['item', 'vest', 94, 199],
    ['item', 'a_bullets', 90, 199],
  );
  b.row('a_bullets', 3, 40, 206, 5, 0);
  b.row('a_shells', 3, 40, 210, 5, 0);
  b.item('feast', 66, 214);
  const last = [
    [38, 290],
    [96, 290],
    [98, 230],
    [38, 240],
    [66, 292],
  ] as const;
  // Three waves, the last of which leads to 'late' and not to the exit, so the gate stays shut
  // while that one straggler is still to come.
  fight(
    b,
    'pit',
    [30, 222, 104, 232],
    [
      [...from('hopper', 10, { at: last, every: 0.7 }), ...from('runner', 34, { at: last, every: 0.25, after: 1 })],
      [
        ...from('slinger', 10, { at: last, every: 0.5, after: 2 }),
        ...from('urn', 12, { at: last, every: 0.8, after: 3 }),
        ...from('runner', 30, { at: last, every: 0.25, after: 4 }),
      ],
      [
        ...from('hopper', 16, { at: last, every: 0.9, after: 3 }),
        ...from('runner', 56, { at: last, every: 0.3, after: 4 }),
        ...from('slinger', 8, { at: last, every: 1.4, after: 10 }),
      ],
    ],
    ['say', 'canyon5'],
    ['wave', 'late'],
  );
  // One part of the echo had farther to go than the rest.
  b.wave('late', [{ t: 'runner', n: 1, x: 66, z: 280, r: 1, after: 7 }], ['gate', 'exit'], ['say', 'canyon8']);
  // This block and the next leave x 62 to 74 between them, and join the side walls at x 30 and x
  // 104. The gate below is just as wide as the gap, so there is no other way out.
  cliff(b, 30, 288, 62, 298, 15, 12, { keepN: true });
  cliff(b, 74, 288, 104, 298, 15, 13, { keepN: true });
  // Opened by 'late', whose single runner starts with an after of 7. If that wave were dropped,
  // 'pit' would have to open the gate itself.
  b.gate('exit', 62, 291, 74, 293, 8);
  // Lies wholly behind the gate, which ends at z 293.
  b.trigger([62, 294, 74, 299], ['end']);
  b.scenes('bed4', 'echo7', 'answer3');
  return b.build();
}
