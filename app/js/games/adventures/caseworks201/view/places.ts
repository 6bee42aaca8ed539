// The North Pole and what is there; a garage and a studio that have not seen it.
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { dith, grad, hash, vgrad } from '../../kit/paint/tools.ts';
import {
  boards,
  pool,
  snowCap,
  textCentred,
  thing,
  tiles,
  vignette,
  wainscot,
  wallpaper,
  whole,
  windowPane,
} from '../../kit/places/scenery.ts';
import * as props from './props.ts';

/** A wire between two points, with lamps in four colours. */
export function garland(buf: Buf, x0: number, x1: number, y: number, sag: number, seed: number): void {
  const colours = [C.neonA[2], C.lamp, C.neonB[2], C.sky[4]];
  let k = 0;
  for (let x = x0; x <= x1; x++) {
    const wire = Math.round(y + Math.sin(((x - x0) / Math.max(1, x1 - x0)) * Math.PI) * sag);
    buf.set(x, wire, C.green[1]);
    if ((x - x0) % 7 !== 3) continue;
    for (const down of [1, 2]) buf.set(x, wire + down, colours[(k + seed) % 4]!);
    k++;
  }
}
export function nightSky(buf: Buf, w: number, h: number): void {
  vgrad(buf, whole(buf), C.night, 0, h, 0.15, 0.95);
  for (let i = 0; i < w / 3; i++)
    buf.set(
      Math.floor(hash(i, 7, 1) * w),
      Math.floor(hash(i, 7, 2) * 0.8 * h),
      hash(i, 7, 3) > 0.7 ? C.grey[5] : C.grey[3],
    );
  for (let b = 0; b < 3; b++)
    for (let x = 0; x < w; x++) {
      const y0 = 14 + 9 * b + 7 * Math.sin(x / 37 + 1.7 * b) + 2 * Math.sin(x / 13 + b);
      for (let k = 0; k < 6; k++)
        if (dith(x, Math.round(y0 + k), 0.75 * (1 - k / 6)))
          buf.set(x, Math.round(y0 + k), b === 1 ? C.mint[3] : C.teal[3]);
    }
}
export function snowGround(buf: Buf, w: number, y0: number): void {
  const P = new Pen(buf);
  grad(
    buf,
    P.rect(0, y0, w, 200 - y0),
    C.sky,
    (x, y) => 0.95 - (y - y0) / 260 + (hash(x >> 2, y >> 1, 11) - 0.5) * 0.06,
  );
  for (let y = y0; y < 200; y++) for (let x = 0; x < w; x++) if (hash(x, y, 31) < 0.012) buf.set(x, y, C.glow[4]);
  for (let x = 0; x < w; x++) buf.set(x, y0, C.grey[5]);
}
interface Flakes {
  n: number;
  speed(i: number): number;
  seed: number;
  sway: readonly [wide: number, fast: number];
  bright: readonly [every: number, colour: number];
}
export const snowfalls = {
  street: { n: 46, speed: (i) => 18 + 7 * (i % 4), seed: 9, sway: [8, 0.8], bright: [3, C.grey[4]] },
  pole: { n: 60, speed: (i) => 14 + 6 * (i % 5), seed: 5, sway: [10, 0.7], bright: [4, C.glow[4]] },
} satisfies Record<string, Flakes>;
export function snowfall(frame: Buf, t: number, { n, speed, seed, sway, bright }: Flakes): void {
  for (let i = 0; i < n; i++) {
    const x = Math.floor((hash(i, seed, 1) * 320 + sway[0] * Math.sin(sway[1] * t + i) + 320) % 320);
    frame.set(
      x,
      Math.floor((hash(i, seed, 2) * 200 + speed(i) * t) % 200),
      i % bright[0] === 0 ? bright[1] : C.grey[5],
    );
  }
}

// ── Outside the workshop ──

export const POLE_W = 560;
export function paintPole(buf: Buf, { topiary }: { topiary: boolean }): void {
  nightSky(buf, POLE_W, 150);
  const P = new Pen(buf);
  for (let x = -20; x < POLE_W; x += 44)
    P.part(P.poly([x, 132, x + 26, 96 + hash(x, 1, 2) * 16, x + 52, 132]), C.sky, { b: 2, ol: 0, sh: 0 });
  snowGround(buf, POLE_W, 130);
  // The workshop: two floors, a door, a window that is too high.
  thing(P, P.rect(300, 44, 220, 92), C.oak, { b: 2 });
  for (let y = 52; y < 134; y += 9) P.line(301, y, 518, y, C.oak[1]);
  P.part(P.poly([288, 46, 532, 46, 500, 14, 320, 14]), C.red, { b: 1 });
  snowCap(buf, 290, 530, 46);
  snowCap(buf, 320, 500, 15);
  thing(P, P.rect(350, 84, 34, 52), C.red, { b: 2 });
  P.part(P.ell(378, 110, 2, 2), C.gold, { b: 3 });
  textCentred(buf, 'МАСТЕРСКАЯ', 367, 70, C.yellow[4], C.oak[0]);
  windowPane(P, 446, 56, 30, 26, { lit: true, frame: C.oak });
  windowPane(P, 404, 96, 24, 24, { lit: true, frame: C.oak });
  garland(buf, 300, 520, 48, 8, 1);
  if (topiary) props.topiary(P, 462, 146, true, 0.72);
  // A sledge, and reindeer who have gone on holiday.
  P.part(P.path('M40 142 L120 142 Q130 140 132 128 L126 128 Q122 136 112 136 L44 136 Z'), C.gold, { b: 3 });
  P.part(P.path('M46 136 L50 112 L104 112 Q118 116 118 136 Z'), C.red, { b: 2 });
  P.part(P.rect(54, 100, 30, 14), C.sand, { b: 2 });
  textCentred(buf, 'СДАЁТСЯ', 84, 120, C.cream[4], 0);
  props.pole(P, 220, 140, 66, 0.9);
  textCentred(buf, 'СЕВЕР', 220, 60, C.grey[5], C.night[0]);
  P.part(P.ell(262, 152, 13, 4), C.yellow, { b: 4, ol: 0 });
}

// ── Inside ──

export const WORKSHOP_W = 540;
export function paintWorkshop(buf: Buf): void {
  const P = new Pen(buf);
  const wall = P.rect(0, 0, WORKSHOP_W, 130);
  wallpaper(buf, wall, C.green, 1, 26, ['..#..', '.###.', '#####', '..#..']);
  wainscot(buf, P, 0, WORKSHOP_W, 92, 130, C.oak, 2);
  boards(buf, 130, C.oak, { base: 2 });
  garland(buf, 0, 180, 10, 12, 0);
  garland(buf, 180, 360, 10, 12, 2);
  garland(buf, 360, 540, 10, 12, 1);
  thing(P, P.rect(14, 58, 38, 74), C.red, { b: 2 });
  P.part(P.ell(46, 98, 2, 2), C.gold, { b: 3 });
  // The beetle that packs.
  P.part(P.ell(126, 100, 40, 30), C.teal, { b: 2 });
  P.line(126, 71, 126, 128, C.teal[0]);
  P.part(P.ell(126, 64, 18, 12), C.grey, { b: 1 });
  for (const way of [-1, 1]) P.part(P.ell(126 + way * 8, 62, 5, 5), C.yellow, { b: 4 });
  P.part(P.rect(108, 96, 36, 22), C.grey, { b: 0 });
  P.part(P.rect(112, 92, 28, 5), C.glow, { b: 3 });
  textCentred(buf, 'ДАРИЛО', 126, 102, C.slime[4], 0);
  // Shelves of toys.
  for (const y of [48, 78]) {
    thing(P, P.rect(186, y, 80, 5), C.oak, { b: 3 });
    for (let x = 192; x < 260; x += 12) {
      const luck = hash(x, y, 5);
      const ramp = [C.red, C.sky, C.gold, C.pink, C.green][Math.floor(luck * 5)]!;
      if (luck < 0.5) P.part(P.ell(x, y - 6, 4, 5), ramp, { b: 3 });
      else P.part(P.rect(x - 4, y - 9, 8, 9), ramp, { b: 2 });
    }
  }
  // The record player.
  thing(P, P.rect(366, 100, 40, 30), C.oak, { b: 1 });
  P.part(P.ell(386, 100, 15, 4), C.grey, { b: 0 });
  P.part(P.path('M398 98 L404 78 Q420 60 426 82 Q420 92 404 90 Z'), C.gold, { b: 3 });
  // The stairs.
  for (let step = 0; step < 7; step++)
    thing(P, P.rect(470 + step * 9, 122 - step * 12, 70 - step * 9, 12), C.oak, { b: 2 + (step % 2) });
  thing(P, P.rect(504, 6, 32, 44), C.red, { b: 1 });
  for (const [x, y] of [
    [510, 14],
    [520, 30],
    [528, 18],
    [514, 40],
  ] as const)
    P.part(P.ell(x, y, 1.6, 1.6), C.grey, flat(0));
  props.tree(P, 306, 136, undefined, 0.8);
  pool(buf, 306, 60, 60, 50, 1);
  vignette(buf, 1.2, WORKSHOP_W / 2);
}

export function paintSanta(buf: Buf): void {
  const P = new Pen(buf);
  wallpaper(buf, P.rect(0, 0, 320, 132), C.red, 1, 30, ['.#.', '###', '.#.']);
  wainscot(buf, P, 0, 320, 96, 132, C.oak, 1);
  boards(buf, 132, C.wood, { base: 2 });
  windowPane(P, 30, 38, 44, 44, { frame: C.oak, glass: C.night });
  thing(P, P.rect(250, 56, 40, 78), C.oak, { b: 2 });
  P.part(P.ell(256, 98, 2, 2), C.gold, { b: 3 });
  for (const [x, y] of [
    [262, 66],
    [274, 84],
    [266, 104],
  ] as const)
    P.part(P.ell(x, y, 2, 2), C.grey, flat(0));
  // A fireplace with nobody's stocking.
  thing(P, P.rect(98, 74, 66, 60), C.brick, { b: 2 });
  P.part(P.rect(108, 90, 46, 44), C.grey, { b: 0 });
  for (const [x, h] of [
    [118, 18],
    [130, 26],
    [142, 16],
  ] as const)
    P.part(P.poly([x - 7, 132, x, 132 - h, x + 7, 132]), C.orange, { b: 3, ol: 0 });
  thing(P, P.rect(92, 68, 78, 7), C.oak, { b: 3 });
  props.sock(P, 122, 92, false, 0.7);
  props.sock(P, 146, 92, true, 0.7);
  // Letters: from all who want something.
  thing(P, P.rect(182, 92, 54, 42), C.oak, { b: 1 });
  for (let i = 0; i < 26; i++)
    P.part(P.rect(184 + hash(i, 1, 3) * 42, 74 + hash(i, 2, 3) * 18, 11, 7), C.cream, { b: 3 + (i % 2) });
  garland(buf, 0, 320, 6, 10, 3);
  pool(buf, 130, 120, 60, 50, 1);
  vignette(buf, 1.3);
}

/** A kitchen of rats, a good while ago; everything was smaller, and larger. */
export function paintPast(buf: Buf): void {
  const P = new Pen(buf);
  wallpaper(buf, P.rect(0, 0, 320, 130), C.sand, 2, 22, ['#.#', '.#.', '#.#']);
  boards(buf, 130, C.sand, { base: 2 });
  thing(P, P.rect(22, 62, 70, 70), C.cream, { b: 2 });
  for (const x of [38, 62]) P.part(P.ell(x, 62, 9, 3), C.grey, { b: 1 });
  thing(P, P.rect(116, 40, 62, 46), C.oak, { b: 1 });
  P.part(P.rect(121, 45, 44, 36), C.tvA, { b: 1 });
  for (const x of [170]) for (const y of [50, 60]) P.part(P.ell(x, y, 2, 2), C.gold, flat(3));
  thing(P, P.rect(112, 86, 70, 6), C.oak, { b: 3 });
  P.part(P.ell(276, 120, 17, 19), C.night, { b: 0 });
  P.part(P.rect(258, 130, 36, 12), C.sand, { b: 2, ol: 0 });
  windowPane(P, 204, 36, 34, 34, { frame: C.cream, glass: C.night });
  props.tree(P, 100, 138, undefined, 0.34);
  vignette(buf, 1.4);
}

export function paintGarage(buf: Buf): void {
  const P = new Pen(buf);
  grad(buf, P.rect(0, 0, 320, 130), C.stone, (x, y) => 0.3 + y / 500 + (hash(x >> 3, y >> 3, 2) - 0.5) * 0.08);
  tiles(buf, 130, C.grey[1], C.grey[2], { size: 40 });
  thing(P, P.rect(10, 48, 46, 84), C.blue, { b: 1 });
  P.part(P.ell(48, 92, 2, 2), C.gold, { b: 3 });
  textCentred(buf, 'ШТРАФСТОЯНКА', 160, 12, C.yellow[4], C.grey[0]);
  // Tyres, tools, and a car that has been here longer than the garage.
  for (const [x, y] of [
    [84, 124],
    [84, 112],
    [84, 100],
  ] as const)
    P.part(P.ell(x, y, 16, 7), C.grey, { b: 0 });
  P.part(P.rect(116, 36, 74, 40), C.oak, { b: 1 });
  for (let x = 122; x < 186; x += 11) P.part(P.rect(x, 44, 3, 16 + (x % 3) * 4), C.grey, { b: 3 });
  P.part(P.rect(206, 96, 108, 30), C.sky, { b: 1 });
  P.part(P.poly([226, 96, 240, 76, 284, 76, 298, 96]), C.sky, { b: 2 });
  for (const x of [228, 292]) P.part(P.ell(x, 126, 11, 11), C.grey, { b: 0 });
  garland(buf, 0, 320, 28, 7, 2);
  vignette(buf, 1.2);
}
export function paintStudio(buf: Buf): void {
  const P = new Pen(buf);
  for (let ray = 0; ray < 12; ray++) {
    const [a, b] = [(ray / 12) * Math.PI, ((ray + 1) / 12) * Math.PI];
    P.part(
      P.poly([
        160,
        130,
        160 - Math.cos(a) * 260,
        130 - Math.sin(a) * 260,
        160 - Math.cos(b) * 260,
        130 - Math.sin(b) * 260,
      ]),
      ray % 2 ? C.purple : C.plum,
      { b: 2, sh: 0, hi: 0, ol: 0 },
    );
  }
  tiles(buf, 130, C.night[1], C.purple[2]);
  textCentred(buf, 'ЗНАЙКА ЗНАЕТ', 160, 14, C.yellow[4], C.purple[0]);
  thing(P, P.rect(10, 56, 36, 76), C.red, { b: 1 });
  // The kitchen corner, for the cookery programme after the quiz.
  thing(P, P.rect(252, 84, 66, 48), C.cream, { b: 3 });
  P.part(P.ell(272, 84, 9, 3), C.grey, { b: 1 });
  P.part(P.rect(262, 64, 20, 18), C.gold, { b: 2 });
  for (const x of [96, 136, 184, 224]) {
    thing(P, P.rect(x - 13, 104, 26, 28), C.teal, { b: 2 });
    P.part(P.ell(x, 104, 5, 2.4), C.red, { b: 3 });
  }
  garland(buf, 46, 274, 26, 9, 0);
  vignette(buf, 1.1);
}

/** Snow on slabs and asphalt; where people and cars go, it is trodden down. */
export function snowedIn(buf: Buf): void {
  for (let y = 136; y < 200; y++) {
    const isTrodden = (y > 141 && y < 147) || (y > 166 && y < 172) || (y > 184 && y < 190);
    for (let x = 0; x < buf.w; x++) {
      const drift = Math.sin(x / 31 + y / 7) * 0.2 + Math.sin(x / 13 - y / 9) * 0.12;
      if (!dith(x, y, (isTrodden ? 0.3 : 0.86) + drift)) continue;
      buf.set(x, y, y === 152 ? C.sky[4] : y > 152 && y < 157 ? C.sky[2] : drift < -0.16 ? C.sky[4] : C.grey[5]);
    }
  }
}
