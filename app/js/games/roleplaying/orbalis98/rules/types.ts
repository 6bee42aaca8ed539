/** The records that all parts of the game share. Lengths are in tiles, times in seconds. */
export type Attribute = 'str' | 'dex' | 'con' | 'int' | 'wis' | 'cha';
export type SaveId = 'fort' | 'ref' | 'will';
export type SkillId = 'sec' | 'dem' | 'per' | 'awa' | 'tre' | 'rep';
export type EffectId = 'stim' | 'battle_med' | 'knockdown' | 'stun' | 'plague';
export type Faction = 'party' | 'hostile' | 'neutral';
/** Right and left hand, body, cloak, head and belt. */
export type Slot = 'r' | 'l' | 'body' | 'cloak' | 'head' | 'belt';
export type Place = [x: number, z: number];
export type Mode = 'title' | 'play' | 'dialog' | 'shop' | 'loot' | 'twentic' | 'skimrace' | 'ending' | 'gameover';

/** How a figure looks: its kind of model, colours, and what it wears. */
export interface Look {
  kind: 'human' | 'machine' | 'large' | 'beast';
  skin?: string;
  hair?: string;
  top?: string;
  bot?: string;
  trim?: string;
  cloak?: string;
  hat?: 'cap' | 'baker' | 'hood' | 'helmet' | 'wide' | 'bun' | 'visor';
  fem?: boolean;
  beard?: boolean;
  apron?: string;
  size?: number;
  mop?: boolean;
}

export interface Effect {
  id: EffectId;
  t: number;
  tick: number;
}
export type Order =
  | { k: 'attack'; target: number; feat: string }
  | { k: 'grenade'; item: string; target: number }
  | { k: 'item'; item: string; target: number }
  | { k: 'power'; power: string; target: number };

export interface Creature {
  uid: number;
  pid?: string;
  npcId?: string;
  tpl: string;
  name: string;
  level: number;
  cls: string;
  faction: Faction;
  group: string | null;
  benchOf?: string;
  x: number;
  z: number;
  ang: number;
  faceAng: number | null;
  radius: number;
  home: Place | null;
  hp: number;
  maxHp: number;
  hpBonus: number;
  fp: number;
  maxFp: number;
  dead: boolean;
  deadT: number;
  immortal: boolean;
  attrs: Record<Attribute, number>;
  skills: Partial<Record<SkillId, number>>;
  feats: string[];
  powers: string[];
  equip: Partial<Record<Slot, string>>;
  mech: boolean;
  natDef: number;
  levelNotified: number;
  autoLevel: boolean;
  effects: Effect[];
  path: Place[] | null;
  stuckT: number;
  queue: Order[];
  target: number | null;
  attacking: boolean;
  interact: Thing | Creature | null;
  roundT: number;
  roundDef: number;
  /** A blow for which one needs time, how it is told, and whom it is meant for. */
  heavy?: { how: string; t: number; isDrawn: boolean; victim?: number } | undefined;
  thinkT: number;
  aggro: boolean;
  sight: number;
  wander: number;
  wanderT: number;
  walkSlow: boolean;
  runTo: Place | null;
  onArrive: (() => void) | null;
  static: boolean;
  caged: boolean;
  model: Look;
  anim: { a: string; t: number; n?: number; gap?: number };
  moving: boolean;
  walkPh: number;
  dlg: string | null;
  bark: string | null;
  /** Where the area's map has placed it, for those who do not come back. */
  spawn?: string;
  loot: readonly (readonly [item: string, chance: number])[];
  credits: readonly [number, number] | null;
}

export interface Item {
  n: string;
  /** Weapon, armour, worn, used, card, quest item, or goods that are only worth money. */
  k: 'w' | 'a' | 'e' | 'u' | 'c' | 'q' | 'g';
  /** Its price. */
  pr: number;
  /** What is told of it. */
  t?: string;
  slot?: Slot;
  two?: boolean;
  wt?: 'ranged' | 'melee';
  ab?: number;
  /** Damage: dice, sides, and what is added. */
  dmg?: readonly [number, number, number?];
  crit?: number;
  /** It leaves a plague in the wound: how hard that is to withstand, and for how many seconds. */
  venom?: readonly [dc: number, seconds: number];
  def?: number;
  maxDex?: number;
  use?: {
    grenade?: true;
    heal?: number;
    fp?: number;
    effect?: EffectId;
    t?: number;
    dmg?: readonly [number, number];
    dc?: number;
    cure?: true;
    revive?: true;
  };
  card?: { kind: '+' | '-' | '±'; v: number };
  nodrop?: boolean;
  /** What a worn thing adds, by key. */
  bonus?: Partial<Record<'def' | 'rab' | 'ab' | SaveId | SkillId, number>>;
  /** The colour of a cloak. */
  colour?: string;
}

export interface Stack {
  id: string;
  n: number;
  /** Nobody has looked at it in the bag yet. */
  isNew: boolean;
}

export interface DoorMark {
  lock?: number;
  key?: string;
  req?: string;
  msg?: string;
  n?: string;
  alarm?: boolean;
}
export interface Door {
  type: 'door';
  x: number;
  z: number;
  key: string;
  open: boolean;
  locked: boolean;
  lock: number;
  keyItem: string | null;
  req: string | null;
  msg: string | null;
  n: string;
  alarm: boolean;
  anim: number;
}

export type Goods = { id: string; n: number }[];
export interface ObjectDef {
  t: 'box' | 'exit' | 'mine' | 'trig' | 'sign';
  n?: string;
  lock?: number;
  model?: string;
  loot?: readonly (readonly [item: string, count: number])[];
  cr?: number;
  alarm?: boolean;
  to?: string;
  at?: string;
  req?: string;
  msg?: string;
  onBlocked?: string;
  setFlag?: string;
  script?: string;
  dc?: number;
  dmg?: readonly [number, number];
  /** A conversation that a sign or a trigger begins, or whoever watches over a box while its `req` does not hold. */
  dlg?: string;
  /** A trigger that is there each time. */
  again?: true;
}
export interface Thing {
  type: ObjectDef['t'] | 'corpse';
  key: string;
  x: number;
  z: number;
  tx: number;
  tz: number;
  def: ObjectDef;
  n: string;
  looted?: boolean;
  lock?: number;
  locked?: boolean;
  model?: string;
  items?: Goods;
  cr?: number;
  armed?: boolean;
  found?: boolean;
}

/** What hangs on the walls of a place. */
export type Decor = 'panel' | 'window' | 'poster' | 'banner' | 'pipes' | 'shelf' | 'port';
export interface Theme {
  wall: string;
  trim: string;
  floor: string;
  fog: string;
  /** Colour of the lamps. */
  lamp: string;
  /** Light everywhere, 0 to 1. */
  day?: number;
  decor?: readonly Decor[];
}
/** What a sign of an area's map stands for, besides a place that can be named. */
export interface MarkDef {
  door?: DoorMark;
  obj?: ObjectDef;
  npc?: string;
  bench?: true;
  /** The tile under it, when it is not the area's floor. */
  on?: string;
}
export interface AreaDef {
  n: string;
  tier: number;
  theme: Theme;
  music: string;
  /** One sign for each cell. */
  map: string;
  marks: Readonly<Record<string, MarkDef>>;
  floor?: string;
  /** Runs each time the party arrives. */
  onEnter?: string;
}
export interface Area {
  id: string;
  def: AreaDef;
  w: number;
  h: number;
  tiles: string[];
  walk: Uint8Array;
  opaque: Uint8Array;
  explored: Uint8Array;
  doorIdx: Map<number, Door>;
  /** Cells with mines that were found: ways lead round them. */
  mined: Set<number>;
}
export interface Corpse {
  key: string;
  x: number;
  z: number;
  n: string;
  items: Goods;
  cr: number;
  model: string;
}
export interface AreaState {
  doors: Record<string, 'open' | 'unlocked'>;
  looted: Record<string, true>;
  /** What is left in boxes that were not quite emptied. */
  left: Record<string, { items: Goods; cr: number }>;
  mines: Record<string, 1>;
  trig: Record<string, true>;
  corpses: Corpse[];
  /** People who are gone for good, and hostile ones who were beaten. */
  gone: Record<string, true>;
  /** Cells that were seen, packed. */
  seen?: string;
}

export interface Strike {
  t: number;
  from: number;
  to: number;
  hand: 'r' | 'l';
  bonus: number;
  damage: number;
  /** How many times as likely a critical hit is. */
  keen: number;
}

// ── Conversations ──

export interface Start {
  conds: readonly string[];
  acts: readonly string[];
  node: string;
}
export interface Reply {
  text: string;
  target: string;
  conds: readonly string[];
  acts: readonly string[];
  /** A throw of the die decides; when it fails, the talk goes on at `fail`. */
  check?: { skill: SkillId | Attribute; dc: number; fail: string };
}
export interface Node {
  who: string;
  text: string;
  acts: readonly string[];
  cont?: string;
  contActs?: readonly string[];
  replies: readonly Reply[];
}
export interface Dialog {
  starts: readonly Start[];
  nodes: Readonly<Record<string, Node>>;
}
export interface OpenDialog {
  id: string;
  d: Dialog;
  owner: Creature | Thing | null;
  node: string | null;
  replies: readonly Reply[];
  /** What begins when the conversation is over: a shop, a match, a race, a duel, a journey. */
  pending: (() => void)[];
  history: { who: string; text: string }[];
  speaker: { name: string; uid: number | null };
  text: string;
}

export interface Quest {
  n: string;
  s: Readonly<Record<number, string>>;
  end: readonly number[];
}
export interface Npc {
  n: string;
  tpl?: string;
  faction?: Faction;
  level?: number;
  model?: string;
  look?: Partial<Look>;
  dlg?: string;
  bark?: string;
  wander?: number;
  sight?: number;
  g?: string;
  face?: number;
  immortal?: boolean;
  caged?: boolean;
  static?: boolean;
  hp?: number;
  /** Stands there only while this holds. */
  if?: string;
}
export interface Template {
  n: string;
  cls: string;
  level: number;
  model: string;
  attrs?: Partial<Record<Attribute, number>>;
  equip?: Partial<Record<Slot, string>>;
  feats?: readonly string[];
  powers?: readonly string[];
  skills?: Partial<Record<SkillId, number>>;
  natDef?: number;
  hpBonus?: number;
  radius?: number;
  mech?: boolean;
  /** Draws his arm right back, as told. */
  heavy?: string;
  faction?: Faction;
  sight?: number;
  loot?: Creature['loot'];
  credits?: readonly [number, number];
}

export interface CharacterSpec {
  cls: string;
  fem: boolean;
  name: string;
  attrs: Record<Attribute, number>;
  skin: number;
  hair: number;
  skills: Partial<Record<SkillId, number>>;
  feat: string;
}
export interface LevelChoice {
  attr?: Attribute;
  skills?: Partial<Record<SkillId, number>>;
  feats?: readonly string[];
  power?: string | undefined;
}

export type GameEvent =
  | { kind: 'mode'; mode: Mode }
  | { kind: 'sfx'; id: string }
  | { kind: 'toast'; text: string; large?: boolean }
  | { kind: 'pause'; on: boolean; why: string }
  | { kind: 'area' }
  | { kind: 'xp'; n: number }
  | { kind: 'levelup'; pid: string }
  | { kind: 'moveMark'; x: number; z: number }
  | { kind: 'fx'; x: number; z: number; fx: string }
  | { kind: 'shake'; v: number }
  | { kind: 'dialog'; node: string }
  | { kind: 'equip'; uid: number }
  | { kind: 'float'; uid: number; text: string; col: string }
  | { kind: 'bolt'; from: number; to: number; delay: number; col: string };
