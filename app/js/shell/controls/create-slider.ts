/*
 * Draws a slider and turns pointer moves and keys into a value between `min` and `max`. Both kinds
 * of input go through `move`, which calls `onInput` when the value really changes, and `move`
 * relies on `show` to round, limit, draw and announce it. `onChange` follows at the end of a drag
 * or after a key, if the value is no longer the same. Setting `value` from outside uses `show`
 * alone and calls neither.
 */
import './slider.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { type Label, make, showName } from './make.ts';

export interface SliderOptions {
  value?: number;
  min?: number;
  max?: number;
  /**
   * Steps are counted from `min`, not from zero: with `min` 1 and `step` 2 the values are 1, 3, 5.
   */
  step?: number;
  vertical?: boolean;
  /** Length in pixels. */
  length?: number;
  /** For those who hear the screen, where no caption belongs to it. */
  name?: Label;
  /** What a value means, where its number tells them nothing. */
  meaning?: (value: number) => string;
  /** Marks along the groove: one every so many units. */
  ticks?: number;
  /** While it moves. */
  onInput?: (value: number) => void;
  /** When it is let go. */
  onChange?: (value: number) => void;
}

export interface Slider {
  element: HTMLElement;
  value: number;
  disabled: boolean;
}

/** A handle in a groove: left and down are less, right and up are more. */
export function createSlider(options: SliderOptions, life: Lifetime): Slider {
  const { min = 0, max = 100, step = 1, vertical = false, length = 100, ticks } = options;
  const handle = make('span', 'slider-handle');
  const element = make(
    'span',
    `slider${vertical ? ' is-vertical' : ''}${ticks ? ' has-ticks' : ''}`,
    make('span', 'slider-groove'),
    handle,
  );
  element.tabIndex = 0;
  Object.assign(element, { role: 'slider', ariaValueMin: String(min), ariaValueMax: String(max) });
  if (options.name) showName(element, options.name, life);
  if (vertical) element.ariaOrientation = 'vertical';
  element.style[vertical ? 'height' : 'width'] = `${length}px`;
  const handleSize = 11;
  // The handle's near edge can move only this far before its far edge meets the end: 89 pixels for
  // a length of 100.
  const travel = length - handleSize;
  // Pixels from the left, or from the top when vertical, where the share is turned round because
  // more is up. In a range of 0 to 100, the value 25 is at 22 across and at 67 down. The `|| 1`
  // avoids dividing by zero when both limits are equal.
  const offsetOf = (at: number) => {
    const share = (at - min) / (max - min || 1);
    return Math.round((vertical ? 1 - share : share) * travel);
  };
  if (ticks) {
    for (let at = min; at <= max; at += ticks) {
      const tick = make('span', 'slider-tick');
      // The extra 5 pixels put the mark under the middle of the handle, not its edge.
      tick.style[vertical ? 'top' : 'left'] = `${offsetOf(at) + 5}px`;
      element.append(tick);
    }
  }

  let value = min;
  let disabled = false;
  const show = (next: number) => {
    const stepped = min + Math.round((next - min) / step) * step;
    // Limited after rounding, so that a step cannot lead out of the range. `toFixed` removes the
    // remains of binary fractions: three steps of 0.1 give 0.3, not 0.30000000000000004.
    value = Number(Math.min(max, Math.max(min, stepped)).toFixed(6));
    handle.style[vertical ? 'top' : 'left'] = `${offsetOf(value)}px`;
    element.ariaValueNow = String(value);
    if (options.meaning) element.ariaValueText = options.meaning(value);
  };
  const move = (next: number) => {
    const before = value;
    show(next);
    // Compared after rounding, so pointer moves within one step stay silent.
    if (value !== before) options.onInput?.(value);
  };
  show(options.value ?? min);

  // The reverse of `offsetOf`. With a length of 100 and a grip of 5.5, a pointer 50 pixels in
  // gives 44.5 / 89, the middle of the range. Past the ends the result is out of range, and `show`
  // limits it.
  const valueAt = (event: PointerEvent, grip: number) => {
    const box = element.getBoundingClientRect();
    const scale = (vertical ? box.height : box.width) / length || 1;
    const offset = (vertical ? event.clientY - box.top : event.clientX - box.left) / scale - grip;
    const share = offset / travel;
    return min + (vertical ? 1 - share : share) * (max - min);
  };
  const { signal } = life;
  element.addEventListener(
    'pointerdown',
    (event) => {
      if (event.button !== 0 || disabled) return;
      const box = handle.getBoundingClientRect();
      const onHandle = handle.contains(event.target as Node);
      // A grabbed handle keeps the same spot under the pointer; a press beside it brings the
      // handle's middle there.
      const grip = onHandle ? (vertical ? event.clientY - box.top : event.clientX - box.left) : handleSize / 2;
      const before = value;
      // With capture, moves outside the slider still arrive, and its loss marks the end of the
      // drag, also when the browser cancels it.
      element.setPointerCapture(event.pointerId);
      if (!onHandle) move(valueAt(event, grip));
      // Holds the listeners of this one drag, so that ending it removes them together.
      const held = life.child();
      element.addEventListener('pointermove', (moved) => move(valueAt(moved, grip)), { signal: held.signal });
      element.addEventListener(
        'lostpointercapture',
        () => {
          held.end();
          if (value !== before) options.onChange?.(value);
        },
        { signal: held.signal },
      );
    },
    { signal },
  );
  // At least one step, since less might be rounded back to the same value: a range of 5 would
  // otherwise move by 0.5.
  const page = Math.max(step, (max - min) / 10);
  const keys: Record<string, () => number> = {
    ArrowRight: () => value + step,
    ArrowUp: () => value + step,
    ArrowLeft: () => value - step,
    ArrowDown: () => value - step,
    PageUp: () => value + page,
    PageDown: () => value - page,
    Home: () => min,
    End: () => max,
  };
  element.addEventListener(
    'keydown',
    (event) => {
      const next = keys[event.key];
      // Other keys leave before `preventDefault`, so Tab and the like still work.
      if (!next || disabled) return;
      event.preventDefault();
      const before = value;
      move(next());
      if (value !== before) options.onChange?.(value);
    },
    { signal },
  );
  return {
    element,
    get value() {
      return value;
    },
    set value(next) {
      show(next);
    },
    get disabled() {
      return disabled;
    },
    set disabled(next) {
      disabled = next;
      // This only takes the slider out of the Tab order; the handlers check `disabled` themselves.
      element.tabIndex = next ? -1 : 0;
      element.classList.toggle('is-disabled', next);
    },
  };
}
