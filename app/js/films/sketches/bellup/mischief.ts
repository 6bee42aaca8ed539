import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { basisM, boneM } from '#kits/films/rig.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { ElephantMeshes } from './elephants.ts';
import { switchedOff } from './script.ts';

/**
 * What the elephants do behind his back. Whenever he looks round (at 9, 23, 44, 46 and 62 seconds), they stand there as if
 * nothing had been.
 */
export interface Antic {
  /** Where it is, seen from its place. */
  x: number;
  y: number;
  z: number;
  /** On its hind legs, 0 to 1; to and fro; the beat of its ears; how high it holds its trunk. */
  rear: number;
  rock: number;
  flap: number;
  trunk: number;
}

const still: Antic = { x: 0, y: 0, z: 0, rear: 0, rock: 0, flap: 0, trunk: 0 };
const beat = (t: number) => t * 1.85; // As the tune that somebody whistles in the next enclosure.

/** First a dance. Each knows the steps. */
function dance(index: number, t: number): Antic {
  // He has hardly turned to us when all of them stand on their hind legs.
  const greets = within(t, 10.5 + 0.12 * index, 12.4, 0.4);
  const much = Math.max(greets, within(t, 11.4, 22.6, 0.6) * lerp(0.35, 1, rise(t, 12.5, 16.5)));
  const b = beat(t) + (index === 2 ? 1 : 0);
  const step = Math.sin(Math.PI * b);
  const final = Math.max(greets, within(t, 19.2, 22.5, 0.7));
  return {
    x: 0.16 * step * much,
    y: 0.1 * Math.abs(Math.cos(Math.PI * b)) * much,
    z: 0,
    rear: much * Math.max(final, 0.28 * Math.max(0, step)),
    rock: 0.09 * step * much,
    flap: much * Math.abs(step),
    trunk: much * Math.max(final, 0.45 + 0.4 * step),
  };
}

/** Ears are a fan. A fan can also lift somebody. */
const flight = (t: number) => within(t, 35.4, 43.7, 1.7);
/** He throws a log and catches it again. */
const juggles = (t: number) => within(t, 51.4, 60.6, 0.6);
/** Somebody has to end this. */
const leaves = (t: number) => rise(t, 64, 69);

export function anticOf(index: number, t: number): Antic {
  if (t < 23) return index === 3 ? still : dance(index, t);
  if (index === 0) {
    const air = flight(t);
    const log = juggles(t);
    const gone = leaves(t);
    const walks = gone > 0 && gone < 1 ? 1 : 0;
    return {
      x: -5.5 * gone + 0.25 * Math.sin(t * 0.9) * air,
      y: 0.85 * air + 0.07 * Math.sin(t * 19) * air + 0.07 * Math.abs(Math.sin(t * 5)) * walks,
      // Away from the fence, or the small one would leave the picture.
      z: 1.5 * gone - 2.6 * air,
      rear: 0.13 * air + 0.22 * log,
      rock: 0.05 * Math.sin(t * 1.7) * air + 0.05 * Math.sin(t * 5) * walks,
      flap: Math.max(air * (0.5 + 0.5 * Math.sin(t * 38)), 0.3 * log),
      trunk: Math.max(0.5 * air, 0.72 * log),
    };
  }
  if (index === 3) return calf(t);
  // The others watch the flight and applaud the log.
  const looks = Math.max(within(t, 36.5, 43.4, 0.8), juggles(t));
  return {
    ...still,
    trunk: looks * (0.6 + 0.25 * Math.sin(t * 6 + index)),
    flap: looks * 0.4 * Math.abs(Math.sin(t * 5)),
  };
}

/** The small one jumps on the back of the large one, and flies with it. */
function calf(t: number): Antic {
  const up = ease((t - 29) / 0.9);
  const down = ease((t - 43.2) / 0.6);
  const comes = rise(t, 26.2, 28.8) * (1 - down);
  const rides = up * (1 - down);
  const large = anticOf(0, t);
  const hop = Math.sin(Math.PI * clamp((t - 29) / 0.9)) + Math.sin(Math.PI * clamp((t - 43.2) / 0.6)) * 0.5;
  return {
    x: lerp(-1.15 * comes, -2.86 + large.x, rides),
    y: (2.42 + large.y) * rides + 0.9 * hop + 0.08 * Math.abs(Math.sin(t * 9)) * (comes > 0 && comes < 1 ? 1 : 0),
    z: lerp(2 * comes, 3.1 + large.z, rides),
    rear: 0.3 * hop + 0.25 * within(t, 38, 42, 0.5),
    rock: 0.06 * Math.sin(t * 2.3) * rides,
    flap: rides * 0.5 * Math.abs(Math.sin(t * 4)),
    trunk: rides * 0.9,
  };
}

/** The log, while it flies over the tip of a trunk. */
export function drawLog(r: Renderer, log: Mesh, tip: Matrix, t: number): void {
  const much = juggles(t);
  if (much < 0.3) return;
  const turn = (t * 1.15) % 1;
  const high = much > 0.95 ? Math.sin(Math.PI * turn) * 0.75 : 0;
  r.draw(
    log,
    M4.chain(
      M4.translate(tip[12]!, tip[13]! + 0.12 + high, tip[14]!),
      M4.rotY(0.6),
      M4.rotZ(high && turn * 2 * Math.PI),
    ),
  );
}
export const buildLog = (r: Renderer): Mesh => {
  const b = new Builder().push(M4.rotZ(Math.PI / 2));
  b.prism(10, 0.15, 0.15, -0.75, 0.14, 0.14, 0.75, 0x7a5434, { topColor: 0xe0bc84 });
  b.at(0, 0.2, 0.14, () => b.prism(6, 0.04, 0.04, 0, 0.03, 0.03, 0.12, 0x6a4528));
  return r.mesh(b.pop());
};

/** At the end a trunk comes before the lens and finds the button at which he has looked for two days. */
export function drawHelper(
  r: Renderer,
  { trunk, nose }: ElephantMeshes,
  t: number,
  onScreen: (x: number, y: number, depth: number) => V,
): void {
  const comes = rise(t, 71.2, 72.9);
  if (comes <= 0) return;
  const press = ease((t - switchedOff + 0.35) / 0.3);
  const [seekX, seekY] = [Math.sin(t * 2.6) * 0.045, Math.sin(t * 3.7) * 0.04];
  const tip = { x: lerp(1.25, 0.77, comes) + seekX * (1 - press) - 0.12 * press, y: 0.24 + seekY - 0.13 * press };
  const size = 0.62;
  const [end, middle, root] = [
    onScreen(tip.x, tip.y, lerp(0.72, 0.4, press)),
    onScreen(1.0 + (1 - comes) * 0.4, 0.02, 0.95),
    onScreen(1.55, 0.75, 1.25),
  ];
  const along = (k: number) => V3.lerp(V3.lerp(root, middle, k), V3.lerp(middle, end, k), k);
  trunk.forEach((segment, at) => {
    const [from, to] = [along(at / trunk.length), along((at + 1) / trunk.length)];
    const bone = boneM(from, to, [0, 1, 0.2]);
    const stretch = V3.len(V3.sub(to, from)) / 0.2;
    const axis = (column: number, by: number) => V3.mul([bone[column]!, bone[column + 1]!, bone[column + 2]!], by);
    r.draw(segment, basisM(from, axis(0, size), axis(4, stretch), axis(8, size)), {
      tint: [0.42, 0.39, 0.41],
      rim: 0.3,
    });
  });
  const last = boneM(end, V3.add(end, V3.sub(end, along(0.9))), [0, 1, 0.2]);
  r.draw(nose, M4.mul(last, M4.scale(size)));
}
