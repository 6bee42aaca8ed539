/*
 * Builds the models of seven creatures, each in three forms, as lists of simple solids tagged with
 * the body part they belong to. A maker takes the form, 0 to 2, picks colours and gear by it, and
 * returns a Figure with its parts and joints; some write it out themselves, others start from a
 * kit body and hand it to walker, prowler or rides. In the coordinates x points forward, y to the
 * side with the R tags on the plus side, and z up. The makers keep no state, and the view builds
 * each unit's figure once and then reuses it.
 */
import {
  ball,
  beast,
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
  prowler,
  rides,
  sheet,
  walker,
} from './kit.ts';

const bone = '#e4dcc4';
const shadow = '#5a6488';
const pale = '#a8b8dc';
const rust = '#9a5a34';
const grass = '#7a8a4a';
const stone = '#8a8c90';
/**
 * The light of the eyes in both the ghost body and the mound.
 */
const glowing = '#9cc8ff';

/** A robe without feet that thins out downwards. */
const ghost = (colour: string, light: string, more: Parts = [], head: Parts = []): Figure => ({
  parts: [
    cone([-8, 0, 4], 3, 24, colour, 'tail', 8, 11),
    cone([0, 0, 26], 12, 34, colour, 'body', 9, 13),
    ell([0, 0, 62], [11, 15, 12], colour),
    cap([2, 15, 64], [15, 19, 50], 4.4, light, 'armR'),
    cap([2, -15, 64], [15, -19, 50], 4.4, light, 'armL'),
    ell([-2, 0, 84], [12, 12.5, 14], colour, 'head'),
    ell([5, 0, 83], [8, 8.6, 10], '#1a1c2c', 'head'),
    ball([12, -3.6, 85], 1.9, glowing, 'head'),
    ball([12, 3.6, 85], 1.9, glowing, 'head'),
    glow([11, 0, 85], 9, glowing, 'head'),
    ...more,
    ...head,
  ],
  walks: 'float',
  hip: [0, 0, 40],
  shoulder: [0, 15, 64],
  neck: [0, 0, 72],
  strikes: 'swing',
  scale: 0.5,
});

/**
 * All three forms share the ghost body and differ in colours and additions. Form 0 is the case
 * that falls through to the end.
 */
const shade = (form: number): Figure => {
  if (form === 1) {
    // Three drops under each eye, each 6 lower and 1 farther back than the one before: x 13, 12,
    // 11 at heights 78, 72, 66.
    const tears = [-1, 1].flatMap((side) =>
      [0, 1, 2].map((at) => ball([13 - at, side * 4, 78 - at * 6], 1.8, '#c8e8ff', 'head')),
    );
    const hair = sheet(
      [
        [-6, -14, 96],
        [-6, 14, 96],
        [-22, 22, 40],
        [-24, -22, 36],
      ],
      '#d8e4f8',
      'head',
      -3,
    );
    return ghost('#7a8cc0', pale, tears, [hair]);
  }
  if (form === 2) {
    const horns = [-1, 1].map((side) => cap([-2, side * 8, 94], [4, side * 15, 108], 2.4, '#3a2430', 'head'));
    // Three claws on each side, spread by 3 around the point where the ghost's arm ends, at y 19
    // and height 50. They carry the tag of that arm, so they belong to the same limb.
    const claws = [-1, 1].flatMap((side) =>
      [-3, 0, 3].map((b) =>
        cap([15, side * 19 + b, 50], [25, side * 19 + b, 44], 1.4, '#e8a0a0', side < 0 ? 'armL' : 'armR'),
      ),
    );
    // The red eyes sit at the very place of the ghost's own and are a little larger, 2.2 against
    // 1.9, so they cover them.
    return ghost(
      '#6a3c58',
      '#8a5470',
      [...claws, ball([12, -3.6, 85], 2.2, '#ff6050', 'head'), ball([12, 3.6, 85], 2.2, '#ff6050', 'head')],
      horns,
    );
  }
  // A hood that nobody wears, rags, and the light it still carries.
  const rags = [-1, 0, 1].map((side) =>
    sheet(
      [
        [-8, side * 11 - 7, 46],
        [-8, side * 11 + 7, 46],
        [-20 - Math.abs(side) * 5, side * 15, 6],
      ],
      side === 0 ? '#3c465e' : '#56627e',
      'tail',
      -2,
    ),
  );
  // Hangs from the end of the right arm. If the arm in the ghost body is moved, these points have
  // to move with it.
  const lamp: Parts = [
    cap([14, 19, 50], [22, 19, 44], 1.4, '#3a3426', 'armR'),
    ball([24, 19, 37], 4.4, '#d0f4ff', 'armR'),
    glow([24, 19, 37], 20, '#80d8ff', 'armR'),
  ];
  // The rags go in through the last argument although they are tagged as tail. That argument only
  // decides the place in the list; each part's own tag says where it belongs.
  return ghost(shadow, '#7a86ac', [...lamp, cone([-5, 0, 92], 11, 17, '#56627e', 'head', 8)], rags);
};

/**
 * A skeleton made from the kit's person. What the caller gives is spread last and wins over these
 * defaults, even a key set to undefined.
 */
const dead = (o: Parameters<typeof person>[0] = {}) =>
  person({
    skin: bone,
    skull: true,
    coat: '#5c4c40',
    legs: bone,
    boots: '#8a7a64',
    sleeves: bone,
    gloves: bone,
    eyes: '#181420',
    w: 0.88,
    ...o,
  });
/**
 * Three bars that get narrower upwards, 18, 17 and 16 wide. Two forms share this one list, so
 * spread it into theirs and never change it in place.
 */
const ribs: Parts = [0, 1, 2].map((at) => box([10, 0, 52 + at * 6], [3, 18 - at, 2.2], bone));

/**
 * The gear is placed by the hand, the left hand and the head that `person` reports, so a change of
 * build carries it along. Form 1 wears a full-width coat and therefore goes without the bare ribs.
 */
const rustman = (form: number): Figure => {
  const who = dead(form === 1 ? { coat: '#4a5a7a', w: 1 } : {});
  if (form === 1)
    return walker(who, [
      ...hats.pointed(who, '#7a8494', '#c8a050'),
      ...hold.axe(who.hand, '#8a949c'),
      ...guards.kite(who.left, '#7a3a30', '#c8a050'),
      ...cloak('#7a3a30'),
    ]);
  if (form === 2)
    return walker(
      who,
      [
        ...ribs,
        ...hats.hood(who, '#4c5a40'),
        ...hold.bow(who.left, '#c8bca0'),
        box([-12, 4, 58], [6, 9, 24], '#5a4030'),
      ],
      { shoots: 'bow' },
    );
  return walker(who, [
    ...ribs,
    ...hats.kettle(who, rust),
    ...hold.sword(who.hand, 40, '#a8805c', rust),
    ...guards.round(who.left, rust, '#6a4028'),
  ]);
};

/**
 * The form is used as an index into the colour lists, so it has to be 0, 1 or 2.
 */
const gravehound = (form: number): Figure => {
  const animal = beast({
    coat: [bone, '#b8a890', '#6e6a74'][form]!,
    belly: ['#5a4c40', '#5a4c40', '#3c3a44'][form]!,
    dark: '#2a2220',
    long: 56,
    high: 38,
    thick: 11,
    leg: 3.4,
    neck: 15,
    rise: 0.55,
    head: 10,
    snout: 10,
    eyes: form === 2 ? '#ffb050' : '#80d0ff',
    tail: 'thin',
  });
  // Five spikes along the back, 9 apart, from x 16 down to -20.
  const spine = [0, 1, 2, 3, 4].map((at) => cone([16 - at * 9, 0, 48], 2.2, 6, bone, 'body', 5));
  if (form === 1) {
    // The side position of the first head is skipped. The second head is set at y 17 and measured
    // from the first one's x and height, so it follows when neck or rise change.
    const [a, , z] = animal.head;
    const second: Parts = [
      cap([22, 6, 44], [a - 4, 17, z + 3], 6.5, '#b8a890', 'head'),
      ell([a, 17, z + 4], [10, 8.5, 9], '#b8a890', 'head'),
      ell([a + 12, 17, z + 1], [9, 5, 4.6], bone, 'head'),
      ball([a + 7, 22, z + 7], 1.8, '#80d0ff', 'head'),
      cone([a - 2, 20, z + 10], 3, 9, '#b8a890', 'head', 5),
    ];
    return prowler(animal, [...spine, ...second, cone([20, 0, 42], 9, 4, '#a04030', 'body', 8, 9)], { scale: 0.52 });
  }
  if (form === 2)
    return prowler(
      animal,
      [
        ...[0, 1, 2, 3].map((at) => glow([-24 + at * 15, 0, 44], 13, '#ff8030')),
        ...[-1, 0, 1].map((b) => ell([-36, b * 6, 44 + b * 3], [9, 4, 4], '#9a949c', 'tail')),
      ],
      { scale: 0.53 },
    );
  return prowler(animal, spine, { scale: 0.5 });
};

const crone = (form: number): Figure => {
  const robe = ['#4a4a5c', '#5c3a4c', '#2e4650'][form]!;
  const who = person({ coat: robe, robe, skin: '#b8c0a8', hair: '#dcd8d0', h: 0.94 });
  const [a, b, z] = who.head;
  // Lies a little behind and around the head, which leaves the face open in front.
  const scarf: Parts = [ell([a - 5, b, z + 2], [13, 14, 14.5], ['#7a7a8c', '#b04848', '#78a8b0'][form]!, 'head')];
  if (form === 1) {
    // Each piece begins where the last one ended, because the end uses at + 1 in the same
    // formulas. The first runs from [17, 18, 44] to about [23, 12, 49], and the second goes on
    // from there.
    const thread = Array.from({ length: 6 }, (_, at) =>
      cap(
        [17 + at * 6, 18 - at * 6, 44 + Math.sin(at) * 6],
        [23 + at * 6, 12 - at * 6, 44 + Math.sin(at + 1) * 6],
        0.9,
        '#ff7060',
        'armR',
      ),
    );
    return walker(
      who,
      [
        ...scarf,
        ...thread,
        cone([17, 18, 40], 5, 22, '#c8a070', 'armR', 7, 1.5),
        ell([17, 18, 52], [6, 6, 7], '#ff7060', 'armR'),
      ],
      { shoots: 'throw' },
    );
  }
  if (form === 2) {
    const mouth = ell([a + 11, b, z - 5], [3, 4.5, 5.5], '#180c14', 'head');
    // Two rings of sound before the mouth, almost flat along x. The farther one is larger, 10 by
    // 11 against 6 by 7.
    const rings = [0, 1].map((at) =>
      ell([a + 22 + at * 10, b, z - 5], [1.2, 6 + at * 4, 7 + at * 4], '#b8e8f0', 'head'),
    );
    return walker(who, [...scarf, mouth, ...rings, ...hold.staff(who.hand, '#90f0ff')], { shoots: 'aim' });
  }
  return walker(who, [...scarf, ...hold.staff(who.hand, '#a8b8ff', 70)], { shoots: 'aim' });
};

/**
 * The horse is the animal that prowler moves; cart, wheels and driver are only added parts behind
 * it, centred around x -48.
 */
const chariot = (form: number): Figure => {
  const steed = horse(['#d8d0b8', '#c8bca0', '#8c8894'][form]!, ['#3c3448', '#5a2c2c', '#b8b0b8'][form]!, {
    thick: 11,
    leg: 3.6,
    eyes: '#80d0ff',
  });
  // Three layers on each side, each farther out than the last, so that the disc and the hub are
  // not hidden in the rim. With radius 18 at height 19 the wheel just clears the ground.
  const wheels: Parts = [-1, 1].flatMap((side) => [
    ell([-48, side * 19, 19], [18, 2.4, 18], '#6a4a34', 'wheel'),
    ell([-48, side * 20.6, 19], [13, 1.6, 13], ['#3c3448', '#7a2c2c', '#5c5864'][form]!, 'wheel'),
    ball([-48, side * 22, 19], 4, bone, 'wheel'),
  ]);
  const cart: Parts = [
    box([-48, 0, 32], [36, 34, 5], '#6a4a34'),
    box([-34, 0, 44], [4, 34, 22], bone),
    cap([-32, 0, 34], [4, 0, 42], 2, '#6a4a34'),
  ];
  const driver: Parts = [
    ell([-52, 0, 52], [9, 11, 15], ['#4c5878', '#7a2c2c', '#5c5864'][form]!),
    ball([-49, 0, 76], 10, bone, 'rider'),
    ball([-40, -4, 77], 2.4, '#181420', 'rider'),
    ball([-40, 4, 77], 2.4, '#181420', 'rider'),
    cone([-50, 0, 80], 10.5, 13, rust, 'rider', 9),
    cap([-44, 12, 60], [-8, 12, 84], 1.7, '#6a4a34', 'armR'),
    cone([-8, 12, 82], 3.5, 12, stone, 'armR', 5),
  ];
  // Form 1 gets blades on both sides, form 2 a trail of dust. The remainders scatter the dust
  // without chance, so it comes out the same on every build: puff 1 lies at [-72, 3, 21] with
  // radius 6.4.
  const extra: Parts =
    form === 1
      ? [-1, 1].flatMap((side) => [
          sheet(
            [
              [-44, side * 22, 20],
              [-40, side * 44, 24],
              [-54, side * 50, 20],
              [-50, side * 22, 16],
            ],
            '#d8dce4',
          ),
          sheet(
            [
              [-20, side * 18, 40],
              [-12, side * 34, 42],
              [-24, side * 36, 38],
            ],
            '#d8dce4',
          ),
        ])
      : form === 2
        ? Array.from({ length: 7 }, (_, at) =>
            ball([-66 - at * 6, ((at * 37) % 23) - 11, 8 + ((at * 13) % 18)], 7 - at * 0.6, '#a8a0a0', 'tail'),
          )
        : [];
  // The shoulder and the strike come after the spread so that they replace prowler's values. The
  // arm that strikes is the driver's, and it begins near [-44, 12, 60], not at the horse.
  return {
    ...prowler(steed, [...wheels, ...cart, ...driver, ...extra], { scale: 0.47 }),
    shoulder: [-50, 12, 58],
    strikes: 'thrust',
  };
};

/**
 * Made without a kit body, so the joints are written out at the end and have to fit the limbs: the
 * shoulder at y 33 matches the arms, which start at 33 on either side.
 */
const mound = (form: number): Figure => {
  const earth = ['#7a6448', '#6a6a6e', '#5c7a40'][form]!;
  const parts: Parts = [
    ell([-4, 0, 46], [30, 36, 38], earth),
    ell([-4, 0, 68], [26, 31, 20], form === 1 ? '#7c7e84' : grass),
    ...[-1, 1].flatMap((side) => [
      cap([4, side * 19, 22], [6, side * 20, 8], 11, earth, side < 0 ? 'legL' : 'legR'),
      cap([8, side * 33, 56], [24, side * 38, 24], 9.5, earth, side < 0 ? 'armL' : 'armR'),
      ball([26, side * 38, 18], 12, stone, side < 0 ? 'armL' : 'armR'),
    ]),
    ball([24, -9, 54], 4, glowing, 'head'),
    ball([24, 9, 54], 4, glowing, 'head'),
    glow([25, 0, 54], 17, glowing, 'head'),
    box([24, 0, 38], [7, 18, 4], '#2e241c', 'head'),
  ];
  // Everything here stands on height 78. In form 1 the centre is raised by half the height, so a
  // stone of 34 reaches 112. In form 2 remainders spread twelve plants: x alternates between -20
  // and -3, and every third one is yellow.
  const stones: Parts =
    form === 1
      ? [
          [-14, -16, 34],
          [-6, 4, 46],
          [-18, 18, 30],
        ].flatMap(([a, b, h]) => [
          box([a!, b!, 78 + h! / 2], [11, 15, h!], '#a0a2a8'),
          box([a! + 6, b!, 80 + h! / 2], [1, 6, h! * 0.5], '#5c5e66'),
        ])
      : form === 2
        ? Array.from({ length: 12 }, (_, at) =>
            cone(
              [-20 + ((at * 17) % 34), -26 + ((at * 29) % 52), 78],
              3.6,
              16 + ((at * 7) % 12),
              at % 3 ? '#7cae50' : '#e8c850',
              'body',
              5,
            ),
          )
        : [box([-8, -9, 92], [9, 13, 24], '#a0a2a8'), box([-12, 12, 88], [8, 11, 16], '#8c8e94')];
  return {
    parts: [...parts, ...stones],
    walks: 'tread',
    hip: [0, 0, 30],
    shoulder: [0, 33, 60],
    neck: [0, 0, 50],
    strikes: 'swing',
    scale: 0.6,
  };
};

/**
 * A skeleton on horseback. Hat and weapon are measured from the rider `who`, and rides then joins
 * rider, gear and mount into one figure.
 */
const prince = (form: number): Figure => {
  const mount = horse(['#3c3a4c', '#d8d0b8', '#24222e'][form]!, ['#78a8e0', '#a04030', '#a060d8'][form]!, {
    eyes: '#90e0ff',
    thick: 17,
    head: 11,
  });
  const who = dead({
    coat: ['#4c5878', '#7a3038', '#3a2c50'][form]!,
    w: 1.16,
    beard: form === 1 ? '#e8e4dc' : undefined,
  });
  // The last form swaps the crown for a hood, and below the sword for a scythe.
  const hat =
    form === 2
      ? hats.hood(who, '#3a2c50')
      : hats.crown(who, form === 1 ? '#f0d068' : '#c0a050', form === 1 ? '#b03a30' : '#78a8e0');
  const arm =
    form === 2
      ? hold.scythe(who.hand, '#d0b8ff')
      : hold.sword(who.hand, 58, form === 1 ? '#e8e0c8' : '#a8c8f0', '#c0a050');
  // One cloth on each flank of the horse, in the colour of the rider's coat. It hangs from height
  // 50 and stands out a little more at the bottom.
  const shroud: Parts = [
    sheet(
      [
        [-30, -17, 50],
        [30, -17, 50],
        [26, -19, 22],
        [-34, -19, 18],
      ],
      ['#4c5878', '#7a3038', '#3a2c50'][form]!,
    ),
    sheet(
      [
        [-30, 17, 50],
        [30, 17, 50],
        [26, 19, 22],
        [-34, 19, 18],
      ],
      ['#4c5878', '#7a3038', '#3a2c50'][form]!,
    ),
  ];
  const rider = rides(
    mount,
    who,
    [
      ...hat,
      ...arm,
      ...cloak(['#5c6c98', '#9a4048', '#4c3a6c'][form]!, { low: 4, wide: 25 }),
      ...(form === 2 ? [glow([2, 0, who.head[2]], 20, '#c080ff', 'head')] : []),
    ],
    { scale: 0.64, strikes: 'swing' },
  );
  // The cloth is added only after rides is done, so its points are in the coordinates of the
  // finished figure and not of the rider. The joints and the scale stay as rides set them.
  return { ...rider, parts: [...rider.parts, ...shroud] };
};

/**
 * These names are the keys by which a unit's base finds its maker. The families are merged into
 * one table where a later one wins, so a name must not occur in two of them.
 */
export const barrows = { shade, rustman, gravehound, crone, chariot, mound, prince };
