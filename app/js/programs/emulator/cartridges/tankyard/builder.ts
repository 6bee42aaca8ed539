import type { Pad, PadKey } from '../../kit/cartridge.ts';
import type { TankYard } from './tankyard.ts';

/** Somebody who lays out a yard of his own: where he stands, and what he puts down there. */
export interface Builder {
  row: number;
  column: number;
  code: number;
  /** He has moved since he last put something down: then the same thing is put down again, else the next one. */
  moved: boolean;
  held: number;
}

export const newBuilder = (): Builder => ({ row: 5, column: 4, code: 0, moved: false, held: 0 });

const codes = 6; // Ground, brick, concrete, water, leaves, ice.
const size = 13;
const ways: Partial<Record<PadKey, readonly [row: number, column: number]>> = {
  up: [-1, 0],
  down: [1, 0],
  left: [0, -1],
  right: [0, 1],
};

/** Here tanks arrive, or stands the headquarters: nothing can be built. */
function isTaken(row: number, column: number): boolean {
  return (row === 0 && column % 6 === 0) || (row >= 11 && column >= 4 && column <= 8);
}

function moveBuilder(builder: Builder, key: PadKey): void {
  const way = ways[key];
  if (!way) return;
  builder.row = Math.max(0, Math.min(size - 1, builder.row + way[0]));
  builder.column = Math.max(0, Math.min(size - 1, builder.column + way[1]));
  builder.moved = true;
}

/** A held direction goes on after a moment. */
export function holdBuilder(builder: Builder, input: Pad): void {
  const key = (['up', 'down', 'left', 'right'] as const).find((each) => input[each]);
  builder.held = key ? builder.held + 1 : 0;
  if (key && builder.held > 18 && builder.held % 5 === 0) moveBuilder(builder, key);
}

/** Answers whether something could be put down. */
function putDown(builder: Builder, grid: number[][], brickMask: number[][], step: 1 | -1): boolean {
  const { row, column } = builder;
  if (isTaken(row, column)) return false;
  if (!builder.moved || builder.code === 0) builder.code = (builder.code + step + codes) % codes;
  builder.moved = false;
  grid[row]![column] = builder.code;
  brickMask[row]![column] = builder.code === 1 ? 15 : 0;
  return true;
}

export function beginBuilding(game: TankYard): void {
  game.built ??= Array.from({ length: size }, () => Array<number>(size).fill(0));
  game.buildStage(1);
  game.builder = newBuilder();
  game.mode = 'build';
  game.sound?.sfx('select');
}

export function pressWhileBuilding(game: TankYard, key: PadKey): void {
  if (key === 'a' || key === 'b') {
    const isDone = putDown(game.builder, game.grid, game.brickMask, key === 'a' ? 1 : -1);
    game.sound?.sfx(isDone ? 'brick' : 'clang');
  } else if (key === 'select') {
    game.built = null;
    beginBuilding(game);
  } else if (key === 'start') leaveBuilding(game);
  else {
    moveBuilder(game.builder, key);
    game.sound?.sfx('cursor');
  }
}

/** An empty yard is none: then the first one of the game comes back. */
function leaveBuilding(game: TankYard): void {
  const isEmpty = game.grid.every((line, row) => line.every((cell, column) => cell === 0 || isTaken(row, column)));
  game.built = isEmpty ? null : game.grid.map((line) => [...line]);
  game.mode = 'title';
  game.players = 1;
  game.titleRow = 0;
  game.sound?.sfx('select');
}
