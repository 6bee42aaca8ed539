/*
 * Draws a newspaper of fixed articles and saves a chosen one as a text file. articleAt reads the
 * address, and its result decides the title, the body and what the save button writes. Without an
 * article the page shows a section: its lead piece in full and the others as teasers. No choice is
 * remembered between calls; the address alone carries it.
 */
import './eveningmodem.css';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { onPress } from '#kits/sites/press.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { twoDigits } from '#lib/clock-text.ts';
import { escape } from '#lib/escape.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Article, articles } from './articles.ts';

const baseUrl = siteAddress('eveningmodem');
/**
 * The page head and the saved cutting both print this date.
 */
const date = '25 ноября 1998 года, среда';

interface NewsSection {
  id: string;
  label: string;
  /** The article that opens its page. */
  leadId: number;
}

/**
 * An id has to equal the category of its articles, save for all, which takes in every one. The
 * first entry also serves an unknown section.
 */
const sections: readonly NewsSection[] = [
  { id: 'all', label: 'Все полосы номера', leadId: 1 },
  { id: 'os', label: 'Компьютеры и ОС', leadId: 1 },
  { id: 'net', label: 'Интернет и Рунет', leadId: 2 },
  { id: 'hw', label: 'Железо и «Контакт-98»', leadId: 9 },
  { id: 'games', label: 'Игры и Gantry', leadId: 5 },
  { id: 'music', label: 'Музыка и MP3', leadId: 6 },
  { id: 'sec', label: 'Безопасность и Y2K', leadId: 10 },
  { id: 'sci', label: 'Репортажи и Наука', leadId: 4 },
  { id: 'col', label: 'Авторские колонки', leadId: 15 },
];

const linkTo = ({ id, title }: Article) => `<a data-url="${baseUrl}/article?id=${id}">${escape(title)}</a>`;

/** The leading article in full, the others by their first lines. */
function sectionPage(section: NewsSection): string {
  const own = articles.filter(({ category }) => section.id === 'all' || category === section.id);
  // If the lead article is not among the section's own, the first of them steps in; an empty
  // section has none.
  const lead = own.find(({ id }) => id === section.leadId) ?? own[0];
  const others = own.filter((article) => article !== lead);
  const teaser = (article: Article) => `<div><h3>${linkTo(article)}</h3><p>${escape(article.lead)}</p></div>`;
  // The first three others stand beside the lead, the rest go below it.
  return (
    `<div class="newspaper-columns"><div>${lead ? articleBlock(lead) : ''}</div><div class="newspaper-others">` +
    `${others.slice(0, 3).map(teaser).join('')}</div></div>` +
    `<div class="newspaper-more">${others.slice(3).map(teaser).join('')}</div>`
  );
}

const articleBlock = ({ title, author, lead, text }: Article) =>
  `<h2>${escape(title)}</h2><p class="newspaper-author">${escape(author)}</p><p><b>${escape(lead)}</b></p>` +
  text.map((paragraph) => `<p>${escape(paragraph)}</p>`).join('');

const fileNameOf = ({ id }: Article) => `MODEM_${twoDigits(id)}.TXT`;

function articleText({ title, author, lead, text }: Article): string {
  // The empty string after each paragraph leaves a blank line; the width of 72 matches the rule of
  // equals signs under the date.
  const paragraphs = [lead, ...text].flatMap((paragraph) => [wrapWords(paragraph, { width: 72 }), '']);
  return textOfLines(['ВЕЧЕРНИЙ МОДЕМ', date, '='.repeat(72), '', title.toUpperCase(), author, '', ...paragraphs]);
}

/**
 * A missing id becomes NaN, which equals no article's id, so the address is treated as a section
 * page.
 */
const articleAt = (address: string): Article | undefined => {
  const { path, parameters } = readAddress(address);
  return path === '/article' ? articles.find(({ id }) => id === Number(parameters.id)) : undefined;
};

export const eveningmodemSite: Site = {
  baseUrl,
  getPageTitle: (address) => articleAt(address)?.title ?? 'Вечерний Модем',
  pagesToSearch: () =>
    articles.map(({ id, title, lead, text }) => ({
      path: `/article?id=${id}`,
      title,
      about: lead,
      text: text.join(' '),
    })),
  renderSite(address) {
    const article = articleAt(address);
    // An open article names its own section, whatever the address says.
    const wanted = article?.category ?? readAddress(address).parameters.section ?? 'all';
    const section = sections.find(({ id }) => id === wanted) ?? sections[0]!;
    // The current section is plain bold, but stays a link while an article is open, as the way
    // back to it.
    const links = sections.map(({ id, label }) =>
      id === section.id && !article ? `<b>${label}</b>` : `<a data-url="${baseUrl}/?section=${id}">${label}</a>`,
    );
    const save = '<p><button type="button" class="btn-newspaper-save">Вырезать и сохранить</button></p>';
    return (
      `<div class="newspaper"><div class="newspaper-ears"><span>Курс дня: 17 руб. 12 коп.<br>за что, не уточняется</span>` +
      `<h1><a data-url="${baseUrl}/">Вечерний Модем</a></h1><span>Погода: снег.<br>На линии помехи до утра</span></div>` +
      `<p class="newspaper-date">${date} · № 214 · Цена свободная, звонок местный</p>` +
      `<div class="newspaper-sections">${links.join('<i>·</i>')}</div>` +
      `${article ? `<div class="newspaper-article">${articleBlock(article)}${save}</div>` : sectionPage(section)}` +
      '<p class="newspaper-foot">Редакция не возвращает рукописи, дискеты и зонт, забытый 12 ноября.</p></div>'
    );
  },
  attachEvents(_window, container, browser) {
    const article = articleAt(browser?.currentUrl ?? '');
    onPress(container, '.btn-newspaper-save', (button) => {
      // Without a name, because there is no article or saveText gave none, the button keeps its
      // label.
      const name = article && saveText(fileNameOf(article), articleText(article));
      if (name) button.textContent = `Вырезка ${name} в «Мои документы»`;
    });
  },
};
