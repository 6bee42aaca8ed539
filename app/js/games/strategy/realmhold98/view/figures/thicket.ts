/*
 * Builds figures as lists of coloured solids, with a form number from 0 to 2 that picks the
 * colours and the extras. Boletus, hedgehog, owl and oak list their own solids and joint points,
 * while lynx, woodwife and elk start from a body made by the kit and hang pieces on its head
 * position. The group name on a solid, such as head or armL, is what the poses turn, so a piece
 * goes with the limb it is tagged for. Scattered pieces are placed by remainders instead of
 * chance, which gives the same picture on each call.
 */
import {
  ball,
  beast,
  box,
  cap,
  cone,
  ell,
  type Figure,
  glow,
  hats,
  type Parts,
  person,
  prowler,
  sheet,
  walker,
  wings,
} from './kit.ts';

const bark = '#6e5238';
const moss = '#6a8c3c';
const leaf = '#4e8c38';
const pale = '#e8dcb8';
const eye = '#1a120c';

/**
 * A negative second coordinate is the left side, and the group name must agree with it, since the
 * poses mirror the shoulder the same way for armL. The end ball is 1.35 times as thick as the arm,
 * so a thickness of 3.6 gives a hand of 4.86.
 */
const arms = (colour: string, high: number, out: number, thick = 4): Parts =>
  [-1, 1].flatMap((side) => [
    cap([2, side * out, high], [12, side * (out + 7), high - 10], thick, colour, side < 0 ? 'armL' : 'armR'),
    ball([15, side * (out + 7), high - 11], thick * 1.35, colour, side < 0 ? 'armL' : 'armR'),
  ]);
const eyes = (a: number, b: number, z: number, r = 2.4, colour = eye): Parts => [
  ball([a, -b, z], r, colour, 'head'),
  ball([a, b, z], r, colour, 'head'),
];

const boletus = (form: number): Figure => {
  // The ! holds just for forms 0, 1 and 2; another number would pass an undefined colour on to the
  // solids.
  const stem = [pale, '#f0ead8', '#c8b898'][form]!;
  const hat = ['#9a5c30', '#d03828', '#b8a078'][form]!;
  const parts: Parts = [
    ...[-1, 1].map((side) => ell([3, side * 8, 5], [8, 6, 5], bark, side < 0 ? 'legL' : 'legR')),
    ell([0, 0, 24], [14, 15, 20], stem),
    ...arms(stem, 22, 13, 3.6),
    ...eyes(13.5, 5.4, 32, 2.8),
    box([15, 0, 25], [2, 7, 2], eye, 'head'),
  ];
  if (form === 2) {
    // The remainder of at * 7 by 15 gives 0, 7, 14, 6 and 13, so neighbours in the row across the
    // hat jump forward and back and do not form a line.
    const puffs = [0, 1, 2, 3, 4].map((at) =>
      ball([-6 + ((at * 7) % 15), -10 + at * 5, 74 + ((at * 5) % 9)], 3.6 + (at % 2), '#e0d8c0', 'head'),
    );
    parts.push(ball([-2, 0, 49], 25, hat, 'head'), cone([-2, 0, 68], 6, 8, '#7a6644', 'head', 8, 3), ...puffs);
  } else {
    parts.push(
      ell([-1, 0, 46], [28, 29, 15], hat, 'head'),
      ell([-1, 0, 40], [25, 26, 6], form ? '#f4ecd8' : '#d8b888', 'head'),
    );
    // Forms 0 and 1 come through this branch, so the test leaves form 0 without spots.
    if (form)
      for (const [a, b, z] of [
        [17, -8, 55],
        [11, 13, 56],
        [-6, -15, 57],
        [22, 10, 49],
        [0, 2, 61],
        [14, 2, 60],
      ])
        parts.push(ell([a!, b!, z!], [4, 4, 3], '#fff8ec', 'head'));
  }
  return {
    parts,
    walks: 'person',
    hip: [0, 0, 12],
    shoulder: [0, 12, 32],
    neck: [0, 0, 36],
    strikes: 'slam',
    scale: 0.62,
  };
};

const hedgehog = (form: number): Figure => {
  const coat = ['#8a6a48', '#4c4440', '#7a5a34'][form]!;
  const spine = ['#e0d0a8', '#f0ece4', '#5c3c20'][form]!;
  const parts: Parts = [
    ell([0, 0, 24], [24, 19, 19], coat),
    ell([20, 0, 20], [13, 10, 10], '#d8b088', 'head'),
    ball([34, 0, 19], 3.4, eye, 'head'),
    ...eyes(27, 5.6, 25, 2),
    ...[-1, 1].flatMap((side) => [
      ball([16, side * 10, 30], 4.4, coat, 'head'),
      ell([13, side * 10, 4], [6, 4, 4], '#5a4030', side < 0 ? 'legL' : 'legR'),
      ell([-12, side * 10, 4], [6, 4, 4], '#5a4030', side < 0 ? 'legR' : 'legL'),
    ]),
  ];
  const long = form === 1 ? 27 : 13;
  for (let row = 0; row < 5; row++) {
    for (let at = -2; at <= 2; at++) {
      const [a, b] = [12 - row * 8, at * 6.4];
      // The back is highest near row 1.6 and drops towards the sides: in row 2 the middle spine
      // stands at 39.04 and the outermost ones at 30.24.
      const z = 40 - Math.abs(at) * 4.4 - Math.abs(row - 1.6) * 2.4;
      if (form === 2) parts.push(ell([a, b, z], [5, 4.4, 7], row % 2 === at % 2 ? '#8a5c30' : spine));
      else parts.push(cap([a, b, z], [a - long * 0.55, b * 1.5, z + long * 0.8], 1.3, spine));
    }
  }
  return {
    parts,
    walks: 'hop',
    hip: [0, 0, 14],
    shoulder: [14, 10, 20],
    neck: [10, 0, 22],
    strikes: 'bite',
    shoots: 'aim',
    scale: 0.62,
  };
};

const lynx = (form: number): Figure => {
  const coat = ['#c88c4c', '#dce4ec', '#b06838'][form]!;
  const animal = beast({
    coat,
    belly: ['#f0dcb8', '#ffffff', '#e8c8a0'][form]!,
    dark: '#3a2a20',
    long: 54,
    high: 36,
    thick: 11.5,
    leg: 4.2,
    neck: 13,
    rise: 0.75,
    head: 12,
    snout: 5,
    tail: form === 2 ? 'none' : 'stub',
    eyes: form === 1 ? '#38a0e0' : '#2a6a28',
  });
  const [a, , z] = animal.head;
  const tufts = [-1, 1].flatMap((side) => [
    cone([a - 2, side * 7, z + 15], 1.5, 8, '#20160f', 'head', 4),
    sheet(
      [
        [a + 4, side * 10, z],
        [a - 5, side * 17, z - 9],
        [a - 6, side * 10, z - 4],
      ],
      '#f4ead4',
      'head',
    ),
  ]);
  // 5 and 7 share no factor, so the seven spots get the heights 40, 45, 43, 41, 46, 44 and 42,
  // each of them once.
  const spots = [0, 1, 2, 3, 4, 5, 6].map((at) =>
    ell([-24 + at * 8, at % 2 ? 8 : 10.5, 40 + ((at * 5) % 7)], [2.4, 1.4, 2.4], form === 1 ? '#8898a8' : '#6a4020'),
  );
  // Form 2 asks beast for no tail and brings two of its own here, both in the tail group so that
  // they sway together. The other forms add an empty list.
  const tails: Parts =
    form === 2
      ? [-1, 1].flatMap((side) => [
          cap([-27, side * 3, 42], [-40, side * 10, 56], 4, coat, 'tail'),
          ball([-43, side * 12, 62], 5.4, side < 0 ? '#f0c848' : '#6898d8', 'tail'),
        ])
      : [];
  return prowler(animal, [...tufts, ...spots, ...tails], { scale: 0.56 });
};

const woodwife = (form: number): Figure => {
  const green = ['#5a8c40', '#7aa04c', '#3c5a40'][form]!;
  const who = person({
    coat: green,
    robe: ['#4a7436', '#688c3c', '#2e4634'][form]!,
    skin: ['#c8b088', '#e8c8a0', '#a8a080'][form]!,
    hair: ['#3c6a2c', '#b05428', '#2a3a24'][form]!,
    gloves: bark,
    w: 0.9,
  });
  // Nine leaves stand in a ring of radius 15, at heights 14, 19 and 24 in turn. As nine is odd,
  // the last and the first have the same colour, but they are 10 apart in height.
  const skirt = Array.from({ length: 9 }, (_, at) => {
    const angle = (at / 9) * 2 * Math.PI;
    return ell([Math.cos(angle) * 15, Math.sin(angle) * 15, 14 + (at % 3) * 5], [4.5, 4.5, 7], at % 2 ? leaf : green);
  });
  const [a, b, z] = who.head;
  if (form === 1) {
    const berries = Array.from({ length: 8 }, (_, at) =>
      ball(
        [a - 4 + ((at * 5) % 9), b - 12 + at * 3.4, z + 9 + ((at * 3) % 5)],
        3,
        at % 2 ? '#d83048' : '#8c2c80',
        'head',
      ),
    );
    const basket: Parts = [
      cone([20, 18, 32], 7, 11, '#b8884c', 'armR', 9, 10),
      ...[-4, 0, 4].map((at) => ball([20 + at, 18 + at * 0.6, 45], 4, '#d83048', 'armR')),
    ];
    return walker(who, [...skirt, ...berries, ...basket], { shoots: 'throw', scale: 0.55 });
  }
  if (form === 2) {
    const thorns = Array.from({ length: 9 }, (_, at) => {
      const angle = (at / 9) * 2 * Math.PI;
      return cone(
        [a + Math.cos(angle) * 9, b + Math.sin(angle) * 11, z + 7],
        1.8,
        15 + (at % 3) * 4,
        '#5a3c48',
        'head',
        4,
      );
    });
    // Each piece ends where the next begins, because its end uses at + 1 in the same formula: the
    // first runs from 17 to 24 forward and from height 44 to about 50.2, where the second starts.
    const whip = Array.from({ length: 6 }, (_, at) =>
      cap(
        [17 + at * 7, 18, 44 + Math.sin(at * 1.1) * 7],
        [24 + at * 7, 18, 44 + Math.sin((at + 1) * 1.1) * 7],
        2,
        '#5a3c48',
        'armR',
      ),
    );
    return walker(who, [...skirt, ...thorns, ...whip], { shoots: 'throw', scale: 0.55 });
  }
  const branch: Parts = [
    cap([17, 22, 18], [14, 30, 92], 2.3, bark, 'armR'),
    ...[0, 1, 2, 3].map((at) =>
      ell([16 + (at % 2 ? 7 : -5), 30, 74 + at * 7], [7, 3, 4], at % 2 ? leaf : moss, 'armR'),
    ),
  ];
  // Forms 1 and 2 have returned by now, so this is form 0.
  return walker(who, [...skirt, ...hats.wreath(who, leaf, '#e8d870'), ...branch], { shoots: 'throw', scale: 0.55 });
};

const elk = (form: number): Figure => {
  const coat = ['#7a5838', '#5c6c38', '#b89878'][form]!;
  const animal = beast({
    coat,
    belly: ['#a08058', '#7c8c4c', '#e8dcc4'][form]!,
    dark: '#2a1e16',
    long: 72,
    high: 52,
    thick: 16,
    leg: 4.6,
    neck: 21,
    rise: 0.8,
    head: 11,
    snout: 13,
    tail: 'stub',
    ears: 'round',
  });
  const [a, , z] = animal.head;
  const horn = ['#d8c098', '#a8a078', '#f0d070'][form]!;
  // Everything is measured from the head of the animal, so the antlers stay on it when the head is
  // placed elsewhere. The roots of the three tines step 8 back, 4 out and 4 up from one to the
  // next.
  const antlers = [-1, 1].flatMap((side) => [
    cap([a - 3, side * 6, z + 8], [a - 8, side * 22, z + 17], 3, horn, 'head'),
    sheet(
      [
        [a - 6, side * 19, z + 13],
        [a + 6, side * 26, z + 22],
        [a + 7, side * 34, z + 38],
        [a - 8, side * 38, z + 42],
        [a - 16, side * 30, z + 26],
      ],
      horn,
      'head',
    ),
    ...[0, 1, 2].map((at) =>
      cap(
        [a + 6 - at * 8, side * (28 + at * 4), z + 32 + at * 4],
        [a + 11 - at * 9, side * (31 + at * 5), z + 50 + at * 3],
        2,
        horn,
        'head',
      ),
    ),
  ]);
  // One addition for each form: a row of tufts along the back, small shapes and a glow about the
  // antlers, or a single piece under the muzzle. Those tagged head tilt with it in the walk.
  const extra: Parts =
    form === 1
      ? Array.from({ length: 11 }, (_, at) =>
          ell([-30 + at * 6.4, at % 2 ? 9 : -7, 64 + ((at * 7) % 7)], [8, 8, 5], at % 3 ? moss : '#8cac48'),
        )
      : form === 2
        ? [
            ...[-1, 1].flatMap((side) => [
              ball([a - 2, side * 33, z + 46], 4.4, '#4878c8', 'head'),
              cone([a + 2, side * 33, z + 46], 1.5, 3, '#f0b030', 'head', 4),
            ]),
            glow([a, 0, z + 34], 24, '#ffe890', 'head'),
          ]
        : [ell([a + 6, 0, z - 16], [4, 4, 9], coat, 'head')];
  return prowler(animal, [...antlers, ...extra], { scale: 0.58, strikes: 'slam' });
};

const owl = (form: number): Figure => {
  const coat = ['#8a6a48', '#b4bac4', '#d89048'][form]!;
  const light = ['#d8c098', '#f4f6f8', '#fff0c8'][form]!;
  // The six breast spots come from one index: the remainder by 3 picks the column, -8, 0 or 8, and
  // the whole part of at / 3 picks the row, 34 or 44.
  const parts: Parts = [
    ell([0, 0, 44], [19, 21, 27], coat),
    ell([11, 0, 41], [11, 15, 21], light),
    ...[0, 1, 2, 3, 4, 5].map((at) =>
      ell([21 - (at % 2), -8 + (at % 3) * 8, 34 + Math.floor(at / 3) * 10], [1.6, 2.4, 3], coat),
    ),
    ell([5, 0, 78], [18, 20, 17], coat, 'head'),
    ...[-1, 1].flatMap((side) => [
      ell([18, side * 8, 80], [5, 8, 8.4], light, 'head'),
      ball([22, side * 8, 80], 4.8, form === 2 ? '#ff7820' : '#f4c020', 'head'),
      ball([25.6, side * 8, 80], 2.6, '#140c08', 'head'),
      cone([2, side * 13, 90], 4.4, 15, coat, 'head', 5),
      ...[-3, 3].map((b) =>
        cap([5, side * 8 + b, 20], [10, side * 8 + b, 12], 1.9, '#e0b040', side < 0 ? 'legL' : 'legR'),
      ),
    ]),
    cone([23, 0, 74], 3, -9, '#3a2a1c', 'head', 5),
    ...wings([-2, 0, 62], 66, coat, form === 1 ? '#8c94a4' : light, 22),
    sheet(
      [
        [-14, -10, 26],
        [-14, 10, 26],
        [-30, 13, 8],
        [-30, -13, 8],
      ],
      coat,
      'tail',
    ),
  ];
  if (form === 2) parts.push(glow([4, 0, 84], 38, '#ffc860', 'head'));
  if (form === 1)
    parts.push(
      sheet(
        [
          [14, -4, 64],
          [14, 4, 64],
          [20, 5, 48],
          [20, -5, 48],
        ],
        '#e8eaee',
        'head',
      ),
    );
  // The wings are fixed at height 62, and the poses turn the wing groups about shoulder[2], which
  // is also 62. Change both together, or the wings turn about a point away from their root.
  return { parts, walks: 'fly', hip: [0, 0, 24], shoulder: [0, 14, 62], neck: [0, 0, 66], strikes: 'slam', scale: 0.6 };
};

const oak = (form: number): Figure => {
  const trunk = [bark, '#8a6a4c', '#5c5a44'][form]!;
  const crowns = [
    [leaf, '#64a044'],
    ['#d8902c', '#c05428'],
    ['#2e6a38', '#8cb850'],
  ][form]!;
  const parts: Parts = [
    cone([0, 0, 8], 19, 62, trunk, 'body', 10, 14),
    ...[-1, 1].flatMap((side) => [
      cap([2, side * 10, 22], [8, side * 16, 4], 8, trunk, side < 0 ? 'legL' : 'legR'),
      cap([10, side * 16, 4], [21, side * 19, 2], 4, trunk, side < 0 ? 'legL' : 'legR'),
      cap([2, side * 14, 62], [10, side * 38, 50], 6, trunk, side < 0 ? 'armL' : 'armR'),
      cap([10, side * 38, 50], [28, side * 37, 28], 5, trunk, side < 0 ? 'armL' : 'armR'),
      ...[-5, 0, 5].map((b) =>
        cap([28, side * 37, 28], [37, side * 37 + b, 19], 1.9, trunk, side < 0 ? 'armL' : 'armR'),
      ),
    ]),
    ...eyes(16, 6, 58, 3.4, form === 1 ? '#ffe060' : '#b8f080'),
    box([17, 0, 44], [4, 13, 4], '#1e140c', 'head'),
    cone([15, 0, 47], 3.4, 8, trunk, 'head', 5),
  ];
  for (let at = 0; at < 12; at++) {
    // Odd balls go out to 27 in the second colour and even ones to 18 in the first, so the crown
    // has an outer and an inner ring. The factor 1.25 makes it wider than it is deep.
    const angle = (at / 12) * 2 * Math.PI;
    const out = at % 2 ? 27 : 18;
    parts.push(
      ball(
        [Math.cos(angle) * out - 3, Math.sin(angle) * out * 1.25, 84 + ((at * 7) % 17)],
        15,
        crowns[at % 2]!,
        'head',
      ),
    );
  }
  parts.push(ball([-2, 0, 108], 17, crowns[1]!, 'head'));
  if (form === 1)
    parts.push(
      ...[0, 1, 2].map((at) =>
        cone([0, 0, 22 + at * 11], 18.5 - at * 1.3, 2.4, '#e8c880', 'body', 10, 18.3 - at * 1.3),
      ),
    );
  if (form === 2) {
    // The saplings carry the group legL, but a figure that treads gets no leg joint in any
    // movement, so they go only with the figure as a whole.
    for (const [a, b] of [
      [-34, -26],
      [-38, 14],
      [-22, 38],
    ])
      parts.push(
        cap([a!, b!, 2], [a!, b!, 44], 5, '#e8e4d8', 'legL'),
        ball([a!, b!, 56], 16, '#8cb850', 'legL'),
        ball([a! + 4, b!, 70], 11, '#a8d068', 'legL'),
      );
  }
  if (form === 0) parts.push(...[-1, 1].map((side) => ball([20, side * 20, 78], 3.4, '#b08038', 'head')));
  // Both arms begin 14 to the side and 62 up, which is the point given as shoulder. Turned about
  // another point, they would come away from the trunk.
  return {
    parts,
    walks: 'tread',
    hip: [0, 0, 22],
    shoulder: [0, 14, 62],
    neck: [0, 0, 68],
    strikes: 'swing',
    scale: 0.66,
  };
};

export const thicket = { boletus, hedgehog, lynx, woodwife, elk, owl, oak };
