/*
 * Writes the HTML of the pages the browser makes itself: the start page, bookmarks, visited
 * places, a blank page, and answers for an unknown address or a missing connection. The results
 * are plain strings, and every page passes through the same document wrapper. Nothing works by
 * itself in them: the `data-sg-` attributes and form ids are what bindInternalLinks looks for when
 * it attaches the actions, so a name changed here must change there too.
 */
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { inLanguage, type TextPair, t } from '#shell/texts.ts';
import { hostOf } from './addresses.ts';
import { type Bookmark, bookmarks, visits } from './places.ts';

/**
 * Each text is a pair, Russian first and English second, from which inLanguage picks one when the
 * page is built.
 */
type Shelf = [name: TextPair, sites: [title: TextPair, url: string][]];

/** Real sites that read well through a small glass. */
const shelves: Shelf[] = [
  [
    ['Откуда всё пошло', 'Where it all began'],
    [
      [
        ['Самая первая страница Сети', 'The very first page of the web'],
        'http://info.cern.ch/hypertext/WWW/TheProject.html',
      ],
      [['Те, кто придумывает HTML', 'Those who think up HTML'], 'https://www.w3.org/'],
      [['Файлы со старых BBS', 'Files of old bulletin boards'], 'http://www.textfiles.com/'],
      [['Поиск по самодельным страницам', 'Search among home-made pages'], 'https://wiby.me/'],
    ],
  ],
  [
    ['Небо и погода', 'Sky and weather'],
    [
      [['Астрономический снимок дня', 'Astronomy picture of the day'], 'https://apod.nasa.gov/apod/astropix.html'],
      [['Погода на Солнце', 'The weather on the Sun'], 'https://www.spaceweather.com/'],
      [['Погода за вашим окном', 'The weather outside your window'], 'https://wttr.in/'],
    ],
  ],
  [
    ['Почитать', 'Something to read'],
    [
      [['Библиотека, которой больше лет, чем этому браузеру', 'A library older than this browser'], 'http://lib.ru/'],
      [['Книги, которые принадлежат всем', 'Books that belong to everybody'], 'https://www.gutenberg.org/'],
      [['Новости свободных программ', 'News of free software (Russian)'], 'https://www.opennet.ru/'],
      [['Новости одним текстом (по-английски)', 'News, text only'], 'https://text.npr.org/'],
    ],
  ],
];

/**
 * Shown one a day on the start page; the choice follows the length of this list, so hints can be
 * added or removed freely.
 */
const hints: TextPair[] = [
  [
    'Страница долго не открывается? Выключите сценарии в меню «Вид»: многие сайты без них становятся только лучше.',
    'Does a page take long? Switch its scripts off in the View menu: many sites only get better.',
  ],
  [
    'Картинки показаны в 216 цветах, как на любом честном мониторе. Остальные шестнадцать миллионов ждут в меню «Вид».',
    'Pictures are shown in 216 colors, as on any honest monitor. The other sixteen million wait in the View menu.',
  ],
  [
    'В строке адреса можно написать просто слова: Skyglass поймёт, что вы ищете.',
    'You can type mere words into the address bar: Skyglass understands that you are searching.',
  ],
  [
    'Письмо автору страницы отправится через почтовую программу, если нажать на его адрес.',
    'Press the address of an author, and the mail program opens a letter to him.',
  ],
];

/**
 * Hides the global `document` throughout this module. The title is escaped here, but the body goes
 * in as it is, so callers must escape every text they put into it. The `vlink` colour is more than
 * decoration: markVisited reads it to colour links already visited.
 */
const document = (title: string, body: string): string => `<!DOCTYPE HTML PUBLIC "-//W3C//DTD HTML 3.2 Final//EN">
<html><head><title>${escape(title)}</title><style>body, td { font: 14px Arial, Helvetica, "Liberation Sans", sans-serif; } td { vertical-align: top; }</style></head>
<body bgcolor="#FFFFFF" text="#000000" link="#0033CC" vlink="#663399" alink="#FF0000">${body}</body></html>`;

/**
 * The address stands twice. `href` makes it a real link for styles, the status line and the
 * right-button menu, while `data-sg-go` gives the click handler the address exactly as written.
 * The label is escaped here, so callers pass plain text.
 */
const link = (url: string, label: string): string =>
  `<a href="${escape(url)}" data-sg-go="${escape(url)}">${escape(label)}</a>`;

/**
 * Takes plain text and escapes it itself; text escaped beforehand would show its entities.
 */
const banner = (text: string): string =>
  '<table width="100%" border="0" cellspacing="0" cellpadding="10" bgcolor="#003366"><tr><td>' +
  `<font face="Times New Roman, Liberation Serif" size="6" color="#FFFFFF"><b><i>Skyglass</i> 6</b></font></td>` +
  `<td align="right"><font color="#99CCFF"><br>${escape(text)}</font></td></tr></table>`;

/**
 * The form has no action. Its id and the field name `q` are how the submit handler finds the
 * query, and without that handler the button leads nowhere useful.
 */
const searchForm = (): string =>
  '<form id="sg-search-form"><table border="0" cellpadding="10" align="center"><tr><td>' +
  `<input name="q" size="44"> <input type="submit" value="${escape(t('btn.find'))}"></td></tr></table></form>`;

function homePage(): string {
  // One shelf becomes one column. The width of 33% fits the three shelves there are, so a fourth
  // would need another value. The list items need no closing tag in HTML.
  const shelf = ([name, sites]: Shelf) => {
    const links = sites.map(([title, url]) => `<li>${link(url, inLanguage(title))}`);
    return (
      `<td width="33%"><table width="100%" border="0" cellpadding="3" bgcolor="#CCDDEE"><tr><td><b>${escape(inLanguage(name))}</b></td></tr></table>` +
      `<ul>${links.join('')}</ul></td>`
    );
  };
  // The day of the month picks the hint: on the 14th, 14 % 4 = 2 gives the third one. The
  // remainder stays below the length, which the non-null assertion relies on as long as the list
  // is not empty.
  const hint = hints[new Date().getDate() % hints.length]!;
  const slogan = inLanguage(['Большая Сеть сквозь маленькое стекло', 'The big web through a small glass']);
  return document(
    t('skyglass.start'),
    `${banner(slogan)}${searchForm()}<table width="100%" border="0" cellspacing="8"><tr>${shelves.map(shelf).join('')}</tr></table><hr>` +
      `<center><font size="2"><b>${inLanguage(['Совет дня', 'Tip of the day'])}:</b> ${escape(inLanguage(hint))}<br><br>` +
      `${link('about:bookmarks', t('skyglass.allBookmarks'))} | ${link('about:history', t('skyglass.visited'))}</font></center>`,
  );
}

/**
 * Labels of the optional links of a list page. Leaving one out leaves out the link, which is how
 * bookmarks can be deleted singly and visits only all at once.
 */
interface ListLinks {
  /** Beside each place. */
  remove?: string;
  /** At the foot. */
  clear?: string;
}

/**
 * Serves both bookmarks and visited places, in the order they are given. An empty list shows the
 * text `none` instead of a table.
 */
function listPage(
  title: string,
  places: readonly Bookmark[],
  none: TextPair,
  { remove, clear }: ListLinks = {},
): string {
  const rows = places.map(({ title: name, url }, index) => {
    // Rows alternate in colour so that the eye can follow them; the first one, with index 0, is
    // tinted.
    const colour = index % 2 ? '#FFFFFF' : '#EEF3F8';
    // `href="#"` only makes it look and act like a link. The address to remove travels in the data
    // attribute, and the handler compares it with the stored one.
    const end =
      remove === undefined
        ? ''
        : `<td align="right"><a href="#" data-sg-remove="${escape(url)}">${escape(remove)}</a></td>`;
    // Only the address on show is shortened: one of 120 characters appears as its first 89 and an
    // ellipsis, 90 in all, while the link keeps the whole. A place without a title goes by its
    // host.
    return `<tr bgcolor="${colour}"><td>${link(url, name || hostOf(url))}<br><font size="1" color="#666666">${escape(url.length > 90 ? `${url.slice(0, 89)}…` : url)}</font></td>${end}</tr>`;
  });
  const body = rows.length
    ? `<table width="100%" border="0" cellspacing="0" cellpadding="5">${rows.join('')}</table>`
    : `<p>${escape(inLanguage(none))}</p>`;
  // Nothing to clear, no link: an empty list leaves it out even when a label was given.
  const forget = clear && rows.length ? ` | <a href="#" data-sg-clear>${escape(clear)}</a>` : '';
  return document(title, `${banner(title)}<br>${body}<hr>${link('about:home', t('skyglass.start'))}${forget}`);
}

/**
 * The values are functions, so bookmarks, visits, the language and the hint of the day are read
 * each time a page is asked for. A new page needs just an entry here and then also appears in the
 * list shown for unknown addresses.
 */
const ownPages: Record<string, () => string> = {
  'about:home': homePage,
  'about:blank': () => document('', ''),
  'about:bookmarks': () =>
    listPage(
      t('skyglass.bookmarks'),
      bookmarks(),
      [
        'Закладок пока нет. Чтобы положить одну, нажмите Ctrl+D.',
        'There are no bookmarks yet. Press Ctrl+D to add one.',
      ],
      { remove: t('btn.delete') },
    ),
  'about:history': () =>
    listPage(
      t('skyglass.visited'),
      visits(),
      ['Здесь ещё не видно ничьих следов.', 'There are no footprints here yet.'],
      { clear: t('skyglass.clearVisited') },
    ),
};

export function buildInternalPage(url: string): string {
  const build = ownValue(ownPages, url);
  // The whole address has to match a key of the table; anything else gets the page below, which
  // names it and links to those that exist.
  if (build) return build();
  const known = Object.keys(ownPages).map((name) => `<li>${link(name, name)}`);
  const text = inLanguage(['Такой страницы у Skyglass нет. Есть такие:', 'Skyglass has no such page. It has these:']);
  return document(url, `${banner(url)}<p>${escape(text)}</p><ul>${known.join('')}</ul>`);
}

/**
 * Shown in place of a page that cannot be fetched without a connection. The address appears as
 * text and not as a link, and the button opens the dial-up program through the form's id. The page
 * has no means of its own to load the address later.
 */
export function buildOfflinePage(url: string): string {
  const title = inLanguage(['Нет соединения', 'No connection']);
  const text = inLanguage([
    'Телефонная линия свободна, и страница осталась на том её конце:',
    'The telephone line is free, and the page has stayed at its far end:',
  ]);
  const then = inLanguage([
    'Соединитесь с Интернетом, и она откроется сама.',
    'Connect to the Internet, and it will open by itself.',
  ]);
  const connect = inLanguage(['Соединиться', 'Connect']);
  return document(
    title,
    `${banner(title)}<p>${escape(text)}<br><b>${escape(url)}</b></p><p>${escape(then)}</p>` +
      `<form id="sg-connect-form"><input type="submit" value="${escape(connect)}"></form>`,
  );
}
