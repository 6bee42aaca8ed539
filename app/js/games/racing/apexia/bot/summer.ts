// Leads a new profile to the last wristband by the cheapest way that the rules leave open, and tells what it costs:
//   node tools/matches.mjs app/js/games/racing/apexia/bot/summer.ts --matches 1 --level 1
// He drives what is lent, and buys a car only where a wristband wants more points than that brings.
import { BY_ID, OWN } from '../cars/catalogue.ts';
import { Game } from '../drive/game.ts';
import { newProfile } from '../drive/profile.ts';
import { isOpen, leaveEvent } from '../festival/contest.ts';
import { EVENTS } from '../festival/events.ts';
import { BANDS } from '../festival/growth.ts';
import { buyCar, carValue } from '../festival/progress.ts';
import type { EventDef } from '../festival/records.ts';
import { riga } from './city.ts';
import { driveEvent, fitting } from './season.ts';

export function playMatch(_seed: number, level: number): string {
  const profile = newProfile('Бот');
  profile.settings.diff = level;
  const game = new Game(riga(), profile);
  game.save = () => true;
  const lines: string[] = [];
  let seconds = 0;
  const drive = (ev: EventDef, car: 'lent' | 'own') => {
    for (const grip of [0.64, 0.7, 0.6]) {
      const { place, time } = driveEvent(game, ev.id, { grip, mends: 3, car });
      leaveEvent(game);
      game.drain();
      seconds += time;
      if (place === 1) break;
    }
    const { name, band, credits, pts, sp } = { ...profile, name: BY_ID[game.entry.id]!.model };
    const what = `${ev.id.padEnd(15)} ${car === 'own' ? name : 'lent'}: place ${profile.results[ev.id]!.place}`;
    const has = `${pts} points, band ${band}, CR ${credits}, level ${profile.level}, ${sp} for habits`;
    lines.push(`${what}, minute ${Math.round(seconds / 60)}: ${has}`);
  };
  /** Again, in a car of his own: the cheapest race first. */
  const better = (): boolean => {
    for (const ev of EVENTS) {
      if (!isOpen(profile, ev) || (profile.results[ev.id]?.pts ?? 0) > 70 || ev.id === 'finale') continue;
      const owns = (id: string) => profile.cars.some((car) => car.id === id);
      const id = fitting(
        ev,
        OWN.filter((car) => owns(car.id) || carValue({ id: car.id, up: {} }) <= profile.credits),
      );
      if (!id) continue;
      if (!owns(id)) buyCar(game, id);
      game.setCar(profile.cars.find((car) => car.id === id)!.uid);
      const before = profile.pts;
      drive(ev, 'own');
      if (profile.pts > before) return true;
    }
    return false;
  };
  while (profile.band < BANDS.length - 1) {
    const next = EVENTS.find((ev) => isOpen(profile, ev) && !profile.results[ev.id]);
    if (next) drive(next, 'lent');
    else if (!better()) break;
  }
  return lines.join('\n');
}
export const report = (results: readonly string[]): string => results.join('\n\n');
