import './paint.css';
import './texts.ts';
import { openColourDialog } from '#shell/colour-dialog.ts';
import { OpenDocument } from '#shell/document.ts';
import type { FilePath } from '#shell/files.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { largestSide } from './drawing.ts';
import { Gestures } from './gestures.ts';
import { oldPoster } from './old-poster.ts';
import type { AppPaint } from './paint.ts';
import { buildPanels, type Panels } from './panels.ts';
import { isPicture, load, pictureFilters, write } from './picture-file.ts';
import { pointerFor } from './pointers.ts';
import { resizeByHandles } from './resizing.ts';
import { copyOf, displayPiece, type Selection, stampSelection } from './selection.ts';
import type { Plot, Point } from './shapes.ts';
import { Sheet } from './sheet.ts';
import { commitText, renderTextBox, type TextBox } from './text-box.ts';
import type { Curve } from './tools/curve.ts';
import { finishPolygon, type Polygon } from './tools/polygon.ts';
import type { ToolId } from './tools.ts';
import { UndoLists } from './undo.ts';

/** A press of the pointer that goes on until the button is let go. */
export interface Drag {
  kind: string;
  start: Point;
  end: Point;
  /** Where the pointer is, or was a moment ago. */
  at: Point;
  button: number;
  color?: string;
  /** The picture as it was at the press. */
  snap?: ImageData;
  plot?: Plot;
  points?: Point[];
  /** The press has finished a text: a mere click beside it begins no other. */
  endsText?: boolean;
}

const undoMemory = 128 * 1024 * 1024;
const white = '#ffffff';

/** One Paint window: its picture, the tools in use on it, and its file. */
export class PaintSession {
  readonly app: AppPaint;
  readonly win: WindowRecord;
  readonly doc: OpenDocument;
  readonly sheet = new Sheet(oldPoster.width, oldPoster.height);
  readonly gestures: Gestures;
  readonly panels: Panels;
  private readonly steps = new UndoLists(undoMemory);
  fg = '#000000';
  bg = white;
  tool: ToolId = 'pencil';
  prevTool: ToolId = 'pencil';
  readonly opts = { eraser: 1, brush: 1, airbrush: 0, line: 0, shape: 0, opaque: true };
  zoom = 1;
  grid = false;
  selection: Selection | undefined;
  drag: Drag | undefined;
  curve: Curve | undefined;
  poly: Polygon | undefined;
  textBox: TextBox | undefined;
  dirty = false;
  /** The address of a picture on its way: the white one that stands in for it is not drawn on, nor saved over its file. */
  loading: string | undefined;

  constructor(
    app: AppPaint,
    win: WindowRecord,
    shown: { fileName: string | null; path: FilePath; shown?: string | null | undefined },
  ) {
    this.app = app;
    this.win = win;
    this.panels = buildPanels(this);
    this.gestures = new Gestures(this);
    this.doc = new OpenDocument(win, {
      ...shown,
      program: () => t('paint.title'),
      untitled: () => t('paint.untitledName'),
      displayName: (fileName) => app.displayName({ fileName }),
      question: (name) => t('paint.saveChanges', name),
      filters: pictureFilters,
      proposedName: () => '*.bmp',
      isModified: () => this.dirty || Boolean(this.textBox?.element.value.trim()),
      canShow: isPicture,
      write: (path, name) => write(this, path, name),
      onSaved: (name) => app.remember(name, this.doc.path),
      onDiscarded: (name) => window.appPinnet?.onDocumentDiscarded?.('paint', name),
    });
    resizeByHandles(this);
    app.sessions.add(this);
    win.life.onEnd(() => app.sessions.delete(this));
    showInLanguage(win.life, () => this.showHelp());
    this.selectTool(this.tool);
    this.updateColors();
    win.life.after(0, () => winManager.isTopWindow(win.id) && this.sheet.area.focus());
  }

  get canvas(): HTMLCanvasElement {
    return this.sheet.canvas;
  }
  get pen(): CanvasRenderingContext2D {
    return this.sheet.pen;
  }
  get undoStack(): readonly ImageData[] {
    return this.steps.undoStack;
  }
  get redoStack(): readonly ImageData[] {
    return this.steps.redoStack;
  }

  // ── Tools and colours ──

  selectTool(tool: ToolId): void {
    const returns = (id: ToolId) => id === 'picker' || id === 'magnifier';
    if (tool !== this.tool) this.commitAll();
    if (returns(tool) && !returns(this.tool)) this.prevTool = this.tool;
    this.tool = tool;
    this.panels.showTool();
    this.showPointer();
    this.showHelp();
  }

  private showPointer(): void {
    this.sheet.area.style.setProperty('--paint-pointer', pointerFor(this));
  }

  private showHelp(): void {
    this.panels.setStatus(t(`paint.help.${this.tool}`));
  }

  get lineWidth(): number {
    return this.opts.line + 1;
  }

  colorOf(button: number): string {
    return button === 2 ? this.bg : this.fg;
  }

  chooseColor(colour: string, button = 0): void {
    this[button === 2 ? 'bg' : 'fg'] = colour;
    this.updateColors();
  }

  /** Shows both colours, also where a text or a piece depends on them. */
  updateColors(): void {
    this.panels.updateColors();
    renderTextBox(this);
    this.refreshSelection();
  }

  setOption<K extends keyof PaintSession['opts']>(name: K, value: PaintSession['opts'][K]): void {
    this.opts[name] = value;
    this.panels.renderOptions();
    this.showPointer();
    renderTextBox(this);
    this.refreshSelection();
  }

  /** The palette is that of all windows. */
  editColor(index: number): void {
    const { fg } = this;
    const { paletteColors, sessions } = this.app;
    const before = paletteColors[index] ?? fg;
    const change = (colour: string) => {
      if (index in paletteColors) paletteColors[index] = colour;
      for (const { panels } of sessions) panels.updateColors();
      this.chooseColor(colour);
    };
    openColourDialog({
      colour: before,
      parent: this.win.id,
      icon: 'paint',
      onChange: change,
      onCancel: () => {
        change(before);
        this.chooseColor(fg);
      },
    });
  }

  // ── How it is shown ──

  /** Goes closer or back; `centre` is the place that stays in the middle. */
  setZoom(zoom: number, centre?: Point): void {
    commitText(this);
    this.zoom = zoom;
    this.applyZoom();
    if (this.tool === 'magnifier') this.panels.renderOptions();
    if (!centre) return;
    const { area } = this.sheet;
    area.scrollTo(centre.x * zoom - area.clientWidth / 2, centre.y * zoom - area.clientHeight / 2);
  }

  applyZoom(): void {
    this.sheet.applyZoom(this.zoom, this.grid);
    this.showPointer();
    this.renderSelectionBox();
  }

  showGrid(isOn: boolean): void {
    this.grid = isOn;
    this.applyZoom();
  }

  showSize(width: number, height: number): void {
    this.panels.setSize(`${Math.abs(width)}x${Math.abs(height)}`);
  }

  /** The nearest place on the picture, its right and lower edge included. */
  inside({ x, y }: Point): Point {
    const { width, height } = this.canvas;
    return { x: Math.min(width, Math.max(0, x)), y: Math.min(height, Math.max(0, y)) };
  }

  /** Shows the piece that floats, and its frame. */
  refreshSelection(): void {
    const { selection, sheet } = this;
    const piece = selection?.lifted && displayPiece(this);
    if (selection && piece) sheet.showPiece(piece, selection);
  }

  renderSelectionBox(): void {
    const { selection, sheet } = this;
    sheet.clearOverlay();
    if (!selection) return;
    const { x, y, w, h, outline } = selection;
    const corners = outline ?? [
      { x: 0, y: 0 },
      { x: w, y: 0 },
      { x: w, y: h },
      { x: 0, y: h },
    ];
    this.refreshSelection();
    sheet.drawFrame(corners.map((corner) => ({ x: x + corner.x, y: y + corner.y })));
  }

  // ── The picture and its former states ──

  snapshot(): ImageData {
    return this.pen.getImageData(0, 0, this.canvas.width, this.canvas.height);
  }

  /** Before each change: keeps the picture as it is, and answers it. */
  pushUndo(): ImageData {
    const picture = this.snapshot();
    this.steps.push(picture);
    this.dirty = true;
    return picture;
  }

  undo(): void {
    this.commitAll();
    this.goTo(this.steps.undo(this.snapshot()));
  }

  redo(): void {
    this.commitAll();
    this.goTo(this.steps.redo(this.snapshot()));
  }

  private goTo(picture: ImageData | undefined): void {
    if (!picture) return;
    this.putBack(picture);
    this.dirty = true;
  }

  private putBack(picture: ImageData): void {
    if (picture.width !== this.canvas.width || picture.height !== this.canvas.height) {
      this.resize(picture.width, picture.height, white);
    }
    this.pen.putImageData(picture, 0, 0);
  }

  /** The picture keeps its upper left corner; what is new has one colour. */
  resize(width: number, height: number, fill: string): void {
    const before = copyOf(this.canvas);
    this.setSize(width, height);
    this.pen.fillStyle = fill;
    this.pen.fillRect(0, 0, width, height);
    this.pen.drawImage(before, 0, 0);
  }

  /** Changes the size and leaves the picture empty. */
  setSize(width: number, height: number): void {
    this.canvas.width = Math.min(largestSide, width);
    this.canvas.height = Math.min(largestSide, height);
    this.pen.imageSmoothingEnabled = false;
    this.applyZoom();
  }

  /** A white picture without a past. */
  startAnew(): void {
    this.letGo();
    this.loading = undefined;
    this.pen.fillStyle = white;
    this.pen.fillRect(0, 0, this.canvas.width, this.canvas.height);
    this.steps.clear();
    this.dirty = false;
    this.applyZoom();
  }

  load(content: unknown, fileName = this.doc.fileName): Promise<void> {
    return load(this, content, fileName);
  }

  /** Makes everything that is still in progress part of the picture. */
  commitAll(): void {
    commitText(this);
    if (this.selection?.lifted) stampSelection(this);
    finishPolygon(this);
    this.letGo();
  }

  /** Forgets what is in progress; whatever it has drawn stays. */
  private letGo(): void {
    this.textBox?.element.remove();
    this.textBox = undefined;
    this.selection = undefined;
    this.drag = undefined;
    this.curve = undefined;
    this.poly = undefined;
    this.sheet.clearOverlay();
  }

  forgetSelection(): void {
    this.selection = undefined;
    this.sheet.clearOverlay();
  }

  /** Takes back what the gesture in progress has drawn, given the last step before it. */
  cancel(stepBefore: ImageData | undefined): void {
    const start = this.curve?.snap ?? this.poly?.snap;
    const last = this.undoStack.at(-1);
    const isNew = last !== undefined && (last === start || last !== stepBefore);
    if (isNew) this.putBack(this.steps.takeBack()!);
    else if (this.selection?.lifted) stampSelection(this);
    this.letGo();
  }
}
