/*
 * Gives scripts one way to read and write game state by name. A dotted name such as `bond.dremm`
 * goes to a rule for one person, a listed plain name to its own reader and writer, and the rest to
 * `state.flags`. The writers keep values in range or pass the change on to the code that owns it,
 * so a script's numbers obey the game's limits.
 */
import { clamp } from '#lib/numbers.ts';
import { TRAININGS } from '../tables/respites.ts';
import { addSuspicion } from './cover.ts';
import { missed, will } from './memory.ts';
import { gain, relearn } from './party.ts';
import type { Bond, State, Value } from './state.ts';

/**
 * Creates the record on first use and stores it, so changes to the result reach the state. The
 * readers in `dotted` avoid it so that merely asking adds no bond.
 */
export const bondOf = (state: State, id: string): Bond => (state.bonds[id] ??= { rank: 0, pts: 0, letgo: 0 });
const heroine = (state: State) => state.party.find(({ id }) => id === 'ciriel');

interface Variable {
  read(state: State): Value | undefined;
  /** Left out where a script only sets a flag of that name. */
  write?(state: State, value: Value): void;
}

const plain: Readonly<Record<string, Variable>> = {
  dark: {
    read: ({ dark }) => dark,
    write: (state, value) => {
      state.dark = clamp(Number(value), 0, 100);
    },
  },
  restraint: {
    read: ({ restraint }) => restraint ?? 0,
    write: (state, value) => {
      // The top of 3 matters to `vessilResult`: a reading with `hard` 3 is hidden only at full
      // restraint.
      state.restraint = clamp(Number(value), 0, 3);
    },
  },
  suspicion: {
    read: ({ flags }) => flags.suspicion,
    write: ({ flags }, value) => {
      flags.suspicion = clamp(Number(value), 0, 100);
    },
  },
  xp: {
    read: (state) => heroine(state)?.xp ?? 0,
    // `gain` takes a difference, not a total: with 100 xp, writing 120 passes 20.
    write: (state, value) => void gain(state, Number(value) - (heroine(state)?.xp ?? 0)),
  },
  missed: { read: missed },
  palace: { read: will },
  sus: {
    read: ({ cover }) => Math.round(cover?.sus ?? 0),
    // Compares with the same rounded number that scripts read: at 12.4 they see 12, so writing 15
    // adds 3, not 2.6.
    write: (state, value) => addSuspicion(state, Number(value) - Math.round(state.cover?.sus ?? 0), 'word'),
  },
  respite: {
    read: ({ respite }) => respite?.id ?? '',
    // Throws because leaving `write` out would make `setVar` store a flag that `getVar` never
    // reads back.
    write: () => {
      throw new Error('respite is read only');
    },
  },
  credits: {
    read: ({ credits }) => credits ?? 0,
    write: (state, value) => {
      state.credits = Math.max(0, Number(value));
    },
  },
};

const dotted: Readonly<
  Record<string, { read(state: State, id: string): Value; write(state: State, id: string, value: Value): void }>
> = {
  bond: {
    read: (state, id) => state.bonds[id]?.pts ?? 0,
    write: (state, id, value) => {
      bondOf(state, id).pts = clamp(Number(value), -3, 9);
    },
  },
  rank: {
    read: (state, id) => state.bonds[id]?.rank ?? 0,
    write: (_state, id) => {
      throw new Error(`ranks grow only through the bond command: rank.${id}`);
    },
  },
  letgo: {
    read: (state, id) => state.bonds[id]?.letgo ?? 0,
    write: (state, id, value) => {
      bondOf(state, id).letgo = clamp(Number(value), 0, 3);
    },
  },
};

const parts = (name: string) => {
  const at = name.indexOf('.');
  // Splits at the first dot: `bond.dremm` gives the bond rule and the id `dremm`. A leading dot or
  // an unknown prefix gives no rule, and the name is treated as undotted.
  const rule = at > 0 ? dotted[name.slice(0, at)] : undefined;
  return rule && { rule, id: name.slice(at + 1) };
};

/** What a script asks for by name: a flag, unless it is something of the game's own. */
export function getVar(state: State, name: string): Value | undefined {
  const found = parts(name);
  if (found) return found.rule.read(state, found.id);
  // `Object.hasOwn` keeps a flag called `toString` from matching what `plain` inherits.
  return Object.hasOwn(plain, name) ? plain[name]!.read(state) : state.flags[name];
}

export function setVar(state: State, name: string, value: Value): void {
  const found = parts(name);
  if (found) found.rule.write(state, found.id, value);
  else if (Object.hasOwn(plain, name) && plain[name]!.write) plain[name]!.write!(state, value);
  else state.flags[name] = value;
  // Runs after the flag is stored, so `relearn` works on a state that already has the training.
  if (name.startsWith('tr_') && value) relearn(state, TRAININGS[name.slice(3)]?.needs);
}
