/*
 * Builds the two side panels of the image editor, one for the layers and one for the history.
 * Neither holds a picture of its own: user actions change the layer or call the app, and `refresh`
 * then copies the app's state back into the lists and the slider. Changes to a layer's visibility,
 * name or opacity are made here directly, followed by `pushHistory` so that they become a step.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { createSlider } from '#shell/controls/create-slider.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { make, picture } from '#shell/controls/make.ts';
import { openMenu } from '#shell/controls/open-menu.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { Layer } from './layers.ts';
import { layerMenu, type WindowCommands } from './menus.ts';
import type { AppTintforge, Step } from './tintforge.ts';

export interface Panel {
  element: HTMLElement;
  refresh(): void;
}

const thumbnail = { width: 33, height: 24 };

/** The stack of layers, the topmost first, with what changes it. */
export function createLayersPanel(
  app: AppTintforge,
  commands: WindowCommands,
  life: Lifetime,
): Panel & { rename(): void } {
  const showLayer = (layer: Layer) => {
    // Changed before the step is pushed, so that the step can hold the new state.
    layer.visible = !layer.visible;
    app.pushHistory(t('tintforge.histShowLayer'));
  };
  const list = createList<Layer>(
    {
      columns: [{ label: '', text: ({ name }) => name, width: 130 }],
      withoutHeader: true,
      onRow(row, layer) {
        // A hidden layer keeps an empty button, as that is what shows it again.
        const eye = make('button', 'tintforge-eye', ...(layer.visible ? [picture('draw-eye')] : []));
        // Out of the tab order; from the keyboard the space bar does the same for the active
        // layer.
        eye.tabIndex = -1;
        eye.ariaLabel = t('tintforge.histShowLayer');
        // Keeps the press from reaching the row and the list around it, so that using the eye does
        // not also act on them.
        eye.addEventListener('pointerdown', (event) => event.stopPropagation());
        eye.addEventListener('click', () => showLayer(layer));
        const small = make('canvas', 'tintforge-thumbnail');
        Object.assign(small, thumbnail);
        // Stretches the whole layer to 33 by 24, whatever its proportions.
        small.getContext('2d')?.drawImage(layer.canvas, 0, 0, thumbnail.width, thumbnail.height);
        row.prepend(eye, small);
      },
      onChoose: ([layer]) => layer && app.selectLayer(app.layers.indexOf(layer)),
      onOpen: () => rename(),
      onMenu: (_layer, x, y) => openMenu({ items: layerMenu(app, commands), x, y }, life),
    },
    life,
  );
  const rename = () => {
    const layer = app.activeLayer;
    if (!layer) return;
    list.rename(layer, (name) => {
      layer.name = name;
      app.pushHistory(t('tintforge.histRenameLayer'));
    });
  };
  list.element.addEventListener('keydown', (event) => {
    // While a name is being edited the target is the field and not the list, so a space can be
    // typed there.
    if (event.key !== ' ' || event.target !== list.element || !app.activeLayer) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    showLayer(app.activeLayer);
  });

  const slider = createSlider(
    {
      length: 66,
      name: () => t('tintforge.opacity'),
      onInput(value) {
        // The slider counts in per cent and the layer from 0 to 1, so 40 becomes 0.4. Movement
        // only redraws; the history gets its step from `onChange`.
        if (app.activeLayer) app.activeLayer.opacity = value / 100;
        app.refresh();
      },
      onChange: () => app.pushHistory(t('tintforge.histLayerOpacity')),
    },
    life,
  );
  const label = make('span');
  const percent = make('span', 'tintforge-percent');
  showInLanguage(life, () => {
    label.textContent = t('tintforge.opacity');
    // Rows get their label when they are built, so those already shown are given the new language
    // here.
    for (const eye of list.element.querySelectorAll('.tintforge-eye')) eye.ariaLabel = t('tintforge.histShowLayer');
  });
  const toolbar = createToolbar(
    {
      buttons: [
        { icon: 'tool-new', tooltip: () => t('tintforge.histAddLayer'), action: () => app.addEmptyLayer() },
        { icon: 'tool-copy', tooltip: () => t('tintforge.histCopyLayer'), action: () => app.duplicateLayer() },
        { icon: 'draw-raise', tooltip: () => t('tintforge.layerUp'), action: () => app.moveLayer(-1) },
        { icon: 'draw-lower', tooltip: () => t('tintforge.layerDown'), action: () => app.moveLayer(1) },
        { icon: 'tool-delete', tooltip: () => t('tintforge.delLayer'), action: () => app.deleteLayer() },
      ],
    },
    life,
  );

  return {
    element: make(
      'div',
      'tintforge-layers',
      list.element,
      make('div', 'tintforge-layer-opacity', label, slider.element, percent),
      toolbar.element,
    ),
    rename,
    refresh() {
      const { layers, activeLayer } = app;
      // Rounding hides the error of fractions: 0.29 * 100 gives 28.999999999999996, shown as 29.
      // Without an active layer it reads 100.
      const value = Math.round((activeLayer?.opacity ?? 1) * 100);
      list.show(layers);
      list.choose(activeLayer ? [activeLayer] : []);
      slider.value = value;
      percent.textContent = `${value}%`;
    },
  };
}

/** What was done, the latest last. Choosing a step goes back to it. */
export function createHistoryPanel(app: AppTintforge, life: Lifetime): Panel {
  const list = createList<Step>(
    {
      columns: [{ label: '', text: ({ name }) => name, width: 150 }],
      withoutHeader: true,
      // With three steps and a current index of 0, the second and third rows are marked as undone.
      onRow: (row, step) => row.classList.toggle('is-undone', app.history.indexOf(step) > app.historyIndex),
      onChoose: ([step]) => step && app.goTo(app.history.indexOf(step)),
    },
    life,
  );
  let shown: Step | undefined;
  return {
    element: list.element,
    refresh() {
      const now = app.history[app.historyIndex];
      // Compares the step object itself, so the list is rebuilt only when another step has become
      // the current one.
      if (now === shown) return;
      shown = now;
      list.show(app.history);
      list.choose(now ? [now] : []);
    },
  };
}
