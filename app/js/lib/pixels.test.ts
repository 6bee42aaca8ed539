/*
 * Checks drawing, palettes, fonts, random numbers, noise, sliced work and packed layers through
 * their exported functions alone. Pictures are compared as rows of text, which `rowsOf` makes from
 * the pixels, so a failure shows the shape itself. The colours at the top are shared and never
 * changed; whatever a test draws into, draws from or queues is made afresh. Within the generator
 * and work tests the order of the calls matters, since each expectation builds on the state left
 * by the one before.
 */
import { describe, expect, test } from 'vitest';
import { clouds, tilingClouds } from './noise.ts';
import { pack, unpack } from './packed.ts';
import { colourMap, lightMaps, nearestColour, paintBytes } from './palette.ts';
import { fonts } from './pixel-font.ts';
import { cssOf, hex, mix, Picture, scattered, shade } from './pixels.ts';
import { mulberry32, savedRandom, weighted } from './random.ts';
import { Work } from './slices.ts';

const [red, blue, black, white] = ['#ff0000', '#0000ff', '#000000', '#ffffff'].map(hex) as [
  number,
  number,
  number,
  number,
];
/**
 * Red becomes `#`, any other colour `o` and a clear pixel a dot. Only red is told apart, so a test
 * can draw its subject in red and the rest in another colour.
 */
const rowsOf = ({ w, h, px }: Picture) =>
  Array.from({ length: h }, (_, y) =>
    Array.from(px.subarray(y * w, y * w + w), (colour) => (colour === red ? '#' : colour ? 'o' : '.')).join(''),
  );

describe('pictures', () => {
  // Each drawing starts on a clear picture of 4 by 3. The rectangle from column -1 with width 3
  // keeps columns 0 and 1, and its height of 9 is cut at the lower edge.
  const shapes: [string, (picture: Picture) => Picture, string[]][] = [
    ['a rectangle half outside', (picture) => picture.rect(-1, 1, 3, 9, red), ['....', '##..', '##..']],
    ['a line', (picture) => picture.line(0, 0, 3, 2, red), ['#...', '.##.', '...#']],
    [
      'a polygon',
      (picture) =>
        picture.poly(
          [
            [0, 0],
            [3, 0],
            [3, 3],
          ],
          red,
        ),
      ['###.', '.##.', '..#.'],
    ],
    ['an outline', (picture) => picture.set(1, 1, red).outline(blue), ['.o..', 'o#o.', '.o..']],
    [
      'another picture, turned',
      (picture) => picture.blit(new Picture(2, 1).set(0, 0, red), 1, 1, { flip: true }),
      ['....', '..#.', '....'],
    ],
    [
      'an enlarged part',
      (picture) => picture.blit(new Picture(2, 2).set(1, 1, red), 2, -1, { scale: 2, part: [1, 1, 1, 1] }),
      ['..##', '....', '....'],
    ],
  ];
  for (const [name, draw, rows] of shapes) {
    test(name, () => expect(rowsOf(draw(new Picture(4, 3)))).toEqual(rows));
  }

  test('colours are packed as the canvas keeps them', () => {
    expect(new Uint8Array(new Uint32Array([hex('#102030')]).buffer)).toEqual(new Uint8Array([16, 32, 48, 255]));
    // Halves are cut off, not rounded: 255 * 0.5 = 127.5 becomes 127, which is 7f.
    expect(cssOf(mix(hex('#000000'), hex('#ff8040'), 0.5))).toBe('#7f4020');
    expect(cssOf(shade(hex('#808080'), 3))).toBe('#ffffff');
  });

  test('a scattered order names every pixel once', () => {
    expect(new Set(scattered(500)).size).toBe(500);
  });

  test('a palette is darkened and tinted within its own colours', () => {
    const palette = new Uint32Array([0, black, red, hex('#800000'), white]);
    // The search starts at 1 because place 0 means clear and must not stand in for a colour.
    expect(nearestColour(palette, hex('#f01010'), 1)).toBe(2);
    // Level 1 of 2 mixes half way to black. Red turns to 127, nearest to the 128 at place 3. That
    // one turns to 64, just as far from black as from itself, and the earlier place wins a tie.
    // White's match is left open.
    expect([...lightMaps(palette, 2)[1]!]).toEqual([0, 1, 3, 1, expect.any(Number)]);
    const bytes = new Uint8Array([2, 0]);
    const shown = new Uint32Array(2);
    paintBytes(
      bytes.map((byte) => colourMap(palette, () => white)[byte]!),
      palette,
      shown,
    );
    expect([...shown]).toEqual([white, 0]);
  });
});

test('every font writes both alphabets, measures what it draws and breaks lines', () => {
  const text = 'Съешь ещё этих булок? The quick brown fox jumps over 1234567890 lazy dogs!';
  for (const font of Object.values(fonts)) {
    for (const character of text) expect(font.glyph(character), character).toBeDefined();
    const width = font.measure(text);
    const picture = new Picture(width + 20, 60);
    font.draw(picture, text, 0, 15, red, { shadow: blue });
    const last = rowsOf(picture).reduce((most, row) => Math.max(most, row.lastIndexOf('#')), 0);
    // The text starts at column 0, so its last red column is one less than the measured width. The
    // blue shadow reaches further but is not counted, and the 20 spare columns would show any red
    // beyond the width.
    expect(last).toBe(width - 1);
    for (const line of font.wrap(text, width / 3)) expect(font.measure(line)).toBeLessThanOrEqual(width / 3);
  }
});

test('a saved generator goes on where it was', () => {
  const random = savedRandom(9);
  const first = [random(), random()];
  expect(first).toEqual(Array.from({ length: 2 }, mulberry32(9)));
  // The left side reads `state` before the right side draws again, so both give the third number.
  // Swapping them would compare the third with the fourth.
  expect(savedRandom(random.state)()).toBe(random());
  const drawn = Array.from(
    { length: 400 },
    () =>
      weighted(random, ['never', 'often', 'rarely'], (word) =>
        word.length % 5 === 0 && word === 'never' ? 0 : word.length - 4,
      )!,
  );
  expect(drawn).not.toContain('never');
  expect(weighted(random, ['never'], () => 0)).toBeUndefined();
});

test('noise stays within its limits and goes on over the edges of a texture', () => {
  const soft = tilingClouds(3, 4, 64);
  for (let at = -70; at < 70; at += 3.7) {
    // Moves one whole tile of 64 along both axes at once; the negative start and the step of 3.7
    // also try places left of zero and between whole pixels.
    expect(soft(at, 5)).toBeCloseTo(soft(at + 64, 5 - 64));
    const value = clouds(at, at / 3, 2);
    expect(value).toBeGreaterThanOrEqual(0);
    expect(value).toBeLessThan(1);
  }
});

test('long work is done in slices, in order, each key once', () => {
  // A clock moved by hand, 5 for each part, so the slices do not depend on the speed of the
  // machine.
  let time = 0;
  const done: string[] = [];
  const work = new Work();
  work.add('a', function* () {
    for (const part of ['a1', 'a2', 'a3']) {
      time += 5;
      done.push(part);
      yield;
    }
  });
  work.add('a', () => void done.push('twice'));
  work.add('b', () => void done.push('b'));
  const slice = { ms: 8, now: () => time };
  work.run(slice);
  // After `a1` the clock stands at 5, within the 8 allowed; after `a2` it stands at 10 and the
  // slice ends, with no job finished yet.
  expect([done, work.done]).toEqual([['a1', 'a2'], 0]);
  work.run({ most: 1 });
  // One of two jobs is finished: the second `a` was not taken on, or it would count here and
  // `twice` would appear.
  expect([done, work.done]).toEqual([['a1', 'a2', 'a3'], 0.5]);
  work.add('broken', () => {
    throw new Error('broken on purpose');
  });
  work.add('c', () => void done.push('c'));
  expect(() => work.run()).toThrow('on purpose');
  // The job that threw is not tried again, so this run goes on to `c`.
  work.run();
  expect([done.slice(3), work.isIdle]).toEqual([['b', 'c'], true]);
});

test('layers of cells are packed and come back; a damaged text is none', () => {
  // 101 cells do not fill the last byte at 1, 2 or 4 bits, and many values are too large for those
  // sizes, so only their low bits come back.
  const cells = Uint8Array.from({ length: 101 }, (_, at) => (at * 7) % 256);
  for (const bits of [1, 2, 4, 8] as const) {
    const text = pack(cells, bits);
    expect(text.length).toBe(Math.ceil(Math.ceil((101 * bits) / 8) / 3) * 4);
    expect(unpack(text, 101, bits)).toEqual(cells.map((cell) => cell % 2 ** bits));
    // Without its first four letters the text is three bytes short; the exclamation mark is no
    // base64 letter; the last two are not texts at all.
    for (const damaged of [text.slice(4), `${text}!`, undefined, 5]) expect(unpack(damaged, 101, bits)).toBeUndefined();
  }
});
