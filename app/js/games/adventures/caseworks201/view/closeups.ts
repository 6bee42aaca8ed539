import { still } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash } from '../../kit/paint/tools.ts';
import { snowCap } from '../../kit/places/scenery.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { nightSky, snowfall, snowfalls, snowGround } from './places.ts';

/** A town under snow: roofs, lit windows, and one that is the bureau's. */
export const town = still((buf) => {
  nightSky(buf, 320, 150);
  const pen = new Pen(buf);
  for (let at = 0; at < 11; at++) {
    const [x, w] = [at * 31 - 8, 26 + hash(at, 1, 8) * 12];
    const y = 96 + hash(at, 2, 8) * 30;
    pen.part(pen.rect(x, y, w, 80), [C.navy, C.night, C.purple][at % 3]!, { b: 1, hi: 0 });
    snowCap(buf, Math.max(0, Math.floor(x)), Math.min(319, Math.floor(x + w)), Math.floor(y));
    for (let row = 0; row < 4; row++)
      for (let column = 0; column < 3; column++)
        if (hash(at * 9 + column, row, 3) < 0.42) pen.dot(x + 5 + column * 8, y + 10 + row * 13, 4, 5, C.yellow[3]);
  }
  snowGround(buf, 320, 172);
});

/** Snow over the town, then the words, one after the other. */
export const titlecard21: CloseupPainter = (frame, game, { t0, lines }) => {
  const t = game.time - t0;
  const [first = '', second = '', third = ''] = lines as readonly string[];
  blit(frame, town(), 0, 0);
  game.art.spr(frame, 'drovik', { dir: 's', blink: t % 3.4 < 0.15 }, 1.3, 186, 196);
  game.art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.3, 130, 196 - Math.max(0, Math.sin(3 * t)) * 2);
  snowfall(frame, game.time, snowfalls.pole);
  bigText(frame, first, 160, 16, 4, C.orange[3], C.yellow[4], 2);
  if (t > 1) bigText(frame, second, 160, 54, 2, C.sky[3], C.sky[4], 1);
  if (t > 1.8) bigText(frame, third, 160, 74, 3, C.red[3], C.grey[5], 2);
};
