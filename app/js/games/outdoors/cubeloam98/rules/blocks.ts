/** What a broken block yields: itself when null, nothing when '', a kind, or so many of a kind with a probability. */
export type Drop = null | string | readonly [key: string, least: number, most: number, share?: number];
export type ToolKind = 'pick' | 'axe' | 'shovel' | 'hoe' | 'sword' | 'shears';

/**
 * One kind of block, shared by all its cells; what differs from cell to cell is not kept here.
 */
export interface Block {
  id: number;
  key: string;
  name: string;
  en: string;
  tex: string;
  model: string;
  opaque: boolean;
  solid: boolean;
  /** 0 breaks at once, below 0 never. */
  hard: number;
  tool: ToolKind | null;
  tier: number;
  drop: Drop;
  light: number;
  opacity: number;
  replaceable: boolean;
  randomTick: boolean;
  stack: number;
  sound: string;
  selectable: boolean;
  cutout: boolean;
  liquid: boolean;
  climb: boolean;
  /** Has pictures of its own for top, bottom and front: `tex_top` and so on. */
  faces: boolean;
  /** What comes out in its place now and then. */
  rare?: readonly [key: string, share: number];
  /**
   * These are left out of `usual`, so they are undefined unless a kind sets them.
   */
  falls?: boolean;
  attach?: boolean;
  /** Ticks until a fluid moves. */
  tick?: number;
}

export interface Item {
  id: number;
  key: string;
  name: string;
  en: string;
  tex: string;
  stack?: number;
  tool?: ToolKind;
  tier?: number;
  speed?: number;
  damage?: number;
  durability?: number;
  food?: number;
  /** Which of the four slots of armour it fits, and how much it keeps off. */
  wears?: number;
  points?: number;
  block?: Block;
}

/**
 * Indexed by id, so numbers that are not in use leave holes, and a lookup may give undefined.
 */
export const BLOCKS: Block[] = [];
export const BY_KEY: Record<string, Block> = {};
export const ITEMS: Item[] = [];
export const ITEM_BY_KEY: Record<string, Item> = {};

const usual = {
  model: 'cube',
  opaque: true,
  solid: true,
  hard: 1,
  tool: null,
  tier: -1,
  drop: null,
  light: 0,
  opacity: 15,
  replaceable: false,
  randomTick: false,
  stack: 64,
  sound: 'stone',
  selectable: true,
  cutout: false,
  liquid: false,
  climb: false,
  faces: false,
} satisfies Partial<Block>;

/**
 * Later spreads win: the key serves as picture and `usual` fills the rest, until `o` overrides
 * either. Using an id or key again replaces the entry in the tables without a word.
 */
export function block(id: number, key: string, name: string, en: string, o: Partial<Block> = {}): Block {
  const kind: Block = { id, key, name, en, tex: key, ...usual, ...o };
  // A kind that is not opaque would otherwise inherit the full 15 and block light. The test cannot
  // tell that from a 15 given on purpose, which becomes 0 too.
  if (!kind.opaque && kind.opacity === 15) kind.opacity = 0;
  BLOCKS[id] = BY_KEY[key] = kind;
  // Each block is also a thing under the same id, so a single number serves both in the world and
  // in the pockets.
  ITEMS[id] = ITEM_BY_KEY[key] = { id, key, name, en, tex: kind.tex, stack: kind.stack, block: kind };
  return kind;
}

let nextItem = 256; // Below lie the blocks.
/**
 * Ids are handed out in the order of the calls, so an item put in between shifts the id of each
 * one after it.
 */
export function item(key: string, name: string, en: string, o: Partial<Item> = {}): Item {
  const made: Item = { id: nextItem++, key, name, en, tex: key, ...o };
  ITEMS[made.id] = ITEM_BY_KEY[key] = made;
  return made;
}

export function idOf(key: string): number {
  const known = ITEM_BY_KEY[key];
  // A misspelt key in a recipe fails when the recipe is registered, instead of making one that
  // nobody can craft.
  if (!known) throw new Error(`No such thing: ${key}`);
  return known.id;
}

// ── Recipes ──

export type Recipe = { result: number; count: number } & (
  | { shaped: true; w: number; h: number; grid: number[] }
  | { shaped?: never; items: number[] }
);
export const RECIPES: Recipe[] = [];

/**
 * A space is an empty cell. The rows must have no empty edge, because `matchRecipe` compares them
 * with a grid from which such edges have been cut.
 */
export function shaped(result: string, count: number, rows: readonly string[], keys: Record<string, string>): void {
  const w = Math.max(...rows.map((row) => row.length));
  // Short rows are filled up with 0: `XX` over `X` becomes two wide, with the grid x, x, x, 0.
  const grid = rows.flatMap((row) =>
    Array.from({ length: w }, (_, at) => (row[at] && row[at] !== ' ' ? idOf(keys[row[at]!]!) : 0)),
  );
  RECIPES.push({ result: idOf(result), count, w, h: rows.length, grid, shaped: true });
}

export function shapeless(result: string, count: number, items: readonly string[]): void {
  // Sorted here as in `matchRecipe`, so that the order in which things are laid does not matter.
  RECIPES.push({ result: idOf(result), count, items: items.map(idOf).sort((one, other) => one - other) });
}

/** The smallest rectangle with everything that lies in the grid. */
export function normalizeGrid(cells: readonly number[], size: number): { w: number; h: number; grid: number[] } | null {
  const filled = cells.flatMap((id, at) => (id ? [{ x: at % size, y: Math.floor(at / size) }] : []));
  if (filled.length === 0) return null;
  const xs = filled.map(({ x }) => x);
  const ys = filled.map(({ y }) => y);
  const [left, top] = [Math.min(...xs), Math.min(...ys)];
  const w = Math.max(...xs) - left + 1;
  const h = Math.max(...ys) - top + 1;
  // In a grid of size 3 with only places 4 and 7 filled, left and top are 1, w is 1 and h is 2,
  // and the cells are read from 1 * 3 + 1 = 4 and 2 * 3 + 1 = 7.
  const grid = Array.from({ length: w * h }, (_, at) => cells[(top + Math.floor(at / w)) * size + left + (at % w)]!);
  return { w, h, grid };
}

const same = (one: readonly number[], other: readonly number[]) =>
  one.length === other.length && one.every((id, at) => id === other[at]);

/**
 * A shaped recipe fits anywhere in the grid but is not tried mirrored. How many lie in a cell is
 * not looked at, only which kind.
 */
export function matchRecipe(stacks: readonly ({ id: number } | null)[], size: number): Recipe | null {
  const ids = stacks.map((stack) => stack?.id ?? 0);
  const laid = normalizeGrid(ids, size);
  if (!laid) return null;
  const items = ids.filter(Boolean).sort((one, other) => one - other);
  const fits = (recipe: Recipe) =>
    recipe.shaped
      ? recipe.w === laid.w && recipe.h === laid.h && same(recipe.grid, laid.grid)
      : same(recipe.items, items);
  // The first fit in the order of registration wins.
  return RECIPES.find(fits) ?? null;
}
