import { between } from '#lib/random.ts';
import { chooseMotion } from './choices.ts';
import { type MotionName, motionOf } from './motions.ts';
import { callSaucer, flySaucer } from './saucer.ts';
import { Scene } from './scene.ts';
import type { Sheep } from './sheep.ts';
import { groundOf, isWindowTopExposed, type Platform, type Surface, topOf } from './surfaces.ts';
import { firstTile, tileSize } from './tiles.ts';

/** Pixels a second, and how many more each second. */
const weight = 900;
const fastestFall = 560;
const underUmbrella = 58;
const landings = { soft: 120, hard: 300, bouncing: 430 };
/** A step that is due in so many milliseconds is taken with those of the others: a flock in step needs few frames. */
const together = 30;
/** Off a wall: up, and at most so far aside. */
const push = { up: 150, aside: 420 };

const carried: readonly MotionName[] = ['held', 'climb', 'float', 'aboard'];
/** Who is told to take a bath while falling does so, and falls on. */
const isInAir = ({ surfaceId, anim }: Sheep) => surfaceId === null && !carried.includes(anim);

/** How sheep live: what they do next, how they walk, fall and land. */
export class Flock extends Scene {
  private nextSheepId = 1;

  /** One more, on its way down from the top of the screen. */
  protected createSheep(): Sheep {
    const sheep: Sheep = {
      id: this.nextSheepId++,
      el: null,
      x: Math.round(this.random() * (this.screen.width - this.spriteSize)),
      y: Math.round(-this.spriteSize / 2),
      offsetY: 0,
      anim: 'fall',
      frame: 0,
      dir: this.random() < 0.5 ? -1 : 1,
      surfaceId: null,
      step: 0,
      timer: 0,
      times: 1,
      vx: 0,
      vy: 0,
      hasUmbrella: false,
      counted: 0,
    };
    this.sheepList.push(sheep);
    this.setAnim(sheep, 'fall');
    return sheep;
  }

  setAnim(sheep: Sheep, name: MotionName): void {
    const { steps, times = [1, 1], isFlying } = motionOf(name);
    if (isFlying) sheep.surfaceId = null;
    sheep.anim = name;
    sheep.step = 0;
    sheep.times = between(this.random, times[0], times[1]);
    [sheep.frame, sheep.timer] = steps[0]!;
    this.begin[name]?.(sheep);
  }

  /** What some motions begin with. */
  private readonly begin: Partial<Record<MotionName, (sheep: Sheep) => void>> = {
    fall: (sheep) => {
      sheep.hasUmbrella = Math.abs(sheep.vx) < 100 && this.random() < 0.3; // In a leap there is no hand free for it.
    },
    leap: (sheep) => Object.assign(sheep, { vx: sheep.dir * 105, vy: -330 }),
    rebound: (sheep) => {
      sheep.vy *= -0.42;
    },
    turn: (sheep) => {
      sheep.dir = sheep.dir === 1 ? -1 : 1;
    },
    graze: (sheep) => this.spawnDaisyProp(sheep),
    chase: (sheep) => this.startle(sheep),
    sleep: (sheep) => {
      sheep.counted = 0;
    },
    climb: (sheep) => {
      const end = sheep.dir === 1 ? this.screen.width - this.spriteSize : 0;
      if (Math.abs(sheep.x - end) > this.spriteSize) this.setAnim(sheep, 'run'); // The wall is still far.
    },
    saucer: (sheep) => {
      const isOnItsWay = this.propsList.some(({ type, ownerId }) => type === 'ufo' && ownerId === sheep.id);
      if (!isOnItsWay) this.addProp(sheep, callSaucer(sheep, this.screen.width, this.spriteSize));
    },
  };

  // ── Time ──

  /** Lets all live on for so many milliseconds. */
  advance(dt: number, platforms: readonly Platform[]): void {
    this.applyWindowDragDeltas(platforms);
    const time = dt * this.speed;
    const early = this.quietFor > 0 && this.sheepList.some(({ timer }) => timer <= time) ? together : 0;
    for (const sheep of this.sheepList) {
      if (isInAir(sheep)) this.fly(sheep, time, platforms);
      else if (sheep.surfaceId !== null) this.keepFooting(sheep, platforms);
      sheep.timer -= time;
      if (sheep.timer <= early) sheep.timer = Math.min(0, sheep.timer);
      this.play(sheep, platforms);
    }
    for (const prop of this.propsList) {
      if (prop.type !== 'ufo') continue;
      const owner = this.sheepList.find(({ id }) => id === prop.ownerId);
      if (owner) flySaucer(prop, owner, time / 1000, this);
    }
    this.updatePropsAndParticles(dt);
  }

  /** For how many milliseconds nothing will change; 0 while something flies. */
  get quietFor(): number {
    const isBusy = this.draggingSheep !== null || this.particles.length > 0;
    const inAir = this.sheepList.filter(isInAir);
    if (isBusy || inAir.some(({ anim }) => anim !== 'glide') || this.propsList.some(({ type }) => type === 'ufo'))
      return 0;
    if (inAir.length > 0) return 1; // Under an umbrella it sinks slowly enough for the shortest pause.
    const steps = this.sheepList.map(({ timer }) => timer);
    const props = this.propsList.map(({ interval = 180, stepTimer }) => interval - stepTimer);
    return Math.max(1, Math.min(...steps, ...props) / this.speed);
  }

  private play(sheep: Sheep, platforms: readonly Platform[]): void {
    const { anim } = sheep;
    const { steps, stride = 0, next, isFlying } = motionOf(anim);
    while (sheep.timer <= 0) {
      if (anim === 'climb') this.climb(sheep);
      else if (stride) this.stride(sheep, stride, platforms);
      if (sheep.anim !== anim) return; // It has come to the end of its way.
      sheep.step = (sheep.step + 1) % steps.length;
      if (sheep.step === 0 && !isFlying && --sheep.times <= 0) {
        this.setAnim(sheep, (next as MotionName | undefined) ?? this.whatNow(sheep, platforms));
        return;
      }
      const [tile, milliseconds] = steps[sheep.step]!;
      sheep.frame = tile;
      sheep.timer += milliseconds;
      if (tile === firstTile.sneeze + 3) this.scatter(sheep, 14);
    }
  }

  private whatNow(sheep: Sheep, platforms: readonly Platform[]): MotionName {
    const { anim } = sheep;
    if (anim === 'splat') return sheep.vy > landings.bouncing ? 'rebound' : 'land';
    if (anim === 'climb') return this.highEnough(sheep, platforms) ? this.letGo(sheep, platforms) : 'climb';
    if (anim === 'peek') return this.random() < 0.5 ? 'turn' : this.hopDown(sheep);
    const chosen = chooseMotion(this.random, this.settings.specialEvents);
    if (chosen === 'walk' && (this.random() < 0.25 || this.hasLeftSleeper(sheep))) return 'turn';
    if (chosen === 'graze' && !this.hasRoomAhead(sheep, this.surfaceOf(sheep, platforms))) return 'turn';
    return chosen;
  }

  /** For the daisy, and for the steps towards it. */
  private hasRoomAhead({ x, dir }: Sheep, surface: Surface | null): boolean {
    const end = x + dir * this.spriteSize;
    return surface !== null && end >= surface.left && end <= surface.right;
  }

  // ── On the ground ──

  private surfaceOf({ surfaceId }: Sheep, platforms: readonly Platform[]): Surface | null {
    if (surfaceId === 'taskbar') return groundOf(this.room);
    const platform = platforms.find(({ id }) => id === surfaceId);
    return platform ? this.inView(topOf(platform, this.spriteSize)) : null;
  }

  /** What there is of a surface between the edges of the screen. */
  private inView(surface: Surface): Surface {
    const { left, right } = groundOf(this.room);
    return { ...surface, left: Math.max(left, surface.left), right: Math.min(right, surface.right) };
  }

  /** Its window may have closed, another one may lie over it now, and the taskbar slides up and down. */
  private keepFooting(sheep: Sheep, platforms: readonly Platform[]): void {
    if (sheep.surfaceId === 'taskbar') {
      const { y, right } = groundOf(this.room);
      sheep.x = Math.min(sheep.x, right);
      if (y > sheep.y + 2) this.drop(sheep);
      else sheep.y = y;
      return;
    }
    const platform = platforms.find(({ id }) => id === sheep.surfaceId);
    sheep.x = Math.min(this.screen.width - this.spriteSize, Math.max(0, sheep.x)); // A window may leave the screen.
    const center = sheep.x + this.spriteSize / 2;
    if (!platform || platform.isCover || !isWindowTopExposed(platform, center, platforms)) this.drop(sheep);
    else sheep.y = platform.top - this.spriteSize;
  }

  protected drop(sheep: Sheep): void {
    sheep.vx = sheep.vy = 0;
    this.setAnim(sheep, 'fall');
  }

  protected override onRide(sheep: Sheep): void {
    if (sheep.anim === 'ride') sheep.times = 2;
    else if (sheep.surfaceId !== null) this.setAnim(sheep, 'ride');
  }

  private stride(sheep: Sheep, pixels: number, platforms: readonly Platform[]): void {
    const surface = this.surfaceOf(sheep, platforms);
    if (!surface) return;
    const x = sheep.x + sheep.dir * pixels * (this.spriteSize / tileSize);
    const isEnd = sheep.dir === 1 ? x > surface.right : x < surface.left;
    if (isEnd) this.setAnim(sheep, this.atTheEnd(sheep, surface, platforms));
    else {
      sheep.x = x;
      if (sheep.anim === 'walk') this.meet(sheep);
      if (sheep.anim === 'walk') this.beCounted(sheep, surface);
    }
  }

  /** The end of a window leads down, that of the screen up. */
  private atTheEnd(sheep: Sheep, { id }: Surface, platforms: readonly Platform[]): MotionName {
    if (sheep.anim === 'tiptoe') {
      sheep.dir = sheep.dir === 1 ? -1 : 1;
      return 'tiptoe';
    }
    const isFast = sheep.anim !== 'walk' && sheep.anim !== 'approach';
    if (id !== 'taskbar') return isFast ? this.hopDown(sheep) : this.random() < 0.6 ? 'peek' : 'turn';
    if (isFast) return 'bump';
    const longing = this.windowsToStandOn(platforms).length > 0 ? 0.7 : 0.3;
    return this.settings.climbWalls && this.random() < longing ? 'climb' : 'turn';
  }

  private hopDown(sheep: Sheep): MotionName {
    sheep.vx = sheep.dir * 80;
    sheep.vy = -170;
    return 'fall';
  }

  /** Up the edge of the screen, with its feet on it. */
  private climb(sheep: Sheep): void {
    sheep.surfaceId = null;
    sheep.x = sheep.dir === 1 ? this.screen.width - this.spriteSize : 0;
    sheep.y -= 3 * (this.spriteSize / tileSize);
    if (sheep.y < this.spriteSize) sheep.times = 0;
  }

  private windowsToStandOn(platforms: readonly Platform[]): readonly Platform[] {
    return this.settings.walkOnWindows ? platforms.filter(({ isCover }) => !isCover) : [];
  }

  /** A window within reach is what it climbs for; one still higher up may be worth the way. */
  private highEnough(sheep: Sheep, platforms: readonly Platform[]): boolean {
    const size = this.spriteSize;
    if (sheep.y < size || this.leapToWindow(sheep, platforms)) return true;
    return !this.windowsToStandOn(platforms).some(({ top }) => top - size < sheep.y);
  }

  /** It pushes itself off the wall, onto a window if it can. */
  private letGo(sheep: Sheep, platforms: readonly Platform[]): MotionName {
    const leap = this.leapToWindow(sheep, platforms);
    sheep.dir = sheep.dir === 1 ? -1 : 1;
    sheep.vx = leap || sheep.dir * (80 + this.random() * 180);
    sheep.vy = -push.up;
    return 'fall';
  }

  /** How fast it must leave the wall to come down just behind the near edge of a window; 0 when none is in reach. */
  private leapToWindow({ x, y, dir }: Sheep, platforms: readonly Platform[]): number {
    const size = this.spriteSize;
    for (const platform of this.windowsToStandOn(platforms)) {
      const { y: height, left, right } = this.inView(topOf(platform, size));
      const target = dir === 1 ? right - size * 0.6 : left + size * 0.6;
      if (height < y || !isWindowTopExposed(platform, target + size / 2, platforms)) continue;
      const seconds = (push.up + Math.sqrt(push.up ** 2 + 2 * weight * (height - y))) / weight;
      const speed = (target - x) / seconds;
      if (speed * dir < 0 && Math.abs(speed) < push.aside) return speed;
    }
    return 0;
  }

  /** Two that come towards each other rub noses. */
  private meet(sheep: Sheep): void {
    const isNoseToNose = (other: Sheep) =>
      other !== sheep &&
      other.surfaceId === sheep.surfaceId &&
      other.dir !== sheep.dir &&
      other.anim === 'walk' &&
      Math.abs((other.x - sheep.x) * sheep.dir - this.spriteSize * 0.95) < 2;
    const other = this.sheepList.find(isNoseToNose);
    if (!other || this.random() < 0.4) return;
    this.setAnim(sheep, 'greet');
    this.setAnim(other, 'greet');
  }

  /** A sleeper close behind is worth another leap. */
  private hasLeftSleeper({ x, dir, surfaceId }: Sheep): boolean {
    return this.sheepList.some((other) => {
      const behind = (x - other.x) * dir;
      return other.anim === 'sleep' && other.surfaceId === surfaceId && behind > 0 && behind < this.spriteSize * 5;
    });
  }

  /** Whoever comes to one that sleeps leaps over it, and is counted. */
  private beCounted(sheep: Sheep, surface: Surface): void {
    const size = this.spriteSize;
    const sleeper = this.sheepList.find((other) => {
      const ahead = (other.x - sheep.x) * sheep.dir;
      return other.anim === 'sleep' && other.surfaceId === sheep.surfaceId && ahead > size * 0.8 && ahead < size * 1.1;
    });
    const landing = sheep.x + sheep.dir * size * 2.1;
    if (!sleeper || landing < surface.left || landing > surface.right) return;
    this.setAnim(sheep, 'leap');
    sheep.vx = sheep.dir * size * 2.9;
    sleeper.counted++;
    const [x, y] = [sleeper.x + size / 2, sleeper.y - size * 0.4 - 60]; // Above the one that leaps.
    this.particles.push({ x, y, vx: 0.15, vy: -0.35, alpha: 2, text: String(sleeper.counted) });
  }

  /** The next sheep runs away from the one that chases it. */
  private startle(sheep: Sheep): void {
    const others = this.sheepList.filter((other) => other !== sheep && other.surfaceId === sheep.surfaceId);
    const [nearest] = others.sort((one, other) => Math.abs(one.x - sheep.x) - Math.abs(other.x - sheep.x));
    if (!nearest) return;
    sheep.dir = nearest.dir = nearest.x > sheep.x ? 1 : -1;
    this.setAnim(nearest, 'run');
  }

  // ── In the air ──

  private fly(sheep: Sheep, time: number, platforms: readonly Platform[]): void {
    const seconds = time / 1000;
    if (sheep.anim === 'glide') {
      sheep.vy += (underUmbrella - sheep.vy) * Math.min(1, seconds * 6);
      sheep.vx = Math.sin(sheep.y / 24) * 26;
    } else sheep.vy = Math.min(fastestFall, sheep.vy + weight * seconds);

    this.drift(sheep, sheep.vx * seconds);
    const next = sheep.y + sheep.vy * seconds;
    const within = this.settings.walkOnWindows ? platforms : [];
    const surface = sheep.vy > 0 ? this.findLandingSurface(sheep, sheep.y, next, within) : null;
    if (surface) {
      this.touchDown(sheep, this.inView(surface));
      return;
    }
    sheep.y = next;
    if (sheep.anim === 'fall' && sheep.hasUmbrella && sheep.vy > landings.bouncing) this.setAnim(sheep, 'glide');
  }

  /** The edges of the screen are walls. */
  private drift(sheep: Sheep, distance: number): void {
    const right = this.screen.width - this.spriteSize;
    const wanted = sheep.x + distance;
    sheep.x = Math.min(right, Math.max(0, wanted));
    if (sheep.x !== wanted) sheep.vx *= -0.5;
  }

  private touchDown(sheep: Sheep, { id, y, left, right }: Surface): void {
    const { vy, anim } = sheep;
    sheep.x = Math.min(right, Math.max(left, sheep.x));
    sheep.y = y;
    sheep.surfaceId = id;
    if (!motionOf(anim).isFlying) {
      sheep.vx = sheep.vy = 0;
      return;
    }
    if (vy > landings.hard) {
      this.setAnim(sheep, 'splat'); // What follows depends on the speed.
      this.scatter(sheep, 5, 0.95);
      return;
    }
    sheep.vx = sheep.vy = 0;
    this.setAnim(sheep, vy < landings.soft && anim !== 'glide' ? 'stand' : 'land');
  }
}
