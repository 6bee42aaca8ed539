/*
 * Keeps the open windows in one map and rules over their depth, focus, state and place. Opening
 * builds a record, registers it, hangs its element into the layer and raises it; closing undoes
 * this step by step while the record still stands. Raising runs through `bringToTop`, which also
 * passes from a waiting window to the dialog it waits for, and `raiseHighest` chooses a successor
 * when a window closes or is minimised. The taskbar is told along the way, if there is one.
 * Pointer and keys are served by helpers that get the manager itself.
 */
import '../../css/windows.css';
import { make } from '../lib/make.ts';
import { dialogKeys } from './controls/keys.ts';
import { Icons } from './icons.ts';
import { hasAccessKeys, underlineAccessKeys } from './windows/access-keys.ts';
import { WindowArea } from './windows/area.ts';
import { focusFirst, focusWindow, watchFocus } from './windows/focus.ts';
import { buildWindow, mayMaximize, mayResize } from './windows/frame.ts';
import type { Edge, Point } from './windows/geometry.ts';
import { serveKeys } from './windows/keys.ts';
import { buildMessage, buildPrompt, focusAnswer } from './windows/messages.ts';
import { boundsOf, followKeys, followPointer, Moving, place } from './windows/moving.ts';
import { dialogOf, waitFor, windowJustUsed } from './windows/parents.ts';
import { servePointer } from './windows/pointer.ts';
import { readBounds, type SavedBounds, saveBounds } from './windows/saved-bounds.ts';
import { Switcher } from './windows/switcher.ts';
import { systemMenuItems } from './windows/system-menu.ts';
import type { DialogOptions, PromptOptions, WindowOptions, WindowRecord } from './windows/types.ts';
import { placeOfTitle, placeOnButton, zoomCaption } from './windows/zoom.ts';

export type { DialogButton, DialogOptions, PromptOptions, WindowOptions, WindowRecord } from './windows/types.ts';

/** Before the taskbar is there, the page's element of the same name answers to `window.taskbar`. */
const taskbar = () => (window.taskbar instanceof Element ? undefined : window.taskbar);

export class WindowManager {
  /** In the order of opening. */
  readonly windows = new Map<string, WindowRecord>();
  activeWindowId: string | null = null;
  highestZIndex = 100;
  readonly altTabState = new Switcher();
  private readonly layer = document.createElement('div');
  private readonly area: WindowArea;
  /**
   * Counts up and never down, so the id of a closed dialog does not come back.
   */
  private dialogCount = 0;

  constructor() {
    this.layer.id = 'window-layer';
    document.getElementById('desktop')?.after(this.layer);
    this.area = new WindowArea(this.layer, this.windows);
    watchFocus(this.layer);
    // Either may come with another page of the dialog.
    this.layer.addEventListener('click', this.underlineLetters);
    this.layer.addEventListener('focusin', this.underlineLetters);
    window.addEventListener('languageChanged', this.underlineLetters);
    servePointer(this.layer, this);
    serveKeys(this);
  }

  // ── Opening and closing ──

  createWindow(options: WindowOptions): WindowRecord {
    // For an id that is already open the remaining options are ignored: the caller gets the old
    // record, restored or raised.
    const open = this.windows.get(options.id);
    if (open) {
      if (open.isMinimized) this.restoreWindow(open.id);
      else this.bringToTop(open.id);
      return open;
    }
    const created = buildWindow(options);
    // From here on the record can be found by id, which the key handler, `pressMaximize` and
    // `bringToTop` below rely on.
    this.windows.set(created.id, created);
    this.layer.append(created.element);
    if (options.isDialog) dialogKeys(created.element, () => this.closeWindow(created.id), created.life);
    this.area.settle(created);
    if (readBounds(created.id)?.maximized) this.pressMaximize(created.id);
    const parent = this.windows.get(options.parent ?? '');
    if (parent) {
      // The parent comes forward before it starts to wait. Afterwards, raising it would pass
      // straight on to the new dialog, which has no taskbar button yet.
      this.showAgain(parent);
      waitFor(parent, created);
    }
    taskbar()?.buttons.add(created);
    this.bringToTop(created.id);
    if (options.isDialog) queueMicrotask(() => focusFirst(created.element)); // The program fills it right now.
    return created;
  }

  openDialog(options: DialogOptions): WindowRecord {
    return this.openMessage(options, (close) => buildMessage(options, close));
  }

  openPromptDialog(options: PromptOptions): WindowRecord {
    return this.openMessage({ width: 320, ...options }, (close) => buildPrompt(options, close));
  }

  private openMessage(options: Partial<DialogOptions>, build: (close: () => void) => HTMLElement): WindowRecord {
    const { title = '', icon = '', width = 'auto' } = options;
    this.dialogCount++;
    const id = `dialog_${this.dialogCount}`;
    // Leaving `parent` out picks the window just worked in; an explicit null makes the dialog
    // stand alone.
    const parent = options.parent === undefined ? this.justUsed() : options.parent;
    // The buttons need a way to close the dialog before it exists, so the id is fixed first and
    // the window is looked up at the click.
    const content = build(() => this.closeWindow(id));
    // Must be read before `createWindow`, which moves the focus.
    const before = document.activeElement as HTMLElement | null;
    const dialog = this.createWindow({ id, title, icon, width, height: 'auto', isDialog: true, parent, content });
    if (before?.closest('#desktop')) {
      // Its icons go on taking the keys.
      dialog.life.onEnd(() => dialog.element.contains(document.activeElement) && before.focus());
    }
    const text = dialog.body.querySelector('.message-text');
    if (text) {
      text.id = `${id}-text`;
      dialog.element.setAttribute('aria-describedby', text.id); // Those who hear the screen hear the question, too.
    }
    focusAnswer(dialog.body);
    return dialog;
  }

  /** The active window, if the user has just worked in it. */
  private justUsed(): string | null {
    const used = windowJustUsed();
    return used === this.activeWindowId ? used : null;
  }

  closeWindow(id: string): void {
    const closing = this.windows.get(id);
    // Only a strict `false` stops the closing; undefined, also from a missing `beforeClose`, lets
    // it go on.
    if (!closing || closing.beforeClose?.() === false) return;
    if (this.windows.get(id) !== closing) return; // The question itself has closed it.
    // Measured while the element is still in the page; once removed it would have no size.
    this.keepBounds(closing);
    // A program that fails here must not leave its window half closed, so the error is logged and
    // the rest still runs.
    try {
      closing.onClose?.();
    } catch (error) {
      console.error(`${id} failed while it closed`, error);
    }
    closing.element.dispatchEvent(new Event('window-close'));
    closing.life.end();
    taskbar()?.buttons.remove(id);
    closing.element.remove();
    // A handler above may have put a new window under the same id; that one must stay registered.
    if (this.windows.get(id) === closing) this.windows.delete(id);
    this.raiseHighest();
  }

  closeAllWindows(): void {
    // Works on a copy of the ids, since closing deletes from the map. Windows that refuse stay
    // open.
    for (const id of [...this.windows.keys()]) this.closeWindow(id);
  }

  /** Closes as the closing button does: a dialog with a cancelling button is answered by it. */
  pressClose(id: string): void {
    const pressed = this.windows.get(id);
    // A window that waits for a dialog cannot be closed this way: its dialog is called instead.
    if (!pressed || this.callDialogOf(id)) return;
    const cancel = pressed.options.isDialog && pressed.body.querySelector<HTMLButtonElement>('button.is-cancel');
    if (cancel) cancel.click();
    else this.closeWindow(id);
  }

  // ── Depth ──

  bringToTop(id: string): void {
    const raised = this.windows.get(id);
    if (!raised) return;
    this.raise(raised);
    focusWindow(raised.element);
    // Goes down the chain: a dialog that itself waits for another raises that one in turn, so the
    // last dialog ends up active and in front.
    const dialog = dialogOf(raised);
    if (dialog) this.showAgain(dialog);
  }

  private raise({ id, element: raised }: WindowRecord): void {
    if (this.activeWindowId !== id) {
      for (const { element } of this.windows.values()) element.classList.remove('active');
      raised.classList.add('active');
      this.activeWindowId = id;
    }
    // Steps of two leave a number free below the top window for the cover of `coverAllBut`. With
    // windows at 102 and 104, the cover gets 103.
    this.highestZIndex += 2;
    raised.style.zIndex = String(this.highestZIndex);
    this.underlineLetters();
    taskbar()?.buttons.setActive(id);
  }

  /** When this window waits for a dialog, brings that one forward and lets it be noticed. */
  callDialogOf(id: string): boolean {
    const waiting = this.windows.get(id);
    const dialog = waiting && dialogOf(waiting);
    if (!dialog) return false;
    this.bringToTop(id);
    let last = dialog;
    // Follows the chain to the dialog that waits for no other, since that is the one to be
    // answered.
    for (let next = dialogOf(last); next; next = dialogOf(last)) last = next;
    last.element.classList.remove('is-calling');
    void last.element.offsetWidth; // Lets the flashing start again.
    last.element.classList.add('is-calling');
    window.soundSys?.playDing();
    return true;
  }

  /** Dims everything behind this window until it closes: for questions about the whole machine. */
  coverAllBut({ life }: WindowRecord): void {
    const cover = make('div', 'dim-overlay');
    // Takes for granted that the window was raised last: the cover goes one below the highest
    // number, not below this window's own.
    cover.style.zIndex = String(this.highestZIndex - 1);
    cover.addEventListener('mousedown', (event) => event.preventDefault()); // The question keeps the keys.
    this.layer.append(cover);
    this.layer.classList.add('is-above-all');
    life.onEnd(() => {
      cover.remove();
      this.layer.classList.remove('is-above-all');
    });
  }

  private showAgain({ id, isMinimized }: WindowRecord): void {
    if (isMinimized) this.restoreWindow(id);
    else this.bringToTop(id);
  }

  /** The foremost first. */
  byDepth(): WindowRecord[] {
    const depth = ({ element }: WindowRecord) => Number.parseInt(element.style.zIndex, 10) || 0;
    return [...this.windows.values()].sort((one, other) => depth(other) - depth(one));
  }

  /** Once the program that runs now has filled its window. */
  private readonly underlineLetters = () =>
    queueMicrotask(() => {
      // Looked up when the microtask runs, not when it was queued, so a window raised in between
      // counts.
      const active = this.windows.get(this.activeWindowId ?? '');
      underlineAccessKeys(active && hasAccessKeys(active.options) ? active.body : undefined);
    });

  private raiseHighest(): void {
    const highest = this.byDepth().find(({ isMinimized }) => !isMinimized);
    // Cleared first, so that `raise` marks the successor afresh even if it was the active one
    // already.
    this.activeWindowId = null;
    this.underlineLetters();
    // A window that closes by itself leaves the keys to the menu or icon that has them.
    const isFree = document.activeElement === document.body || this.layer.contains(document.activeElement);
    if (!highest) {
      if (isFree) document.getElementById('desktop-icons')?.focus({ preventScroll: true });
    } else if (isFree) this.bringToTop(highest.id);
    else this.raise(highest);
  }

  hasWindow(id: string): boolean {
    return this.windows.has(id);
  }

  isTopWindow(id: string): boolean {
    return this.activeWindowId === id;
  }

  commitAltTabSelection(): void {
    // Taken out before `hide`, so whatever that resets cannot change the choice.
    const { active, list, index } = this.altTabState;
    if (!active) return;
    this.altTabState.hide();
    const chosen = list[index];
    // The window may have closed while the list was shown, or its id may belong to a newer one by
    // now; then nothing happens.
    if (chosen && this.windows.get(chosen.id) === chosen) this.showAgain(chosen);
  }

  // ── Minimised, normal, maximised ──

  minimizeWindow(id: string): void {
    const minimized = this.windows.get(id);
    if (!minimized) return;
    const { element, title } = minimized;
    // Must be measured before the class hides the element. A window already minimised has no title
    // to fly from.
    const from = minimized.isMinimized ? undefined : placeOfTitle(element);
    minimized.isMinimized = true;
    element.classList.add('minimized');
    element.classList.remove('active');
    zoomCaption(title, from, placeOnButton(taskbar()?.buttons.map.get(id)));
    taskbar()?.buttons.setActive(null);
    this.raiseHighest();
  }

  restoreWindow(id: string): void {
    const restored = this.windows.get(id);
    if (!restored) return;
    if (restored.isMinimized) {
      const from = placeOnButton(taskbar()?.buttons.map.get(id));
      restored.isMinimized = false;
      restored.element.classList.remove('minimized');
      // The class must be gone by now, so that fitting and measuring see the window as it will
      // stand.
      this.area.fit(restored);
      zoomCaption(restored.title, from, placeOfTitle(restored.element));
    }
    this.bringToTop(id);
  }

  toggleMaximize(id: string): void {
    const toggled = this.windows.get(id);
    if (!toggled) return;
    toggled.isMaximized = !toggled.isMaximized;
    // The place and size in the element's style are left alone here, so undoing this needs no
    // remembered bounds.
    toggled.element.classList.toggle('maximized', toggled.isMaximized);
  }

  /** Maximises as the button and a double click on the title do: only where the window offers it. */
  pressMaximize(id: string): void {
    const pressed = this.windows.get(id);
    if (pressed && mayMaximize(pressed.options)) this.toggleMaximize(id);
  }

  // ── Title and menu ──

  setTitle(id: string, title: string): void {
    const titled = this.windows.get(id);
    if (!titled) return;
    titled.title = title;
    titled.titleElement.textContent = title;
    titled.element.setAttribute('aria-label', title);
    const button = taskbar()?.buttons.map.get(id);
    const label = button?.querySelector('.taskbar-item-title');
    if (button) button.title = title;
    if (label) label.textContent = title;
  }

  /** `icon` is a key of `Icons`. */
  setIcon(id: string, icon: string): void {
    const marked = this.windows.get(id);
    if (!marked) return;
    marked.icon = icon;
    const pictures = [
      marked.element.querySelector('.win-titlebar-icon'),
      taskbar()?.buttons.map.get(id)?.querySelector('.picture'),
    ];
    for (const picture of pictures) if (picture) picture.innerHTML = Icons[icon] ?? '';
  }

  /** Opens the menu with Restore, Move, Size …; without a point, below the window's icon. */
  openSystemMenu(id: string, at?: Point, byKeyboard = false): void {
    const frame = this.windows.get(id)?.element;
    if (!frame) return;
    const { left, bottom } = frame.querySelector('.win-titlebar')!.getBoundingClientRect();
    // `??` lets a point at 0 count, where `||` would replace it with the title bar's corner.
    window.contextMenu?.show(at?.x ?? left, at?.y ?? bottom, systemMenuItems(this, id), byKeyboard);
  }

  // ── Places and sizes ──

  moveByPointer(id: string, press: PointerEvent, edge?: Edge): void {
    const moved = this.windows.get(id);
    if (!moved || moved.isMaximized) return;
    // Without an edge the window is moved, with one it is resized. The bounds are kept through the
    // callback.
    followPointer(press, new Moving(moved, this.area.size, edge), () => this.keepBounds(moved));
  }

  /** Lets the arrow keys move the window or, given an edge, resize it. */
  moveByKeys(id: string, edge?: Edge): void {
    const moved = this.windows.get(id);
    if (!moved || moved.isMaximized) return;
    followKeys(new Moving(moved, this.area.size, edge), () => this.keepBounds(moved));
  }

  getSavedWindowBounds(id: string): SavedBounds | null {
    return readBounds(id);
  }

  private keepBounds({ id, element, isMaximized }: WindowRecord): void {
    saveBounds(id, { ...boundsOf(element), maximized: isMaximized });
  }

  cascadeWindows(): void {
    const first = 20;
    let offset = first;
    for (const { id, element, options, isMinimized, isMaximized } of [...this.windows.values()]) {
      if (isMinimized) this.restoreWindow(id);
      if (isMaximized) this.toggleMaximize(id);
      // A window of a fixed size spreads `false`, which adds nothing, so it is moved and keeps its
      // size.
      place(element, { x: offset, y: offset, ...(mayResize(options) && { width: 480, height: 340 }) });
      this.bringToTop(id);
      offset += 25;
      // With a height of 700 the limit is 650: the offsets run 20, 45 … 645, and the next, 670,
      // starts over at 20.
      if (offset > this.area.size.height - 50) offset = first; // Further down, nobody could reach its title.
    }
  }
}

/**
 * Built on import, so the layer finds its place only if `#desktop` is in the page by then.
 */
export const winManager = new WindowManager();

declare global {
  interface Window {
    winManager: WindowManager;
  }
}
window.winManager = winManager;
