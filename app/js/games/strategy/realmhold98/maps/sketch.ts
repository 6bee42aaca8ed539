/*
 * Builds a map document through chained calls that lay ground, roads, towns, guards, scenery and
 * story lines, then checks the result. Sketch works straight on the document it was given, so each
 * call changes it at once, except event lines, which wait until done(). Placing shares one
 * Fitting: cover() marks the cells an object takes, and later placements are tested against those
 * marks. Order therefore matters: what must have its exact place comes first, scenery later, and
 * done() last, since it drops unreachable objects and throws on mistakes.
 */
import { clouds, speck } from '#lib/noise.ts';
import * as MapData from '../rules/map-data.ts';
import * as MapFile from '../rules/map-file.ts';
import { parseEvent } from '../rules/script.ts';
import type {
  FactionId,
  Goal,
  MapDocument,
  MapObject,
  Mood,
  PlacedHero,
  Seat,
  StackPlan,
  WorldMap,
} from '../rules/types.ts';
import { OBJ } from '../tables/objects.ts';
import { Fitting, straight } from './painting.ts';
import { addCurios } from './rmg/curios.ts';
import { type MakeOptions, make } from './rmg/make.ts';

type Extra = Partial<MapObject>;
type Point = readonly [c: number, r: number];
/**
 * Who stands guard and how many; guarded() and mob() take a left-out mood as hostile.
 */
export type GuardPlan = readonly [unit: string, count: number, mood?: Mood];
export type Test = (c: number, r: number) => boolean;

/** What whoever draws a map of ours writes with. Everything finds the nearest room by itself. */
export class Sketch {
  readonly doc: MapDocument;
  readonly map: WorldMap;
  private readonly fit: Fitting;
  /**
   * Cell indexes along the roads drawn with road(). The Fitting receives this same Set, so it has
   * to exist before the Fitting is made.
   */
  private readonly kept: Set<number>;
  /**
   * Raw lines gathered by on(). They are parsed only in done(), so a misspelt line shows up there
   * and not where it was added.
   */
  private events: string[] = [];

  constructor(doc: MapDocument, { name, about }: { name: string; about: string }) {
    this.doc = doc;
    this.map = doc.map;
    Object.assign(doc, { name, about });
    this.kept = new Set();
    this.fit = new Fitting(this.map, this.kept);
    // A document may arrive with objects on it, as those from chance() do; unmarked, their cells
    // would count as free.
    for (const object of this.map.objs) this.cover(object);
  }

  static blank(
    words: { name: string; about: string },
    side: number,
    players: number,
    { ground = 'meadow', levels = 1 }: { ground?: string; levels?: number } = {},
  ): Sketch {
    return new Sketch(MapFile.blank({ w: side, players, levels, fill: ground }), words);
  }
  /** Begins with a land made by chance; whatever the story needs is set by hand. */
  static chance(words: { name: string; about: string }, options: MakeOptions): Sketch {
    // isBare follows the spread, so it wins over whatever the caller put in the options.
    const { doc, log } = make({ ...options, isBare: true });
    if (!doc) throw new Error(`${words.name}: ${log.map(({ why }) => why).join('; ')}`);
    // Who watches over a home belongs to the story.
    for (const object of doc.map.objs) if (object.t === 'town' && object.owner >= 0) delete object.garrison;
    return new Sketch(doc, words);
  }

  private cover(object: MapObject): void {
    const used = this.fit.used[object.l]!;
    const door = MapData.entry(object);
    for (const { c, r } of MapData.cells(object)) used.add(MapData.idx(this.map, c, r));
    // The cell south of the door is marked as well, so that nothing placed later through the
    // Fitting blocks the way in.
    if (door) used.add(MapData.idx(this.map, door.c, door.r + 1));
  }

  // ── Ground ──

  ground(terrain: string, test: Test, l = 0): this {
    MapData.paint(this.map, l, terrain, test);
    return this;
  }
  /** A spot with a torn edge. */
  spot(terrain: string, c: number, r: number, radius: number, l = 0): this {
    // The noise shifts the radius: a value of 0.5 leaves it alone, 0.9 adds 2 cells and 0.1 takes
    // 2 away. Dividing the coordinates by 4 stretches the noise, so the edge bulges instead of
    // flickering cell by cell.
    return this.ground(
      terrain,
      (x, y) => Math.hypot(x - c, y - r) < radius + (clouds(x / 4, y / 4, c + r) - 0.5) * 5,
      l,
    );
  }
  /** A band along a line of points. */
  band(terrain: string, points: readonly Point[], width: number, l = 0): this {
    // Collects the cells first and paints them in one go. The extra 0.4 rounds the brush: width 1
    // allows 1.4, which leaves out diagonals at 1.41, while width 1.5 allows 1.9 and takes them
    // in. Fewer than two points give no cells at all.
    const cells = new Set<number>();
    const reach = Math.ceil(width);
    for (let at = 0; at + 1 < points.length; at++)
      for (const [c, r] of MapData.lineOf(points[at]!, points[at + 1]!))
        for (let dr = -reach; dr <= reach; dr++)
          for (let dc = -reach; dc <= reach; dc++)
            if (MapData.inside(this.map, c + dc, r + dr) && Math.hypot(dc, dr) <= width + 0.4)
              cells.add(MapData.idx(this.map, c + dc, r + dr));
    return this.ground(terrain, (c, r) => cells.has(MapData.idx(this.map, c, r)), l);
  }
  /**
   * Roads and rivers are drawn on level 0 only. A road also enters its cells in kept; a river does
   * not.
   */
  road(kind: number, ...points: Point[]): this {
    MapData.road(this.map, 0, kind, points);
    for (let at = 0; at + 1 < points.length; at++)
      for (const [c, r] of MapData.lineOf(points[at]!, points[at + 1]!)) this.kept.add(MapData.idx(this.map, c, r));
    return this;
  }
  river(kind: number, ...points: Point[]): this {
    MapFile.river(this.map, 0, kind, points);
    return this;
  }

  // ── People and places ──

  town(owner: number, c: number, r: number, faction: FactionId, name: string, extra: Extra = {}): MapObject {
    // extra is spread last, so it can replace any default, the list of buildings included.
    const town = MapData.add(this.map, {
      t: 'town',
      c,
      r,
      l: 0,
      owner,
      faction,
      name,
      built: ['hall1', 'fort1', 'tavern', 'dwell1', 'dwell2'],
      ...extra,
    });
    this.cover(town);
    // Marks seven cells, from c - 1 to c + 5, in the row r + 3, which keeps the ground before the
    // town clear of later placements.
    for (let x = c - 1; x < c + 6; x++) this.fit.used[0]!.add(MapData.idx(this.map, x, r + 3));
    // Only an owner's first town becomes the home of the seat and fixes its faction; further towns
    // leave the seat as it is. Neutral towns have a negative owner and skip this.
    if (owner >= 0 && this.doc.players[owner]!.town === null)
      Object.assign(this.doc.players[owner]!, { town: town.id, factions: [faction] });
    return town;
  }
  seat(index: number, seat: Partial<Seat>): this {
    Object.assign(this.doc.players[index]!, seat);
    return this;
  }
  hero(owner: number, hid: string, c: number, r: number, more: Partial<PlacedHero> = {}): this {
    // Heroes go into the document's own list and cover no cells, so later placements do not know
    // of them.
    this.doc.heroes.push({ owner, hid, c, r, ...more });
    return this;
  }
  put(t: string, c: number, r: number, extra: Extra = {}): MapObject {
    const object = this.fit.putAt(straight, t, c, r, extra, { l: extra.l ?? 0, wet: OBJ[t]!.wet === true });
    // Marks where the object really came to stand, which need not be the cell asked for; read c
    // and r from the returned object.
    this.cover(object);
    return object;
  }
  /** Fells what only stands there for its looks, so that something large has room near a cell. */
  clearing(c: number, r: number, w: number, h: number, l = 0): { c: number; r: number } {
    const { map, fit } = this;
    // A box must keep two cells away from every border and may not touch a road.
    const isOpen = (x: number, y: number) =>
      x > 1 && y > 1 && x < map.w - 2 && y < map.h - 2 && MapData.roadAt(map, l, x, y) === 0;
    // One entry for each cell of each object on the level, so a wide object is found even if just
    // its edge reaches into the box.
    const standing = map.objs
      .filter((object) => object.l === l)
      .flatMap((object) => MapData.cells(object).map((cell) => ({ ...cell, object })));
    for (let radius = 0; radius < 30; radius++)
      for (let y = r - radius; y <= r + radius; y++)
        for (let x = c - radius; x <= c + radius; x++) {
          // Looks only at the rim of the current square, since the inner cells were tried with
          // smaller radii. So the first hit is the nearest corner, counting a diagonal as one
          // step.
          if (Math.max(Math.abs(x - c), Math.abs(y - r)) !== radius) continue;
          const inBox = (at: { c: number; r: number }) => at.c >= x && at.c < x + w && at.r >= y && at.r < y + h;
          const box = Array.from({ length: w * h }, (_, at) => [x + (at % w), y + Math.floor(at / w)] as const);
          const inside = standing.filter(inBox);
          // Everything inside the box has to be scenery; a single mine, monster or town rejects
          // the place. Here x and y are the top left corner of the box.
          if (!box.every((cell) => isOpen(...cell)) || inside.some(({ object }) => OBJ[object.t]!.kind !== 'scenery'))
            continue;
          const felled = new Set(inside.map(({ object }) => object));
          map.objs = map.objs.filter((object) => !felled.has(object));
          // Turns only impassable ground, whose cost is 0, into meadow; passable ground inside the
          // box stays as it was.
          this.ground('meadow', (cc, rr) => inBox({ c: cc, r: rr }) && MapData.groundCost(map, l, cc, rr) === 0, l);
          // Without this the Fitting would still take the cleared cells for occupied.
          for (const cell of box) fit.used[l]!.delete(MapData.idx(map, ...cell));
          return { c: x, r: y };
        }
    throw new Error(`${this.doc.name}: no room near ${c},${r}`);
  }
  /** Just there, whatever lies around. */
  set(t: string, c: number, r: number, extra: Extra = {}): MapObject {
    // Goes past the Fitting, so nothing is tested and objects may overlap. Level and owner are
    // mere defaults that extra can replace.
    const object = MapData.add(this.map, { t, c, r, l: 0, owner: -1, ...extra });
    this.cover(object);
    return object;
  }
  guarded(t: string, c: number, r: number, [unit, count, mood = 'hostile']: GuardPlan, extra: Extra = {}): MapObject {
    const object = this.fit.guarded(straight, t, c, r, [unit, count, mood], extra, { l: extra.l ?? 0 });
    this.cover(object);
    return object;
  }
  mob(c: number, r: number, [unit, count, mood = 'hostile']: GuardPlan, extra: Extra = {}): MapObject {
    // The upper limit is three times the starting number: 10 units may become 30, unless extra
    // gives another max.
    return this.set('monster', c, r, { unit, count, max: count * 3, mood, ...extra });
  }
  /** A yard between rocks, as far from one town as from the other, with things for three: only the gate leads in. */
  yard(gate: 'questgate' | 'sealgate', extra: Extra, things: readonly [string, Extra?][]): this {
    const { map, doc } = this;
    const towns = map.objs.filter(({ id }) => doc.players.some(({ town }) => town === id));
    // How much farther the farthest home town is than the nearest: distances of 20 and 23 give 3,
    // equal ones give 0. Neutral towns were left out above.
    const unfair = ([x, y]: Point) => {
      const far = towns.map((town) => Math.hypot(town.c - x, town.r - y));
      return Math.max(...far) - Math.min(...far);
    };
    // Tries every cell of level 0 as the top left corner, fairest first. The sort is stable, so
    // among equals the upper, then the left one wins.
    const place = Array.from(map.ter[0]!, (_, cell): Point => [cell % map.w, Math.floor(cell / map.w)])
      .sort((one, other) => unfair(one) - unfair(other))
      .find((point) => this.hasYard(point));
    if (!place) throw new Error(`${doc.name}: no room for a yard`);
    const [x, y] = place;
    // The yard is a block of 5 by 3 cells. Its inside is columns x + 1 to x + 3 in the two lower
    // rows; the top row and both sides become rock, and the gate is set in the bottom row.
    const isIn = (c: number, r: number) => c > x && c < x + 4 && r > y && r < y + 3;
    this.ground('rock', (c, r) => c >= x && c < x + 5 && r >= y && r < y + 3 && !isIn(c, r));
    this.ground('meadow', isIn);
    this.set(gate, x + 1, y + 2, extra);
    // Things lie side by side from x + 1. Three fill the row; a fourth would land on the rock at x
    // + 4.
    for (const [at, [t, more]] of things.entries()) this.set(t, x + 1 + at, y + 1, more);
    return this;
  }
  /** Whether nothing stands there, the gate is open to the south, and whoever passed there can walk around it. */
  private hasYard([x, y]: Point): boolean {
    const { map } = this;
    const isFree = (c: number, r: number) =>
      c > 0 && r > 0 && c < map.w - 1 && r < map.h - 1 && !this.fit.used[0]!.has(MapData.idx(map, c, r));
    const box = Array.from({ length: 15 }, (_, at) => [x + (at % 5), y + Math.floor(at / 5)] as const);
    if (!box.every(([c, r]) => isFree(c, r) && !MapData.isWater(map, 0, c, r) && !MapData.roadAt(map, 0, c, r)))
      return false;
    // The 20 cells around the block, clockwise from the top left corner, each next to the one
    // before. That order is what lets the following lines count stretches and pick cells by index.
    const around = [
      ...[-1, 0, 1, 2, 3, 4].map((at) => [x + at, y - 1] as const),
      ...[-1, 0, 1, 2].map((at) => [x + 5, y + at] as const),
      ...[5, 4, 3, 2, 1, 0].map((at) => [x + at, y + 3] as const),
      ...[3, 2, 1, 0].map((at) => [x - 1, y + at] as const),
    ].map(([c, r]) => isFree(c, r) && MapData.groundCost(map, 0, c, r) > 0);
    // Counts where an open stretch begins; at(-1) joins the end of the ring to its start. A fully
    // open ring gives 0, one obstacle gives 1, and 2 means that the yard would cut a passage
    // between separate openings.
    const ways = around.filter((isOpen, at) => isOpen && !around.at(at - 1)).length;
    // Indexes 12 to 14 are the cells x + 3, x + 2 and x + 1 south of the gate's row.
    return ways <= 1 && around.slice(12, 15).every(Boolean);
  }
  /** Scrolls beside the ways, and what the water keeps; after everything else. */
  curios(seed = 1): this {
    addCurios(this.map, seed);
    return this;
  }
  /** A stone with something on it that is worth the detour. */
  stone(c: number, r: number, text: string): this {
    this.put('lore', c, r, { text });
    return this;
  }
  /** Who sits in a neutral town. */
  garrison(town: MapObject, ...stacks: readonly (readonly [string, number])[]): this {
    // A garrison has seven slots: missing stacks become null, and stacks beyond the seventh are
    // left out.
    town.garrison = Array.from({ length: 7 }, (_, at) => {
      const stack = stacks[at];
      return stack ? { unit: stack[0], count: stack[1], stars: 0, vet: 0 } : null;
    });
    return this;
  }

  /** Scenery where it is in nobody's way. */
  scatter(kinds: readonly string[], count: number, test: Test = () => true, l = 0): this {
    const { w, h } = this.map;
    // count is the number of attempts, not of things placed. An unsuitable spot is skipped without
    // a replacement, and the kind still moves on with each attempt.
    for (let at = 0; at < count; at++) {
      const [c, r] = [Math.floor(speck(at, 1, w) * w), Math.floor(speck(at, 2, w) * h)];
      const t = kinds[at % kinds.length]!;
      if (!test(c, r) || !this.fit.fits(t, c, r, l)) continue;
      this.set(t, c, r, { l });
    }
    return this;
  }

  // ── Story ──

  on(line: string): this {
    this.events.push(line);
    return this;
  }
  tell(scenes: string): this {
    this.doc.scenes = `${this.doc.scenes}\n${scenes}`.trim();
    return this;
  }
  win(...goals: Goal[]): this {
    // Replaces the earlier goals, whereas tell() and on() add to what is there.
    this.doc.goals.win = goals;
    return this;
  }
  lose(...goals: Goal[]): this {
    // The goal 'all' is appended whatever the caller gives, so lose() without arguments leaves
    // just that one.
    this.doc.goals.lose = [...goals, { kind: 'all' }];
    return this;
  }
  army(...stacks: readonly (readonly [string, number])[]): StackPlan[] {
    return stacks.map(([unit, count]) => ({ unit, count }));
  }

  /** The finished document; whatever is wrong with it is an error here, not for a player. */
  done(): MapDocument {
    const { doc } = this;
    doc.events = this.events.map((line) => {
      const event = parseEvent(line);
      if (!event) throw new Error(`${doc.name}: ${line}`);
      return event;
    });
    const lost = MapFile.unreached(doc);
    // An unreachable object with a tag is an error, as the story may need it. Untagged ones are
    // quietly removed below, except towns, which stay.
    const missed = lost.find(({ tag }) => tag);
    if (missed) throw new Error(`${doc.name}: nobody comes to ${missed.tag}`);
    const ids = new Set(lost.filter(({ t }) => t !== 'town').map(({ id }) => id));
    doc.map.objs = doc.map.objs.filter(({ id }) => !ids.has(id));
    this.checkTags();
    // Runs after the removal, so it judges the document as it will be returned.
    const wrong = MapFile.blocking(MapFile.check(doc));
    if (wrong.length > 0) throw new Error(`${doc.name}: ${wrong.map(({ text }) => text).join('; ')}`);
    return doc;
  }

  /** Whatever an event, a goal or a march names must be there. */
  private checkTags(): void {
    const { doc } = this;
    const tags = new Set([...doc.map.objs, ...doc.heroes].flatMap(({ tag }) => tag || []));
    // A "! come" line brings in a new name, which counts as existing no matter where in the scenes
    // it is used.
    for (const [, tag] of doc.scenes.matchAll(/^! come (\S+)/gm)) tags.add(tag!);
    // In "! march a b" both words must exist; in "! come a b c d" only d must, since a is the name
    // being introduced.
    const named = [
      ...doc.scenes.matchAll(/^event (?:visit|defeat|capture|arrive|lost|caravan) (\S+)/gm),
      ...doc.scenes.matchAll(/^! (?:march|drop|open) (\S+)/gm),
      ...doc.scenes.matchAll(/^! march \S+ (\S+)/gm),
      ...doc.scenes.matchAll(/^! come \S+ \S+ \S+ (\S+)/gm),
    ].map(([, tag]) => tag!);
    const goals = [...doc.goals.win, ...doc.goals.lose].flatMap(({ tag }) => tag ?? []);
    // Stops at the first missing name, so several mistakes come to light one run at a time.
    const missing = [...named, ...goals].find((tag) => !tags.has(tag));
    if (missing) throw new Error(`${doc.name}: nothing is called ${missing}`);
  }
}
