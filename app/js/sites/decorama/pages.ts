/*
 * Builds the pages as HTML strings from the catalogue and from what the site object reports: the
 * state of an item, download counts, the modem, the guestbook and its draft. Page functions return
 * a body, put together from shared pieces such as card, detail and buttons, and frame sets a body
 * between header, navigation and footer. Buttons, links and canvases carry data attributes instead
 * of handlers, so the strings do nothing until other code acts on them. Catalogue texts go in as
 * markup, while guestbook texts and the notice are escaped here.
 */
import { answersTo } from '#kits/sites/answers.ts';
import { notFoundPage } from '#kits/sites/not-found.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { logAnswers } from './answers.ts';
import { firstEntries, type Item, news, type Pack, packs, readme, screensavers, themes, wallpapers } from './data.ts';
import { seconds, timeText } from './download.ts';
import { contentsOf, type Kind, resolutions, sizeOf } from './files.ts';
import { neighbours } from './neighbours.ts';
import type { DecoramaSite } from './site.ts';

export const address = (path: string): string => siteAddress('decorama', path);
/**
 * Both text and extra go in as markup: callers pass entities such as &gt;&gt; on purpose, so
 * escaping here would show them as written. An extra attribute needs its own leading space.
 */
const link = (path: string, text: string, extra = ''): string => `<a data-url="${address(path)}"${extra}>${text}</a>`;

export const sections = [
  ['home', '/', 'INDEX.HTM', 'Главная'],
  ['wallpapers', '/wallpapers', '*.BMP', 'Обои'],
  ['screensavers', '/screensavers', '*.SCR', 'Заставки'],
  ['themes', '/themes', '*.THEME', 'Темы'],
  ['packs', '/packs', '*.ZIP', 'Сборники'],
  ['help', '/help', 'README.TXT', 'Помощь'],
  ['guestbook', '/guestbook', 'GUEST.LOG', 'Гостевая'],
] as const;

const number = (value: number) => value.toLocaleString('ru');

/** Where an item is shown; packs have no pages of their own. */
export const pathOf = (kind: Kind, id: string): string =>
  ({
    wallpaper: `/wallpaper?id=${id}`,
    screensaver: `/screensavers?id=${id}`,
    theme: `/theme?id=${id}`,
    pack: '/packs',
  })[kind];

/**
 * The size is appended directly to the class name and so must begin with a space, as ' is-large'
 * does.
 */
const monitor = (screen: string, size = ''): string =>
  `<div class="decorama-monitor${size}"><div class="decorama-tube">${screen}<i></i></div><b></b><u></u></div>`;

/**
 * When the site has no label for the item, the empty text itself is returned, so that no empty
 * element ends up on the page.
 */
function label(site: DecoramaSite, kind: Kind, id: string): string {
  const state = site.state(kind, id);
  const text = site.stateLabel(kind, id);
  return text && `<b class="decorama-state${state === 'applied' ? ' is-on' : ''}">${text}</b>`;
}

/** Fetch, put on, look: whatever can be done with an item now. */
function buttons(site: DecoramaSite, kind: Kind, item: Item | Pack): string {
  const state = site.state(kind, item.id);
  // The action, kind and id travel in the data attributes, since an id alone does not tell a
  // wallpaper from a theme.
  const act = (name: string, text: string) =>
    `<button type="button" data-decorama="${name}" data-kind="${kind}" data-id="${item.id}">${text}</button> `;
  const { bytesPerSec } = site.modem();
  // Worked out from the current modem at each drawing, so the times follow a new choice once the
  // page is drawn again.
  const time = (r?: string) => timeText(seconds(sizeOf(kind, item, r), bytesPerSec));
  // Just wallpapers come in several sizes. The preselected 1024 is also the default resolution of
  // sizeOf and saveFile, so the three have to change together.
  const size =
    kind === 'wallpaper'
      ? `<select name="resolution" aria-label="Размер">${Object.entries(resolutions)
          .map(
            ([id, [width, height]]) =>
              `<option value="${id}"${id === '1024' ? ' selected' : ''}>${width} x ${height}, ${time(id)}</option>`,
          )
          .join('')}</select> `
      : '';
  // Fetching is offered only while an item is new. A wallpaper has a time beside each size in its
  // list, so its button goes without; other kinds show the time on the button. Plasma, 48 KB at
  // 3360 bytes a second, gives 'Скачать (15 с)'.
  const fetches = state === 'new' ? size + act('download', size ? 'Скачать' : `Скачать (${time()})`) : '';
  // A pack cannot be put on as a whole, and what is already on needs no button. The full-screen
  // look at a screen saver does not depend on this: it is offered in any state, even before a
  // download.
  const canUse = kind !== 'pack' && state !== 'new' && state !== 'applied';
  return (
    `<p class="decorama-buttons">${fetches}${canUse ? act('apply', 'Поставить') : ''}` +
    `${kind === 'screensaver' ? act('preview', 'На весь экран') : ''}</p>`
  );
}

const card = (site: DecoramaSite, kind: Kind, item: Item, screen: string): string =>
  `<div class="decorama-card"><a data-url="${address(pathOf(kind, item.id))}">${monitor(screen)}</a>` +
  `${link(pathOf(kind, item.id), item.title)}<small>${item.file}, ${number(site.downloadsOf(kind, item))}</small>${label(site, kind, item.id)}</div>`;

const detail = (site: DecoramaSite, kind: Kind, item: Item, screen: string): string =>
  `<div class="decorama-detail">${monitor(screen, ' is-large')}<div><h1>${item.title}</h1>${label(site, kind, item.id)}` +
  `<p>${item.about}</p><p class="decorama-facts">${item.file}<br>${sizeOf(kind, item)} КБ<br>Скачали: ${number(site.downloadsOf(kind, item))}</p>` +
  `${buttons(site, kind, item)}</div></div>`;

/**
 * Markup cannot carry a drawing, so the canvas starts out empty and has to be painted once it is
 * in the document, with data-saver telling which screen saver belongs on it.
 */
const saverScreen = (id: string, width: number, height: number): string =>
  `<canvas data-saver="${id}" width="${width}" height="${height}"></canvas>`;

/** A theme on a small screen: its wallpaper and one window in its colours. */
function themeScreen(site: DecoramaSite, id: string, width: number, height: number): string {
  const { bg, wallpaper, titleGrad, inactiveGrad } = site.themeInfo(id);
  // A theme may name 'none' as its wallpaper; then the background colour alone fills the little
  // desktop.
  const back = wallpaper === 'none' ? '' : site.galleryPicture(wallpaper, width, height, 'decorama-back');
  // The theme list may be absent, or lack this id or its colours. The preview is still drawn then,
  // with grey windows.
  const face = window.appThemes?.themes[id]?.colours?.face ?? '#c0c0c0';
  return (
    `<div class="decorama-desk" style="width:${width}px;height:${height}px;background:${bg}">${back}` +
    `<span style="background:${face}"><i style="background:${inactiveGrad}"></i></span>` +
    `<span style="background:${face}"><i style="background:${titleGrad}"></i></span></div>`
  );
}

export function homePage(site: DecoramaSite): string {
  const best = wallpapers[0] as Item;
  // The rank is just the position in topList, so the order of the rows is decided there and not
  // here.
  const rows = site
    .topList()
    .map(
      ({ kind, path, file, downloads }, index) =>
        `<tr><td>${index + 1}.</td><td>${link(path, file)}</td><td>${kind}</td><td>${number(downloads)}</td></tr>`,
    );
  return (
    '<p class="decorama-hello">Монитор тоже окно. Просто никто не догадался повесить на него шторы. Мы догадались.</p>' +
    `<div class="decorama-detail">${monitor(site.picture(best.id, 320, 240, ''), ' is-large')}<div><h2>${webGif('new')} Обои недели</h2>` +
    `<h1>${link('/wallpaper?id=nebulon', best.title)}</h1>${label(site, 'wallpaper', best.id)}<p>${best.about}</p>` +
    `${buttons(site, 'wallpaper', best)}</div></div><div class="decorama-columns"><div><h2>Чаще всего уносят</h2>` +
    `<table>${rows.join('')}</table>${neighbours}</div><div><h2>Новости</h2>${news.map(([date, text]) => `<p><b>${date}</b> ${text}</p>`).join('')}` +
    `${site.modemForm('От модема зависит, сколько вы будете ждать. Обои ждать умеют.')}</div></div>`
  );
}

export const wallpapersPage = (site: DecoramaSite): string =>
  `<h1>Обои</h1><p>Клей не нужен. Первые шесть наши, остальные уже есть у вас, но мы за ними тоже ухаживаем.</p><div class="decorama-cards">${wallpapers
    .map((item) => card(site, 'wallpaper', item, site.galleryPicture(item.id, 128, 96, '')))
    .join('')}</div>`;

export function wallpaperPage(site: DecoramaSite, item: Item): string {
  // The remainder closes the circle: the last of the 22 has index 21, and 22 % 22 leads back to
  // the first. The item must be the very object from the list, because indexOf compares by
  // identity; a copy would give -1 and so link to the first wallpaper.
  const next = wallpapers[(wallpapers.indexOf(item) + 1) % wallpapers.length] as Item;
  return (
    `${detail(site, 'wallpaper', item, site.picture(item.id, 320, 240, ''))}` +
    `<p class="decorama-next">Следующие: ${link(pathOf('wallpaper', next.id), `${next.title} &gt;&gt;`)}</p>`
  );
}

/**
 * Without a chosen item the first screen saver is shown large, but no row of the table is marked.
 * The mark compares objects, so chosen has to come from the list itself.
 */
export function screensaversPage(site: DecoramaSite, chosen: Item | undefined): string {
  const items = screensavers.map(
    (item) =>
      `<tr${item === chosen ? ' class="is-chosen"' : ''}><td>${link(pathOf('screensaver', item.id), item.title)}</td><td>${item.file}</td>` +
      `<td>${number(site.downloadsOf('screensaver', item))}</td><td>${label(site, 'screensaver', item.id)}</td></tr>`,
  );
  const shown = chosen ?? (screensavers[0] as Item);
  return (
    `${detail(site, 'screensaver', shown, saverScreen(shown.id, 320, 240))}<h2>Все заставки</h2>` +
    `<table class="decorama-list">${items.join('')}</table>`
  );
}

export const themesPage = (site: DecoramaSite): string =>
  `<h1>Темы</h1><p>Тема меняет всё сразу: обои, окна и настроение бухгалтерии.</p><div class="decorama-cards">${themes
    .map((item) => card(site, 'theme', item, themeScreen(site, item.id, 128, 96)))
    .join('')}</div>`;

export const themePage = (site: DecoramaSite, item: Item): string =>
  `${detail(site, 'theme', item, themeScreen(site, item.id, 320, 240))}<p class="decorama-next">${link('/themes', '&lt;&lt; Все темы')}</p>`;

/**
 * Packs have no pages of their own, so everything about them stands here, and each file inside
 * links to the page of its item. A pack's label and button concern the archive as a whole.
 */
export const packsPage = (site: DecoramaSite): string =>
  `<h1>Сборники</h1><p>Один файл, много счастья. Распаковать, разложить, никому не отдавать.</p>${packs
    .map(
      (pack) =>
        `<div class="decorama-pack"><h2>${webGif('disk')} ${pack.title}</h2>${label(site, 'pack', pack.id)}<p>${pack.about}</p>` +
        `<p class="decorama-facts">${pack.file}, ${sizeOf('pack', pack)} КБ, скачали ${number(site.downloadsOf('pack', pack))}<br>Внутри: ` +
        `${contentsOf(pack)
          .map(([kind, { id, file }]) => link(pathOf(kind, id), file))
          .join(', ')}</p>${buttons(site, 'pack', pack)}</div>`,
    )
    .join('')}`;

export const helpPage = (site: DecoramaSite): string =>
  `<pre>${readme.join('\n')}</pre>${site.modemForm('Да, это тот самый «Мой модем».')}`;

export function guestbookPage(site: DecoramaSite): string {
  // The draft fills the form again, so text that was typed but not yet added can outlive a new
  // drawing of the page.
  const { name, from, text } = site.gbDraft;
  const all = site.guestbook();
  // Cuts off the site's own first entries, so that answers are looked up for visitors' entries
  // alone.
  const own = all.slice(firstEntries.length);
  const said = answersTo(
    own.map((entry) => String(entry.text)),
    logAnswers,
  );
  // Names, places and texts here can come from visitors, so each part is escaped before it goes
  // into the markup. An empty place leaves out its brackets as well.
  const line = (date: string, author: string, from: string, words: string) =>
    `<p><i>[${escape(date)}]</i> <b>${escape(author)}</b>${from ? ` (${escape(from)})` : ''}: ${escapeLines(words)}</p>`;
  const entries = all.map((entry, index) => {
    // Answers are numbered from the first visitor's entry, so the index is shifted back: with
    // eight first entries, entry 9 gets said[1]. For the first entries the index is negative,
    // which yields undefined and so no answer.
    const answer = said[index - firstEntries.length];
    return (
      line(entry.date, entry.name, entry.from, entry.text) +
      (answer ? line(entry.date, answer.author, '', answer.text) : '')
    );
  });
  return (
    `<div class="decorama-log">${entries.join('')}<p>_</p></div><form class="decorama-book"><label>Имя <input name="name" maxlength="30" ` +
    `value="${escape(name)}"></label><label>Откуда <input name="from" maxlength="40" value="${escape(from)}"></label>` +
    `<label>Что дописать в журнал <textarea name="text" rows="3" maxlength="600">${escape(text)}</textarea></label>` +
    '<button>Дописать</button></form>'
  );
}

export const missingPage = (path: string, host: string): string =>
  notFoundPage({ path, host, version: '1.3.9', home: link('/', 'На главную') });

/**
 * The body must be finished markup, since it goes in unchanged. The notice is plain text and is
 * escaped; it appears just when there is one, and hasFailed picks the warning sign or the tick
 * beside it. The section is handed on to site.nav.
 */
export function frame(site: DecoramaSite, section: string, body: string): string {
  return (
    `<div class="decorama"><header><h1>${[...'DECORAMA'].map((letter) => `<i>${letter}</i>`).join('')}</h1>` +
    `<p>обои ${webGif('heart')} заставки ${webGif('heart')} темы</p></header>${site.nav(section)}` +
    `${site.notice ? `<p class="decorama-notice web-notice" role="status">${webGif(site.hasFailed ? 'warn' : 'check')} ${escape(site.notice)}</p>` : ''}` +
    `<main>${body}</main><footer>Рабочих столов украшено: <b>${number(site.hitCount)}</b><br>Кира выбирает, Паша рисует, кот Пиксель ` +
    'лежит на сканере. Поэтому тени такие мягкие.</footer></div>'
  );
}
