import { make } from '#lib/make.ts';
import { arenaOf } from '../arenas/arenas.ts';
import { texts } from './texts.ts';
import type { MatchConfig, UI } from './ui.ts';

/** What is seen while an arena is built: its name, its picture, an advice, and a bar that tells the truth. */
export class Loading {
  readonly element = make('div', 'vlt-layer vlt-load');
  private readonly bar = make('i');
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
    this.element.hidden = true;
  }

  begin({ map, serverName }: MatchConfig): void {
    const { say } = this.ui.stage.words;
    const { name, about } = arenaOf(map);
    const tip = texts.tips[Math.floor(Math.random() * texts.tips.length)]!;
    this.element.replaceChildren(
      make('h2', '', serverName ?? say(name)),
      make('p', '', say(about)),
      make('div', 'vlt-bar', this.bar),
      make('small', '', say(tip)),
    );
    const shot = this.ui.menu.backdrop.shots.get(map);
    this.element.style.backgroundImage = shot ? `linear-gradient(#0008, #000c), url("${shot}")` : '';
    this.element.hidden = false;
    this.show(0);
  }

  show(share: number): void {
    this.bar.style.width = `${Math.round(share * 100)}%`;
  }

  end(): void {
    this.element.hidden = true;
  }
}
