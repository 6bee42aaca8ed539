/*
 * Moves what is no block through the land. Entity holds the box, the weight and the collisions;
 * most of its children call physics first in their tick and then do what is their own, while
 * arrows fly along rays instead. Game.tick drives them, and a body leaves the world by setting
 * dead, after which the game drops it from its list.
 */
import { BLOCKS } from './blocks.ts';
import { type Box, solidBoxes } from './boxes.ts';
import type { Game } from './game.ts';
import { addToInventory, type Stack, stackOf } from './inventory.ts';
import type { World } from './world.ts';

interface PhysicsOptions {
  /**
   * Keeps fallen at 0, so landed stays 0 as well.
   */
  noFall?: boolean;
  /** Walks up half a block without a jump. */
  steps?: boolean;
  /** Share of the usual weight. */
  weight?: number;
}
type Axis = 'x' | 'y' | 'z';
const speeds = { x: 'vx', y: 'vy', z: 'vz' } as const;
/** Bodies that are so near to each other touch. */
const gap = 1e-4;

/** What is no block: `x`, `y`, `z` is the middle of its lower side, speeds are in blocks a second. */
export class Entity {
  x: number;
  y: number;
  z: number;
  vx = 0;
  vy = 0;
  vz = 0;
  readonly half: number;
  readonly height: number;
  dead = false;
  age = 0;
  onGround = false;
  inWater = false;
  inLava = false;
  /**
   * Something stopped it sideways in the last physics call and it could not step up.
   */
  isBlocked = false;
  /** How far it has fallen so far. */
  fallen = 0;
  /** Blocks that the last landing went beyond what legs bear. */
  landed = 0;

  constructor(x: number, y: number, z: number, half: number, height: number) {
    this.x = x;
    this.y = y;
    this.z = z;
    this.half = half;
    this.height = height;
  }

  aabb(): Box {
    const { x, y, z, half, height } = this;
    return { x0: x - half, y0: y, z0: z - half, x1: x + half, y1: y + height, z1: z + half };
  }

  tick(_game: Game, _dt: number): void {}

  /**
   * The order matters: what it floats in sets the weight, the move along y finds the ground, and x
   * and z need that answer for steps. The fall is added up last, from the height reached.
   */
  physics(world: World, dt: number, { noFall = false, steps = false, weight = 1 }: PhysicsOptions = {}): void {
    this.age += dt;
    // Looks half a block above the feet, or at half the height of a body lower than a block.
    const middle =
      BLOCKS[
        world.getBlock(Math.floor(this.x), Math.floor(this.y + Math.min(0.5, this.height / 2)), Math.floor(this.z))
      ]!;
    // Light tells the two liquids apart: lava glows, water does not.
    this.inWater = middle.liquid && middle.light === 0;
    this.inLava = middle.liquid && middle.light > 0;
    const isWet = this.inWater || this.inLava;
    this.vy -= (isWet ? 9 : 27) * weight * dt;
    if (isWet) this.vy = Math.max(this.vy * 0.86, -3.2);
    // At most 50 blocks a second, which is 2.5 blocks in a tick of 0.05.
    this.vy = Math.max(this.vy, -50);
    const from = this.y;
    // Kept because move sets the speed to 0 on contact; without it a head against the ceiling
    // would pass for feet on the ground.
    const fell = this.vy;
    this.isBlocked = false;
    this.onGround = this.move(world, 'y', this.vy * dt) && fell <= 0;
    const wasOn = this.onGround;
    // One axis after the other, so that a body held up by a wall along x still slides along z.
    for (const axis of ['x', 'z'] as const) {
      const way = this[speeds[axis]] * dt;
      const before = this[axis];
      if (!this.move(world, axis, way)) continue;
      this.isBlocked = true;
      if (steps && wasOn) this.stepUp(world, axis, way, before);
    }
    this.landed = 0;
    if (isWet || noFall || this.y >= from) this.fallen = 0;
    else this.fallen += from - this.y;
    if (this.onGround) {
      // A fall of 5.4 blocks gives 2, one of 3.9 gives 0. It is cleared at the next call, so a
      // landing counts once.
      this.landed = Math.max(0, Math.floor(this.fallen - 3));
      this.fallen = 0;
    }
  }

  /**
   * Tries the same way again from 0.55 higher and then comes down. If that was blocked too and led
   * no farther than the first try, the body goes back to where it stood.
   */
  private stepUp(world: World, axis: 'x' | 'z', way: number, before: number): void {
    const [at, height, speed] = [this[axis], this.y, way];
    this.move(world, 'y', 0.55);
    this[axis] = before;
    const isStill = this.move(world, axis, speed);
    this.move(world, 'y', -0.55);
    if (isStill && Math.abs(this[axis] - before) <= Math.abs(at - before) + 1e-6) {
      this[axis] = at;
      this.y = height;
    } else {
      // The failed move has set the speed to 0. Twenty ticks a second make it whole again: a way
      // of 0.2 is 4 blocks a second.
      this[speeds[axis]] = speed * 20;
      this.isBlocked = false;
    }
  }

  /** Goes as far as nothing solid is in the way; answers whether something was. */
  move(world: World, axis: Axis, way: number): boolean {
    if (way === 0) return false;
    const { half, height } = this;
    const [x0, y0, z0] = [this.x - half, this.y, this.z - half];
    const [x1, y1, z1] = [this.x + half, this.y + height, this.z + half];
    // Stretches the searched cells only towards where the body goes.
    const [ahead, behind] = [Math.max(0, way), Math.min(0, way)];
    const [wayX, wayY, wayZ] = [Number(axis === 'x'), Number(axis === 'y'), Number(axis === 'z')];
    const lastX = Math.floor(x1 + ahead * wayX);
    const lastY = Math.floor(y1 + ahead * wayY);
    const lastZ = Math.floor(z1 + ahead * wayZ);
    const firstY = Math.floor(y0 + behind * wayY) - 1; // A fence below reaches up into this cell.
    let free = way;
    for (let x = Math.floor(x0 + behind * wayX); x <= lastX; x++)
      for (let z = Math.floor(z0 + behind * wayZ); z <= lastZ; z++)
        for (let y = firstY; y <= lastY; y++) {
          const kind = BLOCKS[world.getBlock(x, y, z)]!;
          if (!kind.solid) continue;
          for (const part of solidBoxes(kind, kind.model === 'cube' ? 0 : world.getMeta(x, y, z))) {
            // Along the other two axes the boxes must overlap by more than the gap; otherwise the
            // floor that one stands on would stop every step.
            if (!wayX && !(x1 > x + part.x0 + gap && x0 < x + part.x1 - gap)) continue;
            if (!wayY && !(y1 > y + part.y0 + gap && y0 < y + part.y1 - gap)) continue;
            if (!wayZ && !(z1 > z + part.z0 + gap && z0 < z + part.z1 - gap)) continue;
            const toLow = wayX ? x + part.x0 - x1 : wayY ? y + part.y0 - y1 : z + part.z0 - z1;
            const toHigh = wayX ? x + part.x1 - x0 : wayY ? y + part.y1 - y0 : z + part.z1 - z0;
            // A side already passed by more than the gap does not count, so a body inside a block
            // can get out. With a wall 0.3 ahead and a way of 0.5 it goes 0.29999 and stays just
            // clear.
            if (way > 0 && toLow >= -gap) free = Math.min(free, Math.max(0, toLow - gap / 10));
            else if (way < 0 && toHigh <= gap) free = Math.max(free, Math.min(0, toHigh + gap / 10));
          }
        }
    this[axis] += free;
    // Nothing has shortened the way, so it is still the very same number and an exact comparison
    // will do.
    if (free === way) return false;
    this[speeds[axis]] = 0;
    return true;
  }

  /** Slows down by itself, on the ground more than in the air. */
  protected rub(): void {
    // A share for each call, whatever the length of the tick.
    const share = this.onGround ? 0.6 : 0.95;
    this.vx *= share;
    this.vz *= share;
  }
}

export class ItemEntity extends Entity {
  readonly stack: Stack;
  pickupDelay = 0.5;
  life = 300;
  spin = Math.random() * 2 * Math.PI;

  constructor(x: number, y: number, z: number, stack: Stack) {
    super(x, y, z, 0.125, 0.25);
    this.stack = stack;
  }

  override tick({ world }: Game, dt: number): void {
    this.physics(world, dt, { noFall: true });
    this.rub();
    // In water it rises at 1.5 blocks a second or more, so things float up.
    if (this.inWater) this.vy = Math.max(this.vy, 1.5);
    this.spin += 2 * dt;
    if (this.inLava || this.y < -8) this.dead = true;
    this.lieAbout(dt);
  }

  /**
   * Apart from tick, because the game calls it alone for items in chunks that are not alive.
   */
  lieAbout(dt: number): void {
    this.pickupDelay -= dt;
    this.life -= dt;
    if (this.life <= 0) this.dead = true;
  }
}

export class FallingBlock extends Entity {
  readonly block: number;

  constructor(x: number, y: number, z: number, id: number) {
    // Takes the corner of a cell and stands in its middle, a little narrower than the cell so that
    // it does not rub against its neighbours.
    super(x + 0.5, y, z + 0.5, 0.49, 0.98);
    this.block = id;
  }

  override tick(game: Game, dt: number): void {
    const { world } = game;
    this.physics(world, dt, { noFall: true });
    if (this.y < -8) this.dead = true; // It has left the world.
    // Waits for the ground; after 30 seconds in the air it settles where it is.
    if (this.dead || (!this.onGround && this.age <= 30)) return;
    // The lower side may lie a hair beside a whole number: 11.9999 must become 12, which floor
    // would make 11.
    const [x, y, z] = [Math.floor(this.x), Math.round(this.y), Math.floor(this.z)];
    if (BLOCKS[world.getBlock(x, y, z)]!.replaceable) world.setBlock(x, y, z, this.block);
    else game.dropItem(this.x, this.y, this.z, stackOf(this.block));
    this.dead = true;
  }
}

export class PrimedTnt extends Entity {
  /**
   * Seconds until the blast, 80 ticks.
   */
  fuse = 4;

  constructor(x: number, y: number, z: number) {
    super(x + 0.5, y, z + 0.5, 0.49, 0.98);
    this.vy = 4;
    this.vx = Math.random() * 2 - 1;
    this.vz = Math.random() * 2 - 1;
  }

  override tick(game: Game, dt: number): void {
    this.physics(game.world, dt, { noFall: true });
    this.rub();
    this.fuse -= dt;
    if (this.fuse > 0) return;
    this.dead = true;
    game.explode(this.x, this.y + 0.5, this.z, 4);
  }
}

/**
 * At 30 blocks a second it covers 1.5 blocks in a tick, so it tests the whole stretch by rays
 * instead of looking at where it ends.
 */
export class Arrow extends Entity {
  readonly owner: Entity | null;
  damage = 4;
  isStuck = false;

  constructor(x: number, y: number, z: number, vx: number, vy: number, vz: number, owner: Entity | null) {
    super(x, y, z, 0.1, 0.1);
    Object.assign(this, { vx, vy, vz });
    this.owner = owner;
  }

  override tick(game: Game, dt: number): void {
    this.age += dt;
    if (this.isStuck) {
      const isNear = Math.hypot(game.player.x - this.x, game.player.y - this.y, game.player.z - this.z) < 1.6;
      if (isNear && this.owner === game.player && game.mode !== 'creative') {
        // With no room in the inventory it stays stuck and can be tried again in the next tick.
        this.dead = !addToInventory(game, stackOf(game.arrowId));
        if (this.dead) game.sound('pop', this.x, this.y, this.z);
      }
      if (this.age > 60) this.dead = true;
      return;
    }
    this.vy -= 20 * dt * 0.8;
    const [x, y, z] = [this.x + this.vx * dt, this.y + this.vy * dt, this.z + this.vz * dt];
    // For the first 0.3 seconds it passes its owner, beside whom it starts.
    const target = game.hitEntityOnSegment([this.x, this.y, this.z], [x, y, z], this.age < 0.3 ? this.owner : null);
    if (target) {
      game.arrowHit(this, target);
      this.dead = true;
      return;
    }
    const length = Math.hypot(x - this.x, y - this.y, z - this.z) || 1;
    const wall = game.world.raycast(
      [this.x, this.y, this.z],
      [(x - this.x) / length, (y - this.y) / length, (z - this.z) / length],
      length,
    );
    if (wall && BLOCKS[wall.id]!.solid) {
      // Stops 0.05 before the wall: with t = 1 on a stretch of 1.5 it goes 0.95 / 1.5 of the way.
      const share = Math.max(0, wall.t - 0.05) / length;
      Object.assign(this, {
        x: this.x + (x - this.x) * share,
        y: this.y + (y - this.y) * share,
        z: this.z + (z - this.z) * share,
      });
      this.isStuck = true;
      game.sound('arrow', this.x, this.y, this.z);
    } else Object.assign(this, { x, y, z });
    if (this.y < -8 || this.age > 60) this.dead = true;
  }
}

/** Who plays. */
export class Player extends Entity {
  yaw = 0;
  pitch = 0;
  hp = 20;
  food = 20;
  air = 15;
  /**
   * Seconds for which another blow from a mob does nothing.
   */
  hurtT = 0;
  swing = 0;
  sneaking = false;
  flying = false;
  spawn: { x: number; y: number; z: number };
  readonly reach = 5;

  constructor(spawn: { x: number; y: number; z: number }) {
    super(spawn.x, spawn.y, spawn.z, 0.3, 1.8);
    this.spawn = spawn;
  }

  get eye(): number {
    return this.y + (this.sneaking ? 1.45 : 1.62);
  }
  get head(): [x: number, y: number, z: number] {
    return [this.x, this.eye, this.z];
  }
  /** Yaw 0 looks along −z, positive pitch up. */
  get forward(): [x: number, y: number, z: number] {
    const flat = Math.cos(this.pitch);
    return [-Math.sin(this.yaw) * flat, Math.sin(this.pitch), -Math.cos(this.yaw) * flat];
  }
  /** 0 −z, 1 +x, 2 +z, 3 −x. */
  get quarter(): number {
    // A yaw of −π/2 looks along +x and gives 1; π/2 gives −1, which & 3 turns into 3.
    return Math.round(-this.yaw / (Math.PI / 2)) & 3;
  }
}
