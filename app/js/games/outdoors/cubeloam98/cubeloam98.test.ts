/*
 * Checks the game from its smallest rules up to whole plays. Most tests make a world from a fixed
 * seed, lay out a small scene in it by setting blocks, run ticks and look at what became of it, so
 * a failure can be repeated. Others send data through a save and back, drive the window with keys
 * and mouse, or let the bot play. Land must be made ready around a place before blocks there are
 * read or set. Tests that change storage or replace browser functions put them back at their end,
 * as later ones share them.
 */
import { expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { Bot, lightTheLamp } from './bots.ts';
import { ACHIEVEMENTS } from './rules/achievements.ts';
import { BLOCKS, BY_KEY, ITEMS, idOf, matchRecipe, RECIPES } from './rules/blocks.ts';
import { type Point, rayBox } from './rules/boxes.ts';
import { Chunk, ckey } from './rules/chunk.ts';
import { makeRandom, seedFromString } from './rules/core.ts';
import { ItemEntity } from './rules/entity.ts';
import { tickFurnaces } from './rules/furnaces.ts';
import { Game } from './rules/game.ts';
import { spawnMobs } from './rules/herds.ts';
import { addToInventory, clickSlot, closeScreen, openAt, slotArea, stackOf } from './rules/inventory.ts';
import { MOBS } from './rules/mob-table.ts';
import { Mob } from './rules/mobs.ts';
import { SMELTING } from './rules/recipes.ts';
import { packEdits, restore, serialize, unpackEdits } from './rules/save.ts';
import { canSee } from './rules/sight.ts';
import { findFooting } from './rules/start.ts';
import { still } from './rules/walk.ts';
import { World } from './rules/world.ts';
import { Audio, sounds } from './sounds.ts';
import { UI } from './ui.ts';
import { duskWeight, skyColor } from './view/day.ts';
import { setWorlds, shelf, worlds } from './worlds.ts';

/**
 * The land is not levelled here: this is an ordinary world with the surroundings of the player
 * made ready. Tests that need a plain lay it themselves.
 */
const flat = (seed = 7) => {
  const game = new Game({ seed });
  game.world.makeReady(Math.floor(game.player.x), Math.floor(game.player.z), 1);
  return game;
};

// Numbers are taken as 32 bits without a sign, so -1 becomes 4294967295 and 4294967296 comes round
// to 0. Blanks and leading zeros do not count, and text that is no number still yields a seed.
test.each([
  ['  42 ', 42],
  ['-1', 4294967295],
  ['007', 7],
  ['4294967296', 0],
  ['a', 0xe40c292c],
])('the seed text "%s" gives %i', (text, seed) => expect(seedFromString(text)).toBe(seed));

test('seed 0 stands for another one', () => expect(makeRandom(0)()).toBe(makeRandom(0x9e3779b9)()));

// Twenty chunks, five by four, are decorated forwards in one world and backwards in the other.
// Anything that read a neighbour's finished state, or drew from a common row of random numbers,
// would show up as a difference.
test('the same seed gives the same land, in whatever order one walks', () => {
  const places = Array.from({ length: 20 }, (_, at) => [(at % 5) - 2, Math.floor(at / 5) - 2] as const);
  const [one, other] = [new World({ seed: 98 }), new World({ seed: 98 })];
  for (const [cx, cz] of places) one.decorateChunk(one.ensureChunk(cx, cz));
  for (const [cx, cz] of places.toReversed()) other.decorateChunk(other.ensureChunk(cx, cz));
  for (const [cx, cz] of places)
    expect(one.chunks.get(ckey(cx, cz))!.blocks).toEqual(other.chunks.get(ckey(cx, cz))!.blocks);
});

test('light after a thousand changes is the light reckoned anew', () => {
  const world = new World({ seed: 5 });
  world.makeReady(8, 8, 1);
  const random = makeRandom(12);
  const kinds = ['air', 'air', 'stone', 'torch', 'glass', 'leaves', 'water', 'lamp_lit', 'planks', 'lantern'].map(idOf);
  const before = world.chunks.get(ckey(0, 0))!;
  // All changes fall into one chunk, at heights 20 to 49. Light sources and things that block
  // light come and go in random order, which is what makes darkness hard to reckon after a change.
  for (let change = 0; change < 1000; change++)
    world.setBlock(random.int(16), 20 + random.int(30), random.int(16), random.pick(kinds), 0, { update: false });
  const anew = new World({ seed: 5 });
  // The same edits are handed over before the land is made ready, so this world works out its
  // light in one go, without the thousand steps.
  for (const [key, edits] of world.edits) anew.edits.set(key, edits);
  anew.makeReady(8, 8, 1);
  // The first cell that differs. A failure thus names the cell instead of printing two whole
  // arrays.
  const wrong = before.light.findIndex((level, cell) => level !== anew.chunks.get(ckey(0, 0))!.light[cell]);
  expect(wrong).toBe(-1);
});

test('a change at the corner marks the two chunks beside it, not the diagonal one', () => {
  const world = new World({ seed: 5 });
  world.makeReady(0, 0, 1);
  const before = new Map([...world.chunks.values()].map((chunk) => [chunk, chunk.changes]));
  // Column x 0, z 15 touches the neighbours at cx -1 and at cz 1. The chunk at -1,1 meets it at a
  // corner only and must stay as it was.
  world.markChanged(world.chunks.get(ckey(0, 0))!, 0, 15);
  const changed = [...before].filter(([chunk, changes]) => chunk.changes !== changes);
  expect(changed.map(([{ cx, cz }]) => [cx, cz].join())).toEqual(['-1,0', '0,0', '0,1']);
});

test.each([
  [{ time: 12750, dayFactor: () => 1 }, 1],
  [{ time: 11500, dayFactor: () => 1 }, 0],
  [{ time: 23000, dayFactor: () => 1 }, 1],
])('the evening comes on time: %o', (hours, weight) => {
  expect(duskWeight(hours.time)).toBe(weight);
  // At weight 1 the red part is 0.53 + 0.37 / 2 = 0.715, at weight 0 it stays 0.53.
  expect(skyColor(hours, { y: 40 }, false, false)[0]).toBeCloseTo(0.53 + (0.9 - 0.53) * (weight / 2));
  // With the third argument true the hour no longer matters: all three rows give the same colour.
  expect(skyColor(hours, { y: 10 }, true, false)).toEqual([0.1, 0.3, 0.7].map((part) => expect.closeTo(part)));
});

test('a ray meets a box by its face', () => {
  const hit = (from: Point) => rayBox(from, [1, 0, 0], [0, 0, 0], [1, 1, 1]);
  // From x -1 the ray needs a length of 1 to reach the side at 0. A start inside the box gives 0,
  // while a box that lies behind or beside the ray gives null.
  expect(hit([-1, 0.5, 0.5])).toEqual({ t: 1, face: 0 });
  expect(hit([0.5, 0.5, 0.5])!.t).toBe(0);
  expect(hit([2, 0.5, 0.5])).toBeNull();
  expect(hit([-1, 2, 0.5])).toBeNull();
});

test('there is enough to build with, and all of it comes out of the land', () => {
  const made = ITEMS.filter(Boolean);
  expect(BLOCKS.filter(Boolean).length).toBeGreaterThanOrEqual(70);
  // ITEMS holds the blocks as well, so the difference is the number of things that cannot be
  // placed as a block.
  expect(made.length - BLOCKS.filter(Boolean).length).toBeGreaterThanOrEqual(90);
  expect(RECIPES.length).toBeGreaterThanOrEqual(140);
  // What lies there, what it yields, and what animals and others leave.
  const natural =
    'grass dirt sand gravel clay stone log birch_log spruce_log leaves spruce_leaves coal_ore copper_ore iron_ore gold_ore diamond_ore moss_stone flower_yellow flower_blue mushroom cactus reed snow berry_bush hive flax fulgurite peat crystal tall_grass beet_ripe wheat_ripe dry_bush';
  const yields = natural.split(' ').flatMap((key) => {
    const { drop, rare } = BY_KEY[key]!;
    // A drop is the name of a thing, null for the block itself, or a list that begins with the
    // name. A rare find comes on top.
    return [rare?.[0] ?? '', typeof drop === 'string' ? drop : drop === null ? key : drop[0]].filter(Boolean);
  });
  const left = Object.values(MOBS).flatMap(({ drops }) => drops.map(([key]) => key));
  const have = new Set([...yields, ...left, 'egg'].map(idOf));
  // Goes round until a whole pass adds nothing. One pass is not enough, since a recipe early in
  // the list may need the result of a later one; the start at 0 makes sure that the first pass
  // runs.
  for (let size = 0; size !== have.size; ) {
    size = have.size;
    for (const [raw, done] of SMELTING) if (have.has(raw)) have.add(done);
    // A zero in a pattern is an empty cell and needs nothing.
    for (const recipe of RECIPES)
      if ((recipe.shaped ? recipe.grid : recipe.items).every((id) => !id || have.has(id))) have.add(recipe.result);
  }
  expect(RECIPES.filter(({ result }) => !have.has(result)).map(({ result }) => ITEMS[result]!.key)).toEqual([]);
});

test('a pattern may lie anywhere, but not turned round', () => {
  const [p, s] = [stackOf(idOf('planks')), stackOf(idOf('stick'))];
  // No match becomes item 0, which is why a pattern turned upside down is expected to give 'air'.
  const make = (cells: (typeof p | null)[]) => ITEMS[matchRecipe(cells, 3)?.result ?? 0]!.key;
  expect(make([null, null, null, null, p, p, null, p, p])).toBe('table');
  expect(make([p, p, p, null, s, null, null, s, null])).toBe('wood_pick');
  expect(make([null, s, null, null, s, null, p, p, p])).toBe('air');
  expect(matchRecipe([null, null, null, null], 2)).toBeNull();
});

test('pockets take what fits', () => {
  const game = flat();
  addToInventory(game, stackOf(3, 70));
  // A stack holds 64, so 70 pieces fill one slot and leave 6 for the next.
  expect(game.inventory.slice(0, 2).map((stack) => stack?.count)).toEqual([64, 6]);
  game.inventory.fill(null).fill(stackOf(1, 64), 0, 36);
  // With all 36 slots taken by something else, the whole stack comes back to the caller.
  expect(addToInventory(game, stackOf(3, 5))).toEqual(stackOf(3, 5));
});

test('edits are packed small and come back whole', () => {
  const random = makeRandom(3);
  // Walls and a floor every five levels, keyed like the cells of a chunk: 1984 blocks. The value
  // 12 + 256 makes sure that more than the lowest byte is kept.
  const house = new Map<number, number>();
  for (let x = 0; x < 16; x++)
    for (let z = 0; z < 16; z++)
      for (let y = 20; y < 40; y++)
        if (x % 15 === 0 || z % 15 === 0 || y % 5 === 0)
          house.set(x * 1024 + z * 64 + y, random.pick([5, 5, 5, 18, 12 + 256]));
  expect(unpackEdits(packEdits(house))).toEqual(house);
  // Fewer than three characters to a block, so less than 5952 for this house.
  expect((packEdits(house).length / house.size) * 10_000).toBeLessThan(30_000);
  // Damaged text gives no edits at all instead of an error.
  expect(unpackEdits('!').size).toBe(0);
});

test('a world that was saved has house, chest, furnace and sheep', () => {
  const game = flat();
  const { world, player } = game;
  const [x, y, z] = [Math.floor(player.x) + 2, Math.floor(player.y) + 3, Math.floor(player.z)];
  world.setBlock(x, y, z, idOf('furnace'), 1);
  world.blockEntities.set([x, y, z].join(), {
    type: 'furnace',
    slots: [stackOf(idOf('sand'), 3), stackOf(idOf('coal')), null],
    burn: 0,
    burnMax: 0,
    cook: 0,
  });
  addToInventory(game, stackOf(idOf('iron_pick'), 1, 17));
  const lost = stackOf(idOf('lens'), 2);
  game.dropItem(x + 0.5, y + 2, z + 0.5, lost, 0, 0, 0);
  // Long enough for one piece of sand to be done and the next to be under way, so the save catches
  // a furnace in the middle of its work.
  for (let tick = 0; tick < 250; tick++) game.tick();
  // Going through JSON text shows that the save holds plain data; a Map or a class in it would not
  // survive this.
  const again = restore(JSON.parse(JSON.stringify(serialize(game))), {});
  // Blocks can be compared only after the land has been made ready, where the saved edits come in.
  again.world.makeReady(x, z, 0);
  expect(again.world.getBlock(x, y, z)).toBe(idOf('furnace_lit'));
  expect(again.world.blockEntities).toEqual(world.blockEntities);
  expect(again.inventory).toEqual(game.inventory);
  expect(again.entities.filter((one) => one instanceof Mob).length).toBeGreaterThan(0);
  // A thing that lay on the ground is still there with its whole stack.
  expect(again.entities.flatMap((one) => (one instanceof ItemEntity ? [one.stack] : []))).toContainEqual(lost);
});

test('far away, animals that belong to nobody go on their way; fed and fenced ones wait', () => {
  const game = flat();
  const { world, player } = game;
  const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
  world.makeReady(x, z, 2);
  const fence = idOf('fence');
  for (let dx = -17; dx <= 17; dx++)
    for (let dz = -17; dz <= 17; dz++)
      for (let y = 49; y < 62; y++) {
        // A ring of fence with its middle five blocks to the west, from dx -8 to -2. The first
        // sheep stands inside it, the other three animals on the open plain.
        const isFence = y === 50 && Math.max(Math.abs(dx + 5), Math.abs(dz)) === 3;
        world.setBlock(x + dx, y, z + dz, y === 49 ? 1 : isFence ? fence : 0, 0, { update: false });
      }
  const [fenced, free, fed, hedgehog] = [
    new Mob('sheep', x - 4.5, 50, z + 0.5),
    new Mob('sheep', x + 5.5, 50, z + 0.5),
    new Mob('cow', x + 7.5, 50, z + 0.5),
    new Mob('hedgehog', x + 9.5, 50, z + 0.5),
  ];
  game.entities = [fenced, free, fed, hedgehog];
  fed.isTended = true;
  // Carrying something keeps this one, though it is neither fed nor fenced.
  hedgehog.bag.push(stackOf(idOf('lens')));
  // Far enough for the animals to count as left behind. Of the four, only the free sheep may be
  // taken away.
  player.x += 900;
  for (let round = 0; round < 3; round++) spawnMobs(game);
  expect([fenced, free, fed, hedgehog].map(({ dead }) => dead)).toEqual([false, true, false, false]);
  const again = restore(JSON.parse(JSON.stringify(serialize(game))), {}).entities as Mob[];
  // The fenced sheep comes back marked as tended, although the test never set that on it; so it
  // stays even if the fence is gone later.
  expect(again.flatMap(({ type, isTended, bag }) => [[type, isTended, bag.length]])).toEqual(
    expect.arrayContaining([
      ['sheep', true, 0],
      ['cow', true, 0],
      ['hedgehog', false, 1],
    ]),
  );
});

test('the first night is announced, and leaves somebody without a house a chance', () => {
  const game = new Game({ seed: 7 });
  const { world, player } = game;
  world.makeReady(Math.floor(player.x), Math.floor(player.z), 3);
  findFooting(game);
  const heardAt = (time: number) => {
    // Set one tick early, so that the tick below arrives exactly at the hour in question.
    Object.assign(game, { time: time - 1, events: [] });
    game.tick();
    return game.events.filter(({ type }) => type === 'message').length;
  };
  // Two warnings on the first day. 33,000 is hour 9000 of the second day, when nothing is said any
  // more.
  expect([9000, 10_500, 33_000].map(heardAt)).toEqual([1, 1, 0]);
  const outside = (time: number) => {
    Object.assign(game, { time, tickCount: 1000, entities: [] });
    for (let round = 0; round < 900; round++) spawnMobs(game);
    // Counts hostile ones under the open sky; those in caves do not matter to somebody without a
    // house.
    return game.entities.filter(
      (one) =>
        one instanceof Mob &&
        one.def.hostile &&
        world.getSky(Math.floor(one.x), Math.floor(one.y + 0.5), Math.floor(one.z)) > 0,
    ).length;
  };
  // Even 900 rounds bring no more than two in the first night. 40,000 is the same hour of the
  // second night, without that mercy.
  expect(outside(16_000)).toBe(2);
  expect(outside(40_000)).toBeGreaterThan(4);
  game.time = 16_000;
  game.damagePlayer(99, 'mob');
  game.respawn();
  expect(game.events.map(({ type }) => type)).toEqual(['message', 'message']);
});

test('a sheep that follows wheat finds the gap in the fence', () => {
  const game = flat();
  const { world, player } = game;
  const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
  for (let dx = -9; dx <= 9; dx++)
    for (let dz = -9; dz <= 9; dz++)
      for (let y = 49; y < 58; y++) {
        // The ring around the player is open at one cell, to the south, while the sheep starts in
        // the west. Walking straight at the wheat would leave it stuck at the fence.
        const isFence = y === 50 && Math.max(Math.abs(dx), Math.abs(dz)) === 2 && !(dx === 0 && dz === 2);
        world.setBlock(x + dx, y, z + dz, y === 49 ? 1 : isFence ? idOf('fence') : 0, 0, { update: false });
      }
  Object.assign(player, { x: x + 0.5, y: 50, z: z + 0.2 });
  game.inventory[0] = stackOf(idOf('wheat'));
  const sheep = new Mob('sheep', x - 4.5, 50, z + 0.5);
  game.entities = [sheep];
  for (let tick = 0; tick < 400; tick++) game.tick();
  expect(Math.max(Math.abs(sheep.x - player.x), Math.abs(sheep.z - player.z))).toBeLessThan(2.4);
  expect(sheep.isTended).toBe(true);
});

test('nobody sees through the corner of a wall', () => {
  const { world } = flat();
  const [x, z] = [Math.floor(world.gen.spawnPoint().x), Math.floor(world.gen.spawnPoint().z)];
  // Solid ground up to 51 with free air over it; below, a shaft two deep is cut for the sheep.
  for (let dx = -3; dx <= 3; dx++)
    for (let dz = -3; dz <= 3; dz++)
      for (let y = 49; y < 60; y++) world.setBlock(x + dx, y, z + dz, Number(y < 52), 0, { update: false });
  const above = new Mob('hisskin', x + 0.4, 52, z + 2);
  const below = new Mob('sheep', x + 0.5, 50.4, z + 0.5);
  for (const y of [50, 51]) world.setBlock(x, y, z, 0);
  // First without the lid, to show that the line is open and that the lid alone makes the
  // difference afterwards.
  expect(canSee(world, above, below)).toBe(true);
  world.setBlock(x, 52, z, 3); // A lid: the line between them only grazes it.
  expect(canSee(world, above, below)).toBe(false);
});

test('whoever creates breaks four blocks a second, and a stroke at nobody holds nothing up', () => {
  const game = flat();
  const { world, player } = game;
  const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
  Object.assign(player, { x: x + 0.5, y: 50, z: z + 0.5, yaw: 0 });
  game.mode = 'creative';
  // Solid columns ahead with a free row at 50, the height of the feet. At the player's own column
  // there is just the floor, so the look goes straight at the row of blocks at 51.
  for (let away = 0; away < 5; away++)
    for (let y = 49; y < 53; y++) world.setBlock(x, y, z - away, away && y !== 50 ? 1 : Number(y === 49));
  game.updateTarget();
  game.attack();
  // The stroke sets the pause of a quarter second which the title speaks of.
  expect(game.attackCd).toBe(0.25);
  for (let tick = 0; tick < 11; tick++) game.tick({ ...still, attack: true });
  // Eleven ticks are enough for three blocks. The fourth must still stand, or the pause between
  // them is not kept.
  expect([1, 2, 3, 4].map((away) => world.getBlock(x, 51, z - away))).toEqual([0, 0, 0, 1]);
});

test('half-built lighthouses stand on the coasts, but not everywhere', () => {
  // 28 by 28 chunks are decorated one by one, and a chest stands for a building. The seed is
  // fixed, so the number found is the same on every run.
  const land = new World({ seed: 42 });
  let found = 0;
  for (let cx = -14; cx < 14; cx++)
    for (let cz = -14; cz < 14; cz++) {
      const chunk = new Chunk(cx, cz);
      land.gen.decorate(land, chunk);
      found += Number(chunk.blocks.includes(idOf('chest')));
    }
  expect(found).toBeGreaterThan(0);
  expect(found).toBeLessThan(8);
});

test('water finds its way and stops, sand falls as sand, a torch drops with its wall', () => {
  const game = flat();
  const { world } = game;
  const [x, z] = [Math.floor(game.player.x), Math.floor(game.player.z) + 4];
  for (let dx = -9; dx <= 9; dx++)
    for (let dz = -9; dz <= 9; dz++)
      for (let y = 50; y < 58; y++) world.setBlock(x + dx, y, z + dz, y === 50 ? 1 : 0, 0, { update: false });
  // Water in the middle of a plain, sand in the air over one corner, and at the other a block with
  // a torch on its side, which is then taken away.
  world.setBlock(x, 51, z, 8);
  world.setBlock(x - 8, 55, z - 8, 10);
  world.setBlock(x + 8, 51, z + 8, 1);
  world.setBlock(x + 7, 51, z + 8, idOf('torch'), 1);
  world.setBlock(x + 8, 51, z + 8, 0);
  for (let tick = 0; tick < 200; tick++) game.tick();
  // Water spreads seven cells from its source and no further.
  expect(world.getBlock(x + 7, 51, z)).toBe(8);
  expect(world.getBlock(x + 8, 51, z)).toBe(0);
  // The sand has come down from 55 to the floor and is still sand.
  expect(world.getBlock(x - 8, 51, z - 8)).toBe(10);
  expect(world.getBlock(x + 7, 51, z + 8)).toBe(0);
  world.setBlock(x, 51, z, 0);
  // Without its source the water has to dry up again, which takes longer than spreading.
  for (let tick = 0; tick < 400; tick++) game.tick();
  expect(world.getBlock(x + 3, 51, z)).toBe(0);
});

test.each(['easy', 'normal', 'hard'] as const)(
  'whoever only digs himself in lives through the first night: %s',
  (difficulty) => {
    const game = new Game({ seed: 42, difficulty });
    const { world, player } = game;
    world.makeReady(Math.floor(player.x), Math.floor(player.z), 2);
    const [x, y, z] = [Math.floor(player.x), Math.floor(player.y), Math.floor(player.z)];
    for (let down = 1; down <= 3; down++) world.setBlock(x, y - down, z, 0);
    // The feet are now three below the surface and the lid lies right above the head, which leaves
    // no free cell to get in by.
    player.y = y - 3;
    world.setBlock(x, y - 1, z, 3);
    game.time = 12000;
    const random = mulberry32(1);
    // From 12,000 this runs to 24,000, the whole night. The turning head changes where the player
    // looks, with draws that are the same on every run.
    for (let tick = 0; tick < 12000; tick++) {
      if (tick % 4 === 0) player.yaw = random() * 6;
      game.tick();
    }
    expect(player.hp).toBeGreaterThan(10);
    expect(game.dayFactor()).toBeGreaterThan(0.9);
  },
);

test('from bare hands to a lighthouse whose lamp burns, with a night between them', () => {
  const game = new Game({ seed: 42 });
  // Late enough that evening comes while the bot is still at work, so it has to dig itself in.
  // Dying on the way throws an error and fails the test.
  game.time = 7000;
  lightTheLamp(game);
  for (const deed of ['planks', 'pick', 'furnace', 'light', 'morning', 'lens', 'lighthouse'])
    expect([...game.achievements]).toContain(deed);
});

/**
 * The error a browser gives when its storage is used up.
 */
const throwFull = () => {
  throw new DOMException('The disk is full', 'QuotaExceededError');
};

test('played with keys and mouse, saved by leaving, gone on with, and gone without a trace', async () => {
  // Options must lie in storage before the window opens. With 240 lines in a window of 1000 by 600
  // the picture becomes 400 wide, while the signs over it are drawn at half the window's size.
  localStorage.setItem('orvane_cubeloam98_options', JSON.stringify({ renderDistance: 3, resolution: '240' }));
  const { game, root, run, press, click, type, end } = openGame(UI, { width: 1000, height: 600 });
  expect([game.view.width, game.view.height, game.hud.width, game.hud.height]).toEqual([400, 240, 500, 300]);
  click('Новый мир');
  type('Дача');
  press('Enter');
  run(1);
  expect(game.mode).toBe('play');
  vi.spyOn(game.renderer, 'draw').mockReturnValue(); // It has drawn; hundreds more frames would only take time.
  const world = game.game!;
  world.time = 3000;
  const from = { ...world.player };
  const mouse = (type: string, button: number) =>
    game.view.dispatchEvent(new MouseEvent(type, { button, bubbles: true, cancelable: true }));
  // Down into the ground under one's feet, and what it gives is in the pockets.
  game.pitch = -1.5;
  // Without a captured pointer the first click serves to capture it, and must not start to dig.
  // From the next change on, the page says that the pointer is taken.
  const taken = vi.spyOn(document, 'pointerLockElement', 'get').mockReturnValue(null);
  mouse('mousedown', 0);
  run(0.1);
  expect([game.mouse.attack, world.breaking]).toEqual([false, null]); // This click took the pointer.
  taken.mockReturnValue(game.stage.element);
  mouse('mousedown', 0);
  run(2.5);
  mouse('mouseup', 0);
  run(1);
  expect(world.stats.mined).toBeGreaterThan(0);
  expect(world.inventory[0]?.count).toBeGreaterThan(0);
  press('KeyE');
  run(0.1);
  expect(game.mode).toBe('inventory');
  press('KeyE');
  run(0.1);
  expect(game.mode).toBe('play');
  // A click that is shorter than a step of the game counts, too.
  world.mode = 'creative';
  const before = world.stats.mined;
  // Pressed and let go with no time between them: the press has to be remembered until the next
  // step.
  mouse('mousedown', 0);
  mouse('mouseup', 0);
  run(0.2);
  expect(world.stats.mined).toBe(before + 1);
  world.mode = 'survival';
  world.stats.mined = 12;
  world.stats.kills = 3;
  world.damagePlayer(99, 'fall');
  run(0.1);
  expect(root.textContent).toContain('Очки: 42');
  // The reason of the death is part of the save, so the sentence on the screen stays the same
  // after loading.
  expect(restore(JSON.parse(JSON.stringify(serialize(world))), {}).deathReason).toBe('Земля, слишком близко');
  click('Возродиться');
  run(0.1);
  expect(world.player.x).toBeCloseTo(from.spawn.x, 0);
  // What a full disk refuses is told, and does not get lost as long as the window is open.
  for (const isFull of [false, true]) {
    // In the first round the spy lets everything through to the real storage; in the second each
    // write fails.
    const disk = vi.spyOn(Storage.prototype, 'setItem');
    if (isFull) disk.mockImplementation(() => throwFull());
    const warned = vi.spyOn(console, 'warn').mockReturnValue();
    game.game!.stats.mined++;
    press('Escape');
    // Lets waiting promises finish, so that the notice is on the page if there is to be one.
    await Promise.resolve();
    expect(root.textContent!.includes('Записать игру не удалось')).toBe(isFull);
    if (isFull) click('Понятно');
    click('Сохранить и выйти');
    expect(game.mode).toBe('menu');
    click('Продолжить: Дача');
    run(1);
    // The counter goes from 12 to 13 on the first round and to 14 on the second. The 14 was
    // refused by the disk, so it must have been kept in memory.
    expect(game.game!.stats.mined).toBe(isFull ? 14 : 13);
    warned.mockRestore();
    disk.mockRestore();
  }
  expect(game.game!.world.edits.size).toBeGreaterThan(0);
  end();
  localStorage.clear();
});

test('a world that the list had no room for keeps its time: no other window has played it', () => {
  const modes = { mode: 'survival', difficulty: 'easy' } as const;
  setWorlds([{ id: 'dacha', name: 'Дача', seed: 1, saved: 5, ...modes }]);
  const warned = vi.spyOn(console, 'warn').mockReturnValue();
  const disk = vi.spyOn(Storage.prototype, 'setItem');
  // The first write passes without storing anything, every later one throws. So the world counts
  // as written while the list does not.
  disk.mockImplementationOnce(() => {}).mockImplementation(throwFull); // The world itself still fits in.
  // The save answers false and the list still shows 5, as it was before.
  expect([shelf.save('dacha', '', modes), worlds()[0]!.saved]).toEqual([false, 5]);
  disk.mockRestore();
  warned.mockRestore();
  expect(shelf.save('dacha', '', modes)).toBe(true);
  localStorage.clear();
});

test('everything has its sound, and all can be played', () => {
  // Names are put together from the sound of a block or an animal, so a new kind without its
  // sounds would otherwise stay silent unnoticed.
  const grounds = BLOCKS.filter(Boolean).flatMap(({ sound }) => [`step_${sound}`, `place_${sound}`, `break_${sound}`]);
  const voices = Object.values(MOBS).flatMap(({ sound }) => [sound, `${sound}_hurt`, `${sound}_death`]);
  const silent = [...grounds, ...voices].filter((name) => !Object.hasOwn(sounds, name));
  expect([...new Set(silent)]).toEqual([]);
  expect(Object.keys(sounds).length).toBeGreaterThanOrEqual(60);
  const audio = new Audio();
  audio.play('click'); // Without a sound card nothing happens.
  audio.init();
  // Makes the context claim to run, which it need not do without a click of the user.
  vi.spyOn(audio.ctx!, 'state', 'get').mockReturnValue('running');
  for (const name of Object.keys(sounds)) audio.playAt(name, 3, 0, 2, 0, 0, 0);
  for (let seconds = 0; seconds < 3; seconds++) audio.follow(100);
  audio.setVolume(0);
  // The volume must not reach into the music's own gain, which stays above zero at volume 0.
  expect(audio.musicGain!.gain.value).toBeGreaterThan(0);
  audio.destroy();
});

test('whoever jumps into water is heard once', () => {
  const game = flat();
  const { world, player } = game;
  const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
  // A basin with water from 47 to 49. The fall from 56 ends in it, and from tick 31 on the jump is
  // held, so the player bobs at the surface without being heard again.
  for (let dx = -1; dx <= 1; dx++)
    for (let dz = -1; dz <= 1; dz++)
      for (let y = 46; y < 60; y++)
        world.setBlock(x + dx, y, z + dz, y < 47 ? 1 : y < 50 ? 8 : 0, 0, { update: false });
  Object.assign(player, { x: x + 0.5, y: 56, z: z + 0.5 });
  for (let tick = 0; tick < 60; tick++) game.tick({ ...still, jump: tick > 30 });
  expect(game.events.filter((event) => event.type === 'sound' && event.name === 'splash')).toHaveLength(1);
});

test('a donkey carries, and a boat swims', () => {
  const game = flat();
  const { world, player } = game;
  const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
  world.makeReady(x, z, 2);
  // A lane 32 long with low walls at both sides. It keeps the animal from straying, and holds the
  // water that is poured in for the boat.
  for (let dx = -3; dx <= 3; dx++)
    for (let dz = -28; dz <= 3; dz++)
      for (let y = 49; y < 56; y++)
        world.setBlock(x + dx, y, z + dz, y === 49 || (y === 50 && Math.abs(dx) === 3) ? 1 : 0, 0, { update: false });
  for (const type of ['donkey', 'boat']) {
    const mount = new Mob(type, x + 0.5, 50, z + 0.5);
    if (type === 'boat')
      for (let dx = -2; dx <= 2; dx++)
        for (let dz = -28; dz <= 3; dz++) world.setBlock(x + dx, 50, z + dz, 8, 0, { update: false });
    game.entities = [mount];
    // Met with an empty hand, the mount takes the player up.
    mount.meet(game, null);
    for (let tick = 0; tick < 60; tick++) game.tick({ ...still, forward: 1 });
    // More than eight blocks forward in 60 ticks, and still in the middle of the lane. The type is
    // in the list so that a failure names the mount.
    expect([type, player.z < z - 8, player.x]).toEqual([type, true, expect.closeTo(x + 0.5, 0)]);
    game.tick({ ...still, sneak: true });
    expect(game.riding).toBeNull();
  }
});

test('every deed of the list is done by somebody', () => {
  const game = flat(42);
  const { world, player } = game;
  const { gen } = world;
  const bot = new Bot(game);
  const give = (key: string, count = 64) => addToInventory(game, stackOf(idOf(key), count));
  // Gives exactly what one recipe needs. The deeds are cleared after the giving and before the
  // crafting, so that the crafting itself has to earn the deed.
  const make = (key: string) => () => {
    // A recipe has either a grid or a list of items; the empty lists stand in for the one it
    // lacks.
    const { grid, items } = { grid: [], items: [], ...RECIPES.find(({ result }) => result === idOf(key)) };
    for (const id of [...grid, ...items]) if (id) give(ITEMS[id]!.key, 1);
    openAt(game, 'table', 0, 0, 0);
    game.achievements.clear();
    bot.craft(key);
    closeScreen(game);
  };
  const smelt = (raw: string) => () => {
    openAt(game, 'furnace', ...put('furnace'));
    for (const [slot, key] of [raw, 'coal'].entries()) slotArea(game, 'furnace')![slot] = stackOf(idOf(key));
    // All 200 ticks at once, enough for one piece. Taking it out of slot 2 afterwards belongs to
    // the deed's path, too.
    tickFurnaces(world, 200);
    clickSlot(game, 'furnace', 2, 0, true);
    closeScreen(game);
  };
  /** Stands at the first place that will do, and looks around. */
  const visit = (isIt: (x: number, z: number) => boolean) => {
    // Squares around the origin that grow by four blocks, so a place near the middle is found
    // before one further out. If nothing fits within 600, the player stays put and the deed is
    // reported as undone.
    for (let ring = 0; ring < 600; ring += 4)
      for (let step = -ring; step <= ring; step += 4)
        for (const [x, z] of [
          [step, ring],
          [step, -ring],
          [ring, step],
          [-ring, step],
        ] as const) {
          if (!isIt(x, z)) continue;
          world.makeReady(x, z, 0);
          // Speed and health are set back, or a fall left over from the place before could hurt on
          // arrival.
          Object.assign(player, { x: x + 0.5, y: gen.heightAt(x, z), z: z + 0.5, vy: 0, hp: 20 });
          for (let tick = 0; tick < 40; tick++) game.tick();
          return;
        }
  };
  /** Somebody stands before the player, who looks at him. */
  const meet = (type: string) => {
    const one = new Mob(type, player.x, player.y, player.z - 1.5);
    game.entities = [one];
    bot.look(one.x, one.y + one.height / 2, one.z);
    return one;
  };
  const put = (key: string, up = 0) => {
    const place = [Math.floor(player.x), Math.floor(player.y) + up, Math.floor(player.z) - 1] as const;
    world.setBlock(...place, idOf(key));
    bot.look(place[0] + 0.5, place[1] + 0.3, place[2] + 0.5);
    return place;
  };
  const sleep = () => {
    game.time = 20_000;
    // Nobody may be near who could keep the player from sleeping; the ticks that follow carry him
    // over to the morning.
    game.entities = [];
    put('bed');
    game.use();
    for (let tick = 0; tick < 160; tick++) game.tick();
  };
  // Keyed by the names in the list of deeds. A deed added there without an entry here is never
  // done and so turns up in the result.
  const deeds: Record<string, () => void> = {
    planks: make('planks'),
    table: make('table'),
    pick: make('wood_pick'),
    light: make('torch'),
    door: make('door'),
    furnace: make('furnace'),
    bread: make('bread'),
    boat: make('boat'),
    kite: make('kite'),
    bell: make('bell'),
    lens: make('lens'),
    window: smelt('sand'),
    copper: smelt('copper_ore'),
    iron: smelt('iron_ore'),
    gold: smelt('gold_ore'),
    diamond: () => {
      give('iron_pick', 1);
      bot.dig(put('diamond_ore'));
      // Breaking alone is not enough: the steps forward bring the player to the thing that dropped
      // out.
      bot.step({ forward: 1 });
      for (let tick = 0; tick < 40; tick++) bot.step({ forward: 1 });
    },
    sheep: () => {
      give('wheat', 1);
      bot.hold((key) => key === 'wheat');
      meet('sheep');
      game.use();
    },
    hisskin: () => {
      const one = meet('hisskin');
      one.hp = 1;
      game.attackCd = 0;
      game.attack();
    },
    bed: sleep,
    morning: sleep,
    lighthouse: () => {
      game.time = 18_000;
      player.y += 12;
      // Twelve bricks from the old ground up to just under the feet, then the lamp on top of them
      // at the player's new height, lit at night.
      for (let up = -12; up < 0; up++) put('stone_brick', up);
      put('lamp');
      game.use();
    },
    depth: () => {
      const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
      for (const y of [3, 4]) world.setBlock(x, y, z, 0);
      player.y = 3;
      for (let tick = 0; tick < 40; tick++) game.tick();
    },
    peak: () => visit((x, z) => gen.heightAt(x, z) > 55),
    lands: () => {
      for (const land of ['plains', 'forest', 'mountain', 'snow', 'desert', 'swamp'])
        visit((x, z) => gen.biomeAt(x, z) === land);
    },
  };
  const home = { x: player.x, y: player.y, z: player.z };
  const undone = Object.keys(ACHIEVEMENTS).filter((id) => {
    // Deeds move the player, fill the pockets and change the hour, so each one begins from the
    // same state.
    Object.assign(player, home, { hp: 20 });
    game.inventory.fill(null);
    game.time = 3000;
    game.achievements.clear();
    deeds[id]?.();
    return !game.achievements.has(id);
  });
  expect(undone).toEqual([]);
});
