/*
 * Turns a kind of person and a moment of a movement into a list of limbs. `person` looks up the
 * clothes in `dresses`, asks `stance` where hips, feet, hands and gun are, and lets `joint` find
 * the knees and elbows between them; `headwear` and `held` add the face, the hat and the gun.
 * Everything is in metres around the ground under the hips: x forward, y to the left, z up. Bodies
 * are built upright, and `lying` tips the finished limbs over as the last step.
 */
import type { Anim, BodyKind } from '../types.ts';
import { type Limb, limb, type Skin, type Vec } from './limbs.ts';

interface Dress {
  coat: readonly number[];
  trousers: number;
  skin: Skin;
  ink: number;
  head: 'hood' | 'cap' | 'helmet' | 'ushanka' | 'scarf' | 'bare' | 'bowl' | 'bearded';
  /**
   * Paints whatever `headwear` draws for `head`, so the hair and beard of 'bearded' and the hair
   * of 'bare' take it too.
   */
  hat: number;
  mask?: boolean;
  /**
   * This, `vest` and `weapon` are tested for truth, so 0 counts as none and pure black cannot be
   * used; `face` is tested with ?? and may be 0.
   */
  pack?: number;
  vest?: number;
  face?: number;
  skirt?: boolean;
}
/**
 * The Record type demands an entry for each body kind. No `coat` may be empty, since `person`
 * takes the index modulo its length.
 */
const dresses: Record<BodyKind, Dress> = {
  loner: {
    coat: [0x5c5a3c, 0x6a5844, 0x4c5648, 0x70644c],
    trousers: 0x46443a,
    skin: 'cloth',
    ink: 0,
    head: 'hood',
    hat: 0x4c4a34,
    pack: 0x5a4c34,
  },
  blightrun: {
    coat: [0x4c5c4c, 0x5a6450, 0x46545c],
    trousers: 0x3c4038,
    skin: 'cloth',
    ink: 0,
    head: 'hood',
    hat: 0x3e4a3c,
    pack: 0x4a4230,
    vest: 0x5c5238,
  },
  bandit: {
    coat: [0x2c2a28, 0x3a322c, 0x28282e],
    trousers: 0x34343a,
    skin: 'plain',
    ink: 0,
    head: 'cap',
    hat: 0x242424,
  },
  merc: {
    coat: [0x3c4450, 0x48505c],
    trousers: 0x343a44,
    skin: 'camo',
    ink: 0x242a34,
    head: 'helmet',
    hat: 0x3a424c,
    vest: 0x2a2e34,
    mask: true,
    pack: 0x30363e,
  },
  military: {
    coat: [0x5c6440, 0x586038],
    trousers: 0x525a38,
    skin: 'camo',
    ink: 0x38402a,
    head: 'helmet',
    hat: 0x4c5434,
    vest: 0x444c30,
    pack: 0x3e4630,
  },
  scientist: {
    coat: [0xb86a2c, 0xa86430],
    trousers: 0xa86028,
    skin: 'plain',
    ink: 0,
    head: 'bowl',
    hat: 0xb87838,
    pack: 0x8c8c84,
  },
  trader: {
    coat: [0x6c5c44, 0x54604c, 0x684c40],
    trousers: 0x3c3a36,
    skin: 'cloth',
    ink: 0,
    head: 'ushanka',
    hat: 0x5c4632,
    vest: 0x3c382e,
  },
  barkeep: {
    coat: [0x4a3c34],
    trousers: 0x3c3a36,
    skin: 'cloth',
    ink: 0,
    head: 'bearded',
    hat: 0x8e8a80,
    vest: 0x4a3c34,
    face: 0xcf9a7e,
  },
  woman: {
    coat: [0x6c4448, 0x4c5468, 0x70603c, 0x54644c],
    trousers: 0x4a3e3c,
    skin: 'cloth',
    ink: 0,
    head: 'scarf',
    hat: 0xa04c3c,
    skirt: true,
  },
  zombie: {
    coat: [0x54503e, 0x48463c, 0x4c5244],
    trousers: 0x3c382e,
    skin: 'hide',
    ink: 0x3a2a22,
    head: 'bare',
    hat: 0x38322a,
    face: 0x7c8468,
  },
};

const sum = (a: Vec, b: Vec): Vec => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];

/** Where the joint between two bones bends, towards `pole`. */
export function joint(from: Vec, to: Vec, first: number, second: number, pole: Vec): Vec {
  const away: Vec = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
  const length = Math.hypot(...away) || 1;
  const u = away.map((value) => value / length) as unknown as Vec;
  // Keeps the distance within what the two bones can span. A target 1.0 away from a leg of 0.44
  // and 0.43 gives 0.865: the joint is nearly straight, and the second limb is drawn stretched to
  // reach the target.
  const d = Math.min(first + second - 0.005, Math.max(0.05, length));
  // Law of cosines for the angle at `from`. A standing leg of 0.83 gives (0.1936 + 0.6889 -
  // 0.1849) / 0.7304 = 0.955, which puts the knee about 0.13 in front of the line. The clamp keeps
  // the root below from becoming NaN.
  const cos = Math.min(1, Math.max(-1, (first * first + d * d - second * second) / (2 * first * d)));
  const along = pole[0] * u[0] + pole[1] * u[1] + pole[2] * u[2];
  // The part of `pole` at right angles to the line between the ends. If `pole` runs along that
  // line nothing is left, and the joint stays on the line.
  const side = pole.map((value, axis) => value - along * u[axis]!) as unknown as Vec;
  const wide = Math.hypot(...side) || 1;
  const sin = Math.sqrt(1 - cos * cos) * first;
  return [0, 1, 2].map((axis) => from[axis]! + u[axis]! * first * cos + (side[axis]! / wide) * sin) as unknown as Vec;
}

export interface PersonPose {
  anim: Anim;
  /** 0 to 1 through the movement. */
  turn: number;
  /** Metres of what he holds; 0 for empty hands. */
  weapon: number;
  /**
   * A whole number from 0 up that picks coat and face. With 5, a loner gets coat 5 % 4 = 1 and
   * face 5 % 3 = 2.
   */
  look: number;
}

/**
 * Key points of a pose, from which `person` hangs the body. Feet on the ground have z 0 and are
 * ordered right, then left, like the hands; the right side has negative y.
 */
interface Stance {
  hip: number;
  /**
   * Metres forward, used in shares: the chest moves by 0.9 of it, the neck by 1.2 and the hands by
   * 0.5, so the hand positions in `stance` are given without it.
   */
  lean: number;
  feet: readonly [Vec, Vec];
  /** Right, then left. */
  hands: readonly [Vec, Vec];
  /** Butt and muzzle. */
  gun?: readonly [Vec, Vec];
  nod?: number;
}

/**
 * `swing` goes through 0, 1, 0 and -1 at the quarters of `turn`, so a movement joins up with
 * itself when `turn` starts again.
 */
function stance({ anim, turn, weapon }: PersonPose): Stance {
  const swing = Math.sin(turn * 2 * Math.PI);
  // The feet are half a turn apart, so while one is lifted the other has z 0. At a quarter of a
  // walk both are at x 0, the right one 0.13 high and the left one on the ground.
  const step = (reach: number, lift: number): readonly [Vec, Vec] => {
    const foot = (at: number, y: number): Vec => [reach * Math.cos(at), y, Math.max(0, Math.sin(at)) * lift];
    return [foot(turn * 2 * Math.PI, -0.1), foot(turn * 2 * Math.PI + Math.PI, 0.1)];
  };
  const still: readonly [Vec, Vec] = [
    [0.02, -0.13, 0],
    [-0.03, 0.13, 0],
  ];
  const loose: readonly [Vec, Vec] = [
    [0.06 + 0.16 * swing, -0.28, 0.86],
    [0.06 - 0.16 * swing, 0.28, 0.86],
  ];
  const low = {
    hands: [
      [0.22, -0.16, 1.03],
      [0.44, 0.06, 1.13],
    ],
    gun: [
      [0.04, -0.22, 1.07],
      [0.04 + weapon * 0.86, 0.2, 1.13 + weapon * 0.05],
    ],
  } as const;
  // Walking, running and the default pose use this. The other cases set their own hands, and of
  // those just 'aim' and 'hurt' show a gun.
  const carried = weapon ? low : { hands: loose };
  switch (anim) {
    case 'walk':
      return { hip: 0.92 - 0.02 * Math.abs(swing), lean: 0.05, feet: step(0.3, 0.13), ...carried };
    case 'run':
      return { hip: 0.87, lean: 0.17, feet: step(0.46, 0.3), ...carried };
    case 'aim':
    case 'hurt': {
      // 'hurt' is the aiming pose with arms and gun 0.14 lower and the body leaning back instead
      // of forward.
      const high = anim === 'hurt' ? -0.14 : 0;
      // Above 0.4 the hands lie apart along a long gun whose butt is near the shoulder. From 0.4
      // down, empty hands included, they are held together in front.
      const hands: readonly [Vec, Vec] =
        weapon > 0.4
          ? [
              [0.26, -0.1, 1.37 + high],
              [0.5, 0.0, 1.39 + high],
            ]
          : [
              [0.52, -0.06, 1.4 + high],
              [0.5, 0.0, 1.37 + high],
            ];
      const butt: Vec = weapon > 0.4 ? [0.08, -0.14, 1.41 + high] : [0.5, -0.05, 1.43 + high];
      // With `weapon` at 0 the spread below adds no key, so `gun` stays undefined and `person`
      // draws none.
      return {
        hip: 0.88,
        lean: anim === 'hurt' ? -0.16 : 0.07,
        feet: [
          [-0.16, -0.15, 0],
          [0.18, 0.12, 0],
        ],
        hands,
        ...(weapon && { gun: [butt, [butt[0] + weapon, -0.01, 1.43 + high]] as const }),
      };
    }
    case 'attack': {
      const reach = 0.35 + 0.3 * Math.sin(turn * Math.PI);
      return {
        hip: 0.88,
        lean: 0.2,
        feet: [
          [-0.2, -0.12, 0],
          [0.22, 0.12, 0],
        ],
        hands: [
          [reach + 0.1, -0.12, 1.34],
          [reach, 0.14, 1.26],
        ],
      };
    }
    case 'sit':
      return {
        hip: 0.4,
        lean: 0.1,
        feet: [
          [0.52, -0.16, 0],
          [0.46, 0.18, 0],
        ],
        hands: [
          [0.36, -0.14, 0.56],
          [0.34, 0.16, 0.56],
        ],
        nod: 0.02 * swing,
      };
    // The right hand strums along y with `swing`. The instrument is placed by fixed numbers in
    // `person`, so hips, hands and those numbers have to change together.
    case 'guitar':
      return {
        hip: 0.4,
        lean: 0.04,
        feet: [
          [0.5, -0.16, 0],
          [0.44, 0.2, 0],
        ],
        hands: [
          [0.25, -0.1 + 0.04 * swing, 0.66],
          [0.26, 0.42, 0.84],
        ],
      };
    case 'wave':
      return {
        hip: 0.93,
        lean: 0,
        feet: still,
        hands: [
          [0.08, -0.34 + 0.16 * swing, 1.86],
          [0.04, 0.27, 0.86],
        ],
      };
    case 'talk':
      return {
        hip: 0.93,
        lean: 0,
        feet: still,
        hands: [
          [0.34, -0.22, 1.1 + 0.12 * swing],
          [0.1, 0.27, 0.92],
        ],
      };
    // 'dead' and 'sleep' come here too: they stand still until `person` lays them down.
    default:
      return { hip: 0.93, lean: 0, feet: still, ...carried };
  }
}

export function person(kind: BodyKind, pose: PersonPose): Limb[] {
  const dress = dresses[kind];
  const coat = dress.coat[pose.look % dress.coat.length]!;
  const face = dress.face ?? [0xc89878, 0xb88868, 0xd0a488][pose.look % 3]!;
  const { hip, lean, feet, hands, gun, nod = 0 } = stance(pose);
  const cloth = (a: Vec, b: Vec, ra: number, rb: number, color = coat): Limb =>
    limb(a, b, ra, rb, color, dress.skin, dress.ink);
  const parts: Limb[] = [];
  const chest: Vec = [lean * 0.9, 0, hip + 0.43];
  const neck: Vec = [lean * 1.2, 0, hip + 0.57];
  // `y` carries the side as well as the spacing: index 0 is the right, at -0.1, in step with
  // `feet` and `hands`. Widths are multiples of it, so the shoulders lie at -0.205 and 0.205.
  for (const [index, y] of [-0.1, 0.1].entries()) {
    const top: Vec = [0, y, hip];
    const foot = feet[index]!;
    const ankle: Vec = [foot[0], foot[1], foot[2] + 0.1];
    // This pole points forward, so knees bend that way; the one for the elbows points back,
    // outwards and down.
    const knee = joint(top, ankle, 0.44, 0.43, [1, 0, 0.1]);
    parts.push(
      cloth(top, knee, 0.1, 0.075, dress.trousers),
      cloth(knee, ankle, 0.072, 0.056, dress.trousers),
      limb(ankle, [foot[0] + 0.15, foot[1], foot[2] + 0.05], 0.062, 0.05, 0x2c2620),
    );
    // Each side is a column of its own. With a radius of 0.135 around y 0.085, the two overlap in
    // the middle and leave no gap.
    parts.push(
      cloth([0, y * 0.85, hip - 0.02], [chest[0], y * 1.1, chest[2]], 0.135, 0.13),
      cloth([chest[0], y * 1.1, chest[2]], [neck[0], y * 0.7, neck[2] - 0.06], 0.13, 0.085),
    );
    // Thinner than the torso but 0.06 further forward, so it shows on the chest and sinks in at
    // the back.
    if (dress.vest)
      parts.push(
        limb([0.06, y * 0.7, hip + 0.14], [chest[0] + 0.06, y * 0.8, chest[2] + 0.02], 0.105, 0.1, dress.vest, 'cloth'),
      );
    if (dress.skirt) parts.push(cloth([0, y * 0.8, hip], [0.02, y * 1.3, hip - 0.42], 0.14, 0.17));
    const shoulder: Vec = [chest[0], y * 2.05, chest[2] + 0.06];
    const hand = sum(hands[index]!, [lean * 0.5, 0, 0]);
    const elbow = joint(shoulder, hand, 0.29, 0.28, [-0.3, y * 4, -1]);
    parts.push(
      cloth(shoulder, elbow, 0.07, 0.056),
      cloth(elbow, hand, 0.054, 0.042),
      limb(hand, sum(hand, [0.05, 0, -0.01]), 0.043, 0.036, kind === 'zombie' || kind === 'woman' ? face : 0x4c3e30),
    );
  }
  const head: Vec = [neck[0] + 0.03, 0, neck[2] + 0.15 + nod];
  parts.push(
    limb(neck, head, 0.062, 0.06, face),
    limb(sum(head, [0, 0, -0.03]), sum(head, [0.005, 0, 0.025]), 0.086, 0.094, face),
  );
  parts.push(...headwear(dress, head, face));
  if (dress.pack) {
    parts.push(
      limb(
        [chest[0] - 0.2, -0.07, chest[2] - 0.2],
        [chest[0] - 0.19, -0.07, chest[2] + 0.06],
        0.115,
        0.1,
        dress.pack,
        'cloth',
      ),
    );
    parts.push(
      limb(
        [chest[0] - 0.2, 0.07, chest[2] - 0.2],
        [chest[0] - 0.19, 0.07, chest[2] + 0.06],
        0.115,
        0.1,
        dress.pack,
        'cloth',
      ),
    );
    parts.push(
      limb(
        [chest[0] - 0.2, -0.2, chest[2] + 0.15],
        [chest[0] - 0.2, 0.2, chest[2] + 0.15],
        0.055,
        0.055,
        0x5c6048,
        'cloth',
      ),
    );
  }
  if (gun) parts.push(...held(gun[0], gun[1]));
  if (pose.anim === 'guitar') {
    parts.push(
      limb([0.2, -0.12, 0.62], [0.2, 0.04, 0.68], 0.15, 0.11, 0xa8682c),
      limb([0.22, 0.05, 0.69], [0.26, 0.6, 0.9], 0.024, 0.02, 0x3c2618),
    );
  }
  // Has to come last: hat, pack and gun are placed from the upright head and chest, and must tip
  // over with the rest.
  return pose.anim === 'dead' || pose.anim === 'sleep' ? parts.map(lying) : parts;
}

function headwear({ head: wears, hat, mask }: Dress, head: Vec, face: number): Limb[] {
  const around = (dx: number, z0: number, z1: number, r: number, r1 = r): Limb =>
    limb(sum(head, [dx, 0, z0]), sum(head, [dx, 0, z1]), r, r1, hat, 'cloth');
  const eyes = [-0.036, 0.036].map((y) =>
    limb(sum(head, [0.092, y, 0.02]), sum(head, [0.093, y, 0.02]), 0.014, 0.014, 0x1c1814),
  );
  // A mask takes the place of eyes and nose, so a masked head shows two lenses instead.
  const front = mask
    ? [
        limb(sum(head, [0.06, 0, -0.045]), sum(head, [0.13, 0, -0.06]), 0.06, 0.038, 0x2a2c2c),
        ...[-0.04, 0.04].map((y) =>
          limb(sum(head, [0.08, y, 0.015]), sum(head, [0.084, y, 0.015]), 0.03, 0.03, 0x5c6c70),
        ),
      ]
    : [...eyes, limb(sum(head, [0.096, 0, -0.01]), sum(head, [0.11, 0, -0.025]), 0.014, 0.018, face)];
  switch (wears) {
    case 'hood':
      return [
        around(-0.03, -0.02, 0.05, 0.128, 0.118),
        limb(sum(head, [0.045, -0.06, 0.085]), sum(head, [0.045, 0.06, 0.085]), 0.045, 0.045, hat, 'cloth'),
        limb(sum(head, [-0.06, 0, -0.12]), sum(head, [-0.02, 0, -0.1]), 0.12, 0.1, hat, 'cloth'),
        ...front,
      ];
    case 'cap':
      return [
        around(-0.008, 0.065, 0.085, 0.096, 0.084),
        limb(sum(head, [0.08, -0.03, 0.085]), sum(head, [0.08, 0.03, 0.085]), 0.035, 0.035, hat),
        ...front,
      ];
    case 'helmet':
      return [around(-0.012, 0.035, 0.06, 0.125, 0.112), ...front];
    case 'ushanka':
      return [
        around(-0.01, 0.06, 0.095, 0.122, 0.1),
        ...[-0.1, 0.1].map((y) => limb(sum(head, [0, y, 0.04]), sum(head, [0.01, y, -0.04]), 0.045, 0.036, hat, 'fur')),
        limb(sum(head, [0.075, 0, -0.07]), sum(head, [0.06, 0, -0.12]), 0.05, 0.04, 0x6c5c4c, 'fur'),
        ...front,
      ];
    case 'scarf':
      return [
        around(-0.025, -0.01, 0.045, 0.116, 0.106),
        limb(sum(head, [0.03, 0, -0.11]), sum(head, [0.05, 0, -0.13]), 0.05, 0.04, hat),
        ...front,
      ];
    // `front` is left out here: the visor reaches 0.175 forward, past the eyes at about 0.107, and
    // would hide them.
    case 'bowl':
      return [
        around(-0.03, -0.05, 0.04, 0.15, 0.14),
        limb(sum(head, [0.075, 0, 0]), sum(head, [0.08, 0, 0.03]), 0.1, 0.095, 0x4c6c7c),
      ];
    case 'bearded':
      return [
        limb(sum(head, [-0.03, 0, -0.04]), sum(head, [-0.022, 0, 0.045]), 0.1, 0.1, hat),
        limb(sum(head, [0.05, -0.025, -0.06]), sum(head, [0.05, 0.025, -0.06]), 0.062, 0.062, hat),
        limb(sum(head, [0.065, 0, -0.1]), sum(head, [0.09, 0, -0.25]), 0.07, 0.034, hat),
        ...front,
      ];
    default:
      return [limb(sum(head, [-0.03, 0, 0.03]), sum(head, [-0.01, 0, 0.05]), 0.1, 0.09, hat, 'fur'), ...front];
  }
}

/** A gun from its butt to its muzzle. */
function held(butt: Vec, muzzle: Vec): Limb[] {
  // A point `share` of the way from butt to muzzle, lowered by `drop`. The parts of a long gun
  // overlap in their shares, as from 0.55 to 0.62, so no seam opens when its length changes.
  const at = (share: number, drop = 0): Vec => [
    butt[0] + (muzzle[0] - butt[0]) * share,
    butt[1] + (muzzle[1] - butt[1]) * share,
    butt[2] + (muzzle[2] - butt[2]) * share - drop,
  ];
  // Measured on the ground plan, without the height. Below 0.4 the gun is a barrel and a grip.
  const length = Math.hypot(muzzle[0] - butt[0], muzzle[1] - butt[1]);
  if (length < 0.4)
    return [limb(at(0), at(1), 0.02, 0.018, 0x34343a), limb(at(0.05), at(0, 0.1), 0.02, 0.02, 0x4c3424)];
  return [
    limb(at(0, 0.05), at(0.25, 0.01), 0.04, 0.026, 0x6c4428),
    limb(at(0.25), at(0.62), 0.032, 0.028, 0x34343a),
    limb(at(0.55, 0.005), at(0.74, 0), 0.03, 0.026, 0x7c5030),
    limb(at(0.7), at(1), 0.014, 0.012, 0x2c2c30),
    limb(at(0.45, 0.03), at(0.52, 0.17), 0.022, 0.02, 0x2c2c30),
  ];
}

/** On his back, feet forward. */
function lying(each: Limb): Limb {
  // Height becomes distance from the feet, and forward becomes up: a head at z 1.65 lands at x
  // -0.75, a sole at z 0 at x 0.9. The least height of 0.07 keeps back and pack from sinking into
  // the ground.
  const down = ([x, y, z]: Vec): Vec => [0.9 - z, y * 1.15, Math.max(0.07, 0.15 + x * 0.75)];
  return { ...each, a: down(each.a), b: down(each.b) };
}
