/*
 * Renders the browser's start page as one HTML string, in Russian or in English by the language
 * set at that moment. Each language has a function that gathers its own parts, and both hand them
 * to `frame`, which adds the search form and the shelves of registered sites. What changes daily
 * is picked by the day of the year, so it stays the same through repeated renderings. Once the
 * markup is in place, `attachEvents` ties the search form to the browser.
 */
import './start-page.css';
import { fieldText } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import { allSites, loadedSite, type Site, type SiteEntry, type SiteTopic } from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';
import * as english from './english-sites.ts';

const baseUrl = siteAddress('voyant');

/**
 * The order of the keys is the order of the shelves on the page. The Record type makes the
 * compiler ask for an entry when a topic is added.
 */
const shelves: Record<SiteTopic, [title: string, picture: string, english: string]> = {
  games: ['Игры', 'joystick', 'Games'],
  computers: ['Компьютеры', 'pc', 'Computers'],
  people: ['Люди', 'chat', 'People'],
  music: ['Музыка', 'music', 'Music'],
  cinema: ['Кино', 'film', 'Cinema'],
  reading: ['Почитать', 'book', 'Reading'],
  shops: ['Купить', 'coin', 'Shops'],
  mysteries: ['Странное', 'ufo', 'Strange things'],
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
 * Genitive forms, as a Russian date needs them after the number; the index is that of `getMonth`,
 * from 0.
 */
const months = 'января февраля марта апреля мая июня июля августа сентября октября ноября декабря'.split(' ');
/**
 * Counts from 0 at local midnight on 1 January: noon on 3 January is 2.5 days on and gives 2.
 */
const dayOfYear = (now: Date) => Math.floor((now.getTime() - new Date(now.getFullYear(), 0, 1).getTime()) / 86_400_000);
/**
 * Keeps what stands before the first full stop or colon, so "Name: a long motto" becomes "Name".
 * The result is already escaped and must not be escaped again.
 */
const shortTitle = (title: string) => escape((title.split(/[.:]/)[0] ?? title).trim());

/**
 * Asked anew at each call, so a page rendered after a change of language comes out in the new one.
 */
const inRussian = () => i18n.getLanguage() === 'ru';
const aboutSite = ({ key, about }: SiteEntry) => (inRussian() ? about : english.aboutInEnglish(key));

function shelf(topic: SiteTopic): string {
  const [title, picture, englishTitle] = shelves[topic];
  // The start page is itself a registered site and would otherwise list itself.
  const sites = allSites().filter((site) => site.topic === topic && site.key !== 'voyant');
  // A topic without sites leaves no heading behind.
  if (sites.length === 0) return '';
  // The description goes into the tooltip, which is what the English page refers to when it says
  // to rest the mouse on a name.
  const links = sites.map(
    (site) =>
      `<a data-url="${siteAddress(site.key, '/')}" title="${escape(aboutSite(site))}">${inRussian() ? shortTitle(site.title) : nameOf(site.key)}</a>`,
  );
  return `<div>${webGif(picture)} <b>${inRussian() ? title : englishTitle}</b><br>${links.join(', ')}</div>`;
}

/** Sites are called after their hosts, which Latin letters suit. */
const nameOf = (key: PageKey) => `${key.slice(0, 1).toUpperCase()}${key.slice(1)}`;

/**
 * Titles go into the markup as they are, so only fixed words belong here; `linkList` escapes the
 * titles it gets.
 */
const quickLinks = (links: readonly (readonly [address: string, title: string, picture: string])[]) =>
  `<div class="voyant-start-quick">${links
    .map(([address, title, picture]) => `<a data-url="${address}">${webGif(picture)}<br>${title}</a>`)
    .join('')}</div>`;

const linkList = (links: readonly (readonly [address: string, title: string])[]) =>
  `<ul>${links.map(([address, title]) => `<li><a data-url="${address}">${escape(title)}</a></li>`).join('')}</ul>`;

/**
 * All parts are ready markup and are inserted unescaped: whoever calls this escapes the texts
 * first.
 */
function frame(parts: {
  today: string;
  search: string;
  /** Stands in the empty field. */
  hint?: string;
  quick: string;
  main: string;
  side: string;
  foot: string;
}) {
  // The button is not a submit button, so pressing it and submitting the form are two separate
  // events, and `attachEvents` listens for both. Enter still submits, as HTML allows for a form
  // with a single text field.
  return (
    `<div class="voyant-start"><div class="voyant-start-head"><span>${webGif('globe', 2)}</span><div>${parts.today}</div>` +
    `<form><input name="q" size="24" maxlength="120" placeholder="${parts.hint ?? ''}"><button type="button" class="btn-start-search">${parts.search}</button></form></div>` +
    `${parts.quick}<div class="voyant-start-columns"><div class="voyant-start-shelves">${parts.main}` +
    `${(Object.keys(shelves) as SiteTopic[]).map(shelf).join('')}</div><div class="voyant-start-side">${parts.side}</div></div>` +
    `<p class="voyant-start-foot">© 1995-1998 Quorvex. ${parts.foot}</p></div>`
  );
}

function englishPage(now: Date): string {
  // Chooses the tip by remainder. For an empty list the remainder would be NaN and the lookup
  // undefined, which the fallback below turns into an empty text.
  const day = dayOfYear(now);
  const month = now.toLocaleDateString('en-US', { month: 'long' });
  // The third item of an entry is inserted as markup, the fourth is escaped as plain text.
  const readable = english.inEnglish.map(
    (link) => `<dt><a data-url="${english.addressOf(link)}">${link[2]}</a></dt><dd>${escape(link[3])}</dd>`,
  );
  return frame({
    today: `<h1>Voyant Start</h1><p>Today is ${month} ${now.getDate()}. The Internet is in its place, we have checked.</p>`,
    search: 'Search',
    hint: 'English answers first',
    quick: quickLinks([
      [siteAddress('knowlary', '/wiki/main?lang=en'), 'Encyclopedia', 'globe'],
      [siteAddress('zevvo', '/'), 'Video', 'film'],
      [siteAddress('poligon', '/'), 'Clips', 'music'],
      [siteAddress('pixelpaw', '/'), 'Cartoons', 'star'],
      [siteAddress('decorama', '/'), 'Wallpapers', 'disk'],
      [siteAddress('gantry', '/'), 'Games', 'joystick'],
    ]),
    main:
      `<div class="voyant-start-readable"><h2>Sites in English</h2><dl>${readable.join('')}</dl></div>` +
      '<p class="voyant-start-readable">The rest of this web was written in Russian, mostly at night. Rest the mouse on a name, and it says what is there.</p>',
    side:
      `<h2>Tonight on Zevvo</h2>${linkList(english.films.map(([id, title]) => [siteAddress('zevvo', `/watch?v=${id}`), title]))}` +
      `<h2>From the encyclopedia</h2>${linkList(english.articles.map(([id, title]) => [siteAddress('knowlary', `/wiki/${id}?lang=en`), title]))}` +
      `<h2>Tip of the day</h2><p>${escape(english.tips[day % english.tips.length] ?? '')}</p>`,
    foot: 'Real pages of the big Net are opened by Skyglass.',
  });
}

function russianPage(now: Date): string {
  const day = dayOfYear(now);
  const sites = allSites().filter(({ key }) => key !== 'voyant');
  // The remainder walks through the sites day by day: with 20 sites, day 45 gives index 5. With no
  // sites this is undefined, and the whole block about the site of the day is left out.
  const chosen = sites[day % sites.length];
  // The headlines come from the newspaper site only if it is already loaded and offers pages to
  // search; otherwise the list under its heading is empty. Nothing here starts loading it.
  const news = (loadedSite('eveningmodem')?.pagesToSearch?.() ?? [])
    .slice(0, 5)
    .map(({ path, title }) => [siteAddress('eveningmodem', path), title] as const);
  return frame({
    today: `<h1>Voyant Старт</h1><p>Сегодня ${now.getDate()} ${months[now.getMonth()]}. Интернет на месте, мы проверили.</p>`,
    search: 'Найти',
    quick: quickLinks([
      [siteAddress('knowlary', '/'), 'Энциклопедия', 'globe'],
      [siteAddress('lanternroom', '/'), 'Чат', 'chat'],
      [siteAddress('quipstack', '/'), 'Анекдоты', 'laugh'],
      [siteAddress('eveningmodem', '/'), 'Газета', 'news'],
      [siteAddress('softstore', '/'), 'Программы', 'disk'],
      [siteAddress('gantry', '/'), 'Игры', 'joystick'],
    ]),
    main: '',
    side:
      `<h2>Вечерний Модем</h2>${linkList(news)}` +
      (chosen
        ? `<h2>${webGif('star')} Сайт дня</h2><p><a data-url="${siteAddress(chosen.key, '/')}">${shortTitle(chosen.title)}</a>. ` +
          `${escape(chosen.about)}</p>`
        : '') +
      `<h2>Совет дня</h2><p>${tips[day % tips.length]}</p>`,
    foot: 'Настоящие страницы большой Сети открывает Skyglass.',
  });
}

/** The page that the browser opens with: the whole small web on one sheet. */
export const startSite: Site = {
  baseUrl,
  renderSite() {
    // Read once, so that the date and the daily choices on one page agree.
    const now = new Date();
    return inRussian() ? russianPage(now) : englishPage(now);
  },
  getPageTitle: () => (inRussian() ? 'Voyant Старт' : 'Voyant Start'),
  attachEvents(shownIn, container, browser) {
    const search = () => {
      // A missing field counts as an empty one, and blanks alone lead nowhere.
      const query = (fieldText(container, '[name=q]') ?? '').trim();
      if (query) browser?.navigate(shownIn, siteAddress('lookwell', `/search?q=${encodeURIComponent(query)}`));
    };
    onPress(container, '.btn-start-search', search);
    container.querySelector('form')?.addEventListener('submit', search);
  },
};
