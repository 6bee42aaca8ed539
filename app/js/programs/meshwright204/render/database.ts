import { whereIs } from '../data/data.ts';
import { newMaterial } from '../data/defaults.ts';
import { Main } from '../data/main.ts';
import type { Face, Image, Material, Mesh, MeshData, Scene, SceneObject } from '../data/types.ts';
import { isShownFace } from '../edit/mesh-basics.ts';
import type { Ctx } from '../hooks.ts';
import { apply, faceNormal, invert, isMirrored, type Mat4, normalize, sub, type Vec3 } from '../math.ts';
import { displayMesh } from '../object/display-mesh.ts';
import { boundBox, boxCentre, meshEdges } from '../view3d/geometry.ts';
import { obMaterial } from '../view3d/solid.ts';

/** What triangles of one object and one material have in common. */
export interface Surface {
  object: SceneObject;
  material: Material;
  /** The picture of its texture faces. */
  image: Image | null;
  lay: number;
  twoSided: boolean;
  /** Its faces run the other way round in the world. */
  mirrored: boolean;
  /** From the world into the object. */
  inverse: Mat4;
  /** Each sample is shaded by itself: textures change faster than pixels. */
  fine: boolean;
}

export interface Glow {
  place: Vec3;
  material: Material;
}

/** Everything that is rendered, as triangles of the world. Three corners each, so 9 numbers for places. */
export interface Database {
  count: number;
  world: Float32Array;
  normal: Float32Array;
  orco: Float32Array;
  uv: Float32Array | null;
  sticky: Float32Array | null;
  colour: Float32Array | null;
  /** The index of each triangle's surface. */
  surface: Int32Array;
  surfaces: Surface[];
  /** Edges without faces: pairs of points, and which material they have. */
  edges: { a: Vec3; b: Vec3; material: Material }[];
  glows: Glow[];
}

let grey: Material | undefined;
const noMaterial = (): Material => (grey ??= newMaterial(new Main(), 'None'));

/** The room that a mesh's textures fill: as its bounding box, unless it has one of its own. */
export function texSpace(mesh: Pick<Mesh, 'verts'> & Partial<Pick<Mesh, 'texspace'>>): { center: Vec3; size: Vec3 } {
  if (mesh.texspace) return mesh.texspace;
  if (mesh.verts.length === 0) return { center: [0, 0, 0], size: [1, 1, 1] };
  const box = boundBox(mesh.verts.map(({ co }) => co));
  const half = sub(box.max, box.min).map((value) => Math.max(0.0001, value / 2)) as Vec3;
  return { center: boxCentre(box), size: half };
}

interface Part {
  object: SceneObject;
  mesh: MeshData;
  matrix: Mat4;
}

function partsOf(ctx: Ctx, scene: Scene): Part[] {
  return scene.bases.flatMap(({ object }): Part[] => {
    if (!(object.lay & scene.lay) || ['camera', 'lamp', 'empty'].includes(object.type)) return [];
    const matrix = whereIs(object);
    const mesh = displayMesh(object, ctx, true);
    return mesh && mesh.verts.length > 0 ? [{ object, mesh, matrix }] : [];
  });
}

/** Collects the scene, an object a step. */
export function* buildDatabase(ctx: Ctx, scene: Scene): Generator<string, Database> {
  const parts = partsOf(ctx, scene);
  const count = parts.reduce(
    (sum, { mesh }) => sum + mesh.faces.reduce((more, face) => more + (isShownFace(face) ? face.v.length - 2 : 0), 0),
    0,
  );
  const has = (test: (mesh: MeshData) => unknown) => parts.some(({ mesh }) => test(mesh));
  const database: Database = {
    count: 0,
    world: new Float32Array(count * 9),
    normal: new Float32Array(count * 9),
    orco: new Float32Array(count * 9),
    uv: has(({ faces }) => faces.some(({ uv }) => uv)) ? new Float32Array(count * 6) : null,
    sticky: has(({ sticky }) => sticky) ? new Float32Array(count * 6) : null,
    colour: has(({ vcols, faces }) => vcols || faces.some(({ col }) => col))
      ? new Float32Array(count * 9).fill(1)
      : null,
    surface: new Int32Array(count),
    surfaces: [],
    edges: [],
    glows: [],
  };
  for (const part of parts) {
    addPart(database, part);
    yield part.object.name;
  }
  return database;
}

function addPart(database: Database, { object, mesh, matrix }: Part): void {
  const world = mesh.verts.map(({ co }) => apply(matrix, co));
  const space = texSpace((object.type === 'mesh' ? object.data : mesh) as Mesh);
  const orco = mesh.verts.map(({ co }) => co.map((value, i) => (value - space.center[i]!) / space.size[i]!) as Vec3);
  const solid = mesh.faces.filter(isShownFace);
  const flat = solid.map(({ v }) => faceNormal(world, v));
  const smooth = solid.some((face) => face.smooth) ? cornerNormals(world, solid, flat) : null;
  const inverse = invert(matrix);
  const known = new Map<string, number>();
  const surfaceOf = (face: Face): number => {
    const material = obMaterial(object, face.mat) ?? noMaterial();
    const image = material.mode.texface && face.tf?.mode.tex ? face.tf.image : null;
    const key = `${face.mat} ${image?.uid}`;
    const there = known.get(key);
    if (there !== undefined) return there;
    const at = database.surfaces.length;
    known.set(key, at);
    const fine = image !== null || material.mtex.some((channel) => channel?.tex);
    const twoSided = mesh.twoSided ?? true;
    // What the user changes while the picture is made shows in the next one.
    const frozen = { ...material, mode: { ...material.mode } };
    const mirrored = isMirrored(matrix);
    database.surfaces.push({ object, material: frozen, image, lay: object.lay, twoSided, mirrored, inverse, fine });
    return at;
  };

  const glowing = new Map<number, Material>();
  solid.forEach((face, index) => {
    const surface = surfaceOf(face);
    const { material } = database.surfaces[surface]!;
    if (material.mode.halo) {
      for (const at of face.v) glowing.set(at, material);
      return;
    }
    if (material.mode.wire) return;
    const normals = face.smooth ? smooth : null;
    for (const corners of triangles(face.v, world)) {
      const t = database.count++;
      database.surface[t] = surface;
      corners.forEach((corner, k) => {
        const at = face.v[corner]!;
        database.world.set(world[at]!, t * 9 + k * 3);
        database.normal.set(normals?.[at] ?? flat[index]!, t * 9 + k * 3);
        database.orco.set(orco[at]!, t * 9 + k * 3);
        if (face.uv) database.uv?.set(face.uv[corner] ?? [0, 0], t * 6 + k * 2);
        if (mesh.sticky) database.sticky?.set(mesh.sticky[at] ?? [0, 0], t * 6 + k * 2);
        const colour = face.col?.[corner] ?? mesh.vcols?.[at];
        if (colour) database.colour?.set(colour, t * 9 + k * 3);
      });
    }
  });
  for (const [at, material] of glowing) database.glows.push({ place: world[at]!, material });
  addLoose(database, object, mesh, world);
}

/** Wire materials show every edge; loose points and edges glow when their material does. */
function addLoose(database: Database, object: SceneObject, mesh: MeshData, world: readonly Vec3[]): void {
  const materials = (mesh.mats.length > 0 ? mesh.mats : [null]).map((_, slot) => obMaterial(object, slot));
  const wire = materials.find((material) => material?.mode.wire);
  if (wire) for (const [a, b] of meshEdges(mesh)) database.edges.push({ a: world[a]!, b: world[b]!, material: wire });
  const halo = materials[0]?.mode.halo ? materials[0] : null;
  if (!halo || mesh.faces.some(isShownFace)) return;
  for (const place of world) database.glows.push({ place, material: halo });
}

function cornerNormals(points: readonly Vec3[], faces: readonly Face[], normals: readonly Vec3[]): Vec3[] {
  const sums = points.map((): Vec3 => [0, 0, 0]);
  faces.forEach(({ v }, face) => {
    for (const at of v) for (let axis = 0; axis < 3; axis++) sums[at]![axis]! += normals[face]![axis]!;
  });
  return sums.map(normalize);
}

/** A quad is cut along its shorter diagonal, longer faces as a fan. Gives places in the face. */
function triangles(v: readonly number[], points: readonly Vec3[]): number[][] {
  if (v.length === 3) return [[0, 1, 2]];
  if (v.length > 4) return v.slice(2).map((_, at) => [0, at + 1, at + 2]);
  const long = (a: number, b: number) => Math.hypot(...sub(points[v[a]!]!, points[v[b]!]!));
  return long(0, 2) <= long(1, 3)
    ? [
        [0, 1, 2],
        [0, 2, 3],
      ]
    : [
        [0, 1, 3],
        [1, 2, 3],
      ];
}
