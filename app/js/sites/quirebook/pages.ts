/*
 * Turns the almanac's texts and the visitor's own entries into markup, one function for each page,
 * kept by name in `pages`. A page function takes the site, which supplies stored entries, the poll
 * and the spines of the books, together with the address parameters. It returns undefined when the
 * parameters name a book or article that does not exist. renderFrame puts the running head, any
 * notice, the menu and the foot around the finished content. No handlers are attached here:
 * buttons and forms only carry the classes and data attributes by which they can be found.
 */
import { answersToNewest, withAnswers } from '#kits/sites/answers.ts';
import { options } from '#kits/sites/choices.ts';
import { counterDigits } from '#kits/sites/hit-counter.ts';
import { mendLink } from '#kits/sites/own-entries.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { staffAnswers } from './answers.ts';
import { articles } from './articles.ts';
import { books } from './books.ts';
import { adKinds, firstAds, firstComments, firstGuests, issue, journals, sections, staff } from './content.ts';
import { neighbours } from './neighbours.ts';
import type { PageRoute, QuirebookSite } from './site.ts';
import { poems, stories } from './texts.ts';

type Page = (site: QuirebookSite, params: Readonly<Record<string, string | undefined>>) => string | undefined;

const base = siteAddress('quirebook');
/**
 * Takes finished markup, so callers escape a title before passing it, and may also pass tags, as
 * the shelf page does with its bold author.
 */
const link = (path: string, markup: string) => `<a data-url="${base}${path}">${markup}</a>`;
const ornament = '<p class="quirebook-ornament">❧</p>';

export function renderFrame(site: QuirebookSite, route: PageRoute, content: string): string {
  // The section being read is plain bold text instead of a link; the cover is a link on every
  // page.
  const menu = [
    link('/', 'Обложка'),
    ...sections.map(({ key, head }) => (key === route.page ? `<b>${head}</b>` : link(`/${key}`, head))),
  ];
  // Counts eight bits for each character of the content, without the frame: 7200 characters at
  // 28800 bit/s make 57600 / 28800, shown as "2,0" with a decimal comma.
  const seconds = ((content.length * 8) / site.modemSpeed).toFixed(1).replace('.', ',');
  return (
    `<div class="quirebook">${site.renderRunningHead(route)}${site.notice ? `<p class="quirebook-notice web-notice">${escape(site.notice)}</p>` : ''}${content}` +
    `<div class="quirebook-menu">${menu.join(' &middot; ')}</div><p class="quirebook-foot">Кодировка ${site.encoding}. При ${site.modemSpeed} бит/с эта страница шла ${seconds} с. Читать её можно дольше.<br>${counterDigits(site.hits)}</p></div>`
  );
}

const shelf = (site: QuirebookSite) =>
  `<table class="quirebook-shelf" cellspacing="0" cellpadding="0"><tr>${books.map((book) => site.spineHtml(book)).join('')}${site.pileHtml()}</tr></table>`;

function pollBox(site: QuirebookSite): string {
  const { poll, counts, total, mine } = site.pollState();
  // Each share is rounded by itself, so three equal thirds show 33% each and add up to 99. The
  // total is a divisor and has to be above zero. The filled circle marks the visitor's own choice.
  const rows = poll.options.map(
    ([key, label]) =>
      `<tr><td><button type="button" data-quirebook-vote="${key}">${key === mine ? '●' : '○'}</button></td><td>${label}</td><td>${counts[key]}</td><td>${Math.round((100 * (counts[key] ?? 0)) / total)}%</td></tr>`,
  );
  return `<h3>Анкета</h3><p>${poll.question}</p><table class="quirebook-poll">${rows.join('')}</table>`;
}

/** A paragraph with its marks raised; each leads down to its note. */
const withNotes = (text: string) => escape(text).replace(/\{(\d+)\}/g, '<sup><a href="#note$1">$1</a></sup>');

/**
 * The keys are page names as they stand in the path, with the empty one for the cover. A section
 * in the menu links to its own key, so renaming a page here means renaming it there.
 */
export const pages: Readonly<Record<string, Page>> = {
  '': (site) =>
    `<div class="quirebook-title"><h1>QUIREBOOK</h1><p>литературный альманах<br>выпуск двенадцатый, ноябрь 1999</p></div>${shelf(site)}` +
    `<div class="quirebook-columns"><div><h3>Содержание</h3><table class="quirebook-toc">` +
    `${stories.map(({ title, author }) => `<tr><td>${link('/prose', escape(title))}</td><td>${escape(author.split(',')[0])}</td></tr>`).join('')}` +
    `${poems.map(({ title, author }) => `<tr><td>${link('/verse', escape(title))}</td><td>${escape(author)}</td></tr>`).join('')}` +
    `${articles.map(({ id, toc, title, by }) => `<tr><td>${link(`/article?id=${id}`, escape(toc ?? title))}</td><td>${escape(staff[by]?.name)}</td></tr>`).join('')}</table></div>` +
    `<div><h3>От редакции</h3><p>Бумажный альманах выходил раз в год и весил килограмм. Этот не весит ничего, и мы до сих пор придерживаем его рукой.</p><p>Номер собирали вчетвером, на кухне у главного редактора. Стихи читали вслух, прозу про себя, опечатки хором. Если найдёте ещё одну, не пишите: Эмма Оттовна знает и мучается.</p><p align="right"><i>Аркадий Совин</i></p>${pollBox(site)}${neighbours}</div></div>`,

  // Shows only the first paragraph of each review; the book's own page has the rest.
  shelf: (site) =>
    `<h1>Книжная полка</h1><p>Всё это мы прочли. Снимайте с полки, не стесняйтесь, корешок тёплый.</p>${shelf(site)}` +
    books
      .map(
        ({ id, author, title, review, reviewer }) =>
          `<p>${link(`/book?id=${id}`, `<b>${escape(author)}.</b> ${escape(title)}`)}<br>${escape(review[0])} <i>${escape(staff[reviewer]?.name)}</i></p>`,
      )
      .join(''),

  book: (site, { id }) => {
    // A missing or unknown id gives -1, and books[-1] is undefined, so the one check below covers
    // both.
    const at = books.findIndex((each) => each.id === id);
    const book = books[at];
    if (!book) return undefined;
    const { author, title, card, review, reviewer, where } = book;
    // The remainder leads from the last book back to the first: with five books, the one at 4 is
    // followed by the one at 0.
    const next = books[(at + 1) % books.length];
    return (
      `<div class="quirebook-book"><table cellspacing="0" cellpadding="0"><tr>${site.spineHtml(book)}</tr></table><div><h1>${escape(title)}</h1><p><i>${escape(author)}</i></p>${review.map((text) => `<p>${escape(text)}</p>`).join('')}` +
      `<p align="right"><i>${escape(staff[reviewer]?.name)}, ${escape(staff[reviewer]?.role)}</i></p></div></div>` +
      `<div class="quirebook-card"><div><b>${escape(card.call)}</b><br><b>${escape(card.mark)}</b></div><div>${escape(card.heading)}<p>${card.body.map(escape).join('<br>')}</p><p>${card.tracing.map(escape).join('<br>')}</p></div><u></u></div>` +
      `<p><b>Где взять:</b> ${escape(where)}.</p><p><button type="button" data-quirebook-save="book:${book.id}">Выписать карточку</button> &nbsp; ${next ? `Рядом стоит: ${link(`/book?id=${next.id}`, escape(next.title))}` : ''}</p>`
    );
  },

  prose: () =>
    stories
      .map(
        ({ title, author, paragraphs }) =>
          `<h1>${escape(title)}</h1><p><i>${escape(author)}</i></p><div class="quirebook-prose">${paragraphs.map((text) => `<p>${escape(text)}</p>`).join('')}</div>${ornament}`,
      )
      .join(''),

  // Each verse is escaped by itself and joined with line breaks, since escaping the joined text
  // would spoil the break tags.
  verse: () =>
    `<h1>Стихи</h1><div class="quirebook-poems">${poems
      .map(
        ({ title, author, about, lines: verses }) =>
          `<div><h3>${escape(title)}</h3><p>${verses.map(escape).join('<br>')}</p><p><i>${escape(author)}</i><br><small>${escape(about)}</small></p></div>`,
      )
      .join('')}</div>`,

  chronicle: () =>
    `<h1>Хроника</h1>${articles
      .map(
        ({ id, title, rubric, date, by, lead }) =>
          `<p><small>${rubric}. ${date}. ${escape(staff[by]?.name)}</small><br><b>${link(`/article?id=${id}`, escape(title))}</b><br>${escape(lead)}</p>`,
      )
      .join(
        '',
      )}<h3>Короткой строкой</h3><p>13.11. В издательстве «Эполет» потеряли рукопись. Нашли две.</p><p>10.11. Премию «Дверная ручка» за лучшее первое предложение получил Семён Туз: «Дальше было хуже».</p><p>05.11. Поэт Н. прочёл новую поэму целиком. Слушатель просил не называть его имени.</p>`,

  article: (site, { id }) => {
    // Articles are found by id as books are, and undefined again stands for one that does not
    // exist.
    const article = articles.find((each) => each.id === id);
    if (!article) return undefined;
    const { title, rubric, date, by, lead, body, notes } = article;
    // The built-in comments come first, then the visitor's with the staff's answers among them.
    // The callback gives an answer the same three fields as a comment, so one template draws both,
    // and it takes the date from the comment being answered.
    const comments = [
      ...(firstComments[article.id] ?? []),
      ...withAnswers(site.loadUser().comments[article.id] ?? [], staffAnswers, ({ author, text }, { date }) => ({
        name: author,
        date,
        text,
      })),
    ].map(
      ({ name, date: when, text }) =>
        `<p><b>${escape(name)}</b> <small>${escape(when)}</small><br>${escapeLines(text)}</p>`,
    );
    // withNotes turns {2} in the text into a link to #note2, and the notes get their ids from
    // their place in the list, counted from 1. Moving a note therefore means renumbering the marks
    // in the body.
    return (
      `<h1>${escape(title)}</h1><p><small>${rubric}. ${date}</small><br><i>${escape(staff[by]?.name)}, ${escape(staff[by]?.role)}</i></p><p><b>${escape(lead)}</b></p><div class="quirebook-prose">${body.map((text) => `<p>${withNotes(text)}</p>`).join('')}</div>` +
      `<div class="quirebook-notes">${notes.map((note, index) => `<p id="note${index + 1}"><sup>${index + 1}</sup> ${escape(note)}</p>`).join('')}</div>` +
      `<p><button type="button" data-quirebook-save="article:${article.id}">Сохранить статью</button></p><h3>Отклики</h3>${comments.join('') || '<p>Полей ещё хватает.</p>'}` +
      `<form class="quirebook-comment quirebook-form" data-article="${article.id}"><input name="name" maxlength="40" placeholder="Имя"><textarea name="text" rows="3" maxlength="700"></textarea><button>Приписать</button></form>`
    );
  },

  journals: () =>
    `<h1>Годовая подшивка</h1>${journals
      .map(
        ({ color, title, about }) =>
          `<div class="quirebook-volume" style="border-color:${color}"><b>${escape(title)}</b><br>${escape(about)}</div>`,
      )
      .join(
        '',
      )}<p>Старые номера живут у Эммы Оттовны в серванте. Дают почитать, если вымыть руки. Новый, ${issue.no}-й, вы держите мышью: ${link('/', 'обложка')}.</p>`,

  ads: (site) => {
    // The index is taken before the list is reversed because it stands for the place in the stored
    // list: of three advertisements the last is shown first but keeps index 2.
    const pinned = site
      .loadUser()
      .ads.map((ad, index) => ({ ...ad, mend: mendLink(index, 'открепить или поправить') }));
    // The built-in advertisements follow the visitor's own and get an empty `mend`, so the same
    // template draws them without a link for changing them.
    const ads = [...pinned.toReversed(), ...firstAds.map((ad) => ({ ...ad, mend: '' }))];
    // Grouped in the order of adKinds, which also fills the choice in the form below. A kind
    // without advertisements still shows its heading, and an advertisement of an unlisted kind
    // appears nowhere.
    const groups = adKinds.map(([key, label]) => {
      const own = ads.filter(({ kind }) => kind === key);
      // Empty fields are dropped before joining, so a slip without a city reads "contact, date"
      // with no stray comma.
      return `<h3>${label}</h3>${own.map(({ text, city, contact, date, mend }) => `<div class="quirebook-slip">${escapeLines(text)}<br><small>${escape([city, contact, date].filter(Boolean).join(', '))} ${mend}</small></div>`).join('')}`;
    });
    return (
      `<h1>Объявления</h1><div class="quirebook-board">${groups.map((group) => `<div>${group}</div>`).join('')}</div>` +
      `<form class="quirebook-ad quirebook-form"><h3>Приколоть своё</h3><div><select name="kind">${options(adKinds)}</select> <input name="city" maxlength="40" placeholder="Город"> <input name="contact" maxlength="50" placeholder="Как найти"></div>` +
      '<textarea name="text" rows="3" maxlength="300"></textarea><button>Приколоть</button></form>'
    );
  },

  guestbook: (site) => {
    // toReversed makes a copy, so the loaded list keeps its order while the page and the answers
    // both use the newest first.
    const own = site.loadUser().guestbook.toReversed();
    const said = answersToNewest(
      own.map(({ text }) => String(text)),
      staffAnswers,
    );
    // The visitor's entries have to stay in front, because `said` was made from them alone and is
    // read by the same index. Built-in entries come after the end of it and get no answer.
    const entries = [...own, ...firstGuests].map(({ name, from, date, text }, index) => {
      const answer = said[index];
      return (
        `<p><b>${escape(name)}</b>${from ? `, ${escape(from)}` : ''} <small>${escape(date)}</small><br>${escapeLines(text)}` +
        `${answer ? `<br><i>${answer.author}:</i> ${answer.text}` : ''}</p>`
      );
    });
    return `<h1>Книга отзывов</h1>${entries.join('')}<form class="quirebook-guest quirebook-form"><div><input name="name" maxlength="40" placeholder="Имя"> <input name="from" maxlength="40" placeholder="Откуда"></div><textarea name="text" rows="4" maxlength="700"></textarea><button>Расписаться</button></form>`;
  },

  // Needs no parameters and always returns markup, so it can stand in for a page function that has
  // returned undefined.
  missing: () =>
    `<div class="web-not-found"><h1>Страница вырвана</h1><p>Судя по краю, давно и аккуратно. Возможно, кому-то была нужнее. ${link('/', 'К обложке')}.</p></div>`,
};
