/*
 * Holds the basic strokes from which buildings and scenery are drawn: boxes, polygons, ovals,
 * roofs, windows, smoke and lines. The filled shapes build a path, let one helper choose a flat or
 * shaded fill, and then stroke a dark rim over the same path. The helpers work on the caller's pen
 * and mostly leave its colours and widths changed, so each sets what it needs before drawing.
 * Clipping and opacity are the settings that are put back.
 */
import { tone } from '#kits/games/canvas-models.ts';
import { flag } from '../land/sprites.ts';

export type Pen = CanvasRenderingContext2D;
export const INK = '#1c120c';

/** The colours of a people's buildings. */
export interface Look {
  /**
   * Write these as a hash and six hex digits: shading applies to colours that start with a hash,
   * and the painters take some of them apart digit by digit.
   */
  wall: string;
  roof: string;
  wood: string;
  stone: string;
  shed: string;
  trim: string;
  banner: string;
  glow: string;
  water: string;
  far: string;
  path: string;
  /** The lighter one first. */
  ground: readonly [string, string];
}
export interface Options {
  /** The clock, in seconds. */
  t?: number;
  /** The better form. */
  up?: boolean;
  /**
   * How far a building has grown. Each painter chooses its own default and decides what a step
   * adds.
   */
  level?: number;
}
export type Point = readonly [x: number, y: number];

export const shade = (colour: string, share: number): string => tone(colour, share);

/** Lit from above on the left: every shape darkens towards its foot. */
function filled(pen: Pen, colour: string, top: number, bottom: number): void {
  // Strings such as rgba cannot go through the shading here, and under 6 pixels a gradient would
  // hardly show, so both get a flat fill.
  if (!colour.startsWith('#') || bottom - top < 6) {
    pen.fillStyle = colour;
    return;
  }
  const fill = pen.createLinearGradient(0, top, 0, bottom);
  fill.addColorStop(0, tone(colour, 1.1, 6));
  fill.addColorStop(1, tone(colour, 0.8));
  pen.fillStyle = fill;
}
/**
 * Strokes whatever path is current, so it must follow the fill directly, before another path
 * begins. The line straddles the edge and reaches half a pixel outside.
 */
const outline = (pen: Pen): void => {
  pen.strokeStyle = INK;
  pen.lineWidth = 1;
  pen.stroke();
};

export function rect(pen: Pen, x: number, y: number, w: number, h: number, colour: string, hasRim = true): void {
  pen.beginPath();
  pen.rect(x, y, w, h);
  filled(pen, colour, y, y + h);
  pen.fill();
  if (hasRim) outline(pen);
}
/** Walls have courses of stones or boards, and a shaded right side. */
export function wall(pen: Pen, x: number, y: number, w: number, h: number, colour: string): void {
  rect(pen, x, y, w, h, colour);
  pen.fillStyle = 'rgba(20,10,30,0.14)';
  // Stays one pixel inside the box so that the rim is not darkened.
  pen.fillRect(x + w * 0.72, y + 1, w * 0.28 - 1, h - 2);
  for (let row = 5; row < h - 2; row += 6) {
    pen.fillStyle = 'rgba(30,18,10,0.13)';
    pen.fillRect(x + 1, y + row, w - 2, 1);
    for (let at = (row / 6) % 2 ? 4 : 9; at < w - 2; at += 11) pen.fillRect(x + at, y + row - 5, 1, 5);
  }
}
export function poly(pen: Pen, points: readonly Point[], colour: string, hasRim = true): void {
  const ys = points.map(([, y]) => y);
  pen.beginPath();
  // On a fresh path the first lineTo only sets the starting point. An empty list draws nothing.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  filled(pen, colour, Math.min(...ys), Math.max(...ys));
  pen.fill();
  if (hasRim) outline(pen);
}
/** A roof has rows of tiles. */
export function roof(pen: Pen, points: readonly Point[], colour: string): void {
  poly(pen, points, colour);
  const ys = points.map(([, y]) => y);
  const xs = points.map(([x]) => x);
  // A clip can only be widened again by restoring the pen, hence the save. It keeps tile rows and
  // light inside slanted edges.
  pen.save();
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.clip();
  pen.fillStyle = 'rgba(20,8,20,0.2)';
  for (let y = Math.min(...ys) + 5; y < Math.max(...ys); y += 5)
    pen.fillRect(Math.min(...xs), y, Math.max(...xs) - Math.min(...xs), 1);
  pen.fillStyle = 'rgba(255,240,210,0.12)';
  // Lights the left 45 percent. The height of 400 just has to exceed that of the roof, as the clip
  // cuts it off.
  pen.fillRect(Math.min(...xs), Math.min(...ys), (Math.max(...xs) - Math.min(...xs)) * 0.45, 400);
  pen.restore();
}
export function oval(
  pen: Pen,
  x: number,
  y: number,
  rx: number,
  ry: number,
  colour: string,
  { half = false, rim = true } = {},
): void {
  pen.beginPath();
  // The half form sweeps from the left over the top to the right, so y is then its flat base.
  // Radii are held above zero because the canvas throws on negative ones.
  pen.ellipse(x, y, Math.max(0.1, rx), Math.max(0.1, ry), 0, half ? Math.PI : 0, 2 * Math.PI);
  if (half) pen.closePath();
  filled(pen, colour, y - ry, half ? y : y + ry);
  pen.fill();
  if (rim) outline(pen);
}
/** A row of lit windows. */
export function windows(pen: Pen, left: number, top: number, width: number, count: number, colour: string): void {
  const step = width / count;
  for (let at = 0; at < count; at++) {
    // Centres a 6 pixel pane in its share of the width: left 10, width 60 and two windows give x
    // 22 and 52.
    const x = Math.round(left + step * (at + 0.5) - 3);
    pen.fillStyle = INK;
    pen.fillRect(x - 1, top - 1, 8, 10);
    pen.fillStyle = colour;
    pen.fillRect(x, top, 6, 8);
    pen.fillStyle = INK;
    pen.fillRect(x + 2.5, top, 1, 8);
    pen.fillStyle = 'rgba(255,255,255,0.5)';
    pen.fillRect(x, top, 2, 2);
  }
}
export function smoke(pen: Pen, x: number, y: number, t: number): void {
  for (let puff = 0; puff < 5; puff++) {
    // Puffs are a fifth of a cycle apart, so one is always young while another fades. Each rises
    // 42 pixels, and its radius grows from 3 to 11.
    const age = (t * 0.28 + puff / 5) % 1;
    pen.fillStyle = `rgba(214,210,216,${0.55 * (1 - age)})`;
    pen.beginPath();
    pen.arc(x + Math.sin(t + puff * 2) * 3 + age * 13, y - age * 42, 3 + age * 8, 0, 2 * Math.PI);
    pen.fill();
  }
}
export const banner = (pen: Pen, x: number, y: number, look: Look, t: number): void => flag(pen, x, y, look.banner, t);
export function line(pen: Pen, points: readonly Point[], colour: string, width: number): void {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  // Round caps and joins stay set on the pen for later strokes.
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.stroke();
}
/** Draws with an opacity, and a glow where wanted. */
export function faint(pen: Pen, alpha: number, draw: () => void): void {
  const before = pen.globalAlpha;
  // Multiplies with the opacity in force, so 0.5 inside 0.6 gives 0.3. The clamp matters because
  // the canvas ignores values outside 0 to 1 and would keep the old opacity.
  pen.globalAlpha = before * Math.max(0, Math.min(1, alpha));
  draw();
  pen.globalAlpha = before;
}
