/*
 * Gathers the parts of a level into lists and hands them over as one `Level` record. Calls such as
 * `npc`, `stash` or `wall` append to lists, some the builder's own and some kept by
 * `LevelBuilder`, and `build` puts these same lists into the record. Some calls write to a second
 * list as well: a wall notes its low openings in `gaps`, and an anomaly or a fire enters ground in
 * `clear`. `fence`, `lost` and `field` come down to the simpler calls, so a change to `wall`,
 * `stash` or `anomaly` reaches them too.
 */
import { type Gap, noticed } from '#kits/games/doorways.ts';
import type { LandShape } from '#kits/games/land.ts';
import { type HouseOptions, LevelBuilder, type Side } from '#kits/games/level-builder.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import type {
  Environment,
  Exit,
  Lamp,
  Level,
  MutantEntry,
  NpcEntry,
  Point,
  StashEntry,
  Text,
  Triple,
  Zone,
} from './records.ts';
import { ANOMALIES } from './tables.ts';

interface BuilderOptions {
  id: string;
  name: Text;
  env: Environment;
  bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  terrain?: Partial<LandShape>;
  map?: unknown;
  labels?: Level['labels'];
}

const wall = 0.3;

/** Lays out a level with all who live in it. `build` hands it over. */
export class Builder extends LevelBuilder {
  readonly opt: BuilderOptions;
  readonly rng: Random;
  readonly npcs: NpcEntry[] = [];
  readonly mutants: MutantEntry[] = [];
  readonly items: Level['items'] = [];
  readonly stashes: StashEntry[] = [];
  readonly anomalies: Level['anomalies'] = [];
  readonly arts: Level['arts'] = [];
  readonly rads: Level['rads'] = [];
  readonly zones: Zone[] = [];
  readonly exits: Exit[] = [];
  readonly lights: Lamp[] = [];
  readonly signs: Level['signs'] = [];
  readonly spawns: Level['spawns'] = {};
  readonly paths: Record<string, readonly Point[]> = {};
  readonly gaps: Gap[] = [];

  constructor(opt: BuilderOptions) {
    super({ bounds: opt.bounds, tex: 'concrete', uvs: 3, ...(opt.terrain && { terrain: opt.terrain }) });
    this.opt = opt;
    // Follows from the terrain's seed, so a level built twice draws the same numbers: seed 1, or
    // none, gives 1 * 977 + 5 = 982. An extra draw shifts those that come after it.
    this.rng = mulberry32((opt.terrain?.seed ?? 1) * 977 + 5);
  }

  /**
   * Openings are measured from the wall's start, while `gaps` holds level coordinates: a wall from
   * 10 with an opening from 2 to 3.8 notes a gap from 12 to 13.8. An opening that begins at 0.3 or
   * higher is not noted.
   */
  override wall(...args: Parameters<LevelBuilder['wall']>): void {
    const [dir, a0, , c, thick, , , , openings = []] = args;
    for (const { a, b, y0 = 0 } of openings) if (y0 < 0.3) this.gaps.push({ dir, a: a0 + a, b: a0 + b, c });
    // Position 4 is the thickness. It is replaced in the argument list itself, so `super.wall`
    // gets what `noticed` returns and not the caller's number.
    args[4] = noticed(c, thick);
    super.wall(...args);
  }

  /** Steps are slabs; below them it is closed, so that ways lead over them and not beneath. */
  override stairs(...args: Parameters<LevelBuilder['stairs']>): void {
    // Marks where the new boxes will begin. `slice` then copies just those, so the undrawn fillers
    // that the loop adds to `boxes` are not walked over in turn.
    const before = this.boxes.length;
    super.stairs(...args);
    for (const { x0, z0, x1, z1, y0 } of this.boxes.slice(before))
      this.box(x0, z0, x1, z1, args[4] - 0.5, y0 + 0.01, undefined, { render: false });
  }

  // ── Who and what is there ──

  npc(tpl: string, x: number, z: number, more: Partial<NpcEntry> = {}): void {
    this.npcs.push({ tpl, x, z, ...more });
  }

  mutant(type: string, x: number, z: number, more: Partial<MutantEntry> = {}): void {
    this.mutants.push({ type, x, z, ...more });
  }

  item(id: string, x: number, z: number, more: { y?: number; n?: number; cond?: number } = {}): void {
    this.items.push({ id, x, z, ...more });
  }

  stash(id: string, x: number, z: number, more: Pick<StashEntry, 'name' | 'items'> & Partial<StashEntry>): void {
    this.stashes.push({ id, x, z, kind: 'crate', ...more });
  }

  /** Something lost that lies by the road, between two places. */
  lost(kind: StashEntry['kind'], x: number, z: number, more: Pick<StashEntry, 'name' | 'says' | 'items'>): void {
    // The id is made from the place, so two lost things at the same coordinates would share one.
    this.stash(`lost ${x} ${z}`, x, z, { kind, ...more });
    this.clear.push({ x0: x - 1.5, z0: z - 1.5, x1: x + 1.5, z1: z + 1.5 });
  }

  anomaly(type: string, x: number, z: number, more: object = {}): void {
    this.anomalies.push({ type, x, z, ...more });
    // The type has to be a key of ANOMALIES, because its radius r there gives the square entered
    // in `clear`.
    const { r } = ANOMALIES[type]!;
    this.clear.push({ x0: x - r, z0: z - r, x1: x + r, z1: z + r });
  }

  art(id: string, x: number, z: number): void {
    this.arts.push({ id, x, z });
  }

  /** Anomalies of one type at least 5 m apart in a disc, and what they bear. The same call makes the same field. */
  field(
    type: string,
    n: number,
    x: number,
    z: number,
    r: number,
    arts: readonly string[] = [],
    more: object = {},
  ): void {
    // A generator of its own leaves `rng` untouched. The seed comes from place and number: x 10, z
    // 20, n 5 give 110 + 460 + 35 = 605. Type and radius have no part in it, so fields that agree
    // in x, z and n draw the same numbers.
    const random = mulberry32(Math.floor(11 * x + 23 * z + 7 * n) & 0xffff);
    const points: Point[] = [];
    // A small disc may not hold n points at that distance, so the search ends after 200 tries and
    // the field then has fewer.
    for (let tries = 0; tries < 200 && points.length < n; tries++) {
      const a = 2 * Math.PI * random();
      // The root spreads the points evenly over the area. A draw of 0.25 gives half the radius,
      // and that inner circle is a quarter of the disc.
      const d = r * Math.sqrt(random());
      const [px, pz] = [x + d * Math.cos(a), z + d * Math.sin(a)];
      if (points.some(([ox, oz]) => Math.hypot(px - ox, pz - oz) < 5)) continue;
      points.push([px, pz]);
      this.anomaly(type, px, pz, more);
    }
    arts.forEach((id, at) => {
      // Artifacts go round the points in turn: with 3 points the fourth one joins the first. With
      // no points the divisor becomes 1, the lookup finds nothing, and the centre of the field
      // serves instead.
      const [px, pz] = points[at % (points.length || 1)] ?? [x, z];
      const a = 6.28 * random();
      this.art(id, px + 2.6 * Math.cos(a), pz + 2.6 * Math.sin(a));
    });
  }

  rad(x: number, z: number, r: number, dose: number): void {
    this.rads.push({ x, z, r, dose });
  }

  zone(id: string, x0: number, z0: number, x1: number, z1: number, name?: Text): void {
    this.zones.push({ id, x0, z0, x1, z1, ...(name && { name }) });
  }

  exit(exit: Exit): void {
    this.exits.push(exit);
  }

  spawn(id: string, x: number, z: number, yaw: number): void {
    // A repeated id replaces the earlier place. `Game.putPlayer` falls back on 'start', so a level
    // needs that one.
    this.spawns[id] = { x, z, yaw };
  }

  path(id: string, ...points: Point[]): string {
    this.paths[id] = points;
    return id;
  }

  lamp(x: number, y: number, z: number, r = 8, col: Triple = [1, 0.78, 0.45]): void {
    this.lights.push({ x, y, z, r, col });
  }

  sign(text: Text, x: number, y: number, z: number, yaw: number, w = 2): void {
    this.signs.push({ text, x, y, z, yaw, w });
  }

  water(x0: number, z0: number, x1: number, z1: number, y: number): void {
    (this.waters as Level['water']).push({ x0, z0, x1, z1, y });
  }

  // ── What many places have ──

  /** Twelve triangles from which nobody wants to get up. */
  fire(x: number, z: number): void {
    const y = this.h(x, z);
    this.prop('campfire', x, z);
    this.lights.push({ x, y: y + 0.9, z, r: 10, col: [1.5, 0.78, 0.32], fire: true });
    this.clear.push({ x0: x - 4, z0: z - 4, x1: x + 4, z1: z + 4 });
  }

  /** Posts and panels of a concrete fence along x or z, with gaps where one gets through. */
  fence(
    dir: 'x' | 'z',
    a0: number,
    a1: number,
    c: number,
    openings: readonly (readonly [a: number, b: number])[] = [],
    h = 2.4,
  ): void {
    // The longest panel. A fence from 0 to 20 becomes panels 0 to 9, 9 to 18 and 18 to 20, each
    // fitted to the ground beneath it.
    const long = 9;
    for (let at = a0; at < a1; at += long) {
      const end = Math.min(a1, at + long);
      const middle = (at + end) / 2;
      const ground = [at, middle, end].map((along) => (dir === 'x' ? this.h(along, c) : this.h(c, along)));
      // The foot goes 0.4 below the lowest of the three samples, and the top stands h above the
      // highest. Ground at 1, 1.5 and 2 gives a foot at 0.6 and `top` = 2 + 2.4 - 0.6 = 3.8, which
      // is a height above the foot and not a level coordinate.
      const y = Math.min(...ground) - 0.4;
      const top = Math.max(...ground) + h - y;
      // An opening can cross a joint, so it is cut to the panels it touches and counted from the
      // start of each. From 8 to 11 in a fence that starts at 0 it becomes 8 to 9 in the first
      // panel and 0 to 2 in the second.
      const gaps = openings
        .map(([a, b]) => [a0 + a, a0 + b] as const)
        .filter(([a, b]) => b > at && a < end)
        .map(([a, b]) => ({ a: Math.max(0, a - at), b: Math.min(end, b) - at, y0: 0, y1: top }));
      // Goes through the override above, so the cut openings, which begin at height 0, land in
      // `gaps` as well.
      this.wall(dir, at, end, c, 0.24, y, top, 'fence', gaps, { uvs: 2.4 });
    }
  }

  /** A net that stops people, but neither eyes nor bullets. */
  net(dir: 'x' | 'z', a0: number, a1: number, c: number): void {
    // Each length of up to 6 is a drawn prop plus an undrawn box 0.42 thick. `thin` on the box is
    // what `Game.trace` looks at when it lets a line pass.
    for (let at = a0; at < a1; at += 6) {
      const end = Math.min(a1, at + 6);
      const [x, z] = dir === 'x' ? [(at + end) / 2, c] : [c, (at + end) / 2];
      const y = this.h(x, z);
      this.prop('net', x, z, { y: y - 0.1, rot: dir === 'x' ? Math.PI / 2 : 0, length: end - at });
      const place = dir === 'x' ? ([at, c - 0.21, end, c + 0.21] as const) : ([c - 0.21, at, c + 0.21, end] as const);
      this.box(...place, y - 0.6, y + 2, 'wire', { render: false, thin: true });
    }
  }

  crate(x: number, z: number, size = 1, y = this.h(x, z)): void {
    const half = size / 2;
    this.box(x - half, z - half, x + half, z + half, y - 0.1, y + size, 'crate', { uvs: size });
  }

  /** Something that is drawn and stands in the way: half its width, half its length, and its height. */
  thing(
    kind: string,
    x: number,
    z: number,
    half: readonly [number, number, number],
    more: Record<string, unknown> = {},
  ) {
    // The obstacle takes y and rot from the prop that came back, so that drawing and collision
    // stay together.
    const prop = this.prop(kind, x, z, more);
    this.solid(x, z, half[0], half[1], prop.y - 0.2, prop.y + half[2], prop.rot);
    return prop;
  }

  bags(x0: number, z0: number, x1: number, z1: number, h = 1.05): void {
    const y = Math.min(this.h(x0, z0), this.h(x1, z1));
    this.box(x0, z0, x1, z1, y - 0.3, y + h, 'sandbag', { uvs: 1.6 });
  }

  /** Hands everything over. */
  build(): Level {
    const { opt, land, boxes, props, gables, rails, trees, npcs, mutants, items, stashes, anomalies, arts, rads } =
      this;
    const { zones, exits, lights, signs, spawns, paths, gaps } = this;
    // The lists are handed over as they are, not copied, so whatever is added to the builder
    // afterwards still shows up in this level.
    return {
      id: opt.id,
      name: opt.name,
      env: opt.env,
      bounds: land.bounds,
      field: land,
      map: opt.map ?? null,
      boxes,
      props,
      gables,
      roads: land.shape.roads,
      rails,
      trees,
      npcs,
      mutants,
      items,
      stashes,
      anomalies,
      arts,
      rads,
      zones,
      exits,
      lights,
      water: this.waters as Level['water'],
      signs,
      spawns,
      paths,
      gaps,
      labels: opt.labels ?? [],
    };
  }
}

/** A village house with one door; every option replaces what is usual. */
export function hut(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  side: Side = 's',
  options: HouseOptions = {},
) {
  // The door is 1.8 wide and centred: a south wall of 8 gives an offset of 4 - 0.9 = 3.1. On the
  // other two sides the offset is 0.3 less, so a length of 6 gives 1.8. `options` is spread last,
  // so `doors` there replaces this door and does not add a second.
  const length = side === 's' || side === 'n' ? x1 - x0 : z1 - z0;
  return b.building(x0, z0, x1, z1, {
    h: 2.7,
    tex: 'logs',
    roof: 'gable',
    roofTex: 'tin',
    roofH: 2,
    floorTex: 'planks',
    doors: [[side, length / 2 - 0.9 - (side === 's' || side === 'n' ? 0 : wall), 1.8]],
    ...options,
  });
}
