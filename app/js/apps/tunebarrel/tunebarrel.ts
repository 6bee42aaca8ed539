/*
 * Runs a music player: one object holds the playlist, the current and the selected index, the
 * playing flags and the stored settings, and drives a sound output and a panel from them. The
 * panel is loaded after the window exists and goes with it, so calls to it are optional, while the
 * list and settings live on. Playback begins in play(), which hands the track to start(); that
 * picks a way to sound by the kind of track. Work that waits compares the turn counter before it
 * acts, because play() and stop() raise it. Settings mostly pass through change(), which applies,
 * shows and stores them.
 */
import { formatClock } from '../../lib/clock-text.ts';
import './texts.ts';
import { escape } from '../../lib/escape.ts';
import { layOver, readStored, writeStored } from '../../lib/stored.ts';
import type { MenuItem } from '../../shell/controls/open-menu.ts';
import { fileDialog } from '../../shell/file-dialog.ts';
import { type FilePath, paths, vfs } from '../../shell/files.ts';
import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { bands, type presets, reach } from './equaliser.ts';
import type { Panel } from './panel.ts';
import { findSkin, isSkinFile, parseSkinId, skins, skinText } from './skins.ts';
import { PlayerSound } from './sound.ts';
import {
  defaultPlaylist,
  readPlaylistFile,
  type Track,
  trackFromAddress,
  trackKind,
  withoutEnding,
  writePlaylistFile,
} from './track.ts';

export const STATE_KEY = 'orvane_tunebarrel_state';
export const WIN_ID = 'app_tunebarrel';
export const PROGRAM_PATH: FilePath = [...paths.programs, 'Tunebarrel'];
export const SKINS_PATH: FilePath = [...PROGRAM_PATH, 'Skins'];
const programName = 'Tunebarrel 98 Pro';
/**
 * The order in which nextPicture steps; the values are those that vizMode takes.
 */
const pictures = ['bars', 'scope', 'none'];

const firstState = {
  volume: 0.8,
  pan: 0,
  isShuffle: false,
  isRepeat: false,
  showRemaining: false,
  isEqOpen: true,
  isPlOpen: true,
  isShaded: false,
  eqEnabled: true,
  vizMode: 'bars',
  preamp: 0,
  eqGains: bands.map(() => 0),
  skin: 'classic',
};
type PlayerState = typeof firstState;
/**
 * Only the keys with a boolean value: the others map to never, which drops out of the union, so
 * toggle accepts 'isShuffle' but not 'volume'.
 */
type Switch = { [K in keyof PlayerState]: PlayerState[K] extends boolean ? K : never }[keyof PlayerState];

/**
 * What is no number counts as 0 before the limits apply: within('x', 0, 1) gives 0, and within(7,
 * -1, 1) gives 1.
 */
const within = (value: unknown, least: number, most: number) => Math.min(most, Math.max(least, Number(value) || 0));

/**
 * Stored settings may be out of range, so they are brought back into it here. The gains are built
 * from the bands, not from the stored list: a missing gain becomes 0 and surplus ones fall away.
 * An unknown skin gives way to the default.
 */
function readState(defaults: PlayerState, stored: unknown): PlayerState {
  const state = layOver(defaults, stored);
  return {
    ...state,
    volume: within(state.volume, 0, 1),
    pan: within(state.pan, -1, 1),
    preamp: within(state.preamp, -reach, reach),
    eqGains: bands.map((_, band) => within(state.eqGains[band], -reach, reach)),
    skin: findSkin(state.skin)?.id ?? defaults.skin,
  };
}

/** What stands for the contents of a tune that the sound card plays. */
const tuneOf = (name: string) => `[Standard MIDI File: ${name}]`;

/** Where a file begins with this, its content is the sound itself. */
const isSoundAddress = (text: string) => /^(data:|blob:|https?:|content\/|\[)/i.test(text.trim());

/** The music player. */
export class AppTunebarrel {
  /**
   * The array stays the same for the life of the player; changes to the list are made inside it,
   * and both indexes point into it.
   */
  readonly playlist: Track[] = defaultPlaylist();
  readonly skins = skins;
  readonly state: PlayerState = readStored(STATE_KEY, firstState, readState);
  /**
   * The sound gets a function instead of the values, so it can ask for the settings as they stand
   * at that moment.
   */
  readonly sound = new PlayerSound(() => this.state);
  currentTrackIndex = 0;
  selectedTrackIndex = 0;
  isPlaying = false;
  isPaused = false;
  seekDragging = false;
  win: WindowRecord | null = null;
  private panel: Panel | undefined;
  /** Counts what was started, so that a late answer knows that something else plays by now. */
  private turn = 0;
  readonly formatClock = formatClock;

  constructor() {
    // The end of a file leads on to the next track only while the player counts as playing.
    this.audio.addEventListener('ended', () => this.isPlaying && this.next());
    this.audio.addEventListener('durationchange', () => this.rememberDuration());
  }

  get audio(): HTMLAudioElement {
    return this.sound.audio;
  }

  get currentSkin(): string {
    return this.state.skin;
  }

  get currentTrack(): Track | undefined {
    return this.playlist[this.currentTrackIndex];
  }

  /** Seconds since the start of the current track. */
  get elapsed(): number {
    const track = this.currentTrack;
    // A stopped player shows 0, whatever position the audio element still has. Otherwise the
    // card's time comes first, and the element's time counts when that is 0.
    if (!track || !(this.isPlaying || this.isPaused)) return 0;
    return this.sound.cardTime || this.audio.currentTime || 0;
  }

  saveState(): void {
    writeStored(STATE_KEY, this.state);
  }

  // ── The window ──

  open(fileName?: string, src?: string): WindowRecord | undefined {
    // A skin file goes its own way and adds no track. A sound whose address is already in the list
    // is not added again but played where it stands.
    if (isSkinFile(fileName)) return this.openSkinFile(src);
    let target = -1;
    if (fileName && src) {
      target = this.playlist.findIndex((track) => track.src === src);
      if (target < 0) target = this.addTrack({ title: withoutEnding(fileName), src });
    }
    // With a window there, a call without a file only brings it to the front and leaves the
    // playing track alone.
    if (this.win) {
      this.bringForward();
      if (target >= 0) this.play(target);
      return this.win;
    }
    const start = Math.max(0, target);
    this.currentTrackIndex = start;
    this.selectedTrackIndex = start;
    const opened = this.createWindow();
    // The turn is noted now and compared when the delay is over. If a track was started or stopped
    // in between, the number differs and the automatic start is dropped; openPlaylist counts on
    // this when it opens the window and then plays its own track.
    const { turn } = this;
    opened.life.after(150, () => {
      if (this.win === opened && this.turn === turn) this.play(start);
    });
    return opened;
  }

  private createWindow(): WindowRecord {
    const opened = winManager.createWindow({
      id: WIN_ID,
      title: programName,
      icon: 'tunebarrel',
      width: 380,
      height: 'auto',
      minHeight: 0,
      resizable: false,
      maximizable: false,
      onClose: () => this.onWindowClosed(),
    });
    // Must be set before fill(), which compares it with its own window once the panel's code has
    // arrived.
    this.win = opened;
    void this.fill(opened);
    return opened;
  }

  /** The panel comes with the first opening, while the window is there already. */
  private async fill(opened: WindowRecord): Promise<void> {
    const { Panel } = await import('./panel.ts');
    // The window may have been closed, or closed and opened anew, during the import; a panel for
    // the old one must not replace the current one.
    if (this.win !== opened) return;
    this.panel = new Panel(this, opened);
    // Only now it has its height, and a small screen may be too low for it.
    const { element } = opened;
    const room = (element.parentElement?.clientHeight ?? 0) - element.offsetHeight;
    // With a parent 600 high and a window 500 high, room is 100, so a top of 140 becomes 100. If
    // the window is higher than its parent, room is negative and the top becomes 0.
    if (element.offsetTop > room) element.style.top = `${Math.max(0, room)}px`;
  }

  private bringForward(): void {
    if (this.win?.isMinimized) winManager.restoreWindow(WIN_ID);
    else winManager.bringToTop(WIN_ID);
  }

  private onWindowClosed(): void {
    // Stopping comes first, while the panel can still be told, and it raises the turn, so that a
    // start still waiting for its code does not sound after the window is gone.
    this.stop();
    this.sound.rest();
    this.win = null;
    this.panel = undefined;
  }

  // ── The list ──

  addTrack({
    title,
    artist = '',
    src,
    live = false,
  }: {
    title: string;
    artist?: string;
    src: string;
    live?: boolean;
  }): number {
    const track: Track = { title, artist, src, live, duration: '', seconds: 0 };
    // Tunes and live streams get a word in place of a length and keep 0 seconds, which also bars
    // seeking in them. A file shows an empty duration until probeDuration has found it.
    const kind = trackKind(track);
    if (kind !== 'file') track.duration = kind === 'midi' ? 'MIDI' : 'LIVE';
    this.playlist.push(track);
    // Not awaited: the index is returned at once, and the length is written into this same track
    // object later, wherever it stands in the list by then.
    void this.probeDuration(track);
    this.panel?.renderPlaylist();
    return this.playlist.length - 1;
  }

  /** Reads only the length of a sound file. */
  async probeDuration(track: Track): Promise<void> {
    if (trackKind(track) !== 'file') return;
    const { soundFile } = await import('../../shell/music/sound-files.ts');
    const made = soundFile(track.src);
    // Files that soundFile knows bring their length along, so no audio element is needed to read
    // it.
    if (made) return this.setDuration(track, made.seconds);
    const probe = new Audio();
    probe.preload = 'metadata';
    const read = () => {
      this.setDuration(track, probe.duration);
      probe.removeAttribute('src');
    };
    probe.addEventListener('loadedmetadata', read, { once: true });
    probe.src = track.src;
  }

  private setDuration(track: Track, seconds: number): void {
    // Turns away NaN, Infinity and 0, so a length already known is not overwritten by a useless
    // one.
    if (!Number.isFinite(seconds) || seconds <= 0) return;
    track.seconds = seconds;
    track.duration = formatClock(seconds);
    this.panel?.renderPlaylist();
  }

  rememberDuration(): void {
    const track = this.currentTrack;
    const { duration } = this.audio;
    if (!track || trackKind(track) !== 'file' || !Number.isFinite(duration)) return;
    // Whole seconds are compared, so 215.3 against 215.9 changes nothing and spares a redraw of
    // the list.
    if (Math.floor(track.seconds) !== Math.floor(duration)) this.setDuration(track, duration);
  }

  select(index: number): void {
    // Marks the track without playing it; an index outside the list is ignored.
    if (!this.playlist[index]) return;
    this.selectedTrackIndex = index;
    this.renderPlaylistMarks(true);
  }

  removeSelected(): void {
    const removed = this.selectedTrackIndex;
    if (!this.playlist[removed]) return;
    // Has to happen before the splice, as long as the index still means the track that is
    // sounding.
    if (removed === this.currentTrackIndex) this.stop();
    this.playlist.splice(removed, 1);
    // The current track moves up when one above it goes: with 3 playing and 1 removed, it is now
    // 2. Removing the last of five leaves both limits at 3, and an emptied list gives 0 for both
    // indexes.
    if (removed < this.currentTrackIndex) this.currentTrackIndex--;
    const last = Math.max(0, this.playlist.length - 1);
    this.currentTrackIndex = Math.min(last, this.currentTrackIndex);
    this.selectedTrackIndex = Math.min(last, removed);
    this.redraw();
  }

  moveSelected(direction: -1 | 1): void {
    const from = this.selectedTrackIndex;
    const to = from + direction;
    const [moved, other] = [this.playlist[from], this.playlist[to]];
    // At either end of the list there is no neighbour to swap with, so nothing moves.
    if (!moved || !other) return;
    this.playlist[from] = other;
    this.playlist[to] = moved;
    // The current index follows its track, not its place: if 2 moves down while 3 is playing, the
    // playing track is now at 2.
    if (this.currentTrackIndex === from) this.currentTrackIndex = to;
    else if (this.currentTrackIndex === to) this.currentTrackIndex = from;
    this.selectedTrackIndex = to;
    this.panel?.renderPlaylist();
    this.renderPlaylistMarks(true);
  }

  private replacePlaylist(tracks: readonly Track[]): void {
    this.stop();
    // Emptied and filled in place, since the field is readonly and other holders of the array
    // should see the new tracks. The caller's array is only read.
    this.playlist.splice(0, this.playlist.length, ...tracks);
    this.currentTrackIndex = this.selectedTrackIndex = 0;
    this.redraw();
  }

  private redraw(): void {
    this.panel?.renderPlaylist();
    this.panel?.syncControls();
  }

  // ── Playing ──

  play(index: number): void {
    const track = this.playlist[index];
    if (!track) return;
    // The new number makes the callbacks and waiting steps of the track before stale. It is taken
    // after the check, so a wrong index does not disturb what is playing.
    const turn = ++this.turn;
    this.currentTrackIndex = index;
    this.selectedTrackIndex = index;
    // The flags are set before the sound has begun, because start() is asked through isWanted
    // whether the player is still playing, and the controls should answer at once.
    this.isPlaying = true;
    this.isPaused = false;
    this.sound.stop();
    this.panel?.renderPlaylistMarks(true);
    this.panel?.syncControls();
    this.panel?.showTitle();
    this.start(track, () => this.turn === turn && this.isPlaying).catch((error) => {
      // A start that was overtaken may still fail; its error must not switch off the track that
      // plays now.
      if (this.turn !== turn) return;
      // A page that was not touched yet may not sound: the play button starts it.
      const mustWait = error instanceof DOMException && error.name === 'NotAllowedError';
      this.isPlaying = false;
      // Counting as paused makes pressPlay go through togglePause to sound.resume(), so the next
      // press goes on with this track.
      this.isPaused = mustWait;
      this.panel?.syncControls();
      if (!mustWait) this.flash(t('tunebarrel.silent', track.title));
    });
  }

  private async start(track: Track, isWanted: () => boolean): Promise<void> {
    const kind = trackKind(track);
    // Only an explicit false counts as offline; an undefined value lets the track start.
    if (/^https?:/i.test(track.src) && window.isOnline === false) {
      this.stop();
      this.flash(t('tunebarrel.offline'));
      return;
    }
    // Addresses that are not on the web need neither of the two modules, so the sound is asked for
    // right here, without waiting for an import.
    if (kind === 'file' && !/^https?:/i.test(track.src)) return this.sound.playAddress(track.src);
    const [files, card] = await Promise.all([
      import('../../shell/music/sound-files.ts'),
      import('../../shell/music/sound-card.ts'),
    ]);
    // The imports take time; by now the user may have stopped or chosen another track.
    if (!isWanted()) return;
    // Asks again at the end of the song, so a tune that was replaced cannot push the list onward.
    const onEnd = () => isWanted() && this.next();
    if (kind === 'midi') {
      this.sound.playCard((output) => card.playSong(output, card.songOfFile(track.src), onEnd));
      return;
    }
    const station = kind === 'stream' && files.station(track.src);
    // A station gets no end callback, so it does not lead on to the next track. Its function is
    // called once for the first piece and also handed over itself.
    if (station) {
      this.flash(t('tunebarrel.seeking'));
      this.sound.playCard((output) => card.playSong(output, station(), undefined, station));
      return;
    }
    const made = files.soundFile(track.src);
    if (made) this.flash(t('tunebarrel.seeking'));
    const address = made ? await made.address() : track.src;
    // A second check, because making the address may have taken a while too.
    if (isWanted()) await this.sound.playAddress(address);
  }

  /** The play button: goes on after a pause, else begins the marked track. */
  pressPlay(): void {
    // While something plays, the button starts the current track over, even if another one is
    // selected.
    if (this.isPaused) this.togglePause();
    else this.play(this.isPlaying ? this.currentTrackIndex : this.selectedTrackIndex);
  }

  togglePause(): void {
    // From a full stop there is nothing to resume, so this acts like the play button. Below this
    // point exactly one of the two flags is true.
    if (!this.isPlaying && !this.isPaused) {
      this.pressPlay();
      return;
    }
    if (this.isPlaying) this.sound.pause();
    else this.sound.resume();
    // Swapping the flags does for both directions: playing and not paused becomes paused and not
    // playing, and back.
    [this.isPlaying, this.isPaused] = [this.isPaused, this.isPlaying];
    this.panel?.syncControls();
  }

  stop(): void {
    // Raised even if nothing is playing, so that a delayed start from open() is called off as
    // well.
    this.turn++;
    this.isPlaying = false;
    this.isPaused = false;
    this.sound.stop();
    this.panel?.syncControls();
    this.renderClock();
  }

  prev(): void {
    const track = this.currentTrack;
    if (!track) return;
    // More than three seconds into a playing file, the first press returns to its beginning.
    // Otherwise it goes back one track and wraps round: from 0 in a list of five, (0 - 1 + 5) % 5
    // is 4.
    if (this.isPlaying && trackKind(track) === 'file' && this.audio.currentTime > 3) {
      this.audio.currentTime = 0;
      return;
    }
    this.play((this.currentTrackIndex - 1 + this.playlist.length) % this.playlist.length);
  }

  next(): void {
    const { length } = this.playlist;
    if (length === 0) return;
    // With a single track the loop below could never find a different index, so shuffle needs at
    // least two. It does not reach the end of the list, so repeat matters only without it.
    if (this.state.isShuffle && length > 1) {
      let index = this.currentTrackIndex;
      while (index === this.currentTrackIndex) index = Math.floor(Math.random() * length);
      this.play(index);
    } else if (this.currentTrackIndex + 1 < length) this.play(this.currentTrackIndex + 1);
    else if (this.state.isRepeat) this.play(0);
    else this.stop();
  }

  seekBy(seconds: number): void {
    if (!this.canSeek) return;
    this.seekTo(this.audio.currentTime + seconds);
    // canSeek has made sure that there is a current track. The position is read back from the
    // element, so the message shows the time after seekTo has limited it.
    const { seconds: length } = this.currentTrack!;
    this.flash(t('tunebarrel.flashSeek', formatClock(this.audio.currentTime, true), formatClock(length, true)));
  }

  seekTo(seconds: number): void {
    if (!this.canSeek) return;
    this.audio.currentTime = within(seconds, 0, this.currentTrack!.seconds);
    this.renderClock(); // During a pause nobody else does.
  }

  private get canSeek(): boolean {
    // A length of 0 means unknown or endless, and there is no range to seek in.
    return Boolean(this.currentTrack?.seconds) && (this.isPlaying || this.isPaused);
  }

  // ── Controls ──

  private change(patch: Partial<PlayerState>): void {
    // The state object is changed, not replaced. The new values must be in it before the sound
    // adjusts, the panel redraws and the state is stored, as all of these follow from it.
    Object.assign(this.state, patch);
    this.sound.adjust();
    this.panel?.syncControls();
    this.saveState();
  }

  toggle(key: Switch): void {
    this.change({ [key]: !this.state[key] });
    // Only these three switches show or hide parts of the window; the others need no new layout.
    if (['isEqOpen', 'isPlOpen', 'isShaded'].includes(key)) this.panel?.showParts();
    const said = { isShuffle: 'flashShuffle', isRepeat: 'flashRepeat' }[key as string];
    if (said) this.flash(t(`tunebarrel.${said}`, t(`tunebarrel.${this.state[key] ? 'on' : 'off'}`)));
  }

  setVolume(level: number): void {
    this.change({ volume: within(level, 0, 1) });
    this.flash(t('tunebarrel.flashVolume', Math.round(this.state.volume * 100)));
  }

  setPan(value: number): void {
    this.change({ pan: within(value, -1, 1) });
    const { pan } = this.state;
    // The sign is dropped for display and chooses the side: -0.25 is shown as 25 to the left. What
    // rounds to 0 percent, such as 0.004, is called the centre.
    const percent = Math.round(Math.abs(pan) * 100);
    const side = percent === 0 ? 'balCenter' : pan < 0 ? 'balLeft' : 'balRight';
    this.flash(t('tunebarrel.flashBalance', t(`tunebarrel.${side}`, percent)));
  }

  setBand(band: 'pre' | number, decibels: number): void {
    const value = within(decibels, -reach, reach);
    // Number formatting gives the minus sign by itself, but a plus has to be added: 3 is shown as
    // '+3', and 0 stays bare.
    const shown = `${value > 0 ? '+' : ''}${value}`;
    if (band === 'pre') this.change({ preamp: value });
    else this.change({ eqGains: this.state.eqGains.map((gain, index) => (index === band ? value : gain)) });
    this.flash(band === 'pre' ? t('tunebarrel.flashPreamp', shown) : t('tunebarrel.flashBand', bands[band], shown));
  }

  usePreset({ preamp, gains }: (typeof presets)[number]): void {
    // The gains are copied, so the state does not share its array with the preset. Choosing a
    // preset also switches the equaliser on.
    this.change({ preamp, eqGains: [...gains], eqEnabled: true });
  }

  nextPicture(): void {
    // After 'none' comes 'bars' again. An unknown mode gives -1, so the step lands on 0 and also
    // picks 'bars'.
    const at = pictures.indexOf(this.state.vizMode);
    this.change({ vizMode: pictures[(at + 1) % pictures.length]! });
  }

  /**
   * These pass a call on to the panel and do nothing while there is none. As arrow functions they
   * keep their object when handed over as callbacks.
   */
  syncControls = (): void => this.panel?.syncControls();
  fitCanvases = (): void => this.panel?.fitCanvases();
  renderClock = (): void => this.panel?.renderClock();
  renderViz = (): void => this.panel?.renderViz();
  renderPlaylistMarks = (reveal = false): void => this.panel?.renderPlaylistMarks(reveal);
  flash = (text: string): void => this.panel?.flash(text);

  menu(onList: boolean): MenuItem[] {
    const line: MenuItem = { separator: true };
    const picture = { bars: 'vizBars', scope: 'vizScope', none: 'vizOff' };
    // The entries that act on a track appear only when the menu is opened on the list.
    const ofTrack: MenuItem[] = [
      { label: t('tunebarrel.menuPlay'), bold: true, action: () => this.play(this.selectedTrackIndex) },
      { label: t('tunebarrel.menuRemove'), shortcut: 'Del', action: () => this.removeSelected() },
      { label: t('tunebarrel.menuClear'), action: () => this.replacePlaylist([]) },
      { label: t('tunebarrel.menuReset'), action: () => this.replacePlaylist(defaultPlaylist()) },
      line,
    ];
    return [
      ...(onList ? ofTrack : []),
      { label: t('tunebarrel.menuFile'), shortcut: 'O', action: () => this.openFileDialog() },
      { label: t('tunebarrel.menuUrl'), shortcut: 'L', action: () => this.openUrlDialog(true) },
      line,
      { label: t('tunebarrel.menuSkins'), submenu: () => this.skinItems() },
      {
        label: t('tunebarrel.menuViz'),
        submenu: Object.entries(picture).map(([mode, key]) => ({
          label: t(`tunebarrel.${key}`),
          checked: this.state.vizMode === mode && 'dot',
          action: () => this.change({ vizMode: mode }),
        })),
      },
    ];
  }

  // ── Files and addresses ──

  /** A file of the machine's disk: a song, a playlist or a skin. */
  openFile(name: string, content = '', path?: FilePath): unknown {
    // The order matters: skins and playlists hold text that is no sound address and would
    // otherwise end in the error below.
    if (isSkinFile(name)) return this.open(name, content);
    if (/\.m3u$/i.test(name)) return this.openPlaylist(content);
    if (content && !isSoundAddress(content)) {
      return winManager.openDialog({
        title: programName,
        icon: 'error',
        message: escape(t('tunebarrel.silent', name)),
      });
    }
    // An empty file stands for a tune: 'SONG.MID' without content gets the source '[Standard MIDI
    // File: SONG.MID]'.
    const src = content || tuneOf(name);
    const opened = this.open(name, src);
    const track = this.playlist.find((each) => each.src === src);
    // The first part of the path is left out, and openPlaylist puts it back in front. So ['root',
    // 'C:', 'Music'] with 'a.mp3' becomes 'C:\Music\a.mp3', a form that can be found again from a
    // saved list.
    if (track && path) track.file = [...path.slice(1), name].join('\\');
    return opened;
  }

  private openPlaylist(text: string): void {
    // The index of the first track to be added, noted before the list grows. If none of the
    // entries can be used, play(first) finds nothing there and returns.
    const first = this.playlist.length;
    for (const track of readPlaylistFile(text)) {
      // A letter, a colon and a backslash mark a path on the disk; it is looked up and replaced by
      // the file's content. Other sources are kept as they are.
      const isFile = /^[a-z]:\\/i.test(track.src);
      const node = isFile ? vfs.resolvePath([paths.documents[0]!, ...track.src.split('\\')]) : undefined;
      if (isFile && !node) continue; // It has been moved or deleted.
      const index = this.addTrack({ ...track, src: node ? node.content || tuneOf(track.src) : track.src });
      if (isFile) this.playlist[index]!.file = track.src;
    }
    if (!this.win) this.open();
    else this.bringForward();
    this.play(first);
  }

  openFileDialog(): void {
    const music = ensuredMusicFolder();
    fileDialog.show({
      mode: 'open',
      path: music,
      filters: [
        { label: t('tunebarrel.filterMusic'), exts: ['mp3', 'wav', 'mid', 'ogg', 'm3u', 'tbs'] },
        { label: t('fdlg.allFiles'), exts: ['*'] },
      ],
      parent: WIN_ID,
      onOk: (path, name) => this.openFile(name, vfs.readFile(path, name) ?? '', path),
    });
  }

  savePlaylist(): void {
    fileDialog.show({
      mode: 'save',
      path: ensuredMusicFolder(),
      fileName: t('tunebarrel.listName'),
      filters: [{ label: t('tunebarrel.filterList'), exts: ['m3u'] }],
      parent: WIN_ID,
      onOk: (path, name) => vfs.writeFile(path, name, writePlaylistFile(this.playlist)),
    });
  }

  openUrlDialog(playNow: boolean): void {
    winManager.openPromptDialog({
      title: t('tunebarrel.urlTitle'),
      icon: 'tunebarrel',
      message: t('tunebarrel.urlPrompt'),
      value: 'http://',
      onOk: (answer) => {
        const address = answer.trim();
        // The prefilled beginning, left untouched, counts as no answer.
        if (!address || address === 'http://') return;
        const track = trackFromAddress(address);
        const index = this.addTrack({ ...track, title: track.title || t('tunebarrel.webStream') });
        if (playNow) this.play(index);
      },
    });
  }

  // ── Skins ──

  setSkin(id: string): void {
    if (!findSkin(id)) return;
    // Set directly and not through change(), since a skin alters nothing about the sound.
    this.state.skin = id;
    this.saveState();
    this.panel?.wearSkin();
    this.panel?.tellSkin();
  }

  getInstalledSkinIds(): string[] {
    const files = vfs.list(SKINS_PATH).filter(({ key }) => isSkinFile(key));
    // Skins are known by the id inside the file, so a renamed file still counts and two copies
    // count once. The classic one needs no file. Filtering the full list keeps its order and drops
    // undefined ids.
    const installed = new Set(['classic', ...files.map(({ content }) => parseSkinId(content))]);
    return skins.map(({ id }) => id).filter((id) => installed.has(id));
  }

  installSkin(id: string): boolean {
    const skin = findSkin(id);
    if (!skin) return false;
    // An installed skin counts as success without being written again. False means an unknown id,
    // a missing program folder or a folder that could not be made.
    if (this.getInstalledSkinIds().includes(id)) return true;
    if (!vfs.resolvePath(PROGRAM_PATH)) return false;
    if (!vfs.resolvePath(SKINS_PATH) && !vfs.createFolder(PROGRAM_PATH, 'Skins')) return false;
    return vfs.writeFile(SKINS_PATH, skin.file, skinText(skin), 'tunebarrel');
  }

  openSkinFile(content?: string): WindowRecord | undefined {
    const id = parseSkinId(content);
    if (!id) {
      winManager.openDialog({ title: programName, icon: 'error', message: escape(t('tunebarrel.skinBroken')) });
      return undefined;
    }
    // The window comes first, and the skin is set after it; a panel that is still loading is
    // simply not told, but the state already holds the new id.
    if (this.win) this.bringForward();
    else this.open();
    this.setSkin(id);
    return this.win ?? undefined;
  }

  private skinItems(): MenuItem[] {
    const installed = this.getInstalledSkinIds();
    return [
      ...skins
        .filter(({ id }) => installed.includes(id) || id === this.currentSkin)
        .map(({ id, name }) => ({ label: name, checked: id === this.currentSkin, action: () => this.setSkin(id) })),
      { separator: true },
      { label: t('tunebarrel.menuGetSkins'), action: () => window.appVoyant?.open?.('http://www.tunebarrel.firm/') },
    ];
  }

  showSkinsMenu(x: number, y: number): void {
    window.contextMenu?.show(x, y, this.skinItems());
  }
}

const musicFolder: FilePath = [...paths.documents, 'Моя музыка'];
/**
 * Creates nothing: if the music folder is gone, the dialogs start in the documents folder.
 */
const ensuredMusicFolder = (): FilePath => (vfs.resolvePath(musicFolder) ? musicFolder : paths.documents);
