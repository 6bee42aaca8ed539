import { BotAI } from '../minds/brain.ts';
import type { Nav } from '../minds/nav.ts';
import type { BotKey } from '../texts/cast.ts';
import { type Chance, rng, TICK } from './core.ts';
import * as harm from './harm.ts';
import { giveAll, placeItems } from './items.ts';
import { spawnPlayer } from './life.ts';
import { newPlayer } from './new-player.ts';
import type { Command, Corpse, DroppedItem, GameEvent, Item, Missile, MissileKind, Player, Team } from './records.ts';
import { WEAPONS } from './tables.ts';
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
    if (mod === 'basevlt') placeItems(this);
    for (const one of this.players) spawnPlayer(this, one);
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

  /** Here, and not only in `harm`: whoever falls, drowns or is arrived upon is hurt by `life`, which `harm` needs. */
  damage(target: Player, blow: harm.Blow): void {
    harm.damage(this, target, blow);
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
      giveAll(local);
      return command;
    }
    if (text === 'kill') {
      this.isCheated = true;
      if (local.alive)
        this.damage(local, { amount: 100000, flags: { noProtect: true, noKnock: true }, mod: 'suicide' });
      return '';
    }
    return 'unknown command';
  }
}

export { TICK };
