// The house itself: clay, wood, copper, and everything in it that smokes.
import type { Game } from '../rules/game.ts';
import type { Level, Point, Rectangle, Station, Table } from '../rules/records.ts';
import { DECOR, FLOOR, TABLE_KINDS, TABLES, TAKEAWAY, W } from '../tables/room.ts';
import {
  blit,
  cached,
  dot,
  ell,
  finish,
  grad,
  limb,
  mk,
  poly,
  radial,
  rrect,
  type Sprite,
  shadow,
  sleeve,
} from './art.ts';
import { coinDisc, flame, food, type GlyphName, garlic, glyph, plate, tomatoSlice } from './icons.ts';
import {
  canvas,
  FINE,
  GOLD,
  hash,
  INK,
  ikat,
  leafShadows,
  PALETTES,
  type Pen,
  patternOf,
  rng,
  shade,
  suzani,
  TAU,
  TURQ,
} from './ornament.ts';

// ── Surfaces ──

export function wood(pen: Pen, { x, y, w, h }: Rectangle, base: string, seed = 3): void {
  // The grain comes from a seeded generator, so the same seed gives the same plank at each
  // repaint.
  const random = rng(seed);
  pen.fillStyle = base;
  pen.fillRect(x, y, w, h);
  // Roughly one line of grain for every 3 units of height: a plank 10 high gets 4.
  for (let line = Math.ceil(h / 3); line > 0; line--) {
    const at = y + random() * h;
    pen.beginPath();
    pen.moveTo(x, at);
    pen.bezierCurveTo(x + w * 0.3, at + random() * 2 - 1, x + w * 0.7, at + random() * 2 - 1, x + w, at);
    finish(pen, undefined, shade(base, -0.18), 0.6);
  }
}
export function plaster(pen: Pen, { x, y, w, h }: Rectangle, top: string, bottom: string, seed = 11): void {
  const random = rng(seed);
  pen.fillStyle = grad(pen, 0, y, 0, y + h, [top, bottom]);
  pen.fillRect(x, y, w, h);
  // One speck for every 60 square units, so walls of any size look equally rough. Each speck takes
  // its random numbers in a fixed order; one more call in the loop would move all that follow.
  for (let speck = Math.ceil((w * h) / 60); speck > 0; speck--) {
    pen.fillStyle = random() < 0.5 ? 'rgba(90,50,20,0.06)' : 'rgba(255,245,220,0.08)';
    pen.fillRect(x + random() * w, y + random() * h, 1 + random() * 2, 1 + random() * 1.5);
  }
}
export function niche(pen: Pen, x: number, y: number, w: number, h: number): void {
  // Kept as a function because the same outline is needed twice, first to fill and stroke it and
  // then to clip by it. The arch rises above y by 0.12 of the width, about 6.5 for a niche 54
  // wide.
  const path = () => {
    pen.beginPath();
    pen.moveTo(x, y + h);
    pen.lineTo(x, y + w / 2);
    pen.quadraticCurveTo(x + w * 0.05, y + w * 0.08, x + w / 2, y - w * 0.12);
    pen.quadraticCurveTo(x + w * 0.95, y + w * 0.08, x + w, y + w / 2);
    pen.lineTo(x + w, y + h);
    pen.closePath();
  };
  path();
  finish(pen, '#b98a5a', '#6a4424', 1.6);
  // The clip keeps the two shadows inside the arch. Without the matching restore, everything
  // painted later would be cut to this niche.
  pen.save();
  path();
  pen.clip();
  pen.fillStyle = grad(pen, 0, y - 4, 0, y + h * 0.5, ['rgba(50,25,8,0.5)', 'rgba(50,25,8,0)']);
  pen.fillRect(x, y - 6, w, h);
  pen.fillStyle = grad(pen, x, 0, x + w * 0.4, 0, ['rgba(50,25,8,0.35)', 'rgba(50,25,8,0)']);
  pen.fillRect(x, y - 6, w, h + 6);
  pen.restore();
  // The sill juts out 2 on either side, so it has to wait until the clip is lifted.
  rrect(pen, x - 2, y + h - 2, w + 4, 4, 1, '#e6c698', '#6a4424', 1);
}

// ── What hangs ──

export function chili(pen: Pen, x: number, y: number, n: number, seed: number): void {
  const random = rng(seed);
  limb(
    pen,
    [
      [x, y],
      [x, y + 4 * n + 4],
    ],
    1,
    '#6a4a2a',
  );
  // Pods hang 4 apart on alternate sides. With n = 7 the string is 32 long and the last pod starts
  // 28 below the nail, so the string always shows a little under it.
  for (let pod = 0; pod < n; pod++) {
    const side = pod % 2 ? -1 : 1;
    const tilt = 0.5 + random() * 0.3;
    const [fromX, fromY] = [x, y + 4 + pod * 4];
    const tip = [fromX + side * Math.cos(tilt) * 8, fromY + Math.sin(tilt) * 8] as const;
    sleeve(pen, [[fromX, fromY], [fromX + side * 4, fromY + 1.4], tip], 2.2, random() < 0.3 ? '#e85a1c' : '#c8201a');
  }
}
export function garlicBraid(pen: Pen, x: number, y: number, n: number): void {
  limb(
    pen,
    [
      [x, y],
      [x, y + 5 * n],
    ],
    1.6,
    '#c8b48a',
  );
  // Bulbs sit 5 apart, swinging 2.2 to either side of the cord, the first one 3 below its top.
  for (let bulb = 0; bulb < n; bulb++) garlic(pen, x + (bulb % 2 ? -2.2 : 2.2), y + 3 + bulb * 5, 3.4);
}

// ── The kitchen ──

export function kazanPot(pen: Pen, { rect }: Pick<Station, 'rect'>): void {
  // Only the middle of the rectangle is used; the heights are fixed to fit the stove and the
  // counter. A station moved up or down would leave its pot behind, and drawKazan relies on the
  // same heights for the food, the lid and the fire.
  const x = rect.x + rect.w / 2;
  // The handles come first, so that the pot hides their inner halves.
  for (const side of [-1, 1]) ell(pen, x + side * 55, 133, 6, 4.6, undefined, '#1c1c22', 4);
  pen.beginPath();
  pen.moveTo(x - 52, 128);
  pen.bezierCurveTo(x - 50, 160, x - 28, 170, x, 170);
  pen.bezierCurveTo(x + 28, 170, x + 50, 160, x + 52, 128);
  pen.closePath();
  finish(pen, grad(pen, x - 52, 0, x + 52, 0, ['#5a5a66', '#26262e', '#18181e', '#3a3a44']), INK, 2);
  ell(pen, x, 128, 52, 12, '#34343e', INK, 2);
  // The dark mouth of the empty pot. drawKazan lays the contents over it, centred within a few
  // units of this point.
  ell(pen, x, 129, 46, 9.4, '#101014');
  limb(
    pen,
    [
      [x - 40, 142],
      [x - 34, 154],
      [x - 26, 161],
    ],
    3,
    'rgba(190,200,220,0.35)',
  );
}
export function basket(pen: Pen, { x, y, w, h }: Rectangle, colour = '#d8a850'): void {
  poly(
    pen,
    [
      [x, y],
      [x + w, y],
      [x + w - 3, y + h],
      [x + 3, y + h],
    ],
    colour,
    INK,
    1.2,
  );
  // Strands and rows together make the weave. The rim follows last and covers the upper ends of
  // the strands.
  for (let strand = 3; strand < w - 2; strand += 3)
    limb(
      pen,
      [
        [x + strand, y + 1],
        [x + strand + 1.5, y + h - 1],
      ],
      0.7,
      shade(colour, -0.3),
    );
  for (let row = 3.5; row < h; row += 3.5)
    limb(
      pen,
      [
        [x + 2, y + row],
        [x + w - 2, y + row],
      ],
      0.7,
      shade(colour, -0.4),
    );
  rrect(pen, x - 1.5, y - 2, w + 3, 4, 2, shade(colour, -0.15), INK, 1);
}
export function board(pen: Pen, x: number, y: number, w: number): void {
  rrect(pen, x, y, w, 12, 4, '#d8a05a', INK, 1.2);
  // Three lines, at 3, 6 and 9, fit the fixed height of 12. They stop 9 short of the right edge to
  // leave room for the hole.
  for (let grain = 3; grain < 11; grain += 3)
    limb(
      pen,
      [
        [x + 3, y + grain],
        [x + w - 9, y + grain],
      ],
      0.6,
      '#a8702c',
    );
  dot(pen, x + w - 5, y + 6, 1.6, '#4a2a10');
}
export function carrot(pen: Pen, x: number, y: number, angle: number): void {
  pen.save();
  // The carrot is drawn along its own axis with the tip to the right, then turned by the angle in
  // radians, clockwise on the screen. The save and restore keep that turn from reaching the next
  // drawing.
  pen.translate(x, y);
  pen.rotate(angle);
  for (const lean of [-0.5, 0, 0.5])
    limb(
      pen,
      [
        [-7, 0],
        [-12, lean * 6],
      ],
      1.5,
      '#3a9a3a',
    );
  poly(
    pen,
    [
      [-7, -3],
      [7, 0],
      [-7, 3],
    ],
    '#f07818',
    INK,
    1,
  );
  pen.restore();
}
export function tomato(pen: Pen, x: number, y: number, r: number): void {
  ell(pen, x, y, r, r * 0.9, radial(pen, x - r * 0.3, y - r * 0.3, r * 1.5, ['#ff6a4a', '#c81e14']), INK, 1);
  // Five sepals around the stalk; they reach 0.6 of the radius sideways but only 0.3 up and down,
  // as if seen at a slant.
  for (let leaf = 0; leaf < 5; leaf++)
    limb(
      pen,
      [
        [x, y - r * 0.6],
        [x + Math.cos((leaf / 5) * TAU) * r * 0.6, y - r * 0.6 + Math.sin((leaf / 5) * TAU) * r * 0.3],
      ],
      1.2,
      '#3a8a2a',
    );
  ell(pen, x - r * 0.4, y - r * 0.2, r * 0.2, r * 0.14, 'rgba(255,255,255,0.7)');
}
export function stationSign(pen: Pen, x: number, y: number, icon: (x: number, y: number) => void): void {
  for (const side of [-1, 1])
    limb(
      pen,
      [
        [x, y - 18],
        [x + side * 9, y - 7],
      ],
      0.9,
      '#5a3a1c',
    );
  dot(pen, x, y - 18, 1.4, '#3a2a1a');
  rrect(pen, x - 11, y - 8, 22, 16, 2.5, '#f6e8c8', INK, 1.1);
  // Painted last, on top of the plaque. The callback gets just the place and must bring its own
  // pen, so the sign needs to know nothing of what it shows.
  icon(x, y - 3);
}
export function stool(pen: Pen, x: number, y: number): void {
  shadow(pen, x, y, 9);
  // The point (x, y) is the floor under the stool. The legs spread towards it, and the seat drawn
  // afterwards covers their tops.
  for (const leg of [-6, 0, 6])
    sleeve(
      pen,
      [
        [x + leg * 0.6, y - 8],
        [x + leg, y],
      ],
      2,
      '#8a5428',
    );
  ell(pen, x, y - 9, 8, 3, '#b8783a', INK, 1.1);
}

export function tableSprite({ id, kind }: Pick<Table, 'id' | 'kind'>): Sprite {
  // Stored by id alone, so a table must keep its kind as long as its id; a changed kind would
  // still show the old picture. Dishes, dirt and candles are left to drawTable, because they
  // change during play.
  return cached(`table|${id}`, () =>
    mk(100, 60, 50, 36, (pen) => {
      shadow(pen, 0, 12, kind === 'small' ? 30 : 44, 7);
      if (kind === 'small') {
        for (const x of [-20, 20])
          sleeve(
            pen,
            [
              [x, -6],
              [x, 12],
            ],
            4,
            '#7a4a22',
          );
        rrect(pen, -28, -16, 56, 15, 6, grad(pen, 0, -16, 0, 0, ['#d89a56', '#a8682c']), INK, 1.6);
        limb(
          pen,
          [
            [-23, -12.6],
            [23, -12.6],
          ],
          1.2,
          'rgba(255,235,190,0.6)',
        );
        // The small table is finished here. What follows, the wider top with its embroidered
        // cloth, is for all other kinds.
        return;
      }
      for (const x of [-32, 32])
        sleeve(
          pen,
          [
            [x, 0],
            [x, 12],
          ],
          4,
          '#6a3e1c',
        );
      rrect(pen, -38, -14, 76, 20, 5, grad(pen, 0, -14, 0, 6, ['#c88a48', '#96581f']), INK, 1.6);
      rrect(pen, -34, -10, 68, 10, 2, '#f6ead0', '#8a3a20', 1);
      // The id seeds the embroidery, so each table keeps its own, and adding the rosette's number
      // makes the five differ from one another.
      const seed = hash(`dt${id}`);
      pen.save();
      pen.beginPath();
      pen.rect(-34, -10, 68, 10);
      // The outer rosettes are centred at ±30 and the cloth ends at ±34, so the clip trims
      // whatever would spill onto the wood.
      pen.clip();
      for (let rosette = -2; rosette <= 2; rosette++)
        suzani(pen, rosette * 15, -5, rosette === 0 ? 6.4 : 4.6, seed + rosette, PALETTES.madder);
      pen.restore();
    }),
  );
}

// ── The room ──

const carpet = (pen: Pen, x: number, y: number, w: number, h: number, seed: number): void => {
  const tile = ikat(seed, 44, 30, ['#7a1f2e', '#9c2a32', '#e8b64a', '#274e7a', '#f3e6c8'], {
    kind: 'amulet',
    tileW: 22,
    tileH: 30,
    feather: 0.05,
    bg: '#7a1f2e',
  });
  pen.save();
  // Slightly transparent, so the bricks show through the weave. The alpha goes back to 1 before
  // the fringe, which is meant to be solid.
  pen.globalAlpha = 0.82;
  rrect(pen, x, y, w, h, 3, patternOf(pen, tile), '#3a1410', 1.5);
  pen.globalAlpha = 1;
  // The fringe hangs outside the rectangle, 4 to the left and 4 to the right, so a carpet takes up
  // 8 more in width than was asked for.
  for (const side of [x, x + w])
    for (let fringe = y + 2; fringe < y + h; fringe += 3)
      limb(
        pen,
        [
          [side, fringe],
          [side + (side === x ? -4 : 4), fringe],
        ],
        0.9,
        '#f0e0c0',
      );
  pen.restore();
};

function paintFloor(pen: Pen): void {
  // The fixed seed gives the same bricks whenever the room is built.
  const random = rng(77);
  pen.fillStyle = '#c89a66';
  pen.fillRect(0, 180, W, 360);
  // Eighteen rows of 20 fill the 360 units of floor. Odd rows are shifted by half a brick, 21, and
  // would leave a gap at the left edge; brick -1 fills it, starting at -21 in those rows.
  for (let row = 0; row < 18; row++)
    for (let brick = -1; brick < 20; brick++) {
      const [x, y] = [brick * 42 + (row % 2) * 21, 182 + row * 20];
      const tone = random() * 0.16 - 0.08;
      rrect(pen, x, y, 41, 19, 1.5, shade('#d2a672', tone), 'rgba(110,66,30,0.35)', 0.8);
    }
}
/**
 * The look of the level changes only the view in the window here; plaster, beams, shelves and
 * counter stay the same.
 */
function paintWall(pen: Pen, look: Level['look']): void {
  plaster(pen, { x: 0, y: 0, w: W, h: 182 }, '#ecd0a0', '#d8ac74');
  wood(pen, { x: 0, y: 0, w: W, h: 10 }, '#7a4a24', 5);
  for (let beam = 20; beam < W; beam += 76) {
    rrect(pen, beam, 4, 18, 12, 2, '#8a5a2e', INK, 1.2);
    ell(pen, beam + 9, 10, 4, 3.4, '#b8824a', '#5a3416', 0.8);
  }
  for (const x of [36, 250, 430, 560]) {
    niche(pen, x, 36, 54, 46);
    // The niche's own x serves as the seed, so each shelf holds its own things and keeps them
    // whenever the room is built.
    paintShelf(pen, x, x);
  }
  // Light falls in by the window, and out of it at night.
  const isNight = look === 'dark' || look === 'feast' || look === 'evening';
  rrect(pen, 334, 30, 68, 56, 4, '#7a4a24', INK, 1.6);
  // Rain is asked first and has its own grey sky; it is not among the night looks, so the order
  // does no harm to them. The trees below know only night and day, and stay green in the rain.
  const day = look === 'rain' ? ['#8a9aa4', '#b8c0c0'] : isNight ? ['#1a2048', '#3a3060'] : ['#8ad0f0', '#f4ecc0'];
  rrect(pen, 339, 35, 58, 46, 2, grad(pen, 0, 35, 0, 81, day), INK, 1);
  for (const [x, r] of [
    [350, 9],
    [362, 12],
    [380, 10],
  ] as const)
    ell(pen, x, 76, r, r * 0.7, isNight ? '#1c2a24' : '#5a9a3e');
  limb(
    pen,
    [
      [368, 35],
      [368, 81],
    ],
    3,
    '#7a4a24',
  );
  // Pairs of place and number of pods. The place is passed again as the seed, so the three strings
  // differ.
  for (const [x, n] of [
    [112, 7],
    [232, 5],
    [516, 6],
  ] as const)
    chili(pen, x, 12, n, x);
  for (const [x, n] of [
    [136, 6],
    [418, 5],
    [640, 7],
  ] as const)
    garlicBraid(pen, x, 12, n);
  // The counter of the kitchen, in blue tiles.
  pen.fillStyle = grad(pen, 0, 150, 0, 184, ['#f0e4cc', '#c8a878']);
  pen.fillRect(160, 150, W - 160, 34);
  // Tiles alternate between plain turquoise and white with a blue flower. They advance by 16 but
  // are 15 wide, which leaves the joint between them.
  for (let tile = 0; tile < 40; tile++) {
    const x = 162 + tile * 16;
    rrect(pen, x, 160, 15, 15, 1.5, tile % 2 ? '#f4f8f8' : TURQ, '#4a6a7a', 0.7);
    if (tile % 2) {
      pen.fillStyle = '#2d5fb8';
      // A step of 1.57 is about a quarter turn, so the four petals stand right, below, left and
      // above.
      for (let petal = 0; petal < 4; petal++)
        ell(pen, x + 7.5 + Math.cos(petal * 1.57) * 3, 167.5 + Math.sin(petal * 1.57) * 3, 2, 2, '#2d5fb8');
    }
  }
  // The wooden top goes over the upper edge of the tiled front, from 146 to 154. The stations come
  // later in buildBackground and so stand in front of it.
  rrect(pen, 156, 146, W - 150, 8, 2, '#a86a34', INK, 1.3);
}
function paintShelf(pen: Pen, x: number, seed: number): void {
  const things: readonly GlyphName[] = ['kosa', 'teapot', 'jar', 'doira', 'plateStack'];
  const random = rng(seed);
  // Two things to a shelf, each drawn by chance, so both may be the same.
  for (const at of [14, 40]) glyph(pen, things[Math.floor(random() * things.length)]!, x + at, 68, 24);
}

/**
 * The parts of a station that never change, painted once into the background. What moves or
 * depends on its state is added by drawStation. Kinds without an entry, such as 'tea' and
 * 'compote', are painted there entirely.
 */
const stationBase: Readonly<Partial<Record<Station['kind'], (pen: Pen, station: Station) => void>>> = {
  kazan: (pen, station) => {
    const x = station.rect.x + station.rect.w / 2;
    rrect(pen, x - 60, 142, 120, 42, 6, '#b87a4c', INK, 1.8);
    // Two rows of six: brick 7 lies in column 1 of row 1, at x - 38 and y 164. The shade depends
    // on brick % 3, which gives the wall a little variety without random numbers.
    for (let brick = 0; brick < 12; brick++)
      rrect(
        pen,
        x - 57 + (brick % 6) * 19,
        146 + Math.floor(brick / 6) * 18,
        17,
        15,
        2,
        shade('#c88a5a', (brick % 3) * 0.06 - 0.08),
        '#7a4a2a',
        0.8,
      );
    // The mouth of the stove, down to 184. drawKazan lights its fire at 183 within it, and the pot
    // comes after so that it hangs in front of the bricks.
    rrect(pen, x - 24, 162, 48, 22, 10, '#2a1208', INK, 1.6);
    kazanPot(pen, station);
  },
  oven: (pen, { rect }) => {
    const x = rect.x + rect.w / 2;
    pen.beginPath();
    pen.moveTo(x - 22, 112);
    pen.bezierCurveTo(x - 42, 134, x - 40, 176, x - 34, 184);
    pen.lineTo(x + 34, 184);
    pen.bezierCurveTo(x + 40, 176, x + 42, 134, x + 22, 112);
    pen.closePath();
    finish(pen, grad(pen, x - 38, 0, x + 38, 0, ['#e8b484', '#c8885a', '#8a5430']), INK, 2);
    ell(pen, x, 112, 22, 7, '#3a1a0a', INK, 1.8);
    // The opening at the foot of the oven, where drawStation burns its fire at 182.
    rrect(pen, x - 11, 160, 22, 24, 11, '#2a1208', INK, 1.5);
  },
  chop: (pen, { rect }) => {
    board(pen, rect.x + 4, 139, rect.w - 8);
    carrot(pen, rect.x + 18, 137, 0.3);
    tomato(pen, rect.x + 36, 134, 6);
    tomatoSlice(pen, rect.x + 48, 141, 4);
  },
  pass: (pen, { rect }) => {
    // The raised plate in the middle comes last in the list, so it lies over the other two.
    for (const [x, y] of [
      [16, 140],
      [44, 140],
      [30, 133],
    ] as const)
      food(pen, 'salad', rect.x + x, y, 26);
  },
  stock: (pen, { rect }) => basket(pen, { x: rect.x + 5, y: 134, w: rect.w - 10, h: 18 }),
  bin: (pen, { rect }) => glyph(pen, 'binMini', rect.x + rect.w / 2, 166, 36),
};

/** The still room of a day. */
export function buildBackground(game: Game): HTMLCanvasElement {
  // The bitmap has FINE times the pixels in each direction, and the scale on the next line lets
  // everything after it go on in room units, W by 540. Nothing below reads the clock, so the
  // picture can be reused from frame to frame.
  const { c, pen } = canvas(W * FINE, 540 * FINE);
  pen.scale(FINE, FINE);
  pen.lineJoin = 'round';
  pen.lineCap = 'round';
  const { look } = game.level;
  // The floor starts at 180 while the wall and counter reach down to 184, so the floor has to come
  // first for them to cover its upper edge.
  paintFloor(pen);
  paintWall(pen, look);
  for (const { x, y, kind, id } of game.tables) {
    // The third entry of the hit area is its width; the carpet sticks out 4 beyond it on each
    // side, before the fringe. Hashing the id gives each table a carpet of its own.
    const [, , w] = TABLE_KINDS[kind].hit;
    carpet(pen, x - w / 2 - 4, y - 16, w + 8, kind === 'small' ? 34 : kind === 'long' ? 40 : 56, hash(id));
  }
  // Where the others stand on other days, there are jars.
  for (const { x, y, id } of TABLES)
    if (!game.tab[id] && id > 't4') {
      shadow(pen, x, y + 6, 22);
      const spare = (['jar', 'basketMini', 'doira', 'jar', 'flower'] as const)[hash(id) & 3]!;
      glyph(pen, spare, x - 12, y - 10, 42);
      glyph(pen, 'jar', x + 16, y - 4, 30);
    }
  // Sun through leaves, so none in the dark or the rain, and fainter at a feast. It falls on the
  // floor and carpets painted so far; stations, door and decor come after it and stay clear.
  if (look !== 'dark' && look !== 'rain')
    leafShadows(pen, 0, 184, W, 350, game.level.day, look === 'feast' ? 0.06 : 0.11);
  for (const station of game.stations) stationBase[station.kind]?.(pen, station);
  paintDoor(pen);
  for (const { x, y, w, h } of DECOR) {
    // Low pieces become a jar with a flower, and those 44 or higher a plain wooden block. The
    // flower is painted before the jar, which then hides the foot of its stem.
    if (h < 44) {
      shadow(pen, x + w / 2, y + h, 22);
      glyph(pen, 'flower', x + w / 2, y - 6, 54);
      glyph(pen, 'jar', x + w / 2, y + 22, 46);
    } else {
      rrect(pen, x - 4, y - 6, w + 8, h + 12, 3, '#a86a34', INK, 1.6);
      rrect(pen, x - 2, y - 4, w + 4, h, 2, '#c88a4c');
    }
  }
  stationSign(pen, TAKEAWAY.x - 30, 150, (x, y) => glyph(pen, 'flower', x, y, 13));
  if (look === 'wedding' || look === 'feast') garlands(pen);
  return c;
}
function paintDoor(pen: Pen): void {
  const { x0 } = FLOOR;
  pen.fillStyle = '#7a4a24';
  pen.fillRect(0, 184, 16, 290);
  wood(pen, { x: 0, y: 184, w: 14, h: 290 }, '#a06a36', 8);
  // The light fades from left to right and is gone at x = 130, so a far edge of the shape beyond
  // that does not show.
  const light = grad(pen, 0, 0, 130, 0, ['rgba(255,240,190,0.55)', 'rgba(255,240,190,0)']);
  poly(
    pen,
    [
      [0, 474],
      [x0 + 90, 452],
      [x0 + 90, 540],
      [0, 540],
    ],
    light,
  );
  rrect(pen, -6, 468, 26, 8, 2, '#6a3e1c', INK, 1.2);
}
function garlands(pen: Pen): void {
  for (let arc = 0; arc < 5; arc++) {
    const from = arc * 160;
    for (let flag = 0; flag < 9; flag++) {
      // Runs from 0 to 1 inclusive, so the last flag of one arc hangs where the first of the next
      // does, at height 18. The middle flag, share 0.5, hangs lowest at 18 + 22 = 40.
      const share = flag / 8;
      const [x, y] = [from + share * 160, 18 + Math.sin(share * Math.PI) * 22];
      poly(
        pen,
        [
          [x - 6, y],
          [x + 6, y],
          [x, y + 11],
        ],
        ['#e83a3a', '#ffd23a', '#2f9e5a', '#2d7ad0'][flag % 4]!,
        INK,
        0.9,
      );
    }
  }
}

// ── A table in play ──

export function drawTable(pen: Pen, table: Table, game: Game, fit?: boolean): void {
  const { x, y, kind, food: dishes, dirty, group } = table;
  // There are three cases: undefined draws no mark, true a green one and false a red one. A plain
  // truth test would lose the red. The mark comes before the table and so lies under it.
  if (fit !== undefined) {
    const { w } = table.rect;
    ell(
      pen,
      x,
      y + 4,
      w * 0.85,
      26,
      fit ? 'rgba(110,230,90,0.4)' : 'rgba(230,50,30,0.28)',
      fit ? '#3a9a2a' : '#a82a1a',
      2,
    );
  }
  blit(pen, tableSprite(table), x, y);
  const top = kind === 'small' ? -12 : -9;
  const wide = kind === 'small' ? 40 : 60;
  // At most the six newest dishes are shown, to keep them from crowding; fewer are all shown. The
  // slice is a copy, so the table's own list stays as it is.
  const things = dishes.slice(-6);
  for (const [at, item] of things.entries()) {
    // Splits the width into equal parts and puts a dish in the middle of each. Two dishes on a
    // small table, 40 wide, stand at x - 10 and x + 10.
    const atX = x - wide / 2 + ((at + 0.5) * wide) / things.length;
    // Dishes turn to leftovers as soon as the party waits to pay, and stay so while the table is
    // dirty, even when no group sits there any more.
    const isEaten = dirty || group?.state === 'waitPay';
    if (isEaten) glyph(pen, item === 'plov' ? 'plovEaten' : 'crumbs', atX, y + top + 1, 15);
    else food(pen, item, atX, y + top - 2, 17);
  }
  // A dirty table without dishes would look like a free one, so a stack of plates marks it.
  if (dirty && dishes.length === 0) glyph(pen, 'plateStack', x, y + top, 18);
  if (game.level.look === 'dark') {
    rrect(pen, x - 2, y + top - 12, 4, 9, 1, '#fff6dc', INK, 0.9);
    // Adding x to the phase keeps the candles of different tables from flickering in step.
    flame(pen, x, y + top - 12, 7 + Math.sin(game.t * 11 + x) * 1.2);
  }
}

// ── Marks ──

export function progressRing(pen: Pen, x: number, y: number, r: number, fraction: number, colour: string): void {
  ell(pen, x, y, r + 2, r + 2, 'rgba(30,14,4,0.75)');
  // Callers pass elapsed time over duration, which may run past 1; without the limit the arc could
  // go beyond a full turn.
  const share = Math.min(1, Math.max(0, fraction));
  if (share > 0) {
    pen.beginPath();
    pen.moveTo(x, y);
    // Starts at the top and goes clockwise: a share of 0.25 ends at three o'clock.
    pen.arc(x, y, r, -Math.PI / 2, -Math.PI / 2 + share * TAU);
    pen.closePath();
    finish(pen, colour);
  }
  ell(pen, x, y, r, r, undefined, 'rgba(255,245,220,0.8)', 1);
}
export function bubble(pen: Pen, x: number, y: number, w: number, h: number, fill = '#fff8e4', line = '#4a2a12'): void {
  pen.beginPath();
  pen.roundRect(x - w / 2, y - h, w, h, 5);
  // The tail belongs to the same path, with its tip 5 below y; (x, y) is the middle of the lower
  // edge, not of the bubble.
  pen.moveTo(x - 4, y - 0.5);
  pen.lineTo(x, y + 5);
  pen.lineTo(x + 4, y - 0.5);
  finish(pen, fill, line, 1.3);
  pen.fillStyle = fill;
  // Paints over the piece of border that would otherwise run between the bubble and its tail.
  pen.fillRect(x - 3.4, y - 2, 6.8, 2.4);
}
export function countTag(pen: Pen, x: number, y: number, text: string): void {
  // Has to be set before the text is measured, since the width of the tag depends on the font.
  pen.font = 'bold 10px Tahoma, Verdana, sans-serif';
  const w = pen.measureText(text).width + 8;
  rrect(pen, x - w / 2, y - 6.5, w, 13, 6.5, 'rgba(40,18,6,0.85)');
  pen.fillStyle = '#ffe9a0';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText(text, x, y + 0.5);
}
export function groove(
  pen: Pen,
  x0: number,
  x1: number,
  y: number,
  fraction: number,
  colour: string,
  time: number,
): void {
  const w = x1 - x0;
  rrect(pen, x0, y, w, 6, 3, '#2a140a');
  // The empty track is already drawn, so nothing done yet shows as a bare groove and not as the
  // minimum stub below.
  if (fraction <= 0) return;
  // Never narrower than 4, so a beginning can be seen: on a groove 100 wide, 0.01 would be 1 and
  // becomes 4. Fractions above 1 stop at the right end.
  const filled = Math.max(4, w * Math.min(1, fraction));
  rrect(pen, x0, y, filled, 6, 3, colour);
  rrect(pen, x0 + 1, y + 1, Math.max(0, filled - 2), 1.6, 0.8, 'rgba(255,255,255,0.55)');
  // The glowing head pulses between 0.2 and 0.9 opacity and goes out once the groove is full.
  if (fraction < 1) ell(pen, x0 + filled, y + 3, 5, 5, `rgba(255,240,170,${0.55 + 0.35 * Math.sin(10 * time)})`);
}

// ── What moves by itself ──

const phaseOf = (speed: number, t: number, i: number, n: number): number => (speed * t + i / n) % 1;
export function steam(pen: Pen, x: number, y: number, t: number, n = 4, spread = 6, opacity = 0.5): void {
  for (let i = 0; i < n; i++) {
    // The phase p runs from 0 to 1 and starts over, and no puff is stored anywhere: all follows
    // from t. With n = 4 and t = 0 the puffs are at 0, 0.25, 0.5 and 0.75 of their way. The
    // opacity reaches zero as p nears 1, which hides the jump back. The time must not be negative,
    // or p would be too.
    const p = phaseOf(0.6, t, i, n);
    ell(
      pen,
      x + Math.sin(2 * t + 1.7 * i) * spread * (0.4 + p),
      y - 28 * p,
      3 + 6 * p,
      2.4 + 4 * p,
      `rgba(255,255,255,${opacity * (1 - p)})`,
    );
  }
}
export function smoke(pen: Pen, x: number, y: number, t: number, n = 6, opacity = 0.55): void {
  for (let i = 0; i < n; i++) {
    // Built like steam but heavier: a puff needs 2.5 units of t for its way, rises 40 and grows
    // larger. It starts without any sway, since the sway is multiplied by p.
    const p = phaseOf(0.4, t, i, n);
    ell(
      pen,
      x + Math.sin(1.3 * t + 2.1 * i) * 10 * p,
      y - 40 * p,
      5 + 10 * p,
      4 + 7 * p,
      `rgba(50,46,44,${opacity * (1 - p)})`,
    );
  }
}
export function fire(pen: Pen, x: number, y: number, w: number, t: number, power = 1): void {
  ell(pen, x, y, w * 0.35, 4, 'rgba(255,120,30,0.55)');
  for (let i = 0; i < 7; i++) {
    const atX = x - w / 2 + ((i + 0.5) * w) / 7;
    // The two sines have different speeds, and i shifts each tongue, so the seven do not rise
    // together. At power 1 a tongue is between 3 and 13 high.
    const high = (8 + 3 * Math.sin(9 * t + 1.9 * i) + 2 * Math.sin(13 * t + i)) * power;
    const tip = atX + 1.5 * Math.sin(7 * t + i);
    pen.beginPath();
    pen.moveTo(atX - 3, y);
    pen.quadraticCurveTo(atX - 3, y - high * 0.5, tip, y - high);
    pen.quadraticCurveTo(atX + 3, y - high * 0.5, atX + 3, y);
    finish(pen, i % 2 ? '#ffd040' : '#ff8a1c');
  }
}

/** A station as it stands at this moment. */
export function drawStation(pen: Pen, station: Station, t: number): void {
  // The station's own t is renamed to since, the time the progress rings are reckoned from; the
  // parameter t is the running clock that drives steam and flames. Swapping them would break both.
  const { kind, rect, state, t: since } = station;
  const x = rect.x + rect.w / 2;
  // Kinds not named in this chain, such as 'chop', 'pass' and 'bin', have nothing that moves and
  // are already in the background.
  if (kind === 'kazan') drawKazan(pen, station, x, t);
  else if (kind === 'tea') {
    glyph(pen, 'teapot', x, 134, 36);
    ell(pen, x, 138, 3.4, 3.4, station.item === 'teaGreen' ? '#7ab03a' : '#8a3a10', INK, 0.8);
    if (state === 'brew') {
      steam(pen, x + 14, 124, t);
      // The ring is full when the brew has lasted 8; progressRing holds it there if the time runs
      // on.
      progressRing(pen, x, 102, 9, since / 8, '#8ad0f0');
    } else if (state === 'ready') countTag(pen, x, 104, String(station.count));
    else glyph(pen, 'sweat', x, 104, 14);
  } else if (kind === 'compote') {
    glyph(pen, 'jar', x, 130, 42);
    countTag(pen, x, 102, String(station.servings));
  } else if (kind === 'stock') {
    // At most four pieces lie in the basket, and the tag gives the true number. With a count of 0
    // the loop does not run, so an item is needed only when the count is above 0.
    for (let at = 0; at < Math.min(4, station.count); at++)
      food(pen, station.item!, x - 12 + at * 8, 132 - (at % 2) * 5, 19);
    countTag(pen, x, 104, String(station.count));
  } else if (kind === 'oven') {
    // The oven burns in all its states, just higher while baking.
    fire(pen, x, 182, 16, t, state === 'bake' ? 1.3 : 0.6);
    if (state === 'bake') progressRing(pen, x, 92, 10, since / 13, '#ffb040');
    else if (state === 'ready') {
      glyph(pen, 'basketMini', x, 90, 26);
      steam(pen, x, 104, t);
    } else glyph(pen, 'dough', x, 92, 18);
  }
}
function drawKazan(pen: Pen, { state, t: since, portions }: Station, x: number, t: number): void {
  // In these three states the fire burns strongly. A burnt kazan keeps a weak one, and the others
  // have none.
  const isHot = state === 'fry' || state === 'stir' || state === 'steam';
  if (isHot || state === 'burnt') fire(pen, x, 183, 38, t, isHot ? 1.2 : 0.5);
  if (state === 'ready') {
    pen.save();
    pen.beginPath();
    // The clip joins a high upper half with a flat lower one, so the heap may rise above the rim
    // but cannot spill over the front of the pot.
    pen.ellipse(x, 128, 44, 26, 0, Math.PI, 0);
    pen.ellipse(x, 128, 44, 8, 0, 0, Math.PI);
    // The heap sinks as portions go: 21 high with 5 left, 8 with none.
    const high = 8 + portions * 2.6;
    pen.clip();
    ell(pen, x, 130, 44, high, grad(pen, 0, 128 - high, 0, 134, ['#ffe08a', '#e0902a']), INK, 1);
    // Seeded anew in each frame, so the grains stay where they are; a running generator would make
    // the rice swarm.
    const random = rng(12);
    for (let grain = 0; grain < 60; grain++)
      ell(pen, x + (random() - 0.5) * 76, 131 - random() * high * 0.8, 2, 0.8, random() < 0.75 ? '#fff4c8' : '#e8641c');
    // Must precede the steam and the tag, because the tag at 98 lies above the clipped area, which
    // ends at 102.
    pen.restore();
    steam(pen, x, 112, t, 5, 14);
    countTag(pen, x, 98, String(portions));
  } else if (state === 'fry' || state === 'stir') {
    ell(pen, x, 129, 42, 7.4, '#a84a14');
    for (let bit = 0; bit < 9; bit++)
      ell(
        pen,
        x + Math.sin(bit * 2.3 + t) * 32,
        129 + Math.cos(bit * 1.7 + t * 1.3) * 4.4,
        3.4,
        1.8,
        bit % 3 ? '#f07818' : '#6a2c10',
      );
    steam(pen, x, 118, t, 4, 12, 0.35);
  } else if (state === 'steam') {
    pen.beginPath();
    pen.ellipse(x, 127, 50, 20, 0, Math.PI, 0);
    finish(pen, grad(pen, x - 50, 0, x + 50, 0, ['#c8d0d8', '#8a949e', '#5a6470']), INK, 1.8);
    ell(pen, x, 106, 5, 3.4, '#3a3a42', INK, 1.2);
    // With the lid on, steam escapes at its right edge, not from the middle.
    steam(pen, x + 44, 120, t, 3, 4);
  } else if (state === 'burnt') {
    ell(pen, x, 129, 42, 7.4, '#1a1210');
    smoke(pen, x, 120, t, 8);
    glyph(pen, 'broom', x, 92, 26);
  } else glyph(pen, 'meatGlyph', x, 100, 24);
  if (state === 'fry') progressRing(pen, x, 98, 10, since / 10, '#ff9a3a');
  if (state === 'steam') progressRing(pen, x, 90, 10, since / 15, '#ffe08a');
  if (state === 'stir') {
    // The size swings by 14 percent either way and is rounded, so the glyph is asked for in whole
    // sizes from 26 to 34.
    const urge = 1 + 0.14 * Math.sin(t * 10);
    glyph(pen, 'kapkir', x, 92, Math.round(30 * urge));
    // This ring runs down while the others fill: after 4 of the 16 it shows 0.75, and past 16 it
    // stays empty.
    progressRing(pen, x + 26, 92, 7, 1 - since / 16, '#ff4a2c');
  }
}

export { coinDisc, flame, GOLD, type Point, plate };
