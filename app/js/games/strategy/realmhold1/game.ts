import { Dice } from '#lib/dice.ts';
import { GameUI } from './game-ui.ts';
import * as ai from './rules/ai.ts';
import { Combat } from './rules/combat.ts';
import { newGame } from './rules/new-game.ts';
import * as path from './rules/path.ts';
import * as rules from './rules/rules.ts';
import { World } from './rules/world.ts';
import { GameAudio } from './sound.ts';
import { ARTIFACTS } from './tables/artifacts.ts';
import * as constants from './tables/constants.ts';
import { COMMON_BUILDINGS, FACTION_ORDER, FACTIONS } from './tables/factions.ts';
import { HERO_PROFILE_LIST } from './tables/heroes.ts';
import { CAMPAIGN, MAPS } from './tables/maps.ts';
import { SPELLS } from './tables/spells.ts';
import { UNIT_LIST, UNITS } from './tables/units.ts';
import { UI } from './ui.ts';
import { drawButton, drawHeroOnMap, drawMineOnMap } from './view/sprites.ts';

/** Everything of the game under one name. */
export const Realmhold1 = {
  ...constants,
  RNG: Dice,
  UNITS,
  UNIT_LIST,
  FACTIONS,
  FACTION_ORDER,
  COMMON_BUILDINGS,
  HERO_PROFILE_LIST,
  SPELLS,
  ARTIFACTS,
  ...rules,
  Combat,
  ...path,
  MAPS,
  CAMPAIGN,
  newGame,
  World,
  ...ai,
  drawMineOnMap,
  drawHeroOnMap,
  drawButton,
  GameAudio,
  GameUI,
  UI,
};

declare global {
  interface Window {
    Realmhold1?: typeof Realmhold1;
  }
}
window.Realmhold1 = Realmhold1;
