import { paintModel } from '#kits/games/canvas-models.ts';
import { createSurface } from '#lib/canvas.ts';
import { Work } from '#lib/slices.ts';
import { UNITS } from '../tables/units.ts';
import { barrows } from './figures/barrows.ts';
import { forge } from './figures/forge.ts';
import type { Figure } from './figures/kit.ts';
import { league } from './figures/league.ts';
import { neutral } from './figures/neutral.ts';
import { frames, type Move, poseOf } from './figures/poses.ts';
import { thicket } from './figures/thicket.ts';
import { throne } from './figures/throne.ts';
import { tide } from './figures/tide.ts';

export { frames, type Move };

/** By the key of the first form; each knows its two better ones. */
const makers: Readonly<Record<string, (form: number) => Figure>> = {
  ...league,
  ...barrows,
  ...thicket,
  ...forge,
  ...tide,
  ...throne,
  ...neutral,
};

const figures = new Map<string, Figure>();
export function figureOf(unit: string): Figure {
  let figure = figures.get(unit);
  if (!figure) {
    const { base, form } = UNITS[unit]!;
    figures.set(unit, (figure = makers[base]!(form)));
  }
  return figure;
}
export const hasFigure = (unit: string): boolean => UNITS[unit] !== undefined && makers[UNITS[unit].base] !== undefined;

export interface Sprite {
  picture: HTMLCanvasElement;
  /** Where the feet stand in it. */
  x: number;
  y: number;
}

/** It looks a little towards us. */
const face = Math.PI / 4 + 0.72;
const slant = 0.3;

/** Paints a moment of a creature that looks to the right. */
export function paintFigure(unit: string, move: Move, frame: number, size = 1): Sprite {
  const figure = figureOf(unit);
  const scale = figure.scale * size;
  const [width, height] = [Math.ceil(230 * scale) + 8, Math.ceil(215 * scale) + 8];
  const { context, canvas } = createSurface(width, height, { willReadFrequently: true });
  const [x, y] = [Math.round(width * 0.5), Math.round(height * 0.84)];
  paintModel(context, { parts: figure.parts }, { x, y, face, slant, scale, pose: poseOf(figure, move, frame) });
  return trimmed(canvas, x, y);
}

/** Cuts the empty edges off, or most of what is drawn would be air. */
export function trimmed(picture: HTMLCanvasElement, x: number, y: number): Sprite {
  const { width, height } = picture;
  const { data } = picture.getContext('2d')!.getImageData(0, 0, width, height);
  let [left, right, top, bottom] = [width, 0, height, 0];
  for (let at = 3; at < data.length; at += 4) {
    if (data[at]! < 5) continue;
    const cell = (at - 3) / 4;
    const column = cell % width;
    const row = (cell - column) / width;
    if (column < left) left = column;
    if (column > right) right = column;
    if (row < top) top = row;
    bottom = row;
  }
  if (right < left) return { picture, x, y };
  const { canvas, context } = createSurface(right - left + 1, bottom - top + 1);
  context.drawImage(picture, -left, -top);
  return { picture: canvas, x: x - left, y: y - top };
}

/** Pictures of creatures. What is asked for too early is shown standing until its own picture is ready. */
export class Figures {
  private readonly known = new Map<string, Sprite>();
  private readonly work = new Work();

  get(unit: string, move: Move = 'stand', frame = 0): Sprite {
    const key = `${unit} ${move} ${frame}`;
    const sprite = this.known.get(key);
    if (sprite) return sprite;
    this.ask(unit, move, frame);
    const first = `${unit} stand 0`;
    if (!this.known.has(first)) this.known.set(first, paintFigure(unit, 'stand', 0));
    return this.known.get(first)!;
  }

  private ask(unit: string, move: Move, frame: number): void {
    const key = `${unit} ${move} ${frame}`;
    if (!this.known.has(key)) this.work.add(key, () => void this.known.set(key, paintFigure(unit, move, frame)));
  }

  /** All that an army will need, the most urgent first. */
  prepare(units: Iterable<string>): void {
    const list = [...new Set(units)];
    for (const move of ['stand', 'walk', 'strike', 'hit', 'fall', 'shoot'] as const)
      for (const unit of list) {
        if (move === 'shoot' && !UNITS[unit]?.shots) continue;
        for (let frame = 0; frame < frames[move]; frame++) this.ask(unit, move, frame);
      }
  }

  /** Paints on for some milliseconds. */
  paint(ms = 3): void {
    this.work.run({ ms });
  }
}
