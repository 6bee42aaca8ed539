/*
 * Gathers the mesh functions of the neighbouring modules into one object and hangs it on `MW204`,
 * where other code can reach it.
 */
import { MW204 } from '../mw204.ts';
import { edgeKey } from '../view3d/geometry.ts';
import * as basics from './mesh-basics.ts';
import * as build from './mesh-build.ts';
import { del } from './mesh-delete.ts';
import * as extruding from './mesh-extrude.ts';
import * as normals from './mesh-normals.ts';
import * as shape from './mesh-shape.ts';
import { subdivide } from './mesh-subdivide.ts';
import { polyArea, polyTriangulate } from './triangulate.ts';

/** Everything that changes a mesh without asking anybody. */
export const MeshOps = {
  ...basics,
  ...build,
  ...shape,
  ...extruding,
  ...normals,
  del,
  subdivide,
  edgeKey,
  polyArea,
  polyTriangulate,
};

MW204.MeshOps = MeshOps;

/**
 * The type is taken from the object itself, so a function added there is known here too.
 */
declare module '../mw204.ts' {
  interface Suite {
    MeshOps: typeof MeshOps;
  }
}
