/*
 * Creates the tray's own icons, wires their clicks and menus, and redraws them from the state of
 * sound, disc, power settings and language. The constructor only makes empty elements and starts
 * the clock; pictures and tips appear once `updateTrayTooltips` runs, which also calls the
 * narrower update methods. Those can be called alone when just their own state has changed. What a
 * click leads to is left to the `TrayActions` of the owner, apart from the language badge and the
 * pinnet icon, which act by themselves.
 */
import { capital } from '../../lib/capital.ts';
import { make } from '../../lib/make.ts';
import { discName } from '../disc-menu.ts';
import { vfs } from '../files.ts';
import { Icons } from '../icons.ts';
import { i18n, t } from '../texts.ts';
import { runClock } from './clock.ts';

/**
 * These are handed on as bare functions, so an implementation must not count on `this` being its
 * own object: use arrow functions or bound methods.
 */
interface TrayActions {
  openVolumePopup(): void;
  showSpeakerMenu(event: MouseEvent): void;
  toggleScreenEffect(): void;
  showDiscMenu(event: MouseEvent): void;
  showPowerMenu(event: MouseEvent): void;
  openDateTime(): void;
  showClockMenu(event: MouseEvent): void;
}

/** The small icons beside the clock. Other programs put theirs before `clockEl`, so the clock stays last. */
export class Tray {
  readonly trayEl: HTMLElement;
  readonly clockEl: HTMLElement;
  readonly speakerEl: HTMLElement;
  readonly crtEl: HTMLElement;
  readonly langBadge: HTMLElement;
  readonly cdRomEl: HTMLElement;
  readonly powerEl: HTMLElement;
  readonly pinnetTrayEl: HTMLElement;
  private readonly clock: { show(): void };

  constructor(trayEl: HTMLElement, clockEl: HTMLElement, actions: TrayActions) {
    this.trayEl = trayEl;
    this.clockEl = clockEl;
    // Each icon goes directly before the clock and so after those added earlier: the order of the
    // calls below is the order in the tray.
    const add = (className: string) => {
      const icon = make('span', `tray-icon ${className}`);
      icon.role = 'button';
      trayEl.insertBefore(icon, clockEl);
      return icon;
    };
    this.langBadge = add('tray-lang');
    this.pinnetTrayEl = add('tray-pinnet');
    this.cdRomEl = add('tray-cd');
    this.powerEl = add('tray-power');
    this.crtEl = add('tray-crt');
    this.speakerEl = add('tray-speaker');
    clockEl.role = 'button';
    this.clock = runClock(clockEl);

    const onClick = (icon: HTMLElement, act: (event: MouseEvent) => void) => icon.addEventListener('click', act);
    const onMenu = (icon: HTMLElement, show: (event: MouseEvent) => void) =>
      icon.addEventListener('contextmenu', (event) => {
        event.preventDefault();
        event.stopPropagation(); // The bar has a menu of its own.
        show(event);
      });
    // Only switches the language. The badge keeps its old text until `updateTrayTooltips` is
    // called.
    onClick(this.langBadge, () => i18n.setLanguage(i18n.currentLang === 'ru' ? 'en' : 'ru'));
    onClick(this.pinnetTrayEl, () => window.appPinnet?.toggleVisible?.());
    // Disc and power icons open the same menu with either button, whereas the speaker has a popup
    // for the click and a menu for the right button.
    onClick(this.cdRomEl, actions.showDiscMenu);
    onMenu(this.cdRomEl, actions.showDiscMenu);
    onClick(this.powerEl, actions.showPowerMenu);
    onMenu(this.powerEl, actions.showPowerMenu);
    onClick(this.crtEl, actions.toggleScreenEffect);
    onClick(this.speakerEl, actions.openVolumePopup);
    onMenu(this.speakerEl, actions.showSpeakerMenu);
    // A single click does nothing here, which is why the keyboard code sends the clock a
    // `dblclick` for Enter and the space bar.
    clockEl.addEventListener('dblclick', actions.openDateTime);
    onMenu(clockEl, actions.showClockMenu);
  }

  updateSpeakerState(): void {
    const muted = Boolean(window.soundSys?.muted);
    // A muted speaker without a picture of its own falls back to the plain one, and to nothing if
    // that is missing too.
    this.speakerEl.innerHTML = (muted && Icons['speaker-muted']) || Icons.speaker || '';
    this.speakerEl.title = t(muted ? 'tray.volumeMuted' : 'tray.volume');
  }

  updateCdRomTray(): void {
    const { inserted, discId } = vfs.cdRomState;
    this.cdRomEl.classList.toggle('is-empty', !inserted);
    this.cdRomEl.innerHTML = Icons['cd-rom'] ?? '';
    this.cdRomEl.title = inserted ? t('tray.cdIn', discName(discId)) : t('tray.cdOut');
  }

  /** The power settings decide whether the icon shows. */
  updatePowerTray(): void {
    this.powerEl.hidden = !wantsPowerIcon();
    // A hidden icon keeps its old picture and tip; both are set again before it is next seen.
    if (this.powerEl.hidden) return;
    this.powerEl.innerHTML = Icons['power-plug'] ?? '';
    this.powerEl.title = t('tray.power');
  }

  /** After a change of the language, and whenever a neighbour has come or gone. */
  updateTrayTooltips(): void {
    const { currentLang } = i18n;
    this.langBadge.textContent = capital(currentLang);
    this.langBadge.title = t('taskbar.lang');
    this.crtEl.innerHTML = Icons['screen-effect'] ?? '';
    this.crtEl.title = t('taskbar.crt');
    // Checked again at each call, because the program may appear on `window` after the tray was
    // built.
    this.pinnetTrayEl.hidden = !window.appPinnet;
    this.pinnetTrayEl.innerHTML = Icons.pinnet ?? '';
    this.pinnetTrayEl.title = t('tray.pinnet');
    this.updateSpeakerState();
    this.updateCdRomTray();
    this.updatePowerTray();
    this.clock.show();
  }
}

/**
 * Reads the storage at each call, so a changed setting counts from the next update. Only a stored
 * `true` shows the icon: a missing entry, `null`, the string "true", broken JSON or a storage that
 * throws all hide it.
 */
function wantsPowerIcon(): boolean {
  try {
    return JSON.parse(localStorage.getItem('orvane_power_settings') ?? '{}')?.showTrayIcon === true;
  } catch {
    return false;
  }
}
