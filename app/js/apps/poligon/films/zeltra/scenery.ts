/*
 * Builds the geometry and the pictures for the film's sets: skies, town, street, roof, stage, film
 * hall and sea floor. Small functions add boxes, prisms and quads to a Builder, and buildScenery
 * turns these into meshes through the renderer and returns them with the textures. Town and street
 * are spread over four builders, three for facades and one for the rest, so that each can be drawn
 * with its own picture. Random layouts come from generators with fixed seeds, so the order of the
 * draws is part of the layout. The roof, its hatch, the shaft and the house below share
 * measurements that must change together.
 */
import { Builder } from '../../../../lib/film/builder.ts';
import { rand } from '../../../../lib/film/chance.ts';
import { type Colour, shade } from '../../../../lib/film/colours.ts';
import { M4, V3 } from '../../../../lib/film/matrices.ts';
import type { Mesh, Renderer, Texture } from '../../../../lib/film/renderer.ts';
import { crowd, gear } from '../../kit/stage.ts';
import { BURSTS } from './cast.ts';
import {
  texCaustics,
  texComic,
  texDiamonds,
  texFacade,
  texGlitch,
  texNoise,
  texRings,
  texRoad,
  texShout,
  texSign,
  texSpray,
} from './paint.ts';
import { camcorder, starburst, truss, voxelWord } from './props.ts';

/**
 * The result is unknown so that a fill can be a one-line arrow returning the builder chain, as
 * well as a function that returns nothing.
 */
type Fill = (b: Builder) => unknown;

const sky =
  (stops: readonly (readonly [height: number, colour: readonly number[]])[]): Fill =>
  (b) =>
    b.ellipsoid(220, 220, 220, 24, 24, 0, {
      colorAt([, y]) {
        // Heights run from -1 at the bottom of the ball to 1 at the top, the same scale as the
        // stops.
        const height = y / 220;
        // The stops must be listed from low to high, because the first one above the point is
        // taken as its upper neighbour. In the night sky, height 0.31 falls between 0.12 and 0.5,
        // so the share is 0.19 / 0.38 = 0.5.
        const next = stops.findIndex(([at]) => at > height);
        const above = stops[next < 0 ? stops.length - 1 : next]!;
        const below = stops[next < 0 ? stops.length - 1 : Math.max(0, next - 1)]!;
        // Below the first stop, and from the last one upwards, both neighbours are the same stop,
        // and the division would be by zero.
        const share = above === below ? 0 : (height - below[0]) / (above[0] - below[0]);
        return [...V3.lerp(below[1], above[1], share), 1];
      },
    });

/** Blocks of houses on a square of 84 metres that fits to itself on all sides; one builder a facade, one for roofs. */
function town(builders: readonly Builder[], roofs: Builder, isFree: (x: number, z: number) => boolean): void {
  const g = rand(31);
  for (let row = 0; row < 6; row++) {
    for (let column = 0; column < 6; column++) {
      // Centres run from -35 to 35 in steps of 14. The next copy of the square, 84 metres on,
      // starts at 49 and so keeps the step.
      const [x, z] = [-35 + column * 14, -35 + row * 14];
      // A house is at most 11 metres wide on a step of 14, which leaves at least 3 metres between
      // neighbours. Multiplying two draws favours low houses within the range of 4 to 19 metres.
      const [w, d, h] = [8 + g() * 3, 8 + g() * 3, 4 + g() * g() * 15];
      const which = Math.floor(g() * builders.length);
      const tank = g();
      // All six numbers of a house are drawn before this test, so leaving one out does not move or
      // reshape those after it. That is why the town with gaps and the whole town agree house by
      // house.
      if (!isFree(x, z)) continue;
      house(builders[which]!, roofs, x, z, w, d, h);
      if (tank < 0.4) roofs.at(x + w * 0.2, h, z - d * 0.2, () => roofs.prism(8, 0.9, 0.9, 0, 0.9, 0.9, 1.6, 0x3a3440));
      else roofs.at(x - w * 0.2, h, z, () => roofs.box(1.6, 1.1, 2, 0x2a2c38, { base: true }));
    }
  }
}
function house(walls: Builder, roofs: Builder, x: number, z: number, w: number, d: number, h: number): void {
  // The roof slab hides the top and the ground hides the bottom, so neither face is built.
  const faces = { top: null, bottom: null };
  walls.at(x, 0, z, () => walls.box(w, h, d, [1, 1, 1, 0.62], { base: true, uvScale: 1 / 11, faces }));
  // The slab reaches from h - 0.01 to h + 0.34 and 0.15 past the walls on each side. Whatever is
  // placed at height h therefore starts inside it and shows no gap.
  roofs.at(x, h - 0.01, z, () => roofs.box(w + 0.3, 0.35, d + 0.3, 0x262834, { base: true }));
}

/** The ground floor of a house: a lit window with what is sold there, a sign, and an awning over both. `side` is ±1. */
function shop(b: Builder, side: number, tone: readonly number[], cloth: number, isOpen: boolean): void {
  // Sets a thin upright plate before the wall; `out` counts from the wall towards the middle of
  // the street on either side. Each layer has its own distance, from 0.03 for the backing to 0.13
  // for the letters, so that no two overlapping plates share a plane and flicker.
  const front = (out: number, y: number, z: number, h: number, w: number, colour: Colour) =>
    b.at(-side * out, y, z, () => b.box(0.05, h, w, colour));
  front(0.03, 1.35, 0, 2.7, 6.6, 0x2a2630);
  if (isOpen) {
    front(0.06, 1.3, 0.9, 1.7, 3.9, [...V3.mul(tone, 0.62), 0.9]);
    front(0.06, 1.15, -2.1, 2.2, 1.1, [...V3.mul(tone, 0.5), 0.9]);
    for (let thing = 0; thing < 6; thing++)
      front(
        0.09,
        0.72 + 0.12 * Math.sin(thing * 2.3),
        -0.7 + thing * 0.62,
        0.5 + 0.3 * Math.sin(thing * 1.9),
        0.3,
        0x201c26,
      );
  } else for (let slat = 0; slat < 8; slat++) front(0.07, 0.35 + slat * 0.25, 0.3, 0.2, 5.2, 0x4a4c58);
  // The sign stays in its place when the shop is shut; only the fourth number of its colour drops
  // from 1 to 0.1.
  front(0.1, 2.62, 0.2, 0.34, 4.6, [...tone, isOpen ? 1 : 0.1]);
  for (let letter = 0; letter < 7; letter++)
    front(0.13, 2.62, -1.1 + letter * 0.42, 0.18, 0.24 - 0.08 * (letter % 2), 0x1a1620);
  // Shift and tilt both take their sign from `side`, so the awnings on the two sides of the street
  // mirror each other.
  b.push(M4.translate(-side * 0.5, 2.32, 0.9), M4.rotZ(side * 0.42));
  // Eight stripes of half a metre make a cloth 4 metres long, centred on the window at 0.9.
  for (let stripe = 0; stripe < 8; stripe++)
    b.at(0, 0, -1.75 + stripe * 0.5, () => b.box(1, 0.03, 0.5, stripe % 2 ? 0xd8d4cc : cloth));
  b.pop();
}

function parkedCar(b: Builder, colour: Colour): void {
  b.at(0, 0.28, 0, () => b.box(1.66, 0.52, 3.9, colour, { base: true }));
  // A prism with four sides is the cabin. The phase of an eighth turn sets its sides parallel to
  // the body; the half width at the foot is then 1.12 × 0.707 = 0.79, just inside the body's 0.83.
  b.prism(4, 1.12, 1.5, 0.8, 0.92, 1.1, 1.32, 0x1c2230, { phase: Math.PI / 4, topColor: colour });
  for (const x of [-0.74, 0.74]) {
    for (const z of [-1.25, 1.25]) {
      // A prism grows along y, so a quarter turn about z lays the wheel on its axle across the
      // car.
      b.push(M4.translate(x, 0.3, z), M4.rotZ(Math.PI / 2));
      b.prism(12, 0.31, 0.31, -0.1, 0.31, 0.31, 0.1, 0x14141a, { topColor: 0x8a8e98 });
      b.pop();
    }
    // The body ends at 1.95, so lamps centred at 1.955 stand out a little at both ends. The pale
    // pair marks +z as the front.
    b.at(x * 0.8, 0.62, 1.955, () => b.box(0.3, 0.12, 0.02, 0xe8e8d8));
    b.at(x * 0.8, 0.62, -1.955, () => b.box(0.3, 0.12, 0.02, [0.6, 0.08, 0.08, 0.3]));
  }
}

/**
 * Seven houses at 8 metres and four lamps at 14 metres both come to 56. Changing one of these
 * counts or steps without the others opens a seam where the street repeats.
 */
const strip = { length: 56 };
/** Both sides of a street; it goes on after 56 metres as it began. */
function street(walls: readonly Builder[], roofs: Builder): void {
  const g = rand(8);
  for (const side of [-1, 1]) {
    for (let at = 0; at < 7; at++) {
      // The height is drawn before the facade, and both sides share one generator, so an extra
      // draw here would change every later house.
      const h = 7 + g() * 10;
      // A house 8 metres wide centred at 12.2 has its front at 8.2, which is where the shop is
      // placed below.
      house(walls[Math.floor(g() * 3)]!, roofs, side * 12.2, -28 + 4 + at * 8, 8, 7.6, h);
      const tones = [
        [1, 0.72, 0.36],
        [0.45, 0.85, 1],
        [1, 0.45, 0.6],
        [0.6, 1, 0.6],
      ];
      // Numbers the shops so that tones and shutters vary without random draws. A remainder of 3
      // after division by 5 means shut: numbers 3 and 18 on the negative side and 13 on the other,
      // three shops out of fourteen.
      const which = at * 3 + (side > 0 ? 1 : 0);
      roofs.at(side * 8.2, 0, -24 + at * 8, () =>
        shop(roofs, side, tones[which % 4]!, [0xa83a3a, 0x2a6a5a, 0x3a5aa8][which % 3]!, which % 5 !== 3),
      );
    }
    if (side < 0) {
      for (const [z, colour] of [
        [-22, 0x8a2a2a],
        [-14, 0xb8b4a8],
        [17, 0x2a4a7a],
        [24, 0x3a6a4a],
      ] as const)
        roofs.at(-5.05, 0, z, () => parkedCar(roofs, colour));
    }
    // The pavement covers 6.0 to 8.4 from the middle, so it meets the edge of the 12 metre road
    // and runs slightly under the house fronts.
    roofs.at(side * 7.2, 0, 0, () => roofs.box(2.4, 0.16, strip.length, 0x4a4c58, { base: true }));
    for (let lamp = 0; lamp < 4; lamp++) {
      // Lamps stand at -21, -7, 7 and 21; the first one of the next copy is at 35, again 14 metres
      // on. The arm reaches inwards, which puts the light 5.25 from the middle, over the road.
      roofs.at(side * 6.3, 0, -21 + lamp * 14, () => {
        roofs.box(0.12, 4.6, 0.12, 0x30343e, { base: true });
        roofs.at(-side * 0.6, 4.6, 0, () => roofs.box(1.3, 0.1, 0.16, 0x30343e));
        roofs.at(-side * 1.05, 4.52, 0, () => roofs.box(0.4, 0.06, 0.2, [1, 0.86, 0.55, 1]));
      });
    }
  }
}

/**
 * Outline of the roof one walks on, in metres; `hatch` is half the width of the square opening
 * around the origin. The roof, its rim and the shaft read these values, but the house under the
 * roof repeats the outline as plain numbers in buildScenery.
 */
const roofEdges = { left: -9, right: 7, back: -5, front: 7, hatch: 0.75 };
function roofTop(b: Builder): void {
  const { left, right, back, front, hatch } = roofEdges;
  // The slab is 0.4 thick around 9.8, so its upper side is at 10, the height on which everything
  // on this roof stands.
  const slab = (x0: number, x1: number, z0: number, z1: number) =>
    b.at((x0 + x1) / 2, 9.8, (z0 + z1) / 2, () => b.box(x1 - x0, 0.4, z1 - z0, 0xffffff, { uvScale: 0.22 }));
  // Four slabs leave the hatch open: two run the full depth beside it, and two fill the strip
  // before and behind it.
  slab(left, -hatch, back, front);
  slab(hatch, right, back, front);
  slab(-hatch, hatch, hatch, front);
  slab(-hatch, hatch, back, -hatch);
  // The low wall is centred on the roof's edge, so half of its thickness hangs over the house
  // front.
  const wall = (x: number, z: number, w: number, d: number) =>
    b.at(x, 10, z, () => b.box(w, 0.45, d, 0xc8c8d4, { base: true, uvScale: 0.3 }));
  const [w, d] = [right - left, front - back];
  wall((left + right) / 2, back, w, 0.25);
  wall((left + right) / 2, front, w, 0.25);
  wall(left, (back + front) / 2, 0.25, d);
  wall(right, (back + front) / 2, 0.25, d);
}
function roofThings(b: Builder): void {
  const { hatch } = roofEdges;
  for (const side of [-1, 1]) {
    // The rim follows the edge of the opening, so it moves with `hatch`.
    b.at(side * hatch, 10, 0, () => b.box(0.1, 0.22, hatch * 2, 0xd0a020, { base: true }));
    b.at(0, 10, side * hatch, () => b.box(hatch * 2, 0.22, 0.1, 0x24242a, { base: true }));
  }
  // A water tank on legs, a lift house with a lamp, aerials, and boxes that hum.
  b.at(-6.4, 10, -2.6, () => {
    for (const x of [-0.8, 0.8])
      for (const z of [-0.8, 0.8]) b.at(x, 0, z, () => b.box(0.12, 1.4, 0.12, 0x3a2c24, { base: true }));
    // The drum starts at 1.4, exactly where the legs end, and the cone above closes to a point at
    // radius 0.
    b.prism(14, 1.2, 1.2, 1.4, 1.2, 1.2, 3.2, 0x7a5236);
    b.prism(14, 1.3, 1.3, 3.2, 0, 0, 4, 0x54382a);
  });
  b.at(4.6, 10, -3.4, () => {
    b.box(2.6, 2.4, 2, 0x5a5c6c, { base: true });
    b.at(-0.3, 0, 1.01, () => b.box(0.9, 1.9, 0.05, 0x8a3a30, { base: true }));
    b.at(-0.3, 2.12, 1.08, () => b.box(0.36, 0.12, 0.1, [1, 0.8, 0.45, 1]));
  });
  for (const [x, z, h] of [
    [-2.4, -4.2, 3.4],
    [6, 4.6, 2.6],
    [1.8, -4.4, 2.2],
  ] as const) {
    b.at(x, 10, z, () => {
      b.box(0.05, h, 0.05, 0x8a8c98, { base: true });
      // The bars shorten downwards from the tip: 0.9, 0.78, 0.66 and 0.54.
      for (let rung = 0; rung < 4; rung++)
        b.at(0, h - 0.2 - rung * 0.24, 0, () => b.box(0.9 - rung * 0.12, 0.03, 0.03, 0x8a8c98));
    });
  }
  for (const [x, z] of [
    [-7.4, 4.8],
    [-5.8, 5.4],
    [3.6, 5.6],
  ] as const) {
    b.at(x, 10, z, () => {
      b.box(1.1, 0.8, 0.8, 0x8a90a0, { base: true });
      b.at(0, 0.45, 0.41, () => b.box(0.8, 0.5, 0.02, 0x2a2c34));
    });
  }
}
/** Who lives under the roof: washing on a line, a skylight with light in it, a dish, and pipes that smoke. */
function roofLife(b: Builder): void {
  b.at(-4.2, 10, 4.4, () => {
    for (const x of [-1.6, 1.6]) b.at(x, 0, 0, () => b.box(0.05, 1.7, 0.05, 0x8a8c98, { base: true }));
    b.at(0, 1.66, 0, () => b.box(3.2, 0.012, 0.012, 0xd0d0d8));
    for (const [x, w, h, colour] of [
      [-1.2, 0.5, 0.62, 0xe8e8f0],
      [-0.55, 0.34, 0.8, 0x3a6ad0],
      [0.05, 0.5, 0.55, 0xd84a5a],
      [0.62, 0.2, 0.34, 0xf0d060],
      [0.9, 0.2, 0.34, 0xf0d060],
      [1.25, 0.3, 0.7, 0x58a868],
    ] as const) {
      // The pivot is on the line and the cloth hangs half its height below it, so the swing keeps
      // its upper edge on the line. The angle depends on x alone, at most 0.16 either way.
      b.push(M4.translate(x, 1.66, 0), M4.rotX(0.16 * Math.sin(x * 5)));
      b.at(0, -h / 2, 0, () => b.box(w, h, 0.015, colour));
      b.pop();
    }
  });
  b.at(4.6, 10, 2.2, () => {
    b.box(1.8, 0.35, 1.3, 0x4a4c58, { base: true });
    for (const x of [-0.44, 0.44]) {
      // The two panes tilt in opposite directions and so make a small gable.
      b.push(M4.translate(x, 0.42, 0), M4.rotZ(x > 0 ? -0.25 : 0.25));
      b.box(0.8, 0.03, 1.15, [1, 0.8, 0.45, 0.95]);
      b.box(0.03, 0.05, 1.2, 0x30323c);
      b.pop();
    }
  });
  b.push(M4.translate(-1.6, 10.9, -4.4), M4.rotX(0.9));
  // The radius grows from 0.1 to 0.42 and the upper cap is left out, which leaves a hollow dish.
  b.prism(16, 0.1, 0.1, 0, 0.42, 0.42, 0.16, 0xc8ccd8, { capTop: false });
  b.pop();
  b.at(-1.6, 10, -4.5, () => b.box(0.06, 0.9, 0.06, 0x8a8c98, { base: true }));
  for (const [x, z, h] of [
    [2.6, -1.2, 0.9],
    [2.95, -1.2, 0.65],
    [-3.3, -1.4, 0.8],
  ] as const)
    b.at(x, 10, z, () => {
      b.prism(10, 0.11, 0.11, 0, 0.11, 0.11, h, 0x9a9ca8);
      // The cap starts 0.06 above the end of the pipe, so a slit stays open beneath it.
      b.prism(10, 0.2, 0.2, h + 0.06, 0.02, 0.02, h + 0.2, 0x7a7c88);
    });
}
/** Under the hatch: thirty feet of brick, with a ladder and two lamps. */
function shaft(b: Builder): void {
  const half = roofEdges.hatch;
  const faces = { top: null, bottom: null };
  // The shaft is as wide as the hatch and has no lid, so one can look and climb through. Its floor
  // is a box of its own, as the bottom face is left out here.
  b.box(half * 2, 9.8, half * 2, 0x7a4a3c, { base: true, uvScale: 0.5, faces });
  b.box(half * 2, 0.05, half * 2, 0x2a2a30, { base: true });
  // Thirty rungs at 0.32 reach from 0.4 to 9.68, just under the roof's surface at 10.
  for (let rung = 0; rung < 30; rung++)
    b.at(0, 0.4 + rung * 0.32, -half + 0.06, () => b.box(0.42, 0.035, 0.05, 0x9a9ca8));
  for (const y of [3, 6.6]) b.at(-half + 0.05, y, 0.2, () => b.box(0.06, 0.14, 0.1, [1, 0.35, 0.2, 1]));
}

function stageFrame(b: Builder): void {
  b.at(0, 0, -0.6, () => b.box(11, 1, 6.4, 0x24262e, { base: true }));
  // The stage ends at z = 2.6, so the strip at 2.61 shows on its front edge instead of vanishing
  // inside it.
  b.at(0, 0.9, 2.61, () => b.box(11, 0.1, 0.04, [1, 0.5, 0.15, 1]));
  const metal = 0xa0a6b4;
  for (const x of [-5.2, 5.2]) truss(b, [x, 0, -3.4], [x, 7, -3.4], 0.5, metal);
  truss(b, [-5.4, 7, -3.4], [5.4, 7, -3.4], 0.5, metal);
  truss(b, [-5.4, 6.2, 1.6], [5.4, 6.2, 1.6], 0.4, metal);
}

/** The hall in which everything is filmed: a painted back wall, lamps on stands, and what lies about. */
function studio(b: Builder): void {
  // The floor's upper side is at 0, the height from which everything else here is measured.
  b.at(0, -0.05, 0, () => b.box(24, 0.1, 24, 0x4a4038));
  for (const [x, z, turn] of [
    [-3.6, 2.4, 2.4],
    [3.7, 2.2, -2.4],
    [-4.4, -2.4, 0.9],
    [4.4, -2.4, -0.9],
  ] as const) {
    // Each stand is turned so that its lamp, on the +z side, looks towards the middle of the hall.
    b.push(M4.translate(x, 0, z), M4.rotY(turn));
    b.box(0.06, 2.5, 0.06, 0x24262c, { base: true });
    // Steps of 2.1 radians are close to a third of a circle. Turning comes before shifting, so
    // each leg spreads outwards from the pole.
    for (const leg of [0, 2.1, 4.2]) {
      b.push(M4.rotY(leg), M4.translate(0, 0.05, 0.3));
      b.box(0.04, 0.04, 0.6, 0x24262c);
      b.pop();
    }
    b.push(M4.translate(0, 2.6, 0.1), M4.rotX(0.35));
    b.box(0.9, 0.7, 0.16, 0x24262c);
    b.at(0, 0, 0.09, () => b.box(0.82, 0.62, 0.02, [1, 0.95, 0.82, 1]));
    b.pop();
    b.pop();
  }
  for (const x of [-7, 0, 7]) truss(b, [x, 4.6, -6], [x, 4.6, 6], 0.4, 0x5a5e6a);
  for (const [x, z, colour] of [
    [-5.4, 1.2, 0x8a5a34],
    [-5.2, 2, 0x6a4a30],
    [5.6, 0.6, 0x8a5a34],
  ] as const) {
    b.at(x, 0, z, () => b.box(0.8, 0.6, 0.7, colour, { base: true }));
  }
}
/** The other half of the hall, where whoever films has his back: a door, costumes, chairs, and something to drink. */
function backstage(b: Builder): void {
  // The back wall's inner face is at z = 8.3; panel, ribs and door lie in front of it at slightly
  // smaller z, each at its own depth.
  const wall = [0.3, 0.27, 0.3, 0.06];
  b.at(0, 2.6, 8.4, () => b.box(24, 5.2, 0.2, wall));
  for (const side of [-1, 1]) b.at(side * 9.6, 2.6, 0, () => b.box(0.2, 5.2, 17, wall));
  b.at(0, 0.5, 8.28, () => b.box(24, 1, 0.04, [0.22, 0.3, 0.36, 0.06]));
  for (let rib = -5; rib <= 5; rib++) b.at(rib * 2.2, 2.6, 8.27, () => b.box(0.16, 5.2, 0.08, 0x3c363e));
  // The way out.
  b.at(1.3, 0, 8.24, () => {
    b.box(1.3, 2.3, 0.06, 0x7a3a2a, { base: true });
    b.at(0.5, 1.05, 0.06, () => b.box(0.08, 0.05, 0.06, 0xd0c8a0));
    b.at(0, 2.5, 0.02, () => b.box(0.9, 0.26, 0.08, [0.1, 0.45, 0.25, 1]));
    // The half turn makes the word face back into the hall, towards smaller z, and read the right
    // way round from there.
    b.push(M4.rotY(Math.PI));
    voxelWord(b, 'ВЫХОД', 0.026, 0, 2.41, 0.03, 0.02, [0.75, 1, 0.8, 1], [0.75, 1, 0.8, 1]);
    b.pop();
  });
  // Costumes on a rail.
  b.at(-2.1, 0, 6.6, () => {
    b.at(0, 1.75, 0, () => b.box(2.3, 0.04, 0.04, 0xb0b4bc));
    for (const x of [-1.15, 1.15]) b.at(x, 0, 0, () => b.box(0.04, 1.75, 0.04, 0xb0b4bc, { base: true }));
    const cloths = [0xc83a4a, 0x2a6ad8, 0xe8c040, 0x3a9a5a, 0x8a4ad0, 0xe0e0e8, 0xe07a2a, 0x2a2c38];
    cloths.forEach((cloth, at) => {
      // Eight pieces at 0.27 run from -0.95 to 0.94 and so stay between the posts at ±1.15. The
      // sine turns each a little differently.
      b.push(M4.translate(-0.95 + at * 0.27, 1.7, 0), M4.rotY(0.25 * Math.sin(at * 2)));
      // The hem hangs at 0.95 plus or minus 0.2 below the pivot, so the costumes differ in length.
      b.prism(8, 0.1, 0.26, -0.95 - 0.2 * Math.sin(at * 1.7), 0.05, 0.2, -0.06, cloth);
      b.pop();
    });
  });
  // A table with an urn and cups; chairs with the names of those who never sit.
  b.at(3.6, 0, 6.4, () => {
    b.at(0, 0.75, 0, () => b.box(1.6, 0.05, 0.7, 0xa87a4a));
    for (const x of [-0.7, 0.7]) b.at(x, 0, 0, () => b.box(0.06, 0.74, 0.6, 0x4a4e58, { base: true }));
    b.at(-0.4, 0.78, 0, () => b.prism(14, 0.15, 0.15, 0, 0.13, 0.13, 0.42, 0xc8ccd4));
    for (let cup = 0; cup < 5; cup++)
      b.at(0.02 + cup * 0.14, 0.78, 0.1 * Math.sin(cup * 2), () =>
        b.prism(8, 0.032, 0.032, 0, 0.042, 0.042, 0.09, 0xf0f0ea),
      );
  });
  for (const [x, turn, cloth] of [
    [0.1, 2.7, 0xc83a3a],
    [-4.4, 2.2, 0x2a5ac8],
  ] as const) {
    b.push(M4.translate(x, 0, 5.4), M4.rotY(turn));
    for (const side of [-1, 1]) {
      b.at(0.27 * side, 0.62, 0, () => b.box(0.04, 0.04, 0.5, 0xb88a58));
      // Two bars leaning opposite ways cross under each armrest. Upright height is 0.78 × cos 0.7
      // ≈ 0.6, so around a centre of 0.31 they reach from just above the floor to the armrest.
      for (const lean of [-0.7, 0.7]) {
        b.push(M4.translate(0.27 * side, 0.31, 0), M4.rotX(lean));
        b.box(0.035, 0.78, 0.035, 0xb88a58);
        b.pop();
      }
      b.at(0.27 * side, 0.62, -0.24, () => b.box(0.035, 0.5, 0.035, 0xb88a58, { base: true }));
    }
    b.at(0, 0.5, 0, () => b.box(0.52, 0.02, 0.42, cloth));
    b.at(0, 0.98, -0.24, () => b.box(0.56, 0.2, 0.02, cloth));
    b.pop();
  }
}

/** Painted roofs on canvas, with the laths that hold them. */
function flats(b: Builder): void {
  const g = rand(4);
  // The colours follow the order of the corners, so the two lower ones are lighter and the sky
  // darkens upwards.
  b.quad(
    [-9, 0, -4.6],
    [9, 0, -4.6],
    [9, 5.4, -4.6],
    [-9, 5.4, -4.6],
    [
      [0.2, 0.24, 0.5, 0.4],
      [0.2, 0.24, 0.5, 0.4],
      [0.07, 0.08, 0.22, 0.4],
      [0.07, 0.08, 0.22, 0.4],
    ],
  );
  for (let at = 0; at < 12; at++) {
    const [x, w, h] = [-8 + at * 1.45, 1.1 + g() * 0.6, 1.2 + g() * 2.2];
    const tone = 0.1 + g() * 0.08;
    // Houses can be up to 1.7 wide on a step of 1.45 and may overlap. Three alternating depths
    // keep neighbours out of one plane.
    b.at(x, 0, -4.4 + (at % 3) * 0.1, () => {
      b.box(w, h, 0.04, [tone, tone, tone * 1.9, 0.2], { base: true });
      // Whole rows of 0.4 keep the windows under the roof edge: at a height of 2 there are five
      // rows, and the highest window ends at 1.95. Each window takes a draw, so the number of rows
      // also affects the houses that follow.
      for (let row = 0; row < Math.floor(h / 0.4); row++) {
        for (let column = -1; column <= 1; column++) {
          if (g() < 0.45)
            b.at(column * w * 0.28, 0.25 + row * 0.4, 0.03, () => b.box(w * 0.16, 0.2, 0.01, [1, 0.82, 0.4, 0.9]));
        }
      }
    });
  }
  // Turned to face the front, the round disc hangs between the canvas at -4.6 and the nearest row
  // of houses at -4.4.
  b.push(M4.translate(5.2, 4.2, -4.5), M4.rotX(Math.PI / 2));
  b.prism(22, 0.55, 0.55, 0, 0.55, 0.55, 0.05, [1, 0.96, 0.8, 0.9]);
  b.pop();
}

function seabed(b: Builder): void {
  const g = rand(71);
  // The same formula gives both the position and the slope, so the light always fits the shape of
  // the ground.
  const height = (x: number, z: number) => 0.35 * Math.sin(x * 0.5) * Math.cos(z * 0.4) + 0.2 * Math.sin(x * 1.3 + z);
  b.grid(40, 40, (u, v) => {
    const [x, z] = [(u - 0.5) * 60, 12 - v * 50];
    // The slope comes from the heights half a metre to either side. They are one metre apart, so
    // their difference is the gradient itself and the upward part can be 1.
    const slope = [height(x - 0.5, z) - height(x + 0.5, z), 1, height(x, z - 0.5) - height(x, z + 0.5)];
    return b.vertex([x, height(x, z), z], slope, [0.72, 0.68, 0.5, 0], x * 0.2, z * 0.2);
  });
  for (let stone = 0; stone < 46; stone++) {
    const [x, z, size] = [(g() - 0.5) * 34, 6 - g() * 36, 0.2 + g() * 0.9];
    // Keeps a clear place in the middle. A stone's three numbers are already drawn, so resizing
    // this place leaves the other stones and the weeds as they were.
    if (Math.abs(x) < 2.4 && z < -7 && z > -13) continue;
    b.at(x, 0.1, z, () => b.ellipsoid(size, size * 0.6, size * 0.8, 7, 5, [0.3, 0.34, 0.36, 0], { flat: true }));
  }
  for (let weed = 0; weed < 60; weed++) {
    const [x, z, h] = [(g() - 0.5) * 30, 4 - g() * 34, 0.8 + g() * 2.2];
    // Unlike with the stones, a weed that is kept draws three more numbers below for its turn,
    // lean and colour. Changing this lane therefore rearranges all weeds after the first one
    // affected.
    if (Math.abs(x) < 2.2 && z < -6) continue;
    b.push(M4.translate(x, 0, z), M4.rotY(g() * 6), M4.rotZ((g() - 0.5) * 0.3));
    b.prism(3, 0.1, 0.1, 0, 0.01, 0.01, h, [0.12, 0.5 + g() * 0.2, 0.3, 0]);
    b.pop();
  }
}
/** The old television set that somebody threw away, and its lamp. */
function television(b: Builder): void {
  b.at(0, 0.75, 0, () => b.box(2.1, 1.5, 1.1, 0x6a4428));
  b.at(0, 0.78, 0.56, () => b.box(1.95, 1.34, 0.04, 0x2a2420));
  for (const x of [-0.7, 0.7]) {
    // The two rods start near the middle of the top and lean apart, since the angle takes the
    // opposite sign of x.
    b.push(M4.translate(x * 0.3, 1.5, 0), M4.rotZ(-x));
    b.box(0.03, 1.1, 0.03, 0xb0b4bc, { base: true });
    b.pop();
  }
  for (const y of [1.15, 0.85]) {
    b.push(M4.translate(0.82, y, 0.6), M4.rotX(Math.PI / 2));
    b.prism(10, 0.08, 0.08, 0, 0.07, 0.07, 0.05, 0xd8c890);
    b.pop();
  }
}

/** A lattice tower that stands in the sea; it has something to climb on. */
function tower(b: Builder): void {
  truss(b, [0, -6, 0], [0, 16, 0], 1.1, 0xa84a34);
  // The last of 64 rungs is at -6 + 63 × 0.34 = 15.42, just below the tower's top at 16.
  for (let rung = 0; rung < 64; rung++) {
    for (const x of [-0.55, 0.55]) b.at(x, -6 + rung * 0.34, 0.6, () => b.box(0.5, 0.045, 0.045, 0xc8ccd4));
  }
  // The rails make two ladders side by side: rungs 0.5 wide around ±0.55 end exactly at 0.3 and
  // 0.8.
  for (const x of [-0.8, -0.3, 0.3, 0.8]) b.at(x, 5, 0.6, () => b.box(0.05, 22, 0.05, 0xc8ccd4));
}

function bubbles(b: Builder): void {
  const g = rand(15);
  for (let at = 0; at < 90; at++) {
    const size = 0.02 + g() * 0.05;
    b.at((g() - 0.5) * 12, g() * 10, 4 - g() * 18, () => b.ellipsoid(size, size, size, 6, 4, [0.75, 0.95, 1, 0.5]));
  }
}

function facades(isFree: (x: number, z: number) => boolean): [Builder, Builder, Builder, Builder] {
  const made = [0, 1, 2, 3].map(() => new Builder()) as [Builder, Builder, Builder, Builder];
  // The first three builders take facades and the fourth takes roofs. Uploading keeps this order,
  // so callers can rely on the position in the array.
  town(made.slice(0, 3), made[3], isFree);
  return made;
}
function streets(): [Builder, Builder, Builder, Builder] {
  const made = [0, 1, 2, 3].map(() => new Builder()) as [Builder, Builder, Builder, Builder];
  // The same order as for the town. The street picks its facade from exactly three, so fewer
  // builders here would break it.
  street(made.slice(0, 3), made[3]);
  return made;
}

const night: Colour = [0.05, 0.06, 0.15];

/** All meshes and pictures of the sets. */
export function buildScenery(r: Renderer) {
  // For sets that fit in one mesh; those spread over several builders go through `upload` below.
  const mesh = (fill: Fill): Mesh => r.build(fill);
  // Three sets of colours, one picture each, to match the three facade builders of town and
  // street.
  const lit = [
    ['#ffcf7a', '#ffb04a', '#fff0c0'],
    ['#8ac8ff', '#c8e8ff', '#ffd890'],
    ['#ffe0a0', '#ff8a5a', '#b0c8ff'],
  ];
  const meshes = {
    nightSky: mesh(
      sky([
        [-1, [0.05, 0.05, 0.13]],
        [-0.05, [0.2, 0.13, 0.34]],
        [0.12, [0.12, 0.11, 0.32]],
        [0.5, [0.03, 0.04, 0.13]],
        [1, [0.01, 0.01, 0.05]],
      ]),
    ),
    dawnSky: mesh(
      sky([
        [-1, [0.45, 0.32, 0.38]],
        [-0.03, [0.88, 0.56, 0.36]],
        [0.08, [0.85, 0.47, 0.4]],
        [0.2, [0.68, 0.42, 0.52]],
        [0.42, [0.42, 0.36, 0.62]],
        [1, [0.12, 0.18, 0.44]],
      ]),
    ),
    roofTop: mesh(roofTop),
    roofThings: mesh((b) => {
      roofThings(b);
      roofLife(b);
    }),
    shaft: mesh(shaft),
    studio: mesh(studio),
    backstage: mesh(backstage),
    flats: mesh(flats),
    stage: mesh(stageFrame),
    gear: mesh((b) => {
      gear(b);
      // The keys stand before whoever is at (1.5, −1.1).
      b.push(M4.translate(1.43, 0, -0.74), M4.rotY(-0.2));
      b.at(0, 0.93, 0, () => b.box(1, 0.07, 0.26, 0x24262e));
      b.at(0, 0.975, 0.03, () => b.box(0.94, 0.02, 0.16, 0xf4f2ea));
      // Dark keys sit in groups of two and three, because places 2 and 6 of every seven stay
      // empty.
      for (let key = 0; key < 24; key++)
        if (![2, 6].includes(key % 7)) b.at(-0.44 + key * 0.038, 0.99, 0.06, () => b.box(0.016, 0.012, 0.09, 0x14141a));
      for (const x of [-0.42, 0.42]) b.at(x, 0, 0, () => b.box(0.04, 0.9, 0.04, 0x9a9ca8, { base: true }));
      b.pop();
    }),
    crowdA: mesh(crowd(5)),
    crowdB: mesh(crowd(6)),
    seabed: mesh(seabed),
    television: mesh(television),
    tower: mesh(tower),
    bubbles: mesh(bubbles),
    burstA: mesh((b) => starburst(b, 1.3, 3.4, 14, [1, 1, 1, 1], [0.9, 0.9, 0.9, 1], 0)),
    floor: mesh((b) =>
      b.quad([-40, 0, 40], [40, 0, 40], [40, 0, -40], [-40, 0, -40], 0xffffff, [
        [0, 0],
        [16, 0],
        [16, 16],
        [0, 16],
      ]),
    ),
    road: mesh((b) =>
      b.quad([-6, 0, 100], [6, 0, 100], [6, 0, -100], [-6, 0, -100], 0xffffff, [
        [0, 0],
        [1, 0],
        [1, 25],
        [0, 25],
      ]),
    ),
    sea: mesh((b) =>
      b.quad([-200, 0, 200], [200, 0, 200], [200, 0, -200], [-200, 0, -200], 0xffffff, [
        [0, 0],
        [60, 0],
        [60, 60],
        [0, 60],
      ]),
    ),
    ramp: mesh((b) =>
      b
        .quad([-2, 0, -2.4], [2, 0, -2.4], [2, 1.1, 1], [-2, 1.1, 1], 0xd0a050)
        .quad([-2, 1.1, 1], [2, 1.1, 1], [2, 0, 1], [-2, 0, 1], 0x7a5a30),
    ),
    band: mesh((b) => voxelWord(b, 'ЗЕЛТРА', 0.34, 0, 0, 0, 0.3, [1, 0.3, 0.7, 1], [0.3, 0.7, 1, 1])),
    higher: mesh((b) => voxelWord(b, 'ВЫШЕ', 0.36, 0, 0, 0, 0.4, [1, 0.85, 0.2, 1], [1, 0.3, 0.4, 1])),
    roofs: mesh((b) => voxelWord(b, 'КРЫШ', 0.36, 0, 0, 0, 0.4, [0.3, 0.95, 1, 1], [0.45, 0.35, 1, 1])),
    dash: mesh((b) => {
      // The dashboard, followed by a steering wheel made of sixteen short bars.
      b.at(0, 0.62, 1.24, () => b.box(2.2, 0.62, 0.3, 0x2c2e3a));
      b.at(0, 0.945, 1.22, () => b.box(2.2, 0.03, 0.36, 0x454858));
      for (let part = 0; part < 16; part++) {
        // Read from the right: move out by the radius 0.18, turn by 22.5 degrees per part, tilt
        // the wheel, then carry it to its place. Another order would scatter the ring.
        b.push(M4.translate(0.45, 1.0, 0.86), M4.rotX(-0.35), M4.rotZ((part * Math.PI) / 8), M4.translate(0, 0.18, 0));
        // An arc here is 2π × 0.18 / 16 ≈ 0.071 long, so bars of 0.078 overlap slightly and close
        // the ring.
        b.box(0.078, 0.026, 0.026, 0x5a5e70);
        // Parts 0, 5, 10 and 15 also get a spoke, which reaches from the rim back to the hub.
        if (part % 5 === 0) b.at(0, -0.09, 0, () => b.box(0.03, 0.18, 0.016, 0x5a5e70));
        b.pop();
      }
    }),
    end: mesh((b) => voxelWord(b, 'СНЯТО!', 0.16, 0, 0, 0, 0.16, [1, 0.9, 0.3, 1], [1, 0.4, 0.2, 1])),
    lamp: mesh((b) => b.ellipsoid(0.12, 0.15, 0.12, 10, 8, [1, 0.9, 0.5, 1])),
    nail: mesh((b) =>
      b.prism(4, 0.012, 0.012, 0, 0.012, 0.012, 0.2, 0xd8dce4).at(0, 0.2, 0, () => b.box(0.05, 0.012, 0.05, 0xd8dce4)),
    ),
    patch: mesh((b) => b.at(0, 10.05, 0, () => b.box(2, 0.16, 2, 0x5a5c6c))),
    camcorder: mesh(camcorder),
    line: mesh((b) => b.box(1, 1, 1, 0xffffff, { base: true })),
    sign: mesh((b) => b.quad([-1.2, 0, 0], [1.2, 0, 0], [1.2, 1.2, 0], [-1.2, 1.2, 0], [1, 1, 1, 0.3])),
  };
  // Tells whether a place is free of the two roofs one walks on. Of the 36 centres the first
  // rectangle removes the four at ±7, and the second removes three more on the left, so 29 houses
  // remain.
  const isAway = (x: number, z: number) =>
    !(Math.abs(x) < 16 && Math.abs(z) < 12) && !(x < -6 && x > -26 && z > 4 && z < 24);
  const upload = (builders: readonly Builder[]) => builders.map((builder) => r.mesh(builder));
  // These two hold the houses under the walkable roofs apart from the town, which can then be
  // drawn in copies without them.
  const walls = new Builder();
  const tops = new Builder();
  // The two roofs one walks on have houses under them.
  walls.at(-1, 0, 1, () =>
    walls.box(16, 9.6, 12, [1, 1, 1, 0.62], { base: true, uvScale: 1 / 11, faces: { top: null, bottom: null } }),
  );
  // By the slab in `house`, the walking height of this second roof is 12.72 + 0.34 = 13.06.
  house(walls, tops, -13, 16, 20, 9, 12.72);
  // Pictures that must repeat are left unclamped, such as the road's, which runs 25 times along
  // its quad; clamping would smear its edge over the rest.
  const textures = {
    facades: lit.map((colours, at) => r.texture(128, texFacade(20 + at, colours))),
    concrete: r.texture(128, texNoise('#5c6070', 3)),
    brick: r.texture(128, texNoise('#a08078', 14, 0.3)),
    sand: r.texture(128, texNoise('#c8c0a0', 6, 0.2)),
    sea: r.texture(128, texNoise('#2a5a7a', 8, 0.25)),
    spray: r.texture(256, texSpray, { clamp: true }),
    rings: r.texture(256, texRings, { clamp: true }),
    glitch: r.texture(256, texGlitch),
    caustics: r.texture(256, texCaustics),
    diamonds: r.texture(256, texDiamonds, { clamp: true }),
    sign: r.texture(256, texSign, { height: 128, clamp: true }),
    road: r.texture(128, texRoad),
    shouts: {} as Record<string, Texture>,
    papers: {} as Record<string, Texture>,
  };
  // Fills both records under the same names, so a shout and its paper are found with one key. The
  // number 40 + at follows the order of the entries, so inserting one in the middle changes the
  // papers after it.
  Object.entries(BURSTS).forEach(([name, { shout, palette }], at) => {
    textures.shouts[name] = r.texture(512, texShout(shout), { height: 160, clamp: true });
    textures.papers[name] = r.texture(256, texComic(palette, 40 + at));
  });
  return {
    meshes,
    textures,
    town: upload(facades(isAway)),
    wholeTown: upload(facades(() => true)),
    street: upload(streets()),
    underRoofs: [r.mesh(walls), r.mesh(tops)] as const,
    night: shade(night, 1),
  };
}
/**
 * Taken from the function's result, so a new mesh or texture appears in the type without a second
 * declaration.
 */
export type Scenery = ReturnType<typeof buildScenery>;
/**
 * The distance at which the next copy of the street has to be set so that houses and lamps go on
 * evenly.
 */
export const streetLength = strip.length;
