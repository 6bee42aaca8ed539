import type { Lifetime } from '../../lib/lifetime.ts';
import { showInLanguage } from '../texts.ts';
import { type Label, make, picture, setTip, textOf } from './make.ts';
import { type MenuItem, openMenu } from './open-menu.ts';
import { roveByArrows } from './rove.ts';

export interface ToolButton {
  icon?: string;
  /** Beside or below the picture; without it only the picture is seen. */
  label?: Label;
  tooltip?: Label;
  action?: () => unknown;
  /** Asked again by `refresh`. */
  disabled?: () => boolean;
  /** Asked again by `refresh`: shown held down. */
  pressed?: () => boolean;
  /** Falls from the button when it is pressed. */
  menu?: () => readonly MenuItem[];
  separator?: boolean;
}

interface ToolbarOptions {
  buttons: readonly ToolButton[];
  /** Pictures of 32 × 32 with their labels below. */
  large?: boolean;
}

export interface Toolbar {
  element: HTMLElement;
  /** One for each entry, separators too. */
  buttons: readonly HTMLElement[];
  /** Shows which buttons can be used and which are held down now. */
  refresh(): void;
}

export function createToolbar(options: ToolbarOptions, life: Lifetime): Toolbar {
  const { signal } = life;
  const buttons = options.buttons.map((tool) => {
    if (tool.separator) return make('span', 'tool-separator');
    const button = make('button', 'tool-button');
    button.type = 'button';
    button.tabIndex = -1;
    if (tool.icon) button.append(picture(tool.icon, options.large ? 32 : 16));
    const label = tool.label === undefined ? undefined : make('span');
    if (label) button.append(label);
    if (tool.menu) button.append(make('span', 'mark mark-down'));
    showInLanguage(life, () => {
      if (label) label.textContent = textOf(tool.label ?? '');
      if (tool.tooltip) setTip(button, textOf(tool.tooltip));
    });
    button.addEventListener('mousedown', (event) => event.preventDefault(), { signal }); // Text stays selected.
    if (tool.menu) {
      const items = tool.menu;
      button.addEventListener('pointerdown', () => openMenu({ items: items(), below: button }, life), { signal });
    } else {
      button.addEventListener(
        'click',
        () => {
          tool.action?.();
          refresh();
        },
        { signal },
      );
    }
    return button;
  });
  function refresh(): void {
    options.buttons.forEach((tool, index) => {
      const button = buttons[index];
      if (!(button instanceof HTMLButtonElement)) return;
      button.disabled = tool.disabled?.() ?? false;
      button.classList.toggle('is-pressed', tool.pressed?.() ?? false);
      if (tool.pressed) button.ariaPressed = String(tool.pressed());
    });
    // Tab does not pass by the others because the one it leads to is disabled now.
    const stop = buttons.find(({ tabIndex }) => tabIndex === 0);
    const next = stop?.matches(':disabled') && buttons.find((button) => button.matches('button:enabled'));
    if (stop && next) [stop.tabIndex, next.tabIndex] = [-1, 0];
  }
  refresh();
  const element = make('div', `toolbar${options.large ? ' is-large' : ''}`, ...buttons);
  // Where no menu offers the same, the keys come to the buttons. By then the program has filled its window.
  queueMicrotask(() => {
    const frame = element.closest('.win-window');
    if (frame && !frame.querySelector('.menu-bar')) roveByArrows(element, life);
  });
  return { element, buttons, refresh };
}
