import { autoLevelChoice } from '../rules/character.ts';
import type { Creature, LevelChoice } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { deckPanel } from './cards.ts';
import { journalPanel, mapPanel } from './journal.ts';
import { button, make } from './parts.ts';
import { bagPanel, levelPanel, sheetPanel } from './sheet.ts';

const panels = {
  sheet: sheetPanel,
  bag: bagPanel,
  journal: journalPanel,
  map: mapPanel,
  level: levelPanel,
  deck: deckPanel,
} as const;
export type PanelId = keyof typeof panels;
export const isPanel = (id: string | undefined): id is PanelId => id !== undefined && id in panels;

/** What one looks at while the game waits: one panel at a time, and whose it is. */
export class SidePanels {
  private readonly ui: UI;
  private id: PanelId | null = null;
  private pid = 'player';
  private choice: LevelChoice | null = null;
  private wasPaused = false;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get opened(): PanelId | null {
    return this.id;
  }
  get member(): Creature {
    const { roster } = this.ui.game!;
    return roster[this.pid] ?? roster.player!;
  }
  /** What the member is about to learn; it begins with what would suit him. */
  get rising(): LevelChoice {
    this.choice ??= autoLevelChoice(this.member);
    return this.choice;
  }

  open(id: PanelId, pid = this.pid): void {
    const { game } = this.ui;
    if (game?.mode !== 'play') return;
    if (this.id === null) this.wasPaused = game.paused;
    game.paused = true;
    this.leave();
    this.id = id;
    this.pid = id === 'bag' && !game.active.includes(pid) ? 'player' : pid; // Who waits in the lift has his things there.
    this.ui.sfx('click');
    this.redraw();
  }
  /** Another one's things in the same panel. */
  show(pid: string): void {
    this.pid = pid;
    this.choice = null;
    this.redraw();
  }

  redraw(): void {
    if (!this.id) return;
    const { layer, root } = this.ui;
    const places = [...layer.querySelectorAll('.orb-list')].map(({ scrollTop }) => scrollTop);
    const close = button('×', () => this.close(), 'orb-close');
    close.ariaLabel = 'Закрыть';
    layer.replaceChildren(make('section', `orb-panel is-wide is-${this.id}`, close, ...panels[this.id](this.ui)));
    layer.querySelectorAll('.orb-list').forEach((list, at) => {
      list.scrollTop = places[at] ?? 0;
    });
    root.focus({ preventScroll: true });
  }

  close(): void {
    const { ui } = this;
    if (!this.id) return;
    this.leave();
    if (ui.game) {
      ui.game.paused = this.wasPaused;
      if (ui.game.mode === 'play') ui.layer.replaceChildren();
    }
    ui.sfx('click');
    ui.root.focus({ preventScroll: true });
  }
  /** The game to which it belonged is no longer there. */
  forget(): void {
    this.id = null;
    this.choice = null;
    this.pid = 'player';
  }

  private leave(): void {
    if (this.id === 'bag') for (const stack of this.ui.game?.inv ?? []) stack.isNew = false;
    this.id = null;
    this.choice = null;
  }
}
