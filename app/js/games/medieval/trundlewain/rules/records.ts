import type { Fallen } from '../../kit/fallen.ts';
import type { Container, Goods, Sign, Spot, Use } from '../places/records.ts';
import type { Weapon } from './items.ts';

export type Side = 'elf' | 'emp' | 'evil';
export type Faction = Side | 'folk' | 'wild';
export type LimbName = 'armL' | 'armR' | 'legL' | 'legR';
export type BodyPart = LimbName | 'head' | 'torso';
export type Role = 'soldier' | 'boss' | 'civil' | 'keeper' | 'beast' | 'driver';

export interface Limb {
  state: 'ok' | 'broken' | 'lost';
  hp: number;
  max: number;
}
export interface Stack {
  id: string;
  n: number;
}
export interface Equip {
  main: string | null;
  off: string | null;
  ranged: string | null;
  head: string | null;
  body: string | null;
  arms: string | null;
  legs: string | null;
}
/** A blow that is being struck: `t` of `dur` seconds. */
export interface Attack {
  kind: Weapon['kind'];
  t: number;
  dur: number;
  weapon: Weapon;
  hit: Set<number>;
  melee: boolean;
  aim: number;
  /** An enemy stood before it: others are not struck by mistake. */
  isMeant: boolean;
}
/** Something that takes time; `lock` holds its hands. */
export interface Action {
  kind: string;
  t: number;
  dur: number;
  lock: boolean;
  done(): void;
}
export interface Look {
  skin: number;
  hair: number;
  shirt: number;
  legs: number;
  face: number;
  /** 1 is usual. */
  size: number;
  belly: number;
  isWoman: boolean;
  beard: number;
}
export interface Anim {
  armed: boolean;
  twoHand: boolean;
  leftMain: boolean;
  block: boolean;
  aim: number;
  pitch: number;
  mode: string;
  draw: number;
  atk: { kind: string; t: number } | null;
  torch: boolean;
  /** How far along its step a walker is, and how fast it goes. */
  phase: number;
  speed: number;
}
/** What a pose tells whoever draws weapons and shields. */
export interface Pose {
  hand: readonly number[];
  dir: readonly number[];
  side: readonly number[];
  off: readonly number[];
  ahead: readonly number[];
}
export interface GoTo extends Spot {
  speed: number;
  then?: string;
}
export interface Mind {
  state: 'idle' | 'fight' | 'flee' | 'walk';
  t: number;
  mode?: 'post' | 'route' | 'wander' | undefined;
  post?: Spot | undefined;
  route?: string | undefined;
  ri: number;
  center?: Spot | undefined;
  r?: number | undefined;
  wanderer?: boolean | undefined;
  squad?: number | undefined;
  wagon?: number | undefined;
  follow?: number | undefined;
  order?: 'follow' | 'hold' | undefined;
  holdAt?: Spot | undefined;
  spyTarget?: string | undefined;
  target?: number | undefined;
  dest?: readonly [number, number] | undefined;
  pause?: number | undefined;
  goTo?: GoTo | undefined;
  /** The way that it walks now. */
  path?: (readonly [number, number])[] | undefined;
  goal?: readonly [number, number] | undefined;
  wait: number;
  /** For how long it has not seen whom it fights. */
  blind?: number;
  stuck: number;
  /** The step from which it may look for another way. */
  searchAt: number;
}
export interface Actor extends Required<Pick<Spot, 'x' | 'y' | 'z' | 'yaw'>> {
  id: number;
  vx: number;
  vy: number;
  vz: number;
  pitch: number;
  aim: number;
  player: boolean;
  fac: Faction;
  kind: string;
  role: Role;
  quad: boolean;
  name: string;
  title: string;
  look: Look;
  dead: boolean;
  deadT: number;
  hp: number;
  maxHp: number;
  bleed: number;
  stamina: number;
  limbs: Record<LimbName, Limb>;
  pros: Partial<Record<LimbName, string>>;
  stumps: { limb: LimbName; bandaged: boolean }[];
  inv: Stack[];
  gold: number;
  equip: Equip;
  slot: 'melee' | 'ranged';
  drawn: boolean;
  torch: boolean;
  leftMain: boolean;
  block: boolean;
  blockT: number;
  draw: number;
  atk: Attack | null;
  action: Action | null;
  stun: number;
  anim: Anim;
  joints: Float64Array | null;
  pose: Pose | null;
  offLook: string;
  rag: Fallen | null;
  skills: Record<string, number>;
  skillXp: Record<string, number>;
  hostile: Set<number>;
  aware: Map<number, { known: boolean; s: number }>;
  disguised: boolean;
  revealed: boolean;
  arrested: boolean;
  tags: Set<string>;
  ai: Mind;
  garrison: string | null;
  harness: number | null;
  wagonSeat: number | null;
  dist2p: number | null;
  want: { x: number; z: number };
  aimAt: { yaw: number; pitch: number } | null;
  /** What it shouts just now, and for how long. */
  cry: { text: string; t: number } | null;
  nextCry: number;
}
export interface Cargo {
  name: string;
  items: Goods[];
  gold: number;
  fac: Faction;
}
export interface Wagon extends Required<Pick<Spot, 'x' | 'z' | 'yaw'>> {
  id: number;
  group: string;
  kind: string;
  fac: Faction;
  name: string;
  route: (readonly [number, number])[];
  idx: number;
  speed: number;
  cows: number[];
  driver: number | null;
  guards: number[];
  robbed: boolean;
  cargo: Cargo;
  tag?: string | undefined;
  arrived: boolean;
  t: number;
  arriveT: number;
  gone: boolean;
  moving: boolean;
  alarm: number;
  /** For how many steps somebody has stood before the oxen. */
  barred: number;
}
export interface Squad {
  id: number;
  fac: Side;
  target: string;
  members: number[];
  leader: number;
  tag?: string | undefined;
  state: 'march' | 'raid' | 'back';
  kind: string;
  burn: boolean;
  life: number;
  /** How many set out. */
  n: number;
  path: (readonly [number, number])[];
  idx: number;
}
export interface Garrison {
  id: string;
  place: string;
  def: GarrisonDef;
  i: number;
  actor: number | null;
  wait: number;
}
export interface GarrisonDef {
  kind: string;
  n: number;
  notIf?: Side;
  /** Spots or points to stand at, one after the other; else they walk `route` or roam around the place. */
  at?: readonly (string | readonly [x: number, z: number, yaw?: number])[];
  route?: string;
  r?: number;
}
export interface Drop extends Required<Pick<Spot, 'x' | 'y' | 'z' | 'yaw'>> {
  id: string;
  n: number;
}
export interface Missile extends Required<Pick<Spot, 'x' | 'y' | 'z'>> {
  vx: number;
  vy: number;
  vz: number;
  by: number;
  dmg: number;
  t: number;
  stuck: boolean;
}
export interface Piece {
  t: number;
  rag: Fallen;
  /** The joints from which it was cut, and whose it was. */
  ids: readonly number[];
  color: number;
}
export interface Decal extends Required<Pick<Spot, 'x' | 'z'>> {
  t: number;
  r: number;
}
export interface QuestRecord {
  step: number;
  state: 'offer' | 'active' | 'done' | 'finished';
  // biome-ignore lint/suspicious/noExplicitAny: each order keeps notes of its own, which a save holds as they are.
  d: Record<string, any>;
  ended?: Side;
}
export interface Marker {
  x: number;
  z: number;
  label: string;
  /** What one does there. */
  act?: 'talk' | 'loot' | 'burn' | 'stand' | 'rob' | 'recruit' | 'fight' | 'chop' | undefined;
}
export type Target =
  | { kind: 'talk' | 'corpse'; obj: Actor; label: string }
  | { kind: 'container'; obj: Container; label: string }
  | { kind: 'wagon'; obj: Wagon; label: string }
  | { kind: 'use'; obj: Use; label: string }
  | { kind: 'drop'; obj: Drop; label: string }
  | { kind: 'sign'; obj: Sign; label: string };

/** What happens, for the frame, the orders and the ears. */
export interface Happenings {
  sfx: { s: string; x?: number; z?: number; vol?: number };
  hurt: { id: number; by: number | null; part: BodyPart; amount: number; x: number; y: number; z: number };
  died: { id: number; by: number | null; fac: Faction; kind: string };
  blocked: { id: number; x: number; y: number; z: number };
  rebuilt: { id: string };
  gatehit: { id: string; hp: number };
  gatebroken: { id: string };
  ignite: { id: string; by: number | null };
  burned: { id: string };
  reveal: { id: number; by: number | null };
  spy: { id: number; where: string; tag?: string | undefined };
  buy: { shop: string; id: string; price: number };
  house: object;
  recruit: { id: number };
  rob: { fac: Faction; tag?: string | undefined; wagon: number };
  caravan: { tag?: string | undefined; kind: string };
  caravanArrive: { tag?: string | undefined; robbed: boolean };
  raid: { target: string; fac: Side; tag?: string | undefined };
  raidEnd: { tag?: string | undefined; beaten: boolean };
  quest: { step: number; state: string };
  note: { text: string; title?: string };
  ending: { fac: Side };
  reprimand: { n: number; kind: string };
  arrest: object;
  take: { id: string; n: number; from: string };
  talk: { id: number; topic: string };
  slept: object;
  playerDied: { by: number | null };
}
export type Happening = { [Type in keyof Happenings]: { type: Type; d: Happenings[Type] } }[keyof Happenings];
