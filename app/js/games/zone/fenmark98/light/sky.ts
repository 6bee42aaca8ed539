import { clamp, hash01, smoothstep } from '../land/maths.ts';
import type { Lightning, Sky, Vec } from '../types.ts';
import type { Daylight } from './daylight.ts';
import { type Renderer, SHOWS } from './renderer.ts';
import { sample, sampleLod, skyTextures, starTable } from './sky-textures.ts';

/** Corners of a coarse net over the picture, between which the sky is mixed. */
const cell = 4;
const around = 96;
const upward = 20;

export type Veils = [sun: number | undefined, moon: number | undefined];

export class SkyPainter {
  /** The whole upper sky, coarse: for mirrors, and for the haze before it. Red, green and blue by turns. */
  readonly dome = new Float32Array(around * upward * 3);
  readonly mirrored = new Float32Array(3);
  /** How much hides the middle of the sun and of the moon, from 0 to 1: only who draws that spot knows. */
  readonly veils: Veils = [undefined, undefined];
  /** The same from those who draw the rest of the picture. */
  veilsElsewhere: Veils = [undefined, undefined];
  haze = new Float32Array(0);
  private net = new Float32Array(0);
  private readonly out = new Float32Array(4);
  private nextRow = -1;
  private light!: Daylight;
  private sky!: Sky;

  /** Once a frame, before anything asks for a colour. */
  prepare(light: Daylight, sky: Sky, isJump: boolean): void {
    this.light = light;
    this.sky = sky;
    const rows = this.nextRow < 0 || isJump ? upward : 5;
    for (let k = 0; k < rows; k++) {
      this.nextRow = (this.nextRow + 1) % upward;
      const up = Math.sin(((this.nextRow / (upward - 1)) ** 1.5 * Math.PI) / 2);
      const flat = Math.sqrt(1 - up * up);
      for (let turn = 0; turn < around; turn++) {
        const angle = (turn / around) * 2 * Math.PI;
        this.colorAt(Math.cos(angle) * flat, Math.sin(angle) * flat, up + 0.01);
        this.dome.set(this.out.subarray(0, 3), (this.nextRow * around + turn) * 3);
      }
    }
  }

  /** The sky in that direction, into `out`: red, green, blue, and how much cloud hides the stars. */
  private colorAt(dx: number, dy: number, dz: number): void {
    const { light, sky, out } = this;
    const { cum, cir, wisp } = skyTextures();
    const up = clamp(dz);
    const rise = (1 - up) ** 3.2;
    const { zenith, horizon, sun, glow, height, cloudLit, cloudShade } = light;
    const near = Math.max(0, dx * sun[0] + dy * sun[1] + dz * sun[2]);
    const low = (1 - up) ** 2;
    const halo = height > -0.2 ? (near ** 5 * 0.55 + near ** 40 * 0.8) * (0.35 + 0.65 * low) : 0;
    let r = zenith[0] + (horizon[0] - zenith[0]) * rise + glow[0] * halo;
    let g = zenith[1] + (horizon[1] - zenith[1]) * rise + glow[1] * halo;
    let b = zenith[2] + (horizon[2] - zenith[2]) * rise + glow[2] * halo;
    const flat = 1 / (up + 0.19);
    const fade = smoothstep(0.015, 0.16, dz);
    let hidden = 0;
    if (sky.cirrus > 0.01 && fade > 0) {
      const u = dx * flat * 62 + sky.cloudX * 0.4;
      const v = dy * flat * 62 + sky.cloudY * 0.4;
      const thin =
        smoothstep(0.42, 1, sampleLod(cir, u + v * 0.35, v, Math.log2(flat) - 0.5)) * sky.cirrus * 0.62 * fade;
      r += (cloudLit[0] - r) * thin;
      g += (cloudLit[1] - g) * thin;
      b += (cloudLit[2] - b) * thin;
      hidden = thin * 0.7;
    }
    if (sky.cloud > 0.02) {
      const u = dx * flat * 46 + sky.cloudX;
      const v = dy * flat * 46 + sky.cloudY;
      const lod = Math.log2(flat) - 0.7;
      const c = sampleLod(cum, u, v, lod);
      const edge = 1.06 - sky.cloud * 1.1;
      const thick = smoothstep(edge - 0.05, edge + 0.24, c) * (0.25 + 0.75 * fade);
      if (thick > 0.004) {
        const beyond = sampleLod(cum, u + sun[0] * 9, v + sun[1] * 9, lod + 0.5);
        let lit = clamp(0.55 + (c - beyond) * 1.7 - Math.max(0, c - edge - 0.2) * 0.6, 0, 1);
        lit = lit * (1 - 0.62 * sky.dark) + near ** 6 * 0.3;
        const soft = 0.92 + 0.2 * sample(wisp, u * 0.21, v * 0.21);
        r += ((cloudShade[0] + (cloudLit[0] - cloudShade[0]) * lit) * soft - r) * thick;
        g += ((cloudShade[1] + (cloudLit[1] - cloudShade[1]) * lit) * soft - g) * thick;
        b += ((cloudShade[2] + (cloudLit[2] - cloudShade[2]) * lit) * soft - b) * thick;
        hidden += (1 - hidden) * thick;
      }
    }
    if (sky.fogK > 0.02) {
      // Within a fog the sky is only its upper end.
      const thick = sky.fogK * (0.95 - 0.45 * up);
      r += (horizon[0] - r) * thick;
      g += (horizon[1] - g) * thick;
      b += (horizon[2] - b) * thick;
      hidden += (1 - hidden) * thick;
    }
    out[0] = r;
    out[1] = g;
    out[2] = b;
    out[3] = hidden;
  }

  /** The sky in that direction from the dome, into `mirrored`. */
  mirror(dx: number, dy: number, dz: number): void {
    const { dome, mirrored } = this;
    const turn = (Math.atan2(dy, dx) / (2 * Math.PI) + 1) * around;
    const up = ((Math.asin(clamp(dz)) * 2) / Math.PI) ** 0.667 * (upward - 1);
    const column = Math.floor(turn);
    const row = Math.min(upward - 2, Math.floor(up));
    const u = turn - column;
    const v = up - row;
    const a = (row * around + (column % around)) * 3;
    const b = (row * around + ((column + 1) % around)) * 3;
    const c = a + around * 3;
    const d = b + around * 3;
    for (let k = 0; k < 3; k++) {
      const low = dome[a + k]! + (dome[b + k]! - dome[a + k]!) * u;
      const high = dome[c + k]! + (dome[d + k]! - dome[c + k]!) * u;
      mirrored[k] = low + (high - low) * v;
    }
  }

  /** The colour of far air for each column of the picture: that of the sky low behind it. */
  layHaze(r: Renderer): void {
    const { W, halfW, focal, cosP, fx, fy, rx, ry, fogR, fogG, fogB } = r;
    if (this.haze.length !== W * 3) this.haze = new Float32Array(W * 3);
    for (let x = 0; x < W; x++) {
      const a = (x + 0.5 - halfW) / focal;
      this.mirror(fx * cosP + rx * a, fy * cosP + ry * a, 0.02);
      this.haze[x * 3] = fogR * 0.35 + this.mirrored[0]! * 0.65;
      this.haze[x * 3 + 1] = fogG * 0.35 + this.mirrored[1]! * 0.65;
      this.haze[x * 3 + 2] = fogB * 0.35 + this.mirrored[2]! * 0.65;
    }
  }

  /** Fills all pixels that nothing else covers. */
  draw(r: Renderer): void {
    const { W, H, fb, shows, halfW, halfH, focal, sinP, cosP, fx, fy, rx, ry } = r;
    const columns = Math.ceil(W / cell) + 1;
    const rows = Math.ceil(H / cell) + 1;
    if (this.net.length !== columns * rows * 4) this.net = new Float32Array(columns * rows * 4);
    const { net, out } = this;
    const done = new Uint8Array(columns * rows);
    const corner = (column: number, row: number) => {
      const at = row * columns + column;
      if (done[at]) return;
      done[at] = 1;
      const a = (column * cell - halfW) / focal;
      const b = (halfH - row * cell) / focal;
      const forward = cosP - b * sinP;
      const [dx, dy, dz] = [fx * forward + rx * a, fy * forward + ry * a, sinP + b * cosP];
      const length = 1 / Math.sqrt(dx * dx + dy * dy + dz * dz);
      this.colorAt(dx * length, dy * length, dz * length);
      net.set(out, at * 4);
    };
    for (let row = 0; row < rows - 1; row++) {
      for (let column = 0; column < columns - 1; column++) {
        const [x0, y0] = [column * cell, row * cell];
        const [x1, y1] = [Math.min(W, x0 + cell), Math.min(H, y0 + cell)];
        let isSeen = false;
        for (let y = y0; y < y1 && !isSeen; y++) {
          for (let x = x0; x < x1; x++) if (shows[y * W + x] === SHOWS.sky) isSeen = true;
        }
        if (!isSeen) continue;
        corner(column, row);
        corner(column + 1, row);
        corner(column, row + 1);
        corner(column + 1, row + 1);
        const a = (row * columns + column) * 4;
        const b = a + 4;
        const c = a + columns * 4;
        const d = c + 4;
        for (let y = y0; y < y1; y++) {
          const v = (y - y0) / cell;
          const r0 = net[a]! + (net[c]! - net[a]!) * v;
          const g0 = net[a + 1]! + (net[c + 1]! - net[a + 1]!) * v;
          const b0 = net[a + 2]! + (net[c + 2]! - net[a + 2]!) * v;
          const dr = (net[b]! + (net[d]! - net[b]!) * v - r0) / cell;
          const dg = (net[b + 1]! + (net[d + 1]! - net[b + 1]!) * v - g0) / cell;
          const db = (net[b + 2]! + (net[d + 2]! - net[b + 2]!) * v - b0) / cell;
          for (let x = x0; x < x1; x++) {
            const at = y * W + x;
            if (shows[at] !== SHOWS.sky) continue;
            const k = x - x0;
            const red = r0 + dr * k;
            const green = g0 + dg * k;
            const blue = b0 + db * k;
            fb[at] =
              (0xff000000 |
                ((blue > 255 ? 255 : blue) << 16) |
                ((green > 255 ? 255 : green) << 8) |
                (red > 255 ? 255 : red)) >>>
              0;
          }
        }
      }
    }
    this.drawLights(r, columns);
  }

  /** How much cloud stands before a pixel. */
  private hiddenAt(r: Renderer, sx: number, sy: number, columns: number): number {
    const [x, y] = [Math.round(sx), Math.round(sy)];
    if (x < 0 || y < 0 || x >= r.W || y >= r.H || r.shows[y * r.W + x] !== SHOWS.sky) return 2;
    return this.net[(Math.floor(y / cell) * columns + Math.floor(x / cell)) * 4 + 3]!;
  }

  private drawLights(r: Renderer, columns: number): void {
    const { light } = this;
    const onScreen = (dx: number, dy: number, dz: number) =>
      r.project(r.cx + dx * 1000, r.cy + dy * 1000, r.cz + dz * 1000);
    if (light.night > 0.15) this.drawStars(r, columns, onScreen);
    this.veils.fill(undefined);
    const disc = (which: 0 | 1, [dx, dy, dz]: Vec, size: number, color: number, strength: number) => {
      if (dz < -0.03) return;
      const at = onScreen(dx, dy, dz);
      if (!at) return;
      if (at.sx >= 0 && at.sx < r.W) this.veils[which] = Math.min(1, this.hiddenAt(r, at.sx, at.sy, columns));
      const hidden = this.veils[which] ?? this.veilsElsewhere[which] ?? 1;
      const radius = (size * r.focal) / 313;
      r.glow(at.sx, at.sy, 1e8, radius * 7, color, strength * 0.5 * (1 - 0.7 * hidden));
      r.glow(at.sx, at.sy, 1e8, radius * 1.8, color, strength * 3.4 * (1 - hidden));
    };
    if (light.height > -0.05) disc(0, light.sun, 9, 0xff9ee6ff, light.direct[0] > 0.1 ? 0.9 : 0.25);
    if (light.night > 0.3) disc(1, light.moon, 6, 0xffffeedd, 0.55 * light.night);
  }

  private drawStars(
    r: Renderer,
    columns: number,
    onScreen: (x: number, y: number, z: number) => { sx: number; sy: number } | undefined,
  ): void {
    const stars = starTable();
    const { fb, W } = r;
    for (let at = 0; at < stars.length; at += 4) {
      const [x, y, z, bright] = [stars[at]!, stars[at + 1]!, stars[at + 2]!, stars[at + 3]!];
      if (x * r.fx + y * r.fy < -0.35) continue;
      const seen = onScreen(x, y, z);
      if (!seen) continue;
      const hidden = this.hiddenAt(r, seen.sx, seen.sy, columns);
      if (hidden >= 1) continue;
      const k = (40 + 215 * bright) * (1 - hidden) ** 2 * this.light.night * Math.min(1, z * 6);
      const pixel = Math.round(seen.sy) * W + Math.round(seen.sx);
      const word = fb[pixel]!;
      const add = (shift: number, part: number) => Math.min(255, ((word >>> shift) & 255) + k * part) << shift;
      fb[pixel] = (0xff000000 | add(0, 0.95) | add(8, 0.96) | add(16, 1)) >>> 0;
      if (bright > 0.72) r.glow(seen.sx, seen.sy, 1e8, 2.4, 0xffffeedd, 0.5 * (1 - hidden) * this.light.night);
    }
  }

  /** The stroke of a lightning, down to the horizon. */
  drawBolt(r: Renderer, bolt: Lightning): void {
    // It wanders more than it turns, and never the same way twice.
    let wander = 0;
    const bends = Array.from({ length: 27 }, (_, k) => {
      wander += (hash01(bolt.seed, k, 5) - 0.5) * 0.034;
      return wander + (hash01(bolt.seed, k, 6) - 0.5) * 0.012;
    });
    let from: { sx: number; sy: number } | undefined;
    for (const [k, bend] of bends.entries()) {
      const angle = bolt.az + bend;
      const z = Math.tan(0.62 * (1 - k / 26) + 0.004);
      const to = r.project(r.cx + Math.cos(angle) * 900, r.cy + Math.sin(angle) * 900, r.cz + z * 900);
      if (from && to) {
        const pieces = Math.ceil(Math.hypot(to.sx - from.sx, to.sy - from.sy) / 1.4);
        for (let step = 0; step < pieces; step++) {
          const share = step / pieces;
          const [x, y] = [from.sx + (to.sx - from.sx) * share, from.sy + (to.sy - from.sy) * share];
          r.glow(x, y, 1e8, 1.6 + (360 / bolt.dist) * 1.2, 0xffffe8d8, 1.1 * Math.min(1, bolt.t * 3));
        }
      }
      from = to;
    }
  }
}
