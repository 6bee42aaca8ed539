/*
 * Moves the weather from one kind to the next and lets rain and storms act on plants, ground and
 * sims. All of it works on game.weather, which holds the present kind, its end and the kind
 * already chosen to follow. weatherHour makes the changes and the effects on the lot, while
 * weatherTick deals with moods and hygiene and leaves the kind alone.
 */
import { startFire } from './fires.ts';
import type { Game } from './game.ts';

export type Kind = 'clear' | 'cloudy' | 'rain' | 'storm';
export interface Weather {
  kind: Kind;
  until: number;
  next: Kind;
  since: number;
  prev: Kind;
  /** Minutes since it last did something to anybody. */
  tickT: number;
}

/**
 * The hours are the shortest and longest stay. A kind repeated in after takes more places in the
 * draw: after cloudy, storm has one place in five, rain two.
 */
export const WEATHER: Readonly<
  Record<Kind, { name: string; icon: string; hours: readonly [number, number]; after: readonly Kind[] }>
> = {
  clear: { name: 'Ясно', icon: 'w_clear', hours: [8, 26], after: ['cloudy', 'cloudy', 'clear'] },
  cloudy: { name: 'Облачно', icon: 'w_cloudy', hours: [4, 12], after: ['clear', 'clear', 'rain', 'rain', 'storm'] },
  rain: { name: 'Дождь', icon: 'w_rain', hours: [3, 9], after: ['cloudy', 'clear', 'storm'] },
  storm: { name: 'Гроза', icon: 'w_storm', hours: [2, 5], after: ['rain', 'cloudy'] },
};

/**
 * Weather that is already there stays as it is. Times are in game minutes, so the first clear
 * spell lasts 20 hours.
 */
export function initWeather(game: Game): void {
  game.weather ??= {
    kind: 'clear',
    until: game.t + 20 * 60,
    next: 'cloudy',
    since: game.t - 60,
    prev: 'clear',
    tickT: 0,
  };
}

/**
 * The follower is drawn right at the start, so it is known for the whole spell. Rain, with 3 to 9
 * hours, ends 180 to 540 minutes from now. With no weather before, prev is the new kind itself.
 */
export function setWeather(game: Game, kind: Kind): void {
  const { hours, after } = WEATHER[kind];
  const prev = game.weather?.kind ?? kind;
  game.weather = {
    kind,
    prev,
    since: game.t,
    until: game.t + 60 * game.rng.int(hours[0], hours[1]),
    next: game.rng.pick(after),
    tickT: 0,
  };
}

export const isRaining = (game: Game): boolean => game.weather?.kind === 'rain' || game.weather?.kind === 'storm';

export function sheltered(game: Game, x: number, y: number, lv: number): boolean {
  const { world } = game;
  if (world.indoor(x, y, lv)) return true;
  // A floor on any level above shelters the tile, even where it doesn't count as indoors.
  for (let above = lv + 1; above < world.L; above++) if (world.floorAt(x, y, above)) return true;
  const pieces = world.lots[world.lotAt(x, y)]?.roofPieces ?? [];
  return pieces.some(
    (piece) => piece.lv >= lv && x >= piece.x && y >= piece.y && x < piece.x + piece.w && y < piece.y + piece.h,
  );
}

function lightningStrike(game: Game): void {
  const lot = game.active && game.lots[game.active.lot];
  if (!lot) return;
  const [x, y] = [lot.x + game.rng.int(0, lot.w - 1), lot.y + game.rng.int(0, lot.h - 1)];
  game.fx('lightning', { x: x + 0.5, y: y + 0.5, z: 0 }, undefined, 0.6);
  game.sound('thunder');
  const tree = game.world.objAt(x, y, 'occ');
  // The fire needs an object on the struck tile, no shelter, a 0.4 chance and a walkable tile
  // nearby, which is where it starts.
  if (tree && !sheltered(game, x, y, 0) && game.rng.chance(0.4)) {
    const near = game.world.nearestWalkable(x, y, 2);
    if (near) startFire(game, near[0], near[1], null);
  }
}

export function weatherHour(game: Game): void {
  if (!game.weather) initWeather(game);
  const { weather, world } = game;
  if (weather && game.t >= weather.until) setWeather(game, weather.next);
  // Asked after the change above, so rain that has just begun waters the garden in the same call.
  if (isRaining(game)) {
    for (const ob of world.objects.values())
      if (ob.t === 'plant_garden' && !ob.st.dead && !world.indoor(ob.x, ob.y, ob.lv)) ob.st.water = 100;
  }
  // Read from game again, because setWeather puts a new object there and the local one may be the
  // old spell.
  if (game.weather?.kind === 'storm' && game.rng.chance(0.35)) lightningStrike(game);
}

export function weatherTick(game: Game, dt: number): void {
  const { weather, t } = game;
  if (!weather || weather.kind === 'clear' || weather.kind === 'cloudy') return;
  // Short ticks are saved up until a minute has passed, and the whole sum is then used. Three
  // ticks of 0.4 make 1.2 minutes and cost 0.072 hygiene, so the loss doesn't depend on the tick
  // length.
  weather.tickT += dt;
  if (weather.tickT < 1) return;
  const minutes = weather.tickT;
  weather.tickT = 0;
  for (const sim of game.dollhome.values()) {
    if (sim.dead || sim.hidden || sim.inside !== null || sim.riding !== null || sim.isBaby) continue;
    if (game.outdoors(sim)) {
      sim.addMood(sim.has('loves_outdoors') ? 'rain_joy' : 'soaked', t);
      sim.removeMood('cozy_rain');
      if (!sim.swimming) sim.addNeed('hygiene', -0.06 * minutes);
    } else if (game.isActive(sim) && !sim.hasMood('soaked') && sim.lot === game.hh(sim)?.lot) {
      // Only for the active household on its own lot, and not while still soaked.
      sim.addMood(weather.kind === 'storm' && sim.has('coward') ? 'storm_scared' : 'cozy_rain', t);
    }
  }
}
