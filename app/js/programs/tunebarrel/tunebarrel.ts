/*
 * Runs the music player. One object holds the playlist, the stored settings and the transport
 * flags, and passes changes on to the sound and, once it is loaded, to the panel in the window.
 * Opening a sound finds it in the list or adds it, makes or raises the one window, and ends in
 * `play`, which chooses a way of sounding by the kind of track. Starting is asynchronous, so
 * `play` and `stop` raise a shared counter, and late answers compare their own number with it.
 * Edits of the list go through `showPlaylist`, which stores the list and then draws it.
 */
import './texts.ts';
import { formatClock } from '#lib/clock-text.ts';
import { escape } from '#lib/escape.ts';
import { followStored } from '#lib/stored.ts';
import type { FilePath } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { bands, type presets, reach } from './equaliser.ts';
import { installedSkinIds, installSkin } from './installed-skins.ts';
import { skinItems } from './menu.ts';
import type { Panel } from './panel.ts';
import { keepPlaylist, LIST_KEY, loadPlaylist, soundOf, tuneOf } from './playlist.ts';
import { findSkin, isSkinFile, parseSkinId, skins } from './skins.ts';
import { PlayerSound } from './sound.ts';
import { loadState, type PlayerState, type Switch, saveState, WIN_ID, within } from './state.ts';
import { readPlaylistFile, type Track, trackKind, withoutEnding } from './track.ts';

const programName = 'Tunebarrel 98 Pro';
/**
 * The order in which `nextPicture` steps through the display modes.
 */
const pictures = ['bars', 'scope', 'none'];

/** Where a file begins with this, its content is the sound itself. */
const isSoundAddress = (text: string) => /^(data:|blob:|https?:|content\/|\[)/i.test(text.trim());

/** The music player. */
export class AppTunebarrel {
  /**
   * This array is never replaced here, only changed in place, so a reference to it stays good when
   * another list is loaded.
   */
  readonly playlist: Track[] = loadPlaylist();
  readonly skins = skins;
  readonly getInstalledSkinIds = installedSkinIds;
  readonly installSkin = installSkin;
  readonly state: PlayerState = loadState();
  /**
   * The sound gets a function and not the values, so each call answers with the settings as they
   * are then.
   */
  readonly sound = new PlayerSound(() => this.state);
  /**
   * Index into the list; in an empty list it stays 0 and points at nothing, which is why
   * `currentTrack` may be undefined.
   */
  currentTrackIndex = 0;
  /**
   * The marked row. It can differ from the current track until something is played.
   */
  selectedTrackIndex = 0;
  /**
   * The methods here never leave this and `isPaused` true together; both false means stopped.
   */
  isPlaying = false;
  isPaused = false;
  seekDragging = false;
  win: WindowRecord | null = null;
  private panel: Panel | undefined;
  /** Counts what was started, so that a late answer knows that something else plays by now. */
  private turn = 0;

  /**
   * Hooks up what outlives a window: the stored list and the events of the one audio element.
   */
  constructor() {
    followStored(LIST_KEY, () => {
      if (this.win) return; // An open list is seen as it is.
      this.playlist.splice(0, this.playlist.length, ...loadPlaylist());
      this.currentTrackIndex = this.selectedTrackIndex = 0;
    });
    // Without the check, an `ended` that arrives after a stop would start the next track.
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
    if (!track || !(this.isPlaying || this.isPaused)) return 0;
    // A card time of zero falls through to the clock of the audio element.
    return this.sound.cardTime || this.audio.currentTime || 0;
  }

  saveState(): void {
    saveState(this.state);
  }

  // ── The window ──

  open(fileName?: string, src?: string): WindowRecord | undefined {
    // For a skin, `src` carries the content of the file and not an address.
    if (isSkinFile(fileName)) return this.openSkinFile(src);
    let target = -1;
    if (fileName && src) {
      // A sound that is already listed is played from its row, so opening the same address twice
      // adds nothing.
      target = this.playlist.findIndex((track) => track.src === src);
      if (target < 0) target = this.addTrack({ title: withoutEnding(fileName), src });
    }
    if (this.win) {
      this.bringForward();
      if (target >= 0) this.play(target);
      return this.win;
    }
    const start = Math.max(0, target);
    this.currentTrackIndex = start;
    this.selectedTrackIndex = start;
    const opened = this.createWindow();
    // Taken now and compared after the delay. If anything was started or stopped meanwhile, the
    // delayed start gives way: `openPlaylist` opens the window and plays its own first track at
    // once, and this one is then dropped.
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
    // Set before `fill`, which compares it with its own window after the import.
    this.win = opened;
    void this.fill(opened);
    return opened;
  }

  /** The panel comes with the first opening, while the window is there already. */
  private async fill(opened: WindowRecord): Promise<void> {
    const { Panel } = await import('./panel.ts');
    // The window may have been closed, or closed and opened anew, while the module was loading.
    if (this.win !== opened) return;
    this.panel = new Panel(this, opened);
    // Only now it has its height, and a small screen may be too low for it.
    const { element } = opened;
    // The largest `top` at which the whole window fits. In a parent 600 high, a window of 450
    // leaves 150, so one placed at 200 moves up to 150; a window higher than its parent goes to 0.
    const room = (element.parentElement?.clientHeight ?? 0) - element.offsetHeight;
    if (element.offsetTop > room) element.style.top = `${Math.max(0, room)}px`;
  }

  private bringForward(): void {
    if (this.win?.isMinimized) winManager.restoreWindow(WIN_ID);
    else winManager.bringToTop(WIN_ID);
  }

  /**
   * Stopping raises the counter too, so a track that is still loading does not begin to sound
   * after the window is gone.
   */
  private onWindowClosed(): void {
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
    const kind = trackKind(track);
    // Card music and streams show a word where a length would stand. Their `seconds` stay 0, which
    // also keeps them from being seekable.
    if (kind !== 'file') track.duration = kind === 'midi' ? 'MIDI' : 'LIVE';
    this.playlist.push(track);
    // Not awaited: the row appears at once and is drawn again when the length is known.
    void this.probeDuration(track);
    this.showPlaylist();
    return this.playlist.length - 1;
  }

  /** Reads only the length of a sound file. */
  async probeDuration(track: Track): Promise<void> {
    if (trackKind(track) !== 'file') return;
    const { soundFile } = await import('#shell/music/sound-files.ts');
    const made = soundFile(track.src);
    // Such a file states its own length, so nothing has to be loaded.
    if (made) return this.setDuration(track, made.seconds);
    const probe = new Audio();
    probe.preload = 'metadata';
    const read = () => {
      this.setDuration(track, probe.duration);
      probe.removeAttribute('src');
    };
    // If the address cannot be loaded this does not fire, and the duration stays empty.
    probe.addEventListener('loadedmetadata', read, { once: true });
    probe.src = track.src;
  }

  private setDuration(track: Track, seconds: number): void {
    // An audio element gives NaN before it knows the length and Infinity for an endless source;
    // neither may reach the list.
    if (!Number.isFinite(seconds) || seconds <= 0) return;
    track.seconds = seconds;
    track.duration = formatClock(seconds);
    this.showPlaylist();
  }

  rememberDuration(): void {
    const track = this.currentTrack;
    const { duration } = this.audio;
    if (!track || trackKind(track) !== 'file' || !Number.isFinite(duration)) return;
    // Whole seconds are compared, so 182.4 against 182.9 does not store and draw the list again.
    if (Math.floor(track.seconds) !== Math.floor(duration)) this.setDuration(track, duration);
  }

  select(index: number): void {
    if (!this.playlist[index]) return;
    this.selectedTrackIndex = index;
    this.renderPlaylistMarks(true);
  }

  /**
   * Keeps both indices on their tracks. With current 4 and selected 2, the current one becomes 3,
   * and the mark stays at 2, on the track that moved up. If the current track itself goes, playing
   * stops first, and its index then points at the follower.
   */
  removeSelected(): void {
    const removed = this.selectedTrackIndex;
    if (!this.playlist[removed]) return;
    if (removed === this.currentTrackIndex) this.stop();
    this.playlist.splice(removed, 1);
    if (removed < this.currentTrackIndex) this.currentTrackIndex--;
    // Gives 0 for an emptied list, so the indices never become negative.
    const last = Math.max(0, this.playlist.length - 1);
    this.currentTrackIndex = Math.min(last, this.currentTrackIndex);
    this.selectedTrackIndex = Math.min(last, removed);
    this.redraw();
  }

  moveSelected(direction: -1 | 1): void {
    const from = this.selectedTrackIndex;
    const to = from + direction;
    const [moved, other] = [this.playlist[from], this.playlist[to]];
    // At either end there is no neighbour, and nothing moves.
    if (!moved || !other) return;
    this.playlist[from] = other;
    this.playlist[to] = moved;
    // The current index follows its track, so the song that plays remains the current one after
    // the swap.
    if (this.currentTrackIndex === from) this.currentTrackIndex = to;
    else if (this.currentTrackIndex === to) this.currentTrackIndex = from;
    this.selectedTrackIndex = to;
    this.showPlaylist();
    this.renderPlaylistMarks(true);
  }

  replacePlaylist(tracks: readonly Track[]): void {
    // Stops first, while the current index still belongs to the old list.
    this.stop();
    this.playlist.splice(0, this.playlist.length, ...tracks);
    this.currentTrackIndex = this.selectedTrackIndex = 0;
    this.redraw();
  }

  /** After each change of the list, which the next evening finds as it was left. */
  private showPlaylist(): void {
    // Stored even without a panel, since tracks can be added before it has loaded.
    keepPlaylist(this.playlist);
    this.panel?.renderPlaylist();
  }

  private redraw(): void {
    this.showPlaylist();
    this.panel?.syncControls();
  }

  // ── Playing ──

  play(index: number): void {
    // An index outside the list does nothing, so callers need not check for an empty list.
    const track = this.playlist[index];
    if (!track) return;
    // The number of this start. Each later `play` or `stop` makes it stale.
    const turn = ++this.turn;
    this.currentTrackIndex = index;
    this.selectedTrackIndex = index;
    this.isPlaying = true;
    this.isPaused = false;
    this.sound.stop();
    this.panel?.renderPlaylistMarks(true);
    this.panel?.syncControls();
    this.panel?.showTitle();
    // The function tells `start`, after each wait, whether this track is still the wanted one.
    this.start(track, () => this.turn === turn && this.isPlaying).catch((error) => {
      // A failure of an earlier start must not touch the flags of the track that plays now.
      if (this.turn !== turn) return;
      // A page that was not touched yet may not sound: the play button starts it.
      const mustWait = error instanceof DOMException && error.name === 'NotAllowedError';
      this.isPlaying = false;
      // Held as a pause, so that `pressPlay` resumes this track and does not begin the marked one.
      this.isPaused = mustWait;
      this.panel?.syncControls();
      if (!mustWait) this.flash(t('tunebarrel.silent', track.title));
    });
  }

  private async start(track: Track, isWanted: () => boolean): Promise<void> {
    const kind = trackKind(track);
    // Only an explicit `false` counts as offline; an unset value lets the track try.
    if (/^https?:/i.test(track.src) && window.isOnline === false) {
      this.stop();
      this.flash(t('tunebarrel.offline'));
      return;
    }
    // A file that does not come from the web needs neither module, so it starts without waiting
    // for the imports.
    if (kind === 'file' && !/^https?:/i.test(track.src)) return this.sound.playAddress(track.src);
    const [files, card] = await Promise.all([
      import('#shell/music/sound-files.ts'),
      import('#shell/music/sound-card.ts'),
    ]);
    if (!isWanted()) return;
    // The end of a song moves on only if nothing else was started or stopped since.
    const onEnd = () => isWanted() && this.next();
    if (kind === 'midi') {
      this.sound.playCard((output) => card.playSong(output, card.songOfFile(track.src), onEnd));
      return;
    }
    const station = kind === 'stream' && files.station(track.src);
    if (station) {
      this.flash(t('tunebarrel.seeking'));
      // A station gives no `onEnd`, so its songs do not lead to the next track of the list.
      this.sound.playCard((output) => card.playSong(output, station(), undefined, station));
      return;
    }
    const made = files.soundFile(track.src);
    if (made) this.flash(t('tunebarrel.seeking'));
    const address = made ? await made.address() : track.src;
    // Checked again, because getting the address may have taken a while.
    if (isWanted()) await this.sound.playAddress(address);
  }

  /** The play button: goes on after a pause, else begins the marked track. */
  pressPlay(): void {
    if (this.isPaused) this.togglePause();
    else this.play(this.isPlaying ? this.currentTrackIndex : this.selectedTrackIndex);
  }

  togglePause(): void {
    // When stopped, this acts as the play button. `pressPlay` comes back here only during a pause,
    // so the two cannot call each other without end.
    if (!this.isPlaying && !this.isPaused) {
      this.pressPlay();
      return;
    }
    if (this.isPlaying) this.sound.pause();
    else this.sound.resume();
    // Exactly one of the two is true here, so swapping them turns playing into pause and back.
    [this.isPlaying, this.isPaused] = [this.isPaused, this.isPlaying];
    this.panel?.syncControls();
  }

  stop(): void {
    // Makes any start that is still waiting unwanted.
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
    // More than three seconds into a file, going back returns to its beginning; earlier, it goes
    // to the track before.
    if (this.isPlaying && trackKind(track) === 'file' && this.audio.currentTime > 3) {
      this.audio.currentTime = 0;
      return;
    }
    // The length is added so that the remainder is not negative: from index 0 of 5, (0 - 1 + 5) %
    // 5 gives 4, the last track.
    this.play((this.currentTrackIndex - 1 + this.playlist.length) % this.playlist.length);
  }

  next(): void {
    const { length } = this.playlist;
    if (length === 0) return;
    // A list of one must not come in here, since the loop below draws until the index differs from
    // the current one.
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
    const { seconds: length } = this.currentTrack!;
    // The position is read back from the element, so the message shows where the seek ended and
    // not what was asked for.
    this.flash(t('tunebarrel.flashSeek', formatClock(this.audio.currentTime, true), formatClock(length, true)));
  }

  seekTo(seconds: number): void {
    if (!this.canSeek) return;
    this.audio.currentTime = within(seconds, 0, this.currentTrack!.seconds);
    this.renderClock(); // During a pause nobody else does.
  }

  /**
   * The callers rely on this for their `!`: a known length means that there is a current track.
   */
  private get canSeek(): boolean {
    return Boolean(this.currentTrack?.seconds) && (this.isPlaying || this.isPaused);
  }

  // ── Controls ──

  change(patch: Partial<PlayerState>): void {
    // The state comes first, because the sound reads its settings from there when it adjusts.
    Object.assign(this.state, patch);
    this.sound.adjust();
    this.panel?.syncControls();
    this.saveState();
  }

  toggle(key: Switch): void {
    this.change({ [key]: !this.state[key] });
    // Only these three switches change which parts of the window are shown.
    if (['isEqOpen', 'isPlOpen', 'isShaded'].includes(key)) this.panel?.showParts();
    // Switches that are not named here give undefined and change without a message.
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
    // The side is chosen by the rounded percent: -0.254 shows 25 to the left, while 0.004 rounds
    // to 0 and is shown as the centre.
    const percent = Math.round(Math.abs(pan) * 100);
    const side = percent === 0 ? 'balCenter' : pan < 0 ? 'balLeft' : 'balRight';
    this.flash(t('tunebarrel.flashBalance', t(`tunebarrel.${side}`, percent)));
  }

  setBand(band: 'pre' | number, decibels: number): void {
    const value = within(decibels, -reach, reach);
    // Only values above zero need a sign added; a negative number brings its own.
    const shown = `${value > 0 ? '+' : ''}${value}`;
    if (band === 'pre') this.change({ preamp: value });
    else this.change({ eqGains: this.state.eqGains.map((gain, index) => (index === band ? value : gain)) });
    this.flash(band === 'pre' ? t('tunebarrel.flashPreamp', shown) : t('tunebarrel.flashBand', bands[band], shown));
  }

  usePreset({ preamp, gains }: (typeof presets)[number]): void {
    // The gains are copied, so the state does not share its array with the table of presets.
    this.change({ preamp, eqGains: [...gains], eqEnabled: true });
  }

  nextPicture(): void {
    // An unknown mode gives -1, and the step then lands on the first picture.
    const at = pictures.indexOf(this.state.vizMode);
    this.change({ vizMode: pictures[(at + 1) % pictures.length]! });
  }
  /**
   * These three are arrow functions, so they keep their object when handed on as callbacks, and do
   * nothing without a panel.
   */
  renderClock = (): void => this.panel?.renderClock();
  renderPlaylistMarks = (reveal = false): void => this.panel?.renderPlaylistMarks(reveal);
  flash = (text: string): void => this.panel?.flash(text);

  // ── Files and addresses ──

  /** A file of the machine's disk: a song, a playlist or a skin. */
  openFile(name: string, content = '', path?: FilePath): unknown {
    if (isSkinFile(name)) return this.open(name, content);
    if (/\.m3u$/i.test(name)) return this.openPlaylist(content);
    // Content that does not begin like an address cannot be played, so it gets a message and no
    // row.
    if (content && !isSoundAddress(content)) {
      return winManager.openDialog({
        title: programName,
        icon: 'error',
        message: escape(t('tunebarrel.silent', name)),
      });
    }
    const src = content || tuneOf(name);
    const opened = this.open(name, src);
    // `open` does not tell the index, so the track is found again by its address.
    const track = this.playlist.find((each) => each.src === src);
    if (track && path) {
      // Drops the first part of the path: ['x', 'Music'] with 'a.mp3' becomes Music\a.mp3. The
      // list is stored again below, since adding the track stored it without this.
      track.file = [...path.slice(1), name].join('\\');
      keepPlaylist(this.playlist);
    }
    return opened;
  }

  private openPlaylist(text: string): void {
    // The new tracks are appended, so the first of them will stand at the present length.
    const first = this.playlist.length;
    for (const track of readPlaylistFile(text)) {
      const isFile = /^[a-z]:\\/i.test(track.src);
      const src = isFile ? soundOf(track.src) : track.src;
      // A path for which no sound is found is left out.
      if (!src) continue;
      const index = this.addTrack({ ...track, src });
      if (isFile) this.playlist[index]!.file = track.src;
    }
    keepPlaylist(this.playlist);
    // Opened before playing, so that the `play` below overrides the delayed start in `open`.
    if (!this.win) this.open();
    else this.bringForward();
    this.play(first);
  }

  // ── Skins ──

  setSkin(id: string): void {
    // An unknown id leaves the present skin on.
    if (!findSkin(id)) return;
    this.state.skin = id;
    this.saveState();
    this.panel?.wearSkin();
    this.panel?.tellSkin();
  }

  openSkinFile(content?: string): WindowRecord | undefined {
    // Parsed before any window opens, so a broken file brings only the message.
    const id = parseSkinId(content);
    if (!id) {
      winManager.openDialog({ title: programName, icon: 'error', message: escape(t('tunebarrel.skinBroken')) });
      return undefined;
    }
    if (this.win) this.bringForward();
    else this.open();
    this.setSkin(id);
    return this.win ?? undefined;
  }

  showSkinsMenu(x: number, y: number): void {
    window.contextMenu?.show(x, y, skinItems(this));
  }
}
