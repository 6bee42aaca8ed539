/*
 * Turns a form number into a finished drawing for a set of fighting units. Most builders first
 * make a body with person, then hang hats, weapons and shields on the points that body exposes
 * (head, hand, left), and pass everything to walker, or to rides when there is a mount; the
 * balloon lists its parts and pivots by hand. Forms 1 and 2 are picked by explicit tests and
 * anything else falls through to the plain look, though several builders also index colour lists
 * by form, so the number has to be 0, 1 or 2. Nothing is shared between calls except the colour
 * constants.
 */
import {
  ball,
  box,
  cap,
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

const ochre = '#c8923a';
const brown = '#7a5434';
const blue = '#3c6098';
const cream = '#ece0c0';
const steel = '#b4bcc8';
const brass = '#d8a848';

const militia = (form: number): Figure => {
  const who = person({ coat: form ? ochre : cream, legs: brown, belt: blue, hair: '#8a5a2c' });
  if (form === 1)
    return walker(
      who,
      [...hats.kettle(who, steel), ...hold.pike(who.hand, 124, steel), box([9, 0, 58], [3, 20, 22], steel)],
      { strikes: 'thrust' },
    );
  if (form === 2) {
    // Handle, bell and clapper all carry the 'armR' tag so they stay one object with the right
    // arm; a piece left without it would part from the others when the arm strikes.
    const bell: Parts = [
      cap([20, 18, 50], [30, 18, 84], 2, brown, 'armR'),
      cone([31, 18, 64], 12, 17, brass, 'armR', 9, 4.5),
      ball([31, 18, 62], 3, '#5a3a18', 'armR'),
    ];
    return walker(who, [...hats.tall(who, blue, brass), ...bell], { strikes: 'swing' });
  }
  // The three tines begin where the shaft ends, at [50, 18, 62], and spread sideways by -6, 0 and
  // 6, giving y 12, 18 and 24. Moving the shaft's end means moving their start as well.
  const fork: Parts = [
    cap([-14, 18, 33], [50, 18, 62], 1.9, brown, 'armR'),
    ...[-6, 0, 6].map((b) => cap([50, 18 + b, 62], [63, 18 + b, 68], 1.5, steel, 'armR')),
  ];
  return walker(who, [...hats.wide(who, '#c8a050', brown), ...fork], { strikes: 'thrust' });
};

const crossbow = (form: number): Figure => {
  const who = person({ coat: form === 2 ? '#9a4434' : blue, sleeves: cream, legs: brown, gloves: brown });
  const bolts: Parts = [
    box([-12, 8, 56], [6, 8, 22], brown),
    ...[-2, 2].map((b) => cap([-12, 8 + b, 66], [-12, 8 + b, 74], 1, cream)),
  ];
  const parts = [...hold.crossbow(who.hand), ...bolts];
  if (form === 1)
    return walker(who, [...hats.pot(who, steel, brass), ...parts, ...guards.tower([20, -16, 40], blue, brass)], {
      shoots: 'aim',
    });
  if (form === 2) {
    // This second weapon starts from a fixed point instead of one read from who, so it will not
    // follow if the body's proportions change.
    const second = hold.crossbow([17, 18, 52]);
    return walker(who, [...hats.beret(who, '#9a4434', cream), ...parts, ...second], { shoots: 'aim' });
  }
  return walker(who, [...hats.cap(who, ochre, brown), ...parts], { shoots: 'aim' });
};

const guard = (form: number): Figure => {
  const who = person({
    coat: form === 2 ? '#2e3444' : '#9a7a4c',
    w: 1.18,
    legs: '#5a4634',
    beard: form === 2 ? undefined : '#a05a28',
    sleeves: form === 2 ? '#2e3444' : steel,
  });
  if (form === 1)
    return walker(who, [
      ...hats.closed(who, steel, brass),
      ...hold.mace(who.hand, brass),
      ...guards.round([18, -20, 46], ochre, brass, 25),
    ]);
  // The links step 4.5 forward and 4 down from [22, 21, 42], so the sixth lands at x 44.5, z 22
  // and the heavy ball at [50, 21, 17] continues the line. The ledger's cream page is smaller than
  // its red cover and lies further out, at y -23.5, which leaves a red border showing.
  if (form === 2) {
    // He comes with a ledger and a chain.
    const chain = [0, 1, 2, 3, 4, 5].map((at) => ball([22 + at * 4.5, 21, 42 - at * 4], 2.6, steel, 'armR'));
    return walker(who, [
      ...hats.tall(who, '#1e222e', '#b03a30'),
      ...chain,
      ball([50, 21, 17], 7.5, '#5a606c', 'armR'),
      box([19, -21, 46], [14, 4, 18], '#b03a30', 'armL'),
      box([19, -23.5, 46], [12, 1, 15], cream, 'armL'),
    ]);
  }
  return walker(who, [...hats.kettle(who, steel), ...hold.mace(who.hand), ...guards.round(who.left, brown, steel)]);
};

const rider = (form: number): Figure => {
  // The exclamation mark only quiets the type checker; a form above 2 would still yield undefined
  // as the colour.
  const coat = ['#a8764a', '#e0d8c8', '#5a3c28'][form]!;
  const mount = horse(coat, ['#3a2418', '#a89878', '#1e1410'][form]!);
  const who = person({ coat: [ochre, blue, '#a04a2c'][form]!, legs: brown, hair: form === 2 ? '#1e1410' : undefined });
  if (form === 1) {
    const feathers = [-1, 1].map((side) =>
      sheet(
        [
          [-10, side * 7, 50],
          [-20, side * 11, 100],
          [-4, side * 9, 112],
          [-2, side * 8, 96],
          [-8, side * 7, 50],
        ],
        cream,
        'body',
        -2,
      ),
    );
    return rides(mount, who, [...hats.pointed(who, steel, brass), ...hold.spear(who.hand, 110), ...feathers], {
      saddle: '#b03a30',
    });
  }
  if (form === 2) {
    // Eight straight pieces trace an ellipse 20 long and 9 wide around [22, 18] at height 92. Each
    // piece runs from step at to at + 1, so the last one ends at 8/8 of a turn, exactly where the
    // first began, and the ring closes.
    const loop = [0, 1, 2, 3, 4, 5, 6, 7].map((at) => {
      const [one, two] = [at, at + 1].map((step) => (step / 8) * 2 * Math.PI);
      return cap(
        [22 + Math.cos(one!) * 20, 18 + Math.sin(one!) * 9, 92],
        [22 + Math.cos(two!) * 20, 18 + Math.sin(two!) * 9, 92],
        1.6,
        '#e0c888',
        'armR',
      );
    });
    return rides(
      mount,
      who,
      [...hats.wide(who, '#3a2a20', '#c04a30'), ...loop, cap([17, 18, 43], [8, 18, 92], 1.5, '#e0c888', 'armR')],
      { shoots: 'throw', strikes: 'swing' },
    );
  }
  return rides(mount, who, [
    ...hats.cap(who, blue, brown),
    ...hold.sword(who.hand),
    box([-14, -13, 40], [14, 7, 14], brown),
  ]);
};

const alchemist = (form: number): Figure => {
  const who = person({
    coat: ['#6a4a8a', '#3a3a40', '#3c7a58'][form]!,
    robe: ['#5a3c7a', '#2e2e34', '#e8e4d4'][form]!,
    beard: form === 0 ? '#e8e4dc' : undefined,
    gloves: '#4a3020',
  });
  // Placed relative to the head point so the lenses follow it if the body changes; form 1 is the
  // one that spreads them in.
  const goggles = [-1, 1].map((side) => ball([who.head[0] + 11, side * 5, who.head[2] + 2], 3.8, '#ffd860', 'head'));
  if (form === 1) {
    // The fuse starts at z 62, just under the top of the ball (53 + 10 = 63), so no gap shows, and
    // the glow sits 1 above the fuse's far end.
    const bomb: Parts = [
      ball([21, 18, 53], 10, '#1c1c22', 'armR'),
      cap([21, 18, 62], [25, 18, 70], 1.5, cream, 'armR'),
      glow([25, 18, 71], 11, '#ffb030', 'armR'),
    ];
    return walker(who, [...hats.cap(who, brown, brown), ...goggles, ...bomb, box([6, 0, 52], [14, 34, 5], '#b03a30')], {
      shoots: 'throw',
    });
  }
  if (form === 2) {
    const beak = cone([who.head[0] + 8, 0, who.head[2] - 5], 5, 4, cream, 'head', 7, 4);
    return walker(
      who,
      [
        ...hats.tall(who, '#26342c', '#3c7a58'),
        cap([who.head[0] + 8, 0, who.head[2]], [who.head[0] + 27, 0, who.head[2] - 9], 3.6, cream, 'head'),
        beak,
        ...hold.flask(who.hand, '#90e060'),
        box([0, -17, 46], [14, 6, 12], brown),
      ],
      { shoots: 'throw' },
    );
  }
  return walker(who, [...hats.pointed(who, '#6a4a8a', brass), ...hold.flask(who.hand, '#60d8ff')], { shoots: 'throw' });
};

const balloon = (form: number): Figure => {
  // The first colour is the main silk and the second the contrast; the pilot's clothes reuse the
  // second.
  const silk = [
    [ochre, cream],
    ['#3a4256', '#c04a30'],
    [blue, cream],
  ][form]!;
  // Eight tall ellipsoids stand on a circle of radius 13 and overlap heavily, since each is 20
  // wide from its own centre, so they merge into one ribbed envelope reaching 33 from the axis.
  // The count must stay even, or the first and last strips would share a colour side by side.
  const strips = Array.from({ length: 8 }, (_, at) => {
    const angle = (at / 8) * 2 * Math.PI;
    return ell([Math.cos(angle) * 13, Math.sin(angle) * 13, 106], [20, 20, 36], silk[at % 2]!);
  });
  // The ropes start inside the basket's rim and fan out by half again, from [11, 8] to [16.5, 12],
  // ending at z 80 within the silk so their tips stay hidden.
  const basket: Parts = [
    cone([0, 0, 18], 12, 17, brown, 'body', 8, 14),
    cone([0, 0, 33], 14.5, 3, '#5a3a20', 'body', 8, 14.5),
    ...[
      [-11, -8],
      [-11, 8],
      [11, -8],
      [11, 8],
    ].map(([a, b]) => cap([a!, b!, 35], [a! * 1.5, b! * 1.5, 80], 0.9, cream)),
  ];
  const pilot: Parts = [
    ell([1, 0, 41], [7, 9, 9], silk[1]!),
    ball([2, 0, 54], 7.5, '#e2b48c', 'head'),
    ell([0, 0, 58], [7.6, 7.6, 5], brown, 'head'),
  ];
  // Form 2 hangs six pennants whose upper edge follows 66 - |at - 2.5| * 2: the outer ones hang
  // from 61, the middle pair from 65, and all the tips stop at 54.
  const extra: Parts =
    form === 1
      ? [
          ball([15, 13, 24], 6.5, '#1c1c22'),
          ball([15, -13, 24], 6.5, '#1c1c22'),
          ball([-15, 13, 24], 6.5, '#1c1c22'),
          glow([0, 0, 66], 18, '#ff9030'),
        ]
      : form === 2
        ? Array.from({ length: 6 }, (_, at) =>
            sheet(
              [
                [-26 + at * 9, 14, 66 - Math.abs(at - 2.5) * 2],
                [-19 + at * 9, 14, 66 - Math.abs(at - 2.5) * 2],
                [-22 + at * 9, 14, 54],
              ],
              ['#d04a38', brass, '#58a058'][at % 3]!,
            ),
          )
        : [];
  // No person is built here to supply the pivots, so they are written out; the neck at z 48 lies
  // between the pilot's body at 41 and his head at 54.
  return {
    parts: [...strips, ...basket, ...pilot, ...extra],
    walks: 'float',
    hip: [0, 0, 60],
    shoulder: [0, 14, 60],
    neck: [0, 0, 48],
    strikes: 'slam',
    scale: 0.56,
  };
};

const colossus = (form: number): Figure => {
  const copper = ['#b8704a', '#c89040', '#a88a70'][form]!;
  const dark = ['#7a4228', '#7a5420', '#5a4a40'][form]!;
  const who = person({
    w: 1.5,
    h: 1.28,
    skin: copper,
    coat: copper,
    legs: dark,
    boots: dark,
    sleeves: copper,
    gloves: dark,
    belt: brass,
    head: 1.12,
    eyes: '#ffe890',
  });
  // Shoulder and knee balls use fixed coordinates chosen for this body, not values read from who,
  // so changing w or h above means moving them too.
  const joints: Parts = [-1, 1].flatMap((side) => [
    ball([0, side * 26, 88], 11, dark, side < 0 ? 'armL' : 'armR'),
    ball([9, side * 12, 30], 6, brass, side < 0 ? 'legL' : 'legR'),
  ]);
  const rivets = [-10, 0, 10].map((b) => ball([15, b, 84], 2, brass));
  if (form === 1) {
    // The cords drop from the beam at z 80 to z 56, which is the pan's rim: its base is at 50 and
    // it is 6 high. Both pans are tagged 'armR', even the one on the left, so the whole balance
    // moves as one piece.
    const pans: Parts = [
      cap([26, -52, 80], [26, 52, 80], 3, brass, 'armR'),
      ...[-48, 48].flatMap((b) => [
        cap([26, b, 80], [26, b - 8, 56], 0.9, cream, 'armR'),
        cap([26, b, 80], [26, b + 8, 56], 0.9, cream, 'armR'),
        cone([26, b, 50], 13, 6, brass, 'armR', 10, 15),
      ]),
    ];
    return walker(who, [...joints, ...rivets, ...hats.crown(who, brass, '#b03a30'), ...pans], {
      scale: 0.62,
      strikes: 'slam',
    });
  }
  if (form === 2) {
    const [a, b, z] = who.head;
    // Stacked upward from the head: the lit pane starts at z + 8 and is 18 high, so the dark roof
    // starts at z + 26. Change one height and the other must follow.
    const lamp: Parts = [
      cone([a, b, z + 8], 13, 18, '#ffe890', 'head', 8, 11),
      cone([a, b, z + 26], 15, 12, dark, 'head', 8),
      glow([a + 4, b, z + 16], 32, '#fff0a0', 'head'),
    ];
    return walker(who, [...joints, ...rivets, ...lamp], { scale: 0.6, shoots: 'aim' });
  }
  return walker(who, [...joints, ...rivets, ...hats.kettle(who, dark), ...hold.hammer([25, 28, 56], 1.3, brass)], {
    scale: 0.62,
  });
};

/**
 * The values are functions, so no figure is built until one is called with a form, and each call
 * returns fresh parts.
 */
export const league = { militia, crossbow, guard, rider, alchemist, balloon, colossus };
