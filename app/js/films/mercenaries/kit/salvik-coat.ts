// The skirt of a long coat: it hangs from the waist, and both thighs carry it.

import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type Colours, D } from './salvik-measures.ts';
import type { Bones } from './types.ts';

const smooth = (f: number): number => f * f * (3 - 2 * f);

/** A point of it: `th` around the body (0 ahead, + to its left), `f` 0 at the waist and 1 at the hem. */
export function skirtPoint(m: Pick<Bones, 'pelvis' | 'thighL' | 'thighR'>, th: number, f: number, flare = 0): V {
  const [sx, cz] = [Math.sin(th), Math.cos(th)];
  const waist = M4.point(m.pelvis, [0.15 * sx, 0.04, 0.006 + 0.115 * cz]);
  const h: V = [sx * (0.2 + 0.08 * flare), -0.56, cz * (0.16 + 0.04 * flare) - 0.05 * flare];
  const left = M4.point(m.thighL, V3.sub(h, [D.hipX, D.hipY, 0]));
  const right = M4.point(m.thighR, V3.sub(h, [-D.hipX, D.hipY, 0]));
  const legs = V3.lerp(right, left, clamp(0.5 + 1.6 * sx));
  const hem = V3.lerp(M4.point(m.pelvis, h), legs, 0.6);
  const out = V3.mul(M4.dir(m.pelvis, [sx, 0, cz]), 0.014 * Math.sin(Math.PI * f));
  return V3.add(V3.lerp(waist, hem, 0.35 * smooth(f) + 0.65 * f), out);
}

/** Where a point lies, seen from a bone that only turns and moves. */
function seenFrom(bone: Matrix, point: V): V {
  const d = V3.sub(point, [bone[12]!, bone[13]!, bone[14]!]);
  return [0, 4, 8].map((at) => V3.dot(d, [bone[at]!, bone[at + 1]!, bone[at + 2]!])) as V;
}
/** Keeps cloth outside of a thigh: what hangs before it stays before it. */
function outside(place: V, thigh: Matrix, cz: number): V {
  const [x, y, z] = seenFrom(thigh, place);
  const r = 0.1 + 0.045 * Math.max(-D.thigh, y);
  if (y > 0.03 || y < -D.thigh - 0.04 || Math.abs(x) >= r) return place;
  const surface = Math.sqrt(r * r - x * x);
  const ahead = cz > 0.15 ? Math.max(z, surface) : cz < -0.15 ? Math.min(z, -surface) : z;
  return M4.point(thigh, [x, y, ahead]);
}

/** A moving grid around something; a cell where `gap` says so stays open. */
export function dynGrid(rings: number, sides: number, gap: (side: number, sides: number) => boolean): Builder {
  const b = new Builder();
  for (let at = 0; at < rings * (sides + 1); at++) b.vertex([0, 0, 0], [0, 0, 0], [0, 0, 0, 0]);
  for (let ring = 0; ring < rings - 1; ring++)
    for (let side = 0; side < sides; side++) {
      if (gap(side, sides)) continue;
      const a = ring * (sides + 1) + side;
      const [next, above, over] = [a + 1, a + sides + 2, a + sides + 1];
      b.triangle(a, next, above);
      b.triangle(a, above, over);
    }
  return b;
}

const size = { rings: 8, sides: 40 } as const;
/** It stands open in front. */
const isOpen = (side: number, sides: number): boolean => side === 0 || side === sides - 1;

export interface Skirt {
  mesh: Mesh;
  data: Float32Array<ArrayBuffer>;
}

export function buildSkirt(r: Renderer, { coat, coatDk }: Colours): Skirt {
  const b = dynGrid(size.rings, size.sides, isOpen);
  const data = b.vertexData.slice();
  const [cloth, hem] = [readColour(coat!), readColour(coatDk!)];
  for (let at = 0; at < b.vertexCount; at++) {
    const [ring, side] = [Math.floor(at / (size.sides + 1)), at % (size.sides + 1)];
    data.set(ring === size.rings - 1 ? hem : cloth, at * vertexSize + 6);
    data.set([side / size.sides, ring / (size.rings - 1)], at * vertexSize + 10);
  }
  return { mesh: r.movingMesh(b), data };
}

/** Lays it on these legs. */
export function moveSkirt(r: Renderer, { mesh, data }: Skirt, m: Bones, flare: number): void {
  const { rings, sides } = size;
  const wide = sides + 1;
  const places: V[] = [];
  for (let ring = 0; ring < rings; ring++)
    for (let side = 0; side <= sides; side++) {
      const [th, f] = [(side / sides) * 2 * Math.PI, ring / (rings - 1)];
      const fold = V3.mul(M4.dir(m.pelvis, [Math.sin(th), 0, Math.cos(th)]), 0.008 * f * Math.sin(th * 9 + 1));
      const free = V3.add(skirtPoint(m, th, f, flare), fold);
      places.push(outside(outside(free, m.thighL, Math.cos(th)), m.thighR, Math.cos(th)));
    }
  places.forEach((place, at) => {
    const [ring, side] = [Math.floor(at / wide), at % wide];
    const [before, after] = [places[side ? at - 1 : at]!, places[side < sides ? at + 1 : at]!];
    const [above, below] = [places[ring ? at - wide : at]!, places[ring < rings - 1 ? at + wide : at]!];
    data.set([...place, ...V3.norm(V3.cross(V3.sub(after, before), V3.sub(above, below)))], at * vertexSize);
  });
  r.move(mesh, data);
}
