// Money in the net flows; whoever opens a tap sees it turn.

/** Shares of the billion, of which there are a thousand, and the way each arrow points. */
export interface Board {
  a: Readonly<Record<string, number>>;
  m: Readonly<Record<string, number>>;
}

/** What the player can open. */
export const ACT = ['laundry', 'fund', 'island', 'yacht', 'uncle', 'circus'] as const;
/** All that can hold money: also the shopkeeper's account, and the bureau that asks where it comes from. */
export const NODES = [...ACT, 'vottle', 'biv'] as const;
export type Node = (typeof NODES)[number];
export type Tap = (typeof ACT)[number];

export const NPOS: Readonly<Record<Node, readonly [column: number, row: number]>> = {
  circus: [0, 0],
  island: [0, 1],
  fund: [1, 1],
  biv: [2, 1],
  vottle: [3, 1],
  yacht: [1, 2],
  uncle: [2, 2],
  laundry: [3, 2],
};

export const DIRS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

/** The ways each arrow may point, in a circle. */
export const VALID: Readonly<Record<Tap, readonly number[]>> = {
  laundry: [2, 3],
  fund: [1, 2],
  island: [0, 3],
  yacht: [0, 3],
  uncle: [0, 2, 3],
  circus: [1],
};

export const START: Board = {
  a: { laundry: 2, fund: 2, island: 3, yacht: 3, uncle: 2, circus: 1 },
  m: { fund: 600, circus: 400 },
};

export const at = (column: number, row: number): Node | undefined =>
  NODES.find((id) => NPOS[id][0] === column && NPOS[id][1] === row);

export const isTap = (id: string): id is Tap => (ACT as readonly string[]).includes(id);

/** Opens a node: all its money goes along the arrow, and the arrow turns. */
export function cook({ a, m }: Board, node: Tap): { state: Board; to: Node; amt: number } {
  const way = a[node] ?? 0;
  const [dx, dy] = DIRS[way]!;
  const [column, row] = NPOS[node];
  const to = at(column + dx, row + dy)!;
  const amt = m[node] ?? 0;
  const ways = VALID[node];
  const next = ways[(ways.indexOf(way) + 1) % ways.length]!;
  return { to, amt, state: { a: { ...a, [node]: next }, m: { ...m, [node]: 0, [to]: (m[to] ?? 0) + amt } } };
}

const keyOf = ({ a, m }: Board) => `${ACT.map((id) => a[id]).join('')}|${NODES.map((id) => m[id] ?? 0).join(',')}`;

/** More rounds than these are not looked at. */
const rounds = 18;

/** A shortest way to have a thousand on the shopkeeper's account without a note at the bureau. */
export function solve(start: Board): Tap[] | null {
  const parents = new Map<string, readonly [parent: string, node: Tap] | null>([[keyOf(start), null]]);
  let frontier: Board[] = [start];
  for (let depth = 0; depth < rounds && frontier.length; depth++) {
    const next: Board[] = [];
    for (const state of frontier) {
      const key = keyOf(state);
      if ((state.m.vottle ?? 0) >= 1000) return pathTo(parents, key);
      if (state.m.biv) continue;
      for (const node of ACT) {
        const { state: made } = cook(state, node);
        const madeKey = keyOf(made);
        if (parents.has(madeKey)) continue;
        parents.set(madeKey, [key, node]);
        next.push(made);
      }
    }
    frontier = next;
  }
  return null;
}

function pathTo(parents: ReadonlyMap<string, readonly [string, Tap] | null>, key: string): Tap[] {
  const moves: Tap[] = [];
  for (let step = parents.get(key); step; step = parents.get(step[0])) moves.unshift(step[1]);
  return moves;
}
