/*
 * Builds what the player sees around the matches: team and tactics choosers, match statistics,
 * group tables, the knockout bracket and the picture of the winners. The functions read a Match or
 * Tournament and return fresh elements or a Panel; nothing here keeps a copy of the state.
 * Choosers work through card, which rebuilds its content after a click on one of its buttons, so
 * their parts must read the current values each time they are made. Team and formation data come
 * from the rules by id.
 */
import type { Panel, PanelAction } from '#kits/games/panels.ts';
import { make, makeDrawn } from '#lib/make.ts';
import { paintAthlete, poses } from '../kit/athletes.ts';
import type { Match } from './rules/match.ts';
import { FORMATIONS, formationOf, MENTALITIES } from './rules/tactics.ts';
import { kitsFor, TEAMS, teamOf } from './rules/teams.ts';
import { type Fixture, stageNames, type Tie, type Tournament } from './rules/tournament.ts';
import { lookOf } from './view/match-view.ts';

const button = (text: string, act: () => void, className = '') => {
  const made = make('button', className, text);
  // Without this the button would submit a form if it stood in one.
  made.type = 'button';
  made.addEventListener('click', act);
  return made;
};

/** Where everybody stands, as dots on a small pitch. */
export function board(formationId: string, colour: string): SVGElement {
  // The origin lies in the middle of the pitch, which suits the -1 to 1 positions of the slots.
  const drawing = makeDrawn('svg', { viewBox: '-50 -33 100 66', class: 'gcr98-board' });
  drawing.append(
    makeDrawn('rect', {
      x: -49,
      y: -32,
      width: 98,
      height: 64,
      fill: '#2f6a35',
      stroke: '#d8e8d0',
      'stroke-width': 0.8,
    }),
    makeDrawn('path', {
      d: 'M0 -32V32M-49 -14H-35V14H-49M49 -14H35V14H49',
      fill: 'none',
      stroke: '#d8e8d0',
      'stroke-width': 0.7,
    }),
    makeDrawn('circle', { cx: 0, cy: 0, r: 8, fill: 'none', stroke: '#d8e8d0', 'stroke-width': 0.7 }),
  );
  // Scales a slot to the drawing: the keeper at x -0.95 lands at -44.65, just inside the left edge
  // at -49. Own goal is on the left, and the keeper has his own colour whatever the shirt is.
  for (const { x, y, role } of formationOf(formationId).slots)
    drawing.append(
      makeDrawn('circle', {
        cx: x * 47,
        cy: y * 30,
        r: 3.4,
        fill: role === 'GK' ? '#d8c050' : colour,
        stroke: '#101820',
        'stroke-width': 0.9,
      }),
    );
  return drawing;
}

/** A player in his shirt, for whoever chooses a team. */
function portrait(teamId: string, otherId?: string): HTMLCanvasElement {
  const canvas = make('canvas', 'gcr98-shirt');
  // Two canvas pixels per unit, for a sharper picture. After pen.scale everything is measured in
  // the plain 92 by 104 units.
  const scale = 2;
  Object.assign(canvas, { width: 92 * scale, height: 104 * scale });
  const pen = canvas.getContext('2d')!;
  pen.scale(scale, scale);
  pen.translate(46, 96);
  // With an opponent given, the team is treated as the guest, so the portrait shows the second kit
  // when the first would clash.
  const kits = otherId ? kitsFor(otherId, teamId).away : teamOf(teamId).kit;
  const { players } = teamOf(teamId);
  paintAthlete(pen, lookOf(players[9]!, teamId, kits, false), poses.stand(0.2), Math.PI / 2 - 0.3, 88);
  return canvas;
}

const bars = (teamId: string) => {
  const { att, mid, def } = teamOf(teamId).ratings;
  const row = (name: string, value: number) => {
    const bar = make('i');
    // Stretches the range in use so that differences show: 55 is an empty bar, 70 gives 39% and 90
    // gives 91%. A rating above 93 would pass 100%.
    bar.style.setProperty('--share', `${(value - 55) * 2.6}%`);
    return make('span', 'gcr98-bar', name, bar);
  };
  return make('div', 'gcr98-bars', row('Атака', att), row('Середина', mid), row('Оборона', def));
};

/** Goes to the next or the one before, round and round. */
export function turned<T>(list: readonly T[], value: T, by: number): T {
  // Adding the length keeps the index from going negative: from the first of 16 teams one step
  // back is (0 - 1 + 16) % 16 = 15, the last. The list mustn't be empty.
  return list[(list.indexOf(value) + by + list.length) % list.length]!;
}

const spinner = (name: string, label: string, turn: (by: number) => void) =>
  make(
    'div',
    'gcr98-spinner',
    make('small', '', name),
    button('◀', () => turn(-1)),
    make('b', '', label),
    button('▶', () => turn(1)),
  );

export interface Choice {
  name: string;
  value: string;
  /**
   * The keys are the possible values, and their order is the order of the arrows.
   */
  labels: Readonly<Record<string, string>>;
  set(value: string): void;
  about?: string;
}

/** Rows of things to choose; each change shows the whole card anew and keeps the place. */
export function card(parts: () => readonly Node[], className: string): HTMLElement {
  const element = make('div', `gcr98-card ${className}`);
  // Replacing the children removes the focused button, so its position among the buttons is noted
  // first and the new button there gets the focus. That works as long as a change leaves the
  // number and order of buttons alone. If the focus was elsewhere, it isn't touched.
  const show = () => {
    const places = () => [...element.querySelectorAll('button')];
    const at = places().indexOf(document.activeElement as HTMLButtonElement);
    element.replaceChildren(...parts());
    if (at >= 0) places()[at]?.focus({ preventScroll: true });
  };
  // Listens on the card, so it runs after the button's own listener as the click bubbles up. By
  // then the choice has been set and the redraw shows the new value.
  element.addEventListener('click', ({ target }) => (target as Element).closest('button') && show());
  show();
  return element;
}

/**
 * A value without a label is shown as it is.
 */
export const choiceRow = ({ name, value, labels, set }: Choice) =>
  spinner(name, labels[value] ?? value, (by) => set(turned(Object.keys(labels), value, by)));

/**
 * Keeps the id it was made with, so it has to be made again after set, for example as a part of a
 * card. Teams follow each other in the order of TEAMS.
 */
export function teamCard(id: string, set: (id: string) => void, title: string, otherId?: string): HTMLElement {
  return make(
    'div',
    'gcr98-team',
    spinner(title, teamOf(id).name, (by) => set(turned(Object.keys(TEAMS), id, by))),
    make('div', 'gcr98-pair', portrait(id, otherId), bars(id)),
    make('p', '', teamOf(id).about),
  );
}

/** The plan: where one stands and with what in mind, against what the others do. */
export function tacticsBody(match: Match): HTMLElement {
  // Everything is read inside the callback, because it runs again after each choice. The user's
  // side is home here.
  return card(() => {
    const own = match.homeFormation;
    const other = match.awayFormation;
    const colours = kitsFor(match.homeTeamId, match.awayTeamId);
    const formations = Object.keys(FORMATIONS).map((id) => {
      // Marks how each formation would fare against the opponent's present one: facing 4-3-3,
      // 3-5-2 gets a plus and 5-3-2 a minus.
      const edge = FORMATIONS[id]!.counters === other ? ' +' : FORMATIONS[id]!.weakTo === other ? ' −' : '';
      const made = button('', () => match.setFormation('home', id), id === own ? 'is-chosen' : '');
      made.append(board(id, colours.home.shirt), make('b', '', id + edge));
      return made;
    });
    const mentalities = Object.entries(MENTALITIES).map(([id, { name }]) =>
      button(name, () => match.setMentality('home', id), id === match.homeMentality ? 'is-chosen' : ''),
    );
    // The verdict on the chosen formation comes from the bonus the match holds, not from the marks
    // above.
    const { formationEdge } = match.bonus.home;
    const verdict =
      formationEdge > 1
        ? 'Ваш рисунок бьёт их рисунок.'
        : formationEdge < 1
          ? 'Их рисунок бьёт ваш.'
          : 'Рисунки друг другу не мешают.';
    return [
      make('div', 'gcr98-boards', ...formations),
      make('p', '', `${FORMATIONS[own]!.about} Соперник стоит ${other}. ${verdict}`),
      make('div', 'gcr98-moods', ...mentalities),
      make('p', '', MENTALITIES[match.homeMentality]!.about),
    ];
  }, 'is-plan');
}

export function statsTable(match: Match): HTMLElement {
  const { home, away } = match.stats;
  // Before anybody has held the ball the sum is 0, and dividing by it would give NaN.
  const held = home.held + away.held || 1;
  const share = Math.round((100 * home.held) / held);
  const rows: [string, number | string, number | string][] = [
    ['Владение', `${share}%`, `${100 - share}%`],
    ['Удары', home.shots, away.shots],
    ['Спасения', home.saves, away.saves],
    ['Угловые', home.corners, away.corners],
    ['Фолы', home.fouls, away.fouls],
  ];
  // For an own goal the scorer's line carries a remark; the team named is the one stored with the
  // event.
  const goals = match.events
    .filter(({ type }) => type === 'goal')
    .map(
      ({ time, player, team, isOwn }) =>
        `${time}′ ${player}${isOwn ? ' (в свои)' : ''} · ${match[`${team!}Team`].name}`,
    );
  return make(
    'div',
    'gcr98-stats',
    make('h3', '', `${match.homeTeam.name} ${match.score.home} : ${match.score.away} ${match.awayTeam.name}`),
    make(
      'table',
      '',
      ...rows.map((row) =>
        make('tr', '', make('td', '', String(row[1])), make('th', '', row[0]), make('td', '', String(row[2]))),
      ),
    ),
    ...goals.map((goal) => make('p', '', goal)),
  );
}

const resultOf = ({ home, away, played, homeGoals, awayGoals }: Fixture | Tie) =>
  `${teamOf(home).name} ${played ? `${homeGoals} : ${awayGoals}` : '–'} ${teamOf(away).name}`;

function groupTable(tournament: Tournament, group: string): HTMLElement {
  // The first heading is empty, above the team names. The headings must match the cells below in
  // number and order.
  const head = ['', 'И', 'В', 'Н', 'П', 'М', 'О'].map((name) => make('th', '', name));
  const rows = tournament.standings[group]!.map((row, place) => {
    const cells = [teamOf(row.teamId).name, row.P, row.W, row.D, row.L, `${row.GF}:${row.GA}`, row.Pts];
    const line = make(
      'tr',
      row.teamId === tournament.playerTeamId ? 'is-own' : '',
      ...cells.map((cell) => make('td', '', String(cell))),
    );
    // The same two places that buildQuarterFinals takes; the rows are already in table order.
    if (place < 2) line.classList.add('is-through');
    return line;
  });
  // Results of the last finished day. Before the first day this looks for -1 and finds none;
  // during the knockout, matchday is 3 and the third day, number 2, is shown.
  const last = tournament.fixtures.filter(
    (one) => one.group === group && one.matchday === Math.min(2, tournament.matchday - 1),
  );
  return make(
    'section',
    'gcr98-group',
    make('table', '', make('caption', '', `Группа ${group}`), make('tr', '', ...head), ...rows),
    ...last.map((fixture) => make('small', '', resultOf(fixture))),
  );
}

function bracket({ knockout, playerTeamId }: Tournament): HTMLElement {
  // A round that hasn't been drawn yet has no ties and shows just its heading.
  const column = (name: string, ties: readonly Tie[]) =>
    make(
      'section',
      '',
      make('h3', '', name),
      ...ties.map((tie) =>
        make('p', tie.home === playerTeamId || tie.away === playerTeamId ? 'is-own' : '', resultOf(tie)),
      ),
    );
  return make(
    'div',
    'gcr98-bracket',
    column(stageNames.quarter, knockout.quarterFinals),
    column(stageNames.semi, knockout.semiFinals),
    column(stageNames.final, knockout.finalMatch ? [knockout.finalMatch] : []),
  );
}

/** Tables of all groups, or who meets whom. */
export function tournamentPanel(tournament: Tournament, actions: readonly PanelAction[]): Panel {
  const isGroup = tournament.stage === 'group';
  const title = isGroup ? `Группы, тур ${Math.min(3, tournament.matchday + 1)}` : stageNames[tournament.stage];
  const groups = () =>
    make('div', 'gcr98-groups', ...Object.keys(tournament.groups).map((group) => groupTable(tournament, group)));
  // The last action also serves the escape key, so the list must not be empty and the way out
  // belongs at its end.
  return {
    title,
    className: 'gcr98-wide',
    // In the knockout the bracket goes on top and the final group tables stay below it.
    body: () => make('div', '', ...(isGroup ? [groups()] : [bracket(tournament), groups()])),
    actions,
    isRow: true,
    escape: actions.at(-1)!.act,
  };
}

/** The cup, those who hold it, and paper from the upper rows. */
export function cupPicture(teamId: string): HTMLCanvasElement {
  const canvas = make('canvas', 'gcr98-cup');
  const scale = 2;
  Object.assign(canvas, { width: 420 * scale, height: 230 * scale });
  const pen = canvas.getContext('2d')!;
  pen.scale(scale, scale);
  const night = pen.createLinearGradient(0, 0, 0, 230);
  night.addColorStop(0, '#0a1230');
  night.addColorStop(1, '#31508a');
  pen.fillStyle = night;
  pen.fillRect(0, 0, 420, 230);
  const { kit, players } = teamOf(teamId);
  pen.fillStyle = '#3a7a3c';
  pen.fillRect(0, 196, 420, 34);
  // Leaves out the keeper and sets the ten others 37 units apart, from 42 to 375. Every second one
  // stands 12 units higher, which gives two rows. The save and restore keep each shift from adding
  // to the next.
  players.slice(1).forEach((name, at) => {
    pen.save();
    pen.translate(42 + at * 37, 206 - (at % 2) * 12);
    paintAthlete(pen, lookOf(name, teamId, kit, false), poses.cheer(at * 0.23), Math.PI / 2 + (at - 5) * 0.12, 92);
    pen.restore();
  });
  const gold = pen.createLinearGradient(185, 0, 235, 0);
  for (const [at, colour] of [
    [0, '#8a5a14'],
    [0.35, '#ffe99a'],
    [0.6, '#e0aa30'],
    [1, '#7a4c10'],
  ] as const)
    gold.addColorStop(at, colour);
  pen.fillStyle = gold;
  pen.strokeStyle = '#3a2408';
  pen.lineWidth = 1.5;
  pen.beginPath();
  pen.moveTo(184, 16);
  pen.quadraticCurveTo(186, 58, 206, 66);
  pen.lineTo(203, 80);
  pen.lineTo(192, 88);
  pen.lineTo(228, 88);
  pen.lineTo(217, 80);
  pen.lineTo(214, 66);
  pen.quadraticCurveTo(234, 58, 236, 16);
  pen.closePath();
  pen.fill();
  pen.stroke();
  // A crown for a rim.
  pen.beginPath();
  pen.moveTo(184, 17);
  // Five points 13 units apart from 184 to 236, in turn high at 3 and low at 12, which gives three
  // peaks.
  for (let at = 0; at <= 4; at++) pen.lineTo(184 + at * 13, at % 2 ? 12 : 3);
  pen.lineTo(236, 17);
  pen.closePath();
  pen.fill();
  pen.stroke();
  // One handle on each side, mirrored by the sign. The end angle of 7 is a little more than a full
  // turn, so the ellipse closes.
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.ellipse(210 + side * 29, 34, 9, 14, side * 0.3, 0, 7);
    pen.lineWidth = 4;
    pen.strokeStyle = '#c89028';
    pen.stroke();
  }
  // Painted last, so the paper falls in front of the players and the cup.
  for (let at = 0; at < 130; at++) {
    pen.fillStyle = [kit.shirt, kit.trim, '#ffd76a', '#f4f4f0'][at % 4]!;
    // The fraction of a large sine serves as a scattered number from 0 up to 1, also when the sine
    // is negative, since floor rounds down. It depends on the index alone, so the same team gives
    // the same picture each time.
    const fall = Math.sin(at * 12.9898) * 43758.5453;
    pen.fillRect((at * 97.13) % 420, (fall - Math.floor(fall)) * 200, 3 + (at % 3), 2 + (at % 2));
  }
  return canvas;
}
