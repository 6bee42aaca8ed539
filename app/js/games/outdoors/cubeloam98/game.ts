import { BLOCKS, BY_KEY, ITEM_BY_KEY, ITEMS, matchRecipe, RECIPES } from './rules/blocks.ts';
import { makeRandom, seedFromString } from './rules/core.ts';
import { Game } from './rules/game.ts';
import { Generator } from './rules/gen.ts';
import { Mob } from './rules/mobs.ts';
import { World } from './rules/world.ts';
import { CREATIVE_TABS } from './slots.ts';
import { UI } from './ui.ts';
import { IconCache } from './view/icons.ts';

/** What others find on the page. */
export const Cubeloam98 = {
  UI,
  IconCache,
  CREATIVE_TABS,
  Game,
  World,
  Generator,
  Mob,
  BLOCKS,
  BY_KEY,
  ITEMS,
  ITEM_BY_KEY,
  RECIPES,
  matchRecipe,
  makeRandom,
  seedFromString,
};
Object.assign(window, { Cubeloam98 });
