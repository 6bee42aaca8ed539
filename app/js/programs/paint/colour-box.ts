/*
 * Builds the palette of the paint window and the pair of overlapping squares that show the colours
 * in use. A click on a swatch goes through `choose` to the session, which owns the colours;
 * nothing is painted here on the way. The screen follows only when `refresh` copies the session's
 * colours back into the elements, so it has to be called once after creation and after later
 * changes.
 */
import { make, setTip } from '#shell/controls/make.ts';
import { roveByArrows } from '#shell/controls/rove.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { PaintSession } from './session.ts';

interface ColourBox {
  element: HTMLElement;
  /** The swatch that was used last. */
  chosen: number;
  refresh(): void;
}

/** Both colours in use and the palette: a press chooses the first, the secondary button the second one. */
export function createColourBox(session: PaintSession): ColourBox {
  const { life } = session.win;
  const front = make('span', 'paint-colour is-front');
  const back = make('span', 'paint-colour is-back');
  const inUse = make('div', 'paint-colours-in-use', back, front);
  const palette = make('div', 'paint-palette');
  const box: ColourBox = { element: make('div', 'paint-colour-box', inUse, palette), chosen: 0, refresh };

  // The index is stored before the session is told, so code that runs during `chooseColor` already
  // sees the new swatch as the chosen one.
  const choose = (index: number, button: number) => {
    box.chosen = index;
    session.chooseColor(session.app.paletteColors[index] ?? '#000000', button);
  };
  const swatches = session.app.paletteColors.map((_, index) => {
    const swatch = make('button', 'paint-swatch');
    swatch.dataset.index = String(index);
    // Without this a press would move the focus to the button, away from where the user was
    // working.
    swatch.addEventListener('mousedown', (event) => event.preventDefault());
    // Shift stands in for the secondary button, which also lets the keyboard set the second
    // colour.
    swatch.addEventListener('click', ({ shiftKey }) => choose(index, shiftKey ? 2 : 0));
    swatch.addEventListener('contextmenu', (event) => {
      event.preventDefault();
      event.stopPropagation();
      choose(index, 2);
    });
    // A double click comes after two plain clicks, so the swatch is already chosen when its editor
    // opens.
    swatch.addEventListener('dblclick', () => session.editColor(index));
    return swatch;
  });
  palette.append(...swatches);
  roveByArrows(palette, life);
  showInLanguage(life, () => {
    setTip(inUse, t('paint.coloursInUse'));
    setTip(palette, t('paint.paletteTip'));
  });

  // Swatches are made once, from the palette's length at creation. Colours may be replaced later,
  // but a longer palette would index past the buttons and throw.
  function refresh(): void {
    front.style.backgroundColor = session.fg;
    back.style.backgroundColor = session.bg;
    session.app.paletteColors.forEach((colour, index) => {
      const swatch = swatches[index]!;
      swatch.style.backgroundColor = colour;
      swatch.ariaLabel = colour;
    });
  }
  return box;
}
