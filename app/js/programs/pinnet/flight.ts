/** The way between the assistant's place on the desktop and its icon beside the clock. */
export class Flight {
  readonly lasts = 480;
  private readonly container: HTMLElement;
  private readonly figure: HTMLElement;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(container: HTMLElement, figure: HTMLElement) {
    this.container = container;
    this.figure = figure;
  }

  /** From the middle of the figure to that of its icon; none when either cannot be seen. */
  trayDelta(): { x: number; y: number } | undefined {
    const { taskbar } = window;
    const icon = taskbar?.tray?.pinnetTrayEl;
    if (!icon) return undefined;
    taskbar?.hiding?.peek(1200);
    const from = this.figure.getBoundingClientRect();
    const to = icon.getBoundingClientRect();
    if (!from.width || !to.width) return undefined;
    return { x: to.x + to.width / 2 - from.x - from.width / 2, y: to.y + to.height / 2 - from.y - from.height / 2 };
  }

  /** `landed` is called when it has arrived at its place. */
  flyIn(landed: () => void): boolean {
    this.settle();
    this.container.style.display = 'flex';
    const delta = this.trayDelta();
    if (!delta) return false;
    this.placeAtTray(delta);
    void this.container.offsetWidth; // The flight begins there.
    this.container.classList.add('is-flying');
    this.container.style.transform = '';
    this.container.style.opacity = '';
    this.timer = setTimeout(() => {
      this.container.classList.remove('is-flying');
      for (const way of this.container.getAnimations()) {
        if (way instanceof CSSTransition) way.finish(); // On a busy machine it has not arrived yet.
      }
      landed();
    }, this.lasts);
    return true;
  }

  flyOut(arrived: () => void): boolean {
    const delta = this.trayDelta();
    if (!delta) return false;
    clearTimeout(this.timer);
    this.container.classList.add('is-flying');
    this.placeAtTray(delta);
    this.timer = setTimeout(arrived, this.lasts);
    return true;
  }

  /** Ends a flight; the assistant is where it belongs. */
  settle(): void {
    clearTimeout(this.timer);
    this.container.classList.remove('is-flying');
    this.container.style.transform = '';
    this.container.style.opacity = '';
  }

  private placeAtTray({ x, y }: { x: number; y: number }): void {
    this.container.style.transform = `translate(${Math.round(x)}px, ${Math.round(y)}px) scale(0.2)`;
    this.container.style.opacity = '0';
  }
}
