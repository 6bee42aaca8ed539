import { whereIs } from '../data/data.ts';
import { idUser } from '../data/defaults.ts';
import type { Material, Mesh, SceneObject } from '../data/types.ts';
import { faceLike } from '../edit/mesh-basics.ts';
import { turnRound } from '../edit/mesh-normals.ts';
import { apply, copy, invert, isMirrored, multiply } from '../math.ts';
import { obMaterial } from '../view3d/solid.ts';

/** Where the materials of another object stand among those of this one, which gets what it lacks. */
export function takeMaterials(object: SceneObject, other: SceneObject): number[] {
  const mats = object.data!.mats as (Material | null)[];
  const theirs = (other.data!.mats as unknown[]).map((_, slot) => obMaterial(other, slot));
  if (theirs.length === 0) theirs.push(null);
  if (mats.length === 0) mats.push(null); // Its own parts stay without one.
  return theirs.map((material) => {
    const there = mats.findIndex((_, slot) => obMaterial(object, slot) === material);
    return there >= 0 ? there : mats.push(idUser(material)) - 1;
  });
}

/** Brings other meshes into the space of one and adds them to it, with their materials, colours and coordinates. */
export function joinMeshes(object: SceneObject, others: readonly SceneObject[]): void {
  const mesh = object.data as unknown as Mesh;
  const back = invert(whereIs(object));
  // Copied beforehand: others may show this very mesh.
  const parts = others.map((other) => {
    const { verts, faces, vcols, tfaces } = other.data as unknown as Mesh;
    return { other, verts: [...verts], faces: [...faces], vcols: vcols && [...vcols], tfaces };
  });
  for (const { other, ...part } of parts) {
    const place = multiply(back, whereIs(other));
    const mirrored = isMirrored(place);
    const first = mesh.verts.length;
    const slots = takeMaterials(object, other);
    if (part.vcols || mesh.vcols) {
      const white = (count: number) => Array.from({ length: count }, () => [1, 1, 1] as [number, number, number]);
      mesh.vcols = [...(mesh.vcols ?? white(first)), ...(part.vcols?.map(copy) ?? white(part.verts.length))];
    }
    mesh.sticky = null; // Each was taken from a place of its own.
    const added = part.verts.map(({ co, sel, hide }) => ({ co: apply(place, co), sel, hide }));
    mesh.verts = mesh.verts.concat(added);
    for (const block of mesh.key?.blocks ?? []) block.data = block.data.concat(added.map(({ co }) => copy(co)));
    for (const face of part.faces) {
      const made = faceLike(
        face,
        face.v.map((at) => at + first),
      );
      if (mirrored) turnRound(made);
      mesh.faces.push({ ...made, mat: slots[face.mat] ?? 0 });
    }
    mesh.tfaces ||= part.tfaces ?? false;
  }
  mesh.stamp++;
}
