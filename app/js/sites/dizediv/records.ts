/** Who plays and what lies about, as it is kept between visits. */
export type Stance = 'thrust' | 'cleave' | 'feint' | 'guard' | 'sidestep';
export type Stat = 'vigor' | 'grit' | 'focus';
export type Slot = 'weapon' | 'shield' | 'head' | 'body' | 'hands' | 'boots' | 'charm';
export type Terrain = 'open' | 'narrow' | 'dark';
export type Order = 'guild' | 'watch' | 'coach';
export type Origin = 'dragoon' | 'miner' | 'scribe' | 'cook';

export interface Template {
  name: string;
  slot: Slot | 'consumable';
  about: string;
  maxDurability?: number;
  tier?: number;
  costGroshi?: number;
  costIron?: number;
  costTokens?: number;
  /** What it gives while worn and whole. */
  harm?: number;
  guard?: number;
  hp?: number;
  stam?: number;
  read?: number;
  /** What it does when it is taken from the belt. */
  use?: { hp?: number; stam?: number; light?: true; free?: true; harm?: number; smoke?: true };
}

export interface Item {
  uid: string;
  itemId: string;
  temper: number;
  durability: number;
  maxDurability: number;
}

export interface Hero {
  handle: string;
  level: number;
  xp: number;
  xpNext: number;
  statPoints: number;
  vigor: number;
  grit: number;
  focus: number;
  hp: number;
  stam: number;
  groshi: number;
  iron: number;
  tokens: number;
  orderId: Order;
  originId: Origin;
  rating: number;
  arenaWins: number;
  arenaLosses: number;
}

export interface RoadState {
  currentNodeId: string;
  /** Where the hero has been on this outing, in order; the present place is the last. */
  trail: string[];
  shortcuts: Record<string, boolean>;
  lootBag: { groshi: number; iron: number };
  heat: number;
  clearedNodes: Record<string, boolean>;
}

export interface RoadNode {
  id: string;
  name: string;
  type: 'gate' | 'breather' | 'road' | 'end';
  terrain: Terrain;
  tier: number;
  connections: readonly string[];
  enemyPool?: readonly string[];
  /** Place on the map, 0 to 100 each way. */
  x: number;
  y: number;
  about: string;
  /** When nobody stands in the way any more. */
  after?: string;
}

export interface Intent {
  move: { stance: Stance; fakeAs?: Stance };
  /** Per cent. */
  chance: number;
  read: boolean;
  dark: boolean;
  hidden: boolean;
  seenStance?: Stance;
}

export interface Combat {
  mode: 'road' | 'arena';
  foeId: string;
  foeName: string;
  finished: boolean;
  result?: 'won' | 'lost' | 'fled';
  round: number;
  terrain: Terrain;
  intent: Intent;
  /** Place in the list of the foe's habits. */
  step: number;
  foe: { hp: number; maxHp: number; stam: number; maxStam: number; harm: number; guard: number; cunning: number };
  /** The foe's net hangs on the hero. */
  netted: boolean;
  whetted: number;
  /** What has happened, round by round, the last one first. */
  log: string[];
  /** What was left of the hero when it was over, before anybody dressed his wounds. */
  left?: Pick<Hero, 'hp' | 'stam'>;
}

export interface Lot {
  lotId: string;
  itemId: string;
  temper: number;
  durability: number;
  maxDurability: number;
  seller: string;
  priceGroshi: number;
  note: string;
  mine: boolean;
}

export interface Standing {
  rating: number;
  wins: number;
  losses: number;
}
export interface ChatLine {
  author: string;
  text: string;
  isOwn?: boolean;
}

export interface GameState {
  registered: boolean;
  uidCounter: number;
  /** The whole state of the game's generator. */
  chance: number;
  hero: Hero;
  inventory: Item[];
  equipped: Partial<Record<Slot | 'belt', string | null>>;
  contracts: Record<string, { progress: number; claimed: boolean }>;
  road: RoadState;
  combat: Combat | null;
  commissionLots: Lot[];
  poolCursor: number;
  chatRoom: string;
  chatReplyCursor: number;
  chat: Record<string, ChatLine[]>;
  rivals: Record<string, Standing>;
  flash: { text: string; isWarning: boolean } | null;
  events: string[];
  entries: string[];
  /** Foes whom the hero has met, and how often he beat them. */
  met: Record<string, number>;
  outings: number;
  bestHaul: number;
  /** He has seen where the road ends. */
  hasSeenEnd: boolean;
}
