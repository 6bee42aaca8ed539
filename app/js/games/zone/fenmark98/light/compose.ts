/*
 * Lights a picture whose surfaces, depths and plain colours are already in the renderer. What the
 * ground needs for each cell is worked out once from the terrain; after that, each frame goes
 * through the pixels. A pixel's depth gives back its place in the world, its kind decides where
 * the colour comes from, and then sun and shadow, the torch and the haze are applied in that
 * order. Open water is left unpainted and only noted, along with puddles, in a list of mirrors for
 * a later step. The list is reset at the start, so it holds for one frame.
 */
import { groundOf, grounds, N } from '../land/terrain.ts';
import type { World } from '../land/world.ts';
import type { Daylight } from './daylight.ts';
import { levelStart, perGround, texelsPerMetre } from './ground-textures.ts';
import { puddleMap } from './maps.ts';
import type { Renderer } from './renderer.ts';
import type { Shadows } from './shadows.ts';
import type { SkyPainter } from './sky.ts';
import { sowCover } from './sprites.ts';

/** What the light asks of the ground, in bytes for each cell. */
export class GroundLook {
  /** Which ground's texels. */
  readonly kind = new Uint8Array(N * N);
  /**
   * Brightness of a cell against the mean of its ground, with 128 for the mean: a green of 150
   * over a mean of 100 gives 192, which is read back as 1.5.
   */
  readonly tone = new Uint8Array(N * N);
  /**
   * The x and y of the unit normal, times 127. The upward part is not stored, as it follows from
   * these two.
   */
  readonly slopeX = new Int8Array(N * N);
  readonly slopeY = new Int8Array(N * N);
  readonly puddles: Uint8Array;
  readonly color: Uint32Array;
  /** Which plant stands in each cell. */
  readonly cover: Uint8Array;

  constructor(world: World) {
    const { terrain } = world;
    this.puddles = puddleMap(terrain);
    // The terrain's own array and not a copy, so a later change to it shows here, while tone and
    // slopes stay as they were worked out.
    this.color = terrain.color;
    this.cover = sowCover(world);
    const { height, mat, color } = terrain;
    // Looked up by code further down, so the entries of `grounds` have to stand in the order of
    // their codes.
    const means = Object.values(grounds).map((each) => each.color[1]);
    for (let y = 0; y < N; y++) {
      for (let x = 0; x < N; x++) {
        const at = y * N + x;
        const code = grounds[groundOf(mat[at]!)].code;
        this.kind[at] = code;
        this.tone[at] = Math.min(255, (((color[at]! >>> 8) & 255) / means[code]!) * 128);
        // At the border a cell stands in for its missing neighbour.
        const [left, right] = [height[x > 0 ? at - 1 : at]!, height[x < N - 1 ? at + 1 : at]!];
        const [below, above] = [height[y > 0 ? at - N : at]!, height[y < N - 1 ? at + N : at]!];
        // Ground that rises by 2 from the left neighbour to the right one gives nx = -1: the
        // normal leans away from the rise. Its length is then the root of 2, and -89 is stored.
        const [nx, ny] = [(left - right) / 2, (below - above) / 2];
        const length = 127 / Math.sqrt(1 + nx * nx + ny * ny);
        this.slopeX[at] = nx * length;
        this.slopeY[at] = ny * length;
      }
    }
  }
}

/** Pixels that mirror, noted while the rest is lit. */
export class Mirrors {
  pixels = new Int32Array(0);
  /** How strongly a puddle shines; 0 for open water. */
  shares = new Float32Array(0);
  /**
   * Only entries below this count belong to the present frame; the arrays keep older ones behind
   * it.
   */
  count = 0;

  /**
   * Makes new arrays only when the picture changes its size. One entry per pixel is enough, since
   * a pixel is noted at most once.
   */
  fit(size: number): void {
    if (this.pixels.length !== size) {
      this.pixels = new Int32Array(size);
      this.shares = new Float32Array(size);
    }
    this.count = 0;
  }
}

export interface Lighting {
  light: Daylight;
  shadows: Shadows;
  sky: SkyPainter;
  ground: GroundLook;
  /** Of all grounds, as `groundTextures` paints them. */
  texels: Uint32Array;
  mirrors: Mirrors;
  /** The lamp on the forehead: 0 to 1. */
  torch: number;
  /** Light within rooms, from 0 to 1. */
  room: number;
  /** Lamps will shine upon it: the ground's own colour is kept for them. */
  hasLamps: boolean;
}

const last = N - 1;

/** The value at a place between four cells. */
function between(map: ArrayLike<number>, x: number, y: number): number {
  // Weighs four cells by nearness: 0, 10, 20 and 30 give 15 in their middle. It also reads the
  // next column and row, so x and y must be at least 0 and below the last cell.
  const jx = x | 0;
  const jy = y | 0;
  const u = x - jx;
  const v = y - jy;
  const cell = jy * N + jx;
  const a = map[cell]!;
  const b = map[cell + 1]!;
  const c = map[cell + N]!;
  return a + (b - a) * u + (c - a) * v + (a - b - c + map[cell + N + 1]!) * u * v;
}

/** The ground's own colour: its texels near by, one colour for each cell farther away. */
function groundWord(
  { kind, color }: GroundLook,
  texels: Uint32Array,
  here: number,
  gx: number,
  gy: number,
  away: number,
) {
  if (away >= 84) return color[here]!;
  // Each level halves the texels per metre and the width of the tile, so a tile covers the same
  // stretch of land at any level.
  const level = away < 6 ? 0 : away < 13 ? 1 : away < 27 ? 2 : away < 50 ? 3 : 4;
  const scale = texelsPerMetre / (1 << level);
  // The tile is a power of two wide, so the mask both wraps the place and cuts off its fraction.
  // At 20 metres the level is 2, the mask 31 and a row 32 texels.
  const mask = (128 >> level) - 1;
  return texels[
    kind[here]! * perGround + levelStart[level]! + ((gy * scale) & mask) * (mask + 1) + ((gx * scale) & mask)
  ]!;
}

/** How squarely the sun meets a cell. */
function meeting({ slopeX, slopeY }: GroundLook, here: number, [sx, sy, sz]: Daylight['sun']): number {
  const nx = slopeX[here]! / 127;
  const ny = slopeY[here]! / 127;
  // Brings back the upward part of the normal. The bound at 0 guards the root against rounding in
  // the stored bytes.
  const meets = nx * sx + ny * sy + Math.sqrt(Math.max(0, 1 - nx * nx - ny * ny)) * sz;
  return meets < 0 ? 0 : meets;
}

/** A word of a picture. */
const pack = (red: number, green: number, blue: number): number =>
  ((blue > 255 ? 255 : blue) << 16) | ((green > 255 ? 255 : green) << 8) | (red > 255 ? 255 : red);

/** Lights every pixel that shows a surface, and lays the haze before it. */
export function compose(r: Renderer, lighting: Lighting): void {
  const { light, shadows, sky, ground, texels, mirrors, torch, room, hasLamps } = lighting;
  const { W, H, fb, zb, shows, albedo, rayLen, fogTab, halfW, halfH, focal, sinP, cosP, cx, cy, cz, rx, ry, fx, fy } =
    r;
  const { grain } = r;
  const { top } = shadows;
  const { tone, puddles } = ground;
  const wet = r.env.wet ?? 0;
  const { wetK } = r;
  const [sx, sy, sz] = light.sun;
  const [dr, dg, db] = light.direct;
  const [ar, ag, ab] = light.ambient;
  const isSunny = Math.max(dr, dg, db) > 0.02;
  // With the sun straight overhead the flat part is 0, and the 1 avoids a division by it.
  const flatSun = Math.sqrt(sx * sx + sy * sy) || 1;
  const towardX = sx / flatSun;
  const towardY = sy / flatSun;
  // How much a ray towards the sun rises for each metre over the land. A sun of [0.8, 0, 0.6]
  // climbs 0.75 per metre; the limits keep very low and very steep suns usable.
  const climb = Math.min(4, Math.max(0.02, sz) / flatSun);
  const mistK = light.mist;
  const indoor = 0.42 + 0.62 * room;
  mirrors.fit(W * H);
  const { pixels, shares } = mirrors;
  let mirrored = 0;

  // Has to run before the loop, which reads the haze as three numbers for each column of the
  // picture.
  sky.layHaze(r);
  const { haze } = sky;

  for (let y = 0; y < H; y++) {
    // Slope of the view ray for this row. Together with the column's slope it gives the place in
    // the world as the eye plus depth times ray.
    const b = (halfH - y - 0.5) / focal;
    const forward = cosP - b * sinP;
    const rowX = fx * forward;
    const rowY = fy * forward;
    const rowZ = sinP + b * cosP;
    const beamY = (y + 0.5 - halfH * 1.04) / halfH;
    for (let x = 0, at = y * W; x < W; x++, at++) {
      const show = shows[at]!;
      if (show === 0) continue;
      const z = zb[at]!;
      const a = (x + 0.5 - halfW) / focal;
      const px = cx + z * (rowX + a * rx);
      const py = cy + z * (rowY + a * ry);
      const pz = cz + z * rowZ;
      // Depth is measured along the view axis; the factor for this pixel turns it into the true
      // distance.
      const away = z * rayLen[at]!;
      let red: number;
      let green: number;
      let blue: number;
      let meets: number;
      let reach = 1.35;
      // Open water takes no light here: it is noted with share 0 and its colour is left to whoever
      // reads the mirrors.
      if (show === 5) {
        pixels[mirrored] = at;
        shares[mirrored++] = 0;
        continue;
      }
      if (show === 1) {
        // Beyond its borders the land is continued as its mirror image: 3 metres outside shows
        // what lies 3 metres inside.
        let gx = px < 0 ? -px : px;
        let gy = py < 0 ? -py : py;
        if (gx > last) gx = 2 * last - gx;
        if (gy > last) gy = 2 * last - gy;
        // Borders between two grounds are as ragged as grass.
        const speckle = grain[((gy * 9) & 63) * 64 + ((gx * 9) & 63)]! - 0.95;
        let ix = (gx + speckle * 5 + 0.5) | 0;
        let iy = (gy - speckle * 4 + 0.5) | 0;
        // The speckle can push the cell over the border even when the place itself is on the map.
        if (ix < 0) ix = 0;
        else if (ix > last) ix = last;
        if (iy < 0) iy = 0;
        else if (iy > last) iy = last;
        const here = iy * N + ix;
        const word = groundWord(ground, texels, here, gx, gy, away);
        // Near texels are the same for a whole ground and need the cell's brightness. From 84
        // metres on the word is the cell's own colour and has it already, so this bound must match
        // the one in `groundWord`.
        const k = away < 84 ? tone[here]! / 128 : 1;
        red = (word & 255) * k;
        green = ((word >>> 8) & 255) * k;
        blue = ((word >>> 16) & 255) * k;
        meets = meeting(ground, here, light.sun);
        reach = 0.8;
        if (wet > 0.1 && away < 90) {
          // Water stands where the ground is flat; its edge is smooth.
          const pool = between(puddles, gx, gy) * wet;
          // Puddles begin to mirror at 112 and do so fully at 144; 128 gives a share of 0.5.
          // Unlike open water, the pixel is still lit as ground.
          if (pool > 112) {
            pixels[mirrored] = at;
            shares[mirrored++] = Math.min(1, (pool - 112) / 32);
          }
          if (pool > 50) {
            // Wet earth darkens towards a puddle, by up to 28 percent: at 81 the factor is 0.86.
            const damp = 1 - 0.28 * Math.min(1, (pool - 50) / 62);
            red *= damp;
            green *= damp;
            blue *= damp;
          }
        }
      } else {
        const word = albedo[at]!;
        red = word & 255;
        green = (word >>> 8) & 255;
        blue = (word >>> 16) & 255;
        // Other surfaces carry how squarely they meet the sun in the top byte of their colour.
        meets = (word >>> 24) / 255;
      }
      if (hasLamps && show === 1) {
        // Must happen before any light is applied. The torch below reads the ground's colour from
        // the same place.
        albedo[at] = pack(red, green, blue);
      }
      if (show === 4) {
        // Shines by itself.
      } else if (show === 3) {
        red *= indoor * (ar + 0.1);
        green *= indoor * (ag + 0.09);
        blue *= indoor * (ab + 0.07);
      } else {
        let lit = 0;
        if (isSunny && meets > 0.01) {
          lit = meets;
          const qx = px + towardX * reach;
          const qy = py + towardY * reach;
          if (qx > 0 && qy > 0 && qx < last && qy < last) {
            // Compares the height of the sun's ray, a short step towards the sun, with the height
            // up to which shadow reaches there. Level with it the sun counts 0.55, half a metre
            // above it fully, and from about 0.6 below it not at all. Places off the map stay
            // sunlit.
            const shade = between(top, qx, qy);
            const clear = (pz + climb * reach - shade) * 0.9 + 0.55;
            lit *= clear < 0 ? 0 : clear > 1 ? 1 : clear;
          }
        }
        red *= (ar + dr * lit) * wetK;
        green *= (ag + dg * lit) * wetK;
        blue *= (ab + db * lit) * wetK;
      }
      if (torch > 0 && show !== 4) {
        const beamX = a * 1.5;
        const off = beamX * beamX + beamY * beamY * 0.62;
        if (off < 1 && away < 40) {
          const word = albedo[at]!;
          // The torch fades towards the rim of an oval and with distance, reaching 0 at 40 metres
          // so that no edge shows. In the middle at 10 metres it is 1.5 * 0.75 / 2.2 = 0.51.
          const beam = (torch * (1 - off) * (1 - off) * 1.5 * (1 - away / 40)) / (1 + away * away * 0.012);
          red += (word & 255) * beam;
          green += ((word >>> 8) & 255) * beam * 0.95;
          blue += ((word >>> 16) & 255) * beam * 0.82;
        }
      }
      // The fog table has four steps to a metre; all that is farther than its end shares the last
      // entry.
      let step = (away * 4) | 0;
      if (step > 2047) step = 2047;
      let fog = fogTab[step]!;
      if (mistK > 0 && pz < 4 && show !== 3) {
        // Mist is full at height 0 and gone at 4, falling off as a square: at height 2 a quarter
        // is left.
        const low = (4 - (pz > 0 ? pz : 0)) * 0.25;
        fog += (1 - fog) * mistK * low * low * (away > 90 ? 1 : away / 90);
      }
      const at3 = x * 3;
      red += (haze[at3]! - red) * fog;
      green += (haze[at3 + 1]! - green) * fog;
      blue += (haze[at3 + 2]! - blue) * fog;
      fb[at] = (0xff000000 | pack(red, green, blue)) >>> 0;
    }
  }
  mirrors.count = mirrored;
}
