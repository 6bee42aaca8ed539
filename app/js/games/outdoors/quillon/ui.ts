/*
 * Holds the game together: it owns the stage, the input, the buttons, the sound, the save and one
 * instance of each screen, and lets one screen at a time have the frames and the keys. The
 * constructor sets everything up and starts load, which goes to the title once the pictures are
 * there. From then on frame updates the current screen, draws its scene through the renderer and
 * its letters over that, while hear leads presses to a button or the screen. Screens are changed
 * with go, the save with keep.
 */
import './quillon.css';
import { Blocks } from '#kits/games/blocks.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { fillBox } from '#lib/canvas.ts';
import { wrapWords } from '../kit/wrap.ts';
import { Audio } from './audio.ts';
import { H, W } from './rules/records.ts';
import { reachedIn, readSave, type Save, skinIn, writeSave } from './save.ts';
import { Aquarium } from './screens/aquarium.ts';
import { Home } from './screens/home.ts';
import { Loading } from './screens/loading.ts';
import { WorldMap } from './screens/map.ts';
import { Play } from './screens/play.ts';
import { Title } from './screens/title.ts';
import { load, type Sprites } from './view/assets.ts';
import { Renderer } from './view/renderer.ts';
import { type Walk, Walks } from './walks.ts';

export type Pen = CanvasRenderingContext2D;

export type Action = 'left' | 'right' | 'up' | 'down' | 'confirm' | 'jump' | 'back' | 'aqua' | 'cats';
/**
 * All is optional, and the UI calls only what is there. update rests while a panel is open, pixel
 * waits for the renderer, and click gets the presses that no button has taken.
 */
export interface Screen {
  enter?(given?: string, walk?: Walk): void;
  update?(dt: number): void;
  /** The scene in its own pixels. */
  pixel?(g: Pen): void;
  /** Letters and panels over it, in the screen's pixels. */
  draw?(pen: Pen): void;
  action?(name: Action): void;
  click?(x: number, y: number): void;
}
export interface TextOptions {
  size?: number;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
  shadow?: boolean;
  shadowColor?: string;
  /** More of the shadow, all around. */
  outline?: boolean;
  color?: string;
}
export interface PanelOptions {
  fill?: string;
  edge?: string;
  inner?: boolean;
}

/**
 * For menus; the keys of play are listed in the constructor and differ: KeyW is up here and a jump
 * there, Pad0 confirms here and jumps there.
 */
const actionOf: Readonly<Record<string, Action>> = {
  ArrowLeft: 'left',
  KeyA: 'left',
  PadLeft: 'left',
  ArrowRight: 'right',
  KeyD: 'right',
  PadRight: 'right',
  ArrowUp: 'up',
  KeyW: 'up',
  PadUp: 'up',
  ArrowDown: 'down',
  KeyS: 'down',
  PadDown: 'down',
  Enter: 'confirm',
  NumpadEnter: 'confirm',
  Pad0: 'confirm',
  Space: 'jump',
  KeyZ: 'jump',
  Escape: 'back',
  Backspace: 'back',
  Pad1: 'back',
  KeyF: 'aqua',
  Pad3: 'aqua',
  KeyC: 'cats',
  Pad2: 'cats',
};

export class UI {
  readonly stage: Stage;
  readonly input: Input<'left' | 'right' | 'up' | 'down' | 'jump' | 'dash'>;
  readonly blocks: Blocks;
  readonly panels: Panels;
  readonly walks: Walks;
  readonly audio: Audio;
  /**
   * keep puts a new object here, so read it from the UI each time instead of holding on to it.
   */
  save: Save;
  /**
   * This and S are undefined until load is done. Screens after loading read them with a bare !,
   * which holds because load sets both before it goes to the title.
   */
  renderer: Renderer | undefined;
  S: Sprites | undefined;
  loadP = 0;
  t = 0;
  /** The last write was refused, and the player has been told. */
  isUnsaved = false;
  screen: Screen;
  name = 'loading';
  private readonly pen: Pen;
  private readonly view: Pen;
  /**
   * Made once, so a screen keeps its fields from one visit to the next unless its enter resets
   * them.
   */
  private readonly screens: Record<string, Screen>;

  constructor(root: HTMLElement, host?: Host) {
    const picture = { shape: W / H, lines: H, isHard: true, isWhole: true };
    this.stage = new Stage(root, { className: 'quillon', words: new Words(), longestFrame: 0.05, ...picture }, host);
    const { stage } = this;
    stage.onResize(() => this.fit());
    this.view = stage.view.getContext('2d')!;
    this.pen = stage.hud.getContext('2d')!;
    this.save = readSave();
    this.audio = new Audio(this.save);
    const line = (text: string) => [text, text] as const;
    this.input = new Input(stage, {
      actions: {
        left: line('Влево'),
        right: line('Вправо'),
        up: line('Вверх'),
        down: line('Вниз'),
        jump: line('Прыжок'),
        dash: line('Рывок'),
      },
      keys: {
        left: ['ArrowLeft', 'KeyA', 'PadLeft'],
        right: ['ArrowRight', 'KeyD', 'PadRight'],
        up: ['ArrowUp', 'PadUp'],
        down: ['ArrowDown', 'KeyS', 'PadDown'],
        jump: ['Space', 'KeyZ', 'KeyW', 'ArrowUp', 'Pad0'],
        dash: ['ShiftLeft', 'KeyX', 'ShiftRight', 'Pad2'],
      },
      most: 5,
    });
    const face = 'QuillonVCR, "Orvane Screen", monospace';
    const button = { top: '#4a3a7a', bottom: '#2a1f50', hot: '#f08a2a', text: '#ffffff', dim: '#7a6fa0' };
    const panel = { top: '#241a44', bottom: '#150f30', border: '#f0a040', light: '#ffd08a', dark: '#7a4a18' };
    this.blocks = new Blocks(this.pen, { face, serif: face, size: 8, lead: 3, button, panel }, W, H);
    this.screens = {
      loading: new Loading(this),
      title: new Title(this),
      map: new WorldMap(this),
      aquarium: new Aquarium(this),
      play: new Play(this),
      home: new Home(this),
    };
    this.screen = this.screens.loading!;
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#1c1438',
        light: '#5a4a80',
        dark: '#f0a040',
        text: '#ffffff',
        title: '#ffd08a',
        chosen: '#f08a2a',
        shade: 'rgb(10 6 24 / 55%)',
        font: `16px ${face}`,
      },
      sound: (name) => this.audio.sfxPlay(name === 'back' ? 'back' : 'select'),
    });
    this.walks = new Walks(this);
    this.hear();
    stage.onRest(() => this.audio.rest(!stage.isActive));
    stage.life.onEnd(() => this.audio.destroy());
    stage.frames((seconds) => this.frame(seconds));
    // Not awaited: the frames already run and show the loading screen meanwhile.
    void this.load();
  }

  private async load(): Promise<void> {
    const S = await load((share) => {
      this.loadP = share;
    });
    // The game may have been closed during the wait; then nothing more is built.
    if (this.stage.life.ended) return;
    this.S = S;
    this.renderer = new Renderer(S);
    this.renderer.skin = skinIn(this.save);
    this.go('title');
  }

  /** Whole steps keep all pixels alike, as long as they cost no more than a narrow black edge. */
  private fit(): void {
    const { clientWidth, clientHeight } = this.stage.root;
    const times = Math.min(clientWidth / W, clientHeight / H);
    // At 3.4 times, 3 / 3.4 = 0.88 and whole steps are taken; at 2.9, 2 / 2.9 = 0.69 would leave
    // too wide an edge, so whole steps are given up.
    const isWhole = Math.floor(times) / times > 0.85;
    if (isWhole === this.isWhole) return;
    this.isWhole = isWhole;
    this.stage.show({ isWhole });
  }
  /**
   * Must agree with the isWhole that the constructor gives the stage, since fit reports only
   * changes.
   */
  private isWhole = true;

  private hear(): void {
    const { stage, blocks } = this;
    // The order decides: an open panel leaves the press alone, help comes before the game, and
    // buttons come before the screen's own action.
    this.input.onPress((code, event) => {
      if (this.panels.isOpen) return false;
      if (code.startsWith('Mouse')) return true;
      const action = actionOf[code];
      if (code === 'F1' || code === 'KeyP') {
        (this.screen as Partial<Play>).help?.(code);
        return true;
      }
      // In play only the way out is passed on; Play.update asks the input itself for running and
      // jumping.
      if (this.state === 'play') {
        if (action === 'back' || code === 'Pad9') this.screen.action?.('back');
        return action === 'back';
      }
      const isBackwards = event instanceof KeyboardEvent && event.shiftKey;
      const { pointer } = blocks;
      if (this.name !== 'map' && blocks.walk(code, { isBackwards })) {
        // On a fresh page the first press only finds the main button: it means it.
        if (blocks.pointer !== pointer && (action === 'confirm' || action === 'jump')) blocks.walk(code);
        return true;
      }
      if (action) this.screen.action?.(action);
      return action !== undefined;
    });
    const at = (event: PointerEvent) => stage.pointOf(event, W, H);
    const { signal } = stage.life;
    stage.element.addEventListener(
      'pointermove',
      (event) => {
        // A pointermove without movement would take the choice back from the keys while the mouse
        // lies still. Events made by scripts may report none either, and these are let through.
        if (event.movementX || event.movementY || !event.isTrusted) blocks.pointer = at(event);
      },
      { signal },
    );
    stage.element.addEventListener(
      'pointerdown',
      (event) => {
        const { x, y } = at(event);
        blocks.pointer = { x, y };
        if (!blocks.click(x, y, event.button)) this.screen.click?.(x, y);
      },
      { signal },
    );
  }

  /** Whether somebody plays. */
  get state(): string {
    if (this.panels.isOpen) return 'question';
    return this.name === 'play' && (this.screen as Play).isRunning
      ? 'play'
      : this.name === 'play'
        ? 'pause'
        : this.name;
  }
  /** What one comes back to, as long as nobody has reached the small door. */
  get walk(): Walk | undefined {
    return this.name === 'play' ? (this.screen as Play).walk : undefined;
  }

  /** Where it rested before, Enter would choose something that nobody has pointed at. */
  forgetPointer(): void {
    this.blocks.pointer = { x: -1, y: -1 };
  }

  go(name: string, given?: string, walk?: Walk): void {
    this.input.release();
    this.forgetPointer();
    // The name has to be a key of screens. It is set before enter, so that what enter asks of the
    // UI already concerns the new screen.
    this.name = name;
    this.screen = this.screens[name]!;
    this.screen.enter?.(given, walk);
  }

  /** Answers whether it is really kept; the first refusal is told. */
  keep(change: Partial<Save>): boolean {
    const there = readSave(); // Another window may have come further meanwhile.
    // After a refused write the storage is behind, so the save in memory is the base; otherwise
    // the stored one is. What reachedIn answers comes last and wins over change.
    this.save = { ...(this.isUnsaved ? this.save : there), ...change, ...reachedIn(there, this.save, change) };
    const isKept = writeSave(this.save);
    // A later success clears isUnsaved, so a new refusal after it is told again.
    if (!isKept && !this.isUnsaved) this.blocks.toast('Диск полон: путь не записан', 4);
    this.isUnsaved = !isKept;
    return isKept;
  }

  private frame(seconds: number): void {
    const { screen, blocks, view, pen, stage, renderer } = this;
    this.t += seconds;
    if (seconds > 0 && !this.panels.isOpen) screen.update?.(seconds);
    // Read again, because update may have gone to another screen.
    const shown = this.screen;
    // Before draw, which puts the buttons up anew each frame; under at the end then finds those of
    // this frame.
    blocks.begin(seconds);
    fillBox(view, '#000000', 0, 0, W, H);
    if (shown.pixel && renderer) {
      renderer.g.setTransform(1, 0, 0, 1, 0, 0);
      shown.pixel(renderer.g);
      view.drawImage(renderer.buf, 0, 0);
    }
    const { width, height } = pen.canvas;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.clearRect(0, 0, width, height);
    // Cleared in real pixels first; from here on screens draw in units of W by H whatever the size
    // of the canvas.
    pen.setTransform(width / W, 0, 0, height / H, 0, 0);
    pen.imageSmoothingEnabled = false;
    shown.draw?.(pen);
    blocks.drawToast(30);
    const { x, y } = blocks.pointer;
    stage.element.classList.toggle('is-hand', blocks.under(x, y)?.act !== undefined);
  }

  // ── Letters ──

  font(size = 8): string {
    return `${size}px ${this.blocks.style.face}`;
  }
  text(pen: Pen, text: string, x: number, y: number, options: TextOptions = {}): number {
    const { size = 8, align = 'left', base = 'top', shadow = true, outline, color = '#ffffff' } = options;
    pen.font = this.font(size);
    pen.textAlign = align;
    pen.textBaseline = base;
    // Size 8 moves the shadow by 0.8, the title's 40 by 4. outline adds four more copies, but only
    // where there is a shadow at all.
    const d = Math.max(0.5, size / 10);
    if (shadow) {
      pen.fillStyle = options.shadowColor ?? 'rgba(10,6,24,0.9)';
      pen.fillText(text, x + d, y + d);
      if (outline)
        for (const [dx, dy] of [
          [-d, d],
          [d, -d],
          [-d, -d],
          [0, 1.6 * d],
        ] as const)
          pen.fillText(text, x + dx, y + dy);
    }
    pen.fillStyle = color;
    pen.fillText(text, x, y);
    return pen.measureText(text).width;
  }
  wrap(text: string, width: number, size = 8): string[] {
    // The width depends on the font, so it has to be set before wrapWords measures.
    this.pen.font = this.font(size);
    return wrapWords(text, width, (part) => this.pen.measureText(part).width);
  }
  panel(pen: Pen, x: number, y: number, width: number, height: number, options: PanelOptions = {}): void {
    const { fill = 'rgba(16,10,34,0.86)', edge = '#f0a040', inner = true } = options;
    fillBox(pen, fill, x, y, width, height);
    const frame = (colour: string, inset: number) => {
      pen.strokeStyle = colour;
      pen.lineWidth = 1;
      // The half puts a line one wide in the middle of its pixels, so it stays sharp. Width 260
      // gives a stroke of 259, and 255 at inset 2.
      pen.strokeRect(x + inset + 0.5, y + inset + 0.5, width - 2 * inset - 1, height - 2 * inset - 1);
    };
    frame(edge, 0);
    if (inner) frame('rgba(255,255,255,0.12)', 2);
  }
  button(x: number, y: number, width: number, name: string, act: () => void, isMain = false): void {
    this.blocks.button(x, y, width, 16, name, name, {
      isMain,
      act: () => {
        this.audio.sfxPlay('select');
        act();
      },
    });
  }

  destroy(): void {
    this.stage.destroy();
  }
}
