import type { Anim, BodyKind, MutantKind, Sky } from './types.ts';

// ── What is carried ──

export type ItemType =
  'ammo' | 'consumable' | 'part' | 'grenade' | 'weapon' | 'outfit' | 'detector' | 'artifact' | 'quest';

/** One thing, or one stack of them. It stays the same record while it changes hands. */
export interface Item {
  uid: number;
  id: string;
  count: number;
  /** Weapons and outfits: 0 is ruined, 1 new. */
  cond?: number;
  mag?: number;
  ammoType?: string | null;
  mode?: number;
  upg?: string[];
}

export interface ItemDef {
  type: ItemType;
  name: string;
  desc: string;
  /** Ammunition is priced by the box. */
  price: number;
  weight: number;
  /** Cells in a bag. */
  size: readonly [wide: number, high: number];
  box?: number;
  caliber?: string;
}

/** Shares of harm that are kept away, and kilograms that may be carried more. */
export interface Protection {
  armor: number;
  burn: number;
  shock: number;
  chem: number;
  carry: number;
}

export interface WeaponDef {
  mag: number;
  /** The first calibre is what it is sold with. */
  ammo: readonly string[];
  /** Seconds for a whole magazine. */
  reload: number;
  /** Loads round by round. */
  shellReload?: boolean;
  /** How it looks, sounds and is held. */
  npc: WeaponClass;
  slot: 'pistol' | 'rifle' | 'knife';
  rpm: number;
  dmg: number;
  range: number;
  /** Radians that a shot may go astray when one does not aim. */
  spread: number;
  kick: number;
  /** Shots that leave at once. */
  pellets?: number;
  melee?: boolean;
  zoom?: number;
  wear?: number;
  silent?: boolean;
  /** Shots for one pull of the trigger; 0 goes on as long as it is held. */
  modes: readonly number[];
}
export type WeaponClass = 'knife' | 'pistol' | 'smg' | 'shotgun' | 'rifle' | 'sniper';

export interface Upgrade {
  id: string;
  name: string;
  desc: string;
  price: number;
  /** Outfits add, weapons multiply. */
  fx: Readonly<Record<string, number>>;
}

export type ArtifactType = 'gravity' | 'electro' | 'fire' | 'chem';
export interface ArtifactDef {
  name: string;
  type: ArtifactType;
  fx: Partial<Protection>;
  /** What wearing it does each second: wounds close or open, one grows hungry, tired or ill. */
  aura?: { hp?: number; rad?: number; food?: number; stamina?: number; bleed?: number };
}

export interface Consumable {
  name: string;
  use: { health?: number; bleed?: number; rad?: number; food?: number; stamina?: number; drunk?: number };
}

export type SlotName =
  'pistol' | 'rifle' | 'knife' | 'outfit' | 'detector' | 'belt1' | 'belt2' | 'belt3' | 'belt4' | 'belt5';
export type Slots = Record<SlotName, number | null>;
export type Hand = 'none' | 'pistol' | 'rifle' | 'knife' | 'grenade';

export interface GroundItem {
  item: Item;
  x: number;
  y: number;
  z: number;
}

export interface Stash {
  id: string;
  name: string;
  x: number;
  y: number;
  z: number;
  opened: boolean;
  /** The item that opens it. */
  locked: string | null;
  items: Item[];
  money: number;
}

// ── The hero ──

/** What the player wants in one step; whatever is pressed once stands in exactly one of them. */
export interface Command {
  /** −1 to 1: forward, and to the right. */
  forward: number;
  side: number;
  /** Radians: to the left, and up. */
  turn?: number;
  tilt?: number;
  jump?: boolean;
  sprint?: boolean;
  crouch?: boolean;
  fire?: boolean;
  aim?: boolean;
  use?: boolean;
  reload?: boolean;
  bolt?: boolean;
  grenade?: boolean;
  detector?: boolean;
  holster?: boolean;
  mode?: boolean;
  slot?: Hand;
  /** The best bandage or medkit that is carried. */
  heal?: boolean;
  /** The lamp on his forehead is lit. */
  torch?: boolean;
}

export interface Player {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  yaw: number;
  pitch: number;
  /** Feet on something. */
  ground: boolean;
  /** Surface under the feet: a material of the land, or of what stands on it. */
  mat: string;
  /** Metres of water over the feet. */
  depth: number;
  /** 0 stands, 1 crouches. */
  crouch: number;
  /** Of the indoor zone he stands in. */
  zone: { name?: string | undefined; shelter?: boolean | undefined; indoor: boolean } | null;
  inv: Item[];
  slots: Slots;
  active: Hand;
  lastWeapon: Hand;
  holstered: Hand;
  reload: number;
  reloadFor: number | null;
  switchT: number;
  aim: boolean;
  aimK: number;
  detectorOut: boolean;
  money: number;
  hp: number;
  healT: number;
  bleed: number;
  rad: number;
  radCure: number;
  food: number;
  stamina: number;
  drunk: number;
  /** Seconds in which he cannot run after he has run himself out. */
  winded: number;
  fireCd: number;
  boltCd: number;
  grenadeCd: number;
  /** Shots still to come of the pull that began them. */
  burst: number;
  triggerHeld: boolean;
  kick: number;
  /** For the red rim: how much, and where from (a yaw). */
  hurtT: number;
  hurtYaw: number;
  stride: number;
}

// ── Who else is there ──

export type Faction = 'loner' | 'blightrun' | 'bandit' | 'merc' | 'military' | 'monster' | 'zombie';
export type Kind = 'human' | MutantKind;

export interface Actor {
  id: number;
  /** The person of the tables, when it is somebody. */
  person: string | null;
  name: string;
  /** Of a portrait; `loner#17` is a face of its own. */
  look: string;
  faction: Faction;
  kind: Kind;
  /** How he is drawn. */
  body: BodyKind | MutantKind;
  x: number;
  y: number;
  z: number;
  yaw: number;
  vx: number;
  vy: number;
  hp: number;
  maxHp: number;
  dead: boolean;
  /** Seconds since the end: bodies are cleared away after a while. */
  deadT: number;
  friendly: boolean;
  immortal: boolean;
  angry: boolean;
  /** He has let one stray bullet pass. */
  forgave: boolean;
  angryAt: number | null;
  target: number | 'player' | null;
  alert: number;
  lastSeen: { x: number; y: number; t: number } | null;
  static: boolean;
  sit: Pose | null;
  talk: boolean;
  anim: Pose;
  /** Seconds into the pose, or metres walked: what moves the legs. */
  animT: number;
  home: { x: number; y: number; z: number; yaw: number | null; r: number };
  guard: boolean;
  stationGuard: boolean;
  goal: { x: number; y: number } | null;
  online: boolean;
  invis: boolean;
  visibleT: number;
  attackCd: number;
  lair: string | null;
  dialog: string | null;
  weapon: string | null;
  mag: number;
  /** Seconds of a muzzle flash left. */
  flashT: number;
  hurtT: number;
  items: Item[];
  money: number;
  searched: boolean;
  /** Where his day has brought him: a row of his timetable. */
  plan: number;
  /** What he says over his head just now. */
  says: string | null;
  saysT: number;
}
export type Pose = Anim;

// ── What the ground does ──

export type AnomalyKind = 'electra' | 'draught' | 'stove' | 'orchard' | 'echo' | 'clock' | 'lift';
export interface Anomaly {
  type: AnomalyKind;
  field: string;
  x: number;
  y: number;
  z: number;
  r: number;
  state: 'idle' | 'active' | 'cool';
  t: number;
}
export interface Artifact {
  uid: number;
  id: string;
  field: string;
  x: number;
  y: number;
  z: number;
  taken: boolean;
}
export interface Emission {
  phase: 'none' | 'warning' | 'storm';
  t: number;
  scripted: boolean;
  count: number;
  /** Game minute of the next one. */
  next: number;
  final: boolean;
}

export type WeatherKind = 'clear' | 'cloudy' | 'fog' | 'drizzle' | 'rain' | 'storm';
export interface Weather extends Sky {
  kind: WeatherKind;
  t: number;
  next: number;
  hold: boolean;
}

// ── What flies ──

export interface Projectile {
  kind: 'bolt' | 'grenade';
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  life: number;
  bounces: number;
  src: number | 'player';
}
export interface Particle {
  life: number;
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  g: number;
  size: number;
  grow: number;
  kind: 'blood' | 'dust' | 'spark' | 'smoke' | 'fire' | 'splash' | 'acid' | 'glow';
}
export interface Tracer {
  t: number;
  x0: number;
  y0: number;
  z0: number;
  x1: number;
  y1: number;
  z1: number;
}

// ── The story ──

export interface QuestRow {
  id: string;
  title: string;
  state: QuestPhase;
  main: boolean;
  objectives: Objective[];
}
export type QuestPhase = 'active' | 'done' | 'failed';
export interface Objective {
  text: string;
  done?: boolean;
  /** For the map and the compass. */
  x?: number;
  y?: number;
}
export interface News {
  from: string;
  text: string;
  /** Game minute. */
  t: number;
  important: boolean;
}
export interface DialogView {
  speaker: string;
  look: string;
  text: string;
  options: { text: string; index: number }[];
}
export type DialogAction = 'trade' | 'upgrade' | 'repair' | 'sleep';
export interface DialogEnd {
  end: true;
  action?: DialogAction;
  actor?: Actor;
}

/** What stands under the eye and can be used. */
export interface Usable {
  kind: 'item' | 'stash' | 'body' | 'talk' | 'place' | 'artifact';
  /** «Поднять: Бинт» */
  label: string;
  x: number;
  y: number;
  z: number;
}

export interface Stats {
  deaths: number;
  artifacts: number;
  emissions: number;
  money: number;
  kills: number;
  mutants: number;
  walked: number;
  bolts: number;
  stashes: number;
}

/** What a step leaves for eyes, ears and screens. The front end empties the list. */
export type GameEvent =
  | { type: 'sound'; name: string; volume: number; x?: number; y?: number; z?: number }
  | { type: 'msg'; text: string; color: string }
  | { type: 'questItem'; id: string }
  | { type: 'quest'; id: string; state: QuestPhase }
  | { type: 'story'; title: string; pages: readonly string[]; after?: 'final_emission' | 'credits' }
  | { type: 'hint'; text: string }
  | { type: 'news'; from: string; text: string; important: boolean }
  | { type: 'encyclopedia'; id: string }
  | { type: 'artifact'; id: string }
  | { type: 'emission'; phase: Emission['phase'] }
  | { type: 'lightning'; dist: number; az: number; seed: number }
  | { type: 'talk'; actor: Actor }
  | { type: 'loot'; target: Stash | Actor }
  | { type: 'sleep' }
  | { type: 'slept'; hours: number }
  | { type: 'knife' }
  | { type: 'throw'; what: 'bolt' | 'grenade' }
  | { type: 'shot'; weapon: string }
  | { type: 'hurt'; amount: number; kind: DamageKind; yaw: number | null }
  | { type: 'location'; name: string }
  | { type: 'autosave' }
  | { type: 'death'; cause: string }
  /** The game is over, and well: pages of an end that knows what one did. */
  | { type: 'end'; title: string; pages: readonly string[] };

export type DamageKind =
  | 'bullet'
  | 'melee'
  | 'burn'
  | 'shock'
  | 'gravity'
  | 'chem'
  | 'rad'
  | 'bleed'
  | 'emission'
  | 'fall'
  | 'hunger'
  | 'blast';

export interface Difficulty {
  name: string;
  about: string;
  /** Factor on whatever hurts the hero. */
  harm: number;
  /** Factor on all he buys. */
  prices: number;
  /** How well others aim. */
  aim: number;
  /** Whether an emission kills under the open sky. */
  emissionKills: boolean;
  loot: number;
}

// ── What a save keeps ──

/** What the story shows on a sheet of its own. */
export type Pages = Extract<GameEvent, { type: 'story' | 'end' }>;

export interface SaveData {
  version: 1;
  difficulty: number;
  chance: number;
  time: number;
  realTime: number;
  tickN: number;
  player: Player;
  actors: Actor[];
  items: GroundItem[];
  stashes: Stash[];
  traderStock: Record<string, Item[]>;
  anomalies: Anomaly[];
  artifacts: Artifact[];
  emission: Emission;
  weather: Weather;
  quests: [string, QuestPhase][];
  flags: Record<string, number>;
  rep: number;
  relations: Record<string, number>;
  safeWarnings: number;
  encyclopedia: string[];
  places: string[];
  pda: News[];
  /** News already told, and when the next one comes. */
  told: string[];
  stats: Stats;
  /** Pages that were not read to their end. */
  unread?: Pages;
}
