/**
 * Builds the triangles of cars and wheels as flat lists of numbers, and rotation matrices for a
 * heading or a full pose. Larger shapes break down into smaller ones: a box into quads, a quad
 * into the vertices of two triangles, and every vertex ends in the one `data` array. Nothing is
 * indexed, so a corner used by several faces is repeated. Each data function fills a Geometry of
 * its own and hands back its array, so calls don't affect one another. Car bodies are centred on x
 * = 0 and z = 0, with the nose towards +z.
 */
export type Triple = readonly [number, number, number];

/** What the third group of numbers begins with; its two coordinates follow. */
export const pattern = { plain: 0, windows: 1, road: 2, sign: 3 } as const;
/**
 * Must equal the count of numbers `vertex` pushes. A box has 36 vertices and so takes 324 numbers.
 */
export const floatsOfVertex = 9;

/** A list of vertices: place, colour, pattern with its two coordinates. For plain ones these are glow and gloss. */
export class Geometry {
  readonly data: number[] = [];

  vertex([x, y, z]: Triple, [r, g, b]: Triple, [kind, s, t]: Triple): void {
    this.data.push(x, y, z, r, g, b, kind, s, t);
  }

  triangle(a: Triple, b: Triple, c: Triple, colour: Triple, tex: Triple = [0, 0, 0]): void {
    this.vertex(a, colour, tex);
    this.vertex(b, colour, tex);
    this.vertex(c, colour, tex);
  }

  /** Corners in their order around it; each may have coordinates of its own. */
  quad(
    corners: readonly [Triple, Triple, Triple, Triple],
    colour: Triple,
    tex: Triple | readonly Triple[] = [0, 0, 0],
  ): void {
    // A number in first place means one triple for the whole quad; otherwise it is a list, which
    // needs an entry for each of the four corners.
    const of = (at: number) => (typeof tex[0] === 'number' ? (tex as Triple) : (tex as readonly Triple[])[at]!);
    // Both triangles use the diagonal from corner 0 to corner 2, so four corners give six
    // vertices.
    for (const at of [0, 1, 2, 0, 2, 3]) this.vertex(corners[at]!, colour, of(at));
  }

  /** By its centre and its size. */
  box([x, y, z]: Triple, [width, height, length]: Triple, colour: Triple, tex: Triple = [0, 0, 0]): void {
    const [a, b, c] = [width / 2, height / 2, length / 2];
    // Factors of -1 and 1 pick a corner: centre y 0.55 with height 0.5 spans 0.3 to 0.8.
    const at = (i: number, j: number, k: number): Triple => [x + i * a, y + j * b, z + k * c];
    // The faces list their corners counterclockwise as seen from outside; another order would turn
    // their triangles the other way.
    this.quad([at(-1, -1, 1), at(1, -1, 1), at(1, 1, 1), at(-1, 1, 1)], colour, tex);
    this.quad([at(1, -1, -1), at(-1, -1, -1), at(-1, 1, -1), at(1, 1, -1)], colour, tex);
    this.quad([at(-1, -1, -1), at(-1, -1, 1), at(-1, 1, 1), at(-1, 1, -1)], colour, tex);
    this.quad([at(1, -1, 1), at(1, -1, -1), at(1, 1, -1), at(1, 1, 1)], colour, tex);
    this.quad([at(-1, 1, 1), at(1, 1, 1), at(1, 1, -1), at(-1, 1, -1)], colour, tex);
    this.quad([at(-1, -1, -1), at(1, -1, -1), at(1, -1, 1), at(-1, -1, 1)], colour, tex);
  }
}

/** Turns about the vertical axis, by columns: a car at yaw 0 looks along +z. */
export function mat3Yaw(yaw: number): number[] {
  // The columns are where the x, y and z axes end up. The last, (s, 0, c), is the heading: +x at a
  // yaw of 90 degrees.
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  return [c, 0, -s, 0, 1, 0, s, 0, c];
}

/** The same with the nose up and a lean to the right. */
export function mat3Pose(yaw: number, pitch: number, roll: number): number[] {
  const [sy, cy, sp, cp] = [Math.sin(yaw), Math.cos(yaw), Math.sin(pitch), Math.cos(pitch)];
  const [sr, cr] = [Math.sin(roll), Math.cos(roll)];
  // The order matters: roll about z, then pitch about x, then yaw. Forward (0, 0, 1) becomes (cp *
  // sy, sp, cp * cy), so positive pitch lifts the nose, and positive roll tips the top towards -x.
  // With both at zero this equals `mat3Yaw`.
  const turn = (x: number, y: number, z: number) => {
    const [rx, ry] = [x * cr - y * sr, x * sr + y * cr];
    const [py, pz] = [ry * cp + z * sp, z * cp - ry * sp];
    return [rx * cy + pz * sy, py, pz * cy - rx * sy];
  };
  return [...turn(1, 0, 0), ...turn(0, 1, 0), ...turn(0, 0, 1)];
}

const ring = (radius: number, angle: number, x: number): Triple => [
  x,
  Math.sin(angle) * radius,
  Math.cos(angle) * radius,
];

/** It turns about the x axis; `side` tells on which side of the car it sits. */
export function wheelData(side: number): number[] {
  const geometry = new Geometry();
  // Expects 1 or -1, which mirrors the wheel: its outer face lies 0.19 towards that side, its
  // inner one 0.12 the other way.
  const [outer, inner] = [0.19 * side, -0.12 * side];
  const tread: Triple = [0.045, 0.05, 0.065];
  for (let segment = 0; segment < 12; segment++) {
    // Twelve steps of 30 degrees close the circle; each b is the next a, so no gap opens between
    // slices.
    const [a, b] = [(segment * Math.PI) / 6, ((segment + 1) * Math.PI) / 6];
    const [outerA, outerB] = [ring(0.36, a, outer), ring(0.36, b, outer)];
    const [innerA, innerB] = [ring(0.36, a, inner), ring(0.36, b, inner)];
    geometry.triangle(outerA, innerA, innerB, tread);
    geometry.triangle(outerA, innerB, outerB, tread);
    geometry.triangle([outer, 0, 0], outerA, outerB, [0.07, 0.08, 0.1]);
    // A little beyond the outer disc, as two surfaces in one plane would flicker.
    const rim = outer + 0.005 * side;
    const metal: Triple = segment % 2 ? [0.55, 0.62, 0.68] : [0.14, 0.18, 0.22];
    geometry.triangle([rim, 0, 0], ring(0.25, a, rim), ring(0.25, b, rim), metal);
    geometry.triangle([inner, 0, 0], innerB, innerA, [0.045, 0.05, 0.06]);
  }
  return geometry.data;
}

export interface CarShape {
  /**
   * Picks the extras in `carData` and `trimData`; an id they don't test for just gets the common
   * parts.
   */
  id: string;
  width: number;
  length: number;
  /**
   * Height of the cabin alone, counted from y = 0.9, not of the whole car.
   */
  height: number;
  /**
   * Length of the cabin along z.
   */
  cabin: number;
  color: Triple;
  spoiler: boolean;
}

const paint: Triple = [0, 0, 1];
const lit: Triple = [0, 1, 0];

export function carData({ id, width: w, length: l, height, cabin, color, spoiler }: CarShape): number[] {
  const geometry = new Geometry();
  // The body's top comes to y = 0.8. `trimData` builds on that height with numbers of its own, so
  // change both together.
  geometry.box([0, 0.55, 0], [w, 0.5, l], color, paint);
  geometry.box([0, 0.9 + height / 2, -0.2], [0.81 * w, height, cabin], [0.055, 0.14, 0.21], paint);
  if (spoiler) geometry.box([0, 0.92, -0.42 * l], [w + 0.15, 0.12, 0.45], color, paint);
  if (id === 'vandal') {
    geometry.box([0, 0.84, 0.24 * l], [0.7, 0.09, 0.28 * l], [0.055, 0.06, 0.07]);
    geometry.box([0, 0.57, l / 2 + 0.02], [0.75 * w, 0.19, 0.06], [0.3, 0.3, 0.32]);
  }
  if (id === 'spark') geometry.box([0, 0.72, -l / 2], [0.9 * w, 0.15, 0.15], color, paint);
  for (const x of [-0.32 * w, 0.32 * w]) {
    // Centred 0.01 past the body's end and 0.04 thick, so a lamp stands out by 0.03.
    geometry.box([x, 0.63, -l / 2 - 0.01], [0.45, 0.16, 0.04], [1, 0.025, 0.06], lit);
    geometry.box([x, 0.65, l / 2 + 0.01], [0.5, 0.15, 0.04], [0.7, 0.85, 1], lit);
  }
  return geometry.data;
}

/** What a body shop adds: slanting glass, arches, sills, mirrors, plate and pipes. Drawn over the plain car. */
export function trimData({ id, width: w, length: l, height, cabin, color, spoiler }: CarShape): number[] {
  const geometry = new Geometry();
  const dark: Triple = [0.03, 0.035, 0.045];
  const glass: Triple = [0.05, 0.12, 0.19];
  // The first two repeat the top and half width of the cabin box in `carData`; `top` is narrower,
  // so the glass tapers upwards.
  const [roof, half, top] = [0.9 + height, 0.405 * w, 0.34 * w];
  const front = -0.2 + cabin / 2;
  const back = -0.2 - cabin / 2;
  // Keeps the foot of the windscreen at least 0.25 short of the nose. With l = 4 and cabin = 1.8,
  // front is 0.7 and the limit 1.05, so 0.75 stands. `rear` does the same with 0.2 at the tail.
  const slope = Math.min(0.75, l / 2 - front - 0.25);
  const rear = Math.min(0.6, l / 2 + back - 0.2);
  // `from` is an end of the cabin and `by` the signed way to the foot of the glass, hence the
  // minus for the back. The two triangles close the sides under the slope.
  const wedge = (from: number, by: number) => {
    const to = from + by;
    geometry.quad(
      [
        [-half, 0.8, to],
        [half, 0.8, to],
        [top, roof + 0.004, from],
        [-top, roof + 0.004, from],
      ],
      glass,
      paint,
    );
    for (const side of [-1, 1])
      geometry.triangle([side * half, 0.8, to], [side * half, 0.8, from], [side * top, roof, from], color, paint);
  };
  wedge(front, slope);
  wedge(back, -rear);
  // Reaches from 0.005 below the roof to 0.045 above it, which covers the upper edge of both
  // panes.
  geometry.box([0, roof + 0.02, -0.2], [0.78 * w, 0.05, cabin * 0.94], color, paint);
  for (const side of [-1, 1]) {
    // Pillars part the glass.
    for (const at of [0.02, 0.98])
      geometry.box([side * 0.408 * w, 0.88 + height / 2, back + cabin * at], [0.03, height, 0.09], color, paint);
    geometry.box([side * 0.408 * w, 0.88 + height / 2, -0.2], [0.03, height, 0.1], color, paint);
    geometry.box([side * (w / 2 + 0.1), 0.98, front - 0.15], [0.2, 0.13, 0.1], color, paint);
    geometry.box([side * (w / 2 - 0.02), 0.3, 0], [0.1, 0.12, l * 0.52], dark);
    // Outer faces stand 0.015 proud of the body's sides.
    for (const z of [l * 0.31, -l * 0.31]) geometry.box([side * (w / 2 - 0.005), 0.47, z], [0.04, 0.5, 0.92], dark);
    geometry.box([side * 0.3 * w, 0.31, -l / 2 - 0.05], [0.13, 0.09, 0.16], [0.5, 0.52, 0.55], paint);
  }
  geometry.box([0, 0.4, l / 2 + 0.02], [w * 0.98, 0.2, 0.14], dark);
  geometry.box([0, 0.4, -l / 2 - 0.02], [w * 0.98, 0.2, 0.14], dark);
  geometry.box([0, 0.56, l / 2 + 0.015], [w * 0.42, 0.1, 0.05], dark);
  geometry.box([0, 0.6, -l / 2 - 0.02], [0.5, 0.13, 0.04], [0.8, 0.8, 0.72], [0, 0.25, 0]);
  geometry.box([0, 0.808, l * 0.33], [w * 0.82, 0.02, l * 0.28], color, paint);
  // The wing in `carData` starts at y = 0.86, above the body. These posts run from 0.76 to 0.92
  // and so join the two.
  if (spoiler) for (const side of [-1, 1]) geometry.box([side * 0.36 * w, 0.84, -0.42 * l], [0.06, 0.16, 0.2], dark);
  // The sign's underside is at roof + 0.045, exactly the top of the roof panel above; move them
  // together.
  if (id === 'kometa' || id === 'taxi')
    geometry.box([0, roof + 0.13, -0.2], [0.55, 0.17, 0.2], [1, 0.85, 0.3], [0, 0.9, 0]);
  return geometry.data;
}
