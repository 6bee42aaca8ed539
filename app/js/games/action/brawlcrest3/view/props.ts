/*
 * Builds the scenery of a stage out of simple solids: a table leads from a prop's name to a
 * function that adds boxes, prisms, ellipsoids or discs to the Builder it is handed and returns
 * nothing. Colours come from the row of the stage table, and one left out there falls back to the
 * default in the function's parameter list. Positions are local to the prop, with the ground at y
 * = 0. Variants and sizes are drawn from the rng passed in, so the order of draws is part of the
 * result. A turned piece is wrapped in push and pop, which must stay paired.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import type { Rng } from '../rules/core.ts';
import type { Prop } from './stage-table.ts';

type Make = (b: Builder, o: Prop, rng: Rng) => void;
/**
 * Splits a packed 0xRRGGBB colour into channels from 0 to 1 and adds `own` as a fourth number:
 * 0xff8a20 gives about [1, 0.54, 0.13, 1]. Lamps, neon and molten metal go through here, while
 * plain surfaces pass the packed number itself.
 */
export const bright = (colour: number, own = 1) => [
  ((colour >> 16) & 255) / 255,
  ((colour >> 8) & 255) / 255,
  (colour & 255) / 255,
  own,
];
/**
 * The foot has radius r and the top 0.85 of it, so the lamp's 0.07 narrows to about 0.06 at its
 * height of 3.6.
 */
const post = (b: Builder, x: number, z: number, r: number, y0: number, y1: number, c: number) =>
  b.at(x, 0, z, (one) => one.prism(6, r, r, y0, r * 0.85, r * 0.85, y1, c, { flat: false }));
/**
 * A turn in the plane of x and y as sixteen numbers. A negative angle lowers the side towards +x:
 * the stall's awning takes -0.32 and its posts at +x are the shorter ones.
 */
const lean = (angle: number) => {
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  return [c, s, 0, 0, -s, c, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
};
/**
 * A turn about the upright axis: heights stay as they are, and only x and z mix.
 */
const yaw = (angle: number) => {
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  return [c, 0, s, 0, 0, 1, 0, 0, -s, 0, c, 0, 0, 0, 0, 1];
};

/** Things that stand around; their front looks along x. */
export const PROPS: Readonly<Record<string, Make>> = {
  postbox(b, { c = 0x2a4c92 }) {
    post(b, 0, 0, 0.06, 0, 0.6, 0x303030);
    b.at(0, 1, 0, (one) => one.box(0.42, 0.8, 0.5, c));
    b.at(0, 1.42, 0, (one) => one.push(lean(0)).prism(10, 0.22, 0.26, 0, 0.05, 0.2, 0.12, shade(c, 0.8)).pop());
    // The body is 0.42 deep, so its front lies at x = 0.21. The slot reaches from 0.211 to 0.221
    // and therefore shows instead of sinking into the face.
    b.at(0.216, 1.2, 0, (one) => one.box(0.01, 0.05, 0.32, 0x10141c));
    b.at(0.216, 0.92, 0, (one) => one.box(0.012, 0.18, 0.28, 0xf0ead8));
  },
  lamp(b, { c = 0x303030 }) {
    post(b, 0, 0, 0.07, 0, 3.6, c);
    b.at(0, 0, 0, (one) => one.prism(8, 0.16, 0.16, 0, 0.1, 0.1, 0.4, c));
    // The arm runs from x = -0.05 to 0.85, so it passes through the post and ends just beyond the
    // bulb at 0.8.
    b.at(0.4, 3.58, 0, (one) => one.box(0.9, 0.06, 0.06, c));
    b.at(0.8, 3.42, 0, (one) => one.ellipsoid(0.17, 0.15, 0.17, 8, 6, bright(0xfff0c0)));
  },
  crate(b, { c = 0x9a744a }, rng) {
    const size = rng.range(0.6, 1);
    b.at(0, size / 2, 0, (one) => one.box(size, size, size, c));
    // The bands are 3% wider than the crate, which keeps their sides from lying in the same plane
    // as its own.
    for (const y of [0.08, 0.92])
      b.at(0, size * y, 0, (one) => one.box(size * 1.03, 0.09, size * 1.03, shade(c, 0.78)));
    // Half of the crates carry a smaller one. Its side is 0.7 of the size, so a centre at 1 + 0.35
    // = 1.35 sizes rests it exactly on the lid.
    if (rng.chance(0.5))
      b.at(0.1, size * 1.35, 0.05, (one) =>
        one
          .push(yaw(0.4))
          .box(size * 0.7, size * 0.7, size * 0.7, shade(c, 1.1))
          .pop(),
      );
  },
  bench(b, { c = 0x6a4a30 }) {
    for (const z of [-0.7, 0.7]) b.at(0, 0.22, z, (one) => one.box(0.4, 0.44, 0.06, 0x2c2c2c));
    for (const x of [-0.15, 0, 0.15]) b.at(x, 0.46, 0, (one) => one.box(0.12, 0.04, 1.7, c));
    // The back stands at negative x, so whoever sits here looks along +x like the other fronts.
    for (const y of [0.68, 0.84]) b.at(-0.24, y, 0, (one) => one.box(0.04, 0.12, 1.7, c));
  },
  tree(b, { c = 0x4a8a34, c2 = 0x5a4028 }, rng) {
    const h = rng.range(2.4, 3.6);
    b.prism(7, 0.22, 0.22, 0, 0.11, 0.11, h, c2, { flat: false });
    // Five lumps, 1.3 radians apart, go once round the trunk: the last stands at 5.2 of about
    // 6.28. Radius, height and colour are drawn anew for each, so the crown is uneven.
    for (let crown = 0; crown < 5; crown++) {
      const [turn, r] = [crown * 1.3, rng.range(0.8, 1.25)];
      b.at(Math.cos(turn) * 0.75, h + rng.range(-0.2, 0.9), Math.sin(turn) * 0.75, (one) =>
        one.ellipsoid(r, r * 0.8, r, 7, 5, shade(c, rng.range(0.82, 1.12)), { flat: true }),
      );
    }
  },
  pine(b, { c = 0x3c5a4c }, rng) {
    const h = rng.range(2.6, 5);
    b.prism(6, 0.13, 0.13, 0, 0.1, 0.1, 0.7, 0x4a3424);
    // Each cone is 1.7 steps of h / 5 high but starts only one step above the last, so they
    // overlap and hide the trunk. With h = 5 the bases lie at 0.5, 1.5, 2.5 and 3.5, the radii
    // shrink from 1.44 to 0.5, and the tip ends at 5.2, a little above h.
    for (let tier = 0; tier < 4; tier++) {
      const r = (1.15 - tier * 0.25) * (h / 4);
      b.prism(8, r, r, 0.5 + (tier * h) / 5, 0.02, 0.02, 0.5 + ((tier + 1.7) * h) / 5, shade(c, 0.86 + tier * 0.08), {
        flat: true,
      });
    }
  },
  palm(b, { c = 0x3c8a3a, c2 = 0x8a6a44 }, rng) {
    const h = rng.range(3, 4.4);
    b.prism(7, 0.16, 0.16, 0, 0.1, 0.1, h, c2, { flat: false });
    // Eight fronds at 0.785, an eighth of a turn, close the circle. The yaw is pushed before the
    // lean, so that each frond droops along its own direction; the other order would tip the whole
    // wheel to one side. Two pushes need two pops.
    for (let frond = 0; frond < 8; frond++)
      b.at(0, h, 0, (one) =>
        one
          .push(yaw(frond * 0.785 + 0.2))
          .push(lean(-0.35))
          .at(0.8, 0, 0, (leaf) => leaf.ellipsoid(0.85, 0.05, 0.2, 6, 4, shade(c, frond % 2 ? 1 : 0.85)))
          .pop()
          .pop(),
      );
  },
  table(b, { c = 0xd8d0c0 }) {
    b.prism(8, 0.3, 0.3, 0, 0.1, 0.1, 0.7, c);
    b.at(0, 0.74, 0, (one) => one.box(0.9, 0.08, 0.9, c));
    for (let cell = 0; cell < 16; cell++) {
      const [x, z] = [(cell % 4) * 0.2 - 0.3, Math.floor(cell / 4) * 0.2 - 0.3];
      // The row is added to the cell because four cells make an even row: by the cell alone, each
      // column would have one colour. Cell 1 is dark (1 + 0), cell 5 below it light (5 + 1).
      b.at(x, 0.785, z, (one) => one.box(0.2, 0.01, 0.2, (cell + Math.floor(cell / 4)) % 2 ? 0x3a2c24 : 0xf0e6d2));
      // Holds for cells 1, 6 and 11, which puts three pieces on a diagonal: dark, light, dark.
      // They start at 0.79, the upper side of the squares.
      if (cell % 5 === 1)
        b.at(x, 0.79, z, (one) => one.prism(6, 0.05, 0.05, 0, 0.02, 0.02, 0.18, cell % 2 ? 0x1c1a1a : 0xfaf4e4));
    }
    for (const x of [-0.85, 0.85]) b.at(x, 0.22, 0, (one) => one.box(0.36, 0.44, 0.6, shade(c, 0.8)));
  },
  hoist(b, { c = 0xc8921e }) {
    for (const z of [-0.9, 0.9]) {
      b.at(0, 1.5, z, (one) => one.box(0.16, 3, 0.16, c));
      b.at(0, 1.5, z * 0.5, (one) => one.box(0.05, 3, 0.05, 0x909498));
    }
    b.at(0, 3.05, 0, (one) => one.box(0.3, 0.26, 2.1, c));
    // The matrix swaps the upright axis with z, so the prism becomes a wheel standing on its rim,
    // 0.16 thick along z.
    b.at(0.05, 3.1, 0, (one) =>
      one
        .push([1, 0, 0, 0, 0, 0, 1, 0, 0, -1, 0, 0, 0, 0, 0, 1])
        .prism(14, 0.42, 0.42, -0.08, 0.42, 0.42, 0.08, 0x50565e)
        .pop(),
    );
    b.at(0, 1, 0, (one) => one.box(0.9, 1.9, 1.2, 0x6a727c));
    b.at(0.46, 1, 0.02, (one) => one.box(0.02, 1.7, 0.04, 0x14181c));
    b.at(0.46, 2.04, 0, (one) => one.box(0.03, 0.14, 0.3, bright(0xff8a20)));
  },
  vent(b, { c = 0x78808c }, rng) {
    const h = rng.range(0.5, 1.3);
    b.at(0, h / 2, 0, (one) => one.box(0.9, h, 0.7, c));
    // Slats 1 to 4 sit at fifths of the height, so they stay evenly spaced however tall the vent
    // was drawn. At 0 and 5 they would fall on its edges.
    for (let slat = 1; slat < 5; slat++) b.at(0.455, (h * slat) / 5, 0, (one) => one.box(0.02, 0.04, 0.56, 0x20242a));
    b.at(0, h, 0, (one) => one.prism(9, 0.2, 0.2, 0, 0.26, 0.26, 0.22, shade(c, 0.8)));
  },
  bollard(b, { c = 0x33383a }) {
    b.prism(9, 0.2, 0.2, 0, 0.15, 0.15, 0.42, c, { flat: false });
    b.at(0, 0.48, 0, (one) => one.ellipsoid(0.25, 0.12, 0.25, 9, 6, c));
  },
  barrel(b, { c = 0x9a4a2c }, rng) {
    b.prism(12, 0.3, 0.3, 0, 0.35, 0.35, 0.45, c, { flat: false });
    // Takes up the radius of 0.35 at the height of 0.45 where the lower half ends. Change both
    // together, or a step shows at the belly.
    b.prism(12, 0.35, 0.35, 0.45, 0.3, 0.3, 0.9, c, { flat: false });
    // Hoops are open rings without caps. The wood is about 0.32 wide there, so a radius of 0.345
    // lets them stand out.
    for (const y of [0.14, 0.72])
      b.at(0, y, 0, (one) =>
        one.prism(12, 0.345, 0.345, 0, 0.345, 0.345, 0.05, 0x50504c, { capTop: false, capBottom: false }),
      );
    // Four in ten have a second barrel lying beside them. The matrix passes the axes round in a
    // ring, which lays it on its side, and a centre at 0.3, its own radius, makes it touch the
    // ground.
    if (rng.chance(0.4))
      b.at(0.5, 0.3, 0.5, (one) =>
        one
          .push([0, 0, 1, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1])
          .prism(12, 0.3, 0.3, -0.4, 0.3, 0.3, 0.4, shade(c, 0.85))
          .pop(),
      );
  },
  buoy(b, { c = 0xd04028 }) {
    b.at(0, 0.5, 0, (one) => one.ellipsoid(0.55, 0.5, 0.55, 10, 7, c));
    b.at(0, 0.52, 0, (one) => one.prism(10, 0.56, 0.56, -0.08, 0.56, 0.56, 0.08, 0xf0ece0, { flat: false }));
    b.prism(5, 0.2, 0.2, 0.9, 0.05, 0.05, 1.7, 0x383c40);
    b.at(0, 1.76, 0, (one) => one.ellipsoid(0.09, 0.09, 0.09, 6, 5, bright(0x60ff90)));
  },
  bag(b, { c = 0xa8321e }) {
    for (const z of [-0.9, 0.9]) post(b, 0, z, 0.06, 0, 2.7, 0x50505c);
    b.at(0, 2.7, 0, (one) => one.box(0.1, 0.1, 1.9, 0x50505c));
    // The strap spans 2.15 to 2.65: from just inside the bag, whose top is at 2.2, to the
    // underside of the beam.
    b.at(0, 2.4, 0, (one) => one.box(0.02, 0.5, 0.02, 0x909090));
    b.prism(12, 0.24, 0.24, 1, 0.24, 0.24, 2.2, c, { flat: false });
    for (const y of [1.2, 1.9])
      b.at(0, y, 0, (one) => one.prism(12, 0.245, 0.245, 0, 0.245, 0.245, 0.06, 0xe8d8b0, { flat: false }));
  },
  sign(b, { c = 0xff2a8a, c2 = 0x2af0ff }, rng) {
    const h = rng.range(2, 3.4);
    post(b, 0, 0, 0.05, 0, h, 0x303040);
    b.at(0, h, 0, (one) => one.box(0.1, 0.9, 1.5, 0x140c1e));
    // Drawn once before the loops, so that the frame and the bars of one sign share a colour.
    const colour = bright(rng.chance(0.5) ? c : c2);
    for (const y of [-0.4, 0.4]) b.at(0.06, h + y, 0, (one) => one.box(0.04, 0.05, 1.4, colour));
    for (const z of [-0.68, 0.68]) b.at(0.06, h, z, (one) => one.box(0.04, 0.8, 0.05, colour));
    // At worst a bar is moved by 0.2 and reaches 0.25 from its middle, together 0.45, which is
    // half the height of the board. Longer bars or wider moves would stick out.
    for (let bar = 0; bar < 4; bar++)
      b.at(0.06, h + rng.range(-0.2, 0.2), -0.45 + bar * 0.3, (one) =>
        one.box(0.04, rng.range(0.2, 0.5), 0.07, colour),
      );
  },
  curtain(b, { c = 0x9a1420 }) {
    // The folds are 0.23 apart and their radii along z are 0.13 below and 0.12 above, more than
    // half of that, so neighbours run into each other.
    for (let fold = 0; fold < 9; fold++)
      b.at(0, 0, -0.92 + fold * 0.23, (one) =>
        one.prism(6, 0.12, 0.13, 0, 0.09, 0.12, 4.6, shade(c, fold % 2 ? 0.78 : 1.05), { flat: false }),
      );
    b.at(0.1, 0.2, 0, (one) => one.box(0.06, 0.12, 2.1, 0xd0a040));
  },
  footlight(b, { c = 0x40302a }) {
    b.at(0, 0.1, 0, (one) => one.push(lean(0.4)).box(0.2, 0.2, 0.34, c).pop());
    b.at(0.1, 0.16, 0, (one) => one.ellipsoid(0.05, 0.07, 0.13, 6, 4, bright(0xffe8a0)));
  },
  chair(b, { c = 0xb08a3a }) {
    for (const x of [-0.2, 0.2]) for (const z of [-0.2, 0.2]) b.at(x, 0.22, z, (one) => one.box(0.05, 0.44, 0.05, c));
    b.at(0, 0.46, 0, (one) => one.box(0.48, 0.07, 0.48, 0x8a1420));
    b.at(-0.22, 0.85, 0, (one) => one.box(0.05, 0.7, 0.46, c));
    b.at(-0.19, 0.86, 0, (one) => one.box(0.03, 0.5, 0.34, 0x8a1420));
  },
  pillar(b, { c = 0xe8d4c4 }) {
    b.at(0, 0.12, 0, (one) => one.box(0.5, 0.24, 0.5, c));
    b.prism(12, 0.17, 0.17, 0.24, 0.14, 0.14, 1, c, { flat: false });
    b.at(0, 1.07, 0, (one) => one.box(0.42, 0.14, 0.42, c));
    // The rail is much longer than the pillar is wide so that neighbours join: sixteen in a full
    // ring of radius 8.4 stand 2π × 8.4 / 16, about 3.3, apart.
    b.at(0, 1.2, 0, (one) => one.box(0.3, 0.12, 3.3, shade(c, 0.94)));
  },
  urn(b, { c = 0xc07a54, c2 = 0x4a7a3a }, rng) {
    // Starts at 1.26, the upper side of the pillar's rail (1.2 + 0.06), and so it needs a pillar
    // under it. Leaves and flowers are placed inside this call, relative to the urn.
    b.at(0, 1.26, 0, (one) => {
      one.prism(10, 0.14, 0.14, 0, 0.3, 0.3, 0.36, c, { flat: false });
      for (let leaf = 0; leaf < 5; leaf++)
        one.at(rng.range(-0.16, 0.16), 0.5, rng.range(-0.16, 0.16), (bush) =>
          bush.ellipsoid(0.2, 0.17, 0.2, 6, 4, shade(c2, rng.range(0.8, 1.2))),
        );
      for (let flower = 0; flower < 6; flower++)
        one.at(rng.range(-0.26, 0.26), 0.62, rng.range(-0.26, 0.26), (petal) =>
          petal.ellipsoid(0.05, 0.05, 0.05, 5, 4, 0xf0507a),
        );
    });
  },
  stall(b, { c = 0xd8382c, c2 = 0xf4ecd8 }, rng) {
    // Posts at +x are 2 high and those at the back 2.4, to follow the slope of the awning.
    for (const x of [-0.5, 0.5]) for (const z of [-1.1, 1.1]) post(b, x, z, 0.04, 0, x > 0 ? 2 : 2.4, 0x8a6a44);
    b.at(0.2, 0.45, 0, (one) => one.box(0.9, 0.9, 2.2, 0xa07a4c));
    // Eight strips of 0.33 lie edge to edge and take the two colours in turn, so the step must
    // equal the width of a strip.
    for (let strip = 0; strip < 8; strip++)
      b.at(0.1, 2.22, -1.15 + strip * 0.33, (one) =>
        one
          .push(lean(-0.32))
          .box(1.7, 0.04, 0.33, strip % 2 ? c2 : c)
          .pop(),
      );
    for (let fruit = 0; fruit < 22; fruit++)
      b.at(rng.range(-0.1, 0.55), 0.95 + rng.range(0, 0.08), rng.range(-1, 1), (one) =>
        one.ellipsoid(0.085, 0.08, 0.085, 6, 4, [0xf08a20, 0xd03020, 0xe8d040, 0x60a030][fruit % 4]!),
      );
  },
  goose(b, { c = 0xf8f6f0, c2 = 0xf08a20 }, rng) {
    const isEating = rng.chance(0.35);
    for (const z of [-0.07, 0.07]) b.at(0, 0.09, z, (one) => one.box(0.03, 0.18, 0.03, c2));
    b.at(0, 0.33, 0, (one) => one.ellipsoid(0.3, 0.17, 0.17, 9, 7, c));
    b.at(-0.3, 0.4, 0, (one) => one.ellipsoid(0.1, 0.05, 0.08, 6, 4, c));
    // The place of the head, down in the grass or up in the air; the bill is set from the same
    // pair.
    const [x, y] = isEating ? [0.44, 0.14] : [0.3, 0.78];
    // The neck is centred between the shoulder at (0.22, 0.38) and the head. For a raised head
    // that is (0.26, 0.58), and -0.2 leans it along that line. If the head moves, the angle must
    // be matched by hand.
    b.at((0.22 + x) / 2, (0.38 + y) / 2, 0, (one) =>
      one
        .push(lean(isEating ? -2.3 : -0.2))
        .ellipsoid(0.05, 0.25, 0.05, 7, 6, c)
        .pop(),
    );
    b.at(x, y, 0, (one) => one.ellipsoid(0.08, 0.065, 0.06, 7, 5, c));
    b.at(x + 0.1, y - 0.015, 0, (one) => one.ellipsoid(0.07, 0.022, 0.03, 6, 4, c2));
  },
  fence(b, { c = 0x9a7a54 }) {
    for (const z of [-0.8, 0, 0.8]) b.at(0, 0.55, z, (one) => one.box(0.09, 1.1, 0.09, c));
    for (const y of [0.4, 0.85]) b.at(0.05, y, 0, (one) => one.box(0.04, 0.1, 2.4, shade(c, 1.1)));
  },
  hive(b, { c = 0xe0b040 }) {
    b.at(0, 0.45, 0, (one) => one.box(0.6, 0.7, 0.6, c));
    b.at(0, 0.88, 0, (one) => one.box(0.76, 0.12, 0.76, 0x70808a));
    b.at(0.31, 0.24, 0, (one) => one.box(0.02, 0.05, 0.3, 0x181008));
    for (const z of [-0.22, 0.22]) b.at(0, 0.05, z, (one) => one.box(0.5, 0.1, 0.06, 0x5a4530));
  },
  shelf(b, { c = 0x5a3a28 }, rng) {
    b.at(-0.12, 1.1, 0, (one) => one.box(0.06, 2.2, 1.9, shade(c, 0.7)));
    for (const z of [-0.95, 0.95]) b.at(0, 1.1, z, (one) => one.box(0.34, 2.2, 0.06, c));
    for (let row = 0; row < 5; row++) {
      b.at(0, 0.06 + row * 0.52, 0, (one) => one.box(0.34, 0.05, 1.9, c));
      // The fifth board closes the shelf at the top and carries no books.
      if (row === 4) continue;
      // Books are set side by side until the row is full, so their number varies from about 15 to
      // 30. The last may start just short of 0.84 and end near 0.95, inside the side panel. Each
      // step is at least 0.058, so the loop ends.
      for (let z = -0.86; z < 0.84; ) {
        const [w, h] = [rng.range(0.05, 0.11), rng.range(0.28, 0.42)];
        b.at(0.04, 0.09 + row * 0.52 + h / 2, z + w / 2, (one) =>
          one.box(0.22, h, w, rng.pick([0x8a2a2a, 0x2a4a6a, 0x3a6a3a, 0xc0a050, 0x5a3a6a, 0xd0c8b0])),
        );
        z += w + 0.008;
      }
    }
    b.at(0, 2.24, 0, (one) => one.box(0.42, 0.08, 2.02, 0xf4f6fa));
  },
  lantern(b, { c = 0x5c6064, c2 = 0xffc860 }) {
    b.at(0, 0.1, 0, (one) => one.box(0.5, 0.2, 0.5, c));
    b.prism(8, 0.13, 0.13, 0.2, 0.1, 0.1, 0.85, c);
    b.at(0, 0.9, 0, (one) => one.box(0.42, 0.1, 0.42, c));
    b.at(0, 1.08, 0, (one) => one.box(0.24, 0.26, 0.24, bright(c2)));
    for (const x of [-0.15, 0.15])
      for (const z of [-0.15, 0.15]) b.at(x, 1.08, z, (one) => one.box(0.05, 0.28, 0.05, c));
    // A prism of four sides makes the roof, and the phase of an eighth of a turn sets its edges
    // parallel to the square box below.
    b.prism(4, 0.44, 0.44, 1.2, 0.06, 0.06, 1.5, shade(c, 0.85), { phase: Math.PI / 4 });
  },
  gate(b, { c = 0x8a2418, c2 = 0x241418, size = 1 }) {
    const s = size;
    for (const x of [-2.1, 2.1]) {
      b.at(x * s, 0, 0, (one) => one.prism(10, 0.24 * s, 0.24 * s, 0, 0.2 * s, 0.2 * s, 3.9 * s, c, { flat: false }));
      // The plinth grows in width with the size but keeps its height of 0.4.
      b.at(x * s, 0.2, 0, (one) => one.box(0.7 * s, 0.4, 0.7 * s, c2));
    }
    b.at(0, 3.1 * s, 0, (one) => one.box(4.9 * s, 0.26 * s, 0.26 * s, c));
    b.at(0, 3.5 * s, 0, (one) => one.box(0.6 * s, 0.7 * s, 0.1 * s, 0xd0a040));
    b.at(0, 4 * s, 0, (one) => one.box(5.4 * s, 0.3 * s, 0.5 * s, c));
    b.at(0, 4.26 * s, 0, (one) => one.box(6 * s, 0.22 * s, 0.8 * s, c2));
  },
  statue(b, { c = 0x5a4e4a }) {
    b.at(0, 0.35, 0, (one) => one.box(0.9, 0.7, 0.9, c));
    b.prism(9, 0.34, 0.34, 0.7, 0.26, 0.3, 1.9, shade(c, 1.1), { flat: true });
    b.at(0, 2.2, 0, (one) => one.ellipsoid(0.2, 0.25, 0.19, 8, 6, shade(c, 1.15), { flat: true }));
    b.at(0.3, 1.4, 0, (one) => one.box(0.1, 1.5, 0.1, shade(c, 0.8)));
    for (const z of [-0.34, 0.34]) b.at(0.12, 1.55, z, (one) => one.push(lean(-0.5)).box(0.16, 0.6, 0.16, c).pop());
  },
  umbrella(b, { c = 0xb43428, c2 = 0x4a3424 }, rng) {
    const h = rng.range(1.4, 2.2);
    post(b, 0, 0, 0.025, 0, h, c2);
    b.at(0, h, 0, (one) =>
      one
        .push(lean(rng.range(-0.25, 0.25)))
        .prism(12, 0.95, 0.95, -0.32, 0.03, 0.03, 0.08, shade(c, rng.range(0.7, 1.2)), { flat: true })
        .pop(),
    );
  },
  railing(b, { c = 0xe8ecec }) {
    b.at(0, 0.5, 0, (one) => one.box(0.05, 1, 0.05, c));
    for (const y of [0.35, 0.68, 1]) b.at(0, y, 0, (one) => one.box(0.035, 0.035, 1.85, c));
  },
  lifering(b, { c = 0xe05028, c2 = 0xf4f4f0 }) {
    for (let part = 0; part < 12; part++) {
      const turn = (part / 12) * Math.PI * 2;
      // Twelve lumps form an upright ring of radius 0.28 round the height of 0.7. Parts 0, 3, 6
      // and 9 take the second colour, which gives four bands.
      b.at(0.1, 0.7 + Math.cos(turn) * 0.28, Math.sin(turn) * 0.28, (one) =>
        one.ellipsoid(0.06, 0.1, 0.1, 5, 4, part % 3 ? c : c2),
      );
    }
  },
  funnel(b, { c = 0xc03420, c2 = 0x20242a }) {
    b.at(0, 1.2, 0, (one) => one.box(4.4, 2.4, 3, 0xe4e8e8));
    // The portholes look along z, not x: the deckhouse is 3 wide, so 1.51 is just outside its
    // wall.
    for (let port = -2; port < 3; port++)
      b.at(port * 0.8, 1.4, 1.51, (one) => one.ellipsoid(0.2, 0.2, 0.02, 10, 4, 0x28404c));
    b.prism(14, 0.9, 0.7, 2.4, 0.8, 0.6, 5.2, c, { flat: false });
    // The dark cap is a second shell over the first. At 4.5 the funnel has narrowed to 0.825 and
    // the cap is 0.83, so it lies outside by a hair all the way up.
    b.prism(14, 0.83, 0.63, 4.5, 0.8, 0.62, 5.3, c2, { flat: false });
  },
  tram(b, { c = 0xb03020, c2 = 0xf0e0b8 }) {
    b.at(0, 0.95, 0, (one) => one.box(5.6, 1.1, 2, c));
    b.at(0, 2, 0, (one) => one.box(5.6, 1, 1.96, c2));
    b.at(0, 2.6, 0, (one) => one.box(5.4, 0.2, 1.7, shade(c, 0.7)));
    // Seven panes, on the +z side alone; a tram stands with its length along x.
    for (let pane = -3; pane < 4; pane++)
      b.at(pane * 0.76, 2, 0.99, (one) => one.box(0.6, 0.68, 0.02, bright(0xffd890, 0.8)));
    for (const x of [-1.8, 1.8]) b.at(x, 0.3, 0, (one) => one.box(1.2, 0.4, 1.7, 0x181c20));
    b.at(2.6, 0.9, 1.01, (one) => one.ellipsoid(0.12, 0.12, 0.03, 8, 4, bright(0xfff8d0)));
    b.at(0, 3.1, 0, (one) => one.push(lean(0.6)).box(1.5, 0.05, 0.05, 0x50585c).pop());
  },
  ladle(b, { c = 0x4a4442, c2 = 0xffa030 }) {
    for (const z of [-1, 1]) b.at(0, 1.3, z, (one) => one.box(0.2, 2.6, 0.14, 0x2c2826));
    // The top is left open because the glowing disc at height 2 fills it. The wall is about 0.755
    // wide there and the disc 0.76, so no gap shows.
    b.prism(12, 0.5, 0.5, 1, 0.78, 0.78, 2.1, c, { flat: false, capTop: false });
    b.at(0, 2, 0, (one) => one.disc(0.76, 12, bright(c2)));
    b.at(0.72, 1.5, 0, (one) => one.box(0.12, 1.3, 0.16, bright(c2)));
    b.at(0.8, 0.05, 0, (one) => one.disc(0.6, 10, bright(c2), 0));
  },
  anvil(b, { c = 0x3a3c42 }) {
    b.prism(8, 0.32, 0.32, 0, 0.28, 0.28, 0.55, 0x5a3e2a);
    b.at(0, 0.64, 0, (one) => one.box(0.36, 0.18, 0.2, c));
    b.at(0, 0.8, 0, (one) => one.box(0.62, 0.15, 0.26, c));
    b.at(0.4, 0.82, 0, (one) => one.ellipsoid(0.26, 0.06, 0.1, 8, 5, c));
  },
  rock(b, { c = 0x6a6a68 }, rng) {
    const r = rng.range(0.4, 1.1);
    // The centre lies 0.4 r above the ground and the stone reaches at least 0.6 r down, so it is
    // sunk by 0.2 r or more and cannot hover.
    b.at(0, r * 0.4, 0, (one) => one.ellipsoid(r, r * rng.range(0.6, 1), r * 0.85, 6, 5, c, { flat: true }));
  },
};
