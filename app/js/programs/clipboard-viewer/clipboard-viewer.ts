/*
 * Keeps one record of what was copied last and tells its listeners when it changes. Contents come
 * in by copy and cut events, Print Screen, clip files, and a look at what the explorer, the
 * desktop and Paint hold after each pointer or key release. Every change goes through become,
 * which also notes what those others hold at that moment, so that only something newer can replace
 * it. The window is optional: the state is kept without it, and its panel is loaded at the first
 * opening.
 */
import './texts.ts';
import { createSurface } from '#lib/canvas.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { Listeners } from '#lib/listeners.ts';
import { fieldAt } from '#shell/desktop/text-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import type { FileNode } from '#shell/files.ts';
import { takeScreenPicture } from '#shell/screen-picture.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { sources } from './texts.ts';

interface DroppedFile {
  /** `C:\My Documents\letter.txt`. */
  path: string;
  icon: string;
}

export interface ClipboardState {
  type: 'empty' | 'text' | 'bitmap' | 'files';
  format: 'CF_NONE' | 'CF_TEXT' | 'CF_DIB' | 'CF_HDROP';
  /** Where it came from. */
  source: string;
  timestamp: Date;
  /** The text, or what the contents are. */
  text: string;
  bitmapCanvas: HTMLCanvasElement | null;
  hdrop: readonly DroppedFile[] | null;
}

type Item = FileNode & { key?: string };

/** Keeps what was last copied anywhere on the machine, and shows it. */
export class AppClipboardViewer {
  /**
   * Replaced as a whole at each change, so a listener has to read it anew and not keep the old
   * object.
   */
  state: ClipboardState = emptyState(sources.none[0]);
  /**
   * These three hold what the others had at the last look. They are compared by identity, so a new
   * object counts as a new copy even if it names the same file.
   */
  private lastExplorerItem: unknown = null;
  private lastSharedItem: unknown = null;
  private lastPaintPicture: HTMLCanvasElement | null = null;
  private readonly listeners = new Listeners();

  constructor() {
    for (const kind of ['copy', 'cut']) document.addEventListener(kind, ({ target }) => this.takeSelection(target));
    // Tells keyup that keydown has already taken the picture; without it one press would take two.
    let isDown = false;
    document.addEventListener('keydown', (event) => {
      if (event.key !== 'PrintScreen') return;
      event.preventDefault();
      isDown = true;
      void this.takeSnapshot(event.altKey);
    });
    document.addEventListener('keyup', (event) => {
      if (event.key !== 'PrintScreen') return;
      if (!isDown) void this.takeSnapshot(event.altKey); // Some systems tell only that the key was let go.
      isDown = false;
    });
    // Whoever copies files or pictures was pressed or called by a key a moment ago.
    const follow = () => setTimeout(() => this.followOthers());
    // Listening in the capture phase hears the release even if an element below stops the event.
    // The timer then lets that element's own handlers finish copying first.
    for (const kind of ['pointerup', 'keyup']) window.addEventListener(kind, follow, true);
  }

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_clipboard_viewer',
      title: t('clipbrd.title'),
      icon: 'clipboard-viewer',
      width: 400,
      height: 300,
      minWidth: 220,
      minHeight: 140,
    });
    // Catches up with anything copied without a pointer or key release, before the panel is drawn.
    this.followOthers();
    if (!opened.body.firstChild) void this.fill(opened);
    return opened;
  }

  /** Makes a clip file the contents of the clipboard, and shows it. */
  async openClip(name: string, content: string | null | undefined): Promise<void> {
    // Opened first, so that an error message has a window to belong to.
    const { id } = this.open();
    try {
      const { readClip } = await import('./clip-file.ts');
      // A file without content is read as empty text.
      await readClip(content ?? '', name, this);
    } catch (error) {
      console.warn('A clip could not be read', error);
      dialogs.alert(t('clipbrd.badFile', name), t('clipbrd.title'), { icon: 'error', parent: id });
    }
  }

  private async fill(opened: WindowRecord): Promise<void> {
    const { ClipboardPanel } = await import('./panel.ts');
    // During the import the window may have been closed, or a second call of open may have filled
    // it already.
    if (!opened.life.ended && !opened.body.firstChild) new ClipboardPanel(this, opened);
  }

  onChange(listener: () => void, life: Lifetime): void {
    this.listeners.add(listener, life);
  }

  private become(contents: Partial<ClipboardState>): void {
    // Comes before the listeners are told, so what others hold is already old if one of them leads
    // back to followOthers.
    this.noticeOthers();
    // Starting from the empty state drops the fields of the former kind: after setText no picture
    // or file list is left. The time is new as well.
    this.state = { ...emptyState(''), ...contents };
    this.listeners.tell();
  }

  setText(text: string, source: string): void {
    this.become({ type: 'text', format: 'CF_TEXT', source, text: String(text) });
  }

  /** Paint can paste it, too. */
  setBitmap(picture: HTMLCanvasElement, source: string = sources.bitmap[0]): void {
    const { width, height } = picture;
    // Must come before become. That call then notes this very canvas as seen, and followOthers
    // does not take it for a new copy made in Paint.
    if (window.appPaint) window.appPaint.clipboard = picture;
    const text = `[Точечный рисунок DIB ${width || 320}x${height || 240} • 24-бит RGB]`;
    this.become({ type: 'bitmap', format: 'CF_DIB', source, text, bitmapCanvas: picture });
    void shareBitmap(picture).catch(() => {}); // The browser may keep its clipboard to itself.
  }

  setFiles(files: readonly DroppedFile[], source: string = sources.files[0]): void {
    // One path on each line, the form in which writeClip stores them and readClip splits them
    // again.
    const text = files.map(({ path }) => path).join('\n');
    this.become({ type: 'files', format: 'CF_HDROP', source, text, hdrop: files });
  }

  clearClipboard(): void {
    // The others are emptied first, so that become remembers them as empty. The same picture
    // copied again afterwards then counts as new.
    if (window.appExplorer) (window.appExplorer as { clipboardItem?: Item | null }).clipboardItem = null;
    if (window.appPaint) window.appPaint.clipboard = null;
    window.sharedFileClipboard = null;
    this.become({ source: sources.cleared[0] });
  }

  private takeSelection(target: EventTarget | null): void {
    const field = fieldAt(target);
    // The page's selection does not cover text chosen inside a field, so a field is cut by its own
    // positions. Where those are null the result is empty and gets ignored.
    const text =
      field && 'selectionStart' in field
        ? field.value.slice(field.selectionStart ?? 0, field.selectionEnd ?? 0)
        : (getSelection()?.toString() ?? '');
    if (text.trim()) this.setText(text, sources.copied[0]);
  }

  private get others() {
    const explorer = window.appExplorer as { clipboardItem?: Item | null } | undefined;
    return {
      explorerItem: explorer?.clipboardItem ?? null,
      shared: window.sharedFileClipboard,
      picture: window.appPaint?.clipboard ?? null,
    };
  }

  /** What others hold now is older than what comes next. */
  private noticeOthers(): void {
    const { explorerItem, shared, picture } = this.others;
    this.lastExplorerItem = explorerItem;
    this.lastSharedItem = shared?.item ?? null;
    this.lastPaintPicture = picture;
  }

  /** Takes over what the explorer, the desktop or Paint has copied since. */
  followOthers(): void {
    // If several have something new, the shared file clipboard wins over the explorer and the
    // explorer over Paint. The setter then marks all three as seen, so the losers do not follow
    // later. With nothing new, the last branch still notes a clipboard that was emptied.
    const { explorerItem, shared, picture } = this.others;
    const isShared = shared && shared.item !== this.lastSharedItem;
    const isExplorers = explorerItem && explorerItem !== this.lastExplorerItem;
    if (isShared)
      this.setFiles([shared.item, ...(shared.others ?? [])].map((item) => dropped(item, shared.sourcePath)));
    else if (isExplorers) this.setFiles([dropped(explorerItem, window.appExplorer?.currentPath)]);
    else if (picture && picture !== this.lastPaintPicture) this.setBitmap(picture, sources.paint[0]);
    else this.noticeOthers();
  }

  /** The screen, or the active window alone. */
  async takeSnapshot(ofWindow = false): Promise<void> {
    const frame = ofWindow ? winManager.windows.get(winManager.activeWindowId ?? '')?.element : undefined;
    // Measured before the wait for the picture, during which the window could move or another
    // become active.
    const box = frame?.getBoundingClientRect();
    const screen = await takeScreenPicture();
    if (!screen) dialogs.alert(t('clipbrd.noPicture'), t('clipbrd.title'), { icon: 'warning', parent: null });
    else if (box) this.setBitmap(cut(screen, box), sources.window[0]);
    else this.setBitmap(screen, sources.screen[0]);
  }
}

/** Documents take pictures from the browser's clipboard, where a text copied earlier would still lie. */
async function shareBitmap(picture: HTMLCanvasElement): Promise<void> {
  // The item gets a promise for the PNG, so write is called at once, while the key press or click
  // that led here still counts for the browser's permission.
  const png = new Promise<Blob>((resolve, reject) => {
    picture.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('The picture is empty'))));
  });
  await navigator.clipboard?.write([new ClipboardItem({ 'image/png': png })]);
}

const emptyState = (source: string): ClipboardState => ({
  type: 'empty',
  format: 'CF_NONE',
  source,
  timestamp: new Date(),
  text: '',
  bitmapCanvas: null,
  hdrop: null,
});

function dropped(item: Item, folder: readonly string[] = []): DroppedFile {
  // The root name is left out of a path: My Computer, C: and a.txt become C:\a.txt. Without a
  // folder the item is placed on the Desktop.
  const places = folder[0] === 'My Computer' ? folder.slice(1) : folder.length ? folder : ['Desktop'];
  return { path: [...places, item.key ?? item.name ?? ''].join('\\'), icon: item.icon ?? 'file-txt' };
}

/** A part of the screen; its picture may have more pixels than the page counts. */
function cut(screen: HTMLCanvasElement, { left, top, width, height }: DOMRect): HTMLCanvasElement {
  // If the picture is 2000 pixels wide and the page 1000, the scale is 2: a window 120 wide at
  // left 40 gives a canvas 240 wide, with the screen drawn from −80.
  const scale = screen.width / document.documentElement.clientWidth;
  const { canvas, context } = createSurface(Math.round(width * scale), Math.round(height * scale));
  // The whole screen is drawn shifted left and up, so the window's corner lands at 0,0 and the
  // canvas edges cut off the rest.
  context.drawImage(screen, Math.round(-left * scale), Math.round(-top * scale));
  return canvas;
}
