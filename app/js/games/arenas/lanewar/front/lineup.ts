import { pick as pickOf, type Random } from '#lib/random.ts';
import { HERO_ORDER, HEROES } from '../tables/heroes.ts';

export interface PickSlot {
  team: number;
  bot: boolean;
  name: string;
  hero?: string;
  shown?: boolean;
  model?: string;
}
/** What bots need in order to choose. */
export interface LineupTasks {
  chance: Random;
  modelOf(hero: string): string;
}

/** Who plays for whom, and with which hero: chosen one after the other. */
export class Lineup {
  private all: PickSlot[] = [];
  private seconds = 0;
  private sinceBot = 0;
  private sinceFull = 0;
  private hasChosen = false;
  private forLesson = false;
  private readonly tasks: LineupTasks;

  constructor(tasks: LineupTasks) {
    this.tasks = tasks;
  }

  get slots(): readonly Readonly<PickSlot>[] {
    return this.all;
  }
  get isLesson(): boolean {
    return this.forLesson;
  }
  /** Whether the player has nothing more to say. */
  get isChosen(): boolean {
    return this.hasChosen;
  }
  /** Seconds that are left to choose. */
  get left(): number {
    return this.seconds;
  }
  ownerOf(hero: string): string | undefined {
    return this.all.find((slot) => slot.hero === hero)?.name;
  }
  get free(): string[] {
    return HERO_ORDER.filter((id) => !this.ownerOf(id));
  }

  begin(slots: PickSlot[], isLesson = false): void {
    this.all = slots;
    this.forLesson = isLesson;
    this.seconds = 60;
    this.sinceBot = this.sinceFull = 0;
    this.hasChosen = slots.every(({ bot, hero }) => bot || hero);
  }

  /** The player's own hero; false when somebody else has him. */
  choose(hero: string, model: string): boolean {
    const slot = this.all.find(({ bot }) => !bot);
    if (this.hasChosen || !slot || this.ownerOf(hero)) return false;
    Object.assign(slot, { hero, model, shown: true });
    this.hasChosen = true;
    return true;
  }

  /** Bots choose what their team still lacks; answers whether somebody just did. */
  pass(seconds: number, wished: string): boolean {
    this.seconds -= seconds;
    this.sinceBot += seconds;
    const bots = this.all.filter(({ hero, bot }) => !hero && bot);
    if (this.all.every(({ hero }) => hero)) this.sinceFull += seconds;
    // Whoever has chosen does not wait long for the others.
    const isTime = this.sinceBot > (this.hasChosen ? 0.28 : 3.4) && bots.length > (this.hasChosen ? 0 : 3);
    if (!isTime) return false;
    this.sinceBot = 0;
    const { chance, modelOf } = this.tasks;
    const slot = pickOf(chance, bots);
    const own = this.all.filter(({ team, hero }) => team === slot.team && hero).map(({ hero }) => mainRole(hero!));
    const free = this.free.filter((id) => this.hasChosen || id !== wished);
    const wanted = free.filter((id) => !own.includes(mainRole(id)));
    const hero = pickOf(chance, wanted.length ? wanted : free);
    Object.assign(slot, { hero, model: modelOf(hero), shown: true });
    return true;
  }
  /** Everybody has been seen for a moment. */
  get isReady(): boolean {
    return this.sinceFull > 1;
  }
}

const mainRole = (hero: string) => HEROES[hero]!.roles[0]!;
