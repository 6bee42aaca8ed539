/*
 * Describes the data that the rules hand to one another; nothing here runs. Hero, Monster and Npc
 * build on Actor, and their literal kind lets the compiler tell them apart. An Item can lie in the
 * pack, the belt, a slot or a shop, and FloorItem gives it a place on the ground. Saved levels
 * hold items and corpses whole, but of a Thing only idx, used and trap.
 */
import type { Entry } from '#kits/games/item-grid.ts';

export type StatKey = 'str' | 'mag' | 'dex' | 'vit';
export type ClassId = 'warrior' | 'rogue' | 'mage';
export type Element = 'phys' | 'fire' | 'light';
export type Range = readonly [least: number, most: number];
export type Owner = 'hero' | 'monster' | 'trap';

/** What magic does to its wearer; amounts add up. */
export type PropKey =
  | 'str'
  | 'mag'
  | 'dex'
  | 'vit'
  | 'all'
  | 'life'
  | 'mana'
  | 'ac'
  | 'acp'
  | 'dmg'
  | 'dmgp'
  | 'hit'
  | 'fireDmg'
  | 'lightDmg'
  | 'resFire'
  | 'resLight'
  | 'resAll'
  | 'haste'
  | 'block'
  | 'thorns'
  | 'steal'
  | 'knockback'
  | 'gold'
  | 'spell'
  | 'sight'
  | 'regen';
/**
 * A key that is missing is undefined, not 0, so sums need a fallback.
 */
export type Props = Partial<Record<PropKey, number>>;

/**
 * Holds what differs from piece to piece. Common traits, such as the quest mark or the spell of a
 * scroll, are looked up with baseOf.
 */
export interface Item {
  uid: number;
  base: string;
  quality: 'normal' | 'magic' | 'unique';
  identified: boolean;
  ilvl: number;
  unique?: string;
  prefix?: string;
  suffix?: string;
  props?: Props;
  spell?: string;
  staffSpell?: string;
  charges?: number;
  maxCharges?: number;
  qty?: number;
  dur?: number;
  maxDur?: number;
  indestructible?: boolean;
  infinite?: boolean;
}

export type Slot = 'weapon' | 'shield' | 'head' | 'body' | 'ring1' | 'ring2' | 'neck';

/**
 * An actor has one at a time or null. A change of floor clears it, so a blow under way is not
 * finished elsewhere.
 */
export interface Action {
  kind: 'attack' | 'cast' | 'hit' | 'block' | 'use';
  t: number;
  dur: number;
  hitAt: number;
  fn?: (() => void) | undefined;
}

export interface Actor {
  kind: 'hero' | 'monster' | 'npc';
  tx: number;
  ty: number;
  fx: number;
  fy: number;
  x: number;
  y: number;
  moving: boolean;
  moveT: number;
  speed: number;
  speedNow: number;
  dirX: number;
  dirY: number;
  action: Action | null;
  dead: boolean;
}

/**
 * The hero's reckoned values, apart from his own base; after a change of equip, recalc has to run
 * before they are right.
 */
export interface Stats extends Record<StatKey, number> {
  toHit: number;
  dmgMin: number;
  dmgMax: number;
  knockback: number;
  fireDmg: number;
  lightDmg: number;
  ac: number;
  block: number;
  thorns: number;
  maxLife: number;
  maxMana: number;
  resFire: number;
  resLight: number;
  steal: number;
  haste: number;
  gold: number;
  spell: number;
  sight: number;
  regen: number;
}

export type SpellSource = 'skill' | 'spell' | 'scroll' | 'staff';
/** What the right button casts. */
export interface Ready {
  /**
   * Read together with src, since one spell may come from a skill, a scroll or a staff.
   */
  id: string;
  src: SpellSource;
}

/**
 * The kind decides which target is present. Targets belong to one level, which is why enterLevel
 * drops the order.
 */
export type Order =
  | { kind: 'move'; x: number; y: number; hold?: boolean }
  | { kind: 'attack'; monster: Monster; hold?: boolean }
  | { kind: 'talk'; npc: Npc; hold?: boolean }
  | { kind: 'interact'; object: Thing; hold?: boolean }
  | { kind: 'pickup'; floor: FloorItem; hold?: boolean }
  | { kind: 'stairs'; x: number; y: number; hold?: boolean };

/**
 * What the hero is about to do to something he has yet to pick; null when nothing is pending.
 */
export type Mode = 'disarm' | 'identify' | 'repair' | 'recharge';

export interface Hero extends Actor {
  kind: 'hero';
  cls: ClassId;
  name: string;
  level: number;
  xp: number;
  points: number;
  base: Record<StatKey, number>;
  stats: Stats;
  life: number;
  mana: number;
  gold: number;
  inv: Entry<Item>[];
  /**
   * An empty place is null, so the others keep their positions.
   */
  belt: (Item | null)[];
  cursor: Item | null;
  equip: Partial<Record<Slot, Item>>;
  spells: Record<string, number>;
  ready: Ready;
  mode: Mode | null;
  order: Order | null;
  /** Seconds left of each lasting magic. */
  manaShield: number;
  hasteT: number;
  lightT: number;
}

export type Mind = 'plain' | 'bat' | 'archer' | 'caster' | 'summoner' | 'coward' | 'boss' | 'jumper';
export type Mod = 'fire' | 'strong' | 'quick' | 'stout';

export interface Monster extends Actor {
  kind: 'monster';
  id: string;
  name: string;
  mlvl: number;
  life: number;
  maxLife: number;
  ac: number;
  toHit: number;
  dmg: Range;
  mod: Mod | null;
  atkTime: number;
  ai: Mind;
  retreat: number;
  fear: number;
  stoneT: number;
  look: string;
  /**
   * Names the monster in a saved level, so it must come out the same whenever the floor is built
   * from the same seed.
   */
  sid: number;
  summoned: boolean;
  active: boolean;
  /** Lies as a heap of bones until somebody comes near. */
  asleep: boolean;
  /** Stands in a queue, and minds only whoever jumps it. */
  waits: boolean;
  cool: number;
  /** How often it has called others. */
  calls: number;
  path: { x: number; y: number }[] | null;
  xp: number;
  /** Where it goes back to when the hero has left the floor. */
  home: { x: number; y: number } | null;
  /** So that no two of a kind flap alike. */
  uidm: number;
}

export interface Npc extends Actor {
  kind: 'npc';
  id: string;
}

export type ThingType =
  | 'barrel'
  | 'chest'
  | 'shrine'
  | 'book'
  | 'coffin'
  | 'rack'
  | 'altar'
  | 'portal'
  | 'candles'
  | 'bones'
  | 'mushrooms'
  | 'well'
  | 'sign'
  | 'lamp'
  | 'board'
  | 'photo'
  | 'note'
  | 'chair';

export interface Thing {
  type: ThingType;
  x: number;
  y: number;
  solid: boolean;
  used: boolean;
  trap: boolean;
  explosive?: boolean;
  /**
   * Ties saved marks to the object on a rebuilt level, where layOver finds it by this number and
   * not by its place in the array.
   */
  idx: number;
  /** Which text, shrine or quest item. */
  what?: string;
}

export interface FloorItem {
  item: Item;
  x: number;
  y: number;
  /**
   * Not saved with the level; layOver sets it to 1.
   */
  t: number;
}

export interface Corpse {
  x: number;
  y: number;
  color?: string;
  big?: boolean;
}

export interface Effect {
  kind: 'explosion' | 'levelup' | 'summon' | 'teleport' | 'heal' | 'text';
  x: number;
  y: number;
  t: number;
  dur: number;
  color?: string;
  text?: string;
}

export interface Projectile {
  kind: string;
  x: number;
  y: number;
  vx: number;
  vy: number;
  owner: Owner;
  dist: number;
  range: number;
  /**
   * A set of the actors themselves, so one who is added twice is still held once.
   */
  hits: Set<Actor>;
  t: number;
  dmg?: Range;
  element?: Element;
  source?: Monster;
  /** Explodes where it ends. */
  bursts?: boolean;
  /** Goes on through those whom it strikes. */
  pierces?: boolean;
  toHit?: number;
}

export interface Shops {
  brandoc: Item[];
  premium: Item[];
  saldric: Item[];
  vessaly: Item[];
  tobble: Item | null;
  tobbleSeen: boolean;
}
/**
 * The keys of Shops that hold goods; tobble gives one item or null where the others give a list.
 */
export type Stock = 'brandoc' | 'premium' | 'saldric' | 'vessaly' | 'tobble';
export type QuestId = 'butcher' | 'osgrave' | 'magicrock' | 'anvil' | 'morvain' | 'duskmire';

/**
 * Values are unknown, so a listener must check or convert them before use, as the sounds do with
 * String.
 */
export interface Happening {
  kind: string;
  data: Readonly<Record<string, unknown>>;
}
