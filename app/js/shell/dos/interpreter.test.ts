import { beforeEach, describe, expect, test } from 'vitest';
import { VirtualFileSystem } from '../files.ts';
import { i18n } from '../texts.ts';
import { type DosReply, runLine, showFolder } from './interpreter.ts';
import { toDos83 } from './names.ts';

let disk: VirtualFileSystem;
let folder: string[];

/** Runs a line, then answers its questions one after the other. */
function run(line: string, ...answers: string[]): DosReply {
  let reply = runLine(line, { disk, folder, now: new Date(1998, 5, 25, 12, 30) });
  const lines = [...reply.lines];
  for (const answer of answers) {
    reply = reply.question?.answer(answer) ?? { lines: ['no question'] };
    lines.push(...reply.lines);
  }
  folder = reply.folder ?? folder;
  return { ...reply, lines };
}
const names = () => Object.keys(disk.resolvePath(folder)?.children ?? {});

beforeEach(() => {
  i18n.setLanguage('en');
  disk = new VirtualFileSystem();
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
  test.each([
    ['My Documents', true, 'MYDOCUME     <DIR>     '],
    ['readme.txt', false, 'README   TXT '],
    ['.htaccess', false, '.HTACCES     '],
    ['a.b.html', false, 'A.B      HTM '],
  ])('%s', (name, isDirectory, listed) => expect(toDos83(name, isDirectory)).toBe(listed));
});

describe('going about', () => {
  test.each([
    ['cd..', 'C:\\'],
    ['cd \\my documents', 'C:\\My Documents'],
    ['cd \\mydocu~1\\downloads', 'C:\\My Documents\\Downloads'],
    ['CD "C:\\program files"', 'C:\\Program Files'],
    ['cd ..\\..\\..', 'C:\\'],
    ['cd constructor', 'C:\\T'],
    ['d:', 'D:\\'],
  ])('%s leads to %s', (line, place) => {
    run(line);
    expect(showFolder(folder)).toBe(place);
  });
});

test('what a command says goes into a file, or to its end', () => {
  const contentOf = (name: string) => disk.readFile(folder, name);
  expect(run('echo one > new.txt').lines).toEqual([]);
  run('type "Long Name.txt" >>NEW.TXT');
  expect(contentOf('new.txt')).toBe('one\none\ntwo\n');
  run('echo "a > b"');
  for (const target of ['', '*.tmp', 'D:\\x.txt', 'no\\x.txt']) expect(run(`md y > ${target}`).lines).toHaveLength(1);
  expect(names()).toEqual(['Long Name.txt', 'a.tmp', 'b.tmp', 'start.bat', 'new.txt']);
});

describe('files', () => {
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
    expect([disk.readFile(folder, 'b.tmp'), names().length]).toEqual(['a', 4]);
    expect(run('copy a.tmp .').lines.at(-1)).toBe('Files copied: 0');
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
  expect([run('start').lines, showFolder(folder)]).toEqual([['done'], 'C:\\T\\x']);
});

test('the tree shows folders only, the last branch closed', () => {
  for (const line of ['md A', 'md B', 'md B\\C']) run(line);
  expect(run('tree').lines).toEqual(['C:\\T', '├───A', '└───B', '    └───C']);
});

test('what is no command may be a program, and is said to be unknown otherwise', () => {
  disk.writeFile(folder, 'GAME.EXE', { type: 'executable' });
  expect(run('game').starts).toEqual({ folder, key: 'GAME.EXE' });
  expect(run('toString').lines).toEqual(['There is no command or program called toString']);
});

describe('editing', () => {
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
