/*
 * Collects a mission's map through calls that add to lists, then hands the lists over as one
 * Level. Many helpers join a prop for the look, a box or turned solid for the body, and a record
 * that the rules read, such as a door, lamp or siren. Where a height is not given, it usually
 * comes from the ground at that point. Walls and doors note passages in gaps as they are laid, for
 * the planning of ways. The house function works on top of the builder, and build comes last.
 */
import { noticed } from '#kits/games/doorways.ts';
import type { LandShape } from '#kits/games/land.ts';
import {
  type BoxOptions,
  type HouseOptions,
  LevelBuilder,
  type Measures,
  type Opening,
  type Prop,
  type Side,
} from '#kits/games/level-builder.ts';
import { mulberry32 } from '#lib/random.ts';
import type {
  Door,
  Environment,
  Good,
  Lamp,
  Level,
  Plant,
  Point,
  Post,
  Sign,
  Solid,
  TankPost,
  Target,
  Text,
  Triple,
  Zone,
} from './records.ts';

/** Half the width, half the length and the height. */
export const vehicles: Measures = {
  truck: [1.2, 3.4, 2.7],
  kubel: [0.85, 1.9, 1.5],
  halftrack: [1.2, 3.1, 2.2],
  wreck: [1.2, 3.4, 1.8],
  wagon: [1.5, 6.5, 3.4],
};

interface BuilderOptions {
  id: string;
  env: Environment;
  bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  terrain?: Partial<LandShape>;
}

/**
 * The fields of a door that a caller may choose; its place, its box and its closed start come from
 * the door method.
 */
interface DoorOptions extends Partial<Pick<Door, 'id' | 'locked' | 'tex' | 'swing' | 'gate' | 'auto'>> {}

interface BuildingOptions extends HouseOptions {
  /** Doors that hang in the openings: on by default; `false` leaves them open. */
  hang?: boolean;
  /**
   * Goes to every door of the building alike, so an id here suits only a building with one door.
   */
  door?: DoorOptions;
}

/**
 * Wall thickness in metres. building and house place doors by it, so it has to agree with the
 * walls that the base class raises.
 */
const wall = 0.3;

/** Lays out a mission: the ground and its solids, and all who stand on it. `build` hands it over. */
export class Builder extends LevelBuilder {
  readonly id: string;
  readonly env: Environment;
  readonly rng: () => number;
  readonly npcs: Post[] = [];
  readonly dogs: Post[] = [];
  readonly tanks: TankPost[] = [];
  readonly pickups: Good[] = [];
  readonly zones: Zone[] = [];
  /**
   * Needs an entry 'start': Game reads it for the player's first place.
   */
  readonly spawns: Level['spawns'] = {};
  readonly lights: Lamp[] = [];
  readonly paths: Record<string, readonly Point[]> = {};
  readonly signs: Sign[] = [];
  readonly doors: Door[] = [];
  /**
   * Passages at walking height, as spans from a to b on the line c. pathTo hands them to the way
   * planner.
   */
  readonly gaps: Level['gaps'] = [];
  readonly targets: Target[] = [];
  readonly plants: Plant[] = [];
  readonly alarms: Level['alarms'] = [];
  readonly fires: Level['fires'] = [];

  constructor({ id, env, bounds, terrain }: BuilderOptions) {
    super({ bounds, tex: 'stone', uvs: 3, vehicles, bushes: ['bush', 'deadbush'], ...(terrain && { terrain }) });
    this.id = id;
    this.env = env;
    // Seeded from the terrain, so a mission draws the same numbers each time it is built. Seed 1,
    // also the default, gives 982.
    this.rng = mulberry32((terrain?.seed ?? 1) * 977 + 5);
  }

  /** The opening of a wall with a door on hinges in it; the wall itself leaves the gap. */
  door(
    dir: 'x' | 'z',
    a: number,
    b: number,
    c: number,
    thick: number,
    y: number,
    h: number,
    options: DoorOptions = {},
  ): Door {
    const { id = `door${this.doors.length}`, locked, tex = 'door', swing = 1, gate = false, auto = true } = options;
    // The same step as in wall, so a door with the same line and thickness as its wall also ends
    // up equally deep.
    thick = noticed(c, thick);
    const place =
      dir === 'x' ? ([a, c - thick / 2, b, c + thick / 2] as const) : ([c - thick / 2, a, c + thick / 2, b] as const);
    // The box is not drawn, but it is the door's body. Door and box refer to each other, so either
    // can be found from the other.
    const box = this.box(...place, y, y + h, 'door', { render: false }) as Solid;
    const door: Door = { id, dir, a, b, c, y, h, locked, tex, open: 0, target: 0, swing, gate, auto, box };
    box.door = door;
    this.doors.push(door);
    // The wall may have noted this passage already. It counts as the same if it runs the same way,
    // lies less than 0.5 metres off and truly overlaps; spans that merely touch, such as 2 to 4
    // and 4 to 6, are two passages.
    if (!this.gaps.some((gap) => gap.dir === dir && Math.abs(gap.c - c) < 0.5 && gap.a < b && gap.b > a))
      this.gaps.push({ dir, a, b, c });
    return door;
  }

  /** A turn among the options turns the vehicle and its solid alike. */
  override vehicle(
    kind: string,
    x: number,
    z: number,
    rot = 0,
    options: Partial<Prop> & { flat?: boolean } = {},
  ): Prop {
    // The base gets the angle both as an argument and within the options; taking options.rot first
    // keeps the two from differing.
    return super.vehicle(kind, x, z, options.rot ?? rot, options);
  }

  override wall(
    dir: 'x' | 'z',
    a0: number,
    a1: number,
    c: number,
    thickness: number,
    y: number,
    h: number,
    tex?: string,
    openings: readonly Opening[] = [],
    options?: BoxOptions,
  ): void {
    // Openings count from the start of the wall, gaps from the map's origin: with a0 at 10, an
    // opening from 2 to 3 is noted as 12 to 13. One that begins 0.3 metres up or higher, like a
    // window, is no passage.
    for (const { a, b, y0 = 0 } of openings) if (y0 < 0.3) this.gaps.push({ dir, a: a0 + a, b: a0 + b, c });
    super.wall(dir, a0, a1, c, noticed(c, thickness), y, h, tex, openings, options);
  }

  /** Walls, floor and roof, with doors in their openings. */
  override building(x0: number, z0: number, x1: number, z1: number, options: BuildingOptions = {}) {
    const made = super.building(x0, z0, x1, z1, options);
    if (options.hang === false) return made;
    for (const [side, at, width, height = 2.2] of options.doors ?? []) {
      const isAcross = side === 's' || side === 'n';
      // On the west and east sides the offset counts from inside the corner, so the wall is added.
      // With x0 and z0 at 10, an offset of 2 and a width of 1.8, a south door spans 12 to 13.8 and
      // a west door 12.3 to 14.1.
      const from = (isAcross ? x0 : z0 + wall) + at;
      const c = { s: z0 + wall / 2, n: z1 - wall / 2, w: x0 + wall / 2, e: x1 - wall / 2 }[side];
      this.door(isAcross ? 'x' : 'z', from, from + width, c, wall, made.y, height, options.door);
    }
    return made;
  }

  water(x0: number, z0: number, x1: number, z1: number, y: number): void {
    (this.waters as Level['water']).push({ x0, z0, x1, z1, y });
  }

  lamp(x: number, y: number, z: number, r = 8, col: Triple = [1, 0.78, 0.45]): void {
    this.lights.push({ x, y, z, r, col });
  }

  /** On a post of its own. */
  streetLamp(x: number, z: number, r = 11, col?: Triple): void {
    const y = this.h(x, z);
    this.prop('lamppost', x, z);
    // The post's body, undrawn because the prop gives the look. It starts 0.3 metres below the
    // ground, which leaves no slit on a slope.
    this.box(x - 0.12, z - 0.12, x + 0.12, z + 0.12, y - 0.3, y + 4, 'metaldoor', { render: false });
    this.lamp(x, y + 3.7, z, r, col);
  }

  soldier(tpl: Post['tpl'], x: number, z: number, options: Partial<Post> = {}): Post {
    // The options come last and may replace even the place. The list holds the very object that is
    // returned, so a caller can still change it afterwards.
    const post: Post = { tpl, x, z, ...options };
    this.npcs.push(post);
    return post;
  }

  dog(x: number, z: number, options: Partial<Post> = {}): void {
    this.dogs.push({ tpl: 'sentry', x, z, ...options });
  }

  path(id: string, ...points: Point[]): string {
    // Returning the id lets a path be laid right where a post or tank names it. An id used twice
    // replaces the earlier path.
    this.paths[id] = points;
    return id;
  }

  good(kind: Good['kind'], x: number, z: number, options: Partial<Good> = {}): void {
    this.pickups.push({ kind, x, z, y: this.h(x, z) + 0.05, ...options });
  }

  zone(id: string, x0: number, z0: number, x1: number, z1: number, options: Partial<Zone> = {}): void {
    this.zones.push({ id, x0, z0, x1, z1, ...options });
  }

  spawn(id: string, x: number, z: number, yaw: number): void {
    this.spawns[id] = { x, z, yaw };
  }

  /** A place for a charge. */
  plant(id: string, x: number, z: number, label: Text, options: Partial<Plant> = {}): Plant {
    // The options override these defaults, which is how work turns a 2 second charge into a 1.5
    // second job.
    const plant: Plant = { id, x, z, y: this.h(x, z) + 0.8, label, seconds: 2, done: false, t: 0, ...options };
    this.plants.push(plant);
    return plant;
  }

  /** A place where something is done by hand. */
  work(id: string, x: number, z: number, label: Text, options: Partial<Plant> = {}): Plant {
    return this.plant(id, x, z, label, { work: true, seconds: 1.5, ...options });
  }

  target(id: string, kind: string, x: number, z: number, options: Partial<Target> = {}): void {
    const y = options.y ?? this.h(x, z);
    // A radio has 40 points and any other kind 150, unless the options say otherwise.
    this.targets.push({ id, kind, x, z, y, r: 1.2, hp: kind === 'radio' ? 40 : 150, down: false, ...options });
  }

  /** A siren on a post: an alarm is raised only there. */
  siren(x: number, z: number, y = this.h(x, z)): void {
    this.prop('siren', x, z, { y });
    this.box(x - 0.15, z - 0.15, x + 0.15, z + 0.15, y - 0.2, y + 2.4, 'metaldoor', { render: false });
    // Once cut, a siren no longer sounds in Game.tick. With every siren cut, Game.hearShot cannot
    // start an alarm either.
    this.alarms.push({ x, y, z, cut: false });
  }

  sign(text: string, x: number, y: number, z: number, yaw: number, w = 2.4): void {
    this.signs.push({ text, x, y, z, yaw, w });
  }

  fire(x: number, z: number, y = this.h(x, z)): void {
    this.prop('campfire', x, z, { y });
    this.fires.push({ x, y, z });
    this.lamp(x, y + 0.9, z, 9, [1.5, 0.75, 0.3]);
  }

  // ── What many missions have ──

  /** Barbed wire between posts: it stops people, but not eyes and bullets. */
  wire(...corners: Point[]): void {
    // In the middle of a square metre, or whoever plans a way would not notice it.
    const points = corners.map(([x, z]) => [Math.floor(x) + 0.5, Math.floor(z) + 0.5] as const);
    // The list without its first corner runs one ahead, so points[at] is the start of the stretch
    // that ends here. A single corner gives no wire. The centring holds for negative places too:
    // -0.2 becomes -0.5.
    points.slice(1).forEach(([x1, z1], at) => {
      const [x0, z0] = points[at]!;
      const isAlongX = Math.abs(x1 - x0) > Math.abs(z1 - z0);
      const length = Math.hypot(x1 - x0, z1 - z0);
      // Pieces of about 4 metres let the wire follow the ground: 10 metres make 3 pieces of 3.33.
      // A stretch under 2 metres would round to none, hence the minimum of 1.
      const pieces = Math.max(1, Math.round(length / 4));
      for (let piece = 0; piece < pieces; piece++) {
        const [from, to] = [piece / pieces, (piece + 1) / pieces];
        const [ax, az, bx, bz] = [
          x0 + (x1 - x0) * from,
          z0 + (z1 - z0) * from,
          x0 + (x1 - x0) * to,
          z0 + (z1 - z0) * to,
        ];
        const y = Math.min(this.h(ax, az), this.h(bx, bz));
        // Adds 0.06 metres on both sides across the main direction; a straight stretch would
        // otherwise be a box without thickness.
        const [dx, dz] = isAlongX ? [0, 0.06] : [0.06, 0];
        this.prop('wire', (ax + bx) / 2, (az + bz) / 2, {
          y,
          rot: Math.atan2(bx - ax, bz - az),
          length: length / pieces,
        });
        // The body reaches from below the lower end to 1.9 metres above the higher one, so on a
        // slope neither end can be crept under or stepped over.
        const top = Math.max(this.h(ax, az), this.h(bx, bz)) + 1.9;
        const box = this.box(ax - dx, az - dz, bx + dx, bz + dz, y - 0.5, top, 'wire', { render: false }) as Solid;
        // Tells rays what to pass through: the shell of a tank ignores thin boxes.
        box.thin = true;
      }
    });
  }

  /** Sandbags, breast-high: cover for whoever comes first. */
  bags(x0: number, z0: number, x1: number, z1: number, h = 1.05): void {
    // Takes the lowest of the ends and the middle, so the wall does not hang in the air there. Its
    // top is level: where the ground rises by 0.4 metres, 1.05 leaves only 0.65 of cover.
    const y = Math.min(this.h(x0, z0), this.h(x1, z1), this.h((x0 + x1) / 2, (z0 + z1) / 2));
    this.box(x0, z0, x1, z1, y - 0.3, y + h, 'sandbag', { uvs: 1.6 });
  }

  crate(x: number, z: number, size = 1, y = this.h(x, z)): void {
    const half = size / 2;
    // Sunk by 0.1 metres below y. A y of one's own allows stacking: on a crate of size 1 at height
    // 0, the next goes at 1.
    this.box(x - half, z - half, x + half, z + half, y - 0.1, y + size, 'crate', { uvs: size });
  }

  /** Something of a solid footprint: turned as it stands. */
  thing(
    kind: string,
    x: number,
    z: number,
    half: readonly [number, number, number],
    options: Partial<Prop> = {},
  ): Prop {
    const prop = this.prop(kind, x, z, options);
    // Reads y and rot from the finished prop, so the body stands where the look does even when the
    // options have moved it.
    this.solid(x, z, half[0], half[1], prop.y - 0.2, prop.y + half[2], prop.rot);
    return prop;
  }

  tent(x: number, z: number, rot = 0): void {
    this.prop('tent', x, z, { rot });
    const y = this.h(x, z);
    // Two cloth walls: one can walk through the middle, and hide there.
    for (const side of [-1, 1]) {
      // At rot 0 the walls stand 1.7 metres to either side along x. Each reaches 0.35 towards the
      // middle, which leaves 2.7 metres free. A quarter turn moves them onto z.
      const [sx, sz] = [Math.cos(rot) * 1.7 * side, -Math.sin(rot) * 1.7 * side];
      this.solid(x + sx, z + sz, 0.35, 2.8, y - 0.2, y + 1.1, rot);
    }
  }

  /** A solid block that looks like what the weather has left of it. */
  rock(x0: number, z0: number, x1: number, z1: number, y0: number, y1: number): void {
    this.box(x0, z0, x1, z1, y0, y1, 'rock', { render: false });
    // The box takes corners, the prop a centre and half sizes: a rock from 2 to 6 has its centre
    // at 4 and a half of 2.
    const half = [(x1 - x0) / 2, (y1 - y0) / 2, (z1 - z0) / 2];
    this.prop('rock', (x0 + x1) / 2, (z0 + z1) / 2, { y: (y0 + y1) / 2, half });
  }

  pillar(x: number, z: number, half: number, y0: number, y1: number, tex: string, options?: BoxOptions): void {
    this.box(x - half, z - half, x + half, z + half, y0, y1, tex, options);
  }

  /** Hands everything over. */
  build(): Level {
    // The lists go over as they are, not as copies. Whatever is added to the builder later still
    // reaches the Level, and a change made through the Level shows here.
    const { id, env, land, boxes, props, gables, rails, trees, npcs, dogs, tanks, pickups, zones, spawns } = this;
    const { lights, paths, signs, doors, gaps, targets, plants, alarms, fires } = this;
    return {
      id,
      env,
      bounds: land.bounds,
      field: land,
      boxes: boxes as Solid[],
      props,
      gables,
      roads: land.shape.roads,
      rails,
      trees,
      npcs,
      dogs,
      tanks,
      pickups,
      zones,
      spawns,
      lights,
      water: this.waters as Level['water'],
      paths,
      signs,
      doors,
      gaps,
      targets,
      plants,
      alarms,
      fires,
    };
  }
}

/**
 * Here `at` is where the door begins along its wall. Furniture and lamp are there unless set to
 * false; a false shelf puts a stove in its place.
 */
interface HouseLook extends BuildingOptions {
  at?: number;
  furnish?: boolean;
  shelf?: boolean;
  lamp?: boolean;
}

/** A furnished house with one door. */
export function house(
  builder: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  side: Side,
  options: HouseLook = {},
) {
  const isAcross = side === 's' || side === 'n';
  const length = isAcross ? x1 - x0 : z1 - z0;
  // Centres the door of 1.8 metres. On the west and east sides building adds the wall's 0.3, so it
  // is taken off here: a length of 8 gives 2.8, and the door spans 3.1 to 4.9.
  const at = options.at ?? length / 2 - 0.9 - (isAcross ? 0 : wall);
  // The options come last and beat these defaults. A doors list among them replaces the single
  // door, and then side and at no longer place anything.
  const made = builder.building(x0, z0, x1, z1, {
    h: 3,
    tex: 'plaster',
    roof: 'gable',
    roofTex: 'rooftile',
    floorTex: 'floor',
    doors: [[side, at, 1.8]],
    ...options,
  });
  const [x, z] = [(x0 + x1) / 2, (z0 + z1) / 2];
  if (options.furnish !== false) {
    // Stands at made.y, the height of the house itself, as the ground at this point may lie higher
    // or lower.
    builder.prop('table', x + 0.6, z + 0.4, { y: made.y, w: 0.7, d: 0.45 });
    builder.prop('chair', x - 0.3, z + 0.4, { y: made.y, rot: 1.4 });
    const kind = options.shelf === false ? 'stove' : 'shelf';
    builder.prop(kind, x0 + 0.9, z1 - 0.9, { y: made.y, rot: Math.PI });
  }
  if (options.lamp !== false) builder.lamp(x, made.y + made.h - 0.1, z, 7);
  return made;
}
