/*
 * Keeps a car mesh in step with its damage log by pushing vertices in and rewriting a private copy
 * of the vertex buffer. sync turns new log records into offsets per vertex; write then rebuilds
 * the copy from the untouched geometry, adds the offsets, alters loose or missing parts and ends
 * with new normals for dented faces. A sync has to come before write for new dents to show.
 * partBatch does not read that copy but the original shape and the offsets, so a part can still be
 * cut out after write has hidden it.
 */
import type { Tag } from '../cars/body.ts';
import { noise2 } from '../core/math.ts';
import { type DamageRecord, PART, PARTS } from '../drive/damage.ts';
import type { Damage } from '../drive/wreck.ts';
import { Batch, type Colour, MAT, STRIDE } from '../scene/batch.ts';

export interface Geometry {
  data: Uint8Array<ArrayBuffer>;
  idx: Uint16Array<ArrayBuffer>;
  /**
   * Each tag is a part, the first vertex of a span and the vertex just past its end. A part may
   * own several spans.
   */
  tags: readonly Tag[];
}
/**
 * One vertex holds its position in floats 0 to 2 and two more copied values in floats 3 and 4,
 * then the signed normal in bytes 20 to 22, the material in byte 23 and the colour in bytes 24 to
 * 27. Float indices step by WORDS and byte indices by STRIDE, so a new layout touches both.
 */
const WORDS = STRIDE / 4;
const headDead: Colour = [44, 46, 50, 255];
const tailDead: Colour = [72, 24, 26, 255];

/**
 * Folds three coordinates into the two that noise2 takes, so points that differ only in z still
 * land on different samples. The seed keeps its low 16 bits: 65540 acts as 4.
 */
export const noise3 = (x: number, y: number, z: number, s: number): number =>
  noise2(5.3 * x + 3.1 * z, 5.3 * y - 2.3 * z, s & 0xffff);

/** How deep each vertex of a mesh has been pushed in: the log of a car, seen on its skin. */
export class Dented {
  readonly lod: number;
  readonly bytes: Uint8Array<ArrayBuffer>;
  readonly off: Float32Array;
  readonly moved: Uint8Array;
  readonly n: number;
  private readonly base: Float32Array;
  private readonly out: Float32Array;
  private readonly geometry: Geometry;
  private applied = 0;
  private last: DamageRecord | undefined;

  constructor(geometry: Geometry, lod: number) {
    this.geometry = geometry;
    this.lod = lod;
    // slice copies the whole underlying buffer, so geometry.data must start at its beginning and
    // fill it, or n and the vertex indices no longer match.
    this.base = new Float32Array(geometry.data.buffer.slice(0));
    this.bytes = new Uint8Array(geometry.data.buffer.slice(0));
    // out and bytes are two views of one buffer: positions are written as floats, colours and
    // normals as bytes.
    this.out = new Float32Array(this.bytes.buffer);
    this.n = this.base.length / WORDS;
    this.off = new Float32Array(this.n * 3);
    this.moved = new Uint8Array(this.n);
  }

  /** Only what is new, unless the log has been rewritten. */
  sync({ log }: Pick<Damage, 'log'>): void {
    // The log counts as rewritten when it is shorter than what was applied, or when another object
    // sits at the last applied place. Identity is compared, not content, so records have to be
    // replaced rather than edited.
    if (log.length < this.applied || (this.applied && log[this.applied - 1] !== this.last)) {
      this.off.fill(0);
      this.moved.fill(0);
      this.applied = 0;
    }
    for (; this.applied < log.length; this.applied++) this.apply(log[this.applied]!);
    this.last = log[this.applied - 1];
  }

  private apply({ x, y, z, nx, nz, d, r, s, kind, land, boom }: DamageRecord): void {
    if (land || boom || kind === 'tear' || d <= 0) return;
    const { base, off, moved } = this;
    // Distance is measured from the undented base and not from the current shape, so dents add up
    // to the same result whichever record comes first.
    for (let at = 0; at < this.n; at++) {
      const [vx, vy, vz] = [base[at * WORDS]!, base[at * WORDS + 1]!, base[at * WORDS + 2]!];
      // Height counts 1.25 times, which cuts the reach of a dent to 0.8 r straight up and down.
      const [dx, dy, dz] = [vx - x, (vy - y) * 1.25, vz - z];
      const away = dx * dx + dy * dy + dz * dz;
      if (away >= r * r) continue;
      const t = 1 - away / (r * r);
      // Squaring t lets the push fade softly to nothing at r. Halfway out, t is 1 - 0.25 = 0.75;
      // with d = 0.2 and a noise of 0.5, k is 0.2 * 0.5625 * 1 = 0.1125.
      const k = d * t * t * (0.62 + 0.76 * noise3(vx, vy, vz, s));
      const q = noise3(vz, vx, vy, s + 7) - 0.5;
      // The factors nz and nx send the jitter across the hit: a push along z is ruffled in x, and
      // a push along x in z.
      off[at * 3]! += nx * k + q * 0.3 * k * Math.abs(nz);
      off[at * 3 + 1]! += q * 0.55 * k - 0.12 * k;
      off[at * 3 + 2]! += nz * k + q * 0.3 * k * Math.abs(nx);
      moved[at] = 1;
    }
  }

  /** Places, parts that hang or are gone, and the light on what is crumpled. */
  write(damage: Damage): void {
    const { base, out, off, n, bytes, geometry } = this;
    // Starting again from the source bytes undoes the paint, sinking and turning of the last call,
    // which would otherwise pile up.
    bytes.set(geometry.data);
    for (let at = 0; at < n; at++)
      for (let axis = 0; axis < 3; axis++) out[at * WORDS + axis] = base[at * WORDS + axis]! + off[at * 3 + axis]!;
    for (const [part, first, end] of geometry.tags) {
      const state = damage.st[part]!;
      if (state) this.alter(damage, part, state, first, end);
    }
    this.light();
  }

  private alter(damage: Damage, part: number, state: number, first: number, end: number): void {
    const { out, bytes } = this;
    const name = PARTS[part]!;
    // State 2 is a part that is gone; another non-zero state is one that is broken but still
    // there. Lamps, hood and trunk must be tested before the general case, which hides a missing
    // part altogether.
    const isGone = state === 2;
    const paint = (colour: Colour, mat?: number) => {
      for (let at = first; at < end; at++) {
        bytes.set(colour, at * STRIDE + 24);
        if (mat !== undefined) bytes[at * STRIDE + 23] = mat;
      }
    };
    if (name.startsWith('lamp')) paint(name.startsWith('lampF') ? headDead : tailDead, MAT.TRIM);
    else if (name.startsWith('glass')) {
      // First a web of cracks, then nothing.
      if (isGone) this.vanish(first, end);
      else paint([206, 216, 220, 120]);
    } else if (isGone && (name === 'hood' || name === 'trunk')) {
      // What was below it comes to light.
      for (let at = first; at < end; at++) out[at * WORDS + 1]! -= 0.13;
      paint([34, 33, 32, 255], MAT.TRIM);
    } else if (isGone) this.vanish(first, end);
    else if (name === 'hood' || name === 'trunk') {
      const angle = damage.anim[name] * (name === 'hood' ? 1 : -1);
      const hinge = damage.lay[name]?.[name === 'hood' ? 'b' : 'a'];
      // With a positive anim the hood lifts what lies at a larger z than its hinge, and the trunk,
      // turned the other way, what lies at a smaller z.
      if (hinge) this.turn(first, end, hinge[1] + 0.04, hinge[2] + (name === 'hood' ? 0.12 : -0.1), -angle);
    } else if (name === 'bumperF' || name === 'bumperR') {
      // It hangs by one of its ends.
      const side = damage.hang[name];
      const part = damage.lay[name]!;
      const x0 = part.b[0] * side;
      for (let at = first; at < end; at++) {
        const x = out[at * WORDS]!;
        // A slant and not a turn: x stays, and y drops with the distance from the end that holds.
        // At 1.6 from it and the full 0.3, the drop is 1.6 * 0.309, about 0.49.
        out[at * WORDS + 1]! -= Math.abs(x - x0) * Math.tan(Math.min(0.3, damage.anim[name]));
      }
    }
  }
  private vanish(first: number, end: number): void {
    // With its corners all at the origin a triangle has no area, so the part disappears without a
    // change to the index list.
    for (let at = first; at < end; at++) this.out.fill(0, at * WORDS, at * WORDS + 3);
  }
  private turn(first: number, end: number, y0: number, z0: number, angle: number): void {
    const { out } = this;
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    for (let at = first; at < end; at++) {
      const [y, z] = [out[at * WORDS + 1]! - y0, out[at * WORDS + 2]! - z0];
      out[at * WORDS + 1] = y0 + y * c - z * s;
      out[at * WORDS + 2] = z0 + y * s + z * c;
    }
  }

  /** Crumpled faces no longer shine as one. */
  private light(): void {
    const { out, moved, geometry } = this;
    const { idx } = geometry;
    const normals = new Int8Array(this.bytes.buffer);
    for (let at = 0; at < idx.length; at += 3) {
      const [a, b, c] = [idx[at]!, idx[at + 1]!, idx[at + 2]!];
      if (!moved[a] && !moved[b] && !moved[c]) continue;
      const at3 = (v: number, axis: number) => out[v * WORDS + axis]!;
      const e = [0, 1, 2].map((axis) => at3(b, axis) - at3(a, axis)) as [number, number, number];
      const f = [0, 1, 2].map((axis) => at3(c, axis) - at3(a, axis)) as [number, number, number];
      const [x, y, z] = [e[1] * f[2] - e[2] * f[1], e[2] * f[0] - e[0] * f[2], e[0] * f[1] - e[1] * f[0]];
      const length = Math.hypot(x, y, z);
      // Hidden parts have faces without area or direction; going on would divide by zero.
      if (length < 1e-10) continue;
      for (const v of [a, b, c]) {
        if (!moved[v]) continue;
        // A signed byte drops the fraction, so 0.6 is stored as 76. A vertex shared by several
        // faces keeps the normal of the last one in idx.
        normals[v * STRIDE + 20] = (x / length) * 127;
        normals[v * STRIDE + 21] = (y / length) * 127;
        normals[v * STRIDE + 22] = (z / length) * 127;
      }
    }
  }

  /** A part as it was when it came off, around its own middle. */
  partBatch(part: number): { batch: Batch; middle: [number, number, number]; half: [number, number, number] } | null {
    const { out, geometry } = this;
    const spans = geometry.tags.filter(([own]) => own === part);
    if (!spans.length) return null;
    const [low, high] = [
      [Infinity, Infinity, Infinity],
      [-Infinity, -Infinity, -Infinity],
    ];
    for (const [, first, end] of spans)
      for (let at = first; at < end; at++)
        for (let axis = 0; axis < 3; axis++) {
          const value = this.base[at * WORDS + axis]! + this.off[at * 3 + axis]!;
          low![axis] = Math.min(low![axis]!, value);
          high![axis] = Math.max(high![axis]!, value);
        }
    const middle = [0, 1, 2].map((axis) => (low![axis]! + high![axis]!) / 2) as [number, number, number];
    // A flat part has no thickness along one axis, so half sizes stop at 0.03.
    const half = [0, 1, 2].map((axis) => Math.max(0.03, (high![axis]! - low![axis]!) / 2)) as [number, number, number];
    const isOwn = (v: number) => spans.some(([, first, end]) => v >= first && v < end);
    const b = new Batch(256);
    const source = new Int8Array(geometry.data.buffer);
    const put = (v: number, flip: number) => {
      const at = (axis: number) => this.base[v * WORDS + axis]! + this.off[v * 3 + axis]! - middle[axis]!;
      const bytes = geometry.data.subarray(v * STRIDE + 24, v * STRIDE + 28);
      const normal = (axis: number) => (source[v * STRIDE + 20 + axis]! / 127) * flip;
      return b.v(
        at(0),
        at(1),
        at(2),
        this.base[v * WORDS + 3]!,
        this.base[v * WORDS + 4]!,
        normal(0),
        normal(1),
        normal(2),
        [bytes[0]!, bytes[1]!, bytes[2]!, bytes[3]!],
        geometry.data[v * STRIDE + 23]!,
      );
    };
    for (let at = 0; at < geometry.idx.length; at += 3) {
      const triple = [geometry.idx[at]!, geometry.idx[at + 1]!, geometry.idx[at + 2]!] as const;
      if (!triple.every(isOwn)) continue;
      b.need(6, 6);
      // Sheet metal has two sides.
      const [p, q, r] = triple.map((v) => put(v, 1)) as [number, number, number];
      b.tri(p, q, r);
      // The back needs vertices of its own because its normals point the other way, and its last
      // two corners are swapped to reverse the winding.
      const [s, t, u] = triple.map((v) => put(v, -1)) as [number, number, number];
      b.tri(s, u, t);
    }
    if (out.length === 0) return null;
    return { batch: b, middle, half };
  }
}
export { PART };
