/*
 * Runs the game: it holds the whole state, takes the buttons, moves everything on by one step and
 * saves and restores. `mode` decides what a step or a button does, and `timer` counts the steps
 * since most modes began. In play a step goes in a fixed order: the hero moves, then takes rings,
 * then things and the boss act on him, and the picture follows last. Helpers such as `stepHero`
 * and `meetThing` are given the game itself and change it directly. A new game, a new zone and a
 * lost life all pass through `fill`, which sets up the zone afresh.
 */
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { overSteps } from '../../kit/over.ts';
import { flag, number, oneOf, putState, record, type Shape, takeState, whole } from '../../kit/saved-state.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { askForJump, newThumb, stepThumb, takesOff } from '../../kit/thumb.ts';
import { type Boss, makeBoss, stepBoss } from './boss.ts';
import { type Hero, newHero, stepHero } from './hero.ts';
import { paintRingrush } from './painter.ts';
import { makeThing, meetThing, stepThing, type Thing } from './things.ts';
import { buildZone, heightAt, type Place, worldHeight, type Zone, zoneCount, zoneNames } from './zones.ts';

/**
 * `timer` counts the steps since it was dropped.
 */
export interface LooseRing {
  x: number;
  y: number;
  vx: number;
  vy: number;
  timer: number;
}

/**
 * A list rather than a bare type, because the check of saved states needs the names while running.
 */
const modes = ['title', 'card', 'play', 'pause', 'dying', 'tally', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

const heroShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  speed: number,
  dir: oneOf(1, -1),
  ground: flag,
  ball: flag,
  duck: flag,
  charge: number,
  safe: number,
  hurt: flag,
  shield: flag,
  shoes: number,
  loop: whole(-1, 99),
  turn: number,
  pace: number,
  still: number,
  rise: number,
};
/**
 * Only these fields are saved. Lives, credits, time, things and the boss are not, so a restored
 * zone starts anew around the hero.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  zoneIndex: whole(0, zoneCount - 1),
  score: number,
  rings: whole(0, 999),
  emeralds: whole(0, 7),
  superZephro: flag,
  cheatUnlocked: flag,
  levelSelectUnlocked: flag,
  scrollX: number,
  zephro: record(heroShape),
};

const selectCode = [28, 43, 71, 52];
const superCode = [37, 58, 13, 42];
/**
 * The sound test takes its number modulo these 20, so 43 plays number 3, `dash`.
 */
const sounds = [
  'jump',
  'coin',
  'spin',
  'dash',
  'bounce',
  'stomp',
  'hurt',
  'scatter',
  'blast',
  'clear',
  'life',
  'powerup',
  'lose',
  'bell',
  'select',
  'freeze',
  'shoot',
  'clang',
  'gulp',
  'rows',
];

export class RingRush implements Cartridge {
  readonly id = 'ringrush';
  readonly sys = 'korvo';
  mode: Mode = 'title';
  menuRow = 0;
  zoneIndex = 0;
  score = 0;
  rings = 0;
  emeralds = 0;
  superZephro = false;
  cheatUnlocked = false;
  levelSelectUnlocked = false;
  soundTest = 19;
  soundHistory: number[] = [];
  frame = 0;
  fx: Particle[] = [];
  scatteredRings: LooseRing[] = [];
  scrollX = 0;
  scrollY = 0;
  zephro: Hero = newHero(80, 320);

  zone: Zone = buildZone(0);
  lives = 3;
  /** How often one may go on after the last life. */
  credits = 3;
  time = 0;
  timer = 0;
  ringsLeft: Place[] = [];
  things: Thing[] = [];
  boss: Boss | null = null;
  /** The last weather vane that he passed. */
  vane: Place | null = null;
  /** Zones whose emerald was found. */
  private found = new Set<number>();
  private readonly thumb = newThumb();
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  get tune(): string | undefined {
    if (this.mode === 'title') return undefined;
    if (this.mode === 'ending') return 'ending';
    // The boss has his tune even while the hero is super, and gives it up as soon as he is beaten.
    if (this.boss && this.boss.hp > 0) return 'boss';
    return this.superZephro
      ? 'super'
      : (['steppe', 'canyon', 'harbor', 'railway', 'canyon', 'harbor', 'railway'] as const)[this.zoneIndex];
  }

  /**
   * The cheats must be cleared before `newGame`, which gives seven emeralds if they are on.
   */
  reset(): void {
    this.mode = 'title';
    this.menuRow = 0;
    this.cheatUnlocked = false;
    this.levelSelectUnlocked = false;
    this.soundTest = 19;
    this.soundHistory = [];
    this.frame = 0;
    this.newGame(0);
  }

  private newGame(zone: number): void {
    this.zoneIndex = zone;
    this.score = 0;
    this.rings = 0;
    this.emeralds = this.cheatUnlocked ? 7 : 0;
    this.superZephro = false;
    this.lives = 3;
    this.credits = 3;
    this.found = new Set();
    this.initZone(zone);
  }

  initZone(zone: number): void {
    // Building is skipped for the zone already loaded, which also lets the painter keep its
    // ground.
    if (this.zone.name !== zoneNames[zone]) this.zone = buildZone(zone);
    this.zoneIndex = zone;
    // Must come before `fill`, which would otherwise put him at a vane of the zone he has left.
    this.vane = null;
    this.fill();
    this.time = 0;
  }

  /** Puts everything back into its place and the hero to his last vane. */
  private fill(): void {
    this.fx = [];
    this.scatteredRings = [];
    // Copies, so that the zone's own list stays whole for the next life.
    this.ringsLeft = this.zone.rings.map((ring) => ({ ...ring }));
    this.things = this.zone.things
      .filter(({ kind }) => kind !== 'gem' || !this.found.has(this.zoneIndex))
      .map(makeThing);
    this.boss = null;
    const { x, y } = this.vane ?? { x: 80, y: 320 };
    this.zephro = newHero(x, y);
    // An ease of 1 jumps straight to him instead of gliding there. The boss must be gone by now,
    // or the picture would be held in the arena.
    this.follow(1);
  }

  // ── The pad ──

  onButtonPress(key: PadKey, input: Pad): void {
    const isGo = key === 'start' || key === 'a';
    if (this.mode === 'title') this.pressOnTitle(key, isGo);
    else if (key === 'start' && (this.mode === 'play' || this.mode === 'pause')) {
      this.mode = this.mode === 'play' ? 'pause' : 'play';
      this.sound?.sfx('pause');
    } else if (this.mode === 'play') {
      // Turning super takes all seven emeralds and at least 50 rings.
      if (key === 'a' || key === 'b' || key === 'c') this.pressJump(input);
      else if (key === 'x' && this.emeralds === 7 && this.rings >= 50) this.becomeSuper();
    } else if (isGo && this.timer > 90) {
      // Cuts the wait short but leaves 120 of the 420 steps.
      if (this.mode === 'tally') this.timer = Math.max(this.timer, 300);
      else if (this.mode === 'over' && this.credits > 0) {
        // Going on costs a credit and the score and starts the zone from its beginning, but the
        // emeralds stay.
        this.credits--;
        this.score = 0;
        this.lives = 3;
        this.initZone(this.zoneIndex);
        this.showCard();
      } else if (this.mode === 'ending' || this.mode === 'over') this.mode = 'title';
    }
  }

  private pressOnTitle(key: PadKey, isGo: boolean): void {
    const rows = this.levelSelectUnlocked ? 3 : 2;
    // The shoulder steps of ten belong to the sound test; the zone row uses only their sign.
    const steps: Partial<Record<PadKey, number>> = { left: -1, right: 1, x: -10, y: 10 };
    const change = steps[key] ?? 0;
    // Going up adds `rows - 1` instead of taking 1 off, so the remainder cannot be negative.
    if (key === 'up' || key === 'down') this.menuRow = (this.menuRow + (key === 'down' ? 1 : rows - 1)) % rows;
    else if (change && this.menuRow === 1) this.soundTest = (this.soundTest + change + 100) % 100;
    else if (change && this.menuRow === 2)
      this.zoneIndex = (this.zoneIndex + Math.sign(change) + zoneCount) % zoneCount;
    else if (isGo && this.menuRow === 1) this.testSound();
    else if (isGo) {
      this.newGame(this.menuRow === 2 ? this.zoneIndex : 0);
      this.showCard();
    }
  }

  private testSound(): void {
    this.sound?.sfx(sounds[this.soundTest % sounds.length]!);
    // Only the last four sounds played count, so a wrong one needs no reset.
    this.soundHistory = [...this.soundHistory, this.soundTest].slice(-4);
    // The second code works only after the first has opened the zone row.
    if (this.soundHistory.join() === selectCode.join()) this.levelSelectUnlocked = true;
    else if (this.levelSelectUnlocked && this.soundHistory.join() === superCode.join()) this.cheatUnlocked = true;
    else return;
    this.sound?.sfx('cheat');
  }

  private showCard(): void {
    this.mode = 'card';
    this.timer = 0;
  }

  private pressJump({ down }: Pad): void {
    const hero = this.zephro;
    if (hero.ground && hero.loop < 0 && down && Math.abs(hero.speed) < 0.6) {
      // Presses add up to at most 8, while `stepHero` lets the charge leak between them.
      hero.charge = Math.min(8, hero.charge + 2.5);
      this.sound?.sfx('spin');
      return;
    }
    // The thumb holds the wish, so a press that cannot be met at once may still be met by the call
    // in `play`.
    askForJump(this.thumb);
    this.jump();
  }

  /**
   * Runs on a press and again in every step of play, so it must do nothing until `takesOff`
   * agrees.
   */
  private jump(): void {
    const hero = this.zephro;
    if (hero.loop >= 0 || hero.hurt || !takesOff(this.thumb, hero)) return;
    hero.ground = false;
    hero.ball = true;
    hero.vy = Math.min(hero.vy, 0) - 6.1;
    hero.rise = 1;
    this.sound?.sfx('jump');
  }

  private becomeSuper(): void {
    if (this.superZephro) return;
    this.superZephro = true;
    this.sound?.sfx('powerup');
  }

  // ── A step ──

  step(input: Pad): void {
    // Counts on even in a pause or on the title, so that blinking and turning pictures keep
    // moving; `timer` does not.
    this.frame++;
    if (this.mode === 'pause' || this.mode === 'title') return;
    this.timer++;
    if (this.mode === 'card' && this.timer > 120) this.mode = 'play';
    else if (this.mode === 'play') this.play(input);
    else if (this.mode === 'dying') this.stepDying();
    else if (this.mode === 'tally') this.stepTally();
    else if (this.mode === 'over' && this.timer > overSteps) this.mode = 'title';
  }

  private play(input: Pad): void {
    this.time++;
    // Thumb, jump, then motion: a jump granted now already lifts him in this step.
    stepThumb(this.thumb, this.zephro);
    this.jump();
    stepHero(this, input);
    if (this.zephro.y > worldHeight + 30) {
      this.die();
      return;
    }
    this.takeRings();
    // Things further away than 260 pixels stand still until he comes near.
    const near = (x: number) => Math.abs(x - this.zephro.x) < 260;
    for (const thing of this.things) if (near(thing.x)) stepThing(this, thing);
    // A second pass, so that all have moved before the first one touches him.
    for (const thing of this.things) if (near(thing.x)) meetThing(this, thing);
    // Things are only marked as gone during the passes, as removing them there would upset the
    // loop.
    this.things = this.things.filter(({ gone }) => !gone);
    // Happens once for each try, since `boss` stays set until `fill` clears it.
    if (!this.boss && this.zephro.x > this.zone.arena + 100) this.boss = makeBoss(this);
    if (this.boss) stepBoss(this, this.boss);
    this.stepLooseRings();
    stepFxList(this.fx);
    this.drain();
    this.follow(0.3);
  }

  private drain(): void {
    if (!this.superZephro) return;
    // One ring a second, so 50 rings last about 50 seconds.
    if (this.frame % 60 === 0) this.rings = Math.max(0, this.rings - 1);
    if (this.rings === 0) this.superZephro = false;
    const { x, y } = this.zephro;
    if (this.frame % 5 === 0)
      this.fx.push({
        kind: 'glitter',
        x: x + ((this.frame * 7) % 24) - 12,
        y: y - ((this.frame * 5) % 34),
        maxTimer: 16,
        color: '#fff',
      });
  }

  /** The picture goes with him, and stays in the arena once the fight has begun. */
  private follow(ease: number): void {
    const left = this.boss ? this.zone.arena : 0;
    const right = this.boss ? this.zone.arena + 352 : this.zone.width - 256;
    // Looks 3 pixels ahead for each unit of speed: at 1000 and speed 6 the left edge is 900. It is
    // not eased, unlike the height.
    this.scrollX = Math.max(left, Math.min(right, this.zephro.x - 118 + this.zephro.speed * 3));
    // A jump moves the picture only when he would leave it.
    const { y, ground, loop } = this.zephro;
    const shown = y - this.scrollY;
    // On the ground his feet are brought to 138 from the top. In the air, or in a loop, the
    // picture moves only once they leave the band from 62 to 168.
    const wanted =
      ease === 1 || (ground && loop < 0) ? y - 138 : shown < 62 ? y - 62 : shown > 168 ? y - 168 : this.scrollY;
    this.scrollY += (Math.max(0, Math.min(worldHeight - 224, wanted)) - this.scrollY) * ease;
  }

  private takeRings(): void {
    const { x, y } = this.zephro;
    const left = this.ringsLeft.length;
    this.ringsLeft = this.ringsLeft.filter((ring) => {
      // Reaches 18 pixels to either side, 42 up from his feet and 8 below them.
      const isTaken = Math.abs(ring.x - x) < 18 && ring.y > y - 42 && ring.y < y + 8;
      if (isTaken) this.fx.push({ kind: 'glitter', x: ring.x, y: ring.y, maxTimer: 14, color: '#fff' });
      return !isTaken;
    });
    // All rings of one step are counted together, so the sound starts once.
    if (this.ringsLeft.length < left) this.winRings(left - this.ringsLeft.length);
  }

  winRings(count: number): void {
    const hundreds = Math.floor(this.rings / 100);
    this.rings = Math.min(999, this.rings + count);
    this.sound?.sfx('coin');
    // Compares whole hundreds, so going from 98 to 103 wins a life though 100 itself was skipped.
    if (Math.floor(this.rings / 100) > hundreds) this.winLife();
  }

  winLife(): void {
    this.lives++;
    this.sound?.sfx('life');
  }

  private stepLooseRings(): void {
    const { zephro } = this;
    for (const ring of this.scatteredRings) {
      ring.timer++;
      ring.vy += 0.14;
      ring.x += ring.vx;
      ring.y += ring.vy;
      const ground = this.surfaceAt(ring.x, ring.y - 8);
      if (ring.vy > 0 && ring.y > ground - 6) {
        ring.y = ground - 6;
        // Each bounce gives back 70 percent of the speed.
        ring.vy *= -0.7;
      }
      const isNear = Math.abs(ring.x - zephro.x) < 16 && Math.abs(ring.y - zephro.y + 16) < 24;
      // For the first 40 steps he cannot take them back, or he would gather them again as they
      // leave him.
      if (isNear && ring.timer > 40) {
        // Any number from 220 on makes the filter below remove it.
        ring.timer = 999;
        this.winRings(1);
      }
    }
    this.scatteredRings = this.scatteredRings.filter(({ timer }) => timer < 220);
  }

  /** The highest thing to stand on that is not above these feet. */
  surfaceAt(x: number, feet: number): number {
    // The ground counts even when it lies above the feet; only platforms are tested against them.
    let surface = this.groundAt(x);
    for (const platform of this.zone.platforms) {
      if (x < platform.x || x > platform.x + platform.width) continue;
      if (platform.y >= feet - 1 && platform.y < surface) surface = platform.y;
    }
    return surface;
  }

  groundAt(x: number): number {
    return heightAt(this.zone, x);
  }

  // ── Harm ──

  get isStrong(): boolean {
    return this.zephro.ball || this.superZephro;
  }

  getHurt(fromX: number): void {
    const hero = this.zephro;
    // The mode is tested too, so nothing can hurt him during the tally or while he is dying.
    if (hero.safe > 0 || this.superZephro || this.mode !== 'play') return;
    if (!hero.shield && this.rings === 0) {
      this.die();
      return;
    }
    // A shield is spent in place of the rings.
    if (hero.shield) hero.shield = false;
    else this.scatter();
    // Throws him away from what hit him, out of any loop, and leaves him 130 steps in which
    // nothing can hurt him.
    Object.assign(hero, {
      ground: false,
      ball: false,
      hurt: true,
      safe: 130,
      loop: -1,
      vy: -4,
      vx: hero.x < fromX ? -2 : 2,
    });
    this.sound?.sfx('scatter');
  }

  private scatter(): void {
    const count = Math.min(24, this.rings);
    for (let ring = 0; ring < count; ring++) {
      // They fan out from straight up, left and right by turns: the first pair at 0.12 radians,
      // the next at 0.36. However many he had, at most 24 fly and the rest are lost.
      const angle = -Math.PI / 2 + (ring % 2 ? 1 : -1) * (0.12 + Math.floor(ring / 2) * 0.24);
      const force = ring < 12 ? 4 : 2.4;
      const [vx, vy] = [Math.cos(angle) * force, Math.sin(angle) * force];
      this.scatteredRings.push({ x: this.zephro.x, y: this.zephro.y - 16, vx, vy, timer: 0 });
    }
    this.rings = 0;
  }

  private die(): void {
    // Keeps one death from counting twice.
    if (this.mode !== 'play') return;
    this.mode = 'dying';
    this.timer = 0;
    this.superZephro = false;
    this.rings = 0;
    Object.assign(this.zephro, { hurt: true, ball: false, ground: false, vy: -6.5 });
    this.sound?.sfx('lose');
  }

  private stepDying(): void {
    // The ground is not asked here, so he drops out of the picture through it.
    this.zephro.vy += 0.22;
    this.zephro.y += this.zephro.vy;
    if (this.timer < 120) return;
    if (--this.lives > 0) {
      // Not `initZone`, which would forget the vane and set the clock back.
      this.fill();
      this.mode = 'play';
      return;
    }
    this.mode = 'over';
    this.timer = 0;
  }

  takeEmerald(): void {
    this.emeralds = Math.min(7, this.emeralds + 1);
    // From now on `fill` leaves this zone's gem out, even after a lost life.
    this.found.add(this.zoneIndex);
    this.score += 5000;
    this.sound?.sfx('powerup');
  }

  // ── The end of a zone ──

  finishZone(): void {
    this.mode = 'tally';
    this.timer = 0;
    // Each second under 180 is worth 50: with 50 rings after 100 seconds he gets 5000 + 4000.
    this.score += this.rings * 100 + Math.max(0, 180 - Math.floor(this.time / 60)) * 50;
    this.sound?.sfx('clear');
  }

  private stepTally(): void {
    stepFxList(this.fx);
    const { zephro } = this;
    // He may finish in the air, so he is let down here, as `stepHero` no longer runs.
    if (!zephro.ground) {
      zephro.vy += 0.22;
      zephro.y = Math.min(this.groundAt(zephro.x), zephro.y + zephro.vy);
      zephro.ground = zephro.y === this.groundAt(zephro.x);
    }
    zephro.ball = false;
    if (this.timer < 420) return;
    if (this.zoneIndex === zoneCount - 1) {
      this.mode = 'ending';
      this.timer = 0;
      return;
    }
    this.superZephro = false;
    this.rings = 0;
    this.initZone(this.zoneIndex + 1);
    this.showCard();
  }

  // ── The console ──

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.levelSelectUnlocked = true;
    this.emeralds = 7;
    // Tops the rings up, because `drain` ends the super form when none are left.
    this.rings = Math.max(50, this.rings);
    this.superZephro = true;
    this.initZone((this.zoneIndex + 1) % zoneCount);
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return `Sound Test ${selectCode.join('-')} + ${superCode.join('-')}: Super Zephro (${this.zone.name})`;
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    putState(this, shape, state, { ...new RingRush().serializeState(), mode: 'play' });
    // Must be read before `initZone`, whose `fill` replaces the hero and moves the picture.
    const { zephro, scrollX } = this;
    this.initZone(this.zoneIndex);
    // The saved place is brought inside the zone, which is kept 12 pixels clear at both ends.
    this.zephro = { ...zephro, x: Math.max(12, Math.min(this.zone.width - 12, zephro.x)) };
    this.things = this.things.filter(({ x }) => Math.abs(x - zephro.x) > 60); // Nobody stands where he appears.
    this.follow(1);
    // The saved scroll is used only if it lies within a screen's width of where the picture
    // belongs.
    if (Math.abs(scrollX - this.scrollX) < 256) this.scrollX = scrollX;
  }

  render(context: Brush): void {
    paintRingrush(context, this);
  }
}
