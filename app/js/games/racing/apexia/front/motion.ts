import { wrap } from '../core/math.ts';

interface Moving {
  x: number;
  y: number;
  z: number;
  yaw: number;
}

/** Where everything was a step ago. */
export class Motion {
  private poses: readonly (readonly [thing: Moving, x: number, y: number, z: number, yaw: number])[] = [];

  /** Before a step. */
  keep(things: readonly Moving[]): void {
    this.poses = things.map((thing) => [thing, thing.x, thing.y, thing.z, thing.yaw]);
  }

  /** Between the last two steps, so that sixty of them do not judder on another display. */
  between(k: number, draw: () => void): void {
    const now = this.poses.map(([thing]) => [thing.x, thing.y, thing.z, thing.yaw] as const);
    if (k < 1)
      for (const [thing, x, y, z, yaw] of this.poses) {
        if (Math.abs(thing.x - x) + Math.abs(thing.z - z) > 20) continue;
        const turned = wrap(thing.yaw - yaw);
        Object.assign(thing, {
          x: x + (thing.x - x) * k,
          y: y + (thing.y - y) * k,
          z: z + (thing.z - z) * k,
          yaw: yaw + turned * k,
        });
      }
    try {
      draw();
    } finally {
      for (const [at, [thing]] of this.poses.entries()) {
        const [x, y, z, yaw] = now[at]!;
        Object.assign(thing, { x, y, z, yaw });
      }
    }
  }
}
