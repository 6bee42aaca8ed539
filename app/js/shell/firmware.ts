import '../../css/firmware.css';
import { getEffectiveCpuSpecs, getPciDevices, resolveBootDevice } from './firmware/machine.ts';
import { type AccessLevel, getPasswordAccess, hasAnyPassword } from './firmware/passwords.ts';
import { type Step, selfTestSteps } from './firmware/self-test.ts';
import { readStoredSettings, type Settings } from './firmware/settings.ts';
import { soundSys } from './sound.ts';

export class BiosEngine {
  settings: Settings = readStoredSettings();
  postScreen: HTMLElement | null = null;
  setupScreen: HTMLElement | null = null;
  postRunning = false;
  postAborted = false;
  bootFailed = false;
  postTimer: ReturnType<typeof setTimeout> | undefined;
  failedPasswords = 0;
  onPostFinishedCallback: (() => void) | undefined;
  private steps: Step[] = [];

  initDOM(): void {
    this.postScreen = document.getElementById('bios-post-screen');
    this.setupScreen = document.getElementById('bios-setup-screen');
    if (!this.postScreen || !this.setupScreen) return console.warn('BIOS DOM containers not found in index');
    window.addEventListener('keydown', this.onKeyDown, { capture: true });
  }

  isPostVisible(): boolean {
    return this.postScreen?.classList.contains('active') === true;
  }

  isSetupVisible(): boolean {
    return this.setupScreen?.classList.contains('active') === true;
  }

  hasAnyPassword = hasAnyPassword;
  getPasswordAccess = getPasswordAccess;
  getEffectiveCpuSpecs = () => getEffectiveCpuSpecs(this.settings);
  getPciDevices = () => getPciDevices(this.settings);
  resolveBootDevice = () => resolveBootDevice(this.settings);

  startPost(onFinished?: () => void): void {
    this.initDOM();
    if (!this.postScreen) return onFinished?.();
    this.onPostFinishedCallback =
      onFinished ?? this.onPostFinishedCallback ?? (() => window.launchOrvaneBootSequence?.());
    clearTimeout(this.postTimer);
    this.postAborted = this.bootFailed = false;
    this.postRunning = true;
    this.postScreen.replaceChildren();
    this.postScreen.classList.add('active');
    const { header, afterMemory } = selfTestSteps(this.settings);
    this.steps = [...header, ...afterMemory];
    this.nextStep();
  }

  private nextStep(): void {
    const step = this.steps.shift();
    if (!step) return this.finishPost();
    step.show(this.postScreen!);
    this.postTimer = setTimeout(() => this.nextStep(), step.wait);
  }

  finishPostInstantly(): void {
    clearTimeout(this.postTimer);
    for (const step of this.steps.splice(0)) step.show(this.postScreen!);
    this.finishPost();
  }

  stopPost(): void {
    clearTimeout(this.postTimer);
    this.postRunning = false;
    this.postAborted = true;
  }

  private finishPost(): void {
    this.postRunning = false;
    this.onPostFinishedCallback?.();
  }

  openSetup(): void {
    soundSys.playBiosErrorBeep();
  }

  private readonly onKeyDown = (event: KeyboardEvent): void => {
    if (!this.isPostVisible() && !this.isSetupVisible()) return;
    event.stopImmediatePropagation();
    if (/^F\d+$/.test(event.key)) event.preventDefault();
    if (this.postRunning && (event.key === ' ' || event.key === 'Enter')) this.finishPostInstantly();
  };
}

export type { AccessLevel };
export const biosEngine = new BiosEngine();

declare global {
  interface Window {
    biosEngine: BiosEngine;
  }
}
window.biosEngine = biosEngine;
