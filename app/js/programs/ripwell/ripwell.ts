/*
 * Plays short previews, rips tracks into the virtual music folder and hands songs to the player,
 * for whatever disc is in the drive. A batch runs track by track: the song is fetched, a worker
 * packs it, the result is written as a file and its name is stored for later sessions. The ripping
 * flag is shared by all of this; it blocks a second batch, and clearing it is how a stop reaches
 * the loop after each wait. The panel is optional throughout, so the work goes on without a drawn
 * window.
 */
import './texts.ts';
import { formatClock, twoDigits } from '#lib/clock-text.ts';
import { dataAddress } from '#lib/data-address.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { askBeforeBreakingOff } from '#shell/dialogs.ts';
import { ensureFolder, type FilePath, freeName, paths, vfs } from '#shell/files.ts';
import {
  type Disc,
  type DiscTrack,
  insertedDisc,
  magazineDisc,
  musicDiscs,
  readTrack,
  songOfTrack,
} from '#shell/music/discs.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { RipwellPanel } from './panel.ts';
import type { RipNews, RipOrder } from './worker.ts';

export interface RipTrack extends DiscTrack {
  /** The file that the track was last ripped to. */
  rippedFile?: string;
}

interface RipDisc extends Disc {
  tracks: RipTrack[];
}

export const filesKey = 'orvane_ripwell_files';
/** By disc and track: the names of the files that were made on this and other evenings. */
const readFiles = () => readStored<Record<string, unknown>>(filesKey, {}, (_, stored) => ({ ...Object(stored) }));
/**
 * Stored data may hold anything, so a value that is not a string counts as no file.
 */
const fileOf = (files: Record<string, unknown>, key: string) => {
  const name = files[key];
  return typeof name === 'string' ? { rippedFile: name } : {};
};

const musicFolder: FilePath = [...paths.documents, 'Моя музыка'];
const previewSeconds = 15;
export const blocks = 38;

/** Files may not be called everything that a song may. */
const asFileName = (text: string) => text.replace(/[\\/:*?"<>|]+/g, '-').trim();

/**
 * The tracks are copied, so a rippedFile set later lands on this app's objects and not on the
 * shared disc catalogue. The key, such as playmoor_09_1998/8, has to match the one that rip
 * writes.
 */
const discsWith = (files: Record<string, unknown>): Record<string, RipDisc> =>
  Object.fromEntries(
    Object.entries(musicDiscs).map(([id, { artist, title, tracks }]) => {
      const withNames = tracks.map((track) => ({
        ...track,
        ...fileOf(files, `${id}/${track.num}`),
      }));
      return [id, { artist, title, tracks: withNames }];
    }),
  );

/** Copies tracks of the disc in drive D: into music files. */
export class AppRipwell {
  readonly discs: Record<string, RipDisc> = discsWith(readFiles());
  /** Discs whose names have been looked up. */
  readonly lookedUp: Record<string, boolean> = {};
  selectedTrackIdx = 0;
  ripping = false;
  format = 'mp3';
  /** Kilobits a second. */
  rate = 64;
  /**
   * Also serves as a token: a listen call that finds another value here after its wait knows that
   * it has been replaced or stopped.
   */
  private preview: HTMLAudioElement | undefined;
  private previewTimer: ReturnType<typeof setInterval> | undefined;
  private ripTimer: ReturnType<typeof setInterval> | undefined;
  private worker: Worker | undefined;
  /** Lets whoever waits for the worker go on without its answer. */
  private giveUp = () => {};
  private panel: RipwellPanel | undefined;
  private window: WindowRecord | undefined;

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_ripwell',
      title: 'Ripwell 98',
      icon: 'ripwell',
      width: 486,
      height: 342,
      minWidth: 440,
      minHeight: 260,
      // Stopping comes first, while the panel can still be told. Clearing window then makes the
      // next opening count as new and keeps a pending import from building a panel for a closed
      // window.
      onClose: () => {
        if (this.ripping || this.preview) this.stopAll();
        this.panel = undefined;
        this.window = undefined;
      },
      accessKeys: true,
    });
    // Opening again while the window is up yields the same record, which needs no second question
    // handler and no second panel.
    if (this.window !== opened) {
      askBeforeBreakingOff(opened, {
        isUnderWay: () => this.ripping,
        title: () => t('ripwell.title'),
        question: () => t('ripwell.askToStop'),
      });
      void this.fill(opened);
    }
    return opened;
  }

  private async fill(opened: WindowRecord): Promise<void> {
    // Set before the import is awaited, so that a second open in the meantime does not fill the
    // window twice.
    this.window = opened;
    const { RipwellPanel } = await import('./panel.ts');
    // The window may have been closed or replaced during the import.
    if (this.window === opened) this.panel = new RipwellPanel(this, opened);
  }

  getActiveDisc(): { id: string; disc: RipDisc } | null {
    const id = insertedDisc();
    // An inserted disc without an entry of its own is shown with the tracks of the magazine disc,
    // but the returned id remains that of the inserted one.
    const disc = id === undefined ? undefined : (this.discs[id] ?? this.discs[magazineDisc]);
    return id !== undefined && disc ? { id, disc } : null;
  }

  /** A number, until the disc's names have been looked up. */
  titleOf({ num, title }: RipTrack): string {
    const id = this.getActiveDisc()?.id;
    return id !== undefined && this.lookedUp[id] ? inLanguage(title) : t('ripwell.track', twoDigits(num));
  }

  ensureMusicFolder(): FilePath {
    // Falls back to the documents folder if the music folder cannot be had. The copies keep
    // callers from changing the shared path.
    return ensureFolder(musicFolder) ? [...musicFolder] : [...paths.documents];
  }

  renderProgressBar(percent: number): void {
    // Clamped first, then rounded to whole blocks: 50 percent gives 19 of 38.
    this.panel?.fill(Math.round((Math.min(100, Math.max(0, percent)) / 100) * blocks));
  }

  private say(status: string, display?: string): void {
    this.panel?.say(status, display);
  }

  // ── Names ──

  lookUp(): void {
    const active = this.getActiveDisc();
    if (!active || this.ripping) return;
    if (window.isOnline === false) {
      this.say(t('ripwell.notConnected'));
      return;
    }
    const { id, disc } = active;
    this.say(t('ripwell.calling'), 'CALL');
    // The wait runs through the panel, so without one the names stay unknown. The id was taken
    // before the wait, so a disc swapped meanwhile does not get the credit, and the message
    // appears only if the same disc is still in.
    this.panel?.after(1600, () => {
      this.lookedUp[id] = true;
      this.panel?.show();
      if (insertedDisc() === id) this.say(t('ripwell.known', inLanguage(disc.artist), inLanguage(disc.title)), 'OK');
    });
  }

  // ── Listening ──

  async listen(track = this.getActiveDisc()?.disc.tracks[this.selectedTrackIdx]): Promise<void> {
    if (!track || this.ripping) return;
    this.stopPreview();
    if (track.isData) {
      this.say(t('ripwell.isData'));
      return;
    }
    const audio = new Audio();
    // Stored before the sound is ready, so that a stop or another listen during the wait can be
    // noticed below.
    this.preview = audio;
    this.say(t('ripwell.playing', this.titleOf(track)), '00:00');
    const disc = insertedDisc();
    audio.src = await this.synthesizeTrackWav(track);
    if (this.preview !== audio) return;
    // The promise of play rejects when a pause comes before playback starts or the browser forbids
    // sound; neither needs handling here.
    audio.play().catch(() => {});
    this.previewTimer = setInterval(() => {
      if (insertedDisc() !== disc) {
        this.stopPreview();
        this.say(t('ripwell.discGone'), 'STOP');
        return;
      }
      this.say(t('ripwell.playing', this.titleOf(track)), formatClock(audio.currentTime, true));
      // Checked every 250 ms, so a preview ends at the first tick at or after 15 seconds.
      if (audio.currentTime >= previewSeconds) {
        this.stopPreview();
        this.say(t('ripwell.enough'), 'END');
      }
    }, 250);
  }

  stopPreview(): void {
    // Clearing an undefined timer does nothing, so this may be called with no preview running.
    clearInterval(this.previewTimer);
    this.preview?.pause();
    this.preview = undefined;
  }

  /** The track's sound as a WAV data address. */
  synthesizeTrackWav(track: RipTrack): Promise<string> {
    return readTrack(insertedDisc() ?? magazineDisc, track.num);
  }

  // ── Ripping ──

  async rip(tracks: readonly RipTrack[]): Promise<void> {
    const active = this.getActiveDisc();
    // Data tracks are dropped here, which lets the button for the whole disc pass all its tracks.
    const queue = tracks.filter(({ isData }) => !isData);
    if (!active || this.ripping) return;
    if (queue.length === 0) {
      this.say(t('ripwell.chooseMusic'));
      return;
    }
    this.stopPreview();
    // Set before the first await, so a second call in the meantime returns at the check above.
    this.ripping = true;
    this.panel?.showState();
    const folder = this.ensureMusicFolder();
    // Taken once, so all files of a batch and its closing message share one format.
    const { format } = this;
    for (const [index, track] of queue.entries()) {
      const title = this.titleOf(track);
      this.say(t('ripwell.ripping', index + 1, queue.length, title), '00:00');
      const order = {
        song: await songOfTrack(active.id, track.num),
        seconds: track.durationSec,
        rate: this.rateOf(format),
      };
      // The stop has already reported itself, so the loop just leaves.
      if (!this.ripping) return; // Stopped meanwhile.
      const content = await this.read(order, (share) => {
        // The progress tick doubles as the watch on the drive. Failing here also settles the wait
        // for the worker, so the loop goes on and leaves without a second message.
        if (insertedDisc() !== active.id) {
          this.fail(t('ripwell.discGone'));
          return;
        }
        this.say(t('ripwell.ripping', index + 1, queue.length, title), formatClock(share * track.durationSec, true));
        // Progress covers the whole batch: half of the second of four tracks is (1 + 0.5) / 4, or
        // 37.5 percent, which fills 14 blocks.
        this.renderProgressBar(((index + share) / queue.length) * 100);
      }).catch((error) => {
        console.error(`Track ${track.num} could not be ripped`, error);
        return undefined;
      });
      // No content has two causes. If ripping is already false, a stop or a failure has been
      // reported; if it is still true, the worker or the conversion failed and this is the place
      // to say so.
      if (!this.ripping || !content) {
        if (this.ripping) this.fail(t('ripwell.unreadable'));
        return;
      }
      const name = this.fileNameFor(track, format, folder);
      // Tracks written earlier in the batch remain when one cannot be stored.
      if (!vfs.writeFile(folder, name, content)) {
        this.fail(t('ripwell.noRoom'));
        return;
      }
      track.rippedFile = name;
      // The stored record is read afresh, so that entries written since this app started are kept.
      // Only a file that was really written gets here.
      writeStored(filesKey, { ...readFiles(), [`${active.id}/${track.num}`]: name });
      this.panel?.show();
    }
    this.finishRipBatch(queue, format);
  }

  private rateOf(format: string): number {
    // A WAV order carries rate 0 whatever rate was chosen before.
    return format === 'wav' ? 0 : this.rate;
  }

  /** Ripped again, a track replaces its own file, and no other. */
  private fileNameFor(track: RipTrack, format: string, folder: FilePath): string {
    const name = `${twoDigits(track.num)} - ${asFileName(this.titleOf(track))}.${format}`;
    // Track 8 ripped again under the same title and format overwrites its file. After its names
    // are looked up, or as WAV, the name differs and a free one is sought, so the older file
    // stays.
    return track.rippedFile === name ? name : freeName(vfs.resolvePath(folder)?.children, name);
  }

  /** The packed track as a data address; nothing after a stop. */
  private read(order: RipOrder, onShare: (share: number) => void): Promise<string | undefined> {
    // Each track gets its own worker, which can be terminated at any moment without harming the
    // next one.
    const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
    this.worker = worker;
    let share = 0;
    // The latest share is sampled every 100 ms instead of being passed on with each message, so
    // the display has a steady pace and the drive is watched even while the worker is silent.
    this.ripTimer = setInterval(() => onShare(share), 100);
    return new Promise<string | undefined>((done, fail) => {
      // A terminated worker sends no answer, so without this the promise would stay open and the
      // batch would hang.
      this.giveUp = () => done(undefined);
      worker.onerror = fail;
      worker.onmessage = ({ data }: MessageEvent<RipNews>) => {
        // Two kinds of news come in: a share of the work done, or the finished bytes with their
        // type, which settle the promise once converted.
        if ('share' in data) share = data.share;
        else dataAddress(new Blob([data.bytes], { type: data.type })).then(done, fail);
      };
      worker.postMessage(order);
    }).finally(() => this.stopRipTimer());
  }

  /**
   * May run several times for one track, after a stop and again when the promise settles:
   * clearing, terminating and giving up have no further effect then.
   */
  stopRipTimer(): void {
    clearInterval(this.ripTimer);
    this.worker?.terminate();
    this.worker = undefined;
    this.giveUp();
  }

  /**
   * Reached only when all tracks of the queue were written; the other exits go through fail or
   * stopAll.
   */
  finishRipBatch(queue: readonly RipTrack[], format: string): void {
    this.stopRipTimer();
    this.ripping = false;
    this.renderProgressBar(100);
    window.soundSys?.playDing();
    window.appExplorer?.refresh();
    this.say(t('ripwell.done', queue.length, format.toUpperCase()), 'DONE');
    this.panel?.showState();
  }

  /**
   * The waiting batch resumes only after this method has returned, so it finds ripping already
   * false and adds no message of its own.
   */
  private fail(reason: string): void {
    this.stopRipTimer();
    this.ripping = false;
    this.say(reason, 'ERR');
    this.panel?.showState();
  }

  /**
   * Ends a batch and a preview alike, and is harmless when neither runs, which is why its button
   * is always offered.
   */
  stopAll(): void {
    this.ripping = false;
    this.stopRipTimer();
    this.stopPreview();
    this.say(t('ripwell.stopped'), 'STOP');
    this.panel?.showState();
  }

  // ── To the player ──

  async openSelectedInTunebarrel(): Promise<void> {
    const active = this.getActiveDisc();
    if (!active) return;
    const { tracks } = active.disc;
    const chosen = tracks[this.selectedTrackIdx];
    // A data track cannot be played, so the first song takes its place; a disc without songs ends
    // the call.
    const track = chosen && !chosen.isData ? chosen : tracks.find(({ isData }) => !isData);
    if (!track) return;
    const title = this.titleOf(track);
    // The name comes from the ripped file if there is one, but the sound is read from the disc in
    // both cases.
    const fileName = track.rippedFile ?? `${twoDigits(track.num)} - ${title}.mp3`;
    // During a batch the status line belongs to the ripping messages, so these notices are
    // dropped.
    const tell = (text: string) => this.ripping || this.say(text);
    tell(t('ripwell.reading', title));
    const address = await this.synthesizeTrackWav(track);
    // The preview ends just before the handover, so it does not sound together with the player.
    this.stopPreview();
    tell(t('ripwell.handedOver', title));
    window.appTunebarrel?.open?.(fileName, address);
  }
}
