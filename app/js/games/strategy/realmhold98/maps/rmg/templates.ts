/*
 * Lays out the plan of a map before any cell exists: which zones there are, roughly where they lie
 * and which should be linked. Each template replaces the generator's rules, adds its zones and
 * records ties for ways on one level and stairs between levels. Positions are shares of the map's
 * side, so the same plan serves every size. A wedge is one sector of the map, and -1 marks zones
 * shared by all. An underground level can be added to a finished plan, but not before it, because
 * it reads the wedges and zones already laid.
 */
import { addZone, clamp, type Generator, TAU, type Zone } from './record.ts';

type Point = readonly [x: number, y: number];
/**
 * Distance is a share of the side, measured from the middle: 0.39 at 45 degrees gives about
 * (0.776, 0.776).
 */
const polar = (distance: number, angle: number): Point => [
  0.5 + distance * Math.cos(angle),
  0.5 + distance * Math.sin(angle),
];
const start = (g: Generator, player: number, point: Point, wedge: number, more: Partial<Zone> = {}): Zone =>
  addZone(g, 'start', point, { cls: 'start', tier: 1, player, wedge, ...more });
/**
 * Of the sides offered in SIDES, only 128 is large enough for a town in the middle.
 */
const centre = (g: Generator, more: Partial<Zone> = {}): Zone =>
  addZone(g, 'center', [0.5, 0.5], { cls: 'center', tier: 3, wedge: -1, town: g.w >= 112, ...more });
const tie = (g: Generator, a: Zone, b: Zone): void => void g.ties.push([a, b]);
/** Where the first wedge begins. */
const firstAngle = (g: Generator): number => (g.n === 4 ? Math.PI / 4 : g.n === 2 ? 0.75 * Math.PI : g.rng() * TAU);
/**
 * Half a turn about the middle, which makes both sides of a duel equal: (0.18, 0.82) becomes
 * (0.82, 0.18).
 */
const turned = ([x, y]: Point, half: number): Point => (half ? [1 - x, 1 - y] : [x, y]);

function duelMap(g: Generator): void {
  // `a0` is the direction of the first home: (0.18, 0.82) lies 0.32 left of the middle and 0.32
  // along y, which is 135 degrees.
  g.rules = { wedges: 2, a0: 0.75 * Math.PI, crossWedge: true };
  const sides = [0, 1].map((k) => {
    const home = start(g, k, turned([0.18, 0.82], k), k);
    const a = addZone(g, 'sideA', turned([0.18, 0.38], k), { wedge: k, town: true });
    const b = addZone(g, 'sideB', turned([0.62, 0.82], k), { wedge: k });
    return { home, a, b };
  });
  const middle = centre(g);
  for (const { home, a, b } of sides) {
    tie(g, home, a);
    tie(g, home, b);
  }
  for (const { a, b } of sides) {
    tie(g, a, middle);
    tie(g, b, middle);
  }
  // The back ways past the middle. Each joins zones that lie close together, such as (0.18, 0.38)
  // and (0.38, 0.18).
  tie(g, sides[0]!.a, sides[1]!.b);
  tie(g, sides[0]!.b, sides[1]!.a);
}

function ringMap(g: Generator): void {
  const { n, w } = g;
  // Four players start at 45 degrees, which puts the homes in the corners; two face each other
  // across a diagonal. Other counts use a random draw.
  const a0 = firstAngle(g);
  g.rules = { wedges: n, a0, crossWedge: true };
  const pairs = Array.from({ length: n }, (_, i) => ({
    home: start(g, i, polar(0.39, a0 + (i * TAU) / n), i),
    side: addZone(g, 'side', polar(0.4, a0 + ((i + 0.5) * TAU) / n), { wedge: i, town: w >= 80 || n <= 2 }),
  }));
  const middle = centre(g);
  pairs.forEach(({ home, side }, i) => {
    tie(g, home, side);
    // Homes are never tied to each other, only through the side zone between them. The remainder
    // closes the circle: with 3 players, side 2 leads back to home 0.
    tie(g, side, pairs[(i + 1) % n]!.home);
    tie(g, side, middle);
  });
}

function islandsMap(g: Generator): void {
  const { n, w } = g;
  const a0 = firstAngle(g);
  g.rules = { wedges: n, a0, crossWedge: true, sea: true, islands: true };
  addZone(g, 'sea', [0.5, 0.5], { cls: 'sea', tier: 1, sea: true, wedge: -1 });
  // Neighbouring homes lie 0.64 * room cells apart. For a side of 72 and 4 players, room is 50.9
  // and the distance 32.6; the radius of 14.0 then leaves about 4.6 cells of water between them.
  const room = w * Math.sin(Math.PI / n);
  const radius = clamp(0.32 * room * 0.86, 7.5, 15);
  // No ties are made here. The radius marks a zone as an island, and linkUp passes islands over.
  for (let i = 0; i < n; i++) start(g, i, polar(0.32, a0 + (i * TAU) / n), i, { radius });
  centre(g, { radius: clamp(0.1 * w, 5, 12) });
  const small = clamp(0.085 * w, 5, 10);
  if (0.64 * room >= 2 * radius + small) return;
  for (let i = 0; i < n; i++) addZone(g, 'side', polar(0.42, a0 + ((i + 0.5) * TAU) / n), { wedge: i, radius: small });
}

/** Ways under the ground: each zone to the next, and all to the middle. */
function tieUnder(g: Generator, under: readonly Zone[]): void {
  const middle = addZone(g, 'undercenter', [0.5, 0.5], { l: 1, tier: 3, wedge: -1 });
  // With two zones a ring would tie the same pair twice, so they meet only in the middle.
  if (under.length > 2) for (const [i, zone] of under.entries()) tie(g, zone, under[(i + 1) % under.length]!);
  for (const zone of under) tie(g, zone, middle);
}
function underMap(g: Generator): void {
  const { n } = g;
  const a0 = firstAngle(g);
  // Crossing between wedges is allowed only below, so the stairs and the lower level carry all
  // links between players.
  g.rules = { wedges: n, a0, crossWedge: false, underCross: true };
  g.hasUnder = true;
  const under = Array.from({ length: n }, (_, i) => {
    const home = start(g, i, polar(0.3, a0 + (i * TAU) / n), i);
    const below = addZone(g, 'under', polar(0.32, a0 + (i * TAU) / n), { l: 1, tier: 2, wedge: i });
    g.stairs.push([home, below]);
    return below;
  });
  tieUnder(g, under);
}

function eightMap(g: Generator): void {
  const a0 = g.rng() * TAU;
  // The wedges are centred on the inner zones, not on the homes: the first inner zone lies a
  // sixteenth of a turn past home 0, halfway to home 1.
  g.rules = { wedges: 4, a0: a0 + TAU / 16, crossWedge: true };
  const inner = Array.from({ length: 4 }, (_, j) =>
    addZone(g, 'inner', polar(0.23, a0 + ((2 * j + 0.5) * TAU) / 8), { wedge: j, town: true }),
  );
  // i >> 1 pairs the players: 0 and 1 share inner zone 0, 2 and 3 share zone 1, and so on.
  for (let i = 0; i < 8; i++) tie(g, start(g, i, polar(0.42, a0 + (i * TAU) / 8), i >> 1), inner[i >> 1]!);
  const middle = centre(g);
  inner.forEach((zone, j) => {
    tie(g, zone, inner[(j + 1) % 4]!);
    tie(g, zone, middle);
  });
}

/** A second level under a map that had none. */
export function addUnder(g: Generator): void {
  // Has to follow `lay`, which assigns a new rules object and would drop this flag.
  g.rules.underCross = true;
  const under = Array.from({ length: g.rules.wedges }, (_, wedge) => {
    const own = g.zones.filter((zone) => zone.l === 0 && zone.wedge === wedge);
    // The stairs go down from a side zone if the wedge has one, otherwise from the home. Every
    // wedge needs one of the two on the upper level.
    const host = own.find(({ cls }) => cls === 'side') ?? own.find(({ cls }) => cls === 'start')!;
    const below = addZone(g, 'under', [host.x, host.y], { l: 1, tier: 2, wedge });
    g.stairs.push([host, below]);
    return below;
  });
  tieUnder(g, under);
}

export interface Template {
  name: string;
  about: string;
  min: number;
  max: number;
  /** The greatest number of players for each side; a side that is not named does not suit. */
  sizes: Readonly<Record<number, number>>;
  lay(g: Generator): void;
}
export const TEMPLATES: Readonly<Record<string, Template>> = {
  ring: {
    name: 'Хоровод',
    about: 'Соседи по кругу, середина общая.',
    min: 2,
    max: 8,
    sizes: { 48: 3, 72: 5, 96: 8, 128: 8 },
    lay: ringMap,
  },
  duel: {
    name: 'Поединок',
    about: 'Двое, и у каждого свой чёрный ход.',
    min: 2,
    max: 2,
    sizes: { 48: 2, 72: 2, 96: 2, 128: 2 },
    lay: duelMap,
  },
  islands: {
    name: 'Острова',
    about: 'Кто первым построит лодку, тот и сосед.',
    min: 2,
    max: 8,
    sizes: { 48: 2, 72: 4, 96: 6, 128: 8 },
    lay: islandsMap,
  },
  under: {
    name: 'Подполье',
    about: 'Наверху горы, дороги внизу.',
    min: 2,
    max: 8,
    sizes: { 48: 3, 72: 5, 96: 8, 128: 8 },
    lay: underMap,
  },
  eight: {
    name: 'Восьмером',
    about: 'Четыре двора, восемь хозяев.',
    min: 8,
    max: 8,
    sizes: { 96: 8, 128: 8 },
    lay: eightMap,
  },
};
export const SIDES = [48, 72, 96, 128] as const;

/** How many may play on a map of that side. */
export function playersFor(key: string, side: number): number[] {
  const { min, sizes } = TEMPLATES[key]!;
  const most = sizes[side] ?? 0;
  // For `ring` at 72 this gives 2, 3, 4 and 5. `eight` has no entry for 72, so `most` is 0 and the
  // list is empty.
  return most < min ? [] : Array.from({ length: most - min + 1 }, (_, at) => min + at);
}
/**
 * The reverse question: `ring` with 5 players suits 72, 96 and 128, but not 48, which takes 3 at
 * most.
 */
export const sizesFor = (key: string, players: number): number[] =>
  SIDES.filter((side) => playersFor(key, side).includes(players));
