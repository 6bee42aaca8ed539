import type { Line } from '../land/polyline.ts';
import type {
  CutState,
  Fighter,
  GameEvent,
  Kit,
  PartName,
  Person,
  Place,
  ProsKind,
  Side,
  Spot,
  Stack,
  Team,
} from '../types.ts';

// ── Carts ──

export type CaravanKind = 'trade' | 'treasury' | 'ore' | 'bread';

/** One ox and what it draws. */
export interface Cart {
  i: number;
  s: number;
  yaw: number;
  pos: Place | null;
  /** The ox while nobody is near. */
  animal: { life: number; cut: Record<number, true>; dead: boolean };
  /** The ox while somebody is. */
  beast: number | null;
  /** The last one lies on top. */
  bales: string[];
  silver: number;
  bells: boolean;
}
export interface Crew {
  role: 'driver' | 'escort';
  side: Side;
  weak?: boolean;
  person?: Person;
}
export interface Caravan {
  id: number;
  kind: CaravanKind;
  /** Where the first cart is on its way, in metres. */
  s: number;
  state: 'go' | 'stopped' | 'led' | 'arrived';
  live: boolean;
  crew: Crew[];
  carts: Cart[];
  /** Sides that were seen attacking it; the player is one of his own. */
  seen: string[];
  quiet: number;
  waitT: number;
  stopDay: number | null;
  passed: boolean;
  total: number;
  told: boolean;
  done: boolean;
  doneDay: number | null;
  robbed: boolean;
  hunted: boolean;
  intro: boolean;
  /** The steps of whoever leads it. */
  trail?: Spot[];
}
export interface TreeState {
  state: 'stand' | 'falling' | 'down' | 'gone';
  t: number;
  day: number;
}
export interface Blame {
  kind: CaravanKind;
  owner: string;
  sides: string[];
  player: boolean;
  day: number;
}
export interface Caravans {
  list: Caravan[];
  spawned: Record<string, true>;
  sawn: Record<string, TreeState>;
  blame: Blame[];
  stores: Partial<Record<Team, Record<string, number>>>;
  heard: Record<number, true>;
}
export interface Convoy {
  id: number;
  role: 'driver' | 'escort';
  /** Beside which cart, and on which side of it. */
  cart: number;
  side: number;
}
/** Somebody who has seen a robbery walks to where it matters. */
export interface Tell {
  id: number;
  haven: Spot;
  sides: string[];
}

// ── The campaign ──

export type GroupKind =
  'raid' | 'punish' | 'assault' | 'partisans' | 'spy' | 'patrol' | 'logging' | 'ambush' | 'recruit' | 'relief';
export interface Loot {
  silver: number;
  logs: number;
  bread: number;
  iron: number;
  intel: number;
}
/** Men on the road: a number far away, people close by. */
export interface Group {
  id: string;
  side: Team;
  kind: GroupKind;
  from: Spot;
  to: Spot;
  target: string | null;
  n: number;
  start: number;
  s: number;
  state: 'go' | 'storm' | 'done';
  live: boolean;
  crew: Person[];
  wait: number;
  quiet: number;
  back: boolean;
  day: number;
  at: Place;
  fire: boolean;
  dogs: boolean;
  home: string;
  prey?: number;
  /** The road on which they lie in wait for whatever comes. */
  road?: string;
  /** Those who stayed at the post that was taken. */
  stayed?: number;
  power?: number;
  way?: Spot[];
  recruits?: number;
  loot?: Loot;
  hero?: boolean;
  /** Rows of a roster that went with it. */
  who?: number[];
}
export interface Post {
  side: Team;
  men: number;
  idle: number;
}
export interface Report {
  side: string;
  text: string;
  at: Spot;
  level: number;
  day: number;
}
export interface Trace {
  id: string;
  at: Spot;
  day: number;
  time: number;
  dead: string[];
  /** Whose they were. */
  side?: Team;
  fire: boolean;
  done: boolean;
}
export interface Assault {
  group: string;
  way: 'forest' | 'goat';
  day: number;
  result?: 'taken' | 'held';
  ended?: number;
  banner?: boolean;
}
export interface Ending {
  id: string;
  title: string;
  text: string;
  day: number;
  side: Team;
  [more: string]: unknown;
}
export interface Campaigners {
  elf: { people: number; fighters: number };
  guard: { men: number; alarm: number; anger: Partial<Record<Side, number>> };
  villain: {
    men: number;
    ladders: number;
    ram: number;
    stock: { logs: number; iron: number; silver: number };
    intel: number;
    morale: number;
    readiness: number;
    anger: Partial<Record<Side, number>>;
  };
}
export interface WorldRecord {
  next: number;
  groups: Group[];
  raidsOn: Record<string, number>;
  sides: Campaigners;
  posts: Record<string, Post>;
  hurt: { side: Team; n: number; day: number }[];
  reports: Report[];
  /** Reports that were dropped from the front of the list. */
  dropped: number;
  traces: Trace[];
  assault: Assault | null;
  buryT: number;
  planned: number;
  /** What happened while hours were skipped, to be told afterwards. */
  unsaid: GameEvent[];
  ending?: Ending;
}

// ── Rosters ──

export interface Entry {
  i: number;
  name: string;
  fig: string;
  role: string;
  /** Somebody whom one can talk to at length lives in the land already. */
  folk?: string;
  alive: boolean;
  debt: number;
  wound: { life: number; cut?: Partial<Record<PartName, CutState>>; heavy?: boolean } | null;
  /** What he has lost, and what he wears in its place. */
  limbs?: Pick<Kit, 'cut' | 'pros' | 'eyes'>;
  /** What he had on him when he was last seen. */
  things?: Pick<Kit, 'head' | 'armor'> & { sack: Stack[]; armed?: Pick<Fighter, 'weapon' | 'shield'> };
  away?: boolean;
  spawned?: boolean;
}
export interface SideRecord<Row extends Entry> {
  people: Row[];
  live: boolean;
  hourSet: string;
  daily: number;
  tick: number;
  endingNew?: boolean;
}

export interface Villager extends Entry {
  house: string;
  job: string;
  fighter: boolean;
}
export interface House {
  hp: number;
  fire: number;
  burnt: boolean;
}
export interface Trap {
  id: string;
  kind: 'pit' | 'snare';
  at: Spot;
  armed: boolean;
  by: string;
  day: number;
}
export interface Village extends SideRecord<Villager> {
  houses: Record<string, House>;
  upgrades: Record<string, number>;
  traps: Trap[];
  oak: string[];
  task: { at: Spot; text: string } | null;
  next: number;
  stock: Record<string, number>;
  version: number;
  alarm: boolean;
  horn: boolean;
  autoTraps: number;
  /** Of the first ambush: which cart and which tree. */
  intro?: { caravan: number; spot: string; step: number };
}
/** Water for a burning house. */
export interface Bucket {
  house: string;
  phase: 'well' | 'house';
  t: number;
}

export interface Guardsman extends Entry {
  ten: boolean;
  slot?: number;
  post?: number;
}
export interface Order {
  kind: string;
  name: string;
  text: string;
  day: number;
  until: number;
  state: 'given' | 'done';
  away: boolean;
  seen: number;
  at: Spot | null;
  pts: Spot[] | null;
  i: number;
  route?: string;
  group?: string;
  skip?: number;
}
export interface SiegeLadder {
  up: boolean;
  top: Spot;
  at: Spot;
  back: number;
  t: number;
}
export interface GuardRecord extends SideRecord<Guardsman> {
  book: { day: number; hour: number; d: number; why: string }[];
  order: Order | null;
  duty: boolean;
  trophies: { day: number; rule: 'hand' | 'keep'; taken: [string, number][]; handed: boolean } | null;
  loot: [string, number][];
  fighting: number;
  evening: number;
  jail: { until: number; inCell: boolean } | null;
  gramota: boolean;
  ladders: SiegeLadder[];
  gate: { broken: boolean; life: number };
  siege: boolean;
  /** Those who sleep elsewhere and come when the horn has blown. */
  reserve?: number;
  adit: boolean;
}

export interface Soldier extends Entry {
  army: boolean;
  squad: string;
  loyalty: number;
  fear: number;
  look: { pros: Partial<Record<PartName, ProsKind>>; cut: Partial<Record<PartName, CutState>> } | null;
  weapon: string;
  shield: boolean;
  pit?: number;
  deserted?: boolean;
  recruit?: boolean;
  /** Holds a post that was taken. */
  holds?: boolean;
}
export interface Squad {
  id: string;
  order: string;
  target: string;
  group: string | null;
  n: number;
  out: number;
  stock: number | null;
  lead: boolean;
  loot?: Loot;
  recruits?: number;
  stayed?: number;
  gone?: number[];
}
export interface Returned {
  day: number;
  order: string;
  target: string;
  back: number;
  lost: string[];
  wounded: string[];
  loot: { silver: number; logs: number; bread: number; iron?: number };
  intel: number;
  recruits: number;
  /** How many hold what was taken. */
  stayed?: number;
}
export interface Army extends SideRecord<Soldier> {
  squads: Squad[];
  reports: Returned[];
  book: { day: number; hour: number; who: string; dl: number; df: number; why: string }[];
  pay: { last: number; held: boolean };
  cut: number;
  forge: { burnt: number; fire?: number };
  share: { men: number[]; silver: number } | null;
  night: number;
  recruits: number;
  assault: { way: 'forest' | 'goat'; day: number } | null;
  table: boolean;
  /** Steps of the first day. */
  step: string;
  six?: number[];
}

/** What somebody is about in these two weeks. */
export interface Campaign {
  side: Team;
  villainName: string | null;
  /** Of each deed: open, done, or missed. */
  deeds?: Record<string, { state: 'open' | 'done' | 'missed'; n: number; day: number; t: number }>;
  plans?: 'carried' | 'delivered';
  burned?: number;
  ambushed?: boolean;
  prohor?: string;
  rescues?: { by: string; who: string; day: number }[];
  after?: boolean;
  ending?: Ending;
  robberies?: number;
  verse?: string;
  final?: string;
  /** When somebody last came with a wish: they do not speak all at once. */
  asked?: number;
}

export type { Line };
