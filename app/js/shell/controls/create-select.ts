/*
 * Makes combo boxes and replaces the browser's popup for closed single-choice selects anywhere on
 * the page. `createSelect` returns either a real `select` or a text field with a button, both
 * behind the same `Select` interface. For a real one, a press or key bubbles up to the document
 * listeners at the end, which open the drop list; a choice there is written back to the element
 * and sent as `input` and `change`, and so reaches `onChange`. Those listeners are added once, on
 * import, and belong to no control's lifetime.
 */
import './select.css';
import { Lifetime } from '../../lib/lifetime.ts';
import { type Choice, isListKey, openDropList } from './drop-list.ts';
import { type Label, make, showName } from './make.ts';

interface SelectOptions {
  /** Texts, or choices whose value differs from what is shown. */
  items: readonly (string | Choice)[];
  /**
   * In a closed list a value without a matching option leaves nothing selected; an editable one
   * shows it as text.
   */
  value?: string;
  width?: number;
  /** For those who hear the screen, where no caption belongs to it. */
  name?: Label;
  /** Any text may be typed; the list only proposes. */
  editable?: boolean;
  /** After a choice of the user, not after `value` was set. */
  onChange?: (value: string) => void;
}

export interface Select {
  element: HTMLElement;
  value: string;
  disabled: boolean;
  /** Replaces the choices; the value stays if it is still among them. */
  show(items: SelectOptions['items']): void;
}

const choiceOf = (item: string | Choice): Choice => (typeof item === 'string' ? { label: item, value: item } : item);

/** A combo box. */
export function createSelect(options: SelectOptions, life: Lifetime): Select {
  return options.editable ? createEditable(options, life) : createClosed(options, life);
}

/**
 * The element itself holds the value and the disabled state, so there is no second copy to keep in
 * step.
 */
function createClosed(options: SelectOptions, life: Lifetime): Select {
  const element = make('select', 'select');
  if (options.width) element.style.width = `${options.width}px`;
  const show = (items: SelectOptions['items']) => {
    // Read before the options are replaced, because the selection goes away with them.
    const { value } = element;
    element.replaceChildren(
      ...items.map(choiceOf).map((choice) => {
        const option = new Option(choice.label, choice.value);
        option.disabled = !!choice.disabled;
        // An option has no icon of its own; `openOwnList` reads it back from here.
        if (choice.icon) option.dataset.icon = choice.icon;
        return option;
      }),
    );
    // If the old value is gone, the browser's own pick stands, the first option that is not
    // disabled. `onChange` is not told of it.
    if ([...element.options].some((option) => option.value === value)) element.value = value;
  };
  show(options.items);
  if (options.name) showName(element, options.name, life);
  // Must follow `show`, since a value can only be selected once its option exists.
  if (options.value !== undefined) element.value = options.value;
  element.addEventListener('change', () => options.onChange?.(element.value), { signal: life.signal });
  return {
    element,
    show,
    get value() {
      return element.value;
    },
    set value(value) {
      element.value = value;
    },
    get disabled() {
      return element.disabled;
    },
    set disabled(disabled) {
      element.disabled = disabled;
    },
  };
}

function createEditable(options: SelectOptions, life: Lifetime): Select {
  const input = make('input', 'field');
  const button = make('span', 'drop-button', make('span', 'mark mark-down'));
  const element = make('span', 'combo', input, button);
  if (options.width) element.style.width = `${options.width}px`;
  input.value = options.value ?? '';
  if (options.name) showName(input, options.name, life);
  let choices = options.items.map(choiceOf);
  // Set only while the list is open, which lets the button work as a toggle.
  let close: (() => void) | undefined;

  function drop(): void {
    if (input.disabled) return;
    close = openDropList(
      {
        items: choices,
        chosen: choices.findIndex((choice) => choice.value === input.value),
        below: element,
        // A value set by script fires no `change`, so the callback is called here directly.
        onChoose: (index) => {
          input.value = choices[index]?.value ?? '';
          input.select();
          options.onChange?.(input.value);
        },
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  }
  const { signal } = life;
  button.addEventListener(
    'pointerdown',
    (event) => {
      event.preventDefault();
      input.focus();
      if (close) close();
      else drop();
    },
    { signal },
  );
  // Without this, the press would take the focus from the field, and losing it closes the list.
  button.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  input.addEventListener('change', () => options.onChange?.(input.value), { signal });
  input.addEventListener(
    'keydown',
    (event) => {
      if (!isListKey(event) && event.key !== 'ArrowDown') return;
      event.preventDefault();
      drop();
    },
    { signal },
  );
  return {
    element,
    show: (items) => {
      choices = items.map(choiceOf);
    },
    get value() {
      return input.value;
    },
    set value(value) {
      input.value = value;
    },
    get disabled() {
      return input.disabled;
    },
    set disabled(disabled) {
      input.disabled = disabled;
      // The field's own flag is what `drop` checks; the class is for the look of the surrounding
      // `span`, which cannot be disabled.
      element.classList.toggle('is-disabled', disabled);
    },
  };
}

/** Every plain `<select>` of the page opens the machine's own list instead of the browser's. */
function openOwnList(select: HTMLSelectElement): void {
  // Taken from `options` and not from the children, so that positions agree with `selectedIndex`
  // even when options are grouped.
  const options = [...select.options];
  // The select may belong to any part of the page, so the list gets a lifetime of its own, which a
  // second press on the select can end.
  const life = new Lifetime();
  opened = { select, life };
  openDropList(
    {
      items: options.map((option) => ({
        label: option.label,
        value: option.value,
        disabled: option.disabled,
        icon: option.dataset.icon,
      })),
      chosen: select.selectedIndex,
      below: select,
      onChoose: (index) => {
        // Taking the row that is already selected is no change, and no event is sent.
        if (index === select.selectedIndex) return;
        select.selectedIndex = index;
        // Setting the index is silent, so both events are sent by hand, in the browser's order.
        // They bubble, for listeners further up.
        select.dispatchEvent(new Event('input', { bubbles: true }));
        select.dispatchEvent(new Event('change', { bubbles: true }));
      },
      onClose: () => {
        opened = undefined;
        life.end();
      },
    },
    life,
  );
}

/**
 * The select whose list is open now, if there is one.
 */
let opened: { select: HTMLSelectElement; life: Lifetime } | undefined;
/**
 * Selects that allow several choices or show two or more rows are lists in place without a popup,
 * and are left to the browser.
 */
const closedListAt = (event: Event): HTMLSelectElement | undefined => {
  const select = event.target instanceof Element ? event.target.closest('select') : null;
  return select && !select.disabled && !select.multiple && select.size < 2 ? select : undefined;
};

document.addEventListener('mousedown', (event) => {
  const select = closedListAt(event);
  // A press that another listener has already cancelled is left alone.
  if (!select || event.button !== 0 || event.defaultPrevented) return;
  // This stops the browser's popup but also its focusing of the select, which the next line makes
  // up for.
  event.preventDefault();
  select.focus();
  if (opened?.select === select) opened.life.end();
  else openOwnList(select);
});
document.addEventListener('keydown', (event) => {
  const select = closedListAt(event);
  const opens = event.key === ' ' || isListKey(event) || (event.altKey && event.key.startsWith('Arrow'));
  if (!select || !opens || event.defaultPrevented) return;
  event.preventDefault();
  openOwnList(select);
});
