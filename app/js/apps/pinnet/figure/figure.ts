/*
 * Paints the character on a canvas and keeps its layers of clothing in place. Lasting changes,
 * gaze, blinking and motions are stored apart; pose() merges them into one pose, and paint()
 * touches the pixels only when that pose differs from the last. While a motion runs or the figure
 * talks, next() paints a frame and schedules the following one, twelve a second. When nothing
 * moves the timer stops, and changes are painted directly.
 */
import type { PinnetAnimation } from '../../../shell/neighbours/pinnet.ts';
import { paintFigure } from './body.ts';
import { dancing, type Gesture, gestures, type Motion, motions } from './motions.ts';
import type { Mouth } from './mouths.ts';
import { fastenings, height, type Pose, placing, type Slot, standing, width } from './pose.ts';
import { Raster } from './raster.ts';

const framesPerSecond = 12;
const stepTime = 1000 / framesPerSecond;
const talkingMouths: readonly Mouth[] = ['round', 'small', 'open', 'smile', 'round', 'flat'];

/** The figure on the screen. It is painted again only when something of it has changed. */
export class Figure {
  readonly element = document.createElement('div');
  /** One layer for each piece of clothing. */
  readonly layers: Readonly<Record<Slot, HTMLElement>>;
  private readonly picture = document.createElement('div');
  private readonly context: CanvasRenderingContext2D;
  private readonly image: ImageData;
  private readonly raster: Raster;
  /** What lasts: its mood, what it holds and wears, that it sleeps. */
  private lasting: Partial<Pose> = {};
  private gaze: Pick<Pose, 'lookX' | 'lookY' | 'squint'> = { lookX: 0, lookY: 0, squint: 0 };
  private isBlinking = false;
  private running: { motion: Motion; from: number; lasts: number; repeats: boolean } | undefined;
  private talksUntil = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** The pose that has been painted. */
  private shown = '';

  constructor() {
    this.element.className = 'pinnet-figure';
    const canvas = document.createElement('canvas');
    canvas.width = width;
    canvas.height = height;
    this.context = canvas.getContext('2d') as CanvasRenderingContext2D;
    this.image = this.context.createImageData(width, height);
    // The raster gets the memory of the image itself, so what it paints there is what
    // putImageData() later brings to the canvas.
    this.raster = new Raster(width, height, this.image.data.buffer);
    this.picture.className = 'pinnet-picture';
    this.picture.append(canvas);
    this.element.append(this.picture);
    const slots = Object.keys(fastenings) as Slot[];
    this.layers = Object.fromEntries(slots.map((slot) => [slot, this.layer(slot)])) as Record<Slot, HTMLElement>;
    // Only now, since painting ends in dress(), which needs the layers.
    this.paint();
  }

  private layer(slot: Slot): HTMLElement {
    const layer = document.createElement('div');
    layer.id = `pinnet-slot-${slot}`;
    layer.className = 'pinnet-slot';
    this.picture.append(layer);
    return layer;
  }

  /** `undefined` takes a field back to its ordinary state. */
  keep(change: Partial<Pose>): void {
    this.lasting = { ...this.lasting, ...change };
    // Spread in pose(), a field that is present but undefined would still cover the standing pose,
    // so it has to be deleted.
    for (const [field, value] of Object.entries(change)) {
      if (value === undefined) delete this.lasting[field as keyof Pose];
    }
    this.shown = ''; // Its clothes may have changed, too.
    this.paint();
  }

  look(lookX: number, lookY: number, squint = 0): void {
    const { gaze } = this;
    // Compared in thirds across and quarters down: 0.3 and 0.4 both round to 1, and nothing is
    // painted. The old gaze is kept in that case, so many tiny steps still add up to a visible
    // one.
    const sameX = Math.round(gaze.lookX * 3) === Math.round(lookX * 3);
    const sameY = Math.round(gaze.lookY * 4) === Math.round(lookY * 4);
    if (sameX && sameY && gaze.squint === squint) return;
    this.gaze = { lookX, lookY, squint };
    // During a motion the next frame shows the new gaze anyway.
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

  /** Dances until it is stopped. */
  dance(on: boolean): void {
    // One round lasts a second and then begins again, until stop() or another motion takes its
    // place.
    if (on) this.run(dancing, 1000, true);
    else this.stop();
  }

  stop(): void {
    this.running = undefined;
    this.paint();
  }

  /** The mouth moves while it speaks. */
  talk(milliseconds: number): void {
    this.talksUntil = performance.now() + milliseconds;
    this.schedule();
  }

  /**
   * A new motion replaces the running one at once; a timer already waiting serves the new one.
   */
  private run(motion: Motion, lasts: number, repeats = false): void {
    this.running = { motion, from: performance.now(), lasts, repeats };
    this.schedule();
  }

  /** A timer, not the screen's own frames: it moves more slowly than the screen, and the page sleeps in between. */
  private schedule(): void {
    // However often this is called, only one timer waits. It aims at the next multiple of the
    // step: at 100 ms, with steps of 83.3, it waits 66.7, which keeps the beat even.
    this.timer ??= setTimeout(() => this.next(performance.now()), stepTime - (performance.now() % stepTime));
  }

  private next(now: number): void {
    // Cleared first, or schedule() below would take the spent timer for a waiting one and the
    // frames would stop.
    this.timer = undefined;
    const { running } = this;
    if (running && now - running.from >= running.lasts) {
      if (running.repeats) running.from = now;
      else this.running = undefined;
    }
    this.paint(now);
    // Decided after painting, with the same time, so the last frame already shows the mouth at
    // rest.
    if (this.running || now < this.talksUntil) this.schedule();
  }

  /**
   * Later sources win: the gaze over the standing pose, what lasts over the gaze, the motion over
   * both, then the talking mouth and finally the blink.
   */
  private pose(now: number): Pose {
    const pose: Pose = { ...standing, ...this.gaze, ...this.lasting };
    if (this.running) {
      // The part of the motion that is over, from 0 to 1: 250 ms into 1000 give 0.25.
      const part = Math.min(1, Math.max(0, (now - this.running.from) / this.running.lasts));
      Object.assign(pose, this.running.motion(part));
    }
    // The mouth stays still at a turn of 0 or less. Otherwise it changes every 110 ms: at 1000 the
    // index is 9 % 6 = 3, a smile.
    if (now < this.talksUntil && pose.turn > 0) {
      pose.mouth = talkingMouths[Math.floor(now / 110) % talkingMouths.length] as Mouth;
    }
    if (this.isBlinking) pose.lid = 1;
    return pose;
  }

  private paint(now = performance.now()): void {
    const pose = this.pose(now);
    // The pose as text compares all its fields at once; keep() empties the stored one to force a
    // painting.
    const shown = JSON.stringify(pose);
    if (shown === this.shown) return; // Many motions hold still in between.
    this.shown = shown;
    this.raster.clear();
    paintFigure(this.raster, pose);
    this.context.putImageData(this.image, 0, 0);
    this.dress(pose);
  }

  private dress(pose: Pose): void {
    const place = placing(pose);
    for (const [slot, [x, up]] of Object.entries(fastenings)) {
      const layer = this.layers[slot as Slot];
      // An empty layer is not placed, so clothes put into it get their position only with the next
      // painting.
      if (!layer.firstChild) continue;
      const [left, top] = place(x, up);
      const mirrored = pose.turn < 0 ? ' scaleX(-1)' : '';
      layer.style.transform = `translate(${Math.round(left)}px, ${Math.round(top)}px)${mirrored}`;
      // Below 0.3 to either side all clothes vanish. At a negative turn beyond that only head and
      // feet keep theirs, mirrored.
      layer.hidden = Math.abs(pose.turn) < 0.3 || (pose.turn < 0 && slot !== 'head' && slot !== 'feet');
    }
  }
}
