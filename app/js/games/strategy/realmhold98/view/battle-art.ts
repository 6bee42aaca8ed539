/*
 * Draws a hex battle on a 2D canvas and turns a point of the picture back into a cell. Whatever
 * stands on a cell takes its pixel position from center, and cellAt measures against the same
 * centres, so picture and pointer agree only while both use one layout. paintBackdrop makes its
 * own surface and fills it from back to front, handing one seeded number source down through its
 * helpers, so the order of their calls is part of how the picture looks. The other painters draw
 * on a pen they are given and may leave its colours and line width changed, so set these again
 * before drawing anything else. Colour tables keyed by ground and by faction feed both groups.
 */
import { createSurface } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { BT } from '../battle/hex.ts';
import type { Battle, FactionId, SiegePiece } from '../rules/types.ts';
import { W } from '../tables/constants.ts';
import { TERRAINS } from '../tables/grounds.ts';
import { MOONS } from '../tables/moons.ts';

type Pen = CanvasRenderingContext2D;

/** Pointed hexes; `field` is the lower edge of the battlefield's picture. */
export const HEX = { w: 50, h: 44, field: 496 } as const;
/**
 * Rows lie 33 apart, three quarters of the 44 pixel height, so the lower point of one row reaches
 * down between the hexes of the next. Changing HEX.h without this leaves gaps or overlaps.
 */
const down = 33;
/**
 * Odd rows are pushed half a hex to the right. Cell (3, 1) lies at x = 37 + 150 + 25 = 212 and y =
 * 170 + 33 = 203.
 */
export const center = (column: number, row: number): [number, number] => [
  37 + column * HEX.w + (row & 1 ? HEX.w / 2 : 0),
  170 + row * down,
];

/** The cell under a point of the screen; nothing beside the field. */
export function cellAt(x: number, y: number): [number, number] | null {
  // The nearest row by height alone is only a first guess, because the points of neighbouring rows
  // interlock. The loop therefore measures the rows above and below it too and keeps the closest
  // centre.
  const near = Math.round((y - 170) / down);
  let best: [number, number] | null = null;
  let least = Number.POSITIVE_INFINITY;
  for (let r = near - 1; r <= near + 1; r++) {
    if (r < 0 || r >= BT.rows) continue;
    // The column is clamped, so a point beside the field is still measured against the outermost
    // cell; the distance test at the end is what turns it away.
    const c = Math.max(0, Math.min(BT.cols - 1, Math.round((x - center(0, r)[0]) / HEX.w)));
    const [cx, cy] = center(c, r);
    // Height counts 1.15 times, which brings the 22 pixels up to a point (25.3) close to the 25
    // pixels out to a side. For the point (60, 190), cell (0, 0) scores 529 + 529 = 1058 and cell
    // (0, 1) about 4 + 224 = 228, so (0, 1) wins.
    const away = (cx - x) ** 2 + ((cy - y) * 1.15) ** 2;
    if (away < least) {
      least = away;
      best = [c, r];
    }
  }
  // A corner of a hex is about 28 from its centre in this measure, so a limit of 29 takes in the
  // whole cell and a thin rim around it. If no row was in range, least is still infinite and the
  // answer is null.
  return least < 29 ** 2 ? best : null;
}

// ── The four painters that every battle picture is built from ──

export function hexPath(pen: Pen, column: number, row: number, inset = 0): void {
  // Lays out the path only; the caller sets the colour and fills or strokes it. A positive inset
  // shrinks the hex on all sides, a negative one makes it larger than its cell.
  const [x, y] = center(column, row);
  const a = HEX.w / 2 - inset;
  const b = HEX.h / 2 - inset;
  const q = b / 2;
  pen.beginPath();
  pen.moveTo(x, y - b);
  pen.lineTo(x + a, y - q);
  pen.lineTo(x + a, y + q);
  pen.lineTo(x, y + b);
  pen.lineTo(x - a, y + q);
  pen.lineTo(x - a, y - q);
  pen.closePath();
}

/**
 * Lays water over the whole field first and then the two decks on it. The water is opaque, so a
 * further call wipes out whatever was drawn below y = 148, and the half-transparent seams don't
 * grow darker with repeated calls.
 */
export function deck(pen: Pen, { round }: Pick<Battle, 'round'>): void {
  pen.fillStyle = '#26527e';
  pen.fillRect(0, 148, W, HEX.field - 148);
  const left = center(BT.deckGap[0], 0)[0] - HEX.w / 2;
  // The right edge adds a full hex width where the left one takes off half: half for the hex
  // itself and half for the shift of the odd rows. Otherwise the deck would cover part of the
  // gap's last column in those rows.
  const right = center(BT.deckGap[1], 0)[0] + HEX.w;
  pen.fillStyle = '#8a6a44';
  pen.fillRect(0, 160, left, HEX.field - 170);
  pen.fillRect(right, 160, W - right, HEX.field - 170);
  pen.strokeStyle = 'rgba(40,24,10,0.5)';
  for (let y = 168; y < HEX.field - 12; y += 16) {
    pen.beginPath();
    pen.moveTo(0, y);
    pen.lineTo(left, y);
    pen.moveTo(right, y);
    pen.lineTo(W, y);
    pen.stroke();
  }
  // Until round BT.deckPlanks the gap stays open water. From that round on, one plank surface
  // joins the decks, from 8 above the centre of the first plank row to 16 below the centre of the
  // second.
  if (round < BT.deckPlanks) return;
  const [first, last] = BT.plankRows.map((row) => center(0, row)[1]) as [number, number];
  pen.fillStyle = '#7a5a34';
  pen.fillRect(left, first - 8, right - left, last + 16 - (first - 8));
}

/**
 * Here x is the middle of the tower and y its foot, and the body rises h from there. The merlons
 * stand 6 pixels higher still, so anything set on top has to begin at y - h - 6.
 */
export function towerShape(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  [face, shade]: readonly [string, string],
): void {
  const left = x - w / 2;
  const top = y - h;
  pen.fillStyle = face;
  pen.fillRect(left, top, w, h);
  pen.fillStyle = shade;
  pen.fillRect(left + w - 4, top, 4, h);
  pen.fillStyle = face;
  for (let merlon = 0; merlon < 3; merlon++) pen.fillRect(left + merlon * (w / 2.5), top - 6, w / 4, 6);
  pen.fillStyle = '#1a1208';
  pen.fillRect(x - 2, top + 8, 4, 10);
  pen.strokeStyle = '#0c0a08';
  pen.lineWidth = 1;
  // The half pixel offsets put the one pixel line onto whole pixels; without them it would blur
  // over two.
  pen.strokeRect(left + 0.5, top + 0.5, w - 1, h - 1);
}

/**
 * Kind 0 is a rock and any other kind a tree, with kind 1 in the darker green. standing adds light
 * to both shapes at fixed offsets, so an outline moved here has to be moved there as well.
 */
export function obstacle(pen: Pen, column: number, row: number, kind: number): void {
  const [x, y] = center(column, row);
  if (kind === 0) {
    pen.fillStyle = '#6e6a62';
    pen.beginPath();
    // On an empty path the first lineTo acts as a moveTo, which is why no start point is set. The
    // same habit recurs in the other point lists below.
    for (const [dx, dy] of [
      [-18, 8],
      [-12, -10],
      [2, -16],
      [16, -6],
      [18, 8],
    ] as const)
      pen.lineTo(x + dx, y + dy);
    pen.closePath();
    pen.fill();
    pen.fillStyle = '#8e8a80';
    pen.fillRect(x - 8, y - 12, 10, 4);
    return;
  }
  pen.fillStyle = kind === 1 ? '#2e4a22' : '#3a5a28';
  for (const [dx, dy, radius] of [
    [-8, 0, 11],
    [8, 2, 10],
    [0, -10, 12],
  ] as const) {
    pen.beginPath();
    pen.arc(x + dx, y + dy, radius, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.fillStyle = '#4a2e1a';
  pen.fillRect(x - 2, y + 6, 4, 6);
}

// ── What stands on the field ──

const disc = (pen: Pen, colour: string, x: number, y: number, radius: number, flat = 1) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, radius, radius * flat, 0, 0, 2 * Math.PI);
  pen.fill();
};

export const shadow = (pen: Pen, x: number, y: number, wide: number): void =>
  disc(pen, 'rgba(0,0,0,0.28)', x, y, wide, 0.32);

const poly = (pen: Pen, colour: string, points: readonly (readonly [number, number])[]): void => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
};

/** What grows where no trees grow, drawn around the middle of its cell; `other` is the second look of it. */
const growths: Readonly<Record<string, (pen: Pen, other: boolean) => void>> = {
  // Here other gives a cactus and the first look a palm. The arms and the flower sit at offsets
  // from the middle of the cell, so the pen must already be moved there.
  sand: (pen, other) => {
    if (other) {
      for (const [x, y, w, h] of [
        [-4, -20, 8, 31],
        [-14, -10, 5, 10],
        [-14, -2, 11, 5],
        [9, -14, 5, 12],
        [3, -5, 11, 5],
      ] as const) {
        pen.fillStyle = '#2c6a3c';
        pen.fillRect(x, y, w, h);
        pen.fillStyle = '#5ca05c';
        pen.fillRect(x + 1, y + 1, 2, h - 2);
      }
      disc(pen, '#f078a0', 0, -21, 3);
      return;
    }
    // Eight pieces of 4 pixels climb from y = 8 to y = -20, and the sine bends them up to 4 pixels
    // to the right. The leaves start from (2, -25), just above the last piece, so the two have to
    // move together.
    for (let ring = 0; ring < 8; ring++) {
      pen.fillStyle = ring % 2 ? '#8a6038' : '#a87848';
      pen.fillRect(-3 + Math.sin(ring / 3) * 4, 8 - ring * 4, 6, 4);
    }
    for (const [x, y] of [
      [-19, -15],
      [-14, -29],
      [2, -35],
      [17, -28],
      [20, -14],
    ] as const) {
      poly(pen, '#3c7c34', [
        [2, -25],
        [x, y],
        [x * 0.6, y + 8],
      ]);
      poly(pen, '#74b04c', [
        [2, -25],
        [x, y],
        [x * 0.6 + 1, y + 4],
      ]);
    }
    disc(pen, '#6a4424', 4, -21, 3);
  },
  saltflat: (pen, other) => {
    for (const [x, w, h] of (other
      ? [
          [-14, 10, 16],
          [-5, 12, 24],
          [6, 9, 13],
        ]
      : [
          [-16, 12, 27],
          [-5, 13, 37],
          [7, 10, 20],
        ]) as [number, number, number][]) {
      // Each crystal stands on y = 11 and h lifts its top. The white face drawn next covers only
      // the left part, so the blue-grey left showing on the right reads as the shaded side.
      poly(pen, '#c8d4e0', [
        [x, 11],
        [x + 1, 11 - h],
        [x + w * 0.6, 8 - h],
        [x + w, 11],
      ]);
      poly(pen, '#ffffff', [
        [x + 1, 11],
        [x + 2, 11 - h],
        [x + w * 0.45, 10 - h],
        [x + w * 0.4, 11],
      ]);
    }
  },
  cave: (pen, other) => {
    const [dark, light] = other ? ['#3c7c9c', '#a0ecff'] : ['#6c4ca0', '#d4b0ff'];
    // The lean moves only the tips while the foot stays between x and x + w, so the crystals fan
    // outwards from one cluster.
    for (const [x, w, h, lean] of [
      [-15, 9, 19, -6],
      [-6, 11, 34, -1],
      [4, 10, 25, 6],
      [11, 6, 13, 8],
    ] as const) {
      poly(pen, dark, [
        [x, 11],
        [x + lean, 15 - h],
        [x + w / 2 + lean, 9 - h],
        [x + w, 11],
      ]);
      poly(pen, light, [
        [x + 2, 11],
        [x + lean + 1, 16 - h],
        [x + w / 2 + lean, 10 - h],
        [x + w * 0.45, 11],
      ]);
    }
  },
  fungal: (pen, other) => {
    for (const [x, h, r] of (other
      ? [
          [-9, 12, 9],
          [6, 20, 12],
        ]
      : [
          [0, 26, 17],
          [-13, 8, 7],
          [13, 10, 8],
        ]) as [number, number, number][]) {
      pen.fillStyle = '#d8c8e0';
      pen.fillRect(x - 2, 10 - h, 5, h);
      disc(pen, other ? '#3c9c94' : '#a04c8c', x, 10 - h, r, 0.58);
      disc(pen, other ? '#80ecd4' : '#e088c0', x - r * 0.25, 7 - h, r * 0.5, 0.4);
      disc(pen, '#fff4ff', x + r * 0.4, 9 - h, 1.6);
    }
  },
  ash: (pen, other) => {
    // Round caps hide the joints where branches meet the trunk. standing saves the pen before
    // calling this and restores it afterwards, so the setting doesn't leak into later lines.
    pen.lineCap = 'round';
    for (const [tone, wide, shift] of [
      ['#241c20', 5, 0],
      ['#54444a', 1.6, -1],
    ] as const) {
      pen.strokeStyle = tone;
      for (const [x1, y1, x2, y2] of [
        [0, 10, -1, -22],
        [-1, -6, -13, -20],
        [-1, -12, 11, -26],
        [0, -18, -6, -33],
      ] as const) {
        // Only the trunk starts at y = 10, so the test picks it out: the dark pass draws it 5 *
        // 1.3 = 6.5 wide and the branches 3.5.
        pen.lineWidth = wide * (y1 === 10 ? 1.3 : 0.7);
        pen.beginPath();
        // The mirrored look flips the coordinates but not the shift, so the thin light stroke lies
        // on the left edge of the wood in both looks.
        pen.moveTo((other ? -x1 : x1) + shift, y1);
        pen.lineTo((other ? -x2 : x2) + shift, y2);
        pen.stroke();
      }
    }
    pen.fillStyle = '#ff8030';
    for (const [x, y] of [
      [-1, 4],
      [1, -3],
      [-2, -11],
      [9, -23],
    ] as const)
      pen.fillRect(other ? -x : x, y, 2, 3);
    pen.lineWidth = 1;
  },
  swamp: (pen, other) => {
    poly(pen, '#4c3c28', [
      [-5, 11],
      [-3, -18],
      [3, -20],
      [6, 11],
    ]);
    disc(pen, other ? '#4c6c38' : '#3c5c3c', 0, -20, 17, 0.7);
    disc(pen, other ? '#6c8c48' : '#547c4c', -5, -25, 10, 0.6);
    pen.fillStyle = other ? '#5c7c40' : '#4c6c40';
    // The remainder gives uneven but fixed lengths (12, 19, 14, 21, 16, 23, 18 and 13), so the
    // hanging strands don't jump when the cell is drawn again.
    for (let strand = 0; strand < 8; strand++) pen.fillRect(-16 + strand * 4.4, -18, 2, 12 + ((strand * 7) % 12));
  },
};

/** A rock or what grows there, with its shadow and its light, or water. */
export function standing(pen: Pen, column: number, row: number, look: number, ground = 'meadow'): void {
  const [x, y] = center(column, row);
  if (look === 3) {
    // An inset of -1 makes the water slightly larger than its cell, so neighbouring water cells
    // overlap and no seam of ground shows between them.
    hexPath(pen, column, row, -1);
    pen.fillStyle = '#2c6a9c';
    pen.fill();
    pen.fillStyle = 'rgba(190,225,255,0.45)';
    // Moves the two glints by 0 to 16 pixels depending on the cell, so that a lake doesn't repeat
    // one pattern. Column 3, row 2 gives 43 % 5 = 3 and so a shift of 12.
    const shift = ((column * 7 + row * 11) % 5) * 4;
    pen.fillRect(x - 14 + shift, y - 5, 12, 1);
    pen.fillRect(x - 6 - shift / 2, y + 6, 14, 1);
    return;
  }
  shadow(pen, x + 2, y + 11, 20);
  // Look 0 stays a rock on every ground. For looks 1 and 2 the ground picks the growth, with lava
  // looked up as ash; a ground without an entry, such as meadow, falls through to the trees of
  // obstacle.
  const grow = look === 0 ? undefined : growths[alike[ground] ?? ground];
  if (grow) {
    pen.save();
    pen.translate(x, y);
    grow(pen, look === 2);
    pen.restore();
    return;
  }
  obstacle(pen, column, row, look);
  if (look === 0) {
    pen.fillStyle = 'rgba(0,0,0,0.22)';
    pen.beginPath();
    // Darkens the right flank of the rock that obstacle has just drawn, sharing its corners (16,
    // -6) and (18, 8). Filling closes the shape by itself.
    for (const [dx, dy] of [
      [4, 8],
      [6, -9],
      [16, -6],
      [18, 8],
    ] as const)
      pen.lineTo(x + dx, y + dy);
    pen.fill();
    pen.fillStyle = '#7c9448';
    pen.fillRect(x - 17, y + 5, 7, 3);
    pen.fillRect(x + 7, y + 6, 6, 2);
    return;
  }
  const light = look === 1 ? '#4c7438' : '#5c8440';
  for (const [dx, dy, radius] of [
    [-10, -3, 6],
    [6, -2, 5],
    [-2, -14, 7],
  ] as const)
    disc(pen, light, x + dx, y + dy, radius);
  for (const [dx, dy] of [
    [-13, -5],
    [4, -4],
    [-4, -18],
    [2, -13],
  ] as const) {
    pen.fillStyle = look === 1 ? '#7ca050' : '#8cb458';
    pen.fillRect(x + dx, y + dy, 3, 2);
  }
}

export function bush(pen: Pen, column: number, row: number, isOwn: boolean): void {
  const [x, y] = center(column, row);
  shadow(pen, x, y + 12, 20);
  // The colours run from dark to light, and the fourth number of each disc below picks one. The
  // dark discs come first in the list because the lighter ones must lie on top of them.
  const colours = isOwn ? ['#2c6a30', '#4c9444', '#8ccc60'] : ['#5a6a2c', '#849444', '#b8b860'];
  for (const [dx, dy, radius, tone] of [
    [-11, 5, 10, 0],
    [11, 6, 10, 0],
    [0, 0, 12, 0],
    [-8, 1, 7, 1],
    [7, 2, 7, 1],
    [0, -5, 8, 1],
  ] as const)
    disc(pen, colours[tone]!, x + dx, y + dy, radius);
  pen.fillStyle = colours[2]!;
  for (const [dx, dy] of [
    [-11, -2],
    [4, -9],
    [9, 0],
    [-3, -3],
    [0, 5],
  ] as const)
    pen.fillRect(x + dx, y + dy, 3, 2);
}

export function iceWall(pen: Pen, column: number, row: number): void {
  const [x, y] = center(column, row);
  // The tallest spike is listed last, so it is drawn over the two beside it and stands in front.
  for (const [dx, wide, high] of [
    [-15, 13, 30],
    [3, 15, 36],
    [-6, 14, 44],
  ] as const) {
    pen.fillStyle = '#8cc8e8';
    pen.beginPath();
    pen.moveTo(x + dx, y + 12);
    pen.lineTo(x + dx + wide * 0.4, y + 12 - high);
    pen.lineTo(x + dx + wide, y + 12);
    pen.fill();
    pen.fillStyle = '#d8f4ff';
    pen.fillRect(x + dx + wide * 0.36, y + 16 - high, 2, high * 0.7);
  }
}

export function embers(pen: Pen, column: number, row: number, time: number): void {
  const [x, y] = center(column, row);
  hexPath(pen, column, row, 3);
  pen.fillStyle = 'rgba(200,60,10,0.3)';
  pen.fill();
  for (let at = 0; at < 7; at++) {
    // Each flame has its own phase, so they don't all rise together. The wave is taken from the
    // top and added to the height, which keeps the foot still while the flame grows from 5 to 13
    // pixels and back.
    const wave = Math.sin(time * 7 + at * 2.1);
    const left = x - 17 + ((at * 13) % 34);
    pen.fillStyle = at % 2 ? '#ff9020' : '#ffd860';
    pen.fillRect(left, y + 9 - ((at * 5) % 12) - 7 - wave * 4, 3, 9 + wave * 4);
  }
}

// ── Walls ──

const stones: Readonly<Record<FactionId, readonly [face: string, shade: string, roof: string]>> = {
  league: ['#b09a74', '#7a6648', '#b0502c'],
  barrows: ['#6c6a5c', '#45443a', '#5c7a3c'],
  thicket: ['#6a5236', '#423220', '#3c7a34'],
  forge: ['#6a666c', '#3e3c42', '#c8501c'],
  tide: ['#8ca8a4', '#587470', '#e07860'],
  throne: ['#c0bccc', '#807c94', '#7a4ca8'],
};

/** One row of the wall: whole, cracked, or what is left of it. */
export function wallRow(pen: Pen, column: number, row: number, piece: SiegePiece, faction: FactionId): void {
  const [x, y] = center(column, row);
  const [face, shade, roof] = stones[faction];
  const health = piece.hp / piece.max;
  // Rubble comes before the test for a gate, so a destroyed gate and a destroyed wall look alike.
  // The remainders scatter the seven stones in a fixed pattern.
  if (piece.hp <= 0) {
    for (let at = 0; at < 7; at++) {
      pen.fillStyle = at % 2 ? face : shade;
      pen.fillRect(x - 20 + ((at * 13) % 36), y + 2 + ((at * 7) % 13), 9 - (at % 3), 6);
    }
    return;
  }
  if (piece.gate) {
    pen.fillStyle = shade;
    pen.fillRect(x - 16, y - 34, 32, 52);
    pen.fillStyle = '#6a4426';
    pen.fillRect(x - 13, y - 30, 26, 46);
    pen.fillStyle = '#4a2e18';
    for (let at = 0; at < 4; at++) pen.fillRect(x - 12 + at * 7, y - 30, 1, 46);
    pen.fillStyle = '#9a9ca4';
    pen.fillRect(x - 13, y - 20, 26, 3);
    pen.fillRect(x - 13, y + 4, 26, 3);
    // A gate shows the same single crack for any damage; only plain wall gets a second one.
    if (health < 1) crack(pen, x - 2, y - 18, '#1c1008');
    return;
  }
  pen.fillStyle = face;
  // The body is 56 high while rows are 33 apart, so neighbouring pieces overlap, and the one drawn
  // later covers the other.
  pen.fillRect(x - 14, y - 38, 28, 56);
  pen.fillStyle = shade;
  pen.fillRect(x + 8, y - 38, 6, 56);
  for (let line = 0; line < 7; line++) {
    pen.fillRect(x - 14, y - 31 + line * 8, 28, 1);
    // Every second course moves its upright joint by 8 pixels, as in laid brick. The lines use the
    // shade colour still set from the right side of the wall.
    pen.fillRect(x - 8 + (line % 2 ? 8 : 0), y - 38 + line * 8, 1, 8);
  }
  pen.fillStyle = face;
  pen.fillRect(x - 14, y - 44, 8, 7);
  pen.fillRect(x - 2, y - 44, 8, 7);
  pen.fillStyle = 'rgba(255,255,255,0.25)';
  pen.fillRect(x - 14, y - 38, 28, 1);
  pen.fillStyle = roof;
  // Rows 3 and 6 carry a strip in the faction's roof colour. The early returns above mean that
  // gates and rubble never get one.
  if (row === 3 || row === 6) pen.fillRect(x - 10, y - 24, 6, 17);
  if (health < 1) crack(pen, x - 4, y - 30, '#2c2018');
  // The second crack joins the first below half health: a piece with 60 of 100 points shows one
  // crack, with 40 it shows two.
  if (health < 0.5) crack(pen, x + 4, y - 12, '#2c2018');
}

function crack(pen: Pen, x: number, y: number, colour: string): void {
  pen.strokeStyle = colour;
  pen.lineWidth = 2;
  pen.beginPath();
  for (const [dx, dy] of [
    [0, 0],
    [4, 6],
    [-1, 12],
    [5, 20],
    [1, 27],
  ] as const)
    pen.lineTo(x + dx, y + dy);
  pen.stroke();
  pen.lineWidth = 1;
}

export function cornerTower(pen: Pen, column: number, row: number, faction: FactionId): void {
  const [x, y] = center(column, row);
  const [face, shade, roof] = stones[faction];
  // The foot lies at y + 20 and the body is 84 high, so the merlons end at y - 70, exactly where
  // the roof begins below. Change the height and the roof points together.
  towerShape(pen, x, y + 20, 40, 84, [face, shade]);
  // Joints and shadow are thin black laid over the stone instead of a colour of their own, so they
  // suit every faction. They stay one pixel inside the body to keep its outline visible.
  pen.fillStyle = 'rgba(0,0,0,0.13)';
  for (let line = 0; line < 9; line++) {
    pen.fillRect(x - 19, y - 54 + line * 8, 38, 1);
    for (let stone = 0; stone < 4; stone++) pen.fillRect(x - 14 + stone * 10 - (line % 2) * 5, y - 54 + line * 8, 1, 8);
  }
  pen.fillRect(x + 6, y - 63, 13, 82);
  pen.fillStyle = 'rgba(255,255,255,0.2)';
  pen.fillRect(x - 19, y - 63, 3, 82);
  pen.fillStyle = '#ffd870';
  pen.fillRect(x - 1, y - 54, 2, 7);
  const side = (tone: string, points: readonly (readonly [number, number])[]) => {
    pen.fillStyle = tone;
    pen.beginPath();
    for (const [dx, dy] of points) pen.lineTo(x + dx, y + dy);
    pen.closePath();
    pen.fill();
  };
  side(roof, [
    [-24, -70],
    [0, -104],
    [24, -70],
  ]);
  side('rgba(255,255,255,0.2)', [
    [-24, -70],
    [0, -104],
    [-10, -70],
  ]);
  side('rgba(0,0,0,0.28)', [
    [6, -70],
    [0, -104],
    [24, -70],
  ]);
  pen.strokeStyle = '#0c0a08';
  pen.beginPath();
  for (const [dx, dy] of [
    [-24, -70],
    [0, -104],
    [24, -70],
  ] as const)
    pen.lineTo(x + dx, y + dy);
  pen.closePath();
  pen.stroke();
  // A flag of the people who live here.
  pen.fillStyle = '#2c2420';
  // The pole ends at y - 103, one pixel below the roof's tip, so no sky shows between them.
  pen.fillRect(x - 1, y - 120, 1, 17);
  side(roof, [
    [0, -120],
    [15, -115],
    [0, -110],
  ]);
}

// ── Ground and sky ──

interface Land {
  /**
   * The colour at the top of the sky, then the one at the horizon.
   */
  sky: readonly [string, string];
  far: string;
  near: string;
  /** What grows on it. */
  tufts: readonly string[];
  /**
   * Picks the shapes on the horizon in paintEdge. Only peaks get snow, and only fumes get
   * volcanoes.
   */
  edge: 'trees' | 'hills' | 'peaks' | 'dunes' | 'fumes' | 'rocks' | 'mushrooms';
}
const lands: Readonly<Record<string, Land>> = {
  meadow: {
    sky: ['#6ca8e0', '#d4ecf4'],
    far: '#6c9c7c',
    near: '#4c843c',
    tufts: ['#74b04c', '#447c30', '#e8e070', '#f4f0f0'],
    edge: 'trees',
  },
  steppe: {
    sky: ['#e0a860', '#f8e8b8'],
    far: '#b49458',
    near: '#94843c',
    tufts: ['#cabc68', '#8c7c38', '#dcd08c'],
    edge: 'hills',
  },
  forest: {
    sky: ['#5c88a0', '#b4d0c0'],
    far: '#3c6450',
    near: '#264c2c',
    tufts: ['#4c8c48', '#204c28', '#88a848'],
    edge: 'trees',
  },
  palegrass: {
    sky: ['#a8b4d8', '#f0ecf8'],
    far: '#98a8b0',
    near: '#889c88',
    tufts: ['#c8dcc0', '#88a084', '#ffffff'],
    edge: 'hills',
  },
  sand: {
    sky: ['#4cb0d8', '#f4ecd0'],
    far: '#d0b070',
    near: '#c8a860',
    tufts: ['#ecd898', '#c4a860', '#f8f0d0'],
    edge: 'dunes',
  },
  saltflat: {
    sky: ['#90c0e0', '#ffffff'],
    far: '#c0c4cc',
    near: '#c8ccc8',
    tufts: ['#ffffff', '#b8bcb8', '#d0e0e8'],
    edge: 'peaks',
  },
  highland: {
    sky: ['#7898c0', '#e0e4ec'],
    far: '#8890a0',
    near: '#6c6458',
    tufts: ['#a09078', '#6c5c4c', '#7c9450'],
    edge: 'peaks',
  },
  ash: {
    sky: ['#5c3830', '#e08048'],
    far: '#54404a',
    near: '#40383c',
    tufts: ['#7c7078', '#38302f', '#d86828'],
    edge: 'fumes',
  },
  swamp: {
    sky: ['#607868', '#b8c8a0'],
    far: '#546c54',
    near: '#38543c',
    tufts: ['#6c9058', '#34503c', '#98a860'],
    edge: 'trees',
  },
  cave: {
    sky: ['#1c1830', '#483c60'],
    far: '#382f4c',
    near: '#2c2640',
    tufts: ['#7c7088', '#443c54', '#a090c0'],
    edge: 'rocks',
  },
  fungal: {
    sky: ['#2c1c44', '#7c508c'],
    far: '#583c6c',
    near: '#442c54',
    tufts: ['#a880b0', '#5c4068', '#70e0c0'],
    edge: 'mushrooms',
  },
};
/**
 * Grounds that borrow the growths and the horizon of another. paintGround still receives the real
 * id, so the floor of lava is looked up under lava and not under ash.
 */
const alike: Readonly<Record<string, string>> = { lava: 'ash', rock: 'highland', water: 'sand' };

/** The ground of a battle and what one sees behind it; painted once for each battle. */
export function paintBackdrop(battle: Pick<Battle, 'ground' | 'deck' | 'round' | 'moon' | 'siege'>): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(W, HEX.field);
  const { ground, deck: hasDeck, siege } = battle;
  const land = lands[hasDeck ? 'sand' : (alike[ground] ?? ground)] ?? lands.meadow!;
  // The seed depends only on the length of the ground's name, so a ground looks the same in every
  // battle. Both sand and cave give 4 * 7919 + 11 = 31687. One more or one fewer call of chance in
  // a helper changes everything painted after it.
  const chance = mulberry32(ground.length * 7919 + 11);
  const sky = pen.createLinearGradient(0, 0, 0, 150);
  sky.addColorStop(0, land.sky[0]);
  sky.addColorStop(1, land.sky[1]);
  pen.fillStyle = sky;
  pen.fillRect(0, 0, W, 150);
  // The moon comes before the clouds so that they pass in front of it.
  paintMoon(pen, battle.moon?.id);
  if (ground !== 'cave' && ground !== 'fungal') paintClouds(pen, chance);
  if (hasDeck) {
    pen.fillStyle = '#3a78a8';
    pen.fillRect(0, 118, W, 40);
    // A battle on deck ends here without horizon, ground or town. The ships have to follow the
    // deck, whose water would otherwise cover the lower ends of their masts and rigging.
    deck(pen, battle);
    paintShips(pen, chance);
    return canvas;
  }
  paintEdge(pen, land, chance);
  paintGround(pen, ground, land, chance);
  if (siege) paintTown(pen, siege.faction, siege.fort, siege.moat);
  return canvas;
}

function paintMoon(pen: Pen, id: string | undefined): void {
  const moon = MOONS.find((one) => one.id === id);
  if (!moon) return;
  const [x, y] = [668, 84];
  const halo = pen.createRadialGradient(x, y, 8, x, y, 52);
  // Two hex digits for opacity are added to the moon's colour, so it has to be written as # and
  // six digits: #ffd870 would become #ffd870aa. The halo fades to the same colour at 00, which
  // keeps its tint to the rim.
  halo.addColorStop(0, `${moon.color}aa`);
  halo.addColorStop(1, `${moon.color}00`);
  pen.fillStyle = halo;
  pen.fillRect(x - 52, y - 52, 104, 104);
  disc(pen, moon.color, x, y, 19);
  pen.fillStyle = 'rgba(0,0,0,0.13)';
  for (const [dx, dy, size] of [
    [-7, -5, 4],
    [5, 3, 5],
    [-3, 8, 3],
    [8, -8, 2],
  ] as const)
    disc(pen, 'rgba(0,0,0,0.13)', x + dx, y + dy, size);
}

function paintClouds(pen: Pen, chance: () => number): void {
  for (let cloud = 0; cloud < 6; cloud++) {
    const [x, y] = [chance() * W, 52 + chance() * 50];
    const size = 10 + chance() * 14;
    // Only place and size are drawn by chance. The puffs follow fixed remainders, and where they
    // overlap the thin white adds up to a denser middle.
    for (let puff = 0; puff < 6; puff++)
      disc(
        pen,
        'rgba(255,255,255,0.32)',
        x + (puff - 3) * size * 0.8,
        y + ((puff * 7) % 5),
        size * (0.6 + ((puff * 3) % 4) * 0.13),
        0.5,
      );
  }
}

/** The side of a summit that lies in the shade, and the snow on it. */
function facets(pen: Pen, tops: readonly (readonly [number, number])[], hasSnow: boolean): void {
  tops.forEach(([x, y], at) => {
    const [before, after] = [tops[at - 1], tops[at + 1]];
    // Since y grows downwards, a smaller y is a higher neighbour. Only true summits go on; the
    // first and last points lack a neighbour and are skipped.
    if (!before || !after || before[1] < y || after[1] < y) return;
    pen.fillStyle = 'rgba(10,14,30,0.16)';
    pen.beginPath();
    for (const [px, py] of [[x, y], after, [after[0], 152], [x + 10, 152], [x - 5, (y + 152) / 2]] as const)
      pen.lineTo(px, py);
    pen.fill();
    if (!hasSnow) return;
    const part = 0.32;
    pen.fillStyle = 'rgba(255,255,255,0.85)';
    pen.beginPath();
    pen.moveTo(x, y);
    // Snow runs 0.32 of the way towards each neighbour. From a summit at (92, 70) with the next
    // point at (138, 110), it ends on the right at about (106.7, 85.8).
    pen.lineTo(x + (after[0] - x) * part, y + (after[1] - y) * part + 3);
    pen.lineTo(x + 4, y + 7);
    pen.lineTo(x, y + 13);
    pen.lineTo(x - 5, y + 7);
    pen.lineTo(x + (before[0] - x) * part, y + (before[1] - y) * part + 3);
    pen.fill();
  });
}

function volcano(pen: Pen, x: number, colour: string, chance: () => number): void {
  const cone = (tone: string, points: readonly (readonly [number, number])[]) => {
    pen.fillStyle = tone;
    pen.beginPath();
    for (const [dx, y] of points) pen.lineTo(x + dx, y);
    pen.fill();
  };
  // Glow and smoke are painted first so that the cone covers their lower parts and they seem to
  // rise from the crater at y = 70.
  const halo = pen.createRadialGradient(x, 70, 3, x, 70, 46);
  halo.addColorStop(0, 'rgba(255,170,60,0.9)');
  halo.addColorStop(1, 'rgba(255,110,30,0)');
  pen.fillStyle = halo;
  pen.fillRect(x - 46, 24, 92, 92);
  for (let puff = 0; puff < 9; puff++)
    disc(
      pen,
      `rgba(${70 - puff * 3},${56 - puff * 2},62,${0.5 - puff * 0.045})`,
      x + puff * 8 + chance() * 7,
      64 - puff * 7,
      7 + puff * 2.6,
      0.8,
    );
  cone(colour, [
    [-78, 151],
    [-40, 108],
    [-13, 70],
    [13, 70],
    [36, 104],
    [80, 151],
  ]);
  cone('rgba(0,0,0,0.22)', [
    [13, 70],
    [36, 104],
    [80, 151],
    [22, 151],
    [14, 112],
    [4, 90],
    [8, 72],
  ]);
  disc(pen, '#ffb040', x, 71, 12, 0.28);
  disc(pen, '#fff0a0', x, 71, 7, 0.24);
  for (const [way, end] of [
    [-1, 128],
    [0.4, 142],
  ] as const) {
    // The bend depends only on x and y, so both passes follow the same line and the thin bright
    // stroke lies in the middle of the broad dark one. Drawing on chance here would pull them
    // apart.
    for (const [tone, width] of [
      ['#d84a14', 5],
      ['#ffb040', 2],
    ] as const) {
      pen.strokeStyle = tone;
      pen.lineCap = 'round';
      pen.lineJoin = 'round';
      let along = 5 * way;
      pen.beginPath();
      pen.moveTo(x + along, 72);
      for (let y = 80; y <= end; y += 8) {
        along += way * 4 + Math.sin(y * 0.9 + x) * 3.4;
        pen.lineWidth = width;
        pen.lineTo(x + along, y);
      }
      pen.stroke();
    }
  }
  pen.lineWidth = 1;
}

function paintEdge(pen: Pen, { edge, far, near }: Land, chance: () => number): void {
  const ridge = (colour: string, base: number, height: number, step: number, isSharp: boolean) => {
    const tops: [number, number][] = [];
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(0, 152);
    // Runs one step past the right edge so that the ridge doesn't break off before it. The shape
    // goes down to 152, and the ground painted later from 148 hides its foot.
    for (let x = 0; x <= W + step; x += step) {
      const y = base - chance() * height;
      tops.push([x, y]);
      if (isSharp) pen.lineTo(x, y);
      else pen.quadraticCurveTo(x - step / 2, y - height * 0.4, x, y);
    }
    pen.lineTo(W, 152);
    pen.fill();
    if (isSharp) facets(pen, tops, edge === 'peaks');
  };
  ridge(
    far,
    128,
    edge === 'peaks' ? 62 : 26,
    edge === 'peaks' ? 46 : 90,
    edge === 'peaks' || edge === 'rocks' || edge === 'fumes',
  );
  ridge(near, 144, edge === 'dunes' ? 12 : 18, 60, edge === 'rocks');
  if (edge === 'trees') {
    for (let x = -6; x < W + 10; x += 9 + chance() * 9) {
      const high = 18 + chance() * 24;
      pen.fillStyle = chance() < 0.5 ? near : far;
      pen.beginPath();
      pen.moveTo(x - 8, 152);
      pen.lineTo(x, 150 - high);
      pen.lineTo(x + 8, 152);
      pen.fill();
      disc(pen, near, x + 5, 146 - high * 0.2, 8);
    }
  }
  if (edge === 'mushrooms' || edge === 'rocks') {
    for (let x = 20; x < W; x += 50 + chance() * 60) {
      // Heights stay below 68. Among rocks the same number gives a column from below and a spike
      // from above, so at least 16 of the 152 pixels remain open between them.
      const high = 26 + chance() * 42;
      pen.fillStyle = near;
      pen.fillRect(x - 4, 152 - high, 8, high);
      if (edge === 'mushrooms') disc(pen, '#8c5c9c', x, 152 - high, 22, 0.5);
      else {
        pen.beginPath();
        pen.moveTo(x - 18, 0);
        pen.lineTo(x, high);
        pen.lineTo(x + 16, 0);
        pen.fill();
      }
    }
  }
  if (edge === 'fumes') for (const x of [160, 430, 610]) volcano(pen, x, near, chance);
}

function paintGround(pen: Pen, ground: string, { tufts }: Land, chance: () => number): void {
  const colour = TERRAINS.find(({ id }) => id === ground)?.color ?? '#5c9a3c';
  pen.fillStyle = colour;
  pen.fillRect(0, 148, W, HEX.field - 148);
  const light = pen.createLinearGradient(0, 148, 0, HEX.field);
  light.addColorStop(0, 'rgba(0,0,0,0.24)');
  light.addColorStop(0.2, 'rgba(0,0,0,0)');
  light.addColorStop(1, 'rgba(255,255,220,0.10)');
  pen.fillStyle = light;
  pen.fillRect(0, 148, W, HEX.field - 148);
  for (let patch = 0; patch < 90; patch++) {
    // Ninety large patches at 7 percent only mottle the floor. The opacity must go back to 1
    // afterwards, or the tufts and the town would be almost invisible.
    pen.globalAlpha = 0.07;
    disc(pen, chance() < 0.5 ? '#000000' : tufts[0]!, chance() * W, 150 + chance() * 346, 22 + chance() * 46, 0.4);
  }
  pen.globalAlpha = 1;
  for (let tuft = 0; tuft < 1500; tuft++) {
    const [x, y] = [Math.floor(chance() * W), Math.floor(150 + chance() * 344)];
    const kind = chance();
    // About 48 percent take the first colour, 46 the second and 6 a rare one from the third on.
    // With three colours the limit brings both results of the extra draw to index 2; with four,
    // either can come. A list therefore needs at least two entries.
    pen.fillStyle =
      tufts[kind < 0.48 ? 0 : kind < 0.94 ? 1 : Math.min(tufts.length - 1, 2 + Math.floor(chance() * 2))]!;
    // Below 0.3 a tuft has three blades, below 0.9 two, and from there on it is a dot. The rare
    // colours begin at 0.94, so they appear only as dots, like flowers.
    if (kind < 0.9) {
      pen.fillRect(x, y, 1, 3);
      pen.fillRect(x + 2, y - 1, 1, 4);
      if (kind < 0.3) pen.fillRect(x + 4, y, 1, 3);
    } else pen.fillRect(x, y, 3, 2);
  }
}

/** Behind the wall one sees whose town it is. */
function paintTown(pen: Pen, faction: FactionId, fort: number, hasMoat: boolean): void {
  const [face, shade, roof] = stones[faction];
  const wall = center(10, 0)[0];
  pen.fillStyle = 'rgba(70,56,44,0.5)';
  pen.fillRect(wall, 150, W - wall, HEX.field - 150);
  for (let at = 0; at < 7; at++) {
    // The remainder varies the heights without chance, and each level of fort adds 5. With fort 2
    // the first house is 40 high, so its walls start at y = 114 and a pointed roof reaches y = 92.
    const [x, high] = [wall + 40 + at * 36, 30 + ((at * 29) % 44) + fort * 5];
    pen.fillStyle = at % 2 ? face : shade;
    pen.fillRect(x - 15, 154 - high, 30, high);
    pen.fillStyle = roof;
    pen.beginPath();
    // An arc from PI to 0 runs over the top, so barrows and thicket get round roofs; the others
    // get pointed ones.
    if (faction === 'barrows' || faction === 'thicket') pen.arc(x, 154 - high, 18, Math.PI, 0);
    else {
      pen.moveTo(x - 18, 154 - high);
      pen.lineTo(x, 132 - high);
      pen.lineTo(x + 18, 154 - high);
    }
    pen.fill();
    pen.fillStyle = '#ffe080';
    pen.fillRect(x - 6, 162 - high, 3, 5);
    pen.fillRect(x + 3, 162 - high, 3, 5);
  }
  if (!hasMoat) return;
  // The moat fills column 9 in every row, just before the column where the town's yard begins. It
  // is half-transparent, so the ground shows through.
  for (let r = 0; r < BT.rows; r++) {
    hexPath(pen, 9, r);
    pen.fillStyle = 'rgba(40,96,140,0.75)';
    pen.fill();
  }
}

function paintShips(pen: Pen, chance: () => number): void {
  // The side only chooses the colours. Both sails bulge to the right, as if in one wind.
  for (const [x, side] of [
    [70, 1],
    [730, -1],
  ] as const) {
    pen.fillStyle = '#5a3c22';
    pen.fillRect(x - 4, 6, 8, 160);
    pen.fillRect(x - 60, 40, 120, 4);
    pen.fillStyle = side > 0 ? '#e8dcc0' : '#d8b8a0';
    pen.beginPath();
    pen.moveTo(x - 56, 44);
    pen.lineTo(x + 56, 44);
    pen.quadraticCurveTo(x + 74, 90, x + 50, 132);
    pen.lineTo(x - 50, 132);
    pen.quadraticCurveTo(x - 34, 90, x - 56, 44);
    pen.fill();
    pen.fillStyle = side > 0 ? '#3c6098' : '#a83c30';
    pen.fillRect(x - 44, 80, 96, 12);
    pen.strokeStyle = 'rgba(40,24,10,0.6)';
    pen.beginPath();
    for (const end of [-80, -40, 40, 80]) {
      pen.moveTo(x, 10);
      pen.lineTo(x + end, 160);
    }
    pen.stroke();
  }
  pen.fillStyle = 'rgba(200,230,255,0.5)';
  const [left, right] = [center(BT.deckGap[0], 0)[0] - 18, center(BT.deckGap[1], 0)[0] + 40];
  for (let at = 0; at < 120; at++)
    pen.fillRect(left + chance() * (right - left), 160 + chance() * 326, 5 + chance() * 9, 1);
}
