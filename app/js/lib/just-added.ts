const moment = 3000;

/**
 * What this window has added to a shared record a moment ago. When two windows write at once, the browser keeps the record
 * of one of them, and tells the other only afterwards: he looks here what is missing in it, and adds it again.
 */
export class JustAdded<Item> {
  private items: { item: Item; at: number }[] = [];

  add(item: Item): void {
    this.items.push({ item: structuredClone(item), at: Date.now() });
  }

  forget(isMeant: (item: Item) => boolean): void {
    this.items = this.items.filter(({ item }) => !isMeant(item));
  }

  missing(isThere: (item: Item) => boolean): Item[] {
    this.items = this.items.filter(({ at }) => Math.abs(Date.now() - at) < moment);
    return this.items.flatMap(({ item }) => (isThere(item) ? [] : [structuredClone(item)]));
  }
}
