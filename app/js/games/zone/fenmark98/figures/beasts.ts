/*
 * Builds the bodies of the beasts from round tapering limbs, in metres, with +x ahead, +y to the
 * left and z up from the ground. `beast` picks a builder by kind: a measured table feeds one
 * shared builder for four-legged kinds, and the rest have builders with their own numbers. The
 * builders take foot positions from `gait` or work them out themselves, and return a flat list of
 * limbs. A dead beast is built standing and then tipped over. No state is kept here; `figureOf`
 * paints the list and keeps the picture, so a pose must carry whatever changes the shape.
 */
import type { Anim, MutantKind } from '../types.ts';
import { type Limb, limb, type Skin, type Vec } from './limbs.ts';
import { joint } from './people.ts';

interface Beast {
  /** Between hips and shoulders, and their height. */
  long: number;
  high: number;
  /**
   * Radius of the trunk at the chest; `belly` is the radius at the rump and in the middle.
   */
  body: number;
  belly: number;
  /**
   * The radii of the leg parts and the tail are multiples of this, and it also lifts the foot's
   * centre so that the sole touches the ground.
   */
  leg: number;
  /**
   * Half the distance between left and right legs, since each stands at `side * wide`.
   */
  wide: number;
  /**
   * An offset from the chest to the middle of the head, not a length; a negative z hangs the head
   * below the chest.
   */
  neck: Vec;
  head: number;
  /**
   * How far the nose lies ahead of the middle of the head, before a fifth of the head's radius is
   * added.
   */
  snout: number;
  color: number;
  /**
   * Spots on the skin, but also the plain colour of the feet and the main colour of the lower jaw.
   */
  ink: number;
  skin: Skin;
  /**
   * An offset from the rump to the tip.
   */
  tail: Vec;
}
/**
 * A kind without a row needs its own branch in `beast`: the lookup there is asserted, and
 * `fourLegged` would throw on undefined.
 */
const beasts: Partial<Record<MutantKind, Beast>> = {
  dog: {
    long: 0.6,
    high: 0.56,
    body: 0.15,
    belly: 0.11,
    leg: 0.042,
    wide: 0.1,
    neck: [0.24, 0, 0.14],
    head: 0.1,
    snout: 0.2,
    color: 0x6a5238,
    ink: 0x3a2c20,
    skin: 'fur',
    tail: [-0.34, 0, -0.04],
  },
  boar: {
    long: 0.84,
    high: 0.66,
    body: 0.31,
    belly: 0.27,
    leg: 0.062,
    wide: 0.17,
    neck: [0.34, 0, -0.04],
    head: 0.2,
    snout: 0.32,
    color: 0x4c3c30,
    ink: 0x8a7050,
    skin: 'fur',
    tail: [-0.16, 0, 0.05],
  },
  flesh: {
    long: 0.74,
    high: 0.62,
    body: 0.3,
    belly: 0.33,
    leg: 0.05,
    wide: 0.22,
    neck: [0.26, 0, -0.06],
    head: 0.19,
    snout: 0.14,
    color: 0xa8806c,
    ink: 0x7c4c44,
    skin: 'hide',
    tail: [-0.1, 0, 0.04],
  },
  chimera: {
    long: 0.98,
    high: 0.86,
    body: 0.26,
    belly: 0.19,
    leg: 0.08,
    wide: 0.18,
    neck: [0.34, 0, 0.12],
    head: 0.15,
    snout: 0.2,
    color: 0x4c4844,
    ink: 0x2a2422,
    skin: 'hide',
    tail: [-0.6, 0, -0.2],
  },
  rat: {
    long: 0.24,
    high: 0.14,
    body: 0.09,
    belly: 0.1,
    leg: 0.018,
    wide: 0.06,
    neck: [0.12, 0, 0.02],
    head: 0.06,
    snout: 0.12,
    color: 0x5c5044,
    ink: 0x8c7c68,
    skin: 'fur',
    tail: [-0.36, 0, -0.06],
  },
};

export interface BeastPose {
  anim: Anim;
  /**
   * Share of one round of the movement, from 0 to 1. `figureOf` passes the middle of a frame, so a
   * movement with a single picture gets 0.5.
   */
  turn: number;
  look: number;
}

const sum = (a: Vec, b: Vec): Vec => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];

export function beast(kind: MutantKind, pose: BeastPose): Limb[] {
  const parts =
    kind === 'bloodsucker'
      ? bloodsucker(pose)
      : kind === 'heron'
        ? heron(pose)
        : kind === 'toad'
          ? toad(pose)
          : kind === 'wader'
            ? wader(pose)
            : fourLegged(kind, beasts[kind]!, pose);
  return pose.anim === 'dead' ? parts.map((each) => fallen(each, kind)) : parts;
}

/** On its side. */
function fallen(each: Limb, kind: MutantKind): Limb {
  // Height at which the body's middle line lies, roughly its radius. A kind missing here would
  // turn the heights into NaN.
  const thick = {
    dog: 0.14,
    boar: 0.28,
    flesh: 0.28,
    chimera: 0.22,
    rat: 0.08,
    bloodsucker: 0.16,
    heron: 0.16,
    toad: 0.3,
    wader: 0.2,
  }[kind];
  // A quarter turn about the x axis: height becomes distance sideways, and the side becomes
  // height, squeezed to 0.8. A boar's right hip at y -0.17 comes to 0.28 - 0.136 = 0.144. The
  // floor of 0.04 keeps wide legs, such as a toad's, from sinking into the ground.
  const down = ([x, y, z]: Vec): Vec => [x, z - 0.3, Math.max(0.04, thick + y * 0.8)];
  return { ...each, a: down(each.a), b: down(each.b) };
}

/**
 * The returned function places one foot relative to its resting point; legs differ by `phase`,
 * where 0.5 is the opposite moment. Negative lift is cut to 0, so a foot is down for half of the
 * round, and the highest lift is half the reach: 0.17 when running. Other movements have reach 0
 * and stand still without a special case.
 */
const gait = (anim: Anim, turn: number) => {
  const reach = anim === 'run' || anim === 'attack' ? 0.34 : anim === 'walk' ? 0.2 : 0;
  return (phase: number): [ahead: number, up: number] => {
    const angle = (turn + phase) * 2 * Math.PI;
    return [reach * Math.cos(angle), Math.max(0, Math.sin(angle)) * reach * 0.5];
  };
};

function fourLegged(kind: MutantKind, b: Beast, { anim, turn }: BeastPose): Limb[] {
  const { long, high, color, ink, skin } = b;
  // Small offsets are multiplied by this to suit the beast's height: about 1.43 for a chimera,
  // 0.23 for a rat.
  const scale = high / 0.6;
  const step = gait(anim, turn);
  // Rises from 0 to its peak at half of the round and returns to 0, so the attack begins and ends
  // in the standing pose.
  const lunge = anim === 'attack' ? 0.12 * Math.sin(turn * Math.PI) * scale : 0;
  // Taken from rump and chest alike, which leaves 45% of the hip height: a boar's 0.66 becomes
  // about 0.3.
  const sunk = anim === 'sleep' || anim === 'sit' ? high * 0.55 : 0;
  const rump: Vec = [-long / 2, 0, high - sunk + (anim === 'run' ? 0.04 * Math.sin(turn * 2 * Math.PI) * scale : 0)];
  const chest: Vec = [long / 2 + lunge, 0, high + 0.03 * scale - sunk + lunge];
  const hide = (a: Vec, c: Vec, ra: number, rb: number, tone = color) => limb(a, c, ra, rb, tone, skin, ink);
  // The second limb overlaps the rear half of the first, to fill out the belly between rump and
  // chest.
  const parts = [hide(rump, chest, b.belly, b.body), hide(rump, [0, 0, high - sunk], b.body * 0.95, b.belly)];
  // Fore or hind, side, and phase. Diagonal legs share a phase, front left with back right, so the
  // beast trots.
  for (const [x, side, phase] of [
    [1, 1, 0],
    [1, -1, 0.5],
    [-1, 1, 0.5],
    [-1, -1, 0],
  ] as const) {
    // Front legs hang from the chest and follow its lunge; hind legs hang from the rump.
    const top: Vec =
      x > 0
        ? [chest[0] - 0.04 * scale, side * b.wide, chest[2] - 0.05 * scale]
        : [rump[0], side * b.wide, rump[2] - 0.03 * scale];
    const [ahead, up] = step(phase);
    const spread = kind === 'flesh' && x > 0 ? 0.16 : 0;
    // Lying down, front feet slide ahead and hind feet back, since the lowered body leaves no room
    // for them underneath.
    const foot: Vec = [
      top[0] + ahead * scale + spread + (sunk ? 0.2 * x * scale : 0),
      side * (b.wide + spread),
      up * scale + b.leg,
    ];
    // Each half is a little over half of a standing leg, so the two together are longer than the
    // way to the ground and the knee stays bent.
    const half = Math.hypot(high, 0.14) * 0.55;
    const knee = joint(top, foot, half, half, [x > 0 ? 0.6 : -1, side * 0.2, 0]);
    parts.push(
      hide(top, knee, b.leg * 2.1, b.leg * 1.2),
      hide(knee, foot, b.leg * 1.15, b.leg * 0.8),
      limb(foot, sum(foot, [b.leg * 1.5, 0, -b.leg * 0.3]), b.leg, b.leg * 0.7, ink),
    );
  }
  // Distances of the heads to the side. The chimera's second head is also smaller, by 0.78.
  const heads = kind === 'chimera' ? [-0.15, 0.17] : [0];
  for (const [index, y] of heads.entries()) {
    const size = b.head * (index ? 0.78 : 1);
    const head = sum(chest, [b.neck[0], y, b.neck[2] - (anim === 'idle' ? 0.03 * scale : 0)]);
    // The share of `y` turns the chimera's two noses away from each other; with a single head it
    // is 0.
    const nose = sum(head, [b.snout + size * 0.2, y * 0.3, -size * 0.35]);
    parts.push(
      hide(chest, head, b.body * 0.72, size * 0.95),
      hide(head, nose, size, size * 0.5),
      limb(nose, sum(nose, [0.02, 0, 0]), size * 0.34, size * 0.2, 0x241c1a),
    );
    // Lowers the tip of the jaw while its root stays at the head, so the mouth opens wider in an
    // attack.
    const gape = anim === 'attack' ? 0.09 : 0.03;
    parts.push(
      limb(
        sum(head, [size * 0.4, 0, -size * 0.6]),
        sum(nose, [-0.02, 0, -size * 0.3 - gape * scale]),
        size * 0.42,
        size * 0.24,
        ink,
        skin,
        color,
      ),
    );
    for (const side of [-1, 1]) {
      // The eyes of a flesh are unequal: with a head of 0.19, the left has a radius of 0.076 and
      // the right 0.03.
      const eye = kind === 'flesh' ? (side > 0 ? size * 0.4 : size * 0.16) : size * 0.17;
      // The offsets 0.66, 0.66 and 0.34 make a length of about 0.99 head radii, so the eye sits on
      // the surface. Its ends nearly coincide, which paints a ball.
      parts.push(
        limb(
          sum(head, [size * 0.66, side * size * 0.66, size * 0.34]),
          sum(head, [size * 0.68, side * size * 0.68, size * 0.34]),
          eye,
          eye,
          kind === 'flesh' ? 0xe0d8b0 : kind === 'chimera' ? 0xd08030 : 0xc8b070,
        ),
      );
      if (kind !== 'flesh')
        parts.push(
          hide(
            sum(head, [-size * 0.2, side * size * 0.7, size * 0.6]),
            sum(head, [-size * 0.5, side * size * 0.95, size * (kind === 'rat' ? 1.3 : 1.5)]),
            size * 0.32,
            size * 0.1,
          ),
        );
      if (kind === 'boar')
        parts.push(
          limb(sum(nose, [-0.05, side * 0.09, -0.04]), sum(nose, [0.05, side * 0.15, 0.1]), 0.026, 0.01, 0xd8cca8),
        );
    }
  }
  // Bristles from x -0.3 to 0.42, leaning back. On a standing boar their roots at 0.24 above the
  // hips are inside the trunk. The numbers fit the boar's row in the table and must change with
  // it.
  if (kind === 'boar')
    for (let k = 0; k < 7; k++)
      parts.push(
        limb(
          [-0.3 + k * 0.12, 0, high + 0.24],
          [-0.38 + k * 0.12, 0, high + 0.4],
          0.04,
          0.01,
          0x2c2420,
          'fur',
          0x5c4c38,
        ),
      );
  // The middle of the tail swings by 0.05 to either side while the tip keeps its place. At a
  // `turn` of 0.5 the swing is almost 0, so single pictures have a straight tail.
  const end = sum(rump, [b.tail[0] * 0.6, 0.05 * Math.sin(turn * 6.28), b.tail[2] * 0.3]);
  parts.push(
    hide(sum(rump, [-b.belly * 0.7, 0, 0.04]), end, b.leg * 0.9, b.leg * 0.6, kind === 'rat' ? 0xa88478 : color),
    hide(end, sum(rump, b.tail), b.leg * 0.6, b.leg * 0.25, kind === 'rat' ? 0xa88478 : color),
  );
  return parts;
}

/** Upright, taller than a man, with feelers where a mouth should be. */
function bloodsucker({ anim, turn }: BeastPose): Limb[] {
  const [color, ink] = [0x7c6454, 0x4c302c];
  const hide = (a: Vec, b: Vec, ra: number, rb: number) => limb(a, b, ra, rb, color, 'hide', ink);
  const step = gait(anim, turn);
  const hip = 0.98;
  const chest: Vec = [0.2, 0, 1.46];
  // Limbs are round, so a broad chest takes two of them side by side above the waist.
  const parts = [
    hide([0, 0, hip], [0.1, 0, 1.24], 0.13, 0.15),
    hide([0.1, -0.07, 1.22], [0.18, -0.1, 1.5], 0.14, 0.15),
    hide([0.1, 0.07, 1.22], [0.18, 0.1, 1.5], 0.14, 0.15),
  ];
  // The hands reach 0.45 to 0.75 in an attack, before the 0.1 added below, and are raised from
  // 0.82 to 1.4.
  const reach = anim === 'attack' ? 0.45 + 0.3 * Math.sin(turn * Math.PI) : 0.24;
  for (const side of [-1, 1]) {
    const [ahead, up] = step(side > 0 ? 0 : 0.5);
    const foot: Vec = [ahead * 1.3, side * 0.16, up + 0.08];
    const knee = joint([0, side * 0.1, hip], foot, 0.5, 0.5, [1, 0, 0]);
    parts.push(
      hide([0, side * 0.1, hip], knee, 0.1, 0.062),
      hide(knee, foot, 0.06, 0.045),
      limb(foot, sum(foot, [0.2, 0, -0.03]), 0.05, 0.03, ink),
    );
    const shoulder = sum(chest, [0, side * 0.25, 0.06]);
    const hand: Vec = [reach + 0.1, side * 0.24, anim === 'attack' ? 1.4 : 0.82];
    const elbow = joint(shoulder, hand, 0.4, 0.42, [-0.6, side, -0.3]);
    parts.push(hide(shoulder, elbow, 0.075, 0.05), hide(elbow, hand, 0.05, 0.04));
    for (const finger of [-0.05, 0, 0.05])
      parts.push(limb(hand, sum(hand, [0.14, finger, -0.08]), 0.02, 0.006, 0x2c2420));
  }
  const head = sum(chest, [0.2, 0, 0.24]);
  parts.push(hide(chest, head, 0.1, 0.1), hide(head, sum(head, [0.05, 0, 0.05]), 0.12, 0.125));
  for (const side of [-1, 1])
    parts.push(
      limb(sum(head, [0.14, side * 0.05, 0.05]), sum(head, [0.145, side * 0.05, 0.05]), 0.02, 0.02, 0xd8c060, 'glow'),
    );
  // The feelers fan out towards their tips, and `k * 2` keeps neighbours from waving together.
  for (let k = 0; k < 5; k++) {
    const spread = (k - 2) * 0.035;
    const wave = 0.03 * Math.sin(turn * 12 + k * 2);
    parts.push(
      limb(
        sum(head, [0.11, spread, -0.04]),
        sum(head, [0.2 + wave, spread * 1.8, -0.24]),
        0.026,
        0.01,
        0x8c4c44,
        'wet',
        0x5c2c2c,
      ),
    );
  }
  return parts;
}

/** A heron as tall as a man. It stands so still that one greets it. */
function heron({ anim, turn }: BeastPose): Limb[] {
  const [color, ink] = [0x7c8690, 0x3c444c];
  const step = gait(anim, turn);
  const body: Vec = [0, 0, 1.12];
  const parts: Limb[] = [
    limb([-0.32, 0, 1.04], [0.2, 0, 1.2], 0.13, 0.17, color, 'fur', ink),
    limb([-0.3, 0, 1.06], [-0.66, 0, 0.96], 0.1, 0.03, ink, 'fur', color),
  ];
  // Spreads the wing tips by 0.5 to the side and 0.35 upwards; folded, they lie along the body.
  const open = anim === 'attack' || anim === 'run' ? 0.5 : 0;
  for (const side of [-1, 1]) {
    const [ahead, up] = step(side > 0 ? 0 : 0.5);
    const foot: Vec = [ahead * 1.5, side * 0.09, up + 0.03];
    // Bends backwards, unlike the knee of the bloodsucker.
    const knee = joint([0, side * 0.08, 1.02], foot, 0.52, 0.52, [-1, 0, 0]);
    parts.push(
      limb([0, side * 0.08, 1.02], knee, 0.045, 0.022, 0xa88c54),
      limb(knee, foot, 0.024, 0.016, 0xa88c54),
      limb(foot, sum(foot, [0.16, side * 0.03, -0.01]), 0.018, 0.01, 0x8c7444),
    );
    parts.push(
      limb(
        [0.14, side * 0.14, 1.2],
        [-0.34, side * (0.16 + open), 1.08 + open * 0.7],
        0.11,
        0.05,
        0x58626c,
        'fur',
        ink,
      ),
    );
  }
  // At 1 the head would go from 0.26 ahead and 1.86 high to 1.01 and 1.26. The bend of the neck
  // follows with smaller shares, and beak, crest and eyes hang on `head`, so they come along.
  const strike = anim === 'attack' ? Math.sin(turn * Math.PI) : 0;
  const bend: Vec = [0.3 + 0.3 * strike, 0, 1.5 - 0.1 * strike];
  const head: Vec = [0.26 + 0.75 * strike, 0, 1.86 - 0.6 * strike];
  parts.push(
    limb(sum(body, [0.18, 0, 0.1]), bend, 0.085, 0.055, 0xa8aca8, 'fur', color),
    limb(bend, head, 0.055, 0.05, 0xb4b8b4, 'fur', color),
    limb(head, sum(head, [0.07, 0, 0]), 0.066, 0.05, 0xc0c4c0),
  );
  parts.push(
    limb(sum(head, [0.1, 0, -0.01]), sum(head, [0.5, 0, -0.07]), 0.034, 0.006, 0xc89838),
    limb(head, sum(head, [-0.26, 0, 0.02]), 0.03, 0.006, 0x24282c),
  );
  for (const side of [-1, 1])
    parts.push(
      limb(
        sum(head, [0.06, side * 0.05, 0.02]),
        sum(head, [0.062, side * 0.052, 0.02]),
        0.014,
        0.014,
        0xe04020,
        'glow',
      ),
    );
  return parts;
}

function toad({ anim, turn }: BeastPose): Limb[] {
  const [color, ink] = [0x6c7040, 0x3e4428];
  const wet = (a: Vec, b: Vec, ra: number, rb: number, tone = color) => limb(a, b, ra, rb, tone, 'wet', ink);
  // A hop for half of the round, up to 0.3 high, then rest on the ground for the other half.
  const leap =
    anim === 'run' || anim === 'walk' || anim === 'attack' ? Math.max(0, Math.sin(turn * 2 * Math.PI)) * 0.3 : 0;
  const z = 0.34 + leap;
  // The throat swells between 0.15 and 0.25, whatever the toad is doing, if the movement has more
  // than one picture.
  const throat = 0.2 + 0.05 * Math.sin(turn * 6.28);
  const parts = [
    wet([-0.26, 0, z - 0.04], [0.16, 0, z + 0.08], 0.3, 0.26),
    wet([0.12, 0, z + 0.08], [0.38, 0, z + 0.08], 0.25, 0.18),
    limb([0.2, 0, z - 0.08], [0.34, 0, z - 0.06], throat, throat * 0.8, 0xa8a478, 'wet', 0x8c8c60),
  ];
  for (const side of [-1, 1]) {
    // In a leap the hind legs trail: at the full 0.3 the body has risen by 0.3, but the heel only
    // by 0.21, and it lies 0.3 further back. The front feet rise with the body.
    const knee: Vec = [-0.06 - leap * 0.8, side * 0.46, z + 0.02];
    parts.push(
      wet([-0.3, side * 0.2, z - 0.06], knee, 0.12, 0.09),
      wet(knee, [-0.34 - leap, side * 0.42, 0.06 + leap * 0.7], 0.08, 0.06),
      wet([-0.34 - leap, side * 0.42, 0.05 + leap * 0.7], [0.04 - leap, side * 0.5, 0.04 + leap * 0.6], 0.05, 0.05),
    );
    parts.push(
      wet([0.18, side * 0.2, z - 0.08], [0.28, side * 0.34, 0.05 + leap], 0.07, 0.05),
      limb([0.26, side * 0.14, z + 0.25], [0.28, side * 0.15, z + 0.26], 0.075, 0.07, 0xd0a838),
      limb([0.33, side * 0.16, z + 0.26], [0.335, side * 0.16, z + 0.26], 0.03, 0.03, 0x141210),
    );
  }
  // Warts in three rows of three: `k % 3` counts along the back, the whole part of `k / 3` across
  // it. For k = 7 that is x -0.16 and y 0.17.
  for (let k = 0; k < 9; k++)
    parts.push(
      wet(
        [-0.36 + (k % 3) * 0.2, (Math.floor(k / 3) - 1) * 0.17, z + 0.21],
        [-0.35 + (k % 3) * 0.2, (Math.floor(k / 3) - 1) * 0.17, z + 0.23],
        0.05,
        0.05,
        0x8c8850,
      ),
    );
  return parts;
}

/** Walks over the water on six legs, and over people. */
function wader({ anim, turn }: BeastPose): Limb[] {
  const [color, ink] = [0x3c3a34, 0x6c6450];
  const step = gait(anim, turn);
  // Sinks by up to 0.25 to strike, otherwise bobs by 0.03. Body and knees are measured from here,
  // the feet are not, so they stay on the surface.
  const z = 1.02 + (anim === 'attack' ? -0.25 * Math.sin(turn * Math.PI) : 0.03 * Math.sin(turn * 6.28));
  const wet = (a: Vec, b: Vec, ra: number, rb: number) => limb(a, b, ra, rb, color, 'wet', ink);
  const parts = [
    wet([-0.5, 0, z - 0.02], [0.2, 0, z], 0.1, 0.17),
    wet([0.2, 0, z], [0.42, 0, z - 0.04], 0.15, 0.1),
    limb([0.46, 0, z - 0.08], [0.62, 0, z - 0.26], 0.04, 0.008, 0x8c3c2c),
  ];
  for (const side of [-1, 1]) {
    parts.push(limb([0.44, side * 0.09, z + 0.05], [0.45, side * 0.095, z + 0.05], 0.055, 0.05, 0x9c2c20, 'glow'));
    for (let k = 0; k < 3; k++) {
      // Left front, left rear and right middle legs move together, the other three half a round
      // later, so three feet are down at a time. A phase of 1 is the same as 0.
      const [ahead, up] = step(((k % 2) + (side > 0 ? 1 : 0)) * 0.5);
      const x = (k - 1) * 0.9;
      // Middle feet stand 1.15 out, the others 1.0.
      const foot: Vec = [x + ahead, side * (1.15 - Math.abs(k - 1) * 0.15), up];
      // Placed directly, without `joint`: well above the body, and following half of the foot's
      // step, so the legs arch.
      const knee: Vec = [x * 0.55 + ahead * 0.5, side * 0.62, z + 0.62];
      parts.push(wet([(k - 1) * 0.14, side * 0.1, z], knee, 0.05, 0.034), wet(knee, foot, 0.034, 0.012));
    }
  }
  return parts;
}
