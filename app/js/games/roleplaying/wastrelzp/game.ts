/*
 * Gathers the rule modules, the land, the interface and the view into one object and hangs it on
 * the global scope, so that code on the page reaches the same modules and the same world that the
 * game itself imports.
 */
import * as Land from './land/map.ts';
import * as Combat from './rules/combat.ts';
import * as Core from './rules/core.ts';
import * as Factions from './rules/factions.ts';
import { Game } from './rules/game.ts';
import * as Harm from './rules/harm.ts';
import * as Minds from './rules/minds.ts';
import * as Objects from './rules/objects.ts';
import * as Player from './rules/player.ts';
import * as Quests from './rules/quests.ts';
import * as Step from './rules/step.ts';
import * as Talk from './rules/talk.ts';
import * as Trade from './rules/trade.ts';
import { theWorld } from './rules/world.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';
import { Scene } from './view/scene.ts';

/** Everything of the game under one name, on the page as well. */
export const WastrelZP = {
  UI,
  Game,
  Core,
  Land,
  Combat,
  Factions,
  Harm,
  Minds,
  Objects,
  Player,
  Quests,
  Step,
  Talk,
  Trade,
  Renderer,
  Scene,
  theWorld,
};
// This runs on import, so loading the module once is enough to define the global.
Object.assign(globalThis, { WastrelZP });
