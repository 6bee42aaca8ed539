/*
 * Draws trees, grass, reeds and other upright pictures into the renderer's depth, surface-kind and
 * albedo buffers, with sunlight in the top byte of the albedo. `turnPictures` must run before a
 * frame's pictures are stamped, because it fills the table `meets` that `stamp` reads. `sowCover`
 * works out a map of plant codes, and `drawCover` walks such a map around the camera. It and
 * `drawTrees` drop what is too far or out of view and pass the rest to `stamp`, where a depth test
 * per pixel settles what hides what.
 */
import { type Figure, shining, steps } from '../figures/limbs.ts';
import { coverFigures, coverKinds, treeFigures, treeHeight, variants } from '../figures/plants.ts';
import { isReedBelt } from '../land/flora.ts';
import { hash01 } from '../land/maths.ts';
import { grounds, N } from '../land/terrain.ts';
import { CELL, GN, type World } from '../land/world.ts';
import type { Vec } from '../types.ts';
import type { GroundLook } from './compose.ts';
import { type Renderer, SHOWS } from './renderer.ts';

/** How squarely the sun meets each direction of a picture's surfaces. */
const meets = new Uint8Array(256);

/** Once a frame: pictures always face the eye, so that the sun stands where the camera sees it. */
export function turnPictures(r: Renderer, sun: Vec): void {
  const across = sun[0] * r.rx + sun[1] * r.ry;
  const towards = -(sun[0] * r.fx + sun[1] * r.fy);
  // The table has an entry for a grid of directions, x to the right and z up from -1 to 1, with y
  // towards the eye following from the unit length. Entries begin at 1, since code 0 marks an
  // empty pixel.
  for (let a = 0; a < steps; a++) {
    for (let b = 0; b < steps; b++) {
      const [x, z] = [(a / (steps - 1)) * 2 - 1, (b / (steps - 1)) * 2 - 1];
      const y = Math.sqrt(Math.max(0, 1 - x * x - z * z));
      // The 0.22 lets light reach a little round the edge: a surface square to the sun gets 1, one
      // edge-on still 0.22 / 1.22 = 0.18, and darkness begins at -0.22.
      const lit = (x * across + y * towards + z * sun[2] + 0.22) / 1.22;
      meets[1 + a * steps + b] = Math.max(0, Math.min(1, lit)) * 255;
    }
  }
}

export interface StampOptions {
  /** Of its own size. */
  scale?: number;
  /** Metres that its top leans to the right. */
  sway?: number;
  /**
   * Flipped left to right about its foot, so that the foot stays on its point.
   */
  isMirrored?: boolean;
  /** 0 to 1: the rest of its pixels is left out. */
  visible?: number;
  /** Metres that it is drawn nearer than it stands. */
  nearer?: number;
  /**
   * What its pixels are entered as in `shows`; pixels with the shining code are entered as shining
   * regardless.
   */
  shows?: number;
}

/** Puts a picture upright into the scene, with its foot at that point. */
export function stamp(r: Renderer, picture: Figure, x: number, y: number, z: number, options: StampOptions = {}): void {
  const { cx, cy, cz, fx, fy, rx, ry, sinP, cosP, focal, halfW, halfH, W, H, zb, albedo, shows } = r;
  const { scale = 1, sway = 0, isMirrored, visible = 1, nearer = 0, shows: show = SHOWS.figure } = options;
  const dx = x - cx;
  const dy = y - cy;
  const dz = z - cz;
  const ahead = dx * fx + dy * fy;
  const depth = ahead * cosP + dz * sinP;
  if (depth < 0.25 || depth > r.far * 1.05) return;
  const perMetre = focal / depth;
  let figure = picture;
  let grow = (perMetre * scale) / figure.ppm;
  // Small pictures are read from smaller copies, so that fewer texels are skipped. At 10 pixels
  // per metre a figure of 20 per metre gives 0.5, and a copy with half the `ppm` brings that back
  // to 1.
  while (grow < 0.6 && figure.half) {
    figure = figure.half;
    grow = (perMetre * scale) / figure.ppm;
  }
  const { w, h, data } = figure;
  const sx = halfW + (dx * rx + dy * ry) * perMetre;
  const sy = halfH - (dz * cosP - ahead * sinP) * perMetre;
  const left = sx - (isMirrored ? w - figure.ax : figure.ax) * grow;
  const top = sy - figure.ay * grow;
  const lean = sway * perMetre;
  const firstY = Math.max(0, Math.ceil(top - 0.5));
  const lastY = Math.min(H - 1, Math.floor(top + h * grow - 0.5));
  if (firstY > lastY || left + w * grow + Math.abs(lean) < 0 || left - Math.abs(lean) > W) return;
  // The whole picture has one depth, that of its foot, less `nearer`. On a tie the pixel that is
  // already there stays.
  const at0 = depth - nearer;
  const shrink = 1 / grow;
  for (let py = firstY; py <= lastY; py++) {
    const row = ((py + 0.5 - top) * shrink) | 0;
    if (row >= h) break;
    const high = 1 - row / h;
    // The lean grows with the square of the height: full at the top, a quarter halfway up, almost
    // nothing at the last row, so the foot stays planted.
    const from = left + lean * high * high;
    const firstX = Math.max(0, Math.ceil(from - 0.5));
    const lastX = Math.min(W - 1, Math.floor(from + w * grow - 0.5));
    let u = (firstX + 0.5 - from) * shrink;
    for (let px = firstX, at = py * W + firstX; px <= lastX; px++, at++, u += shrink) {
      if (at0 >= zb[at]!) continue;
      const column = u | 0;
      if (column >= w) break;
      const word = data[row * w + (isMirrored ? w - 1 - column : column)]!;
      const code = word >>> 24;
      if (code === 0) continue;
      // A fixed pattern of 16 thresholds thins the picture without blending. At 0.5, 8 of 16
      // neighbouring pixels in a row remain; at 0 or less none do. Skipped pixels leave the depth
      // untouched, so that things behind can still be drawn there.
      if (visible < 1 && ((px * 7 + py * 13) & 15) / 16 >= visible) continue;
      zb[at] = at0;
      shows[at] = code === shining ? SHOWS.shining : show;
      albedo[at] = ((meets[code]! << 24) | (word & 0xffffff)) >>> 0;
    }
  }
}

/** Trees, the nearest squares of the map first. */
export function drawTrees(r: Renderer, world: World, seconds: number, wind: number): void {
  const cells: { cell: number; away: number }[] = [];
  const reach = r.far;
  for (let row = 0; row < GN; row++) {
    for (let column = 0; column < GN; column++) {
      if (!world.treeGrid[row * GN + column]!.length) continue;
      const [dx, dy] = [(column + 0.5) * CELL - r.cx, (row + 0.5) * CELL - r.cy];
      const away = Math.hypot(dx, dy);
      if (away > reach + CELL) continue;
      // Half the diagonal of a square is about 0.71 of `CELL`; the rest of the margin is for
      // crowns that reach over its edge.
      if (r.isBeside(dx, dy, CELL * 0.8 + 6)) continue;
      cells.push({ cell: row * GN + column, away });
    }
  }
  // Near trees fill the depth buffer first, so that hidden pixels of later ones are dropped before
  // their picture is read.
  cells.sort((one, other) => one.away - other.away);
  const gust = 0.1 + 0.5 * wind;
  for (const { cell, away } of cells) {
    for (const index of world.treeGrid[cell]!) {
      const tree = world.trees[index]!;
      // Where the haze is thick, every third of a wood will do.
      if (away > reach * 0.8 && index % 3) continue;
      const figure = treeFigures[tree.kind]![index % variants]!;
      // The index varies the pace and the place varies the phase, so that a wood does not swing as
      // one. In a wind of 1, a tree of 10 m leans by at most 0.6 * 10 * 0.022 = 0.13 m.
      const sway =
        away < 130 ? Math.sin(seconds * (0.9 + (index % 5) * 0.13) + tree.x * 0.3) * gust * tree.h * 0.022 : 0;
      const beside = away < 24 ? Math.hypot(tree.x - r.cx, tree.y - r.cy) : 99;
      stamp(r, figure, tree.x, tree.y, tree.z, {
        scale: tree.h / treeHeight(tree.kind),
        sway,
        isMirrored: index % 2 === 1,
        visible: tree.h < 5 && beside < 3 ? (beside - 0.6) / 2.4 : 1, // One looks through a bush that one stands in.
      });
    }
  }
}

/** Which plant stands in each cell. */
export function sowCover(world: World): Uint8Array {
  const { height, mat, road, forest } = world.terrain;
  const cover = new Uint8Array(N * N);
  // The code is the place in `coverKinds`, and 0 stands for bare ground: `drawCover` skips it, so
  // a plant listed first would not appear.
  const code = (name: (typeof coverKinds)[number]) => coverKinds.indexOf(name);
  const g = grounds;
  for (let y = 1; y < N - 1; y++) {
    for (let x = 1; x < N - 1; x++) {
      const at = y * N + x;
      const h = height[at]!;
      const ground = mat[at]!;
      if (h < -0.62 || ground >= 100 || road[at]! > 0.25) continue;
      const chance = hash01(x, y, 610);
      // Low ground is settled here whatever its material, and the `continue` keeps it from the
      // cases below.
      if (h < 0.42) {
        if (isReedBelt(x, y, h) && chance < 0.5) cover[at] = chance < 0.07 ? code('cattail') : code('reed');
        else if (h > 0.05 && chance < 0.2) cover[at] = code('grass');
        continue;
      }
      // One `chance` is split into bands, so the limits add up: below 0.34 is grass, from there to
      // 0.37 weed, the rest bare. Ferns follow the forest's density, with a limit of 0.04 at 0 and
      // 0.14 at 1.
      if (ground === g.grass.code || ground === g.moss.code)
        cover[at] = chance < 0.34 ? code('grass') : chance < 0.37 ? code('weed') : 0;
      else if (ground === g.dry.code) cover[at] = chance < 0.42 ? code('dry') : chance < 0.45 ? code('weed') : 0;
      else if (ground === g.forest.code) cover[at] = chance < 0.1 * (0.4 + forest[at]!) ? code('fern') : 0;
      else if (ground === g.fen.code) cover[at] = chance < 0.3 ? code('grass') : 0;
      else if (chance < 0.018) cover[at] = code('stone');
    }
  }
  for (const each of [...world.zones, ...world.colliders]) {
    // What begins more than 0.6 above the ground at its centre leaves the plants beneath it.
    if (each.z0 > world.heightAt(each.x, each.y) + 0.6) continue;
    clearFloor(cover, each);
  }
  return cover;
}

/** Nothing grows through floors. */
function clearFloor(
  cover: Uint8Array,
  each: { x: number; y: number; hx: number; hy: number; c: number; s: number },
): void {
  // The box may be turned, so the search covers its half diagonal. The margin of 0.7 on both axes
  // adds at most 0.99 to that, which the 1 takes in.
  const reach = Math.hypot(each.hx, each.hy) + 1;
  for (let y = Math.max(0, Math.floor(each.y - reach)); y <= Math.min(N - 1, each.y + reach); y++) {
    for (let x = Math.max(0, Math.floor(each.x - reach)); x <= Math.min(N - 1, each.x + reach); x++) {
      const [dx, dy] = [x - each.x, y - each.y];
      // `c` and `s` turn the offset into the box's own axes. The margin allows for `drawCover`,
      // which shifts plants off their cell by up to half a metre along x and y.
      const isIn =
        Math.abs(dx * each.c + dy * each.s) < each.hx + 0.7 && Math.abs(-dx * each.s + dy * each.c) < each.hy + 0.7;
      if (isIn) cover[y * N + x] = 0;
    }
  }
}

/** Grass around the feet, and reeds as far as one can tell them from the shore. */
export function drawCover(r: Renderer, world: World, ground: GroundLook, seconds: number, wind: number): void {
  const { cover } = ground;
  const { terrain } = world;
  const most = Math.min(74, r.far);
  const low = 20;
  const reed = coverKinds.indexOf('reed');
  const [x0, x1] = [Math.max(1, Math.floor(r.cx - most)), Math.min(N - 2, Math.ceil(r.cx + most))];
  const [y0, y1] = [Math.max(1, Math.floor(r.cy - most)), Math.min(N - 2, Math.ceil(r.cy + most))];
  const gust = 0.05 + 0.32 * wind;
  for (let y = y0; y <= y1; y++) {
    for (let x = x0; x <= x1; x++) {
      const kind = cover[y * N + x]!;
      if (!kind) continue;
      const [dx, dy] = [x - r.cx, y - r.cy];
      const far = dx * dx + dy * dy;
      const isReed = kind === reed;
      // `far` is a squared distance, hence the squared limits here and the 1100 below, which is
      // about 33 m.
      if (far > (isReed ? most * most : low * low)) continue;
      if (r.isBeside(dx, dy, 2.8)) continue;
      const chance = hash01(x, y, 620);
      // Far belts are thinner, with broader clumps.
      const isFar = far > 1100;
      if (isReed && isFar && chance > 0.5) continue;
      const [px, py] = [x + hash01(x, y, 621) - 0.5, y + hash01(x, y, 622) - 0.5];
      if (far < 0.7) continue;
      // Grass grows in instead of popping up: at 20 m it has 0.4 of its size, and within about
      // 16.7 m, where `far` is 280, all of it.
      const fade = isReed ? 1 : Math.min(1, (low * low - far) / 120);
      // The `& 3` picks one of four figures, so a kind needs at least that many. The foot is sunk
      // by 0.04.
      stamp(r, coverFigures[kind]![(chance * 97) & 3]!, px, py, terrain.heightAt(px, py) - 0.04, {
        scale: (0.75 + 0.5 * chance) * (isReed && isFar ? 1.25 : 1) * (0.4 + 0.6 * fade),
        sway: Math.sin(seconds * 1.7 + px * 0.5 + py * 0.3) * gust,
        isMirrored: chance > 0.5,
        visible: far < 5 ? (far - 0.7) / 4.3 : 1, // What brushes the face is looked through.
      });
    }
  }
}
