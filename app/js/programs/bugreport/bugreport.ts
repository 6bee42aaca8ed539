/*
 * Takes a problem report from its first offer to the news that it was fixed. A failure may lead to
 * an offer, and `open` takes the picture, creates the draft and shows the window. Sending, saving
 * and viewing all pass through `work`, which collects the draft's contents under the `busy` flag.
 * The list of sent reports lives in storage, apart from the draft: it is read afresh, changed and
 * written back when a report is queued, the queue reports an event or the receiver is asked for
 * statuses.
 */
import { ownValue } from '#lib/records.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import './texts.ts';
import { escape } from '#lib/escape.ts';
import { writeText } from '#lib/stored.ts';
import { sizeText } from '#shell/backup/size-text.ts';
import { readSettings, writeSettings } from '#shell/bugreport/settings.ts';
import type { CrashRecord } from '#shell/bugreport/watch-errors.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import { savedComponents } from '#shell/saved-keys.ts';
import { addTrayIcon } from '#shell/taskbar/tray-icon.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type Collected, collect, type Draft, kinds, type Report } from './collect.ts';
import { drawScaled, thumbData } from './pictures.ts';
import { programOf, type ReportedProgram } from './program-of.ts';
import { keepOnly, type OnQueueEvent, ReportQueue } from './queue.ts';
import { checkedKey, noticeKey, type ReportStatus, readSent, type SentReport, writeSent } from './sent.ts';
import { BugShot } from './shot.ts';

const day = 86_400_000;
const mostOffers = 3;
const pauseOfOffers = 120_000;
const mostReports = 30;

/** What the report window shows and offers; there while it is open. */
interface ReportView {
  window: WindowRecord;
  preview: HTMLCanvasElement;
  showDraft(): void;
  showBusy(status: string): void;
  showSave(): void;
}

/**
 * Brings differently written names together: `cd-player` and `app_cd_player` both become
 * `cdplayer`.
 */
const plain = (id: string) => id.replace(/^app_/, '').replace(/\W|_/g, '').toLowerCase();

/** The component that holds the saved data of a program. */
function componentOf({ key, id }: ReportedProgram): string | undefined {
  // Both names are tried because a window id can carry a number: `app_cd_player_1` becomes
  // `cdplayer1`, which only the key `cd-player` makes up for. An empty id is dropped.
  const names = [key, id].filter(Boolean).map(plain);
  return savedComponents().find(([component]) => names.includes(plain(component.replace(/^game_/, ''))))?.[0];
}

export class AppBugReport {
  readonly WIN_ID = 'app_bugreport';
  readonly MARKS_ID = 'app_bugreport_marks';
  /** Offers of a report after a failure, since the page was loaded. */
  crashCount = 0;
  /**
   * Time of the last offer by program key. Without a prototype, a key such as `constructor` finds
   * no inherited value.
   */
  readonly crashShown: Record<string, number> = Object.create(null);
  draft: Draft | undefined;
  /**
   * One flag shared by `open`, `retake` and `work`, so that none of them starts while another is
   * running; `cancel` heeds it too.
   */
  busy = false;
  trayEl: HTMLElement | undefined;
  view: ReportView | undefined;
  /** Shows the list of reports anew while it is open. */
  refreshSent: (() => void) | undefined;
  /**
   * The arrow function is needed: `onQueueEvent` is a field set further down and is still
   * undefined at this point.
   */
  readonly queue = new ReportQueue((type, detail) => this.onQueueEvent(type, detail));
  kindOptions = () => Object.entries(kinds).map(([value, label]) => ({ value, label: inLanguage(label) }));

  // ── Failures ──

  /** Offers a report about a program that has failed; answers whether it does. */
  onCrash(crash: CrashRecord): boolean {
    if (!window.winManager || isMachineOff() || this.crashCount >= mostOffers) return false;
    // A failure of the reporting code itself must not lead to a report about it. Besides the
    // script's address, only the first three lines of the stack are searched.
    if (`${crash.src}\n${crash.stack.split('\n').slice(0, 3).join('\n')}`.includes('bugreport')) return false;
    const isOffered = [...winManager.windows.values()].some(
      (open) => open.id.startsWith('dialog_') && 'brCrash' in open,
    );
    if (winManager.hasWindow(this.WIN_ID) || isOffered) return false;
    const program = programOf(crash.src);
    if (readSettings().muted.includes(program.key)) return false;
    const now = Date.now();
    // A program without an earlier offer counts as offered infinitely long ago, so it passes.
    if (now - (this.crashShown[program.key] ?? Number.NEGATIVE_INFINITY) < pauseOfOffers) return false;
    // Noted only after every check has passed, so a refused failure neither prolongs the pause nor
    // uses up an offer.
    this.crashShown[program.key] = now;
    this.crashCount++;
    this.offer(program, crash);
    return true;
  }

  private offer(program: ReportedProgram, crash: CrashRecord): void {
    // Settings are read again at the click, which keeps programs muted while the dialog was open.
    const mute = () => writeSettings({ muted: [...readSettings().muted, program.key] });
    const dialog = winManager.openDialog({
      title: t('bugreport.crashTitle'),
      icon: 'error',
      width: 380,
      parent: null,
      message: t('bugreport.crashText', escape(program.name)),
      buttons: [
        { text: t('bugreport.crashReport'), isDefault: true, onClick: () => void this.open({ program, crash }) },
        { text: t('btn.close'), isCancel: true },
        { text: t('bugreport.crashMute'), onClick: mute },
      ],
    });
    // `onCrash` finds an open offer by this mark.
    Object.assign(dialog, { brCrash: true });
  }

  // ── Writing a report ──

  /** The picture is taken before the window covers what the user saw. */
  async open(about: { program?: ReportedProgram; crash?: CrashRecord } = {}): Promise<void> {
    // An open report keeps its draft and text; the `about` passed in is not used then.
    if (winManager.hasWindow(this.WIN_ID)) {
      winManager.createWindow({ id: this.WIN_ID });
      return;
    }
    if (this.busy) return;
    this.busy = true;
    try {
      const { program = programOf(), crash } = about;
      // The window's code loads during the capture, but the window itself is opened only when both
      // are done.
      const [shot, { openReportWindow }] = await Promise.all([BugShot.capture(), import('./report-window.ts')]);
      this.draft = {
        program,
        crash,
        kind: crash ? 'crash' : 'bug',
        title: '',
        text: '',
        shot,
        marks: [],
        hides: [],
        withShot: shot.canvas !== undefined,
        withSave: false,
      };
      // The window receives only the tool, so the draft has to be in place before this call.
      openReportWindow(this);
    } finally {
      this.setBusy(false);
    }
    this.chooseProgram(this.draft.program);
  }

  /**
   * Ties the draft to a program and replaces what depends on it. The saved data starts with size 0
   * and no archive, and `measureSave` fills these in later without being waited for.
   */
  chooseProgram(program: ReportedProgram): void {
    const { draft } = this;
    if (!draft) return;
    const id = componentOf(program);
    const opened = winManager.windows.get(program.id);
    draft.program = program;
    draft.save = id === undefined ? undefined : { id, size: 0 };
    // Only a program with an open window that provides `reportState` can add its present state.
    draft.live = opened?.reportState?.();
    this.view?.showSave();
    if (draft.save) void this.measureSave();
  }

  async measureSave(): Promise<void> {
    const { draft } = this;
    const save = draft?.save;
    if (!draft || !save) return;
    const { BackupStore } = await import('#shell/backup/store.ts');
    // A failed snapshot is logged and yields undefined, which withdraws the saved data from the
    // draft below.
    const archive = await BackupStore.snapshot([save.id]).catch((error) => void console.error(error));
    // Objects are compared, not ids: choosing the same program again makes a new `save`, and the
    // older measurement is then discarded.
    if (this.draft !== draft || draft.save !== save) return; // Another report, or another program.
    if (archive) {
      // Counts characters of the JSON text, so `{"a":1}` adds 7 to the archive's size.
      const live = draft.live === undefined ? 0 : JSON.stringify(draft.live).length;
      Object.assign(save, { archive, size: archive.size + live });
    } else draft.save = undefined;
    this.view?.showSave();
  }

  async retake(): Promise<void> {
    const { draft, view } = this;
    if (!draft || !view || this.busy) return;
    // The marks belong to the old picture, which is about to be replaced.
    winManager.closeWindow(this.MARKS_ID);
    const { style } = view.window.element;
    this.setBusy(true);
    // Hidden rather than closed, so the text typed so far survives.
    style.visibility = 'hidden';
    try {
      // Lets the browser come to its next frame before the capture is requested.
      await new Promise((done) => requestAnimationFrame(done));
      const shot = await BugShot.capture();
      // The same draft object is changed, so title and text stay. Marks and hidden areas are
      // emptied because their positions refer to the old picture.
      Object.assign(draft, { shot, marks: [], hides: [], withShot: shot.canvas !== undefined });
    } finally {
      // Also runs after a failed capture, which would otherwise leave the window invisible.
      style.visibility = '';
      this.setBusy(false);
    }
    if (this.draft === draft) view.showDraft();
  }

  setBusy(isBusy: boolean, status = ''): void {
    this.busy = isBusy;
    this.view?.showBusy(status);
  }

  drawThumb(): void {
    const { draft, view } = this;
    if (!draft || !view) return;
    view.preview.hidden = !draft.shot.canvas;
    drawScaled(view.preview, draft, true);
  }

  thumbData = (): string => (this.draft ? thumbData(this.draft) : '');

  /**
   * Common course of sending, saving and viewing: set busy, collect the draft, act on it. A
   * failure in collecting or in `act` ends in the same error dialog, and `busy` is released either
   * way.
   */
  private async work(status: string, act: (collected: Collected) => Promise<unknown>): Promise<void> {
    const { draft } = this;
    if (!draft || this.busy) return;
    this.setBusy(true, status);
    try {
      await act(await collect(draft));
    } catch (error) {
      console.error('A report could not be put together', error);
      this.tell(t('bugreport.failed'), 'error');
    } finally {
      this.setBusy(false);
    }
  }

  /**
   * Escapes the message itself, so callers pass plain text.
   */
  private tell(message: string, icon = 'info'): void {
    winManager.openDialog({ title: t('bugreport.title'), icon, message: escape(message), width: 340 });
  }

  send(): Promise<void> {
    return this.work(t('bugreport.sending'), async ({ report, files }) => {
      // Storing comes first: if it fails, no entry is listed and the window stays open with the
      // text.
      await this.queue.add(report, files);
      // Must come before the window closes, because the thumbnail is drawn from the current draft.
      this.remember(report, 'waiting');
      this.close();
      this.tell(t(readSettings().address ? 'bugreport.onItsWay' : 'bugreport.keptHere'));
      // Not waited for: the report is already stored, so trouble with delivery is logged and does
      // not count as a failed send.
      void this.queue.run().catch(console.error);
    });
  }

  saveToFile(): Promise<void> {
    return this.work(t('bugreport.collecting'), async (collected) => {
      const { saveReportFile } = await import('./save-file.ts');
      await saveReportFile(collected);
    });
  }

  /** Everything that the report would take along, as a text. */
  showData(): Promise<void> {
    return this.work(t('bugreport.collecting'), async ({ report, files }) => {
      // Attached files are listed by name and size only, not by content.
      const list = files.map(({ name, content }) => `${name}: ${sizeText(content.size)}`);
      const text = `${JSON.stringify(report, undefined, 2)}\r\n\r\n${list.join('\r\n')}`;
      window.appNotepad?.open?.(`${report.id}.json`, text);
    });
  }

  private close(): void {
    const opened = winManager.windows.get(this.WIN_ID);
    // Removed before closing, so that the window's own handler is not run on the way out.
    if (opened) opened.beforeClose = undefined; // Everything has been asked.
    winManager.closeWindow(this.WIN_ID);
  }

  cancel(): void {
    const { draft } = this;
    if (this.busy) return;
    const close = () => this.close();
    // A missing draft counts as empty too. Only title and text matter here; marks on the picture
    // do not prompt the question.
    if (!draft?.title.trim() && !draft?.text.trim()) {
      close();
      return;
    }
    winManager.openDialog({
      title: t('bugreport.title'),
      icon: 'question',
      message: t('bugreport.askCancel'),
      buttons: yesOrNo(close),
    });
  }

  // ── What has become of them ──

  remember({ id, created, user, where }: Report, status: ReportStatus): void {
    // `seen` starts equal to `status`, so a later difference between them shows news.
    const entry: SentReport = {
      id,
      at: created,
      title: user.title,
      where: where.summary,
      thumb: this.thumbData(),
      status,
      seen: status,
      note: '',
    };
    // An older entry with the same id is removed first, so a report is listed once, at the top.
    // With 30 already listed, a new one pushes out the last.
    this.writeSent([entry, ...readSent().filter((report) => report.id !== id)].slice(0, mostReports));
    // This is what makes the program follow its reports after a later start.
    writeText(noticeKey, '1');
  }

  writeSent(reports: SentReport[]): void {
    // Calls the imported function, not this method. The ids that remain then go to `keepOnly`, so
    // the stored reports follow the list.
    writeSent(reports);
    keepOnly(reports.map(({ id }) => id)).catch(console.error);
    this.refreshSent?.();
  }

  /** Answers false when the files of the report are gone. */
  async sendAgain(id: string): Promise<boolean> {
    // An error counts the same as missing files, and the entry keeps its status.
    if (!(await this.queue.putBack(id).catch(() => false))) return false;
    this.writeSent(readSent().map((report) => (report.id === id ? { ...report, status: 'waiting' } : report)));
    void this.queue.run().catch(console.error);
    return true;
  }

  onQueueEvent: OnQueueEvent = (type, { id, local, error }) => {
    const reports = readSent();
    const report = reports.find((sent) => sent.id === id);
    // The entry may have left the list while its report was still queued.
    if (!report) return;
    if (type === 'bugreport-sent' && local)
      Object.assign(report, { status: 'local', seen: 'local' }); // It was told so.
    else if (type === 'bugreport-sent') report.status = 'received';
    else if (type === 'bugreport-rejected') Object.assign(report, { status: 'rejected', note: error ?? '' });
    else report.status = 'dropped';
    // Written directly, since no entry leaves the list and `keepOnly` has nothing to do.
    writeSent(reports);
    this.refreshSent?.();
  };

  async checkInBackground(): Promise<void> {
    if (Date.now() - Number(localStorage.getItem(checkedKey) ?? 0) < day) return;
    const reports = readSent();
    if (reports.length === 0) return;
    // Noted before the request, so a failed one also waits a day. An empty list returns earlier
    // and does not use up the day's check.
    writeText(checkedKey, String(Date.now()));
    const statuses = await this.queue.statuses(reports.map(({ id }) => id));
    if (statuses && this.takeStatuses(statuses)) this.showTray();
  }

  /** Answers whether a report has been fixed meanwhile. */
  private takeStatuses(statuses: Record<string, ReportStatus>): boolean {
    // Read again because the list may have changed while the answer was awaited.
    const reports = readSent();
    // Other values in the answer, such as `waiting`, are ignored.
    const known: ReportStatus[] = ['received', 'rejected', 'fixed'];
    const changed = reports.filter(({ id, status }) => {
      const next = ownValue(statuses, id);
      return next !== undefined && known.includes(next) && next !== status;
    });
    // `changed` holds the same objects as `reports`, so these changes are written with the whole
    // list.
    for (const report of changed) report.status = statuses[report.id] ?? report.status;
    if (changed.length > 0) writeSent(reports);
    this.refreshSent?.();
    // Looks only at what changed just now, so a fix already recorded is not announced again.
    return changed.some(({ status }) => status === 'fixed');
  }

  showTray(): void {
    // A second fix reuses the icon that is already there.
    this.trayEl ??= addTrayIcon(
      'bugreport',
      () => t('bugreport.fixedTip'),
      () => this.openSent(),
    );
  }

  async openSent(): Promise<void> {
    (await import('./sent-window.ts')).openSentWindow(this);
  }
}

export const appBugReport = new AppBugReport();
window.appBugReport = appBugReport;
