/*
 * Plays the game through the same Input a person would give. Each call of input first looks for an
 * enemy to fight; otherwise it follows a path of tiles, planned by breadth-first search and made
 * anew when it runs out or grows old. Plans prefer wanted goods, then keys, then the exit switch,
 * then living enemies. Doors and switches on the way are faced and used. The bot only reads the
 * game and keeps its path and counters to itself, so input is to be called once per tic.
 */
import { DIRS4, wrapAngle } from './directions.ts';
import type { Game } from './game.ts';
import type { Actor, Input } from './records.ts';

interface BotOptions {
  /** Walks and looks about at leisure, as in the games behind the title. */
  walk?: boolean;
  /** Also looks for treasures and things to pick up on its way. */
  collect?: boolean;
}

type Goal = (x: number, y: number, tile: number) => boolean;
type Aim = { path: number[]; use: boolean };

/**
 * Inputs to wait between two uses, so that a door just set moving is not used again at once.
 */
const USE_PAUSE = 20;

/** Plays by itself: fights what it sees, gathers keys, and walks to the exit. */
export class Bot {
  readonly g: Game;
  readonly options: BotOptions;
  path: number[] | null = null;
  /**
   * Inputs left before the path is planned anew, even if it still holds.
   */
  replan = 0;
  useCooldown = 0;
  /** Tics played. */
  t = 0;
  /** The last tile of the path is a door or switch to use. */
  private useAtEnd = false;
  private stuck = 0;

  constructor(game: Game, options: BotOptions = {}) {
    this.g = game;
    this.options = options;
  }

  /**
   * A closed door counts as passable unless its key is missing: lock 1 needs keys[0], lock 2
   * keys[1]. A moving push-wall blocks both the tile it leaves and the one it enters.
   */
  passable(x: number, y: number, keys: readonly boolean[]): boolean {
    const { w, h, solid, doors, doorAt, statics, statAt } = this.g.level;
    if (x < 0 || y < 0 || x >= w || y >= h) return false;
    const tile = y * w + x;
    const door = doors[doorAt[tile]!];
    const thing = statics[statAt[tile]!];
    const pushwall = this.g.pushwall;
    const inPushwall =
      pushwall &&
      ((pushwall.x === x && pushwall.y === y) || (pushwall.x + pushwall.dx === x && pushwall.y + pushwall.dy === y));
    return !solid[tile] && !(door?.lock && !keys[door.lock - 1]) && !(thing?.active && thing.block) && !inPushwall;
  }

  /** The shortest way over open tiles to the first one that the goal accepts. */
  bfs(goal: Goal, keys: readonly boolean[] = this.g.keys): number[] | null {
    const { w, h } = this.g.level;
    const start = this.g.tileY * w + this.g.tileX;
    // -1 marks a tile not yet seen. The start points to itself, which marks it as seen and tells
    // wayBack where to stop.
    const cameFrom = new Int32Array(w * h).fill(-1);
    cameFrom[start] = start;
    const queue = [start];
    for (let next = 0; next < queue.length; next++) {
      const tile = queue[next]!;
      const x = tile % w;
      const y = (tile - x) / w;
      // Tiles leave the queue in order of distance, so the first one accepted is a nearest one.
      // The start itself may be accepted too.
      if (goal(x, y, tile)) return wayBack(cameFrom, tile);
      for (const [dx, dy] of DIRS4) {
        const neighbour = tile + dy * w + dx;
        // passable also checks the map's edges by x and y. Without that, a step past the end of a
        // row would land on the next row in the flat index.
        if (!this.passable(x + dx, y + dy, keys) || cameFrom[neighbour] !== -1) continue;
        cameFrom[neighbour] = tile;
        queue.push(neighbour);
      }
    }
    return null;
  }

  /**
   * The nearest living enemy in clear view and less than 12 tiles away. Distance is compared
   * first, which spares the line test for those farther than the best so far.
   */
  target(): Actor | undefined {
    let best: Actor | undefined;
    let nearest = 12;
    for (const actor of this.g.actors) {
      if (actor.state === 'dead' || actor.state === 'die' || actor.def.invulnerable) continue;
      const distance = Math.hypot(actor.x - this.g.px, actor.y - this.g.py);
      if (distance >= nearest || !this.g.lineClear(this.g.px, this.g.py, actor.x, actor.y)) continue;
      best = actor;
      nearest = distance;
    }
    return best;
  }

  faceAndUse(input: Input, tile: number): void {
    const { g } = this;
    const x = (tile % g.level.w) + 0.5;
    const y = Math.floor(tile / g.level.w) + 0.5;
    const quarter = Math.PI / 2;
    // Rounded to a quarter turn, so the bot looks straight at the tile even when it stands off
    // centre: an angle of 1.4 becomes 1.57.
    const wanted = Math.round(Math.atan2(y - g.py, x - g.px) / quarter) * quarter;
    const difference = wrapAngle(wanted - g.angle);
    input.mouseTurn = limit(difference, 0.2);
    // Draws the bot to the middle of its own tile while it turns.
    this.pullTo(input, g.tileX + 0.5, g.tileY + 0.5);
    if (Math.abs(difference) >= 0.05 || this.useCooldown > 0) return;
    input.use = true;
    this.useCooldown = USE_PAUSE;
    // Using something changes the way ahead, so the old path is dropped and the next free input
    // plans again.
    this.replan = 0;
    this.path = null;
  }

  /**
   * Splits the way to the point into a part along the view and a part across it, so the bot can
   * drift there without turning. Facing angle 0, a point 0.1 ahead gives fwd 0.3; from about 0.17
   * on it stays at 0.5.
   */
  private pullTo(input: Input, x: number, y: number): void {
    const { px, py, angle } = this.g;
    const dx = x - px;
    const dy = y - py;
    input.fwd = limit(3 * (dx * Math.cos(angle) + dy * Math.sin(angle)), 0.5);
    input.strafe = limit(3 * (-dx * Math.sin(angle) + dy * Math.cos(angle)), 0.5);
  }

  input(): Input {
    this.t++;
    this.useCooldown--;
    const input: Input = { fwd: 0, strafe: 0, mouseTurn: 0, use: false, run: !this.options.walk };
    const enemy = this.target();
    if (enemy && this.fight(input, enemy)) return input;
    if (!this.path || --this.replan <= 0) this.plan();
    if (this.path) this.follow(input, this.path);
    return input;
  }

  /** Answers whether the fight takes all attention. */
  private fight(input: Input, enemy: Actor): boolean {
    const { g } = this;
    const difference = wrapAngle(Math.atan2(enemy.y - g.py, enemy.x - g.px) - g.angle);
    const distance = Math.hypot(enemy.x - g.px, enemy.y - g.py);
    const hasGun = g.ammo > 0 || g.infiniteAmmo;
    // With no ammunition only an enemy within arm's reach is fought. Otherwise the answer is false
    // and the bot walks on along its path.
    if (!hasGun && distance > 1.4) return false;
    input.mouseTurn = limit(difference, this.options.walk ? 0.06 : 0.12);
    // The trigger of a pistol has to be let go between shots.
    if (Math.abs(difference) < 0.12) input.fire = g.weapon > 1 || this.t % 4 < 2;
    if (distance > 6) input.fwd = 0.7;
    // Sways from side to side, once to and fro in about 145 tics, to be harder to hit.
    input.strafe = Math.sin(this.t / 23) * 0.8;
    return true;
  }

  private plan(): void {
    const aim = this.chooseAim();
    this.replan = 70;
    this.path = aim?.path ?? null;
    this.useAtEnd = aim?.use ?? false;
  }

  private chooseAim(): Aim | undefined {
    const { g } = this;
    const { level } = g;
    const to = (goal: Goal): Aim | undefined => {
      const path = this.bfs(goal);
      return path ? { path, use: false } : undefined;
    };
    const isWanted = new Set<number>();
    const isKey = new Set<number>();
    for (const { x, y, spr, active, pick } of level.statics) {
      if (!active || !pick) continue;
      const tile = y * level.w + x;
      if (spr === 'key1' || spr === 'key2') isKey.add(tile);
      else if (this.options.collect && this.needs(spr)) isWanted.add(tile);
    }
    // Each search that finds no way gives undefined and hands over to the next, so a key behind a
    // locked door does not hold up the rest.
    return (
      (isWanted.size ? to((_x, _y, tile) => isWanted.has(tile)) : undefined) ??
      (isKey.size ? to((_x, _y, tile) => isKey.has(tile)) : undefined) ??
      this.wayToSwitch() ??
      this.wayToEnemy()
    );
  }

  /**
   * Health and ammunition are fetched only when they run low; whatever else can be picked up is
   * always wanted.
   */
  private needs(spr: string): boolean {
    const { health, ammo } = this.g;
    if (['scraps', 'food', 'firstaid'].includes(spr)) return health < 70;
    return ['clip', 'clip2'].includes(spr) ? ammo < 80 : true;
  }

  private wayToSwitch(): Aim | undefined {
    const { exitAt, w } = this.g.level;
    let tile = -1;
    // The search ends on an open tile beside the switch, since the switch itself need not be open.
    // The goal notes the switch's tile as it accepts, and that tile is added as the last of the
    // path.
    const path = this.bfs((x, y) =>
      DIRS4.some(([dx, dy]) => {
        const neighbour = (y + dy) * w + x + dx;
        if (exitAt[neighbour] !== 1) return false;
        tile = neighbour;
        return true;
      }),
    );
    return path ? { path: [...path, tile], use: true } : undefined;
  }

  /**
   * The last resort, when no switch can be reached: walking up to enemies brings on fights that
   * may leave a key behind or end the floor.
   */
  private wayToEnemy(): Aim | undefined {
    const { actors, level } = this.g;
    const living = actors.filter(({ state, def }) => state !== 'dead' && state !== 'die' && !def.invulnerable);
    const held = new Set(living.map(({ tx, ty }) => ty * level.w + tx));
    const path = held.size ? this.bfs((_x, _y, tile) => held.has(tile)) : null;
    return path ? { path, use: false } : undefined;
  }

  private follow(input: Input, path: number[]): void {
    const { g } = this;
    const { w, doorAt, doors } = g.level;
    const here = g.tileY * w + g.tileX;
    // Looked up anew each time, so being pushed along the path does no harm. Off the path or at
    // its end, the path is dropped and the next input plans another.
    const at = path.indexOf(here);
    const next = path[at + 1];
    if (at < 0 || next === undefined) {
      this.path = null;
      return;
    }
    const door = doors[doorAt[next]!];
    const isSwitch = this.useAtEnd && at + 2 === path.length;
    // A door already opening is not used again, as that might close it.
    if (isSwitch || (door && (door.state === 'closed' || door.state === 'closing'))) {
      this.faceAndUse(input, next);
      return;
    }
    const x = (next % w) + 0.5;
    const y = Math.floor(next / w) + 0.5;
    const difference = wrapAngle(Math.atan2(y - g.py, x - g.px) - g.angle);
    input.mouseTurn = limit(difference, this.options.walk ? 0.07 : 0.14);
    // Waits in the middle of its tile until the door is fully open. After that it goes ahead once
    // it roughly faces the next tile, and until then drifts towards it while turning.
    if (door && door.pos < 1) this.pullTo(input, g.tileX + 0.5, g.tileY + 0.5);
    else if (Math.abs(difference) < 0.5) input.fwd = 1;
    else this.pullTo(input, x, y);
    this.avoidStanding(input);
  }

  /** Someone in the way: a step aside now and then. */
  private avoidStanding(input: Input): void {
    // Counts inputs in a row that go forward while the player has thrust, whether or not anyone is
    // in the way. Counts 171 to 199 step to one side, 371 to 399 to the other, and so on in turn.
    this.stuck = this.g.thrust > 0 && input.fwd ? this.stuck + 1 : 0;
    if (this.stuck % 200 > 170) input.strafe = this.stuck % 400 > 200 ? 0.8 : -0.8;
  }
}

const limit = (value: number, most: number): number => Math.max(-most, Math.min(most, value));

/**
 * Follows the tiles back until one points to itself. With 7 reached from 6 and 6 from the start 5,
 * it gathers 7, 6, 5 and returns 5, 6, 7, so both ends are included.
 */
function wayBack(cameFrom: Int32Array, end: number): number[] {
  const path = [end];
  for (let tile = end; cameFrom[tile] !== tile; path.push(tile)) tile = cameFrom[tile]!;
  return path.reverse();
}
