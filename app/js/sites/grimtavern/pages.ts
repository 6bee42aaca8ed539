/*
 * Turns an address inside the site into the HTML of one page. `Pages.at` reads the path and the
 * `id`, picks a builder, and the builder draws on the `GrimtavernSite` it was given for texts,
 * visited pages, votes and the chosen key. Nothing is changed here: buttons, links and forms carry
 * `data-` attributes for whoever handles the clicks. An unknown id leads back to the list it would
 * have come from, and an unknown path to a page of its own.
 */
import { options } from '#kits/sites/choices.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { drawCover, drawFace, drawMap } from './art.ts';
import type { Article } from './articles.ts';
import { isChordLine, transposeInPlace } from './chords.ts';
import type { Album } from './people.ts';
import type { GrimtavernSite } from './site.ts';
import type { SongSheet } from './songbook.ts';
import { tales } from './tales.ts';

export interface Page {
  /** The entry of the menu to which it belongs. */
  key: string;
  /**
   * Plain text, not HTML: builders put raw titles here and escape the same title separately for
   * `markup`.
   */
  title: string;
  /**
   * Finished HTML. Whatever shows it inserts it as it is, so escaping has to be done by the
   * builder.
   */
  markup: string;
}

/**
 * Takes markup, not text. `sheet` passes a `<small>` inside it, so callers escape titles
 * themselves.
 */
const heading = (text: string): string => `<h2>${text}</h2>`;
/**
 * Escapes by itself, unlike `heading`; text escaped beforehand would show its entities.
 */
const paragraphs = (texts: readonly string[]): string => texts.map((text) => `<p>${escape(text)}</p>`).join('');
/**
 * `spec` is a kind and an id, such as `chord:guests`, the form that the site's `docFor` takes. The
 * label goes in as markup.
 */
const keepButton = (spec: string, label: string): string =>
  `<button type="button" data-keep="${escape(spec)}">${label}</button>`;

/** What stands on the parchment. */
export class Pages {
  /**
   * Kept as a reference and read anew for each page, so a changed key or a newly seen page shows
   * the next time `at` is called. The arrow functions below are created before the constructor
   * sets this field, which works because they read it only when called.
   */
  private readonly site: GrimtavernSite;

  constructor(site: GrimtavernSite) {
    this.site = site;
  }

  /**
   * Links within the site: `path` starts with a slash and is appended to the base address.
   * `markup` is inserted unescaped so that it can hold a cover or bold text; callers escape titles
   * first.
   */
  private link = (path: string, markup: string): string => {
    // `seenFor` reduces the path to the key under which visits are remembered, so the mark follows
    // that key and not the exact address.
    const mark = this.site.seen.has(this.site.seenFor(path)) ? ' class="is-seen"' : '';
    return `<a data-url="${this.site.baseUrl}${path}"${mark}>${markup}</a>`;
  };

  at(address: string): Page {
    const { path, parameters } = readAddress(address);
    // Without an id this is an empty string, which the builders treat like any unknown id:
    // `/album` alone shows the list of albums.
    const id = parameters.id ?? '';
    // Functions, not finished pages, so that only the requested page is built.
    const pages: Record<string, () => Page> = {
      '/': () => this.home(),
      '/news': () => this.news(),
      '/article': () => this.article(id),
      '/albums': () => this.albums(),
      '/album': () => this.album(id),
      '/tales': () => this.tales(id),
      '/chords': () => this.chords(),
      '/chord': () => this.sheet(id),
      '/lineup': () => this.lineup(),
      '/midi': () => this.midi(),
      '/guestbook': () => this.guestbook(),
      '/cellar': () => this.cellar(),
    };
    return ownValue(pages, path)?.() ?? this.noRoom();
  }

  /**
   * The empty key belongs to no entry of the menu.
   */
  private noRoom = (): Page => ({
    key: '',
    title: 'Нет такой комнаты',
    markup: `${heading('Нет такой комнаты')}<p>Была, но ушла вместе с избушкой. Вернитесь ${this.link('/', 'к столу')} или посмотрите ${this.link('/tales', 'на карте')}, куда она могла деться.</p>`,
  });

  private home(): Page {
    const { data } = this.site;
    // The first four in the order of the data; nothing is sorted by date here, so new articles
    // belong at the top of the list.
    const news = data.articles
      .slice(0, 4)
      .map(
        ({ id, date, title, lead }) =>
          `<p><small>${date}</small> ${this.link(`/article?id=${id}`, `<b>${escape(title)}</b>`)}<br>${escape(lead)}</p>`,
      );
    // Counts the menu entries not yet seen. At zero the key to the cellar is offered; `cellar`
    // repeats the check because its address can be opened without this link.
    const rooms = this.site.navItems().filter(([key]) => !this.site.seen.has(key)).length;
    const cellar =
      rooms > 0
        ? `<p>Погреб заперт. Ключ дают тем, кто обошёл весь трактир. Вам осталось комнат: <b>${rooms}</b>.</p>`
        : `<p>Вы обошли весь трактир! Держите ключ. ${this.link('/cellar', 'Спуститься в погреб')}, там кое-что булькает.</p>`;
    return {
      key: 'home',
      title: 'Трактир',
      markup:
        `<table class="grimtavern-two"><tr><td>${heading('Заходи, кто бы ты ни был')}` +
        '<p>Здесь живут песни группы <b>Grimtavern</b>: про водяного, которому пресно, про дом, который скучает по маме, и про то, что за столом всегда найдётся место. Чем темнее за окном, тем теснее за столом.</p>' +
        `<p>Меня зовут Павел, я хозяин. Учусь на повара, сайт держу на больших переменах. Если что-то не открывается, постучите. Не открывается всё равно, но мы услышим.</p>${cellar}` +
        `${heading('Свежее, ещё горячее')}${news.join('')}</td><td class="grimtavern-side">${this.poll()}${this.menuOfTheDay()}${this.friends()}</td></tr></table>`,
    };
  }

  private poll(): string {
    // This `options` hides the imported helper of the same name within the method; `guestbook`
    // uses the helper.
    const { options, total, voted } = this.site.pollState();
    const rows = options.map(({ key, label, count }) => {
      // The bar has one stroke for each whole percent: 1 vote out of 8 is 12.5, rounded to 13
      // strokes. The `Math.max` below leaves a single stroke for an answer without votes.
      const share = Math.round((count / total) * 100);
      const mark = key === voted ? ' class="is-mine"' : '';
      return `<li${mark}><a href="#" data-vote="${key}">${label}</a><br>${'|'.repeat(Math.max(1, share))} ${count}</li>`;
    });
    return (
      `<div class="grimtavern-board"><h3>Так кто стучал?</h3><ul>${rows.join('')}</ul>` +
      `<small>${voted ? 'Зарубка сделана. Передумали? Нажмите на другого.' : 'Нажмите на имя, я сделаю зарубку.'}</small></div>`
    );
  }

  private menuOfTheDay = (): string =>
    '<div class="grimtavern-board"><h3>Сегодня в печи</h3><table><tr><td>Картошка в мундире</td><td>есть</td></tr><tr><td>Суп из гвоздя</td><td>без гвоздя</td></tr>' +
    '<tr><td>Хлеб, корочка</td><td>съел Витя</td></tr><tr><td>Чай</td><td>всегда</td></tr></table></div>';

  /**
   * Neighbours are named by their site key and `siteAddress` supplies the address, so no host name
   * is written out here.
   */
  private friends = (): string =>
    `<div class="grimtavern-board"><h3>К соседям</h3><p><a data-url="${siteAddress('neonbrass', '/')}">Neonbrass</a>: поезда и духовые. Вежливые, всегда знают, который час.</p>` +
    `<p><a data-url="${siteAddress('thumpdrome', '/')}">Thumpdrome</a>: бункер. Стучать громко, всё равно не услышат.</p>` +
    `<p><a data-url="${siteAddress('tunepost', '/')}">Tunepost</a>: журнал. Назвали нас «кухонным роком». Это лучшее, что о нас писали.</p></div>`;

  private news(): Page {
    const rows = this.site.data.articles.map(
      ({ id, date, rubric, title, author, lead }) =>
        `<div class="grimtavern-item"><small>${date} :: ${escape(rubric)}</small><br>${this.link(`/article?id=${id}`, `<b>${escape(title)}</b>`)}<p>${escape(lead)} <i>${escape(author)}</i></p></div>`,
    );
    return { key: 'news', title: 'Новости', markup: `${heading('Новости, все с пылу')}${rows.join('')}` };
  }

  private article(id: string): Page {
    const article: Article | undefined = this.site.data.articles.find((each) => each.id === id);
    // An id that matches nothing shows the whole news list instead of an error.
    if (!article) return { ...this.news(), title: 'Новости' };
    const { date, rubric, title, author, lead, body } = article;
    // Comments come from the site and not from the article, since they include what visitors have
    // added. Author and date are renamed because the article already uses those names.
    const comments = this.site
      .comments(id)
      .map(
        ({ author: name, date: when, text }) =>
          `<div class="grimtavern-said"><b>${escape(name)}</b> <small>${escape(when)}</small><br>${escape(text)}</div>`,
      );
    return {
      key: 'news',
      title,
      markup:
        `<small>${date} :: ${escape(rubric)}</small>${heading(escape(title))}<p><b>${escape(lead)}</b></p>${paragraphs(body)}` +
        `<p align="right"><i>${escape(author)}</i></p><p>${keepButton(`article:${id}`, 'Переписать в тетрадку')}</p>` +
        `<hr><h3>За столом говорят (${comments.length})</h3><form class="grimtavern-form" data-comment-on="${id}">` +
        '<label>Кто: <input name="author" size="20" maxlength="40"></label><label>Что: <textarea name="text" rows="3" maxlength="600"></textarea></label><button>Сказать</button></form>' +
        comments.join(''),
    };
  }

  /** The title of a song, leading to its words and chords where they are known. */
  private toSheet(title: string): string {
    // Matches by the exact title, not by id, for album tracks as well as tunes. A title spelled
    // differently in the songbook quietly loses its link and stays plain text. The result is
    // already escaped.
    const sheet = this.site.data.songbook.find((each) => each.title === title);
    return sheet ? this.link(`/chord?id=${sheet.id}`, escape(title)) : escape(title);
  }

  private albums(): Page {
    const rows = this.site.data.albums.map(
      (album) =>
        `<tr><td>${this.link(`/album?id=${album.id}`, drawCover(album))}</td><td>${this.link(`/album?id=${album.id}`, `<b>«${escape(album.title)}»</b>`)}` +
        `<br><small>${album.year}, ${escape(album.label)}</small><p>${escape(album.about)}</p></td></tr>`,
    );
    return {
      key: 'albums',
      title: 'Альбомы',
      markup: `${heading('Альбомы')}<p>К каждому есть вкладыш для кассеты. Печатать на чём угодно, мы печатали на обоях.</p><table class="grimtavern-albums">${rows.join('')}</table>`,
    };
  }

  private album(id: string): Page {
    const album: Album | undefined = this.site.data.albums.find((each) => each.id === id);
    if (!album) return this.albums();
    // `isComing` changes nothing but the label of the button; an album still to come has its page
    // and its insert like the others.
    const { title, year, label, about, tracks, notes, isComing } = album;
    const rows = tracks.map(
      ([name, length], index) => `<tr><td>${index + 1}.</td><td>${this.toSheet(name)}</td><td>${length}</td></tr>`,
    );
    return {
      key: 'albums',
      title: `«${title}»`,
      markup:
        `<table class="grimtavern-albums"><tr><td>${drawCover(album, 200)}</td><td>${heading(`«${escape(title)}»`)}<small>${year}, ${escape(label)}</small>` +
        `<p>${escape(about)}</p></td></tr></table><table class="grimtavern-tracks">${rows.join('')}</table>${paragraphs(notes)}` +
        `<p>${keepButton(`album:${id}`, isComing ? 'Вкладыш заранее' : 'Вкладыш для кассеты')} ${this.link('/albums', 'Все альбомы')}</p>`,
    };
  }

  private tales(id: string): Page {
    // `drawMap` knows nothing of the site, so it is given a function that makes full addresses.
    // Its pins therefore lack the mark for seen pages that `link` adds.
    const { baseUrl } = this.site;
    // Here `tales` is the imported table; the method of the same name is reached only through
    // `this`. With no match the map has no chosen pin and an invitation stands in place of the
    // story.
    const tale = tales.find((each) => each.id === id);
    const told = tale
      ? `<div class="grimtavern-told"><h3>${escape(tale.place)}</h3><small>Песня «${escape(tale.song)}», ${escape(tale.album)}</small><p>${escape(tale.story)}</p>` +
        `<p><b>Проверено лично.</b> ${escape(tale.checked)}</p>${tale.sheet ? `<p>${this.link(`/chord?id=${tale.sheet}`, 'Спеть')}</p>` : ''}</div>`
      : '<div class="grimtavern-told"><p>Нажмите на место, и я расскажу, что там было и что там теперь. Масштаб: в одном пальце полдня пешком. Север показан приблизительно, его подвинули.</p></div>';
    const list = tales.map((each) => this.link(`/tales?id=${each.id}`, escape(each.song))).join(' · ');
    return {
      key: 'tales',
      title: 'Карта сказок',
      markup: `${heading('Карта сказок')}${drawMap(id, (place) => `${baseUrl}/tales?id=${place}`)}${told}<p>${list}</p>`,
    };
  }

  private chords(): Page {
    const rows = this.site.data.songbook.map(
      ({ id, title, year, hint }) =>
        `<tr><td>${this.link(`/chord?id=${id}`, `<b>${escape(title)}</b>`)} <small>${year}</small><br>${escape(hint)}</td></tr>`,
    );
    return {
      key: 'chords',
      title: 'Дворовый песенник',
      markup: `${heading('Дворовый песенник')}<p>Подбирали на слух, на лавке, при комарах. Если у вас звучит иначе, значит, у вас другая лавка.</p><table class="grimtavern-songs">${rows.join('')}</table>`,
    };
  }

  private sheet(id: string): Page {
    // An unknown song falls back to the songbook.
    const sheet: SongSheet | undefined = this.site.songTab(id);
    if (!sheet) return this.chords();
    const { title, year, tuning, strumming, violinNote, chords, hint } = sheet;
    const semis = this.site.transposeSemis;
    // Chords are moved before escaping, because `transposeInPlace` counts columns and an entity
    // such as `&amp;` would take five of them. `C  F` one half tone up becomes `C# F#`: the longer
    // C# uses up one space and F# still begins at column 3. The words go through unchanged.
    const lines = chords.map((line) =>
      isChordLine(line) ? `<b>${escape(transposeInPlace(line, semis))}</b>` : escape(line),
    );
    // The sign is written by hand, with a true minus, so the number goes through `Math.abs`: -3 is
    // shown as −3.
    const tone = semis === 0 ? 'как у группы' : `${semis > 0 ? '+' : '−'}${Math.abs(semis)}`;
    // The buttons carry -1 and 1 as steps and 0 for the original key; that last one appears only
    // when the key has been moved. The lines need `<pre>`, or the spaces that hold the chords over
    // their syllables would collapse.
    return {
      key: 'chords',
      title: `${title}: аккорды`,
      markup:
        `${heading(`${escape(title)} <small>(${year})</small>`)}<p>${escape(hint)}</p><table class="grimtavern-how"><tr><td>Строй</td><td>${escape(tuning)}</td></tr>` +
        `<tr><td>Бой</td><td>${escape(strumming)}</td></tr><tr><td>Скрипка/бас</td><td>${escape(violinNote)}</td></tr></table>` +
        `<p class="grimtavern-tone"><button type="button" data-semis="-1">ниже</button> Тон: <b>${tone}</b> <button type="button" data-semis="1">выше</button> ` +
        `${semis ? '<button type="button" data-semis="0">как было</button> ' : ''}${keepButton(`chord:${id}`, 'Переписать')}</p>` +
        `<pre class="grimtavern-chords">${lines.join('\n')}</pre><p>${this.link('/chords', 'Весь песенник')}</p>`,
    };
  }

  private lineup(): Page {
    const rows = this.site.data.members.map(
      (member) =>
        `<tr><td>${drawFace(member)}</td><td><h3>${escape(member.name)}</h3><small>${escape(member.plays)}</small><p>${escape(member.about)}</p><p><i>${escape(member.fact)}</i></p></td></tr>`,
    );
    return {
      key: 'lineup',
      title: 'Состав',
      markup: `${heading('Состав. Пять человек и герань')}<table class="grimtavern-people">${rows.join('')}</table>`,
    };
  }

  private midi(): Page {
    // The play button is left empty here and is known by its `data-tune`. The link to a sung
    // version appears only for tunes that have one.
    const rows = this.site.data.tunes.map(
      ({ id, title, by, note, sung }) =>
        `<tr><td><button type="button" class="grimtavern-play" data-tune="${id}"></button></td><td><b>${this.toSheet(title)}</b> <small>${escape(by)}</small><br>${escape(note)}${sung ? ` <a href="#" data-sung="${sung}" data-title="${escape(title)}">А вот и со словами</a>.` : ''}</td></tr>`,
    );
    return {
      key: 'midi',
      title: 'MIDI',
      markup: `${heading('Музыкальный ящик')}<p>Играет сама звуковая карта, без слов. Слова в песеннике, рот ваш.</p><table class="grimtavern-songs">${rows.join('')}</table>`,
    };
  }

  private guestbook(): Page {
    const { albums } = this.site.data;
    // Gives `undefined` when no favourite was chosen or the album is unknown, and the line about
    // it is then left out.
    const favourite = (id: string) => albums.find((album) => album.id === id)?.title;
    const entries = this.site.allGuestbook().map(({ name, from, contact, date, fav, text, reply }) => {
      // Empty parts are dropped before joining, so a lone town gets no stray comma. If both are
      // empty, `place` is an empty string and the brackets vanish as well.
      const place = [from, contact].filter(Boolean).join(', ');
      const loved = favourite(fav);
      return (
        `<div class="grimtavern-said"><b>${escape(name)}</b>${place && ` (${escape(place)})`} <small>${escape(date)}</small><br>${escape(text)}` +
        `${loved ? `<br><small>Любимый альбом: «${escape(loved)}»</small>` : ''}${reply ? `<div class="grimtavern-reply">Трактирщик: ${escape(reply)}</div>` : ''}</div>`
      );
    });
    // The limits of 40 for the name and 700 for the text match the lengths to which the site
    // itself cuts an entry, so change them together. The empty value of the first option stands
    // for no single favourite.
    return {
      key: 'guestbook',
      title: 'Гостевая',
      markup:
        `${heading('Стол, на котором можно вырезать')}<form class="grimtavern-form" data-guestbook><label>Как звать: <input name="name" size="22" maxlength="40"></label>` +
        '<label>Откуда пришли: <input name="from" size="22" maxlength="40"></label><label>Куда стучать: <input name="contact" size="22" maxlength="50"></label>' +
        `<label>Любимый альбом: <select name="fav"><option value="">все</option>${options(albums.map(({ id, title }) => [id, title]))}</select></label>` +
        `<label>Что вырезать: <textarea name="text" rows="4" maxlength="700"></textarea></label><button>Вырезать</button></form>${entries.join('')}`,
    };
  }

  /** Only for those who have been everywhere. */
  private cellar(): Page {
    // The same test as on the home page, made again on each opening. The list of what is left
    // links to each room, and an entry with an empty path leads to `/`.
    const missing = this.site.navItems().filter(([key]) => !this.site.seen.has(key));
    const markup =
      missing.length > 0
        ? `${heading('Погреб заперт')}<p>За дверью кто-то дышит и пахнет хлебом. Сначала обойдите: ${missing.map(([, label, path]) => this.link(path || '/', label)).join(', ')}.</p>`
        : `${heading('Погреб')}<p>Тише. Это начало «Бражногора», записанное с батона на салфетку. Пропуски там, где вынимали формы.</p><pre class="grimtavern-chords">${cellarSong}</pre>` +
          '<p>Никому не показывайте. То есть покажите, но скажите, чтобы не показывали.</p>';
    return { key: 'home', title: 'Погреб', markup };
  }
}

/**
 * Stands below the class that uses it, which works because `cellar` reads it only when called,
 * after the module has loaded. It goes into a `<pre>` unescaped: line breaks show as typed, and a
 * `<` added here would be taken as markup.
 */
const cellarSong = `Вечером поле, утром гора,
Тёплая, в облаке, села с краю.
— Пустишь? — Не влезешь. — А я с утра
Маленькая. Я к ночи вырастаю.

(бум, бум, вынимают формы)

Бродит гора, бродит гора,
Бродит и бродит, а всё не хмельная.
Ты бы легла. — Мне ещё до утра
Надо дойти, а куда, не знаю.

(тут Людмила сказала «горячо, отойди»)

...и вынес ей стул. Постелил половик.
Стул под горой только тихо ойкнул.
Так и сидят: он, гора и ночник.
Хлебом запахло до самой ... (койки? стройки? Торжка?)`;
