import type { Buf } from '../paint/buffer.ts';
import { C, type Ramp } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { hash, rectFill, vgrad } from '../paint/tools.ts';

/** Where the road meets the sky, and the row on which the own car stands. */
export const horizon = 74;
export const ground = 196;
const nearness = 9;

/** Half of the road at the own car: three lanes of 70 and a kerb. */
const halfRoad = 118;

export interface Place {
  x: number;
  y: number;
  /** 1 beside the own car, less farther on. */
  s: number;
}

/** The point on the screen of something so far ahead, and so many lanes beside the middle. */
export function placeOnRoad(lane: number, z: number): Place {
  const s = nearness / (nearness + Math.max(-6, z));
  return { x: 160 + 70 * lane * s, y: horizon + (ground - horizon) * s, s };
}

const dusk: Ramp = [C.night[0], C.night[1], C.purple[1], C.purple[2], C.rose[2], C.orange[3]];
const sky = new WeakMap<Buf, Uint8Array>();

/** Sky and roofs, which stand still: one goes towards them and never arrives. */
function paintSky(frame: Buf): void {
  let kept = sky.get(frame);
  if (!kept) {
    const pen = new Pen(frame);
    vgrad(frame, pen.rect(0, 0, frame.w, horizon + 1), dusk, 0, horizon, 0.1, 1);
    for (let star = 0; star < 50; star++) {
      frame.set(hash(star, 1, 3) * frame.w, hash(star, 2, 3) ** 2 * 50, star % 5 ? C.night[3] : C.white);
    }
    for (let house = 0; house < 34; house++) {
      const [w, h] = [8 + hash(house, 3, 3) * 12, 5 + hash(house, 4, 3) * 17];
      const x = house * 10 - 8;
      rectFill(frame, x, horizon - h, w, h + 1, house % 2 ? C.night[0] : C.purple[0]);
      for (let y = horizon - h + 2; y < horizon - 2; y += 3)
        for (let window = x + 2; window < x + w - 2; window += 3)
          if (hash(window, y, 8) < 0.3) frame.set(window, y, C.yellow[3]);
    }
    kept = frame.px.slice(0, frame.w * (horizon + 1));
    sky.set(frame, kept);
  }
  frame.px.set(kept);
}

/** Three lanes that come towards one, with kerbs and pavements. */
export function renderRoad(frame: Buf, scroll: number): void {
  paintSky(frame);
  for (let y = horizon + 1; y < frame.h; y++) {
    const s = (y - horizon) / (ground - horizon);
    const z = nearness / s - nearness + scroll;
    const isEven = Math.floor(z / 2.4) % 2 === 0;
    const isDash = Math.floor(z / 3) % 2 === 0;
    const edge = halfRoad * s;
    const row = y * frame.w;
    for (let x = 0; x < frame.w; x++) {
      const far = Math.abs(x + 0.5 - 160);
      let colour: number = hash(x >> 1, Math.floor(z * 3), 2) < 0.05 ? C.grey[2] : C.grey[1];
      if (far > edge + 42 * s) colour = isEven ? C.green[0] : C.green[1];
      else if (far > edge + 7 * s) colour = isEven ? C.stone[1] : C.stone[2];
      else if (far > edge) colour = isEven ? C.grey[5] : C.red[2];
      else if (isDash && Math.abs(far - 35 * s) < 1.6 * s) colour = C.grey[4];
      frame.px[row + x] = colour;
    }
  }
}

const walls = [C.brick, C.sand, C.teal, C.plum, C.stone, C.rose] as const;
/** One house every so many steps, on both sides. */
const houseLength = 9;

export interface Roadside {
  z: number;
  draw(): void;
}

/** Houses and lamps beside the road, the farthest ones small. */
export function roadside(frame: Buf, scroll: number): Roadside[] {
  const first = Math.floor(scroll / houseLength);
  return Array.from({ length: 9 }, (_, at) => first + at).flatMap((number) =>
    ([-1, 1] as const).map((side) => {
      const z = number * houseLength - scroll + 2;
      const draw = () => (number % 3 === 2 ? lamp(frame, z, side) : house(frame, z, side, number));
      return { z, draw };
    }),
  );
}

function house(frame: Buf, z: number, side: 1 | -1, number: number): void {
  const seed = number * 2 + side;
  const { y, s } = placeOnRoad(0, z);
  const [w, h] = [(90 + hash(seed, 1, 5) * 50) * s, (80 + hash(seed, 2, 5) * 70) * s];
  const near = 160 + side * 176 * s;
  const x = side > 0 ? near : near - w;
  if (x > frame.w || x + w < 0) return;
  const ramp = walls[Math.floor(hash(seed, 3, 5) * walls.length)]!;
  rectFill(frame, Math.round(x), Math.round(y - h), Math.round(w), Math.round(h), ramp[1]!);
  rectFill(frame, Math.round(x), Math.round(y - h), Math.round(w), Math.max(1, Math.round(5 * s)), ramp[3]!);
  const step = 22 * s;
  if (step < 4) return;
  for (let floor = y - h + 10 * s; floor < y - 26 * s; floor += step * 1.3) {
    for (let window = x + 7 * s; window < x + w - 12 * s; window += step) {
      const isLit = hash(Math.round((window - x) / step), Math.round((y - floor) / step), seed) < 0.45;
      rectFill(
        frame,
        Math.round(window),
        Math.round(floor),
        Math.round(11 * s),
        Math.round(14 * s),
        isLit ? C.yellow[3] : ramp[0]!,
      );
    }
  }
}

function lamp(frame: Buf, z: number, side: 1 | -1): void {
  const { y, s } = placeOnRoad(0, z);
  const pen = new Pen(frame, 160 + side * 132 * s, y, s);
  pen.part(pen.rect(-1.5, -92, 3, 92), C.grey, { b: 1, sh: 0, hi: 0, ol: C.night[0] });
  pen.part(pen.rect(side > 0 ? -18 : 0, -94, 18, 3), C.grey, { b: 1, sh: 0, hi: 0, ol: C.night[0] });
  pen.part(pen.ell(side * -17, -89, 6, 3), C.yellow, { b: 4, sh: 0, hi: 0, ol: 0 });
}
