import { flinderHead } from '../../kit/cast/flinder.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, light, line, rectFill, shade, vgrad } from '../../kit/paint/tools.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';

const screen = { x: 99, y: 25, w: 98, h: 56 };

function curtain(buf: Buf, pen: Pen): void {
  pen.rect(0, 0, 320, 142).each((x, y) => {
    const fold = Math.sin(x / 4.1 + Math.sin(y / 40) * 0.6) * 0.5 + 0.5;
    buf.set(x, y, C.plum[Math.min(3, Math.floor(fold * 2.6 + hash(x, y, 2) * 0.7))]!);
  });
  pen.part(pen.rect(0, 0, 320, 14), C.grey, { b: 0, sh: 0, hi: 0, ol: C.black });
  for (let x = 26; x < 320; x += 52) {
    pen.part(pen.poly([x - 8, 14, x + 8, 14, x + 5, 22, x - 5, 22]), C.grey, { b: 1 });
    pen.part(pen.ell(x, 22, 5, 2), C.yellow, { b: 4, sh: 0, hi: 0, ol: 0 });
    light(buf, pen.poly([x - 5, 23, x + 5, 23, x + 26, 142, x - 26, 142]), 0, (_, y) => 0.9 - y / 160);
  }
}

function machines(buf: Buf, pen: Pen): void {
  pen.part(pen.rect(94, 20, 108, 66), C.grey, { b: 1, sh: 1, hi: 1 });
  pen.part(pen.rect(screen.x, screen.y, screen.w, screen.h), C.night, { b: 0, sh: 0, hi: 0 });
  pen.part(pen.rect(120, 94, 58, 46), C.navy, { b: 2, sh: 2 });
  pen.part(pen.rect(128, 96, 42, 16), C.grey, { b: 1, hi: 1 });
  pen.part(pen.rect(132, 101, 20, 5), C.night, { b: 0, sh: 0, hi: 0 });
  for (let knob = 0; knob < 5; knob++)
    pen.part(pen.ell(128 + knob * 10, 124, 3, 3), C.cycle, { b: knob, sh: 0, hi: 0 });
  // The door and its lamp.
  pen.part(pen.rect(0, 70, 22, 84), C.wood, { b: 2, sh: 2 });
  pen.part(pen.rect(2, 58, 26, 10), C.red, { b: 3, sh: 0 });
  font.draw(buf, 'ЭФИР', 3, 60, C.white, 0);
  // The camera on its crane.
  line(buf, 52, 98, 52, 146, C.grey[2]);
  line(buf, 53, 98, 53, 146, C.grey[4]);
  pen.part(pen.poly([40, 150, 66, 150, 56, 142, 50, 142]), C.grey, { b: 1 });
  pen.part(pen.rect(36, 74, 32, 24), C.grey, { b: 2, sh: 2, hi: 1 });
  pen.part(pen.ell(41, 70, 6, 6), C.grey, { b: 1 });
  pen.part(pen.ell(57, 70, 6, 6), C.grey, { b: 1 });
  pen.part(pen.ell(70, 86, 6, 8), C.grey, { b: 5, sh: 1 });
  // What laughs in place of the public.
  pen.part(pen.rect(208, 42, 42, 30), C.gold, { b: 2, sh: 2, hi: 1 });
  pen.part(pen.ell(229, 56, 11, 8), C.red, { b: 0, sh: 0, hi: 0 });
  pen.part(pen.rect(220, 50, 18, 4), C.grey, { b: 5, sh: 0, hi: 0, ol: 0 });
  pen.part(pen.cap(252, 62, 258, 48, 1.4, 1.4), C.grey, { b: 4 });
  pen.part(pen.ell(258, 46, 3, 3), C.red, { b: 3 });
}

function armchair(pen: Pen): void {
  pen.part(pen.path('M268 132 L266 104 Q288 92 310 104 L308 132 Z'), C.rose, { b: 2, sh: 2, hi: 1 });
  pen.part(pen.rect(272, 130, 32, 14), C.rose, { b: 3, sh: 1 });
  pen.part(pen.cap(267, 126, 267, 148, 6, 6), C.rose, { b: 2 });
  pen.part(pen.cap(309, 126, 309, 148, 6, 6), C.rose, { b: 2 });
  for (const x of [282, 294]) pen.part(pen.ell(x, 112, 2.4, 2), C.night, { b: 0, sh: 0, hi: 0 });
  pen.curve('M282 121 Q288 124 294 121', C.rose[0]);
}

export function paintStudio(buf: Buf): void {
  const pen = new Pen(buf);
  curtain(buf, pen);
  vgrad(buf, pen.rect(0, 140, 320, 60), [C.night[1], C.navy[1], C.navy[2], C.suit[2], C.suit[3]], 140, 200, 0.1, 0.8);
  for (let ring = 0; ring < 9; ring++) {
    const mask = pen
      .ell(150, 172, 20 + ring * 17, 5 + ring * 4.2)
      .minus(pen.ell(150, 172, 14 + ring * 17, 3.4 + ring * 4.2));
    mask.each((x, y) => y > 142 && buf.set(x, y, C.purple[ring % 2 ? 1 : 2]));
  }
  machines(buf, pen);
  armchair(pen);
  // A million of the same tape.
  for (let tape = 0; tape < 26; tape++) {
    const row = Math.floor(Math.sqrt(tape));
    const x = 82 - row * 3 + (tape - row * row) * 3.2;
    pen.part(pen.rect(x, 126 + row * 4.5, 8, 4), tape % 3 ? C.grey : C.red, { b: 1, sh: 0, hi: 1 });
  }
  shade(buf, pen.rect(0, 0, 320, 200), 0, (x, y) => (((x - 160) / 190) ** 2 + ((y - 110) / 150) ** 2 - 0.45) * 1.8);
}

function spiral(frame: Buf, time: number): void {
  const { x: left, y: top, w, h } = screen;
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      const [dx, dy] = [x - w / 2, (y - h / 2) * 1.3];
      const turn = Math.floor((Math.atan2(dy, dx) * 8) / Math.PI + 0.17 * Math.hypot(dx, dy) - 4 * time);
      frame.set(left + x, top + y, C.cycle[((turn % 8) + 8) % 8]!);
    }
  }
}

/** What moves at the back: the screen, the camera's eye, the lamps. */
export function drawStudio(frame: Buf, { f, time, speech }: Game): void {
  const pen = new Pen(frame);
  if (f.playing) {
    rectFill(frame, screen.x, screen.y, screen.w, screen.h, C.sky[2]);
    const isTalking = speech.some(({ who }) => who === 'tvb') && Math.floor(time * 8) % 2 === 1;
    flinderHead(new Pen(frame, 148, 56, 2.1), 0, 0, { talk: isTalking });
    for (let y = screen.y; y < screen.y + screen.h; y += 3) rectFill(frame, screen.x, y, screen.w, 1, C.sky[1]);
  } else if (f.remoteGone) {
    for (let y = 0; y < screen.h; y++)
      for (let x = 0; x < screen.w; x++)
        frame.set(screen.x + x, screen.y + y, C.grey[hash(x, y, Math.floor(time * 20)) > 0.5 ? 4 : 1]!);
  } else spiral(frame, time);
  if (f.cameraOff) {
    pen.part(pen.poly([32, 66, 80, 66, 74, 100, 38, 100]), C.oak, { b: 3 });
    for (let x = 36; x < 78; x += 5) line(frame, x, 68, x + (x > 56 ? -3 : 3), 98, C.oak[1]);
  } else pen.part(pen.ell(71, 86, 3, 4), C.cycle, { b: Math.floor(time * 6) % 8, sh: 0, hi: 0, ol: 0 });
}

/** The cage round the partner, with the door that somebody has painted on it. */
export function studioSprites({ f }: Game): Drawable[] {
  const cage: Drawable = {
    y: 141,
    draw(frame, camX) {
      const pen = new Pen(frame, -camX, 0);
      pen.part(pen.ell(224, 136, 22, 5), C.gold, { b: 2 });
      if (f.cageOpen) {
        pen.part(pen.rect(212, 96, 22, 38), C.sky, { b: 4, sh: 0, hi: 0, ol: C.blue[1] });
        pen.part(pen.poly([212, 96, 200, 102, 200, 140, 212, 134]), C.blue, { b: 3, sh: 0, hi: 0 });
      }
      for (let bar = -3; bar <= 3; bar++) {
        if (f.cageOpen && Math.abs(bar) < 2) continue;
        line(frame, 224 + bar * 6 - camX, 92 + Math.abs(bar) * 2, 224 + bar * 6 - camX, 136, C.gold[3]);
      }
      pen.curve('M204 98 Q206 80 224 79 Q242 80 244 98', C.gold[4]);
      pen.part(pen.ell(224, 77, 2.6, 2.6), C.gold, { b: 4 });
    },
  };
  return f.plimbAway || f.cageOpen ? [cage] : [];
}
