import type { Dice } from '#lib/dice.ts';

export type ResourceKey = 'gold' | 'wood' | 'stone' | 'amber' | 'salt' | 'quartz';
export type Resources = Record<ResourceKey, number>;
export type Cost = Partial<Resources>;

export type FactionId = 'knight' | 'wood' | 'steppe' | 'parish' | 'mire' | 'guild';
export type TerrainId = 'grass' | 'dirt' | 'road' | 'sand' | 'swamp' | 'snow' | 'water';
export type PlayerId = string;
export type Stat = 'atk' | 'def' | 'power' | 'knowledge';
export type Stats = Record<Stat, number>;

export interface UnitFlags {
  doubleStrike?: boolean;
  doubleShot?: boolean;
  flying?: boolean;
  ranged?: boolean;
  noRetaliation?: boolean;
  unlimitedRetaliation?: boolean;
  allAroundAttack?: boolean;
  twoHexBreath?: boolean;
  magicImmune?: boolean;
  elementalImmune?: boolean;
  soulSteal?: boolean;
  halveChance?: boolean;
  regenerates?: boolean;
  siegeSmasher?: boolean;
  /** The share of hostile spells that it shakes off. */
  magicResist?: number;
  undead?: boolean;
  wide?: boolean;
}

export interface Unit extends UnitFlags {
  id: string;
  /** Of many, and of one: «Копейщики», «Копейщик». */
  name: string;
  one: string;
  /** Nothing for those who serve nobody. */
  faction?: FactionId;
  tier: number;
  hp: number;
  atk: number;
  def: number;
  dmg: readonly [number, number];
  speed: number;
  growth: number;
  cost: Cost;
  shots: number;
  about: string;
}

export interface Building {
  id: string;
  name: string;
  about: string;
  cost: Cost;
  /** Buildings that must stand first. */
  needs?: readonly string[];
  unit?: string;
  tier?: number;
}

export interface Faction {
  id: FactionId;
  name: string;
  about: string;
  /** How one wins with it, told only to those who ask. */
  advice: string;
  colour: string;
  specialBuilding: string;
  dwellings: Readonly<Record<string, Building & { unit: string }>>;
  levelWeights: Readonly<{ atk: number; def: number; power: number }>;
  roughPenalty?: boolean;
  seaBonus: number;
  scoutBonus: number;
  towns: readonly string[];
}

export type SpellKind =
  | 'damage'
  | 'damage_all'
  | 'damage_undead'
  | 'heal'
  | 'raise'
  | 'buff'
  | 'debuff'
  | 'dispel'
  | 'quake'
  | 'jump'
  | 'adventure';

export interface Spell {
  id: string;
  name: string;
  about: string;
  category: 'combat' | 'adventure';
  level: number;
  kind: SpellKind;
  /** What it leaves behind on a stack. */
  effect?: string;
  /** Falls on all of a side, not on one stack. */
  isMass?: boolean;
  elemental?: boolean;
  undeadImmune?: boolean;
  dmgPerPower?: number;
  healPerPower?: number;
  hpPerPower?: number;
  durationPerPower?: number;
}

export interface Artifact {
  id: string;
  name: string;
  about: string;
  cursed?: boolean;
  gives: Partial<Record<Stat | 'morale' | 'luck' | 'move' | 'sea' | 'gold' | 'scout', number>>;
  /** Lies only where somebody has to dig. */
  isUltimate?: boolean;
}

export interface HeroProfile {
  id: string;
  name: string;
  faction: FactionId;
  about: string;
  gift: Partial<Record<Stat | 'gold' | 'sea' | 'move' | 'luck' | 'morale', number>> & { spell?: string };
}

export interface Stack {
  unit: string;
  count: number;
}
export type Slot = Stack | null;
export type Army = Slot[];

export interface Hero {
  id: string;
  /** The profile that it was made of; two heroes may share one when all are in play. */
  profileId: string;
  name: string;
  owner: PlayerId;
  faction: FactionId;
  x: number;
  y: number;
  move: number;
  maxMove: number;
  moveSeaBonus: number;
  inBoat: boolean;
  army: Army;
  artifacts: string[];
  hasSpellbook: boolean;
  spells: Record<string, number>;
  xp: number;
  level: number;
  baseStats: Stats;
  /** With what artifacts add. */
  stats: Stats;
  morale: number;
  luck: number;
  dailyGold: number;
  tempMorale: number;
  tempLuck: number;
  /** Places that serve each hero only once. */
  visited: string[];
  /** Where the player has sent it; it goes on the next day. */
  goal?: { x: number; y: number } | undefined;
}

export interface Town {
  id: string;
  name: string;
  x: number;
  y: number;
  owner: PlayerId | null;
  faction: FactionId;
  garrison: Army;
  buildings: Record<string, boolean>;
  guildSpells: Record<number, string[]>;
  /** Creatures for hire, by tier. */
  available: Record<number, number>;
  hasBuilt: boolean;
  coastal: boolean;
}

export interface Mine {
  id: string;
  res: ResourceKey;
  owner: PlayerId | null;
  x: number;
  y: number;
}

export type ObjectType =
  | 'monster'
  | 'pile'
  | 'chest'
  | 'artifact'
  | 'demon_cave'
  | 'sphinx'
  | 'well'
  | 'temple'
  | 'fountain'
  | 'wreck'
  | 'obelisk'
  | 'lighthouse'
  | 'mill'
  | 'stone'
  | 'shrine'
  | 'camp'
  | 'signpost'
  | 'flotsam';

export interface MapObject {
  id: string;
  type: ObjectType;
  x: number;
  y: number;
  unit?: string;
  count?: number;
  removed?: boolean;
  res?: ResourceKey;
  amount?: number;
  artifactId?: string;
  spellId?: string;
  riddle?: number;
  text?: string;
  owner?: PlayerId | null;
  /** The week in which it was last emptied. */
  usedWeek?: number;
}

export interface Boat {
  id: string;
  x: number;
  y: number;
  heroId: string | null;
  occupied: boolean;
}

export interface UltimateArtifact {
  x: number;
  y: number;
  artifactId: string;
  dug?: boolean;
}

export interface GameMap {
  id: string;
  name: string;
  w: number;
  h: number;
  tiles: TerrainId[];
  blocked: number[];
  objects: MapObject[];
  boats: Boat[];
  parDays?: number;
  ultimateArtifact?: UltimateArtifact;
}

export interface Player {
  id: PlayerId;
  name: string;
  rulerName: string;
  faction: FactionId;
  isHuman: boolean;
  eliminated: boolean;
  fog?: Uint8Array;
  tavernHeroes: Hero[];
  resources: Resources;
  /** Obelisks that its heroes have read. */
  obelisks: string[];
  /** Days in a row without a town. */
  homeless: number;
}

export interface Difficulty {
  name: string;
  about: string;
  aiDailyBonusGold: number;
  ratingMult: number;
  /** The share of days that a hero of the computer's sleeps through. */
  aiSloth: number;
  /** What the human begins with, as a share of the usual. */
  purse: number;
  /** So many days the neighbours leave a human's towns alone. */
  truce?: number;
}

/** How a map is won, besides by being the last one left. */
export interface Aim {
  kind: 'all' | 'town' | 'relic';
  townId?: string;
  text: string;
}

export interface LevelUp {
  level: number;
  stat: Stat;
}

export type Chance = Pick<Dice, 'next' | 'int' | 'pick' | 'chance' | 'shuffle'>;
