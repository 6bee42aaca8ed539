import type { Copies } from '#lib/gpu/copies.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Model } from './figures.ts';

/** A jointed model as it is drawn: each part many times at once, wherever `poseMatrices` puts it. */
export interface Rig {
  model: Model;
  parts: { name: string; mesh: Mesh; copies: Copies }[];
}

export function makeRig(r: Renderer, model: Model): Rig {
  const parts = model.parts.flatMap(({ n, build }) => {
    const meshes = new Meshes();
    build(meshes);
    return meshes.count ? [{ name: n, mesh: r.mesh(meshes.builder), copies: r.copies() }] : [];
  });
  return { model, parts };
}
