/*
 * Runs a fighting game told in comic panels and holds its whole state. Single presses arrive
 * through onButtonPress and start blows or menu choices, while held keys arrive through step,
 * which moves everything on by one count. In play a step moves the hero, lets his blows land, then
 * moves the mutants, planes and blots, and finally looks at the outcome. Blows, planes and blots
 * all take health through hurt. One timer counts steps since the last turning point and is set to
 * 0 there, so the waits in watch and onButtonPress depend on it.
 */
import { pick, type Random } from '../../../../lib/random.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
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
  word,
} from '../../kit/saved-state.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { stepHand } from './hand.ts';
import { steerMutant } from './mutants.ts';
import { pages, panelCount } from './pages.ts';
import { paintInkpanel } from './painter.ts';

export interface Fighter {
  x: number;
  /**
   * The top of the figure, growing downwards; it equals floor when he stands.
   */
  y: number;
  vx: number;
  vy: number;
  dir: 1 | -1;
  health: number;
  pose: string;
  /**
   * Steps left in the current pose. At zero a living fighter goes back to idle, and strike reads
   * it to tell how far a blow has come.
   */
  poseTimer: number;
  /** The blow in progress has landed. */
  landed: boolean;
  /**
   * Steps during which blows, planes and blots pass him by. Those who call hurt check it, hurt
   * itself doesn't.
   */
  safe: number;
}
export interface Mutant extends Fighter {
  alive: boolean;
  maxHealth: number;
  /** Steps until it may strike again. */
  rest: number;
  /**
   * A chief isn't thrown into the air, and blows of 7 or less don't break his pose.
   */
  isChief: boolean;
}
/**
 * Used for the hero's paper planes and for ink blots alike.
 */
export interface Plane {
  x: number;
  y: number;
  vx: number;
  vy: number;
  /**
   * Age in steps, counting up. The value 999 marks one as used up, and the filter at the end of
   * the same step removes it.
   */
  timer: number;
}
export interface Blow {
  length: number;
  /**
   * Steps from the start of the pose before the blow can land; reach is then measured between the
   * two x positions.
   */
  delay: number;
  reach: number;
  damage: number;
  push: number;
  throws?: boolean;
}

const modes = ['title', 'play', 'pause', 'lost', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * The keys are pose names, so looking up a fighter's pose also answers whether he is striking at
 * all.
 */
export const blows: Readonly<Record<string, Blow | undefined>> = {
  punch: { length: 15, delay: 4, reach: 44, damage: 5, push: 1.4 },
  punch2: { length: 15, delay: 4, reach: 44, damage: 5, push: 1.4 },
  upper: { length: 26, delay: 6, reach: 36, damage: 10, push: 3.4, throws: true },
  kick: { length: 24, delay: 8, reach: 48, damage: 8, push: 2.6 },
};
const bursts = ['POW!', 'WHAM!', 'KRAK!', 'BOFF!', 'SPLAT!', 'THUD!'];
const jukeboxCode = [14, 3, 18, 7];
/** What the jukebox of the title plays, track by track. */
const tracks = ['', 'street', 'chief', 'ending'];

export const floor = 146;
/**
 * Limits of x for fighters moved by stepFighter. The right one is also the way out of a cleared
 * panel.
 */
export const room = { left: 10, right: 214 };

const fighterShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  dir: oneOf(1, -1),
  health: number,
  pose: word,
  poseTimer: number,
  landed: flag,
  safe: number,
};
const mutantShape: Shape = { ...fighterShape, alive: flag, maxHealth: number, rest: number, isChief: flag };
const planeShape: Shape = { x: number, y: number, vx: number, vy: number, timer: number };
/**
 * Names what is saved and in what form. Particles, the menu row, the jukebox history, the frame
 * count and the place of the burst are not in it, so a new field that must survive a saved game
 * has to be added here.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  page: whole(1, pages.length),
  panel: whole(0, panelCount - 1),
  score: number,
  credits: whole(0, 99),
  cheatUnlocked: flag,
  jukeboxTrack: whole(1, 20),
  shout: word,
  handTimer: number,
  burstTimer: number,
  burstText: word,
  turn: number,
  timer: number,
  chain: whole(0, 2),
  hero: record(fighterShape),
  mutant: record(mutantShape),
  others: list(wholeRecord(mutantShape)),
  planes: list(wholeRecord(planeShape)),
  blots: list(wholeRecord(planeShape)),
  pot: orNone(wholeRecord({ x: number, y: number })),
};

export class InkPanel implements Cartridge {
  readonly id = 'inkpanel';
  readonly sys = 'korvo';
  mode: Mode = 'title';
  page = 1;
  panel = 0;
  score = 0;
  credits = 3;
  cheatUnlocked = false;
  menuRow = 0;
  jukeboxTrack = 14;
  jukeboxHistory: number[] = [];
  shout = 'AAARGH!';
  frame = 0;
  timer = 0;
  /** The editor's hand still draws. */
  handTimer = 0;
  burstTimer = 0;
  burstText = 'POW!';
  burstAt = { x: 128, y: 100 };
  planes: Plane[] = [];
  blots: Plane[] = [];
  fx: Particle[] = [];
  pot: { x: number; y: number } | null = null;
  /** While one panel gives way to the next. */
  turn = 0;
  /** Which blow of a row of three comes next. */
  chain = 0;
  hero: Fighter = newFighter(38, floor, 1, 100);
  mutant: Mutant = newMutant(174, 50);
  others: Mutant[] = [];
  readonly sound: CartridgeSound | null;
  readonly random: Random;

  /**
   * Sound may be absent, hence the optional calls throughout. The chance source is passed in, so a
   * fixed one makes a game repeatable.
   */
  constructor(sound: CartridgeSound | null = null, random: Random = Math.random) {
    this.sound = sound;
    this.random = random;
    this.reset();
  }

  /**
   * On the title the last track played decides, and the four names repeat over the twenty numbers:
   * 14 gives 13 % 4 = 1, the street tune. In the fight the last panel of each page has the chief's
   * tune.
   */
  get tune(): string | undefined {
    if (this.mode === 'title')
      return tracks[this.jukeboxHistory.length ? (this.jukeboxHistory.at(-1)! - 1) % tracks.length : 0] || undefined;
    if (this.mode === 'ending') return 'ending';
    return this.panel === panelCount - 1 ? 'chief' : 'street';
  }

  reset(): void {
    this.mode = 'title';
    this.page = 1;
    this.score = 0;
    this.credits = 3;
    this.cheatUnlocked = false;
    this.menuRow = 0;
    this.jukeboxTrack = 14;
    this.jukeboxHistory = [];
    this.frame = 0;
    this.burstTimer = 0;
    this.burstText = 'POW!';
    // Prepares the first panel while the mode stays title, so there is valid state before play
    // begins.
    this.initPage(1);
  }

  /**
   * Starts a page with a fresh hero at full health. Mode, score and credits are left alone, so
   * callers set these, and whoever wants to keep the old health must read it first.
   */
  initPage(page: number): void {
    this.page = page;
    this.hero = newFighter(38, floor, 1, 100);
    this.shout = page > 1 ? `PAGE ${page}: OH YEAH!` : 'EPISODE 1: INKFALL';
    this.enterPanel(0);
  }

  /**
   * Clears all that belongs to the last panel and sets up the next. The hero keeps his health
   * here, since only his position, speed and pose are reset.
   */
  private enterPanel(panel: number): void {
    this.panel = panel;
    this.planes = [];
    this.blots = [];
    this.fx = [];
    this.pot = null;
    this.turn = 0;
    this.timer = 0;
    this.chain = 0;
    // For these 45 steps the mutants stand still and planes pass through them, while the hero can
    // already move.
    this.handTimer = 45;
    // On page 1 this is 50: one mutant with 50 in the first panel, two with 30 each in the second,
    // a chief with 85 in the third. On the last page the third panel drops the factor of 1.7.
    const strength = 40 + 10 * this.page;
    this.mutant = newMutant(
      174,
      panel === 2 ? strength * (this.page === pages.length ? 1 : 1.7) : panel === 1 ? strength * 0.6 : strength,
    );
    this.mutant.isChief = panel === 2;
    this.others = panel === 1 ? [newMutant(206, strength * 0.6)] : [];
    Object.assign(this.hero, { x: 38, y: floor, vx: 0, vy: 0, dir: 1, pose: 'idle', poseTimer: 0 });
  }

  get mutants(): Mutant[] {
    // A new array on each call, but with the same mutants in it, so changes to them last.
    return [this.mutant, ...this.others];
  }

  /** The last panel belongs to the hand itself. */
  get isHandFight(): boolean {
    return this.page === pages.length && this.panel === panelCount - 1;
  }

  // ── The pad ──

  onButtonPress(key: PadKey, input: Pad): void {
    // The title is asked first, so start begins a game there instead of pausing. After losing or
    // at the ending the go keys wait for more than 60 steps, so that keys still being hammered in
    // the fight don't skip the screen.
    const isGo = key === 'start' || key === 'a';
    if (this.mode === 'title') this.pressOnTitle(key, isGo);
    else if (key === 'start' && (this.mode === 'play' || this.mode === 'pause')) {
      this.mode = this.mode === 'play' ? 'pause' : 'play';
      this.sound?.sfx('pause');
    } else if (this.mode === 'play') this.act(key, input);
    else if (isGo && this.timer > 60) this.goOn();
  }

  private pressOnTitle(key: PadKey, isGo: boolean): void {
    // The third row, which picks the page, exists only once the cheat is unlocked.
    const rows = this.cheatUnlocked ? 3 : 2;
    // The cast is for the type alone: keys other than left and right find nothing and give 0.
    // Adding the length before the remainder makes choices wrap, so going left from track 1 gives
    // (0 - 1 + 20) % 20 + 1 = 20.
    const change = { left: -1, right: 1 }[key as 'left'] ?? 0;
    if (key === 'up' || key === 'down') this.menuRow = (this.menuRow + (key === 'down' ? 1 : rows - 1)) % rows;
    else if (change && this.menuRow === 1) this.jukeboxTrack = ((this.jukeboxTrack - 1 + change + 20) % 20) + 1;
    else if (change && this.menuRow === 2) this.page = ((this.page - 1 + change + pages.length) % pages.length) + 1;
    else if (isGo && this.menuRow === 1) this.playTrack();
    else if (isGo) {
      this.score = 0;
      this.credits = 3;
      // The page chosen counts only if its row is selected; from the first row the game starts on
      // page 1.
      this.initPage(this.menuRow === 2 ? this.page : 1);
      this.mode = 'play';
      this.sound?.sfx('tear');
    }
  }

  private playTrack(): void {
    // Keeps just the latest tracks, as many as the code has. Wrong ones played earlier drop out,
    // so the sequence can be started at any time.
    this.jukeboxHistory = [...this.jukeboxHistory, this.jukeboxTrack].slice(-jukeboxCode.length);
    if (this.jukeboxHistory.join() !== jukeboxCode.join()) return;
    this.cheatUnlocked = true;
    this.sound?.sfx('cheat');
  }

  /**
   * With a credit left he starts the same page again from its first panel, keeping his score.
   * Otherwise it is back to the title.
   */
  private goOn(): void {
    if (this.mode === 'lost' && this.credits > 0) {
      this.credits--;
      this.initPage(this.page);
      this.mode = 'play';
    } else {
      this.mode = 'title';
      this.page = 1;
    }
  }

  private act(key: PadKey, input: Pad): void {
    const { hero } = this;
    if (this.turn > 0 || hero.health <= 0) return;
    const inAir = hero.y < floor;
    // A blow can start from standing, walking, blocking or a jump. During another blow or after a
    // hit the press is dropped, not stored.
    const isFree = ['idle', 'walk', 'block'].includes(hero.pose) || (inAir && hero.pose === 'jump');
    if (!isFree) return;
    if (key === 'x') this.foldPlane();
    else if (key === 'b' || (key === 'a' && inAir)) this.strikeWith(hero, 'kick');
    else if (key === 'a') {
      // Three in a row, the third from below.
      this.strikeWith(hero, input.up ? 'upper' : (['punch', 'punch2', 'upper'] as const)[this.chain]!);
      // The row advances with each press that starts a blow, whether it lands or not, and with up
      // held too. Only a new panel sets it back.
      this.chain = (this.chain + 1) % 3;
    }
  }

  /**
   * The pose must be a key of blows, or reading its length fails. Clearing landed is what arms the
   * blow.
   */
  strikeWith(fighter: Fighter, pose: string): void {
    Object.assign(fighter, { pose, poseTimer: blows[pose]!.length, landed: false });
    this.sound?.sfx('swing');
  }

  /** He tears a piece off his own page, which hurts a little; the plane comes back. */
  private foldPlane(): void {
    const { hero } = this;
    // One plane at a time, and none when the 4 points it costs would finish him.
    if (this.planes.length > 0 || hero.health <= 4) return;
    hero.health -= 4;
    // Borrows the look of a punch. With landed already true, strike ignores it and the gesture
    // does no damage.
    Object.assign(hero, { pose: 'punch2', poseTimer: 16, landed: true });
    // Half a figure's width is 16, so the plane starts 20 pixels ahead of his middle.
    this.planes.push({ x: hero.x + 16 + hero.dir * 20, y: hero.y + 20, vx: hero.dir * 4.2, vy: -0.4, timer: 0 });
    this.sound?.sfx('tear');
  }

  // ── A step ──

  step(input: Pad): void {
    // In a pause neither counter moves, so waits and animations resume where they stopped.
    if (this.mode === 'pause') return;
    this.frame++;
    this.timer++;
    if (this.mode === 'play') this.play(input);
  }

  /**
   * The order matters: a mutant hit by the hero is already in its new pose when it takes its own
   * step, and watch comes last to judge the result. While the page turns, nothing but the turn and
   * the burst goes on.
   */
  private play(input: Pad): void {
    if (this.burstTimer > 0) this.burstTimer--;
    if (this.turn > 0) {
      this.turnPanel();
      return;
    }
    if (this.handTimer > 0) this.handTimer--;
    // Both directions held cancel out to 0, and a beaten hero gets no direction at all.
    const way = this.hero.health > 0 ? Number(input.right) - Number(input.left) : 0;
    this.stepFighter(this.hero, way, input);
    // A blow lands once: the first mutant in reach sets landed, so one standing behind it is
    // spared.
    for (const mutant of this.mutants) this.strike(this.hero, mutant, true);
    if (this.handTimer === 0) this.stepMutants();
    this.stepPlanes();
    this.stepBlots();
    stepFxList(this.fx);
    this.drink();
    this.watch();
  }

  /**
   * Moves one fighter. Only the hero passes input, so mutants neither block nor jump through here.
   */
  private stepFighter(fighter: Fighter, way: number, input?: Pad): void {
    if (fighter.safe > 0) fighter.safe--;
    if (fighter.poseTimer > 0 && --fighter.poseTimer === 0 && fighter.health > 0) fighter.pose = 'idle';
    // The test for upward speed is needed at take-off, when y still equals floor. Speed along x is
    // untouched in the air, so a jump keeps its run-up. Starting at -5.6 and gaining 0.34 a step,
    // it rises for 16 steps, about 43 pixels.
    if (fighter.y < floor || fighter.vy < 0) {
      fighter.vy += 0.34;
      fighter.y = Math.min(floor, fighter.y + fighter.vy);
      if (fighter.y === floor) {
        fighter.vy = 0;
        if (fighter.pose === 'jump') fighter.pose = 'idle';
      }
    } else if (fighter.poseTimer === 0 && fighter.health > 0) {
      fighter.pose = input?.c ? 'block' : way ? 'walk' : 'idle';
      fighter.vx = fighter.pose === 'walk' ? way * 1.7 : 0;
      if (way) fighter.dir = way > 0 ? 1 : -1;
      if (input?.up && !input.c) Object.assign(fighter, { vy: -5.6, pose: 'jump' });
    } else fighter.vx *= 0.84;
    fighter.x = Math.max(room.left, Math.min(room.right, fighter.x + fighter.vx));
  }

  private stepMutants(): void {
    if (this.isHandFight) {
      stepHand(this, this.mutant);
      return;
    }
    for (const mutant of this.mutants) {
      if (!mutant.alive) continue;
      this.stepFighter(mutant, steerMutant(this, mutant));
      // Facing is fixed while a mutant winds up, so the hero can get behind it before the blow; a
      // mutant that has been hit also keeps its direction.
      if (mutant.pose !== 'windup') mutant.dir = mutant.pose === 'hit' ? mutant.dir : this.hero.x > mutant.x ? 1 : -1;
      this.strike(mutant, this.hero, false);
    }
  }

  /**
   * Tests whether the pose is a blow in its effective stretch and the other one is within it. The
   * timer runs down from length: a punch lands from 11 to 5, a kick from 16 to 8.
   */
  private strike(fighter: Fighter, other: Fighter, isHero: boolean): void {
    const blow = blows[fighter.pose];
    if (!blow || fighter.landed || fighter.poseTimer > blow.length - blow.delay || fighter.poseTimer < blow.length / 3)
      return;
    // Distance in the direction he faces. A punch from 100 facing right reaches a target at 140,
    // since 40 is within 44; facing left it would be -40. Down to -8 is allowed, so figures that
    // overlap can still hit.
    const ahead = (other.x - fighter.x) * fighter.dir;
    const isTall = isHero && this.isHandFight;
    if (
      ahead < -8 ||
      ahead > blow.reach + (isTall ? 14 : 0) ||
      (!isTall && Math.abs(other.y - fighter.y) > 40) ||
      other.safe > 0
    )
      return;
    // The hand may be reached at any height difference, but only once it has come down to 60 or
    // lower.
    if (isTall && other.y < 60) return;
    if ('alive' in other && !(other as Mutant).alive) return;
    fighter.landed = true;
    // Mutants hit harder on later pages: a punch of 5 costs the hero 6 on page 1, and one more is
    // added every third page.
    this.hurt(other, blow.damage + (isHero ? 0 : 1 + Math.floor(this.page / 3)), fighter.dir * blow.push, blow.throws);
  }

  hurt(target: Fighter, damage: number, push: number, throws = false): void {
    // Blocking works only when facing the blow, that is, when facing and push have opposite signs.
    // It cuts damage to a fifth, rounded up, so a kick of 8 still costs 2, and halves the push.
    const isBlocked = target.pose === 'block' && target.dir * push < 0;
    target.health = Math.max(0, target.health - (isBlocked ? Math.ceil(damage / 5) : damage));
    this.sound?.sfx(isBlocked ? 'clang' : 'punch');
    target.vx = isBlocked ? push / 2 : push;
    if (isBlocked) return;
    this.burst(target.x + 16, target.y - 12);
    this.splash(target.x + 16, target.y + 20, target === this.hero ? '#2c50c8' : '#14101c');
    // The hero has no such field, hence the test with in before the cast.
    const isChief = 'isChief' in target && (target as Mutant).isChief;
    // Who has drawn back his arm is not stopped by a light blow.
    if (target === this.hero || damage > 7 || (!isChief && target.pose !== 'windup')) {
      Object.assign(target, { pose: 'hit', poseTimer: throws ? 34 : 12 });
    }
    // A throw lifts the target and protects it while it flies. For the hero the longer protection
    // of 34 below replaces this 26.
    if (throws && !isChief) Object.assign(target, { vy: -3.6, safe: 26 });
    if (target === this.hero) {
      target.safe = 34;
      if (target.health === 0) this.fallDown();
    } else {
      this.score += damage * 10;
      // Must follow the hit pose set above, because kill replaces it with the fall.
      if (target.health === 0) this.kill(target as Mutant);
    }
  }

  private burst(x: number, y: number): void {
    this.burstTimer = 22;
    this.burstText = pick(this.random, bursts);
    // Keeps the word away from the page's edges wherever the blow landed.
    this.burstAt = { x: Math.max(40, Math.min(216, x)), y: Math.max(84, y) };
  }

  private splash(x: number, y: number, color: string): void {
    for (let drop = 0; drop < 7; drop++) {
      const [vx, vy] = [this.random() * 4 - 2, -1 - this.random() * 2.4];
      this.fx.push({ kind: 'debris', x, y, vx, vy, gravity: 0.2, maxTimer: 26, color });
    }
  }

  private kill(mutant: Mutant): void {
    mutant.alive = false;
    Object.assign(mutant, { pose: 'fall', poseTimer: 0 });
    this.score += mutant.isChief ? 3000 : 1000;
    this.sound?.sfx('voice');
    // The shout, the pot and the restarted timer wait for the last mutant, so in a panel of two
    // the first to fall changes none of them.
    if (this.mutants.every(({ alive }) => !alive)) {
      this.shout = this.isHandFight
        ? 'THE END? NO!'
        : pick(this.random, ['NEXT PANEL!', 'ERASED!', 'CUT!', 'TURN THE PAGE!']);
      this.pot = this.isHandFight ? null : { x: 150, y: 178 };
      this.timer = 0;
    }
  }

  private fallDown(): void {
    this.hero.pose = 'fall';
    // At zero no countdown brings the pose back to idle, so he stays down.
    this.hero.poseTimer = 0;
    this.shout = 'AAARGH!';
    this.timer = 0;
    this.sound?.sfx('lose');
  }

  // ── Paper and ink ──

  private stepPlanes(): void {
    const { hero } = this;
    for (const plane of this.planes) {
      plane.timer++;
      // For 26 steps the plane flies straight on, then it is drawn to the hero's middle by 0.3 a
      // step. Thrown at 4.2, it needs 14 steps to stop and turn.
      const back = Math.sign(hero.x + 16 - plane.x);
      if (plane.timer > 26) plane.vx += back * 0.3;
      plane.vx = Math.max(-4.4, Math.min(4.4, plane.vx));
      plane.vy += plane.timer > 26 ? (hero.y + 18 - plane.y) * 0.004 : 0;
      plane.x += plane.vx;
      plane.y += plane.vy;
      for (const mutant of this.mutants) {
        const isMet =
          mutant.alive &&
          mutant.safe === 0 &&
          Math.abs(mutant.x + 16 - plane.x) < 20 &&
          Math.abs(mutant.y + 24 - plane.y) < 34;
        if (!isMet || this.handTimer > 0) continue;
        this.hurt(mutant, 9, Math.sign(plane.vx) * 1.2);
        // The plane isn't used up by a hit. Without this pause it would hurt the same mutant on
        // every step of its passage; with it, it can hit once more on the way back.
        mutant.safe = 20;
      }
      // He catches it only after 40 steps, or it would vanish in his hand at the throw. A plane
      // that misses him ends at 160 steps or far outside the page.
      if (plane.timer > 40 && Math.abs(hero.x + 16 - plane.x) < 12) plane.timer = 999;
    }
    this.planes = this.planes.filter(({ timer, x }) => timer < 160 && x > -40 && x < 300);
  }

  private stepBlots(): void {
    for (const blot of this.blots) {
      blot.timer++;
      blot.vy += 0.07;
      blot.x += blot.vx;
      blot.y += blot.vy;
      const isMet = Math.abs(this.hero.x + 16 - blot.x) < 13 && blot.y > this.hero.y && blot.y < this.hero.y + 52;
      // A blot that meets him while he is protected flies on and isn't used up.
      if (!isMet || this.hero.safe > 0) continue;
      blot.timer = 999;
      this.hurt(this.hero, this.isHandFight ? 4 : 7, Math.sign(blot.vx) * 1.4);
    }
    this.blots = this.blots.filter(({ timer, y }) => timer < 200 && y < 196);
  }

  /**
   * Only the distance along x counts: with the pot at 150 he drinks between x 128 and 160. Health
   * stops at 100, so little is gained when he is nearly well.
   */
  private drink(): void {
    if (!this.pot || Math.abs(this.hero.x + 16 - this.pot.x - 10) > 16) return;
    this.pot = null;
    this.hero.health = Math.min(100, this.hero.health + 35);
    this.sound?.sfx('gulp');
  }

  // ── From panel to panel ──

  private watch(): void {
    // His defeat is checked before victory, so if he and the last mutant fall together the fight
    // is lost. He lies there for 130 steps before the screen changes.
    if (this.hero.health <= 0) {
      if (this.timer > 130) Object.assign(this, { mode: 'lost', timer: 0 });
      return;
    }
    if (this.mutants.some(({ alive }) => alive)) return;
    // The hand fight ends the story after a wait, without a walk to the right. Elsewhere he must
    // reach x 208 with all mutants down.
    if (this.isHandFight) {
      if (this.timer > 150) Object.assign(this, { mode: 'ending', timer: 0 });
    } else if (this.hero.x >= room.right - 6) {
      this.turn = 1;
      this.sound?.sfx('tear');
    }
  }

  /**
   * Turn starts at 1 and the next panel comes when it reaches 56.
   */
  private turnPanel(): void {
    if (++this.turn < 56) return;
    if (this.panel < panelCount - 1) this.enterPanel(this.panel + 1);
    else {
      // Read before initPage replaces the hero. He recovers 40 points, so 30 become 70 and 80
      // become 100. The page number stays in range because watch ends the last page without
      // starting a turn.
      const { health } = this.hero;
      this.score += 2000;
      this.initPage(this.page + 1);
      this.hero.health = Math.min(100, health + 40);
    }
  }

  // ── The console ──

  activateCheat(): string {
    this.cheatUnlocked = true;
    // Goes on to the next page and from the last back to the first. The shout must be set
    // afterwards, since initPage writes its own.
    this.initPage((this.page % pages.length) + 1);
    this.shout = `OH YEAH! СТРАНИЦА ${this.page}/${pages.length}`;
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return `Jukebox код: выбор страницы комикса (Стр. ${this.page}/${pages.length})`;
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // The last argument is the state of a fresh game without sound, with its mode changed from
    // title to play.
    putState(this, shape, state, { ...new InkPanel().serializeState(), mode: 'play' });
    // Particles aren't saved, so those of the interrupted scene are cleared away.
    this.fx = [];
  }

  render(context: Brush): void {
    paintInkpanel(context, this);
  }
}

function newFighter(x: number, y: number, dir: 1 | -1, health: number): Fighter {
  return { x, y, vx: 0, vy: 0, dir, health, pose: 'idle', poseTimer: 0, landed: false, safe: 0 };
}
function newMutant(x: number, health: number): Mutant {
  const full = Math.round(health);
  // Health is rounded so that the factors in enterPanel leave no fractions. At 144 a mutant starts
  // two pixels above floor and settles there in its first three steps.
  return { ...newFighter(x, 144, -1, full), alive: true, maxHealth: full, rest: 50, isChief: false };
}
