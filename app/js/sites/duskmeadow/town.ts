/*
 * Turns what a game engine hands over into what a town site shows: a model of lots, families and
 * people, counts, and ready Russian text. townModel runs the engine, and its lots and families
 * feed townCounts, zoneLabel and familyHay. The text builders keep no state and look names up in
 * the engine tables they are given, with a fallback for a key the table lacks. runsOf stands apart
 * and packs a grid into horizontal strips.
 */
import type { TextPair } from '#shell/texts.ts';

/** What the game lends to its admirers; as much of it as the site reads. */
interface Level {
  title: string;
  start: number;
  hours: number;
  pay: number;
  skills?: Readonly<Record<string, number>>;
}
export interface Career {
  name: string;
  desc: string;
  levels: readonly Level[];
  branches: Readonly<Record<string, { name: string; levels: readonly Level[] }>>;
}
export interface Resident {
  first: string;
  last?: string;
  gender: 'm' | 'f';
  age: string;
  traits: readonly string[];
  ltw?: string;
  job?: { c: string; lvl: number; branch?: string };
}
export interface Family {
  key: string;
  name: string;
  bio: string;
  funds?: number;
  members: readonly Resident[];
}
export interface Lot {
  id: number;
  key: string;
  name: string;
  address: string;
  zone: Zone;
  x: number;
  y: number;
  w: number;
  h: number;
  price?: number;
  value?: number;
  familyObj?: Family | undefined;
}
export interface Thing {
  name: string;
  price: number;
  func: string;
  rooms: readonly string[];
  env: number;
  col: readonly string[];
  seat?: number;
  bed?: number;
  skill?: string;
  alarm?: string;
  hidden?: boolean;
  build?: boolean;
  rabbit?: unknown;
}
export interface Grid {
  W: number;
  H: number;
  ter(x: number, y: number): number;
  inb(x: number, y: number): boolean;
  lots: Lot[];
}
type Named = Readonly<Record<string, { name: string; desc?: string }>>;
export interface Engine {
  /**
   * The numbers yielded on the way are dropped by townModel; the world and the homes, from family
   * key to lot id, come as the return value.
   */
  buildTown(): Generator<number, { world: Grid; homes: Map<string, number> }>;
  zodiacOf(traits: readonly string[]): string;
  studio(): Promise<Photographer>;
  settle(options: { town: unknown }): { dollhome: Map<number, { first: string; last: string }> };
  FAMILIES: readonly Family[];
  TRAITS: Readonly<Record<string, { name: string; desc: string; age: string; conflicts: readonly string[] }>>;
  LTW: Named;
  CAREERS: Readonly<Record<string, Career>>;
  SKILLS: Named;
  AGE_INFO: Readonly<Record<string, { name: string; traits: number }>>;
  OBJECTS: Readonly<Record<string, Thing>>;
  FUNCS: Readonly<Record<string, string>>;
  ROOMS: Readonly<Record<string, string>>;
  ZODIAC: readonly { name: string; traits: readonly string[] }[];
  HROADS: readonly { name: string; y: number }[];
  VROADS: readonly { name: string; x: number }[];
  PLACES: Readonly<Record<string, { key: string; about: string }>>;
  SEASIDE: readonly { key: string; about: string }[];
}
export interface Photographer {
  portrait(person: unknown, size?: number): string;
  thing(type: string, colours: readonly string[], size?: number): string;
  destroy(): void;
}

/**
 * Label and colour of a zone. The keys also make the Zone type and the groups in townCounts, so a
 * new key needs its own case in zoneLabel, whose last line takes whatever is left for a place of
 * rest.
 */
export const zones = {
  home: ['Дом семьи', '#ffcc99'],
  sale: ['Дом продаётся', '#ffff33'],
  empty: ['Пустой участок', '#ffffcc'],
  rabbit: ['Городское здание', '#cc99ff'],
  venue: ['Место отдыха', '#99ff99'],
} as const satisfies Record<string, TextPair>;
export type Zone = keyof typeof zones;

export const ages = ['baby', 'toddler', 'child', 'teen', 'ya', 'adult', 'elder'];
export const money = (sum: number): string => `§${Math.round(sum).toLocaleString('ru')}`;

export interface TownModel {
  lots: Lot[];
  families: readonly Family[];
  famByKey: Readonly<Record<string, Family>>;
  world: Grid;
  /** People to be photographed, by first and last name. */
  people: Map<string, unknown>;
}

/**
 * Runs the generator to its end first, since the world comes just with its final value, and settle
 * is given that same whole result. The lots in the model are copies with a family attached;
 * world.lots does not get familyObj, so look owners up in lots.
 */
export function townModel(engine: Engine): TownModel {
  const work = engine.buildTown();
  let step = work.next();
  // A for...of loop would lose the return value, so the generator is stepped by hand.
  while (!step.done) step = work.next();
  const { world, homes } = step.value;
  const famByKey = Object.fromEntries(engine.FAMILIES.map((family) => [family.key, family]));
  // homes leads from family to lot; this turns it round, so that a lot finds its family by id.
  const owners = new Map([...homes].map(([key, id]) => [id, famByKey[key]]));
  const { dollhome } = engine.settle({ town: step.value });
  // Two people with the same first and last name share one entry, and the later one stays.
  const people = new Map([...dollhome.values()].map((one) => [`${one.first} ${one.last}`, one]));
  return {
    world,
    people,
    families: engine.FAMILIES,
    famByKey,
    lots: world.lots.map((lot) => ({ ...lot, familyObj: owners.get(lot.id) })),
  };
}

export function townCounts(
  { lots, families }: Pick<TownModel, 'lots' | 'families'>,
  engine: Pick<Engine, 'HROADS' | 'VROADS'>,
) {
  // Starts from the keys of zones and not from the lots, so a zone without lots still counts 0.
  const byZone = Object.fromEntries(
    Object.keys(zones).map((zone) => [zone, lots.filter((lot) => lot.zone === zone).length]),
  );
  // richest is undefined when there are no families. The sort works on a copy, missing funds count
  // as 0, and of equals the earlier one wins.
  return {
    residents: families.reduce((sum, { members }) => sum + members.length, 0),
    families: families.length,
    lots: lots.length,
    zones: byZone as Record<Zone, number>,
    streets: engine.HROADS.length + engine.VROADS.length,
    richest: [...families].sort((a, b) => (b.funds ?? 0) - (a.funds ?? 0))[0],
  };
}

export function zoneLabel({ zone, familyObj }: Pick<Lot, 'zone' | 'familyObj'>): string {
  if (zone === 'home') return `Дом семьи ${familyObj?.name ?? ''}`.trim();
  if (zone === 'sale') return 'Жилой дом, продаётся';
  if (zone === 'empty') return 'Пустой участок, продаётся';
  return zone === 'rabbit' ? 'Городское здание' : 'Место отдыха';
}

export interface Run<Value> {
  x: number;
  y: number;
  length: number;
  value: Value;
}

/** Tiles in a row that are alike, row by row: a map of few pieces. */
export function runsOf<Value>(
  world: Pick<Grid, 'inb'>,
  x0: number,
  y0: number,
  w: number,
  h: number,
  test: (x: number, y: number) => Value | null,
): Run<Value>[] {
  const runs: Run<Value>[] = [];
  for (let y = y0; y < y0 + h; y++) {
    // Begins anew in each row, so a strip cannot run on from the end of one row into the next.
    let run: Run<Value> | undefined;
    for (let x = x0; x < x0 + w; x++) {
      const value = world.inb(x, y) ? test(x, y) : null;
      // Values are compared by identity, so like tiles must give the same primitive or the same
      // object. A row of a, a, null, a yields a strip of 2 at x0 and one of 1 at x0 + 3: the null
      // closes the first, and a tile outside the grid does the same.
      if (value !== null && run?.value === value) run.length++;
      else if (value === null) run = undefined;
      else runs.push((run = { x, y, length: 1, value }));
    }
  }
  return runs;
}

/**
 * Steps count from 1, and from step 6 a branch has its own list: step 3 is levels[2], step 7 in a
 * branch is that branch's levels[1]. If the branch lacks the step, the common list is tried, then
 * its first entry, so levels must not be empty.
 */
const levelOf = ({ levels, branches }: Career, lvl: number, branch?: string): Level =>
  (lvl > 5 && branch ? branches[branch]?.levels[lvl - 6] : undefined) ?? levels[lvl - 1] ?? levels[0]!;

/**
 * A known job goes before age, so a working teen shows the job and not the school. An unknown
 * career code falls through to the text for the age.
 */
export function jobText({ CAREERS }: Pick<Engine, 'CAREERS'>, { job, age }: Pick<Resident, 'job' | 'age'>): string {
  const career = job && CAREERS[job.c];
  if (job && career) {
    const { title, pay } = levelOf(career, job.lvl, job.branch);
    return `${career.name}, ступень ${job.lvl}: ${title} (${money(pay)}/ч)`;
  }
  if (age === 'child' || age === 'teen') return 'Школа Duskmeadow';
  if (age === 'toddler' || age === 'baby') return 'Дома с родителями';
  return age === 'elder' ? 'На пенсии' : 'Не работает';
}

/** All that a search may find a family by. */
export const familyHay = (engine: Pick<Engine, 'CAREERS' | 'TRAITS' | 'LTW'>, { name, bio, members }: Family): string =>
  [
    name,
    bio,
    ...members.flatMap((one) => [
      one.first,
      one.last ?? name,
      ...one.traits.map((key) => engine.TRAITS[key]?.name ?? key),
      jobText(engine, one),
      engine.LTW[one.ltw ?? '']?.name ?? '',
    ]),
  ]
    .join(' ')
    .toLowerCase();

/**
 * Absent and zero values leave no line. A skill that SKILLS does not know reads as all books.
 */
export const itemSpecs = (
  { SKILLS }: Pick<Engine, 'SKILLS'>,
  { seat, bed, env, skill, alarm }: Partial<Thing>,
): string[] => [
  ...(seat ? [`Уют ${seat}`] : []),
  ...(bed ? [`Сон ${bed}`] : []),
  ...(env ? [`Обстановка ${env}`] : []),
  ...(skill ? [`Навык: ${SKILLS[skill]?.name ?? 'все книги'}`] : []),
  ...(alarm === 'burglar' ? ['Вызывает полицию'] : []),
];

const fmtReq = ({ SKILLS }: Pick<Engine, 'SKILLS'>, skills: Level['skills'] = {}): string =>
  Object.entries(skills)
    .map(([key, lvl]) => `${SKILLS[key]?.name ?? key} ${lvl}`)
    .join(', ') || 'прийти вовремя';

/** The highest step first. */
export const ladder = (engine: Pick<Engine, 'SKILLS'>, levels: readonly Level[], firstNo: number) =>
  levels
    .map(({ title, start, hours, pay, skills }, at) => ({
      no: firstNo + at,
      title,
      start: `с ${start}:00`,
      hours: `${hours} ч`,
      pay: money(pay),
      needs: fmtReq(engine, skills),
    }))
    .reverse();
