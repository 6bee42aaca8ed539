/*
 * Draws the furnishings of a house, from walls, windows and flags to a couch and a door, as
 * separate painters that keep nothing between calls. Position and size mostly come from the
 * caller, who also decides the order in which pieces cover one another. Many painters take both a
 * buffer and a pen: the pen makes shaded parts, the buffer takes gradients, lines and single
 * pixels. Both receive the same coordinates there, so the pen must not be shifted or scaled
 * against its buffer.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf, Mask } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import { grad, hash, line, ring, vgrad } from '../../kit/paint/tools.ts';
import { starShape } from './props.ts';

// What the president's house is furnished with: the office, the war room and the sets of the number are built of it.

/** Panelled cream wall, from a cornice down to the skirting. */
export function wallPaint(buf: Buf, pen: Pen, x0: number, x1: number, top: number, floorY: number): void {
  const wide = x1 - x0;
  vgrad(buf, pen.rect(x0, top, wide, floorY - top), C.cream, top, floorY, 0.6, 0.85);
  // Grooves sit on multiples of 24 counted from the buffer's edge, not from x0, because 600 is
  // itself 25 × 24. Two pieces of wall side by side therefore continue one pattern.
  for (let x = x0; x < x1; x++) if ((x + 600) % 24 === 0) line(buf, x, top + 13, x, floorY - 27, C.cream[2]);
  pen.part(pen.rect(x0, top, wide, 9), C.cream, flat(4));
  line(buf, x0, top + 9, x1 - 1, top + 9, C.cream[1]);
  pen.part(pen.rect(x0, floorY - 24, wide, 22), C.cream, { b: 3, sh: 0, hi: 1, ol: C.cream[1] });
  // A panel is drawn only if its full 22 pixels fit. A wall from 0 to 100 gets panels at 6, 36 and
  // 66; one at 96 would end at 118.
  for (let x = x0 + 6; x + 22 <= x1; x += 30)
    pen.part(pen.rect(x, floorY - 20, 22, 14), C.cream, { b: 3, ol: C.cream[1] });
  pen.part(pen.rect(x0, floorY - 3, wide, 4), C.oak, { b: 2, sh: 0, ol: C.oak[0] });
}

/**
 * Sky first, then a lawn over the lowest three tenths, then the bars: one upright and two across,
 * which makes six panes. The dark ring comes last, as the bars run right up to the edge of the
 * glass.
 */
export function windowPaint(buf: Buf, pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.part(pen.rect(x - 3, y - 3, w + 6, h + 6), [C.grey[3], C.grey[4], C.white], { b: 2, ol: C.grey[2] });
  const glass = pen.rect(x, y, w, h);
  grad(buf, glass, C.sky, (_, py) => 0.35 + (py - y) / (1.4 * h));
  const lawn = pen.rect(x, y + h * 0.7, w, h * 0.3);
  grad(buf, lawn, C.green, (px, py) => 0.35 + (hash(px >> 1, py >> 1, 3) - 0.5) * 0.3);
  line(buf, x + w / 2, y, x + w / 2, y + h - 1, C.grey[4]);
  for (const share of [1 / 3, 2 / 3]) line(buf, x, y + h * share, x + w - 1, y + h * share, C.grey[4]);
  ring(buf, glass, C.black);
}

/** A flag's cloth: stripes, and stars in its corner. */
export function nationalFlag(buf: Buf, cloth: Mask, cornerX: number, cornerY: number): void {
  // Recolours only pixels of the cloth, so the pattern keeps to its folds. The caller must have
  // painted it red already, for the red stripes are simply the pixels left alone. Dividing dx by 9
  // makes the stripes slant: at dx = 9, dy = 0 the sum is 1, odd, so white; at dy = 4 it is 2, and
  // the red stays.
  cloth.each((x, y) => {
    const [dx, dy] = [x - cornerX, y - cornerY];
    const isCanton = dx < 9 && dy < 22;
    if (isCanton) buf.set(x, y, (dx + dy * 2) % 5 === 2 ? C.grey[5] : C.blue[2]);
    else if (Math.floor(dy / 4 + dx / 9) % 2) buf.set(x, y, C.grey[5]);
  });
}

/** A pole with a furled flag. */
export function flagPole(buf: Buf, pen: Pen, x: number, top: number, bottom: number, isNational: boolean): void {
  line(buf, x, top, x, bottom, C.gold[2]);
  pen.part(pen.ell(x, top, 2, 2), C.gold, { b: 4, sh: 0 });
  const low = bottom - 22;
  const cloth = pen.part(
    pen.path(
      `M${x - 2} ${top + 3} Q${x + 9} ${top + 14} ${x + 7} ${(top + low) / 2} Q${x + 10} ${low - 8} ${x + 5} ${low} L${x - 3} ${low - 5} Q${x - 1} ${top + 30} ${x - 2} ${top + 3} Z`,
    ),
    isNational ? C.red : C.blue,
    { b: isNational ? 3 : 2 },
  );
  if (isNational) nationalFlag(buf, cloth, x - 3, top + 3);
  else for (let y = top + 12; y < low - 6; y += 12) pen.dot(x + 2, y, 2, 2, C.gold[4]);
}

export function bookcase(pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.part(pen.rect(x, y, w, h), C.wood, { b: 1 });
  // Four equal shelves. A book may lose up to 9 pixels of this height, so a case needs h above 44,
  // or the shortest books have no height left.
  const rh = (h - 8) / 4;
  const colours: readonly Ramp[] = [C.red, C.navy, C.green, C.oak, C.plum];
  for (let shelf = 0; shelf < 4; shelf++) {
    const top = y + 4 + shelf * rh;
    pen.part(pen.rect(x + 3, top, w - 6, rh - 2), C.wood, flat(0));
    let left = x + 4;
    for (let book = 0; left < x + w - 6; book++) {
      const wide = 3 + Math.floor(3 * hash(book, shelf, 7));
      const high = rh - 5 - Math.floor(5 * hash(book, shelf, 8));
      const ramp = colours[Math.floor(5 * hash(book, shelf, 9))]!;
      // The loop looks only at where a book begins, so the last one is cut to end at the case's
      // inner edge.
      pen.part(pen.rect(left, top + rh - 3 - high, Math.min(wide, x + w - 4 - left), high), ramp, {
        b: 2,
        sh: 0,
        ol: ramp[0]!,
      });
      left += wide + 1;
    }
    pen.part(pen.rect(x + 2, top + rh - 3, w - 4, 3), C.wood, { b: 3, sh: 0, ol: C.wood[0] });
  }
}

/**
 * Width and height stretch the frame and the landscape, but the tank has a fixed size, 32 pixels
 * across, and stands 12 above the lower edge. The gun is drawn before the turret, which hides its
 * root.
 */
export function tankPainting(buf: Buf, pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.part(pen.rect(x, y, w, h), C.gold, { b: 3 });
  vgrad(buf, pen.rect(x + 4, y + 4, w - 8, h - 8), [C.sky[2], C.sky[3], C.sand[3], C.sand[2]], y + 4, y + h - 4, 0, 1);
  const [cx, foot] = [x + w / 2, y + h - 12];
  pen.part(pen.poly([cx - 16, foot - 7, cx + 16, foot - 7, cx + 12, foot, cx - 12, foot]), C.olive, { b: 0, sh: 0 });
  pen.part(pen.poly([cx - 13, foot - 12, cx + 13, foot - 12, cx + 16, foot - 6, cx - 16, foot - 6]), C.olive, { b: 2 });
  line(buf, cx + 4, foot - 14, cx + 16, foot - 18, C.olive[0]);
  pen.part(pen.ell(cx, foot - 14, 7, 3.4), C.olive, { b: 2 });
  for (let wheel = -2; wheel <= 2; wheel++) pen.dot(cx + wheel * 5, foot - 3, 1, 1, C.olive[3]);
}

/** Some sign that there is no war room. */
export function signBoard(
  frame: Buf,
  pen: Pen,
  [x, y, w]: readonly [x: number, y: number, w: number],
  isLit: boolean,
  isBig = false,
): void {
  // The large board is 70 high and sets both words in big letters; the small one has room for the
  // plain font only. Lighting it changes the upper word and the red behind it, while the lower
  // word stays gold.
  const high = isBig ? 70 : 34;
  pen.part(pen.rect(x, y, w, high), C.gold, { b: 2 });
  pen.part(pen.rect(x + 4, y + 4, w - 8, high - 8), C.red, { b: isLit ? 3 : 2 });
  const word = isLit ? ([C.neonA[3], C.pink[4]] as const) : ([C.gold[3], C.gold[4]] as const);
  const middle = x + w / 2;
  bigText(frame, 'ВОЕННАЯ', middle, y + (isBig ? 10 : 6), isBig ? 4 : 2, ...word, 1);
  if (isBig) bigText(frame, 'КОМНАТА', middle, y + 44, 2, C.gold[3], C.gold[4], 1);
  else font.drawCentered(frame, 'КОМНАТА', middle, y + 22, C.gold[4], C.black);
}

/**
 * A ramp with hardly any shadow in it, for things that glow by themselves; the beacon's dome swaps
 * it for plain red.
 */
export const alarm: Ramp = [C.neonA[2], C.neonA[2], C.neonA[3], C.pink[4], C.pink[4]];

/** It flashes twice a second. */
export function beacon(pen: Pen, x: number, y: number, s: number, T: number): void {
  // Half a second on, half a second off: T = 0.3 gives 0 and is lit, T = 0.7 gives 1 and is dark.
  // When dark it stops before the rays.
  const isOn = Math.floor(2 * T) % 2 === 0;
  pen.part(pen.rect(x - 6 * s, y, 12 * s, 3 * s), C.grey, { b: 2 });
  const dome = pen.path(
    `M${x - 5 * s} ${y} Q${x - 5 * s} ${y - 9 * s} ${x} ${y - 9 * s} Q${x + 5 * s} ${y - 9 * s} ${x + 5 * s} ${y} Z`,
  );
  pen.part(dome, isOn ? alarm : C.red, { b: 2, sh: isOn ? 0 : 1 });
  if (!isOn) return;
  for (let ray = 0; ray < 6; ray++) {
    // Six rays fan out evenly about the vertical, from 27 to 153 degrees. The minus turns them
    // upwards, since y grows downwards.
    const angle = -Math.PI * (0.15 + 0.14 * ray);
    const [cos, sin] = [Math.cos(angle) * s, Math.sin(angle) * s];
    pen.line(x + cos * 8, y - 5 * s + sin * 8, x + cos * 15, y - 5 * s + sin * 15, C.neonA[3]);
  }
}

export function steelDoor(buf: Buf, pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.part(pen.rect(x - 4, y - 4, w + 8, h + 4), C.stone, { b: 1 });
  const door = pen.part(pen.rect(x, y, w, h), C.stone, { b: 2 });
  for (let rx = x + 3; rx < x + w; rx += 10)
    for (let ry = y + 4; ry < y + h; ry += 10) pen.dot(rx, ry, 1, 1, C.stone[4]);
  const band = Math.round(y + h * 0.45);
  // Along a diagonal px + py stays the same, which makes the stripes slant: sums 0 to 4 are dark,
  // 5 to 9 yellow.
  pen.rect(x, band, w, 8).each((px, py) => {
    if (door.has(px, py)) buf.set(px, py, Math.floor((px + py) / 5) % 2 ? C.yellow[3] : C.night[1]);
  });
  pen.part(pen.rect(x + 3, y + h * 0.62, 6, 12), C.grey, { b: 4 });
}

/** The stripes of the couch; `phase` is where the first one begins. */
export function stripesIn(pen: Pen, mask: Mask, phase: number): void {
  // The cream has to come first, because the loop reads it back: where shading left the brightest
  // cream, the red is a step brighter too, and so the stripes keep the light of the part beneath.
  pen.part(mask, C.cream, { b: 4 });
  mask.each((x, y) => {
    // The double remainder keeps the count between 0 and 11 left of the phase as well: −1 becomes
    // 11, which is cream. The first six of twelve pixels are red.
    const at = (((Math.floor(x - phase) % 12) + 12) % 12) / 6;
    if (at < 1 && pen.b.get(x, y) === C.cream[4]) pen.b.set(x, y, C.red[3]);
    else if (at < 1) pen.b.set(x, y, C.red[2]);
  });
}

/**
 * Built from back to front: feet, back, seat, cushion, and the arms last, over the ends of the
 * others. Stripes are counted in buffer pixels, hence pen.X around the phase; each piece passes
 * its own left edge and so begins with red.
 */
export function couchArt(pen: Pen, x: number, y: number, w: number): void {
  for (const foot of [x + 6, x + w - 10]) pen.part(pen.rect(foot, y + 69, 4, 6), C.wood, { b: 1 });
  const back = pen.path(
    `M${x + 6} ${y + 40} L${x + 6} ${y + 8} Q${x + w / 2} ${y - 8} ${x + w - 6} ${y + 8} L${x + w - 6} ${y + 40} Z`,
  );
  stripesIn(pen, back, pen.X(x + 6));
  for (const star of [x + 30, x + w - 30]) starShape(pen, star, y + 30, 9, 4, C.gold, 3);
  stripesIn(pen, pen.rect(x + 6, y + 48, w - 12, 22), pen.X(x + 6));
  pen.part(pen.rect(x + 8, y + 38, w - 16, 12), C.red, { b: 3, sh: 0 });
  for (const [left, out] of [
    [x, -4],
    [x + w - 16, 4],
  ] as const)
    stripesIn(
      pen,
      pen.path(
        `M${left} ${y + 70} L${left} ${y + 26} Q${left + out} ${y + 18} ${left + 8} ${y + 20} Q${left + 16 + out} ${y + 18} ${left + 16} ${y + 26} L${left + 16} ${y + 70} Z`,
      ),
      pen.X(left),
    );
}

/** A curtain from its rail, gathered to one side. */
export function drape(pen: Pen, x: number, direction: -1 | 1, top: number, bottom: number): void {
  const middle = top + (bottom - top) * 0.62;
  // Offsets are written for a curtain facing right, and direction mirrors them: with x = 100,
  // tip(22) is 122 or 78.
  const tip = (dx: number) => x + dx * direction;
  pen.part(
    pen.path(
      `M${tip(-10)} ${top} L${tip(22)} ${top} Q${tip(14)} ${(top + middle) / 2} ${tip(2)} ${middle} Q${tip(8)} ${bottom - 12} ${tip(8)} ${bottom} L${tip(-10)} ${bottom} Z`,
    ),
    C.gold,
    { b: 2 },
  );
  // The folds start 18 pixels apart from first to last and end within about 5, gathered at the
  // tie.
  for (const dx of [-6, 0, 6, 12])
    pen.curve(`M${tip(dx + 3)} ${top + 2} Q${tip(dx)} ${(top + middle) / 2} ${tip(dx * 0.3 - 3)} ${middle}`, C.gold[1]);
  pen.part(pen.rect(x - 8, middle - 2, 13, 4), C.red, { b: 2, sh: 0 });
}

/** The floor: a blue carpet, a gold line, and stars that nobody may step on. */
export function rug(buf: Buf, pen: Pen, top: number, bottom: number): void {
  const floor = pen.rect(0, top, buf.w, bottom - top);
  // The fallback to 1 avoids dividing by zero when the floor has no height. Under 20 pixels the
  // carpet goes without its gold line and stars.
  grad(
    buf,
    floor,
    C.blue,
    (x, y) => 0.3 + ((y - top) / (bottom - top || 1)) * 0.22 + (hash(x >> 1, y >> 1, 3) - 0.5) * 0.08,
  );
  line(buf, 0, top, buf.w - 1, top, C.oak[0]);
  if (bottom - top < 20) return;
  line(buf, 0, top + 7, buf.w - 1, top + 7, C.gold[2]);
  for (let x = 20; x < buf.w; x += 40) starShape(pen, x, top + (bottom - top) * 0.4, 4, 1.7, C.gold, 2);
}

/**
 * Swings about a hinge fixed at x = 102, with open from 0 to 1. The cosine stops at 81 degrees, so
 * the width goes from 116 through 88 at one half to about 18, and the free edge grows taller as it
 * comes nearer. At 30 or less the panels and the knob are left out, for there is no room for them.
 */
export function exitDoor(pen: Pen, open: number): void {
  const [hinge, top, low] = [102, 32, 190];
  const wide = 116 * Math.cos(0.45 * Math.PI * open);
  const white: Ramp = [C.grey[3], C.grey[4], C.grey[5], C.white, C.white];
  pen.part(pen.poly([hinge, top, hinge + wide, top - 10 * open, hinge + wide, low + 6 * open, hinge, low]), white, {
    b: 2,
  });
  if (wide <= 30) return;
  pen.part(pen.rect(hinge + 8, 44, wide - 16, 60), white, { b: 2, ol: C.grey[3] });
  pen.part(pen.rect(hinge + 8, 116, wide - 16, 64), white, { b: 2, ol: C.grey[3] });
  pen.part(pen.ell(hinge + wide - 10, 118, 2.6, 2.6), C.gold, { b: 3 });
}
