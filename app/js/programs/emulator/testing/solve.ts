import { type Cartridge, emptyPad, type Pad, type PadKey } from '../kit/cartridge.ts';

/** A copy that can be played on without the first one noticing. */
export function copyGame<T extends Cartridge>(game: T, shared: readonly string[] = []): T {
  const keeps = ['sound', ...shared];
  const copy = Object.create(Object.getPrototypeOf(game));
  for (const [key, value] of Object.entries(game))
    copy[key] = typeof value === 'function' || value instanceof Set || keeps.includes(key) ? value : cloneData(value);
  copy.sound = null;
  return copy;
}

function cloneData<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return (typeof value[0] === 'object' ? value.map(cloneData) : value.slice()) as T;
  const copy: Record<string, unknown> = {};
  for (const key in value) copy[key] = cloneData(value[key]);
  return copy as T;
}

export interface Goal<T> {
  /** Buttons that may be held for a while. */
  moves: readonly (readonly PadKey[])[];
  /** How long one choice is held. */
  steps: number;
  isWon(game: T): boolean;
  isLost(game: T): boolean;
  /** More is nearer to the goal. */
  progress(game: T): number;
  /** Situations with the same answer are tried once. */
  place(game: T): string;
  limit?: number;
  /** Fields that never change during play and need no copies. */
  shared?: readonly string[];
}

/** Presses a set of buttons as a hand would: what was not held before is a new press. */
export function play(game: Cartridge, held: readonly PadKey[], before: readonly PadKey[], steps: number): void {
  const pad: Pad = emptyPad();
  for (const key of held) pad[key] = true;
  for (const key of held) if (!before.includes(key)) game.onButtonPress?.(key, pad);
  for (let step = 0; step < steps; step++) game.step(pad);
}

interface Node<T> {
  game: T;
  held: readonly PadKey[];
  worth: number;
  from?: Node<T>;
}

/** Looks for a way to play a game to a goal; answers what to hold, one entry for each stretch of steps. */
export function solve<T extends Cartridge>(
  start: T,
  goal: Goal<T>,
): { path: (readonly PadKey[])[]; end: T; won: boolean } {
  const seen = new Set<string>();
  const open: Node<T>[] = [{ game: copyGame(start, goal.shared), held: [], worth: goal.progress(start) }];
  let best = open[0]!;
  for (let tried = 0; open.length > 0 && tried < (goal.limit ?? 40_000); tried++) {
    const node = open.pop()!;
    for (const held of goal.moves) {
      const game = copyGame(node.game, goal.shared);
      play(game, held, node.held, goal.steps);
      if (goal.isLost(game)) continue;
      const next = { game, held, worth: goal.progress(game), from: node };
      if (goal.isWon(game)) return { path: pathOf(next), end: game, won: true };
      const place = goal.place(game);
      if (seen.has(place)) continue;
      seen.add(place);
      if (next.worth > best.worth) best = next;
      insert(open, next);
    }
  }
  return { path: pathOf(best), end: best.game, won: false };
}

/** The most promising one stands last. */
function insert<T>(open: Node<T>[], node: Node<T>): void {
  let [low, high] = [0, open.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (open[middle]!.worth <= node.worth) low = middle + 1;
    else high = middle;
  }
  open.splice(low, 0, node);
}

function pathOf<T>(last: Node<T>): (readonly PadKey[])[] {
  const path: (readonly PadKey[])[] = [];
  for (let node: Node<T> | undefined = last; node?.from; node = node.from) path.unshift(node.held);
  return path;
}
