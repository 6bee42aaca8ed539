/*
 * Draws a pet portal as strings of HTML and answers what is pressed or typed on it. An address
 * picks a page body, which is set between the menu, the species list and the poll; attachEvents
 * then binds the buttons and forms of the drawn page. A handler changes the state first and has
 * the page drawn again after that, since the drawing reads its values from there. Measures and the
 * guest filter live in the fields of the one shared object, while votes, comments and guest
 * entries go to storage. The texts saved as files are built from the same data as the pages.
 */
import './critterfold.css';
import { options } from '#kits/sites/choices.ts';
import { tell, tellSaved, textOfLines } from '#kits/sites/documents.ts';
import { askFor, fieldText, Guestbook } from '#kits/sites/entries.ts';
import { moveVote } from '#kits/sites/polls.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { paths, vfs } from '#shell/files.ts';
import { addIcons, webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answers } from './answers.ts';
import { animals } from './art.ts';
import {
  type Activity,
  activities,
  dailyFood,
  type FilterMode,
  filters,
  type PetType,
  pets,
  tankAdvice,
} from './care.ts';
import {
  type Article,
  articles,
  type Comment,
  camps,
  defaultComments,
  diaryDays,
  guestSeeds,
  type Species,
  species,
} from './data.ts';
import { neighbours } from './neighbours.ts';

addIcons(animals);

/**
 * These names are what finds a visitor's earlier votes and words; under a changed name the stored
 * data would no longer be read.
 */
const keys = {
  poll: 'orvane_critterfold_poll_v1',
  comments: 'orvane_critterfold_comments_v1',
  book: 'orvane_critterfold_guestbook_v1',
} as const;
const baseUrl = siteAddress('critterfold');
/**
 * Puts path and label into the markup as they are, so hand it text that is ready for HTML.
 * Anything a visitor typed has to go through escape first.
 */
const link = (path: string, label: string) => `<a data-url="${baseUrl}${path}">${label}</a>`;
/**
 * Accepts a decimal comma: '3,2' gives 3.2. Text without a leading number gives NaN, which is
 * falsy, and so is 0; both end as the value in otherwise.
 */
const numberIn = (text: string, otherwise: number) => Number.parseFloat(text.replace(',', '.')) || otherwise;
const withComma = (value: number) => String(value).replace('.', ',');

/**
 * These are both the starting counts and the list of valid choices: reading, voting and scaling
 * the bars all go by these keys.
 */
const pollBase = { cat: 492, dog: 368, aquarium: 314, rodent: 189, wild: 275 };
type PollChoice = keyof typeof pollBase;
export type PollData = Record<PollChoice, number> & { votedChoice: PollChoice | null };
/**
 * Typed by PollChoice, so a choice added to pollBase does not compile until it has a label here.
 */
const pollLabels: Readonly<Record<PollChoice, string>> = {
  cat: 'Кот. Он диктует, я отмечаю',
  dog: 'Собака',
  aquarium: 'Те, кто молчит и плавает',
  rodent: 'Те, кто хрустит ночью',
  wild: 'Те, кто сами по себе',
};

/**
 * Serves the tabs and the page titles, in this order. A path added here also needs a body in
 * renderSite, or its tab leads to the missing page.
 */
const menu = {
  '/': 'Главная',
  '/journal': 'Экспедиции',
  '/aquarium': 'Аквариум',
  '/ration': 'Миска',
  '/diary': 'Полевой дневник',
  '/guests': 'Гости',
} as const;

export class CritterfoldSite implements Site {
  readonly baseUrl = baseUrl;
  private shown: Shown = {};
  /**
   * The measures start from these values and are not stored, so they outlive a redraw but not a
   * reload of the program.
   */
  aquaTankLiters = 100;
  aquaTempC = 24;
  aquaFilterMode: FilterMode = 'normal';
  rationPetType: PetType = 'cat';
  rationWeightKg = 4.5;
  rationActivity: Activity = 'home';
  /**
   * Either 'all' or the id of a camp.
   */
  activeGuestFilter = 'all';
  /**
   * The limits for name, city, pet and text repeat the maxlength values of the form in
   * renderGuests; change them together.
   */
  private readonly book = new Guestbook<'name' | 'city' | 'pet' | 'camp' | 'text'>({
    key: keys.book,
    fields: {
      name: { limit: 40, instead: 'Натуралист' },
      city: { limit: 40, instead: 'где-то рядом' },
      pet: { limit: 40, instead: 'пока никого' },
      camp: { limit: 10, instead: 'pets' },
      text: { limit: 600, required: true },
    },
    date: () => '29.11.1998',
    newest: 'first',
    cap: 60,
    seeds: guestSeeds,
    answers,
  });

  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    // An unknown id yields undefined, which falls through to the portal's full title below, as the
    // empty string does. The home page is kept out of the menu case so that it gets that title too
    // and not 'Главная — Critterfold'.
    const title =
      path === '/article'
        ? articles.find(({ id }) => id === parameters.id)?.title
        : path === '/species'
          ? species.find(({ id }) => id === parameters.id)?.name
          : path !== '/' && Object.hasOwn(menu, path)
            ? menu[path as keyof typeof menu]
            : '';
    return title ? `${title} — Critterfold` : 'Critterfold ’98: портал о питомцах и природе';
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    const article = articles.find(({ id }) => id === parameters.id);
    const card = species.find(({ id }) => id === parameters.id);
    // The bodies are functions, so just the page asked for is built. The lookups above may find
    // nothing, and then the article and species pages show the missing page.
    const bodies: Record<string, () => string> = {
      '/': () => this.renderHome(),
      '/journal': () => this.renderJournal(),
      '/article': () => (article ? this.renderArticle(article) : this.renderMissing()),
      '/species': () => (card ? this.renderSpecies(card) : this.renderMissing()),
      '/aquarium': () => this.renderAquarium(),
      '/ration': () => this.renderRation(),
      '/diary': () => this.renderDiary(),
      '/guests': () => this.renderGuests(),
    };
    // The path comes from the address, so it is checked as an own key before it is used to pick a
    // function.
    const body = Object.hasOwn(bodies, path) ? bodies[path]?.() : this.renderMissing();
    const tabs = Object.entries(menu).map(([each, name]) => (each === path ? `<b>${name}</b>` : link(each, name)));
    const cards = species.map(({ id, icon, name }) => `<li>${webGif(icon)} ${link(`/species?id=${id}`, name)}</li>`);
    return (
      `<div class="critterfold"><header>${['cat', 'dog', 'hedgehog', 'guppy'].map((icon) => webGif(icon, 3)).join('')}<h1>Critterfold <small>’98</small></h1>` +
      `<p>Портал о тех, кто вас ждёт дома, и о тех, кто не ждёт</p></header><nav>${tabs.join('')}</nav><div class="critterfold-columns"><aside><h3>Кто есть кто</h3>` +
      `<ul>${cards.join('')}</ul></aside><main>${body}</main><aside>${this.renderPoll()}</aside></div><footer>Ни одно животное не было разбужено.</footer></div>`
    );
  }

  private renderMissing = (): string =>
    `<h2>Следы обрываются</h2><p>Кто-то здесь был, но ушёл. ${link('/', 'Вернёмся к дому')}.</p>`;

  // ── Pages ──

  private renderHome(): string {
    // The list is copied before reversing because reverse works in place, and the array is shared:
    // saveArticleToVfs relies on its first element. The last article in the data becomes the lead
    // story here.
    const [lead, ...others] = [...articles].reverse();
    return (
      `${lead ? `<h2>${link(`/article?id=${lead.id}`, lead.title)}</h2><p>${lead.lead}</p>` : ''}<div class="critterfold-pair">` +
      `<section><h3>${webGif('guppy')} Сколько рыб влезет?</h3><p>Не сколько влезет, а сколько скажет спасибо. ${link('/aquarium', 'Посчитать')}.</p></section>` +
      `<section><h3>${webGif('hamster')} Он правда голодный?</h3><p>Нет. Но цифры помогут вам это вынести. ${link('/ration', 'Взвесить миску')}.</p></section></div>` +
      `<h2>Экспедиционный журнал</h2>${others.map(this.teaser).join('')}${neighbours}`
    );
  }

  private teaser = ({ id, title, lead, catLabel, date }: Article): string =>
    `<div class="critterfold-teaser"><small>${catLabel}, ${date}</small><h3>${link(`/article?id=${id}`, title)}</h3><p>${lead}</p></div>`;

  private renderJournal = (): string =>
    `<h2>Экспедиционный журнал</h2>${[...articles].reverse().map(this.teaser).join('')}`;

  private renderArticle({ id, title, lead, catLabel, date, author, passport, quote, body }: Article): string {
    const rows = passport.map(([key, value]) => `<tr><th>${key}</th><td>${value}</td></tr>`);
    // Visitors' words are escaped, while the article's own fields go in as markup. Line breaks
    // become tags after the escaping; the other way round the tags themselves would be escaped and
    // shown as text.
    const comments = (this.loadComments()[id] ?? []).map(
      (each) =>
        `<div class="critterfold-note"><b>${escape(each.author)}</b> <small>${escape(each.date)}</small><br>${escape(each.text).replace(/\r?\n/g, '<br>')}</div>`,
    );
    // The comment box is a div and not a form, because bindForms takes a form without data-calc
    // for the guestbook. The empty span must stay right after the button: a failure message is
    // written into the button's next sibling.
    return (
      `<small>${catLabel}, ${date}, ${author}</small><h2>${title}</h2><p><b>${lead}</b></p><table class="critterfold-facts">${rows.join('')}</table>` +
      `${body.map((part) => `<p>${part}</p>`).join('')}<blockquote>${quote}</blockquote><p><button type="button" data-article="${id}">Положить в Мои документы</button></p>` +
      `<h3>Что говорят</h3>${comments.join('')}<div class="critterfold-comment"><p><input name="author" size="24" maxlength="40" placeholder="Натуралист_98"></p>` +
      `<p><textarea name="comment" rows="3" cols="50" maxlength="600"></textarea></p><button type="button" data-art-id="${id}">Сказать</button> <span></span></div>`
    );
  }

  private renderSpecies({ id, icon, name, latin, home, food, voice, about, secret }: Species): string {
    const rows = [
      ['Дом', home],
      ['Еда', food],
      ['Голос', voice],
    ].map(([key, value]) => `<tr><th>${key}</th><td>${value}</td></tr>`);
    return (
      `<div class="critterfold-card">${webGif(icon, 6)}<div><h2>${name}</h2><i>${latin}</i><p>${about}</p></div></div><table class="critterfold-facts">${rows.join('')}</table>` +
      `<blockquote>${secret}</blockquote><p><button type="button" data-species="${id}">Карточку в Мои документы</button></p>`
    );
  }

  /**
   * The sheet on the page comes from the same method as the saved file, so the two agree. The
   * data-calc mark is how bindForms tells a calculator from the guestbook.
   */
  private renderAquarium = (): string =>
    `<h2>${webGif('guppy', 2)} Паспорт аквариума</h2><form class="critterfold-calc" data-calc="aqua"><label>Литров <input name="liters" size="5" value="${withComma(this.aquaTankLiters)}"></label> ` +
    `<label>Вода, °C <input name="celsius" size="4" value="${withComma(this.aquaTempC)}"></label> <label>Фильтр <select name="filter">` +
    `${options(Object.fromEntries(Object.entries(filters).map(([id, { name }]) => [id, name])), this.aquaFilterMode)}</select></label> <button type="submit">Посчитать</button></form>` +
    `<pre class="critterfold-paper">${escape(this.aquariumPassportText())}</pre><button type="button" data-aquarium>Выдать паспорт на руки</button>`;

  private renderRation(): string {
    const { kcal, grams } = this.ration();
    const name = pets[this.rationPetType].name;
    return (
      `<h2>${webGif('cat', 2)} Миска</h2><form class="critterfold-calc" data-calc="ration"><label>Кто <select name="pet">` +
      `${options(Object.fromEntries(Object.entries(pets).map(([id, pet]) => [id, pet.name])), this.rationPetType)}</select></label> <label>Весит, кг <input name="kilos" size="5" value="${withComma(this.rationWeightKg)}"></label> ` +
      `<label>День проводит: <select name="activity">${options(activities, this.rationActivity)}</select></label> <button type="submit">Посчитать</button></form>` +
      `<div class="critterfold-bowl"><b>${grams} г</b> сухого корма в день (${kcal} ккал)</div><p>${name} ${withComma(this.rationWeightKg)} кг утверждает, что в три раза больше. ` +
      'Разделите на два раза и поставьте миску на весы: на глаз все добрые.</p><p><small>Для здоровых взрослых. Малышам, больным и очень круглым рацион назначает врач.</small></p>'
    );
  }

  private renderDiary = (): string =>
    `<h2>Полевой дневник</h2><pre class="critterfold-paper">${escape(this.buildFieldDiary().fullDoc)}</pre><button type="button" data-diary>Взять дневник с собой</button>`;

  private renderGuests(): string {
    const filtersOfCamps = Object.entries({ all: 'Все', ...camps }).map(([id, name]) =>
      id === this.activeGuestFilter ? `<b>${name}</b>` : `<a href="#" data-camp="${id}">${name}</a>`,
    );
    // An entry whose camp is unknown is styled as 'pets', but the filter compares the camp as
    // stored, so such an entry shows up under 'all' alone.
    const entries = this.book
      .all()
      .filter(({ camp }) => this.activeGuestFilter === 'all' || camp === this.activeGuestFilter)
      .map(
        ({ name, city, pet, camp, text, date, answer }) =>
          `<div class="critterfold-note critterfold-${Object.hasOwn(camps, camp) ? camp : 'pets'}"><b>${escape(name)}</b> <small>${escape(city)}, ${escape(pet)}, ${escape(date)}</small><br>${escape(text).replace(/\r?\n/g, '<br>')}${answer ? `<p class="critterfold-answer"><b>${answer.author}:</b> ${answer.text}</p>` : ''}</div>`,
      );
    return (
      `<h2>Гости</h2><p>Лагерь: ${filtersOfCamps.join(' | ')}</p>${entries.join('')}<form class="critterfold-guest"><p><input name="name" size="18" maxlength="40" placeholder="Имя"> ` +
      '<input name="city" size="14" maxlength="40" placeholder="Город"> <input name="pet" size="18" maxlength="40" placeholder="Кто у вас"></p>' +
      `<p><select name="camp">${options(camps, 'pets')}</select></p><p><textarea name="text" rows="3" cols="50" maxlength="600"></textarea></p><button type="submit">Расписаться</button> <span></span></form>`
    );
  }

  private renderPoll(): string {
    const poll = this.getPollData();
    // Goes by the keys of pollBase because the poll also holds votedChoice, a string after a vote,
    // which would turn the maximum into NaN. The leader's bar is 110 pixels wide; with the
    // starting counts the dog gets 368 / 492 * 110, rounded to 82.
    const most = Math.max(...Object.keys(pollBase).map((id) => poll[id as PollChoice]));
    const rows = Object.entries(pollLabels).map(
      ([id, label]) =>
        `<p><a href="#" data-vote="${id}">${label}</a>${id === poll.votedChoice ? webGif('check') : ''}<br><span class="critterfold-bar" style="width:${Math.round((poll[id as PollChoice] / most) * 110)}px"></span> ${poll[id as PollChoice]}</p>`,
    );
    return `<h3>Кто у вас главный?</h3>${rows.join('')}`;
  }

  // ── Poll, comments, guests ──

  getPollData(): PollData {
    // Stored data is laid over the starting counts one choice at a time, so damaged or older data
    // cannot remove a count. Stored { cat: 500, dog: 'x' } gives 500 for the cat and leaves the
    // dog at 368; keys outside pollBase are dropped.
    return readStored<PollData>(keys.poll, { ...pollBase, votedChoice: null }, (base, stored) => {
      const data = { ...base };
      for (const id of Object.keys(pollBase) as PollChoice[]) {
        // Object() turns null or undefined into an empty object, so reading a property from it
        // does not throw.
        const count = Number(Object(stored)[id] ?? base[id]);
        if (Number.isFinite(count)) data[id] = count;
      }
      const { votedChoice } = Object(stored);
      // A stored choice that is no longer among the answers counts as not having voted.
      return { ...data, votedChoice: Object.hasOwn(pollBase, votedChoice ?? '') ? votedChoice : null };
    });
  }

  savePollVote(choice: string): PollData {
    // Anything that is not a choice, an empty string included, counts for the cat.
    const id = Object.hasOwn(pollBase, choice) ? (choice as PollChoice) : 'cat';
    const poll = this.getPollData();
    // votedChoice is split off so that moveVote gets nothing but counts. It takes the earlier vote
    // back as it adds the new one: after cat and then dog, the cat is at 492 again and the dog at
    // 369.
    const { votedChoice, ...counts } = poll;
    const next = { ...moveVote(counts, votedChoice, id), votedChoice: id };
    // When the write fails the earlier poll is returned, so the caller sees what is really stored.
    return writeStored(keys.poll, next) ? next : poll;
  }

  private loadComments(): Record<string, Comment[]> {
    // The spread gives a plain object even when the stored value is null or a number.
    const stored = readStored<Record<string, Comment[]>>(keys.comments, {}, (_, each) => ({ ...Object(each) }));
    const lists = Object.entries(stored).filter(([, list]) => Array.isArray(list));
    const merged: Record<string, Comment[]> = {};
    // Stored lists come after the defaults, so a stored list replaces the default one for the same
    // article and is not joined to it. A stored value that is not an array was dropped above,
    // which leaves the default in place; empty or non-object entries are dropped here.
    for (const [id, list] of [...Object.entries(defaultComments), ...lists])
      merged[id] = list.filter((each) => each && typeof each === 'object');
    return merged;
  }

  /** Answers whether the comment is kept. */
  addArticleComment(artId: string, author: string, text: string): boolean {
    // Trimmed before it is cut, so leading spaces do not use up the 600 characters, and text of
    // nothing but spaces is refused.
    const words = text.trim().slice(0, 600);
    if (!words) return false;
    const comment = { author: author.trim().slice(0, 40) || 'Натуралист_98', date: '29.11.1998 21:30', text: words };
    const all = this.loadComments();
    // The new comment goes first, and the lists of all articles are written with it, defaults
    // included. They have to be, since a stored list replaces its default; it also means that
    // after a first comment later changes to those defaults do not reach this visitor.
    return writeStored(keys.comments, { ...all, [artId]: [comment, ...(all[artId] ?? [])] });
  }

  addGuestbookEntry(name: string, city: string, pet: string, camp: string, text: string): boolean {
    // An unknown camp is stored as 'pets', so the entry can be found under a real camp. Any result
    // other than 'kept' counts as a failure.
    return this.book.add({ name, city, pet, camp: Object.hasOwn(camps, camp) ? camp : 'pets', text }) === 'kept';
  }

  // ── Texts for My Documents ──

  articleText({ catLabel, date, author, title, lead, passport, quote, body }: Article): string {
    // Pieces are joined by a blank line, so an empty piece makes a wider gap and an empty passport
    // leaves its gap standing.
    return [
      `CRITTERFOLD '98 • ЭКСПЕДИЦИОННЫЙ ЖУРНАЛ (${baseUrl.toUpperCase()})`,
      `Рубрика: ${catLabel} • Дата: ${date}`,
      `Автор:   ${author}`,
      `Заглавие: ${title}`,
      '='.repeat(64),
      lead,
      '',
      ...passport.map(([key, value]) => `${key}: ${value}`),
      '',
      'ПОЛЕВАЯ ЦИТАТА:',
      quote,
      '',
      ...body,
    ].join('\n\n');
  }

  speciesText = ({ name, latin, home, food, voice, about, secret }: Species): string =>
    textOfLines([
      `${name.toUpperCase()} (${latin})`,
      '',
      about,
      '',
      `Дом: ${home}`,
      `Еда: ${food}`,
      `Голос: ${voice}`,
      '',
      `По секрету: ${secret}`,
    ]);

  aquariumPassportText(): string {
    const tank = { liters: this.aquaTankLiters, celsius: this.aquaTempC, filter: this.aquaFilterMode };
    // With the starting values, 100 litres at 24 °C and the normal filter, this gives 21 guppies,
    // a heater of 100 W, a flow of 400 litres an hour and 25 litres to change. A heater of 0 means
    // that none is needed and is printed in words.
    const { guppies, heater, flow, change, who } = tankAdvice(tank);
    return textOfLines([
      'ПАСПОРТ АКВАРИУМА',
      '-----------------------------------------',
      `Объём               ${withComma(tank.liters)} л`,
      `Температура         ${withComma(tank.celsius)} °C`,
      `Фильтр              ${filters[tank.filter].name}`,
      `Поток               ${flow} л/ч`,
      `Нагреватель         ${heater ? `${heater} Вт` : 'не нужен'}`,
      `Менять раз в неделю ${change} л`,
      `Гуппи, не больше    ${guppies}`,
      '-----------------------------------------',
      who,
    ]);
  }

  /**
   * Worked out anew at each call from the current fields. The starting cat of 4.5 kg that walks
   * about the house gets 260 kcal, which is 72 g.
   */
  private ration = () => dailyFood(this.rationPetType, this.rationWeightKg, this.rationActivity);

  buildFieldDiary(): { days: typeof diaryDays; fullDoc: string } {
    const { grams } = this.ration();
    const { votedChoice } = this.getPollData();
    // The visitor's own lines follow the current measures, so the diary changes with the
    // calculators. The line about the poll appears once there is a vote.
    const own = [
      `Аквариум ${withComma(this.aquaTankLiters)} л, вода ${withComma(this.aquaTempC)} °C.`,
      `${pets[this.rationPetType].name}, ${withComma(this.rationWeightKg)} кг: ${grams} г в день. Не согласен.`,
      ...(votedChoice ? [`Кто главный в доме? ${pollLabels[votedChoice]}.`] : []),
    ];
    const lines = [
      'ПОЛЕВОЙ ДНЕВНИК, НОЯБРЬ 1998',
      '',
      ...diaryDays.flatMap(([date, text]) => [date, text, '']),
      'ВАШИ НАБЛЮДЕНИЯ',
      ...own,
    ];
    return { days: diaryDays, fullDoc: textOfLines(lines) };
  }

  /** Answers the name of the file, or nothing when it was not written. */
  private save = (name: string, text: string): string | null => vfs.keepFile(paths.documents, name, text) ?? null;

  saveSpeciesToVfs(speciesId: string): string | null {
    // An unknown id saves the first card, so null means that the file was not written or that
    // there are no cards at all.
    const card = species.find(({ id }) => id === speciesId) ?? species[0];
    return card ? this.save(card.file, this.speciesText(card)) : null;
  }
  saveArticleToVfs(artId: string): string | null {
    const article = articles.find(({ id }) => id === artId) ?? articles[0];
    return article ? this.save(article.file, this.articleText(article)) : null;
  }
  saveAquariumToVfs = (): string | null => this.save('AQUARIUM_PASSPORT_98.TXT', this.aquariumPassportText());
  saveDiaryToVfs = (): string | null => this.save('FIELD_DIARY_1998.TXT', this.buildFieldDiary().fullDoc);

  // ── The page ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Kept before the handlers are bound, because they read it when they draw the page again.
    this.shown = { window: shownIn, container, browser };
    const again = () => showAgain(this, this.shown);
    // Binds one kind of save button. The id travels in the button's own data attribute, and a null
    // from save is what brings up the error message.
    const exported = (selector: string, save: (data: DOMStringMap) => string | null) =>
      onPress(container, selector, ({ dataset }) => {
        const name = save(dataset);
        if (name) {
          window.soundSys?.playDing();
          tellSaved('Critterfold', name);
        } else tell('Critterfold', 'Файл не записан: на диске нет места.', 'error');
      });
    exported('[data-species]', ({ species: id }) => this.saveSpeciesToVfs(id ?? ''));
    exported('[data-article]', ({ article }) => this.saveArticleToVfs(article ?? ''));
    exported('[data-aquarium]', () => this.saveAquariumToVfs());
    exported('[data-diary]', () => this.saveDiaryToVfs());
    onPress(container, '[data-vote]', ({ dataset }) => {
      this.savePollVote(dataset.vote ?? '');
      window.soundSys?.playClick();
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '[data-camp]', ({ dataset }) => {
      this.activeGuestFilter = dataset.camp ?? 'all';
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '[data-art-id]', (button) => {
      const text = fieldText(container, '[name=comment]') ?? '';
      if (!text.trim()) return askFor(container, '[name=comment]');
      // The button carries the article's id, so the handler need not read the address again.
      const isKept = this.addArticleComment(
        button.dataset.artId ?? '',
        fieldText(container, '[name=author]') ?? '',
        text,
      );
      this.afterWriting(isKept, button.nextElementSibling, again);
    });
    this.bindForms(container, again);
  }

  private afterWriting(isKept: boolean, place: Element | null | undefined, again: () => void): void {
    // After a failure the page is not drawn again, so what the visitor typed stays in the form for
    // another try.
    if (isKept) {
      window.soundSys?.playDing();
      again();
    } else if (place) place.textContent = 'Не записалось: хомяк унёс карандаш.';
  }

  private bindForms(container: HTMLElement, again: () => void): void {
    for (const form of container.querySelectorAll<HTMLFormElement>('form')) {
      const field = (name: string) => fieldText(form, `[name=${name}]`) ?? '';
      form.addEventListener('submit', (event) => {
        // Without this the browser would send the form itself and leave the page.
        event.preventDefault();
        if (form.dataset.calc) {
          // The fields are taken before the redraw, which fills the inputs and results from them.
          this.takeMeasures(field);
          window.soundSys?.playClick();
          again();
        } else if (field('text').trim()) {
          const isKept = this.addGuestbookEntry(
            field('name'),
            field('city'),
            field('pet'),
            field('camp'),
            field('text'),
          );
          // The filter is lifted so that the new entry can be seen even if another camp was being
          // shown.
          if (isKept) this.activeGuestFilter = 'all';
          this.afterWriting(isKept, form.querySelector('span'), again);
        } else askFor(form, '[name=text]');
      });
    }
  }

  /** A field that the form lacks, or that is empty, leaves what was there. */
  takeMeasures(field: (name: string) => string): void {
    // The sign is dropped and the size capped: '-60' gives 60, '250000' gives 100000, and '0'
    // gives 100 by way of numberIn.
    if (field('liters')) this.aquaTankLiters = Math.min(100_000, Math.abs(numberIn(field('liters'), 100)));
    // The sign is kept here, as water may be typed below zero: '-5' stays -5, while '0' falls back
    // to 24.
    if (field('celsius')) this.aquaTempC = numberIn(field('celsius'), 24);
    // The own-key check also covers the other calculator: a missing select gives an empty string,
    // which is no filter, so the mode stays.
    if (Object.hasOwn(filters, field('filter'))) this.aquaFilterMode = field('filter') as FilterMode;
    if (Object.hasOwn(pets, field('pet'))) this.rationPetType = field('pet') as PetType;
    // '3,2' gives 3.2, '500' is held at 200, and a word without a number gives 4.5.
    if (field('kilos')) this.rationWeightKg = Math.min(200, Math.abs(numberIn(field('kilos'), 4.5)));
    if (Object.hasOwn(activities, field('activity'))) this.rationActivity = field('activity') as Activity;
  }
}

/**
 * The one object that the registry's load returns, so the measures and the filter last while the
 * visitor moves between pages.
 */
export const critterfoldSite = new CritterfoldSite();
