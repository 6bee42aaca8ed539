/*
 * Scans chosen places of the virtual disks for files that fit a signature, and keeps a record of
 * each find. `startScan` lists the files up front, then a repeating timer hands them in slices to
 * `inspect` until `finishScan` reports the counters. Curing, isolating and removing accept only
 * infected finds; restoring turns an isolated or deleted one back into an infected one. An open
 * window supplies `view`, and a scan also works without it. Locked files carry their origin with
 * them in the file system, so the quarantine can be listed again by a later instance.
 */
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { ensureFolder, type FileNode, type FilePath, freeName, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { filesBelow, identify, type ScannedFile, type Signature } from './signatures.ts';
import './texts.ts';

export interface Infection extends ScannedFile {
  signature: Signature;
  state: 'infected' | 'cured' | 'isolated' | 'deleted';
  /** Where it lies while it is in quarantine. */
  cell?: string;
}

/** The parts of the open window that a scan changes. */
interface SentrelView {
  start: HTMLButtonElement;
  stop: HTMLButtonElement;
  path: HTMLElement;
  /** Counters, progress and the list. */
  show(): void;
}

/** Where a locked file came from, and what kind it was. */
type Origin = { folder: FilePath; key: string } & Pick<FileNode, 'type' | 'icon' | 'app'>;

const quarantine: FilePath = ['My Computer', 'C:', 'Program Files', 'Sentrel', 'Quarantine'];
/**
 * Leaves out the leading My Computer: My Computer, C:, Docs with key a.exe becomes C:\Docs\a.exe.
 * Other paths keep their first step.
 */
export const placeOf = ({ folder, key }: ScannedFile) =>
  [...folder.slice(folder[0] === 'My Computer' ? 1 : 0), key].join('\\');
/**
 * The most ticks a scan takes. 300 files give ceil(300 / 250) = 2 a tick and end after 150 ticks;
 * 100 files go one a tick.
 */
const ticks = 250; // A scan lasts seconds, however much there is to look at.

export const optionsKey = 'orvane_sentrel';
const usual = { places: [['Desktop'], ['My Computer', 'C:']], curesAtOnce: false };

/** Looks through the disks for what is in its database. */
export class AppSentrel {
  readonly winId = 'app_sentrel';
  isScanning = false;
  scanProgress = 0;
  scannedCount = 0;
  infectedCount = 0;
  disinfectedCount = 0;
  private readonly options = readStored(optionsKey, usual);
  /**
   * Stored entries that are not arrays of strings are dropped, since paths are later joined and
   * resolved step by step.
   */
  places: FilePath[] = this.options.places.filter(
    (place) => Array.isArray(place) && place.every((step) => typeof step === 'string'),
  );
  curesAtOnce = this.options.curesAtOnce;
  infections: Infection[] = [];
  view: SentrelView | undefined;
  /**
   * Does nothing until a scan starts, so `stopScan` can be called when a window closes without
   * one.
   */
  private stopTimer = () => {};

  keepOptions(): void {
    const { places, curesAtOnce } = this;
    writeStored(optionsKey, { places, curesAtOnce });
  }

  async open(): Promise<void> {
    (await import('./window.ts')).openScanner(this);
  }

  startScan(window: WindowRecord): void {
    Object.assign(this, { scannedCount: 0, infectedCount: 0, disinfectedCount: 0, scanProgress: 0, isScanning: true });
    // The list starts again from the quarantine alone: finds cured or deleted earlier disappear
    // from it, and the locked ones are not counted in `infectedCount`.
    this.infections = this.lockedUp();
    const files = this.places.flatMap((place) => {
      const isDesktop = place[0] === 'Desktop';
      const own = vfs.getDesktopItems().map(({ key }) => key);
      const found = [...filesBelow(isDesktop ? [] : place, vfs.resolvePath(place))];
      // Desktop paths start from an empty folder, so the first step, or the key of a file lying
      // directly there, must be one of the desktop's own items. Whatever else lies below the
      // resolved node is left out.
      return isDesktop ? found.filter(({ folder, key }) => own.includes(folder[0] ?? key)) : found;
    });
    if (this.view) {
      this.view.start.disabled = true;
      this.view.stop.disabled = false;
    }
    const filesATick = Math.ceil(files.length / ticks);
    // The parameter `window` is the scanner's window record and hides the browser's global here;
    // the timer is tied to that record's life.
    this.stopTimer = window.life.every(30, () => {
      // `scannedCount` is also the cursor. The slice is cut before `inspect` raises it, so with
      // two files a tick the ranges are 0 to 2, then 2 to 4.
      for (const file of files.slice(this.scannedCount, this.scannedCount + filesATick)) this.inspect(file);
      // An empty scan counts as complete; dividing would give NaN.
      this.scanProgress = files.length === 0 ? 1 : this.scannedCount / files.length;
      this.view?.show();
      if (this.scannedCount >= files.length) this.finishScan(window);
    });
  }

  private inspect(file: ScannedFile): void {
    // Raised before the early return below, because clean files must move the cursor on as well.
    this.scannedCount++;
    if (this.view) this.view.path.textContent = placeOf(file);
    const signature = identify(file.node.name ?? file.key, file.node);
    if (!signature) return;
    this.infectedCount++;
    const infection: Infection = { ...file, signature, state: 'infected' };
    this.infections.push(infection);
    window.soundSys?.playSentrelPigSqueal?.();
    if (this.curesAtOnce) this.disinfect(infection);
  }

  stopScan(window?: WindowRecord): void {
    this.stopTimer();
    this.isScanning = false;
    // The timer is stopped by now in any case; only the controls need an open window.
    if (!this.view || !winManager.hasWindow(window?.id ?? this.winId)) return;
    this.view.start.disabled = false;
    this.view.stop.disabled = true;
    this.view.path.textContent = t('sentrel.stopped');
    this.view.show();
  }

  finishScan(window?: WindowRecord): void {
    this.stopScan(window);
    // Has to follow `stopScan`, which writes the stopped text into the same element.
    if (this.view) this.view.path.textContent = t('sentrel.doneTitle');
    globalThis.window.soundSys?.playDing?.();
    const colour = this.infectedCount > 0 ? '#c0392b' : '#27ae60';
    winManager.openDialog({
      title: t('sentrel.doneTitle'),
      icon: 'sentrel',
      message: t('sentrel.doneReport', this.scannedCount, colour, this.infectedCount, this.disinfectedCount),
    });
  }

  /** What of the file is no virus stays where it is. */
  disinfect(infection: Infection): boolean {
    if (infection.state !== 'infected' || this.refuses(infection)) return false;
    // The flag must be set before saving to be part of what is stored. If saving fails it is taken
    // off again, so memory does not claim a cure that storage lacks.
    infection.node.disinfected = true;
    if (!vfs.saveToStorage()) {
      delete infection.node.disinfected;
      return false;
    }
    infection.state = 'cured';
    this.disinfectedCount++;
    return true;
  }

  /** Locks the file away, under a name by which nobody starts it. */
  isolate(infection: Infection): boolean {
    const { folder, key, node } = infection;
    // `ensureFolder` stands last so that a refused file does not create the quarantine folder.
    if (infection.state !== 'infected' || this.refuses(infection) || !ensureFolder(quarantine)) return false;
    const cell = freeName(vfs.resolvePath(quarantine)?.children, `${key}.vir`);
    const { type, icon, app } = node;
    // Keeps the type, icon and app that the locked copy overwrites on the next line, so `lockedUp`
    // can put them back.
    const origin: Origin = { folder: [...folder], key, type, ...(icon && { icon }), ...(app && { app }) };
    // The disinfected flag makes later scans pass over the copy, though its contents are
    // unchanged.
    const locked = { ...node, type: 'file' as const, icon: 'file-sys', app: 'sentrel', disinfected: true, origin };
    if (!vfs.writeFile(quarantine, cell, locked)) return false;
    // The original goes only once the copy is written, so a failed write loses nothing. If the
    // original cannot be deleted, the copy is removed so that the file does not exist twice.
    if (!vfs.deleteItem(folder, key, false)) {
      vfs.deleteItem(quarantine, cell, false);
      return false;
    }
    Object.assign(infection, { state: 'isolated', cell });
    return true;
  }

  /** What lies in quarantine, also from earlier scans. */
  lockedUp(): Infection[] {
    return Object.entries(vfs.resolvePath(quarantine)?.children ?? {}).flatMap(([cell, locked]): Infection[] => {
      // Strips what `isolate` put on as a disguise. Left in place, the disinfected flag would make
      // `identify` find nothing and the entry would vanish from the list.
      const { origin, disinfected: _, icon: _icon, app: _app, ...rest } = locked;
      // A file that came here some other way has no origin to return to, so it is not listed.
      if (!isRecord(origin) || !Array.isArray(origin.folder)) return [];
      const { folder, key, ...kind } = origin as unknown as Origin;
      const node: FileNode = { ...rest, ...kind, name: key };
      const signature = identify(key, node);
      return signature ? [{ folder, key, node, signature, state: 'isolated', cell }] : [];
    });
  }

  /** Takes a file out of the quarantine or the recycle bin again; what has taken its place meanwhile stays. */
  restore(infection: Infection): boolean {
    const { folder, key, node, cell } = infection;
    if (infection.state === 'deleted') {
      // Compares node objects rather than names, so another deleted file of the same name is not
      // mistaken for this one.
      const item = vfs.getRecycleBinItems().find((each) => each.node === node);
      if (!item || !vfs.restoreRecycleBinItem(item).success) return false;
    } else {
      // An infected or cured find gets no children here and so is turned down below; the original
      // folder is made again if it has gone.
      const children = infection.state === 'isolated' ? ensureFolder(folder)?.children : undefined;
      const free = freeName(children, key);
      if (!children || !vfs.writeFile(folder, free, node)) return false;
      infection.key = free;
      // Points the record at the node now in the folder, so that a later cure marks that one.
      infection.node = children[free] ?? node;
    }
    // Reached only after the file is back in place; any failure above leaves the locked copy where
    // it is.
    if (cell !== undefined) vfs.deleteItem(quarantine, cell, false);
    delete infection.cell;
    infection.state = 'infected';
    return true;
  }

  remove(infection: Infection): boolean {
    const { folder, key } = infection;
    if (infection.state !== 'infected' || this.refuses(infection) || !vfs.deleteItem(folder, key)) return false;
    infection.state = 'deleted';
    return true;
  }

  /** Nothing can be changed on a disc. */
  private refuses(infection: Infection): boolean {
    // The second step of a path is the drive, as in My Computer, D:. True means that the caller
    // must give up.
    if (infection.folder[1] !== 'D:') return false;
    // During a scan that cures at once, each infected file on the disc would otherwise open its
    // own dialog.
    if (!this.isScanning) {
      const message = t('sentrel.readOnly', placeOf(infection));
      winManager.openDialog({ title: t('sentrel.title'), icon: 'info', message, width: 320 });
    }
    return true;
  }
}
