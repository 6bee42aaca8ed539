import { readStored, writeText } from '#lib/stored.ts';
import { dialogs, yesOrNo } from '#shell/dialogs.ts';
import { addTexts, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';

addTexts({
  'deskGame.giveUp': ['Партия не доиграна. Начать новую?', 'This game is not over. Start a new one?'],
});

interface BegunGameOptions {
  /** In web storage. */
  key: string;
  /** The id of the game's window. */
  window: string;
  /** The game as plain values; nothing when none is begun. */
  record(): object | undefined;
  /** Lays out what is stored. What cannot be played on, or nothing, leaves no game begun. */
  lay(stored: unknown): void;
  /** Shows the game that lies there and lets it go on; where none is begun, it begins a new one. */
  goOn(): void;
  /** Whether it would be missed: a game of some seconds is not. */
  isLong(): boolean;
}

/** In milliseconds. */
const often = 5000;

/**
 * The one game that somebody has begun. It outlives its window and the page, and follows him into another window of the
 * machine: what was played last is what lies there, and a window that nobody has played in writes nothing.
 */
export class BegunGame {
  private readonly options: BegunGameOptions;
  /** What this page has read or written last: anything else comes from another one. */
  private known: string | null = null;
  private isPlayed = false;
  /** Nobody is told every few minutes of play that there is no room. */
  private isRefused = false;

  constructor(options: BegunGameOptions) {
    this.options = options;
  }

  /** The window is built, and lacks only its game. */
  open({ element, life }: WindowRecord): void {
    const { signal } = life;
    if (this.isFromElsewhere) this.layOut();
    this.options.goOn();
    for (const type of ['pointerdown', 'keydown'])
      element.addEventListener(type, () => (this.isPlayed = true), { signal, capture: true });
    for (const type of ['storage', 'focus']) window.addEventListener(type, () => this.follow(), { signal });
    window.addEventListener('pagehide', () => this.keep(), { signal });
    life.every(often, () => this.keep());
    life.onEnd(() => this.keep());
  }

  private get isFromElsewhere(): boolean {
    return localStorage.getItem(this.options.key) !== this.known;
  }

  private layOut(): void {
    const { key, lay } = this.options;
    this.known = localStorage.getItem(key);
    this.isPlayed = false;
    lay(readStored<{ game?: unknown }>(key, {}, (_, game) => ({ game })).game);
  }

  private follow(): void {
    if (!this.isFromElsewhere) return;
    this.layOut();
    this.options.goOn();
  }

  private keep(): void {
    if (!this.isPlayed || this.isFromElsewhere) return;
    const { key, record } = this.options;
    const game = record();
    const text = game ? JSON.stringify(game) : null;
    if (text === this.known) return;
    this.isRefused = text !== null && !writeText(key, text, { quietly: this.isRefused });
    if (text === null) localStorage.removeItem(key);
    if (!this.isRefused) this.known = text;
  }

  /** Before another game takes its place. */
  giveUp(begin: () => void, question = t('deskGame.giveUp')): void {
    const { window: parent, isLong, record } = this.options;
    if (!record() || !isLong()) {
      begin();
      return;
    }
    const title = winManager.windows.get(parent)?.title;
    dialogs.alert(question, title, { icon: 'question', parent, buttons: yesOrNo(begin, 'no') });
  }
}
