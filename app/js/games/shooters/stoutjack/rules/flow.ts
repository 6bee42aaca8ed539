/** No way leads from there. */
export const noRoute = 65535;

/** The eight steps to neighbours, straight ones first. */
const steps = [
  [1, 0, 5],
  [-1, 0, 5],
  [0, 1, 5],
  [0, -1, 5],
  [1, 1, 7],
  [1, -1, 7],
  [-1, 1, 7],
  [-1, -1, 7],
] as const;

interface Grid {
  nw: number;
  nh: number;
  navH: Float32Array;
  navOK: Uint8Array;
}

/** The highest rise from cell to cell, and the deepest drop that is jumped down. */
const [mostRise, mostDrop] = [0.78, 5];

/** How far each cell lies from one place: hundreds find their way by it at once. */
export class Flow {
  readonly far: Uint16Array;
  /** One entry for each cell, used as a ring. */
  readonly queue: Int32Array;
  private readonly waits: Uint8Array;
  private readonly grid: Grid;

  constructor(grid: Grid) {
    const size = grid.nw * grid.nh;
    this.grid = grid;
    this.far = new Uint16Array(size).fill(noRoute);
    this.queue = new Int32Array(size);
    this.waits = new Uint8Array(size);
  }

  /** Whether somebody walks from one cell to the next. */
  private leads(from: number, to: number): boolean {
    const { navH, navOK } = this.grid;
    if (!navOK[from] || !navOK[to]) return false;
    const rise = navH[to]! - navH[from]!;
    return rise <= mostRise && rise >= -mostDrop;
  }

  fill(target: number): void {
    const { far, queue, waits } = this;
    const { nw, nh } = this.grid;
    const size = queue.length;
    far.fill(noRoute);
    if (target < 0) return;
    waits.fill(0);
    far[target] = 0;
    queue[0] = target;
    let [head, tail, count] = [0, 1 % size, 1];
    while (count > 0) {
      const cell = queue[head]!;
      head = (head + 1) % size;
      count--;
      waits[cell] = 0;
      const column = cell % nw;
      const row = (cell - column) / nw;
      const here = far[cell]!;
      for (let at = 0; at < 8; at++) {
        const [i, j, cost] = steps[at]!;
        if (column + i < 0 || column + i >= nw || row + j < 0 || row + j >= nh) continue;
        const next = cell + i + j * nw;
        const reach = here + cost;
        if (reach >= far[next]! || reach >= noRoute || !this.leads(next, cell)) continue;
        // Nobody cuts a corner.
        if (at > 3 && !(this.leads(next, cell + i) && this.leads(next, cell + j * nw))) continue;
        far[next] = reach;
        if (waits[next]) continue;
        waits[next] = 1;
        queue[tail] = next;
        tail = (tail + 1) % size;
        count++;
      }
    }
  }

  /** The neighbour that lies nearest to the target, or −1. */
  next(cell: number): number {
    const { nw, nh } = this.grid;
    const column = cell % nw;
    const row = (cell - column) / nw;
    let [best, least] = [-1, this.far[cell]!];
    for (let at = 0; at < 8; at++) {
      const [i, j] = steps[at]!;
      if (column + i < 0 || column + i >= nw || row + j < 0 || row + j >= nh) continue;
      const to = cell + i + j * nw;
      if (this.far[to]! >= least || !this.leads(cell, to)) continue;
      if (at > 3 && !(this.leads(cell, cell + i) && this.leads(cell, cell + j * nw))) continue;
      [best, least] = [to, this.far[to]!];
    }
    return best;
  }
}
