/*
 * Shows a magazine whose articles, letters and files all pass through one site object. renderSite
 * chooses a body by path and adds the pending notice; attachEvents ties the buttons and the mail
 * form to saving, opening programs, music and letters. An action that needs an answer sets the
 * notice and has the page shown again, and that rendering uses the notice up. Letters live in
 * localStorage and are read anew each time, while the tune belongs to the object and so outlasts a
 * redraw.
 */
import './glitchpress.css';
import { replyTo } from '#kits/sites/answers.ts';
import { saveText } from '#kits/sites/documents.ts';
import { askFor, fieldText, sortableDate, takeEntry, withEntry } from '#kits/sites/entries.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { onPress } from '#kits/sites/press.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { escape } from '#lib/escape.ts';
import { writeStored } from '#lib/stored.ts';
import { paths, vfs } from '#shell/files.ts';
import type { GlitchpressNeighbour } from '#shell/neighbours/glitchpress.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { findProgram } from '#shell/programs.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain, visitLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Article, firstLetters, articles as issue, type Letter, replies } from './articles.ts';
import { backIssues } from './back-issues.ts';
import { Chiptune } from './chiptune.ts';
import { neighbours } from './neighbours.ts';
import { bigWord, boxTitle, colour } from './screen.ts';

/**
 * Width of a saved article; ordinary paragraphs are wrapped to it.
 */
const columns = 72;
/** The newest first. */
const articles = [...issue, ...backIssues].sort((one, other) =>
  sortableDate(other.date).localeCompare(sortableDate(one.date)),
);
/**
 * String.raw keeps the backslashes of the drawing, and slice(1) drops the line break after the
 * opening quote.
 */
const cat = String.raw`
  /\_/\
 ( o.o ) ночной
  > ^ <  редактор`.slice(1);

const cellar = String.raw`
 ____________________________________________
|  []   ~труба~~~~~~~~~~~~~~~~~~   .-----.   |
|                                  | ГЛЧ |   |
|  (-_-)zZ   (o_o)   (^.^)   ( )   |_____|   |
|  Костыль   Крыса   f0n      ты   /_____\   |
|____________________________________________|`.slice(1);

/**
 * Joined with CRLF because it is saved as a text file, not shown on a page.
 */
const card = [
  '+--------------------------------------------------+',
  '|  У Д О С Т О В Е Р Е Н И Е   № 4                 |',
  '|                                                  |',
  '|  Податель сего ДОЧИТАЛ.                          |',
  '|  Имеет право: входить без стука, спрашивать      |',
  '|  «а почему», брать печенье из коробки.           |',
  '|                                                  |',
  '|  f0n      Крыса      Костыль (за него расписался |',
  '|                      кот)                        |',
  '+--------------------------------------------------+',
].join('\r\n');

export class GlitchpressSite implements Site, GlitchpressNeighbour {
  readonly baseUrl = siteAddress('glitchpress');
  /**
   * Letters already stored are found by this key, and it has to keep the prefix under which the
   * site's saved keys are registered.
   */
  readonly mailKey = 'orvane_glitchpress_mail_v1';
  private music: Chiptune | undefined;
  /**
   * Shown by the next rendering only, which empties it.
   */
  private notice = '';
  /**
   * Where the page was last attached; needed to show it again and to tie the tune to the visit.
   */
  private shown: Shown = {};

  // ── Articles ──

  getArticles = (): readonly Article[] => articles;

  /**
   * The heading fills the width exactly: 12 characters for the name and its space, then the issue
   * padded to 60. The body follows the conventions renderArticle also knows, so a new marker has
   * to be added in both places.
   */
  articleText({ file, date, title, author, body, program }: Article): string {
    const rule = '-'.repeat(columns);
    const paragraphs = body.map((text) => {
      // A paragraph that is just this marker stands for the program's listing. One that starts
      // with a space is a drawing or code and keeps its own lines; anything else is wrapped.
      if (text === '@listing') return program?.listing ?? '';
      return text.startsWith(' ') ? text.replaceAll('\n', '\r\n') : wrapWords(text, { width: columns });
    });
    return [
      `GLITCHPRESS ${"11'98".padStart(columns - 12)}`,
      rule,
      title.toUpperCase(),
      `${file}, ${date}, ${author}`,
      rule,
      '',
      paragraphs.join('\r\n\r\n'),
      '',
      rule,
      'Копируйте свободно. Всё равно ведь скопируете.',
    ].join('\r\n');
  }

  // ── Mail ──

  getUserMail(): Letter[] {
    // Storage can hold anything, so a value that is no array counts as no letters, and entries
    // that are not objects are dropped. The fields of a letter are not checked.
    const list = readOlder(this.mailKey);
    return Array.isArray(list) ? list.filter((letter) => letter && typeof letter === 'object') : [];
  }

  /**
   * Letters are stored newest first; the earlier replies are turned round so that replyTo gets
   * them from the oldest to the latest.
   */
  replyFor = (text: string): string =>
    replyTo(
      text,
      replies,
      this.getUserMail()
        .map(({ reply }) => reply)
        .toReversed(),
    );

  addMail(from: string, text: string): Letter[] {
    const rules = { from: { limit: 40, instead: 'Аноним' }, text: { limit: 600, required: true } };
    const entry = takeEntry({ from, text }, rules);
    // Blank text gives no entry. Nothing is then written, and the mail form relies on that to
    // notice a refusal.
    if (!entry) return this.getUserMail();
    // The reply is chosen before the letter joins the list, so the earlier replies do not yet
    // include it.
    const letter = { from: entry.from, date: '28.11.1998', text: entry.text, reply: this.replyFor(entry.text) };
    // The list holds at most 40: a further letter goes in front and the oldest falls off the end.
    const letters = withEntry(this.getUserMail(), letter, { newest: 'first', cap: 40 });
    writeStored(this.mailKey, letters);
    return letters;
  }

  // ── Pages ──

  private link = (path: string, text: string): string => `<a data-url="${this.baseUrl}${path}">${text}</a>`;

  logo = (): string =>
    `${bigWord('GLITCHPRESS')
      .map((row) => colour(4, row))
      .join('<br>')}<br>${colour(8, '▀'.repeat(27))}`;

  /**
   * Covers the articles only; the cellar is not offered to the search.
   */
  pagesToSearch(): SitePage[] {
    return articles.map(({ id, title, author, body }) => ({
      path: `/article?id=${id}`,
      title: `${title} — GLITCHPRESS`,
      text: `${author}. ${body.join(' ')}`,
    }));
  }

  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    // Away from the article page this is false, and for an unknown id undefined; either way the
    // path's title is used, or the issue number. The cellar therefore carries the same title as
    // the cover.
    const article = path === '/article' && articles.find(({ id }) => id === parameters.id);
    const titles: Record<string, string> = { '/archive': 'все статьи', '/mail': 'почта' };
    return `GLITCHPRESS: ${article ? article.title : (titles[path] ?? "11'98")}`;
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    const bodies: Record<string, () => string> = {
      '/archive': () => this.renderArchive(),
      '/article': () => this.renderArticle(parameters.id ?? ''),
      '/mail': () => this.renderMail(),
      '/podval': () => this.renderCellar(),
    };
    // Read and emptied before the page is put together, so the message appears once. An empty
    // notice stays an empty string and adds no paragraph.
    const notice = this.notice && `<p>${colour(10, escape(this.notice))}</p>`;
    this.notice = '';
    return (
      `<div class="glitchpress"><div class="glitchpress-top"><pre class="glitchpress-logo">${this.logo()}</pre><pre>${colour(7, cat)}</pre></div>` +
      `<div class="glitchpress-menu">${this.link('/', 'ОБЛОЖКА')} ${this.link('/archive', 'ВСЕ СТАТЬИ')} ${this.link('/mail', 'ПОЧТА')} ` +
      `<button type="button" id="btn-toggle-music">${this.musicLabel()}</button></div>${notice}` +
      `${(bodies[path] ?? (() => this.renderFront()))()}<p>${colour(8, 'GLITCHPRESS. Тираж: сколько скопируете. Печатается в темноте.')}</p></div>`
    );
  }

  renderFront(): string {
    // The list is sorted newest first, so these are the eight latest articles, each led by its
    // first paragraph.
    const leads = articles.slice(0, 8).map(({ id, title, author, date, body }) => {
      const lead = body[0] ?? '';
      return `<h2>${this.link(`/article?id=${id}`, escape(title))}</h2><p>${escape(lead)}<br>${colour(8, `${date}, ${author}`)}</p>`;
    });
    return (
      `<p>${colour(15, 'Ноябрь 1998. Номер одиннадцатый, ночной.')} Делают f0n, Крыса и Костыль. Нам на троих сорок два года, и мы ` +
      `не боимся никого, кроме тёти Раи с АТС.</p><pre>${boxTitle('В НОМЕРЕ')}</pre>${leads.join('')}` +
      `<p>${this.link('/archive', 'И ещё статьи, которые не влезли на экран &gt;&gt;')}</p><pre>${boxTitle('ДРУГИЕ УЗЛЫ')}</pre>${neighbours}`
    );
  }

  renderArchive(): string {
    const rows = articles.map(({ id, file, date, title }) => {
      // A title of 37 characters stays whole; one of 38 becomes 36 and an ellipsis, again 37. The
      // cut comes before escaping, as it could otherwise split an entity.
      const shown = title.length > 37 ? `${title.slice(0, 36)}…` : title;
      // Padding to 26 and 12 characters lines the columns up under the headings, which use the
      // same widths.
      return colour(7, file.padEnd(26) + date.padEnd(12)) + this.link(`/article?id=${id}`, escape(shown));
    });
    return (
      `<pre>${boxTitle('ВСЕ СТАТЬИ')}\n${colour(8, `${'ФАЙЛ'.padEnd(26)}${'ДАТА'.padEnd(12)}ЗАГОЛОВОК`)}\n${rows.join('\n')}\n\n` +
      `${colour(8, `Всего файлов: ${articles.length}. Каждую статью можно сохранить как .TXT и читать без модема.`)}</pre>`
    );
  }

  renderArticle(id: string): string {
    const article = articles.find((each) => each.id === id);
    if (!article)
      return `<pre>${boxTitle('ФАЙЛ НЕ НАЙДЕН')}</pre><p>Был. Честное слово, был. ${this.link('/archive', 'Поищите тут')}.</p>`;
    const { title, author, date, file, body, program, opens } = article;
    const paragraphs = body.map((text) => {
      // The same marker and leading space as in articleText, but the browser wraps ordinary
      // paragraphs here.
      if (text === '@listing') return `<pre class="glitchpress-code">${escape(program?.listing)}</pre>`;
      return text.startsWith(' ') ? `<pre class="glitchpress-code">${escape(text)}</pre>` : `<p>${escape(text)}</p>`;
    });
    const listing = program
      ? ` <button type="button" data-glitchpress-program="${id}">Сохранить ${program.file}</button>`
      : '';
    // The pair holds the name that findProgram looks up and the caption of the button.
    const door = opens ? ` <button type="button" data-glitchpress-open="${opens[0]}">${opens[1]}</button>` : '';
    return (
      `<pre>${boxTitle(title.toUpperCase())}</pre><p>${colour(8, `${file}, ${date}, ${author}`)}</p>${paragraphs.join('')}` +
      `<p><button type="button" data-glitchpress-save="${id}">Сохранить ${file}</button>${listing}${door}</p>`
    );
  }

  /** No link leads here: its address stands in the cipher. */
  private renderCellar(): string {
    return (
      `<pre>${boxTitle('ПОДВАЛ')}</pre><p>${colour(15, 'Ты дочитал и расшифровал. Мы не думали, что кто-нибудь придёт, поэтому не прибрано.')}</p>` +
      `<pre class="glitchpress-code">${escape(cellar)}</pre><p>Справа стол редакции, слева редакция. Костыль спит, это не считается. Чай на ` +
      'батарее, печенье в коробке «ЯДОХИМИКАТЫ», чтобы не брала сестра.</p><p>Теперь ты четвёртый. Нам на четверых не знаем сколько: сколько тебе?</p>' +
      '<p><button type="button" data-glitchpress-card>Получить удостоверение</button></p>'
    );
  }

  renderMail(): string {
    // The visitor's letters come first, newest on top, and the printed ones follow. All four
    // fields are escaped, since stored text is whatever was typed.
    const letters = [...this.getUserMail(), ...firstLetters].map(
      ({ from, date, text, reply }) =>
        `<p>${colour(14, escape(from))} ${colour(8, escape(date))}<br>${escape(text)}<br>${colour(10, `&gt; ${escape(reply)}`)}</p>`,
    );
    // The two maxlength values repeat the limits in addMail, 40 and 600, and should change
    // together with them.
    return (
      `<pre>${boxTitle('ПОЧТА')}</pre><form class="glitchpress-mail"><label>ОТ КОГО: <input name="from" maxlength="40"></label>` +
      '<label>ЧТО СТРЯСЛОСЬ: <textarea name="text" rows="3" maxlength="600"></textarea></label><button>Отправить</button></form>' +
      letters.join('')
    );
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Has to be set before any button is pressed, because again and the music both read it.
    this.shown = { window: shownIn, container, browser };
    const again = (notice = '') => {
      // The notice is set first, because the page shown again picks it up while rendering.
      this.notice = notice;
      showAgain(this, this.shown);
    };
    const save = (file: string, text: string) => {
      // The messages use the name saveText returns, not the one asked for; no name means the file
      // was not written.
      const name = saveText(file, text, { open: true });
      again(
        name
          ? `${name} сохранён в «Мои документы». Модем можно выключать.`
          : `${file} не записался. На диске нет места. Это не мы.`,
      );
    };
    // The default empty id matches no article, so a button without one saves nothing.
    const pressed = (id = '') => articles.find((article) => article.id === id);
    onPress(container, '#btn-toggle-music', (button) => this.toggleChiptune(button));
    onPress(container, '[data-glitchpress-save]', ({ dataset }) => {
      const article = pressed(dataset.glitchpressSave);
      if (article) save(article.file, this.articleText(article));
    });
    onPress(container, '[data-glitchpress-open]', ({ dataset }) => findProgram(dataset.glitchpressOpen ?? '')?.open());
    onPress(container, '[data-glitchpress-card]', () => save('UDOSTOV.TXT', card));
    onPress(container, '[data-glitchpress-program]', ({ dataset }) => {
      const { file = '', listing = '' } = pressed(dataset.glitchpressProgram)?.program ?? {};
      const name = file && saveText(file, listing);
      const isBasic = file.endsWith('.BAS');
      const hint = isBasic ? 'Запускать F5' : 'Запускать из командной строки';
      again(name ? `${name} лежит в «Мои документы». ${hint}.` : `${file} не записался. На диске нет места.`);
      // Only a saved .BAS file goes on to the editor. It is looked up under the name it was saved
      // by, and the editor gets the folder and that name separately.
      const node = name && isBasic && vfs.getNode([...paths.documents, name]);
      if (node) findProgram('stepbasic')?.openFile?.({ path: paths.documents, key: name, node });
    });
    container.querySelector('.glitchpress-mail')?.addEventListener('submit', () => {
      // Comparing the stored text before and after shows whether the letter was kept. If nothing
      // changed, the field is asked for and the page is not redrawn, so what was typed stays.
      const before = localStorage.getItem(this.mailKey);
      this.addMail(fieldText(container, '[name=from]') ?? '', fieldText(container, '[name=text]') ?? '');
      if (localStorage.getItem(this.mailKey) === before) {
        askFor(container, '[name=text]');
        return;
      }
      window.soundSys?.playDing();
      again();
    });
  }

  // ── Music ──

  private musicLabel = (): string => (this.music ? '■ ТИШИНА' : '► МУЗЫКА');

  /** The tune ends with the visit. */
  toggleChiptune(button: HTMLElement | null): void {
    if (this.music) this.stopMusic();
    else {
      // The tune starts as soon as it is constructed. Each start adds its own handler for the end
      // of the visit, which does no harm after a manual stop, as stopMusic accepts that nothing is
      // playing.
      this.music = new Chiptune();
      const { container } = this.shown;
      if (container?.isConnected) visitLife(container).onEnd(() => this.stopMusic());
    }
    // Written after the change, because the label is read from the music field; a redrawn page
    // gets its label the same way.
    if (button) button.textContent = this.musicLabel();
  }

  private stopMusic(): void {
    // Stopping closes the audio context, which cannot be resumed, so the object is dropped and the
    // next start makes a new one.
    this.music?.stop();
    this.music = undefined;
  }
}

export const glitchpressSite = new GlitchpressSite();
