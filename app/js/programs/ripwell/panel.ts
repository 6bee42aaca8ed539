import './ripwell.css';
import { formatClock, twoDigits } from '#lib/clock-text.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type AppRipwell, blocks, type RipTrack } from './ripwell.ts';

/** What files can be made: ending, and kilobits a second. */
const formats = [
  { label: 'MP3, 64 кбит/с', value: 'mp3 64' },
  { label: 'MP3, 96 кбит/с', value: 'mp3 96' },
  { label: 'MP3, 128 кбит/с', value: 'mp3 128' },
  { label: 'WAV, без сжатия', value: 'wav 0' },
];

export class RipwellPanel {
  private readonly app: AppRipwell;
  private readonly window: WindowRecord;
  private readonly list: List<RipTrack>;
  private readonly disc = make('div', 'ripwell-disc');
  private readonly display = make('div', 'ripwell-display', '--:--');
  private readonly status = make('div', 'status-pane', 'Вставьте диск, выберите дорожки и нажмите «Извлечь».');
  private readonly bar = make('div', 'ripwell-bar', ...Array.from({ length: blocks }, () => make('i')));
  private readonly format;
  /** Buttons with the question when they can be pressed. */
  private readonly buttons: [HTMLButtonElement, () => boolean][] = [];
  private shownDisc: string | undefined;

  constructor(app: AppRipwell, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life } = window;
    this.list = createList<RipTrack>(
      {
        columns: [
          { label: '№', text: ({ num }) => twoDigits(num), width: 32 },
          { label: 'Название', text: (track) => (track.isData ? 'Данные' : app.titleOf(track)), width: 186 },
          { label: 'Время', text: ({ durationSec }) => formatClock(durationSec), width: 50, align: 'right' },
          { label: 'Файл', text: ({ rippedFile = '' }) => rippedFile, width: 170 },
        ],
        multiple: true,
        onChoose: ([track]) => {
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
        items: formats,
        value: 'mp3 64',
        width: 128,
        onChange: (value) => {
          const [format = 'mp3', rate = '64'] = value.split(' ');
          app.format = format;
          app.rate = Number(rate);
        },
      },
      life,
    );
    const hasDisc = () => app.getActiveDisc() !== null;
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
          this.button('Узнать названия', () => app.lookUp(), isFree),
          this.button('Слушать', () => app.listen(), isFree),
          this.button('В Tunebarrel', () => app.openSelectedInTunebarrel(), hasDisc),
          this.format.element,
        ),
        make(
          'div',
          'ripwell-row',
          this.button(
            'Извлечь',
            () => app.rip(this.list.chosen),
            () => isFree() && this.list.chosen.length > 0,
          ),
          this.button('Извлечь всё', () => app.rip(app.getActiveDisc()?.disc.tracks ?? []), isFree),
          this.button(
            'Стоп',
            () => app.stopAll(),
            () => true,
          ),
          this.bar,
        ),
        make('div', 'status-bar', this.status),
      ),
    );
    this.show();
    life.every(700, () => this.shownDisc !== app.getActiveDisc()?.id && this.show());
    if (winManager.isTopWindow(window.id)) this.list.element.focus();
  }

  private button(text: string, act: () => unknown, isOffered: () => boolean): HTMLButtonElement {
    const button = pushButton(text, act);
    this.buttons.push([button, isOffered]);
    return button;
  }

  /** The disc's tracks, as far as their names are known. */
  show(): void {
    const active = this.app.getActiveDisc();
    const isNew = this.shownDisc !== active?.id;
    this.shownDisc = active?.id;
    const isKnown = active && this.app.lookedUp[active.id];
    this.disc.textContent = !active
      ? 'D: диска нет'
      : isKnown
        ? `D: ${active.disc.artist}. ${active.disc.title}`
        : `D: неизвестный диск, дорожек: ${active.disc.tracks.length}`;
    this.list.show(active?.disc.tracks ?? []);
    if (isNew) this.list.choose(active?.disc.tracks.slice(1, 2) ?? []);
    if (isNew && active) this.say('Выберите дорожки и нажмите «Извлечь».', '--:--');
    this.showState();
  }

  showState(): void {
    for (const [button, isOffered] of this.buttons) button.disabled = !isOffered();
    this.format.disabled = this.app.ripping;
  }

  say(status: string, display?: string): void {
    this.status.textContent = status;
    if (display !== undefined) this.display.textContent = display;
  }

  fill(count: number): void {
    for (const [index, block] of [...this.bar.children].entries()) block.classList.toggle('is-full', index < count);
  }

  after(milliseconds: number, act: () => void): void {
    this.window.life.after(milliseconds, act);
  }
}
