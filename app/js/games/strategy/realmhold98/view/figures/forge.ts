/*
 * Assembles the figures of one set out of the solids in `kit.ts`. A builder takes a form from 0 to
 * 2, picks colours by it, gathers parts in units where the ground is zero, and branches to add
 * what only that form has. Two-legged smiths go through `smith`, then `person` and `walker`; the
 * other creatures list their own solids and write the Figure by hand. There the group name on a
 * part and the turning points in the returned object must agree, since the points tell where legs,
 * arms and head turn. Nothing is shared between calls but the colour constants.
 */
import { ball, box, cap, cone, ell, type Figure, glow, hats, hold, type Parts, person, sheet, walker } from './kit.ts';

const iron = '#5e646e';
const dark = '#34363e';
const hot = '#ff8a28';
const white = '#ffe890';
const leather = '#7a4e30';
const brass = '#c89040';

const spark = (form: number): Figure => {
  // The form is the index here, and the exclamation mark only quiets the type check: a form of 3
  // would give an undefined colour, not an error.
  const skin = ['#ff9c38', '#3a3236', '#b0a898'][form]!;
  const parts: Parts = [
    ...[-1, 1].flatMap((side) => [
      cap([0, side * 6, 20], [3, side * 8, 6], 4, skin, side < 0 ? 'legL' : 'legR'),
      ell([6, side * 8, 3], [6, 4, 3.4], dark, side < 0 ? 'legL' : 'legR'),
      cap([0, side * 11, 36], [12, side * 18, 28], 3.4, skin, side < 0 ? 'armL' : 'armR'),
      ball([14, side * 18, 27], 4.4, form === 1 ? hot : skin, side < 0 ? 'armL' : 'armR'),
      ball([13, side * 6, 57], 3, form === 1 ? white : '#2a120c', 'head'),
    ]),
    ell([0, 0, 30], [10, 12, 13], skin),
    ball([2, 0, 54], 14, skin, 'head'),
    box([15, 0, 49], [2, 8, 2.4], form === 1 ? white : '#2a120c', 'head'),
  ];
  // Form 2 wears blocks on its head and carries one near the right fist, in group armR so that it
  // goes with the arm. The others get four cones of flame, hot and white by turns. Only 0 and 1
  // reach that branch, so `form ? 16 : 22` gives form 1 the smaller glow.
  if (form === 2)
    parts.push(
      ...[
        [0, 0, 70],
        [8, -9, 66],
        [-6, 10, 67],
      ].map((at) => box(at as unknown as [number, number, number], [11, 11, 13], '#8c8478', 'head', 0.5, 0.4)),
      box([20, 18, 31], [11, 10, 10], '#8c8478', 'armR', 0.4),
      glow([20, 18, 31], 9, hot, 'armR'),
    );
  else
    parts.push(
      ...[
        [-2, 0, 21],
        [-8, -7, 15],
        [-7, 8, 16],
        [5, -5, 14],
      ].map(([a, b, h], at) => cone([a!, b!, 64], 6.5, h!, at % 2 ? white : hot, 'head', 6)),
      glow([0, 0, 68], form ? 16 : 22, hot, 'head'),
    );
  // These points repeat where the limbs above begin: legs at height 20, the right arm at [0, 11,
  // 36]. Move a limb and its point has to move too, or it turns about the wrong place.
  return {
    parts,
    walks: 'person',
    hip: [0, 0, 20],
    shoulder: [0, 11, 36],
    neck: [0, 0, 42],
    strikes: 'swing',
    shoots: 'throw',
    scale: 0.62,
  };
};

/**
 * Broad and short: w 1.22 and h 0.86 put the right hand near [17, 22, 37]. `o` is spread last, so
 * it wins even with an undefined value; `beard: undefined` therefore takes the beard off.
 */
const smith = (o: Parameters<typeof person>[0] = {}) =>
  person({
    coat: leather,
    sleeves: '#d8a078',
    legs: dark,
    boots: '#221c1a',
    beard: '#a04a20',
    w: 1.22,
    h: 0.86,
    gloves: '#4c3626',
    ...o,
  });

const hammerer = (form: number): Figure => {
  const who = smith(
    form === 1
      ? { coat: iron, sleeves: iron, beard: '#d8d4cc' }
      : form === 2
        ? { coat: '#b8b0a0', beard: undefined }
        : {},
  );
  // The two boxes and the cone lie around -20 to the right, which is the left hand's side, and
  // their group armL makes them move with that arm.
  if (form === 1)
    return walker(
      who,
      [
        ...hats.closed(who, iron, brass),
        ...hold.mace(who.hand, iron),
        box([25, -20, 40], [9, 26, 20], dark, 'armL'),
        box([25, -20, 53], [11, 42, 8], iron, 'armL'),
        cone([25, -42, 53], 4, 1, iron, 'armL', 6),
      ],
      { scale: 0.56 },
    );
  if (form === 2) {
    // Fixed coordinates, not offsets from `who.hand`, so a change of w or h in `smith` shifts the
    // hand but leaves the ladle where it is. The bowl stands on 42 and is 13 high; the white disc
    // at 55 therefore lies level with its rim, radius 10 inside 12.
    const ladle: Parts = [
      cap([-8, 18, 40], [42, 18, 50], 2.2, iron, 'armR'),
      cone([48, 18, 42], 9, 13, dark, 'armR', 9, 12),
      ell([48, 18, 55], [10, 10, 2], white, 'armR'),
      glow([48, 18, 56], 17, hot, 'armR'),
    ];
    const visor = box([who.head[0] + 11, 0, who.head[2] + 1], [3, 19, 12], '#2c3c34', 'head');
    // The options replace the swing that `walker` sets by default, as the ladle is held out in
    // front.
    return walker(who, [...hats.cap(who, dark, dark), visor, ...ladle], { strikes: 'thrust', scale: 0.56 });
  }
  return walker(
    who,
    [...hats.cap(who, '#8a3a24', dark), ...hold.hammer(who.hand, 1.1, iron), box([10, 0, 40], [3, 21, 32], '#5c3c26')],
    { rest: 0.6, scale: 0.56 },
  );
};

const gunner = (form: number): Figure => {
  // Replaces the build of `smith` with a slimmer, taller one, which moves the hand to about [17,
  // 19, 40] and the head up to 80.6. Coat and sleeves take the same colour per form; keep both
  // lists alike.
  const who = smith({
    coat: ['#8a3a24', '#4c5460', '#a87828'][form]!,
    sleeves: ['#8a3a24', '#4c5460', '#a87828'][form]!,
    w: 1.05,
    h: 0.92,
  });
  if (form === 1) {
    // The barrel, its bed and wheels are in group gun, apart from the arms. Only the lit stick,
    // added below in armR, follows the right arm.
    const mortar: Parts = [
      cap([26, 18, 20], [42, 18, 44], 11, dark, 'gun'),
      cone([44, 18, 46], 11.5, 2, '#120c0a', 'gun', 9, 11.5),
      box([26, 18, 9], [30, 24, 9], leather, 'gun'),
      ...[-1, 1].map((side) => ell([24, 18 + side * 14, 10], [10, 2.4, 10], '#4a3424', 'gun')),
    ];
    return walker(
      who,
      [
        ...hats.kettle(who, iron),
        ...mortar,
        cap([14, 18, 46], [28, 18, 60], 1.5, leather, 'armR'),
        glow([29, 18, 62], 8, hot, 'armR'),
      ],
      { shoots: 'aim', scale: 0.56 },
    );
  }
  if (form === 2) {
    // Lies along the right shoulder, which this build has at about [0, 15.8, 60.7], and belongs
    // wholly to armR so that fins, tip and glow stay together when the arm moves.
    const tube: Parts = [
      cap([-26, 15, 66], [34, 15, 76], 7.5, '#b03a28', 'armR'),
      cone([35, 15, 76], 7.5, 1, '#f0e0c0', 'armR', 8),
      ell([39, 15, 77], [9, 6, 6], '#f0e0c0', 'armR'),
      ...[-1, 1].map((side) =>
        sheet(
          [
            [-26, 15, 66],
            [-36, 15 + side * 10, 66],
            [-18, 15 + side * 5, 67],
          ],
          dark,
          'armR',
        ),
      ),
      glow([-32, 15, 65], 11, hot, 'armR'),
    ];
    return walker(
      who,
      [
        ...hats.cap(who, dark, dark),
        ...[-1, 1].map((side) => ball([who.head[0] + 11, side * 5, who.head[2] + 2], 4, '#90d8f0', 'head')),
        ...tube,
      ],
      { shoots: 'aim', scale: 0.56 },
    );
  }
  // The barrel ends 62 ahead of the hand. The three brass pieces step down across the chest: from
  // the left one to the right one their tops are at 66, 62 and 58.
  return walker(
    who,
    [
      ...hats.pot(who, iron, brass),
      ...hold.gun(who.hand, 62, 3.6, iron),
      ...[-1, 0, 1].map((b) => cap([11, b * 8, 62 - b * 4], [12, b * 8, 54 - b * 4], 2, brass)),
    ],
    { shoots: 'aim', scale: 0.56 },
  );
};

const ironram = (form: number): Figure => {
  // Legs are numbered as in `beast`: 1 and 2 in front, 3 and 4 behind, odd ones on the left. Those
  // rows mix numbers with a string, hence the Number and String calls around their entries.
  const plate = ['#787e88', '#9a6a48', '#4c505a'][form]!;
  const parts: Parts = [
    ell([-2, 0, 38], [32, 18, 17], plate),
    ...[-18, -4, 10].map((a) => cone([a, 0, 21], 19, 2, dark, 'body', 12, 19)),
    ...[
      [20, -1, 'leg1'],
      [20, 1, 'leg2'],
      [-20, -1, 'leg3'],
      [-20, 1, 'leg4'],
    ].flatMap(([a, side, group]) => [
      cap([Number(a), Number(side) * 11, 28], [Number(a), Number(side) * 11, 7], 4.4, dark, String(group)),
      box([Number(a) + 2, Number(side) * 11, 3], [11, 9, 6], iron, String(group)),
    ]),
    ell([33, 0, 44], [14, 12, 13], plate, 'head'),
    box([47, 0, 41], [7, 16, 16], dark, 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([42, side * 8, 50], 2.6, hot, 'head'),
      ...Array.from({ length: 6 }, (_, at) => {
        // Six shrinking balls curl into a horn, a step of 0.95 radians apart. The first lies
        // behind the centre at [23, 49] seen from the side, the second is up at [27.6, 57.9], the
        // fourth in front at [44.5, 52.2] and the last below at [33.6, 38]. Each also sits 0.9
        // further out than the one before.
        const angle = at * 0.95;
        return ball(
          [34 - Math.cos(angle) * 11, side * (14 + at * 0.9), 49 + Math.sin(angle) * 11],
          5.4 - at * 0.5,
          brass,
          'head',
        );
      }),
    ]),
    ...[-9, 0, 9].map((b) => ball([24, b, 54 - Math.abs(b) * 0.4], 1.6, brass)),
  ];
  // The chimney ends at 76 and the puffs rise from 84, growing from 7 to 11.8. They are in group
  // tail, so they move apart from the body.
  if (form === 1)
    parts.push(
      cone([-6, 0, 52], 6, 24, dark, 'body', 9, 7.5),
      ...[0, 1, 2].map((at) => ball([-12 - at * 9, 0, 84 + at * 7], 7 + at * 2.4, '#e4e4e8', 'tail')),
      ell([-34, 0, 40], [7, 12, 12], brass),
    );
  if (form === 2)
    parts.push(
      box([56, 0, 42], [12, 12, 12], iron, 'head'),
      cone([60, 0, 36], 7, 12, iron, 'head', 4, 7),
      ...[-1, 1].map((side) => box([-2, side * 20, 40], [40, 4, 26], plate)),
      ...[-14, 0, 14].map((a) => cone([a, 0, 54], 4, 11, iron, 'body', 5)),
    );
  return {
    parts,
    walks: 'beast',
    hip: [0, 0, 28],
    shoulder: [20, 10, 36],
    neck: [24, 0, 40],
    strikes: 'slam',
    scale: 0.56,
  };
};

const salamander = (form: number): Figure => {
  const skin = ['#e0602c', '#3c78d8', '#5c4c48'][form]!;
  const light = ['#ffc050', '#a8e8ff', '#ff7a30'][form]!;
  // The six tail pieces form one chain: piece `at` ends exactly where `at + 1` begins, at -37 - 7
  // * at, with the sine and the height carried on alike. Change one end's formula and the other
  // must follow, or gaps open. The radius falls from 8 to 2.25.
  const parts: Parts = [
    ell([8, 0, 20], [26, 14, 12], skin),
    ell([-16, 0, 18], [22, 12, 10], skin),
    ell([6, 0, 15], [30, 11, 8], light),
    ...Array.from({ length: 6 }, (_, at) =>
      cap(
        [-30 - at * 7, Math.sin(at) * 4, 17 + at * 1.6],
        [-37 - at * 7, Math.sin(at + 1) * 4, 18.6 + at * 1.6],
        8 - at * 1.15,
        skin,
        'tail',
      ),
    ),
    ...[
      [20, -1, 'leg1'],
      [20, 1, 'leg2'],
      [-18, -1, 'leg3'],
      [-18, 1, 'leg4'],
    ].flatMap(([a, side, group]) => [
      cap([Number(a), Number(side) * 10, 17], [Number(a) + 4, Number(side) * 22, 13], 4, skin, String(group)),
      cap([Number(a) + 4, Number(side) * 22, 13], [Number(a) + 8, Number(side) * 24, 3], 3.4, skin, String(group)),
      ell([Number(a) + 12, Number(side) * 24, 2], [6, 5, 2.4], light, String(group)),
    ]),
    ell([40, 0, 26], [15, 13, 9], skin, 'head'),
    ell([50, 0, 22], [10, 10, 5.4], light, 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([42, side * 9, 33], 4.4, light, 'head'),
      ball([45, side * 10, 34], 2.2, '#140a08', 'head'),
    ]),
  ];
  // Seven spikes run from 30 back to -30, falling from 15 to 9 in height. Only the last has `at >
  // 5`; it stands where the tail starts and so belongs to that group. Form 2 has none, as the loop
  // does not run.
  const crest = form === 2 ? 0 : 7;
  for (let at = 0; at < crest; at++)
    parts.push(
      cone(
        [30 - at * 10, 0, 30 - Math.abs(at - 1) * 0.8],
        5,
        15 - at,
        at % 2 ? light : '#fff0a0',
        at > 5 ? 'tail' : 'body',
        5,
      ),
    );
  if (form === 2)
    for (let at = 0; at < 8; at++)
      parts.push(
        box(
          [22 - at * 7.5, (at % 3) * 7 - 7, 32 - (at % 2) * 2],
          [11, 12, 9],
          at % 2 ? '#3c3230' : '#6e5c56',
          'body',
          at,
          0.3,
        ),
      );
  parts.push(glow([form === 2 ? 0 : 6, 0, 30], form === 2 ? 20 : 28, form === 1 ? '#60b0ff' : hot));
  return {
    parts,
    walks: 'beast',
    hip: [0, 0, 16],
    shoulder: [20, 10, 16],
    neck: [28, 0, 22],
    strikes: 'bite',
    scale: 0.66,
  };
};

const crucible = (form: number): Figure => {
  const pot = ['#6c5c58', '#4a4c56', '#c89a48'][form]!;
  const parts: Parts = [
    ...[-1, 1].flatMap((side) => [
      cap([0, side * 13, 34], [3, side * 16, 10], 7.5, iron, side < 0 ? 'legL' : 'legR'),
      box([8, side * 16, 5], [23, 15, 10], dark, side < 0 ? 'legL' : 'legR'),
      ball([0, side * 29, 70], 9.5, dark, side < 0 ? 'armL' : 'armR'),
      cap([2, side * 31, 66], [13, side * 36, 42], 6.5, iron, side < 0 ? 'armL' : 'armR'),
      ball([17, side * 36, 36], 9.5, dark, side < 0 ? 'armL' : 'armR'),
    ]),
  ];
  // The wall narrows from 30 to 19 between heights 30 and 76, where the dome of radius 19 closes
  // it. At 56 the wall is about 23.8 wide, so the band of 24.5 stands just proud of it. The
  // clapper is in group tail to move apart from the bell.
  if (form === 2) {
    // A bell that rings itself.
    parts.push(
      cone([0, 0, 30], 30, 46, pot, 'body', 14, 19),
      ell([0, 0, 76], [19, 19, 15], pot),
      cone([0, 0, 28], 31.5, 5, '#8a6428', 'body', 14, 31.5),
      cone([0, 0, 56], 24.5, 3, '#8a6428', 'body', 14, 24),
      ball([4, 0, 25], 7.5, dark, 'tail'),
      cap([0, 0, 88], [0, 0, 98], 5, dark),
    );
  } else {
    // The pot reaches 78, the rim goes from 76 to 82, and the white surface lies at 82 within the
    // rim's radius.
    parts.push(
      cone([0, 0, 32], 20, 46, pot, 'body', 12, form === 1 ? 30 : 27),
      cone([0, 0, 76], form === 1 ? 32 : 29, 6, iron, 'body', 12, form === 1 ? 32 : 29),
      ell([0, 0, 82], [form === 1 ? 27 : 24, form === 1 ? 27 : 24, 4], white),
      glow([2, 0, 84], form === 1 ? 46 : 34, hot),
    );
    if (form === 1)
      parts.push(
        box([21, 0, 48], [10, 24, 15], '#1c1012'),
        box([24, 0, 47], [8, 19, 10], hot),
        glow([27, 0, 47], 20, hot),
        ...[-1, 1].map((side) => cone([-16, side * 17, 74], 6, 36, dark, 'body', 8, 5)),
        ...[-5, 0, 5].map((b) => box([27, b, 48], [2, 1.6, 15], dark)),
      );
    else parts.push(cap([22, -9, 78], [27, -10, 58], 3.4, white), cap([24, 8, 78], [29, 9, 66], 2.7, hot));
  }
  // Form 1 has its fire opening at about 48, and the higher brow keeps the eyes clear of it.
  const brow = form === 1 ? 64 : 58;
  // Eyes and brow are the whole head group; the vessel itself is body and does not turn with them.
  parts.push(
    ball([form === 2 ? 23 : 24, -8, brow], 4.2, white, 'head'),
    ball([form === 2 ? 23 : 24, 8, brow], 4.2, white, 'head'),
    box([form === 2 ? 24 : 25, 0, brow + 7], [4, 27, 3.6], dark, 'head'),
  );
  return {
    parts,
    walks: 'person',
    hip: [0, 0, 34],
    shoulder: [0, 29, 70],
    neck: [0, 0, 60],
    strikes: 'swing',
    scale: 0.64,
  };
};

const ironserpent = (form: number): Figure => {
  const coat = ['#4c525e', '#a83428', '#3c5648'][form]!;
  const trim = [brass, '#f0d070', '#a8b0a8'][form]!;
  const parts: Parts = [];
  // Its wagons come after it in a bend.
  for (let at = 0; at < 4; at++) {
    // The centres go back by 24 at a time, and the sine bends the row: sideways they are at 0,
    // 8.4, 6.1 and -4.
    const [a, b] = [-8 - at * 24, Math.sin(at * 1.2) * 9];
    const z = 24 + (at === 0 ? 4 : 0);
    parts.push(
      ell([a, b, z], [15, 14 - at, 14 - at], coat, at > 1 ? 'tail' : 'body'),
      cone([a + 10, b, z - 13 + at], 15 - at, 3, trim, at > 1 ? 'tail' : 'body', 12, 15 - at),
    );
    // A part has just one group. The wheels of the last two wagons therefore go with the tail, and
    // only those of the first two are in group wheel.
    for (const side of [-1, 1])
      parts.push(
        ell([a, b + side * (14 - at), 9], [8.5, 2.4, 8.5], dark, at > 1 ? 'tail' : 'wheel'),
        ball([a, b + side * (16 - at), 9], 2.4, trim, at > 1 ? 'tail' : 'wheel'),
      );
    if (form === 2) parts.push(box([a, b, z + 12 - at], [22, 22 - at * 2, 6], '#5c7c68', at > 1 ? 'tail' : 'body'));
  }
  // The teeth have a height of -7 and so point down from the jaw. The puffs have the group smoke
  // to themselves, starting at 104, above the chimney ring that ends at 93.
  parts.push(
    cap([4, 0, 30], [24, 0, 56], 13, coat, 'head'),
    ell([34, 0, 64], [23, 15, 14], coat, 'head'),
    box([52, 0, 56], [20, 22, 6], iron, 'head'),
    ...[-8, -3, 3, 8].map((b) => cone([58, b, 55], 2, -7, '#f0ece0', 'head', 4)),
    ...[-1, 1].flatMap((side) => [
      ball([47, side * 9, 71], 4.6, white, 'head'),
      glow([50, side * 9, 71], 13, white, 'head'),
      cap([26, side * 11, 74], [8, side * 18, 90], 3, trim, 'head'),
    ]),
    cone([26, 0, 74], 7, 19, dark, 'head', 9, 9),
    cone([26, 0, 90], 10, 3, trim, 'head', 9, 10),
    ...[0, 1, 2].map((at) =>
      ball([20 - at * 12, 0, 104 + at * 6], 7 + at * 2.6, form === 1 ? '#f0ecec' : '#a8a4a8', 'smoke'),
    ),
  );
  if (form === 1)
    parts.push(
      ...[0, 1, 2].map((at) =>
        sheet(
          [
            [20 - at * 26, -16, 34],
            [14 - at * 26, -30, 44],
            [2 - at * 26, -16, 34],
          ],
          trim,
        ),
      ),
      box([0, 0, 45], [30, 3, 9], trim),
    );
  return {
    parts,
    walks: 'roll',
    hip: [0, 0, 10],
    shoulder: [10, 10, 40],
    neck: [6, 0, 34],
    strikes: 'bite',
    scale: 0.64,
  };
};

export const forge = { spark, hammerer, gunner, ironram, salamander, crucible, ironserpent };
