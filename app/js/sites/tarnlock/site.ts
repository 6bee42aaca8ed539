import './tarnlock.css';
import { options } from '#kits/sites/choices.ts';
import { dayIn, fieldText, Guestbook } from '#kits/sites/entries.ts';
import { paintInTurn } from '#kits/sites/painted.ts';
import { countVotes } from '#kits/sites/polls.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { counted } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { Work } from '#lib/slices.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { Bench, type Cone, keyOf } from './bench.ts';
import { type Built, build, findPicks, type Goal, type Pick, type Picks, readTeam } from './crews.ts';
import { lock } from './lock.ts';
import { about, answers, firstGuests, free, notes, poll, remarks, sections, shifts } from './texts.ts';
import { TIERS } from './tier-data.ts';
import {
  type Column,
  columnOf,
  columns,
  idsOf,
  type Mode,
  measureAll,
  modes,
  pathOf,
  rulesTag,
  tierNames,
  tierOf,
} from './tiers.ts';

const base = siteAddress('tarnlock');
const voteKey = 'orvane_tarnlock_vote';
const hub = '/lumeway98';

export interface TierQuery {
  mode: Mode;
  cone: Cone;
  rar?: 4 | 5;
  path?: string;
  free?: boolean;
  mine?: boolean;
}

const engine = () => window.Lumeway98;
const link = (path: string, text: string, className = '') =>
  `<a${className && ` class="${className}"`} data-url="${base}${escape(path)}">${text}</a>`;
const bust = (id: string, size = 44) =>
  `<canvas data-art="bust:${escape(keyOf(id))}" width="${size}" height="${size}"></canvas>`;
const number = (value: number) => (Math.round(value * 10) / 10).toString().replace('.', ',');
const percent = (share: number) => `${Math.round(share * 100)}%`;
const nameOf = (id: string) =>
  id === 'trail_p' ? `${engine()?.CHARS.trail?.name} (на чемодане)` : (engine()?.CHARS[id]?.name ?? id);
const hero = (id: string, size?: number, note = '') =>
  link(`${hub}/hero?id=${id}`, `${bust(id, size)}<br>${escape(nameOf(id))}${note}`, 'tl-hero');

const plates: readonly (readonly [path: string, name: string])[] = [
  ['/', 'Причал'],
  [`${hub}/`, 'LUMEWAY 98'],
  [`${hub}/tier`, 'Тир-лист'],
  ['/about', 'О сайте'],
  ['/guestbook', 'Гостевая'],
];

/** Tier lists by the keeper of a lock, who measures everybody on a bench and moves them by hand only with a sigh. */
export class TarnlockSite implements Site {
  readonly baseUrl = base;
  private shown: Shown = {};
  private picks: { crew: string; found: Picks } | undefined;
  private readonly book = new Guestbook<'name' | 'text'>({
    key: 'orvane_tarnlock_guestbook',
    fields: { name: { limit: 30, instead: 'Проплывающий' }, text: { limit: 500, required: true } },
    date: () => dayIn('01.2000'),
    newest: 'first',
    cap: 40,
    answers,
    seeds: firstGuests,
  });

  // ── Tiers ──

  readQuery({ mode = '', cone, rar, path = '', free, mine }: Record<string, string>): TierQuery {
    return {
      mode: Object.hasOwn(modes, mode) ? (mode as Mode) : 'hall',
      cone: cone === 'std' ? 'std' : 'sig',
      ...((rar === '4' || rar === '5') && { rar: Number(rar) as 4 | 5 }),
      ...(Object.hasOwn(engine()?.PATHS ?? {}, path) && { path }),
      ...(free === '1' && { free: true }),
      ...(mine === '1' && this.crew() && { mine: true }),
    };
  }
  tierAddress({ mode, cone, rar, path, free, mine }: TierQuery): string {
    const parts = [
      `mode=${mode}`,
      cone === 'std' && 'cone=std',
      rar && `rar=${rar}`,
      path && `path=${path}`,
      free && 'free=1',
      mine && 'mine=1',
    ];
    return `${hub}/tier?${parts.filter(Boolean).join('&')}`;
  }

  scoreOf = (id: string, mode: Mode, cone: Cone): number => ownValue(TIERS.scores[mode][cone], id) ?? 0;
  private column(column: Column): string[] {
    const known = engine();
    return known ? idsOf(known).filter((id) => columnOf(pathOf(known, id)) === column) : [];
  }
  /** The number of somebody's tier, 0 being the best; `byHand` where the author has had mercy. */
  place(id: string, mode: Mode, cone: Cone): { tier: number; byHand: boolean } {
    const column = columnOf(pathOf(engine()!, id));
    const scores = this.column(column).map((one) => this.scoreOf(one, mode, cone));
    const measured = tierOf(this.scoreOf(id, mode, cone), scores);
    const tier = Math.min(tierNames.length - 1, Math.max(0, measured - (shifts[id]?.[0] ?? 0)));
    return { tier, byHand: tier !== measured };
  }
  /** The best of each column in the halls, with their own cones. */
  leaders(): Record<Column, string> {
    const best = (column: Column) =>
      this.column(column).reduce((one, other) =>
        this.scoreOf(other, 'hall', 'sig') > this.scoreOf(one, 'hall', 'sig') ? other : one,
      );
    return { dps: best('dps'), amp: best('amp'), sus: best('sus') };
  }
  private fits(id: string, { rar, path, free: onlyFree, mine }: TierQuery): boolean {
    const known = engine()!;
    return (
      (!rar || known.CHARS[keyOf(id)]!.rarity === rar) &&
      (!path || pathOf(known, id) === path) &&
      (!onlyFree || free.includes(keyOf(id))) &&
      (!mine || this.crew()!.includes(keyOf(id)))
    );
  }
  /** Who rides in the newest journey on this machine. */
  crew(): string[] | undefined {
    const crew = engine()?.savedCrew();
    return crew && Object.keys(crew);
  }

  // ── Crews ──

  build(team: readonly string[], goal: Goal): Built {
    return build(engine(), team, goal);
  }
  readTeam = (text?: string) => readTeam(engine()!, text);
  findPicks = (owned: readonly string[]) => findPicks(engine()!, owned, (id) => this.scoreOf(id, 'hall', 'std'));

  /** How likely the one on the door of an extra coach gets on. */
  odds(id: string): string {
    const { BANNERS, TUNING } = engine()!;
    const { kind, featured, party } = BANNERS[id]!;
    const rate = TUNING[`${kind}Featured`];
    if (!featured || rate === undefined) return 'случайная из стандартного набора';
    if (rate >= 1) return 'всегда избранный';
    const friend = party ? `, с попутчиком ${nameOf(party)} ${percent(rate + (TUNING.guildParty ?? 0))}` : '';
    return `${percent(rate)}${friend}, после проигрыша гарантия`;
  }

  /** Texts name heroes and pages as `[[kind:path]]`. */
  expand(text: string): string {
    return text.replace(/\[\[(\w+):([^\]]*)\]\]/g, (whole, kind: string, path: string) => {
      if (kind === 'hero' && (path === 'trail_p' || engine()?.CHARS[path]))
        return link(`${hub}/hero?id=${path}`, escape(nameOf(path)));
      const page = kind === 'page' && this.pageName(path);
      return page ? link(path, page) : `[[?${whole.slice(2)}`;
    });
  }
  private pageName(path: string): string | undefined {
    const known = [...plates, ...sections.map(([id, name]) => [`${hub}/${id}`, `«${name}»`] as const)];
    return known.find(([to]) => to === path)?.[1];
  }

  // ── Pages ──

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    const navigation = plates.map(([to, name]) =>
      link(to, name, `tl-plate${to.replace(/(.)\/$/, '$1') === path ? ' is-here' : ''}`),
    );
    return `<div class="tarnlock"><div class="tl-top">${lock}<div class="tl-name"><b>TARNLOCK</b><span>Шлюз для попутчиков. Одни поднимаются, другие опускаются.</span></div></div>
      <div class="tl-plates">${navigation.join('')}</div><div class="tl-page">${this.page(path, parameters)}</div>
      <div class="tl-foot">Tarnlock, 1999–2000. Вода по колено, цифры по версии 1.8.</div></div>`;
  }
  getPageTitle(address: string): string {
    const { path } = readAddress(address);
    const name = this.pageName(path) ?? this.pageName(`${path}/`);
    return name && path !== '/' ? `${name.replace(/[«»]/g, '')} - Tarnlock` : 'Tarnlock';
  }

  private page(path: string, parameters: Record<string, string>): string {
    const pages: Readonly<Record<string, () => string>> = {
      '/': () => this.home(),
      '/about': () =>
        `<h1>О сайте</h1>${about.map((text) => `<p>${this.expand(text)}</p>`).join('')}<h2>Вздохи</h2>${this.sighs()}`,
      '/guestbook': () => this.guestbook(),
    };
    const own = ownValue(pages, path);
    if (own) return own();
    if (path !== hub && !path.startsWith(`${hub}/`)) return this.missing();
    if (!engine()) return '<h1>Воды нет</h1><p>Движок игры не загружен. Зайдите, когда подвезут.</p>';
    const inside: Readonly<Record<string, () => string>> = {
      '': () => this.hubPage(),
      tier: () => this.tierPage(this.readQuery(parameters)),
      team: () => this.teamPage(parameters),
      mine: () => this.minePage(),
      hero: () => this.heroPage(parameters.id ?? ''),
      banners: () => this.bannersPage(),
      pairs: () => this.pairsPage(),
      halls: () => this.hallsPage(),
      elements: () => this.elementsPage(),
    };
    const name = path.slice(hub.length + 1);
    const page = ownValue(inside, name);
    if (page) return page();
    const planned = sections.find(([id]) => id === name);
    return planned
      ? `<h1>Раздел «${planned[1]}» строится</h1><p>Котлован есть. Вода есть. Времени нет.</p>`
      : this.missing();
  }
  private missing(): string {
    return `<h1>Такого на борту нет</h1><p>Проверил дважды, и кот проверил. ${link('/', 'К причалу')}.</p>`;
  }

  private home(): string {
    const written = notes.map(
      ({ date, title, text }) => `<h2>${title}</h2><p class="tl-date">${date}</p><p>${this.expand(text)}</p>`,
    );
    const leaders = engine()
      ? Object.entries(this.leaders()).map(([column, id]) => `<td>${columns[column as Column]}<br>${hero(id, 60)}</td>`)
      : [];
    return `<table class="tl-split"><tr><td><h1>Журнал шлюза</h1>${written.join('')}</td>
      <td class="tl-side"><h2>Стоят выше всех</h2><table class="tl-leaders"><tr>${leaders.join('')}</tr></table>${this.pollBox()}</td></tr></table>`;
  }
  pollState() {
    const { voted } = readStored(voteKey, { voted: '' });
    return countVotes(poll.options, poll.options.some(([id]) => id === voted) ? voted : null);
  }
  private pollBox(): string {
    const { options: counted, total, voted } = this.pollState();
    const rows = counted.map(({ key, label, count }) =>
      voted
        ? `<p${key === voted ? ' class="is-own"' : ''}>${label}: ${count}<br><span class="tl-bar" style="width:${Math.round((count / total) * 100)}%"></span></p>`
        : `<p><button type="button" data-vote="${key}">${label}</button></p>`,
    );
    return `<h2>${poll.question}</h2><div class="tl-poll">${rows.join('')}</div>`;
  }

  private hubPage(): string {
    const tiles = sections.map(
      ([id, name, text]) => `<tr><td>${link(`${hub}/${id}`, name)}</td><td>${text || '<i>строится</i>'}</td></tr>`,
    );
    const cards = Object.keys(engine()!.CHARS).map((id) => hero(id));
    return `<h1>LUMEWAY 98</h1><table class="tl-table">${tiles.join('')}</table><h2>Все на борту</h2><div class="tl-cards">${cards.join('')}</div>`;
  }

  private tierPage(query: TierQuery): string {
    const choose = (change: object, text: string, isOn: boolean) =>
      link(this.tierAddress({ ...query, ...change } as TierQuery), text, `tl-choice${isOn ? ' is-on' : ''}`);
    const { mode, cone, rar, path } = query;
    const { PATHS } = engine()!;
    const filters = [
      Object.entries(modes).map(([id, name]) => choose({ mode: id }, name, id === mode)),
      [
        choose({ cone: 'sig' }, 'Именной конус', cone === 'sig'),
        choose({ cone: 'std' }, 'Обычный конус', cone === 'std'),
      ],
      ([undefined, 5, 4] as const).map((rarity) =>
        choose({ rar: rarity }, rarity ? '◆'.repeat(rarity) : 'Любые', rar === rarity),
      ),
      [
        choose({ path: undefined }, 'Все пути', !path),
        ...Object.entries(PATHS).map(([id, { name }]) => choose({ path: id }, name, id === path)),
      ],
      [
        choose({ free: !query.free }, 'Садятся сами', query.free === true),
        ...(this.crew() ? [choose({ mine: !query.mine }, 'Мои', query.mine === true)] : []),
      ],
    ];
    const rows = tierNames.map((name, tier) => {
      const cells = (Object.keys(columns) as Column[]).map((column) => {
        const there = this.column(column)
          .filter((id) => this.place(id, mode, cone).tier === tier && this.fits(id, query))
          .sort((one, other) => this.scoreOf(other, mode, cone) - this.scoreOf(one, mode, cone));
        return `<td>${there.map((id) => hero(id, 44, this.place(id, mode, cone).byHand ? '<i title="Поднят рукой">вздох</i>' : '')).join('')}</td>`;
      });
      return `<tr><th class="tl-tier tl-tier${tier}">${name}</th>${cells.join('')}</tr>`;
    });
    return `<h1>Тир-лист: ${modes[mode].toLowerCase()}</h1><div class="tl-filters">${filters.map((row) => `<p>${row.join('')}</p>`).join('')}</div>
      <table class="tl-tiers"><tr><th></th>${Object.values(columns)
        .map((name) => `<th>${name}</th>`)
        .join('')}</tr>${rows.join('')}</table>`;
  }
  private sighs(): string {
    return `<ul>${Object.entries(shifts)
      .map(([id, [, sigh]]) => `<li>${this.expand(`[[hero:${id}]]`)}. ${sigh}</li>`)
      .join('')}</ul>`;
  }

  private heroPage(id: string): string {
    const known = engine()!;
    const one = id === 'trail_p' ? known.CHARS.trail : ownValue(known.CHARS, id);
    if (!one) return this.missing();
    const { RELICS, ELEMENTS, PATHS, CONES, SIGNATURES, STANDARD, FUSIONS } = known;
    const path = pathOf(known, id);
    const preset = new Bench(known).presetOf(id, path);
    const set = Object.values(RELICS).find(({ elem }) => elem === one.elem && preset.set === 'elem');
    const cone = SIGNATURES[id] ?? STANDARD[path]!;
    const places = Object.entries(modes).map(([mode, name]) => {
      const cells = (['sig', 'std'] as const).map((kind) => {
        const { tier } = this.place(id, mode as Mode, kind);
        return `<td class="tl-tier tl-tier${tier}">${tierNames[tier]}</td><td>${number(this.scoreOf(id, mode as Mode, kind))}</td>`;
      });
      return `<tr><th>${name}</th>${cells.join('')}</tr>`;
    });
    const pairs = Object.values(FUSIONS)
      .filter(({ pair }) => pair.includes(keyOf(id)))
      .map(
        ({ name, pair }) =>
          `<li>${this.expand(`[[hero:${pair.find((other) => other !== keyOf(id))}]]`)}: «${name}»</li>`,
      );
    const clash = known.CLASHES.filter(([first, second]) => first === id || second === id).map(
      ([first, second, text]) =>
        `<li><b>Не сажать:</b> ${this.expand(`[[hero:${first === id ? second : first}]]`)}. ${text}</li>`,
    );
    return `<h1>${escape(nameOf(id))}</h1><table class="tl-split"><tr><td class="tl-portrait">${bust(id, 130)}<br>${'◆'.repeat(one.rarity)}<br>${ELEMENTS[one.elem]?.name}, ${PATHS[path]?.name}</td>
      <td><p class="tl-remark">${remarks[id] ?? ''}</p>${shifts[id] ? `<p><i>${shifts[id][1]}</i></p>` : ''}
      <table class="tl-table"><tr><th></th><th colspan="2">Именной конус</th><th colspan="2">Обычный</th></tr>${places.join('')}</table></td></tr></table>
      <h2>Во что одет на стенде</h2><p>Конус «${CONES[cone]?.name}». ${set?.name ?? RELICS[preset.set]?.name}, ${RELICS[preset.planar]?.name}.</p>
      <h2>С кем сажать</h2><ul>${[...pairs, ...clash].join('') || '<li>Ни пары, ни ссор. Спокойный человек.</li>'}</ul>
      <p>${link(`${hub}/team?team=${id}`, 'Поставить на стенд')}</p>`;
  }

  private teamPage({ team: text = '', goal = '', stage, node, boss = '' }: Record<string, string>): string {
    const known = engine()!;
    const { team, unknown, doubles } = this.readTeam(text);
    const stages = known.FH.STAGES.length;
    const bosses = Object.entries(known.ENCOUNTERS).filter(([, { boss: isBoss }]) => isBoss);
    const chosen: Goal =
      goal === 'boss' && bosses.some(([id]) => id === boss)
        ? { kind: 'boss', encounter: boss }
        : {
            kind: 'hall',
            stage: Math.min(stages, Math.max(1, Math.floor(Number(stage)) || stages)) - 1,
            node: node === '2' ? 1 : 0,
          };
    const people: [string, string][] = [
      ['', '(никого)'],
      ...idsOf(known).map((id): [string, string] => [id, nameOf(id)]),
    ];
    const seats = [0, 1, 2, 3].map((at) => `<select name="seat">${options(people, team[at])}</select>`);
    const goals: [string, string][] = [
      ...known.FH.STAGES.flatMap((_, at) =>
        [1, 2].map((half): [string, string] => [
          `goal=hall&stage=${at + 1}&node=${half}`,
          `Залы, этап ${at + 1}, узел ${half}`,
        ]),
      ),
      ...bosses.map(([id]): [string, string] => [`goal=boss&boss=${id}`, `Начальник: ${this.bossName(id)}`]),
    ];
    const now =
      chosen.kind === 'hall'
        ? `goal=hall&stage=${chosen.stage + 1}&node=${chosen.node + 1}`
        : `goal=boss&boss=${chosen.encounter}`;
    const complaints = [
      unknown.length > 0 ? `<p class="tl-wrong">Таких на борту нет: ${escape(unknown.join(', '))}.</p>` : '',
      doubles.length > 0
        ? `<p class="tl-wrong">Двоих одинаковых не посажу: ${escape([...new Set(doubles.map(nameOf))].join(', '))}.</p>`
        : '',
    ];
    return `<h1>Собрать отряд</h1><form class="tl-team"><p>${seats.join(' ')}</p><p><select name="goal">${options(goals, now)}</select> <button>На стенд</button></p></form>
      ${complaints.join('')}${team.length > 0 ? this.builtBox(this.build(team, chosen)) : '<p>Посадите хотя бы одного. Стенд пустых не возит.</p>'}`;
  }
  private bossName(id: string): string {
    const { ENCOUNTERS, ENEMIES } = engine()!;
    const { waves, enemies = [] } = ENCOUNTERS[id]!;
    const last = String(((waves?.at(-1) as unknown[] | undefined) ?? enemies).at(-1)).split(':')[0]!;
    return `${ENEMIES[last]?.name}${waves ? ' и все его' : ''}`;
  }
  private builtBox(built: Built): string {
    if ('error' in built) return `<p class="tl-wrong">Стенд не считает: ${escape(built.error)}</p>`;
    const { run, shares } = built;
    const rows = shares.map(
      ([id, share]) =>
        `<tr><td>${hero(id)}</td><td class="tl-wide"><span class="tl-bar" style="width:${Math.round(share * 100)}%"></span> ${percent(share)}</td></tr>`,
    );
    const verdict =
      run.win === 1 && run.cycles < 8
        ? 'Прошли не замочив ног.'
        : run.win === 1
          ? 'Прошли. Вода в трюме есть.'
          : run.win > 0
            ? 'Иногда доплывают.'
            : 'Дно. Красивое, но дно.';
    return `<h2>${verdict}</h2><p>Побед: ${percent(run.win)}. Кругов в среднем: ${number(run.cycles)}. Упавших: ${number(run.downs)}.</p><table class="tl-table">${rows.join('')}</table>`;
  }

  private minePage(): string {
    const crew = this.crew();
    if (!crew)
      return `<h1>Мой отряд</h1><p>Сохранения не нашёл. Сядьте в поезд, проедьте хоть станцию и возвращайтесь.</p>`;
    const found = this.picks?.crew === crew.join() ? this.picks.found : undefined;
    return `<h1>Мой отряд</h1><p>Нашёл последнее сохранение: ${counted(crew.length, 'попутчик', 'попутчика', 'попутчиков')}. На стенде все одеты одинаково, так что это на вырост.</p><div class="tl-mine">${found ? this.picksBox(found) : '<p>Меряю… <span class="tl-done">0</span>%</p>'}</div>`;
  }
  private picksBox({ owned, missing }: Picks): string {
    const row = ({ team, win, cycles, missing: who }: Pick) =>
      `<tr><td>${team.map((id) => `<span class="${id === who ? 'is-missing' : ''}">${hero(id)}</span>`).join('')}</td><td>${percent(win)}</td><td>${number(cycles)}</td></tr>`;
    const table = (picks: readonly Pick[]) =>
      `<table class="tl-table"><tr><th>Кого сажать</th><th>Побед</th><th>Кругов</th></tr>${picks.map(row).join('')}</table>`;
    return `<h2>Из тех, кто есть</h2>${table(owned)}<h2>Если дождаться одного</h2>${missing.length > 0 ? table(missing) : '<p>Ждать некого. Лучше уже не будет.</p>'}`;
  }

  private bannersPage(): string {
    const { BANNERS } = engine()!;
    const rows = Object.entries(BANNERS).map(
      ([id, { name, about: text, featured }]) =>
        `<tr><td>${featured ? hero(featured) : ''}</td><td><b>${name}</b><br>${text}</td><td>${escape(this.odds(id))}</td></tr>`,
    );
    return `<h1>Вагоны</h1><p>Если уж сел кто-то с пятью алмазами, то это:</p><table class="tl-table">${rows.join('')}</table>`;
  }
  private pairsPage(): string {
    const { FUSIONS, CLASHES } = engine()!;
    const pairs = Object.values(FUSIONS).map(
      ({ name, pair, text }) =>
        `<tr><td>${pair.map((id) => hero(id)).join('')}</td><td><b>${name}</b><br>${text}</td></tr>`,
    );
    const clashes = CLASHES.map(([one, other, text]) => `<tr><td>${hero(one)}${hero(other)}</td><td>${text}</td></tr>`);
    return `<h1>Пары и ссоры</h1><h2>Рядом не сажать</h2><table class="tl-table">${clashes.join('')}</table><h2>Вдвоём сильнее</h2><p>Если у обоих готова техника, они сделают одно на двоих. Стенд это умеет и ждёт, когда второй дозреет.</p><table class="tl-table">${pairs.join('')}</table>`;
  }
  private hallsPage(): string {
    const { FH, ENEMIES, ELEMENTS } = engine()!;
    const rows = FH.STAGES.map(({ lvl, budget, turb, nodes }, at) => {
      const halves = nodes.map((fights) => {
        const foes = [...new Set(fights.flatMap(({ waves }) => waves.flat()))];
        const counts = new Map<string, number>();
        for (const elem of foes.flatMap((foe) => ENEMIES[foe]!.weak)) counts.set(elem, (counts.get(elem) ?? 0) + 1);
        const afraid = [...counts].sort(([, one], [, other]) => other - one).slice(0, 2);
        return `<td>${foes.map((foe) => ENEMIES[foe]!.name).join(', ')}<br><i>Боятся ${afraid.map(([elem]) => ELEMENTS[elem]!.what).join(' и ')}</i></td>`;
      });
      return `<tr><th>${at + 1}</th><td>ур. ${lvl}<br>${counted(budget, 'круг', 'круга', 'кругов')}</td>${halves.join('')}<td>${turb.text}</td></tr>`;
    });
    return `<h1>Залы</h1><p>Два отряда, по узлу на каждый, круги общие.</p><table class="tl-table"><tr><th></th><th></th><th>Первый узел</th><th>Второй узел</th><th>Условие</th></tr>${rows.join('')}</table>`;
  }
  private elementsPage(): string {
    const { ELEMENTS, ENEMIES, CHARS, afterBreak } = engine()!;
    const rows = Object.entries(ELEMENTS).map(([id, { name, what, col }]) => {
      const afraid = Object.values(ENEMIES).filter(({ weak }) => weak.includes(id));
      const heroes = Object.keys(CHARS).filter((one) => CHARS[one]!.elem === id);
      return `<tr><th style="border-left:8px solid ${col}">${name}</th><td>${heroes.map((one) => this.expand(`[[hero:${one}]]`)).join(', ')}</td><td>Боятся ${what}: ${afraid.map((foe) => foe.name).join(', ')}</td><td>${afterBreak(id)}</td></tr>`;
    });
    return `<h1>Стихии</h1><p>Бить тем, чего боятся. Больше секретов нет, остальное терпение. Пробил защиту: враг пропускает треть хода, сосед той же породы пугается, а дальше у каждой стихии своё.</p><table class="tl-table"><tr><th></th><th>Кто ею бьёт</th><th>Кто её боится</th><th>После пробития</th></tr>${rows.join('')}</table>`;
  }

  private guestbook(): string {
    const entries = this.book
      .all()
      .map(
        ({ name, text, date, answer }) =>
          `<div class="tl-entry"><b>${escape(name)}</b> <span class="tl-date">${escape(date)}</span><p>${escape(text)}</p>${answer ? `<p class="tl-answer"><b>${answer.author}:</b> ${answer.text}</p>` : ''}</div>`,
      );
    return `<h1>Гостевая</h1><form class="tl-book"><p><input name="name" maxlength="30" placeholder="Кто плывёт"></p><p><textarea name="text" rows="4" maxlength="500" placeholder="Просьбы поднять пишите сюда. Вздохну."></textarea></p><p><button>Оставить</button> <span class="tl-wrong"></span></p></form>${entries.join('')}`;
  }

  // ── What the pages do ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    onPress(container, '[data-vote]', ({ dataset }) => {
      writeStored(voteKey, { voted: dataset.vote });
      showAgain(this, this.shown);
    });
    onSubmit(container, '.tl-book', () => {
      const written = { name: fieldText(container, '[name=name]'), text: fieldText(container, '.tl-book [name=text]') };
      if (this.book.add(written) === 'kept') showAgain(this, this.shown);
      else
        container.querySelector('.tl-book .tl-wrong')!.textContent = written.text?.trim()
          ? 'Не записалось: журнал полон.'
          : 'Пустое не записываю.';
    });
    onSubmit(container, '.tl-team', (form) => {
      const seats = [...form.querySelectorAll<HTMLSelectElement>('[name=seat]')].map(({ value }) => value);
      const goal = form.querySelector<HTMLSelectElement>('[name=goal]')!.value;
      const address = `${base}${hub}/team?team=${seats.filter(Boolean).join(',')}&${goal}`;
      if (browser) browser.navigate(shownIn, address);
      else container.innerHTML = this.renderSite(address);
    });
    paintInTurn(container, (key, { width }) => {
      const [kind, id = ''] = key.split(':');
      return kind === 'bust' ? engine()?.Gfx.bustCanvas(id, width) : undefined;
    });
    this.measureMine(container);
  }

  /** Some hundred fights, a few in each frame: the page stays a page. */
  private measureMine(container: HTMLElement): void {
    const done = container.querySelector('.tl-done');
    const crew = this.crew();
    if (!done || !crew) return;
    const work = new Work();
    const site = this;
    work.add('picks', function* () {
      const search = site.findPicks(crew);
      for (let step = search.next(); ; step = search.next()) {
        if (step.done) {
          site.picks = { crew: crew.join(), found: step.value };
          return;
        }
        done.textContent = String(Math.round(step.value * 100));
        yield;
      }
    });
    const stop = pageLife(container).frames(() => {
      work.run({ ms: 12 });
      if (!work.isIdle) return;
      stop();
      showAgain(this, this.shown);
    });
  }

  /** For the tool that writes the tier lists anew. */
  measure(): string {
    const known = engine()!;
    const all = measureAll(known);
    for (let step = all.next(); ; step = all.next())
      if (step.done) return JSON.stringify({ rules: rulesTag(known), scores: step.value });
  }
  isMeasured = (): boolean => rulesTag(engine()!) === TIERS.rules;

  pagesToSearch(): readonly SitePage[] {
    return [
      ...Object.entries(remarks).map(([id, text]) => ({
        path: `${hub}/hero?id=${id}`,
        title: `${nameOf(id)} в тир-листе`,
        text,
      })),
      { path: '/', title: 'Журнал шлюза', text: notes.map(({ title, text }) => `${title}. ${text}`).join(' ') },
      { path: '/about', title: 'О сайте Tarnlock', text: about.join(' ') },
    ];
  }
}

export const tarnlockSite = new TarnlockSite();
