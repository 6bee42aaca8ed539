import { type Random, shuffled } from '#lib/random.ts';

/** Answers lines that were not said lately: of a list only the half that was silent for longest is asked. */
export class Lines {
  private readonly random: Random;
  private readonly orders = new Map<string, number[]>();

  constructor(random: Random = Math.random) {
    this.random = random;
  }

  pick<Line>(key: string, list: readonly Line[]): Line | undefined {
    if (!list.length) return undefined;
    let order = this.orders.get(key);
    if (order?.length !== list.length) this.orders.set(key, (order = shuffled(this.random, [...list.keys()])));
    const [index] = order.splice(Math.floor(this.random() * Math.ceil(order.length / 2)), 1);
    order.push(index!);
    return list[index!];
  }
}
