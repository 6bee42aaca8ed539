import { readStored, writeStored } from '#lib/stored.ts';

interface PollRecord {
  votedId: string | null;
  /** Votes cast on this machine, on top of each option's base. */
  extraVotes: Record<string, number>;
}

export interface PollRules {
  /** Each option with the votes that it had before. */
  options: Readonly<Record<string, number>>;
  /** One final vote, or one that may move to another option. */
  votes: 'final' | 'movable';
  /** A key under which the record is kept as it is, or two functions that read and write a site's own form. */
  store: string | { read(): PollRecord; write(record: PollRecord): boolean };
}

const readPoll = (key: string): PollRecord =>
  readStored<PollRecord>(key, { votedId: null, extraVotes: {} }, (empty, stored) => {
    const { votedId, extraVotes } = Object(stored);
    return {
      votedId: typeof votedId === 'string' ? votedId : empty.votedId,
      extraVotes: extraVotes && typeof extraVotes === 'object' ? extraVotes : empty.extraVotes,
    };
  });

export class Poll {
  private readonly rules: PollRules;

  constructor(rules: PollRules) {
    this.rules = rules;
  }

  private read(): PollRecord {
    const { store } = this.rules;
    return typeof store === 'string' ? readPoll(store) : store.read();
  }

  /** Counts by option, their sum, and the visitor's own choice. */
  state(): { counts: Record<string, number>; total: number; votedId: string | null } {
    const { votedId, extraVotes } = this.read();
    const counts: Record<string, number> = {};
    for (const [id, base] of Object.entries(this.rules.options)) {
      const extra = Object.hasOwn(extraVotes, id) ? Number(extraVotes[id]) : 0;
      counts[id] = base + (Number.isFinite(extra) ? extra : 0);
    }
    const total = Object.values(counts).reduce((sum, count) => sum + count, 0);
    return { counts, total, votedId };
  }

  /** Answers whether the vote counted: not without a choice, nor a second time where the first is final. */
  vote(id: string | null | undefined): boolean {
    const { options, votes, store } = this.rules;
    if (!id || !Object.hasOwn(options, id)) return false;
    const { votedId } = this.read();
    if (votes === 'final' && votedId !== null) return false;
    const record = { votedId: id, extraVotes: { [id]: 1 } };
    return typeof store === 'string' ? writeStored(store, record) : store.write(record);
  }
}

/** A poll of which only the visitor's own vote is kept. Shares are worked out from the sum, so it is never 0. */
export function countVotes(
  options: Iterable<readonly [key: string, label: string, base: number]>,
  voted: string | null,
) {
  const counted = Array.from(options, ([key, label, base]) => ({ key, label, count: base + (voted === key ? 1 : 0) }));
  return { options: counted, total: counted.reduce((sum, { count }) => sum + count, 0) || 1, voted };
}

/** The counts of a site that keeps them whole, once a visitor has one vote: whoever changes his mind takes it along. */
export function moveVote<Counts extends Readonly<Record<string, number>>>(
  counts: Counts,
  from: string | null,
  to: string,
): Counts {
  const moved: Record<string, number> = { ...counts };
  const add = (id: string, votes: number) => {
    if (Object.hasOwn(moved, id)) moved[id] = (Number(moved[id]) || 0) + votes;
  };
  if (from !== null) add(from, -1);
  add(to, 1);
  return moved as Counts;
}
