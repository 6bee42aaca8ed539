import { Aside, handOver } from '#lib/aside.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { clamp } from '#lib/numbers.ts';
import { World } from '../land/world.ts';
import type { Scene } from '../types.ts';
import { firstSight } from './first-sight.ts';
import { Lens } from './lens.ts';
import { type Answer, type Drawn, Maker, type News, type Order } from './maker.ts';
import type { Veils } from './sky.ts';

/** What is told while the land comes into being. */
export interface Told {
  share(share: number): void;
  land(world: World): void;
  map(picture: CanvasImageSource): void;
  ready(): void;
  fail(error: unknown): void;
}

/** Parts begin where the patterns of the picture do. */
const grid = 16;

/** The picture of the land. Other threads build the land, and draw some columns of each picture at the same time. */
export class Picture {
  /** Looks where the last scene was seen from. */
  readonly lens = new Lens();
  dither = true;
  isReady = false;
  private readonly canvas: HTMLCanvasElement;
  private readonly told: Told;
  private readonly makers: Aside<Order, Answer, News>;
  private readonly shares = { land: 0, paints: 0 };
  private veils: Veils = [undefined, undefined];
  /** What will be drawn as soon as there is time. */
  private next: Scene | undefined;
  /** Pictures that are ordered and have not come. */
  private due = 0;
  /** Pictures that were shown: others may be drawn into them. */
  private readonly spare: Drawn[][] = [];
  /** It stands behind the land until that is there. */
  private first: HTMLCanvasElement | undefined = firstSight();

  constructor(canvas: HTMLCanvasElement, life: Lifetime, told: Told) {
    this.canvas = canvas;
    this.told = told;
    canvas.before(this.first!);
    const here = new Maker();
    this.makers = new Aside(
      {
        start: () => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }),
        alone: (order) => here.answerAlone(order),
        threads: clamp((navigator.hardwareConcurrency || 2) - 1, 1, 4),
      },
      life,
    );
    this.begin().catch(told.fail);
  }

  /** The newest scene is not to be seen yet. */
  get isBusy(): boolean {
    return this.next !== undefined || this.due > 0;
  }

  /** The makers stand in a line; the first makes the land, the next one what it is painted with. */
  private async begin(): Promise<void> {
    const line = lineOf(this.count);
    const begun = line.map((neighbours, at) => {
      const makes = { land: at === 0, paints: at === Math.min(1, line.length - 1) };
      const order: Order = handOver({ kind: 'begin', makes, neighbours }, neighbours);
      return this.makers.ask(order, (news) => this.hear(news), at);
    });
    await Promise.all(begun);
    this.isReady = true;
    this.told.ready();
    this.order();
  }

  /** Without threads, one maker works here. */
  private get count(): number {
    return Math.max(1, this.makers.threads);
  }

  private hear(news: News): void {
    const { told, shares } = this;
    if (news.kind === 'land') told.land(new World({ built: news.land }));
    else if (news.kind === 'map') told.map(news.map);
    else {
      shares[news.of] = news.share;
      told.share((shares.land + shares.paints) / 2);
    }
  }

  /** Shows it as soon as it is drawn. While others are being drawn it waits, and gives way to a newer one. */
  draw(scene: Scene): void {
    this.lens.setupCamera(scene.camera);
    this.next = scene;
    this.order();
  }

  private order(): void {
    const { next: scene, lens, count } = this;
    if (!scene || !this.isReady || this.due > 1) return;
    this.next = undefined;
    this.due++;
    const border = (at: number) => (at === count ? lens.W : Math.round((lens.W * at) / count / grid) * grid);
    const old = this.spare.pop();
    const parts = Array.from({ length: count }, (_, at) =>
      this.drawPart(scene, border(at), border(at + 1), at, old?.[at]?.bits),
    );
    Promise.all(parts).then((drawn) => {
      this.due--;
      this.show(drawn);
      this.order();
    }, this.told.fail);
  }

  private drawPart(scene: Scene, from: number, to: number, at: number, bits?: ArrayBuffer): Promise<Drawn> {
    const { dither, veils, lens } = this;
    const order: Order = { kind: 'draw', scene, from, to, whole: lens.W, height: lens.H, dither, veils };
    const whole = bits ? handOver({ ...order, bits }, [bits]) : order;
    return this.makers.ask(whole, undefined, at) as Promise<Drawn>;
  }

  private show(parts: Drawn[]): void {
    const veilOf = (which: 0 | 1) => parts.find(({ veils }) => veils[which] !== undefined)?.veils[which];
    this.veils = [veilOf(0), veilOf(1)];
    const { width, height } = this.canvas;
    if (parts.some((part) => part.whole !== width || part.height !== height)) return; // The window has another size by now.
    for (const { bits, from, to } of parts) this.put(bits, from, to - from, height);
    this.spare.push(parts);
  }

  private put(bits: ArrayBuffer, left: number, width: number, height: number): void {
    const { first } = this;
    this.first = undefined;
    if (first) void this.canvas.animate({ opacity: [0, 1] }, 1200).finished.then(() => first.remove());
    this.canvas.getContext('2d')!.putImageData(new ImageData(new Uint8ClampedArray(bits), width, height), left, 0);
  }
}

/** For each of them the ways to those beside him. */
function lineOf(count: number): MessagePort[][] {
  const line = Array.from({ length: count }, (): MessagePort[] => []);
  for (let at = 1; at < count; at++) {
    const { port1, port2 } = new MessageChannel();
    line[at - 1]!.push(port1);
    line[at]!.push(port2);
  }
  return line;
}
