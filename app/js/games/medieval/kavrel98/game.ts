/*
 * Gathers the game's modules into one object, exports it and hangs it on the global object, so
 * that code which imports nothing can reach it too. Loading the module does the work: install runs
 * first, then the object is built and published. The keys repeat the imported names, except that
 * `War` is reached as `World`.
 */
import * as Beasts from './fauna/beasts.ts';
import * as Anim from './flesh/anim.ts';
import * as Body from './flesh/body.ts';
import * as Combat from './flesh/combat.ts';
import * as Missile from './flesh/missile.ts';
import * as Wounds from './flesh/wounds.ts';
import * as Detail from './land/detail.ts';
import * as Edge from './land/edge.ts';
import * as Flora from './land/flora.ts';
import * as Places from './land/places.ts';
import * as Terrain from './land/terrain.ts';
import * as Weather from './land/weather.ts';
import * as AI from './minds/ai.ts';
import * as Move from './move/move.ts';
import * as Nav from './move/nav.ts';
import * as Senses from './move/senses.ts';
import * as Acts from './play/acts.ts';
import * as Econ from './play/econ.ts';
import { later } from './play/later.ts';
import { Play } from './play/play.ts';
import * as Save from './play/save.ts';
import { Hud } from './screens/hud.ts';
import { Screens } from './screens/screens.ts';
import { Sound } from './sound/audio.ts';
import { UI } from './ui.ts';
import { Fx } from './view/fx.ts';
import * as Models from './view/models.ts';
import { Renderer } from './view/render.ts';
import * as Tex from './view/tex.ts';
import * as Caravan from './war/caravans.ts';
import * as Elves from './war/elves.ts';
import * as Guard from './war/guard.ts';
import { install } from './war/index.ts';
import * as Villain from './war/villain.ts';
import * as War from './war/world.ts';

// Runs as a side effect of the import and before the name is published, so whoever finds
// `Kavrel98` on the page finds this already done.
install();

/** Everything of the game under one name, on the page as well. */
export const Kavrel98 = {
  Acts,
  AI,
  Anim,
  Beasts,
  Body,
  Caravan,
  Combat,
  Detail,
  Econ,
  Edge,
  Elves,
  Flora,
  Fx,
  Guard,
  Hud,
  later,
  Missile,
  Models,
  Move,
  Nav,
  Play,
  Places,
  Renderer,
  Save,
  Screens,
  Senses,
  Sound,
  Terrain,
  Tex,
  UI,
  Villain,
  Weather,
  World: War,
  Wounds,
};

// The global name and the export are the same object, so a property changed through one is changed
// for the other.
Object.assign(globalThis, { Kavrel98 });
