// Solid things of the land, as triangles with a colour: position, normal and paint for each corner.
import type { Vec } from './core.ts';

/**
 * Red, green and blue from 0 to 1. It is the same type as a point, so the compiler will not notice
 * the two swapped.
 */
type Paint = Vec;
/**
 * Collects triangles; the adding methods return the shape itself, so calls can be chained. Corners
 * go anticlockwise as seen from outside, because their order decides which way the normal points.
 */
export class Shape {
  /**
   * Nine numbers for each corner, in the order place, normal, paint, so 27 for a triangle. Corners
   * are not shared between triangles.
   */
  readonly numbers: number[] = [];

  /**
   * Without `normals` all three corners get the normal of the plane, (b − a) × (c − a), and the
   * face looks flat. For (0,0,0), (1,0,0), (0,0,−1) that is (0,1,0), upwards.
   */
  triangle(a: Vec, b: Vec, c: Vec, paint: Paint, normals?: readonly [Vec, Vec, Vec]): this {
    const [u, v] = [b.map((n, at) => n - a[at]!), c.map((n, at) => n - a[at]!)] as unknown as [Vec, Vec];
    const flat: Vec = [u[1] * v[2] - u[2] * v[1], u[2] * v[0] - u[0] * v[2], u[0] * v[1] - u[1] * v[0]];
    // A triangle without area has length 0; dividing by 1 instead leaves a zero normal rather than
    // NaN.
    const length = Math.hypot(...flat) || 1;
    const n: Vec = [flat[0] / length, flat[1] / length, flat[2] / length];
    for (const [at, corner] of [a, b, c].entries()) this.numbers.push(...corner, ...(normals?.[at] ?? n), ...paint);
    return this;
  }
  /**
   * Corners go round the border, and the cut runs from `a` to `c`.
   */
  quad(a: Vec, b: Vec, c: Vec, d: Vec, paint: Paint): this {
    return this.triangle(a, b, c, paint).triangle(a, c, d, paint);
  }
  /**
   * `x` and `z` are the middle but `y` is the bottom: a box at y −2 with height 6.4 ends at 4.4.
   * It has four sides and a top, no underside.
   */
  box([x, y, z]: Vec, [w, h, d]: Vec, paint: Paint): this {
    const [x0, x1, y0, y1, z0, z1] = [x - w / 2, x + w / 2, y, y + h, z - d / 2, z + d / 2];
    return this.quad([x0, y0, z1], [x1, y0, z1], [x1, y1, z1], [x0, y1, z1], paint)
      .quad([x1, y0, z0], [x0, y0, z0], [x0, y1, z0], [x1, y1, z0], paint)
      .quad([x1, y0, z1], [x1, y0, z0], [x1, y1, z0], [x1, y1, z1], paint)
      .quad([x0, y0, z0], [x0, y0, z1], [x0, y1, z1], [x0, y1, z0], paint)
      .quad([x0, y1, z1], [x1, y1, z1], [x1, y1, z0], [x0, y1, z0], paint);
  }
  /** A round lump, lit as a ball; `rough` is how far it is from one. */
  ball([x, y, z]: Vec, [rx, ry, rz]: Vec, paint: Paint, sides = 7, rings = 4, rough = 0): this {
    // Ring 0 is the top pole and the last ring the bottom one. The roughness fades to nothing at
    // the poles, so their points still meet, and `turn * 3` closes after a full round, so there is
    // no seam. The normal stays that of a true ball.
    const at = (ring: number, side: number): { p: Vec; n: Vec } => {
      const [up, turn] = [(ring / rings) * Math.PI, (side / sides) * 2 * Math.PI];
      const n: Vec = [Math.sin(up) * Math.cos(turn), Math.cos(up), Math.sin(up) * Math.sin(turn)];
      const out = 1 + rough * Math.sin(turn * 3 + ring * 2.3 + x) * Math.sin(up);
      return { n, p: [x + n[0] * rx * out, y + n[1] * ry * out, z + n[2] * rz * out] };
    };
    for (let ring = 0; ring < rings; ring++)
      for (let side = 0; side < sides; side++) {
        const [a, b, c, d] = [at(ring, side), at(ring, side + 1), at(ring + 1, side + 1), at(ring + 1, side)];
        // At the top `a` and `b` are one point, and at the bottom `c` and `d` are, so those
        // triangles would be empty. The default ball has 7 × 3 × 2 = 42.
        if (ring > 0) this.triangle(a.p, b.p, c.p, paint, [a.n, b.n, c.n]);
        if (ring < rings - 1) this.triangle(a.p, c.p, d.p, paint, [a.n, c.n, d.n]);
      }
    return this;
  }
  /**
   * Copies the whole list at each reading, so keep the result; triangles added later are not in
   * it.
   */
  get vertices(): Float32Array<ArrayBuffer> {
    return new Float32Array(this.numbers);
  }
}

/**
 * Both greens pass the leaf test in `thingFragment`, and bark does not. Keep that when changing
 * them.
 */
const [bark, leaf, light]: readonly Paint[] = [
  [0.32, 0.21, 0.12],
  [0.2, 0.4, 0.13],
  [0.31, 0.5, 0.17],
];
/**
 * The foot is at y 0, where the sway in `thingVertex` is zero. The trunk ends at 5, inside the
 * lowest lump, which begins at 3.8.
 */
export const tree = (): Shape =>
  new Shape()
    .box([0, 0, 0], [0.9, 5, 0.9], bark!)
    .ball([0, 7.4, 0], [4.4, 3.6, 4.2], leaf!, 10, 6, 0.14)
    .ball([1.7, 9.9, 0.9], [2.9, 2.8, 2.8], light!, 9, 5, 0.12)
    .ball([-1.9, 9.3, -0.8], [2.8, 2.7, 2.8], leaf!, 9, 5, 0.12);
const white: Paint = [0.93, 0.91, 0.84];
/**
 * Walls and door start at −2, so that sloping ground leaves no gap beneath. Door and windows stand
 * 0.01 clear of the wall at z 3.5, or they would flicker against it.
 */
export const house = (): Shape =>
  new Shape()
    .box([0, -2, 0], [9, 6.4, 7], white)
    .quad([-5, 4.2, 4.2], [5, 4.2, 4.2], [5, 8, 0], [-5, 8, 0], [0.68, 0.24, 0.16])
    .quad([5, 4.2, -4.2], [-5, 4.2, -4.2], [-5, 8, 0], [5, 8, 0], [0.6, 0.2, 0.14])
    .triangle([4.5, 4.4, 3.5], [4.5, 4.4, -3.5], [4.5, 7.9, 0], white)
    .triangle([-4.5, 4.4, -3.5], [-4.5, 4.4, 3.5], [-4.5, 7.9, 0], white)
    .box([2.2, 6, -1.2], [1.1, 3.4, 1.1], [0.55, 0.42, 0.36])
    .box([0, -2, 3.56], [1.5, 4.6, 0.1], [0.35, 0.22, 0.12])
    .box([-2.8, 1.4, 3.56], [1.5, 1.5, 0.1], [0.3, 0.42, 0.5])
    .box([2.8, 1.4, 3.56], [1.5, 1.5, 0.1], [0.3, 0.42, 0.5]);
/**
 * The head is towards −z.
 */
export const sheep = (): Shape =>
  new Shape()
    .ball([0, 1, 0], [0.75, 0.65, 1.1], [0.95, 0.94, 0.9], 6, 4)
    .ball([0, 1.35, -1.15], [0.3, 0.32, 0.42], [0.16, 0.14, 0.13], 5, 3)
    .box([0.3, 0, 0.5], [0.16, 0.6, 0.16], [0.16, 0.14, 0.13])
    .box([-0.3, 0, -0.5], [0.16, 0.6, 0.16], [0.16, 0.14, 0.13]);
/** It looks along −z. */
export const bus = (): Shape => {
  const shape = new Shape()
    .box([0, 0.6, 0], [2.6, 1.5, 9], [0.93, 0.66, 0.12])
    .box([0, 2.1, 0.1], [2.5, 1.2, 8.6], [0.18, 0.26, 0.32])
    .box([0, 3.3, 0.1], [2.6, 0.3, 8.8], [0.97, 0.93, 0.84]);
  for (const z of [-2.6, 2.8]) for (const x of [-1.2, 1.2]) shape.box([x, 0, z], [0.4, 1.1, 1.1], [0.08, 0.08, 0.08]);
  // The posts reach x 1.31, past the glass at 1.25, so they show on its outside.
  for (let post = -3.6; post <= 4; post += 1.9)
    for (const x of [-1.27, 1.27]) shape.box([x, 2.1, post], [0.08, 1.2, 0.3], [0.93, 0.66, 0.12]);
  return shape.box([0, 3.6, -1], [1.8, 0.35, 2.4], [0.5, 0.3, 0.18]); // Somebody's suitcases.
};
/** A picture frame of one unit, seen from both sides; its middle is open. */
export const frameShape = (w: number, h: number): Shape => {
  const shape = new Shape();
  const [gold, dark]: readonly Paint[] = [
    [0.98, 0.74, 0.24],
    [0.66, 0.42, 0.12],
  ];
  const thick = 0.9;
  // The level bars are longer by `thick` at both ends and fill the corners; the uprights only span
  // `h`. The opening is `w` by `h`.
  for (const y of [-h / 2 - thick, h / 2]) shape.box([0, y, 0], [w + thick * 2, thick, 0.7], gold!);
  for (const x of [-w / 2 - thick / 2, w / 2 + thick / 2]) shape.box([x, -h / 2, 0], [thick, h, 0.7], gold!);
  // Deeper than the gold, 0.9 against 0.7, so the dark edge stands out in front and behind.
  for (const y of [-h / 2 - 0.12, h / 2]) shape.box([0, y, 0], [w, 0.14, 0.9], dark!);
  return shape;
};
/** Two wings and a body; the wings are lifted by what lies far out. */
export const bird = (): Shape => {
  const [top, body]: readonly Paint[] = [
    [0.22, 0.17, 0.13],
    [0.35, 0.28, 0.2],
  ];
  const shape = new Shape();
  for (const side of [-1, 1]) {
    // The inner corners lie at x 0, where the beat in `thingVertex` lifts nothing, so the wing
    // hinges at the body. With `way.z` 0.5 and scale 1 the tip at 2.1 rises 1.05.
    const wing: [Vec, Vec, Vec, Vec] = [
      [0, 0, -0.35],
      [side * 1.1, 0, -0.45],
      [side * 2.1, 0, 0.1],
      [0, 0, 0.35],
    ];
    // The same corners backwards give the underside its own normal, pointing down.
    shape.quad(...wing, top!).quad(wing[3], wing[2], wing[1], wing[0], top!);
  }
  return shape
    .ball([0, 0, 0.1], [0.22, 0.2, 0.8], body!, 5, 3)
    .triangle([0, 0, 0.7], [0.4, 0, 1.4], [-0.4, 0, 1.4], top!)
    .triangle([0, 0, 0.7], [-0.4, 0, 1.4], [0.4, 0, 1.4], top!);
};
