import { keyName } from '#lib/key-name.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { PointerWill } from '#lib/pointer-will.ts';
import { oneOf, putState, record, type Shape, type State, takeState } from '#lib/saved-state.ts';
import { hideAll, hideByBossKey } from '#shell/boss-key.ts';
import { make } from '#shell/controls/make.ts';
import { i18n, inLanguage, showInLanguage, type TextPair } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import './frame.css';
import { fitToScreen, isAttended } from '#kits/games/desktop/game-window.ts';
import { BegunRound } from '../../kit/begun-round.ts';
import { type GameMenu, gameMenu } from '../../kit/game-menu.ts';
import { drawBanner, type Message } from '../../kit/game-message.ts';
import { count, duration } from '../../kit/kinds.ts';
import { drawFloaters } from './effects.ts';
import { type GameId, Og2 } from './og2.ts';
import { roundPrefix } from './scores.ts';

/** What tells one game of the disc from another, as far as their common frame is concerned. */
export interface GameShape<Mode extends string, Role extends string> {
  id: GameId;
  title: TextPair;
  /** The size of the canvas. */
  width: number;
  height: number;
  /** The longest time that one frame may move the game on, in seconds; 0.05 when left out. */
  frameCap?: number;
  /** What `advance` counts in, as parts of a second; 1 when left out. */
  ticksPerSecond?: number;
  /** The game's own names of the common modes. */
  modes: {
    /** On opening. */
    first: Mode;
    playing: Mode;
    /** Left out by games that cannot be paused. */
    paused?: Mode;
    over: Mode;
    /** After a level; left out by games without levels. */
    cleared?: Mode;
  };
  /** Which control a key holds down, by key name in lower case: `{ arrowleft: 'left', a: 'left' }`. */
  roles: Readonly<Record<string, Role>>;
  /** What of the engine makes up a round, as plain values. */
  round: Shape;
  /** The status cells between score and best, in order: their Russian label and an English tip. */
  cells: Readonly<Record<string, TextPair>>;
}

/** A game's engine, as far as the frame asks it. */
interface Engine {
  readonly score: number;
}

/**
 * A game of the disc in its window. It extends this with `engine`, `advance`, `draw`, `cellTexts` and `newGame`, and, where
 * it needs them, `nextLevel`, `act` (Space or Enter while playing), `press` (a control goes down), `pointer` and `age`.
 */
export abstract class OfficeGame<Mode extends string = string, Role extends string = never> {
  win: WindowRecord | null = null;
  readonly winId: string;
  mode: Mode;
  held = {} as Record<Role, boolean>;
  /** None until the window is built. */
  cells: Record<string, HTMLElement> | null = null;
  lastFrame = 0;
  frame = 0;
  canvas: HTMLCanvasElement | null = null;
  context: CanvasRenderingContext2D | null = null;
  abstract readonly engine: Engine;
  protected readonly shape: GameShape<Mode, Role>;
  /** Ends with the window. */
  protected life = new Lifetime();
  /** Seconds until the last message comes: first one sees what has happened. */
  protected settling = 0;
  /** For games that the pointer steers without a press. */
  protected readonly pointerWill = new PointerWill();
  private menu: GameMenu | undefined;
  /** Frames that were not drawn since the last one that was. */
  private unseen = 0;
  private readonly begun: BegunRound;
  /** What this round has to beat. */
  private bestBefore = 0;
  /** Seconds for which the round has been played. */
  private playTime = 0;
  /** Seconds to find one's place again, after another window was in front of a game that cannot be paused. */
  private returning = 0;

  constructor(shape: GameShape<Mode, Role>) {
    this.shape = shape;
    this.winId = `og2_${shape.id}`;
    this.mode = shape.modes.first;
    this.releaseKeys();
    const { first, playing, paused = playing, cleared = playing } = shape.modes;
    const fields = { mode: oneOf(first, playing, paused, cleared), bestBefore: count, playTime: duration };
    this.begun = new BegunRound({
      key: roundPrefix + shape.id,
      window: this.winId,
      shape: { ...fields, engine: record(shape.round) },
      record: () => {
        if (!this.isBegun()) return undefined;
        return { ...takeState(this, fields), engine: takeState(this.engine, shape.round) };
      },
      begin: (left) => {
        this.begin(first);
        if (!left) return;
        putState(this, fields, left, takeState(this, fields));
        this.takeUp(left.engine as State);
      },
      playTime: () => this.playTime,
    });
  }

  // ── What each game brings ──

  /** Moves the game on by so much time: the engine, the steps being shown, the check for the end. */
  abstract advance(seconds: number): void;
  /** Paints the whole scene; `time` is in seconds. */
  abstract draw(time: number, seconds: number): void;
  /** What the game's own status cells show after their label. */
  protected abstract cellTexts(): Record<string, string | number>;
  /** Starts the engine anew and clears what the view remembers. */
  protected abstract newGame(): void;
  protected nextLevel(): void {}
  /** The engine has got a round back that was left: the view has to show it. */
  protected laidOut(): void {}
  /** Space or Enter while playing. */
  protected act(): void {}
  /** A control has just gone down. */
  protected press(_role: Role): void {}
  /** Particles, floating texts, the camera: what moves on even while the game stands still. */
  protected age(_seconds: number): void {}
  /** Binds the pointer for the time of play; listeners take `{ signal: this.life.signal }`. */
  protected pointer(_canvas: HTMLCanvasElement): void {}

  // ── The window ──

  open(): WindowRecord {
    const { title, width, height } = this.shape;
    const opened = Og2.createWindow({ id: this.winId, title: inLanguage(title), width: 'auto', height: 'auto' });
    if (opened === this.win) return opened; // It was open and is now in front.
    this.win = opened;
    this.life = opened.life;
    this.canvas = make('canvas', 'og2-canvas');
    Object.assign(this.canvas, { width, height, tabIndex: 0 });
    this.context = this.canvas.getContext('2d')!;
    this.menu = this.buildMenu(opened);
    opened.body.replaceChildren(this.menu.element, this.canvas, this.buildStatus());
    fitToScreen(opened, this.canvas);
    this.life.onEnd(() => this.closed());
    hideByBossKey(this.life, {
      isHidden: () => Og2.isBossShown(this.winId),
      hide: () => this.switchBoss(),
      show: () => this.switchBoss(),
    });
    showInLanguage(this.life, () => this.showTitle());
    this.serveKeys(opened.element);
    this.servePresses(this.canvas);
    this.pointer(this.canvas);
    this.begun.open(opened);
    this.lastFrame = performance.now();
    this.frame = requestAnimationFrame(this.loop);
    this.canvas.focus();
    return opened;
  }

  private closed(): void {
    this.keepScore();
    this.win = this.canvas = this.context = this.cells = null;
    cancelAnimationFrame(this.frame);
    this.releaseKeys();
  }

  private buildMenu(opened: WindowRecord): GameMenu {
    const { id, title, modes } = this.shape;
    const entry = Og2.games.find(({ appId }) => appId === `og2_${id}`)?.entry;
    return gameMenu(opened, {
      title,
      icon: `og2-${id}`,
      about: entry?.about ?? title,
      keys: entry?.keys ?? [],
      newGame: () => this.giveUp(),
      ...(modes.paused && { pause: { isOn: () => this.mode === modes.paused, toggle: () => this.togglePause() } }),
      keepBest: () => this.keepScore(),
      isHidden: () => Og2.isBossShown(this.winId),
      hide: () => hideAll(true),
      showOthers: () => window.appOg2Launcher?.open?.(),
    });
  }

  private buildStatus(): HTMLElement {
    const labels = { score: ['Очки', 'Points'], ...this.shape.cells, best: ['Рекорд', 'Best score'] };
    this.cells = Object.fromEntries(Object.keys(labels).map((name) => [name, make('div', 'status-pane')]));
    const boss = make('button', 'og2-boss-button', '▦');
    boss.addEventListener('click', () => hideAll(true));
    const bar = make('div', 'status-bar', ...Object.values(this.cells), boss);
    showInLanguage(this.life, () => {
      const isEnglish = i18n.currentLang === 'en';
      for (const [name, [, english]] of Object.entries(labels)) this.cells![name]!.title = isEnglish ? english! : '';
      boss.title = inLanguage(['Начальник идёт! (F12)', 'The boss is coming! (F12)']);
    });
    return bar;
  }

  private showTitle(): void {
    const isHidden = Og2.isBossShown(this.winId);
    winManager.setTitle(this.winId, isHidden ? 'Бюджет_Q1_финал.xls' : inLanguage(this.shape.title));
    winManager.setIcon(this.winId, isHidden ? 'file-xls' : 'game-manager');
  }

  switchBoss(): void {
    this.releaseKeys();
    Og2.switchBoss(this.winId, (isShown) => {
      this.showTitle();
      if (isShown) this.win?.body.lastElementChild?.addEventListener('dblclick', () => hideAll(false));
      if (winManager.isTopWindow(this.winId)) this.canvas?.focus();
    });
  }

  /** A click on a message does what its button says; the game itself does not see it. */
  private servePresses(canvas: HTMLCanvasElement): void {
    const press = (event: PointerEvent) => {
      if (this.mode === this.shape.modes.playing) return;
      event.stopImmediatePropagation();
      if (event.button === 0 && this.settling <= 0) this.primaryAction();
    };
    canvas.addEventListener('pointerdown', press);
    canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  }

  /** Where a pointer event is on the canvas, in its own pixels, at whatever size it is shown. */
  protected pointOf(event: MouseEvent): { x: number; y: number } {
    const { left, top, width, height } = this.canvas!.getBoundingClientRect();
    return {
      x: ((event.clientX - left) * this.canvas!.width) / width,
      y: ((event.clientY - top) * this.canvas!.height) / height,
    };
  }

  // ── Messages ──

  /** How far one has come, for the message of the end. */
  protected summary(): TextPair | undefined {
    return undefined;
  }

  /** What the game says in its mode; none while it is played. Games put their own beside these two. */
  protected message(): Message | undefined {
    const { paused, over } = this.shape.modes;
    if (this.mode === paused) {
      return {
        title: ['Пауза', 'Paused'],
        lines: [['Работа подождёт.', 'Work can wait.']],
        button: ['Продолжить', 'Go on'],
      };
    }
    if (this.mode !== over) return undefined;
    const beaten: TextPair = ['Это новый рекорд!', 'That is a new best!'];
    const best = Og2.bestScore(this.shape.id);
    const summary = this.summary();
    return {
      title: ['Игра окончена', 'Game over'],
      figure: String(this.engine.score),
      lines: [...(summary ? [summary] : []), this.recordBeaten ? beaten : [`Рекорд: ${best}`, `Best score: ${best}`]],
      button: ['Ещё раз', 'Play again'],
    };
  }

  /** Paints the message of the mode over the scene: the last thing that `draw` does. */
  protected drawMessage(time: number): void {
    const message = this.settling > 0 ? undefined : this.message();
    if (!this.context) return;
    if (message) drawBanner(this.context, message, time);
    else if (this.returning > 0 && this.mode === this.shape.modes.playing) {
      const { width, height } = this.shape;
      const text = inLanguage(['Приготовьтесь!', 'Get ready!']);
      drawFloaters(this.context, [{ x: width / 2, y: height / 2, life: 1, text, colour: '#fff' }], 33);
    }
  }

  // ── Keys ──

  private serveKeys(element: HTMLElement): void {
    const { signal } = this.life;
    element.addEventListener(
      'keydown',
      (event) => {
        if (event.key === 'F12' || (event.key === 'Escape' && Og2.isBossShown(this.winId))) {
          event.preventDefault();
          if (event.repeat) return;
          this.switchBoss();
          hideAll(Og2.isBossShown(this.winId));
        } else if (Og2.isBossShown(this.winId) || event.target instanceof HTMLButtonElement) return;
        else if (this.settling > 0 && [' ', 'Enter'].includes(event.key))
          event.preventDefault(); // Meant for the game.
        else this.onKeyDown(event);
      },
      { signal },
    );
    document.addEventListener('keyup', (event) => this.onKeyUp(event), { signal });
    element.addEventListener('focusout', () => this.releaseKeys(), { signal });
  }

  onKeyDown(event: KeyboardEvent): void {
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    const key = keyName(event);
    const role = this.role(key);
    if (role) {
      event.preventDefault();
      if (role === 'left' || role === 'right') this.pointerWill.keysSteer();
      const wasHeld = this.held[role];
      this.held[role] = true;
      if (!wasHeld && !event.repeat) this.press(role);
    } else if (key === ' ' || key === 'enter') {
      event.preventDefault();
      if (!event.repeat) this.primaryAction();
    } else if (key === 'p' || key === 'escape') {
      if (!event.repeat) this.togglePause();
    } else if (key === 'f2') {
      event.preventDefault();
      this.giveUp();
    }
  }

  onKeyUp(event: KeyboardEvent): void {
    const role = this.role(keyName(event));
    if (role) this.held[role] = false;
  }

  /** The control that a key holds down, by its name in lower case. */
  role(key: string): Role | undefined {
    return this.shape.roles[key];
  }

  releaseKeys(): void {
    for (const role of Object.values(this.shape.roles)) this.held[role] = false;
  }

  togglePause(): void {
    const { playing, paused } = this.shape.modes;
    if (!paused) return;
    if (this.mode === playing) {
      this.mode = paused;
      this.releaseKeys();
    } else if (this.mode === paused) this.mode = playing;
  }

  /** Space, Enter, and a click on a message. */
  primaryAction(): void {
    const { playing, over, cleared } = this.shape.modes;
    if (this.mode === playing) this.act();
    else if (this.mode === over) this.startAgain();
    else {
      if (this.mode === cleared) this.nextLevel();
      this.mode = playing;
      this.updateStatus();
    }
  }

  private giveUp(): void {
    this.begun.giveUp(() => this.startAgain());
  }

  private startAgain(): void {
    this.keepScore();
    this.begin(this.shape.modes.playing);
  }

  private begin(mode: Mode): void {
    this.newGame();
    this.settling = this.returning = this.playTime = 0;
    this.bestBefore = Og2.bestScore(this.shape.id);
    this.mode = mode;
    this.updateStatus();
  }

  private isBegun(): boolean {
    const { first, over } = this.shape.modes;
    return this.mode !== over && (this.mode !== first || this.playTime > 0);
  }

  /** A round that was left stands as it stood. */
  private takeUp(left: State = {}): void {
    const { engine, shape } = this;
    putState(engine, shape.round, left, takeState(engine, shape.round));
    const { first, playing, paused } = shape.modes;
    if (this.mode === playing) this.mode = paused ?? first;
    this.returning = paused ? 0 : 1;
    this.laidOut();
    this.updateStatus();
  }

  /** This round is better than all before it. */
  get recordBeaten(): boolean {
    return this.engine.score > this.bestBefore;
  }

  /** A game that is left before its end counts as far as it went: the status bar has shown it as the best. */
  private keepScore(): void {
    if (this.mode !== this.shape.modes.over) Og2.submitScore(this.shape.id, this.engine.score);
  }

  // ── Time ──

  readonly loop = (now: number): void => {
    if (!this.win) return;
    const seconds = Math.min(this.shape.frameCap ?? 0.05, Math.max(0, now - this.lastFrame) / 1000);
    this.lastFrame = now;
    if (this.mode === this.shape.modes.playing) this.play(seconds);
    this.settling = Math.max(0, this.settling - seconds);
    this.age(seconds);
    this.unseen = this.isLeftAlone() ? (this.unseen + 1) % 8 : 0; // In the background a few pictures a second are enough.
    if (this.unseen === 0) this.draw(now / 1000, seconds);
    this.frame = requestAnimationFrame(this.loop);
  };

  private play(seconds: number): void {
    if (this.isLeftAlone()) {
      this.togglePause();
      this.returning = this.shape.modes.paused ? 0 : 1;
    } else if (Og2.isBossShown(this.winId)) return;
    else if (this.returning > 0) this.returning -= seconds;
    else {
      this.playTime += seconds;
      this.advance(seconds * (this.shape.ticksPerSecond ?? 1));
    }
  }

  /** Another window is in front, or the menus are in use: nobody plays. */
  protected isLeftAlone(): boolean {
    const isPlayed = isAttended(this.winId) && !this.menu?.isUsed();
    return winManager.windows.get(this.winId) === this.win && !isPlayed;
  }

  /** The engine has reported the end. */
  protected finish(frequency: number, duration: number, level: number): void {
    this.mode = this.shape.modes.over;
    this.settling = 0.8;
    Og2.submitScore(this.shape.id, this.engine.score);
    Og2.beep(frequency, duration, 'sawtooth', level);
    this.updateStatus();
  }

  // ── The status bar ──

  updateStatus(): void {
    if (!this.cells) return;
    const { score } = this.engine;
    const show = (name: string, text: string) => {
      const cell = this.cells![name]!;
      if (cell.textContent !== text) cell.textContent = text;
    };
    show('score', `Очки: ${score}`);
    const own = this.cellTexts();
    for (const [name, [label]] of Object.entries(this.shape.cells)) show(name, `${label}: ${own[name]}`);
    show('best', `Рекорд: ${Math.max(Og2.bestScore(this.shape.id), score)}`);
  }
}
