import { withAnswers } from '#kits/sites/answers.ts';
import { regionalDate } from '#kits/sites/entries.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { type Content, categories, commentIn, portals } from './article.ts';
import { figureOf } from './figures.ts';
import { listOf, pageLink, titleOf } from './links.ts';
import { plainText, toWikitext } from './markup.ts';
import { outsideLink } from './outside.ts';
import { changesPage, indexPage, mainPage } from './overview.ts';
import type { KnowlarySiteEngine } from './site.ts';
import { talkAnswers } from './talk.ts';

const words = {
  ru: {
    tagline: 'энциклопедия, которую пишете вы',
    read: 'Статья',
    talk: 'Обсуждение',
    edit: 'Править',
    main: 'Заглавная страница',
    random: 'Случайная статья',
    index: 'Все статьи',
    changes: 'Обсуждения и правки',
    portals: 'Порталы',
    categories: 'Рубрики',
    save: 'Сохранить в файл',
    language: 'In English',
    go: 'Перейти',
    find: 'Найти',
    contents: 'Содержание',
    hide: 'убрать',
    show: 'показать',
    notes: 'Примечания',
    outside: 'В Сети',
    category: 'Рубрика',
    missing: 'Этой статьи ещё нет. Никто не решился. Может быть, вы?',
    write: 'Написать статью',
    ownVersion: 'Вы читаете собственную версию статьи',
    original: 'Показать прежнюю',
    originalShown: 'Это прежняя версия.',
    ownAgain: 'Вернуться к своей',
    orWrite: 'Или напишите такую статью сами',
    found: 'Найдено статей',
    nothing: 'Ничего. Редактор проверил даже под диваном.',
    name: 'Имя',
    subject: 'Тема',
    send: 'Высказаться',
    saveEdit: 'Сохранить правку',
    preview: 'Предварительный просмотр',
    editHint: "Разметка: '''жирно''', ''наклонно'', == Заголовок ==, * список, [[modem|ссылка]].",
    silence: 'Здесь пока тихо. Хорошее место, чтобы начать спор.',
  },
  en: {
    tagline: 'the encyclopedia that you write',
    read: 'Article',
    talk: 'Talk',
    edit: 'Edit',
    main: 'Main page',
    random: 'Random article',
    index: 'All articles',
    changes: 'Talk and edits',
    portals: 'Portals',
    categories: 'Categories',
    save: 'Save to a file',
    language: 'По-русски',
    go: 'Go',
    find: 'Search',
    contents: 'Contents',
    hide: 'hide',
    show: 'show',
    notes: 'References',
    outside: 'On the Net',
    category: 'Category',
    missing: 'This article does not exist yet. Nobody has dared. Will you?',
    write: 'Write the article',
    ownVersion: 'You are reading your own version of this article',
    original: 'Show the earlier one',
    originalShown: 'This is the earlier version.',
    ownAgain: 'Back to mine',
    orWrite: 'Or write such an article yourself',
    found: 'Articles found',
    nothing: 'Nothing. The editor has even looked under the sofa.',
    name: 'Name',
    subject: 'Subject',
    send: 'Speak up',
    saveEdit: 'Save the edit',
    preview: 'Preview',
    editHint: "Markup: '''bold''', ''italic'', == Heading ==, * list, [[modem|link]].",
    silence: 'It is quiet here. A good place to start an argument.',
  },
} as const;

type Words = (typeof words)['ru' | 'en'];
const idsIn = (site: KnowlarySiteEngine, category: string) =>
  site.uniqueArticles().filter((id) => site.getArticles()[id]?.category === category);

function groupPage(site: KnowlarySiteEngine, text: Words): string {
  const at = site.currentLang === 'en' ? 1 : 0;
  const id = site.activeArticleId;
  if (id === 'portal:index') return indexPage(site);
  if (id === 'portal:changes') return changesPage(site);
  const portal = Object.hasOwn(portals, id) ? portals[id] : undefined;
  const own = portal?.[2] ?? [id.replace(/^(category|portal):/, '')];
  const known = own.filter((category) => Object.hasOwn(categories, category));
  if (known.length === 0) return `<h1>${escape(id)}</h1><p>${text.nothing}</p>`;
  const title = portal ? portal[at] : `${text.category}: ${categories[known[0]!]?.[at]}`;
  const groups = known.map(
    (category) => `<h2>${categories[category]?.[at]}</h2>${listOf(site, idsIn(site, category))}`,
  );
  return `<h1>${title}</h1>${portal ? groups.join('') : listOf(site, idsIn(site, known[0]!))}`;
}

function contentsBox(site: KnowlarySiteEngine, content: Content, text: Words): string {
  if (content.sections.length < 2) return '';
  const rows = content.sections.map(({ title }, index) => `<li><a href="#part-${index}">${escape(title)}</a></li>`);
  return (
    `<div class="knowlary-toc"><b>${text.contents}</b> [<a href="#" class="knowlary-toc-toggle">` +
    `${site.isTocHidden ? text.show : text.hide}</a>]${site.isTocHidden ? '' : `<ol>${rows.join('')}</ol>`}</div>`
  );
}

function articlePage(site: KnowlarySiteEngine, text: Words): string {
  const id = site.activeArticleId;
  const article = site.getArticles()[id];
  const content = site.contentOf(id);
  const edit = site.getUserEdit(id, site.currentLang);
  const category = article?.category ?? '';
  const foot = Object.hasOwn(categories, category)
    ? `<p class="knowlary-foot">${text.category}: ${pageLink(`category:${category}`, categories[category]![site.currentLang === 'en' ? 1 : 0])}</p>`
    : '';
  const title = `<h1>${escape(titleOf(site, id))}</h1>`;
  if (edit !== null && !site.showsOriginal) {
    const back = content ? ` <a href="#" class="knowlary-original">${text.original}</a>` : '';
    const date = site.editDateOf(id, site.currentLang);
    return `${title}<p class="knowlary-note">${text.ownVersion}${date && ` (${date})`}.${back}</p>${site.parseWikitext(edit)}${foot}`;
  }
  if (!content) {
    return `${title}<p>${text.missing}</p><p><button type="button" data-wiki-tab="edit">${text.write}</button></p>`;
  }
  const note =
    edit === null
      ? ''
      : `<p class="knowlary-note">${text.originalShown} <a href="#" class="knowlary-original">${text.ownAgain}</a></p>`;
  const sections = content.sections.map(
    (section, index) => `<h2 id="part-${index}">${escape(section.title)}</h2>${site.renderBlocks(section.content)}`,
  );
  const outside = outsideLink(site.uniqueIdOf(id), article);
  const notes = (content.references ?? []).map((each, index) => `<li id="ref-${index + 1}">${site.linkify(each)}</li>`);
  return (
    `${title}${note}${figureOf(site.uniqueIdOf(id), article, site.currentLang)}${site.renderBlocks(content.lead)}${contentsBox(site, content, text)}${sections.join('')}` +
    `${notes.length > 0 ? `<h2>${text.notes}</h2><ol class="knowlary-notes">${notes.join('')}</ol>` : ''}` +
    `${outside && `<p>${text.outside}: ${outside}</p>`}${foot}` +
    `<p><button type="button" class="knowlary-save">${text.save}</button></p>`
  );
}

function talkPage(site: KnowlarySiteEngine, text: Words): string {
  const id = site.activeArticleId;
  const before = (site.getArticles()[id]?.talk ?? []).map((comment) => commentIn(site.currentLang, comment));
  const own = site.getTalk(id).map((comment) => ({ ...comment, text: comment.message }));
  const talk = withAnswers(own, talkAnswers, ({ author, text: said }, { subject, date }) => ({
    author,
    subject: `Re: ${subject}`,
    message: said,
    date,
    text: said,
  }));
  const comments = [...before, ...talk].map(
    ({ author, subject, message, date }) =>
      `<div class="knowlary-comment"><b>${escape(subject)}</b><p>${site.linkify(escape(message).replaceAll('&#39;', "'")).replaceAll('\n', '<br>')}</p>` +
      `<small>${escape(author)}, ${escape(regionalDate(date))}</small></div>`,
  );
  return (
    `<h1>${text.talk}: ${escape(titleOf(site, id))}</h1>${comments.join('') || `<p>${text.silence}</p>`}<form class="knowlary-form">` +
    `<p>${text.name} <input id="talk-input-author" size="20" maxlength="60" value="Knowlaryan98"> ${text.subject} ` +
    `<input id="talk-input-subject" size="34" maxlength="100"></p><textarea id="talk-input-message" rows="5" maxlength="1500"></textarea>` +
    `<p><button type="submit" class="knowlary-talk-send">${text.send}</button></p></form>`
  );
}

/** The article as the edit area shows it. */
function wikitextOf(site: KnowlarySiteEngine): string {
  const edit = site.getUserEdit(site.activeArticleId, site.currentLang);
  const content = site.contentOf(site.activeArticleId);
  if (edit !== null || !content) return edit ?? '';
  const sections = content.sections.map((section) => `== ${section.title} ==\n${toWikitext(section.content)}`);
  return [toWikitext(content.lead), ...sections].join('\n\n');
}

function editPage(site: KnowlarySiteEngine, text: Words): string {
  const preview = site.previewWikitext;
  return (
    `<h1>${text.edit}: ${escape(titleOf(site, site.activeArticleId))}</h1><p class="knowlary-note">${text.editHint}</p>` +
    `<form class="knowlary-form"><textarea class="knowlary-edit-area" rows="16">${escape(preview ?? wikitextOf(site))}</textarea>` +
    `<p><button type="button" class="knowlary-edit-save is-default">${text.saveEdit}</button> ` +
    `<button type="button" class="knowlary-edit-preview">${text.preview}</button></p></form>` +
    `<div class="knowlary-preview-box"${preview === null ? ' hidden' : ''}>${preview === null ? '' : site.parseWikitext(preview)}</div>`
  );
}

function searchPage(site: KnowlarySiteEngine, text: Words): string {
  const wanted = site.searchQuery.toLowerCase();
  const found = site.uniqueArticles().flatMap((id) => {
    const content = site.contentOf(id);
    if (!content || !wanted) return [];
    const whole = [content.title, content.lead, ...content.sections.flatMap((each) => [each.title, each.content])]
      .map(plainText)
      .join(' ');
    const at = whole.toLowerCase().indexOf(wanted);
    if (at === -1) return [];
    const start = Math.max(0, at - 60);
    const isTitle = content.title.toLowerCase().includes(wanted);
    const snippet =
      escape(whole.slice(start, at)) +
      `<b>${escape(whole.slice(at, at + wanted.length))}</b>${escape(whole.slice(at + wanted.length, at + 90))}`;
    const row = `<li>${pageLink(id, content.title)}<br><small>${start > 0 ? '...' : ''}${snippet}...</small></li>`;
    return [{ row, isTitle }];
  });
  const rows = found.toSorted((one, other) => Number(other.isTitle) - Number(one.isTitle)).map(({ row }) => row);
  const id = wanted.trim().slice(0, 60);
  const offer =
    id in site.getArticles()
      ? ''
      : `<p>${text.orWrite}: <a class="knowlary-link" data-wiki-write="${escape(id)}">${escape(id)}</a></p>`;
  return (
    `<h1>«${escape(site.searchQuery)}»</h1><p>${text.found}: ${found.length}</p>` +
    (rows.length > 0 ? `<ol>${rows.join('')}</ol>` : `<p>${text.nothing}</p>`) +
    offer
  );
}

export function renderPage(site: KnowlarySiteEngine): string {
  const text = words[site.currentLang];
  const at = site.currentLang === 'en' ? 1 : 0;
  const id = site.activeArticleId;
  const isGroup = /^(portal|category):/.test(id);
  const pages = {
    read: () => (id === 'main' ? mainPage(site) : isGroup ? groupPage(site, text) : articlePage(site, text)),
    talk: () => talkPage(site, text),
    edit: () => editPage(site, text),
    search: () => searchPage(site, text),
  };
  const tabLinks =
    id === 'main' || isGroup
      ? ''
      : (['read', 'talk', 'edit'] as const)
          .map(
            (tab) =>
              `<a href="#" data-wiki-tab="${tab}"${tab === site.activeTab ? ' class="is-chosen"' : ''}>${text[tab]}</a>`,
          )
          .join('');
  return (
    `<div class="knowlary"><div class="knowlary-side"><a class="knowlary-logo" data-wiki-page="main">${webGif('book', 4)}<b>Knowlary</b>` +
    `<small>${text.tagline}</small></a><p>${pageLink('main', text.main)}<br><a href="#" class="knowlary-random">${text.random}</a><br>${pageLink('portal:index', text.index)}<br>${pageLink('portal:changes', text.changes)}</p>` +
    `<b>${text.portals}</b><p>${Object.entries(portals)
      .map(([portal, titles]) => pageLink(portal, titles[at].replace(/^.*?: /, '')))
      .join('<br>')}</p><b>${text.categories}</b><p>${Object.entries(categories)
      .map(([category, titles]) => pageLink(`category:${category}`, titles[at]))
      .join('<br>')}</p><p><a href="#" class="knowlary-lang">${text.language}</a></p></div>` +
    `<div class="knowlary-body"><div class="knowlary-tabs">${tabLinks}<form class="knowlary-search">` +
    `<input class="knowlary-search-input" size="16" maxlength="60" value="${escape(site.activeTab === 'search' ? site.searchQuery : '')}">` +
    `<button type="button" class="knowlary-search-go">${text.go}</button><button type="button" class="knowlary-search-find">` +
    `${text.find}</button></form></div><div class="knowlary-text">${pages[site.activeTab]()}</div></div></div>`
  );
}
