/*
 * Keeps the weather record of a game and moves it on by one tick of DT. makeWeather builds a
 * settled record, normalizeWeather repairs a stored one, and setWeather changes the kind while
 * updateWeather lets the visible values drift towards it. The kind is therefore the goal, and the
 * blended fields are what the sky shows at the moment.
 */
import type { Weather, WeatherKind } from '../records.ts';
import { DT } from './clock.ts';
import type { Game } from './game.ts';
import { BLEND, FOLLOWS, WEATHER } from './kinds.ts';

export function makeWeather(kind: WeatherKind = 'clear'): Weather {
  // An own-property check sends unknown kinds to clear, inherited names such as toString included.
  const known = Object.hasOwn(WEATHER, kind) ? kind : 'clear';
  const { cover, dark, cirrus, rain, fog, wind } = WEATHER[known];
  return {
    kind: known,
    t: 0,
    next: 60,
    hold: false,
    cloud: cover,
    dark,
    cirrus,
    rain,
    fogK: fog,
    wind,
    windDir: 0.6,
    wet: rain > 0 ? 0.8 : 0,
    cloudX: 0,
    cloudY: 0,
  };
}

export function normalizeWeather(game: Game): Weather {
  const stored: Partial<Weather> = game.weather ?? {};
  const fresh = makeWeather(stored.kind);
  const record = { ...stored } as Record<string, unknown>;
  for (const [key, value] of Object.entries(fresh)) {
    const kept = record[key];
    // Missing fields, wrong types, NaN and infinities take the fresh value; extra stored fields
    // are left as they are.
    if (typeof kept !== typeof value || (typeof kept === 'number' && !Number.isFinite(kept))) record[key] = value;
  }
  record.kind = fresh.kind;
  game.weather = record as unknown as Weather;
  return game.weather;
}

export function pickNextWeather(game: Game): WeatherKind {
  const hour = game.hour();
  const fog = hour > 3 && hour < 9.5 ? 3 : hour > 11 && hour < 18.5 ? 0.3 : 1;
  const list = FOLLOWS[game.weather.kind].map(
    ([kind, weight]) => [kind, kind === 'fog' ? weight * fog : weight] as const,
  );
  // The roll is spent weight by weight. With weights 1 and 3 and a roll of 0.5, left goes 2, 1, -2
  // and picks the second. The return after the loop catches a rounding remainder.
  let left = game.rng() * list.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [kind, weight] of list) if ((left -= weight) <= 0) return kind;
  return list[0]![0];
}

export interface Switch {
  hold?: boolean;
  instant?: boolean;
}

export function setWeather(game: Game, kind: WeatherKind, { hold, instant }: Switch = {}): boolean {
  if (!Object.hasOwn(WEATHER, kind)) return false;
  const { weather } = game;
  const air = WEATHER[kind];
  const [shortest, longest] = air.span;
  weather.kind = kind;
  weather.t = 0;
  weather.next = shortest + game.rng() * (longest - shortest);
  // Leaving hold out keeps the present hold.
  if (hold !== undefined) weather.hold = hold;
  if (!instant) return true;
  for (const [field, source] of BLEND) weather[field] = air[source];
  if (air.rain > 0) weather.wet = Math.max(0.8, weather.wet);
  return true;
}

/** Seconds in which one weather turns into the next: time enough to raise a collar. */
const turning = 40;

export function updateWeather(game: Game): void {
  const { weather, player, rng } = game;
  const air = WEATHER[weather.kind];
  if (!weather.hold) weather.t += DT;
  const isInside = player.zone?.indoor === true;
  if (isInside) {
    game.indoorT += DT;
    // It has nobody to rain on, and goes about its business.
    if (air.rain > 0 && game.indoorT > 50) weather.t += DT * 2;
  } else {
    // Rolled once on stepping out, because indoorT is zeroed right after.
    if (game.indoorT > 60 && air.rain === 0 && !weather.hold && rng.chance(0.45)) {
      setWeather(game, weather.kind === 'cloudy' ? 'rain' : 'drizzle'); // It remembers why it came.
    }
    game.indoorT = 0;
  }
  if (weather.t >= weather.next && !weather.hold) setWeather(game, pickNextWeather(game));
  for (const [field, source] of BLEND) {
    // The table is read again, since the kind may have changed above. The step is capped by the
    // remaining gap, so a value lands on its goal without overshooting.
    const way = WEATHER[weather.kind][source] - weather[field];
    weather[field] += Math.sign(way) * Math.min(Math.abs(way), DT / turning);
  }
  // Full rain soaks dry ground in 45 seconds, and drying out takes 200.
  weather.wet = Math.min(1, Math.max(0, weather.wet + (weather.rain > 0.05 ? weather.rain / 45 : -1 / 200) * DT));
  weather.windDir += Math.sin(game.realTime / 90) * 0.0002;
  weather.cloudX += Math.cos(weather.windDir) * weather.wind * DT * 6;
  weather.cloudY += Math.sin(weather.windDir) * weather.wind * DT * 6;
  if (weather.kind !== 'storm' || weather.rain < 0.7) return;
  // The countdown runs only in a storm whose rain has reached 0.7, and otherwise waits where it
  // stopped.
  game.lightningT -= DT;
  if (game.lightningT > 0) return;
  game.lightningT = rng.range(6, 26);
  game.emit({ type: 'lightning', dist: rng.range(250, 1500), az: rng.range(0, Math.PI * 2), seed: 1 + rng.int(65534) });
}
