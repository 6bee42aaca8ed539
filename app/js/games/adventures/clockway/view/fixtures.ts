// What stands in the streets and on the walls of both years.
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font, largeFont } from '../../kit/paint/font.ts';
import type { Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { dith, hash, rectFill } from '../../kit/paint/tools.ts';
import { C } from '../palette.ts';

/**
 * Five shades from dark to bright, as dfill expects them: level 0 is the first and level 1 the
 * last.
 */
export const WARM: Ramp = [C.wood[1], C.gold[2], C.gold[3], C.yellow[4], C.glow];
const BRIGHT: Ramp = [C.sky[1], C.sky[2], C.sky[3], C.snow[3], C.snow[4]];
/**
 * The height at which the lamps of the street stand.
 */
const GROUND = 304;

/** Fills by a level from 0 to 1, woven between the two nearest shades; below 0 what is there stays. */
export function dfill(
  b: Buf,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  ramp: Ramp,
  levelAt: (x: number, y: number) => number,
): void {
  // With five shades a level of 0.6 becomes 2.4: the pixel gets shade 2 or 3, and dith decides
  // with the fraction 0.4.
  const last = ramp.length - 1;
  // The pixels are written directly, so the area is cut to the buffer here. Its corners must be
  // whole numbers, because they go straight into the index.
  for (let y = Math.max(0, y0); y < Math.min(b.h, y1); y++)
    for (let x = Math.max(0, x0); x < Math.min(b.w, x1); x++) {
      const level = levelAt(x, y);
      if (level < 0) continue;
      const step = Math.min(1, level) * last;
      const low = Math.floor(step);
      // Level 1 gives the last shade itself, and the limit keeps the index inside the ramp.
      b.px[y * b.w + x] = ramp[Math.min(last, low + (dith(x, y, step - low) ? 1 : 0))]!;
    }
}

// ── 1931 ──

interface Stripes {
  n: number;
  w: number;
  a: Ramp;
  b: Ramp;
}
/**
 * Stripes of width `w` lean 2 to the right over a drop of 14, and each ends in a curved flap that
 * hangs 3 lower. The first takes `b`, the second `a`, and so on.
 */
export function awning(P: Pen, x0: number, y: number, { n, w, a, b }: Stripes): void {
  for (let i = 0; i < n; i++) {
    const [x, ramp] = [x0 + i * w, i % 2 ? a : b];
    P.part(P.poly([x, y, x + w, y, x + w + 2, y + 14, x + 2, y + 14]), ramp, { b: 3, sh: 0, hi: 0 });
    P.part(
      P.path(`M${x + 2} ${y + 14} L${x + w + 2} ${y + 14} Q${x + w / 2 + 2} ${y + 20} ${x + 2} ${y + 14} Z`),
      ramp,
      { b: 2, sh: 0, hi: 0 },
    );
  }
}
/**
 * The post reaches from `y` down to the ground, however high the lantern hangs.
 */
export function gasLamp(P: Pen, x: number, y: number): void {
  P.part(P.rect(x - 2, y, 4, GROUND - y), C.raven, { b: 1 });
  P.part(P.rect(x - 5, GROUND - 8, 10, 8), C.raven, { b: 1 });
  P.part(P.poly([x - 7, y - 4, x + 7, y - 4, x + 5, y - 20, x - 5, y - 20]), C.cream, { b: 4 });
  P.part(P.poly([x - 9, y - 20, x + 9, y - 20, x, y - 28]), C.raven, { b: 2 });
}
export function lamp31(P: Pen, b: Buf, x: number, isNight: boolean): void {
  gasLamp(P, x, 230);
  if (isNight)
    dfill(b, [x - 24, 194, x + 25, 243], WARM, (px, py) => {
      // The distance from the lantern, as a part of the glow's radius of 24. The further out, the
      // fewer pixels pass the test and the darker they are; a rejected one gets -1 and keeps the
      // street behind it.
      const d = Math.hypot(px - x, py - 218) / 24;
      return d < 1 && hash(px, py, 1) > 1.25 * d ? 0.5 - 0.5 * d : -1;
    });
  // The glow has also covered the lantern, so its glass is painted once more on top. By night the
  // ramp has a single shade, hence index 0.
  P.part(P.rect(x - 4, 212, 8, 12), isNight ? [C.glow] : C.cream, flat(isNight ? 0 : 4));
}
interface Panes {
  y: number;
  w: number;
  h: number;
  gap: number;
  night?: boolean;
  /**
   * Gets the left edge of a window and is asked only at night.
   */
  lit?(x: number): boolean;
}
export function windows(
  P: Pen,
  x0: number,
  x1: number,
  { y, w, h, gap, night = false, lit = () => false }: Panes,
): void {
  // Only whole windows are set. Between 0 and 100, with a width of 20 and a gap of 10, they stand
  // at 0, 30 and 60; one at 90 would reach 110.
  for (let x = x0; x + w <= x1; x += w + gap) {
    P.part(P.rect(x - 2, y - 2, w + 4, h + 6), C.cream, { b: 3 });
    const isLit = night && lit(x);
    P.part(P.rect(x, y, w, h), isLit ? WARM : night ? C.night : C.sky, {
      b: isLit ? 2 : night ? 1 : 2,
      sh: 0,
      hi: isLit ? 0 : 1,
    });
    P.line(x + w / 2, y, x + w / 2, y + h, C.cream[2]);
    P.line(x, y + h / 2, x + w, y + h / 2, C.cream[2]);
  }
}
export function wheel(P: Pen, x: number, y: number, r: number): void {
  P.part(P.ell(x, y, r, r), C.raven, { b: 1 });
  P.part(P.ell(x, y, 0.55 * r, 0.55 * r), C.steel, { b: 3 });
  // The spokes end at half the radius, just inside the steel disc.
  for (let k = 0; k < 8; k++) {
    const angle = (k * Math.PI) / 4;
    P.line(x, y, x + Math.cos(angle) * r * 0.5, y + Math.sin(angle) * r * 0.5, C.steel[0]);
  }
  P.part(P.ell(x, y, 0.15 * r, 0.15 * r), C.gold, flat(3));
}
export function paintNight(b: Buf): void {
  dfill(b, [0, 0, b.w, b.h], C.night, (_, y) => 0.08 + (0.3 * y) / b.h);
  // The places depend on the number of the star alone, so the sky is the same at each painting.
  // Every third star is brighter, and none is lower than 200.
  for (let i = 0; i < 60; i++)
    b.set(Math.floor(hash(i, 3, 3) * b.w), Math.floor(hash(i, 7, 3) * 200), i % 3 ? C.snow[2] : C.snow[4]);
  const P = new Pen(b);
  P.part(P.ell(560, 50, 14, 14), [C.cream[2], C.cream[3], C.glow], { b: 2, ol: 0 });
  // The hills are 180 wide but only 70 apart, so they overlap into one ridge.
  for (let x = -40; x < b.w + 60; x += 70)
    P.part(P.ell(x, 300, 90, 40 + 30 * hash(x, 1, 6)), C.night, { b: 2, sh: 1, hi: 1, ol: 0 });
}
/** One eats at its left end and pays at its right one. */
export function paintCounter(P: Pen): void {
  P.part(P.rect(4, 22, 300, 76), C.wood, { b: 2 });
  for (let x = 20; x < 300; x += 48) P.part(P.rect(x, 30, 36, 60), C.wood, { b: 2, ol: C.wood[0] });
  P.part(P.rect(0, 10, 308, 12), C.wood, { b: 3 });
  // A pile of plates, each 4 higher and 4 further right than the last.
  for (let i = 0; i < 4; i++) P.part(P.ell(20 + 4 * i, 17 - 4 * i, 12, 4), C.snow, { b: 4 });
  P.part(P.rect(262, 2, 30, 10), C.steel, { b: 3 });
}
export function paintDrill(P: Pen): void {
  P.part(P.poly([66, 5, 96, 12, 66, 19]), C.steel, { b: 3 });
  // The grooves shrink from 12 high to 2.5 and so follow the taper of the bit.
  for (let i = 0; i < 6; i++) P.line(68 + i * 4, 6 + i * 0.9, 70 + i * 4, 18 - i, C.steel[0]);
  P.part(P.rect(0, 5, 66, 14), C.steel, { b: 3 });
  for (const x of [12, 50]) P.part(P.rect(x, 5, 4, 14), C.red, flat(3));
  P.part(P.rect(-8, 9, 10, 6), C.red, { b: 3 });
}

// ── 1986 ──

/** `t` is the part of a turn of twelve hours. */
export function clock(P: Pen, x: number, y: number, r: number, ramp: Ramp, t: number): void {
  P.part(P.ell(x, y, r, r), ramp, { b: 3 });
  P.part(P.ell(x, y, r - 2, r - 2), C.cream, flat(4));
  for (let k = 0; k < 4; k++)
    P.px(x + Math.sin((k * Math.PI) / 2) * (r - 3), y - Math.cos((k * Math.PI) / 2) * (r - 3), C.grey[0]);
  const handAt = (turn: number, length: number, colour: number) => {
    // Sine for x and minus cosine for y make 0 point straight up and turn clockwise.
    const angle = turn * 2 * Math.PI;
    P.line(x, y, x + Math.sin(angle) * length, y - Math.cos(angle) * length, colour);
  };
  // The long hand goes round twelve times in one turn of the short one. At 0.375, half past four,
  // it has made 4.5 turns and points down, while the short one stands between four and five.
  handAt(12 * t, r - 3, C.grey[1]);
  handAt(t, r - 5, C.black);
}
/**
 * The tail is painted before the body, which hides its root. The hands are fixed, as this clock is
 * given no time.
 */
export function catClock(P: Pen, x: number, y: number): void {
  P.part(
    P.path(`M${x - 5} ${y + 28} Q${x + 10} ${y + 40} ${x - 2} ${y + 48} Q${x + 4} ${y + 40} ${x - 6} ${y + 32} Z`),
    C.grey,
    { b: 1 },
  );
  P.part(P.rect(x - 6, y + 2, 12, 28), C.grey, { b: 1 });
  P.part(
    P.ell(x, y - 7, 9, 8).or(
      P.poly([x - 9, y - 8, x - 8, y - 19, x - 2, y - 13]),
      P.poly([x + 9, y - 8, x + 8, y - 19, x + 2, y - 13]),
    ),
    C.grey,
    { b: 1 },
  );
  for (const way of [-1, 1]) {
    P.part(P.ell(x + way * 3.5, y - 8, 3, 3.5), C.snow, flat(4));
    P.dot(x + way * 3.5 + 1, y - 9, 1.5, 2, C.black);
  }
  P.part(P.ell(x, y + 14, 5, 5), C.cream, flat(4));
  P.line(x, y + 14, x, y + 11, C.black);
  P.line(x, y + 14, x + 2, y + 15, C.black);
}
export function pine(P: Pen, x: number, y: number, h: number, ramp: Ramp): void {
  P.part(P.rect(x - 2, y - 0.08 * h, 4, 0.08 * h + 1), C.wood, { b: 1 });
  // From the lowest and widest tier upwards, so that each covers the tip of the one below. Tiers
  // are 0.34 of the height but only 0.22 apart, which leaves an overlap of 0.12.
  for (let i = 3; i >= 0; i--) {
    const [half, top] = [h * (0.2 + 0.1 * i), y - h + 0.22 * i * h];
    P.part(P.poly([x, top, x + half, top + 0.34 * h, x - half, top + 0.34 * h]), ramp, { b: 2 });
  }
}
/** One fir or two: it depends on who came through here in 1931. */
export function paintMallSign(P: Pen, lone: boolean): void {
  const b = P.b;
  // The font writes into the buffer and knows nothing of the pen's origin, so the place is
  // converted first.
  const write = (text: string, x: number, y: number, colour: number) =>
    font.drawCentered(b, text, P.X(x), P.Y(y), colour, 0);
  for (const x of [34, 166]) P.part(P.rect(x, 70, 8, 34), C.steel, { b: 2 });
  P.part(P.rect(10, 18, 186, 54), C.stone, { b: 3 });
  P.part(P.rect(54, 22, 138, 30), BRIGHT, { b: 3, ol: C.stone[0] });
  write(lone ? 'ПОСЛЕДНЯЯ ЕЛЬ' : 'ПАРА ЕЛЕЙ', 123, 33, C.black);
  P.part(P.rect(74, 54, 98, 14), C.stone, flat(0));
  write(lone ? '1:22 AM' : '1:20 AM', 123, 58, C.ledR);
  for (const [x, height] of lone
    ? [[32, 50]]
    : [
        [24, 46],
        [40, 52],
      ])
    for (let i = 0; i < 3; i++) {
      // Each fir has three tiers. One of height 50 has its tips at 20, 32 and 44, with half widths
      // of 6, 10 and 14.
      const [half, top] = [6 + 4 * i, 70 - height! + 12 * i];
      P.part(P.poly([x!, top, x! + half, top + 18, x! - half, top + 18]), C.green, { b: 2 });
    }
}
export function bricks(
  b: Buf,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  ramp: Ramp,
  lit: number,
): void {
  // The tone changes in blocks of 8 by 4 pixels, which do not follow the joints, so the wall looks
  // uneven.
  dfill(b, [x0, y0, x1, y1], ramp, (x, y) => lit + 0.12 * (hash(x >> 3, y >> 2, 4) - 0.5));
  // A course is four rows of brick and one of mortar. The upright joints, 12 apart, fill the four
  // rows above the mortar line and are shifted by 6 where the line's height divided by 4 rounds
  // down to an odd number.
  for (let y = y0 + 4; y < y1; y += 5) {
    rectFill(b, x0, y, x1 - x0, 1, ramp[0]!);
    for (let x = x0 + (Math.floor(y / 4) % 2 ? 6 : 0); x < x1; x += 12) rectFill(b, x, y - 4, 1, 4, ramp[0]!);
  }
}
interface Sash {
  frame?: Ramp;
  glass?: Ramp;
}
/**
 * The frame sticks out 3 on three sides and 5 below, as a sill. The glass needs five shades, since
 * the last one draws the gleam, and the frame at least three.
 */
export function sash(
  P: Pen,
  [x, y, w, h]: readonly [number, number, number, number],
  { frame = C.snow, glass = C.sky }: Sash = {},
): void {
  P.part(P.rect(x - 3, y - 3, w + 6, h + 8), frame, { b: 3 });
  P.part(P.rect(x, y, w, h), glass, { b: 2 });
  P.line(x + w / 2, y, x + w / 2, y + h, frame[2]!);
  P.line(x, y + h / 2, x + w, y + h / 2, frame[2]!);
  P.line(x + 3, y + h - 4, x + w * 0.4, y + 2, glass[4]!);
}

// ── Rooms ──

export interface Room {
  wall: Ramp;
  floor: Ramp;
  /** Where the wall ends. */
  foot?: number;
  /** How bright, from 0 to 1. */
  light?: number;
  /**
   * Width of one stripe of the wallpaper; 0 means none.
   */
  stripes?: number;
}
/** A wall with a skirting, and boards that run away from us. */
export function interior(b: Buf, { wall, floor, foot = 320, light = 0.55, stripes = 0 }: Room): Pen {
  const P = new Pen(b);
  // At the default light the wall is at about 0.63 at height 150 in the middle and at 0.45 at the
  // side edges, before stripes and grain. The darkening starts 160 from either side.
  dfill(b, [0, 0, b.w, foot], wall, (x, y) => {
    const edge = Math.min(x, b.w - x, 160) / 160;
    const stripe = stripes && Math.floor(x / stripes) % 2 ? 0.06 : 0;
    return (
      light - 0.2 + 0.18 * edge + 0.1 * (1 - Math.abs(y - 150) / 200) + stripe + 0.04 * (hash(x >> 1, y >> 1, 8) - 0.5)
    );
  });
  dfill(b, [0, foot, b.w, b.h], floor, (x, y) => {
    // Nearness, close to 1 at the lower edge and smaller towards the wall. In a picture 480 high
    // with its wall ending at 320, it begins there at 60 / 220, or 0.27.
    const away = (y - foot + 60) / (b.h - foot + 60);
    // Dividing by the nearness makes the boards run together at the back: 34 wide in front, about
    // 9 at the wall.
    const across = (x - b.w / 2) / away / 34 + 100;
    const board = Math.floor(across);
    // The limit is a part of a board that grows as the boards narrow, so the gap stays 1.7 pixels
    // wide at any depth.
    const gap = across - board < 0.05 / away ? -0.3 : 0;
    // The board's number gives its tone, so it keeps one shade along its whole length. The sum
    // should stay at 0 or above, or dfill leaves the pixel unpainted.
    return light - 0.1 + 0.15 * away + 0.16 * (hash(board, 3, 5) - 0.5) + gap + 0.06 * (hash(x >> 2, y, 2) - 0.5);
  });
  // Panels as high as a chair, with a rail above them.
  const rail = foot - 74;
  dfill(b, [0, rail, b.w, foot], wall, (x, y) => {
    // The second remainder keeps this between 0 and 64 left of the middle too: 10 to the left
    // gives 54. Otherwise the whole left half would count as less than 2 and have no panels.
    const panel = (((x - b.w / 2) % 64) + 64) % 64;
    // The plain frame comes first, then the dark edge on the left, the light one on the right and
    // the field between them.
    const groove = panel < 2 || y - rail < 8 || foot - y < 16 ? 0 : panel < 5 ? -0.1 : panel > 60 ? 0.08 : 0.03;
    return light - 0.26 + 0.14 * (Math.min(x, b.w - x, 160) / 160) + groove;
  });
  P.part(P.rect(-4, rail - 5, b.w + 8, 5), floor, { b: 2, ol: floor[0]! });
  P.part(P.rect(0, foot - 10, b.w, 10), floor, { b: 1, ol: 0 });
  P.line(0, foot, b.w, foot, C.black);
  return P;
}
/** What falls through a window lies on the boards as a slanted field, crossed by its bars. */
export function sunbeam(b: Buf, x: number, w: number, ramp: Ramp): void {
  for (let y = 336; y < 430; y++)
    for (let at = 0; at < w; at++) {
      // Each row lies 0.7 further right, which adds up to 65 at the last one.
      const px = Math.round(x + at + (y - 336) * 0.7);
      // The upright bar is measured before the slant, so it leans with the light. Bars are simply
      // left out, and the boards must be painted beforehand to show there and between the dots.
      const isBar = Math.abs(at - w / 2) < 2 || Math.abs(y - 382) < 2;
      if (!isBar && dith(px, y, 0.34)) b.set(px, y, ramp[4]!);
    }
}
/** Three of them, none like another, and further off a town that one never enters. */
function distance(b: Buf, foot: number, isDark: boolean): void {
  const P = new Pen(b);
  if (!isDark)
    for (let x = 60; x < b.w; x += 230) {
      const [cx, cy] = [x + 90 * hash(x, 1, 7), 46 + 60 * hash(x, 2, 7)];
      const cloud = P.ell(cx, cy, 34, 9).or(P.ell(cx - 14, cy - 7, 16, 11), P.ell(cx + 10, cy - 10, 19, 14));
      P.part(cloud, C.snow, { b: 4, ol: 0, sh: 1, hi: 0 });
    }
  const far = isDark ? C.night : C.sky;
  // Houses are 36 wide and 34 apart, so no sky shows between them.
  for (let x = -20; x < b.w; x += 34) {
    const high = 60 + 46 * hash(x, 3, 7);
    P.part(P.rect(x, foot - high, 36, high), far, { b: isDark ? 2 : 1, ol: 0, sh: 0, hi: 0 });
    // Some houses get a gable, and the same ones at each painting, since only x decides.
    if (hash(x, 4, 7) > 0.6)
      P.part(P.poly([x, foot - high, x + 18, foot - high - 16, x + 36, foot - high]), far, {
        b: isDark ? 2 : 1,
        ol: 0,
        sh: 0,
        hi: 0,
      });
  }
}
export function street(
  b: Buf,
  { sky, ground, foot = 320, light = 0.6 }: { sky: Ramp; ground: Ramp; foot?: number; light?: number },
): Pen {
  dfill(b, [0, 0, b.w, foot], sky, (_, y) => light - 0.2 + (0.5 * y) / foot);
  // The ramp itself is compared, not its colours: a copy of C.night would get no stars.
  if (sky === C.night)
    for (let i = 0; i < b.w / 10; i++)
      b.set(Math.floor(hash(i, 3, 3) * b.w), Math.floor(hash(i, 7, 3) * 200), i % 3 ? C.snow[2] : C.snow[4]);
  // Any sky other than C.sky counts as dark here, so a third ramp gets the dark town without
  // clouds, and without stars.
  distance(b, foot, sky !== C.sky);
  dfill(b, [0, foot, b.w, b.h], ground, (x, y) => {
    const away = (y - foot + 40) / (b.h - foot + 40);
    // Stones shrink with distance both ways. By the logarithm each row is about 9 percent deeper
    // than the one behind it, and a column is 18 wide at the lower edge. The 40 in `away` keeps it
    // above 0, where a logarithm exists.
    const [row, column] = [Math.floor(Math.log(away) * 12), Math.floor((x - b.w / 2) / away / 18)];
    return light - 0.15 + 0.22 * (hash(row, column, 3) - 0.5) + 0.05 * (hash(x, y, 1) - 0.5);
  });
  return new Pen(b);
}
export const sign = (P: Pen, text: string, cx: number, y: number, colour: number, isLarge = false): void =>
  (isLarge ? largeFont : font).drawCentered(P.b, text, P.X(cx), P.Y(y), colour, 0);

export function door(P: Pen, x: number, y: number, w: number, h: number, ramp: Ramp): void {
  // The frame has no lower side, so the door stands on y + h.
  P.part(P.rect(x - 5, y - 5, w + 10, h + 5), ramp, { b: 1 });
  P.part(P.rect(x, y, w, h), ramp, { b: 2 });
  for (const [dy, high] of [
    [0.08, 0.36],
    [0.54, 0.36],
  ] as const)
    P.part(P.rect(x + w * 0.16, y + h * dy, w * 0.68, h * high), ramp, { b: 2, sh: 1, hi: 1, ol: ramp[0]! });
  P.part(P.ell(x + w - 8, y + h * 0.52, 3, 3), C.gold, { b: 3 });
}
export function table(P: Pen, x: number, y: number, w: number, h: number, ramp: Ramp): void {
  // `y` is the front edge of the top, whose surface rises 10 above it; the legs end at y + h.
  for (const lx of [x + 6, x + w - 14]) P.part(P.rect(lx, y + 6, 8, h - 6), ramp, { b: 1 });
  P.part(P.poly([x + 8, y - 10, x + w - 8, y - 10, x + w, y, x, y]), ramp, { b: 3 });
  P.part(P.rect(x, y, w, 8), ramp, { b: 2 });
}
/** Shelves full of something, by the seed. */
export function shelves(P: Pen, x: number, y: number, w: number, h: number, rows: number, seed: number): void {
  P.part(P.rect(x, y, w, h), C.wood, { b: 1 });
  const high = h / rows;
  const ramps = [C.red, C.teal, C.cream, C.navy, C.gold, C.plum, C.green, C.steel];
  for (let row = 0; row < rows; row++) {
    const foot = y + (row + 1) * high - 5;
    P.part(P.rect(x + 4, y + row * high + 3, w - 8, high - 7), C.wood, flat(0));
    for (let at = x + 6; at < x + w - 12; ) {
      // Place, row and seed decide everything, so the same shelf is filled alike each time, while
      // moving it sideways changes what it holds.
      const luck = hash(at, row, seed);
      const wide = 5 + Math.floor(luck * 11);
      const tall = (high - 10) * (0.45 + 0.5 * hash(at, row, seed + 1));
      const ramp = ramps[Math.floor(hash(at, row, seed + 2) * ramps.length)]!;
      // A round thing is 10 across but moves the row on by only 6 to 8, so the next one stands
      // partly in front of it.
      if (luck < 0.2) P.part(P.ell(at + 5, foot - 6, 5, 6), ramp, { b: 3 });
      else P.part(P.rect(at, foot - tall, wide, tall), ramp, { b: 2, sh: 1, hi: 1 });
      // The step is at least 6, so the row comes to an end. A luck of 0.5 gives a width of 10 and
      // a gap of 2.
      at += wide + 1 + Math.floor(luck * 3);
    }
    P.part(P.rect(x, foot, w, 4), C.wood, { b: 3 });
  }
}
