import type { Random } from '#lib/random.ts';

/** Answers lines that were not said lately: each of a list once, in any order, before one of them comes again. */
export class Lines {
  private readonly random: Random;
  private readonly left = new Map<string, number[]>();

  constructor(random: Random = Math.random) {
    this.random = random;
  }

  pick<Line>(key: string, list: readonly Line[]): Line | undefined {
    let left = this.left.get(key);
    if (!left?.length) this.left.set(key, (left = list.map((_, index) => index)));
    return list[left.splice(Math.floor(this.random() * left.length), 1)[0]!];
  }
}
