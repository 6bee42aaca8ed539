/*
 * Paints the title screen and hands it, with name and motto, to titleScreen. Curtain and floor
 * depend on no clock, so they are drawn apart and blitted first; beams, cast and audience follow
 * from `time`, later ones covering earlier ones.
 */
import { still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, light, shade, vgrad } from '../../kit/paint/tools.ts';
import { titleScreen } from '../../kit/stage/title.ts';
import { audience } from './parts.ts';

const stage = still((buf) => {
  const pen = new Pen(buf);
  pen.rect(0, 0, 320, 160).each((x, y) => {
    // One fold is about 38 pixels wide, and the inner sine bends it down the cloth. In the top row
    // x = 9 gives 0.997 and the lightest red, x = 28 gives -0.999 and the darkest.
    const fold = Math.sin(x / 6 + Math.sin(y / 50) * 0.8);
    buf.set(x, y, C.red[fold > 0.7 ? 2 : fold > -0.4 ? 1 : 0]);
  });
  vgrad(buf, pen.rect(0, 160, 320, 40), C.oak, 160, 200, 0.1, 0.6);
  shade(buf, pen.rect(0, 178, 320, 22), 1);
});

/** A cow in the limelight, and a public that has not blinked for three days. */
export const title = titleScreen({
  name: 'LAUGHBOX',
  motto: 'Смейтесь, когда загорится',
  paint(frame, time, art) {
    const pen = new Pen(frame);
    blit(frame, stage(), 0, 0);
    for (const [x, swing] of [
      [30, 1],
      [290, -1],
    ] as const) {
      // Adding x sets the two lamps out of step. The beam's centre stays within 106 to 154.
      const aim = 130 + Math.sin(time * 0.7 + x) * 24;
      light(frame, pen.poly([x - 4, 0, x + 4, 0, aim + 30, 160, aim - 30, 160]), 1);
      pen.part(pen.ell(x + swing, 2, 9, 5), C.grey, { b: 1 });
    }
    pen.part(pen.ell(134, 172, 74, 9), C.yellow, { b: 3, sh: 0, hi: 0, ol: 0 });
    art.spr(frame, 'mulva', { dir: 'e', anim: Math.floor(time * 2) % 4, blink: time % 3 < 0.15 }, 1.35, 118, 174);
    art.spr(frame, 'drovik', { dir: 'w', blink: time % 4 < 0.15 }, 1.2, 205, 176);
    art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.2, 34, 176 - Math.max(0, Math.sin(time * 3)) * 3);
    audience(frame, time, 188);
  },
});
