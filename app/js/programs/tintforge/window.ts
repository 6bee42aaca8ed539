/*
 * Fills a window of the drawing program: menus, tool options, toolbox, the picture and the side
 * lists. The app object holds the whole state; commands and controls change it, and the refresh
 * function registered in app.views draws the picture and the panels from it again. Pointer and
 * keyboard input are turned into points of the picture and passed to one Painting, which does the
 * drawing. Listeners, timers and the registered view are tied to the window's life and end with
 * it.
 */
import './tintforge.css';
import './texts.ts';
import { createSurface } from '#lib/canvas.ts';
import { createSpin } from '#shell/controls/create-spin.ts';
import { checkBox } from '#shell/controls/form.ts';
import { keyboardPen } from '#shell/controls/keyboard-pen.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { vfs } from '#shell/files.ts';
import { drawingTools } from '#shell/icons/drawing.ts';
import { addIcons } from '#shell/icons.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { createHistoryPanel, createLayersPanel, type Panel } from './layers-panel.ts';
import { menusOf, type WindowCommands } from './menus.ts';
import { Painting, type Point } from './painting.ts';
import { guard, save } from './saving.ts';
import type { AppTintforge } from './tintforge.ts';
import { createToolbox } from './toolbox.ts';

addIcons(drawingTools);

/** Size and strength of the tool in use. */
function createOptions(app: AppTintforge, { life }: WindowRecord): Panel {
  const size = createSpin(
    {
      min: 1,
      max: 200,
      width: 50,
      name: () => t('tintforge.size'),
      // One box serves two values: the size of the letters for the text tool, of the brush for the
      // others. The refresh below has to make the same distinction, or the box would show one
      // value and change the other.
      onChange: (value) => (app[app.currentTool === 'text' ? 'textSize' : 'brushSize'] = value),
    },
    life,
  );
  const opacity = createSpin(
    {
      min: 1,
      max: 100,
      width: 50,
      name: () => t('tintforge.opacity'),
      // Shown in percent but kept as a fraction: 35 in the box becomes 0.35 in the app.
      onChange: (value) => (app.opacity = value / 100),
    },
    life,
  );
  const filled = checkBox('', app.isFilled, (isOn) => (app.isFilled = isOn));
  const filledText = make('span');
  filled.element.append(filledText);
  const [sizeText, opacityText] = [make('span'), make('span')];
  showInLanguage(life, () => {
    sizeText.textContent = t('tintforge.size');
    opacityText.textContent = t('tintforge.opacity');
    filledText.textContent = t('tintforge.filled');
  });
  return {
    element: make(
      'div',
      'tintforge-options',
      sizeText,
      size.element,
      opacityText,
      opacity.element,
      '%',
      filled.element,
    ),
    refresh() {
      size.value = app.currentTool === 'text' ? app.textSize : app.brushSize;
      // Rounding hides the error of binary fractions: 0.29 * 100 gives 28.999999999999996, which
      // must show as 29.
      opacity.value = Math.round(app.opacity * 100);
      filled.input.checked = app.isFilled;
      // Only these two tools have an inside to fill; for the others the box is hidden and its
      // value is kept.
      filled.element.hidden = !['rectangle', 'ellipse'].includes(app.currentTool);
    },
  };
}

/** Lets the user choose a picture of the real computer. */
function chooseFile(then: (file: File) => void): void {
  const chooser = make('input');
  chooser.type = 'file';
  chooser.accept = 'image/*';
  // Without a chosen file nothing is called, so the caller hears nothing about a cancelled choice.
  chooser.addEventListener('change', () => chooser.files?.[0] && then(chooser.files[0]));
  chooser.click();
}

/** A picture of the real computer, on the active layer. */
function openFile(app: AppTintforge, say: (text: string) => void): void {
  chooseFile((file) => {
    // The address keeps the file's data reachable until it is revoked, so that waits for the
    // loading to end, whether it succeeds or not.
    const address = URL.createObjectURL(file);
    const done = () => app.pushHistory(`${t('imaging.menuOpen')} ${file.name}`);
    app
      .loadImageOntoActiveLayer(address, done)
      .then((isThere) => isThere || say(t('tintforge.statusUnreadable')))
      .finally(() => URL.revokeObjectURL(address));
  });
}

/** A picture of the machine's disk, on a layer of its own. */
function placePicture(app: AppTintforge, parent: string, say: (text: string) => void): void {
  fileDialog.show({
    mode: 'open',
    path: app.currentPath,
    filters: [{ label: t('tintforge.filterPictures'), exts: ['bmp', 'png', 'jpg', 'jpeg', 'gif'] }],
    parent,
    onOk: async (path, name) => {
      // A file that gives no content is passed on as an empty string.
      const content = vfs.readFile(path, name) ?? '';
      // The paint program may be absent or may give no address; then the file's content itself
      // serves as the address.
      const address = (await window.appPaint?.addressOf?.(name, content)) ?? content;
      if (!(await app.placeImage(name, address))) say(t('tintforge.statusUnreadable'));
    },
  });
}

/**
 * Builds the parts first, then registers and runs refresh, and last connects the input. The
 * refresh uses all four panels, so it may not run before they exist.
 */
export function fillWindow(app: AppTintforge, opened: WindowRecord): void {
  const { life, id, body } = opened;
  const { canvas, context } = createSurface(app.width, app.height, { willReadFrequently: true });
  canvas.className = 'tintforge-picture';
  const frame = make('div', 'tintforge-selection');
  const paper = make('div', 'tintforge-paper', canvas, frame);
  const area = make('div', 'tintforge-area sunken', paper);
  area.tabIndex = 0;
  const [status, place] = [make('div', 'status-pane'), make('div', 'status-pane')];
  const say = (text: string) => (status.textContent = text);

  // The guard and the save command share this object, so both work on the same canvas and report
  // in the same status pane.
  const saving = { app, picture: canvas, windowId: id, say };
  const mayGoOn = guard(opened, saving);
  const commands: WindowCommands = {
    id,
    // The document is replaced only after the guard has answered with agreement.
    startAnew: () => void mayGoOn().then((isAgreed) => isAgreed && app.newDocument()),
    save: () => void save(saving),
    // The layers panel is created further down and itself needs these commands. The arrow function
    // looks it up only when called, so nothing may call this before that line has run.
    renameLayer: () => layers.rename(),
    openFile: () => openFile(app, say),
    placePicture: () => placePicture(app, id, say),
  };
  const menus = menuBar({ shortcuts: true, menus: () => menusOf(app, commands) }, life);
  const toolbox = createToolbox(app, id, life);
  const options = createOptions(app, opened);
  const layers = createLayersPanel(app, commands, life);
  const history = createHistoryPanel(app, life);
  const [layersTitle, historyTitle] = [make('div', 'tintforge-title'), make('div', 'tintforge-title')];
  const panels = make('div', 'tintforge-panels', layersTitle, layers.element, historyTitle, history.element);
  body.append(
    make(
      'div',
      'tintforge',
      menus.element,
      options.element,
      make('div', 'tintforge-table', toolbox.element, area, panels),
      make('div', 'status-bar', status, place),
    ),
  );

  // The history entry that was drawn last. A redraw within the same entry leaves the status text
  // alone, so a message about an unreadable picture stays until the history moves on.
  let lastStep = app.history[app.historyIndex];
  const refresh = () => {
    const step = app.history[app.historyIndex];
    if (step !== lastStep) say(t('tintforge.statusReady')); // What was said before is over.
    lastStep = step;
    app.compositeLayers(context);
    // Without a selection the frame gets zeros and is hidden.
    const { x = 0, y = 0, w = 0, h = 0 } = app.selection ?? {};
    frame.hidden = !app.selection;
    Object.assign(frame.style, { left: `${x}px`, top: `${y}px`, width: `${w}px`, height: `${h}px` });
    // While a tool draws, the lists stay as they are: nothing in them changes before it is done.
    if (!app.isDrawing) for (const panel of [toolbox, options, layers, history]) panel.refresh();
  };
  // The set would otherwise hold this function, and with it the canvas and the panels, after the
  // window has ended.
  app.views.add(refresh);
  life.onEnd(() => app.views.delete(refresh));
  showInLanguage(life, () => {
    winManager.setTitle(id, app.title);
    layersTitle.textContent = t('tintforge.layers');
    historyTitle.textContent = t('tintforge.history');
    say(t('tintforge.statusReady'));
  });
  // The first drawing is made by hand, without waiting for a change in the app.
  refresh();

  const painting = new Painting(app);
  // Clamps to the pixels that exist: in a picture 640 wide, x = 900 becomes 639 and x = -5 becomes
  // 0.
  const inside = ({ x, y }: Point): Point => ({
    x: Math.min(app.width - 1, Math.max(0, x)),
    y: Math.min(app.height - 1, Math.max(0, y)),
  });
  // The canvas's place is measured at each event, so scrolling is accounted for. With the left
  // edge at 100.25, a pointer at 130.6 is over column 30. There is no scaling, as one pixel of the
  // picture takes one CSS pixel.
  const pointAt = ({ clientX, clientY }: PointerEvent): Point => {
    const { left, top } = canvas.getBoundingClientRect();
    return { x: Math.floor(clientX - left), y: Math.floor(clientY - top) };
  };
  // The point is not clamped here, unlike that of a press: a stroke may run over the edge, and the
  // status bar then shows coordinates outside the picture.
  const move = (at: Point) => {
    place.textContent = `${at.x}, ${at.y}`;
    if (app.isDrawing) painting.move(at);
  };
  const { signal } = life;
  paper.addEventListener(
    'pointerdown',
    (event) => {
      // With the pointer captured, the area goes on receiving moves and the release when the hand
      // leaves it; otherwise a stroke let go outside would not be ended.
      area.setPointerCapture(event.pointerId);
      area.focus();
      painting.press(inside(pointAt(event)), event.button);
    },
    { signal },
  );
  // The browser would take the focus back from the question that the text tool has just asked.
  paper.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  area.addEventListener('pointermove', (event) => move(pointAt(event)), { signal });
  area.addEventListener('pointerup', () => painting.release(), { signal });
  area.addEventListener('pointercancel', () => painting.cancel(), { signal });
  // The secondary button goes to painting.press like the main one, so its menu is held back.
  area.addEventListener('contextmenu', (event) => (event.preventDefault(), event.stopPropagation()), { signal });
  area.addEventListener('keydown', (event) => event.key === 'Escape' && painting.cancel(), { signal });
  // Drives the same press, move and release as the pointer, beginning in the middle of the
  // picture, so both ways of drawing share one path.
  keyboardPen(
    {
      area,
      paper,
      scale: () => 1,
      start: () => ({ x: app.width / 2, y: app.height / 2 }),
      inside,
      isDown: () => app.isDrawing,
      press: (at, button) => painting.press(at, button),
      move,
      release: () => painting.release(),
    },
    life,
  );
  // Runs once the current code has finished, and leaves the focus alone if another window is on
  // top by then.
  life.after(0, () => winManager.isTopWindow(id) && area.focus());
}
