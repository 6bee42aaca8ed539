import { PROP_MESH, WEAPON_MESH } from './arms.ts';
import { beastRecipes } from './beasts.ts';
import { builder, type MeshBuilder, STRIDE } from './builder.ts';
import { peopleRecipes } from './people.ts';

export { WEAPON_MESH } from './arms.ts';
export { SLOT, STRIDE } from './builder.ts';
export { limbStyle, strawLook } from './people.ts';

export interface MeshRecord {
  /** Its first vertex, and how many it has. */
  base: number;
  count: number;
  /** The first size that is large enough. */
  cls: number;
  tris: number;
}
export interface Library {
  meshes: Readonly<Record<string, MeshRecord>>;
  data: Float32Array<ArrayBuffer>;
  verts: number;
  stride: number;
}
/** All meshes of one size are drawn at once. */
export const CLASSES = [96, 240, 480, 900, 1800, 3600];

const recipes = (): readonly (readonly [string, (b: MeshBuilder) => void])[] => [
  ...peopleRecipes,
  ...Object.entries(WEAPON_MESH).map(([key, maker]) => [`w.${key}`, maker] as const),
  ...Object.entries(PROP_MESH),
  ...beastRecipes,
];

let made: Library | undefined;

/** All meshes in one array, built when it is first asked for. */
export function library(): Library {
  if (made) return made;
  const meshes: Record<string, MeshRecord> = {};
  const parts: number[][] = [];
  let verts = 0;
  for (const [key, maker] of recipes()) {
    const b = builder();
    maker(b);
    const count = b.a.length / STRIDE;
    const cls = CLASSES.find((size) => size >= count);
    if (cls === undefined) throw new Error(`mesh too large: ${key} ${count}`);
    meshes[key] = { base: verts, count, cls, tris: count / 3 };
    verts += count;
    parts.push(b.a);
  }
  const data = new Float32Array(verts * STRIDE);
  let at = 0;
  for (const part of parts) {
    data.set(part, at);
    at += part.length;
  }
  made = { meshes, data, verts, stride: STRIDE };
  return made;
}

type Numbers = ArrayLike<number>;

/** Three rows of four numbers for drawing a part, or what it holds. */
export function compose(
  frames: Numbers,
  o: number,
  { sx, sy }: { sx: number; sy: number },
  local: Numbers | null | undefined,
  out: { [at: number]: number },
  to = 0,
): void {
  for (let r = 0; r < 3; r++) {
    const x = frames[o + r]! * sx;
    const y = frames[o + 3 + r]! * sy;
    const z = frames[o + 6 + r]! * sx;
    const origin = frames[o + 9 + r]!;
    const row = to + r * 4;
    if (!local) {
      out[row] = x;
      out[row + 1] = y;
      out[row + 2] = z;
      out[row + 3] = origin;
      continue;
    }
    for (let column = 0; column < 4; column++) {
      const c = column * 3;
      out[row + column] = local[c]! * x + local[c + 1]! * y + local[c + 2]! * z + (column === 3 ? origin : 0);
    }
  }
}
