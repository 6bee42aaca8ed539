/*
 * Describes the three pictures of a fighter's ending: the hero's pose and place, the guests and
 * the things around him. The helpers build the things from simple solids, each around its own
 * origin with the floor at height zero, so that they can be set down anywhere. stagingOf takes the
 * common pictures and puts a fighter's own in their place where there are any.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { Rng } from '../rules/core.ts';
import { place } from '../view/corridors.ts';
import { bright } from '../view/props.ts';
import type { Show } from './showcase.ts';

type Bearing = 'idle' | 'win' | 'down';
/**
 * Costume and pose may be left out; at uses the same offsets and yaw as a Show.
 */
interface Guest {
  id: string;
  costume?: number;
  pose?: Bearing;
  at: Show['o'];
}
/** What is seen of an ending beside its hero. */
export interface Picture {
  pose?: Bearing;
  /** Where the hero stands, if not in the middle. */
  at?: Show['o'];
  /** Frames after which nobody sees him any more. */
  goneAfter?: number;
  guests?: readonly Guest[];
  things?(b: Builder): void;
}
/**
 * Exactly three, in order; the keys 0, 1 and 2 in own are positions in here.
 */
export type Staging = readonly [Picture, Picture, Picture];

const [gold, wood, white] = [0xe6ae38, 0x6a4226, 0xf4f0e4];
const toCamera = Math.PI / 2;

/**
 * Boxes are placed by their centre, so the block is raised by half its height to stand on the
 * floor. The slab is centred on the top edge and reaches 0.025 above height.
 */
const plinth = (b: Builder, height = 0.7) => {
  b.at(0, height / 2, 0, (one) => one.box(0.5, height, 0.5, 0x5a2a22));
  b.at(0, height, 0, (one) => one.box(0.58, 0.05, 0.58, 0xd8c090));
};
/**
 * Foot, cone, stem and bowl are stacked, each starting at the height where the last one ended. All
 * measures are multiplied by size, so the base stays at zero whatever the scale.
 */
const goblet = (b: Builder, size = 1) => {
  const s = size;
  b.prism(12, 0.13 * s, 0.13 * s, 0, 0.11 * s, 0.11 * s, 0.05 * s, 0x3a2018);
  b.prism(10, 0.09 * s, 0.09 * s, 0.05 * s, 0.025 * s, 0.025 * s, 0.14 * s, gold);
  b.prism(10, 0.025 * s, 0.025 * s, 0.14 * s, 0.05 * s, 0.05 * s, 0.2 * s, gold);
  b.prism(14, 0.06 * s, 0.06 * s, 0.2 * s, 0.17 * s, 0.17 * s, 0.46 * s, gold, { capTop: false });
  // Fills the open bowl just below its rim. At 0.43 the wall is about 0.157 from the axis, so a
  // radius of 0.155 fits inside without poking through.
  b.disc(0.155 * s, 14, 0x7a4a10, 0.43 * s);
  for (const way of [-1, 1]) {
    b.at(way * 0.2 * s, 0.4 * s, 0, (one) => one.box(0.1 * s, 0.025 * s, 0.03 * s, gold));
    b.at(way * 0.24 * s, 0.33 * s, 0, (one) => one.box(0.025 * s, 0.16 * s, 0.03 * s, gold));
    b.at(way * 0.18 * s, 0.26 * s, 0, (one) => one.box(0.13 * s, 0.025 * s, 0.03 * s, gold));
  }
};
/**
 * Returns a function that can serve as things. The object rests on the slab, at 0.725 for the
 * usual height. The 0.7 here repeats the default of plinth, and both must change together or the
 * object floats or sinks.
 */
const onPlinth = (what: (b: Builder) => void, height?: number) => (b: Builder) =>
  void b.at(0.95, 0, 0.1, (one) => {
    plinth(one, height);
    one.at(0, (height ?? 0.7) + 0.025, 0, what);
  });
const cup = onPlinth(goblet);

const letter = (b: Builder) => {
  b.at(0, 0.16, 0, (one) => one.box(0.46, 0.3, 0.02, white));
  // The sheet's front is at 0.01, so seal and lines at 0.012 stand out a little instead of lying
  // in the same plane.
  b.at(0.15, 0.24, 0.012, (one) => one.box(0.08, 0.09, 0.01, 0xc03a2a));
  for (const y of [0.1, 0.15]) b.at(-0.06, y, 0.012, (one) => one.box(0.2, 0.012, 0.01, 0x303a5a));
};
const pawn = (b: Builder) => {
  // Nine squares in a chequer: x + z is odd for the four at the sides, which are white, and even
  // for corners and centre. The white piece therefore stands on a dark square.
  for (const x of [-1, 0, 1])
    for (const z of [-1, 0, 1])
      b.at(x * 0.15, 0.01, z * 0.15, (one) => one.box(0.15, 0.02, 0.15, (x + z) % 2 ? white : 0x3a2820));
  b.prism(12, 0.07, 0.07, 0.02, 0.03, 0.03, 0.16, white);
  b.at(0, 0.2, 0, (one) => one.ellipsoid(0.05, 0.05, 0.05, 10, 8, white));
};
const pump = (b: Builder) => {
  b.prism(12, 0.16, 0.16, 0, 0.16, 0.16, 0.42, 0xc8743a);
  b.prism(12, 0.18, 0.18, 0.42, 0.06, 0.06, 0.5, 0xe09a54);
  b.prism(6, 0.02, 0.02, 0.5, 0.02, 0.02, 0.78, 0x8a8a88);
  b.at(0, 0.78, 0, (one) => one.box(0.34, 0.04, 0.05, wood));
  b.at(0.24, 0.08, 0, (one) => one.box(0.2, 0.07, 0.07, 0xe09a54));
};
/**
 * The middle step is the gold one and the highest. With the shift of 0.35 they are centred at
 * -0.5, 0.35 and 1.2, and bruno's picture places its three figures by these positions and heights;
 * change them together.
 */
const steps = (b: Builder) => {
  for (const [x, height] of [
    [-0.85, 0.3],
    [0, 0.5],
    [0.85, 0.18],
  ] as const)
    b.at(x + 0.35, height / 2, -0.1, (one) => one.box(0.84, height, 0.9, x ? white : gold));
};
const wardrobe = (b: Builder) =>
  void b.at(1.05, 0, -0.35, (one) => {
    one.at(0, 1.05, 0, (part) => part.box(1.05, 2.1, 0.7, 0x5a2c4a));
    one.at(0, 2.13, 0, (part) => part.box(1.2, 0.1, 0.82, gold));
    // One leaf per side with a gap of 0.04 between them. The body's front is at 0.35, and leaves,
    // ornaments and knobs each lie a little further forward.
    for (const way of [-1, 1]) {
      one.at(way * 0.25, 1.04, 0.36, (part) => part.box(0.46, 1.9, 0.03, 0x7a3c64));
      one.at(way * 0.25, 1.2, 0.38, (part) => part.ellipsoid(0.1, 0.1, 0.015, 10, 4, gold));
      one.at(way * 0.05, 1, 0.39, (part) => part.ellipsoid(0.025, 0.025, 0.025, 6, 4, white));
    }
  });
const castle = (b: Builder) =>
  void b.at(1, 0, 0.1, (one) => {
    const sand = 0xe0c078;
    one.at(0, 0.16, 0, (part) => part.box(0.7, 0.32, 0.5, sand));
    for (const [x, z] of [
      [-0.36, 0.24],
      [0.36, 0.24],
      [-0.36, -0.24],
      [0.36, -0.24],
    ] as const)
      one.at(x, 0, z, (part) => {
        part.prism(9, 0.13, 0.13, 0, 0.11, 0.11, 0.5, sand);
        part.prism(9, 0.14, 0.14, 0.5, 0.005, 0.005, 0.72, 0xc89a54);
      });
    // Reaches from 0.3 to 0.8, so its foot is sunk in the block, whose top is at 0.32.
    one.at(0, 0.55, 0, (part) => part.box(0.015, 0.5, 0.015, wood));
    one.at(0.1, 0.72, 0, (part) => part.box(0.2, 0.13, 0.01, 0xd03a2a));
  });
/** Something that stands on stages, too. */
const set = (b: Builder, k: string, x: number, z: number, turn = toCamera) =>
  place(b, { k }, x, z, turn, new Rng(3 + Math.round(x * 7)));

const fallen = (id: string): Guest => ({ id, pose: 'down', at: { x: 1.5, z: -0.5, yaw: Math.PI } });
/**
 * What a fighter gets without pictures of his own: a beaten colossus, a cup, a win pose.
 */
const usual: Staging = [{ guests: [fallen('colossus')] }, { things: cup }, { pose: 'win' }];

/**
 * A picture here replaces the usual one as a whole and is not merged with it. That is why a third
 * picture repeats the win pose if it wants it, and why a second one names the cup again. colossus
 * has his own first picture, or he would lie beside himself.
 */
const own: Readonly<Record<string, Partial<Record<0 | 1 | 2, Picture>>>> = {
  zinaida: { 1: { things: onPlinth(letter) } },
  ernest: { 1: { things: onPlinth(pawn) } },
  gavrila: {
    1: {
      // No plinth here: the cup hangs. The rod runs from 3.5 down to 1.3, and the enlarged cup has
      // its rim at about 1.45, so the rod ends inside the bowl.
      things: (b) =>
        void b.at(0.95, 0, 0, (one) => {
          one.at(0, 2.4, 0, (part) => part.box(0.02, 2.2, 0.02, 0x40444a));
          one.at(0, 0.85, 0, (part) => goblet(part, 1.3));
        }),
    },
  },
  magda: { 1: { things: onPlinth(pump, 0.4) } },
  bruno: {
    // He has taken all three places.
    1: {
      at: { x: 0.35, y: 0.5, z: -0.1 },
      things: steps,
      guests: [
        { id: 'bruno', costume: 1, pose: 'win', at: { x: -0.5, y: 0.3, z: -0.1 } },
        { id: 'bruno', costume: 2, at: { x: 1.2, y: 0.18, z: -0.1 } },
      ],
    },
  },
  mirra: { 2: { pose: 'idle', guests: [{ id: 'mirra', costume: 1, at: { x: 1.1, z: -0.2 } }] } },
  otilia: {
    1: {
      guests: [
        { id: 'colossus', pose: 'win', at: { x: 1, z: -1.2, yaw: 0 } },
        { id: 'colossus2', pose: 'win', at: { x: 2.1, z: -1.2, yaw: Math.PI } },
      ],
    },
  },
  baltazar: {
    1: {
      things: cup,
      guests: [
        { id: 'lukerya', at: { x: -0.9, z: -1 } },
        { id: 'genzo', at: { x: 0.75, z: -1.2 } },
        { id: 'colossus', at: { x: 1.8, z: -1 } },
      ],
    },
  },
  lukerya: {
    1: {
      // Place and turn for each goose. set seeds its random numbers from x alone, here 7, 14, 15
      // and -2, so each goose has its own seed and keeps it whenever the picture is built.
      things(b) {
        cup(b);
        for (const [x, z, turn] of [
          [0.5, 0.7, -0.4],
          [1.5, 0.5, 2.8],
          [1.7, -0.4, 3.4],
          [-0.7, 0.3, -1],
        ] as const)
          set(b, 'goose', x, z, turn);
      },
    },
  },
  khariton: { 2: { pose: 'win', things: (b) => set(b, 'shelf', 1.3, -0.7) } },
  tikhon: {
    1: {
      // Nine specks around the plinth's axis. Steps of 2.4 radians scatter them without a visible
      // order, and the heights run through five levels from 1.1 to 1.5, around and above the cup's
      // rim.
      things(b) {
        cup(b);
        for (let bee = 0; bee < 9; bee++)
          b.at(0.95 + 0.32 * Math.sin(bee * 2.4), 1.1 + 0.1 * (bee % 5), 0.1 + 0.3 * Math.cos(bee * 2.4), (one) =>
            one.ellipsoid(0.022, 0.016, 0.016, 6, 4, bright(0xffc020, 0.5)),
          );
      },
    },
  },
  yarmila: { 1: { things: onPlinth((b) => goblet(b, 2.3), 0.25) } },
  // He goes in, and the sentence
  valdemar: { 2: { things: wardrobe, goneAfter: 260 } },
  // Nobody was ever told that he may sleep.
  strazh: { 2: { pose: 'down', at: { x: 0.7, z: 0, yaw: Math.PI } } },
  colossus: { 0: { guests: [fallen('colossus2')] }, 2: { pose: 'win', things: castle } },
  colossus2: {
    1: {
      // cup already contains its own offset of 0.95 and 0.1, so the second one ends up at x 1.7
      // and z 0.
      things(b) {
        cup(b);
        b.at(0.75, 0, -0.1, cup);
      },
    },
    2: { pose: 'idle', guests: [{ id: 'colossus', at: { x: 1.35, z: -0.2 } }] },
  },
};

/**
 * An id without an entry gets the three usual pictures. Those objects are shared between fighters,
 * so callers must not change them. The cast is needed because map loses the length of three.
 */
export const stagingOf = (id: string): Staging =>
  usual.map((picture, part) => own[id]?.[part as 0 | 1 | 2] ?? picture) as unknown as Staging;
