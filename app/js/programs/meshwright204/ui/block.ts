import type { SuiteEvent } from '../hooks.ts';
import type { IconAt } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import type { Tint } from '../raster/surface.ts';
import { COL } from './colours.ts';
import { drawButton } from './draw-button.ts';

type ButtonType =
  'BUT' | 'PULL' | 'TOG' | 'ROW' | 'NUM' | 'NUMSLI' | 'MENU' | 'ICON' | 'ICONTOG' | 'ICONROW' | 'TEX' | 'COL' | 'LABEL';

// biome-ignore lint/suspicious/noExplicitAny: a button holds a number, a text or a switch
type Value = any;

interface ButtonFields {
  label?: string;
  x: number;
  y: number;
  w: number;
  h: number;
  get?: (() => Value) | undefined;
  set?: ((value: Value, event?: SuiteEvent) => void) | undefined;
  /** Called after a change, or when a plain button is released. */
  func?: ((event?: SuiteEvent) => void) | undefined;
  /** Called when what was typed into it is accepted by Enter. */
  enter?: (() => void) | undefined;
  min?: number;
  max?: number;
  step?: number;
  /** Decimals shown; 0 or less means a whole number. */
  prec?: number;
  maxlen?: number;
  /** A `ROW` button is pressed when its getter gives this. */
  rowValue?: Value;
  menu?: string;
  icon?: IconAt;
  /** How many icons of a row can be chosen among. */
  icons?: number;
  tip?: string | undefined;
  col?: Tint;
  left?: boolean;
  disabled?: boolean;
  /** What it does changes nothing of the file. */
  quiet?: boolean;
}

/** A button that shows a value and changes it. */
interface Bound<V> {
  x: number;
  y: number;
  w: number;
  h: number;
  get: () => V;
  set: (value: V, event?: SuiteEvent) => void;
  tip?: string | undefined;
}
interface Limits {
  min: number;
  max: number;
}

export class Button {
  label = '';
  x = 0;
  y = 0;
  w = 0;
  h = 0;
  min = 0;
  max = 1;
  step = 1;
  prec = 0;
  maxlen?: number;
  rowValue?: Value;
  menu = '';
  icon?: IconAt;
  icons = 1;
  tip?: string | undefined;
  col: Tint = COL.GREY;
  left = false;
  disabled = false;
  quiet = false;
  get?: (() => Value) | undefined;
  set?: ((value: Value, event?: SuiteEvent) => void) | undefined;
  func?: ((event?: SuiteEvent) => void) | undefined;
  enter?: (() => void) | undefined;
  readonly type: ButtonType;
  readonly block: Block;

  constructor(block: Block, type: ButtonType, fields: ButtonFields) {
    this.block = block;
    this.type = type;
    Object.assign(this, fields);
  }

  get value(): Value {
    return this.get?.();
  }

  /** Stores a value and tells the button's action. */
  change(value: Value, event?: SuiteEvent): void {
    this.set?.(value, event);
    this.func?.(event);
  }

  /** Its corners on the canvas; both belong to it. */
  get rect(): { x1: number; y1: number; x2: number; y2: number } {
    const { block } = this;
    return {
      x1: block.px(this.x),
      y1: block.py(this.y),
      x2: block.px(this.x + this.w) - 1,
      y2: block.py(this.y + this.h) - 1,
    };
  }
}

/** The buttons of a header, a window or a pop-up. It is made anew whenever its area is drawn. */
export class Block {
  readonly buttons: Button[] = [];
  /** The colour of buttons made from now on. */
  col: Tint = COL.GREY;
  headerActive = false;
  /** Buttons made from now on change nothing that is kept in the file. */
  quiet = false;
  postDraw: ((raster: Raster) => void) | null = null;
  r: Raster;
  /** Names the block across its repeated making. */
  key = '';
  /** Where the block's (0, 0) lies on the canvas, and how large one of its units is. */
  ox: number;
  oy: number;
  zoom: number;

  constructor(raster: Raster, ox = 0, oy = 0, zoom = 1) {
    this.r = raster;
    this.ox = ox;
    this.oy = oy;
    this.zoom = zoom;
  }

  px(x: number): number {
    return Math.round(this.ox + x * this.zoom);
  }

  py(y: number): number {
    return Math.round(this.oy + y * this.zoom);
  }

  add(type: ButtonType, fields: ButtonFields): Button {
    const button = new Button(this, type, { col: this.col, quiet: this.quiet, ...fields });
    this.buttons.push(button);
    return button;
  }

  but(label: string, x: number, y: number, w: number, h: number, func: (event?: SuiteEvent) => void, tip?: string) {
    return this.add('BUT', { label, x, y, w, h, func, tip });
  }

  /** Opens something as soon as it is pressed, such as a pull-down menu. */
  pull(label: string, x: number, y: number, w: number, h: number, func: () => void, tip?: string) {
    return this.add('PULL', { label, x, y, w, h, func, tip, quiet: true });
  }

  tog(fields: Bound<boolean> & { label: string }) {
    return this.add('TOG', fields);
  }

  num({ step = 1, prec = 0, ...fields }: Bound<number> & Limits & { label: string; step?: number; prec?: number }) {
    return this.add('NUM', { step, prec, ...fields });
  }

  /** A number with a slider behind it. */
  slider(fields: Bound<number> & Limits & { label: string }) {
    const { min, max } = fields;
    return this.add('NUMSLI', { ...fields, step: (max - min) / 100, prec: 3 });
  }

  /** Opens a menu string and shows the label of the chosen value. */
  menu(fields: Bound<number> & { menu: string }) {
    return this.add('MENU', fields);
  }

  icon(icon: IconAt, x: number, y: number, w: number, h: number, func: (event?: SuiteEvent) => void, tip?: string) {
    return this.add('ICON', { icon, x, y, w, h, func, tip });
  }

  icontog(fields: Bound<boolean> & { icon: IconAt }) {
    return this.add('ICONTOG', fields);
  }

  /** One of `icons` neighbouring icons, chosen from a pop-up that shows them all. */
  iconrow(fields: Bound<number> & { icon: IconAt; icons: number }) {
    return this.add('ICONROW', fields);
  }

  /** A text to type. */
  text(fields: Bound<string> & { label: string; maxlen: number }) {
    return this.add('TEX', fields);
  }

  label(label: string, x: number, y: number, w = 0, h = 12) {
    return this.add('LABEL', { label, x, y, w, h, left: true });
  }

  find(x: number, y: number): Button | undefined {
    return this.buttons.findLast((button) => {
      const { x1, y1, x2, y2 } = button.rect;
      return button.type !== 'LABEL' && x >= x1 && x <= x2 && y >= y1 && y <= y2;
    });
  }

  draw(): void {
    for (const button of this.buttons) drawButton(this.r, button);
    this.postDraw?.(this.r);
  }
}
