/*
 * Shows a folder's pictures as thumbnails or one at a time, with zoom, turning, a slide show and a
 * wallpaper command. Clicks, keys, tools and the timer change a few public fields and then call
 * renderAll, which reads the folder anew and brings the visible parts into line. The elements
 * exist only while the window is open, whereas folder, choice and zoom stay in the object.
 * Pictures may arrive late, so drawing repeats itself until each one has an address.
 */
import { saveDisplaySettings } from '#shell/display/settings.ts';
import './texts.ts';
import './snapvale.css';
import { announce } from '#shell/controls/announce.ts';
import { createToolbar, type Toolbar } from '#shell/controls/create-toolbar.ts';
import { make, picture } from '#shell/controls/make.ts';
import { PictureStage } from '#shell/controls/picture-stage.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { wallpaperArt } from '#shell/wallpapers.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type FolderId, folders, type Picture, picturesOf, rememberSize } from './folders.ts';

const slideTime = 1800;
/**
 * Percentages in rising order. zoomBy looks up the current value here, so viewerZoom should be set
 * only to one of these.
 */
const zooms = [25, 50, 75, 100, 150, 200, 300, 400];
/** What stands for a folder's sign in the machine's own icons. */
const icons: Record<string, string> = { '📁': 'folder-pictures', '💿': 'drive-d', '🖼️': 'file-bmp' };

/**
 * What build makes for one window; it is dropped as a whole when the window closes.
 */
interface Parts {
  window: WindowRecord;
  toolbar: Toolbar;
  tree: HTMLElement;
  preview: HTMLElement;
  list: HTMLElement;
  stage: PictureStage;
  status: HTMLElement;
  place: HTMLElement;
}

/** The image browser of the magazine's disc. */
export class AppSnapvale {
  readonly windowId = 'win-snapvale';
  currentFolder: FolderId = 'my-pictures';
  viewMode: 'thumbs' | 'viewer' = 'thumbs';
  selectedIndex = 0;
  viewerZoom = 100;
  viewerRotation = 0;
  slideshowTimer: ReturnType<typeof setInterval> | null = null;
  /**
   * Undefined while no window is open, which is how the drawing methods know to do nothing.
   */
  private parts: Parts | undefined;
  /** The folder whose thumbnails are shown, to redraw them only when they changed. */
  private shownList = '';

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: this.windowId,
      title: 'Snapvale 32',
      icon: 'snapvale',
      width: 660,
      height: 460,
      minWidth: 460,
      minHeight: 320,
      // The timer belongs to this object and not to the window, so it has to be stopped by hand.
      onClose: () => {
        this.stopSlideshow();
        this.parts = undefined;
      },
    });
    // An empty body means a new window. An open one is returned with its contents as they are.
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  private build(window: WindowRecord): void {
    // The slide show looks for this id on each tick to learn whether the window still stands.
    window.element.id = this.windowId;
    // The new list starts empty. With the old value kept, renderList would think it already
    // filled.
    this.shownList = '';
    const { life } = window;
    const title = (key: string) => {
      const label = make('div', 'snapvale-title');
      showInLanguage(life, () => {
        label.textContent = t(`snapvale.${key}`);
      });
      return label;
    };
    const parts: Parts = {
      window,
      toolbar: this.createTools(window),
      tree: make('div', 'snapvale-tree sunken'),
      preview: make('div', 'snapvale-preview sunken'),
      list: make('div', 'snapvale-list sunken'),
      stage: new PictureStage('snapvale-stage sunken', life),
      status: make('div', 'status-pane'),
      place: make('div', 'status-pane snapvale-place'),
    };
    // Has to be set before the first drawing, which the showInLanguage call below sets off.
    this.parts = parts;
    const { toolbar, tree, preview, list, status, place } = parts;
    const { element: stage, picture: shown } = parts.stage;
    // The stage cannot know a picture's own dimensions before it has loaded.
    shown.addEventListener('load', () => parts.stage.measure(shown.naturalWidth, shown.naturalHeight));
    const root = make(
      'div',
      'snapvale',
      toolbar.element,
      make('div', 'snapvale-side', title('folders'), tree, title('preview'), preview),
      list,
      stage,
      make('div', 'status-bar', status, place),
    );
    // A plain div takes no focus without a tabIndex, and the arrow keys depend on which of the two
    // has it.
    for (const each of [tree, list]) Object.assign(each, { tabIndex: 0, role: 'listbox' });
    root.addEventListener('keydown', (event) => this.onKey(event));
    // A press between the thumbnails gives -1, which select ignores.
    list.addEventListener('pointerdown', (event) => this.select(this.indexAt(event)));
    list.addEventListener('dblclick', (event) => this.indexAt(event) >= 0 && this.setView('viewer'));
    stage.addEventListener('dblclick', () => this.setView('thumbs'));
    window.body.append(root);
    showInLanguage(life, () => {
      // Names in the list may be translated, so the thumbnails are made again when the language
      // changes.
      this.shownList = '';
      this.renderAll();
    });
    // Focus waits until the code that is opening the window has finished.
    life.after(0, () => list.focus());
  }

  private createTools({ life }: WindowRecord): Toolbar {
    const line = { separator: true };
    // Makes one button. Only tools with a state, such as the view or the slide show, get a pressed
    // function, and toolbar.refresh in renderAll brings them up to date.
    const tool = (key: string, icon: string, action: () => void, pressed?: () => boolean) => ({
      icon: `tool-${icon}`,
      tooltip: () => t(`snapvale.${key}`),
      action,
      ...(pressed && { pressed }),
    });
    return createToolbar(
      {
        buttons: [
          tool(
            'thumbs',
            'views',
            () => this.setView('thumbs'),
            () => this.viewMode === 'thumbs',
          ),
          tool(
            'viewer',
            'preview',
            () => this.setView('viewer'),
            () => this.viewMode === 'viewer',
          ),
          line,
          tool('previous', 'previous', () => this.stepImage(-1)),
          tool('next', 'next', () => this.stepImage(1)),
          line,
          tool('zoomIn', 'zoom-in', () => this.zoomBy(1)),
          tool('zoomOut', 'zoom-out', () => this.zoomBy(-1)),
          tool('rotate', 'rotate-right', () => this.rotate()),
          line,
          tool(
            'slideshow',
            'play',
            () => this.toggleSlideshow(),
            () => this.slideshowTimer !== null,
          ),
          tool('wallpaper', 'wallpaper', () => this.setAsWallpaper()),
          line,
          tool('about', 'help', () => this.showAbout()),
        ],
      },
      life,
    );
  }

  /**
   * The position among the list's children equals the index in getCurrentImages, because
   * renderList makes one thumbnail per picture in the same order. Anything outside a thumbnail
   * gives -1.
   */
  private indexAt(event: Event): number {
    const thumb = (event.target as Element).closest('.snapvale-thumb');
    return thumb ? [...this.parts!.list.children].indexOf(thumb) : -1;
  }

  /**
   * Looks the key up in a table made for this press, so the actions see the present folder and
   * width. The tree's own arrows win over the general ones while the tree has the focus.
   */
  private onKey(event: KeyboardEvent): void {
    const { list, tree, toolbar } = this.parts!;
    if (toolbar.element.contains(event.target as Node)) return; // Its buttons have keys of their own.
    // A thumbnail takes 104 pixels of width: 440 gives 432 / 104, so 4 in a row. A list that is
    // not displayed measures 0, which would come to -1, and the lower limit makes it 1.
    const perRow = Math.max(1, Math.floor((list.clientWidth - 8) / 104));
    const at = folders.findIndex(({ id }) => id === this.currentFolder);
    // Adding the length before the remainder keeps the result from going negative: from the first
    // of three folders, up gives (0 - 1 + 3) % 3 = 2.
    const folder = (direction: number) => () =>
      this.selectFolder(folders[(at + direction + folders.length) % folders.length]!.id);
    const inTree: Record<string, () => void> = { ArrowUp: folder(-1), ArrowDown: folder(1) };
    const keys: Record<string, () => void> = {
      ArrowLeft: () => this.stepImage(-1),
      ArrowRight: () => this.stepImage(1),
      PageUp: () => this.stepImage(-1),
      PageDown: () => this.stepImage(1),
      // Up and down stop at the edges, since select refuses an index outside the list; left and
      // right go through stepImage and wrap.
      ArrowUp: () => this.select(this.selectedIndex - perRow),
      ArrowDown: () => this.select(this.selectedIndex + perRow),
      Home: () => this.select(0),
      End: () => this.select(this.getCurrentImages().length - 1),
      Enter: () => this.setView(this.viewMode === 'thumbs' ? 'viewer' : 'thumbs'),
      Escape: () => this.setView('thumbs'),
      '+': () => this.zoomBy(1),
      '=': () => this.zoomBy(1),
      '-': () => this.zoomBy(-1),
      r: () => this.rotate(),
      // The same key on a Russian keyboard layout.
      к: () => this.rotate(),
      ' ': () => this.toggleSlideshow(),
    };
    const act = (event.target === tree && inTree[event.key]) || keys[event.key];
    // Unknown keys and those with Ctrl or Alt keep their usual effect, as preventDefault comes
    // only after this.
    if (!act || event.ctrlKey || event.altKey) return;
    event.preventDefault();
    act();
  }

  // ── What is chosen ──

  getCurrentImages(): Picture[] {
    return picturesOf(this.currentFolder);
  }

  /**
   * Starts the folder at its first picture, upright and at 100 percent. The view mode stays, so a
   * viewer remains a viewer.
   */
  selectFolder(id: FolderId): void {
    if (!folders.some((folder) => folder.id === id)) return;
    this.currentFolder = id;
    this.selectedIndex = 0;
    this.viewerRotation = 0;
    this.viewerZoom = 100;
    this.renderAll();
  }

  private select(index: number): void {
    // Serves as the range check for callers: -1 from a missed click, a row too far, or End in an
    // empty folder all find no picture. The zoom is kept from picture to picture, the turn is not.
    if (!this.getCurrentImages()[index]) return;
    this.selectedIndex = index;
    this.viewerRotation = 0;
    this.renderAll();
  }

  stepImage(direction: number): void {
    const { length } = this.getCurrentImages();
    // Wraps at both ends: with 8 pictures, -1 from index 0 gives 7 and +1 from 7 gives 0. An empty
    // folder is left out, as a remainder by 0 is NaN.
    if (length > 0) this.select((this.selectedIndex + direction + length) % length);
  }

  private setView(mode: 'thumbs' | 'viewer'): void {
    this.viewMode = mode;
    // Drawing comes before focusing, because it is what unhides the pane, and a hidden element
    // cannot take the focus.
    this.renderAll();
    if (mode === 'thumbs') this.parts?.list.focus();
    else this.parts?.stage.element.focus();
  }

  private zoomBy(direction: 1 | -1): void {
    // From 100, at position 3, one step in gives 150. At 25 and 400 the limits hold the value
    // where it is.
    const at = zooms.indexOf(this.viewerZoom) + direction;
    this.viewerZoom = zooms[Math.min(zooms.length - 1, Math.max(0, at))]!;
    // Thumbnails have no zoom, so using it leads to the viewer.
    this.viewMode = 'viewer';
    this.renderAll();
  }

  private rotate(): void {
    // Quarter turns: 270 is followed by 0.
    this.viewerRotation = (this.viewerRotation + 90) % 360;
    this.renderAll();
  }

  // ── What is shown ──

  renderAll(): void {
    // Timers, image loads and finished paintings can call this after the window has closed.
    if (!this.parts) return;
    const { toolbar, list, stage, status, place } = this.parts;
    const pictures = this.getCurrentImages();
    // The folder may have shrunk since the choice was made; then its first picture is shown, and
    // an empty folder gives undefined.
    const current = pictures[this.selectedIndex] ?? pictures[0];
    this.renderFolderTree();
    this.renderList(pictures);
    this.renderPreviewBox(current);
    this.renderViewerStage(current);
    list.hidden = this.viewMode !== 'thumbs';
    stage.element.hidden = this.viewMode !== 'viewer';
    status.textContent = current ? `${current.name} (${current.dim || '...'})` : '';
    // For an empty folder the position is 0 and not 1.
    const count = t('snapvale.count', pictures.length && this.selectedIndex + 1, pictures.length);
    place.textContent = this.viewMode === 'thumbs' ? count : `${count}. ${t('snapvale.zoom', this.viewerZoom)}`;
    toolbar.refresh();
    // An empty address means a wallpaper whose small copy is not painted yet. Listing the folder
    // paints up to two of them, so drawing again after 60 ms moves the work along, and it ends
    // once none is missing.
    if (pictures.some(({ src }) => !src)) this.parts.window.life.after(60, () => this.renderAll());
  }

  /**
   * The rows are made anew on each drawing, so they carry their own click listeners and their
   * labels follow the language.
   */
  renderFolderTree(): void {
    this.parts?.tree.replaceChildren(
      ...folders.map(({ id, label, icon }) => {
        const row = make('div', 'snapvale-folder', picture(icons[icon]), make('span', '', label()));
        row.role = 'option';
        row.classList.toggle('is-chosen', id === this.currentFolder);
        // The focus stays on the tree itself, so the chosen row has to be pointed out to it.
        if (id === this.currentFolder && this.parts) announce(this.parts.tree, row);
        row.addEventListener('click', () => this.selectFolder(id));
        return row;
      }),
    );
  }

  private renderList(pictures: readonly Picture[]): void {
    const { list } = this.parts!;
    // The length stands in for the address, which can be a whole picture as text. It goes from 0
    // to something when a copy has been painted, and that brings the rebuild.
    const shown = pictures.map(({ name, src }) => `${name} ${src.length}`).join();
    if (shown !== this.shownList) {
      this.shownList = shown;
      list.replaceChildren(...pictures.map((each) => this.thumbOf(each)));
    }
    // Runs even when the thumbnails were kept, since the choice can change while the list does
    // not.
    for (const [index, thumb] of [...list.children].entries()) {
      const isChosen = index === this.selectedIndex;
      thumb.classList.toggle('is-chosen', isChosen);
      if (!isChosen) continue;
      // Scrolls no further than needed, and not at all if the thumbnail is already in view.
      thumb.scrollIntoView({ block: 'nearest' });
      announce(list, thumb);
    }
  }

  private thumbOf({ name, src, dim }: Picture): HTMLElement {
    const small = make('img');
    small.draggable = false;
    small.alt = '';
    small.addEventListener(
      'load',
      () => {
        // Pictures of the disk come without dimensions the first time. Their size is remembered by
        // address, and the next listing finds it. As dimensions are not part of shownList, this
        // drawing does not rebuild the thumbnails and so does not load them again.
        if (dim) return;
        rememberSize(src, small);
        this.renderAll();
      },
      { once: true },
    );
    // A wallpaper still being painted gets an empty frame for now.
    if (src) small.src = src;
    const frame = make('div', 'snapvale-frame', small);
    const thumb = make('div', 'snapvale-thumb', frame, make('span', 'snapvale-name', name));
    thumb.role = 'option';
    return thumb;
  }

  renderPreviewBox(current?: Picture): void {
    if (!this.parts) return;
    // The empty folder is told here; the status line is left blank for it.
    if (!current) {
      this.parts.preview.replaceChildren(inLanguage(['Нет изображений', 'No pictures']));
      return;
    }
    const shown = make('img');
    if (current.src) shown.src = current.src;
    shown.alt = '';
    shown.style.transform = `rotate(${this.viewerRotation}deg)`;
    this.parts.preview.replaceChildren(
      make('div', 'snapvale-frame', shown),
      make('span', 'snapvale-caption', `${current.name} (${current.dim || '...'})`),
    );
  }

  renderViewerStage(current?: Picture): void {
    // While the chosen picture has no address yet, the stage keeps what it showed before.
    if (!this.parts || !current?.src) return;
    const { stage } = this.parts;
    const { picture: shown } = stage;
    // The attribute is compared because the src property gives the address in resolved form, which
    // can differ from the one in the list. Without the check, each zoom or turn would load the
    // picture again.
    if (shown.getAttribute('src') !== current.src) shown.src = current.src;
    shown.alt = current.name;
    stage.show(this.viewerZoom / 100, this.viewerRotation);
    // Only the viewer asks for the full size; walking through thumbnails does not start that work.
    // Once the painting is ready the folder no longer sets the wallpaper field, so the drawing
    // that follows does not ask again.
    if (current.wallpaper && this.viewMode === 'viewer') this.finish(current.wallpaper);
  }

  /** A wallpaper is painted in full size when somebody looks at it. */
  private finish(id: string): void {
    wallpaperArt.prepare(id).then(
      () => this.renderAll(),
      () => {}, // The small copy stays.
    );
  }

  // ── Slide show, wallpaper, about ──

  toggleSlideshow(): void {
    if (this.slideshowTimer !== null) {
      this.stopSlideshow();
      // Drawn again in both cases so that the button shows whether the show is running.
      this.renderAll();
      return;
    }
    // Each step goes through stepImage, so the show wraps at the end and runs until it is stopped.
    this.slideshowTimer = setInterval(() => {
      if (document.getElementById(this.windowId)) this.stepImage(1);
      else this.stopSlideshow();
    }, slideTime);
    this.renderAll();
  }

  stopSlideshow(): void {
    if (this.slideshowTimer !== null) clearInterval(this.slideshowTimer);
    // Null is what toggleSlideshow and the button read as stopped. Calling this with no show
    // running does no harm.
    this.slideshowTimer = null;
  }

  setAsWallpaper(): void {
    const pictures = this.getCurrentImages();
    const current = pictures[this.selectedIndex] ?? pictures[0];
    // The machine's own wallpapers are stored under their short id, which works even before they
    // are painted. Other pictures are stored by address.
    const wallpaper = current?.art ?? current?.src;
    const { appDialogs } = window;
    // Covers an empty folder, a picture without an address and a desktop whose dialogs are not
    // there.
    if (!current || !wallpaper || !appDialogs) return;
    const kept = saveDisplaySettings({ wallpaper, wallpaperMode: 'stretch' }, { quietly: true });
    // Applied only when saving succeeded, so the desktop and the stored settings agree.
    if (kept) appDialogs.applyDisplaySettings(kept);
    if (!this.parts) return;
    // Written straight into the status line; the next renderAll puts the picture's name back.
    this.parts.status.textContent = kept
      ? `${inLanguage(['Обои Рабочего стола обновлены', 'Desktop wallpaper changed'])}: ${current.name} (${current.dim})`
      : inLanguage([
          'На диске нет места для этого рисунка, обои остались прежними.',
          'The disk has no room for this picture, and the wallpaper stays as it was.',
        ]);
  }

  showAbout(): void {
    window.dialogs?.alert(
      inLanguage([
        'Snapvale 32 v2.23 (1998)\nБыстрый просмотрщик графики с компакт-диска «Playmoor» №9 (D:\\soft_u\\snvw3223.exe).',
        'Snapvale 32 v2.23 (1998)\nA fast picture viewer from the "Playmoor" disc No. 9 (D:\\soft_u\\snvw3223.exe).',
      ]),
      'About Snapvale 32',
    );
  }
}

/**
 * The one instance the program uses, so folder, choice and zoom survive closing and reopening the
 * window.
 */
export const appSnapvale = new AppSnapvale();
