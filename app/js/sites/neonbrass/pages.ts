/*
 * Turns an address into a page of the Neonbrass site: a menu key, a title and a string of markup.
 * Pages.at() picks the builder by path and passes the id from the parameters; the builders read
 * the site's data and saved entries anew on each call, so a fresh vote or comment shows when the
 * page is built again. An unknown id leads to the list it would belong to, an unknown path to a
 * page of its own. Buttons and forms get only data attributes here and no handlers, so those names
 * are a contract with whoever listens.
 */
import { options } from '#kits/sites/choices.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { drawCover, drawLines, drawMember, renderPostmark, renderStamp } from './art.ts';
import { journeys } from './atlas.ts';
import { stops } from './discs.ts';
import { lyrics } from './lyrics.ts';
import type { NeonbrassSite } from './site.ts';

export interface Page {
  /** The entry of the menu to which it belongs. */
  key: string;
  title: string;
  markup: string;
}

const paragraphs = (texts: readonly string[]): string => texts.map((text) => `<p>${escape(text)}</p>`).join('');

/** What lies in the envelope. */
export class Pages {
  private readonly site: NeonbrassSite;

  constructor(site: NeonbrassSite) {
    this.site = site;
  }

  /**
   * Takes markup and not plain text, since a cover can be the link too; callers escape titles
   * themselves.
   */
  private link = (path: string, markup: string): string => `<a data-url="${this.site.baseUrl}${path}">${markup}</a>`;

  at(address: string): Page {
    const { path, parameters } = readAddress(address);
    // An empty string stands for a missing id. It goes through the same lookups as an unknown one
    // and ends at the same list.
    const id = parameters.id ?? '';
    // Wrapped in functions, so that only the page asked for is built. Paths are matched whole, and
    // one without an entry falls through to wrongTrack().
    const pages: Record<string, () => Page> = {
      '/': () => this.home(),
      '/news': () => this.news(),
      '/article': () => this.article(id),
      '/albums': () => this.albums(),
      '/album': () => this.album(id),
      '/atlas': () => this.atlas(),
      '/song': () => this.song(id),
      '/lineup': () => this.lineup(),
      '/history': () => this.history(),
      '/midi': () => this.midi(),
      '/guestbook': () => this.guestbook(),
    };
    return ownValue(pages, path)?.() ?? this.wrongTrack();
  }

  private wrongTrack = (): Page => ({
    key: '',
    title: 'Поезд ушёл',
    markup: `<h2>Такой станции нет</h2><p>Или она есть, но мы её проехали. Следующая остановка: ${this.link('/', 'Главная')}. Осторожно, двери.</p>`,
  });

  private home(): Page {
    // The first article becomes the letter with a postmark and the next four the short list. With
    // no articles first is undefined and the letter is left out.
    const [first, ...others] = this.site.data.articles;
    const rest = others
      .slice(0, 4)
      .map(
        ({ id, date, title, lead }) =>
          `<li><small>${date}</small> ${this.link(`/article?id=${id}`, escape(title))}<br>${escape(lead)}</li>`,
      );
    return {
      key: 'home',
      title: 'Главная',
      markup:
        `<table class="neonbrass-home"><tr><td><h2>Здравствуйте, пассажиры!</h2><p>Этот сайт едет за группой <b>Neonbrass</b>, которая играет на трубах, поёт про поезда и ещё ни разу никуда не опоздала по своей вине. ` +
        `Меня зовут Ксюша, я из Подольска. Я люблю эту группу и железнодорожный справочник, и здесь они наконец вместе.</p>` +
        `${first ? `<div class="neonbrass-letter">${renderPostmark(first.date)}<h3>${this.link(`/article?id=${first.id}`, escape(first.title))}</h3><p>${escape(first.lead)}</p></div>` : ''}<ul>${rest.join('')}</ul></td>` +
        `<td class="neonbrass-side">${this.poll()}<div class="neonbrass-slip"><b>Попутные сайты</b><p><a data-url="${siteAddress('grimtavern', '/')}">Трактир «Старая сказка»</a><br>кормят</p>` +
        `<p><a data-url="${siteAddress('tunepost', '/')}">Tunepost</a><br>там мы на втором месте в хит-параде!</p><p><a data-url="${siteAddress('thumpdrome', '/')}">Бункер Thumpdrome</a><br>громко, но двери закрывают вежливо</p></div></td></tr></table>`,
    };
  }

  private poll(): string {
    // These options are the answers of the poll and hide the imported helper of the same name,
    // which guestbook() uses for its select.
    const { options, total, voted } = this.site.pollState();
    const rows = options.map(({ key, label, count }) => {
      // A whole percentage, drawn at 1.3 pixels each, so a full bar is 130 pixels wide. With 3
      // votes out of 8 the 37.5 becomes 38 and the bar about 49 pixels; the number beside it is
      // the count, not the share.
      const share = Math.round((count / total) * 100);
      return `<p${key === voted ? ' class="is-mine"' : ''}><a href="#" data-vote="${key}">${escape(label)}</a><span class="neonbrass-bar"><i style="width:${share * 1.3}px"></i>${count}</span></p>`;
    });
    return `<div class="neonbrass-slip"><b>С кем вы поехали бы в одном купе?</b>${rows.join('')}<small>${voted ? 'Место забронировано. Можно поменяться.' : 'Нажмите на имя, бельё включено.'}</small></div>`;
  }

  private news(): Page {
    // The month of the article before. A heading appears only when the name changes, so two
    // articles from May and one from April give two headings. Articles of one month have to stand
    // together in the data, or its heading comes twice.
    let month = '';
    const rows = this.site.data.articles.map(({ id, date, rubric, title, author, lead }) => {
      const name = this.site.monthName(date);
      const head = name === month ? '' : `<h3 class="neonbrass-month">${name}</h3>`;
      month = name;
      return `${head}<div class="neonbrass-item"><b>${this.link(`/article?id=${id}`, escape(title))}</b><br><small>${date}, ${escape(rubric.toLowerCase())}, ${escape(author)}</small><br>${escape(lead)}</div>`;
    });
    return { key: 'news', title: 'Новости', markup: `<h2>Новости прибывают</h2>${rows.join('')}` };
  }

  private article(id: string): Page {
    const article = this.site.data.articles.find((each) => each.id === id);
    // Also guards the markup below: from here on id equals the id of a known article, and it is
    // written into attributes as it stands.
    if (!article) return this.news();
    const { date, rubric, title, author, lead, body } = article;
    // Taken once for both uses: the list itself and the number in its heading, which therefore
    // cannot disagree.
    const comments = this.site
      .comments(id)
      .map(
        ({ author: name, date: when, text }) =>
          `<div class="neonbrass-comment"><b>${escape(name)}</b> <small>${escape(when)}</small><br>${escape(text)}</div>`,
      );
    return {
      key: 'news',
      title,
      markup:
        `${renderPostmark(date)}<small>${escape(rubric)}</small><h2>${escape(title)}</h2><p class="neonbrass-lead">${escape(lead)}</p>${paragraphs(body)}` +
        `<p><i>${escape(author)}</i></p><p><button type="button" data-keep="article:${id}">Сохранить на дорогу</button> ${this.link('/news', 'Все новости')}</p>` +
        `<h3>Разговоры в тамбуре: ${comments.length}</h3><form class="neonbrass-form" data-comment-on="${id}"><label>Имя<input name="author" maxlength="40"></label>` +
        `<label>Слово<textarea name="text" rows="3" maxlength="600"></textarea></label><button>Сказать</button></form>${comments.join('')}`,
    };
  }

  private albums(): Page {
    const rows = this.site.data.albums.map(
      (album) =>
        `<td>${this.link(`/album?id=${album.id}`, drawCover(album, 132))}<br><b>${this.link(`/album?id=${album.id}`, escape(album.title))}</b><br><small>${album.year}</small></td>`,
    );
    return {
      key: 'albums',
      title: 'Альбомы',
      markup: `<h2>Альбомы</h2><p>Пять кассет, и все доехали. Нажмите на обложку: внутри песни по сторонам и вкладыш-билет, который можно напечатать.</p><table class="neonbrass-shelf"><tr>${rows.join('')}</tr></table>`,
    };
  }

  private album(id: string): Page {
    const album = this.site.data.albums.find((each) => each.id === id);
    if (!album) return this.albums();
    // Each track is a pair of title and length. The title goes through toSong(), so it becomes a
    // link when the atlas knows a song of exactly that name.
    const side = (name: string, tracks: readonly (readonly [string, string])[]) =>
      `<td><b>Сторона ${name}</b><ol>${tracks.map(([title, length]) => `<li>${this.toSong(title)} <small>${length}</small></li>`).join('')}</ol></td>`;
    return {
      key: 'albums',
      title: `«${album.title}»`,
      markup:
        `<table><tr><td class="neonbrass-big">${drawCover(album, 220)}</td><td><h2>${escape(album.title)}</h2><p>${album.year}, ${escape(album.label)}</p><p>${escape(album.about)}</p>` +
        `<p><button type="button" data-keep="album:${id}">Вкладыш для кассеты</button></p></td></tr></table><table class="neonbrass-sides"><tr>${side('А', album.sideA)}${side('Б', album.sideB)}</tr></table><p>${this.link('/albums', 'Все альбомы')}</p>`,
    };
  }

  private atlas(): Page {
    // The id on each ticket is the target of the #id links in drawLines(), so the map works only
    // with the tickets on the same page. The line's name becomes a class, and the verdict неправда
    // alone adds is-false.
    const tickets = journeys.map(
      ({ id, song, year, from, to, sung, checked, verdict, line }) =>
        `<div class="neonbrass-ticket is-${line}" id="${id}"><table><tr><td><small>откуда</small><br>${escape(from)}</td><td><small>куда</small><br>${escape(to)}</td><td><small>песня</small><br><b>${escape(song)}</b>, ${year}</td></tr></table>` +
        `<p><i>${escape(sung)}</i></p><p>${escape(checked)} ${this.link(`/song?id=${id}`, 'Слова целиком')}</p><span class="neonbrass-verdict${verdict === 'неправда' ? ' is-false' : ''}">${verdict}</span></div>`,
    );
    return {
      key: 'atlas',
      title: 'Атлас песен',
      markup: `<h2>Атлас песен</h2><p>Каждую песню я проверила на месте или по справочнику. Где на месте, приложен билет. Где по справочнику, приложен папа.</p>${drawLines()}${tickets.join('')}`,
    };
  }

  /** The title of a song, leading to its words where they have been written down. */
  private toSong(title: string): string {
    // Titles are compared letter by letter, so a different spelling in the albums or tunes quietly
    // loses its link. Only the journey is looked up here, not the words.
    const id = journeys.find(({ song }) => song === title)?.id;
    return id ? this.link(`/song?id=${id}`, escape(title)) : escape(title);
  }

  private song(id: string): Page {
    const journey = journeys.find((each) => each.id === id);
    const words = ownValue(lyrics, id);
    // A song needs both a journey and words. With one of them missing the reader gets the atlas,
    // which still has the ticket if there is a journey.
    if (!journey || !words) return this.atlas();
    const { song, year, from, to } = journey;
    const { stanzas, chorus, note } = words;
    // The first album with the song on either side wins. Albums, tunes and journeys share no id
    // for a song, so the title is what ties them together; without a match the page drops the
    // album or the link to the tune.
    const album = this.site.data.albums.find(({ sideA, sideB }) =>
      [...sideA, ...sideB].some(([title]) => title === song),
    );
    const tune = this.site.data.tunes.some(({ title }) => title === song);
    // The chorus is stored once and repeated after each stanza: three stanzas make six paragraphs.
    const sung = stanzas.map((stanza) => `<p>${escape(stanza)}</p><p class="is-chorus">${escape(chorus)}</p>`);
    return {
      key: 'atlas',
      title: song,
      markup:
        `<h2>${escape(song)}</h2><p><small>${escape(from)} — ${escape(to)}, ${year}${album ? `, альбом ${this.link(`/album?id=${album.id}`, `«${escape(album.title)}»`)}` : ''}</small></p>` +
        `<div class="neonbrass-words">${sung.join('')}</div><p><b>Ксюша:</b> ${escape(note)}</p><p>${tune ? `${this.link('/midi', 'Послушать мелодию')} | ` : ''}${this.link('/atlas', 'Весь атлас')}</p>`,
    };
  }

  private lineup(): Page {
    const rows = this.site.data.members.map(
      (member) =>
        `<tr><td>${drawMember(member)}</td><td><h3>${escape(member.name)}</h3><small>${escape(member.plays)}</small><p>${escape(member.about)}</p></td></tr>`,
    );
    return {
      key: 'lineup',
      title: 'Состав',
      markup: `<h2>Состав</h2><p>Это слово значит и группу, и поезд. Я считаю, что это не случайно.</p><table class="neonbrass-people">${rows.join('')}</table>`,
    };
  }

  /**
   * An arrow function held in a field, like link and wrongTrack. It reads the stops when called,
   * and this stays bound to the instance.
   */
  private history = (): Page => ({
    key: 'history',
    title: 'История',
    markup: `<h2>История, со всеми остановками</h2><table class="neonbrass-stops">${stops.map(({ year, name, what }) => `<tr><td>${year}</td><td></td><td><b>${escape(name)}</b><br>${escape(what)}</td></tr>`).join('')}</table>`,
  });

  private midi(): Page {
    // The button carries the id of the tune and no text. The link to the sung version appears only
    // where sung is filled, and takes the title along in data-title.
    const rows = this.site.data.tunes.map(
      ({ id, title, note, sung }) =>
        `<div class="neonbrass-tune"><button type="button" data-tune="${id}"></button><b>${this.toSong(title)}</b>${sung ? ` <a href="#" data-sung="${sung}" data-title="${escape(title)}">со словами, MP3</a>` : ''}<br>${escape(note)}</div>`,
    );
    return {
      key: 'midi',
      title: 'MIDI',
      markup: `<h2>Музыка в дорогу</h2><p>Мелодии набрал брат Женя, трубы проверял Гоша (по телефону, напел). Поезд в начале настоящий: это стыки под Серпуховом, я записала ритм в тетрадку.</p>${rows.join('')}`,
    };
  }

  private guestbook(): Page {
    const { albums } = this.site.data;
    const cards = this.site.allGuestbook().map(({ name, from, contact, date, fav, text, reply }) => {
      // A card keeps the id of the favourite album. An empty or unknown one finds nothing, and the
      // line about it is left out.
      const loved = albums.find((album) => album.id === fav)?.title;
      // Joins what is filled in: a town without a contact stands alone with no stray comma, and
      // with both empty the result is an empty string that prints nothing.
      const place = [from, contact].filter(Boolean).join(', ');
      return (
        `<div class="neonbrass-card">${renderPostmark(date.split(' ')[0] ?? '')}<p>${escape(text)}</p><p class="neonbrass-from"><b>${escape(name)}</b>${place && `, ${escape(place)}`}${loved ? `<br>любит «${escape(loved)}»` : ''}</p>` +
        `${reply ? `<p class="neonbrass-reply"><b>Ксюша:</b> ${escape(reply)}</p>` : ''}</div>`
      );
    });
    // The postmark on each card has room for the day only, so a date such as 07.05.1999 12:30 is
    // cut at its first space.
    return {
      key: 'guestbook',
      title: 'Гостевая',
      markup:
        `<h2>Гостевая на колёсах</h2><form class="neonbrass-form neonbrass-post" data-guestbook>${renderStamp()}<label>Кто<input name="name" maxlength="40"></label><label>Откуда<input name="from" maxlength="40"></label>` +
        `<label>Куда ответить<input name="contact" maxlength="50"></label><label>Любимый альбом<select name="fav"><option value="">выбираю</option>${options(this.site.data.favAlbums)}</select></label>` +
        `<label>Открытка<textarea name="text" rows="4" maxlength="700"></textarea></label><button>Опустить в ящик</button></form>${cards.join('')}`,
    };
  }
}
