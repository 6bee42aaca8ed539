/*
 * Runs BASIC programs through a fresh app for each test and compares what they write, or the
 * message they fail with, against fixed text. Most tests go through one helper, which taps the
 * console's output and feeds it prepared answers in place of typing. Others call the parser, the
 * renumbering, the tune reader and the editor window directly. Programs that may not end are given
 * a short time and then stopped, and stopping counts as success. Window manager and file store are
 * shared between tests, so windows are closed after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { homemadePrograms } from '#kits/sites/homemade.ts';
import { paths, vfs } from '#shell/files.ts';
import { extractBasicFromText, findTopLevelKeyword } from './syntax.ts';
import '#shell/texts-common.ts';
import { fileFrom } from '#shell/files/shelf.ts';
import { winManager } from '#shell/windows.ts';
import { placeIn } from './panel.ts';
import { reference } from './reference.ts';
import { renumber } from './renumber.ts';
import { samples } from './samples.ts';
import { AppStepbasic } from './stepbasic.ts';
import { firstPlaying, readTune } from './tune.ts';

let app: AppStepbasic;
beforeEach(() => {
  app = new AppStepbasic();
});
afterEach(() => {
  // Stopping comes before closing, so that no run is still waiting on a console or panel when its
  // window goes. The close hooks are removed first so that none of them takes part in the closing.
  app.stop();
  for (const open of winManager.windows.values()) open.beforeClose = undefined;
  winManager.closeAllWindows();
});

/** What a program writes; each INPUT takes the next answer. */
async function run(source: string, ...answers: string[]) {
  // A failing run answers its message alone; whatever the program had written before the failure
  // is dropped.
  let written = '';
  const console = await app.openConsole();
  const write = console.screen.write.bind(console.screen);
  // Replaced before the run starts. The app calls write on the screen object each time it prints,
  // so it finds this version, which records the text and still draws it.
  console.screen.write = (text) => {
    written += text;
    write(text);
  };
  // When the prepared answers run out, each further INPUT gets "0", so a missing answer does not
  // leave the test waiting.
  console.readLine = async () => answers.shift() ?? '0';
  const failure = await app.runProgram(source);
  console.screen.write = write;
  return failure?.message ?? written;
}

// Each row is a program and its exact output. In the row with TAB(8), "A, B" fills four columns,
// three spaces lead to column 8 for the 4, and the comma moves on to column 15 for Z. In the STEP
// .1 row the body runs 11 times and X is left one step past the end, at 2.1. T(2), T(1, 2) and the
// unset T(9) are separate entries: 5 - 7 + 0 gives -2.
test.each([
  ['10 FOR I = 1 TO 3\n20 PRINT I;\n30 NEXT I', '1 2 3'],
  ['FOR I = 3 TO 1 STEP -1: PRINT I;: NEXT: PRINT "!"', '3 2 1!\n'],
  ['10 FOR X = 1 TO 2 STEP .1: N = N + 1: NEXT: PRINT N; X', '11 2.1\n'],
  ['10 FOR I = 5 TO 1\n20 PRINT "NEVER"\n30 NEXT I\n40 PRINT "PAST"', 'PAST\n'],
  ['10 FOR I = 1 TO 2: FOR J = 1 TO 2: PRINT I * J;: NEXT J, I', '1 2 2 4'],
  ['10 GOSUB 100: PRINT "B"\n20 END\n100 PRINT "A";\n110 RETURN', 'AB\n'],
  ['10 IF 1 = 2 THEN PRINT "A" ELSE IF 2 = 2 THEN PRINT "B" ELSE PRINT "C"', 'B\n'],
  ['10 IF 1 = 1 THEN PRINT "A": GOTO 30\n20 PRINT "NO"\n30 PRINT "C"', 'A\nC\n'],
  ['10 A = 1: IF A = 0 AND A = 1 OR NOT A = 2 THEN 30\n20 PRINT "NO"\n30 PRINT "YES"', 'YES\n'],
  ['10 A$ = "A, B": PRINT A$; TAB(8); LEN(A$), "Z" \' PRINT 1', 'A, B   4      Z\n'],
  ['10 T(2) = 5: T(1, 2) = 7: PRINT T(1 + 1) - T(1, 2) + T(9)', '-2\n'],
  ['10 PRINT -2 ^ 2; 7 \\ 2; -7 MOD 3; (2 + 3) * 4; .1 + .2; &HFF', '-4 3 -1 20 0.3 255\n'],
  ['10 PRINT LEFT$("BASIC", 2) + MID$("BASIC", 4, 1); INSTR("BASIC", "S"); STRING$(3, "*")', 'BAI3***\n'],
  ['10 GOTO 20\n20 PRINT "FIRST": END\n20 PRINT "SECOND"', 'FIRST\n'],
  ['10 PRINT 1 / 0', 'Деление на ноль.'],
  ['10 GOTO 500', 'Строки 500 нет.'],
  ['10 PRINT (-8) ^ .5', 'Недопустимое значение: -8, 0.5'],
  ['10 PRINT 1E200 * 1E200', 'Слишком большое число.'],
  ['10 PRINT VAL("1E999"); 1E999', 'Слишком большое число.'],
  ['10 DIM A(10)', 'DIM не нужен: таблица появляется сама, как только в неё что-нибудь положат.'],
  ['10 DATA = 3: PRINT DATA', '3\n'],
  ['10 A$ = "A"\n20 A$ = A$ + A$: GOTO 20', 'В текст помещается не больше 32767 знаков.'],
  ['10 GOSUB 10', 'Слишком много GOSUB без RETURN.'],
  ['10 A$(I) = STRING$(32000, "A"): I = I + 1: GOTO 10', 'Память кончилась.'],
  ['10 A$ = 5', 'Нужен текст в кавычках, а не 5.'],
])('%j', async (source, expected) => {
  expect(await run(source)).toBe(expected);
});

test('INPUT asks again until it has its numbers', async () => {
  const source = '10 INPUT "AGE"; A\n20 INPUT "TWO", B, C$\n30 PRINT A + B; C$';
  // The first INPUT rejects a word and then takes 20. The second wants two values, so "1" alone is
  // refused, and "3,5" gives B = 3 and C$ = "5". The last line is therefore 23 followed directly
  // by 5. A semicolon after the prompt adds a question mark, a comma does not.
  const written = await run(source, 'много', '20', '1', '3,5');
  expect(written.split('\n')).toEqual(['AGE? Нужно число. Ещё раз.', 'AGE? TWOНужно число. Ещё раз.', 'TWO235', '']);
});

test('a program that never ends leaves the page its turn and can be stopped', async () => {
  const running = app.runProgram('10 GOTO 10');
  // This timer can only fire if the endless loop hands control back now and then; otherwise the
  // test would hang here.
  await new Promise((resolve) => setTimeout(resolve, 60));
  app.stop();
  expect(await running).toBeUndefined();
  // This run is stopped while it waits for an answer, not between statements. The waiting promise
  // has to be settled by the stop, or the await below would not return.
  const waiting = app.runProgram('10 INPUT A\n20 GOTO 10');
  await new Promise((resolve) => setTimeout(resolve, 60));
  app.stop();
  expect(await waiting).toBeUndefined();
});

test('conditions are split at the first operator of a fixed order, outside of quotes', () => {
  const environment = app.createEnv();
  // The text value contains an equals sign, to show that splitting looks at the source and not at
  // the values.
  environment.variables.set('A$', 'a=b').set('A', 5);
  const cases: [string, boolean][] = [
    ['A$ = "a=b"', true],
    ['A <= 5', true],
    ['1 = 1 <> 0', true],
    ['"" = 0', true],
    ['"x" < 1', false],
    ['"x" > 1', false],
    ['"10" < "9"', true],
    ['"10" < 9', false],
    ['(A = 5)', true],
    ['A$', true],
    ['""', false],
    ['0', false],
  ];
  // Each result is paired with its source text, so a mismatch shows which condition failed. Two
  // texts compare as text, which puts "10" before "9", while a text beside a number compares by
  // value. "x" is neither below nor above 1.
  expect(cases.map(([text]) => [text, app.evalCondition(text, environment)])).toEqual(cases);
});

test('lines, keywords and listings are found', () => {
  // A line number needs white space and code after it: "10PRINT 1" and a bare "10" stay unnumbered
  // code. The blank line yields no statement.
  const { statements, lineMap } = app.parseProgram('10 PRINT 1\r\n\n  20  CLS \n10PRINT 1\n10\n20 BEEP');
  expect(statements).toEqual([
    { lineNum: 10, code: 'PRINT 1' },
    { lineNum: 20, code: 'CLS' },
    { lineNum: null, code: '10PRINT 1' },
    { lineNum: null, code: '10' },
    { lineNum: 20, code: 'BEEP' },
  ]);
  expect(lineMap.get(20)).toBe(1);
  expect([findTopLevelKeyword('IF A$ = " THEN " then 5', 'THEN'), findTopLevelKeyword('PRINTTHEN', 'THEN')]).toEqual([
    17, -1,
  ]);
  // Three lines that begin with a number and a known keyword make a listing. PRINTX is no keyword,
  // so the first letter has only two and comes back whole; with CLS there are three, and the
  // greeting and the ending are cut away.
  const letter = (...lines: string[]) => ['Hello!', ...lines, 'Bye'].join('\n');
  const two = letter(' 10 print "hi"', '20 END', '30 PRINTX');
  expect(extractBasicFromText(two)).toBe(two);
  expect(extractBasicFromText(letter(' 10 print "hi"', '20 END', '30 CLS'))).toBe('10 print "hi"\n20 END\n30 CLS');
});

test('renumbered lines leave room, and jumps still find their lines', () => {
  const source =
    '5 IF A = 1 THEN 7 ELSE GOTO 100\nPRINT "GOTO 7"\n  7 GOSUB 5: GOTO 33 \' GOTO 5\n100 REM GOTO 7\n7 END';
  const changed =
    '10 IF A = 1 THEN 20 ELSE GOTO 30\nPRINT "GOTO 7"\n  20 GOSUB 10: GOTO 33 \' GOTO 5\n30 REM GOTO 7\n40 END';
  expect(renumber(source)).toBe(changed);
});

test('an immediate line writes below itself and forgets its variables', async () => {
  const output = document.createElement('pre');
  await app.runImmediateLine('A = 6: PRINT A * 7', output);
  expect(output.textContent).toBe('> A = 6: PRINT A * 7\n42\n');
  // Each immediate line gets a new environment and clears the output, so A reads as 0 and the
  // earlier 42 is gone.
  await app.runImmediateLine('PRINT A', output);
  expect(output.textContent).toBe('> PRINT A\n0\n');
  await app.runImmediateLine('PRINT )', output);
  expect(output.textContent).toBe('> PRINT )\nSyntax error: Непонятно: )\n');
});

test('tunes', () => {
  // The settings are copied because reading a tune changes them, and the shared defaults must stay
  // as they are.
  const { notes, seconds, unread } = readTune('T120 O3 L4 A P8 a8. >A- ML N34 X', { ...firstPlaying });
  // At tempo 120 a whole note lasts 2 seconds, so a quarter takes 0.5 and sounds for 7/8 of it,
  // 0.4375. The rest moves the next start to 0.75. The dotted eighth takes 0.375, and after ML the
  // last note sounds for its full 0.5.
  expect(notes.map(({ at, pitch, seconds: length }) => [at, Math.round(pitch), length])).toEqual([
    [0, 440, 0.4375],
    [0.75, 440, 0.328125],
    [1.125, 831, 0.4375],
    [1.625, 220, 0.5],
  ]);
  expect([seconds, unread]).toEqual([2.125, 'X']);
});

test('drawings stay on their screen', async () => {
  // The first line runs past both edges and must be clipped. STEP counts from the first corner, so
  // the filled box reaches from (2, 5) to (4, 7).
  await run('10 SCREEN 7: LINE (-5, 3)-(400, 3), 4: LINE (2, 5)-STEP(2, 2), 2, BF: CIRCLE (100, 100), 10, 9');
  const { screen } = await app.openConsole();
  const points = [
    [0, 3],
    [319, 3],
    [4, 7],
    [5, 7],
    [110, 100],
    [100, 90],
    [100, 100],
    [320, 3],
  ] as const;
  // Point (5, 7) lies just beside the box and the circle's centre is unfilled, so both are 0; a
  // point outside the screen answers -1.
  expect(points.map(([x, y]) => screen.point(x, y))).toEqual([4, 4, 2, 0, 9, 9, 0, -1]);
  expect(await run('10 COLOR 16')).toBe('Цвета 16 нет, есть от 0 до 15.');
});

test.each(samples.flatMap(({ listing, file }) => listing.map((text) => [file, text])))(
  'the sample %s runs, whatever happens',
  async (_, text) => {
    const failures = vi.fn();
    const running = app.runProgram(text).then((failure) => failure && failures(failure));
    (await app.openConsole()).readLine = async () => '5';
    // Some samples may run on, so a quarter of a second without a failure is enough. After the
    // stop the run is awaited, so a late failure is still counted.
    await Promise.race([running, new Promise((resolve) => setTimeout(resolve, 250))]);
    app.stop();
    await running;
    expect(failures).not.toHaveBeenCalled();
  },
);

test.each(homemadePrograms.map(({ file, listing }) => [file, listing]))(
  '%s, which a shop offers, runs and asks for its price',
  async (file, listing) => {
    // Waiting and tones take their time elsewhere; whoever presses a key wants to leave.
    const quick = listing
      .replace(/SOUND [^:\n]*?(?=( ELSE|:|$))/gm, 'U9 = 1')
      .replace(/PLAY "[^"]*"/g, 'U9 = 1')
      .replaceAll('INKEY$', 'CHR$(27)');
    const answers: Record<string, string[]> = {
      'CHAI.BAS': ['.001'],
      'BYKI.BAS': Array(12).fill('1234'),
      'KLAVA.BAS': ['ДВЕСТИ ДЕЛ'],
      'MORZE.BAS': ['Ёж, приём'],
      'OTMAZKA.BAS': ['', '0'],
      'BIORITM.BAS': ['1970', '2,29'],
      'GRYADKA.BAS': ['3', '2,5'],
      'RESHENIE.BAS': ['ПОРА?', 'ПОЗДНО', '-3', ''],
      'KURS.BAS': ['20.5', '500'],
    };
    if (file === 'LABIRINT.BAS')
      return expect(await run(quick.replace('230 K$', '230 GOTO 900: K$'))).toContain('ШТОЛЬЦ');
    const written = await run(quick, ...(answers[file] ?? []));
    const last = /^900 .*"(.+)"/m.exec(listing)?.[1] ?? '';
    expect(written).toContain(last);
  },
);

const onDisk = import.meta.glob<string>('#shell/files/disk/**/*.BAS', { query: '?raw', import: 'default' });
test.each([
  ['ЁЛКА', 'S NOVYM GODOM'],
  ['УГАДАЙ', 'POPYTOK:\n3', '50', '40', '47'],
  ['ПОДЪЕЗД', 'KONEC. LUCHSHIJ.', '7', '1', '2'],
])('%s, which lies on the disk, ends with %s', async (name, end, ...answers) => {
  // Some file systems store Ё and Й as a letter plus a mark; normalizing joins them so that the
  // names compare equal.
  const [, load] = Object.entries(onDisk).find(([path]) => path.normalize().endsWith(`${name}.BAS`))!;
  const { content } = fileFrom(`${name}.BAS`, await load());
  expect(await run(content!, ...answers)).toContain(end);
});

test('every example of the reference can be read', async () => {
  const texts = reference.flatMap(({ example }) => example).filter((text) => !/INPUT|GOTO 10|INKEY/.test(text));
  // An emptied line is skipped by the parser, so the rest of the example runs without waiting for
  // tones.
  const silent = texts.map((text) => text.replace(/^\d+ (PLAY|SOUND|BEEP).*$/gm, ''));
  for (const text of silent) expect(await app.runProgram(text), text).toBeUndefined();
});

test('a program is loaded, changed, saved and found again; the caret has its place', async () => {
  expect([placeIn('', 0), placeIn('a\nb\nc\n    d', 10)]).toEqual(['00001:001', '00004:005']);
  const opened = app.open('ОПЫТ.BAS', '10 A = 1\n20 PRINT A', paths.documents);
  // The panel is loaded by a dynamic import after the window opens, so the textarea is not there
  // at once.
  await expect.poll(() => app.panel).toBeTruthy();
  expect(opened.title).toBe('Quorvex Stepbasic 1.1 - ОПЫТ.BAS');
  const area = opened.body.querySelector('textarea')!;
  expect(area.value).toBe('10 A = 1\n20 PRINT A');
  area.value += '\n30 BEEP';
  area.dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true, bubbles: true, cancelable: true }));
  expect(vfs.readFile(paths.documents, 'ОПЫТ.BAS')).toBe('10 A = 1\n20 PRINT A\n30 BEEP');

  const letter = 'Type this:\n10 CLS\n20 PRINT 1\n30 END\nYours, Ira';
  vfs.writeFile(paths.documents, 'ira.txt', letter);
  // The window is already open, so the same panel loads the text at once and the textarea found
  // earlier stays valid.
  app.open('ira.txt', letter, paths.documents);
  expect(area.value).toBe('10 CLS\n20 PRINT 1\n30 END');
  area.dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true, bubbles: true, cancelable: true }));
  expect(vfs.readFile(paths.documents, 'ira.txt')).toBe(letter);
  // The extracted listing is saved under a new .BAS name, leaving the letter it came from
  // unchanged.
  expect(vfs.readFile(paths.documents, 'ira.BAS')).toBe(area.value);
});
