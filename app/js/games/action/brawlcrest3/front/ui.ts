/*
 * Holds the game together: stage, sound, save, menus and the one screen that is shown. Each frame
 * first runs the steps that are due, then a slice of background work, then draws the screen, an
 * open question and the notice on top of each other. Keys pass through press, which turns them
 * into menu actions for the question or the screen, while bitsFor reads the held keys directly.
 * Screens draw through the methods at the end and are replaced through go. Layout is given in
 * units of S, so it follows the height of the canvas.
 */
import './brawlcrest.css';
import { HeldRecord } from '#kits/games/held-record.ts';
import { Input } from '#kits/games/input.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { Work } from '#lib/slices.ts';
import { B, D, F, K3, K4, P1, P2, U } from '../rules/core.ts';
import { KEY_NAMES, type KeyName, loadSave, SAVE_KEY, type Save } from '../rules/save.ts';
import { Audio } from '../sound/audio.ts';
import { GL } from '../view/gl.ts';
import { type Item, Scene } from '../view/scene.ts';
import {
  type Box,
  drawBackground,
  drawPanel,
  drawText,
  type Line,
  type PanelStyle,
  type Paragraph,
  type Pen,
  type TextStyle,
  wrapText,
} from './canvas.ts';
import { Flow } from './flow.ts';
import { Portraits } from './portraits.ts';
import { Question } from './question.ts';
import type { Action, Screen } from './screen.ts';
import { SCREENS } from './screens.ts';
import { Thumbs } from './thumbs.ts';

/** Keys of menus that nobody has bound to fighting. */
export const MENU_KEYS: Readonly<Record<string, Action>> = {
  Enter: 'ok',
  NumpadEnter: 'ok',
  Space: 'ok',
  Escape: 'back',
  Backspace: 'back',
  ArrowUp: 'up',
  ArrowDown: 'down',
  ArrowLeft: 'left',
  ArrowRight: 'right',
  Tab: 'b3',
  F1: 'help',
  PadUp: 'up',
  PadDown: 'down',
  PadLeft: 'left',
  PadRight: 'right',
  Pad0: 'ok',
  Pad1: 'back',
  Pad2: 'b3',
  Pad3: 'b4',
  Pad9: 'start',
  SecondPadUp: 'up',
  SecondPadDown: 'down',
  SecondPadLeft: 'left',
  SecondPadRight: 'right',
  SecondPad0: 'ok',
  SecondPad1: 'back',
  SecondPad9: 'start',
};
/**
 * Start has no bit: it reaches a screen as an action and is not part of what bitsFor reports.
 */
const bitOf: Readonly<Record<Exclude<KeyName, 'start'>, number>> = {
  up: U,
  down: D,
  left: B,
  right: F,
  b1: P1,
  b2: P2,
  b3: K3,
  b4: K4,
};
/**
 * Names without their prefix; bitsFor puts Pad or SecondPad in front, so 2 becomes Pad2 or
 * SecondPad2.
 */
const padBits: Readonly<Record<string, number>> = { Up: U, Down: D, Left: B, Right: F, 2: P1, 3: P2, 0: K3, 1: K4 };
const directions: ReadonlySet<Action> = new Set<Action>(['up', 'down', 'left', 'right']);

/** The whole game on a root element. */
export class UI {
  readonly stage: Stage;
  readonly keys: Input;
  readonly audio = new Audio();
  readonly flow: Flow;
  readonly work = new Work();
  readonly portraits: Portraits;
  /**
   * Made before the constructor's body runs, so Thumbs may store this UI but must not use it yet.
   */
  readonly thumbs = new Thumbs(this);
  scene: Scene | undefined;
  save: Save;
  private readonly stored: HeldRecord;
  clock = 0;
  screen!: Screen;
  name = '';
  /** A line that is shown for a while, whatever the screen. */
  notice = { text: '', t: 0 };
  private readonly steps = new Steps(60);
  private question: Question | undefined;
  private hasAgreed = false;
  /**
   * Set late in the constructor, so nothing may draw before go('boot').
   */
  private g!: Pen;

  constructor(root: HTMLElement, host?: Host) {
    // Without a graphics card fewer pixels are better than fewer frames.
    const quality = isSlowMachine() ? 0.6 : 1;
    const look = { className: 'brawlcrest', words: new Words(), shape: 4 / 3, widest: 1280, quality };
    this.stage = new Stage(root, look, host);
    const { life, hud, element } = this.stage;
    this.save = loadSave();
    this.stored = new HeldRecord(SAVE_KEY, this.save, ['opts', 'run']);
    this.startGl();
    this.keys = new Input(this.stage, { actions: {}, keys: {} });
    // Repeats are asked for because menus move on while a direction is held; press drops the other
    // ones itself.
    this.keys.onPress((code, event) => this.press(code, event), { repeats: true });
    life.onEnd(() => this.screen?.keep?.());
    life.onEnd(() => this.audio.destroy());
    life.onEnd(() => this.screen?.end?.());
    life.onEnd(() => this.scene?.destroy());
    this.portraits = new Portraits(this);
    this.flow = new Flow(this);
    this.g = hud.getContext('2d')!;
    this.setVolumes();
    const { signal } = life;
    // These listeners hang on the stage's signal and go away with it.
    element.addEventListener('pointermove', (event) => this.heard.hover?.(...this.pointOf(event)), { signal });
    window.addEventListener('pagehide', () => this.screen.keep?.(), { signal });
    element.addEventListener('pointerdown', (event) => event.button === 0 && this.click(event), { signal });
    this.stage.onRest(() => this.audio.rest(!this.stage.isActive));
    this.go('boot');
    this.stage.frames((seconds) => this.frame(seconds));
  }

  private startGl(): void {
    // If this fails the first time, scene stays undefined: figures then draws nothing, and the
    // rest of the game goes on in two dimensions.
    try {
      // What the machine takes away, it may give back: then everything is made anew.
      this.scene = new Scene(new GL(this.stage.view, { onRestored: () => this.startGl() }));
    } catch (error) {
      console.warn('Brawlcrest does without the third dimension', error);
    }
  }

  /** Drawing in three dimensions works. */
  get glOk(): boolean {
    return this.scene !== undefined;
  }
  get W(): number {
    return this.stage.hud.width;
  }
  get H(): number {
    return this.stage.hud.height;
  }
  /** Everything is laid out for 600 lines. */
  get S(): number {
    return this.H / 600;
  }
  get held(): ReadonlySet<string> {
    return this.keys.held;
  }
  /** What is going on, for whoever asks from outside. */
  get mode(): string {
    return this.screen.isPlay ? 'play' : this.name;
  }

  // ── Screens ──

  go(name: string, args: object = {}): void {
    // An unknown name gives the title screen, though name keeps what was asked for. The old screen
    // ends before the new one is made, and this.screen still refers to the old one while the new
    // one is being constructed.
    const make = SCREENS[name] ?? SCREENS.title!;
    this.screen?.end?.();
    this.scene?.forget(16);
    this.name = name;
    this.screen = make(this, args as never);
    this.audio.music(this.screen.tune ?? 'menu');
  }

  // ── Questions ──

  /** Who hears keys and pointer: a question before the screen below it. */
  private get heard(): Pick<Screen, 'hover' | 'click'> {
    return this.question ?? this.screen;
  }

  ask(text: string, yes: () => void): void {
    // Keys held at this moment are let go first, so they do not go on acting in the screen beneath
    // the question.
    this.keys.release();
    this.question = new Question(this, text, yes);
  }
  /**
   * Closes the question and no more; the yes function is not called from here.
   */
  answer(): void {
    this.question = undefined;
  }

  /** The browser asks as well, before the whole machine is closed. */
  get isPlaying(): boolean {
    return this.screen.isAtStake === true;
  }
  /** Leads out of a fight, and asks first when it would be lost. */
  leave(act: () => void): void {
    if (this.isPlaying) this.ask('Бой ещё идёт, и доиграть его потом не выйдет. Уйти?', act);
    else act();
  }
  /**
   * Answers at once, although the question takes time: false keeps the game open for now. If the
   * player agrees, hasAgreed is set before the host is told to exit, so a second call returns true
   * instead of asking again.
   */
  mayClose(): boolean {
    if (!this.isPlaying || this.hasAgreed) return true;
    this.leave(() => {
      this.hasAgreed = true;
      this.stage.host.onExit?.();
    });
    return false;
  }

  persist(): void {
    if (!this.stored.keep(this.save)) this.tell('Не сохранилось: на диске нет места.');
  }
  tell(text: string): void {
    // In steps, so a little over three seconds; the last 30 fade out. A new line replaces the old
    // one.
    this.notice = { text, t: 200 };
  }

  setVolumes(): void {
    const { sfx, music, voice, announcer } = this.save.opts;
    this.audio.announcer = announcer;
    // The settings are kept in tenths: 7 becomes 0.7.
    this.audio.setVolumes({ sfx: sfx / 10, music: music / 10, voice: voice / 10 });
  }

  private frame(seconds: number): void {
    // There may be no step in a frame or several. A question stops the screen's steps, while the
    // clock and the notice run on.
    for (let due = this.steps.due(seconds); due > 0; due--) {
      this.clock++;
      if (this.notice.t > 0) this.notice.t--;
      if (!this.question) this.screen.step();
    }
    this.work.run({ ms: 7 });
    const { g, W, H, S } = this;
    g.setTransform(1, 0, 0, 1, 0, 0);
    g.globalAlpha = 1;
    g.clearRect(0, 0, W, H);
    // While a question is open no new steps come, but share would go on changing; a fixed 1 keeps
    // the figures still at their latest pose.
    this.screen.draw(g, W, H, this.question ? 1 : this.steps.share);
    this.question?.draw(g, W, H);
    if (this.notice.t > 0) {
      g.globalAlpha = Math.min(1, this.notice.t / 30);
      this.panel({ x: W / 2 - 230 * S, y: H - 64 * S, w: 460 * S, h: 34 * S });
      this.text({ text: this.notice.text, x: W / 2, y: H - 42 * S, size: 13 * S }, { align: 'center' });
      g.globalAlpha = 1;
    }
  }

  // ── Keys ──

  /** Whatever is pressed becomes an action of the menu; while somebody fights, it is also held. */
  private press(code: string, event: Event | undefined): boolean {
    // Besides the browser's own mark, a key that is already held counts as repeated. Repeats get
    // through for the four directions only, so a held Enter does not confirm twice.
    const isRepeat = event instanceof KeyboardEvent && (event.repeat || this.held.has(code));
    this.audio.resume();
    if (this.isKept(code)) event?.preventDefault();
    if (code.startsWith('Mouse') || code.startsWith('Wheel')) return false;
    // The question takes every key, so nothing reaches the screen below. Escape means back here
    // even if it is bound to fighting.
    if (this.question) {
      const meant = code === 'Escape' ? 'back' : this.menuActionFor(code)?.action;
      if (meant && (!isRepeat || directions.has(meant))) this.question.input(meant);
      return true;
    }
    // The screen may take the raw key first; if it says so, no menu action follows.
    if (!isRepeat && this.screen.rawKey?.(code, event)) return true;
    const found = this.menuActionFor(code);
    if (found && (!isRepeat || directions.has(found.action))) this.screen.input(found.action, found.player);
    return false;
  }

  /** The browser has no use for it here. */
  private isKept(code: string): boolean {
    const { p1, p2 } = this.save.keys;
    return code in MENU_KEYS || /^F\d+$/.test(code) || [...Object.values(p1), ...Object.values(p2)].includes(code);
  }

  menuActionFor(code: string): { action: Action; player: number } | undefined {
    const actions: Record<KeyName, Action> = {
      up: 'up',
      down: 'down',
      left: 'left',
      right: 'right',
      b1: 'ok',
      b2: 'back',
      b3: 'b3',
      b4: 'b4',
      start: 'start',
    };
    // The players' own bindings come before MENU_KEYS, and the first player's before the second's.
    // An arrow bound by the first player thus belongs to player 0.
    for (const [player, keys] of [this.save.keys.p1, this.save.keys.p2].entries()) {
      const name = KEY_NAMES.find((one) => keys[one] === code);
      // Escape leads back in menus and stops a fight, whoever has it as his start key.
      if (name) return { action: code === 'Escape' && !this.screen.isPlay ? 'back' : actions[name], player };
    }
    const action = MENU_KEYS[code];
    // Unbound arrows, the number pad and the second pad belong to player 1, everything else to
    // player 0.
    return action && { action, player: /^(Arrow|Numpad|Second)/.test(code) ? 1 : 0 };
  }

  /** What a player holds, as bits of the screen's directions. Alone he has both halves of the keyboard. */
  bitsFor(player: number, isAlone: boolean): number {
    const { held } = this;
    const { p1, p2 } = this.save.keys;
    // Alone, both key tables are joined, so either half of the keyboard moves the same fighter.
    const tables = isAlone && player === 0 ? [p1, p2] : [player === 0 ? p1 : p2];
    let bits = 0;
    for (const keys of tables)
      for (const name of KEY_NAMES) if (name !== 'start' && held.has(keys[name])) bits |= bitOf[name];
    if (isAlone && player === 0) {
      if (held.has('KeyZ')) bits |= K3;
      if (held.has('KeyX')) bits |= K4;
    }
    const pads = isAlone && player === 0 ? ['Pad', 'SecondPad'] : [player === 0 ? 'Pad' : 'SecondPad'];
    for (const pad of pads) for (const [name, bit] of Object.entries(padBits)) if (held.has(pad + name)) bits |= bit;
    // Opposite directions cancel out. Alone, left on one half and right on the other give neither,
    // so callers get at most one direction per axis.
    if (bits & U && bits & D) bits &= ~(U | D);
    if (bits & F && bits & B) bits &= ~(F | B);
    return bits;
  }

  private pointOf(event: MouseEvent): [number, number] {
    // In pixels of the canvas, the same measure as the boxes that screens lay out.
    const { x, y } = this.stage.pointOf(event, this.W, this.H);
    return [x, y];
  }
  private click(event: PointerEvent): void {
    this.audio.resume();
    const { heard } = this;
    // A touch comes without a movement before it, so the cursor is brought to the point first and
    // the click then acts on it. Both go to the same listener, even if hover should change the
    // screen.
    heard.hover?.(...this.pointOf(event));
    heard.click?.(...this.pointOf(event));
  }

  // ── Drawing ──

  text(line: Line, style?: TextStyle): number {
    return drawText(this.g, line, style);
  }
  wrap(paragraph: Paragraph, style?: TextStyle): number {
    return wrapText(this.g, paragraph, style);
  }
  panel(box: Box, style?: PanelStyle): void {
    // The box comes in pixels, but cut and line width come in layout units and are scaled here; a
    // caller must not multiply them by S.
    drawPanel(this.g, box, { ...style, cut: (style?.cut ?? 12) * this.S, lw: (style?.lw ?? 2) * this.S });
  }
  bg(kind?: 'red' | 'blue'): void {
    drawBackground(this.g, this.W, this.H, this.clock, kind);
  }

  /** Figures before whatever the screen has painted so far. */
  figures(
    items: readonly Item[],
    eye: readonly [number, number, number],
    at: readonly [number, number, number],
    fov = 0.6,
  ): void {
    const { scene, g, W, H } = this;
    // Without a scene the text and panels of the screen still appear.
    if (!scene) return;
    scene.showOnly(items, { eye, at, fov });
    g.drawImage(this.stage.view, 0, 0, W, H);
  }

  destroy(): void {
    this.stage.destroy();
  }
}
