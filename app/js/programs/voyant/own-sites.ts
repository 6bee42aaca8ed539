/*
 * Puts the browser's own pages into the site registry with their titles, descriptions and search
 * words, but without their code. The table holds what can be listed at once; `load` fetches the
 * page modules when the registry calls it. All entries share one imported module and its one table
 * of sites, so loading a second page builds nothing again.
 */
import type { PageKey } from '#shell/sites/hosts.ts';
import { loadSite, registerSite, type Site, type SiteEntry } from '#shell/sites/registry.ts';
import type { AppVoyant } from './browser.ts';

/**
 * `key` and `load` are left out because `registerOwnSites` adds them to each entry. A new page
 * needs an entry here and a site under the same key in `addOwnPages`.
 */
const entries: Partial<Record<PageKey, Omit<SiteEntry, 'key' | 'load'>>> = {
  voyant: {
    title: 'Voyant Старт',
    about: 'Вся маленькая Сеть на одном листе: каталог, новости, сайт дня.',
    topic: 'computers',
  },
  softstore: {
    title: 'Store 98. Программы почтой',
    about: 'Магазин программ: архиваторы, антивирусы, полезные мелочи. Установщик сразу на диск.',
    topic: 'shops',
    words: 'программы скачать shareware купить софт',
  },
  eveningmodem: {
    title: 'Вечерний Модем',
    about: 'Газета о компьютерах, Сети и людях при них. Выходит, когда дозвонится.',
    topic: 'reading',
    words: 'новости газета железо музыка наука колонки',
    pages: [
      { path: '/?section=games', title: 'Вечерний Модем: игры и Gantry' },
      { path: '/?section=sec', title: 'Вечерний Модем: безопасность и проблема 2000' },
      { path: '/?section=col', title: 'Вечерний Модем: авторские колонки' },
    ],
  },
  quorvex: {
    title: 'Корпорация Quorvex',
    about: 'Фирма, которая сделала Orvane. Поиск по всем её программам.',
    topic: 'computers',
    words: 'orvane система программы блокнот',
  },
  guestbook: {
    title: 'GuestBook 98',
    about: 'Розовая гостевая книга. Международная.',
    topic: 'people',
    words: 'гостевая книга guestbook',
  },
  quipstack: {
    title: 'Quipstack. Анекдоты каждый день',
    about: 'Анекдоты каждый день, кроме дней, когда не смешно.',
    topic: 'reading',
    words: 'анекдоты юмор смешно шутки',
  },
  chat: {
    title: 'Чат-98, облегчённый',
    about: 'Комнаты чата без картинок: два килобайта на страницу.',
    topic: 'people',
    words: 'чат общение',
  },
  dima: {
    title: 'Домашняя страничка Димы',
    about: 'Вебмастер, 17 лет, огненная полоска, танцующий 3D-малыш. Их теперь две (полоски).',
    topic: 'people',
    words: 'домашняя страница малыш midi вебмастер',
  },
  blazecard: {
    title: 'Blazecard. Калькулятор кадров',
    about: 'Сколько кадров в секунду покажет ваш компьютер и что об этом думать.',
    topic: 'computers',
    words: 'видеокарта 3d ускоритель fps железо',
  },
};

/** The pages that the browser draws itself stand in the registry like all others. */
export function registerOwnSites(browser: AppVoyant): void {
  // `Object.entries` widens the keys to plain strings, so the cast restores `PageKey`.
  for (const [key, entry] of Object.entries(entries) as [PageKey, Omit<SiteEntry, 'key' | 'load'>][]) {
    registerSite({
      ...entry,
      key,
      load: async () => {
        // The light chat takes its rooms and messages from `window.lanternroomSite` while
        // rendering, which cannot wait. Loading the big chat first gives it something to show; if
        // that load fails, this one fails too.
        if (key === 'chat') await loadSite('lanternroom');
        const { addOwnPages } = await import('./own-pages.ts');
        // The cast hides a missing key from the type checker: an entry without a counterpart would
        // load as undefined.
        return addOwnPages(browser)[key] as Site;
      },
    });
  }
}
