import { regionalDate, sortableDate } from '#kits/sites/entries.ts';
import { formFor } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { type Comment, commentIn, portals } from './article.ts';
import { facts } from './facts.ts';
import { listOf, pageLink, titleOf } from './links.ts';
import type { KnowlarySiteEngine } from './site.ts';

const today = () => Math.floor(Date.now() / 86_400_000);
const inEnglish = (site: KnowlarySiteEngine) => site.currentLang === 'en';

export function mainPage(site: KnowlarySiteEngine): string {
  const english = inEnglish(site);
  const ids = site.uniqueArticles();
  const words = site.wordCount();
  const chosen = ids[(today() * 7) % ids.length]!;
  const shownFacts = [0, 1, 2, 3].map((turn) => facts[(today() * 4 + turn) % facts.length]![english ? 1 : 0]);
  const shelves = Object.entries(portals).map(([portal, [russian, title, kinds]]) => {
    const count = ids.filter((id) => kinds.includes(site.getArticles()[id]?.category ?? '')).length;
    return `<li>${pageLink(portal, (english ? title : russian).replace(/^.*?: /, ''))} (${count})</li>`;
  });
  const news = changes(site).slice(0, 4).map(changeRow);
  return (
    `<h1>${english ? 'Welcome to Knowlary' : 'Добро пожаловать в Knowlary'}</h1><p>` +
    (english
      ? `There are <b>${ids.length}</b> articles here with <b>${words}</b> words, and one of them is yours.`
      : `Здесь <b>${ids.length}</b> ${formFor(ids.length, 'статья', 'статьи', 'статей')} и <b>${words}</b> ${formFor(words, 'слово', 'слова', 'слов')}. Одного слова не хватает, мы надеемся на вас.`) +
    `</p><div class="knowlary-main"><div><h2>${english ? 'Article of the day' : 'Статья дня'}</h2>` +
    `<h3>${pageLink(chosen, titleOf(site, chosen))}</h3>${site.renderBlocks(site.contentOf(chosen)?.lead ?? '')}` +
    `<h2>${english ? 'Did you know that' : 'Знаете ли вы, что'}</h2>` +
    `<ul>${shownFacts.map((fact) => `<li>${site.linkify(fact)}</li>`).join('')}</ul></div>` +
    `<div><h2>${english ? 'Where to begin' : 'С чего начать'}</h2><ul>${shelves.join('')}` +
    `<li><b>${pageLink('portal:index', english ? 'All articles' : 'Все статьи по алфавиту')}</b></li></ul>` +
    `<h2>${english ? 'Overheard' : 'Сейчас спорят'}</h2>${news.join('')}` +
    `<p>${pageLink('portal:changes', english ? 'All discussions' : 'Все обсуждения и правки')}</p></div></div>`
  );
}

/** Every article under its first letter, and what the visitor has written himself. */
export function indexPage(site: KnowlarySiteEngine): string {
  const english = inEnglish(site);
  const letters = new Map<string, string[]>();
  for (const id of site.uniqueArticles()) {
    const letter = titleOf(site, id).replace(/[«"]/, '').charAt(0).toUpperCase();
    letters.set(letter, [...(letters.get(letter) ?? []), id]);
  }
  const groups = [...letters]
    .toSorted(([one], [other]) => one.localeCompare(other, 'ru'))
    .map(([letter, ids]) => `<div><b>${letter}</b>${listOf(site, ids)}</div>`);
  const own = site.ownArticles();
  const ownPart = own.length > 0 ? `<h2>${english ? 'Written by you' : 'Написали вы'}</h2>${listOf(site, own)}` : '';
  return `<h1>${english ? 'All articles' : 'Все статьи по алфавиту'}</h1><div class="knowlary-index">${groups.join('')}</div>${ownPart}`;
}

interface Change {
  id: string;
  title: string;
  /** What was said; an edit of the article has none. */
  comment?: Comment;
  date: string;
}

/** What the visitor has changed and said, the newest first, before what others had said until he came. */
function changes(site: KnowlarySiteEngine): Change[] {
  const ids = site.uniqueArticles();
  const titled = (id: string) => ({ id, title: titleOf(site, id) });
  const edits = site.editedArticles().map(({ id, date }) => ({ ...titled(id), date }));
  const said = [...new Set([...ids, ...site.ownArticles()])].flatMap((id) =>
    site.getTalk(id).map((comment) => ({ ...titled(id), comment, date: String(comment.date) })),
  );
  const isReadable = ({ english }: Comment) => !inEnglish(site) || english !== undefined;
  const before = ids.flatMap((id) =>
    (site.getArticles()[id]?.talk ?? [])
      .filter(isReadable)
      .map((comment) => ({ ...titled(id), comment: commentIn(site.currentLang, comment), date: comment.date })),
  );
  return [
    ...edits,
    ...said.reverse(),
    ...before.toSorted((one, other) => sortableDate(other.date).localeCompare(sortableDate(one.date))),
  ];
}

const changeRow = ({ id, title, comment, date }: Change): string =>
  comment
    ? `<p class="knowlary-change"><a class="knowlary-link" data-wiki-talk="${escape(id)}">${escape(title)}</a>: ${escape(comment.subject)}<br>` +
      `<small>${escape(comment.author)}, ${escape(regionalDate(date))}</small></p>`
    : `<p class="knowlary-change">${pageLink(id, title)}: <b>✎</b><br><small>${escape(regionalDate(date))}</small></p>`;

export function changesPage(site: KnowlarySiteEngine): string {
  const english = inEnglish(site);
  return `<h1>${english ? 'Discussions and edits' : 'Обсуждения и правки'}</h1><p>${
    english
      ? 'Everything that is being argued about. A pencil marks your own edits.'
      : 'Всё, о чём здесь спорят. Карандашом отмечены ваши правки.'
  }</p>${changes(site).map(changeRow).join('')}`;
}
