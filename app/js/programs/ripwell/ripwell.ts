import { formatClock, twoDigits } from '#lib/clock-text.ts';
import { dataAddress } from '#lib/data-address.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { askBeforeBreakingOff } from '#shell/dialogs.ts';
import { ensureFolder, type FilePath, freeName, paths, vfs } from '#shell/files.ts';
import { insertedDisc, magazineDisc, musicDiscs, readTrack, songOfTrack } from '#shell/music/discs.ts';
import { addTexts, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { RipwellPanel } from './panel.ts';
import type { RipNews, RipOrder } from './worker.ts';

addTexts({
  'ripwell.title': ['Ripwell', 'Ripwell'],
  'ripwell.askToStop': [
    'Дорожки ещё извлекаются. Прервать? Готовые файлы останутся.',
    'Tracks are still being ripped. Stop? The finished files stay.',
  ],
});

export interface RipTrack {
  num: number;
  isData: boolean;
  durationSec: number;
  /** Shown until the disc's names have been looked up. */
  rawTitle: string;
  title: string;
  /** The file that the track was last ripped to. */
  rippedFile?: string;
}

interface RipDisc {
  artist: string;
  title: string;
  tracks: RipTrack[];
}

export const filesKey = 'orvane_ripwell_files';
/** By disc and track: the names of the files that were made on this and other evenings. */
const readFiles = () => readStored<Record<string, unknown>>(filesKey, {}, (_, stored) => ({ ...Object(stored) }));
const fileOf = (files: Record<string, unknown>, key: string) => {
  const name = files[key];
  return typeof name === 'string' ? { rippedFile: name } : {};
};

const musicFolder: FilePath = [...paths.documents, 'Моя музыка'];
const folderName = 'C:\\My Documents\\Моя музыка';
const previewSeconds = 15;
const discGone = 'Диск вынули из дисковода. Верните его, и продолжим.';
export const blocks = 38;

/** Files may not be called everything that a song may. */
const asFileName = (text: string) => text.replace(/[\\/:*?"<>|]+/g, '-').trim();

const discsWith = (files: Record<string, unknown>): Record<string, RipDisc> =>
  Object.fromEntries(
    Object.entries(musicDiscs).map(([id, { artist, title, tracks }]) => {
      const withNames = tracks.map((track) => ({
        ...track,
        rawTitle: `Дорожка ${twoDigits(track.num)}`,
        ...fileOf(files, `${id}/${track.num}`),
      }));
      return [id, { artist, title, tracks: withNames }];
    }),
  );

/** Copies tracks of the disc in drive D: into music files. Its texts exist in Russian only. */
export class AppRipwell {
  readonly discs: Record<string, RipDisc> = discsWith(readFiles());
  /** Discs whose names have been looked up. */
  readonly lookedUp: Record<string, boolean> = {};
  selectedTrackIdx = 0;
  ripping = false;
  format = 'mp3';
  /** Kilobits a second. */
  rate = 64;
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
      onClose: () => {
        if (this.ripping || this.preview) this.stopAll();
        this.panel = undefined;
        this.window = undefined;
      },
      accessKeys: true,
    });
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
    this.window = opened;
    const { RipwellPanel } = await import('./panel.ts');
    if (this.window === opened) this.panel = new RipwellPanel(this, opened);
  }

  getActiveDisc(): { id: string; disc: RipDisc } | null {
    const id = insertedDisc();
    const disc = id === undefined ? undefined : (this.discs[id] ?? this.discs[magazineDisc]);
    return id !== undefined && disc ? { id, disc } : null;
  }

  titleOf({ rawTitle, title }: RipTrack): string {
    const id = this.getActiveDisc()?.id;
    return id !== undefined && this.lookedUp[id] ? title : rawTitle;
  }

  ensureMusicFolder(): FilePath {
    return ensureFolder(musicFolder) ? [...musicFolder] : [...paths.documents];
  }

  renderProgressBar(percent: number): void {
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
      this.say('Справочник дисков не отвечает: компьютер не подключён к сети.');
      return;
    }
    const { id, disc } = active;
    this.say('Звоню в справочник дисков. Диктую ему длины дорожек...', 'CALL');
    this.panel?.after(1600, () => {
      this.lookedUp[id] = true;
      this.panel?.show();
      if (insertedDisc() === id) this.say(`Узнал: ${disc.artist}, «${disc.title}».`, 'OK');
    });
  }

  // ── Listening ──

  async listen(track = this.getActiveDisc()?.disc.tracks[this.selectedTrackIdx]): Promise<void> {
    if (!track || this.ripping) return;
    this.stopPreview();
    if (track.isData) {
      this.say('Это данные. Они звучат как ссора двух модемов, поверьте на слово.');
      return;
    }
    const audio = new Audio();
    this.preview = audio;
    this.say(`Слушаем: ${this.titleOf(track)}`, '00:00');
    const disc = insertedDisc();
    audio.src = await this.synthesizeTrackWav(track);
    if (this.preview !== audio) return;
    audio.play().catch(() => {});
    this.previewTimer = setInterval(() => {
      if (insertedDisc() !== disc) {
        this.stopPreview();
        this.say(discGone, 'STOP');
        return;
      }
      this.say(`Слушаем: ${this.titleOf(track)}`, formatClock(audio.currentTime, true));
      if (audio.currentTime >= previewSeconds) {
        this.stopPreview();
        this.say('Дальше интереснее, но это уже на диске.', 'END');
      }
    }, 250);
  }

  stopPreview(): void {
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
    const queue = tracks.filter(({ isData }) => !isData);
    if (!active || this.ripping) return;
    if (queue.length === 0) {
      this.say('Выберите музыкальную дорожку. Данные лучше читать глазами.');
      return;
    }
    this.stopPreview();
    this.ripping = true;
    this.panel?.showState();
    const folder = this.ensureMusicFolder();
    const { format } = this;
    for (const [index, track] of queue.entries()) {
      const title = this.titleOf(track);
      this.say(`Извлекаю ${index + 1} из ${queue.length}: ${title}`, '00:00');
      const order = {
        song: await songOfTrack(active.id, track.num),
        seconds: track.durationSec,
        rate: this.rateOf(format),
      };
      if (!this.ripping) return; // Stopped meanwhile.
      const content = await this.read(order, (share) => {
        if (insertedDisc() !== active.id) {
          this.fail(discGone);
          return;
        }
        this.say(`Извлекаю ${index + 1} из ${queue.length}: ${title}`, formatClock(share * track.durationSec, true));
        this.renderProgressBar(((index + share) / queue.length) * 100);
      }).catch((error) => {
        console.error(`Track ${track.num} could not be ripped`, error);
        return undefined;
      });
      if (!this.ripping || !content) {
        if (this.ripping) this.fail('Дорожка не читается. Протрите диск мягкой тканью.');
        return;
      }
      const name = this.fileNameFor(track, format, folder);
      if (!vfs.writeFile(folder, name, content)) {
        this.fail('Файл не записан: на диске C: нет места.');
        return;
      }
      track.rippedFile = name;
      writeStored(filesKey, { ...readFiles(), [`${active.id}/${track.num}`]: name });
      this.panel?.show();
    }
    this.finishRipBatch(queue, format);
  }

  private rateOf(format: string): number {
    return format === 'wav' ? 0 : this.rate;
  }

  /** Ripped again, a track replaces its own file, and no other. */
  private fileNameFor(track: RipTrack, format: string, folder: FilePath): string {
    const name = `${twoDigits(track.num)} - ${asFileName(this.titleOf(track))}.${format}`;
    return track.rippedFile === name ? name : freeName(vfs.resolvePath(folder)?.children, name);
  }

  /** The packed track as a data address; nothing after a stop. */
  private read(order: RipOrder, onShare: (share: number) => void): Promise<string | undefined> {
    const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
    this.worker = worker;
    let share = 0;
    this.ripTimer = setInterval(() => onShare(share), 100);
    return new Promise<string | undefined>((done, fail) => {
      this.giveUp = () => done(undefined);
      worker.onerror = fail;
      worker.onmessage = ({ data }: MessageEvent<RipNews>) => {
        if ('share' in data) share = data.share;
        else dataAddress(new Blob([data.bytes], { type: data.type })).then(done, fail);
      };
      worker.postMessage(order);
    }).finally(() => this.stopRipTimer());
  }

  stopRipTimer(): void {
    clearInterval(this.ripTimer);
    this.worker?.terminate();
    this.worker = undefined;
    this.giveUp();
  }

  finishRipBatch(queue: readonly RipTrack[], format: string): void {
    this.stopRipTimer();
    this.ripping = false;
    this.renderProgressBar(100);
    window.soundSys?.playDing();
    window.appExplorer?.refresh();
    this.say(`Готово! Извлечено дорожек: ${queue.length} (${format.toUpperCase()}) -> ${folderName}`, 'DONE');
    this.panel?.showState();
  }

  private fail(reason: string): void {
    this.stopRipTimer();
    this.ripping = false;
    this.say(reason, 'ERR');
    this.panel?.showState();
  }

  stopAll(): void {
    this.ripping = false;
    this.stopRipTimer();
    this.stopPreview();
    this.say('Операция остановлена пользователем.', 'STOP');
    this.panel?.showState();
  }

  // ── To the player ──

  async openSelectedInTunebarrel(): Promise<void> {
    const active = this.getActiveDisc();
    if (!active) return;
    const { tracks } = active.disc;
    const chosen = tracks[this.selectedTrackIdx];
    const track = chosen && !chosen.isData ? chosen : tracks.find(({ isData }) => !isData);
    if (!track) return;
    const title = this.titleOf(track);
    const fileName = track.rippedFile ?? `${twoDigits(track.num)} - ${title}.mp3`;
    const tell = (text: string) => this.ripping || this.say(text);
    tell(`Читаю для Tunebarrel: ${title}...`);
    const address = await this.synthesizeTrackWav(track);
    this.stopPreview();
    tell(`Передал в Tunebarrel: ${title}`);
    window.appTunebarrel?.open?.(fileName, address);
  }
}
