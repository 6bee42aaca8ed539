import { PLAYER } from '../data/constants.ts';
import { Maps } from '../maps/maps.ts';
import { animDone, damageActor, killActor, makeActor } from './actors.ts';
import { tShoot } from './attacks.ts';
import { startDeathcam } from './boss-end.ts';
import { beginAgain, countFloor, heldCheat, levelStats, nextFloor, respawn, startLevel } from './floors.ts';
import { givePoints, takeDamage } from './fortunes.ts';
import type { EpisodeMap, Level, Placement } from './level.ts';
import { ghostTic } from './minds.ts';
import { tryMove } from './moving.ts';
import { checkSight, sightPlayer } from './noticing.ts';
import type { Actor, Effect, FloorStats, Input, Mode, Projectile, PushWall, SoundRequest } from './records.ts';
import { restoreGame, type SavedGame, saveGame } from './saved-game.ts';
import { lineClear } from './sight.ts';
import { stepGame } from './tic.ts';
import { useFacedTile } from './using.ts';
import { canWalkActor, moveActor, pathTic, selectChaseDir, selectDodgeDir, selectRunDir, tryWalk } from './walking.ts';

/** What goes along from one floor to the next. */
export type Belongings = Pick<
  Game,
  'health' | 'ammo' | 'weapons' | 'weapon' | 'chosen' | 'lives' | 'score' | 'nextExtra'
>;

export interface GameOptions {
  maps?: readonly EpisodeMap[];
  /** 0 to 3. */
  skill?: number;
  episode?: number;
  floor?: number;
  seed?: number;
  /** Leaves the start of the first floor to the caller. */
  noStart?: boolean;
}

/**
 * One game in progress. It advances in steps of a tic and knows nothing of the page. Here stands what it is and what can
 * be asked of it; how each matter goes stands in the file of its name, in functions that take the game.
 */
export class Game {
  readonly maps: readonly EpisodeMap[];
  readonly skill: number;
  readonly seed: number;
  /** Where the game's own generator stands. */
  randomPlace: number;
  mode: Mode = 'play';
  /** Tics since the game began. */
  time = 0;
  events: SoundRequest[] = [];
  /** Keys of texts that the player should read. */
  messages: string[] = [];

  // The floor

  episode: number;
  floor: number;
  level!: Level;
  actors: Actor[] = [];
  projectiles: Projectile[] = [];
  effects: Effect[] = [];
  /** The id of the actor that holds a tile, or −1. */
  occ = new Int16Array(0);
  pushwall: PushWall | null = null;
  /** Areas joined by walls that were pushed aside. */
  areaLinks: [number, number][] = [];
  areaDirty = true;
  /** 1 for each area that hears the player; `sight.ts` works it out when `areaDirty` says so. */
  heard = new Uint8Array(0);
  kills = 0;
  secrets = 0;
  treasures = 0;
  /** Tics spent on this floor. */
  floorTics = 0;
  stats: FloorStats[] = [];
  totalTime = 0;
  bossKill: { id: number; tics: number } | null = null;
  exitTics = 0;
  exitType = 0;

  // The player

  px = 0;
  py = 0;
  angle = 0;
  tileX = 0;
  tileY = 0;
  /** His speed in tiles a second. */
  thrust = 0;
  keys: [boolean, boolean] = [false, false];
  health: number = PLAYER.maxHealth;
  ammo: number = PLAYER.startAmmo;
  weapons = [true, true, false, false];
  weapon = 1;
  /** The weapon the player chose, taken up again when there is ammunition. */
  chosen = 1;
  /** 0 at rest, 1 to 4 while firing. */
  weaponFrame = 0;
  weaponTics = 0;
  /** He fired a gun in this tic. */
  madenoise = false;
  usePressed = false;
  firePressed = false;
  lives: number = PLAYER.lives;
  score = 0;
  /** The score when the floor began. */
  oldScore = 0;
  nextExtra: number = PLAYER.extraLife;
  /** What was carried when the floor was entered first: lost lives begin it with less. */
  brought!: Belongings;
  damageFlash = 0;
  bonusFlash = 0;
  killer: Actor | null = null;
  dyingTics = 0;
  dieAngle = 0;

  invulnerable = false;
  /** Demo games: invulnerability is not shown. */
  hideInvulnerable = false;
  noclip = false;
  fastRun = false;
  infiniteAmmo = false;
  heldCheatUsed = false;

  constructor(options: GameOptions = {}) {
    const { maps = Maps, skill = 1, episode = 0, floor = 0, noStart = false } = options;
    this.maps = maps;
    this.skill = skill;
    this.episode = episode;
    this.floor = floor;
    this.seed = (options.seed ?? Math.floor(Math.random() * 1e9)) >>> 0;
    this.randomPlace = this.seed;
    if (!noStart) this.startLevel(floor);
  }

  /** A whole number from 0 to 255. */
  rand(): number {
    this.randomPlace = (Math.imul(this.randomPlace, 1664525) + 1013904223) >>> 0;
    return this.randomPlace >>> 24;
  }

  snd(name: string | undefined, x?: number, y?: number): void {
    if (name) this.events.push({ snd: name, x, y });
  }

  // Its course

  tic(input: Input = {}): void {
    stepGame(this, input);
  }

  startLevel(floor: number): void {
    startLevel(this, floor);
  }

  /** Answers whether a life was left. */
  respawn(): boolean {
    return respawn(this);
  }

  /** The floor from its beginning, with all that was brought along. */
  beginAgain(): void {
    beginAgain(this);
  }

  /** The index of the floor that the used exit leads to, negative when the episode ends. */
  nextFloor(): number {
    return nextFloor(this);
  }

  levelStats(): FloorStats {
    return levelStats(this);
  }

  /** The floor is behind, and its tally begins. */
  countFloor(): FloorStats {
    return countFloor(this);
  }

  /** Shows the end of the boss once more. */
  startDeathcam(): void {
    startDeathcam(this);
  }

  /** Everything at once, at the price of the place among the best. */
  heldCheat(): void {
    heldCheat(this);
  }

  serialize(): SavedGame {
    return saveGame(this);
  }

  static deserialize(data: unknown, maps?: readonly EpisodeMap[]): Game {
    return restoreGame(data, (options) => new Game({ ...options, maps }));
  }

  // The player

  tryMove(x: number, y: number): boolean {
    return tryMove(this, x, y);
  }

  use(): void {
    useFacedTile(this);
  }

  takeDamage(points: number, attacker: Actor | null): void {
    takeDamage(this, points, attacker);
  }

  givePoints(points: number): void {
    givePoints(this, points);
  }

  /** Whether nothing stands between two points: no wall, no door leaf, no sliding wall. */
  lineClear(x0: number, y0: number, x1: number, y1: number): boolean {
    return lineClear(this, x0, y0, x1, y1);
  }

  // Enemies

  canWalkActor(actor: Actor, x: number, y: number): boolean {
    return canWalkActor(this, actor, x, y);
  }

  tryWalk(actor: Actor, direction: number): boolean {
    return tryWalk(this, actor, direction);
  }

  moveActor(actor: Actor, movement: number): number | boolean {
    return moveActor(this, actor, movement);
  }

  selectChaseDir(actor: Actor): void {
    selectChaseDir(this, actor);
  }

  selectDodgeDir(actor: Actor): void {
    selectDodgeDir(this, actor);
  }

  selectRunDir(actor: Actor): void {
    selectRunDir(this, actor);
  }

  pathTic(actor: Actor): void {
    pathTic(this, actor);
  }

  checkSight(actor: Actor): boolean {
    return checkSight(this, actor);
  }

  sightPlayer(actor: Actor): boolean {
    return sightPlayer(this, actor);
  }

  tShoot(actor: Actor): void {
    tShoot(this, actor);
  }

  makeActor(placement: Placement, id: number): Actor {
    return makeActor(this, placement, id);
  }

  damageActor(actor: Actor, damage: number): void {
    damageActor(this, actor, damage);
  }

  killActor(actor: Actor): void {
    killActor(this, actor);
  }

  animDone(actor: Actor): void {
    animDone(this, actor);
  }

  ghostTic(actor: Actor): void {
    ghostTic(this, actor);
  }
}
