import { readStored, writeStored } from '#lib/stored.ts';

const key = 'orvane_resonant2_profile';
const read = () => readStored(key, { unlocked: [0], skill: 1 });

/** How far somebody has come in all his games, and how hard he likes it. */
export class Progress {
  private record = read();

  get skill(): number {
    return this.record.skill;
  }

  get farthest(): number {
    return Math.max(0, ...this.record.unlocked);
  }

  hasReached(chapter: number): boolean {
    return chapter === 0 || this.record.unlocked.includes(chapter);
  }

  chooseSkill(skill: number): void {
    this.keep({ skill });
  }

  reach(chapter: number): void {
    if (!this.record.unlocked.includes(chapter)) this.keep({ unlocked: [...this.record.unlocked, chapter] });
  }

  private keep(part: Partial<typeof this.record>): void {
    const now = { ...this.record, ...part };
    // Another window may have got farther meanwhile.
    this.record = { ...now, unlocked: [...new Set([...read().unlocked, ...now.unlocked])] };
    writeStored(key, this.record);
  }
}
