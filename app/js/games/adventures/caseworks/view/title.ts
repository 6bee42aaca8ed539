import { flinderHead } from '../../kit/cast/flinder.ts';
import { still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash, shade, vgrad } from '../../kit/paint/tools.ts';
import { titleScreen } from '../../kit/stage/title.ts';

const [W, H] = [320, 200];

/** How far each place of the night lies along the arms of its spiral, and the two colours that pass there. */
let night: { along: Float32Array; odd: Uint8Array; even: Uint8Array } | undefined;
function paintNight() {
  const made = { along: new Float32Array(W * H), odd: new Uint8Array(W * H), even: new Uint8Array(W * H) };
  for (let at = 0; at < W * H; at++) {
    const [dx, dy] = [(at % W) - 160, (Math.floor(at / W) - 110) * 1.3];
    const far = Math.hypot(dx, dy);
    made.along[at] = (Math.atan2(dy, dx) * 6) / Math.PI + 0.07 * far;
    made.odd[at] = C.night[far < 60 ? 2 : 1]!;
    made.even[at] = C.purple[far < 90 ? 1 : 0]!;
  }
  return made;
}

/** The floor and the set with its presenter, who has something to say or has just said it. */
const [talking, silent] = [true, false].map((talk) =>
  still((buf) => {
    const pen = new Pen(buf);
    vgrad(buf, pen.rect(0, 172, 320, 28), C.brick, 172, 200, 0.1, 0.5);
    pen.rect(0, 172, 320, 28).each((x, y) => hash(x >> 2, y >> 1, 3) < 0.1 && buf.set(x, y, C.brick[0]));
    pen.part(pen.rect(112, 82, 100, 84), C.wood, { b: 1, sh: 2, hi: 1 });
    pen.part(pen.rect(121, 90, 66, 60), C.sky, { b: 2, sh: 0, hi: 0 });
    flinderHead(new Pen(buf, 154, 124, 2.3), 0, 0, { talk });
    for (const y of [98, 112]) pen.part(pen.ell(200, y, 5, 5), C.grey, { b: 3 });
    for (const x of [124, 192]) pen.part(pen.rect(x, 166, 8, 10), C.wood, { b: 0 });
  }),
) as [ReturnType<typeof still>, ReturnType<typeof still>];

/** A television as large as the night, and two who look at everything else. */
export const title = titleScreen({
  name: 'SHOCKWIRE',
  motto: 'Не смотрите эту кассету',
  paint(frame, time, art) {
    night ??= paintNight();
    const { along, odd, even } = night;
    for (let at = 0; at < along.length; at++)
      frame.px[at] = (Math.floor(along[at]! - 0.8 * time) & 1 ? odd : even)[at]!;
    const isTalking = Math.sin(time * 9) > 0.2 && Math.sin(time * 1.7) > -0.3;
    blit(frame, (isTalking ? talking : silent)(), 0, 0);
    const screen = new Pen(frame).rect(121, 90, 66, 60);
    shade(frame, screen, 0, (_, y) => ((y + Math.floor(time * 12)) % 4 ? 0 : 1));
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
