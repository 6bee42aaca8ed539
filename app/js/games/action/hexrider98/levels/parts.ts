import type { Builder, Gap } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { SceneLine, Spawn, Triple } from '../rules/records.ts';

/** So many of a kind around a place. */
export const around = (type: string, count: number, x: number, z: number, r = 4, more: Partial<Spawn> = {}): Spawn[] =>
  Array.from({ length: count }, (_, at) => {
    const angle = ((at + 0.5) / count) * Math.PI * 2;
    return { type, x: x + Math.sin(angle) * r, z: z + Math.cos(angle) * r, ...more };
  });

export const south = Math.PI;
export const north = 0;
/** Along +x, and against it. */
export const toEast = Math.PI / 2;
export const toWest = -Math.PI / 2;

/** An opening for a door in the middle of `at`. */
export const gate = (at: number, width = 3.4): Gap => [at - width / 2, at + width / 2, 4];

/** A line of a scene: who sings, what, and perhaps where the camera stands. */
export const line = (who: string, text: string, more: Omit<SceneLine, 'who' | 'text'> = {}): SceneLine => ({
  who,
  text,
  ...more,
});
export const from = (eye: Triple, at: Triple) => ({ eye, at });

/** Warm, cold and strange lights. */
export const warm: Triple = [1, 0.68, 0.34];
export const cold: Triple = [0.42, 0.6, 1];
export const violet: Triple = [0.7, 0.35, 1];
export const green: Triple = [0.35, 1, 0.6];
export const fire: Triple = [1, 0.42, 0.14];

/** Rows of the same prop: columns, vines, pews. */
export function rows(
  b: Builder,
  { kind, half, height = 3 }: { kind: string; half?: number; height?: number },
  places: readonly (readonly [x: number, z: number, rot?: number])[],
): void {
  for (const [x, z, rot = 0] of places) {
    if (half) b.solid(kind, x, z, half, height, rot);
    else b.prop(kind, x, z, rot);
  }
}

/** For rules of a place that count seconds. */
export const every = (game: Game, seconds: number): boolean =>
  Math.floor(game.t / seconds) !== Math.floor((game.t - 1 / 60) / seconds);
