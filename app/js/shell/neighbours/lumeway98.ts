import type { Invitation } from './orvanet.ts';

/** The live interface of the role-playing game, there while its window is open. */
export interface LumewayInterface {
  /** Nothing before a game is loaded. */
  game?: unknown;
  /** `title` on the title screen. */
  mode?: string;
  latestSlot?: string;
  /** False when there is no save in the slot. */
  loadGame?(slot: string | undefined): boolean;
  netInviteAccept?(invitation: Invitation): unknown;
  /** Goes to see a friend, by the id of the friend's machine. */
  netVisit?(uid: string): unknown;
  /** Sits down at a game table. */
  netJoinTable?(code: string, simulation: unknown): unknown;
}

type Table<Entry> = Readonly<Record<string, Entry>>;
type Canvas = HTMLCanvasElement;

export interface LumewayAbility {
  name: string;
  to: string;
  fx: readonly (readonly unknown[])[];
}
export interface LumewayCharacter {
  name: string;
  line: string;
  rarity: number;
  path: string;
  elem: string;
  basic: LumewayAbility;
  skill: LumewayAbility;
  ult: LumewayAbility;
  talent: LumewayAbility;
  tech: LumewayAbility & { text: string };
  contact: readonly { name: string; tag: string }[];
}
export interface LumewayCone {
  name: string;
  rarity: number;
  path: string;
  tpl: string;
  p: readonly (readonly number[])[];
  text: string;
}
export interface LumewayMap {
  id: string;
  name: string;
  place: string;
  floor: string;
  rows: readonly string[];
  marks: Table<{ type: string; id: string }>;
  entities: readonly { type: string; id: string; mark: string; x: number; y: number }[];
}
interface LumewayQuest {
  name: string;
  isMain?: boolean;
  about: string;
  steps: readonly { text: string; map: string; mark: string }[];
  reward: readonly string[];
}
interface LumewayEnemy {
  name: string;
  boss?: boolean;
  elite?: boolean;
  weak: readonly string[];
  resist: readonly string[];
  g: readonly string[];
  about: string;
}
interface LumewayBanner {
  name: string;
  kind: string;
  pass: number;
  featured?: string;
  party?: string;
  stars: Table<string>;
  four: readonly string[];
  about: string;
}

/** A journey, as the benchmark fits it out. */
export interface LumewayGame {
  state: {
    flags: Record<string, number>;
    roster: Record<string, { lvl: number }>;
    party: string[];
    mcPath: string;
  };
  debugChar(key: string, level: number): void;
  fillTraces(key: string): void;
  debugCone(id: string, level: number): number | undefined;
  equipCone(key: string, uid: number | undefined): boolean;
  debugRelic(wish: object): number | undefined;
  equipRelic(key: string, uid: number): boolean;
  kitOf(key: string): LumewayCharacter;
  fhSpecs(keys?: readonly string[]): unknown[];
}
export interface LumewayUnit {
  n: number;
  id: string;
  hp: number;
  maxHp: number;
  energy: number;
  energyMax: number;
}
export interface LumewayBattle {
  readonly over: boolean;
  readonly result: { win: boolean };
  readonly fh: { cyc: number; down: number };
  readonly clock: { av: number; cycle: number; turns: number };
  readonly living: LumewayUnit[];
  readonly enemies: LumewayUnit[];
  readonly heroes: readonly LumewayUnit[];
  start(): readonly { kind: string }[];
  canAct(): boolean;
  ultReady(unit: LumewayUnit): boolean;
  availableFusions(): { id: string; pair: readonly [string, string] }[];
  fusion(id: string, target?: number): readonly { kind: string }[];
  autoTarget(): LumewayUnit | undefined;
}

/** The game without a window: its tables, its rules, and what paints its pictures. */
export interface LumewayEngine {
  CHARS: Table<LumewayCharacter>;
  CLASHES: readonly (readonly [string, string, string])[];
  ELEMENTS: Table<{ name: string; col: string; what: string }>;
  PATHS: Table<{ name: string; about: string }>;
  AIMS: Table<string>;
  ENEMIES: Table<LumewayEnemy>;
  ENCOUNTERS: Table<{ waves?: readonly unknown[]; enemies?: readonly unknown[]; boss?: boolean }>;
  BANNERS: Table<LumewayBanner>;
  ITEMS: Table<{ name: string; about: string }>;
  CONES: Table<LumewayCone>;
  SIGNATURES: Table<string>;
  STANDARD: Table<string>;
  RELICS: Table<{ name: string; elem?: string; isPlanar?: boolean; text: string }>;
  FUSIONS: Table<{ name: string; pair: readonly [string, string]; text: string }>;
  TUNING: Table<number>;
  FH: {
    STAGES: readonly {
      lvl: number;
      budget: number;
      turb: { text: string; ally?: readonly unknown[]; field?: readonly unknown[] };
      nodes: readonly (readonly { waves: readonly (readonly string[])[] }[])[];
    }[];
    TUN: { hp: readonly number[]; atkRamp: number };
  };
  MAPS: Table<LumewayMap>;
  TILES: Table<{ name: string; solid?: boolean }>;
  QUESTS: Table<LumewayQuest>;
  PUZZLES: Table<{ name: string; about: string }>;
  DOCS: Table<{ title: string; text: string }>;
  FOLK: Table<{ seen: string; foe?: string }>;
  OUTFITS: Table<{ name: string; who: string; about: string }>;
  PETS: Table<{
    name: string;
    about: string;
    likes: readonly string[];
    fears: readonly string[];
    lazy: readonly string[];
  }>;
  Solvarins: { has(id: string): boolean; SCENES: Table<string> };
  TitleScene: { draw(pen: CanvasRenderingContext2D, width: number, height: number, seconds: number): void };
  Game: new (options: { seed: number }) => LumewayGame;
  Battle: new (options: object) => LumewayBattle;
  /** Who travels along in the newest journey, with their levels; nothing without one. */
  savedCrew(): Record<string, number> | undefined;
  summary(ability: Pick<LumewayAbility, 'to' | 'fx'>, elem: string): string;
  /** What a foe suffers once a guard is broken with this element. */
  afterBreak(elem: string): string;
  /** Decides for the crew what a sensible player would do next. */
  playOn(battle: LumewayBattle, hold?: ReadonlySet<string>): readonly { kind: string }[];
  Gfx: {
    bustCanvas(id: string, size: number, outfit?: string): Canvas;
    coneArt(id: string, width: number, height: number): Canvas | undefined;
    figureCanvas(id: string, scale: number, outfit?: string): Canvas;
    foeCanvas(id: string): Canvas;
    figureCard(id: string, scale: number, outfit?: string): Canvas;
    iconCanvas(id: string, colour: string, size: number): Canvas;
    itemCanvas(id: string, size: number): Canvas;
    mapCanvas(id: string): Canvas;
    placeCanvas(id: string, people?: readonly string[], foes?: readonly string[]): Canvas;
    sceneCanvas(id: string, width: number, height: number): Canvas;
  };
  petCanvas(id: string, view?: string): Canvas | undefined;
  petStage(): Canvas;
  /** Stored pictures as data addresses, by their keys; they come when they are wanted. */
  pictures: Readonly<Record<'abilities' | 'cones' | 'splash', () => Promise<Table<string>>>>;
}

export interface LumewayNeighbour {
  open?(): unknown;
  ui?: LumewayInterface | undefined;
  /** Loads the game's tables and rules, whether or not it is installed. */
  engine?(): Promise<LumewayEngine>;
}
declare global {
  interface Window {
    appLumeway98?: LumewayNeighbour;
    Lumeway98?: LumewayEngine;
  }
}
