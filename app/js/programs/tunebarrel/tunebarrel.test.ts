/*
 * Tests the player from its text helpers up to the loudness of its sound. Tables of cases cover
 * kinds and addresses; the larger tests drive an AppTunebarrel made anew for each test and look at
 * its playlist, its state or the disk. A second AppTunebarrel within a test plays the part of a
 * later start, as it knows only what the first has stored.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { formatClock } from '#lib/clock-text.ts';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { PROGRAM_PATH, SKINS_PATH } from './installed-skins.ts';
import { adjustChain, createChain } from './sound.ts';
import { WIN_ID } from './state.ts';
import { readPlaylistFile, trackFromAddress, trackKind, writePlaylistFile } from './track.ts';
import { AppTunebarrel } from './tunebarrel.ts';

let app: AppTunebarrel;
beforeEach(() => {
  app = new AppTunebarrel();
});
// Windows belong to winManager and outlive the app of one test; one left open would upset the
// hasWindow check below.
afterEach(() => winManager.closeAllWindows());

const kinds = [
  ['content/music/Intro.mp3', false, 'file'],
  ['data:audio/wav;base64,AAAA', false, 'file'],
  ['[Standard MIDI File: ORVANE98\\HARBOUR.MID]', false, 'midi'],
  ['http://www.quorvex.firm/A.MIDI?x=1', false, 'midi'],
  ['http://www.quorvex.firm/radio', true, 'stream'],
] as const;
for (const [src, live, kind] of kinds) test(`${src} is a ${kind}`, () => expect(trackKind({ src, live })).toBe(kind));

/**
 * The title is what follows the last slash, decoded. "100%" is no valid escape, so decoding throws
 * and the text stays as typed. A known sound ending, in either case of letters, makes an address
 * not live.
 */
const addresses = [
  ['http://a.firm/x/Song%20one.MP3', 'Song one.MP3', false],
  ['http://a.firm/100%', '100%', true],
  ['http://a.firm/radio/', '', true],
] as const;
for (const [address, title, live] of addresses) {
  test(`typed: ${address}`, () => expect(trackFromAddress(address)).toMatchObject({ title, live, src: address }));
}

test('clock texts', () => {
  expect([formatClock(228), formatClock(5, true), formatClock(Number.NaN)]).toEqual(['3:48', '00:05', '0:00']);
});

test('a playlist file brings titles, artists and streams', () => {
  // "Quorvex - Порт" is split at " - ". The text of an #EXTINF line serves one entry, so the
  // second address takes its title from its own last part, "live".
  const text = '#EXTM3U\r\n#EXTINF:210,Quorvex - Порт\r\na.mp3\r\n\r\nhttp://x.rec/live\r\n';
  expect(readPlaylistFile(text)).toEqual([
    { artist: 'Quorvex', title: 'Порт', src: 'a.mp3', live: false },
    { artist: '', title: 'live', src: 'http://x.rec/live', live: true },
  ]);
});

test('a saved playlist names the files of the disk, and finds them again', () => {
  vfs.writeFile(paths.documents, 'Дудка.wav', 'data:audio/wav,');
  app.openFile('Дудка.wav', 'data:audio/wav,', paths.documents);
  const text = writePlaylistFile(app.playlist);
  expect(text).toContain('\r\nC:\\My Documents\\Дудка.wav\r\n');
  const another = new AppTunebarrel();
  // The stored list holds an empty src for a file of the disk; the two are equal because loading
  // reads the sound from the disk again.
  expect(another.playlist).toEqual(app.playlist); // The next evening.
  another.replacePlaylist([]);
  another.openFile('a.m3u', text);
  expect(another.playlist.at(-1)).toMatchObject({ title: 'Дудка', src: 'data:audio/wav,' });
  vfs.deleteItem(paths.documents, 'Дудка.wav', false);
  another.openFile('a.m3u', text);
  // The one entry comes from the opening before the deletion; the second opening adds none.
  expect(another.playlist.filter(({ title }) => title === 'Дудка')).toHaveLength(1);
});

test('the same file is queued once and played each time; the window starts what it was opened for', async () => {
  app.open('Дудка.mp3', 'data:audio/wav,');
  app.open('Дудка.mp3', 'data:audio/wav,');
  expect(app.playlist.map(({ title }) => title)).toEqual(['Tunebarrel Intro', 'Tillrattle', 'Дудка']);
  expect(app.currentTrackIndex).toBe(2);
});

test('whoever plays a track right after opening hears that one, not the first', async () => {
  const index = app.addTrack({ title: 'x', src: '[X.MID]' });
  app.open();
  app.play(index);
  // Leaves time for a delayed start by the window, which would otherwise come after the check and
  // go unseen.
  await new Promise((done) => setTimeout(done, 250));
  expect(app.currentTrackIndex).toBe(index);
});

test('next, previous and removing', () => {
  // Stands in for play without any sound, setting just the two fields that the checks below read.
  const started = vi.spyOn(app, 'play').mockImplementation((index) => {
    app.currentTrackIndex = index;
    app.isPlaying = true;
  });
  app.prev();
  expect(app.currentTrackIndex).toBe(1); // From the first to the last.
  app.next();
  // Without repeat, next at the end of the list stops and keeps the index.
  expect([app.isPlaying, app.currentTrackIndex]).toEqual([false, 1]);
  app.state.isRepeat = true;
  app.next();
  expect(app.currentTrackIndex).toBe(0);
  // With two tracks, a shuffle that passes over the current one can only reach the other.
  app.state.isShuffle = true;
  app.next();
  expect(app.currentTrackIndex).toBe(1);
  // Track 1 is playing while track 0 is removed, so it moves down to index 0 and plays on without
  // a new start.
  app.select(0);
  app.removeSelected();
  expect([app.playlist.length, app.currentTrackIndex, app.isPlaying]).toEqual([1, 0, true]);
  app.removeSelected();
  expect([app.playlist.length, app.currentTrackIndex, app.isPlaying]).toEqual([0, 0, false]);
  app.next();
  // The three are prev, next with repeat and next with shuffle; next on an empty list starts
  // nothing.
  expect(started).toHaveBeenCalledTimes(3);
});

test('a skin is installed as a file, and only as a file of its kind', () => {
  vfs.deleteItem(PROGRAM_PATH.slice(0, -1), 'Tunebarrel', false);
  expect(app.installSkin('gold')).toBe(false); // No folder of the player, no skins.
  vfs.createFolder(PROGRAM_PATH.slice(0, -1), 'Tunebarrel');
  expect([app.installSkin('gold'), app.installSkin('unheard')]).toEqual([true, false]);
  // The classic skin is listed although no file was installed for it.
  expect(app.getInstalledSkinIds()).toEqual(['classic', 'gold']);
  expect(vfs.readFile(SKINS_PATH, 'GOLDHIFI.TBS')).toBe(
    '[Tunebarrel Skin]\nid=gold\nname=Золотой Hi-Fi\nauthor=Brasswick\n',
  );
  // The ending decides: with .txt the same contents no longer count as a skin.
  vfs.renameItem(SKINS_PATH, 'GOLDHIFI.TBS', 'GOLDHIFI.txt');
  expect(app.getInstalledSkinIds()).toEqual(['classic']);
  expect(app.open('x.TBS', 'id=unheard')).toBeUndefined();
  expect(winManager.hasWindow(WIN_ID)).toBe(false);
});

test('the balance stays within its ends, and the choice survives', () => {
  app.setPan(1.5);
  // The second app reads the stored state, so this shows both the limit and the saving.
  expect(new AppTunebarrel().state.pan).toBe(1);
});

/** Loudness of a tone behind the player's controls. */
async function loudness(pitch: number, settings: Partial<Parameters<typeof adjustChain>[1]>): Promise<number> {
  // Half a second of sound: 22050 frames at 44100 a second. The context is not running yet, so
  // adjustChain sets its values at once instead of gliding to them.
  const context = new OfflineAudioContext(2, 22050, 44100);
  const chain = createChain(context);
  adjustChain(chain, { volume: 1, pan: 0, eqEnabled: true, preamp: 0, eqGains: [], ...settings });
  const tone = context.createOscillator();
  tone.frequency.value = pitch;
  tone.connect(chain.input);
  tone.start();
  // Skips the first quarter of a second, in which the filters settle.
  const heard = (await context.startRendering()).getChannelData(0).subarray(11025);
  return Math.sqrt(heard.reduce((sum, sample) => sum + sample ** 2, 0) / heard.length);
}

test('the equaliser is heard in its own band, and only while it is on', async () => {
  // The second band gets 12 dB, a factor of 10 ** (12 / 20), about 3.98; the tone at 63 must gain
  // more than 3.5 of it.
  const eqGains = [0, 12, 0, 0, 0, 0, 0, 0, 0, 0];
  const plain = await loudness(63, {});
  expect((await loudness(63, { eqGains })) / plain).toBeGreaterThan(3.5);
  expect((await loudness(2000, { eqGains })) / plain).toBeCloseTo(1, 1);
  expect((await loudness(63, { eqGains, eqEnabled: false })) / plain).toBeCloseTo(1, 2);
});
