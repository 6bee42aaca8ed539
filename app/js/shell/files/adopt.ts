import { type FileNode, putChild } from './node.ts';

type Fields = Record<string, unknown>;

const isPlain = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Makes a live record say what a stored one says. Records that both have stay the same objects: programs hold them. */
export function adopt(live: Fields, stored: Fields): void {
  if (Object.getOwnPropertyDescriptor(live, 'children')?.get) return; // Such children are worked out, never stored.
  for (const key of Object.keys(live)) if (!Object.hasOwn(stored, key)) delete live[key];
  for (const [key, value] of Object.entries(stored)) {
    const known = Object.hasOwn(live, key) ? live[key] : undefined;
    if (isPlain(known) && isPlain(value)) adopt(known, value);
    else putChild(live as Record<string, FileNode>, key, value as FileNode);
  }
}
