import { buildLevel } from '../levels/build.ts';
import { MAPS } from '../levels/maps.ts';
import { ACTIONS } from './actions.ts';
import { runDeeds, spawnPlaced } from './deeds.ts';
import { spawn } from './life.ts';
import { lightOf } from './lights.ts';
import { DEG, MF } from './measures.ts';
import { changeSector } from './moving.ts';
import { newPlayer } from './new-player.ts';
import { RNG } from './random.ts';
import type {
  Button,
  Command,
  Deed,
  GameEvent,
  GameMap,
  Key,
  Level,
  Line,
  Placed,
  Player,
  Power,
  Special,
  Thing,
  Thinker,
} from './records.ts';
import { readGame, type SavedGame, writeGame } from './saving.ts';
import { SKILLS, type Skill } from './skills.ts';
import { thingType } from './things.ts';
import { tic } from './tic.ts';
import { setPsp } from './weapons/hand.ts';

interface GameOptions {
  maps?: readonly GameMap[];
  skill?: number;
  seed?: number;
  map?: string;
}

/** Without them the level would not go on. */
const indispensable = new Set(['cyber', 'chief']);

/** What goes along from one level to the next. */
export type Belongings = Pick<Player, 'health' | 'armor' | 'armortype' | 'weapons' | 'ready' | 'ammo' | 'maxammo'>;
const belongingsOf = ({ health, armor, armortype, weapons, ready, ammo, maxammo }: Player): Belongings =>
  structuredClone({ health, armor, armortype, weapons, ready, ammo, maxammo });

/** One run through the works. It draws nothing and plays nothing: what should be seen or heard leaves it as events. */
export class Game {
  readonly skill: number;
  readonly sk: Skill;
  readonly maps: readonly GameMap[];
  readonly rng: RNG;
  events: GameEvent[] = [];
  nextId = 1;
  player: Player;
  episodeTime = 0;

  // The level.
  info!: GameMap;
  L!: Level;
  mobjs: Thing[] = [];
  tgrid = new Map<string, Thing[]>();
  thinkers: Thinker[] = [];
  buttons: Button[] = [];
  /** Those who were called after the level began. */
  waves: string[] = [];
  leveltime = 0;
  totals = { kills: 0, items: 0, secrets: 0 };
  /** What the player brought along into this level. */
  brought!: Belongings;

  // What the last check of a position found.
  tmFloor = 0;
  tmCeil = 0;
  tmDrop = 0;
  tmSpec: Line[] = [];
  /** What was in the way. */
  tmLine: Line | undefined;
  tmFloorLine: Line | undefined;
  tmCeilLine: Line | undefined;
  floatok = false;
  lineTarget: Thing | undefined;
  soundValid = 0;
  wantsFire = false;

  constructor({ skill = 2, maps = MAPS, seed = 1998, map = maps[0]!.id }: GameOptions = {}) {
    this.skill = skill;
    this.sk = SKILLS[skill]!;
    this.maps = maps;
    this.rng = new RNG(seed);
    this.player = newPlayer();
    this.loadLevel(map);
  }

  static deserialize(saved: unknown, maps: readonly GameMap[] = MAPS): Game {
    return readGame(saved as SavedGame, maps);
  }

  /** The same level from its start, with what was brought along, and in good health. */
  static again({ maps, skill, info, brought, episodeTime }: Game, seed: number): Game {
    const game = new Game({ maps, skill, seed, map: info.id });
    Object.assign(game.player, structuredClone(brought), { health: Math.max(100, brought.health) });
    game.episodeTime = episodeTime;
    game.loadLevel(info.id);
    return game;
  }

  serialize(): SavedGame {
    return writeGame(this);
  }

  // ── What the rules ask of each other ──

  get actions(): typeof ACTIONS {
    return ACTIONS;
  }

  /** Does all that a line or a place sets going; answers whether anything came of it. */
  run(deeds: readonly Deed[], thing?: Thing): boolean {
    return runDeeds(this, deeds, thing);
  }

  /** Puts the things of a sector at the right height after it has changed; false when one no longer fits. */
  refit(sector: number): boolean {
    return changeSector(this, sector);
  }

  tic(command: Command): void {
    tic(this, command);
  }

  // ── Levels ──

  /** Goes on to another map with what the player carries; keys and charms stay behind. */
  startMap(id: string): void {
    const { player } = this;
    for (const key of Object.keys(player.keys) as Key[]) player.keys[key] = false;
    for (const power of Object.keys(player.powers) as Power[]) player.powers[power] = 0;
    Object.assign(player, { kills: 0, items: 0, secrets: 0, damagecount: 0, bonuscount: 0, extralight: 0, pitch: 0 });
    player.attacker = undefined;
    this.loadLevel(id);
  }

  loadLevel(id: string): void {
    const info = this.maps.find((map) => map.id === id);
    if (!info) throw new Error(`No map is called ${id}`);
    this.info = info;
    this.brought = belongingsOf(this.player);
    this.L = buildLevel(info);
    this.mobjs = [];
    this.tgrid = new Map();
    this.thinkers = this.L.sectors.flatMap((sector) => lightOf(this, sector) ?? []);
    this.buttons = [];
    this.waves = [];
    this.leveltime = 0;
    this.soundValid = 0;
    for (const placed of this.placed()) spawnPlaced(this, placed);
    this.totals = this.countTotals();
    this.placePlayer();
  }

  /** What the map puts there on this skill: at once, or in one of the waves that come later. */
  placed(wave?: string): Placed[] {
    const { leave, thrift } = this.sk;
    return this.info.things.filter((placed, index) => {
      if (placed.wave !== wave || (placed.skill ?? 0) > this.skill) return false;
      if (placed.spare && placed.spare <= thrift) return false;
      const isMonster = thingType(placed.type).flags & MF.COUNTKILL;
      return !(leave && isMonster && index % leave === 0 && !indispensable.has(placed.type));
    });
  }

  private countTotals() {
    const waves = new Set(this.info.things.flatMap(({ wave }) => wave ?? []));
    const later = [...waves].flatMap((wave) => this.placed(wave)).map(({ type }) => thingType(type).flags);
    const flags = [...this.mobjs.map((thing) => thing.flags), ...later];
    return {
      kills: flags.filter((flag) => flag & MF.COUNTKILL).length,
      items: flags.filter((flag) => flag & MF.COUNTITEM).length,
      secrets: this.L.sectors.filter(({ secret }) => secret).length,
    };
  }

  private placePlayer(): void {
    const { player } = this;
    const { x, y, angle } = this.info.start;
    const mo = spawn(this, 'player', x, y, undefined, angle * DEG);
    mo.player = player;
    mo.health = player.health;
    mo.reactiontime = 0;
    player.mo = mo;
    player.viewz = player.lastViewz = mo.z + player.viewheight;
    player.pending = undefined;
    setPsp(this, 0, 'raise');
  }

  // ── What the interface hears of ──

  emit(event: GameEvent): void {
    this.events.push(event);
  }

  sound(name: string, origin?: Thing | { x: number; y: number }, own = false): void {
    this.emit({ kind: 'sound', name, origin, own });
  }

  msg(text: string): void {
    this.emit({ kind: 'msg', text });
  }

  /** A line that acts once acts no more. */
  spend(special: Special): void {
    for (const line of this.L.lines) if (line.special === special) line.special = undefined;
  }
}
