import './screensaver.css';
import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import { displayStorageKey } from '#shell/display/settings.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import { findSaver, savers } from './savers.ts';

const usualDelay = 180;

/** A stick that nobody holds trembles. */
const coarse = (axis: number) => Math.round(axis * 2);

/** Counts how long nobody has touched the machine, and then shows something to look at. */
export class AppScreensaver {
  currentMode = 'pipes';
  timeoutSeconds = usualDelay;
  /** Seconds since the last input. */
  idleTime = 0;
  isActive = false;
  readonly savers = savers;
  readonly overlay: HTMLElement;
  private readonly canvas = make('canvas');
  private showing = new Lifetime();
  private pointer = { x: 0, y: 0 };
  private padState = '';

  constructor() {
    this.canvas.id = 'screensaver-canvas';
    this.overlay = make('div', '', this.canvas);
    this.overlay.id = 'screensaver-overlay';
    document.body.append(this.overlay);
    this.loadSavedSettings();
    this.initIdleTracker();
  }

  loadSavedSettings(): void {
    this.timeoutSeconds = usualDelay;
    const text = localStorage.getItem(displayStorageKey);
    if (text === null) return;
    try {
      const { screensaverMode, screensaverTimeout } = Object(JSON.parse(text));
      if (screensaverMode) this.currentMode = String(screensaverMode);
      if (screensaverTimeout === undefined) return;
      const isChosen = localStorage.getItem('orvane_custom_screensaver_timeout') !== null;
      const minutes = isChosen ? Math.max(1, Number.parseInt(screensaverTimeout, 10) || 3) : 3;
      this.timeoutSeconds = minutes * 60;
    } catch (error) {
      console.warn('The settings of the screen saver could not be read', error);
    }
  }

  initIdleTracker(): void {
    setInterval(() => this.count(), 1000);
    for (const kind of ['mousemove', 'mousedown', 'keydown'] as const) {
      window.addEventListener(kind, (event) => this.notice(event), { capture: true });
    }
  }

  /** Films and the like call it while they play: somebody is looking. */
  stayAwake(): void {
    this.idleTime = 0;
    if (window.appCPanel) window.appCPanel.powerIdleSeconds = 0;
  }

  /** Pads send no events. Who plays with one moves it again and again; a trigger that lies still says nothing. */
  private heedPads(): void {
    const pads = navigator.getGamepads?.() ?? [];
    const state = pads
      .flatMap((pad) => [
        ...(pad?.buttons ?? []).map(({ pressed }) => Number(pressed)),
        ...(pad?.axes ?? []).map(coarse),
      ])
      .join();
    if (state === this.padState) return;
    this.padState = state;
    this.stayAwake();
    this.stop();
  }

  private count(): void {
    this.idleTime++;
    this.heedPads();
    if (this.currentMode === 'none' || this.isActive || this.idleTime < this.timeoutSeconds) return;
    if (isMachineOff()) return;
    this.start(this.currentMode);
  }

  private notice(event: MouseEvent | KeyboardEvent): void {
    if (event instanceof MouseEvent) {
      const { screenX: x, screenY: y } = event;
      // Browsers report a movement when something appears below a pointer that lies still.
      const isStill = event.type === 'mousemove' && event.isTrusted && x === this.pointer.x && y === this.pointer.y;
      this.pointer = { x, y };
      if (isStill) return;
    }
    this.idleTime = 0;
    if (!this.isActive) return;
    this.stop();
    event.preventDefault();
    event.stopImmediatePropagation(); // The touch that wakes the machine does nothing else.
  }

  start(mode = this.currentMode): void {
    if (this.isActive || mode === 'none') return;
    this.isActive = true;
    this.overlay.classList.add('active');
    const { clientWidth, clientHeight } = this.overlay;
    Object.assign(this.canvas, { width: clientWidth || innerWidth, height: clientHeight || innerHeight });
    this.showing = new Lifetime();
    void this.preview(this.canvas, mode, this.showing);
    window.appPinnet?.onScreensaver?.(true);
  }

  stop(): void {
    if (!this.isActive) return;
    this.isActive = false;
    this.idleTime = 0;
    this.showing.end();
    this.overlay.classList.remove('active');
    Object.assign(this.canvas, { width: 1, height: 1 }); // Gives the memory of a whole screen back.
    window.appPinnet?.onScreensaver?.(false);
  }

  /** Shows a saver on any canvas until the life ends. An unknown one shows the pipes. */
  async preview(canvas: HTMLCanvasElement, mode: string, life: Lifetime): Promise<void> {
    const saver = await (findSaver(mode) ?? findSaver('pipes'))?.load();
    const context = canvas.getContext('2d');
    if (!saver || !context || life.ended) return;
    const { width, height } = canvas;
    const draw = saver({ context, width, height, random: Math.random });
    life.frames((seconds) => {
      if (!document.body.classList.contains('power-monitor-standby')) draw(seconds);
    });
  }
}
