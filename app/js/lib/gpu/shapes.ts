import { Builder } from './builder.ts';
import { type Colour, readColour } from './colours.ts';
import { V3 } from './matrices.ts';

/** A ring of a body: its height, half its width and depth, where its middle lies, and its colour. */
export interface Ring {
  y: number;
  rx: number;
  rz?: number;
  cx?: number;
  cz?: number;
  col?: Colour;
}

export interface LoftOptions {
  capTop?: boolean;
  capBottom?: boolean;
  /** Sides that stay open. */
  skip?: readonly number[];
}

/** A skin over elliptical rings, smooth all around; a change of colour between two rings is a hard line. */
export function loft(
  builder: Builder,
  rings: readonly Ring[],
  sides: number,
  colour: Colour,
  { capTop = true, capBottom = true, skip = [] }: LoftOptions = {},
): void {
  const ringPoint = ({ y, rx, rz = rx, cx = 0, cz = 0 }: Ring, angle: number) => [
    cx + rx * Math.sin(angle),
    y,
    cz + rz * Math.cos(angle),
  ];
  const angleOf = (side: number) => (side / sides) * 2 * Math.PI;
  const normalAt = (index: number, side: number) => {
    const below = rings[Math.max(0, index - 1)]!;
    const above = rings[Math.min(rings.length - 1, index + 1)]!;
    const { rx, rz = rx } = rings[index]!;
    const angle = angleOf(side);
    const up = V3.sub(ringPoint(above, angle), ringPoint(below, angle));
    return V3.cross([Math.cos(angle) * (rx || 1e-3), 0, -Math.sin(angle) * (rz || 1e-3)], up);
  };
  const tones = rings.map(({ col }) => readColour(col ?? colour));
  for (let index = 0; index + 1 < rings.length; index++) {
    const [low, high] = [rings[index]!, rings[index + 1]!];
    const first = builder.vertexCount;
    for (const [at, ring] of [
      [index, low],
      [index + 1, high],
    ] as const) {
      for (let side = 0; side <= sides; side++) {
        const place = ringPoint(ring, angleOf(side));
        builder.vertex(place, normalAt(at, side), tones[index]!, side / sides, at / (rings.length - 1));
      }
    }
    for (let side = 0; side < sides; side++) {
      if (skip.includes(side)) continue;
      const a = first + side;
      const d = a + sides + 1;
      builder.triangle(a, a + 1, d + 1);
      builder.triangle(a, d + 1, d);
    }
  }
  const cap = (ring: Ring, tone: readonly number[], facing: number) => {
    const centre = builder.vertex([ring.cx ?? 0, ring.y, ring.cz ?? 0], [0, facing, 0], tone, 0.5, 0.5);
    for (let side = 0; side <= sides; side++) builder.vertex(ringPoint(ring, angleOf(side)), [0, facing, 0], tone);
    for (let side = 1; side <= sides; side++) builder.triangle(centre, centre + side, centre + side + 1);
  };
  if (capBottom) cap(rings[0]!, tones[0]!, -1);
  if (capTop) cap(rings.at(-1)!, tones.at(-1)!, 1);
}

export interface FieldOptions {
  /** Cells along x and z. */
  columns: number;
  rows: number;
  colour?: Colour | ((x: number, z: number, y: number) => Colour);
  /** Facets instead of a smooth surface. */
  flat?: boolean;
  /** A texture covers so many metres; without it the whole field once. */
  uvSize?: number;
}

/** Ground over a rectangle, as high as `height` says: hills, waves, snow, a blanket. */
export function heightField(
  b: Builder,
  [x0, z0, x1, z1]: readonly [number, number, number, number],
  height: (x: number, z: number) => number,
  { columns, rows, colour = 0xffffff, flat = false, uvSize }: FieldOptions,
): void {
  const colourAt = typeof colour === 'function' ? colour : () => colour;
  const pointAt = (u: number, v: number) => {
    const [x, z] = [x0 + (x1 - x0) * u, z1 + (z0 - z1) * v];
    return [x, height(x, z), z] as const;
  };
  const spotAt = (u: number, v: number, [x, , z]: readonly number[]) => (uvSize ? [x! / uvSize, -z! / uvSize] : [u, v]);
  if (flat) {
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const corners = [
          [column, row],
          [column + 1, row],
          [column + 1, row + 1],
          [column, row + 1],
        ].map(([c, r]) => [c! / columns, r! / rows] as const);
        const [p, q, r, s] = corners.map(([u, v]) => pointAt(u, v));
        const middle = V3.lerp(p!, r!, 0.5);
        const uvs = corners.map(([u, v], at) => spotAt(u, v, [p!, q!, r!, s!][at]!));
        b.quad(p!, q!, r!, s!, colourAt(middle[0], middle[2], middle[1]), uvs);
      }
    }
    return;
  }
  const [dx, dz] = [Math.abs(x1 - x0) / columns, Math.abs(z1 - z0) / rows];
  b.grid(columns, rows, (u, v) => {
    const point = pointAt(u, v);
    const [x, y, z] = point;
    const normal = [
      (height(x - dx, z) - height(x + dx, z)) / (2 * dx),
      1,
      (height(x, z - dz) - height(x, z + dz)) / (2 * dz),
    ];
    const [s, t] = spotAt(u, v, point);
    return b.vertex(point, normal, readColour(colourAt(x, z, y)), s, t);
  });
}

/** A floor of tiles in one or two colours; a texture goes on from tile to tile, `uvSize` metres wide. */
export function tiles(
  b: Builder,
  width: number,
  depth: number,
  side: number,
  colours: readonly [Colour, Colour?],
  { gap = 0, uvSize = side }: { gap?: number; uvSize?: number } = {},
): void {
  const [columns, rows] = [Math.round(width / side), Math.round(depth / side)];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [x0, z0] = [column * side - width / 2 + gap / 2, row * side - depth / 2 + gap / 2];
      const [x1, z1] = [x0 + side - gap, z0 + side - gap];
      const corners = [
        [x0, 0, z1],
        [x1, 0, z1],
        [x1, 0, z0],
        [x0, 0, z0],
      ];
      const colour = ((column + row) % 2 ? colours[1] : undefined) ?? colours[0];
      const uvs = corners.map(([x, , z]) => [x! / uvSize, -z! / uvSize]);
      b.quad(corners[0]!, corners[1]!, corners[2]!, corners[3]!, colour, uvs);
    }
  }
}

/** A flat ring around the y axis that faces up. */
export function flatRing(b: Builder, inner: number, outer: number, sides: number, colour: Colour, y = 0): void {
  const paint = readColour(colour);
  b.grid(sides, 1, (u, v) => {
    const [angle, radius] = [u * 2 * Math.PI, outer + (inner - outer) * v];
    return b.vertex([radius * Math.sin(angle), y, radius * Math.cos(angle)], [0, 1, 0], paint, u, v);
  });
}

/** A star in the plane of x and y; with a depth it has a back and edges. */
export function star(
  b: Builder,
  points: number,
  outer: number,
  inner: number,
  colour: Colour,
  { depth = 0, turn = 0 } = {},
): void {
  const ring = Array.from({ length: points * 2 }, (_, at) => {
    const angle = turn + (at * Math.PI) / points;
    const radius = at % 2 ? inner : outer;
    return [Math.sin(angle) * radius, Math.cos(angle) * radius] as const;
  });
  const z = depth / 2;
  ring.forEach(([x, y], at) => {
    const [nextX, nextY] = ring[(at + 1) % ring.length]!;
    b.tri([0, 0, z], [nextX, nextY, z], [x, y, z], colour);
    if (!depth) return;
    b.tri([0, 0, -z], [x, y, -z], [nextX, nextY, -z], colour);
    b.quad([x, y, z], [nextX, nextY, z], [nextX, nextY, -z], [x, y, -z], colour);
  });
}

/**
 * The same shape a little larger and inside out, in one colour: drawn behind it, it is a drawn outline. Only what looks away
 * from the camera is wanted, so it is for round, closed shapes that are drawn after it.
 */
export function outlineOf(shape: Builder, width: number, colour: Colour): Builder {
  const shell = new Builder();
  const { vertexData: data, indexData } = shape;
  const paint = readColour(typeof colour === 'number' ? [...readColour(colour).slice(0, 3), 1] : colour);
  for (let at = 0; at < data.length; at += 12) {
    const normal = [data[at + 3]!, data[at + 4]!, data[at + 5]!];
    const point = [0, 1, 2].map((axis) => data[at + axis]! + normal[axis]! * width);
    shell.vertex(point, V3.mul(normal, -1), paint);
  }
  for (let at = 0; at < indexData.length; at += 3)
    shell.triangle(indexData[at]!, indexData[at + 2]!, indexData[at + 1]!);
  return shell;
}
