// One of those who make the land together, and then draw a part of every picture each. They stand in a line: what one has
// made, or was given, goes on to its neighbours.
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
export interface Order {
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

export type Answer =
  | { kind: 'share'; share: number }
  | { kind: 'land'; land: BuiltLand }
  | { kind: 'map'; map: ImageBitmap }
  | { kind: 'ready' }
  | { kind: 'drawn'; bits: ArrayBuffer; from: number; to: number; whole: number; height: number; veils: Veils };

interface Parts {
  sight?: { land: BuiltLand; relief: Relief };
  paints?: Paints;
}

/** More columns at each side, for what is mirrored in the water from there. */
const beyond = 16;

const tell = (answer: Answer, transfer: Transferable[] = []) => self.postMessage(answer, { transfer });
const parts: Parts = {};
let neighbours: MessagePort[] = [];
let view: View | undefined;

function take(news: Parts, giver?: MessagePort): void {
  for (const port of neighbours) if (port !== giver) port.postMessage(news);
  Object.assign(parts, news);
  const { sight, paints } = parts;
  if (!sight || !paints || view) return;
  skyTextures(); // Else the first picture would wait for them.
  view = new View(new World({ built: sight.land }), paints, sight.relief);
  tell({ kind: 'ready' });
}

function makeLand(): void {
  const world = new World({ isSliced: true });
  for (const { share } of world.build(false)) tell({ kind: 'share', share });
  const { bins, costs, ...land } = world.pack();
  const { height, color, ...ground } = land.ground;
  // Who draws asks for neither walls nor ways, who plays for no faces of walls.
  const seen = { ...land, bins, ground: { height }, colliders: [], zones: [], costs: new Float32Array(0) };
  take({ sight: { land: seen, relief: reliefOf(world) } });
  const played = { ...land, costs, ground: { ...ground, height } };
  const given = [costs, ...Object.values(ground)].map(({ buffer }) => buffer as ArrayBuffer);
  tell({ kind: 'land', land: played }, given);
  const steps = paintMap(world);
  let step = steps.next();
  while (!step.done) step = steps.next();
  const map = step.value.transferToImageBitmap();
  tell({ kind: 'map', map }, [map]);
}

function makePaints(): void {
  const steps = mixPaints();
  let step = steps.next();
  while (!step.done) step = steps.next();
  take({ paints: step.value });
}

function draw({ scene, from, to, whole, height, dither, veils, bits }: Order): void {
  if (!view) return;
  const { renderer, sky } = view;
  const [left, right] = [Math.max(0, from - beyond), Math.min(whole, to + beyond)];
  view.resize(right - left, height, left, whole);
  renderer.dither = dither;
  sky.veilsElsewhere = veils;
  const words = view.draw(scene);
  const size = (to - from) * height * 4;
  const own = new Uint32Array(bits?.byteLength === size ? bits : new ArrayBuffer(size));
  for (let row = 0; row < height; row++) {
    const start = row * (right - left) + from - left;
    own.set(words.subarray(start, start + to - from), row * (to - from));
  }
  tell({ kind: 'drawn', bits: own.buffer, from, to, whole, height, veils: sky.veils }, [own.buffer]);
}

self.onmessage = ({ data }: MessageEvent<Begin | Order>) => {
  if (data.kind === 'draw') return draw(data);
  neighbours = data.neighbours;
  for (const port of neighbours) port.onmessage = (event: MessageEvent<Parts>) => take(event.data, port);
  if (data.makes.land) makeLand();
  if (data.makes.paints) makePaints();
  skyTextures(); // While others are still at work.
};
