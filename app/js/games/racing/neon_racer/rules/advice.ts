import { type Physics, slideSpeed } from './physics.ts';
import type { Entrant, RacePlan } from './race.ts';

/** The moment to say `hairpinAdvice`: late enough to be done at once, early enough for somebody who first has to think. */
export function isBeforeHairpin({ track, place, u }: Physics): boolean {
  if (track.hairpin === undefined) return false;
  const until = track.ahead(place.progress, track.hairpin);
  return until > 0 && until < 20 + u * 0.9 + Math.max(0, u * u - slideSpeed ** 2) / 20;
}
export const hairpinAdvice = (way: string): string =>
  `Шпилька. Отпусти газ. Руль ${way} и Space вместе. Держи, пока улица не повернётся. Потом газ.`;

type Driven = Pick<Entrant, 'drifted' | 'bumps' | 'walls'> & { car: { bottle: number } };

/**
 * Why one has lost, as the radio sees it: what has cost most seconds comes first. `corners` are the metres of the race
 * that are worth a drift.
 */
export function adviceOn(
  { drifted, bumps, walls, car }: Driven,
  { isWet, corners }: Pick<RacePlan, 'isWet'> & { corners: number },
  behind: number,
): string {
  // What is left in the bottle would just have been enough.
  const isInBottle = behind < car.bottle - 0.2;
  const losses: [seconds: number, line: string][] = [
    [walls * 0.75, `Стен на твоём пути: ${walls}. Газ отпускают до стрелок, не после.`],
    [bumps * 0.8, 'Ты здороваешься с каждым бампером. Держись середины, встречные слева.'],
    [
      2.6 * Math.min(1, corners / 450) - drifted / 60,
      'Ты проходишь повороты прямо. Руль, Space, и пусть улица повернётся сама. Бутылка скажет спасибо.',
    ],
    [car.bottle * 2.5 - (isInBottle ? -2 : 0.4), 'Бутылка полная, а гонка кончилась. На прямой жми Shift.'],
    [isWet ? 0.9 : 0, 'Дождь длиннее твоих тормозов. Отпускай газ раньше, чем хочется.'],
    [0.8, 'Ошибок почти нет. В гараже шины и мотор. На трассе чужая спина: за ней нет ветра.'],
  ];
  const [[, line] = [0, '']] = losses.toSorted(([one], [other]) => other - one);
  return `${behind < 1 ? 'Меньше секунды до первого.' : `${behind.toFixed(1).replace('.', ',')} секунды до первого.`} ${line}`;
}
