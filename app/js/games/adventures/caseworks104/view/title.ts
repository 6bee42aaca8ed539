/*
 * Builds the title screen with its name, its motto and an animated line-up of characters round a
 * rostrum. `hall` contains the scenery that does not depend on time, and `paint` copies it onto
 * the frame before anything else. Figures and rostrum then go on from back to front, with talking,
 * blinking and hopping worked out from `time` alone.
 */
import { presHead } from '../../kit/cast/heads.ts';
import { suit } from '../../kit/cast/state.ts';
import { still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, grad, hash, light } from '../../kit/paint/tools.ts';
import { titleScreen } from '../../kit/stage/title.ts';
import { bunting } from './props.ts';

const hall = still((buf) => {
  const pen = new Pen(buf);
  // Eighteen beams of 0.175 radians make up almost exactly a half circle, from far left over the
  // top to far right. Their length of 400 carries them past the edges of the picture.
  for (let ray = -9; ray < 9; ray++) {
    const [from, to] = [ray * 0.175, (ray + 1) * 0.175];
    const beam = pen.poly([
      150,
      150,
      150 + Math.sin(from) * 400,
      150 - Math.cos(from) * 400,
      150 + Math.sin(to) * 400,
      150 - Math.cos(to) * 400,
    ]);
    // Shifting x and y right by one gives each block of 2 by 2 pixels the same noise, so the grain
    // is coarse.
    grad(
      buf,
      beam,
      ray % 2 ? C.navy : C.blue,
      (x, y) => 0.2 + (ray % 2) * 0.06 + (hash(x >> 1, y >> 1, 3) - 0.5) * 0.06,
    );
  }
  pen.part(pen.rect(0, 150, 320, 50), C.oak, { b: 1, sh: 0 });
  for (let x = 0; x < 320; x += 26) pen.line(x, 151, x - 14, 199, C.oak[0]);
  light(buf, pen.poly([130, 60, 170, 60, 230, 198, 70, 198]), 1);
  bunting(pen, 0, 320, 0, 7);
});

/** Two candidates, one rostrum, and somebody who has to reach it. */
export const title = titleScreen({
  name: 'OATHBREAK',
  motto: 'На выборы пришла статуя. Она за.',
  paint(frame, time, art) {
    blit(frame, hall(), 0, 0);
    art.spr(
      frame,
      'gavelton',
      { dir: 's', act: 'lapel', talk: Math.floor(time * 3) % 4 === 1, blink: time % 5 < 0.15 },
      0.85,
      70,
      196,
    );
    const pen = new Pen(frame);
    pen.part(pen.poly([132, 150, 188, 150, 182, 200, 138, 200]), C.oak, { b: 2 });
    pen.part(pen.rect(126, 144, 68, 8), C.oak, { b: 3 });
    pen.part(pen.ell(160, 174, 12, 12), C.gold, { b: 3 });
    // The negative half of the sine is cut off, so he hops up to 4 pixels and then rests for as
    // long as the hop took. He comes after the rostrum so that it does not cover him.
    art.spr(frame, 'plimb', { dir: 's', act: 'grin', v: 'pres' }, 1.15, 160, 146 - Math.max(0, Math.sin(time * 3)) * 4);
    for (const x of [146, 174]) {
      pen.line(x, 144, x + (x < 160 ? 4 : -4), 130, C.grey[2]);
      pen.part(pen.ell(x + (x < 160 ? 5 : -5), 128, 2.6, 3.4), C.grey, { b: 1 });
    }
    art.spr(frame, 'drovik', { dir: 'w', blink: time % 4 < 0.15 }, 1.2, 214, 202);
    const puppet = new Pen(frame, 20, 196, 0.7);
    suit(puppet, -20, 10, 13, C.navy, 2);
    presHead(puppet.moved(0, -34), 0, 0, { t: time, blink: time % 3 < 0.1 });
  },
});
