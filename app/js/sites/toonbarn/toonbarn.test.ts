/*
 * Checks the cartoon site through its public methods: speech and its fallback, wallpapers, the
 * guestbook, and the drawing helpers it relies on. Storage is emptied before each test, because
 * the guestbook and the desktop settings could otherwise carry over. Speech is replaced by spies,
 * so the first test needs no real voices.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { getDisplaySettings } from '#shell/display/settings.ts';
import { drawFrame } from './art/draw-frame.ts';
import '#shell/icons.ts';
import '#shell/display.ts';
import { wrap } from './art/draw-frame.ts';
import { episodes, wallpapers } from './episodes.ts';
import { firstEntries } from './guests.ts';
import { ToonbarnSite } from './site.ts';

beforeEach(() => localStorage.clear());

test('a line is spoken in the voice of its figure, and beeped where there is no voice', () => {
  const site = new ToonbarnSite();
  // The odd capitals are on purpose: the voice is found only if the tag is compared in lower case.
  const voice = { lang: 'RU-ru' } as SpeechSynthesisVoice;
  const voices = vi.spyOn(speechSynthesis, 'getVoices').mockReturnValue([voice]);
  const said: SpeechSynthesisUtterance[] = [];
  vi.spyOn(speechSynthesis, 'speak').mockImplementation((utterance) => void said.push(utterance));
  // Keeps only the text; `speakLine` sets the other fields on the object, where the comparison
  // below finds them.
  vi.stubGlobal(
    'SpeechSynthesisUtterance',
    class {
      text: string;
      constructor(text: string) {
        this.text = text;
      }
    },
  );
  const beep = vi.spyOn(site, 'playBeepTone').mockReturnValue();
  // `nobody` is not in the cast, so its line must come out with the pitch and rate of `pufka`.
  expect([site.speakLine('boss', 'a'), site.speakLine('nobody', 'b')]).toEqual([true, true]);
  expect(said).toMatchObject([
    { text: 'a', lang: 'ru-RU', pitch: 0.7, rate: 1.1, voice },
    { text: 'b', pitch: 1.9, rate: 1.5 },
  ]);
  voices.mockReturnValue([]);
  expect(site.speakLine('boss', 'c')).toBe(false);
  expect(beep.mock.calls).toEqual([[180, 0.25]]);
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('a wallpaper is a picture of its episode, and hangs in the middle of the desktop', () => {
  const site = new ToonbarnSite();
  expect(site.setWallpaper('kitchen')).toBe(true);
  const { wallpaper, wallpaperMode } = getDisplaySettings();
  expect(wallpaper).toMatch(/^data:image\/png/);
  expect(wallpaperMode).toBe('center');
  // An unknown id gives no picture, so nothing is hung.
  expect(site.setWallpaper('tiger')).toBe(false);
  for (const { ep, frame } of wallpapers) expect(episodes.find(({ id }) => id === ep)?.frames[frame]).toBeDefined();
});

test('after the last picture comes the first', () => {
  const draw = (index: number) => {
    const canvas = document.createElement('canvas');
    canvas.width = 128;
    canvas.height = 72;
    drawFrame(canvas, episodes[0]!, index);
    return canvas.toDataURL();
  };
  expect(draw(episodes[0]!.frames.length + 2)).toBe(draw(2));
});

test('the guestbook takes over older entries, keeps sixty and no blank ones', () => {
  localStorage.setItem('orvane_toonbarn_guestbook_v1', '[{"name":"old","date":"1","text":"x"}]');
  const site = new ToonbarnSite();
  // The blank entry is refused, yet the list from the older key comes back and is stored under the
  // newer one.
  expect(site.addGuestbookEntry('x', '  ')).toEqual([{ name: 'old', date: '1', text: 'x' }, ...firstEntries]);
  // With the old entry and the last one this makes 62, so two must fall off the end.
  for (let count = 0; count < 60; count++) site.addGuestbookEntry('', String(count));
  const entries = site.addGuestbookEntry('x'.repeat(40), 'last');
  expect(entries[0]).toEqual({ name: 'x'.repeat(30), date: '28.11.1998', text: 'last' });
  expect(entries[1]?.name).toBe('Аноним');
  expect(JSON.parse(localStorage.getItem('orvane_toonbarn_guestbook_v2')!)).toHaveLength(60);
});

test('words fill lines; one that is too wide stands alone', () => {
  // Each character counts as one unit: `a bb` is 4 wide and fits into 5, while the next word is 8
  // wide by itself.
  const context = { measureText: (text: string) => ({ width: text.length }) } as CanvasRenderingContext2D;
  expect(wrap(context, 'a bb cccccccc dd', 5)).toEqual(['a bb', 'cccccccc', 'dd']);
});
