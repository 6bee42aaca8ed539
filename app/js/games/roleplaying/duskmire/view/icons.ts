/*
 * Draws the pictures of items and keeps them for reuse. `itemIcon` is the way in: it builds a key
 * from the item, looks in `icons`, and on a miss lets the painter for the item's class draw on a
 * new canvas. Painters know nothing of the real cell size; they work in a field of 28 units a
 * cell, and `itemIcon` scales the pen to fit. Most of them build up layers from an ink rim through
 * the item's colour to shadow and highlight, so the order of their calls matters. Long weapons,
 * bows aside, also pass through `slanted`, which fits them into the field.
 */
import { paint } from '#kits/games/pictures.ts';
import { baseOf } from '../rules/items.ts';
import type { Item } from '../rules/types.ts';
import { SPELLS } from '../tables/spells.ts';
import { arc, box, glow, oval, type Pen, type Point, shade, shape, stroke } from './brush.ts';

const ink = '#140c10';

/** Draws in a field of w × h; a painter gets the item's own colour. */
type Painter = (pen: Pen, w: number, h: number, colour: string, item: Item) => void;

/** Lays a long thing from the lower left to the upper right of its field, its grip at the origin; `head` is its width. */
function slanted(pen: Pen, w: number, h: number, length: number, head: number, draw: () => void): void {
  pen.save();
  pen.translate(w / 2, h / 2);
  // A wide head in a narrow field stays nearly upright, since leaning would force it to shrink. A
  // sword in 28 × 84 turns by 0.12, in 56 × 84 by about 0.44; 0.5 is the most.
  const turn = w < 40 && head > 12 ? 0.12 : Math.min(0.5, Math.atan2(w * 0.7, h));
  pen.rotate(turn);
  const [sine, cosine] = [Math.sin(turn), Math.cos(turn)];
  // A turned rectangle needs more room, so both sides of its bounding box are compared with 95% of
  // the field and the tighter one decides. For the sword in 28 × 84, length 78 and head 14, height
  // allows 1.009 and width 1.145, so 1.009 is used.
  const scale = Math.min((h * 0.95) / (length * cosine + head * sine), (w * 0.95) / (length * sine + head * cosine));
  pen.scale(scale, scale);
  // Comes after turning and scaling, so it moves along the weapon's own axis. The grip lands near
  // the lower end and the blade runs to negative y, with the whole roughly centred.
  pen.translate(0, length / 2 - 3);
  draw();
  pen.restore();
}

/**
 * The colour goes over the ink, so `inner` has to lie inside `outer`; what sticks out between them
 * is the outline.
 */
const lit = (pen: Pen, colour: string, outer: readonly Point[], inner: readonly Point[]) => {
  shape(pen, ink, outer);
  shape(pen, colour, inner);
};

const sword: Painter = (pen, w, h, c) =>
  slanted(pen, w, h, (w > 40 ? 78 : h > 60 ? 70 : 52) + 8, 14, () => {
    // Must match the length handed to `slanted` above, where 8 more allow for the pommel and the
    // rim at the tip. Otherwise the sword is scaled for the wrong size.
    const long = w > 40 ? 78 : h > 60 ? 70 : 52;
    const wide = w > 40 ? 6 : 4.4;
    lit(
      pen,
      c,
      [
        [-wide - 1, -12],
        [wide + 1, -12],
        [wide, -long + 8],
        [0, -long - 2],
        [-wide, -long + 8],
      ],
      [
        [-wide, -12],
        [wide, -12],
        [wide - 1, -long + 8],
        [0, -long],
        [-wide + 1, -long + 8],
      ],
    );
    // Darkens the right half up to the middle line, which gives the blade its ridge.
    shape(pen, shade(c, -0.35), [
      [0, -12],
      [wide, -12],
      [wide - 1, -long + 8],
      [0, -long],
    ]);
    stroke(pen, 'rgba(255,255,255,.7)', 1, [
      [-wide + 1.4, -14],
      [-wide + 2, -long + 10],
    ]);
    box(pen, ink, -11, -14.5, 22, 5.6);
    box(pen, '#c89838', -10, -13.5, 20, 3.6);
    box(pen, ink, -3, -10, 6, 11);
    for (let wrap = 0; wrap < 4; wrap++) box(pen, wrap % 2 ? '#6a4020' : '#4a2a14', -2, -9 + wrap * 2.4, 4, 2.4);
    oval(pen, ink, 0, 1.5, 4, 4);
    oval(pen, '#d8a848', 0, 1.5, 3, 3);
  });

const axe: Painter = (pen, w, h, c) =>
  slanted(pen, w, h, 74, h > 60 ? 24 : 20, () => {
    // A head on one side only makes the axe lopsided, so in low fields it is moved left to look
    // centred.
    if (h < 60) pen.translate(-7, 0);
    box(pen, ink, -3, -68, 6, 70);
    box(pen, '#7a5028', -2, -67, 4, 68);
    // Both blades appear only in a field that is tall and wide: 56 × 84 gets two, 28 × 84 gets
    // one.
    const sides = h > 60 && w > 40 ? [1, -1] : [1];
    for (const side of sides) {
      pen.save();
      // Mirrors the same points for the second blade; the save and restore around it keep the flip
      // from reaching anything else.
      pen.scale(side, 1);
      lit(
        pen,
        c,
        [
          [0, -65],
          [13, -71],
          [20, -56],
          [14, -40],
          [0, -48],
        ],
        [
          [1, -63],
          [12.4, -69],
          [18.6, -56],
          [13, -42],
          [1, -49.6],
        ],
      );
      shape(pen, shade(c, 0.4), [
        [12.4, -69],
        [18.6, -56],
        [13, -42],
        [15.4, -56],
      ]);
      shape(pen, shade(c, -0.3), [
        [1, -56],
        [11, -54],
        [13, -42],
        [1, -49.6],
      ]);
      pen.restore();
    }
  });

const mace: Painter = (pen, w, h, c, { base }) =>
  slanted(pen, w, h, 70, base === 'flail' ? 34 : base === 'club' ? 14 : base === 'mace' ? 20 : 22, () => {
    // The ball hangs at x = 15, so the whole flail moves left to balance it.
    if (base === 'flail') pen.translate(-9, 0);
    box(pen, ink, -3.4, -52, 6.8, 54);
    box(pen, base === 'club' ? '#7a5430' : '#6a4424', -2.4, -51, 4.8, 52);
    if (base === 'club') {
      oval(pen, ink, 0, -48, 8, 19);
      oval(pen, '#8a6238', 0, -48, 7, 18);
      oval(pen, '#a87c4c', -2, -52, 3, 11);
      return;
    }
    if (base === 'flail') {
      stroke(pen, '#b8bcc4', 2.4, [
        [0, -50],
        [10, -58],
        [15, -46],
      ]);
      oval(pen, ink, 15, -38, 9.4, 9.4);
      oval(pen, c, 15, -38, 8, 8);
      // Steps of 0.785, about an eighth of a turn. Spikes start at 7, inside the ball's radius of
      // 8, so no gap can show.
      for (let spike = 0; spike < 8; spike++)
        stroke(pen, '#d8dce4', 2, [
          [15 + Math.cos(spike * 0.785) * 7, -38 + Math.sin(spike * 0.785) * 7],
          [15 + Math.cos(spike * 0.785) * 11, -38 + Math.sin(spike * 0.785) * 11],
        ]);
      return;
    }
    // Club and flail have returned by now, so this means every other base that isn't a plain mace.
    const isBlock = base !== 'mace';
    if (isBlock) {
      box(pen, ink, -15, -66, 30, 19);
      box(pen, c, -14, -65, 28, 17);
      box(pen, shade(c, 0.35), -14, -65, 28, 4);
      box(pen, shade(c, -0.35), 4, -61, 10, 13);
      return;
    }
    // Five slabs side by side, tallest in the middle: the centre one is 20 high, the outermost 10.
    // Alternate shades keep them apart.
    for (let fin = 0; fin < 5; fin++)
      box(pen, fin % 2 ? shade(c, -0.3) : c, -10 + fin * 4, -66 + Math.abs(fin - 2) * 3, 4, 20 - Math.abs(fin - 2) * 5);
    oval(pen, shade(c, 0.2), 0, -57, 4, 7);
  });

const bow: Painter = (pen, w, h, c) => {
  pen.save();
  pen.translate(w * 0.5, h / 2);
  pen.rotate(0.3);
  const r = h * 0.43;
  pen.lineCap = 'round';
  // The same curve is stroked three times, each narrower than the last: rim, wood, then a thin
  // highlight. The string is drawn afterwards between the two tips.
  for (const [colour, wide] of [
    [ink, 6.4],
    [c, 4.2],
    [shade(c, 0.35), 1.2],
  ] as const) {
    pen.strokeStyle = colour;
    pen.lineWidth = wide;
    pen.beginPath();
    pen.moveTo(-4, -r);
    pen.quadraticCurveTo(24, -r * 0.5, 8, 0);
    pen.quadraticCurveTo(24, r * 0.5, -4, r);
    pen.stroke();
  }
  pen.lineCap = 'butt';
  stroke(pen, '#e8e0d0', 0.9, [
    [-4, -r],
    [-4, r],
  ]);
  box(pen, '#4a2a14', 5, -6, 6, 12);
  pen.restore();
};

const staff: Painter = (pen, w, h, c) =>
  slanted(pen, w, h, 86, 10, () => {
    box(pen, ink, -3, -68, 6, 70);
    box(pen, c, -2, -67, 4, 68);
    box(pen, shade(c, 0.35), -2, -67, 1.2, 68);
    for (const band of [-20, -44]) box(pen, '#c89838', -3, band, 6, 2.6);
    const gem = '#a090e8';
    // With y pointing down, these angles trace the lower half of the circle, a cradle that is open
    // above for the gem.
    arc(pen, '#c89838', 2.6, 0, -73, 7, 0.2, Math.PI - 0.2);
    oval(pen, ink, 0, -76, 6.4, 6.4);
    oval(pen, gem, 0, -76, 5.4, 5.4);
    oval(pen, 'rgba(255,255,255,.8)', -1.8, -78, 1.7, 1.7);
  });

const shield: Painter = (pen, w, h, c, { base }) => {
  const [x, y] = [w / 2, h / 2];
  const isRound = ['buckler', 'roundshield'].includes(base);
  // Adds a fixed amount to both half-sizes, so the borders keep the same thickness on shields of
  // any size: 1.4 is the ink rim, 0 the metal edge, -3.6 the painted field.
  const outline = (grow: number): readonly Point[] => {
    const [a, b] = [w * 0.4 + grow, h * 0.42 + grow];
    return [
      [x - a, y - b],
      [x, y - b - 3],
      [x + a, y - b],
      [x + a, y],
      [x + a * 0.6, y + b * 0.6],
      [x, y + b + 2],
      [x - a * 0.6, y + b * 0.6],
      [x - a, y],
    ];
  };
  if (isRound) {
    oval(pen, ink, x, y, w * 0.44, h * 0.44);
    oval(pen, '#a8acb4', x, y, w * 0.41, h * 0.41);
    oval(pen, c, x, y, w * 0.34, h * 0.34);
    oval(pen, shade(c, -0.25), x + 3, y + 3, w * 0.28, h * 0.28);
    oval(pen, c, x + 1, y + 1, w * 0.26, h * 0.26);
  } else {
    shape(pen, ink, outline(1.4));
    shape(pen, '#b0b4bc', outline(0));
    shape(pen, c, outline(-3.6));
    pen.save();
    pen.beginPath();
    // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
    for (const [px, py] of outline(-3.6)) pen.lineTo(px, py);
    pen.clip();
    // This shade and the bands are larger than the shield and rely on the clip to cut them to its
    // outline.
    box(pen, shade(c, -0.3), x, 0, w, h);
    box(pen, base === 'gothicshield' ? '#c83030' : '#e0c060', x - 3, 0, 6, h);
    if (base !== 'towershield') box(pen, base === 'gothicshield' ? '#c83030' : '#e0c060', 0, y - 8, w, 6);
    pen.restore();
  }
  oval(pen, '#806020', x, y, 5.4, 5.4);
  oval(pen, '#e8c868', x - 0.6, y - 0.6, 4, 4);
};

const helm: Painter = (pen, w, h, c, { base }) => {
  const [x, y] = [w / 2, h / 2 + 2];
  if (base === 'crown') {
    shape(pen, ink, [
      [x - 21, y + 14],
      [x - 23, y - 14],
      [x - 11, y - 2],
      [x, y - 20],
      [x + 11, y - 2],
      [x + 23, y - 14],
      [x + 21, y + 14],
    ]);
    shape(pen, c, [
      [x - 19.6, y + 12.6],
      [x - 21, y - 10],
      [x - 11, y + 1],
      [x, y - 17],
      [x + 11, y + 1],
      [x + 21, y - 10],
      [x + 19.6, y + 12.6],
    ]);
    box(pen, shade(c, -0.3), x - 19.6, y + 6, 39, 6.6);
    for (const [dx, colour] of [
      [-12, '#d03040'],
      [0, '#40a0e0'],
      [12, '#d03040'],
    ] as const)
      oval(pen, colour, x + dx, y + 9, 2.8, 2.8);
    return;
  }
  pen.fillStyle = ink;
  pen.beginPath();
  // From pi to twice pi is the upper half of the ellipse, the dome; the box below adds the sides,
  // shorter for a cap.
  pen.ellipse(x, y + 2, 21, 24, 0, Math.PI, 2 * Math.PI);
  pen.fill();
  box(pen, ink, x - 21, y + 1, 42, base === 'cap' ? 8 : 16);
  pen.fillStyle = c;
  pen.beginPath();
  pen.ellipse(x, y + 2, 19.4, 22.4, 0, Math.PI, 2 * Math.PI);
  pen.fill();
  box(pen, c, x - 19.4, y + 1, 38.8, base === 'cap' ? 6.4 : 14.4);
  oval(pen, shade(c, 0.4), x - 8, y - 9, 4, 7, 0.5);
  box(pen, shade(c, -0.3), x - 19.4, y - 1, 38.8, 4);
  // A cap leaves the face free, so it needs neither slit nor nose guard.
  if (base === 'cap') return;
  if (base === 'greathelm') {
    box(pen, '#000', x - 13, y - 3, 26, 3.4);
    box(pen, '#000', x - 1.5, y - 3, 3, 17);
  } else {
    box(pen, '#181018', x - 12, y + 4, 24, 12);
    box(pen, c, x - 2.6, y, 5.2, 13);
  }
  if (base === 'helm')
    stroke(pen, '#c03030', 5, [
      [x, y - 21],
      [x + 7, y - 24],
      [x + 17, y - 15],
    ]);
};

const armour: Painter = (pen, w, h, c, { base }) => {
  const [x, y] = [w / 2, h / 2];
  const isRobe = ['robe', 'rags'].includes(base);
  // Half the width at the bottom; robes and rags flare out, the rest stays narrow.
  const hem = isRobe ? 25 : 18;
  const shoulders: readonly Point[] = [
    [x - 9, y - 36],
    [x - 25, y - 30],
    [x - 26, y - 10],
    [x - 16, y - 8],
    [x - hem, y + 37],
    [x + hem, y + 37],
    [x + 16, y - 8],
    [x + 26, y - 10],
    [x + 25, y - 30],
    [x + 9, y - 36],
  ];
  // The rim is the same outline stretched from the centre: an arm at 26 moves to 27.3, the hem at
  // 37 to about 38.5.
  shape(
    pen,
    ink,
    shoulders.map(([px, py]) => [x + (px - x) * 1.05, y + (py - y) * 1.04] as const),
  );
  shape(pen, c, shoulders);
  // Repeats the right-hand points of `shoulders`, so a change there has to be made here too.
  shape(pen, shade(c, -0.32), [
    [x + 4, y - 32],
    [x + 9, y - 36],
    [x + 25, y - 30],
    [x + 26, y - 10],
    [x + 16, y - 8],
    [x + hem, y + 37],
    [x + 4, y + 37],
  ]);
  shape(pen, '#181014', [
    [x - 8, y - 36],
    [x + 8, y - 36],
    [x, y - 26],
  ]);
  if (['chain', 'scale'].includes(base)) {
    // Rows of half circles, alternately light and dark. Odd rows shift by 2, half the spacing, so
    // that the links interlock.
    for (let row = 0; row < 11; row++)
      for (let column = 0; column < 8; column++)
        arc(
          pen,
          shade(c, (row + column) % 2 ? 0.25 : -0.4),
          1,
          x - 14 + column * 4 + (row % 2) * 2,
          y - 24 + row * 5.4,
          2.4,
          0,
          Math.PI,
        );
  } else if (['plate', 'fullplate'].includes(base)) {
    oval(pen, shade(c, 0.3), x - 8, y - 16, 5, 9);
    // The seams grow a little longer towards the hem, following the flare of the body.
    for (const line of [-2, 8, 18, 28])
      box(pen, shade(c, -0.45), x - 15 - line * 0.06, y + line, 30 + line * 0.12, 1.6);
    for (const side of [-1, 1]) {
      oval(pen, ink, x + side * 21, y - 27, 9, 7.4);
      oval(pen, shade(c, side < 0 ? 0.15 : -0.1), x + side * 21, y - 27.6, 7.8, 6);
    }
  } else {
    box(pen, shade(c, -0.5), x - 17, y + 6, 34, 4);
    box(pen, '#d0a848', x - 3, y + 5, 6, 6);
    // Number of rows of studs or stitches. It is 0 for other bases, so inside the loop anything
    // not studded is quilted.
    const dots = base === 'studded' ? 5 : base === 'quilted' ? 4 : 0;
    for (let row = 0; row < dots; row++)
      for (let column = 0; column < 4; column++)
        if (base === 'studded') oval(pen, '#d0d0d8', x - 11 + column * 7.4, y - 20 + row * 11, 1.5, 1.5);
        else
          stroke(pen, shade(c, -0.35), 1, [
            [x - 13 + column * 7.4, y - 20 + row * 13],
            [x - 7 + column * 7.4, y - 12 + row * 13],
          ]);
    // Ink wedges that start below the hem and bite up into it, reading as tears.
    if (base === 'rags')
      for (const cut of [-14, -3, 9])
        shape(pen, ink, [
          [x + cut, y + 39],
          [x + cut + 3, y + 25],
          [x + cut + 6, y + 39],
        ]);
    if (base === 'robe')
      for (const star of [
        [-8, 18],
        [6, 24],
        [-3, -14],
        [9, -6],
      ] as const)
        oval(pen, '#e8d870', x + star[0], y + star[1], 1.6, 1.6);
  }
};

const flask: Painter = (pen, w, h, c, { base }) => {
  const [x, y] = [w / 2, h / 2 + 2];
  // The size is read from the base's name: one containing `full`, or starting with `elixir`, gets
  // the bigger bottle.
  const isLarge = base.includes('full') || base.startsWith('elixir');
  const r = isLarge ? 9 : 7.4;
  box(pen, ink, x - 3.6, y - 13, 7.2, 10);
  box(pen, '#c8d4dc', x - 2.6, y - 10, 5.2, 8);
  box(pen, '#8a5c30', x - 3, y - 13, 6, 3.6);
  oval(pen, ink, x, y + 2, r + 1.2, r + 1.2);
  // Dark, then the true colour moved up and left, then a white glint: together they make the flat
  // circles look round.
  oval(pen, shade(c, -0.3), x, y + 2, r, r);
  oval(pen, c, x - 0.8, y + 1.2, r - 1.8, r - 1.8);
  oval(pen, 'rgba(255,255,255,.75)', x - 3, y - 1, 1.7, 2.4, 0.5);
  if (base.startsWith('elixir')) {
    arc(pen, '#f0d060', 1.4, x, y + 2, r + 0.4, 0, 2 * Math.PI);
    glow(pen, x, y + 2, 12, 'rgba(255,255,200,.4)');
  }
};

const scroll: Painter = (pen, w, h, c) => {
  const [x, y] = [w / 2, h / 2];
  pen.save();
  pen.translate(x, y);
  pen.rotate(-0.5);
  box(pen, ink, -11.6, -6, 23.2, 12);
  box(pen, '#d8c898', -10.6, -5, 21.2, 10);
  box(pen, '#b09c68', -10.6, 1.6, 21.2, 3.4);
  for (const side of [-1, 1]) {
    oval(pen, ink, side * 10.6, 0, 3, 6);
    oval(pen, '#f0e4bc', side * 10.6, 0, 2, 4.8);
  }
  box(pen, shade(c, -0.1), -2.6, -6, 5.2, 12);
  oval(pen, shade(c, 0.25), 0, 0, 3, 3);
  pen.restore();
};

const book: Painter = (pen, w, h, _c, { spell }) => {
  const [x, y] = [w / 2, h / 2];
  // The item's own colour is ignored. A book with a spell takes that spell's colour, darkened for
  // the cover and pure for the gem, so the spell has to exist in SPELLS.
  const cover = spell ? shade(SPELLS[spell]!.color, -0.5) : '#703040';
  pen.save();
  pen.translate(x, y);
  pen.rotate(-0.14);
  box(pen, ink, -19, -23, 38, 46);
  // Pages lie 2 further right and down than the cover painted over them, so their edges peep out
  // there.
  box(pen, '#e8dcbc', -14, -20, 32, 42);
  box(pen, cover, -18, -22, 34, 42);
  box(pen, 'rgba(255,255,255,.18)', -18, -22, 34, 3);
  box(pen, 'rgba(0,0,0,.35)', -18, -22, 6, 42);
  const gem = spell ? SPELLS[spell]!.color : '#e0c060';
  for (const [cx, cy] of [
    [-10, -18],
    [12, -18],
    [-10, 16],
    [12, 16],
  ] as const)
    oval(pen, '#d8a848', cx, cy, 2.4, 2.4);
  oval(pen, '#d8a848', 1, -1, 9, 9);
  oval(pen, ink, 1, -1, 7.4, 7.4);
  oval(pen, gem, 1, -1, 6.2, 6.2);
  oval(pen, 'rgba(255,255,255,.7)', -1, -3, 2, 2);
  pen.restore();
};

const ring: Painter = (pen, w, h, c, { quality }) => {
  const [x, y] = [w / 2, h / 2 + 2];
  for (const [colour, wide] of [
    [ink, 6],
    [c, 3.8],
    [shade(c, 0.5), 1.2],
  ] as const)
    arc(pen, colour, wide, x, y + 1, 7.4, 0, 2 * Math.PI);
  // Uniques get a red stone. Since quality is part of the icon key, the two looks never share a
  // picture.
  const gem = quality === 'unique' ? '#ff5060' : '#50c0ff';
  oval(pen, ink, x, y - 8, 4.6, 4.2);
  oval(pen, gem, x, y - 8, 3.6, 3.2);
  oval(pen, '#fff', x - 1, y - 9, 1, 1);
};

const amulet: Painter = (pen, w, h, c, { quality }) => {
  const [x, y] = [w / 2, h / 2];
  // Runs backwards over the top, leaving the gap at the bottom where the pendant hangs.
  arc(pen, ink, 3.4, x, y - 5, 9, 0.7, Math.PI - 0.7, true);
  arc(pen, c, 1.8, x, y - 5, 9, 0.7, Math.PI - 0.7, true);
  shape(pen, ink, [
    [x - 8, y + 2],
    [x, y - 3],
    [x + 8, y + 2],
    [x, y + 13],
  ]);
  shape(pen, c, [
    [x - 6.6, y + 2.4],
    [x, y - 1.6],
    [x + 6.6, y + 2.4],
    [x, y + 11.4],
  ]);
  oval(pen, quality === 'unique' ? '#ff5060' : '#60d0c0', x, y + 3.6, 3, 3.4);
};

const coins: Painter = (pen, w, h, c) => {
  // Later coins cover earlier ones, so the order of this list shapes the pile.
  for (const [dx, dy] of [
    [-5, 6],
    [4, 7],
    [0, 3],
    [-6, 1],
    [6, 2],
    [-1, -2],
    [2, -6],
  ] as const) {
    oval(pen, ink, w / 2 + dx, h / 2 + dy, 5.6, 3.9);
    oval(pen, c, w / 2 + dx, h / 2 + dy - 0.6, 4.8, 3);
    oval(pen, '#fff4b0', w / 2 + dx - 1.4, h / 2 + dy - 1.2, 1.6, 0.8);
  }
};

const treasure: Painter = (pen, w, h, c, { base }) => {
  const [x, y] = [w / 2, h / 2];
  // Only this base has a look of its own; any other quest item gets the shape below.
  if (base === 'magicrock') {
    oval(pen, ink, x, y + 1, 11.5, 9.6);
    oval(pen, c, x, y + 1, 10.4, 8.4);
    oval(pen, shade(c, 0.35), x - 3, y - 2, 4.6, 3);
    stroke(pen, ink, 1.2, [
      [x - 4, y + 1],
      [x - 2, y + 2.4],
      [x, y + 1],
    ]);
    stroke(pen, ink, 1.2, [
      [x + 2, y + 1],
      [x + 4, y + 2.4],
      [x + 6, y + 1],
    ]);
    return;
  }
  shape(pen, ink, [
    [x - 24, y - 15],
    [x + 15, y - 15],
    [x + 25, y - 9],
    [x + 9, y - 2],
    [x + 10, y + 8],
    [x + 17, y + 17],
    [x - 17, y + 17],
    [x - 10, y + 8],
    [x - 8, y - 2],
  ]);
  shape(pen, c, [
    [x - 22, y - 13.6],
    [x + 14, y - 13.6],
    [x + 22, y - 9],
    [x + 7.6, y - 3],
    [x + 8.6, y + 8.6],
    [x + 14, y + 15.6],
    [x - 14, y + 15.6],
    [x - 8.6, y + 8.6],
    [x - 7, y - 3],
  ]);
  box(pen, shade(c, 0.4), x - 22, y - 13.6, 36, 3);
};

/**
 * Looked up by the class of an item's base, and some keys differ from the painter's name. A new
 * class needs an entry here, or its first icon fails with a call on undefined.
 */
const painters: Readonly<Record<string, Painter>> = {
  sword,
  axe,
  mace,
  bow,
  staff,
  shield,
  helm,
  armor: armour,
  potion: flask,
  scroll,
  book,
  ring,
  amulet,
  gold: coins,
  quest: treasure,
};

const icons = new Map<string, HTMLCanvasElement>();

/**
 * Has to hold everything that can change the picture. If a painter starts to read another field of
 * the item, add it here, or different items will share one icon. Empty strings keep the place of a
 * missing unique or spell.
 */
export const iconKey = (item: Item, cell = 28): string => {
  const { id, color } = baseOf(item);
  return [id, color, item.quality, item.unique ?? '', item.spell ?? '', cell].join('|');
};

/** Painted once a key, at twice the size of the stage. */
export function itemIcon(item: Item, cell = 28): HTMLCanvasElement {
  // Items with equal keys get the very same canvas, so a caller that drew on it would change the
  // icon for all of them.
  const key = iconKey(item, cell);
  let icon = icons.get(key);
  if (!icon) {
    const base = baseOf(item);
    const [w, h] = [base.w * cell, base.h * cell];
    // A base of 1 × 3 cells at 28 becomes a canvas of 56 × 168.
    icon = paint(w * 2, h * 2, (pen) => {
      pen.imageSmoothingEnabled = true;
      // Maps the painters' 28 units a cell to the real size: a cell of 28 scales by 2, a cell of
      // 14 by 1.
      pen.scale((2 * cell) / 28, (2 * cell) / 28);
      // The shine goes first so that it lies behind the item; 14 units a cell is the middle of the
      // field.
      if (item.quality === 'unique') glow(pen, base.w * 14, base.h * 14, base.h * 15, 'rgba(255,210,110,.35)');
      painters[base.cls]!(pen, base.w * 28, base.h * 28, base.color, item);
    });
    icons.set(key, icon);
  }
  return icon;
}
