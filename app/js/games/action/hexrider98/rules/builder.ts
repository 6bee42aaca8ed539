/*
 * Collects a level in one AreaDef through calls that can be chained. Walls, floors, rooms, stairs
 * and door plugs all come down to box, which appends to def.boxes, while the remaining methods
 * append to other lists or replace a single field. Coordinates are those of the world throughout,
 * never offsets from a room. The bounds only grow, through room or bounds, and they are infinite
 * and inside out until one of the two has been called.
 */
import type {
  AreaDef,
  Board,
  BossDef,
  BoxOptions,
  Door,
  Env,
  FightDef,
  Light,
  Prop,
  SolidBox,
  Thing,
  TrialDef,
  Trigger,
  Zone,
} from './records.ts';
import { startScene } from './story.ts';

/**
 * Start and end are world coordinates along the wall. The lintel is the clear height of the
 * opening, measured from the wall's base; without one, the gap is open to the top.
 */
export type Gap = readonly [start: number, end: number, lintel?: number];
export interface WallOptions extends BoxOptions {
  /** Thickness and height of the base. */
  t?: number;
  y?: number;
}
interface RoomOptions {
  wall?: string;
  floor?: string;
  ceil?: string;
  y?: number;
  /**
   * The side s is the wall at z0 and n the one at z1; w lies at x0 and e at x1.
   */
  gaps?: Partial<Record<'s' | 'n' | 'w' | 'e', readonly Gap[]>>;
}
type Side = 'n' | 's' | 'e' | 'w';

/** The side of a cell of the world, in metres. */
export const CELL = 4;

const plainDay: Env = {
  fog: [0.1, 0.09, 0.13],
  far: 60,
  sun: [0.9, 0.8, 0.7],
  sunDir: [0.4, -0.8, 0.45],
  sky: [0.42, 0.42, 0.55],
  ground: [0.24, 0.2, 0.22],
};

/** Levels are written as code: walls, rooms and stairs become boxes. */
export class Builder {
  /**
   * The bounds start inverted, so that the first room replaces all four numbers through min and
   * max.
   */
  readonly def: AreaDef = {
    boxes: [],
    doors: [],
    bounds: [Infinity, Infinity, -Infinity, -Infinity],
    fights: [],
    spawns: {},
    props: [],
    things: [],
    bars: [],
    lights: [],
    triggers: [],
    bosses: [],
    env: plainDay,
  };
  private count = 0;

  // ── Solids ──

  // biome-ignore lint/complexity/useMaxParams: a place, a size and how it looks
  box(
    x0: number,
    y0: number,
    z0: number,
    x1: number,
    y1: number,
    z1: number,
    tex = 'stone',
    options: BoxOptions = {},
  ): SolidBox {
    // Corners may come in any order; the box is stored with the smaller value first on each axis.
    const { min, max } = Math;
    const box: SolidBox = {
      x0: min(x0, x1),
      y0: min(y0, y1),
      z0: min(z0, z1),
      x1: max(x0, x1),
      y1: max(y0, y1),
      z1: max(z0, z1),
      tex,
      top: options.tex ?? tex,
      side: options.tex ?? tex,
      uvs: 2,
      render: true,
      ...options,
    };
    // The options are spread last and win over the defaults. The box returned is the very one in
    // the list, so a later change to it changes the level.
    this.def.boxes.push(box);
    return box;
  }

  /** The same for a chain of calls. */
  block(...solid: Parameters<Builder['box']>): this {
    this.box(...solid);
    return this;
  }

  /**
   * Runs along x, with its thickness split evenly on both sides of z. The room's walls therefore
   * reach half a thickness outside its rectangle.
   */
  wallX(
    z: number,
    x0: number,
    x1: number,
    height: number,
    tex = 'stone',
    gaps: readonly Gap[] = [],
    options = {},
  ): this {
    return this.wall([x0, x1], height, gaps, options, (from, to, low, high, half, rest) =>
      this.box(from, low, z - half, to, high, z + half, tex, rest),
    );
  }

  wallZ(
    x: number,
    z0: number,
    z1: number,
    height: number,
    tex = 'stone',
    gaps: readonly Gap[] = [],
    options = {},
  ): this {
    return this.wall([z0, z1], height, gaps, options, (from, to, low, high, half, rest) =>
      this.box(x - half, low, from, x + half, high, to, tex, rest),
    );
  }

  /**
   * Walks from the lower end to the higher and puts one piece before each gap, one above its
   * lintel and one after the last gap. From 0 to 10 at height 4 with the gap [4, 6, 3], this gives
   * 0 to 4 in full, 4 to 6 between heights 3 and 4, and 6 to 10 in full. The gaps must not
   * overlap.
   */
  private wall(
    ends: readonly [number, number],
    height: number,
    gaps: readonly Gap[],
    { t = 0.6, y = 0, ...rest }: WallOptions,
    put: (from: number, to: number, low: number, high: number, half: number, rest: BoxOptions) => void,
  ): this {
    const end = Math.max(...ends);
    let cursor = Math.min(...ends);
    // The cursor needs the gaps in rising order; toSorted returns a copy, so the caller's list is
    // left as it was.
    for (const [start, stop, lintel] of gaps.toSorted((one, other) => one[0] - other[0])) {
      // A gap that begins at the wall's very end, or right after another gap, gets no empty piece
      // before it.
      if (start > cursor) put(cursor, start, y, y + height, t / 2, rest);
      if (lintel !== undefined && lintel < height) put(start, stop, y + lintel, y + height, t / 2, rest);
      cursor = stop;
    }
    if (cursor < end) put(cursor, end, y, y + height, t / 2, rest);
    return this;
  }

  /**
   * Here y is the surface to stand on; the slab reaches 1 below it.
   */
  floor(x0: number, z0: number, x1: number, z1: number, y = 0, tex = 'stone'): this {
    this.box(x0, y - 1, z0, x1, y, z1, tex);
    return this;
  }

  ceil(x0: number, z0: number, x1: number, z1: number, y: number, tex = 'stone'): this {
    this.box(x0, y, z0, x1, y + 0.4, z1, tex);
    return this;
  }

  /**
   * Never shrinks: each call widens the area just enough to hold the new rectangle too.
   */
  bounds(x0: number, z0: number, x1: number, z1: number): this {
    const { bounds } = this.def;
    bounds[0] = Math.min(bounds[0], x0, x1);
    bounds[1] = Math.min(bounds[1], z0, z1);
    bounds[2] = Math.max(bounds[2], x0, x1);
    bounds[3] = Math.max(bounds[3], z0, z1);
    return this;
  }

  room(x0: number, z0: number, x1: number, z1: number, height: number, options: RoomOptions = {}): this {
    const { wall = 'stone', floor = 'stone', ceil, y = 0, gaps = {} } = options;
    this.floor(x0, z0, x1, z1, y, floor);
    this.wallX(z0, x0, x1, height, wall, gaps.s, { y });
    this.wallX(z1, x0, x1, height, wall, gaps.n, { y });
    this.wallZ(x0, z0, z1, height, wall, gaps.w, { y });
    this.wallZ(x1, z0, z1, height, wall, gaps.e, { y });
    // The ceiling rests on top of the walls, so the room is clear up to its full height.
    if (ceil) this.ceil(x0, z0, x1, z1, y + height, ceil);
    return this.bounds(x0, z0, x1, z1);
  }

  /** Slabs that lie on each other: the flight is solid underneath. */
  // biome-ignore lint/complexity/useMaxParams: a place, a size and how it looks
  stairs(x0: number, z0: number, x1: number, z1: number, y0: number, y1: number, direction: Side, tex = 'stone'): this {
    // No step is higher than 0.3: a rise of 1 gives four steps of 0.25. The tiny subtraction keeps
    // a rounding error from adding a step when the rise is a multiple of 0.3. A flat or falling
    // flight still gets one slab.
    const count = Math.max(1, Math.ceil((y1 - y0) / 0.3 - 1e-9));
    for (let step = 0; step < count; step++) {
      // The direction is the way up. Each slab begins farther along and ends at the far edge, so
      // the higher ones cover less ground; the last one's top is exactly y1.
      const [top, share] = [y0 + ((y1 - y0) * (step + 1)) / count, step / count];
      if (direction === 'n') this.box(x0, y0 - 0.1, z0 + (z1 - z0) * share, x1, top, z1, tex);
      else if (direction === 's') this.box(x0, y0 - 0.1, z0, x1, top, z1 - (z1 - z0) * share, tex);
      else if (direction === 'e') this.box(x0 + (x1 - x0) * share, y0 - 0.1, z0, x1, top, z1, tex);
      else this.box(x0, y0 - 0.1, z0, x1 - (x1 - x0) * share, top, z1, tex);
    }
    return this;
  }

  /** Behind the doorway, an unseen plug keeps everybody in. */
  door(id: string, x: number, z: number, face: number, to: string, options: Partial<Door> = {}): this {
    const door: Door = { id, x, z, face, to, w: 3, h: 4, y: 0, ...options };
    this.def.doors.push(door);
    const { w, y } = door;
    // The plug stands 0.9 behind the door and the arrival point 1.6 in front of it. With face 0,
    // that is z - 0.9 and z + 1.6.
    const [px, pz] = [x - Math.sin(face) * 0.9, z - Math.cos(face) * 0.9];
    const [half, thin] = [w / 2 + 0.3, 0.3];
    // Boxes lie along the axes, so the plug is thin on the axis the door faces: x when the sine is
    // large, otherwise z. A door of width 3 gets a plug 3.6 wide.
    const [ax, az] = Math.abs(Math.sin(face)) > 0.5 ? [thin, half] : [half, thin];
    this.box(px - ax, y - 1, pz - az, px + ax, y + 7, pz + az, 'stone', { render: false });
    const at = { x: x + Math.sin(face) * 1.6, z: z + Math.cos(face) * 1.6, y, face };
    // Filed under the door's own id, in the same record as start: equal names overwrite each
    // other.
    this.def.spawns[id] = at;
    return this;
  }

  // ── What lies and lives there ──

  env(env: Partial<Env>, name?: string): this {
    // Merged into a new object, as plainDay is shared by all builders and must not change.
    this.def.env = { ...this.def.env, ...env };
    if (name) this.def.name = name;
    return this;
  }

  start(x: number, z: number, face = 0, y = 0): this {
    this.def.spawns.start = { x, z, face, y };
    return this;
  }

  prop(kind: string, x: number, z: number, rot = 0, more: Partial<Prop> = {}): this {
    this.def.props.push({ kind, x, z, rot, ...more });
    return this;
  }

  /** A prop that stops whoever runs into it. */
  solid(kind: string, x: number, z: number, half: number, height: number, rot = 0, more: Partial<Prop> = {}): this {
    const y = more.y ?? 0;
    // The box is square, half is half of its side, and rot turns the prop alone.
    this.box(x - half, y, z - half, x + half, y + height, z + half, 'stone', { render: false });
    return this.prop(kind, x, z, rot, more);
  }

  light(x: number, y: number, z: number, colour: Light['colour'], k = 1): this {
    this.def.lights.push({ x, y, z, colour, k });
    return this;
  }

  breaks(kind: string, orbs: number, ...places: readonly (readonly [x: number, z: number, y?: number])[]): this {
    for (const [x, z, y = 0] of places) {
      // The angle follows from the place and not from chance, so it is the same each time: x = 2,
      // z = 1 gives 17 % 6 = 5.
      const b = { kind, orbs, rot: (x * 7 + z * 3) % 6 };
      // Keys count in the order of the calls. A new call further up renumbers all the breakable
      // things after it.
      this.def.things.push({ kind: 'break', x, y, z, r: 0.5, key: `break${this.count++}`, b });
    }
    return this;
  }

  thing(thing: Thing): this {
    this.def.things.push(thing);
    return this;
  }

  grip(x: number, y: number, z: number): this {
    return this.thing({ kind: 'grip', x, y, z });
  }

  item(id: string, x: number, z: number, y = 0): this {
    return this.thing({ kind: 'item', id, x, y, z });
  }

  /** A lever, and the gate that it lifts. */
  switch(flag: string, x: number, z: number, y = 0): this {
    // Adds the lever alone; the bars need a call of bar.
    return this.thing({ kind: 'switch', x, y, z, on: true, flag });
  }

  bar(flag: string, zone: Zone, h = 4, y = 0): this {
    this.def.bars.push({ flag, zone, h, y });
    return this;
  }

  fight(id: string, zone: Zone, waves: FightDef['waves'], more: Partial<FightDef> = {}): this {
    this.def.fights.push({ id, zone, waves, ...more });
    return this;
  }

  /** A stone that asks for a minute of somebody's best. */
  trial(id: string, x: number, z: number, zone: Zone, waves: FightDef['waves'], trial: TrialDef, y = 0): this {
    // The fight and the stone are tied by the id alone, so both are added here together.
    this.fight(id, zone, waves, { trial, isCalled: true });
    return this.thing({ kind: 'trial', x, y, z, r: 0.6, fight: id, text: trial.name });
  }

  boss(boss: BossDef): this {
    this.def.bosses.push(boss);
    return this;
  }

  on(zone: Zone, flag: string, act: Trigger['act'], more: Partial<Trigger> = {}): this {
    this.def.triggers.push({ zone, flag, act, ...more });
    return this;
  }

  hint(zone: Zone, text: string, need?: string): this {
    // The flag holds only the first 24 characters, so two hints that begin alike share one flag.
    return this.on(zone, `hint_${text.slice(0, 24)}`, (game) => game.hintMsg(text), need ? { need } : {});
  }

  scene(id: string, zone: Zone, need?: string): this {
    return this.on(zone, `seen_${id}`, (game) => startScene(game, id), need ? { need } : {});
  }

  board(board: Board): this {
    this.def.board = board;
    return this;
  }

  each(act: NonNullable<AreaDef['each']>): this {
    // There is room for one function: a second call replaces the first, as with board.
    this.def.each = act;
    return this;
  }
}
