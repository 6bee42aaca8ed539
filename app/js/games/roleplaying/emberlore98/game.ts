/*
 * Gathers the rules, tables, story and views into one object and hangs it on the window, so that a
 * page can reach them by a single name. Importing it is enough to make that happen, and it needs a
 * window.
 */
import { Audio } from './front/audio.ts';
import { ICONS } from './front/icons.ts';
import { paintScene } from './front/scenes.ts';
import { Builder, FI, WI } from './rules/builder.ts';
import * as character from './rules/character.ts';
import { Game } from './rules/game.ts';
import * as nav from './rules/nav.ts';
import { incap } from './rules/states.ts';
import * as tokens from './rules/tokens.ts';
import * as story from './story/index.ts';
import * as abilities from './tables/abilities.ts';
import { COMPANIONS } from './tables/companions.ts';
import { TEMPLATES } from './tables/foes.ts';
import * as items from './tables/items.ts';
import * as people from './tables/people.ts';
import { PROPS } from './tables/props.ts';
import { ACHIEVEMENTS, TIPS } from './tables/texts.ts';
import { THEMES } from './tables/themes.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';

export { UI };

/** What the game offers to the page: the studio's site reads its abilities and the presets of the companions. */
export const Emberlore98 = {
  ...nav,
  ...character,
  ...tokens,
  ...abilities,
  ...items,
  ...people,
  ...story,
  COMPANIONS,
  TEMPLATES,
  PROPS,
  THEMES,
  TIPS,
  ACHIEVEMENTS,
  FI,
  WI,
  ICONS,
  paintScene,
  incap,
  Game,
  UI,
  Builder,
  Renderer,
  Audio,
};
// Only this one name is added, so the page's own Audio stays what it was, though Emberlore98
// carries another.
Object.assign(window, { Emberlore98 });
