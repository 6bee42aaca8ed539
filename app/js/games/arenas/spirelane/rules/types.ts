import type { TextPair } from '#shell/texts.ts';

export interface Stats {
  ad: number;
  ap: number;
  armor: number;
  mr: number;
  as: number;
  range: number;
  ms: number;
  crit: number;
  critMul: number;
  ls: number;
  sv: number;
  cdr: number;
  mpen: number;
  hpReg: number;
  mpReg: number;
  ten: number;
}
/** What an item, a buff or a passive adds; health and mana belong to the record of the unit. */
export type Bonus = Partial<Stats> & { hp?: number; mp?: number; apen?: number; msp?: number; asp?: number };

export type Kind = 'champ' | 'minion' | 'monster' | 'pet' | 'ward' | 'trap' | 'tower' | 'inhib' | 'nexus';
export type Tier = 'outer' | 'inner' | 'inhib' | 'nexus';
export type LaneName = 'top' | 'mid' | 'bot';
export type DamageType = 'phys' | 'magic' | 'true';

export interface Status {
  type: string;
  t: number;
  max?: number;
  amt?: number;
  tag?: string;
  stats?: Bonus;
  buffIcon?: 'blue' | 'red';
  /** Health a second: healed, or lost when below 0. */
  flow?: number;
  src?: Unit;
}

export interface Shield {
  amt: number;
  t: number;
}

export interface Target {
  unit?: Unit | undefined;
  x?: number;
  y?: number;
}

export type Order =
  | { type: 'move' | 'attackMove'; x: number; y: number }
  | { type: 'attack'; unit: Unit }
  | { type: 'cast'; slot: number; tgt: Target }
  | { type: 'stop' };

export interface ItemInstance {
  id: string;
  n: number;
  cd: number;
}
export interface Purchase {
  id: string;
  slot: number;
  price?: number;
  undo: { i: number; it: ItemInstance }[];
}

export interface Dash {
  tx: number;
  ty: number;
  speed: number;
  follow?: Unit;
  stopDist?: number;
  passWalls?: boolean;
  onStep?(): void;
  onEnd?(isWall?: boolean): void;
}

export interface Channel {
  /** A step ends a way home and a journey; a blow for which one is already reaching out comes. */
  type: 'recall' | 'travel' | 'cast';
  t: number;
  max: number;
  done(): void;
}

export interface Path {
  points: [number, number][];
  goal: [number, number];
  made: number;
}

/** What a bot remembers. */
export interface Brain {
  buildIdx: number;
  wardT: number;
  dodgeT: number;
  lane: LaneName | 'jungle' | undefined;
  next: number;
  chatT: number;
  mood: number;
  /** What it is doing, as its team-mates may ask. */
  doing: string;
  retreatT: number;
  camp: number;
  gankT: number;
}

export interface LookFx {
  proj: string;
  aura: string;
}

export interface Unit {
  id: number;
  kind: Kind;
  team: number;
  x: number;
  y: number;
  px: number;
  py: number;
  r: number;
  hp: number;
  maxHp: number;
  mp: number;
  maxMp: number;
  dead: boolean;
  st: Stats;
  status: Status[];
  shields: Shield[];
  atkCd: number;
  windup: number;
  target: Unit | undefined;
  face: number;
  vis: boolean[];
  hitBy: Map<Unit, number>;
  z: number;
  anim: { walk: number; atk: number; cast: number; moving: boolean };
  lastDmgT: number;
  lastChampDmgT: number;
  k: { channel?: Channel | undefined; [key: string]: unknown };
  passives: Record<string, number>;
  order?: Order | undefined;
  path?: Path | undefined;
  dash?: Dash | undefined;
  baseMs: number;
  baseAs: number;
  baseAd: number;
  /** Whom the blow that is being struck will hit. */
  struck?: Unit | undefined;
  // Champions
  cid: string;
  def: ChampDef;
  name: string;
  level: number;
  xp: number;
  gold: number;
  ranks: number[];
  cds: number[];
  items: (ItemInstance | undefined)[];
  buys: Purchase[];
  spells: string[];
  spellCds: number[];
  bonusAd: number;
  reviving: boolean;
  skinId: string;
  lookFx: LookFx;
  brain?: Brain | undefined;
  stealth: boolean;
  respawnT: number;
  kills: number;
  deaths: number;
  assists: number;
  cs: number;
  streak: number;
  dealt: number;
  /** How often each ability was used. */
  casts: number[];
  /** What items and statuses add beside the statistics. */
  apen: number;
  // Minions, monsters, pets
  mtype: string;
  aggro: boolean;
  lane: LaneName | undefined;
  /** How far along its lane it has come. */
  along: number;
  home: [number, number];
  owner?: Unit | undefined;
  gives: number;
  xpGives: number;
  camp?: Camp | undefined;
  // Structures
  structure: boolean;
  tier?: Tier;
  lastTarget?: Unit | undefined;
  heat: number;
  // Wards, traps, pets
  life: number;
  sight: number;
  trueR: number;
  pink: boolean;
  ownerRef?: Unit | undefined;
  armT: number;
  trigger: number;
  champsOnly: boolean;
  onTrigger?: ((victim: Unit, trap: Unit) => void) | undefined;
}

export interface Place {
  x: number;
  y: number;
}

export interface Projectile {
  kind: 'line' | 'homing' | 'arc';
  src: Unit;
  team: number;
  x: number;
  y: number;
  px: number;
  py: number;
  dx: number;
  dy: number;
  speed: number;
  range: number;
  width: number;
  traveled: number;
  hit: Set<Unit>;
  champsOnly: boolean;
  /** How it is drawn. */
  look: string;
  target?: Unit | undefined;
  onHit(unit: Unit, shot: Projectile): unknown;
  onEnd?: ((shot: Projectile) => void) | undefined;
  ended?: boolean;
}

export type AbilityTarget = 'enemy' | 'unit' | 'ally' | 'point' | 'self';

/** When a bot uses an ability. */
export interface Use {
  on: 'shot' | 'nuke' | 'near' | 'buff' | 'help' | 'engage' | 'trap' | 'finish' | 'travel';
  reach?: number;
  speed?: number;
  delay?: number;
  width?: number;
  stops?: boolean;
  /** Also at waves of minions. */
  farms?: boolean;
}

export interface Ability {
  name: TextPair;
  target: AbilityTarget;
  range: number;
  cd: readonly number[];
  cost: readonly number[];
  v: Readonly<Record<string, number | readonly number[]>>;
  desc: TextPair;
  use: Use;
  glyph: string;
}

export interface ChampDef {
  id: string;
  name: TextPair;
  title: TextPair;
  role: 'aim' | 'protect' | 'frighten' | 'everywhere';
  lanes: readonly (LaneName | 'jungle')[];
  ranged: boolean;
  /** Health, mana, attack damage, armour, magic resistance, attacks, range, speed, regeneration of both. */
  base: readonly [
    hp: number,
    mp: number,
    ad: number,
    armor: number,
    mr: number,
    as: number,
    range: number,
    ms: number,
    hpReg: number,
    mpReg: number,
  ];
  grow: readonly [hp: number, mp: number, ad: number, armor: number, mr: number, as: number];
  passive: { name: TextPair; desc: TextPair };
  abilities: readonly Ability[];
  build: readonly string[];
  /** The order in which a bot learns. */
  learn: readonly number[];
  story: TextPair;
}

export interface ItemDef {
  cost: number;
  name: TextPair;
  from?: readonly string[];
  stack?: number;
  boots?: boolean;
  cat?: string;
  stats?: Bonus;
  /** What it does beside its statistics: the key of an effect, and what is said of it. */
  fx?: string;
  tells?: TextPair;
  /** Seconds between two uses. */
  cd?: number;
}

export interface SpellDef {
  name: TextPair;
  target: 'enemy' | 'point' | 'self';
  range: number;
  cd: number;
  desc: TextPair;
}

export interface MinionDef {
  name: TextPair;
  towerPct: number;
  hp: number;
  ad: number;
  armor: number;
  range: number;
  as: number;
  gold: number;
  xp: number;
  /** What each three minutes add. */
  grow: readonly [hp: number, ad: number, gold: number];
}

export interface MonsterDef {
  key: string;
  name: TextPair;
  /** Seconds until the camp is there first, and again. */
  first: number;
  again: number;
  places: readonly (readonly [number, number])[];
  beasts: readonly {
    look: string;
    hp: number;
    ad: number;
    armor: number;
    as: number;
    range: number;
    r: number;
    gold: number;
    xp: number;
  }[];
  gives?: string;
}

export interface Camp {
  def: MonsterDef;
  x: number;
  y: number;
  alive: Unit[];
  at: number;
  /** Which team's half it lies in, 2 for the river. */
  side: number;
}

export interface TeamStats {
  kills: number;
  towers: number;
  inhibs: number;
  gold: number;
}

export type GameEvent =
  | { type: 'respawn' | 'levelup' | 'recall' | 'disturbed'; unit: number }
  | { type: 'kill'; killer: Unit | undefined; victim: Unit; helpers: Unit[]; streak: number; first: boolean }
  | { type: 'structure'; unit: Unit; killer: Unit | undefined }
  | { type: 'camp'; key: string; team: number; killer: Unit | undefined }
  | { type: 'chat'; unit: Unit; text: TextPair; isAll: boolean }
  | { type: 'sys'; text: TextPair }
  | { type: 'float'; x: number; y: number; text: string; colour: string; size: number; who: number }
  | { type: 'fx'; kind: string; x: number; y: number; options: FxOptions }
  | { type: 'sfx'; name: string; x: number; y: number; who: number }
  | { type: 'vote'; team: number }
  | { type: 'end'; winner: number };

export interface FxOptions {
  r?: number;
  colour?: string;
  x2?: number;
  y2?: number;
  t?: number;
  unit?: Unit;
}
