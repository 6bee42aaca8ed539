/*
 * Finds the view function that belongs to a shot's camera and calls it with the time, the progress
 * and the shot.
 */
import { progressOf, type Shot } from '#kits/films/frame.ts';
import { busViews, campusViews } from './views/bus.ts';
import { hallViews } from './views/hall.ts';
import { roomViews } from './views/room.ts';
import { showViews } from './views/shows.ts';
import type { World } from './views/view.ts';

/** What each camera of the table of shots shows. */
export const WORLDS = { ...busViews, ...campusViews, ...roomViews, ...hallViews, ...showViews };

/**
 * The `!` checks nothing at run time, so a camera name without an entry in WORLDS throws here.
 */
export const worldFor = (t: number, shot: Shot): World => WORLDS[shot.cam]!(t, progressOf(shot, t), shot);
