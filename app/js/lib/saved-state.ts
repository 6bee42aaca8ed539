import { isRecord } from './records.ts';

/** A game as it stands, as plain values. */
export type State = Record<string, unknown>;

/** Answers whether a value from outside may stand in a field. */
export type Kind = (value: unknown) => boolean;
export type Shape = Readonly<Record<string, Kind>>;

export const number: Kind = Number.isFinite;
export const flag: Kind = (value) => typeof value === 'boolean';
export const word: Kind = (value) => typeof value === 'string';
export const whole =
  (from: number, to: number): Kind =>
  (value) =>
    Number.isInteger(value) && (value as number) >= from && (value as number) <= to;
export const oneOf =
  (...values: readonly unknown[]): Kind =>
  (value) =>
    values.includes(value);
export const orNone =
  (kind: Kind): Kind =>
  (value) =>
    value === null || kind(value);
export const list =
  (kind: Kind, length?: number): Kind =>
  (value) =>
    Array.isArray(value) && (length === undefined || value.length === length) && value.every(kind);
/** A record that may lack fields: they keep their defaults. */
export const record =
  (shape: Shape): Kind =>
  (value) =>
    isRecord(value) && Object.entries(shape).every(([key, kind]) => value[key] === undefined || kind(value[key]));
/** A record of a list, where no default could stand in. */
export const wholeRecord =
  (shape: Shape): Kind =>
  (value) =>
    isRecord(value) && Object.entries(shape).every(([key, kind]) => kind(value[key]));

/** What every body in motion has. */
export const bodyShape: Shape = { x: number, y: number, vx: number, vy: number, ground: flag };

const copy = <T>(value: T): T => (value === undefined ? value : JSON.parse(JSON.stringify(value)));

/** Copies of the fields that a shape names. */
export function takeState(game: object, shape: Shape): State {
  const fields = Object.keys(shape).map((key) => [key, copy((game as State)[key])]);
  return Object.fromEntries(fields);
}

/** Puts copies of a fitting state's fields into the game; what is missing comes from the defaults. */
export function putState(game: object, shape: Shape, state: State, defaults: State): void {
  const target = game as State;
  for (const key of Object.keys(shape)) {
    const [value, instead] = [state[key], defaults[key]];
    target[key] = copy(isRecord(value) && isRecord(instead) ? { ...instead, ...value } : (value ?? instead));
  }
}
