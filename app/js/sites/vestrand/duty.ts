/*
 * Gives the newspaper's staff and readers their voices: remarks added under telegrams, and answers
 * offered below articles. Both tables pair a condition with a text, the condition being a pattern,
 * one of the shared tests for English or cross messages, or nothing at all for general use. The
 * telegram remarks are chosen by repliesTo and joined on by withRemarks, while the readers'
 * answers are exported as plain data for other code to choose from.
 */
import { type Answer, inEnglish, isCross, type Reply, repliesTo } from '#kits/sites/answers.ts';
import type { Telegram } from './desk.ts';

/** What the desk adds under a reader's telegram on the last Tuesday of the year. */
const dutyReplies: readonly Reply[] = [
  [
    /встреча|приезжа|приеду|еду|вокзал|поезд/i,
    'Дежурный: встретим. Варежки взяли, цветы несём вниз головой, чтобы не замёрзли.',
  ],
  [/с новым годом|с наступающ|поздравля/i, 'Дежурный: и вас! Прочитали вслух, ёлка мигнула, хотя не включена.'],
  [/мам|пап|бабуш|дедуш|сын|доч/i, 'Дежурный: доставили лично. Просят надеть шапку и позвонить.'],
  [/2000|компьютер|ошибк|проблем/i, 'Дежурный: на нашей машине уже полночь, мы проверили. Она попросила чаю.'],
  [/люблю|скуча|жду/i, 'Дежурный: Аглая Сергеевна отстучала и вышла на минутку. Говорит, дым. Дыма нет.'],
  [/потерял|пропал|ищу|найд/i, 'Дежурный: ищем всей сменой. Пока нашли зонт, расчёску и одного курьера.'],
  [/\?/, 'Дежурный: вопрос передан в справочную. Справочная закрыла окошко и думает.'],
  [inEnglish, 'Duty editor: received, understood with the heart, sent on with the fingers.'],
  [inEnglish, 'Duty editor: the wire is long, but your words came warm.'],
  [isCross, 'Дежурный: приняли стоя. Что именно не так, допишите следующей, она бесплатно.'],
  [isCross, 'Дежурный: ключ раскалился, Аглая Сергеевна дует на пальцы. Исправим к вечернему выпуску, скажите что.'],
  [null, 'Дежурный: отстучали без единой помарки. Последнее слово ключ повторил сам.'],
  [null, 'Дежурный: наклеили на бланк, бланк не хотел отпускать.'],
  [null, 'Дежурный: прочли всей ночной смене. Смена передаёт: «Слышим».'],
  [null, 'Дежурный: ушло по проводам. Воробьи на проводах теперь в курсе.'],
];

/** Telegrams as they hang on the wall, oldest first: below what every one of them is told stands what only this one is. */
export function withRemarks(telegrams: readonly Telegram[]): Telegram[] {
  // All texts go in together, in the order of the wall, rather than one call for each telegram.
  // The results are matched by position below, so the list must not be filtered or sorted between
  // the two steps.
  const remarks = repliesTo(
    telegrams.map(({ text }) => text),
    dutyReplies,
  );
  // Returns copies and leaves the given telegrams as they were. The remark goes on a second line
  // under the existing reply, so the result must not be passed in again: each pass would add
  // another line. If a reply is empty, the new text begins with the line break.
  return telegrams.map((telegram, index) => ({ ...telegram, reply: `${telegram.reply}\n${remarks[index]}` }));
}

/** Who answers below the articles while the issue is still warm. */
export const readers: readonly Answer[] = [
  {
    words: /ошибк|опечат|запят/i,
    author: 'Корректор',
    text: 'Видела. Исправила. Потом вернула: без неё абзац осиротел.',
  },
  { words: /часы|врем|опозда/i, author: 'плотник', text: 'Часы правильно.' },
  { words: /2000|компьютер|провайдер/i, author: 'Абрамов', text: 'Я там буду. В рубашке. Доложу.' },
  { words: inEnglish, author: 'ст. Узловая', text: 'WE HEAR YOU. WE HEAR YOU.' },
  { words: inEnglish, author: 'Корректор', text: 'No clichés found. I am a little lost without them.' },
  {
    words: isCross,
    author: 'Корректор',
    text: 'Подчёркиваю не вас, а то, что вас рассердило. Покажите строку, вычеркнем вместе.',
  },
  {
    words: isCross,
    author: 'Зареченская',
    text: 'Не сердитесь, последний вторник года. Скажите, что не так, и пойдёмте смотреть на часы.',
  },
  { author: 'Зареченская', text: 'Прочла соседке по телефону. Она говорит, вы из наших.' },
  { author: 'ст. Узловая', text: 'СЛЫШИМ. ПЕРЕДАЛИ ДАЛЬШЕ ПО ЛИНИИ.' },
  { author: 'Корректор', text: 'Двенадцать слов, штампов ноль. Повесила над столом как образец.' },
  { author: 'плотник', text: 'Верно сказано. Без сучков.' },
];
