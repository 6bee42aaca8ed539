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
    life.onEnd(() => this.game.destroy());
    this.game.startLoop();
  }

  /** Asks once when something would be lost. */
  mayClose(): boolean {
    const { game } = this;
    if (this.hasAgreed || !game.world || game.world.gameOver || !game.hasNews) return true;
    const leave = (isSaved: boolean) => () => {
      game.closeModal();
      if (isSaved && !game.saveGame()) {
        game.showInfoModal('Не сохранилось', 'Записать игру не удалось. Прежнее сохранение цело.');
        return;
      }
      this.hasAgreed = true;
      this.stage.host.onExit?.();
    };
    game.modal = null;
    game.openModal({
      w: 440,
      h: 170,
      title: 'Уходите?',
      lines: ['Сегодняшний день ещё не записан.'],
      customDraw: null,
      buttons: [
        { x: 30, y: 120, w: 120, h: 28, label: 'Сохранить', primary: true, onClick: leave(true) },
        { x: 160, y: 120, w: 120, h: 28, label: 'Не нужно', onClick: leave(false) },
        { x: 290, y: 120, w: 120, h: 28, label: 'Остаться', onClick: () => game.closeModal() },
      ],
    });
    return false;
  }

  destroy(): void {
    this.stage.destroy();
  }
}
