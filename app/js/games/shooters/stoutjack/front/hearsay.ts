import type { Game } from '../rules/game.ts';
import type { Happening } from '../rules/records.ts';
import { cortexa } from '../texts/cortexa.ts';
import type { UI } from './ui.ts';

/** What Cortexa notices by herself, a while after everybody else; each thing once an evening. */
export class Hearsay {
  /** What she has said on this level, for the journal. */
  log: string[] = [];
  private readonly said = new Set<string>();
  private readonly ui: UI;
  private stillT = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  reset(): void {
    this.log = [];
    this.stillT = 0;
  }

  private once(line: string, wait: number): void {
    if (this.said.has(line) || !cortexa[line]) return;
    this.said.add(line);
    this.ui.tell(line, wait);
  }

  hear(event: Happening, { streak, player }: Game): void {
    if (event.t === 'say') this.ui.tell(event.line);
    else if (event.t === 'kill') {
      if (event.kind === 'stone' || event.kind === 'plate' || event.kind === 'coal') this.once('shovel', 2);
      if (streak === 25 || streak === 60) this.once(`streak${streak}`, 3);
    } else if (event.t === 'secret') this.once('firstSecret', 5);
    else if (event.t === 'take' && event.kind === 'power') this.once('coffee', 9);
    else if (event.t === 'hurt' && player.hp > 0 && player.hp < 25) this.once('lowHp', 4);
    else if (event.t === 'pdie') this.once('died', 0.4);
  }

  follow({ player, enemies }: Game, seconds: number): void {
    const isStill = Math.hypot(player.vx, player.vz) < 0.5 && !enemies.length;
    this.stillT = isStill ? this.stillT + seconds : 0;
    if (this.stillT > 40) this.once('still', 0);
  }
}
