/*
 * Turns a running game into a plain record and builds a game from such a record again. serialize
 * writes what the seed cannot bring back, such as the player, belongings, changed cells, creatures
 * and pending ticks. restore starts from a fresh Game and lays the saved values over it, so
 * damaged or absent parts fall back to defaults. Both sides rely on the same order in the small
 * arrays for stacks, boxes, mobs and things, so a change to one needs the same change in the
 * other.
 */
import { fromBase64, toBase64 } from '#lib/packed.ts';
import { isRecord } from '#lib/records.ts';
import { BLOCKS, ITEMS } from './blocks.ts';
import { ckey, placeOfKey } from './chunk.ts';
import { type Entity, FallingBlock, ItemEntity, Player } from './entity.ts';
import { carelessness, type Difficulty, Game, type GameOptions, type Mode } from './game.ts';
import { addToInventory, type Slots, type Stack, stackOf } from './inventory.ts';
import { MOBS } from './mob-table.ts';
import { Mob } from './mobs.ts';
import type { BlockEntity } from './world.ts';

/**
 * Edits of a chunk as bytes: sorted, each with its distance from the one before, and rows of the same kind at the same
 * distance as one. The lowest bits of a distance tell whether a state follows, and how many there are.
 */
export function packEdits(edits: ReadonlyMap<number, number>): string {
  const bytes: number[] = [];
  // Seven bits to a byte, lowest first, and the high bit says that more follow: 300 becomes 172,
  // 2.
  const number = (value: number) => {
    for (; value > 127; value >>= 7) bytes.push((value & 127) | 128);
    bytes.push(value);
  };
  const cells = [...edits].sort(([one], [other]) => one - other);
  // Starting at -1 gives cell 0 the distance 1; a distance of 0 never occurs and marks damaged
  // data for unpackEdits.
  let last = -1;
  for (let at = 0; at < cells.length; ) {
    const [cell, value] = cells[at]!;
    const step = cell - last;
    let count = 1;
    // A run needs the same step as its first cell had from the one before. Cells 10, 74 and 138 of
    // one kind give 10 alone with distance 11, then a run of two with distance 64.
    while (cells[at + count]?.[1] === value && cells[at + count]![0] - cells[at + count - 1]![0] === step) count++;
    const meta = value >> 8;
    number((step << 2) | (meta ? 2 : 0) | (count > 1 ? 1 : 0));
    bytes.push(value & 255);
    if (meta) bytes.push(meta);
    if (count > 1) number(count);
    at += count;
    last = cells[at - 1]![0];
  }
  return toBase64(Uint8Array.from(bytes));
}

/**
 * Reads back what packEdits wrote. Text for which fromBase64 gives nothing leads to an empty map,
 * and a missing byte at the end counts as 0.
 */
export function unpackEdits(text: unknown): Map<number, number> {
  const edits = new Map<number, number>();
  const bytes = fromBase64(text) ?? new Uint8Array();
  let at = 0;
  const number = () => {
    let [value, shift] = [0, 0];
    for (; bytes[at]! > 127; shift += 7) value |= (bytes[at++]! & 127) << shift;
    return value | ((bytes[at++] ?? 0) << shift);
  };
  let cell = -1;
  while (at < bytes.length) {
    const head = number();
    const id = bytes[at++] ?? 0;
    const meta = head & 2 ? (bytes[at++] ?? 0) : 0;
    for (let count = head & 1 ? number() : 1; count > 0; count--) {
      // The cell moves on even when its id is unknown below, so the rows after it stay in place.
      cell += head >> 2;
      if (cell > 16383 || head >> 2 === 0) return edits; // Torn: what came before it counts.
      if (BLOCKS[id]) edits.set(cell, id + 256 * meta);
    }
  }
  return edits;
}

const round = (value: number) => Math.round(value * 100) / 100;
/**
 * An empty slot is written as 0 rather than left out, since the position in the list is the slot.
 */
const packSlots = (slots: Slots) => slots.map((stack) => (stack ? [ITEMS[stack.id]!.key, stack.count, stack.dmg] : 0));
/** Things are saved by name, so that a later release may count them otherwise. */
const keyToId = new Map(ITEMS.flatMap((item) => (item ? [[item.key, item.id] as const] : [])));

/**
 * Null for anything without a known item and a count of at least 1; larger counts are cut to 99,
 * and damage that is no number becomes 0.
 */
function readStack(value: unknown): Stack | null {
  if (!Array.isArray(value)) return null;
  const id = keyToId.get(String(value[0]));
  const count = Math.floor(Number(value[1]));
  return id && count > 0 ? { id, count: Math.min(99, count), dmg: Number(value[2]) || 0 } : null;
}
const readSlots = (value: unknown, length: number): Slots =>
  Array.from({ length }, (_, at) => readStack(Array.isArray(value) ? value[at] : null));

/** All that the seed does not know. */
export function serialize(game: Game): Record<string, unknown> {
  const { world, player } = game;
  const { x, y, z, yaw, pitch, hp, food, air, spawn, flying } = player;
  // Only chunks changed since the last save are packed again, because World.setBlock drops their
  // text. Whoever writes to the edits another way must drop it too, or the old text is saved.
  const packed = (key: number, edits: ReadonlyMap<number, number>) => {
    let text = world.packedEdits.get(key);
    if (text === undefined) world.packedEdits.set(key, (text = packEdits(edits)));
    return text;
  };
  const boxes = [...world.blockEntities].flatMap(([key, entity]): unknown[] =>
    entity.type === 'sign'
      ? [[key, 'sign', entity.text]]
      : entity.type === 'furnace'
        ? [[key, 'furnace', packSlots(entity.slots), entity.burn, entity.burnMax, entity.cook]]
        : [[key, 'chest', packSlots(entity.slots)]],
  );
  // Hostile and dead ones are left out, so they are gone after loading.
  const mobs = game.entities.filter((one): one is Mob => one instanceof Mob && !one.def.hostile && one.hp > 0);
  // What lies about: whoever has died comes back for it. What still falls will lie there, too.
  const things = game.entities.flatMap((one): [Entity, number, Stack][] =>
    one instanceof ItemEntity
      ? [[one, one.life, one.stack]]
      : one instanceof FallingBlock
        ? [[one, 300, stackOf(one.block)]]
        : [],
  );
  // Things lying about are sorted by the life they have left, and beyond 200 those with the least
  // are dropped.
  return {
    version: 1,
    seed: world.seed,
    name: game.name,
    mode: game.mode,
    difficulty: game.difficulty,
    time: game.time,
    ticks: world.tickCount,
    player: {
      x: round(x),
      y: round(y),
      z: round(z),
      yaw: round(yaw),
      pitch: round(pitch),
      hp,
      food,
      air: round(air),
      spawn,
      flying,
    },
    inventory: packSlots([...game.inventory]),
    armor: packSlots(game.armor),
    // What lies in the grid or in the hand is not lost with the window.
    loose: packSlots([...game.craft, game.cursor].filter(Boolean)),
    death: player.dead ? game.deathReason : '',
    selected: game.selected,
    stats: game.stats,
    achievements: [...game.achievements],
    lands: [...game.lands],
    edits: Object.fromEntries([...world.edits].map(([key, edits]) => [placeOfKey(key).join(), packed(key, edits)])),
    boxes,
    mobs: mobs.map((mob) => [
      mob.type,
      round(mob.x),
      round(mob.y),
      round(mob.z),
      mob.hp,
      (mob.isShorn ? 1 : 0) | (mob.isTended ? 2 : 0),
      ...packSlots(mob.bag),
    ]),
    things: things
      .toSorted(([, one], [, other]) => other - one)
      .slice(0, 200)
      .map(([{ x, y, z }, life, stack]) => [round(x), round(y), round(z), Math.round(life), ...packSlots([stack])]),
    later: [...world.later],
    fluids: [...world.fluidQueue],
  };
}

/**
 * Copies finite numbers into fields that already hold a number, and nothing else: from { hp: 7,
 * flying: true } a player takes only hp.
 */
const numbers = <T extends object>(target: T, source: unknown): void => {
  for (const [key, value] of Object.entries(isRecord(source) ? source : {}))
    if (Number.isFinite(value) && typeof target[key as keyof T] === 'number') Object.assign(target, { [key]: value });
};
const pairs = (value: unknown): [string, number][] =>
  (Array.isArray(value) ? value : []).filter(
    (pair): pair is [string, number] =>
      Array.isArray(pair) && /^-?\d+,\d+,-?\d+$/.test(pair[0]) && Number.isFinite(pair[1]),
  );

/**
 * The key in front is skipped, and a type that is neither sign nor furnace becomes a chest of 27
 * slots.
 */
function readBox([, type, content, burn, burnMax, cook]: unknown[]): BlockEntity {
  if (type === 'sign') return { type, text: String(content).slice(0, 60) };
  if (type !== 'furnace') return { type: 'chest', slots: readSlots(content, 27) };
  return {
    type,
    slots: readSlots(content, 3),
    burn: Number(burn) || 0,
    burnMax: Number(burnMax) || 0,
    cook: Number(cook) || 0,
  };
}

/** A game as it was; what cannot be read is as in a new one. */
export function restore(saved: Record<string, unknown>, options: Omit<GameOptions, 'seed'> & { seed?: number }): Game {
  // The saved seed goes before the one in the options; >>> 0 makes it a whole number from 0 to
  // 4294967295, and 0 of what is no number.
  const seed = Number(saved.seed ?? options.seed) >>> 0;
  const mode: Mode = saved.mode === 'creative' ? 'creative' : 'survival';
  const difficulty = ['easy', 'normal', 'hard'].find((one) => one === saved.difficulty) as Difficulty | undefined;
  const game = new Game({ ...options, seed, mode, difficulty: difficulty ?? 'normal' });
  const { world } = game;
  const record = isRecord(saved.player) ? saved.player : {};
  const player = new Player(game.player.spawn);
  numbers(player, record);
  player.flying = record.flying === true && mode === 'creative';
  // Filled in on a copy, so that the object the player was created with stays as it is.
  if (isRecord(record.spawn)) {
    const spawn = { ...player.spawn };
    numbers(spawn, record.spawn);
    player.spawn = spawn;
  }
  // Being dead is not saved by itself; it follows from hp.
  player.dead = player.hp <= 0;
  if (player.dead) game.deathReason = typeof saved.death === 'string' ? saved.death : carelessness;
  game.player = player;
  game.inventory = readSlots(saved.inventory, 36);
  game.armor = readSlots(saved.armor, 4);
  // Must come after the inventory is set, or the line that replaces it would throw these stacks
  // away.
  for (const stack of readSlots(saved.loose, 10)) addToInventory(game, stack);
  game.selected = Math.min(8, Math.max(0, Math.floor(Number(saved.selected) || 0)));
  game.time = Math.max(0, Number(saved.time) || 1000);
  world.tickCount = Math.max(0, Number(saved.ticks) || 0);
  numbers(game.stats, saved.stats);
  for (const id of Array.isArray(saved.achievements) ? saved.achievements : []) game.achievements.add(String(id));
  for (const land of Array.isArray(saved.lands) ? saved.lands : []) game.lands.add(String(land));
  for (const [place, text] of Object.entries(isRecord(saved.edits) ? saved.edits : {})) {
    const [cx, cz] = place.split(',').map(Number);
    if (!Number.isInteger(cx) || !Number.isInteger(cz)) continue;
    const edits = unpackEdits(text);
    world.edits.set(ckey(cx!, cz!), edits);
    // The text just read is kept as the packed form, so an unchanged chunk need not be packed at
    // the next save.
    if (typeof text === 'string' && edits.size > 0) world.packedEdits.set(ckey(cx!, cz!), text);
  }
  for (const box of Array.isArray(saved.boxes) ? saved.boxes : [])
    if (Array.isArray(box) && typeof box[0] === 'string') world.blockEntities.set(box[0], readBox(box));
  for (const mob of Array.isArray(saved.mobs) ? saved.mobs : []) {
    // hasOwn refuses names that plain objects inherit, such as toString, which a simple lookup
    // would find.
    if (!Array.isArray(mob) || !Object.hasOwn(MOBS, mob[0]) || !mob.slice(1, 4).every(Number.isFinite)) continue;
    const [type, x, y, z, hp, marks, ...bag] = mob;
    const one = new Mob(type, x, y, z);
    Object.assign(one, { hp: Number(hp) || 1, isShorn: (marks & 1) > 0, isTended: (marks & 2) > 0 });
    one.bag.push(...readSlots(bag, Math.min(6, bag.length)).filter((stack) => stack !== null));
    game.entities.push(one);
  }
  for (const thing of Array.isArray(saved.things) ? saved.things : []) {
    const stack = Array.isArray(thing) ? readStack(thing[4]) : null;
    if (!stack || !thing.slice(0, 4).every(Number.isFinite)) continue;
    const [x, y, z, life] = thing;
    game.entities.push(Object.assign(new ItemEntity(x, y, z, stack), { life }));
  }
  // These are absolute ticks, so they only fit together with the tickCount restored above.
  for (const [key, due] of pairs(saved.later)) world.later.set(key, due);
  for (const [key, due] of pairs(saved.fluids)) world.fluidQueue.set(key, due);
  game.events = [];
  return game;
}
