/*
 * Drives the player through its public calls and its buttons, and reads the answers from the
 * window's clock and state line. Tests that use film() replace the browser's frames before they
 * open a window, and put them back at the end. After each test the windows are closed, so that
 * none is left for the next.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { AppVideoPlayer } from './video-player.ts';

const app = new AppVideoPlayer();
afterEach(() => winManager.closeAllWindows());

const addresses = [
  ['[SKULLHUNT.MP4]', false],
  ['CLIP.AVI', true],
  ['content/playmoor/x', true],
  ['film.mkv', false],
  ['  ', false],
  [undefined, false],
] as const;
for (const [address, isVideo] of addresses) {
  test(`${address} is ${isVideo ? 'a' : 'no'} video`, () => expect(app.isValidVideoUrl(address)).toBe(isVideo));
}

/** Lets a window's frames pass as fast as a test wants. */
function film(): { pass(seconds: number): void } {
  const waiting: FrameRequestCallback[] = [];
  let now = 1000;
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((next) => waiting.push(next));
  return {
    pass: (seconds) => {
      // The round of 0 seconds serves the frames already asked for, and the second moves the clock
      // on. A callback that asks again during a round waits for the next one, because splice(0)
      // has emptied the list.
      for (const at of [0, seconds]) {
        now += at * 1000;
        for (const next of waiting.splice(0)) next(now);
      }
    },
  };
}
const text = ({ body }: WindowRecord, part: string) => body.querySelector(part)!.textContent;
const press = ({ body }: WindowRecord, sign: string) => body.querySelector<HTMLElement>(`.glyph-${sign}`)!.click();

/**
 * open() returns before the window's contents are loaded, so a test has to wait for them.
 */
const isFilled = ({ body }: WindowRecord) => vi.waitFor(() => expect(body.firstChild).not.toBeNull());

test('the clip begins again when it is over, and after a stop', async () => {
  const { pass } = film();
  const shown = app.open();
  await isFilled(shown);
  expect([shown.title, text(shown, '.video-status')]).toEqual([
    'DEMO_CLIP.AVI - Orvane Media Player',
    '00:00 [STOPPED]',
  ]);
  press(shown, 'play');
  // The clip lasts 45 seconds, so 50 seconds leave it at 50 - 45 = 5.
  pass(50);
  expect(text(shown, '.video-status')).toBe('00:05 [PLAYING]');
  press(shown, 'pause');
  expect(text(shown, '.video-status')).toBe('00:05 [PAUSED]');
  press(shown, 'stop');
  expect([text(shown, '.video-status'), text(shown, '.video-time')]).toEqual(['00:00 [STOPPED]', '00:00 / 00:45']);
  vi.restoreAllMocks();
});

test('a film that cannot be read says so once, at each start', async () => {
  const shown = app.open('HOLIDAY.AVI', 'data:video/avi;base64,AAAA');
  const messages = () => [...winManager.windows.values()].filter(({ options }) => options.parent === shown.id);
  // The first start is open() itself, which plays because an address was given. Closing the
  // message lets the second start show a new one.
  for (const start of [() => {}, () => press(shown, 'play')]) {
    start();
    await vi.waitFor(() => expect(messages()).toHaveLength(1));
    expect(messages()[0]!.body.textContent).toContain('HOLIDAY.AVI');
    expect(text(shown, '.video-status')).toBe('00:00 [STOPPED]');
    winManager.closeWindow(messages()[0]!.id);
  }
});

test('two windows play for themselves', async () => {
  const { pass } = film();
  // Addresses in brackets lead to the drawn clip, yet they still make it start by itself.
  const [one, other] = [app.open('A.AVI', '[A]'), app.open('B.AVI', '[B]')];
  await Promise.all([one, other].map(isFilled));
  pass(1);
  press(one, 'pause');
  pass(3);
  expect(text(one, '.video-status')).toBe('00:01 [PAUSED]');
  expect(text(other, '.video-status')).toBe('00:04 [PLAYING]');
  vi.restoreAllMocks();
});
