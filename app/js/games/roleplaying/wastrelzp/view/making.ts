import { handOver } from '#lib/aside.ts';
import geo from '../land/geo.json';
import { type Geo, WorldMap } from '../land/map.ts';
import { Town } from '../land/town.ts';
import { polyCentroid } from '../rules/core.ts';
import { faceCanvas } from './head.ts';
import { Build, entrance, ribbon } from './houses.ts';
import { FACES, material, SIGN_SHEETS } from './materials.ts';
import { MeshBuilder, type Packed } from './mesh.ts';
import { sheet } from './painting.ts';
import { buildPieceMesh, SIGNS } from './pieces.ts';
import { signCanvas } from './signs.ts';
import { type Layers, paintLayers } from './surfaces.ts';
import { sortTrees, type TreeChunk } from './trees.ts';

/** Side of the squares that the town's meshes are cut into. */
export const CH = 128;

export interface Made {
  chunks: { cx: number; cz: number; mesh: Packed }[];
  trees: { instances: Float32Array; chunks: TreeChunk[] };
  layers: Record<'mats' | 'fronts' | 'leaves' | 'grounds' | 'faces', Layers>;
}

class Squares {
  readonly map = new Map<string, { cx: number; cz: number; mb: MeshBuilder }>();
  at(x: number, z: number): MeshBuilder {
    const [cx, cz] = [Math.floor(x / CH), Math.floor(z / CH)];
    const key = `${cx},${cz}`;
    let chunk = this.map.get(key);
    if (!chunk) this.map.set(key, (chunk = { cx, cz, mb: new MeshBuilder() }));
    return chunk.mb;
  }
}

function* paintFaces(): Generator<number, Layers> {
  const side = 256;
  const bytes = new Uint8Array(side * side * 4 * (FACES + SIGN_SHEETS));
  const put = (layer: number, paint: (pen: ReturnType<typeof sheet>) => void) => {
    const pen = sheet(side);
    paint(pen);
    bytes.set(pen.getImageData(0, 0, side, side).data, layer * side * side * 4);
  };
  for (let face = 0; face < FACES; face++) {
    put(face, (pen) => faceCanvas(pen, face, face >= FACES / 2));
    yield face / (FACES + SIGN_SHEETS);
  }
  for (let at = 0; at < Math.min(SIGN_SHEETS, Math.ceil(SIGNS.length / 4)); at++)
    put(FACES + at, (pen) => signCanvas(pen, SIGNS.slice(at * 4, at * 4 + 4)));
  return { side, count: FACES + SIGN_SHEETS, bytes };
}

/** Everything that is drawn of the town, made in another thread: meshes, trees and pictures. */
export function* makeTown(): Generator<number, Made> {
  const map = new WorldMap(geo as unknown as Geo);
  yield 0.05;
  const town = new Town(map);
  yield 0.1;
  const squares = new Squares();
  let count = 0;
  for (const building of town.buildings) {
    Build.building(squares.at(...polyCentroid(building.poly)), building);
    if (++count % 200 === 0) yield 0.1 + (0.2 * count) / town.buildings.length;
  }
  Build.roads(map, (x, z) => squares.at(x, z));
  yield 0.34;
  let ways = 0;
  for (const piece of town.pieces) {
    const { kind, x, z, x2 = x, z2 = z, w = 2.4, mat = 'paving' } = piece;
    const way = { width: w, mat: material(mat), lift: 0.03 + 0.007 * (kind === 'path' ? ways++ % 9 : 0) };
    if (kind === 'path')
      ribbon(
        map,
        (px, pz) => squares.at(px, pz),
        [
          [x, z],
          [x2, z2],
        ],
        way,
      );
    else buildPieceMesh(squares.at(x, z), piece, map.groundH(x, z));
  }
  for (const one of town.entrances) {
    const { x, z, y, yaw, sign, signY = 2.9, signW = 3.6, signH = 0.6 } = one;
    entrance(squares.at(x, z), one);
    if (!sign) continue;
    const [px, pz] = [x + Math.sin(yaw) * 0.14, z - Math.cos(yaw) * 0.14];
    buildPieceMesh(
      squares.at(px, pz),
      { kind: 'sign', x: px, z: pz, y, yaw, y0: signY, w: signW, hh: signH, text: sign, posts: false },
      y,
    );
  }
  yield 0.38;
  const chunks = [...squares.map.values()]
    .filter(({ mb }) => mb.n > 0)
    .map(({ cx, cz, mb }) => ({ cx, cz, mesh: mb.pack() }));
  yield 0.44;
  const trees = sortTrees(town);
  const layers = {} as Made['layers'];
  let done = 0.46;
  for (const [kind, share] of [
    ['mats', 0.2],
    ['fronts', 0.18],
    ['leaves', 0.04],
    ['grounds', 0.06],
  ] as const) {
    const steps = paintLayers(kind);
    let step = steps.next();
    for (; !step.done; step = steps.next()) yield done + step.value * share;
    layers[kind] = step.value;
    done += share;
  }
  const faces = paintFaces();
  let step = faces.next();
  for (; !step.done; step = faces.next()) yield done + step.value * 0.05;
  layers.faces = step.value;
  const made: Made = { chunks, trees, layers };
  return handOver(made, [
    ...chunks.flatMap(({ mesh }) => [mesh.bytes, mesh.index.buffer as ArrayBuffer]),
    trees.instances.buffer as ArrayBuffer,
    ...Object.values(layers).map(({ bytes }) => bytes.buffer as ArrayBuffer),
  ]);
}
