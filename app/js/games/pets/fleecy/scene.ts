import type { Random } from '#lib/random.ts';
import type { Settings } from './settings.ts';
import type { Particle, Prop, Sheep } from './sheep.ts';
import { findLandingSurface, type Platform, type Room, type Surface } from './surfaces.ts';
import { firstTile, noTile, tileSize } from './tiles.ts';

/** A sprout, a bud, the flower, drooping, what is left, and nothing: which tile, and for how many steps. */
const daisy = [
  [firstTile.daisy + 4, 6],
  [firstTile.daisy, 7],
  [firstTile.daisy + 1, 6],
  [firstTile.daisy + 2, 6],
  [firstTile.daisy + 3, 5],
  [noTile, 1],
] as const;
const daisyFrames = daisy.flatMap(([tile, steps]) => Array<number>(steps).fill(tile));

/** Where the sheep live, and what lies about there. It needs no page: time, chance and the windows are given to it. */
export class Scene {
  settings: Settings;
  sheepList: Sheep[] = [];
  propsList: Prop[] = [];
  particles: Particle[] = [];
  /** The sheep that the user holds. */
  draggingSheep: Sheep | null = null;
  prevWinRects: Record<string, { left: number; top: number }> = {};
  nextPropId = 1;
  /** The width of the screen, and the top of the taskbar. */
  screen = { width: 1024, ground: 740 };
  protected readonly random: Random;

  constructor(settings: Settings, random: Random = Math.random) {
    this.settings = settings;
    this.random = random;
  }

  /** Pixels of the screen that a sheep's picture takes. */
  get spriteSize(): number {
    return Math.round(tileSize * Math.min(4, Math.max(0.5, this.settings.scale || 1)));
  }

  get speed(): number {
    return this.settings.speed > 0 ? this.settings.speed : 1;
  }

  protected get room(): Room {
    return { ...this.screen, size: this.spriteSize };
  }

  findLandingSurface(
    sheep: { x: number },
    prevY: number,
    nextY: number,
    platforms: readonly Platform[],
  ): Surface | null {
    return findLandingSurface(sheep, prevY, nextY, platforms, this.room);
  }

  /** Sheep go with the window they stand on. */
  applyWindowDragDeltas(platforms: readonly Platform[]): void {
    for (const { id, left, top } of platforms) {
      const before = this.prevWinRects[id];
      if (!before || (before.left === left && before.top === top)) continue;
      for (const sheep of this.sheepList) {
        if (sheep.surfaceId !== id || sheep === this.draggingSheep) continue;
        sheep.x += left - before.left;
        sheep.y += top - before.top;
        this.onRide(sheep);
      }
    }
    this.prevWinRects = Object.fromEntries(platforms.map(({ id, left, top }) => [id, { left, top }]));
  }

  protected onRide(_sheep: Sheep): void {}

  spawnDaisyProp(sheep: Sheep): Prop {
    return this.addProp(sheep, {
      type: 'flower',
      x: Math.round(sheep.x + sheep.dir * 0.85 * this.spriteSize),
      y: Math.round(sheep.y),
      frames: daisyFrames,
      frame: daisyFrames[0]!,
    });
  }

  /** A sheep has one thing at a time. */
  protected addProp(sheep: Sheep, prop: Pick<Prop, 'type' | 'x' | 'y' | 'frame'> & Partial<Prop>): Prop {
    this.dropPropsOf(sheep);
    const added: Prop = {
      id: this.nextPropId++,
      ownerId: sheep.id,
      stepIdx: 0,
      stepTimer: 0,
      interval: 180,
      flipped: false,
      opacity: 1,
      ...prop,
    };
    this.propsList.push(added);
    return added;
  }

  protected dropPropsOf({ id }: Sheep): void {
    this.propsList = this.propsList.filter(({ ownerId }) => ownerId !== id);
  }

  updatePropsAndParticles(dt: number): void {
    this.propsList = this.propsList.filter((prop) => this.stepProp(prop, dt * this.speed));
    for (const particle of this.particles) {
      particle.x += particle.vx;
      particle.y += particle.vy;
      particle.alpha -= 0.025;
    }
    this.particles = this.particles.filter(({ alpha }) => alpha > 0);
  }

  /** Answers whether there is still something of it. */
  private stepProp(prop: Prop, time: number): boolean {
    if (!prop.frames?.length) return true;
    prop.stepTimer += time;
    if (prop.stepTimer < (prop.interval || 180)) return true;
    prop.stepTimer = 0;
    prop.stepIdx++;
    const tile = prop.frames[prop.stepIdx];
    if (tile !== undefined) prop.frame = tile;
    return tile !== undefined;
  }

  /** Wool or dust flies off. */
  protected scatter({ x, y }: Sheep, count: number, height = 0.5): void {
    const size = this.spriteSize;
    for (let tuft = 0; tuft < count; tuft++) {
      this.particles.push({
        x: x + size * (0.2 + 0.6 * this.random()),
        y: y + size * height,
        vx: (this.random() - 0.5) * 3,
        vy: -0.3 - this.random() * 1.4,
        alpha: 1,
      });
    }
  }
}
