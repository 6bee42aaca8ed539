/*
 * Gathers the rules, the view, the sounds and the menus of the game into one object and hangs it
 * on the window. No game, canvas or loop is started by the code here. The members are the very
 * objects that the modules import from each other, so a change made through `Cubeloam98.BLOCKS` is
 * seen by the rules as well.
 */
import { ACHIEVEMENTS } from './rules/achievements.ts';
import {
  BLOCKS,
  BY_KEY,
  block,
  ITEM_BY_KEY,
  ITEMS,
  matchRecipe,
  normalizeGrid,
  RECIPES,
  shaped,
} from './rules/blocks.ts';
import { blockBox, MODEL_BOX, rayBox } from './rules/boxes.ts';
import { CH, Chunk, CW, ckey, idx } from './rules/chunk.ts';
import { makeRandom, seedFromString } from './rules/core.ts';
import { Arrow, Entity, FallingBlock, ItemEntity, PrimedTnt } from './rules/entity.ts';
import { DAY, DIFF_MULT, Game } from './rules/game.ts';
import { Generator, SEA } from './rules/gen.ts';
import { stackOf } from './rules/inventory.ts';
import { Mob } from './rules/mobs.ts';
import { DIRS, key3, World } from './rules/world.ts';
import { CREATIVE_TABS } from './slots.ts';
import { Audio } from './sounds.ts';
import { UI } from './ui.ts';
import { buildChunkMesh } from './view/chunk-mesh.ts';
import { IconCache } from './view/icons.ts';
import { FACES, MeshBuilder, STRIDE } from './view/mesh-builder.ts';
import { Renderer } from './view/render.ts';

/** What others find on the page. */
export const Cubeloam98 = {
  ACHIEVEMENTS,
  Arrow,
  Audio,
  BLOCKS,
  BY_KEY,
  CH,
  CREATIVE_TABS,
  CW,
  Chunk,
  DAY,
  DIFF_MULT,
  DIRS,
  Entity,
  FACES,
  FallingBlock,
  Game,
  Generator,
  ITEMS,
  ITEM_BY_KEY,
  IconCache,
  ItemEntity,
  MODEL_BOX,
  MeshBuilder,
  Mob,
  PrimedTnt,
  RECIPES,
  Renderer,
  SEA,
  STRIDE,
  UI,
  World,
  block,
  blockBox,
  buildChunkMesh,
  ckey,
  idx,
  key3,
  makeRandom,
  matchRecipe,
  normalizeGrid,
  rayBox,
  seedFromString,
  shaped,
  stackOf,
};
// Names in a module are not global, so without this line a plain script or the console would not
// find `Cubeloam98`.
Object.assign(window, { Cubeloam98 });
