/*
 * Turns an address of the magazine into a finished page: the menu entry it belongs to, a plain
 * title and a string of HTML. Pages.at picks a method by path, and that method mixes the fixed
 * lists of articles, clips, reviews and sheets with the votes, letters and topics that
 * TunepostSite keeps. Nothing is stored here: buttons carry data-tp- attributes, and
 * TunepostSite.attachEvents turns a press into a change of state. This module and site.ts import
 * each other, so carriers is read inside poll(), at a time when both have been evaluated.
 */
import { withAnswers } from '#kits/sites/answers.ts';
import { durationText } from '#kits/sites/durations.ts';
import { counted } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { webGif } from '#shell/icons.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { articles, firstComments } from './articles.ts';
import { calculateMp3 } from './calculator.ts';
import type { Topic } from './forum.ts';
import { answers } from './forum.ts';
import { clips, reviews } from './music.ts';
import { sheets } from './sheets.ts';
import { type Carrier, carriers, type TunepostSite } from './site.ts';
import { still } from './stills.ts';

/**
 * What renderSite and getPageTitle take from Pages.at. The first compares key with the names in
 * navItems, so a key that is not listed there lights no entry of the menu.
 */
export interface Page {
  /** The entry of the menu to which it belongs. */
  key: string;
  /**
   * Plain text, left unescaped, since getPageTitle joins it as it is. The same words are escaped
   * separately where they enter markup.
   */
  title: string;
  /**
   * Ready HTML: renderSite inserts it as it stands, so texts have to be escaped before they get
   * here.
   */
  markup: string;
}

/**
 * The Record type makes a carrier that is added to carriers but has no label here a type error.
 */
const carrierNames: Record<Carrier, string> = {
  mp3: 'На MP3, место есть',
  cd: 'На компактах, пока целы',
  cassette: 'На кассетах и карандаше',
  minidisc: 'На минидисках (привет, Инга)',
};
const paragraphs = (texts: readonly string[]): string => texts.map((text) => `<p>${escape(text)}</p>`).join('');
/**
 * The value of an option keeps its point while the label gets a comma: 33.6 is shown as 33,6 but
 * read back as 33.6. That matters because attachEvents passes the value to Number, which gives NaN
 * for a comma. The comparison is strict, so a chosen number that is not among values selects
 * nothing and the browser shows the first option.
 */
const choice = (name: string, values: readonly number[], chosen: number, unit: string): string =>
  `<select name="${name}">${values.map((value) => `<option value="${value}"${value === chosen ? ' selected' : ''}>${String(value).replace('.', ',')} ${unit}</option>`).join('')}</select>`;

export class Pages {
  private readonly site: TunepostSite;

  constructor(site: TunepostSite) {
    this.site = site;
  }

  /**
   * The markup goes in unescaped, so a caller has to escape a title before passing it. The path
   * brings its own leading slash, because it is joined to baseUrl with nothing in between.
   */
  private link = (path: string, markup: string): string => `<a data-url="${this.site.baseUrl}${path}">${markup}</a>`;

  at(address: string): Page {
    const { path, parameters } = readAddress(address);
    // Without an id in the address the lookups in article, sheet and topic still get a string and
    // need no check for undefined.
    const id = parameters.id ?? '';
    // The entries are functions so that only the page asked for is built; calling the methods here
    // would build all of them for each address.
    const pages: Record<string, () => Page> = {
      '/': () => this.home(),
      '/news': () => this.news(),
      '/article': () => this.article(id),
      '/clips': () => this.clips(),
      '/charts': () => this.charts(),
      '/reviews': () => this.reviews(),
      '/tabs': () => this.tabs(),
      '/tab': () => this.sheet(id),
      '/forum': () => this.forum(),
      '/topic': () => this.topic(id),
    };
    // A path outside the table gives undefined, and the chain ends in a lost page under the home
    // entry. A known path with an unknown id is settled later by its own method, which keeps its
    // own section lit in the menu.
    return (
      ownValue(pages, path)?.() ??
      this.lost(
        'home',
        'Полоса не напечатана',
        'Такой страницы в номере нет. Возможно, её выдрали ради рецепта.',
        '/news',
        'Новости',
      )
    );
  }

  /**
   * The texts are passed on plain, because renderNotFound escapes them itself; escaping here as
   * well would show the entities to the reader.
   */
  private lost = (key: string, title: string, text: string, path: string, label: string): Page => ({
    key,
    title,
    markup: this.site.renderNotFound(title, text, path, label),
  });

  private home(): Page {
    // The first article of the list becomes the lead and the next five follow in short, so with
    // eight articles the last two appear on the news page alone. An empty list leaves first
    // undefined, and the lead block is then dropped.
    const [first, ...others] = articles;
    const rest = others
      .slice(0, 5)
      .map(
        ({ id, date, rubric, title, lead }) =>
          `<p><small>${date.slice(0, 5)} ${escape(rubric)}</small><br><b>${this.link(`/article?id=${id}`, escape(title))}</b><br>${escape(lead)}</p>`,
      );
    // The chart arrives sorted by votes, so cutting it after five gives the leaders, the reader's
    // own votes included.
    const top = this.site
      .getChart()
      .slice(0, 5)
      .map(({ artist, title }) => `<li>${escape(artist)}<br><i>${escape(title)}</i></li>`);
    return {
      key: 'home',
      title: 'Первая полоса',
      markup:
        `<table class="tunepost-three"><tr><td class="is-side"><h3>Топ-5</h3><ol>${top.join('')}</ol>${this.link('/charts', 'Все двенадцать')}${this.poll()}</td><td>` +
        `${first ? `<div class="tunepost-lead"><small>${escape(first.rubric)}</small><h1>${this.link(`/article?id=${first.id}`, escape(first.title))}</h1><p>${escape(first.lead)}</p>${this.link(`/article?id=${first.id}`, 'Читать целиком &gt;&gt;')}</div>` : ''}${rest.join('')}</td>` +
        `<td class="is-side"><h3>Клип недели</h3>${still('roofs')}<p><b>Зелтра</b>, «Выше крыш»<br><a data-url="${siteAddress('poligon', '/clip/zeltra')}">Смотреть на «Полигоне»</a></p><h3>Чужие страницы</h3>` +
        `<p><a data-url="${siteAddress('tunebarrel', '/')}">Tunebarrel</a>: плеер, похожий на магнитофон, похожий на мечту</p><p><a data-url="${siteAddress('hoopcomet', '/')}">Hoopcomet</a>: комета против тренера по баскетболу. Смотрим без звука, тренер и так кричит</p>` +
        `<p><a data-url="${siteAddress('knowlary', '/wiki/mp3')}">Что такое MP3</a>: энциклопедия объясняет, мы киваем</p></td></tr></table>`,
    };
  }

  private poll(): string {
    const state = this.site.getPollState();
    const names = Object.keys(carriers) as Carrier[];
    // Bars are scaled to the largest count, which gets 100 pixels. With 418 for mp3 and 284 for
    // cd, the second bar is 284 / 418 * 100, rounded to 68. The starting counts are all above
    // zero, so the divisor is too.
    const most = Math.max(...names.map((name) => state[name]));
    const rows = names.map(
      (name) =>
        `<p${state.voted === name ? ' class="is-mine"' : ''}><a href="#" data-tp-poll="${name}">${carrierNames[name]}</a><br><i style="width:${Math.round((state[name] / most) * 100)}px"></i> ${state[name]}</p>`,
    );
    return `<h3>На чём вы храните музыку?</h3><div class="tunepost-poll">${rows.join('')}${state.voted ? '<small>Ваш голос учтён и подшит. Передумать можно.</small>' : ''}</div>`;
  }

  private news(): Page {
    const rows = articles.map(({ id, date, rubric, title, author, lead }) => {
      // Letters printed with the article and letters the reader has stored are added up, 3 and 2
      // giving 5. An article without an entry in firstComments starts from zero.
      const count = (firstComments[id]?.length ?? 0) + this.site.getComments(id).length;
      return `<tr><td><b>${date.slice(0, 5)}</b><br><small>${escape(rubric)}</small></td><td><b>${this.link(`/article?id=${id}`, escape(title))}</b><br>${escape(lead)}<br><small>${escape(author)}, ${counted(count, 'письмо', 'письма', 'писем')}</small></td></tr>`;
    });
    return {
      key: 'news',
      title: 'Новости',
      markup: `<h1>Новости ноября</h1><table class="tunepost-rows">${rows.join('')}</table>`,
    };
  }

  private article(id: string): Page {
    const article = articles.find((each) => each.id === id);
    // Beyond this check the id equals that of a listed article, and the save and send buttons
    // below carry it back to the site.
    if (!article)
      return this.lost('news', 'Статья не найдена', 'Автор её ещё пишет. Или уже переписывает.', '/news', 'К новостям');
    // Answers are worked out while the page is built and are not stored with the letters. The
    // callback gives an answer the shape of a letter: author and text come from the answer, the
    // date from the entry passed second.
    const own = withAnswers(this.site.getComments(id), answers, ({ author, text }, { date }) => ({
      author,
      date,
      text,
    }));
    // The printed letters stay on top and the reader's own follow, so a new letter lands near the
    // form.
    const comments = [...(firstComments[id] ?? []), ...own].map(
      ({ author, date, text }) =>
        `<div class="tunepost-said"><b>${escape(author)}</b> <small>${escape(date)}</small><br>${escape(text)}</div>`,
    );
    return {
      key: 'news',
      title: article.title,
      markup:
        `<div class="tunepost-text"><small>${article.date}, ${escape(article.rubric)}</small><h1>${escape(article.title)}</h1><p><b>${escape(article.lead)}</b></p>${paragraphs(article.body)}<p><i>${escape(article.author)}</i></p>` +
        `<p><button type="button" data-tp-article="${id}">${webGif('disk')} Сохранить текст</button></p><h2>Письма читателей</h2>${comments.join('')}` +
        `<form class="tunepost-form"><label>Подпись <input name="author" maxlength="40"></label><label>Мнение <textarea name="text" rows="3" maxlength="600"></textarea></label><button data-tp-comment="${id}">Отправить</button></form></div>`,
    };
  }

  private clips(): Page {
    const rows = clips.map(({ id, artist, title, maker, about, watch }) => {
      const { hits, trash, userChoice } = this.site.getClipVotes(id);
      // A vote needs two values, so the clip's id travels in data-tp-clip and the verdict in
      // data-verdict; the press handler reads both from the dataset. The button that matches the
      // stored choice is marked.
      const button = (verdict: 'hit' | 'trash', label: string, count: number) =>
        `<button type="button" data-tp-clip="${id}" data-verdict="${verdict}"${userChoice === verdict ? ' class="is-mine"' : ''}>${label} ${count}</button>`;
      return (
        `<tr><td>${still(id)}</td><td><b>${escape(artist)}: «${escape(title)}»</b><br><small>${escape(maker)}</small><p>${escape(about)}</p><p>${button('hit', 'ХИТ', hits)} ${button('trash', 'ХЛАМ', trash)}` +
        `${watch ? ` <a data-url="${siteAddress('poligon', `/clip/${watch}`)}">Смотреть</a>` : ''}</p></td></tr>`
      );
    });
    return {
      key: 'clips',
      title: 'Клипы',
      markup: `<h1>Клипы: хит или хлам</h1><p>Рассмотрены покадрово, с паузой и тапком. Один голос на клип, менять можно.</p><table class="tunepost-rows">${rows.join('')}</table>`,
    };
  }

  private charts(): Page {
    const rows = this.site.getChart().map(({ id, artist, title, votes, was, note }, index) => {
      const place = index + 1;
      // Compares last week's place with the present one: from 5 to 2 gives ▲3, from 1 to 3 gives
      // ▼2. Zero stands for a track that had no place and has to be tested first, since it is
      // below every place and would otherwise count as a fall.
      const move =
        was === 0
          ? webGif('new')
          : was > place
            ? `<b class="is-up">▲${was - place}</b>`
            : was < place
              ? `<b class="is-down">▼${place - was}</b>`
              : '=';
      return (
        `<tr><td class="tunepost-place">${place}</td><td>${move}</td><td><b>${escape(artist)}</b>: ${escape(title)}<br><small>${escape(note)}</small></td>` +
        `<td><b>${votes}</b></td><td><button type="button" data-tp-vote="${id}">+1</button> <button type="button" data-tp-play="${id}" title="В плеер">►</button></td></tr>`
      );
    });
    return {
      key: 'charts',
      title: 'Хит-парад',
      markup: `<h1>Хит-парад, неделя 48</h1><p>Голосовать можно сколько угодно раз. Инга говорит, что это не накрутка, а любовь.</p><table class="tunepost-rows tunepost-chart">${rows.join('')}</table><p><button type="button" data-tp-m3u>${webGif('music')} Скачать списком для плеера</button></p>`,
    };
  }

  /**
   * A score of 3 prints three circles and two more inside the italic tag. The score has to be a
   * whole number from 0 to 5: above 5 the second repeat gets a negative count and throws, and a
   * fraction is cut in both halves, so that fewer than five circles appear.
   */
  private reviews = (): Page => ({
    key: 'reviews',
    title: 'Диски',
    markup: `<h1>Диски, кассеты и прочая посуда</h1>${reviews
      .map(
        ({ artist, title, carrier, score, author, text }) =>
          `<div class="tunepost-review"><span>${'●'.repeat(score)}<i>${'●'.repeat(5 - score)}</i></span><b>${escape(artist)}: «${escape(title)}»</b><br><small>${escape(carrier)}</small><p>${escape(text)}</p><small>${escape(author)}</small></div>`,
      )
      .join('')}<p><small>Пять кружков: купить вместо ботинок. Один: подарить врагу, но доброму.</small></p>`,
  });

  private tabs(): Page {
    const { mins, bitrate, modem } = this.site.calculator;
    // The form is filled again from what calculateMp3 returns, not from the numbers typed, so the
    // fields agree with the sums beside them. A download of more than 60 minutes is also written
    // out by durationText.
    const sums = calculateMp3(mins, bitrate, modem);
    const list = sheets.map(
      ({ id, artist, title }) =>
        `<li>${this.link(`/tab?id=${id}`, `${escape(artist)}: ${escape(title)}`)} <button type="button" data-tp-sheet="${id}">Сохранить</button></li>`,
    );
    return {
      key: 'tabs',
      title: 'Аккорды и MP3',
      markup:
        `<table class="tunepost-halves"><tr><td><h1>Аккорды</h1><p>Подобрано читателями на слух. Слух разный, поэтому подписаны авторы песен, а не авторы подбора.</p><ul>${list.join('')}</ul></td>` +
        `<td><h1>Считалка MP3</h1><p>Сколько весит ваш альбом и успеет ли он до завтрака.</p><form class="tunepost-form"><label>Минут <input name="mins" size="5" value="${escape(sums.mins)}"></label>` +
        `<label>Качество ${choice('bitrate', [64, 96, 112, 128, 160, 192, 256, 320], sums.bitrate, 'кбит/с')}</label><label>Модем ${choice('modem', [14.4, 28.8, 33.6, 56], sums.modem, 'кбит/с')}</label><button data-tp-count>Посчитать</button></form>` +
        `<table class="tunepost-sums"><tr><td>Весит</td><td>${sums.sizeMb} МБ</td></tr><tr><td>Качать</td><td>${sums.downloadMins} мин${sums.downloadMins > 60 ? ` (${durationText(sums.downloadMins)})` : ''}</td></tr>` +
        `<tr><td>В карманный плеер на 32 МБ</td><td>${counted(sums.pocketSongs, 'песня', 'песни', 'песен')}</td></tr><tr><td>На болванку</td><td>${counted(sums.cdAlbums, 'альбом', 'альбома', 'альбомов')}</td></tr></table>` +
        `<p><small>Трубку не снимать. Если бабушка сняла, начать сначала и поговорить с бабушкой.</small></p></td></tr></table>`,
    };
  }

  private sheet(id: string): Page {
    const sheet = sheets.find((each) => each.id === id);
    if (!sheet)
      return this.lost(
        'tabs',
        'Подбор не найден',
        'Унесли играть во двор. Вернут, когда стемнеет.',
        '/tabs',
        'К аккордам',
      );
    // The chords are separate lines; they are joined with line breaks, which the pre element
    // keeps.
    const { artist, title, tuning, strumming, chords } = sheet;
    return {
      key: 'tabs',
      title: `${title}: аккорды`,
      markup:
        `<h1>${escape(artist)}: ${escape(title)}</h1><p>Строй: ${escape(tuning)}<br>Бой: ${escape(strumming)}</p><pre class="tunepost-sheet">${escape(chords.join('\n'))}</pre>` +
        `<p><button type="button" data-tp-sheet="${id}">${webGif('disk')} Сохранить</button> ${this.link('/tabs', 'Все аккорды')}</p>`,
    };
  }

  private forum(): Page {
    // The posts of getTopics already include the answers of the regulars, so the number of letters
    // and the last author describe the whole thread.
    const rows = this.site.getTopics().map(({ id, subject, posts }: Topic) => {
      // A topic without posts gives undefined here, hence the optional access to the first and
      // last post in the row.
      const last = posts.at(-1);
      return `<tr><td>${this.link(`/topic?id=${id}`, escape(subject))}</td><td>${escape(posts[0]?.author)}</td><td>${posts.length}</td><td><small>${escape(last?.date)}<br>${escape(last?.author)}</small></td></tr>`;
    });
    return {
      key: 'forum',
      title: 'Тусовка',
      markup:
        `<h1>Тусовка</h1><table class="tunepost-rows tunepost-forum"><tr><th>Тема</th><th>Начал</th><th>Писем</th><th>Последнее</th></tr>${rows.join('')}</table><h2>Новая тема</h2><form class="tunepost-form">` +
        '<label>Имя <input name="author" maxlength="40" value="Меломан_98"></label><label>Тема <input name="subject" maxlength="80" size="44"></label><label>Текст <textarea name="body" rows="4" maxlength="1000"></textarea></label><button data-tp-post="">Открыть тему</button></form>',
    };
  }

  private topic(id: string): Page {
    // Searching getTopics and not the built-in list is what lets a topic begun by the reader open.
    const topic = this.site.getTopics().find((each) => each.id === id);
    if (!topic) return this.lost('forum', 'Тема не найдена', 'Все разошлись, музыку унесли.', '/forum', 'В тусовку');
    const posts = topic.posts.map(
      ({ author, date, text }) =>
        `<tr><td><b>${escape(author)}</b><br><small>${escape(date)}</small></td><td>${escape(text)}</td></tr>`,
    );
    // The button carries the id of the topic, which attachEvents hands to addForumPost as its last
    // argument. That makes the post an answer, and an answer needs no subject, so the form has no
    // field for one.
    return {
      key: 'forum',
      title: topic.subject,
      markup:
        `<h1>${escape(topic.subject)}</h1><table class="tunepost-rows tunepost-topic">${posts.join('')}</table><form class="tunepost-form"><label>Имя <input name="author" maxlength="40" value="Меломан_98"></label>` +
        `<label>Ответ <textarea name="body" rows="3" maxlength="1000"></textarea></label><button data-tp-post="${escape(id)}">Ответить</button></form><p>${this.link('/forum', 'Все темы')}</p>`,
    };
  }
}
