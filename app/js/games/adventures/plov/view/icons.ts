// Every small picture: dishes, marks over heads, goods of the shop. Blue porcelain, warm wood, brass.
import type { ItemId, StationKind, UpgradeId } from '../rules/records.ts';
import { blit, cached, dot, ell, finish, grad, limb, mk, poly, radial, rrect, type Sprite, sleeve } from './art.ts';
import { COBALT, GOLD, INK, type Pen, pakhta, rng, shade, star8, TAU, TURQ } from './ornament.ts';

type Painter = (pen: Pen) => void;

/** A picture may overrun its box by an eighth on every side. */
export function sprite(key: string, size: number, paint: Painter, box = 32): Sprite {
  // The extra quarter is shared by both sides: a size of 32 gives a side of 40, which leaves 4
  // units, an eighth of 32, beyond each edge.
  const side = Math.ceil(size * 1.25);
  // The size is part of the key, so each size is painted for itself instead of being stretched.
  // The box is not part of it, so one key must keep to one box.
  return cached(`ic|${key}|${size}`, () =>
    mk(side, side, side / 2, side / 2, (pen) => {
      // Painters draw round 0, 0 in box units, whatever the final size: with a box of 32 and a
      // size of 48 each of their units becomes 1.5.
      pen.scale(size / box, size / box);
      paint(pen);
    }),
  );
}

// ── Shapes ──

export function plate(pen: Pen, x: number, y: number, rx: number, ry: number): void {
  // The dark ellipse peeps out below the blue one by 0.3 of ry and reads as the thickness of the
  // plate. The pale well on top covers the blue up to 0.83 of rx, which leaves a ring as the
  // border.
  ell(pen, x, y + ry * 0.3, rx, ry, shade(COBALT, -0.5), INK, 1);
  ell(pen, x, y, rx, ry, COBALT, INK, 1);
  ell(pen, x, y, rx * 0.83, ry * 0.78, radial(pen, x - rx * 0.3, y - ry * 0.3, rx, ['#ffffff', '#dfe8ee']));
  // The dots sit at 0.92 of rx, about the middle of the border between 0.83 and 1. An even count
  // lets the two colours alternate without a clash where the ring closes.
  for (let at = 0; at < 16; at++)
    dot(
      pen,
      x + Math.cos((at / 16) * TAU) * rx * 0.92,
      y + Math.sin((at / 16) * TAU) * ry * 0.9,
      rx * 0.05,
      at % 2 ? '#8fe0e0' : '#fff',
    );
  ell(pen, x, y, rx * 0.68, ry * 0.62, undefined, TURQ, 0.8);
}
/**
 * Only lays the path, and the caller fills it with finish. The base sags below y by an eighth of
 * high, since a quadratic curve reaches half way to its control point.
 */
export function dome(pen: Pen, x: number, y: number, half: number, high: number): void {
  pen.beginPath();
  pen.moveTo(x - half, y);
  pen.bezierCurveTo(x - half * 0.9, y - high * 0.9, x - half * 0.4, y - high, x, y - high);
  pen.bezierCurveTo(x + half * 0.4, y - high, x + half * 0.9, y - high * 0.9, x + half, y);
  pen.quadraticCurveTo(x, y + high * 0.25, x - half, y);
}
export function meat(pen: Pen, x: number, y: number, w: number, h: number, angle: number): void {
  pen.save();
  // Moving and turning the frame first lets the highlight turn with the piece, so it stays at the
  // same place on its surface.
  pen.translate(x, y);
  pen.rotate(angle);
  rrect(pen, -w / 2, -h / 2, w, h, Math.min(w, h) * 0.4, '#7a3a1a', INK, 0.9);
  ell(pen, -w * 0.12, -h * 0.18, w * 0.22, h * 0.14, '#b0683a');
  pen.restore();
}
export function garlic(pen: Pen, x: number, y: number, r: number): void {
  ell(pen, x, y, r, r * 0.9, '#f6efe2', INK, 0.9);
  for (const side of [-0.4, 0.4])
    limb(
      pen,
      [
        [x + side * r, y + r * 0.6],
        [x + side * r * 0.5, y - r * 0.7],
      ],
      0.6,
      '#c8b8a0',
    );
  poly(
    pen,
    [
      [x - r * 0.25, y - r * 0.8],
      [x, y - r * 1.4],
      [x + r * 0.25, y - r * 0.8],
    ],
    '#e6d8be',
    INK,
    0.7,
  );
  dot(pen, x - r * 0.4, y - r * 0.3, r * 0.16, '#fff');
}
/**
 * Lays a closed wobbly outline and leaves the painting to the caller. The same seed gives the same
 * shape again, so a blob that is redrawn does not flicker.
 */
export function blob(pen: Pen, x: number, y: number, rx: number, ry: number, seed: number, rough = 0.3): void {
  const random = rng(seed);
  const points = Array.from({ length: 8 }, (_, at) => {
    // With the usual rough of 0.3 a corner lies between 0.85 and 1.15 of its radius, because
    // random() - 0.5 runs from -0.5 to 0.5.
    const far = 1 + (random() - 0.5) * rough;
    return { x: x + Math.cos((at / 8) * TAU) * rx * far, y: y + Math.sin((at / 8) * TAU) * ry * far };
  });
  // The curves meet half way between neighbouring corners and use the corners themselves as
  // control points, so the joints are smooth. The remainder wraps round: mid(7) lies between
  // corners 7 and 0, which is where the outline both starts and ends.
  const mid = (at: number) => {
    const [one, other] = [points[at % 8]!, points[(at + 1) % 8]!];
    return [(one.x + other.x) / 2, (one.y + other.y) / 2] as const;
  };
  pen.beginPath();
  pen.moveTo(...mid(7));
  for (let at = 0; at < 8; at++) pen.quadraticCurveTo(points[at]!.x, points[at]!.y, ...mid(at));
}
export function tomatoSlice(pen: Pen, x: number, y: number, r: number): void {
  ell(pen, x, y, r, r * 0.85, '#d8301e', INK, 0.8);
  ell(pen, x, y, r * 0.72, r * 0.58, '#f07050');
  for (const [dx, dy] of [
    [-0.35, -0.2],
    [0.35, -0.2],
    [-0.3, 0.25],
    [0.3, 0.25],
  ] as const)
    ell(pen, x + dx * r, y + dy * r, r * 0.12, r * 0.08, '#ffe08a');
  dot(pen, x, y, r * 0.14, '#f8c0a8');
}
export function onionRing(pen: Pen, x: number, y: number, r: number, angle: number): void {
  // The wide purple line goes first and the narrow pale one over it, which leaves 0.6 of purple
  // showing on either side.
  for (const [width, colour] of [
    [2.4, '#9a4a9a'],
    [1.2, '#fff4ff'],
  ] as const) {
    pen.beginPath();
    // From PI round to 0 the canvas runs clockwise through the top, so this is the upper half of
    // the ring before angle tilts it.
    pen.ellipse(x, y, r, r * 0.7, angle, Math.PI, 0);
    finish(pen, undefined, colour, width);
  }
}
export function leaf(pen: Pen, x: number, y: number, half: number, angle: number, colour = '#4a9a3a'): void {
  // The leaf is laid along the x axis and then turned, tips at -half and half. Its control points
  // lie 0.7 of half away, so the blade bulges 0.35: a half of 6 gives 2.1 to each side.
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  pen.beginPath();
  pen.moveTo(-half, 0);
  pen.quadraticCurveTo(0, -half * 0.7, half, 0);
  pen.quadraticCurveTo(0, half * 0.7, -half, 0);
  finish(pen, colour, INK, 0.6);
  limb(
    pen,
    [
      [-half * 0.8, 0],
      [half * 0.8, 0],
    ],
    0.6,
    shade(colour, -0.35),
  );
  pen.restore();
}
export function pialaCup(pen: Pen, x: number, y: number, scale: number, liquid: string): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(scale, scale);
  // The foot comes before the bowl, whose bottom at 8.5 hides the upper part of it.
  rrect(pen, -3.5, 7, 7, 3, 1, '#e4ecf0', INK, 1);
  pen.beginPath();
  pen.moveTo(-11, -3);
  pen.bezierCurveTo(-10, 6, -6, 8.5, 0, 8.5);
  pen.bezierCurveTo(6, 8.5, 10, 6, 11, -3);
  finish(pen, grad(pen, -11, 0, 11, 0, ['#ffffff', '#f4f8fa', '#c4d2da']), INK, 1.2);
  limb(
    pen,
    [
      [-9.6, 1],
      [9.6, 1],
    ],
    1.4,
    COBALT,
  );
  pakhta(pen, 0, 4.6, 5);
  // The bowl's path is left open, so no line runs across its top. This rim closes it, and the
  // liquid goes on after the rim in a smaller ellipse so that a white edge remains.
  ell(pen, 0, -3, 11, 3.6, '#fff', INK, 1.2);
  ell(pen, 0, -2.7, 9, 2.6, liquid);
  ell(pen, -3, -3.3, 3, 0.7, 'rgba(255,255,255,0.5)');
  pen.restore();
}
/**
 * Lays the path at a fixed size, from -13 to 13 round 0, 0. It takes no position, so a caller who
 * wants it elsewhere moves or scales the pen first.
 */
export function jugPath(pen: Pen): void {
  pen.beginPath();
  pen.moveTo(-3, -13);
  pen.bezierCurveTo(-3, -6, -10, -4, -9, 4);
  pen.bezierCurveTo(-8, 12, -5, 13, 0, 13);
  pen.bezierCurveTo(5, 13, 8, 12, 9, 4);
  pen.bezierCurveTo(10, -4, 3, -6, 3, -13);
  pen.closePath();
}
export function coinDisc(pen: Pen, x: number, y: number, r: number): void {
  ell(pen, x, y + r * 0.14, r, r, '#8a5a10', INK, 0.9);
  ell(pen, x, y, r, r, radial(pen, x - r * 0.3, y - r * 0.3, r * 1.4, ['#fff0a0', GOLD]), '#7a4a08', 0.7);
  ell(pen, x, y, r * 0.7, r * 0.7, undefined, '#b07a18', 0.7);
  // star8 leaves only a path behind, so the next finish is what paints it.
  star8(pen, x, y, r * 0.36);
  finish(pen, '#b07a18');
  ell(pen, x - r * 0.35, y - r * 0.45, r * 0.22, r * 0.12, 'rgba(255,255,255,0.8)');
}
export function flame(pen: Pen, x: number, y: number, high: number): void {
  // Two tongues rise from the same foot, the pale one half as high: for a high of 22 they reach 22
  // and 11. The gradient runs straight up, so its x of 0 does not matter wherever the flame
  // stands.
  for (const [share, colour, line] of [
    [1, grad(pen, 0, y, 0, y - high, ['#ffd040', '#f06018', '#c82810']), '#5a1a08'],
    [0.5, '#fff2b0', undefined],
  ] as const) {
    const h = high * share;
    pen.beginPath();
    pen.moveTo(x, y);
    pen.bezierCurveTo(x - h * 0.55, y - h * 0.1, x - h * 0.3, y - h * 0.5, x, y - h);
    pen.bezierCurveTo(x + h * 0.15, y - h * 0.6, x + h * 0.55, y - h * 0.3, x, y);
    finish(pen, colour, line, 1);
  }
}
export function bootShape(pen: Pen): void {
  pen.beginPath();
  pen.moveTo(-5, -12);
  pen.lineTo(3, -12);
  pen.lineTo(3, 2);
  pen.quadraticCurveTo(11, 3, 11, 8);
  pen.lineTo(-5, 8);
  pen.closePath();
}
function rice(pen: Pen, x: number, y: number, angle: number, colour: string): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  ell(pen, 0, 0, 1.5, 0.6, colour);
  pen.restore();
}
function samsa(pen: Pen, x: number, y: number, r: number): void {
  poly(
    pen,
    [
      [x, y - r],
      [x + r, y + r * 0.7],
      [x - r, y + r * 0.7],
    ],
    grad(pen, 0, y - r, 0, y + r, ['#f0b050', '#b8641c']),
    INK,
    1.3,
  );
  // The seeds keep their size of 0.9 by 0.6 while their places follow r, so they look larger on a
  // small pastry.
  for (const [dx, dy] of [
    [0, -0.2],
    [-0.4, 0.4],
    [0.35, 0.45],
    [0, 0.25],
  ] as const)
    ell(pen, x + dx * r, y + dy * r, 0.9, 0.6, '#fff4d0');
  limb(
    pen,
    [
      [x - r * 0.55, y + r * 0.35],
      [x, y - r * 0.55],
    ],
    1,
    '#ffd890',
  );
}
function nonBread(pen: Pen, x: number, y: number, r: number): void {
  ell(pen, x, y + r * 0.1, r, r * 0.78, '#8a4a14', INK, 1.2);
  ell(pen, x, y, r, r * 0.74, radial(pen, x, y, r, ['#d88a34', '#f0b45a', '#c87a28']), INK, 1);
  ell(pen, x, y, r * 0.5, r * 0.36, '#e8a84c', '#a8641c', 0.8);
  for (let at = 0; at < 10; at++)
    dot(pen, x + Math.cos((at / 10) * TAU) * r * 0.32, y + Math.sin((at / 10) * TAU) * r * 0.22, 0.7, '#7a4010');
}
function plovHeap(pen: Pen, x: number, y: number, half: number): void {
  dome(pen, x, y, half, half * 0.85);
  finish(pen, grad(pen, 0, y - half, 0, y, ['#ffe08a', '#e0902a']), INK, 1.1);
  // The seed is fixed, so the heap looks the same in every picture that uses it. All grains and
  // strands draw from this one sequence, so one more call in between shifts whatever comes after
  // it.
  const random = rng(7);
  for (let grain = 0; grain < 26; grain++) {
    // u runs from -1 at the left to 1 at the right, and the height allowed falls with 1 - u * u,
    // which keeps the grains under the dome. For a half of 11 the limit is 8.25 in the middle,
    // about 6.2 at u = 0.5 and 0 at the ends.
    const u = random() * 2 - 1;
    rice(
      pen,
      x + u * half * 0.78,
      y - random() * half * 0.75 * (1 - u * u),
      random() * 3,
      random() < 0.7 ? '#fff4c8' : '#f0a83a',
    );
  }
  for (let strand = 0; strand < 5; strand++)
    limb(
      pen,
      [
        [x + (random() - 0.5) * half, y - random() * half * 0.5],
        [x + (random() - 0.5) * half, y - random() * half * 0.5],
      ],
      1,
      '#e8641c',
    );
  // The meat goes on last so that no grain or strand lies across it.
  meat(pen, x - half * 0.2, y - half * 0.72, half * 0.5, half * 0.32, -0.2);
  meat(pen, x + half * 0.28, y - half * 0.5, half * 0.42, half * 0.3, 0.4);
}

/**
 * Each painter works in the 32-unit box that sprite sets up. The Record type asks for every
 * ItemId, so a new dish without a picture does not compile.
 */
const foods: Readonly<Record<ItemId, Painter>> = {
  plov: (pen) => {
    plate(pen, 0, 7, 15, 6);
    plovHeap(pen, 0, 7, 11);
  },
  teaBlack: (pen) => pialaCup(pen, 0, 1, 1.2, '#8a3a10'),
  teaGreen: (pen) => pialaCup(pen, 0, 1, 1.2, '#a8b83a'),
  compote: (pen) => {
    poly(
      pen,
      [
        [-8, -12],
        [8, -12],
        [6, 13],
        [-6, 13],
      ],
      'rgba(235,245,250,0.85)',
      INK,
      1.3,
    );
    // The drink is painted inside the glass, a little narrower and 5 units lower at the top, and
    // without an outline. The berries and then the shine follow, so that the shine lies over
    // everything.
    poly(
      pen,
      [
        [-7, -7],
        [7, -7],
        [5.4, 12],
        [-5.4, 12],
      ],
      grad(pen, 0, -7, 0, 12, ['#e85070', '#a01838']),
    );
    for (const [x, y] of [
      [-2.5, 6],
      [2.6, 2],
      [1, 9],
    ] as const)
      dot(pen, x, y, 2, '#700c24');
    limb(
      pen,
      [
        [-5.4, -9],
        [-4, 9],
      ],
      1.4,
      'rgba(255,255,255,0.7)',
    );
  },
  samsa: (pen) => {
    plate(pen, 0, 9, 14, 5);
    samsa(pen, 0, 0, 11);
  },
  non: (pen) => nonBread(pen, 0, 1, 14),
  salad: (pen) => {
    plate(pen, 0, 8, 15, 5.6);
    for (const [x, y, angle] of [
      [-8, 3, 0.4],
      [7, 2, -0.5],
      [0, 6, 0],
    ] as const)
      leaf(pen, x, y, 6, angle);
    for (const [x, y] of [
      [-5, 0],
      [4, -1],
      [0, 4],
      [-1, -4],
    ] as const)
      tomatoSlice(pen, x, y, 5);
    onionRing(pen, 3, -4, 4, 0.3);
    onionRing(pen, -5, 4, 3.4, -0.4);
  },
};

/**
 * Returns a painter and draws nothing itself, so one shape serves for any colour. The gradient
 * goes from a lighter tone on the left to a darker one on the right, which makes the jug look
 * round.
 */
const jar =
  (colour: string): Painter =>
  (pen) => {
    jugPath(pen);
    finish(pen, grad(pen, -9, 0, 9, 0, [shade(colour, 0.4), colour, shade(colour, -0.3)]), INK, 1.3);
    limb(
      pen,
      [
        [-8.6, 1],
        [8.6, 1],
      ],
      1.5,
      '#fff',
    );
    pakhta(pen, 0, 6, 7, '#fff');
  };

/**
 * satisfies checks every entry as a Painter but keeps the exact keys, which GlyphName is taken
 * from. An annotation with Record<string, Painter> would widen that type to any string.
 */
export const glyphs = {
  footprints: (pen) => {
    for (const [x, y, turn] of [
      [-5, 5, -0.2],
      [5, -5, 0.2],
    ] as const) {
      // Each print is moved and turned in its own frame. Without the restore the second would
      // start from the place and turn of the first.
      pen.save();
      pen.translate(x, y);
      pen.rotate(turn);
      ell(pen, 0, 2, 3.4, 5, '#f4e4c0', INK, 1);
      ell(pen, 0, -5.4, 2.6, 2.4, '#f4e4c0', INK, 1);
      pen.restore();
    }
  },
  table: (pen) => {
    // The legs start at 2, above the lower edge of the top at 3, so the top painted after them
    // hides their rounded ends.
    for (const x of [-9, 9])
      sleeve(
        pen,
        [
          [x, 2],
          [x, 11],
        ],
        2.6,
        '#8a5a2a',
      );
    rrect(pen, -14, -5, 28, 8, 2.5, '#b8783a', INK, 1.3);
    limb(
      pen,
      [
        [-11, -2.6],
        [11, -2.6],
      ],
      1.2,
      '#e0a860',
    );
  },
  kosa: (pen) => {
    ell(pen, 0, 12, 5, 1.8, '#dce6ec', INK, 1);
    pen.beginPath();
    pen.moveTo(-14, -4);
    pen.bezierCurveTo(-12, 9, -6, 12, 0, 12);
    pen.bezierCurveTo(6, 12, 12, 9, 14, -4);
    finish(pen, '#fbfdff', INK, 1.3);
    // The bands follow the narrowing bowl: at y = -1 the Math.max gives 0 and the band reaches 12
    // to each side, while at y = 8 it loses 4.8 and reaches 7.2.
    for (const y of [-1, 8])
      limb(
        pen,
        [
          [-12 + Math.max(0, y * 0.6), y],
          [12 - Math.max(0, y * 0.6), y],
        ],
        1.3,
        COBALT,
      );
    for (const x of [-7, 0, 7]) pakhta(pen, x, 3.6, 5);
    ell(pen, 0, -4, 14, 4, '#fff', INK, 1.2);
  },
  plovEaten: (pen) => {
    plate(pen, 0, 2, 15, 7);
    ell(pen, 1, 2, 8, 3, 'rgba(230,160,60,0.3)');
    const random = rng(5);
    // Grains are strewn up to 9 units sideways and 3.5 up or down from the middle of the plate.
    // Here too the seed is fixed, so the leftovers do not change from one size to another.
    for (let grain = 0; grain < 30; grain++)
      rice(pen, (random() - 0.5) * 18, 2 + (random() - 0.5) * 7, random() * 3, random() < 0.8 ? '#fff0c0' : '#e8a030');
    for (const x of [-4, 5])
      limb(
        pen,
        [
          [x, 1],
          [x + 4, 3],
        ],
        1.1,
        '#e8641c',
      );
  },
  crumbs: (pen) => {
    plate(pen, 0, 2, 13, 6);
    const random = rng(9);
    for (let crumb = 0; crumb < 12; crumb++)
      dot(pen, (random() - 0.5) * 15, 2 + (random() - 0.5) * 6, 0.6 + random() * 0.6, '#b8782c');
    poly(
      pen,
      [
        [-3, 0],
        [3, -1],
        [1, 3],
      ],
      '#f0c070',
      INK,
      0.7,
    );
  },
  broom: (pen) => {
    // Turns the pen and never turns it back. That works because sprite gives each painter a canvas
    // of its own; on a shared pen, whatever came next would be tilted too.
    pen.rotate(-0.35);
    sleeve(
      pen,
      [
        [0, -15],
        [0, 0],
      ],
      2.2,
      '#a8743a',
    );
    poly(
      pen,
      [
        [-3, -1],
        [3, -1],
        [8, 14],
        [-8, 14],
      ],
      '#e8c060',
      INK,
      1.2,
    );
    // The straws fan out because the lower end moves further per step than the upper one: the last
    // runs from x = 2.4 to 6.6, still inside the skirt of the broom.
    for (let straw = -3; straw <= 3; straw++)
      limb(
        pen,
        [
          [straw * 0.8, 1],
          [straw * 2.2, 13],
        ],
        0.8,
        '#a87a28',
      );
    for (const y of [1, 4])
      limb(
        pen,
        [
          [-3.8, y],
          [3.8, y],
        ],
        1.3,
        '#c8321e',
      );
  },
  meatGlyph: (pen) => {
    sleeve(
      pen,
      [
        [4, -13],
        [2, 4],
      ],
      3,
      '#f4ecd8',
    );
    for (const x of [2.4, 5.6]) ell(pen, x, -14, 2.4, 2.2, '#f4ecd8', INK, 1);
    meat(pen, -4, 4, 15, 11, -0.2);
    meat(pen, 7, 7, 11, 9, 0.3);
  },
  dough: (pen) => {
    poly(
      pen,
      [
        [0, -13],
        [13, 10],
        [-13, 10],
      ],
      '#f6ead0',
      INK,
      1.3,
    );
    // The pleats walk down both slopes just inside the edge. The fifth starts at x = 10.5, y = 6,
    // where the triangle is about 10.7 wide on each side, and points inward to 6.3, 8.4.
    for (let fold = 1; fold < 6; fold++)
      for (const side of [-1, 1]) {
        const [x, y] = [side * fold * 2.1, -13 + fold * 3.8];
        limb(
          pen,
          [
            [x, y],
            [x * 0.6, y + 2.4],
          ],
          0.9,
          '#c8b088',
        );
      }
    const random = rng(2);
    for (let speck = 0; speck < 12; speck++) dot(pen, (random() - 0.5) * 12, 2 + random() * 7, 0.5, '#fff');
  },
  kapkir: (pen) => {
    sleeve(
      pen,
      [
        [11, -13],
        [2, 0],
      ],
      2.6,
      '#a8703a',
    );
    ell(pen, -4, 6, 9.5, 8, grad(pen, -13, 0, 5, 10, ['#f4f8fa', '#98a4ac']), INK, 1.3);
    // Seven holes make the ring, and the dot after the loop adds the one in the middle.
    for (let hole = 0; hole < 7; hole++)
      dot(pen, -4 + Math.cos((hole / 7) * TAU) * 5.4, 6 + Math.sin((hole / 7) * TAU) * 4.4, 1.1, '#3a3a3a');
    dot(pen, -4, 6, 1.1, '#3a3a3a');
  },
  plateStack: (pen) => {
    // Runs from the lowest plate to the highest, so each one covers the back of the plate beneath
    // it.
    for (const y of [9, 4.5, 0]) plate(pen, 0, y, 13, 5);
    // The x of a grain serves as its angle as well, which is enough to make the three lie
    // differently.
    for (const [x, y] of [
      [-3, -1],
      [2, 0],
      [4, -1.5],
    ] as const)
      rice(pen, x, y, x, '#fff0c0');
    limb(
      pen,
      [
        [-2, 1.4],
        [3, 1],
      ],
      1,
      '#e8641c',
    );
  },
  sweat: (pen) => {
    pen.beginPath();
    pen.moveTo(0, -12);
    pen.bezierCurveTo(9, 0, 8, 11, 0, 11);
    pen.bezierCurveTo(-8, 11, -9, 0, 0, -12);
    finish(pen, '#58b8f0', INK, 1.4);
    ell(pen, -3, 4, 1.8, 3, '#e0f6ff');
  },
  anger: (pen) => {
    // All four arms are drawn in dark red before any is drawn in bright red. Taking both colours
    // arm by arm would let a later dark edge cut across a finished arm.
    for (const [width, colour] of [
      [5.4, '#7a0c0c'],
      [3, '#ff3a28'],
    ] as const)
      for (let arm = 0; arm < 4; arm++) {
        pen.save();
        pen.rotate((arm * Math.PI) / 2);
        pen.beginPath();
        pen.moveTo(3, -12);
        pen.quadraticCurveTo(3.4, -3.4, 12, -3);
        finish(pen, undefined, colour, width);
        pen.restore();
      }
  },
  sparkle: (pen) => {
    const four = (x: number, y: number, r: number) => {
      pen.beginPath();
      for (let at = 0; at < 8; at++) {
        const far = at % 2 ? r * 0.28 : r;
        pen.lineTo(x + Math.sin((at / 8) * TAU) * far, y - Math.cos((at / 8) * TAU) * far);
      }
      pen.closePath();
      finish(pen, '#fff6b0', '#c89018', 1.1);
    };
    four(-2, 2, 12);
    four(9, -9, 5);
  },
  doira: (pen) => {
    ell(pen, 0, 0, 14, 14, '#a8642c', INK, 1.4);
    ell(pen, 0, 0, 11.4, 11.4, '#f4e4c4', '#6a3a14', 0.9);
    star8(pen, 0, 0, 9);
    finish(pen, undefined, 'rgba(160,90,30,0.4)', 0.9);
    dot(pen, 0, 0, 3, '#c8321e');
    // The jingles sit at 12.8, in the wooden rim between the skin at 11.4 and the edge at 14.
    for (let jingle = 0; jingle < 8; jingle++)
      dot(pen, Math.cos((jingle / 8) * TAU) * 12.8, Math.sin((jingle / 8) * TAU) * 12.8, 1.3, GOLD);
  },
  kazanMini: (pen) => {
    plovHeap(pen, 0, 0, 11);
    pen.beginPath();
    pen.moveTo(-14, 0);
    pen.bezierCurveTo(-13, 14, 13, 14, 14, 0);
    pen.quadraticCurveTo(0, 4, -14, 0);
    finish(pen, '#26262c', INK, 1.3);
    for (const side of [-1, 1]) ell(pen, side * 14, 1.4, 2.6, 2, undefined, '#26262c', 2);
    limb(
      pen,
      [
        [-9, 5],
        [-6, 9],
      ],
      1.2,
      '#70707c',
    );
  },
  boardMini: (pen) => {
    rrect(pen, -14, -3, 28, 12, 3, '#d8a05a', INK, 1.3);
    limb(
      pen,
      [
        [-10, 5],
        [6, 5],
      ],
      0.8,
      '#a8702c',
    );
    poly(
      pen,
      [
        [-11, -4],
        [5, -10],
        [6, -7],
        [-10, 0],
      ],
      '#e8eef2',
      INK,
      1,
    );
    sleeve(
      pen,
      [
        [6, -8.6],
        [12, -11],
      ],
      2.6,
      '#5a3418',
    );
    poly(
      pen,
      [
        [-2, 2],
        [8, 0],
        [8, 4],
      ],
      '#f07818',
      INK,
      0.9,
    );
    limb(
      pen,
      [
        [8, 2],
        [11, 0],
      ],
      1.4,
      '#3a9a3a',
    );
  },
  tandoorMini: (pen) => {
    pen.beginPath();
    pen.moveTo(-8, -9);
    pen.bezierCurveTo(-16, 2, -14, 12, -11, 13);
    pen.lineTo(11, 13);
    pen.bezierCurveTo(14, 12, 16, 2, 8, -9);
    pen.closePath();
    finish(pen, grad(pen, -14, 0, 14, 0, ['#e0a878', '#b87a4a', '#8a5430']), INK, 1.3);
    ell(pen, 0, -9, 8, 3, '#ff9a2c', INK, 1.2);
    pen.beginPath();
    pen.arc(0, 9, 5, Math.PI, 0);
    pen.lineTo(5, 13);
    pen.lineTo(-5, 13);
    pen.closePath();
    finish(pen, '#2a1208', INK, 1);
    // The fire stands on the floor of the opening at 13 and is 7 high, so its tip at 6 stays below
    // the top of the arch at 4.
    flame(pen, 0, 13, 7);
  },
  basketMini: (pen) => {
    // The breads come first, and the basket, whose edge is at 0, then hides their lower parts so
    // that they seem to stick out of it.
    samsa(pen, -5, -4, 8);
    nonBread(pen, 6, -4, 8);
    poly(
      pen,
      [
        [-14, 0],
        [14, 0],
        [10, 12],
        [-10, 12],
      ],
      '#d8a850',
      INK,
      1.3,
    );
    for (let weave = -4; weave <= 4; weave++)
      limb(
        pen,
        [
          [weave * 3, 1],
          [weave * 2.4 + 1, 11],
        ],
        0.8,
        '#8a5c1c',
      );
    for (const y of [4, 8])
      limb(
        pen,
        [
          [-12, y],
          [12, y],
        ],
        0.8,
        '#a87428',
      );
  },
  binMini: (pen) => {
    pen.beginPath();
    // The handle ends at y = -8, within the height of the lid, which is drawn last and covers both
    // ends.
    pen.arc(0, -8, 5, Math.PI, 0);
    finish(pen, undefined, INK, 2.2);
    poly(
      pen,
      [
        [-10, -6],
        [10, -6],
        [8, 13],
        [-8, 13],
      ],
      grad(pen, -10, 0, 10, 0, ['#c0ccd4', '#8a98a2', '#5c6872']),
      INK,
      1.3,
    );
    for (const x of [-4, 0, 4])
      limb(
        pen,
        [
          [x, -2],
          [x * 0.85, 10],
        ],
        1,
        '#54606a',
      );
    rrect(pen, -12, -9, 24, 4, 2, '#a8b6be', INK, 1.2);
  },
  flower: (pen) => {
    sleeve(
      pen,
      [
        [0, 0],
        [1, 14],
      ],
      1.8,
      '#3a9a3a',
    );
    leaf(pen, 5, 9, 5, -0.6);
    for (let petal = 0; petal < 6; petal++)
      ell(pen, Math.cos((petal / 6) * TAU) * 5.4, -5 + Math.sin((petal / 6) * TAU) * 5.4, 4, 4, '#e83a3a', INK, 1);
    // The petals reach inward to 1.4 from the centre, so this disc of 3.4 must come after them to
    // hide their inner edges.
    ell(pen, 0, -5, 3.4, 3.4, '#ffd23a', INK, 1);
  },
  lockGlyph: (pen) => {
    pen.beginPath();
    pen.arc(0, -3, 7, Math.PI, 0);
    pen.lineTo(7, 2);
    // The moveTo starts the second leg apart from the first; a lineTo would draw a bar across the
    // shackle.
    pen.moveTo(-7, -3);
    pen.lineTo(-7, 2);
    finish(pen, undefined, INK, 5);
    // finish keeps the path, so the same shackle is stroked again: 2.8 of grey over 5 of ink
    // leaves an edge of 1.1 on each side. The body below then covers the ends of both legs.
    finish(pen, undefined, '#a8b0b8', 2.8);
    rrect(pen, -11, 0, 22, 14, 3, grad(pen, 0, 0, 0, 14, ['#ffd860', '#c88a18']), INK, 1.4);
    dot(pen, 0, 5.4, 2, INK);
    limb(
      pen,
      [
        [0, 6],
        [0, 10],
      ],
      1.8,
      INK,
    );
  },
  goodsPchak: (pen) => {
    pen.rotate(-0.7);
    // This picture reaches from -24 to 33, too long for the usual box of 32. It relies on glyph
    // giving it one of 62.
    rrect(pen, -6, -24, 12, 40, 5, '#7a3a1a', INK, 2);
    for (const y of [-16, -8, 0]) ell(pen, 0, y, 4, 2.4, undefined, GOLD, 1.4);
    rrect(pen, -7, 14, 14, 5, 1.5, GOLD, INK, 1.5);
    rrect(pen, -4, 19, 8, 14, 3, '#f0e4c8', INK, 1.8);
    for (const y of [23, 28]) dot(pen, 0, y, 1.4, '#c8321e');
  },
  goodsSaxaul: (pen) => {
    for (const [x, lean] of [
      [-6, -0.2],
      [8, 0.25],
    ] as const)
      sleeve(
        pen,
        [
          [x, 10],
          [x + lean * 60, -24],
        ],
        3.4,
        '#8a6844',
      );
    // The flames stand on y = 10, behind the logs that follow, so their feet are hidden. The logs
    // are listed from the lower pair to the upper one, which lets the upper pair rest on top.
    for (const [x, high] of [
      [-8, 22],
      [7, 27],
    ] as const)
      flame(pen, x, 10, high);
    for (const [x, y] of [
      [-14, 18],
      [4, 17],
      [-5, 10],
      [12, 11],
    ] as const) {
      rrect(pen, x - 13, y - 4, 26, 9, 4.5, '#9a7450', INK, 1.8);
      ell(pen, x + 10, y + 0.4, 3.4, 4, '#e0c090', INK, 1.2);
    }
  },
  teapot: (pen) => {
    pen.beginPath();
    pen.ellipse(0, 3, 10, 9, 0, 0, TAU);
    finish(pen, grad(pen, -10, 0, 10, 0, ['#fff', '#dfe9ee', '#a8bac4']), INK, 1.3);
    sleeve(
      pen,
      [
        [9, 3],
        [14, -5],
      ],
      2.6,
      '#eef4f6',
    );
    ell(pen, -11.6, 2, 3.4, 5, undefined, COBALT, 2.2);
    limb(
      pen,
      [
        [-9.4, 2],
        [9.4, 2],
      ],
      1.6,
      COBALT,
    );
    pakhta(pen, 0, 7, 6);
    rrect(pen, -6, -8.5, 12, 4, 2, '#eef4f6', INK, 1.1);
    dot(pen, 0, -10.4, 2, COBALT);
  },
  jar: jar('#c8284a'),
} satisfies Record<string, Painter>;
export type GlyphName = keyof typeof glyphs;

/** A station's name in the list of jobs is its picture. */
export const STATION_ICON: Readonly<Partial<Record<StationKind, readonly [text: string, glyph: GlyphName]>>> = {
  kazan: ['казан', 'kazanMini'],
  chop: ['доска', 'boardMini'],
  oven: ['тандыр', 'tandoorMini'],
  bin: ['ведро', 'binMini'],
};

export function glyph(pen: Pen, name: GlyphName, x: number, y: number, size: number): void {
  // The name decides the box: a glyph whose name starts with "goods" is drawn in 62 units and the
  // rest in 32. At a size of 62 the first kind is scaled by 1, at a size of 32 by about 0.52. A
  // new glyph with that prefix must be drawn to the larger measure.
  const isGoods = name.startsWith('goods');
  blit(pen, sprite(name, size, glyphs[name], isGoods ? 62 : 32), x, y);
}
/**
 * The prefix keeps dishes apart from glyphs, which go into the same store under their bare names.
 */
export const food = (pen: Pen, item: ItemId, x: number, y: number, size: number): void =>
  blit(pen, sprite(`food-${item}`, size, foods[item]), x, y);

const boots: Painter = (pen) => {
  bootShape(pen);
  finish(pen, '#3a3a46', INK, 1.4);
  limb(
    pen,
    [
      [-3, -9],
      [1, -9],
    ],
    1.2,
    '#c8321e',
  );
};
/**
 * An entry is either the name of a glyph, which is then shared with the other places that show it,
 * or a painter used only for the shop.
 */
const goods: Readonly<Record<UpgradeId, GlyphName | Painter>> = {
  radio: (pen) => {
    limb(
      pen,
      [
        [8, -8],
        [13, -15],
      ],
      1.2,
      INK,
    );
    rrect(pen, -14, -8, 28, 19, 3, '#a85a2a', INK, 1.4);
    rrect(pen, -11, -5, 13, 13, 2, '#e8d0a0', INK, 1);
    for (const y of [-2, 1, 4])
      limb(
        pen,
        [
          [-9, y],
          [0, y],
        ],
        1,
        '#8a6a3a',
      );
    for (const y of [-1, 5]) ell(pen, 8, y, 2.6, 2.6, GOLD, INK, 1);
  },
  kurpacha: (pen) => {
    // Listed from the bottom of the pile to the top. Each quilt is 7 high and the step is 6, so
    // they overlap by 1 and no gap shows.
    for (const [y, colour] of [
      [8, '#2a6ab0'],
      [2, '#c8321e'],
      [-4, '#2f9e5a'],
    ] as const) {
      rrect(pen, -14, y - 3, 28, 7, 3.4, colour, INK, 1.2);
      for (let x = -10; x <= 10; x += 5) dot(pen, x, y + 0.6, 1.1, '#ffe08a');
    }
  },
  pchak: 'goodsPchak',
  saxaul: 'goodsSaxaul',
  teapot: 'teapot',
  boy: 'plateStack',
  galoshes: boots,
  icebox: (pen) => {
    rrect(pen, -12, -12, 24, 25, 3, '#d8eef8', INK, 1.4);
    limb(
      pen,
      [
        [-11, -2],
        [11, -2],
      ],
      1.2,
      '#7aa0b4',
    );
    // Each line passes right through 0, 5, so three of them make six arms. The step of 1.05 is
    // close to a sixth of a turn, which spaces the arms evenly.
    for (let arm = 0; arm < 3; arm++)
      limb(
        pen,
        [
          [Math.cos(arm * 1.05) * 5, 5 + Math.sin(arm * 1.05) * 5],
          [-Math.cos(arm * 1.05) * 5, 5 - Math.sin(arm * 1.05) * 5],
        ],
        1.3,
        '#3a9ad0',
      );
    rrect(pen, 6, -9, 2.4, 5, 1, '#7a8a94');
  },
  tandoor: 'tandoorMini',
  notebook: (pen) => {
    rrect(pen, -8, -14, 16, 28, 2, '#fffaf0', INK, 1.3);
    rrect(pen, -8, -14, 16, 5, 2, '#c8321e', INK, 1.1);
    for (const y of [-5, -1, 3, 7])
      limb(
        pen,
        [
          [-5, y],
          [5, y],
        ],
        0.9,
        '#7a8ab0',
      );
    sleeve(
      pen,
      [
        [4, 8],
        [12, -4],
      ],
      2,
      '#f0b030',
    );
  },
};
export function drawGoods(pen: Pen, id: UpgradeId, x: number, y: number, size: number): void {
  const picture = goods[id];
  // Names go through glyph, so they get the right box and the glyph's own stored picture. The
  // others are kept under "goods-" and use the default box of 32.
  if (typeof picture === 'string') glyph(pen, picture, x, y, size);
  else blit(pen, sprite(`goods-${id}`, size, picture), x, y);
}
