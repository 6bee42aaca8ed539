import type { Course } from './course.ts';

export const WIDTH = 560;
export const HEIGHT = 400;
export const HORIZON = 138;
/** Screen rows from the horizon to the nearest row of the floor. */
export const SPAN = HEIGHT - 1 - HORIZON;
/** Metres from the eye to the nearest row of the floor, where the chair is. */
export const CAMERA_DISTANCE = 2.6;
/** Pixels at the nearest row. */
export const HALF_ROAD = 285;
/** Half road widths from the centre line. */
export const WALL_X = 1.5;
/** Metres. */
const eyeHeight = 2;
export const ceilingHeight = 2.95;

export type Triple = readonly [number, number, number];
const fogColour: Triple = [148, 158, 170];

/** A colour with so much of the haze in it, from 0 to 1. */
export function mix(colour: Triple, fog: number): string {
  const [red, green, blue] = colour.map((channel, index) => Math.round(channel + (fogColour[index]! - channel) * fog));
  return `rgb(${red},${green},${blue})`;
}
export const fogAt = (zRel: number): number => Math.min(0.8, Math.max(0, zRel / 90));

/** How large things are at a distance: 1 at the nearest row. */
export const factorAt = (zRel: number): number => CAMERA_DISTANCE / (zRel + CAMERA_DISTANCE);
/** The screen row of a height above the floor. */
export const rowAt = (t: number, height = 0): number => HORIZON + t * SPAN * (1 - height / eyeHeight);

export interface FloorRow {
  /** Screen row. */
  y: number;
  t: number;
  /** Screen x of the road's centre line. */
  cx: number;
  /** Metres ahead of the camera. */
  zRel: number;
  /** Metres along the course. */
  world: number;
}

const stretch = 130;

/** How the corridor bends, seen from the chair. */
export class Bends {
  /** By whole metres ahead, in half road widths. */
  private readonly offsets = new Float64Array(stretch + 1);
  private slope = 0;
  /** By screen row, in half road widths. */
  readonly rowOffset = new Float64Array(HEIGHT);
  readonly rows: FloorRow[] = [];

  constructor() {
    for (let y = HORIZON + 1; y < HEIGHT; y++) {
      const t = (y - HORIZON) / SPAN;
      this.rows.push({ y, t, cx: 0, zRel: CAMERA_DISTANCE / t - CAMERA_DISTANCE, world: 0 });
    }
  }

  look(course: Course, z: number, cameraX: number): readonly FloorRow[] {
    this.slope = 0;
    let offset = 0;
    for (let ahead = 0; ahead <= stretch; ahead++) {
      this.offsets[ahead] = offset;
      this.slope += course.curveAt(z + ahead);
      offset += this.slope;
    }
    for (const row of this.rows) {
      this.rowOffset[row.y] = this.at(row.zRel);
      row.cx = WIDTH / 2 + (this.rowOffset[row.y]! - cameraX) * HALF_ROAD * row.t;
      row.world = z + row.zRel;
    }
    return this.rows;
  }

  /** The bend at a distance ahead; beyond what is known it goes straight on. */
  at(zRel: number): number {
    if (zRel <= 0) return 0;
    const metre = Math.floor(zRel);
    if (metre >= stretch) return this.offsets[stretch]! + this.slope * (zRel - stretch);
    const near = this.offsets[metre]!;
    return near + (this.offsets[metre + 1]! - near) * (zRel - metre);
  }
}
