/*
 * Runs a joke site whose list and votes are kept in the visitor's storage. An address is parsed
 * into a route, and contents turns the route, the jokes and the votes into a page made of
 * jokeBlock pieces. Publishing, taking back and voting write to storage first and then have the
 * page drawn again from it. Visitors' jokes and built-in ones share one list, newest first, and
 * are told apart by the size of their number.
 */
import './quipstack.css';
import { askFor, fieldText } from '#kits/sites/entries.ts';
import { bindMending, mendLink } from '#kits/sites/own-entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { showAgain } from '#shell/sites/showing.ts';
import { remarksOn } from './editor.ts';
import { builtInJokes, categories, categoryOf, type Joke } from './jokes.ts';

const baseUrl = siteAddress('quipstack');
const today = '25.11.1998';
/** Also the beginning of the key of the list. */
const votesKey = 'orvane_voyant_quipstack_votes';

type JokePage = { page: 'home' | 'all' } | { page: 'category'; key: string } | { page: 'joke'; id: number };

/**
 * Object() lets null and plain values be asked for a field without throwing; they fail the test,
 * and getQuipstackList drops them.
 */
const isJoke = (value: unknown): value is Joke =>
  typeof Object(value).text === 'string' && Number.isFinite(Object(value).id);

/** The visitors' jokes and the built-in ones, as one list that is stored whole. */
export const getQuipstackList = (): Joke[] =>
  readStored(`${votesKey}_custom`, { list: [...builtInJokes] }, (builtIn, stored) =>
    Array.isArray(stored) ? { list: stored.filter(isJoke) } : builtIn,
  ).list;

/**
 * Puts the joke in front, which keeps the list newest first. The whole list is written, so from
 * the first publication on the built-in jokes are read from storage too. The result tells the form
 * whether the joke was kept.
 */
export function publishQuipstack(text: string, date = today): boolean {
  const joke: Joke = { id: Date.now(), date, score: 1, text };
  return writeStored(`${votesKey}_custom`, [joke, ...getQuipstackList()]);
}

/** A visitor's joke has the time for a number. */
const isOwn = ({ id }: Joke): boolean => id > 1e9;

/**
 * Removes a visitor's joke and returns it so that its text can go back into the form. A built-in
 * number gives undefined, and so does a failed write, since the joke is then still in the list.
 */
function takeBack(id: number): Joke | undefined {
  const jokes = getQuipstackList();
  const joke = jokes.find((each) => isOwn(each) && each.id === id);
  const isGone =
    joke &&
    writeStored(
      `${votesKey}_custom`,
      jokes.filter((each) => each !== joke),
    );
  return isGone ? joke : undefined;
}

export function parseQuipstackUrl(address: string): JokePage {
  // Skips an optional scheme and the host and stops at ? or #, so host/ALL.HTML?x=1 gives
  // /all.html. Lower case lets the patterns below ignore how the address was typed.
  const path = (/^(?:[a-z]+:\/\/)?[^/?#]*([^?#]*)/i.exec(address)?.[1] ?? '').toLowerCase();
  const key = /^\/cat\/([a-z]+)\.html$/.exec(path)?.[1];
  // Without a match this is NaN, which equals no id, so the search below fails and the front page
  // is returned.
  const id = Number(/^\/joke\/(\d+)\.html$/.exec(path)?.[1]);
  if (path === '/all.html') return { page: 'all' };
  // Categories and jokes are checked here, so the title and the contents can count on finding what
  // a route names.
  if (key && categories.some((category) => category.key === key)) return { page: 'category', key };
  if (getQuipstackList().some((joke) => joke.id === id)) return { page: 'joke', id };
  return { page: 'home' };
}

function getQuipstackTitle(route: JokePage): string {
  // Functions, so that only the title asked for is worked out. The `in` checks are for the type
  // checker, which cannot tie the chosen key to the kind of route.
  const titles = {
    all: () => 'Все анекдоты',
    category: () => categories.find(({ key }) => 'key' in route && key === route.key)?.title ?? '',
    joke: () => `Анекдот №${'id' in route ? route.id : ''}`,
    home: () => 'Ежедневные анекдоты из России',
  };
  return `Quipstack 1998 - ${titles[route.page]()}`;
}

/**
 * Counts only the jokes it is given and leaves out a rubric that has none. The front page gets the
 * wide grid, other pages a single line.
 */
export function renderQuipstackRubrics(jokes: readonly Joke[], isWide: boolean): string {
  const links = categories.flatMap(({ key, title }) => {
    const count = jokes.filter((joke) => categoryOf(joke) === key).length;
    if (count === 0) return [];
    return [
      `<a data-url="${baseUrl}/cat/${key}.html">${escape(title)}</a> <span class="quipstack-rubric-count">(${count})</span>`,
    ];
  });
  if (isWide) return `<ul class="quipstack-rubric-grid">${links.map((link) => `<li>${link}</li>`).join('')}</ul>`;
  return `<div class="quipstack-rubric-line"><b>Рубрики:</b> ${links.join('&nbsp;|&nbsp;')}</div>`;
}

type Votes = Record<string, number>;
const readVotes = (): Votes => readStored<Votes>(votesKey, {}, (empty, stored) => ({ ...empty, ...Object(stored) }));
/**
 * Reduces whatever is stored to -1, 0 or 1: a missing or unreadable vote counts as 0, a stored 5
 * as 1.
 */
const voteFor = (votes: Votes, id: number) => Math.sign(Number(votes[id]) || 0);

/** What the editor has written under a visitor's joke. */
function remarkOn(joke: Joke): string {
  // Remarks are worked out for all the visitors' jokes together, newest first, and this joke's is
  // taken by its place among them.
  const own = getQuipstackList().filter(isOwn);
  const at = own.findIndex(({ id }) => id === joke.id);
  const remark = remarksOn(own.map(({ text }) => text))[at];
  return remark ? `<p><i>Редактор: ${remark}</i></p>` : '';
}

const nameOf = (joke: Joke): string => (isOwn(joke) ? 'из зала' : `№${joke.id}`);

/**
 * The vote is added only when the joke is drawn, and the stored score stays as it was: a score of
 * 12 with a vote of -1 shows 11. canMend is passed only where the page also has the form, because
 * a joke taken back needs somewhere to go; built-in jokes get no such link.
 */
function jokeBlock(joke: Joke, votes: Votes, canMend = false): string {
  const vote = voteFor(votes, joke.id);
  const button = (step: number, label: string) =>
    `<a href="#" class="quipstack-vote${vote === step ? ' is-chosen' : ''}" data-joke="${joke.id}" data-step="${step}">${label}</a>`;
  return (
    `<div class="quipstack-joke"><p>${escapeLines(joke.text)}</p>${isOwn(joke) ? remarkOn(joke) : ''}<div>` +
    `<a data-url="${baseUrl}/joke/${joke.id}.html">${nameOf(joke)}</a> · ${escape(joke.date)} · смеялись: ` +
    `<b>${joke.score + vote}</b> ${button(1, '[ха!]')} ${button(-1, '[борода]')}${canMend && isOwn(joke) ? ` ${mendLink(joke.id)}` : ''}</div></div>`
  );
}

const form =
  '<form class="quipstack-form"><h2>Рассказать свой</h2><textarea name="joke" rows="4" maxlength="1500" ' +
  'placeholder="Встречаются как-то..."></textarea><p><button type="button" class="btn-quipstack-publish">Опубликовать</button> ' +
  '<span class="quipstack-note">Редактор читает всё. Смеётся не над всем.</span></p></form>';

function contents(route: JokePage, jokes: readonly Joke[], votes: Votes): string {
  const list = (some: readonly Joke[], canMend = false) => some.map((joke) => jokeBlock(joke, votes, canMend)).join('');
  if (route.page === 'all') return list(jokes);
  if (route.page === 'category') return list(jokes.filter((joke) => categoryOf(joke) === route.key));
  if (route.page === 'joke') {
    // The list is newest first, so the place before is the fresher joke and the one after is the
    // older. At either end the neighbour is undefined and step gives an empty string.
    const at = jokes.findIndex(({ id }) => id === route.id);
    const step = (joke: Joke | undefined, label: string) =>
      joke ? `<a data-url="${baseUrl}/joke/${joke.id}.html">${label}</a>` : '';
    const shown = jokes.slice(at, at + 1);
    return `${list(shown, true)}<p>${step(jokes[at - 1], '« Свежее')} ${step(jokes[at + 1], 'Старее »')}</p>${shown.some(isOwn) ? form : ''}`;
  }
  // toSorted leaves the shared list in its order. The visitor's votes count: 10 with a vote of -1
  // ties with 9, and since sorting is stable the one nearer the top of the list wins. An empty
  // list has no champion.
  const best = jokes.toSorted((a, b) => b.score + voteFor(votes, b.id) - a.score - voteFor(votes, a.id))[0];
  return (
    `<h2>Свежие на ${today}</h2>${list(jokes.slice(0, 6), true)}<p><a data-url="${baseUrl}/all.html">Все анекдоты</a></p>` +
    `${best ? `<h2>${webGif('trophy')} Чемпион недели</h2>${list([best])}` : ''}${form}`
  );
}

export const quipstackSite: Site = {
  baseUrl,
  pagesToSearch: () =>
    getQuipstackList().map(({ id, text }) => ({
      path: `/joke/${id}.html`,
      title: `Анекдот №${id}`,
      about: text,
      text,
    })),
  getPageTitle: (address) => getQuipstackTitle(parseQuipstackUrl(address)),
  renderSite(address) {
    const route = parseQuipstackUrl(address);
    const jokes = getQuipstackList();
    const isHome = route.page === 'home';
    return (
      `<div class="quipstack"><div class="quipstack-head"><a data-url="${baseUrl}/">${webGif('laugh', 2)} Quipstack</a>` +
      '<span>Анекдоты каждый день, кроме дней, когда не смешно</span></div>' +
      `${renderQuipstackRubrics(jokes, isHome)}${contents(route, jokes, readVotes())}` +
      '<p class="quipstack-foot">Перепечатка разрешается в газетах, на заборах и за столом. © 1998 Quipstack</p></div>'
    );
  },
  attachEvents(shownIn, container, browser) {
    onPress(container, '.btn-quipstack-publish', () => {
      // Trimmed before the length is cut, so blanks alone count as no joke; 1500 is also the limit
      // of the text box.
      const text = (fieldText(container, '[name=joke]') ?? '').trim().slice(0, 1500);
      if (!text) {
        askFor(container, '[name=joke]');
        return;
      }
      if (!publishQuipstack(text)) {
        container.querySelector('.quipstack-note')!.textContent = 'Не удалось сохранить: на диске нет места.';
        return;
      }
      window.soundSys?.playDing();
      browser?.renderPage(shownIn, browser.currentUrl);
    });
    // The result is keyed by the name of the form's field, so that the text can return to it;
    // undefined means that nothing was taken back.
    bindMending(container, '.quipstack-form', (id) => {
      const joke = takeBack(Number(id));
      // On the page of the joke itself, the front page with its form comes next.
      if (joke) browser?.renderPage(shownIn, browser.currentUrl);
      return joke && { joke: joke.text };
    });
    onPress(container, '.quipstack-vote', ({ dataset }) => {
      const { joke = '', step } = dataset;
      const votes = readVotes();
      // With 1 stored, pressing 1 again writes 0, while pressing -1 writes -1 at once.
      const wanted = votes[joke] === Number(step) ? 0 : Number(step); // A second press takes the vote back.
      if (writeStored(votesKey, { ...votes, [joke]: wanted }))
        showAgain(quipstackSite, { window: shownIn, container, browser });
    });
  },
};
