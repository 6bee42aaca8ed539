/*
 * Turns a finished race into the slip: a lane for each car, who has won, and one remark with its
 * advice. Clock times of the race become times from the beam for the lanes, while the winner is
 * decided on the clock times themselves, so that a slow start counts. For the remark, a foul or a
 * missing finish is dealt with first; otherwise the mistakes are priced in seconds and the dearest
 * one speaks. The race is read and not changed.
 */
import { bestHeat, type CarState, heatGrip, marks } from './car.ts';
import type { GameMode, TarmakPhysics } from './physics.ts';
import { type WeatherName, weathers } from './weather.ts';

/** A lane of the slip; what was not reached is missing. */
export interface Lane {
  name: string;
  isFoul: boolean;
  /**
   * Negative when the car has left before green, missing when it has not left.
   */
  reaction: number | undefined;
  /** Seconds from the beam to each mark. */
  times: number[];
  /** Kilometres an hour at 660 feet and at the finish. */
  half: number | undefined;
  trap: number | undefined;
}
export interface TimeSlip {
  mode: GameMode;
  weather: WeatherName;
  player: Lane;
  rival: Lane | undefined;
  hasWon: boolean;
  /** Seconds between the cars at the finish. */
  gap: number | undefined;
  remark: string;
  advice: string | undefined;
}

/**
 * One foot a second is 0.3048 × 3.6 km/h, so 100 become 109.728.
 */
const toKmh = (feet: number | undefined) => (feet === undefined ? undefined : feet * 1.09728);
/**
 * Writes a decimal comma and a true minus sign: -0.0234 becomes "−0,02". A missing time becomes a
 * dash.
 */
export const timeText = (seconds: number | undefined, digits = 2): string =>
  seconds === undefined ? '—' : seconds.toFixed(digits).replace('.', ',').replace('-', '−');

/**
 * With green at 10, the beam left at 10.5 and the finish at 17.4, the lane shows a reaction of 0.5
 * and a time of 6.9.
 */
function laneOf(car: CarState, name: string, green: number, isFoul: boolean): Lane {
  return {
    name,
    isFoul,
    reaction: car.leftAt ? car.leftAt - green : undefined,
    times: car.times.map((time) => time - car.leftAt),
    half: toKmh(car.speeds[2]),
    trap: toKmh(car.speeds[4]),
  };
}

/** Whoever left before green has lost; of two, whoever was earlier. */
function beats(race: TarmakPhysics): boolean {
  const { player, rival, treeState, gameMode } = race;
  // With two red lights the earlier car loses; if both left at the same moment, the player does.
  if (treeState.redPlayer && !(treeState.redRival && rival.leftAt < player.leftAt)) return false;
  if (gameMode === 'test') return player.hasFinished;
  // A red light of the rival decides the race even if the player has not finished.
  if (treeState.redRival) return true;
  // Compares moments on the clock, not times from the beam: 6.90 after a reaction of 0.60 loses to
  // 7.00 after 0.45. A dead heat goes to the rival.
  return player.hasFinished && (!rival.hasFinished || player.times[4]! < rival.times[4]!);
}

export function makeSlip(race: TarmakPhysics): TimeSlip {
  const { player, rival, gameMode, weather, greenTimestamp, treeState, opponent } = race;
  // Without a green the present clock takes its place, which makes the reaction of a car that has
  // left negative.
  const green = greenTimestamp || race.clock;
  const isRace = gameMode === 'race';
  const hasWon = beats(race);
  const bothCame = isRace && player.hasFinished && rival.hasFinished;
  const [remark, advice] = remarkOn(race, hasWon);
  return {
    mode: gameMode,
    weather,
    player: laneOf(player, 'Вы', green, treeState.redPlayer),
    rival: isRace ? laneOf(rival, opponent?.name ?? 'Соперник', green, treeState.redRival) : undefined,
    hasWon,
    gap: bothCame ? Math.abs(player.times[4]! - rival.times[4]!) : undefined,
    remark,
    advice,
  };
}

const ordinal = ['первой', 'второй', 'третьей'];

/** What has cost most: seconds, what the slip says to it, and what helps. */
function losses(
  { player, setup, greenTimestamp, weather, opponent }: TarmakPhysics,
  hasWon: boolean,
): { cost: number; remark: string; advice: string }[] {
  // Expects a player who has finished without a foul; remarkOn sorts out the others before
  // calling.
  const reaction = player.leftAt - greenTimestamp;
  const best = bestHeat(setup);
  // The share of grip lost against the best heat, for tyres too cold and too hot alike. A tenth
  // lost is priced at 0.16 s.
  const cold = 1 - heatGrip(setup, player.launchHeat) / heatGrip(setup, best);
  const heat = Math.round(player.launchHeat);
  const late = player.limiterTime;
  // The first shift below 6700 revs, or -1 if there was none; the index also names the gear in the
  // remark.
  const lazy = player.shifts.findIndex((rpm) => rpm < 6700);
  // The first shift within 60 revs of the limiter, from 8140 on the factory car. If there is none,
  // the gear the car ended in is blamed.
  const latest = player.shifts.findIndex((rpm) => rpm >= setup.revLimiter - 60);
  const gear = ordinal[latest < 0 ? player.gear - 1 : latest] ?? 'последней';
  const isCold = player.launchHeat < best;
  // Whoever wins and has kept some for later knew why.
  const hasSaved = hasWon && player.bottle < 0.9;
  // Costs may be negative, which means nothing was lost. A reaction of 0.62 costs 0.10 before the
  // weather is added, a full bottle left over 0.17, and 2.9 s of spinning 0.20.
  return [
    {
      cost: reaction - 0.52 + (opponent ? weathers[weather].sooner : 0),
      remark: `Реакция: ${timeText(reaction)}. Зелёный успел устать.`,
      advice: 'Трогайтесь на последний жёлтый: пока нога дойдёт, будет зелёный.',
    },
    {
      cost: cold * 1.6,
      remark: isCold
        ? `Шины: ${heat}°. Рабочая: ${best}°. Вы везли их, а не они вас.`
        : `Шины: ${heat}°. Рабочая: ${best}°. На старте они были уже супом.`,
      advice: isCold
        ? 'До луча держите Space и ↑, пока полоска шин не станет зелёной.'
        : 'Грейте меньше: до зелёной полоски, не дальше.',
    },
    {
      cost: late * 0.8,
      remark: `На ${gear} вы задумались. Отсечка ждала ${timeText(late)} с.`,
      advice: 'Красная лампа над тахометром: сразу →.',
    },
    {
      cost: player.gear < 4 ? 0.5 : 0,
      remark: `Передач: 4. Использовано: ${player.gear}. Остальные в подарок сопернику.`,
      advice: 'Переключайте клавишей →, когда загорится красная лампа.',
    },
    {
      cost: lazy >= 0 ? 0.14 : 0,
      remark: `${lazy === 0 ? 'Первую' : lazy === 1 ? 'Вторую' : 'Третью'} сняли на ${player.shifts[lazy] ?? 0}. Мотор только начал рассказывать.`,
      advice: 'Ждите красную лампу: 7600 оборотов.',
    },
    {
      cost: setup.hasNitrous && !hasSaved ? player.bottle * 0.2 - 0.03 : 0,
      remark: `Закиси осталось: ${Math.round(player.bottle * 100)} %. Домой её не выдают.`,
      advice: 'Со второй передачи держите N.',
    },
    {
      cost: (player.spinTime - 1.9) * 0.2,
      remark: `Колёса проехали дальше машины. Букс: ${timeText(player.spinTime)} с.`,
      advice: 'Меньше оборотов на старте, первая передача длиннее. Или закись позже.',
    },
    {
      cost: player.dropped ? 0.12 : 0,
      remark: 'Нос: вверх, вниз, бум. Бум не засчитан.',
      advice: 'Упор сзади ниже на одно деление.',
    },
    {
      cost: (player.soak - 1.35) * 0.8,
      remark: 'Наддув закипел до финиша. Чай не предлагали.',
      advice: 'Меньше psi. Днём особенно.',
    },
  ];
}

function remarkOn(race: TarmakPhysics, hasWon: boolean): [remark: string, advice: string | undefined] {
  const { player, rival, treeState, greenTimestamp, gameMode, opponent } = race;
  // Must come first, because a fouled run may well have a finish and would otherwise be judged by
  // its time.
  if (treeState.redPlayer) {
    const early = greenTimestamp ? greenTimestamp - player.leftAt : 0;
    return [
      `Фальстарт: ${timeText(early, 3)} с до зелёного. Быстрее света, мимо правил.`,
      early < 0.16
        ? 'Тот же жёлтый, но с вдохом. Вдох: 0,1 с.'
        : 'Три жёлтых, потом зелёный. Между ними по полсекунды.',
    ];
  }
  // Guards the finish time read below, which a car that did not arrive does not have.
  if (!player.hasFinished) return ['Финиш не зафиксирован. Вы тоже.', 'Держите ↑ до конца полосы.'];
  const et = player.times[4]! - player.leftAt;
  // In a test run a finish counts as won, so the mode is asked too: there, a bottle half kept is
  // still charged. At equal cost the earlier entry wins, since the sort is stable.
  const [worst] = losses(race, hasWon && gameMode === 'race').toSorted(({ cost: one }, { cost: other }) => other - one);
  if (gameMode === 'race' && !hasWon && rival.hasFinished) {
    const rivalTime = rival.times[4]! - rival.leftAt;
    const late = player.leftAt - rival.leftAt;
    // The player was quicker from the beam and still lost, so the start is to blame. With 6.90
    // against 7.00 and a start 0.15 later, the slip says 0.10 faster and 0.15 late.
    if (et < rivalTime) {
      const reaction = player.leftAt - greenTimestamp;
      const hint = reaction > 0.25 ? 'Трогайтесь на последний жёлтый.' : 'Трогайтесь ещё на вдох раньше.';
      return [
        `Вы быстрее на ${timeText(rivalTime - et)}. Он раньше на ${timeText(late)}. Сумма не ваша.`,
        opponent ? `${hint} ${opponent.habit}` : hint,
      ];
    }
  }
  // Losses up to 0.05 s are let pass. After a defeat the rival's habit is added to the advice.
  if (worst!.cost > 0.05)
    return [worst!.remark, hasWon ? worst!.advice : `${worst!.advice}${opponent ? ` ${opponent.habit}` : ''}`];
  if (!hasWon)
    return ['Ошибок: 0. Он просто быстрее. Бывает в гараже.', opponent?.habit ?? 'Винты в гараже. Их девять.'];
  const praise = [
    `60 футов: ${timeText(player.times[0]! - player.leftAt)}. Замечаний нет. Прибор удивлён.`,
    `${marks.length} отметок, 0 ошибок. Проверили дважды.`,
    `Дым: есть. Время: ${timeText(et)}. Претензии: нет.`,
    'Чисто. Талон можно на стену.',
  ];
  // Picks by the thousandths of the time, so the same run gets the same praise: 6.8425 gives 6842,
  // remainder 2, the third line.
  return [praise[Math.floor(et * 1000) % praise.length]!, undefined];
}
