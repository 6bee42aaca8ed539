import type { Shot } from '#kits/films/frame.ts';
import { extras } from './extras.ts';
import { type World, type WorldFunction, worlds } from './worlds.ts';

const WORLDS: Readonly<Record<string, WorldFunction>> = { ...worlds, ...extras };

let last: { t: number; shot: Shot; world: World } | undefined;
/** Everything of a moment. Cast, camera, light and props ask for it one after the other, so the last one is kept. */
export function worldAt(t: number, shot: Shot): World {
  if (last?.t !== t || last.shot !== shot) last = { t, shot, world: WORLDS[shot.cam]!(t, shot) };
  return last.world;
}
