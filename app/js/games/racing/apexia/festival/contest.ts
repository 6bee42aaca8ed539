import { BY_ID } from '../cars/catalogue.ts';
import { summary } from '../cars/specs.ts';
import { clamp } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import { entryOf, type Profile, type Result } from '../drive/profile.ts';
import { Damage } from '../drive/wreck.ts';
import { EVENT, EVENTS } from './events.ts';
import { BANDS, PLACE_POINTS } from './growth.ts';
import { hasPerk } from './perks.ts';
import { addXp } from './progress.ts';
import { Race, type Row } from './race.ts';
import type { EventDef } from './records.ts';
import { RIVALS, saying } from './rivals.ts';
import type { Route } from './route.ts';
import { bankChain } from './skills.ts';

export interface Outcome {
  ev: EventDef;
  place: number;
  time: number;
  rows: Row[];
  cr: number;
  /** How much of it is for courage, as a share. */
  brave: number;
  xp: number;
  pts: number;
  isBest: boolean;
  laps: readonly number[];
  says: { id: string; name: string; text: string }[];
  band: number | null;
}

export const isOpen = ({ band }: Pick<Profile, 'band'>, ev: EventDef): boolean => band >= ev.band;
/** Shown on the map: the first one only until it is done, the last one only when it is near. */
export const openEvents = (profile: Profile): readonly EventDef[] =>
  EVENTS.filter((ev) => isOpen(profile, ev) || (ev.id !== 'finale' && ev.band <= profile.band + 1));

export const mayEnter = (game: Pick<Game, 'entry' | 'veh'>, ev: EventDef): boolean =>
  !game.entry.lent && summary(game.veh.spec).pi <= ev.pi;

/** What somebody gets who drives for others: of the prize, and of the points for a wristband. */
export const LENT = { prize: 0.6, points: 0.7 } as const;
/** What a place is worth, as a share of the prize. */
export const shareOf = (place: number): number => [1, 0.6, 0.4, 0.25, 0.15][place - 1] ?? 0.1;
/** Whoever comes in something weaker than the others is paid for his courage, too. */
export const courage = ({ pi }: Pick<EventDef, 'pi'>, own: number): number => clamp((1 - own / pi) * 1.1, 0, 0.6);

/** The city makes room, the clock is turned, and everybody stands on the grid. */
export function startEvent(
  game: Game,
  id: string,
  { isLent = false, route }: { isLent?: boolean; route?: Route } = {},
): Race | null {
  const ev = EVENT[id];
  if (!ev || game.race || !isOpen(game.profile, ev)) return null;
  bankChain(game);
  game.save();
  game.before = { clock: game.clock, weather: game.weather, uid: game.entry.uid };
  game.isLent = isLent;
  if (isLent) game.sitIn({ ...entryOf(ev.loan, 0), lent: true, c1: '#f4f4f0', c2: '#e6146e' });
  if (ev.hour !== undefined) game.clock = ev.hour;
  if (ev.weather) game.setWeather(ev.weather, true);
  const { dmg } = game.settings;
  const { entry, veh } = game;
  // Nobody begins with the dents of yesterday.
  veh.dmg = dmg === 'off' ? null : new Damage(BY_ID[entry.id]!, { mech: dmg === 'full', wing: veh.spec.wing, seed: 7 });
  const race = new Race(game.world, ev, RIVALS, {
    diff: game.settings.diff,
    wet: game.world.wet,
    car: entry.id,
    ...(route && { route }),
  });
  game.race = race;
  game.mode = 'race';
  game.snaps = [];
  game.chain = null;
  game.waypoint = game.gps = null;
  game.stuntState = {};
  game.traffic.clear();
  veh.place(race.grid.x, race.grid.z, race.grid.yaw, game.world);
  veh.racing = true;
  veh.frozen = true;
  game.emit({ t: 'start', ev });
  return race;
}

/** Back to one's own car, wherever the race has led. */
export function leaveEvent(game: Game): void {
  const { race, veh, before } = game;
  if (!race) return;
  const { x, z, yaw } = veh;
  game.race = null;
  game.mode = 'free';
  game.snaps = [];
  veh.frozen = veh.racing = false;
  game.setCar(before?.uid ?? game.entry.uid, false);
  if (race.finished) game.veh.place(x, z, yaw, game.world);
  else {
    const start = race.route.point(race.startS);
    game.travel(start.x, start.z, Math.atan2(start.tx, -start.tz));
  }
  if (before) {
    game.clock = before.clock;
    game.setWeather(before.weather, true);
  }
  game.isLent = false;
  game.traffic.clear();
}

/** Money, points and a few words, once the line is behind. */
export function settle(game: Game): Outcome {
  const race = game.race!;
  const { profile } = game;
  const { ev } = race;
  const rows = race.standings();
  const place = 1 + rows.findIndex(({ player }) => player);
  const known = profile.results[ev.id];
  const share = shareOf(place);
  const brave = game.isLent ? 0 : courage(ev, summary(game.veh.spec).pi);
  // Who has won before still gets something.
  const again = known && known.place === 1 ? 0.5 : 1;
  const harder = [0.85, 1, 1.25][race.diff]!;
  const cr =
    Math.round(
      (ev.prize *
        share *
        (1 + brave) *
        again *
        harder *
        (game.isLent ? LENT.prize : 1) *
        (hasPerk(profile, 'prize') ? 1.15 : 1)) /
        10,
    ) * 10;
  const xp = Math.round(
    (400 + ev.band * 220 + race.length * 0.12) *
      (0.4 + share * 0.6) *
      harder *
      (hasPerk(profile, 'notebook') ? 1.15 : 1),
  );
  const duel = ev.special === 'train' || ev.special === 'plane';
  const full = duel && place > 1 ? 30 : (PLACE_POINTS[place - 1] ?? 5);
  const points = Math.round(full * (game.isLent ? LENT.points : 1));
  const isBest = !known || place < known.place || (place === known.place && race.finishTime < known.time);
  const result: Result = {
    place: Math.min(place, known?.place ?? 99),
    time: Math.min(race.finishTime, known?.time ?? Infinity),
    pts: Math.max(points, known?.pts ?? 0),
    n: (known?.n ?? 0) + 1,
  };
  profile.results[ev.id] = result;
  profile.stats.races++;
  if (place === 1) profile.stats.wins++;
  profile.credits += cr;
  profile.day++;
  if (ev.id === 'prologue') profile.prologue = true;
  if (ev.id === 'finale' && place <= 3) profile.finale = true;
  const before = profile.band;
  profile.pts = Object.values(profile.results).reduce((sum, one) => sum + one.pts, 0);
  profile.band = Math.max(
    before,
    BANDS.findLastIndex(({ at }) => profile.pts >= at),
  );
  const outcome: Outcome = {
    ev,
    place,
    time: race.finishTime,
    rows,
    cr,
    brave,
    xp,
    pts: result.pts - (known?.pts ?? 0),
    isBest,
    laps: race.lapTimes,
    says: words(rows),
    band: profile.band > before ? profile.band : null,
  };
  addXp(game, xp);
  game.save();
  return outcome;
}

/** Whoever was next to the player at the end has something to say; more than four words nobody has. */
function words(rows: readonly Row[]): Outcome['says'] {
  const own = rows.findIndex(({ player }) => player);
  return [rows[own - 1], rows[own + 1]].flatMap((row) => {
    const def = row?.rival?.def;
    return def ? [{ id: def.id, name: def.name, text: saying(def, row.est - rows[own]!.est) }] : [];
  });
}
