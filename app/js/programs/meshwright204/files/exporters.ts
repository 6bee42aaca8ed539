/*
 * Writes the visible scene as DXF, VRML or Videoscape text, and reads Videoscape text back into
 * points and faces. The writers share parts, which gathers the objects on visible layers that have
 * real faces and takes their points into the world. Each writer gives an empty string when there
 * is nothing to write. The reader gives null for text that does not hold together, so a caller
 * gets a whole mesh or none.
 */
import { whereIs } from '../data/data.ts';
import type { MeshData, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { apply, type Vec3 } from '../math.ts';
import { displayMesh } from '../object/display-mesh.ts';
import { obMaterial } from '../view3d/solid.ts';

interface Part {
  object: SceneObject;
  mesh: MeshData;
  /** Its points in the world. */
  points: Vec3[];
}

/** Everything with faces that the scene shows. */
function parts(ctx: Ctx): Part[] {
  return ctx.scene.bases.flatMap(({ object }): Part[] => {
    const mesh = object.lay & ctx.scene.lay ? displayMesh(object, ctx) : null;
    if (!mesh?.faces.some(({ v }) => v.length > 2)) return [];
    const matrix = whereIs(object);
    return [{ object, mesh, points: mesh.verts.map(({ co }) => apply(matrix, co)) }];
  });
}

/**
 * Rounds to six decimals and drops trailing zeros: 0.5 stays "0.5", and -0.0000001 becomes "0".
 */
const number = (value: number) => String(Number(value.toFixed(6)));
const triple = (values: readonly number[]) => values.map(number).join(' ');
const solidFaces = ({ mesh }: Part) => mesh.faces.filter(({ v }) => v.length > 2);
const colourOf = ({ object }: Part, mat: number): Vec3 => {
  const material = obMaterial(object, mat);
  return material ? [material.r, material.g, material.b] : [0.8, 0.8, 0.8];
};
/**
 * "Cube.001" becomes "Cube_001", without signs that could break up a name in the file.
 */
const plainName = (name: string) => name.replace(/\W+/g, '_');

/** One record for each face, in lines of a code and its value. */
function dxf(ctx: Ctx): string {
  const faces = parts(ctx).flatMap((part) =>
    solidFaces(part).map(({ v }) => {
      // The record has four corners, so a triangle repeats its last one.
      const corners = [0, 1, 2, 3].map((at) => part.points[v[Math.min(at, v.length - 1)]!]!);
      const places = corners.flatMap((corner, at) =>
        corner.flatMap((value, axis) => [10 * (axis + 1) + at, number(value)]),
      );
      return [0, '3DFACE', 8, plainName(part.object.name), ...places].join('\n');
    }),
  );
  return faces.length > 0 ? `0\nSECTION\n2\nENTITIES\n${faces.join('\n')}\n0\nENDSEC\n0\nEOF\n` : '';
}

function vrml(ctx: Ctx): string {
  const nodes = parts(ctx).map((part) => {
    const faces = solidFaces(part);
    // An object without materials still gets one colour, so that the clamped index below has an
    // entry to point at.
    const colours = part.mesh.mats.length > 0 ? part.mesh.mats.map((_, at) => colourOf(part, at)) : [colourOf(part, 0)];
    return `DEF ${plainName(part.object.name)} Separator {
  Material { diffuseColor [ ${colours.map(triple).join(', ')} ] }
  MaterialBinding { value PER_FACE_INDEXED }
  Coordinate3 { point [
    ${part.points.map(triple).join(',\n    ')}
  ] }
  IndexedFaceSet {
    coordIndex [ ${faces.map(({ v }) => `${v.join(', ')}, -1`).join(',\n      ')} ]
    materialIndex [ ${faces.map(({ mat }) => Math.min(mat, colours.length - 1)).join(', ')} ]
  }
}`;
  });
  return nodes.length > 0 ? `#VRML V1.0 ascii\n\n${nodes.join('\n')}\n` : '';
}

/** Points, then faces with their colours. */
function videoscape(ctx: Ctx): string {
  const all = parts(ctx);
  const points = all.flatMap((part) => part.points);
  // All objects share one list of points, so corners are shifted by the points before them: after
  // a cube of 8, corner 0 of the next object is written as 8.
  let first = 0;
  const faces = all.flatMap((part) => {
    const from = first;
    first += part.points.length;
    return solidFaces(part).map(({ v, mat }) => {
      const [red, green, blue] = colourOf(part, mat).map((value) => Math.round(value * 255)) as Vec3;
      // Red lies in the lowest byte: red 255, green 128 and blue 0 give 0x0080ff.
      const colour = `0x${((blue << 16) | (green << 8) | red).toString(16).padStart(6, '0')}`;
      return `${v.length} ${v.map((at) => at + from).join(' ')} ${colour}`;
    });
  });
  return faces.length > 0 ? `3DG1\n${points.length}\n${points.map(triple).join('\n')}\n${faces.join('\n')}\n` : '';
}

export const exporters: Record<string, (ctx: Ctx) => string> = { dxf, vrml, videoscape };

/** Reads a Videoscape mesh; null for any other text. */
export function parseVideoscape(text: unknown): { points: Vec3[]; faces: number[][] } | null {
  if (typeof text !== 'string') return null;
  const words = text.replace(/^#.*$/gm, '').trim().split(/\s+/);
  if (!/^(3DG1|GOUR)$/i.test(words[0] ?? '')) return null;
  const coloured = words[0]!.toUpperCase() === 'GOUR';
  let at = 1;
  const next = () => Number(words[at++]);
  const count = next();
  // Rejects a count that is no number, and one larger than the text could hold, before an array of
  // that size is made.
  if (!(count > 0 && count < words.length)) return null;
  const points = Array.from({ length: count }, (): Vec3 => {
    const point: Vec3 = [next(), next(), next()];
    // In the GOUR form a colour follows each point; in the other it follows each face, and is
    // skipped there.
    if (coloured) at++;
    return point;
  });
  const faces: number[][] = [];
  while (at < words.length) {
    const corners = next();
    if (!(corners >= 1 && corners < words.length)) return null;
    const face = Array.from({ length: corners }, next);
    if (!coloured) at++;
    // Catches corners beyond the list, and missing words too, since those read as NaN.
    if (face.some((corner) => !points[corner])) return null;
    // Longer ones become a fan.
    if (corners === 2 || corners === 3 || corners === 4) faces.push(face);
    else for (let k = 2; k < corners; k++) faces.push([face[0]!, face[k - 1]!, face[k]!]);
  }
  // A text that ends too early has left NaN in its points, which is noticed here.
  return points.some((point) => point.some((value) => !Number.isFinite(value))) ? null : { points, faces };
}
