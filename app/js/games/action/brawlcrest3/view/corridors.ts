/*
 * Builds the scenery for a walk through a stage's house, and the stage settings that go with it.
 * `corridorProps` seeds one random source from the stage id and hands it to `indoors` when `halls`
 * has an entry for that id, otherwise to `onRoof`; `FLOOR_STAGE` makes the same choice, so floor,
 * light and scenery agree. Both step along x in bays of equal width and draw into the one
 * `Builder`. The random source is shared all the way down, so one more draw in an early bay
 * changes what follows it.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { Rng } from '../rules/core.ts';
import { hashStr } from './panoramas.ts';
import { bright, PROPS } from './props.ts';
import { type Prop, STAGE, type Stage } from './stage-table.ts';

/**
 * Draws a prop standing on the floor at x, z and turned about the upright axis. A kind that
 * `PROPS` doesn't know is left before `push`, so the matrix stack stays level.
 */
export function place(b: Builder, prop: Prop, x: number, z: number, turn: number, rng: Rng): void {
  const make = PROPS[prop.k];
  if (!make) return;
  const [c, s] = [Math.cos(turn), Math.sin(turn)];
  // Four numbers to a column, the last column being the position. At a quarter turn c is 0 and s
  // is 1, so the prop's own +x points along +z and its +z along -x.
  b.push([c, 0, s, 0, 0, 1, 0, 0, -s, 0, c, 0, x, 0, z, 1]);
  make(b, prop, rng);
  b.pop();
}

type Colour = Parameters<Builder['box']>[3];
type Size = readonly [width: number, height: number, depth: number];
/**
 * The position is the middle of the box and the size its full extent: a height of 1.7 set at y
 * 0.85 stands on the floor.
 */
const slab = (b: Builder, [x, y, z]: readonly [number, number, number], [w, h, d]: Size, colour: Colour) =>
  b.at(x, y, z, (one) => one.box(w, h, d, colour));

interface Hall {
  wall: number;
  /** Up to the height of a shoulder, the paint that every corridor was given. */
  low: number;
  glass: number;
  /** What hangs or stands in each part of the wall, over and over. */
  bays: readonly (keyof typeof bays)[];
  things: readonly Prop[];
  /** What else is not as it is outside. */
  own: Partial<Stage>;
}

/**
 * Both the width of a wall part and the step from one to the next, so neighbours meet without a
 * gap.
 */
const bay = 3.6;
const [wallZ, wallH] = [-4, 5.4];

/** Parts of a wall, each of them looked at from +z. */
const bays = {
  // The frame's front is at z 0.08 and the panes lie on it up to 0.1; what they leave uncovered
  // shows as the glazing bars.
  window(b: Builder, { glass, low }: Hall) {
    slab(b, [0, 2.15, 0.04], [2, 1.7, 0.08], 0xf4f0e4);
    for (const x of [-0.48, 0.48])
      for (const [y, h] of [
        [1.95, 1.1],
        [2.74, 0.34],
      ] as const)
        slab(b, [x, y, 0.09], [0.84, h, 0.02], bright(glass));
    slab(b, [0, 1.28, 0.16], [2.2, 0.06, 0.3], 0xf4f0e4);
    for (let rib = 0; rib < 11; rib++) slab(b, [rib * 0.13 - 0.65, 0.62, 0.14], [0.09, 0.66, 0.14], shade(low, 1.35));
  },
  door(b: Builder, _: Hall, rng: Rng) {
    const colour = rng.pick([0x7a4a2c, 0x6a5a44, 0x8a5a34]);
    slab(b, [0, 1.12, 0.04], [1.24, 2.24, 0.1], shade(colour, 0.7));
    slab(b, [0, 1.08, 0.08], [1.02, 2.12, 0.1], colour);
    for (const y of [0.6, 1.6]) slab(b, [0, y, 0.14], [0.72, 0.74, 0.02], shade(colour, 1.16));
    slab(b, [0.4, 1.04, 0.18], [0.14, 0.04, 0.06], 0xd8b860);
    slab(b, [0, 2.5, 0.05], [0.5, 0.2, 0.03], 0xf0e6c8);
    for (let letter = 0; letter < 4; letter++) slab(b, [letter * 0.09 - 0.14, 2.5, 0.07], [0.05, 0.09, 0.01], 0x40302a);
  },
  board(b: Builder, _: Hall, rng: Rng) {
    slab(b, [0, 1.9, 0.03], [2.3, 1.3, 0.06], 0x6a3a24);
    slab(b, [0, 1.9, 0.065], [2.16, 1.16, 0.01], 0x9a2a26);
    for (let note = 0; note < 10; note++) {
      const [x, y] = [(note % 5) * 0.41 - 0.82, note < 5 ? 2.16 : 1.64];
      slab(
        b,
        [x, y + rng.range(-0.04, 0.04), 0.08],
        [0.3, 0.4, 0.01],
        rng.pick([0xf8f2e0, 0xe0ecf4, 0xf4e6a0, 0xf0d0c0]),
      );
      // The lines don't follow the paper's jitter, but a shift of 0.04 at most keeps them on a
      // sheet that reaches 0.2 up and down.
      for (const row of [0.1, 0.03, -0.04]) slab(b, [x, y + row, 0.09], [0.2, 0.02, 0.01], 0x807870);
    }
  },
  clock(b: Builder) {
    b.at(0, 2.7, 0.06, (one) => one.ellipsoid(0.46, 0.46, 0.08, 20, 8, 0x3a3430));
    b.at(0, 2.7, 0.1, (one) => one.ellipsoid(0.4, 0.4, 0.07, 20, 8, [0.98, 0.96, 0.88, 0.2]));
    slab(b, [0, 2.82, 0.18], [0.04, 0.24, 0.01], 0x201c1a);
    slab(b, [0.12, 2.7, 0.18], [0.26, 0.03, 0.01], 0x201c1a);
    // Below it, the only plant that thrives on tea.
    b.at(0, 0, 0.45, (one) => {
      one.prism(10, 0.2, 0.2, 0, 0.28, 0.28, 0.44, 0xa05a3a, { flat: false });
      // A turn of 2.4 radians is close to the golden angle, so no leaf stands straight above the
      // one before it.
      for (let leaf = 0; leaf < 9; leaf++)
        one.at(Math.sin(leaf * 2.4) * 0.26, 0.6 + leaf * 0.11, Math.cos(leaf * 2.4) * 0.2, (blade) =>
          blade.ellipsoid(0.2, 0.07, 0.13, 7, 5, leaf % 2 ? 0x3a7a3c : 0x4c9448),
        );
    });
  },
  counter(b: Builder, _: Hall, rng: Rng) {
    slab(b, [0, 0.52, 0.7], [3.2, 1.04, 0.7], 0xc8d8d8);
    slab(b, [0, 1.07, 0.7], [3.4, 0.07, 0.86], 0x8a5a3a);
    b.at(-1, 1.1, 0.7, (one) => {
      one.prism(12, 0.14, 0.14, 0, 0.24, 0.24, 0.34, 0xd8a83a, { flat: false });
      one.prism(12, 0.24, 0.24, 0.34, 0.1, 0.1, 0.6, 0xe8bc50, { flat: false });
      one.at(0, 0.68, 0, (pot) => pot.ellipsoid(0.13, 0.1, 0.13, 9, 6, 0xf4f0e8));
    });
    for (let plate = 0; plate < 5; plate++)
      b.at(plate * 0.42 - 0.4, 1.12, 0.76, (one) => {
        one.prism(12, 0.08, 0.08, 0, 0.16, 0.16, 0.05, 0xf8f6f0, { flat: false });
        one.at(0, 0.07, 0, (food) => food.ellipsoid(0.1, 0.06, 0.1, 8, 5, rng.pick([0xb02038, 0xd89040, 0x90b050])));
      });
    slab(b, [0.2, 2.5, 0.03], [2.6, 1.1, 0.06], 0x2c3c34);
    for (let row = 0; row < 5; row++) {
      slab(b, [-0.3, 2.88 - row * 0.19, 0.07], [rng.range(0.7, 1.3), 0.06, 0.01], 0xe8ecd8);
      slab(b, [1.1, 2.88 - row * 0.19, 0.07], [0.24, 0.06, 0.01], 0xf0d070);
    }
  },
  rack(b: Builder, _: Hall, rng: Rng) {
    for (const x of [-1.6, 0, 1.6]) for (const z of [0.15, 0.95]) slab(b, [x, 1.9, z], [0.08, 3.8, 0.08], 0x3a5a8a);
    for (const y of [0.3, 1.5, 2.7]) {
      slab(b, [0, y, 0.55], [3.3, 0.08, 0.9], 0xd07a2a);
      for (let x = -1.45; x < 1.2; ) {
        const [w, h] = [rng.range(0.4, 0.75), rng.range(0.4, 0.95)];
        // A slot that stays empty still moves x on by its width below, which leaves a gap on the
        // shelf.
        if (rng.chance(0.85)) {
          const colour = rng.pick([0xa8824e, 0xb89060, 0x8a6a40, 0x6a7a80, 0x9a4a3a]);
          // Boards are 0.08 thick, so y + 0.04 is their top. The tallest box, 0.95, ends 0.17
          // below the underside of a board above it.
          slab(b, [x + w / 2, y + 0.04 + h / 2, 0.6], [w - 0.05, h, 0.7], colour);
          slab(b, [x + w / 2, y + 0.04 + h * 0.6, 0.96], [w * 0.4, h * 0.25, 0.01], 0xf0e8d0);
        }
        x += w;
      }
    }
  },
  shutter(b: Builder) {
    for (let slat = 0; slat < 14; slat++)
      slab(b, [0, 0.14 + slat * 0.24, 0.06], [3, 0.2, 0.08], slat % 2 ? 0x8a9298 : 0x7a8288);
    for (let stripe = 0; stripe < 10; stripe++)
      slab(b, [stripe * 0.3 - 1.35, 3.6, 0.08], [0.3, 0.24, 0.1], stripe % 2 ? 0x201c1a : 0xf0c030);
  },
  shield(b: Builder) {
    slab(b, [0, 1.7, 0.03], [1.7, 1.5, 0.06], 0xf0e8dc);
    slab(b, [0, 1.7, 0.05], [1.56, 1.36, 0.06], 0xc8281e);
    for (const x of [-0.5, 0.5])
      b.at(x, 1.5, 0.24, (one) => one.prism(10, 0.03, 0.03, -0.2, 0.17, 0.17, 0.2, 0xe8483a, { flat: false }));
    slab(b, [0, 1.7, 0.11], [0.05, 1.1, 0.04], 0xc89a5a);
    slab(b, [0, 1.24, 0.11], [0.22, 0.28, 0.04], 0x50545a);
  },
};

/**
 * An id found here is indoors; any other stage gets the roof. `own` is spread over the stage last
 * and only one level deep, so an `env` given here replaces the stage's whole `env` instead of
 * being merged with it.
 */
const halls: Readonly<Record<string, Hall>> = {
  post: {
    wall: 0xe4d8be,
    low: 0x5a8674,
    glass: 0xffdca0,
    bays: ['door', 'window', 'board', 'window', 'clock', 'door', 'window', 'shield'],
    things: [{ k: 'bench' }, { k: 'postbox' }],
    own: { floor: { k: 'checker', c1: '#c8b496', c2: '#94705c' } },
  },
  market: {
    wall: 0xe8e4d4,
    low: 0x78aeb4,
    glass: 0xa8dcf8,
    bays: ['counter', 'window', 'counter', 'door', 'window', 'clock'],
    things: [{ k: 'barrel' }, { k: 'bench' }],
    own: { floor: { k: 'checker', c1: '#ece4d2', c2: '#8cb4b6' } },
  },
  depot: {
    wall: 0xb8c0b4,
    low: 0x6a4632,
    glass: 0x486a9c,
    bays: ['door', 'board', 'door', 'clock', 'window', 'door', 'shield'],
    things: [{ k: 'shelf' }, { k: 'bench' }, { k: 'shelf' }],
    own: {
      floor: { k: 'parquet', c1: '#9a6a40' },
      fog: [0.46, 0.4, 0.36],
      env: {
        light: [0.35, 0.85, 0.55],
        lightCol: [0.82, 0.7, 0.5],
        sky: [0.44, 0.42, 0.44],
        gnd: [0.32, 0.24, 0.18],
        fogR: [14, 46],
        rim: [0.3, 0.24, 0.16],
      },
    },
  },
  foundry: {
    wall: 0x8a7a6c,
    low: 0x5a5450,
    glass: 0xffa850,
    bays: ['rack', 'rack', 'shutter', 'rack', 'shield'],
    things: [{ k: 'crate' }, { k: 'barrel' }],
    own: {
      floor: { k: 'grid', c1: '#77746e', c2: '#5c5a56' },
      fog: [0.3, 0.28, 0.3],
      env: {
        light: [-0.5, 0.8, 0.5],
        lightCol: [0.72, 0.72, 0.66],
        sky: [0.36, 0.4, 0.48],
        gnd: [0.26, 0.22, 0.2],
        fogR: [12, 40],
        rim: [0.4, 0.26, 0.12],
      },
    },
  },
};

const roof: Partial<Stage> = { floor: { k: 'grid', c1: '#56605e', c2: '#444e4c' }, air: 'rain' };

/** The stages again, as they are inside the house. */
export const FLOOR_STAGE: Readonly<Record<string, Stage>> = Object.fromEntries(
  Object.values(STAGE).flatMap((st) =>
    st ? [[st.id, halls[st.id] ? { ...st, air: undefined, ...halls[st.id]!.own } : { ...st, ...roof }]] : [],
  ),
);

/**
 * Every bay is built in its own frame with z 0 at the face of the wall, which is why the parts
 * count outwards from there. `at` numbers the bays and wraps round the hall's list: with eight
 * entries, bay 8 shows the first again. Bays 1, 4, 7 and so on also get a thing in front of them.
 */
function indoors(b: Builder, hall: Hall, len: number, rng: Rng): void {
  let at = 0;
  for (let x = -14; x < len + 18; x += bay) {
    b.at(x, 0, wallZ, (one) => {
      slab(one, [0, 0.85, -0.1], [bay, 1.7, 0.2], hall.low);
      slab(one, [0, (1.7 + wallH) / 2, -0.1], [bay, wallH - 1.7, 0.2], hall.wall);
      slab(one, [0, 1.7, 0.01], [bay, 0.06, 0.04], shade(hall.low, 0.6));
      slab(one, [0, 0.08, 0.02], [bay, 0.16, 0.06], shade(hall.low, 0.5));
      // Set on the seam, half a bay to the right, so it covers the joint with the next part.
      slab(one, [bay / 2, wallH / 2, 0.08], [0.34, wallH, 0.2], shade(hall.wall, 0.86));
      bays[hall.bays[at % hall.bays.length]!](one, hall, rng);
    });
    // Something to fall over.
    if (at % 3 === 1) place(b, rng.pick(hall.things), x + bay / 2, wallZ + 0.75, Math.PI / 2, rng);
    at++;
  }
}

/** On the roof it rains through, somebody has hung out the washing all the same. */
function onRoof(b: Builder, st: Stage, len: number, rng: Rng): void {
  const brick = 0x8a4a3c;
  let at = 0;
  for (let x = -14; x < len + 18; x += bay) {
    slab(b, [x, 0.4, wallZ - 0.6], [bay, 0.8, 0.3], brick);
    slab(b, [x, 0.84, wallZ - 0.6], [bay, 0.1, 0.44], 0xb8b0a4);
    // Chimney, washing, aerial and vent take turns; the count goes up here, after its old value
    // has been read.
    const kind = at++ % 4;
    if (kind === 0) {
      slab(b, [x, 1, wallZ], [1, 2, 0.8], shade(brick, 1.12));
      slab(b, [x, 2.05, wallZ], [1.2, 0.16, 1], 0x6a625c);
      for (const side of [-0.25, 0.25])
        b.at(x + side, 2.1, wallZ, (one) => one.prism(8, 0.14, 0.14, 0, 0.11, 0.11, 0.4, 0xa8644a, { flat: false }));
    } else if (kind === 1) {
      for (const side of [-1.6, 1.6]) slab(b, [x + side, 1.05, wallZ + 0.3], [0.07, 2.1, 0.07], 0x5a4a3c);
      slab(b, [x, 2.02, wallZ + 0.3], [3.2, 0.015, 0.015], 0xf0ece0);
      for (let cloth = 0; cloth < 4; cloth++) {
        // Lengths differ, but the middle is h / 2 below the line, so the top edge stays on it: a
        // cloth of 0.8 hangs from 2.02 down to 1.22.
        const h = rng.range(0.6, 1.1);
        slab(
          b,
          [x - 1.15 + cloth * 0.76, 2.02 - h / 2, wallZ + 0.3],
          [0.64, h, 0.02],
          rng.pick([0xf4f2ea, 0xe86a5a, 0x6aa0d8, 0xf0c850, 0x8ac088]),
        );
      }
    } else if (kind === 2) {
      slab(b, [x, 1.7, wallZ], [0.05, 3.4, 0.05], 0x9aa0a6);
      // Six rungs from 1.3 wide down to 0.6, the topmost at 3.25, just under the mast's end at
      // 3.4.
      for (let bar = 0; bar < 6; bar++) slab(b, [x, 2.5 + bar * 0.15, wallZ], [1.3 - bar * 0.14, 0.03, 0.03], 0xb4babf);
    } else place(b, { k: 'vent' }, x, wallZ, Math.PI / 2, rng);
    // Whatever drips is caught.
    if (kind !== 1)
      b.at(x + 1.5, 0, wallZ + 1.1, (one) => {
        // No top cap, or it would hide the water, a disc at 0.28 inside a rim at 0.34.
        one.prism(10, 0.15, 0.15, 0, 0.21, 0.21, 0.34, 0x6a9ab0, { flat: false, capTop: false });
        one.disc(0.19, 10, [0.6, 0.8, 0.9, 0.3], 0.28);
      });
  }
  // Only the first of the stage's own props comes along, 4 past the end of the walk; an empty list
  // adds nothing.
  for (const prop of st.props.slice(0, 1)) place(b, prop, len + 4, wallZ, Math.PI / 2, rng);
}

/** A floor of the house for whoever walks along it. */
export function corridorProps(st: Stage, len: number, b: Builder): Builder {
  // The seed depends on the id alone, so a stage gets the same corridor each time it is built at
  // the same length.
  const rng = new Rng(hashStr(`${st.id}:corr`));
  const hall = halls[st.id];
  if (hall) indoors(b, hall, len, rng);
  else onRoof(b, st, len, rng);
  return b;
}
