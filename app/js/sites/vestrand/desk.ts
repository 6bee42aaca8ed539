/** What money is worth in the last days of 1999, in roubles; the Internet's hour in dollars. */
export const calc = {
  usd: 26.95,
  dem: 13.98,
  day: 1.2,
  night: 0.6,
  goods: [
    { name: 'Хлеб, буханка', unit: 'шт.', price: 5.5 },
    { name: 'Мандарины', unit: 'кг', price: 32 },
    { name: 'Билет на троллейбус', unit: 'поездок', price: 2 },
    { name: 'Дискета', unit: 'шт.', price: 14 },
    { name: 'Диск «Всё для офиса и дачи»', unit: 'шт.', price: 70 },
    { name: 'Шампанское полусладкое', unit: 'бут.', price: 68 },
    { name: 'Сеанс в кино', unit: 'бил.', price: 40 },
    { name: 'Минута по сотовому', unit: 'мин.', price: 10.5 },
    { name: 'Ёлка живая, полтора метра', unit: 'шт.', price: 150 },
  ],
  profiles: {
    family: { label: 'Семья из четырёх человек', note: 'Отложите на ёлку. Всё остальное дети объяснят сами, списком.' },
    student: { label: 'Студент', note: 'Берите ночной тариф, хлеб и одного друга с вареньем.' },
    grandmother: { label: 'Бабушка', note: 'У бабушки уже всё есть. Эти деньги она отдаст вам.' },
    sysadmin: {
      label: 'Системный администратор',
      note: 'Тридцать первого вы на работе, там накормят. Купите коту рыбы.',
    },
    poet: { label: 'Поэт', note: 'Сумма велика и тревожит. Разменяйте.' },
  } as Record<string, { label: string; note: string }>,
};

/**
 * A half-open range: end is one past the last character, so end - start is the length of the
 * phrase. The phrase keeps the writer's own capitals, and an empty fix means the words can simply
 * go.
 */
export interface Hit {
  start: number;
  end: number;
  phrase: string;
  fix: string;
}

export interface Proof {
  text: string;
  words: number;
  /**
   * Sorted by start and never overlapping, so the text can be walked once from hit to hit.
   */
  hits: Hit[];
  /** Per cent. */
  water: number;
  verdict: string;
}

/**
 * Phrases must be written in lower case, since they are sought in lower-cased text. Their order
 * here does not matter, as proofRead sorts what it finds. The length of the fix counts towards the
 * water: "в связи с тем, что" has five words, its fix two, so three are idle.
 */
const phrases: readonly (readonly [phrase: string, fix: string])[] = [
  ['в преддверии', 'перед'],
  ['на сегодняшний день', 'сейчас'],
  ['на данный момент', 'сейчас'],
  ['в настоящее время', 'сейчас'],
  ['имеет место быть', 'есть'],
  ['имеет место', 'есть'],
  ['в целях', 'чтобы'],
  ['в связи с тем, что', 'потому что'],
  ['по причине того, что', 'потому что'],
  ['в том случае, если', 'если'],
  ['в рамках', 'во время'],
  ['в ходе', 'во время'],
  ['осуществляет', 'делает'],
  ['осуществить', 'сделать'],
  ['является', 'это'],
  ['являются', 'это'],
  ['большое количество', 'много'],
  ['целый ряд', 'несколько'],
  ['принять решение', 'решить'],
  ['принял решение', 'решил'],
  ['оказать помощь', 'помочь'],
  ['произвести замену', 'заменить'],
  ['голубые экраны', 'телевизор'],
  ['белое золото', 'хлопок'],
  ['чёрное золото', 'нефть'],
  ['люди в белых халатах', 'врачи'],
  ['труженики полей', 'крестьяне'],
  ['распахнул свои двери', 'открылся'],
  ['распахнула свои двери', 'открылась'],
  ['с чувством глубокого удовлетворения', 'наконец'],
  ['красной нитью', ''],
  ['разрешите поздравить', 'поздравляю'],
  ['позвольте поздравить', 'поздравляю'],
  ['примите искренние поздравления', 'поздравляю'],
  ['примите наши искренние поздравления', 'поздравляем'],
  ['примите самые тёплые пожелания', 'желаю'],
  ['в этот знаменательный день', 'сегодня'],
  ['в этот праздничный день', 'сегодня'],
  ['от всей души', ''],
  ['от всего сердца', ''],
  ['от чистого сердца', ''],
  ['крепкого здоровья', 'здоровья'],
  ['сибирского здоровья', 'здоровья'],
  ['кавказского долголетия', 'долгих лет'],
  ['большого человеческого счастья', 'счастья'],
  ['счастья в личной жизни', 'счастья'],
  ['творческих успехов', 'успехов'],
  ['успехов в труде', 'успехов'],
  ['успехов в нелёгком труде', 'успехов'],
  ['мирного неба над головой', 'мира'],
  ['всего самого наилучшего', 'всего хорошего'],
  ['всех земных благ', 'всего хорошего'],
  ['на рубеже тысячелетий', 'в декабре'],
  ['информационная супермагистраль', 'Интернет'],
  ['всемирная паутина', 'Интернет'],
];

/**
 * Compared as whole words in exactly these forms; another ending has to be added separately.
 * "данный" inside "на данный момент" counts here as well as in the stock phrase: 1 + 2 of 3 words
 * makes 100 per cent.
 */
const fillers = new Set(
  'очень весьма достаточно просто собственно вообще фактически практически буквально довольно крайне именно данный данная данное данные соответственно соответствующий определённый'.split(
    ' ',
  ),
);

/**
 * Highest threshold first, because the first row that water reaches is taken: 8 gives the third
 * verdict, 7 the last. The row with 0 must stay at the end to catch the rest.
 */
const verdicts: readonly (readonly [from: number, text: string])[] = [
  [40, 'Текст состоит из воды. Можно полить фикус.'],
  [20, 'Автор что-то хотел сказать. Спросим его в буфете.'],
  [8, 'Подсушить и в номер.'],
  [0, 'В номер. Автору чай с сахаром.'],
];

/**
 * The default covers an index before the start or past the end of a text, where the character is
 * undefined; the edge then counts as a word boundary. Digits count as letters.
 */
const isLetter = (character = '') => /[\p{L}\p{N}]/u.test(character);
/**
 * Parts joined by a hyphen are one word, while a dash between spaces is none. match returns null
 * when nothing is found, hence the empty list.
 */
const wordsOf = (text: string): string[] => text.match(/[\p{L}\p{N}]+(?:-[\p{L}\p{N}]+)*/gu) ?? [];

/** Finds stock phrases as whole words; where two begin at one place, the longer one counts. */
export function proofRead(text: string): Proof {
  const lower = text.toLowerCase();
  // Hits come out phrase by phrase, so they are sorted by place, and at the same start the longer
  // goes first: "имеет место быть" (0 to 16) precedes "имеет место" (0 to 11). The loop further
  // down depends on this order.
  const found = phrases
    .flatMap(([phrase, fix]) => {
      const hits: Hit[] = [];
      // The search resumes one character on, even after a refused match, so a later occurrence is
      // still found.
      for (let start = lower.indexOf(phrase); start >= 0; start = lower.indexOf(phrase, start + 1)) {
        const end = start + phrase.length;
        // Keeps whole words only: "проявляется" contains "является" from index 3, but the letter
        // before it rules the match out.
        if (!isLetter(lower[start - 1]) && !isLetter(lower[end]))
          hits.push({ start, end, phrase: text.slice(start, end), fix });
      }
      return hits;
    })
    .sort((one, other) => one.start - other.start || other.end - one.end);
  const hits: Hit[] = [];
  // Keeps a hit only if it starts at or after the end of the last one kept. In "творческих успехов
  // в труде" the first phrase covers 0 to 18, so "успехов в труде", starting at 11, is dropped.
  for (const hit of found) if (hit.start >= (hits.at(-1)?.end ?? 0)) hits.push(hit);

  const words = wordsOf(text);
  const idle = words.filter((word) => fillers.has(word.toLowerCase())).length;
  // Counts the words each fix would save. A fix longer than its phrase would pull the sum down,
  // which is why the next line holds it at 0 or above.
  const stock = hits.reduce((sum, { phrase, fix }) => sum + wordsOf(phrase).length - wordsOf(fix).length, 0);
  // Idle and saved words as a share of all words. "Весьма большое количество снега" has four
  // words, one filler and one word saved by "много", so 100 * 2 / 4 = 50. Without words the result
  // is 0, which avoids dividing by zero.
  const water = words.length ? Math.min(100, Math.round((100 * (idle + Math.max(stock, 0))) / words.length)) : 0;
  // An empty text, or one of punctuation alone, needs its own verdict: its water of 0 would
  // otherwise earn the best one.
  const verdict = words.length
    ? (verdicts.find(([from]) => water >= from)?.[1] ?? '')
    : 'Пустой лист. Честно, но в номер не поставим.';
  return { text, words: words.length, hits, water, verdict };
}

/**
 * as const keeps each option a fixed tuple with a literal key, so code using the poll gets exact
 * types.
 */
export const poll = {
  question: 'Где вы встретите двухтысячный?',
  options: [
    ['home', 'Дома, у стола', 1204],
    ['work', 'На работе, у пульта', 311],
    ['roof', 'На крыше, оттуда виднее', 187],
    ['bed', 'Лягу в десять. Расскажете', 426],
  ] as const,
};

export const checklist: readonly (readonly [key: string, label: string])[] = [
  ['water', 'Набрать воды в кастрюлю. Или в две, если есть вторая'],
  ['copy', 'Скопировать фотографии и диплом на дискету'],
  ['clock', 'Завести часы, которые заводятся'],
  ['call', 'Позвонить тому, кому давно собирались'],
  ['candle', 'Купить одну красивую свечу'],
  ['printer', 'Распечатать рецепт салата: вдруг сломается всё, кроме салата'],
  ['neighbour', 'Узнать, как зовут соседа с фонариком'],
];

/**
 * The keys are the values that rubric takes in the telegrams below. That field is a plain string,
 * so a misspelt key passes the type check and finds no title here.
 */
export const telegramRubrics: Readonly<Record<string, string>> = {
  net: 'Всем, всем',
  home: 'Домой',
  love: 'Личное',
  lost: 'Потеряно, найдено',
};

export interface Telegram {
  name: string;
  city: string;
  contact: string;
  rubric: string;
  kind: string;
  date: string;
  text: string;
  /**
   * Can hold several lines: withRemarks adds its remark after a line break.
   */
  reply: string;
}

/**
 * Builds an editorial telegram: the day is fixed, so only the time is passed, the contact stays
 * empty, and kind is "plain" unless given.
 */
const wired = ({
  name,
  city,
  rubric,
  time,
  text,
  reply,
  kind = 'plain',
}: {
  name: string;
  city: string;
  rubric: string;
  time: string;
  text: string;
  reply: string;
  kind?: string;
}): Telegram => ({
  name,
  city,
  contact: '',
  rubric,
  kind,
  date: `28.12.1999 ${time}`,
  text,
  reply,
});

/**
 * Listed latest first, from 18:12 down to 10:15. Nothing here sorts them, so a new telegram has to
 * be placed by its time by hand.
 */
export const firstTelegrams: readonly Telegram[] = [
  wired({
    name: 'Боря',
    city: 'Тюмень',
    rubric: 'home',
    time: '18:12',
    text: 'Мама, рейс отменили, еду поездом. Салат без меня не резать! Или резать, но оставить.',
    reply: 'Дежурный: мама звонила в редакцию. Оставит таз.',
    kind: 'urgent',
  }),
  wired({
    name: 'А. Т.',
    city: 'Вологда',
    rubric: 'love',
    time: '17:40',
    text: 'Ты писала: «Если к двухтысячному не передумаешь, приезжай». Не передумал. Вагон 7.',
    reply: 'Дежурный: весь отдел вышел покурить. У нас никто не курит.',
    kind: 'urgent',
  }),
  wired({
    name: 'Хор ветеранов связи',
    city: 'Омск',
    rubric: 'net',
    time: '16:20',
    text: 'Поём «В лесу родилась ёлочка» азбукой Морзе. Забыли второй куплет, помогите!',
    reply: 'Дежурный: Аглая Сергеевна отстучала все четыре. Говорит, в глаз попала точка.',
  }),
  wired({
    name: 'Экспедиция',
    city: 'ст. Снежная',
    rubric: 'net',
    time: '15:03',
    text: 'У нас минус сорок один, связь раз в сутки, ёлка из антенны. Всех с наступающим. Пришлите кто-нибудь кроссворд.',
    reply: 'Дежурный: отправили кроссворд по буквам. Седьмое по вертикали сами не знаем.',
  }),
  wired({
    name: 'Пётр',
    city: 'Мурманск',
    rubric: 'home',
    time: '14:08',
    text: 'Дочка, у нас ночь с ноября. Фонарик получил. Теперь у нас день с четверга.',
    reply: 'Дежурный: смена сложилась на батарейки.',
  }),
  wired({
    name: 'Вагон-ресторан',
    city: 'поезд № 66, в пути',
    rubric: 'lost',
    time: '13:31',
    text: 'Найдены зонт, варежка и мужчина. Зонт синий. Мужчина просит передать Ларисе, что едет обратно.',
    reply: 'Дежурный: Лариса на перроне с утра. Варежка её.',
    kind: 'urgent',
  }),
  wired({
    name: 'Нина',
    city: 'Рязань',
    rubric: 'lost',
    time: '11:26',
    text: 'В поезде № 47 забыт кот в корзине. Кота зовут Билет. Проводники смеются, мне не смешно.',
    reply: 'Дежурный: Билет найден в Пензе, проверен, действителен. Едет обратно в купе начальника.',
  }),
  wired({
    name: 'Первый «Б»',
    city: 'Казань',
    rubric: 'love',
    time: '10:15',
    text: 'Мария Ивановна, поздравляем вас и больше так не будем. До января.',
    reply: 'Дежурный: тридцать одна подпись, из них две лапой.',
  }),
];
