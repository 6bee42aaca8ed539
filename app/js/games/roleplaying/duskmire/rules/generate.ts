import { MONSTERS, monsterList } from '../tables/monsters.ts';
import { shrineIds } from '../tables/shrines.ts';
import { bookIds } from '../tables/texts.ts';
import { digs, fill, keepsWaysOpen, regions, room } from './dig.ts';
import { footField, Level, type Room, THEMES, type ThemeId, tile } from './level.ts';
import { createMonster } from './monsters.ts';
import { npcAt } from './npcs.ts';
import { hashSeed, RNG } from './random.ts';
import { playScene } from './set-pieces.ts';
import { buildTown } from './town.ts';
import type { Mod, Thing } from './types.ts';

export const lastFloor = 16;
/** Nobody has built it. */
export const extraFloor = 17;

export function themeOf(index: number): ThemeId {
  if (index === 0) return 'town';
  if (index > lastFloor) return 'basement';
  return (['cathedral', 'catacombs', 'caves', 'hell'] as const)[Math.floor((index - 1) / 4)]!;
}

/** A level comes from the game's seed and its number alone. */
export function buildLevel(seed: number, index: number): Level {
  if (index === 0) return buildTown();
  if (index === extraFloor) return buildBasement();
  for (let attempt = 0; ; attempt++) {
    const level = buildFloor(index, new RNG(hashSeed(hashSeed(seed, index), attempt)));
    if (!level) continue;
    layBooks(level, seed);
    return level;
  }
}

/** Whoever reads on every floor reads something new, until he has read the whole shelf. */
function layBooks({ index, theme, objects }: Level, seed: number): void {
  const shelf = bookIds[theme.id]!;
  const books = objects.filter(({ type }) => type === 'book');
  for (const [at, book] of books.entries())
    book.what = shelf[((seed >>> 0) + index * books.length + at) % shelf.length]!;
}

interface Site {
  level: Level;
  rng: RNG;
  index: number;
  /** Steps from where the hero arrives. */
  steps: Int32Array;
}

function buildFloor(index: number, rng: RNG): Level | undefined {
  const theme = themeOf(index) as keyof typeof digs;
  const side = theme === 'cathedral' ? 42 : 46;
  const level = new Level(index, side, side, THEMES[theme]);
  digs[theme](level, rng);
  const [largest, ...others] = regions(level);
  if (!largest || largest.length < 420) return undefined;
  for (const region of others) for (const at of region) level.set(at % side, Math.floor(at / side), tile.WALL);
  level.sealed = index === 15;

  if (!layStairs(level, largest, rng)) return undefined;
  const arrival = level.near(level.up!.x, level.up!.y, (x, y) => !level.blocked(x, y), 2)!;
  const site: Site = { level, rng, index, steps: footField(level, arrival.x, arrival.y) };
  if (theme === 'cathedral' || theme === 'catacombs') hangDoors(site, theme === 'cathedral' ? 0.55 : 0.85);
  if (!prepareQuest(site)) return undefined;
  hangTorches(site);
  welcome(site);
  playScene(site);
  furnish(site);
  level.genObjects = level.objects.length;
  populate(site);
  return level;
}

function layStairs(level: Level, places: readonly number[], rng: RNG): boolean {
  const { w } = level;
  const isGood = (at: number) => {
    const [x, y] = [at % w, Math.floor(at / w)];
    // Stairs are seen best when a wall stands behind them.
    return keepsWaysOpen(level, x, y) && !level.blocked(x + 1, y) && !level.blocked(x, y + 1);
  };
  const good = places.filter(isGood);
  if (good.length < 20) return false;
  const farthest = (fromX: number, fromY: number) => {
    const steps = footField(level, fromX, fromY);
    const sorted = good.filter((at) => steps[at]! > 0).sort((a, b) => steps[b]! - steps[a]!);
    return sorted[rng.int(0, Math.floor(sorted.length / 12))]!;
  };
  const first = rng.pick(good);
  const up = farthest(first % w, Math.floor(first / w));
  level.up = { x: up % w, y: Math.floor(up / w) };
  const down = farthest(level.up.x, level.up.y);
  if (down === undefined || down === up) return false;
  level.set(level.up.x, level.up.y, tile.UP);
  if (!isGood(down)) return false;
  level.goals.push(level.up);
  // Below the last floor there is nothing. Everybody says so.
  level.down = { x: down % w, y: Math.floor(down / w) };
  if (level.index < lastFloor) {
    level.set(level.down.x, level.down.y, tile.DOWN);
    level.goals.push(level.down);
  }
  return true;
}

function* edgeOf({ x, y, w, h }: Room): Generator<readonly [number, number]> {
  for (let column = x; column < x + w; column++) yield* [[column, y - 1] as const, [column, y + h] as const];
  for (let row = y; row < y + h; row++) yield* [[x - 1, row] as const, [x + w, row] as const];
}

function isDoorway(level: Level, x: number, y: number): boolean {
  if (level.get(x, y) !== tile.FLOOR) return false;
  const [up, right, down, left] = [level.get(x, y - 1), level.get(x + 1, y), level.get(x, y + 1), level.get(x - 1, y)];
  const [wall, floor] = [tile.WALL, tile.FLOOR];
  return (
    (up === wall && down === wall && left === floor && right === floor) ||
    (left === wall && right === wall && up === floor && down === floor)
  );
}

function hangDoors({ level, rng }: Site, share: number): void {
  for (const one of level.rooms)
    for (const [x, y] of edgeOf(one)) if (isDoorway(level, x, y) && rng.chance(share)) level.set(x, y, tile.DOOR);
}

const bossOf: Readonly<Record<number, string>> = { 2: 'butcher', 4: 'osgrave', 15: 'morvain', 16: 'duskmire' };
const treasureOf: Readonly<Record<number, string>> = { 6: 'magicrock', 10: 'anvil' };

/** The place of a floor's quest: far from the stairs, with room around it. */
function questPlace({ level, steps, index, rng }: Site): { x: number; y: number } | undefined {
  const { w, rooms, up, down } = level;
  const isAway = (x: number, y: number) =>
    Math.hypot(x - up!.x, y - up!.y) > 9 && (index === lastFloor || Math.hypot(x - down!.x, y - down!.y) > 6);
  const isOpen = (x: number, y: number) => {
    for (let dy = -1; dy <= 1; dy++) for (let dx = -1; dx <= 1; dx++) if (level.blocked(x + dx, y + dy)) return false;
    return steps[y * w + x]! > 12 && isAway(x, y);
  };
  if (index === 2) {
    const lairs = rooms.slice(1).filter(({ cx, cy }) => isOpen(cx, cy));
    if (lairs.length === 0) return undefined;
    // The smallest room: one should hear the door.
    const lair = lairs.reduce((best, one) => (one.w * one.h < best.w * best.h ? one : best));
    for (const [x, y] of edgeOf(lair)) if (isDoorway(level, x, y)) level.set(x, y, tile.DOOR);
    return { x: lair.cx, y: lair.cy };
  }
  const places: { x: number; y: number }[] = [];
  steps.forEach((count, at) => {
    const [x, y] = [at % w, Math.floor(at / w)];
    if (count > 0 && isOpen(x, y)) places.push({ x, y });
  });
  return places.length ? rng.pick(places) : undefined;
}

function prepareQuest(site: Site): boolean {
  const { level, rng, index } = site;
  const boss = bossOf[index];
  const treasure = treasureOf[index];
  if (!boss && !treasure) return true;
  const place = questPlace(site);
  if (!place) return false;
  level.goals.push(place);
  if (treasure) {
    level.addObject({ type: 'altar', ...place, solid: true, what: treasure });
    for (const [dx, dy] of [
      [-1, -1],
      [1, 1],
    ] as const)
      level.addObject({ type: 'candles', x: place.x + dx, y: place.y + dy, solid: false });
    return true;
  }
  const monster = createMonster(MONSTERS[boss!]!, index, rng, { sid: 9000 });
  level.place(monster, place.x, place.y);
  monster.home = place;
  level.monsters.push(monster);
  for (let count = 0; count < 5; count++) {
    const spot = { x: place.x + rng.int(-2, 2), y: place.y + rng.int(-2, 2) };
    if (!level.blocked(spot.x, spot.y)) level.addObject({ type: 'bones', ...spot, solid: false });
  }
  return true;
}

function hangTorches({ level, rng }: Site): void {
  const apart = { town: 0, cathedral: 7, catacombs: 13, caves: 99, hell: 9, basement: 5 }[level.theme.id];
  for (let y = 1; y < level.h - 1; y++) {
    for (let x = 1; x < level.w - 1; x++) {
      if (level.get(x, y) !== tile.WALL || level.get(x, y + 1) !== tile.FLOOR) continue;
      if (!rng.chance(0.25)) continue;
      if (level.torches.every((other) => Math.hypot(other.x - x, other.y - y) >= apart)) level.torches.push({ x, y });
    }
  }
}

/** Only barrels stand side by side: they can be broken, and nothing else gets shut in. */
function mayStand(level: Level, type: Thing['type'], x: number, y: number): boolean {
  const isCrowded = level.objects.some(
    (other) =>
      other.solid &&
      Math.max(Math.abs(other.x - x), Math.abs(other.y - y)) <= 1 &&
      !(type === 'barrel' && other.type === 'barrel'),
  );
  return !isCrowded && keepsWaysOpen(level, x, y);
}

/** Beside the first stair lies all that one should learn: barrels, a chest that clicks, and somebody's advice. */
function welcome({ level, index }: Site): void {
  const { up } = level;
  const put = (type: Thing['type'], more: Partial<Thing> = {}) => {
    const isFar = (x: number, y: number) => Math.max(Math.abs(x - up!.x), Math.abs(y - up!.y)) > 1;
    const place = level.near(
      up!.x,
      up!.y,
      (x, y) => isFar(x, y) && !level.objectAt(x, y) && mayStand(level, type, x, y),
      9,
    );
    if (place) level.addObject({ type, ...place, solid: true, ...more });
  };
  if (index > 1) {
    put('note', { what: `floor${index}` });
    return;
  }
  put('barrel');
  put('barrel');
  put('note', { what: 'first' });
  put('chest', { trap: true });
  put('barrel', { explosive: true });
}

const plenty: Readonly<Record<string, readonly (readonly [type: Thing['type'], count: number])[]>> = {
  cathedral: [
    ['barrel', 15],
    ['chest', 5],
    ['shrine', 2],
    ['book', 2],
    ['candles', 8],
    ['bones', 5],
    ['rack', 1],
  ],
  catacombs: [
    ['barrel', 9],
    ['coffin', 10],
    ['chest', 5],
    ['shrine', 2],
    ['book', 2],
    ['bones', 14],
    ['candles', 4],
  ],
  caves: [
    ['barrel', 8],
    ['chest', 6],
    ['shrine', 2],
    ['mushrooms', 20],
    ['bones', 8],
    ['rack', 2],
    ['book', 1],
  ],
  hell: [
    ['barrel', 12],
    ['chest', 6],
    ['shrine', 3],
    ['bones', 12],
    ['candles', 10],
    ['rack', 2],
    ['book', 2],
  ],
};
const flat: ReadonlySet<Thing['type']> = new Set(['candles', 'bones', 'mushrooms']);

function furnish({ level, rng, index, steps }: Site): void {
  const { w, h, up } = level;
  const isWalled = (x: number, y: number) => level.get(x, y - 1) === tile.WALL || level.get(x - 1, y) === tile.WALL;
  for (const [type, count] of plenty[level.theme.id]!) {
    for (let made = 0, tries = 0; made < count && tries < 400; tries++) {
      const [x, y] = [rng.int(2, w - 3), rng.int(2, h - 3)];
      const isFlat = flat.has(type);
      if (steps[y * w + x]! < 0 || level.objectAt(x, y) || level.actorAt(x, y) || level.blocked(x, y)) continue;
      if (!isFlat && (!isWalled(x, y) || !mayStand(level, type, x, y))) continue;
      if (Math.max(Math.abs(x - up!.x), Math.abs(y - up!.y)) < 2) continue;
      const more: Partial<Thing> = {};
      if (type === 'barrel') more.explosive = rng.chance(0.18);
      if (type === 'chest') more.trap = rng.chance(0.12 + index * 0.015);
      if (type === 'coffin') more.trap = rng.chance(0.4);
      if (type === 'shrine') more.what = rng.pick(shrineIds);
      if (type === 'book') rng.next(); // It chose the book once; without it, known floors would be furnished anew.
      const object = level.addObject({ type, x, y, solid: !isFlat, ...more });
      if (type === 'chest') level.goals.push(object);
      made++;
    }
  }
}

const mods: readonly Mod[] = ['fire', 'strong', 'quick', 'stout'];

function populate({ level, rng, index, steps }: Site): void {
  const { w } = level;
  const known = monsterList.filter(({ floors, boss }) => !boss && floors[0] <= index && index <= floors[1]);
  const kinds: typeof known = [];
  const most = level.theme.id === 'catacombs' ? 6 : 5;
  while (known.length > 0 && kinds.length < most) kinds.push(...known.splice(rng.int(0, known.length - 1), 1));
  const places: number[] = [];
  const quiet = index === 1 ? 9 : 8;
  steps.forEach((count, at) => {
    if (count >= quiet) places.push(at);
  });
  const count = Math.round((level.theme.id === 'catacombs' ? 24 : 27) + index * 0.6);
  const boss = level.monsters.find(({ ai }) => ai === 'boss');
  let sid = 0;
  for (let tries = 0; sid < count && tries < 300; tries++) {
    const kind = rng.pick(kinds);
    const at = rng.pick(places);
    const [x, y] = [at % w, Math.floor(at / w)];
    // The butcher works alone.
    if (boss && index === 2 && Math.hypot(x - boss.tx, y - boss.ty) < 6) continue;
    const size = Math.min(count - sid, rng.int(kind.pack[0], kind.pack[1]) - (index === 1 ? 1 : 0));
    const leader = size > 1 && rng.chance(0.05 + index * 0.01) ? rng.pick(mods) : null;
    for (let member = 0; member < size; member++) {
      const spot = level.near(x, y, (column, row) => level.free(column, row) && steps[row * w + column]! >= quiet, 3);
      if (!spot) break;
      const monster = createMonster(kind, index, rng, { sid: sid++, mod: member === 0 ? leader : null });
      level.place(monster, spot.x, spot.y);
      monster.home = spot;
      level.monsters.push(monster);
    }
  }
}

/** A corridor with a lamp, a board of honour, and photographs of last year's New Year table. */
function buildBasement(): Level {
  const level = new Level(extraFloor, 14, 26, THEMES.basement);
  fill(level, { x: 4, y: 2, w: 5, h: 21 });
  fill(level, { x: 2, y: 3, w: 9, h: 6 });
  level.rooms.push(room(2, 3, 9, 6));
  level.up = { x: 6, y: 22 };
  level.set(6, 22, tile.UP);
  level.goals.push(level.up);
  const put = (type: Thing['type'], x: number, y: number, what?: string, solid = true) => {
    level.goals.push(level.addObject({ type, x, y, solid, ...(what && { what }) }));
  };
  put('lamp', 6, 14, undefined, false);
  put('lamp', 6, 6, undefined, false);
  put('board', 4, 3);
  put('photo', 3, 5, 'table');
  put('photo', 3, 7, 'fork');
  put('photo', 4, 12, 'skeletons');
  put('photo', 4, 16, 'goose');
  put('chair', 9, 5);
  put('chest', 9, 8);
  put('note', 8, 18, 'last');
  level.genObjects = level.objects.length;
  npcAt(level, 'boris', 7, 5, 0, 1);
  npcAt(level, 'brother', 5, 7, 1, 0);
  return level;
}
