import { minimal31 } from '#lib/random.ts';

export type Offset = readonly [x: number, y: number];

const patterns = new Map<number, Offset[]>();

/** Where the samples of a pixel lie: each somewhere in the middle of its own cell. */
export function osaOffsets(count: number): Offset[] {
  const known = patterns.get(count);
  if (known) return known;
  const made = count <= 1 ? [[0.5, 0.5] as const] : scatter(count);
  patterns.set(count, made);
  return made;
}

function scatter(count: number): Offset[] {
  const random = minimal31(9973);
  const columns = Math.ceil(Math.sqrt(count));
  const rows = Math.ceil(count / columns);
  return Array.from({ length: count }, (_, at): Offset => {
    const x = ((at % columns) + 0.25 + 0.5 * random()) / columns;
    return [x, (Math.floor(at / columns) + 0.25 + 0.5 * random()) / rows];
  });
}
