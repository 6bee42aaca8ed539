/*
 * Plays the playlist of the inserted disc and keeps the state that its window shows. Time is
 * counted by a one-second interval and not by the sound: the audio element loops, and tick decides
 * when a track is over. Methods change state, currentQueuePos and elapsedSec first and then
 * refresh the panel, which may be absent. The playlist editor works on drafts that reach the
 * catalog, and from there the storage, when they are saved. Panel and editor are loaded when they
 * are first needed.
 */
import './texts.ts';
import { followStored } from '#lib/stored.ts';
import { vfs } from '#shell/files.ts';
import { insertedDisc, magazineDisc, readTrack } from '#shell/music/discs.ts';
import { i18n, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import {
  type Catalog,
  editedCatalog,
  keepEdits,
  type PlayerDisc,
  type PlayerTrack,
  shippedCatalog,
  storageKey,
  translate,
} from './catalog.ts';
import type { PlaylistEditor } from './editor.ts';
import type { CdPanel } from './panel.ts';

/** What the disc button puts in after which disc; after the others the drive opens. */
const following: Record<string, string> = { [magazineDisc]: 'office_games_98', office_games_98: 'office_games_2' };
const introSeconds = 10;
/** A tune returns until its track is over, so that it may be anywhere by then: the last seconds die away. */
const fadeSeconds = 3;

/** Plays the tracks of the disc in drive D:. */
export class AppCDPlayer {
  readonly defaultCatalog: Catalog = shippedCatalog();
  readonly catalog: Catalog = editedCatalog();
  state: 'stopped' | 'playing' | 'paused' = 'stopped';
  /**
   * An index into the queue of audible tracks, not a track number.
   */
  currentQueuePos = 0;
  elapsedSec = 0;
  randomOrder = false;
  continuous = false;
  introPlay = false;
  showsRemaining = false;
  audioEl: HTMLAudioElement | null = null;
  tickTimer: ReturnType<typeof setInterval> | null = null;
  // The playlist editor.
  draftPlaylist: number[] = [];
  draftTrackNames: Record<number, string> = {};
  editorSelectedAvailIdx = 0;
  editorSelectedPlayIdx = 0;
  editor: PlaylistEditor | undefined;
  private editedDisc: PlayerDisc | undefined;
  private panel: CdPanel | undefined;
  private window: WindowRecord | undefined;
  /**
   * Goes up with each start and each silence, so that a sound which arrives late can be recognised
   * and dropped.
   */
  private reading = 0;
  private discAtPlay: string | undefined;
  /** When the clock last went on, in the page's milliseconds. */
  private tickedAt = 0;

  constructor() {
    followStored(storageKey, () => {
      // The new values are copied into the existing disc objects. Replacing the objects would make
      // noticeDisc believe that another disc is in the drive, and close the editor.
      for (const [id, disc] of Object.entries(editedCatalog())) Object.assign(this.catalog[id] ?? {}, disc);
      this.refreshUI();
    });
    i18n.addListener(() => {
      translate(this.defaultCatalog);
      translate(this.catalog);
      this.refreshUI();
    });
  }

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_cd_player',
      title: t('cdplayer.title'),
      icon: 'cd-player',
      width: 316,
      height: 'auto',
      resizable: false,
      maximizable: false,
      onClose: () => {
        this.stop();
        this.panel = undefined;
        this.window = undefined;
      },
    });
    // If the window was open already, the same record comes back and must not be filled twice.
    if (this.window !== opened) void this.fill(opened);
    return opened;
  }

  private async fill(opened: WindowRecord): Promise<void> {
    this.window = opened;
    showInLanguage(opened.life, () => winManager.setTitle(opened.id, t('cdplayer.title')));
    const { CdPanel } = await import('./panel.ts');
    // The window may have been closed during the import; onClose has then cleared this.window.
    if (this.window === opened) this.panel = new CdPanel(this, opened);
  }

  // ── The disc ──

  getActiveDisc(): { id: string; disc: PlayerDisc } | null {
    const id = insertedDisc();
    // A disc without an entry of its own plays as the magazine disc, but keeps its own id.
    const disc = id === undefined ? undefined : (this.catalog[id] ?? this.catalog[magazineDisc]);
    return id !== undefined && disc ? { id, disc } : null;
  }

  getActivePlaylistTracks(disc: PlayerDisc): PlayerTrack[] {
    // The playlist decides the order and may repeat a track. Data tracks and unknown numbers drop
    // out; if none remain, the audible tracks play in disc order.
    const queue = disc.playlist.flatMap((num) => disc.tracks.find((track) => track.num === num && !track.isData) ?? []);
    return queue.length > 0 ? queue : disc.tracks.filter(({ isData }) => !isData);
  }

  private get queue(): PlayerTrack[] {
    const active = this.getActiveDisc();
    return active ? this.getActivePlaylistTracks(active.disc) : [];
  }

  getCurrentTrack(): PlayerTrack | null {
    const { queue } = this;
    if (queue.length === 0) return null;
    // A changed playlist or disc may have left the position beyond the end of the queue.
    if (!queue[this.currentQueuePos]) this.currentQueuePos = 0;
    return queue[this.currentQueuePos] ?? null;
  }

  toggleDiscOrEject(): void {
    this.stop();
    const id = insertedDisc();
    // A disc with no entry in following gives undefined, which opens the drive.
    const next = id === undefined ? magazineDisc : following[id];
    if (next) vfs.insertCdRom('D:', next);
    else vfs.ejectCdRom();
    this.currentQueuePos = 0;
    this.refreshUI();
  }

  /** Somebody else may change the disc, in the tray or in a folder window. */
  noticeDisc(): void {
    if (this.state !== 'stopped' && insertedDisc() !== this.discAtPlay) {
      this.currentQueuePos = 0;
      this.stop();
    }
    // Names typed for one disc must not be saved for another.
    if (this.editor && this.getActiveDisc()?.disc !== this.editedDisc) this.closePlaylistModal();
  }

  // ── Playing ──

  play(): void {
    const active = this.getActiveDisc();
    if (!active) {
      this.stop();
      return;
    }
    const track = this.getCurrentTrack();
    if (!track) return;
    // The old sound must go first: silence also makes a reading that is still under way worthless.
    this.silence();
    this.discAtPlay = active.id;
    void this.soundTrack(track);
    this.state = 'playing';
    this.startTimer();
    this.refreshUI();
  }

  /** The play key goes on after a pause, and leaves alone what plays already. */
  pressPlay(): void {
    if (this.state === 'paused') this.pause();
    else if (this.state === 'stopped') this.play();
  }

  /** The track's sound as a WAV data address. */
  synthesizeTrackWav(track: PlayerTrack): Promise<string> {
    return readTrack(insertedDisc() ?? magazineDisc, track.num);
  }

  private async soundTrack(track: PlayerTrack): Promise<void> {
    const reading = ++this.reading;
    const address = await this.synthesizeTrackWav(track);
    // Another track was started, or the player stopped, while this one was being read.
    if (reading !== this.reading) return;
    const audio = new Audio(address);
    audio.loop = true;
    this.audioEl = audio;
    // After a pause during the reading, the sound is kept ready and pause starts it later.
    if (this.state === 'playing') audio.play().catch(() => {}); // Refused: the clock goes on without it.
    // Under shuffle the next position is not known yet, so nothing is read ahead.
    const next = this.queue[this.currentQueuePos + 1];
    if (next && !this.randomOrder) void this.synthesizeTrackWav(next);
  }

  private silence(): void {
    this.reading++;
    this.audioEl?.pause();
    this.audioEl = null;
  }

  pause(): void {
    if (this.state === 'playing') {
      this.audioEl?.pause();
      this.stopTimer();
      this.state = 'paused';
    } else if (this.state === 'paused') {
      // There is no sound if the pause came before it was read or if the track was changed during
      // the pause.
      if (!this.audioEl) {
        this.play();
        return;
      }
      this.audioEl.play().catch(() => {});
      this.startTimer();
      this.state = 'playing';
    }
    this.refreshUI();
  }

  stop(): void {
    this.silence();
    this.stopTimer();
    this.state = 'stopped';
    this.elapsedSec = 0;
    this.refreshUI();
  }

  prevTrack(): void {
    const { length } = this.queue;
    if (length === 0) return;
    // From position 0 of five tracks, (0 - 1 + 5) % 5 gives 4, the last. Later in a track, the
    // position stays and the track starts again.
    if (this.elapsedSec <= 3) this.currentQueuePos = (this.currentQueuePos - 1 + length) % length;
    this.startAnew();
  }

  nextTrack(autoAdvance = false): void {
    const { length } = this.queue;
    if (length === 0) return;
    // With a single track the loop below would never find another position.
    if (this.randomOrder && length > 1) {
      let position = this.currentQueuePos;
      while (position === this.currentQueuePos) position = Math.floor(Math.random() * length);
      this.currentQueuePos = position;
    } else if (this.currentQueuePos + 1 < length) this.currentQueuePos++;
    else if (this.continuous || !autoAdvance) this.currentQueuePos = 0;
    else {
      this.stop();
      return;
    }
    this.startAnew();
  }

  goTo(position: number): void {
    this.currentQueuePos = position;
    this.startAnew();
  }

  private startAnew(): void {
    this.elapsedSec = 0;
    if (this.state === 'playing') {
      this.play();
      return;
    }
    this.silence(); // What was held during a pause belongs to another track.
    this.refreshUI();
  }

  /**
   * The count begins with a whole second. A pause at 12.7 seconds goes on from 12, and 13 comes a
   * full second later.
   */
  startTimer(): void {
    this.stopTimer();
    this.tickedAt = performance.now();
    this.tickTimer = setInterval(() => this.tick(), 1000);
  }

  stopTimer(): void {
    if (this.tickTimer !== null) clearInterval(this.tickTimer);
    this.tickTimer = null;
  }

  private tick(): void {
    if (this.state !== 'playing') return;
    const track = this.getCurrentTrack();
    if (!track) {
      this.stop();
      return;
    }
    this.elapsedSec++;
    this.tickedAt = performance.now();
    // During introductions a track of 7 seconds ends after 7, a longer one after 10.
    const limit = this.introPlay ? Math.min(introSeconds, track.durationSec) : track.durationSec;
    if (this.elapsedSec >= limit) this.nextTrack(true);
    else this.refreshLCDAndStatus();
  }

  /** Called many times a second. */
  fadeOut(): void {
    const track = this.getCurrentTrack();
    if (!track || !this.audioEl || this.state !== 'playing') return;
    // The time since the last tick makes the fade smooth. With 180 seconds in all, 178 counted and
    // half a second since, 1.5 are left and the volume is 0.5.
    const left = track.durationSec - this.elapsedSec - (performance.now() - this.tickedAt) / 1000;
    if (left < fadeSeconds) this.audioEl.volume = Math.max(0, left / fadeSeconds);
  }

  // ── The playlist editor ──

  async openPlaylistModal(): Promise<void> {
    const active = this.getActiveDisc();
    if (!active) return;
    const { disc } = active;
    this.draftPlaylist = [...disc.playlist];
    this.draftTrackNames = Object.fromEntries(disc.tracks.map(({ num, title }) => [num, title]));
    this.editorSelectedAvailIdx = 0;
    this.editorSelectedPlayIdx = 0;
    const { PlaylistEditor } = await import('./editor.ts');
    this.editor = new PlaylistEditor(this, disc);
    this.editedDisc = disc;
  }

  /**
   * editorSelectedAvailIdx counts in this list, where data tracks are missing, so index 0 may be
   * track 2.
   */
  private get audioTracks(): PlayerTrack[] {
    return this.getActiveDisc()?.disc.tracks.filter(({ isData }) => !isData) ?? [];
  }

  playlistAddSelected(): void {
    const track = this.audioTracks[this.editorSelectedAvailIdx];
    if (!track) return;
    this.draftPlaylist.push(track.num);
    this.editorSelectedPlayIdx = this.draftPlaylist.length - 1;
    this.editor?.show();
  }

  playlistRemoveSelected(): void {
    // The last entry stays, and a selection outside the draft removes nothing.
    if (this.draftPlaylist.length <= 1 || !(this.editorSelectedPlayIdx in this.draftPlaylist)) return;
    this.draftPlaylist.splice(this.editorSelectedPlayIdx, 1);
    // If the last of three entries goes, the selection moves from 2 to 1.
    this.editorSelectedPlayIdx = Math.min(this.editorSelectedPlayIdx, this.draftPlaylist.length - 1);
    this.editor?.show();
  }

  /**
   * Puts the shipped names and order into the draft and the editor's fields. The catalog changes
   * only when the user saves.
   */
  playlistReset(): void {
    const active = this.getActiveDisc();
    const shipped = active && this.defaultCatalog[active.id];
    if (!shipped) return;
    this.draftPlaylist = [...shipped.playlist];
    this.draftTrackNames = Object.fromEntries(shipped.tracks.map(({ num, title }) => [num, title]));
    this.editorSelectedPlayIdx = 0;
    this.editor?.showDisc(shipped);
    this.editor?.show();
  }

  savePlaylistModal(): void {
    const active = this.getActiveDisc();
    if (!active) return;
    const { disc } = active;
    // The fields must be read before closePlaylistModal lets go of the editor.
    const { artist = '', title = '' } = this.editor?.fields ?? {};
    disc.artist = artist.trim() || disc.artist;
    disc.title = title.trim() || disc.title;
    if (this.draftPlaylist.length > 0) disc.playlist = [...this.draftPlaylist];
    // An emptied name keeps the old title.
    for (const track of disc.tracks) track.title = this.draftTrackNames[track.num] || track.title;
    const wasPlaying = this.state !== 'stopped';
    // The old position belonged to the old playlist.
    this.currentQueuePos = 0;
    this.saveCatalog();
    this.closePlaylistModal();
    // What was playing begins again with the first track of the new list; a paused player stays
    // paused there.
    if (wasPlaying) this.startAnew();
    this.refreshUI();
  }

  closePlaylistModal(): void {
    this.editor?.close();
    this.editor = undefined;
  }

  saveCatalog(): void {
    keepEdits(this.catalog);
  }

  /**
   * There is no panel before panel.ts is loaded or after the window is closed, and the player
   * works without one.
   */
  refreshUI(): void {
    this.panel?.show();
  }

  refreshLCDAndStatus(): void {
    this.panel?.showTime();
  }
}
