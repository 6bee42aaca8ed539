/*
 * Renders the workshop's pages as HTML strings. The pages table maps a path to a function that
 * takes the site object and the query parameters and returns the markup of the sheet, which
 * renderFrame surrounds with the sign, menu and footer. Jumpers, estimate, bench record, votes and
 * threads are read from the site object on each render, and nothing is kept here. Forms and
 * buttons get no handlers in this code; they are marked with classes, field names and
 * data-solderhall-* attributes that say what they act on.
 */
import { options } from '#kits/sites/choices.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { articles } from './articles.ts';
import { clockOf, stableClock, videoModes } from './bench.ts';
import { echoDate } from './drawings.ts';
import { categories } from './forum.ts';
import { markets, priceCatalog, roublesForDollar, type Slot, slots } from './parts.ts';
import { firstRemarks } from './remarks.ts';
import type { SolderhallSite } from './site.ts';

/**
 * The result is undefined when the requested article or thread does not exist, so a caller must be
 * ready for that. A parameter can be absent too, whatever the Record type suggests.
 */
type Page = (site: SolderhallSite, parameters: Record<string, string>) => string | undefined;

const base = siteAddress('solderhall');
/**
 * Both arguments go in as they are. Callers escape titles before passing them as markup and encode
 * ids that are not fixed by the program.
 */
const link = (path: string, markup: string) => `<a data-url="${base}${path}">${markup}</a>`;
/**
 * The name is the field of Jumpers that the checkbox stands for, so the two must be renamed
 * together.
 */
const box = (name: string, label: string, isOn: boolean) =>
  `<label><input type="checkbox" name="${name}"${isOn ? ' checked' : ''}> ${label}</label>`;

/**
 * These labels also make up the menu, in this order. The pages for a single article or thread are
 * absent because they need an id and are reached through links.
 */
export const titles: Readonly<Record<string, string>> = {
  '/articles': 'Протоколы',
  '/jumpers': 'Монтажный стол',
  '/rig': 'Смета',
  '/bench': 'Стенд',
  '/forum': 'Эхи',
};
const menu: readonly (readonly [path: string, label: string])[] = [
  ['/', 'Вход'],
  ...Object.entries(titles).map(([path, label]) => [path, label] as const),
];

/**
 * The content must already be markup, since only the status message is escaped here. An empty
 * message leaves out its whole block.
 */
export const renderFrame = (site: SolderhallSite, content: string): string =>
  `<div class="solderhall">${site.renderTopLine()}<div class="solderhall-sign"><b>RUZUVOVE VOZ <i>'98</i></b>` +
  `<span>мастерская железа. Подвал Дома быта № 4, стучать в трубу</span></div>${site.renderFingersSvg()}` +
  `<div class="solderhall-menu">${menu.map(([path, label]) => `[${link(path, label)}]`).join(' ')}</div>` +
  `${site.lastStatusMsg ? `<div class="solderhall-status web-notice">${escape(site.lastStatusMsg)}</div>` : ''}` +
  `<div class="solderhall-sheet">${content}</div>` +
  `<div class="solderhall-foot">Паяли: В. Оловянский, Тамара, Юра. Смотреть при температуре от +5 до +40.<br>${webGif('tools')} ` +
  '<button type="button" class="solderhall-tip">Позвать скрепку</button></div></div>';

/**
 * Decides which candidates the poll shows and in what order. A count stored under another id is
 * not displayed and does not affect the bar lengths.
 */
const pollNames: Record<string, string> = {
  cindrel300a: 'Cindrel 300A',
  blazecard2: 'Blazecard 2',
  vividane: 'Vividane X2',
  bx: 'Плата Harrowmere BX-6',
  marrock350: 'Marrock M2-350',
};

function poll(site: SolderhallSite): string {
  const { counts, voted } = site.getPollState();
  // The extra 1 keeps the divisor above zero. With no votes at all, the widths would otherwise
  // come out as NaN.
  const most = Math.max(...Object.keys(pollNames).map((id) => Number(counts[id]) || 0), 1);
  const rows = Object.entries(pollNames).map(([id, name]) => {
    // A missing or unreadable count becomes 0. The leader's bar is 150 px wide, and with 8 votes
    // for the leader a candidate with 6 gets 113 px.
    const count = Number(counts[id]) || 0;
    return (
      `<tr><td><button type="button" data-solderhall-vote="${id}">${voted === id ? '●' : '○'}</button></td><td>${name}</td>` +
      `<td><i style="width:${Math.round((150 * count) / most)}px"></i> ${count}</td></tr>`
    );
  });
  return `<h2>Железка года</h2><table class="solderhall-poll">${rows.join('')}</table>`;
}

/**
 * Gives the id and name pairs that options takes, in catalogue order. The estimate and the bench
 * both use it, so a part added to the catalogue appears in both lists.
 */
function rigNames(slot: Slot): (readonly [string, string])[] {
  return priceCatalog.filter((part) => part.slot === slot).map(({ id, name }) => [id, name] as const);
}

/**
 * The keys are paths without the query; what follows the question mark reaches a page as
 * parameters.
 */
export const pages: Readonly<Record<string, Page>> = {
  '/': (site) => {
    // The first article becomes the banner and the others the list. The banner takes its text from
    // the first article but links to the fixed id jp1, so that article has to stay at the head of
    // the array.
    const [first, ...others] = articles;
    return (
      `<div class="solderhall-alarm">${webGif('warn')} ${link('/article?id=jp1', escape(first?.title))}. ` +
      `${escape(first?.lead)} ${webGif('warn')}</div>` +
      '<p>Здравствуйте. Это мастерская. Мы чиним компьютеры, а пока они остывают, пишем сюда. Всё, что здесь написано, ' +
      'измерено. Что не измерено, зачёркнуто. <s>Мы лучшие в городе.</s></p>' +
      `<h2>Протоколы</h2><table class="solderhall-list">${others
        .map(
          ({ id, title, date, lead }) =>
            `<tr><td>${date}</td><td>${link(`/article?id=${id}`, escape(title))}<br>${escape(lead)}</td></tr>`,
        )
        .join('')}</table>${poll(site)}` +
      '<h2>Прайс-лист на душу</h2><table class="solderhall-list"><tr><td>Посмотреть</td><td>бесплатно</td></tr>' +
      '<tr><td>Посмотреть и покачать головой</td><td>20 руб.</td></tr><tr><td>Починить</td><td>80 руб.</td></tr>' +
      '<tr><td>Починить, пока вы стоите рядом и советуете</td><td>160 руб.</td></tr>' +
      '<tr><td>Починить то, что чинил сосед</td><td>по состоянию соседа</td></tr></table>' +
      `<p>Соседи: <a data-url="${siteAddress('sentrel', '/')}">лаборатория Velderin</a> (вирусы и свинья), ` +
      `<a data-url="${siteAddress('gavelry', '/')}">Gavelry</a> (там всплывает наш принтер), ` +
      `<a data-url="${siteAddress('knowlary', '/wiki/voltgrave')}">Voltgrave II</a> в энциклопедии (чтобы знать, что мы меряем).</p>`
    );
  },

  '/articles': () =>
    `<h2>Все протоколы</h2>${articles
      .map(
        ({ id, title, date, author, lead }) =>
          `<p><b>${link(`/article?id=${id}`, escape(title))}</b><br><small>${date}, ${escape(author)}</small><br>${escape(lead)}</p>`,
      )
      .join('')}`,

  '/article': (site, { id }) => {
    // A missing id is handled like an unknown one: nothing matches and the page returns undefined.
    const article = articles.find((each) => each.id === id);
    if (!article) return undefined;
    const { title, date, author, lead, body } = article;
    // A leading space marks preformatted text. Such a piece goes into a pre element so that its
    // spacing and line breaks survive; in an ordinary paragraph they would collapse.
    const paragraphs = body.map((text) =>
      text.startsWith(' ') ? `<pre>${escape(text)}</pre>` : `<p>${escape(text)}</p>`,
    );
    // The remarks that come with the article stand first, followed by those kept by the site. Both
    // need author, date, text and reply. echoDate escapes whatever it cannot parse, so its result
    // is not escaped again.
    const comments = [...(firstRemarks[article.id] ?? []), ...site.comments(article.id)].map(
      (comment) =>
        `<div class="solderhall-letter"><pre>From : ${escape(comment.author)}\nDate : ${echoDate(comment.date)}</pre><p>${escapeLines(comment.text)}</p>` +
        `<p class="solderhall-engineer">&gt; Инженер стенда: ${escape(comment.reply)}</p></div>`,
    );
    return (
      `<h2>${escape(title)}</h2><p><small>${date}, ${escape(author)}</small></p><p><b>${escape(lead)}</b></p>${paragraphs.join('')}` +
      `<p><button type="button" data-solderhall-save="article:${article.id}">Сохранить</button> ` +
      `<button type="button" data-solderhall-open="article:${article.id}">В Блокнот</button></p><h2>Замечания к протоколу</h2>${comments.join('') || '<p>Замечаний нет. Подозрительно.</p>'}` +
      `<form class="solderhall-comment solderhall-form" data-article-id="${article.id}"><input name="author" maxlength="40" placeholder="Фамилия">` +
      '<textarea name="text" rows="3" maxlength="600" placeholder="Замечание"></textarea><button>Занести в протокол</button></form>'
    );
  },

  '/jumpers': (site) => {
    const jumpers = site.getJumperState();
    // This is the clock after the B21 rule. A bus of 100 with a multiplier of 4.5 gives 450 MHz
    // with the contact taped, but 66 * 4.5 = 297 with it open.
    const clock = clockOf(jumpers);
    // A core voltage of 2.00 gives a limit of 450 and 2.20 gives 502. Rounding also removes the
    // small error of the floating-point arithmetic.
    const limit = Math.round(stableClock(jumpers.vcore));
    // Values become strings because the current setting is passed to options as a string too. The
    // trim matters for the multiplier, whose empty unit would leave a space at the end. The
    // voltages are strings from the start, since the number 1.90 would lose its zero.
    const numbers = (values: readonly (number | string)[], unit: string) =>
      values.map((value) => [String(value), `${value} ${unit}`.trim()] as const);
    // Each remark is either a text or an empty string, and the filter drops the empty ones. A
    // clock equal to the limit is still accepted: at 2.00 V, 100 * 4.5 = 450 passes without a
    // remark, while 103 * 4.5, rounded to 464, gets one.
    const remarks = [
      jumpers.b21Taped || jumpers.fsb <= 66
        ? ''
        : `Шину вы поставили ${jumpers.fsb}, но контакт B21 открыт, и плата держится за 66.`,
      clock > limit ? `При ${jumpers.vcore} В стенд ручается до ${limit} МГц. Дальше вы и огнетушитель.` : '',
      jumpers.jp1Protected ? '' : 'JP1 открыт, а завтра 26-е. Тамара просила передать, что смотрит на вас.',
    ].filter(Boolean);
    return (
      `<h2>Монтажный стол</h2><p>Плата Harrowmere BX-6. Двигайте перемычки, не бойтесь: настоящая лежит у нас.</p>` +
      `<form class="solderhall-jumpers"><fieldset><legend>Процессор</legend><label>Шина <select name="fsb">${options(numbers([66, 75, 83, 100, 103, 112, 124], 'МГц'), String(jumpers.fsb))}</select></label>` +
      `<label>Множитель <select name="mult">${options(numbers([3.5, 4, 4.5, 5], ''), String(jumpers.mult))}</select></label>` +
      `<label>Ядро <select name="vcore">${options(numbers(['1.90', '2.00', '2.10', '2.20', '2.30'], 'В'), jumpers.vcore)}</select></label>` +
      `${box('b21Taped', 'контакт B21 заклеен', jumpers.b21Taped)}${box('jp1Protected', 'JP1 на 2-3, BIOS закрыт', jumpers.jp1Protected)}</fieldset>` +
      `<fieldset><legend>Сеть</legend>${box('closeUdp31337', 'закрыть UDP 31337 (троянец)', jumpers.closeUdp31337)}` +
      `${box('closeTcp12345', 'закрыть TCP 12345 (ещё троянец)', jumpers.closeTcp12345)}${box('unbindNetbios139', 'не раздавать папки всему городу (139)', jumpers.unbindNetbios139)}</fieldset></form>` +
      `<p class="solderhall-clock">${clock} МГц</p>${remarks.map((remark) => `<p class="solderhall-engineer">&gt; ${remark}</p>`).join('')}` +
      `<pre class="solderhall-console">${site.renderNetstat(jumpers)}</pre><button type="button" data-solderhall-save="jumpers">Сохранить карту перемычек</button>`
    );
  },

  '/rig': (site) => {
    const rig = site.getRigState();
    // The market used below is the one calculateRig returns, so the prices in the rows, the
    // checked radio button and the totals belong together.
    const { market, items, totalUsd, totalRub } = site.calculateRig(rig);
    // The market id doubles as the name of the price field in a part, so each key of markets needs
    // a field of the same name there. Each select is named after its slot, which tells the lists
    // apart in the form.
    const rows = items.map(
      (part) =>
        `<tr><td>${slots[part.slot]}</td><td><select name="${part.slot}">${options(rigNames(part.slot), part.id)}</select></td>` +
        `<td>$${part[market]}</td><td>${escape(part.remark)}</td></tr>`,
    );
    const choice = Object.entries(markets).map(
      ([id, name]) =>
        `<label><input type="radio" name="market" value="${id}"${id === market ? ' checked' : ''}> ${name}</label> `,
    );
    return (
      `<h2>Смета на компьютер</h2><form class="solderhall-rig"><p>${choice.join('')}</p><table class="solderhall-list">${rows.join('')}</table></form>` +
      `<p class="solderhall-clock">$${totalUsd} <small>= ${totalRub.toLocaleString('ru')} руб. по ${String(roublesForDollar).replace('.', ',')}</small></p>` +
      '<p>Цены субботние, переписаны Юрой с картонок. Корпус, мышь и клавиатуру не считаем: они у всех откуда-то уже есть.</p>' +
      '<button type="button" data-solderhall-save="rig">Сохранить смету</button>'
    );
  },

  '/bench': (site) => {
    const record = site.getBenchState();
    // The result is worked out even before the first run, but the console, the warning and the
    // save button appear only when runs is above 0.
    const result = site.computeBenchmark(record);
    return (
      `<h2>Стенд</h2><p>Процессор и карту ставим по вашей просьбе, ${link('/jumpers', 'перемычки')} ваши. Первый прогон всегда медленнее: ` +
      'диск просыпается.</p><form class="solderhall-bench">' +
      `<select name="cpu">${options(rigNames('cpu'), record.cpu)}</select> <select name="video">${options(rigNames('video'), record.video)}</select> ` +
      `<select name="mode">${options(Object.entries(videoModes), record.mode)}</select> <button>Прогнать</button></form>` +
      (record.runs > 0
        ? `<pre class="solderhall-console">${site.renderConsole(result)}</pre>${result.warning ? `<p class="solderhall-engineer">&gt; ${escape(result.warning)}</p>` : ''}` +
          `<p>Прогонов сделано: ${record.runs}. Табуретка стоит ровно.</p><button type="button" data-solderhall-save="bench">Сохранить протокол</button>`
        : '<pre class="solderhall-console">]_</pre><p>Стенд ждёт. Он это умеет.</p>')
    );
  },

  '/forum': (site, { cat = 'all' }) => {
    // The entry for all echoes is added by hand in front of the categories. Its id is also the
    // default of cat, so opening the forum without a parameter marks that tab as current.
    const names = [['all', 'все эхи'], ...Object.entries(categories)] as const;
    // An echo without a known category is shown under its raw id. The date is that of the last
    // post in the array, and a thread without posts gets a count of 0 and no date. The thread id
    // is encoded because it goes into a query.
    const rows = site
      .getThreads(cat)
      .map(
        ({ id, title, posts, cat: echo }) =>
          `<tr><td>${escape(categories[echo] ?? echo)}</td><td>${link(`/thread?id=${encodeURIComponent(id)}`, escape(title))}</td>` +
          `<td>${posts.length}</td><td>${echoDate(posts.at(-1)?.date ?? '')}</td></tr>`,
      );
    return (
      `<h2>Эхи</h2><p>${names.map(([id, name]) => (id === cat ? `<b>${name}</b>` : link(`/forum?cat=${id}`, name ?? ''))).join(' | ')}</p>` +
      `<table class="solderhall-list">${rows.join('')}</table><form class="solderhall-thread solderhall-form"><h3>Написать в эху</h3>` +
      `<select name="cat">${options(Object.entries(categories), cat)}</select><input name="title" maxlength="80" placeholder="Subj">` +
      '<input name="author" maxlength="40" placeholder="From"><textarea name="text" rows="4" maxlength="1500"></textarea><button>Отправить</button></form>'
    );
  },

  '/thread': (site, { id }) => {
    // The address carries only the thread id, so getThreads is called without an echo.
    const thread = site.getThreads().find((each) => each.id === id);
    if (!thread) return undefined;
    // The sender is padded to 36 characters before escaping, so that the dates line up. Escaping
    // first would count an ampersand as the five characters of its entity and shift the date to
    // the left. The subject comes from the thread, so it is the same above each post.
    const posts = thread.posts.map(
      ({ from, to, date, text }) =>
        `<div class="solderhall-letter"><pre>From : ${escape(from.padEnd(36))}${echoDate(date)}\nTo   : ${escape(to)}\nSubj : ${escape(thread.title)}</pre><p>${escapeLines(text)}</p></div>`,
    );
    // Here the thread id stands in a plain attribute, so it is escaped for markup and not encoded
    // as in the links of the forum page.
    return (
      `<h2>${escape(categories[thread.cat] ?? thread.cat)}</h2>${posts.join('')}<p>${link('/forum', '&lt;&lt; все эхи')}</p>` +
      `<form class="solderhall-reply solderhall-form" data-thread-id="${escape(thread.id)}"><input name="author" maxlength="40" placeholder="From">` +
      '<textarea name="text" rows="4" maxlength="1500"></textarea><button>Ответить</button></form>'
    );
  },
};
