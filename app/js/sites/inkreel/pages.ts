/*
 * Builds what the site shows for an address: a title, the markup of the sheet and the drawing for
 * the television. `at` picks a builder by the route's page; the builders combine fixed tables with
 * the reader's record, loaded anew through the site, and return strings without saving anything.
 * Buttons carry data-ikr attributes and forms carry classes by which InkreelSite.attachEvents
 * finds them, so both places must agree. Readers' words are escaped into an ikr-keep span, while
 * text with backquoted Japanese goes through site.japanese, which does its own escaping.
 */
import { answersToNewest } from '#kits/sites/answers.ts';
import type { PageEncoding } from '#kits/sites/encodings.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { counted } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { clubAnswers } from './answers.ts';
import { articles, issue } from './articles.ts';
import { poll } from './board.ts';
import type { Scene } from './figures.ts';
import { opinions } from './opinions.ts';
import { romajiToCyr } from './romaji.ts';
import type { InkreelSite } from './site.ts';
import { fmtTc } from './subtitles.ts';
import { tapes } from './tapes.ts';
import { type SubLine, scenes, schools, scripts, subColors } from './workshop.ts';

/**
 * What parseUrl takes from an address: '/tape?id=x' gives page 'tape' and id 'x', and '/' gives
 * 'home'. Neither part is checked there, so the builders have to cope with unknown values.
 */
export interface Route {
  page: string;
  parameters: Readonly<Record<string, string>>;
}
/**
 * `title` is plain, unescaped text, while `markup` and `screen` are inserted as they are, so
 * whoever builds them escapes first.
 */
export interface Page {
  title: string;
  markup: string;
  /** What the television shows. */
  scene: Scene;
  /** Drawn over it in place of the page's two lines. */
  screen?: string;
}

const encodings: readonly [PageEncoding, string][] = [
  ['win1251', 'Windows'],
  ['koi8', 'КОИ-8'],
  ['translit', 'Translit'],
];
const club: Scene = {
  ground: 'room',
  who: [
    { kind: 'girl', hair: '#d86a8a', eyes: '#3a8a6a', style: 'tails', mood: 'happy', x: 130 },
    { kind: 'boy', hair: '#4a3a2a', eyes: '#8a5a2a', mood: 'wow', x: 310 },
  ],
};

export class Pages {
  private readonly site: InkreelSite;

  /**
   * Runs while the site's own fields are still being set up, so it may keep the reference but not
   * use the site yet.
   */
  constructor(site: InkreelSite) {
    this.site = site;
  }

  /**
   * Neither argument is escaped here: the caller escapes the label and any ampersand in the path.
   */
  private link = (path: string, markup: string): string => `<a data-url="${this.site.baseUrl}${path}">${markup}</a>`;

  at({ page, parameters }: Route): Page {
    const id = parameters.id ?? '';
    // Functions rather than finished pages, so that just the requested one is built and reads the
    // record.
    const pages: Record<string, () => Page> = {
      home: () => this.home(),
      catalog: () => this.catalog(),
      tape: () => this.tape(id),
      articles: () => this.articles(),
      article: () => this.article(id),
      fansub: () => this.fansub(parameters),
      ads: () => this.ads(),
      guestbook: () => this.guestbook(),
    };
    // ownValue passes over inherited names, so '/constructor' ends at the noise page instead of
    // calling Object.
    return (
      ownValue(pages, page)?.() ?? {
        title: 'Помехи',
        scene: { ground: 'noise', who: [] },
        markup: `<h2>Тут стёрто</h2><p>Кто-то записал поверх этой страницы шашки. Перемотайте ${this.link('/', 'на заставку')}.</p>`,
      }
    );
  }

  /** How words and letters are written, on every page. */
  switches(): string {
    const { transcription, encoding } = this.site;
    // slang99 is appended here because it is no system of transliteration; `schools` is also the
    // list from which the workshop takes its choices.
    const words = [
      ...schools.map(([key, label, example]) => [key, label, example]),
      ['slang99', 'Как в клубе', 'няяя'],
    ].map(([key, label, example]) =>
      key === transcription
        ? `<b title="${example}">${label}</b>`
        : `<a href="#" data-ikr-words="${key}" title="${example}">${label}</a>`,
    );
    const letters = encodings.map(([key, label]) =>
      key === encoding ? `<b>${label}</b>` : `<a href="#" data-ikr-letters="${key}">${label}</a>`,
    );
    return `<div class="ikr-switches"><span>Си/ши: ${words.join(' · ')}</span><span>${letters.join(' · ')}</span></div>`;
  }

  private home(): Page {
    const [first, ...others] = articles;
    const rest = others.map(
      ({ id, rubric, title }) => `<li>${escape(rubric)}: ${this.link(`/article?id=${id}`, escape(title))}</li>`,
    );
    const { poll: voted } = this.site.loadUser();
    // The table holds fixed totals, so the reader's own vote is added while drawing: a base of 40
    // becomes 41, and the bar is as many pixels wide as the count.
    const counts = poll.options.map(([key, label, base]) => [key, label, base + (voted === key ? 1 : 0)] as const);
    const votes = counts.map(
      ([key, label, count]) =>
        `<p${voted === key ? ' class="is-mine"' : ''}><a href="#" data-ikr-vote="${key}">${label}</a><br><i style="width:${count}px"></i> ${count}</p>`,
    );
    return {
      title: 'Заставка',
      scene: club,
      markup:
        `<table class="ikr-two"><tr><td><h1>INKREEL <small>выпуск ${issue}</small></h1><p>Здравствуйте! Это фэнзин про рисованное кино, которое приходит по почте, на кассете, завёрнутой в свитер. Нас трое: <b>Капитан Дубль</b> печатает субтитры, <b>Юля-тян</b> измеряет глаза, <b>Мотя Перемотка</b> перематывает.</p>` +
        `<p>Всё, что есть в шкафу, можно переписать. Пришлите чистую кассету, марки и одно доброе слово. Слово мы тоже перепишем.</p>` +
        `${first ? `<div class="ikr-clip"><small>${escape(first.rubric)}</small><h2>${this.link(`/article?id=${first.id}`, escape(first.title))}</h2><p>${escape(first.lead)}</p></div>` : ''}<h3>А также в номере</h3><ul>${rest.join('')}</ul></td>` +
        `<td class="ikr-side"><div class="ikr-scrap"><h3>${poll.question}</h3>${votes.join('')}</div><div class="ikr-scrap is-tilted"><h3>Друзья клуба</h3><p><a data-url="${siteAddress('pixelpaw', '/')}">Pixelpaw Fan Club</a><br>англичане, отвечают за день</p>` +
        `<p><a data-url="${siteAddress('toonbarn', '/')}">Toonbarn</a><br>там мультики прямо в проводах</p><p><a data-url="${siteAddress('flickcellar', '/')}">Flickcellar</a><br>взрослое кино, без глаз</p></div></td></tr></table>`,
    };
  }

  private catalog(): Page {
    const { tapeVotes } = this.site.loadUser();
    // `repeat` throws on a negative number, so `copies` must be zero or more; 3 copies give ▮▮▮.
    // The reader's own vote is added to the fixed total, as in the poll.
    const rows = tapes.map(
      ({ id, no, title, genre, length, copies, votes }) =>
        `<tr><td class="ikr-no">${no}</td><td><b>${this.link(`/tape?id=${id}`, escape(title))}</b><br><small>${escape(genre)}</small></td><td>${escape(length)}</td><td>${'▮'.repeat(copies)}</td><td>${votes + (tapeVotes.includes(id) ? 1 : 0)}</td></tr>`,
    );
    return {
      title: 'Каталог кассет',
      scene: club,
      markup: `<h2>Шкаф</h2><p>Чёрные прямоугольники это копии. Последняя цифра: сколько человек сказали «не жалко плёнки».</p><table class="ikr-shelf"><tr><th>№</th><th>Что</th><th>Сколько</th><th>Копий</th><th>Не жалко</th></tr>${rows.join('')}</table>`,
    };
  }

  private tape(id: string): Page {
    const tape = tapes.find((each) => each.id === id);
    // An unknown id leads to the whole catalogue, not to the noise page; `article` falls back to
    // its list in the same way.
    if (!tape) return this.catalog();
    const isLoved = this.site.loadUser().tapeVotes.includes(id);
    const packs = scripts
      .filter((pack) => pack.tape === id)
      .map(
        ({ file, eps, ver, by }) =>
          `<p><button type="button" data-ikr-pack="${file}">${file}</button> ${escape(eps)}, версия ${ver}. <small>${escape(by)}</small></p>`,
      );
    // Past the lookup the id equals one in the table, so it goes into attributes as it is. The
    // original title appears twice: as written, in a keep span, and in backquotes so that
    // `japanese` transcribes it. Without one there is a question mark and no transcription.
    // `about` is not escaped here, since `japanese` does that and a second pass would spoil the
    // entities.
    return {
      title: tape.title,
      scene: tape.scene,
      markup:
        `<h2>${tape.no}. ${escape(tape.title)}</h2><table class="ikr-facts"><tr><td>На родине</td><td><span class="ikr-keep">${escape(tape.orig || '?')}</span>${tape.orig ? ` (${this.site.japanese(`\`${tape.orig}\``)})` : ''}, ${tape.year}</td></tr><tr><td>Длина</td><td>${escape(tape.length)}</td></tr><tr><td>Жанр</td><td>${escape(tape.genre)}</td></tr><tr><td>Копия</td><td>${escape(tape.copy)}</td></tr></table>` +
        `<p>${this.site.japanese(tape.about)}</p><p><button type="button" data-ikr-tape="${id}">${isLoved ? 'Забрать голос' : 'Не жалко плёнки!'}</button> ${counted(tape.votes + (isLoved ? 1 : 0), 'голос', 'голоса', 'голосов')}</p>` +
        `${this.opinions(id)}${packs.length > 0 ? `<h3>Субтитры к ней</h3>${packs.join('')}` : ''}${id === 'pixelpaw' ? `<p><a data-url="${siteAddress('pixelpaw', '/episodes')}">Посмотреть серии на сайте английского клуба</a></p>` : ''}<p>${this.link('/catalog', 'Закрыть шкаф')}</p>`,
    };
  }

  private opinions(id: string): string {
    const found = ownValue(opinions, id);
    if (!found) return '';
    const marks = found.marks.map(
      ([counter, what]) => `<tr><td class="ikr-no">${counter}</td><td>${this.site.japanese(what)}</td></tr>`,
    );
    const said = [
      ['Капитан Дубль', found.captain],
      ['Юля-тян', found.yulya],
      ['Мотя Перемотка', found.motya],
    ].map(([who, text = '']) => `<p><b>${who}:</b> ${this.site.japanese(text)}</p>`);
    return `<h3>Мотать сюда</h3><table class="ikr-shelf">${marks.join('')}</table><h3>На обороте коробки</h3>${said.join('')}`;
  }

  private articles(): Page {
    const rows = articles.map(
      ({ id, rubric, title, author, date, lead }) =>
        `<div class="ikr-clip"><small>${escape(rubric)}, ${date}</small><h3>${this.link(`/article?id=${id}`, escape(title))}</h3><p>${escape(lead)}</p><small>${escape(author)}</small></div>`,
    );
    return { title: 'Статьи', scene: club, markup: `<h2>Номер ${issue}, целиком</h2>${rows.join('')}` };
  }

  private article(id: string): Page {
    const article = articles.find((each) => each.id === id);
    if (!article) return this.articles();
    const { rubric, title, author, date, lead, facts, body, scene } = article;
    // A keep span may hold text but no tags: the pattern in applyTranscription expects the closing
    // tag right after the text, and with another tag inside, the words would be open to the slang
    // again.
    const said = this.site
      .comments(id)
      .map(
        ([name, day, text]) =>
          `<div class="ikr-said"><b><span class="ikr-keep">${escape(name)}</span></b> <small>${escape(day)}</small><br><span class="ikr-keep">${escape(text)}</span></div>`,
      );
    // data-article tells the submit handler which article a comment belongs to. The maxlength
    // values of 40 and 800 repeat the limits in addComment; change them together.
    return {
      title,
      scene,
      markup:
        `<small>${escape(rubric)}</small><h2>${escape(title)}</h2><table class="ikr-facts is-aside">${facts.map(([label, value]) => `<tr><td>${escape(label)}</td><td>${escape(value)}</td></tr>`).join('')}</table><p><b>${escape(lead)}</b></p>${body.map((text) => `<p>${this.site.japanese(text)}</p>`).join('')}` +
        `<p><i>${escape(author)}, ${date}</i></p><p><button type="button" data-ikr-article="${id}">Переписать в файл</button></p><h3>Приклеено читателями</h3><form class="ikr-form ikr-comment" data-article="${id}"><label>Кто <input name="name" maxlength="40"></label><label>Что <textarea name="text" rows="3" maxlength="800"></textarea></label><button>Приклеить</button></form>${said.join('')}`,
    };
  }

  /** A line as the workshop burns it into the picture, in one or two rows. */
  sceneLine(line: SubLine | undefined, school: string, color: string): string {
    // Between two lines playScene finds index -1 and passes undefined, and the empty string clears
    // the screen.
    if (!line) return '';
    // Transcribed before wrapping, because the systems give different lengths and the width of 44
    // has to count the letters that are shown.
    const text = romajiToCyr(line.text.replaceAll('`', ''), school);
    const rows = wrapWords(text, { width: 44, lineEnd: '\n' }).split('\n');
    // The third column is the colour for drawing. For an unknown key it is undefined, and subText
    // then uses its default.
    const colour = subColors.find(([key]) => key === color)?.[2];
    // The last row sits at 244 and the one before it 26 higher: two rows come out at 218 and 244,
    // a single row at 244.
    return rows.map((row, index) => this.site.subText(360, 244 - (rows.length - 1 - index) * 26, row, colour)).join('');
  }

  private fansub(parameters: Route['parameters']): Page {
    // Missing or unknown parameters have been replaced by valid choices here, so the links below
    // can be built from the result.
    const { scene, school, color } = this.site.fansubParams(parameters);
    const chosen = { scene: scene.id, school, color } as Record<string, string>;
    const choose = (name: string, rows: readonly (readonly [key: string, label: string])[]) =>
      rows
        .map(([key, label]) => {
          // Keeps the other two choices and replaces this one, so that picking a colour does not
          // reset the scene. The ampersands of the query are escaped below because `link` does not
          // do it.
          const query = new URLSearchParams({ ...chosen, [name]: key });
          return key === chosen[name]
            ? `<b>${label}</b>`
            : this.link(`/fansub?${query}`.replaceAll('&', '&amp;'), label);
        })
        .join(' · ');
    // playScene marks the current row by its index, so there must be one ikr-line row for each
    // line, in the order of scene.lines.
    const lines = scene.lines.map(
      (line) =>
        `<tr class="ikr-line"><td>${fmtTc(line.start)}</td><td>${fmtTc(line.end)}</td><td><span class="ikr-keep">${escape(romajiToCyr(line.text.replaceAll('`', ''), school))}</span></td></tr>`,
    );
    const packs = scripts.map(
      ({ file, eps, ver, by }) =>
        `<tr><td><button type="button" data-ikr-pack="${file}">${file}</button></td><td>${escape(eps)}</td><td>${ver}</td><td>${escape(by)}</td></tr>`,
    );
    // `screen` starts with the first line, and playScene later replaces what is inside the marked
    // group. The download button names no scene; its handler reads the choices from the address
    // again.
    return {
      title: 'Мастерская субтитров',
      scene: tapes.find(({ id }) => id === scene.tape)?.scene ?? club,
      screen: `<g data-ikr-screen>${this.sceneLine(scene.lines[0], school, color)}</g>`,
      markup:
        `<h2>Мастерская субтитров</h2><p>Сцена крутится в телевизоре. Выберите, как писать имена и каким цветом, и заберите готовый файл. Запятые проверял Капитан, чувства Юля.</p><table class="ikr-facts"><tr><td>Сцена</td><td>${choose(
          'scene',
          scenes.map(({ id, title }) => [id, title] as const),
        )}</td></tr><tr><td>Имена</td><td>${choose(
          'school',
          schools.map(([key, label]) => [key, label] as const),
        )}</td></tr><tr><td>Цвет</td><td>${choose(
          'color',
          subColors.map(([key, label]) => [key, label] as const),
        )}</td></tr></table>` +
        `<table class="ikr-script">${lines.join('')}</table><p><button type="button" data-ikr-scene>Забрать ${scene.id.toUpperCase()}.SSA</button></p><h3>Готовые пакеты</h3><table class="ikr-shelf"><tr><th>Файл</th><th>К чему</th><th>Версия</th><th>Кто не спал</th></tr>${packs.join('')}</table>`,
    };
  }

  private ads(): Page {
    const { pocket } = this.site.loadUser();
    // The pocket is left out while it is empty. Field names and maxlength values of the form
    // mirror those in addAd.
    return {
      title: 'Меняю/ищу',
      scene: { ground: 'street', who: [{ kind: 'tanuki', x: 170 }] },
      markup:
        `<h2>Столб у подъезда</h2><p>Оторвите хвостик, если пригодится. Если не пригодится, всё равно приятно: человек придёт, а хвостика нет, и он весь вечер ждёт звонка.</p>` +
        `${pocket.length > 0 ? `<p class="ikr-pocket">В кармане: <span class="ikr-keep">${pocket.map(escape).join('; ')}</span></p>` : ''}<div class="ikr-board">${this.site
          .allAds()
          .map((ad) => this.site.renderAd(ad))
          .join(
            '',
          )}</div><h3>Повесить своё</h3><form class="ikr-form ikr-new-ad"><label>Меняю <textarea name="offer" rows="2" maxlength="300"></textarea></label><label>Ищу <textarea name="want" rows="2" maxlength="300"></textarea></label>` +
        '<label>Имя <input name="name" maxlength="30"></label><label>Город <input name="city" maxlength="40"></label><label>На хвостик <input name="tab" maxlength="34"></label><button>Приклеить на столб</button></form>',
    };
  }

  private guestbook(): Page {
    // Newest first, which is also how allGuestbook begins, so `said[index]` below belongs to the
    // entry at the same index. Reordering one list without the other would put answers under the
    // wrong guests.
    const own = this.site.loadUser().guestbook.toReversed();
    // Stored entries are checked just for being records, hence String for a `text` that may be
    // missing or of another type.
    const said = answersToNewest(
      own.map(({ text }) => String(text)),
      clubAnswers,
    );
    const entries = this.site.allGuestbook().map(({ name, from, contact, fav, date, text }, index) => {
      const answer = said[index];
      const keep = (written: string) => `<span class="ikr-keep">${escape(written)}</span>`;
      // Empty parts are dropped before joining, so a guest who gave just a contact gets no stray
      // comma; with neither, `place` is '' and its span is left out.
      const place = [from, contact].filter(Boolean).join(', ');
      return `<div class="ikr-said"><b>${keep(name)}</b>${place && `, ${keep(place)}`} <small>${escape(date)}</small><br>${keep(text)}${fav ? `<br><small>Любимая кассета: ${keep(fav)}</small>` : ''}${answer ? `<br><b>${answer.author}:</b> ${answer.text}` : ''}</div>`;
    });
    return {
      title: 'Гостевая',
      scene: {
        ground: 'sea',
        who: [
          { kind: 'girl', hair: '#5a3a2a', eyes: '#5a8a5a', style: 'bob', mood: 'happy', x: 180 },
          { kind: 'cat', colour: '#f4a63c', x: 560 },
        ],
      },
      markup:
        `<h2>Титры: в ролях вы</h2><form class="ikr-form ikr-guest"><label>Имя <input name="name" maxlength="40"></label><label>Откуда <input name="from" maxlength="40"></label><label>Связь <input name="contact" maxlength="60"></label><label>Любимая кассета <input name="fav" maxlength="60"></label>` +
        `<label>Текст <textarea name="text" rows="4" maxlength="800"></textarea></label><button>В титры</button></form>${entries.join('')}`,
    };
  }
}
