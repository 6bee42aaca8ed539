// One body for everybody: a look gives its measures and clothes, a pose its joints, and three views show it.
import { flat, gaitOf } from '../../kit/cast/figure.ts';
import type { Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Costume, Pose } from '../../kit/records.ts';
import { C } from '../palette.ts';

/**
 * Lengths run in the figure's own units, with the ground at y 0 and up being negative. The
 * measures are optional because dims fills them in; only coat, legs and shoes must be given.
 */
export interface BodyLook {
  h?: number;
  wide?: number;
  headW?: number;
  headH?: number;
  coat: Ramp;
  sleeve?: Ramp;
  legs: Ramp;
  shoes: Ramp;
  sole?: Ramp;
  cuff?: Ramp;
  /**
   * A colour number, as is pin. Both are tested for truth, so a 0 counts as no stripe at all.
   */
  stripe?: number;
  pin?: number;
  hem?: number;
  belly?: number;
  skin?: Ramp;
  /** A skirt in place of trousers, to the shins. */
  skirt?: Ramp;
}
type Point = readonly [x: number, y: number];
interface Leg {
  hip: Point;
  knee: Point;
  ankle: Point;
  near: boolean;
}
interface Arm {
  sh: Point;
  elbow: Point;
  hand: Point;
  near: boolean;
}
export interface Joints {
  d: ReturnType<typeof dims>;
  side: boolean;
  back: boolean;
  head: Point;
  shY: number;
  hipY: number;
  legs: readonly [Leg, Leg];
  arms: readonly [Arm, Arm];
}
/**
 * The measures of the painted coat, returned so that whatever is laid over it can follow its
 * edges. f and b are the x of front and back in a side view, sw and hw the half widths at shoulder
 * and hem.
 */
export interface Torso {
  f: number;
  b: number;
  sw: number;
  hw: number;
  top: number;
  bot: number;
}

/**
 * Height scales the vertical places and the limb lengths, wide scales shoulders and hips, and the
 * head keeps its own two factors. With h 75, k is 0.5 and the shoulders come to -54.5, yet the
 * head stays 12 by 14.5 unless headW or headH says otherwise.
 */
export function dims({ h = 150, wide = 1, headW = 1, headH = 1 }: Partial<BodyLook>) {
  const k = h / 150;
  return {
    headY: -129 * k,
    rx: 12 * headW,
    ry: 14.5 * headH,
    shY: -109 * k,
    shW: 15.5 * wide,
    hipY: -70 * k,
    hipW: 6.5 * wide,
    thigh: 34 * k,
    shin: 33 * k,
    upper: 24 * k,
    fore: 22 * k,
  };
}

/**
 * Angle 0 points straight down and a positive one turns towards +x, so limbs hang by default and
 * swing forward in a side view.
 */
const along = ([x, y]: Point, angle: number, length: number): Point => [
  x + Math.sin(angle) * length,
  y + Math.cos(angle) * length,
];

/** How somebody stands, walks, sits or reaches out. */
export function jointsOf(look: BodyLook, pose: Pose): Joints {
  const d = dims(look);
  const { dir = 's', act = '' } = pose;
  const side = dir === 'e' || dir === 'w';
  const back = dir === 'n';
  const { swing, bob, isWalking } = gaitOf(pose);
  const sits = act === 'sit';
  // Added to shoulders, hips and head alike, so the upper body sinks as one piece. Walking gives
  // 1.5 at bob 0 and nothing at bob 1; sitting gives a flat 24, whatever the height.
  const drop = sits ? 24 : isWalking ? 1.5 - bob * 1.5 : 0;
  const [shY, hipY] = [d.shY + drop, d.hipY + drop];
  // The way is -1 for the far or left leg and 1 for the near or right one. It mirrors the leg in a
  // front view and sets the two in opposite phase when walking.
  const leg = (way: number, near: boolean): Leg => {
    const hip: Point = [side ? 0 : way * d.hipW, hipY];
    if (sits) {
      const knee: Point = side ? [24, hipY + 2] : [way * 10, hipY + 9];
      return { hip, knee, ankle: [side ? 25 : way * 11, -4], near };
    }
    if (!side) {
      // Only the leg whose swing and way share a sign leaves the ground. At swing 1 the ankle of
      // leg 1 rises from -5 to -12 and its knee by 4.2, while leg -1 stays put.
      const lift = isWalking ? Math.max(0, swing * way) * 7 : 0;
      return {
        hip,
        knee: [way * (d.hipW + 0.5), hipY + d.thigh - lift * 0.6],
        ankle: [way * (d.hipW + 0.5), -5 - lift],
        near,
      };
    }
    const angle = swing * way * 0.5;
    const knee = along(hip, angle, d.thigh);
    // The trailing leg folds its knee. At swing 1 the leg of way -1 has its thigh at -0.5 and a
    // bend of 0.62, so its shin points to -1.12; the leading leg bends by just 0.12.
    const bend = isWalking ? Math.max(0, -swing * way) * 0.5 + 0.12 : 0.02;
    const [x, y] = along(knee, angle - bend, d.shin);
    // Keeps the ankle 4 above the ground or higher, which leaves room for the shoe. A standing leg
    // of the default height would otherwise end near -3.
    return { hip, knee, ankle: [x, Math.min(-4, y)], near };
  };
  const arm = (way: number, near: boolean): Arm => {
    const sh: Point = [side ? 0 : way * d.shW, shY + 5];
    const isHolder = way > 0;
    // In a side view the arm swings against the leg of the same way, hence the minus sign. The
    // cases below replace this angle for a particular act, and isHolder confines some of them to
    // the near arm, the one that carries the prop.
    let angle = side ? -swing * way * 0.5 + 0.06 : way * 0.16;
    let bend = 0.25;
    if (sits) [angle, bend] = [0.25, 1];
    if (isHolder && act === 'reach') [angle, bend] = side ? [1.45, 0.1] : [0.5, 0.9];
    if (isHolder && ['horn', 'hold', 'write'].includes(act)) [angle, bend] = side ? [0.5, 1.3] : [0.35, 1.6];
    if (act === 'up') [angle, bend] = side ? [2.6, 0.2] : [way * 2.5, 0.3];
    // The way inside the bend cancels the one in the forearm formula below, so in front both
    // forearms turn to the same side: 0.35 + 1.2 = 1.55 for one arm, -0.35 + 1.2 = 0.85 for the
    // other.
    if (act === 'guitar') [angle, bend] = side ? [0.3, 1.2] : [way * 0.35, -1.5 * way];
    const elbow = along(sh, angle, d.upper);
    // From the side the bend lifts the forearm forward; from the front it turns inward, towards
    // the body. Holding something gives 0.35 - 1.6 * 0.8 = -0.93 for the near arm, across the
    // chest.
    const hand = along(elbow, side ? angle + bend : angle - way * bend * 0.8, d.fore);
    return { sh, elbow, hand, near };
  };
  return {
    d,
    side,
    back,
    shY,
    hipY,
    head: [side ? 1.5 : 0, d.headY + drop],
    legs: [leg(-1, false), leg(1, true)],
    arms: [arm(-1, false), arm(1, true)],
  };
}

/**
 * Near and far differ only in a side view. From the front or back both limbs get the same 3.
 */
const depth = (J: Joints, near: boolean): number => (J.side && !near ? 2 : 3);

/** Through three points, with half a thickness at each. */
export function limb(
  P: Pen,
  points: readonly [Point, Point, Point],
  thick: readonly [number, number, number],
  ramp: Ramp,
  b: number,
): void {
  const [[x0, y0], [x1, y1], [x2, y2]] = points;
  // Both halves share the middle thickness and are joined before painting, so the joint belongs to
  // one shape and not to two overlapping ones.
  const shape = P.cap(x0, y0, x1, y1, thick[0], thick[1]).or(P.cap(x1, y1, x2, y2, thick[1], thick[2]));
  P.part(shape, ramp, { b, sh: 1, hi: 0 });
}
export function hand(P: Pen, [x, y]: Point, skin: Ramp, b: number): void {
  P.part(P.ell(x, y + 2, 4.2, 4.8), skin, { b, sh: 1, hi: 0 });
}

/**
 * The side shoe reaches 6 behind the ankle and 12 ahead of it, towards +x. The front one is
 * symmetrical and serves the back view too.
 */
export function shoe(P: Pen, j: Leg, L: BodyLook, side: boolean, br: number): void {
  const [x, y] = j.ankle;
  if (side) {
    P.part(
      P.path(`M${x - 6} ${y - 3} L${x + 3} ${y - 3} Q${x + 11} ${y - 1} ${x + 12} ${y + 4} L${x - 6} ${y + 4} Z`),
      L.shoes,
      { b: br },
    );
    if (L.sole) P.part(P.rect(x - 6, y + 3, 18, 2), L.sole, flat(br));
    return;
  }
  P.part(
    P.path(
      `M${x - 5} ${y - 3} L${x + 5} ${y - 3} Q${x + 8} ${y + 4} ${x + 5} ${y + 5} L${x - 5} ${y + 5} Q${x - 8} ${y + 4} ${x - 5} ${y - 3} Z`,
    ),
    L.shoes,
    { b: br },
  );
  if (L.sole) P.part(P.rect(x - 6, y + 4, 12, 2), L.sole, flat(br));
}

/**
 * Without which, both legs are painted; with it, only the near one (true) or the far one (false).
 */
export function legs(P: Pen, J: Joints, L: BodyLook, which?: boolean): void {
  const w = L.wide ?? 1;
  for (const leg of J.legs) {
    if (which !== undefined && leg.near !== which) continue;
    const b = depth(J, leg.near);
    const { hip, knee, ankle } = leg;
    limb(P, [hip, knee, ankle], [6.4 * w, 5.4 * w, 4.6 * w], L.legs, b);
    // Puts the trouser stripe on the outer edge of each leg in a front view. From the side it runs
    // down the middle instead and follows the knee.
    const aside = J.side ? 0 : leg.near ? 1 : -1;
    if (L.stripe && J.side) {
      P.line(hip[0], hip[1] + 3, knee[0], knee[1], L.stripe);
      P.line(knee[0], knee[1], ankle[0] - 1, ankle[1] - 6, L.stripe);
    } else if (L.stripe) P.line(hip[0] + 5 * aside, hip[1] + 3, ankle[0] + 4 * aside, ankle[1] - 6, L.stripe);
    if (L.pin)
      for (const off of [-2, 2]) {
        P.line(hip[0] + off, hip[1] + 3, knee[0] + off, knee[1], L.pin);
        P.line(knee[0] + off, knee[1], ankle[0] + off * 0.8, ankle[1] - 6, L.pin);
      }
    shoe(P, leg, L, J.side, b);
  }
}

export function arm(P: Pen, J: Joints, a: Arm, L: BodyLook): void {
  const w = L.wide ?? 1;
  const b = depth(J, a.near);
  const { sh, elbow, hand: end } = a;
  limb(P, [sh, elbow, end], [5.4 * w, 4.8 * w, 4.2 * w], L.sleeve ?? L.coat, b);
  const between = (share: number): Point => [
    elbow[0] + (end[0] - elbow[0]) * share,
    elbow[1] + (end[1] - elbow[1]) * share,
  ];
  // The cuff covers the forearm from 78 to 95 per cent of its length, and the hand painted last
  // overlaps its end.
  if (L.cuff) P.part(P.cap(...between(0.78), ...between(0.95), 4.6, 4.4), L.cuff, flat(3));
  if (L.stripe) P.line(sh[0], sh[1] + 2, end[0], end[1] - 3, L.stripe);
  if (L.pin)
    for (const off of [-2, 2]) {
      P.line(sh[0] + off, sh[1] + 3, elbow[0] + off, elbow[1], L.pin);
      P.line(elbow[0] + off, elbow[1], end[0] + off, end[1] - 4, L.pin);
    }
  hand(P, end, L.skin ?? C.skin, b);
}

export function torso(P: Pen, J: Joints, L: BodyLook): Torso {
  const w = L.wide ?? 1;
  const belly = (L.belly ?? 0) * w;
  // The coat reaches below the hip by the hem, 6 unless given, and so covers the tops of the legs.
  const [top, bot] = [J.shY, J.hipY + (L.hem ?? 6)];
  const middle = (top + bot) / 2;
  const [f, b] = [11.5 * w + belly, -11 * w];
  // shW has been multiplied by wide in dims already, so only the hem takes the factor here. With
  // wide 1 and belly 4, sw is 17 and hw 16.5.
  const [sw, hw] = [J.d.shW + 1.5, 12.5 * w + belly];
  const shape = J.side
    ? P.path(
        `M${b} ${bot} L${b} ${top + 7} Q${b + 1} ${top - 2} ${-3 * w} ${top - 3} L${3 * w} ${top - 3} Q${11.5 * w} ${top} ${11.5 * w + belly * 0.4} ${top + 10} Q${f + 0.6 * belly} ${middle + 6} ${f} ${bot} Z`,
      )
    : P.path(
        `M${-hw} ${bot} Q${-hw - belly / 2} ${middle} ${-sw} ${top + 8} Q${-sw + 1} ${top - 1} ${-6 * w} ${top - 4} L${6 * w} ${top - 4} Q${sw - 1} ${top - 1} ${sw} ${top + 8} Q${hw + belly / 2} ${middle} ${hw} ${bot} Z`,
      );
  P.part(shape, L.coat, { b: 3 });
  return { f, b, sw, hw, top, bot };
}

// ── Heads ──

export interface HeadLook {
  skin?: Ramp;
  iris?: number;
  /** How the mouth rests. */
  mood?: 'smile' | 'stern';
  lips?: number;
}
function head(P: Pen, J: Joints, pose: Pose, { skin = C.skin, iris = C.wood[1], mood, lips }: HeadLook): void {
  const [x, y] = J.head;
  const { rx, ry } = J.d;
  // The neck goes first and starts 4 above the chin, so that the face overlaps it without a gap.
  P.part(P.rect(x - 4, y + ry - 4, 8, 12), skin, { b: 2, hi: 0 });
  if (J.side) {
    P.part(P.ell(x, y, rx * 0.98, ry).or(P.poly([x + rx - 3, y - 3, x + rx + 4.5, y + 4, x + rx - 2, y + 6])), skin, {
      b: 3,
    });
    P.part(P.ell(x - 2.5, y + 1, 2.4, 3.8), skin, { b: 2, hi: 0 });
  } else {
    // Front ears are painted before the face, which hides their inner halves; the side ear above
    // comes after it, since it lies on the cheek side of the head.
    for (const way of [-1, 1]) P.part(P.ell(x + way * rx, y + 1, 2.4, 4), skin, { b: 2, hi: 0 });
    P.part(P.ell(x, y, rx, ry), skin, { b: 3 });
  }
  // Seen from behind, the head keeps neck, ears and skull but gets no features.
  if (J.back) return;
  const eyes = J.side ? [x + rx * 0.55] : [x - rx * 0.42, x + rx * 0.42];
  for (const ex of eyes) {
    if (pose.blink) P.line(ex - 2.5, y - 1, ex + 2.5, y - 1, skin[0]!);
    else {
      P.part(P.ell(ex, y - 1.5, 2.7, 2.6), C.snow, { ...flat(4), ol: skin[1]! });
      P.dot(ex - 0.6 + (J.side ? 0.8 : 0), y - 2.6, 2, 3, iris);
    }
    P.line(ex - 3, y - 7, ex + 3, y - 7.5, skin[0]!);
  }
  if (!J.side) P.line(x, y + 1, x + 1.5, y + 4, skin[1]!);
  const [mx, my] = [J.side ? x + rx * 0.6 : x, y + ry * 0.56];
  const wide = J.side ? 3 : 4;
  // Talking overrides the mood, and lips colours only a closed mouth. A stern one has its corners
  // 1 below the line and its middle pulled up, since y grows downwards.
  if (pose.talk) P.part(P.ell(mx, my + 0.5, wide, 2.9), C.maroon, { ...flat(1), ol: skin[0]! });
  else if (mood === 'smile')
    P.curve(`M${mx - wide} ${my - 1} Q${mx} ${my + 3} ${mx + wide} ${my - 1}`, lips ?? skin[0]!);
  else
    P.curve(
      `M${mx - wide} ${my + (mood === 'stern' ? 1 : 0)} Q${mx} ${my - (mood === 'stern' ? 1 : -0.5)} ${mx + wide} ${my + (mood === 'stern' ? 1 : 0)}`,
      lips ?? skin[0]!,
    );
}

// ── A whole figure ──

type Over = (P: Pen, J: Joints, T: Torso, pose: Pose) => void;
type Hair = (P: Pen, J: Joints, pose: Pose) => void;
export interface Figure extends BodyLook {
  head?: HeadLook;
  /** Behind the head: a mane. */
  behind?: Hair;
  hair?: Hair;
  over?: readonly Over[];
  /** What the second hand holds. */
  prop?: Hair;
}

/** Needs no other pictures to draw itself. */
export interface Drawn extends Omit<Costume, 'draw'> {
  draw(pen: Pen, pose: Pose): void;
}
/**
 * Turns a look into something drawable, painted strictly from back to front. Moving a step changes
 * what covers what.
 */
export function figure(L: Figure): Drawn {
  return {
    h: (L.h ?? 150) + 4,
    shadow: 25,
    draw(pen, pose) {
      // jointsOf gives the same joints for east and west, facing +x. West differs only by the
      // turned pen, so painters of hair, clothes and props need no case of their own for it.
      const P = pose.dir === 'w' ? pen.turned() : pen;
      const J = jointsOf(L, pose);
      const [far, near] = J.arms;
      // From the side the far arm lies behind legs and coat. Otherwise it waits until after the
      // clothes, further down.
      if (J.side) arm(P, J, far, L);
      legs(P, J, L, false);
      legs(P, J, L, true);
      // Painted over both legs and under the torso, whose hem then hides the waistband. The lower
      // edge stays near -16 whatever the height.
      if (L.skirt) {
        const [hip, foot] = [J.hipY - 4, -16];
        const [a, b] = J.side ? [10, 13] : [13, 18];
        P.part(
          P.path(
            `M${-a} ${hip} L${a} ${hip} Q${b + 1} ${(hip + foot) / 2} ${b} ${foot} Q0 ${foot + 5} ${-b} ${foot} Q${-b - 1} ${(hip + foot) / 2} ${-a} ${hip} Z`,
          ),
          L.skirt,
          { b: 3 },
        );
      }
      // From behind, the body hides what is held, so the prop is painted before the torso rather
      // than after the hair.
      const isBehind = J.back && !J.side;
      if (isBehind) L.prop?.(P, J, pose);
      const T = torso(P, J, L);
      for (const paint of L.over ?? []) paint(P, J, T, pose);
      if (!J.side) arm(P, J, far, L);
      L.behind?.(P, J, pose);
      // A skin given in head wins over that of the body, because it is spread later; the hands
      // still take the body's.
      head(P, J, pose, { ...(L.skin && { skin: L.skin }), ...L.head });
      L.hair?.(P, J, pose);
      if (!isBehind) L.prop?.(P, J, pose);
      // Last of all, so that the near hand closes over the prop.
      arm(P, J, near, L);
    },
  };
}
