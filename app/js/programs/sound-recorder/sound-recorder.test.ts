/*
 * Tests the recorder without a real microphone: sounds are built from plain sample arrays, and
 * recordings are handed straight to insertRecording. Edits, undo and echo are checked by sample
 * values and positions, loading and saving through the virtual file system and the dialogs found
 * in the document. Each test gets a new recorder, and the windows are closed after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { dataAddress, writeWav } from '#lib/wav.ts';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import { addEcho } from './effects.ts';
import { AppSoundRecorder } from './sound-recorder.ts';

/**
 * Samples a second. Positions are often written as n / rate, which makes them sample numbers.
 */
const rate = 8000;
let app: AppSoundRecorder;
const samplesOf = (seconds: number, value: number) => new Float32Array(seconds * rate).fill(value);
const sound = (...channels: Float32Array<ArrayBuffer>[]) => app.makeBuffer(channels, rate);
const dialog = () => [...document.querySelectorAll('.win-window.is-dialog')].at(-1);
/**
 * Presses a button of the last dialog by its label, then waits a few milliseconds so that what
 * follows the click can run.
 */
async function answer(label: string) {
  [...(dialog()?.querySelectorAll('button') ?? [])].find(({ textContent }) => textContent === label)!.click();
  await new Promise((resolve) => setTimeout(resolve, 5));
}

beforeEach(() => {
  app = new AppSoundRecorder();
});
afterEach(() => {
  vi.restoreAllMocks();
  // A changed sound would make beforeClose refuse and ask, so the handlers are removed before the
  // windows are closed.
  for (const open of winManager.windows.values()) open.beforeClose = undefined;
  winManager.closeAllWindows();
});

test('speed changes pick the nearest samples and take the position along', () => {
  app.buffer = sound(Float32Array.from([1, 2, 3, 4, 5]));
  app.currentTime = 4 / rate;
  app.resample(2);
  // Five samples at double speed leave floor(5 / 2) = 2, taken from places 0 and 2; the position
  // goes from sample 4 to 2.
  expect([[...app.channels()[0]!], app.currentTime * rate]).toEqual([[1, 3], 2]);
  app.resample(0.5);
  expect([...app.channels()[0]!]).toEqual([1, 1, 3, 3]);
  // Half of one sample rounds down to 0, but at least one is kept.
  app.buffer = sound(Float32Array.from([7]));
  app.resample(2);
  expect([...app.channels()[0]!]).toEqual([7]);
});

test('cuts before and after the position', () => {
  app.buffer = sound(Float32Array.from([1, 2, 3, 4]), Float32Array.from([5, 6, 7, 8]));
  app.cut(0, 1 / rate);
  expect([app.channels().map((channel) => [...channel]), app.currentTime]).toEqual([
    [
      [2, 3, 4],
      [6, 7, 8],
    ],
    0,
  ]);
  app.cut(2 / rate, app.duration);
  expect([[...app.channels()[0]!], app.currentTime, app.dirty]).toEqual([[2, 3], 2 / rate, true]);
  // Cutting everything leaves no buffer at all, not an empty one.
  app.cut(0, app.duration);
  expect([app.buffer, app.currentTime]).toEqual([null, 0]);
});

test('a recording replaces what it was spoken over, in every channel, and may go on behind the end', () => {
  app.buffer = sound(samplesOf(2, 0.5), samplesOf(2, 0.25));
  app.recordFrom = 1;
  // The recording has one channel and the sound two, so both get the same samples. It starts at 1
  // and lasts 2 seconds, which lengthens the sound from 2 to 3.
  app.insertRecording(sound(samplesOf(2, -1)));
  const at = (seconds: number) => app.channels().map((channel) => channel[seconds * rate]);
  expect([app.duration, app.currentTime, at(0.5), at(1), at(2.5)]).toEqual([3, 3, [0.5, 0.25], [-1, -1], [-1, -1]]);
  app.recordFrom = 0;
  app.insertRecording(sound(samplesOf(1, 0)));
  expect([app.duration, app.currentTime, at(0.5), at(1)]).toEqual([3, 1, [0, 0], [-1, -1]]);
});

test('the position stays while the user is asked for the microphone', () => {
  app.buffer = sound(samplesOf(2, 0.5));
  app.seek(1);
  app.ensureAudio();
  // Set by hand with no microphone, this is the state during the question; tick must leave the
  // position alone then.
  app.isRecording = true;
  app.tick();
  expect(app.currentTime).toBe(1);
});

test('what was cut off too much comes back', () => {
  app.buffer = sound(samplesOf(3, 0.5));
  app.seek(2);
  app.cut(0, 2);
  app.resample(2);
  expect(app.duration).toBe(0.5);
  app.undo();
  app.undo();
  // Undo brings back the position as well as the samples, here the 2 seconds from before the first
  // cut.
  expect([app.duration, app.currentTime, app.canUndo]).toEqual([3, 2, false]);
});

test('an echo comes back later and softer', () => {
  // At 50 samples a second the delay of 0.18 seconds is 9 samples, so four repeats add 36 to the 3
  // given.
  const heard = addEcho(Float32Array.from([1, 0, 0]), 50);
  expect([heard[0], heard[9], heard[18], heard.length]).toEqual([1, 0.5, 0.25, 39]);
});

test.each(['plain words', 'data:image/png;base64,AAAA', 'data:audio/wav;base64,AAAA'])(
  'a file with %s is refused, and the sound stays',
  async (content) => {
    // The first two contents fail the check of the beginning; the third passes it and fails only
    // when decoded.
    vfs.writeFile(paths.documents, 'bad.wav', content);
    const kept = sound(samplesOf(1, 1));
    app.buffer = kept;
    await app.loadFile(paths.documents, 'bad.wav');
    expect(dialog()?.textContent).toContain(t('sndrec.badFile', 'bad.wav'));
    expect(app.buffer).toBe(kept);
  },
);

test('a sound comes back from its file', async () => {
  vfs.writeFile(paths.documents, 'a.wav', dataAddress(writeWav([samplesOf(1, 0.5)], rate), 'audio/wav'));
  app.dirty = true;
  await app.loadFile(paths.documents, 'a.wav');
  expect([app.fileName, app.dirty, app.duration]).toEqual(['a.wav', false, 1]);
  // Decoding converts to the context's own rate, so the middle is found from the new length and
  // the value compared loosely.
  expect(app.channels()[0]![Math.floor(app.buffer!.length / 2)]).toBeCloseTo(0.5, 2);
});

test('a save that fails tells the user, keeps the recording and holds back what was to follow', async () => {
  const then = vi.fn();
  app.open();
  Object.assign(app, { buffer: sound(samplesOf(1, 1)), fileName: 'a.wav', dirty: true });
  app.confirmDiscard(then);
  await answer('Cancel');
  expect([then.mock.calls.length, app.dirty]).toEqual([0, true]);

  // The disk refuses: the callback must not run, and the sound must still count as changed.
  const write = vi.spyOn(vfs, 'writeFile').mockReturnValue(false);
  app.confirmDiscard(then);
  await answer('Yes');
  expect(dialog()?.textContent).toContain(t('sndrec.notSaved', 'a.wav'));
  expect([then.mock.calls.length, app.dirty, app.duration]).toEqual([0, true, 1]);

  write.mockRestore();
  app.confirmDiscard(then);
  await answer('Yes');
  expect([then.mock.calls.length, app.dirty]).toEqual([1, false]);
  // Nothing is unsaved any more, so the callback runs at once without a dialog.
  app.confirmDiscard(then);
  expect(then).toHaveBeenCalledTimes(2);
});
