import type { Ctx } from '../hooks.ts';
import { LISTS } from './main.ts';
import type { Id, Mesh } from './types.ts';
import { isBlock } from './users.ts';

/** What is selected, shown or worked out anew: a file in which only this differs is the same. */
const passing = new Set(
  'us stamp sel edit f f1 f2 f3 basact texact actcol actface cur curl curc sell selc obmat disp dispKey pix listCache geom'.split(
    ' ',
  ),
);
const ofBlock: Record<string, ReadonlySet<string>> = {
  SC: new Set(['lay', 'layact', 'cfra', 'cursor', 'radio']),
  OB: new Set(['body']), // Like `radio` filled in as soon as its buttons are looked at; they tell of each change.
  IM: new Set(['w', 'h']), // Known as soon as the picture is decoded.
};

const isNumeric = (value: unknown) =>
  typeof value === 'number' || (Array.isArray(value) && typeof value[0] === 'number');

/** What curves, shape keys and targets write whenever the frame changes. */
function isDriven(block: Id, field: string, value: unknown): boolean {
  const { ipo, key, target } = block as Id & { ipo?: unknown; key?: unknown; target?: unknown };
  if (ipo) return isNumeric(value) || field === 'mtex';
  if (block.code === 'ME') return Boolean(key) && field === 'verts';
  return block.code === 'IK' && Boolean(target) && ['limbs', 'eff', 'tilt'].includes(field);
}

/** Everything the file holds as one row of values; the mesh that is being edited as it is now. */
export function contentOf({ main, G }: Ctx): unknown[] {
  const row: unknown[] = [];
  const put = (field: string, value: unknown) => {
    if (value === null || value === undefined || value === false || typeof value === 'function') return;
    if (value === true) row.push(field);
    else if (typeof value !== 'object') row.push(value);
    else if (isBlock(value)) row.push(field, value);
    else if (Array.isArray(value) || ArrayBuffer.isView(value)) {
      const list = value as unknown[];
      if (list.length > 0) row.push(list.length);
      for (let at = 0; at < list.length; at++) put(field, list[at]);
    } else for (const inner in value) if (isKept(inner)) put(inner, (value as Record<string, unknown>)[inner]);
  };
  const edited = G.editMesh && (G.obedit!.data as unknown as Mesh);
  for (const code of Object.keys(LISTS))
    for (const block of main.list(code) as Id[]) {
      const shown = block === edited ? { ...block, verts: G.editMesh!.verts, faces: G.editMesh!.faces } : block;
      row.push(block);
      for (const [field, value] of Object.entries(shown))
        if (isKept(field) && !ofBlock[code]?.has(field) && !isDriven(block, field, value)) put(field, value);
    }
  return row;
}

const isKept = (field: string) => !passing.has(field) && !field.startsWith('_');

export const isSameContent = (one: readonly unknown[], other: readonly unknown[]): boolean =>
  one.length === other.length && one.every((value, at) => Object.is(value, other[at]));
