/*
 * Defines the records that the rules pass around, and a few small questions about them. World is
 * the root: it owns the lots, the terrain and everybody in dollhome, while live and cars are lists
 * picked out of dollhome again and again. Sim, Goal and Door point straight at Lot objects,
 * whereas DayPlan, Act, Visit and Party name lots by number. What happens is reported by pushing
 * onto the world's events through post. The imports are of types alone, so they load no module at
 * run time.
 */
import type { Nav, TownNav } from './nav.ts';
import type { Roads } from './roads.ts';
import type { Terrain } from './terrain.ts';

export type Sex = 'm' | 'f';
export type Age = 'baby' | 'toddler' | 'child' | 'teen' | 'adult' | 'elder';
export type Need = 'hunger' | 'bladder' | 'energy' | 'hygiene' | 'social' | 'fun';
/**
 * A pair in x, z order that cannot be changed in place, so one point may be shared between lists.
 */
export type Point = readonly [x: number, z: number];

// Houses.

export interface Cut {
  kind: 'door' | 'window' | 'arch';
  y0: number;
  y1: number;
  glass: boolean;
}
/**
 * Ends with equal z mean a wall along x. The cut is null for a wall without an opening, and of the
 * three kinds just 'door' gets a leaf that opens.
 */
export interface Wall {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
  a: number;
  b: number;
  cut: Cut | null;
}
export interface Floor {
  walls: Map<string, Wall>;
  /** The surface of each tile; 0 where there is none. */
  paint: Uint8Array;
  /** Room numbers, reckoned when they are first asked for after a change. */
  tri: Uint8Array | null;
}
/**
 * In a house x and z count from the lot's corner; for greens, which belong to no lot, they are
 * town positions. Code that compares an item with a person must add or subtract the lot's corner.
 */
export interface Item {
  index: number;
  kind: string;
  floor: number;
  x: number;
  z: number;
  /**
   * A quarter turn from 0 to 3.
   */
  facing: number;
  outdoor?: boolean;
  /**
   * Set on door leaves: the wall they hang in.
   */
  seg?: Wall;
  burnt?: boolean;
  /**
   * The item stays in the house's list, so whoever chooses from that list has to pass over it.
   */
  gone?: boolean;
  up?: string[];
  /** What it shows now: somebody watches, cooks, bathes. */
  on?: boolean;
}
export interface Stair {
  floor: number;
  x: number;
  z: number;
  dir: number;
  width: number;
}
interface Lamp {
  floor: number;
  x: number;
  z: number;
  power: number;
  color: string;
}
export type RoofForm = 'hip' | 'gable' | 'flat';
export interface House {
  id: string;
  x: number;
  z: number;
  w: number;
  d: number;
  /**
   * The chunk heights take base + lift + one floor step for each floor as the top of the house.
   */
  base: number;
  lift: number;
  styles: string[];
  paints: Record<string, number>;
  roof: { form: RoofForm; pitch: number; over: number };
  floors: Floor[];
  lamps: Lamp[];
  items: Item[];
  stairs: Stair[];
  alarm?: boolean;
  /** Raised by every change that the picture must follow. */
  version: number;
}

// Lots.

export type LotKind = 'home' | 'work' | 'shop' | 'park' | 'school' | 'plot';
export interface Lot {
  /**
   * Day plans find a lot by its position in World.lots, so that list must not be reordered.
   */
  index: number;
  id: string;
  x: number;
  z: number;
  w: number;
  d: number;
  kind: LotKind;
  name: string;
  about: string;
  house: House;
  nav: Nav;
  /**
   * A town position, used as the goal for anyone sent to a lot that is not a park.
   */
  doorOut: [number, number];
  /**
   * A closed lot gets no door leaves.
   */
  closed: boolean;
  /** Which way the street lies: a facing. */
  front: number;
  /**
   * From here on the state is optional, so read it with a check. Naming undefined as well lets a
   * field be cleared by assignment under strict optional types.
   */
  kitchen?: Kitchen | undefined;
  upkeep?: Upkeep | undefined;
  canvases?: Map<number, Canvas> | undefined;
  fish?: FishState | undefined;
  garden?: Map<number, Plant> | undefined;
}
/** Whoever passes may use what stands there. */
export const isOpen = ({ kind }: Lot): boolean => kind === 'park' || kind === 'plot';
/**
 * The item is the leaf and its seg is this same wall. A new door starts shut, with left at 0.
 */
export interface Door {
  item: Item;
  lot: Lot;
  wall: Wall;
  open: boolean;
  /** Minutes until it falls shut. */
  left: number;
}

export interface Meal {
  recipe: string;
  quality: number;
  left: number;
  made: number;
  item: number;
  by: number;
  own: string | null;
}
export interface Fire {
  item: number;
  heat: number;
  left: number;
  spreadIn: number;
  near: number;
}
export interface Kitchen {
  meals: Meal[];
  fridge: Meal[];
  fires: Fire[];
  last: [recipe: string, quality: number] | null;
  cool: Record<number, number>;
}
export interface Upkeep {
  dishes: number;
  trash: number;
  dirt: Record<number, number>;
  puddles: [x: number, z: number, floor: number, source: number][];
  broken: Record<number, string>;
  leaks: Record<number, number>;
  gone: number[];
}
export interface Canvas {
  size: string;
  style: string;
  done: number;
  need: number;
  by: number;
}
export interface FishState {
  tanks: Record<number, Thing>;
  ponds: Record<number, string[]>;
}
export interface Plant {
  id: string;
  q: number;
  grow: number;
  water: number;
  weeds: boolean;
  fed: number;
  health: number;
  fruit: boolean;
  harvests: number;
  dead: boolean;
  planted: number;
  by: number;
}

/** What lies in a bag. */
export interface Thing {
  k: string;
  id: string;
  q: number;
  w: number;
  v: number;
  n: string;
  at: number;
  x: Record<string, unknown> | null;
}

// People.

export interface Look {
  skin: number;
  hair: number;
  cut: number;
  eyes: number;
  top: number;
  legs: number;
  shoes: number;
  /** 0 none, 1 glasses, 2 beard, 3 moustache, 4 hat, 5 freckles. */
  extra: number;
  build: number;
}

/**
 * Where somebody is to go, in town positions even when a lot is given.
 */
export interface Goal {
  x: number;
  z: number;
  floor: number;
  lot: Lot | null;
  /**
   * The lot to go into on arrival, or null to stay at the spot itself, as on a park's tile.
   */
  enter: Lot | null;
  ride?: string | undefined;
  /**
   * False rules a car out for this walk, as for moves within a lot.
   */
  car?: boolean | undefined;
  run?: boolean | undefined;
}
export interface Order extends Goal {
  item?: Item | undefined;
  pose?: string | undefined;
}
export interface Waypoint {
  x: number;
  z: number;
  floor: number;
  slope: boolean;
  coarse: boolean;
}
export interface Drive {
  line: Point[];
  goal: Goal;
  ride: string | null;
}
export interface Car {
  line: Point[];
  i: number;
  x: number;
  z: number;
  y: number;
  dx: number;
  dz: number;
  wait: number;
}
/**
 * Town life makes choices for those who are 'idle' and ends what those in 'use' are doing. A
 * 'trip' is what goOn starts anew after loading.
 */
type State = 'idle' | 'trip' | 'board' | 'drive' | 'walk' | 'use' | 'standUp';

/**
 * Lots, items and people are held here as plain numbers, unlike in Goal, so an act contains no
 * links into the world and can be written out as it is.
 */
export interface Act {
  /** The advertised action, or nothing for a walk. */
  ad?: string | undefined;
  /**
   * A Goal in that plain form, with lot and enter as numbers.
   */
  go?:
    | { x: number; z: number; floor: number; lot: number; enter: number; run: boolean; car: boolean | null }
    | undefined;
  lot: number;
  item: number;
  step: number;
  phase: 'start' | 'walk' | 'run';
  left: number;
  mins: number;
  auto: boolean;
  /** The other person, or −1. */
  with: number;
  listen?: boolean | undefined;
  react?: string | undefined;
  gain?: Partial<Record<Need, number>> | undefined;
  win?: number | undefined;
  fail?: boolean | undefined;
  /** What it is about: a recipe, a plant, a job, a thing's pick key. */
  pick?: string | undefined;
  spot?: { x: number; z: number; floor: number; tx: number; tz: number; id?: number } | undefined;
  /** What the step stands at, when that is not the item itself. */
  at?: number | undefined;
  own?: string | null | undefined;
  tries?: number | undefined;
  /** Minutes that were left of its step when the game was saved. */
  kept?: number | undefined;
  mode?: string | undefined;
  job?: string | undefined;
  work?: boolean | undefined;
}

export interface JobState {
  id: string;
  branch: string | null;
  level: number;
  perf: number;
  day: number;
  at: number;
  worked: number;
  late: boolean;
  tone: string;
  misses: number;
  lows: number;
  hired: number;
  asked: number;
  first: boolean;
  queued: number;
}
export interface SchoolState {
  grade: number;
  homework: boolean;
  homeworkDue: boolean;
  hwDone: number;
  day: number;
  at: number;
  worked: number;
  late: boolean;
  tone: string;
  misses: number;
  queued: number;
}
export interface SkillRecord {
  /**
   * Levels are not stored: levelOf reckons them from this each time. A skill without an entry
   * counts as 0.
   */
  xp: Record<string, number>;
  /**
   * A name holds either one number or a count for each key, and the two must not be mixed: stat on
   * a name that holds counts would put a number in their place. tally makes no missing record, so
   * such names have to be in blank() first.
   */
  stats: Record<string, number | Record<string, number>>;
  /**
   * Perks are looked up here by name.
   */
  done: string[];
  certs: string[];
}
export interface WishState {
  offered: { id: string; left: number }[];
  promised: { id: string; base: number }[];
  streak: number;
  memo: {
    acts: Record<string, number>;
    go: Record<string, number>;
    strangers: number;
    soc: Record<string, number>;
    /**
     * mark writes the value of now here, so a stamp is as fresh as now was at that moment.
     */
    last: Record<string, number>;
    now: number;
    /**
     * Counts that bump raises, starting from 0 for a new key.
     */
    deeds: Record<string, number>;
  };
}
/**
 * While a visit is set, the day plan is not followed, and in the host's lot the visitor picks
 * seats or the stereo.
 */
export interface Visit {
  kind: string;
  host: number;
  lot: number;
  from: number;
  until: number;
  sent: number;
  follow: number;
  came: number;
  wins: number;
}
interface Line {
  ad: string;
  with: number;
  left: number;
  win: number;
  react: string;
}
export interface DutyTask {
  kind: string;
  x: number;
  z: number;
  f: number;
  tx: number;
  tz: number;
  mins: number;
  clip: string;
  a: string;
}
/**
 * While a duty is set, both the day plan and the idle choices of town life leave its bearer alone.
 */
interface Duty {
  kind: string;
  lot: number;
  phase: 'go' | 'work' | 'leave';
  sent: number;
  door: [number, number];
  tasks: DutyTask[];
  i: number;
  wait: number;
  moving: number;
  until: number;
  ride: string | null;
  paid: number;
  by: number;
  start?: number;
  run?: number;
}
/** From which minute on somebody is where: the index of a lot. */
export type DayPlan = [minute: number, lot: number][];

/**
 * One record serves the household and the townspeople, and the parts that do not apply are null.
 * Helpers for statistics, wishes and rewards accept that: they answer 0 or false, or do nothing.
 */
export interface Sim {
  id: number;
  name: string;
  surname: string;
  sex: Sex;
  age: Age;
  look: Look;
  about: string;
  home: Lot | null;
  /** True for somebody outside the player's household. */
  free: boolean;
  /** Came into the world in the player's household. */
  isBorn?: boolean;
  parents: number[];
  kinOf: string;
  traits: string[];

  // Where and how.
  x: number;
  y: number;
  z: number;
  floor: number;
  lot: Lot | null;
  /**
   * In radians from atan2(dx, dz): 0 looks along growing z, and a quarter of a turn more looks
   * along growing x.
   */
  yaw: number;
  state: State;
  /**
   * Whether this person has a body now. World.live is gathered from this flag.
   */
  live: boolean;
  /**
   * The lot whose building he is in. The day plan takes it as having arrived, and town life passes
   * him over.
   */
  inside: Lot | null;
  hasCar: boolean;
  goal: Goal | null;
  thenGo: Goal | null;
  order: Order | null;
  after: Drive | null;
  keepAfter: Drive | null;
  path: Waypoint[];
  wp: number;
  trip: { points: Point[]; i: number } | null;
  car: Car | null;
  ride: string | null;
  /**
   * Its item is compared by identity to see whether a piece of furniture is taken.
   */
  seat: { x: number; z: number; backX: number; backZ: number; y: number; yaw: number; item: Item } | null;
  seatW: number;
  wantUp: boolean;
  stuck: number;

  // How it looks.
  clip: string;
  phase: number;
  blend: number;
  fromClip: string;
  fromPhase: number;
  /**
   * Above 0 while a held pose such as talking lasts; until then he is no partner for a chat and
   * makes no choice.
   */
  hold: number;
  holdClip: string | null;
  useClip: string | null;
  bubble: string | null;
  bubbleLeft: number;

  // The town's people.
  day: DayPlan | null;
  /**
   * Used on days that are not workdays; null means the day plan applies then too.
   */
  rest: DayPlan | null;
  /**
   * The plan row last acted on. A trip is considered when the clock's row differs from it, so
   * changing it makes tick look again.
   */
  dayIndex: number;
  visit: Visit | null;
  duty: Duty | null;
  work: { id: string; level: number; branch: string | null } | null;
  /**
   * Minutes until the next idle choice, counted down while nothing else is under way.
   */
  idleIn: number;

  // Talk.
  line: Line | null;
  replyIn: number;
  chatWith: number;
  chatLeft: number;
  couples: number | null;
  mingleIn: number;
  chatLines: number;

  // The player's household only.
  needs: Record<Need, number> | null;
  act: Act | null;
  queue: Act[];
  moods: [id: string, left: number][] | null;
  held: string[];
  face: string;
  knows: Record<number, string[]>;
  traitState: Record<string, number>;
  skill: SkillRecord | null;
  job: JobState | null;
  side: JobState | null;
  school: SchoolState | null;
  pension: number;
  lastJob: string | null;
  bag: Thing[] | null;
  wish: WishState | null;
  happy: number;
  dream: { id: string; done: number } | null;
  rewards: string[] | null;
  novel: { genre: string; done: number; need: number; title: string } | null;
  townHome?: Lot | null;
  townDay?: DayPlan | null;
  townRest?: DayPlan | null;
}

// The world.

export interface Rel {
  a: number;
  b: number;
  v: number;
  f: number;
  last: number;
  by: number;
}
export interface Party {
  kind: 'party' | 'wedding';
  host: number;
  lot: number;
  start: number;
  end: number;
  guests: number[];
  on: number;
  wins: number;
  music: number;
  food: number;
  grill: number;
  couple: number[] | null;
}
/**
 * Named fields keep their types; anything else that is attached comes back as unknown and must be
 * checked before use.
 */
export interface WorldEvent {
  type: string;
  text?: string;
  sim?: number;
  bad?: boolean;
  quiet?: boolean;
  /** What else the screen wants to know: a sound and its place, an errand, somebody to move in. */
  [more: string]: unknown;
}
export interface Spot {
  x: number;
  z: number;
  place: string;
  find: string;
  next: number;
}
export interface Errand {
  id: string;
  sim: number;
  at: number;
  until: number;
  target: number;
  base: number;
  have: number;
  paid: number;
}
export interface Opps {
  /**
   * Opps and Service each carry an rs beside the world's, so each has a state of its own to draw
   * from.
   */
  rs: number;
  next: number;
  offer: { id: string; sim: number; at: number; work: number } | null;
  active: Errand[];
  cool: Record<string, number>;
}
interface Bill {
  amount: number;
  day: number;
  red: number;
  from: string;
  paid: number;
}
export interface Service {
  rs: number;
  mail: { bills: Bill[]; letters: string[] };
  out: number;
  paper: number;
  burglar: number;
  maid: number;
  nanny: number;
  repair: number;
  pizza: { at: number; by: number }[];
  stolen: { item: number; day: number; by: number; lost: number }[];
  strikes: number;
  strikeDay: number;
  alone: number;
  asked: number;
  report: number;
  done: Record<string, number>;
}

export interface World {
  /**
   * Minutes into the day, brought back below a full day by step. With day 2 and clock 415, nowOf
   * gives 2 × 1440 + 415 = 3295.
   */
  clock: number;
  day: number;
  tickLeft: number;
  levelsLeft: number;
  /**
   * Starts equal to seed, but this is the one that rolls work on; seed keeps the number the game
   * began with.
   */
  rs: number;
  seed: number;
  focusX: number;
  focusZ: number;
  dollhome: Sim[];
  live: Sim[];
  family: Sim[];
  lots: Lot[];
  ground: TownNav;
  roads: Roads;
  terrain: Terrain;
  /**
   * Built anew in every step, so a change made to the list itself does not last.
   */
  cars: Sim[];
  doors: Door[];
  changed: Set<Door>;
  events: WorldEvent[];
  reflag: Set<Item>;
  reskin: Set<Item>;
  /** Trees and stones outside lots. */
  greens: Item[];
  funds: number;
  socialDay: number;
  party: Party | null;
  rels: Map<string, Rel>;
  spots: Spot[];
  spotHour: number;
  books: { t: string; by: number; r: number; left: number; next: number }[];
  opps: Opps;
  news: { day: number; text: string }[];
  service: Service;
  shared: Thing[];
  coupons: { id: string; until: number }[];
}

/** Minutes since the beginning of day 0. */
export const nowOf = (world: World): number => world.day * 1440 + world.clock;

/**
 * The extras are spread last, so a type or text among them would replace the one given.
 */
export const post = (world: World, type: string, text: string, more: Partial<WorldEvent> = {}): void => {
  world.events.push({ type, text, ...more });
};

/**
 * Ranks must rise with age because isAtLeast compares them: a teen, 3, is at least a child, 2. A
 * new Age without a rank does not compile.
 */
export const AGE_RANK: Readonly<Record<Age, number>> = { baby: 0, toddler: 1, child: 2, teen: 3, adult: 4, elder: 5 };
export const isAtLeast = ({ age }: Sim, least: Age): boolean => AGE_RANK[age] >= AGE_RANK[least];
export const has = ({ traits }: Sim, trait: string): boolean => traits.includes(trait);
export const owns = ({ rewards }: Sim, reward: string): boolean => rewards?.includes(reward) ?? false;

/** What a save file gives back, before anybody has looked at it. */
export type Stored = ReturnType<typeof JSON.parse>;
