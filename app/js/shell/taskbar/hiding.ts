/** Slides the taskbar out of view while nobody needs it. */
export class Hiding {
  /** Until when a peek keeps the taskbar in view, as `performance.now()` counts. */
  peekUntil = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private readonly bar: HTMLElement;
  private readonly isOn: () => boolean;
  private readonly isBusy: () => boolean;

  constructor(bar: HTMLElement, isOn: () => boolean, isBusy: () => boolean) {
    this.bar = bar;
    this.isOn = isOn;
    this.isBusy = isBusy;
    // The edge of a hidden taskbar stays on the screen, so the pointer reaches it at the bottom.
    bar.addEventListener('pointerenter', () => this.reveal());
    bar.addEventListener('pointerleave', () => this.schedule());
    bar.addEventListener('focusin', () => this.reveal());
    bar.addEventListener('focusout', () => this.schedule());
  }

  reveal(): void {
    clearTimeout(this.timer);
    if (this.isOn()) this.bar.classList.add('is-revealed');
  }

  schedule(delay = 500): void {
    clearTimeout(this.timer);
    if (!this.isOn()) return;
    this.timer = setTimeout(() => {
      if (this.isBusy()) this.schedule(delay);
      else this.bar.classList.remove('is-revealed');
    }, delay);
  }

  stop(): void {
    clearTimeout(this.timer);
    this.bar.classList.remove('is-revealed');
  }

  /** Shows the taskbar at once, without sliding, for a moment. */
  peek(milliseconds = 1200): boolean {
    if (!this.isOn()) return false;
    this.bar.classList.add('no-slide');
    this.reveal();
    void this.bar.offsetHeight; // Lays it out in its new place before the sliding is allowed again.
    this.bar.classList.remove('no-slide');
    this.peekUntil = performance.now() + milliseconds;
    this.schedule(milliseconds);
    return true;
  }
}
