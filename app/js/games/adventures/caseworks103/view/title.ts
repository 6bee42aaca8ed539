/*
 * Paints the title screen and hands it to titleScreen with its name and motto. Room and table are
 * stills kept apart because the bears belong between them: the wall goes down first, then three
 * bears, then the table over their lower halves, then the loose card and the two sprites. What
 * moves is computed from time alone, so no state is carried from frame to frame.
 */
import { bearMask, card, MOB } from '../../kit/cast/family.ts';
import { still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, fill, light, shade } from '../../kit/paint/tools.ts';
import { titleScreen } from '../../kit/stage/title.ts';
import { starWall } from './casino.ts';

const room = still((buf) => {
  const pen = new Pen(buf);
  const wall = pen.rect(0, 0, 320, 200);
  fill(buf, wall, C.green[0]);
  starWall(buf, wall, C.gold);
  light(buf, pen.poly([128, 60, 152, 60, 236, 170, 44, 170]), 1);
  // The shade grows from the middle outwards: -0.8 at (140, 130), about 1.1 in the corner (0, 0).
  shade(buf, wall, 0, (x, y) => (((x - 140) / 210) ** 2 + ((y - 130) / 150) ** 2 - 0.5) * 1.6);
  pen.part(pen.path('M112 74 Q118 62 140 62 Q162 62 168 74 Z'), C.green, { b: 2 });
});

const suits = ['h', 'c', 'd', 's'];
const table = still((buf) => {
  const pen = new Pen(buf);
  pen.part(pen.ell(138, 196, 150, 38), C.wood, { b: 2 });
  pen.part(pen.ell(138, 194, 138, 31), C.green, { b: 2, sh: 0, hi: 0 });
  for (const [at, suit] of suits.entries()) card(pen, 92 + at * 19, 172, '', suit);
});

/** A game among friends: everybody has a fifth ace, but only one has a hat. */
export const title = titleScreen({
  name: 'FUMBLECRATE',
  motto: 'Семья обнимает крепко',
  paint(frame, time, art) {
    blit(frame, room(), 0, 0);
    const looks = [MOB.lovey!, MOB.cuddly!, MOB.guard!];
    for (const [at, look] of looks.entries()) {
      // Each bear sinks one pixel for half a second in every two; adding its index staggers them.
      const bear = new Pen(frame, 74 + at * 62, 128 + (Math.floor(time * 2 + at) % 4 === 0 ? 1 : 0), 1.5);
      bear.part(bear.path('M-17 34 Q-16 6 0 6 Q16 6 17 34 Z'), look.suit, { b: 2 });
      bear.part(bear.poly([-3, 8, 3, 8, 0, 20]), look.ribbon, { b: 2, sh: 0 });
      bearMask(bear, 0, 0, look, { blink: (time + at * 0.9) % 3.3 < 0.15 });
    }
    blit(frame, table(), 0, 0);
    // Four cards lie 19 apart from 92, so 168 is the fifth place.
    card(new Pen(frame), 168, 172 - Math.max(0, Math.sin(time * 2)) * 5, '', 's');
    art.spr(frame, 'drovik', { dir: 'e', blink: time % 4 < 0.15 }, 1.3, 22, 204);
    art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.1, 206, 200 - Math.max(0, Math.sin(time * 3)) * 3);
  },
});
