/*
 * Runs the game in a canvas: it gathers keys and pointer input, advances a World in fixed ticks as
 * frames arrive, plays the sounds asked for and draws the result. start builds a Game for a suite
 * after ending an earlier one, and stop ends it. The Lifetime ties together frames, listeners,
 * sound and window, so ending it from either side clears up the rest. The input object outlives a
 * World, which is replaced on a restart or a change of scene.
 */
import { Lifetime } from '#lib/lifetime.ts';
import type { WindowManager } from '#shell/windows.ts';
import { exitEdit } from '../edit/mode.ts';
import type { Area } from '../frame/area.ts';
import { normKey } from '../frame/keys.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { Raster } from '../raster/raster.ts';
import { setMatrices } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';
import { GameSounds } from './sounds.ts';
import { drawGame } from './view.ts';
import { type Input, TICK, World } from './world.ts';

const ID = 'app_meshwright204_play';
const [WIDTH, HEIGHT] = [640, 480];
/** The suite's page of its own has no windows. */
const manager = (): WindowManager | undefined => window.winManager;
/**
 * The order follows the button numbers of pointer events: 0, 1 and 2.
 */
const buttons = ['left', 'middle', 'right'];

/** The running game of a suite. */
const running = new WeakMap<Ctx, Game>();

class Game {
  readonly life = new Lifetime();
  readonly ctx: Ctx;
  readonly area: Area;
  private readonly canvas = document.createElement('canvas');
  private readonly raster = new Raster(WIDTH, HEIGHT);
  /**
   * Shared with the world and changed in place, so keys held down still count after a restart.
   */
  private readonly input: Input = { keys: new Set(), buttons: new Set(), moved: false };
  private readonly sounds = new GameSounds();
  private world: World;
  private view: View;
  /** Time that has passed and is not played yet. */
  private waiting = 0;

  constructor(ctx: Ctx, area: Area) {
    this.ctx = ctx;
    this.area = area;
    this.world = new World(ctx, this.input);
    this.view = setMatrices(ctx, area);
    const { canvas, life } = this;
    Object.assign(canvas, { width: WIDTH, height: HEIGHT, tabIndex: 0 });
    canvas.style.cssText = 'display:block;outline:none;background:#000;image-rendering:pixelated;touch-action:none';
    // Registered before the window is opened, so the sound is closed whichever way the game ends.
    life.onEnd(() => this.sounds.end());
    this.listen();
    this.show();
    const context = canvas.getContext('2d', { alpha: false })!;
    // Wraps the raster's own pixels instead of copying them, so whatever drawGame writes is what
    // putImageData shows.
    const picture = new ImageData(this.raster.data, WIDTH, HEIGHT);
    life.frames((seconds) => {
      // A long pause, as in a hidden tab, counts as a tenth of a second at most, about 6 ticks, so
      // the game does not race to catch up.
      this.play(Math.min(seconds, 0.1));
      // The ticks may have ended the game, and then nothing more is drawn.
      if (life.ended) return;
      if (area.type === 'view3d') this.view = setMatrices(ctx, area); // It may show something else by now.
      drawGame(this.world, this.raster, this.view);
      context.putImageData(picture, 0, 0);
    });
    canvas.focus({ preventScroll: true });
  }

  /** In a window of its own, or over the suite where there are no windows. */
  private show(): void {
    const { canvas, life, ctx } = this;
    const windows = manager();
    if (!windows) {
      canvas.style.cssText += ';position:fixed;left:50%;top:50%;transform:translate(-50%,-50%);outline:2px solid #000';
      document.body.append(canvas); // Inside the suite its own keys would be heard first.
      life.onEnd(() => canvas.remove());
      return;
    }
    const opened = windows.createWindow({
      id: ID,
      title: 'Meshwright: Play',
      icon: 'meshwright204',
      width: 'auto',
      height: 'auto',
      resizable: false,
      maximizable: false,
      content: canvas,
      onClose: () => stop(ctx),
    });
    // Window and game end each other: this covers a window closed from outside, the next handler a
    // game that ended by itself. The check for the id keeps a window already gone from being
    // closed again.
    opened.life.onEnd(() => life.end());
    life.onEnd(() => {
      if (windows.windows.has(ID)) windows.closeWindow(ID);
    });
  }

  private listen(): void {
    const { canvas, input, ctx } = this;
    // The signal removes all these listeners together when the game ends.
    const { signal } = this.life;
    const options = { signal };
    canvas.addEventListener(
      'keydown',
      (event) => {
        event.preventDefault();
        // Keeps keys meant for the game from reaching shortcuts further up the page.
        event.stopPropagation();
        if (event.code === 'Escape') stop(ctx);
        else input.keys.add(normKey(event));
      },
      options,
    );
    canvas.addEventListener(
      'keyup',
      (event) => {
        event.stopPropagation();
        input.keys.delete(normKey(event));
      },
      options,
    );
    canvas.addEventListener(
      'blur',
      () => {
        // Once the focus is elsewhere the keyup goes there too, so a held key would otherwise stay
        // pressed.
        input.keys.clear();
        input.buttons.clear();
      },
      options,
    );
    canvas.addEventListener(
      'pointerdown',
      (event) => {
        canvas.focus({ preventScroll: true });
        input.buttons.add(buttons[event.button] ?? '');
      },
      options,
    );
    canvas.addEventListener('pointerup', (event) => input.buttons.delete(buttons[event.button] ?? ''), options);
    canvas.addEventListener(
      'pointermove',
      () => {
        // Stays set until the world clears it at the end of a tick, so when one frame plays
        // several ticks, the first alone sees the movement.
        input.moved = true;
      },
      options,
    );
    canvas.addEventListener('contextmenu', (event) => event.preventDefault(), options);
  }

  private play(seconds: number): void {
    this.waiting += seconds;
    // Ticks have a fixed length whatever the frame rate. With 0.04 seconds waiting, two ticks of
    // 1/60 are played and about 0.007 stays for the next frame.
    for (; this.waiting >= TICK; this.waiting -= TICK) {
      this.world.tick();
      // splice empties the world's list while handing it over, so a sound is played once.
      for (const sound of this.world.sounds.splice(0)) this.sounds.play(sound);
      const { wants } = this.world;
      if (!wants) continue;
      if (wants === 'quit') {
        stop(this.ctx);
        return;
      }
      // The scene must be set before the new World is built, as its constructor reads ctx.scene. A
      // restart builds afresh from the current scene, which the game's copies left alone.
      if (wants !== 'restart') MW204.SceneOps.setScene(this.ctx, wants.scene);
      this.world = new World(this.ctx, this.input);
    }
  }
}

/** Plays the scene: Esc ends it, and everything is where it was. */
export function start(ctx: Ctx, area: Area): void {
  // The old game must go first: the map holds one per suite, and both would use the same window
  // id.
  stop(ctx);
  exitEdit(ctx);
  ctx.G.playing?.stop();
  running.set(ctx, new Game(ctx, area));
}

export function stop(ctx: Ctx): void {
  const game = running.get(ctx);
  if (!game) return;
  // Forgotten before its life ends, because closing the window calls stop again, and that second
  // call must find nothing.
  running.delete(ctx);
  game.life.end();
  // Gives the keyboard back to the suite, unless the suite itself is gone.
  if (!ctx.destroyed) ctx.canvas.focus({ preventScroll: true });
}
