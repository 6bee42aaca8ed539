/*
 * Renders the town site as HTML strings and keeps what the visitor has picked in one long-lived
 * object. An address goes through renderSite, which copies its parameters into fields and then
 * draws the page from those fields. After that attachEvents binds the buttons, whose handlers
 * change the fields and show the page again. Pages about the town need the game's engine, which
 * attachEvents loads once the first page stands, so they show a waiting line until it comes. Faces
 * and furniture are drawn as empty images and filled in afterwards by photograph, which caches the
 * results.
 */
import './duskmeadow.css';
import { options } from '#kits/sites/choices.ts';
import { askFor, dayIn, fieldText, Guestbook } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { notFoundPage } from '#kits/sites/not-found.ts';
import { Poll } from '#kits/sites/polls.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { storeRoad, takeStoreRoad } from '#kits/sites/store-button.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain, showAgainAsTyped, visitLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { townAnswers } from './answers.ts';
import { gossip, guestbookSeeds, heads, keysOfGame, poll } from './content.ts';
import {
  ages,
  type Engine,
  type Family,
  familyHay,
  itemSpecs,
  jobText,
  type Lot,
  ladder,
  money,
  type Photographer,
  type Resident,
  runsOf,
  type TownModel,
  townCounts,
  townModel,
  type Zone,
  zoneLabel,
  zones,
} from './town.ts';

/** The game lends its tables, installed or not, open or not. */
const lender = window as unknown as { appDollhome3?: { engine?(): Promise<Engine> } };
/**
 * The key under which the game manager and the store button both know the demo, so the two have to
 * agree on it.
 */
const demo = 'dollhome3_demo';
/**
 * Stands in for fields the catalogue entry does not give, so the studio box can name a title, a
 * folder and both executables even with no entry.
 */
const fallback = {
  title: 'Dollhome 3 Demo',
  setupExe: 'dollhome3demo.exe',
  targetExe: 'DOLLHOME3.EXE',
  folder: 'Dollhome3',
};

const baseUrl = siteAddress('duskmeadow');
/**
 * The question mark is added only when there are parameters: url('/map') ends in /map, while
 * url('/map', { zone: 'home' }) ends in /map?zone=home.
 */
const url = (path: string, parameters: Record<string, string> = {}): string => {
  const query = new URLSearchParams(parameters).toString();
  return `${baseUrl}${path}${query && `?${query}`}`;
};
/**
 * The address is escaped here, but the label goes in as markup. Names taken from the game's tables
 * should be escaped before they are handed over.
 */
const link = (label: string, path: string, parameters?: Record<string, string>): string =>
  `<a data-url="${escape(url(path, parameters))}">${label}</a>`;

/**
 * The order here is the order of the side menu, and the names double as page titles. The
 * /harthwell page is not in the list, so getPageTitle names it separately and the studio box links
 * to it.
 */
const sections = {
  '/': 'Лавочка',
  '/map': 'Карта',
  '/census': 'Перепись',
  '/catalog': 'Мебель',
  '/almanac': 'Альманах',
  '/anketa': 'Анкета',
  '/book': 'Гостевая',
} as const;

/**
 * Four triangles share the middle point and shade from light at the upper left to dark at the
 * lower right. Height follows width: 24 gives 32.4, with the centre at 12 and 16.2.
 */
export const lumgem = (width = 24): string => {
  const h = width * 1.35;
  const [c, m] = [width / 2, h / 2];
  const facet = (points: string, fill: string) => `<polygon points="${points}" fill="${fill}" stroke="#003300"/>`;
  return `<svg width="${width}" height="${h}" viewBox="0 0 ${width} ${h}">${facet(`${c},0 0,${m} ${c},${m}`, '#66ff66')}${facet(`${c},0 ${width},${m} ${c},${m}`, '#33cc33')}${facet(`${c},${h} 0,${m} ${c},${m}`, '#009900')}${facet(`${c},${h} ${width},${m} ${c},${m}`, '#006600')}</svg>`;
};

/**
 * The image starts without a source. photograph later looks up the resident by this exact "first
 * family" text in the town model's people, so the wording must match the keys there. It uses the
 * family name even for somebody with a last name of their own.
 */
const face = (family: Family, { first }: Resident, size = 48): string =>
  `<img class="dkm-face" width="${size}" height="${size}" alt="" data-dkm-face="${escape(`${first} ${family.name}`)}">`;

/**
 * One instance serves page after page, so fields set by an address or a press stay until something
 * replaces them. An empty string in a selection field means nothing is chosen. The engine, the
 * town model and the pictures are kept as well, to avoid loading or computing them again.
 */
export class DuskmeadowSite implements Site {
  readonly baseUrl = baseUrl;
  private shown: Shown = {};
  private engine: Engine | undefined;
  /**
   * Set when loading the engine has failed, not when it begins. It switches withEngine from the
   * waiting line to the empty-house text and stops attachEvents from asking again.
   */
  private isAsked = false;
  private town: TownModel | undefined;
  /**
   * Finished pictures by the key that photograph builds from subject, colours and size. They
   * outlast the page, so a face seen once appears at once on the next showing.
   */
  private readonly photographs = new Map<string, string>();
  private readonly hits = new HitCounter({ key: 'orvane_duskmeadow_hits_v1', start: 50_112, counts: 'load' });
  /**
   * Saved votes are added to the base counts from content.ts. 'movable' lets a visitor choose
   * again: the old option falls back to its base count and the new one gains one.
   */
  private readonly votes = new Poll({
    options: Object.fromEntries(poll.options.map(({ id, baseVotes }) => [id, baseVotes])),
    votes: 'movable',
    store: 'orvane_duskmeadow_poll_v1',
  });
  readonly book = new Guestbook<'name' | 'town' | 'text'>({
    key: 'orvane_duskmeadow_guestbook_v1',
    fields: {
      name: { limit: 40, instead: 'Гость' },
      town: { limit: 40, instead: 'не указан' },
      text: { limit: 1000, required: true },
    },
    date: () => dayIn('11.1998'),
    newest: 'first',
    cap: 50,
    seeds: guestbookSeeds,
    answers: townAnswers,
  });

  selectedLotKey = '';
  mapZone = '';
  selectedFamilyKey = '';
  search = '';
  catalogDept = 'all';
  catalogRoom = '';
  selectedItemKey = '';
  /**
   * An index into the row of swatches in renderItem: 0 is the thing's own colour and 1 to 6 are
   * the fixed ones.
   */
  swatchA = 0;
  swatchB = 0;
  almanacTab = 'careers';
  selectedCareerKey = '';
  casFirst = '';
  casLast = '';
  casAge = 'ya';
  casZodiac = '';
  casLifespan = 'normal';
  casLtw = '';
  /**
   * Keys into engine.TRAITS in the order they were picked. That order matters, because
   * fitTraitsToAge drops from the end when there are too many.
   */
  casTraits: string[] = [];
  casNotice = '';
  casNoticeOk = false;

  getPageTitle(address: string): string {
    const { path } = readAddress(address);
    const name = path === '/harthwell' ? 'Harthwell' : (sections as Record<string, string>)[path];
    return name ? `Duskmeadow: ${name}` : '404 Not Found';
  }

  /**
   * The families come from the engine, so until it has loaded the search knows just the guestbook.
   * That page is represented by its seed entries, not by what visitors wrote.
   */
  pagesToSearch(): SitePage[] {
    const families = this.engine?.FAMILIES ?? [];
    return [
      {
        path: '/book',
        title: 'Duskmeadow: гостевая',
        text: guestbookSeeds.map(({ name, text }) => `${name}: ${text}`).join(' '),
      },
      ...families.map(({ key, name, bio }) => ({
        path: `/census?family=${key}`,
        title: `Duskmeadow: семья ${name}`,
        about: bio,
        text: bio,
      })),
    ];
  }

  /** What the address chooses, before a page is shown. */
  applyParams(section: string, parameters: Record<string, string>): void {
    // undefined means the address did not mention a parameter, which differs from an empty value.
    // For lot, family, tab and career an absent parameter leaves the earlier choice standing, so
    // opening /map?zone=home keeps the selected lot.
    const { lot, zone, cat, family, dept, func, room, item, tab, career } = parameters;
    if (section === 'map') {
      if (lot !== undefined) this.selectedLotKey = lot;
      // Either zone or cat may name the filter, and zone wins. An empty or unknown value clears
      // the filter, which is how the legend switches it off.
      const wanted = zone ?? cat;
      if (wanted !== undefined) this.mapZone = wanted in zones ? wanted : '';
    } else if (section === 'census' && family !== undefined) this.selectedFamilyKey = family;
    else if (section === 'catalog') {
      // Unlike the item, department and room fall back to "everything" when absent. Links inside
      // the catalogue therefore have to carry both along, or the filter is lost.
      this.catalogDept = dept ?? func ?? 'all';
      this.catalogRoom = room ?? '';
      // renderSite runs this on every showing, including the one after a swatch press. Without the
      // comparison, showing the same sofa again would wipe the colour just chosen.
      if (item !== undefined && item !== this.selectedItemKey) {
        this.selectedItemKey = item;
        this.swatchA = 0;
        this.swatchB = 0;
      }
    } else if (section === 'almanac') {
      if (tab !== undefined) this.almanacTab = tab;
      // This comes after tab, so an address with a career opens the careers tab whatever its tab
      // says.
      if (career !== undefined) {
        this.selectedCareerKey = career;
        this.almanacTab = 'careers';
      }
    }
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    // The pages are functions, not strings, so that just the requested one is built and it runs
    // after applyParams has set the fields it reads.
    const pages: Readonly<Record<string, () => string>> = {
      '/': () => this.renderHome(),
      '/map': () => this.withEngine((engine) => this.renderMap(engine)),
      '/census': () => this.withEngine((engine) => this.renderCensus(engine)),
      '/catalog': () => this.withEngine((engine) => this.renderCatalog(engine)),
      '/almanac': () => this.withEngine((engine) => this.renderAlmanac(engine)),
      '/anketa': () => this.withEngine((engine) => this.renderCas(engine)),
      '/book': () => this.renderBook(),
      '/harthwell': () => this.renderHarthwell(),
    };
    // Object.hasOwn keeps names inherited from Object.prototype from passing as pages. An unknown
    // path leaves before applyParams and so changes no selection.
    const render = Object.hasOwn(pages, path) ? pages[path] : undefined;
    if (!render) return notFoundPage({ path, host: 'www.duskmeadow.rec', home: link('На лавочку', '/') });
    // The section is the path without its slash: /map becomes 'map', and the home page becomes an
    // empty string, which applyParams ignores.
    this.applyParams(path.slice(1), parameters);
    const menu = Object.entries(sections).map(([to, name]) => (to === path ? `<b>${name}</b>` : link(name, to)));
    return `<div class="duskmeadow"><table class="dkm-frame"><tr><td class="dkm-side"><p>${lumgem(42)}</p>${menu.join('<br>')}${this.renderStudio()}<p class="dkm-small">За штору заглянули<br>${counterDigits(this.hits.count)}</p></td><td class="dkm-main"><h1>Duskmeadow</h1><p class="dkm-head"><i>${(heads as Record<string, string>)[path.slice(1) || 'home'] ?? 'Всё про всех. Ничего личного.'}</i></p>${render()}</td></tr></table></div>`;
  }

  /** Pages that read the game's tables wait for them. */
  private withEngine(render: (engine: Engine) => string): string {
    // There are three outcomes: the page itself, a waiting line while the lender exists and has
    // not failed, or the empty-house text when there is no lender or loading failed. attachEvents
    // shows the page again once the waiting is decided.
    if (this.engine) return render(this.engine);
    return lender.appDollhome3?.engine && !this.isAsked
      ? '<p class="dkm-wait">Сейчас, только занавеску поправлю…</p>'
      : '<p>Никого нет дома. Свет горит, а никого нет. Зайдите, когда в город привезут Dollhome 3.</p>';
  }

  getTownModel(): TownModel | undefined {
    // The model is built on the first request after the engine has come and reused from then on.
    // Before that the result is undefined, which callers outside withEngine must handle.
    if (this.engine) this.town ??= townModel(this.engine);
    return this.town;
  }

  // Pages.

  private renderHome(): string {
    const { counts, total, votedId } = this.votes.state();
    const rows = poll.options.map(({ id, label }) => {
      // Math.max keeps a poll without votes from dividing by zero. With 30 of 80 votes the share
      // is 37.5, which rounds to a bar of 38 percent.
      const share = Math.round((100 * (counts[id] ?? 0)) / Math.max(1, total));
      return `<tr><td><button type="button" data-dkm-vote="${id}"${votedId === id ? ' class="is-on"' : ''}>${escape(label)}</button></td><td class="dkm-bar"><i style="width:${share}%"></i></td><td>${counts[id]}</td></tr>`;
    });
    // The home page is not wrapped in withEngine, because it can do without the numbers: until the
    // engine is there it shows a general sentence in place of the counts.
    const model = this.getTownModel();
    const counted = model && this.engine && townCounts(model, this.engine);
    const about = counted
      ? `<p>Нас <b>${counted.residents}</b> человек, семей <b>${counted.families}</b>, участков <b>${counted.lots}</b>, улиц <b>${counted.streets}</b>. Богаче всех ${link(counted.richest?.name ?? '', '/census', { family: counted.richest?.key ?? '' })}, но мебель у них так себе.</p>`
      : '<p>Город небольшой, зато все на виду.</p>';
    return `<marquee scrollamount="3">${gossip.map(escape).join(' &nbsp; * &nbsp; ')}</marquee>${about}<p>Если вы про себя что-то нашли, это не про вас. Если не нашли, приходите, допишем. ${link('Карта', '/map')} вот, ${link('перепись', '/census')} вот, а чаю нальют в ${link('гостевой', '/book')}.</p><h2>${poll.question}</h2><table class="dkm-poll">${rows.join('')}</table><p class="dkm-small">Голос можно перенести. Кота нельзя, он тяжёлый.</p>`;
  }

  private renderMap(engine: Engine): string {
    // The assertion holds because renderMap is reached through withEngine, and with an engine
    // getTownModel builds the model.
    const model = this.getTownModel()!;
    const { world, lots } = model;
    const colours: Readonly<Record<number, string>> = {
      5: '#f0e0a0',
      6: '#d8d0c0',
      7: '#d8d0c0',
      10: '#8a8a8a',
      11: '#a89878',
    };
    // Neighbouring tiles of one colour in a row become a single run, which keeps the number of SVG
    // shapes down. A row of three equal tiles gives one rectangle of length 3, not three
    // rectangles.
    const ground = runsOf(world, 0, 0, world.W, world.H, (x, y) => {
      const terrain = world.ter(x, y);
      // Terrain 12 and above shares one colour, and lower numbers are looked up in the table. A
      // number not listed gives null, which breaks a run and is not drawn.
      return terrain >= 12 ? '#6699cc' : (colours[terrain] ?? null);
    });
    // Each rectangle is 0.05 larger than its tiles, so neighbours overlap a little and no hairline
    // shows between them. A run of 3 is drawn 3.05 wide.
    const shapes = ground
      .map(
        ({ x, y, length, value }) => `<rect x="${x}" y="${y}" width="${length + 0.05}" height="1.05" fill="${value}"/>`,
      )
      .join('');
    const plots = lots
      .map((lot) => {
        // Without a filter no lot is dimmed. With one, lots of other zones fade to a quarter of
        // their opacity but can still be pressed.
        const isDim = this.mapZone !== '' && lot.zone !== this.mapZone;
        return `<rect class="dkm-lot${lot.key === this.selectedLotKey ? ' is-on' : ''}" data-url="${escape(url('/map', { lot: lot.key }))}" x="${lot.x}" y="${lot.y}" width="${lot.w}" height="${lot.h}" fill="${zones[lot.zone][1]}" opacity="${isDim ? 0.25 : 1}"><title>${escape(lot.name)}</title></rect>`;
      })
      .join('');
    const streets = [
      ...engine.HROADS.map(({ name, y }) => `<text x="150" y="${y + 4.4}">${escape(name)}</text>`),
      ...engine.VROADS.map(
        ({ name, x }) => `<text transform="translate(${x + 2} 62) rotate(90)">${escape(name)}</text>`,
      ),
    ].join('');
    // A legend entry works as a switch: the active zone links to an empty zone, which applyParams
    // reads as no filter, and the others link to themselves.
    const legend = (Object.keys(zones) as Zone[])
      .map(
        (zone) =>
          `<span class="dkm-key" style="background:${zones[zone][1]}">${link(zones[zone][0], '/map', { zone: this.mapZone === zone ? '' : zone })}</span>`,
      )
      .join(' ');
    const chosen = lots.find(({ key }) => key === this.selectedLotKey);
    // SVG paints in document order, so the ground comes first, then the lots, then the street
    // names on top of both.
    return `<svg class="dkm-map" viewBox="0 0 ${world.W} ${world.H}">${shapes}${plots}${streets}</svg><p>${legend}</p>${chosen ? this.renderLot(engine, chosen) : '<p>Выберите участок. Вас оттуда уже видят.</p>'}`;
  }

  private renderLot(engine: Engine, lot: Lot): string {
    const { familyObj: family } = lot;
    // A lot with a family shows its people, one found by key among the places or the seaside shows
    // its description, and the rest are offered for sale. This lookup feeds the second case.
    const about = [...Object.values(engine.PLACES), ...engine.SEASIDE].find(({ key }) => key === lot.key)?.about;
    const people = family
      ? `<p>${family.members.map((one) => face(family, one)).join('')}</p><p>${escape(family.bio)} ${link('Подробнее про них', '/census', { family: family.key })}</p>`
      : about
        ? `<p>${escape(about)}</p>`
        : `<p>Просят ${money(lot.price || lot.value || 0)}. Торгуются громко.</p>`;
    return `<h2>${escape(lot.name)}</h2><p class="dkm-small">${escape(lot.address)}. ${escape(zoneLabel(lot))}</p>${people}`;
  }

  private renderCensus(engine: Engine): string {
    const words = this.search.trim().toLowerCase();
    // The typed words are matched as one lowercased phrase, not word by word, so familyHay has to
    // supply lowercase text. An empty search lets every family through.
    const found = engine.FAMILIES.filter((family) => !words || familyHay(engine, family).includes(words));
    // Looked up among all families rather than the found ones, so an open card does not depend on
    // the search.
    const chosen = engine.FAMILIES.find(({ key }) => key === this.selectedFamilyKey);
    // At most four faces fit in a row, while the number beside them counts the whole family.
    const list = found
      .map(
        (family) =>
          `<tr><td>${family.members
            .slice(0, 4)
            .map((one) => face(family, one, 32))
            .join(
              '',
            )}</td><td>${link(escape(family.name), '/census', { family: family.key })}</td><td>${family.members.length}</td><td>${money(family.funds ?? 0)}</td></tr>`,
      )
      .join('');
    return `<form class="dkm-search">Кого ищем: <input name="search" value="${escape(this.search)}" maxlength="60"> <button type="submit">Спросить на лавочке</button></form>${chosen ? this.renderFamily(engine, chosen) : ''}<table class="dkm-list"><tr><th></th><th>Семья</th><th>Душ</th><th>Денег</th></tr>${list || '<tr><td colspan="4">Таких нет. Или уже уехали, и мы знаем почему.</td></tr>'}</table>`;
  }

  private renderFamily(engine: Engine, family: Family): string {
    // A trait the engine does not know is shown by its bare key. The button packs family key and
    // first name with a dot between, and attachEvents splits on it, so neither part may contain a
    // dot.
    const rows = family.members.map((one) => {
      const traits = one.traits
        .map(
          (key) =>
            `<span title="${escape(engine.TRAITS[key]?.desc ?? '')}">${escape(engine.TRAITS[key]?.name ?? key)}</span>`,
        )
        .join(', ');
      const dream = engine.LTW[one.ltw ?? '']?.name;
      return `<tr><td>${face(family, one, 64)}</td><td><b>${escape(one.first)} ${escape(one.last ?? family.name)}</b>, ${escape((engine.AGE_INFO[one.age]?.name ?? '').toLowerCase())}<br>${traits}<br>${escape(jobText(engine, one))}${dream ? `<br>Мечта: «${escape(dream)}»` : ''}<br><button type="button" data-dkm-load="${escape(`${family.key}.${one.first}`)}">В анкету</button></td></tr>`;
    });
    return `<div class="dkm-card"><h2>Семья ${escape(family.name)}</h2><p>${escape(family.bio)}</p><table>${rows.join('')}</table></div>`;
  }

  private renderCatalog(engine: Engine): string {
    // Hidden things, building parts and those marked rabbit are left out before filtering, so they
    // do not count towards the remainder shown below the list.
    const things = Object.entries(engine.OBJECTS).filter(
      ([, { hidden, build, rabbit, func }]) => !hidden && !build && !rabbit && func !== 'build',
    );
    // Both filters must agree. 'all' and an empty room each switch their own filter off.
    const shown = things.filter(
      ([, { func, rooms }]) =>
        (this.catalogDept === 'all' || func === this.catalogDept) &&
        (!this.catalogRoom || rooms.includes(this.catalogRoom)),
    );
    // Spread into the links below. Without a chosen room it is empty, so the address gets no room
    // parameter at all.
    const room: Record<string, string> = this.catalogRoom ? { room: this.catalogRoom } : {};
    // The building department is dropped from the menu because its things were filtered out above
    // and it would open an empty page.
    const depts = [['all', 'Всё сразу'], ...Object.entries(engine.FUNCS)]
      .filter(([key]) => key !== 'build')
      .map(([key, name]) =>
        key === this.catalogDept ? `<b>${name}</b>` : link(escape(name), '/catalog', { dept: key!, ...room }),
      );
    const rooms = [['', 'где угодно'], ...Object.entries(engine.ROOMS)].map(([key, name]) =>
      key === this.catalogRoom
        ? `<b>${name}</b>`
        : link(escape(name), '/catalog', { dept: this.catalogDept, room: key! }),
    );
    const cells = shown
      .slice(0, 60)
      .map(
        ([key, { name, price }]) =>
          `<div class="dkm-thing" data-url="${escape(url('/catalog', { dept: this.catalogDept, ...room, item: key }))}"><img width="64" height="64" alt="" data-dkm-thing="${escape(key)}"><br>${escape(name)}<br>${money(price)}</div>`,
      );
    // The grid stops at 60 things. With 75 matches it shows 60 and this line speaks of the other
    // 15.
    const rest =
      shown.length > 60
        ? `<p class="dkm-small">И ещё ${shown.length - 60}, но они стоят за шкафом. Выберите отдел.</p>`
        : '';
    return `<p>${depts.join(' | ')}</p><p class="dkm-small">Куда: ${rooms.join(', ')}</p>${this.renderItem(engine)}<div class="dkm-things">${cells.join('')}</div>${rest}`;
  }

  private renderItem(engine: Engine): string {
    // The key comes from the address, so it may name nothing. In that case the card is left out
    // and the list still appears.
    const thing = Object.hasOwn(engine.OBJECTS, this.selectedItemKey)
      ? engine.OBJECTS[this.selectedItemKey]
      : undefined;
    if (!thing) return '';
    // Place 0 holds the thing's own first or second colour, or grey when it has none. The button
    // carries letter and place together, such as a3, which the press handler takes apart.
    const swatches = (which: 'a' | 'b', chosen: number) =>
      [thing.col[which === 'a' ? 0 : 1] ?? '#888888', '#b83a3a', '#3a6ab8', '#4a8a4a', '#e8b840', '#f0ece4', '#3a2418']
        .map(
          (colour, at) =>
            `<button type="button" class="dkm-swatch${at === chosen ? ' is-on' : ''}" style="background:${escape(colour)}" data-dkm-swatch="${which}${at}" title="Цвет"></button>`,
        )
        .join('');
    // This list repeats the fixed colours of the swatches and must keep the same order, or the
    // picture would differ from the pressed button. With swatchA at 3 the first colour is #4a8a4a.
    // Place 0 is not read, since it is answered by the thing's own colour.
    const colours = [this.swatchA, this.swatchB].map((at, index) =>
      at
        ? ['', '#b83a3a', '#3a6ab8', '#4a8a4a', '#e8b840', '#f0ece4', '#3a2418'][at]!
        : (thing.col[index] ?? '#888888'),
    );
    // The colours travel to photograph as comma-separated text. They are part of its cache key, so
    // a new choice asks for a new picture.
    return `<div class="dkm-card"><img width="120" height="120" alt="" data-dkm-thing="${escape(this.selectedItemKey)}" data-dkm-colours="${colours.join()}"><h2>${escape(thing.name)}</h2><p>${money(thing.price)}. ${itemSpecs(engine, thing).map(escape).join('. ') || 'Просто стоит, и хорошо'}.</p><p>${swatches('a', this.swatchA)}</p><p>${swatches('b', this.swatchB)}</p></div>`;
  }

  private renderAlmanac(engine: Engine): string {
    const tabs = { careers: 'Работа', skills: 'Умения', traits: 'Черты', dreams: 'Мечты' } as const;
    const menu = Object.entries(tabs).map(([key, name]) =>
      key === this.almanacTab ? `<b>${name}</b>` : link(name, '/almanac', { tab: key }),
    );
    const list = (table: Readonly<Record<string, { name: string; desc?: string }>>) =>
      `<dl>${Object.values(table)
        .map(({ name, desc = '' }) => `<dt><b>${escape(name)}</b></dt><dd>${escape(desc)}</dd>`)
        .join('')}</dl>`;
    const bodies: Readonly<Record<string, () => string>> = {
      careers: () => this.renderCareers(engine),
      skills: () => list(engine.SKILLS),
      traits: () => list(engine.TRAITS),
      dreams: () => list(engine.LTW),
    };
    // An unknown tab from the address falls back to the careers, though no menu entry is then
    // shown in bold.
    return `<p>${menu.join(' | ')}</p>${(Object.hasOwn(bodies, this.almanacTab) ? bodies[this.almanacTab]! : bodies.careers!)()}`;
  }

  private renderCareers(engine: Engine): string {
    const { CAREERS } = engine;
    // An unknown or empty choice takes the first career. If the table is empty this is undefined,
    // no career is found, and the closing sentence appears instead.
    const chosen = Object.hasOwn(CAREERS, this.selectedCareerKey) ? this.selectedCareerKey : Object.keys(CAREERS)[0];
    const menu = Object.entries(CAREERS).map(([key, { name }]) =>
      key === chosen ? `<b>${escape(name)}</b>` : link(escape(name), '/almanac', { career: key }),
    );
    const career = CAREERS[chosen ?? ''];
    const table = (rows: ReturnType<typeof ladder>) =>
      `<table class="dkm-list">${rows.map(({ no, title, start, hours, pay, needs }) => `<tr><td>${no}</td><td><b>${escape(title)}</b></td><td>${start}, ${hours}</td><td>${pay}</td><td>${escape(needs)}</td></tr>`).join('')}</table>`;
    // Branch steps are numbered from 6, following the five common ones below. ladder puts the
    // highest step first, so a branch with two steps reads 7, 6, and the page runs from the top of
    // the career down to its start.
    const branches = career
      ? Object.values(career.branches)
          .map(({ name, levels }) => `<h3>${escape(name)}</h3>${table(ladder(engine, levels, 6))}`)
          .join('')
      : '';
    return `<p>${menu.join(', ')}</p>${career ? `<h2>${escape(career.name)}</h2><p>${escape(career.desc)}</p>${branches}<h3>Сначала</h3>${table(ladder(engine, career.levels.slice(0, 5), 1))}` : '<p>Кем работать, решает газета. Кем хвастаться, решает мама.</p>'}`;
  }

  // A card for somebody who does not live here yet.

  private maxTraits = (engine: Engine): number => engine.AGE_INFO[this.casAge]?.traits ?? 5;
  /**
   * Ages are compared by their place in the imported list, so its order carries meaning. A trait
   * without a minimum age counts as 'baby'.
   */
  private traitTooOld = (engine: Engine, key: string): boolean =>
    ages.indexOf(engine.TRAITS[key]?.age ?? 'baby') > ages.indexOf(this.casAge);

  /**
   * Gives, for a trait not yet picked, the name of the first picked trait it cannot live with.
   * Traits without a clash are absent, so a lookup doubles as a yes or no.
   */
  getTraitConflicts(engine: Engine): Record<string, string> {
    return Object.fromEntries(
      Object.entries(engine.TRAITS).flatMap(([key, { conflicts }]) => {
        // Both directions are checked, so it is enough for one of the two traits to list the
        // other. Picked traits are skipped, which leaves them free to be switched off.
        const against = this.casTraits.includes(key)
          ? undefined
          : this.casTraits.find((own) => conflicts.includes(own) || engine.TRAITS[own]?.conflicts.includes(key));
        return against ? [[key, engine.TRAITS[against]!.name]] : [];
      }),
    );
  }

  fitTraitsToAge(engine: Engine): void {
    // Traits too old for the age go first, then the rest is cut to the limit. With five picked,
    // one of them too old and a limit of three, the first three of the remaining four stay.
    const fits = this.casTraits.filter((key) => !this.traitTooOld(engine, key)).slice(0, this.maxTraits(engine));
    // The notice appears only if something was taken away, so an unchanged card does not lose a
    // message set earlier.
    if (fits.length < this.casTraits.length) {
      this.casNotice = `Для возраста «${engine.AGE_INFO[this.casAge]?.name ?? ''}» лишние черты сняты.`;
      this.casNoticeOk = false;
    }
    this.casTraits = fits;
  }

  syncCasInputs(engine: Engine, container: ParentNode): void {
    // Redrawing builds the form from the fields, so handlers must call this before showing the
    // page again or typed text would be lost. A missing input gives undefined and leaves its field
    // as it was.
    const read = (id: string) => fieldText(container, `#dkm-cas-${id}`)?.trim();
    // With || an emptied name keeps its old value. Zodiac and dream use ?? because there the empty
    // string is a real choice: sign by traits, or no dream yet.
    this.casFirst = read('first') || this.casFirst;
    this.casLast = read('last') || this.casLast;
    this.casAge = read('age') || this.casAge;
    this.casZodiac = read('zodiac') ?? this.casZodiac;
    this.casLifespan = read('lifespan') || this.casLifespan;
    this.casLtw = read('ltw') ?? this.casLtw;
    // This has to follow the reading of the age, since both the limit and the allowed traits
    // depend on it.
    this.fitTraitsToAge(engine);
  }

  loadSim(familyKey: string, first: string): boolean {
    const family = this.engine?.FAMILIES.find(({ key }) => key === familyKey);
    const one = family?.members.find((member) => member.first === first);
    // Nothing has been changed yet at this point, so a failed lookup leaves the current card
    // intact.
    if (!family || !one) return false;
    this.casFirst = one.first;
    this.casLast = one.last ?? family.name;
    // The form offers five ages. A resident of another age, such as a toddler, is entered as
    // 'child' so that the select has a matching option.
    this.casAge = ['child', 'teen', 'ya', 'adult', 'elder'].includes(one.age) ? one.age : 'child';
    // slice also copies, so the card does not share its list with the game's own resident.
    this.casTraits = one.traits.slice(0, 5);
    if (one.ltw) this.casLtw = one.ltw;
    this.casNotice = `Загружена анкета жителя: ${this.casFirst} ${this.casLast}, семья ${family.name}.`;
    this.casNoticeOk = true;
    return true;
  }

  private renderCas(engine: Engine): string {
    const conflicts = this.getTraitConflicts(engine);
    const most = this.maxTraits(engine);
    // Traits too old for the chosen age are not offered. Conflicting ones remain visible but
    // marked off, and their tooltip names the trait in the way.
    const traits = Object.entries(engine.TRAITS)
      .filter(([key]) => !this.traitTooOld(engine, key))
      .map(([key, { name, desc }]) => {
        const against = conflicts[key];
        return `<button type="button" data-dkm-trait="${key}" class="${this.casTraits.includes(key) ? 'is-on' : against ? 'is-off' : ''}" title="${escape(against ? `Не уживётся: ${against}` : desc)}">${escape(name)}</button>`;
      })
      .join(' ');
    const own = ['child', 'teen', 'ya', 'adult', 'elder'].map((age): [string, string] => [
      age,
      engine.AGE_INFO[age]?.name ?? age,
    ]);
    // The empty key comes first and stands for a sign worked out from the traits.
    const signs = Object.fromEntries([['', 'по чертам'], ...engine.ZODIAC.map(({ name }) => [name, name])]);
    const dreams = Object.fromEntries([
      ['', 'пока ни о чём'],
      ...Object.entries(engine.LTW).map(([key, { name }]) => [key, name]),
    ]);
    const notice = this.casNotice
      ? `<p class="web-notice${this.casNoticeOk ? ' dkm-good' : ''}">${escape(this.casNotice)}</p>`
      : '';
    // A sign chosen by hand wins; otherwise the engine derives one from the picked traits, so it
    // can change as they do.
    const sign = this.casZodiac || engine.zodiacOf(this.casTraits);
    // The card waits for a first name. Its verdict turns friendly from the third trait on.
    const card = this.casFirst
      ? `<div class="dkm-card"><h2>${escape(this.casFirst)} ${escape(this.casLast)}</h2><p>${escape(engine.AGE_INFO[this.casAge]?.name ?? '')}, ${escape(sign)}. ${this.casTraits.map((key) => escape(engine.TRAITS[key]?.desc ?? '')).join(' ')}</p><p>Лавочка решила: ${this.casTraits.length > 2 ? 'пусть въезжает, будет о ком поговорить.' : 'мутный какой-то. Допишите черты.'}</p></div>`
      : '';
    return `${notice}<form class="dkm-cas">Имя <input id="dkm-cas-first" value="${escape(this.casFirst)}" maxlength="18"> Фамилия <input id="dkm-cas-last" value="${escape(this.casLast)}" maxlength="18"><br>Возраст <select id="dkm-cas-age">${options(own, this.casAge)}</select> Звёзды <select id="dkm-cas-zodiac">${options(signs, this.casZodiac)}</select> Жизнь <select id="dkm-cas-lifespan">${options({ short: 'короткая', normal: 'обычная', long: 'долгая' }, this.casLifespan)}</select><br>Мечта <select id="dkm-cas-ltw">${options(dreams, this.casLtw)}</select> <button type="submit">Показать лавочке</button></form><p>Черты, ${this.casTraits.length} из ${most}:</p><p class="dkm-traits">${traits}</p>${card}`;
  }

  private renderBook(): string {
    // Name, town, date and text are escaped before they enter the page. escapeLines is used for
    // the text because it is typed in a multi-line field.
    const entries = this.book
      .all()
      .map(
        ({ name, town, date, text, answer }) =>
          `<div class="dkm-entry"><b>${escape(name)}</b> (${escape(town)}), ${escape(date)}<br>${escapeLines(text)}${answer ? `<br><b>${answer.author}:</b> ${answer.text}` : ''}</div>`,
      );
    return `<form class="dkm-write">Имя <input name="name" maxlength="40"> Откуда <input name="town" maxlength="40"><br><textarea name="text" rows="3" cols="50"></textarea><br><button type="submit">Сказать при всех</button></form>${entries.join('')}`;
  }

  // The game itself.

  getGameStatus() {
    // The later spread wins, so the catalogue's fields replace the fallback's. Spreading undefined
    // adds nothing, and then the fallback stands alone.
    const entry = { ...fallback, ...gameManager.getGame(demo) };
    return { ...entry, isInstalled: gameManager.isInstalled(demo) };
  }

  renderGameState(): string {
    const { isInstalled, folder, setupExe, targetExe } = this.getGameStatus();
    // Without a road to the store the button is left out and just the sentence about the disc
    // remains. An installed demo returns before this matters.
    const road = storeRoad(demo);
    if (isInstalled)
      return `<p class="dkm-small">Демоверсия установлена в <b>C:\\Games\\${escape(folder)}</b>.</p><button type="button" data-dkm-action="game-launch">Запустить ${escape(targetExe)}</button>`;
    return `<p class="dkm-small">Демоверсия есть на компакт-диске журнала «Playmoor»: <b>D:\\demo\\${escape(setupExe)}</b>.</p>${road ? '<button type="button" data-dkm-action="cd-open">Демоверсия на CD «Playmoor»</button>' : ''}`;
  }

  private renderStudio(): string {
    return `<div class="dkm-studio"><b>Harthwell представляет</b><br>${lumgem(24)}<br><b>${escape(this.getGameStatus().title)}</b><p class="dkm-small">Весь наш город в одной игре для Orvane.</p>${this.renderGameState()}<p class="dkm-small">${link('Об игре, клавиши и требования', '/harthwell')}</p></div>`;
  }

  private renderHarthwell(): string {
    // Key names and descriptions are put in as markup from content.ts, so special characters there
    // must already be written as HTML.
    const rows = keysOfGame.map(([key, what]) => `<tr><td><b>${key}</b></td><td>${what}</td></tr>`).join('');
    return `<h2>Harthwell</h2><p>Студия сидит в доме напротив. Поэтому всё так похоже.</p><p><b>Dollhome 3</b>: восемнадцать семей, пятьдесят человек, один кот. Пирамидка над головой называется люмгем. Зелёная: всё хорошо. Красная: за стенкой барабаны.</p><h3>Клавиши</h3><table class="dkm-list">${rows}</table><h3>Требования</h3><ul><li>Orvane, мышь, стул</li><li>Ускоритель трёхмерной графики. Калькулятор не подойдёт, пробовали</li><li>48 мегабайт на диске и терпение на соседей</li></ul>`;
  }

  // What one does there.

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Remembered first, because the handlers and the engine's callback below show the page again
    // through it. It also tells a late callback whether this container is still the current one.
    this.shown = { window: shownIn, container, browser };
    const again = () => showAgain(this, this.shown);
    // Skipped once the engine is here or has failed, so a failure cannot lead to endless
    // reloading. Either outcome redraws the page, but only while this container is in the document
    // and still the one shown; a visitor who has moved on is not disturbed. The redraw comes last,
    // after engine or isAsked has been set.
    if (!this.engine && !this.isAsked && lender.appDollhome3?.engine)
      void lender.appDollhome3
        .engine()
        .then((engine) => {
          this.engine = engine;
        })
        .catch((error: unknown) => {
          console.warn('The town could not be read', error);
          this.isAsked = true;
        })
        .finally(
          () => container.isConnected && this.shown.container === container && showAgainAsTyped(this, this.shown),
        );
    // The launch and the disc button share this handler; takeStoreRoad gets the demo's key and not
    // which button was pressed.
    onPress(container, '[data-dkm-action]', () => takeStoreRoad(demo));
    // The page is redrawn only when vote reports a truthy result.
    onPress(container, '[data-dkm-vote]', ({ dataset }) => this.votes.vote(dataset.dkmVote) && again());
    onSubmit(container, '.dkm-write', () => {
      const [name, town, text] = ['name', 'town', 'text'].map((field) =>
        fieldText(container, `.dkm-write [name=${field}]`),
      );
      // An entry that was not kept leaves the page undrawn, so the typed name and town stay in
      // place while the visitor is asked for the text.
      if (this.book.add({ name, town, text }) === 'kept') again();
      else askFor(container, '.dkm-write textarea');
    });
    onSubmit(container, '.dkm-search', () => {
      this.search = fieldText(container, '.dkm-search input') ?? '';
      this.selectedFamilyKey = '';
      again();
    });
    onPress(container, '[data-dkm-swatch]', ({ dataset }) => {
      // 'a3' becomes the letter a and the number 3.
      const [which, at] = [dataset.dkmSwatch![0], Number(dataset.dkmSwatch!.slice(1))];
      if (which === 'a') this.swatchA = at;
      else this.swatchB = at;
      again();
    });
    const { engine } = this;
    // The handlers below belong to pages that are not drawn without the engine. They are bound
    // when attachEvents runs again after loading.
    if (!engine) return;
    onPress(container, '[data-dkm-load]', ({ dataset }) => {
      const [family = '', first = ''] = dataset.dkmLoad!.split('.');
      // The form is filled before navigating, so /anketa is drawn from the loaded resident. An
      // unknown resident causes no navigation, and without a browser the card is loaded but the
      // page stays.
      if (this.loadSim(family, first)) browser?.navigate?.(shownIn, url('/anketa'));
    });
    onSubmit(container, '.dkm-cas', () => {
      this.casNotice = '';
      this.syncCasInputs(engine, container);
      again();
    });
    onPress(container, '[data-dkm-trait]', ({ dataset }) => {
      const key = dataset.dkmTrait!;
      // Cleared before syncing, because the sync may set a new notice about dropped traits that
      // should survive into the redraw.
      this.casNotice = '';
      this.syncCasInputs(engine, container);
      // A picked trait is taken off without further checks. A new one goes in if nothing conflicts
      // and there is room under the limit for the age just read from the form.
      if (this.casTraits.includes(key)) this.casTraits = this.casTraits.filter((one) => one !== key);
      else if (!this.getTraitConflicts(engine)[key] && this.casTraits.length < this.maxTraits(engine))
        this.casTraits.push(key);
      again();
    });
    // Not awaited: the page is usable at once and the pictures follow.
    void this.photograph(engine, container);
  }

  /**
   * The promise is stored rather than the studio, so a second call made while the first is still
   * opening shares the same one.
   */
  private camera: Promise<Photographer> | undefined;

  /** Faces and furniture are photographed in the game's own studio, a few at a time. */
  private async photograph(engine: Engine, container: HTMLElement): Promise<void> {
    // Size is part of the key because a picture is taken at 96 or 160. A sofa in two chosen
    // colours on its card gives something like sofa#b83a3a,#3a6ab8large.
    const keyOf = ({ dataset, width }: HTMLImageElement) =>
      `${dataset.dkmFace ?? dataset.dkmThing}${dataset.dkmColours ?? ''}${width > 70 ? 'large' : ''}`;
    const waiting = [...container.querySelectorAll<HTMLImageElement>('img[data-dkm-face], img[data-dkm-thing]')].filter(
      (image) => {
        // Pictures already taken are put in immediately, and just the others stay in the waiting
        // list.
        const there = this.photographs.get(keyOf(image));
        if (there) image.src = there;
        return !there;
      },
    );
    // A page with nothing left to photograph does not open the studio.
    if (waiting.length === 0) return;
    if (!this.camera) {
      this.camera = engine.studio();
      const { camera } = this;
      // The studio lasts for the visit, not for a single page. The field is cleared before
      // destroying, so a later visit opens a new studio instead of using a dead one.
      visitLife(container).onEnd(() => {
        this.camera = undefined;
        void camera.then((studio) => studio.destroy());
      });
    }
    const people = this.getTownModel()?.people;
    // Taken before the await, so that a page left while the studio was opening is noticed on the
    // next check.
    const life = pageLife(container);
    const studio = await this.camera.catch(() => undefined); // Without a graphics card one reads.
    if (!studio || life.signal.aborted) return;
    life.frames(() => {
      // splice removes what it hands out, so ten pictures take three rounds of 4, 4 and 2, after
      // which the loop finds nothing to do.
      for (const image of waiting.splice(0, 4)) {
        const { dkmFace, dkmThing, dkmColours } = image.dataset;
        const person = people?.get(dkmFace ?? '');
        const size = image.width > 70 ? 160 : 96;
        // Portraits are taken at 96 whatever the image size; things use the size worked out above.
        // Without chosen colours, as in the catalogue grid, a thing gets its own from the engine's
        // table.
        const picture = person
          ? studio.portrait(person, 96)
          : dkmThing
            ? studio.thing(dkmThing, dkmColours?.split(',') ?? engine.OBJECTS[dkmThing]!.col, size)
            : '';
        // An image that gave no picture is not cached, so it is tried again the next time the page
        // is shown.
        if (!picture) continue;
        image.src = picture;
        this.photographs.set(keyOf(image), picture);
      }
    });
  }
}

/**
 * The shared instance that holds the visitor's selections between pages. The tests create their
 * own instead, to start from empty fields.
 */
export const duskmeadowSite = new DuskmeadowSite();
