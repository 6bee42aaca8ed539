import type { Builder } from './builder.ts';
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
