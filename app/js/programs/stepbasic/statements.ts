/*
 * Turns the text of one BASIC statement into an operation that can be run many times. The first
 * word picks a reader, which takes the text apart once, so that most syntax errors show before
 * anything runs, and returns a closure that works on the environment. Statements do not move
 * through the program themselves: they leave a place in environment.jump, with open loops and
 * GOSUB returns kept on two stacks in the environment. Pictures and sounds go through withConsole,
 * which opens a console at the first need and makes that run asynchronous.
 */
import { soundSys } from '#shell/sound.ts';
import type { Operation } from './compiler.ts';
import type { Console } from './console.ts';
import type { Environment, Place } from './environment.ts';
import { nameOfCell, readExpression } from './expressions.ts';
import { findSign, findTopLevelKeyword, splitAt } from './syntax.ts';
import { BasicError, checkedText, toNumber, toText, type Value, writeNumber } from './values.ts';

type Run = Operation['run'];

// ── Variables ──

interface Target {
  isText: boolean;
  set(environment: Environment, value: Value): void;
}

/**
 * Counted in characters plus 64 for each variable, so 500,000 numbers just fit: 500,000 * 64 =
 * 32,000,000.
 */
const mostKept = 32_000_000;
/** What a variable takes, about, beside its text. */
const ownSize = 64;
const sizeOf = (value: Value | undefined): number =>
  value === undefined ? 0 : ownSize + (typeof value === 'string' ? value.length : 0);

function keep(environment: Environment, name: string, value: Value): void {
  const { variables } = environment;
  // Only the difference is added: AB counts 66 and ABCDE 69, so replacing one with the other adds
  // 3. A new variable has no old value and adds its full size.
  environment.kept += sizeOf(value) - sizeOf(variables.get(name));
  if (environment.kept > mostKept) throw new BasicError('noMemory');
  variables.set(name, value);
}

function readTarget(text: string): Target {
  // The greedy middle runs to the last bracket, so A(B(1)) gives B(1) as its inner text. Anything
  // left after that bracket makes the match fail, and the name stays empty.
  const [, name = '', inner] = /^([A-ZА-ЯЁ_][\wА-ЯЁ]*[$%]?)\s*(?:\((.*)\))?$/i.exec(text.trim()) ?? [];
  if (!name) throw new BasicError('syntax', text);
  const key = name.toUpperCase();
  const isText = key.endsWith('$');
  const indices = inner === undefined ? undefined : splitAt(inner, ',').map(readExpression);
  return {
    isText,
    set(environment, value) {
      const place = indices ? nameOfCell(key, indices, environment) : key;
      keep(environment, place, isText ? toText(value) : toNumber(value));
    },
  };
}

function assign(text: string): Run {
  const equals = findSign(text, ['=']);
  if (equals < 0) throw new BasicError('syntax', text);
  const target = readTarget(text.slice(0, equals));
  const value = readExpression(text.slice(equals + 1));
  // The value is worked out before the indices of the target.
  return (environment) => target.set(environment, value(environment));
}

const numberOf = (text: string) => {
  const expression = readExpression(text);
  return (environment: Environment) => toNumber(expression(environment));
};
/** A list in which places may stay empty: `,,3`. */
const numbersOf = (text: string) =>
  text.trim() ? splitAt(text, ',').map((part) => (part ? numberOf(part) : undefined)) : [];

// ── Text ──

const zone = 14;

function put(environment: Environment, text: string, newline: boolean): void {
  const lastLine = text.slice(text.lastIndexOf('\n') + 1);
  // Counts from the last line break in the text: at column 5, AB leads to 7, but a text whose last
  // line is BCD leads to 3 wherever it began.
  environment.column = newline ? 0 : (lastLine === text ? environment.column : 0) + lastLine.length;
  if (text || newline) environment.printCallback(text, newline);
}

type Piece = (environment: Environment, column: number) => string;

function readPiece(text: string): Piece {
  const [, tabulator] = /^TAB\s*\((.*)\)$/i.exec(text) ?? [];
  if (tabulator !== undefined) {
    const to = numberOf(tabulator);
    // TAB counts columns from 1 and the environment from 0: TAB(14) at column 10 gives 14 - 1 - 10
    // = 3 blanks. A column already passed gives none, as PRINT cannot go back.
    return (environment, column) => ' '.repeat(Math.max(0, Math.min(255, to(environment) - 1 - column)));
  }
  const expression = readExpression(text);
  return (environment, column) => {
    const value = expression(environment);
    const isNumber = typeof value === 'number';
    // The flag lives in the environment, so two numbers stay apart even when separate PRINT
    // statements share a line. Column 0 needs no blank.
    const distance = isNumber && environment.endsWithNumber && column > 0 ? ' ' : '';
    environment.endsWithNumber = isNumber;
    return distance + (isNumber ? writeNumber(value) : value);
  };
}

/** Numbers beside each other keep a blank between them; a comma goes on to the next column of fourteen. */
function print(text: string): Run {
  if (/^\s*USING\b/i.test(text)) explain(text);
  const pieces: Piece[] = [];
  let rest = text.trim();
  while (rest) {
    const end = findSign(rest, [';', ',']);
    const item = (end < 0 ? rest : rest.slice(0, end)).trim();
    if (item) pieces.push(readPiece(item));
    if (end < 0) break;
    // From column 5 this adds 9 blanks, up to 14; from 14 itself it adds a full 14, so a comma
    // always moves on.
    if (rest[end] === ',') pieces.push((_, column) => ' '.repeat(zone - (column % zone)));
    rest = rest.slice(end + 1).trim();
  }
  // Both tests are needed: a bare PRINT also leaves rest empty but must end its line, and a last
  // item that merely ends in such a sign leaves rest filled.
  const staysOnLine = /[;,]\s*$/.test(text) && rest === '';
  return (environment) => {
    let line = '';
    // Each piece is told the column it will start in, counting the part of the line that is not
    // yet printed; TAB and commas depend on it.
    for (const piece of pieces) line = checkedText(line + piece(environment, environment.column + line.length));
    put(environment, line, !staysOnLine);
  };
}

function input(text: string): Run {
  // Without a quoted prompt nothing matches, and the whole text counts as names. A comma after the
  // prompt leaves out the question mark.
  const [, quoted, sign, names = text] = /^\s*"([^"]*)"\s*([;,])(.*)$/.exec(text) ?? [];
  const targets = splitAt(names, ',').map(readTarget);
  const prompt = `${quoted ?? ''}${sign === ',' ? '' : '? '}`;
  return async (environment) => {
    for (;;) {
      put(environment, prompt, false);
      const typed = await environment.ask();
      environment.column = 0;
      // A single variable takes the whole answer, commas included, so 2,5 can be read as 2.5
      // below. With several variables the comma divides the answers.
      const words = targets.length === 1 ? [typed] : typed.split(',');
      const values = targets.map(({ isText }, index) => {
        const word = words[index]?.trim() ?? '';
        // An empty answer would become 0 in Number; the x turns it into NaN, and the question is
        // asked again.
        return isText ? word : Number(word.replace(',', '.') || 'x');
      });
      if (
        words.length === targets.length &&
        values.every((value) => typeof value === 'string' || Number.isFinite(value))
      ) {
        // Nothing is stored until every answer has passed, so a wrong one leaves all the variables
        // as they were.
        for (const [index, target] of targets.entries()) target.set(environment, values[index]!);
        return;
      }
      put(environment, new BasicError('redo').message, true);
    }
  };
}

// ── The road through the program ──

const after = ({ line, part }: Place): Place => ({ line, part: part + 1 });

function lineNumbered(environment: Environment, number: number): Place {
  const line = environment.program?.lineMap.get(number);
  if (line === undefined) throw new BasicError('noLine', number);
  return { line, part: 0 };
}

function goto(text: string): Run {
  // The line number is an expression worked out at each run, so a missing line is reported only
  // when the jump is made.
  const target = numberOf(text);
  return (environment) => {
    environment.jump = lineNumbered(environment, target(environment));
  };
}

const mostReturns = 10_000;

function gosub(text: string): Run {
  const target = numberOf(text);
  return (environment) => {
    const place = lineNumbered(environment, target(environment));
    if (environment.returns.length >= mostReturns) throw new BasicError('tooDeep');
    environment.returns.push(after(environment.place));
    environment.jump = place;
  };
}

function goBack(environment: Environment): void {
  const place = environment.returns.pop();
  if (!place) throw new BasicError('returnWithoutGosub');
  environment.jump = place;
}

/** Ten steps of a tenth lead a little past one; that still counts as one. */
const isOver = (value: number, limit: number, step: number) =>
  (step < 0 ? limit - value : value - limit) > Math.abs(step) * 1e-9;

function startLoop(text: string): Operation {
  const to = findTopLevelKeyword(text, 'TO');
  const stepAt = findTopLevelKeyword(text, 'STEP');
  const equals = findSign(text, ['=']);
  if (to < 0 || equals < 0) throw new BasicError('syntax', `FOR ${text}`);
  const variable = text.slice(0, equals).trim().toUpperCase();
  // The part before TO is an ordinary assignment, such as I = 1, and is read as one.
  const first = assign(text.slice(0, to));
  const last = numberOf(text.slice(to + 2, stepAt < 0 ? undefined : stepAt));
  const stepSize = stepAt < 0 ? () => 1 : numberOf(text.slice(stepAt + 4));
  return {
    loops: 1,
    run(environment) {
      // Runs before the limit is worked out, so FOR I = 1 TO I + 3 ends at 4.
      void first(environment);
      const [limit, step] = [last(environment), stepSize(environment)];
      const { loops } = environment;
      const again = loops.findIndex((loop) => loop.variable === variable);
      if (again >= 0) loops.splice(again); // A jump out of a loop has left it open.
      // The test comes before the first round: FOR I = 5 TO 1 with no STEP skips its body and
      // opens no loop.
      if (isOver(toNumber(environment.variables.get(variable) ?? 0), limit, step)) environment.jump = 'past loop';
      else loops.push({ variable, limit, step, start: after(environment.place) });
    },
  };
}

function endLoop(text: string): Operation {
  const names = text.trim() ? splitAt(text, ',').map((name) => name.toUpperCase()) : [undefined];
  return {
    loops: -names.length,
    run(environment) {
      const { loops, variables } = environment;
      for (const name of names) {
        // A bare NEXT means the innermost loop; a name is looked for from the inside outwards.
        const at = name === undefined ? loops.length - 1 : loops.findLastIndex(({ variable }) => variable === name);
        const loop = loops[at];
        if (!loop) throw new BasicError('nextWithoutFor');
        // Loops opened inside this one and never finished are dropped here.
        loops.splice(at + 1);
        const value = toNumber(variables.get(loop.variable) ?? 0) + loop.step;
        variables.set(loop.variable, value);
        if (!isOver(value, loop.limit, loop.step)) {
          environment.jump = loop.start;
          return;
        }
        loops.pop();
      }
    },
  };
}

function end(environment: Environment): void {
  // END is a jump like the others, to an index beyond the last line of any program.
  environment.jump = { line: Number.POSITIVE_INFINITY, part: 0 };
}

// ── Pictures and sounds ──

const withConsole =
  (act: (console: Console, environment: Environment) => void | Promise<void>): Run =>
  (environment) =>
    environment.console
      ? act(environment.console, environment)
      : environment.openConsole().then((console) => act(console, environment));

interface Point {
  x: number;
  y: number;
}

/** `(x, y)` or `STEP(dx, dy)`, which counts from where the pen is; and what follows it. */
function readPoint(text: string): { rest: string; find(environment: Environment, from: Point): Point } {
  const [opening = '', isStep] = /^\s*(STEP\s*)?\(/i.exec(text) ?? [];
  if (!opening) throw new BasicError('pointWanted', text.trim());
  const inner = text.slice(opening.length);
  // The opening bracket is already cut off, so the closing one is looked for at the outer level,
  // and points such as (X(I), Y(I)) keep their inner brackets.
  const close = findSign(inner, [')']);
  const [x, y, ...more] = splitAt(inner.slice(0, close), ',').map(numberOf);
  if (close < 0 || !x || !y || more.length > 0) throw new BasicError('pointWanted', text.trim());
  return {
    rest: inner.slice(close + 1).trim(),
    // With the pen at (10, 20), STEP(5, -3) means (15, 17). The caller chooses what to count from.
    find: (environment, from) => ({
      x: x(environment) + (isStep ? from.x : 0),
      y: y(environment) + (isStep ? from.y : 0),
    }),
  };
}

function afterComma(text: string): string {
  // Empty text passes, since colour and shape may be left out; whatever else follows a point must
  // begin with a comma.
  if (text && !text.startsWith(',')) throw new BasicError('syntax', text);
  return text.slice(1);
}

function line(text: string): Run {
  const first = text.trim().startsWith('-') ? undefined : readPoint(text);
  const rest = first ? first.rest : text.trim();
  if (!rest.startsWith('-')) throw new BasicError('syntax', `LINE ${text}`);
  const second = readPoint(rest.slice(1));
  const [colour = '', shape = '', ...more] = splitAt(afterComma(second.rest), ',');
  if (!/^(BF?)?$/i.test(shape) || more.length > 0) throw new BasicError('syntax', `LINE ${text}`);
  const chosen = colour ? numberOf(colour) : undefined;
  return withConsole(({ screen }, environment) => {
    // LINE -(x, y) starts at the pen. The copy keeps the start fixed should drawing move the pen.
    const from = first?.find(environment, screen.pen) ?? { ...screen.pen };
    // A STEP here counts from the first point, not from the pen: LINE (10, 10)-STEP(5, 0) ends at
    // (15, 10).
    const to = second.find(environment, from);
    const ink = chosen?.(environment);
    if (!shape) screen.line(from, to, ink);
    else if (shape.length === 1) screen.frame(from, to, ink);
    else screen.box(from, to, ink);
  });
}

function circle(text: string): Run {
  const centre = readPoint(text);
  // Places may be empty, so an aspect can be given without colour or angles; only the radius is
  // required.
  const [radius, colour, start, stop, aspect] = numbersOf(afterComma(centre.rest));
  if (!radius) throw new BasicError('syntax', `CIRCLE ${text}`);
  return withConsole(({ screen }, environment) => {
    const at = centre.find(environment, screen.pen);
    const arc = { start: start?.(environment), stop: stop?.(environment), aspect: aspect?.(environment) };
    screen.circle(at, radius(environment), colour?.(environment), arc);
  });
}

function pset(text: string): Run {
  const point = readPoint(text);
  const [colour] = numbersOf(afterComma(point.rest));
  return withConsole(({ screen }, environment) => {
    screen.dot(point.find(environment, screen.pen), colour?.(environment));
  });
}

function color(text: string): Run {
  const [ink, paper] = numbersOf(text);
  return withConsole(({ screen }, environment) => screen.choose(ink?.(environment), paper?.(environment)));
}

function setScreen(text: string): Run {
  const [mode] = numbersOf(text);
  return withConsole((console, environment) => {
    const wanted = mode?.(environment) ?? 0;
    if (!console.screen.setMode(wanted)) throw new BasicError('noMode', wanted);
    environment.column = 0;
  });
}

const ticksASecond = 18.2;

function sound(text: string): Run {
  const [pitch, ticks] = numbersOf(text);
  if (!pitch || !ticks) throw new BasicError('syntax', `SOUND ${text}`);
  return withConsole(({ speaker }, environment) => {
    const [frequency, length] = [pitch(environment), ticks(environment)];
    const isHeard = frequency >= 37 && frequency <= 32_767;
    if ((frequency !== 0 && !isHeard) || length < 0 || length > 65_535)
      throw new BasicError('badValue', `SOUND ${text}`);
    // Pitch 0 is a timed rest, which programs use to set their pace: 9.1 ticks wait half a second.
    if (frequency === 0) return speaker.pause(length / ticksASecond);
    return speaker.play([{ at: 0, pitch: frequency, seconds: length / ticksASecond }], length / ticksASecond);
  });
}

function play(text: string): Run {
  const tune = readExpression(text);
  return withConsole(({ speaker }, environment) => speaker.playTune(toText(tune(environment))));
}

/**
 * Each reader gets the text after its word and returns a bare run or, for FOR and NEXT, a whole
 * operation with its loop count.
 */
const statements: Readonly<Record<string, (rest: string) => Run | Operation>> = {
  CLS: () => (environment) => {
    environment.column = 0;
    environment.clsCallback();
  },
  PRINT: print,
  INPUT: input,
  LET: assign,
  FOR: startLoop,
  NEXT: endLoop,
  GOTO: goto,
  GOSUB: gosub,
  RETURN: () => goBack,
  END: () => end,
  COLOR: color,
  SCREEN: setScreen,
  LINE: line,
  CIRCLE: circle,
  PSET: pset,
  SOUND: sound,
  PLAY: play,
  BEEP: () => () => soundSys.playSpeakerBeep(800, 0.2),
};

/** Words that other machines know, and what does the same here. */
const elsewhere: Readonly<Record<string, string>> = {
  ...Object.fromEntries(
    ['DIM', 'RANDOMIZE', 'LOCATE', 'DATA', 'PAINT', 'SLEEP', 'USING', 'WHILE'].map((word) => [word, word]),
  ),
  READ: 'DATA',
  RESTORE: 'DATA',
  WEND: 'WHILE',
  DO: 'WHILE',
  LOOP: 'WHILE',
};
function explain(text: string): void {
  // A word followed by an equals sign is a variable, so DATA = 5 stays an assignment. For words
  // not in the table this simply returns.
  const [, word = ''] = /^([A-Z]+)\b(?!\s*=)/i.exec(text.trim()) ?? [];
  const name = word.toUpperCase();
  if (Object.hasOwn(elsewhere, name)) throw new BasicError(`instead.${elsewhere[name]}`);
}

/** One statement by itself; IF, REM and the signs between statements are read with the line. */
export function readStatement(text: string): Operation {
  // The word must end where a name would, so PLAY$ = "C" does not match PLAY and is read as an
  // assignment.
  const [, word = '', rest = ''] = /^([A-Z]+)(?![\w$%А-ЯЁ])\s*(.*)$/is.exec(text) ?? [];
  const name = word.toUpperCase();
  const read = text.startsWith('?') ? () => print(text.slice(1)) : Object.hasOwn(statements, name) && statements[name];
  if (!read) explain(text);
  // Whatever no reader claims is tried as an assignment without LET, which raises the syntax error
  // if there is no equals sign.
  const operation = read ? read(rest) : assign(text);
  return typeof operation === 'function' ? { run: operation } : operation;
}
