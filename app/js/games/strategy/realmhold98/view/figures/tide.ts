/*
 * Builds seven sea figures out of simple coloured solids and sheets, each in three variants chosen
 * by a form of 0, 1 or 2. A builder picks its colours from three-entry tables by form, lists the
 * common parts, adds the parts of that variant and returns them with pivot points, movement styles
 * and a scale. Group tags such as 'legL', 'armR' or 'head' on the parts say what belongs together.
 * The diver hands a finished person to walker, while the hippocamp takes a person apart and seats
 * the upper half on its own body through movedUp and asRider.
 */
import {
  ball,
  box,
  cap,
  cloak,
  cone,
  ell,
  type Figure,
  glow,
  hats,
  hold,
  type Parts,
  person,
  sheet,
  walker,
  wings,
} from './kit.ts';

const teal = '#2f98a8';
const deep = '#245878';
const coral = '#f07860';
const pearl = '#f4ecec';
const sand = '#dcc48c';
const shellPink = '#e8a890';

/**
 * The form must be 0, 1 or 2: the exclamation marks after the colour lookups only quiet the type
 * checker, so another number would put undefined into the parts as a colour.
 */
const crab = (form: number): Figure => {
  const shell = ['#d8583c', '#c88858', '#3c78a8'][form]!;
  // Side is -1 or 1 and mirrors the claw across the middle axis. Big scales the pincer pieces but
  // neither their positions nor the arm, so form 2 gets a claw of 1.8 and one of 0.7 at the same
  // distance from the body.
  const claw = (side: number, big = 1): Parts => {
    const group = side < 0 ? 'armL' : 'armR';
    return [
      cap([12, side * 18, 22], [24, side * 27, 30], 4, shell, group),
      ell([33, side * 26, 36], [12 * big, 8 * big, 9 * big], shell, group),
      cone([40, side * 29, 40], 4 * big, 13 * big, shell, group, 5),
      cone([42, side * 22, 36], 3 * big, 12 * big, pearl, group, 5),
    ];
  };
  // The three legs of a side alternate between the two groups, and the other side starts with the
  // opposite one. So legL holds the outer two legs on the negative side and the middle one on the
  // positive side, and legR the other three, which leaves each group with feet on both sides.
  const parts: Parts = [
    ...[-1, 1].flatMap((side) =>
      [-12, -3, 7].flatMap((a, at) => [
        cap([a, side * 16, 18], [a, side * 30, 22], 2.7, shell, at % 2 === (side < 0 ? 0 : 1) ? 'legL' : 'legR'),
        cap([a, side * 30, 22], [a + 2, side * 36, 3], 2.2, shell, at % 2 === (side < 0 ? 0 : 1) ? 'legL' : 'legR'),
      ]),
    ),
    ell([0, 0, 21], [18, 24, 12], shell),
    ell([8, 0, 17], [12, 18, 8], sand),
    ...[-1, 1].flatMap((side) => [
      cap([13, side * 7, 29], [16, side * 8, 41], 1.8, shell, 'head'),
      ball([17, side * 8, 44], 4.2, pearl, 'head'),
      ball([20.5, side * 8, 44], 2, '#141018', 'head'),
    ]),
    ...claw(-1, form === 2 ? 1.8 : 1),
    ...claw(1, form === 2 ? 0.7 : 1),
  ];
  if (form === 1) {
    const spiral = [
      ell([-14, 0, 36], [23, 22, 22], '#e8c8a0'),
      ell([-25, 0, 50], [16, 15, 15], '#b87850'),
      ell([-33, 0, 62], [10, 10, 11], '#e8c8a0'),
      cone([-37, 0, 68], 6, 13, '#b87850', 'body', 7),
    ];
    parts.push(...spiral, box([4, 10, 40], [3, 8, 11], '#7a4c30'), ball([6, 12, 39], 1.4, '#f0c040'));
  }
  if (form === 0)
    parts.push(
      cone([0, 0, 31], 9, 4, '#c8b060', 'head', 10, 9),
      cap([-2, 0, 33], [-5, 0, 58], 1.2, '#7a5432'),
      sheet(
        [
          [-5, 0, 58],
          [-24, 0, 53],
          [-5, 0, 47],
        ],
        teal,
      ),
    );
  // The hip height of 18 is where the leg caps start, and the shoulder is the very point where the
  // claw arm of side 1 starts. Move these together with the parts, or the pivots no longer sit on
  // the joints.
  return {
    parts,
    walks: 'creep',
    hip: [0, 0, 18],
    shoulder: [12, 18, 22],
    neck: [10, 0, 26],
    strikes: 'slam',
    scale: 0.64,
  };
};

const diver = (form: number): Figure => {
  const who = person({
    coat: [teal, '#e8e0ec', '#b07848'][form]!,
    legs: ['#2a6a78', '#b8a8d0', deep][form]!,
    boots: sand,
    skin: '#c88c64',
    hair: ['#1c2c3c', '#2a1a2c', '#a04828'][form]!,
    sleeves: '#c88c64',
    gloves: '#c88c64',
    w: 0.92,
    belt: coral,
  });
  // Only the mask of form 0 uses these; the other two forms return before it is built.
  const [a, b, z] = who.head;
  if (form === 1) {
    // Five triangles fan out from one shared corner at [30, -18, 30]. The middle one reaches 62
    // and the outermost only 52, which rounds the rim. For -1 the remainder is -1, which still
    // counts as true, so both odd ribs turn pink and the other three stay pearl.
    const shell = [-2, -1, 0, 1, 2].map((at) =>
      sheet(
        [
          [30, -18, 30],
          [32 - Math.abs(at), -18 + at * 9, 62 - Math.abs(at) * 5],
          [32 - Math.abs(at), -10 + at * 9, 60 - Math.abs(at) * 5],
        ],
        at % 2 ? shellPink : pearl,
        'armL',
      ),
    );
    return walker(
      who,
      [
        ...hats.wreath(who, pearl, '#c8d8f0'),
        ...shell,
        ball([21, 18, 50], 7.5, '#ffffff', 'armR'),
        glow([21, 18, 50], 15, '#d8e8ff', 'armR'),
      ],
      { scale: 0.55 },
    );
  }
  if (form === 2) {
    const net: Parts = [];
    // Each pass adds one strand in each of two crossing directions, so five passes give a mesh of
    // ten. All of it is tagged armR, as are the floats, so the net stays in one piece with the
    // arm.
    for (let at = 0; at < 5; at++)
      net.push(
        cap([16 + at * 7, 10, 62 - at * 4], [24 + at * 7, 32, 42 - at * 6], 0.9, '#f0e4c0', 'armR'),
        cap([16, 10 + at * 5, 62 - at * 5], [48, 12 + at * 5, 44 - at * 5], 0.9, '#f0e4c0', 'armR'),
      );
    return walker(
      who,
      [
        ...hats.wide(who, sand, coral),
        ...net,
        ...[0, 1, 2].map((at) => ball([24 + at * 11, 31, 38 - at * 7], 3, '#f08040', 'armR')),
      ],
      { scale: 0.55 },
    );
  }
  const mask: Parts = [
    ell([a + 10, b, z + 2], [4, 10, 6], '#a8e8f8', 'head'),
    cap([a + 2, b + 12, z], [a - 2, b + 13, z + 22], 1.8, coral, 'head'),
  ];
  // Mask and trident are placed from the person's own head and hand, unlike the shell and net
  // above, whose fixed coordinates have to be adjusted by hand if the person's build changes.
  return walker(who, [...mask, ...hold.trident(who.hand)], { strikes: 'thrust', scale: 0.55 });
};

const pelican = (form: number): Figure => {
  const coat = ['#f0ece4', '#4c5c78', '#e8d8b0'][form]!;
  const edge = ['#4c4448', '#c8d8f0', '#8a4c30'][form]!;
  const parts: Parts = [
    ell([0, 0, 36], [22, 16, 16], coat),
    cap([16, 0, 44], [22, 0, 62], 6, coat, 'head'),
    ell([25, 0, 69], [11, 9.5, 9.5], coat, 'head'),
    cap([33, 0, 68], [60, 0, 60], 3, '#f0a838', 'head'),
    ell([44, 0, 57], [14, 5.4, 9], '#f4c070', 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([31, side * 7.5, 72], 2.1, '#141018', 'head'),
      cap([-2, side * 6, 24], [2, side * 6, 12], 2, '#f0a838', side < 0 ? 'legL' : 'legR'),
    ]),
    ...wings([0, 0, 44], 62, coat, edge, 20),
    sheet(
      [
        [-18, -7, 38],
        [-18, 7, 38],
        [-36, 10, 34],
        [-36, -10, 34],
      ],
      edge,
      'tail',
    ),
  ];
  // The crest cones step back by 5 and grow from 15 to 18 and 21. The six points of the yellow
  // sheet run down one edge of the bolt and back up the other, so their order matters: swapping
  // two would make the outline cross itself.
  if (form === 1)
    parts.push(
      ...[0, 1, 2].map((at) => cone([20 - at * 5, 0, 76], 2.6, 15 + at * 3, '#c8d8f0', 'head', 4)),
      sheet(
        [
          [30, 18, 30],
          [40, 22, 18],
          [34, 22, 18],
          [42, 26, 2],
          [28, 21, 14],
          [34, 20, 15],
        ],
        '#fff080',
        'tail',
      ),
      glow([30, 8, 60], 12, '#a0c8ff', 'head'),
    );
  if (form === 2)
    parts.push(
      ell([23, 0, 78], [9, 10, 5], '#3c5a98', 'head'),
      box([32, 0, 77], [7, 9, 2], '#20304c', 'head'),
      ell([2, 14, 30], [12, 5, 10], '#8a5c34'),
      ball([46, 0, 50], 7, '#8c8c94', 'head'),
    );
  return {
    parts,
    walks: 'fly',
    hip: [0, 0, 24],
    shoulder: [0, 12, 44],
    neck: [14, 0, 46],
    strikes: 'bite',
    shoots: 'aim',
    scale: 0.56,
  };
};

const songmaid = (form: number): Figure => {
  const tail = [teal, '#f0a040', '#6a60b8'][form]!;
  const hair = ['#e8c050', '#e05838', '#c8d0f0'][form]!;
  // The first four caps share their end points, so the body runs unbroken from the ground up to
  // the waist. Just the rearmost piece and the two fins are tagged 'tail'; the rest of the fish
  // body stays apart from that group.
  const parts: Parts = [
    cap([-26, 0, 10], [-10, 0, 8], 7, tail, 'tail'),
    cap([-10, 0, 8], [6, 0, 16], 11, tail),
    cap([6, 0, 16], [2, 0, 34], 10.5, tail),
    sheet(
      [
        [-28, 0, 12],
        [-44, -15, 24],
        [-38, 0, 18],
        [-44, 15, 24],
      ],
      tail,
      'tail',
    ),
    sheet(
      [
        [-28, 0, 12],
        [-46, -8, 8],
        [-46, 8, 8],
      ],
      ['#78d8d0', '#ffe080', '#a8a0f0'][form]!,
      'tail',
    ),
    ell([2, 0, 48], [9, 11.5, 13], '#e8b890'),
    ell([8, -5, 51], [4, 5, 4.4], coral),
    ell([8, 5, 51], [4, 5, 4.4], coral),
    ell([-6, 0, 66], [12, 14, 20], hair, 'head'),
    ball([4, 0, 72], 11.5, '#e8b890', 'head'),
    ell([0, 0, 78], [11.6, 12.4, 9], hair, 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([14, side * 4.4, 73], 1.9, '#1c2c4c', 'head'),
      cap([2, side * 11, 56], [13, side * 17, 46], 3.6, '#e8b890', side < 0 ? 'armL' : 'armR'),
    ]),
    ell([14.6, 0, 66], [1.6, 2.4, 2], '#a03048', 'head'),
  ];
  if (form === 0)
    parts.push(
      ...[0, 1, 2, 3].map((at) => cap([19, -10 + at * 3, 36], [22, -14 + at * 4, 60], 0.7, '#fff0c0', 'armR')),
      cap([18, -12, 35], [18, 3, 35], 2.4, '#c89040', 'armR'),
      cap([18, -12, 35], [23, -17, 62], 2.2, '#c89040', 'armR'),
      cap([18, 3, 35], [23, 3, 60], 2.2, '#c89040', 'armR'),
    );
  // The five discs stand 1.25 radians apart, close to a fifth of a full turn, so they go once
  // round the rim. The wreath gets a bare head position and radius, since there is no person here
  // to pass.
  if (form === 1)
    parts.push(
      ell([18, 18, 50], [4, 11, 11], '#f4e0c0', 'armR'),
      ...[0, 1, 2, 3, 4].map((at) =>
        ball([18, 18 + Math.cos(at * 1.25) * 11, 50 + Math.sin(at * 1.25) * 11], 2.4, '#f0c040', 'armR'),
      ),
      ...hats.wreath({ head: [3, 0, 74], r: 11 }, '#f06890', '#ffe080'),
    );
  if (form === 2)
    parts.push(
      cone([10, 0, 90], 7, 2, '#f4f0c0', 'head', 8, 7),
      ell([20, 17, 52], [12, 9, 9], '#f4e4d8', 'armR'),
      ell([30, 17, 54], [3, 6, 6], '#c87888', 'armR'),
      ...[0, 1, 2].map((at) => ball([42 + at * 8, 17, 60 + at * 8], 3.4 - at * 0.6, '#c8c0ff', 'armR')),
    );
  return {
    parts,
    walks: 'creep',
    hip: [0, 0, 20],
    shoulder: [2, 12, 56],
    neck: [2, 0, 60],
    strikes: 'swing',
    shoots: 'throw',
    scale: 0.62,
  };
};

/**
 * Six caps form one curve, because the end of each equals the start of the next: the conditions
 * use at > 1 for the end and at > 2 for the start to allow for that shift by one. The heights run
 * 32, 29, 26, 29, 32, 35, 38 while the radius shrinks from 10 to 3.5. Changing one formula without
 * the other tears the tail open.
 */
const fishTail = (coat: string, fin: string): Parts => [
  ...Array.from({ length: 6 }, (_, at) =>
    cap(
      [-24 - at * 6, 0, 32 - at * 3 + (at > 2 ? (at - 2) * 6 : 0)],
      [-30 - at * 6, 0, 29 - at * 3 + (at > 1 ? (at - 1) * 6 : 0)],
      10 - at * 1.3,
      coat,
      'tail',
    ),
  ),
  sheet(
    [
      [-58, 0, 36],
      [-76, -15, 54],
      [-66, 0, 42],
      [-76, 15, 54],
    ],
    fin,
    'tail',
  ),
];
/**
 * There is just a front pair, tagged leg1 and leg2 like the turtle's front legs; the fish tail
 * takes the place of the hind ones.
 */
const fishLegs = (coat: string, fin: string): Parts => [
  ...[-1, 1].flatMap((side) => [
    cap([20, side * 9, 34], [30, side * 10, 22], 5, coat, side < 0 ? 'leg1' : 'leg2'),
    cap([30, side * 10, 22], [24, side * 10, 6], 3.8, coat, side < 0 ? 'leg1' : 'leg2'),
    sheet(
      [
        [24, side * 10, 8],
        [35, side * 16, 1],
        [20, side * 15, 1],
      ],
      fin,
      side < 0 ? 'leg1' : 'leg2',
    ),
  ]),
];

const hippocamp = (form: number): Figure => {
  const coat = ['#58b0a8', '#e8f0f4', '#2c3c68'][form]!;
  const fin = [coral, '#68b8e8', '#50e0d0'][form]!;
  const who = person({ coat: [sand, deep, '#38305c'][form]!, skin: '#c88c64', hair: '#1c2c3c', w: 0.95 });
  // Drops the person's legs, as the rider gets bent ones further down. The last entry of a part is
  // not always its group, since a cone can carry more values after it, so the group's own slot is
  // checked too: 5 for a cap or cone, 4 for the others. A 'poly' is judged by its last entry
  // alone.
  const upper = who.parts.filter(
    (part) =>
      !String(part.at(-1)).startsWith('leg') &&
      !(part[0] !== 'poly' && String(part[part[0] === 'cap' || part[0] === 'cone' ? 5 : 4]).startsWith('leg')),
  );
  const parts: Parts = [
    ell([10, 0, 42], [20, 15, 17], coat),
    ell([-12, 0, 36], [18, 13, 14], coat),
    ...fishTail(coat, fin),
    ...fishLegs(coat, fin),
    cap([22, 0, 52], [36, 0, 78], 8.5, coat, 'head'),
    ell([42, 0, 82], [11, 8, 8.4], coat, 'head'),
    ell([53, 0, 76], [9, 5, 5], coat, 'head'),
    ...[-1, 1].map((side) => ball([47, side * 7, 86], 2, form === 2 ? '#a0ffe8' : '#141018', 'head')),
    sheet(
      [
        [36, 0, 94],
        [24, 0, 98],
        [12, 0, 72],
        [20, 0, 56],
        [30, 0, 72],
      ],
      fin,
      'head',
    ),
    sheet(
      [
        [-4, 0, 52],
        [-20, 0, 62],
        [-24, 0, 42],
      ],
      fin,
    ),
  ];
  const seated = upper.map((part) => part);
  const rider: Parts = movedUp(seated, [-2, 0, 12]);
  // The grip is a fixed point, not taken from the person's hand, so it has to follow by hand if
  // the rider is seated higher or lower.
  const arm =
    form === 1
      ? hold.spear([15, 18, 55], 104, pearl)
      : form === 2
        ? hold.sword([15, 18, 55], 46, '#70e8d8', '#38305c')
        : hold.trident([15, 18, 55]);
  // The 12 repeats the lift given to the rider, so the hat lands on the raised head; change both
  // together.
  const hat = { head: [0, 0, who.head[2] + 12] as const, r: who.r };
  const top =
    form === 1
      ? hats.plume(hat, '#68b8e8', pearl)
      : form === 2
        ? hats.closed(hat, '#38305c', '#50e0d0')
        : hats.crown(hat, shellPink, coral);
  // The hat goes through asRider so that its head parts leave the group of the mount's neck and
  // head. The two dark caps are the rider's legs, spread from the seat down over the flanks in
  // place of those filtered out.
  parts.push(
    ...rider,
    ...asRider(top),
    ...arm,
    ...[-1, 1].map((side) => cap([0, side * 10, 52], [9, side * 17, 32], 5, '#4a3c34')),
  );
  if (form === 1)
    parts.push(
      ...[0, 1, 2, 3, 4, 5].map((at) => ell([-30 + at * 14, (at % 2 ? 1 : -1) * 14, 5], [12, 6, 6], '#ffffff')),
    );
  if (form === 2)
    parts.push(
      ...[0, 1, 2, 3, 4].map((at) => ball([22 - at * 11, 14 - (at % 2) * 3, 42 - at], 2.4, '#50e0d0')),
      ...cloak('#38305c', { low: 30, top: 80 }),
    );
  return {
    parts,
    walks: 'beast',
    hip: [0, 0, 34],
    shoulder: [0, 15, 78],
    neck: [18, 0, 50],
    strikes: 'thrust',
    scale: 0.56,
  };
};
/**
 * Returns shifted copies and leaves the given parts as they were. A cap has two end points, so its
 * slot 2 moves as well. Parts tagged 'head' become 'rider', because on the hippocamp 'head'
 * already means the mount's own; other tags stay.
 */
function movedUp(parts: Parts, by: readonly [number, number, number]): Parts {
  return parts.map((part) => {
    const copy = [...part] as unknown[];
    const shift = (at: readonly number[]) => at.map((value, axis) => value + by[axis]!);
    copy[1] = shift(part[1] as readonly number[]);
    if (part[0] === 'cap') copy[2] = shift(part[2]);
    // The same slot rule as in the leg filter of hippocamp; if the layout of a part changes, both
    // places must follow.
    const group = part[0] === 'cap' || part[0] === 'cone' ? 5 : 4;
    if (copy[group] === 'head') copy[group] = 'rider';
    return copy as unknown as Parts[number];
  });
}
/**
 * A shift by zero, used for the change of tag alone: the hat was already placed at the raised
 * height, and a second lift would leave it floating.
 */
const asRider = (parts: Parts): Parts => movedUp(parts, [0, 0, 0]);

const turtle = (form: number): Figure => {
  const skin = '#7a9c5c';
  const shell = ['#8a6a44', '#5c6470', '#b86c60'][form]!;
  // The leg table mixes numbers with group names, so its entries have the type string or number;
  // Number() and String() narrow them again without changing a value.
  const parts: Parts = [
    ell([-4, 0, 36], [44, 34, 24], shell),
    ell([-4, 0, 24], [46, 36, 11], '#c8b078'),
    ...[
      [28, -1, 'leg1'],
      [28, 1, 'leg2'],
      [-34, -1, 'leg3'],
      [-34, 1, 'leg4'],
    ].flatMap(([a, side, group]) => [
      cap([Number(a), Number(side) * 24, 20], [Number(a) + 5, Number(side) * 31, 7], 9, skin, String(group)),
      ell([Number(a) + 9, Number(side) * 31, 4], [10, 8, 4.4], skin, String(group)),
    ]),
    cap([36, 0, 26], [54, 0, 36], 9, skin, 'head'),
    ell([62, 0, 40], [14, 11.5, 11], skin, 'head'),
    ell([72, 0, 35], [7, 8, 5], '#a8b878', 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([68, side * 8.6, 45], 2.8, '#f4f0d8', 'head'),
      ball([70.4, side * 9, 45], 1.7, '#141018', 'head'),
    ]),
    cone([-48, 0, 22], 5, -8, skin, 'tail', 5),
  ];
  // Five palm leaves start at the top of the trunk, 1.26 radians apart, about a fifth of a turn.
  // Each has its tip 22 out and drooping to 85, and a second corner 0.4 radians further round, 14
  // out and at 95, which gives the leaf its width.
  if (form === 0)
    parts.push(
      ell([-6, 0, 58], [30, 24, 7], '#7cae50'),
      cap([-18, 8, 62], [-21, 6, 92], 3, '#8a6a44'),
      ...[0, 1, 2, 3, 4].map((at) =>
        sheet(
          [
            [-21, 6, 93],
            [-21 + Math.cos(at * 1.26) * 22, 6 + Math.sin(at * 1.26) * 22, 85],
            [-21 + Math.cos(at * 1.26 + 0.4) * 14, 6 + Math.sin(at * 1.26 + 0.4) * 14, 95],
          ],
          '#4ea048',
        ),
      ),
      box([8, -3, 70], [16, 15, 14], '#f0e4cc'),
      cone([8, -3, 77], 14, 11, coral, 'body', 4),
      box([16.5, -3, 67], [1, 5, 8], '#5a3c28'),
    );
  if (form === 1)
    parts.push(
      box([-6, 0, 62], [36, 30, 9], '#8a5c38'),
      ...[-10, 10].flatMap((b) => [
        cap([-16, b, 70], [24, b, 77], 6, '#3c4048', 'body'),
        cone([25, b, 77], 7, 1, '#120e10', 'body', 9, 7),
      ]),
      cap([-22, 0, 66], [-22, 0, 106], 1.7, '#7a5432'),
      sheet(
        [
          [-22, 0, 106],
          [-48, 0, 100],
          [-22, 0, 90],
        ],
        coral,
      ),
    );
  if (form === 2) {
    for (let at = 0; at < 12; at++) {
      // Remainders scatter the twelve corals without chance, so the figure looks the same on every
      // build. For at = 3, 57 % 56 gives a = -31 and 39 % 45 gives b = 17. Here a stays within -32
      // to 23 and b within -22 to 22.
      const [a, b] = [-32 + ((at * 19) % 56), -22 + ((at * 13) % 45)];
      // The foot sinks by 0.3 for each step away from the middle, following the curve of the
      // shell: at b = 17 it starts at 48.9 instead of 54. The upper end leans outward by the
      // factor 1.15, and the ball sits 2 above it in the same colour.
      parts.push(
        cap(
          [a, b, 54 - Math.abs(b) * 0.3],
          [a + 2, b * 1.15, 70 + ((at * 5) % 14)],
          3.2,
          [coral, '#f0c860', '#b868c0', '#60c0b8'][at % 4]!,
        ),
        ball([a + 2, b * 1.15, 72 + ((at * 5) % 14)], 4.4, [coral, '#f0c860', '#b868c0', '#60c0b8'][at % 4]!),
      );
    }
  }
  return {
    parts,
    walks: 'beast',
    hip: [0, 0, 22],
    shoulder: [20, 20, 24],
    neck: [38, 0, 28],
    strikes: 'bite',
    shoots: 'aim',
    scale: 0.62,
  };
};

const kraken = (form: number): Figure => {
  const skin = ['#c8546c', '#3c3450', '#2c6878'][form]!;
  const light = ['#f8b0a0', '#9080c0', '#70e8d0'][form]!;
  const parts: Parts = [];
  // Eight arms share four groups, so arms 0 and 4, which point in opposite directions, carry the
  // same tag. The added 0.35 turns the ring so that no arm points straight ahead.
  for (let arm = 0; arm < 8; arm++) {
    const angle = (arm / 8) * 2 * Math.PI + 0.35;
    const group = ['legL', 'legR', 'armL', 'armR'][arm % 4]!;
    let [a, b, z] = [Math.cos(angle) * 14, Math.sin(angle) * 16, 26];
    for (let joint = 0; joint < 5; joint++) {
      // The first two joints drop by 8 and the rest climb by 6, 10 or 14 depending on the arm. Arm
      // 0 thus runs through heights 26, 18, 10, 16, 22 and 28. The floor of 4 below does not come
      // into play with these numbers; it matters once the start is lower or the drop steeper.
      const lift = joint < 2 ? -8 : 6 + (arm % 3) * 4;
      const next: [number, number, number] = [
        a + Math.cos(angle + joint * 0.12) * 10,
        b + Math.sin(angle + joint * 0.12) * 12,
        Math.max(4, z + lift),
      ];
      parts.push(cap([a, b, z], next, 7.6 - joint * 1.15, skin, group));
      if (joint > 0) parts.push(ball([next[0], next[1], next[2] - 3], 2.6 - joint * 0.3, light, group));
      // This has to come last in the loop: the cap above still needs the old point as its start,
      // and the next one continues from here.
      [a, b, z] = next;
    }
  }
  parts.push(
    ell([0, 0, 38], [22, 23, 17], skin, 'head'),
    ell([-7, 0, 70], [23, 24, 35], skin, 'head'),
    ...[-1, 1].flatMap((side) => [
      ell([19, side * 12, 46], [6, 7.4, 8], '#f8e870', 'head'),
      ell([24, side * 12, 46], [2.2, 2.4, 6], '#180c18', 'head'),
      sheet(
        [
          [-12, side * 20, 84],
          [-22, side * 44, 74],
          [-16, side * 22, 62],
        ],
        light,
        'head',
      ),
    ]),
    ...[0, 1, 2, 3].map((at) => ell([12 - at * 2, -9 + at * 6, 78 + (at % 2) * 9], [3, 4, 4.4], light, 'head')),
  );
  // The seven dark blobs are scattered by remainders like the turtle's corals, so their places are
  // fixed. They carry the tag 'tail', which nothing else on this figure uses.
  if (form === 1)
    parts.push(
      ...Array.from({ length: 7 }, (_, at) =>
        ball([-30 + ((at * 23) % 60), -34 + ((at * 31) % 70), 5 + ((at * 7) % 9)], 9, '#1c1828', 'tail'),
      ),
    );
  if (form === 2)
    parts.push(
      ...hats.crown({ head: [-8, 0, 94], r: 17 }, '#f0d070', coral),
      glow([6, 0, 60], 40, '#50e0d0', 'head'),
      cap([18, 0, 92], [34, 0, 108], 1.8, light, 'head'),
      ball([36, 0, 110], 5.4, '#ffffd0', 'head'),
      glow([36, 0, 110], 20, '#f0ffb0', 'head'),
    );
  // Hip and shoulder share the height of 26 at which all eight arms leave the body, since the arms
  // are divided among leg and arm groups.
  return {
    parts,
    walks: 'creep',
    hip: [0, 0, 26],
    shoulder: [0, 14, 26],
    neck: [0, 0, 34],
    strikes: 'slam',
    scale: 0.66,
  };
};

export const tide = { crab, diver, pelican, songmaid, hippocamp, turtle, kraken };
