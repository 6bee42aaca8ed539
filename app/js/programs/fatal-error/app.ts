// The blue screen: a fatal error that any key ends.
import type { Lifetime } from '#lib/lifetime.ts';

/** The machine gives up for a moment; any key brings the desktop back as it was. */
export class AppBSOD {
  private shown: Lifetime | undefined;

  async show(): Promise<void> {
    if (this.shown) return;
    const { Lifetime } = await import('#lib/lifetime.ts');
    const { showErrorScreen } = await import('./screen.ts');
    if (this.shown) return;
    const life = new Lifetime();
    this.shown = life;
    life.onEnd(() => {
      this.shown = undefined;
      window.appPinnet?.onBSOD?.(false);
    });
    showErrorScreen(life);
    window.appPinnet?.onBSOD?.(true);
  }

  hide(): void {
    this.shown?.end();
  }
}

export function register(): void {
  window.appBSOD = new AppBSOD();
}
