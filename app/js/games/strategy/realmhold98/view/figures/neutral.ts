/*
 * Builds the figures for creatures, people and machines that have a single look, so the builders
 * take no arguments. Upright bodies come from person and end in walker or rides, most four-legged
 * ones come from beast and end in prowler, and the remaining shapes list their parts by hand
 * together with the hip, shoulder and neck pivots, gait and strike that the helpers would
 * otherwise supply. The tag on a part ('head', 'armR', 'wingL', 'tail') decides which group it
 * belongs to, and mirrored pairs come from a side of -1 or 1, with negative y as the left.
 * Scattered details use remainders in place of random numbers, so a figure comes out the same on
 * every build.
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
  hold,
  horse,
  type Parts,
  person,
  prowler,
  rides,
  sheet,
  walker,
  wings,
} from './kit.ts';

const steel = '#b4bcc8';

/**
 * The shoulder height of 34 matches the root given to wings, and the neck pivot sits near the
 * lower end of the neck at z 32. If the body is raised or lowered these pivots have to move along
 * with the parts, because nothing derives one from the other.
 */
const geese = (): Figure => ({
  parts: [
    ell([0, 0, 26], [22, 14, 14], '#f4f2ec'),
    cap([15, 0, 32], [24, 0, 58], 4.6, '#f4f2ec', 'head'),
    ell([28, 0, 62], [9, 7, 7], '#f4f2ec', 'head'),
    cone([34, 0, 62], 3.6, 1, '#f08c20', 'head', 6, 3.6),
    cap([36, 0, 62], [46, 0, 60], 2.8, '#f08c20', 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([32, side * 5.4, 65], 1.7, '#140c08', 'head'),
      box([32, side * 5.4, 68.4], [7, 2, 1.6], '#6a6460', 'head', 0, 0.5),
      cap([0, side * 5, 15], [2, side * 5, 4], 2, '#f08c20', side < 0 ? 'legL' : 'legR'),
      ell([6, side * 5, 2], [6, 5, 2], '#f08c20', side < 0 ? 'legL' : 'legR'),
    ]),
    ...wings([0, 0, 34], 46, '#f4f2ec', '#b8b4ac', 16),
    cone([-20, 0, 28], 6, 9, '#f4f2ec', 'tail', 5),
  ],
  walks: 'fly',
  hip: [0, 0, 16],
  shoulder: [0, 10, 34],
  neck: [12, 0, 32],
  strikes: 'bite',
  scale: 0.58,
});
const bandits = (): Figure => {
  const who = person({ coat: '#5c6c3c', legs: '#4c3c30', hair: '#2c2018', sleeves: '#8a7a58' });
  // The second sword belongs to the other hand, so it must name 'armL'; the arguments are
  // positional, which is why the colours before the tag are spelled out for it and left out for
  // the first.
  return walker(
    who,
    [
      ...hats.hood(who, '#6e3c28'),
      box([who.head[0] + 10, 0, who.head[2] - 5], [5, 20, 8], '#a83428', 'head'),
      ...hold.sword(who.hand, 32),
      ...hold.sword(who.left, 28, steel, '#6a4a2c', 'armL'),
    ],
    { scale: 0.55 },
  );
};
const scarecrows = (): Figure => {
  const straw = '#e0c060';
  const who = person({
    coat: '#7a5c88',
    legs: '#5c6a80',
    skin: '#d8b878',
    sleeves: '#7a5c88',
    gloves: straw,
    eyes: '#201408',
    boots: straw,
  });
  // Two different remainders scatter the straw so the strands do not hang parallel. For at = 4 the
  // top is -8 + 20 % 17 = -5 and the bottom is -10 + 20 % 21 = 10, a strong lean, while at = 0
  // goes from -8 to -10 and hangs almost straight.
  const fringe = Array.from({ length: 9 }, (_, at) =>
    cap([-8 + ((at * 5) % 17), -14 + at * 3.5, 42], [-10 + ((at * 5) % 21), -16 + at * 4, 30], 1.6, straw),
  );
  // The pole ends at y 44 on both sides, and the straw starts inside it at 40 and ends at 50,
  // covering the tips. The dark ball and its small cone are placed just above the pole at y 40, so
  // they need to move if the pole does.
  return walker(
    who,
    [
      ...hats.wide(who, '#4c4038', '#a83428'),
      cap([0, -44, 66], [0, 44, 66], 2.2, '#7a5432'),
      ...fringe,
      ...[-1, 1].map((side) => cap([0, side * 40, 66], [4, side * 50, 58], 2, straw)),
      ball([4, 40, 74], 5, '#20202a'),
      cone([8, 40, 74], 1.6, 4, '#f0a030', 'body', 4),
    ],
    { scale: 0.55 },
  );
};
/**
 * The beast recipe gives the whole animal and its pivots; the single ellipsoid is an extra patch
 * laid over the front of the body. No strike is named here, so whatever prowler uses by itself
 * applies.
 */
const wolves = (): Figure =>
  prowler(
    beast({
      coat: '#787c88',
      belly: '#c8ccd0',
      dark: '#1c1c24',
      long: 56,
      high: 38,
      thick: 12,
      leg: 4,
      neck: 14,
      rise: 0.5,
      head: 11,
      snout: 10,
      tail: 'bush',
      eyes: '#e8b820',
    }),
    [ell([20, 0, 46], [13, 14, 12], '#5c606c')],
    { scale: 0.56 },
  );
const poachers = (): Figure => {
  const who = person({ coat: '#4c6c3c', legs: '#5a4634', beard: '#8a5a34' });
  // The strand behind the cap takes its height from the head point but its x values are fixed, so
  // it follows a taller body but not a head shifted forward.
  return walker(
    who,
    [
      ...hats.cap(who, '#7a5c38', '#5a4028'),
      cap([-6, 0, who.head[2] + 10], [-16, 0, who.head[2] + 24], 1.7, '#c84030', 'head'),
      ...hold.bow(who.left),
      box([-12, 5, 58], [6, 9, 24], '#6a4a2c'),
      ell([-6, -15, 40], [5, 5, 10], '#a88c68'),
    ],
    { shoots: 'bow', scale: 0.55 },
  );
};
const saltminers = (): Figure => {
  const who = person({ coat: '#c8c4bc', legs: '#8a8478', h: 0.8, w: 1.18, beard: '#f0ece4', skin: '#d8a888' });
  // The white blocks are centred at z 71, close to the top of the sack (52 + 18 = 70), so they
  // look half sunk into it. Their b serves twice, as the sideways position and as the box's last
  // argument, which keeps the three from being identical. The lamp's ball and glow share one
  // height and must be moved together.
  return walker(
    who,
    [
      ...hats.kettle(who, '#c8a040'),
      ball([who.head[0] + 9, 0, who.head[2] + 13], 3.4, '#fff0a0', 'head'),
      glow([who.head[0] + 12, 0, who.head[2] + 13], 15, '#fff0a0', 'head'),
      cap([11, 18, 30], [26, 18, 74], 2.2, '#7a5432', 'armR'),
      cap([14, 18, 80], [42, 18, 66], 3, steel, 'armR'),
      ell([-17, 0, 52], [11, 17, 18], '#b89868'),
      ...[-6, 0, 6].map((b) => box([-17, b, 71], [10, 8, 7], '#ffffff', 'body', b)),
    ],
    { rest: 0.7, scale: 0.57 },
  );
};
/**
 * The five flames are tallest in the middle: 26 - |at - 2| * 6 gives 14, 20, 26, 20, 14. The three
 * trailing sparks shrink from radius 4 to 2 as they fall back and down, and both groups are tagged
 * 'tail' while the eyes are 'head'.
 */
const willowisps = (): Figure => ({
  parts: [
    ball([0, 0, 44], 13, '#d8ffd0'),
    glow([0, 0, 44], 46, '#70f0a0'),
    ...[0, 1, 2, 3, 4].map((at) =>
      cone([-3 - at * 3, -9 + at * 4.5, 50], 5, 26 - Math.abs(at - 2) * 6, at % 2 ? '#a0ffc0' : '#60e090', 'tail', 6),
    ),
    ball([11, -5, 45], 2.4, '#143828', 'head'),
    ball([11, 5, 45], 2.4, '#143828', 'head'),
    ...[0, 1, 2].map((at) => ball([-14 - at * 9, 8 - at * 8, 28 - at * 6], 4 - at, '#b0ffd0', 'tail')),
  ],
  walks: 'float',
  hip: [0, 0, 30],
  shoulder: [0, 10, 44],
  neck: [0, 0, 40],
  strikes: 'slam',
  scale: 0.6,
});
const boars = (): Figure => {
  const animal = beast({
    coat: '#5c4434',
    belly: '#7a5c44',
    dark: '#241810',
    long: 56,
    high: 34,
    thick: 16,
    leg: 4.4,
    neck: 8,
    rise: 0.1,
    head: 13,
    snout: 11,
    tail: 'thin',
  });
  // The sideways head value is skipped because the tusks are mirrored around y 0 with side.
  const [a, , z] = animal.head;
  // Seven bristles run along the spine from x 22 back to x -20 in steps of 7. Each tusk starts
  // below the head point at z - 8 and rises to z + 3 while spreading from 7 to 10 sideways, so it
  // curves out past the snout.
  return prowler(
    animal,
    [
      ...[0, 1, 2, 3, 4, 5, 6].map((at) => cone([22 - at * 7, 0, 46], 3, 11, '#2c1c14', 'body', 4)),
      ...[-1, 1].map((side) => cap([a + 13, side * 7, z - 8], [a + 20, side * 10, z + 3], 2, '#f4ecd8', 'head')),
    ],
    { scale: 0.6, strikes: 'slam' },
  );
};
const pirates = (): Figure => {
  const who = person({ coat: '#f0ece4', legs: '#8a3030', sleeves: '#f0ece4', beard: '#1c1410', boots: '#241a14' });
  const [a, b, z] = who.head;
  // The hat is a flat sheet 44 wide at the brim and 16 at the top, leaning back from a + 3 to a -
  // 2, with an ellipsoid behind it to give it volume. The patch sits on one side only, at b - 5.
  // All of it is measured from the head point, whereas the sash and shirt stripes use fixed
  // positions on the chest.
  return walker(
    who,
    [
      sheet(
        [
          [a + 3, b - 22, z + 10],
          [a + 3, b + 22, z + 10],
          [a - 2, b + 8, z + 23],
          [a - 2, b - 8, z + 23],
        ],
        '#20202c',
        'head',
      ),
      ell([a - 1, b, z + 9], [12, 13, 6], '#20202c', 'head'),
      ball([a + 5, b, z + 16], 2.6, '#f0ece4', 'head'),
      ell([a + 11, b - 5, z + 2], [2, 4, 4], '#181418', 'head'),
      ...hold.sword(who.hand, 40, steel, '#e0b040'),
      box([10, 0, 56], [3, 27, 4], '#c83030'),
      ...[0, 1, 2].map((at) => box([11.4, 0, 50 + at * 7], [1, 24, 2.4], '#3c5890')),
    ],
    { rest: -0.45, scale: 0.55 },
  );
};
const landsknechts = (): Figure => {
  const who = person({ coat: '#d8a030', legs: '#3c4c8c', sleeves: '#a83838', w: 1.12, beard: '#8a5028' });
  // Each sleeve gets three pale slashes that step forward by 3 and down by 5, from [4, 60] to [10,
  // 50] in x and z. The side test matters here: a slash tagged for the wrong arm would stay behind
  // when its sleeve moves.
  const slits = [-1, 1].flatMap((side) =>
    [0, 1, 2].map((at) =>
      box([4 + at * 3, side * 20, 60 - at * 5], [4, 4, 2.4], '#f4e8c0', side < 0 ? 'armL' : 'armR'),
    ),
  );
  // Grip, guard and blade are separate parts that meet: the grip ends at z 50, the guard is at 51,
  // and a blade 62 high centred on 82 begins at 51 as well. Lengthening the blade therefore means
  // raising its centre by half the added length.
  return walker(
    who,
    [
      ...slits,
      ...hats.beret(who, '#a83838', '#f4e8c0'),
      ...hats.plume(who, '#f4e8c0', '#3c4c8c'),
      cap([10, 18, 36], [16, 18, 50], 2.4, '#5a3c28', 'armR'),
      box([16, 18, 51], [4, 22, 4], '#c8a040', 'armR'),
      box([26, 18, 82], [4, 7, 62], steel, 'armR', 0, 0.3),
    ],
    { rest: 0.7, scale: 0.57 },
  );
};
/**
 * Each eye is three shapes nested forward so that none hides the next: the green lid reaches x
 * 21.5, the yellow ball 23.4 and the dark pupil 24. Enlarging the yellow ball by more than 0.6
 * would swallow the pupil. The warts take y from at * 11 % 25, giving -12, -1, 10, -4, 7, -7, and
 * their height drops by 1 per step away from the third, roughly following the curve of the back.
 */
const toads = (): Figure => ({
  parts: [
    ell([-2, 0, 22], [26, 24, 18], '#6a8c40'),
    ell([12, 0, 18], [16, 20, 13], '#d8d098'),
    ...[-1, 1].flatMap((side) => [
      ball([14, side * 12, 40], 7.5, '#6a8c40', 'head'),
      ball([19, side * 13, 41], 4.4, '#f0c020', 'head'),
      ell([22.6, side * 13, 41], [1.4, 2.8, 1.7], '#181008', 'head'),
      ell([-14, side * 23, 13], [14, 7, 11], '#5c7c38', side < 0 ? 'legL' : 'legR'),
      ell([2, side * 27, 3], [13, 6, 3], '#5c7c38', side < 0 ? 'legL' : 'legR'),
      cap([14, side * 16, 15], [20, side * 20, 3], 4, '#5c7c38', side < 0 ? 'armL' : 'armR'),
    ]),
    box([27, 0, 26], [3, 25, 2.6], '#3c2c20', 'head'),
    cap([27, 0, 24], [34, 4, 20], 2.4, '#f07890', 'head'),
    ...[0, 1, 2, 3, 4, 5].map((at) =>
      ball([-18 + at * 7, -12 + ((at * 11) % 25), 38 - Math.abs(at - 2)], 3, '#8cac50'),
    ),
  ],
  walks: 'hop',
  hip: [0, 0, 12],
  shoulder: [14, 16, 15],
  neck: [6, 0, 26],
  strikes: 'slam',
  scale: 0.62,
});
/**
 * Built the same way as the wolves but with its own strike, since the options given here include
 * 'slam'; the extra ellipsoid adds bulk over the shoulders.
 */
const bears = (): Figure =>
  prowler(
    beast({
      coat: '#6e4a30',
      belly: '#8c6444',
      dark: '#1c120c',
      long: 64,
      high: 42,
      thick: 20,
      leg: 7,
      neck: 12,
      rise: 0.5,
      head: 15,
      snout: 9,
      ears: 'round',
      tail: 'stub',
    }),
    [ell([12, 0, 56], [16, 16, 10], '#5c3c26')],
    { scale: 0.6, strikes: 'slam' },
  );
/**
 * The beak cone has a negative height, so it points down from z 58 instead of up. Each foot is two
 * talons that start at one point and part by 2.6 to either side. As with the geese, the wing root
 * and the shoulder pivot share one height, here 46.
 */
const eagles = (): Figure => ({
  parts: [
    ell([0, 0, 38], [20, 13, 14], '#6a4a2c'),
    cap([14, 0, 44], [22, 0, 54], 7, '#f4ecdc', 'head'),
    ell([25, 0, 58], [10, 8.4, 8.6], '#f4ecdc', 'head'),
    cone([33, 0, 58], 4, -10, '#f0b020', 'head', 5),
    ...[-1, 1].flatMap((side) => [
      ball([31, side * 6, 61], 2, '#201408', 'head'),
      ...[-2.6, 2.6].map((b) =>
        cap([4, side * 6, 28], [11, side * 6 + b, 16], 2, '#f0b020', side < 0 ? 'legL' : 'legR'),
      ),
    ]),
    ...wings([0, 0, 46], 78, '#7a5834', '#3c2818', 30),
    sheet(
      [
        [-16, -7, 38],
        [-16, 7, 38],
        [-38, 13, 32],
        [-38, -13, 32],
      ],
      '#f4ecdc',
      'tail',
    ),
  ],
  walks: 'fly',
  hip: [0, 0, 28],
  shoulder: [0, 10, 46],
  neck: [12, 0, 44],
  strikes: 'bite',
  scale: 0.56,
});
const swamphags = (): Figure => {
  const who = person({ coat: '#5c6c4c', robe: '#48583c', skin: '#98ac68', hair: '#3c5c3c', h: 0.9, eyes: '#f0e040' });
  const [a, b, z] = who.head;
  // The five strands start 6 apart at the head and end 8.4 apart, so the hair fans out as it
  // falls: the outermost go from b - 12 to b - 17 and from b + 12 to about b + 17. The cauldron
  // starts at z 24 and is 15 high, which puts its rim at 39, the level where the green surface is
  // drawn with a radius of 11 inside a rim of 12.
  return walker(
    who,
    [
      ...[0, 1, 2, 3, 4].map((at) =>
        cap(
          [a - 4, b - 12 + at * 6, z + 4],
          [a - 9, b - 17 + at * 8.4, z - 32],
          3,
          at % 2 ? '#48703c' : '#3c5c3c',
          'head',
        ),
      ),
      cap([a + 10, b, z - 2], [a + 21, b, z - 6], 2.7, '#98ac68', 'head'),
      cone([25, 18, 24], 9, 15, '#34343c', 'armR', 9, 12),
      ell([25, 18, 39], [11, 11, 2], '#90f050', 'armR'),
      glow([25, 18, 42], 15, '#90f050', 'armR'),
      ell([a, b, z + 14], [8, 8, 4], '#5c8c3c', 'head'),
    ],
    { shoots: 'throw', scale: 0.57 },
  );
};
const nomads = (): Figure => {
  const who = person({ coat: '#b06030', legs: '#6a4a34', hair: '#1c1410' });
  // The wreath helper is given a small object with just head and r in place of who: the centre is
  // raised by 1 and the radius enlarged by 5 percent, so the band wraps outside the hat rather
  // than coinciding with it.
  return rides(
    horse('#d8b078', '#4c3020'),
    who,
    [
      ...hats.pointed(who, '#a83828', '#e8dcc0'),
      ...hats.wreath({ head: [who.head[0], 0, who.head[2] + 1], r: who.r * 1.05 }, '#8a6a4c', '#9a7a58'),
      ...hold.bow(who.left, '#6a3c20'),
      box([-13, 8, 42], [7, 8, 24], '#7a2c20'),
    ],
    { shoots: 'bow', strikes: 'swing', scale: 0.56 },
  );
};
/**
 * The lid, hinge bar, eyes and upper teeth are tagged 'head', and the neck pivot sits at the back
 * edge, x -18, so the chest opens like a hinged box. The lower teeth stay with 'body'. Upper teeth
 * have a negative height and run from 48 down to 39 while the lower ones rise from 34 to 43, so
 * the rows overlap when the lid is shut. The metal bands are 2 larger than the chest in depth and
 * height, which keeps their faces from lying in the same plane as the wood.
 */
const mimics = (): Figure => ({
  parts: [
    box([0, 0, 22], [42, 50, 26], '#8a5830'),
    ...[-20, 0, 20].map((b) => box([0, b, 22], [44, 5, 28], '#c89a40')),
    ell([-4, 0, 50], [23, 26, 13], '#a06a3c', 'head'),
    box([-18, 0, 44], [5, 50, 10], '#5a3820', 'head'),
    ...[-18, -11, -4, 4, 11, 18].flatMap((b) => [
      cone([21, b, 34], 3, 9, '#fffaf0', 'body', 4),
      cone([18, b, 48], 3, -9, '#fffaf0', 'head', 4),
    ]),
    ell([16, 0, 35], [13, 19, 3], '#5c1424'),
    cap([16, 6, 36], [38, 10, 24], 5, '#e04868'),
    ball([14, -11, 60], 6, '#ffffff', 'head'),
    ball([14, 11, 60], 6, '#ffffff', 'head'),
    ball([19, -11, 60], 2.6, '#181008', 'head'),
    ball([19, 11, 60], 2.6, '#181008', 'head'),
    ...[-1, 1].map((side) => ell([6, side * 18, 4], [9, 7, 5], '#5a3820', side < 0 ? 'legL' : 'legR')),
    ...[0, 1, 2].map((at) => ell([12, -8 + at * 9, 38], [4, 4, 1.5], '#ffd840')),
  ],
  walks: 'hop',
  hip: [0, 0, 10],
  shoulder: [10, 20, 30],
  neck: [-18, 0, 40],
  strikes: 'bite',
  scale: 0.62,
});
const hermits = (): Figure => {
  const who = person({ coat: '#a08c68', robe: '#8c7854', beard: '#f4f0ea', hair: '#f4f0ea', h: 1.02 });
  const [a, , z] = who.head;
  // The six points of the bolt are an outline in order: down one edge through 96, 86, 84 and 68,
  // then back up along the other through 82 and 84. Reordering them would tangle the zigzag. It
  // carries 'armR' like other held things, while the beard is tagged 'head' and hangs from the
  // head point.
  return walker(
    who,
    [
      ell([a + 8, 0, z - 22], [6, 9, 19], '#f4f0ea', 'head'),
      ...hold.staff(who.hand, '#fff080', 92),
      sheet(
        [
          [22, 18, 96],
          [36, 20, 86],
          [30, 20, 84],
          [44, 22, 68],
          [26, 19, 82],
          [32, 19, 84],
        ],
        '#fff8a0',
        'armR',
      ),
      ball([-6, -20, 78], 5, '#d87838'),
      ball([-1, -20, 82], 3.6, '#d87838'),
    ],
    { shoots: 'throw', scale: 0.57 },
  );
};
const golems = (): Figure => {
  const stone = '#9a9688';
  // Head, arms and legs are plain boxes placed by hand. The eyes are centred at x 16, just past
  // the face, whose front lies at 5 + 10.5 = 15.5, so they stand out from the stone instead of
  // sinking into it.
  const parts: Parts = [
    box([0, 0, 56], [30, 44, 34], stone, 'body', 0, 0.05),
    box([0, 0, 34], [22, 30, 13], '#7c786c'),
    box([5, 0, 84], [21, 22, 20], '#aca898', 'head'),
    ...[-1, 1].flatMap((side) => [
      box([2, side * 12, 17], [17, 15, 30], stone, side < 0 ? 'legL' : 'legR'),
      box([6, side * 12, 4], [25, 17, 8], '#7c786c', side < 0 ? 'legL' : 'legR'),
      box([3, side * 31, 62], [19, 17, 22], '#aca898', side < 0 ? 'armL' : 'armR'),
      box([10, side * 33, 38], [19, 18, 30], stone, side < 0 ? 'armL' : 'armR'),
      box([16, side * 5, 87], [3, 5, 3], '#ffb040', 'head'),
    ]),
    box([16, 0, 78], [3, 12, 2], '#4c483c', 'head'),
    ell([-3, 12, 75], [9, 8, 4], '#7c9c48'),
    ell([2, -5, 95], [9, 8, 3], '#7c9c48', 'head'),
  ];
  // These pivots repeat the geometry above: the neck at z 74 is the underside of the head box (84
  // - 10), and the hip at 30 lies just below the top of the legs at 32. Resizing a box means
  // checking its pivot.
  return {
    parts,
    walks: 'person',
    hip: [0, 0, 30],
    shoulder: [0, 26, 68],
    neck: [0, 0, 74],
    strikes: 'swing',
    scale: 0.6,
  };
};
/**
 * Both sheets and the eyespot on a side carry the same wing tag, so the upper and lower wing beat
 * together with their markings. The dark spot is shifted 1 forward of the pale one, to x -9, so it
 * shows on the front and stays hidden at the back.
 */
const moonmoths = (): Figure => ({
  parts: [
    ell([0, 0, 44], [8, 8, 20], '#c8c0e8'),
    ball([4, 0, 68], 10, '#e8e4f8', 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([11, side * 6, 70], 3.8, '#302858', 'head'),
      cap([6, side * 4, 76], [16, side * 12, 92], 1.2, '#f4f0ff', 'head'),
      sheet(
        [
          [0, side * 5, 60],
          [-8, side * 44, 92],
          [-16, side * 60, 70],
          [-12, side * 46, 50],
          [0, side * 8, 46],
        ],
        '#90b8f0',
        side < 0 ? 'wingL' : 'wingR',
      ),
      sheet(
        [
          [0, side * 6, 46],
          [-10, side * 38, 44],
          [-16, side * 34, 16],
          [-6, side * 12, 28],
        ],
        '#c098e8',
        side < 0 ? 'wingL' : 'wingR',
      ),
      ell([-10, side * 42, 70], [2, 7, 7], '#fff4b0', side < 0 ? 'wingL' : 'wingR'),
      ell([-9, side * 42, 70], [2, 3, 3], '#302858', side < 0 ? 'wingL' : 'wingR'),
    ]),
    glow([0, 0, 56], 30, '#a8c8ff'),
  ],
  walks: 'fly',
  hip: [0, 0, 30],
  shoulder: [0, 8, 54],
  neck: [0, 0, 60],
  strikes: 'slam',
  scale: 0.6,
});
const saltcamels = (): Figure => {
  const animal = beast({
    coat: '#dcc8a0',
    belly: '#f4ead4',
    dark: '#6a5038',
    long: 70,
    high: 54,
    thick: 15,
    leg: 4.4,
    neck: 34,
    rise: 0.95,
    head: 9.5,
    snout: 9,
    ears: 'round',
  });
  // The humps are at x 12 and -14, and the packs are centred on -1, midway between them. The white
  // load starts at z 63, 1 below the top of the pack at 64, so no gap opens between the two.
  return prowler(
    animal,
    [
      ell([12, 0, 70], [11, 10, 14], '#dcc8a0'),
      ell([-14, 0, 69], [11, 10, 14], '#dcc8a0'),
      ...[-1, 1].flatMap((side) => [
        box([-1, side * 18, 54], [26, 8, 20], '#a84838'),
        box([-1, side * 18, 66], [20, 8, 6], '#ffffff'),
      ]),
    ],
    { scale: 0.56 },
  );
};
const ogres = (): Figure => {
  // Skin, coat, sleeves and gloves share one colour so the upper body reads as bare; to change the
  // skin, all four must change.
  const who = person({
    skin: '#c89878',
    coat: '#c89878',
    sleeves: '#c89878',
    gloves: '#c89878',
    legs: '#8a6a4c',
    w: 1.62,
    h: 1.16,
    head: 0.98,
    hair: '#4c3020',
  });
  const [a, b, z] = who.head;
  // Two thick strokes meet at [34, 29, 96], the second wider, to form a club with a heavy end. The
  // sideways 29 is about 18 * 1.62, the offset held things have on bodies of normal width scaled
  // by this one's w, so the club stays in line with the wider arm. The dark marks climb 16 and
  // move forward 5 at a time to follow its slope.
  const club: Parts = [
    cap([16, 29, 32], [34, 29, 96], 7, '#f0ece0', 'armR'),
    cap([34, 29, 96], [38, 29, 108], 9, '#f0ece0', 'armR'),
    ...[0, 1, 2, 3].map((at) => box([21 + at * 5, 35, 50 + at * 16], [8, 3, 2.4], '#2c2420', 'armR')),
    ...[0, 1, 2].map((at) => ball([36 + at * 5, 24 + at * 5, 116], 6.5, '#6a9c44', 'armR')),
  ];
  return walker(
    who,
    [
      ...club,
      ell([9, 0, 56], [14, 20, 17], '#d8ac8c'),
      sheet(
        [
          [-10, -22, 88],
          [14, -10, 80],
          [16, 16, 52],
          [-10, 22, 52],
        ],
        '#7a5838',
      ),
      ...[-1, 1].map((side) => cone([a + 10, b + side * 5, z - 9], 2, 7, '#f8f0dc', 'head', 4)),
    ],
    { rest: 0.75, scale: 0.62 },
  );
};
const windmills = (): Figure => {
  // The sails and hub use the 'armR' tag, which lets the ordinary arm movement turn them; that
  // depends on the shoulder pivot being set to the hub further down.
  const parts: Parts = [
    cone([0, 0, 16], 24, 62, '#e8dcc4', 'body', 10, 16),
    cone([0, 0, 76], 21, 22, '#a84830', 'body', 10),
    box([20, 0, 30], [4, 13, 20], '#6a4428'),
    ball([18, -7, 62], 4, '#2c5c98', 'head'),
    ball([18, 7, 62], 4, '#2c5c98', 'head'),
    ...[-1, 1].flatMap((side) => [
      cap([0, side * 12, 20], [4, side * 13, 6], 6, '#8a6038', side < 0 ? 'legL' : 'legR'),
      ell([9, side * 13, 4], [11, 7, 5], '#6a4428', side < 0 ? 'legL' : 'legR'),
    ]),
    ball([23, 0, 78], 5, '#6a4428', 'armR'),
  ];
  for (let at = 0; at < 4; at++) {
    // Four sails a quarter turn apart; the added 0.5 radians keeps them from resting as an upright
    // cross.
    const angle = (at / 4) * 2 * Math.PI + 0.5;
    const [b, z] = [Math.cos(angle), Math.sin(angle)];
    // With [b, z] as the direction along the arm, [-z, b] is the same direction turned a quarter,
    // and adding 14 of it gives the sail its width to one side. For at = 0 the arm's tip is at
    // about y 45.6, height 102.9, and the sail's outer corner at y 38.9, height 115.2. The cloth
    // starts 14 out from the hub and ends with the arm at 52.
    parts.push(
      cap([25, 0, 78], [25, b * 52, 78 + z * 52], 1.9, '#6a4428', 'armR'),
      sheet(
        [
          [25, b * 14, 78 + z * 14],
          [25, b * 52, 78 + z * 52],
          [25, b * 52 - z * 14, 78 + z * 52 + b * 14],
          [25, b * 14 - z * 14, 78 + z * 14 + b * 14],
        ],
        at % 2 ? '#f4f0e4' : '#d8d0bc',
        'armR',
      ),
    );
  }
  // The shoulder equals the hub's centre line, y 0 and z 78, at the depth of the sails, so a swing
  // spins them in place. Any other point would carry the whole wheel off the tower.
  return {
    parts,
    walks: 'person',
    hip: [0, 0, 22],
    shoulder: [25, 0, 78],
    neck: [0, 0, 60],
    strikes: 'swing',
    scale: 0.62,
  };
};
const seaserpent = (): Figure => {
  const skin = '#2c8878';
  const parts: Parts = [];
  // Three humps at x 8, -28 and -58 shrink toward the rear: the body's thickness goes 15, 12, 9
  // and the arch height 32, 25, 18. Only the first is tagged 'body', because its index is 0; the
  // others count as 'tail'.
  for (const [at, a] of [8, -28, -58].entries()) {
    const size = 15 - at * 3;
    // Half a circle is cut into six straight pieces, and each starts where the one before ended.
    // Both ends of the arch rest at z 6, since the sine is 0 at the first and last step.
    for (let step = 0; step < 6; step++) {
      const [one, two] = [step, step + 1].map((value) => (value / 6) * Math.PI);
      parts.push(
        cap(
          [a + Math.cos(one!) * 15, 0, 6 + Math.sin(one!) * (32 - at * 7)],
          [a + Math.cos(two!) * 15, 0, 6 + Math.sin(two!) * (32 - at * 7)],
          size,
          skin,
          at ? 'tail' : 'body',
        ),
      );
    }
    // The fin's height falls with the same index, its tip going 62, 53, 44, so it stays above an
    // arch that gets lower.
    parts.push(
      sheet(
        [
          [a + 9, 0, 48 - at * 7],
          [a, 0, 62 - at * 9],
          [a - 12, 0, 46 - at * 7],
        ],
        '#f0b840',
        at ? 'tail' : 'body',
      ),
    );
  }
  // The neck pieces share the point [36, 0, 60] to avoid a gap, and everything from the neck up is
  // tagged 'head', so the whole raised front moves together. The fangs have a negative height and
  // therefore point down.
  parts.push(
    cap([28, 0, 8], [36, 0, 60], 13, skin, 'head'),
    cap([36, 0, 60], [42, 0, 82], 12, skin, 'head'),
    ell([50, 0, 90], [19, 13, 12], skin, 'head'),
    ell([64, 0, 82], [13, 10, 5], '#a8e0b0', 'head'),
    ...[-1, 1].flatMap((side) => [
      ball([58, side * 9, 97], 4, '#f0e040', 'head'),
      ball([61, side * 10, 97], 1.9, '#140c08', 'head'),
      sheet(
        [
          [40, side * 11, 92],
          [28, side * 34, 104],
          [32, side * 28, 84],
          [38, side * 11, 80],
        ],
        '#f0b840',
        'head',
      ),
    ]),
    ...[-6, 0, 6].map((b) => cone([66, b, 84], 1.8, -6, '#ffffff', 'head', 4)),
  );
  // Flat pale ellipses alternate between y -11 and 11 along the body at z 3. They have a tag of
  // their own, 'shadow', which keeps them out of the body, head and tail groups.
  parts.push(
    ...[0, 1, 2, 3, 4].map((at) => ell([34 - at * 26, (at % 2 ? 1 : -1) * 11, 3], [17, 9, 4], '#d8f0ff', 'shadow')),
  );
  return {
    parts,
    walks: 'creep',
    hip: [0, 0, 10],
    shoulder: [20, 10, 30],
    neck: [30, 0, 30],
    strikes: 'bite',
    scale: 0.6,
  };
};
const moondrake = (): Figure => {
  // Ears and tail are switched off because the horns and the segmented tail are added by hand
  // below.
  const animal = beast({
    coat: '#4c5490',
    belly: '#c8d0f0',
    dark: '#20203c',
    long: 74,
    high: 48,
    thick: 18,
    leg: 6,
    neck: 36,
    rise: 0.8,
    head: 13,
    snout: 14,
    ears: 'none',
    tail: 'none',
    eyes: '#fff0a0',
  });
  const [a, , z] = animal.head;
  // Each tail piece begins where the last one ended, as both ends move 9 back and 5 down per step,
  // and the thickness falls from 8.5 to 2.5. The sixth ends at x -90, z 20, so the fin starting at
  // -88 overlaps it slightly. The wing bones run along the first two edges of the wing sheet, so
  // their points must be kept equal to the sheet's.
  const more: Parts = [
    ...Array.from({ length: 6 }, (_, at) =>
      cap([-36 - at * 9, 0, 50 - at * 5], [-45 - at * 9, 0, 45 - at * 5], 8.5 - at * 1.2, '#4c5490', 'tail'),
    ),
    sheet(
      [
        [-88, 0, 22],
        [-106, -12, 30],
        [-100, 0, 12],
        [-106, 12, 30],
      ],
      '#f0e8b0',
      'tail',
    ),
    ...[-1, 1].flatMap((side) => [
      cap([a - 7, side * 7, z + 8], [a - 26, side * 13, z + 22], 3, '#f0e8b0', 'head'),
      sheet(
        [
          [8, side * 12, 62],
          [10, side * 34, 112],
          [-18, side * 74, 104],
          [-34, side * 62, 74],
          [-22, side * 34, 60],
          [-14, side * 12, 58],
        ],
        '#8890d0',
        side < 0 ? 'wingL' : 'wingR',
      ),
      cap([8, side * 12, 62], [10, side * 34, 112], 3, '#4c5490', side < 0 ? 'wingL' : 'wingR'),
      cap([10, side * 34, 112], [-18, side * 74, 104], 2.2, '#4c5490', side < 0 ? 'wingL' : 'wingR'),
    ]),
    ...[0, 1, 2, 3, 4, 5].map((at) => cone([26 - at * 11, 0, 64], 3.4, 11, '#f0e8b0', 'body', 4)),
    ...[0, 1, 2, 3].map((at) => ball([18 - at * 11, 17, 50 + (at % 2) * 5], 2.2, '#fff8d0')),
    glow([a + 22, 0, z], 17, '#d0e0ff', 'head'),
  ];
  // The order matters: prowler supplies the pivots and other settings, and the later walks
  // replaces any gait it set. Written before the spread, it could be overwritten.
  return { ...prowler(animal, more, { scale: 0.58 }), walks: 'fly' };
};

// ── Machines ──

const wheels = (a: number, out: number, r: number): Parts =>
  [-1, 1].flatMap((side) => [
    ell([a, side * out, r], [r, 2.4, r], '#6a4628', 'wheel'),
    ball([a, side * (out + 2), r], r * 0.26, '#c0a060', 'wheel'),
  ]);
/**
 * All machines share these settings, with the pivots on the centre line at y 0 because their
 * moving piece is one central arm and not a pair. Parts tagged 'armR' form that arm and parts
 * tagged 'wheel' the wheels; a machine without such parts, like the tent, simply has nothing in
 * those groups.
 */
const machine = (parts: Parts, scale = 0.62): Figure => ({
  parts,
  walks: 'roll',
  hip: [0, 0, 14],
  shoulder: [-8, 0, 30],
  neck: [0, 0, 30],
  strikes: 'swing',
  shoots: 'throw',
  scale,
});
/**
 * The wheels helper puts a wheel's centre at a height equal to its radius, so wheels of any size
 * touch the ground. The throwing beam, its cup and the stone share 'armR' and start near the
 * shoulder pivot, while the two posts and the crossbar joining them at z 52 stay with the frame.
 */
const catapult = (): Figure =>
  machine([
    box([0, 0, 17], [66, 30, 7], '#8a5c34'),
    ...wheels(22, 18, 13),
    ...wheels(-22, 18, 13),
    cap([6, -13, 20], [6, -13, 52], 3.4, '#7a5030'),
    cap([6, 13, 20], [6, 13, 52], 3.4, '#7a5030'),
    cap([6, -15, 52], [6, 15, 52], 3.4, '#7a5030'),
    cap([-6, 0, 22], [-36, 0, 54], 3, '#a87848', 'armR'),
    ell([-40, 0, 58], [9, 9, 6], '#7a5030', 'armR'),
    ball([-40, 0, 64], 7, '#8c8c94', 'armR'),
  ]);
/**
 * The red cross is two boxes with the same centre and swapped sides, 14 by 4 and 4 by 14. The flag
 * pole starts at z 46, the top of the cone, so a taller tent needs the pole and the flag raised
 * too.
 */
const tent = (): Figure =>
  machine([
    cone([0, 0, 2], 33, 46, '#f4f0e4', 'body', 8),
    sheet(
      [
        [25, -8, 2],
        [25, 8, 2],
        [13, 0, 32],
      ],
      '#5c4c44',
    ),
    box([17, 14, 22], [3, 14, 4], '#d03030'),
    box([17, 14, 22], [3, 4, 14], '#d03030'),
    cap([0, 0, 46], [0, 0, 64], 1.6, '#7a5432'),
    sheet(
      [
        [0, 0, 64],
        [-19, 0, 59],
        [0, 0, 53],
      ],
      '#d03030',
    ),
    ball([29, -17, 8], 7, '#b89868'),
  ]);
/**
 * Stock, bow arms, string and bolt are all tagged 'armR' so they aim as one, leaving the wheels
 * and the rear prop behind. Both halves of the string meet at [-16, 0, 33], right under the tail
 * of the bolt, which draws the weapon as already spanned.
 */
const ballista = (): Figure =>
  machine([
    box([-2, 0, 28], [54, 8, 7], '#8a5c34', 'armR'),
    ...wheels(0, 16, 13),
    cap([-22, 0, 24], [-32, 0, 4], 3, '#7a5030'),
    cap([14, 0, 31], [2, -32, 35], 3, '#b4bcc8', 'armR'),
    cap([14, 0, 31], [2, 32, 35], 3, '#b4bcc8', 'armR'),
    cap([2, -32, 35], [-16, 0, 33], 0.8, '#f0e4c0', 'armR'),
    cap([2, 32, 35], [-16, 0, 33], 0.8, '#f0e4c0', 'armR'),
    cap([-16, 0, 34], [34, 0, 36], 1.6, '#d8b070', 'armR'),
    cone([36, 0, 36], 3, 5, '#b4bcc8', 'armR', 5),
  ]);
/**
 * The flower heads repeat the formula for the stalk tops and sit 1 higher, so the two lists must
 * be edited together. For at = 4 the stalk goes from [6, -5, 26] to [4, -8, 54] and its head is at
 * [4, -8, 55]. The differing remainders, 17 below and 19 above, make the stalks lean unevenly.
 */
const cart = (): Figure =>
  machine([
    box([0, 0, 22], [48, 30, 8], '#8a5c34'),
    ...[-1, 1].map((side) => box([0, side * 15, 30], [48, 3, 14], '#a87848')),
    ...wheels(-6, 19, 14),
    cap([24, -8, 20], [46, -8, 10], 2, '#7a5030'),
    cap([24, 8, 20], [46, 8, 10], 2, '#7a5030'),
    ...[0, 1, 2, 3, 4, 5, 6].map((at) =>
      cap([-18 + at * 6, -8 + ((at * 5) % 17), 26], [-20 + at * 6, -9 + ((at * 5) % 19), 54], 1, '#d8b070'),
    ),
    ...[0, 1, 2, 3, 4, 5, 6].map((at) =>
      ball([-20 + at * 6, -9 + ((at * 5) % 19), 55], 2.6, at % 2 ? '#d04030' : '#f4f0e4'),
    ),
  ]);

/**
 * Entries are builders, not finished figures: each call makes new part lists, so a caller may
 * alter one result without touching another. A new builder has to be added here to be reachable
 * from outside.
 */
export const neutral = {
  geese,
  bandits,
  scarecrows,
  wolves,
  poachers,
  saltminers,
  willowisps,
  boars,
  pirates,
  landsknechts,
  toads,
  bears,
  eagles,
  swamphags,
  nomads,
  mimics,
  hermits,
  golems,
  moonmoths,
  saltcamels,
  ogres,
  windmills,
  seaserpent,
  moondrake,
  catapult,
  tent,
  ballista,
  cart,
};
