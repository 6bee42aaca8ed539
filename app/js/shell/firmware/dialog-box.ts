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
  const overlay = document.createElement('div');
  overlay.className = 'bios-modal-overlay';
  const box = document.createElement('div');
  box.className = `bios-modal ${look ?? ''}`;
  const heading = document.createElement('div');
  heading.className = 'bios-modal-title';
  heading.textContent = title;
  box.append(heading);
  for (const part of content) {
    const row = document.createElement('div');
    row.append(part);
    box.append(row);
  }
  if (buttons.length > 0) {
    const row = document.createElement('div');
    row.className = 'bios-modal-buttons';
    row.append(...buttons.map(createButton));
    box.append(row);
  }
  overlay.append(box);
  return overlay;
}

function createButton({ label, act }: BoxButton): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'bios-button';
  button.textContent = label;
  button.onclick = act;
  return button;
}

export function createSecretField(): HTMLInputElement {
  const field = document.createElement('input');
  field.type = 'password';
  field.className = 'bios-field';
  field.maxLength = 8;
  field.autocomplete = 'off';
  return field;
}
