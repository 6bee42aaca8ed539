/*
 * Runs a short text game over a call: heat, food and mood must stay above 0 until the plane comes.
 * The loop in playWinter prints the state, asks for one work, lets liveDay work out the next state
 * and has troubleOf look for a gauge that has run out. liveDay returns a new object instead of
 * changing the old one, so the loop variable holds all the progress there is.
 */
import type { Call } from '../session.ts';

/** "Зимовка": fifteen days until the plane comes. Everything is measured from 0 to 10. */
export interface Winter {
  day: number;
  heat: number;
  food: number;
  mood: number;
}
export const lastDay = 15;
export type Work = 'топить' | 'рыбачить' | 'радио' | 'спать';

/**
 * These come on top of the daily loss of 1, so 4 for food is a net gain of 3. Sleeping keeps food
 * and mood level and still costs heat.
 */
const gains: Readonly<Record<Work, Partial<Winter>>> = {
  топить: { heat: 5, mood: -1 },
  рыбачить: { heat: -1, food: 4 },
  радио: { mood: 4 },
  спать: { food: 1, mood: 1 },
};
/**
 * The lower bound matters twice: troubleOf compares with exactly 0, and repeat in gauge throws on
 * a negative count.
 */
const within = (value: number) => Math.max(0, Math.min(10, value));

/** A day at the station: the frost takes one of everything, the work brings its own. */
export function liveDay(winter: Winter, work: Work, frost: number): Winter {
  // With heat 7, food 6 and mood 7, 'топить' on a frosty day gives heat 7 - 1 - 1 + 5 = 10, food 5
  // and mood 7 - 1 - 1 = 5.
  const gain = gains[work];
  return {
    day: winter.day + 1,
    heat: within(winter.heat - 1 - frost + (gain.heat ?? 0)),
    food: within(winter.food - 1 + (gain.food ?? 0)),
    mood: within(winter.mood - 1 + (gain.mood ?? 0)),
  };
}

export const troubleOf = ({ heat, food, mood }: Winter): string | undefined => {
  // When several gauges reach 0 on the same day, heat is reported before food and food before
  // mood.
  if (heat === 0) return 'Печь остыла. Вы переехали в тамбур к собакам. Тепло, но это уже не станция, а будка.';
  if (food === 0) return 'Еда кончилась. Сварили ремень. Ремень был хороший, жалко.';
  if (mood === 0)
    return 'Вы поссорились с барометром и неделю не разговариваете. Зимовка прервана по семейным обстоятельствам.';
  return undefined;
};

const diary = [
  'Сутки без событий. Записал: «Без событий». Перечитал. Хорошо написано.',
  'Приходил медведь. Посмотрел в окно, покачал головой, ушёл.',
  'Полярное сияние. Зелёное, как экран. Сидел под ним без шапки, потом в шапке.',
  'Пурга. Верёвка до метеобудки поёт на ветру, попадает в ноты.',
  'Нашёл в кармане весенний билет на трамвай. Положил обратно.',
  'Льдина сдвинулась на восемь километров. Я никуда не ходил, а уже в другом месте.',
  'Собака Такса (не такса) принесла рукавицу. Не мою. Мы тут одни.',
];

const gauge = (value: number) => `${'█'.repeat(value)}|08${'░'.repeat(10 - value)}|07`;

export async function playWinter(call: Call): Promise<boolean> {
  let winter: Winter = { day: 1, heat: 7, food: 6, mood: 7 };
  call.clear();
  await call.print(
    '|11ЗИМОВКА',
    '',
    `|07Самолёт будет через ${lastDay} суток. Дождитесь его в хорошем настроении.`,
    '',
  );
  while (winter.day <= lastDay) {
    // Drawn before the question and printed with the gauges, so the player can answer the frost.
    const frost = call.random() < 0.3 ? 1 : 0;
    await call.print(
      `|15Сутки ${winter.day}.|07 ${diary[Math.floor(call.random() * diary.length)]}`,
      `  тепло |12${gauge(winter.heat)}   еда |14${gauge(winter.food)}   дух |13${gauge(winter.mood)}${frost ? '   |11МОРОЗ' : ''}`,
    );
    const works: readonly Work[] = ['топить', 'рыбачить', 'радио', 'спать'];
    const choice = await call.choose(
      '|10Чем займётесь? ',
      works.map((work, index) => [`${index + 1}`, work] as const),
    );
    // Choices count from 1 and works from 0; an answer outside the list falls back to sleeping.
    // After the 15th day the counter is 16 and the loop ends, but trouble is checked first, so the
    // last day can still be lost.
    winter = liveDay(winter, works[Number(choice) - 1] ?? 'спать', frost);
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
