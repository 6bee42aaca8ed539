/*
 * Turns a spell or skill id into a small picture, handed out as a data URL. The exported function
 * looks in a map first; on a miss it sets up a canvas whose origin is the middle of the field,
 * lets the painter listed under that id draw there, and keeps the result. The painters share a few
 * helpers for flames, bolts, rings and figures, and layer their shapes from back to front, so the
 * order of calls in them matters.
 */
import { paint } from '#kits/games/pictures.ts';
import { SPELLS } from '../tables/spells.ts';
import { arc, box, glow, oval, type Pen, type Point, shade, shape, stroke } from './brush.ts';

/** Drawn around the middle of a field of 30 × 30, in the spell's own colour. */
type Painter = (pen: Pen, colour: string) => void;

/**
 * The points are scaled about the flame's own origin and then moved to x and y. Three tongues go
 * on top of each other, the dark one first and the pale core last, so swapping them would hide the
 * inner ones. For the fireball, with y 1 and size 1.4, the tip lands at 1 - 9 × 1.4 = -11.6,
 * inside the field's edge at -15.
 */
const flame = (pen: Pen, x: number, y: number, size: number, colour: string) => {
  const at = (points: readonly Point[]) => points.map(([px, py]) => [x + px * size, y + py * size] as const);
  shape(
    pen,
    shade(colour, -0.25),
    at([
      [0, -9],
      [4, -3],
      [6, -5],
      [6, 3],
      [3, 7],
      [-3, 7],
      [-6, 3],
      [-5, -3],
      [-2, -1],
    ]),
  );
  shape(
    pen,
    colour,
    at([
      [0, -5],
      [3, 0],
      [4, 4],
      [2, 7],
      [-2, 7],
      [-4, 3],
      [-2, 0],
    ]),
  );
  shape(
    pen,
    '#fff0a0',
    at([
      [0, 0],
      [2, 4],
      [1, 7],
      [-1, 7],
      [-2, 4],
    ]),
  );
};
/**
 * Size scales about the middle, and dx is added afterwards, unscaled. With dx -7 and size 0.75 the
 * bolt reaches from -10.75 to -2.5 across.
 */
const bolt = (pen: Pen, colour: string, dx = 0, size = 1) => {
  const points: readonly Point[] = [
    [2, -12],
    [-5, 1],
    [0, 1],
    [-4, 12],
    [6, -3],
    [1, -3],
    [6, -12],
  ];
  shape(
    pen,
    colour,
    points.map(([x, y]) => [x * size + dx, y * size] as const),
  );
};
const ringAt = (pen: Pen, colour: string, r: number, wide: number) => arc(pen, colour, wide, 0, 0, r, 0, 2 * Math.PI);
const person = (pen: Pen, colour: string, x: number, y = 0) => {
  oval(pen, colour, x, y - 6, 3, 3.2);
  shape(pen, colour, [
    [x - 4, y - 1],
    [x + 4, y - 1],
    [x + 3, y + 9],
    [x - 3, y + 9],
  ]);
};

const painters: Readonly<Record<string, Painter>> = {
  identify: (pen, c) => {
    ringAt(pen, c, 6, 2.4);
    stroke(pen, '#a07840', 3.4, [
      [5, 5],
      [11, 11],
    ]);
  },
  portal: (pen, c) => {
    for (const [r, amount] of [
      [11, -0.5],
      [8, -0.2],
      [5, 0.2],
      [2.4, 0.7],
    ] as const)
      oval(pen, shade(c, amount), 0, 0, r * 0.62, r);
  },
  heal: (pen, c) => {
    box(pen, c, -3.4, -10, 6.8, 20);
    box(pen, c, -10, -3.4, 20, 6.8);
    box(pen, '#fff', -1, -8, 1.6, 6);
  },
  firebolt: (pen, c) => {
    // The tail shrinks and darkens away from the head: step 1 has radius 4.4 near the middle, step
    // 3 has 2.4 at (-6.2, 6.2). The head is painted after it and covers the join.
    for (const tail of [1, 2, 3])
      oval(pen, shade(c, -0.1 - tail * 0.17), -3.4 * tail + 4, 3.4 * tail - 4, 5.4 - tail, 5.4 - tail);
    oval(pen, c, 5, -5, 5.4, 5.4);
    oval(pen, '#fff0a0', 6, -6, 2.8, 2.8);
  },
  lightning: (pen, c) => bolt(pen, c),
  flash: (pen, c) => {
    for (let ray = 0; ray < 8; ray++) {
      const angle = (ray / 8) * 2 * Math.PI;
      stroke(pen, c, 2, [
        [Math.cos(angle) * 6, Math.sin(angle) * 6],
        [Math.cos(angle) * 12, Math.sin(angle) * 12],
      ]);
    }
    oval(pen, '#fff', 0, 0, 4.6, 4.6);
  },
  goose: (pen, c) => {
    oval(pen, c, -3, 5, 8, 5.4);
    stroke(pen, c, 4, [
      [3, 4],
      [5, -6],
    ]);
    oval(pen, c, 6, -7, 3.4, 3);
    shape(pen, '#f09030', [
      [8.6, -8.6],
      [14, -7],
      [8.6, -5.4],
    ]);
    box(pen, '#101010', 6, -8, 1.6, 1.6);
  },
  glow: (pen, c) => {
    // This calls the brush's glow, not the painter around it, since an object key makes no name in
    // scope.
    glow(pen, 0, 0, 14, c);
    oval(pen, '#fffff0', 0, 0, 3.4, 3.4);
    for (const side of [-1, 1]) oval(pen, 'rgba(255,255,255,.5)', side * 5, -4, 4.4, 2.2, side * -0.5);
  },
  phase: (pen, c) => {
    pen.globalAlpha = 0.35;
    person(pen, c, -6);
    // Back to full strength, or the second figure and the stroke would be as faint as the first.
    pen.globalAlpha = 1;
    person(pen, c, 5);
    stroke(pen, '#fff', 1.4, [
      [-3, -11],
      [3, -11],
      [1, -13],
    ]);
  },
  stone: (pen, c) => {
    person(pen, c, 0, -3);
    box(pen, shade(c, -0.35), -8, 6, 16, 5);
  },
  fireball: (pen, c) => flame(pen, 0, 1, 1.4, c),
  haste: (pen, c) => {
    for (const x of [-9, -2, 5])
      shape(pen, c, [
        [x, -8],
        [x + 5, 0],
        [x, 8],
        [x + 3, 8],
        [x + 8, 0],
        [x + 3, -8],
      ]);
  },
  chainlightning: (pen, c) => {
    bolt(pen, shade(c, -0.3), -7, 0.75);
    bolt(pen, shade(c, -0.1), 7, 0.75);
    bolt(pen, shade(c, 0.3), 0, 0.95);
  },
  manashield: (pen, c) => {
    shape(pen, c, [
      [-9, -9],
      [0, -12],
      [9, -9],
      [8, 3],
      [0, 12],
      [-8, 3],
    ]);
    shape(pen, shade(c, -0.4), [
      [0, -9],
      [6.4, -7],
      [5.6, 2],
      [0, 9],
    ]);
  },
  teleport: (pen, c) => {
    ringAt(pen, shade(c, -0.2), 10, 1.6);
    ringAt(pen, c, 6, 1.6);
    shape(pen, '#fff', [
      [0, -7],
      [2, -2],
      [7, 0],
      [2, 2],
      [0, 7],
      [-2, 2],
      [-7, 0],
      [-2, -2],
    ]);
  },
  nova: (pen, c) => {
    ringAt(pen, c, 10.5, 2.4);
    // Ten steps of 0.628 make 6.28, very nearly a full turn, so the dots stand evenly round the
    // ring.
    for (let ray = 0; ray < 10; ray++)
      oval(pen, '#fff', Math.cos(ray * 0.628) * 10.5, Math.sin(ray * 0.628) * 10.5, 1.7, 1.7);
    oval(pen, shade(c, -0.2), 0, 0, 3, 3);
  },
  // The skills of the classes.
  repair: (pen) => {
    stroke(pen, '#a07840', 3.4, [
      [-8, 10],
      [4, -3],
    ]);
    pen.save();
    pen.rotate(0.74);
    box(pen, '#c0c8d0', -7, -11, 13, 7);
    pen.restore();
  },
  disarm: (pen) => {
    box(pen, '#a87838', -9, -1, 18, 11);
    arc(pen, '#c0c8d0', 3, 0, -2, 6, Math.PI, 1.75 * Math.PI);
    oval(pen, '#201408', 0, 3, 2, 2);
    box(pen, '#201408', -1, 3, 2, 5);
  },
  recharge: (pen) => {
    box(pen, '#8a6030', -1.4, -4, 2.8, 16);
    oval(pen, '#a090e8', 0, -7, 4.6, 4.6);
    for (const side of [-1, 1])
      stroke(pen, '#f0e070', 1.8, [
        [side * 7, -12],
        [side * 9, -7],
        [side * 7, -2],
      ]);
  },
};

const addresses = new Map<string, string>();

/**
 * An id without a painter gives an empty picture, which is kept like any other, and a painter
 * whose id has no entry in SPELLS is handed white.
 */
export function spellIconURL(id: string): string {
  let address = addresses.get(id);
  if (!address) {
    const icon = paint(60, 60, (pen) => {
      pen.imageSmoothingEnabled = true;
      pen.scale(2, 2);
      // The move comes after the scaling, so it counts in field units: 15 × 2 puts the origin at
      // pixel 30 of 60.
      pen.translate(15, 15);
      pen.lineJoin = 'round';
      painters[id]?.(pen, SPELLS[id]?.color ?? '#ffffff');
    });
    addresses.set(id, (address = icon.toDataURL()));
  }
  return address;
}
