/*
 * Gathers the rules, the tables and the town into one object and, as soon as the module is loaded,
 * hangs it on the window. The acts are imported for their effect alone and come first.
 */
import './acts/index.ts';
import { Game } from './rules/game.ts';
import { zodiacOf } from './rules/people.ts';
import { settle } from './rules/settle.ts';
import { buildTown } from './rules/town.ts';
import { CAREERS, SCHOOL } from './tables/careers.ts';
import { FAMILIES } from './tables/families.ts';
import { MOODS } from './tables/moods.ts';
import { FUNCS, OBJECTS, ROOMS } from './tables/objects.ts';
import { COLLECT, PLANTS, RECIPES, SKILLS } from './tables/skills.ts';
import { SOCIALS } from './tables/socials.ts';
import { HROADS, PLACES, SEASIDE, TOWN, VROADS } from './tables/town.ts';
import { AGE_INFO, TRAITS, ZODIAC } from './tables/traits.ts';
import { LTW, WISHES } from './tables/wishes.ts';

/** What the game offers to the page: the town's own site reads it. */
export const Dollhome3 = {
  Game,
  /** Photographs people and things; gives its graphics card back with `destroy`. */
  async studio() {
    // The drawing modules are fetched here, side by side, so a page that reads only the tables
    // does not load them through this module.
    const [{ Stage }, { buildAtlas }] = await Promise.all([import('./view/stage.ts'), import('./view/surfaces.ts')]);
    return new Stage(buildAtlas());
  },
  settle,
  buildTown,
  zodiacOf,
  AGE_INFO,
  CAREERS,
  COLLECT,
  FAMILIES,
  FUNCS,
  HROADS,
  LTW,
  MOODS,
  OBJECTS,
  PLACES,
  PLANTS,
  RECIPES,
  ROOMS,
  SCHOOL,
  SEASIDE,
  SKILLS,
  SOCIALS,
  TOWN,
  TRAITS,
  VROADS,
  WISHES,
  ZODIAC,
};
// Runs at import, so loading this module is enough for a page script to find the object.
Object.assign(window, { Dollhome3 });
