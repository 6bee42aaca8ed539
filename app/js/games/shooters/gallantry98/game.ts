/*
 * Gathers the rules, the renderer, the interface and the tables of missions, arms and models into
 * one object and hangs it on window, so that code which does not import modules can reach them by
 * name. No function is called here.
 */
import { Land as TerrainField } from '#kits/games/land.ts';
import { UI } from './front/ui.ts';
import { missions as MISSIONS } from './levels/missions.ts';
import { ammo as AMMO, skills as SKILLS, weapons as WEAPONS } from './rules/arms.ts';
import { Builder, house } from './rules/builder.ts';
import { Game } from './rules/game.ts';
import { rateMission } from './rules/rating.ts';
import { PHYS, World } from './rules/world.ts';
import { MODELS } from './view/beasts.ts';
import { GUNS } from './view/guns.ts';
import { humanModel } from './view/looks.ts';
import { View as Renderer } from './view/renderer.ts';
import { MAKERS, signTexture } from './view/surfaces.ts';

/** Everything of the game under one name. */
export const Gallantry98 = {
  Builder,
  house,
  TerrainField,
  World,
  PHYS,
  Game,
  rateMission,
  Renderer,
  UI,
  MISSIONS,
  SKILLS,
  AMMO,
  WEAPONS,
  GUNS,
  MODELS,
  humanModel,
  MAKERS,
  signTexture,
};

declare global {
  interface Window {
    /**
     * Optional, because window lacks it until this module has run; readers have to allow for
     * undefined.
     */
    Gallantry98?: typeof Gallantry98;
  }
}
window.Gallantry98 = Gallantry98;
