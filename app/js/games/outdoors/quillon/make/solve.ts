// Somebody patient who finds a way through a level: each recorded run proves that it can be won, and its fish be had.
import { at, solids } from '../levels/text.ts';
import { Game } from '../rules/game.ts';
import { type Body, type Held, type LevelDef, nothing, STEP, T } from '../rules/records.ts';

/** What is held for so many steps. */
export type Move = readonly [keys: string, steps: number];
const letters: Record<string, keyof Held> = { l: 'left', r: 'right', d: 'down', j: 'jump', a: 'dash' };
/**
 * Letters may stand in any order, and an empty string holds no key. The copy keeps the shared
 * `nothing` as it is.
 */
export const heldOf = (keys: string): Held => {
  const held = { ...nothing };
  for (const key of keys) held[letters[key]!] = true;
  return held;
};

/** A run as it is kept: `rj60 r12`. */
export const movesOf = (run: string): Move[] =>
  run.split(' ').map((move) => {
    // All before the digits is keys: `rj60` gives `rj` and 60, a bare `15` fifteen steps with no
    // key held.
    const [, keys = '', steps] = /^(\D*)(\d+)$/.exec(move) ?? [];
    return [keys, Number(steps)];
  });

/**
 * Makes a game that can be stepped without moving its source, one for each way tried. The
 * constructor is not run, and fields not replaced here stay shared by reference, so whatever a
 * step changes in place has to be copied here.
 */
export function copyOf(game: Game): Game {
  const ents = game.ents.map((body) => ({ ...body }));
  // The ride must be the copied platform, found by its index; otherwise the cat would hang on a
  // body of the source game. A ride that is not among the bodies becomes null.
  const ride = game.player.ride ? (ents[game.ents.indexOf(game.player.ride)] ?? null) : null;
  return Object.assign(Object.create(Game.prototype) as Game, game, {
    ents,
    events: [],
    player: { ...game.player, ride },
    pressed: { ...game.pressed },
    cam: { ...game.cam },
    crumble: new Map([...game.crumble].map(([cell, entry]) => [cell, { ...entry }])),
    taken: new Set(game.taken),
    scroll: game.scroll && { ...game.scroll },
  });
}

/** How far each cell lies from one, through the air. */
function distances(game: Game, letter: string): Float64Array {
  const { w, h, tiles } = game.lv;
  const far = new Float64Array(w * h).fill(Number.POSITIVE_INFINITY);
  let edge = [tiles.indexOf(letter)];
  if (edge[0]! < 0) return far;
  far[edge[0]!] = 0;
  while (edge.length) {
    const next: number[] = [];
    for (const cell of edge) {
      const [x, y] = [cell % w, Math.floor(cell / w)];
      for (const [dx, dy] of [
        [1, 0],
        [-1, 0],
        [0, 1],
        [0, -1],
      ] as const) {
        const [column, row] = [x + dx, y + dy];
        if (column < 0 || column >= w || row < 0 || row >= h) continue;
        const to = row * w + column;
        const letter = at(game.lv, column, row);
        // Infinity also means not yet visited. The flood spreads one ring at a time, so the first
        // distance written is the shortest; closed cells stay infinite.
        if (far[to] !== Number.POSITIVE_INFINITY || `${solids}<>w`.includes(letter)) continue;
        far[to] = far[cell]! + 1;
        next.push(to);
      }
    }
    edge = next;
  }
  return far;
}

const second = Math.round(1 / STEP);
const s = (seconds: number): number => Math.round(seconds * second);
/** Ways to go on from a floor, then from a wall, to the right; the other side is their mirror. */
const fromFloor: (readonly Move[])[] = [
  [['r', s(0.12)]],
  [['r', s(0.3)]],
  [['', s(0.25)]],
  [
    ['rj', s(0.5)],
    ['r', s(0.9)],
  ],
  [
    ['rj', s(0.12)],
    ['r', s(0.9)],
  ],
  [
    ['rj', s(0.3)],
    ['', s(0.9)],
  ],
  [
    ['rj', s(0.38)],
    ['rja', s(0.2)],
    ['r', s(0.9)],
  ],
  [
    ['j', s(0.3)],
    ['rj', s(0.2)],
    ['r', s(0.7)],
  ],
  [
    ['j', s(0.45)],
    ['', s(0.5)],
  ],
  [['ra', s(0.2)]],
  [
    ['d', 1],
    ['dj', 2],
    ['', s(0.5)],
  ],
];
const fromWall: (readonly Move[])[] = [
  [
    ['', 2],
    ['lj', s(0.4)],
    ['l', s(0.6)],
  ],
  [
    ['', 2],
    ['j', s(0.2)],
    ['rj', s(0.3)],
    ['r', s(0.4)],
  ],
  [['l', s(0.3)]],
  [['r', s(0.1)]],
];
const fromAir: (readonly Move[])[] = [
  [
    ['rj', s(0.4)],
    ['r', s(0.5)],
  ],
  [
    ['ra', s(0.2)],
    ['r', s(0.5)],
  ],
  [['j', s(0.5)]],
  [['', s(0.3)]],
];
/**
 * One pass swaps both letters, so an `r` made from an `l` is not turned back: `rja` becomes `lja`.
 */
const mirrored = (moves: readonly Move[]): Move[] =>
  moves.map(([keys, steps]) => [keys.replace(/[lr]/g, (side) => (side === 'l' ? 'r' : 'l')), steps]);
const both = (ways: (readonly Move[])[]) => [...ways, ...ways.map(mirrored)];
const ways = { floor: both(fromFloor), wall: both(fromWall), air: both(fromAir) };

interface Node {
  game: Game;
  from: Node | undefined;
  moves: Move[];
  score: number;
}

/** Plays moves until the cat lands, clings or is thrown up; answers what was really held, or nothing where it was hurt. */
function tryOut(game: Game, moves: readonly Move[]): Move[] | undefined {
  const done: Move[] = [];
  const { lives } = game;
  const wasOnGround = game.player.onGround;
  // From the air the first landing counts; from a floor the cat must have left it before, or plain
  // walking would end as a landing.
  let hasLeft = !wasOnGround;
  let steps = 0;
  for (const [keys, most] of moves) {
    const held = heldOf(keys);
    let count = 0;
    while (count < most) {
      game.step(held);
      count++;
      steps++;
      const { player: p, state } = game;
      if (game.lives < lives || state === 'dying' || state === 'over') return undefined;
      if (state === 'won') break;
      if (!p.onGround) hasLeft = true;
      const isThrown = game.events.some(({ type }) => type === 'bounce' || type === 'stomp');
      // The first six steps cannot end a way here, which gives a cat on a wall time to come off it
      // before clinging counts.
      if (steps > 6 && ((hasLeft && p.onGround) || p.wall !== 0 || isThrown)) {
        game.events = [];
        // Keeps the steps really used, not those allowed, so that a replay stops holding the keys
        // at the same step.
        done.push([keys, count]);
        return done;
      }
    }
    done.push([keys, count]);
    if (game.state === 'won') break;
  }
  game.events = [];
  return done;
}

/**
 * Binary heap with the least score in front; the children of item i stand at 2i + 1 and 2i + 2.
 * `pop` needs at least one item, which `solve` makes sure of through `size`.
 */
class Heap {
  private readonly items: Node[] = [];
  get size(): number {
    return this.items.length;
  }
  push(node: Node): void {
    const { items } = this;
    let at = items.push(node) - 1;
    while (at > 0) {
      const up = (at - 1) >> 1;
      if (items[up]!.score <= items[at]!.score) break;
      [items[up], items[at]] = [items[at]!, items[up]!];
      at = up;
    }
  }
  pop(): Node {
    const { items } = this;
    const first = items[0]!;
    const last = items.pop()!;
    if (items.length) items[0] = last;
    for (let at = 0; ; ) {
      let least = at;
      for (const child of [2 * at + 1, 2 * at + 2])
        if (child < items.length && items[child]!.score < items[least]!.score) least = child;
      if (least === at) return first;
      [items[least], items[at]] = [items[at]!, items[least]!];
      at = least;
    }
  }
}

export interface Solution {
  moves: Move[];
  seconds: number;
  isWon: boolean;
  /** Where the search came to its end. */
  reached: { column: number; row: number };
}

/**
 * Best-first search: takes the state with the least score, tries each way from it on a copy, and
 * queues what is new. Patience counts tries, hurtful ones too, but is looked at between states, so
 * 39,999 tries may still grow by the 22 floor ways to 40,021. When it gives up, the moves lead to
 * the nearest state found.
 */
export function solve(def: LevelDef, withFish: boolean, patience = 40_000): Solution {
  const start = new Game(def);
  const toEnd = distances(start, 'E');
  const wantsFish = withFish && start.hasFish;
  const toFish = wantsFish ? distances(start, 'F') : toEnd;
  const fromFishOn = wantsFish ? toEnd[start.lv.tiles.indexOf('F')]! : 0;
  const isVan = ({ type, alive, dying }: Body) => type === 'van' && alive && !dying;

  const left = (game: Game): number => {
    const { player: p, lv, fish } = game;
    const column = Math.min(lv.w - 1, Math.max(0, Math.floor((p.x + 5) / T)));
    const row = Math.min(lv.h - 1, Math.max(0, Math.floor((p.y + 6) / T)));
    const cell = row * lv.w + column;
    // Before the fish, the way goes through it: 12 cells to it and 40 onwards make 12 + 40 + 30 =
    // 82. Taking it drops the 30, so a state with the fish is preferred.
    let far = wantsFish && !fish ? toFish[cell]! + fromFishOn + 30 : toEnd[cell]!;
    const van = game.ents.find(isVan);
    // A hit on the van takes off 60 cells, more than the 20 that coming closer can bring.
    if (van) far += 60 * van.hp + Math.min(20, Math.abs(van.x + 28 - p.x) / T);
    return far * T;
  };
  // A second costs 0.35, as much as 21 units of way (21 / 60). Faster progress lowers the score,
  // but the first win found need not be the quickest.
  const score = (game: Game) => left(game) / 60 + game.t * 0.35;
  // States with equal keys count as one, and the first is kept. Speed is left out; the phase
  // repeats every six seconds, so 0.3 and 6.3 seconds both give 0.
  const keyOf = (game: Game): string => {
    const { player: p } = game;
    const van = game.ents.find(isVan);
    const phase = Math.floor(game.t * 2) % 12;
    return [
      Math.round(p.x / 7),
      Math.round(p.y / 7),
      Number(p.onGround),
      p.wall,
      phase,
      game.fish,
      van?.hp ?? 0,
    ].join();
  };

  const heap = new Heap();
  const seen = new Set<string>();
  heap.push({ game: start, from: undefined, moves: [], score: score(start) });
  let best: Node = { game: start, from: undefined, moves: [], score: 0 };
  let nearest = Number.POSITIVE_INFINITY;
  for (let tries = 0; heap.size && tries < patience; ) {
    const node = heap.pop();
    const { player: p } = node.game;
    const list = p.onGround ? ways.floor : p.wall ? ways.wall : ways.air;
    for (const way of list) {
      tries++;
      const game = copyOf(node.game);
      const moves = tryOut(game, way);
      if (!moves) continue;
      const next: Node = { game, from: node, moves, score: 0 };
      // A win without the wanted fish falls through to the next line and is dropped.
      if (game.state === 'won' && (!wantsFish || game.fish)) return tell(next, true);
      if (game.state !== 'play') continue;
      const key = keyOf(game);
      if (seen.has(key)) continue;
      seen.add(key);
      next.score = score(game);
      const far = left(game);
      if (far < nearest) [nearest, best] = [far, next];
      heap.push(next);
    }
  }
  return tell(best, false);
}

function tell(node: Node, isWon: boolean): Solution {
  const moves: Move[] = [];
  for (let one: Node | undefined = node; one; one = one.from) moves.unshift(...one.moves);
  const { player: p, t } = node.game;
  return { moves, seconds: t, isWon, reached: { column: Math.floor(p.x / T), row: Math.floor(p.y / T) } };
}
