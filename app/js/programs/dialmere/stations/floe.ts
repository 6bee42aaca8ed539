/*
 * Runs a call to a slow station as one loop: greet, offer choices, act, save. The guest record is
 * read once with recall, changed in place by the choices and written back at the end of each
 * round, so a caller who hangs up inside a choice loses only the change of that round. listen
 * handles free talk and stores nothing.
 */
import { playWinter } from '../games/winter.ts';
import type { Call, Station } from '../session.ts';

const words = ['ясно', 'метель', 'туман', 'сияние', 'позёмка', 'тихо'];

const pages = [
  'Сутки 31. Станция слышит Москву, Мурманск и один раз Аргентину. Аргентина пела.',
  'Сутки 44. Собака Такса научилась приносить термометр. Показывает температуру собаки.',
  'Сутки 58. Под льдом что-то прошло. Большое. Льдина приподнялась и вежливо опустилась.',
  'Сутки 71. Вчера без четверти четыре рация включилась и сказала «раз, раз». Я ответил «раз-два-три, проверка». Там засмеялись.',
  'Сутки 85. Пришла телеграмма: «Смены не будет, самолёт чинят». Обрадовался. Странно. Обдумаю.',
  'Сутки 96. Связался с Калугой. Там женщина пьёт чай в то же время, что и я. Теперь пьём вместе, по команде.',
];

/** A polar station on an ice floe: three hundred bits a second, and time to read them. */
export const floe: Station = {
  id: 'floe',
  name: 'Станция «Льдина-7»',
  number: '800-70-07',
  speed: 5,
  connect: 'CONNECT 300 (через спутник, лёд и честное слово)',
  async serve(call) {
    const guest = call.recall({ page: 0, winters: 0 });
    call.screen.clear();
    // With random() below 1 the draw adds 0 to 17, so the air is between -24 and -41.
    const degrees = -(24 + Math.floor(call.random() * 18));
    await call.print(
      '|15 СТАНЦИЯ «ЛЬДИНА-7»   |11* . * .',
      `|07 Воздух ${degrees}, ${words[new Date().getDate() % words.length]}. Людей 1, собак 3.`,
      '|07 Линия медленная. Читайте с удовольствием.',
      ...(guest.winters > 0 ? [`|07 Перезимовали с нами: ${guest.winters}. Кружка ваша.`] : []),
      '',
    );
    for (;;) {
      await call.print('|151|07 Журнал  |152|07 Зимовка (игра)  |153|07 Сказать что-нибудь  |150|07 Конец связи');
      const choice = await call.choose('|11> |15', [
        ['1', 'Журнал'],
        ['2', 'Зимовка'],
        ['3', 'Сказать'],
        ['0', 'Конец связи'],
      ]);
      if (choice === '0') break;
      // The counter keeps growing and the remainder picks the page: after six entries page is 6, 6
      // % 6 is 0, and the journal starts over.
      if (choice === '1') await call.print(`|07${pages[guest.page++ % pages.length]}`, '');
      if (choice === '2' && (await playWinter(call))) guest.winters++;
      if (choice === '3') await listen(call);
      call.remember(guest);
    }
    await call.print('|07До связи. Такса машет.');
  },
};

async function listen(call: Call): Promise<void> {
  const text = await call.ask('|15Говорите: |07');
  // A line sent during this pause is kept by Call and answers the next menu.
  await call.pause(2200);
  const length = text.trim().length;
  // The length is taken after trimming, so spaces alone count as silence; 11 characters get the
  // short reply, 12 the long one.
  const answer =
    length === 0
      ? 'Слышу, как вы молчите. Хорошая слышимость.'
      : length < 12
        ? 'Принял. Коротко и ясно, как погода.'
        : 'Принял. Прочитал собакам. Такса легла на слове «и», значит, понравилось.';
  await call.type(answer, '|11Ветров: |07');
  await call.print('');
}
