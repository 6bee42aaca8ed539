import { hashText } from '#lib/hash-text.ts';
import { FIGHT, MOVE } from './rules/base.ts';
import { Nav } from './rules/nav.ts';
import { World } from './rules/world.ts';
import { ABILITIES } from './tables/abilities.ts';
import { FOES } from './tables/foes.ts';
import { ITEMS } from './tables/items.ts';
import { PATH_STATS } from './tables/paths.ts';
import { QUESTS } from './tables/quests.ts';
import { ZONES } from './tables/zones.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';

/** Tells releases apart whose rules are not the same. */
const rules = JSON.stringify([MOVE, FIGHT, PATH_STATS, ABILITIES, FOES, ITEMS, QUESTS]);
const SIM = hashText(rules).toString(16).padStart(8, '0');

/** Everything of the game under one name, on the page as well. */
export const LumewayO = { UI, World, Nav, Renderer, ZONES, SIM };
Object.assign(globalThis, { LumewayO });
