/** Tells `visit` of every cell that can be entered from `cell`, and what the step costs. */
export type Neighbours = (cell: number, visit: (next: number, cost: number) => void) => void;

export interface Search {
  /** The least that a way from a cell to the goal can cost; without it all directions are searched alike. */
  estimate?: (cell: number) => number;
  /** The most cells to look at. */
  budget?: number;
  /** The most that the way may cost. */
  most?: number;
  /** Where no way leads to the goal, one to the cell that `estimate` finds nearest to it. */
  partial?: boolean;
  /** Cells closed for this search alone, such as those where somebody stands; the goal is never closed. */
  isBlocked?: (cell: number) => boolean;
}

export interface Way {
  /** Without the cell where it begins. */
  cells: number[];
  cost: number;
  /** False for a partial way. */
  arrives: boolean;
}

/** What a search knows of each cell. `seen` and `closed` hold the number of the search that wrote there last. */
interface Marks {
  costs: Float64Array;
  before: Int32Array;
  seen: Uint32Array;
  closed: Uint32Array;
}

/**
 * Shortest ways between cells, which are whole numbers from 0 up to `size`: those of a grid or the places of any graph.
 * Nothing is cleared between two searches, so that one costs only what it looks at.
 */
export class Ways {
  readonly size: number;
  private readonly neighbours: Neighbours;
  private readonly open = new Heap();
  private marks: Marks | undefined;
  private search = 0;

  constructor(size: number, neighbours: Neighbours) {
    this.size = size;
    this.neighbours = neighbours;
  }

  /** The cheapest way to a cell, or to the first one that is good enough. */
  find(from: number, goal: number | ((cell: number) => boolean), search: Search = {}): Way | undefined {
    const { estimate = () => 0, budget = Number.POSITIVE_INFINITY, partial = false, isBlocked } = search;
    const { most = Number.POSITIVE_INFINITY } = search;
    const isGoal = typeof goal === 'number' ? (cell: number) => cell === goal : goal;
    const { open } = this;
    this.marks ??= {
      costs: new Float64Array(this.size),
      before: new Int32Array(this.size),
      seen: new Uint32Array(this.size),
      closed: new Uint32Array(this.size),
    };
    const { costs, before, seen, closed } = this.marks;
    const stamp = ++this.search;
    let current = from;
    const visit = (next: number, cost: number) => {
      if (closed[next] === stamp || (isBlocked?.(next) && !isGoal(next))) return;
      const total = costs[current]! + cost;
      if (total > most || (seen[next] === stamp && total >= costs[next]!)) return;
      seen[next] = stamp;
      costs[next] = total;
      before[next] = current;
      open.push(next, total + estimate(next), -total);
    };
    open.clear();
    seen[from] = stamp;
    costs[from] = 0;
    before[from] = -1;
    open.push(from, 0);
    let nearest = from;
    let least = estimate(from);
    for (let looked = 0; open.size > 0 && looked < budget; ) {
      current = open.pop()!;
      if (closed[current] === stamp) continue;
      closed[current] = stamp;
      looked++;
      if (isGoal(current)) return this.trace(current, true);
      const left = estimate(current);
      if (left < least) [nearest, least] = [current, left];
      this.neighbours(current, visit);
    }
    return partial && nearest !== from ? this.trace(nearest, false) : undefined;
  }

  private trace(end: number, arrives: boolean): Way {
    const { before, costs } = this.marks!;
    const cells: number[] = [];
    for (let cell = end; before[cell]! >= 0; cell = before[cell]!) cells.push(cell);
    return { cells: cells.reverse(), cost: costs[end]!, arrives };
  }

  /**
   * What the way from each cell to the nearest goal costs, infinite where none leads there. Steps are taken as if they
   * could be walked both ways; else give `Ways` those cells as neighbours from which one comes. `leastCost` is that of
   * the cheapest step: it only makes the work quick.
   */
  field(goals: Iterable<number>, { most = Number.POSITIVE_INFINITY, leastCost = 1, into }: FieldOptions = {}): Field {
    const field = into ?? new Float32Array(this.size);
    field.fill(Number.POSITIVE_INFINITY);
    const buckets: number[][] = [[]];
    for (const goal of goals) {
      field[goal] = 0;
      buckets[0]!.push(goal);
    }
    const isDone = new Uint8Array(this.size);
    let reached = 0;
    const visit = (next: number, cost: number) => {
      const total = Math.fround(reached + cost);
      if (total >= field[next]! || total > most) return;
      field[next] = total;
      isDone[next] = 0;
      const bucket = Math.floor(total / leastCost);
      (buckets[bucket] ??= []).push(next);
    };
    for (let at = 0; at < buckets.length; at++) {
      const bucket = buckets[at];
      if (!bucket) continue;
      // It may grow while it is read.
      for (let index = 0; index < bucket.length; index++) {
        const cell = bucket[index]!;
        if (isDone[cell]) continue;
        isDone[cell] = 1;
        reached = field[cell]!;
        this.neighbours(cell, visit);
      }
      buckets[at] = undefined!;
    }
    return field;
  }

  /** The next cell on the way that a field shows, or the same cell at the goal and where no way leads on. */
  next(field: Field, cell: number): number {
    let best = cell;
    let least = Number.POSITIVE_INFINITY;
    this.neighbours(cell, (next, cost) => {
      const total = field[next]! + cost;
      if (field[next]! < field[cell]! && total < least) [best, least] = [next, total];
    });
    return best;
  }
}

export type Field = Float32Array;

export interface FieldOptions {
  most?: number;
  leastCost?: number;
  /** A field that is no longer needed, to be filled anew. */
  into?: Field;
}

/** The least key first; of equal ones that with the least second key, then the one that came first. */
export class Heap {
  private items: number[] = [];
  private keys: number[] = [];
  private seconds: number[] = [];
  private turns: number[] = [];
  private turn = 0;

  get size(): number {
    return this.items.length;
  }

  clear(): void {
    this.items.length = this.keys.length = this.seconds.length = this.turns.length = this.turn = 0;
  }

  push(item: number, key: number, second = 0): void {
    const turn = this.turn++;
    let at = this.items.length;
    while (at > 0) {
      const above = (at - 1) >> 1;
      if (!this.isBefore(key, second, turn, above)) break;
      this.copy(above, at);
      at = above;
    }
    this.put(at, item, key, second, turn);
  }

  pop(): number | undefined {
    const first = this.items[0];
    const item = this.items.pop();
    if (item === undefined) return undefined;
    const [key, second, turn] = [this.keys.pop()!, this.seconds.pop()!, this.turns.pop()!];
    const size = this.items.length;
    if (size === 0) return first;
    let at = 0;
    for (;;) {
      let below = at * 2 + 1;
      if (below >= size) break;
      const right = below + 1;
      if (right < size && this.isBefore(this.keys[right]!, this.seconds[right]!, this.turns[right]!, below)) below++;
      if (this.isBefore(key, second, turn, below)) break;
      this.copy(below, at);
      at = below;
    }
    this.put(at, item, key, second, turn);
    return first;
  }

  private isBefore(key: number, second: number, turn: number, at: number): boolean {
    if (key !== this.keys[at]) return key < this.keys[at]!;
    return second === this.seconds[at] ? turn < this.turns[at]! : second < this.seconds[at]!;
  }

  private copy(from: number, to: number): void {
    this.put(to, this.items[from]!, this.keys[from]!, this.seconds[from]!, this.turns[from]!);
  }

  private put(at: number, item: number, key: number, second: number, turn: number): void {
    this.items[at] = item;
    this.keys[at] = key;
    this.seconds[at] = second;
    this.turns[at] = turn;
  }
}
