/*
 * Gathers the maps, tables, level builders, rules, drawing, sound and interface into one object
 * and hangs it on `window`, where code without imports can reach it. The global declaration types
 * that property as optional, for readers that run before the assignment.
 */
import { UI } from './front/ui.ts';
import { buildLevel, pointInSectorExact, pointSector } from './levels/build.ts';
import { MAPS } from './levels/maps.ts';
import { Game } from './rules/game.ts';
import { RNG } from './rules/random.ts';
import { THINGS } from './rules/things.ts';
import { WEAPONS } from './rules/weapons/table.ts';
import { Audio } from './sound/audio.ts';
import { Renderer } from './view/renderer.ts';

/** Everything of the game under one name. */
export const Gravemark = {
  Data: { MAPS, THINGS, WEAPONS },
  Level: { buildLevel, pointSector, pointInSectorExact },
  RNG,
  Game,
  Renderer,
  Audio,
  UI,
};

declare global {
  interface Window {
    Gravemark?: typeof Gravemark;
  }
}
window.Gravemark = Gravemark;
