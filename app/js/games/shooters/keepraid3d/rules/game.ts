import { DEG, PLAYER, TIC } from '../data/constants.ts';
import { Maps } from '../maps/maps.ts';
import { wrapAngle } from './directions.ts';
import { buildLevel, type EpisodeMap } from './level.ts';
import { Player } from './player.ts';
import type { Actor, FloorStats, Input } from './records.ts';
import { SECRET_FLOOR } from './reward.ts';
import { restoreGame, type SavedGame, saveGame } from './saved-game.ts';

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

export const BOSS_FLOOR = 8;
const EXIT_TICS = 50;
const DYING_TICS = 80;

const belongingsOf = ({ health, ammo, weapons, weapon, chosen, lives, score, nextExtra }: Game): Belongings =>
  structuredClone({ health, ammo, weapons, weapon, chosen, lives, score, nextExtra });

/** One game in progress. It advances in steps of a tic and knows nothing of the page. */
export class Game extends Player {
  readonly maps: readonly EpisodeMap[];
  readonly seed: number;
  episode: number;
  floor: number;
  /** The score when the floor began. */
  oldScore = 0;
  /** What was carried when the floor was entered first: lost lives begin it with less. */
  brought!: Belongings;
  dyingTics = 0;
  dieAngle = 0;
  /** Demo games: invulnerability is not shown. */
  hideInvulnerable = false;
  /** Tics spent on this floor. */
  floorTics = 0;
  stats: FloorStats[] = [];
  totalTime = 0;

  constructor(options: GameOptions = {}) {
    super();
    const { maps = Maps, skill = 1, episode = 0, floor = 0, noStart = false } = options;
    this.maps = maps;
    this.skill = skill;
    this.episode = episode;
    this.floor = floor;
    this.seed = (options.seed ?? Math.floor(Math.random() * 1e9)) >>> 0;
    this.randomPlace = this.seed;
    if (!noStart) this.startLevel(floor);
  }

  startLevel(floor: number): void {
    const map = this.maps[this.episode]?.[floor];
    const isNew = !this.brought || floor !== this.floor;
    if (!map) throw new Error(`Episode ${this.episode + 1} has no floor ${floor + 1}`);
    this.floor = floor;
    const level = buildLevel(map, this.skill);
    this.level = level;
    this.occ = new Int16Array(level.w * level.h).fill(-1);
    Object.assign(this, {
      mode: 'play',
      keys: [false, false],
      projectiles: [],
      effects: [],
      pushwall: null,
      areaLinks: [],
      areaDirty: true,
      kills: 0,
      secrets: 0,
      treasures: 0,
      floorTics: 0,
      bossKill: null,
      killer: null,
      weaponFrame: 0,
      thrust: 0,
      damageFlash: 0,
      bonusFlash: 0,
      oldScore: this.score,
      px: level.start.x + 0.5,
      py: level.start.y + 0.5,
      angle: level.start.angle,
      tileX: level.start.x,
      tileY: level.start.y,
    });
    if (isNew) this.brought = belongingsOf(this);
    this.actors = [];
    for (const placement of level.placements) this.actors.push(this.makeActor(placement, this.actors.length));
  }

  tic(input: Input = {}): void {
    this.events = [];
    if (this.mode === 'play') this.playTic(input);
    else if (this.mode === 'dying') this.dyingTic();
    else if (this.mode === 'exit') this.exitTic();
    else if (this.mode === 'bosskill') this.bossKillTic();
    else if (this.mode === 'deathcam') this.deathcamTic();
    this.damageFlash = Math.max(0, this.damageFlash - 1 / 20);
    this.bonusFlash = Math.max(0, this.bonusFlash - 1 / 12);
  }

  private playTic(input: Input): void {
    this.time++;
    this.floorTics++;
    this.madenoise = false;
    this.movePlayer(input);
    this.weaponTic(input);
    this.useOnPress(input);
    this.updateDoors();
    this.updatePushwall();
    this.updateActors();
    this.updateProjectiles();
    this.updateEffects();
    this.checkPickups();
    if (this.health <= 0) this.startDying();
  }

  private startDying(): void {
    this.mode = 'dying';
    this.dyingTics = 0;
    const killer = this.killer;
    this.dieAngle = killer ? Math.atan2(killer.y - this.py, killer.x - this.px) : this.angle;
    this.snd('p_die');
  }

  private dyingTic(): void {
    this.dyingTics++;
    const left = wrapAngle(this.dieAngle - this.angle);
    if (Math.abs(left) <= 3 * DEG) this.angle = this.dieAngle;
    else this.angle += Math.sign(left) * 3 * DEG;
    this.updateActors();
    this.updateEffects();
    if (this.dyingTics >= DYING_TICS) this.mode = 'dead';
  }

  private exitTic(): void {
    if (++this.exitTics > EXIT_TICS) this.mode = 'exited';
  }

  private bossKillTic(): void {
    this.bossKill!.tics++;
    this.updateActors();
    this.updateEffects();
  }

  /** Shows the end of the boss once more, from the nearest free place that looks at it. */
  startDeathcam(): void {
    const boss = this.bossKill && this.actors[this.bossKill.id];
    if (!boss) return;
    const view = this.placeToSee(boss);
    this.px = view.x;
    this.py = view.y;
    this.tileX = Math.floor(view.x);
    this.tileY = Math.floor(view.y);
    this.angle = Math.atan2(boss.y - view.y, boss.x - view.x);
    this.areaDirty = true;
    this.mode = 'deathcam';
    this.bossKill = { id: boss.id, tics: 0 };
    this.setAnim(boss, 'die', [
      ['die1', 40],
      ['die2', 40],
      ['die3', 40],
    ]);
    this.snd(boss.def.die[0], boss.x, boss.y);
  }

  private placeToSee({ x, y }: Actor): { x: number; y: number } {
    const toPlayer = Math.atan2(this.py - y, this.px - x);
    for (const distance of [2.2, 1.8, 1.4]) {
      for (let turn = 0; turn < 16; turn++) {
        const angle = toPlayer + ((turn % 2 ? 1 : -1) * Math.ceil(turn / 2) * Math.PI) / 8;
        const place = { x: x + Math.cos(angle) * distance, y: y + Math.sin(angle) * distance };
        const isFree = !this.tileBlocked(Math.floor(place.x), Math.floor(place.y));
        if (isFree && this.lineClear(place.x, place.y, x, y)) return place;
      }
    }
    return { x: this.px, y: this.py };
  }

  private deathcamTic(): void {
    const boss = this.actors[this.bossKill!.id]!;
    if (boss.anim) {
      if (--boss.ftics > 0) return;
      if (boss.frame + 1 < boss.anim.length) {
        boss.frame++;
        boss.ftics = boss.anim[boss.frame]![1];
      } else {
        boss.anim = null;
        boss.state = 'dead';
      }
    } else if (++this.bossKill!.tics > 2 * TIC) {
      this.mode = 'won';
    }
  }

  /** Answers whether a life was left. */
  respawn(): boolean {
    if (--this.lives < 0) {
      this.mode = 'gameover';
      return false;
    }
    this.health = PLAYER.maxHealth;
    this.ammo = PLAYER.startAmmo;
    this.weapons = [true, true, false, false];
    this.weapon = this.chosen = 1;
    this.score = this.oldScore;
    const { extraLife } = PLAYER;
    this.nextExtra = Math.max(extraLife, (Math.floor(this.score / extraLife) + 1) * extraLife);
    this.startLevel(this.floor);
    return true;
  }

  /** The floor from its beginning, with all that was brought along. */
  beginAgain(): void {
    Object.assign(this, structuredClone(this.brought));
    this.startLevel(this.floor);
  }

  /** The index of the floor that the used exit leads to, negative when the episode ends. */
  nextFloor(): number {
    if (this.floor === BOSS_FLOOR) return -1;
    if (this.exitType === 2) return SECRET_FLOOR;
    return this.floor === SECRET_FLOOR ? this.floorAfterSecret() : this.floor + 1;
  }

  /** The secret floor leads on to where its hidden switch would have led. */
  private floorAfterSecret(): number {
    return 1 + (this.maps[this.episode]?.findIndex(({ rows }) => rows.includes('?')) ?? 0);
  }

  levelStats(): FloorStats {
    const { totals, par } = this.level;
    const share = (found: number, total: number) => (total === 0 ? 100 : Math.floor((found * 100) / total));
    return {
      floor: this.floor,
      kills: share(this.kills, totals.kills),
      secrets: share(this.secrets, totals.secrets),
      treasures: share(this.treasures, totals.treasures),
      time: Math.floor(this.floorTics / TIC),
      par,
    };
  }

  /** The floor is behind, and its tally begins. */
  countFloor(): FloorStats {
    const stats = this.levelStats();
    this.mode = 'intermission';
    this.stats.push(stats);
    this.totalTime += stats.time;
    return stats;
  }

  /** Everything at once, at the price of the place among the best. */
  heldCheat(): void {
    this.messages.push('heldCheat');
    this.heldCheatUsed = true;
    this.health = PLAYER.maxHealth;
    this.ammo = PLAYER.maxAmmo;
    this.weapons = [true, true, true, true];
    this.weapon = this.chosen = 3;
    this.weaponFrame = 0;
    this.keys = [true, true];
  }

  serialize(): SavedGame {
    return saveGame(this);
  }

  static deserialize(data: unknown, maps?: readonly EpisodeMap[]): Game {
    return restoreGame(data, (options) => new Game({ ...options, maps }));
  }
}
