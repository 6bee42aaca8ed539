/*
 * Gathers the rules, arenas, bots, sound and view modules into one object and puts it on `window`,
 * so scripts that don't import these modules can reach them too. Nothing is started here;
 * importing the module only loads its parts and sets the property.
 */
import { ARENAS, MAPS } from './arenas/arenas.ts';
import { UI } from './front/ui.ts';
import { BotAI } from './minds/brain.ts';
import { Nav } from './minds/nav.ts';
import { baseWinding } from './rules/brushes.ts';
import { Builder } from './rules/builder.ts';
import * as core from './rules/core.ts';
import { Game } from './rules/game.ts';
import { obituary } from './rules/obituaries.ts';
import { ITEMS, MAX_AMMO, WEAPONS, WP } from './rules/tables.ts';
import { segBox, World } from './rules/world.ts';
import { Audio } from './sound/audio.ts';
import { BOTS } from './texts/cast.ts';
import { FX } from './view/effects.ts';
import { HUD } from './view/hud.ts';
import { Baker } from './view/light.ts';
import { gibMeshes, projectileMesh } from './view/models.ts';
import { Renderer } from './view/renderer.ts';
import { Scene } from './view/scene.ts';
import { drawCrosshair, itemIcon, medalIcon, weaponIcon } from './view/signs.ts';
import { DECALGEN, genTexture } from './view/textures.ts';

/** Everything of the game under one name. */
export const Voltgrave3 = {
  ...core,
  ARENAS,
  MAPS,
  BOTS,
  WP,
  WEAPONS,
  ITEMS,
  MAX_AMMO,
  obituary,
  World,
  Builder,
  baseWinding,
  segBox,
  Nav,
  BotAI,
  Game,
  Baker,
  FX,
  Audio,
  HUD,
  Renderer,
  Scene,
  UI,
  weaponIcon,
  itemIcon,
  medalIcon,
  drawCrosshair,
  genTexture,
  DECALGEN,
  gibMeshes,
  projectileMesh,
};

declare global {
  interface Window {
    /**
     * Optional, because the property is missing until this module has run, so whoever reads it
     * from `window` has to allow for undefined.
     */
    Voltgrave3?: typeof Voltgrave3;
  }
}
window.Voltgrave3 = Voltgrave3;
