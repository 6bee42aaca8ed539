/*
 * Paints the lawn before the house and describes it for the game: where one can walk, what can be
 * pointed at, and how the picture changes with its look. The plan, the named things and the
 * painter repeat the same coordinates by hand, so whatever is moved in one must be moved in the
 * others. The set is painted without the card stand, the ballot box and the booth's glass, which
 * have exported painters of their own.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { ellipseMask, Pen } from '../../kit/paint/pen.ts';
import { fill, grad, hash, line, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, sedan, shadowUnder, textCentred, thing } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { bunting, pane, tree } from './props.ts';

/**
 * The two fields are independent. In the painted set statue changes only the word on the plaque;
 * the figure itself is not part of this picture.
 */
export interface LawnLook {
  /** The monument stands where it was put, or has climbed down. */
  statue: 'monument' | 'gone';
  /** He has left over the grass, and over the sign. */
  prints?: boolean;
}

/** One heel, two hundred and four years old. */
export function footprint(buf: Buf, x: number, y: number, s: number, colours: readonly [number, number]): void {
  for (const [dx, dy, rx, ry] of [
    [0, 0, 13, 6],
    [17, -1, 7, 4.6],
  ] as const) {
    // The rim is one pixel larger all round, and the inner shape sits one pixel lower. The rim
    // therefore shows above and vanishes below, as if the foot had sunk in.
    fill(buf, ellipseMask(x + dx * s, y + dy * s, rx * s + 1, ry * s + 1), colours[1]);
    fill(buf, ellipseMask(x + dx * s, y + dy * s + 1, rx * s, ry * s), colours[0]);
  }
}

/**
 * The first block is the pond and the second the pedestal. Depth pairs 140 with 0.95 and 196 with
 * 1.1, the same two heights that bound the floor.
 */
const lawnPlan = {
  w: 640,
  floor: [[2, 140, 638, 140, 638, 196, 2, 196]],
  blocks: [
    [182, 174, 246, 174, 246, 197, 182, 197],
    [524, 139, 584, 139, 584, 164, 524, 164],
  ],
  depth: [140, 0.95, 196, 1.1],
} satisfies Plan;

/**
 * The first four numbers are a box around the thing, the next two a spot beside it. These spots
 * lie on the floor and outside both blocks, and have to stay so if someone is to stand there. The
 * helper is imported as at, because scenery has another one called thing.
 */
export const lawn = {
  car: at(6, 142, 104, 36, 120, 176, 'w'),
  door: at(312, 76, 36, 62, 302, 150),
  windows: at(232, 56, 76, 60, 270, 146),
  booth: at(414, 68, 38, 66, 408, 154, 'e'),
  pond: at(184, 172, 62, 22, 256, 178, 'w'),
  flyers: at(376, 110, 22, 30, 387, 150),
  cardStand: at(494, 104, 24, 42, 506, 154, 'n'),
  pedestal: at(522, 118, 62, 40, 552, 174, 'n'),
  ballot: at(594, 118, 24, 30, 600, 156, 'n'),
  bunting: at(232, 34, 192, 16, 330, 148),
  hedge: at(112, 112, 66, 28, 150, 148),
  sign: at(122, 82, 44, 26, 144, 148),
} as const;

/** A temple of government, and exactly one door. */
function house(buf: Buf, pen: Pen): void {
  thing(pen, pen.rect(214, 44, 186, 96), C.pale, { b: 4, sh: 0, hi: 0 });
  for (let y = 56; y < 140; y += 9) line(buf, 214, y, 399, y, C.pale[3]);
  thing(pen, pen.rect(206, 34, 202, 12), C.pale, { b: 4, sh: 1 });
  thing(pen, pen.poly([268, 34, 330, 8, 392, 34]), C.pale, { b: 4 });
  pen.part(pen.ell(330, 25, 7, 6), C.sky, { b: 3, sh: 0, ol: C.pale[1] });
  for (const x of [232, 258, 284]) pane(pen, x, 62, 14, 24);
  for (const x of [232, 258, 284]) pane(pen, x, 100, 14, 22);
  for (const x of [362, 384]) pane(pen, x, 62, 12, 24);
  // The columns flank the door, which spans 317 to 346, and are drawn after the wall and its
  // cornice so that they stand in front.
  for (const x of [306, 348]) {
    thing(pen, pen.rect(x, 46, 9, 92), C.pale, { b: 4 });
    for (const dx of [3, 6]) line(buf, x + dx, 50, x + dx, 134, C.pale[2]);
    thing(pen, pen.rect(x - 2, 44, 13, 5), C.pale, { b: 4, sh: 0 });
    thing(pen, pen.rect(x - 2, 133, 13, 6), C.pale, { b: 3, sh: 0 });
  }
  thing(pen, pen.rect(317, 76, 29, 62), C.navy, { b: 2 });
  pen.part(pen.rect(321, 82, 21, 20), C.navy, { b: 3, sh: 0, ol: C.navy[0] });
  pen.part(pen.rect(321, 108, 21, 26), C.navy, { b: 1, sh: 0, ol: C.navy[0] });
  pen.part(pen.ell(342, 105, 1.6, 1.6), C.gold, { b: 4 });
  thing(pen, pen.rect(300, 137, 62, 5), C.stone, { b: 4, sh: 0 });
  bunting(pen, 214, 400, 46, 4);
}

function booth(buf: Buf, pen: Pen): void {
  shadowUnder(buf, 433, 134, 22, 3);
  thing(pen, pen.rect(415, 66, 36, 8), C.blue, { b: 3 });
  textCentred(buf, 'ТЕЛ', 433, 66, C.white);
  rectFill(buf, 420, 74, 26, 58, C.navy[1]!);
  pen.part(pen.rect(423, 92, 8, 13), C.grey, { b: 2 });
  pen.dot(425, 94, 4, 2, C.gold[3]);
  pen.curve('M425 105 Q422 113 428 112', C.black);
  rectFill(buf, 416, 72, 4, 60, C.blue[2]!);
  rectFill(buf, 446, 72, 4, 60, C.blue[2]!);
  line(buf, 416, 72, 416, 131, C.blue[3]!);
}

/** The agent in it is behind glass; nobody else has the coins. */
export function boothGlass(frame: Buf, camX: number): void {
  // Laid over a figure in the booth: one pixel in five is glass, the rest lets him show. The
  // pattern is reckoned before camX is taken off, so it stays on the booth when the view scrolls.
  for (let y = 74; y <= 127; y++)
    for (let x = 420; x <= 445; x++) if ((x + 2 * y) % 5 === 0) frame.set(x - camX, y, C.sky[4]);
  // The posts are painted a second time, at the places booth gave them, to cover whoever stands
  // behind.
  for (const left of [416, 446])
    for (let x = left; x < left + 4; x++)
      for (let y = 72; y <= 131; y++) frame.set(x - camX, y, C.blue[x % 4 === 0 ? 1 : 2]);
}

function pond(buf: Buf): void {
  const water = ellipseMask(214, 186, 32, 10);
  fill(buf, ellipseMask(214, 186, 36, 12), C.stone[3]);
  for (let i = 0; i < 26; i++) {
    const angle = (i / 26) * Math.PI * 2;
    buf.set(214 + Math.cos(angle) * 35, 186 + Math.sin(angle) * 11, C.stone[1]);
  }
  // Deeper water towards the front, with a brighter dash four pixels long wherever the hash falls
  // under 0.06.
  grad(buf, water, C.teal, (x, y) => 0.45 + (y - 176) / 60 + (hash(x >> 2, y, 4) < 0.06 ? 0.2 : 0));
}

function paintLawn(buf: Buf, { statue, prints }: LawnLook): void {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 640, 130), [C.sky[2], C.sky[3], C.sky[4], C.cream[4]], 0, 130, 0, 1);
  for (const [x, y, r] of [
    [60, 26, 18],
    [150, 44, 13],
    [470, 24, 16],
    [604, 40, 20],
  ] as const)
    pen.part(pen.ell(x, y, r, r * 0.34).or(pen.ell(x + r * 0.5, y - r * 0.2, r * 0.6, r * 0.32)), C.grey, {
      ...flat(5),
    });
  // The famous needle, which everybody takes for a monument.
  pen.part(pen.poly([164, 116, 168, 20, 171, 13, 174, 20, 178, 116]), C.grey, { b: 5, ol: C.grey[3] });
  line(buf, 171, 14, 171, 115, C.grey[4]!);
  vgrad(buf, pen.rect(0, 112, 640, 28), C.green, 112, 140, 0.75, 0.5);
  const grass = pen.rect(0, 138, 640, 62);
  grad(buf, grass, C.green, (x, y) => {
    // Mown bands that run together in the distance: 14 pixels wide at y = 138 and about 32 at the
    // lower edge, measured from the middle at 320. The 100 keeps the number positive, since the
    // lowest quotient is about −23 and an odd negative one would leave −1 instead of 1.
    const stripe = Math.floor((x - 320) / (14 + (y - 138) * 0.3) + 100) % 2;
    return 0.44 + stripe * 0.1 + (hash(x, y, 2) - 0.5) * 0.16;
  });
  for (const [x, y, r, seed] of [
    [24, 118, 24, 2],
    [92, 124, 17, 5],
    [466, 118, 19, 7],
    [628, 116, 22, 9],
  ] as const)
    tree(pen, x, y, r, seed);
  // Neighbouring bushes take turns between two tones, so the hedge does not melt into one shape.
  for (let x = 112; x < 208; x += 12)
    thing(pen, pen.ell(x + 6, 130, 9, 9), C.green, { b: 1 + (Math.floor(x / 12) % 2) });
  house(buf, pen);
  // A path for those who are let in.
  const path = pen.poly([314, 142, 348, 142, 392, 200, 262, 200]);
  grad(buf, path, C.sand, (x, y) => 0.6 + (hash(x, y >> 1, 6) - 0.5) * 0.3);
  thing(pen, pen.rect(142, 104, 3, 34), C.grey, { b: 2, sh: 0 });
  thing(pen, pen.rect(113, 83, 62, 24), C.cream, { b: 4, sh: 0 });
  textCentred(buf, 'ПО ТРАВЕ', 144, 85, C.green[1]!);
  textCentred(buf, 'НЕЛЬЗЯ', 144, 95, C.red[2]!);
  booth(buf, pen);
  thing(pen, pen.rect(385, 124, 4, 17), C.wood, { b: 2, sh: 0 });
  thing(pen, pen.rect(376, 110, 22, 16), C.blue, { b: 2 });
  for (const dx of [0, 2, 4]) thing(pen, pen.rect(379 + dx, 106 - dx / 2, 12, 8), C.grey, { b: 5, sh: 0 });
  shadowUnder(buf, 552, 158, 36, 5);
  thing(pen, pen.rect(526, 122, 52, 34), C.stone, { b: 3 });
  thing(pen, pen.rect(521, 152, 62, 7), C.stone, { b: 2 });
  thing(pen, pen.rect(522, 116, 60, 7), C.stone, { b: 4 });
  thing(pen, pen.rect(532, 130, 40, 17), C.gold, { b: 2, sh: 0 });
  textCentred(buf, statue === 'monument' ? 'СТОИТ' : 'УШЁЛ', 552, 133, C.gold[0]!);
  pond(buf);
  // The steps lead from the pedestal to the right edge. They come after the grass, which would
  // otherwise cover them.
  if (prints)
    for (const [x, y, s] of [
      [566, 172, 0.9],
      [598, 180, 1],
      [628, 174, 1],
    ] as const)
      footprint(buf, x, y, s, [C.green[0], C.green[1]]);
  sedan(pen, 8, 144, C.teal);
  pool(buf, 330, 120, 70, 60, 0.8);
}

/** The heap of promises, each on a card, and a box for opinions. */
export function cardStand(pen: Pen, top: string): void {
  for (const [x0, x1] of [
    [500, 496],
    [512, 516],
    [506, 506],
  ] as const)
    pen.part(pen.cap(x0, 116, x1, 146, 1.2), C.wood, { b: 2, sh: 0 });
  // From the back of the heap to the front, so that the card at 494, 100 ends up on top.
  for (const d of [4, 2, 0]) pen.part(pen.rect(494 + d, 100 - d, 24, 20), C.cream, { b: 4, sh: 0 });
  // The text is not written out; only its length decides the lines. Ten letters give 30, 40 and
  // 50, which leave 3, 4 and 5 after division by 9, so the lines are 11, 12 and 13 long. The
  // longest possible is 16, still inside the card.
  for (let row = 0; row < 3; row++) pen.dot(498, 104 + row * 5, 8 + ((top.length * (row + 3)) % 9), 2, C.night[1]);
}
/**
 * Stands where the ballot entry of lawn has its box; the two strokes on the white disc make a
 * tick.
 */
export function ballotBox(pen: Pen): void {
  pen.part(pen.rect(594, 122, 24, 25), C.blue, { b: 2 });
  pen.part(pen.rect(592, 118, 28, 5), C.blue, { b: 3, sh: 0 });
  pen.dot(600, 119, 12, 2, C.black);
  pen.part(pen.ell(606, 135, 5, 5), C.grey, flat(5));
  pen.line(603, 135, 605, 138, C.red[2]);
  pen.line(605, 138, 610, 131, C.red[2]);
}

/**
 * Ties the plan to its painter; the first type argument says which looks the set can be asked for.
 */
export const lawnSet = placeSet<LawnLook, typeof lawnPlan>(lawnPlan, { paint: paintLawn });
