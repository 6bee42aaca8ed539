import './realmhold1.css';
import type { Host } from '#kits/games/stage.ts';
import { GameUI } from './game-ui.ts';

/** The game in its window, where time passes by itself. */
export class UI extends GameUI {
  constructor(root: HTMLElement, host?: Host) {
    super(root, host);
    this.startLoop();
  }
}
