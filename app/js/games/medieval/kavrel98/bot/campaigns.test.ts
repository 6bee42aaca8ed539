import { expect, test } from 'vitest';
import { savedRandom } from '#lib/random.ts';
import { blocked } from '../play/save.ts';
import type { Team } from '../types.ts';
import { Campaigner } from './campaigns.ts';
import { keepingOf } from './leaving.ts';

/** Lives through a whole war, and closes the window again and again, in whatever he is just doing. */
class Restless extends Campaigner {
  private readonly keeping = keepingOf(this);
  private readonly chance = savedRandom(98);
  private calm = 0;
  private stays = 1;
  /** How many seconds he stays, more or less. */
  pace = 1;
  readonly lost: number[] = [];

  override wait(seconds: number, yaw?: number): void {
    for (let left = seconds; left > 0; left -= 0.5) {
      const part = Math.min(0.5, left);
      super.wait(part, yaw);
      if (!this.keeping) return; // He is being born.
      this.keeping.step(part);
      const isBusy = blocked(this.S) !== '';
      if (!isBusy) this.calm = this.S.time;
      // A siege is long.
      this.stays -= isBusy || this.S.guard?.siege ? part / 60 : part;
      if (this.stays < 0) this.leave();
    }
  }

  private leave(): void {
    this.keeping.bookmark.keep();
    this.keeping.bookmark.goOn();
    this.lost.push(this.calm - this.S.time);
    this.calm = this.S.time;
    this.stays = this.pace * (0.2 + this.chance());
  }
}

// Days in Korni pass in moments, while a guard stands about.
test.each<[Team, number]>([
  ['elf', 0.7],
  ['guard', 60],
  ['villain', 1],
])('the war of the %s ends, however often its hero leaves and goes on', (team, pace) => {
  const one = new Restless(team, 3);
  one.pace = pace;
  for (let day = 0; day < 23 && !one.S.campaign?.ending; day++) one.day(team === 'elf' ? 'idle' : 'good');
  one.wait(3);
  expect(one.S.campaign?.ending).toBeTruthy();
  expect(one.lost.length).toBeGreaterThan(8);
  expect(Math.max(...one.lost)).toBeLessThan(60);
});
