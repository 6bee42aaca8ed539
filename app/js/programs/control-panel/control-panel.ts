/*
 * Ties the applets of the control panel to the machines that carry out their settings. At the
 * start the saved records are loaded and applied without any applet code; an applet's module is
 * imported only when its open method is called. Mouse work is passed to a machine of its own,
 * while power management is inherited, which is why the power applet is given the panel itself.
 */
import { MouseMachine } from './mouse/machine.ts';
import type { MouseSettings } from './mouse/settings.ts';
import { loadMouseSettings, saveMouseSettings } from './mouse/settings.ts';
import { applyMultimedia, loadMultimedia } from './multimedia/settings.ts';
import { PowerMachine } from './power/machine.ts';
import { loadPowerSettings, timeoutOptions } from './power/settings.ts';
import { hideRemovedPrograms, loadAppWizState } from './programs/state.ts';
import { applySoundFiles, loadSoundFiles } from './sounds/events.ts';

/** The control panel: each applet is loaded when it is first opened, what it sets takes effect from the start. */
export class AppCPanel extends PowerMachine {
  /**
   * The applet gets this same machine, so what is applied there and what is changed through the
   * panel meet in one place.
   */
  readonly mouse = new MouseMachine();

  /** Lets everything take effect that was set before. */
  start(): void {
    this.applyMouseSettings();
    // With 'init' the settings take effect without being announced as a change.
    this.applyPowerSettings(loadPowerSettings(), 'init');
    applySoundFiles(loadSoundFiles());
    applyMultimedia(loadMultimedia());
    hideRemovedPrograms(loadAppWizState());
  }

  /**
   * Does nothing when the Explorer is not there.
   */
  open(): void {
    window.appExplorer?.open(['My Computer', 'Control Panel']);
  }

  async openSystemProperties(): Promise<void> {
    (await import('./system/applet.ts')).openSystemApplet();
  }
  async openMouseProperties(): Promise<void> {
    (await import('./mouse/applet.ts')).openMouseApplet(this.mouse);
  }
  async openSoundsProperties(): Promise<void> {
    (await import('./sounds/applet.ts')).openSoundsApplet();
  }
  async openMultimediaProperties(): Promise<void> {
    (await import('./multimedia/applet.ts')).openMultimediaApplet();
  }
  async openPowerProperties(): Promise<void> {
    (await import('./power/applet.ts')).openPowerApplet(this);
  }
  async openAppWizProperties(): Promise<void> {
    (await import('./programs/applet.ts')).openProgramsApplet();
  }
  async openAppWizInstallWizard(afterInstall?: () => void): Promise<void> {
    (await import('./programs/applet.ts')).openAppWizInstallWizard(afterInstall);
  }
  async openDateTime(): Promise<void> {
    (await import('#shell/taskbar/date-time.ts')).openDateTime();
  }
  loadMouseSettings = loadMouseSettings;
  applyMouseSettings(settings?: MouseSettings): void {
    this.mouse.applyMouseSettings(settings);
  }
  /**
   * The patch is laid over the saved record, not over unsaved edits in an open sheet. A patch of
   * only trailLength leaves all other fields as stored. It is saved first and applied afterwards.
   */
  changeMouseSettings(patch: Partial<MouseSettings>): void {
    const settings = { ...loadMouseSettings(), ...patch };
    saveMouseSettings(settings);
    this.applyMouseSettings(settings);
  }
  syncPointerTrails(isOn: boolean, length: number): void {
    this.mouse.syncPointerTrails(isOn, length);
  }
  getPowerTimeoutOptions = timeoutOptions;
}
