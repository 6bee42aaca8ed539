import * as AI from './rules/ai/think.ts';
import * as Cosmetics from './rules/cosmetics.ts';
import { Game } from './rules/game.ts';
import { GameMap } from './rules/map.ts';
import { LANES } from './rules/numbers.ts';
import { Audio } from './sound.ts';
import { HERO_ORDER, HEROES } from './tables/heroes.ts';
import { ITEMS } from './tables/items.ts';
import { UI } from './ui.ts';
import { ItemArt } from './view/item-icons.ts';
import { Renderer } from './view/renderer.ts';

/** Everything of the game under one name. */
export const Lanewar98 = {
  AI,
  Audio,
  Cosmetics,
  Game,
  HERO_ORDER,
  HEROES,
  ITEMS,
  ItemArt,
  LANES,
  Map: GameMap,
  Renderer,
  UI,
};
