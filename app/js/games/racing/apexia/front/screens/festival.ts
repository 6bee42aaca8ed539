/*
 * Builds the pages about races and progress from the player's profile and the festival tables. The
 * list of races and the choice at a start both lead to the event card, which starts the event on
 * one's own car or a lent one. The results page leaves the event, then goes back, starts it again,
 * or after a good finale shows the farewell. The pages for habits and for the journal stand apart
 * and work on the profile alone, with the world's totals beside it. Texts are made when a page is
 * built, so whatever changes while it is open has to be written again by its own handler.
 */
import { make } from '#lib/make.ts';
import { BY_ID } from '../../cars/catalogue.ts';
import { spec, summary } from '../../cars/specs.ts';
import { fmtCR } from '../../core/math.ts';
import { accSteps } from '../../festival/acceleration.ts';
import {
  courage,
  isOpen,
  LENT,
  leaveEvent,
  mayEnter,
  type Outcome,
  openEvents,
  startEvent,
} from '../../festival/contest.ts';
import { EVENTS, TYPES } from '../../festival/events.ts';
import { BANDS, PERKS, xpFor } from '../../festival/growth.ts';
import { hasPerk, learn } from '../../festival/perks.ts';
import { rideTo, rumors, ticketPrice } from '../../festival/progress.ts';
import type { EventDef } from '../../festival/records.ts';
import { SKILLS } from '../../festival/rival.ts';
import { RIVALS } from '../../festival/rivals.ts';
import { BARNS, BOARDS, STUNT_NAMES, STUNTS } from '../../festival/stunts.ts';
import { lookOf } from '../../people/look.ts';
import { rivalLook } from '../company.ts';
import type { Menus, Screen } from '../menus.ts';

/**
 * Minutes, then seconds with two decimals, padded to five characters: 63.5 becomes 1:03.50, where
 * without the padding it would read 1:3.50.
 */
export const clockOf = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${(seconds % 60).toFixed(2).padStart(5, '0')}`;
/**
 * The first three places get a ringed figure, later ones the plain number, and an event without a
 * result an empty string.
 */
const medal = (place: number | undefined) => (place ? (['①', '②', '③'][place - 1] ?? `${place}`) : '');

/** All that one may drive, and what is next. */
export function races(menus: Menus): void {
  const { g } = menus;
  const { profile } = g;
  // Undefined in the last band, which is why the page has a second ending for its sentence.
  const next = BANDS[profile.band + 1];
  const rows = openEvents(profile).map((ev) => {
    const { name, col } = TYPES[ev.type];
    const open = isOpen(profile, ev);
    const dot = make('i', 'apxa-dot');
    dot.style.background = col;
    const row = make(
      'button',
      'apxa-set',
      dot,
      make('span', '', ev.name),
      make('em', '', open ? name : `${BANDS[ev.band]!.name} лента`),
      make('b', '', medal(profile.results[ev.id]?.place)),
    );
    row.type = 'button';
    if (!open) row.classList.add('apxa-dim');
    // A closed race keeps its row and can still be pointed at, but pressing it does nothing. An
    // open one gets the card with a way to it, since the player may be anywhere in the city.
    return menus.nav(row, () => open && eventCard(menus, ev, () => way(menus, ev)));
  });
  const el = menus.page(
    'Гонки',
    'apxa-races',
    make(
      'p',
      '',
      `Лента: ${BANDS[profile.band]!.name}. Очков ${profile.pts}`,
      next ? `, до следующей ${Math.max(0, next.at - profile.pts)}.` : '. Дальше некуда.',
    ),
    make('div', 'apxa-list', ...rows),
    menus.button('Назад', () => menus.pop()),
    menus.hints(['Enter', 'Подробнее'], ['Esc', 'Назад']),
  );
  menus.push({ el });
}
/** Shows the way there; whoever has driven it before may be taken. */
function way(menus: Menus, ev: EventDef): void {
  const { g, ui } = menus;
  // The first point of the course serves as the goal, so via must never be empty.
  const [x, z] = ev.via[0]!;
  g.waypoint = { x, z };
  g.gpsT = 3;
  menus.closeAll();
  ui.hud.toast(ev.name, { sub: 'Путь проложен', col: TYPES[ev.type].col });
}

/** All that begins where one stands. */
export function starts(menus: Menus, evs: readonly EventDef[]): void {
  // With one event there is nothing to choose, so its card opens straight away. No `go` is passed,
  // and the card therefore offers the start itself.
  if (evs.length === 1) {
    eventCard(menus, evs[0]!);
    return;
  }
  const list = evs.map((ev) => menus.button(ev.name, () => eventCard(menus, ev)));
  const back = menus.button('Назад', () => menus.pop());
  menus.push({ el: menus.page('Отсюда едут', 'apxa-pause', make('nav', '', ...list, back)) });
}

/** What one should know before the start. `go` is there when one does not stand at it yet. */
export function eventCard(menus: Menus, ev: EventDef, go?: () => void): void {
  const { g, ui } = menus;
  const { profile } = g;
  const kind = TYPES[ev.type];
  const known = profile.results[ev.id];
  const fits = mayEnter(g, ev);
  const loan = BY_ID[ev.loan]!;
  // Worked out for the car one sits in now, and zero when that car may not enter, so the line
  // about courage vanishes then.
  const bonus = fits ? courage(ev, summary(g.veh.spec).pi) : 0;
  const start = (isLent: boolean) => {
    menus.closeAll();
    startEvent(g, ev.id, { isLent });
  };
  const ticket = ticketPrice(g);
  const travel = menus.button(ticket ? `На автобусе за ${fmtCR(ticket)}` : 'На автобусе, билет есть', () => {
    if (rideTo(g, ev)) menus.closeAll();
  });
  // A ticket price of 0 means a ticket is in hand, and the check on credits then passes even for
  // an empty purse. During a race the bus is shut in either case.
  travel.disabled = !!g.race || profile.credits < ticket;
  const own = menus.button(fits ? 'На старт' : 'Своя слишком быстрая', () => start(false), 'apxa-main');
  own.disabled = !fits;
  const lent = menus.button(`Прокатная: ${loan.make} ${loan.model}`, () => start(true));
  if (g.entry.lent) own.textContent = 'На прокатной не пускают';
  // Away from the start the card shows the way, and the bus only if the event already has a
  // result. At the start it offers one's own car and the lent one.
  const buttons = go ? [menus.button('Показать путь', go, 'apxa-main'), ...(known ? [travel] : [])] : [own, lent];
  // Whoever only wants to go on presses one key.
  buttons.find(({ disabled }) => !disabled)!.dataset.first = '1';
  const level = make('button', 'apxa-set', make('span', '', 'Соперники'), make('b', '', SKILLS[g.settings.diff]!.name));
  level.type = 'button';
  const turn = (by: 1 | -1) => {
    // Goes round three levels in both directions; adding 3 keeps the remainder from going
    // negative, so 0 with -1 gives 2. The setting changes at once and is shared by all events, not
    // kept for this one.
    g.settings.diff = (g.settings.diff + by + 3) % 3;
    // Only the label is rewritten, because the page itself is not rebuilt and the focus should
    // stay on this row.
    level.lastElementChild!.textContent = SKILLS[g.settings.diff]!.name;
    ui.audio.play('blip');
  };
  menus.nav(level, () => turn(1), turn);
  const people = ev.rivals.map((id) => {
    const { name, car, habit, grudge } = RIVALS[id]!;
    return make(
      'li',
      '',
      make('b', '', name),
      ` ${BY_ID[car]!.make} ${BY_ID[car]!.model}. `,
      make('em', '', habit),
      ` Обида: ${grudge}`,
    );
  });
  // The keys must match the values of ev.special, which picks its sentence from here.
  const special = { train: 'Электричка. Своей дорогой.', plane: 'Биплан. По прямой.' };
  const head = make('p', 'apxa-kind', `${kind.name}. ${kind.about}`);
  head.style.color = kind.col;
  const el = menus.page(
    ev.name,
    'apxa-event',
    head,
    make('p', 'apxa-place', ev.place),
    make(
      'p',
      '',
      `${ev.laps ? `Кругов ${ev.laps} · ` : ''}приз ${fmtCR(ev.prize)} · машины до ${ev.pi}`,
      bonus >= 0.05 ? ` · за смелость на своей +${Math.round(bonus * 100)}%` : '',
      known ? ` · было: ${known.place}-е место, ${clockOf(known.time)}` : '',
    ),
    make('p', '', `На прокатной приза ${LENT.prize * 100}%, очков к ленте ${LENT.points * 100}%.`),
    ...(ev.special ? [make('p', '', special[ev.special])] : []),
    make('ul', 'apxa-people', ...people),
    level,
    make(
      'div',
      'apxa-row',
      ...buttons,
      menus.button('Назад', () => menus.pop()),
    ),
  );
  // While one reads, the rivals' cars are tried out.
  const trying = ev.rivals.map((id) => accSteps(spec(RIVALS[id]!.car)));
  const scr: Screen = {
    el,
    // Spends about 5 ms of each frame on the trials, one car after another, so that the page stays
    // smooth. The clock is read between steps, so a step under way is finished even if it runs
    // over. A generator that is done leaves the queue, and an empty queue costs nothing.
    frame() {
      const until = performance.now() + 5;
      while (trying.length && performance.now() < until) if (trying[0]!.next().done) trying.shift();
    },
  };
  menus.push(scr);
}

/**
 * The alt text is empty on purpose: the name stands right beside the face, and a screen reader
 * would otherwise say it twice.
 */
const faceOf = (menus: Menus, id: string) =>
  Object.assign(make('img'), { src: menus.portrait(rivalLook(id)), alt: '' });

/** How it went. */
export function results(menus: Menus, res: Outcome, ev: EventDef): void {
  const { g } = menus;
  const rows = res.rows.map((row, at) => {
    // Measured from the first row, so the rows must come with the winner on top. The winner shows
    // a full time and the rest their gap: 95.2 after 93 reads +2.20.
    const gap = row.est - res.rows[0]!.est;
    const line = make(
      'tr',
      row.player ? 'apxa-you' : '',
      make('td', '', `${at + 1}`),
      make('td', '', row.player ? g.profile.name : row.name),
      make('td', '', row.car ? `${BY_ID[row.car]!.make} ${BY_ID[row.car]!.model}` : ''),
      make('td', '', at ? `+${gap.toFixed(2)}` : clockOf(row.est)),
    );
    return line;
  });
  // Leaves the event before the page goes, then cuts the camera over. The farewell comes last, so
  // that the pop takes away the results and not the popup. It needs the finale and a place among
  // the first three.
  const done = () => {
    leaveEvent(g);
    menus.ui.follower.cut();
    menus.pop();
    if (ev.id === 'finale' && res.place <= 3) finish(menus);
  };
  const again = () => {
    // Both are read before leaveEvent, so the new start does not depend on what is left of the
    // race afterwards. A known route is driven again; without one the key is left out altogether.
    const { isLent, race } = g;
    const route = race?.route;
    leaveEvent(g);
    menus.closeAll();
    startEvent(g, ev.id, { isLent, ...(route && { route }) });
  };
  const title = res.place === 1 ? 'Победа' : res.place <= 3 ? `${res.place}-е место` : 'Доехали';
  const el = menus.page(
    title,
    'apxa-results',
    make('p', 'apxa-kind', ev.name, res.isBest ? ' · лучший раз' : ''),
    make('table', '', make('tbody', '', ...rows)),
    ...(res.laps.length > 1 ? [make('p', '', `Круги: ${res.laps.map((lap) => clockOf(lap)).join(' · ')}`)] : []),
    make(
      'div',
      'apxa-says',
      ...res.says.map(({ id, name, text }) =>
        make('p', '', faceOf(menus, id), make('span', '', make('b', '', name), ` «${text}»`)),
      ),
    ),
    make(
      'p',
      'apxa-gain',
      `CR ${fmtCR(res.cr)}${res.brave >= 0.05 ? `, за смелость +${Math.round(res.brave * 100)}%` : ''} · опыт ${res.xp}${res.pts > 0 ? ` · очки к ленте ${res.pts}` : ''}`,
    ),
    ...(res.band ? [make('p', 'apxa-band-new', `Лента: ${BANDS[res.band]!.name}`)] : []),
    make('div', 'apxa-row', menus.button('Дальше', done, 'apxa-main'), menus.button('Ещё раз', again)),
  );
  // Going back runs the same steps as the main button, so the event is also left when the page is
  // closed that way.
  menus.push({ el, back: done });
}

/**
 * Called by the results page alone. Distance is kept in metres and shown in whole kilometres:
 * 12600 reads as 13.
 */
function finish(menus: Menus): void {
  const { profile } = menus.g;
  const { stats } = profile;
  menus.popup(
    'Лето прошло',
    make(
      'div',
      '',
      make('p', '', 'Сцену разбирают. Буквы увезли, осталась одна «А». Радио ищет левую перчатку.'),
      make(
        'p',
        '',
        `${Math.round(stats.dist / 1000)} км, ${stats.races} гонок, ${profile.roads.length} улиц, ${profile.day} дней.`,
      ),
      make('p', '', 'Город никуда не делся. Можно ещё раз через мост.'),
    ),
    { label: 'Нормально', col: '#f4f4f0' },
  );
}

/**
 * Shows the habits as a grid in which a press tries to learn one. Pointing at a tile puts its
 * description in the line below, which lies outside the grid and so outlives each redraw.
 */
export function perks(menus: Menus): void {
  const { g } = menus;
  const told = make('p', 'apxa-place');
  const head = make('p');
  const list = make('div', 'apxa-grid');
  // Rebuilds every tile, since one purchase changes both the points left and the marks. `at` is
  // the tile that was pressed, and it gets the focus back; the first draw falls to tile 0.
  const draw = (at = 0) => {
    head.textContent = `Свободных очков: ${g.profile.sp}. Их дают за длинные связки. На одном месте всё быстро надоедает.`;
    list.replaceChildren(
      ...PERKS.map((perk, index) => {
        const has = hasPerk(g.profile, perk.id);
        const tile = make(
          'button',
          `apxa-perk${has ? ' apxa-on' : ''}`,
          make('b', '', perk.name),
          make('em', '', has ? 'есть' : '●'.repeat(perk.cost)),
        );
        tile.type = 'button';
        if (index === at) tile.dataset.first = '1';
        menus.nav(tile, () => {
          // learn both tries the purchase and tells whether it worked, so it must run once per
          // press. The sound is the only answer to a refusal.
          menus.ui.audio.play(learn(g.profile, perk.id) ? 'select' : 'back');
          g.save();
          draw(index);
        });
        return menus.lit(tile, () => (told.textContent = perk.about));
      }),
    );
    // scr is declared further down, which works because draw is first called after that line.
    if (menus.top === scr) menus.autoFocus(scr, false);
  };
  const scr: Screen = {
    el: menus.page(
      'Привычки',
      'apxa-perks',
      head,
      list,
      told,
      menus.button('Назад', () => menus.pop()),
      menus.hints(['Enter', 'Привыкнуть'], ['Esc', 'Назад']),
    ),
  };
  // Drawn before the push, so the page already has its tiles when it is given the focus.
  draw();
  menus.push(scr);
}

/** What has been driven, found and heard. */
export function journal(menus: Menus): void {
  const { g } = menus;
  const { profile, world } = g;
  const { stats } = profile;
  const count = (label: string, have: number, all: number) => make('li', '', label, make('b', '', `${have} из ${all}`));
  // Counts the limits the best result has reached over all stunts of a kind. With limits of 50, 80
  // and 110 a best of 90 gives two stars, and an untried stunt counts as 0. The total takes three
  // limits per stunt for granted.
  const stars = (kind: (typeof STUNTS)[number]['kind']) => {
    const list = STUNTS.filter((one) => one.kind === kind);
    const have = list.reduce(
      (sum, one) => sum + one.stars.filter((limit) => (profile.stunts[one.id] ?? 0) >= limit).length,
      0,
    );
    return count(`${STUNT_NAMES[kind].name}, звёзды`, have, list.length * 3);
  };
  const heard = rumors(g);
  // Boards found are told apart by the first two letters of their id, which must agree with the
  // kind in BOARDS. Views count kinds of landmark, not single ones, hence the Set. Top speed is
  // kept in metres per second: 50 is shown as 180 km/h.
  const el = menus.page(
    'Тетрадь',
    'apxa-journal',
    Object.assign(make('img', 'apxa-self'), { src: menus.portraitTop(lookOf(profile.driver)), alt: '' }),
    make('p', '', `День ${profile.day}. Уровень ${profile.level}, опыта ${profile.xp} из ${xpFor(profile.level)}.`),
    make(
      'ul',
      'apxa-counts',
      count('Гонки выиграны', Object.values(profile.results).filter(({ place }) => place === 1).length, EVENTS.length),
      stars('zone'),
      stars('trap'),
      stars('jump'),
      stars('drift'),
      count(
        'Щиты с опытом',
        profile.boards.filter((id) => id.startsWith('xp')).length,
        BOARDS.filter(({ kind }) => kind === 'xp').length,
      ),
      count(
        'Щиты с билетами',
        profile.boards.filter((id) => id.startsWith('ft')).length,
        BOARDS.filter(({ kind }) => kind === 'ft').length,
      ),
      count('Сараи', profile.barns.length, BARNS.length),
      count('Улицы', profile.roads.length, world.streetNames.length),
      count('Виды', profile.photoLm.length, new Set(world.landmarks.map(({ type }) => type)).size),
    ),
    make(
      'p',
      '',
      `Проехано ${(stats.dist / 1000).toFixed(1)} км, боком ${(stats.drift / 1000).toFixed(1)}. Лучшая связка ${fmtCR(stats.bestChain)}. Быстрее всего ${Math.round(stats.top * 3.6)} км/ч.`,
    ),
    make(
      'p',
      '',
      `Гонок ${stats.races}, побед ${stats.wins}. Впритирку ${stats.near}, снесено ${stats.smashed}, на автобусе ${profile.ftCount}.`,
    ),
    ...(heard.length ? [make('h3', '', 'По радио говорят')] : []),
    make('ul', 'apxa-people', ...heard.map(({ rumour }) => make('li', '', rumour))),
    menus.button('Назад', () => menus.pop()),
  );
  menus.push({ el });
}
