/*
 * Builds the shapes of people, furniture, props, monsters and held things out of boxes, prisms,
 * rods and balls, by name. A caller with an unchecked string asks hasModel first; modelOf then
 * makes an empty Geometry, lets the painter stored under that name fill it, and returns it.
 * Painters add boxes directly or open a shape and draw with its Builder, whose pushes and pops
 * have to pair up. The palette, the material numbers and the painters made by person are set up
 * once on loading, so those helpers have to stand above the table; the geometry itself is built
 * anew on every call.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { loft, type Ring } from '#lib/gpu/shapes.ts';
import { type Colour, Geometry } from './geometry.ts';
import { material } from './surfaces.ts';

/** Materials from here on shine by themselves. */
export const glow = 100;

/**
 * Takes the three bytes out of the number and brings them to 0..1: 0xe9ece6 gives 233, 236 and
 * 230, so about 0.91, 0.93 and 0.90.
 */
const colour = (hex: number): Colour => [((hex >> 16) & 255) / 255, ((hex >> 8) & 255) / 255, (hex & 255) / 255];
/**
 * These arrays are shared by many models, so a painter must not change one in place.
 */
const [white, steel, dark, black] = [colour(0xe9ece6), colour(0x98a2a6), colour(0x3a4144), colour(0x15181a)];
const [wood, brown, skin, cream] = [colour(0xb48a58), colour(0x6a4526), colour(0xd9a27c), colour(0xe6dcc0)];
const [green, red, yellow, blue] = [colour(0x4d8c62), colour(0xb63426), colour(0xe0a82c), colour(0x3d6c9c)];
/**
 * Written out by hand because colour() cannot go above 1, and the green here is 1.3.
 */
const lime: Colour = [0.5, 1.3, 0.35];
const planks = material('wood');
const plate = material('plate');

/**
 * The result is unknown so that a one-line painter may simply return whatever its g.box or g.shape
 * gives; modelOf ignores it.
 */
type Paint = (geometry: Geometry) => unknown;

/**
 * A seven-sided bar between two points, as thick at the far end as at the near one unless end is
 * given. The points must differ: with a length of zero the division below gives NaN, and the
 * angles with it.
 */
const rod = (
  b: Builder,
  from: readonly number[],
  to: readonly number[],
  radius: number,
  paint: Colour,
  end = radius,
) => {
  // From here the bar is found as a direction and a length, since a prism can only grow along its
  // own y.
  const way = [0, 1, 2].map((axis) => to[axis]! - from[axis]!);
  const length = Math.hypot(...way);
  // Pitch tips the y axis over towards z, yaw then swings it round to the right side. For a leg
  // from y 0.06 to 0.6 straight up, way is [0, 0.54, 0], so both angles are 0 and the prism stays
  // upright.
  const [yaw, pitch] = [Math.atan2(way[0]!, way[2]!), Math.acos(way[1]! / length)];
  // The order matters: the prism is tipped, then swung, and only then moved to its start. Turned
  // round, the move itself would be rotated.
  b.push(M4.translate(from[0]!, from[1]!, from[2]!), M4.rotY(yaw), M4.rotX(pitch));
  b.prism(7, radius, radius, 0, end, end, length, paint);
  b.pop();
};
/**
 * Takes half-sizes, unlike box, which takes full ones: a ball with ry 0.125 is 0.25 high.
 */
const ball = (b: Builder, x: number, y: number, z: number, rx: number, ry: number, rz: number, paint: Colour) =>
  b.at(x, y, z, (at) => at.ellipsoid(rx, ry, rz, 12, 8, paint));

// ── People ──

const gown: readonly Ring[] = [
  { y: 0.42, rx: 0.27, rz: 0.2 },
  { y: 0.8, rx: 0.235, rz: 0.17 },
  { y: 1.02, rx: 0.205, rz: 0.145 },
  { y: 1.28, rx: 0.235, rz: 0.15 },
  { y: 1.42, rx: 0.2, rz: 0.125 },
  { y: 1.48, rx: 0.085, rz: 0.08 },
];

/**
 * What sets one person apart from another. The optional colours are switches too: without a cap,
 * beard or moustache colour, that part is not drawn at all.
 */
interface Somebody {
  coat: Colour;
  hair: Colour;
  /**
   * Dark when left out.
   */
  legs?: Colour;
  cap?: Colour;
  beard?: Colour;
  moustache?: Colour;
  /**
   * Also picks the narrower, redder mouth, not only the hair.
   */
  bun?: boolean;
  /**
   * Leaves hair at the sides of the head, so the hair colour is needed all the same.
   */
  bald?: boolean;
  glasses?: boolean;
  wild?: boolean;
  /**
   * Only turns what shows in the opening of the coat from blue to white.
   */
  apron?: boolean;
}

/**
 * Works in two steps: the outer call takes the looks while the table below is built, and the
 * function it returns draws them whenever the model is asked for. Feet stand at y 0 and the face
 * looks along +z. In here legs is a colour and hides the helper of the same name.
 */
const person =
  ({ coat, hair, legs = dark, ...has }: Somebody): Paint =>
  (g) =>
    g.shape((b) => {
      // Leg, shoe, upper arm, forearm and hand, mirrored by the sign of side. Both arm rods share
      // the elbow point and the radius 0.058 there, so that no step shows; move one and the other
      // has to follow.
      for (const side of [-1, 1]) {
        rod(b, [side * 0.1, 0.06, 0], [side * 0.1, 0.6, 0], 0.075, legs);
        b.at(side * 0.1, 0.04, 0.05, (at) => at.box(0.11, 0.08, 0.27, black));
        rod(b, [side * 0.235, 1.36, 0], [side * 0.31, 1.06, 0.03], 0.068, coat, 0.058);
        rod(b, [side * 0.31, 1.06, 0.03], [side * 0.27, 0.82, 0.15], 0.058, coat, 0.05);
        ball(b, side * 0.265, 0.78, 0.17, 0.045, 0.055, 0.045, skin);
      }
      // Begins at 0.42, while the legs go up to 0.6, so their tops end hidden inside the coat.
      loft(b, gown, 12, coat);
      // The opening of the coat, and what is worn under it.
      b.at(0, 1.3, 0.118, (at) => at.box(0.1, 0.26, 0.07, has.apron ? white : blue));
      b.at(0, 0.92, 0.166, (at) => at.box(0.014, 0.72, 0.03, dark));
      b.at(0.12, 1.18, 0.142, (at) => at.box(0.08, 0.08, 0.02, cream));
      // The neck ends at 1.55, inside the head, whose chin is at 1.645 - 0.125 = 1.52; that
      // overlap closes the joint.
      rod(b, [0, 1.44, 0], [0, 1.55, 0.01], 0.055, skin);
      ball(b, 0, 1.645, 0.015, 0.098, 0.125, 0.112, skin);
      ball(b, 0, 1.63, 0.125, 0.018, 0.026, 0.026, colour(0xc98a66));
      for (const side of [-1, 1]) {
        // The white reaches forward to 0.108 + 0.014 = 0.122 and the pupil to 0.128, so the pupil
        // sticks out and stays visible.
        ball(b, side * 0.04, 1.665, 0.108, 0.017, 0.014, 0.014, white);
        ball(b, side * 0.04, 1.665, 0.12, 0.008, 0.009, 0.008, black);
        ball(b, side * 0.1, 1.64, 0.01, 0.016, 0.03, 0.022, skin);
      }
      // Set back by 0.022, the hair ends at z 0.086 in front, while the head goes on to 0.127:
      // that leaves the face free.
      if (!has.bald) ball(b, 0, 1.7, -0.022, 0.108, 0.1, 0.108, hair);
      else for (const side of [-1, 1]) ball(b, side * 0.085, 1.66, -0.03, 0.03, 0.05, 0.07, hair);
      // The mouth: 0.042 wide and red for those with a bun, 0.052 wide and brownish for the
      // others.
      b.at(0, 1.585, 0.11, (at) =>
        at.box(has.bun ? 0.042 : 0.052, 0.011, 0.014, colour(has.bun ? 0xb23c3c : 0x8e5040)),
      );
      // The knot on top, a fringe pushed to one side, and a lock down each side, all on top of the
      // ordinary hair drawn above.
      if (has.bun) {
        ball(b, 0, 1.825, -0.055, 0.058, 0.052, 0.058, hair);
        ball(b, 0.03, 1.742, 0.058, 0.08, 0.034, 0.05, hair);
        for (const side of [-1, 1]) ball(b, side * 0.1, 1.625, -0.008, 0.026, 0.1, 0.06, hair);
      }
      // Seven spikes from one point in the crown, thinning from 0.04 to 0.004. Sine and cosine of
      // the count scatter the tips without any randomness, so the hair comes out the same every
      // time; tuft 0 ends at [0, 1.86, 0.09].
      if (has.wild)
        for (let tuft = 0; tuft < 7; tuft++)
          rod(
            b,
            [0, 1.72, -0.02],
            [Math.sin(tuft) * 0.15, 1.86 - (tuft % 2) * 0.04, Math.cos(tuft * 2.1) * 0.11 - 0.02],
            0.04,
            hair,
            0.004,
          );
      if (has.beard) ball(b, 0, 1.55, 0.06, 0.075, 0.08, 0.068, has.beard);
      // The exclamation mark is for the compiler, which forgets inside the callback that the
      // property has just been checked.
      if (has.moustache) b.at(0, 1.603, 0.128, (at) => at.box(0.1, 0.022, 0.03, has.moustache!));
      if (has.cap) {
        // Wider than the hair, 0.115 against 0.108, and its top at 1.82 is above the hair's 1.8,
        // so no hair comes through.
        b.at(0, 1.75, 0, (at) => at.prism(12, 0.115, 0.125, 0, 0.13, 0.14, 0.07, has.cap!));
        b.at(0, 1.755, 0.13, (at) => at.box(0.15, 0.015, 0.09, black));
      }
      if (has.glasses) {
        b.at(0, 1.668, 0.127, (at) => at.box(0.02, 0.008, 0.006, black)); // Over the lenses it would flicker through them.
        for (const side of [-1, 1]) {
          // Frame, lens and pupil are three layers, each with its front a little further out:
          // 0.130, 0.133 and 0.135. The frame is 0.074 wide and the lens 0.062, which leaves a rim
          // of 0.006 on either side. The pupils are drawn again because those of the bare eye end
          // at 0.128, behind the frame.
          b.at(side * 0.043, 1.665, 0.126, (at) => at.box(0.074, 0.054, 0.008, black));
          b.at(side * 0.043, 1.665, 0.129, (at) => at.box(0.062, 0.042, 0.008, colour(0xcfe2e8)));
          b.at(side * 0.043, 1.664, 0.132, (at) => at.box(0.014, 0.017, 0.006, black));
        }
      }
    });

// ── Things ──

const legs = (g: Geometry, w: number, d: number, h: number, paint: Colour, size = 0.06) => {
  // Four legs standing on y 0, one at each corner, with the centre of each drawn in by its own
  // thickness. For the table, 2 wide with size 0.06, they stand at x = ±0.94, so their outer faces
  // are 0.03 inside the edge.
  for (const x of [-1, 1])
    for (const z of [-1, 1]) g.box(x * (w / 2 - size), h / 2, z * (d / 2 - size), size, h, size, paint);
};

/**
 * A conical flask standing at y 0 of whatever frame is pushed at the moment. The coloured body
 * goes up to 0.15 and the white neck on to 0.22; size scales widths and heights alike, but not the
 * place.
 */
const chemistry = (b: Builder, x: number, z: number, paint: Colour, size = 1) => {
  b.at(x, 0, z, (at) => {
    at.prism(10, 0.08 * size, 0.08 * size, 0, 0.025 * size, 0.025 * size, 0.15 * size, paint);
    at.prism(10, 0.025 * size, 0.025 * size, 0.15 * size, 0.028 * size, 0.028 * size, 0.22 * size, white);
  });
};

/**
 * The table of painters. With satisfies each entry is checked as a Paint while the exact keys are
 * kept, and ModelName is made from those keys; a plain type annotation would widen them to string.
 */
const models = {
  // People.
  kira: person({ coat: white, hair: colour(0x5a2f1c), glasses: true, bun: true }),
  sergei: person({ coat: white, hair: colour(0xc8642a), wild: true, legs: blue }),
  fedor: person({ coat: cream, hair: colour(0xb8b8b0), bald: true, beard: colour(0xc8c8c0), glasses: true }),
  watchman: person({
    coat: colour(0x3a4a66),
    hair: colour(0x9a9a92),
    moustache: colour(0x9a9a92),
    cap: colour(0x2c3850),
  }),
  zoya: person({ coat: colour(0x7fb0a4), hair: colour(0xd8586a), apron: true, bun: true }),
  // Furniture.
  table: (g) => {
    // The top reaches from 0.72 to 0.78, so the legs of 0.72 below just meet it; change the one
    // and the other has to change too.
    g.box(0, 0.75, 0, 2, 0.06, 1.1, wood, planks);
    legs(g, 2, 1.1, 0.72, steel);
    g.box(0.62, 0.62, 0, 0.6, 0.2, 1, brown);
    g.box(0.62, 0.62, 0.51, 0.14, 0.03, 0.03, steel);
  },
  chair: (g) => {
    g.box(0, 0.46, 0, 0.46, 0.07, 0.46, red);
    g.box(0, 0.82, -0.2, 0.44, 0.42, 0.05, red);
    // Legs of 0.44 go a little into the seat, whose underside is at 0.425.
    legs(g, 0.46, 0.46, 0.44, brown, 0.045);
    for (const x of [-0.18, 0.18]) g.box(x, 0.6, -0.2, 0.04, 0.4, 0.04, brown);
  },
  bench: (g) => {
    g.box(0, 0.44, 0, 1.7, 0.06, 0.4, wood, planks);
    legs(g, 1.6, 0.38, 0.42, dark);
  },
  cupboard: (g) => {
    const paint = colour(0x8fa39a);
    // Back, sides and shelves only: the front towards +z stays open, and the door is a model of
    // its own so that it can turn separately. The fridge is built the same way.
    g.box(0, 0.95, -0.42, 0.9, 1.9, 0.04, paint, plate);
    for (const x of [-0.43, 0.43]) g.box(x, 0.95, 0, 0.04, 1.9, 0.86, paint, plate);
    for (const y of [0.06, 0.75, 1.3, 1.88]) g.box(0, y, 0, 0.86, 0.04, 0.84, paint);
    const things = [red, cream, blue, yellow, green];
    // Ten things, five to a shelf. Stepping through the colours by three visits all five before
    // repeating: red, yellow, cream, green, blue, and the same again on the upper shelf.
    for (let at = 0; at < 10; at++)
      g.box(
        -0.32 + (at % 5) * 0.16,
        (at < 5 ? 0.77 : 1.32) + 0.12,
        -0.15,
        0.12,
        0.2 + (at % 3) * 0.05,
        0.3,
        things[(at * 3) % 5]!,
      );
  },
  'cupboard-door': (g) => {
    // Its hinge stands on the origin.
    const paint = colour(0x9db3a9);
    // Reaches from x -0.01 to 0.87, so a turn about the y axis swings it like a real door. The
    // handle is at the far end, at 0.76.
    g.box(0.43, 0.95, 0, 0.88, 1.84, 0.04, paint, plate);
    g.box(0.76, 1, 0.04, 0.04, 0.16, 0.04, dark);
    for (const y of [1.56, 1.62, 1.68]) g.box(0.43, y, 0.022, 0.4, 0.02, 0.01, dark);
    g.box(0.3, 1.36, 0.024, 0.22, 0.11, 0.01, cream);
  },
  fridge: (g) => {
    g.box(0, 0.85, -0.41, 0.88, 1.7, 0.06, white);
    for (const x of [-0.42, 0.42]) g.box(x, 0.85, 0, 0.06, 1.7, 0.86, white);
    for (const y of [0.05, 0.6, 1.1, 1.67]) g.box(0, y, 0, 0.84, 0.05, 0.84, white);
    // The glow material makes the little lamp shine by itself, whatever light falls on the fridge.
    g.box(0, 1.6, -0.3, 0.2, 0.06, 0.1, [1, 0.95, 0.7], glow);
    g.shape((b) => b.at(0, 0.62, 0, (at) => at.prism(12, 0.17, 0.17, 0, 0.17, 0.17, 0.2, red)));
  },
  'fridge-door': (g) => {
    // Hung like the door of the cupboard, with the hinge edge at x 0 and the handle far from it.
    g.box(0.43, 0.85, 0, 0.88, 1.66, 0.07, white);
    g.box(0.78, 1.1, 0.06, 0.035, 0.36, 0.05, steel);
    g.box(0.2, 1.45, 0.04, 0.2, 0.06, 0.01, red);
  },
  shelf: (g) => {
    for (const x of [-0.43, 0.43]) for (const z of [-0.4, 0.4]) g.box(x, 1.05, z, 0.04, 2.1, 0.04, dark);
    for (const y of [0.15, 0.7, 1.25, 1.8]) g.box(0, y, 0, 0.9, 0.03, 0.84, steel);
    // Twelve jars, four to a board, on the lower three boards; the top one stays empty. Jar 5 is
    // in column 1 of row 1, so at x -0.1 and y 0.72, and 0.3 high. As 5 leaves 1 when divided by
    // 4, a column keeps one colour all the way up.
    g.shape((b) => {
      for (let at = 0; at < 12; at++)
        b.at(-0.3 + (at % 4) * 0.2, [0.17, 0.72, 1.27][Math.floor(at / 4)]!, 0.12, (jar) =>
          jar.prism(
            9,
            0.075,
            0.075,
            0,
            0.075,
            0.075,
            0.2 + (at % 3) * 0.05,
            [green, yellow, colour(0x9a6cb0), cream][(at * 5) % 4]!,
          ),
        );
    });
  },
  hood: (g) => {
    g.box(0, 0.45, 0, 0.9, 0.9, 0.88, colour(0xd3cfb6));
    g.box(0, 1.6, -0.38, 0.9, 1.4, 0.1, colour(0xe2e0d0));
    for (const x of [-0.42, 0.42]) g.box(x, 1.5, 0, 0.06, 1.2, 0.88, colour(0xd3cfb6));
    g.box(0, 2.25, 0, 0.94, 0.3, 0.92, colour(0xc6bf9e));
    g.box(0, 2.7, -0.1, 0.3, 0.6, 0.3, steel);
    g.box(0, 2.08, 0.1, 0.6, 0.04, 0.2, [0.8, 1.1, 0.9], glow);
    g.shape((b) => {
      // Flasks stand at y 0 of their frame, so the frame is lifted to the worktop at 0.9.
      b.push(M4.translate(0, 0.9, 0));
      chemistry(b, -0.2, 0, green, 1.4);
      chemistry(b, 0.18, 0.1, yellow);
      b.pop();
    });
    g.box(0.2, 0.7, 0.45, 0.3, 0.14, 0.01, yellow);
  },
  ficus: (g) =>
    g.shape((b) => {
      b.prism(10, 0.15, 0.15, 0, 0.21, 0.21, 0.32, colour(0xa8543a));
      rod(b, [0, 0.3, 0], [0.03, 1, 0], 0.025, brown);
      // Each leaf goes 2.4 radians further round and 0.075 higher, from 0.5 up to 1.4, so the
      // leaves wind about the stem and seldom hang right above one another.
      for (let leaf = 0; leaf < 13; leaf++) {
        const [turn, up] = [leaf * 2.4, 0.5 + leaf * 0.075];
        // Read from the right: the leaf is tipped so that its outer end hangs, turned to point
        // away from the stem, and then moved out by 0.17, which is also half its length.
        b.push(M4.translate(Math.sin(turn) * 0.17, up, Math.cos(turn) * 0.17), M4.rotY(turn), M4.rotX(0.7));
        // The remainder is 0 for leaves 0, 3, 6, 9 and 12, and those get the lighter green.
        b.ellipsoid(0.075, 0.018, 0.17, 8, 4, leaf % 3 ? colour(0x3c7a3e) : colour(0x5a9a4c));
        b.pop();
      }
    }),
  pedestal: (g) => {
    g.box(0, 0.45, 0, 0.8, 0.9, 0.8, colour(0xb8bcae), plate);
    g.box(0, 0.92, 0, 0.9, 0.06, 0.9, yellow);
    // A material belongs to a whole shape, so the shining jar needs one of its own, apart from the
    // lid and the creature.
    g.shape((b) => b.at(0, 0.95, 0.05, (at) => at.prism(14, 0.2, 0.2, 0, 0.2, 0.2, 0.42, lime)), glow);
    g.shape((b) => {
      b.at(0, 1.37, 0.05, (at) => at.prism(14, 0.22, 0.22, 0, 0.16, 0.16, 0.07, dark));
      // Reaches z 0.27 while the jar ends at 0.25, so the thing inside bulges out of the front;
      // otherwise the solid jar would hide it.
      ball(b, 0.02, 1.14, 0.2, 0.1, 0.07, 0.07, colour(0x27451e));
    });
  },
  'pedestal-broken': (g) => {
    g.box(0, 0.45, 0, 0.8, 0.9, 0.8, colour(0xb8bcae), plate);
    g.box(0, 0.92, 0, 0.9, 0.06, 0.9, yellow);
    // A jar that something has left in a hurry.
    g.shape((b) => {
      // Only the lowest 0.1 of the jar is left, open at the top.
      b.at(0, 0.95, 0.05, (at) => at.prism(14, 0.2, 0.2, 0, 0.2, 0.2, 0.1, lime, { capTop: false }));
      // The puddle lies 0.005 above the yellow slab, whose top is at 0.95; at the same height the
      // two would flicker.
      b.at(0, 0.955, 0.05, (at) => at.disc(0.4, 12, lime));
    }, glow);
    g.shape((b) => {
      // Nine splinters along the broken rim: the same radius 0.2 and the same height, 0.95 + 0.1 =
      // 1.05. Steps of 0.7 radians bring the last one to 5.6, nearly full circle.
      for (let shard = 0; shard < 9; shard++) {
        const turn = shard * 0.7;
        b.push(M4.translate(Math.sin(turn) * 0.2, 1.05, Math.cos(turn) * 0.2 + 0.05), M4.rotY(turn));
        b.tri([-0.06, 0, 0], [0.06, 0, 0], [0.02, 0.06 + (shard % 3) * 0.05, 0.02], [0.7, 0.95, 0.85]);
        b.pop();
      }
    });
  },
  reactor: (g) => {
    g.box(0, 0.12, 0, 2, 0.24, 2, yellow, plate);
    g.shape((b) => {
      loft(
        b,
        [
          { y: 0.24, rx: 0.85 },
          { y: 0.7, rx: 0.95 },
          { y: 1.9, rx: 0.95 },
          { y: 2.3, rx: 0.6 },
          { y: 2.5, rx: 0.35 },
          { y: 3.5, rx: 0.35 },
        ],
        16,
        colour(0x77868c),
      );
      // Six steps of 1.05 radians make 6.3, about a full circle. At distance 1 and with radius
      // 0.06 the pipes just touch the hull of 0.95.
      for (let pipe = 0; pipe < 6; pipe++) {
        const [s, c] = [Math.sin(pipe * 1.05), Math.cos(pipe * 1.05)];
        rod(b, [s * 1, 0.2, c * 1], [s * 1, 1.7, c * 1], 0.06, pipe % 2 ? red : steel);
      }
    });
    // A band 0.015 wider than the hull, so that it shows all round.
    g.shape((b) => b.prism(16, 0.965, 0.965, 1.15, 0.965, 0.965, 1.35, [0.4, 0.9, 1.4]), glow);
  },
  generator: (g) => {
    g.box(0, 0.1, 0, 1.6, 0.2, 1.4, dark);
    g.shape((b) => {
      // Lays the machine on its side: what was up now points along +x. The drum runs from x -0.62
      // to 0.33 and its shaft on to 0.58, which ends inside the box at 0.5.
      b.push(M4.translate(-0.62, 0.72, 0), M4.rotZ(-Math.PI / 2));
      b.prism(14, 0.5, 0.5, 0, 0.5, 0.5, 0.95, colour(0x4f7a58));
      b.prism(14, 0.2, 0.2, 0.95, 0.2, 0.2, 1.2, steel);
      for (const at of [0.15, 0.45, 0.75]) b.prism(14, 0.54, 0.54, at, 0.54, 0.54, at + 0.06, colour(0x3a5c42));
      b.pop();
    });
    g.box(0.5, 0.75, 0, 0.35, 1.1, 0.9, colour(0x60707a), plate);
    g.box(0.5, 1.1, 0.46, 0.2, 0.12, 0.02, [1, 0.3, 0.15], glow);
  },
  console: (g) => {
    g.box(0, 0.45, -0.1, 1.6, 0.9, 1.1, colour(0x6d7d84), plate);
    g.box(0, 1.15, -0.45, 1.6, 0.55, 0.3, colour(0x55646a));
    // Marked as const so that each tone stays a triple; as a plain number[] it would not pass for
    // a Colour.
    for (const [x, tone] of [
      [-0.5, [0.3, 1, 0.5]],
      [0, [1, 0.7, 0.2]],
      [0.5, [0.3, 0.7, 1]],
    ] as const)
      g.box(x, 1.18, -0.29, 0.36, 0.26, 0.02, tone, glow);
    // Nine knobs from x -0.6 to 0.6, with red, yellow and white taking turns.
    for (let knob = 0; knob < 9; knob++)
      g.box(-0.6 + knob * 0.15, 0.93, 0.15, 0.06, 0.05, 0.06, [red, yellow, white][knob % 3]!);
  },
  panel: (g) => {
    g.box(0, 0, 0, 0.5, 0.07, 0.3, yellow);
    for (const x of [-0.12, 0.12]) g.box(x, 0.08, 0, 0.09, 0.12, 0.16, dark);
  },
  // Small things, on tables.
  kettle: (g) =>
    g.shape((b) => {
      loft(
        b,
        [
          { y: 0, rx: 0.11 },
          { y: 0.1, rx: 0.13 },
          { y: 0.2, rx: 0.09 },
          { y: 0.22, rx: 0.03 },
        ],
        12,
        colour(0xb8c2c6),
      );
      rod(b, [0.1, 0.08, 0], [0.21, 0.19, 0], 0.03, steel, 0.014);
      // The two halves of the handle meet at [0, 0.3, 0], above the lid.
      rod(b, [-0.09, 0.2, 0], [0, 0.3, 0], 0.014, black);
      rod(b, [0, 0.3, 0], [0.09, 0.2, 0], 0.014, black);
      ball(b, 0, 0.235, 0, 0.02, 0.02, 0.02, red);
    }),
  mugs: (g) =>
    g.shape((b) => {
      // The dark top makes a solid prism look like a full mug.
      for (const [x, z, paint] of [
        [0, 0, red],
        [0.16, 0.06, white],
        [-0.14, 0.08, blue],
      ] as const)
        b.at(x, 0, z, (at) => at.prism(10, 0.045, 0.045, 0, 0.05, 0.05, 0.1, paint, { topColor: dark }));
    }),
  tea: (g) => {
    g.shape((b) => {
      b.prism(12, 0.1, 0.1, 0, 0.12, 0.12, 0.015, white);
      b.prism(12, 0.045, 0.045, 0.015, 0.052, 0.052, 0.12, colour(0xcf4a34), { topColor: colour(0x7a3c12) });
    });
  },
  microscope: (g) => {
    g.box(0, 0.02, 0, 0.2, 0.04, 0.26, black);
    g.box(0, 0.2, -0.09, 0.05, 0.34, 0.05, steel);
    g.shape((b) => rod(b, [0, 0.14, 0.04], [0, 0.42, -0.06], 0.032, dark));
    g.box(0, 0.12, 0.03, 0.14, 0.015, 0.14, steel);
  },
  flasks: (g) =>
    g.shape((b) => {
      chemistry(b, -0.2, 0, green);
      chemistry(b, 0, 0.12, colour(0x9a5cc0), 1.25);
      chemistry(b, 0.2, -0.05, yellow, 0.9);
    }),
  monitor: (g) => {
    g.box(0, 0.24, -0.08, 0.42, 0.36, 0.34, cream);
    g.box(0, 0.25, 0.095, 0.33, 0.25, 0.01, [0.2, 0.75, 0.45], glow);
    for (let line = 0; line < 5; line++)
      g.box(
        -0.04 - (line % 2) * 0.03,
        0.34 - line * 0.04,
        0.102,
        0.2 - (line % 3) * 0.04,
        0.012,
        0.004,
        [0.5, 1.4, 0.8],
        glow,
      );
    g.box(0, 0.03, -0.05, 0.26, 0.06, 0.26, cream);
    g.box(0, 0.012, 0.28, 0.42, 0.025, 0.15, cream);
  },
  papers: (g) => {
    // Each sheet is 0.005 thick and lies 0.006 above the one before, so no two faces share a
    // plane.
    for (let sheet = 0; sheet < 4; sheet++)
      g.box(
        sheet * 0.03 - 0.05,
        0.006 + sheet * 0.006,
        (sheet % 2) * 0.04,
        0.21,
        0.005,
        0.3,
        sheet % 2 ? white : cream,
        0,
        sheet * 0.35,
      );
    g.shape((b) =>
      b.at(0.24, 0, 0.05, (at) => at.prism(9, 0.04, 0.04, 0, 0.045, 0.045, 0.09, blue, { topColor: brown })),
    );
  },
  journal: (g) => {
    for (const side of [-1, 1]) g.box(side * 0.13, 0.02, 0, 0.25, 0.03, 0.34, white);
    g.box(0, 0.004, 0, 0.54, 0.008, 0.37, red);
    // The writing starts at 0.036, a hair above the pages, which end at 0.035.
    for (let line = 0; line < 7; line++)
      for (const side of [-1, 1])
        g.box(side * 0.13, 0.037, -0.13 + line * 0.04, 0.18 - (line % 3) * 0.03, 0.002, 0.008, blue);
  },
  button: (g) => {
    g.box(0, 0.03, 0, 0.2, 0.06, 0.2, yellow);
    g.shape((b) => b.prism(14, 0.07, 0.07, 0.06, 0.062, 0.062, 0.1, [1.2, 0.14, 0.08]), glow);
  },
  'lift-call': (g) => {
    // The origin is in the middle of the plate and not on the floor, so whoever places it has to
    // give the height.
    g.box(0, 0, 0.14, 0.26, 0.42, 0.06, steel, plate);
    g.shape((b) => {
      // Turns the button's axis from up to +z, so that it sticks out of the plate, whose face is
      // at z 0.17.
      b.push(M4.translate(0, -0.04, 0.17), M4.rotX(Math.PI / 2));
      b.prism(14, 0.065, 0.065, 0, 0.06, 0.06, 0.04, [1.1, 0.5, 0.1]);
      b.pop();
    }, glow);
  },
  fuse: (g) => {
    g.shape((b) => {
      // Lies along x, with the two metal caps from -0.11 to -0.06 and from 0.06 to 0.11. The
      // glowing tube below fills exactly the space between them, so the numbers of both shapes
      // belong together.
      b.push(M4.translate(-0.11, 0.05, 0), M4.rotZ(-Math.PI / 2));
      b.prism(10, 0.045, 0.045, 0, 0.045, 0.045, 0.05, steel);
      b.prism(10, 0.045, 0.045, 0.17, 0.045, 0.045, 0.22, steel);
      b.pop();
    });
    g.shape((b) => {
      b.push(M4.translate(-0.06, 0.05, 0), M4.rotZ(-Math.PI / 2));
      b.prism(10, 0.04, 0.04, 0, 0.04, 0.04, 0.12, [0.4, 0.9, 1.4]);
      b.pop();
    }, glow);
  },
  lamp: (g) => {
    g.box(0, 0.02, 0, 0.16, 0.03, 0.16, dark);
    g.box(0, 0.18, 0, 0.025, 0.32, 0.025, dark);
    g.shape((b) => b.at(0, 0.3, 0, (at) => at.prism(10, 0.13, 0.13, 0, 0.05, 0.05, 0.13, [1.3, 0.9, 0.45])), glow);
  },
  'health-station': (g) => {
    g.box(0, 1.2, 0, 0.55, 0.8, 0.2, white);
    // Two crossed bars whose faces share a plane. They may, since both have the same colour and
    // material, and it makes no difference which one wins.
    g.box(0, 1.35, 0.11, 0.28, 0.09, 0.02, [1.2, 0.2, 0.15], glow);
    g.box(0, 1.35, 0.11, 0.09, 0.28, 0.02, [1.2, 0.2, 0.15], glow);
    g.box(0, 0.95, 0.11, 0.4, 0.1, 0.02, [0.3, 1.1, 0.6], glow);
    g.shape((b) => {
      // A hose in two pieces, which meet at [0.26, 0.55, 0.1].
      rod(b, [0.2, 0.82, 0.06], [0.26, 0.55, 0.1], 0.015, black);
      rod(b, [0.26, 0.55, 0.1], [0.16, 0.9, 0.14], 0.015, black);
    });
  },
  rail: (g) => {
    g.box(0, 1.93, 0, 2.7, 0.05, 0.05, steel);
    for (const x of [-1.35, 1.35]) g.box(x, 0.97, 0, 0.05, 1.94, 0.05, steel);
    for (const x of [-1.35, 1.35]) g.box(x, 0.03, 0, 0.06, 0.05, 0.6, dark);
    for (const x of [-0.7, 0.7]) g.box(x, 1.83, 0, 0.03, 0.2, 0.03, brown);
  },
  handle: (g) =>
    g.shape((b) => {
      rod(b, [-0.2, 0.04, 0], [0.1, 0.04, 0], 0.018, steel);
      ball(b, 0.15, 0.05, 0, 0.06, 0.05, 0.05, red);
    }),
  radiator: (g) => {
    for (let rib = 0; rib < 9; rib++) g.box(-0.4 + rib * 0.1, 0.42, 0.03, 0.075, 0.62, 0.12, cream);
    g.box(0.52, 1.6, 0.02, 0.04, 2.8, 0.04, cream);
  },
  extinguisher: (g) =>
    g.shape((b) => {
      b.at(0, 0.75, 0.02, (at) => at.prism(12, 0.085, 0.085, 0, 0.085, 0.085, 0.5, red));
      b.at(0, 1.25, 0.02, (at) => at.prism(12, 0.08, 0.08, 0, 0.03, 0.03, 0.09, red));
      b.at(0, 1.38, 0.05, (at) => at.box(0.05, 0.05, 0.16, black));
    }),
  clock: (g) => {
    g.shape((b) => {
      // Turns the round faces to look along +z. Rim, dial and hands then lie one before the other,
      // at 0.05, 0.056 and 0.059 upwards, so that none flickers through the next.
      b.push(M4.rotX(Math.PI / 2));
      b.prism(18, 0.21, 0.21, -0.02, 0.21, 0.21, 0.05, dark);
      b.prism(18, 0.185, 0.185, 0.05, 0.185, 0.185, 0.056, white);
      b.pop();
    });
    // Four o'clock, more or less, for as long as anybody remembers.
    g.box(0, 0.06, 0.062, 0.014, 0.13, 0.006, black);
    g.shape((b) => {
      // The hour hand. Four o'clock is 120° from the top, and 0.048 along that way is [0.042,
      // -0.024]; the bar is turned by 1.05 radians, or 60°, which is the same line seen from its
      // other end.
      b.push(M4.translate(0.042, -0.024, 0.062), M4.rotZ(1.05));
      b.box(0.018, 0.1, 0.006, black);
      b.pop();
    });
  },
  phone: (g) => {
    g.box(0, 0, 0.06, 0.22, 0.26, 0.1, black);
    g.box(0, 0.12, 0.13, 0.28, 0.06, 0.06, dark);
    g.box(0, -0.03, 0.115, 0.12, 0.12, 0.01, cream);
  },
  vent: (g) => {
    // Grilles at both mouths of a duct; they hang open.
    for (const end of [-1, 1])
      for (const side of [-1, 1]) {
        g.box(side * 1.42, 0.55, end * 5.1, 0.05, 1.1, 0.35, steel);
        for (let bar = 0; bar < 6; bar++) g.box(side * 1.4, 0.15 + bar * 0.16, end * 5.1, 0.06, 0.03, 0.36, dark);
      }
  },
  // What can be taken.
  health: (g) => {
    g.box(0, 0.14, 0, 0.42, 0.28, 0.3, white);
    g.box(0, 0.14, 0.152, 0.18, 0.06, 0.01, [1.2, 0.2, 0.15], glow);
    g.box(0, 0.14, 0.152, 0.06, 0.18, 0.01, [1.2, 0.2, 0.15], glow);
    g.box(0, 0.3, 0, 0.14, 0.04, 0.05, dark);
  },
  ammo: (g) => {
    g.box(0, 0.09, 0, 0.36, 0.18, 0.24, colour(0x6a7a44));
    g.box(0, 0.19, 0, 0.38, 0.03, 0.26, colour(0x84965a));
    g.box(0, 0.1, 0.122, 0.24, 0.07, 0.01, yellow);
    g.shape((b) => {
      for (const x of [-0.1, 0, 0.1])
        b.at(x, 0.2, 0, (at) => at.prism(7, 0.022, 0.022, 0, 0.008, 0.008, 0.08, colour(0xd8a840)));
    });
  },
  // The name in the call is the function further down: a key of an object makes no variable, so
  // this does not call itself.
  crowbar: (g) => g.shape((b) => crowbar(b)),
  pistol: (g) =>
    g.shape((b) => {
      // Laid on its side, and lifted by 0.03 so that it rests above the ground.
      b.push(M4.translate(0, 0.03, 0), M4.rotZ(Math.PI / 2));
      pistol(b);
      b.pop();
    }),
  // Doors, by their leaves, and what can be broken.
  'door-wood': (g) => leaf(g, colour(0xb5a27c), planks),
  'door-steel': (g) => leaf(g, colour(0x9aa8ae), plate),
  'door-open': (g) => g.box(0.66, 1.1, 0, 0.05, 0.26, 0.24, [0.4, 1, 0.5], glow),
  'door-shut': (g) => g.box(0.66, 1.1, 0, 0.05, 0.26, 0.24, [1.2, 0.2, 0.12], glow),
  boards: (g) => {
    // Six boards across z, 0.3 high at steps of 0.38, which leaves gaps of 0.08 to see through.
    // Odd and even ones are set 0.04 to either side of the middle.
    for (let board = 0; board < 6; board++)
      g.box(((board % 2) - 0.5) * 0.08, 0.25 + board * 0.38, 0, 0.07, 0.3, 3.1, wood, planks);
    for (const z of [-1, 1]) g.box(0.09, 1.15, z, 0.05, 2.2, 0.16, brown, planks);
  },
  crate: (g) => {
    g.box(0, 0.43, 0, 0.82, 0.82, 0.82, wood, planks);
    // The slats reach out to 0.44 while the box ends at 0.41, so they stand out from it on every
    // side.
    for (const y of [0.06, 0.84])
      for (const side of [-1, 1]) {
        g.box(0, y, side * 0.41, 0.9, 0.1, 0.06, brown, planks);
        g.box(side * 0.41, y, 0, 0.06, 0.1, 0.9, brown, planks);
      }
    for (const x of [-1, 1]) for (const z of [-1, 1]) g.box(x * 0.41, 0.45, z * 0.41, 0.09, 0.86, 0.09, brown, planks);
  },
  glass: (g) => {
    g.box(0, 1.2, 0, 0.03, 2.1, 0.94, [0.6, 0.85, 0.9]);
  },
  'glass-frame': (g) => {
    for (const z of [-0.47, 0.47]) g.box(0, 1.17, z, 0.1, 2.34, 0.06, red);
    for (const y of [0.1, 2.3]) g.box(0, y, 0, 0.1, 0.08, 1, red);
  },
  tube: (g) => {
    // Lit and unlit lamps, here and for the bulb, have the same measures and differ in paint and
    // material only. Keep them alike, or the lamp will jump when one takes the other's place.
    g.box(0, 0.06, 0, 1.3, 0.05, 0.24, white);
    for (const z of [-0.06, 0.06]) g.box(0, 0.015, z, 1.2, 0.04, 0.05, [1.1, 1.1, 1.02], glow);
  },
  'tube-off': (g) => {
    g.box(0, 0.06, 0, 1.3, 0.05, 0.24, white);
    for (const z of [-0.06, 0.06]) g.box(0, 0.015, z, 1.2, 0.04, 0.05, steel);
  },
  bulb: (g) => {
    g.shape((b) => ball(b, 0, 0, 0, 0.1, 0.1, 0.1, [1.5, 0.25, 0.12]), glow);
  },
  'bulb-off': (g) => {
    g.shape((b) => ball(b, 0, 0, 0, 0.1, 0.1, 0.1, colour(0x5a1c16)));
  },
  // A leaping parasite, all hind legs and appetite.
  'leapmite-body': (g) => {
    g.shape((b) => {
      // Tilts the body about its middle so that the front, at +z, comes up. The stripes are drawn
      // before the pop and tilt with it; the fangs come after and are placed in the upright frame.
      b.push(M4.translate(0, 0.27, 0), M4.rotX(-0.25));
      loft(
        b,
        [
          { y: -0.1, rx: 0.1, rz: 0.16 },
          { y: 0, rx: 0.17, rz: 0.27 },
          { y: 0.1, rx: 0.15, rz: 0.25 },
          { y: 0.17, rx: 0.05, rz: 0.1 },
        ],
        12,
        colour(0xd8b48a),
      );
      for (const z of [-0.14, -0.02, 0.1]) b.at(0, 0.09, z, (at) => at.box(0.29, 0.09, 0.045, colour(0x8a3c22)));
      b.pop();
      for (const side of [-1, 1]) rod(b, [side * 0.05, 0.2, 0.24], [side * 0.09, 0.09, 0.37], 0.026, cream, 0.004);
    });
    g.shape((b) => {
      for (const side of [-1, 1]) ball(b, side * 0.085, 0.31, 0.235, 0.035, 0.035, 0.03, [1.5, 0.8, 0.1]);
    }, glow);
  },
  'leapmite-leg': (g) =>
    g.shape((b) => {
      // The hip is at the origin, so that turning the model swings the leg from there. The knee is
      // the end of one rod and the start of the next.
      rod(b, [0, 0, 0], [0.16, 0.24, -0.1], 0.034, colour(0xb47a50));
      rod(b, [0.16, 0.24, -0.1], [0.24, -0.26, 0.04], 0.026, colour(0x7a4a30), 0.006);
    }),
  // A lab coat with nobody in it.
  'coat-body': (g) => {
    g.shape((b) => {
      // Both ends of the cloth are left open, and a black lining 0.01 to 0.02 narrower sits
      // within. Its top is closed at 1.69, a little below the collar at 1.72, so a look from above
      // finds only black.
      loft(
        b,
        [
          { y: 0.3, rx: 0.37, rz: 0.26 },
          { y: 0.75, rx: 0.29, rz: 0.2 },
          { y: 1.1, rx: 0.24, rz: 0.16 },
          { y: 1.45, rx: 0.28, rz: 0.17 },
          { y: 1.62, rx: 0.23, rz: 0.14 },
          { y: 1.72, rx: 0.13, rz: 0.12 },
        ],
        14,
        [1.05, 1.08, 1.05],
        { capTop: false, capBottom: false },
      );
      // Inside, there is only the dark.
      loft(
        b,
        [
          { y: 0.31, rx: 0.35, rz: 0.24 },
          { y: 1.1, rx: 0.22, rz: 0.14 },
          { y: 1.69, rx: 0.115, rz: 0.105 },
        ],
        14,
        black,
        { capBottom: false },
      );
      b.at(0, 0.98, 0.185, (at) => at.box(0.05, 1.3, 0.05, black));
      for (const side of [-1, 1]) {
        // The sign goes into the turn as well as the place, or both lapels would lean the same
        // way.
        b.push(M4.translate(side * 0.085, 1.56, 0.15), M4.rotZ(side * 0.45));
        b.box(0.09, 0.26, 0.04, white);
        b.pop();
        b.at(side * 0.17, 0.82, 0.19, (at) => at.box(0.15, 0.15, 0.03, cream));
      }
      for (const y of [0.7, 0.95, 1.2]) ball(b, 0.05, y, 0.21, 0.018, 0.018, 0.01, dark);
      b.at(0.16, 1.32, 0.17, (at) => at.box(0.1, 0.06, 0.02, blue));
    });
    g.shape((b) => {
      for (const side of [-1, 1]) ball(b, side * 0.045, 1.66, 0.06, 0.016, 0.022, 0.012, [0.5, 1.2, 1.5]);
    }, glow);
  },
  'coat-arm': (g) =>
    g.shape((b) => {
      // Hangs from the shoulder at the origin, bent slightly forward at the elbow.
      rod(b, [0, 0, 0], [0, -0.34, 0.05], 0.085, white, 0.08);
      rod(b, [0, -0.34, 0.05], [0, -0.66, 0.16], 0.08, white, 0.095);
      // A short black plug, narrower than the cuff and coming 0.01 below it, makes the solid
      // sleeve look hollow.
      rod(b, [0, -0.655, 0.158], [0, -0.67, 0.163], 0.08, black, 0.08);
    }),
  'coat-heap': (g) =>
    g.shape((b) => {
      b.at(0, 0.05, 0, (at) => at.ellipsoid(0.5, 0.08, 0.36, 12, 5, white));
      b.at(0.16, 0.1, 0.06, (at) => at.ellipsoid(0.26, 0.08, 0.2, 10, 5, cream));
      rod(b, [0.3, 0.05, 0.1], [0.75, 0.05, 0.32], 0.07, white);
      rod(b, [-0.3, 0.05, 0], [-0.68, 0.05, -0.34], 0.07, white);
    }),
  // A flask that has learnt to walk on its own tripod.
  'flask-glass': (g) =>
    g.shape((b) => {
      // Cone, neck and lip with open tops. The cone ends with radius 0.1 at 1.02, exactly where
      // the neck begins.
      b.prism(14, 0.34, 0.34, 0.5, 0.1, 0.1, 1.02, [0.75, 0.95, 0.9], { capTop: false });
      b.prism(14, 0.1, 0.1, 1.02, 0.1, 0.1, 1.26, [0.75, 0.95, 0.9], { capTop: false });
      b.prism(14, 0.13, 0.13, 1.24, 0.13, 0.13, 1.29, [0.9, 1, 1], { capTop: false });
    }),
  'flask-body': (g) => {
    // The liquid has to stay inside the glass: at its surface, 0.82, it is 0.19 wide and the cone
    // about 0.192. Both models use the same origin, so they fit only when drawn in the same place.
    g.shape((b) => b.prism(14, 0.315, 0.315, 0.52, 0.19, 0.19, 0.82, lime), glow);
    g.shape((b) => {
      for (const [x, y, z] of [
        [0.1, 0.7, 0.25],
        [-0.12, 0.62, 0.27],
        [0.02, 0.78, 0.2],
      ] as const)
        ball(b, x, y, z, 0.035, 0.035, 0.02, [1.2, 1.6, 1]);
    }, glow);
    g.shape((b) => {
      b.prism(14, 0.37, 0.37, 0.46, 0.37, 0.37, 0.5, dark);
      for (const side of [-1, 1]) {
        ball(b, side * 0.085, 0.86, 0.155, 0.05, 0.055, 0.03, white);
        ball(b, side * 0.085, 0.85, 0.182, 0.02, 0.026, 0.014, black);
      }
    });
  },
  'flask-leg': (g) =>
    g.shape((b) => {
      // Turns about its upper end, like the other legs. The foot reaches 0.47 below that, about as
      // far as the tray, at 0.46, is from the ground.
      rod(b, [0, 0, 0], [0, -0.46, 0.13], 0.028, steel, 0.02);
      b.at(0, -0.45, 0.17, (at) => at.box(0.07, 0.04, 0.14, dark));
    }),
  shards: (g) =>
    g.shape((b) => {
      // Different factors for sine and cosine spread the splinters over the puddle and not along a
      // ring, and always in the same places.
      for (let shard = 0; shard < 11; shard++) {
        b.push(
          M4.translate(Math.sin(shard * 2.3) * 0.35, 0.05, Math.cos(shard * 1.7) * 0.35),
          M4.rotY(shard),
          M4.rotX(0.9),
        );
        b.tri([0, 0.12, 0], [0.06, 0, 0], [-0.05, 0, 0.03], [0.7, 0.95, 0.9]);
        b.pop();
      }
      b.disc(0.5, 12, [0.3, 0.6, 0.2], 0.012);
    }),
  'mite-dead': (g) =>
    g.shape((b) => {
      b.at(0, 0.08, 0, (at) => at.ellipsoid(0.19, 0.08, 0.27, 10, 5, colour(0xb08a64)));
      // The legs go up from the body, from 0.08 to 0.27, as it lies on its back.
      for (let leg = 0; leg < 6; leg++)
        rod(
          b,
          [0, 0.08, 0],
          [Math.sin(leg * 1.05) * 0.26, 0.27, Math.cos(leg * 1.05) * 0.26],
          0.022,
          colour(0x7a4a30),
          0.006,
        );
    }),
  // In the hands: x to the right, y up, and the view goes along −z.
  'hand-mug': (g) =>
    g.shape((b) => {
      sleeve(b);
      // The cup is open at the top, and a dark prism inside it stops at 0.125, 0.005 below the
      // rim: that is the drink.
      b.prism(14, 0.048, 0.048, 0, 0.054, 0.054, 0.13, colour(0xcf4a34), { capTop: false });
      b.prism(14, 0.044, 0.044, 0.02, 0.049, 0.049, 0.125, colour(0x2c1a10));
      b.at(0, 0.07, 0.051, (at) => at.box(0.05, 0.05, 0.01, white));
      for (let finger = 0; finger < 4; finger++)
        ball(b, 0.052, 0.02 + finger * 0.027, -0.012, 0.02, 0.015, 0.045, skin);
      rod(b, [0.06, 0.1, 0], [0.095, 0.08, 0], 0.011, colour(0xcf4a34));
      rod(b, [0.095, 0.08, 0], [0.06, 0.03, 0], 0.011, colour(0xcf4a34));
      ball(b, -0.02, 0.075, 0.06, 0.018, 0.04, 0.018, skin);
    }),
  'hand-crowbar': (g) =>
    g.shape((b) => {
      sleeve(b);
      // Read from the right: made smaller, rolled about its own length, raised so that the claw at
      // −z points up and a little ahead, and moved into the fist.
      b.push(M4.translate(0, 0.02, -0.02), M4.rotX(Math.PI / 2 - 0.5), M4.rotZ(-1.1), M4.scale(0.62));
      crowbar(b);
      b.pop();
      for (let finger = 0; finger < 4; finger++)
        ball(b, 0.006, 0.045 + finger * 0.012, -0.05 + finger * 0.028, 0.033, 0.018, 0.017, skin);
    }),
  'hand-pistol': (g) =>
    g.shape((b) => {
      sleeve(b);
      // Brings the grip to the hand that sleeve leaves near the origin. The muzzle then ends at
      // about z -0.25, which the flame relies on.
      b.push(M4.translate(0, 0.075, -0.07));
      pistol(b);
      b.pop();
      for (let finger = 0; finger < 3; finger++)
        ball(b, 0, 0.045 - finger * 0.026, -0.015 + finger * 0.006, 0.03, 0.015, 0.032, skin);
      ball(b, -0.024, 0.06, 0.01, 0.012, 0.014, 0.034, skin);
    }),
  flame: (g) =>
    g.shape((b) => {
      // Just ahead of the muzzle of the pistol as it is held in the hand; if that one moves, this
      // has to move with it.
      b.push(M4.translate(0, 0.095, -0.26));
      for (let ray = 0; ray < 7; ray++) {
        const [x, y] = [Math.sin(ray * 0.9) * 0.07, Math.cos(ray * 0.9) * 0.07];
        // The tip is at [x, y] and the base runs across it, since [y, -x] is at right angles to
        // [x, y]. Ray 0 has its tip at [0, 0.07] and its base from -0.0175 to 0.0175.
        b.tri([x, y, -0.02], [y * 0.25, -x * 0.25, 0], [-y * 0.25, x * 0.25, 0], [2, 1.5, 0.6]);
      }
      b.pop();
    }, glow),
} satisfies Record<string, Paint>;

function leaf(g: Geometry, paint: Colour, skinOf: number): void {
  // Half of a door, 1.5 m wide; its middle lies on the origin.
  g.box(0, 1.17, 0, 1.49, 2.34, 0.16, paint, skinOf);
  // Thicker than the leaf, 0.18 against 0.16, so that a single box shows as a window on both
  // sides; the strips below do the same with 0.19.
  g.box(0, 1.55, 0, 0.7, 0.5, 0.18, [0.35, 0.45, 0.48]);
  for (const y of [0.18, 2.16]) g.box(0, y, 0, 1.45, 0.12, 0.19, dark);
}

/** Along z, its claw bent upwards. */
function crowbar(b: Builder): void {
  const [iron, grip] = [colour(0x8d3a30), colour(0xb8452e)];
  // Each piece starts where the last one ended, or slightly before, so that the bends have no
  // gaps.
  rod(b, [0, 0.03, 0.34], [0, 0.03, 0.02], 0.024, grip);
  rod(b, [0, 0.03, 0.02], [0, 0.03, -0.34], 0.02, iron);
  rod(b, [0, 0.03, -0.33], [0, 0.08, -0.42], 0.021, iron);
  rod(b, [0, 0.08, -0.42], [0, 0.17, -0.43], 0.021, iron);
  // Two thin prongs spreading from the end of the bend make the split claw.
  for (const side of [-1, 1]) rod(b, [side * 0.008, 0.16, -0.43], [side * 0.024, 0.25, -0.38], 0.013, steel, 0.004);
  rod(b, [0, 0.03, 0.33], [0, 0.06, 0.43], 0.022, steel, 0.008);
}

/**
 * Points along −z with its sights up, around an origin between the barrel and the grip; both the
 * one lying about and the one in the hand are drawn from here.
 */
function pistol(b: Builder): void {
  b.at(0, 0.035, -0.06, (at) => at.box(0.034, 0.045, 0.24, colour(0x4a5054)));
  b.at(0, 0.005, -0.03, (at) => at.box(0.03, 0.026, 0.16, dark));
  // Five dark ribs, a little wider than the slide, 0.037 against 0.034, or they would be hidden
  // inside it.
  for (let groove = 0; groove < 5; groove++)
    b.at(0, 0.036, 0.012 + groove * 0.011, (at) => at.box(0.037, 0.036, 0.004, black));
  b.at(0.012, 0.045, -0.07, (at) => at.box(0.014, 0.02, 0.05, steel));
  b.at(0, 0.036, -0.182, (at) => at.box(0.016, 0.016, 0.006, black));
  b.push(M4.translate(0, -0.05, 0.045), M4.rotX(0.22));
  b.box(0.032, 0.12, 0.052, colour(0x5c3c26));
  b.pop();
  b.at(0, 0.062, -0.165, (at) => at.box(0.008, 0.014, 0.012, steel));
  for (const side of [-0.011, 0.011]) b.at(side, 0.062, 0.05, (at) => at.box(0.008, 0.012, 0.012, steel));
}

/** The sleeve of a lab coat, and the hand that comes out of it. */
function sleeve(b: Builder): void {
  // Comes from below, from the right and from behind, and ends close to the origin; whatever the
  // hand holds has to be placed there.
  rod(b, [0.1, -0.16, 0.42], [0.03, -0.01, 0.13], 0.085, white, 0.062);
  rod(b, [0.035, -0.015, 0.14], [0.01, 0.03, 0.03], 0.034, skin, 0.036);
}

/**
 * Follows the keys of the table, so a new entry is a valid name at once.
 */
export type ModelName = keyof typeof models;
/**
 * Asks for own keys only: with the in operator, an inherited name such as toString would pass as a
 * model and then fail when painted.
 */
export const hasModel = (name: string): name is ModelName => Object.hasOwn(models, name);

/**
 * Builds from scratch on each call and keeps nothing, so the caller may change the result freely,
 * but should hold on to it when the same model is needed often.
 */
export function modelOf(name: ModelName): Geometry {
  const geometry = new Geometry();
  // The cast gives the many entries one common signature, whatever each of them returns.
  (models[name] as Paint)(geometry);
  return geometry;
}
