/*
 * Draws on-screen controls over a page and turns pointer events into state that a game reads from
 * the control objects, with callbacks for buttons. `press` looks for a free control under the
 * finger and notes the pair in `owners`; `move` and `follow` update that control until `up` drops
 * the entry and puts the control back to rest. Sizes and places are kept in millimetres and become
 * pixels in `put`, which `layout` runs for the controls that have elements. Hiding the layer,
 * losing focus, opening a box and destroying the kit go through `release`, so nothing stays held.
 */
import './touch-controls.css';
import { Lifetime } from './lifetime.ts';

/** Screens of phones count about 160 page pixels to the inch. */
const PX_PER_MM = 6.3;
/**
 * Turns millimetres into page pixels: the 11 mm of a plain button become 69.3.
 */
export const mm = (length: number): number => length * PX_PER_MM;

/** Where a control stands: its middle, in millimetres from its side of the screen and from the bottom. */
export interface Place {
  side: 'left' | 'right';
  x: number;
  y: number;
}

interface Common {
  /** Appended to the kit's own class. */
  cls?: string;
  place?: Place;
  shown?: boolean;
}

interface ButtonOptions extends Common {
  label: string;
  sub?: string;
  sizeMm?: number;
  onTap?: () => void;
  onUp?: () => void;
  /** A finger that moves on it looks around as well. */
  look?: boolean;
}
interface StickOptions extends Common {
  deadZone?: number;
  radiusMm?: number;
}
export interface SliderOptions extends Common {
  deadZone?: number;
  /** The finger's way to full deflection. */
  fullMm?: number;
}
interface PadPart {
  key: string;
  label: string;
  /** Its width beside the others; 1 when left out. */
  flex?: number;
}
interface PadOptions extends Common {
  parts: readonly PadPart[];
  widthMm?: number;
}
/** The part of the screen that it takes, from its left edge, both as fractions. */
interface LookOptions {
  zone: { x: number; w: number };
}

export interface Button extends ButtonOptions {
  readonly kind: 'button';
  el: HTMLElement;
  down: boolean;
  shown: boolean;
  /**
   * Finished taps since the button was made; it only grows, so a reader compares it with the count
   * it saw before.
   */
  taps: number;
}
export interface Stick extends StickOptions {
  readonly kind: 'stick';
  base: HTMLElement;
  knob: HTMLElement;
  x: number;
  /** Up is negative. */
  y: number;
  /** How far the finger has gone past the full radius, in radii. */
  over: number;
  active: boolean;
  shown: boolean;
  deadZone: number;
  radiusMm: number;
}
export interface Slider extends SliderOptions {
  readonly kind: 'slider';
  track: HTMLElement;
  knob: HTMLElement;
  /**
   * From −1 at the left to 1 at the right, 0 while no finger holds it.
   */
  value: number;
  active: boolean;
  shown: boolean;
  deadZone: number;
  fullMm: number;
}
export interface Pad extends PadOptions {
  readonly kind: 'pad';
  el: HTMLElement;
  /**
   * The key of the part under the finger, or null when the pad is not held.
   */
  part: string | null;
  active: boolean;
  shown: boolean;
}
interface LookArea extends LookOptions {
  readonly kind: 'look';
  active: boolean;
  shown: boolean;
  /** Gathered millimetres. */
  dx: number;
  dy: number;
}
export type Control = Button | Stick | Slider | Pad | LookArea;

/**
 * What one finger holds, from its press until `up`.
 */
interface Ownership {
  it: Control;
  /** The timer of a long press, or the mark that it went off. */
  long: ReturnType<typeof setTimeout> | 'fired' | undefined;
  moved: boolean;
  swiped: boolean;
  /** Where the finger came down, and where it is. */
  start: { x: number; y: number };
  last: { x: number; y: number };
}

export interface Choice {
  label: string;
  value: unknown;
  disabled?: boolean;
}

/**
 * In milliseconds; a button held at least this long counts no tap when it is let go.
 */
const longPress = 450;
/**
 * Distances from where the finger came down: past the first it has moved, past the second it has
 * swiped. `up` weighs both when it decides about a tap.
 */
const [moveMm, swipeMm] = [1.5, 9];
/**
 * Extra room around a control in which a finger still hits it; sliders and sticks ask for 5 mm
 * instead.
 */
const reachMm = 1.5;
/**
 * Milliseconds for which a newly opened list of choices ignores clicks.
 */
const settling = 400;
/**
 * The width of a button, the gap between two, and how far the middle of the first one stands from
 * the edges.
 */
const [buttonMm, gapMm, edgeMm] = [11, 2.5, 8];
const knobMm = 8;

function make(className: string, ...children: (Node | string)[]): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  element.append(...children);
  return element;
}

/** From nothing inside the dead zone to 1 at full deflection, without a step between them. */
const shaped = (share: number, deadZone: number): number =>
  share <= deadZone ? 0 : Math.min(1, (share - deadZone) / (1 - deadZone));

/** Buttons, sticks, sliders and pads over a game on a touch screen. */
export class Controls {
  readonly layer = make('tc-layer');
  readonly items: Control[] = [];
  /**
   * Keyed by pointer id. A control in here is skipped by `find`, so a second finger cannot take
   * it; look areas are the exception and may have several fingers.
   */
  readonly owners = new Map<number, Ownership>();
  /** The resting opacity of buttons, and the mirror for left-handed people. */
  prefs = { opacity: 0.55, left: false };
  readonly cls: string;
  visible = true;
  userHidden = false;
  private readonly eye = make('tc-eye');
  private readonly life = new Lifetime();
  private box: HTMLElement | undefined;

  constructor({ parent = document.body, cls = '' }: { parent?: HTMLElement; cls?: string } = {}) {
    this.cls = cls;
    parent.append(this.layer, this.eye);
    this.life.onEnd(() => {
      this.layer.remove();
      this.eye.remove();
      this.closeBox();
    });
    // All the listeners below share this signal. Aborting it takes them off together, also those
    // on `window`, which would outlive the removed elements.
    const { signal } = this.life;
    this.layer.addEventListener('pointerdown', (event) => this.press(event), { signal });
    this.layer.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    // Moves and lifts are heard on the window, not on the layer, so a finger that slides off the
    // layer still steers its control and can let go of it.
    window.addEventListener('pointermove', (event) => this.move(event), { signal });
    for (const end of ['pointerup', 'pointercancel'] as const) {
      window.addEventListener(end, ({ pointerId }) => this.up(pointerId), { signal });
    }
    window.addEventListener('resize', () => this.layout(), { signal });
    // The lift of a finger may not arrive once the window has lost focus, and its control would
    // stay held.
    window.addEventListener('blur', () => this.release(), { signal });
    this.eye.addEventListener('click', () => this.hideByUser(!this.userHidden), { signal });
  }

  destroy(): void {
    this.release();
    this.life.end();
  }

  // ── Making controls ──

  button(options: ButtonOptions): Button {
    const label = document.createElement('b');
    label.textContent = options.label;
    const el = make(`tc-btn ${options.cls ?? ''}`, label);
    if (options.sub) {
      const sub = document.createElement('small');
      sub.textContent = options.sub;
      el.append(sub);
    }
    el.style.opacity = String(this.prefs.opacity);
    // Defaults stand before `...options` so that the caller's values win, and the element after it
    // so that nothing replaces it. The other makers keep the same order.
    return this.add({ kind: 'button', down: false, shown: true, taps: 0, ...options, el }, el);
  }

  stick(options: StickOptions = {}): Stick {
    const [base, knob] = [make(`tc-stick ${options.cls ?? ''}`), make('tc-knob')];
    const start = { x: 0, y: 0, over: 0, active: false, shown: true, deadZone: 0.08, radiusMm: 11 };
    return this.add({ kind: 'stick', ...start, ...options, base, knob }, base, knob);
  }

  slider(options: SliderOptions = {}): Slider {
    const [track, knob] = [make(`tc-track ${options.cls ?? ''}`), make('tc-knob')];
    const start = { value: 0, active: false, deadZone: 0.04, fullMm: 18, shown: true };
    return this.add({ kind: 'slider', ...start, ...options, track, knob }, track, knob);
  }

  pad(options: PadOptions): Pad {
    const parts = options.parts.map(({ label, flex = 1 }) => {
      const part = make('tc-part', label);
      part.style.flex = String(flex);
      return part;
    });
    const el = make(`tc-pad ${options.cls ?? ''}`, ...parts);
    return this.add({ kind: 'pad', part: null, active: false, shown: true, ...options, el }, el);
  }

  /** A free area: fingers that find no control there look around. */
  look(options: LookOptions): LookArea {
    return this.add({ kind: 'look', active: false, shown: true, dx: 0, dy: 0, ...options });
  }

  /**
   * Hands back the very object that later events change, so callers keep it and read from it. The
   * order of adding matters: `find` prefers the newest of a kind, and `layout` numbers buttons
   * without a place in this order.
   */
  private add<T extends Control>(it: T, ...elements: HTMLElement[]): T {
    this.layer.append(...elements);
    this.items.push(it);
    for (const element of elements) element.hidden = !it.shown;
    this.layout();
    return it;
  }

  private elementsOf(it: Control): HTMLElement[] {
    if (it.kind === 'look') return [];
    if (it.kind === 'stick') return [it.base, it.knob];
    return it.kind === 'slider' ? [it.track, it.knob] : [it.el];
  }

  setShown(it: Control, shown: boolean): void {
    if (it.shown === shown) return;
    it.shown = shown;
    for (const element of this.elementsOf(it)) element.hidden = !shown;
    if (shown) return;
    // Hiding a control also takes its fingers away, and a look area can have more than one, so the
    // loop does not stop at the first. It runs over a copy because `up` deletes from the map.
    for (const [pointer, owner] of [...this.owners]) if (owner.it === it) this.up(pointer);
  }

  // ── Placing ──

  /** What the screen's round corners and cameras take. */
  get safe(): { top: number; right: number; bottom: number; left: number } {
    const style = getComputedStyle(this.layer);
    // The insets are read from the layer's computed padding, so the stylesheet decides them. A
    // value that does not parse counts as 0.
    const inset = (side: string) => Number.parseFloat(style.getPropertyValue(`padding-${side}`)) || 0;
    return { top: inset('top'), right: inset('right'), bottom: inset('bottom'), left: inset('left') };
  }

  mm(length: number): number {
    return mm(length);
  }

  /** Buttons without a place stand in rows of two at the right thumb. */
  private placeOf(it: Exclude<Control, LookArea>, index: number): Place {
    if (it.place) return it.place;
    if (it.kind !== 'button') return { side: 'left', x: it.kind === 'stick' ? 18 : 26, y: 18 };
    const step = buttonMm + gapMm;
    // Steps are 13.5 mm. Index 3 is the second column of the second row: x and y are both 8 + 13.5
    // = 21.5 mm.
    return { side: 'right', x: edgeMm + (index % 2) * step, y: edgeMm + Math.floor(index / 2) * step };
  }

  /**
   * Places everything anew. It also runs whenever a stick or slider moves, since the knobs get
   * their position here too. A changed `prefs.left` moves the controls at the next call.
   */
  layout(): void {
    const { safe, prefs } = this;
    const [width, height] = [this.layer.clientWidth, this.layer.clientHeight];
    let buttons = 0;
    for (const it of this.items) {
      if (it.kind === 'look') continue;
      // Only buttons without a place of their own use up a number, so a placed one leaves no hole
      // in the rows. Hidden ones keep their number, and the others do not jump when one is hidden.
      const { side, x, y } = this.placeOf(it, it.kind === 'button' && !it.place ? buttons++ : 0);
      // With the mirror on, the comparison turns each side into the other one.
      const isLeft = (side === 'left') !== prefs.left;
      const middle = {
        x: isLeft ? safe.left + mm(x) : width - safe.right - mm(x),
        y: height - safe.bottom - mm(y),
      };
      this.put(it, middle);
    }
  }

  private put(it: Exclude<Control, LookArea>, { x, y }: { x: number; y: number }): void {
    // Sets an element's size and centres it on the control's middle; `dx` and `dy` shift it from
    // there, in pixels.
    const box = (element: HTMLElement, widthMm: number, heightMm: number, dx = 0, dy = 0) => {
      const [width, height] = [mm(widthMm), mm(heightMm)];
      Object.assign(element.style, {
        width: `${width}px`,
        height: `${height}px`,
        left: `${x + dx - width / 2}px`,
        top: `${y + dy - height / 2}px`,
      });
    };
    if (it.kind === 'button') box(it.el, it.sizeMm ?? buttonMm, it.sizeMm ?? buttonMm);
    else if (it.kind === 'pad') {
      box(it.el, it.widthMm ?? it.parts.length * 12, buttonMm);
      it.el.style.flexDirection = this.prefs.left ? 'row-reverse' : ''; // As `padPart` reads it.
    } else if (it.kind === 'stick') {
      const reach = mm(it.radiusMm);
      box(it.base, it.radiusMm * 2, it.radiusMm * 2);
      // The deflection is never longer than 1, so the knob's middle stays within the base's
      // radius. With y at −1 it stands 11 mm above the middle for the default radius.
      box(it.knob, knobMm, knobMm, it.x * reach, it.y * reach);
    } else {
      box(it.track, it.fullMm * 2, knobMm);
      box(it.knob, knobMm, knobMm, it.value * mm(it.fullMm));
    }
  }

  // ── Fingers ──

  hitButton(it: Button, x: number, y: number): boolean {
    if (!it.shown || this.layer.hidden) return false;
    const { left, top, width, height } = it.el.getBoundingClientRect();
    // An element that is not rendered measures 0 everywhere; without this check it could be hit at
    // the corner of the page.
    if (width === 0) return false;
    // The target is a circle, not the element's box: a button of 11 mm answers up to 5.5 + 1.5 = 7
    // mm from its middle.
    return Math.hypot(x - left - width / 2, y - top - height / 2) <= width / 2 + mm(reachMm);
  }

  padPart(it: Pad, x: number): string | null {
    const { left, width } = it.el.getBoundingClientRect();
    // Clamped, so a finger that slides past an end of the pad keeps the outermost part.
    const share = Math.min(1, Math.max(0, (x - left) / Math.max(1, width)));
    // The mirror lays the parts out in reverse, so the share is counted from the other end.
    const at = this.prefs.left ? 1 - share : share;
    const whole = it.parts.reduce((sum, { flex = 1 }) => sum + flex, 0);
    let reached = 0;
    // Adds up widths until they reach the finger. Of three equal parts a share of 0.5 passes 0.33
    // and stops at 0.67, the second part.
    const found = it.parts.find(({ flex = 1 }) => {
      reached += flex / whole;
      return reached >= at;
    });
    // Rounding can leave the sum just below 1, and then the last part is meant. A pad without
    // parts answers null.
    return (found ?? it.parts.at(-1))?.key ?? null;
  }

  private isIn(element: HTMLElement, x: number, y: number, room = mm(reachMm)): boolean {
    const { left, right, top, bottom, width } = element.getBoundingClientRect();
    return width > 0 && x >= left - room && x <= right + room && y >= top - room && y <= bottom + room;
  }

  private find(x: number, y: number): Control | undefined {
    // Shown controls that no finger holds; a look area stays available while held.
    const free = this.items.filter(
      (it) => it.shown && (it.kind === 'look' || ![...this.owners.values()].some((owner) => owner.it === it)),
    );
    // The order is the precedence: where controls overlap, a button beats a pad, then come slider
    // and stick. Look areas come last, or they would swallow the touches meant for controls lying
    // over them.
    const tests: ((it: Control) => boolean)[] = [
      (it) => it.kind === 'button' && this.hitButton(it, x, y),
      (it) => it.kind === 'pad' && this.isIn(it.el, x, y),
      (it) => it.kind === 'slider' && this.isIn(it.track, x, y, mm(5)),
      (it) => it.kind === 'stick' && this.isIn(it.base, x, y, mm(5)),
      (it) => it.kind === 'look' && this.isInZone(it, x),
    ];
    for (const test of tests) {
      const found = free.findLast(test);
      if (found) return found;
    }
    return undefined;
  }

  private isInZone({ zone }: LookArea, x: number): boolean {
    const { left, width } = this.layer.getBoundingClientRect();
    // Only the horizontal share counts; a zone spans the full height.
    const share = (x - left) / Math.max(1, width);
    return share >= zone.x && share <= zone.x + zone.w;
  }

  private press(event: PointerEvent): void {
    const { pointerId, clientX: x, clientY: y } = event;
    const it = this.find(x, y);
    // A press that hits nothing keeps its default action.
    if (!it) return;
    event.preventDefault();
    const owner: Ownership = { it, long: undefined, moved: false, swiped: false, start: { x, y }, last: { x, y } };
    this.owners.set(pointerId, owner);
    if (it.kind === 'button') {
      it.down = true;
      it.el.classList.add('is-down');
      it.el.style.opacity = '1';
      // Until it goes off, `long` holds the timer; afterwards the mark, by which `up` knows that
      // this was no tap.
      owner.long = setTimeout(() => {
        owner.long = 'fired';
      }, longPress);
    } else {
      it.active = true;
      // A stick is measured from the middle of its base, so it deflects at the press already, and
      // a pad picks its part. A slider counts from where the finger came down and still answers 0.
      this.follow(owner);
    }
  }

  private move({ pointerId, clientX: x, clientY: y }: PointerEvent): void {
    const owner = this.owners.get(pointerId);
    if (!owner) return;
    const { it, start, last } = owner;
    const far = Math.hypot(x - start.x, y - start.y) / PX_PER_MM;
    // Both marks stick: a finger that returns to its starting point has still moved.
    owner.moved ||= far > moveMm;
    owner.swiped ||= far > swipeMm;
    // A button that looks around feeds the area at the finger's starting point, so the area does
    // not change in the middle of a drag.
    const area = it.kind === 'look' ? it : it.kind === 'button' && it.look ? this.lookAreaAt(start.x) : undefined;
    if (area) {
      // Added up, not replaced, because several moves can arrive before `takeLook` is called.
      area.dx += (x - last.x) / PX_PER_MM;
      area.dy += (y - last.y) / PX_PER_MM;
    }
    owner.last = { x, y };
    this.follow(owner);
  }

  private lookAreaAt(x: number): LookArea | undefined {
    const areas = this.items.filter((it): it is LookArea => it.kind === 'look');
    // Without an area at that place the first one serves; without any area the movement is
    // dropped.
    return areas.find((area) => this.isInZone(area, x)) ?? areas[0];
  }

  /** A control that is held goes with its finger. */
  private follow({ it, start, last }: Ownership): void {
    if (it.kind === 'pad') {
      it.part = this.padPart(it, last.x);
      this.markPart(it);
    } else if (it.kind === 'slider') {
      const way = (last.x - start.x) / mm(it.fullMm);
      // With the defaults, 9 mm to the left is a way of −0.5. `shaped` gives (0.5 − 0.04) / 0.96 ≈
      // 0.48, and the sign makes it −0.48.
      it.value = Math.sign(way) * shaped(Math.abs(way), it.deadZone);
      this.layout();
    } else if (it.kind === 'stick') {
      const { left, top, width, height } = it.base.getBoundingClientRect();
      const [dx, dy] = [last.x - left - width / 2, last.y - top - height / 2].map((way) => way / mm(it.radiusMm));
      const share = Math.hypot(dx!, dy!);
      // The factor changes the length and keeps the direction. With the defaults, 5.5 mm to the
      // right is a share of 0.5, shaped to about 0.457, which becomes x. At 22 mm the share is 2,
      // x is 1 and `over` is 1. `|| 1` avoids dividing 0 by 0 in the exact middle.
      const deflection = shaped(share, it.deadZone) / (share || 1);
      Object.assign(it, { x: dx! * deflection, y: dy! * deflection, over: Math.max(0, share - 1) });
      this.layout();
    }
  }

  private markPart({ el, parts, part }: Pad): void {
    parts.forEach(({ key }, index) => {
      // The pad's children were made from `parts` in the same order, so the index fits both.
      el.children[index]?.classList.toggle('is-down', key === part);
    });
  }

  /** A finger is lifted, or taken away from its control. */
  up(pointer: number): void {
    const owner = this.owners.get(pointer);
    if (!owner) return;
    // Deleted before the callbacks run: an `onTap` that opens a box calls `release`, which must
    // not find this finger again.
    this.owners.delete(pointer);
    const { it, long, moved, swiped } = owner;
    if (typeof long !== 'string') clearTimeout(long);
    if (it.kind === 'button') {
      it.down = false;
      it.el.classList.remove('is-down');
      it.el.style.opacity = String(this.prefs.opacity);
      // Runs at the end of each hold, also when no tap is counted below.
      it.onUp?.();
      // A plain button forgives up to 9 mm of sliding; one that looks around already loses its tap
      // past 1.5 mm, since that was a look.
      if (long === 'fired' || swiped || (moved && it.look)) return;
      it.taps++;
      it.onTap?.();
      return;
    }
    it.active = false;
    if (it.kind === 'pad') {
      it.part = null;
      this.markPart(it);
    } else if (it.kind !== 'look') {
      if (it.kind === 'stick') Object.assign(it, { x: 0, y: 0, over: 0 });
      else it.value = 0;
      this.layout();
    }
  }

  release(): void {
    for (const pointer of [...this.owners.keys()]) this.up(pointer);
  }

  /**
   * Hands over the millimetres gathered since the last call and empties the area. Moves of 2 and 3
   * mm come out once as 5, then 0 follows until the finger moves again.
   */
  takeLook(area: LookArea): { dx: number; dy: number } {
    const { dx, dy } = area;
    area.dx = 0;
    area.dy = 0;
    return { dx, dy };
  }

  // ── The whole overlay ──

  show(on: boolean): void {
    this.visible = on;
    // The eye depends on `on` alone; were it hidden along with the layer, the user could not bring
    // the controls back.
    this.eye.hidden = !on;
    this.layer.hidden = !on || this.userHidden;
    if (this.layer.hidden) this.release();
    else this.layout();
  }

  /** The small eye at the upper edge does this; it brings the controls back as well. */
  hideByUser(hidden: boolean): void {
    this.userHidden = hidden;
    // Applies the last wish of `show` again, so the user's choice and the program's stay separate.
    this.show(this.visible);
  }

  /** Steering by the tilt of the device: all in degrees, the answer from −1 to 1. */
  static tiltSteer(tilt: number, zero: number, full: number, dead: number): number {
    // The shortest way round, from −180 up to 180. Tilt 350 with zero at 10 gives 340, then 880 %
    // 360 = 160, and −20 in the end. Adding 540 keeps the number positive before the second
    // remainder.
    const turned = ((((tilt - zero) % 360) + 540) % 360) - 180;
    // Those −20 degrees with `full` 30 and `dead` 5 give (20 − 5) / 25 = 0.6, so the answer is
    // −0.6. The lower bound prevents a division by 0 when `full` equals `dead`.
    const way = Math.max(0, Math.abs(turned) - dead) / Math.max(0.001, full - dead);
    return Math.sign(turned) * Math.min(1, way);
  }

  // ── Boxes ──

  /** Answers whether one was open: the back key closes it first. */
  closeBox(): boolean {
    const { box } = this;
    this.box = undefined;
    box?.remove();
    return box !== undefined;
  }

  private openBox(className: string, ...content: Node[]): HTMLElement {
    // One box at a time; one that is replaced goes without its callback.
    this.closeBox();
    this.release();
    this.box = make(`${className} ${this.cls}`, ...content);
    document.body.append(this.box);
    return this.box;
  }

  choose(options: readonly Choice[], pick: (value: unknown) => void): HTMLElement {
    const opened = performance.now();
    const rows = options.map(({ label, disabled = false }) => {
      const row = document.createElement('button');
      Object.assign(row, { type: 'button', textContent: label, disabled });
      return row;
    });
    const list = make('tc-list', ...rows);
    const box = this.openBox('tc-choice', list);
    box.addEventListener('click', ({ target }) => {
      if (performance.now() - opened < settling) return; // It belongs to the tap that opened the list.
      // A click beside the rows finds index −1 and so no choice. Inside the list it is ignored;
      // outside it closes the box without picking.
      const chosen = options[rows.indexOf(target as HTMLButtonElement)];
      if (!chosen && list.contains(target as Node)) return;
      // Closed before `pick` runs, so that `pick` may open a box of its own without losing it
      // here.
      this.closeBox();
      if (chosen) pick(chosen.value);
    });
    return box;
  }

  showHint(title: string, lines: readonly string[], button = 'Понятно', done: () => void = () => {}): HTMLElement {
    const heading = document.createElement('h2');
    heading.textContent = title;
    const close = document.createElement('button');
    Object.assign(close, { type: 'button', textContent: button || 'Понятно' });
    const box = this.openBox('tc-hint', make('tc-list', heading, ...lines.map((text) => make('tc-line', text)), close));
    box.addEventListener('click', () => {
      // `done` runs only when this click really closed a box, so a second click cannot call it
      // again.
      if (this.closeBox()) done();
    });
    return box;
  }
}

export const TC = { Controls, PX_PER_MM, mm };

declare global {
  interface Window {
    TC?: typeof TC;
  }
}
// Gives code that does not import the module a way to the kit, once the module has run.
window.TC = TC;
