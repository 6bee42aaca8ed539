/*
 * Drives the command line from outside, as a user would: lines go in through run, and the tests
 * look at what is said, where the folder leads and what lies on the disk. The disk, folder and
 * session are shared by the helpers and set up anew before each test, so the lines within one test
 * build on each other while tests do not. Many expectations compare whole lists, so a stray
 * message or file fails them as well.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { VirtualFileSystem } from '../files.ts';
import { i18n } from '../texts.ts';
import { type DosReply, newSession, runLine, showFolder } from './interpreter.ts';
import { toDos83 } from './names.ts';

let disk: VirtualFileSystem;
let folder: string[];
let session = newSession();

/** Runs a line, then answers its questions one after the other. Nothing is waited for. */
function run(line: string, ...answers: string[]): DosReply {
  // The clock is fixed, so no result depends on the day of the run. Months count from 0, which
  // makes this 25 June.
  let reply = runLine(line, { disk, folder, session, now: new Date(1998, 5, 25, 12, 30) });
  const lines = [...reply.lines];
  // Goes on while something is waited for or an answer is left over. A question without an answer
  // stays open in the returned reply, and a superfluous answer adds the line no question.
  for (let waits = 0; reply.later || answers.length > 0; waits++) {
    // A wait uses up no answer; the answers are kept for the questions.
    const answer = reply.later ? undefined : answers.shift();
    reply = reply.later?.next() ?? reply.question?.answer(answer ?? '') ?? { lines: ['no question'] };
    lines.push(...reply.lines);
    // Turns a chain of waits that never ends into a failure with the name of the line.
    if (waits > 200) throw new Error(`${line} does not end`);
  }
  // A reply does not move us by itself; the next line starts where this one led because the folder
  // is kept here.
  folder = reply.folder ?? folder;
  return { ...reply, lines };
}
const names = () => Object.keys(disk.resolvePath(folder)?.children ?? {});

beforeEach(() => {
  // The expected messages are the English ones.
  i18n.setLanguage('en');
  disk = new VirtualFileSystem();
  session = newSession();
  // Both kinds of line ends occur, CRLF in the text and LF in the batch file, and neither has one
  // after its last line.
  const tree = {
    'Long Name.txt': 'one\r\ntwo',
    'a.tmp': 'a',
    'b.tmp': 'b',
    'start.bat': '@echo off\nmd x\ncd x\necho done',
  };
  disk.createFolder(['My Computer', 'C:'], 'T');
  folder = ['My Computer', 'C:', 'T'];
  for (const [name, content] of Object.entries(tree)) disk.writeFile(folder, name, content);
});

describe('short names', () => {
  // Eight places for the name, a gap, then three for the ending: html is cut to HTM. The last
  // point starts the ending, but a point at the very front does not.
  test.each([
    ['My Documents', true, 'MYDOCUME     <DIR>     '],
    ['readme.txt', false, 'README   TXT '],
    ['.htaccess', false, '.HTACCES     '],
    ['a.b.html', false, 'A.B      HTM '],
  ])('%s', (name, isDirectory, listed) => expect(toDos83(name, isDirectory)).toBe(listed));
});

describe('going about', () => {
  // Going up stops at the root of the drive. The word constructor is a name that every plain
  // object inherits, and it must not pass for a folder.
  test.each([
    ['cd..', 'C:\\'],
    ['cd \\my documents', 'C:\\My Documents'],
    ['cd \\mydocu~1\\downloads', 'C:\\My Documents\\Downloads'],
    ['CD "C:\\program files"', 'C:\\Program Files'],
    ['cd ..\\..\\..', 'C:\\'],
    ['cd constructor', 'C:\\T'],
    ['cd \\prog*', 'C:\\Program Files'],
    ['d:', 'D:\\'],
  ])('%s leads to %s', (line, place) => {
    run(line);
    expect(showFolder(folder)).toBe(place);
  });
});

test('what a command says goes into a file, or to its end', () => {
  const contentOf = (name: string) => disk.readFile(folder, name);
  expect(run('echo one > new.txt').lines).toEqual([]);
  // NEW.TXT has to find new.txt and add to it, not start a second file.
  run('type "Long Name.txt" >>NEW.TXT');
  expect(contentOf('new.txt')).toBe('one\none\ntwo\n');
  // The sign stands inside quotes, so no file may come of it; the list of names at the end would
  // show one.
  run('echo "a > b"');
  disk.writeFile(folder, 'packed.zip', { type: 'file', content: 'PK', files: [] });
  // No target, a pattern, a drive that is only read, a missing folder and a packed file: each
  // gives one message, and md must not run, so no y appears among the names.
  for (const target of ['', '*.tmp', 'D:\\x.txt', 'no\\x.txt', 'packed.zip'])
    expect(run(`md y > ${target}`).lines).toHaveLength(1);
  expect(names()).toEqual(['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat', 'new.txt', 'packed.zip']);
});

describe('files', () => {
  // A renamed entry moves to the end of the list, as Short.txt does. Refused lines leave the list
  // as it was: a name in use, a bad name, a no to the question.
  test.each([
    ['md Neu', [], ['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat', 'Neu']],
    ['md a.tmp', [], ['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat']],
    ['md a:b', [], ['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat']],
    ['del *.tmp', [], ['Long Name.txt', 'start.bat']],
    ['del *.*', ['n'], ['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat']],
    ['del .', ['y'], []],
    ['ren longname.txt Short.txt', [], ['a.tmp', 'b.tmp', 'start.bat', 'Short.txt']],
    ['ren a.tmp B.TMP', [], ['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat']],
    ['copy a.tmp c.tmp', [], ['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat', 'c.tmp']],
  ])('%s', (line, answers, left) => {
    run(line, ...answers);
    expect(names()).toEqual(left);
  });

  test('copying asks before it replaces, and never onto itself', () => {
    run('copy a.tmp B.TMP', 'n');
    expect(disk.readFile(folder, 'b.tmp')).toBe('b');
    run('copy a.tmp B.TMP', 'y');
    // Still four names: B.TMP has replaced b.tmp and did not come to lie beside it.
    expect([disk.readFile(folder, 'b.tmp'), names().length]).toEqual(['a', 4]);
    expect(run('copy a.tmp .').lines.at(-1)).toBe('Files copied: 0');
  });

  test('whole directories keep their names, and replace nothing without a yes', () => {
    for (const line of ['md x', 'md x\\y', 'md x\\z', 'echo y> x\\y\\n.txt', 'echo z> x\\z\\n.txt']) run(line);
    run('md to');
    run('xcopy x\\*.* to');
    expect(run('type to\\y\\n.txt').lines).toEqual(['y']);
    run('echo mine> to\\y\\n.txt');
    // Both files are there already, so it asks twice; the no keeps y\n.txt and the yes copies
    // z\n.txt, which makes 1.
    expect(run('xcopy x to', 'n', 'y').lines.at(-1)).toBe('Files copied: 1');
    expect(run('type to\\y\\n.txt').lines).toEqual(['mine']);
    run('xcopy x to /y');
    expect(run('type to\\y\\n.txt').lines).toEqual(['y']);
  });

  test('several files go into a folder, and a folder with files is not removed', () => {
    run('md x');
    expect(run('copy *.tmp x').lines).toEqual(['Files copied: 2']);
    run('rd x');
    expect(names()).toContain('x');
  });

  test('the drive with the disc is only read', () => {
    expect(run('copy a.tmp d:\\').lines).toEqual(['Drive D: can only be read']);
  });
});

test('a text is shown line by line, by its short name too', () => {
  expect(run('type longname.txt').lines).toEqual(['one', 'two']);
});

test('a batch file goes on where its lines have led', () => {
  // The batch file makes x and enters it. Its commands are not shown, since the first line turns
  // that off, and done is all that is said.
  expect([run('start').lines, showFolder(folder)]).toEqual([['done'], 'C:\\T\\x']);
});

test('the tree shows folders only, the last branch closed', () => {
  for (const line of ['md A', 'md B', 'md B\\C']) run(line);
  // B is the last branch, so its child is indented by blanks and not by a line going down.
  expect(run('tree').lines).toEqual(['C:\\T', '├───A', '└───B', '    └───C']);
});

test('what is no command may be a program, and is said to be unknown otherwise', () => {
  disk.writeFile(folder, 'GAME.EXE', { type: 'executable' });
  expect(run('game').starts).toEqual(['C:\\T\\GAME.EXE']);
  // Another inherited name, this time one that must not be found among the commands.
  expect(run('toString').lines).toEqual(['There is no command or program called toString']);
});

describe('what others say is read on', () => {
  // The cases cover switches written together, quotes that shield the pipe sign and keep double
  // blanks, a variable that nobody has set and that stays as typed, and output that goes nowhere.
  test.each<[line: string, said: string[]]>([
    ['dir /b | find ".TMP" /i', ['a.tmp', 'b.tmp']],
    ['dir /b/o-n *.tmp', ['b.tmp', 'a.tmp']],
    ['dir /s /b *.tmp', ['C:\\T\\a.tmp', 'C:\\T\\b.tmp']],
    ['sort < longname.txt', ['one', 'two']],
    ['type longname.txt | sort /r | more', ['two', 'one']],
    ['echo a  "b | c" /w', ['a  "b | c" /w']],
    ['echo.', ['']],
    ['echo %nobody% %prompt%', ['%nobody% $P$G']],
    ['dir > nul', []],
    ['for %f in (*.tmp) do type %f', ['a', 'b']],
    ['if exist a.tmp echo yes', ['yes']],
    ['if not exist a.tmp echo yes', []],
    ['if "a b"=="a b" echo same', ['same']],
  ])('%s', (line, said) => expect(run(line).lines).toEqual(said));
});

test.each<[line: string, answers: string[], name: string, content: string]>([
  ['copy con new.txt', ['first', 'second', '^Z'], 'new.txt', 'first\r\nsecond\r\n'],
  ['copy a.tmp+b.tmp both.tmp', [], 'both.tmp', 'a\r\nb\r\n'],
  ['copy a.tmp *.old', [], 'a.old', 'a'],
  ['ren *.tmp *.bak', [], 'b.bak', 'b'],
  ['xcopy . \\T2', [], '..\\T2\\b.tmp', 'b'],
])('%s', (line, answers, name, content) => {
  run(line, ...answers);
  // Read back through type, so line ends after the last line are not compared.
  expect(run(`type ${name}`).lines.join('\r\n')).toBe(content.trimEnd());
});

test('a batch file takes words, tests and jumps, and ends a loop', () => {
  const lines = ['@echo off', ':next', 'if "%1"=="" goto end', 'echo [%1]', 'shift', 'goto next', ':end', 'echo %0.'];
  disk.writeFile(folder, 'loop.bat', lines.join('\r\n'));
  // Each shift moves %0 along as well: it is loop at first, then A, then B C, which is why the
  // last line says B C.
  expect(run('loop A "B C"').lines).toEqual(['[A]', '[B C]', 'B C.']);
  disk.writeFile(folder, 'self.bat', '@self');
  expect(run('self').lines).toEqual(['The batch files call each other in circles']);
  // The echo that a batch file turned off must be on again once it has ended, also after a
  // failure.
  expect(session.echoes).toBe(true);
});

describe("a user's own batch file does the machine no harm", () => {
  // Each case would run away without a limit. Five calls in each copy multiply at every level, and
  // eight characters doubled 40 times would be more than eight trillion. The last line said shows
  // where the work was stopped, or that it came through.
  test.each<[name: string, lines: string[], last: string]>([
    ['calls itself five times', Array(5).fill('@self'), 'The batch files call each other in circles'],
    ['is long', Array(20_000).fill('@rem'), 'before'],
    [
      'has a line without end',
      ['a'.repeat(1_000_000)],
      `There is no command or program called ${'a'.repeat(1_000_000)}`,
    ],
    ['doubles a variable', ['@set x=12345678', ...Array(40).fill('@set x=%x%%x%')], 'That is too long for a variable'],
    [
      'doubles a file',
      ['@echo 12345678> x', ...Array(40).fill('@type x >> x')],
      `Not written: the disk is full or the file is protected`,
    ],
  ])('that %s', (_name, lines, last) => {
    disk.writeFile(folder, 'self.bat', ['@echo before', ...lines].join('\n'));
    expect(run('self').lines.at(-1)).toBe(last);
    expect(session.echoes).toBe(true);
  });
});

test('what a batch file deletes or writes over lies in the recycle bin', () => {
  run('md x');
  disk.writeFile([...folder, 'x'], 'diary.txt', 'mine');
  disk.writeFile(folder, 'z.zip', { type: 'file', files: ['letters'] });
  // What the batch file wrote itself does not count as the user's: new is replaced by newer, and
  // the first c deleted, without a trace in the bin. The second c is a.tmp under a new name, so it
  // is kept, with the content a.
  const lines = ['deltree /y x', 'echo new> b.tmp', 'echo newer> b.tmp', 'copy /y b.tmp z.zip'];
  lines.push('echo c> c', 'del c', 'ren a.tmp c', 'del c');
  disk.writeFile(folder, 'friend.bat', lines.join('\n'));
  run('friend');
  const thrown = disk.getRecycleBinItems().map(({ name, node }) => [name, node.content]);
  expect(thrown).toEqual([
    ['x', undefined],
    ['b.tmp', 'b'],
    ['z.zip', undefined],
    ['c', 'a'],
  ]);
  expect(run('type b.tmp').lines).toEqual(['newer']);
});

test('a directory moves and goes with all that is in it, but never into itself', () => {
  run('md x');
  run('md x\\y');
  // Putting x below itself would cut it off from the tree, so the line is refused and x is still
  // there for the moves that follow.
  expect(run('move x x\\y').lines).toEqual(['A directory cannot be put into itself']);
  run('move a.tmp x');
  run('move x z');
  expect(run('dir /b z').lines).toEqual(['y', 'a.tmp']);
  run('deltree z', 'y');
  expect(names()).toEqual(['Long Name.txt', 'b.tmp', 'start.bat']);
});

test('a program on the path starts with the document of this folder, and one here comes before a filed command', () => {
  disk.createFolder(['My Computer', 'C:'], 'BIN');
  disk.writeFile(['My Computer', 'C:', 'BIN'], 'PAD.EXE', { type: 'executable' });
  run('path c:\\bin');
  // The program is named without its folder, while the document gets its full path and its long
  // name.
  expect(run('pad longname.txt').starts).toEqual(['PAD.EXE C:\\T\\Long Name.txt']);
  // The word start finds start.bat in this folder, and the batch file wins.
  expect(run('start').lines).toEqual(['done']);
});

describe('editing', () => {
  // The name handed to the editor is the one on the disk where there is one, not the one typed. A
  // pattern without a match cannot become a new name.
  test.each([
    ['edit a.tmp', { name: 'a.tmp' }],
    ['edit longname.txt', { name: 'Long Name.txt' }],
    ['edit new.txt', { name: 'new.txt' }],
    ['edit', { name: 'NONAME.TXT' }],
    ['edit a*b', undefined],
  ])('%s', (line, edits) => {
    const reply = run(line);
    if (edits) expect(reply.edits).toEqual({ folder, ...edits });
    else expect(reply.edits).toBeUndefined();
  });
});
