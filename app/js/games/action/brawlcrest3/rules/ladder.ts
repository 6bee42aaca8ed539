import { Rng } from './core.ts';
import type { FighterDef } from './definition.ts';
import { DEFAULT_OPTS, isLocked, type Run, type Save } from './save.ts';

export type LadderKind = 'arcade' | 'ta' | 'survival';
export interface Entry {
  id: string;
  boss: boolean;
  /** The one before the last. */
  sub: boolean;
  finalBoss: boolean;
}

const plain = (id: string): Entry => ({ id, boss: false, sub: false, finalBoss: false });
const bosses = new Set(['strazh', 'colossus', 'colossus2']);

/** How hard the first opponents strike somebody who has never come through: he should meet the second, too. */
const gentle = [0.5, 0.75];

export interface Outcome {
  winner: number;
  frames: number;
  hp: readonly number[];
  maxHp: readonly number[];
  /** It was left before its end. */
  quit?: boolean;
}

/** Nine fights one after the other, or as many as somebody can bear. */
export class Ladder {
  readonly kind: LadderKind;
  readonly list: Entry[] = [];
  stage = 0;
  frames = 0;
  wins = 0;
  hp: number | undefined;
  /** Fights lost so far: each makes the next opponent a little kinder. */
  losses = 0;
  readonly seed: number;
  private readonly own: string;
  private readonly level: number;
  /** Nobody has been brought through yet. */
  private readonly isFirst: boolean;
  private readonly rng: Rng;
  private readonly pool: string[];

  constructor(kind: LadderKind, own: string, save: Save, seed: number, roster: readonly Pick<FighterDef, 'id'>[]) {
    this.kind = kind;
    this.own = own;
    this.seed = seed;
    this.level = save.opts.level;
    this.isFirst = kind === 'arcade' && save.clears === 0 && save.opts.level <= DEFAULT_OPTS.level;
    this.rng = new Rng(seed);
    this.pool = roster
      .map(({ id }) => id)
      .filter((id) => !bosses.has(id) && (kind !== 'survival' || !isLocked(save, id)));
    if (kind === 'survival') this.more();
    else {
      for (const id of this.shuffled().slice(0, 6)) this.list.push(plain(id));
      this.list.push({ ...plain('strazh'), boss: true });
      this.list.push({ ...plain('colossus'), boss: true, sub: true });
      this.list.push({ ...plain('colossus2'), boss: true, finalBoss: true });
    }
  }

  /** The same ladder, as high as somebody had come. */
  static restore(run: Run, save: Save, roster: readonly Pick<FighterDef, 'id'>[]): Ladder {
    const ladder = new Ladder(run.kind, run.id, save, run.seed, roster);
    const { stage, frames, wins, losses, hp } = run;
    Object.assign(ladder, {
      stage: run.kind === 'survival' ? stage : Math.min(8, stage),
      frames,
      wins,
      losses,
      hp: hp || undefined,
    });
    while (run.kind === 'survival' && ladder.list.length <= stage) ladder.more();
    return ladder;
  }

  record(costume: number): Run {
    const { kind, own: id, seed, stage, frames, wins, losses, hp = 0 } = this;
    return { kind, id, costume, seed, stage, frames, wins, losses, hp: Math.round(hp) };
  }

  private shuffled(): string[] {
    const left = this.pool.filter((id) => id !== this.own);
    const order: string[] = [];
    while (left.length > 0) order.push(...left.splice(this.rng.int(0, left.length - 1), 1));
    return order;
  }

  /** Survival never runs out of people. */
  private more(): void {
    for (const id of this.shuffled()) this.list.push(plain(id));
  }

  get current(): Entry {
    if (this.kind === 'survival' && this.stage >= this.list.length) this.more();
    return this.list[this.stage]!;
  }

  /**
   * What a fight has changed. Time and harm also count when it was left or begun anew: nobody gets better at his table
   * by that.
   */
  count({ winner, frames, hp, maxHp, quit }: Outcome): void {
    this.frames += frames;
    const [left = 0, most = 0] = [hp[0], maxHp[0]];
    const isSurvival = this.kind === 'survival';
    if (quit) {
      if (isSurvival) this.hp = Math.max(1, left);
    } else if (winner === 0) {
      this.losses = 0;
      this.stage++;
      this.wins++;
      if (isSurvival) this.hp = Math.min(most, left + Math.round(0.2 * most));
    } else this.losses++;
  }

  get isDone(): boolean {
    return this.kind !== 'survival' && this.stage >= this.list.length;
  }

  matchOpts(save: Save): { rounds: number; time: number; keepHp: boolean; bossDmg: number } {
    const { rounds, time } = save.opts;
    if (this.kind === 'survival') return { rounds: 1, time: 60, keepHp: true, bossDmg: 1 };
    const { finalBoss, sub } = this.current;
    const strength = finalBoss ? 1.32 : sub ? 1.15 : this.isFirst ? (gentle[this.stage] ?? 1) : 1;
    const bossDmg = this.kind === 'arcade' ? strength * Math.max(0.6, 1 - 0.1 * this.losses) : strength;
    return { rounds: this.kind === 'ta' ? 1 : rounds, time, keepHp: false, bossDmg };
  }

  /** The first opponent is one whom a beginner may beat, the last is not. */
  get aiLevel(): number {
    if (this.kind === 'survival') return Math.min(5, this.level - 1 + Math.floor(this.wins / 3));
    const rise = [0, 0, 0, 1, 1, 1, 1, 2, 3][this.stage] ?? 3;
    const kind = this.losses > 1 || (this.isFirst && this.stage < gentle.length) ? 1 : 0;
    return Math.max(1, Math.min(5, this.level + rise - kind));
  }
}
