import { BotAI } from '../minds/brain.ts';
import type { Nav } from '../minds/nav.ts';
import type { BotKey } from '../texts/cast.ts';
import { type Axes, type Chance, rng, TICK } from './core.ts';
import * as harm from './harm.ts';
import * as items from './items.ts';
import * as life from './life.ts';
import { newPlayer } from './new-player.ts';
import type {
  Command,
  Corpse,
  DroppedItem,
  GameEvent,
  Item,
  Missile,
  MissileKind,
  MoveEvent,
  Player,
  Team,
  Vec,
} from './records.ts';
import * as score from './score.ts';
import { type ItemKey, WEAPONS } from './tables.ts';
import { stepGame } from './turn.ts';
import type { World } from './world.ts';

export type Gametype = 'ffa' | 'team' | 'tourney';
export type Mod = 'basevlt' | 'instagib';

export interface BotEntry {
  bot: BotKey;
  /** 1 to 5. */
  skill: number;
  /** Somebody who only plays with this body. */
  name?: string | undefined;
  ping?: number | undefined;
  team?: Team | undefined;
}
export interface MatchRules {
  gametype?: Gametype | undefined;
  fraglimit?: number | undefined;
  /** Minutes. */
  timelimit?: number | undefined;
  bots: readonly BotEntry[];
  mod?: Mod | undefined;
}
export interface GameOptions extends MatchRules {
  world: World;
  nav: Nav;
  seed?: number;
  /** Left out when only bots play. */
  player?: { name: string; model: BotKey; team?: Team | undefined } | undefined;
}

/**
 * A match. It draws and plays nothing: what can be seen or heard leaves it as events. The same seed and commands lead to
 * the same end.
 */
export class Game {
  readonly world: World;
  readonly nav: Nav;
  readonly gametype: Gametype;
  readonly fraglimit: number;
  /** Seconds. */
  readonly timelimit: number;
  readonly mod: Mod;
  readonly rng: Chance;
  readonly players: Player[] = [];
  readonly local: Player | undefined;
  time = 0;
  state: 'play' | 'over' = 'play';
  events: GameEvent[] = [];
  items: Item[] = [];
  dropped: DroppedItem[] = [];
  projectiles: Missile[] = [];
  bodies: Corpse[] = [];
  teamScores: Record<Team, number> = { red: 0, blue: 0 };
  /** The first code: nobody hurts the player. */
  god = false;
  /** Somebody has typed a code. */
  isCheated = false;
  isSuddenDeath = false;
  lead: 'tied' | 'lead' | 'behind' | undefined;
  nextId = 1;
  announced = new Set<string>();

  constructor({
    world,
    nav,
    gametype = 'ffa',
    fraglimit = 20,
    timelimit = 10,
    bots,
    mod = 'basevlt',
    seed = 1,
    player,
  }: GameOptions) {
    this.world = world;
    this.nav = nav;
    this.gametype = gametype;
    this.fraglimit = fraglimit;
    this.timelimit = timelimit * 60;
    this.mod = mod;
    this.rng = rng(seed);
    if (player) {
      this.local = newPlayer({ ...player, id: 0 });
      this.players.push(this.local);
    }
    for (const entry of bots) {
      const one = newPlayer({ id: this.players.length, model: entry.bot, ...entry });
      one.ai = new BotAI(this, one, entry.bot, entry.skill);
      this.players.push(one);
    }
    if (gametype === 'team') this.evenTeams();
    if (mod === 'basevlt') items.placeItems(this);
    for (const one of this.players) life.spawnPlayer(this, one);
  }

  private evenTeams(): void {
    const count = (team: Team) => this.players.filter((one) => one.team === team).length;
    for (const one of this.players) one.team ??= count('red') <= count('blue') ? 'red' : 'blue';
  }

  /** One step. The local player does what the command says; without one he stands. */
  tick(command?: Command): void {
    stepGame(this, command);
  }

  emit(event: GameEvent): void {
    this.events.push(event);
  }

  player(id: number): Player | undefined {
    return this.players.find((one) => one.id === id);
  }

  sameTeam(a: Player, b: Player): boolean {
    return this.gametype === 'team' && a.team === b.team;
  }

  wpOfKind(kind: MissileKind): number {
    return WEAPONS.findIndex((weapon) => weapon.kind === kind);
  }

  // ── Life ──

  pickSpawn(p: Player, avoid?: Vec) {
    return life.pickSpawn(this, p, avoid);
  }
  spotTelefrag(pos: Vec, p: Player) {
    return life.spotTelefrag(this, pos, p);
  }
  killBox(p: Player) {
    life.killBox(this, p);
  }
  makeBody(p: Player) {
    return life.makeBody(this, p);
  }
  playerEvent(p: Player, event: MoveEvent) {
    life.playerEvent(this, p, event);
  }
  footsteps(p: Player) {
    life.footsteps(this, p);
  }
  worldEffects(p: Player) {
    life.worldEffects(this, p);
  }
  timerActions(p: Player) {
    life.timerActions(this, p);
  }
  teleport(p: Player, dest: Vec, yaw: number) {
    life.teleport(this, p, dest, yaw);
  }

  // ── Items ──

  canGrab(p: Player, item: Pick<Item, 'def'>) {
    return items.canGrab(p, item);
  }
  touchItems(p: Player) {
    items.touchItems(this, p);
  }
  pickup(p: Player, item: Item | DroppedItem, dropped = false) {
    items.pickup(this, p, item, dropped);
  }
  dropItem(p: Player, key: ItemKey, extra: Partial<DroppedItem> = {}) {
    return items.dropItem(this, p, key, extra);
  }
  useHoldable(p: Player) {
    items.useHoldable(this, p);
  }
  bestWeapon(p: Player) {
    return items.bestWeapon(p);
  }

  // ── Harm ──

  shotTrace(start: Vec, end: Vec, shooter?: Player) {
    return harm.shotTrace(this, start, end, shooter);
  }
  bullet(p: Player, start: Vec, axes: Axes, spread: number, dmg: number, mod: string, weapon: number) {
    return harm.bullet(this, p, start, axes, spread, dmg, mod, weapon);
  }
  missile(
    p: Player,
    kind: MissileKind,
    start: Vec,
    vel: Vec,
    dmg: number,
    splash: number,
    radius: number,
    mod: string,
  ) {
    return harm.missile(this, p, { kind, start, vel, dmg, splash, radius, mod });
  }
  explode(m: Missile, hitPlayer?: Player, normal?: Vec, mat?: string, body?: Corpse) {
    harm.explode(this, m, hitPlayer, normal, mat, body);
  }
  canDamage(targetPos: Vec, origin: Vec) {
    return harm.canDamage(this, targetPos, origin);
  }
  damage(
    target: Player,
    _inflictor: unknown,
    attacker: Player | undefined,
    dir: Vec | undefined,
    point: Vec | undefined,
    amount: number,
    flags: harm.DamageFlags = {},
    mod = '',
  ) {
    harm.damage(this, target, { attacker, dir, point, amount, flags, mod });
  }
  radiusDamage(
    point: Vec,
    attacker: Player | undefined,
    damage: number,
    radius: number,
    ignore: Player | undefined,
    mod: string,
  ) {
    harm.radiusDamage(this, point, attacker, { damage, radius, ignore, mod });
  }
  hitBody(body: Corpse, damage: number, point: Vec) {
    harm.hitBody(this, body, damage, point);
  }

  // ── Score ──

  rankOf(p: Player) {
    return score.rankOf(this, p);
  }
  checkLead() {
    score.checkLead(this);
  }

  /** The codes of the console, and what it answers. */
  cheat(command: string): string {
    const { local } = this;
    if (!local) return 'no player';
    const onOff = (isOn: boolean) => (isOn ? 'ON' : 'OFF');
    const text = command.trim().toLowerCase();
    if (text === 'qoj') {
      this.isCheated = true;
      this.god = !this.god;
      return `invulnerability ${onOff(this.god)}`;
    }
    if (text === 'trafel') {
      this.isCheated = true;
      local.noclip = !local.noclip;
      return `walking through walls ${onOff(local.noclip)}`;
    }
    if (text === 'lumo pex') {
      this.isCheated = true;
      items.giveAll(local);
      return command;
    }
    if (text === 'kill') {
      this.isCheated = true;
      if (local.alive)
        this.damage(
          local,
          undefined,
          undefined,
          undefined,
          undefined,
          100000,
          { noProtect: true, noKnock: true },
          'suicide',
        );
      return '';
    }
    return 'unknown command';
  }
}

export { TICK };
