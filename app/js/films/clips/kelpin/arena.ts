/*
 * Puts up the arena set once as fixed geometry, then works out each frame's picture from the time
 * and the stage state. Builder functions fill the room and the mesh table, while the object
 * returned by `arena` supplies the hooks that draw, tint, light and add glow. Crowd poses, lamp
 * swings and ball flecks are recomputed from `t` or the beat, so jumping to another time needs no
 * replay. What is kept between frames is the crowd's copy buffers, made the first time a crowd is
 * wanted and rewritten on each draw. The span from `DARK` to `BACK` cuts across nearly all of it,
 * and the hooks test for it themselves.
 */
import { lerp, rise } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { Lighting, Mesh, PointLight, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { CastMoment, CastPlace, CastTools } from '../kit/cast/stage.ts';
import { keyDir } from '../kit/key-light.ts';
import { discoMesh } from '../kit/mirror-ball.ts';
import { wall } from '../kit/places.ts';
import { STICKS } from './cast.ts';
import { cards, hanging } from './flies.ts';
import { HALL } from './moves.ts';
import { EDGE, FLOOR, GUARD, placeAt } from './people.ts';
import { BACK, bar, DARK, type Light, music, song, TORCH, type Tone } from './shots.ts';
import type { Stage, World } from './world.ts';

/**
 * Looser than `V`: the length is not part of the type, which is why reads by index further down
 * carry a `!`.
 */
type Point = readonly number[];

// ── What stands ──

export function texQuads(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y: number,
  nx: number,
  nz: number,
  colour: Colour,
  times = 1,
): void {
  const paint = readColour(colour);
  // `v` runs from the `z1` side to the `z0` side and the texture coordinate runs against it. With
  // `times` = 9, the `z0` edge gets 0 and the `z1` edge gets 9.
  b.grid(nx, nz, (u, v) =>
    b.vertex([lerp(x0, x1, u), y, lerp(z1, z0, v)], [0, 1, 0], paint, u * times, (1 - v) * times),
  );
}

const stripes = [0x8ad86a, 0xf8e070, 0xf49ac0, 0xfaf4e8];
/**
 * Stacks 12 sides by 28 rows of quads around the axis, then sets a knob on top and a foot below.
 * The pushed matrix moves the whole column to its place, so the points inside are reckoned from
 * its own foot.
 */
export function candyColumn(b: Builder, x: number, z: number, r: number, h: number): void {
  b.push(M4.translate(x, 0, z));
  const [sides, rows] = [12, 28];
  for (let i = 0; i < sides; i++)
    for (let j = 0; j < rows; j++) {
      const [from, to] = [i, i + 1].map((at) => (at / sides) * 2 * Math.PI) as [number, number];
      const [low, high] = [(j / rows) * h, ((j + 1) / rows) * h];
      const point = (angle: number, y: number) => [r * Math.sin(angle), y, r * Math.cos(angle)];
      // Taken at height 0, these points are also the directions straight out from the axis. Passed
      // along with the quad, they give neighbouring sides the same direction at their common edge,
      // so twelve flat sides can shade as a round.
      const [left, right] = [point(from, 0), point(to, 0)];
      // Stripes climb aslant: a colour lasts four rows, and one side further on it sits two rows
      // lower. Side 0 has colour 1 in rows 4 to 7, side 1 has it in rows 2 to 5.
      const colour = stripes[Math.floor((2 * i + j) / 4) % 4]!;
      b.quad(point(from, low), point(to, low), point(to, high), point(from, high), colour, null, [
        left,
        right,
        right,
        left,
      ]);
    }
  b.at(0, h + 0.25, 0, () => b.ellipsoid(1.3 * r, 1.1 * r, 1.3 * r, 10, 6, 0xf8d050));
  b.at(0, 0.1, 0, () => b.prism(12, 1.25 * r, 1.25 * r, -0.1, 1.2 * r, 1.2 * r, 0.12, 0xf2b84a));
  b.pop();
}

export function movingHead(b: Builder, x: number, y: number, z: number, ry: number): void {
  // One push may take several matrices and is still undone by one pop. The head's tilt is pushed
  // on top of this one, hence the two pops at the end.
  b.push(M4.translate(x, y, z), M4.rotY(ry));
  b.box(0.34, 0.12, 0.3, 0x1a1a1e);
  for (const side of [-1, 1]) b.at(0.15 * side, 0.24, 0, () => b.box(0.04, 0.3, 0.1, 0x222226));
  b.push(M4.translate(0, 0.3, 0), M4.rotX(-0.5));
  b.box(0.24, 0.26, 0.3, 0x18181c);
  // The lens sits at 0.155, just past the head's half depth of 0.15; any deeper and the head would
  // swallow it.
  b.at(0, 0, 0.155, () => b.box(0.16, 0.16, 0.01, [0.95, 0.92, 0.8, 0.85]));
  b.pop().pop();
}

const HIGH = 14;
export function buildArena(b: Builder): void {
  for (const side of [-1, 1] as const) {
    // The ends of a wall are listed from left to right as seen from the side it should show. That
    // is why the left wall runs from z 40 to -8 and the right one from -8 to 40; swapping the ends
    // turns a wall round.
    const line: [readonly [number, number], readonly [number, number]] =
      side < 0
        ? [
            [-18, 40],
            [-18, -8],
          ]
        : [
            [18, -8],
            [18, 40],
          ];
    wall(b, ...line, FLOOR, HIGH, 0x1e1a18);
    const [x0, x1] = side < 0 ? [-18, -9] : [9, 18];
    // These two leave the back open between x -9 and 9, where the stage stands. The wall at z -7.2
    // closes that gap from height 9.5 upwards.
    wall(b, [x0, -8], [x1, -8], FLOOR, HIGH, 0x1c1816);
  }
  b.quad([-18, HIGH, -8], [18, HIGH, -8], [18, HIGH, 40], [-18, HIGH, 40], 0x141210);
  wall(b, [-9, -7.2], [9, -7.2], 9.5, HIGH, 0x16141a);
  wall(b, [18, 36], [-18, 36], 8, HIGH, 0x26221e);
  b.at(0, 8.2, 35.2, () => b.box(36, 0.4, 1.6, 0x3a342c));
}

/**
 * Shared places: `stageOf` hangs the lamp heads here and `glow` starts its beams here, so moving a
 * lamp moves both.
 */
export const LAMPS: readonly V[] = [-5.4, -3.2, -1.1, 1.1, 3.2, 5.4].map((x) => [x, 7.9, 0.4]);
const FOOT: readonly V[] = [-6.6, -4.9, 4.9, 6.6].map((x) => [x, 0.06, -1.6]);
/**
 * `at` is the middle, so the picture reaches from y 3 to 7.5. `stageOf` builds the frame from
 * these numbers and `drawScreen` fits the picture into it.
 */
export const SCREEN = { at: [0, 5.25, -6.2], wide: 9, high: 4.5 } as const;
const BALL: V = [0, 4.7, -0.6];

function stageOf(b: Builder): void {
  // The deck laid in `build` repeats these measures, 7.6 to either side and -7.2 at the back.
  // Change them together, or the deck no longer meets its side walls.
  const [x, back] = [7.6, -7.2];
  wall(b, [-x, EDGE], [x, EDGE], FLOOR, -0.16, 0xf49ac0);
  wall(b, [-x, EDGE + 0.004], [x, EDGE + 0.004], -0.16, 0, 0xfff4d8);
  wall(b, [-x, back], [-x, EDGE], FLOOR, 0, 0xd87aa4);
  wall(b, [x, EDGE], [x, back], FLOOR, 0, 0xd87aa4);
  for (let at = 0; at < 30; at++) {
    // Thirty bulbs have 29 gaps, so the first lands on -7.3 and the last on 7.3.
    const px = -7.3 + (at * 14.6) / 29;
    b.at(px, -0.08, EDGE + 0.03, () => b.ellipsoid(0.045, 0.045, 0.035, 8, 5, [1, 0.88, at % 2 ? 0.5 : 0.72, 0.9]));
    // Icing runs over the edge.
    const long = 0.16 + 0.24 * hash(at, 4);
    // A shift of 0.25 is half the gap between bulbs, which puts the drips between them; the last
    // one, at 7.55, still hangs on the stage front. The ellipsoid at `-long` rounds off the lower
    // end.
    b.at(px + 0.25, -0.16, EDGE + 0.01, () => {
      b.prism(8, 0.11, 0.03, -long, 0.15, 0.035, 0.02, 0xfff4d8, { capTop: false });
      b.at(0, -long, 0, () => b.ellipsoid(0.11, 0.1, 0.04, 8, 5, 0xfff4d8));
    });
  }
  for (const side of [-1, 1]) {
    candyColumn(b, 4.75 * side, -5.1, 0.22, 6.4);
    candyColumn(b, 7.15 * side, -2.2, 0.26, 5.2);
    // Lollipops: the discs turn on these sticks.
    b.at(5.6 * side, 0, -3.8, () => b.prism(10, 0.05, 0.05, 0, 0.05, 0.05, 1.2, 0xfaf4e8));
    for (const [dx, z, r, colour] of [
      [3.4, -5.3, 0.42, 0x7ad0c0],
      [2.7, -5.6, 0.3, 0xf8a060],
      [3.9, -4.7, 0.24, 0xf49ac0],
      [6.5, -3.3, 0.36, 0xf8e070],
    ] as const)
      b.at(dx * side, r * 0.92, z, () =>
        b.ellipsoid(r, r * 0.92, r, 16, 10, [...readColour(colour).slice(0, 3), -0.6]),
      );
  }
  // A cake without a taker: three steps behind her.
  for (const [r, y, high, colour] of [
    [2.1, 0, 0.2, 0xf8b0cc],
    [1.6, 0.2, 0.2, 0xfff0c0],
    [1.1, 0.4, 0.2, 0x9ae0d0],
  ] as const)
    b.at(0, y, -4.4, () => b.prism(30, r, r, 0, r * 0.98, r * 0.98, high, colour, { topColor: 0xfffaf0 }));
  // The braces lean 0.9 to one side and the other in turn and make a zigzag. At a length of 0.62
  // each spans about 0.39 in height, which just fills the 0.4 between the two bars.
  b.at(0, 7.75, 0.4, () => {
    for (const y of [-0.2, 0.2]) b.at(0, y, 0, () => b.box(13.6, 0.06, 0.06, 0x8a8a94));
    for (let at = 0; at < 26; at++) {
      b.push(M4.translate(-6.5 + at * 0.52, 0, 0), M4.rotZ(at % 2 ? 0.9 : -0.9));
      b.box(0.03, 0.62, 0.03, 0x74747e);
      b.pop();
    }
  });
  for (const [px, y, z] of LAMPS) {
    // Turning over about x hangs the lamp upside down but also points its front to the back of the
    // stage. The half turn handed to `movingHead` brings the lens round to the hall again, now
    // tilted down instead of up.
    b.push(M4.translate(px, y, z), M4.rotX(Math.PI));
    movingHead(b, 0, 0.1, 0, Math.PI);
    b.pop();
  }
  for (const [px, y, z] of FOOT) movingHead(b, px, y, z, px < 0 ? 0.5 : -0.5);
  const { at, wide, high } = SCREEN;
  // Set back by 0.08 with a thickness of 0.12, the frame's front ends 0.02 behind the picture, so
  // the two don't fight for the same depth.
  b.at(at[0], at[1], at[2] - 0.08, () => b.box(wide + 0.3, high + 0.3, 0.12, 0xfff4d8));
}

/**
 * A flat fan of 28 triangles about the origin, facing +z. Angles start at the top and run
 * clockwise, so `to` comes before `from` to keep the corners counter-clockwise as seen from the
 * front.
 */
function turning(b: Builder): void {
  const n = 28;
  const at = (angle: number) => [0.95 * Math.sin(angle), 0.95 * Math.cos(angle), 0];
  const uv = (angle: number) => [0.5 + 0.5 * Math.sin(angle), 0.5 + 0.5 * Math.cos(angle)];
  for (let i = 0; i < n; i++) {
    const [from, to] = [i, i + 1].map((side) => (side / n) * 2 * Math.PI) as [number, number];
    b.tri([0, 0, 0], at(to), at(from), 0xffffff, [[0.5, 0.5], uv(to), uv(from)] as never);
  }
}

/**
 * The names are the keys by which `arena` asks for its meshes, through `draw` or `meshOf`; rename
 * both sides together.
 */
export const things = {
  ...cards,
  disc: turning,
  // Takes no builder: the mesh comes ready made, whereas the builders written out below fill the
  // one they are given.
  ball: () => discoMesh(0.46),
  // Feet at y 0, facing -z towards the stage, which is where the arms reach. Caps are left off
  // where the parts run into each other, as legs up to 0.52 do with a trunk that starts at 0.5.
  body: (b: Builder) => {
    b.prism(6, 0.1, 0.09, 0, 0.14, 0.105, 0.52, 0x4a4a55, { capTop: false, capBottom: false });
    b.prism(7, 0.15, 0.11, 0.5, 0.2, 0.12, 1.34, 0xffffff, { capTop: false, capBottom: false });
    b.at(0, 1.33, 0, () => b.ellipsoid(0.22, 0.09, 0.12, 7, 4, 0xffffff));
    for (const side of [-1, 1]) {
      b.push(M4.translate(0.2 * side, 1.34, 0), M4.rotX(-0.5), M4.rotZ(-side * 0.15));
      b.prism(5, 0.05, 0.05, 0, 0.035, 0.035, 0.46, 0xffffff, { capBottom: false });
      b.pop();
    }
  },
  heads: (b: Builder) => {
    b.at(0, 1.6, 0, () => {
      b.ellipsoid(0.115, 0.145, 0.125, 8, 6, 0xe8b898);
      // The hair is pushed towards +z, the back of the head for somebody who looks at the stage.
      b.at(0, 0.03, 0.025, () => b.ellipsoid(0.13, 0.14, 0.13, 8, 5, 0x3a2418));
    });
  },
  // The origin is where the hand grips: the handle goes down to -0.08 and the light part runs from
  // 0.03 to 0.34. `Hall.draw` relies on this when it puts the halo 0.19 up the stick.
  stick: (b: Builder) => {
    b.prism(4, 0.017, 0.017, 0.03, 0.014, 0.014, 0.34, [1, 1, 1, 1]);
    b.prism(4, 0.012, 0.012, -0.08, 0.012, 0.012, 0.03, [0.4, 0.4, 0.4, 0.3], { capTop: false });
  },
};

// ── The hall ──

const rows = 13;
const across = 17;
interface Spot {
  x: number;
  z: number;
  /**
   * Seconds by which this person lags behind the song; `holding` subtracts it from the time.
   */
  late: number;
  /**
   * Scale of the body, and of the height at which the sticks are held.
   */
  tall: number;
}
/**
 * Places 13 rows of 17. Odd rows shift by half a place, so people stand in the gaps of the row in
 * front, and the spacing widens from 0.78 to 1.08 towards the back. Index 20 is row 1, column 3: x
 * is (3 - 8 + 0.5) * 0.805, about -3.62, before the small scatter. The order matters, because the
 * index also picks stick colours and copy slots.
 */
export const SPOTS: readonly Spot[] = Array.from({ length: rows * across }, (_, index) => {
  const [row, column] = [Math.floor(index / across), index % across];
  const z = 5.35 + row * 0.95 + 0.25 * (hash(index, 1) - 0.5);
  const x = (column - (across - 1) / 2 + (row % 2) * 0.5) * (0.78 + row * 0.025) + 0.22 * (hash(index, 2) - 0.5);
  return { x, z, late: 0.12 * hash(index, 3) + row * 0.016, tall: 0.92 + 0.16 * hash(index, 5) };
});

/** Both light sticks of somebody: how far aside, how high, and how they lean inwards and forward. */
type Held = readonly [aside: number, high: number, lean: number, ahead: number, other?: readonly number[]];
/**
 * Poses as functions of the beats since the move began. The numbers describe the right hand; the
 * left mirrors them unless a fifth entry gives it a pose of its own, as with `phone`.
 */
const sticks: Record<string, (b: number) => Held> = {
  down: () => [0.3, 0.72, 2.9, 0],
  bounce: (b) => [0.26, 1.72 + 0.05 * Math.cos(2 * Math.PI * b), -0.2, 0.2],
  roof: (b) => [0.2 + 0.02 * Math.cos(Math.PI * b), 1.98, 0.68, 0],
  // Sinks from 2 to 1.45 over two beats and then starts again at the top: beat 1 gives 1.725.
  rain: (b) => [0.3, 2 - 0.55 * ((b / 2) % 1), 0, 0.1],
  phone: () => [0.16, 1.56, 0.3, 0, [0.34, 1.18, -1.4, 0]],
  call: (b) => [0.16, 1.6, 0, 1 + 0.35 * Math.cos(Math.PI * b), [0.3, 1, 2.4, 0]],
  umbrella: (b) => [0.03 + 0.05 * Math.sin((Math.PI * b) / 2), 1.95, 0, 0, [0.16, 2.28, 1.57, 0]],
  // Switches without a glide: wide and high during even beats, close and lower during odd ones.
  star: (b) => [b % 2 < 1 ? 0.4 : 0.16, b % 2 < 1 ? 1.85 : 1.5, b % 2 < 1 ? -0.75 : 0.5, 0.1],
  cheeks: (b) => [0.15, 1.55, 0.25 * Math.cos(Math.PI * b), 0],
  jump: (b) => [
    0.22,
    1.7 + 0.34 * Math.max(0, Math.sin((Math.PI * (b - 1)) / 1.5)) * (b % 4 < 2.5 ? 1 : 0),
    -0.12,
    0.1,
  ],
  claps: (b) => [0.06 + 0.22 * Math.abs(Math.cos(Math.PI * b)), 1.72, -0.25, 0.3],
};

/**
 * `x` is counted from the person's own place and `y` from the floor, before `tall` is applied.
 */
export interface StickPlace {
  x: number;
  y: number;
  lean: number;
  ahead: number;
}
/** Where people in the hall hold their lights: as the song asks, as soon as each of them has understood it. */
export function holding(t: number): (spot: Spot, side: 1 | -1, index?: number) => StickPlace {
  // Before the first entry the search gives -1, which is raised to 0. `HALL` has to be in order of
  // time for the last match to be the current move.
  const now = Math.max(
    0,
    HALL.findLastIndex(([from]) => from <= t),
  );
  const [start, move] = HALL[now]!;
  const isDark = t >= DARK;
  // Arms hang until bar 2, whatever `HALL` says. A move without a pose in the table falls back to
  // `bounce`.
  const to = t < bar(2) ? sticks.down! : (sticks[move] ?? sticks.bounce!);
  const before = sticks[HALL[Math.max(0, now - 1)]![1]] ?? sticks.bounce!;
  // Rounded to a whole beat, so poses count from 0 on the beat even if the entry starts a little
  // off it.
  const first = Math.round(song.beatAt(start));
  return (spot, side, index = 0) => {
    // In the dark the sticks stay down until bar 96 and then come up one by one within 2.6
    // seconds, at a moment drawn from the index. A caller that leaves out the index gets person
    // 0's moment.
    const isDown = isDark && t < bar(96) + 2.6 * hash(index, 7);
    // Held at 0 until the lag has passed, since `%` on a negative beat would push poses such as
    // `rain` above their top.
    const beat = Math.max(0, song.beatAt(t - spot.late) - first);
    const heldBy = (kind: (b: number) => Held) => {
      const held = kind(beat);
      return side < 0 && held[4] ? held[4] : held;
    };
    const own = heldBy(isDown ? sticks.down! : to);
    // Blends from the last move over 0.3 seconds, later for those who lag: with `late` = 0.2 it
    // runs from 0.2 to 0.5 after the start. The first move has nothing to come from, and lowered
    // sticks don't blend either.
    const k = now > 0 && !isDown ? rise(t - spot.late, start, start + 0.3) : 1;
    const old = k < 1 ? heldBy(before) : own;
    const part = (at: number) => lerp(old[at] as number, own[at] as number, k);
    // Aside and lean change sign with the hand, height and forward tilt don't.
    return { x: side * part(0), y: part(1), lean: side * part(2), ahead: part(3) };
  };
}
/** A stick that leans aside and forward. */
function leaning(into: Float32Array, x: number, y: number, z: number, lean: number, ahead: number): Float32Array {
  const [c, s, ca, sa] = [Math.cos(lean), Math.sin(lean), Math.cos(ahead), -Math.sin(ahead)];
  into.set([c, s, 0, 0, -s * ca, c * ca, sa, 0, s * sa, -c * sa, ca, 0, x, y, z, 1]);
  return into;
}

/**
 * Stick colours are picked with `index % 3`, so `STICKS` needs at least three entries.
 */
const colours = STICKS.map((colour) => readColour(colour));
/**
 * Slot and sign of each hand. The slot makes the copy number, `index * 2 + at`, and must stay 0 or
 * 1 to keep neighbours apart.
 */
const sides = [
  [0, 1],
  [1, -1],
] as const;

/**
 * Keeps the copies for the whole crowd. Bodies are placed once in the constructor and moved
 * together, while sticks and halos get new matrices on each draw.
 */
class Hall {
  private readonly place = new Float32Array(16);
  private readonly bodies: Copies;
  private readonly sticks: Copies;
  private readonly halos: Copies;

  constructor(r: Renderer) {
    this.bodies = r.copies();
    this.sticks = r.copies();
    this.halos = r.copies();
    // Hides the module's `tones` within the constructor; these are plain shades for clothes.
    const tones = [0.5, 0.75, 1];
    for (const [index, { x, z, tall }] of SPOTS.entries()) {
      const tint = [1, 2, 3].map((part) => tones[Math.floor(hash(index, 10 + part) * 3)]!);
      // Scaled first and moved afterwards, so the feet stay on the floor whatever the height.
      this.bodies.add(M4.chain(M4.translate(x, FLOOR, z), M4.scale(tall)), tint);
    }
    // Reserves two slots per person, 442 in all, for `draw` to overwrite; the identity matrices
    // merely hold the places.
    for (let at = 0; at < SPOTS.length * 2; at++) {
      this.sticks.add(M4.ident());
      this.halos.add(M4.ident());
    }
  }

  draw({ r, lights }: CastTools, meshes: Record<'body' | 'heads' | 'stick', Mesh>, t: number, isLit: boolean): void {
    // One matrix lifts bodies and heads alike. The sticks are not given it, as their movement
    // comes from the pose.
    const hop = M4.translate(0, 0.04 * music.energyAt(t) * song.bob(t), 0);
    r.drawMany(meshes.body, this.bodies, { tint: isLit ? [0.5, 0.44, 0.5] : [0.42, 0.36, 0.42] }, hop);
    r.drawMany(meshes.heads, this.bodies, {}, hop);
    const held = holding(t);
    for (const [index, spot] of SPOTS.entries()) {
      const colour = colours[index % 3]!;
      for (const [at, side] of sides) {
        const { x, y, lean, ahead } = held(spot, side, index);
        // The height is multiplied by `tall` to keep the hand level with the scaled body: 1.72
        // becomes 1.86 for a person of 1.08. The 0.12 brings the stick in front of the chest.
        const m = leaning(this.place, spot.x + x, FLOOR + y * spot.tall, spot.z - 0.12, lean, ahead);
        this.sticks.set(index * 2 + at, m, colour);
        // Goes 0.19 along the stick's own upward axis from the grip, to the middle of the part
        // that shines, so the halo follows however the stick leans.
        const middle = [m[12]! + 0.19 * m[4]!, m[13]! + 0.19 * m[5]!, m[14]! + 0.19 * m[6]!];
        this.halos.set(index * 2 + at, lights.facing(middle, 0.62), colour);
      }
    }
    r.drawMany(meshes.stick, this.sticks, { glows: true });
    // In the dark each of them is a lamp.
    const alpha = isLit ? 0.12 : 0.34;
    r.drawMany(lights.plate, this.halos, { texture: lights.spot, additive: true, glows: true, noFog: true, alpha });
  }
}

// ── Light ──

const tones: Record<Tone, Point> = {
  yellow: [1, 0.96, 0.84],
  pink: [1, 0.88, 0.92],
  mint: [0.88, 1, 0.95],
  blue: [0.88, 0.93, 1],
};

/**
 * In the arena any `dark` above 0 picks the darker colour outright, while by day `up` and `dark`
 * fade smoothly: `up` 1 with `dark` 0.5 gives a red of 0.52. At night neither counts.
 */
export function clearColor({ light, up, dark }: Pick<Stage, 'light' | 'up' | 'dark'>): V {
  if (light === 'night') return [0.07, 0.05, 0.03];
  if (light === 'arena') return dark ? [0.2, 0.17, 0.13] : [0.42, 0.38, 0.32];
  const k = up * (1 - dark);
  return [lerp(0.04, 1, k), lerp(0.03, 0.93, k), lerp(0.02, 0.74, k)];
}
/** What shines, and how strongly. */
export const BLOOM: Record<Light, { gain: number; cut: number; k: number }> = {
  day: { gain: 2.2, cut: -1.75, k: 0.4 },
  night: { gain: 2.3, cut: -1.25, k: 0.6 },
  arena: { gain: 2.3, cut: -1.3, k: 0.6 },
};

/**
 * Keep four of them: `glow` takes its remainders by a fixed 4, so with a shorter list it would
 * read past the end.
 */
const gels: readonly Point[] = [
  [1, 0.35, 0.6],
  [0.3, 0.8, 1],
  [1, 0.75, 0.25],
  [0.55, 0.4, 1],
];

/**
 * Picks one of four set-ups. The dark span is tested first because it overrides whatever light the
 * stage names; day and arena follow, and what is left is night.
 */
function lightOf({ world, camera, t, beat }: CastMoment<World>): Lighting {
  const { light, up, dark, tone, disco } = world.stage;
  const clear = clearColor(world.stage);
  const sunDir = keyDir(camera);
  // Fog has the colour of the background, so distant things melt into it. Branches that change
  // `clear` change `fogColor` with it.
  const base = { sunDir, clear, fogColor: clear, fogNear: 16, fogFar: light === 'day' ? 70 : 46 };
  const { x, z } = placeAt(t);
  if (t >= DARK && t < BACK) {
    // Only what people hold in their hands gives light.
    const torch = rise(t, TORCH + 0.4, TORCH + 1);
    // Grows from a quarter to full between bars 96 and 98.5, alongside the sticks that `holding`
    // raises from bar 96 on.
    const many = 0.25 + 0.75 * rise(t, bar(96), bar(98.5));
    const points: PointLight[] = [
      { pos: [0, 1.7, 3.1], color: [1, 0.66, 0.3], k: 0.8 * many, fall: 0.14, radius: 9 },
      { pos: [-2.6, 0.8, 5.4], color: [1, 0.7, 0.34], k: 0.7 * many, fall: 0.16, radius: 8 },
      { pos: [2.6, 0.8, 5.4], color: [1, 0.6, 0.4], k: 0.7 * many, fall: 0.16, radius: 8 },
      { pos: [x - 0.25, 1.25, z + 1.1], color: [1, 0.94, 0.78], k: 0.5 * torch, fall: 0.3, radius: 4 },
      { pos: [GUARD[0] + 0.5, 1, GUARD[1] - 1.1], color: [1, 0.9, 0.74], k: 0.7 * torch, fall: 0.6, radius: 2.6 },
      { pos: [0, 1.2, 9], color: [1, 0.66, 0.3], k: 1.1 * many, fall: 0.1, radius: 12 },
    ];
    return {
      ...base,
      clear: [0.012, 0.01, 0.016],
      fogColor: [0.012, 0.01, 0.016],
      sunColor: [0.03, 0.03, 0.05],
      ambTop: [0.09, 0.085, 0.13],
      ambBottom: [0.1, 0.07, 0.06],
      points,
    };
  }
  if (light === 'day') {
    const k = up * (1 - dark);
    const colour = tones[tone];
    return {
      ...base,
      sunColor: V3.mul([0.56, 0.5, 0.44], 0.1 + 0.9 * k),
      ambTop: V3.mul(colour, 0.08 + 0.6 * k),
      ambBottom: V3.mul([1, 0.84, 0.8], 0.06 + 0.6 * k),
    };
  }
  if (light === 'arena') {
    // In the dark the lamps fall to a quarter, 2.4 to 0.6, but the ambient light just to 0.55, so
    // figures stay readable.
    const k = dark ? 0.25 : 1;
    return {
      ...base,
      clear: V3.mul(clear, 0.3),
      fogColor: V3.mul(clear, 0.3),
      sunColor: V3.mul([0.34, 0.3, 0.26], k),
      ambTop: V3.mul([0.3, 0.26, 0.3], 0.4 + 0.6 * k),
      ambBottom: V3.mul([0.3, 0.22, 0.2], 0.4 + 0.6 * k),
      points: [
        { pos: [-1.6, 2.2, 1.8], color: [1, 0.84, 0.7], k: 2.4 * k, fall: 0.16, radius: 8 },
        { pos: [2, 2.2, 1.8], color: [1, 0.78, 0.8], k: 2.4 * k, fall: 0.16, radius: 8 },
        { pos: [0, 2.6, 6], color: [1, 0.7, 0.5], k: 1.2 * k, fall: 0.12, radius: 10 },
      ],
    };
  }
  const punch = 0.6 + 0.5 * song.bang(beat);
  // Moves on by one colour every two beats; `at` keeps the four lights different. At beat 5, light
  // 1 takes (2 + 1) % 4 = 3. The beat must not be negative, or the index falls outside the list.
  const gel = (at: number) => gels[(Math.floor(beat / 2) + at) % gels.length]!;
  return {
    ...base,
    sunColor: disco ? [0.2, 0.2, 0.26] : [0.3, 0.26, 0.26],
    ambTop: disco ? [0.24, 0.22, 0.4] : [0.3, 0.22, 0.34],
    ambBottom: [0.24, 0.16, 0.24],
    points: [
      { pos: [x + 0.8, 2.6, z + 2.1], color: [1, 0.92, 0.86], k: disco ? 1.1 : 0.9, fall: 0.24, radius: 7 },
      { pos: [x - 0.3, 1.15, z + 1.9], color: [1, 0.86, 0.84], k: 0.5, fall: 0.3, radius: 5 },
      {
        pos: [x - 1.8, 2, z + 0.2],
        color: disco ? gel(0) : [1, 0.5, 0.7],
        k: (disco ? 1.2 : 0.6) * punch,
        fall: 0.3,
        radius: 6,
      },
      {
        pos: [x + 1.9, 1.8, z - 0.6],
        color: disco ? gel(1) : [0.6, 0.5, 1],
        k: (disco ? 1.2 : 0.7) * punch,
        fall: 0.3,
        radius: 6,
      },
      { pos: [-4, 2.4, -4], color: disco ? gel(2) : [0.9, 0.5, 0.8], k: 1.3, fall: 0.16, radius: 9 },
      { pos: [4, 2.4, -4], color: disco ? gel(3) : [0.9, 0.6, 0.5], k: 1.3, fall: 0.16, radius: 9 },
    ],
  };
}

// ── What moves ──

const plate = (at: Point, wide: number, high: number): Matrix =>
  M4.chain(M4.translate(at[0]!, at[1]!, at[2]!), M4.scale(wide, high, 1));

/** The arena; its screen shows `live` when somebody is filmed. */
export function arena(live: Texture, meshOf: (thing: 'body' | 'heads' | 'stick') => Mesh): CastPlace<World> {
  // Made on the first frame that has a crowd and kept from then on, with the renderer of that
  // frame.
  let hall: Hall | undefined;
  // The fade applies by day alone; night and arena count as full and get their darkness from fixed
  // tints and the lighting.
  const levelOf = ({ light, up, dark }: Stage) => (light === 'day' ? up * (1 - dark) : 1);

  function drawScreen({ stage }: World, t: number, { r, T, lights }: CastTools): void {
    const isOff = t >= DARK && t < BACK;
    // Below 0 on purpose: the lerp then runs past its start to 0.25 - 0.195 = 0.055, darker than a
    // faded day can get.
    const k = isOff ? -0.26 : levelOf(stage);
    const grey = lerp(0.25, 1, k);
    const isLive = stage.screen === 'live';
    const { at, wide, high } = SCREEN;
    // A live picture is shown without scrolling, `burst` is pinned in place, and other pictures
    // drift slowly with the time.
    r.draw(lights.plate, plate(at, wide, high), {
      texture: isLive ? live : T.get(stage.screen),
      tint: [grey, grey, grey],
      noFog: true,
      glows: true,
      ...(!isLive && { uvScroll: stage.screen === 'burst' ? [0, 0] : [0.035 * t, 0.012 * t] }),
    });
    if (stage.title <= 0) return;
    const size = lerp(0.2, 1, stage.title);
    // Lies 0.05 in front of the screen and is drawn after it, because it blends with what is
    // already there. It grows from a fifth of its size to the whole.
    r.draw(lights.plate, plate([at[0], at[1] + 0.2, at[2] + 0.05], 8.6 * size, 2.15 * size), {
      texture: T.get('title'),
      blend: true,
      noFog: true,
      glows: true,
    });
  }

  return {
    build(room) {
      // The keys handed to `room.on` come back in `surface`, which chooses tint and shine by them.
      buildArena(room.on(''));
      texQuads(room.on('floor'), -18, EDGE, 18, 40, FLOOR, 18, 19, [1, 1, 1, 0], 9);
      texQuads(room.on('deck'), -7.6, -7.2, 7.6, EDGE, 0, 19, 12, [1, 1, 1, 0], 2.4);
      stageOf(room.on('white'));
    },
    surface(key, { world, t }) {
      const isOff = t >= DARK && t < BACK;
      // Full tint during the dark span, since `lightOf` already takes the light away there.
      const k = isOff ? 1 : levelOf(world.stage);
      if (key === 'floor') return { tint: world.stage.light === 'night' ? [0.4, 0.34, 0.28] : [k, k, k] };
      const isNight = world.stage.light === 'night';
      // Has to come before the general `deck` case, which would otherwise answer for the arena
      // too.
      if (world.stage.light === 'arena' && key === 'deck') return { tint: [0.5, 0.46, 0.48], spec: [0.3, 24] };
      if (key === 'deck') return { tint: isNight ? [0.36, 0.32, 0.42] : [k, k, k], spec: [0.3, 24] };
      if (key === 'white') return { tint: isNight ? [0.55, 0.5, 0.6] : [k, k, k], spec: [0.3, 22] };
      return {};
    },
    light: lightOf,
    draw({ world, t }, tools) {
      const { r, T, lights, draw, parts } = tools;
      const isOff = t >= DARK && t < BACK;
      const isNightish = world.stage.light === 'night' || world.stage.dark > 0.5;
      const k = levelOf(world.stage);
      const even = [k, k, k];
      r.draw(lights.plate, plate([0, 1.76, -6.42], 15.2, 2.5), {
        texture: T.get('checker'),
        noFog: true,
        tint: isNightish ? [0.35, 0.3, 0.25] : even,
      });
      for (const s of [-1, 1]) {
        r.draw(lights.plate, plate([6 * s, 4.1, -5.88], 3.2, 8.2), {
          texture: T.get('dots'),
          tint: isNightish ? [0.25, 0.2, 0.18] : [1, 1, 1],
        });
        // The lollipops stand still while the lights are out, at the angle they had at `DARK`.
        // Their middle at 1.95 lets the disc, of radius 0.95, overlap the stick that ends at 1.2.
        const turn = isOff ? DARK : t;
        draw('disc', M4.chain(M4.translate(5.6 * s, 1.35 + 0.6, -3.76), M4.rotZ(0.3 * s * turn)), {
          texture: T.get('disc'),
          tint: even,
        });
      }
      drawScreen(world, t, tools);
      for (const [card, at] of hanging(t)) draw(card, at, { tint: even, spec: [0.2, 18] });
      if (world.stage.disco) draw('ball', M4.chain(M4.translate(...BALL), M4.rotY(0.4 * t)), { spec: [0.9, 30] });
      for (const actor of world.hall) Cast.drawActor(r, parts, actor);
      if (world.crowd) {
        hall ??= new Hall(r);
        hall.draw(tools, { body: meshOf('body'), heads: meshOf('heads'), stick: meshOf('stick') }, t, !isNightish);
        // The stands, as far as one can tell.
        const isLeft = Math.floor(song.beatAt(t)) % 2 === 0;
        // Height, distance and width of three picture plates, higher and wider the further back.
        // The half turn faces them to the stage, the tilt leans them back, and their picture
        // changes with each beat.
        for (const [y, z, wide] of [
          [1.3, 19.5, 26],
          [4.1, 25, 30],
          [6.6, 31, 34],
        ] as const)
          r.draw(
            lights.plate,
            M4.chain(M4.translate(0, y, z), M4.rotY(Math.PI), M4.rotX(-0.35), M4.scale(wide, 4.6, 1)),
            {
              texture: T.get(`crowd:${isLeft ? 1 : -1}`),
              tint: [0.9, 0.9, 0.9],
              glows: true,
            },
          );
      }
    },
    shadows: ({ world }) =>
      world.stage.light === 'arena' ? [] : [[floorAt(0), world.stage.light === 'day' ? 0.2 : 0.34] as const],
    glow({ world, t, beat }, { lights, fx }) {
      // In the dark the one thing added is the torch beam, from shortly after `TORCH` until bar
      // 108. The return keeps lamps, flecks and confetti out.
      if (t >= DARK && t < BACK) {
        if (t < TORCH + 0.3 || t >= bar(108)) return;
        const { x, z } = placeAt(t);
        const from: V = [GUARD[0] - 0.12, 0.42, GUARD[1] - 0.45];
        lights.beam(from, [x, 1.3, z], 1.4, [1, 0.92, 0.7], 0.16);
        lights.glow(from, 0.4, [1, 0.94, 0.75], 0.75);
        return;
      }
      const e = music.energyAt(t);
      const isNight = world.stage.light === 'night';
      const much = isNight ? 0.13 : world.stage.light === 'day' ? 0.05 : 0.07;
      // Also skips the flecks and the confetti below, not just the lamps.
      if (world.stage.up < 0.1) return;
      for (const [at, from] of LAMPS.entries()) {
        const swing = Math.sin(beat * 0.39 + at * 1.1);
        // Beams aim at the deck, drawn in towards the middle: the lamp at 5.4 sweeps from about
        // 1.67 to 4.27. The `at` terms put neighbours out of step.
        const to: V = [from[0] * 0.55 + 1.3 * swing, 0, -0.6 + 0.8 * Math.cos(beat * 0.2 + at)];
        const colour = isNight ? gels[(at + Math.floor(beat / 4)) % 4]! : tones[world.stage.tone];
        lights.beam(from, to, 1.6, colour, much * (0.5 + 0.5 * e * song.bob(t)));
        lights.glow([from[0], from[1] - 0.35, from[2] + 0.15], 0.7, colour, 0.7);
        if (isNight) lights.pool(to, 1.7, colour, 0.14);
      }
      if (world.stage.disco) {
        // Flecks of the ball wander over floor and walls.
        for (let fleck = 0; fleck < 46; fleck++) {
          // The hash fixes each fleck's place and the time turns them all at 0.4, the speed at
          // which `draw` turns the ball.
          const angle = hash(fleck, 1) * 2 * Math.PI + 0.4 * t;
          const far = 1.2 + 5.5 * hash(fleck, 2);
          const to: V = [BALL[0] + far * Math.sin(angle), 0, BALL[2] + far * Math.cos(angle)];
          // Pools are laid at height 0, so flecks that would land beyond the deck are dropped.
          if (to[2] < EDGE && to[2] > -6 && Math.abs(to[0]) < 7.4)
            lights.pool(to, 0.2 + 0.1 * hash(fleck, 3), gels[fleck % 4]!, 0.4);
        }
        lights.glow(BALL, 1.7, [1, 0.95, 0.85], 0.35 + 0.2 * song.bang(beat));
      }
      // All bursts are passed on in each frame that gets this far, with their start time. That
      // time is the seed as well, which gives bursts their own pattern without any state here.
      for (const [from, z, shot] of [
        [bar(22), 0, true],
        [bar(58), 0, true],
        [BACK, 0.3, true],
        [bar(114), 1, false],
        [bar(119), 0.5, true],
      ] as const)
        fx.confetti([0, 0, z], from, { wide: 7, height: 4.6, count: 170, lasting: 7, seed: from, shot, floor: 0 });
    },
  };
}

/** The warm wall behind a live close-up stands square to her, wherever she turns. */
export function backdrop(at: Point, ry: number): Matrix {
  // Steps back 1.5 against the direction she faces and turns the plate by the same angle. With
  // `ry` = 0 it stands at z - 1.5, with a quarter turn at x - 1.5.
  const [s, c] = [Math.sin(ry), Math.cos(ry)];
  const middle = [at[0]! - 1.5 * s, at[1]!, at[2]! - 1.5 * c];
  return M4.chain(M4.translate(middle[0]!, middle[1]!, middle[2]!), M4.rotY(ry), M4.scale(8, 6, 1));
}
