/*
 * Builds the shapes of weapons, siege gear, traps, buildings and household things out of a few
 * primitives. Two tables map a name to a maker, which appends its triangles to the mesh builder it
 * is given and returns nothing. Held things run along y with the grip around or just below the
 * origin, and their edges and fronts mostly look toward negative z. Things that stand have the
 * ground at y = 0 and often reach below it, so that uneven land does not show a gap. Scatter comes
 * from fixed formulas, so a shape is the same each time it is built.
 */
import type { Vector } from '#lib/vector.ts';
import { box, cell, ell, lathe, type MeshBuilder, obox, R, type Ring, tri, turnFrom } from './builder.ts';

type Maker = (b: MeshBuilder) => void;
/**
 * These three serve as the side direction of obox: its first size is measured along that direction
 * and the second across it. The direction must not run parallel to the beam itself, which is why
 * upright beams use x or z and lying ones often use up.
 */
const up: Vector = [0, 1, 0];
const x: Vector = [1, 0, 0];
const z: Vector = [0, 0, 1];
/**
 * Short form for rings centred on the axis: height, radius in x, radius in z, the last equal to
 * the second when left out. It gives no offsets, so a leaning or curved profile writes its rings
 * in full, with the shift in x and z as fourth and fifth number.
 */
const rings = (...list: readonly (readonly [number, number, number?])[]): Ring[] =>
  list.map(([y, rx, rz = rx]) => [y, rx, rz]);
/**
 * The part after the point, from 0 up to but not including 1. Fed with multiples of an odd step it
 * scatters evenly: 0.37 × 3 = 1.11 gives 0.11.
 */
const frac = (value: number) => value - Math.floor(value);

/** Weapons, missiles and what the sides build; the library knows them under `w.` and their name. */
export const WEAPON_MESH: Readonly<Record<string, Maker>> = {
  knife(b) {
    lathe(b, rings([-0.11, 0.014, 0.017], [0, 0.015, 0.018]), 6, 'wood', 'wood', { cap0: true });
    obox(b, [0, 0, -0.026], [0, 0, 0.026], x, 0.008, 0.008, 'metal', 'iron');
    lathe(
      b,
      [
        [0, 0.004, 0.015, 0, -0.002],
        [0.17, 0.003, 0.01, 0, -0.004],
        [0.205, 0, 0, 0, -0.006],
      ],
      4,
      'metal',
      'steel',
    );
  },
  sickle(b) {
    lathe(b, rings([-0.12, 0.015], [0.03, 0.017]), 6, 'wood', 'wood', { cap0: true });
    // One point at the handle and nine on the arc make ten points, hence the nine pieces below.
    // The arc runs from -0.6 to 2.5 radians around a middle at y 0.18 and z -0.1, so the blade
    // curls over toward negative z.
    const points: Vector[] = [[0, 0.02, 0]];
    for (let i = 0; i <= 8; i++) {
      const a = -0.6 + (3.1 * i) / 8;
      points.push([0, 0.18 + 0.15 * Math.sin(a), -0.1 + 0.15 * Math.cos(a)]);
    }
    // The first piece is the thin neck. The others narrow toward the tip, from 0.0148 at i = 1 to
    // 0.0064 at i = 8.
    for (let i = 0; i < 9; i++)
      obox(b, points[i]!, points[i + 1]!, x, 0.004, i === 0 ? 0.012 : 0.016 - 0.0012 * i, 'metal', 'steel');
  },
  sword(b) {
    lathe(b, rings([-0.13, 0.016], [0, 0.018]), 6, 'leather', 'leather');
    ell(b, [0, -0.145, 0], [0.024, 0.02, 0.024], 6, 3, 'metal', 'iron');
    obox(b, [0, 0.005, -0.09], [0, 0.005, 0.09], x, 0.012, 0.012, 'metal', 'iron');
    // Four sides with unequal radii make a flat diamond: 0.006 thick against 0.026 broad. The last
    // ring has radius 0, which closes the blade to a point without a cap.
    lathe(b, rings([0.012, 0.006, 0.026], [0.55, 0.005, 0.02], [0.66, 0]), 4, 'metal', 'steel');
  },
  longsword(b) {
    lathe(b, rings([-0.27, 0.016], [0, 0.018]), 6, 'leather', 'leather');
    ell(b, [0, -0.29, 0], [0.027, 0.024, 0.027], 6, 3, 'metal', 'iron');
    obox(b, [0, 0.005, -0.13], [0, 0.005, 0.13], x, 0.013, 0.013, 'metal', 'iron');
    lathe(b, rings([0.012, 0.007, 0.03], [0.84, 0.006, 0.022], [1, 0]), 4, 'metal', 'steel');
  },
  cleaver(b) {
    lathe(b, rings([-0.12, 0.016], [0, 0.018]), 6, 'leather', 'leather', { cap0: true });
    obox(b, [0, 0.01, -0.05], [0, 0.01, 0.03], x, 0.01, 0.01, 'metal', 'iron');
    // The last number shifts the ring in z. The blade swells toward the edge, from -0.004 to
    // -0.02, and the tip is drawn back to 0.004, which gives the curved belly.
    lathe(
      b,
      [
        [0.01, 0.005, 0.024, 0, -0.004],
        [0.3, 0.005, 0.036, 0, -0.014],
        [0.42, 0.004, 0.032, 0, -0.02],
        [0.5, 0, 0.004, 0, 0.004],
      ],
      4,
      'metal',
      'steel',
    );
  },
  club(b) {
    lathe(b, rings([-0.13, 0.018], [0.1, 0.02], [0.4, 0.034], [0.56, 0.046], [0.62, 0.03]), 7, 'wood', 'wood', {
      cap0: true,
      cap1: true,
    });
    // The knots climb in a spiral of 1.3 radians a step. They sit 0.036 from the axis and reach
    // out to 0.048, so they still show by 0.002 at y 0.56, where the club has grown to 0.046.
    for (let k = 0; k < 5; k++)
      ell(
        b,
        [0.036 * Math.cos(k * 1.3), 0.42 + 0.035 * k, 0.036 * Math.sin(k * 1.3)],
        [0.012, 0.016, 0.012],
        5,
        3,
        'wood',
        'wood',
      );
  },
  axe(b) {
    lathe(b, rings([-0.13, 0.017, 0.02], [0.55, 0.015, 0.018]), 6, 'wood', 'wood', { cap0: true, cap1: true });
    obox(b, [0, 0.44, 0.03], [0, 0.53, 0.03], x, 0.016, 0.02, 'metal', 'iron');
    obox(b, [0, 0.45, -0.04], [0, 0.53, -0.04], x, 0.01, 0.045, 'metal', 'iron');
    obox(b, [0, 0.4, -0.1], [0, 0.56, -0.11], x, 0.004, 0.03, 'metal', 'steel');
    obox(b, [0, 0.39, -0.12], [0, 0.57, -0.13], x, 0.002, 0.012, 'metal', 'steel');
  },
  mace(b) {
    lathe(b, rings([-0.12, 0.017], [0.44, 0.016]), 6, 'wood', 'wood', { cap0: true });
    ell(b, [0, 0.49, 0], [0.05, 0.055, 0.05], 6, 4, 'metal', 'iron');
    // The ribs stand at every sixth of a turn. Their side direction is the tangent, so they are
    // thin along the rim (0.006) and deep outward: 0.03 + 0.038 = 0.068, beyond the head's 0.05.
    for (let k = 0; k < 6; k++) {
      const a = (2 * Math.PI * k) / 6;
      const [c, s] = [Math.cos(a), Math.sin(a)];
      obox(b, [0.03 * c, 0.45, 0.03 * s], [0.03 * c, 0.55, 0.03 * s], [-s, 0, c], 0.006, 0.038, 'metal', 'iron');
    }
  },
  flail(b) {
    lathe(b, rings([-0.13, 0.017], [0.42, 0.018]), 6, 'wood', 'wood', { cap0: true, cap1: true });
    // Links alternate between x and z, so neighbours lie a quarter turn apart as in a real chain.
    // The seventh ends at 0.42 + 6 × 0.036 + 0.032 = 0.668, exactly where the ball of radius 0.052
    // around 0.72 begins; change the count and the ball has to move.
    for (let link = 0; link < 7; link++)
      obox(
        b,
        [0, 0.42 + link * 0.036, 0],
        [0, 0.452 + link * 0.036, 0],
        link % 2 ? x : z,
        0.011,
        0.005,
        'metal',
        'iron',
      );
    ell(b, [0, 0.72, 0], [0.052, 0.052, 0.052], 7, 5, 'metal', 'iron');
    // Five spikes, with none pointing down, where the chain comes in. They begin at 0.04, inside
    // the ball, so no gap shows at the root. The upward one takes x as its side direction, because
    // up would be parallel to it.
    for (const [dx, dy, dz] of [
      [1, 0, 0],
      [-1, 0, 0],
      [0, 1, 0],
      [0, 0, 1],
      [0, 0, -1],
    ] as const)
      obox(
        b,
        [dx * 0.04, 0.72 + dy * 0.04, dz * 0.04],
        [dx * 0.08, 0.72 + dy * 0.08, dz * 0.08],
        dy ? x : up,
        0.008,
        0.008,
        'metal',
        'steel',
      );
  },
  staff(b) {
    lathe(b, rings([-0.55, 0.017], [0.4, 0.019], [1.15, 0.018]), 7, 'wood', 'wood', { cap0: true, cap1: true });
    for (const y of [-0.5, 1.06]) lathe(b, rings([y, 0.021], [y + 0.07, 0.021]), 7, 'metal', 'iron');
  },
  spear(b) {
    lathe(b, rings([-0.6, 0.016], [1.3, 0.015]), 6, 'wood', 'wood', { cap0: true });
    lathe(b, rings([1.26, 0.021], [1.34, 0.016]), 6, 'metal', 'iron');
    lathe(b, rings([1.32, 0.008, 0.01], [1.39, 0.008, 0.034], [1.55, 0]), 4, 'metal', 'steel');
  },
  fork(b) {
    lathe(b, rings([-0.5, 0.016], [0.98, 0.016]), 6, 'wood', 'wood', { cap0: true });
    obox(b, [0, 0.98, -0.1], [0, 0.98, 0.1], x, 0.012, 0.012, 'metal', 'iron');
    // The outer prongs lean in from 0.1 to 0.09 while the middle one stays at 0, and all three
    // bend 0.02 toward x at the tip.
    for (const side of [-0.1, 0, 0.1])
      lathe(
        b,
        [
          [0.98, 0.008, 0.008, 0, side],
          [1.2, 0.006, 0.006, 0.01, side * 0.9],
          [1.25, 0, 0, 0.02, side * 0.9],
        ],
        5,
        'metal',
        'iron',
      );
  },
  poleaxe(b) {
    lathe(b, rings([-0.5, 0.019], [1.15, 0.018]), 6, 'wood', 'wood', { cap0: true, cap1: true });
    obox(b, [0, 0.86, -0.06], [0, 1.04, -0.06], x, 0.012, 0.055, 'metal', 'iron');
    obox(b, [0, 0.78, -0.15], [0, 1.12, -0.16], x, 0.005, 0.04, 'metal', 'steel');
    obox(b, [0, 0.93, 0.02], [0, 0.93, 0.13], x, 0.016, 0.016, 'metal', 'iron');
    lathe(b, rings([1.1, 0.01, 0.014], [1.26, 0]), 4, 'metal', 'steel');
  },
  bardiche(b) {
    lathe(b, rings([-0.25, 0.02], [1.4, 0.019]), 6, 'wood', 'wood', { cap0: true, cap1: true });
    obox(b, [0, 0.8, -0.075], [0, 1.4, -0.11], x, 0.007, 0.065, 'metal', 'steel');
    for (const y of [0.88, 1.12]) obox(b, [0, y, 0], [0, y, -0.03], x, 0.012, 0.016, 'metal', 'iron');
  },
  // The origin is the tail end: the feathers sit at 0.03 to 0.13 and the head ends at 0.8. The
  // bolt is laid out the same way, half as long.
  arrow(b) {
    lathe(b, rings([0, 0.0045], [0.72, 0.0045]), 4, 'wood', 'wood', { cap0: true });
    obox(b, [0, 0.72, 0], [0, 0.8, 0], x, 0.012, 0.003, 'metal', 'iron');
    for (const s of [-1, 1]) obox(b, [0.012 * s, 0.03, 0], [0.012 * s, 0.13, 0], z, 0.001, 0.012, 'cloth', 'linen');
  },
  bolt(b) {
    lathe(b, rings([0, 0.007], [0.34, 0.007]), 4, 'wood', 'wood', { cap0: true });
    obox(b, [0, 0.33, 0], [0, 0.4, 0], x, 0.012, 0.006, 'metal', 'iron');
    for (const s of [-1, 1]) obox(b, [0.01 * s, 0.01, 0], [0.01 * s, 0.07, 0], z, 0.001, 0.01, 'leather', 'leather');
  },
  javelin(b) {
    lathe(b, rings([-0.5, 0.011], [0.66, 0.012]), 6, 'wood', 'wood', { cap0: true });
    lathe(b, rings([0.62, 0.015], [0.7, 0.01]), 5, 'metal', 'iron');
    lathe(b, rings([0.68, 0.006, 0.008], [0.73, 0.006, 0.022], [0.82, 0]), 4, 'metal', 'steel');
    for (const s of [-1, 1]) obox(b, [0.012 * s, -0.46, 0], [0.012 * s, -0.34, 0], z, 0.001, 0.016, 'cloth', 'linen');
  },
  taxe(b) {
    lathe(b, rings([-0.12, 0.013, 0.016], [0.3, 0.012, 0.015]), 6, 'wood', 'wood', { cap0: true, cap1: true });
    obox(b, [0, 0.22, -0.03], [0, 0.29, -0.03], x, 0.01, 0.035, 'metal', 'iron');
    obox(b, [0, 0.18, -0.08], [0, 0.31, -0.085], x, 0.003, 0.022, 'metal', 'steel');
  },
  bow(b) {
    // A parabola that passes through 0 at the grip and comes back to z 0.12 at both tips, y =
    // ±0.66. The string below is the straight line between those tips.
    const p = (y: number): Vector => [0, y, 0.12 * (y / 0.66) ** 2];
    for (let i = 0; i < 8; i++) {
      const y0 = -0.66 + 0.165 * i;
      const m = y0 + 0.0825;
      // Thickest next to the grip and thin at the tips: the middle pieces get 0.01625 and the
      // outermost 0.01175, measured at the middle m of the piece.
      obox(b, p(y0), p(y0 + 0.165), x, 0.011 + 0.006 * (1 - Math.abs(m) / 0.66), 0.008, 'wood', 'wood');
    }
    obox(b, p(-0.66), p(0.66), x, 0.0015, 0.0015, 'cloth', 'linen');
    obox(b, [0, -0.06, 0], [0, 0.06, 0], x, 0.016, 0.014, 'leather', 'leather');
  },
  crossbow(b) {
    obox(b, [0, -0.18, 0.01], [0, 0.55, 0.01], x, 0.022, 0.026, 'wood', 'wood');
    for (const s of [-1, 1]) obox(b, [0, 0.5, 0], [0.3 * s, 0.46, 0.05], z, 0.012, 0.012, 'metal', 'iron');
    obox(b, [-0.3, 0.46, 0.05], [0.3, 0.46, 0.05], z, 0.0015, 0.0015, 'cloth', 'linen');
    obox(b, [0, 0, -0.03], [0, 0, -0.09], x, 0.006, 0.01, 'metal', 'iron');
  },
  crutch(b) {
    lathe(b, rings([-0.88, 0.014], [0.02, 0.016]), 6, 'wood', 'wood', { cap0: true });
    for (const s of [-1, 1]) obox(b, [0, -0.1, 0], [0.05 * s, 0.4, 0], z, 0.01, 0.01, 'wood', 'wood');
    obox(b, [-0.055, 0.02, 0], [0.055, 0.02, 0], up, 0.012, 0.014, 'leather', 'leather');
    obox(b, [-0.09, 0.41, 0], [0.09, 0.41, 0], up, 0.024, 0.024, 'leather', 'leather');
  },
  torch(b) {
    lathe(b, rings([-0.1, 0.017], [0.48, 0.02]), 6, 'wood', 'wood', { cap0: true });
    lathe(b, rings([0.44, 0.035], [0.5, 0.045], [0.58, 0.04], [0.6, 0]), 6, 'dark', 'linen', { cap0: true });
    lathe(b, rings([0.58, 0.04], [0.7, 0.03], [0.82, 0]), 5, 'bandage', 'skin');
  },
  shield(b) {
    // Noted before the first part is added, so that the turn at the end moves the shield alone and
    // leaves what the builder held already.
    const start = b.a.length;
    lathe(b, rings([-0.016, 0.3], [0, 0.3], [0.02, 0.22], [0.03, 0]), 12, 'accent', 'felt');
    // Two rings at the same height make a flat disc, which is the wooden back.
    lathe(b, rings([-0.016, 0], [-0.016, 0.3]), 12, 'wood', 'wood');
    lathe(b, rings([-0.018, 0.307], [0.004, 0.307]), 12, 'metal', 'iron');
    ell(b, [0, 0.032, 0], [0.06, 0.03, 0.06], 8, 3, 'metal', 'iron');
    // The shield is built lying, because lathe turns around y, and is then stood up. Its face
    // moves from +y to -z, so the boss looks forward. This is a true turn and not a mirroring, so
    // the triangles keep their facing.
    turnFrom(b, start, ([px, py, pz]) => [px, pz, -py]);
  },
  // ── What stands in the land ──
  cartWheel(b) {
    // The wheel lies in the plane of y and z with its axle along x and its middle at the origin,
    // so it can be rolled by turning it around x.
    const at = (a: number, r: number): Vector => [0, r * Math.sin(a), r * Math.cos(a)];
    for (let i = 0; i < 12; i++)
      obox(b, at((2 * Math.PI * i) / 12, 0.55), at((2 * Math.PI * (i + 1)) / 12, 0.55), x, 0.04, 0.045, 'wood', 'wood');
    // A beam goes right across the hub, so three of them make six spokes.
    for (let i = 0; i < 3; i++)
      obox(b, at((Math.PI * i) / 3, 0.51), at((Math.PI * i) / 3 + Math.PI, 0.51), x, 0.022, 0.022, 'wood', 'wood');
    box(b, [0, 0, 0], [0.09, 0.08, 0.08], 'metal', 'iron');
  },
  /** A dry tree. Its frame makes it 9.5 m high and 0.3 m thick: a hundredth of its height is a hand's breadth. */
  trunk(b) {
    lathe(b, rings([0, 1.3], [0.08, 1.05], [0.5, 0.8], [0.85, 0.5], [1, 0.15]), 8, 'wood', 'wood', {
      cap0: true,
      cap1: true,
    });
    // A band just outside the bark: its radius is 1.06 where the trunk has narrowed to about 1.01.
    lathe(b, rings([0.14, 1.06], [0.17, 1.04]), 8, 'accent', 'linen');
    obox(b, [0.6, 0.06, 0], [1.18, 0.06, 0], up, 0.008, 0.5, 'dark', 'wood');
    // Eleven branches climb from 0.36 to 0.94 of the height and shrink from 4.6 to 1.6. Steps of
    // 2.4 radians, about 137 degrees, keep neighbours from standing above one another. Each has an
    // elbow at 0.55 of its reach, where it forks in two.
    for (let k = 0; k < 11; k++) {
      const [y, a, far] = [0.36 + 0.058 * k, 2.4 * k, 4.6 - 0.3 * k];
      const [c, s] = [Math.cos(a), Math.sin(a)];
      const elbow: Vector = [far * 0.55 * c, y + 0.05, far * 0.55 * s];
      // The two sizes look uneven because the frame stretches them differently: 0.0055 × 9.5 and
      // 0.17 × 0.3 both come to about 0.05 m, so the branch is about as thick as it is broad.
      obox(b, [0, y, 0], elbow, up, 0.0055, 0.17, 'wood', 'wood');
      obox(b, elbow, [far * Math.cos(a + 0.3), y + 0.13, far * Math.sin(a + 0.3)], up, 0.0035, 0.1, 'wood', 'wood');
      obox(
        b,
        elbow,
        [far * 0.9 * Math.cos(a - 0.4), y + 0.07, far * 0.9 * Math.sin(a - 0.4)],
        up,
        0.003,
        0.08,
        'wood',
        'wood',
      );
    }
  },
  pit(b) {
    // No hole is cut: a dark slab a hundredth thick lies on the ground and passes for the depth.
    box(b, [0, 0.005, 0], [0.55, 0.005, 0.55], 'dark', 'wood');
    for (const [px, pz, a] of [
      [-0.6, 0, 0],
      [0.6, 0, 0],
      [0, -0.6, 1.57],
      [0, 0.6, 1.57],
    ] as const) {
      const [s, c] = [0.55 * Math.sin(a), 0.55 * Math.cos(a)];
      obox(b, [px - s, 0.03, pz - c], [px + s, 0.05, pz + c], up, 0.03, 0.025, 'wood', 'wood');
    }
    // Stakes scattered within 0.4 of the middle by two different steps, so that they do not fall
    // into rows. For i = 3 the foot stands at x -0.312 and z 0.264, and the top leans a tenth
    // inward.
    for (let i = 0; i < 7; i++) {
      const [px, pz] = [(frac(0.37 * i) - 0.5) * 0.8, (frac(0.61 * i) - 0.5) * 0.8];
      obox(b, [px, -0.05, pz], [0.9 * px, 0.16, 0.9 * pz], x, 0.012, 0.012, 'wood', 'wood');
    }
    for (let i = 0; i < 9; i++) {
      const [a, r] = [0.7 * i, 0.2 + 0.12 * (i % 3)];
      obox(
        b,
        [r * Math.cos(a), 0.02, r * Math.sin(a)],
        [(r + 0.15) * Math.cos(a + 1.2), 0.03, (r + 0.15) * Math.sin(a + 1.2)],
        up,
        0.012,
        0.008,
        'main',
        'wood',
      );
    }
  },
  snare(b) {
    const at = (i: number): Vector => [
      0.22 * Math.cos((2 * Math.PI * i) / 10),
      0.03,
      0.22 * Math.sin((2 * Math.PI * i) / 10),
    ];
    // The last piece runs from at(9) to at(10), which is at(0) again after a full turn, so the
    // loop closes.
    for (let i = 0; i < 10; i++) obox(b, at(i), at(i + 1), up, 0.006, 0.006, 'cloth', 'linen');
    obox(b, [0.22, 0.03, 0], [0.62, 0.36, 0], z, 0.006, 0.006, 'cloth', 'linen');
    obox(b, [0.62, -0.1, 0], [0.62, 0.42, 0], x, 0.02, 0.02, 'wood', 'wood');
  },
  ladders(b) {
    // Two ladders lie one upon the other, the second 0.1 higher and 0.2 further along z, so that
    // both can be seen.
    for (const k of [0, 1]) {
      const [y, middle] = [0.08 + 0.1 * k, (k - 0.5) * 0.2];
      for (const s of [-0.28, 0.28])
        obox(b, [-2.6, y, middle + s], [2.6, y, middle + s], up, 0.045, 0.045, 'wood', 'wood');
      for (let i = 0; i < 7; i++)
        obox(b, [-2.4 + 0.8 * i, y, middle - 0.28], [-2.4 + 0.8 * i, y, middle + 0.28], up, 0.02, 0.02, 'wood', 'wood');
    }
  },
  siegeLadder(b) {
    for (const s of [-0.32, 0.32]) {
      obox(b, [0, 0, s], [0, 10.6, s], x, 0.06, 0.05, 'wood', 'wood');
      // The iron hooks bend 0.3 toward positive x, so that is the side the wall has to be on.
      obox(b, [0, 10.6, s], [0.3, 10.75, s], x, 0.04, 0.04, 'metal', 'iron');
    }
    // Rungs go from 0.3 to 10.3, the last one 0.3 below the top of the side beams. The count and
    // the 10.6 belong together.
    for (let i = 0; i < 26; i++)
      obox(b, [0, 0.3 + 0.4 * i, -0.32], [0, 0.3 + 0.4 * i, 0.32], up, 0.025, 0.025, 'wood', 'wood');
  },
  gateDoor(b) {
    // box takes a middle and half sizes: middle 3 and half height 3 put the plank from the ground
    // to 6. Planks 0.76 broad at steps of 0.786 leave narrow gaps between them.
    for (let i = 0; i < 8; i++) box(b, [0, 3, -2.75 + 0.786 * i], [0.14, 3, 0.38], 'wood', 'wood');
    for (const y of [0.9, 3, 5.1]) box(b, [-0.2, y, 0], [0.06, 0.16, 3.05], 'metal', 'iron');
    for (const s of [-2.2, 2.2]) obox(b, [-0.22, 0.9, s], [-0.22, 5.1, 0.1 * s], x, 0.05, 0.12, 'wood', 'wood');
    // Nails in three rows and four columns, the rows at the heights of the iron bands above. For i
    // = 7 the row is 1 and the column 2, so it sits at y 3 and z 0.86.
    for (let i = 0; i < 12; i++)
      box(b, [-0.27, 0.9 + 2.1 * (i % 3), -2.6 + 1.73 * Math.floor(i / 3)], [0.04, 0.05, 0.05], 'metal', 'iron');
  },
  ram(b) {
    obox(b, [-2.4, 0.9, 0], [2.5, 0.9, 0], up, 0.26, 0.26, 'wood', 'wood');
    // Three pairs of legs that meet at 1.6 over the beam; the ridge pole at 1.62 ties them
    // together.
    for (const px of [-1.6, 0, 1.6])
      for (const s of [-1, 1]) obox(b, [px, 0, 0.8 * s], [px, 1.6, 0], x, 0.06, 0.06, 'wood', 'wood');
    obox(b, [-2, 1.62, 0], [2, 1.62, 0], up, 0.08, 0.08, 'wood', 'wood');
    box(b, [2.6, 0.9, 0], [0.12, 0.3, 0.3], 'metal', 'iron');
  },
};

/** What makes houses lived in. */
/** What the elves build for what lies in their storehouse. */
const buildings: Readonly<Record<string, Maker>> = {
  'elf.garden'(b) {
    // Four beds at x -1.72, -0.57, 0.58 and 1.73, with nine plants in each.
    for (let row = 0; row < 4; row++) {
      const at = row * 1.15 - 1.72;
      box(b, [at, 0.05, 0], [0.36, 0.1, 2], 'dark', 'felt');
      for (let k = 0; k < 9; k++) {
        // Radii between 0.13 and 0.21, different from plant to plant and shifted by 0.21 from bed
        // to bed, so that the beds do not look alike. Row 1, k 2 gives frac(0.95), so about 0.206.
        const r = 0.13 + 0.08 * frac(0.37 * k + 0.21 * row);
        ell(b, [at + 0.1 * Math.sin(k * 2.4), 0.12 + r * 0.7, k * 0.46 - 1.84], [r, r * 1.2, r], 5, 3, 'main', 'felt');
      }
    }
    for (const px of [-2.5, 2.5])
      for (let k = 0; k < 7; k++)
        obox(b, [px, -0.2, k * 0.75 - 2.25], [px, 0.72, k * 0.75 - 2.25], x, 0.03, 0.03, 'wood', 'wood');
    for (const px of [-2.5, 2.5]) obox(b, [px, 0.52, -2.4], [px, 0.52, 2.4], up, 0.025, 0.02, 'wood', 'wood');
  },
  'elf.tower'(b) {
    for (const px of [-1, 1])
      for (const pz of [-1, 1]) {
        // The legs lean in, from 1.35 below the ground to 1 at the top, and the braces cross on
        // the two sides that face along z.
        obox(b, [px * 1.35, -0.4, pz * 1.35], [px, 8.1, pz], x, 0.09, 0.09, 'wood', 'wood');
        obox(b, [px * 1.2, 1.6, pz * 1.2], [-px * 1.1, 4.4, pz * 1.1], up, 0.04, 0.04, 'wood', 'wood');
      }
    box(b, [0, 6, 0], [1.3, 0.06, 1.3], 'wood', 'wood');
    for (const side of [-1.25, 1.25]) {
      obox(b, [-1.25, 6.9, side], [1.25, 6.9, side], up, 0.04, 0.04, 'wood', 'wood');
      obox(b, [side, 6.9, -1.25], [side, 6.9, 1.25], up, 0.04, 0.04, 'wood', 'wood');
    }
    for (const px of [-0.25, 0.25]) obox(b, [px, -0.2, 1.9], [px, 6.3, 1.32], x, 0.035, 0.035, 'wood', 'wood');
    // Rungs follow the lean of the side beams: these lose 0.58 in z over a height of 6.5, which
    // makes about 0.031 for a rung step of 0.35. Move the beams and this 0.032 has to change with
    // them.
    for (let k = 0; k < 17; k++)
      obox(
        b,
        [-0.25, 0.3 + k * 0.35, 1.86 - k * 0.032],
        [0.25, 0.3 + k * 0.35, 1.86 - k * 0.032],
        up,
        0.025,
        0.025,
        'wood',
        'wood',
      );
    lathe(b, rings([7.9, 1.95], [9.3, 0.05]), 8, 'main', 'felt', { cap0: true });
  },
  'elf.workshop'(b) {
    for (const px of [-2.2, 2.2])
      for (const [pz, high] of [
        [-1.5, 2.3],
        [1.5, 3],
      ] as const)
        obox(b, [px, -0.3, pz], [px, high, pz], x, 0.09, 0.09, 'wood', 'wood');
    // One slanting slab. It rises with the posts, 2.3 at the back row and 3 at the other, and its
    // half width of 2.6 goes 0.4 beyond them on either side.
    obox(b, [0, 2.25, -1.9], [0, 3.14, 1.95], up, 0.06, 2.6, 'main', 'felt');
    box(b, [0, 0.85, -0.9], [1.7, 0.05, 0.4], 'wood', 'wood');
    for (const px of [-1.5, 1.5]) box(b, [px, 0.42, -0.9], [0.06, 0.42, 0.34], 'wood', 'wood');
    for (let k = 0; k < 5; k++)
      obox(b, [k * 0.12 - 0.2, 0.94, -1.2], [k * 0.12 - 0.1, 0.94, -0.5], up, 0.03, 0.03, 'wood', 'wood');
    // Logs in layers of three. Half a thickness of 0.1 and layers 0.2 apart let them touch; the
    // seventh, k = 6, lies alone on top at y 0.54.
    for (let k = 0; k < 7; k++)
      obox(
        b,
        [-2, 0.14 + 0.2 * Math.floor(k / 3), 0.6 + 0.26 * (k % 3)],
        [-0.3, 0.14 + 0.2 * Math.floor(k / 3), 0.6 + 0.26 * (k % 3)],
        up,
        0.1,
        0.1,
        'wood',
        'wood',
      );
    lathe(b, rings([0, 0.28], [0.5, 0.26]), 8, 'metal', 'iron', { cap1: true });
  },
  'elf.house4'(b) {
    lathe(b, rings([-0.4, 0.75], [1, 0.55], [3.6, 0.5], [4, 0.9]), 8, 'wood', 'wood');
    lathe(b, rings([3.9, 2.5], [4.05, 2.6]), 10, 'wood', 'wood', { cap0: true, cap1: true });
    lathe(b, rings([4.05, 1.9], [5.9, 1.8]), 10, 'wood', 'wood', {
      // Leaves the wall out where this answers false: toward positive z, less than 0.75 from the
      // middle and below 5.8. That is the doorway, and the ladder comes up on the same side.
      keep: (px, py, pz) => !(pz > 1.2 && Math.abs(px) < 0.75 && py < 5.8),
    });
    lathe(b, rings([5.75, 2.5], [6.6, 1.5], [7.7, 0.06]), 10, 'main', 'felt', { cap0: true });
    for (const px of [-0.25, 0.25]) obox(b, [px, -0.2, 3.3], [px, 4.4, 2.5], x, 0.035, 0.035, 'wood', 'wood');
    // As at the tower, the step in z follows the lean of the beams: 0.8 over 4.6 makes 0.061 for a
    // rung step of 0.35.
    for (let k = 0; k < 12; k++)
      obox(
        b,
        [-0.25, 0.3 + k * 0.35, 3.21 - k * 0.061],
        [0.25, 0.3 + k * 0.35, 3.21 - k * 0.061],
        up,
        0.025,
        0.025,
        'wood',
        'wood',
      );
  },
};

/**
 * The buildings are spread in first, so a prop written below under the same name would replace one
 * of them.
 */
export const PROP_MESH: Readonly<Record<string, Maker>> = {
  ...buildings,
  barrel(b) {
    lathe(b, rings([0, 0.25], [0.18, 0.3], [0.45, 0.32], [0.72, 0.3], [0.9, 0.25]), 10, 'wood', 'wood', { cap1: true });
    // The hoops follow the belly. Those near the ends get 0.285 to 0.29, where the wood is about
    // 0.278, and the two in the middle 0.32; a smaller radius would vanish in the staves.
    for (const y of [0.1, 0.3, 0.6, 0.8])
      lathe(
        b,
        rings([y - 0.025, y < 0.2 || y > 0.7 ? 0.285 : 0.32], [y + 0.025, y < 0.2 || y > 0.7 ? 0.29 : 0.322]),
        10,
        'metal',
        'iron',
      );
  },
  sack(b) {
    lathe(b, rings([0, 0.24], [0.15, 0.31], [0.45, 0.28], [0.64, 0.1], [0.7, 0.14]), 8, 'cloth', 'linen', {
      cap1: true,
    });
    lathe(b, rings([0.62, 0.115], [0.66, 0.115]), 8, 'leather', 'leather');
  },
  loaf: (b) => ell(b, [0, 0.06, 0], [0.14, 0.075, 0.1], 8, 4, 'leather', 'felt'),
  hide(b) {
    box(b, [0, 0.35, 0], [0.34, 0.35, 0.012], 'leather', 'fur');
    for (const s of [-1, 1]) obox(b, [0.3 * s, 0.6, 0], [0.44 * s, 0.72, 0], z, 0.03, 0.012, 'leather', 'fur');
  },
  hand(b) {
    lathe(b, rings([0, 0.036], [0.18, 0.03]), 7, 'metal', 'iron', { cap0: true });
    box(b, [0, 0.24, 0], [0.014, 0.05, 0.036], 'metal', 'iron');
    // Four fingers side by side, from z -0.027 to 0.027, bent 0.02 toward x. hand2 repeats the
    // shape in wood with slightly thicker fingers.
    for (let f = 0; f < 4; f++)
      obox(b, [0, 0.28, -0.027 + 0.018 * f], [0.02, 0.35, -0.027 + 0.018 * f], z, 0.006, 0.006, 'metal', 'iron');
  },
  hand2(b) {
    lathe(b, rings([0, 0.034], [0.18, 0.028]), 7, 'wood', 'wood', { cap0: true });
    box(b, [0, 0.24, 0], [0.015, 0.05, 0.036], 'wood', 'wood');
    for (let f = 0; f < 4; f++)
      obox(b, [0, 0.28, -0.027 + 0.018 * f], [0.02, 0.35, -0.027 + 0.018 * f], z, 0.007, 0.007, 'wood', 'wood');
  },
  foot(b) {
    lathe(b, rings([0.06, 0.03], [0.36, 0.048]), 8, 'wood', 'wood', { cap1: true });
    // The sole reaches from z 0.05 to -0.15, so the toes point toward negative z, the way the
    // cart's shafts also go.
    box(b, [0, 0.03, -0.05], [0.036, 0.03, 0.1], 'wood', 'wood');
  },
  signpost(b) {
    lathe(b, rings([-0.3, 0.07], [2.4, 0.055]), 6, 'wood', 'wood', { cap1: true });
    // Three boards at their own heights and angles. They are 0.2 high and 0.29 apart, so they
    // cannot cut into each other whatever the angles are.
    for (const [y, a] of [
      [2.15, 0],
      [1.86, 1.5],
      [1.57, 3.4],
    ] as const) {
      const [s, c] = [Math.sin(a), Math.cos(a)];
      obox(b, [0, y, 0], [0.75 * c, y, 0.75 * s], up, 0.1, 0.018, 'wood', 'wood');
      // A shorter, narrower piece at the end of the board makes it look like a pointer.
      obox(b, [0.75 * c, y, 0.75 * s], [0.86 * c, y, 0.86 * s], up, 0.055, 0.018, 'wood', 'wood');
    }
  },
  milestone(b) {
    lathe(b, rings([-0.2, 0.2, 0.15], [0.62, 0.17, 0.13], [0.74, 0.11, 0.09], [0.78, 0]), 7, 'cloth', 'iron');
  },
  campfire(b) {
    // Nine stones at 0.7 radians come to 6.3, a hair over a full turn, so the ring closes. The
    // five sticks at 1.26 do the same, and their tops go 0.05 past the middle so that they cross.
    for (let k = 0; k < 9; k++)
      ell(b, [0.46 * Math.cos(k * 0.7), 0.06, 0.46 * Math.sin(k * 0.7)], [0.11, 0.09, 0.1], 5, 3, 'cloth', 'iron');
    for (let k = 0; k < 5; k++)
      obox(
        b,
        [0.36 * Math.cos(k * 1.26), 0.05, 0.36 * Math.sin(k * 1.26)],
        [-0.05 * Math.cos(k * 1.26), 0.34, -0.05 * Math.sin(k * 1.26)],
        up,
        0.04,
        0.04,
        'dark',
        'wood',
      );
  },
  /** Three poles over a fire, and what hangs between them. */
  pot(b) {
    for (let k = 0; k < 3; k++) {
      // The poles stand a third of a turn apart. Their tops pass the middle by 0.06, so that they
      // cross above the hook instead of meeting in one point.
      const [s, c] = [Math.sin(k * 2.09 + 0.4), Math.cos(k * 2.09 + 0.4)];
      obox(b, [0.82 * s, -0.1, 0.82 * c], [-0.06 * s, 1.75, -0.06 * c], x, 0.03, 0.03, 'wood', 'wood');
    }
    obox(b, [0, 1.62, 0], [0, 1.05, 0], x, 0.012, 0.012, 'dark', 'iron');
    const belly = rings([0.44, 0.12], [0.48, 0.25], [0.6, 0.35], [0.78, 0.35], [0.9, 0.29], [0.95, 0.33]);
    lathe(b, belly, 12, 'dark', 'iron', { cap0: true });
    // The surface of what is in the pot: a capped ring at 0.88, just below the rim and narrow
    // enough to stay inside the iron wall.
    lathe(b, rings([0.87, 0.29], [0.88, 0.27]), 12, 'cloth', 'linen', { cap1: true });
    for (const side of [-1, 1]) obox(b, [0.33 * side, 0.93, 0], [0, 1.12, 0], z, 0.014, 0.014, 'dark', 'iron');
  },
  cage(b) {
    for (const px of [-1.2, 1.2])
      for (const pz of [-1.2, 1.2]) obox(b, [px, -0.3, pz], [px, 1.9, pz], x, 0.06, 0.06, 'wood', 'wood');
    // Twelve bars from -1.1 to 1.1 on three sides and across the top. The side at x -1.2 gets none
    // and stays open.
    for (let k = 0; k < 12; k++) {
      const s = -1.1 + 0.2 * k;
      obox(b, [s, 0, 1.2], [s, 1.85, 1.2], x, 0.025, 0.025, 'wood', 'wood');
      obox(b, [s, 0, -1.2], [s, 1.85, -1.2], x, 0.025, 0.025, 'wood', 'wood');
      obox(b, [1.2, 0, s], [1.2, 1.85, s], z, 0.025, 0.025, 'wood', 'wood');
      obox(b, [s, 1.88, -1.2], [s, 1.88, 1.2], up, 0.025, 0.025, 'wood', 'wood');
    }
    box(b, [0, 0.02, 0], [1.2, 0.03, 1.2], 'dark', 'straw');
  },
  sails(b) {
    for (let k = 0; k < 4; k++) {
      const a = (Math.PI / 2) * k + 0.35;
      const [s, c] = [Math.sin(a), Math.cos(a)];
      obox(b, [0, 0, 0], [4.6 * c, 4.6 * s, 0], z, 0.06, 0.06, 'wood', 'wood');
      // The cloth is moved half a metre sideways from its arm. With a half width of 0.46 it begins
      // at 0.04, inside the arm's 0.06, so no gap shows. The hub is the origin, around which the
      // whole can be turned.
      obox(
        b,
        [1.1 * c - 0.5 * s, 1.1 * s + 0.5 * c, 0],
        [4.4 * c - 0.5 * s, 4.4 * s + 0.5 * c, 0],
        z,
        0.012,
        0.46,
        'cloth',
        'linen',
      );
    }
  },
  cartBody(b) {
    box(b, [0, 0.78, 0], [0.7, 0.05, 1.45], 'wood', 'wood');
    for (const s of [-1, 1]) {
      box(b, [0.74 * s, 0.95, 0], [0.025, 0.09, 1.45], 'wood', 'wood');
      for (const pz of [-1.3, -0.45, 0.45, 1.3])
        obox(b, [0.72 * s, 0.72, pz], [0.8 * s, 1.16, pz], x, 0.035, 0.035, 'wood', 'wood');
      // Shafts go forward, where the ox is.
      obox(b, [0.5 * s, 0.74, -1.4], [0.42 * s, 0.92, -3.4], x, 0.035, 0.04, 'wood', 'wood');
    }
    box(b, [0, 1, 1.45], [0.72, 0.18, 0.025], 'wood', 'wood');
    box(b, [0, 0.92, -1.45], [0.72, 0.1, 0.025], 'wood', 'wood');
    // The axle's height equals the rim radius in cartWheel, so a wheel hung on it stands on the
    // ground. Change the two together.
    obox(b, [-0.86, 0.55, 0], [0.86, 0.55, 0], z, 0.05, 0.05, 'wood', 'wood');
    box(b, [0, 1.02, -1.25], [0.6, 0.04, 0.18], 'leather', 'wood');
  },
  yoke(b) {
    obox(b, [-0.5, 0, 0], [0.5, 0, 0], up, 0.07, 0.07, 'wood', 'wood');
    for (const s of [-1, 1]) obox(b, [0.34 * s, 0, 0], [0.28 * s, -0.55, 0.02], x, 0.025, 0.025, 'wood', 'wood');
    for (let k = 0; k < 4; k++) ell(b, [-0.3 + 0.2 * k, -0.13, -0.05], [0.045, 0.055, 0.045], 6, 4, 'metal', 'iron');
  },
  bale(b) {
    box(b, [0, 0.2, 0], [0.34, 0.2, 0.24], 'wood', 'linen');
    // The straps are a little larger than the bale, 0.208 against 0.2 and 0.248 against 0.24.
    // Faces in the same plane would flicker. The chest's bands are made the same way.
    for (const px of [-0.16, 0.16]) box(b, [px, 0.2, 0], [0.02, 0.208, 0.248], 'leather', 'leather');
  },
  pail(b) {
    // The origin is the rim, with the pail below it and the handle above, so it can hang from a
    // hand.
    lathe(b, rings([-0.3, 0.11], [0, 0.15]), 9, 'wood', 'wood', { cap0: true });
    lathe(b, rings([-0.24, 0.125], [-0.21, 0.13]), 9, 'metal', 'iron');
    for (const s of [-1, 1]) obox(b, [0.14 * s, 0, 0], [0, 0.2, 0], z, 0.01, 0.01, 'metal', 'iron');
  },
  chest(b) {
    box(b, [0, 0.2, 0], [0.34, 0.2, 0.22], 'wood', 'wood');
    for (const px of [-0.26, 0, 0.26]) box(b, [px, 0.2, 0], [0.025, 0.21, 0.23], 'metal', 'iron');
  },
  /** A roof of a metre each way, as fire leaves it. */
  soot(b) {
    const slope = 1 / Math.SQRT2;
    // Both slopes come from one set of numbers. s turns the sign of x and of z together, which is
    // a half turn and not a mirroring, so the corners keep their order and both sides face
    // outward.
    for (const s of [-1, 1]) {
      const n: Vector = [0, slope, slope * s];
      const corners: Vector[] = [
        [-0.5 * s, 0, 0.5 * s],
        [0.5 * s, 0, 0.5 * s],
        [0.5 * s, 1, 0],
        [-0.5 * s, 1, 0],
      ];
      // Corners run from -0.5 to 0.5 in x; adding 0.5 brings them into the 0 to 1 that a cell of
      // the picture is measured in. The gable does the same with z.
      const uv = corners.map(([u, v]) => cell(R().wood!, u + 0.5, v));
      for (const [i, j, k] of [
        [0, 1, 2],
        [0, 2, 3],
      ] as const)
        tri(b, [corners[i]!, corners[j]!, corners[k]!], [n, n, n], [uv[i]!, uv[j]!, uv[k]!], 'dark');
      const side: Vector = [s, 0, 0];
      // The triangle that closes the end of the roof on this side; the other pass closes the
      // opposite end.
      const gable: Vector[] = [
        [0.5 * s, 0, 0.5 * s],
        [0.5 * s, 0, -0.5 * s],
        [0.5 * s, 1, 0],
      ];
      tri(
        b,
        gable,
        [side, side, side],
        gable.map(([, v, w]) => cell(R().wood!, w + 0.5, v)),
        'dark',
      );
    }
  },
  char(b) {
    for (let k = 0; k < 9; k++) {
      const a = k * 0.7;
      // Beams start at 1.6, 2.4 or 3.2 from the middle and end 1.6 or 2.1 high, near the middle
      // but turned by 2 radians, so the heap looks fallen and not built.
      const far = 0.8 + 0.4 * (k % 3);
      obox(
        b,
        [far * 2 * Math.cos(a), 0, far * 2 * Math.sin(a)],
        [0.4 * Math.cos(a + 2), 1.6 + 0.5 * (k % 2), 0.4 * Math.sin(a + 2)],
        x,
        0.09,
        0.09,
        'dark',
        'wood',
      );
    }
    ell(b, [0, 0, 0], [2.4, 0.35, 2.2], 9, 3, 'dark', 'felt');
  },
  banner(b) {
    lathe(b, rings([0, 0.07], [6, 0.05]), 6, 'wood', 'wood', { cap1: true });
    box(b, [0.85, 5, 0], [0.85, 0.62, 0.015], 'accent', 'linen');
    // The sign is thicker than the cloth, 0.02 against 0.015, so it shows on both faces.
    box(b, [0.85, 5, 0], [0.3, 0.3, 0.02], 'dark', 'linen');
  },
  gateLeaf(b) {
    // Planks and bands have the heights of gateDoor, but four planks make about half its breadth.
    for (let i = 0; i < 4; i++) box(b, [0, 3, -1.2 + 0.78 * i], [0.12, 3, 0.38], 'wood', 'wood');
    for (const y of [0.9, 3, 5.1]) box(b, [-0.16, y, 0], [0.05, 0.14, 1.55], 'metal', 'iron');
  },
  chair(b) {
    for (const s of [-1, 1]) {
      // A wheel around y 0.33: the rim at 0.31 and its half thickness of 0.02 bring it down to
      // exactly 0. The two wheels stand at x ±0.34, outside the seat.
      const at = (a: number, r: number): Vector => [0.34 * s, 0.33 + r * Math.sin(a), 0.06 + r * Math.cos(a)];
      for (let i = 0; i < 10; i++)
        obox(
          b,
          at((2 * Math.PI * i) / 10, 0.31),
          at((2 * Math.PI * (i + 1)) / 10, 0.31),
          x,
          0.02,
          0.02,
          'wood',
          'wood',
        );
      for (let i = 0; i < 3; i++)
        obox(b, at((Math.PI * i) / 3, 0.3), at((Math.PI * i) / 3 + Math.PI, 0.3), x, 0.012, 0.012, 'wood', 'wood');
      obox(b, [0.22 * s, 0.5, 0.3], [0.22 * s, 1, 0.42], x, 0.018, 0.018, 'wood', 'wood');
    }
    box(b, [0, 0.48, 0], [0.24, 0.025, 0.24], 'wood', 'wood');
    // The back stands at positive z and the footrest at negative z, so whoever sits here looks
    // toward negative z.
    box(b, [0, 0.72, 0.26], [0.24, 0.2, 0.02], 'leather', 'leather');
    box(b, [0, 0.12, -0.34], [0.2, 0.02, 0.08], 'wood', 'wood');
    obox(b, [-0.1, 0.14, -0.32], [-0.1, 0.46, -0.2], x, 0.016, 0.016, 'wood', 'wood');
    obox(b, [0.1, 0.14, -0.32], [0.1, 0.46, -0.2], x, 0.016, 0.016, 'wood', 'wood');
  },
};
