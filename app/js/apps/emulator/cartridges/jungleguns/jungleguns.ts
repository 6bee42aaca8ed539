/*
 * Runs a side-scrolling shooter for one or two commandos, from title to ending. The mode decides
 * what a step does, and timer counts the steps that the delays are measured by. In play a step
 * wakes new columns, moves the commandos, the picture, the enemies and the boss, and then the
 * shots and capsules. Shots and enemies that are used up are first marked and then filtered out,
 * so lists are not cut while they are walked through. Saving and restoring go through one shape,
 * and what follows from the saved fields is worked out again.
 */
import { type Body, type Box, type Ground, moveBody, touches } from '../../kit/body.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { overSteps } from '../../kit/over.ts';
import {
  flag,
  list,
  number,
  oneOf,
  orNone,
  putState,
  record,
  type Shape,
  takeState,
  whole,
  wholeRecord,
} from '../../kit/saved-state.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { askForJump, newThumb, stepThumb, type Thumb, takesOff } from '../../kit/thumb.ts';
import { type Boss, stepBoss, weakSpot } from './bosses.ts';
import { type Enemy, enemyBox, enemyKinds, makeEnemy, stepEnemy } from './enemies.ts';
import { fronts, tilesOf } from './fronts.ts';
import { paintJungleguns } from './painter.ts';

export type Weapon = 'N' | 'S' | 'L' | 'M' | 'F';

export interface Player extends Body {
  dir: 1 | -1;
  upright: boolean;
  aimX: number;
  aimY: number;
  cooldown: number;
  /**
   * Steps left in which touch does no harm. A fall below the picture kills all the same, since
   * lead calls die directly.
   */
  invulnerable: number;
  pace: number;
  /** In the air after a jump, not after a fall. */
  rolls: boolean;
  /** Steps for which ledges let her through. */
  sinks: number;
}
export interface Shot {
  x: number;
  y: number;
  vx: number;
  vy: number;
  kind: Weapon | 'ball' | 'seed' | 'roll';
  fromPlayer: boolean;
  /**
   * Steps flown. Setting it to 999 marks the shot as spent, because stepBullets keeps only those
   * below 240.
   */
  timer: number;
  damage: number;
}
export interface Capsule {
  x: number;
  y: number;
  weapon: Weapon;
  /** Shot open, it falls. */
  open: boolean;
  vy: number;
  timer: number;
}

const modes = ['title', 'briefing', 'play', 'pause', 'dying', 'clear', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

const weapons: readonly Weapon[] = ['N', 'S', 'L', 'M', 'F'];
const playerShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  ground: flag,
  dir: oneOf(1, -1),
  upright: flag,
  aimX: whole(-1, 1),
  aimY: whole(-1, 1),
  cooldown: number,
  invulnerable: number,
  pace: number,
  rolls: flag,
  sinks: number,
};
/**
 * Names the fields that are saved, and the values they may have. A new field of the game is not
 * kept until it is added here. Tiles are left out because restoreState gets them from the stage.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  stage: whole(0, fronts.length - 1),
  score: number,
  lives: whole(0, 99),
  weapon: oneOf(...weapons),
  cheatUnlocked: flag,
  scrollX: number,
  timer: number,
  escape: number,
  player: record(playerShape),
  players: whole(1, 2),
  mate: orNone(wholeRecord(playerShape)),
  enemies: list(
    wholeRecord({
      kind: oneOf(...enemyKinds),
      x: number,
      y: number,
      vx: number,
      vy: number,
      ground: flag,
      health: number,
      fireTimer: number,
      timer: number,
    }),
  ),
  bullets: list(
    wholeRecord({
      x: number,
      y: number,
      vx: number,
      vy: number,
      kind: oneOf(...weapons, 'ball', 'seed', 'roll'),
      fromPlayer: flag,
      timer: number,
      damage: number,
    }),
  ),
  capsules: list(
    wholeRecord({ x: number, y: number, weapon: oneOf(...weapons), open: flag, vy: number, timer: number }),
  ),
  boss: record({ x: number, y: number, health: number, maxHealth: number, cooldown: number, timer: number }),
};

const screenWidth = 256;
const width = 14;
/**
 * The difference of 14 must match the shift of y in stepRunner, which keeps the feet in place when
 * she lies down or gets up.
 */
export const heightOf = ({ upright }: Player): number => (upright ? 24 : 10);
/** What moves a commando. */
type Lean = Pick<Pad, 'up' | 'down' | 'left' | 'right' | 'a'>;
/** The second player's hand lies on other buttons of the same pad. */
const leanOfMate = (input: Pad): Lean => ({
  up: input.b,
  down: input.y,
  left: input.x,
  right: input.z,
  a: input.c,
});
/**
 * Compared with the last seven keys on the title. Its ups and downs also switch the number of
 * players on the way, so completing it sets one player again.
 */
const code: readonly PadKey[] = ['up', 'up', 'down', 'left', 'left', 'right', 'b'];

export class JungleGuns implements Cartridge, Ground {
  readonly id = 'jungleguns';
  readonly sys = 'vantor';
  /**
   * Where row 0 begins on the screen: row 9 starts at 9 * 16 + 4 = 148.
   */
  readonly top = 4;
  mode: Mode = 'title';
  stage = 0;
  score = 0;
  lives = 5;
  /** How often one may go on after the last life. */
  credits = 3;
  weapon: Weapon = 'N';
  cheatUnlocked = false;
  frame = 0;
  timer = 0;
  scrollX = 0;
  fx: Particle[] = [];
  bullets: Shot[] = [];
  player: Player = newPlayer();
  players = 1;
  mate: Player | null = null;
  enemies: Enemy[] = [];
  capsules: Capsule[] = [];
  boss: Boss = { x: 750, y: 84, health: 28, maxHealth: 28, cooldown: 45, timer: 0 };
  tiles: string[][] = [];
  /** Steps left to leave the island, or 0. */
  escape = 0;
  /**
   * The next column whose letters have not yet been turned into enemies and capsules. It only
   * grows within a stage, so no column is woken twice.
   */
  private awake = 0;
  private pressed: PadKey[] = [];
  private readonly thumb = newThumb();
  private readonly mateThumb = newThumb();
  /** Steps until the second commando comes back. */
  private mateRest = 0;
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  get tune(): string | undefined {
    if (this.mode === 'title') return undefined;
    if (this.mode === 'ending') return 'ending';
    // Asked before the boss, so the escape keeps its own tune.
    if (this.escape > 0) return 'escape';
    return this.isBossNear && this.boss.health > 0 ? 'boss' : this.stage % 2 ? 'base' : 'jungle';
  }

  get isBossNear(): boolean {
    // While the boss at 750 lives, lead stops the picture at 570, which is inside this range, so
    // the fight cannot scroll out of it.
    return this.scrollX > 480 && this.scrollX < 800;
  }

  reset(): void {
    this.mode = 'title';
    this.cheatUnlocked = false;
    this.players = 1;
    this.frame = 0;
    this.pressed = [];
    // Comes last, because it reads the cheat for the number of lives and the number of players for
    // the second commando.
    this.newGame();
  }

  private newGame(): void {
    this.score = 0;
    this.credits = 3;
    this.startFrom(0);
  }

  private startFrom(stage: number): void {
    this.lives = this.cheatUnlocked ? 30 : 5;
    this.weapon = 'N';
    this.initStage(stage);
  }

  /**
   * Sets up a stage but leaves score, lives and weapon alone, so they carry over from the stage
   * before. Callers choose the mode themselves.
   */
  initStage(stage: number): void {
    this.stage = stage;
    this.scrollX = 0;
    this.fx = [];
    this.bullets = [];
    this.player = newPlayer();
    this.mate = this.players === 2 ? { ...newPlayer(), x: 62 } : null;
    // Twelve enemies 58 pixels apart, from 150 to 788, every third one a turret. The first shots
    // are spread over 50 to 89 steps: the fourth enemy has i = 3 and waits 50 + 51 % 40 = 61.
    this.enemies = Array.from({ length: 12 }, (_, i) => ({
      ...makeEnemy(i % 3 === 0 ? 'turret' : 'soldier', 150 + 58 * i, i % 2 ? 156 : 124),
      fireTimer: 50 + ((17 * i) % 40),
    }));
    this.capsules = [
      { x: 180, y: 70, weapon: 'S', open: false, vy: 0, timer: 0 },
      { x: 410, y: 64, weapon: 'L', open: false, vy: 0, timer: 0 },
    ];
    this.boss = { x: 750, y: 84, health: 28, maxHealth: 28, cooldown: 45, timer: 0 };
    this.tiles = tilesOf(stage);
    // The opening is filled by hand above, so letters count from column 52 on, at x = 832.
    this.awake = 52;
    this.escape = 0;
    this.timer = 0;
  }

  /** Everybody who can be hit. */
  get runners(): readonly Player[] {
    return this.mate ? [this.player, this.mate] : [this.player];
  }

  nearest(x: number): Player {
    const { player, mate } = this;
    // At equal distance the first commando is chosen.
    return mate && Math.abs(mate.x - x) < Math.abs(player.x - x) ? mate : player;
  }

  get width(): number {
    return this.tiles[0]!.length * 16;
  }

  solidAt(column: number, row: number): 0 | 1 | 2 {
    const letter = this.tiles[row]?.[column];
    // 2 is a ledge one can drop through, 1 is a full block, 0 is open. Outside the map there is no
    // letter, which counts as open, so a pit has no floor.
    return letter === '=' ? 2 : letter === '#' || letter === 'X' ? 1 : 0;
  }

  // ── The pad ──

  onButtonPress(key: PadKey, input: Pad): void {
    const isGo = key === 'start' || key === 'a';
    if (this.mode === 'title') {
      this.pressed = [...this.pressed, key].slice(-code.length);
      if (this.pressed.join() === code.join()) {
        this.cheatUnlocked = true;
        this.players = 1;
        this.sound?.sfx('cheat');
      } else if (key === 'up' || key === 'down') {
        this.players = key === 'up' ? 1 : 2;
        this.sound?.sfx('cursor');
      } else if (isGo) {
        this.newGame();
        this.brief();
      }
    } else if (key === 'start' && (this.mode === 'play' || this.mode === 'pause')) {
      this.mode = this.mode === 'play' ? 'pause' : 'play';
      this.sound?.sfx('pause');
    } else if (key === 'a' && this.mode === 'play') {
      // The wish is noted and tried at once; stepRunner tries again in each step, so the jump may
      // still come a little later.
      askForJump(this.thumb);
      this.jump(this.player, this.thumb, input);
    } else if (key === 'c' && this.mode === 'play' && this.mate) {
      askForJump(this.mateThumb);
      this.jump(this.mate, this.mateThumb, leanOfMate(input));
    } else if (isGo && this.timer > 60) {
      // The next step finds the timer above 180 and starts the play.
      if (this.mode === 'briefing') this.timer = 999;
      else if (this.mode === 'over' && this.credits > 0) {
        // Going on costs a credit and the score but keeps the stage. Without credits the same key
        // leads back to the title.
        this.credits--;
        this.score = 0;
        this.startFrom(this.stage);
        this.brief();
      } else if (this.mode === 'over' || this.mode === 'ending') this.mode = 'title';
    }
  }

  private brief(): void {
    this.mode = 'briefing';
    this.timer = 0;
    this.sound?.sfx('select');
  }

  private jump(player: Player, thumb: Thumb, { down }: Lean): void {
    if (!takesOff(thumb, player)) return;
    // Looks 4 pixels below the feet, under her middle. Standing at y = 124 her feet are at 148,
    // and (124 + 24 + 4 - 4) / 16 = 9.25 gives row 9, the one she stands on.
    if (
      down &&
      this.solidAt(Math.floor((player.x + 7) / 16), Math.floor((player.y + heightOf(player) + 4 - this.top) / 16)) === 2
    ) {
      // Ten steps of 2 pixels make 20, more than the 16 of a tile, so she is clear of the ledge
      // when collisions count again.
      player.sinks = 10; // Down through the ledge.
      return;
    }
    Object.assign(player, { vy: -4.7, ground: false, rolls: true });
    this.sound?.sfx('jump');
  }

  // ── A step ──

  step(input: Pad): void {
    // Runs on through pause and title, unlike the timer, so pictures can move there while delays
    // stand still.
    this.frame++;
    if (this.mode === 'pause' || this.mode === 'title') return;
    this.timer++;
    if (this.mode === 'briefing' && this.timer > 180) this.mode = 'play';
    else if (this.mode === 'play') this.play(input);
    else if (this.mode === 'dying') this.stepDying();
    else if (this.mode === 'clear') this.stepClear();
    else if (this.mode === 'over' && this.timer > overSteps) this.mode = 'title';
  }

  private play(input: Pad): void {
    this.wake();
    this.stepRunner(this.player, this.thumb, input);
    this.lead(this.player);
    this.shoot(this.player, input.b || this.players === 2); // With two, the guns fire by themselves.
    if (this.players === 2) this.stepMate(input);
    const edge = this.scrollX + screenWidth;
    // Enemies beyond the right edge stand still until the picture comes near, so they neither walk
    // nor fire unseen.
    for (const enemy of this.enemies) if (enemy.x < edge + 8) stepEnemy(this, enemy);
    this.enemies = this.enemies.filter(({ health, x, y }) => health > 0 && y < 250 && x > this.scrollX - 40);
    if (this.isBossNear && this.boss.health > 0) stepBoss(this, this.boss);
    this.stepBullets();
    this.stepCapsules();
    stepFxList(this.fx);
    if (this.escape > 0 && --this.escape === 0) this.die();
    // Out of reach while the boss lives, since stepRunner holds her to the left of it.
    if (this.player.x > this.width - 60) this.finish();
  }

  private wake(): void {
    const names: Record<string, Enemy['kind']> = { g: 'soldier', t: 'turret', m: 'mortar', d: 'drone' };
    // Reaches one column past the edge: at scroll 600 it is ceil(856 / 16) + 1 = 55, so columns up
    // to 54 are woken. The map's length caps it, because there are no letters beyond.
    const edge = Math.min(this.tiles[0]!.length, Math.ceil((this.scrollX + screenWidth) / 16) + 1);
    for (; this.awake < edge; this.awake++) {
      this.tiles.forEach((row, r) => {
        const letter = row[this.awake]!;
        const [x, y] = [this.awake * 16, r * 16 + this.top];
        if (names[letter]) this.enemies.push(makeEnemy(names[letter], x, y - 8));
        else if (letter === 'S' || letter === 'L' || letter === 'M' || letter === 'F') {
          this.capsules.push({ x, y, weapon: letter, open: false, vy: 0, timer: 0 });
        }
      });
    }
  }

  private stepMate(input: Pad): void {
    if (!this.mate) {
      // Coming back is paid from the shared lives, and only while one remains for the first
      // commando.
      if (--this.mateRest > 0 || this.lives < 2) return;
      this.lives--;
      this.mate = this.dropIn();
    }
    const { mate } = this;
    this.stepRunner(mate, this.mateThumb, leanOfMate(input));
    // The picture follows the first commando alone, so the second is held inside it on both sides.
    mate.x = Math.min(this.scrollX + screenWidth - 20, mate.x);
    if (mate.x < this.scrollX + 4) {
      mate.x = this.scrollX + 4;
      // Who was left behind a wall comes down beside the first.
      if (this.solidAt(Math.floor((mate.x + 7) / 16), Math.floor((mate.y + 12 - this.top) / 16)) === 1)
        this.mate = this.dropIn();
    }
    this.shoot(mate, true);
    if (mate.y > 236) this.loseMate();
  }

  private loseMate(): void {
    const { mate } = this;
    if (!mate) return;
    this.burst(mate.x + 7, mate.y + 12, 18);
    this.mate = null;
    // No life is taken here; stepMate takes it when the rest is over.
    this.mateRest = 110;
    this.sound?.sfx('lose');
  }

  /** From the sky, over firm ground. */
  private dropIn(): Player {
    const player = { ...newPlayer(), x: this.scrollX + 40, y: 20, ground: false, invulnerable: 150 };
    // Ends at the right edge of the map at the latest, where isOverPit answers no.
    while (this.isOverPit(player)) player.x += 8;
    return player;
  }

  private stepRunner(player: Player, thumb: Thumb, input: Lean): void {
    stepThumb(thumb, player);
    this.jump(player, thumb, input);
    if (player.invulnerable > 0) player.invulnerable--;
    if (player.cooldown > 0) player.cooldown--;
    const way = Number(input.right) - Number(input.left);
    const lies = input.down && way === 0 && player.ground;
    // True only when the posture changes: she stands and wants to lie, or lies and wants to get
    // up. Otherwise y would shift in every step.
    if (lies === player.upright) {
      player.y += lies ? 14 : -14;
      player.upright = !lies;
    }
    if (way !== 0) player.dir = way > 0 ? 1 : -1;
    player.aimY = Number(input.down && !lies) - Number(input.up);
    // Aims straight up or down only without a sideways key. Up alone gives (0, -1), up with right
    // gives (1, -1), and no key at all gives the way she faces.
    player.aimX = player.aimY !== 0 && way === 0 && !(player.ground && input.down) ? 0 : player.dir;
    player.vx = lies ? 0 : way * 1.3;
    player.pace += Math.abs(player.vx);
    // Holding the button while rising weakens the pull, so the jump goes higher: from -4.7 the
    // rise lasts about 25 steps at 0.19 but 15 at 0.32.
    player.vy = Math.min(4.2, player.vy + (input.a && player.vy < 0 ? 0.19 : 0.32));
    // Goes around moveBody on purpose, as that is where the ground would hold her.
    if (player.sinks > 0) {
      player.sinks--;
      player.ground = false;
      player.x += player.vx;
      player.y += 2;
    } else moveBody(player, width, heightOf(player), this);
    if (player.ground) player.rolls = false;
    const wall = this.boss.health > 0 ? this.boss.x - 8 : this.width;
    player.x = Math.min(wall - width, player.x);
  }

  /** The picture goes with the first commando, and never back. */
  private lead(player: Player): void {
    player.x = Math.max(this.scrollX + 4, player.x);
    const far = this.boss.health > 0 ? this.boss.x - 180 : this.width - screenWidth;
    // Keeps her 104 pixels from the left edge: at x = 300 the scroll is 196. The outer maximum
    // stops it from going back.
    this.scrollX = Math.max(this.scrollX, Math.min(far, player.x - 104));
    if (player.y > 236) this.die();
  }

  /**
   * Smaller than the body that collides with the ground, so near misses are forgiven: 8 by 22
   * standing, 8 by 8 lying, 10 by 14 rolling.
   */
  playerBox(player = this.player): Box {
    const { x, y, rolls } = player;
    return rolls
      ? { x: x + 2, y: y + 4, width: 10, height: 14 }
      : { x: x + 3, y: y + 2, width: 8, height: heightOf(player) - 2 };
  }

  // ── Shots ──

  private shoot(player: Player, fires: boolean): void {
    const { weapon } = this;
    if (!fires || player.cooldown > 0) return;
    const [aimX, aimY] = player.upright ? [player.aimX, player.aimY] : [player.dir, 0];
    // The 1 prevents a division by zero should both aims be 0.
    const length = Math.hypot(aimX, aimY) || 1;
    const angle = Math.atan2(aimY, aimX);
    const x = player.x + 7 + (aimX / length) * 12;
    const y = player.y + (player.upright ? 9 : 5) + (aimY / length) * 12;
    // The weapon is shared, but each commando has a cooldown of her own. Rest is the steps until
    // the next shot, and spread holds the turn of each bullet in radians, so S fires five at once.
    const kinds = {
      N: { speed: 4.4, rest: 11, damage: 1, spread: [0] },
      M: { speed: 4.8, rest: 6, damage: 1, spread: [0] },
      S: { speed: 4, rest: 15, damage: 1, spread: [-0.3, -0.15, 0, 0.15, 0.3] },
      L: { speed: 6, rest: 24, damage: 4, spread: [0] },
      F: { speed: 3.2, rest: 17, damage: 3, spread: [0] },
    };
    const { speed, rest, damage, spread } = kinds[weapon];
    for (const turn of spread) {
      const [vx, vy] = [Math.cos(angle + turn) * speed, Math.sin(angle + turn) * speed];
      this.bullets.push({ x, y, vx, vy, kind: weapon, fromPlayer: true, timer: 0, damage });
    }
    player.cooldown = rest;
    this.sound?.sfx('shoot');
  }

  private angleToHer(x: number, y: number): number {
    const target = this.playerBox(this.nearest(x));
    return Math.atan2(target.y + target.height / 2 - y, target.x + 4 - x);
  }

  /** A shot of the other side, straight at her or somewhat beside. */
  fireAt(x: number, y: number, speed: number, kind: Shot['kind'] = 'ball', aside = 0): void {
    this.fireAlong(this.angleToHer(x, y) + aside, x, y, speed, kind);
  }

  /** Soldiers and turrets know eight directions only: she who lies down or steps aside in time is missed. */
  fireRoughly(x: number, y: number, speed: number): void {
    const eighth = Math.PI / 4;
    // Rounds to the nearest 45 degrees: an angle of 0.5 is 0.64 eighths and becomes one whole
    // eighth. Each stage adds 0.1 to the speed.
    this.fireAlong(Math.round(this.angleToHer(x, y) / eighth) * eighth, x, y, speed + this.stage * 0.1);
  }

  private fireAlong(angle: number, x: number, y: number, speed: number, kind: Shot['kind'] = 'ball'): void {
    const [vx, vy] = [Math.cos(angle) * speed, Math.sin(angle) * speed];
    this.bullets.push({ x, y, vx, vy, kind, fromPlayer: false, timer: 0, damage: 1 });
  }

  private stepBullets(): void {
    for (const shot of this.bullets) {
      shot.timer++;
      if (shot.kind === 'seed') shot.vy += 0.09;
      shot.x += shot.vx;
      shot.y += shot.vy;
      if (shot.fromPlayer) this.hitEnemies(shot);
      else if (this.touch({ x: shot.x - 2, y: shot.y - 2, width: 4, height: 4 })) shot.timer = 999;
    }
    this.bullets = this.bullets.filter(
      ({ x, y, timer }) =>
        timer < 240 && x > this.scrollX - 12 && x < this.scrollX + screenWidth + 12 && y > -10 && y < 226,
    );
  }

  private hitEnemies(shot: Shot): void {
    const spot: Box = { x: shot.x - 3, y: shot.y - 3, width: 6, height: 6 };
    // One shot meets one thing per step: an enemy before a capsule, a capsule before the boss. The
    // dead stay in the list until play filters them, so health is asked here.
    const enemy = this.enemies.find((each) => each.health > 0 && touches(spot, enemyBox(each)));
    const capsule = this.capsules.find(({ open, x, y }) => !open && touches(spot, { x, y, width: 22, height: 13 }));
    if (enemy) {
      enemy.health -= shot.damage;
      if (enemy.health > 0) this.sound?.sfx('hit');
      else this.blowUp(enemy);
      // L flies on through enemies and can hit again in the next step; a capsule or the boss's
      // weak spot does stop it.
      if (shot.kind !== 'L') shot.timer = 999;
    } else if (capsule) {
      Object.assign(capsule, { open: true, vy: -2 });
      shot.timer = 999;
      this.burst(capsule.x + 10, capsule.y + 6, 10);
    } else if (this.isBossNear && this.boss.health > 0) this.hitBoss(shot, spot);
  }

  private blowUp(enemy: Enemy): void {
    this.score += { soldier: 100, turret: 300, mortar: 300, drone: 200 }[enemy.kind];
    this.burst(enemy.x + 8, enemy.y + 12, 18);
    this.sound?.sfx(enemy.kind === 'soldier' ? 'stomp' : 'blast');
  }

  private hitBoss(shot: Shot, spot: Box): void {
    const { boss } = this;
    if (touches(spot, weakSpot(this.stage, boss))) {
      boss.health -= shot.damage;
      shot.timer = 999;
      this.sound?.sfx('hit');
      // Shots beside the weak spot fly on over the boss and end 64 pixels past its left side.
      if (boss.health <= 0) this.beatBoss();
    } else if (shot.x > boss.x + 64) shot.timer = 999;
  }

  private beatBoss(): void {
    // Damage of 3 or 4 may take it below zero, but stepDying asks for exactly 0.
    this.boss.health = 0;
    this.score += 5000;
    this.bullets = [];
    for (let blast = 0; blast < 14; blast++) {
      const [x, y] = [this.boss.x + ((blast * 29) % 64), this.boss.y + ((blast * 41) % 96)];
      // Timers of 0, -5, -10 down to -65 let the blasts follow one another.
      this.fx.push({ kind: 'blast', x, y, timer: -blast * 5, maxTimer: 22, color: '' });
    }
    this.sound?.sfx('blast');
    // 2400 steps to get away; at 0 play calls die.
    if (this.stage === fronts.length - 1) this.escape = 60 * 40;
  }

  burst(x: number, y: number, length: number): void {
    this.fx.push({ kind: 'blast', x, y, maxTimer: length, color: '' });
  }

  private stepCapsules(): void {
    for (const capsule of this.capsules) {
      capsule.timer++;
      if (!capsule.open) {
        capsule.x += 0.2;
        capsule.y += Math.sin(capsule.timer / 16) * 0.7;
        continue;
      }
      capsule.vy = Math.min(2.5, capsule.vy + 0.12);
      const row = Math.floor((capsule.y + 14 - this.top) / 16);
      // Lands only within 4 pixels of a tile's top. A fall is at most 2.5 per step, so this strip
      // cannot be jumped over, and a capsule deep inside a block is not caught there.
      const rests =
        capsule.vy > 0 &&
        this.solidAt(Math.floor((capsule.x + 9) / 16), row) !== 0 &&
        (capsule.y + 14 - this.top) % 16 < 4;
      if (!rests) capsule.y += capsule.vy;
    }
    this.capsules = this.capsules.filter((capsule) => {
      const box: Box = { x: capsule.x, y: capsule.y, width: 18, height: 14 };
      const isTaken = capsule.open && this.runners.some((runner) => touches(this.playerBox(runner), box));
      if (isTaken) {
        this.weapon = capsule.weapon;
        this.score += 500;
        this.sound?.sfx('powerup');
      }
      return !isTaken && capsule.y < 230;
    });
  }

  // ── Ends ──

  /** Something deadly; answers whether it met anybody. */
  touch(box: Box): boolean {
    const met = this.runners.find((runner) => touches(this.playerBox(runner), box));
    // Met but invulnerable still answers true, so a shot is used up without doing harm.
    if (met?.invulnerable === 0) {
      if (met === this.player) this.die();
      else this.loseMate();
    }
    return met !== undefined;
  }

  private die(): void {
    // Several deadly things may meet her in one step; the mode lets only the first count, so one
    // life is lost.
    if (this.mode !== 'play') return;
    this.mode = 'dying';
    this.timer = 0;
    Object.assign(this.player, { vy: -3.4, ground: false, upright: true });
    this.sound?.sfx('lose');
  }

  private stepDying(): void {
    const { player } = this;
    player.vy += 0.2;
    player.x -= player.dir * 0.6;
    player.y = Math.min(250, player.y + player.vy);
    stepFxList(this.fx);
    if (this.timer < 90) return;
    this.timer = 0;
    if (--this.lives <= 0) {
      this.mode = 'over';
      return;
    }
    this.weapon = 'N';
    this.player = this.dropIn();
    // If time had run out, the escape starts afresh. If she died otherwise, the count goes on from
    // what was left.
    if (this.escape === 0 && this.stage === fronts.length - 1 && this.boss.health === 0) this.escape = 60 * 40;
    this.bullets = [];
    this.mode = 'play';
  }

  private isOverPit({ x }: Player): boolean {
    const column = Math.floor((x + 7) / 16);
    return column < this.tiles[0]!.length && this.tiles.every((_, row) => this.solidAt(column, row) === 0);
  }

  private finish(): void {
    this.mode = 'clear';
    this.timer = 0;
    // Pays 100 for each full 60 steps left: 1250 gives 20 * 100, so 4000 in all.
    this.score += 2000 + Math.floor(this.escape / 60) * 100;
    this.escape = 0;
    this.sound?.sfx('clear');
  }

  private stepClear(): void {
    stepFxList(this.fx);
    // From step 61 to 200 they rise one pixel per step, 140 in all.
    if (this.timer > 60) for (const runner of this.runners) runner.y--; // The rope of the helicopter.
    if (this.timer < 200) return;
    this.timer = 0;
    if (this.stage === fronts.length - 1) this.mode = 'ending';
    else {
      this.initStage(this.stage + 1);
      this.brief();
    }
  }

  // ── The console ──

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.lives = Math.max(30, this.lives);
    this.weapon = 'S';
    // From the title it starts the first stage, otherwise the next one, and after the last the
    // first again.
    this.initStage(this.mode === 'title' ? 0 : (this.stage + 1) % fronts.length);
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return `30 жизней, веерное ружьё, фронт ${this.stage + 1} из ${fronts.length}`;
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // A fresh game supplies the fallback values.
    putState(this, shape, state, { ...new JungleGuns().serializeState(), mode: 'play' });
    this.fx = [];
    this.tiles = tilesOf(this.stage);
    // The same sum as in wake. Columns already seen must not be searched again, or their enemies
    // would join the saved ones a second time.
    this.awake = Math.max(52, Math.ceil((this.scrollX + screenWidth) / 16) + 1);
  }

  render(context: Brush): void {
    paintJungleguns(context, this);
  }
}

/**
 * Builds a new object on every call, so two commandos share nothing.
 */
function newPlayer(): Player {
  return {
    x: 40,
    y: 124,
    vx: 0,
    vy: 0,
    ground: true,
    dir: 1,
    upright: true,
    aimX: 1,
    aimY: 0,
    cooldown: 0,
    invulnerable: 90,
    pace: 0,
    rolls: false,
    sinks: 0,
  };
}
