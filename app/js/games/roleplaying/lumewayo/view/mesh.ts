import type { Box, LampDef, ZoneDef } from '../rules/records.ts';

export type Triple = readonly [number, number, number];
/** Plain lists, as they go to the graphics card. */
export interface Mesh {
  pos: number[];
  nor: number[];
  col: number[];
  uv: number[];
  idx: number[];
}
type Uv = readonly [number, number];

export class MeshBuilder {
  readonly mesh: Mesh = { pos: [], nor: [], col: [], uv: [], idx: [] };

  get isFull(): boolean {
    return this.mesh.pos.length / 3 > 65_000;
  }

  /** Four corners around a face; the colour is one for all or one for each. */
  quad(corners: readonly Triple[], normal: Triple, colour: Triple | readonly Triple[], uvs: readonly Uv[]): void {
    const { pos, nor, col, uv, idx } = this.mesh;
    const first = pos.length / 3;
    for (let at = 0; at < 4; at++) {
      pos.push(...corners[at]!);
      nor.push(...normal);
      col.push(...(typeof colour[0] === 'number' ? (colour as Triple) : (colour[at] as Triple)));
      uv.push(...uvs[at]!);
    }
    idx.push(first, first + 1, first + 2, first, first + 2, first + 3);
  }

  /** Its sides are darker than its top by `shade`. */
  box([x0, y0, z0]: Triple, [x1, y1, z1]: Triple, colour: Triple, shade: number): void {
    for (const { points, normal } of facesOf([x0, y0, z0, x1, y1, z1])) {
      const light = normal[1] > 0 ? 1 : 1 - (1 - shade) * (normal[0] ? 0.7 : 0.4);
      this.quad(points, normal, colour.map((part) => part * light) as unknown as Triple, [
        [0, 1],
        [1, 1],
        [1, 0],
        [0, 0],
      ]);
    }
  }
}

interface Side {
  points: readonly [Triple, Triple, Triple, Triple];
  normal: Triple;
  /** Along the face from its first corner, and up. */
  size: Uv;
}
/** Each face from its lower left corner around, as one sees it from outside. */
function facesOf([x0, y0, z0, x1, y1, z1]: readonly [
  number,
  number,
  number,
  number,
  number,
  number,
  ...unknown[],
]): Side[] {
  const [w, h, d] = [x1 - x0, y1 - y0, z1 - z0];
  return [
    {
      normal: [0, 1, 0],
      size: [w, d],
      points: [
        [x0, y1, z1],
        [x1, y1, z1],
        [x1, y1, z0],
        [x0, y1, z0],
      ],
    },
    {
      normal: [0, -1, 0],
      size: [w, d],
      points: [
        [x0, y0, z0],
        [x1, y0, z0],
        [x1, y0, z1],
        [x0, y0, z1],
      ],
    },
    {
      normal: [0, 0, 1],
      size: [w, h],
      points: [
        [x0, y0, z1],
        [x1, y0, z1],
        [x1, y1, z1],
        [x0, y1, z1],
      ],
    },
    {
      normal: [0, 0, -1],
      size: [w, h],
      points: [
        [x1, y0, z0],
        [x0, y0, z0],
        [x0, y1, z0],
        [x1, y1, z0],
      ],
    },
    {
      normal: [1, 0, 0],
      size: [d, h],
      points: [
        [x1, y0, z1],
        [x1, y0, z0],
        [x1, y1, z0],
        [x1, y1, z1],
      ],
    },
    {
      normal: [-1, 0, 0],
      size: [d, h],
      points: [
        [x0, y0, z0],
        [x0, y0, z1],
        [x0, y1, z1],
        [x0, y1, z0],
      ],
    },
  ];
}

/** One picture for a whole face, instead of one that goes on from face to face. */
const fitted = new Set(['crate', 'case', 'case2', 'clock', 'screen', 'star', 'cloth', 'bed']);
/** Metres that a picture covers. */
const scales: Readonly<Record<string, number>> = {
  floor: 4,
  tile: 3,
  wood: 2.6,
  carpet: 2.4,
  grass: 3,
  gravel: 3,
  stripe: 2,
  wall: 4,
  panel: 4,
  brick: 2.4,
  metal: 4,
  trim: 2,
  shelf: 1.4,
  train: 4,
  deck: 2,
  plant: 1.6,
  soil: 1.5,
  pipe: 1,
  water: 4,
  egg: 1,
};

export interface Face extends Side {
  material: string;
  /** Grey, from 0 to 1. */
  k: number;
  uv: readonly [Uv, Uv, Uv, Uv];
}

/** What is seen of a box: no underside near the floor, and no edge of a carpet; a floor has one, where a lower one begins. */
export function surfaceFaces(box: Box): Face[] {
  const [x0, y0, z0, , y1, , tag = 'wall'] = box;
  const isCarpet = y1 <= 0.25 && y0 < 0 && y0 > -0.3;
  return facesOf(box)
    .filter(({ normal }) => !(normal[1] < 0 && y0 < 0.6) && !(normal[1] === 0 && isCarpet))
    .map((side) => {
      const { normal, size } = side;
      const k = normal[1] > 0 ? 1 : normal[1] < 0 ? 0.5 : normal[0] ? 0.78 : 0.9;
      const per = fitted.has(tag) ? 0 : (scales[tag] ?? 3);
      const [u0, v0] = normal[1] ? [x0, z0] : [normal[0] ? z0 : x0, -y1];
      const at = (u: number, v: number): Uv => (per ? [(u0 + u * size[0]) / per, (v0 + v * size[1]) / per] : [u, v]);
      return { ...side, material: tag, k, uv: [at(0, 1), at(1, 1), at(1, 0), at(0, 0)] as const };
    });
}

// Light that is reckoned once

const dusk: Triple = [0.42, 0.43, 0.54];

export function lightAt(lamps: readonly LampDef[], [x, y, z]: Triple, [nx, ny, nz]: Triple): [number, number, number] {
  const up = 0.78 + 0.22 * ny;
  let [r, g, b] = [dusk[0] * up, dusk[1] * up, dusk[2] * up];
  for (const lamp of lamps) {
    const [dx, dy, dz] = [lamp.x - x, lamp.y - y, lamp.z - z];
    const square = dx * dx + dy * dy + dz * dz;
    if (square > lamp.reach * lamp.reach) continue;
    const away = Math.sqrt(square) || 0.01;
    const facing = 0.3 + 0.7 * Math.max(0, (dx * nx + dy * ny + dz * nz) / away);
    const power = (1 - away / lamp.reach) ** 1.5 * facing * 1.25;
    r += lamp.colour[0] * power;
    g += lamp.colour[1] * power;
    b += lamp.colour[2] * power;
  }
  return [r, g, b];
}

/** Whether a lamp reaches any part of a box: most of them need not be asked for each corner. */
export function shinesOn({ x, y, z, reach }: LampDef, box: Box): boolean {
  const away = (at: number, low: number, high: number) => Math.max(low - at, 0, at - high);
  return Math.hypot(away(x, box[0], box[3]), away(y, box[1], box[4]), away(z, box[2], box[5])) < reach;
}

/** Faces are cut into pieces of so many metres, since light is known only at their corners. */
const piece = 3.4;

export function addFace(builder: MeshBuilder, face: Face, lamps: readonly LampDef[]): void {
  const { points, normal, size, uv, k } = face;
  const [across, up] = size.map((length) => Math.max(1, Math.ceil(length / piece))) as [number, number];
  const [o, a, , b] = points;
  const corner = (i: number, j: number): Triple => {
    const [s, t] = [i / across, j / up];
    return [0, 1, 2].map(
      (axis) => o[axis]! + (a[axis]! - o[axis]!) * s + (b[axis]! - o[axis]!) * t,
    ) as unknown as Triple;
  };
  const at = (i: number, j: number): Uv => {
    const [s, t] = [i / across, j / up];
    return [uv[0][0] + (uv[1][0] - uv[0][0]) * s, uv[0][1] + (uv[3][1] - uv[0][1]) * t];
  };
  const light = (point: Triple): Triple => {
    const foot = normal[1] === 0 && point[1] < 0.1 ? 0.72 : 1; // Corners at the floor are darker.
    return lightAt(lamps, point, normal).map((part) => part * k * foot) as unknown as Triple;
  };
  for (let j = 0; j < up; j++)
    for (let i = 0; i < across; i++) {
      const corners = [corner(i, j), corner(i + 1, j), corner(i + 1, j + 1), corner(i, j + 1)];
      builder.quad(corners, normal, corners.map(light), [at(i, j), at(i + 1, j), at(i + 1, j + 1), at(i, j + 1)]);
    }
}

/** The colours of what has no picture. */
export const tagColours: Readonly<Record<string, Triple>> = {
  floor: [0.5, 0.52, 0.6],
  wall: [0.56, 0.58, 0.68],
  lamp_warm: [1, 0.86, 0.58],
  lamp_cold: [0.72, 0.88, 1],
  lamp_green: [0.6, 1, 0.74],
  lamp_rose: [1, 0.62, 0.68],
  lamp_violet: [0.8, 0.62, 1],
  lamp_ember: [1, 0.62, 0.3],
  gate: [0.4, 0.8, 1],
  glass: [0.6, 0.8, 0.95],
};

/** What only stands in the way. */
export const isUnseen = (tag: string | undefined): boolean => tag === 'hidden' || tag === 'rack';

export const allBoxes = (zone: Pick<ZoneDef, 'boxes' | 'decor'>): Box[] => [...zone.boxes, ...zone.decor];
