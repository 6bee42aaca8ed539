/*
 * Turns a creature into a posed figure on the GPU. `modelFor` builds and uploads a model for a
 * given look and gear and caches it in `models`; `draw` fetches that model, asks `pose` for joint
 * angles and walks the parts, deriving each world matrix from its parent's. Those matrices live
 * inside the cached model, which creatures of the same look share, so their values hold just until
 * the next `draw` of that model.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { isHuman } from '../rules/character.ts';
import type { Creature } from '../rules/types.ts';
import type { Brush, DrawOptions, Uploaded } from './brush.ts';
import type { P3, Rgb } from './geo.ts';
import { buildModel, type Model } from './models.ts';
import { pose } from './poses.ts';

interface DrawnModel extends Omit<Model, 'parts'> {
  /**
   * `parent` is an index into this same array, or -1 for a part that hangs straight on the root.
   * `m` is scratch space that `draw` overwrites.
   */
  parts: { name: string; parent: number; at: P3; batches: Uploaded[]; m: Matrix }[];
}
const modelSlots = ['main', 'off', 'chest', 'head', 'gloves', 'boots'];
const mostModels = 160;

/** People and beasts: each look is built once. */
export class Figures {
  readonly models = new Map<string, DrawnModel>();
  private readonly brush: Brush;

  constructor(brush: Brush) {
    this.brush = brush;
  }

  modelFor(c: Pick<Creature, 'look' | 'equip' | 'mouse'>): DrawnModel {
    const look = c.mouse ? { kind: 'mouse', col: '#8a7a6a', size: 1.3 } : c.look;
    // Fixed slot order with null for an empty slot makes equal gear give equal keys, however
    // `equip` was filled. A human with just a main weapon gives [id, null, null, null, null,
    // null].
    const gear = isHuman(c.look) ? modelSlots.map((slot) => c.equip[slot] ?? null) : null;
    const isArmed = !gear && modelSlots.some((slot) => c.equip[slot]);
    const key = JSON.stringify([
      look,
      gear ?? (isArmed ? [c.equip.main, c.equip.off, c.equip.chest, c.equip.head] : null),
    ]);
    const known = this.models.get(key);
    if (known) return known;
    const { parts, ...model } = buildModel(look, c.mouse ? null : c.equip);
    const made: DrawnModel = {
      ...model,
      parts: parts.map(({ name, parent, at, batches }) => ({
        name,
        at,
        parent: parts.findIndex((one) => one.name === parent),
        batches: batches
          .filter(({ geo }) => geo!.count > 0)
          .map(({ tex, geo }) => ({ tex, mesh: this.brush.upload(geo!) })),
        m: M4.ident(),
      })),
    };
    for (const { batches } of made.parts) for (const { tex } of batches) this.brush.texture(tex);
    this.models.set(key, made);
    // A Map iterates in insertion order and a cache hit does not reinsert, so this drops the model
    // built longest ago, not the one unused longest. The new model was added last and cannot be
    // the one dropped. Its meshes must be freed here because the map entry holds their handles; a
    // later request simply rebuilds the look.
    if (this.models.size > mostModels) {
      const [oldest, gone] = this.models.entries().next().value!;
      for (const { batches } of gone.parts) for (const { mesh } of batches) this.brush.free(mesh);
      this.models.delete(oldest);
    }
    return made;
  }

  draw(c: Creature, t: number, sunC: Rgb, options: DrawOptions = {}): void {
    const model = this.modelFor(c);
    const { brush } = this;
    const { gl, main } = brush;
    const { P, rootY, rootRx, rootRz, rootZ } = pose(model, c, t, { walkPhase: c.walkPhase, moving: c.moving });
    const root = place(rootMatrix, c.x, c.y, c.z, c.face, model.size, rootY, rootZ, rootRx, rootRz);
    const isLight = model.kind === 'wisp' || model.kind === 'rage';
    // `options` is spread last, so a caller can override both `lit` and `sunC`.
    brush.dress('plain', { lit: true, sunC, ...options });
    for (const part of model.parts) {
      // A parent must come before its children in `parts`; otherwise a child would use the matrix
      // left by an earlier draw. This also runs for parts without geometry, since their children
      // still need the matrix.
      joint(part.m, part.parent < 0 ? root : model.parts[part.parent]!.m, part.at, P[part.name]);
      if (part.batches.length === 0) continue;
      gl.uniformMatrix4fv(main.u.uM!, false, part.m);
      for (const { tex, mesh } of part.batches) {
        brush.bind(tex);
        if (isLight) brush.send(15, 'uEmis', 1);
        gl.bindVertexArray(mesh.vao);
        gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
      }
    }
  }
}

// ── Matrices made in place, hundreds of times a frame ──

const rootMatrix = M4.ident();
function place(
  m: Matrix,
  x: number,
  y: number,
  z: number,
  face: number,
  size: number,
  up: number,
  ahead: number,
  lean: number,
  roll: number,
): Matrix {
  // The result is Ry·Rx·Rz in column-major order, so a vertex is rolled first, then leaned, then
  // turned. The bottom row is never written and keeps the 0, 0, 0, 1 it got from `M4.ident`.
  const [sy, cy] = [Math.sin(face), Math.cos(face)];
  const [sx, cx] = [Math.sin(lean), Math.cos(lean)];
  const [sz, cz] = [Math.sin(roll), Math.cos(roll)];
  // Turned about y, then leaning about x, then rolled about z.
  const r = [
    cy * cz + sy * sx * sz,
    cx * sz,
    -sy * cz + cy * sx * sz,
    -cy * sz + sy * sx * cz,
    cx * cz,
    sy * sz + cy * sx * cz,
    sy * cx,
    -sx,
    cy * cx,
  ];
  for (let column = 0; column < 3; column++)
    for (let row = 0; row < 3; row++) m[column * 4 + row] = r[column * 3 + row]! * size;
  // `ahead` follows the facing and grows with `size`: with face π/2, ahead 0.5 and size 2, the
  // figure shifts by 1 along x and not along z.
  m[12] = x + sy * ahead * size;
  m[13] = y + up * size;
  m[14] = z + cy * ahead * size;
  return m;
}
const turned = M4.ident();
/**
 * Sets `m` to parent × (move to `at`, then turn), so a part pivots about its own joint in its
 * parent's space. `m` must not be the same array as `parent`, which is still being read while `m`
 * is filled.
 */
function joint(m: Matrix, parent: Matrix, at: P3, turn: readonly [number, number, number] | undefined): void {
  if (turn) {
    const [sx, cx] = [Math.sin(turn[0]), Math.cos(turn[0])];
    const [sy, cy] = [Math.sin(turn[1]), Math.cos(turn[1])];
    const [sz, cz] = [Math.sin(turn[2]), Math.cos(turn[2])];
    // About x first, then z, then y.
    turned[0] = cy * cz;
    turned[1] = sz;
    turned[2] = -sy * cz;
    turned[4] = -cy * sz * cx + sy * sx;
    turned[5] = cz * cx;
    turned[6] = sy * sz * cx + cy * sx;
    turned[8] = cy * sz * sx + sy * cx;
    turned[9] = -cz * sx;
    turned[10] = -sy * sz * sx + cy * cx;
  } else {
    // `turned` is shared between calls, so the previous part's rotation has to be wiped. The fill
    // also clears element 15, which is why it is set back to 1.
    turned.fill(0);
    turned[0] = 1;
    turned[5] = 1;
    turned[10] = 1;
    turned[15] = 1;
  }
  turned[12] = at[0];
  turned[13] = at[1];
  turned[14] = at[2];
  for (let column = 0; column < 16; column += 4)
    for (let row = 0; row < 4; row++)
      m[column + row] =
        parent[row]! * turned[column]! +
        parent[4 + row]! * turned[column + 1]! +
        parent[8 + row]! * turned[column + 2]! +
        parent[12 + row]! * turned[column + 3]!;
}
