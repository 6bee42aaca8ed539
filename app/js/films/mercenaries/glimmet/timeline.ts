// The montage from end to end: who shows what, and from when.

import { alive } from './alive.ts';
import { shots as ambush } from './chapters/ambush.ts';
import { shots as barn } from './chapters/barn.ts';
import { shots as board } from './chapters/board.ts';
import { shots as door } from './chapters/door.ts';
import { shots as fame } from './chapters/fame.ts';
import { shots as never } from './chapters/never.ts';
import { shots as night } from './chapters/night.ts';
import { shots as street } from './chapters/street.ts';
import { shots as strings } from './chapters/strings.ts';
import { shots as trade } from './chapters/trade.ts';
import { shots as workshop } from './chapters/workshop.ts';
import type { Scene } from './scene.ts';
import { hud } from './stage.ts';

/** `draw` gets the time of the film and the seconds since the shot began. */
export type Shot = readonly [start: number, end: number, name: string, draw: (t: number, lt: number) => Scene];

export const SHOTS: readonly Shot[] = [
  ...strings,
  ...door,
  ...ambush,
  ...never,
  ...barn,
  ...trade,
  ...workshop,
  ...fame,
  ...street,
  ...night,
  ...board,
];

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
