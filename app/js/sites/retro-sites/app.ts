// Many small sites in one room: a search engine, a library, magazines, home pages, and what they share.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import type { PageKey } from '#shell/sites/hosts.ts';
import { registerSite, type SiteEntry } from '#shell/sites/registry.ts';

/**
 * What can be registered without loading the engine; register adds key and load. A key here also
 * needs an entry in the engine's own members table, or siteOf throws when the site is loaded.
 */
const members: Record<string, Omit<SiteEntry, 'key' | 'load'>> = {
  lookwell: {
    title: 'Lookwell. Найдётся почти всё',
    about: 'Поисковая машина и каталог: 48 тысяч страниц и один сторож, который их помнит.',
    topic: 'computers',
    words: 'поиск поисковик каталог найти',
  },
  bookloft: {
    title: 'Bookloft. Библиотека на чердаке',
    about: 'Книги простым текстом: рассказы, стихи и инструкции, которые принесли читатели.',
    topic: 'reading',
    words: 'книги библиотека рассказы стихи читать текст',
  },
  playmoor: {
    title: 'Playmoor. Журнал об играх',
    about: 'Рецензии, письма читателей и видеоролики игр, которые ещё не вышли.',
    topic: 'games',
    words: 'журнал игры рецензии видео skullhunt fernhunt прохождение',
  },
  echomoss: {
    title: 'Echomoss. Шлюз эхоконференций',
    about: 'Эхоконференции для тех, у кого нет своего поинта. Модератор не спит.',
    topic: 'people',
    words: 'эхи фидо конференция письма ru.game ru.hardw споры',
  },
  hoopcomet: {
    title: 'Hoopcomet. Официальная страница фильма',
    about: 'Комета с дыркой летит к Земле. В главной роли тренер по баскетболу.',
    topic: 'cinema',
    words: 'кино фильм комета премьера баскетбол',
  },
  y2k: {
    title: 'Час Ноль. Проблема 2000 года',
    about: 'Сколько дней осталось до двухтысячного и что станет с вашим холодильником.',
    topic: 'computers',
    words: '2000 год проблема дата часы биос y2k тест',
  },
  tunebarrel: {
    title: 'Tunebarrel. Бочка музыки',
    about: 'Официальный сайт плеера: архив музыки, ответы на вопросы, настройки эквалайзера.',
    topic: 'music',
    words: 'mp3 музыка плеер midi скачать песня',
  },
  pingle: {
    title: 'Pingle. Пейджер для Интернета',
    about: 'Справочник абонентов, смысл всех статусов и правила хорошего тона.',
    topic: 'people',
    words: 'пейджер общение номер статус сообщения uin',
  },
};

/** Eight small sites that share one engine, joined in a ring. */
export function register(): void {
  // Stored keys with these prefixes belong to this group. The engine's orvane_echomoss_messages_v1
  // falls under the first; a site that stores under another prefix needs that prefix added here.
  registerSavedKeys('web_ring', {
    title: ['Сайты «Маленького Интернета»', 'Sites of the Little Internet'],
    group: 'internet',
    prefixes: ['orvane_echomoss_', 'orvane_retro_sites_'],
  });
  for (const [key, member] of Object.entries(members)) {
    registerSite({
      ...member,
      key: key as PageKey,
      async load() {
        // The engine and its style sheet are asked for when a site is loaded, not at registration.
        // Later loads get the same module, so the sites share one engine object.
        const { readSites, siteOf } = await import('./engine.ts');
        // Lookwell's site is handed over only after readSites has finished, and a failure there
        // fails the load; the other sites skip this step.
        if (key === 'lookwell') await readSites();
        return siteOf(key);
      },
    });
  }
}
