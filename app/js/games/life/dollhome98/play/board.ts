/*
 * Keeps the list of touchable rectangles that grows while the panel is painted, and draws the
 * buttons that belong to them. A button registers its zone first, because the answer tells whether
 * the pointer is over it and so which look to paint. The list has to be emptied with clear before
 * each new painting, or old zones would pile up under the new ones. Arming a risky button is
 * remembered apart from the zones and survives clear.
 */
import type { UI } from '../ui.ts';
import { centered } from './icons.ts';
import { measure, type Pen, plate, write } from './kit.ts';

export interface Tip {
  title: string;
  text?: string | undefined;
  line?: string | undefined;
  later?: string | undefined;
  /** Why something cannot be chosen. */
  closed?: string | undefined;
  /** What the mouse does. */
  keys?: string | undefined;
  icon?: string | undefined;
}
export interface Zone {
  x: number;
  y: number;
  w: number;
  h: number;
  tip?: (() => Tip | null) | undefined;
  click?: ((button: number) => void) | undefined;
  wheel?: ((delta: number) => void) | undefined;
}
/**
 * The right and lower edges are outside, so two zones side by side never both hold the same point.
 */
export const isIn = ({ x, y, w, h }: Omit<Zone, 'tip'>, point: { x: number; y: number } | null): boolean =>
  point !== null && point.x >= x && point.y >= y && point.x < x + w && point.y < y + h;

interface ButtonLook {
  icon?: string;
  label?: string;
  isOn?: boolean;
  isOff?: boolean;
  tone?: string;
  look?: string;
  tip?: () => Tip | null;
  click?: (button: number) => void;
}

const ARMED = 3;

/** What can be touched on the panel, as it was painted last. */
export class Board {
  zones: Zone[] = [];
  /** The panel stands in the middle of a wide screen. */
  left = 0;
  private readonly armed = { what: '', at: -99 };
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  clear(): void {
    this.zones = [];
    this.left = 0;
  }

  /** Whether the pointer is on it. */
  zone(x: number, y: number, w: number, h: number, more: Omit<Zone, 'x' | 'y' | 'w' | 'h'>): boolean {
    // Only the touchable area is moved by left; button paints its plate at the x it was given.
    const zone = { x: x + this.left, y, w, h, ...more };
    this.zones.push(zone);
    return !this.ui.isCovered && isIn(zone, this.ui.pointer);
  }

  /** A plate with an icon or a word on it. */
  button(pen: Pen, x: number, y: number, w: number, h: number, options: ButtonLook): void {
    const { icon, label, isOn = false, isOff = false, tone = 'white', tip, click } = options;
    // A button that is off still gets a zone, so its tip can appear, but the zone has no click.
    const isHot = this.zone(x, y, w, h, { tip, click: isOff ? undefined : click });
    const isDown = isHot && !isOff && this.ui.isPressed;
    const state = isOff ? 'off' : isDown ? 'down' : isOn ? 'on' : isHot ? 'hover' : 'normal';
    plate(pen, x, y, w, h, options.look ?? state, 6);
    // Icon and word share the plate. With w 60 and a word 40 wide, shift is 22, so the icon's
    // middle lies at 8 and the word's at 39.
    const shift = icon && label ? Math.round(measure(label, 'bold') / 2) + 2 : 0;
    const sunk = Number(isDown);
    if (icon) centered(pen, icon, isOff ? 'gray' : tone, x + w / 2 - shift + sunk, y + h / 2 + sunk);
    if (label)
      write(pen, label, x + w / 2 + (icon ? 9 : 0), y + Math.floor(h / 2) - 3, isOff ? '#e4e8f0' : '#ffffff', {
        face: 'bold',
        align: 'center',
        shadow: '#12306e',
      });
  }

  /** The first of two clicks arms a button; the second, soon after, counts. */
  arm(what: string, warning: string): boolean {
    // Being confirmed disarms the button, so a third click has to start over.
    if (this.isArmed(what)) {
      this.armed.what = '';
      return true;
    }
    // One button is armed at a time; arming another forgets the first. Armed at time 10, a click
    // at 12.9 counts, while one at 13 warns again.
    Object.assign(this.armed, { what, at: this.ui.time });
    this.ui.toast(`Щелчок ещё раз: ${warning}`, true);
    return false;
  }
  isArmed(what: string): boolean {
    return this.armed.what === what && this.ui.time - this.armed.at < ARMED;
  }
}

/**
 * Rounds to a whole number and always shows a sign: 3.2 gives +3 and -2.6 gives −3, with a true
 * minus sign in place of a hyphen.
 */
export const signed = (value: number): string => `${value >= 0 ? '+' : '−'}${Math.abs(Math.round(value))}`;
/**
 * The limits themselves fall to the lower colour: 60 is yellow and 32 is red.
 */
export const colourOf = (value: number): string => (value > 60 ? '#58b848' : value > 32 ? '#d8b030' : '#d84a34');
export const moodColor = (mood: number): string =>
  mood >= 45 ? '#4cc8e8' : mood >= 5 ? '#58b848' : mood > -15 ? '#c8c040' : mood > -45 ? '#e08a30' : '#d83a2c';
