/** Somebody seen on his way, and whatever else the map needs to draw him. */
export interface Sighting {
  heroId: string | number;
  x: number;
  y: number;
}

const ticksOfStep = 5;
/** Longer marches are shown by their end only. */
const mostSteps = 14;

/** Shows where the neighbours' heroes rode within sight, one after the other. */
export class Parade<Seen extends Sighting> {
  private readonly trails: Seen[][] = [];
  private ticks = 0;

  constructor(sightings: readonly Seen[]) {
    for (const sighting of sightings) {
      const last = this.trails.at(-1);
      const before = last?.at(-1);
      const goesOn =
        before?.heroId === sighting.heroId &&
        Math.max(Math.abs(before.x - sighting.x), Math.abs(before.y - sighting.y)) <= 1;
      if (goesOn) last!.push(sighting);
      else this.trails.push([sighting]);
    }
    for (const trail of this.trails) trail.splice(0, trail.length - mostSteps);
  }

  /** Who rides now, and where. */
  get rider(): Seen | undefined {
    return this.trails[0]?.[0];
  }

  /** Where a hero was last seen whose ride has still to be shown. */
  placeOf(heroId: Seen['heroId']): Seen | undefined {
    return this.trails.find(([first]) => first?.heroId === heroId)?.[0];
  }

  step(): void {
    if (++this.ticks < ticksOfStep) return;
    this.ticks = 0;
    this.trails[0]?.shift();
    if (this.trails[0]?.length === 0) this.trails.shift();
  }
}
