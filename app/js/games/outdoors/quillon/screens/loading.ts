/*
 * Draws the title and a loading bar from `ui.loadP` alone: the bar is 120 pixels at full, so a
 * share of 0.5 fills 60, and nothing is kept between two draws.
 */
import { fillBox } from '#lib/canvas.ts';
import { H, W } from '../rules/records.ts';
import type { Screen, UI } from '../ui.ts';
import { DIM, ORANGE } from './look.ts';

export class Loading implements Screen {
  private readonly ui: UI;
  constructor(ui: UI) {
    this.ui = ui;
  }
  draw(pen: CanvasRenderingContext2D): void {
    const { ui } = this;
    fillBox(pen, '#120a20', 0, 0, W, H);
    ui.text(pen, 'QUILLON', 160, 96, { size: 20, align: 'center', color: ORANGE });
    fillBox(pen, '#2a2040', 100, 130, 120, 6);
    fillBox(pen, ORANGE, 100, 130, 120 * ui.loadP, 6);
    ui.text(pen, 'Загрузка...', 160, 142, { align: 'center', color: DIM });
  }
}
