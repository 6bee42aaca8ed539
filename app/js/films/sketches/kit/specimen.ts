// Every surface and every piece of the village, one a second:
//   node tools/film.mjs app/js/films/sketches/kit/specimen.ts sheet.png --every 1 --height 120 --columns 10
import { Captions } from '#kits/films/captions.ts';
import type { Film } from '#kits/films/film-player.ts';
import { FilmFrame } from '#kits/films/frame.ts';
import { Batches } from '#kits/films/textures.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { armMeshes, armTo, hand } from './arms.ts';
import * as village from './village.ts';
import { CLAMP, DRAW, textures } from './village-art.ts';

/**
 * Each builder adds one piece to a set that already holds the ground. The key is also the caption
 * and the name by which `render` finds the set.
 */
const pieces: Record<string, (B: Batches) => unknown> = {
  fence: (B) =>
    village.fence(
      B,
      [
        [-3, 0],
        [3, 0],
      ],
      { tex: 'boards', posts: true },
    ),
  wireFence: (B) =>
    village.wireFence(B, [
      [-3, 0],
      [0, 0],
      [3, 0],
    ]),
  oak: (B) => village.oak(B, 0, 0, 5, 2),
  deadTree: (B) => village.deadTree(B, 0, 0, 5, 2),
  poplar: (B) => village.poplar(B, 0, 0, 5, 2),
  bush: (B) => village.bush(B, 0, 0, 2, 2),
  tufts: (B) => village.tufts(B, 0, 0, 3, 60, 3),
  pole: (B) => village.pole(B, 0, 0, 5, true),
  road: (B) =>
    village.road(
      B,
      [
        [-3, 2],
        [3, -2],
      ],
      2,
    ),
  barrel: (B) => village.barrel(B.on(village.flat)),
  cistern: (B) => village.cistern(B.on('rust')),
  car: (B) => village.car(B.on('carWhite')),
};
/**
 * The order here is the timetable. With 40 surfaces, 12 pieces and 3 hands, second 40 shows the
 * fence and second 52 the first hand. The number after 'hand ' is passed on to `hand`.
 */
const shows = [...Object.keys(DRAW), ...Object.keys(pieces), 'hand 0', 'hand 0.5', 'hand 1'];

export const film: Film = {
  duration: shows.length,
  aspect: 4 / 3,
  create(r) {
    const frame = new FilmFrame(r, { width: 320, height: 240 });
    const captions = new Captions(frame);
    const T = textures(r);
    const arms = armMeshes(r);
    // Geometry is built once, when the film is created; `render` only looks up the finished set
    // and draws it.
    const sets = Object.entries(pieces).map(([name, build]) => {
      const B = new Batches();
      village.ground(B, 0, 0, 12, 1);
      build(B);
      return [name, B] as const;
    });
    return {
      warm() {},
      render(t) {
        // At t = 55, the very end, the floor would point one past the list, so the index is held
        // at 54.
        const name = shows[Math.min(shows.length - 1, Math.floor(t))]!;
        const light = { sunDir: [-0.4, -0.8, -0.5], sunColor: [0.6, 0.5, 0.4], ambTop: [0.6, 0.6, 0.65] };
        const sky = { ...light, ambBottom: [0.4, 0.35, 0.3], clear: [0.5, 0.52, 0.55] };
        frame.clear();
        const isHand = name.startsWith('hand');
        frame.begin(sky, { eye: isHand ? [0.12, 0.25, 0.3] : [3, 2.4, 6], at: [0, isHand ? 0 : 1.3, 0], fov: 45 });
        // Surfaces and hands without a set of that name draw nothing here.
        sets.find(([key]) => key === name)?.[1].draw(r, T);
        if (isHand) {
          hand(r, T, arms, M4.ident(), Number(name.slice(5)), 'R');
          armTo(r, T, arms, [0, 0, -0.04], [0, -0.05, -0.36], true);
        }
        const row = DRAW[name];
        if (row) {
          frame.overlay();
          // The picture keeps its proportions inside 320 by 200. `canSide`, 768 by 256, becomes
          // 320 by 106.7, while a square one is stopped by the height and becomes 200 by 200.
          const tall = Math.min(200, (320 * row[1]) / row[0]);
          // Clamped pictures are blended, and so is `wire`, which repeats but is clear between its
          // strands.
          frame.rect(0, 0, (tall * row[0]) / row[1], tall, {
            texture: T.get(name),
            blend: CLAMP.has(name) || name === 'wire',
          });
        }
        captions.begin();
        captions.subtitle(name);
        return { polys: frame.polys };
      },
    };
  },
};
