/*
 * Gathers the data tables, level functions, maps and main parts of the game into one object,
 * exports it and sets it on window, so that code which imports nothing can reach the same objects
 * by name.
 */
import { DEG, PLAYER, TIC } from './data/constants.ts';
import { ACTIONS, DEFAULT_KEYS } from './data/controls.ts';
import { ENEMIES, PROJECTILES } from './data/enemies.ts';
import { EPISODES, SKILLS } from './data/episodes.ts';
import { STR } from './data/texts.ts';
import { DECOR, PICKUPS, WEAPONS } from './data/things.ts';
import { LEGEND, TEXTURES, WALLS } from './data/walls.ts';
import { Maps } from './maps/maps.ts';
import { Bot } from './rules/bot.ts';
import * as directions from './rules/directions.ts';
import { Game } from './rules/game.ts';
import { buildLevel } from './rules/level.ts';
import { Audio } from './sound/audio.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';

const Data = {
  TIC,
  DEG,
  PLAYER,
  ENEMIES,
  PROJECTILES,
  WEAPONS,
  PICKUPS,
  DECOR,
  WALLS,
  TEXTURES,
  LEGEND,
  EPISODES,
  SKILLS,
  ACTIONS,
  DEFAULT_KEYS,
  STR,
};
/**
 * buildLevel comes last, so it would win over an export of the same name in directions.
 */
const Level = { ...directions, buildLevel };

/** Everything of the game under one name. */
export const Keepraid3D = { Data, Level, Maps, Game, Bot, Renderer, Audio, UI };

declare global {
  interface Window {
    /**
     * Optional, because window lacks it until this module has run.
     */
    Keepraid3D?: typeof Keepraid3D;
  }
}
window.Keepraid3D = Keepraid3D;
