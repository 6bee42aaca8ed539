import { Land, type LandShape } from '#kits/games/land.ts';
import { clouds } from '#lib/noise.ts';
import { smooth } from '#lib/numbers.ts';

/** How the plain ends: it rises unevenly beyond its border, so that nobody sees the end of the world. */
export interface Rim {
  /** How high it rises within 70 metres, and how high the border itself lies. */
  edge: number;
  edgeInside: number;
  /** Height of the small dunes out there. */
  tamp: number;
  tseed: number;
}

export const plainRim: Rim = { edge: 16, edgeInside: 0, tamp: 0.8, tseed: 5 };

const fbm = (x: number, z: number, seed: number, count: number) => clouds(x, z, seed, { count });

/** The ground of a level and the hills around it. */
export class Desert extends Land {
  readonly rim: Rim;

  constructor(bounds: Land['bounds'], shape: Partial<LandShape> = {}, rim: Partial<Rim> = {}) {
    super(bounds, shape);
    this.rim = { ...plainRim, ...rim };
  }

  edgeTerm(x: number, z: number): number {
    const { edge, edgeInside, tamp, tseed } = this.rim;
    const [x0, z0, x1, z1] = this.bounds;
    const inside = Math.min(x - x0, x1 - x, z - z0, z1 - z);
    if (inside >= 0) return edgeInside * (1 - smooth(0, 10, inside));
    const away = Math.hypot(Math.max(x0 - x, 0, x - x1), Math.max(z0 - z, 0, z - z1));
    const rise = edge * smooth(0, 70, away) * (0.6 + 0.8 * fbm(x / 60, z / 60, tseed + 99, 3));
    // The dunes begin flat: at full height they would leave a crack along the border.
    return edgeInside + rise + smooth(0, 10, away) * 2 * tamp * fbm(x / 23, z / 23, tseed + 5, 2);
  }

  override surface(x: number, z: number): number {
    return super.surface(x, z) + this.edgeTerm(x, z);
  }
}
