// The skirt of a jacket: it hangs from the waist, and both thighs carry it.

import type { Pen } from '#kits/films/painters.ts';
import { vertexSize } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { dynGrid } from './salvik-coat.ts';
import type { Bones } from './types.ts';

/**
 * Offset of the left hip from the pelvis; the right one has `x` negated.
 */
export const HIP = { x: 0.078, y: -0.03 } as const;

/** `th` around the body (0 ahead, + to its left), `f` 0 at the waist and 1 at the hem. */
export function skirtPoint(m: Pick<Bones, 'pelvis' | 'thighL' | 'thighR'>, th: number, f: number): V {
  const [sx, cz] = [Math.sin(th), Math.cos(th)];
  const top = M4.point(m.pelvis, [0.15 * sx, 0.04, 0.006 + 0.118 * cz]);
  // A hem point in the pelvis's space. Taking off the hip gives it in each thigh's own space, so
  // both legs can carry the same point.
  const h: V = [0.17 * sx, -0.2, 0.135 * cz + 0.01];
  const left = M4.point(m.thighL, V3.sub(h, [HIP.x, HIP.y, 0]));
  const right = M4.point(m.thighR, V3.sub(h, [-HIP.x, HIP.y, 0]));
  // At front and back `sx` is 0 and both thighs count equally; towards a side its own thigh takes
  // over.
  const legs = V3.lerp(right, left, clamp(0.5 + 1.6 * sx));
  // The legs pull the hem by 60% and the pelvis holds the other 40%, so a raised knee does not
  // drag all of it along.
  const hem = V3.lerp(M4.point(m.pelvis, h), legs, 0.6);
  // Runs from 0 to 1 with `f`, a little slower near both ends: 0.25 gives about 0.22.
  const k = 0.3 * f * f * (3 - 2 * f) + 0.7 * f;
  const out = V3.mul(M4.dir(m.pelvis, [sx, 0, cz]), 0.01 * Math.sin(Math.PI * f));
  return V3.add(V3.lerp(top, hem, k), out);
}

/** Cloth with its seams, the edge that lies over the other one, and a vent at the back. */
export function paintSkirt(pen: Pen, w: number, h: number, colour: number): void {
  // Without the padding a colour with a small red part would lose its leading zeros and be no
  // valid colour.
  pen.fillStyle = `#${colour.toString(16).padStart(6, '0')}`;
  pen.fillRect(0, 0, w, h);
  for (let x = 0; x < w; x += 4) {
    pen.fillStyle = x % 8 ? 'rgba(255, 255, 255, 0.035)' : 'rgba(0, 0, 0, 0.07)';
    pen.fillRect(x, 0, 1, h);
  }
  pen.fillStyle = 'rgba(0, 0, 0, 0.55)';
  pen.fillRect(w * 0.006, 0, 2, h);
  // Half the width is `th` π, the middle of the back.
  pen.fillRect(w * 0.5, h * 0.3, 2, h * 0.7);
  for (const at of [0.22, 0.78]) pen.fillRect(w * at, 0, 1, h);
  for (const at of [0.12, 0.81]) {
    pen.fillRect(w * at, h * 0.3, w * 0.08, 3);
    pen.fillStyle = 'rgba(255, 255, 255, 0.12)';
    pen.fillRect(w * at, h * 0.3 + 3, w * 0.08, 2);
    // Back to dark for the second pocket and for the hem line after the loop.
    pen.fillStyle = 'rgba(0, 0, 0, 0.55)';
  }
  pen.fillRect(0, h - 3, w, 3);
  pen.fillStyle = 'rgba(0, 0, 0, 0.35)';
  pen.fillRect(0, 0, w, h * 0.06); // Under the belt.
  // Below its last button it falls open.
  pen.globalCompositeOperation = 'destination-out';
  // In this mode only the opacity of the fill counts: it wipes the cloth away, up to 8.5% of the
  // width on either side at the hem.
  pen.fillStyle = '#000';
  for (const [edge, way] of [
    [0, 1],
    [w, -1],
  ] as const) {
    pen.beginPath();
    pen.moveTo(edge, h * 0.08);
    pen.lineTo(edge + way * w * 0.004, h * 0.08);
    pen.lineTo(edge + way * w * 0.085, h);
    pen.lineTo(edge, h);
    pen.fill();
  }
  // Later drawing on this pen would erase too if this were left out.
  pen.globalCompositeOperation = 'source-over';
}

const size = { rings: 6, sides: 32 } as const;
export interface JacketSkirt {
  mesh: Mesh;
  data: Float32Array<ArrayBuffer>;
  cloth: Texture;
}
export function buildJacketSkirt(r: Renderer, colour: number): JacketSkirt {
  // No cell is left out; the opening in front is cut into the picture instead.
  const b = dynGrid(size.rings, size.sides, () => false);
  const data = b.vertexData.slice();
  for (let at = 0; at < b.vertexCount; at++) {
    const [ring, side] = [Math.floor(at / (size.sides + 1)), at % (size.sides + 1)];
    // Fills the floats from 6 on once; 0 to 5 are rewritten with each pose. The waist gets v 1,
    // the top row of the picture.
    data.set([1, 1, 1, 0, side / size.sides, 1 - ring / (size.rings - 1)], at * vertexSize + 6);
  }
  return { mesh: r.movingMesh(b), data, cloth: r.texture(256, (pen, w, h) => paintSkirt(pen, w, h, colour)) };
}
/** Lays it on these legs. */
export function moveJacketSkirt(r: Renderer, { mesh, data }: JacketSkirt, m: Bones): void {
  const { rings, sides } = size;
  const wide = sides + 1;
  const places: V[] = [];
  for (let ring = 0; ring < rings; ring++)
    for (let side = 0; side <= sides; side++)
      places.push(skirtPoint(m, (side / sides) * 2 * Math.PI, ring / (rings - 1)));
  places.forEach((place, at) => {
    const [ring, side] = [Math.floor(at / wide), at % wide];
    const row = ring * wide;
    // The first and last point of a ring lie in one place, kept apart for their u of 0 and 1.
    // Stepping past that double gives both the same neighbours, so no crease shows in the light.
    const [before, after] = [
      places[row + (side ? side - 1 : sides - 1)]!,
      places[row + (side < sides ? side + 1 : 1)]!,
    ];
    // The waist and hem rings have no ring beyond them, so the point itself stands in.
    const [above, below] = [places[ring ? at - wide : at]!, places[ring < rings - 1 ? at + wide : at]!];
    data.set([...place, ...V3.norm(V3.cross(V3.sub(after, before), V3.sub(above, below)))], at * vertexSize);
  });
  r.move(mesh, data);
}
