// The records of the whole game. They are plain values, so that a save is nothing but their text; what is empty is null.

// ── What everybody owns, and who is who ──

export type ResourceId = 'gold' | 'wood' | 'ore' | 'moonsilver' | 'amber' | 'salt' | 'ember';
export type Resources = Partial<Record<ResourceId, number>>;
export type FactionId = 'league' | 'barrows' | 'thicket' | 'forge' | 'tide' | 'throne';
export type SchoolId = 'yasna' | 'morok' | 'zhar' | 'tlen' | 'glub' | 'road';
export type MoonId = 'white' | 'silver' | 'green' | 'azure' | 'crimson' | 'ashen' | 'gold' | 'convergence';
export type Branch = 'a' | 'b';
export type SkillRank = 1 | 2 | 3;
export type ArtRank = 'plain' | 'rare' | 'relic' | 'crown';

/** One slot of an army. `vet` counts battles towards the next star. */
export interface Stack {
  unit: string;
  count: number;
  stars: number;
  vet: number;
}
/** Always seven slots. */
export type Army = (Stack | null)[];
/** How a stack is described before it stands in an army. */
export type StackPlan = Pick<Stack, 'unit' | 'count'> & Partial<Stack>;

// ── The map ──

export type LayerName = 'ter' | 'road' | 'river' | 'over';
/** A cell's index is row × w + column. */
export type Layer = number[];

export interface Place {
  l: number;
  c: number;
  r: number;
}

export interface WorldMap {
  w: number;
  h: number;
  levels: number;
  ter: Layer[];
  road: Layer[];
  river: Layer[];
  over: Layer[];
  objs: MapObject[];
  next: number;
  heart: (Place & { taken?: boolean }) | null;
  forbid: string[];
  /** What belongs to the map of a game in progress: its scenes and events come from the document. */
  scenes?: string;
  events?: MapEvent[];
  goals?: Goals;
}

export interface Quest {
  kind: 'res' | 'foes';
  res?: Resources;
  count?: number;
}
export interface Reward {
  gold?: number;
  xp?: number;
  res?: Resources;
  art?: string;
}

/** One thing on the map. The fields after `owner` belong to some kinds only. */
export interface MapObject extends Place {
  id: number;
  /** Key into `OBJ`. */
  t: string;
  owner: number;
  name?: string;
  tag?: string;
  msg?: string;
  gone?: boolean;
  unit?: string;
  count?: number;
  max?: number;
  mood?: Mood;
  art?: string;
  spell?: string;
  offer?: number;
  amount?: number;
  quest?: Quest;
  reward?: Reward;
  hid?: string;
  level?: number;
  tier?: number;
  text?: string;
  link?: number;
  moon?: MoonId;
  color?: number;
  // Towns, outposts, guarded sites.
  faction?: FactionId;
  built?: string[];
  garrison?: Army;
  forbid?: string[];
  branch?: Record<number, Branch>;
  /** Creatures to hire: by tier in a town, one number in a dwelling. */
  pool?: number[];
  today?: boolean;
  barrow?: StackPlan[];
  raised?: number;
  tavern?: (string | null)[];
  heart?: boolean;
  water?: boolean;
  guild?: string[][];
  shop?: (string | null)[];
  board?: Offer[];
  boardDay?: number;
  // What a visit has left behind.
  served?: number[];
  used?: number;
  goods?: (string | null)[];
  skill?: string;
  // A monster on the march.
  route?: number[];
  routeAt?: number;
  routeDone?: boolean;
  pace?: number;
}
/** A map object whose type is a town; `Town.list` gives only such. */
export type Town = MapObject &
  Required<
    Pick<MapObject, 'name' | 'faction' | 'built' | 'garrison' | 'branch' | 'pool' | 'barrow' | 'raised' | 'tavern'>
  >;
export type Mood = 'friendly' | 'calm' | 'wary' | 'hostile' | 'fierce';

// ── The map document ──

export interface Seat {
  who: 'both' | 'ai';
  factions: FactionId[];
  team: number;
  town: number | null;
  auto?: boolean;
}

export type GoalKind = 'defeat' | 'all' | 'town' | 'keep' | 'hero' | 'artifact' | 'heart' | 'goods' | 'days';
export interface Goal {
  kind: GoalKind;
  /** The tag of a town or a hero. */
  tag?: string;
  art?: string;
  res?: ResourceId;
  amount?: number;
  /** To be endured, or after which it is too late. */
  day?: number;
}
export interface Goals {
  win: Goal[];
  lose: Goal[];
}

export interface PlacedHero {
  owner: number;
  hid: string | null;
  c: number;
  r: number;
  l?: number;
  army?: StackPlan[];
  arts?: string[];
  skills?: Record<string, SkillRank> | null;
  xp?: number;
  patrol?: number;
  tag?: string;
}

export type TriggerKind =
  | 'day'
  | 'cell'
  | 'res'
  | 'flag'
  | 'built'
  | 'heroes'
  | 'risen'
  | 'army'
  | 'visit'
  | 'caravan'
  | 'capture'
  | 'defeat'
  | 'arrive'
  | 'lost';
export interface MapEvent {
  on: TriggerKind;
  who: 'human' | 'any' | number;
  repeat: boolean;
  go: string;
  tag?: string;
  day?: number;
  c?: number;
  r?: number;
  l?: number;
  res?: ResourceId;
  amount?: number;
  flag?: string;
  built?: string;
  unit?: string;
}

export interface MapDocument {
  name: string;
  about: string;
  map: WorldMap;
  players: Seat[];
  goals: Goals;
  heroes: PlacedHero[];
  events: MapEvent[];
  scenes: string;
}

// ── Heroes ──

export type Stat = 'atk' | 'def' | 'power' | 'wis';
export type ArtPlace = { slot: string } | { bag: number };

export interface LevelUp {
  level: number;
  stat: Stat;
  step: 'card' | 'perk' | 'talent' | 'done';
  cards: { skill: string; rank: SkillRank }[];
  perks: string[];
  talents: string[];
}

export interface Hero extends Record<Stat, number>, Place {
  id: number;
  owner: number;
  hid: string | null;
  name: string;
  cls: string;
  faction: FactionId;
  army: Army;
  xp: number;
  level: number;
  levelCap: number;
  steps: number;
  dir: 1 | -1;
  alive: boolean;
  away: boolean;
  tag: string;
  patrol: (Place & { rad: number }) | null;
  /** The id of the boat that carries the hero. */
  boat: number | null;
  heart: boolean;
  skills: Record<string, SkillRank>;
  perks: string[];
  talents: string[];
  arts: Record<string, string | null>;
  bag: string[];
  machines: string[];
  up: LevelUp | null;
  mana: number;
  spells: string[];
  fresh: { morale: number; luck: number };
  week: { morale: number; luck: number; steps: number; altar: SchoolId | null };
  walkDay: number;
  flyDay: number;
  /** The day on which a ring of mushrooms was last used. */
  ringDay?: number;
  /** The cell from which his last step led; whoever is refused goes back there. */
  cameFrom?: number;
  /** A collector's find of this week waits to be chosen. */
  collects?: boolean;
}

// ── A game in progress ──

export interface Player {
  id: number;
  human: boolean;
  faction: FactionId;
  color: number;
  team: number;
  res: Record<ResourceId, number>;
  /** One array for each level: 1 where the player has ever seen the cell. */
  seen: Uint8Array[];
  out: boolean;
  townless: number;
  hadTown: boolean;
  kills: number;
  seals: number[];
  menhirs: number[];
  deals: Deal[];
  shades: StackPlan[];
  risen: number;
}

export interface Caravan extends Place {
  id: number;
  owner: number;
  to: number;
  dir: 1 | -1;
  stacks: Stack[];
  steps?: number;
}

export interface Returning {
  hero: number;
  day: number;
  kind: 'flee' | 'ransom' | 'altar';
  town?: number;
}

export interface Offer {
  kind: 'bounty' | 'supply' | 'hire';
  town: number;
  obj?: number;
  unit?: string;
  hero?: number;
  gold?: number;
  res?: ResourceId;
  n?: number;
  pay?: number;
  each?: number;
}
export interface Deal extends Offer {
  id: number;
  until: number;
}

export type AnswerKey = string;
export interface Option {
  key: AnswerKey;
  label: string;
  off?: boolean;
}
/** What must be answered before anything else moves. */
export type Pending =
  | { kind: 'town'; hero: number; obj: number; from: number }
  | { kind: 'chest'; hero: number; obj: number; gold: number; xp: number }
  | ({
      kind: 'choice';
      site: string;
      hero: number;
      obj: number;
      title: string;
      lines: string[];
      options: Option[];
      ai: AnswerKey;
    } & ChoiceExtras);
export interface ChoiceExtras {
  amount?: number;
  price?: number;
  unit?: string;
  art?: string;
  arts?: string[];
  heroes?: string[];
  skill?: string;
  stacks?: StackPlan[];
  places?: number[];
}

export interface SceneLine {
  /** A hero's key, a name, or nothing for the narrator. */
  who: string | null;
  text: string;
}
export interface Scene {
  id: string;
  title: string;
  lines: SceneLine[];
  picture?: string;
  choice: { label: string; go: string }[] | null;
}
export interface ScriptRun {
  label: string;
  pc: number;
  player: number;
  hero: number | null;
}
export interface ScriptState {
  flags: Record<string, number>;
  done: number[];
  goals: { id: string; text: string; done: boolean }[];
  read: string[];
  queue: ScriptRun[];
  run: ScriptRun | null;
  slots: unknown[];
  hero: number | null;
  owners: Record<string, number>;
  aims: string[];
}

export interface CarriedHero extends Record<Stat, number> {
  level: number;
  xp: number;
  skills: Record<string, SkillRank>;
  perks: string[];
  talents: string[];
  spells: string[];
  arts: string[];
}
export type Bonus =
  { kind: 'art'; id: string } | { kind: 'unit'; unit: string; count: number } | { kind: 'res'; res: Resources };
export interface MissionRecord {
  id: string;
  mission: number;
  /** Key of the campaign hero in the roster. */
  hero: string;
  carried: CarriedHero | null;
  bonus: Bonus | null;
  levelCap: number;
  flags: Record<string, number>;
  allies: Record<string, CarriedHero>;
  /** Friends who may join for the first time, by their keys. */
  ring?: readonly string[];
}

export interface OverRecord {
  /** −1 when the human side has lost. */
  winner: number;
  why: string;
}

export interface RunningBattle {
  B: Battle;
  name: string;
  player: number;
  humans: number[];
  colors: [number, number];
  seed: number;
  /** Who fights whom: what `conclude` needs afterwards. */
  from: BattleOrigin;
}
export interface BattleOrigin {
  hero: number;
  kind: 'monster' | 'hero' | 'town' | 'site' | 'caravan';
  target: number;
  /** Which garrison and guest slots became which stacks of the battle. */
  slots: [SlotOrigin[], SlotOrigin[]];
  setup: BattleSetup;
}
export type SlotOrigin = { army: 'hero' | 'guest' | 'garrison' | 'none'; slot: number };

export interface GameState {
  map: WorldMap;
  players: Player[];
  heroes: Hero[];
  caravans: Caravan[];
  nextCaravan: number;
  returning: Returning[];
  day: number;
  turn: number;
  ver: number;
  over: OverRecord | null;
  pending: Pending | null;
  scene: Scene | null;
  battle: RunningBattle | null;
  script: ScriptState;
  /** Which automatic save is this war's own; older ones share `auto`. */
  record?: string;
  campaign?: MissionRecord;
  difficulty: string;
  nextDeal: number;
  goals: Goals;
  mapName: string;
  heartBox: [number, number];
  /** The state of the game's generator: the same steps give the same game, before and after loading. */
  chance: number;
}

/** What happened, for whoever shows it. `t` names the kind; its fields stand in `events.ts`. */
export type GameEvent = import('./events.ts').GameEvent;
export interface Result {
  ok: boolean;
  why?: string;
  ev: GameEvent[];
}

/** What a game is started from: `Maps.play` makes it out of a document. */
export interface PlayDefinition {
  doc: MapDocument;
  seed: number;
  difficulty: string;
  slots: { human: boolean; faction: FactionId; color: number }[];
  mission?: MissionRecord;
}

// ── Battle ──

export interface BattleHero {
  name?: string;
  hid?: string | null;
  cls?: string;
  faction?: FactionId;
  atk?: number;
  def?: number;
  power?: number;
  level?: number;
  spells?: string[];
  mana?: number;
  perks?: string[];
  ranks?: Partial<Record<SchoolId, number>>;
  /** Share by which all spells are stronger. */
  sorcery?: number;
  specSpell?: string | null;
  specUnit?: string | null;
  tactics?: number;
  machines?: number;
  machinePct?: number;
  /** Keys of the war machines that come along. */
  train?: string[];
  fieldmedic?: boolean;
  warcry?: boolean;
  flood?: boolean;
  high?: string | null;
  spellBack?: number;
  mirror?: number;
  mirrorShare?: number;
  mirrorRounds?: number;
  slag?: number;
  heatStart?: number;
  kings?: number;
  lullaby?: number;
  manaCut?: number;
  moonMana?: number;
  coldwater?: boolean;
  blaze?: boolean;
  reap?: boolean;
  plant?: number;
  /** Shares of damage: in melee, at range, and of what is taken. */
  offence?: number;
  archery?: number;
  armour?: number;
  hpPlus?: number;
  speedPlus?: number;
  initPct?: number;
}

export interface BattlePlan {
  unit: string;
  count: number;
  stars?: number;
  vet?: number;
  guard?: number;
  hpPlus?: number;
  /** Where it stands; left out, in the line of its side. */
  at?: readonly [c: number, r: number];
}

export interface SiegePlan {
  fort: number;
  faction: FactionId;
  dmg: number;
  wallMul?: number;
}

export interface BattleSide {
  hero: BattleHero | null;
  stacks: BattlePlan[];
  morale?: number;
  luck?: number;
  front?: number;
  siege?: SiegePlan | null;
  aiFlees?: boolean;
  gold?: number;
  used?: Partial<Record<OrderKind, boolean>>;
  acted?: number;
  plantLeft?: number;
  mirrorLeft?: number;
}
export type OrderKind = 'warcry' | 'flood' | 'high';

export interface BattleSetup {
  seed: number;
  sides: [BattleSide, BattleSide];
  moon?: { id: MoonId } | null;
  siege?: SiegePlan | null;
  deck?: boolean;
  field?: string | null;
  /** The terrain, for whoever paints it and for what stands in the way. */
  ground?: string | null;
  /** Trial battles say themselves what stands in the way. */
  obstacles?: readonly BattleCell[] | null;
}

/** Column, row, and how it looks: 0 is a rock, 1 and 2 are trees, 3 is water. */
export type BattleCell = readonly [c: number, r: number, look?: number];

/** An effect on a stack. Everything after `bad` is a bonus, or a state that lasts as long. */
export interface Fx {
  spell?: string;
  trait?: string;
  until: number;
  bad: boolean;
  morale?: number;
  luck?: number;
  speed?: number;
  initPct?: number;
  atkPct?: number;
  defPct?: number;
  dmgPct?: number;
  shotPct?: number;
  hitMode?: 0 | 1;
  ward?: number;
  sleep?: boolean;
  blind?: boolean;
  curse?: boolean;
  cursed?: boolean;
  wild?: boolean;
  betray?: boolean;
  fear?: boolean;
  root?: boolean;
  silence?: boolean;
  /** Share of its health that it loses each round, and damage that it takes whatever its size. */
  burn?: number;
  bleed?: number;
  regen?: number;
  thorns?: number;
}
export type FxKey = Exclude<keyof Fx, 'spell' | 'trait' | 'until' | 'bad'>;

export interface BattleStack {
  id: number;
  side: 0 | 1;
  unit: string;
  count: number;
  hp: number;
  start: number;
  borrowed: number;
  c: number;
  r: number;
  ready: number;
  fx: Fx[];
  stars: number;
  vet: number;
  guard: number;
  hpPlus: number;
  atkPlus: number;
  defPlus: number;
  speedPlus: number;
  shots: number;
  waited: boolean;
  dealt: boolean;
  hurtRound: number;
  /** The last round in which it struck back; some do so each time. */
  struckBack: number;
  stood: boolean;
  standSeen: boolean;
  phantom: boolean;
  reflection: boolean;
  summoned: boolean;
  /** The last round of a summoned stack; 0 for none. */
  expire: number;
  mirrored: boolean;
  charmed: boolean;
  crew: number;
  heat: number;
  souls: number;
  was: { count: number; hp: number }[];
  /** Which slot of the side's list it was; −1 for machines and summons. */
  slot: number;
}

export interface SiegePiece {
  rows: number[];
  hp: number;
  max: number;
  gate: boolean;
}
export interface Siege {
  fort: number;
  faction: FactionId;
  col: number;
  dmg: number;
  towers: number;
  moat: boolean;
  pieces: SiegePiece[];
}

export interface Battle {
  sides: [BattleSide, BattleSide];
  stacks: BattleStack[];
  obstacles: BattleCell[];
  siege: Siege | null;
  zones: { cells: BattleCell[]; until: number; dmg: number }[];
  /** Bushes (`brush` is whose they are) and walls of thorns, until a round. */
  temp: { c: number; r: number; brush?: number; wall?: boolean; until: number }[];
  shallow: { side: number; cells: BattleCell[]; until: number } | null;
  moon: { id: MoonId } | null;
  field: string | null;
  ground: string;
  deck: boolean;
  round: number;
  tick: number;
  active: number;
  winner: -1 | 0 | 1;
  fled: { side: number; kind: 'flee' | 'ransom'; price: number } | null;
  started: boolean;
  /** The state of the battle's generator. */
  chance: number;
}

export type BattleAction =
  | { type: 'move'; c: number; r: number }
  /** From the cell where the attacker will stand; left out, from the nearest one. */
  | { type: 'attack'; target: number; c?: number; r?: number }
  | { type: 'shoot'; target: number }
  | { type: 'wait' }
  | { type: 'defend' }
  | { type: 'cast'; spell: string; target?: number; other?: number; c?: number; r?: number }
  | { type: 'order'; order: OrderKind }
  | { type: 'alarm'; target?: number }
  | { type: 'skill'; target?: number; c?: number; r?: number }
  | { type: 'hurl'; piece: number }
  | { type: 'tend'; target: number }
  | { type: 'charm'; target: number }
  | { type: 'flee' }
  | { type: 'ransom' };

export type HitKind =
  | 'melee'
  | 'shot'
  | 'back'
  | 'splash'
  | 'through'
  | 'support'
  | 'fire'
  | 'tower'
  | 'heat'
  | 'spell'
  | 'mirror'
  | 'thorns';

export type BattleEvent =
  | { t: 'move'; id: number; path: [number, number][]; fly?: boolean; slide?: boolean }
  | {
      t: 'hit';
      by: number;
      to: number;
      kind: HitKind;
      spell?: string;
      dmg: number;
      kills: number;
      left: number;
      hp: number;
      luck: number;
    }
  | { t: 'death'; id: number }
  | { t: 'heal'; id: number; n: number; left: number; raised: number }
  | { t: 'summon'; id: number; c: number; r: number; count: number }
  | { t: 'swap'; a: number; b: number }
  | { t: 'trait'; id: number; name: string }
  | { t: 'fx'; id: number; spell: string; bad: boolean }
  | { t: 'wild'; id: number; betray: boolean }
  | { t: 'cast'; spell: string; side: number; by?: number; target?: number; c?: number; r?: number }
  | { t: 'wall'; piece: number; hp: number; gate: boolean }
  | { t: 'order'; order: string; side: number; id?: number; c?: number; r?: number; count?: number }
  | { t: 'field' }
  | { t: 'round'; round: number }
  | { t: 'turn'; id: number }
  | { t: 'fled'; side: number; kind: 'flee' | 'ransom'; price: number }
  | { t: 'end'; winner: number };

export interface BattleResult {
  winner: number;
  round: number;
  lost: [LossRow[], LossRow[]];
  xp: [number, number];
  stars: [string[], string[]];
  fled: Battle['fled'];
  souls: [number, number];
}
export interface LossRow {
  unit: string;
  lost: number;
  left: number;
}
