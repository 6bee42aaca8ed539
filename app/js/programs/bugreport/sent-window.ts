/*
 * Lists the remembered reports with their status, and lets the user send one again, save it to a
 * file, delete it or set the receiver's address. The list itself comes from `readSent`, while the
 * files of a report are read from the queue's database and may be gone. `app.refreshSent` is how
 * the app has the open window read the list again. A change of language rebuilds the content under
 * a new child lifetime and restores the choice by id.
 */
import './bugreport.css';
import { escape } from '#lib/escape.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { readSettings, writeSettings } from '#shell/bugreport/settings.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { localeTag, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppBugReport } from './bugreport.ts';
import { readReport } from './queue.ts';
import { saveReportFile } from './save-file.ts';
import { readSent, type SentReport, writeSent } from './sent.ts';

const windowId = 'app_bugreport_sent';

const dateText = ({ at }: SentReport) => new Date(at).toLocaleDateString(localeTag(), { dateStyle: 'short' });

/**
 * `URL.parse` gives null for text that is no URL, which becomes an empty protocol and fails the
 * test, just as `ftp:` does.
 */
const isAddress = (text: string): boolean => /^https?:$/.test(URL.parse(text)?.protocol ?? '');

function askAddress(act?: () => void): void {
  winManager.openPromptDialog({
    title: t('bugreport.title'),
    icon: 'bugreport',
    message: t('bugreport.askAddress'),
    value: readSettings().address,
    onOk: (entered) => {
      const address = entered.trim();
      // An empty entry is valid and clears the address, but then `act` is not run, as there is
      // nowhere to send to.
      if (!address || isAddress(address)) {
        writeSettings({ address });
        if (address) act?.();
      } else {
        // Message texts can hold markup, such as the `<br>` in the question above, so what was
        // typed is escaped.
        const message = t('bugreport.badAddress', escape(address));
        winManager.openDialog({ title: t('bugreport.title'), icon: 'error', message });
      }
    },
  });
}

/** The reports that were sent, with what has become of them. */
export function openSentWindow(app: AppBugReport): void {
  const opened = winManager.createWindow({
    id: windowId,
    title: t('bugreport.listTitle'),
    icon: 'bugreport',
    width: 560,
    height: 330,
    minWidth: 420,
    minHeight: 240,
  });
  if (opened.body.firstChild) return;
  const { life } = opened;
  // Has to be read before the last line of this function sets `seen` to `status`. A report with
  // status `fixed` and seen `received` is highlighted, and stays so while the window is open, even
  // after a change of language.
  const news = new Set(readSent().flatMap(({ id, status, seen }) => (status === seen ? [] : [id])));
  let shown = life.child();
  let list: List<SentReport> | undefined;
  showInLanguage(life, () => {
    // Remembered as an id, because the old list goes away with its lifetime.
    const chosen = list?.chosen[0]?.id;
    shown.end();
    shown = life.child();
    winManager.setTitle(windowId, t('bugreport.listTitle'));
    list = fill(app, opened.body, shown, news);
    list.choose(readSent().filter(({ id }) => id === chosen));
    // The refresh inside `fill` ran before the choice was restored, so the details and buttons are
    // brought up to date again.
    app.refreshSent?.();
  });
  life.onEnd(() => {
    app.refreshSent = undefined;
  });
  writeSent(readSent().map((report) => ({ ...report, seen: report.status })));
}

function fill(app: AppBugReport, body: HTMLElement, life: Lifetime, news: ReadonlySet<string>): List<SentReport> {
  const picture = make('img', 'br-thumb');
  const about = make('div', 'br-about');
  // Dates are compared by the stored `at`, since the order of the shown text would depend on the
  // language.
  const list = createList<SentReport>(
    {
      columns: [
        { label: t('bugreport.short').replace(':', ''), text: ({ title }) => title, width: 150 },
        { label: t('bugreport.where').replace(':', ''), text: ({ where }) => where, width: 105 },
        { label: t('bugreport.dateColumn'), text: dateText, width: 68, compare: (a, b) => a.at.localeCompare(b.at) },
        { label: t('bugreport.statusColumn'), text: ({ status }) => t(`bugreport.status.${status}`), width: 170 },
      ],
      icon: () => 'bugreport',
      onRow: (row, { id }) => row.classList.toggle('is-new', news.has(id)),
      onChoose: () => showChosen(),
    },
    life,
  );
  const withChosen = (act: (id: string) => unknown) => () => {
    const [report] = list.chosen;
    if (report) void act(report.id);
  };
  const tellFilesGone = () =>
    winManager.openDialog({ title: t('bugreport.title'), icon: 'info', message: t('bugreport.listFiles') });
  const saveFiles = async (id: string) => {
    // A failed read is treated like missing files: the user gets the same message.
    const queued = await readReport(id).catch(() => undefined);
    if (queued) await saveReportFile(queued);
    else tellFilesGone();
  };
  const send = async (id: string) => {
    // Without an address the user is asked first, and the same report is sent once a valid one has
    // been stored.
    if (!readSettings().address) askAddress(() => void send(id));
    else if (!(await app.sendAgain(id))) tellFilesGone();
  };
  const toFile = pushButton(t('bugreport.toFile'), withChosen(saveFiles));
  const again = pushButton(t('bugreport.send'), withChosen(send));
  const remove = pushButton(
    t('btn.delete'),
    withChosen((id) => app.writeSent(readSent().filter((report) => report.id !== id))),
  );
  const address = pushButton(t('bugreport.address'), () => askAddress());
  // Goes through the button, so the key does nothing while the button is disabled.
  list.element.addEventListener('keydown', ({ key }) => key === 'Delete' && remove.click());

  function showChosen(): void {
    const [report] = list.chosen;
    picture.hidden = !report?.thumb;
    if (report?.thumb) picture.src = report.thumb;
    // The reason for a rejection comes before the title. With nothing chosen, the hint appears
    // only if the list is empty.
    about.textContent = report?.note || report?.title || (readSent().length > 0 ? '' : t('bugreport.listEmpty'));
    for (const button of [toFile, remove]) button.disabled = !report;
    // Other reports are still waiting or have already had an answer.
    again.disabled = !report || !['local', 'dropped'].includes(report.status);
  }

  // `readSent` returns new objects each time, so the choice is found again by id. If that report
  // was deleted, nothing is chosen and the buttons are disabled.
  app.refreshSent = () => {
    const [chosen] = list.chosen;
    const reports = readSent();
    list.show(reports);
    list.choose(reports.filter(({ id }) => id === chosen?.id));
    showChosen();
  };
  body.replaceChildren(
    make(
      'div',
      'br br-sent',
      list.element,
      make('div', 'br-chosen-report', picture, about),
      make('div', 'dialog-buttons', address, make('span', 'br-gap'), again, toFile, remove),
    ),
  );
  app.refreshSent();
  return list;
}
