import { expect, test } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import { saveText } from './documents.ts';

const sources = import.meta.glob<string>(['../../sites/**/*.ts', './*.ts', '!../../**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
});

/** They write programs and the folder of a game, where nobody keeps anything of his own. */
const installers = ['../../sites/lumeway/setup.ts', '../../sites/romstead/site.ts'];

test('no site writes over what lies in the documents of its visitor', () => {
  expect(saveText('Chords.txt', 'Am C')).toBe('Chords.txt');
  vfs.writeFile(paths.documents, 'Chords.txt', 'Am C, and my own notes');
  expect(saveText('Chords.txt', 'Am C')).toBe('Chords (2).txt');
  expect(vfs.readFile(paths.documents, 'Chords.txt')).toBe('Am C, and my own notes');

  const writers = Object.keys(sources).filter((path) => /\.(writeFile|createFile)\(/.test(sources[path]!));
  expect(writers.filter((path) => !installers.includes(path))).toEqual([]); // `saveText` and `vfs.keepFile` are the ways.
});
