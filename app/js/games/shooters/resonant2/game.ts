import { UI } from './front/ui.ts';
import { chapters, maps } from './maps/index.ts';
import * as MU from './maps/util.ts';
import * as minds from './minds/minds.ts';
import * as moves from './minds/moves.ts';
import * as npcs from './minds/npcs.ts';
import * as damage from './rules/damage.ts';
import * as furniture from './rules/furniture.ts';
import { Fx } from './rules/fx.ts';
import { Game } from './rules/game.ts';
import * as math from './rules/math.ts';
import * as Phys from './rules/phys.ts';
import * as player from './rules/player.ts';
import * as scripts from './rules/scripts.ts';
import * as tables from './rules/tables.ts';
import * as Vehicle from './rules/vehicle.ts';
import * as weapons from './rules/weapons.ts';
import { World } from './rules/world.ts';
import { Audio98 } from './sound/audio.ts';
import { Batch } from './view/batch.ts';
import { View } from './view/renderer.ts';

/** Everything of the game under one name. */
export const Resonant2 = {
  ...math,
  ...tables,
  ...player,
  ...weapons,
  ...damage,
  ...furniture,
  ...scripts,
  CHAPTERS: chapters,
  Game,
  World,
  Fx,
  Phys,
  Vehicle,
  MU,
  maps,
  Batch,
  Renderer: View,
  Audio98,
  UI,
  AI: { ...moves, ...minds, ...npcs },
};

declare global {
  interface Window {
    Resonant2?: typeof Resonant2;
  }
}
window.Resonant2 = Resonant2;
