// The runner's bat, and the small sentry that guards other people's ledges.
//   const P = ZippetProps.build(r);
//   const { pos, fingers, palm, pose } = ZippetProps.grip('bat', 'R', M);
//   fx.draw(P.bat, M, { spec: [0.3, 18] });   const { gun } = ZippetProps.drawSentry(fx, P, M, { yaw: 0.4 });
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder, PrismOptions } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Drawer, Hand, Point, Side } from './types.ts';

const COL = {
  tape: 0xe8e0cc,
  bat: 0xb88a4e,
  sentry: 0x8e959c,
  sentryDk: 0x3c4148,
  tarqPanel: 0x3f78a4,
  lens: 0x7ad0e8,
  bore: 0x0a0a0c,
} as const;
const METAL: DrawOptions = { spec: [0.45, 20], rim: 0.25 };

// ── Shapes between two points ──

/** A tube from one point to another; a pair of radii makes it narrower. */
export function cyl(
  b: Builder,
  from: Point,
  to: Point,
  radius: number | readonly [number, number],
  colour: Colour,
  sides = 12,
  options: PrismOptions = {},
): void {
  const [r0, r1] = typeof radius === 'number' ? [radius, radius] : radius;
  const length = V3.len(V3.sub(to, from));
  b.push(cylFrame(from, to));
  b.prism(sides, r0, r0, 0, r1, r1, length, colour, { capBottom: true, ...options });
  b.pop();
}
/** Its y axis leads from one point to the other, also when that is straight up. */
export function cylFrame(from: Point, to: Point): Matrix {
  const y = V3.norm(V3.sub(to, from));
  const x = V3.norm(V3.cross(y, Math.abs(y[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]));
  return new Float32Array([...x, 0, ...y, 0, ...V3.cross(x, y), 0, ...from, 1]);
}

/** A flat round thing, wobbly like a stone or a loaf. */
export function slab(b: Builder, y: number, h: number, w: number, d: number, colour: Colour, wobble = 0): void {
  const paint = readColour(colour);
  const rim = (yy: number): V[] =>
    Array.from({ length: 15 }, (_, at) => {
      const a = (at / 14) * 2 * Math.PI;
      const k = 1 + wobble * Math.sin(5 * a + 40 * yy);
      return [w * Math.cos(a) * k, yy, d * Math.sin(a) * k];
    });
  const [low, high] = [rim(y), rim(y + h)];
  const fan = (ring: readonly V[], facing: 1 | -1) => {
    const n = [0, facing, 0];
    const centre = b.vertex([0, ring[0]![1], 0], n, paint);
    const first = b.vertexCount;
    for (const point of ring) b.vertex(point, n, paint);
    for (let at = 0; at < 14; at++)
      if (facing > 0) b.triangle(centre, first + at + 1, first + at);
      else b.triangle(centre, first + at, first + at + 1);
  };
  for (let at = 0; at < 14; at++) b.quad(low[at + 1]!, low[at]!, high[at]!, high[at + 1]!, colour);
  fan(high, 1);
  fan(low, -1);
}

// ── The bat ──

/** Height along the bat and radius; the origin lies where a hand closes. */
export const BAT_KEYS = [
  [0, 0.019],
  [0.012, 0.022],
  [0.022, 0.015],
  [0.24, 0.0155],
  [0.38, 0.019],
  [0.52, 0.026],
  [0.66, 0.032],
  [0.76, 0.034],
  [0.82, 0.032],
  [0.845, 0.022],
  [0.852, 0],
] as const;
const knob = 0.03;

function buildBat(b: Builder): void {
  const last = BAT_KEYS.length - 2;
  for (let at = 0; at <= last; at++) {
    const [[y0, r0], [y1, r1]] = [BAT_KEYS[at]!, BAT_KEYS[at + 1]!];
    const colour = y0 < 0.022 ? COL.tape : y0 < 0.24 ? 0x34343a : COL.bat;
    b.prism(14, r0, r0, y0 - knob, r1, r1, y1 - knob, colour, { capBottom: at === 0, capTop: at === last });
  }
  for (let turn = 0; turn < 6; turn++) {
    b.push(M4.translate(0, 0.02 + 0.032 * turn - knob, 0), M4.rotZ(0.25));
    b.prism(14, 0.0162, 0.0162, -0.004, 0.0162, 0.0162, 0.004, COL.tape);
    b.pop();
  }
}

// ── The sentry ──

function buildSentryBase(b: Builder): void {
  for (const angle of [0, 2.094, 4.189]) {
    const foot: V = [0.3 * Math.sin(angle), 0, 0.3 * Math.cos(angle)];
    const hub: V = [0, 0.32, 0];
    const knee = V3.add(V3.lerp(hub, foot, 0.55), [0, 0.03, 0]);
    K.tube(b, [hub, knee, foot], [0.02, 0.018, 0.016], 6, COL.sentryDk);
    b.push(M4.translate(foot[0], 0.015, foot[2]), M4.rotY(angle))
      .box(0.05, 0.03, 0.08, COL.sentryDk)
      .pop();
  }
  cyl(b, [0, 0.28, 0], [0, 0.46, 0], 0.035, COL.sentryDk);
  cyl(b, [0, 0.45, 0], [0, 0.48, 0], 0.06, COL.sentry, 14);
}

/** Looks along +z: what is flat and round faces the one who is being watched. */
function discZ(b: Builder, [x, y, z]: V, radius: number, segments: number, colour: number, own: number): void {
  const [r, g, bl] = readColour(colour) as unknown as Point;
  b.push(M4.translate(x, y, z), M4.rotX(Math.PI / 2));
  b.disc(radius, segments, [r!, g!, bl!, own]);
  b.pop();
}

function buildSentryGun(b: Builder): void {
  const { sentry, sentryDk, tarqPanel } = COL;
  for (const x of [-0.12, 0.12]) b.at(x, 0.06, 0, () => b.box(0.02, 0.15, 0.12, sentryDk));
  b.at(0, 0.13, -0.03, () => b.box(0.2, 0.18, 0.34, sentry, { faces: { left: tarqPanel, right: tarqPanel } }));
  b.at(0, 0.23, -0.03, () => b.box(0.18, 0.02, 0.3, sentryDk));
  cyl(b, [0, 0.14, 0.14], [0, 0.14, 0.3], 0.06, sentry, 16);
  discZ(b, [0, 0.14, 0.301], 0.05, 16, COL.lens, 0.2);
  discZ(b, [-0.02, 0.16, 0.302], 0.012, 10, 0x6a9ad8, 0.8);
  cyl(b, [0, 0.08, 0.12], [0, 0.08, 0.42], 0.022, sentryDk, 10);
  discZ(b, [0, 0.08, 0.4201], 0.015, 10, COL.bore, 0.6);
  b.at(0, 0.1, -0.24, () => b.box(0.14, 0.1, 0.08, sentryDk));
}

export interface SentryState {
  /** 0 to 1: how far it has unfolded. */
  build?: number;
  /** Where its gun looks, seen from its base. */
  yaw?: number;
  /** Up is positive. */
  pitch?: number;
}
/** The gun turns on its table, 0.48 above the floor when it is complete. */
export function sentryFrames(M: ArrayLike<number>, { build = 1, yaw = 0, pitch = 0 }: SentryState = {}) {
  const high = 0.48 * lerp(0.4, 1, clamp(build));
  return { gun: M4.chain(M as Matrix, M4.translate(0, high, 0), M4.rotY(yaw), M4.rotX(-pitch)) };
}

// ── Hands on things ──

interface Place {
  pos: Point;
  fingers: Point;
  palm: Point;
  pose: string;
}
const grips: Readonly<Record<'bat', Readonly<Record<Side, Place>>>> = {
  bat: {
    R: { pos: [0, 0.045, 0], fingers: [0.25, 0.12, 1], palm: [1, 0, -0.25], pose: 'grip' },
    L: { pos: [0, 0.145, 0], fingers: [-0.25, 0.12, 1], palm: [-1, 0, -0.25], pose: 'grip' },
  },
};
function grip(item: 'bat', side: Side, M: ArrayLike<number>) {
  const { pos, fingers, palm, pose } = grips[item][side];
  return { pos: M4.point(M, pos), fingers: V3.norm(M4.dir(M, fingers)), palm: V3.norm(M4.dir(M, palm)), pose };
}
/** The hand that holds it: `back` is how far its wrist lies behind what it closes around. */
export function zippetGrip(item: 'bat', side: Side, M: ArrayLike<number>, back = 0.06): Hand {
  const { pos, fingers, palm, pose } = grip(item, side, M);
  return { target: V3.sub(V3.sub(pos, V3.mul(fingers, back)), V3.mul(palm, 0.03)), fingers, palm, pose };
}

export interface ZippetPropParts {
  bat: Mesh;
  sentryBase: Mesh;
  sentryGun: Mesh;
}
export const ZippetProps = {
  COL,
  METAL,
  cyl,
  slab,
  grip,
  build: (r: Renderer): ZippetPropParts => ({
    bat: r.build(buildBat),
    sentryBase: r.build(buildSentryBase),
    sentryGun: r.build(buildSentryGun),
  }),
  drawSentry(
    target: Drawer,
    parts: Pick<ZippetPropParts, 'sentryBase' | 'sentryGun'>,
    M: ArrayLike<number>,
    state: SentryState = {},
    tint?: Point,
  ): { gun: Matrix } {
    const frames = sentryFrames(M, state);
    const { build = 1 } = state;
    const options = { ...METAL, ...(tint && { tint }) };
    const low = build < 1 ? M4.mul(M as Matrix, M4.scale(1, lerp(0.4, 1, clamp(build)), 1)) : M;
    target.draw(parts.sentryBase, low, options);
    if (build > 0.5) target.draw(parts.sentryGun, frames.gun, options);
    return frames;
  },
};
