import type { Lifetime } from '../../lib/lifetime.ts';
import { Listeners } from '../../lib/listeners.ts';
import { type DisplaySettings, effectFlags } from './settings.ts';

const values = [
  'bgColor',
  'wallpaper',
  'wallpaperMode',
  'themeId',
  'themeGrad',
  'screensaverMode',
  'screensaverTimeout',
  'colorDepth',
  'resolution',
] as const;

/** Whether there is anything to apply. */
export function differs(working: DisplaySettings, saved: DisplaySettings): boolean {
  const slots = new Set([...Object.keys(working.desktopIcons), ...Object.keys(saved.desktopIcons)]);
  return (
    values.some((name) => working[name] !== saved[name]) ||
    (working.windowColor ?? '') !== (saved.windowColor ?? '') ||
    effectFlags.some((flag) => Boolean(working[flag]) !== Boolean(saved[flag])) ||
    [...slots].some((slot) => (working.desktopIcons[slot] ?? '') !== (saved.desktopIcons[slot] ?? ''))
  );
}

/** The settings as the open dialog has them, beside those that are in effect. */
export class Draft {
  working: DisplaySettings;
  private saved: DisplaySettings;
  private readonly listeners = new Listeners();

  constructor(saved: DisplaySettings) {
    this.saved = saved;
    this.working = { ...saved };
  }

  get isChanged(): boolean {
    return differs(this.working, this.saved);
  }

  /** Only what was changed here: others may have set the rest while the dialog was open. */
  get changes(): Partial<DisplaySettings> {
    const names = Object.keys(this.working) as (keyof DisplaySettings)[];
    return Object.fromEntries(
      names.filter((name) => this.working[name] !== this.saved[name]).map((name) => [name, this.working[name]]),
    );
  }

  change(patch: Partial<DisplaySettings>): void {
    this.working = { ...this.working, ...patch };
    this.listeners.tell();
  }

  /** Somebody else changed these, or they were just applied: there is nothing left to apply in them. */
  settle(patch: Partial<DisplaySettings>): void {
    this.saved = { ...this.saved, ...patch };
    this.change(patch);
  }

  /** Calls `show` now and after each change. */
  follow(life: Lifetime, show: () => void): void {
    show();
    this.listeners.add(show, life);
  }
}
