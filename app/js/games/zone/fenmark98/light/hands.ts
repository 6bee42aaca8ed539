import type { Matrix } from '#lib/vector.ts';
import type { HandsPose } from '../types.ts';
import { buildDetector, buildWeapon, detectorPose, type ViewModel, weaponPose } from './arms.ts';
import { drawFlash } from './effects.ts';
import type { Mesh, Vec } from './mesh.ts';
import type { Renderer } from './renderer.ts';
import { periodicNoise } from './sky-textures.ts';

let table: Float32Array | undefined;
/** Soft noise from 0 to 1, read from a table: the arms fill a quarter of the picture. */
function vt(x: number, y: number): number {
  table ??= periodicNoise(256, 717, 64, 64, 1, 1);
  return table[(((y * 4) & 255) << 8) | ((x * 4) & 255)]!;
}

/** How bright a spot of a material is; wood has its grain along z. */
export function materialBrightness(id: number, x: number, y: number, z: number): number {
  if (id === 1) {
    const g = Math.sin(420 * z + 6 * vt(26 * x, 60 * z + 30 * y));
    return 0.84 + 0.1 * g + 0.1 * vt(9 * x, 9 * z + 17);
  }
  if (id === 2) return 0.9 + 0.12 * vt(520 * x, 70 * (z + y));
  if (id === 3) return 0.86 + 0.16 * vt(150 * x, 150 * (z + y));
  return 0.93 + 0.08 * vt(700 * x, 700 * (z + y));
}

export interface HandLight {
  /** Towards the sun, as the eye sees it: ahead, left, up. */
  sun: Vec;
  direct: Vec;
  ambient: Vec;
}

/** Draws the hero's own arms over the finished picture, and keeps the models it has made. */
export class HandsPainter {
  private readonly models = new Map<string, ViewModel>();
  private depth = new Float32Array(0);

  /** By id, sleeve and whether the other hand is taken. */
  vm(id: string, sleeve: number, oneHand: boolean, isDetector = false): ViewModel {
    const key = `${id}|${sleeve}|${oneHand ? 1 : 0}`;
    let model = this.models.get(key);
    if (!model) {
      model = isDetector ? buildDetector(id, sleeve) : buildWeapon(id, sleeve, oneHand);
      this.models.set(key, model);
    }
    return model;
  }

  draw(r: Renderer, hands: HandsPose, light: HandLight, seconds: number): void {
    if (this.depth.length !== r.W * r.H) this.depth = new Float32Array(r.W * r.H);
    this.depth.fill(9);
    const { weapon, detector, sleeve } = hands;
    if (weapon) {
      const model = this.vm(weapon, sleeve, Boolean(detector));
      const pose = weaponPose(hands, model);
      if (!hands.melee && hands.sinceShot < 0.05) this.flash(r, pose, model.muzzle, seconds);
      this.mesh(r, model.mesh, pose, light);
    }
    if (detector) {
      const model = this.vm(detector, sleeve, true, true);
      const pose = detectorPose(hands);
      this.mesh(r, model.mesh, pose, light);
      const signal = hands.signal ?? 0;
      if (signal > 0 && Math.sin(seconds * (5 + 26 * signal)) > 0) {
        const at = this.onScreen(r, pose, [0.48, 0.155, -0.065]);
        r.glow(at[0], at[1], 0, r.H * 0.04, 0xff50ff78, 0.9);
      }
    }
  }

  private onScreen(r: Renderer, m: Matrix, [x, y, z]: Vec): [number, number] {
    const focal = r.whole * 0.66;
    const ahead = m[0]! * x + m[4]! * y + m[8]! * z + m[12]!;
    const left = m[1]! * x + m[5]! * y + m[9]! * z + m[13]!;
    const up = m[2]! * x + m[6]! * y + m[10]! * z + m[14]!;
    return [r.halfW - (left / ahead) * focal, r.halfH - (up / ahead) * focal];
  }

  private flash(r: Renderer, pose: Matrix, muzzle: Vec, seconds: number): void {
    const [x, y] = this.onScreen(r, pose, muzzle);
    drawFlash(r, x, y, r.H * 0.075, Math.floor(seconds * 60) & 1023, { z: 0, dirX: 0, dirY: -1, stretch: 1.1 });
  }

  private mesh(r: Renderer, { points, normals, looks, count }: Mesh, m: Matrix, light: HandLight): void {
    const { halfW, halfH } = r;
    const focal = r.whole * 0.66; // The same whichever way the eye narrows.
    const { sun } = light;
    const p = new Float64Array(18);
    for (let tri = 0; tri < count; tri++) {
      let hidden = 0;
      let isBehind = false;
      for (let k = 0; k < 3; k++) {
        const at = tri * 9 + k * 3;
        const x = points[at]!;
        const y = points[at + 1]!;
        const z = points[at + 2]!;
        const ahead = m[0]! * x + m[4]! * y + m[8]! * z + m[12]!;
        if (ahead < 0.04) {
          isBehind = true;
          break;
        }
        const left = m[1]! * x + m[5]! * y + m[9]! * z + m[13]!;
        const up = m[2]! * x + m[6]! * y + m[10]! * z + m[14]!;
        const nx = normals[at]!;
        const ny = normals[at + 1]!;
        const nz = normals[at + 2]!;
        const na = m[0]! * nx + m[4]! * ny + m[8]! * nz;
        const nl = m[1]! * nx + m[5]! * ny + m[9]! * nz;
        const nu = m[2]! * nx + m[6]! * ny + m[10]! * nz;
        if (na * ahead + nl * left + nu * up > 0) hidden++;
        p[k * 6] = halfW - (left / ahead) * focal;
        p[k * 6 + 1] = halfH - (up / ahead) * focal;
        p[k * 6 + 2] = 1 / ahead;
        p[k * 6 + 3] = Math.max(0, na * sun[0] + nl * sun[1] + nu * sun[2]);
        p[k * 6 + 4] = 0.72 + 0.34 * nu - 0.12 * na;
      }
      if (!isBehind && hidden < 3) this.fill(r, p, points, looks, tri, light);
    }
  }

  /** One triangle: what it shows is mixed from its corners, its roughness from where the spot lies in the model. */
  private fill(
    r: Renderer,
    p: Float64Array,
    points: readonly number[],
    looks: readonly number[],
    tri: number,
    light: HandLight,
  ): void {
    const { W, H, fb } = r;
    const { depth } = this;
    const { direct, ambient } = light;
    const ax = p[0]!;
    const ay = p[1]!;
    const bx = p[6]!;
    const by = p[7]!;
    const cx = p[12]!;
    const cy = p[13]!;
    const area = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay);
    if (Math.abs(area) < 0.02) return;
    const y0 = Math.max(0, Math.floor(Math.min(ay, by, cy)));
    const y1 = Math.min(H - 1, Math.ceil(Math.max(ay, by, cy)));
    const x0 = Math.max(0, Math.floor(Math.min(ax, bx, cx)));
    const x1 = Math.min(W - 1, Math.ceil(Math.max(ax, bx, cx)));
    if (x0 > x1 || y0 > y1) return;
    const one = 1 / area;
    const stepB = (cy - ay) * one;
    const stepC = -(by - ay) * one;
    const red = looks[tri * 4]!;
    const green = looks[tri * 4 + 1]!;
    const blue = looks[tri * 4 + 2]!;
    const feel = looks[tri * 4 + 3]!;
    const o = tri * 9;
    for (let y = y0; y <= y1; y++) {
      const py = y + 0.5;
      let b = ((x0 + 0.5 - ax) * (cy - ay) - (cx - ax) * (py - ay)) * one;
      let c = ((bx - ax) * (py - ay) - (x0 + 0.5 - ax) * (by - ay)) * one;
      let isIn = false;
      for (let x = x0, at = y * W + x0; x <= x1; x++, at++, b += stepB, c += stepC) {
        const a = 1 - b - c;
        if (a < 0 || b < 0 || c < 0) {
          if (isIn) break; // A triangle has no second part in a row.
          continue;
        }
        isIn = true;
        const away = 1 / (p[2]! * a + p[8]! * b + p[14]! * c);
        if (away >= depth[at]!) continue;
        depth[at] = away;
        const lit = p[3]! * a + p[9]! * b + p[15]! * c;
        const sky = p[4]! * a + p[10]! * b + p[16]! * c;
        const k = materialBrightness(
          feel,
          points[o]! * a + points[o + 3]! * b + points[o + 6]! * c,
          points[o + 1]! * a + points[o + 4]! * b + points[o + 7]! * c,
          points[o + 2]! * a + points[o + 5]! * b + points[o + 8]! * c,
        );
        const mr = red * k * (ambient[0] * sky + direct[0] * lit);
        const mg = green * k * (ambient[1] * sky + direct[1] * lit);
        const mb = blue * k * (ambient[2] * sky + direct[2] * lit);
        fb[at] =
          (0xff000000 | ((mb > 255 ? 255 : mb) << 16) | ((mg > 255 ? 255 : mg) << 8) | (mr > 255 ? 255 : mr)) >>> 0;
      }
    }
  }
}
