import type { WindowRecord } from '#shell/windows.ts';
import { type Pattern, patterns } from './patterns.ts';

/** Shows test patterns on a stage in its window, or on the whole screen. */
export class AppMonTest {
  readonly winId = 'app_montest';
  activePattern: Pattern | undefined;
  subMode = 0;
  isFullscreen = false;
  hvPhase = false;
  window: WindowRecord | undefined;
  /** Where the stage belongs while it does not fill the screen. */
  stageHome: HTMLElement | undefined;
  /** After another pattern was shown, or none. */
  onChange: (() => void) | undefined;
  private stopTimer: (() => void) | undefined;

  async open(): Promise<void> {
    (await import('./window.ts')).openMonitorTest(this);
  }

  private element(suffix: string): HTMLElement | null {
    return document.getElementById(`${this.winId}-${suffix}`);
  }

  /** Alternates the phase by itself; nothing for other patterns. */
  startHighVoltage(): void {
    this.stopTimer?.();
    this.stopTimer = undefined;
    this.hvPhase = false;
    if (this.activePattern?.id !== 'highvoltage') return;
    this.stopTimer = this.window?.life.every(this.subMode === 0 ? 900 : 1600, () => {
      this.hvPhase = !this.hvPhase;
      this.draw();
    });
  }

  openPattern(id: string): void {
    this.activePattern = patterns.find((pattern) => pattern.id === id) ?? patterns[0];
    this.subMode = 0;
    this.element('stage')?.classList.add('active');
    this.syncFullscreen();
    this.startHighVoltage();
    this.draw();
    this.element('stage')?.focus();
    this.onChange?.();
  }

  closePattern(): void {
    this.stopTimer?.();
    this.stopTimer = undefined;
    this.activePattern = undefined;
    this.isFullscreen = false;
    this.element('stage')?.classList.remove('active');
    this.syncFullscreen();
    this.onChange?.();
  }

  toggleFullscreen(): void {
    this.isFullscreen = !this.isFullscreen;
    this.syncFullscreen();
    this.draw();
  }

  private syncFullscreen(): void {
    const stage = this.element('stage');
    stage?.classList.toggle('fullscreen', this.isFullscreen);
    const place = this.isFullscreen ? document.body : this.stageHome; // A window would hold it back.
    if (stage && place && stage.parentElement !== place) {
      place.append(stage);
      stage.focus();
    }
    for (const name of ['active', 'is-pressed']) this.element('fs-btn')?.classList.toggle(name, this.isFullscreen);
  }

  stepSubMode(by: 1 | -1): void {
    if (!this.activePattern) return;
    const { subModes } = this.activePattern;
    this.subMode = (this.subMode + by + subModes) % subModes;
    this.startHighVoltage();
    this.draw();
  }

  stepPattern(by: 1 | -1): void {
    const at = patterns.findIndex((pattern) => pattern === this.activePattern);
    this.openPattern(patterns[(at + by + patterns.length) % patterns.length]?.id ?? '');
  }

  draw(): void {
    const stage = this.element('stage');
    const canvas = stage?.querySelector('canvas');
    const context = canvas?.getContext('2d');
    if (!stage || !canvas || !context || !this.activePattern) return;
    const { clientWidth: width, clientHeight: height } = stage;
    Object.assign(canvas, { width, height });
    this.activePattern.draw({ context, width, height, subMode: this.subMode, phase: this.hvPhase });
  }
}
