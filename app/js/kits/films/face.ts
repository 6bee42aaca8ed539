import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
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
  /** Colour of the lids, for those who paint them. */
  lids?: number;
  freckles?: boolean;
}

/** What a face does at a moment. Everything is 0 at rest. */
export interface Expression {
  /** Mouth: 0 shut, 1 wide open; −1 rounded, 1 broad; −1 sad, 1 smiling. */
  open?: number;
  wide?: number;
  smile?: number;
  /** One corner of the mouth and the brow above it higher; −1 the other one. */
  smirk?: number;
  /** One side of the upper lip drawn up. */
  sneer?: number;
  /** Clenched. */
  teeth?: number;
  /** Out of the mouth. */
  tongue?: number;
  /** Brows: up or down, and −1 angry, 1 worried. */
  brows?: number;
  worry?: number;
  /** Eyes: 0 as usual, 1 shut, negative wide open. */
  lids?: number;
  /** Lower lids, drawn up. */
  squint?: number;
  /** Where they look: to the figure's left, and up. */
  gaze?: readonly number[];
  /** Size of the pupils, 1 as usual. */
  pupils?: number;
  /** Shut in a bow: 1 laughs, −1 weeps. */
  arcs?: number;
  hearts?: number;
  tears?: number;
  sweat?: number;
  blush?: number;
  /** Rings under the eyes. */
  shadow?: number;
}

const eyeX = 0.42; // Shares of the head's half width and height.
const eyeY = 0.05;
const mouthY = -0.54;

const surface = (h: HeadShape, x: number, y: number) => headVertex(h, ...angOf(h, x, y));

/** What of a face never moves: its nose and freckles. The rest is made for each expression. */
export function buildFeatures(b: Builder, h: HeadShape, look: FaceLook): void {
  const { skin, nose = 1, freckles } = look;
  const tip = (0.14 + 0.05 * nose) * h.ry;
  const root = surface(h, 0, eyeY * h.ry + 0.006).point;
  const end: V = [0, -tip, surface(h, 0, -tip).point[2] + 0.0125 * nose];
  const middle = V3.add(V3.lerp(root, end, 0.55), [0, 0, -0.0015]);
  const under: V = [0, end[1] - 0.0095, end[2] - 0.0155 * nose];
  const size = 0.6 + nose * 0.4;
  const points = [V3.sub(root, [0, 0, 0.0085]), middle, end, under];
  K.tube(b, points, [0.005 * size, 0.0082 * size, 0.0118 * size, 0.0055 * size], 10, shade(skin, 1.02));
  for (const side of [-1, 1]) {
    b.at(side * 0.0098 * size, end[1] - 0.0012, end[2] - 0.0088, () =>
      b.ellipsoid(0.0064 * size, 0.0062 * size, 0.0082 * size, 8, 5, shade(skin, 0.97)),
    );
  }
  if (!freckles) return;
  for (let at = 0; at < 16; at++) {
    const side = at % 2 ? 1 : -1;
    const [x, y] = [side * (0.2 + ((at * 7) % 5) * 0.1) * h.rx, (-0.2 - ((at * 3) % 7) * 0.028) * h.ry];
    const { point, normal } = surface(h, x, y);
    const [px, py, pz] = V3.add(point, V3.mul(normal, 0.0007));
    K.discXY(b, px, py, pz, 0.0021, 6, shade(skin, 0.72));
  }
}

const columns = 33;
const rows = 41;

type Paint = readonly number[];
const blend = (a: Paint, b: Paint, k: number): Paint => a.map((part, at) => part + (b[at]! - part) * k);

const maps = new Map<string, Float32Array>();

/** Depth and direction of a head's skin behind a grid of places seen from the front. Alike heads share it. */
function mapOf(h: HeadShape): Float32Array {
  const key = Object.values(h).join(' ');
  let map = maps.get(key);
  if (map) return map;
  map = new Float32Array(columns * rows * 4);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [x, y] = [(column / (columns - 1)) * 1.8 - 0.9, (row / (rows - 1)) * 1.8 - 0.95];
      const { point, normal } = surface(h, x * h.rx, y * h.ry);
      map.set([point[2], ...normal], (row * columns + column) * 4);
    }
  }
  maps.set(key, map);
  return map;
}

/** Draws what moves in a face. One for each head, since it keeps its mesh. */
export class Face {
  private readonly r: Renderer;
  private readonly h: HeadShape;
  private readonly look: FaceLook;
  private readonly mesh: Mesh;
  /** Depth and direction of the skin behind a grid of places seen from the front. */
  private readonly skin: Float32Array;
  private data = new Float32Array(vertexSize * 2048);
  private count = 0;
  private readonly indices: number[] = [];
  private isFirst = true;
  private shown = '';
  private readonly colours: Record<'skin' | 'lips' | 'brow' | 'iris' | 'lid' | 'lash', Paint>;

  constructor(r: Renderer, h: HeadShape, look: FaceLook) {
    this.r = r;
    this.h = h;
    this.look = look;
    const skin = readColour(look.skin);
    this.colours = {
      skin,
      lips: readColour(look.lips),
      brow: readColour(look.brows),
      iris: readColour(look.iris),
      lid: look.lids === undefined ? readColour(shade(skin, 0.88)) : readColour(look.lids),
      lash: look.lashes ? [0.07, 0.05, 0.06, 0] : [0.17, 0.1, 0.09, 0],
    };
    this.skin = mapOf(h);
    this.form({});
    this.isFirst = false;
    const b = new Builder();
    const { data } = this;
    for (let at = 0; at < this.count * vertexSize; at += vertexSize)
      b.vertex(
        data.subarray(at, at + 3) as never,
        data.subarray(at + 3, at + 6) as never,
        data.subarray(at + 6) as never,
      );
    for (let at = 0; at < this.indices.length; at += 3)
      b.triangle(this.indices[at]!, this.indices[at + 1]!, this.indices[at + 2]!);
    this.mesh = r.movingMesh(b);
    // A face beside the picture is not drawn; a tongue reaches out a little.
    Object.assign(this.mesh, { ball: { x: 0, y: 0, z: 0, radius: Math.max(h.rx, h.ry, h.rz) * 1.2 } });
    this.data = data.slice(0, this.count * vertexSize);
  }

  draw(head: ArrayLike<number>, expression: Expression, options?: DrawOptions): void {
    const { r, mesh } = this;
    if (r.isDepthPass) return;
    const key = Object.values(expression).join(' ') + Object.keys(expression).join('');
    if (key !== this.shown) {
      this.shown = key;
      this.form(expression);
      r.move(mesh, this.data);
    }
    r.draw(mesh, head, options);
  }

  /** All parts always have the same triangles; what is not seen has no size. */
  private form(expression: Expression): void {
    this.count = 0;
    this.addBlush(expression);
    for (const side of [-1, 1]) this.addEye(side, expression);
    for (const side of [-1, 1]) this.addBrow(side, expression);
    this.addMouth(expression);
    this.addDrops(expression);
  }

  /** A point on the skin, lifted off it; `sx` and `sy` bend its normal. */
  private put(x: number, y: number, lift: number, paint: Paint, light = 1, sx = 0, sy = 0): void {
    const { h, skin, data } = this;
    const column = clamp(((x / h.rx + 0.9) / 1.8) * (columns - 1), 0, columns - 1.001);
    const row = clamp(((y / h.ry + 0.95) / 1.8) * (rows - 1), 0, rows - 1.001);
    const [i, j] = [Math.floor(column), Math.floor(row)];
    const [u, v] = [column - i, row - j];
    const a = (j * columns + i) * 4;
    const c = a + columns * 4;
    const [wa, wb, wc, wd] = [(1 - u) * (1 - v), u * (1 - v), (1 - u) * v, u * v];
    const part = (at: number) =>
      skin[a + at]! * wa + skin[a + 4 + at]! * wb + skin[c + at]! * wc + skin[c + 4 + at]! * wd;
    const to = this.count++ * vertexSize;
    const [nx, ny, nz] = [part(1), part(2), part(3)];
    data[to] = x + nx * lift * 0.5;
    data[to + 1] = y + ny * lift * 0.5;
    data[to + 2] = part(0) + lift;
    data[to + 3] = nx + sx;
    data[to + 4] = ny + sy;
    data[to + 5] = nz;
    data[to + 6] = paint[0]! * light;
    data[to + 7] = paint[1]! * light;
    data[to + 8] = paint[2]! * light;
    data[to + 9] = paint[3] ?? 0;
  }

  /** Joins the last `across + 1` by `along + 1` vertices. */
  private join(across: number, along: number): void {
    if (!this.isFirst) return;
    const first = this.count - (across + 1) * (along + 1);
    for (let row = 0; row < along; row++) {
      for (let column = 0; column < across; column++) {
        const a = first + row * (across + 1) + column;
        const d = a + across + 1;
        this.indices.push(a, a + 1, d + 1, a, d + 1, d);
      }
    }
  }

  /** A line with a ridge: brows, lashes, lips. */
  private ridge(
    steps: number,
    at: (u: number) => readonly [x: number, y: number, thick: number],
    lift: number,
    height: number,
    paint: Paint,
    upper = 1.12,
    lower = 0.86,
  ): void {
    for (let row = -1; row <= 1; row++) {
      for (let step = 0; step <= steps; step++) {
        const [x, y, thick] = at(step / steps);
        const light = row < 0 ? lower : row > 0 ? upper : 1;
        this.put(x, y + thick * row, row === 0 ? lift + height : lift, paint, light, 0, row * 0.5);
      }
    }
    this.join(steps, 2);
  }

  private addBlush({ blush = 0 }: Expression): void {
    const { h, colours } = this;
    const pink = blend(colours.skin, [0.98, 0.32, 0.38, 0], 0.1 + blush * 0.5);
    for (const side of [-1, 1]) {
      for (let ring = 0; ring < 2; ring++) {
        for (let step = 0; step <= 9; step++) {
          const angle = (step / 9) * 2 * Math.PI;
          const [x, y] = [side * 0.58 * h.rx, -0.3 * h.ry];
          const far = ring * h.rx;
          const paint = ring ? colours.skin : pink;
          this.put(x + Math.cos(angle) * far * 0.27, y + Math.sin(angle) * far * 0.2, 0.0006, paint);
        }
      }
      this.join(9, 1);
    }
  }

  private addEye(side: number, e: Expression): void {
    const { h, look, colours } = this;
    const { lids = 0, gaze = [0, 0], worry = 0, squint = 0, pupils = 1, arcs = 0, hearts = 0, shadow = 0 } = e;
    const size = (look.eyes ?? 1) * (1 + Math.max(0, -lids) * 0.17);
    const [W, H] = [0.3 * h.rx * size, 0.27 * h.ry * size];
    const [cx, cy] = [side * eyeX * h.rx, eyeY * h.ry];
    const bulge = 0.0052;
    const isBow = Math.abs(arcs) > 0.5;
    const shut = isBow ? 1 : clamp(lids);
    const round = (t: number) => Math.max(0, 1 - t * t) ** 0.44;
    // Lids are lines that cut the round of the eye; anger and grief slant them.
    const slant = -worry * 0.42 * side;
    const lidAt = (t: number) =>
      1.04 - shut * 1.95 + slant * t - Math.abs(worry) * 0.2 + 0.12 * (1 - t * t) * (1 - shut);
    const lowAt = (t: number) => Math.max(-0.95 * round(t), -0.98 + squint * 0.72 + 0.1 * squint * (1 - t * t));
    const upAt = (t: number) => {
      if (isBow) return arcs > 0 ? 0.35 * (1 - t * t) - 0.1 : 0.1 - 0.4 * (1 - t * t);
      return Math.max(lowAt(t), Math.min(round(t), lidAt(t)));
    };
    const bottomAt = (t: number) => (isBow ? upAt(t) : Math.min(upAt(t), lowAt(t)));
    // A shut eye is skin with a line: the ball under it hardly shows.
    const ball = 1 - 0.9 * clamp(shut * 2 - 1);
    const liftAt = (t: number, y: number) => 0.001 + bulge * ball * Math.max(0, 1 - t * t * 0.75 - y * y * 0.75);
    const onEye = (t: number, y: number, lift: number, paint: Paint, light = 1) =>
      this.put(cx + t * W, cy + y * H, liftAt(t, y) + lift, paint, light, t * 0.55 * ball, y * 0.55 * ball);
    const steps = 12;
    const white = [0.97, 0.97, 0.95, 0.28];
    for (let row = 0; row <= 2; row++) {
      for (let step = 0; step <= steps; step++) {
        const t = Math.sin(((step / steps) * 2 - 1) * (Math.PI / 2));
        const [low, high] = [bottomAt(t), upAt(t)];
        onEye(t, low + ((high - low) * row) / 2, 0, white, row === 2 ? 0.8 : 1);
      }
    }
    this.join(steps, 2);

    // Round things on the eye, cut off by the lids.
    const [gx, gy] = [clamp(gaze[0]! * 1.05, -0.46, 0.46), clamp(gaze[1]! * 1.15, -0.42, 0.42)];
    const aspect = W / H;
    const disc = (x: number, y: number, radius: number, lift: number, paint: Paint, top: number, parts: number) => {
      for (let row = 0; row <= 1; row++) {
        for (let step = 0; step <= parts; step++) {
          const c = Math.sin(((step / parts) * 2 - 1) * (Math.PI / 2));
          const t = clamp(x + c * radius, -0.99, 0.99);
          const half = Math.sqrt(1 - c * c) * radius * aspect;
          const wanted = row ? y + half : y - half;
          onEye(t, clamp(wanted, bottomAt(t), upAt(t)), lift, paint, row ? top : 1);
        }
      }
      this.join(parts, 1);
    };
    const iris = hearts > 0.5 ? 0 : 0.56 * (0.9 + 0.1 * pupils);
    disc(gx, gy, iris, 0.0006, blend(colours.iris, [0, 0, 0, 0], 0.62), 1, 10);
    disc(gx, gy, iris * 0.87, 0.001, blend(colours.iris, [1, 1, 1, 0.3], 0.12), 0.5, 10);
    disc(gx, gy, hearts > 0.5 ? 0 : 0.27 * pupils, 0.0014, [0.03, 0.02, 0.04, 0], 1, 8);
    const heart = hearts > 0.5 ? 0.72 : 0;
    for (let row = 0; row <= 1; row++) {
      for (let step = 0; step <= 12; step++) {
        const c = (step / 12) * 2 - 1;
        const t = clamp(gx + c * heart, -0.99, 0.99);
        const edge = Math.abs(c);
        const top = 0.3 + 0.55 * Math.sqrt(Math.max(0, 1 - (2 * edge - 0.95) ** 2));
        const wanted = gy + heart * aspect * (row ? (edge > 0.98 ? 0.3 : top) : 0.3 - 1.25 * (1 - edge));
        onEye(t, clamp(wanted, bottomAt(t), upAt(t)), 0.0016, [0.95, 0.12, 0.3, 0.35], row ? 1 : 0.85);
      }
    }
    this.join(12, 1);
    disc(gx - 0.2, gy + 0.3, 0.15, 0.002, [1, 1, 1, 1], 1, 6);
    disc(gx + 0.2, gy - 0.3, 0.075, 0.002, [1, 1, 1, 0.8], 1, 6);

    // The lids, over what they cover.
    const painted = blend(colours.lid, [0.4, 0.25, 0.42, 0], clamp((look.shadow ?? 0) * 0.45 + shadow * 0.28));
    const lid = blend(colours.skin, painted, 0.15 + 0.85 * ball);
    const lidPart = (from: (t: number) => number, to: (t: number) => number, paint: Paint) => {
      for (let row = 0; row <= 2; row++) {
        for (let step = 0; step <= steps; step++) {
          const t = Math.sin(((step / steps) * 2 - 1) * (Math.PI / 2));
          const [a, b] = [from(t), to(t)];
          onEye(t, a + ((b - a) * row) / 2, 0.0011, paint);
        }
      }
      this.join(steps, 2);
    };
    lidPart(upAt, (t) => Math.max(upAt(t), round(t)), lid);
    lidPart((t) => Math.min(bottomAt(t), -0.95 * round(t)), bottomAt, blend(colours.skin, lid, 0.25));
    const thick = (look.lashes ? 0.0029 : 0.0019) * (isBow ? 1.5 : 1.5 - 0.5 * ball);
    const line = (u: number): readonly [number, number, number] => {
      const t = (u * 2 - 1) * (look.lashes && (u * 2 - 1) * side > 0 ? 1.16 : 1.02);
      const wing = Math.abs(t) > 1 ? (Math.abs(t) - 1) * 1.1 : 0;
      const y = upAt(clamp(t, -1, 1)) + wing;
      return [cx + t * W, cy + y * H, thick * (1 - 0.45 * Math.abs(t))];
    };
    this.ridge(steps, line, 0.0022 + bulge * 0.62 * ball, 0.0016, colours.lash, 1, 1);
    // Rings under the eyes.
    const tired = clamp(shadow + (look.shadow ?? 0));
    const ring = blend(colours.skin, [0.42, 0.24, 0.42, 0], tired * 0.5);
    for (let row = 0; row <= 1; row++) {
      for (let step = 0; step <= 8; step++) {
        const t = (step / 8) * 1.7 - 0.85;
        const y = -0.95 * round(t) - (row ? 0 : 0.42 * (1 - t * t) * (tired > 0.02 ? 1 : 0));
        this.put(cx + t * W, cy + y * H, 0.0014, row ? ring : colours.skin);
      }
    }
    this.join(8, 1);
  }

  private addBrow(side: number, { brows = 0, worry = 0, smirk = 0, lids = 0 }: Expression): void {
    const { look, h, colours } = this;
    const size = (look.browSize ?? 1) * 0.0074;
    const H = 0.27 * h.ry * (look.eyes ?? 1) * (1 + Math.max(0, -lids) * 0.17);
    const raised = brows + (smirk * side > 0 ? Math.abs(smirk) * 0.95 : -Math.abs(smirk) * 0.3);
    this.ridge(
      8,
      (u) => {
        const x = side * h.rx * (0.13 + u * 0.62 - Math.max(0, -worry) * 0.03);
        const arch = Math.sin(0.5 + u * 2.1) * 0.3 - 0.16;
        const y =
          eyeY * h.ry + H * (1.42 + raised * 0.42 + arch * (1 - Math.abs(worry) * 0.4) + worry * (0.52 - u) * 1.02);
        return [x, Math.min(y, 0.84 * h.ry), size * (0.95 - u * 0.42) * Math.min(1, 0.5 + u * 5)];
      },
      0.0028,
      0.0042,
      colours.brow,
    );
  }

  private addMouth(e: Expression): void {
    const { open = 0, wide = 0, smile = 0, smirk = 0, sneer = 0, teeth = 0, tongue = 0 } = e;
    const { h, colours } = this;
    const steps = 12;
    const half = h.rx * 0.37 * (1 + wide * 0.4 + Math.abs(smile) * 0.22 - open * 0.06);
    const gap = Math.max(open * 0.36 * h.ry, teeth * 0.012);
    const bend = smile * 0.019;
    const middle = mouthY * h.ry + gap * 0.12 - (smile > 0 ? 0 : smile * 0.004);
    const arch = (t: number) => Math.max(0, 1 - t * t) ** (teeth > 0.5 ? 0.3 : 0.5);
    const lineAt = (t: number) =>
      middle + bend * (t * t - 0.42) + smirk * 0.0075 * (t + Math.abs(t) * 0.6) - (smirk ? 0.001 : 0);
    const topAt = (t: number) =>
      lineAt(t) + arch(t) * gap * (smile > 0.4 ? 0.2 : 0.36) + sneer * 0.011 * Math.max(0, Math.sin((t + 0.25) * 2.2));
    const bottomAt = (t: number) => lineAt(t) - arch(t) * gap * (smile > 0.4 ? 0.8 : 0.64);
    const tAt = (step: number, of: number) => Math.sin(((step / of) * 2 - 1) * (Math.PI / 2));
    const strip = (
      low: (t: number) => number,
      high: (t: number) => number,
      lift: number,
      paint: Paint,
      shadeTop: number,
    ) => {
      for (let row = 0; row <= 1; row++)
        for (let step = 0; step <= steps; step++) {
          const t = tAt(step, steps);
          this.put(t * half, (row ? high : low)(t), lift, paint, row ? shadeTop : 1);
        }
      this.join(steps, 1);
    };
    strip(bottomAt, topAt, 0.0012, [0.3, 0.06, 0.09, 0.15], 0.5);
    const isBare = gap > 0.004;
    const clenched = teeth > 0.5;
    const tongueTop = (t: number) =>
      bottomAt(t) + (isBare && !clenched ? (topAt(t) - bottomAt(t)) * 0.42 * (1 - t * t * 0.6) : 0);
    strip(bottomAt, tongueTop, 0.0017, [0.86, 0.36, 0.4, 0.12], 0.86);
    const teethLow = (t: number) =>
      isBare
        ? topAt(t) - (topAt(t) - bottomAt(t)) * (clenched ? 1 : Math.min(0.3, 0.0075 / Math.max(gap, 1e-4)))
        : topAt(t);
    strip(teethLow, topAt, 0.0021, [0.97, 0.95, 0.9, 0.25], 0.9);
    // Between clenched teeth.
    const gapLine = (t: number) => (topAt(t) + bottomAt(t)) / 2;
    const thin = clenched && isBare ? 0.0007 : 0;
    strip(
      (t) => gapLine(t) - thin,
      (t) => gapLine(t) + thin,
      0.0025,
      [0.35, 0.22, 0.24, 0],
      1,
    );
    for (let tooth = -2; tooth <= 2; tooth++) {
      const t = tooth * 0.3;
      for (let row = 0; row <= 1; row++)
        for (let edge = -1; edge <= 1; edge += 2)
          this.put(t * half + edge * thin * 0.7, row ? topAt(t) : bottomAt(t), 0.0025, [0.5, 0.36, 0.36, 0]);
      this.join(1, 1);
    }
    const full = 0.0052;
    const bow = (t: number) => 1 - 0.3 * Math.exp(-((t * 4.5) ** 2));
    const lip = (t: number) => full * (0.35 + 0.65 * (1 - t * t));
    this.ridge(
      steps,
      (u) => {
        const t = tAt(u * steps, steps);
        const thick = lip(t) * 0.5 * bow(t);
        return [t * half * 1.03, topAt(t) + thick, thick];
      },
      0.001,
      0.0034,
      colours.lips,
      1,
      0.8,
    );
    this.ridge(
      steps,
      (u) => {
        const t = tAt(u * steps, steps);
        const thick = lip(t) * 0.58;
        return [t * half * 1.03, bottomAt(t) - thick, thick];
      },
      0.001,
      0.0042,
      colours.lips,
      1.08,
      0.9,
    );
    // Where shut lips meet; it also draws the corners, which tell a mood from afar.
    const seam = isBare ? 0 : 0.0013;
    this.ridge(
      steps,
      (u) => {
        const t = (u * 2 - 1) * 1.1;
        return [t * half, lineAt(t), seam * (1.15 - 0.5 * Math.abs(t))];
      },
      0.0034,
      0.0006,
      blend(colours.lips, [0.2, 0.05, 0.06, 0], 0.68),
      1,
      1,
    );
    const out = tongue > 0.5 ? 1 : 0;
    for (let row = 0; row <= 3; row++) {
      for (let step = 0; step <= 6; step++) {
        const t = (step / 6) * 2 - 1;
        const down = row / 3;
        const width = half * 0.5 * (row === 3 ? 0.72 : 1) * out;
        const y = lineAt(0) - out * 0.034 * down * (1 - (row === 3 ? t * t * 0.35 : 0));
        const lift = 0.003 + out * (0.008 * Math.sin(down * 2.4) + 0.002 * (1 - t * t) - (step === 3 ? 0.0012 : 0));
        this.put(t * width, y, lift, [0.92, 0.4, 0.45, 0.08], step === 3 ? 0.82 : 1, t * 0.4, -down * 0.5);
      }
    }
    this.join(6, 3);
  }

  private addDrops({ tears = 0, sweat = 0 }: Expression): void {
    const { h } = this;
    const drop = (x: number, top: number, length: number, thick: number) => {
      for (let row = 0; row <= 5; row++) {
        const v = row / 5;
        const wide = thick * Math.sin(Math.min(1, 0.15 + v * 1.05) * Math.PI * 0.86) * (0.35 + v * 0.9);
        for (let step = 0; step <= 2; step++) {
          const lift = 0.0022 + (step === 1 ? thick * 0.7 : 0);
          this.put(x + (step - 1) * wide, top - length * v, lift, [0.62, 0.86, 1, 0.45], 1, (step - 1) * 0.6);
        }
      }
      this.join(2, 5);
    };
    const isWet = tears > 0.02;
    for (const side of [-1, 1])
      drop(side * 0.47 * h.rx, -0.18 * h.ry, isWet ? 0.012 + 0.035 * tears : 0, isWet ? 0.0048 : 0);
    drop(-0.74 * h.rx, 0.62 * h.ry, 0.026 * sweat, 0.0062 * sweat);
  }
}
