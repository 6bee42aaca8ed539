/*
 * Turns letters of a freshly loaded map into foes, lifts, wheels and the hook. settle visits each
 * cell and hands it to the settler for its letter; letters without one stay as scenery. Each
 * settler first writes a plain letter back into the cell, then adds the thing itself to the game.
 */
import type { BlockDash } from './blockdash.ts';
import { makeFoe } from './foes.ts';

interface Cell {
  letter: string;
  column: number;
  row: number;
  x: number;
  y: number;
}

/** Letters that stand for things which move leave the map and come alive. */
export function settle(game: BlockDash): void {
  game.tiles.forEach((line, row) => {
    line.forEach((letter, column) => {
      settlers[letter]?.(game, { letter, column, row, x: column * 16, y: row * 16 });
    });
  });
}

type Settler = (game: BlockDash, cell: Cell) => void;

const leave = (game: BlockDash, { row, column }: Cell, letter = '.') => {
  game.tiles[row]![column] = letter;
};
const liftSpeed = ({ world }: BlockDash): number => 0.5 + world * 0.05;

const settleFoe: Settler = (game, cell) => {
  leave(game, cell);
  game.foes.push(makeFoe(cell.letter, cell.x, cell.y, game.world));
};

const settlers: Readonly<Record<string, Settler | undefined>> = {
  ...Object.fromEntries([...'wthfspK'].map((letter) => [letter, settleFoe])),
  /** A lift goes up and down: in a hall out of the lava. */
  u(game, cell) {
    leave(game, cell, game.place === 'hall' ? '~' : '.');
    // The starting height depends on the column, so that neighbouring lifts are out of step:
    // column 7 begins at 104.
    const y = 64 + (cell.column % 5) * 20;
    game.lifts.push({ x: cell.x, y, isUpright: true, from: 64, to: 176, speed: liftSpeed(game) });
  },
  m(game, cell) {
    leave(game, cell);
    const { x } = cell;
    game.lifts.push({ x, y: 144, isUpright: false, from: x - 24, to: x + 40, speed: liftSpeed(game) });
  },
  r(game, cell) {
    // The stone left behind is the hub, and the wheel turns around its middle.
    leave(game, cell, 'X');
    game.wheels.push({ x: cell.x + 8, y: cell.y + 8, turn: cell.column % 2 ? 1 : -1 });
  },
  G(game, cell) {
    leave(game, cell);
    game.hook = { x: cell.x, y: cell.y };
  },
};
