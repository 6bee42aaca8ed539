import type { Mask } from '../paint/buffer.ts';
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Pose } from '../records.ts';

/** A plain patch of colour without light, shadow or outline. */
export const flat = (b = 2) => ({ b, sh: 0, hi: 0, ol: 0 });

/** What a walk does to a body: 0 while it stands. */
export interface Gait {
  /** From -1 to 1: which leg is in front. */
  swing: number;
  /** How far the body rises. */
  bob: number;
  isWalking: boolean;
}

export function gaitOf({ walk = -1 }: Pose): Gait {
  if (walk < 0) return { swing: 0, bob: 0, isWalking: false };
  // The eight pictures of a walk stand for the middle of their eighths.
  const turn = ((Math.floor(walk * 8) + 0.5) / 8) * Math.PI * 2;
  return { swing: Math.sin(turn), bob: Math.abs(Math.cos(turn)), isWalking: true };
}

type View = (pen: Pen, pose: Pose, gait: Gait) => void;

/** Paints the view that a pose asks for. Whoever looks to the left is whoever looks to the right, turned over. */
export const seenFrom =
  ({ side, front, back }: Record<'side' | 'front' | 'back', View>) =>
  (pen: Pen, pose: Pose): void => {
    const { dir = 'e' } = pose;
    const view = dir === 's' ? front : dir === 'n' ? back : side;
    view(dir === 'w' ? pen.turned() : pen, pose, gaitOf(pose));
  };

/** A limb through several points, thinner towards its end, as one shape. */
export function limb(pen: Pen, points: readonly number[], from: number, to = from): Mask {
  const joints = points.length / 2 - 1;
  const parts = Array.from({ length: joints }, (_, at) => {
    const [x0, y0, x1, y1] = points.slice(at * 2, at * 2 + 4) as [number, number, number, number];
    const thick = (step: number) => from + ((to - from) * step) / joints;
    return pen.cap(x0, y0, x1, y1, thick(at), thick(at + 1));
  });
  return parts.length > 1 ? parts[0]!.or(...parts.slice(1)) : parts[0]!;
}

interface Leg {
  angle: number;
  length?: number;
  /** How far the foot is off the ground. */
  lift?: number;
  trousers?: Ramp;
  shoe?: Ramp;
  b?: number;
  shoeB?: number;
}

/** A leg seen from the side, from the hip; answers where its ankle is. */
export function legSide(
  pen: Pen,
  x: number,
  y: number,
  { angle, length = 14, lift = 0, trousers = C.navy, shoe = C.wood, b = 2, shoeB = 1 }: Leg,
): [x: number, y: number] {
  const ankle: [number, number] = [x + Math.sin(angle) * length, y + Math.cos(angle) * length - lift];
  pen.part(pen.ell(ankle[0] + 1.8, ankle[1] + 0.8, 5, 2.3, lift > 0 ? -0.25 * Math.sign(pen.sx) : 0), shoe, {
    b: shoeB,
  });
  pen.part(pen.cap(x, y, ankle[0], ankle[1] - 1, 3.6, 3.1), trousers, { b });
  return ankle;
}

/** Both legs from the side; the far one is darker. */
export function legsSide(pen: Pen, { swing, isWalking }: Gait, y: number, leg: Partial<Leg> = {}): void {
  const { b = 2, length = 14 } = leg;
  const stride = Math.min(0.55, 7.4 / length);
  const lift = isWalking ? Math.max(0, -swing) * 1.5 : 0;
  const far = isWalking ? Math.max(0, swing) * 1.5 : 0;
  legSide(pen, isWalking ? 0 : -2, y, { ...leg, angle: -swing * stride, lift: far, length, b: Math.max(0, b - 1) });
  legSide(pen, isWalking ? 0 : 2, y, { ...leg, angle: swing * stride, lift, length, b });
}

/** Both legs from the front or behind: they come towards us by turns. */
export function legsFront(
  pen: Pen,
  { swing, isWalking }: Gait,
  y: number,
  { apart = 4.4, trousers = C.navy, shoe = C.wood, b = 2, shoeB = 1, isBack = false } = {} as Partial<Leg> & {
    apart?: number;
    isBack?: boolean;
  },
): void {
  for (const side of [-1, 1]) {
    const lift = isWalking ? Math.max(0, side * swing) * 3 : 0;
    const foot = () => pen.part(pen.ell(side * (apart + 0.8), -1.6 - lift, 4, isBack ? 2 : 2.6), shoe, { b: shoeB });
    if (isBack) foot();
    pen.part(pen.cap(side * (apart - 0.6), y, side * apart, -4.4 - lift, 3.8, 3.2), trousers, { b });
    if (!isBack) foot();
  }
}

interface EyeOptions {
  w?: number;
  h?: number;
  /** Where the pupil is, from the middle of the eye. */
  look?: number;
  /** The line of closed lids, and the rim of open ones. */
  lid?: number;
  rim?: number;
}

/** An open, closed, or bewitched eye. */
export function eye(
  pen: Pen,
  x: number,
  y: number,
  pose: Pose,
  { w = 2, h = 2.5, look = 1, lid, rim = 0 }: EyeOptions = {},
): void {
  if (pose.hypno) {
    whirl(pen, x, y, Math.max(2.4, w + 0.4), pose.anim ?? 0);
    return;
  }
  if (pose.blink) {
    pen.dot(x - w, y, w * 2, 1, lid ?? C.black);
    return;
  }
  pen.part(pen.ell(x, y, w, h), C.grey, { ...flat(5), ol: rim });
  pen.dot(x + look - 0.5, y - 1, 1.4, 2, C.pupil);
}

/** What the eyes of the bewitched do: coloured rings that turn. */
export function whirl(pen: Pen, x: number, y: number, radius: number, turn: number): void {
  pen.part(pen.ell(x, y, radius, radius), C.grey, { ...flat(5), ol: C.black });
  const n = Math.max(4, Math.round(3 * radius));
  for (let dot = 0; dot < n; dot++) {
    const [angle, far] = [0.9 * dot + turn * 0.8, (radius * (dot + 1)) / (n + 1)];
    pen.dot(x - 0.5 + Math.cos(angle) * far, y - 0.5 + Math.sin(angle) * far, 1, 1, C.cycle[(dot + turn) % 8]!);
  }
}

/** Stars round the head of whoever has been hit. */
export function stars(pen: Pen, x: number, y: number, turn: number): void {
  for (let star = 0; star < 3; star++) {
    const angle = turn * 0.55 + (star * Math.PI * 2) / 3;
    const [sx, sy] = [x + Math.cos(angle) * 13, y + Math.sin(angle) * 3.5];
    const colour = C.yellow[star === 1 ? 3 : 4];
    pen.dot(sx - 1, sy, 3, 1, colour);
    pen.dot(sx, sy - 1, 1, 3, colour);
  }
}
