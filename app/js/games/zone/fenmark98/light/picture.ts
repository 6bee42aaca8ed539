import type { Lifetime } from '#lib/lifetime.ts';
import { clamp } from '#lib/numbers.ts';
import { World } from '../land/world.ts';
import { paintMap } from '../screens/panels/map-picture.ts';
import type { Scene } from '../types.ts';
import { mixPaints, reliefOf, View } from '../view.ts';
import { Lens } from './lens.ts';
import type { Veils } from './sky.ts';
import type { Answer, Begin, Order } from './worker.ts';

/** What is told while the land comes into being. */
export interface Told {
  share(share: number): void;
  land(world: World): void;
  map(picture: CanvasImageSource): void;
  ready(): void;
  /** No thread can be had: whoever hears it goes through these steps, which tell the share that is done. */
  alone(steps: Iterator<number>): void;
}

type Drawn = Answer & { kind: 'drawn' };

interface Thread {
  worker: Worker;
  isReady: boolean;
  /** Parts that are ordered and have not come. */
  due: number;
  /** Parts that have come and wait for those beside them. */
  drawn: Drawn[];
  spare: ArrayBuffer[];
}

/** Parts begin where the patterns of the picture do. */
const grid = 16;

/** The picture of the land. Other threads build the land, and draw some columns of each picture at the same time. */
export class Picture {
  /** Looks where the last scene was seen from. */
  readonly lens = new Lens();
  dither = true;
  private readonly canvas: HTMLCanvasElement;
  private readonly told: Told;
  private threads: Thread[] = [];
  /** Draws here, where there are no threads. */
  private view: View | undefined;
  private veils: Veils = [undefined, undefined];
  /** What will be drawn as soon as there is time. */
  private next: Scene | undefined;
  private isShown = false;

  constructor(canvas: HTMLCanvasElement, life: Lifetime, told: Told) {
    this.canvas = canvas;
    this.told = told;
    try {
      const count = clamp((navigator.hardwareConcurrency || 2) - 1, 1, 4);
      while (this.threads.length < count) this.threads.push(this.startThread());
      this.begin();
    } catch {
      this.fail();
    }
    life.onEnd(() => this.endThreads());
  }

  get isReady(): boolean {
    return this.view !== undefined || (this.threads.length > 0 && this.threads.every(({ isReady }) => isReady));
  }

  /** The newest scene is not to be seen yet. */
  get isBusy(): boolean {
    return this.next !== undefined || this.threads.some(({ due }) => due > 0);
  }

  private startThread(): Thread {
    const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
    const thread: Thread = { worker, isReady: false, due: 0, drawn: [], spare: [] };
    worker.onmessage = ({ data }: MessageEvent<Answer>) => this.hear(thread, data);
    worker.onerror = worker.onmessageerror = () => this.threads.includes(thread) && this.fail();
    return thread;
  }

  /** They stand in a line; the first makes the land, the next one what it is painted with. */
  private begin(): void {
    const { threads } = this;
    const ports = threads.map((): MessagePort[] => []);
    for (let at = 1; at < threads.length; at++) {
      const { port1, port2 } = new MessageChannel();
      ports[at - 1]!.push(port1);
      ports[at]!.push(port2);
    }
    threads.forEach(({ worker }, at) => {
      const makes = { land: at === 0, paints: at === Math.min(1, threads.length - 1) };
      const neighbours = ports[at]!;
      worker.postMessage({ kind: 'begin', makes, neighbours } satisfies Begin, neighbours);
    });
  }

  private endThreads(): void {
    for (const { worker } of this.threads) worker.terminate();
    this.threads = [];
  }

  private fail(): void {
    this.endThreads();
    this.told.alone(this.buildHere());
  }

  private *buildHere(): Generator<number> {
    const world = new World({ isSliced: true });
    for (const { share } of world.build(false)) yield share * 0.5;
    this.told.land(world);
    this.told.map(yield* within(paintMap(world), 0.5, 0.6));
    const paints = yield* within(mixPaints(), 0.6, 0.95);
    this.view = new View(world, paints, reliefOf(world));
    this.told.ready();
  }

  private hear(thread: Thread, answer: Answer): void {
    const { told, threads } = this;
    if (!threads.includes(thread)) return;
    if (answer.kind === 'share') told.share(answer.share);
    else if (answer.kind === 'land') told.land(new World({ built: answer.land }));
    else if (answer.kind === 'map') told.map(answer.map);
    else if (answer.kind === 'ready') {
      thread.isReady = true;
      if (!this.isReady) return;
      told.ready();
      this.order();
    } else {
      thread.due--;
      thread.drawn.push(answer);
      if (threads.every(({ drawn }) => drawn.length)) this.show(threads.map(({ drawn }) => drawn.shift()!));
      this.order();
    }
  }

  setSize(width: number, height: number): void {
    this.lens.setSize(width, height);
  }

  /** Shows it as soon as it is drawn. While others are being drawn it waits, and gives way to a newer one. */
  draw(scene: Scene): void {
    const { lens, view } = this;
    lens.setupCamera(scene.camera);
    if (view) {
      view.resize(lens.W, lens.H);
      view.renderer.dither = this.dither;
      this.put(view.draw(scene).slice().buffer, 0, lens.W, lens.H);
    } else {
      this.next = scene;
      this.order();
    }
  }

  private order(): void {
    const { next: scene, threads, dither, veils } = this;
    const { W: whole, H: height } = this.lens;
    if (!scene || !this.isReady || threads.some(({ due }) => due > 1)) return;
    this.next = undefined;
    const border = (at: number) =>
      at === threads.length ? whole : Math.round((whole * at) / threads.length / grid) * grid;
    threads.forEach((thread, at) => {
      const bits = thread.spare.pop();
      const order: Order = { kind: 'draw', scene, from: border(at), to: border(at + 1), whole, height, dither, veils };
      thread.worker.postMessage(bits ? { ...order, bits } : order, bits ? [bits] : []);
      thread.due++;
    });
  }

  private show(parts: Drawn[]): void {
    const veilOf = (which: 0 | 1) => parts.find(({ veils }) => veils[which] !== undefined)?.veils[which];
    this.veils = [veilOf(0), veilOf(1)];
    parts.forEach(({ bits, from, to, whole, height }, at) => {
      if (whole !== this.canvas.width || height !== this.canvas.height) return; // The window has another size by now.
      this.put(bits, from, to - from, height);
      this.threads[at]!.spare.push(bits);
    });
  }

  private put(bits: ArrayBuffer, left: number, width: number, height: number): void {
    // The land comes out of the dark behind a menu that stands already.
    if (!this.isShown) this.canvas.animate({ opacity: [0, 1] }, 600);
    this.isShown = true;
    this.canvas.getContext('2d')!.putImageData(new ImageData(new Uint8ClampedArray(bits), width, height), left, 0);
  }
}

/** Steps that are a part of others: their shares run from one to another. */
function* within<Result>(steps: Iterator<number, Result>, from: number, to: number): Generator<number, Result> {
  for (;;) {
    const { done, value } = steps.next();
    if (done) return value;
    yield from + value * (to - from);
  }
}
