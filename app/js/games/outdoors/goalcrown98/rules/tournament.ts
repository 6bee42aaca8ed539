/*
 * Runs a cup from three group days through quarter-finals and semi-finals to the final. The caller
 * asks planOfDay for the user's match, has it played and hands the score to finishDay, which
 * enters it, simulates the other matches of that day and moves on to the next day or stage. The
 * getters next, ties and isOver derive the situation from stage, matchday and knockout, so nothing
 * else has to be kept in step. record and restore carry a tournament across sessions.
 */
import type { Random } from '#lib/random.ts';
import type { MatchOptions } from './match.ts';
import { plans, STADIUMS, TEAMS, teamOf } from './teams.ts';

export type Stage = 'group' | 'quarter' | 'semi' | 'final';
/**
 * P equals W + D + L, GD is GF - GA, and Pts is 3 * W + D. They are stored and not computed on
 * reading, so change a row through applyGroupResult.
 */
export interface Row {
  teamId: string;
  P: number;
  W: number;
  D: number;
  L: number;
  GF: number;
  GA: number;
  GD: number;
  Pts: number;
}
export interface Tie {
  id: string;
  home: string;
  away: string;
  played: boolean;
  homeGoals: number;
  awayGoals: number;
  /**
   * Null until the tie is played, but the key must exist from the start: finishDay tells a Tie
   * from a Fixture by it. The goals may be level even when there is a winner.
   */
  winner: string | null;
}
export interface Fixture {
  group: string;
  /**
   * Counted from 0.
   */
  matchday: number;
  home: string;
  away: string;
  played: boolean;
  homeGoals: number;
  awayGoals: number;
}
export interface Knockout {
  quarterFinals: Tie[];
  semiFinals: Tie[];
  finalMatch: Tie | null;
  champion: string | null;
}
/**
 * The random source isn't part of it, so a restored tournament needs one passed in or falls back
 * to Math.random.
 */
export interface TournamentRecord {
  playerTeamId: string;
  stage: Stage;
  matchday: number;
  groups: Record<string, string[]>;
  standings: Record<string, Row[]>;
  fixtures: Fixture[];
  knockout: Knockout;
}

interface TournamentOptions {
  playerTeam?: string;
  rng?: Random;
  groups?: Record<string, string[]>;
}

/**
 * The order of the groups decides the quarter-finals, where A meets B and C meets D. The order
 * inside a group sets the fixtures and breaks the last tie in the table.
 */
const usualGroups: Readonly<Record<string, readonly string[]>> = {
  A: ['FRA', 'BRA', 'RUS', 'MEX'],
  B: ['ITA', 'ENG', 'ESP', 'NGA'],
  C: ['NED', 'ARG', 'CRO', 'JPN'],
  D: ['GER', 'DEN', 'YUG', 'COL'],
};
/** Who meets whom on each of the three days, by place in the group. */
const days = [
  [0, 1, 2, 3],
  [0, 2, 3, 1],
  [3, 0, 1, 2],
] as const;

export const stageNames: Record<Stage, string> = {
  group: 'Группа',
  quarter: 'Четвертьфинал',
  semi: 'Полуфинал',
  final: 'Финал',
};

const emptyRow = (teamId: string): Row => ({ teamId, P: 0, W: 0, D: 0, L: 0, GF: 0, GA: 0, GD: 0, Pts: 0 });
const newTie = (id: string, home: string, away: string): Tie => ({
  id,
  home,
  away,
  played: false,
  homeGoals: 0,
  awayGoals: 0,
  winner: null,
});

/** Sixteen teams, four groups, one cup. The user's matches are played, all others reckoned. */
export class Tournament {
  playerTeamId: string;
  readonly rng: Random;
  stage: Stage = 'group';
  /**
   * Runs from 0 to 2 in the group stage, becomes 3 after the last group day and stays there;
   * planOfDay counts on that.
   */
  matchday = 0;
  groups: Record<string, string[]>;
  standings: Record<string, Row[]> = {};
  fixtures: Fixture[] = [];
  knockout: Knockout = { quarterFinals: [], semiFinals: [], finalMatch: null, champion: null };

  /**
   * The groups must be set before the fixtures, which are built from them.
   */
  constructor({ playerTeam = 'RUS', rng = Math.random, groups }: TournamentOptions = {}) {
    this.playerTeamId = playerTeam;
    this.rng = rng;
    this.groups = this.buildInitialGroups(groups);
    this.initGroupFixturesAndStandings();
  }

  buildInitialGroups(customGroups?: Record<string, string[]>): Record<string, string[]> {
    // The usual groups are copied so that no tournament shares their arrays; groups passed in are
    // kept as they are.
    return customGroups ?? Object.fromEntries(Object.entries(usualGroups).map(([name, teams]) => [name, [...teams]]));
  }

  /**
   * Meant to run once for a tournament: tables are replaced, but fixtures are appended, so a
   * second run would double them.
   */
  initGroupFixturesAndStandings(): void {
    for (const [group, teams] of Object.entries(this.groups)) {
      this.standings[group] = teams.map(emptyRow);
      days.forEach((order, matchday) => {
        // Takes the day's order in pairs. On the second day [0, 2, 3, 1] gives FRA against RUS and
        // MEX against BRA in group A. A group needs four teams.
        for (const at of [0, 2]) {
          const [home, away] = [teams[order[at]!]!, teams[order[at + 1]!]!];
          this.fixtures.push({ group, matchday, home, away, played: false, homeGoals: 0, awayGoals: 0 });
        }
      });
    }
  }

  /**
   * Strength is the mean rating divided by 100. France has 0.863 and Mexico 0.737; with both draws
   * at 0.5, France at home scores floor(1.47 + 0.25) = 1 and Mexico floor(1.18 - 0.25) = 0. The
   * clamp at 0 is needed because the weaker side's sum can fall below zero.
   */
  simulateAiScore(homeId: string, awayId: string, allowDraw = true): { homeGoals: number; awayGoals: number } {
    const power = (id: string, instead: string) => {
      const { att, mid, def } = (TEAMS[id] ?? teamOf(instead)).ratings;
      return (att + mid + def) / 300;
    };
    const [home, away] = [power(homeId, 'FRA'), power(awayId, 'BRA')];
    let homeGoals = Math.max(0, Math.floor(this.rng() * 3.4 * home + 2 * (home - away)));
    let awayGoals = Math.max(0, Math.floor(this.rng() * 3.2 * away + 2 * (away - home)));
    // A level knockout tie gets one more goal, more likely for the stronger side: 0.627 for France
    // at home to Mexico. This takes a third random number, which matters to whoever relies on a
    // fixed sequence.
    if (!allowDraw && homeGoals === awayGoals) {
      if (this.rng() < 0.5 + (home - away)) homeGoals++;
      else awayGoals++;
    }
    return { homeGoals, awayGoals };
  }

  /**
   * Adds to the rows, so it must be called once per match; the callers see to that with the played
   * flag. An unknown group or team changes nothing.
   */
  applyGroupResult(groupName: string, homeId: string, awayId: string, hg: number, ag: number): void {
    const table = this.standings[groupName];
    const home = table?.find(({ teamId }) => teamId === homeId);
    const away = table?.find(({ teamId }) => teamId === awayId);
    if (!home || !away) return;
    for (const [row, own, other] of [
      [home, hg, ag],
      [away, ag, hg],
    ] as const) {
      row.P++;
      row.GF += own;
      row.GA += other;
      row.GD = row.GF - row.GA;
      if (own > other) row.W++;
      else if (own < other) row.L++;
      else row.D++;
      row.Pts += own > other ? 3 : own === other ? 1 : 0;
    }
  }

  /** Points, difference, goals, then the meeting of the two; the order of the draw at last. */
  sortTable(group: string): Row[] {
    const order = this.groups[group]!;
    // Goal difference of the two teams' own match from the first one's side, or 0 if it hasn't
    // been played.
    const meeting = (one: string, other: string) => {
      const met = this.fixtures.find(
        ({ played, home, away }) => played && [home, away].includes(one) && [home, away].includes(other),
      );
      if (!met) return 0;
      return (met.homeGoals - met.awayGoals) * (met.home === one ? 1 : -1);
    };
    // Sorts the stored array in place, so a row's index is its place from then on;
    // buildQuarterFinals and the screens read it that way. The meeting is asked for b against a,
    // so a positive result puts b first.
    return this.standings[group]!.sort(
      (a, b) =>
        b.Pts - a.Pts ||
        b.GD - a.GD ||
        b.GF - a.GF ||
        meeting(b.teamId, a.teamId) ||
        order.indexOf(a.teamId) - order.indexOf(b.teamId),
    );
  }

  // ── The user's way through it ──

  /** The user's next match, or nothing when he is out or has won. */
  get next(): Fixture | Tie | undefined {
    // An already played match is passed over, so once the user's result is in, nothing is found
    // until the day or stage moves on.
    const isOwn = ({ home, away, played }: Fixture | Tie) =>
      !played && (home === this.playerTeamId || away === this.playerTeamId);
    if (this.stage === 'group') return this.fixtures.find((one) => one.matchday === this.matchday && isOwn(one));
    return this.ties.find(isOwn);
  }

  get ties(): Tie[] {
    const { quarterFinals, semiFinals, finalMatch } = this.knockout;
    if (this.stage === 'quarter') return quarterFinals;
    if (this.stage === 'semi') return semiFinals;
    return finalMatch ? [finalMatch] : [];
  }

  get isOver(): boolean {
    return this.knockout.champion !== null;
  }

  /** Enters the user's result, seen from his side, and reckons everybody else's of that day. */
  finishDay(own: number, other: number, hasWon = own > other): void {
    // Without a match of his own, the scores passed in are ignored and the day is just reckoned
    // for the others.
    const match = this.next;
    if (match) {
      const isHome = match.home === this.playerTeamId;
      [match.homeGoals, match.awayGoals] = isHome ? [own, other] : [other, own];
      match.played = true;
      // Equal flags mean the home side won: the user won at home, or lost away. A caller whose
      // match ended level must pass hasWon, as the default counts a draw as lost.
      if ('winner' in match) match.winner = hasWon === isHome ? match.home : match.away;
      else this.applyGroupResult(match.group, match.home, match.away, match.homeGoals, match.awayGoals);
    }
    // The user's match has to be marked as played by now, or it would be simulated over his
    // result. Moving on comes last, because the next round is built from the finished one.
    this.playOthers();
    this.goOn();
  }

  private playOthers(): void {
    if (this.stage === 'group') {
      for (const fixture of this.fixtures) {
        if (fixture.matchday !== this.matchday || fixture.played) continue;
        Object.assign(fixture, this.simulateAiScore(fixture.home, fixture.away), { played: true });
        this.applyGroupResult(fixture.group, fixture.home, fixture.away, fixture.homeGoals, fixture.awayGoals);
      }
      for (const group of Object.keys(this.groups)) this.sortTable(group);
      return;
    }
    for (const tie of this.ties) {
      if (tie.played) continue;
      Object.assign(tie, this.simulateAiScore(tie.home, tie.away, false), { played: true });
      // Draws were ruled out above, so one side has more goals.
      tie.winner = tie.homeGoals > tie.awayGoals ? tie.home : tie.away;
    }
  }

  private goOn(): void {
    if (this.stage === 'group') {
      this.matchday++;
      // The tables were sorted in playOthers just before, as the pairing needs.
      if (this.matchday >= days.length) this.buildQuarterFinals();
    } else if (this.stage === 'quarter') this.buildSemiFinals();
    else if (this.stage === 'semi') this.buildFinal();
    else this.knockout.champion = this.knockout.finalMatch!.winner;
  }

  /** Whoever is out may still see who wins. */
  playToEnd(): void {
    // Stops at once if the user has a match to play. Out in the quarter-finals, he gets two rounds
    // here: the semi-finals, then the final, which sets the champion.
    while (!this.isOver && !this.next) this.finishDay(0, 0);
  }

  /**
   * First places meet second places of the neighbouring group. Together with the semi-final
   * pairing, QF1 with QF3 and QF2 with QF4, this keeps two teams from one group apart until the
   * final.
   */
  buildQuarterFinals(): void {
    const [a, b, c, d] = Object.values(this.standings).map((table) => table.map(({ teamId }) => teamId));
    this.stage = 'quarter';
    this.knockout.quarterFinals = [
      newTie('QF1', a![0]!, b![1]!),
      newTie('QF2', b![0]!, a![1]!),
      newTie('QF3', c![0]!, d![1]!),
      newTie('QF4', d![0]!, c![1]!),
    ];
  }

  buildSemiFinals(): void {
    const [one, two, three, four] = this.knockout.quarterFinals.map(({ winner }) => winner!);
    this.stage = 'semi';
    this.knockout.semiFinals = [newTie('SF1', one!, three!), newTie('SF2', two!, four!)];
  }

  buildFinal(): void {
    const [one, two] = this.knockout.semiFinals.map(({ winner }) => winner!);
    this.stage = 'final';
    this.knockout.finalMatch = newTie('FINAL', one!, two!);
  }

  // ── What is kept ──

  get record(): TournamentRecord {
    // Hands out the live arrays and objects, not copies, so it should be stored before the
    // tournament goes on.
    const { playerTeamId, stage, matchday, groups, standings, fixtures, knockout } = this;
    return { playerTeamId, stage, matchday, groups, standings, fixtures, knockout };
  }
}

/** A tournament out of what was stored; what is missing stays as a new one has it. */
export function restore(record: Partial<TournamentRecord>, rng?: Random): Tournament {
  // Builds a complete new tournament first and then lays the stored pieces over it, taking the
  // stored objects as they are.
  const { playerTeamId = 'RUS', stage = 'group', matchday = 0, ...others } = record;
  const tournament = new Tournament({ playerTeam: playerTeamId, ...(rng && { rng }) });
  Object.assign(tournament, { stage, matchday });
  for (const name of ['groups', 'standings', 'fixtures', 'knockout'] as const)
    if (others[name]) Object.assign(tournament, { [name]: others[name] });
  return tournament;
}

/** Whom the player meets next, where, and in what weather. */
export function planOfDay({ next, playerTeamId, matchday, stage }: Tournament): MatchOptions | undefined {
  if (!next) return undefined;
  // The user is put in the home place even when the fixture lists him as the guest; finishDay
  // takes the score from his side and turns it round again.
  const awayTeam = next.home === playerTeamId ? next.away : next.home;
  // Goes on counting through the knockout: 3 for the quarter-final, 4 for the semi-final, 5 for
  // the final.
  const day = matchday + (stage === 'group' ? 0 : ['quarter', 'semi', 'final'].indexOf(stage));
  const stadiums = Object.keys(STADIUMS);
  const weathers = ['clear', 'rain', 'clear', 'wind', 'heat', 'clear'];
  // Place and weather follow from the day and the opponent's id without chance, so asking again
  // gives the same answer. For MEX on day 0, 'M' is 77 and 77 % 4 = 1 gives tilleul; 'E' is 69 and
  // 69 % 6 = 3 gives wind.
  return {
    homeTeam: playerTeamId,
    awayTeam,
    awayFormation: plans[awayTeam]!,
    stadium: stage === 'final' ? 'phare' : stadiums[(day + awayTeam.charCodeAt(0)) % stadiums.length]!,
    weather: weathers[(day * 2 + awayTeam.charCodeAt(1)) % weathers.length]!,
    halfDuration: 150,
    goldenGoal: stage !== 'group',
  };
}
