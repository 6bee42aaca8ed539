/*
 * Paints the tiles of the map, that is floors, pools, walls, doors and stairs, and keeps them as
 * ready pictures. Each exported maker boils its input down to a few variants, names them in a key
 * and hands make a drawing function, to be run when the shared store has no picture for that key.
 * Drawing takes place with the origin at the tile's middle, and the result carries the offsets
 * that put needs to lay it on the stage.
 */
import { Pictures, paint } from '#kits/games/pictures.ts';
import type { Theme, ThemeId } from '../rules/level.ts';
import { box, hash, oval, type Pen, type Point, shade, shape, stroke } from './brush.ts';
import { grain, span, textureOf } from './textures.ts';

/** Half a tile on the stage, and how high a wall stands. */
export const ACROSS = 32;
/**
 * Half of ACROSS, which makes a tile twice as wide as high: one step along x moves by (32, 16) on
 * the stage, one along y by (-32, 16).
 */
export const DOWN = 16;
export const WALL_H = 60;
const low = 9;

/**
 * All kinds of tile share this store, so their keys begin with different words.
 */
const tiles = new Pictures(900);

/** Painted at the stage's pixel ratio, with its foot at the middle of the tile. */
export interface TilePicture {
  picture: HTMLCanvasElement;
  width: number;
  height: number;
  /** From the tile's middle to the picture's corner. */
  left: number;
  top: number;
}

/**
 * The key has to name everything draw depends on except the ratio, which is added here; otherwise
 * one tile would be given another's picture. A floor of 68 by 36 with middleY 18 has its origin at
 * (34, 18), hence left -34 and top -18.
 */
function make(
  key: string,
  ratio: number,
  width: number,
  height: number,
  middleY: number,
  draw: (pen: Pen) => void,
): TilePicture {
  const picture = tiles.get(`${key}|${ratio}`, () =>
    paint(width * ratio, height * ratio, (pen) => {
      pen.imageSmoothingEnabled = true;
      pen.scale(ratio, ratio);
      pen.translate(width / 2, middleY);
      draw(pen);
    }),
  );
  return { picture, width, height, left: -width / 2, top: -middleY };
}

/**
 * Passing width and height brings a canvas of ratio times the size back to stage units.
 */
export const put = (pen: Pen, { picture, left, top, width, height }: TilePicture, x: number, y: number): void =>
  pen.drawImage(picture, x + left, y + top, width, height);

/**
 * A little larger than the true half tile, 33.2 by 16.6, so that neighbours overlap and no seam
 * shows between them.
 */
const diamond: readonly Point[] = [
  [0, -DOWN - 0.6],
  [ACROSS + 1.2, 0],
  [0, DOWN + 0.6],
  [-ACROSS - 1.2, 0],
];

/** Lays a piece of a texture on the ground. */
function ground(pen: Pen, picture: HTMLCanvasElement, x: number, y: number): void {
  pen.save();
  pen.beginPath();
  for (const [px, py] of diamond) pen.lineTo(px, py);
  pen.clip();
  // The remainder of a negative number is negative, hence the second one: -1 becomes 3, and so 192
  // texture pixels.
  const [u, v] = [(((x % span) + span) % span) * grain, (((y % span) + span) % span) * grain];
  // Texture x runs right and down, y left and down: (0, 0) lands on the top corner (0, -16), and
  // (64, 64) on the bottom one (0, 16).
  pen.transform(ACROSS / grain, DOWN / grain, -ACROSS / grain, DOWN / grain, 0, -DOWN);
  // The diamond reaches slightly past its own piece, so copies all round fill the rim where that
  // piece lies at the texture's border.
  for (let row = -1; row <= 1; row++)
    for (let column = -1; column <= 1; column++)
      pen.drawImage(picture, column * grain * span - u, row * grain * span - v);
  pen.restore();
}

/**
 * `bare` tells on which sides of a paved tile the paving ends, in the order of smaller y, larger x, larger y, smaller x:
 * there its stones lie scattered in the grass.
 */
export function floorTile(theme: ThemeId, x: number, y: number, ratio: number, paving = 0, bare = 0): TilePicture {
  // A position counts only by its place in the 4 × 4 repeat, so a map of any size needs at most 16
  // pictures per theme, paving and set of bare sides.
  const [column, row] = [((x % span) + span) % span, ((y % span) + span) % span];
  return make(`floor ${theme} ${column} ${row} ${paving} ${bare}`, ratio, 68, 36, 18, (pen) => {
    ground(pen, textureOf('floor', theme), column, row);
    // The path goes over the floor, so grass shows wherever the outline is drawn in. Paving 2 lays
    // planks instead, and other values leave the floor plain.
    if (paving === 1) {
      pen.save();
      pen.beginPath();
      for (const [px, py] of ragged(bare, column + row * span)) pen.lineTo(px, py);
      pen.clip();
      ground(pen, textureOf('path', theme), column, row);
      pen.restore();
    }
    if (paving !== 2) return;
    for (let plank = -3; plank <= 3; plank++) {
      const [dx, dy] = [plank * 4.4, plank * 2.2];
      // For odd negative numbers the remainder is -1, which still counts as true, so the two
      // colours alternate from -3 to 3.
      shape(pen, plank % 2 ? '#7a5a34' : '#6c4e2c', [
        [dx - 16 - 2, dy + 8 - 1],
        [dx + 16 - 2, dy - 8 - 1],
        [dx + 16 + 2, dy - 8 + 1],
        [dx - 16 + 2, dy + 8 + 1],
      ]);
    }
  });
}

/** The outline of a tile, drawn in where its paving ends. */
function ragged(bare: number, salt: number): Point[] {
  const corners = [diamond[0]!, diamond[1]!, diamond[2]!, diamond[3]!];
  const outline: Point[] = [];
  for (let side = 0; side < 4; side++) {
    const [from, to] = [corners[side]!, corners[(side + 1) % 4]!];
    for (let step = 0; step < 8; step++) {
      const [x, y] = [from[0] + ((to[0] - from[0]) * step) / 8, from[1] + ((to[1] - from[1]) * step) / 8];
      // The corner at step 0 belongs to two sides, so the side before counts as well. With bare 1
      // the eight points of side 0 are drawn in, and so is the right corner, which begins side 1.
      const isBare = (bare >> side) & 1 || (step === 0 && (bare >> ((side + 3) % 4)) & 1);
      // The factor runs from 0.74 to 0.74 + 99 / 420, about 0.98, so a bare edge moves inwards at
      // each point.
      const inwards = isBare ? 0.74 + (hash(step, side, salt) % 100) / 420 : 1;
      outline.push([x * inwards, y * inwards]);
    }
  }
  return outline;
}

const poolLooks: Partial<Record<ThemeId, readonly [deep: string, light: string]>> = {
  town: ['#28485c', '#7ab0c4'],
  caves: ['#12302c', '#3c8878'],
  hell: ['#c03808', '#ffc040'],
};

/** Water, or what hell has in its place; `phase` runs with the time. */
export function poolTile(theme: ThemeId, x: number, y: number, phase: number, ratio: number): TilePicture {
  // Themes without colours of their own borrow those of the caves.
  const [deep, light] = poolLooks[theme] ?? poolLooks.caves!;
  const kind = hash(x, y, 3) % 3;
  // The phase is part of the key, so each value costs a picture. The waves repeat after 6: a phase
  // of 7 looks like 1 but is stored anew, so whole steps from 0 to 5 keep the store small.
  return make(`pool ${theme} ${kind} ${phase}`, ratio, 68, 36, 18, (pen) => {
    shape(pen, deep, diamond);
    pen.save();
    pen.beginPath();
    for (const [px, py] of diamond) pen.lineTo(px, py);
    pen.clip();
    for (let wave = 0; wave < 4; wave++) {
      const at = wave * 9 - 14 + kind * 3;
      const shift = Math.sin((phase / 6) * 2 * Math.PI + wave * 2) * 5;
      pen.globalAlpha = 0.5;
      stroke(pen, light, theme === 'hell' ? 2.2 : 1.2, [
        [-18 + shift, at],
        [-6 + shift, at - 2],
        [6 + shift, at + 1],
        [16 + shift, at - 1],
      ]);
    }
    pen.restore();
  });
}

export interface WallLook {
  /** Which of its sides one sees: that towards more y, and that towards more x. */
  left: boolean;
  right: boolean;
  /** Cut low, so that it hides nothing. */
  isLow: boolean;
}

/** A side of a block: the texture slanted along one axis of the ground. */
function wallSide(
  pen: Pen,
  picture: HTMLCanvasElement,
  at: number,
  height: number,
  isLeft: boolean,
  dark: number,
): void {
  const slope = isLeft ? DOWN / grain : -DOWN / grain;
  pen.save();
  // The texture is slanted while its height stays unscaled. The left side runs from (-32, 0) to
  // (0, 16) and the right one from (0, 16) to (32, 0), so they meet at the front corner.
  pen.transform(ACROSS / grain, slope, 0, 1, isLeft ? -ACROSS : 0, isLeft ? 0 : DOWN);
  pen.beginPath();
  pen.rect(-0.6, -height, grain + 1.2, height + 0.5);
  pen.clip();
  // The first 64 rows of the texture end at the ground, and at picks one of its four tile widths.
  // The clip cuts the rows down to the wall's height, so a wall of 60 loses the top 4.
  pen.drawImage(picture, -at * grain, -grain);
  pen.fillStyle = `rgba(8,4,12,${dark})`;
  pen.fillRect(-1, -height, grain + 2, height + 1);
  const foot = pen.createLinearGradient(0, -height, 0, 0);
  foot.addColorStop(0, 'rgba(255,240,220,0.10)');
  foot.addColorStop(0.4, 'rgba(0,0,0,0)');
  foot.addColorStop(1, 'rgba(0,0,0,0.5)');
  pen.fillStyle = foot;
  pen.fillRect(-1, -height, grain + 2, height + 1);
  pen.restore();
}

/** Grown, not built: no edge of it is straight. */
function rock(pen: Pen, kind: number, height: number, { left, right }: WallLook, theme: Theme): void {
  // The same number gives the same offset within one kind, so faces that share a corner fit
  // together. Offsets reach ±5.6 on a high rock and ±1.6 on a low one.
  const uneven = (at: number) => ((hash(kind, at, 4) % 9) - 4) * (height > low ? 1.4 : 0.4);
  const [west, south, east, north]: readonly [Point, Point, Point, Point] = [
    [-ACROSS - 0.8, -height + uneven(1) * 0.5],
    [uneven(2) * 0.8, DOWN - height + uneven(3)],
    [ACROSS + 0.8, -height + uneven(1) * 0.5],
    [uneven(5) * 0.5, -DOWN - height + uneven(6) * 0.6],
  ];
  const peak: Point = [uneven(7), -height - 7 + uneven(8)];
  const picture = textureOf('wall', theme.id);
  const face = (points: readonly Point[], dark: number, at: number) => {
    pen.save();
    pen.beginPath();
    for (const [px, py] of points) pen.lineTo(px, py);
    pen.closePath();
    pen.clip();
    // Moving the picture by at lets different faces show different parts of the texture.
    pen.drawImage(picture, -ACROSS - at * 30, -height - 40 - at * 20);
    pen.fillStyle = `rgba(4,10,8,${dark})`;
    pen.fillRect(-40, -height - 40, 80, height + 60);
    pen.restore();
  };
  const middle: Point = [uneven(9) * 0.6, DOWN - height * 0.5 + uneven(10)];
  if (left) {
    face([west, south, middle, [0, DOWN + 0.6], [-ACROSS - 0.8, 0]], 0.12, kind);
    face(
      [west, [-ACROSS * 0.5, -height * 0.45 + uneven(11)], [-ACROSS * 0.45, DOWN * 0.5], [-ACROSS - 0.8, 0]],
      0.3,
      kind,
    );
  }
  if (right) {
    face([south, east, [ACROSS + 0.8, 0], [0, DOWN + 0.6], middle], 0.5, kind + 1);
    face(
      [south, [ACROSS * 0.5, -height * 0.6 + uneven(12)], [ACROSS * 0.55, DOWN * 0.4], [0, DOWN + 0.6], middle],
      0.36,
      kind + 1,
    );
  }
  // The top is four triangles round the peak, lightest at the front left and darkest at the back
  // right.
  face([west, north, peak], 0.36, 0);
  face([north, east, peak], 0.55, 1);
  face([west, peak, south], 0.05, 2);
  face([peak, east, south], 0.34, 3);
}

export function wallTile(theme: Theme, x: number, y: number, look: WallLook, ratio: number): TilePicture {
  const { left, right, isLow } = look;
  const kind = hash(x, y, 1) % span;
  // Walls of the caves vary by tile: 54, 57, 60 or 63. As a low wall is 9 high, the height in the
  // key also tells low from high.
  const height = isLow ? low : WALL_H + (theme.id === 'caves' ? (hash(x, y, 2) % 4) * 3 - 6 : 0);
  const key = `wall ${theme.id} ${kind} ${height} ${left} ${right}`;
  return make(key, ratio, 68, height + 52, height + 34, (pen) => {
    if (theme.id === 'caves') {
      rock(pen, kind, height, look, theme);
      return;
    }
    const picture = textureOf('wall', theme.id);
    if (left) wallSide(pen, picture, kind, height, true, 0.1);
    // The next column carries the texture on round the corner; after 3 comes 0, which fits because
    // the texture repeats.
    if (right) wallSide(pen, picture, (kind + 1) % span, height, false, 0.42);
    pen.translate(0, -height);
    shape(pen, isLow ? shade(theme.wall, -0.45) : shade(theme.wallTop, -0.35), diamond);
    const edge = shade(theme.wallTop, isLow ? -0.25 : 0.12);
    if (left)
      stroke(pen, edge, 1.2, [
        [-ACROSS, 0],
        [0, DOWN],
      ]);
    if (right)
      stroke(pen, edge, 1, [
        [0, DOWN],
        [ACROSS, 0],
      ]);
  });
}

/** A door in its frame. `along` is true when the wall runs along the x axis. */
export function doorTile(theme: Theme, along: boolean, isOpen: boolean, ratio: number): TilePicture {
  return make(`door ${theme.id} ${along} ${isOpen}`, ratio, 84, WALL_H + 44, WALL_H + 20, (pen) => {
    // The middle line of the tile from one wall to the other.
    const [from, to]: readonly [Point, Point] = along
      ? [
          [-16, -8],
          [16, 8],
        ]
      : [
          [-16, 8],
          [16, -8],
        ];
    const leaf = (a: Point, b: Point, height: number, colour: string) =>
      shape(pen, colour, [a, b, [b[0], b[1] - height], [a[0], a[1] - height]]);
    const post = ([x, y]: Point, wide: number) => {
      box(pen, shade(theme.wallTop, along ? -0.28 : -0.45), x - wide / 2, y - WALL_H, wide, WALL_H);
      box(pen, 'rgba(255,255,255,.12)', x - wide / 2, y - WALL_H, 1.2, WALL_H);
    };
    const wood = along ? '#7a4e28' : '#5e3a1e';
    // The leaf stays 14 below the top of the wall, and the beam laid across at the end fills just
    // that height.
    const height = WALL_H - 14;
    if (isOpen) {
      const hinge = from;
      const swung: Point = along ? [from[0] - 12, from[1] + 7] : [from[0] + 13, from[1] + 7];
      leaf(hinge, swung, height, shade('#6a4424', -0.2));
      stroke(pen, '#2a180c', 1, [hinge, [hinge[0], hinge[1] - height], [swung[0], swung[1] - height], swung]);
    } else {
      leaf(from, to, height, wood);
      for (let plank = 1; plank < 5; plank++) {
        const [x, y] = [from[0] + ((to[0] - from[0]) * plank) / 5, from[1] + ((to[1] - from[1]) * plank) / 5];
        stroke(pen, 'rgba(30,14,4,.7)', 1, [
          [x, y],
          [x, y - height],
        ]);
      }
      for (const band of [10, height - 12]) leaf([from[0], from[1] - band], [to[0], to[1] - band], 4, '#3c3c44');
      const [ringX, ringY] = [from[0] + (to[0] - from[0]) * 0.76, from[1] + (to[1] - from[1]) * 0.76];
      oval(pen, '#c8a848', ringX, ringY - height * 0.45, 2.2, 2.6);
    }
    // The posts come after the leaf to cover its ends, and the beam comes after the posts.
    post(from, 6);
    post(to, 6);
    leaf([from[0] - 3, from[1] - height], [to[0] + 3, to[1] - height], 14, shade(theme.wallTop, along ? -0.15 : -0.4));
  });
}

/** Steps: down into the dark, or up into the light. */
export function stairsTile(theme: Theme, isDown: boolean, ratio: number): TilePicture {
  return make(`stairs ${theme.id} ${isDown}`, ratio, 72, 64, 42, (pen) => {
    const stone = theme.id === 'town' ? '#8c8478' : theme.wallTop;
    const step = (at: number, height: number, colour: string) => {
      // A slab across the tile, `at` parts of the way from the back to the front.
      const [x, y] = [-ACROSS / 2 + at * ACROSS, -DOWN / 2 + at * DOWN];
      const half: Point = [13, -6.5];
      const depth: Point = [6, 3];
      const top = (sx: number, sy: number): Point => [x + sx, y + sy - height];
      const a = top(-half[0], -half[1]);
      const b = top(half[0], half[1]);
      const c: Point = [b[0] + depth[0], b[1] + depth[1]];
      const d: Point = [a[0] + depth[0], a[1] + depth[1]];
      shape(pen, colour, [a, b, c, d]);
      shape(pen, shade(stone, -0.55), [d, c, [c[0], c[1] + 5], [d[0], d[1] + 5]]);
    };
    if (isDown) {
      shape(pen, shade(stone, -0.3), [
        [0, -15],
        [30, 0],
        [0, 15],
        [-30, 0],
      ]);
      shape(pen, '#050308', [
        [0, -11.5],
        [23, 0],
        [0, 11.5],
        [-23, 0],
      ]);
      for (let at = 0; at < 5; at++) {
        pen.save();
        pen.beginPath();
        for (const [x, y] of [
          [0, -11.5],
          [23, 0],
          [0, 11.5],
          [-23, 0],
        ] as const)
          pen.lineTo(x, y);
        // The clip keeps the sinking steps inside the hole, so that they do not paint over its
        // stone rim.
        pen.clip();
        // A negative height lowers the step: the last, with at 4, lies 9.6 below the ground and is
        // darkened by 0.79.
        step(0.06 + at * 0.17, -at * 2.4, shade(stone, -0.15 - at * 0.16));
        pen.restore();
      }
      return;
    }
    // The steps go from the back, 25 high, to the front, 5 high, so that each nearer one is
    // painted over the one behind.
    for (let at = 0; at < 5; at++) step(at * 0.17, (5 - at) * 5, shade(stone, 0.15 - at * 0.08));
  });
}
