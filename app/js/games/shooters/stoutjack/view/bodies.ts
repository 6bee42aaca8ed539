import type { Colour } from '#lib/gpu/colours.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import { type DrawOptions, isSlowMachine, type Mesh, type Renderer } from '#lib/gpu/renderer.ts';
import type { BreedId, Enemy } from '../rules/records.ts';
import { MODELS } from './models.ts';
import { type Pose, poses, type Turn } from './poses.ts';

interface Limb {
  n: string;
  parent: number;
  at: readonly [number, number, number];
  mesh: Mesh | undefined;
  copies: Copies;
  /** The same with far fewer facets, for those who are far away. */
  farMesh: Mesh | undefined;
  farCopies: Copies;
  /** Where it is for the body that is being placed. */
  matrix: Matrix;
}

interface Shard {
  limb: Limb;
  matrix: Matrix;
  vx: number;
  vy: number;
  vz: number;
  spin: number;
  floor: number;
  t: number;
}

/** Builds what others build, with as few facets as a distant figure needs. */
class Coarse extends Meshes {
  override sphere(
    x: number,
    y: number,
    z: number,
    rx: number,
    ry: number,
    rz: number,
    around: number,
    up: number,
    colour: Colour,
  ): this {
    if (Math.max(rx, ry, rz) < 0.03) return this;
    return super.sphere(x, y, z, rx, ry, rz, Math.max(4, around >> 1), Math.max(3, up >> 1), colour);
  }

  override cyl(
    x: number,
    y: number,
    z: number,
    r0: number,
    r1: number,
    height: number,
    sides: number,
    colour: Colour,
  ): this {
    if (Math.max(r0, r1, height) < 0.05) return this;
    return super.cyl(x, y, z, r0, r1, height, Math.max(4, sides >> 1), colour, false);
  }
}

const none: Turn = [0, 0, 0];
const mostShards = 260;

/** Hundreds of jointed guests: each part of a kind is one mesh, drawn once for all of them. */
export class Bodies {
  private readonly r: Renderer;
  private readonly rigs = new Map<BreedId, Limb[]>();
  private shards: Shard[] = [];
  /** From so many metres on, somebody is far away. */
  private readonly farAway = isSlowMachine() ? 3 : 22;

  constructor(r: Renderer) {
    this.r = r;
  }

  /** Makes one of a kind, limb by limb: all at once would be seen to take a moment. */
  *make(kind: BreedId): Generator<undefined, void> {
    const rig = this.rigs.get(kind) ?? [];
    this.rigs.set(kind, rig);
    const { parts } = MODELS[kind];
    while (rig.length < parts.length) {
      const { n, p, at, build } = parts[rig.length]!;
      const made = (meshes: Meshes) => {
        build(meshes);
        return meshes.count ? this.r.mesh(meshes.builder) : undefined;
      };
      const [mesh, farMesh] = [made(new Meshes()), made(new Coarse())];
      const parent = parts.findIndex((part) => part.n === p);
      rig.push({
        n,
        parent,
        at,
        mesh,
        farMesh,
        copies: this.r.copies(),
        farCopies: this.r.copies(),
        matrix: M4.ident(),
      });
      yield;
    }
  }

  private rig(kind: BreedId): Limb[] {
    const rig = this.rigs.get(kind);
    if (rig?.length === MODELS[kind].parts.length) return rig;
    for (const _ of this.make(kind)); // Whoever comes sooner than expected is finished now.
    return this.rigs.get(kind)!;
  }

  /** Puts the limbs of one of them in their places. */
  private place(rig: readonly Limb[], root: Matrix, pose: Pose): void {
    for (const limb of rig) {
      const [rx, ry, rz, tx = 0, ty = 0, tz = 0] = pose[limb.n] ?? none;
      const [x, y, z] = limb.at;
      const parent = limb.parent < 0 ? root : rig[limb.parent]!.matrix;
      // What stands up leans forward with an angle below 0, as what hangs down swings forward with it.
      joint(limb.matrix, parent, x + tx, y + ty, z + tz, limb.n === 'torso' ? -rx : rx, ry, rz);
    }
  }

  private rootOf({ kind, x, y, z, yaw, spawnT, h }: Enemy): Matrix {
    const { scale } = MODELS[kind];
    // They rise out of the sand.
    const low = spawnT > 0 ? (spawnT / 0.6) * h * 0.9 : 0;
    return upright(x, y - low, z, yaw, scale);
  }

  /** `shown` are those who can be seen from a place. */
  draw(shown: readonly Enemy[], from: readonly number[], seconds: number): void {
    for (const rig of this.rigs.values()) {
      for (const { copies, farCopies } of rig) {
        copies.clear();
        farCopies.clear();
      }
    }
    for (const e of shown) {
      const rig = this.rig(e.kind);
      this.place(rig, this.rootOf(e), poses[e.kind](e));
      const tint =
        e.flash > 0 ? flashing : e.burnT > 0 ? burning : e.kind === 'hush' && e.state !== 'idle' ? angry : undefined;
      const isFar = Math.hypot(e.x - from[0]!, e.z - from[2]!) > this.farAway + e.h * 4;
      for (const { copies, farCopies, matrix } of rig) (isFar ? farCopies : copies).add(matrix, tint);
    }
    this.fall(seconds);
    for (const rig of this.rigs.values()) {
      for (const { mesh, copies, farMesh, farCopies } of rig) {
        if (mesh) this.r.drawMany(mesh, copies);
        if (farMesh) this.r.drawMany(farMesh, farCopies);
      }
    }
  }

  /** One figure many times in one colour, such as those who walk along the horizon. */
  drawFar(kind: BreedId, places: readonly { root: Matrix; walk: number }[], options: DrawOptions): void {
    const rig = this.rig(kind);
    for (const { copies } of rig) copies.clear();
    for (const { root, walk } of places) {
      this.place(rig, root, poses[kind]({ anim: { walk, move: 1, attack: 0, aim: 0 }, state: 'chase' } as Enemy));
      for (const { mesh, copies, matrix } of rig) if (mesh) copies.add(matrix);
    }
    for (const { mesh, copies } of rig) if (mesh) this.r.drawMany(mesh, copies, options);
  }

  // ── Those who have left ──

  /** A guest goes to pieces, which fly the way the shot went. */
  shatter(e: Enemy, dx: number, dz: number, force: number): void {
    const rig = this.rig(e.kind);
    this.place(rig, this.rootOf(e), poses[e.kind](e));
    for (const limb of rig) {
      if (!limb.mesh) continue;
      const r = () => Math.random() - 0.5;
      const speed = 2.2 + force * (0.6 + Math.random());
      this.shards.push({
        limb,
        matrix: new Float32Array(limb.matrix),
        spin: r() * 14,
        floor: e.y + 0.08,
        t: 0,
        vx: dx * speed + r() * 4,
        vy: 2.5 + Math.random() * 4 + force * 0.3,
        vz: dz * speed + r() * 4,
      });
    }
    if (this.shards.length > mostShards) this.shards.splice(0, this.shards.length - mostShards);
  }

  private fall(seconds: number): void {
    for (const shard of this.shards) {
      const { matrix: m } = shard;
      shard.t += seconds;
      if (m[13]! > shard.floor || shard.vy > 0) {
        shard.vy -= 20 * seconds;
        m[12] = m[12]! + shard.vx * seconds;
        m[13] = Math.max(shard.floor, m[13]! + shard.vy * seconds);
        m[14] = m[14]! + shard.vz * seconds;
        turn(m, shard.spin * seconds);
        if (m[13] === shard.floor && shard.vy < -3)
          Object.assign(shard, { vy: -shard.vy * 0.3, vx: shard.vx * 0.5, vz: shard.vz * 0.5, spin: shard.spin * 0.4 });
      } else if (shard.t > 2.2) m[13] = m[13]! - seconds * 0.35; // The sand takes them.
      shard.limb.copies.add(m);
    }
    this.shards = this.shards.filter(({ t }) => t < 3.4);
  }

  clear(): void {
    this.shards = [];
  }
}

const flashing = [2.1, 1.7, 1.4];
const burning = [1.5, 0.8, 0.45];
const angry = [1.15, 0.85, 0.8];

const standing = M4.ident();

/** Somebody or something that stands there, turned and scaled. The next call writes over it: it is read at once. */
export function upright(x: number, y: number, z: number, yaw: number, scale: number, high = scale): Matrix {
  const m = standing;
  m[0] = m[10] = Math.cos(yaw) * scale;
  m[8] = Math.sin(yaw) * scale;
  m[2] = -m[8];
  m[5] = high;
  m[12] = x;
  m[13] = y;
  m[14] = z;
  return m;
}

/** parent × move × turns about y, x and z, without a matrix in between: it is reckoned thousands of times a frame. */
function joint(out: Matrix, p: Matrix, x: number, y: number, z: number, rx: number, ry: number, rz: number): void {
  const sx = Math.sin(rx);
  const cx = Math.cos(rx);
  const sy = Math.sin(ry);
  const cy = Math.cos(ry);
  const sz = Math.sin(rz);
  const cz = Math.cos(rz);
  for (let row = 0; row < 3; row++) {
    const a = p[row]!;
    const b = p[row + 4]!;
    const c = p[row + 8]!;
    out[row] = a * (cy * cz + sy * sx * sz) + b * cx * sz + c * (cy * sx * sz - sy * cz);
    out[row + 4] = a * (sy * sx * cz - cy * sz) + b * cx * cz + c * (sy * sz + cy * sx * cz);
    out[row + 8] = a * sy * cx - b * sx + c * cy * cx;
    out[row + 12] = a * x + b * y + c * z + p[row + 12]!;
  }
}

/** Turns a matrix where it stands, about its own x. */
function turn(m: Matrix, angle: number): void {
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  for (let row = 0; row < 3; row++) {
    const [y, z] = [m[row + 4]!, m[row + 8]!];
    m[row + 4] = y * c + z * s;
    m[row + 8] = z * c - y * s;
  }
}
