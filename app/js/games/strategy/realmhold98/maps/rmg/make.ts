/*
 * Makes a random map from options and a seed, trying one seed after another until an attempt
 * passes the checks or the tries run out. makeSteps drives this: generate builds up a single
 * record `g` in stages, from zones and passes through towns, stairs, mines and goods to guards,
 * roads and scenery, and verify then judges the document. The stages share the cell layers of `g`,
 * where later ones see what earlier ones have filled, so their order matters. Failed attempts go
 * into a log with their reason, and make simply runs all steps to the end.
 */
import * as MapData from '../../rules/map-data.ts';
import * as MapFile from '../../rules/map-file.ts';
import { find } from '../../rules/path.ts';
import { rng as seeded } from '../../rules/realm.ts';
import type { FactionId, MapDocument, MapObject } from '../../rules/types.ts';
import { MAP } from '../../tables/constants.ts';
import { FACTION_ORDER } from '../../tables/factions.ts';
import { OBJ } from '../../tables/objects.ts';
import { addCurios } from './curios.ts';
import { linkUp, planned } from './passes.ts';
import {
  cull,
  guardObject,
  hubOf,
  layRoads,
  openCell,
  passGuards,
  placeNear,
  placeTown,
  shoreCell,
  spawn,
} from './places.ts';
import {
  type Generator,
  GeneratorFailure,
  giveUp,
  isIsland,
  type Pass,
  type Strength,
  type Water,
  type Zone,
} from './record.ts';
import { addUnder, playersFor, sizesFor, TEMPLATES } from './templates.ts';
import { specFor } from './worth.ts';
import { cellsOfZones, fieldPatches, growZones, neighbourPairs, paintZones, shoreLine } from './zones.ts';

export { playersFor, sizesFor, TEMPLATES };

export interface MakeOptions {
  seed: number;
  tries?: number;
  template: string;
  w: number;
  levels?: number;
  water?: Water;
  neutrals?: Strength;
  /**
   * One seat for each player; a seat's position is the number by which zones refer to that player.
   */
  seats: readonly { faction: FactionId | 'random' }[];
  name?: string;
  /** Whoever draws on it wants to add everything unusual himself. */
  isBare?: boolean;
}
export interface Meta {
  seed: number;
  /**
   * `town` is the id of the town object, in the order of the document's players.
   */
  starts: { town: number }[];
}
/**
 * doc and meta are null together when no attempt succeeded. `seed` is the one that gave the map,
 * or the first one tried when none did.
 */
export interface Made {
  doc: MapDocument | null;
  meta: Meta | null;
  seed: number;
  tries: number;
  /**
   * One entry for each failed attempt before the end, with the first reason found.
   */
  log: { seed: number; why: string }[];
  factions: FactionId[];
}

const mostTries = 24;
const powers: Readonly<Record<Strength, number>> = { weak: 0.6, normal: 1, strong: 1.5 };

const resolveFactions = (seats: MakeOptions['seats'], seed: number): FactionId[] => {
  // Mixing the seed keeps this stream apart from the one begin opens with the plain seed. The
  // shift turns the signed result of the xor back into an unsigned number.
  const random = seeded((seed ^ 0x5bd1e995) >>> 0);
  return seats.map(({ faction }) =>
    faction === 'random' ? FACTION_ORDER[Math.floor(random() * FACTION_ORDER.length)]! : faction,
  );
};

function begin(
  { w, levels = 1, water = 'none', neutrals = 'normal', template }: MakeOptions,
  seed: number,
  factions: FactionId[],
): Generator {
  // The layers start out empty and the map is a placeholder, because their sizes depend on the
  // levels the template is about to use.
  const g: Generator = {
    w,
    n: factions.length,
    rng: seeded(seed),
    factions,
    water,
    power: powers[neutrals],
    rules: { wedges: factions.length, a0: 0, crossWedge: true },
    hasUnder: false,
    zones: [],
    ties: [],
    stairs: [],
    zone: [],
    border: [],
    shared: [],
    protoGround: new Map(),
    kinds: new Map(),
    seaMap: false,
    sea: [],
    solid: [],
    firm: [],
    door: [],
    keep: [],
    mob: [],
    home: new Map(),
    M: MapData.create(w, w, ['meadow']),
  };
  TEMPLATES[template]!.lay(g);
  // A template that has laid its own lower level does not get a second one.
  if (levels > 1 && !g.hasUnder) addUnder(g);
  g.seaMap = g.zones.some(({ sea }) => sea);
  // The zones decide this, not the option: the second level exists only if some zone lies on it.
  const count = g.zones.some(({ l }) => l > 0) ? 2 : 1;
  g.M = MapData.create(w, w, ['meadow', 'rock'].slice(0, count));
  // `make` runs once for each level, so no two levels share an array.
  const each = <Cells>(make: () => Cells): Cells[] => Array.from({ length: count }, make);
  const bytes = () => new Uint8Array(w * w);
  g.zone = each(() => new Int16Array(w * w));
  g.door = each(() => new Int32Array(w * w));
  g.shared = each(() => new Map<number, number>());
  for (const key of ['border', 'sea', 'solid', 'firm', 'keep', 'mob'] as const) g[key] = each(bytes);
  return g;
}

// ── What each zone gets ──

const nearHome = ['sawmill', 'orepit'];
/**
 * The third mine of a start zone, after the sawmill and the orepit.
 */
const rareOf: Readonly<Record<FactionId, string>> = {
  league: 'saltworks',
  barrows: 'silverwell',
  thicket: 'amberpit',
  forge: 'emberpit',
  tide: 'saltworks',
  throne: 'silverwell',
};
const rareMines = ['silverwell', 'amberpit', 'saltworks', 'emberpit'];
/** By tier: what else there may be, the likelier the oftener it stands here. */
const goods: readonly (readonly string[])[] = [
  [],
  [
    'gold',
    'wood',
    'ore',
    'chest',
    'campfire',
    'chest',
    'artifact',
    'swordstone',
    'shieldwall',
    'starwell',
    'moonpool',
    'shrine1',
    'mill',
    'watermill',
    'fountain',
    'lore',
    'stable',
    'bones',
    'wagon',
    'menhir',
    'questhut',
    'lookout',
  ],
  [
    'chest',
    'artifact',
    'gold',
    'shrine2',
    'knowtree',
    'witchhut',
    'vault',
    'oldteacher',
    'arena',
    'moonsilver',
    'amber',
    'salt',
    'ember',
    'fair',
    'inn',
    'idol',
    'campsong',
    'graveyard',
    'weekaltar',
    'prison',
    'ruin',
    'cartographer',
    'hamlet',
    'menhir',
    'wolfden',
    'hermitage',
    'eyrie',
    'marketplace',
    'beehive',
    'barrowstone',
  ],
  [
    'artifact',
    'chest',
    'vault',
    'mimicvault',
    'shrine3',
    'library',
    'artifact',
    'goldmine',
    'blackmarket',
    'changeforge',
    'knowtree',
    'menhir',
    'artifact',
    'chest',
  ],
];
const camps: Readonly<Record<FactionId, string>> = {
  league: 'campleague',
  barrows: 'campbarrows',
  thicket: 'campthicket',
  forge: 'campforge',
  tide: 'camptide',
  throne: 'campthrone',
};

function add(
  g: Generator,
  zone: Zone,
  t: string,
  near: Parameters<typeof placeNear>[4] = {},
  tier = zone.tier,
): MapObject | null {
  // The spec comes before the place, since placeNear is told whether a guard will follow. If there
  // is no room, the answer is null and no guard is set either.
  const spec = specFor(g, t, tier, zone.base);
  const object = placeNear(g, zone, t, spec.extra, { ...near, guarded: spec.guard !== null });
  if (object && spec.guard) guardObject(g, zone, object, spec.guard, spec.guard.mood);
  return object;
}
const aimAt = (zone: Zone, angle: number, distance: number): [number, number] => {
  // Distances count from a spot by the town, or from the middle of a zone without one. For a town
  // at 10, 20, angle 0 and distance 6 the aim is 18, 23. Other angles give fractions, which are
  // passed on unrounded.
  const [c, r] = zone.townObj ? [zone.townObj.c + 2, zone.townObj.r + 3] : [zone.cx, zone.cy];
  return [c + Math.cos(angle) * distance, r + Math.sin(angle) * distance];
};

/** A town, where there is one, and the place from which all roads begin. */
function settleZone(g: Generator, zone: Zone): void {
  if (zone.player !== null || zone.town) {
    // A town without a player gets a faction by lot and the owner -1.
    const faction =
      zone.player === null ? FACTION_ORDER[Math.floor(g.rng() * FACTION_ORDER.length)]! : g.factions[zone.player]!;
    placeTown(g, zone, faction, zone.player ?? -1);
  }
  // The hub comes after the town, so that it can take the town into account.
  hubOf(g, zone);
}

/** Mines, and a dock where there is a shore. */
function workZone(g: Generator, zone: Zone): void {
  const isHome = zone.cls === 'start';
  // A random first direction; each further mine turns by 1.9 radians, which spreads them around
  // the zone.
  const turn = g.rng() * Math.PI * 2;
  // A start zone has a fixed set, with a goldmine only on maps at least 72 wide. Zones of tier 3
  // and up get a goldmine and a rare mine, the others a rare one and one of the two plain ones.
  const mines = isHome
    ? [...nearHome, rareOf[g.factions[zone.player!]!], ...(g.w >= 72 ? ['goldmine'] : [])]
    : zone.tier >= 3
      ? ['goldmine', rareMines[Math.floor(g.rng() * 4)]!]
      : [rareMines[Math.floor(g.rng() * 4)]!, nearHome[Math.floor(g.rng() * 2)]!];
  mines.forEach((t, at) => {
    // At home the first two mines aim 6 cells away and the others 9; elsewhere the two lie at 5
    // and 7.
    const distance = isHome ? (at < 2 ? 6 : 9) : 5 + at * 2;
    // The first two mines at home are reckoned at tier 0, whatever the tier of the zone.
    const mine = add(g, zone, t, { aim: aimAt(zone, turn + at * 1.9, distance) }, isHome && at < 2 ? 0 : zone.tier);
    // A start needs its first two mines, so missing either is reported through giveUp. Any other
    // mine may be left out.
    if (mine) zone.doors.push(mine);
    else if (isHome && at < 2) giveUp(`нет места для копи в зоне ${zone.proto}`);
  });
  if (zone.shore && (isIsland(zone) || isHome)) {
    const yard = placeNear(g, zone, 'shipyard', {}, { shore: true });
    if (!yard) {
      // A missing shipyard matters only for a start zone under the islands rule; elsewhere the
      // zone does without.
      if (isHome && g.rules.islands) giveUp('нет места для верфи');
    } else {
      zone.doors.push(yard);
      const door = MapData.entry(yard)!;
      const boat = shoreCell(g, zone, door.r * g.w + door.c);
      if (boat !== null) {
        MapData.add(g.M, { t: 'boat', c: boat % g.w, r: Math.floor(boat / g.w), l: zone.l, owner: -1 });
        // The boat is added directly, not through placeNear, so its cell has to be marked here to
        // keep other things off it.
        g.solid[zone.l]![boat] = 1;
      }
    }
  }
}

function fillZone(g: Generator, zone: Zone): void {
  const isHome = zone.cls === 'start';
  // Tiers outside the table are drawn in: 0 uses the list of tier 1, and 5 that of tier 3.
  const list = goods[Math.min(3, Math.max(1, zone.tier))]!;
  const free = zone.all.filter((cell) => openCell(g, zone, cell)).length;
  // A home is a little emptier: 340 open cells there give 20 things, while elsewhere 300 are
  // enough for 20.
  const count = Math.round(free / (isHome ? 17 : 15));
  // Drawn like cards: nothing comes twice before everything has come once.
  let cards: string[] = [];
  const draw = (): string => {
    // A name listed twice, like the chest of tier 1, is in the pack twice. The copy leaves `goods`
    // itself whole when cards are taken out.
    if (cards.length === 0) cards = [...list];
    return cards.splice(Math.floor(g.rng() * cards.length), 1)[0]!;
  };
  for (let at = 0; at < count; at++) {
    // On large maps the sixth thing in a start zone is the camp of the player's own faction, and
    // no card is drawn for it.
    const t = at === 5 && isHome && g.w >= 72 ? camps[g.factions[zone.player!]!] : draw();
    const cell = zone.all[Math.floor(g.rng() * zone.all.length)]!;
    // The aim may be any cell of the zone, even a filled one, since placeNear looks for room. What
    // finds none is dropped, so `count` is an upper limit.
    add(g, zone, t, { aim: [cell % g.w, Math.floor(cell / g.w)] });
  }
}

function stairs(g: Generator): void {
  for (const [above, below] of g.stairs) {
    // An islet may be too small for them: then they begin at home.
    const home = g.zones.find(({ cls, wedge }) => cls === 'start' && wedge === above.wedge) ?? above;
    const up = placeNear(g, above, 'portal', {}, { least: 3 }) ?? placeNear(g, home, 'portal', {}, { least: 3 });
    const down = placeNear(g, below, 'portal', {});
    // Both ends must exist before either is linked, because each stores the id of the other.
    if (!up || !down) {
      giveUp('нет места для лестницы');
      continue;
    }
    up.link = down.id;
    down.link = up.id;
    above.doors.push(up);
    below.doors.push(down);
  }
}

// ── What nobody wants, but everybody would miss ──

const growing: Readonly<Record<string, readonly string[]>> = {
  meadow: ['tree', 'grove', 'bush', 'tree', 'stone', 'pond', 'fence', 'hill'],
  steppe: ['stone', 'bush', 'deadtree', 'rocks', 'hill', 'statue'],
  forest: ['pines', 'tree', 'grove', 'pines', 'bush', 'mushrooms'],
  palegrass: ['tree', 'statue', 'crystals', 'stone', 'bush'],
  sand: ['stone', 'rocks', 'deadtree', 'bush'],
  saltflat: ['crystals', 'stone', 'deadtree', 'statue'],
  highland: ['rocks', 'mountain', 'stone', 'pines', 'mountain'],
  ash: ['deadtree', 'fumarole', 'rocks', 'stone', 'deadtree'],
  swamp: ['deadtree', 'pond', 'mushrooms', 'bush', 'deadtree'],
  cave: ['crystals', 'stone', 'rocks', 'mushrooms'],
  fungal: ['mushrooms', 'mushrooms', 'crystals', 'stone'],
};

/** Hedges along the borders that are neither water nor rock. */
function thickets(g: Generator): void {
  const { w, M } = g;
  for (let l = 0; l < M.levels; l++)
    for (let cell = 0; cell < w * w; cell++) {
      // Tells whether a border cell may still be planted: passable ground that is neither filled
      // nor to be kept open.
      const isFree = (one: number) =>
        g.border[l]![one] === 1 &&
        !g.solid[l]![one] &&
        !g.keep[l]![one] &&
        MapData.groundCost(M, l, one % w, Math.floor(one / w)) > 0;
      if (!isFree(cell)) continue;
      const [c, r] = [cell % w, Math.floor(cell / w)];
      // The two comparisons come first because cell + 1 in the last column would be the first cell
      // of the next row.
      const isWide = c + 1 < w && r + 1 < w && [cell + 1, cell + w, cell + w + 1].every(isFree);
      const zone = g.zones[g.zone[l]![cell]!]!;
      // Blocks of 2 by 2 get pines or a grove with equal chance; single cells get a tree four
      // times out of five, otherwise a stone.
      const t = isWide ? (g.rng() < 0.5 ? 'pines' : 'grove') : g.rng() < 0.8 ? 'tree' : 'stone';
      const object = MapData.add(M, { t, c, r, l, owner: -1 });
      g.home.set(object.id, zone.id);
      // Marked at once, so that the scan does not plant again on the cells a wide thing has just
      // covered.
      for (const one of MapData.cells(object)) g.solid[l]![MapData.idx(M, one.c, one.r)] = 1;
    }
}
/** Trees and stones where they are in nobody's way: everything around them stays free. */
function scenery(g: Generator): void {
  const { w, M } = g;
  for (const zone of g.zones) {
    const list = growing[zone.base];
    // A zone whose ground has no list here stays bare.
    if (!list) continue;
    // One try for every seven cells, so 700 cells give 100. A failed try is not repeated, and
    // crowded zones end up with less.
    for (let tries = Math.round(zone.all.length / 7); tries > 0; tries--) {
      const cell = zone.all[Math.floor(g.rng() * zone.all.length)]!;
      const t = list[Math.floor(g.rng() * list.length)]!;
      const [wide, high] = OBJ[t]!.foot;
      const [c, r] = [cell % w, Math.floor(cell / w)];
      // These bounds keep the ring around the footprint on the map too; without them `one` could
      // wrap into a neighbouring row.
      let isFree = c > 0 && r > 0 && c + wide < w && r + high < w;
      for (let y = r - 1; isFree && y <= r + high; y++)
        for (let x = c - 1; isFree && x <= c + wide; x++) {
          const one = y * w + x;
          // Doors, roads and mobs must already be recorded when this runs, or trees would grow in
          // their way.
          isFree = openCell(g, zone, one) && !g.door[zone.l]![one] && !M.road[zone.l]![one] && !g.mob[zone.l]![one];
        }
      if (isFree) spawn(g, zone, t, c, r);
    }
  }
}

// ── One attempt ──

function firmGround(g: Generator): void {
  // Records which cells can be walked at this moment. Ground changed later would not show here, so
  // this runs once painting, patches and shores are done.
  g.firm.forEach((cells, l) => {
    for (let cell = 0; cell < cells.length; cell++)
      cells[cell] = MapData.groundCost(g.M, l, cell % g.w, Math.floor(cell / g.w)) > 0 ? 1 : 0;
  });
}

function generate(options: MakeOptions, seed: number, factions: FactionId[]): { doc: MapDocument; meta: Meta } {
  const g = begin(options, seed, factions);
  growZones(g);
  cellsOfZones(g);
  for (let l = 0; l < g.M.levels; l++) neighbourPairs(g, l);
  paintZones(g);
  const passes: Pass[] = planned(g);
  linkUp(g, passes);
  fieldPatches(g);
  shoreLine(g);
  firmGround(g);
  // Each pass leaves its first cell with zone `a` and its last with zone `b`, before towns and
  // hubs are settled.
  for (const { a, b, path } of passes) {
    a.anchors.push(path[0]!);
    b.anchors.push(path.at(-1)!);
  }
  // Sea zones get no towns, mines or goods.
  const land = g.zones.filter(({ sea }) => !sea);
  // Each stage goes through all zones before the next begins. Towns, stairs and mines thus find
  // room first, and the goods share what is left.
  for (const zone of land) settleZone(g, zone);
  stairs(g);
  for (const zone of land) workZone(g, zone);
  for (const zone of land) fillZone(g, zone);
  passGuards(g, passes);
  // Roads come before hedges and trees, since scenery reads the road layer to stay off them.
  layRoads(g, passes);
  thickets(g);
  scenery(g);
  // Sorted by player number, so that the players of the document and the starts in meta stand in
  // the order of the seats.
  const starts = g.zones.filter(({ cls }) => cls === 'start').sort((a, b) => a.player! - b.player!);
  const doc: MapDocument = {
    name: options.name ?? 'Случайная земля',
    about: `${TEMPLATES[options.template]!.name}, ${seed}`,
    map: g.M,
    players: starts.map((zone, team) => ({
      who: 'both',
      factions: [factions[zone.player!]!],
      team,
      town: zone.townObj!.id,
    })),
    goals: MapFile.defaultGoals(),
    heroes: [],
    events: [],
    scenes: '',
  };
  cull(g, doc);
  // Looked up after cull, so only menhirs still on the map count.
  if (g.M.objs.some(({ t }) => t === 'menhir')) buryHeart(g);
  return { doc, meta: { seed, starts: doc.players.map(({ town }) => ({ town: town! })) } };
}
/** Far from all homes lies what the menhirs tell of. */
function buryHeart(g: Generator): void {
  // The upper level goes before the lower one, and within a level the highest tier comes first.
  // With no such zone, or no free cell in it, the map gets no heart.
  const zone = g.zones
    .filter(({ sea, cls }) => !sea && cls !== 'start')
    .sort((a, b) => a.l - b.l || b.tier - a.tier)[0];
  const free = zone?.all.filter((cell) => openCell(g, zone, cell) && !g.door[zone!.l]![cell]) ?? [];
  const cell = free[Math.floor(g.rng() * free.length)];
  if (cell !== undefined) g.M.heart = { l: zone!.l, c: cell % g.w, r: Math.floor(cell / g.w) };
}

/** For each start the days to the nearest other one. */
export function startDays({ map }: MapDocument, { starts }: Pick<Meta, 'starts'>): number[] {
  const blocked = new Set<number>();
  for (const object of map.objs) {
    // Only the upper level is measured, and monsters do not count as obstacles.
    if (object.l !== 0 || OBJ[object.t]?.kind === 'monster') continue;
    const door = MapData.entry(object);
    // Each cell of an object blocks the way except its entry, so that a search can end at a town.
    for (const { c, r } of MapData.cells(object))
      if (!(door?.c === c && door.r === r)) blocked.add(MapData.idx(map, c, r));
  }
  const doors = starts.map(({ town }) => {
    const door = MapData.entry(map.objs.find(({ id }) => id === town)!)!;
    return MapData.idx(map, door.c, door.r);
  });
  // A cost of 0 means that nobody can pass.
  const cost = (cell: number) =>
    blocked.has(cell) ? 0 : MapData.groundCost(map, 0, cell % map.w, Math.floor(cell / map.w));
  return doors.flatMap((from) => {
    const others = new Set(doors.filter((cell) => cell !== from));
    const found = find(map.w, map.h, from, others, cost, undefined, 0.6);
    // A start that reaches no other adds nothing, so the list may be shorter than `starts`; verify
    // relies on that.
    return found ? [found.cost / MAP.daySteps] : [];
  });
}

/** Why nobody would like to play there; nothing when all is well. */
function verify(doc: MapDocument, meta: Meta, options: MakeOptions): string[] {
  const reasons = MapFile.blocking(MapFile.check(doc)).map(({ text }) => text);
  const days = startDays(doc, meta);
  // Only in these templates must the towns reach each other by land and lie at similar distances.
  const isLand = options.template === 'ring' || options.template === 'duel' || options.template === 'eight';
  if (isLand && days.length < meta.starts.length) reasons.push('города не достигают друг друга');
  if (days.length > 1 && isLand) {
    const [least, most] = [Math.min(...days), Math.max(...days)];
    // The gap may be at most a third of the longest way: 7 and 10 days pass, since 3 is below
    // 3.33, but 6 and 10 do not.
    if (most - least > most / 3) reasons.push('один сосед слишком близко');
  }
  return reasons;
}

/** Makes a map; `step` is told after each attempt, so that others may do something between them. */
export function* makeSteps(options: MakeOptions): Generator_<Made> {
  // Makes the seed an unsigned 32-bit number; 0 becomes 1.
  const base = options.seed >>> 0 || 1;
  // Drawn once from the first seed, so random factions stay the same through all attempts.
  const factions = resolveFactions(options.seats, base);
  const log: Made['log'] = [];
  const tries = options.tries ?? mostTries;
  for (let k = 0; k < tries; k++) {
    const seed = (base + k) >>> 0;
    try {
      const { doc, meta } = generate(options, seed, factions);
      const [why] = verify(doc, meta, options);
      if (!why) {
        // Curios go only onto an accepted map, and with the seed of the successful attempt, so the
        // same seed brings the same ones.
        if (!options.isBare) addCurios(doc.map, seed);
        return { doc, meta, seed, tries: k + 1, log, factions };
      }
      log.push({ seed, why });
    } catch (error) {
      // Only a GeneratorFailure means that this seed did not work out. Any other error goes on to
      // the caller instead of being hidden in the log.
      if (!(error instanceof GeneratorFailure)) throw error;
      log.push({ seed, why: error.message });
    }
    // The share of the tries used up: 0.25 after the sixth failure of 24. A success returns
    // without yielding.
    yield (k + 1) / tries;
  }
  return { doc: null, meta: null, seed: base, tries, log, factions };
}
/**
 * The plain name is taken here by the imported record type, so the built-in one is reached through
 * globalThis.
 */
type Generator_<Answer> = globalThis.Generator<number, Answer>;

/**
 * Runs without pause and drops the progress numbers; callers that need to breathe between attempts
 * use makeSteps.
 */
export function make(options: MakeOptions): Made {
  const steps = makeSteps(options);
  for (;;) {
    const { done, value } = steps.next();
    if (done) return value;
  }
}
