import type { UI } from '../ui.ts';
import type { Screen } from './menu-drawing.ts';
import type { Stage } from './stage.ts';

/** In milliseconds: so long nobody answers what has come by itself while he was striking. */
const DEAF_TIME = 500;

/** A message or a question over what is shown. */
export class Messages {
  private message = '';
  private beforeMessage: Screen = 'title';
  private onConfirm: (() => void) | undefined;
  private onRefuse: (() => void) | undefined;
  private deafUntil = 0;
  private readonly ui: UI;
  private readonly stage: Stage;

  constructor(ui: UI) {
    this.ui = ui;
    this.stage = ui.stage;
  }

  /** A message over what is shown; any key takes it away. */
  show(text: string, onConfirm?: () => void, onRefuse?: () => void): void {
    const { screen, wishes } = this.ui;
    const now = performance.now();
    if (screen !== 'msg') this.beforeMessage = screen;
    this.deafUntil = screen === 'play' && now - wishes.struckAt < DEAF_TIME ? now + DEAF_TIME : 0;
    this.message = text;
    this.onConfirm = onConfirm;
    this.onRefuse = onRefuse;
    this.ui.turnTo('msg');
  }

  ask(key: string, onConfirm: () => void, onRefuse?: () => void): void {
    this.show(this.stage.t(key), onConfirm, onRefuse);
  }

  key(code: string): void {
    if (performance.now() < this.deafUntil) return;
    const { onConfirm, onRefuse } = this;
    const agrees = ['Enter', 'NumpadEnter', 'KeyY', 'Space'].includes(code);
    if (onConfirm && !agrees && !['Escape', 'KeyN', 'Backspace'].includes(code)) return;
    this.ui.turnTo(this.beforeMessage);
    this.onConfirm = this.onRefuse = undefined;
    this.stage.audio.play(agrees ? 'm_select' : 'm_back');
    if (onConfirm && agrees) onConfirm();
    else if (onRefuse) onRefuse();
    else if (this.ui.screen === 'play') this.ui.play.resumePlay();
  }

  draw(): void {
    this.stage.drawMsgBox(this.message);
  }

  /** What lies behind a message. */
  get shownScreen(): Screen {
    return this.ui.screen === 'msg' ? this.beforeMessage : this.ui.screen;
  }
}
