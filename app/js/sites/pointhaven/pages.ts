/*
 * Turns a parsed address into the markup of a page. A table keyed by path holds a function for
 * each page; it gets the site and the query parameters and returns a string, with small helpers
 * for links, shelf cells and article lines. Nothing is bound here: the markup carries `data-`
 * attributes, class names and field names that the site's `attachEvents` looks for afterwards. The
 * pages read from the site, except for the hint line, which also leaves its key map there so that
 * the keys agree with the menu on display.
 */
import { options } from '#kits/sites/choices.ts';
import { storeRoad } from '#kits/sites/store-button.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { cover } from './covers.ts';
import { type Game, games, series } from './games.ts';
import { hintBooks, hintLine } from './hint-books.ts';
import { things, verbs } from './lab.ts';
import { recipients } from './letters.ts';
import { neighbours } from './neighbours.ts';
import { articles, issues } from './press.ts';
import { drawScene } from './scene.ts';
import type { KeyAction, PointhavenSite } from './site.ts';

/**
 * The parameters come from the address as the visitor typed it and may be absent or nonsense. Each
 * page gives its own defaults and decides what an unknown id shows.
 */
type Page = (site: PointhavenSite, params: Record<string, string>) => string;

const base = siteAddress('pointhaven');
/**
 * Puts `markup` in as it is, which lets covers and entities such as `&gt;` through. Plain text has
 * to be escaped by the caller first.
 */
const link = (path: string, markup: string) => `<a data-url="${base}${path}">${markup}</a>`;
const missing = (text: string) =>
  `<div class="web-not-found"><h2>Нельзя пройти</h2><p>${text} ${link('/', 'Вернуться на причал')}.</p></div>`;

/**
 * The keys are the values `storeRoad` can answer with, so a new road needs its label here.
 */
const roads = { launch: 'Играть', cd: 'Демо на диске Playmoor', store: 'В магазин' };

/**
 * Without a road the caller's replacement is shown: the shelf and the front page pass the release
 * date, while the page of a game passes nothing and leaves the paragraph empty.
 */
function launchButton({ launchId }: Game, otherwise = ''): string {
  const road = storeRoad(launchId);
  return road ? `<button type="button" data-launch-id="${launchId}">${roads[road]}</button>` : otherwise;
}

const shelfCell = (game: Game) =>
  `<div class="pointhaven-game">${link(`/game?id=${game.id}`, cover(game.id, game.title, 84))}<div><b>${link(`/game?id=${game.id}`, escape(game.title))}</b>` +
  `<br><i>${escape(game.slogan)}</i><br>${launchButton(game, `<small>${game.when}</small>`)}</div></div>`;

/**
 * Shared by the front page and the newsletter, so a line looks the same in both.
 */
const articleLine = ({ id, title, lead, rubric, page }: (typeof articles)[number]) =>
  `<p><b>${link(`/article?id=${id}`, escape(title))}</b> <small>${rubric}, стр. ${page}</small><br>${escape(lead)}</p>`;

/** What the display of the telephone says, and what its keys do. */
function phoneMenu({ revealed }: PointhavenSite, { game = '', q = '' }: Record<string, string>) {
  // Filled along with the rows below, so the numbers on the display and the keys cannot drift
  // apart. The star leads back to the list of games from every menu.
  const keyMap: Record<string, KeyAction> = { '*': { url: '/hints' } };
  const book = ownValue(hintBooks, game);
  const title = games.find(({ id }) => id === game)?.title ?? '';
  // The first of three menus: no game or an unknown one lists the books, a game without a valid
  // question lists its questions, and a question shows its hints.
  if (!book) {
    const names = Object.keys(hintBooks).map((id, index) => {
      // Keys count from 1. The pad has single digits only, so a tenth book would get a key 10 that
      // no button can press.
      keyMap[index + 1] = { url: `/hints?game=${id}` };
      return `${index + 1}. ${games.find((each) => each.id === id)?.title}`;
    });
    keyMap[0] = { url: '/letters?to=nina' };
    return {
      keyMap,
      heading: 'Здравствуйте, это Нина Аркадьевна. На чём стоим?',
      rows: [...names, '0. Просто поговорить'],
    };
  }
  // From here on a book is known, so the hash key can open it whole from both remaining menus.
  keyMap['#'] = { notepad: game };
  // `q` is a string, so '0' is truthy and finds the first question. An empty one, a word or a
  // number past the end gives undefined and leads to the list of questions.
  const puzzle = q ? book.puzzles[Number(q)] : undefined;
  if (!puzzle) {
    keyMap[0] = { url: '/hints' };
    const questions = book.puzzles.map((each, index) => {
      // The display counts from 1 and the address from 0: key 3 leads to `q=2`. The search page
      // builds its links in the same way.
      keyMap[index + 1] = { url: `/hints?game=${game}&q=${index}` };
      return `${index + 1}. ${each.q}`;
    });
    return { keyMap, heading: title, rows: [...questions, '#. Вся книга подсказок', '0. Другая игра'] };
  }
  // The same `game:question` form that `revealHint` takes apart and that `revealed` is keyed by,
  // for example `shockwire:0`.
  const reference = `${game}:${q}`;
  const given = revealed[reference] ?? 0;
  // With two hints given, the rows are the first with one dot and the second with two; the rest of
  // the tiers stays out of the markup.
  const hints = puzzle.tiers.slice(0, given).map((hint, index) => `${'●'.repeat(index + 1)} ${hint}`);
  keyMap[0] = { url: `/hints?game=${game}` };
  // Once all tiers are given, key 1 gets no action and is drawn without the live mark.
  if (given < puzzle.tiers.length) keyMap[1] = { reveal: reference };
  // Indexed by the number of hints already given: 0 offers the first one, 3 is the closing remark.
  // The list fits questions of three tiers; with more tiers the offers would run out and leave an
  // empty row.
  const offers = [
    '1. Первая подсказка. Только намёк',
    '1. Вторая. Назову предмет',
    '1. Третья. Точно? Ладно',
    'Вот и всё. Красиво, правда?',
  ];
  return { keyMap, heading: puzzle.q, rows: [...hints, offers[given] ?? '', '0. Назад к вопросам'] };
}

/**
 * The keys must be lower case and without a closing slash, as `parseRoute` makes paths so. A path
 * that is not found here is shown as the front page.
 */
export const pages: Readonly<Record<string, Page>> = {
  '/': (site) => {
    // The cast promises that this game is in the list. Removing or renaming it there breaks the
    // front page, as `newest.id` would be read from undefined.
    const newest = games.find(({ id }) => id === 'frostledger') as Game;
    return (
      `<div class="pointhaven-new">${link('/game?id=frostledger', cover(newest.id, newest.title, 150))}<div><h1>${escape(newest.slogan)}</h1>` +
      `<p><b>${escape(newest.title)}</b> ${webGif('new')}</p><p>${escape(newest.about)}</p>${launchButton(newest, `<small>${newest.when}</small>`)}</div></div>` +
      `<div class="pointhaven-columns"><div><h2>На причале</h2>${games
        .filter(({ id }) => ['clockway', 'lunewick', 'orbalis'].includes(id))
        .map(shelfCell)
        .join('')}${link('/games', 'Все игры &gt;&gt;')}</div>` +
      `<div class="pointhaven-paper">${site.masthead()}${articles.slice(0, 4).map(articleLine).join('')}${link('/news', 'Весь номер &gt;&gt;')}</div></div>` +
      `<h2>Объявления на двери</h2><ul><li>Тестерская третьи сутки сдаёт билд. ${link('/verbix', 'Зайдите, помогите')}.</li><li>Потерян насос. Нашедшего просим не применять.</li>` +
      `<li>Линия подсказок ${hintLine} работает и в новогоднюю ночь. Нина Аркадьевна просит звонить после боя курантов, она тоже ест.</li></ul>${neighbours}`
    );
  },

  '/games': (_, { series: wanted = '' }) => {
    // An empty or unknown series makes the first condition true for every entry, so all shelves
    // are shown; a known one leaves just its own. `hasOwn` keeps inherited names such as
    // `constructor` from passing for a series.
    const chosen = Object.entries(series).filter(([key]) => !Object.hasOwn(series, wanted) || key === wanted);
    const filters = [
      link('/games', 'Все'),
      ...Object.entries(series).map(([key, [title]]) => link(`/games?series=${key}`, title)),
    ];
    // Headings follow the order of `series`, and the games on each shelf follow the order of
    // `games`.
    return `<p>${filters.join(' | ')}</p>${chosen
      .map(
        ([key, [title, about]]) =>
          `<h2>${title}</h2><p>${about}</p><div class="pointhaven-shelf">${games
            .filter((game) => game.series === key)
            .map(shelfCell)
            .join('')}</div>`,
      )
      .join('')}`;
  },

  '/game': (site, { id = '' }) => {
    const game = games.find((each) => each.id === id);
    if (!game) return missing('Такой игры мы не издавали. Но идея хорошая, записали.');
    // A quote is a pair: the words first, then who said them.
    const [words, who] = game.quote;
    return (
      `<div class="pointhaven-new"><div>${cover(game.id, game.title, 190)}${site.barcode(game.title)}</div><div><h1>${escape(game.slogan)}</h1><p><b>${escape(game.title)}</b>, ${game.when}</p>` +
      `<p>${escape(game.about)}</p><blockquote>«${escape(words)}»<br><small>${escape(who)}</small></blockquote><p>${launchButton(game)}</p><h2>Для игры нужно</h2><ul>${game.needs.map((need) => `<li>${escape(need)}</li>`).join('')}</ul>` +
      `${hintBooks[game.id] ? `<p>Застряли? ${link(`/hints?game=${game.id}`, 'Линия подсказок')} знает эту игру наизусть.</p>` : ''}` +
      `<p>${link(`/games?series=${game.series}`, '&lt;&lt; На полку')}</p></div></div>`
    );
  },

  '/news': (site) =>
    `<div class="pointhaven-paper">${issues
      .map(
        ({ no }) =>
          `${site.masthead(no)}${articles
            .filter(({ issue }) => issue === no)
            .map(articleLine)
            .join('')}`,
      )
      .join(
        '',
      )}<p><small>Вестник выходит, когда написан. Подписка: скажите «я тоже хочу» в сторону моря.</small></p></div>`,

  '/article': (site, { id }) => {
    const article = articles.find((each) => each.id === id);
    if (!article) return missing('Эту страницу кто-то взял и положил в карман.');
    // Names and texts here were typed by visitors and stored as typed, so they are escaped at this
    // point, on the way into the markup.
    const replies = site
      .answeredReplies(article.id)
      .map(
        ({ author, date, text }) =>
          `<p><b>${escape(author)}</b> <small>${escape(date)}</small><br>${escapeLines(text)}</p>`,
      );
    // The ids in `data-pointhaven-article` and `data-article` are how the save button and the
    // reply form find their article again in `attachEvents`.
    return (
      `<div class="pointhaven-paper">${site.masthead(article.issue)}<p><small>${article.rubric}, стр. ${article.page}</small></p><h1>${escape(article.title)}</h1><p><b>${escape(article.lead)}</b></p>` +
      `${article.body.map((text) => `<p>${escape(text)}</p>`).join('')}<p><i>${escape(article.author)}</i></p>` +
      `<p><button type="button" data-pointhaven-article="${article.id}">Сохранить</button> <span class="pointhaven-saved"></span></p><h2>Отклики</h2>${replies.join('') || '<p>Пока тихо. Слышно море.</p>'}` +
      `<form class="pointhaven-reply pointhaven-form" data-article="${article.id}"><input name="author" maxlength="40" placeholder="Имя"><textarea name="text" rows="3" maxlength="1000"></textarea><button>Откликнуться</button></form></div>`
    );
  },

  '/hints': (site, params) => {
    const { keyMap, heading, rows } = phoneMenu(site, params);
    // Has to happen on every drawing: a press is looked up in this map, so a stale one would make
    // the keys act for the previous menu.
    site.keyMap = keyMap;
    // Runs in the order of a real pad, with the star, zero and hash last. A key without an action
    // is still drawn, just not marked as live.
    const keys = [...'123456789*0#'].map(
      (key) => `<button type="button" data-phone-key="${key}"${keyMap[key] ? ' class="is-live"' : ''}>${key}</button>`,
    );
    const { game = '' } = params;
    return (
      `<h1>Линия подсказок ${hintLine}</h1><p>Набирайте мышью: это первая в мире горячая линия, на которой не занято. Первая подсказка намекает, вторая называет предмет, третья решает.</p>` +
      `<div class="pointhaven-phone"><div class="pointhaven-display"><b>${escape(heading)}</b>${rows.map((row) => `<p>${escape(row)}</p>`).join('')}</div><div class="pointhaven-keys">${keys.join('')}</div></div>` +
      `${hintBooks[game] ? `<p><button type="button" data-pointhaven-book="${game}">Сохранить книгу подсказок</button> <span class="pointhaven-saved"></span></p>` : ''}`
    );
  },

  '/verbix': ({ lab, labSentence }) =>
    '<h1>VERBIX, движок для вежливых</h1><p>Восемь глаголов, карманы без дна, ни одного способа умереть. Падежей VERBIX не знает: винительный обещан в версии 2.0. Ниже тестерская, какой она была в тот самый четверг. Помогите сдать билд.</p>' +
    `<div class="pointhaven-lab"><div class="pointhaven-say is-${lab.who}">${escape(lab.say)}</div>${drawScene(lab)}<div class="pointhaven-sentence">${escape(labSentence())}</div>` +
    `<div class="pointhaven-panel"><div>${verbs.map((verb) => `<button type="button" data-lab-verb="${verb}"${lab.verb === verb ? ' class="is-on"' : ''}>${verb}</button>`).join('')}</div>` +
    `<div>${lab.inv.map((id) => `<span data-lab="${id}">${things[id]}</span>`).join('') || '<i>карманы пусты</i>'}</div></div></div>` +
    `${lab.done ? `<p><b>КОНЕЦ.</b> Спасибо! ${link('/game?id=stonebrow', 'Эпизод 202')} вышел вовремя, и это ваша вина. ` : '<p>'}<button type="button" class="pointhaven-restart">Начать сначала</button></p>`,

  '/letters': (site, { to = '' }) => {
    const names = Object.fromEntries(recipients);
    // An unknown addressee counts as none: all letters are shown, and no name is set in bold above
    // them.
    const chosen = Object.hasOwn(names, to) ? to : '';
    // Filtered after the answers are made, not before. Postscripts depend on the earlier letters
    // to everybody, so one letter reads the same in the full list and in the list of one
    // addressee.
    const letters = site.answeredLetters().filter((letter) => !chosen || letter.to === chosen);
    return (
      `<h1>Письма</h1><p>${[link('/letters', 'Все'), ...recipients.map(([key, label]) => (key === chosen ? `<b>${label}</b>` : link(`/letters?to=${key}`, label)))].join(' | ')}</p>` +
      `<form class="pointhaven-letter pointhaven-form"><label>Кому: <select name="to">${options(recipients, chosen)}</select></label>` +
      '<input name="from" maxlength="60" placeholder="От кого"><textarea name="question" rows="3" maxlength="1500" placeholder="Вопрос"></textarea><button>Отправить</button></form>' +
      letters
        .map(
          ({ to: who, from, date, q, a }) =>
            `<div class="pointhaven-post"><small>${escape(date)}, ${escape(from)} пишет ${escape(names[who] ?? who)}</small><p>${escapeLines(q)}</p><p class="pointhaven-answer">${escapeLines(a)}</p></div>`,
        )
        .join('')
    );
  },

  '/search': (_, { q = '' }) => {
    const wanted = q.trim().toLowerCase();
    // An empty query has to be caught here, because every text includes the empty string and the
    // whole site would be found.
    const hits = wanted
      ? [
          ...games.map(({ id, title, about, slogan }) => ({
            path: `/game?id=${id}`,
            title,
            text: `${slogan} ${about}`,
          })),
          ...articles.map(({ id, title, lead, body }) => ({
            path: `/article?id=${id}`,
            title,
            text: [lead, ...body].join(' '),
          })),
          ...Object.entries(hintBooks).flatMap(([id, { puzzles }]) =>
            puzzles.map((puzzle, index) => ({
              path: `/hints?game=${id}&q=${index}`,
              title: puzzle.q,
              text: 'Вопрос линии подсказок.',
            })),
          ),
        ].filter(({ title, text }) => `${title} ${text}`.toLowerCase().includes(wanted))
      : [];
    // The query is escaped as typed, while the search used its trimmed, lower-case form. Long
    // texts are cut to 150 characters before escaping, so the cut cannot fall inside an entity.
    return (
      `<h1>Поиск</h1><p>${wanted ? `Осмотрели всё со словами «${escape(q)}». Нашлось: ${hits.length}.` : 'Напишите сверху, что ищете. Ключ, дверь, крысу.'}</p>` +
      `${hits.map(({ path, title, text }) => `<p><b>${link(path, escape(title))}</b><br>${escape(text.length > 150 ? `${text.slice(0, 150)}…` : text)}</p>`).join('')}` +
      `${wanted && hits.length === 0 ? `<p>Пусто. Попробуйте «крыса». Она обычно знает. Или спросите ${link('/letters?to=nibbet', 'её саму')}.</p>` : ''}`
    );
  },
};
