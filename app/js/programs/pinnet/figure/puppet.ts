import type { PinnetAnimation } from '#shell/neighbours/pinnet.ts';
import { paintFigure } from './body.ts';
import { dancing, type Gesture, gestures, type Motion, motions } from './motions.ts';
import type { Mouth } from './mouths.ts';
import { fastenings, height, type Pose, placing, type Slot, standing, width } from './pose.ts';
import { Raster } from './raster.ts';

const framesPerSecond = 12;
const stepTime = 1000 / framesPerSecond;
const talkingMouths: readonly Mouth[] = ['round', 'small', 'open', 'smile', 'round', 'flat'];

/** How each piece of clothing lies over the picture, as a CSS transform; none while it cannot be seen. */
export type Clothing = Readonly<Record<Slot, string | undefined>>;

/**
 * What moves the figure. It lives in a worker, so that the page has nothing to do while the assistant blinks, speaks or
 * dances; and it paints only when something of the figure has changed.
 */
export class Puppet {
  private readonly context: OffscreenCanvasRenderingContext2D;
  private readonly image: ImageData;
  private readonly raster: Raster;
  private readonly dress: (clothing: Clothing) => void;
  private isDressed = false;
  /** What lasts: its mood, what it holds and wears, that it sleeps. */
  private lasting: Partial<Pose> = {};
  private gaze: Pick<Pose, 'lookX' | 'lookY' | 'squint'> = { lookX: 0, lookY: 0, squint: 0 };
  private isBlinking = false;
  private running: { motion: Motion; from: number; lasts: number; repeats: boolean } | undefined;
  private talksUntil = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** The pose that has been painted. */
  private shown = '';

  constructor(canvas: OffscreenCanvas, dress: (clothing: Clothing) => void) {
    this.context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
    this.image = this.context.createImageData(width, height);
    this.raster = new Raster(width, height, this.image.data.buffer);
    this.dress = dress;
    this.paint();
  }

  keep(change: Partial<Pose>): void {
    this.lasting = { ...this.lasting, ...change };
    for (const [field, value] of Object.entries(change)) {
      if (value === undefined) delete this.lasting[field as keyof Pose];
    }
    this.paint();
  }

  look(lookX: number, lookY: number, squint: number): void {
    this.gaze = { lookX, lookY, squint };
    if (!this.running) this.paint();
  }

  blink(closed: boolean): void {
    this.isBlinking = closed;
    if (!this.running) this.paint();
  }

  play(name: PinnetAnimation, milliseconds: number): void {
    this.run(motions[name], milliseconds);
  }

  gesture(name: Gesture): void {
    this.run(gestures[name].motion, gestures[name].lasts);
  }

  dance(on: boolean): void {
    if (on) this.run(dancing, 1000, true);
    else {
      this.running = undefined;
      this.paint();
    }
  }

  talk(milliseconds: number): void {
    this.talksUntil = performance.now() + milliseconds;
    this.schedule();
  }

  /** A picture that was long out of sight may be gone. */
  refresh(isDressed = this.isDressed): void {
    this.isDressed = isDressed;
    this.shown = '';
    this.paint();
  }

  private run(motion: Motion, lasts: number, repeats = false): void {
    this.running = { motion, from: performance.now(), lasts, repeats };
    this.schedule();
  }

  private schedule(): void {
    this.timer ??= setTimeout(() => this.next(performance.now()), stepTime - (performance.now() % stepTime));
  }

  private next(now: number): void {
    this.timer = undefined;
    const { running } = this;
    if (running && now - running.from >= running.lasts) {
      if (running.repeats) running.from = now;
      else this.running = undefined;
    }
    this.paint(now);
    if (this.running || now < this.talksUntil) this.schedule();
  }

  private pose(now: number): Pose {
    const pose: Pose = { ...standing, ...this.gaze, ...this.lasting };
    if (this.running) {
      const part = Math.min(1, Math.max(0, (now - this.running.from) / this.running.lasts));
      Object.assign(pose, this.running.motion(part));
    }
    if (now < this.talksUntil && pose.turn > 0) {
      pose.mouth = talkingMouths[Math.floor(now / 110) % talkingMouths.length] as Mouth;
    }
    if (this.isBlinking) pose.lid = 1;
    return pose;
  }

  private paint(now = performance.now()): void {
    const pose = this.pose(now);
    const shown = JSON.stringify(pose);
    if (shown === this.shown) return; // Many motions hold still in between.
    this.shown = shown;
    if (this.isDressed) this.dress(clothingOf(pose));
    this.raster.clear();
    paintFigure(this.raster, pose);
    this.context.putImageData(this.image, 0, 0);
  }
}

function clothingOf(pose: Pose): Clothing {
  const place = placing(pose);
  const facesAway = pose.turn < 0;
  const lie = (slot: Slot): string | undefined => {
    if (Math.abs(pose.turn) < 0.3 || (facesAway && slot !== 'head' && slot !== 'feet')) return undefined;
    const [across, up] = fastenings[slot];
    const [left, top] = place(across, up);
    // Small bends look better when whole pixels stay whole.
    const angle = (pose.bend / 80) * up * pose.tall;
    const turned = Math.abs(angle) > 0.25 ? ` rotate(${angle.toFixed(2)}rad)` : '';
    return `translate(${Math.round(left)}px, ${Math.round(top)}px)${turned}${facesAway ? ' scaleX(-1)' : ''}`;
  };
  return { head: lie('head'), eyes: lie('eyes'), neck: lie('neck'), feet: lie('feet') };
}
