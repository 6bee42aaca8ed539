/*
 * Drives the player through its methods, with a stub for the sound and mostly with fake timers, so
 * that minutes of play pass at once. Each test starts with no stored edits, the same disc in the
 * drive and a new player. On that disc track 1 is data, so the queue begins with track 2 and
 * position 4 is track 6. Tests with the editor return to real timers, because it is loaded by a
 * dynamic import.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { vfs } from '#shell/files.ts';
import { i18n } from '#shell/texts.ts';
import { AppCDPlayer } from './cd-player.ts';

let player: AppCDPlayer;
beforeEach(() => {
  // This must come before the new player, which reads the stored edits as it is made.
  localStorage.removeItem('orvane_cdplayer_discs');
  vfs.insertCdRom('D:', 'office_games_98');
  player = new AppCDPlayer();
  player.synthesizeTrackWav = async () => 'data:audio/wav,';
  vi.useFakeTimers();
  // Vitest runs the returned function after each test. The player stops first, while its interval
  // still belongs to the fake clock.
  return () => {
    player.stop();
    vi.useRealTimers();
  };
});
const trackNow = () => player.getCurrentTrack()?.num;
const disc = () => player.getActiveDisc()!.disc;

test('a list of data tracks alone plays everything that can be heard', () => {
  // Track 1 is data and 77 does not exist, so the playlist yields nothing and the fallback is
  // used.
  disc().playlist = [1, 77];
  expect(player.getActivePlaylistTracks(disc()).map(({ num }) => num)).toEqual([2, 3, 4, 5, 6]);
});

test('previous: back to the start after more than three seconds, round the end before', () => {
  player.play();
  vi.advanceTimersByTime(4000);
  player.prevTrack();
  expect([trackNow(), player.elapsedSec]).toEqual([2, 0]);
  // Exactly three seconds is not yet "more than three", so this step goes back from position 0 to
  // 4.
  vi.advanceTimersByTime(3000);
  player.prevTrack();
  expect([trackNow(), player.state]).toEqual([6, 'playing']);
});

test('after the last track the player stops, but the button goes on to the first', () => {
  player.play();
  player.goTo(4);
  player.nextTrack(false);
  expect([trackNow(), player.state]).toEqual([2, 'playing']);
  player.goTo(4);
  // Index 5 is track 6, the last one. Its final tick advances by itself and so ends the play.
  vi.advanceTimersByTime(disc().tracks[5]!.durationSec * 1000);
  expect(player.state).toBe('stopped');
});

test('the introductions take ten seconds each, a shorter track its own time', () => {
  disc().tracks[1]!.durationSec = 7;
  player.introPlay = true;
  player.play();
  vi.advanceTimersByTime(7000);
  expect(trackNow()).toBe(3);
  vi.advanceTimersByTime(10_000);
  expect(trackNow()).toBe(4);
});

test('the disc button leads through all discs and the empty drive', () => {
  player.play();
  // The second press finds no following disc and opens the drive, hence the undefined.
  const seen = Array.from({ length: 4 }, () => {
    player.toggleDiscOrEject();
    return player.getActiveDisc()?.id;
  });
  expect(seen).toEqual(['office_games_2', undefined, 'playmoor_09_1998', 'office_games_98']);
  expect(player.state).toBe('stopped');
});

test('a disc that is taken out elsewhere falls silent', () => {
  player.play();
  vfs.ejectCdRom();
  // One tick is enough: it finds no current track and stops.
  vi.advanceTimersByTime(1000);
  expect(player.state).toBe('stopped');
});

test('the editor keeps one entry at least, and what it saves is there next time', async () => {
  vi.useRealTimers();
  player.open();
  await player.openPlaylistModal();
  player.draftPlaylist = [4];
  player.playlistRemoveSelected();
  expect(player.draftPlaylist).toEqual([4]);
  // Index 0 among the audible tracks is track 2, so the draft becomes [4, 2].
  player.editorSelectedAvailIdx = 0;
  player.playlistAddSelected();
  // The empty name for track 4 must leave its title as it was.
  player.draftTrackNames = { 2: 'Степлер', 4: '' };
  player.savePlaylistModal();
  const { artist, playlist, tracks } = new AppCDPlayer().getActiveDisc()!.disc;
  expect([artist, playlist, tracks[1]!.title, tracks[3]!.title]).toEqual([
    'Оркестр второго этажа',
    [4, 2],
    'Степлер',
    'Кресла до лифта',
  ]);
});

test('names typed for a disc that is taken out are not given to the next one', async () => {
  vi.useRealTimers();
  player.open();
  await player.openPlaylistModal();
  player.draftTrackNames = { 2: 'Степлер' };
  vfs.insertCdRom('D:', 'office_games_2');
  // The editor closes some time after the change of disc, so the test has to wait for it.
  await expect.poll(() => player.editor).toBeUndefined();
  expect(disc().tracks[1]!.title).not.toBe('Степлер');
});

test('the open editor follows the language, and what was typed stays', async () => {
  vi.useRealTimers();
  player.open();
  await player.openPlaylistModal();
  const editor = document.querySelector('.cdp-editor')!;
  const name = editor.querySelectorAll('input')[0]!;
  name.value = 'Мы';
  i18n.setLanguage('en');
  expect([/[а-я]/i.test(editor.querySelector('.cdp-between')!.textContent), name.value]).toEqual([false, 'Мы']);
  i18n.setLanguage('ru');
  player.closePlaylistModal();
});

test('printed names follow the language, given ones stay', () => {
  disc().tracks[1]!.title = 'Степлер';
  // The printed names are saved in Russian here and must still come out in English below.
  player.saveCatalog();
  i18n.setLanguage('en');
  const namesOf = (app: AppCDPlayer) => {
    const { artist, tracks } = app.getActiveDisc()!.disc;
    return [artist, tracks[1]!.title, tracks[2]!.title];
  };
  const names = ['The Second Floor Orchestra', 'Степлер', 'The Lift before Lunch'];
  expect([namesOf(player), namesOf(new AppCDPlayer())]).toEqual([names, names]);
  // Later code expects Russian names again.
  i18n.setLanguage('ru');
  expect(disc().tracks[2]!.title).toBe('Лифт до обеда');
});
