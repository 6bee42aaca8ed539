/*
 * Makes the sets in one go: `buildScenery` turns fills into meshes, paints textures and returns
 * both with the town's uploaded buildings. Most meshes pass through `r.build`, which runs a fill;
 * the town and the houses under the roofs are first gathered in builders and then uploaded with
 * `r.mesh`. Nothing is remembered between calls, so a second call makes everything again. Parts
 * that must line up, such as the roof and the house below it, do so by matching numbers in
 * separate places.
 */
import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { crowd, gear } from '../kit/stage.ts';
import { BURSTS } from './cast.ts';
import { bubbles, seabed, television, tower } from './depths.ts';
import {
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
import { camcorder, starburst, voxelWord } from './props.ts';
import { roofLife, roofThings, roofTop, shaft } from './rooftop.ts';
import { backstage, flats, stageFrame, studio } from './studio.ts';
import { facades, house, streets } from './town.ts';

type Fill = (b: Builder) => unknown;

/**
 * Paints the inside of a large ball by height, where −1 is straight down, 0 the horizon and 1
 * straight up. The stops have to be in rising order, because the search takes the first one above
 * the height.
 */
const sky =
  (stops: readonly (readonly [height: number, colour: readonly number[]])[]): Fill =>
  (b) =>
    b.ellipsoid(220, 220, 220, 24, 24, 0, {
      colorAt([, y]) {
        const height = y / 220;
        // Past the last stop the search gives −1, and below the first it gives 0; in both cases
        // `above` and `below` become the same stop.
        const next = stops.findIndex(([at]) => at > height);
        const above = stops[next < 0 ? stops.length - 1 : next]!;
        const below = stops[next < 0 ? stops.length - 1 : Math.max(0, next - 1)]!;
        // The check avoids dividing by 0 when both stops are the same. In the night sky a height
        // of 0.31 lies between 0.12 and 0.5, so the share is 0.19 / 0.38 = 0.5 and the colour is
        // an even mix.
        const share = above === below ? 0 : (height - below[0]) / (above[0] - below[0]);
        return [...V3.lerp(below[1], above[1], share), 1];
      },
    });

const night: Colour = [0.05, 0.06, 0.15];

/** All meshes and pictures of the sets. */
export function buildScenery(r: Renderer) {
  const mesh = (fill: Fill): Mesh => r.build(fill);
  // Three sets of window colours, which give three façade textures below.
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
      // Both go into one mesh, so they are drawn and moved together.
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
      // Positions are relative to the keyboard's own place and turn, pushed just above. The white
      // keys are a single strip, and the dark ones are laid on it.
      b.at(0, 0.93, 0, () => b.box(1, 0.07, 0.26, 0x24262e));
      b.at(0, 0.975, 0.03, () => b.box(0.94, 0.02, 0.16, 0xf4f2ea));
      // Each step is the gap after a white key. Steps 2 and 6 of every seven get no dark key, as
      // on a piano, where E–F and B–C have none between them.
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
      b.at(0, 0.62, 1.24, () => b.box(2.2, 0.62, 0.3, 0x2c2e3a));
      b.at(0, 0.945, 1.22, () => b.box(2.2, 0.03, 0.36, 0x454858));
      // The steering wheel is a ring of 16 short boxes. Reading the push from right to left, a box
      // moves out by 0.18, turns to its place in steps of 22.5 degrees, tilts with the wheel and
      // goes to the driver's side. Boxes 0.078 long overlap a little, since the ring allows about
      // 0.071 for each.
      for (let part = 0; part < 16; part++) {
        b.push(M4.translate(0.45, 1.0, 0.86), M4.rotX(-0.35), M4.rotZ((part * Math.PI) / 8), M4.translate(0, 0.18, 0));
        b.box(0.078, 0.026, 0.026, 0x5a5e70);
        // Holds for parts 0, 5, 10 and 15, which gives four spokes. Each is 0.18 long and reaches
        // from the ring to the centre.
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
  // True where a town building may stand. It keeps two rectangles free: one around the main roof
  // and one around the second. (20, 0) passes, (0, 0) fails on the first and (−10, 14) on the
  // second. Points exactly on a border count as away.
  const isAway = (x: number, z: number) =>
    !(Math.abs(x) < 16 && Math.abs(z) < 12) && !(x < -6 && x > -26 && z > 4 && z < 24);
  // Uploads builders that are already filled, one mesh for each, in the same order.
  const upload = (builders: readonly Builder[]) => builders.map((builder) => r.mesh(builder));
  // These two collect geometry until the return statement uploads them, so whatever belongs in
  // them must be added before that. The box below has to match `roofTop`: it is 16 by 12 around
  // (−1, 1), like the roof's edges, and its height of 9.6 meets the underside of the slab. It has
  // no top or bottom, as the slab covers it.
  const walls = new Builder();
  const tops = new Builder();
  // The two roofs one walks on have houses under them.
  walls.at(-1, 0, 1, () =>
    walls.box(16, 9.6, 12, [1, 1, 1, 0.62], { base: true, uvScale: 1 / 11, faces: { top: null, bottom: null } }),
  );
  // Adds the second house to the same pair of builders, so both houses share two meshes.
  house(walls, tops, -13, 16, 20, 9, 12.72);
  // `shouts` and `papers` start empty and are filled by the loop that follows. Their type accepts
  // any string as a key, so a name missing from `BURSTS` gives undefined without a compile error.
  const textures = {
    facades: lit.map((colours, at) => r.texture(128, texFacade(20 + at, colours))),
    concrete: r.texture(128, texNoise('#5c6070', 3)),
    brick: r.texture(128, texNoise('#a08078', 14, 0.3)),
    sand: r.texture(128, texNoise('#c8c0a0', 6, 0.2)),
    sea: r.texture(128, texNoise('#2a5a7a', 8, 0.25)),
    spray: r.texture(256, texSpray, { clamp: true }),
    rings: r.texture(256, texRings, { clamp: true }),
    glitch: r.texture(256, texGlitch),
    diamonds: r.texture(256, texDiamonds, { clamp: true }),
    sign: r.texture(256, texSign, { height: 128, clamp: true }),
    road: r.texture(128, texRoad),
    shouts: {} as Record<string, Texture>,
    papers: {} as Record<string, Texture>,
  };
  // One banner and one paper for each burst, stored under its name. The paper's number is 40 plus
  // the position in `BURSTS`, so inserting an entry changes what is passed for those after it.
  Object.entries(BURSTS).forEach(([name, { shout, palette }], at) => {
    textures.shouts[name] = r.texture(512, texShout(shout), { height: 160, clamp: true });
    textures.papers[name] = r.texture(256, texComic(palette, 40 + at));
  });
  // The façades are uploaded twice, once with the space around the two roofs left free and once
  // whole, so a scene can choose without building anything.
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
 * Derived from the return value, so a mesh or texture added above is known to users of this type
 * at once.
 */
export type Scenery = ReturnType<typeof buildScenery>;
