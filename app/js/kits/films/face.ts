import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from './frame.ts';
import { angOf, type HeadShape, headVertex } from './head.ts';
import { K } from './kit.ts';

export interface FaceLook {
  skin: number;
  lips: number;
  brows: number;
  iris: number;
  /** Thickness of the brows, 1 when left out. */
  browSize?: number;
  /** Long lashes. */
  lashes?: boolean;
  /** Length of the nose, 1 when left out. */
  nose?: number;
  /** Dark rings around the eyes. */
  shadow?: number;
  /** Size of the eyes, 1 when left out. */
  eyes?: number;
}

/** What a face does at a moment. Everything is 0 at rest. */
export interface Expression {
  /** Mouth: 0 shut, 1 wide open; −1 rounded, 1 broad; −1 sad, 1 smiling. */
  open?: number;
  wide?: number;
  smile?: number;
  /** Brows: up or down, and −1 angry, 1 worried. */
  brows?: number;
  worry?: number;
  /** Eyes: 0 as usual, 1 shut, negative wide open. */
  lids?: number;
  /** Where they look: to the figure's left, and up. */
  gaze?: readonly number[];
  tears?: number;
}

const eyeX = 0.41; // Shares of the head's half width and height.
const eyeY = 0.1;
const mouthY = -0.5;

/** Static features of a face: the nose, and the whites of the eyes. The rest moves and is made for each frame. */
export function buildFeatures(b: Builder, h: HeadShape, look: FaceLook): void {
  const { skin, nose = 1 } = look;
  const tip = 0.2 * h.ry;
  const root = surface(h, 0, eyeY * h.ry + 0.012).point;
  const end: V = [0, -tip * (0.75 + nose * 0.25), surface(h, 0, -tip).point[2] + 0.0165 * nose];
  const middle = V3.add(V3.lerp(root, end, 0.5), [0, 0, 0.001]);
  const under: V = [0, end[1] - 0.008, end[2] - 0.016];
  K.tube(b, [V3.sub(root, [0, 0, 0.005]), middle, end, under], [0.0075, 0.0088, 0.0118 * nose, 0.006], 10, skin);
  for (const side of [-1, 1]) {
    b.at(side * 0.0105, end[1] - 0.002, end[2] - 0.011, () =>
      b.ellipsoid(0.0066, 0.0064, 0.0086, 8, 5, shade(skin, 0.97)),
    );
    b.at(side * 0.0052, end[1] - 0.0086, end[2] - 0.0075, () =>
      b.ellipsoid(0.0028, 0.0018, 0.0034, 6, 4, shade(skin, 0.4)),
    );
  }
  for (const side of [-1, 1]) {
    const { centre, radius } = eyeOf(h, look, side);
    b.at(...centre, () => b.ellipsoid(radius * 1.12, radius, radius, 14, 10, 0xf4f1ea));
  }
}

const surface = (h: HeadShape, x: number, y: number) => headVertex(h, ...angOf(h, x, y));

function eyeOf(h: HeadShape, { eyes = 1 }: FaceLook, side: number): { centre: V; radius: number } {
  const radius = 0.0138 * eyes * 1.55;
  const { point } = surface(h, side * eyeX * h.rx, eyeY * h.ry);
  return { centre: [point[0], point[1], point[2] - radius * 0.7], radius };
}

/** A part of a ball around the z axis, up to an angle. */
function cap(b: Builder, radius: number, angle: number, colour: Colour): void {
  const paint = readColour(colour);
  b.grid(12, 2, (u, v) => {
    const [turn, tilt] = [u * 2 * Math.PI, angle * (1 - v)];
    const out = [Math.cos(turn) * Math.sin(tilt), Math.sin(turn) * Math.sin(tilt), Math.cos(tilt)];
    return b.vertex(V3.mul(out, radius), out, paint);
  });
}

const columns = 33;
const rows = 41;

/** Draws what moves in a face. One for each head, since it keeps its mesh. */
export class Face {
  private readonly r: Renderer;
  private readonly h: HeadShape;
  private readonly look: FaceLook;
  private readonly b = new Builder();
  private readonly mesh: Mesh;
  /** Depth of the face behind a grid of places seen from the front. */
  private readonly depth: Float32Array;

  constructor(r: Renderer, h: HeadShape, look: FaceLook) {
    this.r = r;
    this.h = h;
    this.look = look;
    this.mesh = r.mesh(this.b);
    this.depth = new Float32Array(columns * rows);
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const [x, y] = [(column / (columns - 1)) * 1.7 - 0.85, (row / (rows - 1)) * 1.7 - 0.95];
        this.depth[row * columns + column] = surface(h, x * h.rx, y * h.ry).point[2];
      }
    }
  }

  /** A place on the skin, lifted off it by so much. */
  private on(x: number, y: number, lift: number): V {
    const { h, depth } = this;
    const column = clamp(((x / h.rx + 0.85) / 1.7) * (columns - 1), 0, columns - 1.001);
    const row = clamp(((y / h.ry + 0.95) / 1.7) * (rows - 1), 0, rows - 1.001);
    const [i, j] = [Math.floor(column), Math.floor(row)];
    const [u, v] = [column - i, row - j];
    const at = j * columns + i;
    const low = depth[at]! + (depth[at + 1]! - depth[at]!) * u;
    const high = depth[at + columns]! + (depth[at + columns + 1]! - depth[at + columns]!) * u;
    return [x, y, low + (high - low) * v + lift];
  }

  draw(head: ArrayLike<number>, expression: Expression, options?: DrawOptions): void {
    const { b, r, mesh } = this;
    if (r.isDepthPass) return;
    b.clear();
    for (const side of [-1, 1]) this.addEye(side, expression);
    for (const side of [-1, 1]) this.addBrow(side, expression);
    this.addMouth(expression);
    r.mesh(b, mesh);
    r.draw(mesh, head, options);
  }

  private addEye(
    side: number,
    { lids = 0, gaze = [0, 0], worry = 0, tears = 0, smile: smileLift = 0 }: Expression,
  ): void {
    const { b, look, h } = this;
    const { centre, radius } = eyeOf(h, look, side);
    const [yaw, pitch] = [clamp(gaze[0]!, -0.6, 0.6), clamp(gaze[1]!, -0.4, 0.4)];
    b.push(M4.translate(...centre), M4.scale(1.12, 1, 1));
    b.push(M4.rotY(yaw), M4.rotX(-pitch), M4.scale(1 / 1.12, 1, 1));
    const iris = readColour(look.iris);
    cap(b, radius * 1.012, 0.56, shade(iris, 0.4));
    cap(b, radius * 1.02, 0.48, iris);
    cap(b, radius * 1.028, 0.27, 0x0a0808);
    b.pop();
    K.discXY(b, -radius * 0.22, radius * 0.26, radius * 1.035, radius * 0.12, 7, [1, 1, 1, 1]); // The light that every eye has.
    const skin = readColour(look.skin);
    const lid = shade(skin, 0.9 - (look.shadow ?? 0) * 0.45);
    const edge = look.lashes ? 0x17100e : 0x3a2620;
    const upper = 0.95 - clamp(lids, -0.7, 1) * 1.05;
    const tilt = -side * worry * 0.3;
    b.push(M4.rotZ(tilt));
    const shell = radius * 1.08;
    K.spherePatch(b, shell, shell, shell, -1.75, 1.75, upper, 1.5, 10, 4, lid);
    K.spherePatch(
      b,
      shell * 1.03,
      shell * 1.03,
      shell * 1.03,
      -1.5,
      1.5,
      upper - (look.lashes ? 0.17 : 0.1),
      upper + 0.03,
      10,
      1,
      edge,
    );
    const lower = -0.9 + clamp(lids, 0, 1) * 0.75 + Math.max(0, smileLift) * 0.35;
    K.spherePatch(b, shell, shell, shell, -1.7, 1.7, -1.5, lower, 10, 3, shade(lid, 0.97));
    b.pop().pop();
    if (look.lashes) {
      const corner = V3.add(centre, [side * radius * 1.05, radius * Math.sin(upper) * 0.7, radius * 0.7]);
      K.tube(b, [corner, V3.add(corner, [side * 0.006, 0.004, -0.001])], [0.0011, 0.0002], 4, edge);
    }
    if (tears > 0.02) {
      const [x, y] = [side * (eyeX * h.rx + 0.002), eyeY * h.ry - 0.014];
      const drop = [0, 0.25, 0.6, 1].map((share) =>
        this.on(x + side * share * 0.004, y - share * 0.045 * tears, 0.0008),
      );
      K.tube(b, drop, [0.0012, 0.0014, 0.0018, 0.003], 5, [0.78, 0.9, 1, 0.45]);
    }
  }

  private addBrow(side: number, { brows = 0, worry = 0 }: Expression): void {
    const { b, look, h } = this;
    const size = look.browSize ?? 1;
    const points: V[] = [];
    const radii: number[] = [];
    for (let at = 0; at <= 6; at++) {
      const u = at / 6;
      const x = side * h.rx * (0.16 + u * 0.52);
      const arch = Math.sin(0.6 + u * 1.9) * 0.0058 - 0.002;
      const y = h.ry * 0.4 + brows * 0.016 + arch + worry * (0.5 - u) * 0.03;
      points.push(this.on(x, y, 0.0006));
      radii.push((0.0066 - u * 0.003) * size);
    }
    K.tube(b, points, radii, 5, look.brows);
  }

  private addMouth({ open = 0, wide = 0, smile = 0 }: Expression): void {
    const { look, h } = this;
    const middle = mouthY * h.ry;
    const width = 0.031 * (1 + wide * 0.26 + smile * 0.24 - open * 0.12);
    const gap = 0.0004 + open * 0.033;
    const corner = smile * 0.017;
    const steps = 12;
    const line = (share: (arch: number, t: number) => number, lift: (arch: number) => number) =>
      Array.from({ length: steps + 1 }, (_, at) => {
        const t = (at / steps) * 2 - 1;
        const arch = Math.sqrt(Math.max(0, 1 - t * t));
        return this.on(t * width, middle + corner * (t * t - 0.4) + share(arch, t), lift(arch));
      });
    const bow = (t: number) => 1 - 0.28 * Math.exp(-((t * 5) ** 2));
    const top = line(
      (arch) => arch * gap * 0.28,
      () => 0.0012,
    );
    const bottom = line(
      (arch) => -arch * gap * 0.72,
      () => 0.0012,
    );
    const upperLip = line(
      (arch, t) => arch * (gap * 0.28 + 0.0056 * bow(t)),
      () => 0.0004,
    );
    const upperRidge = line(
      (arch) => arch * (gap * 0.28 + 0.0022),
      (arch) => 0.001 + arch * 0.0034,
    );
    const lowerLip = line(
      (arch) => -arch * (gap * 0.72 + 0.0066),
      () => 0.0004,
    );
    const lowerRidge = line(
      (arch) => -arch * (gap * 0.72 + 0.003),
      (arch) => 0.001 + arch * 0.004,
    );
    const lips = readColour(look.lips);
    this.band(bottom, top, [0.2, 0.05, 0.06, 0]);
    if (open > 0.12) {
      const teeth = line(
        (arch) => arch * gap * 0.28 - Math.min(0.0042, gap * 0.3) * arch,
        () => 0.0015,
      );
      this.band(
        teeth,
        line(
          (arch) => arch * gap * 0.28,
          () => 0.0015,
        ),
        0xeee8dc,
      );
      const tongue = line(
        (arch) => -arch * (gap * 0.72 - Math.min(0.005, gap * 0.32)),
        () => 0.0015,
      );
      this.band(bottom, tongue, 0xa04a4c);
    }
    this.band(upperRidge, upperLip, shade(lips, 0.94));
    this.band(top, upperRidge, shade(lips, 0.86));
    this.band(lowerRidge, bottom, shade(lips, 1.04));
    this.band(lowerLip, lowerRidge, lips);
    // The crease where the lips meet.
    if (open < 0.1)
      K.tube(
        this.b,
        top.map((point) => V3.add(point, [0, 0, 0.0012])),
        top.map(() => 0.0006),
        4,
        shade(lips, 0.42),
      );
  }

  private band(low: readonly V[], high: readonly V[], colour: Colour): void {
    const { b } = this;
    for (let at = 1; at < low.length; at++) {
      const slope = V3.norm(V3.cross(V3.sub(low[at]!, low[at - 1]!), V3.sub(high[at]!, low[at]!)));
      const normal = V3.len(slope) > 0.5 ? V3.norm(V3.add(slope, [0, 0, 0.6])) : ([0, 0, 1] as V);
      const four = [normal, normal, normal, normal];
      b.quad(low[at - 1]!, low[at]!, high[at]!, high[at - 1]!, colour, null, four);
    }
  }
}
