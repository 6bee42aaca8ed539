/*
 * Builds one button for each entry of the tool table, in the order of its keys, and returns their
 * container with a refresh function. A click only asks the session to select a tool. The pressed
 * look follows when refresh runs, which compares the tool id stored on each button with the
 * session's current one.
 */
import { make, picture, setTip, showPressed } from '#shell/controls/make.ts';
import { roveByArrows } from '#shell/controls/rove.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { PaintSession } from './session.ts';
import { type ToolId, tools } from './tools.ts';

/**
 * Tools whose picture is not named after their id: freeselect shows draw-lasso, while pencil falls
 * back to draw-pencil.
 */
const pictures: Partial<Record<ToolId, string>> = { freeselect: 'lasso' };

/** The buttons of all tools; the returned function shows which is in use. */
export function createToolbox(session: PaintSession): { element: HTMLElement; refresh(): void } {
  const { life } = session.win;
  const element = make('div', 'paint-toolbox');
  const buttons = (Object.keys(tools) as ToolId[]).map((tool) => {
    const button = make('button', 'tool-button', picture(`draw-${pictures[tool] ?? tool}`));
    button.dataset.tool = tool;
    button.addEventListener('click', () => session.selectTool(tool));
    button.addEventListener('mousedown', (event) => event.preventDefault()); // The sheet keeps the focus.
    return button;
  });
  element.append(...buttons);
  showInLanguage(life, () => {
    for (const button of buttons) setTip(button, t(`paint.tool.${button.dataset.tool}`));
  });
  roveByArrows(element, life);
  return {
    element,
    refresh() {
      for (const button of buttons) showPressed(button, button.dataset.tool === session.tool);
    },
  };
}
