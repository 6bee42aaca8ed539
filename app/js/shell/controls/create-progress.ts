import type { Lifetime } from '../../lib/lifetime.ts';
import { t } from '../texts.ts';
import { make } from './make.ts';

interface ProgressOptions {
  /** From 0 to 1. */
  value?: number;
  /** In pixels; without it as wide as there is room. */
  width?: number;
}

interface Progress {
  element: HTMLElement;
  value: number;
}

/** The width of a block and the gap after it. */
const block = 10;

/** A bar that fills block by block. */
export function createProgress(options: ProgressOptions = {}, _life?: Lifetime): Progress {
  const bar = make('div', 'progress-bar');
  const element = make('div', 'progress', bar);
  Object.assign(element, { role: 'progressbar', ariaLabel: t('progress.name') });
  if (options.width) element.style.width = `${options.width}px`;
  let value = 0;
  const progress = {
    element,
    get value() {
      return value;
    },
    set value(next: number) {
      value = Math.min(1, Math.max(0, next));
      element.ariaValueNow = String(Math.round(value * 100));
      bar.style.width = value === 1 ? '100%' : `round(${value * 100}%, ${block}px)`;
    },
  };
  progress.value = options.value ?? 0;
  return progress;
}
