/*
 * Builds triangle meshes out of simple solids and keeps finished ones by key. A builder holds one
 * growing mesh; box, cyl and sphere come down to tri, which adds three vertices of its own, so
 * neighbours can differ in normal and colour. Corners run counterclockwise seen from outside,
 * which makes the computed normals point outward.
 */
import { vcross, vnorm, vsub } from '../rules/core.ts';
import type { Vec } from '../rules/records.ts';

/** A coloured shape; each vertex says how much of it shines by itself. */
export interface Mesh {
  /**
   * The lists run in step: a vertex takes three numbers in pos, nrm and col, and one in glow.
   */
  count: number;
  pos: number[];
  nrm: number[];
  col: number[];
  glow: number[];
}
export type Colour = Vec | number;

/**
 * A number is read as 0xRRGGBB, so 0xff8000 gives about [1, 0.5, 0]. A Vec comes back as the same
 * array.
 */
export const colourOf = (colour: Colour): Vec =>
  typeof colour === 'number' ? [(colour >> 16) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255] : colour;

/** Puts shapes together; z is up and +x is ahead. */
export class MB {
  private readonly mesh: Mesh = { count: 0, pos: [], nrm: [], col: [], glow: [] };
  private glow = 0;

  /** What is added from now on shines so much by itself. */
  shine(glow: number): this {
    this.glow = glow;
    return this;
  }

  private vertex(point: Vec, normal: Vec, colour: Vec): void {
    const { mesh } = this;
    mesh.count++;
    mesh.pos.push(...point);
    mesh.nrm.push(...normal);
    mesh.col.push(...colour);
    mesh.glow.push(this.glow);
  }

  /**
   * Without given normals the triangle is flat and takes the cross product of its edges from a;
   * swapping b and c would turn it inward.
   */
  tri(a: Vec, b: Vec, c: Vec, colour: Colour, normals?: readonly [Vec, Vec, Vec]): this {
    const own = vnorm(vcross(vsub(b, a), vsub(c, a)));
    const [na, nb, nc] = normals ?? [own, own, own];
    const paint = colourOf(colour);
    this.vertex(a, na, paint);
    this.vertex(b, nb, paint);
    this.vertex(c, nc, paint);
    return this;
  }

  quad(a: Vec, b: Vec, c: Vec, d: Vec, colour: Colour): this {
    return this.tri(a, b, c, colour).tri(a, c, d, colour);
  }

  /** Around its middle; a second size makes its upper end narrower or wider. */
  box([x, y, z]: Vec, [sx, sy, sz]: Vec, colour: Colour, top = 1): this {
    // i, j and k are -1 or 1 and pick a corner. With sx 10 and top 0.8, lower corners lie 5 from
    // the middle and upper ones 4.
    const at = (i: number, j: number, k: number): Vec => {
      const share = k > 0 ? top : 1;
      return [x + (i * sx * share) / 2, y + (j * sy * share) / 2, z + (k * sz) / 2];
    };
    this.quad(at(1, -1, -1), at(1, 1, -1), at(1, 1, 1), at(1, -1, 1), colour);
    this.quad(at(-1, 1, -1), at(-1, -1, -1), at(-1, -1, 1), at(-1, 1, 1), colour);
    this.quad(at(1, 1, -1), at(-1, 1, -1), at(-1, 1, 1), at(1, 1, 1), colour);
    this.quad(at(-1, -1, -1), at(1, -1, -1), at(1, -1, 1), at(-1, -1, 1), colour);
    this.quad(at(-1, -1, 1), at(1, -1, 1), at(1, 1, 1), at(-1, 1, 1), colour);
    return this.quad(at(-1, 1, -1), at(1, 1, -1), at(1, -1, -1), at(-1, -1, -1), colour);
  }

  /** Along an axis from one end to the other, with a radius at each. */
  cyl(
    axis: 'x' | 'y' | 'z',
    from: number,
    to: number,
    r0: number,
    r1: number,
    sides: number,
    colour: Colour,
    [cx, cy, cz]: Vec = [0, 0, 0],
  ): this {
    // The coordinates are swapped in a cycle, so the winding stays outward on each axis, provided
    // from is less than to.
    const at = (along: number, r: number, side: number): Vec => {
      const angle = (side / sides) * Math.PI * 2;
      const [u, v] = [Math.cos(angle) * r, Math.sin(angle) * r];
      if (axis === 'x') return [cx + along, cy + u, cz + v];
      return axis === 'y' ? [cx + v, cy + along, cz + u] : [cx + u, cy + v, cz + along];
    };
    for (let side = 0; side < sides; side++) {
      const [a, b] = [at(from, r0, side), at(from, r0, side + 1)];
      const [c, d] = [at(to, r1, side + 1), at(to, r1, side)];
      const [na, nb] = [side, side + 1].map((one) => vnorm(vsub(at(0, 1, one), [cx, cy, cz]))) as [Vec, Vec];
      // An end with radius 0 is a point: the side triangle with an edge there would have no area,
      // and no lid is needed.
      if (r0 > 0) this.tri(a, b, c, colour, [na, nb, nb]);
      if (r1 > 0) this.tri(a, c, d, colour, [na, nb, na]);
      if (r0 > 0) this.tri(at(from, 0, 0), b, a, colour);
      if (r1 > 0) this.tri(at(to, 0, 0), d, c, colour);
    }
    return this;
  }

  sphere([x, y, z]: Vec, [rx, ry, rz]: Vec, segs: number, rings: number, colour: Colour): this {
    const at = (seg: number, ring: number): [point: Vec, normal: Vec] => {
      const [a, b] = [(seg / segs) * Math.PI * 2, (ring / rings) * Math.PI];
      const unit: Vec = [Math.sin(b) * Math.cos(a), Math.sin(b) * Math.sin(a), Math.cos(b)];
      // On a stretched sphere the normal is not the direction from the middle, so the unit vector
      // is divided by the radii.
      return [
        [x + unit[0] * rx, y + unit[1] * ry, z + unit[2] * rz],
        vnorm([unit[0] / rx, unit[1] / ry, unit[2] / rz]),
      ];
    };
    for (let ring = 0; ring < rings; ring++)
      for (let seg = 0; seg < segs; seg++) {
        const [[a, na], [b, nb], [c, nc], [d, nd]] = [
          at(seg, ring),
          at(seg, ring + 1),
          at(seg + 1, ring + 1),
          at(seg + 1, ring),
        ] as [[Vec, Vec], [Vec, Vec], [Vec, Vec], [Vec, Vec]];
        // At the poles two corners coincide, so the first and last ring give one triangle per
        // segment: 8 segments and 5 rings make 64.
        if (ring < rings - 1) this.tri(a, b, c, colour, [na, nb, nc]);
        if (ring > 0) this.tri(a, c, d, colour, [na, nc, nd]);
      }
    return this;
  }

  /**
   * Hands out the builder's own mesh, not a copy, so adding more afterwards would change it.
   */
  finish(): Mesh {
    return this.mesh;
  }
}

const known = new Map<string, Mesh>();
/** Builds a mesh when it is first asked for. */
export function meshOf(key: string, build: (mb: MB) => MB): Mesh {
  let mesh = known.get(key);
  if (!mesh) known.set(key, (mesh = build(new MB()).finish()));
  return mesh;
}
