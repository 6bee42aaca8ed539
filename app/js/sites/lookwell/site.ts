import './lookwell.css';
import { counted } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { inOtherLayout } from '#lib/keyboard-layout.ts';
import { webGif } from '#shell/icons.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SiteTopic } from '#shell/sites/registry.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Found, isForm, search, sitesOf, stemsOf, topics } from './search.ts';

const baseUrl = siteAddress('lookwell');
const examples = ['обои для рабочего стола', 'анекдоты', 'проблема 2000', 'коды к играм', 'аккорды'];

/** What the watchman answers when the question is larger than the Net. */
const answers: [question: RegExp, answer: string][] = [
  [/смысл.*жизн/i, 'Документов много, но все противоречат друг другу. Попробуйте сузить запрос: «смысл четверга».'],
  [
    /скачать.*интернет/i,
    'Размер Интернета сегодня 3 терабайта. На модеме 33,6 это двадцать три года. Начать загрузку?.. Шучу.',
  ],
  [/рефера/i, 'Рефераты ищут 41% посетителей. Остальные 59% их пишут и жалеют об этом.'],
  [/lookwell/i, 'Вы уже здесь.'],
  [/секс|порно|эротик/i, 'Сторож покраснел и ушёл проверять котельную. Спросите что-нибудь другое.'],
  [/работа|вакансии/i, 'Нам самим нужен второй сторож: этот с 1996 года не выходил из серверной.'],
];

/** A page of results. */
const shownMost = 40;

const logo = (small = false) => {
  const letters = [...'Lookwell'].map((letter) => (letter === 'o' ? webGif('eye', small ? 1 : 2) : letter)).join('');
  return `<a class="lookwell-logo${small ? ' is-small' : ''}" data-url="${baseUrl}/">${letters}</a>`;
};

const form = (query = '') =>
  `<form class="lookwell-form"><input id="lookwell-input" value="${escape(query)}" maxlength="120">` +
  '<button type="button" class="btn-lookwell-search">Найти!</button></form>';

const page = (content: string) =>
  `<div class="lookwell ring-site">${content}<p class="lookwell-foot">Страниц в памяти: 48 217. Последний обход Сети: ` +
  `сторож вышел в 3:40 и вернулся к завтраку.<br>© 1996-1998 Lookwell. Лишний модем не выбрасывайте: ` +
  `<a data-url="${siteAddress('gavelry', '/')}">Gavelry</a></p>${webRing(baseUrl)}</div>`;

function frontPage(): string {
  const shelves = (Object.keys(topics) as SiteTopic[]).map((topic) => {
    const sites = sitesOf(topic);
    const some = sites
      .slice(0, 3)
      .map((site) => `<a data-url="${site.address}">${escape(site.title.split(/[.:]/)[0])}</a>`);
    return (
      `<div><b><a data-url="${baseUrl}/catalogue?topic=${topic}">${topics[topic]}</a></b> <i>(${sites.length})</i><br>` +
      `<small>${some.join(', ')}${sites.length > 3 ? '...' : ''}</small></div>`
    );
  });
  return page(
    `<center>${logo()}<p>Вы спрашиваете, сторож ищет. Отвечает в среднем за 0,9 секунды, в дождь за 2.</p>${form()}` +
      `<p class="lookwell-examples">Сейчас ищут: ${examples
        .map((query) => `<a href="#" class="lookwell-example" data-q="${query}">${query}</a>`)
        .join(' · ')}</p></center><div class="lookwell-shelves">${shelves.join('')}</div>` +
      `<p class="lookwell-news">${webGif('new')} <b>25 ноября.</b> Теперь мы понимаем окончания: «сканеры» находит и ` +
      'сканер. «Скрепки» пока находит только скрепку, но она и сама вас найдёт.</p>',
  );
}

/** The words of the question in bold wherever they occur. */
function marked(text: string, query: string): string {
  const stems = stemsOf(query);
  return text
    .split(/([A-Za-zА-Яа-яЁё0-9]+)/)
    .map((part) => (stems.some((stem) => isForm(part.toLowerCase(), stem)) ? `<b>${escape(part)}</b>` : escape(part)))
    .join('');
}

const item = (found: Found, query: string) =>
  `<li><a data-url="${found.address}">${marked(found.title, query)}</a><br>${marked(found.about, query)}<br>` +
  `<span>${escape(found.address)} — ${((found.title.length * found.about.length) % 38) + 3} КБ</span></li>`;

function resultsPage(query: string): string {
  const typed = search(query);
  // With the keyboard in the wrong alphabet, «текст» is written «ntrcn».
  const meant = typed.length === 0 && !/[а-яё]/i.test(query) ? inOtherLayout(query) : query;
  const found = meant === query ? typed : search(meant);
  const answer = answers.find(([question]) => question.test(query))?.[1];
  const remark = meant === query ? '' : `Раскладка осталась латинской, и сторож прочёл: «<b>${escape(meant)}</b>». `;
  const count =
    found.length > 0
      ? `${remark}${found.length === 1 ? 'Нашёлся' : 'Нашлось'} <b>${counted(found.length, 'документ', 'документа', 'документов')}</b>. ` +
        `${found.length > shownMost ? `Показаны первые ${shownMost}: дальше сторож не ходит.` : 'Показаны все, нам не жалко.'}`
      : 'Сторож обошёл всю Сеть с фонарём и ничего не нашёл. Спросите другими словами или загляните в каталог.';
  return page(
    `<div class="lookwell-top">${logo(true)}${form(query)}</div><p class="lookwell-count">Запрос: ` +
      `<b>${escape(query)}</b>. ${count}</p>${answer ? `<p class="lookwell-answer">${webGif('bulb')} ${answer}</p>` : ''}` +
      `<ol class="lookwell-results">${found
        .slice(0, shownMost)
        .map((each) => item(each, meant))
        .join('')}</ol>`,
  );
}

function cataloguePage(topic: SiteTopic): string {
  return page(
    `<div class="lookwell-top">${logo(true)}${form()}</div><p class="lookwell-count"><a data-url="${baseUrl}/">Каталог</a> ` +
      `&gt; <b>${topics[topic]}</b></p><ol class="lookwell-results">${sitesOf(topic)
        .map((each) => item(each, ''))
        .join('')}</ol>`,
  );
}

const isTopic = (topic: string | undefined): topic is SiteTopic => topic !== undefined && Object.hasOwn(topics, topic);

function renderLookwell(address: string): string {
  const { path, parameters } = readAddress(address);
  const { q = '', topic } = parameters;
  if (path === '/search' && q.trim()) return resultsPage(q.trim());
  if (path === '/catalogue' && isTopic(topic)) return cataloguePage(topic);
  return frontPage();
}

function lookwellTitle(address: string): string {
  const { path, parameters } = readAddress(address);
  return path === '/search' && parameters.q ? `Lookwell: ${parameters.q}` : 'Lookwell. Найдётся почти всё';
}

function attachLookwellEvents(shownIn: WindowRecord, container: HTMLElement): void {
  const input = container.querySelector<HTMLInputElement>('#lookwell-input');
  if (!input) return;
  const start = () => {
    const query = input.value.trim();
    if (query) window.appVoyant?.navigate(shownIn, `${baseUrl}/search?q=${encodeURIComponent(query)}`);
  };
  container.querySelector('.btn-lookwell-search')?.addEventListener('click', start);
  input.addEventListener('keydown', (event) => {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    start();
  });
  for (const example of container.querySelectorAll<HTMLElement>('.lookwell-example')) {
    example.addEventListener('click', (event) => {
      event.preventDefault();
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
