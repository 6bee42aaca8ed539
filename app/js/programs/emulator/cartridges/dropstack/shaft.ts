export const columns = 10;
export const rows = 20;

/** By kind, from 1; rows of cells from the top. */
export const pieces: readonly (readonly (readonly number[])[])[] = [
  [],
  [[1, 1, 1, 1]],
  [
    [1, 1],
    [1, 1],
  ],
  [
    [0, 1, 0],
    [1, 1, 1],
  ],
  [
    [1, 0, 0],
    [1, 1, 1],
  ],
  [
    [0, 0, 1],
    [1, 1, 1],
  ],
  [
    [0, 1, 1],
    [1, 1, 0],
  ],
  [
    [1, 1, 0],
    [0, 1, 1],
  ],
];

export interface Piece {
  kind: number;
  cells: number[][];
  column: number;
  row: number;
}

export type Board = number[][];

const emptyRow = (): number[] => Array<number>(columns).fill(0);
export const emptyBoard = (): Board => Array.from({ length: rows }, emptyRow);

export const newPiece = (kind: number): Piece => ({
  kind,
  cells: pieces[kind]!.map((row) => [...row]),
  column: 3,
  row: 0,
});

/** A quarter turn clockwise. */
export const turnCells = (cells: readonly (readonly number[])[]): number[][] =>
  cells[0]!.map((_, column) => cells.map((line) => line[column]!).reverse());

/** Whether a piece would stand in a wall, in the floor or in what lies there. Above the shaft there is room. */
export const collides = (board: Board, { cells }: Piece, column: number, row: number): boolean =>
  cells.some((line, r) =>
    line.some((cell, c) => {
      const [x, y] = [column + c, row + r];
      return cell !== 0 && (x < 0 || x >= columns || y >= rows || (y >= 0 && board[y]![x] !== 0));
    }),
  );

export function putDown(board: Board, { cells, column, row, kind }: Piece): void {
  cells.forEach((line, r) => {
    line.forEach((cell, c) => {
      if (cell && board[row + r]) board[row + r]![column + c] = kind;
    });
  });
}

export const fullRows = (board: Board): number[] => board.flatMap((line, row) => (line.every(Boolean) ? [row] : []));

/** What lies above full rows comes down. */
export function withoutRows(board: Board, gone: readonly number[]): Board {
  const kept = board.filter((_, row) => !gone.includes(row));
  return [...gone.map(emptyRow), ...kept];
}
