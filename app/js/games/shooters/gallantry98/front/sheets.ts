// What stands on the papers of a mission: orders, aims, the sum at its end, and the last page of all.
import type { Line, Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { missions } from '../levels/missions.ts';
import { skills } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import { medalNames, type rateMission } from '../rules/rating.ts';
import { paintMap } from './map.ts';
import type { Progress } from './progress.ts';
import { t } from './texts.ts';

type Say = Words['say'];
type Medal = keyof typeof medalNames;

const ribbons: Readonly<Record<string, readonly [metal: string, ribbon: string]>> = {
  bronze: ['#a8703a', '#4a6a4a'],
  silver: ['#c0c4c8', '#3a4a7a'],
  dsc: ['#e0c050', '#8a2a2a'],
  purple: ['#8a5aa8', '#e8e0f0'],
  shadow: ['#2a2c34', '#101014'],
};

const clock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${`${Math.floor(seconds % 60)}`.padStart(2, '0')}`;

const optionalMark = (say: Say) => make('em', '', ` (${say(t.optional)})`);

export const titleSheet = (codes: HTMLElement, say: Say): HTMLElement =>
  make('div', '', make('p', 'gly98-logo', 'GALLANTRY 98'), make('p', 'gly98-under', say(t.motto)), codes);

export const skillSheet = (say: Say): HTMLElement =>
  make('div', '', ...skills.map(({ name, about }) => make('p', '', `${say(name)}: ${say(about)}`)));

export function briefingSheet(mission: number, say: Say): HTMLElement {
  const { when, briefing, aims, level } = missions[mission]!;
  const goals = make(
    'ul',
    'gly98-goals',
    ...aims.map(({ text, optional }) => make('li', '', `☐ ${say(text)}`, ...(optional ? [optionalMark(say)] : []))),
  );
  const text = make(
    'div',
    '',
    make('p', 'gly98-under', say(when)),
    ...briefing.map((line) => make('p', '', say(line))),
    goals,
  );
  return make('div', 'gly98-brief', paintMap(level(), missions[mission]!, say), text);
}

/** All missions that one has reached, each with its best. */
export function missionRows({ best, reached }: Progress, say: Say, choose: (mission: number) => void): HTMLElement {
  const rows = missions.slice(0, reached).map(({ id, name }, at) => {
    const known = best[id];
    const button = make('button', 'gly98-mission', make('span', '', `${at + 1}. ${say(name)}`));
    button.append(make('span', '', known ? `${known.rating}` : '—'), make('span', '', known ? clock(known.time) : ''));
    button.addEventListener('click', () => choose(at));
    return button;
  });
  return make('div', 'game-panel-slots', ...rows);
}

export function goalList({ objectives }: Game, say: Say): HTMLElement {
  const marks = { done: '☑', failed: '☒', open: '☐' };
  const rows = objectives.map(({ state, text, optional }) =>
    make('li', state, `${marks[state]} ${say(text)}`, ...(optional ? [optionalMark(say)] : [])),
  );
  return make('ul', 'gly98-goals', ...rows);
}

interface Done extends ReturnType<typeof rateMission> {
  /** The best rating so far. */
  before: number | undefined;
  isKept: boolean;
}

export function debriefSheet(game: Game, { rating, acc, medals, before, isKept }: Done, say: Say): HTMLElement {
  const { stats, mission } = game;
  const rows: [Line, string][] = [
    [t.time, clock(stats.time)],
    [t.accuracy, stats.shots ? `${Math.round(acc * 100)} %` : say(t.noShot)],
    [t.taken, `${Math.round(stats.dmgTaken)}`],
    [t.beaten, `${stats.kills}`],
    [t.headshots, `${stats.headshots}`],
    [t.alarms, `${stats.alarms}`],
    ...(stats.dishonor ? [[t.dishonor, `${stats.dishonor}`] as [Line, string]] : []),
  ];
  const sheet = make(
    'div',
    'gly98-sheet',
    ...rows.flatMap(([name, value]) => [make('span', '', say(name)), make('b', '', value)]),
  );
  const isBest = before === undefined || rating > before;
  const place: Line = stats.isIronskinned ? t.notBest : isBest ? t.newBest : [`Лучшее: ${before}`, `Best: ${before}`];
  const found = mission.secret && game.items.includes(mission.secret);
  return make(
    'div',
    '',
    make('p', '', say(stats.alarms ? mission.loud : mission.quiet)),
    make('p', 'gly98-rating', `${rating}`),
    make('p', 'gly98-under', say(place)),
    make('div', 'gly98-medals', ...medals.map((medal) => medalOf(medal, say))),
    make('div', 'gly98-tally', goalList(game, say), sheet),
    ...(found ? [make('p', 'gly98-under', say(t.secret))] : []),
    ...(isKept ? [] : [make('p', '', say(t.notSaved))]),
  );
}

function medalOf(medal: Medal, say: Say): HTMLElement {
  const { name, about } = medalNames[medal];
  const shape = make('i', '');
  const [metal, ribbon] = ribbons[medal]!;
  shape.style.setProperty('--metal', metal);
  shape.style.setProperty('--ribbon', ribbon);
  return make('div', 'gly98-medal', shape, make('b', '', say(name)), make('br', ''), say(about));
}

export function epilogueSheet({ best }: Progress, say: Say): HTMLElement {
  const ratings = Object.values(best).map(({ rating }) => rating);
  const mean = Math.round(ratings.reduce((sum, one) => sum + one, 0) / ratings.length);
  return make(
    'div',
    '',
    ...t.epilogue.map((line) => make('p', '', say(line))),
    ...(ratings.length ? [make('p', 'gly98-rating', `${mean}`), make('p', 'gly98-under', say(t.mean))] : []),
  );
}
