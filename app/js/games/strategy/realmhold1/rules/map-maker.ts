import type { Dice } from '#lib/dice.ts';
import { GridWays } from '#lib/grid-ways.ts';
import { cloud, clouds } from '#lib/noise.ts';
import { HARBOUR } from '../tables/constants.ts';
import { FACTION_ORDER, FACTIONS } from '../tables/factions.ts';
import type { MapPlan } from '../tables/maps.ts';
import { UNIT_LIST } from '../tables/units.ts';
import { carveLine, clearPatch } from './path.ts';
import { plainArtifacts } from './places.ts';
import { emptyArmy, inBounds, rollMageGuildSpells, spellsByLevel, tileIndex } from './rules.ts';
import type { Artifact, FactionId, GameMap, MapObject, Mine, ObjectType, ResourceKey, Town } from './types.ts';

interface Point {
  x: number;
  y: number;
}

const rareOf: Readonly<Record<FactionId, ResourceKey>> = {
  knight: 'amber',
  guild: 'amber',
  wood: 'salt',
  mire: 'salt',
  steppe: 'quartz',
  parish: 'quartz',
};
/** The tiles around a gate on which its town stands. */
const walls = [
  [-1, -1],
  [0, -1],
  [1, -1],
  [-1, 0],
  [1, 0],
] as const;

/** Makes a map from a plan: ground, towns, roads, mines with their guards, and what lies about. */
export class MapMaker {
  readonly map: GameMap;
  readonly towns: Town[] = [];
  readonly mines: Mine[] = [];
  /** From where the next mine gets its path, and on which side of it its guard stands. */
  anchor: Point = { x: 0, y: 0 };
  offset: readonly [sx: number, sy: number] = [1, 0];
  /** Cells that are spoken for: 0 for those who guard, 1 for all else. */
  private readonly taken = new Map<number, number>();
  private readonly rng: Dice;
  private readonly plan: MapPlan;
  private serial = 0;
  private artifacts: readonly Artifact[] = [];

  constructor(plan: MapPlan, peoples: readonly FactionId[], rng: Dice) {
    this.plan = plan;
    this.rng = rng;
    const [w, h] = plan.size;
    this.map = {
      id: plan.id,
      name: plan.name,
      w,
      h,
      tiles: [],
      blocked: [],
      objects: [],
      boats: [],
      parDays: plan.par,
    };
    this.layGround();
    this.placeTowns(peoples);
    this.layRoads();
    if (plan.isEven) this.mirrorGround();
    for (const town of this.towns) this.wallIn(town);
    for (const town of this.plan.isEven ? this.towns.filter((_, index) => index % 2 === 0) : this.towns)
      this.enrich(town);
    this.scatter();
    if (plan.isEven) this.mirrorThings();
    this.bury();
    this.openWays();
  }

  private at({ x, y }: Point): number {
    return tileIndex(this.map, x, y);
  }

  private spot([x, y]: readonly [number, number]): Point {
    const [w, h] = this.plan.size;
    return { x: Math.round(x * (w - 1)), y: Math.round(y * (h - 1)) };
  }

  // ── Ground ──

  private layGround(): void {
    const { map, plan } = this;
    const { islands, lakes = [], ground, wild = 0.3, seed } = plan;
    for (let y = 0; y < map.h; y++) {
      for (let x = 0; x < map.w; x++) {
        const [u, v] = [x / (map.w - 1), y / (map.h - 1)];
        const waver = clouds(x / 6, y / 6, seed) - 0.5;
        const isWithin = ({ at, radius }: { at: readonly [number, number]; radius: number }) =>
          Math.hypot(u - at[0], v - at[1]) < radius * (1 + waver * 0.7);
        const isSea = islands ? !islands.some(isWithin) : lakes.some(isWithin);
        const far = ({ at }: { at: readonly [number, number] }) =>
          Math.hypot(u - at[0] + waver * 0.25, v - at[1] + (cloud(x / 5, y / 5, seed + 9) - 0.5) * 0.25);
        const { terrain } = ground.reduce((best, one) => (far(one) < far(best) ? one : best));
        const isEdge = x === 0 || y === 0 || x === map.w - 1 || y === map.h - 1;
        const isWild = clouds(x / 4.5, y / 4.5, seed + 3) < 0.29 + wild * 0.5;
        map.tiles.push(isSea ? 'water' : terrain);
        map.blocked.push(!isSea && (isWild || (isEdge && !islands)) ? 1 : 0);
      }
    }
  }

  private placeTowns(peoples: readonly FactionId[]): void {
    const names = new Map<string, number>();
    const place = (at: readonly [number, number], faction: FactionId, owner: string | null) => {
      const { x, y } = this.spot(at);
      const number = names.get(faction) ?? 0;
      names.set(faction, number + 1);
      const { towns } = FACTIONS[faction]!;
      const isPrize = this.plan.aim?.kind === 'town' && at[0] === 0.5 && at[1] === 0.5;
      clearPatch(this.map, x, y, 2);
      this.towns.push({
        id: `town_${this.towns.length + 1}`,
        name: isPrize ? 'Город Должников' : towns[number % towns.length]!,
        x,
        y,
        owner,
        faction,
        garrison: emptyArmy(),
        buildings: { dwell_1: true, ...(owner ? { castle: true, tavern: true, dwell_2: true } : {}) },
        guildSpells: rollMageGuildSpells(this.rng),
        available: {},
        hasBuilt: false,
        coastal: false,
      });
    };
    const colours = ['blue', 'red', 'green', 'yellow'];
    this.plan.lords.forEach(({ at }, index) => void place(at, peoples[index]!, colours[index]!));
    for (const { at, faction } of this.plan.villages) {
      place(at, faction, null);
      if (this.plan.isEven) place([1 - at[0], 1 - at[1]], faction, null);
    }
    for (const town of this.towns) {
      if (!town.owner) this.manVillage(town);
    }
  }

  private manVillage(town: Town): void {
    const { dwellings } = FACTIONS[town.faction]!;
    const isPrize = town.name === 'Город Должников';
    const companies = isPrize ? [50, 35, 24, 14, 8] : [14, 7, 3];
    if (isPrize) Object.assign(town.buildings, { castle: true, dwell_2: true, dwell_3: true });
    companies.forEach((count, index) => {
      town.garrison[index] = { unit: dwellings[`dwell_${index + 1}`]!.unit, count };
    });
  }

  /** Roads follow the easy ground from each town to the nearest one that is connected already. */
  private layRoads(): void {
    const gates = this.towns.map(({ x, y }) => ({ x, y: Math.min(this.map.h - 2, y + 1) }));
    const joined = [gates[0]!];
    const open = gates.slice(1);
    while (open.length > 0) {
      const pairs = open.flatMap((to) =>
        joined.map((from) => ({ from, to, far: Math.hypot(from.x - to.x, from.y - to.y) })),
      );
      const { from, to } = pairs.reduce((best, pair) => (pair.far < best.far ? pair : best));
      open.splice(open.indexOf(to), 1);
      joined.push(to);
      this.layRoad(from, to);
    }
  }

  private layRoad(from: Point, to: Point): void {
    const { map, plan } = this;
    const underTown = new Set(
      this.towns.flatMap((town) => walls.map(([dx, dy]) => this.at({ x: town.x + dx, y: town.y + dy }))),
    );
    const ways = new GridWays({
      width: map.w,
      height: map.h,
      corners: 'none',
      allowed: (x, y) => {
        if (x < 1 || y < 1 || x > map.w - 2 || y > map.h - 2 || underTown.has(y * map.w + x)) return false;
        return !plan.islands || map.tiles[y * map.w + x] !== 'water'; // No road makes a bridge between islands.
      },
      cost: (x, y) => {
        const cell = y * map.w + x;
        const bend = 1 + cloud(x / 3, y / 3, plan.seed + 5) * 2;
        return (
          bend +
          (map.blocked[cell] ? 3 : 0) +
          (map.tiles[cell] === 'water' ? 6 : 0) -
          (map.tiles[cell] === 'road' ? 0.7 : 0)
        );
      },
    });
    const way = ways.find(from, to);
    if (!way) return;
    for (const { x, y } of [from, ...way]) carveLine(map, x, y, x, y, 'road');
  }

  private mirrorGround(): void {
    const { tiles, blocked } = this.map;
    const last = tiles.length - 1;
    for (let cell = 0; cell <= last / 2; cell++) {
      tiles[last - cell] = tiles[cell]!;
      blocked[last - cell] = blocked[cell]!;
    }
    // Gates look south on both sides, so each needs its own way out.
    for (const { x, y } of this.towns) clearPatch(this.map, x, y + 1, 1);
  }

  private wallIn(town: Town): void {
    const { map } = this;
    const { x, y } = town;
    clearPatch(map, x, y + 1, 1);
    for (const [dx, dy] of walls) map.blocked[this.at({ x: x + dx, y: y + dy })] = 1;
    for (let dy = -2; dy <= 2; dy++) {
      for (let dx = -2; dx <= 2; dx++) {
        const place = { x: x + dx, y: y + dy };
        if (inBounds(map, place.x, place.y)) this.taken.set(this.at(place), 1);
      }
    }
    town.coastal = this.plan.islands !== undefined && this.isNearWater(x, y, HARBOUR);
  }

  private isNearWater(x: number, y: number, radius: number): boolean {
    for (let dy = -radius; dy <= radius; dy++)
      for (let dx = -radius; dx <= radius; dx++)
        if (inBounds(this.map, x + dx, y + dy) && this.map.tiles[this.at({ x: x + dx, y: y + dy })] === 'water')
          return true;
    return false;
  }

  // ── Mines ──

  private isFree({ x, y }: Point, room = 0): boolean {
    for (let dy = -room; dy <= room; dy++) {
      for (let dx = -room; dx <= room; dx++) {
        const place = { x: x + dx, y: y + dy };
        if (place.x < 1 || place.y < 1 || place.x > this.map.w - 2 || place.y > this.map.h - 2) return false;
        if (this.taken.has(this.at(place))) return false;
      }
    }
    return true;
  }

  /** Nobody is attacked on his own doorstep. */
  private mayGuard(post: Point): boolean {
    return (
      this.isFree(post) && this.towns.every(({ x, y }) => Math.max(Math.abs(post.x - x), Math.abs(post.y - y)) > 4)
    );
  }

  /** A free place on dry land at about this distance. */
  private placeAround({ x, y }: Point, from: number, to: number, room = 1): Point | undefined {
    for (let tries = 0; tries < 80; tries++) {
      const angle = this.rng.next() * 2 * Math.PI;
      const far = from + this.rng.next() * (to - from) + tries / 40;
      const place = { x: Math.round(x + Math.cos(angle) * far), y: Math.round(y + Math.sin(angle) * far) };
      if (!this.isFree(place, room) || this.map.tiles[this.at(place)] === 'water') continue;
      if (this.plan.isEven && place.y * this.map.w + place.x >= (this.map.w * this.map.h) / 2) continue;
      return place;
    }
    return undefined;
  }

  addMine(id: string, res: ResourceKey, { x, y }: Point, guardTier: number): void {
    clearPatch(this.map, x, y, 1);
    this.mines.push({ id, res, owner: null, x, y });
    carveLine(this.map, this.anchor.x, this.anchor.y, x, y);
    const [sx, sy] = this.offset;
    const post = { x: x - sx, y: y - sy };
    if (guardTier > 0 && this.mayGuard(post)) {
      clearPatch(this.map, post.x, post.y, 1);
      const unit = this.rng.pick(UNIT_LIST.filter(({ tier }) => tier === guardTier));
      const count = this.rng.int(2 * unit.growth, 3 * unit.growth);
      this.map.objects.push({ id: `guard_${id}`, type: 'monster', ...post, unit: unit.id, count });
      this.taken.set(this.at(post), 0);
    }
    this.taken.set(this.at({ x, y }), 1);
  }

  private enrich(town: Town): void {
    const isHome = town.owner !== null;
    const rare = rareOf[town.faction];
    const others = (['amber', 'salt', 'quartz'] as const).filter((res) => res !== rare);
    const wanted: readonly (readonly [ResourceKey, number, number, number])[] = isHome
      ? [
          ['wood', 3.5, 6, 1],
          ['stone', 4, 7, 1],
          ['gold', 5, 9, 2],
          [rare, 7, 11, 3],
        ]
      : [
          ['gold', 3.5, 7, 3],
          [this.rng.pick(others), 5, 9, 3],
        ];
    this.anchor = { x: town.x, y: Math.min(this.map.h - 2, town.y + 2) };
    for (const [res, from, to, tier] of wanted) {
      const place = this.placeAround(town, from, to);
      if (!place) continue;
      // The guard stands on the side from which one comes.
      this.offset = [Math.sign(place.x - this.anchor.x), Math.sign(place.y - this.anchor.y)];
      this.addMine(`${res}_${this.mines.length + 1}`, res, place, tier);
    }
    if (!isHome) return;
    for (const res of ['wood', 'stone', 'gold'] as const) {
      const place = this.placeAround(town, 3, 6, 0);
      if (place) this.add('pile', place, { res, amount: res === 'gold' ? 500 : 5 });
    }
    const chest = this.placeAround(town, 4, 8, 0);
    if (chest) this.add('chest', chest, { amount: 1500 });
    if (town.owner !== 'blue') return;
    for (const text of this.plan.signs ?? []) {
      const place = this.placeAround({ x: town.x, y: town.y + 2 }, 1.5, 3.5, 0);
      if (place) this.add('signpost', place, { text });
    }
  }

  // ── What lies about ──

  private add(type: ObjectType, { x, y }: Point, more: Partial<MapObject> = {}): MapObject {
    const object: MapObject = { id: `${type}_${++this.serial}`, type, x, y, ...more };
    this.map.objects.push(object);
    this.map.blocked[this.at(object)] = 0;
    this.taken.set(this.at(object), 1);
    return object;
  }

  private guard({ x, y }: Point, tier: number): void {
    const posts = [
      [0, 1],
      [1, 0],
      [-1, 0],
      [0, -1],
    ] as const;
    const open = posts.map(([dx, dy]) => ({ x: x + dx, y: y + dy }));
    const post = open.find(
      (place) =>
        this.mayGuard(place) && !this.map.blocked[this.at(place)] && this.map.tiles[this.at(place)] !== 'water',
    );
    if (!post) return;
    const unit = this.rng.pick(UNIT_LIST.filter((one) => one.tier === tier));
    this.add('monster', post, { unit: unit.id, count: this.rng.int(2 * unit.growth, 3 * unit.growth) });
    this.taken.set(this.at(post), 0);
  }

  private scatter(): void {
    const { map, rng, plan } = this;
    const area = map.w * map.h * (plan.isEven ? 0.5 : 1);
    const land = map.tiles.filter((terrain) => terrain !== 'water').length / (map.w * map.h);
    const count = (share: number) => Math.max(1, Math.round((area / 1000) * share));
    const things: readonly (readonly [ObjectType, number, number])[] = [
      ['pile', 11 * land, 0],
      ['chest', 4 * land, 1],
      ['artifact', 3 * land, 3],
      ['artifact', 1 * land, 4],
      ['mill', 1.2 * land, 0],
      ['camp', 1.6 * land, 0],
      ['stone', 1.6 * land, 2],
      ['shrine', 1 * land, 0],
      ['well', 1 * land, 0],
      ['temple', 0.8 * land, 0],
      ['fountain', 0.8 * land, 0],
      ['obelisk', 1.5 * land, 0],
      ['demon_cave', 0.8 * land, 0],
      ['sphinx', 0.7 * land, 0],
    ];
    for (const [type, share, tier] of things) {
      for (let left = count(share); left > 0; left--) {
        const place = this.findPlace(false, 1);
        if (!place) continue;
        this.add(type, place, this.detailsOf(type));
        if (tier > 0 && rng.chance(0.8)) this.guard(place, Math.min(5, tier + rng.int(0, 1)));
      }
    }
    if (!plan.islands) return; // No boat comes to a lake.
    for (let left = count(3 * (1 - land)); left > 0; left--) {
      const place = this.findPlace(true, 0);
      if (place) this.add(rng.chance(0.6) ? 'flotsam' : 'wreck', place, { amount: 100 * rng.int(3, 9) });
    }
    for (let left = count(1); left > 0; left--) {
      const shore = this.findPlace(false, 0, (x, y) => this.isNearWater(x, y, 1));
      if (shore) this.add('lighthouse', shore, { owner: null });
    }
    for (const town of this.towns) this.moor(town);
  }

  /** Each harbour begins with a boat. */
  private moor({ id, x, y }: Town): void {
    const { map } = this;
    let best: Point | undefined;
    let least = 14;
    for (let row = 1; row < map.h - 1; row++) {
      for (let column = 1; column < map.w - 1; column++) {
        const far = Math.hypot(column - x, row - y);
        const cell = row * map.w + column;
        if (far >= least || map.tiles[cell] !== 'water' || map.blocked[cell] || this.taken.has(cell)) continue;
        best = { x: column, y: row };
        least = far;
      }
    }
    if (!best) return;
    map.boats.push({ id: `boat_${id}`, ...best, heroId: null, occupied: false });
    this.taken.set(this.at(best), 1);
  }

  private findPlace(
    isWater: boolean,
    room: number,
    test: (x: number, y: number) => boolean = () => true,
  ): Point | undefined {
    const { map, rng, plan } = this;
    for (let tries = 0; tries < 200; tries++) {
      const place = { x: rng.int(2, map.w - 3), y: rng.int(2, map.h - 3) };
      const cell = this.at(place);
      if ((map.tiles[cell] === 'water') !== isWater || map.blocked[cell] || map.tiles[cell] === 'road') continue;
      if (plan.isEven && cell >= (map.w * map.h) / 2 - map.w) continue;
      if (this.isFree(place, room) && test(place.x, place.y)) return place;
    }
    return undefined;
  }

  /** No thing lies twice on a map, as long as there are others. */
  private pickArtifact(): string {
    if (this.artifacts.length === 0) this.artifacts = plainArtifacts;
    const { id } = this.rng.pick(this.artifacts);
    this.artifacts = this.artifacts.filter((one) => one.id !== id);
    return id;
  }

  private detailsOf(type: ObjectType): Partial<MapObject> {
    const { rng } = this;
    switch (type) {
      case 'pile': {
        const res = rng.pick(['gold', 'wood', 'wood', 'stone', 'stone', 'amber', 'salt', 'quartz'] as const);
        return { res, amount: res === 'gold' ? 100 * rng.int(4, 9) : rng.int(3, 7) };
      }
      case 'chest':
        return { amount: 500 * rng.int(2, 4) };
      case 'artifact':
        return { artifactId: this.pickArtifact() };
      case 'camp':
        return { unit: rng.pick(UNIT_LIST.filter(({ tier }) => tier <= 3)).id };
      case 'shrine':
        return { spellId: rng.pick([...spellsByLevel(1, 'combat'), ...spellsByLevel(2, 'combat')]).id };
      case 'sphinx':
        return { riddle: rng.int(0, 39) };
      default:
        return {};
    }
  }

  private mirrorThings(): void {
    const { map } = this;
    const turn = ({ x, y }: Point) => ({ x: map.w - 1 - x, y: map.h - 1 - y });
    const isUpper = ({ x, y }: Point) => y * map.w + x < (map.w * map.h) / 2;
    map.objects = map.objects.filter(isUpper);
    const mines = this.mines.filter(isUpper);
    this.mines.splice(
      0,
      this.mines.length,
      ...mines,
      ...mines.map((mine) => ({ ...mine, id: `${mine.id}_b`, ...turn(mine) })),
    );
    map.objects.push(...map.objects.map((object) => ({ ...object, id: `${object.id}_b`, ...turn(object) })));
    for (const { x, y } of [...this.mines, ...map.objects]) clearPatch(map, x, y, 0);
    this.mirrorOpen();
  }

  /** What was opened on one side since the ground was turned is opened on the other, too. */
  private mirrorOpen(): void {
    const { blocked, tiles } = this.map;
    const standing = new Set(
      this.towns.flatMap((town) => walls.map(([dx, dy]) => this.at({ x: town.x + dx, y: town.y + dy }))),
    );
    const last = blocked.length - 1;
    blocked.forEach((isBlocked, cell) => {
      if (isBlocked || standing.has(last - cell)) return;
      blocked[last - cell] = 0;
      if (tiles[last - cell] === 'water') tiles[last - cell] = tiles[cell]!;
    });
  }

  private bury(): void {
    const spots = Array.from({ length: 40 }, () => this.findPlace(false, 1)).filter((place) => place !== undefined);
    const [w, h] = this.plan.size;
    // As far from everybody as it can be, so that nobody stumbles over it.
    const far = ({ x, y }: Point) => Math.min(...this.towns.map((town) => Math.hypot(town.x - x, town.y - y)));
    const place = spots.reduce<Point>(
      (best, one) => (far(one) > far(best) ? one : best),
      spots[0] ?? { x: w >> 1, y: h >> 1 },
    );
    const prizes = ['first_crown', 'king_bed', 'treasury_key'];
    const artifactId = this.plan.aim?.kind === 'relic' ? 'first_crown' : this.rng.pick(prizes);
    this.map.ultimateArtifact = { ...place, artifactId };
    this.taken.set(this.at(place), 1);
  }

  // ── Nothing is walled in ──

  /** Opens a way to every place that nobody could reach. On islands each shore is a beginning. */
  private openWays(): void {
    const { map, plan } = this;
    const standing = new Set(
      this.towns.flatMap((town) => walls.map(([dx, dy]) => this.at({ x: town.x + dx, y: town.y + dy }))),
    );
    const stops = new Set([...map.objects, ...this.mines, ...this.towns].map((place) => this.at(place)));
    const isSea = (cell: number) => map.tiles[cell] === 'water';
    const ways = new GridWays({
      width: map.w,
      height: map.h,
      corners: 'none',
      allowed: (x, y) => x > 0 && y > 0 && x < map.w - 1 && y < map.h - 1 && !standing.has(y * map.w + x),
      cost: (x, y) => {
        const cell = y * map.w + x;
        return (
          1 + (map.blocked[cell] ? 12 : 0) + (stops.has(cell) ? 30 : 0) + (isSea(cell) ? (plan.islands ? 2 : 12) : 0)
        );
      },
    });
    const home = this.towns[0]!;
    const start = { x: home.x, y: home.y + 1 };
    for (const { id, ...berth } of map.boats) {
      const town = this.towns.find((one) => `boat_${one.id}` === id)!;
      const isBlocked = (x: number, y: number) => isSea(y * map.w + x);
      for (const { x, y } of ways.find({ x: town.x, y: town.y + 1 }, berth, { isBlocked }) ?? [])
        map.blocked[this.at({ x, y })] = 0;
    }
    const places = [
      ...this.towns,
      ...this.mines,
      ...map.objects,
      ...(map.ultimateArtifact ? [map.ultimateArtifact] : []),
    ];
    for (const place of places) {
      for (const { x, y } of ways.find(start, place) ?? []) {
        const cell = this.at({ x, y });
        map.blocked[cell] = 0;
        if (isSea(cell) && !plan.islands && place.y !== y && !this.isAfloat(place)) map.tiles[cell] = 'road'; // A ford.
      }
    }
  }

  private isAfloat(place: Point): boolean {
    return this.map.tiles[this.at(place)] === 'water';
  }
}

/** The peoples of all lords: those of the plan, the human's wish, and draws that do not repeat. */
export function drawPeoples(plan: MapPlan, rng: Dice, wish?: FactionId): FactionId[] {
  const open = rng.shuffle([...FACTION_ORDER]).filter((faction) => faction !== wish);
  return plan.lords.map(({ faction }, index) => (index === 0 && wish && !faction ? wish : (faction ?? open.shift()!)));
}
