/** Two rows of fighters who come into the ring one after the other. */
export class Team<Member> {
  readonly sides: [Member[], Member[]];
  readonly idx: [number, number] = [0, 0];
  /** What the one who stayed has left; whoever comes new has all. */
  readonly hp: [number | undefined, number | undefined] = [undefined, undefined];
  readonly log: { w: Member; l: Member }[] = [];

  constructor(one: readonly Member[], other: readonly Member[]) {
    this.sides = [[...one], [...other]];
  }

  cur(side: 0 | 1): Member | undefined {
    return this.sides[side][this.idx[side]];
  }

  left(side: 0 | 1): number {
    return this.sides[side].length - this.idx[side];
  }

  /** Answers which side has won for good, or −1. */
  result(winner: 0 | 1, hpLeft: number, maxHp: number): number {
    const loser = winner === 0 ? 1 : 0;
    this.log.push({ w: this.cur(winner)!, l: this.cur(loser)! });
    this.idx[loser]++;
    this.hp[loser] = undefined;
    this.hp[winner] = Math.min(maxHp, hpLeft + Math.round(0.08 * maxHp));
    return this.left(loser) === 0 ? winner : -1;
  }
}
