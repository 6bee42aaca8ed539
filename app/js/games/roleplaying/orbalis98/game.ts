import { Dice } from '#lib/dice.ts';
import { ITEMS } from './data/items.ts';
import { MODELS, TEMPLATES } from './data/models.ts';
import { CLASSES, FEATS, POWERS } from './data/tables.ts';
import { TwenticScreen } from './panels/cards.ts';
import { SkimraceScreen } from './panels/race.ts';
import { EndingScreen, PrologueScreen } from './panels/scenes.ts';
import * as character from './rules/character.ts';
import { makeCreature, resetUids } from './rules/creature.ts';
import { Game } from './rules/game.ts';
import { TWENTIC_OPP, Twentic } from './rules/twentic.ts';
import * as ways from './rules/ways.ts';
import { AREAS, DIALOGS, NPCS, QUESTS } from './story/index.ts';
import { SCRIPTS } from './story/scripts.ts';
import { UI } from './ui.ts';

export { UI };

const later = (game: Game, seconds: number, act: () => void): void => game.later(seconds, act);
const screens = { PrologueScreen, TwenticScreen, SkimraceScreen, EndingScreen };
const tables = { ITEMS, NPCS, MODELS, TEMPLATES, CLASSES, FEATS, POWERS, QUESTS, DIALOGS, AREAS, SCRIPTS };

/** What the game offers to the page: the studio's site plays cards with it. */
export const Orbalis98 = {
  Game,
  RNG: Dice,
  UI,
  Twentic,
  TWENTIC_OPP,
  makeCreature,
  resetUids,
  later,
  ...screens,
  ...tables,
  ...character,
  ...ways,
};

Object.assign(window, { Orbalis98 });
