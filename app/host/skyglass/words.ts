/** Gives the gateway's own words in the language of the machine; they are written in Russian. */
export type Speak = (text: string) => string;

/** `*` stands for what is taken over. */
const english: Record<string, string> = {
  'Страница не открылась': 'The page did not open',
  'Адрес:': 'Address:',
  'не указан': 'none',
  'Проверьте, нет ли в адресе опечатки.': 'Check the address for a slip of the finger.',
  'Узел может быть занят или выключен: нажмите «Обновить» немного позже.':
    'The host may be busy or switched off: press Reload a little later.',
  'Вернуться можно кнопкой «Назад».': 'The Back button leads back.',

  'Узла с таким именем нет, или справочная имён не отвечает':
    'There is no host of this name, or the name service does not answer',
  'Узел отказал в соединении': 'The host refused the connection',
  'Узел не ответил вовремя': 'The host did not answer in time',
  'До узла нет дороги: проверьте соединение с Интернетом':
    'There is no way to the host: check the connection to the Internet',
  'Узел не смог доказать, что он настоящий': 'The host could not prove that it is the real one',
  'Узел ответил неразборчиво': 'The host gave an illegible answer',
  'Соединение прервалось': 'The connection broke',
  'Узел без конца отсылает с адреса на адрес': 'The host keeps sending from one address to another',
  'Узел ответил пустой страницей (код *)': 'The host answered with an empty page (code *)',
  'Шлюз понимает только адреса http:// и https://': 'The gateway knows only addresses with http:// and https://',
  'Шлюз открывает только адреса общедоступной сети': 'The gateway opens only addresses of the public network',
  'Шлюз служит только этой машине': 'The gateway serves only this machine',
  'Это не страница, а файл (*): шлюз их не загружает':
    'This is no page but a file (*), which the gateway does not load',
  'Документ слишком велик': 'The document is too large',
  'Некорректный адрес формы': 'The address of the form is not correct',

  'Страница отрисована движком Marlock, JavaScript выполнен': 'Drawn by the engine Marlock with JavaScript',
  'Страница отрисована движком Marlock, JavaScript отключён': 'Drawn by the engine Marlock without JavaScript',
  'Движок Marlock недоступен: *. Показан исходный HTML':
    'The engine Marlock is not available: *. This is the plain HTML',
  'Движок Marlock не найден. Показан исходный HTML': 'The engine Marlock was not found. This is the plain HTML',
  'Страница слишком длинная и показана не полностью': 'The page is too long to be shown in full',
  'страница рисуется слишком долго': 'the page takes too long to draw',
  'страница не загрузилась': 'the page did not load',
  'страница не загрузилась (*)': 'the page did not load (*)',
  'движок неожиданно завершился': 'the engine ended unexpectedly',
  'Ошибка сценария отрисовки: *': 'error in the drawing script: *',

  'Искать!': 'Search!',
  Видеоролик: 'Video',
  Кадр: 'Frame',
  'Вы посетитель №': 'You are visitor No.',
  'смотреть здесь': 'best viewed here',
  'проверено!': 'checked!',
  'В РЕМОНТЕ': 'UNDER REPAIR',
  'с 1997 года': 'since 1997',
  'БЕЗ РЕКЛАМЫ': 'NO ADS',
  'и без рамок': 'and no frames',
  'грузится быстро': 'loads fast',
  БЛОКНОТ: 'NOTEPAD',
  'сделано в нём': 'made with it',
  'голосуй за нас': 'vote for us',
  'распишись!': 'sign it!',
};

/**
 * Built once, when the module loads. Entries without a star are left out, as a direct lookup finds
 * them; the rest keep the order of the dictionary, which matters when two patterns fit the same
 * text.
 */
const patterns = Object.entries(english)
  .filter(([russian]) => russian.includes('*'))
  .map(([russian, text]) => {
    // A star at the very end leaves `after` empty, and an empty end fits every text. Only the
    // pieces around the first star are kept, so a key may hold just one.
    const [before = '', after = ''] = russian.split('*');
    return { before, after, text };
  });

/**
 * Works from the outside in. For `Движок Marlock недоступен: страница не загрузилась (404).
 * Показан исходный HTML` the outer pattern takes over `страница не загрузилась (404)`, which
 * matches a pattern of its own and takes over `404`, which stays as it is. The result is `The
 * engine Marlock is not available: the page did not load (404). This is the plain HTML`.
 */
const inEnglish: Speak = (text) => {
  // Whole texts go before patterns. The check for an own key keeps a text such as `constructor`
  // from finding what objects inherit.
  if (Object.hasOwn(english, text)) return english[text]!;
  const found = patterns.find(({ before, after }) => text.startsWith(before) && text.endsWith(after));
  // Unknown text comes back unchanged, so a missing entry shows up in Russian instead of failing;
  // this also ends the recursion.
  if (!found) return text;
  // The replacement is a function because a plain string would have its dollar signs read as
  // references, and the part taken over may contain some. Each round cuts off the fixed words, so
  // the text gets shorter.
  return found.text.replace('*', () => inEnglish(text.slice(found.before.length, text.length - found.after.length)));
};

/**
 * The dictionary's keys are already Russian, so nothing needs looking up.
 */
export const inRussian: Speak = (text) => text;

/** The page tells its language in a cookie: the address of a page is the same in all of them. */
export const speakerFor = (cookies: string | undefined): Speak =>
  /(?:^|;\s*)orvane_language=en(?:;|$)/.test(cookies ?? '') ? inEnglish : inRussian;
