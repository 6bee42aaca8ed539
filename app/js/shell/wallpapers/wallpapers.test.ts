/*
 * Checks when `wallpaperArt` paints and when it answers from what it has kept, by registering a
 * painter that counts its calls in `painted` and reports through `isComplete` whether the picture
 * is finished. Both are shared by the tests and put back after each one. The last test holds the
 * painters and the catalogue to the same names.
 */
import { afterEach, expect, test } from 'vitest';
import { wallpaperArt } from '../wallpapers.ts';
import { wallpapers } from './catalogue.ts';
import { painters } from './painters.ts';

let painted = 0;
let isComplete = true;
const paint = () => {
  painted++;
  return isComplete;
};

afterEach(() => {
  painted = 0;
  isComplete = true;
  document.getElementById('tile')?.remove();
});

test('a picture is painted once for each size, and again after a refresh', () => {
  wallpaperArt.painters.sample = { paint };
  const ask = () => [wallpaperArt.url('sample', 8, 6), wallpaperArt.url('sample', 16, 12)];
  expect(ask()).toEqual(ask());
  expect(painted).toBe(2);
  document.body.insertAdjacentHTML(
    'beforeend',
    '<i id="tile" data-wall-art="sample" data-wall-w="8" data-wall-h="6"></i>',
  );
  wallpaperArt.refresh('sample');
  // Two sizes made 2; the refresh adds 1, for the 8 by 6 tile on the page.
  expect(painted).toBe(3);
  expect(document.getElementById('tile')!.style.backgroundImage).toContain('data:image/jpeg');
});

test('an incomplete picture is painted again when it is asked for again', () => {
  wallpaperArt.painters.late = { paint };
  isComplete = false;
  expect(wallpaperArt.url('late', 8, 6)).toContain('data:image/jpeg');
  isComplete = true;
  wallpaperArt.url('late', 8, 6);
  wallpaperArt.url('late', 8, 6);
  // The unfinished picture and its finished successor make 2; the third request adds nothing.
  expect(painted).toBe(2);
});

test('a painter that fails, and an unknown name, give nothing', () => {
  wallpaperArt.painters.broken = {
    paint: () => {
      throw new Error('no paint left');
    },
  };
  expect([wallpaperArt.url('broken', 8, 6), wallpaperArt.url('unknown', 8, 6)]).toEqual(['', '']);
});

test('whatever the list offers can be painted', () => {
  expect(Object.keys(painters).sort()).toEqual(Object.keys(wallpapers).sort());
});
