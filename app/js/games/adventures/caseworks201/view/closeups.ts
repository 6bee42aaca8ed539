/*
 * Paints two full-screen close-ups as functions of game time: a title card and a scene inside a
 * glass globe. Both build up from back to front, with night sky, town, snowy ground, figures and
 * falling snow, and keep nothing between calls. The globe paints its scene in a second buffer and
 * copies over the pixels under the ball, while the title goes straight onto the frame.
 */
import { Buf } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash } from '../../kit/paint/tools.ts';
import { snowCap } from '../../kit/places/scenery.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { nightSky, snowfall, snowGround } from './places.ts';
import { robot, tree } from './props.ts';

/** Roofs of a town under snow, with a lamp in every other window. */
export function cityLine(frame: Buf, pen: Pen, y0: number, seed: number): void {
  // The counter k picks the size and x adds up the widths: with both hashes at 0.5 a house is 25
  // wide and 45 high, and the next one starts 26 further on.
  for (let x = 0, k = 0; x < 320; k++) {
    const [w, h] = [14 + Math.floor(22 * hash(k, seed, 1)), 20 + Math.floor(50 * hash(k, seed, 2))];
    const roof = y0 - h;
    // The walls run 80 rows below y0, so the ground has to be painted afterwards to cover their
    // feet.
    pen.part(pen.rect(x, roof, w, h + 80), C.night, { b: 1, sh: 0, hi: 0, ol: 0 });
    for (let y = roof + 4; y < y0 - 2; y += 6)
      for (let column = x + 3; column < x + w - 2; column += 5)
        if (hash(column, y, seed) > 0.55) pen.dot(column, y, 2, 3, C.lamp);
    snowCap(frame, x, x + w - 1, roof);
    x += w + 1;
  }
}

/** Snow over the town, a toy as high as a house, and the words, one after the other. */
export const titlecard21: CloseupPainter = (frame, game, { t0, lines }) => {
  const t = game.time - t0;
  const [, second = '', third = ''] = lines as readonly string[];
  const pen = new Pen(frame);
  nightSky(frame, 320, 150);
  cityLine(frame, pen, 150, 4);
  snowGround(frame, 320, 150);
  robot(pen, 250, 196, { eye: true, k: Math.floor(3 * t) }, 0.62);
  game.art.spr(frame, 'drovik', { dir: 's', blink: t % 3.4 < 0.15 }, 1.4, 112, 196);
  game.art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.4, 66, 196 - (Math.floor(2.5 * t) % 2) * 3);
  snowfall(frame, t, { n: 70, speed: (i) => 16 + 6 * (i % 4), seed: 7, sway: [9, 0.8], bright: [4, C.glow[4]] });
  bigText(frame, 'CASEWORKS', 160, 8, 4, C.orange[3], C.yellow[4], 2);
  if (t > 1) bigText(frame, second, 100, 46, 2, C.sky[3], C.sky[4], 1);
  if (t > 1.8) bigText(frame, third, 100, 66, 2, C.red[3], C.pink[4], 1);
};

/** A globe of glass, and in it somebody who has just got what he had wished for. */
export const globe21: CloseupPainter = (frame, game, { t0, who }) => {
  const t = game.time - t0;
  const pen = new Pen(frame);
  frame.px.fill(C.night[0]!);
  const inside = new Buf(320, 200);
  const glass = new Pen(inside);
  nightSky(inside, 320, 150);
  cityLine(inside, glass, 140, 6);
  snowGround(inside, 320, 140);
  tree(glass, 112, 152, undefined, 0.46);
  const people = who as readonly string[];
  const speaking = game.speech.at(-1)?.who;
  for (const [at, costume] of people.entries()) {
    // A speaker is matched by the start of the costume name, so mary would move the mouth of
    // mary21; with no speech nobody talks.
    const talk = speaking !== undefined && costume.startsWith(speaking) && Math.floor(t * 8) % 2 === 0;
    // A costume with h 26 is enlarged to 1.6, one with h 40 stays at 1, and a missing h counts as
    // 60.
    const small = (game.art.costume(costume).h ?? 60) < 40 ? 1.6 : 1;
    game.art.spr(inside, costume, { dir: at ? 'w' : 'e', talk }, small, 160 + at * 34, 164);
  }
  // The wrapping, and a lid that nobody has closed yet.
  glass.part(glass.rect(186, 158, 20, 13), C.red, { b: 2 });
  glass.part(glass.rect(194, 158, 4, 13), C.yellow, { b: 4, sh: 0 });
  glass.part(glass.poly([204, 158, 222, 163, 221, 167, 203, 162]), C.red, { b: 3 });
  snowfall(inside, t, { n: 70, speed: (i) => 12 + 5 * (i % 4), seed: 3, sway: [9, 0.8], bright: [4, C.glow[4]] });
  pen.part(pen.poly([104, 198, 216, 198, 204, 176, 116, 176]), C.oak, { b: 2 });
  const ball = pen.ell(160, 122, 68, 66);
  pen.part(ball, C.sky, { b: 1, sh: 0, hi: 0 });
  // The copy keeps each position, so the scene has to be composed around 160, 122, where the ball
  // sits; what lies outside the ellipse is dropped.
  ball.each((x, y) => frame.set(x, y, inside.get(x, y)));
  // The glint comes last, or the copied pixels would cover it.
  pen.curve('M106 106 Q112 78 138 66', C.grey[5]);
};
