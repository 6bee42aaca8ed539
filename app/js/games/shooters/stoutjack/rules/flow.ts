/** No way leads from there. */
export const noRoute = 65535;

/** The eight steps to neighbours, straight ones first. */
const steps = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [1, 1],
  [1, -1],
  [-1, 1],
  [-1, -1],
] as const;

interface Grid {
  nw: number;
  nh: number;
  navH: Float32Array;
  navOK: Uint8Array;
  links: Uint8Array;
}

/** The highest rise from cell to cell, and the deepest drop that is jumped down. */
const [mostRise, mostDrop] = [0.78, 5];

/** Which of the eight steps lead from a cell to the next, a bit for each. */
export function linksOf({ nw, nh, navH, navOK }: Grid, cell: number): number {
  if (!navOK[cell]) return 0;
  const column = cell % nw;
  const row = (cell - column) / nw;
  const leads = (from: number, to: number) => {
    const rise = navH[to]! - navH[from]!;
    return navOK[to] === 1 && rise <= mostRise && rise >= -mostDrop;
  };
  let open = 0;
  for (let at = 0; at < 8; at++) {
    const [i, j] = steps[at]!;
    if (column + i < 0 || column + i >= nw || row + j < 0 || row + j >= nh) continue;
    // Nobody cuts a corner.
    const isFree = at < 4 || (leads(cell, cell + i) && leads(cell, cell + j * nw));
    if (isFree && leads(cell, cell + i + j * nw)) open |= 1 << at;
  }
  return open;
}

/** How far each cell lies from one place: hundreds find their way by it at once. */
export class Flow {
  readonly far: Uint16Array;
  /** One entry for each cell, in the order in which they are reached. */
  readonly queue: Int32Array;
  private readonly grid: Grid;
  private readonly offsets: readonly number[];

  constructor(grid: Grid) {
    const size = grid.nw * grid.nh;
    this.grid = grid;
    this.far = new Uint16Array(size).fill(noRoute);
    this.queue = new Int32Array(size);
    this.offsets = steps.map(([i, j]) => i + j * grid.nw);
  }

  /** Answers how many cells lead there. Only straight steps are counted; whoever walks takes the short cuts himself. */
  fill(target: number): number {
    const { far, queue } = this;
    const { links, nw } = this.grid;
    const size = queue.length;
    far.fill(noRoute);
    if (target < 0) return 0;
    far[target] = 0;
    queue[0] = target;
    let count = 1;
    for (let head = 0; head < count; head++) {
      const cell = queue[head]!;
      const reach = far[cell]! + 1;
      // A bit of `links` says that one comes from there to here: 1 by a step to the right, 2 to the left, and so on.
      let from = cell - 1;
      if (from >= 0 && far[from] === noRoute && links[from]! & 1) {
        far[from] = reach;
        queue[count++] = from;
      }
      from = cell + 1;
      if (from < size && far[from] === noRoute && links[from]! & 2) {
        far[from] = reach;
        queue[count++] = from;
      }
      from = cell - nw;
      if (from >= 0 && far[from] === noRoute && links[from]! & 4) {
        far[from] = reach;
        queue[count++] = from;
      }
      from = cell + nw;
      if (from < size && far[from] === noRoute && links[from]! & 8) {
        far[from] = reach;
        queue[count++] = from;
      }
    }
    return count;
  }

  /** The neighbour that lies nearest to the target, or −1. */
  next(cell: number): number {
    const open = this.grid.links[cell]!;
    let [best, least] = [-1, this.far[cell]!];
    for (let at = 0; at < 8; at++) {
      const to = cell + this.offsets[at]!;
      if (open & (1 << at) && this.far[to]! < least) [best, least] = [to, this.far[to]!];
    }
    return best;
  }
}
