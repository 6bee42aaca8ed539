/*
 * Lays a report dialog over a running game, gathers a title, details and, if wished, the saved
 * data, and delivers them to the address from the settings; without an address it offers a file
 * instead. `open` builds the overlay and `fill` the form, whose main button leads to `send`, and
 * `done` then replaces the form with the outcome. The overlay stays the same throughout, and its
 * field also tells whether the dialog is open. One shared instance serves the page through
 * `window`.
 */
import './phone-report.css';
import { toFileText } from '../backup/set-file.ts';
import { deliver, type ReportFile } from '../bugreport/deliver.ts';
import { readSettings } from '../bugreport/settings.ts';
import type { PhoneReportNeighbour } from '../neighbours/phone-report.ts';
import { offerDownload } from '../offer-download.ts';
import { inLanguage, type TextPair } from '../texts.ts';
import { el } from './el.ts';
import { SENT_KEY, saveArchive } from './save-archive.ts';

const texts = {
  title: ['Сообщить об ошибке', 'Report a Problem'],
  short: ['Что случилось?', 'What happened?'],
  details: ['Подробнее, если хочется', 'More about it, if you like'],
  saves: ['Приложить сохранения игры', 'Send my saved games along'],
  send: ['Отправить', 'Send'],
  toFile: ['Сохранить в файл', 'Save to File'],
  cancel: ['Отмена', 'Cancel'],
  close: ['Закрыть', 'Close'],
  sending: ['Отправка...', 'Sending...'],
  sent: ['Отправлено', 'Sent'],
  thanks: ['Спасибо! Мы прочитаем каждое слово.', 'Thank you! We will read every word.'],
  saved: ['Отчёт сохранён', 'The report is saved'],
  savedText: [
    'Файл {0} лежит в загрузках. Его можно приложить к письму.',
    'The file {0} is among your downloads. You may attach it to a letter.',
  ],
  refused: ['Отчёт не принят', 'The report was not accepted'],
  failed: ['Не получилось', 'That did not work'],
  failedText: [
    'Нет связи. Попробуйте ещё раз, когда она появится.',
    'There is no connection. Try again when there is one.',
  ],
} satisfies Record<string, TextPair>;
const say = (text: keyof typeof texts): string => inLanguage(texts[text]);

/**
 * Only these types are stopped, so another kind of input that a game listens for has to be added
 * here.
 */
const swallowed = [
  ...['keydown', 'keyup', 'keypress', 'wheel', 'contextmenu'],
  ...['pointerdown', 'pointermove', 'pointerup', 'mousedown', 'mousemove', 'mouseup'],
  ...['touchstart', 'touchmove', 'touchend'],
];

/** The game that runs on this page: `streetlinenn.html`. */
const appOfPage = (): string => /([^/]+?)(?:\.html)?\/?$/.exec(location.pathname)?.[1] ?? '';

/** The problem report of the phone edition: a small dialog over a game that runs without the desktop. */
class PhoneReport implements PhoneReportNeighbour {
  private overlay: HTMLElement | undefined;
  private focused: Element | null = null;
  readonly el = el;

  open(): void {
    // A second call must not replace the overlay, nor remember a field of the dialog as the place
    // to return to.
    if (this.overlay) return;
    this.focused = document.activeElement;
    // While the pointer is locked there is no visible cursor to reach the dialog with.
    if (document.pointerLockElement) document.exitPointerLock();
    const overlay = el('div', { class: 'phone-report' });
    const box = el('div', { class: 'phone-report-box', role: 'dialog', 'aria-label': say('title') });
    overlay.append(box);
    this.swallow(overlay);
    this.fill(box);
    document.body.append(overlay);
    this.overlay = overlay;
    // Comes after the overlay has joined the page, since a detached input cannot take the focus.
    box.querySelector('input')?.focus();
  }

  close(): void {
    // Closing twice is harmless here: the second time there is no overlay to remove.
    this.overlay?.remove();
    this.overlay = undefined;
    if (this.focused instanceof HTMLElement) this.focused.focus({ preventScroll: true });
  }

  /** The game beneath gets none of what happens on the overlay. */
  swallow(overlay: HTMLElement): void {
    // This stops the way up to the page but not other listeners on the overlay itself, so the
    // Escape listener below still hears its key. Fields and buttons inside get their events first.
    for (const type of swallowed) overlay.addEventListener(type, (event) => event.stopPropagation());
    overlay.addEventListener('keydown', ({ key }) => {
      if (key === 'Escape') this.close();
    });
  }

  private fill(box: HTMLElement): void {
    // The same name selects the saved data and goes into the report as the program. A page at the
    // root yields no name and therefore no archive.
    const app = appOfPage();
    // Read when the form is built, so the archive holds the saves as they were when the dialog
    // opened.
    const archive = saveArchive(app);
    const { address } = readSettings();
    // `sync` is declared further down; the arrow function looks it up only when somebody types.
    const title = el('input', { type: 'text', maxlength: 120, oninput: () => sync() });
    const text = el('textarea', { rows: 4 });
    const saves = el('input', { type: 'checkbox', checked: true });
    // A function, so that the fields, the id and the time are read at the click and not when the
    // form is built.
    const report = () => ({
      format: 'OrvaneReport',
      version: 1,
      id: `report_${Date.now().toString(36)}`,
      created: new Date().toISOString(),
      user: { kind: 'bug', title: title.value.trim(), text: text.value.trim() },
      where: { summary: document.title, program: `ferrow98-${app}` },
      machine: { screen: `${innerWidth}x${innerHeight} @${devicePixelRatio}`, browser: navigator.userAgent },
    });
    const send = el('button', {
      class: 'is-main',
      text: say(address ? 'send' : 'toFile'),
      onclick: () => void this.send(box, address, report(), saves.checked ? archive : undefined),
    });
    const sync = () => {
      // A title of nothing but spaces counts as empty, just as the report trims it.
      send.disabled = !title.value.trim();
    };
    sync();
    box.replaceChildren(
      el('h2', { text: say('title') }),
      el('label', {}, [say('short'), title]),
      el('label', {}, [say('details'), text]),
      archive ? el('label', { class: 'is-choice' }, [saves, say('saves')]) : '',
      el('div', { class: 'phone-report-buttons' }, [
        send,
        el('button', { text: say('cancel'), onclick: () => this.close() }),
      ]),
    );
  }

  private async send(
    box: HTMLElement,
    address: string,
    report: { id: string },
    archive: ReturnType<typeof saveArchive>,
  ): Promise<void> {
    // Without an address the archive goes inside the one JSON file; with one it travels as a file
    // of its own beside the report.
    if (!address) {
      const name = `${report.id}.json`;
      offerDownload(name, JSON.stringify({ ...report, ...(archive && { archive }) }, undefined, 2));
      this.done(box, say('saved'), say('savedText').replace('{0}', name));
      return;
    }
    // Prevents a second sending while the first is under way. Escape still closes the dialog; the
    // sending goes on regardless.
    for (const button of box.querySelectorAll('button')) button.disabled = true;
    box.querySelector('.is-main')!.textContent = say('sending');
    const files: ReportFile[] = archive ? [{ name: 'saved-data.obk', content: new Blob([toFileText(archive)]) }] : [];
    const answer = await deliver(address, report, files);
    // The answer is `taken`, `later` or an object whose `refused` text is shown as it is. Only a
    // report that was taken is remembered.
    if (answer === 'taken') {
      rememberSent(report.id);
      this.done(box, say('sent'), say('thanks'));
    } else if (answer === 'later') this.done(box, say('failed'), say('failedText'));
    else this.done(box, say('refused'), answer.refused);
  }

  done(box: HTMLElement, title: string, text: string): void {
    const close = el('button', { class: 'is-main', text: say('close'), onclick: () => this.close() });
    box.classList.add('is-done');
    box.replaceChildren(el('h2', { text: title }), el('p', { text }), close);
    // The button that had the focus is gone with the form. The overlay hears Escape only while the
    // focus is inside it.
    close.focus();
  }
}

function rememberSent(id: string): void {
  // The report has already arrived, so a failure of storage is only logged; thrown on, it would
  // keep the thanks from being shown.
  try {
    const known = JSON.parse(localStorage.getItem(SENT_KEY) ?? '[]');
    // Newest first and at most 20: with 20 known ids, a new one pushes out the oldest. A stored
    // value that is not a list is replaced.
    localStorage.setItem(SENT_KEY, JSON.stringify([id, ...(Array.isArray(known) ? known : [])].slice(0, 20)));
  } catch (error) {
    console.warn('The report was sent, but could not be remembered', error);
  }
}

export const Ferrow98Report = new PhoneReport();
window.Ferrow98Report = Ferrow98Report;
