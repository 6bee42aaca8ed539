import type { Id, Scene } from './types.ts';

export const isBlock = (value: object): value is Id => 'uid' in value && 'code' in value;

/** These links only point somewhere; all others count as users. */
const notCounted = new Set(['parent', 'track', 'camera', 'object', 'basact']);

/** Everything that hangs on a data-block, each with the number of its users; `within` limits through which it is followed. */
export function gather(block: Id, met: Map<Id, number>, within?: ReadonlySet<Id>): void {
  if (met.has(block)) return;
  met.set(block, 0);
  if (within && !within.has(block)) return;
  const look = (value: unknown, counted: boolean) => {
    if (value === null || typeof value !== 'object' || ArrayBuffer.isView(value)) return;
    if (isBlock(value)) {
      gather(value, met, within);
      if (counted) met.set(value, met.get(value)! + 1);
      return;
    }
    for (const [field, inner] of Object.entries(value)) look(inner, counted && !notCounted.has(field));
  };
  for (const [field, value] of Object.entries(block)) look(value, !notCounted.has(field));
  if (block.code === 'SC') for (const { object } of (block as Scene).bases) met.set(object, met.get(object)! + 1);
}
