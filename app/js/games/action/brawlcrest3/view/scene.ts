/*
 * Holds what is drawn in a fight and draws it. One clock, step(), ages particles, shake, flash and
 * weather, while updateCamera moves the camera towards its target; render may run more often and
 * blends the last two cameras by the share of a step gone by. A stage is built in slices through
 * prepare and swapped in when it is whole. Figures are made on first use, kept by key, and given
 * back by forget. In a frame the order is stage, loose solids, figures and, last, particles, which
 * write no depth.
 */
import { Builder } from '#lib/gpu/builder.ts';
import type { Texture } from '#lib/gpu/renderer.ts';
import type { OwnMesh } from '#lib/gpu/tool.ts';
import { clamp } from '#lib/numbers.ts';
import type { Work } from '#lib/slices.ts';
import type { Vector } from '#lib/vector.ts';
import { DIRECTIONS, FRAMES, type Joints, POINTS, toWorld } from '../anim/skeleton.ts';
import type { Body } from '../rules/core.ts';
import type { Look } from '../rules/definition.ts';
import type { Mood } from './face.ts';
import { Figure } from './figure.ts';
import type { Env, GL } from './gl.ts';
import { ringTexture, softTexture, sparkTexture } from './glow.ts';
import { paintSheet, SHEET } from './paint.ts';
import type { Shot } from './shot.ts';
import type { Stage } from './stage-table.ts';
import { type Built, buildStage, drawStage, freeStage } from './stages.ts';

/**
 * The step changes `p` and `v` in place, so each particle needs arrays of its own.
 */
export interface Particle {
  p: [number, number, number];
  v?: [number, number, number];
  /**
   * Taken from the upward speed in each step, after the move.
   */
  g?: number;
  /**
   * A factor for the speed along x and z; falling is not slowed by it.
   */
  drag?: number;
  /**
   * Half the width of the square that is drawn.
   */
  s: number;
  grow?: number;
  t: number;
  /**
   * In steps. Without it a particle neither fades nor ends by age.
   */
  life?: number;
  k?: 'spark' | 'soft' | 'ring' | 'amb' | 'flake';
  c?: readonly number[];
}

/** A fighter as he is drawn. */
export interface Item {
  /** Names the costume: figures are made once for each. */
  key: string;
  look: Look;
  j: Joints;
  B: Body;
  pos: { x: number; y: number; z: number };
  yaw: number;
  hidden?: boolean;
  mood?: Mood;
  /** A glow of a colour, for a moment. */
  tint?: readonly number[];
}

interface Cast {
  figure: Figure;
  mesh: OwnMesh;
  /** The same clothes with each face that has been needed. */
  sheets: Map<Mood, Texture>;
  /**
   * The step in which it was last asked for; forget goes by this.
   */
  used: number;
}

/** What is drawn in three dimensions: a stage, figures, sparks, and where one looks from. */
export class Scene {
  readonly gl: GL;
  /**
   * Emptied in place when the stage changes, so a reference to it stays valid.
   */
  readonly parts: Particle[] = [];
  shakeAmt = 0;
  flash = 0;
  cam: Shot | null = null;
  /** The camera of the step before, for frames between two steps. */
  before: Shot | null = null;
  stage: Stage | null = null;
  time = 0;
  built: Built | undefined;
  private readonly fxb = new Builder();
  private readonly fx: OwnMesh;
  private readonly soft: OwnMesh;
  private readonly texSpark: Texture;
  private readonly texSoft: Texture;
  private readonly texRing: Texture;
  private readonly solids = new Builder();
  private readonly loose: OwnMesh;
  private readonly casts = new Map<string, Cast>();
  /**
   * The key of the stage asked for last, which may still be under construction.
   */
  private wanted = '';

  constructor(gl: GL) {
    this.gl = gl;
    this.texSpark = gl.texture(128, sparkTexture);
    this.texSoft = gl.texture(64, softTexture);
    this.texRing = gl.texture(128, ringTexture);
    // One quad serves only as first contents; the vertices are replaced before the particles are
    // drawn.
    const one = new Builder().quad([0, 0, 0], [1, 0, 0], [1, 1, 0], [0, 1, 0], 0xffffff);
    this.fx = gl.mesh(one.vertexData.slice(), quads(4000));
    this.loose = gl.loose();
    this.soft = gl.mesh(one.vertexData.slice(), quads(1000));
  }

  // ── Stage ──

  /** Makes another stage a little in each frame; the old one goes when the new one stands. */
  prepare(st: Stage, work: Work, corridor = 0): void {
    const key = `${st.id} ${corridor}`;
    // Asking again for the same stage and corridor costs nothing, so this may be called in each
    // frame.
    if (this.wanted === key) return;
    this.wanted = key;
    // A generator function has its own `this`, so the scene is kept under a name.
    const scene = this;
    work.add(key, function* () {
      const built = yield* buildStage(scene.gl, st, corridor);
      // Another stage was asked for during the building: this one is thrown away and its memory
      // returned, and the one on show stays.
      if (scene.wanted !== key) return freeStage(scene.gl, built);
      if (scene.built) freeStage(scene.gl, scene.built);
      scene.built = built;
      scene.stage = st;
      scene.parts.length = 0;
    });
  }

  isReady(st: Stage, corridor = 0): boolean {
    // Turns false for the old stage as soon as another is asked for, although that one is still
    // drawn.
    return this.stage === st && this.wanted === `${st.id} ${corridor}` && this.built !== undefined;
  }

  // ── Time ──

  tickParts(): void {
    // Runs backwards, because splice moves up only those entries that have already been visited.
    for (let at = this.parts.length - 1; at >= 0; at--) {
      const one = this.parts[at]!;
      const { p, v, g, drag, grow, life, k } = one;
      one.t++;
      if (v) {
        for (const axis of [0, 1, 2] as const) p[axis] += v[axis];
        if (g) v[1] -= g;
        if (drag) {
          v[0] *= drag;
          v[2] *= drag;
        }
      }
      if (grow) one.s += grow;
      // Weather ends at the floor, the rest by age. Rain starts at 4 and falls 0.16 a step, so it
      // lands after about 25 steps, before its 30 are over.
      if ((k === 'amb' && p[1] < 0) || (life !== undefined && one.t >= life)) this.parts.splice(at, 1);
    }
  }

  step(): void {
    this.time++;
    this.tickParts();
    this.shakeAmt *= 0.86;
    if (this.flash > 0) this.flash = Math.max(0, this.flash - 0.05);
    this.blow();
  }

  /** What comes down or goes up on this stage. */
  private blow(): void {
    const { stage, cam, parts } = this;
    // The limit counts all particles, not just weather, so new flakes wait while the list is over
    // 260.
    if (!stage?.air || !cam || parts.length > 260) return;
    const r = Math.random;
    const [x, , z] = cam.at;
    // Scatters round the point looked at, shifted towards -z: a width of 10 gives -6 to +4.
    const near = (wide: number): [number, number, number] => [x + (r() - 0.5) * wide, 0, z + (r() - 0.6) * wide];
    const air = stage.air;
    if (air === 'snow' && this.time % 3 === 0) {
      const p = near(11);
      p[1] = 4.4;
      parts.push({
        p,
        v: [(r() - 0.5) * 0.01, -0.014 - r() * 0.01, 0.004],
        s: 0.03,
        t: 0,
        life: 420,
        k: 'amb',
        c: [0.95, 0.97, 1, 0.8],
      });
    } else if (air === 'rain') {
      const p = near(10);
      p[1] = 4;
      parts.push({ p, v: [0.012, -0.16, 0], s: 0.013, t: 0, life: 30, k: 'amb', c: [0.7, 0.8, 0.9, 0.35] });
    } else if ((air === 'leaves' || air === 'petals') && this.time % 14 === 0) {
      const p = near(10);
      p[1] = 3.4;
      const c = air === 'leaves' ? [0.85, 0.45 + r() * 0.3, 0.14, 1] : [1, 0.6 + r() * 0.2, 0.68, 1];
      parts.push({ p, v: [0.012 + r() * 0.01, -0.011, (r() - 0.5) * 0.01], s: 0.045, t: 0, life: 420, k: 'amb', c });
    } else if (air === 'embers' && this.time % 5 === 0) {
      parts.push({
        p: near(9),
        v: [(r() - 0.5) * 0.01, 0.012 + r() * 0.012, 0],
        s: 0.024,
        t: 0,
        life: 190,
        k: 'spark',
        c: [1, 0.55, 0.2, 0.8],
      });
    } else if (air === 'dust' && this.time % 24 === 0) {
      const p = near(7);
      p[1] = 0.4 + r() * 2;
      parts.push({ p, v: [0.003, 0.001, 0], s: 0.014, t: 0, life: 260, k: 'spark', c: [1, 0.9, 0.7, 0.35] });
    }
  }

  updateCamera(target: Shot, isSnap = false): void {
    if (!this.cam || isSnap) {
      // Copies the vectors, so later changes to the target do not reach the camera. Both cameras
      // become the same one, and nothing glides after a cut.
      this.cam = { eye: [...target.eye], at: [...target.at], fov: target.fov };
      this.before = this.cam;
      return;
    }
    const { cam } = this;
    this.before = cam;
    // Covers 16% of what is left in each step: a distance of 1 becomes 0.84, then 0.71. A new
    // object is made, so `before` keeps the old place.
    const near = (from: Vector, to: Vector) =>
      from.map((value, at) => value + (to[at]! - value) * 0.16) as unknown as Vector;
    this.cam = {
      eye: near(cam.eye, target.eye),
      at: near(cam.at, target.at),
      fov: cam.fov + (target.fov - cam.fov) * 0.1,
    };
  }

  // ── Drawing ──

  private castOf({ key, look, B }: Pick<Item, 'key' | 'look' | 'B'>): Cast {
    // Look and body are read only when the key is new; a changed costume needs a new key.
    let cast = this.casts.get(key);
    if (!cast) {
      const figure = new Figure(look, B);
      cast = { figure, mesh: this.gl.mesh(figure.numbers, figure.indices), sheets: new Map(), used: 0 };
      this.casts.set(key, cast);
    }
    cast.used = this.time;
    return cast;
  }

  /** Makes a figure and all its faces before they are needed, one in a step. */
  *warm(item: Pick<Item, 'key' | 'look' | 'B'>): Generator<undefined, void> {
    const cast = this.castOf(item);
    for (const mood of ['calm', 'hurt', 'shout', 'shut', 'glad'] as const) {
      yield;
      this.sheetOf(cast, item.look, mood);
    }
  }

  private sheetOf({ sheets }: Cast, look: Look, mood: Mood): Texture {
    let sheet = sheets.get(mood);
    if (!sheet) {
      sheet = this.gl.r.texture(SHEET, (pen) => paintSheet(pen, look, mood), { clamp: true });
      sheets.set(mood, sheet);
    }
    return sheet;
  }

  /** Figures that nobody has seen for long give their memory back. */
  forget(most = 10): void {
    if (this.casts.size <= most) return;
    // Least recently used first: with 12 figures and a limit of 10, the two oldest go. The list is
    // a copy, so deleting is no trouble.
    const old = [...this.casts].sort(([, one], [, other]) => one.used - other.used).slice(0, this.casts.size - most);
    for (const [key, { mesh, sheets }] of old) {
      this.gl.tool.free(mesh);
      for (const sheet of sheets.values()) this.gl.r.freeTexture(sheet);
      this.casts.delete(key);
    }
  }

  render(
    items: readonly Item[],
    {
      tint,
      share = 1,
      shot,
      build,
    }: { tint?: readonly number[] | undefined; share?: number; shot?: Shot; build?: (b: Builder) => void } = {},
  ): void {
    const { gl, built, stage } = this;
    // A shot handed in replaces the camera entirely, shake included.
    const camera = shot ?? this.between(share);
    gl.setEnv(envOf(stage));
    // Cleared to the colour of the fog, or to full transparency without a stage.
    gl.begin(undefined, stage ? [...stage.fog, 1] : [0, 0, 0, 0]);
    gl.camera(camera.eye, camera.at, camera.fov);
    if (built) drawStage(gl, built, camera.eye);
    if (build) this.drawSolids(build, built?.floorTex);
    this.drawItems(items, tint, built?.floorTex);
    this.drawParts();
  }

  /** Figures in the light of a studio, with nothing behind them. */
  showOnly(
    items: readonly Item[],
    { eye, at, fov }: Shot,
    area?: { x: number; y: number; w: number; h: number },
  ): void {
    const { gl } = this;
    gl.setEnv(studio);
    gl.begin(area);
    gl.camera(eye, at, fov);
    this.drawItems(items);
  }

  drawItems(items: readonly Item[], tint?: readonly number[], floor?: Texture): void {
    const { gl } = this;
    for (const item of items) {
      // Comes before castOf, so a hidden figure is not marked as used.
      if (item.hidden) continue;
      const cast = this.castOf(item);
      const { mesh, figure } = cast;
      const sheet = this.sheetOf(cast, item.look, item.mood ?? 'calm');
      // The mesh is shared by all items of one key, so it is refilled with this pose directly
      // before its shadow and body are drawn.
      gl.tool.refill(mesh, figure.pose(toWorld(item.j, item.pos, item.yaw)));
      if (floor) gl.draw(mesh, { tex: floor, shadow: true, cull: false, tint: shade });
      const own = item.tint ?? tint;
      gl.draw(mesh, { tex: sheet, cull: false, ...(own && { tint: own }) });
    }
  }

  /** Small things that lie or fly about, built anew for each frame. */
  private drawSolids(build: (b: Builder) => void, floor?: Texture): void {
    const { gl, solids, loose } = this;
    solids.clear();
    build(solids);
    const { vertexData, indexData } = solids;
    // Writes out each corner in full, twelve numbers apiece, since this mesh is drawn without
    // indices. A quad has 4 vertices and 6 corners, hence 72 numbers.
    const numbers = new Float32Array(indexData.length * 12);
    indexData.forEach((corner, at) => {
      numbers.set(vertexData.subarray(corner * 12, corner * 12 + 12), at * 12);
    });
    gl.tool.refill(loose, numbers);
    if (floor) gl.draw(loose, { tex: floor, shadow: true, cull: false, tint: shade }, indexData.length);
    gl.draw(loose, { cull: false }, indexData.length);
  }

  private between(share: number): Shot {
    const { cam, before, shakeAmt, time } = this;
    const now = cam ?? { eye: [0, 1.2, 4.6] as const, at: [0, 0.92, 0] as const, fov: 0.74 };
    const last = before ?? now;
    const part = (a: Vector, b: Vector, shake = 0) =>
      a.map((value, at) => value + (b[at]! - value) * share + (at === 1 ? shake : 0)) as unknown as Vector;
    // Follows the step count, not chance; what is too small to see is dropped.
    const shake = shakeAmt > 0.002 ? Math.sin(time * 2.4) * shakeAmt : 0;
    return {
      eye: part(last.eye, now.eye, shake),
      at: part(last.at, now.at, shake * 0.7),
      fov: last.fov + (now.fov - last.fov) * share,
    };
  }

  private drawParts(): void {
    const { gl, parts, fxb } = this;
    const kinds = [
      ['ring', this.texRing, 'add'],
      ['spark', this.texSpark, 'add'],
      ['soft', this.texSoft, true],
      ['amb', this.texSoft, true],
    ] as const;
    // One batch for each texture. Rings and sparks can share a mesh because it is refilled before
    // each draw.
    for (const [kind, tex, blend] of kinds) {
      fxb.clear();
      for (const one of parts) if ((one.k ?? 'spark') === kind) this.quad(one);
      if (fxb.vertexCount === 0) continue;
      const mesh = blend === 'add' ? this.fx : this.soft;
      gl.tool.refill(mesh, fxb.vertexData);
      gl.draw(
        mesh,
        { tex, blend, unlit: true, nofog: true, depthWrite: false, cull: false },
        Math.min(mesh.count, (fxb.vertexCount / 4) * 6),
      );
    }
  }

  private quad({ p, s, t, life, c = [1, 1, 1, 1], v, k }: Particle): void {
    const { camRight: r, camUp: u } = this.gl;
    // Full strength for the first 60% of life, then an even fade: at step 336 of 420 it is 84 /
    // 168 = 0.5.
    const fade = life ? clamp((life - t) / (life * 0.4)) : 1;
    const alpha = (c[3] ?? 1) * fade;
    // Only rain falls faster than 0.1 a step among the weather here, so it alone is drawn out into
    // streaks.
    const tall = k === 'amb' && v && v[1] < -0.1 ? 9 : 1;
    const at = (x: number, y: number) => [0, 1, 2].map((axis) => p[axis]! + r[axis]! * x * s + u[axis]! * y * s * tall);
    this.fxb.quad(at(-1, -1), at(1, -1), at(1, 1), at(-1, 1), [c[0]!, c[1]!, c[2]!, 0, alpha]);
  }

  destroy(): void {
    this.gl.dispose();
  }
}
const shade = [0.5, 0.5, 0.56];

/**
 * Two triangles for each quad, sharing a diagonal: quad 1 gets 4, 5, 6 and 4, 6, 7.
 */
function quads(most: number): Uint32Array<ArrayBuffer> {
  const indices = new Uint32Array(most * 6);
  for (let at = 0; at < most; at++)
    indices.set(
      [0, 1, 2, 0, 2, 3].map((corner) => at * 4 + corner),
      at * 6,
    );
  return indices;
}

const studio: Env = {
  light: [0.35, 0.75, 0.7],
  lightCol: [0.95, 0.86, 0.74],
  sky: [0.5, 0.52, 0.6],
  gnd: [0.3, 0.24, 0.22],
  fog: [0, 0, 0],
  fogR: [90, 100],
  rim: [0.5, 0.32, 0.12],
};
/**
 * Fog is kept beside the stage's light, not in it, and is joined to it here.
 */
export const envOf = (stage: Stage | null): Env => (stage ? { ...stage.env, fog: stage.fog } : studio);

/** A skeleton between two steps, so that nothing judders on a quicker display. */
export function betweenJoints(a: Joints | undefined, b: Joints, share: number): Joints {
  // Hands back `b` itself, not a copy.
  if (!a || share >= 1) return b;
  // These three are not blended; the newer step's values hold.
  const mixed = { s: b.s, lo: b.lo, ro: b.ro } as Joints;
  const mix = <T extends readonly number[]>(one: T, other: T) =>
    other.map((value, at) => one[at]! + (value - one[at]!) * share) as unknown as T;
  for (const name of POINTS) mixed[name] = mix(a[name], b[name]);
  for (const name of DIRECTIONS) mixed[name] = mix(a[name], b[name]);
  for (const name of FRAMES) mixed[name] = mix(a[name], b[name]);
  return mixed;
}
