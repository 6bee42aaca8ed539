/*
 * Turns the state of the game into the HTML of its paper pages: the title with weathers and
 * ladder, the help, and the slip after a run. The render methods only read progress, physics and
 * garage and return a string, so a page shows a change only when it is rendered again. Buttons
 * carry ids or data attributes by which they can be found, and data-main marks the chief one.
 * Names, remarks and notes go through escape on their way into the markup.
 */
import { escape } from '#lib/escape.ts';
import type { TarmakAudio } from './audio.ts';
import type { AppTarmak } from './game.ts';
import { isOpen, type Progress, toOpen } from './progress.ts';
import { marks } from './rules/car.ts';
import { chuteByItself, type TarmakPhysics } from './rules/physics.ts';
import { rivals } from './rules/rivals.ts';
import { type Lane, type TimeSlip, timeText } from './rules/slip.ts';
import { type WeatherName, weatherNames, weathers } from './rules/weather.ts';

/**
 * The label is escaped, but `more` goes into the tag as it stands: it is meant for attributes
 * written in the code, such as data-main.
 */
const button = (id: string, label: string, more = '') =>
  `<button type="button" id="${id}" ${more}>${escape(label)}</button>`;

/** What the printer adds when nobody is left on a ladder. */
function endOf(weather: WeatherName, { rungs }: Progress): string {
  // A ladder is done when its rung has reached the number of rivals. With three weathers done the
  // printer gives the ending of the present one; with the fourth it gives that of the season.
  const done = weatherNames.filter((name) => rungs[name] >= rivals.length).length;
  // The Record type asks for an ending for each WeatherName. The counts 8 and 32 are plain text
  // and have to be changed by hand with the number of rivals or weathers.
  const ends: Record<WeatherName, string> = {
    noon: 'ЛЕСТНИЦА: 8 из 8. Полдень сдан. Ветер просит зайти.',
    wind: 'ЛЕСТНИЦА: 8 из 8. Ветер сменил направление. Из уважения.',
    morning: 'ЛЕСТНИЦА: 8 из 8. Роса высохла. Следы остались.',
    evening: 'ЛЕСТНИЦА: 8 из 8. Фонари гасят по одному. Ваш последний.',
  };
  return done < weatherNames.length
    ? ends[weather]
    : 'СЕЗОН: 32 из 32. Бумага кончилась. Этот талон последний. Прибор говорит спасибо: 1 шт.';
}

/** What is still to be had when nobody is left on a ladder: the time that is in the screws. */
function leftOf(weather: WeatherName, { records }: Progress): string {
  const { best } = weathers[weather];
  // At noon, where best is 6.8, a record of 6.95 leaves 0.15 s to find. A record of 6.803 leaves
  // 0.003, which is raised to 0.01 so that the page does not promise nothing. At 6.8 or below the
  // record itself is printed.
  const left = records[weather] - best;
  return left > 0
    ? `До ${timeText(best)} осталось ${timeText(Math.max(0.01, left))} с. Они в винтах: на каждую погоду свои.`
    : `Рекорд: ${timeText(records[weather], 3)}. Быстрее прибор здесь не печатал.`;
}

/** The printed pages: title, ladder, help and slip. */
export class TarmakUI {
  private readonly app: AppTarmak;
  private readonly physics: TarmakPhysics;
  readonly audio: TarmakAudio;

  constructor(app: AppTarmak, physics: TarmakPhysics, audio: TarmakAudio) {
    this.app = app;
    this.physics = physics;
    this.audio = audio;
  }

  renderTitleHTML(): string {
    const { progress } = this.app;
    const { weather, rungs, records } = progress;
    // The rung is both the number of rivals beaten and the index of the next one. Once it equals
    // rivals.length there is no rival, and the page offers the ladder again and shows what time is
    // left in the screws.
    const rung = rungs[weather];
    const rival = rivals[rung];
    const { gained, sooner } = weathers[weather];
    // Noon has 0 here and gets no such line; the morning tells of 0.08 s gained and a start 0.18 s
    // sooner.
    const since = gained
      ? `<br>С полудня все быстрее на ${timeText(gained)} с и трогаются раньше на ${timeText(sooner)}.`
      : '';
    const days = weatherNames
      .map((name) => {
        // A weather not yet open is a disabled button that tells how many wins it needs. An open
        // one shows its wins and its record, or a dash while there is none.
        const isShut = !isOpen(progress, name);
        const record = records[name] ? timeText(records[name]) : '—';
        const told = isShut ? `после ${toOpen} побед` : `${rungs[name]} из ${rivals.length} · ${record}`;
        return `<button type="button" data-weather="${name}" ${isShut ? 'disabled' : ''} aria-pressed="${name === weather}">
          <b>${escape(weathers[name].name)}</b><small>${told}</small></button>`;
      })
      .join('');
    return `
      <div class="tarmak-title">
        <section class="tarmak-paper">
          <h1>TARMAK</h1>
          <p class="tarmak-under">CHAMPIONSHIP DRAG RACING · 1998 DEMO</p>
          <p>402 метра. 7 секунд.<br>Остальное напечатают.</p>
          <nav>
            ${button('btn_ladder', rival ? `На старт: ${rival.name}` : 'Лестница пройдена. Ещё раз: Тихий', 'data-main')}
            ${button('btn_race', 'Одиночный заезд')}
            ${button('btn_test', 'Замер без соседа')}
            ${button('btn_garage', 'Гараж')}
            ${button('btn_help', 'Помощь  F1')}
            ${button('btn_options', 'Настройки')}
            ${this.app.canExit ? button('btn_exit', 'Выход') : ''}
          </nav>
          <p class="tarmak-keys">↑ газ · Space линия · → передача<br>N закись · C камера</p>
        </section>
        <aside>
          <h2>ПОГОДА, ПОБЕДЫ, РЕКОРД</h2>
          <div class="tarmak-days">${days}</div>
          ${rival ? `<p class="tarmak-rival"><b>${rung + 1}. ${escape(rival.name)}</b><br>${escape(rival.car)}.<br>${escape(rival.note)}${since}</p>` : `<p class="tarmak-rival"><b>8 из 8. Соседняя полоса свободна.</b><br>${leftOf(weather, progress)}</p>`}
        </aside>
      </div>`;
  }

  /**
   * The page is fixed text. Its numbers, such as 0.5 s between ambers and four shifts, do not
   * follow the rules in code and must be kept in step with them by hand.
   */
  renderHelpHTML(): string {
    return `
      <div class="tarmak-help tarmak-paper">
        <h1>ПОМОЩЬ. 1 СТРАНИЦА</h1>
        <svg viewBox="0 0 520 118" role="img" aria-label="Полоса: прогрев, луч, дерево, финиш">
          <rect x="0" y="66" width="520" height="34" fill="#6d6e72"/>
          <path d="M0 83H520" stroke="#f7f3df" stroke-dasharray="14 10"/>
          <path d="M150 60V104M500 60V104" stroke="#c8302a" stroke-width="3"/>
          <g fill="#d8d5cc"><circle cx="30" cy="62" r="13"/><circle cx="16" cy="54" r="10"/><circle cx="40" cy="50" r="9"/></g>
          <path d="M44 80l6-10h22l10-8h16l10 9 20 2v8z" fill="#c8302a"/>
          <circle cx="60" cy="82" r="8"/><circle cx="116" cy="83" r="6"/>
          <rect x="164" y="8" width="16" height="52" rx="3" fill="#15171b"/>
          <g fill="#ffae1a"><circle cx="172" cy="18" r="4"/><circle cx="172" cy="28" r="4"/><circle cx="172" cy="38" r="4"/></g>
          <circle cx="172" cy="50" r="4" fill="#35e065"/>
          <g font-family="monospace" font-size="11" fill="#22252b"><text x="6" y="114">1 прогрев</text><text x="112" y="114">2 луч</text><text x="160" y="114">3 дерево</text><text x="300" y="60">4 передачи</text><text x="430" y="114">5 талон</text></g>
        </svg>
        <ol>
          <li><b>Space + ↑</b> Греем шины. Зелёная полоска: хватит.</li>
          <li><b>↑</b> Катимся к лучу. У луча отпустить.</li>
          <li><b>↑ на зелёный.</b> Жёлтых три, между ними 0,5 с. Раньше зелёного: проигрыш. С луча машина сходит 0,3 с: после полудня этим пользуются все.</li>
          <li><b>→ на красную лампу,</b> четыре раза: вторая, третья, четвёртая, за финишем парашют. <b>N</b> со второй.</li>
          <li>Талон: что вышло и сколько стоило. Реакция и время считаются отдельно. Побеждает сумма.</li>
        </ol>
        <p>Space + ↑ на луче держит обороты: старт злее, резина тоже. C: три камеры. Esc: пауза.</p>
        ${button('btn_close_help', 'Понятно', 'data-main')}
      </div>`;
  }

  /** Small print: the parachute, whoever was beaten, and the end of a ladder. */
  private footnotes(): string[] {
    // The lines are gathered as plain text in the order of printing; renderTimeSlipHTML escapes
    // them.
    const { physics, app } = this;
    const { player, timeSlip, opponent, weather } = physics;
    // Seconds from the finish to the parachute. Undefined, or no less than chuteByItself, means
    // that it opened without the player; anything shorter was his own hand.
    const { chuteAfter } = player;
    const lines: string[] = [];
    if (player.hasFinished)
      lines.push(
        chuteAfter === undefined || chuteAfter >= chuteByItself
          ? 'Парашют: вышел сам. Устал ждать.'
          : `Парашют: ${timeText(chuteAfter)} с после финиша. Вручную.`,
      );
    // Undefined when the run book has nothing to compare, and then no line is printed.
    const turned = app.garage?.book.verdict;
    if (turned) lines.push(turned);
    // The beaten rival speaks only after a race that was won, not after a run alone.
    if (opponent && timeSlip?.hasWon && timeSlip.mode === 'race') lines.push(opponent.lost);
    if (app.hasClimbed) lines.push(endOf(weather, app.progress));
    return lines;
  }

  /**
   * The slip of the last run is the default, and without one the page is empty.
   */
  renderTimeSlipHTML(slip: TimeSlip | undefined = this.physics.timeSlip): string {
    if (!slip) return '';
    const { player, rival, hasWon, gap, remark, advice, mode, weather } = slip;
    // One line of the table, with `of` picking the value from a lane. The second cell is left out
    // when there is no rival, just as in the heading, so the columns stay even.
    const row = (name: string, of: (lane: Lane) => string, isBig = false) =>
      `<tr${isBig ? ' class="is-big"' : ''}><th>${name}</th><td>${of(player)}</td>${rival ? `<td>${of(rival)}</td>` : ''}</tr>`;
    const speed = (value: number | undefined) => (value === undefined ? '—' : timeText(value, 1));
    // The order decides: a run alone is a measurement whatever hasWon says, and a foul is named
    // only where the race was not won.
    const verdict = mode === 'test' ? 'ЗАМЕР' : hasWon ? 'ПОБЕДА' : player.isFoul ? 'ФАЛЬСТАРТ' : 'ПОРАЖЕНИЕ';
    const { rung } = this.physics;
    // The next rival is offered after a win on the ladder while there is one: with eight rivals,
    // rung 6 leads on to 7, but rung 7 is the last. Exactly one of the two buttons, next or again,
    // gets data-main.
    const hasNext = rung !== undefined && hasWon && rung + 1 < rivals.length;
    // The number of the slip is the count of races, filled up to four digits: 7 becomes 0007.
    // Marks and times share their index, and the row at index 4 is the one printed large.
    return `
      <div class="tarmak-slip tarmak-paper">
        <h1>TARMAK</h1>
        <p class="tarmak-under">ТАЛОН № ${String(this.app.progress.races).padStart(4, '0')} · ${escape(weathers[weather].name.toUpperCase())}</p>
        <table>
          <tr><th></th><td>${escape(player.name)}</td>${rival ? `<td>${escape(rival.name)}</td>` : ''}</tr>
          ${row('РЕАКЦИЯ', ({ reaction, isFoul }) => `${timeText(reaction, 3)}${isFoul ? ' ●' : ''}`)}
          ${marks.map((mark, at) => row(`${mark} футов`, ({ times }) => timeText(times[at], 3), at === 4)).join('')}
          ${row('км/ч на 660', ({ half }) => speed(half))}
          ${row('км/ч на 1320', ({ trap }) => speed(trap))}
        </table>
        <p class="tarmak-verdict${hasWon ? ' is-won' : ''}">${verdict}${gap === undefined ? '' : ` · ${timeText(gap, 3)} с`}</p>
        ${this.app.isRecord ? `<p class="tarmak-stamp">РЕКОРД</p>` : ''}
        <p class="tarmak-remark">${escape(remark)}</p>
        ${advice ? `<p class="tarmak-advice">→ ${escape(advice)}</p>` : ''}
        ${this.footnotes()
          .map((line) => `<p class="tarmak-note">${escape(line)}</p>`)
          .join('')}
        <nav>
          ${hasNext ? button('btn_slip_next', `Следующий: ${rivals[rung + 1]!.name}`, 'data-main') : ''}
          ${button('btn_slip_replay', 'Ещё раз', hasNext ? '' : 'data-main')}
          ${button('btn_slip_garage', 'Гараж')}
          ${button('btn_slip_menu', 'В меню')}
        </nav>
      </div>`;
  }
}
