/*
 * Checks the site through its public methods: sequencer timing and loudness, stored progress, and
 * the layout of its texts and map. Most tests build their own site on empty storage, and sounds
 * are either recorded by a stub or rendered offline, so nothing is played aloud.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { padKinds } from './pads.ts';
import { jcardText } from './papers.ts';
import { ThumpdromeSite } from './site.ts';

// The visitor's record lives in localStorage, so steps from one test would otherwise turn up in
// the next.
beforeEach(() => localStorage.clear());

test('three steps sound a quarter of a second apart, then all is silent', () => {
  vi.useFakeTimers();
  const site = new ThumpdromeSite();
  const sounded: [string, number][] = [];
  site.player.audio = () => ({ currentTime: 1 }) as AudioContext;
  // The stubbed clock stands at 1, so subtracting it leaves the delay of each pad; rounding to
  // three places removes floating-point noise.
  site.voices.play = (_context, pad, start) => void sounded.push([pad, Number((start - 1).toFixed(3))]);
  expect(site.playPattern()).toBeUndefined();
  // 'kick' is not a known pad and must vanish without leaving a gap in the timing.
  localStorage.setItem(site.userKey, JSON.stringify({ pattern: ['bass', 'kick', 'acid', 'siren'] }));
  expect(site.playPattern()).toEqual(['bass', 'acid', 'siren']);
  expect(sounded).toEqual([
    ['bass', 0.05],
    ['acid', 0.3],
    ['siren', 0.55],
  ]);
  // Three steps of 0.25 seconds and a tail of 1.2 make 1950 ms, so the pattern is still on at 1949
  // and ends with the next millisecond.
  vi.advanceTimersByTime(1949);
  expect(site.synthPlayingId).toBe('pattern');
  vi.advanceTimersByTime(1);
  expect(site.synthPlayingId).toBeNull();
  vi.useRealTimers();
});

test('each pad can be heard, and no more', async () => {
  const site = new ThumpdromeSite();
  const loudest = async (render: (context: OfflineAudioContext) => void) => {
    // One channel of 24000 frames at 24000 Hz, which is one second of sound.
    const context = new OfflineAudioContext(1, 24000, 24000);
    render(context);
    const samples = (await context.startRendering()).getChannelData(0);
    return samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  };
  for (const pad of padKinds) {
    const level = await loudest((context) => site.voices.play(context, pad, 0.05));
    expect(level, pad).toBeGreaterThan(0.05);
    // A peak of 1 is full scale, beyond which the output would clip.
    expect(level, pad).toBeLessThan(1);
  }
});

test('sixteen steps fit, and stand in rows', () => {
  const site = new ThumpdromeSite();
  // Even steps are bass and odd ones break; the seventeenth is the one refused.
  const added = Array.from({ length: 17 }, (_, step) => site.addStep(step % 2 ? 'break' : 'bass'));
  expect(added.filter(Boolean)).toHaveLength(16);
  expect(site.beatText().split('\r\n').slice(4, 6)).toEqual([
    'БАС        |X.X.X.X.X.X.X.X.|',
    'БРЕЙК      |.X.X.X.X.X.X.X.X|',
  ]);
});

test('the report counts what was unmasked', () => {
  const site = new ThumpdromeSite();
  expect(site.piratesText()).toContain('Разоблачено: 0 из 10\r\n');
  expect(site.piratesText()).toContain('Пока ни одного фейка не проверено.');
  expect([site.unmask('b1'), site.unmask('a1'), site.unmask('b1'), site.unmask('no')]).toEqual([
    true,
    true,
    true,
    false,
  ]);
  const lines = site.docFor('pirates')!.text.split('\r\n');
  expect(lines[2]).toBe('Разоблачено: 2 из 10');
  // A1 comes first although b1 was unmasked before it.
  expect(lines[4]).toMatch(/^A1: «ANTS ATTACK 2000» = /);
});

test('a long title leaves the length in its column', () => {
  const site = new ThumpdromeSite();
  const album = { ...site.data.albums[0]!, tracks: [{ num: 1, title: 'x'.repeat(60), duration: '3:05' }] };
  const lines = jcardText(album).split('\r\n');
  // Of the 60 letters 47 are kept, so the length stays in its column.
  expect(lines[6]).toBe(`|  1. ${'x'.repeat(47)}   3:05 |`);
  expect(new Set(lines.slice(2, -2).map((line) => line.length))).toEqual(new Set([62]));
});

test('a pin on the wall hides the wall', () => {
  const page = document.createElement('div');
  page.innerHTML = new ThumpdromeSite().renderManezhkaAscii('echo');
  const rows = page.textContent!.split('\n');
  // The pin takes the place of one wall character: 34 + 1 + 11 = 46, the width of the map.
  expect(rows[0]).toBe(`${'#'.repeat(34)}Э${'#'.repeat(11)}`);
  expect(rows.at(-1)).toBe('='.repeat(46));
  expect(page.querySelectorAll('.is-chosen')).toHaveLength(1);
});
