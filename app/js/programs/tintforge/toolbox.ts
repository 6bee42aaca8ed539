/*
 * Builds the tool buttons, the foreground and background colour buttons with their swap, and the
 * row of swatches, and hands them back as one panel. A choice is written straight into the shared
 * app object and followed by its refresh; no copy of the tool or the colours is kept here. The
 * panel's own refresh reads them back from the app, so what is pressed or coloured comes from one
 * source.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { openColourDialog } from '#shell/colour-dialog.ts';
import { make, picture, setTip, showPressed } from '#shell/controls/make.ts';
import { roveByArrows } from '#shell/controls/rove.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { Panel } from './layers-panel.ts';
import { toolNames } from './painting.ts';
import type { AppTintforge } from './tintforge.ts';

const swatches =
  '#000000 #ffffff #808080 #c0c0c0 #800000 #ff0000 #804000 #ff8040 #808000 #ffff00 #008000 #00ff00 ' +
  '#008080 #00ffff #000080 #0000ff #800080 #ff00ff';

const keepFocus = (event: Event) => event.preventDefault(); // It stays on the document.

/** Tools, both colours, and a few others to choose from: with the secondary button for the background. */
export function createToolbox(app: AppTintforge, windowId: string, life: Lifetime): Panel {
  const tools = toolNames.map((name) => {
    const button = make('button', 'tool-button', picture(`draw-${name}`));
    button.dataset.tool = name;
    // Cancelling mousedown keeps the button from taking the focus, yet the click still follows.
    button.addEventListener('mousedown', keepFocus);
    button.addEventListener('click', () => {
      app.currentTool = name;
      app.refresh();
    });
    return button;
  });
  const toolbox = make('div', 'tintforge-tools', ...tools);

  const colour = (field: 'fgColor' | 'bgColor') => {
    const button = make('button', `tintforge-colour is-${field}`);
    const change = (chosen: string) => {
      app[field] = chosen;
      app.refresh();
    };
    button.addEventListener('click', () => {
      // The dialog's onChange writes into the app while the choice is being made, so the earlier
      // colour is remembered here for Cancel to put back.
      const before = app[field];
      openColourDialog({
        colour: before,
        parent: windowId,
        icon: 'tintforge',
        onChange: change,
        onCancel: () => change(before),
      });
    });
    return button;
  };
  const [front, back] = [colour('fgColor'), colour('bgColor')];
  const swap = make('button', 'tintforge-swap', '↕');
  swap.addEventListener('click', () => {
    // Both colours are read before either is written, so no third variable is needed.
    [app.fgColor, app.bgColor] = [app.bgColor, app.fgColor];
    app.refresh();
  });

  const palette = make('div', 'tintforge-swatches');
  for (const chosen of swatches.split(' ')) {
    const swatch = make('button', 'tintforge-swatch');
    swatch.style.backgroundColor = chosen;
    swatch.ariaLabel = chosen;
    // Serves the click and the context menu alike; the menu event is stopped here so that no menu
    // opens over the swatch.
    const choose = (event: MouseEvent) => {
      event.preventDefault();
      event.stopPropagation();
      // Shift with the main button does the same as the secondary one: Shift and a click on
      // #ff0000 sets bgColor, a plain click fgColor.
      app[event.button === 2 || event.shiftKey ? 'bgColor' : 'fgColor'] = chosen;
      app.refresh();
    };
    swatch.addEventListener('mousedown', keepFocus);
    swatch.addEventListener('click', choose);
    swatch.addEventListener('contextmenu', choose);
    palette.append(swatch);
  }
  showInLanguage(life, () => {
    for (const button of tools) setTip(button, t(`tintforge.tool.${button.dataset.tool}`));
    setTip(front, t('tintforge.colours'));
    setTip(back, t('tintforge.colours'));
    setTip(swap, t('tintforge.swap'));
  });
  roveByArrows(toolbox, life);
  roveByArrows(palette, life);
  return {
    element: make('div', 'tintforge-side', toolbox, make('div', 'tintforge-colours', back, front, swap), palette),
    refresh() {
      // The comparison rests on the tool's name that was put into dataset when the button was
      // made.
      for (const button of tools) showPressed(button, button.dataset.tool === app.currentTool);
      front.style.backgroundColor = app.fgColor;
      back.style.backgroundColor = app.bgColor;
    },
  };
}
