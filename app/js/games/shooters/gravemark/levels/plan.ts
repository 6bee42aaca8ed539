import type { Area, GameMap, Placed, Plate } from '../rules/records.ts';
import type { Point } from './geometry.ts';

type Look = Omit<Area, 'pts'>;
type Spot = readonly [x: number, y: number, angle?: number];

/** How thick the leaf of a door looks: its sides show this. */
const FRAME = 'FRAME';
const LINTEL = 8;

const pick = ({ light, ground }: Partial<Look>): Partial<Look> => ({
  ...(light !== undefined && { light }),
  ...(ground !== undefined && { ground }),
});

/**
 * A level on the drawing board. Rooms take the look that was set last; a smaller one within or across a larger one is
 * cut out of it. North is up, angles turn from east to north, and rooms lie on a grid of 32 so that everybody fits.
 */
export class Plan {
  readonly areas: Area[] = [];
  readonly plates: Plate[] = [];
  readonly things: Placed[] = [];
  private look: Look = { floor: 0, ceil: 128, light: 160, wall: 'PANEL', ground: 'F_CONCRETE', roof: 'C_PLASTER' };

  style(look: Partial<Look>): this {
    this.look = { ...this.look, ...look };
    return this;
  }

  poly(pts: readonly Point[], look: Partial<Look> = {}): this {
    this.areas.push({ ...this.look, ...look, pts });
    return this;
  }

  room(x1: number, y1: number, x2: number, y2: number, look: Partial<Look> = {}): this {
    const corners: Point[] = [
      [x1, y1],
      [x2, y1],
      [x2, y2],
      [x1, y2],
    ];
    return this.poly(corners, look);
  }

  /** A ring of corners: columns, tanks, pits. */
  round(x: number, y: number, radius: number, corners: number, look: Partial<Look> = {}): this {
    const pts = Array.from({ length: corners }, (_, at): Point => {
      const angle = ((at + 0.5) / corners) * Math.PI * 2;
      return [Math.round(x + Math.cos(angle) * radius), Math.round(y + Math.sin(angle) * radius)];
    });
    return this.poly(pts, look);
  }

  /** A block within a room: up to the ceiling, or as high as a table. */
  block(x1: number, y1: number, x2: number, y2: number, wall: string, high?: number): this {
    const { floor, ceil } = this.look;
    const look = { face: wall, ground: 'C_PLASTER' };
    return this.room(x1, y1, x2, y2, high === undefined ? { ...look, floor: ceil } : { ...look, floor: floor + high });
  }

  /** A closed door between two rooms, set back a little under its lintel. */
  door(x1: number, y1: number, x2: number, y2: number, look: Partial<Look> & { high?: number } = {}): this {
    const { high = 112, ...rest } = look;
    const floor = look.floor ?? this.look.floor;
    this.room(x1, y1, x2, y2, { wall: FRAME, floor, ceil: floor + high, roof: 'C_METAL', ...pick(rest) });
    const [inX, inY] = x2 - x1 < y2 - y1 ? [LINTEL, 0] : [0, LINTEL];
    const leaf = { wall: FRAME, face: 'DOOR', door: {}, ...rest, ceil: floor };
    return this.room(x1 + inX, y1 + inY, x2 - inX, y2 - inY, leaf);
  }

  /** A piece of wall that opens, and looks like the wall around it. */
  hidden(x1: number, y1: number, x2: number, y2: number, look: Partial<Look> = {}): this {
    const { wall, floor } = { ...this.look, ...look };
    return this.room(x1, y1, x2, y2, { face: wall, door: { stay: true }, ...look, ceil: floor });
  }

  /** An opening in a wall that one sees through, and may shoot through. */
  window(
    x1: number,
    y1: number,
    x2: number,
    y2: number,
    look: Partial<Look> & { sill?: number; top?: number; bars?: string } = {},
  ): this {
    const { sill = 40, top = 96, bars, ...rest } = look;
    const floor = look.floor ?? this.look.floor;
    this.room(x1, y1, x2, y2, { wall: FRAME, roof: 'C_METAL', ...rest, floor: floor + sill, ceil: floor + top });
    if (!bars) return this;
    const isUpright = x2 - x1 < y2 - y1;
    return this.plate(isUpright ? x2 : (x1 + x2) / 2, isUpright ? (y1 + y2) / 2 : y2, { bars, blocks: 'all' });
  }

  /** Crates, tanks and machines to hide behind: each a corner and a size. */
  crates(wall: string, high: number, spots: readonly (readonly [x: number, y: number, w: number, h?: number])[]): this {
    for (const [x, y, w, h = w] of spots) this.block(x, y, x + w, y + h, wall, high);
    return this;
  }

  /** A board that hangs across a way, 128 wide: `isAcross` for who walks east or west. */
  sign(x: number, y: number, board: string, isAcross: boolean): this {
    const [halfX, halfY] = isAcross ? [4, 64] : [64, 4];
    return this.room(x - halfX, y - halfY, x + halfX, y + halfY, { ceil: this.look.ceil - 32, face: board });
  }

  columns(wall: string, size: number, spots: readonly Point[]): this {
    for (const [x, y] of spots) this.block(x - size / 2, y - size / 2, x + size / 2, y + size / 2, wall);
    return this;
  }

  /** Pools of light under the lamps of a ceiling. */
  lamps(size: number, spots: readonly Point[], look: Partial<Look> = {}): this {
    for (const [x, y] of spots) {
      const half = size / 2;
      this.room(x - half, y - half, x + half, y + half, {
        roof: 'C_LAMP',
        light: Math.min(255, this.look.light + 48),
        ...look,
      });
    }
    return this;
  }

  /** Steps from one height to another; `towards` is where they lead. */
  stairs(
    [x1, y1, x2, y2]: readonly [number, number, number, number],
    towards: 'north' | 'south' | 'east' | 'west',
    [from, to]: readonly [number, number],
    steps: number,
    look: Partial<Look> = {},
  ): this {
    for (let step = 0; step < steps; step++) {
      const floor = Math.round(from + ((to - from) * (step + 1)) / (steps + 1));
      const isBack = towards === 'south' || towards === 'west';
      const first = (isBack ? steps - 1 - step : step) / steps;
      const last = first + 1 / steps;
      const stair = { face: 'STEP', ...look, floor };
      if (towards === 'north' || towards === 'south') {
        this.room(x1, y1 + (y2 - y1) * first, x2, y1 + (y2 - y1) * last, stair);
      } else this.room(x1 + (x2 - x1) * first, y1, x1 + (x2 - x1) * last, y2, stair);
    }
    return this;
  }

  plate(x: number, y: number, plate: Omit<Plate, 'at'>): this {
    this.plates.push({ at: [x, y], ...plate });
    return this;
  }

  /** Pieces of wall that look different: dials, posters, a board of honour. */
  panels(tex: string, spots: readonly Point[], width = 128): this {
    for (const [x, y] of spots) this.plate(x, y, { width, tex });
    return this;
  }

  put(type: string, spots: readonly Spot[], how: Omit<Placed, 'type' | 'x' | 'y' | 'angle'> = {}): this {
    for (const [x, y, angle] of spots) this.things.push({ type, x, y, angle, ...how });
    return this;
  }

  map(about: Omit<GameMap, 'areas' | 'plates' | 'things'>): GameMap {
    const { areas, plates, things } = this;
    return { ...about, areas, plates, things };
  }
}
