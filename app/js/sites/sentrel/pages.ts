/*
 * Turns the state of the Velderin site into markup: a table of page functions keyed by path, and a
 * frame with header, menu, poll and banner to go around what they return. A page function takes
 * the site object and the address parameters and gives back a string. Some of them also write to
 * the site: the strain, news category and forum category from the address are remembered there, so
 * a later visit without the parameter shows the same choice. Buttons and forms carry classes and
 * data attributes that event handlers can find them by.
 */
import { options } from '#kits/sites/choices.ts';
import { counterDigits } from '#kits/sites/hit-counter.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { forumCategories } from './forum.ts';
import { type Behaviour, heuristicSamples, symptoms } from './lab.ts';
import { pig } from './pig.ts';
import { articles, banners, news, newsCategories, updates } from './press.ts';
import type { SentrelSite } from './site.ts';
import { strainKinds, strains } from './strains.ts';

type Page = (site: SentrelSite, params: Record<string, string>) => string;

const base = siteAddress('sentrel');
/**
 * Takes markup as its second argument, so callers escape names and titles from the data before
 * passing them.
 */
const link = (path: string, markup: string) => `<a data-url="${base}${path}">${markup}</a>`;
/**
 * The title is markup as well, which lets the article list put a link into it.
 */
const box = (title: string, markup: string) => `<div class="velderin-box"><h3>${title}</h3><div>${markup}</div></div>`;
/**
 * The chosen category is bold text without a link; the others are links that put their key into
 * cat.
 */
const filters = (path: string, all: Readonly<Record<string, string>>, chosen: string) =>
  `<p class="velderin-filters">${Object.entries(all)
    .map(([key, label]) => (key === chosen ? `<b>${label}</b>` : link(`${path}?cat=${key}`, label)))
    .join(' | ')}</p>`;

/**
 * News and forum spell out cat=all, because without it their pages keep the category chosen last.
 * Labels are markup, as the bold one for the shop shows.
 */
const sections: readonly (readonly [path: string, label: string])[] = [
  ['/', 'Приёмная'],
  ['/strainlog', 'Strainlog 98'],
  ['/lab', 'Смотровая'],
  ['/scan', 'Осмотр машины'],
  ['/articles', 'Статьи'],
  ['/news?cat=all', 'Новости'],
  ['/updates', 'Базы'],
  ['/forum?cat=all', 'Форум'],
  ['/shop', '<b>Купить Sentrel</b>'],
];

/**
 * Keyed by the bare path, without parameters. The front page, a single article and the not-found
 * page have no entry, so a lookup by path can come back empty.
 */
export const titles: Readonly<Record<string, string>> = {
  '/strainlog': 'Strainlog 98',
  '/lab': 'Смотровая',
  '/scan': 'Осмотр машины',
  '/articles': 'Статьи',
  '/news': 'Новости',
  '/updates': 'Базы',
  '/forum': 'Форум',
  '/thread': 'Форум',
  '/shop': 'Купить Sentrel 3.0',
};

/**
 * The keys are compared with state.encoding and written into the buttons; the short labels are
 * what the visitor sees.
 */
const encodings = { win1251: 'WIN', koi8: 'KOI', translit: 'LAT' };
const pollLabels: Record<string, string> = {
  tarvik: 'Тарвик (стирает BIOS)',
  macro: 'макровирусы',
  trojan: 'троянцы',
  boot: 'загрузочные, как в детстве',
};

/**
 * Rows and their order come from pollLabels, so a vote stored under another key counts neither in
 * a row nor in the total.
 */
function poll({ state }: SentrelSite): string {
  // Absent or non-numeric votes count as 0. A total of 0 becomes 1, so that the division below
  // gives 0% instead of NaN.
  const total = Object.keys(pollLabels).reduce((sum, key) => sum + (Number(state.pollVotes[key]) || 0), 0) || 1;
  const rows = Object.entries(pollLabels).map(([key, label]) => {
    // Two votes against one give 67 and 33. Shares are rounded one by one, so they need not add up
    // to 100: three equal ones show 33 each. The share is also the bar's width in pixels, held to
    // at least 2 so that a row without votes still shows a mark.
    const share = Math.round((100 * (Number(state.pollVotes[key]) || 0)) / total);
    return (
      `<label><input type="radio" name="sentrel_poll_opt" value="${key}"${state.pollVoted === key ? ' checked' : ''}> ${label}` +
      `<i style="width:${Math.max(2, share)}px"></i> ${share}%</label>`
    );
  });
  return `<form class="velderin-poll"><p>Вирус года?</p>${rows.join('')}<button>Голосую</button></form>`;
}

/**
 * Puts the common surroundings around a finished page; content goes in unescaped, so it has to be
 * markup. The pig gets true when the last machine scan found something, and false when there is no
 * report or an empty one.
 */
export function frame(site: SentrelSite, content: string): string {
  const { state } = site;
  // The remainder lets bannerIdx run past the end of the list: with 4 banners, index 6 shows the
  // third. An empty list makes the remainder NaN, and the fallback then gives a link to the front
  // page.
  const [bannerPath, bannerText] = banners[state.bannerIdx % banners.length] ?? ['/', ''];
  const buttons = Object.entries(encodings).map(
    ([key, label]) =>
      `<button type="button" data-velderin-encoding="${key}"${state.encoding === key ? ' class="is-on"' : ''}>${label}</button>`,
  );
  return (
    `<div class="velderin"><div class="velderin-head">${pig(Boolean(site.labState.webScanReport?.found.length))}` +
    '<div><h1>VELDERIN</h1><p>Ветеринарно-вирусологическая лаборатория. Лечим компьютеры с 1992 года</p></div>' +
    `<div class="velderin-encodings">${buttons.join('')}<br>Среда, 21.10.98</div></div>` +
    `<div class="velderin-banner">${link(bannerPath, bannerText)}</div>` +
    `<div class="velderin-columns"><div class="velderin-side">${sections.map(([path, label]) => `<p>${link(path, label)}</p>`).join('')}` +
    `${poll(site)}<p class="velderin-hits">На приёме побывало<br>${counterDigits(state.hits)}</p></div>` +
    `<div class="velderin-main">${content}</div></div>` +
    '<div class="velderin-foot">&copy; 1992-1998 Лаборатория Velderin. 142430, Кудиново, Опытная, 3. Вход со стороны загона. ' +
    'Сапоги выдаются.<br>Сделано в блокноте. Ни одно животное не пострадало, одно получило яблоко.</div></div>'
  );
}

/**
 * danger is a whole number from 0 to 5: 3 is drawn as three full and two hollow dots. Above 5 the
 * second repeat would get a negative count and throw. The button carries the strain's id so that a
 * handler can tell which card to write out.
 */
const card = ({ id, name, kind, found, danger, summary, signs, cureMethod }: (typeof strains)[number]) =>
  box(
    escape(name),
    `<p class="velderin-facts">${strainKinds[kind]}, поступил ${found}, опасность <b>${'●'.repeat(danger)}${'○'.repeat(5 - danger)}</b></p>` +
      `<p>${escape(summary)}</p><p><b>Признаки.</b> ${escape(signs)}</p><p><b>Лечение.</b> ${escape(cureMethod)}</p>` +
      `<button type="button" data-virus-id="${id}">Выписать карточку в «Мои документы»</button>`,
  );

/**
 * Serves both the front page, which takes the first four items of the list, and the news page.
 */
const newsLine = ({ date, title, text }: (typeof news)[number]) =>
  `<p><span class="velderin-date">${date}</span> <b>${escape(title)}</b><br>${escape(text)}</p>`;

/**
 * The functions run when a page is drawn, so they read the site as it is at that moment and can
 * call missing, which is declared further down.
 */
export const pages: Readonly<Record<string, Page>> = {
  '/': () =>
    box(
      `${webGif('warn')} Внимание, понедельник`,
      `<p><b>26 октября просыпается Тарвик.</b> До этого дня он ничем себя не выдаёт, поэтому «у меня всё работает» за ответ не ` +
        `считается. Что делать, написано ${link('/strainlog?id=tarvik', 'в карточке')}, почему это делать, ${link('/article?id=tarvik-anatomy', 'в протоколе вскрытия')}. ` +
        `Где перемычка, знает <a data-url="${siteAddress('solderhall', '/jumpers')}">мастерская Solderhall</a>.</p>`,
    ) +
    box(
      'Кто мы',
      '<p>Мы ветеринары. Двадцать лет мы лечили коров, потом нам выдали компьютеры, и оказалось, что болеют они одинаково: ' +
        `от общения и от немытых дискет. Программа <b>Sentrel 3.0</b> осматривает диск и, если находит больного, ` +
        `кричит голосом свиньи Марфы. ${link('/article?id=squeal', 'Голос настоящий')}.</p>` +
        `<p>${link('/shop', 'Купить Sentrel 3.0')} &nbsp; ${link('/scan', 'Сначала бесплатно осмотреть мою машину')}</p>`,
    ) +
    box('Последние новости', news.slice(0, 4).map(newsLine).join('') + link('/news?cat=all', 'Все новости &gt;&gt;')),

  '/strainlog': (site, { id }) => {
    // An id from the address is remembered if such a strain exists; an absent or unknown one
    // leaves the earlier choice in place. The fallback after ?? satisfies the types, since a match
    // means id is set.
    if (strains.some((strain) => strain.id === id)) site.activeEncyclopediaId = id ?? '';
    const { activeEncyclopediaId, encyclopediaQuery, encyclopediaFilter } = site;
    // Before a choice has been made, or if the remembered id matches nothing, the first strain in
    // the list is shown. The card does not depend on the search below, so it stays even when the
    // filter hides its row.
    const active = strains.find((strain) => strain.id === activeEncyclopediaId) ?? strains[0];
    // Both sides are lowered, so case does not matter. An empty query is contained in any text and
    // lets the filter by kind decide alone.
    const wanted = encyclopediaQuery.toLowerCase();
    // A strain has to pass both the kind and the query. The query is sought in name, summary and
    // signs joined by spaces; the cure is not searched.
    const found = strains.filter(
      ({ kind, name, summary, signs }) =>
        (encyclopediaFilter === 'all' || encyclopediaFilter === kind) &&
        `${name} ${summary} ${signs}`.toLowerCase().includes(wanted),
    );
    // The strain whose card is open stands in bold without a link, as the page already shows it.
    const rows = found.map(
      ({ id: each, name, kind, danger }) =>
        `<tr><td>${each === active?.id ? `<b>${escape(name)}</b>` : link(`/strainlog?id=${each}`, escape(name))}</td>` +
        `<td>${strainKinds[kind]}</td><td>${'●'.repeat(danger)}</td></tr>`,
    );
    // The form gets the current query and kind back, because the page is built anew as a string
    // and the fields would otherwise come up empty.
    return (
      `<h2>Strainlog 98, картотека штаммов</h2>${active ? card(active) : ''}` +
      `<form class="velderin-find">Найти: <input name="query" maxlength="60" value="${escape(encyclopediaQuery)}"> ` +
      `<select name="kind">${options({ all: 'все виды', ...strainKinds }, encyclopediaFilter)}</select> <button>Искать</button></form>` +
      `<table class="velderin-table"><tr><th>Штамм</th><th>Вид</th><th>Опасность</th></tr>${rows.join('')}</table>` +
      (found.length > 0
        ? ''
        : `<p>«${escape(encyclopediaQuery)}» к нам не приводили. Если он у вас, заверните в дискету и привезите.</p>`)
    );
  },

  '/lab': ({ labState }) => {
    // Absent until an examination has been made; the conclusion box is then left out altogether.
    const report = labState.lastReport;
    // Checkbox names are the Behaviour keys, so the ticks can be read from labState under the same
    // names, and a sign added to symptoms gets its box without a change here.
    const boxes = Object.entries(symptoms).map(
      ([name, { label }]) =>
        `<label><input type="checkbox" name="${name}"${labState[name as keyof Behaviour] ? ' checked' : ''}> ${label}</label>`,
    );
    // options is given a record of values and labels, so the list of samples is reshaped into id
    // and name pairs.
    const samples = Object.fromEntries(heuristicSamples.map(({ id, name }) => [id, name]));
    // The score doubles as the width of the bar in per cent, so it has to stay within 0 to 100, as
    // judge keeps it. A report without findings shows one line saying that there are no
    // complaints.
    return (
      '<h2>Смотровая</h2><p>Неизвестный вирус узнают не по фамилии, а по поведению. Возьмите пробирку или отметьте, что ' +
      'вытворяет ваша подозрительная программа, и мы скажем, звать ли доктора.</p>' +
      `<form class="velderin-lab velderin-box"><h3>Больной</h3><div><p>Пробирка: <select name="sample">${options(samples, labState.sampleId)}</select></p>` +
      `${boxes.join('')}<p><button>Осмотреть</button> <button type="button" class="velderin-alarm">Проверить тревогу</button></p></div></form>` +
      (report
        ? box(
            'Заключение',
            `<p class="velderin-score">${report.score} из 100 <i><s style="width:${report.score}%"></s></i></p><p><b>${report.diagnosis}</b></p>` +
              `<ul>${report.findings.map((finding) => `<li>${finding}</li>`).join('') || '<li>Жалоб нет, язык чистый.</li>'}</ul>`,
          )
        : '')
    );
  },

  '/scan': ({ labState: { webScanReport } }) => {
    // Stays undefined until a scan has been made. A finding names a place and a strain id; the
    // strain's own name is looked up in the card index, and the link leads to its card.
    const found = webScanReport?.found.map(({ place, strainId }) => {
      const strain = strains.find(({ id }) => id === strainId);
      return `<li><b>${escape(place)}</b>: ${link(`/strainlog?id=${strainId}`, escape(strain?.name))}</li>`;
    });
    // No report and a report without findings are different cases: the first shows just the
    // button, the second a certificate of good health with the number of files looked at.
    return (
      '<h2>Осмотр машины через Интернет</h2><p>Нажмите кнопку и не шевелитесь. Доктор посмотрит имена файлов на диске C: и на ' +
      'рабочем столе. Внутрь файлов он не заглядывает: для этого нужна программа, а доктор далеко и в перчатках.</p>' +
      '<p><button type="button" class="velderin-scan">Осмотреть</button></p>' +
      (webScanReport
        ? box(
            'Справка',
            `<p>Осмотрено файлов: <b>${webScanReport.files}</b>. Подозрительных: <b>${webScanReport.found.length}</b>.</p>` +
              (found?.length
                ? `<ul>${found.join('')}</ul><p>Через Интернет мы не лечим. ${link('/shop', 'Возьмите Sentrel')}, он лечит на дому.</p>`
                : '<p>Снаружи машина здорова. Хозяину рекомендован свежий воздух.</p>'),
          )
        : '')
    );
  },

  '/articles': () =>
    `<h2>Статьи</h2>${articles
      .map(({ id, title, author, date, body }) =>
        box(
          link(`/article?id=${id}`, escape(title)),
          `<p class="velderin-facts">${date}, ${escape(author)}</p><p>${escape(body[0])}</p>`,
        ),
      )
      .join('')}`,

  '/article': (site, { id }) => {
    // The id comes from the address, so it may be absent or unknown; the not-found page is
    // returned before any field is read.
    const article = articles.find((each) => each.id === id);
    if (!article) return missing();
    const { title, author, date, body, protocolSummary } = article;
    // Comments come from the site object, not from the article. Their text goes through
    // escapeLines rather than escape, as the textarea it is typed into allows several lines.
    const comments = site
      .commentsOn(article.id)
      .map(
        (comment) =>
          `<p><b>${escape(comment.author)}</b> <span class="velderin-date">${escape(comment.date)}</span><br>${escapeLines(comment.text)}</p>`,
      );
    // Both buttons and the comment form carry the article's id, so a handler can tell which
    // article is meant without reading the address again.
    return (
      `<h2>${escape(title)}</h2><p class="velderin-facts">${date}, ${escape(author)}</p>${body.map((text) => `<p>${escape(text)}</p>`).join('')}` +
      `<p class="velderin-protocol">${escape(protocolSummary)}</p><p><button type="button" class="velderin-open" data-art-id="${article.id}">Открыть в Блокноте</button> ` +
      `<button type="button" class="velderin-save" data-art-id="${article.id}">Сохранить</button></p>${box('Читатели', comments.join('') || '<p>Пока тихо.</p>')}` +
      `<form class="velderin-comment" data-article="${article.id}"><input name="author" maxlength="40" placeholder="Имя">` +
      '<textarea name="text" rows="3" maxlength="800" placeholder="Замечание"></textarea><button>Отправить</button></form>'
    );
  },

  '/news': (site, { cat }) => {
    // Object.hasOwn accepts the listed categories and refuses inherited names such as constructor.
    // An accepted one is remembered, so /news without cat shows the last choice.
    if (cat && Object.hasOwn(newsCategories, cat)) site.newsCategory = cat;
    // all is a choice of the filter, not a category to compare items with, hence its own test.
    const shown = news.filter((item) => site.newsCategory === 'all' || item.cat === site.newsCategory);
    return `<h2>Новости</h2>${filters('/news', newsCategories, site.newsCategory)}${shown.map(newsLine).join('')}`;
  },

  '/updates': ({ state }) => {
    // A base fetched before gets a tick and a button offering it once more; it can be downloaded
    // again any number of times.
    const rows = updates.map(
      ({ id, file, date, note }) =>
        `<tr><td>${date}</td><td><b>${file}</b><br>${escape(note)}</td><td><button type="button" data-velderin-base="${id}">` +
        `${state.downloadedAvc.includes(id) ? 'Ещё раз' : 'Скачать'}</button>${state.downloadedAvc.includes(id) ? ` ${webGif('check')}` : ''}</td></tr>`,
    );
    return (
      `<h2>Базы</h2><p>Файлы ложатся в «Мои документы\\Downloads». Программа новее 3.0 носит базу с собой, эти нужны для архива, для ` +
      `младших версий и для тех, кому спокойнее, когда они лежат рядом.</p><table class="velderin-table"><tr><th>Дата</th><th>Файл</th><th></th></tr>${rows.join('')}</table>` +
      '<p>Следующая база выйдет, когда будет что в неё записать.</p>'
    );
  },

  '/forum': (site, { cat }) => {
    // Works as on the news page: a listed category is remembered on the site, and anything else
    // leaves the last one in force.
    if (cat && Object.hasOwn(forumCategories, cat)) site.forumCategory = cat;
    // Thread ids are encoded for the address, so one with characters such as an ampersand or a
    // space still arrives whole in the id parameter. The last column is the date of the final post
    // in the list, which relies on posts being kept in order of writing.
    const rows = site
      .allThreads()
      .filter((thread) => site.forumCategory === 'all' || thread.cat === site.forumCategory)
      .map(
        ({ id, title, cat: kind, posts }) =>
          `<tr><td>${link(`/thread?id=${encodeURIComponent(id)}`, escape(title))}</td><td>${escape(forumCategories[kind])}</td>` +
          `<td>${posts.length}</td><td>${escape(posts.at(-1)?.date)}</td></tr>`,
      );
    // Takes all out of the choices for a new thread, since it stands for the whole list and is no
    // section to file a thread under. treat is selected to begin with.
    const { all: _, ...kinds } = forumCategories;
    return (
      `<h2>Форум RU.VEXHOLD</h2>${filters('/forum', forumCategories, site.forumCategory)}` +
      `<table class="velderin-table"><tr><th>Тема</th><th>Раздел</th><th>Писем</th><th>Последнее</th></tr>${rows.join('')}</table>` +
      `<form class="velderin-thread"><h3>Новая тема</h3><select name="cat">${options(kinds, 'treat')}</select><input name="title" maxlength="80" placeholder="Тема">` +
      '<input name="author" maxlength="40" placeholder="Имя"><textarea name="text" rows="3" maxlength="1000" placeholder="На что жалуетесь?"></textarea><button>Открыть тему</button></form>'
    );
  },

  '/thread': (site, { id }) => {
    // Searches the same list as the forum page, so any thread shown there can be opened by its id.
    // An unknown id gives the not-found page.
    const thread = site.allThreads().find((each) => each.id === id);
    if (!thread) return missing();
    const posts = thread.posts.map(
      ({ author, role, date, text }) =>
        `<div class="velderin-post"><div><b>${escape(author)}</b><br><small>${escape(role)}<br>${escape(date)}</small></div><div>${escapeLines(text)}</div></div>`,
    );
    // The reply form holds the thread's id in a data attribute, escaped like the other text, so
    // that a handler knows where the answer belongs.
    return (
      `<h2>${escape(thread.title)}</h2><p>${link('/forum?cat=all', '&lt;&lt; Все темы')}</p>${posts.join('')}` +
      `<form class="velderin-reply" data-thread-id="${escape(thread.id)}"><input name="author" maxlength="40" placeholder="Имя">` +
      '<textarea name="text" rows="3" maxlength="1000" placeholder="Ответ"></textarea><button>Ответить</button></form>'
    );
  },

  '/shop': (site) => {
    // The shop has three faces, tested in this order: closed when there is no game, a launch or
    // download button once the program is bought, and otherwise the price with the coupon and card
    // forms.
    const { game, purchased, installed, basePrice, finalPrice } = site.getSentrelGameState();
    const boxed = `<div class="velderin-carton">${pig(true, 96)}<b>Sentrel</b><span>3.0</span></div>`;
    const offer =
      '<p><b>Sentrel 3.0</b>, антивирус для Orvane. Осматривает диски, лечит, изолирует, удаляет в корзину и возвращает, если вы ' +
      'передумали. Кричит.</p><ul><li>Три записи в базе, все настоящие</li><li>Карантин с дверью</li><li>Марфа, 22 килогерца</li>' +
      '<li>Бумажная инструкция, если приедете за ней сами</li></ul>';
    if (!game)
      return `<h2>Магазин</h2><div class="velderin-offer">${boxed}<div>${offer}<p>Склад закрыт на учёт.</p></div></div>`;
    // Returning here keeps the payment form away from a buyer. A bought but not installed program
    // offers the installer, an installed one can be started.
    if (purchased) {
      const next = installed
        ? '<button type="button" class="velderin-launch">Запустить</button>'
        : '<button type="button" class="velderin-download">Скачать установщик</button>';
      return (
        `<h2>Магазин</h2><div class="velderin-offer">${boxed}<div>${offer}<p>${webGif('check')} Программа ваша. ` +
        `${installed ? 'И уже на дежурстве.' : 'Осталось забрать.'}</p><p>${next}</p></div></div>`
      );
    }
    // The old price is crossed out just when the final one is lower: 40 and 30 show $40.00 struck
    // through beside $30.00. Equal prices show a single figure.
    const price =
      finalPrice < basePrice
        ? `<s>$${basePrice.toFixed(2)}</s> <b>$${finalPrice.toFixed(2)}</b>`
        : `<b>$${basePrice.toFixed(2)}</b>`;
    // The coupon and the card have separate forms, so applying a coupon does not submit the
    // payment. The code and the message come from the site object and so survive a redraw, while
    // the card fields are drawn empty.
    return (
      `<h2>Магазин</h2><div class="velderin-offer">${boxed}<div>${offer}<p class="velderin-price">${price}</p>` +
      `<form class="velderin-coupon">Купон: <input name="coupon" maxlength="20" value="${escape(site.promoCode)}"> <button>Применить</button>` +
      `<br><small>${escape(site.promoMessage)}</small></form></div></div>` +
      '<form class="velderin-pay velderin-box"><h3>Оплата картой</h3><div><label>Номер <input name="number" maxlength="24"></label>' +
      '<label>Действует до <input name="expiry" maxlength="7" placeholder="ММ/ГГ"></label><label>Код <input name="code" maxlength="3"></label>' +
      '<label>Владелец <input name="holder" maxlength="40"></label><p class="velderin-fault" hidden></p>' +
      `<p><button class="is-default">Оплатить $${finalPrice.toFixed(2)}</button> <button type="button" class="velderin-demo-card">Взять учебную карту</button></p>` +
      '<small>Не хочется вводить номер? Правильно. Возьмите учебную, она висит у кассы на верёвочке.</small></div></form>'
    );
  },

  '/missing': () => missing(),
};

/**
 * A const, so it has no value until the module has run down to here. The pages call it from inside
 * their functions; a direct call while the table is being built would throw.
 */
const missing = () =>
  `<div class="web-not-found"><h2>Такой страницы в приёмной нет</h2><p>Может быть, она в карантине. ${link('/', 'Вернуться в приёмную')}.</p></div>`;
