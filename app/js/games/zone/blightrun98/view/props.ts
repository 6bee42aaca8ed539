/*
 * Draws scenery props out of boxes, cylinders, spheres and flat quads, one painter for each prop
 * name in a lookup table. A painter asks the `on` callback for the meshes of a named surface and
 * adds shapes there, sometimes to several surfaces for a single prop. The shapes are set around a
 * local origin, with +y up and, in general, the ground at y = 0, so the prop's place in the world
 * has to be applied outside the painter. Small helpers cover repeated parts such as wheels, legs
 * and horizontal cylinders. Variation comes from optional fields of the prop, and the random
 * details use seeded generators, so a redraw gives the same shapes.
 */
import type { Prop } from '#kits/games/level-builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import { mulberry32 } from '#lib/random.ts';

/** Gives the meshes of a surface to draw into. */
type On = (surface: string) => Meshes;
type Painter = (on: On, prop: Prop) => void;
/**
 * The last three are half sizes measured from the centre: y = 0.45 with hy = 0.03 fills heights
 * 0.42 to 0.48. The order matches the leading arguments of cbox, since paint spreads the tuple
 * straight into that call.
 */
type Six = readonly [x: number, y: number, z: number, hx: number, hy: number, hz: number];

const tyre = 0x1a1a1a;
/**
 * Falls back to the usual value for anything that is not a number, a missing field included. Zero
 * and NaN are numbers to typeof, so they pass through and do not trigger the default.
 */
const number = (value: unknown, usual: number) => (typeof value === 'number' ? value : usual);
const paint = (m: Meshes, colour: number, ...parts: readonly Six[]) => {
  for (const part of parts) m.cbox(...part, colour);
};

/** On its side, with its centre at this height. */
function wheel(m: Meshes, x: number, y: number, z: number, r: number, width: number, sides: number): void {
  // The upright cylinder starts at −width / 2 and is then tipped on to the x axis, which keeps the
  // tyre centred on x. Tipping comes before the move because the chain applies its last matrix
  // first.
  m.with(M4.chain(M4.translate(x, y, z), M4.rotZ(Math.PI / 2)), (w) => {
    w.cyl(0, -width / 2, 0, r, r, width, sides, tyre);
    // The hub is 0.01 longer than the tyre at both ends, so its faces stand clear of the tyre's
    // instead of sharing a plane with them.
    w.cyl(0, -width / 2 - 0.01, 0, r * 0.45, r * 0.45, width + 0.02, 6, 0x4a4842);
  });
}
/**
 * Each entry of along is an axle position on z and yields two wheels, at −x and +x. The centre
 * height defaults to the radius, so a wheel of any size touches the ground unless the caller
 * passes y.
 */
const wheels = (m: Meshes, r: number, width: number, sides: number, x: number, along: readonly number[], y = r) => {
  for (const z of along) for (const side of [-x, x]) wheel(m, side, y, z, r, width, sides);
};
/** A cylinder that lies along z, from a point towards +z or −z. */
const lying = (
  m: Meshes,
  x: number,
  y: number,
  z: number,
  r0: number,
  r1: number,
  length: number,
  sides: number,
  colour: number,
  back = false,
  caps = true,
) =>
  m.with(M4.chain(M4.translate(x, y, z), M4.rotX(back ? -Math.PI / 2 : Math.PI / 2)), (c) =>
    c.cyl(0, 0, 0, r0, r1, length, sides, colour, caps),
  );
/**
 * The four legs stand at ±w and ±d and run from the ground up to h. Callers pick an h that ends
 * inside the top they support: the table's legs reach 0.76 while its board begins at 0.75, so no
 * gap shows.
 */
const legs = (m: Meshes, w: number, d: number, h: number, colour: number) => {
  for (const x of [-w, w]) for (const z of [-d, d]) m.cbox(x, h / 2, z, 0.035, h / 2, 0.035, colour);
};

/**
 * The keys are plain strings to the type, so the compiler cannot point out a misspelt prop name.
 * Painters that take no prop look the same wherever they are used.
 */
export const props: Readonly<Record<string, Painter>> = {
  // ── What once drove; the front looks to +z ──
  car(on, prop) {
    const m = on('metal');
    const colour = number(prop.col, 0x6a7a8a);
    paint(m, colour, [0, 0.55, 0, 0.82, 0.3, 2], [0, 1.05, -0.2, 0.75, 0.22, 1]);
    // This block is 0.01 wider than the cabin on each side but lower and shorter, so it shows only
    // as side windows with the cabin's colour framing them.
    paint(m, 0x202830, [0, 1.05, -0.2, 0.76, 0.18, 0.95]);
    wheels(m, 0.3, 0.2, 8, 0.75, [1.3, -1.3]);
    paint(m, 0xc0c0a0, [0.5, 0.6, 2, 0.12, 0.08, 0.02], [-0.5, 0.6, 2, 0.12, 0.08, 0.02]);
  },
  uaz(on) {
    const m = on('metal');
    paint(m, 0x4a5a3a, [0, 0.75, 0, 0.92, 0.4, 2]);
    paint(m, 0x3e4a30, [0, 1.45, -0.4, 0.9, 0.35, 1.4]);
    // The upper body ends at z = 1, and this pane spans 0.99 to 1.03, so it stands just in front.
    // Moving the upper body means moving the pane too.
    paint(m, 0x203040, [0, 1.4, 0.6 + 0.41, 0.88, 0.25, 0.02]);
    wheels(m, 0.4, 0.24, 8, 0.85, [1.3, -1.3]);
  },
  truck(on, prop) {
    const m = on('rust');
    const colour = number(prop.col, 0x5a6a4a);
    paint(m, colour, [0, 1.1, 2.4, 1.2, 0.85, 1.1]);
    paint(m, 0x2a3440, [0, 1.55, 2.9, 1.15, 0.45, 0.62]);
    paint(m, 0x3a3a34, [0, 0.7, -0.9, 1.2, 0.12, 2.6]);
    paint(
      m,
      0x5a5040,
      [1.15, 1.3, -0.9, 0.06, 0.55, 2.6],
      [-1.15, 1.3, -0.9, 0.06, 0.55, 2.6],
      [0, 1.3, -3.45, 1.2, 0.55, 0.06],
    );
    // One axle in front and two behind, six wheels in all.
    wheels(m, 0.5, 0.3, 8, 1, [2.6, -1.4, -2.6]);
  },
  bus(on, prop) {
    const m = on('rust');
    paint(m, number(prop.col, 0xb07a30), [0, 1.55, 0, 1.25, 1.2, 5.2]);
    // Wider than the body by 0.02 a side but shorter in length, so the dark band appears along the
    // flanks and stays buried at both ends.
    paint(m, 0x283038, [0, 2, 0, 1.27, 0.45, 5]);
    paint(m, 0x8a6a40, [0, 2.8, 0, 1.2, 0.05, 5.1]);
    wheels(m, 0.45, 0.25, 8, 1.15, [3.5, -3.2]);
  },
  btr(on) {
    const m = on('metal');
    paint(m, 0x4e5a3c, [0, 1.2, 0, 1.4, 0.6, 3.6], [0, 1.7, 1.2, 1.2, 0.25, 1.6]);
    m.cyl(0, 1.9, -0.3, 0.5, 0.45, 0.4, 10, 0x4e5a3c);
    m.cyl(0, 2.1, -0.3, 0.05, 0.05, 1.8, 6, 0x2a2a2a);
    lying(m, 0, 2.15, -0.3, 0.06, 0.05, 1.6, 6, 0x2a2a2a);
    wheels(m, 0.55, 0.35, 10, 1.3, [-2.4, -0.8, 0.8, 2.4]);
  },
  heli(on) {
    const m = on('rust');
    paint(m, 0x4e5a44, [0, 1.6, 1.2, 1.3, 1.3, 3.2], [0, 3, 1, 0.6, 0.3, 1.4]);
    paint(m, 0x283440, [0, 1.9, 4.2, 1.1, 1, 0.6]);
    // Starts at z = −2, the rear face of the body, and runs backwards to −7.5, narrowing from 0.5
    // to 0.18. The last two arguments choose the backward direction and leave out the end caps.
    lying(m, 0, 1.6, -2, 0.5, 0.18, 5.5, 8, 0x4e5a44, true, false);
    paint(m, 0x2a2a2a, [0, 3.35, 1, 5.2, 0.04, 0.2]);
    // The second blade sits 0.01 higher than the first, so the flat faces do not coincide where
    // the two cross over the hub.
    m.with(M4.chain(M4.translate(0, 3.36, 1), M4.rotY(1.2)), (b) => b.cbox(0, 0, 0, 4.4, 0.04, 0.18, 0x2a2a2a));
    paint(m, 0x2a2a24, [0, 0.3, 1.2, 1, 0.3, 2.4]);
  },
  tractor(on) {
    const m = on('rust');
    paint(m, 0x3a5a8a, [0, 1.2, 0.8, 0.6, 0.5, 1]);
    paint(m, 0x2a3440, [0, 1.8, -0.6, 0.8, 0.8, 0.7]);
    wheels(m, 0.9, 0.4, 10, 0.85, [-0.8]);
    wheels(m, 0.5, 0.3, 8, 0.7, [1.4]);
  },
  wagon(on, prop) {
    const m = on('rust');
    paint(m, number(prop.col, 0x6a3a28), [0, 2.3, 0, 1.5, 1.4, 7]);
    paint(m, 0x4a2a1a, [0, 3.75, 0, 1.45, 0.08, 6.9]);
    // The door is on the +x side only, so the way the wagon is turned decides whether it can be
    // seen.
    paint(m, 0x3a2418, [1.51, 2.2, 0, 0.02, 1.1, 1.2]);
    paint(m, 0x2a2a2a, [0, 0.85, 0, 1.3, 0.1, 6.5]);
    wheels(m, 0.45, 0.16, 8, 1, [-5, -3.8, 3.8, 5]);
  },
  cistern(on) {
    const m = on('rust');
    // A lying cylinder grows from its starting point, so a length of 10 has to begin at −5 to be
    // centred.
    lying(m, 0, 2.2, -5, 1.4, 1.4, 10, 12, 0x3a3a3a);
    paint(m, 0x2a2a2a, [0, 0.85, 0, 1.3, 0.1, 5.5]);
    wheels(m, 0.45, 0.16, 8, 1, [4, -4]);
  },
  tank(on) {
    const m = on('rust');
    const steel = 0x4a5238;
    paint(m, steel, [0, 1.05, 0, 1.2, 0.4, 3.2]);
    for (const x of [-1.45, 1.45]) {
      paint(m, 0x24221e, [x, 0.6, 0, 0.32, 0.42, 3.2]);
      paint(m, steel, [x, 1.08, 0, 0.36, 0.05, 3.4]);
      // Five wheels a side, at z from −2.2 to 2.2. The track's outer face is at 1.77 and the
      // wheels are centred at 1.78, so they show as thin discs on its outside; Math.sign sends the
      // offset outwards on both sides.
      for (let at = -2; at < 3; at++) wheel(m, x + 0.33 * Math.sign(x), 0.5, at * 1.1, 0.4, 0.06, 10);
    }
    m.cyl(0, 1.45, -0.2, 1.1, 0.8, 0.65, 10, steel);
    m.cyl(0.3, 2.08, -0.4, 0.28, 0.26, 0.16, 8, 0x3a4230);
    lying(m, 0, 1.8, 0.6, 0.1, 0.08, 3.4, 8, 0x34382c);
  },
  pylon(on) {
    const m = on('metal');
    const colour = 0x5a5a58;
    // Half the width of the pylon at a fraction t of its height: 2.5 at the foot, 0.5 at the top.
    // Neighbouring sections share a value of t, so their edges meet.
    const edge = (t: number) => 2.5 * (1 - 0.8 * t);
    for (const sx of [-1, 1]) {
      for (const sz of [-1, 1]) {
        for (let i = 0; i < 8; i++) {
          const [low, high] = [i / 8, (i + 1) / 8];
          const [a, b] = [edge(low), edge(high)];
          const corners = [
            [sx * a, low * 22, sz * a],
            [sx * (a + 0.15), low * 22, sz * a],
            [sx * (b + 0.15), high * 22, sz * b],
            [sx * b, high * 22, sz * b],
          ] as const;
          // The same quad goes in twice with its corners in opposite order, which gives the flat
          // strip a face each way. With one of them it could vanish from one side where back faces
          // are culled.
          m.poly4(corners[0], corners[1], corners[2], corners[3], colour);
          m.poly4(corners[3], corners[2], corners[1], corners[0], colour);
        }
      }
    }
    paint(m, colour, [0, 19, 0, 5, 0.15, 0.2], [0, 16, 0, 4, 0.15, 0.2]);
    for (let i = 1; i < 7; i++) {
      // A straight-line approximation of the leg taper, so it must follow any change to edge. At i
      // = 6 the ring is at height 18 with half width 1, between the leg strip's inner edge at
      // about 0.86 and its outer edge at about 1.01.
      const half = 2.5 * (1 - 0.1 * i);
      for (const side of [-half, half])
        paint(m, colour, [0, 3 * i, side, half, 0.06, 0.06], [side, 3 * i, 0, 0.06, 0.06, half]);
    }
  },
  excavator(on) {
    const m = on('metal');
    for (const x of [-1, 1]) paint(m, 0x24221e, [x, 0.45, 0, 0.3, 0.42, 2]);
    paint(m, 0xc89030, [0, 1.5, -0.5, 1.3, 0.6, 1.6]);
    paint(m, 0x283440, [0.6, 2.5, 0.4, 0.55, 0.6, 0.7]);
    paint(m, 0xc89030, [0.6, 3.13, 0.4, 0.6, 0.05, 0.75]);
    // The box is shifted along local z, so the arm turns about its lower end, not its middle. That
    // puts its far end, 3.7 along, near y = 4.2 and z = 3.8, which is where the next arm is
    // placed; change the angle or length and the joint comes apart.
    m.with(M4.chain(M4.translate(-0.4, 1.8, 1), M4.rotX(-0.7)), (arm) => arm.cbox(0, 0, 1.8, 0.16, 0.2, 1.9, 0xb88028));
    m.with(M4.chain(M4.translate(-0.4, 4.2, 3.8), M4.rotX(1)), (arm) => {
      arm.cbox(0, 0, 1.2, 0.13, 0.16, 1.4, 0xb88028);
      arm.cbox(0, 0.1, 2.8, 0.45, 0.35, 0.4, 0x4a4844);
    });
  },

  // ── Where people sit ──
  campfire(on) {
    const m = on('bark');
    // The step of 1.047 is a sixth of a turn. The turn comes first in the chain, so each log is
    // tilted and moved out from the centre before being swung round to its place.
    for (let at = 0; at < 6; at++)
      m.with(M4.chain(M4.rotY(at * 1.047), M4.translate(0, 0.14, 0.2), M4.rotX(-0.95)), (log) =>
        log.cyl(0, -0.25, 0, 0.05, 0.045, 0.55, 6, 0x6a5038),
      );
    const stones = on('concrete');
    for (let at = 0; at < 10; at++)
      stones.sphere(Math.cos(at * 0.628) * 0.52, 0.05, Math.sin(at * 0.628) * 0.52, 0.11, 0.085, 0.1, 6, 4, 0x9a968c);
    // The colour is given as four numbers because the first exceeds 1, which a packed hex colour
    // cannot express.
    on('metal').sphere(0, 0.08, 0, 0.26, 0.09, 0.26, 8, 4, [1.6, 0.55, 0.12, 1]);
  },
  log(on) {
    lying(on('bark'), 0, 0.2, -1, 0.2, 0.19, 2, 8, 0x8a7458);
  },
  pot(on) {
    const m = on('metal');
    // The lean of each pole is worked out from its own foot position, so all three tip inwards and
    // their tops meet close to the centre at a height of about 1.27. Moving a foot changes its
    // lean as well.
    for (const [x, z] of [
      [-0.5, 0.3],
      [0.5, 0.3],
      [0, -0.55],
    ] as const)
      m.with(M4.chain(M4.translate(x, 0, z), M4.rotZ(x * 0.75), M4.rotX(-z * 0.75)), (l) =>
        l.cyl(0, 0, 0, 0.02, 0.02, 1.4, 5, 0x3a3a38),
      );
    m.cyl(0, 0.5, 0, 0.16, 0.22, 0.28, 10, 0x2c2c2c);
    m.cyl(0, 0.76, 0, 0.2, 0.2, 0.01, 10, 0xb8642c);
  },
  /** Dry birch, tied with a belt. */
  bundle(on) {
    const m = on('bark');
    for (let at = 0; at < 9; at++) {
      // Fills a three by three stack: the remainder picks the column and the quotient the row.
      // Stick 5 lands in column 2 of row 1, at x = 0.13 and y = 0.2.
      const [x, y] = [(at % 3) * 0.13 - 0.13, 0.08 + Math.floor(at / 3) * 0.12];
      lying(m, x, y, -0.4, 0.06, 0.06, 0.8, 6, at % 2 ? 0xf0ece0 : 0xd8d2c4);
    }
    m.cbox(0, 0.2, 0, 0.22, 0.2, 0.02, 0x4a3424);
  },
  /** Somebody’s soup: nobody has sat down to it since 1991. */
  bowl(on) {
    const m = on('metal');
    m.cyl(0, 0, 0, 0.07, 0.13, 0.07, 10, 0xd8d4c4);
    m.cyl(0, 0.062, 0, 0.11, 0.11, 0.006, 10, 0xb8642c);
    m.cbox(0.13, 0.08, 0.02, 0.07, 0.006, 0.012, 0xa87848);
  },
  bench(on) {
    const m = on('planks');
    paint(m, 0xb09068, [0, 0.45, 0, 1.1, 0.03, 0.2], [0, 0.8, -0.2, 1.1, 0.18, 0.02]);
    for (const x of [-0.95, 0.95]) m.cbox(x, 0.4, -0.05, 0.03, 0.4, 0.2, 0x7a6040);
  },
  table(on) {
    const m = on('planks');
    paint(m, 0xb89868, [0, 0.78, 0, 0.75, 0.03, 0.45]);
    legs(m, 0.66, 0.36, 0.76, 0x8a7048);
    m.cyl(0.2, 0.81, 0.1, 0.035, 0.04, 0.1, 8, 0xa8b0b0);
    m.cbox(-0.25, 0.84, -0.05, 0.12, 0.03, 0.08, 0xa8783c);
  },
  desk(on) {
    const m = on('planks');
    paint(
      m,
      0x9a7448,
      [0, 0.75, 0, 0.8, 0.03, 0.45],
      [0.55, 0.37, 0, 0.22, 0.36, 0.4],
      [-0.76, 0.37, 0, 0.03, 0.36, 0.4],
    );
    // The sheets overlap by 0.02 at the sides, and each top is 0.01 higher than the one before, so
    // the overlapping faces stay at different heights.
    for (let at = 0; at < 4; at++)
      m.cbox(-0.4 + at * 0.2, 0.79 + at * 0.006, 0.05, 0.11, 0.004 + at * 0.004, 0.15, 0xe8e0c8);
  },
  chair(on) {
    const m = on('planks');
    paint(m, 0x9a7850, [0, 0.45, 0, 0.21, 0.02, 0.21], [0, 0.78, -0.19, 0.2, 0.16, 0.015]);
    legs(m, 0.18, 0.18, 0.44, 0x7a5c38);
  },
  shelf(on) {
    const m = on('planks');
    for (const x of [-0.7, 0.7]) m.cbox(x, 1, 0, 0.025, 1, 0.2, 0x8a6a44);
    const colours = [0x8a3a30, 0x4a6a4a, 0xb09050, 0x5a5a7a, 0xa8a090, 0x3a5a7a];
    for (let row = 0; row < 4; row++) {
      m.cbox(0, 0.14 + row * 0.55, 0, 0.7, 0.02, 0.2, 0x9a7a50);
      // The remainder keeps the colour index inside the six entries, which is what the non-null
      // assertion relies on. Stepping by two gives a row three colours: even rows use entries 0, 2
      // and 4, odd rows 1, 3 and 5.
      for (let at = 0; at < 6; at++)
        m.cbox(
          -0.55 + at * 0.22,
          0.29 + row * 0.55,
          0,
          0.07,
          0.12 - (at % 3) * 0.03,
          0.13,
          colours[(at * 2 + row) % 6]!,
        );
    }
  },
  stove(on) {
    const m = on('rust');
    m.cyl(0, 0.15, 0, 0.32, 0.32, 0.75, 10, 0x4a4440);
    m.cyl(0.08, 0.9, -0.1, 0.07, 0.07, 1.9, 8, 0x4a4440);
    m.cbox(0, 0.5, 0.31, 0.12, 0.09, 0.02, [1.4, 0.5, 0.15, 1]);
    m.cyl(-0.05, 0.9, 0.08, 0.13, 0.12, 0.12, 10, 0x8a9aa2);
  },
  bed(on) {
    const m = on('planks');
    paint(m, 0x8a6a44, [0, 0.3, 0, 0.48, 0.06, 1]);
    paint(m, 0x7a8068, [0, 0.42, 0.1, 0.45, 0.08, 0.88]);
    paint(m, 0xd8d4c4, [0, 0.5, -0.75, 0.34, 0.06, 0.17]);
    legs(m, 0.42, 0.92, 0.3, 0x6a4e30);
  },
  counter(on) {
    const m = on('planks');
    paint(m, 0x8a6a44, [0, 0.5, 0, 0.42, 0.5, 1.55]);
    paint(m, 0xb89868, [0, 1.03, 0, 0.48, 0.03, 1.65]);
    m.cbox(0.1, 1.1, 0.7, 0.14, 0.05, 0.1, 0x4a5a4a);
    m.cyl(0.05, 1.06, -0.5, 0.1, 0.12, 0.06, 10, 0xb8a050);
  },
  safe(on) {
    const m = on('metal');
    paint(m, 0x4a5a4a, [0, 0.6, 0, 0.42, 0.6, 0.4]);
    // The door spans z = 0.393 to 0.417 and the body ends at 0.4, so it is sunk in slightly and
    // still stands out.
    m.cbox(0, 0.65, 0.405, 0.34, 0.5, 0.012, 0x5a6a58);
    lying(m, 0.1, 0.7, 0.41, 0.07, 0.07, 0.05, 10, 0xb8b090);
  },
  barrel(on) {
    const m = on('rust');
    m.cyl(0, 0, 0, 0.3, 0.3, 0.9, 10, 0x8a5a44);
    for (const y of [0.28, 0.58]) m.cyl(0, y, 0, 0.315, 0.315, 0.04, 10, 0x7a4e3a);
  },
  easel(on) {
    const m = on('planks');
    // The sign of x makes the legs lean towards each other, and both also tip back by 0.15. The
    // canvas below uses that same backward tilt, so the two angles need to change together.
    for (const x of [-0.3, 0.3])
      m.with(M4.chain(M4.translate(x, 0, 0), M4.rotZ(x * 0.3), M4.rotX(-0.15)), (l) =>
        l.cbox(0, 0.85, 0, 0.02, 0.85, 0.02, 0xa88858),
      );
    m.with(M4.chain(M4.translate(0, 1.15, 0.08), M4.rotX(-0.15)), (c) => {
      c.cbox(0, 0, 0, 0.4, 0.5, 0.015, 0xe8e4d8);
      c.cbox(-0.02, -0.1, 0.018, 0.09, 0.26, 0.004, 0x5a3a24);
      c.cbox(0.06, -0.31, 0.02, 0.17, 0.06, 0.004, 0x5a3a24);
    });
  },
  millstone(on) {
    const m = on('concrete');
    m.cyl(0, 0.3, 0, 0.8, 0.8, 0.25, 14, 0xb8b4a8);
    m.cyl(0, 0.57, 0, 0.75, 0.75, 0.22, 14, 0xa8a498);
    on('planks').cyl(0, 0.78, 0, 0.1, 0.1, 1.4, 8, 0x8a6a44);
  },
  pump(on) {
    const m = on('rust');
    m.cyl(0, 0, 0, 0.5, 0.45, 1, 12, 0x4a6a7a);
    lying(m, 0, 0.8, -1.4, 0.18, 0.18, 2.8, 10, 0x7a8a84);
    m.with(M4.chain(M4.translate(0, 1.3, 0), M4.rotX(0.5)), (v) => v.cyl(0, 0, 0, 0.3, 0.3, 0.05, 12, 0xb83828));
  },
  transmitter(on) {
    const m = on('metal');
    paint(m, 0x4a5a54, [0, 0.9, 0, 0.6, 0.9, 0.35]);
    // The dials start exactly on the cabinet's front face at z = 0.35 and stick out by 0.03.
    for (let at = 0; at < 3; at++) lying(m, -0.35 + at * 0.35, 1.4, 0.35, 0.09, 0.09, 0.03, 10, 0xd8d4b8);
    m.cbox(0, 1.05, 0.355, 0.42, 0.04, 0.01, [1.3, 0.8, 0.3, 1]);
    m.cyl(0, 1.8, 0.2, 0.02, 0.02, 0.25, 6, 0x8a8a88);
    m.sphere(0, 2.08, 0.2, 0.05, 0.07, 0.05, 8, 5, 0x2a2a2a);
  },
  radioset(on) {
    const m = on('metal');
    m.cbox(0, 0.35, 0, 0.45, 0.35, 0.3, 0x7a5a3a);
    lying(m, -0.15, 0.4, 0.3, 0.16, 0.16, 0.02, 12, 0xb8a478);
  },

  // ── Outdoors ──
  wicket(on) {
    const m = on('planks');
    for (const x of [-1.5, 1.5]) m.cbox(x, 1.2, 0, 0.1, 1.3, 0.1, 0x8a6a44);
    // The leaf is built from x = 0 outwards, so turning it swings it about the edge beside the
    // left post, as on a hinge.
    m.with(M4.chain(M4.translate(-1.4, 0.15, 0), M4.rotY(-0.5)), (g) => {
      for (let at = 0; at < 8; at++) g.cbox(0.2 + at * 0.34, 0.75, 0, 0.11, 0.75, 0.02, 0x7a9a8a);
      for (const y of [0.4, 1.2]) g.cbox(1.35, y, -0.04, 1.35, 0.05, 0.02, 0x6a8a7a);
    });
    // The rope runs along the fence: one knot for everybody who went in.
    const rope = mulberry32(41);
    // The generator has a fixed seed, so the knots are the same on every draw. They depend on the
    // order of the calls to rope, and an extra call shifts all the knots after it.
    for (let at = 0; at < 60; at++) {
      const x = 1.62 + at * 0.13;
      // The rope hangs in spans of twelve pieces: no sag at the start of a span and the full 0.2
      // at piece 6. Sixty pieces make five spans.
      const sag = 0.2 * Math.sin((Math.PI * (at % 12)) / 12);
      m.cbox(x, 2 - sag, 0.32, 0.07, 0.014, 0.014, 0xb8a274);
      const size = 0.024 + rope() * 0.02;
      // The position and shade of a knot are drawn only if this test passes, so a step uses up two
      // random numbers without a knot and four with one.
      if (rope() < 0.72)
        m.cbox(x + rope() * 0.05, 1.99 - sag, 0.32, size, size, size, rope() < 0.3 ? 0x8a7450 : 0xcbb684);
    }
  },
  gate(on) {
    const m = on('metal');
    for (const x of [-3.1, 3.1]) m.cbox(x, 2.4, 0, 0.2, 2.6, 0.2, 0x5a5e66);
    m.cbox(0, 4.9, 0, 3.4, 0.14, 0.16, 0x5a5e66);
    m.cyl(0, 4.1, 0, 0.02, 0.02, 0.7, 5, 0x3a3a3a);
    m.with(M4.chain(M4.translate(0, 3.8, -0.06), M4.rotX(Math.PI / 2)), (s) =>
      s.cyl(0, 0, 0, 0.42, 0.42, 0.08, 14, 0xb83038),
    );
  },
  barrier(on) {
    const m = on('metal');
    m.cbox(0, 0.55, 0, 0.12, 0.6, 0.12, 0x4a4e44);
    // The boom is drawn raised, at about 52 degrees. Its pieces are 0.62 apart with a half length
    // of 0.31, so they meet end to end in alternating colours.
    m.with(M4.chain(M4.translate(0, 1.1, 0), M4.rotZ(0.9)), (b) => {
      for (let at = 0; at < 10; at++) b.cbox(0.3 + at * 0.62, 0, 0, 0.31, 0.06, 0.03, at % 2 ? 0xe8e4dc : 0xb83028);
    });
  },
  well(on) {
    // The false leaves the ring without caps; with a lid on it the dark disc below, at height 0.3,
    // would be hidden.
    on('concrete').cyl(0, 0, 0, 0.95, 0.95, 0.85, 10, 0xb0a898, false);
    on('concrete').cyl(0, 0.3, 0, 0.9, 0.9, 0.02, 10, 0x10181c);
    const m = on('planks');
    for (const x of [-0.8, 0.8]) m.cbox(x, 1.2, 0, 0.06, 1.2, 0.06, 0x9a7a50);
    // The sign of z mirrors both the offset and the tilt, so the two slopes fall outwards. They
    // cross slightly at the ridge, which keeps it closed.
    for (const z of [-1, 1])
      m.with(M4.chain(M4.translate(0, 2.5, z * 0.4), M4.rotX(z * 0.65)), (r) =>
        r.cbox(0, 0, 0, 1.1, 0.03, 0.55, 0x8a5a44),
      );
    m.with(M4.chain(M4.translate(0, 1.7, 0), M4.rotZ(Math.PI / 2)), (r) =>
      r.cyl(0, -0.8, 0, 0.08, 0.08, 1.6, 8, 0xa88858),
    );
  },
  washing(on) {
    const m = on('planks');
    for (const z of [-2.4, 2.4]) m.cyl(0, 0, z, 0.05, 0.04, 2, 6, 0x8a7050);
    const colours = [0xe8e4dc, 0x8aa0b8, 0xc86a5a, 0xe8e4dc, 0x6a7a4a];
    for (const [at, colour] of colours.entries())
      on('metal').cbox(0, 1.55, -1.8 + at * 0.9, 0.012, 0.36 - (at % 2) * 0.1, 0.32, colour);
  },
  woodpile(on) {
    const m = on('bark');
    // Rows hold 10, 9, 8, 7 and 6 logs. Each is shifted by 0.15, half the spacing, so a log lies
    // above the hollow between two below.
    for (let row = 0; row < 5; row++)
      for (let at = 0; at < 10 - row; at++)
        m.with(
          M4.chain(M4.translate(-0.5, 0.12 + row * 0.22, -1.4 + at * 0.3 + row * 0.15), M4.rotZ(-Math.PI / 2)),
          (l) => l.cyl(0, 0, 0, 0.13, 0.13, 1, 7, (at + row) % 3 ? 0xa88a64 : 0xc8a87c),
        );
  },
  pole(on) {
    const m = on('planks');
    // Starts 0.4 below the ground, so the foot stays buried on slightly uneven terrain; the top is
    // at 6.8.
    m.cyl(0, -0.4, 0, 0.12, 0.09, 7.2, 7, 0x9a8460);
    m.cbox(0, 6.3, 0, 0.8, 0.05, 0.05, 0x7a6448);
    for (const x of [-0.7, -0.35, 0.35, 0.7]) m.cyl(x, 6.35, 0, 0.04, 0.03, 0.12, 6, 0xa8c0b8);
  },
  tent(on) {
    const m = on('canvas');
    const cloth = 0x8a8a68;
    // The second slope is this one given half a turn about the vertical axis, corner order
    // included, so both face the same way relative to the tent. Reordering the corners of one
    // would turn its face round.
    m.poly4([1.4, 0, -1.8], [1.4, 0, 1.8], [0, 1.6, 1.8], [0, 1.6, -1.8], cloth);
    m.poly4([-1.4, 0, 1.8], [-1.4, 0, -1.8], [0, 1.6, -1.8], [0, 1.6, 1.8], cloth);
  },
  hay(on) {
    on('canvas').sphere(0, 0.3, 0, 1.5, 1.6, 1.5, 10, 6, 0xc8a858);
  },
  net(on, prop) {
    // Half the length serves both as the extent either side of the origin and as the texture
    // repeat. A length of 6 gives 3 repeats, each 2 units long on a net 2 high, so the pattern
    // keeps its proportions at any length.
    const half = number(prop.length, 6) / 2;
    on('wire').poly4([0, 0, -half], [0, 0, half], [0, 2, half], [0, 2, -half], 0xffffff, [
      [0, 1],
      [half, 1],
      [half, 0],
      [0, 0],
    ]);
    on('metal').cbox(0, 1, -half, 0.04, 1.05, 0.04, 0x5a5a54);
  },
  mast(on) {
    const m = on('metal');
    for (const [x, z] of [
      [-0.5, -0.4],
      [0.5, -0.4],
      [0, 0.6],
    ] as const)
      m.cyl(x, 0, z, 0.05, 0.04, 22, 5, 0xb84a38);
    for (let at = 1; at < 15; at++) m.cbox(0, at * 1.5, -0.4, 0.5, 0.02, 0.02, 0xe0dcd0);
    m.cyl(0, 22, 0, 0.03, 0.01, 5, 5, 0xb84a38);
    m.sphere(0, 22.2, 0, 0.14, 0.14, 0.14, 7, 5, [1.8, 0.3, 0.2, 1]);
  },
  tower(on, prop) {
    const m = on('planks');
    // The height at which the corner posts begin; the posts and roof rise from there. The braces
    // below scale with it: with h = 6 they run from about 0.13 to 5.87.
    const h = number(prop.h, 6);
    for (const x of [-2, 2]) for (const z of [-2, 2]) m.cbox(x, h + 1.4, z, 0.08, 1.4, 0.08, 0x8a6a44);
    m.cbox(0, h + 2.85, 0, 2.5, 0.06, 2.5, 0x6a5038);
    for (const z of [-1.7, 1.7])
      m.with(M4.chain(M4.translate(0, h / 2, z), M4.rotZ(0.4)), (b) => b.cbox(0, 0, 0, 0.05, h * 0.52, 0.05, 0x7a5c38));
  },
  millwheel(on) {
    const m = on('planks');
    // The origin is the axle, not the ground: the paddles reach 2.28 in every direction, so the
    // prop has to be placed at hub height.
    m.with(M4.rotZ(Math.PI / 2), (axle) => axle.cyl(0, -0.7, 0, 0.14, 0.14, 1.4, 8, 0x6a5036));
    for (let at = 0; at < 10; at++)
      m.with(M4.rotX(at * 0.628), (p) => {
        p.cbox(0, 1.1, 0, 0.05, 1.1, 0.05, 0x8a6a44);
        p.cbox(0, 2, 0, 0.55, 0.28, 0.04, 0x7a5c38);
      });
  },
  boothouse(on) {
    const m = on('planks');
    m.cbox(0, 0.5, 0, 0.4, 0.02, 0.4, 0xa86a4a);
    legs(m, 0.34, 0.34, 0.5, 0x7a5c38);
    m.cbox(0.36, 0.16, 0.5, 0.16, 0.1, 0.01, 0xe8e4d8);
  },
  booth(on) {
    const m = on('planks');
    for (const x of [-0.6, 0.6]) m.cbox(x, 1.1, 0, 0.04, 1.1, 0.6, 0x6a8a7a);
    m.cbox(0, 1.1, -0.6, 0.6, 1.1, 0.04, 0x6a8a7a);
    m.cbox(0, 2.25, 0, 0.75, 0.05, 0.75, 0x8a4a38);
    // The disc starts 0.01 in front of the back wall's inner face, and the hand lies just in front
    // of the disc; both would disappear if pushed back.
    lying(m, 0, 1.7, -0.55, 0.2, 0.2, 0.04, 14, 0xe8e4d8);
    m.cbox(0.04, 1.74, -0.5, 0.006, 0.07, 0.005, 0x1a1a1a);
  },
  boots(on) {
    const m = on('rust');
    for (let at = 0; at < 46; at++) {
      // A turn of about 2.399 radians, the golden angle, with a radius growing as the square root
      // of the index spreads the boots evenly without visible spokes. The last one, index 45, is
      // about 2.8 from the centre.
      const [turn, r] = [at * 2.399, Math.sqrt(at) * 0.42];
      // The pile falls off as a cone, from 1.5 in the middle to the ground at a radius of about
      // 2.7; the maximum stops outer boots from sinking below it.
      const y = Math.max(0, 1.5 - r * 0.55);
      m.with(
        M4.chain(M4.translate(Math.cos(turn) * r, y, Math.sin(turn) * r), M4.rotY(at), M4.rotZ(at % 3 ? 1.2 : 0.2)),
        (b) => {
          // The shaft and the foot look up their colours with the same index, so the two lists
          // must keep matching order and length.
          b.cyl(0, 0.05, 0, 0.075, 0.08, 0.34, 7, [0x5a3a24, 0x3a3a34, 0x6a5a44, 0x2c2c2c][at % 4]!);
          b.cbox(0, 0.06, 0.1, 0.065, 0.055, 0.15, [0x4a2e1c, 0x2e2e2a, 0x5a4a34, 0x202020][at % 4]!);
        },
      );
    }
  },
  /** Refrigerators, tyres, beds and doors, as they came off the lorry. */
  heap(on, prop) {
    // Seeding from the position gives a heap the same contents on each draw and usually different
    // ones elsewhere. At x = 2, z = −3 the seed is |26 − 21| + 1 = 6. Places with the same rounded
    // sum get the same sequence.
    const random = mulberry32(Math.abs(Math.round(prop.x * 13 + prop.z * 7)) + 1);
    const colours = [0xd8d8d0, 0x7a5a44, 0x5a6a74, 0x8a4a34, 0xb0a888, 0x4a5a44];
    const size = number(prop.size, 1);
    // The count grows faster than the size: 34 things at size 1, 104 at size 2, where the limit is
    // about 103.1.
    for (let at = 0; at < 34 * size ** 1.6; at++) {
      const [turn, r] = [random() * 6.3, Math.sqrt(random()) * 3 * size];
      // The ceiling slopes down from the middle and each thing takes 0.4 to 1.1 of it. At size 1
      // the centre holds things between 0.8 and 2.2 high, and beyond a radius of about 2.67 they
      // lie at 0.
      const y = Math.max(0, 2 * size - r * 0.75) * (0.4 + random() * 0.7);
      const place = M4.chain(
        M4.translate(Math.cos(turn) * r, y, Math.sin(turn) * r),
        M4.rotY(random() * 6),
        M4.rotX(random() * 1.6),
      );
      // Drawn for all kinds, even those with a fixed colour. Skipping it for them would shift the
      // random sequence and rearrange the rest of the heap.
      const colour = colours[Math.floor(random() * colours.length)]!;
      const kind = at % 5;
      // The kind goes by index, not chance, so the mix stays steady: one in five each for the
      // first three, and two in five for the boxes of random size, which draw three more numbers.
      if (kind === 0) on('rust').with(place, (m) => m.cyl(0, -0.1, 0, 0.42, 0.42, 0.2, 10, 0x2a2a2a));
      else if (kind === 1) on('metal').with(place, (m) => m.cbox(0, 0, 0, 0.3, 0.72, 0.3, colour));
      else if (kind === 2) on('planks').with(place, (m) => m.cbox(0, 0, 0, 0.5, 0.04, 1, 0xc0a888));
      else
        on('rust').with(place, (m) =>
          m.cbox(0, 0, 0, 0.2 + random() * 0.5, 0.1 + random() * 0.3, 0.3 + random() * 0.4, colour),
        );
    }
  },
  piano(on) {
    const m = on('planks');
    paint(m, 0x2c2420, [0, 0.85, 0, 0.75, 0.16, 0.9], [0, 1.35, -0.3, 0.7, 0.45, 0.03]);
    paint(m, 0xe8e4dc, [0, 0.8, 0.98, 0.68, 0.02, 0.09]);
    for (let at = 0; at < 14; at++) m.cbox(-0.6 + at * 0.092, 0.83, 0.95, 0.02, 0.012, 0.055, 0x141210);
    legs(m, 0.62, 0.74, 0.7, 0x241c18);
  },
  stash_crate(on) {
    const m = on('metal');
    paint(m, 0x4a5a3a, [0, 0.35, 0, 0.55, 0.35, 0.4]);
    paint(m, 0x3a4a2a, [0, 0.72, 0, 0.56, 0.03, 0.41]);
  },
  stash_backpack(on) {
    const m = on('canvas');
    m.sphere(0, 0.25, 0, 0.28, 0.25, 0.18, 8, 5, 0x4a4a2a);
    m.cbox(0, 0.2, 0.17, 0.18, 0.12, 0.04, 0x3a3a20);
  },
  stash_suitcase(on) {
    const m = on('canvas');
    paint(m, 0x7a4a2c, [0, 0.24, 0, 0.36, 0.24, 0.11]);
    // The band is 0.005 larger than the case in x and z, enough to show all the way round.
    paint(m, 0x4a2c1a, [0, 0.24, 0, 0.365, 0.03, 0.115], [0, 0.51, 0, 0.1, 0.03, 0.02]);
    m.cbox(0.2, 0.3, 0.125, 0.06, 0.09, 0.006, 0xf0ead8);
  },
  /** Open, and standing on its rim. */
  stash_umbrella(on) {
    const m = on('canvas');
    // The canopy and the stick share one tilted frame, so they stay joined when the angle changes.
    m.with(M4.chain(M4.translate(0, 0.36, 0), M4.rotZ(1.05)), (u) => {
      u.cyl(0, 0, 0, 0.56, 0.02, 0.26, 10, 0x30343a);
      u.cyl(0, -0.5, 0, 0.014, 0.014, 0.62, 5, 0x8a6a44);
    });
  },
  stash_pram(on) {
    const m = on('metal');
    for (const [x, z] of [
      [-0.26, -0.3],
      [0.26, -0.3],
      [-0.26, 0.3],
      [0.26, 0.3],
    ] as const)
      m.with(M4.chain(M4.translate(x, 0.14, z), M4.rotZ(Math.PI / 2)), (w) =>
        w.cyl(0, -0.02, 0, 0.14, 0.14, 0.04, 10, 0x2a2a2a),
      );
    const cloth = on('canvas');
    paint(cloth, 0x4a6478, [0, 0.46, 0, 0.24, 0.16, 0.42]);
    cloth.sphere(0, 0.6, -0.2, 0.25, 0.28, 0.24, 8, 5, 0x3a5266);
  },
  stash_clock(on) {
    const m = on('metal');
    m.cyl(0, 0, 0, 0.24, 0.26, 0.34, 9, 0x8a7454);
    lying(m, 0, 0.55, -0.06, 0.17, 0.17, 0.12, 14, 0xb04a34);
    // The layers step forward in z: the case ends at 0.06, the face at 0.065, and the hands begin
    // at 0.066. Moving one back would bury it in the layer behind.
    lying(m, 0, 0.55, 0.055, 0.14, 0.14, 0.01, 14, 0xf0ead8);
    m.cbox(0, 0.59, 0.07, 0.008, 0.05, 0.004, 0x1a1a1a);
    m.cbox(0.03, 0.55, 0.07, 0.035, 0.008, 0.004, 0x1a1a1a);
  },
  stash_boots(on) {
    const m = on('rust');
    for (const [x, turn] of [
      [-0.14, 0.2],
      [0.16, 0.5],
    ] as const)
      m.with(M4.chain(M4.translate(x, 0, 0), M4.rotY(turn)), (b) => {
        b.cyl(0, 0.05, 0, 0.1, 0.11, 0.42, 8, 0x5a4030);
        b.cbox(0, 0.07, 0.12, 0.09, 0.07, 0.19, 0x4a3224);
      });
  },
  stash_hat(on) {
    on('planks').cyl(0, 0, 0, 0.03, 0.025, 0.95, 5, 0x7a5c38);
    const m = on('canvas');
    m.cyl(0, 0.92, 0, 0.26, 0.26, 0.02, 12, 0x4a4a3a);
    m.sphere(0, 0.97, 0, 0.15, 0.14, 0.15, 9, 6, 0x545442);
  },
  guitar(on) {
    const m = on('planks');
    m.with(M4.rotZ(-1.2), (g) => {
      g.sphere(0, 0, 0, 0.17, 0.2, 0.05, 10, 5, 0xc08a44);
      g.sphere(0, 0.22, 0, 0.13, 0.14, 0.05, 10, 5, 0xc08a44);
      g.cbox(0, 0.58, 0.01, 0.025, 0.3, 0.015, 0x3a2a1c);
      g.cyl(0, 0.08, 0.03, 0.05, 0.05, 0.02, 8, 0x2a1a10);
    });
  },
};
