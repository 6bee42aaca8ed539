/*
 * Turns the thing in the player's hand, and the block he points at, into deeds in the world.
 * Game.use tries interactBlock first unless he sneaks, then useItem, then placeBlock; an answer of
 * false lets the next one try, so it has to leave world and inventory as they were. useItem goes
 * on in the same way from the hoe to sowing, to the table of deeds by item key and at last to
 * eating.
 */
import { BLOCKS, BY_KEY, ITEMS, idOf } from './blocks.ts';
import { blockBox, doorBits, type Point } from './boxes.ts';
import { type Player, PrimedTnt } from './entity.ts';
import type { Game } from './game.ts';
import { addToInventory, blockEntityAt, damageHeld, stackOf } from './inventory.ts';
import { Mob } from './mobs.ts';
import { oldChest } from './ruins.ts';
import type { BlockHit } from './world.ts';

/**
 * Steps from a block to the cell before each of its faces, by the number of the face: 2 is the
 * underside, 3 the top, the others are sides.
 */
const beside = [
  [-1, 0, 0],
  [1, 0, 0],
  [0, -1, 0],
  [0, 1, 0],
  [0, 0, -1],
  [0, 0, 1],
] as const;
/** By the face of the support that one points at. */
const torchOn = [1, 2, -1, 0, 3, 4];
/**
 * Underside and top, faces 2 and 3, give −1, so a ladder holds on sides alone.
 */
const ladderOn = [2, 3, -1, -1, 0, 1];
/**
 * These take the quarter opposite to the player's: whoever looks along 1 gets (1 + 2) & 3 = 3.
 */
const lookingBack = new Set(['furnace', 'chest', 'door', 'sign', 'bed', 'table']);

/** The state in which a block is put down; −1 where it would not hold. */
function stateFor(game: Game, key: string, model: string, face: number, isLow: boolean): number {
  const { quarter } = game.player;
  if (model === 'torch') return torchOn[face]!;
  if (model === 'ladder') return ladderOn[face]!;
  if (model === 'stairs') return quarter;
  // Under a ceiling it is the upper half, on a floor the lower; against a side the half that one
  // points at decides.
  if (model === 'slab') return face === 2 || (face !== 3 && !isLow) ? 1 : 0;
  if (key.endsWith('leaves')) return 1; // Whoever puts them there means it.
  return lookingBack.has(key) ? (quarter + 2) & 3 : 0;
}

export function placeBlock(game: Game, target: BlockHit): boolean {
  const { world, player } = game;
  const stack = game.held();
  const kind = stack && BLOCKS[stack.id];
  if (!kind || kind.id === 0) return false;
  const there = BLOCKS[target.id]!;
  // Something replaceable gives up its own cell, unless it is of the same kind; otherwise the new
  // block goes beside the face.
  const isInstead = there.replaceable && there.id !== kind.id;
  const [dx, dy, dz] = isInstead ? [0, 0, 0] : beside[target.face]!;
  const [x, y, z] = [target.x + dx, target.y + dy, target.z + dz];
  if (y < 1 || y > 63 || !world.kindAt(x, y, z).replaceable) return false;
  // How high in the block one looks: with the eye at 11.62, a forward y of −0.5 and t = 2.4 the
  // point lies at 10.42; less a target.y of 10 that is 0.42, the lower half.
  const height = player.eye + player.forward[1] * target.t - target.y;
  const state = stateFor(game, kind.key, kind.model, isInstead ? 3 : target.face, height < 0.5);
  if (state < 0 || (kind.attach && !world.attachmentValid(x, y, z, kind.id, state))) return false;
  const below = world.kindAt(x, y - 1, z);
  if (['cross', 'half', 'layer'].includes(kind.model) && !below.solid) return false;
  if (kind.model === 'pad' && !below.liquid && !below.solid) return false;
  if (kind.model === 'door' && (!below.solid || !world.kindAt(x, y + 1, z).replaceable)) return false;
  // A solid block may not cut into the player or a mob; items and arrows do not hinder it. The
  // 0.01 in height lets somebody stand right on top of it.
  if (kind.solid) {
    const box = blockBox(kind, state);
    const isTaken = [player, ...game.entities.filter((one) => one instanceof Mob)].some((body) => {
      const own = body.aabb();
      return (
        own.x1 > x + box.x0 &&
        own.x0 < x + box.x1 &&
        own.y1 > y + box.y0 + 0.01 &&
        own.y0 < y + box.y1 - 0.01 &&
        own.z1 > z + box.z0 &&
        own.z0 < z + box.z1
      );
    });
    if (isTaken) return false;
  }
  world.setBlock(x, y, z, kind.id, state);
  // Both halves share id and state but for the upper bit, by which interactBlock finds the other
  // one.
  if (kind.model === 'door') world.setBlock(x, y + 1, z, kind.id, state | doorBits.upper);
  if (kind.model === 'sign') game.events.push({ type: 'open', what: 'sign', x, y, z });
  game.stats.placed++;
  game.consumeHeld(1);
  game.sound(`place_${kind.sound}`, x + 0.5, y + 0.5, z + 0.5);
  return true;
}

/** A chest that somebody left in his tower. */
function fillOldChest(game: Game, { x, y, z }: BlockHit): void {
  const chest = blockEntityAt(game, x, y, z, 'chest');
  if (chest?.type !== 'chest') return;
  const found: [string, number][] = [
    ['stone_brick', 12 + game.rng.int(20)],
    ['brick', 6 + game.rng.int(12)],
    ['bread', 1 + game.rng.int(3)],
    ['lens', 1],
    ['book', 1],
  ];
  // Each find draws one of 27 slots; where two draw the same, the later one replaces the earlier.
  for (const [key, count] of found) chest.slots[game.rng.int(27)] = stackOf(idOf(key), count);
  // State 0 takes away the oldChest bit, so the next opening does not fill it again.
  game.world.setBlock(x, y, z, BY_KEY.chest!.id, 0);
}

/** Boxes open, doors turn, lamps burn. */
export function interactBlock(game: Game, target: BlockHit): boolean {
  const { world } = game;
  const { x, y, z, id } = target;
  const { key, model } = BLOCKS[id]!;
  const meta = world.getMeta(x, y, z);
  const open = (what: 'table' | 'furnace' | 'chest' | 'sign') => {
    game.events.push({ type: 'open', what, x, y, z });
    return true;
  };
  if (key === 'table') return open('table');
  if (key === 'sign') return open('sign');
  if (key === 'chest') {
    if (meta & oldChest) fillOldChest(game, target);
    game.sound('chest', x, y, z);
    return open('chest');
  }
  if (key === 'furnace' || key === 'furnace_lit') return open('furnace');
  if (key === 'bed') {
    game.trySleep(target);
    return true;
  }
  if (model === 'door') {
    const other = meta & doorBits.upper ? y - 1 : y + 1;
    world.setBlock(x, y, z, id, meta ^ doorBits.open);
    // The other half turns along if it is still the same door; the exclusive or flips the open bit
    // and keeps the rest of its state.
    if (world.getBlock(x, other, z) === id) world.setBlock(x, other, z, id, world.getMeta(x, other, z) ^ doorBits.open);
    game.sound('door', x, y, z);
    return true;
  }
  if (key === 'bell') {
    game.ring(x, y, z);
    return true;
  }
  if (key === 'lamp' || key === 'lamp_lit') {
    world.setBlock(x, y, z, BY_KEY[key === 'lamp' ? 'lamp_lit' : 'lamp']!.id);
    game.sound('lamp', x, y, z);
    // The key was read before the swap, so lamp means here that it has just been lit.
    if (key === 'lamp') game.lighthouse.see(x, y, z);
    return true;
  }
  return false;
}

/** Where an arrow or a snowball begins to fly. */
const beforeFace = ({ x, eye, z, forward }: Player): Point => [x + forward[0] * 0.4, eye - 0.1, z + forward[2] * 0.4];

type Deed = (game: Game, block: BlockHit | null) => boolean;

const pourOut =
  (liquid: number): Deed =>
  (game, block) => {
    if (!block) return false;
    const isIn = BLOCKS[block.id]!.replaceable;
    const [dx, dy, dz] = isIn ? [0, 0, 0] : beside[block.face]!;
    const [x, y, z] = [block.x + dx, block.y + dy, block.z + dz];
    if (!game.world.kindAt(x, y, z).replaceable) return false;
    game.world.setBlock(x, y, z, liquid);
    // The empty bucket takes the slot of the full one; in creative the full one stays.
    if (game.mode !== 'creative') game.inventory[game.selected] = stackOf(idOf('bucket'));
    game.sound('pour', x, y, z);
    return true;
  };

const sow =
  (crop: string): Deed =>
  (game, block) => {
    if (!block || BLOCKS[block.id]!.key !== 'farmland' || game.world.getBlock(block.x, block.y + 1, block.z) !== 0)
      return false;
    game.world.setBlock(block.x, block.y + 1, block.z, idOf(crop));
    game.consumeHeld(1);
    game.sound('place_grass', block.x, block.y, block.z);
    return true;
  };

const deeds: Readonly<Record<string, Deed>> = {
  bucket: (game, block) => {
    if (!block || !BLOCKS[block.id]!.liquid) return false;
    const full = block.id === 8 ? 'water_bucket' : 'lava_bucket';
    game.world.setBlock(block.x, block.y, block.z, 0);
    // The held bucket goes first, so that a slot it leaves empty can take the full one.
    game.consumeHeld(1);
    const left = addToInventory(game, stackOf(idOf(full)));
    if (left) game.dropItem(game.player.x, game.player.eye, game.player.z, left);
    game.sound('pour', block.x, block.y, block.z);
    return true;
  },
  water_bucket: pourOut(8),
  lava_bucket: pourOut(9),
  seeds: sow('wheat_young'),
  bone: (game, block) => {
    if (!block || !game.world.feed(block.x, block.y, block.z)) return false;
    game.consumeHeld(1);
    game.sound('place_grass', block.x, block.y, block.z);
    return true;
  },
  lighter: (game, block) => {
    if (!block || BLOCKS[block.id]!.key !== 'tnt') return false;
    const { x, y, z } = block;
    game.world.setBlock(x, y, z, 0);
    game.entities.push(new PrimedTnt(x, y, z));
    game.sound('fuse', x, y, z);
    damageHeld(game, 1);
    return true;
  },
  bow: (game) => {
    const { player, inventory } = game;
    const place = inventory.findIndex((stack) => stack?.id === game.arrowId);
    // Without arrows the place is −1, which creative alone allows. The wait is the same one that
    // blows use.
    if (game.attackCd > 0.001 || (place < 0 && game.mode !== 'creative')) return false;
    game.attackCd = 0.7;
    if (game.mode !== 'creative') {
      const stack = inventory[place]!;
      if (--stack.count <= 0) inventory[place] = null;
    }
    const [x, y, z] = player.forward;
    // Looking level along −z gives a speed of 0, 1, −30. With the player as owner the arrow can be
    // picked up again and its kills count for him.
    game.loose(beforeFace(player), [x * 30, y * 30 + 1, z * 30], player, 6);
    game.sound('bow', player.x, player.y, player.z);
    damageHeld(game, 1);
    return true;
  },
  snowball: (game) => {
    const { player } = game;
    const [x, y, z] = player.forward;
    // Flies as an arrow without owner or damage: it still pushes a mob through hitEntity, but
    // cannot be picked up.
    game.loose(beforeFace(player), [x * 18, y * 18 + 1, z * 18], null, 0);
    game.consumeHeld(1);
    return true;
  },
  boat: (game) => {
    const { player } = game;
    // The usual target passes over water unless an empty bucket is held, so the boat casts a ray
    // of its own that counts liquids.
    const hit = game.world.raycast(player.head, player.forward, 5, true);
    if (hit?.id !== 8) return false;
    game.entities.push(new Mob('boat', hit.x + 0.5, hit.y + 0.9, hit.z + 0.5));
    game.consumeHeld(1);
    return true;
  },
  kite: (game) => {
    game.kite = 25;
    damageHeld(game, 1);
    game.sound('kite', game.player.x, game.player.y, game.player.z);
    return true;
  },
};

function eat(game: Game, food: number): boolean {
  const { player } = game;
  if (player.food >= 20 && game.mode !== 'creative') return false;
  // Read before consumeHeld, which may empty the slot.
  const { key } = ITEMS[game.held()!.id]!;
  player.food = Math.min(20, player.food + food);
  game.consumeHeld(1);
  const rest = { borscht: 'bowl', mushroom_soup: 'bowl', milk_bucket: 'bucket' }[key];
  if (rest) addToInventory(game, stackOf(idOf(rest)));
  game.sound('eat', player.x, player.y, player.z);
  return true;
}

/** Lets the thing in the hand act; answers whether it did anything. */
export function useItem(game: Game): boolean {
  const stack = game.held();
  if (!stack) return false;
  const { target, world } = game;
  // Whoever points at an entity does nothing to the land behind it and does not eat.
  if (target && 'entity' in target) return target.entity instanceof Mob && target.entity.meet(game, stack);
  const item = ITEMS[stack.id]!;
  const kind = target && BLOCKS[target.id]!;
  if (
    item.tool === 'hoe' &&
    target &&
    ['grass', 'dirt', 'snowy_grass'].includes(kind!.key) &&
    world.getBlock(target.x, target.y + 1, target.z) === 0
  ) {
    world.setBlock(target.x, target.y, target.z, BY_KEY.farmland!.id);
    game.sound('break_dirt', target.x, target.y, target.z);
    damageHeld(game, 1);
    return true;
  }
  if (item.key === 'beet' && sow('beet_young')(game, target)) return true;
  if (deeds[item.key]?.(game, target)) return true;
  return item.food !== undefined && eat(game, item.food);
}

/** Throws one piece of what is in the hand before one's feet. */
export function throwHeld(game: Game): void {
  const stack = game.held();
  if (!stack) return;
  const { player } = game;
  const [x, y, z] = player.forward;
  // The copy takes the wear along and leaves the count of the held stack alone.
  const item = game.dropItem(player.x, player.eye - 0.3, player.z, { ...stack, count: 1 }, x * 6, y * 6 + 1.5, z * 6);
  if (item) item.pickupDelay = 1.5;
  // Counted here and not by consumeHeld, so creative loses the piece too.
  if (--stack.count <= 0) game.inventory[game.selected] = null;
}
