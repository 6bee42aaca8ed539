import type { PinnetAnimation } from '#shell/neighbours/pinnet.ts';
import type { Gesture } from './motions.ts';
import { fastenings, height, type Pose, type Slot, width } from './pose.ts';
import type { Clothing, Puppet } from './puppet.ts';

/** The figure on the screen. A worker paints it; its clothes lie over the picture. */
export class Figure {
  readonly element = document.createElement('div');
  /** One layer for each piece of clothing. */
  readonly layers: Readonly<Record<Slot, HTMLElement>>;
  private readonly picture = document.createElement('div');
  private readonly worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
  private gaze = '';

  constructor() {
    this.element.className = 'pinnet-figure';
    const canvas = document.createElement('canvas');
    canvas.width = width;
    canvas.height = height;
    this.picture.className = 'pinnet-picture';
    this.picture.append(canvas);
    this.element.append(this.picture);
    const slots = Object.keys(fastenings) as Slot[];
    this.layers = Object.fromEntries(slots.map((slot) => [slot, this.layer(slot)])) as Record<Slot, HTMLElement>;
    const surface = canvas.transferControlToOffscreen();
    this.worker.postMessage(surface, [surface]);
    this.worker.onmessage = ({ data }: MessageEvent<Clothing>) => this.dress(data);
    document.addEventListener('visibilitychange', () => {
      if (!document.hidden) this.refresh();
    });
  }

  private layer(slot: Slot): HTMLElement {
    const layer = document.createElement('div');
    layer.id = `pinnet-slot-${slot}`;
    layer.className = 'pinnet-slot';
    this.picture.append(layer);
    return layer;
  }

  private tell<Name extends keyof Puppet>(name: Name, ...values: Parameters<Puppet[Name]>): void {
    this.worker.postMessage([name, ...values]);
  }

  /** `undefined` takes a field back to its ordinary state. */
  keep(change: Partial<Pose>): void {
    this.tell('keep', change);
  }

  look(lookX: number, lookY: number, squint = 0): void {
    const gaze = `${Math.round(lookX * 3)} ${Math.round(lookY * 4)} ${squint}`; // As the eyes show it.
    if (gaze !== this.gaze) this.tell('look', lookX, lookY, squint);
    this.gaze = gaze;
  }

  blink(closed: boolean): void {
    this.tell('blink', closed);
  }

  play(name: PinnetAnimation, milliseconds: number): void {
    this.tell('play', name, milliseconds);
  }

  gesture(name: Gesture): void {
    this.tell('gesture', name);
  }

  /** Dances until it is stopped. */
  dance(on: boolean): void {
    this.tell('dance', on);
  }

  /** The mouth moves while it speaks. */
  talk(milliseconds: number): void {
    this.tell('talk', milliseconds);
  }

  /** Paints it anew, after it was out of sight or has changed its clothes. */
  refresh(): void {
    this.tell(
      'refresh',
      Object.values(this.layers).some(({ firstChild }) => firstChild),
    );
  }

  private dress(clothing: Clothing): void {
    for (const [slot, transform] of Object.entries(clothing)) {
      const layer = this.layers[slot as Slot];
      layer.hidden = !transform;
      if (transform) layer.style.transform = transform;
    }
  }
}
