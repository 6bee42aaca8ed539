/**
 * Defines the data that a fight works on and reports. A Unit is the changeable record of one
 * fighter: its place by row and slot, its values, its statuses and its optional battle states.
 * What happens is told as BattleEvents, plain data that names fighters by string instead of
 * holding a Unit. A blow's outcome travels in a HitRecord inside a `hit` event, and the gains in a
 * Rewards inside `victory`.
 */
export type Side = 'party' | 'enemy';
export type Row = 'front' | 'back';
export const STATUSES = ['poison', 'stun', 'fear', 'blind', 'calm', 'saberOff', 'slow', 'suppressed'] as const;
/**
 * Derived from STATUSES, so a name added there becomes a valid key of `Unit.status` as well.
 */
export type Status = (typeof STATUSES)[number];

/** Whoever takes part in a fight. */
export interface Unit {
  id: string;
  side: Side;
  key: string;
  name: string;
  kind: string;
  look: string;
  beast: string;
  weapon: string;
  row: Row;
  slot: number;
  hp: number;
  maxhp: number;
  fp: number;
  maxfp: number;
  mig: number;
  wil: number;
  agi: number;
  sta: number;
  level: number;
  ai: string;
  weight?: string;
  boss: boolean;
  elite: boolean;
  fake: boolean;
  blade: string | null;
  shield: boolean;
  fly: boolean;
  /**
   * Keys may be missing, so reading a status can give undefined instead of 0.
   */
  status: Partial<Record<Status, number>>;
  next: number;
  queue: string[];
  talked: boolean;
  rage: boolean;
  breach: boolean;
  disarmed: number;
  pushes: number;
  hazardCool: number;
  grounded: number;
  cycle: number;
  gone?: 'ko' | 'dead' | 'fell' | 'trapped' | 'fled';
  hidden?: boolean;
  hacked?: number;
  deflect?: { charges: number };
  deflectLevel?: number;
  evade?: number;
  guard?: boolean;
  /** Id of the one whose blows it takes. */
  covering?: string;
  /** It has taken aim, and its next blow is the great one. */
  aims?: boolean;
}

export interface Rewards {
  xp: number;
  credits: number;
  talked: number;
  dark: number;
}

export interface HitRecord {
  dmg: number;
  immune?: boolean;
  telmite?: boolean;
  color?: string;
  weak?: boolean;
  resist?: boolean;
  breach?: boolean;
  missed?: boolean;
  skill: string;
}

/**
 * The `type` field selects the variant: after checking it for 'hit', TypeScript lets `hit` be
 * read, while `rewards` exists only on 'victory'.
 */
export type BattleEvent =
  | { type: 'act'; who: string; skill: string; name: string; target: string | undefined }
  | { type: 'hit'; who: string; target: string; hit: HitRecord }
  | { type: 'heal'; target: string; hp: number; fp?: number }
  | { type: 'down'; target: string; ko: boolean }
  | { type: 'move'; target: string; row: Row; slot: number }
  | { type: 'fall'; target: string; text: string }
  | { type: 'wall'; target: string; other?: string }
  | { type: 'status'; target: string; status: string }
  | { type: 'cure'; target: string }
  | { type: 'note'; text: string }
  | { type: 'pulse'; name: string; text: string; hits: string }
  | { type: 'line'; who: string; text: string }
  | { type: 'instinct'; who: string; target: string }
  | { type: 'leave'; target: string; text: string }
  | { type: 'chip'; who: string; hp: number }
  | { type: 'ask'; text: string }
  | { type: 'victory'; rewards: Rewards }
  | { type: 'defeat' };
