/*
 * Picks the pair of hardness and dent width for a struck collider, which the car's crash code
 * hands to its damage model; the first test that fits decides.
 */
import type { Collider } from '../world/records.ts';

const hardness: Readonly<Record<string, readonly [number, number]>> = {
  board: [0.12, 0.8],
  stunt: [0.2, 0.7],
  lamp: [0.95, 0.5],
  sign: [0.3, 0.5],
  kiosk: [0.7, 1],
  bin: [0.2, 0.7],
  bench: [0.3, 0.8],
  fence: [0.25, 0.9],
};
/** How hard a thing is, and how wide its dent. */
export function hardOf(obj: Collider | null | undefined): readonly [number, number] {
  if (!obj) return [0.85, 1];
  if (obj.board) return hardness.board!;
  if (obj.sign) return hardness.stunt!;
  const source = obj.src as { type?: string; kind?: string; s?: number; lot?: string; id?: string } | undefined;
  // A type that the table lacks gets 0.3 and 0.8 here and does not fall through to the tests
  // below.
  if (source?.type && !('def' in source)) return hardness[source.type] ?? [0.3, 0.8];
  if (obj.k === 'poly') return [1, 1.15];
  if (obj.rail) return [0.9, 1.2];
  if (source?.kind && source.s !== undefined) return [0.9, 0.55];
  if (source?.lot !== undefined && source.id) return [0.7, 1];
  return [0.85, 1];
}
