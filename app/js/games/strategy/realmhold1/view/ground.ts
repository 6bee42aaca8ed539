/*
 * Paints the map's ground tile by tile, along with the growths and rocks that block the way and
 * the covers for tiles not yet seen. A tile first settles which ground it shows, then lays down a
 * grained square, lets higher-ranked neighbours spill over its edges, and puts a road on top of
 * the rest. Shapes come from noise fed with tile coordinates or small indices instead of a running
 * random source, so a redraw asks for the same picture again. Finished squares, edges and growths
 * are requested from one shared store by text key, and a side number from 0 to 3 means the same
 * direction throughout.
 */
import { crisp, Pictures, paint } from '#kits/games/pictures.ts';
import { cloud, speck } from '#lib/noise.ts';
import { inBounds, tileIndex } from '../rules/rules.ts';
import type { GameMap, TerrainId } from '../rules/types.ts';
import { Brush, tone } from './brush.ts';

/**
 * Pixel width and height of a tile. Much of the drawing below has 16, 31 or 32-pixel coordinates
 * written out, so this cannot be changed alone.
 */
export const TILE = 32;

/** Base colour, colour of its specks, and who lies over whom where two grounds meet. */
const grounds: Readonly<Record<TerrainId, { colour: string; specks: readonly string[]; over: number }>> = {
  water: { colour: '#2c62a0', specks: ['#3470b0', '#265890'], over: 0 },
  swamp: { colour: '#5c6c3c', specks: ['#4c5c30', '#70804a', '#3c5c58'], over: 1 },
  sand: { colour: '#d8c080', specks: ['#c8ac68', '#e4d098'], over: 2 },
  dirt: { colour: '#a08450', specks: ['#8c7040', '#b09460'], over: 3 },
  road: { colour: '#a08450', specks: ['#8c7040'], over: 3 },
  grass: { colour: '#6a9a44', specks: ['#5c8a38', '#78aa50', '#88b458'], over: 4 },
  snow: { colour: '#dce6ee', specks: ['#c8d6e4', '#f4f8fc'], over: 5 },
};

/**
 * One store serves all the painters here, so their keys must stay distinct, and a key has to name
 * everything its painter reads. The canvas handed back may be shared: draw from it, never onto it.
 */
const pictures = new Pictures(300);
/**
 * The flowered grass is variant 3, so a smaller count would drop it from the map.
 */
const variants = 4;

/** A square of ground with its grain, without any neighbour. */
export const groundTexture = (terrain: TerrainId, variant: number): HTMLCanvasElement =>
  pictures.get(`${terrain} ${variant}`, () =>
    paint(TILE, TILE, (pen) => {
      const { colour, specks } = grounds[terrain];
      pen.fillStyle = colour;
      pen.fillRect(0, 0, TILE, TILE);
      for (let at = 0; at < 42; at++) {
        const [x, y, kind] = [speck(at, variant, 1), speck(at, variant, 2), speck(at, variant, 3)];
        // Relies on the noise staying below 1; a value of exactly 1 would index past the last
        // colour.
        pen.fillStyle = specks[Math.floor(kind * specks.length)]!;
        const isBlade = terrain === 'grass' || terrain === 'swamp';
        // The factor 31 keeps grains inside the square: the highest start is 30, and the longer
        // side of a grain is 2, which ends at 32.
        pen.fillRect(Math.floor(x * 31), Math.floor(y * 31), isBlade ? 1 : 2, isBlade ? 2 : 1);
      }
      if (terrain === 'grass' && variant === 3) {
        for (const [x, y, petal] of [
          [9, 12, '#f4e060'],
          [22, 20, '#f0f0f0'],
          [14, 25, '#e07080'],
        ] as const) {
          pen.fillStyle = petal;
          pen.fillRect(x, y, 2, 2);
        }
      }
    }),
  );

const sides = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;

/** Tongues of one ground that reach over the edge of another, on one side of a tile. */
const fringe = (terrain: TerrainId, side: number): HTMLCanvasElement =>
  pictures.get(`${terrain} over ${side}`, () =>
    paint(TILE, TILE, (pen) => {
      // The tongues are always painted along the top edge, then turned about the tile's centre by
      // a quarter turn per side. Canvas turns clockwise, so 0, 1, 2, 3 become top, right, bottom,
      // left, which is the order of `sides`.
      pen.translate(TILE / 2, TILE / 2);
      pen.rotate((side * Math.PI) / 2);
      pen.translate(-TILE / 2, -TILE / 2);
      pen.fillStyle = grounds[terrain].colour;
      for (let x = 0; x < TILE; x += 2) {
        // The depth depends on position and side but not on the terrain, so all grounds share one
        // outline per side. Noise of 0.5 gives a tongue 5 pixels deep.
        const deep = 2 + Math.round(cloud(x / 5, side, 7) * 6);
        pen.fillRect(x, 0, 2, deep);
      }
    }),
  );

const isRoad = (map: GameMap, x: number, y: number) =>
  inBounds(map, x, y) && map.tiles[tileIndex(map, x, y)] === 'road';

/** A road lies on the ground beside it. */
export function groundAt(map: GameMap, x: number, y: number): TerrainId {
  const own = map.tiles[tileIndex(map, x, y)]!;
  if (own !== 'road') return own;
  // Looks one step out in all four directions before going to two and then three, so the nearest
  // ground wins and ties follow the order up, right, down, left. With road above, water to the
  // right and sand below, the answer is sand.
  for (let far = 1; far < 4; far++) {
    for (const [dx, dy] of sides) {
      const [toX, toY] = [x + dx * far, y + dy * far];
      // Squares off the map count as road and are thereby skipped, which also avoids reading a
      // tile that does not exist.
      const terrain = inBounds(map, toX, toY) ? map.tiles[tileIndex(map, toX, toY)]! : 'road';
      if (terrain !== 'road' && terrain !== 'water') return terrain;
    }
  }
  return 'grass';
}

export function drawGround(
  pen: CanvasRenderingContext2D,
  map: GameMap,
  x: number,
  y: number,
  left: number,
  top: number,
): void {
  const terrain = groundAt(map, x, y);
  pen.drawImage(groundTexture(terrain, Math.floor(speck(x, y) * variants)), left, top);
  sides.forEach(([dx, dy], side) => {
    if (!inBounds(map, x + dx, y + dy)) return;
    const other = groundAt(map, x + dx, y + dy);
    // Only the lower tile of a pair paints the seam. Where grass meets water, the water tile gets
    // the grass tongues and the grass tile stays whole; equal ranks leave a straight edge.
    if (other === terrain || grounds[other].over <= grounds[terrain].over) return;
    if (terrain === 'water') {
      pen.save();
      pen.globalAlpha = 0.55;
      // Moves the foam 3 pixels inward, so a rim of it shows beyond the opaque tongues drawn next.
      // Restoring the pen keeps the shift and the transparency away from those tongues.
      pen.translate(-dx * 3, -dy * 3);
      pen.drawImage(shore(side), left, top);
      pen.restore();
    }
    pen.drawImage(fringe(other, side), left, top);
  });
  if (isRoad(map, x, y)) drawRoad(pen, map, x, y, left, top);
}

const shore = (side: number): HTMLCanvasElement =>
  pictures.get(`foam ${side}`, () =>
    paint(TILE, TILE, (pen) => {
      // Sand serves only as a stencil, since the outline is the same for every ground. With
      // `source-in` the fill survives just where the stencil has paint; without it the whole tile
      // would turn foam-coloured.
      pen.drawImage(fringe('sand', side), 0, 0);
      pen.globalCompositeOperation = 'source-in';
      pen.fillStyle = '#a8d8f0';
      pen.fillRect(0, 0, TILE, TILE);
    }),
  );

function drawRoad(pen: CanvasRenderingContext2D, map: GameMap, x: number, y: number, left: number, top: number): void {
  const [middleX, middleY] = [left + 16, top + 16];
  // The dark pass finishes disc and arms before the lighter, narrower one starts. Drawing both
  // colours arm by arm would leave dark lines across the junction.
  for (const [colour, width] of [
    ['#7c6038', 13],
    ['#c0a060', 10],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(middleX, middleY, width / 2, 0, 2 * Math.PI);
    pen.fill();
    for (const [dx, dy] of sides) {
      if (!isRoad(map, x + dx, y + dy)) continue;
      // An arm runs 16 pixels from the middle to the tile's edge, where the neighbour's arm meets
      // it. To the right in the dark pass it is 16 by 13, starting at the middle and 6.5 above it.
      // A road without road neighbours is only the disc.
      const [w, h] = dx ? [16, width] : [width, 16];
      pen.fillRect(middleX + (dx < 0 ? -16 : dx ? 0 : -w / 2), middleY + (dy < 0 ? -16 : dy ? 0 : -h / 2), w, h);
    }
  }
  pen.fillStyle = '#a88848';
  for (let at = 0; at < 4; at++)
    pen.fillRect(middleX - 4 + speck(x, y, at) * 8, middleY - 4 + speck(y, x, at) * 8, 2, 1);
}

// ── What nobody can pass ──

type Growth = (b: Brush, variant: number) => void;

function fir(b: Brush, x: number, y: number, size: number, colour: string, cap?: string): void {
  b.box('#5a3c20', x - 1, y - 3, 2.4, 4);
  for (let step = 0; step < 3; step++) {
    // Tiers shrink and climb while overlapping. For size 10 at y 30 their bases lie at 27, 20.8
    // and 14.6, and the lowest tip at 16 is hidden behind the second tier.
    const [wide, high] = [size * (1 - step * 0.24), y - 3 - step * size * 0.62];
    b.shape(tone(colour, 0.8), [x - wide, high], [x + wide, high], [x, high - size * 1.1]);
    b.shape(colour, [x - wide, high], [x + wide * 0.2, high], [x, high - size * 1.1]);
    if (cap)
      b.shape(cap, [x - wide * 0.5, high - size * 0.5], [x + wide * 0.4, high - size * 0.5], [x, high - size * 1.1]);
  }
}

function leafy(b: Brush, x: number, y: number, size: number, colour: string): void {
  b.box('#5a3c20', x - 1.2, y - 6, 2.8, 7);
  b.ball(colour, x, y - 6 - size * 0.7, size, size * 0.85);
}

/**
 * Expects variants 0 to 2, which move the summit from (13, 2) to (16, 4) and (19, 6). The whole
 * mountain is laid down dark, then its left face is covered in the full colour.
 */
function peak(b: Brush, colour: string, snow: string, variant: number): void {
  const top = 2 + variant * 2;
  b.shape(tone(colour, 0.7), [1, 31], [13 + variant * 3, top], [31, 31]);
  b.shape(colour, [1, 31], [13 + variant * 3, top], [15 + variant * 2, 31]);
  b.shape(
    snow,
    [13 + variant * 3, top],
    [9 + variant * 3, top + 8],
    [13 + variant * 3, top + 6],
    [16 + variant * 3, top + 10],
    [18 + variant * 3, top + 7],
  );
}

/**
 * The order inside a pair matters: `drawGrowth` takes index 0 for wood and 1 for rock.
 */
const growths: Readonly<Record<TerrainId, readonly [wood: Growth, rock: Growth]>> = {
  grass: [
    (b, variant) => {
      if (variant % 2) {
        leafy(b, 9, 24, 7, '#3c7c30');
        leafy(b, 23, 30, 8, '#4a8c38');
      } else {
        fir(b, 9, 24, 6.5, '#2c6c34');
        fir(b, 22, 31, 7.5, '#347a3c');
      }
    },
    (b, variant) => peak(b, '#8a8478', '#b8b4a8', variant),
  ],
  dirt: [
    (b) => {
      leafy(b, 10, 24, 7, '#b08830');
      leafy(b, 23, 30, 7, '#c07028');
    },
    (b, variant) => peak(b, '#94724c', '#b8986c', variant),
  ],
  sand: [
    (b, variant) => {
      if (variant % 2) {
        b.line('#4c8a44', 5, [16, 30], [16, 9]);
        b.line('#4c8a44', 4, [16, 20], [8, 19], [8, 12]);
        b.line('#4c8a44', 4, [16, 17], [24, 16], [24, 10]);
      } else b.ball('#c0a05c', 16, 24, 13, 7);
    },
    (b, variant) => peak(b, '#c08848', '#dcb070', variant),
  ],
  swamp: [
    (b) => {
      b.line('#4c4030', 3.4, [14, 30], [15, 16], [10, 8]);
      b.line('#4c4030', 2.4, [15, 17], [22, 9]);
      b.line('#4c4030', 1.6, [12, 12], [6, 12]);
      for (const x of [22, 25, 28]) b.line('#78904c', 1.4, [x, 30], [x + 1, 19]);
    },
    (b) => {
      b.ball('#4c5844', 11, 23, 9, 7);
      b.ball('#5c6850', 22, 25, 8, 6);
    },
  ],
  snow: [
    (b) => {
      fir(b, 9, 24, 6.5, '#3c6c5c', '#f4f8fc');
      fir(b, 22, 31, 7.5, '#447868', '#f4f8fc');
    },
    (b, variant) => peak(b, '#8494a8', '#f8fcff', variant),
  ],
  road: [(b) => leafy(b, 16, 28, 8, '#4a8c38'), (b, variant) => peak(b, '#8a8478', '#b8b4a8', variant)],
  water: [(b) => b.ball('#7c848c', 16, 20, 9, 6), (b) => b.ball('#7c848c', 16, 20, 9, 6)],
};

export function drawGrowth(
  pen: CanvasRenderingContext2D,
  map: GameMap,
  x: number,
  y: number,
  left: number,
  top: number,
): void {
  const terrain = groundAt(map, x, y);
  // Dividing by 4 makes neighbouring tiles sample nearby points of the noise, so rock and wood
  // tend to form patches.
  const isRock = cloud(x / 4, y / 4, 21) > 0.56;
  const variant = Math.floor(speck(x, y, 4) * 3);
  const picture = pictures.get(`growth ${terrain} ${isRock} ${variant}`, () =>
    crisp(
      paint(34, 38, (canvas) => {
        // Leaves 1 pixel at the sides and foot and 5 above, room for the outline and tall tips.
        // The final draw subtracts the same offsets, so the picture reaches into the tile above,
        // whose ground must already be painted.
        canvas.translate(1, 5);
        growths[terrain][isRock ? 1 : 0](new Brush(canvas), variant);
      }),
      { outline: '#24301c' },
    ),
  );
  pen.drawImage(picture, left - 1, top - 5);
}

/** Where nobody has been yet: a map that was never drawn. */
export const unseenTile = (variant: number): HTMLCanvasElement =>
  pictures.get(`unseen ${variant}`, () =>
    paint(TILE, TILE, (pen) => {
      pen.fillStyle = '#241c16';
      pen.fillRect(0, 0, TILE, TILE);
      pen.fillStyle = '#2e241c';
      for (let at = 0; at < 9; at++) pen.fillRect(speck(at, variant, 8) * 26, speck(at, variant, 9) * 30, 6, 1);
    }),
  );

/**
 * The same stencil trick in the base colour of `unseenTile`, so the ragged edge merges with the
 * unseen square beside it.
 */
export const unseenEdge = (side: number): HTMLCanvasElement =>
  pictures.get(`unseen edge ${side}`, () =>
    paint(TILE, TILE, (pen) => {
      pen.drawImage(fringe('sand', side), 0, 0);
      pen.globalCompositeOperation = 'source-in';
      pen.fillStyle = '#241c16';
      pen.fillRect(0, 0, TILE, TILE);
    }),
  );

/**
 * An index in this list is the `side` that `unseenEdge` expects.
 */
export const edgeSides = sides;
export const mapColour = (terrain: TerrainId): string => grounds[terrain].colour;
