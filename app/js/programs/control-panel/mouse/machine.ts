/*
 * Holds the mouse settings in effect and carries them to the page: marks on the body for styles,
 * the pointer trail, the handling of buttons and the scale of `movementX` and `movementY`.
 * Everything goes through `applyMouseSettings`, which tells the listeners last, when all of it is
 * in place. It does not store the settings; whoever calls it saves them.
 */
import './mouse.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { Listeners } from '#lib/listeners.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { MouseButtons } from './buttons.ts';
import { baseSchemeOf, loadMouseSettings, type MouseSettings, saveMouseSettings } from './settings.ts';
import { syncPointerTrails } from './trails.ts';

/** Lets the settings of the mouse take effect on the page. */
export class MouseMachine {
  mouseSettings: MouseSettings = loadMouseSettings();
  private buttons: MouseButtons | undefined;
  private timesSwitchedOff = 0;
  private readonly listeners = new Listeners();

  syncPointerTrails(isOn: boolean, length: number): void {
    syncPointerTrails(isOn, length);
  }

  applyMouseSettings(settings: MouseSettings = this.mouseSettings): void {
    // Counts only the step from on to off, so it must compare before the new settings replace the
    // old.
    if (this.mouseSettings.clicksEnabled && !settings.clicksEnabled) this.timesSwitchedOff++;
    this.mouseSettings = settings;
    const { dataset } = document.body;
    const base = baseSchemeOf(settings);
    setOrDelete(dataset, 'cursorScheme', settings.scheme === 'default' ? undefined : settings.scheme);
    setOrDelete(dataset, 'cursorBase', base === settings.scheme ? undefined : base);
    setOrDelete(dataset, 'mouseHandedness', settings.handedness === 'left' ? 'left' : undefined);
    this.syncPointerTrails(Boolean(settings.pointerTrails), settings.trailLength);
    this.buttons ??= new MouseButtons(settings, (blocked) => this.rescueClicks(blocked));
    this.buttons.apply(settings);
    scaleMovement(settings.pointerSpeed);
    this.listeners.tell();
  }

  onMouseSettings(life: Lifetime, listener: () => void): void {
    this.listeners.add(listener, life);
  }

  /** Somebody inside the machine hears the useless clicks. */
  private rescueClicks(blocked: number): void {
    // The rescue turns clicks on in storage as well as on the page, so they stay on after a
    // reload.
    const settings = { ...this.mouseSettings, clicksEnabled: true };
    saveMouseSettings(settings);
    this.applyMouseSettings(settings);
    if (window.appPinnet?.onMouseClicksRescued?.(blocked, this.timesSwitchedOff)) return;
    void import('./texts.ts').then(() =>
      winManager.openDialog({ title: t('mouse.title'), icon: 'mouse', message: t('mouse.rescued'), width: 320 }),
    );
  }
}

function setOrDelete(dataset: DOMStringMap, name: string, value: string | undefined): void {
  if (value === undefined) delete dataset[name];
  else dataset[name] = value;
}

/**
 * The getters are taken once, when the module loads, before any of them is replaced. Otherwise
 * each change of speed would scale values that were scaled already.
 */
const movement = (['movementX', 'movementY'] as const).map((name) => ({
  name,
  read: Object.getOwnPropertyDescriptor(MouseEvent.prototype, name)?.get,
}));

/** Games that hold the mouse read how far it went; on the desktop the real pointer goes its own way. */
function scaleMovement(speed: number): void {
  // Speed 6 gives 2 ** 0 = 1, speed 11 gives 2 ** 2 = 4 and speed 1 gives 2 ** -2 = 0.25.
  const factor = 2 ** ((speed - 6) / 2.5);
  for (const { name, read } of movement) {
    if (!read) continue;
    const get = function (this: MouseEvent) {
      return document.pointerLockElement ? read.call(this) * factor : read.call(this);
    };
    // A factor of 1 puts the first getter back; `configurable` lets the next change define the
    // property again.
    Object.defineProperty(MouseEvent.prototype, name, { get: factor === 1 ? read : get, configurable: true });
  }
}
