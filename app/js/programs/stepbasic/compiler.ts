/*
 * Turns one line of BASIC into a flat list of operations. `readLine` drops remarks and gives the
 * text to `readList`, which cuts it at colons and ELSE and hands an IF to `readBranches`; that
 * calls `readList` again for its branches. Nothing is nested in the result: an IF becomes jumps to
 * indices within the same list.
 */
import type { Environment } from './environment.ts';
import { readCondition } from './expressions.ts';
import { readStatement } from './statements.ts';
import { findSign, findTopLevelKeyword } from './syntax.ts';
import { BasicError } from './values.ts';

export interface Operation {
  run(environment: Environment): void | Promise<void>;
  /** Opens one loop, or closes so many. */
  loops?: number;
}

const isRemark = /^(?:REM\b|')/i;
const isCondition = /^IF\b/i;

/** Where a remark begins behind the last statement. */
function withoutRemark(text: string): string {
  const at = findSign(text, ["'"], true);
  return at < 0 ? text : text.slice(0, at);
}

/**
 * The line is looked up when the jump runs, so the operations themselves are not tied to one place
 * in a program.
 */
const goTo = (part: number) => (environment: Environment) => {
  environment.jump = { line: environment.place.line, part };
};

/** Reads the statements of a line into `operations`; answers what is left, which can only begin with ELSE. */
function readList(text: string, operations: Operation[]): string {
  let rest = text.trim();
  while (rest) {
    if (/^ELSE\b/i.test(rest)) return rest;
    if (isRemark.test(rest)) return '';
    if (isCondition.test(rest)) return readBranches(rest.slice(2), operations);
    const colon = findSign(rest, [':']);
    const otherwise = findTopLevelKeyword(rest, 'ELSE');
    const ends = [colon, otherwise].filter((at) => at >= 0);
    const end = ends.length > 0 ? Math.min(...ends) : rest.length;
    const statement = rest.slice(0, end).trim();
    if (statement) operations.push(readStatement(statement));
    // A colon is skipped, but ELSE stays in front so that the next turn hands it back to the IF.
    rest = rest.slice(end === colon ? end + 1 : end).trim();
  }
  return '';
}

function readBranches(text: string, operations: Operation[]): string {
  const then = findTopLevelKeyword(text, 'THEN');
  const goto = findTopLevelKeyword(text, 'GOTO');
  const at = then >= 0 ? then : goto;
  if (at < 0) throw new BasicError('thenMissing');
  const condition = readCondition(text.slice(0, at).trim());
  const branch = operations.length;
  let otherwise = Number.POSITIVE_INFINITY;
  // `IF A THEN PRINT 1 ELSE PRINT 2` becomes 0 test, 1 PRINT 1, 2 jump to 4, 3 PRINT 2, and a
  // false test jumps to 3. Both targets are known only after the branches are read, so the
  // closures must look at them when they run.
  operations.push({
    run(environment) {
      if (!condition(environment)) goTo(otherwise)(environment);
    },
  });
  // THEN is cut off, while GOTO stays because it is itself the statement to read.
  const rest = readList(withLineNumber(text.slice(then >= 0 ? at + 4 : at)), operations);
  let end = operations.length;
  if (/^ELSE\b/i.test(rest)) {
    operations.push({ run: (environment) => goTo(end)(environment) });
    otherwise = operations.length;
    const left = readList(withLineNumber(rest.slice(4)), operations);
    end = operations.length;
    return left;
  }
  otherwise = end;
  if (branch + 1 === end) throw new BasicError('syntax', text.trim());
  return rest;
}

/** `THEN 200` goes to that line. */
const withLineNumber = (text: string): string => text.replace(/^\s*(\d+)(?=\s*(?:$|:|ELSE\b))/i, 'GOTO $1');

export function readLine(code: string): readonly Operation[] {
  const operations: Operation[] = [];
  const text = isRemark.test(code.trim()) ? '' : withoutRemark(code);
  const rest = readList(text, operations);
  if (rest) throw new BasicError('elseWithoutIf');
  return operations;
}
