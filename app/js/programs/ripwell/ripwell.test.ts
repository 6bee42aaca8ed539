/*
 * Exercises the ripper through its public methods with the real window, virtual files and worker,
 * while the player is replaced by a mock. Each test gets a fresh app, a known disc in the drive
 * and no music folder. The panel arrives through an asynchronous import, so tests that read the
 * page wait for it first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { AppRipwell } from './ripwell.ts';

let app: AppRipwell;
const opened = vi.fn();
beforeEach(() => {
  vfs.insertCdRom('playmoor_09_1998');
  // Files left by an earlier test would make the ripper pick other names and would spoil the check
  // for an empty folder.
  vfs.deleteItem(paths.documents, 'Моя музыка', false);
  app = new AppRipwell();
  opened.mockClear();
  window.appTunebarrel = { open: opened };
});
afterEach(() => winManager.closeAllWindows());

/**
 * The bar is built with the panel, so its presence shows that the import has finished.
 */
const isFilled = () => vi.waitFor(() => expect(document.querySelector('.ripwell-bar')).not.toBeNull());

test('the bar shows whole blocks of its 38', async () => {
  app.open();
  await isFilled();
  // Of 38 blocks, 50 percent is 19, 1 percent is 0.38 and rounds to 0, 2 percent is 0.76 and
  // rounds to 1; 150 and -3 are clamped to the ends.
  const filled = [50, 1, 2, 150, -3].map((percent) => {
    app.renderProgressBar(percent);
    return document.querySelectorAll('.ripwell-bar > .is-full').length;
  });
  expect(filled).toEqual([19, 0, 1, 38, 0]);
});

test('data is never played: the first song goes to the player, under the name that is known', async () => {
  app.synthesizeTrackWav = async () => 'data:audio/wav,';
  // The first track of this disc is data, so track 02 is expected in its place.
  app.selectedTrackIdx = 0;
  await app.openSelectedInTunebarrel();
  app.lookedUp.playmoor_09_1998 = true;
  await app.openSelectedInTunebarrel();
  // With the drive empty the third call returns early, which is why only two calls are expected
  // below.
  vfs.ejectCdRom();
  await app.openSelectedInTunebarrel();
  expect(opened.mock.calls).toEqual([
    ['02 - Дорожка 02.mp3', 'data:audio/wav,'],
    ['02 - Утро в сосновом модеме.mp3', 'data:audio/wav,'],
  ]);
});

test('a ripped track lies in the music folder, as long as on the disc, and can be played', async () => {
  app.open();
  await isFilled();
  const track = app.getActiveDisc()!.disc.tracks[7]!;
  await app.rip([track]);
  expect(track.rippedFile).toBe('08 - Дорожка 08.mp3');
  expect(document.querySelector('.ripwell .status-pane')?.textContent).toBe(
    'Готово! Извлечено дорожек: 1 (MP3) -> C:\\My Documents\\Моя музыка',
  );
  // A second app starts from the stored names alone, so this proves that the name was saved and
  // not just kept in memory.
  expect(new AppRipwell().getActiveDisc()!.disc.tracks[7]!.rippedFile).toBe(track.rippedFile); // Another evening.
  const address = vfs.readFile(app.ensureMusicFolder(), track.rippedFile!)!;
  // The context serves only for decoding, so one frame is enough. Decoding resamples to its 48000
  // samples a second, on which the positions below rely.
  const sound = await new OfflineAudioContext(2, 1, 48000).decodeAudioData(await (await fetch(address)).arrayBuffer());
  expect(sound.duration).toBeCloseTo(track.durationSec, 0);
  // Samples 480000 to 960000 are seconds 10 to 20. Taking each hundredth leaves 4800 values, few
  // enough to spread into Math.max, and a peak above 0.05 rules out silence.
  const middle = sound.getChannelData(0).subarray(480000, 960000);
  expect(Math.max(...middle.filter((_, at) => at % 100 === 0))).toBeGreaterThan(0.05);
});

test('a stop ends the batch and leaves nothing half written', async () => {
  app.open();
  // Not awaited yet, so the stop can fall into the running batch; awaiting it afterwards also
  // proves that a stopped batch ends instead of hanging.
  const ripping = app.rip(app.getActiveDisc()!.disc.tracks);
  await new Promise((done) => setTimeout(done, 150));
  app.stopAll();
  await ripping;
  expect(app.ripping).toBe(false);
  expect(vfs.list(app.ensureMusicFolder())).toEqual([]);
});

test('a disc that is taken out ends the batch', async () => {
  app.open();
  await isFilled();
  const ripping = app.rip(app.getActiveDisc()!.disc.tracks);
  // The batch notices the empty drive at its next progress tick and ends as a failure, hence ERR
  // in the display.
  vfs.ejectCdRom();
  await ripping;
  expect(app.ripping).toBe(false);
  expect(document.querySelector('.ripwell-display')?.textContent).toBe('ERR');
});
