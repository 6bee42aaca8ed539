/*
 * Turns the state of the editor and the commands of one window into a menu bar. menusOf hands over
 * the items of each entry as a function, so what is disabled, and values such as the size for
 * selecting everything, come from the app at the moment that function runs. The actions call the
 * app or the window. Where pixels are changed here, that comes first and the history step second,
 * because a step holds the document as it is after the change.
 */
import { createSurface } from '#lib/canvas.ts';
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { blur, brightnessContrast, grey, negative, type PixelEffect, sepia, sharpen, wholeNumber } from './filters.ts';
import { clearSelected, inSelection } from './painting.ts';
import type { AppTintforge } from './tintforge.ts';

/** What only the window can do. */
export interface WindowCommands {
  id: string;
  openFile(): void;
  placePicture(): void;
  startAnew(): void;
  save(): void;
  renameLayer(): void;
}

/**
 * One separator object is shared by the lists below, so it must not be changed for a single menu.
 */
const line: MenuItem = { separator: true };

/** The clipboard for pictures is that of Paint. */
function copy(app: AppTintforge): void {
  const { activeLayer, selection, width, height } = app;
  if (!activeLayer || !window.appPaint) return;
  const { x, y, w, h } = selection ?? { x: 0, y: 0, w: width, h: height };
  const { canvas, context } = createSurface(w, h);
  // Drawing at a negative offset brings the corner of the selection to 0, 0: with a selection at
  // 10, 20 the layer starts at -10, -20, and what lies outside of w and h falls off the new
  // canvas.
  context.drawImage(activeLayer.canvas, -x, -y);
  window.appPaint.clipboard = canvas;
}

function clear(app: AppTintforge, step: string): void {
  if (!app.activeLayer) return;
  clearSelected(app, app.activeLayer);
  app.pushHistory(t(step));
}

/** What was copied becomes a layer, in the place of the selection or in the middle. */
function paste(app: AppTintforge): void {
  const picture = window.appPaint?.clipboard;
  if (!picture) return;
  const layer = app.createLayer(t('tintforge.newLayerName', app.layers.length));
  const { x, y, w, h } = app.selection ?? { x: 0, y: 0, w: app.width, h: app.height };
  // Rounding down keeps the picture on whole pixels, so it is not smeared: one of 101 × 50 in an
  // area of 440 × 320 goes to 169, 135. One that is wider than the area gets a negative offset and
  // sticks out evenly on both sides.
  layer.context.drawImage(picture, Math.floor(x + (w - picture.width) / 2), Math.floor(y + (h - picture.height) / 2));
  // addLayer records the step itself; a pushHistory here would make a second one.
  app.addLayer(layer, t('tintforge.histPaste'));
}

function fillAll(app: AppTintforge): void {
  const { activeLayer, width, height, fgColor } = app;
  if (!activeLayer) return;
  const { context } = activeLayer;
  // The rectangle covers the whole layer and the clip trims it to the selection. The fill colour
  // is set inside, so that it is undone along with the clip.
  inSelection(app, context, () => {
    context.fillStyle = fgColor;
    context.fillRect(0, 0, width, height);
  });
  app.pushHistory(t('tintforge.tool.fill'));
}

function editMenu(app: AppTintforge): MenuItem[] {
  const { history, historyIndex, selection, width: w, height: h } = app;
  // The copy has to come first: after clear the selected pixels are gone from the layer.
  const cut = () => {
    copy(app);
    clear(app, 'tintforge.histCut');
  };
  // Makes an action that sets the given frame, or none for undefined. A selection is no part of a
  // history step, so the windows are refreshed directly.
  const select = (box: AppTintforge['selection']) => () => {
    app.selection = box;
    app.refresh();
  };
  return [
    { label: t('menu.undo'), shortcut: 'Ctrl+Z', disabled: historyIndex < 1, action: () => app.undo() },
    {
      label: t('menu.redo'),
      shortcut: 'Ctrl+Y',
      disabled: historyIndex >= history.length - 1,
      action: () => app.redo(),
    },
    line,
    { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: !window.appPaint, action: cut },
    { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: !window.appPaint, action: () => copy(app) },
    { label: t('menu.paste'), shortcut: 'Ctrl+V', disabled: !window.appPaint?.clipboard, action: () => paste(app) },
    { label: t('menu.delete'), shortcut: 'Del', action: () => clear(app, 'tintforge.histClear') },
    { label: t('tintforge.tool.fill'), action: () => fillAll(app) },
    line,
    { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: select({ x: 0, y: 0, w, h }) },
    { label: t('tintforge.deselect'), shortcut: 'Ctrl+D', disabled: !selection, action: select(undefined) },
  ];
}

export function layerMenu(app: AppTintforge, { renameLayer }: WindowCommands): MenuItem[] {
  const { activeLayerIndex, layers } = app;
  // Layers are listed from the top down, so the last index is the lowest layer, which has nothing
  // beneath it to merge with or move below.
  const isLowest = activeLayerIndex >= layers.length - 1;
  return [
    { label: t('tintforge.histAddLayer'), shortcut: 'Ctrl+Shift+N', action: () => app.addEmptyLayer() },
    { label: t('tintforge.histCopyLayer'), shortcut: 'Ctrl+J', action: () => app.duplicateLayer() },
    { label: t('tintforge.renameLayer'), shortcut: 'F2', action: renameLayer },
    { label: t('tintforge.delLayer'), action: () => app.deleteLayer() },
    line,
    { label: t('tintforge.layerUp'), disabled: activeLayerIndex === 0, action: () => app.moveLayer(-1) },
    { label: t('tintforge.layerDown'), disabled: isLowest, action: () => app.moveLayer(1) },
    line,
    { label: t('tintforge.mergeDown'), shortcut: 'Ctrl+E', disabled: isLowest, action: () => app.mergeDown() },
    { label: t('tintforge.flatten'), disabled: layers.length < 2, action: () => app.flatten() },
  ];
}

function filterMenu(app: AppTintforge): MenuItem[] {
  // Makes an action for an effect that treats pixels one by one. The step is a text key,
  // translated when the action runs.
  const filter = (step: string, effect: PixelEffect) => () => {
    app.applyPixelEffect(effect);
    app.pushHistory(t(step));
  };
  // The counterpart for changes that need the whole image; one key serves as both the label and
  // the name of the step.
  const whole = (step: string, apply: () => void): MenuItem => ({
    label: t(step),
    action: () => {
      apply();
      app.pushHistory(t(step));
    },
  });
  const askAndChange = () => {
    const brightness = window.prompt(t('tintforge.promptBrightness'), '20');
    const contrast = window.prompt(t('tintforge.promptContrast'), '20');
    // Cancel gives null and ends it without a step. An empty answer is not null: wholeNumber makes
    // 0 of it.
    if (brightness === null || contrast === null) return;
    const effect = brightnessContrast(wholeNumber(brightness), wholeNumber(contrast));
    // filter returns an action, hence the second pair of brackets, which runs it at once.
    filter('tintforge.histBrightnessContrast', effect)();
  };
  return [
    { label: t('tintforge.brightness'), action: askAndChange },
    line,
    { label: t('tintforge.histSepia'), action: filter('tintforge.histSepia', sepia) },
    { label: t('tintforge.histGrey'), action: filter('tintforge.histGrey', grey) },
    { label: t('tintforge.histNegative'), shortcut: 'Ctrl+I', action: filter('tintforge.histNegative', negative) },
    line,
    whole('tintforge.histBlur', () => app.changePixels(blur)),
    whole('tintforge.histSharpen', () => app.changePixels(sharpen)),
    whole('tintforge.histMosaic', () => app.applyMosaicFilter()),
  ];
}

export const menusOf = (app: AppTintforge, commands: WindowCommands): MenuBarEntry[] => [
  {
    label: t('menu.file'),
    items: () => [
      { label: t('menu.new'), shortcut: 'Ctrl+N', action: commands.startAnew },
      { label: t('menu.open'), shortcut: 'Ctrl+O', action: commands.openFile },
      { label: t('tintforge.place'), action: commands.placePicture },
      { label: t('menu.save'), shortcut: 'Ctrl+S', action: commands.save },
      line,
      { label: t('menu.exit'), action: () => winManager.closeWindow(commands.id) },
    ],
  },
  { label: t('menu.edit'), items: () => editMenu(app) },
  { label: t('tintforge.menuLayer'), items: () => layerMenu(app, commands) },
  { label: t('tintforge.menuFilter'), items: () => filterMenu(app) },
  {
    label: t('menu.help'),
    items: () => [{ label: t('tintforge.howTo'), action: () => window.appDialogs?.openHelp('tintforge') }],
  },
];
