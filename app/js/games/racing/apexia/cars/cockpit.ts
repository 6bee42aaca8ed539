/*
 * Builds the inside of a car as the driver sees it, in three batches: the cabin, the steering
 * wheel and the gauge panel. buildCockpit asks Lines where the body lies, settles eye and
 * dashboard from that, and places the rest of the cabin mostly by those two. Cabin and gauges
 * share the car's axes, x across, y up and z growing towards the tail. The steering wheel is built
 * round an origin of its own, so it needs wheelPos and tilt to get into place.
 */
import { Batch, type Colour, col, MAT, type Place, shade, unit } from '../scene/batch.ts';
import type { Car } from './catalogue.ts';
import { flatFace, slab } from './faces.ts';
import { Lines } from './profiles.ts';
import { PLAIN } from './skin-layout.ts';

export interface Dial {
  kind: 'speed' | 'rpm' | 'boost' | 'fuel' | 'heat';
  /** Its middle in the picture of 512 by 256, and its radius there. */
  x: number;
  y: number;
  r: number;
  len?: number;
  from?: number;
}
/**
 * A pixel of the picture lies at c + r * hw * (px / 256 - 1) + u * hh * (1 - py / 128). The rpm
 * dial, with its middle at x 138, thus sits about 7.6 cm left of c.
 */
export interface GaugeFace {
  c: Place;
  r: Place;
  u: Place;
  n: Place;
  hw: number;
  hh: number;
  dials: readonly Dial[];
}
export interface Cockpit {
  batch: Batch;
  wheel: Batch;
  gauge: Batch;
  wheelPos: Place;
  tilt: number;
  face: GaugeFace;
  eye: Place;
}
export const GAUGE = [512, 256] as const;

const dials: readonly Dial[] = [
  { kind: 'rpm', x: 138, y: 130, r: 108 },
  { kind: 'speed', x: 374, y: 130, r: 108 },
  { kind: 'fuel', x: 256, y: 74, r: 40 },
  { kind: 'heat', x: 256, y: 186, r: 40 },
];

function seat(
  b: Batch,
  [x, floor, z]: Place,
  w: number,
  head: number,
  colour: Colour,
  roof: (z: number) => number,
): void {
  b.box(x, floor + 0.2, z, w, 0.06, 0.25, colour);
  // Half the height of the backrest, which starts at floor + 0.26 and leans back by 0.26 radians,
  // about 15 degrees.
  const h = (head + 0.05 - floor - 0.26) / 2;
  const [c, s] = [Math.cos(0.26), Math.sin(0.26)];
  slab(b, [x, floor + 0.26 + h * c, z + 0.2 + h * s], [w, 0, 0], [0, h * c, h * s], [0, -0.06 * s, 0.06 * c], colour);
  // Where the roof falls away behind, heads have less to lean on.
  const behind = z + 0.22 + 2 * h * s;
  const top = Math.min(head + 0.2, roof(behind + 0.05) - 0.07);
  // With 8 cm or less to spare above the head the headrest is left out. In an open car roof gives
  // 9, so head + 0.2 decides.
  if (top > head + 0.08) b.box(x, top - 0.07, behind, 0.55 * w, 0.07, 0.045, shade(colour, 0.9));
}

/** What the driver has before him. He sits on the left, as everybody here does. */
export function buildCockpit(car: Car): Cockpit {
  const { sh } = car;
  const lines = new Lines(sh);
  const b = new Batch(512);
  b.uvw = PLAIN;
  // Half the width of the cabin, since wide gives half widths. A body 1.7 wide that does not taper
  // here gives 0.85 * 0.84 = 0.714, and puts the driver at x = -0.343.
  const inside = lines.wide((sh.ws + sh.rt) / 2) * 0.84;
  const x = -inside * 0.48;
  const front = Math.max(sh.ws, 0.03);
  const zScreen = lines.z(front);
  // In a short cabin everything moves up to the screen.
  const eyeZ = Math.min(zScreen + (sh.van ? 0.34 : 0.3) + 0.84, lines.z(sh.rt) - 0.08);
  // Normally 0.3 behind the foot of the screen. If the end of the roof holds the eye at zScreen +
  // 0.8, eyeZ - 0.84 would lie before the screen, and the 6 cm take over.
  const dashZ = Math.max(zScreen + 0.06, eyeZ - 0.84);
  const dashY = Math.min(sh.belt - 0.02, lines.top(front) - 0.03);
  const eye: Place = [x, Math.min(sh.h - 0.15, sh.belt + 0.34), eyeZ];
  const floor = sh.gc + 0.08;
  const isOld = car.year < 1976;
  const plastic = col(isOld ? '#2c2a28' : '#26282b');
  const cloth = col(isOld ? '#6a4a34' : car.rarity === 'legend' ? '#4a1c1c' : '#3a3d42');
  const dash: Colour = isOld ? shade(col(car.col), 0.75) : plastic;
  // Half the length of a door panel: it is centred at dashZ + doors, so it starts at the dashboard
  // and ends where the roof does, or 1.6 further back at most.
  const doors = Math.min(0.8, (lines.z(sh.rt) - dashZ) / 2);
  // Up to the screen and down to the knees.
  slab(
    b,
    [0, dashY - 0.02, (zScreen + dashZ) / 2 + 0.02],
    [inside + 0.06, 0, 0],
    [0, 0.02, 0],
    [0, 0, (dashZ - zScreen) / 2 + 0.04],
    shade(plastic, 0.85),
    MAT.TRIM,
  );
  slab(b, [0, dashY - 0.13, dashZ + 0.02], [inside + 0.04, 0, 0], [0, 0.11, 0.02], [0, 0, 0.05], dash, MAT.TRIM);
  b.box(0, dashY - 0.3, dashZ + 0.1, 0.13, 0.16, 0.1, plastic, MAT.TRIM);
  b.box(0, floor + 0.12, dashZ + 0.5, 0.1, 0.12, 0.42, plastic);
  b.beam([0, floor + 0.2, dashZ + 0.38], [0, floor + 0.42, dashZ + 0.34], 0.025, col('#c8ccd0'), MAT.CHROME);
  b.box(0, floor + 0.45, dashZ + 0.33, 0.03, 0.03, 0.03, col('#161616'));
  // The radio, lit day and night.
  flatFace(
    b,
    [
      [-0.09, dashY - 0.26, dashZ + 0.205],
      [0.09, dashY - 0.26, dashZ + 0.205],
      [0.09, dashY - 0.21, dashZ + 0.205],
      [-0.09, dashY - 0.21, dashZ + 0.205],
    ],
    [0, 0, 1],
    col('#2f6a58'),
    MAT.SCREEN,
  );
  for (const side of [-1, 1])
    b.box(
      inside * side + 0.05 * side,
      (floor + sh.belt) / 2,
      dashZ + doors,
      0.02,
      (sh.belt - floor) / 2 - 0.04,
      doors,
      shade(cloth, 0.8),
    );
  b.box(0, floor, dashZ + 0.6, inside + 0.05, 0.02, 1, col('#1c1c1e'));
  const roof = (z: number) => (sh.open ? 9 : lines.top(z / sh.len + 0.5));
  for (const at of [x, -x]) seat(b, [at, floor, eye[2] + 0.02], 0.23, eye[1] - 0.08, cloth, roof);
  // Gauges in a hood over the column.
  const c: Place = [x, dashY + 0.036, dashZ + 0.08];
  const n = unit([0, 0.26, 1]);
  // At right angles to both n and the x axis, and of length one because n is.
  const u: Place = [0, n[2], -n[1]];
  // Two to one, like GAUGE; any other ratio would turn the round dials into ovals.
  const [hw, hh] = [0.165, 0.0825];
  slab(
    b,
    [x, c[1] + 0.012, c[2] - 0.045],
    [hw + 0.025, 0, 0],
    [u[0] * (hh + 0.022), u[1] * (hh + 0.022), u[2] * (hh + 0.022)],
    [0, n[1] * 0.04, n[2] * 0.04],
    plastic,
    MAT.TRIM,
  );
  const at = (i: number, j: number): Place => [c[0] + hw * i, c[1] + u[1] * hh * j, c[2] + u[2] * hh * j];
  // A batch of its own for the one face that shows the dials. It lies about half a millimetre
  // before the hood's front, so the hood does not cover it.
  const gauge = new Batch(8);
  flatFace(
    gauge,
    [at(-1, -1), at(1, -1), at(1, 1), at(-1, 1)],
    n,
    [255, 255, 255, 255],
    MAT.DIAL,
    [0, 1, 1, 1, 1, 0, 0, 0],
  );
  return {
    batch: b,
    wheel: steeringWheel(car, isOld),
    gauge,
    wheelPos: [x, dashY - 0.155, dashZ + 0.25],
    tilt: -0.36,
    eye,
    face: { c, r: [1, 0, 0], u, n, hw, hh, dials },
  };
}

function steeringWheel(car: Car, isOld: boolean): Batch {
  const b = new Batch(256);
  b.uvw = PLAIN;
  const r = isOld ? 0.2 : 0.18;
  // An Italian car has the brown rim at any age, a British one only from 1976 on; before that it
  // gets the pale one, like other old cars.
  const rim = col(
    isOld && car.country !== 'it' ? '#e0d8c4' : car.country === 'it' || car.country === 'gb' ? '#7a4a28' : '#1a1a1c',
  );
  const at = (angle: number, radius: number): Place => [Math.cos(angle) * radius, Math.sin(angle) * radius, 0];
  // Each piece runs 4 percent into the next, which closes the gaps at the corners of the ring.
  for (let k = 0; k < 20; k++)
    b.beam(at((k / 20) * 2 * Math.PI, r), at(((k + 1.04) / 20) * 2 * Math.PI, r), isOld ? 0.02 : 0.028, rim);
  for (const angle of isOld ? [0, Math.PI] : [0.15, Math.PI - 0.15, -Math.PI / 2])
    b.beam([0, 0, -0.01], at(angle, r), 0.022, isOld ? col('#c8ccd0') : rim, isOld ? MAT.CHROME : 0);
  b.box(0, 0, 0, 0.042, 0.042, 0.015, col('#161618'));
  return b;
}
