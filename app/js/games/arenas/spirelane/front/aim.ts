/**
 * Keeps at most one pending aim: taking a new one replaces the old, dropping clears it, and a
 * match needs both kind and slot.
 */
export interface Targeting {
  kind: 'ability' | 'spell' | 'item' | 'attack';
  slot: number;
}

/** What waits for its aim. */
export class Aim {
  private waits: Targeting | undefined;

  get now(): Readonly<Targeting> | undefined {
    return this.waits;
  }
  isFor(kind: Targeting['kind'], slot: number): boolean {
    return this.waits?.kind === kind && this.waits.slot === slot;
  }
  take(kind: Targeting['kind'], slot: number): void {
    this.waits = { kind, slot };
  }
  drop(): void {
    this.waits = undefined;
  }
}
