/*
 * Holds the rules of a tile-matching game on an eight by eight board, without any drawing. A swap
 * is carried out at once to its very end: tiles are cleared, special ones go off, the rest fall,
 * new ones come in, and this repeats until no group is left. Each round of that is recorded as a
 * phase with its own copies of board and order, so a caller can play them back in sequence while
 * the engine is already in its final state. All chance comes from the one generator passed in, so
 * the order of the draws decides how a game goes.
 */
import { type Random, shuffled } from '#lib/random.ts';
import { oneOf, whole, wholeRecord } from '#lib/saved-state.ts';
import { board, count, things } from '../../kit/kinds.ts';

/** `row` and `column` clear theirs, `blast` all around it, `color` every tile of one type. */
export type Special = 'row' | 'column' | 'blast' | 'color';
export interface Tile {
  type: number;
  special: Special | null;
}
/**
 * Rows first, then columns, with row 0 at the top. Between moves every cell is filled; `null`
 * occurs while a board is being built or tiles are being cleared.
 */
export type Board = (Tile | null)[][];
export interface Cell {
  r: number;
  c: number;
}
export interface Move {
  r1: number;
  c1: number;
  r2: number;
  c2: number;
}
/** Three or more equal tiles side by side. */
export interface Group {
  type: number;
  cells: Cell[];
}
export interface Fall {
  c: number;
  fromR: number;
  toR: number;
}
/**
 * `fromR` is negative here, as new tiles start above the board.
 */
type Spawn = Fall & Tile;

/** What a department still needs of one type. */
export interface OrderLine {
  type: number;
  left: number;
}

export interface ClearPhase {
  /**
   * Declared so that a check of `shuffle` tells the two kinds of phase apart for the type checker.
   */
  shuffle?: undefined;
  cleared: Cell[];
  created: (Cell & Tile)[];
  /** Special tiles that went off. */
  fired: (Cell & Tile)[];
  falls: Fall[];
  spawns: Spawn[];
  board: Board;
  points: number;
  /** From 1: the how manieth clear of the move it is. */
  chain: number;
  /** The order after it. */
  order: OrderLine[];
}
interface ShufflePhase {
  shuffle: true;
  board: Board;
}
export type Phase = ClearPhase | ShufflePhase;

const size = 8;
const allTypes = 7;
const tilePoints = 10;
export const pointsForMoveLeft = 50;

const type = whole(0, allTypes - 1);
export const round = {
  board: board(wholeRecord({ type, special: oneOf(null, 'row', 'column', 'blast', 'color') }), size),
  score: count,
  moves: count,
  level: whole(1, 1_000_000),
  state: oneOf('playing', 'levelClear', 'over'),
  order: things({ type, left: count }),
};

export const isColorBomb = (tile: Tile | null | undefined): boolean => tile?.special === 'color';
/**
 * Cells are objects, which a Set or Map compares by identity; the number stands in for them. Row
 * 2, column 3 gives 19, and `cellOf(19)` leads back.
 */
const keyOf = ({ r, c }: Cell) => r * size + c;
const cellOf = (key: number): Cell => ({ r: Math.floor(key / size), c: key % size });
const everyCell = Array.from({ length: size * size }, (_, key) => cellOf(key));
const copyOrder = (order: readonly OrderLine[]) => order.map((line) => ({ ...line }));

export class Og2MixEngine {
  readonly size = size;
  random: Random;
  board: Board = [];
  score = 0;
  /** How many are left. */
  moves = 0;
  level = 1;
  state: 'playing' | 'levelClear' | 'over' = 'playing';
  order: OrderLine[] = [];

  constructor(random: Random = Math.random) {
    this.random = random;
    this.restart();
  }

  restart(): void {
    this.score = 0;
    this.startLevel(1);
  }

  nextLevel(): void {
    this.startLevel(this.level + 1);
  }

  private startLevel(level: number): void {
    // Has to come first, because `types` is worked out from the level and is used for the order
    // and the board alike.
    this.level = level;
    this.moves = 20;
    this.state = 'playing';
    // Picks different types at random: two on levels 1 and 2, three from level 3, four from level
    // 6 on.
    const wanted = shuffled(this.random, [...Array(this.types).keys()]).slice(
      0,
      Math.min(4, 2 + Math.floor(level / 3)),
    );
    // Level 1 asks for 34 tiles, 17 of each of two types. Level 4 has six types and asks for 30 +
    // 16 - 6 = 40, so 13 of each of three. Growth ends at level 12.
    const total = 30 + 4 * Math.min(level, 12) - (this.types - 5) * 6;
    this.order = wanted.map((type) => ({ type, left: Math.round(total / wanted.length) }));
    this.board = this.freshBoard();
  }

  /** The more kinds of things lie about, the harder it is. */
  get types(): number {
    // Five types up to level 3, six up to level 6, then all seven.
    return Math.min(allTypes, 5 + Math.floor((this.level - 1) / 3));
  }

  // ── Boards ──

  randomTile(): Tile {
    return { type: Math.floor(this.random() * this.types), special: null };
  }

  cloneBoard(board: Board = this.board): Board {
    return board.map((row) => row.map((tile) => (tile ? { ...tile } : null)));
  }

  makesRun(board: Board, r: number, c: number, type: number): boolean {
    // Rows and columns outside the board give `undefined`, which equals no type, so the edges need
    // no check of their own.
    const isType = (row: number, column: number) => board[row]?.[column]?.type === type;
    // Looking left and up is enough, because the board is filled row by row and nothing lies to
    // the right or below yet.
    return (isType(r, c - 1) && isType(r, c - 2)) || (isType(r - 1, c) && isType(r - 2, c));
  }

  freshBoard(): Board {
    for (let attempt = 0; attempt < 200; attempt++) {
      const board: Board = Array.from({ length: size }, () => Array<Tile | null>(size).fill(null));
      for (const { r, c } of everyCell) {
        let tile = this.randomTile();
        // At most two types are barred at a cell and there are at least five, so a fitting one
        // soon turns up. Should the tries run out, the check below rejects the board.
        for (let again = 0; again < 30 && this.makesRun(board, r, c, tile.type); again++) tile = this.randomTile();
        board[r]![c] = tile;
      }
      if (this.isPlayable(board)) return board;
    }
    throw new Error('Cannot build a playable board');
  }

  private isPlayable(board: Board): boolean {
    return this.findGroups(board).length === 0 && this.findMove(board) !== null;
  }

  /** Runs along rows, then along columns. A colour bomb belongs to none. */
  findGroups(board: Board): Group[] {
    const groups: Group[] = [];
    const search = (cellAt: (line: number, place: number) => Cell) => {
      for (let line = 0; line < size; line++) {
        let run: Group = { type: -1, cells: [] };
        // Goes one place past the end on purpose: there is no tile there, so the type becomes -1
        // and a run that touches the edge is closed and counted.
        for (let place = 0; place <= size; place++) {
          const cell = cellAt(line, place);
          const tile = board[cell.r]?.[cell.c];
          const type = tile && !isColorBomb(tile) ? tile.type : -1;
          if (type === run.type && type >= 0) run.cells.push(cell);
          else {
            if (run.cells.length >= 3) groups.push(run);
            run = { type, cells: type >= 0 ? [cell] : [] };
          }
        }
      }
    };
    search((r, c) => ({ r, c }));
    // The same search with the roles of row and column exchanged. A tile where two runs cross thus
    // belongs to two groups, which `rewards` relies on.
    search((c, r) => ({ r, c }));
    return groups;
  }

  swapCells(board: Board, r1: number, c1: number, r2: number, c2: number): void {
    [board[r1]![c1], board[r2]![c2]] = [board[r2]![c2]!, board[r1]![c1]!];
  }

  findMove(board: Board = this.board): Move | null {
    for (const { r, c } of everyCell) {
      // Neighbours to the right and below suffice, since every pair is then tried once.
      for (const [r2, c2] of [
        [r, c + 1],
        [r + 1, c],
      ] as const) {
        if (r2 < size && c2 < size && this.works(board, r, c, r2, c2)) return { r1: r, c1: c, r2, c2 };
      }
    }
    return null;
  }

  private works(board: Board, r1: number, c1: number, r2: number, c2: number): boolean {
    if (isColorBomb(board[r1]![c1]) || isColorBomb(board[r2]![c2])) return true;
    // Tries the swap on the board itself and takes it back, so the board is unchanged whatever the
    // answer.
    this.swapCells(board, r1, c1, r2, c2);
    const isGrouped = this.findGroups(board).length > 0;
    this.swapCells(board, r1, c1, r2, c2);
    return isGrouped;
  }

  bombTargets(board: Board, r1: number, c1: number, r2: number, c2: number): Cell[] {
    const isFirst = isColorBomb(board[r1]![c1]);
    const partner = isFirst ? board[r2]![c2] : board[r1]![c1];
    const targets = everyCell.filter(({ r, c }) => {
      const tile = board[r]![c];
      // Beside another bomb the whole board is hit; beside any other tile, all that share its
      // type.
      return tile && (isColorBomb(partner) || tile.type === partner?.type);
    });
    // The bomb's own cell always comes first, and `explode` depends on that. It may occur again
    // among the targets, which does no harm once they go into a Set.
    return [isFirst ? { r: r1, c: c1 } : { r: r2, c: c2 }, ...targets.map((cell) => ({ ...cell }))];
  }

  collapse(board: Board): { falls: Fall[]; spawns: Spawn[] } {
    const falls: Fall[] = [];
    const spawns: Spawn[] = [];
    for (let c = 0; c < size; c++) {
      // `toR` is the lowest row still to be filled. With gaps in rows 5 and 6, row 7 stays, row 4
      // goes to 6 and row 0 to 2, which leaves `toR` at 1.
      let toR = size - 1;
      for (let fromR = size - 1; fromR >= 0; fromR--) {
        const tile = board[fromR]![c];
        if (!tile) continue;
        if (fromR !== toR) {
          board[toR]![c] = tile;
          board[fromR]![c] = null;
          falls.push({ c, fromR, toR });
        }
        toR--;
      }
      const missing = toR + 1;
      for (; toR >= 0; toR--) {
        const tile = this.randomTile();
        board[toR]![c] = tile;
        // New tiles all fall as far as the column has gaps: with two missing, those for rows 1 and
        // 0 start at -1 and -2, so they keep their distance.
        spawns.push({ c, toR, fromR: toR - missing, ...tile });
      }
    }
    return { falls, spawns };
  }

  shuffleBoard(): ShufflePhase {
    let board: Board | undefined;
    for (let attempt = 0; attempt < 100 && !board; attempt++) {
      const tiles = shuffled(this.random, this.board.flat());
      const tried = this.board.map((_, r) => tiles.slice(r * size, (r + 1) * size));
      if (this.isPlayable(tried)) board = tried;
    }
    // Shuffled tiles keep their specials; if a hundred tries bring no playable order, a fresh
    // board replaces them.
    this.board = board ?? this.freshBoard();
    return { shuffle: true, board: this.cloneBoard() };
  }

  // ── Moves ──

  /** Makes a swap and all that follows from it. */
  trySwap(r1: number, c1: number, r2: number, c2: number): { valid: boolean; phases: Phase[] } {
    const isNear = Math.abs(r1 - r2) + Math.abs(c1 - c2) === 1;
    const isOnBoard = [r1, c1, r2, c2].every((place) => place >= 0 && place < size);
    const { board } = this;
    // The place is checked before `works`, which would fail on a row outside the board. A refused
    // swap costs no move and changes nothing.
    if (this.state !== 'playing' || !isNear || !isOnBoard || !this.works(board, r1, c1, r2, c2)) {
      return { valid: false, phases: [] };
    }
    this.swapCells(board, r1, c1, r2, c2);
    this.moves--;
    const phases: Phase[] = [];
    const isBombed = isColorBomb(board[r1]![c1]) || isColorBomb(board[r2]![c2]);
    if (isBombed) phases.push(this.explode(r1, c1, r2, c2));
    // The tile that was at the first place now lies at the second, and that cell is preferred for
    // a reward.
    const moved = [
      { r: r2, c: c2 },
      { r: r1, c: c1 },
    ];
    for (let groups = this.findGroups(board); groups.length > 0; groups = this.findGroups(board)) {
      // Only the first clear of a plain swap follows the player's move; later ones, and any after
      // a bomb, put rewards in the middle. The chain number is the phase's place, so groups after
      // an explosion start at 2.
      const created = this.rewards(groups, phases.length === 0 ? moved : []);
      phases.push(this.clear(new Set(groups.flatMap(({ cells }) => cells.map(keyOf))), created, phases.length + 1));
    }
    this.endMove(phases);
    return { valid: true, phases };
  }

  private endMove(phases: Phase[]): void {
    // The order is looked at before the moves, so finishing it with the very last move still wins.
    // Six moves left over bring 300 points.
    if (this.order.every(({ left }) => left === 0)) {
      this.state = 'levelClear';
      this.score += pointsForMoveLeft * this.moves;
    } else if (this.moves === 0) this.state = 'over';
    else if (!this.findMove()) phases.push(this.shuffleBoard());
  }

  private explode(r1: number, c1: number, r2: number, c2: number): ClearPhase {
    const { board } = this;
    // Reads which tile is a bomb from `special`, so this must happen before the bombs are disarmed
    // below.
    const targets = this.bombTargets(board, r1, c1, r2, c2);
    const partner = isColorBomb(board[r1]![c1]) ? board[r2]![c2]! : board[r1]![c1]!;
    const bombs = [board[r1]![c1]!, board[r2]![c2]!].filter(isColorBomb);
    for (const bomb of bombs) bomb.special = null; // They have gone off, and must not do so again.
    // With two bombs the partner has been disarmed as well, so nothing is passed on. A partner
    // that clears its row makes every tile of its type clear one; tiles that are already special
    // keep their own effect.
    if (partner.special) {
      // Every tile of its type takes over what the partner does.
      for (const { r, c } of targets.slice(1)) board[r]![c]!.special ??= partner.special;
    }
    const phase = this.clear(new Set(targets.map(keyOf)), [], 1);
    // The disarmed bomb no longer fires in `clear`, so it is added here, at the front and with the
    // partner's type.
    phase.fired.unshift({ ...targets[0]!, type: partner.type, special: 'color' });
    return phase;
  }

  /** A long group, or two that cross, leave a special tile: where the player has moved, else in the middle. */
  private rewards(groups: readonly Group[], moved: readonly Cell[]): (Cell & Tile)[] {
    const created = new Map<number, Cell & Tile>();
    const isIn = (cells: readonly Cell[], cell: Cell) => cells.some((one) => keyOf(one) === keyOf(cell));
    const add = (cells: readonly Cell[], type: number, special: Special) => {
      const cell = moved.find((one) => isIn(cells, one)) ?? cells[Math.floor(cells.length / 2)]!;
      // The first reward at a cell stays, so the order of the three passes below is their rank:
      // five in a row, then crossings, then four.
      if (!created.has(keyOf(cell))) created.set(keyOf(cell), { ...cell, type, special });
    };
    // A group that has paid for one special tile must not pay for another.
    const used = new Set<Group>();
    for (const group of groups) {
      if (group.cells.length < 5) continue;
      add(group.cells, group.type, 'color');
      used.add(group);
    }
    for (const [index, group] of groups.entries()) {
      const other = groups.slice(index + 1).find(({ cells }) => cells.some((cell) => isIn(group.cells, cell)));
      if (!other || used.has(group) || used.has(other)) continue;
      // Handing over the crossing cell alone fixes the place there, wherever the player has moved.
      add([other.cells.find((cell) => isIn(group.cells, cell))!], group.type, 'blast');
      used.add(group).add(other);
    }
    for (const group of groups) {
      if (group.cells.length !== 4 || used.has(group)) continue;
      // Four side by side in a row leave a tile that clears a column, and four in a column one
      // that clears a row.
      add(group.cells, group.type, group.cells[0]!.r === group.cells[1]!.r ? 'column' : 'row');
    }
    return [...created.values()];
  }

  /** Takes tiles off the board together with all that special ones among them reach, and lets the rest fall. */
  private clear(keys: Set<number>, created: (Cell & Tile)[], chain: number): ClearPhase {
    const { board } = this;
    const fired: (Cell & Tile)[] = [];
    const cleared: Cell[] = [];
    // A set that grows while it is walked through is walked through to its new end.
    for (const key of keys) {
      const { r, c } = cellOf(key);
      const tile = board[r]![c];
      if (!tile) continue;
      cleared.push({ r, c });
      if (!tile.special) continue;
      fired.push({ r, c, ...tile });
      // A key already in the set is not visited again, so each special goes off once and chains of
      // them come to an end.
      for (const reached of this.reach({ r, c }, tile)) keys.add(keyOf(reached));
    }
    // Tiles are taken off only after the walk, because a colour bomb finds what it reaches by the
    // types still on the board.
    for (const { r, c } of cleared) {
      const line = this.order.find(({ type }) => type === board[r]![c]!.type);
      // Tiles beyond what the order asks for still bring points, but the count stops at 0.
      if (line && line.left > 0) line.left--;
      board[r]![c] = null;
    }
    // Rewards go into cells that have just been emptied, and before the collapse, so that they
    // fall with the rest. Those cells still count as cleared.
    for (const { r, c, type, special } of created) board[r]![c] = { type, special };
    // Three tiles bring 30 points in the first clear of a move and 60 in the second.
    const points = tilePoints * cleared.length * chain;
    this.score += points;
    const moved = this.collapse(board);
    // Board and order are copied, because later clears of the same move go on changing the live
    // ones.
    return { cleared, created, fired, ...moved, board: this.cloneBoard(), points, chain, order: copyOrder(this.order) };
  }

  private reach(from: Cell, { type, special }: Tile): Cell[] {
    return everyCell.filter(({ r, c }) => {
      if (special === 'row') return r === from.r;
      if (special === 'column') return c === from.c;
      if (special === 'blast') return Math.abs(r - from.r) <= 1 && Math.abs(c - from.c) <= 1;
      // What is left is a colour bomb caught in another clear: it takes all tiles of the type it
      // carries itself.
      return this.board[r]![c]?.type === type;
    });
  }
}
