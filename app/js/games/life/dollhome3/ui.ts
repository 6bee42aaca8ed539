import './dollhome3.css';
import './acts/index.ts';
import { Settings } from '#kits/games/saves.ts';
import { Stage as Frame, type Host } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import * as build from './play/build.ts';
import type { BuildMode } from './play/building.ts';
import * as buy from './play/buy.ts';
import * as cas from './play/cas.ts';
import * as dialogs from './play/dialogs.ts';
import * as hud from './play/hud.ts';
import * as map from './play/map.ts';
import * as menus from './play/menus.ts';
import { Overlay } from './play/overlay.ts';
import type * as pie from './play/pie.ts';
import { Records } from './play/records.ts';
import { Sight } from './play/sight.ts';
import { Tips } from './play/tips.ts';
import * as view from './play/view.ts';
import type { Game, Household, Opts } from './rules/game.ts';
import type { MenuEntry } from './rules/people.ts';
import type { Sim } from './rules/sim.ts';
import { Audio, quiet, type SoundSettings } from './view/audio.ts';
import type { Renderer } from './view/renderer.ts';
import type { Stage } from './view/stage.ts';

export type Mode = 'boot' | 'menu' | 'live' | 'movein' | 'cas';
export type Sub = 'live' | 'buy' | 'build' | 'map';

export interface Wishes extends SoundSettings, Opts {
  shadows: boolean;
  edgeScroll: boolean;
  hoverTips: boolean;
}

const usual: Wishes = {
  ...quiet,
  autonomy: 'high',
  aging: true,
  lifespan: 1,
  story: true,
  wishes: true,
  tips: true,
  shadows: true,
  edgeScroll: true,
  hoverTips: true,
};

/** How many game minutes a second lasts at each speed: an hour passes in a minute, in twenty seconds, in six. */
export const MINUTES = [0, 1, 3, 10] as const;
const longestStep = 0.5;

/** What a player sees and does; the rules never ask it for anything. */
export class UI {
  game!: Game;
  r!: Renderer;
  photo!: Stage;
  readonly audio: Audio;
  mode: Mode = 'boot';
  sub: Sub = 'live';
  readonly root: HTMLElement;
  /** Over the picture: what belongs to a mode, and what lies over everything. */
  readonly mid = make('div', 'dhm3-mid');
  readonly top = make('div', 'dhm3-top');
  readonly cv: HTMLCanvasElement;
  readonly frame: Frame;
  readonly overlay: Overlay;
  readonly sight = new Sight(this);
  readonly tips: Tips;
  readonly keys: Record<string, boolean> = {};
  readonly mouse = { x: 0, y: 0, down: false, in: false, dragged: 0 };
  readonly store = new Settings<Wishes>('dollhome3', usual);
  readonly records: Records;
  bm: BuildMode | null = null;
  pie: pie.Pie | undefined;
  hoverSim = 0;
  hoverN = 0;
  boot: menus.Boot | null = null;
  gdQueue: [string, unknown][] = [];
  gdOpen = false;
  dlgs: dialogs.Dialog[] = [];
  skip: { to: number } | null = null;
  moving: Household | null = null;
  cas: cas.Wardrobe | null = null;
  hud: hud.Hud | null = null;
  toolbarEl: build.Toolbar | undefined;
  queueEl: HTMLElement | undefined;
  tabSig = '';
  private isGone = false;

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    this.frame = new Frame(root, { className: 'dollhome3', words: new Words(), widest: 2200 }, host);
    this.cv = this.frame.view;
    this.audio = new Audio(this.settings);
    this.overlay = new Overlay(this.frame.hud);
    this.tips = new Tips(this.frame, this.top);
    this.frame.element.append(this.mid, this.top);
    const { life } = this.frame;
    life.onEnd(() => this.audio.destroy());
    life.onEnd(() => {
      this.r?.destroy();
      this.photo?.destroy();
    });
    this.records = new Records(this); // Ends first, while there is still something to keep.
    this.frame.onRest(() => this.audio.rest(!this.frame.isActive));
    view.listen(this);
    this.showLoading();
    this.frame.frames((seconds) => this.draw(seconds));
  }

  get settings(): Wishes {
    return this.store.values;
  }

  /** What the machine's own checks ask for. */
  get state(): string {
    return this.mode === 'live' && !this.isPaused ? 'play' : this.mode;
  }

  /** The browser asks before a running town is closed. */
  get isPlaying(): boolean {
    return this.mode === 'live' && this.records.isBehind;
  }

  get isPaused(): boolean {
    return this.dlgs.some(({ halts }) => halts);
  }

  private draw(seconds: number): void {
    if (this.mode === 'boot') {
      menus.bootTick(this, seconds);
      return;
    }
    const { r, game } = this;
    if (this.mode === 'live') {
      if (this.skip) this.skipTick();
      else if (!this.isPaused && this.sub !== 'buy' && this.sub !== 'build') {
        for (let left = seconds * MINUTES[game.speed as 0]!; left > 0; left -= longestStep)
          game.step(Math.min(left, longestStep));
      }
      this.records.bookmark.step(seconds);
    }
    this.sight.steer(seconds);
    this.sight.keepUp(seconds);
    if (this.mode === 'menu') menus.drift(this, seconds);
    r.cam.step(seconds);
    this.hoverPick();
    r.viewLv = this.sight.storey;
    r.hoverSim = this.hoverSim;
    r.frame(seconds, { focusLot: this.sight.lot, lumgem: this.mode === 'live' });
    this.overlay.draw(this);
    if (this.mode === 'live') hud.tick(this);
    if (this.mode === 'cas') cas.casFrame(this, seconds);
    map.placePins(this);
  }

  // What the parts of the interface do for each other.

  sound(name: string, sim?: Sim | null): void {
    view.sound(this, name, sim);
  }
  hoverPick(): void {
    view.hoverPick(this);
  }
  fxClick(x: number, y: number): void {
    view.fxClick(this, x, y);
  }
  doEntry(sim: Sim, entry: MenuEntry): void {
    view.doEntry(this, sim, entry);
  }
  setSub(sub: Sub): void {
    map.setSub(this, sub);
  }
  refreshHud(full = false): void {
    hud.refreshHud(this, full);
  }
  refreshClock(): void {
    hud.refreshClock(this);
  }
  refreshQueue(sim: Sim, force = false): void {
    hud.refreshQueue(this, sim, force);
  }
  pinFor(o: map.PinWish): HTMLElement {
    return map.pinFor(this, o);
  }
  dialog(o: dialogs.DialogWish): dialogs.Dialog {
    return dialogs.dialog(this, o);
  }
  nameDialog(sim: Sim, onClose?: () => void): void {
    dialogs.nameDialog(this, sim, onClose);
  }
  gameDialog(kind: string, data: unknown): void {
    dialogs.gameDialog(this, kind, data);
  }
  skipTick(): void {
    menus.skipTick(this);
  }
  showLoading(): void {
    menus.showLoading(this);
  }
  bootFail(error: unknown): void {
    menus.bootFail(this, error);
  }
  showMenu(): void {
    menus.showMenu(this);
  }
  leaveLive(): void {
    menus.leaveLive(this);
  }
  startLive(): void {
    menus.startLive(this);
  }
  newCASGame(): void {
    menus.newCASGame(this);
  }
  doMoveIn(lotId: number): void {
    menus.doMoveIn(this, lotId);
  }
  applySettings(): void {
    menus.applySettings(this);
  }
  spend(amount: number, x?: number, y?: number): void {
    buy.spend(this, amount, x, y);
  }
  startPlacing(type: string, extra: Partial<buy.Placement> = {}): void {
    buy.startPlacing(this, type, extra);
  }
  exitBuild(): void {
    buy.exitBuild(this);
  }
  finishBuild(): void {
    buy.finishBuild(this);
  }
  /** After a turn or a change of storey: what would happen now. */
  rehover(x: number, y: number): void {
    build.buildMove(this, x, y);
  }
  updateToolbar(): void {
    build.updateToolbar(this);
  }

  destroy(): void {
    if (this.isGone) return;
    this.isGone = true;
    this.frame.destroy();
  }
}
