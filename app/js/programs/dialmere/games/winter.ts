/*
 * Plays a survival game in which one job a day must keep heat, food and mood above zero until the
 * plane comes. `playWinter` draws the day's frost and diary entry, shows the gauges, asks for a
 * job, and hands both job and frost to `liveDay`. `troubleOf` then looks at the new state, and the
 * first gauge found empty ends the game. Those two functions use no chance of their own, so a
 * winter can be worked out without a Call.
 */
import type { Call } from '../session.ts';

/** "Зимовка": fifteen days until the plane comes. Everything is measured from 0 to 10. */
export interface Winter {
  day: number;
  heat: number;
  food: number;
  mood: number;
}
/**
 * The last day to be lived through; reaching day 16 without trouble wins.
 */
const lastDay = 15;
export type Work = 'топить' | 'рыбачить' | 'радио' | 'спать';

/**
 * Added on top of the daily loss of one. Stoking gives 5 heat, so 4 remain on a day without frost,
 * and mood falls by 2 in all.
 */
const gains: Readonly<Record<Work, Partial<Winter>>> = {
  топить: { heat: 5, mood: -1 },
  рыбачить: { heat: -1, food: 4 },
  радио: { mood: 4 },
  спать: { food: 1, mood: 1 },
};
/**
 * `troubleOf` tests for exactly 0, and `gauge` repeats signs by count, which throws below zero.
 * Both rely on these limits.
 */
const within = (value: number) => Math.max(0, Math.min(10, value));

/** A day at the station: the frost takes one of everything, the work brings its own. */
export function liveDay(winter: Winter, work: Work, frost: number): Winter {
  // Fishing in frost from heat 7, food 6, mood 7 gives heat 7 − 1 − 1 − 1 = 4, food 6 − 1 + 4 = 9
  // and mood 6. The limits apply to the sum, so a gauge that would dip below zero before the gain
  // is not lost.
  const gain = gains[work];
  return {
    day: winter.day + 1,
    heat: within(winter.heat - 1 - frost + (gain.heat ?? 0)),
    food: within(winter.food - 1 + (gain.food ?? 0)),
    mood: within(winter.mood - 1 + (gain.mood ?? 0)),
  };
}

/**
 * When several gauges are empty at once, heat is named before food, and food before mood.
 */
export const troubleOf = ({ heat, food, mood }: Winter): string | undefined => {
  if (heat === 0) return 'Печь остыла. Вы переехали в тамбур к собакам. Тепло, но это уже не станция, а будка.';
  if (food === 0) return 'Еда кончилась. Сварили ремень. Ремень был хороший, жалко.';
  if (mood === 0)
    return 'Вы поссорились с барометром и неделю не разговариваете. Зимовка прервана по семейным обстоятельствам.';
  return undefined;
};

/**
 * One entry is used up a day, so there must be at least as many as `lastDay`: here 17 for 15 days.
 */
const diary = [
  'Сутки без событий. Записал: «Без событий». Перечитал. Хорошо написано.',
  'Приходил медведь. Посмотрел в окно, покачал головой, ушёл.',
  'Полярное сияние. Зелёное, как экран. Сидел под ним без шапки, потом в шапке.',
  'Пурга. Верёвка до метеобудки поёт на ветру, попадает в ноты.',
  'Нашёл в кармане весенний билет на трамвай. Положил обратно.',
  'Льдина сдвинулась на восемь километров. Я никуда не ходил, а уже в другом месте.',
  'Собака Такса (не такса) принесла рукавицу. Не мою. Мы тут одни.',
  'Солнце обещали в полдень. В полдень стало чуть менее темно. Все аплодировали, то есть я и собаки.',
  'Барометр показал «ясно». Я открыл дверь. Барометр не прав, снег теперь в прихожей.',
  'Чайник запел раньше обычного. Проверил часы. Часы замёрзли на 3:47.',
  'Слепил снеговика. К вечеру он отошёл на метр. Спрашивать не стал.',
  'Читал вслух инструкцию к примусу. Собаки слушали до конца, одна плакала.',
  'Трещина прошла между баней и домом. Теперь баня за границей.',
  'Мимо проплыл тюлень. Кивнул. Я тоже кивнул. Хорошо поговорили.',
  'Письмо из дома, шло четыре месяца. Мама спрашивает, не продует ли.',
  'Тишина такая, что слышно, как в чашке тает сахар. Взял второй кусок, ради звука.',
  'Звёзд столько, что считать их может только тот, кому некуда спешить. Сто сорок четыре, дальше сбился.',
];

/** What comes of a day's work, one after the other. */
const outcomes: Readonly<Record<Work, readonly string[]>> = {
  топить: [
    'Печь гудит. Носки висят над ней в два ряда, как флаги.',
    'Тепло. Собаки переложили себя ближе.',
    'Дрова из ящика с надписью «Не дрова». Горят.',
  ],
  рыбачить: [
    'Три рыбы и одна примёрзшая варежка.',
    'Рыба клюнула, посмотрела на погоду и сама прыгнула в ведро.',
    'Улов хороший. Чайка считает, что общий.',
  ],
  радио: [
    'Поймал далёкую станцию, передавали вальс. Танцевал с метлой.',
    'Ответила соседняя льдина. У них тоже дует. Сразу веселее.',
    'Три коротких. Постучал в ответ. Там обрадовались.',
  ],
  спать: [
    'Снился трамвай. Доехал до конечной.',
    'Проснулся от тишины, она заглядывала в окно.',
    'Во сне экономятся еда и нервы.',
  ],
};

/**
 * A value of 7 gives seven full blocks and three pale ones, so the width is always 10. The last
 * mark returns to the colour of the text around it.
 */
const gauge = (value: number) => `${'█'.repeat(value)}|08${'░'.repeat(10 - value)}|07`;

export async function playWinter(call: Call): Promise<boolean> {
  let winter: Winter = { day: 1, heat: 7, food: 6, mood: 7 };
  call.screen.clear();
  await call.print(
    '|11ЗИМОВКА',
    '',
    `|07Самолёт будет через ${lastDay} суток. Дождитесь его в хорошем настроении.`,
    '',
  );
  // A copy, because entries are taken out as they are used: none comes twice in a game, and the
  // next game has them all again.
  const days = [...diary];
  const worked: Partial<Record<Work, number>> = {};
  while (winter.day <= lastDay) {
    // Drawn before the question and shown beside the gauges, so the player can allow for it. The
    // same value goes to `liveDay` below.
    const frost = call.random() < 0.3 ? 1 : 0;
    const [event] = days.splice(Math.floor(call.random() * days.length), 1);
    await call.print(
      `|15Сутки ${winter.day}.|07 ${event}`,
      `  тепло |12${gauge(winter.heat)}   еда |14${gauge(winter.food)}   дух |13${gauge(winter.mood)}${frost ? '   |11МОРОЗ' : ''}`,
    );
    const works: readonly Work[] = ['топить', 'рыбачить', 'радио', 'спать'];
    const choice = await call.choose(
      '|10Чем займётесь? ',
      works.map((work, index) => [`${index + 1}`, work] as const),
    );
    const work = works[Number(choice) - 1] ?? 'спать';
    const times = worked[work] ?? 0;
    worked[work] = times + 1;
    // The texts of a job come in turn: with three of them, the fourth time shows the first again.
    await call.print(`|08${outcomes[work][times % outcomes[work].length]}`, '');
    winter = liveDay(winter, work, frost);
    // Looked at before the loop tests the day, so an empty gauge on day 15 still loses, though the
    // plane was due.
    const trouble = troubleOf(winter);
    if (trouble) {
      await call.print('', `|12${trouble}`, '');
      await call.waitForEnter();
      return false;
    }
  }
  await call.print(
    '',
    '|10Гул. Самолёт! Лётчик вышел, размял ноги и спросил: «Ну как тут?»',
    'Вы хотели рассказать всё сразу, а сказали: «Слышно хорошо».',
    '',
  );
  await call.waitForEnter();
  return true;
}
