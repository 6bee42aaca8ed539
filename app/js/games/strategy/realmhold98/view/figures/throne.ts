/*
 * Builds seven figures from coloured solids, with three forms of each chosen by a number from 0 to
 * 2. Page, quill, mirrorman and clockmaid dress a body from person and pass it to walker with hats
 * and held things; the knight sets such a body on a horse through rides; chandelier and mantle
 * have no body and list their solids, joint points and gait themselves. Hats and weapons mostly
 * take their place from who.head, who.hand and who.left, while many other props have fixed
 * coordinates that suit the proportions given to person. Group names such as armL, head, wheel and
 * tail tie a piece to the joint that the poses move.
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
  guards,
  hats,
  hold,
  horse,
  type Parts,
  person,
  rides,
  sheet,
  walker,
} from './kit.ts';

const violet = '#7a4ca8';
const gold = '#e0b850';
const white = '#f0ecf4';
const night = '#2c2444';
const silver = '#c8d0e0';
const rose = '#c84870';

const page = (form: number): Figure => {
  const who = person({
    coat: [violet, rose, '#3c3858'][form]!,
    legs: white,
    boots: night,
    sleeves: ['#9a70c8', gold, '#3c3858'][form]!,
    gloves: white,
    hair: form ? undefined : '#e0b060',
    w: 0.9,
    h: form === 0 ? 0.88 : 1,
  });
  // The ruff is placed from the height and the radius of the head, so it also fits form 0, which
  // is shorter.
  const ruff = cone([1, 0, who.head[2] - who.r - 3], 13, 4, white, 'head', 14, 13);
  if (form === 1) {
    const trumpet: Parts = [
      cap([22, 12, 72], [62, 12, 80], 2.2, gold, 'armR'),
      cone([66, 12, 80], 3, 1, gold, 'armR', 9, 3),
      ell([66, 12, 81], [3, 9, 9], gold, 'armR'),
      sheet(
        [
          [30, 12, 72],
          [54, 12, 77],
          [52, 12, 54],
          [42, 12, 60],
          [30, 12, 50],
        ],
        violet,
        'armR',
      ),
    ];
    return walker(who, [ruff, ...hats.beret(who, violet, gold), ...trumpet], { scale: 0.54 });
  }
  if (form === 2) {
    const tray: Parts = [
      ell([24, 18, 50], [17, 17, 2], silver, 'armR'),
      ell([24, 18, 56], [11, 11, 9], white, 'armR'),
      ball([24, 18, 66], 2.4, gold, 'armR'),
    ];
    return walker(
      who,
      [
        ruff,
        ...hats.wig(who, white),
        ...tray,
        cap([17, -18, 43], [52, -18, 50], 1.6, silver, 'armL'),
        box([-8, 0, 36], [4, 22, 34], '#3c3858'),
      ],
      { scale: 0.55 },
    );
  }
  return walker(who, [ruff, ...hats.plume(who, rose, white), ...hold.sword(who.hand, 34, silver, gold)], {
    scale: 0.56,
  });
};

const quill = (form: number): Figure => {
  const coat = ['#54608c', '#2c2c34', '#8c3c48'][form]!;
  const who = person({ coat, robe: coat, skin: '#ecd0b0', w: 0.92, hair: form === 0 ? '#6a5040' : undefined });
  const [a, b, z] = who.head;
  const glasses = [-1, 1].flatMap((side) => [ell([a + 11.5, b + side * 4.6, z + 1], [1.4, 4, 4], '#c8e8f8', 'head')]);
  // The lines of writing stand at 22, in front of the sheet at 20, and go up in steps of 5 from 38
  // to 53. Forms 0 and 2 share this paper; form 1 brings a sheet of its own.
  const paper: Parts = [
    box([20, -18, 46], [3, 20, 26], white, 'armL'),
    ...[0, 1, 2, 3].map((at) => box([22, -18, 38 + at * 5], [1, 14, 1.2], night, 'armL')),
  ];
  if (form === 1) {
    const shears: Parts = [
      cap([17, 18, 44], [48, 14, 66], 2.2, silver, 'armR'),
      cap([17, 18, 44], [48, 24, 54], 2.2, silver, 'armR'),
      ball([26, 18, 51], 2.6, gold, 'armR'),
    ];
    return walker(
      who,
      [
        ...hats.tall(who, '#1c1c24', rose),
        ...glasses,
        ...shears,
        sheet(
          [
            [24, -28, 58],
            [24, -8, 58],
            [26, -10, 32],
            [26, -26, 36],
          ],
          white,
          'armL',
        ),
        box([26.6, -18, 46], [1, 17, 4], '#101014', 'armL'),
      ],
      { shoots: 'throw', scale: 0.55 },
    );
  }
  if (form === 2) {
    const seal: Parts = [
      cone([20, 18, 34], 9, 9, gold, 'armR', 10, 7),
      cap([20, 18, 43], [20, 18, 58], 4, '#6a4030', 'armR'),
      ball([20, 18, 60], 5, '#6a4030', 'armR'),
      ell([20, 18, 33], [8, 8, 2], '#d02838', 'armR'),
    ];
    return walker(who, [...hats.wig(who, white), ...paper, ball([24, -18, 34], 4, '#d02838', 'armL'), ...seal], {
      shoots: 'throw',
      scale: 0.55,
    });
  }
  return walker(who, [...hats.beret(who, night, white), ...glasses, ...paper, ...hold.quill(who.hand)], {
    shoots: 'throw',
    scale: 0.55,
  });
};

const mirrorman = (form: number): Figure => {
  const who = person({
    coat: ['#6a5c9c', gold, '#90a8c0'][form]!,
    legs: night,
    sleeves: silver,
    w: 1.05,
    skin: form === 2 ? '#c8e0f0' : undefined,
    gloves: silver,
  });
  // Makes three layers, each further forward so that the one before does not hide it: the frame at
  // 0, the glass at 2.4 and the gleam at 4. The gleam is given in shares of the size, so it stays
  // within the glass: at 30 by 56 it reaches 10.8 to the left of the middle and 22.4 above it.
  const pane = (
    at: readonly [number, number, number],
    wide: number,
    high: number,
    frame: string,
    group = 'armL',
  ): Parts => [
    box([at[0], at[1], at[2]], [3, wide + 7, high + 7], frame, group),
    box([at[0] + 2.4, at[1], at[2]], [2, wide, high], '#b8e0f8', group),
    sheet(
      [
        [at[0] + 4, at[1] - wide * 0.36, at[2] + high * 0.4],
        [at[0] + 4, at[1] - wide * 0.1, at[2] + high * 0.4],
        [at[0] + 4, at[1] + wide * 0.3, at[2] - high * 0.36],
        [at[0] + 4, at[1] + wide * 0.06, at[2] - high * 0.36],
      ],
      '#ffffff',
      group,
    ),
  ];
  if (form === 1)
    return walker(
      who,
      [
        ...hats.closed(who, gold, white),
        ...pane([25, -14, 46], 30, 56, gold),
        ...hold.mace(who.hand, gold),
        glow([30, -14, 52], 18, '#c8f0ff', 'armL'),
      ],
      { scale: 0.56 },
    );
  // The second body is built afresh in pale colours, and its parts are then moved 17 back and 9 to
  // the side. They keep their group names, so both bodies go through a pose together.
  if (form === 2) {
    // There are two of him, and one is not quite there.
    const twin = person({
      coat: '#b8d8f0',
      legs: '#98b8d8',
      sleeves: '#d0e8f8',
      skin: '#e0f4ff',
      gloves: '#d0e8f8',
      boots: '#98b8d8',
      belt: '#d0e8f8',
    }).parts.map((part) => {
      // Copying leaves the part from the kit unchanged. Slot 1 holds a place, and a cap has its
      // second end in slot 2; moving slot 1 alone would stretch the cap between the two bodies. A
      // part with further points would need a case of its own here.
      const copy = [...part] as unknown[];
      const back = (at: readonly number[]) => [at[0]! - 17, at[1]! - 9, at[2]!];
      copy[1] = back(part[1] as readonly number[]);
      if (part[0] === 'cap') copy[2] = back(part[2]);
      return copy as unknown as Parts[number];
    });
    // The second sword is placed by hand: [0, -26, 43] is [17, -17, 43] with the same shift
    // applied, so it has to change when back does.
    return walker(
      who,
      [
        ...twin,
        ...hats.pot(who, silver, gold),
        ...hold.sword(who.hand, 42, '#d8f4ff', gold),
        ...hold.sword([0, -26, 43], 42, '#d8f4ff', white, 'armL'),
      ],
      { scale: 0.55 },
    );
  }
  return walker(
    who,
    [...hats.pot(who, silver, gold), ...pane([24, -16, 46], 26, 40, '#8a6a3c'), ...hold.mace(who.hand, silver)],
    { scale: 0.56 },
  );
};

const clockmaid = (form: number): Figure => {
  const dress = [rose, '#48a0a8', '#3c2c5c'][form]!;
  const light = ['#f4b8c8', '#c8f0ec', '#b090e0'][form]!;
  const who = person({
    coat: dress,
    robe: dress,
    skin: '#f8ece4',
    w: 0.82,
    gloves: white,
    sleeves: light,
    eyes: '#2c4c8c',
  });
  // Seven steps of 0.9 come to 6.3, close to a full turn of about 6.28, so the balls look evenly
  // spread round the skirt.
  const bell: Parts = [
    cone([0, 0, 5], 29, 34, dress, 'body', 14, 10),
    cone([0, 0, 5], 30, 5, light, 'body', 14, 29),
    ...[0, 1, 2, 3, 4, 5, 6].map((at) => ball([Math.cos(at * 0.9) * 25, Math.sin(at * 0.9) * 25, 14], 3, gold)),
  ];
  const [a, b, z] = who.head;
  // The wheel group is turned a little further in each picture of the walk, so the key winds as
  // she goes.
  const key: Parts = [
    cap([-12, 0, 58], [-24, 0, 58], 2.2, gold, 'wheel'),
    ell([-28, -6, 58], [2, 6, 5], gold, 'wheel'),
    ell([-28, 6, 58], [2, 6, 5], gold, 'wheel'),
  ];
  const cheeks = [-1, 1].map((side) => ball([a + 10, b + side * 7, z - 4], 2.4, '#f08098', 'head'));
  // Five blades spread from one point: the middle one reaches 24 forward and about 24 up, the
  // outer ones 12 and about 18. In JavaScript -1 % 2 is -1, which counts as true, so both odd
  // blades take the colour and the even ones stay white.
  const fan = (at: readonly [number, number, number], colour: string, group: string) =>
    [-2, -1, 0, 1, 2].map((leaf) =>
      sheet(
        [
          [at[0], at[1], at[2]],
          [at[0] + 12 + 6 * (2 - Math.abs(leaf)), at[1] + leaf * 8 - 4, at[2] + 24 - Math.abs(leaf) * 3],
          [at[0] + 12 + 6 * (2 - Math.abs(leaf)), at[1] + leaf * 8 + 4, at[2] + 24 - Math.abs(leaf) * 3],
        ],
        leaf % 2 ? colour : white,
        group,
      ),
    );
  const hair = form === 2 ? '#1c1428' : form === 1 ? '#f0ecf4' : '#e8c068';
  const tower: Parts = [
    ell([a - 3, b, z + 12], [11, 12, 13], hair, 'head'),
    ell([a - 4, b, z + 25], [8, 9, 10], hair, 'head'),
  ];
  // walks stands after the spread, so it replaces the gait that came from walker. With creep the
  // walk gives the legs and arms no swing; the whole figure bobs and turns slightly from side to
  // side.
  if (form === 1)
    return {
      ...walker(
        who,
        [
          ...bell,
          ...key,
          ...cheeks,
          ...tower,
          ball([a, b, z + 36], 4, rose, 'head'),
          ...fan([18, 18, 42], '#48a0a8', 'armR'),
          ...fan([18, -18, 42], '#48a0a8', 'armL'),
        ],
        { scale: 0.55 },
      ),
      walks: 'creep',
    };
  if (form === 2)
    return {
      ...walker(
        who,
        [
          ...bell,
          ...key,
          ...cheeks,
          ...tower,
          box([a + 11, b, z + 2], [2, 19, 6], gold, 'head'),
          ...hold.sword(who.hand, 46, '#e0d0ff', gold),
          ...[0, 1, 2].map((at) =>
            sheet(
              [
                [-6, 12 - at * 12, 60],
                [-30, 20 - at * 20, 52 + at * 5],
                [-27, 15 - at * 15, 42 + at * 4],
              ],
              light,
              'tail',
            ),
          ),
        ],
        { scale: 0.55 },
      ),
      walks: 'creep',
    };
  return {
    ...walker(who, [...bell, ...key, ...cheeks, ...tower, ...fan([18, 18, 42], rose, 'armR')], { scale: 0.55 }),
    walks: 'creep',
  };
};

const knight = (form: number): Figure => {
  const cloth = [violet, '#b83048', '#3c4458'][form]!;
  const mount = horse([white, '#5a3830', '#8c94a8'][form]!, ['#c8b8d8', '#201414', '#e8ecf4'][form]!, { thick: 16 });
  const who = person({ coat: silver, legs: silver, sleeves: silver, gloves: silver, w: 1.08 });
  // The gold shapes lie 21 to 22 out from the middle, beyond the cloth behind them, so the cloth
  // does not cover them.
  const skirt = [-1, 1].flatMap((side) => [
    sheet(
      [
        [-30, side * 17, 54],
        [34, side * 17, 54],
        [30, side * 20, 18],
        [0, side * 21, 24],
        [-34, side * 20, 16],
      ],
      cloth,
    ),
    sheet(
      [
        [-8, side * 21, 46],
        [8, side * 21, 46],
        [0, side * 22, 30],
      ],
      gold,
    ),
  ]);
  const base = rides(
    mount,
    who,
    form === 0
      ? [
          ...hats.closed(who, silver, gold),
          ...hats.plume(who, violet, white),
          ...hold.spear(who.hand, 116, gold),
          ...guards.kite(who.left, violet, gold),
        ]
      : form === 1
        ? [
            ...hats.crown(who, gold, '#b83048'),
            ...hold.sword(who.hand, 58, white, gold),
            ...hold.flag([-12, 8, 50], '#b83048', 84),
            ...cloak('#b83048'),
          ]
        : [
            ...hats.closed(who, '#5c6478', '#5c6478'),
            box([who.head[0] + 13, 0, who.head[2] - 6], [3, 13, 5], '#1c1c24', 'head'),
            ...hold.axe(who.hand, '#9aa4b8'),
            ...guards.tower(who.left, '#3c4458', '#9aa4b8'),
            ...cloak('#3c4458'),
          ],
    { scale: 0.57 },
  );
  // The cloth is added after rides has returned, so its points are in the coordinates of the
  // finished figure and rides does not handle it as something of the rider's.
  return { ...base, parts: [...base.parts, ...skirt] };
};

const chandelier = (form: number): Figure => {
  const metal = [gold, '#f0d070', '#4c4858'][form]!;
  const flame = ['#ffd860', '#fff0b0', '#a878ff'][form]!;
  const parts: Parts = [
    cap([0, 0, 34], [0, 0, 96], 3, metal),
    ball([0, 0, 34], 9, metal),
    cone([0, 0, 22], 1, 9, metal, 'body', 7, 6),
    ball([0, 0, 66], 8, metal),
    cone([0, 0, 94], 4, 8, metal, 'body', 8, 9),
  ];
  // Adds one tier of candles straight to parts. An arm is two rods that meet at 0.7 of the way
  // out, 11 below the foot of the candle, so it sags and rises again: on the lower tier they meet
  // 25.9 out at height 33, and the second climbs to 37 out at height 44.
  const ring = (count: number, out: number, z: number, size: number) => {
    for (let at = 0; at < count; at++) {
      // z also serves as a turn in radians: 44 is about 0.02 past seven full turns and 68 about
      // 5.17 past ten, so the tiers do not start at the same angle. Raising a tier therefore turns
      // it too.
      const angle = (at / count) * 2 * Math.PI + z;
      const [a, b] = [Math.cos(angle) * out, Math.sin(angle) * out];
      parts.push(
        cap([0, 0, z - 6], [a * 0.7, b * 0.7, z - 11], 2, metal),
        cap([a * 0.7, b * 0.7, z - 11], [a, b, z], 2, metal),
        cone([a, b, z], 4 * size, 2, metal, 'body', 8, 5 * size),
        cap([a, b, z + 3], [a, b, z + 14 * size], 2.3 * size, form === 2 ? '#3c3448' : white),
        ell([a, b, z + 19 * size], [2.4, 2.4, 4.6], flame),
        glow([a, b, z + 19 * size], 12 * size, flame),
      );
      // Drops hang at the even places, so eight candles give four pairs, 13 and 19 below the foot
      // of the candle.
      if (at % 2 === 0)
        parts.push(
          ...[0, 1].map((drop) =>
            ell([a * 0.86, b * 0.86, z - 13 - drop * 6], [2, 2, 3.4], form === 2 ? '#8068b8' : '#c8f0ff'),
          ),
        );
    }
  };
  ring(8, 37, 44, 1);
  ring(form === 1 ? 6 : 5, 22, 68, 0.85);
  // Each swag begins at the angle where the last one ended, one radian on, and hangs just below
  // the lower candles at the same distance of 37.
  if (form === 1)
    parts.push(
      ...[0, 1, 2, 3, 4, 5].map((at) =>
        sheet(
          [
            [Math.cos(at) * 37, Math.sin(at) * 37, 42],
            [Math.cos(at + 1) * 37, Math.sin(at + 1) * 37, 42],
            [Math.cos(at + 0.5) * 34, Math.sin(at + 0.5) * 34, 30],
          ],
          rose,
        ),
      ),
      glow([0, 0, 56], 48, '#fff0b0'),
    );
  if (form === 2)
    parts.push(
      ...[0, 1, 2, 3, 4, 5, 6].map((at) =>
        sheet(
          [
            [Math.cos(at * 0.9) * 36, Math.sin(at * 0.9) * 36, 46],
            [Math.cos(at * 0.9 + 0.5) * 36, Math.sin(at * 0.9 + 0.5) * 36, 46],
            [Math.cos(at * 0.9 + 0.3) * 40, Math.sin(at * 0.9 + 0.3) * 40, 8 + (at % 3) * 7],
          ],
          '#221c30',
        ),
      ),
    );
  // The height above the ground comes from air in the poses, which also overrides the lift of a
  // slam. The coordinates here are those before that lift.
  return {
    parts,
    walks: 'float',
    hip: [0, 0, 60],
    shoulder: [0, 20, 60],
    neck: [0, 0, 70],
    strikes: 'slam',
    scale: 0.6,
  };
};

const mantle = (form: number): Figure => {
  const cloth = ['#b02c48', violet, '#1e1a30'][form]!;
  const fur = form === 2 ? '#5c5478' : white;
  const parts: Parts = [
    cone([-4, 0, 4], 34, 66, cloth, 'body', 14, 15),
    cone([-4, 0, 3], 36, 8, fur, 'body', 14, 34),
    ell([0, 0, 74], [17, 27, 13], cloth),
    ell([0, 0, 82], [17, 22, 8], fur),
    ...[0, 1, 2, 3, 4, 5, 6].map((at) =>
      ell([15 - Math.abs(at - 3) * 1.4, -18 + at * 6, 80], [1.6, 1.2, 3.4], '#1c1820'),
    ),
    sheet(
      [
        [16, -9, 76],
        [16, 9, 76],
        [30, 12, 8],
        [30, -12, 8],
      ],
      form === 2 ? '#0c0a14' : gold,
    ),
    ...[-1, 1].flatMap((side) => [
      cap([0, side * 24, 74], [15, side * 33, 54], 8.5, cloth, side < 0 ? 'armL' : 'armR'),
      cone([15, side * 33, 44], 10, 9, fur, side < 0 ? 'armL' : 'armR', 9, 8.5),
      ball([18, side * 33, 40], 6, white, side < 0 ? 'armL' : 'armR'),
    ]),
    sheet(
      [
        [-16, -20, 66],
        [-16, 20, 66],
        [-48, 32, 4],
        [-48, -32, 4],
      ],
      cloth,
      'tail',
      -5,
    ),
    // Nobody is under the crown.
    ...hats.crown({ head: [0, 0, 103], r: 17 }, form === 2 ? '#8a80a8' : gold, form === 2 ? '#60f0d0' : '#d02838'),
    ...[-1, 1].map((side) => ball([12, side * 6, 98], 3, form === 2 ? '#60f0d0' : '#a8e8ff', 'head')),
    glow([10, 0, 98], 19, form === 2 ? '#40e0c0' : '#90d0ff', 'head'),
  ];
  // The forms differ mainly in what the hands hold, and those pieces go into the arm groups so
  // that a swing carries them along. The sheets of form 1 are 16 wide and step sideways by 14, so
  // neighbours overlap by 2.
  if (form === 1)
    parts.push(
      cap([20, 33, 10], [22, 33, 98], 2.7, gold, 'armR'),
      ball([22, 33, 102], 8, '#80c0ff', 'armR'),
      ...[0, 1, 2].map((at) =>
        sheet(
          [
            [34, -38 + at * 14, 46 + at * 9],
            [38, -22 + at * 14, 50 + at * 9],
            [37, -22 + at * 14, 70 + at * 9],
            [33, -38 + at * 14, 66 + at * 9],
          ],
          white,
          'armL',
        ),
      ),
    );
  else if (form === 2)
    parts.push(
      ...[-1, 1].flatMap((side) =>
        [-5, 0, 5].map((b) =>
          cap([20, side * 33 + b, 37], [34, side * 33 + b, 26], 1.9, '#60f0d0', side < 0 ? 'armL' : 'armR'),
        ),
      ),
      ...[0, 1, 2, 3].map((at) => ball([-10 - at * 8, -26 + at * 17, 20 + at * 14], 6, '#1e1a30', 'tail')),
    );
  else
    parts.push(
      cap([20, 33, 26], [36, 33, 78], 2.7, gold, 'armR'),
      ball([37, 33, 82], 6, '#d02838', 'armR'),
      ball([22, -33, 48], 8, gold, 'armL'),
      cap([22, -33, 55], [22, -33, 63], 1.6, gold, 'armL'),
    );
  // The sleeves start 24 to the side and 74 up, the same point as shoulder. Keep the two equal, or
  // a swing would pull the sleeves away from the collar.
  return {
    parts,
    walks: 'float',
    hip: [0, 0, 40],
    shoulder: [0, 24, 74],
    neck: [0, 0, 84],
    strikes: 'swing',
    scale: 0.62,
  };
};

export const throne = { page, quill, mirrorman, clockmaid, knight, chandelier, mantle };
