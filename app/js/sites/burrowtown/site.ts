/*
 * Draws the pages of a site as HTML strings and answers what the visitor does on them. renderSite
 * picks a renderer by the address path; attachEvents then wires the forms and buttons of that
 * markup and remembers where it is shown. Filters, widget turns and the tune player live on the
 * one exported instance, so they outlast a redraw, while houses built by visitors are read through
 * homes.ts at each drawing. Handlers change this state and call showAgain, or move to another
 * address through go.
 */
import './burrowtown.css';
import './residents.css';
import { type Answer, inEnglish, isCross, nextLine } from '#kits/sites/answers.ts';
import { options } from '#kits/sites/choices.ts';
import { askFor, dayIn, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { counterDigits } from '#kits/sites/hit-counter.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { TunePlayer } from '#kits/sites/tune-player.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { dialogs, yesOrNo } from '#shell/dialogs.ts';
import { addIcons, webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain, visitLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answers, neighbours, otherwise } from './answers.ts';
import {
  addGuestbookEntry,
  baseUrl,
  buildPage,
  bumpResidentHits,
  type CustomPage,
  findCustomPageByUrl,
  findResidentByUrl,
  guestsOf,
  keyFrom,
  keyProblem,
  loadCustomPages,
  rebuildPage,
  takeDownPage,
} from './homes.ts';
import { pencil } from './pencil.ts';
import { album, isPhoto, photo } from './photos.ts';
import { type Guest, type Resident, residents } from './residents.ts';
import { arcs, designs, hoods, plates, tones } from './town.ts';
import { type TuneFile, tuneNamed } from './tunes.ts';

// The builder's heading draws webGif('pencil', 2), so the picture is registered while the module
// loads, before a page can be rendered.
addIcons({ 'gif-pencil': pencil });

/**
 * The label goes in as HTML, so a caller that has visitor text escapes it first, as customRow does
 * with the title. The path must begin with a slash, because it is joined straight to baseUrl.
 */
const link = (path: string, label: string) => `<a data-url="${baseUrl}${path}">${label}</a>`;
/**
 * The id may come from an address or a stored page. Object.hasOwn keeps inherited names out:
 * 'constructor' gives undefined here, where a plain lookup would give a function.
 */
const hoodOf = (id: string) => (Object.hasOwn(hoods, id) ? hoods[id as keyof typeof hoods] : undefined);
/**
 * Reduces a table to the id and label pairs that options is given: { attic: { name: 'Чердак', … }
 * } becomes { attic: 'Чердак' }.
 */
const namesOf = (list: Readonly<Record<string, { name: string }>>): Record<string, string> =>
  Object.fromEntries(Object.entries(list).map(([id, { name }]) => [id, name]));

export class BurrowtownSite implements Site {
  readonly baseUrl = baseUrl;
  /**
   * Empty until attachEvents fills it, hence the optional chaining where it is read. Each call
   * replaces it, so handlers act on the container attached last.
   */
  private shown: Shown = {};
  private readonly music = new TunePlayer();
  /**
   * 'all' switches a filter off. No hood, arc or tone has that id, so it can't clash with a real
   * choice.
   */
  dirHoodFilter = 'all';
  dirArcFilter = 'all';
  dirSearch = '';
  themeAxisFilter = 'all';
  /** How often the button of each page was pressed, and what it answered last. */
  widgetState: Record<string, number> = {};
  /**
   * Kept as text so that renderResident can put the last answer back after a redraw, for example
   * when the guestbook was signed.
   */
  lastStatusBySlug: Record<string, string> = {};
  addGuestbookEntry = addGuestbookEntry;

  /**
   * Covers residents only, not the houses visitors built. Each tag becomes a space rather than
   * nothing, so 'чай<br>кофе' is searched as two words and not as 'чайкофе'.
   */
  pagesToSearch(): SitePage[] {
    return residents.map(({ slug, hood, title, about, body, guests }) => ({
      path: `/${hood}/${slug}`,
      title: `${title} — Burrowtown`,
      about,
      text: `${body} ${guests.map(({ author, text }) => `${author}: ${text}`).join(' ')}`.replace(/<[^>]*>/g, ' '),
    }));
  }

  /**
   * Tests '/~' before the residents, as renderSite does, so title and page agree. A path without a
   * resident, such as that of a hood, gets the plain site name.
   */
  getPageTitle(address: string): string {
    const { path } = readAddress(address);
    if (path.startsWith('/~')) return findCustomPageByUrl(baseUrl + path)?.page.title ?? '404 Not Found';
    return path === '/' ? 'Burrowtown: домашние странички' : (findResidentByUrl(path)?.title ?? 'Burrowtown');
  }

  /**
   * Special paths are tested first, then residents, then hoods, and what is left is a vacant lot.
   * Pages of residents and visitors come back without frame, since they bring their own wrapper
   * and their own way back to the town.
   */
  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    if (path === '/homestead') return this.frame(this.renderBuilderView(parameters));
    if (path === '/themes') return this.frame(this.renderThemes());
    if (path.startsWith('/~')) {
      const found = findCustomPageByUrl(baseUrl + path);
      return found ? this.renderCustomPage(found.key, found.page) : this.frame(this.renderVacant());
    }
    const resident = path === '/' ? undefined : findResidentByUrl(path);
    if (resident) return this.renderResident(resident);
    // '/attic' gives 'attic', which is a key of hoods; '/attic/x' gives 'attic/x', which is not,
    // and ends at the vacant lot.
    const hood = path.slice(1);
    if (hoodOf(hood)) return this.frame(this.renderHood(hood));
    return this.frame(path === '/' ? this.renderHome() : this.renderVacant());
  }

  /**
   * The body must be finished HTML, as it is put in unchanged. The footer counts afresh at each
   * drawing, so a house just built or razed shows in the number.
   */
  private frame(body: string): string {
    return (
      `<div class="burrowtown"><header>${link('/', '<b>Burrow</b>town')}<span>Бесплатные домашние<br>странички с 1996 года</span>` +
      `<nav>${link('/', 'Городок')} ${link('/themes', 'Обои')} ${link('/homestead', 'Построить дом')}</nav></header>` +
      `${body}<footer>Администрация городка: одна комната, ключ под ковриком. Страничек: ` +
      `${residents.length + Object.keys(loadCustomPages()).length}. Все нарисованы вручную.</footer></div>`
    );
  }

  private renderVacant = (): string =>
    `<h1>Здесь пустырь</h1><p>По этому адресу никто не живёт. Трава по колено, зато вид хороший. ` +
    `${link('/homestead', 'Построить здесь дом')} или ${link('/', 'вернуться в городок')}.</p>`;

  /**
   * The search form narrows the residents only; the houses of visitors are listed below in full,
   * whatever the filters say.
   */
  private renderHome(): string {
    const custom = Object.entries(loadCustomPages());
    const lots = Object.entries(hoods).map(([id, { name, about, icon, colour }]) => {
      // Residents and visitors' houses count together: three of one and two of the other make
      // 'домов: 5'.
      const count =
        residents.filter((each) => each.hood === id).length + custom.filter(([, each]) => each.hood === id).length;
      return (
        `<a class="burrowtown-house" style="--wall:${colour}" data-url="${baseUrl}/${id}"><i>${webGif(icon, 2)}</i>` +
        `<b>${name}</b><small>${about}</small><em>домов: ${count}</em></a>`
      );
    });
    // Both sides are put in lower case, so case doesn't matter. An empty search is contained in
    // every string and therefore lets all residents through.
    const wanted = this.dirSearch.toLowerCase();
    const found = residents.filter(
      ({ hood, arc, title, about, author }) =>
        (this.dirHoodFilter === 'all' || hood === this.dirHoodFilter) &&
        (this.dirArcFilter === 'all' || arc === this.dirArcFilter) &&
        `${title} ${about} ${author}`.toLowerCase().includes(wanted),
    );
    return (
      `<div class="burrowtown-plan">${lots.join('')}</div><form class="burrowtown-search"><b>Адресный стол:</b> ` +
      `<select name="hood"><option value="all">все кварталы</option>${options(namesOf(hoods), this.dirHoodFilter)}</select> ` +
      `<select name="arc"><option value="all">любое состояние</option>${options(arcs, this.dirArcFilter)}</select> ` +
      `<input name="search" size="18" maxlength="60" value="${escape(this.dirSearch)}"> <button type="submit">Искать</button></form>` +
      `${found.length > 0 ? this.renderList(found) : '<p>Таких жителей нет. Может, это будете вы?</p>'}` +
      (custom.length > 0
        ? `<h2>Новосёлы</h2><ul>${custom.map(([key, page]) => this.customRow(key, page)).join('')}</ul>`
        : '')
    );
  }

  /**
   * Title and author were typed by a visitor and are escaped here, unlike the Resident fields in
   * renderList, which go in as HTML.
   */
  private customRow = (key: string, { title, author }: CustomPage): string =>
    `<li>${link(`/~${key}`, escape(title))} <small>(${escape(author)})</small></li>`;

  /**
   * An empty list gives an empty table, which is why renderHome checks the length first and shows
   * a sentence instead.
   */
  private renderList = (list: readonly Resident[]): string =>
    `<table class="burrowtown-list">${list
      .map(
        ({ slug, hood, arc, title, about, author }) =>
          `<tr><td>${webGif(hoods[hood].icon)}</td><td><b>${link(`/${hood}/${slug}`, title)}</b> ` +
          `${arc === 'building' ? webGif('construction') : ''}<br>${about}</td><td><small>${author}<br>${hoods[hood].name}, ` +
          `${arcs[arc]}</small></td></tr>`,
      )
      .join('')}</table>`;

  /**
   * renderSite calls this only after hoodOf has found the id. The optional chaining satisfies the
   * type checker; with an unknown id the heading would read 'undefined'.
   */
  private renderHood(id: string): string {
    const hood = hoodOf(id);
    const custom = Object.entries(loadCustomPages()).filter(([, page]) => page.hood === id);
    return (
      `<h1>${webGif(hood?.icon ?? '', 2)} ${hood?.name}</h1><p>${hood?.about}.</p>` +
      `${this.renderList(residents.filter((each) => each.hood === id))}<ul>` +
      `${custom.map(([key, page]) => this.customRow(key, page)).join('')}</ul><p>${link('/homestead', 'Есть свободный участок')}</p>`
    );
  }

  /**
   * The chosen tone is bold and the others are links whose data-tone attachEvents listens for.
   * With 'dark' chosen, the cards left are blueprint and night. Each card carries its id to the
   * wizard as the design parameter, where it is preselected.
   */
  private renderThemes(): string {
    const axes = Object.entries({ all: 'все', ...tones }).map(([id, name]) =>
      id === this.themeAxisFilter ? `<b>${name}</b>` : `<a href="#" data-tone="${id}">${name}</a>`,
    );
    const cards = Object.entries(designs)
      .filter(([, { tone }]) => this.themeAxisFilter === 'all' || tone === this.themeAxisFilter)
      .map(
        ([id, { name }]) =>
          `<a class="burrowtown-sample burrowtown-${id}" data-url="${baseUrl}/homestead?design=${id}"><b>${name}</b>` +
          '<span>Привет! Это моя страничка. Тут будет всё.</span></a>',
      );
    return (
      `<h1>Обои для страничек</h1><p>Показать: ${axes.join(' | ')}. Щёлкните по рулону, и он поедет на стройку.</p>` +
      `<div class="burrowtown-samples">${cards.join('')}</div>`
    );
  }

  /** With the key of a house that stands, it is rebuilt. */
  private renderBuilderView({ design = '', key = '' }: Record<string, string>): string {
    // A missing or unknown key finds no house, and the wizard opens for a new one with nothing
    // filled in but the design. When a house is found, its own design wins and the parameter is
    // ignored.
    const own = ownValue(loadCustomPages(), key);
    if (own)
      return (
        `<h1>${webGif('construction', 2)} Перестройка дома «${escape(own.title)}»</h1><p>Адрес, гости и счётчик остаются. ` +
        `Можно и ${link(`/~${escape(key)}`, 'ничего не трогать')}.</p>${this.renderBuilderBox(own, key)}`
      );
    return (
      `<h1>${webGif('pencil', 2)} Мастер постройки собственной усадьбы Burrowtown Homestead</h1>` +
      '<p>Выберите один из десяти тематических кварталов, укажите заголовок, своё имя и оформление — и ваша страница ' +
      'мгновенно получит постоянный адрес на сервере Burrowtown, счётчик посетителей и кнопки 88&times;31!</p>' +
      this.renderBuilderBox({ design })
    );
  }

  /**
   * A key means rebuilding: the address is then plain text without an input, and the button to
   * raze appears. The key travels in data-rebuilds, from which build and raze read it back. A new
   * house passes a page with most fields undefined.
   */
  private renderBuilderBox(page: Partial<CustomPage>, key = ''): string {
    const marks = Object.entries(plates).map(
      ([id, words]) =>
        `<label class="checkbox"><input type="checkbox" name="plate" value="${id}"${page.plates?.includes(id) ? ' checked' : ''}>${plate(id, words)}</label>`,
    );
    const row = (label: string, field: string) => `<tr><th>${label}</th><td>${field}</td></tr>`;
    // The limits given here, 60 and 40, match those in build, so the browser stops typing where
    // takeEntry sets its limit.
    const text = (name: 'title' | 'author', size: number, limit: number) =>
      `<input name="${name}" size="${size}" maxlength="${limit}" value="${escape(page[name])}">`;
    // An HTML parser drops one line break right after the opening textarea tag. The \n written
    // there is the one it drops, so a story that begins with an empty line keeps it through a
    // rebuild.
    return (
      `<form class="burrowtown-builder" data-rebuilds="${escape(key)}"><p class="burrowtown-error"></p><table>` +
      row('Квартал', `<select name="hood">${options(namesOf(hoods), page.hood)}</select>`) +
      row('Заголовок', text('title', 40, 60)) +
      row('Ваше имя', text('author', 30, 40)) +
      row(
        'Адрес',
        key
          ? `<small>${baseUrl}/~${escape(key)}</small>`
          : `<small>${baseUrl}/~</small><input name="key" size="20" maxlength="24"> <small>пусто: по заголовку</small>`,
      ) +
      row('Оформление', `<select name="design">${options(namesOf(designs), page.design)}</select>`) +
      row(
        'Картинка',
        `<select name="photo"><option value="">без картинки</option>${options(album, page.photo)}</select>`,
      ) +
      row('Рассказ', `<textarea name="text" rows="8" cols="56" maxlength="1500">\n${escape(page.text)}</textarea>`) +
      row('Кнопки', `<div class="burrowtown-plates">${marks.join('')}</div>`) +
      `</table><button type="submit">${key ? 'Перестроить' : 'Построить'}</button>` +
      `${key ? ' <button type="button" class="burrowtown-raze">Снести</button>' : ''}</form>`
    );
  }

  private renderCustomPage(key: string, page: CustomPage): string {
    // The page comes from storage, so its design, plates and photo are checked before use. An
    // unknown design falls back to 'notebook'.
    const design = Object.hasOwn(designs, page.design) ? page.design : 'notebook';
    // Filtering the table rather than the page's list drops unknown ids and fixes the order:
    // ['tea', 'voyant'] is shown as voyant, then tea.
    const chosen = Object.entries(plates).filter(([id]) => Array.isArray(page.plates) && page.plates.includes(id));
    // Escaping comes first; the other way round, the <br> tags would be escaped too and show as
    // text.
    const text = escape(page.text).replace(/\r?\n/g, '<br>');
    // The neighbours greet the house as if its title were a guest's message. The empty author and
    // text stand when nextLine finds nothing, and the date comes last so that it is the page's
    // own.
    const welcome = { author: '', text: '', ...nextLine(page.title, neighbours, []), date: page.date };
    return (
      `<div class="burrowtown-home burrowtown-${design}"><h1>${escape(page.title)}</h1>${isPhoto(page.photo) ? photo(page.photo, '') : ''}<p>${text}</p><p><i>${escape(page.author)}, ` +
      `${escape(page.date)}</i></p><p>Вы у меня ${counterDigits(bumpResidentHits({ slug: key, baseHits: 0 }))}-й гость!</p>` +
      `<p class="burrowtown-plates">${chosen.map(([id, words]) => plate(id, words)).join('')}</p>` +
      `${this.renderGuests(key, [welcome])}${this.way(page.hood)}` +
      `<p class="burrowtown-way">Ключ под ковриком: ${link(`/homestead?key=${escape(key)}`, 'перестроить или снести')}</p></div>`
    );
  }

  /**
   * A hood that isn't in the table leads to the attic, in address and label alike, so the link
   * never points to a vacant lot.
   */
  private way = (hood: string): string =>
    `<p class="burrowtown-way">${link('/', 'Burrowtown')} &gt; ${link(`/${hoodOf(hood) ? hood : 'attic'}`, hoodOf(hood)?.name ?? hoods.attic.name)}</p>`;

  private renderResident(resident: Resident): string {
    const { slug, hood, body, widget, guests, tune } = resident;
    const status = this.lastStatusBySlug[slug];
    // The span must follow the button directly and be there even when empty, because pressWidget
    // finds it with the selector '+ span'.
    const button = widget
      ? `<p class="burrowtown-widget"><button type="button" data-widget="${slug}">${widget.label}</button> <span>${status ?? ''}</span></p>`
      : '';
    // The visit is counted while drawing, so a redraw after signing the guestbook calls the
    // counter again.
    const counter = `<p class="burrowtown-hits">Нас посетили: ${counterDigits(bumpResidentHits(resident))}</p>`;
    return (
      `<div class="burrowtown-home burrowtown-at-${slug}">${slug === 'remont' ? webGif('line-construction') : ''}${body}` +
      `${button}${tune ? this.renderTune(tune) : ''}${this.renderGuests(slug, guests)}${counter}${this.way(hood)}</div>`
    );
  }

  /**
   * The sign is taken from the player at drawing time, so a page redrawn while its tune plays
   * still offers ■.
   */
  private renderTune = (file: TuneFile): string =>
    `<p class="burrowtown-tune">${webGif('music')} <button type="button" data-tune="${file}">${this.music.playingId === file ? '■' : '►'} ${file}</button></p>`;

  /** The tune goes on while its page is shown, and ends when the guest leaves. */
  private toggleTune(button: HTMLElement): void {
    const file = button.dataset.tune ?? '';
    const song = tuneNamed(file);
    const isPlaying = this.music.playingId === file;
    const label = (icon: string) => `${icon} ${file}`;
    // Looks the button up again instead of using the one pressed, since a redraw during the tune
    // may have replaced it. On a page without that button nothing happens.
    const end = () => {
      const shown = this.shown.container?.querySelector(`[data-tune="${file}"]`);
      if (shown) shown.textContent = label('►');
    };
    if (isPlaying) this.music.stop();
    else if (song) {
      this.music.play(file, song, end);
      if (this.shown.container) visitLife(this.shown.container).onEnd(() => this.music.stop());
    }
    // The label follows what the player reports after the call, not what was asked for: a file
    // without a song leaves ► in place.
    button.textContent = label(this.music.playingId === file ? '■' : '►');
  }

  /**
   * Seeds are drawn as they are, without answers; later entries may each get one. On a resident's
   * page the owner answers, with the lines from answers.ts. A visitor's house has no resident with
   * its slug, so owner is empty and the neighbours answer.
   */
  private renderGuests(slug: string, seeds: readonly Guest[]): string {
    const row = ({ author, date, text }: Guest) =>
      `<p><b>${escape(author)}</b> <small>${escape(date)}</small><br>${escapeLines(text)}</p>`;
    const owner = residents.find((resident) => resident.slug === slug)?.author ?? '';
    const said = ownValue(answers, slug) ?? [];
    const [cross, english] = ownValue(otherwise, slug) ?? [];
    const ofOwner = [
      ...said.map((text): Answer => ({ author: owner, text })),
      ...(cross ? [{ words: isCross, author: owner, text: cross }] : []),
      ...(english ? [{ words: inEnglish, author: owner, text: english }] : []),
    ];
    const lines = owner ? ofOwner : neighbours;
    const before = seeds.map(({ text }) => text);
    // Answers are worked out at each drawing, going down the list. Each one given joins before, so
    // nextLine for the next guest is told what was already said, seeds included. The answer bears
    // the date of the message it follows.
    const entries = guestsOf(slug).map((guest) => {
      const answer = nextLine(guest.text, lines, before);
      if (answer) before.push(answer.text);
      return row(guest) + (answer ? row({ ...answer, date: String(guest.date) }) : '');
    });
    return (
      `<section class="burrowtown-guests"><h2>Гостевая</h2>${seeds.map(row).join('')}${entries.join('')}<form data-guests="${slug}"><input name="author" size="20" ` +
      'maxlength="40" placeholder="Кто вы"> <input name="text" size="42" maxlength="600" placeholder="Два слова хозяину"> ' +
      '<button type="submit">Оставить</button></form></section>'
    );
  }

  /**
   * Handlers read shown, so it is set before they are attached.
   */
  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    onSubmit(container, '.burrowtown-search', (form) => this.search(form));
    onSubmit(container, '.burrowtown-builder', (form) => this.build(form));
    onSubmit(container, '[data-guests]', (form) => this.sign(form));
    onPress(container, '.burrowtown-raze', (button) => this.raze(button.closest('form')?.dataset.rebuilds ?? ''));
    onPress(container, '[data-tune]', (button) => this.toggleTune(button));
    const { playingId } = this.music;
    // A redraw of the same page still has the button of the playing tune, and the music goes on;
    // any page without it stops the player.
    if (playingId && !container.querySelector(`[data-tune="${playingId}"]`)) this.music.stop();
    onPress(container, '[data-widget]', ({ dataset }) => this.pressWidget(dataset.widget ?? ''));
    onPress(container, '[data-tone]', ({ dataset }) => {
      this.themeAxisFilter = dataset.tone ?? 'all';
      showAgain(this, this.shown);
    });
    // A changed select searches at once, while the text field waits for the form to be submitted.
    for (const select of container.querySelectorAll('.burrowtown-search select'))
      select.addEventListener('change', () => this.search(select.closest('form') as HTMLFormElement));
  }

  /**
   * The choices are kept on the instance and not in the address, so they are still set when the
   * visitor comes back to the home page.
   */
  private search(form: HTMLFormElement): void {
    this.dirHoodFilter = fieldText(form, '[name=hood]') ?? 'all';
    this.dirArcFilter = fieldText(form, '[name=arc]') ?? 'all';
    this.dirSearch = (fieldText(form, '[name=search]') ?? '').trim();
    showAgain(this, this.shown);
  }

  /**
   * A message of spaces alone counts as empty and puts the question back to the visitor. If the
   * entry can't be stored, the page isn't redrawn, so the typed text stays in the form.
   */
  private sign(form: HTMLFormElement): void {
    const text = fieldText(form, '[name=text]') ?? '';
    if (!text.trim()) {
      askFor(form, '[name=text]');
      return;
    }
    if (!addGuestbookEntry(form.dataset.guests ?? '', fieldText(form, '[name=author]') ?? '', text)) {
      form.lastElementChild?.after(' Не записалось: в гостевой нет места.');
      return;
    }
    window.soundSys?.playDing();
    showAgain(this, this.shown);
  }

  /** The answers come in turn; the last one stays. */
  private pressWidget(slug: string): void {
    const lines = findResidentByUrl(slug)?.widget?.lines ?? [];
    const turn = this.widgetState[slug] ?? 0;
    this.widgetState[slug] = turn + 1;
    // With three lines the presses give 0, 1, 2 and then 0 again. Without lines the remainder is
    // NaN, the lookup is undefined and the status becomes empty.
    this.lastStatusBySlug[slug] = lines[turn % lines.length] ?? '';
    window.soundSys?.playClick();
    // Only the span is changed; a full redraw would run the visit counter for a mere press.
    const place = this.shown.container?.querySelector(`[data-widget="${slug}"] + span`);
    if (place) place.textContent = this.lastStatusBySlug[slug];
  }

  /**
   * Checks go from the form to the store: first the title, then the key, then the saving. Each
   * failure is told in the form and returns, so the visitor's input stays.
   */
  private build(form: HTMLFormElement): void {
    const field = (name: string) => fieldText(form, `[name=${name}]`);
    // The error line stands at the top of a long form and the button at its foot, so the line is
    // scrolled into view.
    const say = (text: string) => {
      const place = form.querySelector('.burrowtown-error');
      if (!place) return;
      place.textContent = text;
      place.scrollIntoView({ block: 'nearest' });
    };
    // Only the title is required, and without it there is no page. An empty name or story is
    // replaced by its 'instead' text.
    const page = takeEntry(
      { title: field('title'), author: field('author'), text: field('text') },
      {
        title: { limit: 60, required: true },
        author: { limit: 40, instead: 'Новосёл' },
        text: { limit: 1500, instead: 'Скоро тут будет всё!' },
      },
    );
    if (!page) {
      say('Дому нужен заголовок, иначе почтальон пройдёт мимо.');
      return;
    }
    const own = form.dataset.rebuilds ?? '';
    // A rebuilt house keeps its key, and with it its address. A new one takes the typed key or, if
    // that is blank, the title, both passed through keyFrom; keyProblem is asked about new keys
    // only.
    const key = own || keyFrom(field('key')?.trim() || page.title);
    const problem = own ? '' : keyProblem(key);
    const chosen = [...form.querySelectorAll<HTMLInputElement>('[name=plate]:checked')].map(({ value }) => value);
    // A problem with the key stops the chain before anything is stored. The message below then
    // names that problem, or the lack of room when the saving itself failed.
    const built =
      !problem &&
      (own ? rebuildPage : buildPage)(key, {
        ...page,
        hood: field('hood') ?? 'attic',
        design: field('design') ?? 'notebook',
        photo: field('photo') ?? '',
        plates: chosen,
        date: dayIn('11.1998'),
      });
    if (!built) {
      say(problem || 'Дом не построен: на сервере кончилось место.');
      return;
    }
    window.soundSys?.playDing();
    this.go(`/~${key}`);
  }

  /**
   * An empty key or a house already gone ends here without a question. The page is read before the
   * dialog opens, because its hood is needed for the next address once the house is down.
   */
  private raze(key: string): void {
    const page = ownValue(loadCustomPages(), key);
    if (!page) return;
    dialogs.alert(`Снести дом «${page.title}»? Гостевая и счётчик уедут с ним.`, 'Burrowtown', {
      icon: 'warning',
      buttons: yesOrNo(() => {
        if (takeDownPage(key)) this.go(`/${page.hood}`);
      }, 'no'),
    });
  }

  /**
   * Prefers the browser that shows the page and otherwise uses the one on window. Before
   * attachEvents has run there is no window, and the call does nothing.
   */
  private go(path: string): void {
    const { window: shownIn, browser } = this.shown;
    if (shownIn) (browser ?? window.appVoyant)?.navigate(shownIn, `${baseUrl}${path}`);
  }
}

/**
 * Shared by the wizard's checkboxes and the finished page, so a plate looks the same when chosen
 * and when hung. The id becomes part of the class name that styles it.
 */
function plate(id: string, [first, second]: readonly [string, string]): string {
  return `<span class="burrowtown-plate burrowtown-plate-${id}"><small>${first}</small><b>${second}</b></span>`;
}

export const burrowtownSite = new BurrowtownSite();
