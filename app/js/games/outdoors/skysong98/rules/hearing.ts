import { type Foe, foes, type Hole, isHole, type MoodName, type Motif, motifs, type Rhyme } from './data.ts';
import type { TaleState } from './tale.ts';

export type Verdict = 'fits' | 'rhyme' | 'mood' | 'again' | 'echo' | 'shy' | 'red' | 'known';

/** What Ustya notices when a line does not fit. */
export const verdicts: Readonly<Record<Verdict, string>> = {
  fits: 'Легло.',
  rhyme: 'Хвостик не тот: кончается иначе.',
  mood: 'Хвостик тот, а на душу не легло.',
  again: 'Это он уже слышал. Другую.',
  echo: 'Надо то же самое. Слово в слово.',
  shy: 'Рано. Сначала дослушать до конца.',
  red: 'На красный нельзя. Дождаться зелёного.',
  known: 'Это уже кому-то пели. Он просит новое.',
};

const most = 5;
/** The lights of the signal: so many seconds red, then green. */
export const lights = { red: 3, round: 5 };

/** Somebody is a melody with holes. One listens, and gives him what is missing; a wrong line makes him louder. */
export class Hearing {
  readonly id: string;
  readonly foe: Foe;
  readonly fills: (string | undefined)[];
  listened = 0;
  /** 0 to 5. */
  loud = 1;
  time = 0;
  /** How often he has shouted. */
  shouts = 0;
  private readonly state: TaleState;
  private isHeard = false;

  constructor(id: string, state: TaleState) {
    this.id = id;
    this.foe = foes[id]!;
    this.state = state;
    this.fills = this.foe.lines.map(() => undefined);
    if (this.foe.twist === 'hush') this.loud = 2;
  }

  /** In the order in which he wants them. */
  private get holes(): number[] {
    const holes = this.foe.lines.flatMap((line, at) => (isHole(line) ? [at] : []));
    return this.foe.twist === 'back' ? holes.reverse() : holes;
  }

  /** The place that is open now. */
  get open(): number | undefined {
    return this.holes.find((at) => this.fills[at] === undefined);
  }

  get isOver(): boolean {
    return this.foe.twist === 'listen' ? this.isHeard : this.open === undefined;
  }

  get sung(): string[] {
    return this.fills.filter((fill) => fill !== undefined);
  }

  get isGreen(): boolean {
    return this.foe.twist !== 'lights' || this.time % lights.round >= lights.red;
  }

  /** What the open place needs now. */
  get wanted(): { rhyme: Rhyme | '*'; moods: readonly MoodName[] } | undefined {
    const { open, foe, time } = this;
    if (open === undefined) return undefined;
    const { rhyme, moods } = foe.lines[open] as Hole;
    if (foe.twist === 'free') {
      const before = this.fills[open - 2];
      return { rhyme: before ? motifs[before]!.rhyme : '*', moods: [] };
    }
    return { rhyme, moods: foe.twist === 'restless' ? [moods[Math.floor(time / 5) % moods.length]!] : moods };
  }

  /** What one sees of it: nothing before one has listened, and not always the truth. */
  shown(at: number): readonly MoodName[] {
    const { foe, listened } = this;
    const hole = foe.lines[at] as Hole;
    if (foe.twist === 'free' || (listened === 0 && foe.twist !== 'restless')) return [];
    if (hole.says) return [hole.says];
    return at === this.open ? this.wanted!.moods : hole.moods;
  }

  step(seconds: number): void {
    this.time += seconds;
    if (this.isOver || this.foe.twist !== 'clock') return;
    this.loud += seconds / 20;
    if (this.loud >= most) this.shout();
  }

  /** He tells something, and is not so loud any more. */
  listen(): string {
    const { told, twist } = this.foe;
    this.loud = Math.max(0, this.loud - 1);
    const text = told[Math.min(this.listened, told.length - 1)]!;
    this.listened = Math.min(told.length, this.listened + 1);
    if (twist === 'listen' && this.listened === told.length) this.isHeard = true;
    return text;
  }

  /** Why a line would not do, or that it fits. */
  judge(id: string): Verdict {
    const { foe, wanted, sung, state } = this;
    const motif: Motif = motifs[id]!;
    if (!wanted) return 'again';
    if (foe.twist === 'shy' && this.listened < foe.told.length) return 'shy';
    if (!this.isGreen) return 'red';
    if (wanted.rhyme !== '*' && motif.rhyme !== wanted.rhyme) return 'rhyme';
    if (wanted.moods.length && !wanted.moods.includes(motif.mood)) return 'mood';
    if (foe.twist === 'echo') return sung.length === 0 || sung[0] === id ? 'fits' : 'echo';
    if (sung.includes(id)) return 'again';
    // The second line of a free song must find a friend, too.
    if (foe.twist === 'free' && sung.length === 1 && motifs[sung[0]!]!.rhyme === motif.rhyme) return 'rhyme';
    if (foe.twist === 'free' && sung.length < 2 && this.fitting(motif.rhyme).length < 2) return 'rhyme';
    if (foe.twist === 'fresh' && this.isKnown(id, state.woven)) return 'known';
    if (foe.twist === 'steady' && this.isKnown(id, state.lately)) return 'known';
    return 'fits';
  }

  private fitting(rhyme: Rhyme): string[] {
    return this.state.motifs.filter((id) => motifs[id]!.rhyme === rhyme);
  }

  /** Where somebody has nothing else, what was sung before will do. */
  private isKnown(id: string, before: readonly string[]): boolean {
    if (!before.includes(id)) return false;
    const { wanted } = this;
    return this.state.motifs.some((other) => {
      const { rhyme, mood } = motifs[other]!;
      return (
        !before.includes(other) && rhyme === wanted!.rhyme && (!wanted!.moods.length || wanted!.moods.includes(mood))
      );
    });
  }

  offer(id: string): Verdict {
    const verdict = this.judge(id);
    if (verdict === 'fits') {
      this.fills[this.open!] = id;
      this.loud = Math.max(0, this.loud - 1);
    } else if (verdict !== 'shy') {
      this.loud += this.foe.twist === 'hush' ? 1.5 : 1;
      if (this.loud >= most) this.shout();
    }
    return verdict;
  }

  /** Ears ring, and the last line falls out again. Nothing else is lost. */
  private shout(): void {
    this.shouts++;
    this.loud = 2;
    const last = this.holes.findLast((at) => this.fills[at] !== undefined);
    if (last !== undefined) this.fills[last] = undefined;
  }
}
