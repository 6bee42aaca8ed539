import { loadPicture } from '#lib/load-picture.ts';
import { type FilePath, paths } from '#shell/files.ts';
import type { KnownFile } from '#shell/known-file.ts';
import { addTexts, t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { applyEffect, mosaic, type PixelEffect } from './filters.ts';
import { type KeptLayer, keep, type Layer, makeLayer, pixelsOf, restore } from './layers.ts';

addTexts({
  'tintforge.title': ['Tintforge', 'Tintforge'],
  'tintforge.layerBg': ['Фон', 'Background'],
  'tintforge.histNewDoc': ['Новый документ', 'New Document'],
  'tintforge.histDelLayer': ['Удаление слоя', 'Delete Layer'],
  'tintforge.errDelOnlyLayer': ['Нельзя удалить единственный слой.', 'The only layer cannot be deleted.'],
});

type Pen = CanvasRenderingContext2D;

export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** How the whole document was after something had been done. */
export interface Step {
  name: string;
  layerIndex: number;
  layers: KeptLayer[];
}

const historyMemory = 128 * 1024 * 1024;
const untitled = 'Untitled-1.tfd';

/** The layered image editor. Its document outlives its windows, and all of them show the same one. */
export class AppTintforge {
  readonly width = 440;
  readonly height = 320;
  currentTool = 'brush';
  fgColor = '#000000';
  bgColor = '#ffffff';
  brushSize = 4;
  opacity = 1;
  textSize = 24;
  /** Rectangles and ellipses are drawn whole, not as an outline. */
  isFilled = false;
  /** The topmost first. */
  layers: Layer[] = [];
  activeLayerIndex = 0;
  history: Step[] = [];
  historyIndex = -1;
  currentFileName = untitled;
  currentPath: FilePath = [...paths.pictures];
  isDrawing = false;
  startX = 0;
  startY = 0;
  selection: Box | undefined;
  /** How the document was when it was last written, or new. */
  savedStep: Step | undefined;
  /** The picture that it was last written to: only there it may be written again without a question. */
  savedAs: KnownFile | undefined;
  /** What the windows do when the document or a setting is no longer what they show. */
  readonly views = new Set<() => void>();

  open(fileName = untitled, initialImage?: string, path?: FilePath): WindowRecord {
    this.currentFileName = fileName;
    if (path) this.currentPath = [...path];
    const opened = winManager.createWindow({
      id: newWindowId('app_tf_'),
      title: this.title,
      icon: 'tintforge',
      width: 680,
      height: 520,
      minWidth: 420,
      minHeight: 390,
    });
    void this.show(opened, initialImage);
    return opened;
  }

  private async show(opened: WindowRecord, initialImage?: string): Promise<void> {
    const { fillWindow } = await import('./window.ts');
    if (opened.life.ended) return;
    if (initialImage || !this.layers.length) this.newDocument();
    fillWindow(this, opened);
    if (initialImage)
      this.loadImageOntoActiveLayer(initialImage, () => {
        this.pushHistory(this.currentFileName);
        this.savedStep = this.history[this.historyIndex];
      });
  }

  get title(): string {
    return `${this.currentFileName} @ 100% (RGB/8) - ${t('tintforge.title')}`;
  }

  get activeLayer(): Layer | undefined {
    return this.layers[this.activeLayerIndex];
  }

  /** Lets all windows show the document as it is now. */
  refresh(): void {
    for (const view of this.views) view();
  }

  // ── Layers ──

  createLayer(name: string, isBackground = false): Layer {
    return makeLayer(name, this.width, this.height, isBackground);
  }

  compositeLayers(surface: Pen): void {
    surface.clearRect(0, 0, this.width, this.height);
    for (const { canvas, visible, opacity } of this.layers.toReversed()) {
      if (!visible) continue;
      surface.globalAlpha = opacity;
      surface.drawImage(canvas, 0, 0);
    }
    surface.globalAlpha = 1;
  }

  newDocument(): void {
    this.layers = [this.createLayer(t('tintforge.layerBg'), true)];
    this.activeLayerIndex = 0;
    this.selection = undefined;
    this.pushHistory(t('tintforge.histNewDoc'));
    this.savedStep = this.history[this.historyIndex];
    this.savedAs = undefined;
  }

  /** Closed with its last window, the document makes room for a new one. */
  forget(): void {
    Object.assign(this, { layers: [], history: [], historyIndex: -1, savedStep: undefined, savedAs: undefined });
  }

  /** Puts a layer above the active one. */
  addLayer(layer: Layer, stepName: string): void {
    this.layers.splice(this.activeLayerIndex, 0, layer);
    this.pushHistory(stepName);
  }

  addEmptyLayer(): void {
    const layer = this.createLayer(t('tintforge.newLayerName', this.layers.length));
    this.addLayer(layer, t('tintforge.histAddLayer'));
  }

  duplicateLayer(): void {
    const { activeLayer } = this;
    if (!activeLayer) return;
    const copy = this.createLayer(t('tintforge.copyName', activeLayer.name));
    copy.context.drawImage(activeLayer.canvas, 0, 0);
    copy.opacity = activeLayer.opacity;
    this.addLayer(copy, t('tintforge.histCopyLayer'));
  }

  selectLayer(index: number): void {
    if (index === this.activeLayerIndex || !this.layers[index]) return;
    this.activeLayerIndex = index;
    this.refresh();
  }

  /** One up (-1) or down (1) in the stack. */
  moveLayer(direction: -1 | 1): void {
    const { activeLayer, activeLayerIndex } = this;
    const to = activeLayerIndex + direction;
    if (!activeLayer || !this.layers[to]) return;
    this.layers.splice(activeLayerIndex, 1);
    this.layers.splice(to, 0, activeLayer);
    this.activeLayerIndex = to;
    this.pushHistory(t('tintforge.histMoveLayer'));
  }

  mergeDown(): void {
    const { activeLayer, activeLayerIndex } = this;
    const lower = this.layers[activeLayerIndex + 1];
    if (!activeLayer || !lower) return;
    lower.context.globalAlpha = activeLayer.visible ? activeLayer.opacity : 0;
    lower.context.drawImage(activeLayer.canvas, 0, 0);
    lower.context.globalAlpha = 1;
    this.layers.splice(activeLayerIndex, 1);
    this.pushHistory(t('tintforge.histMergeDown'));
  }

  flatten(): void {
    const all = this.createLayer(t('tintforge.layerBg'), true);
    for (const { canvas, visible, opacity } of this.layers.toReversed()) {
      all.context.globalAlpha = visible ? opacity : 0;
      all.context.drawImage(canvas, 0, 0);
    }
    all.context.globalAlpha = 1;
    this.layers = [all];
    this.activeLayerIndex = 0;
    this.pushHistory(t('tintforge.histFlatten'));
  }

  deleteLayer(): void {
    if (this.layers.length <= 1) {
      window.alert(t('tintforge.errDelOnlyLayer'));
      return;
    }
    this.layers.splice(this.activeLayerIndex, 1);
    this.activeLayerIndex = Math.max(0, this.activeLayerIndex - 1);
    this.pushHistory(t('tintforge.histDelLayer'));
  }

  /** Draws a picture in the middle of the active layer, made smaller if it would not fit. Answers whether it is there. */
  loadImageOntoActiveLayer(address: string, then: () => void): Promise<boolean> {
    return this.loadImageOnto(this.activeLayer, address, then);
  }

  /** The same on a layer of its own, above the active one. */
  placeImage(name: string, address: string): Promise<boolean> {
    const layer = this.createLayer(name.replace(/\.\w+$/, ''));
    return this.loadImageOnto(layer, address, () => this.addLayer(layer, `${t('tintforge.histPlace')} ${name}`));
  }

  private async loadImageOnto(layer: Layer | undefined, address: string, then: () => void): Promise<boolean> {
    try {
      const picture = await loadPicture(address);
      const { naturalWidth, naturalHeight } = picture;
      const scale = Math.min(1, this.width / naturalWidth, this.height / naturalHeight);
      const [w, h] = [Math.round(naturalWidth * scale), Math.round(naturalHeight * scale)];
      if (!layer) return false;
      layer.context.imageSmoothingEnabled = scale < 1;
      layer.context.drawImage(picture, Math.floor((this.width - w) / 2), Math.floor((this.height - h) / 2), w, h);
      then();
      return true;
    } catch (error) {
      console.warn('A picture could not be loaded', error);
      return false;
    }
  }

  // ── History ──

  /** Records the document as it is after a step. */
  pushHistory(name: string): void {
    if (!this.activeLayer) return;
    const before = this.history[this.historyIndex]?.layers ?? [];
    this.history.length = this.historyIndex + 1;
    this.history.push({ name, layerIndex: this.activeLayerIndex, layers: keep(this.layers, before) });
    while (this.history.length > 2 && this.memory > historyMemory) this.history.shift();
    this.historyIndex = this.history.length - 1;
    this.refresh();
  }

  private get memory(): number {
    const pictures = new Set(this.history.flatMap(({ layers }) => layers.map(({ data }) => data)));
    return [...pictures].reduce((sum, { data }) => sum + data.length, 0);
  }

  /** Puts the whole document back as it was after that step. */
  goTo(index: number): void {
    const step = this.history[index];
    if (!step || index === this.historyIndex) return;
    this.historyIndex = index;
    this.layers = restore(step.layers);
    this.activeLayerIndex = step.layerIndex;
    this.refresh();
  }

  undo(): void {
    if (this.historyIndex > 0) this.goTo(this.historyIndex - 1);
  }

  redo(): void {
    this.goTo(this.historyIndex + 1);
  }

  // ── Filters ──

  applyPixelEffect(effect: PixelEffect): void {
    this.changePixels((image) => applyEffect(image, effect));
  }

  applyMosaicFilter(blockSize = 8): void {
    this.changePixels((image) => mosaic(image, blockSize));
  }

  /** For what looks at more than one pixel at a time. */
  changePixels(change: (image: ImageData) => void): void {
    const layer = this.activeLayer;
    if (!layer) return;
    const image = pixelsOf(layer);
    change(image);
    layer.context.putImageData(image, 0, 0);
    this.refresh();
  }
}
