/*
 * Renders the start page from the site registry, the newspaper's articles and the clock. Sites are
 * grouped into shelves by topic, while the day of the year picks the site and the tip of the day,
 * so both stay the same through repeated renders on one day. Nothing is stored: each render works
 * everything out again. The search field leads to the search site with the query in the address.
 */
import './start.css';
import { fieldText } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import { allSites, type Site, type SiteTopic } from '#shell/sites/registry.ts';
import { articles } from './newspaper-articles.ts';

const baseUrl = siteAddress('voyant');

/**
 * The order of the keys is the order of the shelves on the page. The record type demands a title
 * and a picture for every topic.
 */
const shelves: Record<SiteTopic, [title: string, picture: string]> = {
  games: ['Игры', 'joystick'],
  computers: ['Компьютеры', 'pc'],
  people: ['Люди', 'chat'],
  music: ['Музыка', 'music'],
  cinema: ['Кино', 'film'],
  reading: ['Почитать', 'book'],
  shops: ['Купить', 'coin'],
  mysteries: ['Странное', 'ufo'],
};

const tips = [
  'Страница не открывается? Посмотрите на неё строго. Потом нажмите «Обновить».',
  'Ctrl+D запоминает страницу. Зачем вы её запомнили, придётся помнить самому.',
  'Если музыка на странице не нравится, у хозяина страницы обычно есть почта.',
  'Синие ссылки вы не видели. Видели вы совсем другое, но ссылки тут ни при чём.',
  'Не сообщайте пароль никому, даже если письмо подписано «Пароль».',
  'Модем занят, а звонить надо? Напишите бабушке письмо. Бумажное. Она ждёт.',
  'Три закладки в день, и через год у вас будет собственный маленький Интернет.',
];

/**
 * The names are in the genitive, as a Russian date needs after the day number, and stand in the
 * zero-based order of `getMonth`.
 */
const months = 'января февраля марта апреля мая июня июля августа сентября октября ноября декабря'.split(' ');
/**
 * Counts from zero at local midnight of 1 January; 3 February gives 31 + 2 = 33.
 */
const dayOfYear = (now: Date) => Math.floor((now.getTime() - new Date(now.getFullYear(), 0, 1).getTime()) / 86_400_000);
/**
 * Keeps the part before the first full stop or colon, so «Store 98. Программы почтой» becomes
 * «Store 98», and escapes it for use in markup.
 */
const shortTitle = (title: string) => escape(title.split(/[.:]/)[0] ?? title);

function shelf(topic: SiteTopic): string {
  const [title, picture] = shelves[topic];
  // The start page is registered under a topic as well and would otherwise link to itself.
  const sites = allSites().filter((site) => site.topic === topic && site.key !== 'voyant');
  // A topic without sites leaves no empty heading behind.
  if (sites.length === 0) return '';
  const links = sites.map(
    ({ key, title: name, about }) =>
      `<a data-url="${siteAddress(key, '/')}" title="${escape(about)}">${shortTitle(name)}</a>`,
  );
  return `<div>${webGif(picture)} <b>${title}</b><br>${links.join(', ')}</div>`;
}

/** The page that the browser opens with: the whole small web on one sheet. */
export const startSite: Site = {
  baseUrl,
  renderSite() {
    const now = new Date();
    const day = dayOfYear(now);
    const sites = allSites().filter(({ key }) => key !== 'voyant');
    // With ten sites, day 33 picks index 3. With none, the remainder is NaN, the lookup gives
    // undefined and the section is left out below. A newly registered site can change the choice
    // within the day.
    const chosen = sites[day % sites.length];
    // The first five in the order of the array; no date is compared.
    const news = articles
      .slice(0, 5)
      .map(
        ({ id, title }) =>
          `<li><a data-url="${siteAddress('eveningmodem', `/article?id=${id}`)}">${escape(title)}</a></li>`,
      );
    // Each row holds the page key, the caption and the name of the picture.
    const quick: [PageKey, string, string][] = [
      ['knowlary', 'Энциклопедия', 'globe'],
      ['lanternroom', 'Чат', 'chat'],
      ['quipstack', 'Анекдоты', 'laugh'],
      ['eveningmodem', 'Газета', 'news'],
      ['softstore', 'Программы', 'disk'],
      ['gantry', 'Игры', 'joystick'],
    ];
    return (
      `<div class="voyant-start"><div class="voyant-start-head"><span>${webGif('globe', 2)}</span><div><h1>Voyant Старт</h1>` +
      `<p>Сегодня ${now.getDate()} ${months[now.getMonth()]} 1998 года. Интернет на месте, мы проверили.</p></div>` +
      '<form><input name="q" size="24" maxlength="120"><button type="button" class="btn-start-search">Найти</button></form></div>' +
      `<div class="voyant-start-quick">${quick
        .map(([key, title, picture]) => `<a data-url="${siteAddress(key, '/')}">${webGif(picture)}<br>${title}</a>`)
        .join('')}</div><div class="voyant-start-columns"><div class="voyant-start-shelves">` +
      `${(Object.keys(shelves) as SiteTopic[]).map(shelf).join('')}</div><div class="voyant-start-side">` +
      `<h2>Вечерний Модем</h2><ul>${news.join('')}</ul>` +
      (chosen
        ? `<h2>${webGif('star')} Сайт дня</h2><p><a data-url="${siteAddress(chosen.key, '/')}">${shortTitle(chosen.title)}</a>. ` +
          `${escape(chosen.about)}</p>`
        : '') +
      `<h2>Совет дня</h2><p>${tips[day % tips.length]}</p></div></div><p class="voyant-start-foot">© 1995-1998 Quorvex. ` +
      `Настоящие страницы большой Сети открывает Skyglass.</p></div>`
    );
  },
  attachEvents(shownIn, container, browser) {
    const search = () => {
      // A missing field and one with only spaces both end as an empty query, which goes nowhere.
      const query = (fieldText(container, '[name=q]') ?? '').trim();
      // Encoding keeps signs such as `&` inside the query: `a&b` travels as `a%26b` and does not
      // start a second parameter.
      if (query) browser?.navigate(shownIn, siteAddress('lookwell', `/search?q=${encodeURIComponent(query)}`));
    };
    onPress(container, '.btn-start-search', search);
    // Covers Enter in the field, since the button is of type `button` and submits nothing.
    container.querySelector('form')?.addEventListener('submit', search);
  },
};
