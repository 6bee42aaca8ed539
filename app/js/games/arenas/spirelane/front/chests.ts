/*
 * Runs the opening of a chest through idle, opening and reveal, and remembers which costume is
 * being looked at. A call to open starts the shaking, and pass, fed with elapsed time, draws the
 * costume after 1.35 seconds. Storage, sounds and delays come in through the tasks.
 */
import { type Look, lookOf, splash } from '../picture/looks.ts';
import { baseId } from '../tables/skins.ts';
import type { Collection } from './collection.ts';

export interface ChestTasks {
  collection: Collection;
  keep(): void;
  play(sound: 'chest_shake' | 'chest_open' | 'skin_reveal'): void;
  /** Nothing can be opened: the wardrobe is full, or no chest is there. */
  refuse(why: 'allOwned' | 'noChests'): void;
  later(milliseconds: number, act: () => void): void;
}
interface Shown {
  phase: 'idle' | 'opening' | 'reveal';
  t: number;
  got: Look | undefined;
}

/** The chest that is being opened, and the costume that one looks at. */
export class Chests {
  private now: Shown | undefined;
  private seen = { champ: 'hollund', skin: baseId('hollund') };
  private readonly tasks: ChestTasks;

  constructor(tasks: ChestTasks) {
    this.tasks = tasks;
  }

  get shown(): Readonly<Shown> | undefined {
    return this.now;
  }
  get chosen(): Readonly<typeof this.seen> {
    return this.seen;
  }
  choose(champ: string, skin = baseId(champ)): void {
    this.seen = { champ, skin };
  }

  open(): void {
    this.now ??= { phase: 'idle', t: 0, got: undefined };
    const { collection, play, refuse } = this.tasks;
    // A second click during the shaking is ignored, so the timer does not start over.
    if (this.now.phase === 'opening') return;
    if (collection.complete()) refuse('allOwned');
    else if (!collection.chests.length) refuse('noChests');
    else {
      // The chest is not spent yet; closing before the reveal leaves it in the collection.
      this.now = { phase: 'opening', t: 0, got: undefined };
      play('chest_shake');
    }
  }
  pass(seconds: number): void {
    if (!this.now) return;
    this.now.t += seconds;
    if (this.now.phase !== 'opening' || this.now.t <= 1.35) return;
    const { collection, keep, play, later } = this.tasks;
    // The draw changes the collection, so keep has to follow it to store the new costume and the
    // spent chest together.
    const skin = collection.open(Math.random);
    keep();
    this.now = { phase: 'reveal', t: 0, got: skin && lookOf(skin.id) };
    play('chest_open');
    later(250, () => play('skin_reveal'));
    if (!skin) return;
    splash(skin.id, 480, 270);
    this.choose(skin.cid, skin.id);
  }
  close(): void {
    this.now = undefined;
  }
}
