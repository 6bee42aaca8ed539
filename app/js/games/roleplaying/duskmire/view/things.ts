/*
 * Draws what stands or lies on a tile: torches, pillars, trees, corpses and the things one can
 * meet, from barrels to lamps. The painters take a stage point as the foot and build upwards from
 * it with smaller y, covering back parts with front ones. drawThing picks the painter by the
 * thing's type. Nothing is kept between calls: movement comes from the time passed in, and variety
 * from the position or a hash of the tile.
 */
import type { Theme } from '../rules/level.ts';
import type { Corpse, Thing } from '../rules/types.ts';
import { additive, box, glow, hash, oval, type Pen, type Point, shade, shape, stroke } from './brush.ts';
import { ACROSS, DOWN, WALL_H } from './tiles.ts';

const ink = 'rgba(14,8,10,.75)';

/** A block standing on the ground: half its widths along both axes, and its height. */
function block(pen: Pen, x: number, y: number, alongX: number, alongY: number, height: number, colour: string): void {
  // Ground offsets count in tiles: more x goes right and down, more y left and down, and height is
  // taken off the stage y. For the chest's body, 0.26 by 0.36, the front corner lies (0.26 - 0.36)
  // × 32 = -3.2 across and 0.62 × 16 = 9.92 down from the foot.
  const at = (dx: number, dy: number, up: number): Point => [x + (dx - dy) * ACROSS, y + (dx + dy) * DOWN - up];
  const [a, b] = [alongX, alongY];
  // Just the sides towards larger y and larger x and the top are drawn, as the others are hidden.
  // Their three shades give the block its form.
  shape(pen, colour, [at(-a, b, 0), at(a, b, 0), at(a, b, height), at(-a, b, height)]);
  shape(pen, shade(colour, -0.35), [at(a, b, 0), at(a, -b, 0), at(a, -b, height), at(a, b, height)]);
  shape(pen, shade(colour, 0.18), [at(-a, -b, height), at(a, -b, height), at(a, b, height), at(-a, b, height)]);
  stroke(pen, 'rgba(14,8,10,.5)', 1, [at(-a, b, height), at(a, b, height), at(a, -b, height)]);
}

export function drawTorch(pen: Pen, x: number, y: number, time: number): void {
  box(pen, '#3a2a1a', x - 1, y, 3, 8);
  // Adding x shifts the flicker, so torches at different places need not beat together. f stays
  // within ±1.5, which keeps the flame's half height between 3.5 and 6.5.
  const f = 1.5 * Math.sin(12 * time + x);
  oval(pen, '#ff9020', x + 0.5, y - 3 + 0.3 * f, 3, 5 + f);
  oval(pen, '#ffe080', x + 0.5, y - 2, 1.5, 2.5);
  additive(pen, () => glow(pen, x, y, 40, 'rgba(255,140,40,.18)'));
}

export function drawPillar(pen: Pen, theme: Theme, { x, y }: { x: number; y: number }): void {
  const H = WALL_H + 6;
  box(pen, shade(theme.wall, -0.35), x - 14, y - H, 14, H);
  box(pen, shade(theme.wall, -0.1), x, y - H, 14, H);
  pen.fillStyle = shade(theme.wall, -0.2);
  pen.beginPath();
  // From 0 to π is the lower half of the ellipse, as y grows downwards: it rounds the foot. The
  // whole oval at the top comes last to cover the upper edges of the boxes.
  pen.ellipse(x, y, 16, 6, 0, 0, Math.PI);
  pen.fill();
  oval(pen, theme.wallTop, x, y - H, 17, 6);
}

/**
 * With near set the tree turns faint, so that what is behind it shows through. Size, colours and
 * sway come from the tile's hash and not from chance, so the tree looks the same in each frame.
 */
export function drawTree(
  pen: Pen,
  tileX: number,
  tileY: number,
  { x, y }: { x: number; y: number },
  near: boolean,
): void {
  const hv = hash(tileX, tileY, 5);
  const sc = 0.8 + (hv % 5) * 0.08;
  // The caller's alpha may be other than 1, so it is kept here and put back at the end.
  const before = pen.globalAlpha;
  if (near) pen.globalAlpha = 0.35;
  oval(pen, 'rgba(0,0,0,.3)', x, y, 22 * sc, 9 * sc);
  box(pen, '#3a2a18', x - 3, y - 30 * sc, 6, 30 * sc);
  const colours = hv % 3 === 0 ? ['#1e3a18', '#2a4a20', '#36582a'] : ['#243a1a', '#2e4a22', '#3a5a2c'];
  for (const i of [0, 1, 2]) {
    // Each crown sits 10 × sc higher and has a radius 4 × sc smaller than the one before: with sc
    // 0.8 the radii are 17.6, 14.4 and 11.2. Shifting hv by i lets the crowns sway differently.
    const [middle, top, radius] = [x + ((hv >>> i) % 9) - 4, y - 44 * sc - 10 * sc * i, (22 - 4 * i) * sc];
    oval(pen, colours[i]!, middle, top, radius, radius);
  }
  pen.globalAlpha = before;
}

export function drawCorpse(pen: Pen, { color = '#666666', big }: Corpse, { x, y }: { x: number; y: number }): void {
  // A big one gets a pool with radii of 25.6 and 9.6 and a body of 18 by 6, while the small oval
  // at its end keeps radius 4 and just moves further out.
  const [pool, b] = big ? [1.6, 1.5] : [1, 1];
  oval(pen, 'rgba(90,0,0,.55)', x + 2, y + 2, 16 * pool, 6 * pool);
  oval(pen, shade(color, -0.3), x - 2, y - 2, 12 * b, 4 * b, 0.3);
  oval(pen, shade(color, -0.1), x - 12 * b, y - 4, 4, 4);
}

type Painter = (pen: Pen, x: number, y: number, thing: Thing, time: number) => void;

const paper = (pen: Pen, x: number, y: number, turn = 0) => {
  pen.save();
  pen.translate(x, y);
  pen.rotate(turn);
  box(pen, ink, -7, -9, 14, 18);
  box(pen, '#e0d4b0', -6, -8, 12, 16);
  for (let row = 0; row < 5; row++) box(pen, '#6a5840', -4, -5.6 + row * 2.6, row === 4 ? 4 : 8, 0.9);
  pen.restore();
};

/**
 * x and y are the middle of the lower edge. The ink stands out by 1 on each side, and the picture
 * sits 2 inside the wood.
 */
const frame = (pen: Pen, x: number, y: number, wide: number, high: number, colour: string) => {
  box(pen, ink, x - wide / 2 - 1, y - high - 1, wide + 2, high + 2);
  box(pen, '#8a5c2c', x - wide / 2, y - high, wide, high);
  box(pen, colour, x - wide / 2 + 2, y - high + 2, wide - 4, high - 4);
};

/**
 * The record is keyed by the thing's type, so a new type fails to compile until it has a painter
 * here.
 */
const painters: Readonly<Record<Thing['type'], Painter>> = {
  barrel: (pen, x, y, { used, explosive }) => {
    if (used) {
      for (const [dx, dy, turn] of [
        [-10, 0, 0.5],
        [6, 3, -0.4],
        [0, -5, 1.2],
        [12, -3, 0.1],
      ] as const) {
        pen.save();
        pen.translate(x + dx, y + dy);
        pen.rotate(turn);
        box(pen, '#4a3018', -7, -1.5, 14, 3);
        pen.restore();
      }
      return;
    }
    oval(pen, 'rgba(0,0,0,.35)', x, y + 1, 15, 6);
    shape(pen, ink, [
      [x - 11, y - 27],
      [x + 11, y - 27],
      [x + 14, y - 14],
      [x + 11, y + 2],
      [x - 11, y + 2],
      [x - 14, y - 14],
    ]);
    shape(pen, '#7c5228', [
      [x - 10, y - 26],
      [x + 10, y - 26],
      [x + 13, y - 14],
      [x + 10, y + 1],
      [x - 10, y + 1],
      [x - 13, y - 14],
    ]);
    shape(pen, '#56381a', [
      [x + 3, y - 26],
      [x + 10, y - 26],
      [x + 13, y - 14],
      [x + 10, y + 1],
      [x + 3, y + 1],
    ]);
    // The lines lean out by a quarter near half height to follow the belly: the plank at 8 passes
    // through 10.
    for (const plank of [-7, -2, 4, 8])
      stroke(pen, 'rgba(30,16,6,.6)', 1, [
        [x + plank, y - 26],
        [x + plank * 1.25, y - 13],
        [x + plank, y + 1],
      ]);
    const hoop = explosive ? '#b02818' : '#8a8c94';
    for (const [dy, wide] of [
      [-21, 11.6],
      [-5, 12.2],
    ] as const)
      box(pen, hoop, x - wide, y + dy, wide * 2, 3);
    oval(pen, '#94683a', x, y - 26, 10, 4);
    oval(pen, '#684620', x, y - 26, 7.4, 2.7);
  },
  chest: (pen, x, y, { used }) => {
    oval(pen, 'rgba(0,0,0,.35)', x, y + 2, 20, 8);
    block(pen, x, y, 0.26, 0.36, 12, '#7a4c20');
    // The body is 12 high, so this is the level of its top, from which both the open and the
    // closed lid are drawn.
    const lid = y - 12;
    if (used) {
      shape(pen, '#1a0e06', [
        [x - 2, lid - 10],
        [x + 18, lid],
        [x + 2, lid + 8],
        [x - 18, lid - 2],
      ]);
      shape(pen, '#5c3614', [
        [x - 3, lid - 10],
        [x + 17, lid],
        [x + 17, lid - 14],
        [x - 3, lid - 24],
      ]);
      stroke(pen, '#c8a040', 1.4, [
        [x - 3, lid - 24],
        [x + 17, lid - 14],
      ]);
    } else {
      // A little wider than the body on both axes, so that the lid overhangs it.
      block(pen, x, lid, 0.28, 0.38, 7, '#8c5a28');
      for (const dx of [-13, 2])
        stroke(pen, '#c8a040', 2, [
          [x + dx, lid + dx * 0.1 + 12],
          [x + dx, lid + dx * 0.1 - 3],
        ]);
      box(pen, '#e0b848', x - 7, lid + 1.6, 4, 5);
    }
  },
  coffin: (pen, x, y, { used }) => {
    block(pen, x, y, 0.42, 0.26, 14, '#7c7468');
    if (used) {
      shape(pen, '#0c080a', [
        [x - 14, y - 25],
        [x + 18, y - 10],
        [x + 9, y - 5],
        [x - 21, y - 20],
      ]);
      shape(pen, '#948c7c', [
        [x - 2, y - 8],
        [x + 27, y + 6],
        [x + 18, y + 11],
        [x - 10, y - 3],
      ]);
    } else {
      block(pen, x, y - 14, 0.45, 0.29, 4, '#8c8474');
      stroke(pen, '#5c5448', 2, [
        [x - 9, y - 23],
        [x + 9, y - 14],
      ]);
      stroke(pen, '#5c5448', 2, [
        [x - 7, y - 17],
        [x + 1, y - 21],
      ]);
    }
  },
  shrine: (pen, x, y, { used }, time) => {
    // The three blocks are stacked by hand: heights 8 and 18 put the next feet at y - 8 and y -
    // 26. Changing a height means moving everything that stands above it.
    block(pen, x, y, 0.3, 0.3, 8, '#6c6878');
    block(pen, x, y - 8, 0.17, 0.17, 18, '#847e92');
    block(pen, x, y - 26, 0.25, 0.25, 5, '#9890a8');
    if (used) return;
    const pulse = 0.6 + 0.3 * Math.sin(time * 2.4 + x);
    shape(pen, '#70d0f0', [
      [x, y - 52],
      [x + 5, y - 42],
      [x, y - 33],
      [x - 5, y - 42],
    ]);
    shape(pen, '#c8f4ff', [
      [x, y - 52],
      [x - 1, y - 42],
      [x, y - 33],
      [x - 5, y - 42],
    ]);
    additive(pen, () => {
      // The pulse swings between 0.3 and 0.9. Alpha goes back to 1 after the glow, so that it does
      // not fade what is drawn next.
      pen.globalAlpha = pulse;
      glow(pen, x, y - 42, 26, 'rgba(90,200,255,.5)');
      pen.globalAlpha = 1;
    });
  },
  altar: (pen, x, y, { used, what }, time) => {
    block(pen, x, y, 0.38, 0.38, 9, '#585060');
    block(pen, x, y - 9, 0.28, 0.28, 14, '#6c6478');
    if (used) return;
    // Any other value, or none, gives the round shape instead; the glow below belongs to both.
    if (what === 'anvil') {
      shape(pen, '#50586c', [
        [x - 13, y - 36],
        [x + 10, y - 36],
        [x + 16, y - 32],
        [x + 5, y - 30],
        [x + 6, y - 24],
        [x - 8, y - 24],
        [x - 6, y - 30],
      ]);
      stroke(pen, '#98a4bc', 1.4, [
        [x - 13, y - 36],
        [x + 10, y - 36],
      ]);
    } else {
      oval(pen, ink, x, y - 32, 10, 8);
      oval(pen, '#c85c30', x, y - 32, 9, 7);
      oval(pen, '#f09858', x - 2.4, y - 34, 5, 3.4);
    }
    additive(pen, () => glow(pen, x, y - 32, 26 + Math.sin(time * 3) * 3, 'rgba(255,170,80,.45)'));
  },
  rack: (pen, x, y, { used }) => {
    box(pen, '#4a3018', x - 17, y - 28, 3, 30);
    box(pen, '#4a3018', x + 14, y - 28, 3, 30);
    box(pen, '#6a4824', x - 18, y - 26, 36, 3);
    box(pen, '#6a4824', x - 18, y - 9, 36, 3);
    if (used) return;
    for (const [dx, colour] of [
      [-9, '#c4ccd4'],
      [0, '#a8a090'],
      [8, '#b0b8c4'],
    ] as const) {
      box(pen, ink, x + dx - 2, y - 35, 4, 35);
      box(pen, colour, x + dx - 1.1, y - 34, 2.2, 24);
      box(pen, '#5a3c20', x + dx - 1.1, y - 10, 2.2, 9);
      box(pen, '#c8a040', x + dx - 4, y - 11, 8, 2);
    }
  },
  book: (pen, x, y, _thing, time) => {
    block(pen, x, y, 0.14, 0.14, 22, '#6a4824');
    shape(pen, ink, [
      [x - 14, y - 28],
      [x, y - 24],
      [x + 14, y - 28],
      [x + 14, y - 33],
      [x, y - 29],
      [x - 14, y - 33],
    ]);
    shape(pen, '#e8dcb8', [
      [x - 13, y - 33],
      [x, y - 29],
      [x, y - 25],
      [x - 13, y - 29],
    ]);
    shape(pen, '#d0c49c', [
      [x + 13, y - 33],
      [x, y - 29],
      [x, y - 25],
      [x + 13, y - 29],
    ]);
    additive(pen, () => glow(pen, x, y - 30, 14 + Math.sin(time * 2) * 2, 'rgba(255,230,160,.25)'));
  },
  note: (pen, x, y) => {
    box(pen, '#4a3018', x - 1.5, y - 20, 3, 22);
    paper(pen, x, y - 24, -0.06);
  },
  sign: (pen, x, y) => {
    box(pen, '#4a3018', x - 2, y - 34, 4, 35);
    shape(pen, ink, [
      [x - 18, y - 36],
      [x + 15, y - 36],
      [x + 21, y - 29],
      [x + 15, y - 22],
      [x - 18, y - 22],
    ]);
    shape(pen, '#a07840', [
      [x - 17, y - 35],
      [x + 14.6, y - 35],
      [x + 19.6, y - 29],
      [x + 14.6, y - 23],
      [x - 17, y - 23],
    ]);
    for (const row of [-32, -28.5]) box(pen, '#4a3018', x - 12, y + row, row === -32 ? 24 : 18, 1.5);
  },
  candles: (pen, x, y, _thing, time) => {
    for (const [dx, dy, height] of [
      [-7, 1, 9],
      [0, -2, 13],
      [6, 2, 7],
    ] as const) {
      box(pen, '#e0d8c0', x + dx - 1.5, y + dy - height, 3, height);
      // The offset by dx puts the three flames out of step with each other. Their half height runs
      // from 2.1 to 3.5.
      const f = Math.sin(time * 9 + dx * 3 + x) * 0.7;
      oval(pen, '#ffb040', x + dx, y + dy - height - 2.6, 1.4, 2.8 + f);
    }
    additive(pen, () => glow(pen, x, y - 12, 22, 'rgba(255,180,80,.28)'));
  },
  bones: (pen, x, y, { x: tileX, y: tileY }) => {
    const hv = hash(tileX, tileY, 8);
    const bone = '#b8b09c';
    for (let piece = 0; piece < 3; piece++) {
      // Shifted bits of one hash place the three bones. With hv 1000, piece 0 gets 1000 % 17 - 8 =
      // 6 and 1000 % 9 - 4 = -3, and piece 1 gets 125 % 17 - 8 = -2 and 62 % 9 - 4 = 4.
      const [dx, dy] = [((hv >> (piece * 3)) % 17) - 8, ((hv >> (piece * 4)) % 9) - 4];
      stroke(pen, shade(bone, -0.2), 2, [
        [x + dx - 5, y + dy],
        [x + dx + 5, y + dy - (piece - 1) * 3],
      ]);
    }
    if (hv % 2) return;
    oval(pen, bone, x + 2, y - 3, 4, 3.7);
    box(pen, '#201810', x + 0.5, y - 4, 1.4, 1.4);
    box(pen, '#201810', x + 3.4, y - 4, 1.4, 1.4);
  },
  mushrooms: (pen, x, y, { x: tileX, y: tileY }, time) => {
    const hv = hash(tileX, tileY, 6);
    const colour = ['#60e0c0', '#80a0ff', '#c080ff'][hv % 3]!;
    for (const [dx, dy, size] of [
      [-8, 0, 5],
      [2, -4, 7],
      [9, 3, 4],
    ] as const) {
      box(pen, '#a8b4a8', x + dx - 1, y + dy - size, 2, size);
      oval(pen, shade(colour, -0.25), x + dx, y + dy - size, size * 0.9, size * 0.5);
      oval(pen, colour, x + dx - 0.6, y + dy - size - 0.8, size * 0.6, size * 0.28);
    }
    // Two more hex digits after the six are the alpha: 50 is 80 of 255, about a third. The colours
    // above must therefore keep the six-digit form.
    additive(pen, () => glow(pen, x, y - 6, 26 + 3 * Math.sin(time * 1.4 + tileX), `${colour}50`));
  },
  portal: (pen, x, y, _thing, time) => {
    additive(pen, () => glow(pen, x, y - 28, 46, 'rgba(70,120,255,.4)'));
    for (let ring = 0; ring < 5; ring++) {
      // The wave is added to the width and taken off the height, so a ring gets narrower as it
      // gets taller. The innermost keeps at least 3.2 - 1.6 = 1.6, so no radius turns negative.
      const wave = Math.sin(time * 4 + ring) * 1.6;
      oval(
        pen,
        ['#142a80', '#2450c0', '#4080f0', '#80b8ff', '#e0f0ff'][ring]!,
        x,
        y - 30,
        16 - ring * 3.2 + wave,
        30 - ring * 6 - wave,
      );
    }
  },
  well: (pen, x, y) => {
    oval(pen, 'rgba(0,0,0,.35)', x, y + 2, 28, 13);
    oval(pen, '#6c685f', x, y, 25, 12);
    box(pen, '#6c685f', x - 25, y - 15, 50, 15);
    // The sine lowers the middle stone by 8 and the outer two not at all, which bends the row
    // round the front of the well.
    for (let stone = 0; stone < 9; stone++)
      box(
        pen,
        shade('#8c887c', (stone % 3) * 0.1 - 0.15),
        x - 24 + stone * 5.4,
        y - 13 + Math.sin((stone / 8) * Math.PI) * 8,
        4.6,
        7,
      );
    oval(pen, '#98948a', x, y - 15, 25, 12);
    oval(pen, '#0c1418', x, y - 15, 18, 8);
    box(pen, '#5a3c20', x - 23, y - 52, 4, 38);
    box(pen, '#5a3c20', x + 19, y - 52, 4, 38);
    shape(pen, '#70402c', [
      [x - 32, y - 50],
      [x, y - 68],
      [x + 32, y - 50],
      [x + 28, y - 45],
      [x - 28, y - 45],
    ]);
    shape(pen, '#8c5438', [
      [x - 32, y - 50],
      [x, y - 68],
      [x, y - 62],
      [x - 26, y - 46],
    ]);
    stroke(pen, '#c8b890', 1, [
      [x, y - 48],
      [x, y - 24],
    ]);
    box(pen, '#7a5630', x - 4, y - 28, 8, 8);
  },
  lamp: (pen, x, y, _thing, time) => {
    // The choice is made afresh seven times per unit of time and holds in between. A hash
    // divisible by 41 dims the lamp to 0.3; x, cut to a whole number, lets lamps flicker apart.
    const dim = hash(Math.floor(time * 7), x | 0, 1) % 41 === 0 ? 0.3 : 1;
    stroke(pen, '#202020', 1, [
      [x, y - 130],
      [x, y - 74],
    ]);
    box(pen, '#484438', x - 2.6, y - 76, 5.2, 6);
    oval(pen, dim < 1 ? '#a08850' : '#fff4c0', x, y - 65, 5.4, 6.4);
    additive(pen, () => {
      pen.globalAlpha = dim;
      glow(pen, x, y - 65, 70, 'rgba(255,230,150,.5)');
      pen.globalAlpha = 1;
    });
  },
  board: (pen, x, y) => {
    frame(pen, x, y - 16, 54, 44, '#a02828');
    for (let row = 0; row < 2; row++)
      for (let column = 0; column < 4; column++) {
        const [left, top] = [x - 22 + column * 11.4, y - 53 + row * 17];
        box(pen, '#f0e8d0', left, top, 9, 12);
        // Row and column add up to 4 only at 1 + 3, the last place of the second row, so seven of
        // the eight get a portrait.
        if (row + column === 4) continue; // One place is free.
        oval(pen, '#c89878', left + 4.5, top + 5, 2.5, 3);
        box(pen, ['#405880', '#705038', '#486048'][(row + column) % 3]!, left + 1.4, top + 8, 6.2, 4);
      }
  },
  photo: (pen, x, y, { what }) => {
    frame(pen, x, y - 22, 26, 22, '#d8ccb0');
    if (what === 'fork')
      stroke(pen, '#60646c', 1.4, [
        [x, y - 26],
        [x, y - 40],
      ]);
    else oval(pen, what === 'goose' ? '#ffffff' : '#b06848', x, y - 32, 5, 4);
    // This strip comes last so that it covers the lower end of the fork.
    box(pen, '#507050', x - 11, y - 28, 22, 4);
  },
  chair: (pen, x, y) => {
    box(pen, '#6a4420', x - 9, y - 12, 2.6, 13);
    box(pen, '#6a4420', x + 6, y - 12, 2.6, 13);
    // The seat covers the tops of the legs, and the parts of the back are drawn over it
    // afterwards.
    block(pen, x, y - 11, 0.17, 0.17, 3, '#8a5c30');
    box(pen, '#7a5028', x - 9, y - 36, 2.6, 24);
    box(pen, '#7a5028', x + 1, y - 40, 2.6, 24);
    shape(pen, '#8a5c30', [
      [x - 9, y - 36],
      [x + 3, y - 41],
      [x + 3, y - 33],
      [x - 9, y - 28],
    ]);
  },
};

export const drawThing = (pen: Pen, thing: Thing, { x, y }: { x: number; y: number }, time: number): void =>
  painters[thing.type](pen, x, y, thing, time);
