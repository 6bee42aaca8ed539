import { isSlowMachine, Renderer } from '#lib/gpu/renderer.ts';

export { formatClock as filmTime } from '#lib/clock-text.ts';

/** What a film tells about a frame that it has drawn. */
export interface FrameFacts {
  polys: number;
  /** The shot that is shown. */
  shot?: unknown;
  /** How far the picture has gone to black, 0 to 1; the player darkens it. */
  fade?: number;
  overlay?: null;
}

/** A film on one renderer. `render` draws the frame of a time, whatever has been drawn before. */
export interface FilmScene {
  /**
   * Prepares what the first frames would have to wait for. Long work comes as a generator: each `yield` lets the page live
   * on, and may tell how far it is, 0 to 1. What it draws is a rehearsal (`Renderer.rehearse`).
   */
  warm?(): unknown;
  render(seconds: number): FrameFacts;
}

/** The steps of a preparation that comes as a generator. */
export const stepsOf = (work: unknown): Iterator<unknown> | undefined =>
  typeof work === 'object' && work !== null && 'next' in work ? (work as Iterator<unknown>) : undefined;

/** Without a graphics card the processor draws: few lines that move are better than many that stand. */
export function linesOfPicture(isSlow = isSlowMachine(), cores = navigator.hardwareConcurrency): number {
  if (!isSlow) return 540;
  return cores >= 8 ? 288 : cores >= 4 ? 240 : 192;
}

export interface Film {
  /** In seconds. */
  duration: number;
  /** Width by height, 16 to 9 when left out. */
  aspect?: number;
  create(renderer: Renderer): FilmScene;
}

export type FilmState = 'loading' | 'idle' | 'paused' | 'playing' | 'ended' | 'broken';

export interface FilmPlayerParts {
  film: Film;
  /** The player's element: once it has left the page, the player ends. */
  root: HTMLElement;
  canvas: HTMLCanvasElement;
  /** Address of the soundtrack. Without one, or when it fails, the film runs silently. */
  sound?: string;
  /** Lines of the picture. Machines without a graphics card get fewer. */
  height?: number;
  /** Before the first playing, frames are drawn until they come smoothly. */
  warmUp?: boolean;
  /** Milliseconds between two readouts of the time. */
  readoutEvery?: number;
}

/**
 * The clock and the frames of a film: plays, pauses, seeks and ends it. The sound leads and the picture follows. Sites
 * extend it with their controls, by the `show…` methods and `onFinish`.
 */
export class FilmPlayer {
  readonly film: Film;
  readonly root: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  readonly audio: HTMLAudioElement;
  renderer: Renderer | null = null;
  scene: FilmScene | null = null;
  state: FilmState;
  /** The time shown last. */
  time = 0;
  /** The film follows the machine's clock, because the sound cannot be played. */
  silent = false;
  clockBase = 0;
  clockStart = 0;
  looping = false;
  raf = 0;
  watch = 0;
  private readonly parts: FilmPlayerParts;
  private isWarm: boolean;
  private lastReadout = 0;
  private lastSign = 0;
  /** Somebody wanted to watch while the film was still being prepared. */
  private isAwaited = false;

  constructor(parts: FilmPlayerParts) {
    this.parts = parts;
    this.film = parts.film;
    this.root = parts.root;
    this.canvas = parts.canvas;
    this.canvas.classList.add('is-film');
    this.audio = new Audio();
    this.audio.preload = 'auto';
    this.isWarm = !parts.warmUp;
    this.state = parts.warmUp ? 'loading' : 'idle';
  }

  get duration(): number {
    return this.film.duration;
  }

  // ── What sites show ──

  /** Brings the controls in line with `state`, `time` and whatever else a site has. */
  protected showState(): void {}
  /** Called a few times a second while the film plays, and after each jump. */
  updateTime(): void {}
  /** The film could not be started, or could not go on. */
  protected showTrouble(_trouble: 'no-3d' | 'stopped', _error: unknown): void {}
  protected onFinish(): void {}
  /** How far the preparation is, 0 to 1. */
  protected showProgress(_share: number): void {}
  protected onFrame(_facts: FrameFacts): void {}

  // ── Start and end ──

  /** Builds the film and shows its first frame. Answers whether it can be played. */
  start(): boolean {
    const { film, canvas, audio, parts } = this;
    const height = parts.height ?? linesOfPicture();
    canvas.height = height;
    canvas.width = Math.round((height * (film.aspect ?? 16 / 9)) / 2) * 2;
    let steps: Iterator<unknown> | undefined;
    try {
      const renderer = new Renderer(canvas, { isVaried: true });
      this.renderer = renderer;
      const scene = film.create(renderer);
      this.scene = scene;
      steps = stepsOf(renderer.rehearse(() => scene.warm?.()));
      if (!steps) this.drawFrame(this.time);
    } catch (error) {
      this.breakDown('no-3d', error);
      return false;
    }
    canvas.addEventListener('webglcontextlost', () => {
      if (this.state !== 'broken') this.breakDown('stopped', new Error('The drawing context was lost'));
    });
    audio.addEventListener('ended', () => this.state === 'playing' && !this.silent && this.finish());
    audio.addEventListener('error', () => this.goSilent());
    if (parts.sound) audio.src = parts.sound;
    else this.silent = true;
    this.watch = window.setInterval(() => this.root.isConnected || this.destroy(), 1000);
    if (steps) this.state = 'loading';
    this.showState();
    this.updateTime();
    if (steps) this.prepare(steps);
    else if (!this.isWarm) this.whenGpuReady(() => this.endWarmUp());
    return true;
  }

  /** Works for a moment between two frames of the page, so that it goes on answering. */
  private prepare(steps: Iterator<unknown>): void {
    const { isWarm } = this;
    const work = () => {
      if (!this.root.isConnected || this.state === 'broken') return;
      try {
        // Nearly three frames of the page: with one and a half, a quarter of the time would be spent waiting for the next.
        for (const until = performance.now() + 46; performance.now() < until; ) {
          const { done, value } = this.renderer!.rehearse(() => steps.next());
          if (done) {
            this.showProgress(1);
            this.drawFrame(this.time);
            if (isWarm) this.endWarmUp('idle');
            else this.whenGpuReady(() => this.endWarmUp());
            return;
          }
          if (typeof value === 'number') this.showProgress(value);
        }
      } catch (error) {
        this.breakDown('no-3d', error);
        return;
      }
      requestAnimationFrame(work);
    };
    requestAnimationFrame(work);
  }

  private endWarmUp(next: FilmState = 'paused'): void {
    this.isWarm = true;
    if (this.state !== 'loading') return;
    this.state = this.time > 0 ? 'paused' : next;
    this.showState();
    this.onReady();
    if (this.isAwaited) this.play();
  }
  /** The warm-up is over. */
  protected onReady(): void {}

  /**
   * Calls back after four frames in a row that came within 120 ms of the one before, or as fast as this machine will ever
   * draw them, or after twenty seconds.
   */
  whenGpuReady(done: () => void): void {
    const deadline = performance.now() + 20_000;
    let last = performance.now();
    let fastest = Number.POSITIVE_INFINITY;
    let smooth = 0;
    const next = (now: number) => {
      if (!this.root.isConnected || this.state === 'broken') return;
      const took = now - last;
      const isSteady = took > fastest * 0.7 && took < fastest * 1.4; // It is neither still compiling nor interrupted.
      smooth = took < 120 || isSteady ? smooth + 1 : 0;
      fastest = Math.min(fastest, took);
      last = now;
      if (smooth >= 4 || now > deadline) {
        done();
        return;
      }
      this.drawFrame(0);
      requestAnimationFrame(next);
    };
    requestAnimationFrame(next);
  }

  private breakDown(trouble: 'no-3d' | 'stopped', error: unknown): void {
    console.warn(error);
    this.release();
    this.showState();
    this.showTrouble(trouble, error);
  }

  private release(): void {
    cancelAnimationFrame(this.raf);
    clearInterval(this.watch);
    this.state = 'broken';
    this.audio.pause();
    this.audio.removeAttribute('src');
    this.audio.load(); // Lets go of the file.
    this.renderer?.dispose();
    this.renderer = null;
    this.scene = null;
  }

  /** May be called more than once. */
  destroy(): void {
    this.release();
  }

  // ── Playing ──

  play(): void {
    if (this.state === 'loading') this.isAwaited = true;
    if (this.state === 'broken' || this.state === 'loading' || this.state === 'playing') return;
    if (this.state === 'ended' || this.state === 'idle' || this.time >= this.duration - 0.05) this.time = 0;
    this.state = 'playing';
    this.showState();
    this.moveClock(this.time);
    if (!this.silent) {
      this.audio.play().catch((error: DOMException) => {
        // A pause before the sound has come is no failure of the sound.
        if (error.name !== 'AbortError') this.goSilent();
      });
    }
    this.lastReadout = performance.now();
    cancelAnimationFrame(this.raf);
    this.raf = requestAnimationFrame(() => this.loop());
  }

  pause(): void {
    if (this.state !== 'playing') return;
    this.time = Math.min(this.currentTime, this.duration);
    this.state = 'paused';
    this.audio.pause();
    cancelAnimationFrame(this.raf);
    this.showState();
    this.drawFrame(this.time);
    this.updateTime();
  }

  toggle(): void {
    if (this.state === 'playing') this.pause();
    else this.play();
  }

  /** A part of the page over the whole monitor, and back again. */
  switchFullScreen(part: HTMLElement): void {
    const change = document.fullscreenElement ? document.exitFullscreen() : part.requestFullscreen();
    change.catch(() => undefined); // Browsers refuse it when nobody has just pressed something.
  }

  /** Back to the beginning. */
  stop(): void {
    if (this.state === 'loading' || this.state === 'broken') return;
    this.pause();
    this.state = 'paused';
    this.time = 0;
    this.showState();
    this.drawFrame(0);
    this.updateTime();
  }

  seek(seconds: number): void {
    if (this.state === 'broken') return;
    const time = Math.max(0, Math.min(this.duration - 0.05, seconds || 0));
    this.time = time;
    if (this.state === 'playing') {
      this.moveClock(time);
      return;
    }
    if (this.state !== 'loading') this.state = 'paused';
    this.showState();
    this.drawFrame(time);
    this.updateTime();
  }

  finish(): void {
    if (this.state === 'ended' || this.state === 'broken') return;
    cancelAnimationFrame(this.raf);
    this.audio.pause();
    if (this.looping) {
      this.state = 'paused';
      this.time = 0;
      this.updateTime();
      this.play();
      return;
    }
    this.time = this.duration;
    this.state = 'ended';
    this.showState();
    this.updateTime();
    this.onFinish();
  }

  /** Seconds into the film. */
  get currentTime(): number {
    if (this.state !== 'playing') return this.time;
    return this.silent ? this.clockBase + (performance.now() - this.clockStart) / 1000 : this.audio.currentTime;
  }

  private moveClock(time: number): void {
    this.clockBase = time;
    this.clockStart = performance.now();
    if (this.silent) return;
    try {
      this.audio.currentTime = time;
    } catch {
      // Nothing of the sound is there yet.
    }
  }

  /** The sound has failed: the machine's clock carries the film on from where it is. */
  goSilent(): void {
    if (this.silent || this.state === 'broken') return;
    const time = this.state === 'playing' ? Math.max(this.audio.currentTime, this.time) : this.time;
    this.silent = true;
    this.moveClock(time);
  }

  loop(): void {
    if (!this.root.isConnected) {
      this.destroy();
      return;
    }
    if (this.state !== 'playing') return;
    const time = this.currentTime;
    if (time >= this.duration) {
      this.finish();
      return;
    }
    this.time = time;
    if (this.canvas.offsetParent) this.drawFrame(time); // Nobody sees the picture of a minimised window.
    const now = performance.now();
    if (now - this.lastReadout > (this.parts.readoutEvery ?? 250)) {
      this.lastReadout = now;
      this.updateTime();
    }
    if (now - this.lastSign > 5000) {
      this.lastSign = now;
      window.appScreensaver?.stayAwake?.();
    }
    if ((this.state as FilmState) === 'playing') this.raf = requestAnimationFrame(() => this.loop());
  }

  drawFrame(time: number): void {
    const { renderer, scene } = this;
    if (!renderer || !scene) return;
    try {
      const facts = scene.render(Math.max(0, Math.min(this.duration, time)));
      if (facts.fade) renderer.darken(facts.fade);
      this.onFrame(facts);
    } catch (error) {
      if (this.state === 'idle' && !this.watch) throw error; // `start` says that the film cannot be shown at all.
      this.breakDown('stopped', error);
    }
  }
}
