// The North Pole and what is there; a garage and a studio that have not seen it.
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, dith, grad, hash, vgrad } from '../../kit/paint/tools.ts';
import {
  boards,
  pool,
  sedan,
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
import { paintCar } from '../../kit/places/street.ts';
import * as props from './props.ts';

/** A wire between two points, with lamps in four colours. */
export function garland(buf: Buf, x0: number, x1: number, y: number, sag: number, seed: number): void {
  const colours = [C.neonA[2], C.lamp, C.neonB[2], C.sky[4]];
  let k = 0;
  for (let x = x0; x <= x1; x++) {
    // Half a sine wave, level at both ends and lowest in the middle: from 0 to 180 with a sag of
    // 12, the wire at 90 hangs 12 below y. Math.max avoids 0 / 0 when x0 equals x1.
    const wire = Math.round(y + Math.sin(((x - x0) / Math.max(1, x1 - x0)) * Math.PI) * sag);
    buf.set(x, wire, C.green[1]);
    if ((x - x0) % 7 !== 3) continue;
    // The seed shifts which colour comes first, which lets neighbouring garlands differ.
    for (const down of [1, 2]) buf.set(x, wire + down, colours[(k + seed) % 4]!);
    k++;
  }
}
export function nightSky(buf: Buf, w: number, h: number): void {
  vgrad(buf, whole(buf), C.night, 0, h, 0.15, 0.95);
  // A width of 320 gives 107 stars, kept to the upper four fifths; hash takes the index and not
  // the time, so the sky stays still between frames.
  for (let i = 0; i < w / 3; i++)
    buf.set(
      Math.floor(hash(i, 7, 1) * w),
      Math.floor(hash(i, 7, 2) * 0.8 * h),
      hash(i, 7, 3) > 0.7 ? C.grey[5] : C.grey[3],
    );
  for (let b = 0; b < 3; b++)
    for (let x = 0; x < w; x++) {
      // Three wavy bands, 9 rows apart, each the sum of a slow and a quick sine; adding b to the
      // phase keeps them from running parallel.
      const y0 = 14 + 9 * b + 7 * Math.sin(x / 37 + 1.7 * b) + 2 * Math.sin(x / 13 + b);
      // Each band thins out downwards: the level falls from 0.75 in the first row to 0.125 in the
      // sixth.
      for (let k = 0; k < 6; k++)
        if (dith(x, Math.round(y0 + k), 0.75 * (1 - k / 6)))
          buf.set(x, Math.round(y0 + k), b === 1 ? C.mint[3] : C.teal[3]);
    }
}
export function snowGround(buf: Buf, w: number, y0: number): void {
  const P = new Pen(buf);
  // The bottom edge is fixed at row 200. With y0 at 150 the shade falls from 0.95 at the horizon
  // to about 0.76 at the bottom, and a hash over blocks of 4 by 2 adds a slight grain, so the snow
  // isn't a smooth ramp.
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
  /**
   * Flakes whose index divides by the first number get the second as their colour; the rest are
   * C.grey[5].
   */
  bright: readonly [every: number, colour: number];
}
/**
 * The satisfies clause checks the shapes but keeps street and pole as known keys, which an
 * annotation with Record would lose.
 */
export const snowfalls = {
  street: { n: 46, speed: (i) => 18 + 7 * (i % 4), seed: 9, sway: [8, 0.8], bright: [3, C.grey[4]] },
  pole: { n: 60, speed: (i) => 14 + 6 * (i % 5), seed: 5, sway: [10, 0.7], bright: [4, C.glow[4]] },
} satisfies Record<string, Flakes>;
export function snowfall(frame: Buf, t: number, { n, speed, seed, sway, bright }: Flakes): void {
  // No flake is stored: its place follows from i and t, so calls may skip time. A flake that
  // begins at row 190 with speed 16 is at 206 % 200 = 6 when t is 1, back at the top. The time
  // should not be negative, since the remainder could be too.
  for (let i = 0; i < n; i++) {
    // The % operator keeps the sign, so 320 is added first: -9 becomes 311, and the flake comes
    // back on the right instead of leaving the frame.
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
export function paintPole(buf: Buf, { topiary, hasSign = true }: { topiary: boolean; hasSign?: boolean }): void {
  nightSky(buf, POLE_W, 150);
  const P = new Pen(buf);
  // Hills 52 wide start 44 apart, so they overlap by 8 and leave no gap; their feet at 132 vanish
  // under the snow that starts at 130.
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
  // The sign reads "workshop"; hasSign false leaves the wall above the door bare.
  if (hasSign) textCentred(buf, 'МАСТЕРСКАЯ', 367, 70, C.yellow[4], C.oak[0]);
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

/** The bureau's car after a long way north; its picture begins 12 rows above the usual one. */
export function frozenCar(): Buf {
  const buf = new Buf(112, 54);
  // The car goes 12 rows down to make room for the snow on its roof and for the icicle, which
  // reaches up to row 2.
  blit(buf, paintCar(), 0, 12);
  const P = new Pen(buf);
  for (const [x0, x1, y] of [
    [38, 66, 17],
    [22, 30, 27],
    [78, 104, 27],
  ] as const)
    snowCap(buf, x0, x1, y);
  // An icicle in place of the aerial, and somebody from the other pole.
  P.part(P.poly([72, 18, 75, 18, 76, 2]), C.sky, { b: 4 });
  P.part(P.ell(15, 18, 4.4, 7), C.grey, { b: 0 });
  P.part(P.ell(14, 19.5, 2.6, 4.6), C.plimbw, flat(4));
  P.part(P.poly([11, 13, 7, 14.5, 11, 15.5]), C.orange, flat(3));
  P.px(13, 12, C.grey[5]);
  return buf;
}

// ── Inside ──

export const WORKSHOP_W = 540;
export function paintWorkshop(buf: Buf): void {
  const P = new Pen(buf);
  const wall = P.rect(0, 0, WORKSHOP_W, 130);
  wallpaper(buf, wall, C.green, 1, 26, ['..#..', '.###.', '#####', '..#..']);
  wainscot(buf, P, 0, WORKSHOP_W, 92, 130, C.oak, 2);
  boards(buf, 130, C.oak, { base: 2 });
  // Three garlands meet at 180 and 360; the sine is 0 at both ends of each, so the wires join at
  // row 10.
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
  // What a packer needs: tags, and somebody's eye on the time.
  thing(P, P.rect(166, 118, 24, 12), C.oak, { b: 2 });
  props.tags(P, 178, 119, undefined, 0.8);
  props.stopwatch(P, 74, 74, undefined, 0.9);
  // Shelves of toys.
  for (const y of [48, 78]) {
    thing(P, P.rect(186, y, 80, 5), C.oak, { b: 3 });
    for (let x = 192; x < 260; x += 12) {
      // One hash picks both colour and shape. A luck of 0.3 gives index 1 and a round toy in sky,
      // 0.7 gives index 3 and a square one in pink. It has to stay below 1, or the index leaves
      // the list.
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
  // This stands on the top stair: step 6 begins at 122 - 72 = 50, which is where the shape ends.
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
  // The shading comes last to fall over the whole room. This room is wider than 320, so its
  // middle, 270, is passed in.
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
  // Each flame has its middle and its height above the hearth at 132: the tallest, 26, ends at
  // 106.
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
  // Hash scatters the letters from x 184 and y 74 on, so the heap rises above the box, whose top
  // is at 92, and spills over its edge.
  for (let i = 0; i < 26; i++)
    P.part(P.rect(184 + hash(i, 1, 3) * 42, 74 + hash(i, 2, 3) * 18, 11, 7), C.cream, { b: 3 + (i % 2) });
  garland(buf, 0, 320, 6, 10, 3);
  pool(buf, 130, 120, 60, 50, 1);
  vignette(buf, 1.3);
}

/** A pudding for one, and spoons for three. */
function stove(P: Pen): void {
  thing(P, P.rect(22, 66, 70, 66), C.cream, { b: 3 });
  thing(P, P.rect(19, 62, 76, 6), C.grey, { b: 2 });
  thing(P, P.rect(30, 88, 54, 34), C.grey, { b: 1 });
  P.part(P.rect(36, 94, 42, 20), C.orange, { b: 2 });
  for (let x = 40; x < 78; x += 7) P.line(x, 95, x, 112, C.brick[1]);
  thing(P, P.rect(34, 84, 46, 3), C.gold, { b: 3 });
  for (const x of [32, 44, 70, 82]) P.part(P.ell(x, 76, 3, 3), C.red, { b: 2 });
  P.part(P.path('M28 62 Q28 48 40 48 Q52 48 52 62 Z'), C.oak, { b: 2 });
  P.part(P.path('M28 56 Q32 46 40 46 Q48 46 52 56 Q48 60 45 54 Q41 60 38 54 Q33 60 28 56 Z'), C.cream, { b: 4 });
  P.part(P.ell(40, 44, 2.4, 2.4), C.red, { b: 3 });
  P.part(P.path('M64 62 L62 50 Q72 44 82 50 L80 62 Z'), C.teal, { b: 2 });
  P.curve('M82 52 Q90 48 90 42', C.teal[1]);
  thing(P, P.rect(20, 30, 74, 4), C.oak, { b: 3 });
  for (const x of [34, 46, 58]) {
    P.line(x, 34, x, 42, C.grey[4]);
    P.part(P.ell(x, 44, 2, 3), C.grey, { b: 4 });
  }
  for (const [x, ramp] of [
    [26, C.red],
    [38, C.green],
    [50, C.gold],
    [64, C.sky],
    [80, C.rose],
  ] as const) {
    P.part(P.rect(x, 19, 9, 11), ramp, { b: 2 });
    P.part(P.rect(x - 1, 16, 11, 3.6), C.cream, { b: 4 });
  }
}
/** Rings of coloured paper, each glued by somebody small. */
function paperChain(P: Pen): void {
  const ramps = [C.red, C.green, C.gold, C.sky];
  // Links are 8 wide and 8 apart, from 108 to 316, so neighbours touch. The sine lets the chain
  // rise and sink by up to 5.
  for (let link = 0; link < 27; link++) {
    const x = 108 + link * 8;
    // The path goes out along a curve that bends up and back along one that bends down, which
    // closes the ring at its starting point.
    P.curve(
      `M${x - 4} ${7 + Math.sin(link / 4.2) * 5} Q${x} ${1 + Math.sin(link / 4.2) * 5} ${x + 4} ${7 + Math.sin(link / 4.2) * 5} Q${x} ${13 + Math.sin(link / 4.2) * 5} ${x - 4} ${7 + Math.sin(link / 4.2) * 5}`,
      ramps[link % 4]![3]!,
    );
  }
}

/** A kitchen of rats, a good while ago; everything was smaller, and larger. */
export function paintPast(buf: Buf): void {
  const P = new Pen(buf);
  wallpaper(buf, P.rect(0, 0, 320, 130), C.sand, 2, 22, ['#.#', '.#.', '#.#']);
  boards(buf, 130, C.sand, { base: 2 });
  stove(P);
  paperChain(P);
  thing(P, P.rect(116, 40, 62, 46), C.oak, { b: 1 });
  P.part(P.rect(121, 45, 44, 36), C.tvA, { b: 1 });
  for (const x of [170]) for (const y of [50, 60]) P.part(P.ell(x, y, 2, 2), C.gold, flat(3));
  thing(P, P.rect(112, 86, 70, 6), C.oak, { b: 3 });
  // A hole in the wall, with a door frame for those who live in it, and how tall somebody was each winter.
  const H = P.moved(-72, 0);
  // H shifts the drawing 72 to the left, so 254 to 298 here stands at 182 to 226 in the room.
  thing(P, H.path('M254 134 L254 112 Q276 88 298 112 L298 134 Z'), C.oak, { b: 2 });
  P.part(H.path('M259 134 L259 114 Q276 95 293 114 L293 134 Z'), C.night, { b: 0 });
  P.part(H.path('M260 112 Q268 102 274 100 Q270 114 260 124 Z'), C.rose, { b: 2 });
  P.part(H.path('M292 112 Q284 102 278 100 Q282 114 292 124 Z'), C.rose, { b: 2 });
  P.part(H.ell(276, 126, 7, 7), C.orange, { b: 1, ol: 0, sh: 0, hi: 0 });
  for (const y of [131, 128, 126, 123]) H.line(249, y, 253, y, C.oak[0]);
  H.line(248, 120, 253, 120, C.red[2]);
  windowPane(P, 204, 36, 34, 34, { frame: C.cream, glass: C.night });
  // One curtain path is mirrored about 221, the middle of the window: at the top, way -1 spans 197
  // to 213 and way 1 spans 229 to 245.
  for (const way of [-1, 1])
    P.part(P.path(`M${221 + way * 24} 30 L${221 + way * 8} 30 Q${221 + way * 12} 56 ${221 + way * 24} 68 Z`), C.red, {
      b: 2,
    });
  // A coat of hers, still on its hook.
  const K = P.moved(98, 0);
  P.part(K.ell(190, 60, 2, 2), C.gold, { b: 3 });
  P.part(K.path('M185 62 L195 62 L199 96 L181 96 Z'), C.rose, { b: 1 });
  P.part(K.path('M187 66 L193 66 L195 90 L185 90 Z'), C.cream, { b: 4, sh: 0 });
  // The rug is three ellipses, from the largest to the smallest, since each covers the middle of
  // the one before.
  P.part(P.ell(196, 166, 74, 15), C.brick, { b: 2, ol: C.brick[0] });
  P.part(P.ell(196, 166, 60, 10), C.sand, { b: 3, ol: 0 });
  P.part(P.ell(196, 166, 48, 7), C.brick, { b: 3, ol: 0 });
  props.tree(P, 100, 138, undefined, 0.34);
  vignette(buf, 1.4);
}

/** Where caught dolls sit, behind bars that are drawn before them. */
export const CELL = { x: 208, y: 38, w: 100, h: 34 } as const;
export function bars(frame: Buf): void {
  const P = new Pen(frame);
  // Bars stand at 214, 224 and so on to 304, measured from CELL so that they move with the cell.
  // They are kept apart from paintGarage because the dolls have to be drawn between the two.
  for (let x = CELL.x + 6; x < CELL.x + CELL.w; x += 10) P.part(P.rect(x, CELL.y, 2, CELL.h), C.grey, { b: 3, ol: 0 });
}
export function paintGarage(buf: Buf): void {
  const P = new Pen(buf);
  grad(buf, P.rect(0, 0, 320, 130), C.stone, (x, y) => 0.3 + y / 500 + (hash(x >> 3, y >> 3, 2) - 0.5) * 0.08);
  tiles(buf, 130, C.grey[1], C.grey[2], { size: 40 });
  for (let x = 0; x < 320; x += 16) P.part(P.poly([x, 122, x + 8, 122, x, 130, x - 8, 130]), C.yellow, { b: 2, ol: 0 });
  thing(P, P.rect(8, 46, 50, 86), C.grey, { b: 1 });
  thing(P, P.rect(12, 50, 42, 82), C.blue, { b: 1 });
  P.part(P.rect(19, 57, 28, 22), C.sky, { b: 3 });
  for (const x of [26, 33, 40]) P.line(x, 57, x, 78, C.blue[0]);
  P.part(P.rect(16, 118, 34, 10), C.grey, { b: 3 });
  P.part(P.ell(49, 96, 2, 2), C.gold, { b: 3 });
  thing(P, P.rect(104, 7, 112, 17), C.blue, { b: 1 });
  textCentred(buf, 'ШТРАФСТОЯНКА', 160, 12, C.yellow[4], C.blue[0]);
  // Tyres, tools, and a car that has been here longer than the garage.
  for (const [x, y] of [
    [84, 124],
    [84, 112],
    [84, 100],
  ] as const)
    P.part(P.ell(x, y, 16, 7), C.grey, { b: 0 });
  P.part(P.rect(116, 36, 74, 40), C.oak, { b: 1 });
  // Tools differ in length through x % 3: at 122, 133 and 144 they are 24, 20 and 16 long.
  for (let x = 122; x < 186; x += 11) P.part(P.rect(x, 44, 3, 16 + (x % 3) * 4), C.grey, { b: 3 });
  // The cell for whatever is small enough.
  thing(P, P.rect(CELL.x - 4, CELL.y - 4, CELL.w + 8, CELL.h + 8), C.stone, { b: 3 });
  P.part(P.rect(CELL.x, CELL.y, CELL.w, CELL.h), C.night, { b: 0 });
  // Scaling about 208, 92, the same point the sedan gets, enlarges the car without shifting it.
  const car = P.scaled(208, 92, 1.04);
  sedan(car, 208, 92, C.navy);
  P.part(P.rect(240, 106, 32, 10), C.cream, { b: 4, sh: 0 });
  textCentred(buf, '01', 256, 107, C.navy[1], 0);
  // Its blue lamp wears a scarf.
  P.part(P.rect(252, 88, 12, 7), C.sky, { b: 4 });
  P.part(P.rect(249, 91, 18, 4), C.red, { b: 3 });
  P.part(P.rect(264, 93, 4, 9), C.red, { b: 2 });
  garland(buf, 0, 320, 28, 7, 2);
  vignette(buf, 1.2);
}
export function paintStudio(buf: Buf): void {
  const P = new Pen(buf);
  // Twelve wedges of 15 degrees fan out from 160, 130 over the upper half circle, left to right.
  // At 260 long they reach past the upper corners, which are about 206 away.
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
  textCentred(buf, 'ЗНАЙКА ЗНАЕТ', 116, 14, C.yellow[4], C.purple[0]);
  thing(P, P.rect(10, 56, 36, 76), C.red, { b: 1 });
  // The kitchen corner, for the cookery programme after the quiz.
  thing(P, P.rect(250, 36, 68, 96), C.sky, { b: 3 });
  for (let y = 46; y < 84; y += 10) P.line(251, y, 316, y, C.sky[2]);
  for (let x = 262; x < 318; x += 12) P.line(x, 37, x, 84, C.sky[2]);
  thing(P, P.rect(250, 90, 68, 42), C.cream, { b: 3 });
  thing(P, P.rect(247, 86, 72, 5), C.oak, { b: 3 });
  P.part(P.rect(258, 98, 24, 26), C.oak, { b: 2 });
  P.part(P.rect(288, 98, 24, 26), C.oak, { b: 2 });
  for (const x of [278, 292]) P.part(P.ell(x, 111, 1.4, 1.4), C.gold, { b: 4 });
  thing(P, P.path('M262 70 L300 70 L297 87 L265 87 Z'), C.red, { b: 2 });
  for (const x of [259, 303]) P.part(P.ell(x, 75, 4, 2.4), C.red, { b: 1 });
  P.part(P.ell(281, 70, 19, 4), C.cream, { b: 4 });
  thing(P, P.rect(254, 44, 60, 3), C.oak, { b: 2 });
  props.jelly(P, 286, 44, undefined, 0.6);
  // The gap between the jars at 270 and 294 is left for the jelly at 286.
  for (const [x, ramp] of [
    [258, C.gold],
    [270, C.green],
    [294, C.brick],
  ] as const)
    P.part(P.rect(x, 35, 8, 9), ramp, { b: 2 });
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
    // Trodden strips are rows 142 to 146, 167 to 171 and 185 to 189, as the bounds are exclusive.
    const isTrodden = (y > 141 && y < 147) || (y > 166 && y < 172) || (y > 184 && y < 190);
    for (let x = 0; x < buf.w; x++) {
      // Two sines that slant against each other give a drift between -0.32 and 0.32.
      const drift = Math.sin(x / 31 + y / 7) * 0.2 + Math.sin(x / 13 - y / 9) * 0.12;
      // Where dith says no, the old pixel stays and the street shows through. Trodden rows get a
      // level from -0.02 to 0.62, the others from 0.54 to 1.18.
      if (!dith(x, y, (isTrodden ? 0.3 : 0.86) + drift)) continue;
      // The order of the tests matters: row 152 and the darker rows 153 to 156 keep their colour
      // whatever the drift, and elsewhere hollows below -0.16 turn to sky.
      buf.set(x, y, y === 152 ? C.sky[4] : y > 152 && y < 157 ? C.sky[2] : drift < -0.16 ? C.sky[4] : C.grey[5]);
    }
  }
}
