/*
 * Paints three full-screen pictures, each afresh from the clock on every call, with no state kept
 * between frames. Each painter lays the backdrop first and the figures over it, so the order of
 * the calls decides what hides what. Two of them count time from t0, while the last runs on the
 * game's own clock and also reads the current speech.
 */
import { flat } from '../../kit/cast/figure.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { dith, hash, rectFill } from '../../kit/paint/tools.ts';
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
  // Until a triangle wraps at 150, p - 40 * t stays constant, so its shade travels outward with
  // it. Ring 0 has p = 10 at the start and 50 a second later; both give floor(0.5 + 100) = 100,
  // even, hence b = 1. Ring 1 gives 101, hence b = 3.
  for (const p of sizes)
    pen.part(pen.poly([160, 100 - 1.2 * p, 160 - p, 100 + 0.8 * p, 160 + p, 100 + 0.8 * p]), C.sky, {
      ...plain,
      b: 1 + (Math.floor((p - 40 * t) / 20 + 100) % 2) * 2,
    });
  for (let i = 0; i < 30; i++) {
    // Angle and distance grow together, so each speck spirals outward and starts again from the
    // middle after two seconds.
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
  // The rim of the crater, and the glow that it has kept up for a hundred years.
  for (let x = -14; x < 330; x += 26)
    pen.part(pen.poly([x, 102, x + 12, 74 + hash(x, 1, 4) * 20, x + 34, 102]), C.maroon, { b: 2, ol: 0 });
  pen.part(pen.rect(0, 100, 320, 100), C.stone, { b: 2, ol: 0 });
  for (let y = 100; y < 200; y++)
    for (let x = 0; x < 320; x++) {
      // Distance from the middle of an ellipse, 1 at its edge. The dither level falls from 0.75 at
      // the centre to 0 there, so the glow thins out. Points it leaves out may still get a speck,
      // chosen by position without time, in blocks of two by two.
      const far = Math.hypot((x - 160) / 170, (y - 158) / 52);
      if (far < 1 && dith(x, y, 0.75 - far * 0.75)) frame.set(x, y, C.orange[2]);
      else if (hash(x >> 1, y >> 1, 6) < 0.05) frame.set(x, y, C.stone[1]);
    }
  pen.part(pen.poly([60, 140, 260, 140, 290, 180, 30, 180]), C.red, { b: 2 });
  pen.part(pen.poly([80, 145, 240, 145, 270, 175, 50, 175]), C.yellow, { b: 3 });
  for (let bubble = 0; bubble < 7; bubble++) {
    // Each bubble runs from 0 to 1 in about 2.2 seconds, swelling from radius 1 to 7; the 0.37
    // keeps neighbours out of step.
    const k = (t * 0.45 + bubble * 0.37) % 1;
    const [x, y] = [72 + bubble * 30, 151 + (bubble % 3) * 8];
    pen.part(pen.ell(x, y - k * 2, 1 + k * 6, 0.6 + k * 3), C.orange, { b: 3, hi: 1 });
  }
  for (let i = 0; i < 6; i++)
    pen.part(pen.ell(160 + 20 * Math.sin(3 * t + i), 80 - ((30 * t + 20 * i) % 80), 16 + 4 * i, 12 + 3 * i), C.grey, {
      b: 3,
    });
  game.art.spr(frame, 'spatula22', { t, anim: Math.floor(4 * t) }, 1.6, 160, 130);
  // Those who have brought her stand aside.
  game.art.spr(frame, 'drovik', { dir: 'n' }, 1.5, 288, 212);
  game.art.spr(frame, 'plimb', { dir: 'n' }, 1.5, 250, 208);
};

const epilogue22: CloseupPainter = (frame, game) => {
  const pen = new Pen(frame);
  rectFill(frame, 0, 0, 320, 60, C.rose[3]!);
  rectFill(frame, 0, 60, 320, 60, C.orange[3]!);
  pen.part(pen.ell(240, 50, 18, 18), C.yellow, { b: 4 });
  pen.part(pen.rect(0, 120, 320, 30), C.teal, { b: 2, ol: 0 });
  // Glints fall on each third row, and turn yellow in a path under the sun at x = 240, which
  // widens from 9 either side at y = 122 to 21 at y = 146.
  for (let y = 122; y < 149; y += 3)
    for (let x = 0; x < 320; x++)
      if (Math.sin(x / 7 + y * 1.7 + game.time) > 0.8)
        frame.set(x, y, Math.abs(x - 240) < 8 + (y - 120) / 2 ? C.yellow[4] : C.teal[4]);
  pen.part(pen.rect(0, 150, 320, 50), C.sand, { b: 3, ol: 0 });
  for (let x = 0; x < 320; x++) frame.set(x, 150 + Math.round(Math.sin(x / 13 + game.time) * 1.5), C.grey[5]);
  palmTree(pen, 40, 180);
  // The mouth opens in alternate eighths of a second, and just while that speaker has a line on
  // show. Speech says 'billy' where the costume is 'moai_billy'.
  const talks = (who: string) => game.speech.some((line) => line.who === who) && Math.floor(game.time * 8) % 2 === 0;
  game.art.spr(frame, 'moai_billy', { v: 'serious', talk: talks('billy') }, 1.1, 100, 175);
  game.art.spr(frame, 'moai_bernie', { v: 'happy', talk: talks('bernie') }, 1.1, 180, 175);
  game.art.spr(frame, 'moai_mort', { talk: talks('mort') }, 1.1, 260, 175);
  bigText(frame, 'ОСТРОВ ПАСХИ СПАСЕН', 160, 20, 2, C.grey[5], C.night[0]!, 1);
};

export const closeups: Readonly<Record<string, CloseupPainter>> = { warp22, volcano22, epilogue22 };
