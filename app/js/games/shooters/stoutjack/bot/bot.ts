import { clamp } from '#lib/numbers.ts';
import { Flow, noRoute } from '../rules/flow.ts';
import type { Game } from '../rules/game.ts';
import { eye, hasAmmo } from '../rules/player.ts';
import { wrapAng } from '../rules/random.ts';
import type { Command, Enemy, Trigger, WeaponId } from '../rules/records.ts';
import { PROJ, WEAPONS } from '../rules/tables.ts';

/** How much somebody ought to be shot first; what is near counts as well. */
const worth: Readonly<Partial<Record<Enemy['kind'], number>>> = { urn: 2.2, herald: 3, slinger: 1.3, scarab: 1.2, hush: 0.8, shield: 0.7, steward: 0.5, host: 0.4, bellwether: 0.4 }; // biome-ignore format: one table

const sixteen = Array.from({ length: 16 }, (_, at) => (at * Math.PI) / 8);

/** Plays as somebody does who knows the rules and hates to stand still. It does only what a command can say. */
export class Bot {
  private readonly game: Game;
  private readonly ways: Flow;
  private goal = -1;
  private goalFor: unknown;
  private way: number | undefined;
  private target: Enemy | undefined;
  private steps = 0;
  private stuckT = 0;
  private last = { x: 0, z: 0 };

  constructor(game: Game) {
    this.game = game;
    this.ways = new Flow(game.W);
  }

  command(): Command {
    const { game } = this;
    const { player: p } = game;
    this.steps++;
    const guests = game.enemies.filter(({ dead }) => !dead);
    const near = guests.filter((e) => Math.hypot(e.x - p.x, e.z - p.z) < 45);
    if (this.steps % 8 === 0) this.choose(near);
    const { target } = this;
    const isFighting = target !== undefined && !target.dead;
    if (this.steps % 6 === 0) this.way = near.length && isFighting ? this.dodge(near) : this.walk(guests.length > 0);
    const command: Command = { fwd: 0, strafe: 0 };
    if (isFighting) this.shoot(command, target);
    else if (this.way !== undefined) command.turn = clamp(wrapAng(this.way - p.yaw), -0.15, 0.15);
    if (this.way !== undefined) {
      const turn = this.way - (p.yaw + (command.turn ?? 0));
      command.fwd = Math.cos(turn);
      command.strafe = -Math.sin(turn);
    }
    command.jump = this.mustJump();
    return command;
  }

  /** A wave in the ground comes by, or something stands in the way. */
  private mustJump(): boolean {
    const { player: p, shocks } = this.game;
    const isShaken = shocks.some(({ x, z, r }) => {
      const away = Math.hypot(p.x - x, p.z - z) - r;
      return away > 0 && away < 3.2;
    });
    const hasMoved = Math.hypot(p.x - this.last.x, p.z - this.last.z) > 0.05;
    this.last = { x: p.x, z: p.z };
    this.stuckT = hasMoved ? 0 : this.stuckT + 1;
    return isShaken || this.stuckT % 40 === 30;
  }

  private choose(near: readonly Enemy[]): void {
    const { player: p, enemies } = this.game;
    const heralds = enemies.some(({ kind, dead }) => kind === 'herald' && !dead);
    let best = 0;
    this.target = undefined;
    for (const e of near) {
      const away = Math.hypot(e.x - p.x, e.z - p.z);
      if (!(e.isClear || e.fly) && away > 6) continue;
      let value = (worth[e.kind] ?? 1) / (4 + away);
      if (e.kind === 'steward' && heralds) value *= 0.05;
      if (e.kind === 'bellwether' && e.state !== 'stun') value *= 0.2;
      if (e.kind === 'host' && e.state !== 'open') value *= 0.02;
      if (value > best) [best, this.target] = [value, e];
    }
  }

  /** Of sixteen ways the one on which fewest stand, and no wall. */
  private dodge(near: readonly Enemy[]): number | undefined {
    const { W, player: p, projs } = this.game;
    const shots = projs.filter(({ by }) => by === 'e');
    let [best, chosen]: [number, number | undefined] = [Number.NEGATIVE_INFINITY, undefined];
    for (const angle of sixteen) {
      const [dx, dz] = [Math.sin(angle), Math.cos(angle)];
      let free = 0;
      while (free < 7 && W.isStraight(p.x, p.z, p.x + dx * (free + 1), p.z + dz * (free + 1))) free++;
      if (free < 2) continue;
      const [x, z] = [p.x + dx * 3.5, p.z + dz * 3.5];
      let value = free * 0.05 + (this.way === undefined ? 0 : Math.cos(angle - this.way) * 0.12);
      for (const e of near) {
        const reach = e.def.boss ? 9 : e.kind === 'urn' || e.kind === 'ram' || e.kind === 'mason' ? 5 : 2.4;
        const away = Math.hypot(e.x + e.vx * 0.3 - x, e.z + e.vz * 0.3 - z);
        value -= (reach / (0.6 + away)) ** 1.5;
        // Whoever charges is left by the side.
        if (e.state === 'rush' && e.def.ai === 'charge') value += Math.abs(Math.sin(angle - e.way)) * 1.5;
      }
      for (const one of shots) {
        const t = clamp(((x - one.x) * one.vx + (z - one.z) * one.vz) / (one.vx ** 2 + one.vz ** 2 + 0.1), 0, 1);
        const away = Math.hypot(one.x + one.vx * t - x, one.z + one.vz * t - z);
        if (away < 1.6) value -= 0.5;
      }
      if (value > best) [best, chosen] = [value, angle];
    }
    return chosen;
  }

  // ── Where to ──

  private open(trigger: Trigger): number {
    const { W } = this.game;
    let best = -1;
    const [x, z] = [(trigger.x0 + trigger.x1) / 2, (trigger.z0 + trigger.z1) / 2];
    let least = Number.POSITIVE_INFINITY;
    for (let i = trigger.x0 + 0.5; i < trigger.x1; i++) {
      for (let j = trigger.z0 + 0.5; j < trigger.z1; j++) {
        const cell = W.cellOf(i, j);
        const away = Math.hypot(i - x, j - z);
        if (cell >= 0 && W.navOK[cell] && W.navH[cell]! < W.height(i, j) + 5 && away < least)
          [best, least] = [cell, away];
      }
    }
    return best;
  }

  /** The next thing to do, if a way leads there: secrets first, since what lies behind may close. */
  private walk(isWaiting: boolean): number | undefined {
    const { game, ways } = this;
    const { W, player: p, def, items } = game;
    const here = W.cellOf(p.x, p.z);
    if (here < 0) return undefined;
    if (this.steps % 90 === 0 || (this.goal >= 0 && !this.goalFor)) {
      this.goal = -1;
      this.goalFor = undefined;
      const needs = items.filter(({ kind, taken }) => !taken && this.wants(kind));
      const open = def.triggers.filter(({ done }) => !done);
      const isEnd = (trigger: Trigger) => trigger.deeds.some(([kind]) => kind === 'end');
      const list: [unknown, number][] = [
        ...needs.map((item): [unknown, number] => [item, W.cellOf(item.x, item.z)]),
        ...open.filter(({ secret }) => secret).map((one): [unknown, number] => [one, this.open(one)]),
        ...(isWaiting
          ? []
          : open.filter((one) => !one.secret && !isEnd(one)).map((one): [unknown, number] => [one, this.open(one)])),
        ...(isWaiting ? [] : open.filter(isEnd).map((one): [unknown, number] => [one, this.open(one)])),
      ];
      // One look from where he stands tells which of them can be reached.
      for (const [what, cell] of list) {
        if (cell < 0) continue;
        ways.fill(cell);
        if (ways.far[here] === noRoute) continue;
        this.goal = cell;
        this.goalFor = what;
        break;
      }
    }
    if (this.goal < 0) return undefined;
    const next = ways.next(here);
    const [dx, dz] = next < 0 ? W.towards(p.x, p.z, this.goal) : W.towards(p.x, p.z, next);
    if (next < 0) this.goalFor = undefined;
    return Math.atan2(dx, dz);
  }

  private wants(kind: string): boolean {
    const { player: p } = this.game;
    if (kind === 'bread' || kind === 'melon' || kind === 'feast') return p.hp < 85;
    if (kind === 'vest' || kind === 'plate') return p.armor < 70;
    if (kind === 'w_colt') return !p.dual;
    if (kind.startsWith('w_')) return !p.weapons.has(kind.slice(2) as WeaponId);
    if (kind.startsWith('a_')) {
      const ammo = kind.slice(2) as keyof typeof p.ammo;
      return p.ammo[ammo] < 40 && [...p.weapons].some((id) => WEAPONS[id].ammo === ammo);
    }
    return false;
  }

  // ── Fire ──

  private pick(e: Enemy, away: number): WeaponId {
    const { game } = this;
    const { player: p } = game;
    const can = (id: WeaponId) => p.weapons.has(id) && hasAmmo(game, id);
    const crowd = game.enemies.filter((one) => Math.hypot(one.x - e.x, one.z - e.z) < 5).length;
    const order: WeaponId[] =
      e.kind === 'shield' || e.kind === 'hush'
        ? ['launcher', 'rocket', 'cannon', 'flamer', 'double', 'shotgun']
        : e.hp > 300
          ? ['rocket', 'laser', 'launcher', 'tommy', 'double', 'shotgun']
          : e.fly
            ? ['tommy', 'shotgun', 'laser']
            : crowd > 5 && away > 9
              ? ['launcher', 'rocket', 'laser', 'tommy']
              : away < 9
                ? ['double', 'shotgun', 'flamer', 'tommy', 'laser']
                : ['tommy', 'laser', 'colt'];
    const isTooNear = (id: WeaponId) => away < 7 && (id === 'launcher' || id === 'rocket');
    return order.find((id) => can(id) && !isTooNear(id)) ?? 'colt';
  }

  private shoot(command: Command, e: Enemy): void {
    const { player: p } = this.game;
    const [x, y, z] = eye(p);
    const away = Math.hypot(e.x - x, e.z - z);
    const weapon = this.pick(e, away);
    if (this.steps % 45 === 0 && weapon !== p.cur) command.weapon = weapon;
    const kind = WEAPONS[p.cur].proj;
    const time = kind ? away / PROJ[kind].speed : 0;
    const [tx, tz] = [e.x + e.vx * time, e.z + e.vz * time];
    const flat = Math.hypot(tx - x, tz - z);
    let ty = e.y + e.h * (p.cur === 'rocket' ? 0.2 : 0.6) - y;
    if (kind && PROJ[kind].gravity) ty += 0.5 * PROJ[kind].gravity! * time * time - (PROJ[kind].up ?? 0) * time;
    const turn = wrapAng(Math.atan2(tx - x, tz - z) - p.yaw);
    const look = Math.atan2(ty, flat) - p.pitch;
    command.turn = clamp(turn, -0.14, 0.14);
    command.look = clamp(look, -0.1, 0.1);
    const reach = Math.max(0.03, (e.r * 0.8) / Math.max(1, away));
    const isOn = Math.abs(turn) < reach + 0.05 && Math.abs(look) < 0.15;
    command.fire = p.cur === 'cannon' ? p.charge < 0.9 : isOn && away < WEAPONS[p.cur].range;
    command.alt = away < 2.6 && p.cur !== 'double';
    command.reload = p.cur === 'colt' && p.clip < 3 && away > 18;
  }
}

/** Plays a level to its end, or until somebody has had enough. */
export function playLevel(game: Game, most = 60 * 60 * 15): 'done' | 'dead' | 'stuck' {
  const bot = new Bot(game);
  for (let step = 0; step < most; step++) {
    game.tick(bot.command());
    game.events = [];
    if (game.state !== 'play') return game.state;
  }
  return 'stuck';
}
