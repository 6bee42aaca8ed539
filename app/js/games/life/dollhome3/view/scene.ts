import type { Geo } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import type { Game } from '../rules/game.ts';
import type { World } from '../rules/world.ts';
import type { Camera } from './camera.ts';
import type { Sky } from './light.ts';

/** The town as one looks at it now. */
export interface Scene {
  readonly atlas: Atlas;
  readonly game: Game;
  readonly world: World;
  readonly cam: Camera;
  readonly sky: Sky;
  readonly time: number;
  /** The house into which one looks, and its storey. */
  readonly focusLot: number;
  readonly viewLv: number;
  /** Nothing is cut away. */
  readonly fullView: boolean;
  readonly wallMode: 'up' | 'down' | 'cut';
  readonly showRoofs: boolean;
  readonly showCeil: boolean;
  /** Who lies under the pointer. */
  readonly hoverSim: number;
}

/** A soft shadow on the ground. */
export function blob(geo: Geo, x: number, y: number, rx: number, ry: number, opacity: number, z = 0): void {
  const cell = geo.cell('blob');
  const h = z + 0.02;
  const corners = [
    [x - rx, y - ry, cell.u0, cell.v0],
    [x + rx, y - ry, cell.u1, cell.v0],
    [x + rx, y + ry, cell.u1, cell.v1],
    [x - rx, y + ry, cell.u0, cell.v1],
  ] as const;
  for (const at of [0, 1, 2, 0, 2, 3]) {
    const [px, py, u, v] = corners[at]!;
    geo.vert(px, py, h, 0, 0, 1, [0, 0, 0], opacity, u, v);
  }
}
