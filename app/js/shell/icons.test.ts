/*
 * Checks the path from drawings in text to SVG markup: runs of pixels, the two sizes, pictures of
 * the web and the table of icons. The last test reads the icon modules themselves and looks for
 * faults in their drawings.
 */
import { describe, expect, test } from 'vitest';
import { palette } from './icons/palette.ts';
import { addIcons, Icons, layer, px, webGif } from './icons.ts';

const outlinesOf = (markup: string) => [...markup.matchAll(/ d="([^"]+)"/g)].map(([, outline]) => outline);

describe('pixel art becomes rectangles', () => {
  // In 010 the first colour has runs at 0 and 2, which share one path; the second colour gets its
  // own. Paths follow the order in which colours first appear.
  test.each([
    ['one colour gives one rectangle', '000', ['M0 0h3v1h-3z']],
    ['alternating colours give one each', '010', ['M0 0h1v1h-1zM2 0h1v1h-1z', 'M1 0h1v1h-1z']],
    ['unknown characters stay transparent', '.0?', ['M1 0h1v1h-1z']],
    ['blanks around text and rows do not count', '\n   00\n   .1\n  ', ['M0 0h2v1h-2z', 'M1 1h1v1h-1z']],
  ])('%s', (_, art, outlines) => expect(outlinesOf(layer(art, 'px-lg'))).toEqual(outlines));

  test('a small drawing half as wide covers the same box', () => {
    const picture = px('0000\n0000', '00');
    expect(picture).toContain('viewBox="0 0 4 2"');
    expect(picture).toContain('<g class="px-sm" transform="scale(2)">');
  });
});

test('a picture of the web has its own size, and an unknown one is empty', () => {
  addIcons({ 'gif-test': { large: '000\n000' } });
  // Three by two pixels at scale 2 give 6 by 4. An unknown name falls back to 16 by 16, hence 32
  // by 32.
  expect(webGif('test', 2, '"new"')).toContain('style="width:6px;height:4px" title="&quot;new&quot;"');
  expect(webGif('nowhere', 2)).toBe('<span class="web-gif" style="width:32px;height:32px"></span>');
});

test('a key can be given a picture by hand, and names of objects are no keys', () => {
  Icons.folder = '<svg></svg>';
  expect(Icons.folder).toBe('<svg></svg>');
  // The table has no prototype, so inherited names find nothing.
  expect(Icons.constructor).toBeUndefined();
});

test('every drawing uses the palette and is whole', async () => {
  const known = new Set([...Object.keys(palette), '.']);
  const files = import.meta.glob<Record<string, unknown>>(
    ['./icons/*.ts', '!./icons/palette.ts', '../{programs/*,sites/*,games/*/*}/icon.ts'],
    { eager: true },
  );
  // Faults are collected so that one run names them all.
  const faults: string[] = [];
  const look = (name: string, art: string) => {
    const rows = art.trim().split('\n');
    if (rows.some((row) => row.length !== rows[0]?.length)) faults.push(`${name}: rows of different lengths`);
    for (const character of new Set(rows.join(''))) if (!known.has(character)) faults.push(`${name}: ${character}`);
  };
  const search = (name: string, value: unknown) => {
    if (!value || typeof value !== 'object') return;
    for (const [key, inner] of Object.entries(value)) {
      // Digits match the positions in a list of frames; any other key is searched deeper.
      if (/^(large|small|\d+)$/.test(key) && typeof inner === 'string') look(`${name} ${key}`, inner);
      else search(`${name} ${key}`, inner);
    }
  };
  for (const [file, module] of Object.entries(files)) search(file, module);
  expect(faults).toEqual([]);
});
