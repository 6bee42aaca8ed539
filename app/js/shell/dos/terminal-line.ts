import '../../../css/terminal.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { make, showName } from '../controls/make.ts';
import { inLanguage } from '../texts.ts';

/** What is being typed on a screen of text. The real field is out of sight; the machine's own cursor is drawn here. */
export class TerminalLine {
  readonly prompt = make('span');
  readonly entry = make('input', 'terminal-entry');
  private readonly typed = make('span');
  readonly element = make('div', 'terminal-line', this.prompt, this.typed, this.entry);

  constructor(life: Lifetime) {
    showName(this.entry, () => inLanguage(['Командная строка', 'Command line']), life);
    this.entry.autocomplete = 'off';
    this.entry.spellcheck = false;
  }

  show(text = this.entry.value): void {
    const at = this.entry.selectionStart ?? text.length;
    const cursor = make('i', 'terminal-cursor', text.charAt(at) || '\u00a0');
    this.typed.replaceChildren(text.slice(0, at), cursor, text.slice(at + 1));
  }
}
