/*
 * Gathers the rules, missions, view, sound and interface into one object and hangs it on the
 * window, so that scripts which import nothing can reach them too. The object holds the imported
 * things themselves, not copies.
 */
import { UI } from './front/ui.ts';
import { MISSIONS } from './levels/missions.ts';
import { startBoss, updateBoss } from './rules/bosses.ts';
import { Builder, CELL } from './rules/builder.ts';
import { pSpecial, releaseToken } from './rules/combat.ts';
import { AI, spawnFoe } from './rules/foes.ts';
import { Game } from './rules/game.ts';
import { newPlayer } from './rules/hero.ts';
import { RNG } from './rules/random.ts';
import { World } from './rules/world.ts';
import { Audio } from './sound/audio.ts';
import { Mesh } from './view/mesh.ts';
import { model } from './view/models.ts';
import { objectMesh } from './view/objects.ts';
import { pose } from './view/poses.ts';
import { propMeshes } from './view/props.ts';
import { Renderer } from './view/renderer.ts';
import { textures } from './view/textures.ts';

/** Everything of the game under one name. */
export const Hexrider98 = {
  RNG,
  Builder,
  CELL,
  World,
  Game,
  MISSIONS,
  AI,
  spawnFoe,
  startBoss,
  updateBoss,
  pSpecial,
  releaseToken,
  newPlayer,
  Mesh,
  model,
  pose,
  propMeshes,
  objectMesh,
  textures,
  Renderer,
  Audio,
  UI,
};

/**
 * Optional, because the property is missing until this module has run.
 */
declare global {
  interface Window {
    Hexrider98?: typeof Hexrider98;
  }
}
// Happens as a side effect of the import, so whoever needs the global has to load this module
// first.
window.Hexrider98 = Hexrider98;
