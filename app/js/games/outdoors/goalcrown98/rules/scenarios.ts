/*
 * Lists ready-made situations in a match, each with its teams, score, minute, weather and task.
 * Before play optionsOf turns one into match options, and afterwards isSolved tells whether it was
 * mastered. Whoever plays has the home side, so success is measured from there: by a scenario's
 * own test if it has one, else by a home win.
 */
import type { Match, MatchOptions } from './match.ts';

/**
 * The texts title, task and goal are for reading only. The goal is not checked against the rules,
 * so a new text needs a matching isDone or matching options.
 */
export interface Scenario {
  id: string;
  title: string;
  /** What one reads before it. */
  task: string;
  homeTeam: string;
  awayTeam: string;
  initialHomeScore: number;
  initialAwayScore: number;
  startMinute: number;
  /**
   * Left out, it means the second half. The scenario that starts level at minute 90 sets 3
   * instead.
   */
  startHalf?: number;
  stadium: string;
  weather: string;
  /**
   * In the list below, each scenario with false here also turns extra time off through more, so a
   * level score is not played on.
   */
  goldenGoal: boolean;
  /**
   * Rarer settings, limited to these keys so that a scenario cannot overwrite its own score or
   * teams through them.
   */
  more?: Pick<
    MatchOptions,
    'dazzled' | 'missing' | 'awayFormation' | 'awayMentality' | 'homeFormation' | 'allowExtraTime'
  >;
  /** Won otherwise than by winning. */
  isDone?(match: Match): boolean;
  /** What one has to reach, in a few words. */
  goal: string;
}

/**
 * Shared by scenarios that are won by a plain home win.
 */
const winning = 'Победить';

export const scenarios: readonly Scenario[] = [
  {
    id: 'late',
    title: 'Десять минут',
    task: 'Восьмидесятая минута, 1 : 2. Те, кто ушёл раньше, стоят у метро и слушают, не зашумит ли.',
    homeTeam: 'RUS',
    awayTeam: 'MEX',
    initialHomeScore: 1,
    initialAwayScore: 2,
    startMinute: 80,
    stadium: 'couronne',
    weather: 'clear',
    goldenGoal: true,
    goal: winning,
  },
  {
    id: 'sun',
    title: 'Солнце в глаза',
    task: 'У чужого вратаря солнце стоит ровно над вашим центральным кругом. Сядет оно через полчаса.',
    homeTeam: 'CRO',
    awayTeam: 'ITA',
    initialHomeScore: 0,
    initialAwayScore: 1,
    startMinute: 60,
    stadium: 'tilleul',
    weather: 'sun',
    goldenGoal: true,
    goal: winning,
    more: { dazzled: 'away' as const },
  },
  {
    id: 'ten',
    title: 'Вдесятером',
    task: 'Один ушёл с красной и держит вам полотенца. Счёт равный. Продержитесь, и хватит.',
    homeTeam: 'DEN',
    awayTeam: 'BRA',
    initialHomeScore: 1,
    initialAwayScore: 1,
    startMinute: 65,
    stadium: 'phare',
    weather: 'clear',
    goldenGoal: false,
    goal: 'Не проиграть',
    more: { missing: { home: 1 }, awayMentality: 'attacking', allowExtraTime: false },
    // A draw is enough: 1 : 1 at the end solves it, though nobody has won.
    isDone: ({ score }) => score.home >= score.away,
  },
  {
    id: 'rain',
    title: 'Карась',
    task: 'Льёт с утра. Мяч едет дальше, чем просили, защитники тоже. Надо забить два.',
    homeTeam: 'ENG',
    awayTeam: 'NGA',
    initialHomeScore: 0,
    initialAwayScore: 1,
    startMinute: 55,
    stadium: 'mirabel',
    weather: 'rain',
    goldenGoal: true,
    goal: winning,
  },
  {
    id: 'wall',
    title: 'Замок',
    task: 'Им хватает ничьей, и они уже позвали водителя автобуса. Найдите форточку.',
    homeTeam: 'ESP',
    awayTeam: 'GER',
    initialHomeScore: 0,
    initialAwayScore: 0,
    startMinute: 60,
    stadium: 'couronne',
    weather: 'heat',
    goldenGoal: false,
    goal: 'Победить в основное время',
    more: { awayFormation: '5-3-2', awayMentality: 'defensive', allowExtraTime: false },
  },
  {
    id: 'lead',
    title: 'Сберечь варенье',
    task: '2 : 0, двадцать минут. Соперник бросил вперёд всех, включая повара.',
    homeTeam: 'JPN',
    awayTeam: 'NED',
    initialHomeScore: 2,
    initialAwayScore: 0,
    startMinute: 70,
    stadium: 'tilleul',
    weather: 'wind',
    goldenGoal: false,
    goal: winning,
    more: { awayFormation: '4-3-3', awayMentality: 'attacking', allowExtraTime: false },
  },
  {
    id: 'snow',
    title: 'Оранжевый мяч',
    task: 'Снег в июне. Билеты не возвращают. Первый забитый, скорее всего, последний.',
    homeTeam: 'YUG',
    awayTeam: 'RUS',
    initialHomeScore: 0,
    initialAwayScore: 0,
    startMinute: 65,
    stadium: 'mirabel',
    weather: 'snow',
    goldenGoal: true,
    goal: winning,
  },
  {
    id: 'gold',
    title: 'Золотой гол',
    task: 'Девяностая позади, ноги тоже. Кто забьёт, тот идёт в душ первым.',
    homeTeam: 'ARG',
    awayTeam: 'ENG',
    initialHomeScore: 2,
    initialAwayScore: 2,
    startMinute: 90,
    startHalf: 3,
    stadium: 'phare',
    weather: 'clear',
    goldenGoal: true,
    goal: winning,
  },
  {
    id: 'clean',
    title: 'Сухой лист',
    task: 'Вратарь поспорил с женой, что не пропустит. Осталось двадцать пять минут и одна жена.',
    homeTeam: 'ITA',
    awayTeam: 'ARG',
    initialHomeScore: 1,
    initialAwayScore: 0,
    startMinute: 65,
    stadium: 'phare',
    weather: 'rain',
    goldenGoal: false,
    goal: 'Не пропустить ни одного',
    more: { awayMentality: 'pressing', allowExtraTime: false },
    // Only goals against count. A win by 3 : 1 fails here, while the home score plays no part.
    isDone: ({ score }) => score.away === 0,
  },
  {
    id: 'host',
    title: 'Хозяева поля',
    task: 'Сорок пять минут против хозяев, 0 : 2. На выходе уже продают открытки с их победой.',
    homeTeam: 'COL',
    awayTeam: 'FRA',
    initialHomeScore: 0,
    initialAwayScore: 2,
    startMinute: 45,
    stadium: 'couronne',
    weather: 'heat',
    goldenGoal: true,
    goal: winning,
  },
];

/**
 * The order matters: more is spread last and so beats the defaults above it. The default allows
 * extra time, but a scenario with allowExtraTime false in more ends up without it. The fields are
 * copied by name, which keeps texts and isDone out of the match options; a new field of Scenario
 * has to be added here to have any effect.
 */
export const optionsOf = ({ more, startHalf = 2, ...scenario }: Scenario): MatchOptions => ({
  homeTeam: scenario.homeTeam,
  awayTeam: scenario.awayTeam,
  initialHomeScore: scenario.initialHomeScore,
  initialAwayScore: scenario.initialAwayScore,
  startMinute: scenario.startMinute,
  startHalf,
  stadium: scenario.stadium,
  weather: scenario.weather,
  halfDuration: 65,
  allowExtraTime: true,
  goldenGoal: scenario.goldenGoal,
  ...more,
});

/**
 * The fallback applies only when there is no isDone. A false from isDone is an answer and stands,
 * even if the home side has won; with || in place of ?? such a win would count as solved.
 */
export const isSolved = (scenario: Scenario, match: Match): boolean =>
  scenario.isDone?.(match) ?? match.winner === 'home';
