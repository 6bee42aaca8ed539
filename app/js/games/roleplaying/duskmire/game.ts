import { Game } from './rules/game.ts';
import { RNG } from './rules/random.ts';
import { Audio } from './sound.ts';
import { AFFIXES, PROP_COST } from './tables/affixes.ts';
import { BASES } from './tables/bases.ts';
import { CLASSES, SKILLS, XP } from './tables/classes.ts';
import { MONSTERS } from './tables/monsters.ts';
import { SPELLS } from './tables/spells.ts';
import { UNIQUES } from './tables/uniques.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';

/** Everything of the game under one name. */
export const Duskmire98 = {
  AFFIXES,
  Audio,
  BASES,
  CLASSES,
  Game,
  MONSTERS,
  PROP_COST,
  Renderer,
  RNG,
  SKILLS,
  SPELLS,
  UI,
  UNIQUES,
  XP,
};
