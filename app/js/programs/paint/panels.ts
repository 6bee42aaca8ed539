/*
 * Builds the menu, toolbox, options, colours and status bar, and places them around the session's
 * sheet in the window. The session must already have its window and sheet. The returned `Panels`
 * is the handle for updating these parts; tool and options are read from the session at each
 * refresh, while status texts are passed in.
 */
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { drawingTools } from '#shell/icons/drawing.ts';
import { addIcons } from '#shell/icons.ts';
import { keepBars } from '#shell/ticks.ts';
import { createColourBox } from './colour-box.ts';
import { menusOf } from './menus.ts';
import { createOptions } from './options.ts';
import type { PaintSession } from './session.ts';
import type { Point } from './shapes.ts';
import { createToolbox } from './toolbox.ts';

addIcons(drawingTools);

/** Everything around the sheet. */
export interface Panels {
  /** What the menu shows and hides. */
  parts: Record<'toolbox' | 'colours' | 'status', HTMLElement>;
  /** The palette entry that was used last. */
  readonly chosenColor: number;
  showTool(): void;
  renderOptions(): void;
  updateColors(): void;
  setStatus(text: string): void;
  showPlace(at: Point | undefined): void;
  setSize(text: string): void;
}

export function buildPanels(session: PaintSession): Panels {
  const { win, sheet } = session;
  const toolbox = createToolbox(session);
  const options = createOptions(session);
  const colours = createColourBox(session);
  const [help, place, size] = [make('div', 'status-pane'), make('div', 'status-pane'), make('div', 'status-pane')];
  const parts = {
    toolbox: make('div', 'paint-side', toolbox.element, options.element),
    colours: colours.element,
    status: make('div', 'status-bar', help, place, size),
  };
  // The menus are given as a function, so their entries can be built from the session's state at
  // the time they are asked for.
  const menus = menuBar({ shortcuts: true, menus: () => menusOf(session) }, win.life);
  keepBars('paint', parts);
  const table = make('div', 'paint-table', parts.toolbox, sheet.area);
  win.body.append(make('div', 'paint', menus.element, table, parts.colours, parts.status));
  return {
    parts,
    // A getter, because a plain property would keep the colour chosen when the panels were built.
    get chosenColor() {
      return colours.chosen;
    },
    // Call it after `session.tool` has changed: the sheet's mark, the toolbox and the options
    // follow that value.
    showTool() {
      sheet.area.dataset.tool = session.tool;
      toolbox.refresh();
      options.refresh();
    },
    renderOptions: options.refresh,
    updateColors: colours.refresh,
    setStatus: (text) => (help.textContent = text),
    // Without a place the pane is emptied; x 3 and y 7 show as `3,7`.
    showPlace: (at) => (place.textContent = at ? `${at.x},${at.y}` : ''),
    setSize: (text) => (size.textContent = text),
  };
}
