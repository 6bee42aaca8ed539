/*
 * Paints one button of a block onto the raster, in a look chosen by its type. The button's corners
 * are worked out first, then a running entry is looked up, and if there is one the typing field is
 * drawn instead of the usual look. Otherwise a bevelled body goes down first for the types that
 * have one, and text, icon, arrows or slider go on top. Values are read through the button's
 * getter at each drawing. Corners are inclusive and y grows upwards, so y2 is the top edge.
 */
import { rgb } from '../raster/colour.ts';
import { fitText, textWidth } from '../raster/font.ts';
import type { Raster } from '../raster/raster.ts';
import type { Tint } from '../raster/surface.ts';
import type { Button } from './block.ts';
import { entryOf, held, isAt } from './held.ts';
import { labelOf } from './menu-string.ts';

/**
 * Gives a new tint and leaves the shared one alone: GREY 153 becomes 215 with 62 and 75 with -78.
 */
const shade = ([red, green, blue]: Tint, by: number): Tint => [red + by, green + by, blue + by];
const word = ([red, green, blue]: Tint) => rgb(red, green, blue);
const BLACK = rgb(0, 0, 0);
const WHITE = rgb(255, 255, 255);

interface Box {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

/** The body with its lit and its dark edges; pressed, the light comes from the other side. */
export function drawBody(r: Raster, { x1, y1, x2, y2 }: Box, col: Tint, pressed = false): void {
  r.rect(x1, y1, x2 + 1, y2 + 1, word(pressed ? shade(col, -42) : col));
  const light = word(shade(col, pressed ? -84 : 62));
  const dark = word(shade(col, pressed ? 30 : -78));
  r.hline(x1, x2, y2, light);
  r.vline(x1, y1, y2, light);
  // The dark edges come last, so they own the two corners they share with the light ones.
  r.hline(x1, x2, y1, dark);
  r.vline(x2, y1, y2, dark);
}

/**
 * Corners are inclusive, so a button 14 pixels high has a difference of 13 and just gets the
 * larger font.
 */
const fontFor = ({ y1, y2 }: Box): string => (y2 - y1 >= 13 ? 'helv12' : 'helv8');

function drawLabel(r: Raster, box: Box, text: string, colour: number, left: boolean, from = box.x1): void {
  const font = fontFor(box);
  const room = box.x2 - from - 3;
  const shown = fitText(font, text, room);
  const capital = font === 'helv12' ? 8 : 6;
  // Centred text keeps at least 2 pixels from the left: 40 wide in a box of 100 starts at 30.
  const x = left ? from + 4 : from + Math.max(2, Math.ceil((box.x2 - from + 1 - textWidth(font, shown)) / 2));
  r.text(font, shown, x, box.y1 + Math.ceil((box.y2 - box.y1 + 1 - capital) / 2), colour);
}

/**
 * It also gives the text an entry starts from. As only a changed text is stored, opening and
 * leaving a field does not round its value.
 */
export const formatNumber = (value: number, prec: number): string =>
  prec <= 0 ? String(Math.round(value)) : value.toFixed(prec);

function arrow(r: Raster, x: number, middle: number, towards: 1 | -1, colour: number): void {
  // Columns of 5, 3 and 1 pixels, the last one being the tip.
  for (let step = 0; step < 3; step++) r.vline(x + step * towards, middle - 2 + step, middle + 2 - step, colour);
}

function drawNumber(r: Raster, button: Button, box: Box): void {
  drawBody(r, box, button.col);
  const middle = Math.floor((box.y1 + box.y2) / 2);
  if (box.x2 - box.x1 > 40) {
    const dim = word(shade(button.col, -66));
    arrow(r, box.x1 + 5, middle, -1, dim);
    arrow(r, box.x2 - 5, middle, 1, dim);
  }
  const text = `${button.label}${formatNumber(Number(button.value), button.prec)}`;
  drawLabel(r, box, text, BLACK, false);
}

function drawSlider(r: Raster, button: Button, box: Box): void {
  drawBody(r, box, button.col);
  const half = Math.round(box.x1 + (box.x2 - box.x1) * 0.45);
  drawLabel(r, { ...box, x2: half }, `${button.label}${formatNumber(Number(button.value), button.prec)}`, BLACK, true);
  const groove = { x1: half + 2, y1: box.y1 + 3, x2: box.x2 - 3, y2: box.y2 - 3 };
  r.rect(groove.x1, groove.y1, groove.x2 + 1, groove.y2 + 1, word(shade(button.col, -46)));
  // Equal limits would divide by zero, so the divisor falls back to 1.
  const share = (Number(button.value) - button.min) / (button.max - button.min || 1);
  // The handle is 7 pixels wide, so its left edge travels 6 less than the groove. In a groove from
  // 78 to 166 a share of 0.5 puts it at 119, and a share of 1 at 160, ending at 166.
  const handle = Math.round(groove.x1 + Math.min(1, Math.max(0, share)) * (groove.x2 - groove.x1 - 6));
  drawBody(r, { x1: handle, y1: groove.y1 - 1, x2: handle + 6, y2: groove.y2 + 1 }, shade(button.col, 24));
}

function drawEntry(r: Raster, box: Box, text: string, cursor: number, whole: boolean): void {
  drawBody(r, box, [214, 214, 214], true);
  r.rect(box.x1 + 1, box.y1 + 1, box.x2, box.y2, rgb(232, 232, 232));
  const font = fontFor(box);
  const capital = font === 'helv12' ? 8 : 6;
  const y = box.y1 + Math.ceil((box.y2 - box.y1 + 1 - capital) / 2);
  const before = textWidth(font, text.slice(0, cursor));
  // Slides the text left once the cursor would leave the box. With corners at 0 and 99, 120 pixels
  // before the cursor give a shift of 31 and the cursor at 92.
  const shift = Math.max(0, before - (box.x2 - box.x1 - 10));
  r.pushClip(box.x1 + 2, box.y1, box.x2 - 2, box.y2);
  // A fully marked text has its cursor at the end, so the width before the cursor is the width of
  // the whole mark.
  if (whole) r.rect(box.x1 + 3 - shift, y - 2, box.x1 + 5 - shift + before, y + capital + 2, rgb(82, 92, 138));
  r.text(font, text, box.x1 + 4 - shift, y, whole ? WHITE : BLACK);
  r.vline(box.x1 + 3 - shift + before, y - 2, y + capital + 1, rgb(200, 30, 30));
  r.popClip();
}

function drawIcon(r: Raster, button: Button, box: Box, offset: number, pressed: boolean): void {
  if (!button.icon) return;
  const [column, row] = button.icon;
  // A wide icon row keeps its icon at the left, leaving the right end free for the arrows.
  const wide = button.type === 'ICONROW' && box.x2 - box.x1 > 24;
  const x = wide ? box.x1 + 3 : Math.round((box.x1 + box.x2 + 1 - 15) / 2);
  const y = Math.round((box.y1 + box.y2 + 1 - 16) / 2);
  r.pushClip(box.x1 + 1, box.y1 + 1, box.x2 - 1, box.y2 - 1);
  r.icon(column + offset, row, x, y, pressed ? shade(button.col, -42) : button.col);
  r.popClip();
}

export function drawButton(r: Raster, button: Button): void {
  const box = button.rect;
  // This lookup also points the entry at the button being drawn, so that accepted text goes to the
  // present block and not to one already replaced.
  const entry = entryOf(button);
  if (entry) {
    drawEntry(r, box, entry.text, entry.cursor, entry.whole);
    return;
  }
  const pressed = isAt(button, held.press);
  const ink = button.disabled ? word(shade(button.col, -50)) : BLACK;
  switch (button.type) {
    case 'LABEL':
      // A label without a width gets 2000 pixels of room, as its own box would leave none and the
      // text would be cut.
      drawLabel(r, { ...box, x2: button.w ? box.x2 : box.x1 + 2000 }, button.label, BLACK, button.left);
      break;
    case 'PULL':
    case 'BUT':
      drawBody(r, box, button.col, pressed);
      drawLabel(r, box, button.label, pressed ? WHITE : ink, button.left);
      break;
    case 'TOG':
    case 'ROW': {
      // The row comparison is strict: a getter giving 1 does not press a button whose value is
      // '1'.
      const on = button.type === 'TOG' ? Boolean(button.value) : button.value === button.rowValue;
      drawBody(r, box, button.col, on);
      if (button.icon) drawIcon(r, button, box, 0, on);
      else drawLabel(r, box, button.label, on ? WHITE : ink, button.left);
      break;
    }
    case 'NUM':
      drawNumber(r, button, box);
      break;
    case 'NUMSLI':
      drawSlider(r, button, box);
      break;
    case 'TEX':
      drawBody(r, box, button.col);
      drawLabel(r, box, `${button.label}${button.value ?? ''}`, ink, true);
      break;
    case 'MENU': {
      drawBody(r, box, button.col);
      const middle = Math.floor((box.y1 + box.y2) / 2);
      // Too narrow for text: four shrinking lines make one triangle pointing down.
      if (box.x2 - box.x1 < 24) {
        for (let step = 0; step < 4; step++)
          r.hline(box.x1 + 4 + step, box.x2 - 4 - step, middle + 1 - step, word(shade(button.col, -90)));
        break;
      }
      const dim = word(shade(button.col, -78));
      // Two small triangles, one pointing up and one down, to mark a choice.
      for (let step = 0; step < 3; step++) {
        r.hline(box.x2 - 9 + step, box.x2 - 5 - step, middle + 2 + step, dim);
        r.hline(box.x2 - 9 + step, box.x2 - 5 - step, middle - 2 - step, dim);
      }
      // A fixed label wins over the chosen item's, and the 10 pixels taken off keep the text clear
      // of the arrows.
      drawLabel(r, { ...box, x2: box.x2 - 10 }, button.label || labelOf(button.menu, button.value), ink, true);
      break;
    }
    case 'ICON':
      drawBody(r, box, button.col, pressed);
      drawIcon(r, button, box, 0, pressed);
      break;
    case 'ICONTOG':
      drawBody(r, box, button.col, Boolean(button.value));
      drawIcon(r, button, box, 0, Boolean(button.value));
      break;
    case 'ICONROW': {
      drawBody(r, box, button.col);
      // The value counts icons to the right of the first; a missing or unreadable one shows the
      // first.
      drawIcon(r, button, box, Number(button.value) || 0, false);
      // The same limit as for placing the icon, so arrows appear only where the icon has moved
      // aside.
      if (box.x2 - box.x1 <= 24) break;
      const middle = Math.floor((box.y1 + box.y2) / 2);
      for (let step = 0; step < 3; step++) {
        r.hline(box.x2 - 9 + step, box.x2 - 5 - step, middle + 2 + step, word(shade(button.col, -78)));
        r.hline(box.x2 - 9 + step, box.x2 - 5 - step, middle - 2 - step, word(shade(button.col, -78)));
      }
      break;
    }
    case 'COL': {
      // The value must be three parts from 0 to 1, which are scaled to 255 for painting.
      const [red, green, blue] = button.value as [number, number, number];
      drawBody(r, box, button.col, true);
      r.rect(box.x1 + 1, box.y1 + 1, box.x2, box.y2, rgb(red * 255, green * 255, blue * 255));
      break;
    }
  }
}
