import { type Body, BoxWorld, noGround } from '#kits/games/box-world.ts';
import type { AreaDef, SolidBox, Zone } from './records.ts';

interface Walker extends Body {
  ground: boolean;
}

/** The solids of an area. Where no box lies, there is nothing to stand on. */
export class World {
  readonly boxes: BoxWorld<SolidBox>;
  /** Who is below this has fallen out of the level. */
  readonly voidY: number;

  constructor({ boxes, bounds }: Pick<AreaDef, 'boxes' | 'bounds'>, extra: readonly SolidBox[] = []) {
    const [x0, z0, x1, z1] = bounds;
    this.boxes = new BoxWorld<SolidBox>({
      bounds: [Math.floor(x0) - 3, Math.floor(z0) - 3, Math.ceil(x1) + 3, Math.ceil(z1) + 3],
      boxes: [...boxes, ...extra],
      height: () => noGround,
      gravity: 24,
      step: 0.45,
    });
    this.voidY = Math.min(...boxes.map(({ y1 }) => y1)) - 12;
  }

  /** The highest ground under a disc, at or below a height; −Infinity where there is none. */
  groundAt(x: number, z: number, radius: number, from: number): number {
    const floor = this.boxes.floorAt(x, z, radius, from);
    return floor <= noGround ? Number.NEGATIVE_INFINITY : floor;
  }

  move(body: Walker, seconds: number, zone?: Zone): void {
    body.onGround = body.ground;
    this.boxes.move(body, seconds);
    body.ground = body.onGround;
    if (zone) keepIn(body, zone);
  }
}

/** The ghosts of walls around a fight. */
export function keepIn(body: { x: number; z: number; r: number }, [x0, z0, x1, z1]: Zone): void {
  body.x = Math.max(x0 + body.r, Math.min(x1 - body.r, body.x));
  body.z = Math.max(z0 + body.r, Math.min(z1 - body.r, body.z));
}

export const isInside = ({ x, z }: { x: number; z: number }, [x0, z0, x1, z1]: Zone, edge = 0): boolean =>
  x > x0 + edge && x < x1 - edge && z > z0 + edge && z < z1 - edge;
