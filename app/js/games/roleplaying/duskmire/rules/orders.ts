/*
 * Keeps one standing order on the hero and carries it out a step or a blow at a time. The cmd
 * functions only store the order, replacing the earlier one; obey acts on it when the hero neither
 * moves nor acts, so it has to be called again and again. No path is stored: stepTo reckons the
 * way anew for each step, which lets an order follow a target that moves. The order is cleared
 * once it is done, has become pointless or cannot get any nearer.
 */
import { CLASSES } from '../tables/classes.ts';
import { beginStep, face, heroMelee, spawnProj } from './fight.ts';
import type { Game } from './game.ts';
import { baseOf } from './items.ts';
import { cheb, DIRS8, footField, shotClear, tile } from './level.ts';
import { pickUp } from './pack.ts';
import { useThing } from './things.ts';
import { useStairs } from './travel.ts';
import type { FloorItem, Monster, Npc, Order, Thing } from './types.ts';

const give = ({ hero }: Game, order: Order): void => {
  if (!hero.dead) hero.order = order;
};
/** Whoever points at a wall or into the dark goes as near as he can without a long way round. */
export function cmdMove(game: Game, x: number, y: number): void {
  const { hero, heroField, level } = game;
  const steps = (column: number, row: number) => heroField[row * level.w + column]!;
  // The allowed walk grows with the distance: a goal 5 tiles off admits tiles up to 16 steps away.
  const most = 2 * cheb(hero, { tx: x, ty: y }) + 6;
  const isNear = (column: number, row: number) =>
    level.explored[row * level.w + column] === 1 && steps(column, row) >= 0 && steps(column, row) <= most;
  // The bounds check must come first, because the field is one flat array and a column of -1 would
  // read the end of the row above. A reachable tile is taken however long the way is; the limit
  // holds for substitutes only.
  const isReached = level.inb(x, y) && steps(x, y) >= 0;
  const goal = isReached ? { x, y } : level.near(x, y, isNear, 16);
  // When no substitute is found, the earlier order stays in force.
  if (goal) give(game, { kind: 'move', ...goal });
}
export const cmdAttack = (game: Game, monster: Monster): void => give(game, { kind: 'attack', monster });
export const cmdTalk = (game: Game, npc: Npc): void => give(game, { kind: 'talk', npc });
export const cmdInteract = (game: Game, object: Thing): void => give(game, { kind: 'interact', object });
export const cmdPickup = (game: Game, floor: FloorItem): void => give(game, { kind: 'pickup', floor });
export const cmdStairs = (game: Game, x: number, y: number): void => give(game, { kind: 'stairs', x, y });

const holdsBow = ({ hero }: Game) => hero.equip.weapon !== undefined && baseOf(hero.equip.weapon).cls === 'bow';

/** One blow or shot from where the hero stands, whether it can reach or not. */
export function attackFrom(game: Game, x: number, y: number): void {
  const { hero, level } = game;
  if (hero.dead || hero.action || hero.moving || level.index === 0) return;
  const isShot = holdsBow(game);
  face(hero, x, y);
  game.sfx('swing', { isShot });
  // The two kinds of haste multiply: a haste of 30 divides the duration by 1.3, and a running
  // hasteT by 1.3 again, 1.69 in all.
  hero.action = {
    kind: 'attack',
    t: 0,
    dur: CLASSES[hero.cls].attack / ((1 + hero.stats.haste / 100) * (hero.hasteT > 0 ? 1.3 : 1)),
    hitAt: 0.55,
    fn: () => {
      if (isShot) {
        spawnProj(game, 'arrow', { x: hero.tx, y: hero.ty }, { x, y }, 'hero');
        return;
      }
      const there = { tx: hero.tx + Math.round(hero.dirX), ty: hero.ty + Math.round(hero.dirY) };
      // The target is looked up when fn runs, not when the swing starts, so whoever stands there
      // by then is struck. If the aimed tile holds nobody within reach, the tile the hero faces
      // counts instead.
      const target = level.actorAt(x, y);
      const struck = target && cheb(target, hero) <= 1 ? target : level.actorAt(there.tx, there.ty);
      if (struck?.kind === 'monster') heroMelee(game, struck as Monster);
      else game.sfx('miss');
    },
  };
}

/** Takes one step on the way to a place; answers whether one was possible. */
function stepTo(game: Game, goalX: number, goalY: number): boolean {
  const { hero, level } = game;
  const { w } = level;
  const start = hero.ty * w + hero.tx;
  // Whoever stands farther away will have moved by then, and whoever is not seen is not reckoned with.
  const isTaken = (at: number) => {
    const actor = level.visible[at] ? level.actorAt(at % w, Math.floor(at / w)) : undefined;
    return actor !== undefined && actor !== hero && !actor.moving && at !== start && cheb(actor, hero) <= 3;
  };
  // Both fields hold steps to the goal, so walking means going to a neighbour with a smaller
  // number. The first ignores those standing about, the second goes round them.
  const [open, around] = [footField(level, goalX, goalY), footField(level, goalX, goalY, isTaken)];
  // Nobody walks round half the floor because somebody stands in the door.
  const isShort = around[start]! >= 0 && around[start]! <= open[start]! + 8;
  const field = isShort ? around : open;
  // An unreachable start is negative and becomes 0 here, so no neighbour can be smaller and the
  // answer is false.
  let least = Math.max(0, field[start]!);
  let best: readonly [number, number] | undefined;
  for (const [dx, dy] of DIRS8) {
    const [x, y] = [hero.tx + dx, hero.ty + dy];
    const steps = level.inb(x, y) ? field[y * w + x]! : -1;
    if (steps < 0 || steps >= least) continue;
    // Opening a door uses up this call without moving the hero; answering true keeps the order
    // alive for the next one. A diagonal door is not opened.
    if (level.get(x, y) === tile.DOOR && !(dx && dy)) {
      game.openDoor(x, y);
      return true;
    }
    if (!level.free(x, y) || !level.cornerOk(hero.tx, hero.ty, dx, dy)) continue;
    best = [x, y];
    least = steps;
  }
  if (best) beginStep(game, hero, best[0], best[1], hero.speed * (hero.hasteT > 0 ? 1.4 : 1));
  return best !== undefined;
}

const isBeside = ({ hero, level }: Game, x: number, y: number) =>
  Math.max(Math.abs(x - hero.tx), Math.abs(y - hero.ty)) <= 1 &&
  level.cornerOk(hero.tx, hero.ty, x - hero.tx, y - hero.ty);

/** Walks beside a place, or does there what was ordered. */
function approach(game: Game, x: number, y: number, act: () => void): void {
  const { hero } = game;
  const isThere = isBeside(game, x, y) || (hero.tx === x && hero.ty === y);
  if (isThere) {
    // The order is cleared before act runs, so that an order given within act would survive.
    hero.order = null;
    face(hero, x, y);
    act();
  } else if (!stepTo(game, x, y)) hero.order = null;
}

function fight(game: Game, monster: Monster, hold: boolean): void {
  const { hero, level } = game;
  const isInReach = holdsBow(game)
    ? cheb(monster, hero) <= 10 && shotClear(level, hero, monster)
    : isBeside(game, monster.tx, monster.ty);
  if (isInReach) {
    // Without hold one blow ends the order; with it, obey comes back here after each action.
    if (!hold) hero.order = null;
    attackFrom(game, monster.tx, monster.ty);
  } else if (!stepTo(game, monster.tx, monster.ty)) hero.order = null;
}

/** Carries on with the standing command whenever the hero is free to. */
export function obey(game: Game): void {
  const { hero, level } = game;
  const { order } = hero;
  if (!order || hero.moving || hero.action) return;
  if (order.kind === 'move') {
    const isThere = hero.tx === order.x && hero.ty === order.y;
    if (isThere || !stepTo(game, order.x, order.y)) hero.order = null;
  } else if (order.kind === 'attack') {
    // A living monster that is no longer in this level's list ends the order too.
    if (order.monster.dead || !level.monsters.includes(order.monster)) hero.order = null;
    else fight(game, order.monster, order.hold ?? false);
  } else if (order.kind === 'talk')
    approach(game, order.npc.tx, order.npc.ty, () => {
      face(order.npc, hero.tx, hero.ty);
      game.emit('talk', { id: order.npc.id });
    });
  else if (order.kind === 'interact')
    approach(game, order.object.x, order.object.y, () => useThing(game, order.object));
  else if (order.kind === 'pickup')
    approach(game, order.floor.x, order.floor.y, () => {
      // The item may have gone from the floor while the hero was walking.
      if (level.items.includes(order.floor)) pickUp(game, order.floor);
    });
  else approach(game, order.x, order.y, () => useStairs(game, order.x, order.y));
}
