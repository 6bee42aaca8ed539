// The modelling suite while it is open: its screen of areas, the keys and the mouse, and what happens in which order.
import { Lifetime } from '#lib/lifetime.ts';
import { layOver, readStored } from '#lib/stored.ts';
import { contentOf, isSameContent } from '../data/content.ts';
import { firstFile } from '../data/first-file.ts';
import type { Main } from '../data/main.ts';
import type { Scene, SceneObject } from '../data/types.ts';
import type { Flags, GlobalState, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { Raster } from '../raster/raster.ts';
import type { Image } from '../raster/surface.ts';
import type { Block, Button } from '../ui/block.ts';
import { finishEntry } from '../ui/entry.ts';
import { held } from '../ui/held.ts';
import { okee } from '../ui/messages.ts';
import { listen } from './dispatch.ts';
import { drawArea } from './draw-area.ts';
import { type Area, defaultScreen, type Edge, type Screen } from './screen.ts';
import { drawEdges } from './screen-draw.ts';
import { openSplash } from './splash.ts';

interface AppOptions {
  /** Called when the user quits. */
  onQuit?(): void;
  noSplash?: boolean;
  /** Keys belong to the suite only while its own window is in front. */
  isActive?(): boolean;
}

export interface Overlay {
  draw(raster: Raster): void;
  move?(event: SuiteEvent): void;
  down?(event: SuiteEvent): void;
  up?(event: SuiteEvent): void;
  key?(event: SuiteEvent): void;
  relayout?(): void;
  /** The suite ends, or another file is opened, while the overlay is open. */
  cancel?(): void;
  /** True closes it, and the press or key goes to what lies below. */
  lets?(event: SuiteEvent): boolean;
}

/** A tool that has the pointer and the keys to itself; a handler that answers true ends it. */
export interface Modal {
  move?(event: SuiteEvent): boolean;
  down?(event: SuiteEvent): boolean;
  up?(event: SuiteEvent): boolean;
  key?(event: SuiteEvent): boolean;
  wheel?(event: SuiteEvent): boolean;
  /** Puts back what the tool has changed. */
  cancel?(): void;
  /** The pointer while it lasts. */
  cursor?: string;
}

export interface Preferences {
  /** Alt with the left button counts as the middle one. */
  twoMouse: boolean;
  tooltips: boolean;
}

type Global = GlobalState & {
  main: Main;
  scene: Scene;
  obedit: SceneObject | null;
  editMesh: import('../data/types.ts').MeshData | null;
  editOrig: import('../data/types.ts').MeshData | null;
  /** What the shape keys of the edited mesh know already. */
  keyedShape: import('../math.ts').Vec3[];
  f: Flags;
};

/** The suite on one root element. Every operation receives it as `ctx`. */
export class App {
  readonly root: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  readonly raster = new Raster();
  readonly options: AppOptions;
  readonly life = new Lifetime();
  readonly G: Global;
  screen!: Screen;
  prefs: Preferences;
  mouse: [number, number] = [0, 0];
  modal: Modal | null = null;
  overlays: Overlay[] = [];
  tip: { x: number; y: number; text: string } | null = null;
  cancelTip: () => void = () => {};
  edgeDrag: Edge | null = null;
  splash: Image | null = null;
  renderWin: { canvas: HTMLCanvasElement; g: CanvasRenderingContext2D } | null = null;
  destroyed = false;
  /** Something was changed by a button or a tool, whether or not the file shows it yet. */
  private marked = false;
  /** What the file held when it was opened or saved. */
  private kept: unknown[] = [];
  private differs = false;
  private readonly context: CanvasRenderingContext2D;
  private frame = 0;
  private edgesDirty = true;

  constructor(root: HTMLElement, options: AppOptions = {}) {
    this.root = root;
    this.options = options;
    this.canvas = document.createElement('canvas');
    this.canvas.tabIndex = 0;
    this.canvas.className = 'meshwright-canvas';
    this.canvas.style.cssText = 'display:block;outline:none;image-rendering:pixelated;touch-action:none';
    this.context = this.canvas.getContext('2d', { alpha: false, willReadFrequently: true })!;
    root.append(this.canvas);
    this.prefs = readStored('mw204_prefs', { twoMouse: false, tooltips: true }, layOver);
    this.G = {
      main: new MW204.Main(),
      scene: null as unknown as Scene,
      obedit: null,
      editMesh: null,
      editOrig: null,
      keyedShape: [],
      activeVert: null,
      toolboxPage: 0,
      propSize: 1,
      rendered: null,
      playing: null,
      f: { vertexpaint: false, faceselect: false, proportional: false, propSmooth: true, gridSnapCursor: false },
    };
    this.resize();
    this.loadIcons();
    this.setMain(this.firstFile());
    listen(this);
    const observer = new ResizeObserver(() => this.resize());
    observer.observe(root);
    this.life.onEnd(() => observer.disconnect());
    if (!options.noSplash) openSplash(this);
    this.canvas.focus({ preventScroll: true });
  }

  /** What is drawn on, for those who ask the page's way. */
  get main(): Main {
    return this.G.main;
  }
  get scene(): Scene {
    return this.G.scene;
  }

  /** The user's own defaults, or the scene that the suite brings. */
  firstFile(): Main {
    const stored = localStorage.getItem('mw204_userdef');
    const { w, h } = this.raster;
    return (stored && MW204.FileOps?.deserialize(stored, w, h)) || firstFile();
  }

  setMain(main: Main): void {
    const { G } = this;
    this.modal?.cancel?.();
    this.modal = null;
    held.entry = held.press = null;
    for (const overlay of this.overlays.splice(0)) overlay.cancel?.();
    MW204.Edit.exit(this, false); // Each type lets go of its own working copy.
    G.playing?.stop();
    MW204.Game?.stop(this);
    MW204.Render?.stop();
    G.main = main;
    G.scene = main.curscene ?? main.list('SC')[0]!;
    main.curscene = G.scene;
    G.activeVert = null;
    G.radio = null;
    G.f.vertexpaint = G.f.faceselect = false;
    const { w, h } = this.raster;
    if (main.screensUI.length === 0) main.screensUI = [defaultScreen(w > 1 ? w : 1000, h > 1 ? h : 700, G.scene)];
    for (const { areas } of main.screensUI) for (const area of areas) this.completeSpaces(area);
    MW204.FileOps?.decodeAll(this);
    this.setScreen(main.screensUI[main.curScreenIndex] ?? main.screensUI[0]!);
    MW204.Anim?.setFrame(this, G.scene.cfra, true);
    for (const base of G.scene.bases) {
      MW204.Data.whereIs(base.object);
      if (base.edit) base.edit = false;
    }
    this.touched = false;
    this.redrawAll();
  }

  /**
   * Whether something would be lost. The content itself is asked, so that no command can forget to tell; while a tool is
   * at work, which may still put everything back, the last answer holds.
   */
  get touched(): boolean {
    if (!this.marked && !this.modal && !this.G.playing) this.differs = !isSameContent(this.kept, contentOf(this));
    return this.marked || this.differs;
  }
  set touched(changed: boolean) {
    this.marked = changed;
    if (changed) return;
    this.kept = contentOf(this);
    this.differs = false;
  }

  /** Whether quitting now would lose something, such as what is just being typed. */
  losesWork(): boolean {
    if (held.entry?.ctx === this) finishEntry(true);
    return this.touched;
  }

  /** Files leave out what spaces work out themselves, and older ones what has been added since. */
  private completeSpaces(area: Area): void {
    area.spaces ??= {};
    for (const [type, record] of Object.entries(area.spaces))
      area.spaces[type] = { ...(MW204.SPACES[type]?.create(this) as object), ...record };
  }

  setScreen(screen: Screen): void {
    this.screen = screen;
    this.main.curScreenIndex = Math.max(0, this.main.screensUI.indexOf(screen));
    const { w, h } = this.raster;
    screen.resize(w, h);
    if (screen.scene && screen.scene !== this.scene && this.main.list('SC').includes(screen.scene)) {
      this.G.scene = screen.scene;
      this.main.curscene = screen.scene;
    }
    screen.scene = this.scene;
    this.redrawAll();
  }

  resize(): void {
    const box = this.root.getBoundingClientRect();
    const w = Math.max(320, Math.floor(box.width));
    const h = Math.max(200, Math.floor(box.height));
    if (w === this.raster.w && h === this.raster.h) return;
    this.canvas.width = w;
    this.canvas.height = h;
    this.canvas.style.width = `${w}px`;
    this.canvas.style.height = `${h}px`;
    const { icons } = this.raster;
    this.raster.resize(w, h);
    if (icons) this.raster.setIcons(icons);
    for (const screen of this.G.main.screensUI) screen.resize(w, h);
    for (const overlay of this.overlays) overlay.relayout?.();
    this.redrawAll();
  }

  /** The record of the area's space, made when the area shows it for the first time. */
  spaceOf(area: Area): unknown {
    area.space ??= MW204.SPACES[area.type]?.create(this) ?? {};
    return area.space;
  }

  setSpaceType(area: Area, type: string): void {
    const space = MW204.SPACES[type];
    if (!space || area.type === type) return;
    area.type = type;
    if (space.headerTop) area.headertype = 'top';
    else if (area.headertype !== 'none') area.headertype = 'bottom';
    this.spaceOf(area);
    area.layout();
    this.redrawAll();
  }

  toggleFull(area: Area): void {
    this.screen.toggleFull(area);
    this.redrawAll();
  }

  /** Shows a context of the buttons window. */
  setButsContext(name: string): void {
    for (const area of this.screen.areas) {
      if (area.type !== 'buts') continue;
      const space = this.spaceOf(area) as { context: string; home: boolean };
      space.context = name;
      space.home = true;
    }
    this.redrawType('buts');
  }

  redraw(area: Area): void {
    area.dirty = true;
    this.schedule();
  }
  redrawAll(): void {
    this.edgesDirty = true;
    this.schedule();
  }
  redrawType(type: string): void {
    for (const area of this.screen?.areas ?? []) if (area.type === type) area.dirty = true;
    this.schedule();
  }
  redrawBlock(block: Block): void {
    const area = this.screen.areas.find(
      ({ hdrBlock, winBlock, key }) => block === hdrBlock || block === winBlock || block.key.startsWith(`${key}.`),
    );
    if (area) area.dirty = true;
    this.schedule();
  }
  /** A button's value changed: what it belongs to may be shown anywhere. */
  changed(button?: Button): void {
    this.marked ||= !button?.quiet;
    this.redrawAll();
  }

  schedule(): void {
    if (this.frame || this.destroyed) return;
    this.frame = requestAnimationFrame(() => {
      this.frame = 0;
      this.draw();
    });
  }

  /** Draws what is marked, and copies it onto the canvas. */
  draw(): void {
    const { raster, screen } = this;
    if (this.destroyed || !screen) return;
    const all = this.edgesDirty;
    if (all) drawEdges(raster, screen);
    this.edgesDirty = false;
    const dirty = screen.shown.filter((area) => all || area.dirty);
    for (const area of dirty) {
      area.dirty = false;
      drawArea(this, area);
    }
    raster.resetClip();
    for (const overlay of this.overlays) overlay.draw(raster);
    if (this.tip) MW204.UI.drawTip(raster, this.tip.x, this.tip.y, this.tip.text);
    const image = new ImageData(raster.data, raster.w, raster.h);
    if (all || this.overlays.length > 0 || this.tip) this.context.putImageData(image, 0, 0);
    else
      for (const { hdr, win } of dirty) {
        const low = Math.min(hdr.y1, win.y1);
        const high = Math.max(hdr.y2, win.y2);
        this.context.putImageData(image, 0, 0, hdr.x1, raster.h - 1 - high, hdr.x2 - hdr.x1 + 1, high - low + 1);
      }
  }

  openOverlay(overlay: Overlay): void {
    this.hideTip();
    this.overlays.push(overlay);
    this.schedule();
  }
  closeOverlay(overlay: Overlay): void {
    this.overlays = this.overlays.filter((open) => open !== overlay);
    this.redrawAll();
  }
  hideTip(): void {
    this.cancelTip();
    if (this.tip) this.redrawAll();
    this.tip = null;
  }

  loadIcons(): void {
    this.raster.setIcons(MW204.iconImage);
  }

  /** Asks first when something would be lost. */
  async quit(): Promise<void> {
    if (await this.mayQuit()) this.options.onQuit?.();
  }
  async mayQuit(): Promise<boolean> {
    return !this.losesWork() || okee(this, 'Quit without saving');
  }

  destroy(): void {
    if (this.destroyed) return;
    this.destroyed = true;
    cancelAnimationFrame(this.frame);
    this.modal?.cancel?.();
    this.modal = null;
    if (held.entry?.ctx === this) held.entry = null;
    for (const overlay of this.overlays.splice(0)) overlay.cancel?.();
    this.life.end();
    this.cancelTip();
    this.G.playing?.stop();
    MW204.Render?.closeWindow(this);
    MW204.Game?.stop(this);
    this.canvas.remove();
  }

  evPos(event: { clientX: number; clientY: number }): [number, number] {
    const { left, top, width, height } = this.canvas.getBoundingClientRect();
    const { width: w, height: h } = this.canvas;
    return [
      Math.floor(((event.clientX - left) * w) / (width || 1)),
      h - 1 - Math.floor(((event.clientY - top) * h) / (height || 1)),
    ];
  }

  makeEv(type: SuiteEvent['type'], raw: Event, extra: Partial<SuiteEvent> = {}): SuiteEvent {
    const { clientX, button = 0, shiftKey, ctrlKey, metaKey, altKey } = raw as MouseEvent;
    const [x, y] = clientX === undefined ? this.mouse : this.evPos(raw as MouseEvent);
    const event: SuiteEvent = {
      type,
      x,
      y,
      button,
      shift: Boolean(shiftKey),
      ctrl: Boolean(ctrlKey || metaKey),
      alt: Boolean(altKey),
      raw,
      ...extra,
    };
    if (this.prefs.twoMouse && event.alt && event.button === 0 && (type === 'down' || type === 'up')) {
      event.button = 1;
      event.alt = false;
    }
    return event;
  }
}

MW204.App = App;

declare module '../mw204.ts' {
  interface Suite {
    App: typeof App;
  }
}
