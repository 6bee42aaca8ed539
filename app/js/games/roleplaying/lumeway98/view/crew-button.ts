import { planUp } from '../rules/progression.ts';
import type { UI } from '../ui.ts';
import { colours } from './ui-kit.ts';

/** The way to the crew's menu, in the corner of the map: it glows while somebody could learn from the books at hand. */
export class CrewButton {
  private isReady = false;
  private wait = 0;

  draw(ui: UI, seconds: number): void {
    const { blocks } = ui;
    const game = ui.game!;
    const { state } = game;
    this.wait -= seconds;
    if (this.wait <= 0) {
      this.wait = 1;
      this.isReady = state.party.some((id) => planUp(game, id, state.roster[id]!.lvl + 1)?.ok);
      if (this.isReady && !state.flags.books_told) {
        state.flags.books_told = 1;
        ui.notice('По путевым заметкам можно учиться: Tab, «Отряд»', 'reward');
      }
    }
    blocks.button(560, 6, 74, 24, 'Отряд', 'crew', { act: () => ui.openMenu() });
    if (!this.isReady) return;
    const { pen } = blocks;
    pen.fillStyle = colours.gold;
    pen.beginPath();
    pen.arc(632, 8, 4 + Math.sin(performance.now() / 300), 0, 2 * Math.PI);
    pen.fill();
  }
}
