/*
 * Picks a reply to a line of typed text. A table for the language is tried from top to bottom, and
 * the first pattern that fits supplies the answer. When none fits, the length of the text selects
 * a stock remark, so the same words in the same language get the same reply. Nothing is stored
 * between calls.
 */
import type { Language } from '#shell/texts.ts';

type Answers = readonly (readonly [RegExp, string])[];

/** Words that somebody may type, and what comes back. The first that fits counts. */
const russian: Answers = [
  [/^(да|тут|здесь|ага|угу|я( (тут|здесь))?[.!]?$)(?![а-яё])/i, 'Хорошо. Не торопись. Я подожду.'],
  [/^(нет|не)$/i, 'Понимаю. Но кто-то же это написал.'],
  [/помо|справк|help|^\?+$/i, 'Отвечай номером. Если номеров нет, значит, они ещё печатаются.'],
  [/болт|гайк/i, 'Болт идёт первым. Номер идёт вторым.'],
  [/суп|есть хочу|голод/i, 'Тётя Рая говорит: миску неси свою.'],
  [/бабушк/i, 'Не ходи туда.'],
  [/привет|здравс|добрый/i, 'Здравствуй. Это бесплатно.'],
  [/варежк/i, 'Левая. Не выбрасывай.'],
  [/кто ты|ты кто|кто пишет|кто это/i, 'Отсюда плохо видно. Поднимись на второй этаж.'],
  [/выход|домой|выйти|exit|quit/i, 'Крестик в углу. Бабушка бы одобрила.'],
  [/таз|холм|баня|генерал/i, 'Вот и ты запомнил.'],
  [/спасибо/i, 'Не за что. Правда, не за что, ты ещё не дошёл.'],
  [/^[a-z0-9 ]+$/i, 'По-болгарски не понимаю.'],
];

/**
 * Order matters: narrow rows must stand above broad ones. In the first row the lookahead rejects a
 * following space and word, so "yes" fits but "yes please" does not; "i am here" still fits
 * through its own alternative.
 */
const english: Answers = [
  [/^(yes|yeah|yep|here|i am|i['’]m here|i am here)\b(?! \w)/i, 'Good. Take your time. I’ll wait.'],
  [/^(no|not|nope)$/i, 'I see. But then, somebody must have written that.'],
  [/help|hint|^\?+$/i, 'Answer with a number. If there are no numbers, they are still being typed.'],
  [/\b(bolt|nut)s?\b/i, 'The bolt goes first. The number goes second.'],
  [/soup|hungry|hunger|\b(food|eat)\b/i, 'Aunt Raya says: bring your own bowl.'],
  [/grandm|granny/i, 'Don’t go there.'],
  [/^(hi|hello|hey|good (day|morning|evening))\b/i, 'Hello. That was free of charge.'],
  [/mitten/i, 'The left one. Don’t throw it away.'],
  [
    /who are you|who['’]?s? (is )?(this|there|writing)|who writes/i,
    'One can’t see well from here. Come up to the second floor.',
  ],
  [/exit|quit|leave|go home/i, 'The little cross in the corner. Grandmother would approve.'],
  [/\b(basin|hill|bath|general)\b|bath-?house/i, 'So now you remember it, too.'],
  [/thank/i, 'Don’t mention it. No, really don’t: you aren’t there yet.'],
  [/[а-яё]/i, 'I don’t understand Bulgarian.'],
];

/**
 * Each list needs at least one entry, because its length is the divisor in answerTo. The lists may
 * differ in length.
 */
const others: Readonly<Record<Language, readonly string[]>> = {
  ru: [
    'Записано. Что с этим делать, решим после обеда.',
    'Зона услышала. Зона сделала вид, что нет.',
    'Такой вещи в описи не значится.',
    'Можно и так сказать. Но номер короче.',
  ],
  en: [
    'Noted. What to do about it will be decided after lunch.',
    'The zone has heard. The zone pretended that it had not.',
    'There is no such item in the inventory.',
    'One can put it like that. But a number is shorter.',
  ],
};

export function answerTo(words: string, language: Language): string {
  const known = language === 'en' ? english : russian;
  const rest = others[language];
  // "stone" fits no English row; its length 5 % 4 gives index 1, "The zone has heard." Empty input
  // gives index 0. The patterns carry no g flag, so test() keeps no position between calls.
  return known.find(([pattern]) => pattern.test(words))?.[1] ?? rest[words.length % rest.length]!;
}
