/*
 * Draws the ripper's window and passes its clicks to AppRipwell, which holds the state and does
 * the work. The app in turn calls show, showState, say and fill whenever tracks, permissions,
 * messages or progress change. The panel keeps little of its own: the id of the disc it last drew,
 * and a list of buttons with the condition under which each is offered. A regular check compares
 * that id with the drive, so a changed disc redraws the panel.
 */
import './ripwell.css';
import { formatClock, twoDigits } from '#lib/clock-text.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { translatedButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type AppRipwell, blocks, type RipTrack } from './ripwell.ts';

/** What files can be made: ending, and kilobits a second. */
const formats = ['mp3 64', 'mp3 96', 'mp3 128', 'wav 0'];
/**
 * The value doubles as data and label source: mp3 96 is shown through ripwell.packed with 96,
 * while wav 0 has a text of its own.
 */
const nameOf = (format: string) =>
  format === 'wav 0' ? t('ripwell.uncompressed') : t('ripwell.packed', format.replace('mp3 ', ''));

export class RipwellPanel {
  private readonly app: AppRipwell;
  private readonly window: WindowRecord;
  private readonly list: List<RipTrack>;
  private readonly disc = make('div', 'ripwell-disc');
  private readonly display = make('div', 'ripwell-display', '--:--');
  private readonly status = make('div', 'status-pane', t('ripwell.insert'));
  private readonly bar = make('div', 'ripwell-bar', ...Array.from({ length: blocks }, () => make('i')));
  private readonly format;
  /**
   * Each button is kept with its own condition, so showState can judge them all afresh without
   * knowing what they do.
   */
  private readonly buttons: { element: HTMLButtonElement; isOffered: () => boolean }[] = [];
  /**
   * Undefined stands both for nothing drawn yet and for an empty drive.
   */
  private shownDisc: string | undefined;

  constructor(app: AppRipwell, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life } = window;
    this.list = createList<RipTrack>(
      {
        columns: [
          { label: () => t('ripwell.number'), text: ({ num }) => twoDigits(num), width: 32 },
          {
            label: () => t('ripwell.name'),
            text: (track) => (track.isData ? t('ripwell.data') : app.titleOf(track)),
            width: 186,
          },
          {
            label: () => t('ripwell.time'),
            text: ({ durationSec }) => formatClock(durationSec),
            width: 50,
            align: 'right',
          },
          { label: () => t('ripwell.file'), text: ({ rippedFile = '' }) => rippedFile, width: 170 },
        ],
        multiple: true,
        onChoose: ([track]) => {
          // The position is looked up by object identity, which works because the list is given
          // the app's own track objects. With several rows chosen the first one counts for
          // listening and for the player; with none it falls back to 0.
          app.selectedTrackIdx = track ? (app.getActiveDisc()?.disc.tracks.indexOf(track) ?? 0) : 0;
          this.showState();
        },
        onOpen: () => app.listen(),
        onRow: (row, { isData }) => row.classList.toggle('is-data', isData),
      },
      life,
    );
    this.format = createSelect(
      {
        items: [],
        width: 128,
        name: () => inLanguage(['Во что писать', 'Format']),
        onChange: (value) => {
          // The value mp3 96 splits into format mp3 and rate 96, and wav 0 into wav and 0. The
          // defaults satisfy the type checker, as all four values have both parts.
          const [format = 'mp3', rate = '64'] = value.split(' ');
          app.format = format;
          app.rate = Number(rate);
        },
      },
      life,
    );
    const hasDisc = () => app.getActiveDisc() !== null;
    // Looking up, listening and ripping wait until a running batch is over, while handing a track
    // to the player needs just a disc.
    const isFree = () => hasDisc() && !app.ripping;
    window.body.append(
      make(
        'div',
        'ripwell',
        make('div', 'ripwell-head', this.disc, this.display),
        this.list.element,
        make(
          'div',
          'ripwell-row',
          this.button('lookUp', () => app.lookUp(), isFree),
          this.button('listen', () => app.listen(), isFree),
          this.button('toTunebarrel', () => app.openSelectedInTunebarrel(), hasDisc),
          this.format.element,
        ),
        make(
          'div',
          'ripwell-row',
          this.button(
            'rip',
            () => app.rip(this.list.chosen),
            () => isFree() && this.list.chosen.length > 0,
          ),
          this.button('ripAll', () => app.rip(app.getActiveDisc()?.disc.tracks ?? []), isFree),
          this.button(
            'stop',
            () => app.stopAll(),
            () => true,
          ),
          this.bar,
        ),
        make('div', 'status-bar', this.status),
      ),
    );
    // The select was created empty; its labels depend on the language, so they are set here
    // together with the rest of the drawn text.
    showInLanguage(life, () => {
      this.format.show(formats.map((value) => ({ label: nameOf(value), value })));
      this.show();
    });
    // The drive is asked every 700 ms, and a redraw follows only when the id differs, so an
    // unchanged disc costs one comparison.
    life.every(700, () => this.shownDisc !== app.getActiveDisc()?.id && this.show());
    // The panel is built after an asynchronous import, by which time another window may be on top;
    // taking the focus then would interrupt typing there.
    if (winManager.isTopWindow(window.id)) this.list.element.focus();
  }

  private button(key: string, act: () => unknown, isOffered: () => boolean): HTMLButtonElement {
    const element = translatedButton(`ripwell.${key}`, act, this.window.life);
    this.buttons.push({ element, isOffered });
    return element;
  }

  /** The disc's tracks, as far as their names are known. */
  show(): void {
    const active = this.app.getActiveDisc();
    // Has to be worked out before shownDisc is overwritten. With an empty drive at opening both
    // sides are undefined, so nothing counts as new and the request to insert a disc stays in the
    // status bar.
    const isNew = this.shownDisc !== active?.id;
    this.shownDisc = active?.id;
    const isKnown = active && this.app.lookedUp[active.id];
    this.disc.textContent = !active
      ? t('ripwell.noDisc')
      : isKnown
        ? `D: ${inLanguage(active.disc.artist)}. ${inLanguage(active.disc.title)}`
        : t('ripwell.unknownDisc', active.disc.tracks.length);
    this.list.show(active?.disc.tracks ?? []);
    // The second track is preselected, as the first may hold data; a disc with fewer than two
    // tracks gets no selection. On a redraw of the same disc the user's choice is left alone.
    if (isNew) this.list.choose(active?.disc.tracks.slice(1, 2) ?? []);
    // Removing a disc writes no message here, so an error or stop notice from the app remains
    // readable.
    if (isNew && active) this.say(t('ripwell.choose'), '--:--');
    this.showState();
  }

  showState(): void {
    for (const { element, isOffered } of this.buttons) element.disabled = !isOffered();
    this.format.disabled = this.app.ripping;
  }

  /**
   * Without a second argument the display keeps what it shows, so a message can change while the
   * clock stands.
   */
  say(status: string, display?: string): void {
    this.status.textContent = status;
    if (display !== undefined) this.display.textContent = display;
  }

  /**
   * Sets the state of all blocks, not just the new ones, so the bar can also go back: a count of
   * 19 fills indexes 0 to 18 and empties the rest.
   */
  fill(count: number): void {
    for (const [index, block] of [...this.bar.children].entries()) block.classList.toggle('is-full', index < count);
  }

  /**
   * The wait is tied to the life of the window instead of a bare timer, since the action writes
   * into this panel.
   */
  after(milliseconds: number, act: () => void): void {
    this.window.life.after(milliseconds, act);
  }
}
