import { K3, K4, P1, P2 } from './core.ts';

/** High, mid, special mid, low, throw; `u` cannot be guarded, `x` hits nobody. */
export type Level = 'h' | 'm' | 'sm' | 'l' | 't' | 'u' | 'x';
/** What a hit does beside the harm: launch, blow away, knock over, face down, trip, crumple, stagger. */
export type Effect = 'L' | 'L2' | 'K' | 'B' | 'KF' | 'T' | 'C' | 'S';
export type Range = readonly [first: number, last: number];

export interface Command {
  req: string;
  motion: number[];
  dir: number;
  btn: number;
  /** Must be pressed in the very frame in which the last direction comes. */
  jf: boolean;
}

/** How a move looks: who builds its poses, with which limb, and what that builder wants to know. */
export interface Recipe {
  arch: string;
  kind: string;
  side: 'L' | 'R';
  y?: number;
  /** Both hands are open. */
  open?: boolean;
  /** Whole turns of the body on the way. */
  spin?: number;
}

export interface Move {
  id: string;
  c: string;
  /** What its fighter calls it. */
  name: string;
  p: Command;
  l: Level;
  st: number;
  act: number;
  rec: number;
  total: number;
  r: number;
  d: number;
  fx: Effect | undefined;
  /** What it does to somebody who was attacking himself. */
  ch: Effect | undefined;
  launch: boolean;
  lift: number;
  nt: boolean;
  air: boolean;
  lc: Range | undefined;
  crouch: boolean;
  hc: Range | undefined;
  fc: boolean;
  bt: boolean;
  stance: string;
  jumpy: boolean;
  parry: Range | undefined;
  pOnly: 'p' | 'k' | undefined;
  rev: boolean;
  revDmg: number;
  counter: boolean;
  throw: string;
  brk: number;
  low: boolean;
  getup: boolean;
  chainOnly: boolean;
  /** The move that it follows in a string. */
  from: string;
  gr: boolean;
  onlyGround: boolean;
  /** Also hits whoever steps aside. */
  wide: boolean;
  /** Metres that it carries its fighter forward. */
  go: number;
  anim: Recipe | undefined;
  y: number | undefined;
}

export interface MoveSet {
  cmds: Move[];
  byId: Map<string, Move>;
  list: Move[];
  next: Map<string, Move[]>;
  /** Those that only he knows. */
  own: ReadonlySet<Move>;
}

const directions: Record<string, number> = { n: 5, f: 6, b: 4, u: 8, d: 2, df: 3, db: 1, uf: 9, ub: 7 };
const buttons: Record<string, number> = { 1: P1, 2: P2, 3: K3, 4: K4 };
const requirement = /^(ss|ws|run|bt|fc|air|down|st:[a-z0-9]+)\s+/;

/** `ws 1`, `d,df,f+2`, `1,2,4`, `~f,f+2`. Of a string only the last step is asked for. */
export function parseCommand(text: string): Command & { steps: string[] } {
  const jf = text.startsWith('~');
  let rest = jf ? text.slice(1) : text;
  const req = requirement.exec(rest)?.[1] ?? '';
  rest = rest.replace(requirement, '');
  const steps = rest.split(',').filter(Boolean);
  const last = steps.at(-1)?.split('+') ?? [];
  const dir = directions[last.find((token) => token in directions) ?? 'n']!;
  const btn = last.reduce((sum, token) => sum | (buttons[token] ?? 0), 0);
  const motion = steps
    .slice(0, -1)
    .filter((step) => !/\d/.test(step))
    .map((step) => directions[step] ?? 5);
  return { req, motion, dir, btn, jf, steps };
}

const effects = new Set(['L', 'L2', 'K', 'B', 'KF', 'T', 'C', 'S']);
const archs: Record<string, string> = {
  jab: 'punch',
  straight: 'punch',
  hook: 'punch',
  upper: 'punch',
  elbow: 'punch',
  chop: 'punch',
  back: 'punch',
  palm: 'punch',
  push: 'punch',
  hammer: 'punch',
  poke: 'punch',
  front: 'kick',
  round: 'kick',
  sweep: 'kick',
  side: 'kick',
  knee: 'kick',
  axe: 'kick',
  heel: 'kick',
  stomp: 'kick',
  hop: 'kick',
  flip: 'whole',
  cart: 'whole',
  charge: 'whole',
  butt: 'whole',
  hips: 'whole',
  slide: 'whole',
  drop: 'whole',
  dive: 'whole',
  roll: 'whole',
  taunt: 'whole',
  parry: 'whole',
  grab: 'grab',
};
const kinds = new Set(Object.keys(archs));
/** Frames that a move needs to come back, beyond those for its weight. */
const slowness: Partial<Record<Effect, number>> = { L: 13, L2: 14, K: 5, B: 7, KF: 6, T: 8, C: 5, S: 2 };

const number = (word: string) => Number.parseFloat(word.replace(/^[a-z]+/, ''));
const range = (word: string): Range => {
  const [first, last] = word
    .replace(/^[a-z]+/, '')
    .split('-')
    .map(Number);
  return [first!, last!];
};

/** One line of a move sheet: `command | level and first frame, harm, reach | how it looks and what it does | name`. */
export function readMove(line: string): Move {
  const [c = '', numbers = '', words = '', name = ''] = line.split('|').map((part) => part.trim());
  const { steps, ...p } = parseCommand(c);
  const [speed = 'm14', harm = '10', reach = '1.1'] = numbers.split(/\s+/);
  const l = /^[a-z]+/.exec(speed)![0] as Level;
  const [st, d, r] = [number(speed), Number(harm), Number(reach)];
  const isString = steps.slice(0, -1).some((step) => /\d/.test(step));
  const move: Move = {
    id: c.replace('~', ''),
    c,
    name,
    p,
    l,
    st,
    act: l === 'h' && d < 8 ? 2 : 3,
    rec: 0,
    total: 0,
    r,
    d,
    fx: undefined,
    ch: undefined,
    launch: false,
    lift: 0,
    nt: false,
    air: p.req === 'air',
    lc: undefined,
    crouch: l !== 't' && (p.dir < 4 || p.req === 'fc') && !p.motion.length,
    hc: undefined,
    fc: false,
    bt: false,
    stance: '',
    jumpy: false,
    parry: undefined,
    pOnly: undefined,
    rev: false,
    revDmg: 0,
    counter: false,
    throw: '',
    brk: 0,
    low: false,
    getup: p.req === 'down',
    chainOnly: isString,
    from: isString ? c.replace('~', '').slice(0, c.replace('~', '').lastIndexOf(',')) : '',
    gr: false,
    onlyGround: false,
    wide: false,
    go: 0.16,
    anim: undefined,
    y: undefined,
  };
  let rec = 0;
  for (const word of words.split(/\s+/).filter(Boolean)) rec += readWord(move, word);
  if (move.crouch && l !== 'l' && !move.fc && p.dir === 3) move.crouch = false;
  const usual =
    11 + 0.4 * d + (l === 'l' ? 5 : l === 'h' ? -2 : 0) + (slowness[move.fx ?? 'S'] ?? 0) * (move.fx ? 1 : 0);
  move.rec = Math.max(6, Math.round(usual + rec));
  if (l === 't') move.rec = 22;
  move.launch = move.fx === 'L' || move.fx === 'L2';
  move.total = st + move.act + move.rec;
  return move;
}

/** Answers how many more frames the move needs to come back. */
function readWord(move: Move, word: string): number {
  const [kind, side] = word.split('.') as [string, string?];
  if (kinds.has(kind)) {
    move.anim = { arch: archs[kind]!, kind, side: side?.startsWith('L') ? 'L' : 'R' };
    if (side && /\d/.test(side)) move.anim.spin = Number(side.slice(1));
    if (kind === 'sweep' || kind === 'heel' || kind === 'round') move.wide = kind !== 'heel';
    return 0;
  }
  if (effects.has(word)) move.fx = word as Effect;
  else if (word.startsWith('ch')) move.ch = word.slice(2) as Effect;
  else if (/^go-?[\d.]/.test(word)) move.go = Number(word.slice(2));
  else if (/^lift/.test(word)) move.lift = number(word);
  else if (/^a\d/.test(word)) move.act = number(word);
  else if (/^lc\d/.test(word)) move.lc = range(word);
  else if (/^hc\d/.test(word)) move.hc = range(word);
  else if (/^[+-]\d/.test(word)) return Number(word);
  else if (/^y\d/.test(word)) move.y = number(word);
  else if (word.startsWith('st:')) move.stance = word.slice(3);
  else if (word.startsWith('p:')) move.parry = range(word.slice(2));
  else if (word.startsWith('rev')) {
    move.rev = true;
    move.revDmg = number(word) || 20;
  } else if (word === 'punches') move.pOnly = 'p';
  else if (word === 'kicks') move.pOnly = 'k';
  else if (word.startsWith('throw:')) move.throw = word.slice(6);
  else if (/^brk\d/.test(word)) move.brk = number(word);
  else if (word === 'up') move.crouch = false;
  else {
    const flags = ['nt', 'fc', 'bt', 'jumpy', 'counter', 'low', 'gr', 'onlyGround', 'wide', 'crouch'] as const;
    const flag = flags.find((one) => one === word);
    if (!flag) throw new Error(`Nobody knows "${word}" in ${move.c}`);
    move[flag] = true;
  }
  return 0;
}

export const readMoves = (sheet: string): Move[] =>
  sheet
    .split('\n')
    .filter((line) => line.includes('|'))
    .map(readMove);

const count = (bits: number) => [P1, P2, K3, K4].filter((bit) => bits & bit).length;
const reqRank = (req: string) => (req === '' ? 0 : 60);
/** Of two commands that both fit, the one that says more is meant. */
const rankOf = ({ p }: Move) =>
  reqRank(p.req) + p.motion.length * 12 + count(p.btn) * 5 + (p.dir === 5 ? 0 : 3) + (p.jf ? 4 : 0);

/** A fighter's own moves stand for common ones of the same command. */
export function compileMoves(own: readonly Move[], common: readonly Move[]): MoveSet {
  const byId = new Map<string, Move>();
  for (const move of [...common, ...own]) byId.set(move.id, move);
  // A string whose beginning somebody does not know is none of his.
  for (let before = -1; before !== byId.size; ) {
    before = byId.size;
    for (const { id, from } of byId.values()) if (from && !byId.has(from)) byId.delete(id);
  }
  const list = [...byId.values()];
  const next = new Map<string, Move[]>();
  for (const move of list) if (move.from) next.set(move.from, [...(next.get(move.from) ?? []), move]);
  const cmds = list.filter(({ c, chainOnly, id }) => c && !chainOnly && id !== 'ram');
  cmds.sort((one, other) => rankOf(other) - rankOf(one));
  return { cmds, byId, list, next, own: new Set(own) };
}

/** What stands for a direction that no command of the pressed buttons has. */
export const FALLBACK: Readonly<Record<number, number>> = { 1: 2, 3: 2, 4: 5, 6: 5, 7: 5, 8: 5, 9: 5 };

interface Snapshot {
  dir: number;
  /** Buttons that went down in this frame. */
  press: number;
  /** The same with those that went down just before and are still held. */
  chord: number;
  held: number;
}
const none: Snapshot = { dir: 5, press: 0, chord: 0, held: 0 };
const longest = 90;

/** What a fighter was told in the last frames. */
export class InputHistory {
  private readonly list: Snapshot[] = [];
  private before = 0;
  /** Frames since the beginning. */
  frame = 0;

  push(dir: number, held: number): Snapshot {
    const press = held & ~this.before;
    this.before = held;
    let chord = press;
    if (press) for (let back = 0; back < 3; back++) chord |= this.at(back).press & held;
    const snapshot = { dir, press, chord, held };
    this.list.push(snapshot);
    if (this.list.length > longest) this.list.shift();
    this.frame++;
    return snapshot;
  }

  at(back: number): Snapshot {
    return this.list[this.list.length - 1 - back] ?? none;
  }

  /** Directions as they changed up to a frame, the newest first, without those that were only passed through. */
  private ways(back: number, most: number): { dir: number; age: number }[] {
    const found: { dir: number; age: number }[] = [];
    let last = -1;
    for (let at = back; at < back + 34 && found.length < most; at++) {
      const { dir } = this.at(at);
      if (dir !== last && dir !== 5) found.push({ dir, age: at - back });
      else if (dir === last && dir !== 5) found.at(-1)!.age = at - back;
      last = dir;
    }
    return found;
  }

  matches({ motion, dir, btn, jf }: Command, back: number, instead?: number): boolean {
    const now = this.at(back);
    const isChord = count(btn) > 1;
    if (isChord ? now.chord !== btn : !(now.press & btn) || !btn) return false;
    if ((instead ?? now.dir) !== dir) return false;
    if (jf && this.at(back + 2).dir === dir) return false;
    if (motion.length === 0) return true;
    const wanted = dir === 5 ? motion : [...motion, dir];
    const ways = this.ways(back, wanted.length);
    return ways.length === wanted.length && ways.every((way, at) => way.dir === wanted[wanted.length - 1 - at]);
  }

  /** Two taps in the same direction, the second one now. */
  isDoubleTap(dir: number): boolean {
    if (this.at(0).dir !== dir || this.at(1).dir === dir) return false;
    const ways = this.ways(0, 2);
    return ways.length === 2 && ways[1]!.dir === dir && ways[1]!.age < 14 && this.at(0).dir !== this.at(1).dir;
  }

  clear(): void {
    this.list.length = 0;
    this.before = 0;
  }
}
