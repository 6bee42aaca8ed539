/*
 * Holds the state of the backup window and carries out its actions: making, reading, keeping,
 * renaming, deleting and restoring sets, and resetting. The window hands itself over as `view`,
 * and actions change the fields here first, then call the view to show them anew. Work that leaves
 * the desktop running goes through `work`, one action at a time; restoring and resetting go
 * through `leave`, which ends in a restart. What those two did is told by `watchBoot` at the next
 * start, which begins as soon as this module loads.
 */
import './texts.ts';
import { escape } from '#lib/escape.ts';
import { keepSummary } from '#shell/backup/archive.ts';
import { BackupCatalog } from '#shell/backup/catalogue.ts';
import type { Report } from '#shell/backup/job.ts';
import { type BackupSet, newSetId, type SetSummary, summaryOf } from '#shell/backup/set.ts';
import { readFileText } from '#shell/backup/set-file.ts';
import { sizeText } from '#shell/backup/size-text.ts';
import { BackupStore, owners } from '#shell/backup/store.ts';
import { dialogs, yesOrNo } from '#shell/dialogs.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import { offerDownload } from '#shell/offer-download.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { leaveDesktop, restartNow } from './leaving.ts';
import { reportText } from './report-text.ts';

export const windowId = 'app_backup';

/** What the window shows anew when something has changed. */
interface BackupView {
  showMeasured(): void;
  showSets(): void;
  showCurrent(): void;
  showStatus(text: string): void;
  showBusy(): void;
}

/**
 * Returns at once, without waiting for the answer; `yes` runs later, if at all, so state may have
 * changed by then.
 */
const ask = (message: string, yes: () => unknown): void => {
  dialogs.alert(message, t('backup.title'), {
    icon: 'warning',
    buttons: yesOrNo(yes, 'no'),
  });
};

const tell = (message: string, icon = 'info') => dialogs.alert(message, t('backup.title'), { icon });

export const nameOfSet = ({ label }: Pick<SetSummary, 'label'>): string => label || t('backup.unnamed');

/** The user's window onto the backups. */
export class AppBackup {
  /** The body of the window while it is open. */
  el: HTMLElement | undefined;
  sizes: ReadonlyMap<string, number> = new Map();
  archives: SetSummary[] = [];
  /** Read from files and not kept in the storage. */
  loose: BackupSet[] = [];
  /**
   * A copy of the listed set, with a flag telling whether it came from a file. The flag belongs to
   * the window and is taken off before anything is stored.
   */
  current: (BackupSet & { loose: boolean }) | undefined;
  busy = false;
  /**
   * Undefined while there is no window, hence the `?.` at every call.
   */
  view: BackupView | undefined;

  async open(): Promise<void> {
    (await import('./window.ts')).openBackupWindow(this);
  }

  size = sizeText;

  /** Runs one action at a time; nothing happens while another one is under way. */
  private async work(status: string, act: () => Promise<unknown>, trouble = 'backup.noRoom'): Promise<void> {
    // An action must not call `work` inside itself: the inner call would return here and silently
    // do nothing.
    if (this.busy) return;
    this.setBusy(true);
    this.view?.showStatus(status);
    try {
      await act();
    } catch (error) {
      // The error ends here as a message, so the returned promise still resolves and callers can't
      // tell failure from success by it.
      console.error('The backup program failed', error);
      tell(t(trouble), 'error');
    } finally {
      // Released after a failure too, or every later action would be refused. The status line then
      // goes back from the action's text to the space used.
      this.setBusy(false);
      this.showUsed();
    }
  }

  private setBusy(isBusy: boolean): void {
    this.busy = isBusy;
    this.view?.showBusy();
  }

  private showUsed(): void {
    const used = this.archives.reduce((sum, { size }) => sum + size, 0);
    this.view?.showStatus(t('backup.storage', this.archives.length, sizeText(used)));
  }

  async refresh(): Promise<void> {
    this.view?.showStatus(t('backup.counting'));
    // A list that can't be read counts as empty, so the sizes still appear.
    const [sizes, archives] = await Promise.all([BackupStore.measure(), BackupStore.list().catch(() => [])]);
    // The window may have been closed during the measuring.
    if (!this.el) return;
    this.sizes = sizes;
    this.archives = archives;
    this.view?.showMeasured();
    this.view?.showSets();
    this.showUsed();
  }

  /**
   * Enough after a change to the archives alone: the components are not measured again.
   */
  private async refreshSets(): Promise<void> {
    this.archives = await BackupStore.list().catch(() => []);
    this.view?.showSets();
    this.showUsed();
  }

  /** Makes a set of the components and keeps it in the storage or hands it out as a file. */
  backUp(components: readonly string[], label: string, toFile: boolean): Promise<void> {
    return this.work(t('backup.working'), async () => {
      const set = await BackupStore.snapshot(components, label);
      const keep = () => (toFile ? this.downloadArchive(set) : this.keepNew(set));
      // With unread parts the user decides first. The question does not hold up this action, so
      // `busy` is free again by the time of the answer, and keeping the set needs a `work` of its
      // own.
      if (set.unread)
        ask(t('backup.unread', set.unread.join(', ')), () => this.work(t('backup.working'), async () => keep()));
      else await keep();
    });
  }

  private async keepNew(set: BackupSet): Promise<void> {
    await BackupStore.save(set);
    await this.refreshSets();
    tell(t('backup.done', nameOfSet(set)));
  }

  async select(id: string): Promise<void> {
    // Sets read from files are looked up first and need no storage. If the id is found nowhere,
    // the earlier selection stays.
    const loose = this.loose.find((set) => set.id === id);
    const set = loose ?? (await BackupStore.load(id).catch(() => undefined));
    if (!this.el || !set) return;
    this.current = { ...set, loose: loose !== undefined };
    this.view?.showCurrent();
  }

  private unselect(): void {
    this.current = undefined;
    this.view?.showCurrent();
  }

  /** Reads a file from outside; its set is listed, and nothing is changed by it yet. */
  openFile(file: File): Promise<void> {
    return this.work(
      t('backup.reading'),
      async () => {
        const { convertForeign } = BackupCatalog;
        const read = await file.text().then((text) => readFileText(text, { owners, convertForeign }));
        // A string is the reason for refusal and picks the message; anything else is the set
        // itself.
        if (typeof read === 'string') {
          tell(t(`backup.refused.${read}`, file.name), 'error');
          return;
        }
        // Reading the same set again replaces the earlier copy and moves it to the top.
        this.loose = [read, ...this.loose.filter(({ id }) => id !== read.id)];
        this.view?.showSets();
        await this.select(read.id);
      },
      'backup.notReadable',
    );
  }

  downloadArchive(set: BackupSet): string {
    const title = set.label || `Orvane ${set.created.slice(0, 10)}`;
    // Each run of signs that file names can't hold becomes one underscore: `a:/b` gives `a_b.obk`.
    const name = `${title.replace(/[\\/:*?"<>|\p{Cc}]+/gu, '_')}.obk`;
    offerDownload(name, BackupStore.toFileText(set));
    return name;
  }

  keepLoose(): Promise<void> {
    const { current } = this;
    if (!current?.loose) return Promise.resolve();
    return this.work(t('backup.working'), async () => {
      const { loose: _loose, ...set } = current;
      // The new id keeps the stored set apart from the loose one, which is then dropped by its old
      // id. As saving comes first, a failure leaves the loose set listed.
      const kept = { ...set, id: newSetId(false) };
      await BackupStore.save(kept);
      this.loose = this.loose.filter(({ id }) => id !== current.id);
      this.unselect();
      await this.refreshSets();
      await this.select(kept.id);
    });
  }

  renameCurrent(): void {
    const { current } = this;
    if (!current || current.loose) return;
    winManager.openPromptDialog({
      title: t('backup.title'),
      icon: 'backup',
      message: t('backup.askName'),
      value: current.label,
      // `current` was taken when the dialog opened, so the name goes to that set even if another
      // has been selected since.
      onOk: (text) =>
        void this.work(t('backup.working'), async () => {
          const { loose: _loose, ...set } = current;
          // Just the summary is written again, not the contents. A name of blanks is trimmed to
          // nothing and shows as unnamed.
          await keepSummary({ ...summaryOf(set), label: text.trim() });
          await this.refreshSets();
          await this.select(current.id);
        }),
    });
  }

  deleteCurrent(): void {
    const { current } = this;
    if (!current) return;
    // A loose set lives in memory alone, so it goes without a question and without touching the
    // storage.
    if (current.loose) {
      this.loose = this.loose.filter(({ id }) => id !== current.id);
      this.unselect();
      this.view?.showSets();
      return;
    }
    ask(t('backup.askRemove', nameOfSet(current)), () =>
      this.work(t('backup.working'), async () => {
        await BackupStore.remove(current.id);
        this.unselect();
        await this.refreshSets();
      }),
    );
  }

  restoreCurrent(components: readonly string[]): void {
    const { current } = this;
    // An empty choice stops here, before any question is asked.
    if (!current || components.length === 0 || this.busy) return;
    const restore = () => BackupStore.restore(current, components);
    ask(t('backup.askRestore'), () => this.leave(t('backup.restoring'), restore));
  }

  /** Without components, everything. */
  reset(components: readonly string[] | undefined, dropArchives: boolean): void {
    if (this.busy) return;
    const question = dropArchives ? 'backup.askDeleteArchives' : 'backup.askDeleteAll';
    // `leave` needs a yes or no: whether anything was changed and a restart must follow.
    const wipe = async () => (await BackupStore.wipe(components, { dropArchives })).ok;
    ask(t(components ? 'backup.askDelete' : question), () => this.leave(t('backup.deleting'), wipe));
  }

  /** Windows are asked and closed before anything stored changes: they write what they hold while they close. */
  private async leave(text: string, change: () => Promise<boolean>): Promise<void> {
    // Any outcome besides the two below is passed over in silence, with no restart.
    const outcome = await leaveDesktop(text, change);
    if (outcome === 'changed') await this.rebootNotice(text);
    else if (outcome === 'unchanged') {
      // The window was closed on the way out, so it is opened again before the message.
      await this.open();
      tell(t('backup.unchanged'), 'error');
    }
  }

  rebootNotice = (text: string): Promise<void> => restartNow(text);

  /** After a restore or a reset the next start tells what was done, once the desktop can be seen. */
  async watchBoot(): Promise<void> {
    await BackupStore.ready;
    // Without a report no timer is started.
    const report = BackupStore.takeReport();
    if (!report) return;
    const watch = setInterval(() => {
      // Looks twice a second until the machine is on and both globals exist; the timer is then
      // stopped, so the report comes once.
      if (isMachineOff() || !window.winManager || !window.BackupCatalog) return;
      clearInterval(watch);
      setTimeout(() => this.showReport(report), 800);
    }, 500);
  }

  showReport(report: Report): void {
    const told = reportText(report);
    // A report that yields no text opens no dialog.
    if (told) winManager.openDialog({ title: escape(t('backup.title')), parent: null, ...told });
  }
}

export const appBackup = new AppBackup();
// Takes the place of the small object that had only `open`, so later callers reach the full
// program directly.
window.appBackup = appBackup;
void appBackup.watchBoot();
