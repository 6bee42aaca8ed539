import './lumeway98.css';
import type { GameHost } from '#kits/games/desktop/game-window.ts';
import { UI } from './ui.ts';

/** The game in its window: while it is open, the network of friends finds its interface on the page. */
export class WindowGame extends UI {
  constructor(root: HTMLElement, host?: GameHost) {
    super(root, host);
    if (window.appLumeway98) window.appLumeway98.ui = this;
    window.dispatchEvent(new Event('lumeway98-ready'));
  }

  override destroy(): void {
    if (window.appLumeway98?.ui === this) delete window.appLumeway98.ui;
    super.destroy();
  }
}
