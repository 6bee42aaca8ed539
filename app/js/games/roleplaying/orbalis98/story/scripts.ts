import { scripts as arc } from './arc/scripts.ts';
import { collected, type StoryScript } from './format.ts';
import { scripts as market } from './market/scripts.ts';
import { scripts as orbit } from './orbit/scripts.ts';
import { scripts as quay } from './quay/scripts.ts';

/** They call the rules, so the rules reach them through `Game.script`. */
export const SCRIPTS: Readonly<Record<string, StoryScript>> = collected([quay, market, arc, orbit]);
