import type { Random } from '#lib/random.ts';
import { CatEffects } from './effects.ts';
import { Feelings, type Mood } from './feelings.ts';
import {
  type Anchor,
  type Direction,
  directionOf,
  distance,
  type Point,
  type Side,
  sideToScratch,
  type WindowEdges,
} from './places.ts';
import { isMode, type Memory, type Settings, usualSpeed } from './settings.ts';
import { dropYarn, rollYarn, type Yarn } from './yarn.ts';

export type CatState =
  | 'sitting'
  | 'running'
  | 'crouching'
  | 'pouncing'
  | 'playing'
  | 'sleeping'
  | 'purring'
  | 'washing'
  | 'yawning'
  | 'scratching'
  | 'alert'
  | 'falling'
  | 'dragging';

/** Milliseconds of one frame: while something moves, while the cat rests, and while it sleeps without a dream. */
const quickFrame = 1000 / 60;
const slowFrame = 100;
const deepFrame = 500;

/** States in which it leaves its place. */
const onItsWay: ReadonlySet<CatState> = new Set(['running', 'pouncing', 'falling', 'dragging']);
const lively: ReadonlySet<CatState> = new Set([...onItsWay, 'crouching', 'purring', 'alert']);

/** From the middle of the cat to its feet: on a window, and on the floor. */
const standsOn = { window: 14, floor: 16 };

/** So close to the pointer it stops, so that it is never in the way. */
const armLength = 46;
const fear = 150;
const wakesFor = 170;
/** Milliseconds without anything to do until it is tired: by mood, and when there is something soft to lie on. */
const tiredAfter = { sleepy: 9000, usual: 26_000, wool: 7000 };
/** So far something soft may move before the cat falls off it. */
const softEdge = 14;

/** How the cat lives, frame by frame. It needs no page: what it sees is given by the methods that are overridden. */
export class Cat extends CatEffects {
  settings: Settings;
  stats: Memory;
  /** The middle of the cat. */
  x = 120;
  y = 120;
  targetX = 120;
  targetY = 120;
  direction: Direction = 'e';
  state: CatState = 'sitting';
  /** Frames left of a state that ends by itself. */
  stateTimer = 0;
  /** Milliseconds without anything to do. */
  idleTime = 0;
  /** A clock time before which it does not fall asleep. */
  sleepLockUntil = 0;
  frame = 0;
  speed: number;
  /** Milliseconds since its state began. */
  clock = 0;
  scratchSide: Side | null = null;
  /** Pixels it was last pulled to the right. */
  swing = 0;

  prop: Yarn | null = null;

  /** The pointer, and when it last moved. */
  pointer = { x: 0, y: 0, movedAt: Number.NEGATIVE_INFINITY };
  /** The window on whose upper edge it rests, and how far from the corner. */
  protected perch: { id: string; x: number; y: number } | null = null;
  /** The window may be on the move until then. */
  protected ridesUntil = 0;
  /** On its way to something soft, and lying on it. */
  private seeksWool = false;
  private isOnWool = false;
  private strolled = 0;
  protected readonly feelings = new Feelings();
  protected readonly random: Random;

  constructor(settings: Settings, stats: Memory, random: Random = Math.random) {
    super();
    this.settings = settings;
    this.stats = stats;
    this.random = random;
    this.speed = Number(settings.speed) || usualSpeed;
  }

  // ── What it sees ──

  now(): number {
    return performance.now();
  }
  get screen(): { width: number; ground: number } {
    return { width: 1024, ground: 740 };
  }
  getWindowEdges(): WindowEdges[] {
    return [];
  }
  getPinnetAnchor(): Anchor | null {
    return null;
  }
  /** Where one would lie on the nearest sheep that sleeps. */
  getWool(): Point | null {
    return null;
  }
  playSound(_name: 'meow' | 'purr' | 'pounce'): void {}
  /** Something was added to `stats`. */
  protected remember(): void {}

  get mood(): Mood {
    return this.feelings.moodAt(this.now());
  }

  // ── Time ──

  /** How long a frame lasts now. */
  get pace(): number {
    const isMoving = lively.has(this.state);
    const isSeen = this.particles.length > 0 || this.pawprints.length > 0 || this.prop !== null;
    if (isMoving || isSeen || this.now() < this.ridesUntil) return quickFrame;
    return this.state === 'sleeping' && this.sleepZzz.length === 0 ? deepFrame : slowFrame;
  }

  /** One frame of its life. */
  live(): void {
    const { pace } = this;
    this.frame++;
    this.clock += pace;
    if (this.perch) this.keepPerch(this.perch);
    if (this.isOnWool) this.keepWool();
    if (this.stateTimer > 0 && --this.stateTimer === 0) this.finishState();
    if (this.state === 'running') this.run();
    else if (this.state === 'pouncing') this.fly();
    else if (this.state === 'falling') this.fall();
    else if (this.state === 'sleeping') this.dream();
    else if (this.state === 'sitting') this.sit(pace);
    if (this.prop && !rollYarn(this.prop, this.screen)) this.prop = null;
    this.updateParticles();
  }

  protected become(state: CatState, frames = 0): void {
    this.state = state;
    this.stateTimer = frames;
    this.clock = 0;
    this.seeksWool &&= state === 'running';
    this.isOnWool &&= state === 'yawning' || state === 'sleeping';
    if (onItsWay.has(state)) this.perch = null;
    else if (state === 'sitting') this.perch ??= this.findPerch();
  }

  private finishState(): void {
    if (this.state === 'crouching') {
      this.playSound('pounce');
      this.become('pouncing', 18);
    } else if (this.state === 'yawning' && this.idleTime > 0) this.fallAsleep();
    else if (this.state !== 'dragging' && this.state !== 'sleeping') this.become('sitting');
  }

  // ── On a window ──

  private findPerch(): { id: string; x: number; y: number } | null {
    const isUnder = ({ left, top, right }: WindowEdges) =>
      this.x >= left && this.x <= right && Math.abs(top - standsOn.window - this.y) <= 8;
    const under = this.getWindowEdges().find(isUnder);
    return under ? { id: under.id, x: this.x - under.left, y: this.y - under.top } : null;
  }

  /** It goes where the window goes. When that closes or leaves the screen, it falls. */
  private keepPerch({ id, x, y }: { id: string; x: number; y: number }): void {
    const under = this.getWindowEdges().find((edges) => edges.id === id);
    const { width, ground } = this.screen;
    const [left, top] = under ? [under.left + x, under.top + y] : [0, 0];
    if (!under || left > under.right || left < 18 || left > width - 18 || top < 18 || top > ground - standsOn.floor) {
      this.sleepZzz = [];
      this.become('falling');
      return;
    }
    this.x = this.targetX = left;
    this.y = this.targetY = top;
  }

  private fall(): void {
    const floors = this.getWindowEdges()
      .filter(({ left, top, right }) => this.x >= left && this.x <= right && top - standsOn.window >= this.y)
      .map(({ top }) => top - standsOn.window);
    const floor = Math.min(this.screen.ground - standsOn.floor, ...floors);
    this.y = Math.min(floor, this.y + Math.min(9, this.clock / 60));
    if (this.y < floor) return;
    this.targetX = this.x;
    this.targetY = this.y;
    this.playSound('pounce');
    this.triggerAlert();
  }

  // ── Sitting ──

  private sit(milliseconds: number): void {
    this.idleTime += milliseconds;
    const isAway = this.mood === 'offended';
    if (!isAway && this.findSomethingToDo()) {
      this.idleTime = 0;
      return;
    }
    const wool = this.idleTime > tiredAfter.wool ? this.getWool() : null;
    const patience = wool ? tiredAfter.wool : tiredAfter[this.mood === 'sleepy' ? 'sleepy' : 'usual'];
    const isTired = this.idleTime > patience && this.now() > this.sleepLockUntil;
    if (isTired && !isAway && wool) {
      this.seeksWool = true;
      this.become('running');
    } else if (isTired && !isAway) this.become('yawning', 16);
    else if (this.clock > 2500 && this.random() < 0.006) this.passTheTime();
  }

  /** There is no better bed than a sheep. */
  private runToWool(): void {
    const wool = this.getWool();
    if (!wool) {
      this.become('sitting');
      return;
    }
    Object.assign(this, { targetX: wool.x, targetY: wool.y });
    const left = distance(this, wool);
    if (left > this.speed) {
      this.face(wool);
      this.advance(wool, Math.min(this.speed, left));
      return;
    }
    Object.assign(this, wool);
    this.become('yawning', 16);
    this.isOnWool = true;
  }

  /** Until the sheep gets up. */
  private keepWool(): void {
    const wool = this.getWool();
    if (wool && distance(this, wool) < softEdge) return;
    this.sleepZzz = [];
    this.become('falling');
  }

  private passTheTime(): void {
    const side = this.detectNearbyEdge();
    if (side && this.random() < 0.6) {
      this.scratchSide = side;
      this.become('scratching', 26);
    } else this.become('washing', 34);
  }

  /** Answers whether something has caught its eye. */
  private findSomethingToDo(): boolean {
    if (this.prop) return this.goTo(this.prop, 24);
    if (this.settings.mode === 'chase') return this.lookForPointer();
    if (this.settings.mode === 'runaway') return this.lookForDanger();
    if (this.settings.mode === 'pinnet') return this.stayWithPinnet();
    const isBored = this.idleTime > 4000 && this.random() < 0.012;
    const { hasBed, bedX, bedY } = this.stats;
    if (isBored && hasBed && this.random() < 0.12)
      this.aim(bedX, bedY); // It knows where it slept well.
    else if (isBored) this.pickWanderTarget();
    return isBored && this.goTo({ x: this.targetX, y: this.targetY }, 12);
  }

  private lookForPointer(): boolean {
    const { prey } = this;
    const away = distance(this, prey);
    const restsFor = this.now() - this.pointer.movedAt;
    if (restsFor === Number.POSITIVE_INFINITY) return false;
    this.face(prey);
    if (away > armLength + 70 || (away > armLength + 6 && restsFor > 900)) return this.goTo(prey, armLength + 4);
    if (away < armLength + 40 && restsFor < 250 && this.random() < 0.12) this.become('playing', 14);
    return this.state !== 'sitting';
  }

  private lookForDanger(): boolean {
    if (distance(this, this.pointer) > fear || this.now() - this.pointer.movedAt > 1500) return false;
    this.flee();
    this.become('running');
    return true;
  }

  /** Away from the pointer; out of a corner it slips along the edge. */
  private flee(): void {
    const { width, ground } = this.screen;
    const from = Math.atan2(this.y - this.pointer.y, this.x - this.pointer.x);
    let farthest = -1;
    for (const turn of [0, 0.7, -0.7, 1.4, -1.4, 2.2, -2.2]) {
      const x = Math.min(width - 30, Math.max(30, this.x + Math.cos(from + turn) * 260));
      const y = Math.min(ground - 20, Math.max(30, this.y + Math.sin(from + turn) * 260));
      const away = distance({ x, y }, this.pointer) - Math.abs(turn) * 20;
      if (away <= farthest) continue;
      farthest = away;
      this.targetX = x;
      this.targetY = y;
    }
  }

  private stayWithPinnet(): boolean {
    const spot = this.besidePinnet(24);
    if (!spot || distance(this, spot) < 30) return false;
    this.targetX = spot.x;
    this.targetY = spot.y;
    return this.goTo(spot, 4);
  }

  private goTo(target: Point, near: number): boolean {
    if (distance(this, target) <= near) return this.prop === target && this.strike();
    this.targetX = target.x;
    this.targetY = target.y;
    this.become('running');
    return true;
  }

  /** Just left of the assistant's feet. */
  protected besidePinnet(gap: number): Point | null {
    const anchor = this.getPinnetAnchor();
    if (!anchor) return null;
    return { x: Math.max(24, anchor.left - gap), y: Math.min(this.screen.ground - 18, anchor.bottom - 14) };
  }

  sendToPinnet(): boolean {
    const spot = this.besidePinnet(24);
    if (!spot) return false;
    this.targetX = spot.x;
    this.targetY = spot.y;
    this.idleTime = 0;
    this.stats.pinnetVisits++;
    this.remember();
    if (this.state === 'sleeping') this.triggerAlert();
    else if (this.state === 'sitting') this.become('running');
    return true;
  }

  pickWanderTarget(): void {
    const { width, ground } = this.screen;
    const edges = this.getWindowEdges();
    if (this.random() < 0.45 && edges.length > 0) {
      const { left, right, top } = edges[Math.floor(this.random() * edges.length)]!;
      this.aim(left + 24 + this.random() * Math.max(20, right - left - 48), Math.max(20, top - standsOn.window));
      return;
    }
    const beside = this.random() < 0.3 ? this.besidePinnet(24) : null;
    if (beside) this.aim(beside.x, beside.y);
    else this.aim(36 + this.random() * Math.max(80, width - 72), 36 + this.random() * Math.max(80, ground - 56));
  }

  private aim(x: number, y: number): void {
    const spot = this.withinReach({ x, y });
    this.targetX = Math.round(spot.x);
    this.targetY = Math.round(spot.y);
  }

  /** A window may lie partly outside the screen, and the pointer on the taskbar: the cat stays where it can be seen. */
  private withinReach({ x, y }: Point): Point {
    const { width, ground } = this.screen;
    return {
      x: Math.min(width - 18, Math.max(18, x)),
      y: Math.min(ground - standsOn.floor, Math.max(18, y)),
    };
  }

  /** The pointer, as near as the cat can come to it. */
  private get prey(): Point {
    return this.withinReach(this.pointer);
  }

  detectNearbyEdge(): Side | null {
    return sideToScratch(this, this.screen, this.getWindowEdges());
  }

  // ── Running ──

  private run(): void {
    if (this.seeksWool) {
      this.runToWool();
      return;
    }
    const { mode } = this.settings;
    let near = this.speed;
    if (this.prop) {
      this.targetX = this.prop.x;
      this.targetY = this.prop.y;
      near = 22;
    } else if (mode === 'chase') {
      Object.assign(this, { targetX: this.prey.x, targetY: this.prey.y });
      near = armLength;
    } else if (mode === 'runaway' && distance(this, this.pointer) < 80) this.flee();

    const target = { x: this.targetX, y: this.targetY };
    const left = distance(this, target);
    if (left <= near) {
      if (near === this.speed) Object.assign(this, target);
      this.arrive();
      return;
    }
    // The last steps before a pointer that keeps still are a leap.
    const isPrey = mode === 'chase' && !this.prop && this.mood === 'playful';
    if (isPrey && left < 150 && left > 110 && this.now() - this.pointer.movedAt > 350 && this.random() < 0.12) {
      this.become('crouching', 40);
      return;
    }
    this.face(target);
    this.advance(target, Math.min(this.speed, left - near + 0.5));
    this.strolled += this.speed;
    if (this.strolled > 15) this.leavePrint();
  }

  private arrive(): void {
    this.become('sitting');
    this.idleTime = 0;
    if (this.prop) this.strike();
    else if (this.settings.mode === 'pinnet') this.become('purring', 90);
  }

  private advance(target: Point, pixels: number): void {
    const left = distance(this, target) || 1;
    this.x += ((target.x - this.x) / left) * pixels;
    this.y += ((target.y - this.y) / left) * pixels;
  }

  private fly(): void {
    const target = this.prop ?? this.prey;
    if (distance(this, target) > armLength) this.advance(target, this.speed * 1.9);
  }

  private leavePrint(): void {
    this.strolled = 0;
    if (!this.settings.pawprints) return;
    const angle = Math.atan2(this.targetY - this.y, this.targetX - this.x);
    const side = this.frame % 2 ? 4 : -4;
    this.pawprints.push({
      x: this.x - Math.sin(angle) * side,
      y: this.y + 10 + Math.cos(angle) * side,
      angle: (angle * 180) / Math.PI,
      alpha: 0.5,
    });
  }

  private face({ x, y }: Point): void {
    this.updateDirectionFromAngle((Math.atan2(y - this.y, x - this.x) * 180) / Math.PI);
  }

  updateDirectionFromAngle(angle: number): void {
    this.direction = directionOf(angle);
  }

  // ── Sleeping ──

  private fallAsleep(): void {
    this.become('sleeping');
    this.stats.naps++;
    Object.assign(this.stats, { hasBed: true, bedX: Math.round(this.x), bedY: Math.round(this.y) });
    this.remember();
  }

  private dream(): void {
    if (this.sleepZzz.length === 0 && this.frame % 70 === 0)
      this.sleepZzz.push({ x: this.x + 4, y: this.y - 8, alpha: 1 });
    const { mode } = this.settings;
    const isMoving = this.now() - this.pointer.movedAt < 200;
    const away = distance(this, this.pointer);
    const isCalled =
      this.prop !== null ||
      (mode === 'chase' && isMoving && away > wakesFor && this.clock > 6000) ||
      (mode === 'runaway' && isMoving && away < 70) ||
      (this.clock > (mode === 'wander' ? 45_000 : 150_000) && this.random() < 0.01);
    if (isCalled) this.triggerAlert();
  }

  /** Something wakes or startles it. */
  triggerAlert(): void {
    this.become('alert', 34);
    this.idleTime = 0;
    this.sleepZzz = [];
  }

  // ── Its ball of yarn ──

  throwYarn(): void {
    this.prop = dropYarn(this.random, this.screen.width);
    if (this.state === 'sleeping') this.triggerAlert();
  }

  private strike(): boolean {
    const yarn = this.prop;
    if (!yarn) return false;
    this.become('playing', 16);
    yarn.vx = (yarn.x >= this.x ? 1 : -1) * (3 + this.random() * 5);
    yarn.vy = -3 - this.random() * 4;
    if (--yarn.strikes <= 0) this.prop = null;
    return true;
  }

  // ── What it is asked to do ──

  /** Refuses anything but the four modes. */
  setMode(mode: unknown): boolean {
    if (!isMode(mode)) return false;
    this.settings.mode = mode;
    this.idleTime = 0;
    this.sleepLockUntil = 0;
    if (mode === 'pinnet') this.sendToPinnet();
    if (mode === 'wander') {
      this.pickWanderTarget();
      if (this.state === 'sitting') this.become('running');
    }
    return true;
  }
}
