import type { Buf } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash } from '../../kit/paint/tools.ts';
import { snowCap } from '../../kit/places/scenery.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { nightSky, snowfall, snowGround } from './places.ts';
import { robot } from './props.ts';

/** Roofs of a town under snow, with a lamp in every other window. */
export function cityLine(frame: Buf, pen: Pen, y0: number, seed: number): void {
  for (let x = 0, k = 0; x < 320; k++) {
    const [w, h] = [14 + Math.floor(22 * hash(k, seed, 1)), 20 + Math.floor(50 * hash(k, seed, 2))];
    const roof = y0 - h;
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
  if (t > 1) bigText(frame, second, 160, 46, 2, C.sky[3], C.sky[4], 1);
  if (t > 1.8) bigText(frame, third, 160, 66, 2, C.red[3], C.pink[4], 1);
};
