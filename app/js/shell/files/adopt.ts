import { isRecord } from '../../lib/records.ts';
import { type FileNode, putChild } from './node.ts';

type Fields = Record<string, unknown>;

/**
 * Makes a live record say what a stored one says, in the same order. Records that both have stay the same objects: programs
 * hold them.
 */
export function adopt(live: Fields, stored: Fields): void {
  if (Object.getOwnPropertyDescriptor(live, 'children')?.get) return; // Such children are worked out, never stored.
  const known = new Map(Object.entries(live));
  for (const key of known.keys()) delete live[key];
  for (const [key, value] of Object.entries(stored)) {
    const old = known.get(key);
    const isSame = isRecord(old) && isRecord(value);
    if (isSame) adopt(old, value);
    putChild(live as Record<string, FileNode>, key, (isSame ? old : value) as FileNode);
  }
}
