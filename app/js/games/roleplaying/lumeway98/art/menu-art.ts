/*
 * Holds the menu icons as small painting functions, looked up by id, and runs one of them on an
 * Ink. Each painter gets a pen with three shapes and a base colour, from which it derives its
 * shadows and highlights through dark and light; a few fixed tones stay the same under any tint.
 * There is no erasing: later shapes cover earlier ones, so holes are dark patches and the order of
 * calls within a painter is part of the picture. The painters share no changing state.
 */
import { dark, type Ink, light } from '../../kit/lumeway/figures/ink.ts';

/** All that a menu icon is made of, on a square of 32 × 32 units. */
export interface IconPen {
  /**
   * Both radii are required here, even for a circle. Points in poly are a flat run of x, y pairs.
   */
  ell(colour: string, cx: number, cy: number, rx: number, ry: number): void;
  poly(colour: string, points: readonly number[]): void;
  rect(colour: string, x: number, y: number, w: number, h: number): void;
}
type Painter = (p: IconPen, base: string) => void;

/** Tones that do not follow the tint. */
const ink = '#1c1630';
const pale = '#f8e8a8';
const gold = '#e0b048';
const paper = '#f8f4ec';
const cyan = '#70d8f0';

/** A star whose points reach R from its middle, and whose waist is r wide. */
export function star4(p: IconPen, colour: string, cx: number, cy: number, R: number, r: number): void {
  // Runs clockwise from the top tip, taking tips and inner corners in turn. The inner corners lie
  // r away on both axes, so r must stay under R / 2: at exactly half they fall on the line between
  // two tips and the star becomes a plain diamond. With R 3.4 and r 0.9 around (16, 5.6), the top
  // tip is at y 2.2 and the next corner at (16.9, 4.7).
  p.poly(colour, [
    cx,
    cy - R,
    cx + r,
    cy - r,
    cx + R,
    cy,
    cx + r,
    cy + r,
    cx,
    cy + R,
    cx - r,
    cy + r,
    cx - R,
    cy,
    cx - r,
    cy - r,
  ]);
}

/**
 * The given point is the middle of the head, not of the whole figure. The body reaches 14 × size
 * below it and 7 × size to each side, so size 1.2 at (16, 10) ends at y 26.8 and spans x 7.6 to
 * 24.4.
 */
const person = (p: IconPen, colour: string, x: number, y: number, size: number) => {
  p.ell(colour, x, y, 4.2 * size, 4.4 * size);
  p.poly(colour, [
    x - 7 * size,
    y + 14 * size,
    x - 6.4 * size,
    y + 7.6 * size,
    x - 3 * size,
    y + 5.6 * size,
    x + 3 * size,
    y + 5.6 * size,
    x + 6.4 * size,
    y + 7.6 * size,
    x + 7 * size,
    y + 14 * size,
  ]);
};
/**
 * The hole is painted in the dark tone, not cut out, so it hides whatever was there before.
 * Anything meant to show inside the ring has to be drawn after this call.
 */
const ring = (p: IconPen, colour: string, x: number, y: number, r: number, hole: number) => {
  p.ell(colour, x, y, r, r);
  p.ell(ink, x, y, hole, hole);
};
/** The shadow, the body and a light strip that most of them begin with. */
const slab = (p: IconPen, base: string, x: number, y: number, w: number, h: number) => {
  // The shadow must go first, so that the body leaves only a 1.6 wide edge of it at the right and
  // bottom. That edge counts towards the 32 units: the widest use, in info, reaches 2.6 + 26 + 1.6
  // = 30.2.
  p.rect(dark(base, 0.45), x + 1.6, y + 1.6, w, h);
  p.rect(base, x, y, w, h);
  p.rect(light(base, 0.35), x, y, w, 1.2);
};

export const MENU_ART: Readonly<Record<string, Painter>> = {
  friends: (p, b) => {
    person(p, dark(b, 0.4), 10, 13, 0.95);
    person(p, b, 21, 13, 1);
    // Two circles and a triangle make the heart, centred on x 15.5, halfway between the heads at
    // 10 and 21.
    for (const x of [13.6, 17.4]) p.ell('#f87898', x, 4.4, 2.3, 2.3);
    p.poly('#f87898', [11.4, 5.2, 19.6, 5.2, 15.5, 10]);
  },
  team: (p, b) => {
    // The smaller side figures come first, so the large one in the middle overlaps their inner
    // shoulders.
    for (const x of [8, 24]) person(p, dark(b, 0.4), x, 11, 0.82);
    person(p, b, 16, 10, 1.2);
  },
  foes: (p, b) => {
    // Multiplying each offset from 16 by side mirrors the blade and its guard. Both pairs are
    // drawn before the shield, which hides where they cross.
    for (const side of [-1, 1]) {
      p.poly(dark(b, 0.3), [16 + side * 13, 3, 16 + side * 14, 6, 16 - side * 10, 29, 16 - side * 12.4, 27]);
      p.poly(gold, [16 - side * 12, 21, 16 - side * 4.6, 27.4, 16 - side * 6, 29, 16 - side * 13.6, 23]);
    }
    p.poly(dark(b, 0.45), [6, 7, 16, 4, 26, 7, 24.6, 19, 16, 27, 7.4, 19]);
    p.poly(b, [7.6, 8.2, 16, 5.6, 24.4, 8.2, 23.2, 18.4, 16, 25, 8.8, 18.4]);
    p.poly(light(b, 0.25), [7.6, 8.2, 16, 5.6, 16, 25, 8.8, 18.4]);
    p.poly(ink, [9.6, 12, 14.6, 15, 13.4, 17, 10, 15.4]);
    p.poly(ink, [22.4, 12, 17.4, 15, 18.6, 17, 22, 15.4]);
  },
  fusions: (p, b) => {
    ring(p, dark(b, 0.35), 11.5, 12.5, 8, 5.4);
    star4(p, dark(b, 0.15), 11.5, 12.5, 4.6, 1.2);
    ring(p, b, 20.5, 19.5, 8, 5.4);
    star4(p, light(b, 0.3), 20.5, 19.5, 4.6, 1.2);
    p.poly(pale, [16, 12.6, 18.4, 16, 16, 19.4, 13.6, 16]);
  },
  transfer: (p, b) => {
    p.poly(dark(b, 0.45), [6, 5, 20, 5, 26, 11, 26, 29, 6, 29]);
    p.poly(b, [4.6, 3.6, 18.6, 3.6, 24.4, 9.4, 24.4, 27.4, 4.6, 27.4]);
    p.poly(light(b, 0.4), [18.6, 3.6, 18.6, 9.4, 24.4, 9.4]);
    p.rect(dark(b, 0.35), 7.4, 13, 10, 11.4);
    for (let i = 0; i < 3; i++) p.rect(gold, 8.6, 14.4 + i * 3, 7.4, 1.5);
    p.rect(paper, 7.4, 6.4, 7, 4.2);
    p.poly(paper, [20, 14, 25, 14, 25, 11.4, 30.6, 15.4, 25, 19.4, 25, 16.8, 20, 16.8]);
    p.poly(cyan, [30, 21.4, 24, 21.4, 24, 18.8, 18.4, 22.8, 24, 26.8, 24, 24.2, 30, 24.2]);
  },
  gamepad: (p, b) => {
    p.poly(
      dark(b, 0.5),
      [6, 9, 26, 9, 30.6, 20, 28, 26.6, 23.6, 25, 20.6, 20.6, 11.4, 20.6, 8.4, 25, 4, 26.6, 1.4, 20],
    );
    p.poly(b, [7, 10.2, 25, 10.2, 29, 20, 27, 24.6, 24.4, 23.6, 21.4, 19.2, 10.6, 19.2, 7.6, 23.6, 5, 24.6, 3, 20]);
    p.rect(ink, 8, 11.6, 2.4, 7);
    p.rect(ink, 5.8, 13.8, 6.8, 2.4);
    for (const [x, colour] of [
      [21, paper],
      [25, gold],
    ] as const) {
      // The second button sits a little higher: x 21 gives y 15, and x 25 gives 15 - 4 × 0.4 =
      // 13.4.
      p.ell(ink, x, 15 - (x - 21) * 0.4, 2.1, 2.1);
      p.ell(colour, x, 15 - (x - 21) * 0.4, 1.1, 1.1);
    }
    p.rect(dark(b, 0.4), 14, 13.4, 4, 1.8);
  },
  atlas: (p, b) => {
    p.poly(dark(b, 0.5), [2, 7, 14.6, 5, 16, 7, 17.4, 5, 30, 7, 30, 27.6, 17.4, 26, 16, 28.4, 14.6, 26, 2, 27.6]);
    p.poly(b, [3.6, 7.6, 15.2, 6.2, 15.2, 24.6, 3.6, 25.8]);
    p.poly(b, [28.4, 7.6, 16.8, 6.2, 16.8, 24.6, 28.4, 25.8]);
    p.poly(light(b, 0.35), [3.6, 7.6, 15.2, 6.2, 15.2, 7.6, 3.6, 9]);
    p.rect(dark(b, 0.45), 15.2, 6.4, 1.6, 19);
    const dots = [
      [6.4, 20.6],
      [11.4, 15],
      [19, 18.6],
      [25, 12.5],
    ] as const;
    // Cutting off the first dot shifts the index by one, so dots[i] is the dot before the current
    // one. The first pass joins (6.4, 20.6) to (11.4, 15). The pen has no line call, so each link
    // is a thin four-cornered shape, 1.4 high.
    dots.slice(1).forEach(([x, y], i) => {
      const [fromX, fromY] = dots[i]!;
      p.poly(ink, [fromX, fromY - 0.7, x, y - 0.7, x, y + 0.7, fromX, fromY + 0.7]);
    });
    // Drawn after the links to cover their blunt ends.
    for (const [x, y] of dots) p.ell(ink, x, y, 1.5, 1.5);
    star4(p, ink, 25, 12.5, 3.8, 1);
  },
  ipg: (p, b) => {
    p.rect(dark(b, 0.5), 6.6, 4.4, 20.6, 25);
    // The pages reach x 26.6 while the cover drawn over them stops at 25, which leaves a strip of
    // 1.6 showing.
    p.rect(paper, 24.6, 4.6, 2, 23.4);
    p.rect(b, 5, 3, 20, 25);
    p.rect(dark(b, 0.35), 5, 3, 3.4, 25);
    p.rect(light(b, 0.35), 8.4, 3, 16.6, 1.2);
    p.ell(ink, 16.6, 11.6, 5.6, 5.6);
    p.ell(b, 16.6, 11.6, 4, 4);
    star4(p, pale, 16.6, 11.6, 3.8, 1.1);
    for (const [y, w] of [
      [20, 11],
      [23, 8],
    ] as const)
      p.rect(dark(b, 0.4), 11, y, w, 1.5);
    p.rect(gold, 23.4, 13.6, 5, 4.6);
    p.ell(ink, 26, 15.9, 1, 1);
  },
  gdaily: (p, b) => {
    for (let i = 0; i < 8; i++) {
      const a = (i * Math.PI) / 4;
      // Here a points outwards from the middle and t runs at a right angle to it. For i = 0 the
      // ray has its base corners at (28, 19) and (28, 13) and its tip at (31, 16). The bases lie
      // 12 from the middle and the disc ends at 9, so the rays stand free of it.
      const [x, y, t] = [16 + 12 * Math.cos(a), 16 + 12 * Math.sin(a), a + Math.PI / 2];
      p.poly(b, [
        x + 3 * Math.cos(a),
        y + 3 * Math.sin(a),
        x + 3 * Math.cos(t),
        y + 3 * Math.sin(t),
        x - 3 * Math.cos(t),
        y - 3 * Math.sin(t),
      ]);
    }
    p.ell(b, 16, 16, 9, 9);
    p.ell(ink, 16, 16, 6.6, 6.6);
    star4(p, b, 16, 16, 6, 1.6);
    p.ell(ink, 16, 16, 1.4, 1.4);
  },
  gtreasure: (p, b) => {
    for (let i = 0; i < 5; i++) {
      // With y growing downwards, angles from π to 2π are the upper half, so the wedges fan out
      // above (16, 22). For i = 2 the angle is 1.5π, straight up. Each wedge is 0.44 wide in a
      // step of about 0.63, which leaves the gaps.
      const a = Math.PI + ((i + 0.5) * Math.PI) / 5;
      const at = (turn: number) => [16 + Math.cos(a + turn) * 13, 22 + Math.sin(a + turn) * 13];
      p.poly(i % 2 ? light(b, 0.3) : b, [16, 22, ...at(-0.22), ...at(0.22)]);
    }
    p.poly(dark(b, 0.45), [7, 25.4, 25, 25.4, 27.4, 30, 4.6, 30]);
    p.rect(b, 6, 23, 20, 3);
    p.ell(ink, 16, 20, 5, 5);
    p.poly(cyan, [16, 15.6, 19.6, 20, 16, 24.4, 12.4, 20]);
    p.poly(paper, [16, 15.6, 16, 20, 12.4, 20]);
  },
  sfood: (p, b) => {
    p.rect(dark(b, 0.4), 12, 2.4, 8, 3.6);
    p.rect(b, 13, 6, 6, 6);
    p.poly(b, [13, 11, 19, 11, 28, 27, 26, 29.6, 6, 29.6, 4, 27]);
    // The dark inside is laid over the solid flask and leaves a rim of tint; the liquid and
    // bubbles then go on top of it.
    p.poly(ink, [14.2, 12.6, 17.8, 12.6, 25.6, 26.8, 24.8, 27.8, 7.2, 27.8, 6.4, 26.8]);
    p.poly(cyan, [10.6, 19.6, 21.4, 19.6, 25.4, 26.8, 24.6, 27.6, 7.4, 27.6, 6.6, 26.8]);
    p.ell(paper, 13, 23.6, 1.5, 1.5);
    p.ell(paper, 18.4, 21.6, 1, 1);
  },
  smat: (p, b) => {
    const gem = (x: number, y: number, r: number, colour: string) =>
      p.poly(colour, [x, y - r, x + r * 0.86, y, x, y + r, x - r * 0.86, y]);
    // The two bars come before the gems, which cover their ends.
    p.rect(dark(b, 0.4), 15, 8, 2, 17);
    p.rect(dark(b, 0.4), 7, 17, 18, 2);
    gem(16, 9, 7.6, dark(b, 0.45));
    gem(16, 9, 6, b);
    p.poly(light(b, 0.35), [16, 3, 16, 9, 10.8, 9]);
    gem(6.4, 18, 4.4, b);
    gem(25.6, 18, 4.4, b);
    gem(16, 26, 5, dark(b, 0.35));
    gem(16, 26, 2.6, pale);
  },
  sswap: (p, b) => {
    // One number serves as both x and y, so the discs lie on the diagonal and the second overlaps
    // the first.
    for (const at of [11, 21]) {
      p.ell(dark(b, 0.45), at, at, 7.4, 7.4);
      p.ell(b, at, at, 6.2, 6.2);
      p.ell(ink, at, at, 3, 3);
    }
    p.poly(light(b, 0.3), [19, 4.6, 25, 4.6, 25, 2, 30.6, 6.2, 25, 10.4, 25, 7.8, 19, 7.8]);
    // The arrow above turned by half a circle about (16, 16): its tip (30.6, 6.2) becomes (1.4,
    // 25.8). Move both together to keep the match.
    p.poly(light(b, 0.3), [13, 24.2, 7, 24.2, 7, 21.6, 1.4, 25.8, 7, 30, 7, 27.4, 13, 27.4]);
  },
  traces: (p, b) => {
    p.rect(dark(b, 0.45), 15, 5, 2, 25);
    p.poly(dark(b, 0.45), [16, 23, 7, 14, 8.6, 12.6, 17, 21]);
    p.poly(dark(b, 0.45), [16, 23, 25, 14, 23.4, 12.6, 15, 21]);
    for (const [x, y] of [
      [16, 5.6],
      [7, 12.6],
      [25, 12.6],
      [16, 28],
    ] as const)
      p.ell(b, x, y, 3.6, 3.6);
    p.poly(b, [16, 11.6, 20.6, 17, 16, 22.4, 11.4, 17]);
    p.poly(light(b, 0.35), [16, 11.6, 16, 17, 11.4, 17]);
    star4(p, pale, 16, 5.6, 3.4, 0.9);
  },
  synth: (p, b) => {
    p.rect(dark(b, 0.45), 5.6, 11.6, 23, 18);
    p.rect(b, 4, 10, 23, 18);
    p.rect(light(b, 0.35), 4, 10, 23, 1.2);
    p.poly(dark(b, 0.3), [8, 3, 23, 3, 19, 10, 12, 10]);
    p.rect(ink, 6.6, 13.4, 12, 8);
    p.ell(cyan, 12.6, 17.4, 2.9, 2.9);
    for (const y of [15, 19.4]) p.ell(dark(b, 0.45), 22.8, y, 1.7, 1.7);
    p.rect(dark(b, 0.5), 8, 24, 14, 1.8);
    star4(p, pale, 27, 6.4, 4, 1.1);
  },
  rsalv: (p, b) => {
    p.poly(b, [5, 5, 17, 3, 14, 11, 18, 16, 12.6, 22, 14.6, 28, 8, 26, 3.6, 16]);
    p.poly(dark(b, 0.35), [19.4, 4, 27, 7, 29, 16, 24, 26, 17.4, 28.6, 15.6, 22.4, 21, 16, 17, 11]);
    // The bright crack comes after both halves, because it overlaps their torn edges.
    p.poly('#fff0a0', [17.4, 3, 19.2, 4, 16.6, 11, 20.6, 16, 15.2, 22.4, 17, 28.6, 15, 28, 13, 22, 18.2, 16, 14.4, 11]);
    p.poly(cyan, [28, 2, 30.6, 4.6, 28, 6.4]);
    p.poly(pale, [3, 26, 5.4, 28.6, 2.4, 30]);
  },
  csalv: (p, b) => {
    slab(p, b, 6, 3, 18, 25.4);
    p.rect(ink, 8.4, 6.4, 13.2, 13.4);
    p.poly(light(b, 0.3), [15, 8, 19, 18, 11, 18]);
    p.rect(dark(b, 0.35), 8.4, 22.4, 13.2, 1.6);
    p.poly('#fff0a0', [27, 2.6, 29.4, 4.4, 5, 29.4, 2.8, 27.6]);
    p.poly(cyan, [25, 20, 28.6, 22, 25.6, 24.6]);
    p.poly(pale, [4, 8, 2, 11.6, 5.6, 12]);
  },
  events: (p, b) => {
    slab(p, b, 3.6, 6, 23.4, 21.6);
    // This header covers the light strip that slab has just drawn.
    p.rect(dark(b, 0.4), 3.6, 6, 23.4, 6);
    for (const x of [9.6, 21]) {
      p.ell(ink, x, 5.6, 2.5, 3.4);
      p.ell(b, x, 5.6, 1.1, 1.9);
    }
    star4(p, pale, 15.3, 19.8, 6.4, 1.9);
  },
  chat: (p, b) => {
    p.poly(dark(b, 0.4), [12, 4, 28.6, 4, 30.4, 6, 30.4, 17, 28.6, 19, 28, 24.4, 23.6, 19, 12, 19]);
    p.poly(b, [3.6, 9, 21, 9, 23, 11, 23, 22, 21, 24, 10, 24, 5.4, 29.6, 5.8, 24, 3.6, 24, 1.6, 22, 1.6, 11]);
    p.rect(light(b, 0.35), 3.6, 9, 17.4, 1.2);
    // The dots stand at 7.8, 12.3 and 16.8, so the middle one is centred in a bubble that runs
    // from 1.6 to 23.
    for (let i = 0; i < 3; i++) p.ell(dark(b, 0.5), 7.8 + i * 4.5, 16.6, 1.5, 1.5);
  },
  info: (p, b) => {
    slab(p, b, 2.6, 5, 26, 21.4);
    p.rect(ink, 5, 8.6, 9.4, 13.6);
    p.ell(b, 9.7, 13, 2.5, 2.7);
    p.poly(b, [5.6, 22, 6.4, 18, 9.7, 16.6, 13, 18, 13.8, 22]);
    for (let i = 0; i < 4; i++) p.rect(dark(b, 0.45), 17, 9.4 + i * 3.4, i === 3 ? 5 : 9, 1.5);
  },
  shop: (p, b) => {
    p.rect(dark(b, 0.45), 5.4, 12, 23, 18);
    p.rect(b, 4, 12, 23, 17);
    p.rect(ink, 6.4, 17, 7, 12);
    p.ell(light(b, 0.4), 12, 23, 0.8, 0.8);
    p.rect(ink, 16, 17, 9, 7.4);
    star4(p, pale, 20.5, 20.7, 2.9, 0.8);
    // Six stripes of 4.6 fill the 27.6 units of the bar above them. Each ends in an ellipse of the
    // same colour, centred under its stripe on the lower edge at y 13, which gives the awning its
    // scallops.
    for (let i = 0; i < 6; i++) {
      const colour = i % 2 ? dark(b, 0.15) : paper;
      p.rect(colour, 2 + i * 4.6, 4, 4.6, 9);
      p.ell(colour, 4.3 + i * 4.6, 13, 2.3, 2.2);
    }
    p.rect(light(b, 0.35), 2, 2.8, 27.6, 1.5);
  },
  outfit: (p, b) => {
    for (const side of [-1, 1]) {
      p.poly(b, [16, 13, 16 + side * 7, 6, 16 + side * 14, 5.4, 16 + side * 14.6, 18, 16 + side * 8, 18.6]);
      p.poly(dark(b, 0.35), [16 + side * 3, 13, 16 + side * 10, 9.4, 16 + side * 10, 15.6]);
      p.poly(b, [16, 15, 16 + side * 9, 28.6, 16 + side * 4.6, 27.6, 16 + side * 2.6, 30.4]);
    }
    // The knot goes on last, over the point where the mirrored wings and tails meet.
    p.ell(dark(b, 0.3), 16, 13.4, 4, 4.2);
    p.ell(light(b, 0.35), 15, 12, 1.6, 1.4);
  },
  pass: (p, b) => {
    p.ell(b, 16, 10.6, 10, 7.6);
    p.rect(dark(b, 0.4), 5, 11, 22, 4.6);
    p.ell(dark(b, 0.5), 16, 9.6, 3.4, 3.4);
    star4(p, pale, 16, 9.6, 2.8, 0.8);
    p.rect(b, 4, 19, 24, 9.6);
    p.rect(light(b, 0.35), 4, 19, 24, 1.3);
    for (let i = 0; i < 4; i++) p.ell(dark(b, 0.5), 10 + i * 4, 24, 1.3, 1.3);
  },
  contract: (p, b) => {
    slab(p, b, 5, 2.8, 20, 25.6);
    // The last line is half as long and stops at x 15, clear of the seal, whose left edge is at
    // 16.
    for (let i = 0; i < 5; i++) p.rect(dark(b, 0.45), 8, 6.6 + i * 3.4, i === 4 ? 7 : 14, 1.5);
    p.ell('#c83a3a', 21, 24.6, 5, 5);
    star4(p, '#f8d0b8', 21, 24.6, 3.6, 1);
  },
  disc: (p, b) => {
    p.ell(dark(b, 0.5), 14.4, 18.4, 12.6, 12.6);
    // From here the discs shrink around one centre, each covering the middle of the one before, so
    // they must stay in order of size.
    p.ell(b, 13.4, 17, 12.4, 12.4);
    p.ell(ink, 13.4, 17, 11, 11);
    p.ell(dark(b, 0.55), 13.4, 17, 8.6, 8.6);
    p.ell(b, 13.4, 17, 5, 5);
    p.ell(ink, 13.4, 17, 1.5, 1.5);
    p.poly(light(b, 0.4), [6, 9.4, 8, 8, 11, 12.6, 10, 13.6]);
    p.rect(pale, 25.6, 3, 1.9, 14);
    p.ell(pale, 24, 17.4, 3.1, 2.5);
    p.poly(pale, [25.6, 3, 31, 6, 31, 9.6, 27.4, 7.6]);
  },
};

/** An icon in any tint, at any size. */
export function paintIcon(ink2: Ink, id: string, base: string): void {
  // An id without a painter draws nothing and raises no error. The wrapper passes on just three
  // Ink calls, so painters stay independent of the rest of Ink; the 32 units must already be set
  // up on the Ink that comes in.
  MENU_ART[id]?.(
    {
      ell: (colour, cx, cy, rx, ry) => ink2.ell(colour, cx, cy, rx, ry),
      poly: (colour, points) => ink2.poly(colour, points),
      rect: (colour, x, y, w, h) => ink2.rect(colour, x, y, w, h),
    },
    base,
  );
}
