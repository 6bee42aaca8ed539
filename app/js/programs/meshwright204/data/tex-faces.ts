import type { Face, Mesh } from './types.ts';

const corners: readonly [number, number][] = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
];
const off = 'tiles light invisible shared twoside obcolor halo shadow text'.split(' ').map((name) => [name, false]);

/** A face of three or four corners shows a whole picture, and has switches of its own. */
export function giveTexture(face: Face): void {
  if (face.v.length !== 3 && face.v.length !== 4) return;
  face.uv = corners.slice(0, face.v.length).map(([u, v]) => [u, v]);
  face.tf = { mode: { ...Object.fromEntries(off), tex: true, collision: true }, transp: 'opaque', image: null };
}

export function addTexFaces(mesh: Mesh): void {
  mesh.tfaces = true;
  for (const face of mesh.faces) if (!face.tf) giveTexture(face);
  mesh.stamp++;
}
