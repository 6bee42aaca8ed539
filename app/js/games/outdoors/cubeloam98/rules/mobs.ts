/*
 * Gives each creature its body and its mind. On every tick a living animal first decides, which
 * sets only a goal to face and a pace, and then walks, which turns these into velocity, lets
 * physics move it and reacts to what it ran into. Boats float and a ridden animal is carried
 * instead, both without deciding. Hostile ones decide by hunting; the others flee, tidy, follow
 * food or stroll, in that order. The timers that tie these steps together count in seconds, by dt.
 */
import { BLOCKS, ITEMS, idOf } from './blocks.ts';
import { type Chance, makeRandom, placeSeed } from './core.ts';
import { Entity, ItemEntity } from './entity.ts';
import type { Game } from './game.ts';
import { addToInventory, damageHeld, type Stack, stackOf } from './inventory.ts';
import { MOBS, type MobKind } from './mob-table.ts';
import { firstStep } from './paths.ts';

/** Seconds in which a mob lies down and is gone. */
export const dying = 0.9;
/**
 * Blocks, height included, within which a hostile one can notice the player.
 */
const nearEnough = 18;

export class Mob extends Entity {
  readonly type: string;
  readonly def: MobKind;
  hp: number;
  /**
   * While it is 0.3 or more, walk does not steer, so a knock carries the mob along instead of
   * being braked at once.
   */
  hurtT = 0;
  /**
   * Seconds of flight left; a hostile one on the hunt takes no notice of it.
   */
  fleeT = 0;
  /**
   * Makes a weaver hunt by day as well, when it would otherwise leave the player alone.
   */
  angry = false;
  /** Runs from 0 once it dies. */
  deathT = -1;
  /** Where it looks, and how far its legs have gone. */
  yaw: number;
  walked = 0;
  /** Until it hisses no more. */
  fuse = 0;
  isShorn = false;
  /** Somebody has fed, led, shorn, ridden or fenced it: it waits for him, however far he goes. */
  isTended = false;
  /** What a tidy one carries. */
  readonly bag: Stack[] = [];
  /** Seconds for which it has gone after a hand with food in it. */
  private led = 0;
  /** Seconds for which it still looks for a way around what it has run into. */
  private detour = 0;
  /**
   * An angle in radians with 0 along +z, as yaw is; walk turns yaw towards it little by little.
   */
  private goal = 0;
  /**
   * A share of the speed in its table entry. Below 0 it walks backwards with its face still to the
   * goal.
   */
  private pace = 0;
  /**
   * Runs on below 0; an attack is allowed as soon as it is negative.
   */
  private cooldown = 0;
  private voice = 4;
  /** Its own mind: the same in the same place, so that a game can be played again. */
  private readonly any: Chance;

  constructor(type: string, x: number, y: number, z: number) {
    // The type has to be a key of MOBS, or there is no entry to read the size from.
    const def = MOBS[type]!;
    super(x, y, z, def.half, def.height);
    this.type = type;
    this.def = def;
    this.hp = def.hp;
    this.any = makeRandom(placeSeed(type.length, Math.floor(x * 16), Math.floor(z * 16)));
    this.yaw = this.any() * 2 * Math.PI;
  }

  override tick(game: Game, dt: number): void {
    const { def } = this;
    // A dying mob still falls and collides, but it no longer thinks, walks or takes damage here.
    // After 0.9 seconds it is marked dead.
    if (this.deathT >= 0) {
      this.deathT += dt;
      this.vx = this.vz = 0;
      this.physics(game.world, dt, { noFall: true });
      if (this.deathT > dying) this.dead = true;
      return;
    }
    this.hurtT = Math.max(0, this.hurtT - dt);
    this.fleeT = Math.max(0, this.fleeT - dt);
    this.cooldown -= dt;
    // Asked before riding, so a boat floats in the same way with or without somebody in it.
    if (def.gait === 'boat') this.float(game, dt);
    else if (game.riding === this) this.carry(game, dt);
    else {
      this.decide(game, dt);
      this.walk(game, dt);
    }
    if (this.inLava || this.y < -8) game.damageMob(this, 4, 'lava');
    if (this.landed > 0 && def.gait !== 'bird') game.damageMob(this, this.landed, 'fall');
    // The sun bites on every twentieth tick only, and water or a roof keeps it off.
    if (def.isNightly && game.dayFactor() > 0.7 && game.isUnderSky(this) && !this.inWater && game.tickCount % 20 === 0)
      game.damageMob(this, 3, 'sun');
  }

  /** Whoever sits on it decides where it goes. */
  private carry({ world }: Game, dt: number): void {
    // Keeps the goal with the rider's direction; otherwise the animal would swing back to an old
    // one once he gets off.
    this.goal = this.yaw;
    this.physics(world, dt, { steps: true });
    this.walked += Math.hypot(this.vx, this.vz) * dt;
    if (this.inWater) this.vy = Math.min(2.5, this.vy + 1.4);
  }

  /** In the water, or on it. */
  isAfloat(world: Game['world']): boolean {
    return this.inWater || world.kindAt(Math.floor(this.x), Math.floor(this.y - 0.4), Math.floor(this.z)).id === 8;
  }

  private float({ world }: Game, dt: number): void {
    this.physics(world, dt, { noFall: true });
    if (this.inWater) this.vy = Math.min(1.4, this.vy + 1.2);
    // Shares are taken per tick. After three ticks a speed of 1 is still about 0.91 on water, but
    // 0.125 on land, where a boat soon stands still.
    const share = this.isAfloat(world) ? 0.97 : 0.5;
    this.vx *= share;
    this.vz *= share;
  }

  private decide(game: Game, dt: number): void {
    const { def } = this;
    this.voice -= dt;
    if (this.voice < 0) {
      this.voice = 9 + this.any() * 18;
      game.sound(def.sound, this.x, this.y, this.z);
    }
    // Chances are scaled by dt, so the length of a tick does not change them: one egg in about 260
    // seconds.
    if (this.type === 'goose' && this.any() < dt / 260) {
      game.dropItem(this.x, this.y + 0.2, this.z, stackOf(idOf('egg')), 0, 1, 0);
      game.sound('pop', this.x, this.y, this.z);
    }
    if (this.isShorn && this.any() < dt / 300) this.isShorn = false; // Wool grows.
    // In creative mode, or when the player is dead, hostile ones fall through to the peaceful
    // behaviour below.
    if (def.hostile && game.mode !== 'creative' && !game.player.dead) {
      this.hunt(game, dt);
      return;
    }
    if (this.fleeT > 0) {
      this.goal = Math.atan2(this.x - game.player.x, this.z - game.player.z);
      this.pace = 2.2;
    } else if (this.type === 'hedgehog' && this.tidy(game)) return;
    else if (this.followsFood(game, dt)) return;
    else if (this.any() < dt * 0.5) {
      // A new whim comes about every two seconds, and a little more than half of them are to stand
      // still.
      this.pace = this.any() < 0.55 ? 0 : 0.7;
      this.goal = this.any() * 2 * Math.PI;
    }
  }

  private followsFood({ player, held, world, tickCount }: Game, dt: number): boolean {
    const stack = held();
    const isNear = Math.hypot(player.x - this.x, player.z - this.z) < 8;
    if (!isNear || !stack || ITEMS[stack.id]!.key !== 'wheat') return false;
    this.detour -= dt;
    // The way is searched only after walk has met an obstacle, and then on every fifth tick, since
    // a search may visit hundreds of cells. In between, the last goal stays; without a detour it
    // heads straight for the player.
    const step = this.detour > 0 && tickCount % 5 === 0 ? firstStep(world, this, player) : undefined;
    if (step) this.lookAt({ x: step[0] + 0.5, z: step[2] + 0.5 });
    else if (this.detour <= 0) this.lookAt(player);
    this.pace = Math.hypot(player.x - this.x, player.z - this.z) > 2 ? 1 : 0;
    // Only seconds spent walking count, and they add up over several outings.
    this.led += this.pace * dt;
    if (this.led > 5) this.isTended = true;
    return true;
  }

  /** Picks up what lies about; a full one lays it all down in one place. */
  private tidy(game: Game): boolean {
    // Takes the first match in the list, not the nearest. Height is left out here but counts for
    // the reach of 0.9 below.
    const item = game.entities.find(
      (one): one is ItemEntity =>
        one instanceof ItemEntity && one.pickupDelay < -3 && Math.hypot(one.x - this.x, one.z - this.z) < 9,
    );
    // With six stacks it gathers no more and goes on to the other peaceful choices; meet empties
    // the bag.
    if (!item || this.bag.length > 5) return false;
    this.lookAt(item);
    this.pace = 1.2;
    if (Math.hypot(item.x - this.x, item.y - this.y, item.z - this.z) > 0.9) return true;
    // The stack moves into the bag and the item is marked dead in the same tick, so it does not
    // exist twice.
    this.bag.push(item.stack);
    item.dead = true;
    game.sound('pop', this.x, this.y, this.z);
    return true;
  }

  private hunt(game: Game, dt: number): void {
    const { player } = game;
    const away = Math.hypot(player.x - this.x, player.y - this.y, player.z - this.z);
    const isTame = this.type === 'weaver' && game.dayFactor() > 0.6 && !this.angry;
    // The line of sight is asked for last, when the two cheaper tests have passed.
    const sees = !isTame && away < nearEnough && game.canSee(this, player);
    if (!sees) {
      this.fuse = Math.max(0, this.fuse - dt);
      if (this.any() < dt * 0.6) {
        this.pace = this.any() < 0.4 ? 0 : 0.6;
        this.goal = this.any() * 2 * Math.PI;
      }
      return;
    }
    this.lookAt(player);
    this.pace = 1;
    if (this.type === 'archer') {
      // Backs off nearer than 6, stands from 6 to 11, comes closer beyond that. At 12 it walks and
      // shoots, as arrows fly below 13.
      this.pace = away < 6 ? -0.7 : away > 11 ? 1 : 0;
      if (this.cooldown < 0 && away < 13) {
        this.cooldown = 3;
        game.shootArrow(this, player);
      }
    } else if (this.type === 'hisskin') this.hiss(game, away, dt);
    else if (away < this.half + 1.1 && this.cooldown < 0) {
      this.cooldown = 1;
      game.damagePlayer(this.def.damage, 'mob', this);
    }
    // Between 2 and 5 blocks away it leaps about once a second.
    if (this.type === 'weaver' && this.onGround && away < 5 && away > 2 && this.any() < dt) this.vy = 7;
  }

  /** First it hisses. Whoever steps back is forgiven. */
  private hiss(game: Game, away: number, dt: number): void {
    // The fuse burns back as fast as it burned: after 1 second of hissing and 0.4 seconds of
    // distance 0.6 is left on it.
    if (away > 4.5) {
      this.fuse = Math.max(0, this.fuse - dt);
      return;
    }
    // Between 3 and 4.5 blocks a burning fuse goes on, but no new one is lit.
    if (away > 3 && this.fuse === 0) return;
    if (this.fuse === 0) game.sound('hisskin', this.x, this.y, this.z);
    this.fuse += dt;
    this.pace = 0;
    if (this.fuse < 1.6) return;
    this.dead = true;
    game.explode(this.x, this.y + 0.7, this.z, 3, this);
  }

  /** Somebody has called. */
  come(x: number, z: number): void {
    // Holds only until decide chooses something else on a later tick.
    this.goal = Math.atan2(x - this.x, z - this.z);
    this.pace = 1.4;
  }

  private lookAt({ x, z }: { x: number; z: number }): void {
    this.goal = Math.atan2(x - this.x, z - this.z);
  }

  /** Nobody stands inside the player. */
  private keepOff({ player, riding }: Game): void {
    const [dx, dz] = [this.x - player.x, this.z - player.z];
    const away = Math.hypot(dx, dz);
    const least = this.half + player.half + 0.25;
    // Two bodies on exactly the same spot have no direction to part in, and dividing by 0 would
    // spoil the velocity.
    if (riding || player.dead || away >= least || away === 0) return;
    if (this.y > player.y + player.height || player.y > this.y + this.height) return;
    // The push grows with the overlap: 0.1 blocks too near adds 0.9 to the speed.
    this.vx += (dx / away) * (least - away) * 9;
    this.vz += (dz / away) * (least - away) * 9;
  }

  /** A herd needs room: two sheep are no sheep with eight legs. */
  private makeRoom({ entities }: Game): void {
    for (const other of entities) {
      const [dx, dz] = [this.x - other.x, this.z - other.z];
      const least = this.half + other.half;
      // The plain box test comes first because this runs over all entities, and few are near.
      if (Math.abs(dx) >= least || Math.abs(dz) >= least || other === this || !(other instanceof Mob)) continue;
      const away = Math.hypot(dx, dz);
      if (away === 0 || away >= least || Math.abs(this.y - other.y) > 1) continue;
      // Moves only itself; the other one does the same in its own walk.
      this.vx += (dx / away) * (least - away) * 8;
      this.vz += (dz / away) * (least - away) * 8;
    }
  }

  private walk(game: Game, dt: number): void {
    const { world } = game;
    // Sine and cosine bring the difference into the range from -π to π, so from 170° to -170° it
    // turns 20° and not 340°.
    const turn = Math.atan2(Math.sin(this.goal - this.yaw), Math.cos(this.goal - this.yaw));
    this.yaw += turn * Math.min(1, dt * 7);
    const speed = this.def.speed * this.pace;
    const [sx, sz] = [Math.sin(this.yaw), Math.cos(this.yaw)];
    if (this.hurtT < 0.3) {
      this.vx += (sx * speed - this.vx) * 0.4;
      this.vz += (sz * speed - this.vz) * 0.4;
    }
    // Comes after the steering, which would otherwise damp the push, and before physics, which
    // turns it into movement.
    this.keepOff(game);
    if (game.tickCount % 3 === 0) this.makeRoom(game);
    if (speed !== 0 && !this.def.hostile && this.onGround && this.isAbyss(world, sx, sz)) {
      // Turns by 126° and stops dead, so that it does not slide over the edge while turning.
      this.goal += Math.PI * 0.7;
      this.vx = this.vz = 0;
    }
    // The legs count the distance really covered, so they stay still against a wall.
    const [x, z] = [this.x, this.z];
    this.physics(world, dt, { steps: true, weight: this.def.gait === 'bird' && this.vy < 0 ? 0.3 : 1 });
    this.walked += Math.hypot(this.x - x, this.z - z);
    if (this.inWater) this.vy = Math.min(2.5, this.vy + 1.4);
    // What it bumped into decides: peaceful ones turn about 99° to either side at something too
    // high and may search a way for 4 seconds. Otherwise they jump from the ground, while a weaver
    // climbs even in the air.
    const wantsOver = this.isBlocked && speed !== 0;
    if (wantsOver && !this.def.hostile && this.onGround && this.isTooHigh(world, sx, sz)) {
      this.goal += Math.PI * (this.any() < 0.5 ? 0.55 : -0.55);
      this.detour = 4;
    } else if (wantsOver && (this.onGround || this.type === 'weaver')) this.vy = this.type === 'weaver' ? 3 : 8.6;
    else if (this.def.gait === 'hop' && speed !== 0 && this.onGround) this.vy = 5;
  }

  /** A fence, or a wall of two blocks: nobody hops at it all day. */
  private isTooHigh(world: Game['world'], sx: number, sz: number): boolean {
    // The 0.1 keeps feet that are a hair below a whole number in the right cell.
    const y = Math.floor(this.y + 0.1);
    const reach = this.half + 0.2;
    const isHigh = (dx: number, dz: number) => {
      const [x, z] = [Math.floor(this.x + dx), Math.floor(this.z + dz)];
      return world.kindAt(x, y, z).model === 'fence' || world.kindAt(x, y + 1, z).solid;
    };
    // Shoulders, too, get stuck at the corner of a fence.
    return [-this.half, 0, this.half].some(
      (aside) => isHigh(Math.sign(sx) * reach, aside) || isHigh(aside, Math.sign(sz) * reach),
    );
  }

  private isAbyss(world: Game['world'], sx: number, sz: number): boolean {
    const [x, y, z] = [Math.floor(this.x + sx * 0.9), Math.floor(this.y), Math.floor(this.z + sz * 0.9)];
    // Looks at the cell at foot height and three below it, so a drop of two blocks is accepted and
    // one of three is not.
    for (let down = 0; down < 4; down++) {
      const kind = BLOCKS[world.getBlock(x, y - down, z)]!;
      // Birds may enter a liquid that does not glow; for the others any liquid counts as an abyss.
      if (kind.liquid) return kind.light > 0 || this.def.gait !== 'bird';
      if (kind.solid) return false;
    }
    return true;
  }

  /** What a hand with that thing in it can do for it; answers whether anything. */
  meet(game: Game, stack: Stack | null): boolean {
    // The order decides: shears and bucket come before riding, and an empty hand can still ride or
    // empty a hedgehog's bag.
    const key = stack && ITEMS[stack.id]!.key;
    if (key === 'shears' && this.type === 'sheep' && !this.isShorn) {
      this.isShorn = this.isTended = true;
      game.dropItem(this.x, this.y + 1, this.z, stackOf(idOf('wool'), 1 + game.rng.int(3)));
      game.sound('shears', this.x, this.y, this.z);
      damageHeld(game, 1);
      return true;
    }
    if (key === 'bucket' && this.type === 'cow') {
      this.isTended = true;
      game.consumeHeld(1);
      addToInventory(game, stackOf(idOf('milk_bucket')));
      game.sound('pour', this.x, this.y, this.z);
      return true;
    }
    if (this.type === 'hedgehog' && this.bag.length > 0) {
      // splice empties the bag at once and hands over what was in it, so nothing can be dropped
      // twice.
      for (const found of this.bag.splice(0)) game.dropItem(this.x, this.y + 0.4, this.z, found);
      return true;
    }
    if (!this.def.isRideable) return false;
    this.isTended = true;
    // From the next tick on, this sends an animal through carry instead of its own decisions.
    game.riding = this;
    game.sound('saddle', this.x, this.y, this.z);
    return true;
  }
}
