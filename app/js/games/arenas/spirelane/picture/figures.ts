/*
 * Draws one champion in one pose on a fresh canvas. render sets up the canvas so that (0, 0) is
 * the ground point, lets paintFigure draw, then resets the transform, runs crisp and lays the
 * glows on top. paintFigure picks the body measures by the look's cid, asks frameOf where feet,
 * hands and weapon go, and paints from back to front, handing the clothes to wear and a mount to
 * paintHorse. The head's position travels back through a small skeleton object. measure repeats
 * the same sums for a figure at rest without drawing.
 */
import { faces, hairBack, hairFront, hats, type Palette } from './hats.ts';
import {
  crisp,
  type FigureKit,
  foot,
  head,
  hollundPauldron,
  ik,
  kit,
  type LegStyle,
  leg,
  paintGlows,
  shade,
  torso,
} from './kit.ts';
import type { Look } from './looks.ts';
import { weapons } from './weapons.ts';

export interface Pose {
  kind: 'idle' | 'walk' | 'atk' | 'cast';
  /**
   * The frame within the cycle of its kind: walk runs over six, idle over four, atk repeats after
   * three and cast after two.
   */
  f: number;
  /**
   * Added to the idle cycle as an angle in radians, so figures can breathe out of step; the other
   * kinds ignore it.
   */
  breath?: number;
}

/** How somebody is built, in units of the drawing. */
interface Build {
  /** From the ground to the hip, and from there to the shoulders. */
  legs: number;
  body: number;
  /**
   * Half widths at shoulder, waist and hip, since the painting sets them off to both sides of the
   * middle.
   */
  sw: number;
  ww: number;
  hw: number;
  head: number;
  limb: number;
  jaw?: number;
  tall?: number;
  /**
   * A horse replaces the two stepping legs; skates raise the feet by 1.6 to make room for the
   * wheels.
   */
  on?: 'horse' | 'skates';
}

/**
 * A cid that is absent here gets the mirabo entry, so that one must stay. For the rider, the leg
 * length of 15.5 serves as the height of the seat, just above the horse's back.
 */
const builds: Readonly<Record<string, Build>> = {
  hollund: { legs: 11.5, body: 13, sw: 7.2, ww: 6, hw: 4.4, head: 5.4, limb: 2, jaw: 0.9 },
  tessany: { legs: 11, body: 10, sw: 4.2, ww: 3.2, hw: 3.3, head: 6, limb: 1.25 },
  grolith: { legs: 9, body: 14.5, sw: 9.4, ww: 8.6, hw: 6, head: 5, limb: 3, jaw: 1.2, tall: 0.8 },
  ozmer: { legs: 9.5, body: 12, sw: 4.6, ww: 4.8, hw: 5, head: 5.8, limb: 1.35, tall: 1.05 },
  quillon: { legs: 12, body: 11, sw: 4.4, ww: 3.2, hw: 3.2, head: 5.6, limb: 1.2, jaw: 0.5 },
  pimbrel: { legs: 8.6, body: 11.5, sw: 5.2, ww: 5.8, hw: 5, head: 6, limb: 1.5, jaw: 0.5 },
  vimmet: { legs: 10.5, body: 10.5, sw: 4.8, ww: 4, hw: 4.4, head: 6.1, limb: 1.4 },
  kelvor: { legs: 15.5, body: 11, sw: 5.6, ww: 4.4, hw: 4, head: 5.2, limb: 1.6, jaw: 0.6, on: 'horse' },
  gulbarra: { legs: 6.5, body: 11, sw: 7.4, ww: 10, hw: 7.6, head: 7.8, limb: 1.9, jaw: 0.2, tall: 0.72 },
  shivelle: { legs: 12.5, body: 10.5, sw: 4, ww: 2.8, hw: 3.3, head: 5.5, limb: 1.1 },
  zipko: { legs: 9.6, body: 9.5, sw: 4.6, ww: 3.8, hw: 3.6, head: 6.4, limb: 1.35, on: 'skates' },
  mirabo: { legs: 12, body: 11.5, sw: 4.8, ww: 3.3, hw: 3.3, head: 5.6, limb: 1.2, jaw: 0.45 },
};

/**
 * Everything a pose changes. Feet are given from the ground point, hands from their shoulder. Y
 * grows downward, so a hand at -3.6 is above the shoulder.
 */
interface Frame {
  near: readonly [x: number, lift: number];
  far: readonly [x: number, lift: number];
  /**
   * Positive lifts the body: the hip takes half, the shoulders the whole.
   */
  bob: number;
  lean: number;
  hand: readonly [number, number];
  other: readonly [number, number];
  angle: number;
  glow: boolean;
}

const level = new Set(['rocket', 'pistol', 'camera', 'syringe']);
const upright = new Set(['bow', 'mirror', 'fan', 'umbrella', 'parcel']);

function frameOf({ kind, f, breath = 0 }: Pose, weapon: string): Frame {
  const rest = { near: [2.8, 0] as const, far: [-2.4, 0] as const, glow: false };
  // The angle at rest, in radians. The mirror is also in upright, so it has to be asked for before
  // that set, or its 0.75 would never be chosen.
  const held = level.has(weapon) ? 1.15 : weapon === 'mirror' ? 0.75 : upright.has(weapon) ? 0.1 : 0.42;
  if (kind === 'walk') {
    const phase = (f / 6) * Math.PI * 2;
    // The far foot takes the same step half a turn later, so at most one foot is off the ground.
    // At f 1 the near foot is at x 2.3, raised 2.42, and the far one at -2.3 with no lift.
    const step = (turn: number) => [Math.cos(phase + turn) * 4.6, Math.max(0, Math.sin(phase + turn)) * 2.8] as const;
    // The absolute sine makes the body rise twice in a cycle, and the opposite signs of the cosine
    // swing the arms against each other.
    return {
      near: step(0),
      far: step(Math.PI),
      bob: Math.abs(Math.sin(phase)) * 0.9,
      lean: 1.2,
      hand: [3 - Math.cos(phase) * 1.8, 5.6],
      other: [1 + Math.cos(phase) * 3, 6.4],
      angle: held + 0.1 * Math.sin(phase),
      glow: false,
    };
  }
  if (kind === 'atk') {
    // Straight weapons hold their angle nearly still and are pushed or aimed; the others swing
    // from -1 through 1.45 to 2 radians.
    const isStraight = level.has(weapon) || upright.has(weapon);
    const aim = level.has(weapon) ? Math.PI / 2 : 0;
    const frames: readonly Frame[] = [
      {
        near: [3.8, 0],
        far: [-3.6, 0],
        bob: -0.4,
        lean: isStraight ? 0.4 : -1.8,
        hand: isStraight ? [5.4, 0.8] : [-3.6, -3.6],
        other: [4.4, 2.2],
        angle: isStraight ? aim : -1,
        glow: false,
      },
      {
        near: [5, 0],
        far: [-4.2, 0],
        bob: -0.9,
        lean: isStraight ? -1 : 2.6,
        hand: isStraight ? [3.6, 0] : [8.2, 0.6],
        other: [2, 4],
        angle: isStraight ? aim - 0.12 : 1.45,
        glow: isStraight,
      },
      {
        near: [4.4, 0],
        far: [-3.8, 0],
        bob: -0.5,
        lean: isStraight ? 0 : 1.6,
        hand: isStraight ? [4.6, 0.8] : [6.6, 5],
        other: [1, 5.4],
        angle: isStraight ? aim : 2,
        glow: false,
      },
    ];
    // The remainder keeps longer counts inside the three frames, so f 4 shows the middle one
    // again. f has to be a whole number from 0 up.
    return frames[f % 3]!;
  }
  if (kind === 'cast') {
    // Even frames gather with both hands raised, odd ones push them forward. Both set glow, which
    // later lights each hand.
    return f % 2
      ? {
          near: [4.4, 0],
          far: [-3.8, 0],
          bob: -0.5,
          lean: 1.8,
          hand: [7.8, -1.2],
          other: [7, -0.2],
          angle: 0.9,
          glow: true,
        }
      : {
          near: [3.2, 0],
          far: [-3, 0],
          bob: 0.5,
          lean: -1,
          hand: [3, -5.6],
          other: [4.6, -5.4],
          angle: -0.1,
          glow: true,
        };
  }
  // What is left is idle, a quarter turn per frame. With f 1 and breath 0 the wave is 1 and the
  // body rises 0.35.
  const wave = Math.sin((f / 4) * Math.PI * 2 + breath);
  return {
    ...rest,
    bob: wave * 0.35,
    lean: 0,
    hand: [3.4, 5.6 + wave * 0.3],
    other: [1.4, 6 + wave * 0.3],
    angle: held + wave * 0.03,
    glow: false,
  };
}

// ── What is worn ──

const backs: Readonly<
  Record<string, (k: FigureKit, p: Palette, shY: number, hipY: number, sw: number, wave: number) => void>
> = {
  // The upper edge is fixed to the shoulders and the hem follows the wave. The palette needs cape
  // or cloth2.
  cape(k, p, shY, hipY, sw, wave) {
    k.path(
      (pen) => {
        pen.moveTo(sw * 0.5, shY + 0.4);
        pen.lineTo(-sw, shY);
        pen.quadraticCurveTo(-sw - 5, hipY, -sw - 5.5 + wave, hipY + 8.5);
        pen.lineTo(-0.5 + wave * 0.5, hipY + 7.5);
        pen.closePath();
      },
      p.cape ?? p.cloth2!,
      { sh: 0.8 },
    );
  },
  wings(k, p, shY, _, __, wave) {
    // The first pass is darker and reaches further out; the second, in full tone, lies over it.
    for (const [far, tone] of [
      [0, 0.8],
      [1, 1],
    ] as const)
      k.path(
        (pen) => {
          pen.moveTo(-1, shY + 3);
          pen.quadraticCurveTo(-9, shY - 13 + far * 4 - wave, -16 + far * 3, shY - 8 + far * 4 - wave * 2);
          pen.quadraticCurveTo(-11, shY - 2, -13 + far * 2, shY + 4 + far * 2);
          pen.quadraticCurveTo(-7, shY + 3, -1, shY + 6);
          pen.closePath();
        },
        shade(p.cape ?? '#f4f0ff', tone),
        { sh: 0.6 },
      );
  },
  tower(k, p, shY, hipY) {
    // The battlements, window and flag hang from this height, 13 above the shoulders, while the
    // base stays at the hip, so a longer body stretches the wall.
    const top = shY - 13;
    k.poly([-13.5, hipY + 1, -12.8, top + 3, -4, top + 3, -3.2, hipY + 1], p.cloth!, { sh: 1 });
    k.poly(
      [
        -14.2,
        top + 3.6,
        -14.2,
        top - 1.5,
        -12,
        top - 1.5,
        -12,
        top + 0.6,
        -9.9,
        top + 0.6,
        -9.9,
        top - 1.5,
        -7.4,
        top - 1.5,
        -7.4,
        top + 0.6,
        -5.2,
        top + 0.6,
        -5.2,
        top - 1.5,
        -2.8,
        top - 1.5,
        -2.8,
        top + 3.6,
      ],
      shade(p.cloth!, 1.12),
      { sh: 0.5 },
    );
    k.poly([-10, top + 12, -10, top + 8, -8.6, top + 6.8, -7.2, top + 8, -7.2, top + 12], p.glow!, { flat: true });
    k.glow(-8.6, top + 9, 4, p.glow!, 0.5);
    k.line(-8.6, top - 1.5, -8.6, top - 7, '#6a4a2a', 0.6);
    k.poly([-8.6, top - 7, -14, top - 5.6, -8.6, top - 4], p.trim!, { sh: 0.2 });
  },
  pack(k, p, shY, hipY) {
    k.poly([-11, hipY, -11.5, shY - 3, -3, shY - 3.5, -2.5, hipY], p.cape ?? '#c89050', { sh: 0.9 });
    k.poly([-11.3, shY + 2.6, -2.8, shY + 2.2, -2.8, shY + 3.6, -11.3, shY + 4], p.trim!, { flat: true });
    k.poly([-9.8, shY - 3, -9.8, shY - 7.5, -4.6, shY - 7.5, -4.6, shY - 3], shade(p.cape ?? '#c89050', 1.12), {
      sh: 0.5,
    });
    k.line(-7.2, shY - 7.4, -7.2, shY - 3.2, p.trim!, 0.8);
  },
  scarf(k, p, shY, _, __, wave) {
    k.path(
      (pen) => {
        pen.moveTo(0, shY - 0.5);
        // The curve's control point and the free end move in opposite directions, which gives a
        // ripple instead of a plain shift.
        pen.quadraticCurveTo(-7, shY - 2 + wave, -13, shY + 1 - wave);
        pen.lineTo(-12, shY + 4 - wave);
        pen.quadraticCurveTo(-6, shY + 1 + wave, 0, shY + 2.4);
        pen.closePath();
      },
      p.cape ?? p.trim!,
      { sh: 0.5 },
    );
  },
  balloons(k, p, shY, _, __, wave) {
    for (const [x, y, colour] of [
      [-10, -15, p.glow],
      [-5, -20, p.trim],
      [-13.5, -21, p.cloth],
    ] as const) {
      k.line(-2, shY + 3, x + wave, shY + y, '#e8e8f0', 0.3);
      k.ell(x + wave, shY + y, 3.4, 4.1, colour!, { sh: 0.7 });
    }
  },
  // Needed as an entry, because paintFigure falls back on it for a back it does not know.
  none() {},
};

/**
 * Dresses the trunk in layers: skirt, torso, trimmings of the kind, belt, and last the tutu. An
 * unknown kind is painted as plain cloth with one line of trim.
 */
function wear(
  k: FigureKit,
  { P: p, parts, cid }: Look,
  build: Build,
  at: { shY: number; hipY: number; lean: number },
  wave: number,
): void {
  const { sw, ww, hw } = build;
  const { shY, hipY, lean } = at;
  const kind = parts.body ?? 'plain';
  const isArmour = kind === 'plate' || kind === 'spikes' || kind === 'tutu';
  const colour = kind === 'rock' ? p.skin! : isArmour ? p.armor! : p.cloth!;
  const long = kind === 'robe' || kind === 'dress' || kind === 'coat';
  if (long) {
    // A coat ends 5.5 below the hip, the others 2.2 above the ground however long the legs are.
    const hem = kind === 'coat' ? hipY + 5.5 : -2.2;
    const wide = kind === 'dress' ? hw + 4.4 : hw + 1.8;
    k.path(
      (pen) => {
        // The skirt begins 3 above the hip so that the torso, painted next, overlaps its upper
        // edge.
        pen.moveTo(-hw * 0.9, hipY - 3);
        pen.lineTo(hw * 0.9, hipY - 3);
        pen.quadraticCurveTo(hw + 0.6, hipY, wide + wave * 0.4, hem);
        pen.quadraticCurveTo(0, hem + 1.6, -wide + wave * 0.4, hem);
        pen.quadraticCurveTo(-hw - 1, hipY, -hw * 0.9, hipY - 3);
        pen.closePath();
      },
      kind === 'coat' ? shade(colour, 0.9) : colour,
      { sh: 0.8 },
    );
    if (kind !== 'coat') k.line(-wide + 0.8, hem - 0.8, wide - 0.8, hem - 0.8, p.trim!, 0.9);
  }
  torso(k, at, { sw, ww, hw, col: colour, chest: cid === 'vimmet' || cid === 'tessany' ? 0.5 : 0, opt: { sh: 0.9 } });
  const middle = (shY + hipY) / 2;
  if (kind === 'rock') {
    k.line(-sw * 0.5 + lean, shY + 3, -sw * 0.1, middle, shade(p.skin!, 0.6), 0.5);
    k.line(sw * 0.3, middle + 1, sw * 0.6, hipY - 1, shade(p.skin!, 0.6), 0.5);
    k.ell(-sw * 0.6 + lean, shY + 1, 3, 1.6, p.trim!, { sh: 0.3 }); // Moss, or what the skin has in its place.
    k.poly([sw * 0.05, middle - 2, sw * 0.5, middle - 2, sw * 0.5, middle + 1.6, sw * 0.05, middle + 1.6], p.glow!, {
      flat: true,
    });
  } else if (kind === 'tux') {
    k.poly([0.4 + lean, shY + 0.4, sw * 0.9 + lean, shY + 0.4, hw * 0.7, hipY - 1.5], '#ffffff', { sh: 0.2 });
    // The corners are listed crosswise, so the outline crosses itself in the middle and fills two
    // triangles, the bow.
    k.poly(
      [
        sw * 0.2 + lean,
        shY + 0.8,
        sw * 0.95 + lean,
        shY + 2.2,
        sw * 0.95 + lean,
        shY + 0.6,
        sw * 0.2 + lean,
        shY + 2.3,
      ],
      p.trim!,
      { flat: true },
    );
  } else if (kind === 'apron') {
    k.poly(
      [-sw * 0.2 + lean, shY + 2.4, sw * 0.9 + lean, shY + 2.4, hw + 0.8, hipY + 4, -hw * 0.6, hipY + 4],
      p.cloth2!,
      { sh: 0.4 },
    );
    k.line(hw * 0.1, middle + 2, hw * 0.8, middle + 2, p.trim!, 0.6);
  } else if (kind === 'stripes') {
    // Stripes follow the torso at half the lean, as the hip does not lean. With shoulders 11.5
    // above the hip there are four, at 2, 4.6, 7.2 and 9.8 below the shoulder.
    for (let y = shY + 2; y < hipY; y += 2.6)
      k.line(-ww * 0.8 + lean * 0.5, y, ww * 0.95 + lean * 0.5, y, p.trim!, 0.9);
  } else if (isArmour) {
    k.line(0.6 + lean, shY + 1, 0.6, hipY - 1, shade(p.armor!, 0.7), 0.5);
    k.poly([lean + 0.6, shY + 2.4, lean + 3, shY + 5, lean + 0.6, shY + 7.6, lean - 1.8, shY + 5], p.trim!, {
      sh: 0.3,
    });
  } else if (kind !== 'dress') k.line(0.8 + lean, shY + 1.4, 0.6, hipY - 1.4, p.trim!, 0.6);
  k.poly([-hw - 0.2, hipY - 1.2, hw + 0.2, hipY - 1.2, hw + 0.1, hipY + 0.6, -hw - 0.1, hipY + 0.6], p.boot!, {
    sh: 0.25,
  });
  k.dot(hw * 0.4, hipY - 0.3, 0.8, p.trim!);
  if (kind !== 'tutu') return;
  // The first layer is darker and reaches 1 further to each side, so its rim shows beside the
  // lighter one laid over it.
  for (let each = 0; each < 2; each++) {
    k.path(
      (pen) => {
        pen.moveTo(-hw, hipY - 0.6 + each);
        const wide = hw + 6.4 - each;
        for (let fold = 0; fold <= 8; fold++) {
          const x = -wide + (fold / 8) * wide * 2;
          // Odd folds hang 1.5 lower than even ones, which gives the zigzag; having fold inside
          // the sine lets neighbouring points flutter out of step.
          pen.lineTo(x, hipY + 1.4 + each * 1.2 + (fold % 2) * 1.5 + Math.sin(fold + wave) * 0.4);
        }
        pen.lineTo(hw, hipY - 0.6 + each);
        pen.closePath();
      },
      each ? shade(p.cloth2!, 1.08) : shade(p.cloth2!, 0.85),
      { sh: 0.4 },
    );
  }
}

/** Countess, who carries more than a rider. Her back is at y −15. */
export function paintHorse(k: FigureKit, p: Palette, phase: number, isWalking: boolean): void {
  const coat = p.horse ?? '#e8e0d4';
  const mane = p.mane ?? p.trim!;
  const legAt = (x: number, turn: number, isFar: boolean) => {
    const swing = isWalking ? Math.cos(phase + turn) * 4 : 0;
    const lift = isWalking ? Math.max(0, Math.sin(phase + turn)) * 2.6 : 0;
    const tone = isFar ? shade(coat, 0.75) : coat;
    // Fore and hind legs bend opposite ways, by the sign of x. Two bones of 5.6 reach 11.2, and
    // the longest stretch is about 10.8 (swing 4 at height 10), so the foot stays within reach.
    const [kx, ky] = ik(x, -10, x + swing, -lift, 5.6, 5.6, x > 0 ? 1 : -1);
    k.seg(x, -10, kx, ky, 1.9, 1.3, tone);
    k.seg(kx, ky, x + swing, -1.2 - lift, 1.3, 0.9, tone);
    k.poly(
      [x + swing - 1.3, -1.8 - lift, x + swing + 1.2, -1.8 - lift, x + swing + 1.7, -lift, x + swing - 1.5, -lift],
      p.boot!,
      { sh: 0.2 },
    );
  };
  k.path(
    (pen) => {
      pen.moveTo(-11.5, -15);
      pen.quadraticCurveTo(-18, -14, -16.5 + Math.sin(phase) * 0.8, -4);
      pen.quadraticCurveTo(-14, -9, -10.5, -11.5);
      pen.closePath();
    },
    mane,
    { sh: 0.5 },
  );
  // The far legs come before the body and the near ones after it. Far fore and near hind are at
  // half a turn, the other two near 0, so diagonal pairs step together, 0.4 radians apart.
  legAt(8, Math.PI, true);
  legAt(-8, 0, true);
  k.ell(0, -12.5, 12.4, 5.4, coat, { sh: 1.1 });
  k.path(
    (pen) => {
      pen.moveTo(5, -14);
      pen.quadraticCurveTo(9, -19, 12, -25);
      pen.lineTo(16, -22.5);
      pen.quadraticCurveTo(14.5, -15, 11.6, -10.5);
      pen.closePath();
    },
    coat,
    { sh: 0.8 },
  );
  legAt(9.4, 0.4, false);
  legAt(-7, Math.PI + 0.4, false);
  k.ell(16.4, -23, 5, 2.7, coat, { rot: 0.45, sh: 0.6 });
  k.poly([12.4, -25, 12.2, -28.6, 14.2, -25.8], coat, { sh: 0.2 });
  k.ell(15.2, -24.2, 0.5, 0.7, '#201418', { flat: true, noInk: true });
  k.line(14.6, -25.4, 16.2, -25.2, '#201418', 0.4); // She raises an eyebrow at all this.
  k.dot(20, -21.4, 0.45, '#5a4038');
  for (let each = 0; each < 5; each++) k.ell(11.6 - each * 1.6, -25 + each * 2.6, 1.9, 1.3, mane, { rot: 1, sh: 0.3 });
  k.poly([-5, -17.8, 4.6, -17.8, 5.6, -11, -6, -11], p.cloth2!, { sh: 0.5 });
  k.line(-5.6, -11.8, 5.2, -11.8, p.trim!, 0.8);
}

/**
 * The drawing field in units, with the ground point at (38, 68), which leaves 46 to the right and
 * 8 below. What reaches past it is cut off by the canvas.
 */
export const room = { width: 84, height: 76, x: 38, y: 68 };

export interface Measured {
  head: readonly [x: number, y: number, size: number];
  top: number;
}

/**
 * Uses the same sums as paintFigure with lean and bob at 0, so change both together. For tessany,
 * 11 + 10 + 6 × 0.72 puts the head at y -25.32, and top is 25.32 + 7.2 = 32.52. Hats are not
 * counted.
 */
export function measure({ cid }: Pick<Look, 'cid'>): Measured {
  const build = builds[cid] ?? builds.mirabo!;
  const y = -(build.legs + build.body + build.head * 0.72);
  return { head: [0.9, y, build.head], top: -y + build.head * 1.2 };
}

/**
 * skeleton is an output: the head's place is written into it at the end, and render reads it
 * without a check.
 */
function paintFigure(k: FigureKit, look: Look, pose: Pose, skeleton: { head?: [number, number] }): void {
  const build = builds[look.cid] ?? builds.mirabo!;
  const { P: p, parts } = look;
  const weapon = parts.weapon ?? 'none';
  const { near, far, bob, lean, hand, other, angle, glow } = frameOf(pose, weapon);
  const hipY = -build.legs - bob * 0.5;
  const shY = hipY - build.body - bob * 0.5;
  const phase = (pose.f / 6) * Math.PI * 2;
  const wave = Math.sin(pose.kind === 'walk' ? phase : (pose.f / 4) * Math.PI * 2);
  const isRider = build.on === 'horse';
  const bare = parts.body === 'tutu' || parts.body === 'dress';
  const legStyle = (isFar: boolean): LegStyle => ({
    thigh:
      parts.body === 'rock' || look.cid === 'gulbarra'
        ? p.skin!
        : bare
          ? (p.tights ?? '#f0e0e8')
          : (p.trousers ?? shade(p.cloth!, 0.7)),
    r0: build.limb * 1.25,
    r1: build.limb,
    r2: build.limb * 0.85,
    boot: p.boot!,
    bootH: 3,
    bootL: 2.4,
    far: isFar,
    ...(p.stripes && { stripes: p.stripes }),
    ...((parts.body === 'plate' || parts.body === 'spikes') && { knee: p.trim! }),
  });
  const skates = build.on === 'skates' ? 1.6 : 0;
  const oneLeg = ([x, lift]: readonly [number, number], isFar: boolean) => {
    const hx = isFar ? -build.hw * 0.35 : build.hw * 0.35;
    const fy = -lift - skates;
    // Thigh and shin are each 0.54 of the leg, together 8 percent more than the hip's height at
    // rest, so a standing knee stays slightly bent.
    const [kx, ky] = ik(hx, hipY, x, fy, build.legs * 0.54, build.legs * 0.54, 1);
    leg(k, { hx, hy: hipY, kx, ky, fx: x, fy }, legStyle(isFar));
    if (skates) for (const wheel of [-0.9, 1.9]) k.circ(x + wheel, -0.8 - lift, 0.9, p.glow!, { sh: 0.15 });
  };
  (backs[parts.back ?? 'none'] ?? backs.none!)(k, p, shY, hipY, build.sw, wave);
  const [headX, headY] = [lean * 1.3 + 0.9, shY - build.head * 0.72];
  hairBack[parts.hair ?? '']?.(k, headX, headY, build.head, p);
  // The far arm.
  const sleeve =
    parts.body === 'vest' || parts.body === 'rock' || bare
      ? p.skin!
      : parts.body === 'plate' || parts.body === 'spikes'
        ? p.armor!
        : p.cloth!;
  const arm = (isFar: boolean, [dx, dy]: readonly [number, number]): [number, number] => {
    const [sx, sy] = [(isFar ? -build.sw * 0.55 : build.sw * 0.55) + lean, shY + 1.6];
    const [hx, hy] = [sx + dx, sy + dy];
    // Each half of the arm grows with the body: a body of 10 gives 5.8, so a hand can be 11.6 from
    // the shoulder.
    const reach = 0.36 * build.body + 2.2;
    const [ex, ey] = ik(sx, sy, hx, hy, reach, reach, -1);
    const tone = isFar ? 0.8 : 1;
    k.seg(sx, sy, ex, ey, build.limb * 1.15, build.limb * 0.95, shade(sleeve, tone));
    k.seg(ex, ey, hx, hy, build.limb * 0.95, build.limb * 0.75, shade(sleeve, tone));
    k.circ(hx, hy, build.limb * 1.05, shade(p.glove ?? p.skin!, tone), { sh: 0.3 });
    return [hx, hy];
  };
  const farHand = arm(true, other);
  if (glow) k.glow(farHand[0], farHand[1], 5, p.glow!, 0.55);
  // The foot positions of the pose are not used for a rider: the horse steps instead, and a single
  // leg is drawn over its flank.
  if (isRider) {
    paintHorse(k, p, phase, pose.kind === 'walk');
    k.seg(0.5, hipY, 3.4, hipY + 5, build.limb * 1.3, build.limb, p.trousers ?? p.armor!);
    k.seg(3.4, hipY + 5, 1.6, hipY + 9, build.limb, build.limb * 0.8, p.trousers ?? p.armor!);
    foot(k, 1.6, hipY + 10.4, legStyle(false), p.boot!);
  } else {
    oneLeg(far, true);
    oneLeg(near, false);
  }
  if (look.cid === 'hollund') hollundPauldron(k, p, parts, -build.sw * 0.8 + lean, shY + 1.4, true);
  wear(k, look, build, { shY, hipY, lean }, wave);
  // Cape and scarf were painted behind the body, so this collar carries them round the front of
  // the neck.
  if (parts.back === 'cape' || parts.back === 'scarf')
    k.ell(lean + 0.4, shY + 0.5, build.sw * 0.8, 1.5, p.cape ?? p.cloth2!, { sh: 0.3 });
  head(k, headX, headY, build.head, p.skin!, { jaw: build.jaw ?? 0.3, ...(build.tall && { tall: build.tall }) });
  const isToad = parts.face === 'toad'; // Her eyes sit above any wig.
  if (isToad)
    hairFront[parts.hair ?? '']?.(k, headX - build.head * 0.3, headY - build.head * 0.1, build.head * 0.92, p);
  // Unlike hair, hats and weapons, a face has no fallback, so an unknown name throws.
  faces[parts.face ?? 'plain']!(k, headX, headY, build.head, p);
  if (!isToad) hairFront[parts.hair ?? '']?.(k, headX, headY, build.head, p);
  hats[parts.hat ?? '']?.(k, headX, headY, build.head, p);
  // The near arm with what it holds.
  const [sx, sy] = [build.sw * 0.55 + lean, shY + 1.6];
  // The weapon is drawn before the near arm so that the hand closes over the grip. sx and sy must
  // equal the shoulder that arm works out for the near side, or hand and weapon drift apart.
  k.at(sx + hand[0], sy + hand[1], angle, () => (weapons[weapon] ?? weapons.none!)(k, p));
  const nearHand = arm(false, hand);
  if (look.cid === 'hollund') hollundPauldron(k, p, parts, sx + 0.6, shY + 1.4, false);
  if (glow) k.glow(nearHand[0], nearHand[1], 7, p.glow!, 0.7);
  skeleton.head = [headX, headY];
}

export interface Rendered {
  cv: HTMLCanvasElement;
  /** Where the middle of the head lies, and where the feet stand, in pixels. */
  head: [x: number, y: number];
  ground: [x: number, y: number];
}

export function render(
  look: Look,
  pose: Pose,
  px: number,
  { outline = [10, 6, 12] }: { outline?: readonly number[] } = {},
): Rendered {
  const cv = document.createElement('canvas');
  // Rounded up so that no part of a pixel is lost: at 1.4 the 117.6 by 106.4 become 118 by 107.
  cv.width = Math.ceil(room.width * px);
  cv.height = Math.ceil(room.height * px);
  const ctx = cv.getContext('2d', { willReadFrequently: true })!;
  ctx.setTransform(px, 0, 0, px, room.x * px, room.y * px);
  const k = kit(ctx, px, px >= 1.2);
  const skeleton: { head?: [number, number] } = {};
  paintFigure(k, look, pose, skeleton);
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  crisp(cv, outline);
  // Glows are collected during painting and laid on after crisp, so its outline does not touch
  // them.
  paintGlows(ctx, k.glows);
  const [x, y] = skeleton.head!;
  return { cv, head: [(room.x + x) * px, (room.y + y) * px], ground: [room.x * px, room.y * px] };
}
