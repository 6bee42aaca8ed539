import type { Point, Raster, Shades } from '../figure/raster.ts';

/** A puppy that is a stapler. It looks to the left; whoever wants it to look the other way turns the picture. */
interface WoofinPose {
  /** How far the jaws are apart, 0 to 1. */
  open: number;
  /** Where the legs are in their stride, in radians. */
  stride: number;
  sits: boolean;
  /** Where the tail is in its wagging, in radians. */
  wag: number;
}

export const woofinSize = { width: 84, height: 76 };

const red: Shades = ['0', 'R', 'X', 'x'];
const steel: Shades = ['0', 'Z', 'z', '9'];
const ground = 73;

export function paintWoofin(raster: Raster, { open, stride, sits, wag }: WoofinPose): void {
  const rump: Point = [60, sits ? 56 : 49];
  const front: Point = [20, sits ? 45 : 49];
  const along = (part: number): Point => [rump[0] + (front[0] - rump[0]) * part, rump[1] + (front[1] - rump[1]) * part];

  paintTail(raster, rump, wag);
  for (const [part, phase] of sits
    ? [[0.9, 0]]
    : ([
        [0.05, 0],
        [0.95, Math.PI],
      ] as const))
    paintLeg(raster, along(part as number), stride + (phase as number) + Math.PI, sits);
  raster.wire([rump, front], 4.6, steel);
  for (const [part, phase] of sits
    ? [[0.75, 0]]
    : ([
        [0.2, Math.PI],
        [0.8, 0],
      ] as const))
    paintLeg(raster, along(part as number), stride + (phase as number), sits);
  if (sits)
    raster.wire(
      [
        [58, 62],
        [52, 70],
        [44, 70],
      ],
      4.6,
      steel,
    );

  // The upper jaw turns about the spring at the back.
  const angle = Math.atan2(front[1] - rump[1], front[0] - rump[0]) + 0.12 + open * 0.34;
  const jaw = (out: number, up: number): Point => [
    rump[0] + 1 + Math.cos(angle) * out + Math.sin(angle) * up,
    rump[1] - 7 + Math.sin(angle) * out - Math.cos(angle) * up,
  ];
  if (open > 0.3)
    raster.wire([along(0.7), [front[0] + 1, front[1] - 5], [front[0] - 4, front[1] - 2]], 2.6, ['0', 'Q', 'q', '9']);
  raster.wire([jaw(2, 0), jaw(47, 0)], 8.2, red);
  raster.line([jaw(8, 6), jaw(44, 6)], '6');
  paintHead(raster, jaw);
}

function paintTail(raster: Raster, [x, y]: Point, wag: number): void {
  const swing = Math.sin(wag) * 4;
  const spring: Point[] = Array.from({ length: 9 }, (_, step) => [
    x + 8 + step * 0.7 + (step % 2 ? 2.5 : -2.5) + (swing * step) / 8,
    y - 4 - step * 2.2,
  ]);
  raster.wire(spring, 1.5, steel);
}

function paintLeg(raster: Raster, [x, y]: Point, phase: number, sits: boolean): void {
  const step = sits ? 0 : Math.sin(phase) * 5;
  const lift = sits ? 0 : Math.max(0, Math.cos(phase)) * 3;
  raster.wire(
    [
      [x, y + 2],
      [x + step, ground - 3 - lift],
      [x + step - 3, ground - 3 - lift],
    ],
    3.2,
    steel,
  );
}

function paintHead(raster: Raster, jaw: (out: number, up: number) => Point): void {
  const [noseX, noseY] = jaw(53, -3);
  raster.oval(noseX, noseY, 4.4, 3.6, '0');
  raster.dot(noseX - 1, noseY - 1, '6');
  const [eyeX, eyeY] = jaw(39, -8);
  raster.oval(eyeX, eyeY, 5.6, 6.6, '0');
  raster.oval(eyeX, eyeY, 4.6, 5.6, '9');
  raster.oval(eyeX - 1, eyeY, 2.6, 3.6, '0');
  raster.dot(eyeX - 1, eyeY - 2, '9');
  raster.dot(eyeX, eyeY - 2, '9');
  const ear = [jaw(26, -6), jaw(22, 2), jaw(24, 12)];
  raster.wire(ear, 5.2, ['0', 'U', 'R', 'X']);
}
