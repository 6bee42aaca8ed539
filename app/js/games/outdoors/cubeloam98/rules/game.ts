/*
 * Keeps the state of one running world and moves it on in ticks of a twentieth of a second. In a
 * tick the player walks first, then the other bodies move, then digging, land, furnaces and
 * spawning have their turn. Between ticks use and attack act on the target that the last tick
 * found. What the screen should show or sound goes into the events list, while what the land
 * reports comes in through world.events and becomes items and falling blocks.
 */
import { ACHIEVEMENTS } from './achievements.ts';
import { BLOCKS, type Block, ITEMS, idOf } from './blocks.ts';
import './recipes.ts';
import { explode } from './blast.ts';
import type { Point } from './boxes.ts';
import { type Chance, makeRandom } from './core.ts';
import { interactBlock, placeBlock, useItem } from './deeds.ts';
import { Arrow, type Entity, FallingBlock, ItemEntity, Player } from './entity.ts';
import { tellOfNight, tellOfReturn } from './first-day.ts';
import { tickFurnaces } from './furnaces.ts';
import { settleAnimals, spawnMobs } from './herds.ts';
import { addToInventory, damageHeld, type Slots, type Stack, stackOf } from './inventory.ts';
import { isLeaves } from './kinds.ts';
import { Lighthouse } from './lighthouse.ts';
import { Mob } from './mobs.ts';
import { SMELTING } from './recipes.ts';
import { canSee, firstOnRay } from './sight.ts';
import { still, type Wishes, walkPlayer } from './walk.ts';
import { type BlockEntity, type BlockHit, key3, World } from './world.ts';

/** Units of a day, which are ticks. */
export const DAY = 24000;
export type Difficulty = 'easy' | 'normal' | 'hard';
export type Mode = 'survival' | 'creative';
/**
 * Multiplies what mobs, arrows and blasts do to the player; falls, lava and hunger stay the same.
 */
export const DIFF_MULT: Readonly<Record<Difficulty, number>> = { easy: 0.5, normal: 1, hard: 1.5 };

/**
 * Block hits have no entity field, so the code tells the two apart by asking whether it is there.
 */
export type Target = null | BlockHit | { entity: Entity; t: number };
export type GameEvent =
  | { type: 'sound'; name: string; x: number; y: number; z: number }
  | { type: 'message'; text: string; seconds: number }
  | { type: 'achievement'; name: string; desc: string }
  | { type: 'hurt' | 'wake' | 'death' }
  | { type: 'burst'; x: number; y: number; z: number; id: number; count: number }
  | { type: 'open'; what: 'table' | 'furnace' | 'chest' | 'sign'; x: number; y: number; z: number };

export interface GameOptions {
  seed: number;
  name?: string;
  mode?: Mode;
  difficulty?: Difficulty;
  renderDistance?: number;
}

/**
 * Keyed by the kind that damagePlayer is given; die falls back on carelessness for the rest.
 */
const deaths: Readonly<Record<string, string>> = {
  mob: 'Ночь',
  arrow: 'Стрела',
  explosion: 'Шипение, потом тишина',
  fall: 'Земля, слишком близко',
  lava: 'Лава',
  drown: 'Вода',
  starve: 'Голод',
  void: 'Пустота',
  cactus: 'Кактус',
};
/** Whatever else somebody dies of. */
export const carelessness = 'Неосторожность';
/** Seconds of a tick: twenty a second, so that a day lasts twenty minutes. */
export const TICK = 0.05;

/** One running world: its land, who is in it, and what the player does with his hands. */
export class Game {
  readonly world: World;
  readonly name: string;
  player: Player;
  entities: Entity[] = [];
  inventory: Slots = Array.from({ length: 36 }, () => null);
  armor: Slots = [null, null, null, null];
  craft: Slots = Array.from({ length: 9 }, () => null);
  craftSize: 2 | 3 = 2;
  craftResult: Stack | null = null;
  cursor: Stack | null = null;
  selected = 0;
  container: { be: BlockEntity } | null = null;
  mode: Mode;
  difficulty: Difficulty;
  target: Target = null;
  /**
   * The cell being dug; at a progress of 1 it breaks.
   */
  breaking: { x: number; y: number; z: number; progress: number; id: number } | null = null;
  /**
   * Seconds until the next stroke; blows, digging and the bow share it.
   */
  attackCd = 0;
  /**
   * Counts ticks really run and sets the rhythm of everything done now and then; a slept night
   * moves time on but not this.
   */
  tickCount = 0;
  time = 1000;
  /**
   * 0 when awake, otherwise the ticks since lying down, counted from 1.
   */
  sleeping = 0;
  stats = { mined: 0, placed: 0, kills: 0, deaths: 0, crafted: 0 };
  readonly achievements = new Set<string>();
  events: GameEvent[] = [];
  readonly rng: Chance;
  renderDistance: number;
  deathReason = '';
  riding: Mob | null = null;
  /** Seconds for which the kite is in the air. */
  kite = 0;
  stride = 0;
  /** How far the player has gone on his own feet. */
  walked = 0;
  /** Biomes that somebody has stood in. */
  readonly lands = new Set<string>();
  readonly arrowId = idOf('arrow');
  /**
   * Made before the constructor's body runs, so the game it is handed has no world and no player
   * yet.
   */
  readonly lighthouse = new Lighthouse(this);
  /**
   * Part of a food point already used up; hunger takes a whole point when it reaches 1.
   */
  private hungry = 0;
  /** The last stroke met nobody: it does not hold up the hand that digs. */
  private isFreeStroke = false;

  constructor({ seed, name = 'Новый мир', mode = 'survival', difficulty = 'normal', renderDistance = 6 }: GameOptions) {
    this.world = new World({ seed });
    this.name = name;
    this.mode = mode;
    this.difficulty = difficulty;
    this.renderDistance = renderDistance;
    // The same seed and the same deeds give the same rolls, yet the start differs from the bare
    // seed of the world.
    this.rng = makeRandom(this.world.seed ^ 0x2545f491);
    this.player = new Player(this.world.gen.spawnPoint());
  }

  // ── What is told to the screen ──

  sound(name: string, x: number, y: number, z: number): void {
    this.events.push({ type: 'sound', name, x, y, z });
  }
  message(text: string, seconds = 4): void {
    this.events.push({ type: 'message', text, seconds });
  }
  achieve(id: string): void {
    const known = ACHIEVEMENTS[id];
    if (!known || this.achievements.has(id)) return;
    this.achievements.add(id);
    this.events.push({ type: 'achievement', ...known });
  }

  // ── Time ──

  /** 0 at night, 1 by day. */
  dayFactor(): number {
    const t = this.time % DAY;
    // Dusk runs from 11500 to 13800, dawn from 22200 to the end of the day. The line below rounds
    // off both ends: at 13225 the share is 0.25 and the answer about 0.16, at 12650 both are 0.5.
    const share = t < 11500 ? 1 : t < 13800 ? (13800 - t) / 2300 : t < 22200 ? 0 : (t - 22200) / 1800;
    return share * share * (3 - 2 * share);
  }
  isNight(): boolean {
    const t = this.time % DAY;
    return t > 12900 && t < 23000;
  }

  /** Nobody has seen a morning here yet. */
  get isFirstDay(): boolean {
    return this.time < DAY;
  }

  tick(wishes: Wishes = still): void {
    const { world, player } = this;
    this.tickCount++;
    this.time++;
    this.attackCd = this.attackCd > TICK * 1.01 ? this.attackCd - TICK : 0; // Small errors would cost a whole tick.
    player.swing = Math.max(0, player.swing - TICK);
    player.hurtT = Math.max(0, player.hurtT - TICK);
    this.kite = Math.max(0, this.kite - TICK);
    if (!player.dead) {
      walkPlayer(this, this.sleeping ? still : wishes, TICK);
      this.live();
    }
    // What a tick adds to the list, such as a shot arrow, is reached by this same loop and already
    // moves in this tick.
    for (const entity of this.entities) {
      if (world.chunkAt(Math.floor(entity.x), Math.floor(entity.z))?.stage === 2) entity.tick(this, TICK);
      else if (entity instanceof ItemEntity) entity.lieAbout(TICK); // What nobody fetches does not lie there for ever.
    }
    this.pickUp();
    // After pickUp, which marks what it has taken as dead, and before updateTarget, so that nobody
    // aims at what is gone.
    this.entities = this.entities.filter(({ dead }) => !dead);
    this.updateTarget();
    this.updateBreaking(wishes.attack && !player.dead && !this.sleeping);
    world.tick();
    if (this.tickCount % 4 === 0) world.randomTicks(Math.floor(player.x), Math.floor(player.z), 5, this.rng);
    tickFurnaces(world);
    // After digging and world.tick, so that what they broke or loosened falls in the same tick.
    this.processWorldEvents();
    // Once, a second after a new world begins; time starts at 1000, so it stands at 1020 then.
    if (this.tickCount === 20 && this.time < 2000) settleAnimals(this);
    if (this.tickCount % 10 === 0) spawnMobs(this);
    if (this.sleeping) this.sleepOn();
    this.lighthouse.tick();
    if (this.tickCount % 40 === 0) this.lookAround();
    tellOfNight(this);
  }

  private sleepOn(): void {
    // Four seconds with closed eyes. Any damage sets sleeping back to 0 and ends it without
    // skipping the night.
    if (++this.sleeping < 80) return;
    this.sleeping = 0;
    if (this.isNight()) {
      // At 14000 there are 10000 ticks left, which brings time to 24000, the start of the next
      // day.
      const left = DAY - (this.time % DAY);
      this.time += left;
      this.world.tickCount += left; // Fields and furnaces have had the same night.
      tickFurnaces(this.world, left);
    }
    this.events.push({ type: 'wake' });
  }

  /** Hunger, breath, what burns and what stings. */
  private live(): void {
    const { player, world } = this;
    // Physics sets landed for one tick alone, so a fall hurts once.
    if (player.landed > 0) this.damagePlayer(player.landed, 'fall');
    if (player.y < -8) this.damagePlayer(4, 'void');
    // Twice a second, not in each tick.
    if (this.tickCount % 10 === 0 && player.inLava) this.damagePlayer(4, 'lava');
    if (this.tickCount % 10 === 0 && this.touches('cactus')) this.damagePlayer(1, 'cactus');
    const head = world.kindAt(Math.floor(player.x), Math.floor(player.eye), Math.floor(player.z));
    if (head.id !== 8) player.air = 15;
    else if ((player.air -= TICK) < 0) {
      // Breath lasts 15 seconds; after that one second is given back each time, so drowning hurts
      // about once a second.
      player.air = 1;
      this.damagePlayer(2, 'drown');
    }
    if (this.mode === 'creative') return;
    // Makes a whole food point in about 1667 ticks, some 83 seconds of doing nothing.
    this.hunger(0.0006);
    if (this.tickCount % 80 !== 0) return;
    // Every four seconds somebody well fed heals one point and pays 0.3 food for it; an empty
    // stomach takes one, but leaves the last two.
    if (player.food >= 16 && player.hp < 20) {
      player.hp = Math.min(20, player.hp + 1);
      this.hunger(0.3);
    } else if (player.food <= 0 && player.hp > 2) this.damagePlayer(1, 'starve');
  }

  private touches(key: string): boolean {
    const { player, world } = this;
    // The body is 0.3 wide to each side and is kept out of solid blocks, so the points lie at 0.35
    // to reach into the cell beside it. The −0.1 finds what one stands on.
    return [-0.35, 0.35].some((dx) =>
      [-0.35, 0.35].some((dz) =>
        [-0.1, 0.9].some(
          (dy) =>
            world.kindAt(Math.floor(player.x + dx), Math.floor(player.y + dy), Math.floor(player.z + dz)).key === key,
        ),
      ),
    );
  }

  hunger(share: number): void {
    if (this.mode === 'creative') return;
    this.hungry += share;
    if (this.hungry < 1) return;
    // Keeps what is left over 1, so small shares are not lost.
    this.hungry--;
    this.player.food = Math.max(0, this.player.food - 1);
  }

  private lookAround(): void {
    const { player, world } = this;
    const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
    this.lands.add(world.gen.biomeAt(x, z));
    if (this.lands.size >= 6) this.achieve('lands');
    if (player.y < 4 && player.y > 0) this.achieve('depth');
    // The land itself must be 55 high, so a tower built in a valley does not count.
    if (player.y >= 56 && player.onGround && world.gen.heightAt(x, z) >= 55) this.achieve('peak');
    if (this.time > DAY && this.time % DAY < 3000) this.achieve('morning');
    // Deep down, rarely, somebody sighs.
    if (player.y < 14 && world.getSky(x, Math.floor(player.y), z) === 0 && this.rng.chance(0.004)) {
      this.sound('sigh', player.x + this.rng.range(-9, 9), player.y, player.z + this.rng.range(-9, 9));
      this.message('......');
    }
  }

  private pickUp(): void {
    const { player } = this;
    if (player.dead) return;
    for (const item of this.entities) {
      if (!(item instanceof ItemEntity) || item.pickupDelay > 0 || item.dead) continue;
      // Within 1.5 blocks to the side, and in height from 1 below the feet to 2.4 above them.
      if (Math.hypot(item.x - player.x, item.z - player.z) > 1.5 || Math.abs(item.y - player.y - 0.7) > 1.7) continue;
      const left = addToInventory(this, item.stack);
      // Nothing fitted: it stays there without a sound.
      if (left?.count === item.stack.count) continue;
      this.sound('pop', item.x, item.y, item.z);
      if (left) item.stack.count = left.count;
      else item.dead = true;
    }
  }

  // ── Hands ──

  readonly held = (): Stack | null => this.inventory[this.selected] ?? null;
  consumeHeld(count: number): void {
    const stack = this.held();
    // In creative nothing is used up, so callers need not ask for the mode.
    if (!stack || this.mode === 'creative') return;
    stack.count -= count;
    if (stack.count <= 0) this.inventory[this.selected] = null;
  }
  smelts(id: number): boolean {
    return SMELTING.has(id);
  }

  updateTarget(): void {
    const { player, world } = this;
    const { head, forward } = player;
    const stack = this.held();
    // The ray stops at liquids for an empty bucket alone; otherwise one looks through water at
    // what lies behind it.
    const isBucket = !!stack && ITEMS[stack.id]!.key === 'bucket';
    const block = world.raycast(head, forward, player.reach, isBucket);
    // Entities can be reached up to 4 blocks away and not behind the block that is in sight,
    // blocks up to the player's full reach.
    const most = Math.min(4, block?.t ?? 4);
    this.target = firstOnRay(this.entities, head, forward, { most, grow: 0.1, exclude: this.riding }) ?? block;
  }

  private harvests(b: Block): boolean {
    const stack = this.held();
    const item = stack && ITEMS[stack.id];
    // A tier below 0 gives its drop to any hand; others want the right tool of at least that tier.
    return b.tier < 0 || (!!item?.tool && item.tool === b.tool && (item.tier ?? -1) >= b.tier);
  }

  /**
   * The share of a block that one tick digs. With hardness 2 and the right tool of speed 4 it is 4
   * / 60, about 15 ticks; without the tool that it needs it is 1 / 200, ten seconds. Water and
   * lack of footing each make it five times slower.
   */
  breakSpeed(b: Block): number {
    if (b.hard < 0) return 0;
    if (b.hard === 0) return 1e9;
    if (!this.harvests(b)) return 1 / (b.hard * 100);
    const stack = this.held();
    const item = stack && ITEMS[stack.id];
    let speed = 1;
    if (item?.tool && item.tool === b.tool) speed = item.speed ?? 1;
    else if (item?.tool === 'sword' && (b.key === 'leaves' || b.model === 'cross')) speed = 1.5;
    const { player } = this;
    if (player.inWater) speed /= 5;
    if (!player.onGround && !player.flying) speed /= 5;
    return speed / (b.hard * 30);
  }

  updateBreaking(attackHeld: boolean): void {
    const { target, player } = this;
    if (!attackHeld || !target || 'entity' in target) {
      this.breaking = null;
      return;
    }
    if (this.mode === 'creative') {
      // The stroke that attack has just begun also sets attackCd; if it met nobody, digging need
      // not wait for it.
      if (this.attackCd > 0 && !this.isFreeStroke) return;
      this.breakTarget(target);
      this.attackCd = 0.25;
      this.isFreeStroke = false;
      player.swing = 0.3;
      return;
    }
    if (this.attackCd > 0.001 && !this.isFreeStroke && !this.breaking) return; // A breath between two blocks.
    const { x, y, z, id } = target;
    const now = this.breaking;
    // Whoever looks at another cell starts again from nothing.
    if (!now || now.x !== x || now.y !== y || now.z !== z) this.breaking = { x, y, z, progress: 0, id };
    const kind = BLOCKS[id]!;
    const speed = this.breakSpeed(kind);
    this.breaking!.progress += speed;
    player.swing = 0.3;
    if (this.tickCount % 4 === 0 && speed > 0) this.sound(`step_${kind.sound}`, x + 0.5, y + 0.5, z + 0.5);
    // Hardness 0 gives so great a speed that the first tick is enough.
    if (this.breaking!.progress < 1) return;
    this.breakTarget(target);
    this.breaking = null;
    this.attackCd = 0.15;
    this.isFreeStroke = false;
  }

  private breakTarget({ x, y, z, id }: BlockHit): void {
    const kind = BLOCKS[id]!;
    // A hardness below 0 marks what creative alone can remove.
    if (kind.hard < 0 && this.mode !== 'creative') return;
    this.events.push({ type: 'burst', x, y, z, id, count: 14 });
    const held = this.held();
    // Shears bring leaves and tall grass home whole, instead of what would usually drop from them.
    const isCut = held && ITEMS[held.id]!.tool === 'shears' && (isLeaves(kind) || kind.key === 'tall_grass');
    if (isCut && this.mode !== 'creative') this.dropItem(x + 0.5, y + 0.3, z + 0.5, stackOf(id));
    // breakBlock reports to world.events, and processWorldEvents makes the drop and the sound of
    // it. Without the right tool, or in creative, the block just vanishes and the sound is made
    // here.
    if (this.mode !== 'creative' && this.harvests(kind) && !isCut) this.world.breakBlock(x, y, z);
    else {
      this.world.setBlock(x, y, z, 0);
      this.sound(`break_${kind.sound}`, x, y, z);
    }
    this.stats.mined++;
    this.hunger(0.012);
    const stack = this.held();
    // What breaks at a touch does not wear the tool.
    if (stack && ITEMS[stack.id]!.tool && kind.hard > 0) damageHeld(this, 1);
  }

  use(): void {
    const { target, player } = this;
    player.swing = 0.3;
    if (target && 'entity' in target) {
      const { entity } = target;
      const stack = this.held();
      // Wheat given to a peaceful mob makes a young one of the same type on the spot; boats are
      // mobs too and are left out.
      const isFeeding = !!stack && ITEMS[stack.id]!.key === 'wheat' && entity instanceof Mob && !entity.def.hostile;
      if (isFeeding && entity.def.gait !== 'boat') {
        this.consumeHeld(1);
        const young = new Mob(entity.type, entity.x, entity.y, entity.z);
        young.isTended = entity.isTended = true;
        this.entities.push(young);
        this.sound(entity.def.sound, entity.x, entity.y, entity.z);
        if (entity.type === 'sheep') this.achieve('sheep');
      } else if (!useItem(this) && entity instanceof Mob) entity.meet(this, null);
      // Nothing is placed through an entity, whatever came of it.
      return;
    }
    // Whoever sneaks leaves chests and doors shut and can put a block against them.
    if (target && !player.sneaking && interactBlock(this, target)) return;
    if (useItem(this) || !target) return;
    placeBlock(this, target);
  }

  attack(): void {
    const { player, target } = this;
    player.swing = 0.35;
    if (this.attackCd > 0.001) return;
    this.attackCd = 0.25;
    // Remembered for updateBreaking: a stroke at a block or into the air must not delay the
    // digging.
    this.isFreeStroke = !target || !('entity' in target);
    if (!target || !('entity' in target)) return;
    const stack = this.held();
    const item = stack && ITEMS[stack.id];
    this.hitEntity(target.entity, item?.damage ?? 1, player.forward, 'player');
    // A sword is made for blows and wears by 1, other tools by 2.
    if (item?.durability) damageHeld(this, item.tool === 'sword' ? 1 : 2);
  }

  trySleep({ x, y, z }: { x: number; y: number; z: number }): void {
    const { player } = this;
    if (!this.isNight() && this.dayFactor() > 0.3) {
      this.message('Спать можно только ночью');
      return;
    }
    // Hostile mobs still living within 10 blocks keep one awake; the difference in height does not
    // matter.
    const isWatched = this.entities.some(
      (one) =>
        one instanceof Mob && one.def.hostile && one.hp > 0 && Math.hypot(one.x - player.x, one.z - player.z) < 10,
    );
    if (isWatched) {
      this.message('Рядом монстры — не уснуть');
      return;
    }
    // Set before sleep begins, so the new place holds even if something wakes the player.
    player.spawn = { x: x + 0.5, y: y + 1, z: z + 0.5 };
    this.sleeping = 1;
    this.achieve('bed');
    this.message('Точка возрождения установлена');
  }

  /** Heard from far; animals come to see who it is. */
  ring(x: number, y: number, z: number): void {
    this.sound('bell', x, y, z);
    for (const mob of this.entities)
      if (mob instanceof Mob && !mob.def.hostile && Math.hypot(mob.x - x, mob.z - z) < 48) mob.come(x, z);
  }

  // ── Who is hurt ──

  hitEntity(entity: Entity, damage: number, [dx, , dz]: readonly [number, number, number], source: string): void {
    if (!(entity instanceof Mob)) return;
    // Looking straight up or down gives no direction to the side; the 1 keeps the division from
    // failing.
    const size = Math.hypot(dx, dz) || 1;
    entity.vx += (dx / size) * 5;
    entity.vz += (dz / size) * 5;
    if (entity.onGround) entity.vy = 4;
    this.damageMob(entity, damage, source);
  }

  damageMob(mob: Mob, damage: number, source: string): void {
    // Already dying: a second blow would bring the drops and the kill once more.
    if (mob.hp <= 0) return;
    const { def } = mob;
    mob.hp -= damage;
    mob.hurtT = 0.5;
    if (def.hostile) mob.angry = true;
    else mob.fleeT = 3;
    this.sound(`${def.sound}_hurt`, mob.x, mob.y, mob.z);
    if (mob.hp > 0) return;
    mob.hp = 0;
    mob.deathT = 0;
    if (source === 'player' || source === 'arrow_player') {
      if (def.gait !== 'boat') this.stats.kills++;
      if (mob.type === 'hisskin') this.achieve('hisskin');
    }
    for (const [key, least, most] of def.drops) {
      // Both ends are possible: from 1 to 3 it is 1 + int(3).
      const count = least + this.rng.int(most - least + 1);
      if (count > 0) this.dropItem(mob.x, mob.y + 0.5, mob.z, stackOf(idOf(key), count));
    }
    // splice empties the bag while handing it out, so nothing in it can drop twice.
    for (const found of mob.bag.splice(0)) this.dropItem(mob.x, mob.y + 0.5, mob.z, found);
    this.sound(`${def.sound}_death`, mob.x, mob.y, mob.z);
  }

  armorPoints(): number {
    return this.armor.reduce((sum, stack) => sum + ((stack && ITEMS[stack.id]!.points) ?? 0), 0);
  }
  damageArmor(uses: number): void {
    for (const [place, stack] of this.armor.entries()) {
      if (!stack) continue;
      stack.dmg += uses;
      // A piece without a durability never reaches the limit and does not break.
      if (stack.dmg < (ITEMS[stack.id]!.durability ?? Number.POSITIVE_INFINITY)) continue;
      this.armor[place] = null;
      this.sound('break_tool', this.player.x, this.player.y, this.player.z);
    }
  }

  damagePlayer(damage: number, kind: string, src?: { x: number; z: number } | null): void {
    const { player } = this;
    if (player.dead || this.mode === 'creative') return;
    if (['mob', 'arrow', 'explosion'].includes(kind)) damage *= DIFF_MULT[this.difficulty];
    // Armour neither helps against these nor wears from them.
    if (!['drown', 'void', 'starve'].includes(kind)) {
      const points = this.armorPoints();
      // Each point takes 4 percent off. A blow of 3 on hard is 4.5; with 10 points it is 2.7,
      // which rounds to 3.
      damage *= 1 - 0.04 * points;
      if (points > 0) this.damageArmor(1);
    }
    damage = Math.max(0, Math.round(damage));
    // For half a second after a hurt further blows from mobs are ignored, while arrows, falls and
    // the rest still count.
    if (damage === 0 || (kind === 'mob' && player.hurtT > 0)) return;
    player.hp -= damage;
    player.hurtT = 0.5;
    if (this.sleeping) this.sleeping = 0;
    this.sound('hurt', player.x, player.y, player.z);
    this.events.push({ type: 'hurt' });
    // With a source the player is pushed away from it and lifted a little.
    if (src) {
      const [dx, dz] = [player.x - src.x, player.z - src.z];
      const away = Math.hypot(dx, dz) || 1;
      player.vx += (dx / away) * 5;
      player.vz += (dz / away) * 5;
      player.vy = Math.max(player.vy, 4);
    }
    if (player.hp <= 0) this.die(kind);
  }

  private die(kind: string): void {
    const { player } = this;
    player.hp = 0;
    player.dead = true;
    this.riding = null;
    this.stats.deaths++;
    this.deathReason = deaths[kind] ?? carelessness;
    for (const slots of [this.inventory, this.armor])
      for (const [place, stack] of slots.entries()) {
        // An empty slot gives no item; for the others dropItem makes a copy, so the slot can be
        // cleared at once.
        const item = this.dropItem(player.x, player.y + 0.8, player.z, stack);
        if (item) item.life = 100_000; // Whoever has died comes back for it, be it tomorrow.
        slots[place] = null;
      }
    this.events.push({ type: 'death' });
  }

  respawn(): void {
    const { spawn, yaw, pitch } = this.player;
    // The land around the bed must be there before the loop below asks for its blocks.
    this.world.makeReady(Math.floor(spawn.x), Math.floor(spawn.z), 0);
    let y = spawn.y;
    while (
      y < 63 &&
      [0, 1].some((up) => this.world.kindAt(Math.floor(spawn.x), Math.floor(y + up), Math.floor(spawn.z)).solid)
    )
      y++;
    // A fresh player has full health and food. He stands at the height found free, but spawn goes
    // back to the old place, so the next return looks from there again.
    this.player = Object.assign(new Player({ ...spawn, y }), { spawn, yaw, pitch });
    // Nobody waits beside the bed for whoever comes back with empty hands.
    this.entities = this.entities.filter(
      (one) => !(one instanceof Mob && one.def.hostile && Math.hypot(one.x - spawn.x, one.z - spawn.z) < 24),
    );
    // Cleared before tellOfReturn, whose message would be lost otherwise.
    this.events = [];
    tellOfReturn(this);
  }

  explode(x: number, y: number, z: number, power: number, source?: Entity): void {
    // Calls the imported function of the same name, not itself.
    explode(this, x, y, z, power, source);
  }

  // ── Arrows ──

  loose(from: Point, speed: Point, owner: Entity | null, damage: number): void {
    // Replaces the damage of 4 that an arrow has by itself.
    this.entities.push(Object.assign(new Arrow(...from, ...speed, owner), { damage }));
  }

  shootArrow(mob: Mob, target: Entity): void {
    // From 1.5 above the mob's feet to 1 above those of the target.
    const [dx, dy, dz] = [target.x - mob.x, target.y + 1 - mob.y - 1.5, target.z - mob.z];
    const away = Math.hypot(dx, dy, dz) || 1;
    // Flies at 22 blocks a second, with up to 0.88 of scatter along each axis.
    const part = (way: number) => (way / away) * 22 + (this.rng() - 0.5) * 0.08 * 22;
    // The lift makes up for the drop on the way: 10 blocks take about 0.45 seconds, in which a
    // pull of 16 asks for some 3.6, and this gives 3.5.
    const [vx, vy, vz] = [part(dx), part(dy) + 0.35 * away, part(dz)];
    this.loose([mob.x, mob.y + 1.5, mob.z], [vx, vy, vz], mob, 2);
    this.sound('bow', mob.x, mob.y, mob.z);
  }

  arrowHit(arrow: Arrow, target: Entity): void {
    if (target === this.player) {
      // The push comes from where the shooter stands; an arrow without owner does not push the
      // player.
      this.damagePlayer(arrow.damage, 'arrow', arrow.owner);
      return;
    }
    const speed = Math.hypot(arrow.vx, arrow.vy, arrow.vz) || 1;
    // damageMob counts a kill for the player only by this name or by that of his own blow.
    const source = arrow.owner === this.player ? 'arrow_player' : 'arrow';
    this.hitEntity(target, arrow.damage, [arrow.vx / speed, 0, arrow.vz / speed], source);
  }

  hitEntityOnSegment(from: Point, to: Point, exclude: Entity | null): Entity | null {
    const line: Point = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
    const most = Math.hypot(...line);
    // An arrow that does not move has no direction to divide by.
    if (most === 0) return null;
    const way: Point = [line[0] / most, line[1] / most, line[2] / most];
    // The player is not in the list of entities and has to be added.
    return firstOnRay([...this.entities, this.player], from, way, { most, exclude })?.entity ?? null;
  }

  canSee(one: Entity, other: Entity): boolean {
    return canSee(this.world, one, other);
  }

  isUnderSky({ x, y, z, height }: Entity): boolean {
    return this.world.getSky(Math.floor(x), Math.floor(y + height), Math.floor(z)) === 15;
  }

  // ── What falls ──

  dropItem(
    x: number,
    y: number,
    z: number,
    stack: Stack | null,
    vx?: number,
    vy?: number,
    vz?: number,
  ): ItemEntity | null {
    // Callers may hand over empty slots as they are.
    if (!stack || stack.count <= 0) return null;
    // A copy, so that counting down the old stack does not change what lies on the ground.
    const item = new ItemEntity(x, y, z, { ...stack });
    // A speed of 0 that was asked for stays 0; chance steps in when none is given.
    item.vx = vx ?? (this.rng() - 0.5) * 2;
    item.vy = vy ?? 3 + 2 * this.rng();
    item.vz = vz ?? (this.rng() - 0.5) * 2;
    this.entities.push(item);
    return item;
  }

  processWorldEvents(): void {
    const { world } = this;
    const events = world.events;
    // The list is changed before the work starts, so what is reported meanwhile waits for the next
    // call.
    world.events = [];
    for (const event of events) {
      const { x, y, z, id } = event;
      if (event.type === 'fall') {
        this.entities.push(new FallingBlock(x, y, z, id));
        continue;
      }
      this.dropItem(x + 0.5, y + 0.3, z + 0.5, world.dropFor(id, this.rng));
      if (!event.silent) this.sound(`break_${BLOCKS[id]!.sound}`, x, y, z);
    }
    // Four times a second is enough to find boxes that are gone.
    if (this.tickCount % 5 === 0) this.spillBoxes();
  }

  /** What was in a chest that is gone lies where it stood. */
  private spillBoxes(): void {
    const { world } = this;
    for (const [key, entity] of world.blockEntities) {
      const [x, y, z] = key.split(',').map(Number) as [number, number, number];
      // Land that is not built yet does not show its chests; without this their contents would
      // spill there.
      if ((world.chunkAt(x, z)?.stage ?? 0) < 1) continue;
      const { key: kind } = world.kindAt(x, y, z);
      // A burning furnace has another key but is still the same furnace.
      if (kind === entity.type || kind === `${entity.type}_lit`) continue;
      // Taken out before its things drop, so the next look does not spill them again; a Map allows
      // this while one goes through it.
      world.blockEntities.delete(key3(x, y, z));
      if (entity.type !== 'sign') for (const stack of entity.slots) this.dropItem(x + 0.5, y + 0.4, z + 0.5, stack);
    }
  }
}
