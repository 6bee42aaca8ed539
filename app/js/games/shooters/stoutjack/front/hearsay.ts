import type { Game } from '../rules/game.ts';
import type { Happening, Text } from '../rules/records.ts';
import { afterFights, inPain, overGuests, toWeapons } from '../texts/boasts.ts';
import { cortexa } from '../texts/cortexa.ts';
import type { UI } from './ui.ts';

/** Seconds between two boasts: he waits for the laugh. */
const laugh = 6;

/** What Cortexa cries out by herself, each thing once an evening, and what Jack says over his shoulder. */
export class Hearsay {
  /** What she has said on this level, for the journal. */
  log: string[] = [];
  private readonly said = new Set<string>();
  private readonly ui: UI;
  private stillT = 0;
  private sinceBoast = laugh;
  private fights = 0;
  private pains = 0;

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

  private boast(line: Text | undefined, isSure = false): void {
    if (!line || (!isSure && this.sinceBoast < laugh)) return;
    this.sinceBoast = 0;
    this.ui.boast(this.ui.words.say(line));
  }

  /** The first time of each, and then no more. */
  private boastOnce(about: string, line: Text | undefined, isSure = false): void {
    if (this.said.has(about) || (!isSure && this.sinceBoast < laugh)) return;
    this.said.add(about);
    this.boast(line, isSure);
  }

  private boastOf(event: Happening, { player, isBusy }: Game): void {
    if (event.t === 'take') this.boastOnce(event.kind, toWeapons[event.kind], true);
    else if (event.t === 'kill') this.boastOnce(event.e.kind, overGuests[event.e.kind], event.e.def.boss);
    else if (event.t === 'waveDone' && !isBusy) this.boast(afterFights[this.fights++ % afterFights.length]);
    else if (event.t === 'hurt' && player.hp > 0 && player.hp < 25)
      this.boastOnce(`pain ${Math.floor(this.fights / 4)}`, inPain[this.pains++ % inPain.length]);
  }

  hear(event: Happening, game: Game): void {
    const { streak, player } = game;
    this.boastOf(event, game);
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
    this.sinceBoast += seconds;
    const isStill = Math.hypot(player.vx, player.vz) < 0.5 && !enemies.length;
    this.stillT = isStill ? this.stillT + seconds : 0;
    if (this.stillT > 40) this.once('still', 0);
  }
}
