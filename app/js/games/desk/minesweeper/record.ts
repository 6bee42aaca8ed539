import { layOver } from '#lib/stored.ts';
import { type Cell, keepPlayable, MineField } from './field.ts';

/** One sign for each cell: closed, with its marks, and open. Mines have signs of their own, and none is open. */
const freeSigns = '.f?o';
const mineSigns = '*F!';
const states = ['none', 'flag', 'question'] as const;

const signOf = ({ isMine, isRevealed, state }: Cell) =>
  (isMine ? mineSigns : freeSigns)[isRevealed ? 3 : states.indexOf(state)]!;

export function recordOf({ difficulty, rows, cols, totalMines: mines, timer, board }: MineField) {
  return { difficulty, rows, cols, mines, timer, cells: board.flat().map(signOf).join('') };
}

/** Nothing unless it is a field that one can play on. */
export function readRecord(stored: unknown) {
  const none = { difficulty: '', rows: 0, cols: 0, mines: 0, timer: 0, cells: '' };
  const { difficulty, rows, cols, mines, timer, cells } = layOver(none, stored);
  const field = new MineField();
  field.custom = keepPlayable({ rows, cols, mines });
  field.applyDifficulty(difficulty);
  const isWhole = field.rows === rows && field.cols === cols && cells.length === rows * cols;
  if (!isWhole || !Number.isInteger(timer)) return undefined;

  field.resetGame();
  const all = field.board.flat();
  for (const [at, cell] of all.entries()) {
    const sign = cells[at]!;
    cell.isMine = mineSigns.includes(sign);
    const kind = (cell.isMine ? mineSigns : freeSigns).indexOf(sign);
    cell.isRevealed = kind === 3;
    cell.state = states[kind] ?? 'none';
  }
  field.countMines();
  const isOn = all.some(({ isMine, isRevealed }) => !isMine && !isRevealed);
  if (!isOn || field.totalMines !== mines || all.filter(({ isMine }) => isMine).length !== mines) return undefined;
  return {
    difficulty: field.difficulty,
    ...(field.difficulty === 'custom' && { custom: field.custom }),
    rows,
    cols,
    totalMines: mines,
    flagsLeft: mines - all.filter(({ state }) => state === 'flag').length,
    board: field.board,
    timer,
    gameState: 'playing',
  } as const;
}
