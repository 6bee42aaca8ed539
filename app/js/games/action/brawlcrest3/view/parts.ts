/*
 * Adds single costume parts to a body mesh. The name of a place is looked up as a joint's
 * position, its axes and the bone that carries it; the position and axes go onto the builder's
 * matrix stack, the shape is built in the joint's own space, and the matrix is taken off again. A
 * rod adds a second matrix of its own inside the first.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import type { Frame, Joints } from '../anim/skeleton.ts';
import type { Body } from '../rules/core.ts';
import type { Look, Part } from '../rules/definition.ts';
import type { Bone } from './figure.ts';
import { type Palette, rgb } from './look.ts';

type Vector = readonly [number, number, number];

/**
 * Axes and bone can differ: a wrist is turned like the forearm but carried by the hand.
 */
const places: Readonly<Record<string, readonly [point: keyof Joints, frame: keyof Joints, bone: Bone]>> = {
  pelvis: ['P', 'Rp', 'pelvis'],
  belt: ['S0', 'Rp', 'pelvis'],
  chest: ['S0', 'Rc', 'chest'],
  neck: ['N', 'Rc', 'chest'],
  head: ['neckTop', 'Rh', 'head'],
  shL: ['shL', 'RuL', 'uL'],
  shR: ['shR', 'RuR', 'uR'],
  elL: ['elL', 'RfL', 'fL'],
  elR: ['elR', 'RfR', 'fR'],
  waL: ['waL', 'RfL', 'hL'],
  waR: ['waR', 'RfR', 'hR'],
  hipL: ['hipL', 'RtL', 'tL'],
  hipR: ['hipR', 'RtR', 'tR'],
  knL: ['knL', 'RsL', 'sL'],
  knR: ['knR', 'RsR', 'sR'],
  anL: ['anL', 'RaL', 'aL'],
  anR: ['anR', 'RaR', 'aR'],
};

/** Where something can be fastened, and what carries it. */
export function attachFrame(j: Joints, at: string): { o: Vector; r: Frame; bone: Bone } {
  // An unknown place falls back to the chest.
  const [point, frame, bone] = places[at] ?? places.chest!;
  return { o: j[point] as Vector, r: j[frame] as Frame, bone };
}

/** Adds a further part of a costume to a body: a box, a rod or a ball, fastened to a joint. */
export function buildPart(mb: Builder, j: Joints, _B: Body, _look: Look, C: Palette, part: Part): void {
  const { o, r } = attachFrame(j, part.at);
  const { s } = j;
  const { col = 'accent', off = [0, 0, 0], size = [0.1, 0.1, 0.1] } = part;
  // A name that the palette lacks, or the top of a bare chest, gives the skin colour.
  const colour = col.startsWith('#') ? rgb(col) : (C[col as keyof Palette] ?? C.skin);
  // Three axes, then the position, each filled up to four numbers. Body scale isn't in here, so
  // the lengths below are multiplied by s one by one.
  mb.push([r[0]!, r[1]!, r[2]!, 0, r[3]!, r[4]!, r[5]!, 0, r[6]!, r[7]!, r[8]!, 0, o[0], o[1], o[2], 1]);
  const [x, y, z] = off as [number, number, number];
  const [w, h, d] = size.map((length) => length * s) as [number, number, number];
  if (part.shape === 'box') mb.at(x * s, y * s, z * s, (b) => b.box(w, h, d, colour));
  else if (part.shape === 'ball')
    mb.at(x * s, y * s, z * s, (b) => b.ellipsoid(w, h, d, part.seg ?? 6, part.rings ?? 4, colour));
  else if (part.shape === 'rod') rod(mb, part, s, colour);
  mb.pop();
}

function rod(
  mb: Builder,
  { a = [0, 0, 0], b = [0, 0.1, 0], r0 = 0.02, r1 = r0, n = 6 }: Part,
  s: number,
  colour: readonly number[],
): void {
  const way = b.map((value, at) => (value - a[at]!) * s) as [number, number, number];
  // Keeps the division below from failing when both ends are the same point.
  const length = Math.hypot(...way) || 1e-6;
  const y = way.map((value) => value / length) as [number, number, number];
  // The first axis of the joint is the front of the rod, unless it lies along it.
  const front = Math.abs(y[0]) < 0.95 ? [1, 0, 0] : [0, 0, 1];
  // Takes from front its share along the rod, which leaves x at a right angle to y. For y = (0.6,
  // 0.8, 0) that is (0.64, -0.48, 0), and at length one (0.8, -0.6, 0).
  const along = front[0]! * y[0] + front[2]! * y[2];
  let x = front.map((value, at) => value - y[at]! * along) as [number, number, number];
  const size = Math.hypot(...x);
  x = x.map((value) => value / size) as [number, number, number];
  // The cross product of x and y completes a right-handed set of axes.
  const z = [x[1] * y[2] - x[2] * y[1], x[2] * y[0] - x[0] * y[2], x[0] * y[1] - x[1] * y[0]];
  // The origin moves to end a and the second axis points to b, so the prism runs from 0 to length.
  mb.push([...x, 0, ...y, 0, z[0]!, z[1]!, z[2]!, 0, a[0]! * s, a[1]! * s, a[2]! * s, 1]);
  mb.prism(n, r0 * s, r0 * s, 0, r1 * s, r1 * s, length, colour);
  mb.pop();
}
