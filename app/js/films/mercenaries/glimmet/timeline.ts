// The montage from end to end: who shows what, and from when.
import { act1 } from './act1.ts';
import { act2 } from './act2.ts';
import { act3 } from './act3.ts';
import { act4 } from './act4.ts';
import { alive } from './alive.ts';
import type { Scene } from './scene.ts';
import { hud } from './stage.ts';

/** `draw` gets the time of the film and the seconds since the shot began. */
export type Shot = readonly [start: number, end: number, name: string, draw: (t: number, lt: number) => Scene];

export const SHOTS: readonly Shot[] = [...act1, ...act2, ...act3, ...act4];

export const shotAt = (t: number): number => {
  const found = SHOTS.findIndex(([, end]) => t < end);
  return found < 0 ? SHOTS.length - 1 : found;
};

/** All that is to be seen at a time. */
export function sceneAt(t: number): Scene {
  const [start, , , draw] = SHOTS[shotAt(t)]!;
  const scene = draw(t, Math.max(0, t - start));
  const actors = scene.actors?.map((actor, at) => alive(actor, t, at));
  return {
    ...scene,
    ...(actors && { actors }),
    ...(scene.set !== null && scene.hud === undefined && { hud: hud(t) }),
  };
}
