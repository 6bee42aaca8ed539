import { MW204 } from '../mw204.ts';
import { Block } from './block.ts';
import { numButtons, numberBox, openBox } from './box.ts';
import { chooseColour } from './colour-box.ts';
import { COL } from './colours.ts';
import { drawBody } from './draw-button.ts';
import { finishEntry } from './entry.ts';
import { held, type TypedEntry } from './held.ts';
import { labelOf, parseMenu } from './menu-string.ts';
import { drawTip, error, notice, okee } from './messages.ts';
import { evalNumber } from './number.ts';
import { popupFrame } from './popup-frame.ts';
import { openRows, popupMenu } from './popup-menu.ts';
import { toolbox } from './toolbox.ts';

/** The widget set, as modules call it. */
export const UI = {
  COL,
  Block,
  parseMenu,
  labelOf,
  pupmenu: popupMenu,
  /** Rows with shortcuts, as pull-down menus have them: gives the index of the chosen one. */
  openRows,
  okee,
  error,
  notice,
  numButtons,
  button: numberBox,
  /** A pop-up with buttons of one's own. */
  openBox,
  chooseColour,
  toolbox,
  popupFrame,
  drawBody,
  drawTip,
  finishEdit: finishEntry,
  evalNumber,
  /** The typed entry in progress. */
  get edit(): TypedEntry | null {
    return held.entry;
  },
};

MW204.UI = UI;

declare module '../mw204.ts' {
  interface Suite {
    UI: typeof UI;
  }
}
