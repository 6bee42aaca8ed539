import { make } from '../../lib/make.ts';

interface BoxButton {
  label: string;
  /** The letter that presses it from anywhere in the box. */
  key?: string;
  act(): void;
}

export interface BoxOptions {
  title: string;
  /** Elements, or lines of text. */
  content?: readonly (Node | string)[];
  buttons?: readonly BoxButton[];
  /** The button that Enter presses at first. */
  chosen?: number;
  look?: 'help' | 'warning';
  onEnter?: () => void;
  onEscape?: () => void;
}

/** A framed box of text over a firmware screen. */
export function createBox({ title, content = [], buttons = [], look }: BoxOptions): HTMLElement {
  const rows = content.map((part) => make('div', '', part));
  if (buttons.length > 0) rows.push(make('div', 'bios-modal-buttons', ...buttons.map(createButton)));
  const box = make('div', `bios-modal ${look ?? ''}`, make('div', 'bios-modal-title', title), ...rows);
  return make('div', 'bios-modal-overlay', box);
}

function createButton({ label, act }: BoxButton): HTMLButtonElement {
  const button = make('button', 'bios-button', label);
  button.type = 'button';
  button.onclick = act;
  return button;
}

export function createSecretField(): HTMLInputElement {
  const field = make('input', 'bios-field');
  field.type = 'password';
  field.maxLength = 8;
  field.autocomplete = 'off';
  return field;
}
