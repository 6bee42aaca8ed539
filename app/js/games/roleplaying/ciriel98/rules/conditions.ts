/*
 * Turns short texts into conditions and effects, then runs them against the game state through
 * getVar and setVar. Parsing and running are separate steps, so a parsed condition can be tested
 * many times. Malformed text throws while parsing, before any state is touched.
 */
import type { State, Value } from './state.ts';
import { getVar, setVar } from './variables.ts';

interface Term {
  name: string;
  sign: '=' | '!=' | '>' | '<' | '>=' | '<=' | 'is' | 'not';
  value: Value;
}
/** Any of the lists, in which all must hold. */
export type Condition = readonly (readonly Term[])[];

/**
 * Signed whole or decimal numbers become numbers and 'true' becomes a boolean; the rest, 'false'
 * included, stays text.
 */
const valueOf = (text: string): Value => (/^-?\d+(\.\d+)?$/.test(text) ? Number(text) : text === 'true' ? true : text);

/** `met, !dark>=30 | rank.haldi>=1`: a comma is "and", a bar is "or". */
export const parseCond = (text: string): Condition =>
  text.split('|').map((group) =>
    group
      .split(',')
      .map((term) => term.trim())
      .filter(Boolean)
      .map((term): Term => {
        const [, not, name, sign, value] = /^(!?)([\w.]+)(?:(!=|>=|<=|=|>|<)(.+))?$/.exec(term) ?? [];
        if (!name) throw new Error(`bad condition ${term}`);
        if (!sign) return { name, sign: not ? 'not' : 'is', value: true };
        return { name, sign: sign as Term['sign'], value: valueOf(value!.trim()) };
      }),
  );

const holds = (state: State, { name, sign, value }: Term): boolean => {
  const is = getVar(state, name);
  if (sign === 'is') return Boolean(is);
  if (sign === 'not') return !is;
  // Both sides are compared as text, so a stored true matches `met=true`, and a missing variable
  // counts as empty text.
  if (sign === '=') return String(is ?? '') === String(value);
  if (sign === '!=') return String(is ?? '') !== String(value);
  // A missing variable counts as 0 here, so `dark<5` holds before dark is ever set. A word that is
  // no number becomes NaN and fails all four comparisons.
  const [one, other] = [Number(is ?? 0), Number(value)];
  return { '>': one > other, '<': one < other, '>=': one >= other, '<=': one <= other }[sign];
};

/**
 * Empty text parses to one empty group, which holds: no condition means yes.
 */
export const test = (state: State, condition: Condition): boolean =>
  condition.some((group) => group.every((term) => holds(state, term)));

export interface Effect {
  name: string;
  sign: '=' | '+' | '-';
  value: Value;
}

/** `dark+5; met; !hungry; bond.haldi+1; shoes=dry`. */
export const parseEffects = (text: string): Effect[] =>
  text
    .split(/[;,]/)
    .map((one) => one.trim())
    .filter(Boolean)
    .map((one) => {
      const [, not, name, sign, value] = /^(!?)([\w.]+)(?:([=+-])(.+))?$/.exec(one) ?? [];
      if (!name) throw new Error(`bad effect ${one}`);
      if (!sign) return { name, sign: '=', value: !not };
      return { name, sign: sign as Effect['sign'], value: valueOf(value!.trim()) };
    });

export function apply(state: State, effects: readonly Effect[]): void {
  for (const { name, sign, value } of effects) {
    // Effects run in order and see each other: `dark=5; dark+2` leaves 7.
    if (sign === '=') setVar(state, name, value);
    else setVar(state, name, Number(getVar(state, name) ?? 0) + (sign === '+' ? 1 : -1) * Number(value));
  }
}
