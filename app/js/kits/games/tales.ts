import type { Answer, Tree } from './talk.ts';

type Value = string | number | boolean;

/** When a way is open. `reads` names what it asks for, with the values that make a difference: 9 and 10 for "at least 10". */
export interface Condition {
  reads: Readonly<Record<string, readonly Value[]>>;
  test(values: Readonly<Record<string, Value>>): boolean;
}

export interface Passage {
  id: string;
  /** Nothing is said and nothing can be done here: an error. */
  isEmpty?: boolean;
  ways: readonly { to: string; when?: Condition; label?: string }[];
  /** People, items and whatever else it names, by kind. */
  names?: readonly (readonly [kind: string, id: string])[];
}

/** One conversation, in the form to which each game's own format is read. */
export interface Tale {
  id: string;
  starts: readonly string[];
  passages: readonly Passage[];
}

export interface Known {
  /** Words that are no passage and end a tale. */
  ends?: readonly string[];
  /** What exists, by kind. */
  names?: Readonly<Record<string, { has(id: string): boolean }>>;
}

const mostCases = 5000;

/** All that is wrong with the conversations of a game, one line each; nothing for a sound one. */
export function checkTales(tales: readonly Tale[], { ends = ['END'], names = {} }: Known = {}): string[] {
  return tales.flatMap((tale) => {
    const passages = new Map(tale.passages.map((passage) => [passage.id, passage]));
    const exists = (id: string) => passages.has(id) || ends.includes(id);
    const reached = reach(tale.starts, passages);
    const errors = tale.starts.filter((id) => !exists(id)).map((id) => `starts at ${id}, which is missing`);
    if (passages.size < tale.passages.length) errors.push('has two passages of the same name');
    for (const { id, isEmpty, ways, names: named = [] } of tale.passages) {
      const tell = (error: string) => errors.push(`${id}: ${error}`);
      if (isEmpty) tell('nothing happens here');
      if (!reached.has(id)) tell('nobody comes here');
      for (const { to } of ways) if (!exists(to)) tell(`leads to ${to}, which is missing`);
      for (const [kind, name] of named)
        if (names[kind]?.has(name) === false) tell(`names the ${kind} ${name}, which is missing`);
      errors.push(...checkWays(ways).map((error) => `${id}: ${error}`));
    }
    return errors.map((error) => `${tale.id}: ${error}`);
  });
}

function reach(starts: readonly string[], passages: ReadonlyMap<string, Passage>): Set<string> {
  const reached = new Set(starts);
  for (const id of reached) for (const { to } of passages.get(id)?.ways ?? []) reached.add(to); // It grows meanwhile.
  return reached;
}

/** Ways that nobody can ever take, and the case in which none is left. */
function checkWays(ways: Passage['ways']): string[] {
  const asked = new Map<string, Set<Value>>();
  for (const { when } of ways) {
    for (const [name, values] of Object.entries(when?.reads ?? {})) {
      asked.set(name, new Set([...(asked.get(name) ?? []), ...values]));
    }
  }
  if (asked.size === 0) return [];
  const count = [...asked.values()].reduce((product, { size }) => product * size, 1);
  if (count > mostCases) return [];
  const isOpen = ways.map(() => false);
  let stuck: string | undefined;
  for (const values of cases([...asked])) {
    const open = ways.map(({ when }) => when?.test(values) ?? true);
    open.forEach((now, at) => {
      isOpen[at] ||= now;
    });
    if (!open.includes(true)) stuck ??= JSON.stringify(values);
  }
  const never = ways.filter((_, at) => !isOpen[at]).map(({ label, to }) => `nobody can ever choose "${label ?? to}"`);
  return stuck ? [...never, `no way is left with ${stuck}`] : never;
}

function* cases(asked: readonly [string, ReadonlySet<Value>][]): Generator<Record<string, Value>> {
  const [first, ...others] = asked;
  if (!first) {
    yield {};
    return;
  }
  for (const rest of cases(others)) for (const value of first[1]) yield { ...rest, [first[0]]: value };
}

/** Reads a tree of the kit's own `Talk`. What a reply needs may be so or not; pages made by functions are passed over. */
export function taleOf<State, Reply extends Answer<State>>(id: string, start: string, tree: Tree<State, Reply>): Tale {
  const passages = Object.entries(tree).map(([name, { says, answers = [], next }]): Passage => {
    const replies = typeof answers === 'function' ? [] : answers;
    const ways = replies.map(({ text, to = 'END', needs, when, once }, index) => {
      const key = `${needs?.name ?? 'reply'} ${index}`;
      const isFree = !needs && !when && !once;
      return {
        to,
        label: text,
        when: isFree
          ? undefined
          : { reads: { [key]: [true, false] }, test: (is: Record<string, Value>) => is[key] === true },
      };
    });
    if (typeof next === 'string') ways.push({ to: next, label: '', when: undefined });
    const isEmpty = says === '' && typeof answers !== 'function' && ways.length === 0;
    return { id: name, isEmpty, ways };
  });
  return { id, starts: [start], passages };
}
