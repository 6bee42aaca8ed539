import type { Body, Box } from '#kits/games/box-world.ts';
import type { Game } from './game.ts';

/** What a step is told: held keys, and presses, each in exactly one step. */
export interface Input {
  /** Sideways and forward, −1 to 1. */
  mx: number;
  mz: number;
  /** Where the camera looks. */
  cam?: number;
  lock: boolean;
  swordHeld: boolean;
  gunHeld: boolean;
  sword?: boolean;
  gun?: boolean;
  /** The demon arm. */
  bring?: boolean;
  jump?: boolean;
  exceed?: boolean;
  ravokKey?: boolean;
  taunt?: boolean;
  skip?: boolean;
  item?: ItemId;
}
export type Press = 'sword' | 'gun' | 'bring' | 'jump' | 'exceed' | 'ravokKey' | 'taunt' | 'skip';

export type ItemId = 'vitalS' | 'vitalL' | 'devilStar' | 'holyWater' | 'goldOrb';

/** What outlives a mission. */
export interface Profile {
  orbs: number;
  souls: number;
  items: Record<ItemId, number>;
  ravok: boolean;
  /** Fragments of blue orbs ever found: every fourth completes one. */
  frags: number;
  took: Record<string, boolean>;
  skills: Record<string, boolean>;
  /** How many missions may be chosen. */
  open: number;
  /** Best grade of a mission and difficulty, `3:1`. */
  best: Record<string, number>;
}

export interface SolidBox extends Box {
  tex: string;
  top: string;
  side: string;
  uvs: number;
  render: boolean;
  /** The flag that opens it. */
  flag?: string;
}
export type BoxOptions = Partial<SolidBox>;
export type Zone = readonly [x0: number, z0: number, x1: number, z1: number];
export type Triple = readonly [number, number, number];

export interface Door {
  id: string;
  x: number;
  z: number;
  face: number;
  /** `area`, `area:door`, or `end`. */
  to: string;
  w: number;
  h: number;
  y: number;
  /** The flag without which it stays shut, and what it then says. */
  need?: string;
  shut?: string;
}

export interface Spawn {
  type: string;
  x: number;
  z: number;
  y?: number;
  face?: number;
  /** Part of its health. */
  hp?: number;
  spawnT?: number;
}
export interface FightDef {
  id: string;
  zone: Zone;
  seal?: boolean;
  waves: readonly (readonly Spawn[])[];
  introCut?: Readonly<Record<number, string>>;
  /** Flag without which it does not begin. */
  need?: string;
  /** Does not begin by walking in. */
  isCalled?: boolean;
  /** The rule of a hidden trial. */
  trial?: TrialDef;
}
export interface TrialDef {
  name: string;
  rule: 'time' | 'untouched' | 'air' | 'gun' | 'arm' | 'style';
  text: string;
  seconds: number;
  /** How many touches are forgiven where there should be none. */
  forgiven?: number;
}
export interface BossDef {
  type: string;
  x: number;
  z: number;
  y?: number;
  face?: number;
  zone?: Zone;
  need?: string;
  cut?: string;
}

export type Breakable = { kind: string; orbs: number; rot?: number };
export interface Thing {
  kind: string;
  x: number;
  y: number;
  z: number;
  r?: number;
  dead?: boolean;
  /** Strikes it still takes. */
  left?: number;
  key?: string;
  b?: Breakable;
  on?: boolean;
  flag?: string;
  text?: string;
  id?: string;
  vx?: number;
  vz?: number;
  spin?: number;
  moving?: boolean;
  t?: number;
  flash?: number;
  /** What a machine throws out, and where. */
  out?: readonly [x: number, z: number];
  /** The fight that a trial's stone begins. */
  fight?: string;
}
export interface Barrier {
  bar: { flag: string; zone: Zone; y: number; h: number };
  on: boolean;
  box: SolidBox;
}
export interface Machine {
  x: number;
  z: number;
  out: readonly [x: number, z: number];
}
export interface Board {
  kinds: readonly string[];
  pos: number;
  left: number;
  hop?: { t: number; x0: number; z0: number; x1: number; z1: number } | undefined;
  /** Where its squares lie. */
  places: readonly (readonly [x: number, z: number])[];
  die?: number;
}

export interface Prop {
  kind: string;
  x: number;
  z: number;
  y?: number;
  rot?: number;
  s?: number;
}
export interface Light {
  x: number;
  y: number;
  z: number;
  colour: Triple;
  k?: number;
}
export interface Env {
  fog: Triple;
  far: number;
  sun: Triple;
  sunDir: Triple;
  sky: Triple;
  ground: Triple;
  music?: string;
  /** Rain, ash, petals or dust in the air. */
  air?: 'ash' | 'rain' | 'petals' | 'dust' | 'sparks' | 'snow';
  /** A far background by name. */
  far2?: string;
}
/** Something that happens when the hero comes somewhere. */
export interface Trigger {
  zone: Zone;
  flag: string;
  need?: string;
  /** Again and again, and not only once. */
  isRepeated?: boolean;
  act(game: Game): void;
}
export interface AreaDef {
  boxes: SolidBox[];
  doors: Door[];
  bounds: [number, number, number, number];
  fights: FightDef[];
  spawns: Record<string, { x: number; z: number; y?: number; face: number }>;
  props: Prop[];
  things: Thing[];
  bars: Barrier['bar'][];
  lights: Light[];
  triggers: Trigger[];
  bosses: BossDef[];
  env: Env;
  board?: Board;
  name?: string;
  /** Each step while the hero is here: the rule that only this place has. */
  each?(game: Game): void;
}

export interface Attack {
  name: string;
  t: number;
  dur: number;
  hit?: boolean;
  done: Set<string>;
  anim?: string;
  fast?: boolean;
  /** Numbers that an attack keeps for itself. */
  n: number;
  x: number;
  z: number;
}

export interface Hit {
  dmg: number;
  stun?: number;
  kb?: number;
  up?: number;
  knock?: boolean;
  key?: string;
  raw?: boolean;
  sword?: boolean;
  gun?: boolean;
  ex?: boolean;
  buster?: boolean;
  air?: boolean;
  pts?: number;
  fromX?: number;
  fromZ?: number;
  arc?: number;
  reach?: number;
}

export interface Blow {
  reach: number;
  arc: number;
  dmg: number;
  mul?: number;
  lo?: number;
  hi?: number;
  knock?: boolean;
  kb?: number;
  up?: number;
  kind?: string;
}

export type FoeState =
  'idle' | 'atk' | 'hurt' | 'down' | 'air' | 'knock' | 'dead' | 'grabbed' | 'pulled' | 'cocoon' | 'calm';

export interface FoeDef {
  /** As the titles call it. */
  name: string;
  model: string;
  hp: number;
  speed: number;
  dmg: number;
  r: number;
  h: number;
  orbs?: number;
  cd?: readonly [number, number];
  heavy?: number;
  cocoon?: number;
  cloak?: number;
  block?: number;
  souls?: number;
  flies?: number;
  /** Hits do not stop its attacks, unless they knock down. */
  armour?: boolean;
  /** What the arm does with it. */
  arm?: 'throw' | 'spin' | 'ride' | 'sorry' | 'catch';
  hitY?: number;
  zipY?: number;
  size?: number;
  /** The colour of its warning. */
  tell?: Triple;
  /** What it sings when it dies. */
  last?: readonly string[];
}

export interface Mind {
  update(game: Game, foe: Foe): void;
  guard?(game: Game, foe: Foe, hit: Hit): 'block' | 'immune' | undefined;
  onHit?(game: Game, foe: Foe, hit: Hit): boolean;
  onDeath?(game: Game, foe: Foe, hit: Hit): void;
  dying?(game: Game, foe: Foe): void;
}

export interface Actor {
  x: number;
  y: number;
  z: number;
  face: number;
}
/** What the arm can reach and the hero turn to: a foe, a boss, or the lure that one carries. */
export interface Target extends Actor {
  r: number;
  h: number;
  hp: number;
  maxHp: number;
  boss?: boolean;
  lure?: boolean;
  heavy?: number;
  hitY?: number;
  zipY?: number;
  dead?: boolean;
  st?: string;
  /** Which side of its boss a lure hangs on. */
  side?: -1 | 1;
  of?: Foe;
  busterable?: (() => boolean) | undefined;
  onGrab?: (() => void) | undefined;
  onSnatch?: (() => boolean) | undefined;
}

export interface Foe extends Body, Target {
  id: number;
  team: 'foe';
  type: string;
  def: FoeDef;
  ai: Mind;
  minion: boolean;
  ground: boolean;
  dead: boolean;
  spawnT: number;
  hidden: boolean;
  gone: boolean;
  flash: number;
  invul: number;
  stun: number;
  st: FoeState;
  stT: number;
  cd: number;
  atk: Attack | undefined;
  anim: string | undefined;
  animU: number;
  moveK: number;
  phase: number;
  strafe: number;
  ice: number;
  cocooned: boolean;
  guardDmg: number;
  shieldDown: number;
  cloak: number;
  blockT: number;
  grabBy: Hero | undefined;
  pullTo: Hero | undefined;
  t: number;
  /** Seconds for which its warning is lit. */
  tell: number;
  /** A boss's own. */
  home?: Triple;
  arena?: Zone;
  won?: boolean;
  winT?: number;
  outro?: boolean;
  stage: number;
  /** Blows in a row that found no rest: after some, even the softest gets up. */
  taken: number;
  /** Seconds for which it still goes around what stands in its way. */
  around: number;
}

export interface Zip {
  x: number;
  y: number;
  z: number;
  stop: number;
  grip?: boolean;
  target?: Target;
}

export interface Move {
  id: string;
  /** Its title, when it is great enough to be announced, and what the choir answers. */
  title?: string;
  choir?: string;
  /** The name on its picture of movement. */
  anim: string;
  dur: number;
  /** From here the next press counts. */
  next: number;
  hits: readonly MoveHit[];
  /** Speed forward, from and until when. */
  lunge?: readonly [speed: number, from: number, to: number];
  /** Lifts the hero when it begins. */
  rise?: number;
  /** Falls at this speed until the ground is there. */
  dive?: number;
  pts: number;
  /** The skill that one must have bought. */
  needs?: string;
}
export interface MoveHit {
  t: number;
  dmg: number;
  reach?: number;
  arc?: number;
  kb?: number;
  up?: number;
  stun?: number;
  knock?: boolean;
}

export interface Hero extends Body, Actor {
  team: 'hero';
  hp: number;
  st: 'move' | 'act' | 'hurt' | 'dead';
  move: Move | undefined;
  mt: number;
  ground: boolean;
  jumps: number;
  hiked: boolean;
  airCombo: number;
  airShots: number;
  lock: Target | undefined;
  exceed: number;
  exWin: number;
  ravok: number;
  ravokOn: boolean;
  charge: number;
  /** How long the sword has been held back for a great stroke. */
  swell: number;
  gunHeld: boolean;
  invul: number;
  buf: Partial<Record<Press, number>>;
  runT: number;
  lastMove: string;
  lastEnd: number;
  awayT: number;
  hitDone: Set<string>;
  anim: string | undefined;
  animU: number;
  phase: number;
  moveK: number;
  combat: number;
  holding: Foe | undefined;
  grabbed: Foe | undefined;
  safe: [number, number, number];
  doorCool: number;
  t: number;
  special: string | undefined;
  sdur: number;
  hdur: number;
  zip: Zip | undefined;
  dead: boolean;
  ravokBurst: boolean;
  /** The running stroke was charged by a rev. */
  ex: boolean;
  gunCool: number;
}

export interface Shot {
  kind: string;
  team: 'foe' | 'hero';
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  life: number;
  r: number;
  dmg: number;
  src: Foe | Hero;
}

export type OrbKind = 'red' | 'green' | 'white';
export interface Pickup {
  kind: OrbKind;
  v: number;
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  t: number;
  got: boolean;
}

/** What the front end is told. */
export type Happening =
  | { t: 'music'; m: string }
  | { t: 'boss' | 'bossdown'; id: string }
  | { t: 'hit'; x: number; y: number; z: number; kind: string; big?: boolean }
  | { t: 'shatter' | 'muzzle'; x: number; y: number; z: number }
  | { t: 'flash'; c: Triple; a: number }
  | { t: 'orbget'; kind: OrbKind }
  | { t: 'clear' | 'rev' | 'hurt' | 'enter' }
  | { t: 'explode'; x: number; y: number; z: number; r: number; kind: string }
  | { t: 'break'; x: number; y: number; z: number; kind: string }
  | { t: 'arm'; who: Hero; x: number; y: number; z: number; dur: number; hold?: boolean }
  | { t: 'exact'; max: boolean }
  | { t: 'title'; text: string; choir: string }
  | { t: 'verse'; text: string; x: number; y: number; z: number }
  | { t: 'speak'; who: string; seconds: number };

// ── Scenes ──

export interface ActorOptions {
  y?: number;
  pose?: string;
  anim?: string;
  animU?: number;
  hide?: boolean;
  combat?: boolean;
}
export type ActorSpec = readonly [model: string, x: number, z: number, face: number, options?: ActorOptions];
export interface CutActor extends Actor {
  name: string;
  obj: string | undefined;
  m: string | undefined;
  pose: string | undefined;
  anim: string | undefined;
  animU: number;
  t: number;
  hidden: boolean;
  moveK: number;
  phase: number;
  combat: number;
  air: boolean;
  vy: number;
}
export interface SceneLine {
  who: string;
  text: string;
  /** Where the camera stands and looks; the last one stays. */
  eye?: Triple;
  at?: Triple;
  /** Poses, places and faces that change with this line. */
  acts?: Readonly<
    Record<string, { pose?: string; to?: readonly [x: number, z: number]; face?: number; hide?: boolean }>
  >;
  seconds?: number;
}
export interface SceneDef {
  actors: Readonly<Record<string, ActorSpec>>;
  lines: readonly SceneLine[];
  /** Where the hero stands afterwards. */
  player?: readonly [x: number, z: number, face: number];
}
export interface Cut {
  id: string;
  c: SceneDef;
  actors: Record<string, CutActor>;
  line: number;
  /** Time in the line. */
  t: number;
  done: (() => void) | undefined;
}

export interface Mission {
  id: string;
  name: string;
  /** Its refrain, which stands on the card while it loads. */
  verse: string;
  par: { time: number; style: number; orbs: number };
  start: string;
  areas: Readonly<Record<string, () => AreaDef>>;
  scenes?: Readonly<Record<string, SceneDef>>;
  /** Answers of the place, by hook and argument: `fight_gate`, `bossDead_kaldor`, `item_key`. */
  on?: Readonly<Record<string, (game: Game) => void>>;
}
