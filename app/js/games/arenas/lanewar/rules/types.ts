import type { TextPair } from '#shell/texts.ts';
import type { StatusTag } from '../tables/statuses.ts';
import type { Game } from './game.ts';

export type Kind =
  | 'hero'
  | 'creep'
  | 'neutral'
  | 'grothak'
  | 'courier'
  | 'voidling'
  | 'ward'
  | 'mine'
  | 'sign'
  | 'hward'
  | 'tower'
  | 'rax'
  | 'ancient'
  | 'fountain';

export type Attribute = 'str' | 'agi' | 'int';

/** What items, statuses and levels add up to. */
export interface Stats {
  str: number;
  agi: number;
  int: number;
  hp: number;
  mp: number;
  healthRegen: number;
  manaRegen: number;
  armor: number;
  /** Share of magical damage that is kept off. */
  magicResist: number;
  walkSpeed: number;
  /** Added to every blow. */
  dmg: number;
  /** Attack speed in per cent. */
  attackSpeed: number;
  range: number;
  castRange: number;
  /** Share of a blow that heals the attacker. */
  leech: number;
  evasion: number;
  crit: number;
  /** Share by which spells are stronger. */
  spell: number;
  dmgMin: number;
  dmgMax: number;
  dmgBonus: number;
}

export interface Base {
  dmg: readonly [number, number];
  armor: number;
  walkSpeed: number;
  range: number;
  attackTime: number;
  windUp: number;
  missileSpeed: number;
  vision: readonly [day: number, night: number];
  turn: number;
  magicResist: number;
  healthRegen: number;
}

export type DamageType = 'phys' | 'mag' | 'pure';
export interface DamageOptions {
  item?: string;
  dot?: boolean;
  quiet?: boolean;
  nonLethal?: boolean | undefined;
  pierce?: boolean | undefined;
  /** A blow, not a spell. */
  isAttack?: boolean;
}

export interface Status {
  tag?: StatusTag;
  src?: number;
  unique?: boolean;
  t: number;
  dur: number;
  debuff?: boolean;
  pierce?: boolean;
  buff?: boolean;
  stun?: boolean;
  hex?: boolean;
  cyclone?: boolean;
  maw?: boolean;
  silence?: boolean;
  root?: boolean;
  invuln?: boolean;
  immune?: boolean;
  invis?: boolean;
  pushed?: boolean;
  deniable?: boolean;
  arcane?: boolean;
  madness?: boolean;
  /** Whoever has it is seen, invisible or not. */
  marked?: boolean;
  /** Damage that is swallowed before it hurts. */
  absorb?: number;
  /** Share of blows that goes back to the attacker. */
  thorns?: number;
  dps?: number;
  dtype?: DamageType;
  nonLethal?: boolean;
  regenPct?: number;
  n?: number;
  attackSpeed?: number;
  walkSpeed?: number;
  /** Share of the own speed, −0.4 for a slow. */
  walkShare?: number;
  armor?: number;
  magicResist?: number;
  dmg?: number;
  healthRegen?: number;
  manaRegen?: number;
  leech?: number;
  range?: number;
  tick?: (game: Game, unit: Unit, status: Status) => void;
  onEnd?: (game: Game, unit: Unit, status: Status) => void;
}

export interface Order {
  type: 'move' | 'attack' | 'amove' | 'pickup' | 'cast' | 'item' | 'hold';
  x?: number;
  y?: number;
  target?: Unit | undefined;
  rune?: Rune;
  drop?: Drop;
  slot?: number | 'tp';
}

/** At whom or where something is aimed. */
export interface Aim {
  x: number;
  y: number;
  target?: Unit | undefined;
}

export interface Item {
  id: string;
  charges: number;
  cd: number;
  boughtT: number;
  used?: boolean;
  expires?: number;
}
export type Place = 'items' | 'backpack' | 'stash';

export interface Drop {
  item: Item;
  x: number;
  y: number;
}
export interface Rune {
  kind: string;
  x: number;
  y: number;
}
export interface Scan {
  team: number;
  x: number;
  y: number;
  r: number;
  until: number;
  found?: boolean;
  scan?: boolean;
}

export interface Talent {
  ab: number;
  k: string;
  v: number;
}

export type Target = 'passive' | 'point' | 'unit' | 'ally' | 'none';
/** What a bot knows about the use of an ability or an item. */
export type Use =
  | 'nuke'
  | 'disable'
  | 'area'
  | 'self'
  | 'save'
  | 'heal'
  | 'execute'
  | 'snipe'
  | 'escape'
  | 'chase'
  | 'farm'
  | 'mine'
  | 'hook'
  | 'big'
  | 'ward'
  | 'handy'
  | 'never';

export interface Ability {
  key: string;
  tgt: Target;
  range?: number;
  cd: readonly number[];
  mana?: readonly number[];
  v: Readonly<Record<string, readonly number[]>>;
  charges?: number;
  /** Seconds for which the hero must not be disturbed. */
  channel?: number;
  use: Use;
  name: TextPair;
  /** Values stand in braces. */
  text: TextPair;
  cast?: (game: Game, hero: Unit, aim: Aim, slot: number) => void;
}

/** What a hero does without being asked. */
export interface Kit {
  onLearn?: (game: Game, hero: Unit, slot: number) => void;
  onCast?: (game: Game, hero: Unit, slot: number) => void;
  /** Answers what is added to the blow. */
  onHit?: (game: Game, hero: Unit, target: Unit) => number;
  onHurt?: (game: Game, hero: Unit, by: Unit, amount: number) => void;
  onKill?: (game: Game, hero: Unit, victim: Unit) => void;
  /** Some hero has fallen somewhere. */
  onFall?: (game: Game, hero: Unit, victim: Unit) => void;
  stats?: (hero: Unit, sum: Stats) => void;
  tick?: (game: Game, hero: Unit) => void;
}

export type Role = 'carry' | 'mid' | 'off' | 'support';

export interface HeroDef {
  id: string;
  name: TextPair;
  /** Who he is, in a few words. */
  title: TextPair;
  about: TextPair;
  /** How one loses with him. */
  loses: TextPair;
  /** A sentence that he regrets. */
  regret: TextPair;
  attr: Attribute;
  roles: readonly Role[];
  stats: Readonly<Record<Attribute, readonly [start: number, growth: number]>>;
  base: Partial<Base>;
  abilities: readonly Ability[];
  extra?: readonly Ability[];
  scepter?: Ability;
  talents: readonly (readonly [Talent, Talent])[];
  builds: readonly (readonly string[])[];
  /** In which order a bot learns. */
  learns: readonly number[];
  kit?: Kit;
}

export interface Attack {
  target: Unit;
  t: number;
  point: number;
  period: number;
  isDone: boolean;
}

/** A spell between the decision and the deed. */
export interface Casting {
  left: number;
  slot: number | 'tp';
  isItem: boolean;
  aim: Aim;
}

export interface Channel {
  slot: number;
  left: number;
  tick?: ((seconds: number) => void) | undefined;
  end?: ((isWhole: boolean) => void) | undefined;
}

export interface Projectile {
  kind: string;
  team: number;
  src: Unit;
  x: number;
  y: number;
  speed: number;
  /** Of one that follows somebody. */
  target?: Unit;
  onHit?: (target: Unit) => void;
  /** Of one that flies straight on. */
  ang: number;
  left: number;
  width: number;
  onStep?: (projectile: Projectile) => void;
  onEnd?: (projectile: Projectile) => void;
  isOver?: boolean;
}

/** Ground on which something goes on. */
export interface Zone {
  kind: string;
  team: number;
  x: number;
  y: number;
  r: number;
  left: number;
  dur: number;
  tick?: (zone: Zone) => void;
  end?: (zone: Zone) => void;
  /** Seconds between two calls of `tick`. */
  every: number;
  wait: number;
}

export interface Camp {
  def: { type: string; p: readonly [number, number] };
  units: Unit[];
  next: number;
}

export type GameEvent = { type: string; unit?: Unit | undefined; team?: number } & Readonly<Record<string, unknown>>;

const plainBase: Base = {
  dmg: [0, 0],
  armor: 0,
  walkSpeed: 0,
  range: 0,
  attackTime: 1.7,
  windUp: 0.35,
  missileSpeed: 0,
  vision: [800, 800],
  turn: 0.6,
  magicResist: 0,
  healthRegen: 0,
};

export const noStats = (): Stats => ({
  str: 0,
  agi: 0,
  int: 0,
  hp: 0,
  mp: 0,
  healthRegen: 0,
  manaRegen: 0,
  armor: 0,
  magicResist: 0,
  walkSpeed: 0,
  dmg: 0,
  attackSpeed: 0,
  range: 0,
  castRange: 0,
  leech: 0,
  evasion: 0,
  crit: 0,
  spell: 0,
  dmgMin: 0,
  dmgMax: 0,
  dmgBonus: 0,
});

/** Everything that stands or walks in the match: one record for all kinds, so that every rule reads all of them alike. */
export class Unit {
  readonly id: number;
  readonly kind: Kind;
  team: number;
  x: number;
  y: number;
  px: number;
  py: number;
  r = 24;
  hp = 1;
  maxHp = 1;
  mp = 0;
  maxMp = 0;
  dead = false;
  structure = false;
  base: Base = { ...plainBase };
  stats: Stats = noStats();
  status: Status[] = [];
  order: Order | undefined;
  path: (readonly [number, number])[] = [];
  goal: readonly [number, number] | undefined;
  attack: Attack | undefined;
  vis = [false, false];
  anim = { kind: 'idle', t: 0, face: 0, moving: false };
  forced: { target: Unit; until: number } | undefined;
  aggroCd = Number.NEGATIVE_INFINITY;
  aggroTeam = -1;
  target: Unit | undefined;
  lane = '';
  tier = 0;
  raxType: '' | 'melee' | 'ranged' = '';
  creepType = '';
  neutralType = '';
  camp: Camp | undefined;
  home: readonly [number, number] = [0, 0];
  gold = 0;
  ancient = false;
  stomp = false;
  stompCd = 0;
  slamCd = 0;
  wardType = '';
  wardHits = 0;
  expires = Number.POSITIVE_INFINITY;
  mineType = '';
  flying = false;
  owner = 0;
  ownerU: Unit | undefined;
  illusion = false;
  /** What an illusion deals, and what it takes, as shares. */
  deals = 1;
  takes = 1;
  channel: Channel | undefined;
  casting: Casting | undefined;
  tick: ((game: Game, unit: Unit) => void) | undefined;
  glyphUntil = Number.NEGATIVE_INFINITY;
  mendable = 0;
  pushFx: { sx: number; sy: number; ex: number; ey: number; t: number; dur: number } | undefined;
  lastDmgT = Number.NEGATIVE_INFINITY;
  lastAtkT = Number.NEGATIVE_INFINITY;
  lastHeroDmgT = Number.NEGATIVE_INFINITY;
  /** The bucket that holds it, −1 for none. */
  bucket = -1;
  /** The side on which it goes around obstacles. */
  side = 1;

  // Of heroes only:
  heroId = '';
  def!: HeroDef;
  name = '';
  bot = false;
  brain: unknown;
  pos = 0;
  laneRole = '';
  level = 1;
  xp = 0;
  points = 0;
  ranks: number[] = [];
  cds: number[] = [];
  charges: number[] = [];
  talents: number[] = [];
  spiteKills = 0;
  /** What a hero has gathered for good, such as helpings. */
  stacks = 0;
  items: (Item | undefined)[] = [];
  backpack: (Item | undefined)[] = [];
  stash: (Item | undefined)[] = [];
  courier: Unit | undefined;
  carry: { item: Item; hero: Unit }[] = [];
  secretQueue: Item[] = [];
  /** The donkey shall bring what lies in the stash. */
  awaits = false;
  tp = { charges: 0, cd: 0 };
  safeGold = 0;
  looseGold = 0;
  goldEarned = 0;
  treads: Attribute = 'str';
  buybackCd = 0;
  respawnT = 0;
  vowstoneRevive: { x: number; y: number } | undefined;
  kills = 0;
  deaths = 0;
  assists = 0;
  lastHits = 0;
  denies = 0;
  streak = 0;
  dmgFrom = new Map<number, number>();

  constructor(id: number, kind: Kind, team: number, x: number, y: number) {
    this.id = id;
    this.kind = kind;
    this.team = team;
    this.x = x;
    this.y = y;
    this.px = x;
    this.py = y;
  }
}
