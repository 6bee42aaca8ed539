/*
 * Gathers the rules, the view, the windows and the story tables into one object and hangs it on
 * the window, so that code which does not import modules can reach them. Land and View are renamed
 * on import and go out as TerrainField and Renderer.
 */
import { Land as TerrainField } from '#kits/games/land.ts';
import { UI } from './front/ui.ts';
import { Windows } from './front/windows.ts';
import { bark } from './minds/actors.ts';
import { LEVEL_ORDER, LEVELS } from './places/levels.ts';
import { Builder } from './rules/builder.ts';
import { Game } from './rules/game.ts';
import { IT } from './rules/items.ts';
import { ANOMALIES, FACTIONS, MUTANTS, REL, SKILLS } from './rules/tables.ts';
import { PHYS, World } from './rules/world.ts';
import { BARK } from './story/barks.ts';
import { DIALOGS } from './story/dialogs.ts';
import { QUESTS } from './story/quests.ts';
import { MODELS } from './view/beasts.ts';
import { View as Renderer } from './view/renderer.ts';
import { MAKERS, signTexture } from './view/surfaces.ts';

/** Everything of the game under one name. */
export const Blightrun98 = {
  Builder,
  World,
  TerrainField,
  PHYS,
  Game,
  Renderer,
  UI,
  Windows,
  LEVELS,
  LEVEL_ORDER,
  IT,
  ANOMALIES,
  FACTIONS,
  MUTANTS,
  REL,
  SKILLS,
  BARK,
  bark,
  QUESTS,
  DIALOGS,
  MODELS,
  MAKERS,
  signTexture,
};

/**
 * Optional, because the property does not exist until this module has run.
 */
declare global {
  interface Window {
    Blightrun98?: typeof Blightrun98;
  }
}
window.Blightrun98 = Blightrun98;
