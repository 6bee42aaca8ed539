import { channelsOf } from '#lib/colour.ts';

export type Pen = CanvasRenderingContext2D;
type Fill = string | CanvasGradient;
type Points = readonly (readonly [number, number])[];

export const INK = '#140d08';

/** A shade of a colour: lighter above 1, darker below, as opaque as said. */
export function tn(col: string, k: number, add = 0, alpha = 1): string {
  const [r, g, b] = channelsOf(col).map((one) => Math.max(0, Math.min(255, Math.round(one * k + add))));
  return `rgba(${r},${g},${b},${alpha})`;
}

export function lg(pen: Pen, x0: number, y0: number, x1: number, y1: number, ...colours: string[]): CanvasGradient {
  const fill = pen.createLinearGradient(x0, y0, x1, y1);
  for (const [at, colour] of colours.entries()) fill.addColorStop(at / (colours.length - 1), colour);
  return fill;
}

export function path(pen: Pen, points: Points): void {
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
}

const ink = (pen: Pen, width: number) => {
  pen.strokeStyle = INK;
  pen.lineWidth = width;
  pen.lineJoin = 'round';
  pen.stroke();
};

export function fillPoly(pen: Pen, points: Points, fill: Fill, width = 1.3): void {
  path(pen, points);
  pen.fillStyle = fill;
  pen.fill();
  ink(pen, width);
}

/** From light at the top left to dark at the bottom right. */
const lit = (pen: Pen, x: number, y: number, w: number, h: number, col: string) =>
  lg(pen, x, y, x + w, y + h, tn(col, 1.4, 36), tn(col, 0.95), tn(col, 0.55));

export function disc(pen: Pen, x: number, y: number, rx: number, ry: number, fill: Fill, width = 1.3, turn = 0): void {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fillStyle = fill;
  pen.fill();
  if (width) ink(pen, width);
}

export function spark(pen: Pen, x: number, y: number, size: number, col = '#ffffff'): void {
  pen.fillStyle = col;
  path(pen, [
    [x, y - size],
    [x + size * 0.25, y - size * 0.25],
    [x + size, y],
    [x + size * 0.25, y + size * 0.25],
    [x, y + size],
    [x - size * 0.25, y + size * 0.25],
    [x - size, y],
    [x - size * 0.25, y - size * 0.25],
  ]);
  pen.fill();
}

export function cloth(pen: Pen, points: Points, col: string): void {
  const [xs, ys] = [points.map(([x]) => x), points.map(([, y]) => y)];
  const [x, y] = [Math.min(...xs), Math.min(...ys)];
  fillPoly(pen, points, lit(pen, x, y, Math.max(...xs) - x, Math.max(...ys) - y, col));
}

export function glow(pen: Pen, x: number, y: number, r: number, col: string, a = 0.7): void {
  const fill = pen.createRadialGradient(x, y, 0, x, y, r);
  fill.addColorStop(0, tn(col, 1, 40, a));
  fill.addColorStop(0.4, tn(col, 1, 0, 0.45 * a));
  fill.addColorStop(1, tn(col, 1, 0, 0));
  pen.save();
  pen.shadowColor = 'transparent';
  pen.globalCompositeOperation = 'lighter';
  pen.fillStyle = fill;
  pen.fillRect(x - r, y - r, r * 2, r * 2);
  pen.restore();
}

export function stick(pen: Pen, x0: number, y0: number, x1: number, y1: number, w: number, col: string): void {
  const length = Math.hypot(x1 - x0, y1 - y0) || 1;
  const [nx, ny] = [(-(y1 - y0) / length) * w * 0.22, ((x1 - x0) / length) * w * 0.22];
  const sign = ny > 0 ? -1 : 1;
  pen.lineCap = 'round';
  for (const [colour, width, off] of [
    [INK, w + 2.4, 0],
    [tn(col, 0.8), w, 0],
    [tn(col, 1.35, 30), Math.max(1, 0.35 * w), sign],
  ] as const) {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.beginPath();
    pen.moveTo(x0 + nx * off, y0 + ny * off);
    pen.lineTo(x1 + nx * off, y1 + ny * off);
    pen.stroke();
  }
}

export function wrap(pen: Pen, x0: number, y0: number, x1: number, y1: number, w: number, col: string, n = 5): void {
  const length = Math.hypot(x1 - x0, y1 - y0) || 1;
  const [dx, dy] = [(x1 - x0) / length, (y1 - y0) / length];
  pen.strokeStyle = col;
  pen.lineWidth = 1.2;
  for (let i = 1; i < n; i++) {
    const [x, y] = [x0 + ((x1 - x0) * i) / n, y0 + ((y1 - y0) * i) / n];
    pen.beginPath();
    pen.moveTo(x + dy * 0.6 * w, y - dx * 0.6 * w);
    pen.lineTo(x - dy * 0.6 * w + dx * 2, y + dx * 0.6 * w + dy * 2);
    pen.stroke();
  }
}

export function orb(pen: Pen, x: number, y: number, r: number, col: string, o: { line?: boolean } = {}): void {
  const fill = pen.createRadialGradient(x - 0.35 * r, y - 0.4 * r, 0.1 * r, x, y, r);
  fill.addColorStop(0, tn(col, 1.4, 70));
  fill.addColorStop(0.45, tn(col, 1));
  fill.addColorStop(1, tn(col, 0.35));
  disc(pen, x, y, r, r, fill, o.line === false ? 0 : 1.3);
  pen.fillStyle = 'rgba(255,255,255,0.75)';
  pen.beginPath();
  pen.ellipse(x - 0.35 * r, y - 0.45 * r, 0.28 * r, 0.16 * r, -0.6, 0, 2 * Math.PI);
  pen.fill();
}

export function gem(pen: Pen, x: number, y: number, r: number, col: string, tall = 1): void {
  const h = r * tall;
  const top = [x, y - h] as const;
  const [right, left] = [[x + r, y - 0.2 * h] as const, [x - r, y - 0.2 * h] as const];
  const [lowRight, lowLeft] = [[x + 0.55 * r, y + 0.7 * h] as const, [x - 0.55 * r, y + 0.7 * h] as const];
  const [bottom, middle] = [[x, y + h] as const, [x, y] as const];
  const cut = [top, right, lowRight, bottom, lowLeft, left];
  fillPoly(pen, cut, tn(col, 0.9), 1.2);
  for (const [facet, fill] of [
    [[top, right, middle], tn(col, 1.3, 40)],
    [[top, left, middle], tn(col, 1.6, 90)],
    [[lowRight, bottom, lowLeft, middle], tn(col, 0.55)],
  ] as const) {
    path(pen, facet);
    pen.fillStyle = fill;
    pen.fill();
  }
  path(pen, cut);
  ink(pen, 1.1);
  spark(pen, x - 0.35 * r, y - 0.45 * h, 0.45 * r);
}

interface Sword {
  w?: number;
  col?: string;
  grip?: number;
  gripW?: number;
  gripCol?: string;
  guard?: number;
  guardW?: number;
  guardCol?: string;
  pommel?: number;
  pommelCol?: string;
  gem?: string;
}

export function bladeShape(pen: Pen, x0: number, y0: number, x1: number, y1: number, w: number, col: string): void {
  const length = Math.hypot(x1 - x0, y1 - y0) || 1;
  const [dx, dy] = [(x1 - x0) / length, (y1 - y0) / length];
  const at = (d: number, side: number) => [x0 + dx * d - dy * side, y0 + dy * d + dx * side] as const;
  const tip = length - w * 1.2;
  fillPoly(pen, [at(0, w / 2), at(tip, w / 2), at(length, 0), at(tip, -w / 2), at(0, -w / 2)], tn(col, 0.8));
  path(pen, [at(0, -w / 2), at(tip, -w / 2), at(length, 0), at(0, 0)]);
  pen.fillStyle = tn(col, 1.25, 40);
  pen.fill();
}

export function sword(pen: Pen, x0: number, y0: number, x1: number, y1: number, o: Sword = {}): void {
  const { w = 7, col = '#c8d0dc', grip = 12, gripW = 4, gripCol = '#4a2a14', guard = 16, guardW = 3.6, pommel = 3 } = o;
  const { guardCol = '#b08a3a', pommelCol = guardCol } = o;
  const length = Math.hypot(x1 - x0, y1 - y0) || 1;
  const [dx, dy] = [(x1 - x0) / length, (y1 - y0) / length];
  const [endX, endY] = [x0 - dx * grip, y0 - dy * grip];
  stick(pen, x0, y0, endX, endY, gripW, gripCol);
  wrap(pen, x0, y0, endX, endY, gripW, tn(gripCol, 0.5), 4);
  bladeShape(pen, x0 + dx * 1.5, y0 + dy * 1.5, x1, y1, w, col);
  stick(
    pen,
    x0 - dy * (guard / 2),
    y0 + dx * (guard / 2),
    x0 + dy * (guard / 2),
    y0 - dx * (guard / 2),
    guardW,
    guardCol,
  );
  orb(pen, endX - dx * 2, endY - dy * 2, pommel, pommelCol);
  if (o.gem) gem(pen, x0, y0, 2.8, o.gem);
}

export function ringShape(
  pen: Pen,
  x: number,
  y: number,
  rx: number,
  ry: number,
  w: number,
  col: string,
  rot = 0,
): void {
  const arc = (from: number, to: number, style: Fill, width: number) => {
    pen.strokeStyle = style;
    pen.lineWidth = width;
    pen.beginPath();
    pen.ellipse(x, y, rx, ry, rot, from, to);
    pen.stroke();
  };
  arc(0, 2 * Math.PI, INK, w + 2.4);
  arc(0, 2 * Math.PI, lg(pen, x - rx, y - ry, x + rx, y + ry, tn(col, 1.5, 50), tn(col, 1), tn(col, 0.5)), w);
  arc(1.05 * Math.PI, 1.6 * Math.PI, tn(col, 1.6, 90, 0.8), Math.max(1, 0.3 * w));
}

export function boot(
  pen: Pen,
  x: number,
  y: number,
  s: number,
  col: string,
  o: { cuff?: string; sole?: string; wing?: string; gem?: string } = {},
): void {
  const at = (px: number, py: number) => [x + px * s, y + py * s] as const;
  if (o.wing) wingShape(pen, x - 9 * s, y - 8 * s, 0.62 * s, o.wing, -1);
  fillPoly(
    pen,
    [at(-9, -18), at(4, -18), at(5, 2), at(16, 6), at(19, 12), at(18, 16), at(-10, 16), at(-11, 4)],
    lit(pen, x - 10 * s, y - 18 * s, 28 * s, 34 * s, col),
  );
  fillPoly(pen, [at(-11, 12.5), at(19, 12.5), at(18, 17), at(-10, 17)], o.sole ?? '#2a1a10', 1);
  fillPoly(pen, [at(-10.5, -20), at(5.5, -20), at(5.5, -13), at(-10.5, -13)], o.cuff ?? tn(col, 0.65), 1.1);
  pen.strokeStyle = tn(col, 1.6, 50, 0.6);
  pen.lineWidth = 1.4;
  pen.beginPath();
  pen.moveTo(...at(-6, -11));
  pen.lineTo(...at(-7, 8));
  pen.stroke();
  if (o.gem) gem(pen, ...at(-2.5, -16.5), 3 * s, o.gem);
}

export function shield(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  col: string,
  rim = '#c8a040',
  boss = 0,
): void {
  const outline = () => {
    pen.beginPath();
    pen.moveTo(x - w / 2, y - h / 2);
    pen.lineTo(x + w / 2, y - h / 2);
    pen.lineTo(x + w / 2, y - 0.05 * h);
    pen.quadraticCurveTo(x + w / 2, y + 0.3 * h, x, y + h / 2);
    pen.quadraticCurveTo(x - w / 2, y + 0.3 * h, x - w / 2, y - 0.05 * h);
    pen.closePath();
  };
  outline();
  pen.fillStyle = lit(pen, x - w / 2, y - h / 2, w, h, col);
  pen.fill();
  pen.strokeStyle = rim;
  pen.lineWidth = 3;
  pen.stroke();
  ink(pen, 1.2);
  if (boss) orb(pen, x, y - 0.06 * h, boss, rim);
}

export function flame(pen: Pen, x: number, y: number, s: number, col: string, core = '#fff4b0'): void {
  const drop = (k: number, dy: number, fill: Fill) => {
    pen.beginPath();
    pen.moveTo(x, y - 20 * s * k + dy);
    pen.quadraticCurveTo(x + 16 * s * k, y - 2 * s * k + dy, x + 8 * s * k, y + 8 * s * k + dy);
    pen.quadraticCurveTo(x, y + 15 * s * k + dy, x - 8 * s * k, y + 8 * s * k + dy);
    pen.quadraticCurveTo(x - 14 * s * k, y - 2 * s * k + dy, x, y - 20 * s * k + dy);
    pen.fillStyle = fill;
    pen.fill();
  };
  drop(1, 0, lg(pen, x, y - 20 * s, x, y + 12 * s, tn(col, 1.3, 40), tn(col, 1), tn(col, 0.7)));
  drop(0.5, 4 * s, core);
}

export function axeHead(pen: Pen, x: number, y: number, s: number, col: string, flip = 1): void {
  const at = (px: number, py: number) => [x + px * s * flip, y + py * s] as const;
  pen.beginPath();
  pen.moveTo(...at(0, -5));
  pen.quadraticCurveTo(...at(12, -8), ...at(18, -17));
  pen.quadraticCurveTo(...at(24, 0), ...at(18, 17));
  pen.quadraticCurveTo(...at(12, 8), ...at(0, 5));
  pen.closePath();
  pen.fillStyle = lg(pen, ...at(0, -15), ...at(20, 15), tn(col, 1.4, 36), tn(col, 1), tn(col, 0.6));
  pen.fill();
  ink(pen, 1.3);
  pen.strokeStyle = tn(col, 1.7, 90, 0.9);
  pen.lineWidth = 1.8;
  pen.beginPath();
  pen.moveTo(...at(17.4, -15));
  pen.quadraticCurveTo(...at(22.6, 0), ...at(17.4, 15));
  pen.stroke();
}

export function hammerHead(pen: Pen, x: number, y: number, ang: number, w: number, h: number, col: string): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(ang);
  cloth(
    pen,
    [
      [-w / 2, -h / 2],
      [w / 2, -h / 2],
      [w / 2, h / 2],
      [-w / 2, h / 2],
    ],
    col,
  );
  pen.strokeStyle = tn(col, 0.45);
  pen.lineWidth = 1.4;
  for (const side of [-w / 2 + 3, w / 2 - 3]) {
    pen.beginPath();
    pen.moveTo(side, -h / 2);
    pen.lineTo(side, h / 2);
    pen.stroke();
  }
  pen.restore();
}

export function wingShape(pen: Pen, x: number, y: number, s: number, col: string, flip = 1): void {
  const at = (px: number, py: number) => [x + px * s * flip, y + py * s] as const;
  fillPoly(
    pen,
    [at(0, 6), at(4, -8), at(18, -20), at(32, -22), at(27, -12), at(24, -3), at(16, 4), at(8, 9)],
    lg(pen, ...at(0, -20), ...at(28, 8), tn(col, 1.3, 30), tn(col, 1), tn(col, 0.6)),
  );
  pen.strokeStyle = tn(col, 0.5);
  pen.lineWidth = 1;
  for (const [px, py] of [
    [27, -12],
    [24, -3],
  ] as const) {
    pen.beginPath();
    pen.moveTo(...at(5, 2));
    pen.lineTo(...at(px, py));
    pen.stroke();
  }
}

export function glove(pen: Pen, x: number, y: number, s: number, col: string, cuff = tn(col, 0.6)): void {
  const points = [
    [-9, 16],
    [-10, 2],
    [-17, -4],
    [-15, -9],
    [-9, -6],
    [-9, -17],
    [-5, -18],
    [-4, -7],
    [-3, -21],
    [1, -21],
    [1, -7],
    [3, -19],
    [7, -18],
    [6, -5],
    [9, -13],
    [12, -11],
    [10, 4],
    [7, 16],
  ].map(([px, py]) => [x + px! * s, y + py! * s] as const);
  fillPoly(pen, points, lit(pen, x - 15 * s, y - 20 * s, 28 * s, 38 * s, col));
  fillPoly(
    pen,
    [
      [x - 11 * s, y + 12 * s],
      [x + 9 * s, y + 12 * s],
      [x + 10 * s, y + 20 * s],
      [x - 12 * s, y + 20 * s],
    ],
    cuff,
  );
}

export function crown(pen: Pen, x: number, y: number, w: number, h: number, col: string, stone?: string): void {
  const fill = lg(pen, x, y - 0.7 * h, x, y + h / 2, tn(col, 1.5, 50), tn(col, 1), tn(col, 0.6));
  fillPoly(
    pen,
    [
      [x - w / 2, y + h / 2],
      [x - w / 2, y - 0.4 * h],
      [x - w / 4, y],
      [x, y - 0.7 * h],
      [x + w / 4, y],
      [x + w / 2, y - 0.4 * h],
      [x + w / 2, y + h / 2],
    ],
    fill,
  );
  if (stone) gem(pen, x, y + 0.25 * h, 0.22 * h, stone);
}

export function scrollShape(pen: Pen, x: number, y: number, w: number, h: number, col = '#f0e0b8'): void {
  cloth(
    pen,
    [
      [x - w / 2, y - h / 2],
      [x + w / 2, y - h / 2],
      [x + w / 2, y + h / 2],
      [x - w / 2, y + h / 2],
    ],
    col,
  );
  for (const side of [-1, 1])
    stick(pen, x - w / 2 - 3, y + (side * h) / 2, x + w / 2 + 3, y + (side * h) / 2, 5, '#8a5a2a');
  pen.strokeStyle = tn(col, 0.5);
  pen.lineWidth = 1.3;
  for (const line of [-1, 0, 1]) {
    pen.beginPath();
    pen.moveTo(x - w * 0.32, y + line * h * 0.2);
    pen.lineTo(x + w * 0.3, y + line * h * 0.2);
    pen.stroke();
  }
}

export function eye(pen: Pen, x: number, y: number, r: number, col: string, iris: string): void {
  pen.beginPath();
  pen.moveTo(x - 1.6 * r, y);
  pen.quadraticCurveTo(x, y - 1.9 * r, x + 1.6 * r, y);
  pen.quadraticCurveTo(x, y + 1.9 * r, x - 1.6 * r, y);
  pen.fillStyle = lit(pen, x - r, y - r, 2 * r, 2 * r, col);
  pen.fill();
  ink(pen, 1.4);
  orb(pen, x, y, 0.62 * r, iris);
  disc(pen, x, y, 0.25 * r, 0.25 * r, '#050302', 0);
}

export function leaf(pen: Pen, x: number, y: number, ang: number, len: number, col: string): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(ang);
  pen.beginPath();
  pen.moveTo(0, 0);
  pen.quadraticCurveTo(len * 0.5, -len * 0.42, len, 0);
  pen.quadraticCurveTo(len * 0.5, len * 0.42, 0, 0);
  pen.fillStyle = lg(pen, 0, -len * 0.3, 0, len * 0.3, tn(col, 1.4, 30), tn(col, 0.6));
  pen.fill();
  ink(pen, 1.1);
  pen.strokeStyle = tn(col, 0.5);
  pen.beginPath();
  pen.moveTo(0, 0);
  pen.lineTo(0.85 * len, 0);
  pen.stroke();
  pen.restore();
}

export function swirl(pen: Pen, x: number, y: number, r: number, col: string, turns = 2.2, w = 3): void {
  pen.strokeStyle = col;
  pen.lineWidth = w;
  pen.lineCap = 'round';
  pen.beginPath();
  for (let step = 0; step <= 50; step++) {
    const t = step * 0.02;
    const [angle, away] = [t * turns * 2 * Math.PI, r * (0.15 + 0.85 * t)];
    pen.lineTo(x + Math.cos(angle) * away, y + Math.sin(angle) * away * 0.8);
  }
  pen.stroke();
}

export function skull(pen: Pen, x: number, y: number, s: number, col: string): void {
  const at = (px: number, py: number) => [x + px * s, y + py * s] as const;
  fillPoly(pen, [at(-6.5, 6), at(6.5, 6), at(5.5, 15), at(-5.5, 15)], tn(col, 0.85));
  disc(pen, x, y, 11 * s, 11 * s, lit(pen, x - 11 * s, y - 11 * s, 22 * s, 22 * s, col));
  const dark = '#0a0604';
  for (const side of [-1, 1]) disc(pen, ...at(side * 4.4, 1.5), 3.2 * s, 3.2 * s, dark, 0);
  pen.fillStyle = dark;
  path(pen, [at(0, 4.5), at(1.8, 8), at(-1.8, 8)]);
  pen.fill();
}

export function cog(pen: Pen, x: number, y: number, r: number, col: string): void {
  const points = Array.from({ length: 16 }, (_, at) => {
    const [angle, away] = [(at / 16) * 2 * Math.PI, at % 2 ? r : 1.25 * r];
    return [x + Math.cos(angle) * away, y + Math.sin(angle) * away] as const;
  });
  fillPoly(pen, points, lit(pen, x - r, y - r, 2 * r, 2 * r, col));
}

/** The breastplate, not the box. */
export function chest(pen: Pen, x: number, y: number, s: number, col: string): void {
  const at = (px: number, py: number) => [x + px * s, y + py * s] as const;
  cloth(pen, [at(-17, -14), at(17, -14), at(15, 4), at(10, 18), at(-10, 18), at(-15, 4)], col);
  pen.strokeStyle = tn(col, 0.45);
  pen.lineWidth = 1.4;
  for (const line of [0, -7, 7]) {
    pen.beginPath();
    pen.moveTo(...at(line, -13));
    pen.quadraticCurveTo(...at(line * 1.5, 2), ...at(line * 0.8, 17));
    pen.stroke();
  }
}
