import { harden } from '#kits/games/pictures.ts';
import { channelsOf, hexOf } from '#lib/colour.ts';

type Pen = CanvasRenderingContext2D;
type Builder = (pen: Pen) => void;

export interface ShapeOptions {
  /** Depth of the shading, in units of the drawing. */
  sh?: number;
  rot?: number;
  flat?: boolean;
  noInk?: boolean;
}

export interface Glow {
  m: DOMMatrix;
  mode: GlobalCompositeOperation;
  x?: number;
  y?: number;
  r?: number;
  fn?: Builder;
  col: string;
  a: number;
}

const isHex = (colour: string) => colour.startsWith('#') && colour.length === 7;
/** Darker below 1, brighter above. */
export const shade = (colour: string, factor: number): string =>
  isHex(colour) ? hexOf(channelsOf(colour).map((channel) => Math.max(0, Math.min(255, channel * factor)))) : colour;
export const blend = (one: string, other: string, share: number): string => {
  const [from, to] = [channelsOf(one), channelsOf(other)];
  return hexOf(from.map((channel, index) => channel + (to[index]! - channel) * share));
};
const withAlpha = (colour: string, alpha: number): string => {
  if (!isHex(colour)) return colour;
  const [r, g, b] = channelsOf(colour);
  return `rgba(${r},${g},${b},${alpha})`;
};

/** The tools with which all figures and things are painted, in units of the drawing. */
export class FigureKit {
  readonly ctx: Pen;
  readonly px: number;
  readonly ink: boolean;
  readonly glows: Glow[] = [];

  constructor(ctx: Pen, px: number, ink: boolean) {
    this.ctx = ctx;
    this.px = px;
    this.ink = ink;
  }

  private shape(build: Builder, colour: string, { sh = 0, flat, noInk }: ShapeOptions = {}): void {
    const { ctx, px } = this;
    ctx.beginPath();
    build(ctx);
    if (this.ink && !noInk) {
      ctx.strokeStyle = 'rgba(16,8,14,0.75)';
      ctx.lineWidth = Math.max(0.3, 1.3 / px);
      ctx.lineJoin = 'round';
      ctx.stroke();
    }
    ctx.fillStyle = colour;
    ctx.fill();
    if (!sh || flat || sh * px < 0.35) return;
    // What a copy moved up and to the left leaves free lies in the shadow, and the other way round in the light.
    ctx.save();
    ctx.clip();
    for (const [move, paint] of [
      [-sh, withAlpha(shade(isHex(colour) ? colour : '#808080', 0.45), 0.55)],
      [sh * 0.7, 'rgba(255,255,255,0.28)'],
    ] as const) {
      ctx.save();
      ctx.beginPath();
      ctx.rect(-200, -200, 400, 400);
      ctx.translate(move, move);
      build(ctx);
      ctx.fillStyle = paint;
      ctx.fill('evenodd');
      ctx.restore();
    }
    ctx.restore();
  }

  seg(x0: number, y0: number, x1: number, y1: number, r0: number, r1: number, colour: string): void {
    const angle = Math.atan2(y1 - y0, x1 - x0);
    const turn = Math.PI / 2;
    this.shape(
      (pen) => {
        pen.moveTo(x0 + Math.cos(angle + turn) * r0, y0 + Math.sin(angle + turn) * r0);
        pen.arc(x0, y0, r0, angle + turn, angle - turn);
        pen.lineTo(x1 + Math.cos(angle - turn) * r1, y1 + Math.sin(angle - turn) * r1);
        pen.arc(x1, y1, r1, angle - turn, angle + turn);
        pen.closePath();
      },
      colour,
      { sh: Math.min(r0, r1) * 0.5 },
    );
  }
  circ(x: number, y: number, r: number, colour: string, options?: ShapeOptions): void {
    this.ell(x, y, r, r, colour, options);
  }
  ell(x: number, y: number, rx: number, ry: number, colour: string, options: ShapeOptions = {}): void {
    this.shape(
      (pen) => {
        pen.moveTo(x + rx * Math.cos(options.rot ?? 0), y + rx * Math.sin(options.rot ?? 0));
        pen.ellipse(x, y, Math.abs(rx), Math.abs(ry), options.rot ?? 0, 0, Math.PI * 2);
      },
      colour,
      options,
    );
  }
  path(build: Builder, colour: string, options: ShapeOptions = {}): void {
    this.shape(build, colour, options);
  }
  flat(build: Builder, colour: string): void {
    this.shape(build, colour, { flat: true, noInk: true });
  }
  poly(points: readonly number[], colour: string, options?: ShapeOptions): void {
    this.shape(
      (pen) => {
        for (let at = 0; at < points.length; at += 2) {
          if (at) pen.lineTo(points[at]!, points[at + 1]!);
          else pen.moveTo(points[at]!, points[at + 1]!);
        }
        pen.closePath();
      },
      colour,
      options,
    );
  }
  dot(x: number, y: number, r: number, colour: string): void {
    this.ell(x, y, r, r, colour, { flat: true, noInk: true });
  }
  line(x0: number, y0: number, x1: number, y1: number, colour: string, width: number): void {
    const { ctx } = this;
    ctx.beginPath();
    ctx.moveTo(x0, y0);
    ctx.lineTo(x1, y1);
    ctx.strokeStyle = colour;
    ctx.lineWidth = width;
    ctx.lineCap = 'round';
    ctx.stroke();
  }
  glow(x: number, y: number, r: number, colour: string, opacity: number): void {
    this.glows.push({ m: this.ctx.getTransform(), mode: 'lighter', x, y, r, col: colour, a: opacity });
  }
  at(x: number, y: number, angle: number, painter: () => void): void {
    const { ctx } = this;
    ctx.save();
    ctx.translate(x, y);
    ctx.rotate(angle);
    painter();
    ctx.restore();
  }
}

export const kit = (ctx: Pen, px: number, ink: boolean): FigureKit => new FigureKit(ctx, px, ink);

export function crisp(canvas: HTMLCanvasElement, outline: readonly number[] = [18, 10, 8]): HTMLCanvasElement {
  const pen = canvas.getContext('2d')!;
  const image = pen.getImageData(0, 0, canvas.width, canvas.height);
  harden(image.data, canvas.width, canvas.height, 110, outline);
  pen.putImageData(image, 0, 0);
  return canvas;
}

export function paintGlows(ctx: Pen, glows: readonly Glow[]): void {
  for (const { m, mode, x = 0, y = 0, r = 1, fn, col, a } of glows) {
    ctx.save();
    ctx.setTransform(m);
    ctx.globalCompositeOperation = mode;
    ctx.beginPath();
    if (fn) {
      fn(ctx);
      ctx.globalAlpha = a;
      ctx.fillStyle = col;
    } else {
      const light = ctx.createRadialGradient(x, y, 0, x, y, r);
      light.addColorStop(0, withAlpha(col, a));
      light.addColorStop(0.4, withAlpha(col, a * 0.42));
      light.addColorStop(1, withAlpha(col, 0));
      ctx.arc(x, y, r, 0, Math.PI * 2);
      ctx.fillStyle = light;
    }
    ctx.fill();
    ctx.restore();
  }
}

/** Where a knee is, between a hip and a foot. */
export function ik(
  ax: number,
  ay: number,
  bx: number,
  by: number,
  l1: number,
  l2: number,
  dir: number,
): [number, number] {
  const d = Math.min(l1 + l2 - 0.01, Math.max(0.01, Math.hypot(bx - ax, by - ay)));
  const a = Math.atan2(by - ay, bx - ax);
  const c = Math.max(-1, Math.min(1, (l1 * l1 + d * d - l2 * l2) / (2 * l1 * d)));
  const t = a - dir * Math.acos(c);
  return [ax + l1 * Math.cos(t), ay + l1 * Math.sin(t)];
}

export interface LegAt {
  hx: number;
  hy: number;
  kx: number;
  ky: number;
  fx: number;
  fy: number;
}
export interface LegStyle {
  thigh: string;
  shin?: string;
  r0: number;
  r1: number;
  r2?: number;
  ank?: number;
  stripes?: string;
  knee?: string;
  boot: string;
  bootH?: number;
  bootL?: number;
  far?: boolean;
}

export function leg(k: FigureKit, { hx, hy, kx, ky, fx, fy }: LegAt, style: LegStyle): void {
  const tone = (colour: string) => (style.far ? shade(colour, 0.8) : colour);
  const { r0, r1, r2 = 1 } = style;
  const shin = tone(style.shin ?? style.thigh);
  k.seg(hx, hy, kx, ky, r0, r1, tone(style.thigh));
  k.seg(kx, ky, fx, fy - (style.ank || 1.2), r1, r2, shin);
  if (style.stripes && k.px >= 1.9) {
    for (let each = 1; each <= 5; each++) {
      const [x, y] = [kx + ((fx - kx) * each) / 6, ky + ((fy - 1.2 - ky) * each) / 6];
      k.line(x - r1, y, x + r1, y - 0.2, tone(style.stripes), 0.7);
    }
  }
  if (style.knee) k.circ(kx, ky, r1 * 1.12, tone(style.knee), { sh: 0.4 });
  foot(k, fx, fy, style, tone(style.boot));
}

export function foot(
  k: FigureKit,
  x: number,
  y: number,
  { bootH: h = 2.2, bootL: l = 2.4, r2: w = 1 }: LegStyle,
  colour: string,
): void {
  k.path(
    (pen) => {
      pen.moveTo(x - w - 0.2, y - h);
      pen.lineTo(x + 0.9 * w, y - h);
      pen.lineTo(x + w + 0.2, y - 1.4);
      pen.quadraticCurveTo(x + l + 1, y - 1.3, x + l + 0.9, y);
      pen.lineTo(x - w - 0.7, y);
      pen.closePath();
    },
    colour,
    { sh: 0.45 },
  );
}

export interface Skeleton {
  shY: number;
  hipY: number;
  lean: number;
}
export interface TorsoStyle {
  sw: number;
  ww: number;
  hw: number;
  chest?: number;
  drop?: number;
  col: string;
  opt?: ShapeOptions;
}

export function torso(
  k: FigureKit,
  { shY: t, hipY, lean: l }: Skeleton,
  { sw, ww, hw, chest = 0, drop = 1, col, opt }: TorsoStyle,
): void {
  const b = hipY + drop;
  const m = (t + b) / 2;
  k.path(
    (pen) => {
      pen.moveTo(-sw + l, t);
      pen.lineTo(sw + l + chest, t);
      pen.quadraticCurveTo(ww + 1 + 0.6 * l, m, hw, b);
      pen.lineTo(-hw, b);
      pen.quadraticCurveTo(-ww - 0.6 + 0.4 * l, m, -sw + l, t);
      pen.closePath();
    },
    col,
    opt,
  );
}

export function head(
  k: FigureKit,
  x: number,
  y: number,
  r: number,
  colour: string,
  { jaw: j = 0.3, tall }: { jaw?: number; tall?: number } = {},
): void {
  const t = tall || 1;
  k.path(
    (pen) => {
      pen.moveTo(x - 0.98 * r, y + 0.12 * r);
      pen.bezierCurveTo(x - 1.02 * r, y - 1.32 * r * t, x + 1.02 * r, y - 1.32 * r * t, x + 0.98 * r, y - 0.08 * r);
      pen.quadraticCurveTo(
        x + r * (0.98 + 0.1 * j),
        y + r * (0.5 + 0.12 * j),
        x + r * (0.32 + 0.3 * j),
        y + r * (0.84 + 0.2 * j),
      );
      pen.quadraticCurveTo(x - 0.05 * r, y + r * (0.98 + 0.12 * j), x - 0.52 * r, y + r * (0.72 + 0.06 * j));
      pen.quadraticCurveTo(x - 0.98 * r, y + 0.56 * r, x - 0.98 * r, y + 0.12 * r);
      pen.closePath();
    },
    colour,
    { sh: 0.12 * r },
  );
}

export function roundEar(
  k: FigureKit,
  bx: number,
  by: number,
  tx: number,
  ty: number,
  w: number,
  colour: string,
  inner?: string,
): void {
  const a = Math.atan2(ty - by, tx - bx);
  const length = Math.hypot(tx - bx, ty - by);
  const [mx, my] = [(bx + tx) / 2, (by + ty) / 2];
  k.ell(mx, my, length / 2 + 0.2 * w, w, colour, { rot: a, sh: 0.22 * w });
  if (!inner || k.px < 1.6) return;
  k.ell(mx + (tx - mx) * 0.12, my + (ty - my) * 0.12, 0.36 * length, 0.5 * w, inner, {
    rot: a,
    flat: true,
    noInk: true,
  });
}

export function longEar(
  k: FigureKit,
  bx: number,
  by: number,
  tx: number,
  ty: number,
  w: number,
  colour: string,
  inner?: string,
): void {
  const a = Math.atan2(ty - by, tx - bx);
  const [nx, ny] = [-Math.sin(a), Math.cos(a)];
  const [mx, my] = [(bx + tx) / 2, (by + ty) / 2];
  k.path(
    (pen) => {
      pen.moveTo(bx + w * nx, by + w * ny);
      pen.quadraticCurveTo(mx + 1.2 * w * nx, my + 1.2 * w * ny, tx, ty);
      pen.quadraticCurveTo(mx - 0.9 * w * nx, my - 0.9 * w * ny, bx - w * nx, by - w * ny);
      pen.closePath();
    },
    colour,
    { sh: 0.25 * w },
  );
  if (!inner || k.px < 1.6) return;
  const [endX, endY] = [mx + (tx - mx) * 0.6, my + (ty - my) * 0.6];
  k.flat((pen) => {
    pen.moveTo(bx + 0.5 * w * nx, by + 0.5 * w * ny);
    pen.quadraticCurveTo(mx + 0.6 * w * nx, my + 0.6 * w * ny, endX, endY);
    pen.quadraticCurveTo(mx - 0.2 * w * nx, my - 0.2 * w * ny, bx - 0.3 * w * nx, by - 0.3 * w * ny);
    pen.closePath();
  }, inner);
}

export function braid(
  k: FigureKit,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  w: number,
  colour: string,
  tie?: string,
): void {
  for (let i = 11; i >= 0; i--) {
    const t = i / 11;
    const ww = w * (1 - 0.4 * t);
    const isOdd = i % 2 === 1;
    const x = x0 + (x1 - x0) * t - 1.6 * Math.sin(Math.PI * t) + (isOdd ? 0.35 : -0.35) * ww;
    k.ell(x, y0 + (y1 - y0) * t, 0.72 * ww, 1.05 * ww, isOdd ? colour : shade(colour, 0.88), {
      rot: isOdd ? 0.6 : -0.6,
      sh: 0.28 * ww,
    });
  }
  k.ell(x1 - 0.3, y1 + 1.6, 0.34 * w, 0.5 * w, tie ?? colour, { sh: 0.2 });
  k.poly(
    [x1 - 0.3 * w, y1 + 2, x1 - 0.7 * w, y1 + 4.4, x1 - 0.1, y1 + 3.2, x1 + 0.5 * w, y1 + 4.6, x1 + 0.3 * w, y1 + 2],
    colour,
    { sh: 0.2 },
  );
}

export function hollundPauldron(
  k: FigureKit,
  palette: Readonly<Record<string, string>>,
  parts: Readonly<Record<string, string>>,
  x: number,
  y: number,
  far: boolean,
): void {
  if (parts.body === 'vest') return;
  const tone = (role: string) => (far ? shade(palette[role]!, 0.85) : palette[role]!);
  k.path(
    (pen) => {
      pen.moveTo(x - 3.4, y + 2.4);
      pen.quadraticCurveTo(x - 3, y - 2.8, x + 0.6, y - 2.6);
      pen.quadraticCurveTo(x + 3.8, y - 2, x + 3.4, y + 2.6);
      pen.closePath();
    },
    tone('armor'),
    { sh: 0.6 },
  );
  k.poly([x - 3.4, y + 2.4, x + 3.4, y + 2.6, x + 3.2, y + 1.5, x - 3.2, y + 1.3], tone('trim'), { sh: 0.2 });
  if (parts.body !== 'spikes') return;
  k.poly([x - 1.4, y - 2.4, x - 2.6, y - 6, x - 0.2, y - 2.6], palette.trim!, { sh: 0.2 });
  k.poly([x + 1, y - 2.4, x + 1.6, y - 5.4, x + 2.4, y - 2], palette.trim!, { sh: 0.2 });
}

const fairies: Readonly<Record<string, readonly [body: string, wings: string]>> = {
  classic: ['#ffb6f2', '#a8f0ff'],
  candy: ['#ff7ab8', '#fff0f6'],
  wicked: ['#3a2a48', '#7aff70'],
  snow: ['#ffffff', '#9ad8ff'],
};

export function fairyPet(k: FigureKit, kind: string, frame: number): void {
  const [body, wings] = (Object.hasOwn(fairies, kind) ? fairies[kind] : fairies.classic)!;
  const up = frame % 2 ? -1 : 1;
  k.ell(-2.6, -1.4 * up, 2.4, 1.2, wings, { rot: -0.5 * up, sh: 0.2 });
  k.ell(2.6, -1.4 * up, 2.4, 1.2, wings, { rot: 0.5 * up, sh: 0.2 });
  k.circ(0, 0, 1.9, body, { sh: 0.4 });
  k.dot(0.6, -0.3, 0.4, kind === 'wicked' ? '#7aff70' : '#1a1020');
  if (kind === 'candy') k.poly([-1.9, 0, -3.4, -1, -3.4, 1], wings, { flat: true, noInk: true });
  k.glow(0, 0, 4.4, kind === 'wicked' ? wings : body, 0.45);
}

/** A picture in the order that keeps edges hard and lights soft: shapes, then whole pixels, then glows. */
export function picture(
  width: number,
  height: number,
  px: number,
  paint: (k: FigureKit) => void,
  {
    outline = [14, 8, 6],
    originX = 0,
    originY = 0,
    ink = px >= 0.9,
  }: { outline?: readonly number[]; originX?: number; originY?: number; ink?: boolean } = {},
): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.ceil(width * px));
  canvas.height = Math.max(1, Math.ceil(height * px));
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!;
  ctx.setTransform(px, 0, 0, px, originX * px, originY * px);
  const k = kit(ctx, px, ink);
  paint(k);
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  crisp(canvas, outline);
  paintGlows(ctx, k.glows);
  return canvas;
}
