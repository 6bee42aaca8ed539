/*
 * Gathers the game's rules, view and front-end exports into one object and puts it on window when
 * the module loads, so that scripts outside the modules reach them by one name.
 */
import { UI } from './front/ui.ts';
import { Builder, cliff } from './rules/builder.ts';
import { Game } from './rules/game.ts';
import { RNG } from './rules/random.ts';
import { AMMO, BREEDS, PROJ, WEAPON_ORDER, WEAPONS } from './rules/tables.ts';
import { PHYS, World } from './rules/world.ts';
import { PICKUPS, VIEW, VIEW_POS } from './view/guns.ts';
import { MODELS } from './view/models.ts';
import { bioPose, humanPose } from './view/poses.ts';
import { Renderer } from './view/renderer.ts';

/** Everything of the game under one name. */
export const Stoutjack98 = {
  RNG,
  Builder,
  cliff,
  World,
  PHYS,
  Game,
  Renderer,
  UI,
  WEAPONS,
  WEAPON_ORDER,
  AMMO,
  PROJ,
  BREEDS,
  MODELS,
  PICKUPS,
  VIEW,
  VIEW_POS,
  humanPose,
  bioPose,
};

declare global {
  interface Window {
    /**
     * Optional, because window has no such property until this module has run.
     */
    Stoutjack98?: typeof Stoutjack98;
  }
}
window.Stoutjack98 = Stoutjack98;
