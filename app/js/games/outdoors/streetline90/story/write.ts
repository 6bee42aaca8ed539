/*
 * Builds the steps of a job as plain records, so that a list of jobs can be written as a row of
 * short calls. Nothing is run or checked here; the rules read the records later. Steps are tied
 * together by names: one that makes a car, a person or a thing gives it a ref, and later ones use
 * the same ref to have it taken, fetched, followed or wrecked. Where extra fields are accepted
 * they are spread in last, so they win over what the function has set itself.
 */
import type { Step, Where } from '../rules/steps.ts';

/** Short ways of writing what a job asks for. */
type More = Partial<Step>;

export const go = (at: Where, text: string, more: More = {}): Step => ({ do: 'go', at, text, ...more });
/**
 * The same kind of step as go; only the demand to come on foot differs, and the extra fields may
 * replace it.
 */
export const onFoot = (at: Where, text: string, more: More = {}): Step => ({ do: 'go', at, text, by: 'foot', ...more });
/**
 * The car's name is turned into a demand: "van" becomes "ref:van". An earlier step must have given
 * a car that name.
 */
export const inCar = (ref: string, at: Where, text: string, more: More = {}): Step => ({
  do: 'go',
  at,
  text,
  by: `ref:${ref}`,
  ...more,
});
export const byTram = (at: Where, text: string): Step => ({ do: 'go', at, text, by: 'tram' });
/**
 * The field car holds the model, while ref holds the name by which later steps find this one car.
 */
export const car = (ref: string, model: string, at: Where, more: More = {}): Step => ({
  do: 'car',
  ref,
  car: model,
  at,
  ...more,
});
export const take = (ref: string, text: string): Step => ({ do: 'take', ref, text });
export const ped = (ref: string, type: string, at: Where, more: More = {}): Step => ({
  do: 'ped',
  ref,
  type,
  at,
  ...more,
});
export const fetch = (ref: string, text: string): Step => ({ do: 'fetch', ref, text });
export const drop = (ref: string, at: Where, text: string, more: More = {}): Step => ({
  do: 'drop',
  ref,
  at,
  text,
  ...more,
});
export const item = (ref: string, at: Where, kind = 'parcel'): Step => ({ do: 'item', ref, at, kind });
export const get = (ref: string, text: string): Step => ({ do: 'get', ref, text });
/**
 * Takes several places and no ref, since the things to be picked up are not named one by one.
 */
export const collect = (ats: readonly Where[], text: string, more: More = {}): Step => ({
  do: 'collect',
  ats,
  text,
  ...more,
});
export const say = (...lines: string[]): Step => ({ do: 'say', lines });
export const wanted = (level: number): Step => ({ do: 'wanted', level });
export const lose = (text = 'Потеряй милицию.'): Step => ({ do: 'lose', text });
export const deliver = (garage: string, text: string, more: More = {}): Step => ({
  do: 'deliver',
  garage,
  text,
  ...more,
});
export const follow = (ref: string, to: Where, text: string): Step => ({ do: 'follow', ref, to, text });
/**
 * The record is of the kind wait. The lines travel in the same step as the time, so talk and
 * waiting belong together.
 */
export const sit = (at: Where, time: number, text: string, lines: readonly string[], more: More = {}): Step => ({
  do: 'wait',
  at,
  time,
  text,
  lines,
  ...more,
});
export const guard = (ref: string, time: number, text: string, more: More = {}): Step => ({
  do: 'guard',
  ref,
  time,
  text,
  ...more,
});
export const race = (ref: string, ats: readonly Where[], text: string): Step => ({ do: 'race', ref, ats, text });
export const park = (at: Where, text: string, more: More = {}): Step => ({ do: 'park', at, text, ...more });
export const wreck = (ref: string, text: string): Step => ({ do: 'wreck', ref, text });
export const sink = (ref: string, text: string): Step => ({ do: 'sink', ref, text });
export const beat = (ref: string, text: string): Step => ({ do: 'beat', ref, text });
/**
 * The count is a number of breakable things; the constant below uses the same kind with -1 to end
 * that state.
 */
export const frail = (count: number): Step => ({ do: 'frail', count });
/** What was frail has arrived. */
export const firm: Step = { do: 'frail', count: -1 };
export const give = (weapon: string): Step => ({ do: 'give', weapon });
export const drive = (ref: string, to: Where, speed = 165): Step => ({ do: 'drive', ref, to, speed });
/** Those who have come to watch, in a half circle. */
export const crowd = (at: string, ...types: readonly string[]): Step[] =>
  types.map((type, place) => {
    // The share runs from 0 to 1, so three people stand at 0, a quarter turn and a half turn. A
    // single one would divide by zero without the lower bound of 1.
    const angle = (place / Math.max(1, types.length - 1)) * Math.PI;
    // Names are the place and a number, such as bank0 and bank1, so two crowds at one place in a
    // job would share names. Of three people the outer ones stand at 4.4 and -4.4, both at -0.4,
    // and the middle one at 0 and 1.2.
    return ped(`${at}${place}`, type, at, { off: [Math.cos(angle) * 4.4, Math.sin(angle) * 1.6 - 0.4] });
  });
