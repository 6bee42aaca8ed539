/** The records that all parts of Duskmire II share. The rules write them; pictures and panels only read them. */
import type { Entry } from '#kits/games/item-grid.ts';
import type { Place } from '#lib/cells.ts';
import type { Dice } from '#lib/dice.ts';

export type Element = 'fire' | 'cold' | 'light' | 'poison' | 'magic';
export type Pair = [low: number, high: number];
export type Difficulty = 0 | 1 | 2;
export type ClassId = 'paladin' | 'necromancer' | 'sorceress' | 'barbarian' | 'huntress' | 'druid' | 'knight';
export type StatKey = 'str' | 'dex' | 'vit' | 'ene';
export type Colour = 'gold' | 'orange' | 'gray' | 'white' | 'red' | 'dim' | 'tan' | 'blue' | 'yellow' | 'green';

/** A number; `[a, b]` for a + b·(level − 1); `[a, b, c, d]` for such a range; `dim` for one that grows less and less. */
export type Scaled =
  | number
  | readonly [number, number]
  | readonly [number, number, number, number]
  | { readonly dim: readonly [number, number] };

/* Things */

export type Quality = 'normal' | 'superior' | 'socketed' | 'magic' | 'rare' | 'crafted' | 'set' | 'unique' | 'runeword';
export type StatValue = number | Pair | string;
export type Stats = Record<string, StatValue>;
export type Category = 'weapon' | 'armor' | 'jewel' | 'charm' | 'misc';

export interface Base {
  id: string;
  name: string;
  /** Grammatical gender of the name; none for masculine. */
  g?: 'f' | 'n' | 'pl';
  cat: Category;
  type: string;
  qlvl: number;
  w: number;
  h: number;
  def?: Readonly<Pair>;
  dur?: number;
  dmg?: Readonly<Pair>;
  tdmg?: Readonly<Pair>;
  hands?: 2;
  qty?: number;
  maxQty?: number;
  cost?: number;
  spell?: 'tp' | 'id';
  rune?: string;
  rank?: number;
  sw?: Readonly<Stats>;
  ss?: Readonly<Stats>;
  sa?: Readonly<Stats>;
  heal?: number;
  mana?: number;
  rejuv?: number;
  charm?: number;
  /** What the hero must have to use it. */
  str?: number;
  dex?: number;
  /** 0 for ordinary bases, 1 and 2 for those of later difficulties. */
  tier: number;
  /** Belts: rows of potions. */
  rows?: number;
  /** Quivers. */
  ammo?: 'bow' | 'xbow';
  /** The most sockets that it can have. */
  sock?: number;
  /** Seconds of one swing, before any bonus. */
  speed?: number;
  block?: number;
  /** The class whose hands alone it fits. */
  cls?: ClassId;
}

export interface Item {
  uid: number;
  base: string;
  q: Quality;
  ilvl: number;
  idf: boolean;
  stats: Stats;
  sockets: number;
  socketed: Item[];
  def?: number;
  dur?: number;
  maxDur?: number;
  qty?: number;
  pre?: number | null;
  suf?: number | null;
  affixes?: number[];
  rname?: string;
  uniq?: string;
  setItem?: string;
  rw?: string;
  gamble?: true;
}

/* Characters */

export type Slot =
  'head' | 'neck' | 'body' | 'gloves' | 'belt' | 'feet' | 'ring1' | 'ring2' | 'rh' | 'lh' | 'rh2' | 'lh2';
export type Equipment = Partial<Record<Slot, Item>>;

export interface Progress {
  q: Partial<Record<QuestId, number>>;
  wp: Partial<Record<AreaId, 1>>;
  freeMerc?: boolean;
}
export interface MercRecord {
  name: string;
  lvl: number;
  type: 'fire' | 'cold';
  dead: boolean;
}

export interface Character extends Record<StatKey, number> {
  cls: ClassId;
  name: string;
  hc: boolean;
  /** Hardcore, and dead: nobody plays this character again. */
  fallen?: boolean;
  level: number;
  xp: number;
  statPts: number;
  skillPts: number;
  skills: Record<string, number>;
  left: string;
  right: string;
  hot: Record<string, string>;
  runOn: boolean;
  swap: boolean;
  gold: number;
  life: number | null;
  mana: number | null;
  /** Things with their places in the pack; `invGrid` moves them. */
  inv: Entry<Item>[];
  equip: Equipment;
  /** 16 cells, row by row from below. */
  belt: (Item | undefined)[];
  stash: { gold: number; items: Entry<Item>[] };
  merc: MercRecord | null;
  corpse: { diff: Difficulty; equip: Equipment; more?: Item[] } | null;
  prog: [Progress, Progress, Progress];
  /** The highest difficulty that is open. */
  reached: Difficulty;
  /** What was told once: hints, greetings. */
  seen: Record<string, number>;
  /** What the hand held when the game was saved. */
  held: Item | null;
}

/* Places */

export type AreaId =
  | 'town'
  | 'heath'
  | 'den'
  | 'pastures'
  | 'burial'
  | 'stonyfield'
  | 'harrowmere'
  | 'quellwood'
  | 'marsh'
  | 'tower'
  | 'cellar'
  | 'monastery'
  | 'jail'
  | 'catacomb'
  | 'lair'
  | 'desert';
export type Theme = 'town' | 'wild' | 'desert' | 'cave' | 'brick' | 'monastery' | 'jail' | 'catacomb';
export type Music = 'town' | 'wild' | 'cave' | 'tower' | 'monastery' | 'boss';

export interface AreaDef {
  id: AreaId;
  name: string;
  town?: true;
  dungeon?: true;
  lvl: readonly [number, number, number];
  theme: Theme;
  music: Music;
  w: number;
  h: number;
  wp?: true;
}

export type ObjectType =
  | 'tree'
  | 'deadtree'
  | 'rocks'
  | 'boulders'
  | 'grave'
  | 'stash'
  | 'chest'
  | 'barrel'
  | 'urn'
  | 'body'
  | 'shrine'
  | 'firepit'
  | 'tripod'
  | 'wagon'
  | 'well'
  | 'tent'
  | 'house'
  | 'sign'
  | 'chair'
  | 'door'
  | 'cave'
  | 'tower'
  | 'cairn'
  | 'quellith'
  | 'cage'
  | 'tome'
  | 'brakkum'
  | 'runecircle'
  | 'stairs_down'
  | 'stairs_up'
  | 'tobble'
  | 'altar'
  | 'bonethrone'
  | 'gate'
  | 'wp'
  | 'portal'
  | 'redportal'
  | 'corpse';

/** `x`, `y` is the point of the ground where it stands. */
export interface Thing extends Place {
  type: ObjectType;
  /** Variant of the picture. */
  v?: number;
  open?: boolean;
  lit?: boolean;
  locked?: boolean;
  /** Cells that it covers, when there are several. */
  cells?: number[];
  mouth?: Place;
  to?: AreaId;
  label?: string;
  /** Shrines: which one. Cairns: their place in the order, 0 to 4. */
  kind?: string;
  order?: number;
}

export interface Exit {
  zone: number[];
  to: AreaId;
  gate?: boolean;
}
export interface Pack extends Place {
  mon: string;
  n: number;
  /** A champion pack's leader, or a boss with a name of its own. */
  lead?: 'champion' | 'unique';
  su?: string;
}

export interface Area {
  id: AreaId;
  def: AreaDef;
  dungeon: boolean;
  w: number;
  h: number;
  i(x: number, y: number): number;
  in(x: number, y: number): boolean;
  isOpen(x: number, y: number): boolean;
  walk: Uint8Array;
  /** Kinds of `WK`. */
  wall: Uint8Array;
  fly: Uint8Array;
  /** Kinds of `TER`; 0 is void. */
  ter: Uint8Array;
  prot: Uint8Array;
  seen: Uint8Array;
  dist: Int32Array;
  entries: Record<string, Place>;
  exits: Exit[];
  objs: Thing[];
  npcs: (Place & { id: NpcId; needs?: QuestId })[];
  packs: Pack[];
  cairn?: Place;
  ents: Ent[];
  items: FloorItem[];
  dyn: Thing[];
}

/* Figures */

export interface Status {
  buffs: Record<string, Buff>;
  chill: number;
  chillPct?: number;
  freeze: number;
  stun: number;
  curse?: { type: string; t: number; val: number } | undefined;
  /** `dps` for `t` seconds. */
  poison?: { t: number; dps: number; src: number } | undefined;
  holdSlow?: number;
}
export interface Buff {
  t: number;
  [value: string]: number;
}
export interface Animation {
  n: 'idle' | 'walk' | 'run' | 'attack' | 'cast' | 'hit' | 'death' | 'appear' | 'spin' | 'block';
  t: number;
  dur: number;
}
export interface Action {
  t: number;
  dur: number;
  hitTimes?: number[];
  fireAt?: number;
  fired: number;
  run?: (game: Game, figure: Ent, action: Action, index: number) => void;
  after?: (game: Game, figure: Ent) => void;
  target?: Ent | undefined;
  lockDir?: boolean;
  whirl?: boolean;
  leap?: boolean;
  arPct?: number;
  hit?: boolean;
  /** The way of a whirl or leap. */
  wx?: number;
  wy?: number;
  sx?: number;
  sy?: number;
  ed?: number;
  tick?: number;
  hitCd?: Map<number, number>;
  skill?: string;
}

export interface Figure extends Place {
  id: number;
  name: string;
  team: 0 | 1 | 2;
  r: number;
  dir: number;
  hp: number;
  hpMax: number;
  lvl: number;
  fx: Status;
  anim: Animation;
  act: Action | null;
  path: Place[] | null;
  /** On its way from cell to cell, because the shorter way caught on a corner. */
  isCareful?: boolean;
  stepPhase: number;
  dead: boolean;
  deathT: number;
  noCorpse?: boolean;
  exploded?: boolean;
  untargetable?: boolean;
  boss?: boolean;
  model: string;
  /** A colour laid over the model: champions, ghosts, the mercenary's element. */
  tint?: string;
  size?: number;
  speed?: number;
  range?: number;
  atk?: number;
  dmg?: Pair;
  ar?: number;
  def?: number;
  ai?: Mind;
  res?: Partial<Record<Element | 'phys', number>>;
}
export interface Mind {
  st: 'idle' | 'hunt' | 'follow' | 'flee' | 'home';
  target?: Ent | undefined;
  home: Place;
  cd: number;
  t: number;
  /** When it looks for a way again. */
  wayT?: number;
  /** When its second trick is ready again. */
  trick?: number;
}

export type Order =
  | { k: 'move'; x: number; y: number; dirty: boolean }
  | { k: 'skill'; skill: string; target?: Ent | undefined; x: number; y: number; dirty: boolean; still?: boolean }
  | { k: 'use'; object: Thing; x: number; y: number; dirty: boolean }
  | { k: 'talk'; target: Npc; x: number; y: number; dirty: boolean }
  | { k: 'pick'; item: FloorItem; x: number; y: number; dirty: boolean };

/** What follows from class, level, points, things and blessings; `recalc` rebuilds it. */
export interface Derived {
  walk: number;
  run: number;
  ar: number;
  def: number;
  hitDur: number;
  rb: Base | undefined;
  rh: Item | undefined;
  ranged: boolean;
  throwable: boolean;
  ammo: Item | undefined;
  itd: boolean;
  itdPct: number;
  sums: Stats;
  shrineSkill: number;
  /** What strength, mastery and blessings add to the weapon, in percent; skills add to it. */
  off: number;
  /** Damage of the weapon in the hand, all bonuses counted; of throwing in `tdmg`. */
  dmg: Pair;
  tdmg: Pair | undefined;
  /** Seconds of an attack, and of casting. */
  atk: number;
  cast: number;
  block: number;
  /** Until the shield is up again, in seconds. */
  blockDur: number;
  res: Record<'fire' | 'cold' | 'light' | 'poison', number>;
  /** Attributes with all that is worn. */
  str: number;
  dex: number;
  vit: number;
  ene: number;
}

export interface Hero extends Figure {
  kind: 'hero';
  char: Character;
  cls: ClassId;
  mp: number;
  mpMax: number;
  sp: number;
  spMax: number;
  st: Derived;
  order: Order | null;
  cd: Record<string, number>;
  form: 'wolf' | 'bear' | null;
  pots: { hp?: number; mp?: number; dur: number; t: number }[];
  moving: boolean;
  /** Since the game's beginning: before that, the shield wards off no other blow. */
  shieldUp: number;
  auraFx: Record<string, number>;
  /** Those that shine now: from the right button, and from what is worn. */
  auras: { id: string; lvl: number }[];
  lightR?: number;
}
export interface Npc extends Figure {
  kind: 'npc';
  npc: NpcId;
  home: Place;
  wanderT: number;
  walkSpeed: number;
}
export interface Monster extends Figure {
  kind: 'mon';
  mon: MonsterDef;
  type: string;
  float: boolean;
  su?: string;
  pack?: number;
  packId?: number;
  ai: Mind;
  atk: number;
  range: number;
  speed: number;
  dmg: Pair;
  ar: number;
  def: number;
  xp: number;
  mods: string[];
  /** Gold out of the hero's purse; it lies beside the thief in the end. */
  stolen?: number;
  slows?: boolean;
}
export interface Ally extends Figure {
  kind: 'pet' | 'merc';
  unit: string;
  ai: Mind;
  el?: Element | undefined;
  merc?: MercRecord;
  /** Pets and traps that last for a time only. */
  life?: number;
  shots?: number;
  boltN?: number;
  pack?: Damage;
  resAll?: number;
}
export type Ent = Hero | Npc | Monster | Ally;

export interface MonsterDef {
  id: string;
  name: string;
  g?: 'f' | 'n' | 'pl';
  model: string;
  tint?: string;
  size?: number;
  /** Families: bat, ghost, beast, skeleton, zombie, imp, goat, archer, spider, ... */
  type: string;
  undead?: true;
  demon?: true;
  float?: true;
  /** Shares of what a monster of its level has. */
  hp: number;
  dmg: number;
  def?: number;
  xp?: number;
  speed: number;
  atk: number;
  hitAt?: number;
  r?: number;
  range?: number;
  missile?: string;
  /** How it fights. */
  mind?: 'melee' | 'archer' | 'shaman' | 'raiser' | 'coward' | 'charger' | 'stone' | 'summoner';
  res?: Partial<Record<Element | 'phys', number>>;
  el?: Element;
  slows?: true;
  boss?: true;
  /** Its two tricks. */
  tricks?: readonly string[];
  mods?: readonly string[];
}

/* Fights */

export interface Damage {
  ph?: number | Pair;
  fire?: Pair;
  cold?: Pair;
  light?: Pair;
  magic?: Pair;
  poison?: number;
  pdur?: number;
  chill?: number;
  crit?: boolean;
  /** Seconds of standing still, of seeing stars; cells that it throws back; a slowness in percent. */
  freeze?: number;
  stun?: number;
  knock?: number;
  slow?: number;
}

export interface MissileDef {
  spd: number;
  life?: number;
  r?: number;
  pierce?: boolean;
  arc?: boolean;
  flight?: number;
  spiral?: boolean;
  homing?: boolean;
  /** What it looks like. */
  el?: Element | 'phys';
  col: string;
  size?: number;
  shape: 'arrow' | 'bolt' | 'ball' | 'spark' | 'hammer' | 'spear' | 'star' | 'rock' | 'bone' | 'wave' | 'bomb' | 'web';
}
export interface Missile extends Place {
  id: number;
  look: string;
  def: MissileDef;
  z: number;
  ang: number;
  vx: number;
  vy: number;
  t: number;
  life: number;
  team: 0 | 1 | 2;
  src: number;
  pack: Damage;
  hit: Set<number>;
  hitCd: Map<number, number>;
  target?: Ent | undefined;
  sx: number;
  sy: number;
  tx?: number;
  ty?: number;
  ox?: number;
  oy?: number;
  a0?: number;
  lvl: number;
  arPct: number;
  pierce: boolean;
  emitT: number;
  seed: number;
  split?: number;
  splitPack?: Damage;
  /** What stays on the ground where it came down. */
  webPack?: Damage;
  /** It must pass the roll against defence, as arrows must. */
  rolls?: boolean;
  /** Bursts where it strikes, as wide as this. */
  blast?: number;
}
export interface GroundEffect extends Place {
  k: 'web' | 'firewall' | 'cloud' | 'storm' | 'spikes' | 'warn';
  r: number;
  t: number;
  dur: number;
  tick: number;
  tt: number;
  team: 0 | 1 | 2;
  src: number;
  pack: Damage;
  el?: Element;
  /** What happens when its time has run out. */
  blast?: Damage;
}
/**
 * What is shown for a moment: hit, spark, ring, static, tele, buff, curse, summon, bolt, lvlup, blast, slam, stream (a
 * cone of length `r` toward the angle `s`).
 */
export interface Effect extends Place {
  k: string;
  z?: number;
  t: number;
  dur: number;
  el?: string;
  s?: number;
  r?: number;
  c?: string;
  sub?: string;
  follow?: number;
  pts?: [Place, Place];
}

export interface FloorItem extends Place {
  id: string;
  item: Item;
  t: number;
  fromX: number;
  fromY: number;
  gold?: number;
}

/* Skills */

export type SkillKind =
  | 'passive'
  | 'strike'
  | 'shot'
  | 'throw'
  | 'stream'
  | 'bolt'
  | 'nova'
  | 'static'
  | 'teleport'
  | 'firewall'
  | 'storm'
  | 'chain'
  | 'buff'
  | 'aura'
  | 'curse'
  | 'corpse'
  | 'summon'
  | 'form'
  | 'town';
export interface Skill {
  id: string;
  name: string;
  cls?: ClassId;
  /** Which of the three trees, which row (0 to 5, levels 1, 6, 12, 18, 24, 30) and column (0 to 2). */
  tree: number;
  row: number;
  col: number;
  needs?: readonly string[];
  kind: SkillKind;
  info: string;
  mana?: Scaled;
  /** Seconds until it may be used again. */
  wait?: number;
  el?: Element | 'phys' | 'nature' | 'holy';
  /** Which glyph its icon bears: sword, arrow, flame, ice, bolt, skull, shield, ... */
  icon: string;
  leap?: true;
  whirl?: true;
  strafe?: true;
  corpse?: true;
  weapon?: 'bow' | 'throw' | 'spear' | 'melee' | 'claw' | 'shield';
  dmg?: Partial<Record<Element | 'phys', Scaled>>;
  pdur?: number;
  chill?: Scaled;
  sub?: string;
  dur?: Scaled;
  look?: string;
  /** How many missiles, blows, pets. */
  n?: Scaled;
  pct?: readonly [number, number];
  form?: 'wolf' | 'bear';
  unit?: string;
  split?: Scaled;
  blast?: number;
  /** Enhanced damage and attack rating of blows, in percent. */
  ed?: Scaled;
  ar?: Scaled;
  edef?: Scaled;
  freeze?: Scaled;
  absorb?: Scaled;
  ias?: Scaled;
  frw?: Scaled;
  resAll?: Scaled;
  block?: Scaled;
  val?: Scaled;
  chance?: Scaled;
  life?: Scaled;
  knock?: number;
  stun?: Scaled;
  /** Read by `sval`. */
  range?: Scaled;
  r?: Scaled;
  len?: Scaled;
  /** What a passive skill or an aura gives, by keys of the stat map. */
  gives?: Readonly<Record<string, Scaled>>;
  /** Which other skills strengthen it, in percent a point. */
  syn?: Readonly<Record<string, number>>;
}

/* Town and tale */

export type QuestId = 'den' | 'burial' | 'elderan' | 'tools' | 'tower' | 'scathera';
export type NpcId = 'elderan' | 'kelmra' | 'dunmarl' | 'orsela' | 'tarrin' | 'gudrik' | 'goose';
export interface NpcDef {
  id: NpcId;
  name: string;
  role: string;
  model: string;
  wander?: number;
  heals?: true;
  shop?: true;
  gamble?: true;
  hire?: true;
  identify?: true;
}
export interface Quest {
  id: QuestId;
  name: string;
  /** One text a stage; the last one means done. */
  log: readonly string[];
}
export interface MercOffer {
  name: string;
  lvl: number;
  type: 'fire' | 'cold';
}
export interface Shop {
  items: Item[];
  t: number;
}

/** All that has happened since the front last asked; it takes `game.events` and empties it. */
export type GameEvent =
  | { k: 'msg'; text: string; c: Colour }
  | { k: 'overhead'; id: number; text: string; c?: string }
  | { k: 'sfx'; id: string; x: number; y: number }
  | { k: 'quest'; id: QuestId; v: number }
  | { k: 'lowdur'; uid: number }
  | { k: 'lvlup'; lvl: number }
  | { k: 'bossdown'; id: string }
  | { k: 'talk'; npc: NpcId; text: string }
  | { k: 'npc'; npc: NpcId; id: number }
  /** A new place: its title is shown, its music begins. */
  | { k: 'area'; id: AreaId }
  | { k: 'stash' }
  | { k: 'waypoints' }
  | { k: 'death' }
  /** A film of `SCENES`; play goes on behind it. */
  | { k: 'cine'; id: string }
  /** The character has reached the next difficulty: save it and begin a new game with it there. */
  | { k: 'next'; diff: Difficulty }
  /** The character must be saved at once: a hardcore hero has died. */
  | { k: 'save' };

export interface Game {
  char: Character;
  hero: Hero;
  seed: number;
  rng: Dice;
  /** Strolls of townsfolk have a source of their own, so that looking on changes nothing in the fights. */
  idle: Dice;
  diff: Difficulty;
  prog: Progress;
  areas: Map<AreaId, Area>;
  area: Area;
  /** Those of `area`. */
  ents: Ent[];
  pets: Ally[];
  time: number;
  held: Item | null;
  talking: Npc | null;
  portal: { area: AreaId; x: number; y: number } | null;
  cursorMode: { k: 'imbue' } | { k: 'identify'; item: Item } | null;
  shops: Map<NpcId, Shop>;
  gambleCache: { items: Item[]; t: number } | null;
  mercOffers: { list: MercOffer[]; t: number } | null;
  denLeft: number;
  vfx: Effect[];
  missiles: Missile[];
  effects: GroundEffect[];
  events: GameEvent[];
  nid: number;
  /** Parts of a second that wait for the next thirtieth. */
  slow: number;
  /** Which cairns are lit, in the order in which they were touched. */
  cairns: number[];
}
