import { PUZZLES } from '../data/puzzles.ts';
import type { Game } from './game.ts';
import type { Entity } from './maps.ts';

/** What comes of a turn: words, a sound, and the deeds of a solution. */
interface Report {
  tell(text: string): void;
  sound(name: string): void;
  do(deed: string): void;
  /** Somebody tries this one for the first time. */
  meet(puzzle: string): void;
}

/** Suitcases, valves, signals and candles: how each stands, and whether all stand as they should. */
export class Puzzles {
  private readonly game: Game;
  private readonly report: Report;

  constructor(game: Game, report: Report) {
    this.game = game;
    this.report = report;
  }

  stateOf(puzzle: string): number[] {
    const { count, kind } = PUZZLES[puzzle]!;
    const { flags } = this.game.state;
    return Array.from(
      { length: count },
      (_, at) => flags[`p_${puzzle}${at}`] ?? (kind === 'lights' ? (PUZZLES[puzzle]!.start?.[at] ?? 0) : 0),
    );
  }
  isSolved = (puzzle: string): boolean => (this.game.state.flags[`solved_${puzzle}`] ?? 0) > 0;

  /** Turns one of its parts; answers whether there was anything to turn. */
  turn(entity: Entity): boolean {
    const puzzle = PUZZLES[entity.id]!;
    if (this.isSolved(entity.id)) return false;
    const { flags } = this.game.state;
    if (!flags[`tried_${entity.id}`]) {
      flags[`tried_${entity.id}`] = 1;
      this.report.meet(entity.id);
    }
    const at = Number(entity.args[0] ?? entity.at);
    const now = this.stateOf(entity.id);
    if (puzzle.kind === 'order') {
      const pressed = now.filter((one) => one > 0).length;
      if (now[at]) return false;
      if (puzzle.goal[pressed] === at) now[at] = pressed + 1;
      else {
        now.fill(0);
        this.report.tell(puzzle.wrong);
        this.report.sound('no');
      }
    } else if (puzzle.kind === 'lights') {
      for (const one of [at - 1, at, at + 1]) if (one >= 0 && one < now.length) now[one] = 1 - now[one]!;
    } else now[at] = (now[at]! + 1) % puzzle.states!.length;
    now.forEach((value, one) => {
      flags[`p_${entity.id}${one}`] = value;
    });
    this.report.sound('switch');
    if (puzzle.kind === 'dial') this.report.tell(`${puzzle.names?.[at] ?? ''}: ${puzzle.states![now[at]!]}`);
    const isRight =
      puzzle.kind === 'order' ? now.every((one) => one > 0) : now.every((one, which) => one === puzzle.goal[which]);
    if (!isRight) return true;
    flags[`solved_${entity.id}`] = 1;
    this.report.sound('solved');
    this.report.tell(puzzle.done);
    this.game.addTrailExp(60);
    for (const deed of puzzle.acts) this.report.do(deed);
    return true;
  }
}
