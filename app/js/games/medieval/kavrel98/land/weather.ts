/*
 * Works out the weather from a seed and the game's time instead of keeping it in the state. Spells
 * of five hours follow one another by chance, look blends each with the one before, and sample
 * adds wind direction, wetness and mist. The function at wraps sample and remembers the last
 * answer for a state object. Lightning and shelter from rain are worked out here too.
 */
import { clamp, mix, smooth } from '#lib/numbers.ts';
import { wrapAngle } from '../core.ts';
import type { Spot, State } from '../types.ts';
import { lattice } from './noise.ts';
import { BUILDINGS } from './places.ts';

/**
 * The index in this list is what the spell chains, FIRST and the rows and columns of NEXT refer
 * to.
 */
export const KINDS = ['clear', 'fair', 'cloudy', 'drizzle', 'rain', 'storm'] as const;
export type Kind = (typeof KINDS)[number];
interface Figures {
  cloud: number;
  rain: number;
  storm: number;
  wind: number;
}
export const LOOK: Readonly<Record<Kind, Figures>> = {
  clear: { cloud: 0.08, rain: 0, storm: 0, wind: 0.2 },
  fair: { cloud: 0.35, rain: 0, storm: 0, wind: 0.35 },
  cloudy: { cloud: 0.8, rain: 0, storm: 0, wind: 0.4 },
  drizzle: { cloud: 0.88, rain: 0.35, storm: 0, wind: 0.3 },
  rain: { cloud: 0.96, rain: 0.8, storm: 0.1, wind: 0.6 },
  storm: { cloud: 1, rain: 1, storm: 1, wind: 1 },
};
export const NAMES: Readonly<Record<Kind | 'haze' | 'fog', string>> = {
  clear: 'Ясно',
  fair: 'Облака',
  cloudy: 'Пасмурно',
  drizzle: 'Морось',
  rain: 'Дождь',
  storm: 'Гроза',
  haze: 'Дымка',
  fog: 'Туман',
};
export const FIRST: readonly number[] = [1, 0, 1];
/**
 * The row is the spell before, the column the chance of the next. Each row adds up to 1.
 */
export const NEXT: readonly (readonly number[])[] = [
  [0.45, 0.4, 0.12, 0.02, 0.01, 0],
  [0.3, 0.32, 0.26, 0.08, 0.03, 0.01],
  [0.06, 0.3, 0.26, 0.22, 0.12, 0.04],
  [0.04, 0.26, 0.32, 0.18, 0.18, 0.02],
  [0.03, 0.2, 0.32, 0.2, 0.12, 0.13],
  [0.1, 0.3, 0.3, 0.2, 0.1, 0],
];
/** Hours. */
export const SPELL = 5;
export const BLEND = 0.35;
/** Seconds. */
export const BOLT_EVERY = 9;

export interface Weather extends Figures {
  kind: Kind;
  name: string;
  windDir: Spot;
  wet: number;
  mist: number;
}

/**
 * salt keeps the uses apart: 11 for spells, 31 for wind, 41 for mist, 51 to 55 for bolts.
 */
const hash = (seed: number, k: number, salt: number): number => lattice(k, seed, salt);
const chains = new Map<number, number[]>();

/** The kind of the n-th spell of a seed. */
export function spell(seed: number, n: number): number {
  let chain = chains.get(seed);
  if (!chain) chains.set(seed, (chain = [...FIRST]));
  // Each spell depends on the one before, so the chain is filled in order.
  while (chain.length <= Math.max(0, n)) {
    let left = hash(seed, chain.length, 11);
    const odds = NEXT[chain.at(-1)!]!;
    // After clear, a draw of 0.6 leaves 0.15 and then drops below 0 at the share of 0.4, which
    // gives fair.
    const next = odds.findIndex((share) => (left -= share) < 0);
    chain.push(next < 0 ? KINDS.length - 1 : next);
  }
  return chain[Math.max(0, n)]!;
}

/** Clouds gather before rain begins, and rain ends before they go. */
export function look(seed: number, a: number): Figures & { kind: Kind } {
  const n = Math.floor(a / SPELL);
  const f = a / SPELL - n;
  // In the first spell n - 1 is -1, which spell treats as 0, so nothing is blended.
  const [now, was] = [KINDS[spell(seed, n)]!, KINDS[spell(seed, n - 1)]!];
  const [to, from] = [LOOK[now], LOOK[was]];
  // early covers the first 1.2 hours or so of a spell, late the time from 0.7 to 1.75 hours.
  const [early, late] = [smooth(0, 0.7 * BLEND, f), smooth(0.4 * BLEND, BLEND, f)];
  const grows = to.rain > from.rain;
  return {
    kind: f < BLEND / 2 ? was : now,
    cloud: mix(from.cloud, to.cloud, grows || to.cloud > from.cloud ? early : late),
    rain: mix(from.rain, to.rain, grows ? late : early),
    storm: mix(from.storm, to.storm, grows ? late : early),
    wind: mix(from.wind, to.wind, early),
  };
}

export function windDir(seed: number, a: number): Spot {
  const day = Math.floor(a / 24);
  const angle = (d: number) => hash(seed, d, 31) * 2 * Math.PI;
  // Takes the shorter way round to the next day's angle.
  const now = angle(day) + wrapAngle(angle(day + 1) - angle(day)) * smooth(0, 1, a / 24 - day);
  return [Math.cos(now), Math.sin(now)];
}

/** Some mornings, and over damp ground after rain. */
function mistOf(seed: number, day: number, hour: number): number {
  const strength = hash(seed, day, 41);
  if (strength < 0.55) return 0;
  // Rises from 3:30 to 5:30 and fades from 7:00 to 9:30.
  return (strength - 0.3) * 1.3 * smooth(3.5, 5.5, hour) * smooth(9.5, 7, hour);
}

export function sample(seed: number, day: number, hour: number, forced?: string | null): Weather {
  const a = (day - 1) * 24 + hour;
  // An unknown name finds nothing and leaves the natural weather in force.
  const kind = forced === 'fog' ? 'cloudy' : KINDS.find((one) => one === forced);
  const seen = kind ? { ...LOOK[kind], kind } : look(seed, a);
  let wet = seen.rain;
  // Looks back three hours: rain of 0.8 an hour ago still counts as 0.8 * 5/7, about 0.57.
  if (!kind) for (let k = 1; k <= 6; k++) wet = Math.max(wet, look(seed, Math.max(0, a - k / 2)).rain * (1 - k / 7));
  const mist = forced === 'fog' ? 1 : kind ? 0 : clamp(mistOf(seed, day, hour));
  return {
    ...seen,
    wet: clamp(wet),
    mist,
    name: mist > 0.7 ? NAMES.fog : mist > 0.35 ? NAMES.haze : NAMES[seen.kind],
    windDir: windDir(seed, a),
  };
}

type Clock = Pick<State, 'seed' | 'day' | 'hour' | 'wxForce'>;
const known = new WeakMap<object, { key: string; weather: Weather }>();

/** Changes once a game minute. */
export function at(state: Clock): Weather {
  const { seed = 0, day = 1, hour = 0, wxForce = null } = state;
  // Key and sample use the same whole minute, so the answer does not depend on when within it the
  // first call came.
  const minute = Math.floor(hour * 60);
  const key = `${seed} ${day} ${minute} ${wxForce}`;
  const before = known.get(state);
  if (before?.key === key) return before.weather;
  const weather = sample(seed, day, minute / 60, wxForce);
  known.set(state, { key, weather });
  return weather;
}

export interface Bolt {
  id: number;
  age: number;
  dir: Spot;
  dist: number;
  seed: number;
}

/** The flash that is seen now. */
export function bolt(seed: number, time: number, { storm }: Pick<Weather, 'storm'>): Bolt | null {
  if (storm < 0.3) return null;
  const n = Math.floor(time / BOLT_EVERY);
  // A bolt may strike as late as 7.2 seconds into its slot and last into the next, so the slot
  // before is tried as well.
  for (const k of [n, n - 1]) {
    if (hash(seed, k, 51) > 0.85 * storm) continue;
    const age = time - (k + 0.8 * hash(seed, k, 52)) * BOLT_EVERY;
    if (age < 0 || age > BOLT_EVERY) continue;
    const angle = hash(seed, k, 53) * 2 * Math.PI;
    return {
      id: k,
      age,
      dir: [Math.cos(angle), Math.sin(angle)],
      dist: 250 + 2200 * hash(seed, k, 54),
      seed: hash(seed, k, 55),
    };
  }
  return null;
}

const roofs = BUILDINGS.filter(({ wild }) => !wild).map(({ x, z, w, d, rot, up = -1 }) => {
  const r = (rot * Math.PI) / 180;
  return { x, z, w: w / 2, d: d / 2, cos: Math.cos(r), sin: Math.sin(r), up };
});
export const sheltered = (pos: ArrayLike<number>): boolean =>
  roofs.some(({ x, z, w, d, cos, sin }) => {
    // Turns the offset into the building's own axes, to compare it with half sizes. Height plays
    // no part.
    const [dx, dz] = [pos[0]! - x, pos[2]! - z];
    return Math.abs(dx * cos + dz * sin) < w && Math.abs(-dx * sin + dz * cos) < d;
  });

export const douses = ({ rain }: Pick<Weather, 'rain'>, pos: ArrayLike<number>): boolean =>
  rain > 0.6 && !sheltered(pos);
