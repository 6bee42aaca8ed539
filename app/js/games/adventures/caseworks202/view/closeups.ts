import { flat } from '../../kit/cast/figure.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { palmTree } from './places.ts';

const plain = { sh: 0, hi: 0 } as const;

/** Into the triangle, or out of it; inside there is little difference. */
const warp22: CloseupPainter = (frame, game, { t0 }) => {
  const t = game.time - t0;
  const pen = new Pen(frame);
  rectFill(frame, 0, 0, 320, 200, C.night[0]);
  // The largest first, or it would cover all others.
  const sizes = Array.from({ length: 8 }, (_, ring) => (10 + ring * 20 + 40 * t) % 150).sort(
    (one, other) => other - one,
  );
  for (const p of sizes)
    pen.part(pen.poly([160, 100 - 1.2 * p, 160 - p, 100 + 0.8 * p, 160 + p, 100 + 0.8 * p]), C.sky, {
      ...plain,
      b: 1 + (Math.floor((p - 40 * t) / 20 + 100) % 2) * 2,
    });
  for (let i = 0; i < 30; i++) {
    const [angle, far] = [5 * t + 2.1 * i, (80 * t + 15 * i) % 160];
    frame.set(Math.round(160 + Math.cos(angle) * far), Math.round(100 + Math.sin(angle) * far), C.neonA[3]!);
  }
  game.art.spr(frame, 'drovik', { dir: 's' }, 1, 140, 120);
  game.art.spr(frame, 'plimb', { dir: 's' }, 1, 180, 118);
};

const volcano22: CloseupPainter = (frame, game, { t0 }) => {
  const t = game.time - t0;
  const pen = new Pen(frame);
  pen.part(pen.rect(0, 0, 320, 200), C.orange, flat(3));
  pen.part(pen.rect(0, 100, 320, 100), C.stone, { b: 2, ol: 0 });
  pen.part(pen.poly([60, 140, 260, 140, 290, 180, 30, 180]), C.red, { b: 2 });
  pen.part(pen.poly([80, 145, 240, 145, 270, 175, 50, 175]), C.yellow, { b: 3 });
  for (let i = 0; i < 6; i++)
    pen.part(pen.ell(160 + 20 * Math.sin(3 * t + i), 80 - ((30 * t + 20 * i) % 80), 16 + 4 * i, 12 + 3 * i), C.grey, {
      b: 3,
    });
  game.art.spr(frame, 'spatula22', { t, anim: Math.floor(4 * t) }, 1.6, 160, 130);
};

const epilogue22: CloseupPainter = (frame, game) => {
  const pen = new Pen(frame);
  rectFill(frame, 0, 0, 320, 60, C.rose[3]!);
  rectFill(frame, 0, 60, 320, 60, C.orange[3]!);
  pen.part(pen.ell(240, 50, 18, 18), C.yellow, { b: 4 });
  pen.part(pen.rect(0, 120, 320, 30), C.teal, { b: 2, ol: 0 });
  pen.part(pen.rect(0, 150, 320, 50), C.sand, { b: 3, ol: 0 });
  palmTree(pen, 40, 180);
  const talks = (who: string) => game.speech.some((line) => line.who === who) && Math.floor(game.time * 8) % 2 === 0;
  game.art.spr(frame, 'moai_billy', { v: 'serious', talk: talks('billy') }, 1.1, 100, 175);
  game.art.spr(frame, 'moai_bernie', { v: 'happy', talk: talks('bernie') }, 1.1, 180, 175);
  game.art.spr(frame, 'moai_mort', { talk: talks('mort') }, 1.1, 260, 175);
  bigText(frame, 'ОСТРОВ ПАСХИ СПАСЕН', 160, 20, 2, C.grey[5], C.night[0]!, 1);
};

export const closeups: Readonly<Record<string, CloseupPainter>> = { warp22, volcano22, epilogue22 };
