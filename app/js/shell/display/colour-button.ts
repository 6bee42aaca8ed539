/*
 * Makes a button that holds one colour and lets the user pick another from a popup or, through its
 * last button, from the colour dialog. A pick is only reported through onPick; the button keeps
 * its old colour until its owner sets the new one. The popup has its own life, and ending that
 * life takes it off the page.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { openColourDialog } from '../colour-dialog.ts';
import { make } from '../controls/make.ts';
import { place } from '../controls/place.ts';
import { t } from '../texts.ts';
import { winManager } from '../windows.ts';

const palette = [
  '#ffffff #c0c0c0 #808080 #000000 #800000 #ff0000 #808000 #ffff00',
  '#008000 #00ff00 #008080 #00ffff #000080 #0000ff #800080 #ff00ff',
  '#dfdfdf #b8c4d0 #c0dcc0 #a6caf0 #fffbf0 #f0d0a0 #d0b090 #a08060',
  '#3a6ea5 #1084d0 #2f5546 #5b8c5a #6b5b95 #9c6b70 #a2906a #7a3b1e',
].flatMap((row) => row.split(' '));

interface ColourButton {
  element: HTMLElement;
  colour: string;
}

/** A button that shows a colour and opens the palette. */
export function createColourButton(onPick: (colour: string) => void, life: Lifetime): ColourButton {
  const patch = make('span', 'colour-patch');
  const element = make('button', 'colour-button', patch, make('span', 'mark-down'));
  let colour = '#000000';
  // A child life for each opening: closing the palette ends that one and leaves the button's own
  // running.
  element.addEventListener('click', () => openPalette(element, colour, onPick, life.child()));
  return {
    element,
    get colour() {
      return colour;
    },
    // Setting the colour repaints the patch without calling onPick, so whoever follows a change
    // may set it without starting another.
    set colour(next) {
      colour = next;
      patch.style.backgroundColor = next;
    },
  };
}

function openPalette(button: HTMLElement, current: string, onPick: (colour: string) => void, life: Lifetime): void {
  const cells = palette.map((colour) => {
    const cell = make('button', 'colour-cell');
    cell.style.backgroundColor = colour;
    cell.ariaLabel = colour;
    // The match is by exact text: '#FF0000' marks no cell, and the focus then goes to the first
    // one.
    cell.classList.toggle('is-chosen', colour === current);
    cell.addEventListener('click', () => {
      life.end();
      onPick(colour);
    });
    return cell;
  });
  const other = make('button', 'colour-other', t('disp.otherColour'));
  other.addEventListener('click', () => {
    life.end();
    askForColour(current, onPick);
  });
  const popup = make('div', 'colour-palette raised', ...cells, other);
  document.body.append(popup);
  life.onEnd(() => popup.remove());
  const { left, bottom, top } = button.getBoundingClientRect();
  place(popup, left, bottom, left, top);
  (cells.find((cell) => cell.classList.contains('is-chosen')) ?? cells[0])?.focus();

  const { signal } = life;
  popup.addEventListener('keydown', (event) => {
    // The palette counts eight colours to a row, so down from cell 3 leads to 11. A step past
    // either end, such as up from 2 to -6, finds no cell and goes to the last button; from there
    // any arrow leads to the last cell.
    const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -8, ArrowDown: 8 };
    const step = steps[event.key];
    const at = cells.indexOf(document.activeElement as HTMLButtonElement);
    if (event.key === 'Escape') life.end();
    else if (step && at >= 0) (cells[at + step] ?? other).focus();
    else if (step) cells.at(-1)?.focus();
    else return;
    event.preventDefault();
    event.stopPropagation();
    if (event.key === 'Escape') button.focus();
  });
  // Capture lets this see a press even where an element further in stops the event.
  document.addEventListener(
    'pointerdown',
    ({ target }) => {
      if (!popup.contains(target as Node)) life.end();
    },
    { capture: true, signal },
  );
}

/** Tried colours stay in the dialog; the one that is kept when it closes is taken. */
function askForColour(current: string, onPick: (colour: string) => void): void {
  let picked: string | undefined;
  const asked = openColourDialog({
    colour: current,
    parent: winManager.activeWindowId,
    onChange: (colour) => {
      picked = colour;
    },
    onCancel: () => {
      picked = undefined;
    },
  });
  // The timer lets an onCancel that comes in the same turn as the end still clear the colour.
  asked.life.onEnd(() => setTimeout(() => picked && onPick(picked)));
}
