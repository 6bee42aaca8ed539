/*
 * Draws a speaker once on a canvas of his own and hands out that same canvas from then on. An
 * element has one place in the page, so appending it again moves it, and a stroke drawn on it
 * later would stay for good.
 */
import { make } from '#lib/make.ts';
import { drawBeast } from '../view/beasts.ts';
import { humanoid, standing } from '../view/figures.ts';
import { people } from '../view/looks.ts';

const [width, height] = [150, 130];
const drawn = new Map<string, HTMLCanvasElement>();

/** Whoever speaks, in the light of his own lamp. */
export function portraitOf(id: string): HTMLCanvasElement {
  const known = drawn.get(id);
  if (known) return known;
  const canvas = make('canvas', 'mire98-portrait');
  // Twice the size in pixels, with the pen scaled to match: the drawing below counts in 150 by 130
  // units on 300 by 260 pixels.
  Object.assign(canvas, { width: width * 2, height: height * 2 });
  const pen = canvas.getContext('2d')!;
  pen.scale(2, 2);
  const light = pen.createRadialGradient(width / 2, 70, 4, width / 2, 70, 74);
  light.addColorStop(0, 'rgba(200,130,60,.42)');
  light.addColorStop(1, 'rgba(200,130,60,0)');
  pen.fillStyle = light;
  pen.fillRect(0, 0, width, height);
  const spot = { x: width / 2, y: height - 14 };
  if (id === 'goose') drawBeast(pen, 'goose', { ...spot, scale: 2.6, facing: 1, st: standing, phase: 0 }, '#fff');
  else humanoid(pen, spot, people[id]!, { facing: 1, back: false, st: standing, scale: id === 'tobble' ? 1.8 : 2.1 });
  drawn.set(id, canvas);
  return canvas;
}
