/*
 * Serves a shelf of books and a reading page, chosen by the path of the address. The sheet's
 * theme, the letter size and the open book are module variables shared by rendering and handlers,
 * so they outlast the page shown. Rendering settles the open book first, and the handlers attached
 * afterwards pick up the same one. A click on a theme or size changes the variable and has the
 * page shown again.
 */
import './bookloft.css';
import { saveText } from '#kits/sites/documents.ts';
import { toLatin } from '#kits/sites/latin.ts';
import { onPress } from '#kits/sites/press.ts';
import { titleOfPage } from '#kits/sites/titles.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { showAgain } from '#shell/sites/showing.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import { type Book, books, defaultBook, mail } from './books.ts';

const baseUrl = siteAddress('bookloft');
const themes = { light: 'Бумага', sepia: 'Газета', dark: 'Под одеялом' };
const sizes = ['11px', '13px', '15px', '18px'];

/** How the reader likes his sheet, and the book on it, until the machine is started anew. */
let theme = 'light';
let fontSize = '13px';
let activeBook = defaultBook;

/**
 * An unknown id gives the first book, so the list must not be empty.
 */
const bookOf = (id: string): Book => books.find((book) => book.id === id) ?? books[0]!;
/**
 * Counts letters, not bytes, and never shows 0K: 300 letters give 1K, 5000 give 5K.
 */
const kilobytes = (text: string) => `${Math.max(1, Math.round(text.length / 1024))}K`;
const bookAddress = (id: string) => `${baseUrl}/book?id=${id}`;

/** The text with lines that fit a screen of eighty letters. Verses and lists stay as they were laid. */
function plainText({ author, title, kind, text }: Book): string {
  const body = text
    .split('\n')
    .map((line) => (line.length > 76 ? wrapParagraph(line) : line))
    .join('\r\n');
  return [author, title.toUpperCase(), kind, '='.repeat(72), '', body, '', '='.repeat(72), baseUrl].join('\r\n');
}
function wrapParagraph(line: string): string {
  // The pattern also matches nothing at all, so a line without indent gives an empty string. The
  // blanks go in front of the wrapped text as a whole, not before its further lines.
  const indent = /^\s*/.exec(line)?.[0] ?? '';
  return indent + wrapWords(line, { width: 72 });
}

/**
 * Each run of anything but Latin letters, digits included, becomes one underscore. The trailing
 * underscores go last, because the cut at 24 letters may itself end on one. A title that reads
 * "Kot i dom" in Latin gives KOT_I_DOM.TXT.
 */
const fileNameOf = ({ title }: Book): string =>
  `${toLatin(title)
    .replace(/[^A-Za-z]+/g, '_')
    .toUpperCase()
    .slice(0, 24)
    .replace(/_+$/, '')}.TXT`;

function catalogue(): string {
  const rows = books.map(
    (book) =>
      `<tr><td>${escape(book.author)}</td><td><a data-url="${bookAddress(book.id)}">${escape(book.title)}</a>` +
      `<br><small>${escape(book.note)}</small></td><td>${book.kind}</td><td>${kilobytes(book.text)}</td></tr>`,
  );
  return (
    '<h1>Библиотека на чердаке</h1><p>Тут сухо, тихо и пахнет старыми журналами. Лестница скрипит на третьей ступеньке: ' +
    'так мы узнаём, что кто-то пришёл.</p>' +
    `<table><tr><th>Автор</th><th>Книга</th><th>Что это</th><th>Вес</th></tr>${rows.join('')}</table>` +
    `<p>${webGif('mail')} Принесли книгу? Прочтите сначала, <a data-url="${bookAddress('scanning')}">как их сканируют</a>, ` +
    `потом вставьте текст в письмо: <a href="mailto:${mail}?subject=${encodeURIComponent('Для библиотеки')}">${mail}</a>. ` +
    'Написали сами? Тем более несите. Кота Тома Второго на чердак не пускать: он спит на новинках.</p>'
  );
}

function reader(): string {
  const book = bookOf(activeBook);
  // The remainder leads from the last book back to the first: with five books, (4 + 1) % 5 = 0.
  // The lookup by identity works because bookOf returns an element of this very list.
  const next = books[(books.indexOf(book) + 1) % books.length]!;
  const choices = Object.entries(themes).map(
    ([id, name]) => `<a href="#" data-bookloft-theme="${id}"${id === theme ? ' class="is-chosen"' : ''}>${name}</a>`,
  );
  const letters = sizes.map(
    (size) =>
      `<a href="#" data-bookloft-size="${size}" style="font-size:${size}"` +
      `${size === fontSize ? ' class="is-chosen"' : ''}>А</a>`,
  );
  return (
    `<p class="bookloft-bar"><a data-url="${baseUrl}/">К полкам</a> <span>Лист: ${choices.join(' ')}</span> ` +
    `<span>Буквы: ${letters.join(' ')}</span><button type="button" class="btn-bookloft-open-notepad">Открыть в Блокноте` +
    '</button><button type="button" class="btn-bookloft-save">Сохранить</button></p>' +
    `<div class="bookloft-sheet is-${escape(theme)}" style="font-size:${escape(fontSize)}">` +
    `<i>${escape(book.author)}</i><h1>${escape(book.title)}</h1><pre>${escape(book.text)}</pre>` +
    `<p class="bookloft-from">${escape(book.from)}. ${kilobytes(book.text)}.</p></div>` +
    `<p class="bookloft-next">Следующая на полке: <a data-url="${bookAddress(next.id)}">${escape(next.author)}, ` +
    `«${escape(next.title)}»</a> ${webGif('book')}</p>`
  );
}

const bookloftPages = (): SitePage[] =>
  books.map(({ id, author, title, note, text }) => ({
    path: `/book?id=${id}`,
    title: `${author}. ${title}`,
    about: note,
    text,
  }));

function renderBookloft(address: string): string {
  const { path, parameters } = readAddress(address);
  // Keeps the id of the book found, not the one asked for, so a wrong id does not stick. Without
  // an id the book opened last is shown again. This has to happen before reader() runs, which
  // takes its book from the variable.
  if (path === '/book') activeBook = bookOf(parameters.id ?? activeBook).id;
  return (
    `<div class="bookloft ring-site"><p class="bookloft-head"><a data-url="${baseUrl}/">BOOKLOFT</a> ` +
    `<small>книги простым текстом, без картинок и без очереди</small></p>${path === '/book' ? reader() : catalogue()}` +
    `${webRing(baseUrl)}</div>`
  );
}

function attachBookloftEvents(container: HTMLElement, again: () => void): void {
  // Fixed when the handlers are attached, so both buttons keep to the book of this page even if
  // another is opened later. On the catalogue the buttons do not exist, hence the optional calls
  // below.
  const book = bookOf(activeBook);
  container.querySelector('.btn-bookloft-open-notepad')?.addEventListener('click', () => {
    window.soundSys?.playClick();
    window.appNotepad?.open?.(fileNameOf(book), plainText(book));
  });
  const save = container.querySelector<HTMLButtonElement>('.btn-bookloft-save');
  save?.addEventListener('click', () => {
    const name = saveText(fileNameOf(book), plainText(book));
    if (name) save.textContent = `Сохранено: ${name}`;
  });
  onPress(container, '[data-bookloft-theme], [data-bookloft-size]', ({ dataset }) => {
    // A pressed link carries just one of the two attributes; the other setting falls back to its
    // present value. Both must be set before the page is shown again, since rendering reads them.
    theme = dataset.bookloftTheme ?? theme;
    fontSize = dataset.bookloftSize ?? fontSize;
    again();
  });
}

export const bookloftSite: Site = {
  baseUrl,
  renderSite: renderBookloft,
  // The site may name itself here because the callback runs only after the constant has been
  // assigned.
  attachEvents: (shownIn, container, browser) =>
    attachBookloftEvents(container, () => showAgain(bookloftSite, { window: shownIn, container, browser })),
  getPageTitle: (address) => titleOfPage('bookloft', bookloftPages(), address),
  pagesToSearch: bookloftPages,
};
