import type { Scenes } from '#kits/games/scenes.ts';
import { clamp } from '#lib/numbers.ts';
import type { Look } from '../tables/looks.ts';
import { MOODS } from '../tables/moods.ts';
import type { Action } from './action.ts';
import { type Age, ageIdx, type Gender, type Tile } from './core.ts';
import type { Game } from './game.ts';

export const NEEDS = [
  { key: 'hunger', label: 'Голод', icon: 'n_hunger', decay: 0.16 },
  { key: 'bladder', label: 'Туалет', icon: 'n_bladder', decay: 0.3 },
  { key: 'energy', label: 'Энергия', icon: 'n_energy', decay: 0.11 },
  { key: 'social', label: 'Общение', icon: 'n_social', decay: 0.11 },
  { key: 'hygiene', label: 'Гигиена', icon: 'n_hygiene', decay: 0.085 },
  { key: 'fun', label: 'Развлечения', icon: 'n_fun', decay: 0.13 },
] as const;
export type NeedKey = (typeof NEEDS)[number]['key'];
export const NEED_KEYS: readonly NeedKey[] = NEEDS.map(({ key }) => key);

export interface Job {
  c: string;
  lvl: number;
  branch: string;
  perf: number;
  inShift: boolean;
  startT: number;
  /** Minutes of the shift that runs. */
  worked?: number;
  doneDay: number;
}

interface Visitor {
  lot: number;
  until: number;
  waiting?: boolean;
  waitSince?: number;
  invited?: boolean;
  wagon?: boolean;
  party?: boolean;
}

/** Something that happened to somebody; wishes, errands and dreams read it. */
export interface Memory {
  k: string;
  t: number;
  [more: string]: unknown;
}

export interface Item {
  k: string;
  [more: string]: unknown;
}

export interface Offer {
  k: string;
  p: Record<string, unknown>;
  key: string;
  until: number;
  lh: number;
}

/** Experience that leads from one level of a skill to the next. */
export const xpFor = (level: number): number => 60 + 55 * level + 14 * level * level;

export class Sim {
  id = 0;
  hh = 0;
  first = '';
  last = '';
  gender: Gender = 'm';
  age: Age = 'ya';
  ageLen = 20;
  ageDays = 0;
  traits: string[] = [];
  look!: Look;
  fav = { food: 'pancakes', music: 'romance', color: '#b83a3a' };
  voice = 0.5;
  ltw = '';
  needs: Record<NeedKey, number> = { hunger: 60, bladder: 60, energy: 60, social: 60, hygiene: 60, fun: 60 };
  moods: { k: string; until: number; v?: number }[] = [];
  skills: Record<string, { lvl: number; xp: number }> = {};
  parents: number[] = [];
  job: Job | null = null;
  school: { perf: number; grade: string; day: number } | null = null;
  readonly x: number = 0;
  readonly y: number = 0;
  readonly lv: number = 0;
  lot = -1;
  readonly zOff: number = 0;
  readonly face: number = Math.PI / 2;
  readonly anim: string = 'idle';
  readonly prop: string | null = null;
  thought: { icon: string; until: number } | null = null;
  speech: { icon: string; until: number } | null = null;
  readonly outfit: string = 'everyday';
  queue: Action[] = [];
  idleT = 0;
  /** How long he has stood about while he should be doing something. */
  stillT = 0;
  nextIdea = 0;
  dead = false;
  readonly hidden: boolean = false;
  npc = true;
  svc = '';
  inside: number | null = null;
  readonly riding: number | null = null;
  /** Who carries whom, and in which crib he lies: `arms.ts` says so. */
  readonly carry: number | null = null;
  readonly carriedBy: number | null = null;
  readonly inCrib: number | null = null;
  /** The thing on which he sits or lies, how high, and whether he sleeps or swims: see `sit`, `lie`, `getUp`. */
  readonly seatOf: number | null = null;
  readonly sitH: number = 0;
  readonly lieH: number = 0;
  readonly sleeping: boolean = false;
  readonly swimming: boolean = false;
  readonly enterFrom: Tile | null = null;
  /** Where he makes room for somebody. */
  aside: { x: number; y: number } | null = null;
  readonly engage: number | null = null;
  visitor: Visitor | null = null;
  passedOut = false;
  crying = false;
  readonly censor: boolean = false;
  onFire = 0;
  ghost = false;
  ghostUntil = 0;
  preg: { father: number; t: number; days: number; labor: boolean; twins: boolean } | null = null;
  flags: Record<string, unknown> = {};
  stats: Record<string, number> = {};
  memory: Memory[] = [];
  lh = 0;
  offers: Offer[] = [];
  wishes: Offer[] = [];
  rewards: string[] = [];
  opps: { k: string; until: number }[] = [];
  inv: Item[] = [];
  noRoute = new Map<number, number>();
  /** Runs the front of the queue. */
  scenes!: Scenes<Game>;

  constructor(data: Partial<Sim> = {}) {
    Object.assign(this, data);
  }

  get isBaby(): boolean {
    return this.age === 'baby';
  }
  get isToddler(): boolean {
    return this.age === 'toddler';
  }
  /** Up to a child's age. */
  get isKid(): boolean {
    return ageIdx(this.age) < 3;
  }
  get isGrown(): boolean {
    return ageIdx(this.age) >= 4;
  }
  get name(): string {
    return `${this.first} ${this.last}`;
  }
  /** In town, alive and to be spoken to. */
  get isThere(): boolean {
    return !this.dead && !this.hidden && this.inside === null && this.riding === null;
  }

  // What one sees of him.

  move(anim: string): void {
    Object.assign(this, { anim });
  }
  hold(prop: string | null): void {
    Object.assign(this, { prop });
  }
  wear(outfit: string): void {
    Object.assign(this, { outfit });
  }
  turn(face: number): void {
    Object.assign(this, { face });
  }
  turnTo(x: number, y: number): void {
    this.turn(Math.atan2(y - this.y, x - this.x));
  }
  /** What nobody should see is blurred. */
  veil(censor = true): void {
    Object.assign(this, { censor });
  }
  /** Not in town, or not to be seen there. */
  hide(hidden = true): void {
    Object.assign(this, { hidden });
  }

  /** He does nothing any more. */
  leaveOff(): void {
    Object.assign(this, { prop: null, engage: null, crying: false, anim: 'idle', censor: false, passedOut: false });
  }

  // With whom, in what, and whence.

  attend(engage: number): void {
    Object.assign(this, { engage });
  }
  letGo(): void {
    Object.assign(this, { engage: null });
  }
  ride(riding: number): void {
    Object.assign(this, { riding });
  }
  getOut(): void {
    Object.assign(this, { riding: null });
  }
  /** Where he stood before he sat down, to stand there again. */
  comeFrom(enterFrom: Tile | null): void {
    Object.assign(this, { enterFrom });
  }

  // How he holds himself, and where.

  stand(x: number, y: number, lv = this.lv): void {
    Object.assign(this, { x, y, lv });
  }
  /** On steps he is above his floor, in the water below it. */
  rise(zOff: number): void {
    Object.assign(this, { zOff });
  }

  /** `high` is the seat; on the thing on which he is already, unless another is named. */
  sit(high: number, on = this.seatOf): void {
    Object.assign(this, { sitH: high, seatOf: on });
  }
  lie(high: number, on = this.seatOf): void {
    Object.assign(this, { lieH: high, seatOf: on });
  }
  fallAsleep(): void {
    Object.assign(this, { sleeping: true });
  }
  wakeUp(): void {
    Object.assign(this, { sleeping: false });
  }
  swim(): void {
    Object.assign(this, { swimming: true, zOff: -0.75 });
  }
  getUp(): void {
    Object.assign(this, { seatOf: null, sitH: 0, lieH: 0, sleeping: false, swimming: false, zOff: 0 });
  }

  /** He is where somebody else is. */
  goAlong({ x, y, lv, lot }: Sim): void {
    Object.assign(this, { x, y, lv, lot });
  }

  /** Nothing keeps him from doing something. */
  get canAct(): boolean {
    return this.isThere && !this.passedOut && this.carriedBy === null;
  }

  has(trait: string): boolean {
    return this.traits.includes(trait);
  }
  hasReward(key: string): boolean {
    return this.rewards.includes(key);
  }
  hasMood(key: string): boolean {
    return this.moods.some((mood) => mood.k === key);
  }
  addMood(key: string, t: number, minutes?: number): void {
    const def = (MOODS as Record<string, (typeof MOODS)['full'] | undefined>)[key];
    if (!def) throw new Error(`no mood ${key}`);
    let length = minutes ?? def.dur;
    if (def.v < 0 && length && this.hasReward('thick_skin')) length /= 2;
    const until = length ? t + length : Number.MAX_SAFE_INTEGER;
    const there = this.moods.find((mood) => mood.k === key);
    if (there) there.until = Math.max(there.until, until);
    else this.moods.push({ k: key, until });
  }
  removeMood(key: string): void {
    this.moods = this.moods.filter((mood) => mood.k !== key);
  }
  get mood(): number {
    let sum = 10;
    for (const { k } of this.moods) sum += (MOODS as Record<string, { v: number }>)[k]?.v ?? 0;
    return clamp(sum, -100, 100);
  }
  addNeed(key: NeedKey, amount: number): void {
    this.needs[key] = clamp(this.needs[key] + amount, -100, 100);
  }
  skillLevel(skill: string): number {
    return this.skills[skill]?.lvl ?? 0;
  }
  /** −1 when it is only begun, the new level when one was reached, else 0. */
  addXP(skill: string, xp: number): number {
    const there = this.skills[skill];
    if (!there) {
      this.skills[skill] = { lvl: 0, xp };
      return -1;
    }
    if (there.lvl >= 10) return 0;
    there.xp += xp * (this.hasReward('fast_learner') ? 1.33 : 1) * (this.flags.ch_logic ? 1.15 : 1);
    if (there.xp < xpFor(there.lvl)) return 0;
    there.xp -= xpFor(there.lvl);
    return ++there.lvl;
  }
  count(stat: string, by = 1): number {
    this.stats[stat] = (this.stats[stat] ?? 0) + by;
    return this.stats[stat]!;
  }
}
