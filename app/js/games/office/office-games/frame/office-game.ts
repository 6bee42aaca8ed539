import './frame.css';
import { fitToScreen, isAttended } from '#kits/games/desktop/game-window.ts';
import { keyName } from '#lib/key-name.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { PointerWill } from '#lib/pointer-will.ts';
import type { Random } from '#lib/random.ts';
import { number, oneOf, putState, type Shape, type State, takeState } from '#lib/saved-state.ts';
import { hideAll, hideByBossKey } from '#shell/boss-key.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, type TextPair } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { BegunRound } from '../../kit/begun-round.ts';
import { type GameMenu, gameMenu } from '../../kit/game-menu.ts';
import { drawBanner, type Message } from '../../kit/game-message.ts';
import { count, duration } from '../../kit/kinds.ts';
import { type GameRecord, gameOf } from '../games.ts';
import { createBossScreen } from './boss.ts';
import { ageEffects, type FloatingText, type Particle, paintEffects } from './effects.ts';
import { FrameGate } from './frame-gate.ts';
import { roundPrefix, storeBest, storedBest } from './scores.ts';
import { machineSpeaker, rustle, type Speaker, sound } from './speaker.ts';

export type GameState = 'ready' | 'playing' | 'paused' | 'levelclear' | 'gameover' | 'victory';

export interface GameShape<Control extends string> {
  id: string;
  /** Of the canvas. */
  width: number;
  height: number;
  /** A burst: how many particles, their least speed, what chance adds to it, and for how many frames they live. */
  sparks: readonly [count: number, speed: number, more: number, life: number];
  /** The status bar: ids of elements and the labels before them. */
  status: Readonly<Record<string, TextPair | undefined>>;
  /** Which key holds which control, keys in lower case. */
  keys?: Readonly<Record<string, Control>>;
  /** Milliseconds that a frame has to wait for after the last one; 16 when left out. */
  gate?: number;
  /** A card of the game's own, in place of the machine's. */
  speaker?: Speaker;
  canPause?: boolean;
  /** Nothing happens before the player moves: a round that is taken up again need not wait behind a message. */
  isPatient?: boolean;
  /** The game's own fields that make up a round, as plain values. */
  round: Shape;
}

/** The same for all games. */
const commonFields: Shape = {
  gameState: oneOf('ready', 'playing', 'paused', 'levelclear', 'victory'),
  score: count,
  bestBefore: count,
  playTime: duration,
  lastPlayed: number,
};

export interface Point {
  x: number;
  y: number;
}

/**
 * A game of the disc. It extends this with `newGame`, `advance`, `paint` and `hud`, and where it needs them `press` (a
 * control goes down), `onCanvasClick` and `onMouseMove`. All of it runs without a window: then nothing is drawn or heard.
 */
export abstract class OfficeGame<Control extends string = never> {
  readonly record: GameRecord;
  readonly winId: string;
  win: WindowRecord | null = null;
  canvas: HTMLCanvasElement | null = null;
  ctx: CanvasRenderingContext2D | null = null;
  animId: number | null = null;
  score = 0;
  gameState: GameState = 'ready';
  bossMode = false;
  particles: Particle[] = [];
  floatingTexts: FloatingText[] = [];
  lastFrameTime = 0;
  random: Random = Math.random;
  keys = {} as Record<Control, boolean>;
  /** Frames until the message of an end comes: first one sees what has happened. */
  protected settling = 0;
  /** Frames for which the picture still trembles. */
  protected shaking = 0;
  protected readonly shape: GameShape<Control>;
  /** Ends with the window and with each new game: what was to happen later in the old one. */
  private round = new Lifetime();
  private bossScreen: HTMLElement | undefined;
  private menu: GameMenu | undefined;
  /** What this round has to beat. */
  private bestBefore = 0;
  /** Seconds for which the round has been played. */
  private playTime = 0;
  private readonly begun: BegunRound;
  private readonly pointerWill = new PointerWill();
  private readonly gate: FrameGate;
  /** Frames that were not drawn since the last one that was. */
  private unseen = 0;
  /** When the game was last played, and whether it has rested since. */
  private lastPlayed = 0;
  private isResting = false;

  constructor(shape: GameShape<Control>) {
    this.shape = shape;
    this.gate = new FrameGate(shape.gate ?? 16);
    this.record = gameOf(shape.id);
    this.winId = this.record.winId;
    this.releaseKeys();
    const fields = { ...commonFields, ...shape.round };
    this.begun = new BegunRound({
      key: roundPrefix + shape.id,
      window: this.winId,
      shape: fields,
      record: () => (this.isBegun() ? takeState(this, fields) : undefined),
      begin: (left) => {
        this.initGame();
        if (left) this.takeUp(left, fields);
      },
      playTime: () => this.playTime,
    });
  }

  // ── What each game brings ──

  protected abstract newGame(): void;
  /** One frame of play; `now` in milliseconds. */
  abstract advance(now: number): void;
  protected abstract paint(context: CanvasRenderingContext2D): void;
  /** Play goes on after so many milliseconds of rest: clocks of the game's own have stood still. */
  protected goOn(_rest: number): void {}
  /** The fields of a round have been laid out again: what follows from them, and what was still on its way. */
  protected laidOut(): void {}
  /** What the elements of the status bar show. */
  protected abstract hud(): Record<string, string | number>;
  protected press(_control: Control, _isRepeated: boolean): void {}
  /** The canvas is pressed while the game is on. */
  onCanvasClick(_point: Point): void {}
  onMouseMove(_point: Point, _isPressed?: boolean): void {}

  // ── The window ──

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: this.winId,
      title: this.record.title,
      icon: this.record.icon,
      width: 'auto',
      height: 'auto',
      resizable: false,
      maximizable: false,
    });
    if (opened === this.win) return opened; // It was open and is now in front.
    this.win = opened;
    const { width, height } = this.shape;
    this.canvas = make('canvas', 'og-canvas');
    Object.assign(this.canvas, { width, height, tabIndex: 0 });
    this.ctx = this.canvas.getContext('2d')!;
    opened.body.classList.add('og-body');
    this.menu = this.buildMenu(opened);
    opened.body.replaceChildren(this.menu.element, this.canvas, this.buildStatus(opened));
    fitToScreen(opened, this.canvas);
    opened.life.onEnd(() => this.destroy());
    hideByBossKey(opened.life, {
      isHidden: () => this.bossMode,
      hide: () => this.toggleBossKey(),
      show: () => this.toggleBossKey(),
    });
    this.bindInput(opened, this.canvas);
    showInLanguage(opened.life, () => {
      this.showTitle();
      this.updateHUD();
    });
    this.begun.open(opened);
    this.canvas.focus();
    return opened;
  }

  destroy(): void {
    this.saveHighScore();
    if (this.animId !== null) cancelAnimationFrame(this.animId);
    this.round.end();
    this.shape.speaker?.end?.();
    this.win = this.canvas = this.ctx = this.animId = null;
    this.bossMode = false;
    this.bossScreen = undefined;
    this.releaseKeys();
  }

  private buildMenu(opened: WindowRecord): GameMenu {
    const { titles: title, icon, about, keys } = this.record;
    return gameMenu(opened, {
      title,
      icon,
      about,
      keys,
      newGame: () => this.giveUp(),
      ...(this.shape.canPause && {
        pause: { isOn: () => this.gameState === 'paused', toggle: () => this.togglePause() },
      }),
      keepBest: () => this.saveHighScore(),
      isHidden: () => this.bossMode,
      hide: () => hideAll(true),
      showOthers: () => window.appOfficeLauncher?.open?.(),
    });
  }

  private buildStatus({ life }: WindowRecord): HTMLElement {
    const bar = make('div', 'status-bar');
    for (const [id, label] of Object.entries(this.shape.status)) {
      const value = make('span');
      value.id = id;
      const caption = make('span');
      bar.append(make('div', 'status-pane', caption, value));
      if (label) showInLanguage(life, () => (caption.textContent = `${inLanguage(label)}: `));
    }
    return bar;
  }

  private showTitle(): void {
    const report = inLanguage(['Показатели отдела', 'Figures of the department']);
    winManager.setTitle(this.winId, this.bossMode ? report : this.record.title);
    winManager.setIcon(this.winId, this.bossMode ? 'file-xls' : this.record.icon);
  }

  /** Somebody comes down the corridor. */
  toggleBossKey(): void {
    if (!this.win) return;
    this.bossMode = !this.bossMode;
    this.releaseKeys();
    if (this.bossMode) {
      this.bossScreen = createBossScreen();
      this.bossScreen.addEventListener('dblclick', () => hideAll(false));
      this.win.body.append(this.bossScreen);
    } else this.bossScreen?.remove();
    this.showTitle();
    if (winManager.isTopWindow(this.winId)) this.canvas?.focus();
  }

  // ── A game from its beginning to its end ──

  initGame(): void {
    this.round.end();
    this.round = new Lifetime();
    this.score = 0;
    this.gameState = 'ready';
    this.particles = [];
    this.floatingTexts = [];
    this.lastFrameTime = 0;
    this.settling = this.shaking = 0;
    this.isResting = false;
    this.bestBefore = this.highScore;
    this.playTime = 0;
    this.lastPlayed = performance.now();
    this.newGame();
    this.updateHUD();
    if (!this.win) return;
    if (this.animId !== null) cancelAnimationFrame(this.animId);
    this.animId = requestAnimationFrame(this.loop);
  }

  restartGame(): void {
    this.saveHighScore(); // Of a game that is given up.
    this.initGame();
  }

  private giveUp(): void {
    this.begun.giveUp(() => this.restartGame());
  }

  /** Nobody can go on from here. */
  protected isOver(): boolean {
    return this.gameState === 'gameover' || this.gameState === 'victory';
  }

  private isBegun(): boolean {
    return !this.isOver() && (this.gameState !== 'ready' || this.playTime > 0);
  }

  /** A round that was left stands as it stood. */
  private takeUp(left: State, fields: Shape): void {
    putState(this, fields, left, takeState(this, fields));
    if (this.gameState === 'playing' && !this.shape.isPatient) this.gameState = 'paused';
    const now = performance.now(); // Another page counted from another beginning.
    this.goOn(now - this.lastPlayed);
    this.lastPlayed = this.lastFrameTime = now;
    this.isResting = true;
    this.laidOut();
    this.updateHUD();
    this.draw();
  }

  /** Something that happens later in this game, and never in the next one. */
  later = (milliseconds: number, act: () => void): void => {
    this.round.after(milliseconds, act);
  };

  /** The game is over, or a part of it. */
  protected finish(state: 'gameover' | 'victory' | 'levelclear'): void {
    this.gameState = state;
    this.settling = 45;
    this.saveHighScore();
    this.updateHUD();
  }

  /** Space, or a click on a message. */
  triggerAction(): void {
    if (this.gameState === 'ready') this.gameState = 'playing';
    else if (this.gameState === 'gameover' || this.gameState === 'victory') this.restartGame();
  }

  togglePause(): void {
    if (this.gameState === 'paused') this.gameState = 'playing';
    else if (this.gameState === 'playing' && this.shape.canPause) {
      this.gameState = 'paused';
      this.releaseKeys();
      this.draw(); // A resting game does not draw itself again.
    }
  }

  // ── Best score ──

  /** It is looked up each time: another window of the machine may have a better one by now. */
  get highScore(): number {
    return storedBest(this.shape.id);
  }

  /** The same for the status bar, which does not lag behind the score. */
  protected get best(): number {
    return Math.max(this.score, this.highScore);
  }

  saveHighScore(): void {
    if (this.score > this.highScore) storeBest(this.shape.id, this.score);
  }

  // ── Time ──

  readonly loop = (now: number): void => this.gameLoop(now);

  gameLoop(now?: number): void {
    if (!this.win) return;
    this.animId = requestAnimationFrame(this.loop);
    if (this.bossMode || this.gameState === 'paused') {
      this.isResting = true;
      return;
    }
    const time = now ?? performance.now();
    if (!this.gate.opens(time - this.lastFrameTime)) return;
    this.lastFrameTime = time;
    const isPlayed = this.isInFront();
    if (isPlayed) {
      if (this.isResting) this.goOn(time - this.lastPlayed);
      else if (this.gameState === 'playing') this.playTime += (time - this.lastPlayed) / 1000;
      this.lastPlayed = time;
      if (this.settling > 0) this.settling--;
      this.advance(time);
    } else if (this.gameState === 'playing') this.togglePause();
    this.isResting = !isPlayed;
    if (this.shaking > 0) this.shaking--;
    ageEffects(this.particles, this.floatingTexts);
    this.unseen = isPlayed ? 0 : (this.unseen + 1) % 8; // In the background a few pictures a second are enough.
    if (this.unseen === 0) this.draw();
  }

  /** Behind another window, and from the menus, nobody plays. */
  protected isInFront(): boolean {
    return isAttended(this.winId) && !this.menu?.isUsed();
  }

  // ── Pictures, tones, figures ──

  /** How far the scene has moved to the left. */
  get scrollX(): number {
    return 0;
  }

  draw(): void {
    if (!this.ctx) return;
    this.ctx.setTransform(1, 0, 0, 1, 0, Math.round(Math.sin(this.shaking * 1.7) * Math.min(4, this.shaking / 3)));
    this.paint(this.ctx);
    this.ctx.resetTransform();
    paintEffects(this.ctx, this.particles, this.floatingTexts, this.scrollX);
    const message = this.settling > 0 ? undefined : this.message();
    if (message) drawBanner(this.ctx, message, this.lastFrameTime / 1000);
  }

  /** How far one has come, for the message of the end. */
  protected summary(): TextPair | undefined {
    return undefined;
  }

  protected message(): Message | undefined {
    const title = this.record.titles;
    const lines = this.record.keys.map(
      ([russian, english]): TextPair => [russian.replace('  ', ': '), english.replace('  ', ': ')],
    );
    const best: TextPair =
      this.score > this.bestBefore
        ? ['Это новый рекорд!', 'That is a new best!']
        : [`Рекорд: ${this.highScore}`, `Best score: ${this.highScore}`];
    const summary = this.summary();
    const ends: Partial<Record<GameState, Message>> = {
      ready: { title, lines, button: ['Играть', 'Play'] },
      paused: { title, lines: [['Пауза', 'Paused']], button: ['P: дальше', 'P: go on'] },
      gameover: {
        title: ['Игра окончена', 'Game over'],
        figure: String(this.score),
        lines: [...(summary ? [summary] : []), best],
        button: ['Ещё раз', 'Play again'],
      },
    };
    return ends[this.gameState];
  }

  createSparks(x: number, y: number, color: string): void {
    const [count, speed, more, life] = this.shape.sparks;
    for (let spark = 0; spark < count; spark++) {
      const angle = this.random() * 2 * Math.PI;
      const pace = speed + more * this.random();
      this.particles.push({ x, y, vx: Math.cos(angle) * pace, vy: Math.sin(angle) * pace, life, color });
    }
  }

  createFloatingText(text: string, x: number, y: number, color = '#ffffff'): void {
    this.floatingTexts.push({ text, x, y, color, life: 48, size: 11 });
  }

  /** News for everybody: large, in the middle, and longer. */
  protected announce(text: TextPair, color = '#80ffb0', x = this.scrollX + this.shape.width / 2): void {
    this.floatingTexts.push({
      text: inLanguage(text),
      x,
      y: Math.round(this.shape.height * 0.32),
      color,
      life: 90,
      size: 22,
    });
  }

  playTone(freq: number, dur = 0.06, type: OscillatorType = 'square', vol = 0.08, at = 0): void {
    if (this.win) sound(this.shape.speaker ?? machineSpeaker, freq, dur, type, vol, at);
  }

  /** Tones one after the other. */
  protected playTones(pitches: readonly number[], step = 0.08, type: OscillatorType = 'square', vol = 0.05): void {
    for (const [index, pitch] of pitches.entries()) this.playTone(pitch, step * 1.5, type, vol, index * step);
  }

  protected playNoise(pitch: number, seconds: number, level = 0.2): void {
    if (this.win) rustle(this.shape.speaker ?? machineSpeaker, pitch, seconds, level);
  }

  updateHUD(): void {
    const body = this.win?.body;
    if (!body) return;
    for (const [id, value] of Object.entries(this.hud())) {
      const element = body.querySelector(`#${id}`);
      const text = String(value);
      if (element && element.textContent !== text) element.textContent = text;
    }
  }

  // ── Input ──

  private bindInput({ element, life: { signal } }: WindowRecord, canvas: HTMLCanvasElement): void {
    element.addEventListener('keydown', this.handleKeyDown, { signal }); // So keys meant for another window stay there.
    document.addEventListener('keyup', this.handleKeyUp, { signal });
    element.addEventListener('focusout', () => this.releaseKeys(), { signal });
    canvas.addEventListener('pointerdown', this.handleMouseDown, { signal });
    canvas.addEventListener('pointermove', this.handleMouseMove, { signal });
    // A quick hand leaves the window; the paddle follows it to the wall.
    document.addEventListener(
      'pointermove',
      (event) => event.target !== canvas && this.isInFront() && this.handleMouseMove(event),
      { signal },
    );
    canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  }

  readonly handleKeyDown = (event: KeyboardEvent): void => this.onKeyDown(event);
  readonly handleKeyUp = (event: KeyboardEvent): void => this.onKeyUp(event);

  onKeyDown(event: KeyboardEvent): void {
    const key = keyName(event);
    const wasPlaying = this.gameState === 'playing'; // The key that begins a game does nothing else in it.
    if (key === 'f12' || (this.bossMode && key === 'escape')) {
      event.preventDefault();
      if (event.repeat) return;
      this.toggleBossKey();
      hideAll(this.bossMode);
    } else if (this.bossMode || event.altKey || event.ctrlKey || event.metaKey) return;
    else if (key === 'f2') {
      event.preventDefault();
      this.giveUp();
    } else if (key === 'p' || key === 'з' || key === 'escape') {
      if (!event.repeat) this.togglePause();
    } else if (key === ' ' || key === 'enter') {
      event.preventDefault();
      if (!event.repeat && this.gameState === 'paused') this.togglePause();
      else if (!event.repeat && this.settling === 0) this.triggerAction();
    }
    const control = this.shape.keys?.[key];
    if (!control || this.bossMode) return;
    event.preventDefault();
    this.keys[control] = true;
    if (this.keysSteer()) this.pointerWill.keysSteer();
    if (wasPlaying && this.gameState === 'playing') this.press(control, event.repeat);
  }

  onKeyUp(event: KeyboardEvent): void {
    const control = this.shape.keys?.[keyName(event)];
    if (control) this.keys[control] = false;
  }

  /** Other keys, to jump or to hurry, go well with a hand on the mouse. */
  private keysSteer(): boolean {
    const { left, right }: { left?: boolean; right?: boolean } = this.keys;
    return left === true || right === true;
  }

  private releaseKeys(): void {
    for (const control of Object.values<Control>(this.shape.keys ?? {})) this.keys[control] = false;
  }

  readonly handleMouseMove = (event: MouseEvent): void => {
    if (this.bossMode) return;
    const point = this.pointOf(event);
    if (this.keysSteer()) this.pointerWill.keysSteer();
    if (this.pointerWill.means(point)) this.onMouseMove(point, (event.buttons & 1) === 1);
  };

  readonly handleMouseDown: (event: MouseEvent) => void = (event) => {
    if (event.button !== 0 || this.bossMode) return;
    this.pointerWill.pressed();
    if (this.gameState === 'playing') this.onCanvasClick(this.pointOf(event));
    else if (this.gameState === 'paused') this.togglePause();
    else if (this.settling === 0) this.begin(this.pointOf(event));
  };

  /** A click on a message. */
  protected begin(_point: Point): void {
    this.triggerAction();
  }

  private pointOf({ clientX, clientY }: MouseEvent): Point {
    const { left, top, width, height } = this.canvas!.getBoundingClientRect();
    return {
      x: ((clientX - left) * this.canvas!.width) / width,
      y: ((clientY - top) * this.canvas!.height) / height,
    };
  }
}
