/*
 * Switches texture faces on a mesh on and off, keeping the mesh's flag, the data on its faces and
 * its change stamp in step. Adding fills only what is absent, whereas removing deletes coordinates
 * and settings for good.
 */
import type { Mesh, TexFace } from './types.ts';

const modes = 'tex tiles light invisible collision shared twoside obcolor halo shadow text'.split(' ');

export const newTexFace = (): TexFace => ({
  mode: Object.fromEntries(modes.map((mode) => [mode, mode === 'tex' || mode === 'collision'])),
  transp: 'opaque',
  image: null,
});

/** Gives a mesh texture faces: each face shows a whole picture until its coordinates are changed. */
export function addTexFaces(mesh: Mesh): void {
  mesh.tfaces = true;
  for (const face of mesh.faces) {
    if (face.v.length < 3) continue;
    const corners: [number, number][] = [
      [0, 0],
      [1, 0],
      [1, 1],
      [0, 1],
    ];
    // A triangle takes the first three corners, a quad all four.
    face.uv ??= corners.slice(0, face.v.length);
    face.tf ??= newTexFace();
  }
  mesh.stamp++;
}

export function removeTexFaces(mesh: Mesh): void {
  mesh.tfaces = false;
  for (const face of mesh.faces) {
    delete face.uv;
    delete face.tf;
  }
  mesh.stamp++;
}
