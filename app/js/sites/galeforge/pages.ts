/*
 * Builds the HTML of the whole site as strings from a GaleforgeSite and a parsed route. The
 * exported page() picks a body by section and wraps it in the common frame; the bodies read data
 * and choices from the site object and ask it for computed results such as the poll, the forge
 * verdict or the download time. Nothing here listens for events: links carry data-url, while
 * controls and forms carry data-gale with an optional data-id for a handler to read. A change
 * therefore shows up when the page is rendered again from the changed site.
 */
import { options } from '#kits/sites/choices.ts';
import { counterDigits } from '#kits/sites/hit-counter.ts';
import { storeRoad } from '#kits/sites/store-button.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { answered } from './answers.ts';
import { banner, snowDots } from './art.ts';
import type { Game, NewsItem } from './data-types.ts';
import { neighbours } from './neighbours.ts';
import { shotAddress, shots } from './shots.ts';
import { type GaleforgeSite, modems, type Route } from './site.ts';

/**
 * The keys define Section, so a new entry here also demands a body in page(), or the code does not
 * compile.
 */
export const sectionTitles = {
  home: 'кузница игр',
  news: 'Новости',
  article: 'Новость',
  games: 'Игры',
  game: 'Игра',
  banneryard: 'Banneryard',
  refugium: 'Рефугиум',
  skirmnet: 'Skirmnet',
  support: 'Поддержка',
  studio: 'Студия',
  search: 'Поиск',
} as const;
export type Section = keyof typeof sectionTitles;
/**
 * Leaves out home, article, game and search, which are reached through the banner, links in the
 * text and the search form. Each tab name doubles as its path.
 */
const shownTabs = ['news', 'games', 'banneryard', 'refugium', 'skirmnet', 'support', 'studio'] as const;

const address = (path: string): string => siteAddress('galeforge', path);
/**
 * The text goes in as HTML, so a caller with plain text escapes it first, as newsItem does with
 * the title.
 */
const link = (path: string, text: string): string => `<a data-url="${address(path)}">${text}</a>`;
export const articleAddress = (id: string): string => address(`/article?id=${id}`);
/**
 * Escapes the id but places text and extra as HTML. The extra attributes follow the closing quote
 * directly, so they must begin with a space, as in ' disabled'. The explicit type keeps a press
 * from submitting a surrounding form.
 */
const button = (act: string, id: string, text: string, extra = ''): string =>
  `<button type="button" data-gale="${act}" data-id="${escape(id)}"${extra}>${text}</button>`;

/**
 * Genitive forms, as a Russian date needs them after the day; the order is the calendar order that
 * longDate indexes.
 */
const months = 'января февраля марта апреля мая июня июля августа сентября октября ноября декабря'.split(' ');
/** `25 ноября 1998` */
export function longDate(date: string): string {
  // Splits a date written day.month.year: '25.11.1998' gives 25, 11 and 1998, and months[10] is
  // ноября. Number also drops a leading zero, so 05 is shown as 5. A date without a month falls
  // back to January, and a month outside 1 to 12 leaves the name empty.
  const [day, month, year] = date.split('.').map(Number);
  return `${day} ${months[(month ?? 1) - 1] ?? ''} ${year}`;
}

/**
 * Turns records into the [value, label] pairs that options takes; chosen is compared by id, not by
 * name.
 */
const optionsOf = (list: readonly { id: string; name: string }[], chosen: string): string =>
  options(
    list.map(({ id, name }) => [id, name]),
    chosen,
  );

/**
 * Shared by the home page, the news list and the search results, so a change to this markup shows
 * in all three.
 */
const newsItem = ({ id, title, date, lead, category }: NewsItem): string =>
  `<div class="galeforge-news"><small>${longDate(date)} / ${escape(category)}</small><h3>${link(`/article?id=${id}`, escape(title))}</h3>` +
  `<p>${escape(lead)} ${button('save', id, 'Сохранить')}</p></div>`;

/**
 * Has two states, decided by voted: null gives radio buttons and a vote button, anything else
 * gives the results with the visitor's own choice marked. The vote button has an empty id because
 * the choice sits in the checked radio named poll.
 */
function pollBlock(site: GaleforgeSite): string {
  const { question = '', options: choices } = site.data.poll;
  const { votes, voted } = site.loadPoll();
  // The longest bar belongs to the leading choice: with 30 and 60 votes the bars are 50% and 100%
  // wide. The 1 keeps the division below from dividing by zero while nobody has voted.
  const most = Math.max(1, ...Object.values(votes));
  const rows = choices.map(({ id, label }) =>
    voted === null
      ? `<label class="radio"><input type="radio" name="poll" value="${id}">${escape(label)}</label>`
      : `<p${id === voted ? ' class="is-mine"' : ''}>${escape(label)}: ${votes[id]}<i style="width:${(100 * (votes[id] ?? 0)) / most}%"></i></p>`,
  );
  return (
    `<h2>Опрос</h2><p>${escape(question)}</p><div class="galeforge-poll">${rows.join('')}${voted === null ? button('vote', '', 'Голосовать') : ''}` +
    `<p class="galeforge-gold" role="status">${site.pollNotice}</p></div>`
  );
}

const homePage = (site: GaleforgeSite): string =>
  `<div class="galeforge-columns"><div><h1>Добро пожаловать, Герой!</h1><p>Вы находитесь на официальной странице Galeforge Entertainment®, ведущего производителя подземелий. Наши мастера куют ` +
  `легенды в подлинной кузнице. Пожалуйста, не прикасайтесь к горну и наслаждайтесь вашим пребыванием.</p><h2>С наковальни</h2>${site.data.news.slice(0, 4).map(newsItem).join('')}<p>${link('/news', 'Все новости')}</p></div>` +
  `<div>${pollBlock(site)}<h2>Сейчас куётся</h2>${site.data.banneryard.readiness
    .map(({ label, pct }) => `<p class="galeforge-ready">${label}<span><i style="width:${pct}%"></i></span></p>`)
    .join('')}<p>${link('/banneryard', 'Обзор Banneryard')}</p>${neighbours}</div></div>`;

function newsPage(site: GaleforgeSite): string {
  // The Set removes repeated categories and keeps them in order of first appearance. The category
  // text serves as both value and label, so no category may be called 'all', which stands for no
  // filter.
  const kinds = [...new Set(site.data.news.map(({ category }) => category))].map((id) => ({ id, name: id }));
  const shown = site.data.news.filter(({ category }) => site.newsFilter === 'all' || category === site.newsFilter);
  return (
    `<h1>Новости</h1><label>О чём: <select data-gale="news">${optionsOf([{ id: 'all', name: 'обо всём' }, ...kinds], site.newsFilter)}</select></label>` +
    shown.map(newsItem).join('')
  );
}

/**
 * An id that matches no news item, an empty one included, ends in the not-found text with a way
 * back to the list.
 */
function articlePage(site: GaleforgeSite, id: string): string {
  const item = site.data.news.find((each) => each.id === id);
  if (!item) return `<h1>Свиток не найден</h1><p>Его унёс снег. ${link('/news', 'К новостям')}</p>`;
  // An item may come without bullets; the empty default lets the list be left out instead of
  // rendered empty.
  const { title, date, from, lead, body, bullets = [] } = item;
  return (
    `<small>${longDate(date)} / ${escape(from)}</small><h1>${escape(title)}</h1><p><b>${escape(lead)}</b></p>${body.map((text) => `<p>${escape(text)}</p>`).join('')}` +
    `${bullets.length > 0 ? `<ul>${bullets.map((text) => `<li>${escape(text)}</li>`).join('')}</ul>` : ''}<p>${button('save', id, 'Сохранить и открыть')} ` +
    `${link('/news', 'К новостям')}</p>`
  );
}

/**
 * Uses the first match in shots, so the order of that list decides the cover: duskmire gets
 * floor4, not well. A game without pictures gets no cover and its text stands alone.
 */
const cover = (gameId: string): string => {
  const shot = shots.find((each) => each.gameId === gameId);
  return shot ? `<a data-url="${address(`/game?id=${gameId}`)}"><img src="${shotAddress(shot)}" alt=""></a>` : '';
};

/** Pictures of a game; a press enlarges one, the next lets it go. */
const gallery = (site: GaleforgeSite, gameId: string): string =>
  `<div class="galeforge-shots">${shots
    .filter((shot) => shot.gameId === gameId)
    .map(
      (shot) =>
        `<figure data-gale="zoom" data-id="${shot.id}"${site.zoomedShots[shot.id] ? ' class="is-large"' : ''}>` +
        `<img src="${shotAddress(shot)}" alt="${shot.title}"><figcaption>${shot.title}</figcaption></figure>`,
    )
    .join('')}</div>`;

/**
 * Game titles and leads are inserted as they are, so the data must hold valid HTML for them.
 */
const gamesPage = (site: GaleforgeSite): string =>
  `<h1>Игры</h1>${site.data.games
    .map(
      ({ id, title, lead }) =>
        `<div class="galeforge-news galeforge-game">${cover(id)}<div><h2>${link(`/game?id=${id}`, title)}</h2><p>${lead}</p></div></div>`,
    )
    .join('')}`;

function gamePage(site: GaleforgeSite, id: string): string {
  // An address without an id opens duskmire; a wrong id is not replaced and leads to the text
  // about a game that does not exist.
  const game: Game | undefined = site.data.games.find((each) => each.id === (id || 'duskmire'));
  if (!game)
    return `<h1>Данная игра не существует</h1><p>Однако ваша идея была записана. ${link('/games', 'Существующие игры')}</p>`;
  // Two ids are in use: gameId belongs to the store controls, while the gallery matches pictures
  // by game.id.
  const { title, lead, text, size, needs, gameId } = game;
  // Store controls are rendered just for a product that storeRoad knows; otherwise the sold-out
  // text takes their place.
  const shop = storeRoad(gameId)
    ? site.renderGantryControls(gameId)
    : '<p class="galeforge-gold">Данный продукт временно распродан благодаря вашей любви.</p>';
  return (
    `<h1>${title}</h1><p><b>${lead}</b></p>${text.map((each) => `<p>${each}</p>`).join('')}${gallery(site, game.id)}<div class="galeforge-shop">${shop}</div>` +
    `<p>Требуется: ${needs}.</p><p>Размер ${size}. <label>Модем <select data-gale="modem">${optionsOf(modems, site.selectedModem)}</select></label> ` +
    `Ждать: <b>${site.computeDownloadTime(size)}</b></p>`
  );
}

function previewPage(site: GaleforgeSite): string {
  const { title = '', status = '', loreIntro = '', readiness, places, units, resources, faq } = site.data.banneryard;
  const unit = site.selectedUnit();
  // A selected id that matches no place falls back to the first one, so the map has a red marker
  // and a description as long as there are places at all.
  const place = places.find(({ id }) => id === site.selectedPlaceId) ?? places[0];
  const side = site.banneryardSide;
  // Each side hides the other's order button; with 'both' neither condition holds and both buttons
  // appear.
  const orders =
    (side === 'horde' ? '' : button('order', 'alliance', escape(unit?.allianceName))) +
    (side === 'alliance' ? '' : button('order', 'horde', escape(unit?.hordeName)));
  // Later SVG elements cover earlier ones, so the snow comes after the hills and the places after
  // the snow, which keeps their labels readable. A marker stands on its point: 18 wide, its roof
  // tip 21 above y and its name 13 below. The fixed seed 612 puts the flakes in the same spots at
  // every rendering.
  const map =
    `<svg class="galeforge-map" viewBox="0 0 480 210" width="480" height="210"><rect width="480" height="210" fill="#dce8f4"/>` +
    '<path d="M0 190Q120 120 200 150T340 128T480 60" fill="none" stroke="#7ca0c8" stroke-width="9"/>' +
    '<path d="M150 70l22-34 20 26 20-40 26 46 20-24 22 34z" fill="#8c9cb4" stroke="#4c5c78"/>' +
    `${snowDots(480, 210, 120, 612)}${places
      .map(
        ({ id, name, x, y }) =>
          `<g data-gale="place" data-id="${id}"><path d="M${x - 9} ${y}v-13l9-8 9 8v13z" fill="${id === place?.id ? '#d83018' : '#40506c'}"/>` +
          `<text x="${x}" y="${y + 13}" text-anchor="middle" font-size="11" fill="#182440">${escape(name)}</text></g>`,
      )
      .join('')}</svg>`;
  // A disabled button marks the current side and the current unit, so pressing what is already
  // chosen does nothing. Unit labels follow the side: one name for alliance or horde, both names
  // joined by a slash otherwise. Until a unit has spoken, lastUnitQuote is empty and the quote box
  // shows an invitation.
  return (
    `<h1>${title}</h1><p class="galeforge-gold">${status}</p><p>${loreIntro}</p><h2>Отряды</h2><p>${(
      ['both', 'alliance', 'horde'] as const
    )
      .map((id) =>
        button(
          'side',
          id,
          { both: 'Обе стороны', alliance: 'Альянс', horde: 'Орда' }[id],
          id === side ? ' disabled' : '',
        ),
      )
      .join(' ')}</p><div class="galeforge-units"><div>${units
      .map(({ id, allianceName, hordeName }) =>
        button(
          'unit',
          id,
          side === 'horde' ? hordeName : side === 'alliance' ? allianceName : `${allianceName} / ${hordeName}`,
          id === unit?.id ? ' disabled' : '',
        ),
      )
      .join(
        '',
      )}</div><div class="galeforge-unit"><p>${escape(unit?.cost)}<br>${escape(unit?.stats)}<br>${escape(unit?.ability)}</p><p>${orders}</p>` +
    `<blockquote>${site.lastUnitQuote ? `«${escape(site.lastUnitQuote)}»<small>${escape(site.lastUnitSpeaker)}</small>` : 'Пожалуйста, выберите отряд. Отряд является живым.'}</blockquote></div></div>` +
    `<h2>Карта</h2>${map}<p><b>${escape(place?.name)}.</b> ${escape(place?.text)}</p><h2>Готовность</h2>${readiness
      .map(
        ({ label, pct }) =>
          `<p class="galeforge-ready">${label}: ${pct}%<span><i style="width:${pct}%"></i></span></p>`,
      )
      .join(
        '',
      )}<h2>Хозяйство</h2>${resources.map(({ name, text }) => `<p><b>${name}.</b> ${text}</p>`).join('')}<h2>Спрашивают</h2>${faq
      .map(([question, answer]) => `<p><b>${question}</b><br>${answer}</p>`)
      .join('')}<p>${button('preview', '', 'Сохранить обзор текстом')}</p>`
  );
}

function forge(site: GaleforgeSite): string {
  const all = site.runes();
  // Without the rune tables there are no names to look up, so the slotted ids are shown with a
  // capital letter, 'vex' as Vex. The return comes before the forge is evaluated, and the slotted
  // order stays untouched in the site.
  if (all.length === 0)
    return (
      '<div class="galeforge-forge"><p>Горн остывает. Для использования Рунной Кузницы™ требуется установленная копия Duskmire II.</p>' +
      `<p class="galeforge-sockets">${site.slottedRunes.map((id) => `<b>${escape(id.charAt(0).toUpperCase() + id.slice(1))}</b>`).join('')}</p><small>Порядок ` +
      'запомнен. Мы подержим.</small></div>'
    );
  const { exact, wrongBase, runeObjs } = site.evaluateForge();
  const words = site.runewords();
  // Tried in order: a finished word with its lines, then the right runes in the wrong base with
  // the bases that would fit, then no known word.
  const verdict = exact
    ? `<h3>${escape(exact.name)}</h3>${exact.lines.map((line) => `<p>${escape(line)}</p>`).join('')}<small>${escape(exact.note)}</small>`
    : wrongBase
      ? `<p>Слово «${escape(wrongBase.name)}» верное, вещь не та. Нужно: ${escape(wrongBase.bases)}.</p>`
      : '<p>Металл хранит молчание. Данное слово ему неизвестно.</p>';
  // Picks which of a rune's three texts applies to the chosen base: shield has its own, helm and
  // body share armor, and any other base counts as a weapon. A new base type that is not a weapon
  // has to be added here, or it will list weapon stats.
  const kind = ['shield'].includes(site.forgeBase)
    ? 'shield'
    : ['helm', 'body'].includes(site.forgeBase)
      ? 'armor'
      : 'weapon';
  // The unslot buttons carry the position instead of the rune id, which tells two equal runes
  // apart. Names are looked up by id and not by position, because runeObjs leaves out unknown
  // runes and its positions can then differ from those in slottedRunes; such a rune shows its bare
  // id.
  return `<div class="galeforge-forge"><label>Заготовка <select data-gale="base">${optionsOf(
    site.data.refugium.baseTypes.map(({ id, label }) => ({ id, name: label })),
    site.forgeBase,
  )}</select></label><p class="galeforge-sockets">${site.slottedRunes
    .map((id, index) =>
      button('unslot', String(index), escape(runeObjs.find((rune) => rune.id === id)?.name ?? id), ' title="Вынуть"'),
    )
    .join('')}${button('empty', '', 'Вытряхнуть')}</p>${verdict}<ul>${runeObjs
    .map((rune) => `<li>${escape(rune.name)}: ${escape(rune[kind])}</li>`)
    .join('')}</ul></div><h3>Руны</h3><p class="galeforge-runes">${all
    .map(({ id, name, lvl }) => button('slot', id, escape(name), ` title="Уровень ${lvl}"`))
    .join('')}</p><h3>Рунные слова</h3><table>${words
    .map(
      ({ id, name, runeNames, bases, rlvl }) =>
        `<tr${id === site.selectedRunewordId ? ' class="is-chosen"' : ''}><td>${button('word', id, escape(name))}</td><td>${escape(runeNames.join(' + '))}</td>` +
        `<td>${escape(bases)}</td><td>${rlvl}</td></tr>`,
    )
    .join('')}</table><p>${button('scroll', '', 'Переписать на свиток')}</p>`;
}

/**
 * A walkthrough uncovers one step at a time. elderanSteps counts the steps done, and one more than
 * that is shown: with five steps and 2 done, three are visible above the button. At 4 done all
 * five are visible and the congratulation replaces the button. Math.min keeps a larger count from
 * running past the end.
 */
const refugiumPage = (site: GaleforgeSite): string =>
  `<h1>Рефугиум</h1><p>Официальный архив знаний Duskmire II. Пожалуйста, соблюдайте тишину: руны находятся в состоянии сна.</p><h2>Рунная кузница</h2>${forge(site)}<h2>Прохождения</h2>${site.data.refugium.elderanQuests
    .map(({ id, title, steps }) => {
      const reached = Math.min(steps.length, 1 + (site.elderanSteps[id] ?? 0));
      const more =
        reached < steps.length
          ? button('step', id, 'Сделал, дальше')
          : '<p class="galeforge-gold">Поздравляем! Вы можете возобновить дыхание.</p>';
      return `<h3>${title}</h3><ol>${steps
        .slice(0, reached)
        .map((step) => `<li>${step}</li>`)
        .join('')}</ol>${more}`;
    })
    .join('')}`;

function chatPage(site: GaleforgeSite): string {
  const { skirmnetChannels, skirmnetUsers, skirmnetPosts } = site.data;
  const channel = site.skirmnetChannel;
  // The site hands out the newest post first, while the log reads downward in time, hence the
  // reversal before answered sees the posts. reverse() turns the array in place, so
  // getSkirmnetPosts must give a fresh array at each call, or the order would flip with every
  // rendering.
  const said = answered(site.getSkirmnetPosts().reverse());
  // The channel filter comes last, so whatever answered returns has to name its channel to be
  // seen. Posts from the site data stand above the visitor's own.
  const shown = [...skirmnetPosts, ...said].filter((post) => post.channel === channel);
  return (
    `<h1>Skirmnet</h1><div class="galeforge-chat"><div>${skirmnetChannels
      .map(({ id }) => button('channel', id, escape(id), id === channel ? ' disabled' : ''))
      .join(
        '',
      )}<h3>Здесь</h3>${(skirmnetUsers[channel] ?? []).map((nick) => `<p>${escape(nick)}</p>`).join('')}</div><div><p class="galeforge-gold">` +
    `${escape(skirmnetChannels.find(({ id }) => id === channel)?.topic)}</p><div class="galeforge-log">${shown
      .map(
        ({ nick, role, isDev, time, text }) =>
          `<p${isDev ? ' class="is-dev"' : ''}><b>${escape(nick)}</b> <small>${escape(role)}, ${escape(time)}</small><br>${escape(text)}</p>`,
      )
      .join(
        '',
      )}</div><form data-gale="say"><input name="nick" maxlength="24" placeholder="Имя героя"> <select name="role">` +
    `${['Герой Рефугиума', 'Паладин', 'Некромант', 'Волшебница', 'Тот, кто открыл дверь'].map((role) => `<option>${role}</option>`).join('')}</select>` +
    '<textarea name="text" rows="2" maxlength="300"></textarea><button>Сказать</button></form></div></div>'
  );
}

const supportPage = (site: GaleforgeSite): string =>
  `<h1>Поддержка</h1><p>Ваш звонок очень важен для нас. Телефон находится в стадии ковки.</p>${site.data.support
    .map(({ question, answer }) => `<p><b>${question}</b><br>${answer}</p>`)
    .join('')}`;

function studioPage(site: GaleforgeSite): string {
  const { gateways, milestones, departments, jobs } = site.data.studio;
  // With an id that matches no gateway the paragraph below the list stays empty.
  const gateway = gateways.find(({ id }) => id === site.selectedGatewayId);
  return (
    `<h1>Студия</h1>${milestones.map(({ date, text }) => `<p><b class="galeforge-gold">${date}</b> ${text}</p>`).join('')}<h2>Отделы</h2>${departments
      .map(({ name, text }) => `<p><b>${name}.</b> ${text}</p>`)
      .join(
        '',
      )}<h2>Шлюзы Skirmnet</h2><select data-gale="gateway">${optionsOf(gateways, site.selectedGatewayId)}</select><p>${gateway?.text ?? ''}</p>` +
    `<h2>Ищем людей</h2>${jobs.map(({ title, text }) => `<p><b>${title}.</b> ${text}</p>`).join('')}`
  );
}

function searchPage(site: GaleforgeSite, query: string): string {
  const wanted = query.toLowerCase().trim();
  // Every string includes the empty one, so a blank query is ruled out first, or it would list
  // everything. The texts are joined by a space, which lets a phrase match across the end of a
  // title and the beginning of a lead.
  const has = (...texts: string[]) => wanted !== '' && texts.join(' ').toLowerCase().includes(wanted);
  // News come before games, each in the order of the data; there is no ranking.
  const found = [
    ...site.data.news.filter(({ title, lead, body }) => has(title, lead, ...body)).map(newsItem),
    ...site.data.games
      .filter(({ title, lead, text }) => has(title, lead, ...text))
      .map(
        ({ id, title, lead }) =>
          `<div class="galeforge-news"><h3>${link(`/game?id=${id}`, title)}</h3><p>${lead}</p></div>`,
      ),
  ];
  return `<h1>Поиск: «${escape(query)}»</h1>${found.join('') || '<p>Результаты отсутствуют. Пожалуйста, используйте факел либо другое слово, например «снег».</p>'}`;
}

/**
 * The hit number is handed in and merely displayed, so rendering a page here does not count a
 * visit.
 */
export function page(site: GaleforgeSite, { section, id, q }: Route, hit: number): string {
  // Functions instead of finished strings, so that just the requested body is built; otherwise
  // each rendering would also run the forge, the poll and the chat.
  const bodies: Record<Section, () => string> = {
    home: () => homePage(site),
    news: () => newsPage(site),
    article: () => articlePage(site, id),
    games: () => gamesPage(site),
    game: () => gamePage(site, id),
    banneryard: () => previewPage(site),
    refugium: () => refugiumPage(site),
    skirmnet: () => chatPage(site),
    support: () => supportPage(site),
    studio: () => studioPage(site),
    search: () => searchPage(site, q),
  };
  // On home, article, game and search no tab matches the section, and none is marked.
  const tabs = shownTabs.map(
    (tab) =>
      `<a data-url="${address(`/${tab}`)}"${tab === section ? ' class="is-chosen"' : ''}>${sectionTitles[tab]}</a>`,
  );
  return (
    `<div class="galeforge"><table class="galeforge-frame"><tr><td class="galeforge-head"><a data-url="${address('/')}">${banner()}</a><nav>${tabs.join('')}` +
    `<form data-gale="search"><input name="q" maxlength="60" value="${escape(q)}" aria-label="Поиск"><button>?</button></form></nav></td></tr>` +
    `<tr><td class="galeforge-body">${bodies[section]()}</td></tr><tr><td class="galeforge-foot">${webGif('sword')} ${site.data.site.dateLong} Путников: ` +
    `${counterDigits(hit)}<br>Galeforge Entertainment. Осторожно, горячо.</td></tr></table></div>`
  );
}
