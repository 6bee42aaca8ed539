import type { Entrant, RacePlan } from './race.ts';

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
    [walls * 0.45, `Стен на твоём пути: ${walls}. Газ отпускают до стрелок, не после.`],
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
