import './stage.css';
import { Lifetime } from '#lib/lifetime.ts';
import { Listeners } from '#lib/listeners.ts';
import { make } from '#lib/make.ts';
import { i18n, showInLanguage } from '#shell/texts.ts';
import { isPageAttended } from './attended.ts';
import { Words } from './words.ts';

/** Who shows the game: a window of the desktop, or nobody on a page of the game's own. */
export interface Host {
  /** False while another window covers the game: time and input stand still. */
  isActive(): boolean;
  /** For an "Exit" entry of the game's own menu. */
  onExit?(): void;
  /** Lets `ask` be heard before the window closes. Who answers `false` asks the player, and then calls `onExit` himself. */
  beforeClose?(ask: () => boolean): void;
}

/** How large the picture is shown, and with how many pixels. */
export interface PictureShape {
  /** Width by height, 4 / 3; left out, it takes all of the root. */
  shape?: number;
  /** Lines of the picture, which is then enlarged; left out, it has the screen's own pixels. */
  lines?: number;
  /** Pixels of a line; left out, pixels are square. */
  columns?: number;
  /** The share of the screen's pixels that is drawn, where `lines` does not say. */
  quality?: number;
  /** Pixels of a line at most, where `lines` does not say. */
  widest?: number;
  /** Enlarged pixels keep their edges. */
  isHard?: boolean;
  /** From twice its size on, the picture grows by whole steps only. */
  isWhole?: boolean;
}

interface StageOptions extends PictureShape {
  /** The class of the game's own style sheet, on the root as long as the game stands there. */
  className?: string;
  /** The game's words, which then follow the machine's language. */
  words?: Words;
  /** Seconds that one frame may last at most. */
  longestFrame?: number;
  /** False for a game whose picture lies among elements of its own: it places `view` and gives it its size. */
  hasView?: boolean;
}

type Draw = (seconds: number, now: number) => void;

/** How many pixels of the screen a picture may have for one of the page. */
const pixelRatio = () => Math.min(2, devicePixelRatio || 1);

/** The place of a game: its canvases, their size, its frames, and the life on which everything of it ends. */
export class Stage {
  readonly root: HTMLElement;
  readonly host: Host;
  readonly life = new Lifetime();
  readonly words: Words;
  /** Has the keyboard; all layers lie in it. */
  readonly element = make('div', 'game-stage');
  /** The picture. The game asks for the context that it wants. */
  readonly view = make('canvas', 'game-view');
  /** The size on the page. */
  width = 0;
  height = 0;
  private picture: PictureShape;
  private hudCanvas: HTMLCanvasElement | undefined;
  private readonly longestFrame: number;
  private readonly hasView: boolean;
  private readonly resized = new Listeners();
  private readonly rested = new Listeners();
  private wasActive = true;
  private isStale = true;
  private drawn: Draw | undefined;

  constructor(root: HTMLElement, options: StageOptions = {}, host?: Host) {
    const { className = '', words = new Words(), longestFrame = 0.1, hasView = true, ...picture } = options;
    this.root = root;
    this.host = host ?? { isActive: isPageAttended };
    this.words = words;
    this.picture = picture;
    this.longestFrame = longestFrame;
    const classes = ['game-frame', ...className.split(' ').filter(Boolean)];
    root.classList.add(...classes);
    this.element.tabIndex = 0;
    this.hasView = hasView;
    if (hasView) this.element.append(this.view);
    root.replaceChildren(this.element);
    this.life.onEnd(() => {
      root.replaceChildren();
      root.classList.remove(...classes);
    });
    this.element.addEventListener('contextmenu', (event) => event.preventDefault());
    this.element.addEventListener('pointerdown', ({ target }) => target instanceof HTMLCanvasElement && this.focus());
    // When the element that had the keys is gone, its window has them, or the game's own page: the game hears them again.
    const takeLostKeys = ({ target }: KeyboardEvent) => {
      const isLost = target === document.activeElement && target !== root && (target as Element).contains(root);
      if (isLost && (!host || target !== document.body)) this.focus();
    };
    document.addEventListener('keydown', takeLostKeys, { signal: this.life.signal });
    // A hidden page draws no frames that could tell.
    document.addEventListener('visibilitychange', () => this.tellRest(), { signal: this.life.signal });
    // At the root: what the game does with the key comes first.
    root.addEventListener('keydown', (event) => this.intoMenu(event), { signal: this.life.signal });
    showInLanguage(this.life, () => words.speak(i18n.currentLang));
    const observer = new ResizeObserver(() => this.fit());
    observer.observe(root);
    this.life.onEnd(() => observer.disconnect());
    this.fit();
    this.focus();
  }

  /** A canvas over the picture in the screen's own pixels, for sharp letters; made when it is first asked for. */
  get hud(): HTMLCanvasElement {
    if (!this.hudCanvas) {
      this.hudCanvas = make('canvas', 'game-hud');
      this.view.after(this.hudCanvas);
      this.fit();
    }
    return this.hudCanvas;
  }

  get isActive(): boolean {
    return this.host.isActive();
  }

  /** Takes the keyboard, unless the game lies behind other windows. */
  focus(): void {
    if (this.isActive) this.element.focus({ preventScroll: true });
  }

  /**
   * In a menu of elements, what is lit is what Enter does: the pointer moves the focus, and a press beside the buttons
   * leaves it where it is. Its style sheet lights `:focus`, not `:hover`.
   */
  lightOne(menu: HTMLElement): void {
    const placeOf = ({ target }: Event) => (target as Element).closest<HTMLElement>('button:not(:disabled), input');
    menu.addEventListener('pointermove', (event) => {
      const isBusy = event.buttons > 0 || document.activeElement?.matches('input[type="text"]');
      if (!isBusy && this.isActive) placeOf(event)?.focus({ preventScroll: true });
    });
    menu.addEventListener('mousedown', (event) => placeOf(event) ?? event.preventDefault());
    menu.dataset.lightsOne = '';
  }

  /** Whoever has clicked beside an open menu has the picture, and Enter leads him back: the next one takes what is lit. */
  private intoMenu(event: KeyboardEvent): void {
    if (event.target !== this.element || event.defaultPrevented || !/^(Numpad)?Enter$/.test(event.code)) return;
    const menus = [...this.element.querySelectorAll<HTMLElement>('[data-lights-one]')];
    const places = menus.flatMap((menu) => [...menu.querySelectorAll<HTMLElement>('button:not(:disabled), input')]);
    const place = places.find((one) => one.checkVisibility({ visibilityProperty: true }));
    if (!place) return;
    // A question that this very Enter has opened has chosen its safe answer already.
    if (!menus.some((menu) => menu.contains(document.activeElement))) place.focus({ preventScroll: true });
    event.preventDefault(); // Or the same Enter would take it.
  }

  /** Changes how the picture is shown, as when the player sets another quality. */
  show(picture: PictureShape): void {
    this.picture = { ...this.picture, ...picture };
    this.fit();
  }

  /** Calls `act` now and whenever the size has changed. */
  onResize(act: () => void, life: Lifetime = this.life): void {
    this.resized.add(act, life);
    act();
  }

  /** Calls `act` when the game goes behind another window, and when it comes back: ask `isActive`. */
  onRest(act: () => void, life: Lifetime = this.life): void {
    this.rested.add(act, life);
  }

  private tellRest(): void {
    const { isActive } = this;
    if (isActive === this.wasActive) return;
    this.wasActive = isActive;
    this.rested.tell();
  }

  /** Calls `show` now and after each change of the language. */
  inLanguage(show: () => void): void {
    showInLanguage(this.life, show);
  }

  /** Calls `draw` before each repaint while the game is in front. */
  frames(draw: Draw): void {
    this.drawn = draw;
    this.life.frames((seconds, now) => {
      this.tellRest();
      const { isActive } = this;
      if (!isActive && !this.isStale) return;
      this.isStale = false;
      draw(isActive ? Math.min(seconds, this.longestFrame) : 0, now);
    });
  }

  /** Where a pointer event lies on the picture, in parts of its width and height, or in units of the game's own. */
  pointOf({ clientX, clientY }: MouseEvent, width = 1, height = 1): { x: number; y: number } {
    const box = this.element.getBoundingClientRect();
    return { x: ((clientX - box.left) / box.width) * width, y: ((clientY - box.top) / box.height) * height };
  }

  /** The middle of the picture as a small photograph for a saved game, or nothing when that fails. */
  snap(width = 160, height = 120): string | undefined {
    this.drawn?.(0, performance.now()); // A canvas of the graphics card has forgotten its last frame.
    return snap(this.view, width, height);
  }

  private fit(): void {
    const { clientWidth: roomWidth, clientHeight: roomHeight } = this.root;
    if (!roomWidth || !roomHeight) return; // Minimised.
    const { shape, lines, columns, quality = 1, widest = 4096, isHard, isWhole } = this.picture;
    let height = shape ? Math.min(roomHeight, roomWidth / shape) : roomHeight;
    if (isWhole && lines && height >= 2 * lines) height = Math.floor(height / lines) * lines;
    const width = shape ? height * shape : roomWidth;
    this.width = width;
    this.height = height;
    Object.assign(this.element.style, {
      width: `${width}px`,
      height: `${height}px`,
      left: `${(roomWidth - width) / 2}px`,
      top: `${(roomHeight - height) / 2}px`,
    });
    const own = Math.min(pixelRatio() * quality, widest / width);
    const [across, down] = lines ? [columns ?? (lines * width) / height, lines] : [width * own, height * own];
    this.view.classList.toggle('is-hard', isHard ?? false);
    if (this.hasView) this.resize(this.view, across, down);
    if (this.hudCanvas) this.resize(this.hudCanvas, width * pixelRatio(), height * pixelRatio());
    this.resized.tell();
  }

  private resize(canvas: HTMLCanvasElement, width: number, height: number): void {
    const size = { width: Math.max(1, Math.round(width)), height: Math.max(1, Math.round(height)) };
    if (canvas.width === size.width && canvas.height === size.height) return; // Setting it would clear the picture.
    Object.assign(canvas, size);
    this.isStale = true;
  }

  destroy(): void {
    this.life.end();
  }
}

/** The largest middle part of a picture in that shape, as JPEG. */
export function snap(picture: HTMLCanvasElement, width: number, height: number): string | undefined {
  const small = make('canvas');
  Object.assign(small, { width, height });
  const scale = Math.min(picture.width / width, picture.height / height);
  const [across, down] = [width * scale, height * scale];
  const [left, top] = [(picture.width - across) / 2, (picture.height - down) / 2];
  try {
    small.getContext('2d')!.drawImage(picture, left, top, across, down, 0, 0, width, height);
    return small.toDataURL('image/jpeg', 0.7);
  } catch {
    return undefined;
  }
}
