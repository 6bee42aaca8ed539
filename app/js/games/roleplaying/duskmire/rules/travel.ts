/*
 * Moves the hero between floors and keeps what has happened on each one. Stairs, portals and death
 * end in enterLevel, which lifts the hero off the old level, settles its monsters, saves a
 * LevelState and puts him on the new one. fetchLevel takes a level from game.levels if it is
 * there, and otherwise builds it from the seed and lays the saved state over it. The portal is
 * kept in game.portal, and syncPortal makes a level's objects agree with it.
 */
import type { Game } from './game.ts';
import { buildLevel, lastFloor } from './generate.ts';
import { newItem } from './items.ts';
import { type Level, tile } from './level.ts';
import { dropItem } from './pack.ts';
import { restock } from './trade.ts';
import type { Corpse, Item } from './types.ts';

export type Arrival = 'start' | 'down' | 'up' | 'town' | 'portal';

/** What happened on a level, to be laid over it when it is built again. */
export interface LevelState {
  explored: string;
  /**
   * The sid of the fallen; a rebuilt level must give its monsters the same ones, or the wrong
   * monsters vanish.
   */
  dead: number[];
  items: { item: Item; x: number; y: number }[];
  objects: [idx: number, used: 0 | 1, trap: 0 | 1][];
  /**
   * Flat tile positions, y * width + x; on a level 40 wide, 85 is x 5, y 2.
   */
  doors: number[];
  corpses: Corpse[];
}

/**
 * Objects are kept by idx, so those at genObjects or above are left out: a rebuilt level would
 * have no match for them. Portals are left to syncPortal. Of the corpses only the last 40 in the
 * list stay.
 */
export function levelState(level: Level): LevelState {
  const { objects, genObjects, tiles, items, corpses } = level;
  return {
    explored: level.seen.save(),
    dead: [...level.deadSids],
    items: items.map(({ item, x, y }) => ({ item, x, y })),
    objects: objects
      .filter(({ idx, type }) => idx < genObjects && type !== 'portal')
      .map(({ idx, used, trap }) => [idx, used ? 1 : 0, trap ? 1 : 0]),
    doors: [...tiles.keys()].filter((at) => tiles[at] === tile.DOOR_OPEN),
    corpses: corpses.slice(-40),
  };
}

function layOver(level: Level, state: LevelState): void {
  level.seen.load(state.explored);
  for (const sid of state.dead) level.deadSids.add(sid);
  // Lifted off before the list is filtered, as afterwards nothing here would reach them to clear
  // their places.
  for (const monster of level.monsters) if (level.deadSids.has(monster.sid)) level.unplace(monster);
  level.monsters = level.monsters.filter(({ sid }) => !level.deadSids.has(sid));
  level.items = state.items.map((floor) => ({ ...floor, t: 1 }));
  for (const [idx, used, trap] of state.objects) {
    const object = level.objects.find((one) => one.idx === idx);
    if (!object) continue;
    object.used = used === 1;
    object.trap = trap === 1;
    if (object.used && object.type === 'barrel') level.soften(object);
  }
  for (const at of state.doors) level.set(at % level.w, Math.floor(at / level.w), tile.DOOR_OPEN);
  level.corpses = [...state.corpses];
}

/**
 * The first scroll is laid out only when floor 1 has no saved state. Later the saved items decide,
 * so a scroll once taken does not come back.
 */
function fetchLevel(game: Game, index: number): Level {
  const known = game.levels.get(index);
  if (known) return known;
  const level = buildLevel(game.seed, index);
  const state = game.levelStates[index];
  if (state) layOver(level, state);
  else if (index === 1) dropItem(level, newItem(game, 'first_scroll'), level.up!.x + 1, level.up!.y + 1);
  game.levels.set(index, level);
  return level;
}

/**
 * Going down lands by the stairs up, going up or to town by the stairs down. If the search finds
 * no free tile, the exact spot is used all the same.
 */
function arrivalOf(level: Level, mode: Arrival, portal: Game['portal']): { x: number; y: number } {
  const at =
    mode === 'portal' && portal && level.index === portal.level
      ? portal
      : mode === 'start' || mode === 'portal'
        ? level.portalSpot
        : mode === 'down'
          ? level.up!
          : level.down!;
  return level.near(at.x, at.y, (x, y) => level.free(x, y), 8) ?? at;
}

/** Nobody waits at the stairs: they go back to where they were, and those who were called are gone. */
function calmDown(level: Level): void {
  level.projectiles = [];
  level.effects = [];
  // Everybody is lifted before anybody is set down, so no monster finds its home taken by one that
  // has yet to move.
  for (const monster of level.monsters) level.unplace(monster);
  level.monsters = level.monsters.filter(({ home }) => home);
  for (const monster of level.monsters) {
    const { x, y } = monster.home!;
    const place = level.near(x, y, (column, row) => level.free(column, row), 6) ?? monster.home!;
    level.place(monster, place.x, place.y);
    Object.assign(monster, { active: false, action: null, fear: 0, retreat: 0, stoneT: 0 });
  }
}

export function enterLevel(game: Game, index: number, mode: Arrival): void {
  const { hero } = game;
  const old = game.level as Level | undefined;
  if (old) {
    // The hero goes first, so that he does not block a monster's way home.
    old.unplace(hero);
    calmDown(old);
    game.levelStates[old.index] = levelState(old);
  }
  const level = fetchLevel(game, index);
  game.level = level;
  // Needs game.level to be the new level already, and comes before the hero is placed so that he
  // arrives on the finished map.
  openLastStairs(game);
  const { x, y } = arrivalOf(level, mode, game.portal);
  Object.assign(hero, { order: null, action: null, mode: null });
  level.place(hero, x, y);
  // Only a new record counts: reaching floor 3 for the first time asks for a restock, which waits
  // until the hero is next in town.
  if (index > game.maxDepth && index <= lastFloor) {
    game.maxDepth = index;
    game.needRestock = true;
  }
  if (index === 0 && game.needRestock) restock(game);
  syncPortal(game, level);
  game.look();
  game.emit('level', { index });
}

/** Below the last floor there was never a stair. There is one now. */
export function openLastStairs({ level, quests }: Game): void {
  // Runs at every arrival, so it must do nothing once the stair is there. LevelState does not hold
  // this tile, and a rebuilt floor gets it again here.
  if (level.index !== lastFloor || quests.duskmire !== 2 || level.get(level.down!.x, level.down!.y) === tile.DOWN)
    return;
  const { x, y } = level.down!;
  const somebody = level.actorAt(x, y);
  level.set(x, y, tile.DOWN);
  if (!somebody) return;
  level.unplace(somebody);
  const place = level.near(x, y, (column, row) => level.free(column, row), 4)!;
  level.place(somebody, place.x, place.y);
}

/**
 * Clears old portals and then adds one at most: near portalSpot in town, or at its own coordinates
 * on the floor where it was opened.
 */
export function syncPortal({ portal }: Game, level: Level): void {
  for (const object of level.objects.filter(({ type }) => type === 'portal')) level.removeObject(object);
  if (!portal) return;
  const { x, y } = level.portalSpot;
  const spot =
    level.index === 0
      ? level.near(x, y, (column, row) => level.free(column, row), 3)
      : level.index === portal.level && portal;
  if (spot) level.addObject({ type: 'portal', x: spot.x, y: spot.y, solid: false });
}

export function openPortal(game: Game): void {
  const { level, hero } = game;
  // The name of a thing below the portal would take the click of whoever flees.
  const isBare = (x: number, y: number) => !level.items.some((lying) => lying.x === x && lying.y === y);
  const isFree = (x: number, y: number) => level.free(x, y) && !level.objectAt(x, y) && isBare(x, y);
  const { x, y } = level.near(hero.tx, hero.ty, isFree, 3) ?? { x: hero.tx, y: hero.ty };
  // Replaces any earlier portal, so there is one at a time. It must be set before syncPortal,
  // which reads it.
  game.portal = { level: level.index, x, y };
  syncPortal(game, level);
  game.sfx('portal');
}

export function usePortal(game: Game): void {
  const { portal, level } = game;
  if (!portal) return;
  game.sfx('portal');
  if (level.index !== 0) {
    enterLevel(game, 0, 'portal');
    return;
  }
  // The portal is cleared only after the journey, because arrivalOf needs its coordinates. The
  // second syncPortal then removes the object that enterLevel has just put there.
  enterLevel(game, portal.level, 'portal');
  game.portal = null; // It has served.
  syncPortal(game, game.level);
}

const bands = [1, 5, 9, 13];

export function useStairs(game: Game, x: number, y: number): void {
  const { level, maxDepth } = game;
  const isDown = level.get(x, y) === tile.DOWN;
  if (isDown && level.index === 0) {
    // With a maxDepth of 10 the menu offers 1, 5 and 9. Below 5 there would be nothing to choose
    // but 1.
    if (maxDepth >= 5) game.emit('stairsMenu', { levels: bands.filter((floor) => floor <= maxDepth) });
    else travel(game, 1);
    return;
  }
  if (isDown && level.sealed && game.quests.morvain !== 2) {
    game.message('Проход запечатан тёмной магией. Сначала нужно одолеть Морвейна.');
    game.sfx('cant');
    return;
  }
  if (isDown) enterLevel(game, level.index + 1, 'down');
  else enterLevel(game, level.index - 1, level.index === 1 ? 'town' : 'up');
  game.sfx('stairs');
}

export function travel(game: Game, floor: number): void {
  enterLevel(game, floor, 'down');
  game.sfx('stairs');
}

export function respawn(game: Game): void {
  const { hero } = game;
  // Rounded down in the hero's favour: of 101 gold he loses 50, of a single coin nothing.
  const lost = Math.floor(hero.gold / 2);
  hero.gold -= lost;
  Object.assign(hero, { dead: false, life: hero.stats.maxLife, mana: hero.stats.maxMana, manaShield: 0 });
  enterLevel(game, 0, 'start');
  game.message(lost ? `Ты вновь в Харроумире. Потеряно ${lost} золота.` : 'Ты вновь в Харроумире.');
}
