/*
 * Draws the neighbour's practice in three parts. `paintPractice` fills the backdrop from back to
 * front, `practiceCouch` and `practiceDesk` each return a small picture of their own for a layer,
 * and `drawPractice` adds the clock's moving hands and pendulum to a frame. The backdrop helpers
 * take most positions from the plan's rectangles, but the couch, the desk, the standing lamp and
 * the moving clock parts use room coordinates written out here, so moving them in the plan means
 * moving them here too.
 */
import { flat } from '../cast/figure.ts';
import { Buf } from '../paint/buffer.ts';
import { C } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { hash, light, line, rectFill, shade } from '../paint/tools.ts';
import { practice } from './plans.ts';
import { boards, pool, shadowUnder, thing, vignette, wainscot, wallpaper } from './scenery.ts';

export interface PracticeLook {
  cupboardOpen?: boolean;
}

/**
 * Five wide and six high: `wallpaper` centres it in the 16 pixel column, from pixel 5, and adds 8
 * empty rows, so it repeats every 14 rows.
 */
const leaf = ['..#..', '.#.#.', '#.#.#', '.###.', '..#..', '..#..'];

function wallThings(buf: Buf, pen: Pen): void {
  const [x, y, w, h] = practice.diploma.rect;
  thing(pen, pen.rect(x, y, w, h), C.gold, { b: 2 });
  rectFill(buf, x + 3, y + 3, w - 6, h - 6, C.cream[4]);
  for (const row of [5, 8, 14]) rectFill(buf, x + 5, y + row, row === 5 ? 14 : 10, 1, C.plum[2]);
  thing(pen, pen.ell(x + 21, y + 14, 2.4, 2.4), C.red, { b: 2, sh: 0 });
  const [bx, by, bw, bh] = practice.blots.rect;
  thing(pen, pen.rect(bx, by, bw, bh), C.wood, { b: 1 });
  rectFill(buf, bx + 3, by + 3, bw - 6, bh - 6, C.cream[4]);
  // Each blot is drawn twice, mirrored about the card's middle. It lies up to 9 from the middle
  // with a radius up to 4, so sideways it reaches 13 at most and stays within the card's half
  // width of 14.
  for (let blot = 0; blot < 9; blot++) {
    const [dx, dy, r] = [hash(blot, 1, 5) * 9, (hash(blot, 2, 5) - 0.5) * 18, 1.5 + hash(blot, 3, 5) * 2.5];
    for (const side of [-1, 1])
      pen.part(pen.ell(bx + bw / 2 + side * dx, by + bh / 2 + dy, r, r * 0.8), C.night, flat(0));
  }
  const [cx, cy] = [practice.clock.rect[0] + 10, practice.clock.rect[1] + 10];
  thing(pen, pen.ell(cx, cy, 10, 10), C.wood, { b: 2 });
  thing(pen, pen.ell(cx, cy, 7.6, 7.6), C.cream, { b: 4, sh: 0, hi: 0 });
  for (let hour = 0; hour < 12; hour += 3)
    pen.dot(
      cx - 0.5 + Math.cos((hour * Math.PI) / 6) * 6,
      cy - 0.5 + Math.sin((hour * Math.PI) / 6) * 6,
      1,
      1,
      C.plum[0],
    );
}

function books(buf: Buf, pen: Pen): void {
  const [x, y, w, h] = practice.books.rect;
  thing(pen, pen.rect(x, y, w, h), C.wood, { b: 2 });
  for (let row = 0; row < 3; row++) {
    const top = y + 3 + row * 14;
    rectFill(buf, x + 3, top, w - 6, 11, C.plum[0]);
    rectFill(buf, x + 3, top + 11, w - 6, 1, C.wood[3]);
    let left = x + 4;
    // A book starts before x + w - 7 and is at most 4 wide: with x 190 and w 50 the last one
    // starts at 232 at the latest and ends at 235, inside the hollow, which ends at 236.
    for (let book = 0; left < x + w - 7; book++) {
      const wide = 2 + Math.floor(hash(book, row, 21) * 3);
      const high = 7 + Math.floor(hash(book, row, 22) * 4);
      const ramp = [C.rose, C.mint, C.gold, C.lilac, C.cream, C.navy][Math.floor(hash(book, row, 23) * 6)]!;
      rectFill(buf, left, top + 11 - high, wide, high, ramp[2]!);
      rectFill(buf, left, top + 11 - high, 1, high, ramp[3]!);
      if (wide > 2) rectFill(buf, left + 1, top + 13 - high, wide - 2, 2, ramp[4]!);
      left += wide + (hash(book, row, 24) > 0.86 ? 3 : 0);
    }
  }
  // A skull with a bow, for company.
  thing(pen, pen.ell(x + 40, y - 5, 4, 4), C.cream, { b: 4 });
  pen.dot(x + 38, y - 6, 1, 2, C.plum[0]);
  pen.dot(x + 41, y - 6, 1, 2, C.plum[0]);
  pen.dot(x + 37, y - 10, 6, 2, C.rose[3]);
}

function cupboard(buf: Buf, pen: Pen, isOpen: boolean): void {
  const [x, y, w, h] = practice.cupboard.rect;
  shadowUnder(buf, x + w / 2, y + h + 1, 24, 3);
  thing(pen, pen.path(`M${x - 2} ${y} Q${x + w / 2} ${y - 9} ${x + w + 2} ${y} Z`), C.wood, { b: 3, sh: 0 });
  thing(pen, pen.rect(x, y, w, h), C.wood, { b: 2 });
  // The open cupboard returns early, so the closed doors and their lock are not painted over its
  // inside.
  if (isOpen) {
    pen.part(pen.rect(x + 4, y + 4, w - 8, h - 8), C.plum, { ...flat(0), ol: C.wood[0] });
    rectFill(buf, x + 5, y + 9, w - 10, 1, C.grey[2]);
    // A plan of therapy, scratched in two days.
    for (let row = 0; row < 9; row++)
      for (let at = 0; at < 4; at++)
        if (hash(at, row, 6) > 0.2)
          line(
            buf,
            x + 9 + at * 4,
            y + 20 + row * 5,
            x + 9 + at * 4 + (at === 3 ? -9 : 0),
            y + 23 + row * 5,
            C.plum[2],
          );
    thing(pen, pen.poly([x, y + 2, x - 11, y + 7, x - 11, y + h + 6, x, y + h]), C.wood, { b: 3, sh: 0 });
    thing(pen, pen.poly([x + w, y + 2, x + w + 6, y + 5, x + w + 6, y + h + 4, x + w, y + h]), C.wood, { b: 1, sh: 0 });
    return;
  }
  // Two doors with two slatted panels each. The upper panels end at y + 40 and the lower ones
  // begin at y + 46, which leaves just the 6 rows that the lock plate fills.
  for (const left of [x + 3, x + w / 2 + 1])
    for (const [top, high] of [
      [y + 6, 34],
      [y + 46, 34],
    ] as const) {
      thing(pen, pen.rect(left, top, w / 2 - 4, high), C.wood, { b: 1, sh: 0, hi: 0 });
      for (let slat = top + 2; slat < top + high; slat += 3) rectFill(buf, left, slat, w / 2 - 4, 1, C.wood[3]);
    }
  line(buf, x + w / 2, y + 1, x + w / 2, y + h - 1, C.wood[0]);
  thing(pen, pen.rect(x + w / 2 - 4, y + 40, 8, 6), C.gold, { b: 2 });
  pen.dot(x + w / 2, y + 42, 1, 2, C.black);
}

function fern(buf: Buf, pen: Pen): void {
  const [x, y, w, h] = practice.fern.rect;
  shadowUnder(buf, x + w / 2, y + h, 12, 3);
  thing(pen, pen.poly([x + 3, y + 32, x + 19, y + 32, x + 17, y + h, x + 5, y + h]), C.brick, { b: 2 });
  thing(pen, pen.rect(x + 2, y + 30, 18, 4), C.brick, { b: 3, sh: 0 });
  line(buf, x + 11, y + 30, x + 11, y + 10, C.wood[1]);
  // Leaves alternate left and right, 3 to 9 from the stem and 2.5 lower each time, from y + 2 to y
  // + 27, so their centres stay above the pot's rim at y + 30.
  for (let at = 0; at < 11; at++) {
    const side = at % 2 ? 1 : -1;
    const [lx, ly] = [x + 11 + side * (3 + hash(at, 1, 4) * 6), y + 2 + at * 2.5];
    thing(pen, pen.ell(lx, ly, 5.4, 2.8, side * 0.7), C.green, { b: at % 3 ? 2 : 1 });
    line(buf, lx - 2, ly - side, lx + 2, ly + side, C.green[3]);
  }
}

function lampAndWindow(buf: Buf, pen: Pen): void {
  // A standing lamp behind the couch: things are easier to say in its light.
  line(buf, 54, 60, 54, 130, C.gold[1]);
  line(buf, 55, 60, 55, 130, C.gold[3]);
  thing(pen, pen.path('M45 60 L49 44 L60 44 L65 60 Z'), C.orange, { b: 3, sh: 1 });
  // The glow is 1.1 in the middle and fades to 0 at the ellipse's edge, because the distance is
  // measured in the same radii, 52 and 48.
  light(buf, pen.ell(55, 62, 52, 48), 0, (x, y) => 1.1 * (1 - Math.hypot((x - 55) / 52, (y - 62) / 48)));
}

export function paintPractice(buf: Buf, { cupboardOpen = false }: PracticeLook): void {
  const pen = new Pen(buf);
  wallpaper(buf, pen.rect(0, 8, 320, 100), C.rose, 1, 16, leaf);
  rectFill(buf, 0, 0, 320, 8, C.cream[2]);
  rectFill(buf, 0, 7, 320, 1, C.cream[4]);
  line(buf, 0, 8, 319, 8, C.plum[0]);
  wainscot(buf, pen, 0, 320, 104, 132, C.plum, 1);
  boards(buf, 132, C.oak, { base: 1, wide: 18 });
  // A short shadow at the foot of the wall: 1.33 at row 132, falling to 0.33 at row 135.
  shade(buf, pen.rect(0, 132, 320, 4), 0, (_, y) => (136 - y) / 3);
  const [x, y, w, h] = practice.door.rect;
  thing(pen, pen.rect(x - 3, y - 3, w + 6, h + 3), C.cream, { b: 3, sh: 0 });
  thing(pen, pen.rect(x, y, w, h), C.mint, { b: 2 });
  for (const [top, high] of [
    [y + 5, 28],
    [y + 39, 32],
  ] as const)
    thing(pen, pen.rect(x + 5, top, w - 10, high), C.mint, { b: 2, sh: 1, hi: 0 });
  thing(pen, pen.ell(x + w - 4, y + 38, 1.8, 1.8), C.gold, { b: 3 });
  // An exit sign with a heart.
  thing(pen, pen.rect(x + 7, y - 15, 20, 9), C.cream, { b: 4, sh: 0 });
  pen.dot(x + 13, y - 12, 3, 2, C.red[3]);
  pen.dot(x + 17, y - 12, 3, 2, C.red[3]);
  pen.dot(x + 14, y - 10, 5, 1, C.red[3]);
  pen.dot(x + 15, y - 9, 3, 1, C.red[3]);
  // The lamp comes before the things on the wall, so its glow falls on the wallpaper and the door,
  // while the diploma, painted later, keeps its own colours.
  lampAndWindow(buf, pen);
  wallThings(buf, pen);
  books(buf, pen);
  cupboard(buf, pen, cupboardOpen);
  fern(buf, pen);
  const rug = pen.ell(176, 172, 92, 17);
  rug.each((px, py) => {
    const far = Math.hypot((px - 176) / 92, (py - 172) / 17);
    // Heights are stretched by 5 to undo most of the rug's flatness, then the circle is cut into
    // 24 sectors, numbered from 12 upward. An even count lets the checks alternate across the seam
    // as well.
    const turn = Math.floor((Math.atan2((py - 172) * 5, px - 176) / Math.PI) * 12 + 24);
    const ring = Math.floor(far * 6);
    buf.set(px, py, ring === 5 ? C.gold[2] : ring === 4 ? C.plum[1] : (ring + turn) % 2 ? C.teal[1] : C.teal[2]);
  });
  pool(buf, 176, 172, 92, 18, 0.5);
  // Comes last to darken all that is painted above; the couch and the desk have buffers of their
  // own and do not get it.
  vignette(buf, 1.5, 170, 108);
}

/** The couch, before which one stands to hear about childhoods; its picture begins at (56, 104). */
export function practiceCouch(): Buf {
  const buf = new Buf(88, 54);
  // The pen's shift lets the shapes keep room coordinates. The same 56 and 104 place the couch
  // layer in sets.ts, so both must change together.
  const pen = new Pen(buf, -56, -104);
  for (const x of [66, 130]) pen.part(pen.cap(x, 148, x, 153, 1.6, 1.2), C.gold, { b: 2 });
  pen.part(pen.path('M60 140 L60 120 Q60 110 70 110 Q80 110 82 124 L138 128 L138 140 Z'), C.teal, { b: 1 });
  pen.part(pen.path('M62 147 L62 134 Q64 128 80 130 L134 131 Q139 132 138 140 L138 147 Z'), C.teal, { b: 2 });
  pen.part(pen.path('M64 130 Q63 118 72 117 Q82 118 86 130 Z'), C.gold, { b: 3 });
  for (const x of [92, 106, 120]) pen.dot(x, 137, 2, 1, C.teal[0]);
  pen.dot(62, 146, 76, 1, C.teal[3]);
  return buf;
}

/** The doctor's desk; its picture begins at (170, 86). */
export function practiceDesk(): Buf {
  const buf = new Buf(78, 50);
  const pen = new Pen(buf, -170, -86);
  // `rectFill` writes to the buffer without the pen's shift, so this takes the desk's origin off
  // itself.
  const at = (x: number, y: number, w: number, h: number, colour: number) =>
    rectFill(buf, x - 170, y - 86, w, h, colour);
  pen.part(pen.rect(180, 106, 58, 26), C.wood, { b: 1, sh: 1 });
  pen.part(pen.rect(184, 110, 50, 18), C.wood, { b: 2, sh: 0, hi: 1, ol: C.wood[0] });
  pen.part(pen.rect(176, 101, 66, 6), C.wood, { b: 3, sh: 1 });
  pen.part(pen.poly([192, 99, 208, 99, 206, 102, 189, 102]), C.cream, { ...flat(4), ol: C.wood[0] });
  at(193, 100, 10, 1, C.sky[2]);
  // A box of handkerchiefs, half of the cure.
  pen.part(pen.rect(222, 95, 12, 6), C.lilac, { b: 3, sh: 0 });
  pen.part(pen.poly([225, 95, 227, 89, 230, 92, 232, 95]), C.grey, { ...flat(5), ol: C.grey[2] });
  pen.part(pen.ell(214, 99, 2.4, 2.6), C.mint, { b: 3 });
  pen.line(213, 97, 211, 91, C.gold[4]);
  pen.line(215, 97, 217, 92, C.red[3]);
  return buf;
}

/** Here an hour lasts fifty minutes; the steam over a cup knows how long. */
export function drawPractice(frame: Buf, time: number, camX: number): void {
  const [cx, cy] = [170 - camX, 50];
  const minute = time / 8;
  // Sine across and minus cosine down make angle 0 point up and grow clockwise. A full turn of
  // this hand takes 8 × 2π, about 50.3 units of `time`; the shorter hand runs 12 times slower.
  line(frame, cx, cy, cx + Math.sin(minute) * 5, cy - Math.cos(minute) * 5, C.plum[0]);
  line(frame, cx, cy, cx + Math.sin(minute / 12 + 2) * 3, cy - Math.cos(minute / 12 + 2) * 3, C.plum[0]);
  const swing = Math.sin(time * 3.6) * 4;
  // This pen takes the camera off itself, so the bob uses 170 and not `cx`, from which it is
  // already taken.
  const pen = new Pen(frame, -camX, 0);
  line(frame, cx, cy + 11, cx + swing, cy + 22, C.gold[2]);
  pen.part(pen.ell(170 + swing, 73, 2.6, 2.6), C.gold, { b: 3, ol: C.gold[0] });
}
