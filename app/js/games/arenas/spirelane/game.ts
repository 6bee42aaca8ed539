import { measure, render } from './picture/figures.ts';
import { GFX } from './picture/gfx.ts';
import { Icons } from './picture/icons.ts';
import * as Models from './picture/kit.ts';
import { Art } from './picture/looks.ts';
import * as AI from './rules/bots/blocks.ts';
import { DIFF, WARD_SPOTS } from './rules/bots/skill.ts';
import { Game } from './rules/game.ts';
import { kits as Champions } from './rules/kits.ts';
import { SpireMap } from './rules/map.ts';
import { DATA } from './tables/data.ts';
import * as SK from './tables/skins.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';

/** Everything of the game under one name. */
export const Spirelane98 = {
  AI: { ...AI, DIFF, WARD_SPOTS },
  Art,
  Champions,
  DATA,
  Game,
  GFX,
  Icons,
  Map: SpireMap,
  Models: { ...Models, render, measure },
  Renderer,
  SK,
  UI,
};
