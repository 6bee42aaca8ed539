import { fromBase64, toBase64 } from '#lib/packed.ts';
import type { Fallen } from './fallen.ts';

/** What rests is kept in hundredths, as one byte a number or as two; what still falls, exactly. */
export type SavedFallen =
  | { at: number[]; pts: string }
  | { at: number[]; wide: string }
  | { t: number; still: number; pts: number[]; prev: number[] };

/** `anchor` is the point from which the others are measured. */
export function packPoints({ pts, prev, t, still }: Fallen, anchor: number): SavedFallen {
  if (prev) return { t, still, pts: [...pts], prev: [...prev] };
  const at = [...pts.slice(anchor * 3, anchor * 3 + 3)].map((value) => Math.round(value * 100) / 100);
  const offsets = Array.from(pts, (value, index) =>
    Math.floor(index / 3) === anchor ? 0 : Math.round((value - at[index % 3]!) * 100),
  );
  const isNear = offsets.every((offset) => offset >= -128 && offset <= 127);
  if (isNear) return { at, pts: toBase64(Uint8Array.from(offsets)) };
  return { at, wide: toBase64(new Uint8Array(Int16Array.from(offsets).buffer)) };
}

/** Nothing for a text that cannot be read. */
export function unpackPoints(saved: SavedFallen): Fallen | undefined {
  if (!('at' in saved)) {
    const { t, still, pts, prev } = saved;
    return { pts: Float64Array.from(pts), prev: Float64Array.from(prev), t, still, frozen: false };
  }
  const bytes = fromBase64('wide' in saved ? saved.wide : saved.pts);
  if (!bytes) return undefined;
  const offsets = 'wide' in saved ? new Int16Array(bytes.buffer, 0, bytes.length >> 1) : new Int8Array(bytes.buffer);
  const pts = Float64Array.from(offsets, (offset, index) => saved.at[index % 3]! + offset / 100);
  return { pts, prev: null, t: 0, still: 0, frozen: true };
}
