import './realmhold1.css';
import { type Host, Stage } from '#kits/games/stage.ts';
import { GameUI, screenSize } from './game-ui.ts';

/** The game in its window: the canvas, enlarged by whole steps, and the end of everything with it. */
export class UI {
  readonly game: GameUI;
  private readonly stage: Stage;
  private hasAgreed = false;

  constructor(root: HTMLElement, host?: Host) {
    const picture = { shape: 4 / 3, lines: screenSize.height, columns: screenSize.width, isHard: true, isWhole: true };
    this.stage = new Stage(root, { className: 'realmhold1', ...picture }, host);
    const { view, life } = this.stage;
    const leave = () => this.stage.host.onExit?.();
    this.game = new GameUI(view, { isActive: () => this.stage.isActive, ...(host?.onExit && { onExit: leave }) });
    // Also when the machine is left without a word.
    this.stage.onRest(() => void (this.stage.isActive || this.game.keepEvening()));
    addEventListener('pagehide', () => this.game.keepEvening(), { signal: life.signal });
    life.onEnd(() => this.game.destroy());
    this.game.startLoop();
  }

  get isPlaying(): boolean {
    return this.game.wouldLose;
  }

  /** The war waits where it was left. Only a full disk is a reason to ask. */
  mayClose(): boolean {
    if (this.hasAgreed || this.game.keepEvening()) return true;
    this.game.askToForget(() => {
      this.hasAgreed = true;
      this.stage.host.onExit?.();
    });
    return false;
  }

  destroy(): void {
    this.stage.destroy();
  }
}
