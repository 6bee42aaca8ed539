import { make } from '#lib/make.ts';
import { addTexts, inLanguage, showInLanguage, type TextPair, t } from '#shell/texts.ts';
import { askBeforeLeaving } from '#shell/unsaved.ts';
import { type WindowOptions, type WindowRecord, winManager } from '#shell/windows.ts';
import { isPageAttended } from '../attended.ts';

addTexts({
  'gameWindow.failedTitle': ['Не удалось запустить игру', 'The game could not be started'],
  'gameWindow.failedText': [
    'Программа не смогла начать работу и закрыта. Закройте лишние окна и запустите её снова.',
    'The program could not start and was closed. Close windows that you do not need and start it again.',
  ],
});

/** Whether this window is the one that the user has before them. */
export const isAttended = (id: string): boolean => winManager.isTopWindow(id) && isPageAttended();

/** How large a pixel of the machine is on the page, by the resolution that the user has set. */
const screenScale = () => Number.parseFloat(document.documentElement.style.getPropertyValue('--screen-scale')) || 1;

/** Shows a game's canvas smaller where the screen has no room for all of it. */
export function fitToScreen({ element, life }: WindowRecord, canvas: HTMLCanvasElement): void {
  const screen = element.parentElement!;
  const fit = () => {
    if (element.offsetWidth === 0 || screen.clientHeight === 0) return; // Minimised.
    const across = screen.clientWidth - element.offsetWidth + canvas.offsetWidth;
    const down = screen.clientHeight - element.offsetHeight + canvas.offsetHeight;
    const share = Math.max(0.5, Math.min(1, across / canvas.width, down / canvas.height));
    canvas.style.width = share < 1 ? `${Math.floor(canvas.width * share)}px` : '';
    const magnified = share * devicePixelRatio * screenScale();
    // Hard edges need whole pixels: where some are left out or doubled, letters come out uneven.
    canvas.style.imageRendering = magnified < 2 && magnified !== 1 ? 'auto' : '';
  };
  fit();
  const observer = new ResizeObserver(fit);
  observer.observe(screen);
  life.onEnd(() => observer.disconnect());
  element.addEventListener('focusin', fit, { signal: life.signal }); // It may have been minimised in the meantime.
}

export interface GameHost {
  /** False while another window covers the game, or the page is out of sight: time and input stand still. */
  isActive(): boolean;
  /** For an "Exit" entry of the game's own menu. */
  onExit(): void;
  /** Lets `ask` be heard before the window closes; `false` as for `mayClose`. */
  beforeClose(ask: () => boolean): void;
}

export interface Game {
  destroy?(): void;
  /** The game as it stands, as plain values: a report of a problem may take it along. */
  reportState?(): unknown;
  /** A match or a mission is on that no save keeps: the browser asks before the whole machine is closed. */
  readonly isPlaying?: boolean;
  /** Asked before the window closes. A game that answers `false` asks the player, and then calls `onExit` itself. */
  mayClose?(): boolean;
}

export type GameClass = new (root: HTMLElement, host: GameHost) => Game;

interface GameWindowOptions extends Omit<WindowOptions, 'content' | 'title'> {
  /** The catalogue id; the window's id is `app_` and this. */
  id: string;
  title: string | TextPair;
  /** `() => import('./ui.ts').then((game) => game.UI)`: asked for when the window already stands. */
  load(): Promise<GameClass>;
}

/** Brings the open game forward, or opens a window and starts the game in it. */
export function openGameWindow({ load, title, ...options }: GameWindowOptions): WindowRecord {
  const id = `app_${options.id}`;
  if (winManager.hasWindow(id)) return winManager.createWindow({ id });
  const root = make('div', 'game-root');
  const text = () => (typeof title === 'string' ? title : inLanguage(title));
  const opened = winManager.createWindow({ ...options, id, title: text(), content: root });
  showInLanguage(opened.life, () => winManager.setTitle(id, text()));
  start(opened, root, load);
  return opened;
}

async function start(opened: WindowRecord, root: HTMLElement, load: GameWindowOptions['load']): Promise<void> {
  const { id, element, life } = opened;
  const asked: (() => boolean)[] = [];
  const host: GameHost = {
    isActive: () => isAttended(id),
    onExit: () => winManager.closeWindow(id),
    beforeClose: (ask) => void asked.push(ask),
  };
  element.classList.add('is-busy');
  try {
    const GameClass = await load();
    if (life.ended) return; // Closed while it was loading.
    const game = new GameClass(root, host);
    life.onEnd(() => game.destroy?.());
    // The machine's own window may be closed from outside, and no window of ours hears of it: what ends keeps what is played.
    window.addEventListener('pagehide', () => game.destroy?.(), { signal: life.signal });
    askBeforeLeaving(life, () => game.isPlaying === true);
    opened.beforeClose = () => game.mayClose?.() !== false && asked.every((ask) => ask());
    if (game.reportState) opened.reportState = () => game.reportState?.();
  } catch (error) {
    console.error(`${id} did not start`, error);
    if (life.ended) return;
    winManager.closeWindow(id);
    winManager.openDialog({ title: t('gameWindow.failedTitle'), icon: 'error', message: t('gameWindow.failedText') });
  } finally {
    element.classList.remove('is-busy');
  }
}
