type Given<State, Value> = Value | ((state: State) => Value);

export interface Answer<State> {
  text: string;
  /** The page that follows, or a word that ends the talk; without one the talk ends. */
  to?: string;
  /** Offered only then. */
  when?(state: State): boolean;
  /** Offered only once in a game; `id` tells it apart from others with the same text. */
  once?: boolean;
  id?: string;
  /** Can be done by some alone, and is marked as such. */
  needs?: { name: string; met(state: State): boolean };
  /** It may answer where the talk goes on. */
  act?(state: State): string | void;
}

export interface Page<State, Reply extends Answer<State> = Answer<State>> {
  says: Given<State, string>;
  /** Without answers the talk goes on by itself, or ends. */
  answers?: Given<State, readonly Reply[]>;
  next?: Given<State, string | undefined>;
  /** Happens whenever the talk comes here. */
  act?(state: State): void;
}

export type Tree<State, Reply extends Answer<State> = Answer<State>> = Readonly<Record<string, Page<State, Reply>>>;

interface Options {
  start: string;
  /** Words that stand for no page: they end the talk, and `left` tells which it was, such as one for trade. */
  ends?: readonly string[];
  /** How often each answer was given, kept in the saved game. */
  used?: Record<string, number>;
}

/** A talk under way. The interface shows it; a test or a script may answer as well. */
export class Talk<State, Reply extends Answer<State> = Answer<State>> {
  /** The word by which it ended; empty when it just ended. */
  left: string | undefined;
  readonly used: Record<string, number>;
  private readonly tree: Given<State, Tree<State, Reply>>;
  private readonly state: State;
  private readonly ends: ReadonlySet<string>;
  private at = '';

  /** A function as `tree` is asked again after each answer. */
  constructor(tree: Given<State, Tree<State, Reply>>, state: State, { start, ends = ['END'], used = {} }: Options) {
    this.tree = tree;
    this.state = state;
    this.ends = new Set(ends);
    this.used = used;
    this.go(start);
  }

  private read<Value>(given: Given<State, Value>): Value {
    return typeof given === 'function' ? (given as (state: State) => Value)(this.state) : given;
  }

  private get page(): Page<State, Reply> | undefined {
    return this.isOver ? undefined : this.read(this.tree)[this.at];
  }

  private go(to: string | undefined): void {
    if (!to || this.ends.has(to) || !this.read(this.tree)[to]) {
      this.left = to ?? '';
      return;
    }
    this.at = to;
    this.page!.act?.(this.state);
  }

  get isOver(): boolean {
    return this.left !== undefined;
  }

  get says(): string {
    return this.page ? this.read(this.page.says) : '';
  }

  private keyOf({ id, text }: Reply): string {
    return `${this.at}.${id ?? text}`;
  }

  /** What can be said now. */
  get answers(): readonly Reply[] {
    const isOpen = (reply: Reply) =>
      (reply.when?.(this.state) ?? true) &&
      (reply.needs?.met(this.state) ?? true) &&
      !(reply.once && this.used[this.keyOf(reply)]);
    return this.read(this.page?.answers ?? []).filter(isOpen);
  }

  /** One of `answers`; false when there is none of that number. */
  answer(index: number): boolean {
    const chosen = this.answers[index];
    if (!chosen) return false;
    const key = this.keyOf(chosen);
    this.used[key] = (this.used[key] ?? 0) + 1;
    const led = chosen.act?.(this.state);
    this.go(typeof led === 'string' ? led : chosen.to); // The deed may have changed where it leads.
    return true;
  }

  /** Where nothing can be answered, the talk goes on with the next page. */
  next(): void {
    if (this.page && this.answers.length === 0) this.go(this.read(this.page.next));
  }

  /** Breaks the talk off. */
  end(): void {
    this.left ??= '';
  }
}
