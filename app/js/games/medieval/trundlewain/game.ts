import { Screens } from './front/screens.ts';
import { UI } from './front/ui.ts';
import * as AI from './minds/think.ts';
import { World } from './places/world.ts';
import { Game } from './rules/game.ts';
import { Audio } from './sound/audio.ts';
import * as Quests from './story/quests.ts';
import * as Models from './view/gear.ts';
import { Renderer } from './view/render.ts';
import * as Tex from './view/tex.ts';

/** Everything of the game under one name, on the page as well. */
export const Trundlewain = { World, Game, AI, Quests, Tex, Models, Renderer, Audio, Screens, UI };

Object.assign(globalThis, { Trundlewain });
