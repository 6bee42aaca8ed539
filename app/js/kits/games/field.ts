import { make } from '#lib/make.ts';
import type { Stage } from './stage.ts';

interface FieldOptions {
  /** Where it lies, in parts of the picture's width and height. */
  x: number;
  y: number;
  width: number;
  height: number;
  text?: string;
  /** Letters at most. */
  most?: number;
}

/**
 * A real field over a drawn menu, so that every keyboard can write in it. Enter and a click elsewhere hand the text over;
 * Escape hands over nothing.
 */
export function typeInto(stage: Stage, options: FieldOptions, done: (text: string | undefined) => void): void {
  const { x, y, width, height, text = '', most = 24 } = options;
  const field = make('input', 'game-field');
  Object.assign(field, { type: 'text', maxLength: most, value: text, spellcheck: false });
  const place = () => {
    const percent = (share: number) => `${share * 100}%`;
    Object.assign(field.style, { left: percent(x), top: percent(y), width: percent(width), height: percent(height) });
    field.style.fontSize = `${Math.max(8, stage.height * height * 0.8)}px`;
  };
  const life = stage.life.child();
  const end = (answer: string | undefined) => {
    if (life.ended) return;
    life.end();
    stage.focus();
    field.remove();
    done(answer);
  };
  field.addEventListener('keydown', (event) => {
    event.stopPropagation();
    if (event.isComposing || event.repeat) return;
    if (event.code === 'Enter' || event.code === 'NumpadEnter') end(field.value.trim());
    else if (event.code === 'Escape') end(undefined);
    else return;
    event.preventDefault();
  });
  field.addEventListener('pointerdown', (event) => event.stopPropagation());
  // Who only looks into another window finds the field as it was.
  field.addEventListener('blur', () => stage.isActive && document.hasFocus() && end(field.value.trim()));
  stage.onResize(place, life);
  stage.onRest(() => stage.isActive && field.focus(), life);
  stage.element.append(field);
  field.focus();
  field.select();
  // The press that opened the field ends as a press on the picture, and would take the keyboard back at once.
  const opened = life.child();
  stage.element.addEventListener('mousedown', (event) => event.preventDefault(), { signal: opened.signal });
  life.after(0, () => opened.end());
}
