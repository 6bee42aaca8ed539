export interface NearbyOptions<Thing> {
  place(thing: Thing): { x: number; y: number };
  /** Gets a body now, or loses it. */
  wake(thing: Thing): void;
  sleep(thing: Thing): void;
  /** Woken within the first distance and put to sleep beyond the second: nobody flickers on a border. */
  near: number;
  far: number;
  most?: number;
  isAlways?(thing: Thing): boolean;
  /** A beast that hunts may not sleep now. */
  mayStay?(thing: Thing): boolean;
}

/** Things that are mere records far away, and have bodies close by. */
export class Nearby<Thing> {
  readonly awake = new Set<Thing>();
  private readonly options: NearbyOptions<Thing>;

  constructor(options: NearbyOptions<Thing>) {
    this.options = options;
  }

  update(things: Iterable<Thing>, focus: { x: number; y: number }): void {
    const { place, near, far, most = Number.POSITIVE_INFINITY, isAlways, mayStay } = this.options;
    const away = (thing: Thing) => {
      const { x, y } = place(thing);
      return Math.hypot(x - focus.x, y - focus.y);
    };
    const all = [...things].map((thing) => ({ thing, rank: isAlways?.(thing) ? -1 : away(thing) }));
    const there = new Set(all.map(({ thing }) => thing));
    const isWanted = ({ thing, rank }: (typeof all)[number]) => rank <= (this.awake.has(thing) ? far : near);
    const chosen = all.filter(isWanted).sort((a, b) => a.rank - b.rank);
    const wanted = new Set(chosen.slice(0, most).map(({ thing }) => thing));
    for (const { thing, rank } of chosen) if (rank < 0) wanted.add(thing);
    for (const thing of this.awake) {
      if (wanted.has(thing) || (there.has(thing) && mayStay?.(thing))) continue;
      this.awake.delete(thing);
      this.options.sleep(thing);
    }
    for (const thing of wanted) {
      if (this.awake.has(thing)) continue;
      this.awake.add(thing);
      this.options.wake(thing);
    }
  }

  /** Puts everybody to sleep, as before saving. */
  clear(): void {
    for (const thing of this.awake) this.options.sleep(thing);
    this.awake.clear();
  }
}
