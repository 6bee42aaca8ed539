/*
 * Shows a text console over the match and passes typed lines to the game as cheat codes. A key
 * press goes from the field to enter, which prints the line, asks the running game for a reply
 * and, once the game counts as cheated, has the recording dropped. Opening and closing by key go
 * through the UI, which calls back into show.
 */
import { make } from '#lib/make.ts';
import { texts } from './texts.ts';
import type { UI } from './ui.ts';

const mostLines = 60;

/** Four words and whatever else somebody types. The match goes on meanwhile. */
export class Console {
  readonly element = make('div', 'vlt-console');
  isOpen = false;
  private readonly lines = make('div', 'vlt-con-lines');
  private readonly field = make('input', 'vlt-con-in');
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
    Object.assign(this.field, { type: 'text', spellcheck: false, autocomplete: 'off' });
    this.field.ariaLabel = 'console';
    this.field.addEventListener('keydown', (event) => this.typed(event));
    this.element.append(this.lines, this.field);
    this.element.hidden = true;
  }

  show(isOpen: boolean): void {
    this.isOpen = isOpen;
    this.element.hidden = !isOpen;
    if (!isOpen) return;
    if (!this.lines.childElementCount) this.print('Voltgrave III 1.08 READY');
    this.ui.stage.life.after(0, () => this.field.focus());
  }

  private print(text: string): void {
    const { lines } = this;
    lines.append(make('p', '', text));
    // The oldest lines go first, so the log never holds more than 60.
    while (lines.childElementCount > mostLines) lines.firstChild!.remove();
    lines.scrollTop = lines.scrollHeight;
  }

  private typed(event: KeyboardEvent): void {
    // Keeps typed letters from key listeners further up the page, where they could steer the
    // player.
    event.stopPropagation();
    // Goes by the key's place, not its letter, so it works in a Russian layout too. Without
    // preventDefault the backquote would be typed into the field.
    if (event.code === 'Escape' || event.code === 'Backquote') {
      event.preventDefault();
      this.ui.toggleConsole(false);
    }
    if (event.code !== 'Enter' && event.code !== 'NumpadEnter') return;
    const text = this.field.value.trim();
    this.field.value = '';
    if (text) this.enter(text);
  }

  private enter(text: string): void {
    const { ui } = this;
    this.print(`]${text}`);
    const isLive = ui.mode === 'play' || ui.mode === 'paused';
    const reply = isLive && ui.game ? ui.game.cheat(text) : 'no player';
    if (reply) this.print(reply);
    if (!isLive || !ui.game?.isCheated) return;
    if (reply !== 'unknown command') ui.audio.say('code');
    // A replay would not know of the code and would go another way.
    if (ui.forgetRecording()) this.print(ui.stage.words.say(texts.notRecorded));
  }
}
