/*
 * Composes the title picture from back to front on every call: backdrop, garland, lit door, four
 * figures, and snow over them all. The time passed in drives everything that moves, so no state is
 * kept between frames. Different periods, 5 and 4, keep the two blinks mostly apart.
 */
import { Buf, still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit } from '../../kit/paint/tools.ts';
import { pool } from '../../kit/places/scenery.ts';
import { titleScreen } from '../../kit/stage/title.ts';
import { garland, paintPole, snowfall, snowfalls } from './places.ts';

/**
 * The pole scene is 560 wide; shifting it by -240 leaves its right-hand 320 columns in view. The
 * topiary and the sign are left out of it.
 */
const place = still((buf) => {
  const whole = new Buf(560, 200);
  paintPole(whole, { topiary: false, hasSign: false });
  blit(buf, whole, -240, 0);
  pool(buf, 128, 104, 70, 50, 1);
});

/** Somebody aims out of a lit door, and two have come with a doll. */
export const title = titleScreen({
  name: 'FROSTLEDGER',
  motto: 'Никто не спросил, как его колено',
  paint(frame, time, art) {
    blit(frame, place(), 0, 0);
    garland(frame, 0, 319, 4, 12, Math.floor(time * 2) % 4);
    const pen = new Pen(frame);
    pen.part(pen.rect(110, 84, 34, 52), C.yellow, { b: 4 });
    art.spr(frame, 'santa', { dir: 'e', act: 'gun', blink: time % 5 < 0.15 }, 0.86, 126, 138);
    art.spr(frame, 'drovik', { dir: 'w', blink: time % 4 < 0.15 }, 1.35, 196, 200);
    art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.2, 146, 198 - Math.max(0, Math.sin(time * 3)) * 3);
    art.spr(frame, 'betty', { dir: 's', act: time % 2 < 0.3 ? 'punch' : '' }, 1, 62, 196);
    snowfall(frame, time, snowfalls.pole);
  },
});
