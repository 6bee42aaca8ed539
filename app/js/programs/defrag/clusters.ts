import type { Random } from '#lib/random.ts';

export type Kind = 'sys' | 'used' | 'frag' | 'free' | 'read' | 'write';

export const columns = 58;
export const rows = 20;
export const clusterCount = columns * rows;
/** The first cluster after the system area. */
export const firstMovable = 40;

export const colours: Readonly<Record<Kind, string>> = {
  sys: '#ff0000',
  used: '#000080',
  frag: '#00ffff',
  free: '#ffffff',
  read: '#00ff00',
  write: '#ff00ff',
};

/** What lies in a cluster of a disk that has been used for a year. */
function kindAt(index: number, chance: number): Kind {
  if (index < firstMovable) return 'sys';
  if (index < clusterCount * 0.35) return chance < 0.2 ? 'frag' : chance < 0.3 ? 'free' : 'used';
  if (index < clusterCount * 0.75) return chance < 0.4 ? 'frag' : chance < 0.65 ? 'used' : 'free';
  return chance < 0.12 ? 'frag' : 'free';
}

export const newLayout = (random: Random): Kind[] =>
  Array.from({ length: clusterCount }, (_, index) => kindAt(index, random()));

export const countFragments = (clusters: readonly Kind[]): number => clusters.filter((kind) => kind === 'frag').length;

export interface Move {
  /** Where data is read; the same place: a fragment that lies right already. */
  from: number;
  to: number;
}

/**
 * The next move: data from the end of the disk goes to the first place that is free or holds a fragment; nothing when
 * the two have met.
 */
export function nextMove(clusters: readonly Kind[], readFrom: number, writeFrom: number): Move | undefined {
  let to = writeFrom;
  while (to < readFrom && clusters[to] === 'used') to++;
  if (clusters[to] === 'frag') return { from: to, to };
  let from = readFrom;
  while (from > to && clusters[from] === 'free') from--;
  return from > to ? { from, to } : undefined;
}
