/*
 * Turns an address within the site into a page: an entry of the menu, a title and a string of
 * HTML. The method at reads the path and its parameters and calls the one builder that belongs to
 * them, which takes records and the visitor's saved state from the site at that moment, so drawing
 * again shows what has changed. Clicks are not handled here: buttons, links and forms carry data
 * attributes that say what is wanted. An unknown article or album leads back to its list, an
 * unknown path to the wall.
 */
import { options } from '#kits/sites/choices.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { padKinds } from './pads.ts';
import { padLabel } from './papers.ts';
import type { ThumpdromeSite } from './site.ts';
import { bootleg } from './tunes.ts';

export interface Page {
  /** The entry of the menu to which it belongs. */
  key: string;
  /**
   * Plain text, not markup: an article or album hands over its title unescaped.
   */
  title: string;
  /**
   * Finished HTML, so whoever shows it must not escape it again.
   */
  markup: string;
}

/**
 * An empty list gives an empty string, so callers need no check of their own.
 */
const paragraphs = (texts: readonly string[]): string => texts.map((text) => `<p>${escape(text)}</p>`).join('');
/**
 * The spec names a text to be saved, either alone, as in beat, or with an id after a colon, as in
 * album:basson. It is escaped here, but the label goes in as markup.
 */
const keepButton = (spec: string, label: string): string =>
  `<button type="button" data-keep="${escape(spec)}">${label}</button>`;

/**
 * The addition stands inside the link, after the title: nothing in the list of songs, the format
 * on the page with the tunes.
 */
const bootlegLink = (more: string): string =>
  `<a href="#" data-sung="${bootleg.file}" data-title="${bootleg.title}">${bootleg.title}${more}</a>`;

/** What is behind each door of the shelter. */
export class Pages {
  /**
   * Imported as a type only, so this module does not load site.ts when it runs.
   */
  private readonly site: ThumpdromeSite;

  constructor(site: ThumpdromeSite) {
    this.site = site;
  }

  /**
   * The path follows baseUrl directly and must begin with a slash. The second argument is markup,
   * so callers escape a title before passing it.
   */
  private link = (path: string, markup: string): string => `<a data-url="${this.site.baseUrl}${path}">${markup}</a>`;

  at(address: string): Page {
    const { path, parameters } = readAddress(address);
    // Without an id no record matches, and the article or album page falls back to its list.
    const id = parameters.id ?? '';
    // Functions rather than finished pages, so only the page asked for is built and only its data
    // is read.
    const pages: Record<string, () => Page> = {
      '/': () => this.home(),
      '/news': () => this.news(),
      '/article': () => this.article(id),
      '/albums': () => this.albums(),
      '/album': () => this.album(id),
      '/pirates': () => this.pirates(),
      '/sampler': () => this.sampler(),
      '/manezhka': () => this.manezhka(parameters.sector ?? ''),
      '/midi': () => this.midi(),
      '/lineup': () => this.lineup(),
      '/guestbook': () => this.guestbook(),
    };
    // A path without an entry gives undefined; the optional call then does nothing, and the wall
    // is built instead.
    return ownValue(pages, path)?.() ?? this.wall();
  }

  private wall = (): Page => ({
    key: '',
    title: 'Стена',
    markup: `<h2>Здесь стена</h2><p>Полтора метра бетона, двери в этом месте нет. Стучать можно. ${this.link('/', 'Вернуться в бункер')}.</p>`,
  });

  private home(): Page {
    const { data } = this.site;
    // Takes the first four as they are stored, without sorting, so the order of the records
    // decides what the front page shows.
    const news = data.articles
      .slice(0, 4)
      .map(
        ({ id, date, title, lead }) =>
          `<li><small>${date}</small><br>${this.link(`/article?id=${id}`, escape(title))}<br>${escape(lead)}</li>`,
      );
    // This name hides the imported helper options inside the method; here it means the answers of
    // the poll.
    const { options, total, voted } = this.site.pollState();
    // The bar is the answer's share of all votes on a scale of 180 pixels: 50 of 200 gives 45.
    // This needs a total above 0. The visitor's own choice is marked by its row.
    const votes = options.map(
      ({ key, label, count }) =>
        `<tr${key === voted ? ' class="is-mine"' : ''}><td><a href="#" data-vote="${key}">${label}</a></td><td><i style="width:${Math.round((count / total) * 180)}px"></i>${count}</td></tr>`,
    );
    return {
      key: 'home',
      title: 'Бункер',
      markup:
        '<h2>Закройте дверь, сквозняк</h2><p>Вы под домом 5. Над вами полтора метра бетона, Эмма Марковна и небо. Здесь слушают <b>Thumpdrome</b>: четырёх вежливых людей из города Грабблтон, которые делают музыку из чайников, дверей и муравьёв.</p>' +
        `<p>Комендант: Сева. Приборы: Лариса Децибел. Картошка: общая.</p><ul class="thumpdrome-news">${news.join('')}</ul>` +
        `<h3>Сколько баса достаточно?</h3><table class="thumpdrome-votes">${votes.join('')}</table>` +
        `<h3>Рейв-чарт бункера</h3>${this.chart()}<h3>Запасные выходы</h3><p><a data-url="${siteAddress('neonbrass', '/')}">Neonbrass</a> (там поезда, им тоже нужен ритм), <a data-url="${siteAddress('grimtavern', '/')}">трактир «Старая сказка»</a> (туда по запаху), ` +
        `<a data-url="${siteAddress('tunepost', '/')}">Tunepost</a> (пишут о нас в рубрике «Происшествия»).</p>`,
    };
  }

  /**
   * Places are numbered by position in the list. A row's button carries the id of one record,
   * while the button below carries none, as it stands for the whole chart.
   */
  private chart(): string {
    const rows = this.site.data.raveBoard.map(
      ({ id, artist, title, note }, index) =>
        `<tr><td>${index + 1}</td><td><b>${escape(artist)}</b>, ${escape(title)}<br><small>${escape(note)}</small></td><td><button type="button" data-send="${id}">В плеер</button></td></tr>`,
    );
    return `<table class="thumpdrome-list">${rows.join('')}</table><p><button type="button" data-chart>Весь чарт списком (M3U)</button></p>`;
  }

  private news(): Page {
    const rows = this.site.data.articles.map(
      ({ id, date, cat, title, author, lead }) =>
        `<div class="thumpdrome-item"><small>${date} [${escape(cat)}] ${escape(author)}</small><br><b>${this.link(`/article?id=${id}`, escape(title))}</b><br>${escape(lead)}</div>`,
    );
    return { key: 'news', title: 'Новости', markup: `<h2>Новости с поверхности</h2>${rows.join('')}` };
  }

  private article(id: string): Page {
    const article = this.site.data.articles.find((each) => each.id === id);
    // Past this check the id equals that of a stored record, which is why it can be put into the
    // form and the button below instead of a raw value from the address.
    if (!article) return this.news();
    const { date, cat, title, author, lead, body } = article;
    // Fetched at each drawing, and the number in the heading is counted from the same list, so the
    // two agree. Names and texts are escaped because visitors type them.
    const comments = this.site
      .comments(id)
      .map(
        ({ author: name, date: when, text }) =>
          `<div class="thumpdrome-item"><b>${escape(name)}</b> <small>${escape(when)}</small><br>${escape(text)}</div>`,
      );
    // The form carries the id of the article, so what is sent from it can be filed under the right
    // one. The key stays that of the news, which has the menu entry.
    return {
      key: 'news',
      title,
      markup:
        `<small>${date} [${escape(cat)}]</small><h2>${escape(title)}</h2><p class="thumpdrome-lead">${escape(lead)}</p>${paragraphs(body)}<p><small>${escape(author)}</small></p>` +
        `<p>${keepButton(`article:${id}`, 'Вынести наверх')}</p><h3>Перекличка: ${comments.length}</h3><form class="thumpdrome-form" data-comment-on="${id}">` +
        '<label>Позывной <input name="author" maxlength="40"></label><label>Сообщение <textarea name="text" rows="3" maxlength="600"></textarea></label><button>Крикнуть</button></form>' +
        comments.join(''),
    };
  }

  /** One ant, or as many as the record is loud. */
  private cover(id: string): string {
    // Each place is the transform of one ant, so the number of places is the number of ants: one
    // upside down, two leaning towards each other, five set like the dots on a die, one as drawn.
    const ants: Record<string, readonly [colour: string, places: readonly string[]]> = {
      basson: ['#ff5a1a', ['rotate(180) translate(0 4)']],
      neighbour: ['#f5c400', ['translate(-19 2) rotate(40) scale(.8)', 'translate(19 2) rotate(-40) scale(.8)']],
      mains: [
        '#c6ff00',
        ['translate(-22 -20)', 'translate(22 -20)', 'translate(0 2)', 'translate(-22 24)', 'translate(22 24)'].map(
          (place) => `${place} scale(.45)`,
        ),
      ],
      kettle: ['#3cc8ff', ['']],
    };
    // An album without an entry gets no places and so an empty picture rather than an error.
    const [colour = '', places = []] = ants[id] ?? [];
    // The view runs from -40 to 40 across and from -44 to 36 down, so places are measured from a
    // point near the middle.
    return `<svg viewBox="-40 -44 80 80">${places.map((place) => `<g transform="${place}">${this.site.antMarkup(colour)}</g>`).join('')}</svg>`;
  }

  private albums(): Page {
    const rows = this.site.data.albums.map(
      ({ id, title, year, label, about }) =>
        `<div class="thumpdrome-record">${this.cover(id)}<b>${this.link(`/album?id=${id}`, escape(title))}</b><br><small>${year}, ${escape(label)}</small><p>${escape(about)}</p></div>`,
    );
    return {
      key: 'albums',
      title: 'Альбомы',
      markup: `<h2>Альбомов четыре</h2><p>Не пять. Не «том 9». Четыре. Повторяем вслух, входя на рынок.</p>${rows.join('')}`,
    };
  }

  private album(id: string): Page {
    const album = this.site.data.albums.find((each) => each.id === id);
    // Also catches a missing id: the visitor sees the four albums instead of an empty page.
    if (!album) return this.albums();
    const tracks = album.tracks.map(
      ({ num, title, duration }) => `<tr><td>${num}</td><td>${escape(title)}</td><td>${duration}</td></tr>`,
    );
    // The credits are one paragraph each here, while jcardText sets the same lines into the frame
    // of the insert.
    return {
      key: 'albums',
      title: album.title,
      markup:
        `<h2>${escape(album.title)}</h2><small>${album.year}, ${escape(album.label)}</small><p>${escape(album.about)}</p><table class="thumpdrome-list">${tracks.join('')}</table>` +
        `${paragraphs(album.credits)}<p>${keepButton(`album:${id}`, 'Вкладыш для кассеты')} ${this.link('/albums', 'Все четыре')}</p>`,
    };
  }

  private pirates(): Page {
    // Ids of the tracks this visitor has unmasked; they decide row by row which of two forms is
    // drawn.
    const scanned = this.site.scannedIds();
    const fakes = this.site.data.pirateFakes;
    // Before the check a row shows only the false title. The real artist and title enter the
    // markup after it, so the answer cannot be read from the page beforehand.
    const rows = fakes.map((fake) =>
      scanned.includes(fake.id)
        ? `<tr class="is-fake"><td>${fake.cassettePos}</td><td><s>${escape(fake.fakeTitle)}</s><br>${escape(fake.realArtist)}: «${escape(fake.realTitle)}»<br><small>${escape(fake.realAlbum)}, ${escape(fake.bpm)}</small></td><td><em>ФЕЙК</em></td></tr>`
        : `<tr><td>${fake.cassettePos}</td><td><b>THUMPDROME</b>, ${escape(fake.fakeTitle)}</td><td><button type="button" data-unmask="${fake.id}">Проверить</button></td></tr>`,
    );
    // Counted over the tape, not over the saved ids, so an id that is repeated or belongs to no
    // track adds nothing and the meter cannot pass 100%.
    const count = fakes.filter(({ id }) => scanned.includes(id)).length;
    // Appears only when the last track has been unmasked.
    const verdict =
      count === fakes.length
        ? '<p><b>Кассета разоблачена полностью.</b> Лариса просит вернуть её не на рынок, а ей: сторона Б хорошо идёт под посуду.</p>'
        : '';
    // The width is the share unmasked: 3 of 12 would fill 25%.
    return {
      key: 'pirates',
      title: 'Анти-Фейк',
      markup:
        `<h2>Детектор фейков</h2><p>Перед вами кассета «ANTS REVENGE 2000», рынок Гудковка, 18 рублей. На вкладыше лондонский телефон, по нему отвечает прачечная. Нажимайте и слушайте глазами.</p>` +
        `<div class="thumpdrome-meter"><i style="width:${(count / fakes.length) * 100}%"></i><span>Разоблачено ${count} из ${fakes.length}</span></div><table class="thumpdrome-list">${rows.join('')}</table>${verdict}<p>${keepButton('pirates', 'Протокол в файл')}</p>`,
    };
  }

  private sampler(): Page {
    // One list with a single pad for each step, so at most one row is lit in a column, and two
    // pads cannot sound on the same step.
    const { pattern } = this.site.loadUser();
    const rows = padKinds.map((pad) => {
      // Sixteen cells are drawn however short the pattern is. The number agrees with mostSteps in
      // papers.ts, and the two must change together.
      const cells = Array.from({ length: 16 }, (_, step) => {
        // Beyond the end of the pattern the lookup is undefined and equals no pad. With three
        // steps laid, cells 0 to 2 may be lit and 3 to 15 are marked free.
        const marks = `${pattern[step] === pad ? ` is-${pad}` : ''}${step < pattern.length ? '' : ' is-free'}`;
        return `<td><i class="thumpdrome-step${marks}" data-step="${step}"></i></td>`;
      });
      // The label is filled up to a fixed width for the text file; on a button the blanks are
      // trimmed.
      return `<tr><td><button type="button" class="thumpdrome-pad is-${pad}" data-pad="${pad}">${padLabel(pad).trim()}</button></td>${cells.join('')}</tr>`;
    });
    const cards = this.site.data.samples.map(
      ({ id, trackTitle, albumTitle, samplerGear, sources }) =>
        `<div class="thumpdrome-item"><b>${escape(trackTitle)}</b> <small>${escape(albumTitle)}</small><br><small>Железо: ${escape(samplerGear)}</small><br>` +
        `${sources.map(({ part, original }) => `<u>${escape(part)}</u>: ${escape(original)}`).join('<br>')}<br>${keepButton(`sample:${id}`, 'В файл')}</div>`,
    );
    // Each data-steps button holds a length for the pattern: with five steps, going back holds 4
    // and washing off holds 0. Math.max keeps an empty pattern from asking for -1.
    return {
      key: 'sampler',
      title: 'Сэмплер',
      markup:
        `<h2>Сэмплер Рона</h2><p>Такой же, как у Рона, только с крышкой. Четыре кнопки, шестнадцать шагов. Жмите по порядку, как идут муравьи.</p><table class="thumpdrome-grid">${rows.join('')}</table>` +
        `<p><button type="button" class="thumpdrome-go" data-play-pattern></button> <button type="button" data-steps="${Math.max(0, pattern.length - 1)}">Шаг назад</button> <button type="button" data-steps="0">Смыть</button> ${keepButton('beat', 'Записать в файл')} <small>${pattern.length} из 16</small></p>` +
        `<h3>Лаборатория: из чего это сделано</h3>${cards.join('')}`,
    };
  }

  private manezhka(chosen: string): Page {
    const { sectors, setlist } = this.site.data.manezhkaMap;
    // An unknown or missing sector is no error: the map is drawn all the same, with a hint in
    // place of the story and the plain title.
    const sector = sectors.find(({ id }) => id === chosen);
    // The song that was recorded is found by its exact title. If the wording in the list and in
    // bootleg drifted apart, the row would quietly turn into plain text without a link.
    const list = setlist.map(
      ({ num, time, title }) =>
        `<tr><td>${num}</td><td>${title === bootleg.title ? bootlegLink('') : escape(title)}</td><td>${time}</td></tr>`,
    );
    return {
      key: 'manezhka',
      title: sector ? `Манежка: ${sector.title}` : 'Манежка',
      markup:
        `<h2>Манежная площадь, 27.09.1997</h2><p>Схема по памяти свидетелей. Память тряслась. Нажмите на букву.</p>${this.site.renderManezhkaAscii(chosen)}` +
        `<p class="thumpdrome-story">${sector ? `<b>[${sector.code}] ${escape(sector.title)}</b><br>${escape(sector.story)}` : 'Решётка сверху стена, снизу улица. Точки это люди, по тысяче в каждой.'}</p>` +
        `<p>${sectors.map(({ id, code }) => this.link(`/manezhka?sector=${id}`, code)).join(' ')}</p><h3>Что играли</h3><table class="thumpdrome-list">${list.join('')}</table><p>${keepButton('manezhka', 'Архив в файл')}</p>`,
    };
  }

  private midi(): Page {
    // The button carries the id of the tune to be played; the recording below is a link with a
    // file instead, made by the same helper as in the list of songs.
    const rows = this.site.data.tunes.map(
      ({ id, title, note }) =>
        `<tr><td><button type="button" class="thumpdrome-go" data-tune="${id}"></button></td><td><b>${escape(title)}</b><br>${escape(note)}</td></tr>`,
    );
    return {
      key: 'midi',
      title: 'MIDI',
      markup: `<h2>Генератор</h2><p>Играет звуковая карта, 16 бит. Рон говорит, что 8 хватило бы, но раз уж купили.</p><table class="thumpdrome-list">${rows.join('')}</table><h3>Живая запись</h3><p>${bootlegLink(', MP3')}<br>${bootleg.note}</p>`,
    };
  }

  private lineup = (): Page => ({
    key: 'lineup',
    title: 'Состав',
    markup: `<h2>Личный состав</h2>${this.site.data.members.map(({ name, plays, about }) => `<div class="thumpdrome-item"><b>${escape(name)}</b> <small>${escape(plays)}</small><br>${escape(about)}</div>`).join('')}<p>И около четырёхсот муравьёв, список у коменданта.</p>`,
  });

  private guestbook(): Page {
    const { albums } = this.site.data;
    // The entries come in the order the site gives them and are not sorted here.
    const entries = this.site.allGuestbook().map(({ name, city, contact, date, fav, msg, reply }) => {
      // Leaves out whichever is empty, so a guest with only a city gets no stray comma, and one
      // with neither gives an empty string that adds nothing below.
      const place = [city, contact].filter(Boolean).join(', ');
      // The entry keeps the id of an album, not its title. If none was chosen or the id is
      // unknown, this is undefined and the remark after the date is dropped.
      const loved = albums.find(({ id }) => id === fav)?.title;
      return (
        `<div class="thumpdrome-item"><b>${escape(name)}</b>${place && `, ${escape(place)}`} <small>${escape(date)}${loved ? ` :: ${escape(loved)}` : ''}</small><br>${escape(msg)}` +
        `${reply ? `<div class="thumpdrome-reply">Комендант: ${escape(reply)}</div>` : ''}</div>`
      );
    });
    // The choices use album ids as values, which is what the lookup above expects; the first
    // choice stands for no favourite.
    return {
      key: 'guestbook',
      title: 'Гостевая',
      markup:
        '<h2>Журнал спустившихся</h2><form class="thumpdrome-form" data-guestbook><label>Позывной <input name="name" maxlength="40"></label><label>Город <input name="from" maxlength="40"></label><label>Связь <input name="contact" maxlength="50"></label>' +
        `<label>Альбом <select name="fav"><option value="">все четыре</option>${options(albums.map(({ id, title }) => [id, title]))}</select></label>` +
        `<label>Что слышно <textarea name="text" rows="4" maxlength="700"></textarea></label><button>Расписаться</button></form>${entries.join('')}`,
    };
  }
}
