import '../../css/windows.css';
import { buildWindow, type TitleButton } from './windows/frame.ts';
import { cascadePlace, centrePlace, keepReachable } from './windows/geometry.ts';
import { buildMessage, buildPrompt } from './windows/messages.ts';
import { boundsOf, followPointer, place } from './windows/moving.ts';
import { readBounds, type SavedBounds, saveBounds } from './windows/saved-bounds.ts';
import type { DialogOptions, PromptOptions, WindowOptions, WindowRecord, WindowTaskbar } from './windows/types.ts';

export type { DialogButton, DialogOptions, PromptOptions, WindowOptions, WindowRecord } from './windows/types.ts';

const taskbar = () => (window as { taskbar?: WindowTaskbar }).taskbar;

export class WindowManager {
  /** In the order of opening. */
  readonly windows = new Map<string, WindowRecord>();
  activeWindowId: string | null = null;
  highestZIndex = 100;
  private readonly layer: HTMLElement;
  private opened = 0;

  constructor() {
    this.layer = document.createElement('div');
    this.layer.id = 'window-layer';
    document.getElementById('desktop')?.after(this.layer);
  }

  createWindow(options: WindowOptions): WindowRecord {
    const open = this.windows.get(options.id);
    if (open) {
      if (open.isMinimized) this.restoreWindow(open.id);
      else this.bringToTop(open.id);
      return open;
    }
    const created = buildWindow(options);
    this.windows.set(created.id, created);
    this.layer.append(created.element);
    this.settle(created, options);
    this.listen(created);
    taskbar()?.addWindow(created);
    this.bringToTop(created.id);
    return created;
  }

  openDialog(options: DialogOptions): WindowRecord {
    const dialog = this.createWindow({
      ...options,
      id: this.dialogId(),
      isDialog: true,
      height: 'auto',
      parent: undefined,
    });
    buildMessage(dialog, options, () => this.closeWindow(dialog.id));
    this.centre(dialog);
    return dialog;
  }

  openPromptDialog(options: PromptOptions): WindowRecord {
    const prompt = this.createWindow({
      id: this.dialogId(),
      title: options.title,
      isDialog: true,
      width: 320,
      height: 'auto',
    });
    buildPrompt(prompt, options, () => this.closeWindow(prompt.id));
    this.centre(prompt);
    return prompt;
  }

  closeWindow(id: string): void {
    const closing = this.windows.get(id);
    if (!closing || closing.beforeClose?.() === false) return;
    if (!this.windows.has(id)) return; // The question itself closed it.
    const { width, height, x, y } = boundsOf(closing.element);
    if (!closing.isMinimized) saveBounds(id, { width, height, x, y });
    closing.onClose?.();
    closing.element.dispatchEvent(new Event('window-close'));
    closing.life.end();
    taskbar()?.removeWindow(id);
    closing.element.remove();
    this.windows.delete(id);
    this.raiseHighest();
  }

  closeAllWindows(): void {
    for (const id of [...this.windows.keys()]) this.closeWindow(id);
  }

  bringToTop(id: string): void {
    const raised = this.windows.get(id);
    if (!raised) return;
    if (this.activeWindowId !== id) {
      for (const { element } of this.windows.values()) element.classList.remove('active');
      raised.element.classList.add('active');
      this.activeWindowId = id;
    }
    this.highestZIndex += 2;
    raised.element.style.zIndex = String(this.highestZIndex);
    if (!raised.element.contains(document.activeElement)) raised.element.focus({ preventScroll: true });
    taskbar()?.updateActiveState(id);
  }

  minimizeWindow(id: string): void {
    const minimized = this.windows.get(id);
    if (!minimized) return;
    minimized.isMinimized = true;
    minimized.element.classList.add('minimized');
    taskbar()?.updateActiveState(null);
    this.raiseHighest(id);
  }

  restoreWindow(id: string): void {
    const restored = this.windows.get(id);
    if (!restored) return;
    restored.isMinimized = false;
    restored.element.classList.remove('minimized');
    this.bringToTop(id);
  }

  toggleMaximize(id: string): void {
    const toggled = this.windows.get(id);
    if (!toggled) return;
    toggled.isMaximized = !toggled.isMaximized;
    toggled.element.classList.toggle('maximized', toggled.isMaximized);
  }

  setTitle(id: string, title: string): void {
    const titled = this.windows.get(id);
    if (!titled) return;
    titled.title = title;
    titled.titleElement.textContent = title;
    titled.element.setAttribute('aria-label', title);
    const button = taskbar()?.windowButtons.get(id);
    if (!button) return;
    button.title = title;
    const label = button.querySelector('.taskbar-item-title');
    if (label) label.textContent = title;
  }

  hasWindow(id: string): boolean {
    return this.windows.has(id);
  }

  isTopWindow(id: string): boolean {
    return this.activeWindowId === id;
  }

  getSavedWindowBounds(id: string): SavedBounds | null {
    return readBounds(id);
  }

  cascadeWindows(): void {
    let offset = 20;
    for (const { id, element, isMinimized, isMaximized } of [...this.windows.values()]) {
      if (isMinimized) this.restoreWindow(id);
      if (isMaximized) this.toggleMaximize(id);
      place(element, { x: offset, y: offset, width: 480, height: 340 });
      this.bringToTop(id);
      offset += 25;
    }
  }

  commitAltTabSelection(): void {}

  private dialogId(): string {
    this.opened++;
    return `dialog_${this.opened}`;
  }

  private area() {
    return { width: this.layer.clientWidth, height: this.layer.clientHeight };
  }

  private centre({ element }: WindowRecord): void {
    place(element, centrePlace(boundsOf(element), this.area()));
  }

  private settle({ id, element }: WindowRecord, options: WindowOptions): void {
    const { x, y, width = 400, height, isDialog } = { ...options, ...readBounds(id) };
    if (width !== 'auto') place(element, { width });
    if (height !== 'auto' && height !== undefined) place(element, { height });
    const size = boundsOf(element);
    const free = isDialog ? centrePlace(size, this.area()) : cascadePlace(size, this.area(), this.windows.size - 1);
    place(element, keepReachable({ ...size, x: x ?? free.x, y: y ?? free.y }, this.area()));
  }

  private listen({ id, element, life }: WindowRecord): void {
    const { signal } = life;
    element.addEventListener('pointerdown', () => this.activeWindowId !== id && this.bringToTop(id), { signal });
    element.addEventListener(
      'click',
      ({ target }) => {
        const kind = (target as HTMLElement).dataset?.titleButton as TitleButton | undefined;
        if (kind === 'close') this.closeWindow(id);
        if (kind === 'minimize') this.minimizeWindow(id);
        if (kind === 'maximize') this.toggleMaximize(id);
      },
      { signal },
    );
    const titleBar = element.querySelector<HTMLElement>('.win-titlebar')!;
    titleBar.addEventListener(
      'pointerdown',
      (press) => {
        if (press.button !== 0 || (press.target as HTMLElement).closest('button')) return;
        if (element.classList.contains('maximized')) return;
        const { x, y } = boundsOf(element);
        followPointer(
          press,
          titleBar,
          (dx, dy) => place(element, { x: x + dx, y: y + dy }),
          () => {},
        );
      },
      { signal },
    );
  }

  /** Of equals, the one opened first. */
  private raiseHighest(except?: string): void {
    let highest: WindowRecord | undefined;
    const level = ({ element }: WindowRecord) => Number.parseInt(element.style.zIndex, 10) || 0;
    for (const candidate of this.windows.values()) {
      if (candidate.isMinimized || candidate.id === except) continue;
      if (!highest || level(candidate) > level(highest)) highest = candidate;
    }
    this.activeWindowId = null;
    if (highest) this.bringToTop(highest.id);
  }
}

export const winManager = new WindowManager();

declare global {
  interface Window {
    winManager: WindowManager;
  }
}
window.winManager = winManager;
