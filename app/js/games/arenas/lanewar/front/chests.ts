import type { Random } from '#lib/random.ts';
import { type Collection, grantChest, type Opened, openChest } from '../rules/cosmetics.ts';
import { BY_ID, type Cosmetic, SLOT_ORDER } from '../tables/cosmetics.ts';
import { heroModel, type Look } from '../view/hero-art.ts';

export interface ChestTasks {
  chance: Random;
  keep(collection: Collection): void;
  play(sound: 'chest_rattle' | 'chest_open'): void;
}
interface Shown {
  phase: 'shake' | 'show';
  t: number;
  res: Opened;
}

/** What everybody has to wear, and the chests that it comes in. */
export class Chests {
  readonly collection: Collection;
  private now: Shown | undefined;
  private earned: { hero: string; granted: boolean; item?: Cosmetic } | undefined;
  private readonly tasks: ChestTasks;

  constructor(collection: Collection, tasks: ChestTasks) {
    this.collection = collection;
    this.tasks = tasks;
  }

  /** The one that is being opened. */
  get shown(): Readonly<Shown> | undefined {
    return this.now;
  }
  /** What the last match has brought. */
  get reward(): Readonly<NonNullable<typeof this.earned>> | undefined {
    return this.earned;
  }

  begin(): void {
    this.now = this.earned = undefined;
  }
  earn(hero: string): void {
    this.earned = { hero, granted: grantChest(this.collection, hero, 'match') };
    if (this.earned.granted) this.keep();
  }

  open(isReward = false): void {
    if (this.now?.phase === 'shake') return;
    const reward = isReward && this.earned?.granted && !this.earned.item ? this.earned : undefined;
    const res = openChest(this.collection, this.tasks.chance, reward ? this.collection.chests.length - 1 : 0);
    this.now = res && { phase: 'shake', t: 0, res };
    if (!res) return;
    if (reward) reward.item = res.item;
    this.keep();
    this.tasks.play('chest_rattle');
  }
  pass(seconds: number): void {
    if (!this.now) return;
    this.now.t += seconds;
    if (this.now.phase !== 'shake' || this.now.t <= 1.3) return;
    Object.assign(this.now, { phase: 'show', t: 0 });
    this.tasks.play('chest_open');
  }
  end(): void {
    if (this.now?.phase === 'show') this.now = undefined;
  }

  wear({ hero, slot, id }: Cosmetic): void {
    const worn = (this.collection.equipped[hero] ??= {});
    if (worn[slot] === id) delete worn[slot];
    else worn[slot] = id;
    this.keep();
  }
  lookOf(hero: string): Look {
    const worn = this.collection.equipped[hero] ?? {};
    return Object.fromEntries(SLOT_ORDER.flatMap((slot) => (worn[slot] ? [[slot, BY_ID[worn[slot]]!.variant]] : [])));
  }
  modelOf(hero: string): string {
    return heroModel(hero, this.lookOf(hero));
  }

  private keep(): void {
    this.tasks.keep(this.collection);
  }
}
