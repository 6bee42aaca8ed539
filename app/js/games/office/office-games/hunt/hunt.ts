/*
 * Runs a timed round of shooting at targets that cross the room or rise from behind the desks.
 * Clicks move the crosshair and fire at it; advance moves the targets, handles reloading and
 * spawning, and last of all counts the seconds down until the round is finished. Reloading,
 * spawning and the age of targets count frames, that is calls of advance, while the clock goes by
 * the milliseconds passed in. Difficulty follows the seconds played, not the time left. Drawing is
 * left to paintHunt, which reads the fields of the game.
 */
import { fillDisc } from '#lib/canvas.ts';
import { pick } from '#lib/random.ts';
import { number, oneOf, whole } from '#lib/saved-state.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { Message } from '../../kit/game-message.ts';
import { count, things } from '../../kit/kinds.ts';
import { OfficeGame, type Point } from '../frame/office-game.ts';
import { paintHunt } from './paint.ts';
import { deskTop, kinds, type Path, type Target, type TargetType, view } from './targets.ts';

const secondsFromClock = 6;
/**
 * In frames. The painter of the magazine divides by the same 40, so both have to change together.
 */
const reloadTime = 40;
/**
 * In frames. A peeking target rises 3 pixels a frame up to 32, so it is fully up from age 11 to 99
 * and gone at 110.
 */
const peekTime = 110;
/** So many hits Simon takes before he hits back, and the age at which he does. */
const forbearance = 3;
/**
 * Has to stay below peekTime, or he would be gone before he could strike.
 */
const aimTime = 50;

/**
 * Checks for the values of a round, keyed by the names of the game's own fields. The bound of ammo
 * has to follow maxAmmo.
 */
const round = {
  ammo: whole(0, 6),
  timeLeft: count,
  targets: things({
    type: oneOf(...Object.keys(kinds)),
    x: number,
    y: number,
    vx: number,
    vy: number,
    age: count,
    level: number,
  }),
  lastSecondTime: number,
  targetSpawnTimer: count,
  reloadTimer: whole(0, reloadTime),
  streak: count,
  grudge: count,
  sting: count,
  shots: count,
  hits: count,
  played: count,
};

export class AppOgHunt extends OfficeGame {
  ammo = 6;
  readonly maxAmmo = 6;
  timeLeft = 90;
  targets: Target[] = [];
  crosshair = { x: 230, y: 150 };
  /**
   * Counts drawn frames, not calls of advance: drawCrosshair takes it down.
   */
  muzzleFlash = 0;
  /**
   * When the current second began, on the same time scale as the argument of advance.
   */
  lastSecondTime = 0;
  targetSpawnTimer = 0;
  /** Frames until the magazine is in. */
  reloadTimer = 0;
  /** Hits in a row. */
  streak = 0;
  /** Hits that Simon has not yet paid back. */
  grudge = 0;
  /** Frames for which his rubber band still hangs before one's eyes. */
  sting = 0;
  private shots = 0;
  private hits = 0;
  /** Seconds played: time won with clocks makes nothing easier. */
  private played = 0;

  constructor() {
    super({
      id: 'hunt',
      ...view,
      sparks: [7, 0.9, 1.8, 24],
      status: {
        'hunt-ammo': ['Резинки', 'Shots'],
        'hunt-time': ['Время', 'Time'],
        'hunt-score': ['Очки', 'Score'],
        'hunt-high': ['Рекорд', 'Best'],
      },
      round,
    });
  }

  /**
   * The counters are cleared before anything is spawned, because send and spawnTarget both read
   * played: at 0 the four targets can only be planes, balloons or pigeons.
   */
  protected newGame(): void {
    this.ammo = this.maxAmmo;
    this.timeLeft = 90;
    this.targets = [];
    this.muzzleFlash = this.reloadTimer = this.streak = this.played = this.targetSpawnTimer = 0;
    this.shots = this.hits = this.grudge = this.sting = 0;
    this.spawnClockTarget();
    for (let target = 0; target < 4; target++) this.spawnTarget();
    this.lastSecondTime = performance.now();
  }

  override triggerAction(): void {
    if (this.gameState === 'playing') {
      this.reloadAmmo();
      return;
    }
    super.triggerAction();
    this.lastSecondTime = performance.now(); // Lunch begins with the first shot, not with the window.
  }

  /**
   * Moving the start of the second along with the rest keeps the part of it that had already
   * passed.
   */
  protected override goOn(rest: number): void {
    this.lastSecondTime += rest;
  }

  override onMouseMove({ x, y }: Point): void {
    Object.assign(this.crosshair, { x, y });
  }

  /** The click that begins the round is its first shot. */
  protected override begin(point: Point): void {
    // Has to be read before super.begin, which may change the state. A click after a finished
    // round is therefore no shot.
    const isFirst = this.gameState === 'ready';
    super.begin(point);
    if (isFirst) this.onCanvasClick(point);
  }

  /**
   * The crosshair is moved first since shoot aims at it, not at the click.
   */
  override onCanvasClick(point: Point): void {
    this.onMouseMove(point);
    this.shoot();
  }

  shoot(): void {
    if (this.reloadTimer > 0) return;
    if (this.ammo === 0) {
      this.reloadAmmo(); // A hand on the mouse needs no other one on the keys.
      return;
    }
    this.ammo--;
    this.shots++;
    this.muzzleFlash = 4;
    this.playNoise(2400, 0.12, 0.25);
    const { x, y } = this.crosshair;
    // Of several targets under the crosshair the last in the list is taken, as later ones are
    // painted over earlier ones of their layer. Those that cross the room fly in front of the
    // desks and are never hidden.
    const hit = this.targets.findLast((target) => {
      const isHidden = target.y > deskTop && kinds[target.type].path !== 'across';
      return !isHidden && Math.hypot(target.x - x, target.y - y) < kinds[target.type].radius;
    });
    if (hit) this.hit(hit);
    else this.streak = 0;
    if (this.ammo === 0) this.createFloatingText(inLanguage(['ПРОБЕЛ!', 'SPACE!']), x, y - 20, '#ff8060');
    this.updateHUD();
  }

  private hit(target: Target): void {
    const { type, x, y } = target;
    this.targets.splice(this.targets.indexOf(target), 1);
    this.createSparks(x, y, type === 'colleague' ? '#ff5050' : '#ffe060');
    if (type === 'colleague') {
      this.streak = 0;
      // A score of 20 becomes 0 here, not -10.
      this.score = Math.max(0, this.score + kinds.colleague.points);
      this.createFloatingText(inLanguage(['ЭТО ЖЕ СЕМЁН!', 'THAT WAS SIMON!']), x, y - 16, '#ff6060');
      this.playTones([220, 165], 0.14, 'sawtooth', 0.05);
      // Equality, not >=, so that the third hit sends one avenger and a fourth sends no other.
      if (++this.grudge === forbearance) this.send('colleague');
      return;
    }
    this.streak++;
    this.hits++;
    // The streak already includes this hit: 3 gives 1, 4 gives 2, and from 16 on it stays at 5. A
    // folder as the ninth hit in a row brings 25 × 3 = 75.
    const factor = Math.min(5, 1 + Math.floor(this.streak / 4));
    const points = kinds[type].points * factor;
    this.score += points;
    if (type === 'clock') {
      this.timeLeft += secondsFromClock;
      const text = inLanguage([`+${secondsFromClock} СЕКУНД!`, `+${secondsFromClock} SECONDS!`]);
      this.createFloatingText(text, x, y - 16, '#80ffb0');
    } else this.createFloatingText(`+${points}${factor > 1 ? ` ×${factor}` : ''}`, x, y - 12, '#ffff60');
    this.playTones([660 + 60 * Math.min(10, this.streak), 990], 0.05);
    this.saveHighScore();
  }

  /** He has put on a colander. */
  get isSimonArmed(): boolean {
    return this.grudge >= forbearance;
  }

  /**
   * The magazine has to be emptied before reloadAmmo is called, since that does nothing with a
   * full one.
   */
  private hitBack({ x, y }: Target): void {
    this.grudge = this.ammo = this.streak = 0;
    this.sting = 80;
    this.shaking = 16;
    this.createFloatingText(inLanguage(['А ЭТО ВАМ!', 'THIS ONE IS FOR YOU!']), x, y - 22, '#ffe060');
    this.playNoise(1800, 0.25, 0.35);
    this.playTones([392, 523, 659], 0.08);
    this.reloadAmmo();
    this.updateHUD();
  }

  /**
   * Only starts the timer; advance fills the magazine when it runs out, and until then shoot
   * refuses, even if some shots were left.
   */
  reloadAmmo(): void {
    if (this.reloadTimer > 0 || this.ammo === this.maxAmmo) return;
    this.reloadTimer = reloadTime;
    this.playTones([300, 420, 560], 0.1, 'triangle', 0.07);
  }

  // ── Targets ──

  spawnTarget(): void {
    // The clock has an infinite from, so it is never picked here and comes only through
    // spawnClockTarget.
    const known = (Object.keys(kinds) as TargetType[]).filter((type) => kinds[type].from <= this.played);
    this.send(pick(this.random, known));
  }

  spawnClockTarget(): void {
    this.send('clock');
  }

  private send(type: TargetType): void {
    const { path, speed } = kinds[type];
    const { random } = this;
    // The speed doubles over the first 100 seconds and varies by 15 percent either way. A plane
    // after 50 seconds moves 1.5 × 1.5 = 2.25 pixels a frame, give or take that.
    const pace = speed * (1 + Math.min(1, this.played / 100)) * (0.85 + random() * 0.3);
    const isFromLeft = random() < 0.5;
    const level = 40 + random() * 150;
    const place = 40 + random() * (view.width - 80);
    // All four starts are worked out though one is used, so each call draws equally many random
    // numbers whatever the type; another number of draws would change every seeded round. A toss
    // drifts to the middle in 110 frames: from 40 that is 190 / 110, about 1.7 a frame.
    const starts: Record<Path, Omit<Target, 'type' | 'age' | 'level'>> = {
      across: {
        x: isFromLeft ? -20 - random() * 120 : view.width + 20 + random() * 120,
        y: level,
        vx: isFromLeft ? pace : -pace,
        vy: 0,
      },
      up: { x: place, y: deskTop + 24, vx: 0, vy: -pace },
      toss: { x: place, y: deskTop + 16, vx: (view.width / 2 - place) / 110, vy: -5.2 - random() * 1.2 },
      peek: { x: place, y: deskTop + 20, vx: 0, vy: 0 },
    };
    this.targets.push({ type, ...starts[path], age: 0, level });
  }

  /**
   * Moves the target by one frame and tells whether it stays.
   */
  private move(target: Target): boolean {
    const { path } = kinds[target.type];
    target.age++;
    target.x += target.vx;
    target.y += target.vy;
    // Here y is set anew from level and age, so the wave never drifts; a toss instead gathers
    // speed downwards, and a peek ignores its velocity and depends on age alone.
    if (path === 'across') target.y = target.level + Math.sin(target.age / (target.type === 'pigeon' ? 14 : 26)) * 16;
    else if (path === 'up') target.x += Math.sin(target.age / 22) * 0.7;
    else if (path === 'toss') target.vy += 0.085;
    else target.y = deskTop + 20 - Math.min(32, 3 * target.age, 3 * Math.max(0, peekTime - target.age));
    // Only the far edge counts, because targets start up to 140 pixels outside the near one.
    if (path === 'across') return target.vx > 0 ? target.x < view.width + 20 : target.x > -20;
    return target.y > -24 && (target.y < deskTop + 26 || target.age < 20) && (path !== 'peek' || target.age < peekTime);
  }

  advance(now: number): void {
    if (this.gameState !== 'playing') return;
    this.targets = this.targets.filter((target) => this.move(target));
    this.sting = Math.max(0, this.sting - 1);
    // Age grows by one a frame, so equality catches each colleague exactly once.
    const avenger = this.targets.find(({ type, age }) => type === 'colleague' && age === aimTime);
    if (avenger && this.isSimonArmed) this.hitBack(avenger);
    if (this.reloadTimer > 0 && --this.reloadTimer === 0) {
      this.ammo = this.maxAmmo;
      this.updateHUD();
    }
    // With three or more targets the pause shrinks from 58 frames by one every 3 seconds, down to
    // 24 after 102 seconds.
    const pause = this.targets.length < 3 ? 20 : Math.max(24, 58 - this.played / 3); // A good shot need not wait.
    if (++this.targetSpawnTimer >= pause) {
      this.targetSpawnTimer = 0;
      // The timer starts again even if there is no room. Clocks and the avenger are sent without
      // regard to this limit.
      if (this.targets.length < 5 + this.played / 25) this.spawnTarget();
    }
    this.countDown(now);
  }

  private countDown(now: number): void {
    const passed = now - this.lastSecondTime;
    if (passed < 1000) return;
    // After 1016 ms the 16 left over count towards the next second. A gap of 2000 or more costs
    // one second, however long it was.
    this.lastSecondTime = passed < 2000 ? this.lastSecondTime + 1000 : now; // After a rest the second begins anew.
    this.timeLeft--;
    this.played++;
    if (this.played % 17 === 0) this.spawnClockTarget();
    if (this.timeLeft <= 5 && this.timeLeft > 0) this.playTone(880, 0.06, 'square', 0.04);
    if (this.timeLeft <= 0) {
      this.playTones([784, 659, 523, 392], 0.12);
      this.finish('gameover');
    }
    this.updateHUD();
  }

  drawCrosshair(ctx: CanvasRenderingContext2D): void {
    const { x, y } = this.crosshair;
    if (this.muzzleFlash > 0) {
      this.muzzleFlash--;
      fillDisc(ctx, 'rgba(255, 255, 200, 0.45)', x, y, 28);
    }
    ctx.strokeStyle = '#ff0000';
    ctx.lineWidth = 1.6;
    ctx.beginPath();
    for (const radius of [14, 5]) {
      // Without this move a line would join the end of one ring to the start of the next.
      ctx.moveTo(x + radius, y);
      ctx.arc(x, y, radius, 0, 2 * Math.PI);
    }
    for (const [dx, dy] of [
      [-1, 0],
      [1, 0],
      [0, -1],
      [0, 1],
    ] as const) {
      ctx.moveTo(x + 7 * dx, y + 7 * dy);
      ctx.lineTo(x + 20 * dx, y + 20 * dy);
    }
    ctx.stroke();
  }

  protected override summary(): TextPair {
    const { hits, shots } = this;
    return [`Резинок: ${shots}, попаданий: ${hits}`, `Rubber bands: ${shots}, hits: ${hits}`];
  }

  protected override message(): Message | undefined {
    const message = super.message();
    // Copies the message with another title and leaves the one from the base class as it was.
    return this.gameState === 'gameover' && message
      ? { ...message, title: ['Обед окончен', 'Lunch is over'] }
      : message;
  }

  override draw(): void {
    if (this.canvas) this.canvas.style.cursor = this.gameState === 'playing' ? 'none' : ''; // The sights are enough.
    super.draw();
  }

  protected paint(context: CanvasRenderingContext2D): void {
    paintHunt(context, this);
  }

  /**
   * The keys have to match those of status in the constructor.
   */
  protected hud() {
    return {
      'hunt-ammo': `${this.ammo}/${this.maxAmmo}`,
      'hunt-time': this.timeLeft,
      'hunt-score': this.score,
      'hunt-high': this.best,
    };
  }
}

export const game = new AppOgHunt();
