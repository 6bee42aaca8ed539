/*
 * Finds the view for a shot's camera, asks it for the frame at time t, and settles the crowd.
 */
import { progressOf, type Shot } from '#kits/films/frame.ts';
import { isDark } from './band.ts';
import { music } from './shots.ts';
import { hallViews } from './views/hall.ts';
import { stageViews } from './views/stage.ts';
import type { World } from './views/view.ts';
import { yardViews } from './views/yard.ts';

/** What each camera of the table of shots shows. */
const WORLDS = { ...stageViews, ...hallViews, ...yardViews };

export function worldFor(t: number, shot: Shot): World {
  const world = WORLDS[shot.cam]!(t, progressOf(shot, t), shot);
  // The view's own crowd is spread last, so a cheer set there wins over the one worked out from
  // the music. Views without a crowd get null.
  const crowd = world.crowd ? { cheer: music.energyAt(shot.start) > 0.75 && !isDark(t), ...world.crowd } : null;
  return { ...world, crowd };
}
