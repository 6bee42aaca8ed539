/*
 * Builds the rooms of a small flat, the loose things that stand or move in them, and the light
 * they are seen in. A set is a Batches, filled builder by builder under the name of a surface; the
 * names meet their pictures only when draw hands over the shared TextureTable. buildWorld must run
 * to its end before draw can be used, since the World is its return value and not one of its
 * yields. setOf turns a Stage into the name of a set, so its results and the keys of makers have
 * to agree. Lights are picked by env, apart from the set.
 */
import { K } from '#kits/films/kit.ts';
import { Batches, TextureTable } from '#kits/films/textures.ts';
import { put, rod } from '#kits/films/things/build.ts';
import { clock, sofa } from '#kits/films/things/furniture.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Lighting, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import {
  ball,
  bed,
  chairCam,
  chairOffice,
  chairRacing,
  cigarette,
  cube,
  cyl,
  frameBox,
  LIT,
  massageChair,
  phone,
  plant,
  sheetTop,
} from './furniture.ts';
import { bigBox, chairM, type Stage } from './script.ts';
import {
  board,
  cardboard,
  chrome,
  gameCase,
  laceSoft,
  leafSheet,
  poppies,
  shelfToys,
  smiley,
  treeNeedles,
  tulle,
  tvBoxEnd,
  wallpaper,
} from './textures.ts';

/**
 * Holds two numbers or three: [x, z] for a line on the floor, [u, v] for repeats, [x, y, z] from
 * the fir. The length is not checked by the type, which is why the readers put ! after each part.
 */
type Point = readonly number[];

const parquet: TexturePainter = (pen, w, h) => {
  const g = rand(31);
  const [columns, rows] = [8, 4];
  for (let column = 0; column < columns; column++)
    for (let row = 0; row < rows; row++) {
      // One seeded g() call per board, in a fixed order, so the floor keeps its pattern from build
      // to build. Another call before or inside the loop would shift the tones of the boards after
      // it.
      const tone = 0.86 + 0.26 * g();
      pen.fillStyle = `rgb(${[168, 116, 68].map((part) => Math.round(part * tone)).join(',')})`;
      pen.fillRect((column * w) / columns, (row * h) / rows, w / columns, h / rows);
      pen.fillStyle = 'rgba(60, 34, 14, 0.4)';
      pen.fillRect((column * w) / columns, (row * h) / rows, 1, h / rows);
      // Odd columns get their cross joint half a board later. On a picture 256 high a row is 64,
      // so column 0 has joints at 0, 64, 128 and 192, and column 1 at 32, 96, 160 and 224.
      pen.fillRect((column * w) / columns, ((row + (column % 2) / 2) * h) / rows, w / columns, 1);
    }
};

/**
 * The keys are the names given to parts.on and to Shell.paper, so a renamed surface must be
 * renamed there too. The pictures marked clamp are those laid just once, with [1, 1] as their
 * repeats.
 */
const surfaces = (r: Renderer) =>
  new TextureTable(r, {
    parquet: [256, 256, parquet],
    old: [256, 256, wallpaper('#d6c6a0', '#7a8a5a', '#9aaa78', '#b8705a', 41, 24, 17)],
    green: [256, 256, wallpaper('#bcc8ac', '#5a7a58', '#7a9a70', '#e8e4c8', 47, 30, 14)],
    blue: [256, 256, wallpaper('#b8c6d4', '#5a708a', '#8aa0b4', '#f0e8d8', 53, 26, 15)],
    yellow: [256, 256, wallpaper('#ecc858', '#c89a30', '#dcb44a', '#f8e8a8', 59, 26, 15)],
    rose: [256, 256, wallpaper('#dcc0b4', '#8a6a5a', '#a89078', '#c05a5a', 61, 24, 16)],
    lace: [256, 256, laceSoft],
    tulle: [256, 256, tulle],
    poppies: [256, 256, poppies('#eee6d4', 67, 15)],
    leaves: [256, 256, leafSheet],
    cardboard: [256, 256, cardboard],
    boxEnd: [128, 256, tvBoxEnd, { clamp: true }],
    board: [256, 160, board, { clamp: true }],
    smiley: [128, 128, smiley, { clamp: true }],
    needles: [256, 256, treeNeedles],
    gameCase: [96, 128, gameCase, { clamp: true }],
    chrome: [128, 48, chrome, { clamp: true }],
    toys: [256, 96, shelfToys, { clamp: true }],
  });

// ── Walls ──

/** An upright surface over a line of the floor; its picture repeats so often. */
function upright(
  b: Builder,
  [x0, z0]: Point,
  [x1, z1]: Point,
  y0: number,
  y1: number,
  [u, v]: Point,
  colour: Colour = LIT,
) {
  // The bottom edge runs from the first point to the second, then the top edge back, which makes
  // the order of the points choose the front. Left to right along x faces +z, into the room; swap
  // the points and the surface faces the wall, with its picture mirrored for whoever looks from
  // the room.
  b.quad([x0!, y0, z0!], [x1!, y0, z1!], [x1!, y1, z1!], [x0!, y1, z0!], colour, [
    [0, 0],
    [u!, 0],
    [u!, v!],
    [0, v!],
  ]);
}
/**
 * Faces up as long as x0 < x1 and z0 < z1. Exchanging one of the pairs turns it face down.
 */
const flat = (
  b: Builder,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  y: number,
  [u, v]: Point,
  colour: Colour = LIT,
) =>
  b.quad([x0, y, z1], [x1, y, z1], [x1, y, z0], [x0, y, z0], colour, [
    [0, 0],
    [u!, 0],
    [u!, v!],
    [0, v!],
  ]);

/**
 * The paper is a key of the table in surfaces. left and right are x, back is z; what is left out
 * falls to the defaults of shell, and the height and the front edge cannot be chosen.
 */
interface Shell {
  paper: string;
  left?: number;
  right?: number;
  back?: number;
}
/** Three walls, a floor and a ceiling, open to the camera. */
function shell(parts: Batches, { paper, left = -2.7, right = 2.7, back = -2.2 }: Shell): void {
  const [front, high] = [3.6, 2.62];
  const walls = parts.on(paper);
  // The back wall repeats its paper by width: 5.4 / 1.3 is about 4.15 times in a room of default
  // size, 3.8 / 1.3 about 2.9 in the narrow one. The side walls keep 4.4 whatever their depth, so
  // there the pattern stretches a little with back.
  upright(walls, [left, back], [right, back], 0, high, [(right - left) / 1.3, 2]);
  // The left wall runs from front to back and the right one from back to front, so that both face
  // inwards.
  upright(walls, [left, front], [left, back], 0, high, [4.4, 2]);
  upright(walls, [right, back], [right, front], 0, high, [4.4, 2]);
  flat(parts.on('parquet'), left, right, back, front, 0, [4, 4]);
  const b = parts.on('');
  // The ceiling is spelled out because flat would turn its face up, away from the room.
  b.quad([left, high, back], [right, high, back], [right, high, front], [left, high, front], 0xe6e0d2);
  cube(b, (left + right) / 2, 0, back + 0.012, right - left, 0.09, 0.024, 0x8a6440);
  for (const x of [left + 0.012, right - 0.012]) cube(b, x, 0, (back + front) / 2, 0.024, 0.09, front - back, 0x8a6440);
}

/** In the back wall, with cloth before it. */
function windowAt(
  parts: Batches,
  x: number,
  back: number,
  width: number,
  cloth: 'lace' | 'tulle',
  glass: Colour,
): void {
  const b = parts.on('');
  const [sill, high] = [0.85, 1.45];
  // From here things step forward from the wall: glass at 0.01, frame at 0.03, ribs at 0.09, cloth
  // at 0.14. Equal depths would make surfaces fight for the same pixels.
  upright(b, [x - width / 2, back + 0.01], [x + width / 2, back + 0.01], sill, sill + high, [1, 1], glass);
  frameBox(b, x, sill, back + 0.03, width, high, 0.05, 0xf2eee2);
  cube(b, x, sill, back + 0.03, 0.05, high, 0.04, 0xf2eee2);
  // The top of this board is sill - 0.05 + 0.04 = 0.84, and it reaches 0.25 into the room. The
  // ashtray in old stands at 0.845 and the plant at 0.86 because of it.
  cube(b, x, sill - 0.05, back + 0.12, width + 0.2, 0.04, 0.26, 0xf2eee2);
  for (let rib = 0; rib < 7; rib++)
    cube(b, x - width * 0.38 + (rib * width * 0.76) / 6, 0.16, back + 0.09, 0.1, 0.52, 0.09, 0xe8e4d8);
  rod(
    b,
    [
      [x - width * 0.68, 2.46, back + 0.14],
      [x + width * 0.68, 2.46, back + 0.14],
    ],
    0.014,
    0x9a7a4a,
  );
  const curtains = parts.on(cloth);
  for (const side of [-1, 1]) {
    const folds = 12;
    const wide = width * 0.42;
    // Two columns for a fold put the samples at sin(k * PI / 2), that is 0, 1, 0, -1, which just
    // catches the crests. With 12 columns the samples would be sin(k * PI) = 0 and the cloth would
    // hang flat. The normal leans against the slope of the wave, so the folds show in the light.
    curtains.grid(folds * 2, 1, (u, v) => {
      const wave = Math.sin(u * folds * Math.PI) * 0.028;
      const at = x + side * width * 0.46 + (u - 0.5) * wide;
      return curtains.vertex(
        [at, 0.55 + v * 1.9, back + 0.14 + wave],
        [-Math.cos(u * folds * Math.PI) * 0.7, 0, 1],
        [1, 1, 1, 0.25],
        u,
        v,
      );
    });
  }
}

// ── Cartons ──

/** Open above; its middle on the floor. Flaps are drawn apart. */
function carton(parts: Batches, x: number, z: number, w: number, h: number, d: number, yaw = 0, closed = false): void {
  const b = parts.on('cardboard');
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  // After a quarter turn width and depth change places: even turns draw a wall w wide at d / 2,
  // odd ones a wall d wide at w / 2. Each wall is two sheets, and side -1 reverses the points, so
  // the inner sheet, 0.012 further in and darker, faces into the carton.
  for (const turn of [0, 1, 2, 3]) {
    const [wide, far] = turn % 2 ? [d, w] : [w, d];
    b.push(M4.rotY((turn * Math.PI) / 2));
    for (const [side, depth] of [
      [1, far / 2],
      [-1, far / 2 - 0.012],
    ] as const)
      upright(
        b,
        [(-side * wide) / 2, depth],
        [(side * wide) / 2, depth],
        0,
        h,
        [wide * 2, h * 2],
        side > 0 ? LIT : [0.66, 0.64, 0.62, 0],
      );
    // Must match the push of this turn. A turn left on the stack would add to the next one and to
    // whatever goes on the cardboard afterwards.
    b.pop();
  }
  if (closed) flat(b, -w / 2, w / 2, -d / 2, d / 2, h, [w * 2, d * 2]);
  b.pop();
}
/** The printed end of a carton. */
function label(parts: Batches, x: number, y: number, z: number, w: number, h: number, yaw = 0): void {
  const b = parts.on('boxEnd');
  b.push(M4.translate(x, y, z), M4.rotY(yaw));
  upright(b, [-w / 2, 0], [w / 2, 0], 0, h, [1, 1]);
  b.pop();
}
function flap(b: Builder, width: number, length: number): void {
  // The edge at y 0 lies on the origin, so a rotation about x swings the flap as on a hinge. The
  // second quad is the darker underside, 0.006 behind and with its corners the other way round.
  b.quad([-width / 2, 0, 0], [width / 2, 0, 0], [width / 2, length, 0], [-width / 2, length, 0], LIT);
  b.quad(
    [width / 2, 0, -0.006],
    [-width / 2, 0, -0.006],
    [-width / 2, length, -0.006],
    [width / 2, length, -0.006],
    [0.8, 0.78, 0.74, 0],
  );
}

// ── Sets ──

const tall = (parts: Batches, x: number, z: number, w: number, h: number, d: number, colour: number): void => {
  const b = parts.on('');
  cube(b, x, 0.06, z, w, h - 0.06, d, colour);
  // The top surface ends at h + 0.03, and whatever stands on it has to start there. In old, h is
  // 0.75, so the wood ends at 0.78 and the napkin lies at 0.785.
  cube(b, x, h, z, w + 0.04, 0.03, d + 0.04, shade(colour, 1.15));
  for (const side of [-1, 1]) {
    cube(b, x + (side * w) / 4, 0.11, z + d / 2 + 0.006, w / 2 - 0.05, h - 0.2, 0.014, shade(colour, 1.1));
    ball(b, x + side * 0.05, h * 0.55, z + d / 2 + 0.025, 0.014, 0.014, 0.014, 0xd8b468, [7, 5]);
  }
};

function old(): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'old' });
  windowAt(parts, -1.15, -2.2, 1.35, 'lace', [0.82, 0.9, 0.98, 0.9]);
  tall(parts, 0.98, -1.84, 1.0, 0.75, 0.5, 0x7a4a2a);
  const b = parts.on('');
  // A napkin makes a television part of the family.
  flat(parts.on('lace'), 0.6, 1.36, -2.02, -1.58, 0.785, [1, 1]);
  plant(b, 1.62, 0, -1.72, 1.7, 0xb0643c, 0x4a8a3a, 5, true);
  plant(b, -0.72, 0.86, -2.05, 0.9, 0xa85a38, 0x5a9a48, 9);
  b.push(M4.translate(0.62, 2.05, -2.19));
  clock(b, 0.15, 4.4);
  b.pop();
  // The ashtray on the sill, with somebody's thoughts in it.
  cyl(b, -1.42, 0.845, -2.02, 0.045, 0.06, 0.025, 12, 0x6a8a9a);
  b.push(M4.translate(-1.4, 0.872, -2.02), M4.rotZ(-1.2));
  cigarette(b);
  b.pop();
  const rug = parts.on('poppies');
  upright(rug, [1.75, -2.185], [2.65, -2.185], 1.05, 2.2, [1.6, 2]);
  frameBox(b, 2.2, 1.07, -2.18, 0.86, 1.1, 0.02, 0x8a3a30);
  return parts;
}

function box(): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'green', left: -1.9, right: 1.9, back: -1.3 });
  carton(parts, 0, 0, 0.94, 0.92, 0.66);
  // The front of the carton is at 0.66 / 2 = 0.33; the label hangs 0.006 before it.
  label(parts, 0, 0.04, 0.336, 0.4, 0.62);
  carton(parts, -0.9, -0.95, 0.7, 1.1, 0.4, 0.2, true);
  // Worked out by hand from the carton above: its front middle is at x = -0.9 + 0.2 * sin(0.2),
  // about -0.86, and z = -0.95 + 0.2 * cos(0.2), about -0.754. The label shares the yaw and stands
  // 0.01 nearer. Move or turn the carton and these numbers must follow.
  label(parts, -0.86, 0.1, -0.744, 0.4, 0.9, 0.2);
  carton(parts, 0.42, -1.02, 0.6, 0.7, 0.36, -0.1, true);
  const b = parts.on('');
  // A broom knows where cartons come from and where they go.
  rod(
    b,
    [
      [1.62, 0.1, -1.0],
      [1.72, 1.5, -1.25],
    ],
    0.013,
    0xb88a50,
  );
  b.push(M4.translate(1.61, 0.12, -0.99), M4.rotZ(-0.07));
  b.box(0.3, 0.2, 0.06, 0xc8a040).pop();
  upright(parts.on('smiley'), [0.72, -1.285], [1.06, -1.285], 1.4, 1.74, [1, 1]);
  return parts;
}

function tree(): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'blue', left: -2.2, right: 2.2, back: -1.5 });
  windowAt(parts, -1.2, -1.5, 1.1, 'tulle', [0.36, 0.42, 0.62, 0.85]);
  const b = parts.on('');
  // The leaf of a calendar that settles a question.
  upright(b, [0.98, -1.48], [1.4, -1.48], 1.4, 1.95, [1, 1], 0xf6f2e6);
  upright(b, [0.98, -1.475], [1.4, -1.475], 1.8, 1.95, [1, 1], 0xc8382c);
  return parts;
}

/** The tree without its top: somebody stands in. Seen from the floor. */
function fir(parts: Batches): void {
  const g = rand(17);
  const needles = parts.on('needles');
  const b = parts.on('');
  // Low edge, radius there, high edge, radius there. A tier starts below the end of the one before
  // it (0.66 under 0.88) and wider than that end, so no gap shows between them. The last stops at
  // radius 0.22 and stays open for the wearer.
  const tiers = [
    [0.44, 0.78, 0.88, 0.4],
    [0.66, 0.67, 1.1, 0.34],
    [0.9, 0.54, 1.3, 0.3],
    [1.14, 0.42, 1.46, 0.22],
  ] as const;
  const colours = [0xd83a34, 0xe8b83a, 0x3a78c8, 0xc85ab0, 0xe8e4dc];
  for (const [at, [low, wide, high, narrow]] of tiers.entries()) {
    // Must be even. Odd points of the lower edge stick out by a tenth and hang 0.06 lower, and
    // point 22 has to fall on point 0 to close the ring; with an odd count the last side would
    // miss the first.
    const count = 22;
    const point = (i: number, k: number): Point => {
      const a = (i / count) * 2 * Math.PI;
      const jag = i % 2 && k === 0 ? 1.1 : 1;
      const radius = (k ? narrow : wide) * jag;
      return [radius * Math.sin(a), (k ? high : low) - (k ? 0 : (i % 2) * 0.06), radius * Math.cos(a)];
    };
    for (let i = 0; i < count; i++) {
      const tone = shade([1.5, 1.5, 1.4, 0.1], i % 2 ? 1 : 0.8);
      needles.quad(point(i, 0), point(i + 1, 0), point(i + 1, 1), point(i, 1), tone, [
        [i / 4, 0],
        [(i + 1) / 4, 0],
        [(i + 1) / 4, 1],
        [i / 4, 1],
      ]);
    }
    // Nine baubles on the lowest tier, then eight, seven and six. Odd tiers start half a step
    // round, so the baubles do not hang in columns, and g() adds a little disorder.
    for (let bauble = 0; bauble < 9 - at; bauble++) {
      const a = ((bauble + 0.5 * (at % 2) + 0.2 * g()) / (9 - at)) * 2 * Math.PI;
      const r = wide * 0.97;
      ball(
        b,
        r * Math.sin(a),
        low + 0.045,
        r * Math.cos(a),
        0.042,
        0.045,
        0.042,
        [...K3(colours[(bauble + at) % 5]!), -0.8],
        [9, 7],
      );
    }
    // The last of 33 points falls on the first, which closes the garland. k is the way up the
    // tier, swinging three times between 0.38 and 0.62, and the radius follows the slope plus
    // 0.025 to stay outside the needles. On the lowest tier k = 0.5 gives radius 0.59 + 0.025 =
    // 0.615 at height 0.66.
    const tinsel = Array.from({ length: 33 }, (_, i) => {
      const a = (i / 32) * 2 * Math.PI;
      const k = 0.5 + 0.12 * Math.sin(3 * a);
      const r = wide + (narrow - wide) * k + 0.025;
      return [r * Math.sin(a), low + (high - low) * k, r * Math.cos(a)];
    });
    K.tube(
      b,
      tinsel,
      tinsel.map((_, i) => (i % 2 ? 0.012 : 0.02)),
      5,
      [0.92, 0.8, 0.42, -0.6],
    );
  }
}
/**
 * Splits a packed colour into parts from 0 to 1, so that fir can append a fourth: 0xd83a34 gives
 * about 0.85, 0.23, 0.20. As a const it exists only once the module has loaded, which is soon
 * enough for fir, called from buildWorld.
 */
const K3 = (colour: number): [number, number, number] => [
  ((colour >> 16) & 255) / 255,
  ((colour >> 8) & 255) / 255,
  (colour & 255) / 255,
];

/** Whoever has done his duty on the top of a tree is worn on a hood. */
function treeStar(b: Builder): void {
  for (let at = 0; at < 5; at++) {
    const a = (at * 2 * Math.PI) / 5;
    const point = (turn: number, r: number, z: number) => [Math.sin(turn) * r, Math.cos(turn) * r, z];
    for (const side of [-1, 1])
      for (const z of [1, -1]) {
        const corners = [point(a, 0.13, 0), point(a + (side * Math.PI) / 5, 0.055, 0), [0, 0, z * 0.028]];
        // Mirroring to the other half of a point, or to the back, reverses the corners; exchanging
        // two of them when side and z agree in sign keeps all twenty faces outward. The halves
        // differ in their green part, 0.3 against 0.1, and that draws the ridge.
        if (side * z > 0) b.tri(corners[0]!, corners[2]!, corners[1]!, [0.95, 0.2 + 0.1 * side, 0.16, 0.4]);
        else b.tri(corners[0]!, corners[1]!, corners[2]!, [0.95, 0.2 + 0.1 * side, 0.16, 0.4]);
      }
  }
}

function yellowRoom(dress: 'A' | 'B'): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'yellow' });
  const b = parts.on('');
  tall(parts, -1.4, -1.88, 1.5, 0.53, 0.5, 0x8a5a34);
  // The desk at which all this is allowed to happen.
  cube(b, 1.45, 0.7, -1.82, 1.5, 0.04, 0.6, 0xa87850);
  for (const x of [0.76, 2.14]) cube(b, x, 0, -1.82, 0.05, 0.7, 0.54, 0x8a6038);
  cube(b, 1.42, 0.74, -1.62, 0.4, 0.02, 0.14, 0xd8d2c0);
  b.push(M4.translate(2.05, 0.75, -1.62), M4.rotX(-Math.PI / 2));
  phone(b);
  b.pop();
  // A shelf with the small ones.
  cube(b, -2.2, 1.62, -2.08, 0.9, 0.025, 0.2, 0x7a4e2c);
  upright(parts.on('toys'), [-2.62, -1.99], [-1.78, -1.99], 1.645, 1.93, [1, 1]);
  upright(parts.on('chrome'), [2.16, -1.56], [2.52, -1.56], 0.02, 0.16, [1, 1]);
  for (const [at, x] of [1.98, 2.1, 2.22].entries()) {
    const cases = parts.on('gameCase');
    upright(cases, [x, -2.18], [x + 0.11, -2.18], 1.72 + at * 0.01, 1.88, [1, 1]);
  }
  if (dress === 'A') {
    upright(parts.on('board'), [-1.5, -2.185], [-0.72, -2.185], 1.3, 1.86, [1, 1]);
    upright(parts.on('smiley'), [0.95, -2.185], [1.3, -2.185], 1.5, 1.85, [1, 1]);
    plant(b, 2.3, 0, -1.0, 1.6, 0x3a5a8a, 0x4a9a3a, 12, true);
    put(b, [-2.05, -0.6, 0.9], () => massageChair(b), 0.92);
  } else {
    // On the left wall, at -2.7: from the nearer z to the farther, as shell does it, so that the
    // picture faces the room.
    upright(parts.on('smiley'), [-2.68, -0.5], [-2.68, -0.9], 1.4, 1.8, [1, 1]);
    put(b, [0, -1.12], () => sofa(b, { width: 1.95, colour: 0x6a7a4a, depth: 0.84 }));
    put(b, [2.25, 0.15, -1.9], () => chairRacing(b, 0x202026, 0xc83a2c));
  }
  return parts;
}

function unboxFloor(): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'rose', left: -2.1, right: 2.1, back: -1.6 });
  flat(parts.on('poppies'), -1, 1, -0.75, 0.75, 0.01, [3, 2]);
  carton(parts, 0, 0.08, 0.58, 0.44, 0.44);
  windowAt(parts, 0, -1.6, 1.2, 'tulle', [0.86, 0.92, 0.98, 0.9]);
  return parts;
}
function unboxBed(): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'rose', left: -2.3, right: 2.3, back: -2.2 });
  const b = parts.on('');
  bed(b, -0.85, 0.85, -2.1, -0.3, 0.49, 0x6a4226);
  sheetTop(parts.on('poppies'), -0.87, 0.87, -2.02, -0.36, 0.47, 7);
  for (const x of [-0.4, 0.42]) {
    const pillow = parts.on('leaves');
    pillow.push(M4.translate(x, 0.62, -1.82), M4.rotX(0.5));
    pillow.ellipsoid(0.34, 0.2, 0.1, 14, 8, LIT).pop();
  }
  upright(parts.on('smiley'), [-1.25, -2.185], [-0.85, -2.185], 1.45, 1.85, [1, 1]);
  return parts;
}
function unboxCarton(): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'rose', left: -2.4, right: 2.4, back: -1.7 });
  // Upright, with its front as a door: only back, sides and lid stand here.
  const b = parts.on('cardboard');
  const [x, z, w, h, d] = [bigBox.x, bigBox.z, bigBox.width, bigBox.height, bigBox.depth];
  // Place and size come from bigBox in the script; the numbers in the door prop are written out
  // separately and do not follow it.
  b.push(M4.translate(x, 0, z));
  const [l, f] = [w / 2, d / 2];
  // Only the inner face of the back is drawn, since the open front shows no more of it.
  upright(b, [-l, -f], [l, -f], 0, h, [1.6, 4], [0.72, 0.7, 0.68, 0]);
  for (const side of [-1, 1]) {
    upright(b, [side * l, side * f], [side * l, -side * f], 0, h, [1.2, 4]);
    upright(b, [side * (l - 0.012), -side * f], [side * (l - 0.012), side * f], 0, h, [1.2, 4], [0.7, 0.68, 0.66, 0]);
  }
  flat(b, -l, l, -f, f, h, [1.6, 1.2]);
  // The bottom is raised by 0.012 so that it does not share a plane with the parquet.
  flat(b, -l, l, -f, f, 0.012, [1.6, 1.2]);
  b.pop();
  return parts;
}

/**
 * The chair is left out because its yaw belongs to the scene; draw adds it.
 */
function cam(): Batches {
  const parts = new Batches();
  shell(parts, { paper: 'blue', left: -2.5, right: 2.5, back: -2.1 });
  const b = parts.on('');
  for (const [x, y] of [
    [-1.28, 0.27],
    [1.3, 0.27],
  ] as const)
    cube(b, x, 0, -1.76, 1.5, y, 0.5, 0x5a3c26);
  return parts;
}

export interface World {
  surfaces: TextureTable;
  sets: Record<string, Batches>;
  fir: Batches;
  props: ReturnType<typeof buildProps>;
}

/**
 * Sizes here repeat those of the sets. The carton in box is 0.94 by 0.66, so two wide flaps of
 * length 0.33 just meet over its depth; the parcel on the floor, 0.58 by 0.44, closes in the same
 * way with 0.22. Change a carton and its flaps together.
 */
export const buildProps = (r: Renderer) => ({
  officeChair: r.build((b) => chairOffice(b, 0x3a6aaa)),
  camChair: r.build(chairCam),
  flapWide: r.build((b) => flap(b, 0.94, 0.33)),
  flapDeep: r.build((b) => flap(b, 0.66, 0.4)),
  flapParcel: r.build((b) => flap(b, 0.58, 0.22)),
  door: r.build((b) => {
    // The hinge is the edge at x 0, and the door reaches to -0.86, so a turn about y opens it.
    b.quad([-0.86, 0, 0], [0, 0, 0], [0, 1.98, 0], [-0.86, 1.98, 0], LIT);
    b.quad([0, 0, -0.008], [-0.86, 0, -0.008], [-0.86, 1.98, -0.008], [0, 1.98, -0.008], [0.8, 0.78, 0.74, 0]);
  }),
  doorLabel: r.build((b) => upright(b, [-0.7, 0.004], [-0.16, 0.004], 0.4, 1.5, [1, 1])),
  // A hole to carry it by, and what looks out of it.
  slot: r.build((b) => b.box(0.24, 0.085, 0.004, 0x140e0a)),
  eye: r.build((b) => {
    b.ellipsoid(0.034, 0.03, 0.006, 12, 8, [0.96, 0.95, 0.92, 0.3]);
    b.at(0, 0, 0.005, () => b.ellipsoid(0.014, 0.016, 0.004, 10, 6, 0x181410));
  }),
  star: r.build(treeStar),
  bauble: r.build((b) => {
    ball(b, 0, -0.07, 0, 0.055, 0.058, 0.055, [0.86, 0.2, 0.18, -0.9], [12, 9]);
    cyl(b, 0, -0.018, 0, 0.012, 0.012, 0.018, 8, 0xe0c060);
  }),
  remote: r.build((b) => {
    b.box(0.05, 0.022, 0.19, 0x1c1c22);
    b.at(0, 0.012, -0.07, () => b.box(0.016, 0.004, 0.016, [0.9, 0.16, 0.12, 0.5]));
    for (let key = 0; key < 12; key++)
      b.at(((key % 3) - 1) * 0.014, 0.012, -0.035 + Math.floor(key / 3) * 0.025, () =>
        b.box(0.009, 0.004, 0.012, 0xd8d8dc),
      );
  }),
  wrap: r.build((b) => {
    // Soft, and tied with string.
    b.ellipsoid(0.27, 0.19, 0.17, 16, 10, 0xb08a58, { flat: true });
    for (const turn of [0, Math.PI / 2]) {
      b.push(M4.rotY(turn));
      // The string runs just outside the cloth: 0.193 over a half height of 0.19, and 0.174 or
      // 0.274 over 0.17 or 0.27. The long ring is drawn along z and brought onto x by the quarter
      // turn.
      const ring = Array.from({ length: 25 }, (_, at) => {
        const a = (at / 24) * 2 * Math.PI;
        return [0, 0.193 * Math.cos(a), (turn ? 0.274 : 0.174) * Math.sin(a)];
      });
      K.tube(
        b,
        ring,
        ring.map(() => 0.006),
        4,
        0xe8e0cc,
      );
      b.pop();
    }
  }),
  paper: r.build((b) => {
    const g = rand(3);
    b.grid(7, 5, (u, v) =>
      b.vertex(
        [(u - 0.5) * 0.6, 0.05 * g() + 0.02, (v - 0.5) * 0.42],
        [0.5 * (g() - 0.5), 1, 0.5 * (g() - 0.5)],
        [0.72, 0.56, 0.36, 0],
      ),
    );
  }),
  sweater: r.build(buildSweater),
});

/** Somebody has knitted it to measure: for a screen of 34 centimetres, with mittens for the aerial. */
function buildSweater(b: Builder): void {
  const stripes = [0xc8382c, 0xf0e8d8, 0x2a5a8a, 0xf0e8d8];
  const [w, h, d] = [0.5, 0.365, 0.29];
  const rows = 10;
  for (let row = 0; row < rows; row++) {
    const colour = stripes[row % 4]!;
    const [y, high] = [(row * h) / rows, h / rows];
    for (const side of [-1, 1]) b.at((side * w) / 2, y, -0.005, () => b.box(0.024, high, d, colour, { base: true }));
    b.at(0, y, -d / 2 - 0.004, () => b.box(w, high, 0.02, colour, { base: true }));
    // Around the glass only a border is left.
    const isBorder = row < 1 || row > rows - 2;
    // Rows 0 and 9 go right across. Between them the strips end at -0.209 on the left and begin at
    // 0.15 on the right, which leaves an opening about 0.36 wide and eight rows, 0.292, high.
    for (const [x, wide] of isBorder
      ? ([[0, w]] as const)
      : ([
          [-w / 2 + 0.016, 0.05],
          [w / 2 - 0.05, 0.1],
        ] as const))
      b.at(x, y, d / 2 - 0.002, () => b.box(wide, high, 0.014, colour, { base: true }));
  }
  b.at(0, h, -0.005, () => b.box(w + 0.02, 0.024, d + 0.01, 0xc8382c, { base: true }));
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.2, h + 0.25, -0.05), M4.rotZ(-side * 0.62));
    b.ellipsoid(0.035, 0.055, 0.024, 9, 7, 0x2a5a8a);
    b.at(-side * 0.03, -0.012, 0, () => b.ellipsoid(0.013, 0.026, 0.013, 7, 5, 0x2a5a8a));
    b.at(0, -0.05, 0, () => b.prism(9, 0.028, 0.02, -0.012, 0.028, 0.02, 0.012, 0xf0e8d8));
    b.pop();
  }
}

/**
 * The keys must be exactly what setOf returns, such as 'yellow B' or 'unbox floor', and their
 * order is the order of building.
 */
const makers: Record<string, () => Batches> = {
  old,
  box,
  tree,
  'yellow A': () => yellowRoom('A'),
  'yellow B': () => yellowRoom('B'),
  'unbox floor': unboxFloor,
  'unbox bed': unboxBed,
  'unbox box': unboxCarton,
  cam,
};

/** Builds the flat room by room, and hands back after each of them. */
export function* buildWorld(r: Renderer): Generator<number, World> {
  // Yields 1 to 9, one number after each set, so the caller can breathe or show progress. The fir,
  // the pictures and the props are made only on the call after the last yield, and a for...of loop
  // would drop the World that comes with it.
  const sets: Record<string, Batches> = {};
  for (const [name, make] of Object.entries(makers)) {
    sets[name] = make();
    yield Object.keys(sets).length;
  }
  const needles = new Batches();
  fir(needles);
  return { surfaces: surfaces(r), sets, fir: needles, props: buildProps(r) };
}

/** Which set a scene is played on; a parcel without a place is the large one. */
export const setOf = ({ set, dress = 'A', zone }: Pick<Stage, 'set' | 'dress' | 'zone'>): string =>
  set === 'yellow' ? `yellow ${dress}` : set === 'unbox' ? `unbox ${zone ?? 'box'}` : set;

/**
 * A name without a set throws here, as the ! only quiets the type. The fir and the other props are
 * not drawn by this function.
 */
export function draw(r: Renderer, W: World, st: Stage): void {
  W.sets[setOf(st)]!.draw(r, W.surfaces);
  if (st.set === 'yellow' && st.chair) r.draw(W.props.officeChair, chairM(st.chair));
  // The turn is applied before the shift, so the chair spins on its own axis. A yaw of 0 is kept;
  // only a missing one becomes 0.3.
  if (st.set === 'cam') r.draw(W.props.camChair, M4.mul(M4.translate(-0.12, 0, -0.68), M4.rotY(st.chairYaw ?? 0.3)));
}

// ── Light ──

const room = (changes: Lighting = {}): Lighting => ({
  sunDir: [-0.35, -0.75, -0.55],
  sunColor: [0.62, 0.57, 0.5],
  ambTop: [0.66, 0.64, 0.62],
  ambBottom: [0.48, 0.43, 0.39],
  points: [{ pos: [0.2, 2.3, 0.9], color: [0.5, 0.46, 0.38] }],
  clear: [0.3, 0.28, 0.25],
  ...changes,
});
/**
 * Changes replace whole entries of room and are not merged: a list of points given here drops the
 * default lamp. The Record type demands a light for each env in the script.
 */
export const lights: Record<Stage['env'], Lighting> = {
  old: room({
    sunDir: [0.62, -0.5, 0.2],
    sunColor: [0.5, 0.5, 0.52],
    points: [{ pos: [-0.3, 1.8, 1.6], color: [0.62, 0.6, 0.58], fall: 0.3 }],
  }),
  warm: room(),
  tree: room({
    ambTop: [0.46, 0.46, 0.56],
    ambBottom: [0.36, 0.33, 0.38],
    points: [
      { pos: [0.2, 1.9, 2], color: [0.74, 0.6, 0.42], fall: 0.3 },
      { pos: [-1.1, 0.6, 0.6], color: [0.3, 0.4, 0.62] },
    ],
  }),
  yellow: room({ ambTop: [0.74, 0.7, 0.58], ambBottom: [0.54, 0.48, 0.38] }),
  evening: room({
    ambTop: [0.5, 0.46, 0.42],
    ambBottom: [0.36, 0.32, 0.32],
    sunColor: [0.4, 0.34, 0.28],
    points: [
      { pos: [0.3, 2.2, 1.4], color: [0.66, 0.52, 0.34], fall: 0.3 },
      { pos: [-0.3, 0.6, 0.8], color: [0.4, 0.52, 0.74] },
    ],
  }),
  cam: room({
    sunDir: [0.1, -0.3, -0.95],
    sunColor: [0.5, 0.52, 0.58],
    ambTop: [0.5, 0.5, 0.56],
    ambBottom: [0.36, 0.36, 0.42],
    points: [{ pos: [-0.1, 1.3, 0.5], color: [0.5, 0.54, 0.64], fall: 0.4 }],
  }),
};
