/*
 * Counts the seconds without input and puts the monitor and the disks to rest when the timers of
 * the chosen scheme run out. `applyPowerSettings` takes in new settings and starts the watch; from
 * then on `count` runs each second and `notice` at each input. Both share `powerIdleSeconds`,
 * while two flags say what is resting. The methods that enter or leave a rest return false if
 * there was nothing to do.
 */
import './machine.css';
import './texts.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { Listeners } from '#lib/listeners.ts';
import { make } from '#shell/controls/make.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import {
  clonePowerSettings,
  loadPowerSettings,
  type PowerSettings,
  savePowerSettings,
  timersOfScheme,
} from './settings.ts';

/**
 * Milliseconds after the start of standby in which input does not wake the monitor.
 */
const wakeDelay = 250;

/** The monitor and the disks, which rest when nobody is at the machine. */
export class PowerMachine {
  settings: PowerSettings = loadPowerSettings();
  powerIdleSeconds = 0;
  monitorInStandby = false;
  disksSpunDown = false;
  private standbySince = 0;
  private overlay: HTMLElement | undefined;
  private isWatching = false;
  private readonly listeners = new Listeners();

  /** Makes a record the current one and keeps it. `source` names who does so; the assistant hears of others only. */
  applyPowerSettings(record: PowerSettings, source = 'dialog'): void {
    // Kept for the assistant, who gets the old and the new record as clones and so cannot alter
    // the settings in effect.
    const before = this.settings;
    this.settings = clonePowerSettings(record);
    // Must come before the tray is updated, because the taskbar reads the settings from storage.
    if (source !== 'init') savePowerSettings(this.settings);
    this.syncPowerTrayIcon();
    this.initPowerIdleMonitor();
    this.listeners.tell();
    if (source === 'init' || source === 'pinnet') return;
    window.appPinnet?.onPowerSettingsChanged?.(clonePowerSettings(before), clonePowerSettings(record), source);
  }

  /**
   * A silent change is still saved and told to the listeners; only the assistant is left out.
   */
  setPowerSettings(record: PowerSettings, { silent = false } = {}): void {
    this.applyPowerSettings(record, silent ? 'pinnet' : 'dialog');
  }

  /** For the open applet: called after each change of the settings in effect, until the life ends. */
  onPowerSettings(life: Lifetime, listener: () => void): void {
    this.listeners.add(listener, life);
  }

  /** The assistant may answer by itself; else a dialog says what the schemes are for. */
  onPowerHelp(page = 'tab-power-schemes'): void {
    // Only a plain `true` counts as an answer; otherwise the next one is asked, and the dialog
    // comes last.
    if (window.appPinnet?.onPowerHelp?.(page) === true) return;
    if (window.pinnetSystem?.onPowerHelp?.(page) === true) return;
    winManager.openDialog({ title: t('powercfg.title'), icon: 'info', message: t('powercfg.schemesDesc'), width: 360 });
  }

  /** The taskbar reads the stored settings. */
  syncPowerTrayIcon(): void {
    window.taskbar?.tray?.updatePowerTray();
  }

  /** Begins to count anew; the first time, also to listen. */
  initPowerIdleMonitor(): void {
    this.powerIdleSeconds = 0;
    if (this.isWatching) return;
    this.isWatching = true;
    for (const kind of ['mousemove', 'mousedown', 'keydown']) {
      // Listening in the capture phase hears the input before the elements on the page can stop
      // it.
      window.addEventListener(kind, (event) => this.notice(event), { capture: true });
    }
    setInterval(() => this.count(), 1000);
  }

  private notice(event: Event): void {
    if (this.monitorInStandby) {
      // A hand still moving as the monitor goes dark would otherwise wake it at once.
      if (performance.now() - this.standbySince < wakeDelay) return;
      this.wakeMonitorStandby();
      // The input that wakes the monitor does no more than that: resting disks wait for a further
      // press or key.
      return;
    }
    // Moving the mouse puts off the rest but does not wake the disks.
    if (this.disksSpunDown && event.type !== 'mousemove') this.spinUpHardDisks();
    this.powerIdleSeconds = 0;
  }

  private count(): void {
    // Time with the machine off does not count as idle time.
    if (isMachineOff()) {
      this.powerIdleSeconds = 0;
      return;
    }
    this.powerIdleSeconds++;
    const { monitorTimeout, diskTimeout } = timersOfScheme(this.settings);
    // Zero minutes means never. The count must match exactly, so 15 minutes fall due once, at 900.
    const isDue = (minutes: number) => minutes > 0 && this.powerIdleSeconds === minutes * 60;
    // Each begins to count anew, which must not delay the other.
    const seconds = this.powerIdleSeconds;
    const [monitorIsDue, disksAreDue] = [isDue(monitorTimeout), isDue(diskTimeout)];
    if (monitorIsDue && !this.monitorInStandby) this.enterMonitorStandby();
    if (disksAreDue && !this.disksSpunDown) this.spinDownHardDisks();
    // With 15 and 60 minutes, the monitor rests at 900 and sets the count to 0. Putting 900 back
    // lets the disks rest at 3600 instead of 900 seconds later.
    this.powerIdleSeconds = seconds;
  }

  enterMonitorStandby(_reason = 'idle'): boolean {
    if (this.monitorInStandby) return false;
    // Standby can be entered from outside before any settings were applied; without the listeners,
    // no input would wake the monitor.
    this.initPowerIdleMonitor();
    this.monitorInStandby = true;
    this.standbySince = performance.now();
    // The overlay is built once and then only shown and hidden; its text is set anew each time.
    if (!this.overlay) {
      this.overlay = make('div', '', make('div', 'power-standby-text'));
      this.overlay.id = 'power-standby';
      document.body.append(this.overlay);
    }
    const [text] = this.overlay.children;
    if (text) text.textContent = `${t('powercfg.standbyTitle')} — ${t('powercfg.standbyHint')}`;
    this.overlay.classList.add('active');
    document.body.classList.add('power-monitor-standby');
    window.soundSys?.playClick();
    return true;
  }

  wakeMonitorStandby(): boolean {
    if (!this.monitorInStandby) return false;
    this.monitorInStandby = false;
    this.powerIdleSeconds = 0;
    this.overlay?.classList.remove('active');
    document.body.classList.remove('power-monitor-standby');
    window.soundSys?.playClick();
    window.appPinnet?.onMonitorStandbyWake?.();
    return true;
  }

  spinDownHardDisks(reason = 'idle'): boolean {
    if (this.disksSpunDown) return false;
    this.initPowerIdleMonitor();
    this.disksSpunDown = true;
    document.body.classList.add('power-disks-spundown');
    window.soundSys?.playClick();
    // The assistant hears of it only if the tray asked, not when the idle time ran out.
    if (reason === 'tray') window.appPinnet?.onHardDiskSpinDown?.();
    return true;
  }

  spinUpHardDisks(): boolean {
    if (!this.disksSpunDown) return false;
    this.disksSpunDown = false;
    this.powerIdleSeconds = 0;
    document.body.classList.remove('power-disks-spundown');
    window.soundSys?.playClick();
    window.appPinnet?.onHardDiskWake?.();
    return true;
  }
}
