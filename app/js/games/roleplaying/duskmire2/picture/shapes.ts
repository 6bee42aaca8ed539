import { createSurface } from '#lib/canvas.ts';
import { shade as reckon, TAU } from '../rules/core.ts';

export type Pen = CanvasRenderingContext2D;
export type Point = readonly [x: number, y: number];

/** A painted picture: its size in units of the game, and the point of it that stands on the ground. */
export interface Sprite {
  cv: HTMLCanvasElement;
  ox: number;
  oy: number;
  w: number;
  h: number;
}

/** From a surface toward the light, which comes from the upper left. */
export const LIGHT = { x: -0.6, y: -0.8 } as const;
export const INK = '#0c0906';

const shades = new Map<string, string>();
/** The same few colours are asked for thousands of times. */
export function shade(colour: string, amount: number): string {
  const key = `${colour}${amount}`;
  let known = shades.get(key);
  if (!known) {
    if (shades.size > 4000) shades.clear();
    shades.set(key, (known = reckon(colour, amount)));
  }
  return known;
}

let density = 1;
const forgotten = new Set<() => void>();

/** Pixels of the screen for one unit; whatever was painted with another number is forgotten. */
export function setDensity(value: number): void {
  if (value === density) return;
  density = value;
  for (const forget of forgotten) forget();
}
export const densityNow = (): number => density;
export const whenDensityChanges = (forget: () => void): void => void forgotten.add(forget);

/**
 * A canvas of whole pixels. The picture is put together from hundreds of these, so all of them lie in the machine's own
 * memory: the graphics card would have to give each one back.
 */
export function paint(width: number, height: number, draw: (pen: Pen) => void): HTMLCanvasElement {
  const [w, h] = [Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height))];
  const { canvas, context } = createSurface(w, h, { willReadFrequently: true });
  draw(context);
  return canvas;
}

/** An offscreen canvas of so many units. */
export const mk = (width: number, height: number, draw: (pen: Pen) => void = () => {}): HTMLCanvasElement =>
  paint(width * density, height * density, (pen) => {
    pen.imageSmoothingEnabled = true;
    pen.scale(density, density);
    draw(pen);
  });

export const put = (pen: Pen, { cv, ox, oy, w, h }: Sprite, x: number, y: number): void =>
  pen.drawImage(cv, Math.round(x - ox), Math.round(y - oy), w, h);

export function additive(pen: Pen, draw: () => void): void {
  const before = pen.globalCompositeOperation;
  pen.globalCompositeOperation = 'lighter';
  draw();
  pen.globalCompositeOperation = before;
}

export function oval(pen: Pen, colour: string | CanvasGradient, x: number, y: number, rx: number, ry = rx, turn = 0) {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, Math.max(0, rx), Math.max(0, ry), turn, 0, TAU);
  pen.fill();
}

export const shadow = (pen: Pen, x: number, y: number, rx: number, ry: number, strength: number): void =>
  oval(pen, `rgba(0,0,0,${strength})`, x, y, rx, ry);

export function line(pen: Pen, colour: string, width: number, ...points: readonly Point[]): void {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  trace(pen, points);
  pen.stroke();
}

export function trace(pen: Pen, points: readonly Point[], isClosed = false): void {
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  if (isClosed) pen.closePath();
}

interface BallOptions {
  gloss?: number;
  ry?: number;
  rot?: number;
}
export function ball(c: Pen, [x, y]: Point, r: number, col: string, { gloss, ry, rot = 0 }: BallOptions = {}): void {
  const light = c.createRadialGradient(x + LIGHT.x * r * 0.45, y + LIGHT.y * r * 0.45, r * 0.1, x, y, r * 1.05);
  light.addColorStop(0, shade(col, gloss || 0.3));
  light.addColorStop(0.6, col);
  light.addColorStop(1, shade(col, -0.6));
  oval(c, light, x, y, r, ry ?? r, rot);
}

/** A limb: round at both ends, as thick there as its two radii say. */
export function capsule(c: Pen, [ax, ay]: Point, [bx, by]: Point, from: number, to: number, col: string): void {
  const length = Math.hypot(bx - ax, by - ay);
  const turn = length < 0.01 ? 0 : Math.atan2(by - ay, bx - ax);
  let [nx, ny] = [-Math.sin(turn), Math.cos(turn)];
  if (nx * LIGHT.x + ny * LIGHT.y < 0) [nx, ny] = [-nx, -ny];
  const [mx, my, r] = [(ax + bx) / 2, (ay + by) / 2, Math.max(from, to)];
  const light = c.createLinearGradient(mx + nx * r, my + ny * r, mx - nx * r, my - ny * r);
  light.addColorStop(0, shade(col, 0.22));
  light.addColorStop(0.45, col);
  light.addColorStop(1, shade(col, -0.58));
  c.fillStyle = light;
  c.beginPath();
  c.arc(ax, ay, from, turn + Math.PI / 2, turn - Math.PI / 2);
  c.arc(bx, by, to, turn - Math.PI / 2, turn + Math.PI / 2);
  c.closePath();
  c.fill();
}

interface PolyOptions {
  grad?: boolean;
  stroke?: string;
  lw?: number;
}
export function poly(c: Pen, pts: readonly Point[], col: string, { grad, stroke, lw = 0.8 }: PolyOptions = {}): void {
  c.fillStyle = col;
  if (grad) {
    const [xs, ys] = [pts.map(([x]) => x), pts.map(([, y]) => y)];
    const light = c.createLinearGradient(Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys));
    light.addColorStop(0, shade(col, 0.2));
    light.addColorStop(0.5, col);
    light.addColorStop(1, shade(col, -0.55));
    c.fillStyle = light;
  }
  trace(c, pts, true);
  c.fill();
  if (!stroke) return;
  c.strokeStyle = stroke;
  c.lineWidth = lw;
  c.stroke();
}

/** `#rrggbb` as seen through. */
export const clear = (colour: string, alpha: number): string =>
  `${colour}${Math.round(Math.max(0, Math.min(1, alpha)) * 255)
    .toString(16)
    .padStart(2, '0')}`;
