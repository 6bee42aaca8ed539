import type { Hero, Town } from '../rules/types.ts';

export type TownTab = 'build' | 'recruit' | 'tavern' | 'magic';
export interface Company {
  holder: Hero | Town;
  slot: number;
}

/** What one looks at in a town, and the company that has been picked up there or where two heroes meet. */
export class TownDesk {
  private shown: TownTab = 'build';
  private held: Company | null = null;
  private halves = false;

  get tab(): TownTab {
    return this.shown;
  }
  show(tab: TownTab): void {
    this.shown = tab;
  }

  get picked(): Company | null {
    return this.held;
  }
  pickUp(company: Company): void {
    this.held = company;
  }
  putDown(): void {
    this.held = null;
  }

  /** Whether only half of the next company will be moved. */
  get isSplitting(): boolean {
    return this.halves;
  }
  split(isWanted = !this.halves): void {
    this.halves = isWanted;
  }
}
