import { BY_KEY } from './blocks.ts';
import type { Chance } from './core.ts';

export type TreeKind = 'oak' | 'birch' | 'spruce';
type Put = (x: number, y: number, z: number, id: number, meta?: number, isForced?: boolean) => void;

const at = (key: string) => BY_KEY[key]!.id;
const kinds = {
  oak: [at('log'), at('leaves')],
  birch: [at('birch_log'), at('birch_leaves')],
  spruce: [at('spruce_log'), at('spruce_leaves')],
} as const;

/** How far leaves reach around the trunk, from the top down; corners beyond a half may be missing. */
function crown(kind: TreeKind, tall: number, random: Chance): number[] {
  if (kind === 'oak') return tall > 6 ? [1, 2, 3, 3, 2] : [1, 1.5, 2.5, 2.5];
  if (kind === 'birch') return [0.5, 1, 1.5, 2, 1.5];
  const rings = [0.5, 1, 1.5, 1, 2, 1.5, 2.5, 2, 3];
  return rings.slice(0, Math.min(rings.length, tall - 1 + random.int(2)));
}

/** Trunk and leaves. The trunk goes before any leaves, so that trees may grow into each other in any order. */
export function treeShape(kind: TreeKind, x: number, y: number, z: number, random: Chance, put: Put): void {
  const [log, leaves] = kinds[kind];
  const tall = { oak: 4, birch: 5, spruce: 6 }[kind] + random.int(kind === 'oak' ? 4 : 3);
  const rings = crown(kind, tall, random);
  for (const [ring, reach] of rings.entries()) {
    const height = y + tall + (kind === 'spruce' ? 1 : 0) - ring;
    const whole = Math.ceil(reach);
    for (let dx = -whole; dx <= whole; dx++)
      for (let dz = -whole; dz <= whole; dz++) {
        const away = Math.hypot(dx, dz);
        const isEdge = away > reach - 0.2;
        const wish = random();
        if (away <= reach + 0.45 && !(isEdge && wish < 0.3)) put(x + dx, height, z + dz, leaves);
      }
  }
  for (let up = 0; up < tall; up++) put(x, y + up, z, log, 0, true);
}
