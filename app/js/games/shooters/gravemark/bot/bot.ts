import type { Game } from '../rules/game.ts';
import { FRICTION, MF, normAng } from '../rules/measures.ts';
import { activeMover } from '../rules/movers.ts';
import type { Command, Sector, Thing, WeaponId } from '../rules/records.ts';
import { aimLine, checkSight } from '../rules/sight.ts';
import { hasAmmo } from '../rules/weapons/hand.ts';
import { evade } from './evade.ts';
import { type Goal, goalsOf } from './goals.ts';
import { CELL, Grid } from './grid.ts';

const FASTEST_TURN = 0.4;
const STEEPEST = 0.55;
/** Tics of firing at somebody without effect. */
const VAIN = 210;
/** Tics without a step forward after which somebody tries another way. */
const PATIENCE = 50;

const slotOf: Readonly<Record<WeaponId, number>> = {
  fist: 1,
  chainsaw: 1,
  pistol: 2,
  shotgun: 3,
  ssg: 3,
  chaingun: 4,
  rocket: 5,
  plasma: 6,
  bfg: 7,
};

/** Plays a level as a careful person would: takes what lies about, presses what can be pressed, leaves last. */
export class Bot {
  goal: Goal | undefined;
  /** What is done, or was given up. */
  readonly given = new Set<string>();
  /** How often it has looked at everything again because nothing was left to do. */
  rounds = 0;
  private readonly game: Game;
  private level: unknown;
  private grid!: Grid;
  private way: number[] = [];
  private best = Number.POSITIVE_INFINITY;
  private waited = 0;
  private planned = 0;
  private enemy: Thing | undefined;
  /** Since when the enemy has not been hurt, and those whom no shot reaches from here. */
  private duel = { health: 0, since: 0 };
  private readonly safe = new Set<Thing>();
  /** The way it runs from what comes at it. */
  private evading: number | undefined;
  private readonly isPeaceful: boolean;

  /** A peaceful one leaves the chief of the shift alone. */
  constructor(game: Game, { isPeaceful = true } = {}) {
    this.game = game;
    this.isPeaceful = isPeaceful;
  }

  command(): Command {
    const { game } = this;
    if (this.level !== game.L) this.enter();
    const command: Command = { forward: 0, side: 0, run: true, turn: 0, look: 0, fire: false, use: false };
    if (game.leveltime % 4 === 0 || (this.enemy && this.enemy.health <= 0)) this.enemy = this.findEnemy();
    this.follow(command);
    if (this.enemy && !command.use) this.fight(command, this.enemy);
    this.judgeDuel();
    return command;
  }

  private enter(): void {
    this.level = this.game.L;
    this.grid = new Grid(this.game);
    this.given.clear();
    this.rounds = 0;
    this.goal = undefined;
    this.way = [];
    this.planned = 0;
  }

  // ── The way ──

  private plan(): void {
    const { game, grid } = this;
    this.planned = game.leveltime;
    grid.flood(this.standing());
    const goals = goalsOf(game, grid, this.given);
    const price = ({ cell, worth }: Goal) => grid.costs[cell]! - worth;
    const before = this.goal?.name;
    const chosen = goals.reduce<Goal | undefined>(
      (best, goal) => (best && price(best) <= price(goal) ? best : goal),
      undefined,
    );
    this.goal = chosen;
    if (!chosen) {
      this.rounds++;
      this.given.clear();
    }
    this.way = chosen ? grid.wayTo(chosen.cell) : [];
    if (chosen?.name !== before) {
      this.best = Number.POSITIVE_INFINITY;
      this.waited = 0;
    }
  }

  /** The cell under the player, or the next one in which somebody can stand. */
  private standing(): number {
    const { mo } = this.game.player;
    const here = this.grid.cellAt(mo.x, mo.y);
    const { width, cells } = this.grid;
    const around = [0, 1, -1, width, -width, width + 1, width - 1, -width + 1, -width - 1].map((step) => here + step);
    const away = (cell: number) => {
      const [x, y] = this.grid.pointOf(cell);
      return Math.hypot(x - mo.x, y - mo.y) + (this.grid.floorOf(cell) - mo.z > 24 ? 1000 : 0);
    };
    const free = around.filter((cell) => cells[cell]);
    return free.length ? free.reduce((best, cell) => (away(cell) < away(best) ? cell : best)) : here;
  }

  private follow(command: Command): void {
    const { game, grid } = this;
    const { player } = game;
    const { mo } = player;
    const old = game.leveltime - this.planned;
    if (old > (player.health < 45 ? 12 : 40) || (!this.goal && (this.rounds === 0 || old > 35))) this.plan();
    const { goal } = this;
    if (!goal) return;
    this.watch(goal);
    while (this.way.length && this.isAt(this.way[0]!)) this.way.shift();
    const next = this.way[0];
    if (next === undefined) {
      this.arrive(command, goal);
      return;
    }
    const [x, y] = grid.pointOf(next);
    const angle = Math.atan2(y - mo.y, x - mo.x);
    if (!this.enemy) this.turnTo(command, angle);
    const shut = this.shutAt(next);
    if (shut) {
      this.open(command, angle, activeMover(game, shut.index, 'door', 'lift') !== undefined);
      return;
    }
    this.walk(command, angle);
  }

  private isAt(cell: number): boolean {
    const { mo } = this.game.player;
    const [x, y] = this.grid.pointOf(cell);
    return Math.abs(x - mo.x) < CELL * 0.4 && Math.abs(y - mo.y) < CELL * 0.4;
  }

  /** Steers by the speed it has already: floors are slippery, and some of them end. */
  private walk(command: Command, angle: number): void {
    const { mo } = this.game.player;
    const speed = this.isOnEdge(angle) ? 5 : 12;
    const pushX = Math.cos(angle) * speed - mo.momx * FRICTION;
    const pushY = Math.sin(angle) * speed - mo.momy * FRICTION;
    const push = Math.min(1, Math.hypot(pushX, pushY));
    const away = Math.atan2(pushY, pushX) - mo.angle;
    command.forward = Math.cos(away) * push;
    command.side = -Math.sin(away) * push;
  }

  /** Whether something that burns lies not far ahead or beside. */
  private isOnEdge(angle: number): boolean {
    const { grid, game } = this;
    const { mo } = game.player;
    if (game.L.sectors[mo.sector]!.hurt > 0) return false; // Out of it, quickly.
    return [0, 0.8, -0.8].some((turn) => {
      const x = mo.x + Math.cos(angle + turn) * 72;
      const y = mo.y + Math.sin(angle + turn) * 72;
      return grid.cells[grid.cellAt(x, y)]?.some(({ hurt }) => hurt > 0) ?? false;
    });
  }

  /** A door that is down, or a lift that is up. */
  private shutAt(cell: number): Sector | undefined {
    const { mo } = this.game.player;
    return this.grid.cells[cell]!.find(({ ceil, floor, door, lift }) => {
      if (door) return ceil - Math.max(mo.z, floor) < mo.height;
      return lift !== undefined && floor - mo.z > 24;
    });
  }

  private open(command: Command, angle: number, isComing: boolean): void {
    const { mo, usedown } = this.game.player;
    if (!this.enemy) this.turnTo(command, angle);
    const isFacing = Math.abs(normAng(angle - mo.angle)) < 0.4;
    // A second press would send the door down again.
    command.use = isFacing && !usedown && !isComing;
    if (isFacing && !isComing && this.game.leveltime % 60 > 50) this.walk(command, angle);
  }

  private arrive(command: Command, goal: Goal): void {
    const { mo, usedown } = this.game.player;
    if (!goal.press) {
      const [x, y] = this.grid.pointOf(goal.cell);
      this.walk(command, Math.atan2(y - mo.y, x - mo.x));
      if (this.isAt(goal.cell)) this.finish(goal);
      return;
    }
    const { x1, y1, dx, dy } = goal.press;
    const angle = Math.atan2(y1 + dy / 2 - mo.y, x1 + dx / 2 - mo.x);
    this.turnTo(command, angle);
    if (Math.abs(normAng(angle - mo.angle)) > 0.15) return;
    if (goal.press.special?.on === 'shoot') command.fire = true;
    else command.use = !usedown;
    if (command.use || this.waited > PATIENCE) this.finish(goal);
  }

  private finish(goal: Goal): void {
    if (!goal.name.startsWith('gate')) this.given.add(goal.name);
    this.goal = undefined;
  }

  /** Gives up what it comes no nearer to. */
  private watch(goal: Goal): void {
    const left = this.way.length;
    if (left < this.best) {
      this.best = left;
      this.waited = 0;
    } else if (!this.enemy) this.waited++;
    if (this.waited < PATIENCE * 8) return;
    this.given.add(goal.name);
    this.goal = undefined;
  }

  private turnTo(command: Command, angle: number): void {
    const away = normAng(angle - this.game.player.mo.angle);
    command.turn = Math.max(-FASTEST_TURN, Math.min(FASTEST_TURN, away));
  }

  // ── The fight ──

  private judgeDuel(): void {
    const { enemy, duel, game } = this;
    if (!enemy || enemy.health !== duel.health) this.duel = { health: enemy?.health ?? 0, since: game.leveltime };
    else if (game.leveltime - duel.since > VAIN) this.safe.add(enemy);
    if (game.leveltime % 700 === 0) this.safe.clear();
  }

  private findEnemy(): Thing | undefined {
    const { game } = this;
    const { mo } = game.player;
    let nearest: Thing | undefined;
    const { bullets, cells } = game.player.ammo;
    let least = bullets + cells > 0 ? 950 : 620; // Shells are not for waving at people.
    for (const thing of game.mobjs) {
      if (!(thing.flags & MF.SHOOTABLE) || !thing.info.speed || thing.removed || this.safe.has(thing)) continue;
      if (this.isPeaceful && thing.type === 'chief' && thing.health === thing.info.health) continue;
      const distance = Math.hypot(thing.x - mo.x, thing.y - mo.y);
      if (Math.abs(thing.z - mo.z) > distance * STEEPEST) continue; // Nobody hits them from here.
      if (distance < least && checkSight(game, mo, thing)) [nearest, least] = [thing, distance];
    }
    return nearest;
  }

  private fight(command: Command, enemy: Thing): void {
    const { game } = this;
    const { player } = game;
    const { mo } = player;
    const distance = Math.hypot(enemy.x - mo.x, enemy.y - mo.y);
    const angle = Math.atan2(enemy.y - mo.y, enemy.x - mo.x);
    this.turnTo(command, angle);
    const away = Math.abs(normAng(angle - mo.angle));
    const weapon = this.chooseWeapon(distance, enemy);
    if (weapon !== player.ready && !player.pending) command.slot = slotOf[weapon];
    command.fire = away < Math.max(0.04, Math.atan2(enemy.radius * 0.7, distance));
    if (weapon === 'rocket' && (distance < 260 || !this.isClear(enemy, angle, distance))) command.fire = false;
    // Who is badly hurt goes on to the first-aid kit, firing as he runs.
    const isFleeing = player.health < 45 && this.goal?.name.match(/^(medikit|bandage|samovar)/);
    if (!isFleeing) this.dodge(command);
  }

  /** Whether a rocket would come to whom it is meant for. */
  private isClear(enemy: Thing, angle: number, distance: number): boolean {
    const { game } = this;
    const { mo } = game.player;
    const isNear = ({ x, y }: Thing) => Math.hypot(x - mo.x, y - mo.y) < 300;
    if (game.mobjs.some((thing) => thing.target === mo && thing.flags & MF.SHOOTABLE && isNear(thing))) return false;
    aimLine(game, mo, angle, distance + 64);
    return game.lineTarget === enemy;
  }

  /** Steps aside, and never into something that burns. */
  private dodge(command: Command): void {
    const { game } = this;
    if (game.leveltime % 5 === 0 || this.evading === undefined) {
      const before = this.evading ?? game.player.mo.angle;
      this.evading = evade(game, this.grid, { before, ...this.onward(before) });
    }
    if (this.evading === undefined) command.forward = command.side = 0;
    else this.walk(command, this.evading);
  }

  /** Where the dead get up again, nobody stays to win. */
  private onward(otherwise: number): { onward: number; haste: number } {
    const { game, grid, way } = this;
    const next = way[Math.min(way.length - 1, 2)];
    if (next === undefined || !game.sk.respawn) return { onward: otherwise, haste: 0 };
    const { mo } = game.player;
    const [x, y] = grid.pointOf(next);
    return { onward: Math.atan2(y - mo.y, x - mo.x), haste: 2 };
  }

  private chooseWeapon(distance: number, enemy: Thing): WeaponId {
    const { player } = this.game;
    const can = (id: WeaponId) => player.weapons[id] && hasAmmo(player, id);
    const isStrong = enemy.info.health >= 300;
    if (isStrong && distance > 260 && can('rocket') && enemy.type !== 'cyber') return 'rocket';
    if (isStrong && can('plasma')) return 'plasma';
    if (distance < 420 && can('ssg')) return 'ssg';
    if (distance < 520 && can('shotgun')) return 'shotgun';
    const order: readonly WeaponId[] = ['chaingun', 'plasma', 'shotgun', 'ssg', 'pistol', 'rocket', 'chainsaw'];
    return order.find(can) ?? 'fist';
  }
}
