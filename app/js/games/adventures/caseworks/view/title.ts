import { flinderHead } from '../../kit/cast/flinder.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, shade, vgrad } from '../../kit/paint/tools.ts';
import { titleScreen } from '../../kit/stage/title.ts';

/** A television as large as the night, and two who look at everything else. */
export const title = titleScreen({
  name: 'SHOCKWIRE',
  motto: 'Не смотрите эту кассету',
  paint(frame, time, art) {
    const pen = new Pen(frame);
    for (let y = 0; y < 200; y++) {
      for (let x = 0; x < 320; x++) {
        const [dx, dy] = [x - 160, (y - 110) * 1.3];
        const far = Math.hypot(dx, dy);
        const turn = Math.floor((Math.atan2(dy, dx) * 6) / Math.PI + 0.07 * far - 0.8 * time);
        frame.px[y * 320 + x] = turn & 1 ? C.night[far < 60 ? 2 : 1] : C.purple[far < 90 ? 1 : 0];
      }
    }
    vgrad(frame, pen.rect(0, 172, 320, 28), C.brick, 172, 200, 0.1, 0.5);
    pen.rect(0, 172, 320, 28).each((x, y) => hash(x >> 2, y >> 1, 3) < 0.1 && frame.set(x, y, C.brick[0]));
    pen.part(pen.rect(112, 82, 100, 84), C.wood, { b: 1, sh: 2, hi: 1 });
    const screen = pen.part(pen.rect(121, 90, 66, 60), C.sky, { b: 2, sh: 0, hi: 0 });
    const isTalking = Math.sin(time * 9) > 0.2 && Math.sin(time * 1.7) > -0.3;
    flinderHead(new Pen(frame, 154, 124, 2.3), 0, 0, { talk: isTalking });
    shade(frame, screen, 0, (_, y) => ((y + Math.floor(time * 12)) % 4 ? 0 : 1));
    for (const y of [98, 112]) pen.part(pen.ell(200, y, 5, 5), C.grey, { b: 3 });
    for (const x of [124, 192]) pen.part(pen.rect(x, 166, 8, 10), C.wood, { b: 0 });
    const blink = time % 4 < 0.15;
    art.spr(frame, 'drovik', { dir: 'e', blink }, 1.5, 46, 190);
    art.spr(
      frame,
      'plimb',
      { dir: 's', blink: (time + 1.3) % 3 < 0.15, act: 'grin' },
      1.5,
      92,
      194 - Math.max(0, Math.sin(time * 3)) * 3,
    );
  },
});
