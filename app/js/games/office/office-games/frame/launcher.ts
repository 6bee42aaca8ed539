/*
 * Shows the window from which the games are started: a list with best scores, the rules of the
 * chosen game, and an animated model of it. `open` creates the window and calls `render`, which
 * builds the controls and then fills them through `populateList` and `choose`. Choosing a game
 * marks its row, rewrites the details and starts `build`, which calls `drawPreview` frame by
 * frame. `win` is null while the window is closed, and rendering and animation stop on that.
 */
import './frame.css';
import { hideByBossKey } from '#shell/boss-key.ts';
import { make, picture } from '#shell/controls/make.ts';
import { vfs } from '#shell/files.ts';
import { soundSys } from '#shell/sound.ts';
import { inLanguage, showInLanguage, type TextPair, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type GameRecord, games } from '../games.ts';
import { isoBox, shade } from './brush.ts';
import { dioramas } from './dioramas.ts';
import { storedBest } from './scores.ts';

const texts = {
  play: ['Играть', 'Play'],
  shortcut: ['Ярлык на рабочий стол', 'Shortcut on the desktop'],
  close: ['Закрыть', 'Close'],
  best: ['Рекорд', 'Best'],
  none: ['рекорда ещё нет', 'no score yet'],
  boss: ['F12  начальник идёт!', 'F12  the boss is coming!'],
  created: ['Ярлык создан', 'Shortcut created'],
} satisfies Record<string, TextPair>;

/** Milliseconds. */
const buildTime = 450;

class AppOfficeLauncher {
  readonly winId = 'app_office_launcher';
  win: WindowRecord | null = null;
  /**
   * Outlives the window, so reopening the launcher comes back to the same game.
   */
  private chosen = games[0]!;
  private list = make('div');
  private details = make('div');
  private context: CanvasRenderingContext2D | null = null;
  private buildStart = 0;

  open(): WindowRecord {
    const open = winManager.windows.get(this.winId);
    if (open) {
      winManager.createWindow({ id: this.winId });
      return open;
    }
    soundSys.playClick();
    this.win = winManager.createWindow({
      id: this.winId,
      title: t('cdrom.officeLabel'),
      icon: 'game-manager',
      width: 630,
      height: 470,
      resizable: false,
      maximizable: false,
      // Ends a running animation too, since its next frame finds no window.
      onClose: () => {
        this.win = null;
      },
    });
    // Needs `this.win`, so it comes after the assignment above.
    this.render();
    const { id, element, life } = this.win;
    const room = element.parentElement!.clientHeight;
    // The lower bound keeps a desktop without layout, whose height reads 0, from squashing the
    // window.
    if (room > 300 && room < element.offsetHeight) element.style.height = `${room}px`; // The smallest screen.
    hideByBossKey(life, {
      isHidden: () => this.win?.isMinimized ?? true,
      hide: () => winManager.minimizeWindow(id),
      show: () => {}, // Who wants another game opens it from the taskbar.
    });
    return this.win;
  }

  render(): void {
    if (!this.win) return;
    const { id, body, life } = this.win;
    this.list = make('div', 'og-list sunken');
    this.list.tabIndex = 0;
    this.details = make('div');
    const canvas = make('canvas', 'sunken');
    Object.assign(canvas, { width: 374, height: 210 });
    this.context = canvas.getContext('2d')!;
    const play = make('button', 'is-default');
    const shortcut = make('button');
    const close = make('button', 'is-cancel');
    play.addEventListener('click', () => this.chosen.open());
    shortcut.addEventListener('click', () => this.createDesktopShortcut(this.chosen));
    close.addEventListener('click', () => winManager.closeWindow(id));
    // Home and End step by the whole length and rely on the clamp below: from index 3, Home gives
    // 3 - length, which becomes 0.
    const steps: Record<string, number> = { ArrowUp: -1, ArrowDown: 1, Home: -games.length, End: games.length };
    this.list.addEventListener('keydown', (event) => {
      const step = steps[event.key];
      if (step) {
        event.preventDefault();
        const index = Math.min(games.length - 1, Math.max(0, games.indexOf(this.chosen) + step));
        this.choose(games[index]!);
      } else if (event.key === 'Enter' || event.key === ' ') {
        event.preventDefault();
        void this.chosen.open();
      }
    });
    const buttons = make('div', 'dialog-buttons', play, shortcut, close);
    const preview = make('div', 'og-preview', canvas, this.details);
    body.replaceChildren(make('div', 'og-launcher', this.list, preview, buttons));
    // The labels are set only here, so a change of language refills list and details as well, and
    // the model is built again.
    showInLanguage(life, () => {
      winManager.setTitle(id, t('cdrom.officeLabel'));
      play.textContent = inLanguage(texts.play);
      shortcut.textContent = inLanguage(texts.shortcut);
      close.textContent = inLanguage(texts.close);
      this.populateList();
      this.choose(this.chosen);
    });
    this.list.focus();
  }

  populateList(): void {
    // Replaces the rows, and their listeners with them, reading each best score afresh. The order
    // must stay that of `games`, because `choose` matches rows by index.
    this.list.replaceChildren(
      ...games.map((game) => {
        const best = storedBest(game.id);
        const score = best ? `${inLanguage(texts.best)}: ${best}` : inLanguage(texts.none);
        const row = make(
          'div',
          '',
          picture(game.icon, 32),
          make('div', '', make('b', '', game.title), make('small', '', score)),
        );
        row.classList.toggle('is-chosen', game === this.chosen);
        // `choose` keeps the row elements and only switches their class, so both presses of a
        // double click meet the same element.
        row.addEventListener('pointerdown', () => this.choose(game));
        row.addEventListener('dblclick', () => game.open());
        return row;
      }),
    );
  }

  private choose(game: GameRecord): void {
    this.chosen = game;
    for (const [index, row] of [...this.list.children].entries()) {
      row.classList.toggle('is-chosen', games[index] === game);
      if (games[index] === game) row.scrollIntoView({ block: 'nearest' });
    }
    const keys = [...game.keys, texts.boss].map((line) => {
      // Two spaces part the key from its effect: `F12  the boss is coming!` gives `F12` and the
      // rest, whose single spaces survive.
      const [key, effect] = inLanguage(line).split('  ') as [string, string];
      return make('li', '', make('b', '', key), make('span', '', effect));
    });
    this.details.replaceChildren(
      make('h2', '', game.title),
      make('p', '', inLanguage(game.about)),
      make('ul', '', ...keys),
    );
    this.build(game);
  }

  /** The model's boxes drop into their places. */
  private build(game: GameRecord): void {
    const start = performance.now();
    const show = (now: number) => {
      // An older animation gives way when the window has closed, another game is chosen, or the
      // same one was started again, which only `buildStart` reveals.
      if (!this.win || this.chosen !== game || this.buildStart !== start) return;
      // The time of a frame may lie slightly before `start`, hence the lower bound. After 225 ms
      // `done` is 0.5.
      const done = Math.min(1, Math.max(0, now - start) / buildTime);
      this.drawPreview(game, done);
      if (done < 1) requestAnimationFrame(show);
    };
    // Must be set before the first `show`, which would otherwise take itself for an outdated
    // animation and stop.
    this.buildStart = start;
    show(start);
  }

  /** A small model of the game, built of boxes, on a desk in the evening; `built` goes from 0 to 1. */
  drawPreview({ id }: GameRecord, built = 1): void {
    const context = this.context;
    if (!context) return;
    const { width, height } = context.canvas;
    const size = 12;
    const drawIsoBox = (bx: number, by: number, s: number, topCol: string, leftCol: string, rightCol: string) =>
      isoBox(context, bx, by, [s, s / 2, s], [topCol, leftCol, rightCol]);
    const air = context.createLinearGradient(0, 0, 0, height);
    air.addColorStop(0, '#1c2c50');
    air.addColorStop(1, '#5878a0');
    context.fillStyle = air;
    context.fillRect(0, 0, width, height);

    const boxes: { colour: string; x: number; y: number; z: number }[] = [];
    for (let x = -1; x < 9; x++) {
      // For a negative odd sum the remainder is -1, which is still truthy, so the chequered
      // pattern holds at the edges too.
      for (let y = -1; y < 8; y++) boxes.push({ colour: (x + y) % 2 ? '#b08458' : '#a87c50', x, y, z: -1 });
    }
    // A game without a model leaves just the desk.
    dioramas[id]?.((colour, x, y, z) => boxes.push({ colour, x, y, z }));
    // Lower layers are painted first, and within a layer the far boxes before the near ones, so
    // that nearer and higher boxes cover what lies behind them. The desk, at z -1, comes before
    // everything.
    boxes.sort((one, other) => one.z - other.z || one.x + one.y - other.x - other.y);
    for (const { colour, x, y, z } of boxes) {
      const isDesk = z === -1;
      // A box at x 3, y 2, z 3 has the delay 11 / 30, about 0.37: it appears once `built` passes
      // 0.18 and rests at 0.68. With a delay of at most 1, each box has landed when `built` is 1.
      const landed = isDesk ? 1 : Math.min(1, Math.max(0, 2 * built - (x + y + 2 * z) / 30)); // One after the other.
      if (landed === 0) continue;
      const left = width / 2 - size + (x - y) * size;
      // Halfway, at `landed` 0.5, a box hangs 70 * 0.25 = 17.5 pixels high, rounded to 18. The
      // square makes it slow down as it arrives.
      const top = 90 + ((x + y) * size) / 2 - z * size - Math.round(70 * (1 - landed) ** 2);
      drawIsoBox(left, top, size, colour, shade(colour, 0.78), shade(colour, 0.58));
    }
  }

  createDesktopShortcut(game: GameRecord): void {
    const { title, icon, appId } = game;
    const name = `${title}.lnk`;
    // When the file cannot be written, neither sound nor dialog follows. The entry must exist
    // before `action` is attached to it below.
    if (!vfs.writeFile([], name, { type: 'shortcut', icon, app: appId })) return;
    // Not a field like the others: it could be neither copied nor stored. Whoever lacks it opens the shortcut by its `app`.
    Object.defineProperty(vfs.resolvePath([name]), 'action', { value: () => game.open(), configurable: true });
    soundSys.playDing();
    winManager.openDialog({
      title: inLanguage(texts.created),
      icon,
      message: inLanguage([
        `Ярлык для игры «${title}» успешно размещен на Рабочем столе!`,
        `A shortcut to "${title}" is now on the desktop!`,
      ]),
    });
    // Both the object and its method are optional; without them the shortcut is complete anyway.
    window.appPinnet?.onOfficeGameShortcut?.(game);
  }
}

export const appOfficeLauncher = new AppOfficeLauncher();
// Games reach the launcher through `window`, without importing this module, which itself imports
// the list of games.
window.appOfficeLauncher = appOfficeLauncher;
