/*
 * Models the things that stand about in a level, building them from boxes, cylinders, spheres and
 * a few raw polygons. `props` maps a name to a painter, which asks `on` for the meshes of a
 * texture and adds shapes to them in the prop's own coordinates. Painters keep no state and return
 * nothing; what they add to the meshes is the whole result. Options such as a length or a colour
 * are read from the prop, mostly with a fallback. No painter adds the prop's position to its
 * shapes; the rock alone reads it, to vary its form and shade.
 */
import type { Prop } from '#kits/games/level-builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import { clouds } from '#lib/noise.ts';

/** Gives the meshes of a texture to draw into. */
type On = (texture: string) => Meshes;
/**
 * The extra fields of a prop have no fixed type, which is why painters read numbers through
 * number() and treat flags simply as true or false.
 */
type Painter = (on: On, prop: Prop) => void;

const glass = 0x203040;
const tyre = 0x1a1a1a;

/**
 * The position is the middle of the wheel. A cylinder stands along y from its base, so it starts
 * at half the width below zero and is then laid along x.
 */
function wheel(m: Meshes, x: number, y: number, z: number, r: number, width: number): void {
  m.with(M4.chain(M4.translate(x, y, z), M4.rotZ(Math.PI / 2)), (w) => {
    w.cyl(0, -width / 2, 0, r, r, width, 10, tyre);
    // The hub is 0.02 longer than the tyre and so sticks out 0.01 on each side; flush with it, the
    // two faces would flicker.
    w.cyl(0, -width / 2 - 0.01, 0, r * 0.45, r * 0.45, width + 0.02, 8, 0x5a5a50);
  });
}

/**
 * Catches a missing field and one of the wrong type. Zero is a number and passes, so it does not
 * bring back the usual value.
 */
const number = (value: unknown, usual: number) => (typeof value === 'number' ? value : usual);

/**
 * `w` and `d` are distances from the middle, half of the span between the legs, while `h` is the
 * full height: boxes take a centre and half sizes.
 */
const legs = (m: Meshes, w: number, d: number, h: number, colour: number) => {
  for (const x of [-w, w]) for (const z of [-d, d]) m.cbox(x, h / 2, z, 0.035, h / 2, 0.035, colour);
};

export const props: Readonly<Record<string, Painter>> = {
  // ── On wheels; the front looks to +z ──
  truck(on, prop) {
    const m = on('metal');
    const colour = number(prop.col, 0x4e5440);
    m.cbox(0, 1.1, 2.4, 1.1, 0.7, 1, colour);
    m.cbox(0, 1.55, 2.3, 1.05, 0.45, 0.55, colour);
    m.cbox(0, 1.6, 2.86, 0.9, 0.3, 0.02, glass);
    m.cbox(0, 0.8, 3.3, 0.9, 0.35, 0.3, colour);
    m.cbox(0, 0.75, -0.9, 1.15, 0.1, 2.4, 0x3a3a30);
    const cloth = on('canvas');
    cloth.cbox(0, 1.8, -0.9, 1.2, 1, 2.4, 0x5a5a44);
    cloth.cbox(0, 2.8, -0.9, 1.15, 0.05, 2.35, 0x4a4a38);
    // Three axles, one in front and two close together at the back, with a wheel at either side.
    for (const z of [2.6, -1.4, -2.5]) for (const x of [-1, 1]) wheel(m, x, 0.5, z, 0.48, 0.28);
    for (const x of [-0.7, 0.7]) m.sphere(x, 0.95, 3.62, 0.13, 0.13, 0.06, 8, 5, 0xd8d0a0);
  },
  kubel(on) {
    const m = on('metal');
    const colour = 0x6a6a50;
    m.cbox(0, 0.7, 0, 0.8, 0.3, 1.9, colour);
    m.cbox(0, 1.02, 1.3, 0.72, 0.06, 0.55, colour);
    m.cbox(0, 1.25, 0.72, 0.72, 0.24, 0.02, glass);
    m.cbox(0, 1.06, -0.7, 0.7, 0.16, 0.1, 0x3a3428);
    m.cbox(0, 1.0, 0.15, 0.66, 0.12, 0.08, 0x3a3428);
    for (const z of [1.3, -1.3]) for (const x of [-0.75, 0.75]) wheel(m, x, 0.35, z, 0.35, 0.2);
    wheel(m, 0, 0.95, 1.95, 0.3, 0.14);
  },
  halftrack(on) {
    const m = on('metal');
    const colour = 0x6e6a4e;
    m.cbox(0, 1.2, -0.3, 1.1, 0.7, 2.4, colour);
    m.cbox(0, 1.05, 2.5, 0.85, 0.4, 0.6, colour);
    m.cbox(0, 1.92, -0.9, 0.95, 0.04, 1.6, 0x2c2a22);
    m.cbox(0, 1.72, 2.02, 0.9, 0.14, 0.03, glass);
    for (const x of [-1, 1]) {
      m.cbox(x, 0.5, -0.9, 0.22, 0.45, 1.8, 0x1e1c18);
      wheel(m, x, 0.45, 2.4, 0.45, 0.25);
    }
    m.cbox(0, 2.15, 0.9, 0.3, 0.22, 0.03, colour);
    // Turning by a quarter about x lays the cylinder along +z, so the barrel runs from the shield
    // at 0.9 forward to 1.8.
    m.with(M4.chain(M4.translate(0, 2.2, 0.9), M4.rotX(Math.PI / 2)), (gun) =>
      gun.cyl(0, 0, 0, 0.03, 0.025, 0.9, 6, 0x1c1c1e),
    );
  },
  wreck(on) {
    const m = on('metal');
    m.cbox(0, 0.7, 0, 1.1, 0.35, 3.2, 0x2c2824);
    m.with(M4.chain(M4.translate(0, 1.2, 2), M4.rotZ(0.12)), (b) => b.cbox(0, 0, 0, 0.95, 0.4, 0.8, 0x3a2e26));
    // Three wheels only: the corner at +x in front is left without one.
    for (const [x, z] of [
      [-0.95, 2.4],
      [0.95, -2],
      [-0.95, -2],
    ] as const)
      wheel(m, x, 0.38, z, 0.42, 0.24);
    for (let at = 0; at < 4; at++) m.cbox(0, 1.3, -2.6 + at * 1.0, 1.05, 0.7, 0.03, 0x33291f);
  },
  wagon(on, prop) {
    const m = on('planks');
    const colour = number(prop.col, 0x5a3a28);
    m.cbox(0, 2.2, 0, 1.5, 1.3, 6.5, colour);
    m.cbox(0, 3.56, 0, 1.55, 0.1, 6.55, 0x4a4a46);
    // The doors are centred at 1.51 with a half thickness of 0.03, so they stand 0.04 out of the
    // side wall at 1.5.
    for (const x of [-1.51, 1.51]) m.cbox(x, 2.1, 0, 0.03, 1.1, 1.1, 0x3a281c);
    const iron = on('metal');
    iron.cbox(0, 0.8, 0, 1.2, 0.14, 6.3, 0x2a2a28);
    for (const z of [3.6, 4.8, -3.6, -4.8]) for (const x of [-1, 1]) wheel(iron, x, 0.45, z, 0.45, 0.14);
    for (const z of [-6.6, 6.6]) for (const x of [-0.7, 0.7]) iron.cbox(x, 0.95, z, 0.16, 0.16, 0.12, 0x1c1c1c);
  },
  locomotive(on) {
    const m = on('metal');
    m.with(M4.chain(M4.translate(0, 2.2, -1.8), M4.rotX(Math.PI / 2)), (b) =>
      b.cyl(0, 0, 0, 1.05, 1.05, 7, 12, 0x24262a),
    );
    m.cbox(0, 2.4, -3.8, 1.4, 1.6, 1.6, 0x2c2e32);
    m.cbox(0, 4.05, -3.8, 1.5, 0.08, 1.8, 0x1c1c1e);
    m.cyl(0, 3.1, 4.3, 0.22, 0.3, 1, 10, 0x1c1c1e);
    m.cyl(0, 3.1, 1.6, 0.3, 0.3, 0.5, 10, 0x3a3226);
    m.cbox(0, 0.95, 0, 1.2, 0.18, 5.4, 0x8a2a22);
    // The height of the centre equals the radius here, and for the smaller pair below, so all the
    // wheels touch the ground at 0.
    for (const z of [-3, -1.4, 0.2, 1.8]) for (const x of [-1.05, 1.05]) wheel(m, x, 0.72, z, 0.72, 0.14);
    for (const x of [-1.05, 1.05]) wheel(m, x, 0.45, 4, 0.45, 0.14);
    m.sphere(0, 3.2, 5.15, 0.2, 0.2, 0.1, 8, 5, 0xe8e0b0);
  },
  cart(on) {
    const m = on('planks');
    m.cbox(0, 0.85, 0, 0.75, 0.06, 1.5, 0x8a6a44);
    for (const x of [-0.78, 0.78]) {
      m.cbox(x, 1.1, 0, 0.03, 0.22, 1.5, 0x7a5c3a);
      // The factor puts the wheel at 0.87, just clear of the side board, which ends at 0.81.
      wheel(m, x * 1.12, 0.55, 0, 0.55, 0.08);
    }
    for (const x of [-0.4, 0.4]) m.cbox(x, 0.75, 2.2, 0.04, 0.04, 0.9, 0x6a4e30);
  },
  rocket(on) {
    const m = on('metal');
    m.cbox(0, 0.5, 0, 1.2, 0.12, 6, 0x4c5040);
    for (const z of [5, -5]) for (const x of [-1.1, 1.1]) wheel(m, x, 0.3, z, 0.3, 0.22);
    // Inside this turn y means forward: the body runs from -5.5 to 3.5 and the cone on to 6.5. The
    // dark band is 0.01 wider than the body, or it would be hidden in it.
    m.with(M4.chain(M4.translate(0, 1.4, -5.5), M4.rotX(Math.PI / 2)), (r) => {
      r.cyl(0, 0, 0, 0.83, 0.83, 9, 12, 0xc8c8c0);
      r.cyl(0, 9, 0, 0.83, 0.1, 3, 12, 0x1a1a1a);
      r.cyl(0, 3, 0, 0.84, 0.84, 0.3, 12, 0x1a1a1a);
    });
    // The extra eighth of a turn keeps any fin from pointing straight down. One would reach 1.4 -
    // 1.55 = -0.15, below the ground; on the diagonal the tips stay at about 0.3.
    for (const turn of [0, 1, 2, 3]) {
      m.with(M4.chain(M4.translate(0, 1.4, -5), M4.rotZ((turn * Math.PI) / 2 + Math.PI / 4)), (f) =>
        f.cbox(0, 1.1, 0, 0.03, 0.45, 0.9, 0x1a1a1a),
      );
    }
    for (const z of [-3, 2]) m.cbox(0, 0.75, z, 0.9, 0.2, 0.2, 0x4c5040);
  },
  boat(on) {
    const m = on('planks');
    // The angle takes its sign from x, so both sides lean outwards at the top.
    for (const x of [-0.62, 0.62])
      m.with(M4.chain(M4.translate(x, 0.35, 0), M4.rotZ(-x * 0.35)), (s) => s.cbox(0, 0, 0, 0.05, 0.34, 1.7, 0x4a5a60));
    m.cbox(0, 0.12, 0, 0.55, 0.05, 1.7, 0x5a4a36);
    // A square box turned by an eighth makes the pointed bow. Its half diagonal, 0.42 * 1.41 =
    // 0.59, nearly matches the sides at 0.62.
    m.with(M4.chain(M4.translate(0, 0.4, 1.9), M4.rotY(Math.PI / 4)), (s) =>
      s.cbox(0, 0, 0, 0.42, 0.3, 0.42, 0x4a5a60),
    );
    for (const z of [-0.8, 0.5]) m.cbox(0, 0.48, z, 0.6, 0.03, 0.14, 0x7a6446);
    m.cbox(0, 0.4, -1.72, 0.6, 0.28, 0.04, 0x4a5a60);
  },
  ship(on, prop) {
    const m = on('metal');
    // Used as a half size: the default of 18 makes a hull 36 long, before the bow. For `wire` and
    // `pipes` the same field is the whole length.
    const length = number(prop.length, 18);
    m.cbox(0, 1.4, 0, 3.2, 2.2, length, 0x3c444c);
    // Slightly wider than the hull, 3.22 against 3.2, so that the red shows where the two overlap.
    m.cbox(0, -0.5, 0, 3.22, 0.5, length, 0x6a2a22);
    // The half diagonal of the turned box is 2.26 * 1.41 = 3.2, the half width of the hull, so the
    // bow joins without a step. A change of one needs a change of the other.
    m.with(M4.chain(M4.translate(0, 1.4, length), M4.rotY(Math.PI / 4)), (b) =>
      b.cbox(0, 0.1, 0, 2.26, 2.3, 2.26, 0x3c444c),
    );
    m.cbox(0, 5, -length * 0.45, 2.6, 1.5, 3, 0xa8aca8);
    m.cbox(0, 5.6, -length * 0.45 + 3.02, 2.2, 0.4, 0.02, glass);
    m.cyl(0, 6.4, -length * 0.55, 0.8, 0.75, 2.6, 12, 0x8a2e26);
    m.cyl(0, 3.6, length * 0.4, 0.12, 0.08, 8, 6, 0x5a5a58);
  },

  // ── Furniture ──
  table(on, prop) {
    const m = on('planks');
    // Both are half sizes: the defaults give a top of 1.6 by 1. The legs stand 0.08 further in.
    const [w, d] = [number(prop.w, 0.8), number(prop.d, 0.5)];
    m.cbox(0, 0.78, 0, w, 0.03, d, 0xa88458);
    legs(m, w - 0.08, d - 0.08, 0.76, 0x7a5c3a);
    // The sheets float just over the top, which ends at 0.81, and each lies 0.003 higher than the
    // last, so no two share a plane.
    if (prop.papers)
      for (let at = 0; at < 3; at++)
        m.with(M4.chain(M4.translate(-0.3 + at * 0.28, 0.815 + at * 0.003, 0), M4.rotY(at * 0.4)), (p) =>
          p.cbox(0, 0, 0, 0.1, 0.002, 0.14, 0xe4dcc4),
        );
  },
  desk(on) {
    const m = on('planks');
    m.cbox(0, 0.75, 0, 0.8, 0.03, 0.45, 0x8a6238);
    m.cbox(0.55, 0.37, 0, 0.22, 0.36, 0.4, 0x76522e);
    m.cbox(-0.76, 0.37, 0, 0.03, 0.36, 0.4, 0x76522e);
    m.cbox(-0.1, 0.785, 0.05, 0.14, 0.002, 0.1, 0xe4dcc4);
    m.cyl(0.5, 0.78, -0.15, 0.02, 0.02, 0.22, 6, 0x2a3a2a);
    // A colour given as an array may go above 1, brighter than any hex number can say. Lamps,
    // flames and embers in this table use it.
    m.cyl(0.5, 0.98, -0.15, 0.13, 0.05, 0.09, 8, [1.4, 1.3, 0.8, 1]);
  },
  chair(on) {
    const m = on('planks');
    m.cbox(0, 0.45, 0, 0.21, 0.02, 0.21, 0x8a6a42);
    legs(m, 0.18, 0.18, 0.44, 0x6a4e30);
    m.cbox(0, 0.78, -0.19, 0.2, 0.16, 0.015, 0x8a6a42);
    for (const x of [-0.18, 0.18]) m.cbox(x, 0.68, -0.19, 0.018, 0.24, 0.018, 0x6a4e30);
  },
  bench(on) {
    const m = on('planks');
    m.cbox(0, 0.45, 0, 1.3, 0.03, 0.2, 0x7a5632);
    m.cbox(0, 0.8, -0.2, 1.3, 0.2, 0.02, 0x7a5632);
    for (const x of [-1.15, 1.15]) m.cbox(x, 0.45, -0.05, 0.03, 0.45, 0.2, 0x5c4024);
  },
  shelf(on) {
    const m = on('planks');
    for (const x of [-0.6, 0.6]) m.cbox(x, 1, 0, 0.025, 1, 0.18, 0x7a5a38);
    const colours = [0x8a3a30, 0x3a5a4a, 0xb09050, 0x4a4a6a, 0x9a8a70];
    for (let row = 0; row < 4; row++) {
      m.cbox(0, 0.15 + row * 0.55, 0, 0.6, 0.02, 0.18, 0x8a6a42);
      // Every second book is shorter, and its centre lower by the same 0.03, so all stand at one
      // height: 0.32 - 0.14 and 0.29 - 0.11 are both 0.18 on the lowest board.
      for (let at = 0; at < 5; at++)
        m.cbox(
          -0.46 + at * 0.19,
          0.32 + row * 0.55 - (at % 2) * 0.03,
          0,
          0.06,
          0.14 - (at % 2) * 0.03,
          0.12,
          colours[(at + row) % 5]!,
        );
    }
  },
  stove(on) {
    const m = on('metal');
    m.cyl(0, 0.15, 0, 0.32, 0.32, 0.75, 10, 0x2a2826);
    m.cyl(0, 0.9, 0, 0.36, 0.36, 0.04, 10, 0x38342e);
    m.cyl(0.08, 0.94, -0.1, 0.07, 0.07, 2.1, 8, 0x2a2826);
    m.cbox(0, 0.5, 0.31, 0.12, 0.09, 0.02, [1.3, 0.5, 0.15, 1]);
    m.cyl(-0.05, 0.94, 0.08, 0.13, 0.12, 0.12, 10, 0x7a8a92);
  },
  bed(on, prop) {
    const m = on('cloth');
    // A bunk repeats frame, mattress and pillow 1.15 higher; the posts below then grow from 0.6 to
    // 2 to carry both.
    for (const level of prop.bunk ? [0, 1.15] : [0]) {
      m.cbox(0, 0.32 + level, 0, 0.45, 0.05, 1, 0x6a5236);
      m.cbox(0, 0.43 + level, 0, 0.42, 0.07, 0.96, 0x8a8a72);
      m.cbox(0, 0.53 + level, -0.78, 0.34, 0.05, 0.16, 0xd8d4c4);
    }
    for (const x of [-0.43, 0.43])
      for (const z of [-0.98, 0.98]) m.cbox(x, prop.bunk ? 1 : 0.3, z, 0.03, prop.bunk ? 1 : 0.3, 0.03, 0x5a4228);
  },
  altar(on) {
    const m = on('cloth');
    m.cbox(0, 0.5, 0, 1.2, 0.5, 0.5, 0xd8d4c8);
    m.cbox(0, 1.02, 0, 1.3, 0.03, 0.56, 0xf0ece0);
    for (const x of [-0.9, 0.9]) {
      m.cyl(x, 1.05, 0, 0.03, 0.03, 0.35, 6, 0xc8a850);
      m.sphere(x, 1.46, 0, 0.03, 0.06, 0.03, 6, 4, [1.4, 1, 0.4, 1]);
    }
  },

  // ── Outdoors ──
  rock(on, prop) {
    // There is no fallback: `half` must hold three half sizes, and a rock without it fails right
    // here.
    const [hx, hy, hz] = prop.half as [number, number, number];
    const { builder } = on('rock');
    // Pushes a ball towards a box: 0.5 becomes about 0.76, while 0 and 1 stay. The sign is taken
    // apart because a negative number to a broken power is NaN.
    const bend = (value: number) => Math.sign(value) * Math.abs(value) ** 0.4;
    // Between 0.7 and 1, depending on where the rock stands, so neighbours need not look alike.
    const grey = 0.85 + 0.15 * Math.sin(prop.x * 3 + prop.z);
    builder.grid(16, 8, (u, v) => {
      const [yaw, pitch] = [u * 2 * Math.PI, (v - 0.5) * Math.PI];
      const [s, y, c] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
      // Sampled by the point on the ball and not by u, so the first and the last column get the
      // same roughness and the seam closes. The position of the rock shifts the sample.
      const rough = 0.97 + 0.2 * clouds((s + 1) * 3 + prop.x, (c + y + 2) * 3 + prop.z, 5);
      const at = [bend(s) * hx * rough, bend(y) * hy * rough, bend(c) * hz * rough];
      // The normals are those of a smooth ellipsoid, not of the bent and roughened surface, and
      // are not of unit length here. The texture follows the real position divided by 4, so its
      // grain does not stretch with the size of the rock.
      return builder.vertex(
        at,
        [s / hx, y / hy, c / hz],
        [grey, grey, grey * 0.97, 0],
        ((at[0]! + at[2]!) * 1.0) / 4,
        at[1]! / 4,
      );
    });
  },
  tent(on) {
    const m = on('canvas');
    const cloth = 0x8a8a68;
    // Three repeats along 6 units and one and a half up a slope of about 3.1, so the weave is
    // nearly as dense both ways.
    const uv = [
      [0, 0],
      [3, 0],
      [3, 1.5],
      [0, 1.5],
    ];
    m.poly4([2.2, 0, -3], [2.2, 0, 3], [0, 2.2, 3], [0, 2.2, -3], cloth, uv);
    // Runs along z the opposite way to the first slope. Mirrored like this, both have the same
    // winding as seen from outside.
    m.poly4([-2.2, 0, 3], [-2.2, 0, -3], [0, 2.2, -3], [0, 2.2, 3], cloth, uv);
    for (const z of [-3, 3]) {
      // The flaps stand open.
      for (const x of [-2.2, 2.2])
        m.tri(
          [
            [x, 0, z],
            [x * 0.45, 0, z * 1.06],
            [0, 2.2, z],
          ],
          cloth,
        );
    }
  },
  lamppost(on) {
    const m = on('metal');
    // The foot begins below 0, so no gap shows where the ground dips a little. The siren and the
    // pole do likewise.
    m.cyl(0, -0.3, 0, 0.08, 0.05, 4.2, 7, 0x2a2c2a);
    m.cyl(0, 3.75, 0, 0.24, 0.08, 0.16, 8, 0x22241f);
    m.sphere(0, 3.7, 0, 0.12, 0.1, 0.12, 8, 5, [1.6, 1.35, 0.85, 1]);
  },
  siren(on) {
    const m = on('metal');
    m.cyl(0, -0.2, 0, 0.06, 0.05, 2.2, 7, 0x4a4c48);
    m.with(M4.chain(M4.translate(0, 2.1, 0), M4.rotX(Math.PI / 2)), (s) => {
      s.cyl(0, -0.05, 0, 0.1, 0.28, 0.35, 12, 0xa83028);
      s.cyl(0, -0.3, 0, 0.13, 0.13, 0.25, 10, 0x7a2420);
    });
    m.cbox(0, 1.15, 0.1, 0.13, 0.17, 0.07, 0xa83028);
    m.cbox(0, 1.15, 0.18, 0.04, 0.04, 0.03, 0xe8d8a0);
  },
  campfire(on) {
    const m = on('planks');
    for (let at = 0; at < 5; at++) {
      // The log is tilted, then moved out from the middle, and only then turned about it. 1.256 is
      // a fifth of a full turn, which spreads the five evenly.
      m.with(M4.chain(M4.rotY(at * 1.256), M4.translate(0, 0.16, 0.22), M4.rotX(-0.9)), (log) =>
        log.cyl(0, -0.25, 0, 0.05, 0.05, 0.55, 6, 0x4a3220),
      );
    }
    // Nine steps of 0.7 come to 6.3, almost exactly a full turn, so the ring of stones closes.
    for (let at = 0; at < 9; at++)
      m.sphere(Math.cos(at * 0.7) * 0.5, 0.05, Math.sin(at * 0.7) * 0.5, 0.1, 0.08, 0.1, 6, 4, 0x6a6862);
    m.sphere(0, 0.1, 0, 0.24, 0.1, 0.24, 8, 4, [1.5, 0.55, 0.12, 1]);
  },
  wire(on, prop) {
    const half = number(prop.length, 4) / 2;
    // The texture repeats once for each 2.2 units of length and spans the height once, so long
    // stretches are not smeared.
    on('wire').poly4([0, 0, -half], [0, 0, half], [0, 1.8, half], [0, 1.8, -half], 0xffffff, [
      [0, 0],
      [half / 1.1, 0],
      [half / 1.1, 1],
      [0, 1],
    ]);
    const m = on('planks');
    // Only the -z end gets a post. Stretches set end to end thus have one at each joint, and the
    // last end stays bare.
    m.cbox(0, 0.9, -half, 0.06, 1, 0.06, 0x6a5238);
  },
  beacon(on) {
    const m = on('metal');
    m.cyl(0, 0, 0, 0.1, 0.1, 1.4, 8, 0x3a3c3a);
    m.cyl(0, 1.3, 0, 0.3, 0.55, 0.5, 10, 0x3a3226, false);
    m.cyl(0, 1.3, 0, 0.32, 0.32, 0.04, 10, 0x241c14);
  },
  millsails(on) {
    const m = on('planks');
    m.with(M4.rotX(Math.PI / 2), (axle) => axle.cyl(0, -0.6, 0, 0.16, 0.16, 1.2, 8, 0x5a4630));
    // Built around the hub at the origin, not up from the ground: each spar reaches 5.2 outwards,
    // so the prop has to be placed that high or higher to clear the ground.
    for (let at = 0; at < 4; at++) {
      m.with(M4.chain(M4.translate(0, 0, 0.7), M4.rotZ((at * Math.PI) / 2 + 0.35)), (sail) => {
        sail.cbox(0, 2.6, 0, 0.07, 2.6, 0.05, 0x6a5236);
        sail.cbox(0.5, 3, 0, 0.45, 1.9, 0.02, 0xa89c80);
      });
    }
  },
  doghouse(on) {
    const m = on('planks');
    m.cbox(0, 0.4, 0, 0.5, 0.4, 0.6, 0x9a7448);
    for (const x of [-1, 1])
      m.with(M4.chain(M4.translate(x * 0.3, 0.95, 0), M4.rotZ(-x * 0.6)), (r) =>
        r.cbox(0, 0, 0, 0.42, 0.03, 0.7, 0x8a3a2a),
      );
    // No hole is cut: a thin dark box, 0.015 in front of the wall, stands for the doorway.
    m.cbox(0, 0.33, 0.605, 0.2, 0.3, 0.01, 0x120c08);
    m.cyl(0.7, 0, 0.7, 0.14, 0.17, 0.08, 8, 0x9a9a92);
  },
  barrels(on) {
    for (const [x, z, colour] of [
      [-0.35, 0, 0x4a5440],
      [0.35, 0.05, 0x6a3028],
      [0, 0.6, 0x4a5440],
    ] as const)
      on('metal').with(M4.translate(x, 0, z), (b) => {
        b.cyl(0, 0, 0, 0.3, 0.3, 0.9, 10, colour);
        // The hoops are 0.015 wider than the barrel, or they would vanish inside it.
        for (const y of [0.28, 0.58]) b.cyl(0, y, 0, 0.315, 0.315, 0.04, 10, colour);
      });
  },
  pole(on) {
    const m = on('planks');
    m.cyl(0, -0.4, 0, 0.12, 0.09, 7, 7, 0x6a5640);
    m.cbox(0, 6.2, 0, 0.8, 0.05, 0.05, 0x5a4834);
    for (const x of [-0.7, -0.35, 0.35, 0.7]) m.cyl(x, 6.25, 0, 0.04, 0.03, 0.12, 6, 0xa8c0b8);
  },
  well(on) {
    const m = on('stone');
    m.cyl(0, 0, 0, 0.95, 0.95, 0.85, 10, 0xb0a898, false);
    m.cyl(0, 0.3, 0, 0.9, 0.9, 0.02, 10, 0x10181c);
    const wood = on('planks');
    for (const x of [-0.8, 0.8]) wood.cbox(x, 1.2, 0, 0.06, 1.2, 0.06, 0x6a5236);
    // The sign of z moves each half of the roof to its side and tilts it too, so both fall away
    // from the ridge.
    for (const z of [-1, 1])
      wood.with(M4.chain(M4.translate(0, 2.5, z * 0.4), M4.rotX(z * 0.65)), (r) =>
        r.cbox(0, 0, 0, 1.1, 0.03, 0.55, 0x7a3a2a),
      );
    wood.with(M4.chain(M4.translate(0, 1.7, 0), M4.rotZ(Math.PI / 2)), (r) =>
      r.cyl(0, -0.8, 0, 0.08, 0.08, 1.6, 8, 0x8a6a44),
    );
  },
  grave(on, prop) {
    const m = on('stone');
    m.cbox(0, 0.45, 0, 0.3, 0.5, 0.07, 0xa8a498);
    m.cyl(0, 0.9, 0, 0.3, 0.2, 0.12, 8, 0xa8a498);
    if (prop.flowers)
      for (let at = 0; at < 5; at++)
        m.sphere(-0.2 + at * 0.1, 0.12, 0.18, 0.04, 0.05, 0.04, 5, 4, [0xd04040, 0xe0c040, 0xe8e0e0][at % 3]!);
  },
  hay(on) {
    const m = on('canvas');
    m.sphere(0, 0.3, 0, 1.5, 1.7, 1.5, 10, 6, 0xc8a858);
  },
  washing(on) {
    const m = on('cloth');
    for (const z of [-2.4, 2.4]) m.cyl(0, 0, z, 0.05, 0.04, 2, 6, 0x6a5640);
    const colours = [0xe8e4dc, 0x8aa0b8, 0xc86a5a, 0xe8e4dc, 0xb8b070];
    for (const [at, colour] of colours.entries())
      m.cbox(0, 1.55, -1.8 + at * 0.9, 0.01, 0.36 - (at % 2) * 0.1, 0.32, colour);
  },
  crane(on) {
    const m = on('metal');
    // The tilt depends on the sign of x and brings the tops of the legs closer together than their
    // feet.
    for (const x of [-1.6, 1.6])
      for (const z of [-1.6, 1.6])
        m.with(M4.chain(M4.translate(x, 4, z), M4.rotZ(x * 0.05)), (l) => l.cbox(0, 0, 0, 0.14, 4.1, 0.14, 0xa89038));
    m.cbox(0, 8.2, 0, 1.7, 0.25, 1.7, 0x8a7830);
    m.cbox(0, 9.3, -0.4, 1.2, 0.9, 1.4, 0xb09a40);
    m.cbox(0, 9.5, 1.02, 0.9, 0.45, 0.02, glass);
    m.with(M4.chain(M4.translate(0, 9.6, 1), M4.rotX(-0.42)), (arm) => {
      for (const x of [-0.4, 0.4]) for (const y of [0, 0.7]) arm.cbox(x, y, 5.5, 0.05, 0.05, 5.6, 0xa89038);
      for (let at = 0; at < 9; at++) arm.cbox(0, 0.35, 0.5 + at * 1.25, 0.4, 0.35, 0.03, 0x8a7830);
    });
    // Hangs from the tip of the arm: 9.6 + 11.1 * sin 0.42 is about 14.1, the upper end of the
    // cable, and 1 + 11.1 * cos 0.42 about 11.1. If the tilt or the length of the arm changes, the
    // cable and the hook must move as well.
    m.cyl(0, 5.5, 11, 0.02, 0.02, 8.6, 4, 0x1c1c1c);
    m.cbox(0, 5.3, 11, 0.12, 0.22, 0.05, 0x3a3a3a);
  },
  signal(on, prop) {
    const m = on('metal');
    m.cyl(0, 0, 0, 0.08, 0.06, 5.5, 7, 0xd8d4c8);
    // The arm begins at the pivot, its centre and half length both being 0.65, so it stays on the
    // post at either angle. The same flag turns the lamp from red to green.
    m.with(M4.chain(M4.translate(0, 5.1, 0.08), M4.rotZ(prop.up ? 0.75 : 0)), (arm) => {
      arm.cbox(-0.65, 0, 0, 0.65, 0.13, 0.02, 0xb83028);
      arm.cbox(-1, 0, 0.005, 0.06, 0.13, 0.02, 0xe8e4dc);
    });
    m.sphere(0.15, 4.8, 0.1, 0.1, 0.1, 0.1, 7, 5, prop.up ? [0.3, 1.4, 0.5, 1] : [1.5, 0.2, 0.15, 1]);
  },
  buffer(on) {
    const m = on('planks');
    m.cbox(0, 0.9, 0, 1.4, 0.25, 0.25, 0xb83028);
    for (const x of [-0.8, 0.8]) m.cbox(x, 0.55, -0.4, 0.15, 0.65, 0.15, 0x5a4630);
  },
  searchlight(on) {
    const m = on('metal');
    m.cyl(0, 0, 0, 0.4, 0.25, 0.5, 8, 0x3a3c38);
    // A little less than a quarter turn, so the light looks to +z and about 15 degrees upwards.
    m.with(M4.chain(M4.translate(0, 0.9, 0), M4.rotX(1.3)), (s) => {
      s.cyl(0, -0.3, 0, 0.4, 0.45, 0.6, 12, 0x4a4c48);
      s.cyl(0, 0.3, 0, 0.42, 0.42, 0.02, 12, [1.6, 1.6, 1.4, 1]);
    });
  },
  map(on) {
    // Centred on the origin, like the poster and the banner: the position of the prop is the
    // middle of the board, not its foot.
    on('mapboard').cbox(0, 0, 0, 0.9, 0.6, 0.02, 0xffffff);
    const m = on('planks');
    for (const y of [-0.62, 0.62]) m.cbox(0, y, 0, 0.95, 0.03, 0.03, 0x5a4228);
  },
  poster(on) {
    on('poster').cbox(0, 0, 0, 0.4, 0.55, 0.01, 0xffffff);
  },
  banner(on) {
    on('banner').cbox(0, 0, 0, 0.7, 1.5, 0.01, 0xffffff);
    on('planks').cbox(0, 1.52, 0, 0.8, 0.03, 0.03, 0x5a4228);
  },
  radio(on) {
    const m = on('metal');
    // The set begins at 0.8, about the height of a table top, so it hangs in the air unless
    // furniture is put beneath it.
    m.cbox(0, 0.98, 0, 0.3, 0.18, 0.16, 0x4a5040);
    for (const x of [-0.18, 0, 0.18]) m.cyl(x, 0.9, 0.17, 0.035, 0.035, 0.03, 8, 0x1a1a1a);
    m.cbox(0.05, 1.06, 0.165, 0.12, 0.05, 0.01, [1.2, 1, 0.5, 1]);
    m.cyl(0.26, 1.16, -0.1, 0.01, 0.006, 1.1, 5, 0x8a8a88);
    m.cbox(-0.42, 0.86, 0.1, 0.06, 0.05, 0.05, 0x1a1a1a);
  },
  fuel(on) {
    const m = on('metal');
    m.with(M4.chain(M4.translate(0, 1.35, -2.2), M4.rotX(Math.PI / 2)), (t) =>
      t.cyl(0, 0, 0, 1.15, 1.15, 4.4, 12, 0x8a8a7c),
    );
    for (const z of [-1.4, 1.4]) m.cbox(0, 0.25, z, 0.9, 0.28, 0.15, 0x4a4a44);
    m.cbox(0, 1.5, 2.22, 0.35, 0.22, 0.02, 0xb83028);
    m.cyl(0, 2.45, 0, 0.25, 0.25, 0.15, 8, 0x5a5a52);
  },
  machine(on, prop) {
    const m = on('metal');
    m.cbox(0, 0.7, 0, 0.8, 0.7, 1.3, 0x4a564e);
    m.cbox(0, 1.6, -0.5, 0.6, 0.35, 0.6, 0x56625a);
    m.with(M4.chain(M4.translate(0.86, 0.9, 0.3), M4.rotZ(Math.PI / 2)), (w) =>
      w.cyl(0, -0.06, 0, 0.42, 0.42, 0.12, 12, 0x8a3a2a),
    );
    m.cyl(-0.3, 1.4, 0.6, 0.12, 0.12, 0.5, 8, 0x9a9a90);
    m.cbox(0.3, 1.48, 0.9, 0.2, 0.12, 0.12, prop.lit ? [1.3, 1, 0.4, 1] : 0x3a3a36);
  },
  generator(on) {
    const m = on('metal');
    m.with(M4.chain(M4.translate(0, 1.1, -1.6), M4.rotX(Math.PI / 2)), (t) => t.cyl(0, 0, 0, 1, 1, 3.2, 14, 0x4c5a64));
    m.cbox(0, 0.25, 0, 1.15, 0.25, 2, 0x34383c);
    m.cbox(0, 2.2, 0.4, 0.4, 0.25, 0.4, 0xa83028);
    // Three rings around the drum, 0.06 wider than it is, each centred on its z by starting at
    // -0.05.
    for (const z of [-1.2, 0, 1.2])
      m.with(M4.chain(M4.translate(0, 1.1, z), M4.rotX(Math.PI / 2)), (t) =>
        t.cyl(0, -0.05, 0, 1.06, 1.06, 0.1, 14, 0x3a444c),
      );
  },
  pipes(on, prop) {
    const m = on('metal');
    // `length` is the whole length here. The pipes start at one end and run through the middle,
    // and y 0 is the axis of the thickest one, not the ground.
    const half = number(prop.length, 8) / 2;
    for (const [x, y, r, colour] of [
      [0, 0, 0.16, 0x7a7a70],
      [0.38, 0.05, 0.1, 0x8a4a30],
      [-0.32, 0.06, 0.08, 0x4a5a64],
    ] as const)
      m.with(M4.chain(M4.translate(x, y, -half), M4.rotX(Math.PI / 2)), (p) =>
        p.cyl(0, 0, 0, r, r, half * 2, 8, colour),
      );
  },
  nosecone(on) {
    const m = on('metal');
    // The same radii and height as the cone of `rocket`, so the two look like one part; change
    // them together.
    m.cyl(0, 0.4, 0, 0.83, 0.1, 3, 12, 0xc8c8c0);
    m.cbox(0, 0.2, 0, 0.9, 0.2, 0.9, 0x4c5040);
  },
  charge(on) {
    const m = on('canvas');
    m.cbox(0, 0, 0, 0.16, 0.1, 0.1, 0x6a5a38);
    m.cbox(0, 0.11, 0, 0.05, 0.02, 0.04, 0xb83028);
  },
  medkit(on) {
    const m = on('cloth');
    m.cbox(0, 0.12, 0, 0.2, 0.12, 0.14, 0xe8e4d8);
    // Both bars of the cross lie at one height. They share a colour, so their overlap does not
    // show.
    m.cbox(0, 0.243, 0, 0.09, 0.004, 0.03, 0x2a8a4a);
    m.cbox(0, 0.243, 0, 0.03, 0.004, 0.09, 0x2a8a4a);
  },
  rounds(on) {
    const m = on('metal');
    m.cbox(0, 0.12, 0, 0.2, 0.12, 0.11, 0x4c5434);
    m.cbox(0, 0.13, 0.112, 0.13, 0.05, 0.004, 0xd8c870);
  },
  grenades(on) {
    const m = on('planks');
    m.cbox(0, 0.07, 0, 0.2, 0.07, 0.14, 0x8a6a42);
    for (const x of [-0.1, 0, 0.1]) m.sphere(x, 0.16, 0, 0.035, 0.045, 0.035, 7, 5, 0x4a5234);
  },
  charges(on) {
    for (const x of [-0.18, 0.18]) on('canvas').cbox(x, 0.09, 0, 0.15, 0.09, 0.1, 0x6a5a38);
    on('metal').cyl(0, 0.18, 0, 0.03, 0.03, 0.04, 8, 0xb83028);
  },
  item(on) {
    const m = on('cloth');
    m.cbox(0, 0.03, 0, 0.16, 0.02, 0.12, 0xe0d4b0);
    m.cbox(0.03, 0.055, 0.01, 0.13, 0.008, 0.1, 0xf0e8d0);
    m.cyl(-0.07, 0.05, -0.04, 0.03, 0.03, 0.02, 8, 0xa82828);
  },
  item_sausage(on) {
    const m = on('cloth');
    m.with(M4.chain(M4.translate(0, 0.06, 0), M4.rotZ(Math.PI / 2)), (s) =>
      s.cyl(0, -0.16, 0, 0.045, 0.045, 0.32, 8, 0x8a3424),
    );
    // Balls close the ends of the cylinder, which stops at 0.16 on either side.
    for (const x of [-0.17, 0.17]) m.sphere(x, 0.06, 0, 0.04, 0.04, 0.04, 7, 5, 0x8a3424);
  },
  item_bottle(on) {
    const m = on('metal');
    // The turn sends y to -x, so the neck, which begins where the body ends at 0.08, points that
    // way.
    m.with(M4.chain(M4.translate(0, 0.06, 0), M4.rotZ(Math.PI / 2)), (s) => {
      s.cyl(0, -0.12, 0, 0.05, 0.05, 0.2, 8, 0x3a7a5a);
      s.cyl(0, 0.08, 0, 0.04, 0.018, 0.1, 8, 0x3a7a5a);
    });
  },
  item_uniform(on) {
    const m = on('cloth');
    m.cbox(0, 0.08, 0, 0.28, 0.08, 0.2, 0x5c6656);
    m.sphere(0, 0.24, 0, 0.14, 0.11, 0.15, 10, 5, 0x4e5446);
  },
  item_key(on) {
    const m = on('metal');
    m.cbox(0, 0.03, 0, 0.1, 0.012, 0.012, 0xc8a850);
    m.cyl(0.12, 0.02, 0, 0.04, 0.04, 0.02, 8, 0xc8a850);
    m.cbox(-0.08, 0.03, 0.03, 0.012, 0.012, 0.025, 0xc8a850);
  },
  snowman(on) {
    const m = on('cloth');
    m.sphere(0, 0.45, 0, 0.5, 0.48, 0.5, 10, 7, 0xf0f2f6);
    m.sphere(0, 1.12, 0, 0.34, 0.33, 0.34, 10, 7, 0xf0f2f6);
    m.with(M4.translate(0, 1.35, 0), (h) => {
      h.sphere(0, 0.2, -0.005, 0.24, 0.2, 0.25, 10, 5, 0x4e5446);
      // Under this turn y means forward and -z means up: the nose starts 0.2 in front of the
      // middle, 0.06 above the 1.35 of its group, and narrows towards the tip.
      h.with(M4.rotX(Math.PI / 2), (n) => n.cyl(0, 0.2, -0.06, 0.035, 0.005, 0.22, 6, 0xe07820));
    });
    for (const x of [-0.09, 0.09]) m.sphere(x, 1.42, 0.24, 0.03, 0.03, 0.03, 5, 4, 0x101010);
  },
};
