import { clamp } from '#lib/numbers.ts';
import { Flow, noRoute } from '../rules/flow.ts';
import type { Game } from '../rules/game.ts';
import { eye, hasAmmo } from '../rules/player.ts';
import { wrapAng } from '../rules/random.ts';
import type { Command, Enemy, Item, Trigger, WeaponId } from '../rules/records.ts';
import { AMMO, PROJ, WEAPONS } from '../rules/tables.ts';

/** How much somebody ought to be shot first; what is near counts as well. */
const worth: Readonly<Partial<Record<Enemy['kind'], number>>> = {
  urn: 2.2,
  herald: 3,
  slinger: 1.3,
  scarab: 1.2,
  hush: 0.8,
  shield: 0.7,
  steward: 0.5,
  host: 0.4,
  bellwether: 0.4,
};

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
  /** Where a fight began: the open ground that he comes back to. */
  private home: { x: number; z: number } | undefined;
  private last = { x: 0, z: 0 };
  private since = { x: 0, z: 0 };
  private isBored = false;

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
    if (!guests.length) this.home = undefined;
    else if (!this.home) this.home = { x: p.x, z: p.z };
    if (this.steps % 6 === 0) this.way = near.length && isFighting ? this.dodge(near) : this.walk(guests.length > 0);
    if (this.steps % 480 === 0) {
      // Whoever is kept on one spot by a wall between him and the last guests goes anywhere else for a moment.
      this.isBored = !isFighting && guests.length > 0 && Math.hypot(p.x - this.since.x, p.z - this.since.z) < 4;
      this.since = { x: p.x, z: p.z };
    }
    if (this.isBored && this.steps % 480 < 120) this.way = Math.floor(this.steps / 480) * 2.4;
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
    const { player: p, enemies, W } = this.game;
    const heralds = enemies.some(({ kind, dead }) => kind === 'herald' && !dead);
    let best = 0;
    this.target = undefined;
    for (const e of near) {
      const away = Math.hypot(e.x - p.x, e.z - p.z);
      const isSeen = e.isClear || e.fly || W.los(p.x, p.y + 1.65, p.z, e.x, e.y + e.h * 0.7, e.z);
      if (!isSeen && away > 6) continue;
      let value = (worth[e.kind] ?? 1) / (4 + away);
      // Whoever moves only unseen is looked at.
      if (e.kind === 'hush' && e.state !== 'idle') value *= away < 14 ? 7 : 2;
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
    const food = p.hp < 80 ? this.nearestFood() : undefined;
    for (const angle of sixteen) {
      const [dx, dz] = [Math.sin(angle), Math.cos(angle)];
      let free = 0;
      while (free < 7 && W.isStraight(p.x, p.z, p.x + dx * (free + 1), p.z + dz * (free + 1))) free++;
      if (free < 2) continue;
      const [x, z] = [p.x + dx * 3.5, p.z + dz * 3.5];
      // Corners are where watchmen end.
      const home = this.home ? Math.hypot(this.home.x - x, this.home.z - z) : 0;
      let value =
        free * 0.05 - Math.max(0, home - 16) * 0.05 + (this.way === undefined ? 0 : Math.cos(angle - this.way) * 0.12);
      if (food) value += Math.cos(angle - Math.atan2(food.x - p.x, food.z - p.z));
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

  private nearestFood(): Item | undefined {
    const { player: p, items, W } = this.game;
    const away = ({ x, z }: Item) => Math.hypot(x - p.x, z - p.z);
    const isFood = ({ kind }: Item) => kind === 'bread' || kind === 'melon' || kind === 'feast';
    const known = items.filter((one) => isFood(one) && away(one) < 40 && W.isStraight(p.x, p.z, one.x, one.z));
    return known.sort((one, other) => away(one) - away(other))[0];
  }

  // ── Where to ──

  /** Places in an area on which one can stand: near its middle and near its corners. */
  private open({ x0, z0, x1, z1 }: Trigger): number[] {
    const { W } = this.game;
    const isFloor = (cell: number) =>
      cell >= 0 && W.navOK[cell] === 1 && W.navH[cell]! < W.height(...W.pointOf(cell)) + 8;
    const near = (share: number, other: number) => {
      const [x, z] = [x0 + (x1 - x0) * share, z0 + (z1 - z0) * other];
      for (let ring = 0; ring < 6; ring++) {
        for (let at = 0; at < 8; at++) {
          const [i, j] = [x + Math.sin(at * 0.785) * ring, z + Math.cos(at * 0.785) * ring];
          const cell = W.cellOf(i, j);
          if (i > x0 && i < x1 && j > z0 && j < z1 && isFloor(cell)) return cell;
        }
      }
      return -1;
    };
    return [near(0.5, 0.5), near(0.1, 0.5), near(0.9, 0.5), near(0.5, 0.1), near(0.5, 0.9)];
  }

  /** The next thing to do, if a way leads there: secrets first, since what lies behind may close. */
  private walk(isWaiting: boolean): number | undefined {
    const { game, ways } = this;
    const { W, player: p, def, items } = game;
    const here = W.cellUnder(p.x, p.y, p.z);
    if (here < 0) return undefined;
    if (this.steps % 90 === 0 || (this.goal >= 0 && !this.goalFor)) {
      this.goal = -1;
      this.goalFor = undefined;
      const needs = items.filter(({ kind, taken }) => !taken && this.wants(kind));
      const open = def.triggers.filter((one) => !one.done && game.isDue(one));
      const isEnd = (trigger: Trigger) => trigger.deeds.some(([kind]) => kind === 'end');
      const places = (list: readonly Trigger[]) =>
        list.flatMap((one) => this.open(one).map((cell): [unknown, number] => [one, cell]));
      const list: [unknown, number][] = [
        ...places(open.filter(({ secret }) => secret && p.hp > 50)),
        ...needs.map((item): [unknown, number] => [item, W.cellOf(item.x, item.z)]),
        ...(isWaiting ? [] : places(open.filter((one) => !one.secret && !isEnd(one)))),
        ...(isWaiting ? [] : places(open.filter(isEnd))),
        // Whoever does not come is looked for.
        ...game.enemies.slice(0, 4).map((e): [unknown, number] => [e, W.cellUnder(e.x, e.y, e.z)]),
      ];
      // One look from where he stands tells which of them may be reached.
      ways.fill(here);
      const known = list.filter(([, cell]) => cell >= 0 && ways.far[cell] !== noRoute);
      for (const [what, cell] of known) {
        ways.fill(cell);
        if (ways.far[here] === noRoute) continue;
        this.goal = cell;
        this.goalFor = what;
        break;
      }
    }
    // From a statue that he has jumped onto, or a crack in a rock, he comes away again, anywhere.
    if (this.goal < 0) return isWaiting ? undefined : this.steps / 200;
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
    if (kind === 'power') return p.power < 1 && this.game.isBusy; // Coffee is for those who are about to need it.
    if (kind.startsWith('w_')) return !p.weapons.has(kind.slice(2) as WeaponId);
    if (kind.startsWith('a_')) {
      const ammo = kind.slice(2) as keyof typeof p.ammo;
      return (
        p.ammo[ammo] < Math.min(40, AMMO[ammo].max * 0.6) && [...p.weapons].some((id) => WEAPONS[id].ammo === ammo)
      );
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
            : crowd > 5 && away > 7
              ? ['launcher', 'rocket', 'laser', 'tommy']
              : away < 9
                ? ['double', 'shotgun', 'flamer', 'tommy', 'laser']
                : ['tommy', 'laser', 'colt'];
    const isTooNear = (id: WeaponId) => away < 7 && (id === 'launcher' || id === 'rocket');
    // Better anything that still has ammunition than the revolvers alone.
    const others: WeaponId[] = ['laser', 'tommy', 'launcher', 'rocket', 'shotgun'];
    return [...order, ...others].find((id) => can(id) && !isTooNear(id)) ?? 'colt';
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
    const isThrown = this.game.projs.some((one) => one.by === 'e' && Math.hypot(one.x - p.x, one.z - p.z) < 4);
    command.alt = isThrown || (away < 2.6 && p.cur !== 'double');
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
