/*
 * Ties the town's rules, the renderer, the sound and the on-screen panels together and drives them
 * from one frame callback. Every panel receives this object and reaches its neighbours through it,
 * so mode, pursuit, settings and the current game live here. The constructor shows the loading
 * screen; equip() and turnToTown() must both have been called before enter() leaves 'boot',
 * because from then on each frame uses the renderer and the game. In live mode a frame first
 * advances the rules, then moves the camera, then draws.
 */
import './dollhome3.css';
import './acts/index.ts';
import { Settings } from '#kits/games/saves.ts';
import { Stage as Frame, type Host } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { Building } from './play/building.ts';
import { Dialogs } from './play/dialogs.ts';
import { Hand } from './play/hand.ts';
import { Hud } from './play/hud.ts';
import { Loading } from './play/loading.ts';
import { Pins } from './play/map.ts';
import { drift } from './play/menus.ts';
import { MoveIn } from './play/move-in.ts';
import { Overlay } from './play/overlay.ts';
import { Pie } from './play/pie.ts';
import { Records } from './play/records.ts';
import { Sight } from './play/sight.ts';
import { Skip } from './play/skip.ts';
import { Tips } from './play/tips.ts';
import { Wardrobe } from './play/wardrobe.ts';
import type { Game, Opts } from './rules/game.ts';
import { Audio, quiet, type SoundSettings } from './view/audio.ts';
import type { Renderer } from './view/renderer.ts';
import type { Stage } from './view/stage.ts';

type Mode = 'boot' | 'menu' | 'live' | 'movein' | 'wardrobe';
export type Pursuit = 'live' | 'buy' | 'build' | 'map';

/**
 * The settings kept in the store: sound levels, the options of the rules, and three switches for
 * the picture and pointer.
 */
export interface Wishes extends SoundSettings, Opts {
  shadows: boolean;
  edgeScroll: boolean;
  hoverTips: boolean;
}

/**
 * Values handed to the store as defaults. The sound part comes from quiet, so a default level is
 * changed there.
 */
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
/**
 * Longest stretch, in game minutes, that the rules are asked to advance in one step. At speed 3 a
 * frame of 0.12 seconds is 1.2 minutes and becomes steps of 0.5, 0.5 and 0.2.
 */
const longestStep = 0.5;

/** What a player sees and does; the rules never ask it for anything. */
export class UI {
  /**
   * The exclamation marks only silence the compiler: town, painter and studio are undefined until
   * turnToTown() and equip() set them.
   */
  private town!: Game;
  private painter!: Renderer;
  private studio!: Stage;
  private isIn: Mode = 'boot';
  private isAt: Pursuit = 'live';
  private isGone = false;
  readonly root: HTMLElement;
  /** Over the picture: what belongs to a mode, and what lies over everything. */
  readonly mid = make('div', 'dhm3-mid');
  readonly top = make('div', 'dhm3-top');
  readonly canvas: HTMLCanvasElement;
  readonly frame: Frame;
  readonly audio: Audio;
  readonly store = new Settings<Wishes>('dollhome3', usual);
  readonly records: Records;
  readonly tips: Tips;
  private readonly overlay: Overlay;
  /**
   * This and the panels below are built before the constructor body runs. At that moment frame,
   * canvas, audio, records and tips are still undefined, so a panel's constructor may keep the
   * reference but not use those yet.
   */
  private readonly loading = new Loading(this);
  readonly hand = new Hand(this);
  readonly sight = new Sight(this);
  readonly hud = new Hud(this);
  readonly pie = new Pie(this);
  readonly dialogs = new Dialogs(this);
  readonly pins = new Pins(this);
  readonly building = new Building(this);
  readonly wardrobe = new Wardrobe(this);
  readonly moveIn = new MoveIn(this);
  readonly skip = new Skip(this);

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    this.frame = new Frame(root, { className: 'dollhome3', words: new Words(), widest: 2200 }, host);
    this.canvas = this.frame.view;
    this.audio = new Audio(this.settings);
    this.overlay = new Overlay(this.frame.hud);
    this.tips = new Tips(this.frame, this.top);
    this.frame.element.append(this.mid, this.top);
    const { life } = this.frame;
    life.onEnd(() => this.audio.destroy());
    // The optional calls matter when the page closes during loading, before equip() has supplied
    // anything to destroy.
    life.onEnd(() => {
      this.painter?.destroy();
      this.studio?.destroy();
    });
    this.records = new Records(this); // Ends first, while there is still something to keep.
    this.frame.onRest(() => this.audio.rest(!this.frame.isActive));
    this.hand.listen();
    this.loading.show();
    this.frame.frames((seconds) => this.draw(seconds));
  }

  get game(): Game {
    return this.town;
  }
  get renderer(): Renderer {
    return this.painter;
  }
  /** Takes the pictures of people and things. */
  get photo(): Stage {
    return this.studio;
  }
  equip(renderer: Renderer, photo: Stage): void {
    this.painter = renderer;
    this.studio = photo;
  }
  /** Another town, or another day of this one. */
  turnToTown(game: Game): void {
    this.town = game;
  }

  get mode(): Mode {
    return this.isIn;
  }
  get pursuit(): Pursuit {
    return this.isAt;
  }
  /**
   * Also drops any catalogue, tool or map, so a pursuit has to be chosen with turnTo() after
   * entering, not before.
   */
  enter(mode: Mode): void {
    this.isIn = mode;
    this.isAt = 'live';
  }
  /** While one lives: the catalogue, the tools, the map, or nothing of it. */
  turnTo(sub: Pursuit): void {
    this.isAt = sub;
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
    return this.dialogs.halts;
  }

  private draw(seconds: number): void {
    // Returns before the renderer and game are read, since neither need exist yet.
    if (this.mode === 'boot') {
      this.loading.step(seconds);
      return;
    }
    const { renderer, game } = this;
    if (this.mode === 'live') {
      // A skip replaces the ordinary clock, even under a halting dialog. Otherwise time stands
      // still while buying or building, but runs on over the map.
      if (this.skip.isOn) this.skip.step();
      else if (!this.isPaused && this.pursuit !== 'buy' && this.pursuit !== 'build') {
        // Speed 0 gives zero minutes, so the loop body does not run.
        for (let left = seconds * MINUTES[game.speed as 0]!; left > 0; left -= longestStep)
          game.step(Math.min(left, longestStep));
      }
      this.records.bookmark.step(seconds);
    }
    this.sight.steer(seconds);
    this.sight.keepUp(seconds);
    if (this.mode === 'menu') drift(this, seconds);
    renderer.cam.step(seconds);
    // The pointer is looked up after the camera has moved, and hand.sim is read after that.
    this.hand.look();
    renderer.viewLv = this.sight.storey;
    renderer.hoverSim = this.hand.sim;
    renderer.frame(seconds, { focusLot: this.sight.lot, lumgem: this.mode === 'live' });
    this.overlay.draw(this);
    if (this.mode === 'live') this.hud.tick();
    if (this.mode === 'wardrobe') this.wardrobe.draw(seconds);
    this.pins.place();
  }

  destroy(): void {
    if (this.isGone) return;
    // Set before the teardown, so a second call, even one made during it, returns at once.
    this.isGone = true;
    this.frame.destroy();
  }
}
