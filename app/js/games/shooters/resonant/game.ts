/*
 * Gathers the main classes into one object, which app.ts gets by its import and which also hangs
 * on `window`.
 */
import { Game } from './resonant-app.ts';
import { Breakable, Door, HealthStation, Pickup } from './rules/core.ts';
import { World } from './rules/world.ts';
import { Geometry } from './view/geometry.ts';

/** Everything of the game under one name. */
export const Resonant = { World, Door, Breakable, Pickup, HealthStation, Geometry, Game };

declare global {
  interface Window {
    Resonant?: typeof Resonant;
  }
}
window.Resonant = Resonant;
