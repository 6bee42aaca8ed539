import type { Allowed, Place } from './cells.ts';
import { type Field, type FieldOptions, type Search, Ways } from './ways.ts';

export interface GridRules {
  width: number;
  height: number;
  /** Whether one may stand there. It is asked for places within the grid only. */
  allowed: Allowed;
  /** What entering a place costs for a step of length 1. */
  cost?: (x: number, y: number) => number;
  /** Whether one may go on to a place beside this one: for walls between two places, and for heights. */
  step?: (fromX: number, fromY: number, x: number, y: number) => boolean;
  /**
   * Diagonal steps: none; past every corner; with one of the two places beside it free; or with both, so that nobody
   * squeezes past a corner. With `step`, a place beside it is free when both straight steps over it are.
   */
  corners?: 'none' | 'any' | 'one' | 'both';
  /** The length of a diagonal step. */
  diagonal?: number;
}

export interface GridSearch extends Omit<Search, 'estimate' | 'isBlocked'> {
  isBlocked?: Allowed;
  /** The cheapest that a step of length 1 can be. */
  leastCost?: number;
}

/** Ways over a grid of places. The cells of its `ways` are numbered row by row. */
export class GridWays {
  readonly rules: GridRules;
  readonly ways: Ways;

  constructor(rules: GridRules) {
    this.rules = rules;
    this.ways = new Ways(rules.width * rules.height, (cell, visit) => this.visitNeighbours(cell, visit));
  }

  /** −1 outside the grid. */
  cellAt(x: number, y: number): number {
    const { width, height } = this.rules;
    return x < 0 || y < 0 || x >= width || y >= height ? -1 : Math.floor(y) * width + Math.floor(x);
  }

  placeOf(cell: number): Place {
    return { x: cell % this.rules.width, y: Math.floor(cell / this.rules.width) };
  }

  /** The cheapest way to a place, or to the first one that is good enough, without the place where it begins. */
  find(from: Place, goal: Place | Allowed, search: GridSearch = {}): Place[] | undefined {
    const { isBlocked, leastCost = 1, ...rest } = search;
    const { width } = this.rules;
    const start = this.cellAt(from.x, from.y);
    const isTest = typeof goal === 'function';
    const end = isTest ? -1 : this.cellAt(goal.x, goal.y);
    if (start < 0 || (!isTest && end < 0)) return undefined;
    const way = this.ways.find(start, isTest ? (cell) => goal(cell % width, Math.floor(cell / width)) : end, {
      ...rest,
      ...(isTest ? {} : { estimate: (cell: number) => this.distance(cell, end) * leastCost }),
      ...(isBlocked && { isBlocked: (cell: number) => isBlocked(cell % width, Math.floor(cell / width)) }),
    });
    return way?.cells.map((cell) => this.placeOf(cell));
  }

  field(goals: readonly Place[], options?: FieldOptions): Field {
    return this.ways.field(
      goals.map(({ x, y }) => this.cellAt(x, y)).filter((cell) => cell >= 0),
      options,
    );
  }

  /** The next place on the way that a field shows. */
  next(field: Field, { x, y }: Place): Place {
    const cell = this.cellAt(x, y);
    return cell < 0 ? { x, y } : this.placeOf(this.ways.next(field, cell));
  }

  /** The length of the way between two cells on open ground. */
  distance(one: number, other: number): number {
    const { width, corners = 'both', diagonal = Math.SQRT2 } = this.rules;
    const across = Math.abs((one % width) - (other % width));
    const down = Math.abs(Math.floor(one / width) - Math.floor(other / width));
    if (corners === 'none') return across + down;
    return Math.abs(across - down) + Math.min(across, down) * Math.min(2, diagonal);
  }

  /** Straight steps come first, so that ways do not zigzag. */
  private visitNeighbours(cell: number, visit: (next: number, cost: number) => void): void {
    const { width, cost, corners = 'both', diagonal = Math.SQRT2 } = this.rules;
    const x = cell % width;
    const y = (cell - x) / width;
    const below = this.mayStep(x, y, x, y + 1);
    const right = this.mayStep(x, y, x + 1, y);
    const above = this.mayStep(x, y, x, y - 1);
    const left = this.mayStep(x, y, x - 1, y);
    if (below) visit(cell + width, cost ? cost(x, y + 1) : 1);
    if (right) visit(cell + 1, cost ? cost(x + 1, y) : 1);
    if (above) visit(cell - width, cost ? cost(x, y - 1) : 1);
    if (left) visit(cell - 1, cost ? cost(x - 1, y) : 1);
    if (corners === 'none') return;
    for (let corner = 0; corner < 4; corner++) {
      const dx = corner < 2 ? 1 : -1;
      const dy = corner === 0 || corner === 3 ? 1 : -1;
      const [beside, ahead] = [dx > 0 ? right : left, dy > 0 ? below : above];
      if (corners === 'both' ? !(beside && ahead) : corners === 'one' && !(beside || ahead)) continue;
      const [toX, toY] = [x + dx, y + dy];
      if (!this.isAllowed(toX, toY) || !this.mayCut(x, y, toX, toY, beside, ahead)) continue;
      visit(cell + dy * width + dx, (cost ? cost(toX, toY) : 1) * diagonal);
    }
  }

  private isAllowed(x: number, y: number): boolean {
    const { width, height, allowed } = this.rules;
    return x >= 0 && y >= 0 && x < width && y < height && allowed(x, y);
  }

  private mayStep(fromX: number, fromY: number, x: number, y: number): boolean {
    return this.isAllowed(x, y) && (!this.rules.step || this.rules.step(fromX, fromY, x, y));
  }

  /** The second halves of the ways over the two places beside a diagonal step; the first ones are known. */
  private mayCut(x: number, y: number, toX: number, toY: number, beside: boolean, ahead: boolean): boolean {
    const { step, corners = 'both' } = this.rules;
    if (!step || corners === 'any') return true;
    const overSide = beside && step(toX, y, toX, toY);
    const overFront = ahead && step(x, toY, toX, toY);
    return corners === 'one' ? overSide || overFront : overSide && overFront;
  }
}

/** Leaves out every place that can be passed by on a straight walk. */
export function straightened(
  way: readonly Place[],
  from: Place,
  isClear: (from: Place, to: Place) => boolean,
): Place[] {
  const turns: Place[] = [];
  let start = from;
  way.forEach((place, at) => {
    const next = way[at + 1];
    if (next && isClear(start, next)) return;
    turns.push(place);
    start = place;
  });
  return turns;
}
