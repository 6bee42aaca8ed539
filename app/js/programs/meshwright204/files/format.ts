import { LISTS, type Main } from '../data/main.ts';
import type { Image } from '../data/types.ts';
import { isBlock } from '../data/users.ts';
import type { Screen } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';

/** The first line of a scene file. */
export const MAGIC = 'MESHWRIGHT-204';

export interface SceneDocument {
  version: number;
  curscene: number | null;
  curScreen: number;
  ids: Record<string, Record<string, unknown>[]>;
  screens: StoredScreen[];
  uidCounter: number;
}
export interface StoredScreen {
  name: string;
  w: number;
  h: number;
  verts: [number, number][];
  areas: { v: number[]; type: string; headertype: string; spaces: Record<string, unknown> }[];
  scene: unknown;
}

/** What is worked out anew after loading. */
const transient = new Set(
  'obmat viewmat viewinv persmat ortho win winx winy readout disp dispKey pix listCache geom'.split(' '),
);
const DEEPEST = 40;

/** A value as the file holds it; `top` marks the data-block that is being written, others become references. */
export function serializeValue(value: unknown, depth = 0, top = false): unknown {
  if (typeof value === 'number') return Number.isFinite(value) ? value : null;
  if (value === null || value === undefined || typeof value !== 'object') return value;
  if (isBlock(value) && !top) return { $ref: `${value.code}:${value.uid}` };
  if (depth > DEEPEST) return null;
  if (ArrayBuffer.isView(value)) return Array.from(value as Float32Array, (number) => serializeValue(number));
  if (Array.isArray(value)) return value.map((inner) => serializeValue(inner, depth + 1));
  const fields = Object.entries(value).filter(([field, inner]) => {
    if (field.startsWith('_') || typeof inner === 'function') return false;
    return !transient.has(field) || (top && field === 'ortho');
  });
  return Object.fromEntries(fields.map(([field, inner]) => [field, serializeValue(inner, depth + 1)]));
}

function storeScreen({ name, w, h, verts, areas, scene, full }: Screen): StoredScreen {
  // The corners of the area that fills the canvas are only lent.
  const corners = full?.saved ? verts.concat(full.saved.filter((corner) => !verts.includes(corner))) : verts;
  return {
    name,
    w,
    h,
    verts: corners.map(({ x, y }) => [x, y]),
    areas: areas.map(({ v1, v2, v3, v4, saved, type, headertype, spaces }) => ({
      v: (saved ?? [v1, v2, v3, v4]).map((corner) => corners.indexOf(corner)),
      type,
      headertype,
      spaces: serializeValue(spaces) as Record<string, unknown>,
    })),
    scene: serializeValue(scene),
  };
}

/** The whole file as a text, with the mesh that is being edited as it is now. */
export function serialize(ctx: Ctx): string {
  MW204.Edit.store(ctx);
  return fileText(ctx.main, ctx.screen);
}

export function fileText(main: Main, screen: Screen | null): string {
  const ids: SceneDocument['ids'] = {};
  for (const code of Object.keys(LISTS)) {
    ids[code] = main.list(code).map((block) => {
      const record = serializeValue(block, 0, true) as Record<string, unknown>;
      return code === 'IM' ? { ...record, src: (block as unknown as Image).src ?? null } : record;
    });
  }
  const document: SceneDocument = {
    version: 204,
    curscene: main.curscene?.uid ?? null,
    curScreen: screen && main.screensUI ? main.screensUI.indexOf(screen) : 0,
    ids,
    screens: (main.screensUI ?? []).map(storeScreen),
    uidCounter: main.uidCounter,
  };
  return `${MAGIC}\n${JSON.stringify(document)}`;
}

/** The document of a scene file, or null for any other text. */
export function parse(text: unknown): SceneDocument | null {
  if (typeof text !== 'string' || !text.startsWith(MAGIC)) return null;
  try {
    const document = JSON.parse(text.slice(text.indexOf('\n') + 1)) as SceneDocument | null;
    return document?.ids && typeof document.ids === 'object' ? document : null;
  } catch {
    return null;
  }
}
