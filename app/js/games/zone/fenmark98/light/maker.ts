import { handOver } from '#lib/aside.ts';
import { type BuiltLand, World } from '../land/world.ts';
import { paintMap } from '../screens/panels/map-picture.ts';
import type { Scene } from '../types.ts';
import { mixPaints, type Paints, type Relief, reliefOf, View } from '../view.ts';
import type { Veils } from './sky.ts';
import { skyTextures } from './sky-textures.ts';

export interface Begin {
  kind: 'begin';
  makes: { land: boolean; paints: boolean };
  neighbours: MessagePort[];
}

/** Columns of a picture, from one to before another. */
export interface Draw {
  kind: 'draw';
  scene: Scene;
  from: number;
  to: number;
  whole: number;
  height: number;
  dither: boolean;
  veils: Veils;
  /** An old answer's, to be filled again. */
  bits?: ArrayBuffer;
}

export type Order = Begin | Draw;

/** What is told before a maker can draw. */
export type News =
  | { kind: 'share'; of: 'land' | 'paints'; share: number }
  | { kind: 'land'; land: BuiltLand }
  | { kind: 'map'; map: ImageBitmap };

export interface Drawn {
  bits: ArrayBuffer;
  from: number;
  to: number;
  whole: number;
  height: number;
  veils: Veils;
}

export type Answer = Drawn | undefined;

interface Parts {
  sight?: { land: BuiltLand; relief: Relief };
  paints?: Paints;
}

/** More columns at each side, for what is mirrored in the water from there. */
const beyond = 16;

/**
 * One of those who make the land together, and then draw a part of every picture each. They stand in a line: what one
 * has made, or was given, goes on to its neighbours.
 */
export class Maker {
  private readonly parts: Parts = {};
  private neighbours: MessagePort[] = [];
  private view: View | undefined;
  private isReady = () => {};

  /** When it begins, it answers as soon as it can draw. */
  *answer(order: Order): Generator<News, Answer | Promise<Answer>> {
    return order.kind === 'draw' ? this.draw(order) : yield* this.begin(order);
  }

  /** Without neighbours one makes everything first, whatever is asked. */
  *answerAlone(order: Order): Generator<News, Answer> {
    if (!this.view) yield* this.begin({ makes: { land: true, paints: true }, neighbours: [] });
    return order.kind === 'draw' ? this.draw(order) : undefined;
  }

  private *begin({ makes, neighbours }: Omit<Begin, 'kind'>): Generator<News, Promise<undefined>> {
    const ready = new Promise<undefined>((done) => {
      this.isReady = () => done(undefined);
    });
    this.neighbours = neighbours;
    for (const port of neighbours) port.onmessage = ({ data }: MessageEvent<Parts>) => this.take(data, port);
    if (makes.land) yield* this.makeLand();
    if (makes.paints) yield* this.makePaints();
    skyTextures(); // While others are still at work.
    return ready;
  }

  private take(news: Parts, giver?: MessagePort): void {
    for (const port of this.neighbours) if (port !== giver) port.postMessage(news);
    const { sight, paints } = Object.assign(this.parts, news);
    if (!sight || !paints || this.view) return;
    skyTextures(); // Else the first picture would wait for them.
    this.view = new View(new World({ built: sight.land }), paints, sight.relief);
    this.isReady();
  }

  private *makeLand(): Generator<News> {
    const world = new World({ isSliced: true });
    for (const { share } of world.build(false)) yield { kind: 'share', of: 'land', share };
    const { bins, costs, ...land } = world.pack();
    const { height, color, ...ground } = land.ground;
    // Who draws asks for neither walls nor ways, who plays for no faces of walls.
    const seen = { ...land, bins, ground: { height }, colliders: [], zones: [], costs: new Float32Array(0) };
    this.take({ sight: { land: seen, relief: reliefOf(world) } });
    const played = { ...land, costs, ground: { ...ground, height } };
    const given = [costs, ...Object.values(ground)].map(({ buffer }) => buffer as ArrayBuffer);
    yield handOver({ kind: 'land', land: played }, given);
    const steps = paintMap(world);
    let step = steps.next();
    for (; !step.done; step = steps.next()) yield { kind: 'share', of: 'land', share: 1 };
    const map = step.value.transferToImageBitmap();
    yield handOver({ kind: 'map', map }, [map]);
  }

  private *makePaints(): Generator<News> {
    const steps = mixPaints();
    let step = steps.next();
    for (; !step.done; step = steps.next()) yield { kind: 'share', of: 'paints', share: step.value };
    this.take({ paints: step.value });
  }

  private draw({ scene, from, to, whole, height, dither, veils, bits }: Draw): Drawn {
    const { renderer, sky } = this.view!;
    const [left, right] = [Math.max(0, from - beyond), Math.min(whole, to + beyond)];
    this.view!.resize(right - left, height, left, whole);
    renderer.dither = dither;
    sky.veilsElsewhere = veils;
    const words = this.view!.draw(scene);
    const size = (to - from) * height * 4;
    const own = new Uint32Array(bits?.byteLength === size ? bits : new ArrayBuffer(size));
    for (let row = 0; row < height; row++) {
      const start = row * (right - left) + from - left;
      own.set(words.subarray(start, start + to - from), row * (to - from));
    }
    return handOver({ bits: own.buffer, from, to, whole, height, veils: [...sky.veils] }, [own.buffer]);
  }
}
