import type { ModelObject } from './model.ts';
import type { Mesh } from './primitives.ts';
import type { Vector } from './vectors.ts';

/** What the Videoscape format has no words for stands behind this, in one line that other readers skip. */
const OWN = '# MESHWRIGHT 1.60 ';

type Place = (object: ModelObject, point: Vector) => Vector;

/** The same text for the same objects, whatever is selected. */
export const writeObjects = (objects: readonly ModelObject[]): string =>
  JSON.stringify(objects.map(({ type, name, loc, rot, size, mesh }) => ({ type, name, loc, rot, size, mesh })));

/** Every mesh as one text in the Videoscape format, and behind it the objects as they are. */
export function writeMesh(objects: readonly ModelObject[], toWorld: Place): string {
  const points: Vector[] = [];
  const faces: number[][] = [];
  for (const object of objects) {
    const first = points.length;
    for (const point of object.mesh?.vertices ?? []) points.push(toWorld(object, point));
    for (const face of object.mesh?.faces ?? []) faces.push(face.map((at) => at + first));
  }
  return [
    '3DG1',
    String(points.length),
    ...points.map((point) => point.map((value) => value.toFixed(5)).join(' ')),
    ...faces.map((face) => `${face.length} ${face.join(' ')} 0xcccccc`),
    OWN + writeObjects(objects),
    '',
  ].join('\n');
}

/** The objects of a file; one that another program has written holds a single mesh. Nothing for any other text. */
export function readMesh(text: string, name: string): ModelObject[] | undefined {
  if (!/^\s*3DG1\s/i.test(text)) return undefined;
  const line = text.split('\n').find((one) => one.startsWith(OWN));
  const own = line && readObjects(line.slice(OWN.length));
  if (own) return own;
  const mesh = readPlain(text);
  return mesh && [objectOf({ type: 'mesh', name, mesh })];
}

const objectOf = (fields: Pick<ModelObject, 'type' | 'name'> & Partial<ModelObject>): ModelObject => ({
  loc: [0, 0, 0],
  rot: [0, 0, 0],
  size: [1, 1, 1],
  selected: new Set(),
  ...fields,
});

const isVector = (value: unknown): value is Vector =>
  Array.isArray(value) && value.length === 3 && value.every((part) => Number.isFinite(part));

function isMesh(value: unknown): value is Mesh {
  const { vertices, faces } = Object(value) as Partial<Mesh>;
  if (!Array.isArray(vertices) || !Array.isArray(faces) || !vertices.every(isVector)) return false;
  return faces.every(
    (face) => Array.isArray(face) && face.length > 2 && face.every((at) => vertices[at] !== undefined),
  );
}

export function readObjects(text: string): ModelObject[] | undefined {
  let stored: unknown;
  try {
    stored = JSON.parse(text);
  } catch {
    return undefined;
  }
  if (!Array.isArray(stored)) return undefined;
  const objects = stored.flatMap((record: Partial<ModelObject> | null): ModelObject[] => {
    const { type, name, loc, rot, size, mesh } = Object(record) as Partial<ModelObject>;
    if (typeof name !== 'string' || !isVector(loc) || !isVector(rot) || !isVector(size)) return [];
    if (type === 'camera') return [objectOf({ type, name, loc, rot, size })];
    return type === 'mesh' && isMesh(mesh) ? [objectOf({ type, name, loc, rot, size, mesh })] : [];
  });
  return objects.length === stored.length ? objects : undefined; // Half a model is none: the plain text has it whole.
}

function readPlain(text: string): Mesh | undefined {
  const words = text.replace(/^#.*$/gm, '').trim().split(/\s+/);
  let at = 1;
  const next = () => Number(words[at++]);
  const count = next();
  if (!(count > 0 && count < words.length)) return undefined;
  const vertices = Array.from({ length: count }, (): Vector => [next(), next(), next()]);
  const faces: number[][] = [];
  while (at < words.length) {
    const corners = next();
    if (!(corners > 0 && corners < words.length)) return undefined;
    const face = Array.from({ length: corners }, next);
    at++; // Its colour.
    if (corners > 2) faces.push(face);
  }
  const mesh = { vertices, faces };
  return isMesh(mesh) ? mesh : undefined;
}
