/*
 * Turns camera settings into matrices, finds where a world point falls on the canvas, and finds
 * what lies under a canvas point. camera must run first and again after each change, because
 * project reads the matrix it stores and ray the inverse. pick sends a ray through the point,
 * tests it against upright columns around creatures and objects, and walks it down to the ground
 * when no column is hit.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Game } from '../rules/game.ts';
import type { AreaObject, Creature } from '../rules/types.ts';
import type { P3 } from './geo.ts';

export interface Camera {
  tx: number;
  ty: number;
  tz: number;
  yaw: number;
  pitch: number;
  dist: number;
  fov?: number;
}
export type Hover = { ent: Creature } | { obj: AreaObject } | { ground: [number, number] } | null;

/** Rows a second pass can look up: an inverse by cofactors would be longer and no better. */
function invert(m: Matrix): Matrix {
  // Four rows of the matrix, which is stored by columns, each with a row of the identity to its
  // right. Once the left half has been turned into the identity, the right half is the inverse.
  const rows = [0, 1, 2, 3].map((row) => [
    ...[0, 1, 2, 3].map((c) => m[c * 4 + row]!),
    ...[0, 1, 2, 3].map((c) => Number(c === row)),
  ]);
  for (let at = 0; at < 4; at++) {
    let pivot = at;
    // The largest entry left in the column becomes the divisor, which avoids zeros and keeps
    // rounding errors small.
    for (let row = at + 1; row < 4; row++) if (Math.abs(rows[row]![at]!) > Math.abs(rows[pivot]![at]!)) pivot = row;
    [rows[at], rows[pivot]] = [rows[pivot]!, rows[at]!];
    const by = rows[at]![at]! || 1e-9;
    rows[at] = rows[at]!.map((value) => value / by);
    for (let row = 0; row < 4; row++) {
      const factor = rows[row]![at]!;
      if (row !== at) rows[row] = rows[row]!.map((value, column) => value - factor * rows[at]![column]!);
    }
  }
  return new Float32Array([0, 1, 2, 3].flatMap((c) => [0, 1, 2, 3].map((row) => rows[row]![4 + c]!)));
}

/** How far a door opens. */
export const openTurn = 1.65;
/** Half of its width, from the hinge. */
const halfLeaf = 0.49;
/**
 * An odd rot turns the door along z. At (5, 3) the hinge is (4.51, 3) for rot 0 and (5, 3.49) for
 * rot 1.
 */
export const hingeOf = ({ x, z, rot = 0 }: AreaObject): readonly [x: number, z: number, along: number] =>
  rot % 2 ? [x, z + halfLeaf, Math.PI / 2] : [x - halfLeaf, z, 0];
/** The middle of an open leaf. */
function leafOf(door: AreaObject): readonly [x: number, z: number] {
  const [x, z, along] = hingeOf(door);
  return [x + Math.cos(along + openTurn) * halfLeaf, z - Math.sin(along + openTurn) * halfLeaf];
}

/** Where one looks from, and what lies under a point of the picture. */
export class Eye {
  V: Matrix = M4.ident();
  P: Matrix = M4.ident();
  VP: Matrix = M4.ident();
  invVP: Matrix = M4.ident();
  eye: P3 = [0, 0, 0];
  camR: P3 = [1, 0, 0];
  camU: P3 = [0, 1, 0];
  private readonly canvas: HTMLCanvasElement;

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
  }

  /**
   * With yaw 0 the eye stands on the -z side of the target: at distance 10 and pitch 0.5 it is
   * 4.79 above it and 8.78 back.
   */
  camera({ tx, ty, tz, yaw, pitch, dist, fov = 0.95 }: Camera, aspect: number): P3 {
    const flat = Math.cos(pitch) * dist;
    this.eye = [tx - Math.sin(yaw) * flat, ty + Math.sin(pitch) * dist, tz - Math.cos(yaw) * flat];
    this.V = M4.lookAt(this.eye, [tx, ty, tz]);
    this.P = M4.perspective((fov * 180) / Math.PI, aspect, 0.15, 400);
    this.VP = M4.mul(this.P, this.V);
    this.invVP = invert(this.VP);
    const { V } = this;
    // The first two rows of the view matrix are the camera's right and up in world space.
    this.camR = [V[0]!, V[4]!, V[8]!];
    this.camU = [V[1]!, V[5]!, V[9]!];
    return this.eye;
  }
  project(x: number, y: number, z: number): [x: number, y: number, depth: number] | null {
    const { VP } = this;
    const row = (at: number) => VP[at]! * x + VP[4 + at]! * y + VP[8 + at]! * z + VP[12 + at]!;
    const w = row(3);
    // Points at or behind the eye have no place in the picture.
    if (w <= 0.01) return null;
    const { clientWidth, clientHeight } = this.canvas;
    return [((row(0) / w) * 0.5 + 0.5) * clientWidth, (1 - ((row(1) / w) * 0.5 + 0.5)) * clientHeight, w];
  }
  ray(px: number, py: number): { o: P3; d: P3 } {
    const nx = (px / this.canvas.clientWidth) * 2 - 1;
    const ny = 1 - (py / this.canvas.clientHeight) * 2;
    const at = (nz: number): P3 => {
      const m = this.invVP;
      const row = (r: number) => m[r]! * nx + m[4 + r]! * ny + m[8 + r]! * nz + m[12 + r]!;
      const w = row(3);
      return [row(0) / w, row(1) / w, row(2) / w];
    };
    // From the near plane to the far one, so the ray starts a little in front of the eye.
    const [o, far] = [at(-1), at(1)];
    const d: P3 = [far[0] - o[0], far[1] - o[1], far[2] - o[2]];
    const length = Math.hypot(...d);
    return { o, d: [d[0] / length, d[1] / length, d[2] / length] };
  }

  /** What lies under a point of the picture: people first, then things, then the ground. */
  pick(game: Game, px: number, py: number): Hover {
    const { L } = game;
    if (!L) return null;
    const { o, d } = this.ray(px, py);
    let best = Number.POSITIVE_INFINITY;
    let found: Hover = null;
    const column = (x: number, y: number, z: number, r: number, tall: number, hit: Hover, bias = 0) => {
      // The nearest that the ray comes to an upright line.
      const [ox, oz] = [o[0] - x, o[2] - z];
      const flat = d[0] ** 2 + d[2] ** 2 || 1e-6;
      const t = -(ox * d[0] + oz * d[2]) / flat;
      const miss = Math.hypot(ox + d[0] * t, oz + d[2] * t);
      const high = o[1] + d[1] * t - y;
      if (t <= 0 || miss > r || high < -0.1 || high > tall || t + bias >= best) return;
      // The score is distance plus handicap: outside combat a companion at 10 scores 12.5 and
      // loses to a stranger at 12.
      best = t + bias;
      found = hit;
    };
    for (const c of game.ents) {
      // The dead are passed over, except those of the party.
      if (c.gone || (c.dead && c.kind !== 'party')) continue;
      const big = (c.look.size ?? 1) * (c.look.kind === 'ogre' ? 1.7 : 1);
      // Friends who stand before something do not hide it.
      const bias = c === game.leader ? 1.5 : !game.combat && game.party.includes(c) ? 2.5 : 0;
      column(c.x, c.y, c.z, 0.42 * big, c.down ? 0.6 : 1.85 * big, { ent: c }, bias);
    }
    for (const obj of game.objs) {
      if (!['door', 'box', 'exit', 'use'].includes(obj.t) || !game.objOn(obj)) continue;
      const y = L.nav.heightAt(obj.x, obj.z);
      // Through an open door one walks: it is shut by its leaf.
      const [x, z, r] =
        obj.t === 'door' && obj.open ? [...leafOf(obj), 0.3] : [obj.x, obj.z, obj.t === 'exit' ? 0.9 : 0.55];
      column(x, y, z, r, obj.t === 'door' ? 2.2 : 1.1, { obj }, 0.4);
    }
    if (found) return found;
    // Down to the ground, in steps that grow finer.
    let t = 0;
    for (let step = 0; step < 400; step++) {
      // Each step is 0.25, so the search ends 100 units out.
      t += 0.25;
      const [x, y, z] = [o[0] + d[0] * t, o[1] + d[1] * t, o[2] + d[2] * t];
      // Points outside the map are passed over rather than ending the walk, as the ray may still
      // enter it.
      if (x < 0 || z < 0 || x >= L.w || z >= L.h) continue;
      if (y <= L.nav.heightAt(x, z)) return { ground: [x, z] };
    }
    return null;
  }
}
