export type Mood = 'playful' | 'tender' | 'sleepy' | 'offended';

/** How the cat was treated in the last minutes decides its mood. */
export class Feelings {
  private offendedUntil = 0;
  private readonly liftedAt: number[] = [];
  private readonly pettedAt: number[] = [];

  moodAt(now: number): Mood {
    if (now < this.offendedUntil) return 'offended';
    if (this.pettedAt.filter((at) => now - at < 90_000).length >= 2) return 'tender';
    const hour = new Date().getHours();
    return hour >= 23 || hour < 6 ? 'sleepy' : 'playful';
  }

  /** To be lifted again and again is no way to treat a cat. */
  lifted(now: number): void {
    this.liftedAt.push(now);
    if (this.liftedAt.filter((at) => now - at < 40_000).length < 4) return;
    this.offendedUntil = now + 45_000;
    this.liftedAt.length = 0;
  }

  petted(now: number): void {
    this.pettedAt.push(now);
    if (this.pettedAt.length > 5) this.pettedAt.shift();
    this.offendedUntil = 0;
  }
}
