/*
 * Fills one window with a picture, a toolbar and a status bar, and answers keys, wheel, slides and
 * commands. New pictures go through load, which swaps the image once it has arrived and then
 * resets zoom and rotation; zooming and turning go through show, which also copies both values to
 * the app object. Name and folder change before loading starts, so quick steps count on from the
 * picture last asked for. Loads can overlap, and a counter lets the newest win.
 */
import { saveDisplaySettings } from '#shell/display/settings.ts';
import './image-viewer.css';
import { escape } from '#lib/escape.ts';
import { loadPicture } from '#lib/load-picture.ts';
import { createToolbar, type Toolbar } from '#shell/controls/create-toolbar.ts';
import { make } from '#shell/controls/make.ts';
import { PictureStage } from '#shell/controls/picture-stage.ts';
import { dialogs } from '#shell/dialogs.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type FileNode, type FilePath, vfs } from '#shell/files.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { wallpaperArt } from '#shell/wallpapers.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type AppImageViewer, defaultName, type ShownFile } from './image-viewer.ts';

const endings = ['bmp', 'png', 'jpg', 'jpeg', 'gif', 'pcx'];
/**
 * Either sign is enough: image data under any name, or a known ending whatever the content. A file
 * with a picture's name and broken content is therefore listed and fails only when loaded.
 */
const isPicture = ({ type, name = '', content = '' }: FileNode) =>
  type === 'file' &&
  (content.startsWith('data:image/') || endings.some((end) => name.toLowerCase().endsWith(`.${end}`)));

/** The picture files of a folder, in the order of their listing. */
export const picturesOf = (path: FilePath): FileNode[] => vfs.list(path).filter(isPicture);

/**
 * In rising order, since zoomBy moves by index. The list must contain 1, the zoom each loaded
 * picture starts with.
 */
const zooms = [0.1, 0.25, 0.5, 0.75, 1, 1.5, 2, 3, 4, 6, 8, 12, 16];
const slideTime = 3000;

/** One window with its picture. */
export class Viewer {
  private readonly app: AppImageViewer;
  private readonly window: WindowRecord;
  private readonly stage: PictureStage;
  private readonly status = make('div', 'status-pane');
  private readonly dimensions = make('div', 'status-pane imaging-size');
  private readonly toolbar: Toolbar;
  private name: string;
  private path: FilePath;
  /** The picture's own size; the element on the page learns it later. */
  private size = { width: 0, height: 0 };
  private zoom = 1;
  private rotation = 0;
  /** Counts the pictures asked for: one that arrives late does not push out a later one. */
  private turn = 0;
  /**
   * Stops the slide show; being undefined is what tells that none is running.
   */
  private endSlides: (() => void) | undefined;

  /**
   * The parameter hides the global window in here: body and life are those of the program's
   * window. In the other methods a bare "window" is the browser's.
   */
  constructor(app: AppImageViewer, window: WindowRecord, file: ShownFile, address: string | undefined) {
    this.app = app;
    this.window = window;
    this.name = file.name;
    this.path = file.path;
    const { life } = window;
    // The stage comes before the toolbar, because the tools ask it whether there is a picture.
    this.stage = new PictureStage('imaging-stage', life);
    const { element: table } = this.stage;
    this.toolbar = this.createTools();
    window.body.append(
      make('div', 'imaging', this.toolbar.element, table, make('div', 'status-bar', this.status, this.dimensions)),
    );
    table.addEventListener('keydown', (event) => this.onKey(event));
    table.addEventListener('wheel', (event) => {
      // Without Ctrl the wheel keeps its usual work. With it the browser's own zoom of the page is
      // held back.
      if (!event.ctrlKey) return;
      event.preventDefault();
      this.zoomBy(event.deltaY < 0 ? 1 : -1);
    });
    showInLanguage(life, () => winManager.setTitle(window.id, app.titleFor(this.name)));
    // Focus goes to the stage, since that is where the keys are heard.
    life.after(0, () => table.focus());
    void this.showFirst(address);
  }

  private get picture(): HTMLImageElement {
    return this.stage.picture;
  }

  private async showFirst(address: string | undefined): Promise<void> {
    // An address that was handed in goes before the stored file. If both are missing, the default
    // name still gets a picture, from the wallpaper art, which has to be prepared before its
    // address is asked for. Other names go on to load with an empty address.
    const stored = address || vfs.readFile(this.path, this.name);
    if (!stored && this.name === defaultName) {
      await wallpaperArt.prepare('clouds');
      await this.load(wallpaperArt.url('clouds'), this.name);
    } else await this.load(stored ?? '', this.name);
  }

  private createTools(): Toolbar {
    // The attribute and not the src property, which would not tell a missing address apart in the
    // same way. It stays absent until the first picture has loaded, and the tools that need one
    // stay disabled as long.
    const hasPicture = () => Boolean(this.picture.getAttribute('src'));
    const tool = (key: string, icon: string, action: () => unknown, isOffered = hasPicture) => ({
      icon: `tool-${icon}`,
      tooltip: () => t(`imaging.${key}`),
      action,
      // Asked again at each refresh, which is why load refreshes the toolbar after a picture has
      // arrived.
      disabled: () => !isOffered(),
    });
    const line = { separator: true };
    return createToolbar(
      {
        buttons: [
          tool(
            'open',
            'open',
            () => this.openOther(),
            () => true,
          ),
          line,
          tool(
            'previous',
            'previous',
            () => this.step(-1),
            () => true,
          ),
          tool(
            'next',
            'next',
            () => this.step(1),
            () => true,
          ),
          line,
          tool('zoomIn', 'zoom-in', () => this.zoomBy(1)),
          tool('zoomOut', 'zoom-out', () => this.zoomBy(-1)),
          tool('fit', 'fit', () => this.show(1, this.rotation)),
          line,
          tool('rotateLeft', 'rotate-left', () => this.show(this.zoom, (this.rotation + 270) % 360)),
          tool('rotateRight', 'rotate-right', () => this.show(this.zoom, (this.rotation + 90) % 360)),
          line,
          tool('wallpaper', 'wallpaper', () => this.setAsWallpaper()),
          tool('properties', 'properties', () => this.showProperties()),
          line,
          {
            icon: 'tool-play',
            label: () => t(this.endSlides ? 'imaging.btnSlideStop' : 'imaging.btnSlide'),
            action: () => this.toggleSlides(),
            pressed: () => this.endSlides !== undefined,
          },
        ],
      },
      this.window.life,
    );
  }

  private onKey(event: KeyboardEvent): void {
    // "=" stands beside "+" because on many keyboards it is the same key without Shift. Turning
    // left adds 270 and not -90, so the angle stays from 0 to 359: 0 becomes 270, and 90 becomes
    // 0.
    const keys: Record<string, () => unknown> = {
      ArrowLeft: () => this.step(-1),
      PageUp: () => this.step(-1),
      ArrowRight: () => this.step(1),
      PageDown: () => this.step(1),
      '+': () => this.zoomBy(1),
      '=': () => this.zoomBy(1),
      '-': () => this.zoomBy(-1),
      '0': () => this.show(1, this.rotation),
      '[': () => this.show(this.zoom, (this.rotation + 270) % 360),
      ']': () => this.show(this.zoom, (this.rotation + 90) % 360),
      ' ': () => this.toggleSlides(),
      F5: () => this.toggleSlides(),
    };
    const act = keys[event.key];
    // Combinations with Ctrl or Alt and unknown keys pass untouched, so the browser and the shell
    // can still have them.
    if (!act || event.ctrlKey || event.altKey) return;
    event.preventDefault();
    act();
  }

  // ── Pictures ──

  /** What cannot be loaded leaves the picture before it, its status and its size. */
  private async load(address: string, title: string): Promise<void> {
    // Each call takes its own number. If picture 2 is asked for while 1 is loading, the field says
    // 2, and the late arrival of 1 sees that it differs and gives up.
    const turn = ++this.turn;
    winManager.setTitle(this.window.id, this.app.titleFor(title));
    let arrived: HTMLImageElement;
    try {
      // Letters, digits, underscores and hyphens alone make a name and not an address; a data
      // address has a colon and so does not match. Such a name is put to the paint program, and if
      // that is absent or finds nothing, the text is tried as an address as it is.
      const isName = /^[\w-]+$/.test(address);
      arrived = await loadPicture((isName && (await window.appPaint?.addressOf?.(title, address))) || address);
    } catch {
      // The message appears only while the window has no picture yet, and the failure of an
      // overtaken request stays silent.
      if (turn === this.turn && !this.picture.getAttribute('src')) this.say(t('imaging.broken', title));
      return;
    }
    // Checked after the waiting and before the first change to the page, since a newer request or
    // the closing of the window may have come in between.
    if (turn !== this.turn || this.window.life.ended) return;
    this.picture.src = arrived.src;
    this.size = { width: arrived.naturalWidth, height: arrived.naturalHeight };
    this.stage.measure(this.size.width, this.size.height);
    this.say(t('imaging.statusReady', title));
    this.dimensions.textContent = `${this.size.width} x ${this.size.height} x 24bpp`;
    // Comes after measure, so the stage already knows the new size when it lays the picture out,
    // and the turn of the picture before is not carried over.
    this.show(1, 0);
    this.toolbar.refresh();
  }

  private say(text: string): void {
    this.status.textContent = text;
  }

  private step(direction: 1 | -1): void {
    const pictures = picturesOf(this.path);
    const count = pictures.length;
    // One picture has no neighbour, so a slide show in such a folder runs without changing
    // anything.
    if (count <= 1) return;
    // A name missing from the folder gives -1 and is lifted to 0, so it counts as the first
    // picture.
    const at = Math.max(
      0,
      pictures.findIndex(({ name }) => name === this.name),
    );
    // Adding the count keeps the sum from going below zero: with three pictures, left from 0 gives
    // (0 - 1 + 3) % 3 = 2, the last, and right from 2 gives 0.
    const { name = '', content = '' } = pictures[(at + direction + count) % count]!;
    this.remember(name, this.path);
    void this.load(content, name);
  }

  /**
   * Separate copies of the path go to this window and to the app, so neither can change the
   * other's. With several windows open, the app holds the values of the one that changed last.
   */
  private remember(name: string, path: FilePath): void {
    this.name = name;
    this.path = [...path];
    this.app.currentFileName = name;
    this.app.currentPath = [...path];
  }

  private openOther(): void {
    fileDialog.show({
      mode: 'open',
      path: this.path,
      filters: [{ label: t('imaging.filter'), exts: endings }, allFiles()],
      parent: this.window.id,
      onOk: (path, name) => {
        // Remembered first, so the next step already goes through the folder of the chosen file.
        this.remember(name, path);
        void this.load(vfs.readFile(path, name) ?? '', name);
      },
    });
  }

  // ── How it lies in the window ──

  private zoomBy(direction: 1 | -1): void {
    // The current zoom is in the list, as nothing but its values and 1 reaches show. From 1 one
    // step up gives 1.5; at 16 and at 0.1 the index is held and the zoom stays.
    const at = zooms.indexOf(this.zoom);
    this.show(zooms[Math.min(zooms.length - 1, Math.max(0, at + direction))]!, this.rotation);
  }

  private show(zoom: number, rotation: number): void {
    this.zoom = this.app.zoomLevel = zoom;
    this.rotation = this.app.rotation = rotation;
    this.stage.show(zoom, rotation);
  }

  // ── Commands ──

  private toggleSlides(): void {
    if (this.endSlides) {
      this.endSlides();
      this.endSlides = undefined;
      this.say(t('imaging.statusSlideshowStopped'));
    } else {
      // The timer belongs to the window's life and calls step like a key does. Stepping by hand
      // does not restart it, so the next slide may follow sooner than three seconds.
      this.endSlides = this.window.life.every(slideTime, () => this.step(1));
      this.say(t('imaging.statusSlideshowActive'));
    }
    // Found by position: the slide show button has to remain the last of the toolbar, or another
    // button would get this label.
    const label = this.toolbar.buttons.at(-1)?.querySelector('.picture + span');
    if (label) label.textContent = t(this.endSlides ? 'imaging.btnSlideStop' : 'imaging.btnSlide');
    this.toolbar.refresh();
  }

  private setAsWallpaper(): void {
    const wallpaper = this.picture.getAttribute('src');
    const { appDialogs } = window;
    if (!wallpaper || !appDialogs) return;
    // Written before it is applied. If the settings cannot be kept, the desktop stays as it was
    // and does not show a wallpaper that was not stored.
    const kept = saveDisplaySettings({ wallpaper, wallpaperMode: 'stretch' }, { quietly: true });
    if (!kept) {
      dialogs.alert(t('imaging.wallpaperRefused'), t('imaging.title'), { icon: 'warning' });
      return;
    }
    appDialogs.applyDisplaySettings(kept);
    window.soundSys?.playDing();
    // The message is markup, as the bold name shows, so the file name is escaped before it goes
    // in.
    winManager.openDialog({
      title: inLanguage(['Свойства экрана', 'Display Properties']),
      icon: 'info',
      message: inLanguage([
        `Рисунок <b>${escape(this.name)}</b> успешно установлен в качестве фона рабочего стола!`,
        `The picture <b>${escape(this.name)}</b> is now the wallpaper of the desktop!`,
      ]),
      parent: this.window.id,
    });
  }

  private showProperties(): void {
    const { width, height } = this.size;
    // The root is left out, so My Computer, C:, Art reads as C:\Art.
    const folder = this.path.filter((key) => key !== 'My Computer').join('\\');
    // Three bytes a pixel for 24 bits: 640 x 480 x 3 is 921600 bytes, or 900 KB. This is the
    // unpacked size, not that of the file.
    const kilobytes = Math.round((width * height * 3) / 1024);
    dialogs.alert(t('imaging.about', this.name, folder, width, height, kilobytes), t('imaging.title'), {
      icon: 'imaging',
      parent: this.window.id,
    });
  }
}
