/*
 * Builds a number field with two arrows and hands back an object through which the program reads
 * and sets it. Typed text, arrow presses and arrow keys all end in `change`, which lets `show`
 * limit and round the number and calls `onChange` if it differs from before. Setting `value` goes
 * straight to `show`, so the program's own changes are not reported. The listeners last as long as
 * `life`.
 */
import './spin.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { type Label, make, showName } from './make.ts';

interface SpinOptions {
  value?: number;
  min?: number;
  max?: number;
  step?: number;
  width?: number;
  /** For those who hear the screen, where no caption belongs to it. */
  name?: Label;
  onChange?: (value: number) => void;
}

export interface Spin {
  element: HTMLElement;
  input: HTMLInputElement;
  value: number;
  disabled: boolean;
}

const firstRepeat = 400;
const nextRepeat = 60;

/** A number field with two arrows; holding one goes on counting. */
export function createSpin(options: SpinOptions, life: Lifetime): Spin {
  const { min = 0, max = 100, step = 1 } = options;
  const input = make('input', 'field');
  const up = make('span', 'spin-up');
  const down = make('span', 'spin-down');
  const element = make('span', 'spin', input, up, down);
  element.style.width = `${options.width ?? 55}px`;
  input.inputMode = 'numeric';
  if (options.name) showName(input, options.name, life);
  const places = Math.max(0, (String(step).split('.')[1] ?? '').length);
  let value = 0;

  const show = (next: number) => {
    // Rounding to the decimals of `step` removes binary leftovers: with a step of 0.1, going up
    // from 0.2 gives 0.30000000000000004, which is kept as 0.3.
    value = Number(Math.min(max, Math.max(min, next)).toFixed(places));
    input.value = String(value);
  };
  const change = (next: number) => {
    const before = value;
    // Text that is no number puts the last good value back into the field.
    show(Number.isFinite(next) ? next : value);
    if (value !== before) options.onChange?.(value);
  };
  // `Number('')` is 0, so an empty field must be caught first. A decimal comma is understood too:
  // "2,5" is read as 2.5.
  const read = () => (input.value.trim() === '' ? Number.NaN : Number(input.value.replace(',', '.')));
  // Counts from the text as it stands, even if it was not taken over yet: value 3 with 7 typed
  // goes up to 8.
  const count = (direction: number) => change((Number.isFinite(read()) ? read() : value) + direction * step);
  show(options.value ?? min);

  const { signal } = life;
  for (const [arrow, direction] of [
    [up, 1],
    [down, -1],
  ] as const) {
    arrow.addEventListener(
      'pointerdown',
      (event) => {
        if (event.button !== 0 || input.disabled) return;
        event.preventDefault();
        input.focus();
        arrow.setPointerCapture(event.pointerId);
        arrow.classList.add('is-pressed');
        count(direction);
        // Each press gets its own lifetime; when the capture is lost, by release or cancelling,
        // its timers and the pressed look end together.
        const held = life.child();
        held.after(firstRepeat, () => held.every(nextRepeat, () => count(direction)));
        held.onEnd(() => arrow.classList.remove('is-pressed'));
        arrow.addEventListener('lostpointercapture', () => held.end(), { signal: held.signal });
      },
      { signal },
    );
    arrow.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  }
  input.addEventListener('change', () => change(read()), { signal });
  const keys: Record<string, () => void> = { ArrowUp: () => count(1), ArrowDown: () => count(-1) };
  input.addEventListener(
    'keydown',
    (event) => {
      if (event.key === 'Enter') change(read());
      const act = keys[event.key];
      if (!act) return;
      event.preventDefault();
      act();
    },
    { signal },
  );
  return {
    element,
    input,
    get value() {
      return value;
    },
    set value(next) {
      show(next);
    },
    get disabled() {
      return input.disabled;
    },
    set disabled(disabled) {
      input.disabled = disabled;
      element.classList.toggle('is-disabled', disabled);
    },
  };
}
