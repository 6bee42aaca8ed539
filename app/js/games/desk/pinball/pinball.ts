import './pinball.css';
import './texts.ts';
import { BegunGame } from '#kits/games/desktop/begun-game.ts';
import { isAttended } from '#kits/games/desktop/game-window.ts';
import { escape } from '#lib/escape.ts';
import { make } from '#shell/controls/make.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { measureScreen } from '#shell/windows-in-view.ts';
import { DeskGameMenus } from '../kit/desk-game.ts';
import type { Flipper } from './ball-table.ts';
import { type Cue, PinballGame } from './game.ts';
import { paintLogo } from './logo.ts';
import { readRecord, recordOf } from './record.ts';
import { cues } from './sounds.ts';
import { RANKS, tableSize } from './table.ts';
import { drawFlipper, drawTable, lamp, TableArt } from './view.ts';

const winId = 'app_pinball';
const panelWidth = 200;
/** Title, menus and frame. */
const aroundTable = 46;

type Action = 'left' | 'right' | 'plunger' | 'nudgeLeft' | 'nudgeRight' | 'nudgeUp';
const actionKeys: Readonly<Record<Action, string>> = {
  left: 'KeyZ ShiftLeft ArrowLeft KeyA',
  right: 'Slash ShiftRight ArrowRight KeyD KeyM',
  plunger: 'Space Enter NumpadEnter ArrowDown KeyS',
  nudgeLeft: 'KeyX',
  nudgeRight: 'Period',
  nudgeUp: 'ArrowUp',
};
const actionOf = new Map(
  Object.entries(actionKeys).flatMap(([action, keys]) =>
    keys.split(' ').map((key) => [key, action as Action] as const),
  ),
);
/** For keyboards that name their keys otherwise. */
const characters: Readonly<Record<string, Action>> = {
  '/': 'right',
  '?': 'right',
  ' ': 'plunger',
  Spacebar: 'plunger',
};
const nudges: Partial<Record<Action, readonly [number, number]>> = {
  nudgeLeft: [-1, 0],
  nudgeRight: [1, 0],
  nudgeUp: [0, -1],
};

/** The keys, and what each does. */
const keyLegend = ['Z  and  /', 'Flippers', 'Space', 'Plunger', 'X  .  Up', 'Nudge'];

export class AppPinball extends PinballGame {
  win: WindowRecord | null = null;
  el: Partial<Record<'score' | 'balls' | 'player' | 'message', HTMLElement>> = {};
  lastPanel: Record<string, string> = {};
  lastFrame = 0;
  animId = 0;
  keydownHandler = (event: KeyboardEvent) => this.onKey(event, true);
  keyupHandler = (event: KeyboardEvent) => this.onKey(event, false);
  /** On a small screen the table is shown smaller. */
  private scale = 1;
  private menuBar: HTMLElement | undefined;
  private art: TableArt | undefined;
  private context: CanvasRenderingContext2D | undefined;
  private readonly begun = new BegunGame({
    key: 'orvane_pinball_game',
    window: winId,
    record: () => (this.isBegun ? recordOf(this) : undefined),
    lay: (stored) => Object.assign(this, readRecord(stored, this) ?? { state: 'over' }),
    goOn: () => this.takeUp(),
    isLong: () => this.ballNumber > 1 || this.score >= 10_000,
  });
  private readonly menus = new DeskGameMenus({
    id: 'pinball',
    about: { title: 'menu.about', text: 'pinball.aboutText' },
    commands: {
      new: () => this.begun.giveUp(() => this.giveUp()),
      pause: () => this.togglePause(),
      scores: () => this.showHighScores(),
    },
  });

  // ── The window ──

  open(): WindowRecord {
    const room = measureScreen().ground - aroundTable;
    if (!winManager.hasWindow(winId)) this.scale = Math.min(1, room / tableSize.height);
    const opened = winManager.createWindow({
      id: winId,
      title: t('pinball.title'),
      icon: 'pinball',
      width: Math.round(tableSize.width * this.scale) + panelWidth + 6,
      height: 'auto',
      resizable: false,
    });
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  private build(opened: WindowRecord): void {
    const { body, life } = opened;
    this.win = opened;
    const table = make('canvas', 'pinball-table');
    Object.assign(table, { ...tableSize, tabIndex: 0 });
    table.style.width = `${tableSize.width * this.scale}px`;
    this.context = table.getContext('2d')!;
    this.art ??= new TableArt();
    this.menuBar = this.menus.bar(() => this.menuItems(), life);
    body.append(
      make(
        'div',
        'pinball',
        this.menuBar,
        make('div', this.scale < 1 ? 'pinball-stage is-small' : 'pinball-stage', table, this.createPanel()),
      ),
    );
    this.servePointer(table, life.signal);
    document.addEventListener('keydown', this.keydownHandler);
    document.addEventListener('keyup', this.keyupHandler);
    life.onEnd(() => this.destroy());
    showInLanguage(life, () => winManager.setTitle(winId, t('pinball.title')));
    this.begun.open(opened);
    this.updatePanel(true);
    this.lastFrame = performance.now();
    this.animId = requestAnimationFrame(this.loop);
    table.focus();
  }

  private createPanel(): HTMLElement {
    const logo = make('canvas', 'pinball-logo');
    Object.assign(logo, { width: 176, height: 150 });
    paintLogo(logo.getContext('2d')!);
    const field = (name: 'score' | 'balls' | 'player' | 'message', title?: string) => {
      const shown = make('div', `pinball-${name}`);
      this.el[name] = shown;
      return make('div', 'pinball-field', ...(title ? [make('small', '', title)] : []), shown);
    };
    return make(
      'div',
      'pinball-panel',
      logo,
      field('score', 'SCORE'),
      field('balls', 'BALL'),
      field('player'),
      field('message'),
      make('div', 'pinball-keys', ...keyLegend.map((text) => make('span', '', text))),
    );
  }

  private menuItems(): MenuItem[] {
    const { menus } = this;
    return [
      menus.item('deskGame.new', 'new', { shortcut: 'F2' }),
      menus.item('pinball.pause', 'pause', { shortcut: 'F3', checked: this.paused }),
      { separator: true },
      menus.item('pinball.scores', 'scores', { shortcut: 'F4' }),
    ];
  }

  destroy(): void {
    cancelAnimationFrame(this.animId);
    document.removeEventListener('keydown', this.keydownHandler);
    document.removeEventListener('keyup', this.keyupHandler);
    this.win = null;
    this.el = {};
  }

  /** Whoever closes the window in the middle finds the ball where it was, in a pause. */
  private takeUp(): void {
    if (!this.isBegun) this.newGame();
    else if (!this.paused) this.togglePause();
  }

  private get isBegun(): boolean {
    return this.state !== 'over' && (this.state !== 'ready' || this.score > 0 || this.ballNumber > 1);
  }

  togglePause(): void {
    if (this.state !== 'over') this.paused = !this.paused;
    for (const flipper of this.flippers) flipper.active = false;
    this.charging = false;
  }

  // ── Keys and pointer ──

  keyAction({ code, key }: Pick<KeyboardEvent, 'code' | 'key'>): Action | null {
    return actionOf.get(code) ?? (Object.hasOwn(characters, key) ? characters[key]! : null);
  }

  private onKey(event: KeyboardEvent, isDown: boolean): void {
    if (!isAttended(winId) || event.altKey || event.ctrlKey || event.metaKey || event.defaultPrevented) return;
    const action = this.keyAction(event);
    if (!action) return;
    event.preventDefault();
    if (!event.repeat) this.act(action, isDown);
  }

  private act(action: Action, isDown: boolean): void {
    const nudge = nudges[action];
    if (action === 'left' || action === 'right') this.setFlipper(action === 'left' ? 0 : 1, isDown);
    else if (action === 'plunger') this.pullPlunger(isDown);
    else if (nudge && isDown) this.nudge(...nudge);
  }

  private pullPlunger(isDown: boolean): void {
    if (isDown) this.charging = true;
    else this.releasePlunger();
  }

  /** The left and the right half of the table are the flippers; the lane is the plunger. */
  private servePointer(table: HTMLElement, signal: AbortSignal): void {
    const pressed = new Map<number, Action>();
    const release = ({ pointerId }: PointerEvent) => {
      const action = pressed.get(pointerId);
      if (action) this.act(action, false);
      pressed.delete(pointerId);
    };
    table.addEventListener(
      'pointerdown',
      (event) => {
        const x = (event.clientX - table.getBoundingClientRect().left) / this.scale;
        const isPlunger = this.ball.inPlunger && (x > 300 || event.button === 1);
        const action = isPlunger ? 'plunger' : event.button === 2 || x > 176 ? 'right' : 'left';
        table.setPointerCapture(event.pointerId);
        pressed.set(event.pointerId, action);
        this.act(action, true);
      },
      { signal },
    );
    table.addEventListener('pointerup', release, { signal });
    table.addEventListener('pointercancel', release, { signal });
    table.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  }

  // ── Frame by frame ──

  private readonly loop = (now: number): void => {
    if (!this.win) return;
    const dt = Math.min(0.05, Math.max(0, (now - this.lastFrame) / 1000));
    this.lastFrame = now;
    if (!isAttended(winId)) this.rest();
    else if (!this.paused && !this.menuBar?.querySelector('.is-open, .is-current')) this.update(dt);
    if (!this.win.isMinimized) drawTable(this.context!, this, this.art!);
    this.updatePanel();
    this.animId = requestAnimationFrame(this.loop);
  };

  /** Another window is in front. A ball that rolls waits for its player, who may still have a hand on the mouse. */
  private rest(): void {
    if (this.state === 'play' && !this.ball.inPlunger && !this.paused) this.togglePause();
    for (const flipper of this.flippers) flipper.active = false;
    this.charging = false;
  }

  lamp(c: CanvasRenderingContext2D, x: number, y: number, r: number, on: boolean, col: string): void {
    lamp(c, x, y, r, on, col);
  }

  drawFlipper(c: CanvasRenderingContext2D, f: Flipper): void {
    drawFlipper(c, f);
  }

  updatePanel(force = false): void {
    const lines = this.panelMessage().split('\n');
    const fields = {
      score: String(Math.floor(this.score)),
      balls: String(this.ballNumber),
      player: `Player 1<div class="sc-rank">${RANKS[this.rank]}</div>`,
      message: `<div>${lines.map((line) => `<span>${line}</span>`).join('<br>')}</div>`,
    };
    for (const [name, markup] of Object.entries(fields) as [keyof typeof fields, string][]) {
      const element = this.el[name];
      if (!element || (!force && this.lastPanel[name] === markup)) continue;
      this.lastPanel[name] = markup;
      element.innerHTML = markup;
    }
  }

  protected override sfx(cue: Cue): void {
    const { soundSys } = window;
    if (soundSys) cues[cue](soundSys);
  }

  showHighScores(): void {
    const rows = this.loadScores().map(
      ({ score, rank }, index) =>
        `<tr><td>${index + 1}.</td><td><b>${Math.floor(score)}</b></td><td>${escape(rank)}</td></tr>`,
    );
    const none = `<tr><td>${t('pinball.none')}</td></tr>`;
    winManager.openDialog({
      title: t('pinball.bestTitle'),
      icon: 'pinball',
      message: `<table class="pinball-scores">${rows.join('') || none}</table>`,
    });
  }
}

export const appPinball = new AppPinball();
window.appPinball = appPinball;
