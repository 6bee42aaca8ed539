/*
 * Renders the pages of the search engine as HTML strings and wires up their search form.
 * renderLookwell reads the address and chooses between results, a catalogue topic and the front
 * page, which also serves whatever fits neither. A search typed into the form is not run on the
 * spot: it becomes an address to navigate to, and the results are found while that address is
 * rendered. Texts come from wording() at each call.
 */
import './lookwell.css';
import { escape } from '#lib/escape.ts';
import { inOtherLayout } from '#lib/keyboard-layout.ts';
import { webGif } from '#shell/icons.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SiteTopic } from '#shell/sites/registry.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import { i18n } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Found, isForm, search, sitesOf, stemsOf } from './search.ts';
import { shownMost, wording } from './wording.ts';

const baseUrl = siteAddress('lookwell');
const logo = (small = false) => {
  const letters = [...'Lookwell'].map((letter) => (letter === 'o' ? webGif('eye', small ? 1 : 2) : letter)).join('');
  return `<a class="lookwell-logo${small ? ' is-small' : ''}" data-url="${baseUrl}/">${letters}</a>`;
};

const form = (query = '') =>
  `<form class="lookwell-form"><input id="lookwell-input" aria-label="${wording().query}" value="${escape(query)}" maxlength="120">` +
  '<button type="button" class="btn-lookwell-search">' +
  `${wording().find}</button></form>`;

const page = (content: string) =>
  `<div class="lookwell ring-site">${content}<p class="lookwell-foot">${wording().foot}: ` +
  `<a data-url="${siteAddress('gavelry', '/')}">Gavelry</a></p>${webRing(baseUrl)}</div>`;

function frontPage(): string {
  const { hello, now, examples, news, topics } = wording();
  const shelves = (Object.keys(topics) as SiteTopic[]).map((topic) => {
    const sites = sitesOf(topic);
    // Only three names are shown, each cut at its first full stop or colon: 'Lookwell. Найдётся
    // почти всё' becomes 'Lookwell'. The number in brackets still counts the whole shelf.
    const some = sites
      .slice(0, 3)
      .map((site) => `<a data-url="${site.address}">${escape(site.title.split(/[.:]/)[0])}</a>`);
    return (
      `<div><b><a data-url="${baseUrl}/catalogue?topic=${topic}">${topics[topic]}</a></b> <i>(${sites.length})</i><br>` +
      `<small>${some.join(', ')}${sites.length > 3 ? '...' : ''}</small></div>`
    );
  });
  return page(
    `<center>${logo()}<p>${hello}</p>${form()}` +
      `<p class="lookwell-examples">${now}: ${examples
        .map((query) => `<a href="#" class="lookwell-example" data-q="${query}">${query}</a>`)
        .join(' · ')}</p></center><div class="lookwell-shelves">${shelves.join('')}</div>` +
      `<p class="lookwell-news">${webGif('new')} ${news}</p>`,
  );
}

/** The words of the question in bold wherever they occur. */
function marked(text: string, query: string): string {
  // The capturing group makes split keep the words as well as what stands between them, so joining
  // restores the text. Each part is escaped after the comparison; escaping first would let a query
  // match letters inside an entity. A blank query has no stems and marks nothing.
  const stems = stemsOf(query);
  return text
    .split(/([A-Za-zА-Яа-яЁё0-9]+)/)
    .map((part) => (stems.some((stem) => isForm(part.toLowerCase(), stem)) ? `<b>${escape(part)}</b>` : escape(part)))
    .join('');
}

/** Told to those who might not be able to read it. */
const languageOf = ({ isEnglish }: Found) => (i18n.getLanguage() === 'en' && !isEnglish ? ' <i>in Russian</i>' : '');

/**
 * The size is computed from the lengths of title and about, so it stays the same at each rendering
 * and lies between 3 and 40: lengths 10 and 20 give 200 % 38 + 3 = 13.
 */
const item = (found: Found, query: string) =>
  `<li><a data-url="${found.address}">${marked(found.title, query)}</a>${languageOf(found)}<br>${marked(found.about, query)}<br>` +
  `<span>${escape(found.address)} — ${((found.title.length * found.about.length) % 38) + 3} ${i18n.getLanguage() === 'en' ? 'KB' : 'КБ'}</span></li>`;

function resultsPage(query: string): string {
  const typed = search(query);
  // With the keyboard in the wrong alphabet, «текст» is written «ntrcn».
  const meant = typed.length === 0 && !/[а-яё]/i.test(query) ? inOtherLayout(query) : query;
  // The second search runs only if the layout was switched. From here on meant is used for finding
  // and marking, while the form and the fixed answers keep what was typed.
  const found = meant === query ? typed : search(meant);
  const words = wording();
  const answer = words.answers.find(([question]) => question.test(query))?.[1];
  const remark = meant === query ? '' : `${words.otherLayout}: «<b>${escape(meant)}</b>». `;
  const count =
    found.length > 0
      ? remark + words.found(found.length, found.filter(({ isEnglish }) => isEnglish).length)
      : words.nothing;
  // The count above tells of all that was found, though the list ends at shownMost.
  return page(
    `<div class="lookwell-top">${logo(true)}${form(query)}</div><p class="lookwell-count">${words.query}: ` +
      `<b>${escape(query)}</b>. ${count}</p>${answer ? `<p class="lookwell-answer">${webGif('bulb')} ${answer}</p>` : ''}` +
      `<ol class="lookwell-results">${found
        .slice(0, shownMost)
        .map((each) => item(each, meant))
        .join('')}</ol>`,
  );
}

function cataloguePage(topic: SiteTopic): string {
  const { catalogue, topics } = wording();
  return page(
    `<div class="lookwell-top">${logo(true)}${form()}</div><p class="lookwell-count"><a data-url="${baseUrl}/">${catalogue}</a> ` +
      `&gt; <b>${topics[topic]}</b></p><ol class="lookwell-results">${sitesOf(topic)
        .map((each) => item(each, ''))
        .join('')}</ol>`,
  );
}

/**
 * Looks at own keys only, so a topic such as 'constructor' in the address leads to the front page
 * and not to an inherited property.
 */
const isTopic = (topic: string | undefined): topic is SiteTopic =>
  topic !== undefined && Object.hasOwn(wording().topics, topic);

function renderLookwell(address: string): string {
  const { path, parameters } = readAddress(address);
  const { q = '', topic } = parameters;
  if (path === '/search' && q.trim()) return resultsPage(q.trim());
  if (path === '/catalogue' && isTopic(topic)) return cataloguePage(topic);
  return frontPage();
}

function lookwellTitle(address: string): string {
  const { path, parameters } = readAddress(address);
  return path === '/search' && parameters.q ? `Lookwell: ${parameters.q}` : wording().title;
}

/**
 * Has to run after the markup is in the container, and again whenever it is replaced, because the
 * listeners sit on the elements themselves.
 */
function attachLookwellEvents(shownIn: WindowRecord, container: HTMLElement): void {
  const input = container.querySelector<HTMLInputElement>('#lookwell-input');
  if (!input) return;
  const start = () => {
    const query = input.value.trim();
    // Encoding keeps characters such as & and # inside the query instead of letting them split the
    // address.
    if (query) window.appVoyant?.navigate(shownIn, `${baseUrl}/search?q=${encodeURIComponent(query)}`);
  };
  container.querySelector('.btn-lookwell-search')?.addEventListener('click', start);
  input.addEventListener('keydown', (event) => {
    if (event.key !== 'Enter') return;
    // Without this, Enter in the only text field would also submit the form in the browser's own
    // way and leave the page.
    event.preventDefault();
    start();
  });
  for (const example of container.querySelectorAll<HTMLElement>('.lookwell-example')) {
    example.addEventListener('click', (event) => {
      event.preventDefault();
      // The example goes through the input because start reads the query from there.
      input.value = example.dataset.q ?? '';
      start();
    });
  }
}

export const lookwellSite: Site = {
  baseUrl,
  renderSite: renderLookwell,
  attachEvents: attachLookwellEvents,
  getPageTitle: lookwellTitle,
};
