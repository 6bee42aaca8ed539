import { bigText, starfield } from '../paint/lettering.ts';
import { C } from '../paint/palette.ts';
import { pool } from '../places/scenery.ts';
import type { CloseupPainter } from '../records.ts';
import { tv } from './television.ts';

/** The two before the night; line by line it tells which case this is. */
const titlecard: CloseupPainter = (frame, game, { t0, lines }) => {
  const t = game.time - t0;
  const [, second = '', third = ''] = lines as readonly string[];
  starfield(frame, 7, C.night[0], C.night[1], C.purple[1], C.plum[2]);
  pool(frame, 160, 185, 120, 26, 1.5);
  game.art.spr(frame, 'drovik', { dir: 's', blink: t % 3.4 < 0.15 }, 1.4, 190, 198);
  game.art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.4, 126, 198 - Math.max(0, Math.sin(3 * t)) * 2);
  bigText(frame, 'CASEWORKS', 160, 18, 4, C.orange[3], C.yellow[4], 2);
  if (t > 1) bigText(frame, second, 160, 58, 2, C.sky[3], C.sky[4], 1);
  if (t > 1.8) bigText(frame, third, 160, 78, 3, C.red[3], C.orange[4], 2);
};

/** Pictures that fill the screen in several cases, by kind. */
export const closeups: Readonly<Record<string, CloseupPainter>> = { titlecard, tv };
