/*
 * Plays a table game in rounds: players buy pieces, seat them in two rows, and their boards then
 * fight by themselves. BoardGame keeps the players and moves from shop to fights to income, with a
 * perk to choose at times. clash turns two boards into fighters of its own and plays out the blows
 * without touching the players; fight then books lives, gold and streaks. playFor makes the
 * purchases and seating for rivals. Chance comes from seeded generators, so the order in which
 * numbers are drawn is part of the result, and referenceRun boils a whole game down to a short
 * digest.
 */
import { mulberry32, type Random, type SavedRandom, savedRandom } from '#lib/random.ts';
import {
  costOf,
  type Difficulty,
  difficulties,
  GIFTS,
  type Gift,
  LINKS,
  PERKS,
  POOL,
  seats,
  WEEKS,
} from '../data/board.ts';
import { CHARS } from '../data/chars.ts';
import type { PathId } from './types.ts';

/**
 * Pieces are told apart by reference, not by content: two with the same id and stars are still
 * two. Pass the object held by the player, never a copy, to sell, put or rest.
 */
export interface Piece {
  id: string;
  /** 1 to 3: equal ones become one. */
  stars: number;
}
/**
 * The board keeps its full length with undefined for empty seats, while the bench has no gaps. A
 * place of 0 means not yet decided.
 */
export interface Player {
  name: string;
  /** −1 for whoever plays here; else how well the rules play for them, 0 to 2. */
  skill: number;
  lives: number;
  gold: number;
  /** Front row first, from left to right. */
  board: (Piece | undefined)[];
  bench: Piece[];
  shop: (string | undefined)[];
  perks: string[];
  /** Rounds won in a row, or lost. */
  streak: number;
  place: number;
}
/**
 * A working copy for one clash. Its wait is the time until the next blow, and guard is the part of
 * a blow that it takes away.
 */
interface Fighter {
  piece: Piece;
  path: PathId;
  side: 0 | 1;
  at: number;
  hp: number;
  most: number;
  atk: number;
  spd: number;
  crit: number;
  leech: number;
  guard: number;
  wait: number;
  dealt: number;
}
/** One blow, for whoever watches. */
export interface Blow {
  /**
   * Seats are numbered separately on both sides, so a seat means nothing without its side.
   */
  from: number;
  fromSide: 0 | 1;
  to: number;
  toSide: 0 | 1;
  /** Negative when it heals. */
  n: number;
  left: number;
}
/**
 * On −1 neither side is emptied of fighters alone, and fight then leaves lives, gold and streaks
 * as they are.
 */
export interface Clash {
  /** The side that has won, or −1. */
  won: -1 | 0 | 1;
  /** Lives that the loser loses. */
  cost: number;
  blows: Blow[];
  start: readonly [
    readonly { id: string; stars: number; at: number; hp: number }[],
    readonly { id: string; stars: number; at: number; hp: number }[],
  ];
}

/**
 * A seat's number is row × across + column, so numbers below across are the front row.
 */
export const places = seats.across * seats.rows;
export const mostRounds = 16;
const benchSeats = 6;
const startLives = 24;

/**
 * Values for one star and a cost of 1. Cost, stars and a wrong row change health and attack but
 * not speed.
 */
const bodies: Readonly<Record<PathId, readonly [hp: number, atk: number, spd: number]>> = {
  edge: [70, 17, 1.1],
  flood: [72, 10, 0.95],
  rush: [110, 13, 1],
  ward: [160, 7, 0.85],
  mend: [92, 8, 0.95],
  choir: [84, 8, 1.05],
  hex: [86, 10, 1],
};

/**
 * Compares two truths: whether the path belongs in front, and whether the seat is there. The id
 * must be a key of CHARS.
 */
export const isMisplaced = ({ id }: Piece, at: number): boolean =>
  GIFTS[CHARS[id as keyof typeof CHARS].path].isFront !== at < seats.across;

/** What somebody gets from who sits beside. */
export interface Given {
  from: string;
  isFromLeft: boolean;
  gift: Gift;
  /** The two have a story of their own. */
  isLink: boolean;
}

/** What the one at a place gets from whoever sits beside it. */
export function giftsAt(board: readonly (Piece | undefined)[], at: number): Given[] {
  const piece = board[at];
  if (!piece) return [];
  const gifts: Given[] = [];
  const column = at % seats.across;
  for (const [by, side] of [
    [-1, 'right'],
    [1, 'left'],
  ] as const) {
    // The column is checked, not the seat number, so the ends of two rows are not neighbours. With
    // four across, seat 4 has column 0 and gets nothing from seat 3.
    const beside = column + by >= 0 && column + by < seats.across ? board[at + by] : undefined;
    if (!beside) continue;
    // Whoever sits on my left leans to the right.
    const given = { from: beside.id, isFromLeft: by < 0 };
    gifts.push({ ...given, gift: GIFTS[CHARS[beside.id as keyof typeof CHARS].path][side], isLink: false });
    for (const { pair, name, gift, turned, other } of LINKS) {
      // Puts the two in the order in which they sit, since a linked pair gives one gift in its own
      // order and another when turned round.
      const [left, right] = by < 0 ? [beside.id, piece.id] : [piece.id, beside.id];
      if (left === pair[0] && right === pair[1]) gifts.push({ ...given, gift: { ...gift, name }, isLink: true });
      if (left === pair[1] && right === pair[0])
        gifts.push({ ...given, gift: { ...other, name: turned }, isLink: true });
    }
  }
  return gifts;
}

function crewOf({ board, perks }: Pick<Player, 'board' | 'perks'>, side: 0 | 1, week: number): Fighter[] {
  const rule = WEEKS[week % WEEKS.length]!;
  return board.flatMap((piece, at): Fighter[] => {
    if (!piece) return [];
    const { path } = CHARS[piece.id as keyof typeof CHARS];
    const [hp, atk, spd] = bodies[path];
    // A cost of 3 with two stars in the right row gives 1.32 × 1.75 = 2.31, so a ward without
    // other gains has 160 × 2.31, rounded to 370 health. The wrong row takes a fifth away.
    const size = (1 + 0.16 * (costOf(piece.id) - 1)) * 1.75 ** (piece.stars - 1) * (isMisplaced(piece, at) ? 0.8 : 1);
    const more: Record<Gift['stat'], number> = { atk: 0, hp: 0, spd: 0, crit: 0.08, leech: 0, guard: 0 };
    // Gains to the same stat are added up before they are applied, so two of 0.1 make 1.2 times
    // and not 1.21.
    for (const { gift } of giftsAt(board, at)) more[gift.stat] += gift.by;
    if (perks.includes('loud')) more.atk += 0.12;
    if (perks.includes('coat')) more.hp += 0.15;
    // A week that gives gold has no place in a fight; income pays it out.
    if (rule.stat !== 'gold') more[rule.stat] += rule.by;
    const most = Math.round(hp * size * (1 + more.hp));
    const speed = spd * (1 + more.spd);
    return [
      {
        piece,
        path,
        side,
        at,
        most,
        hp: most,
        atk: atk * size * (1 + more.atk),
        spd: speed,
        crit: more.crit,
        leech: more.leech,
        guard: Math.min(0.6, more.guard),
        wait: (perks.includes('clock') ? 0.3 : 1) / speed,
        dealt: 0,
      },
    ];
  });
}

/** Two tables meet. The same seed, the same blows. */
export function clash(
  one: Pick<Player, 'board' | 'perks'>,
  other: Pick<Player, 'board' | 'perks'>,
  seed: number,
  week = 0,
): Clash {
  // A generator of its own, so the number of blows has no effect on the draws of the game that
  // called.
  const random = mulberry32(seed, 1);
  const all = [...crewOf(one, 0, week), ...crewOf(other, 1, week)];
  const blows: Blow[] = [];
  const alive = (side: 0 | 1) => all.filter((fighter) => fighter.side === side && fighter.hp > 0);
  const see = (side: 0 | 1) =>
    all.filter((fighter) => fighter.side === side).map(({ piece, at, hp }) => ({ ...piece, at, hp }));
  // Taken before the first blow, because the fighters' health changes in place from here on.
  const start = [see(0), see(1)] as const;
  for (let turn = 0; turn < 400 && alive(0).length && alive(1).length; turn++) {
    // Whoever waits least strikes next, and on a tie the earlier in the list, which puts side 0
    // first. The shortened first wait from the clock perk counts once, as a full wait follows the
    // blow.
    const next = all
      .filter(({ hp }) => hp > 0)
      .reduce((first, fighter) => (fighter.wait < first.wait ? fighter : first));
    const time = next.wait;
    for (const fighter of all) fighter.wait -= time;
    next.wait = 1 / next.spd;
    act(next, {
      foes: alive(next.side === 0 ? 1 : 0),
      friends: alive(next.side),
      blows,
      random,
      fury: 1 + Math.max(0, turn - 60) * 0.03,
    });
  }
  const left = [alive(0), alive(1)] as const;
  const won = left[0].length && left[1].length ? -1 : left[0].length ? 0 : left[1].length ? 1 : -1;
  // Stars still standing set the price: survivors with 2 and 1 stars make 3, so the loser pays 1 +
  // 2 = 3.
  const rest = (won < 0 ? [] : left[won as 0 | 1]).reduce((sum, { piece }) => sum + piece.stars, 0);
  return { won, cost: won < 0 ? 1 : 1 + Math.ceil(rest / 2), blows, start };
}

interface Scene {
  foes: Fighter[];
  friends: Fighter[];
  blows: Blow[];
  /**
   * Grows by 0.03 a turn after turn 60, so turn 100 strikes 2.2 times as hard. Healing does not
   * grow with it.
   */
  random: Random;
  /** So that two walls do not stand before each other for ever. */
  fury: number;
}

function act(fighter: Fighter, scene: Scene): void {
  const { foes, friends, blows } = scene;
  if (foes.length === 0) return;
  const strongest = (list: readonly Fighter[]) => list.reduce((one, other) => (other.atk > one.atk ? other : one));
  const weakest = (list: readonly Fighter[]) => list.reduce((one, other) => (other.hp < one.hp ? other : one));
  const isFront = ({ at }: Fighter) => at < seats.across;
  // The front row shields the back: near holds the back row only once nobody is left in front.
  const front = foes.filter(isFront);
  const near = front.length ? front : foes;
  const wall = near.filter(({ path }) => path === 'ward');
  const facing = (list: readonly Fighter[]) =>
    list.reduce((one, other) =>
      Math.abs((other.at % 4) - (fighter.at % 4)) < Math.abs((one.at % 4) - (fighter.at % 4)) ? other : one,
    );
  // A ward among the near ones draws the blow in six cases of ten; otherwise it goes to the
  // closest column. The number is drawn whenever a ward is near, even for paths that ignore the
  // outcome, so moving this line changes later draws.
  const first = wall.length && scene.random() < 0.6 ? facing(wall) : facing(near);
  switch (fighter.path) {
    case 'edge': {
      // Reaches over the front row to whoever has the least health behind it.
      const back = foes.filter((foe) => !isFront(foe));
      hit(fighter, weakest(back.length ? back : foes), 1, scene);
      return;
    }
    case 'flood':
      for (const foe of near) hit(fighter, foe, 0.7, scene);
      return;
    case 'rush':
      // Full force on the one aimed at and half on the seats directly beside it.
      for (const foe of near) if (Math.abs(foe.at - first.at) <= 1) hit(fighter, foe, foe === first ? 1 : 0.5, scene);
      return;
    case 'mend': {
      // Looks at the least health, not at the greatest loss, and may choose the healer itself. An
      // attack of 8 heals up to 19; if 2 or less would be given, the turn becomes a blow.
      const hurt = weakest(friends);
      const given = Math.round(Math.min(hurt.most - hurt.hp, fighter.atk * 2.4));
      if (given > 2) {
        hurt.hp += given;
        blows.push({
          from: fighter.at,
          fromSide: fighter.side,
          to: hurt.at,
          toSide: hurt.side,
          n: -given,
          left: hurt.hp,
        });
        return;
      }
      hit(fighter, first, 1, scene);
      return;
    }
    case 'choir': {
      const others = friends.filter((friend) => friend !== fighter && friend.path !== 'choir');
      // Shortens what is left of the wait, so 0.8 becomes 0.28. Other choirs are left out, so they
      // cannot hurry each other on.
      if (others.length) strongest(others).wait *= 0.35;
      hit(fighter, first, 0.8, scene);
      return;
    }
    case 'hex': {
      const target = strongest(foes);
      // Lasts for the rest of the clash and adds up: two turns leave 0.81 of the attack. The
      // weakened one may then no longer be the strongest, and the next hex goes elsewhere.
      target.atk *= 0.9;
      hit(fighter, target, 0.9, scene);
      return;
    }
    default: {
      hit(fighter, first, 1, scene);
      return;
    }
  }
}

function hit(from: Fighter, to: Fighter, share: number, { blows, random, fury }: Scene): void {
  // Leaves before any draw, so a blow at somebody already fallen uses up no random number.
  if (to.hp <= 0) return;
  const isSharp = random() < from.crit;
  // An attack of 20 against a guard of 0.25 does 15 at a middling draw, or 27 when sharp. The
  // spread is a tenth either way, and at least 1 gets through.
  const n = Math.max(
    1,
    Math.round(from.atk * share * fury * (isSharp ? 1.8 : 1) * (1 - to.guard) * (0.9 + random() * 0.2)),
  );
  to.hp = Math.max(0, to.hp - n);
  from.dealt += n;
  // Counts the whole blow, even what went beyond the target's remaining health, but never heals
  // above the fighter's own maximum.
  from.hp = Math.min(from.most, from.hp + Math.round(n * from.leech));
  blows.push({ from: from.at, fromSide: from.side, to: to.at, toSide: to.side, n, left: to.hp });
}

// ── The table ──

export interface BoardOptions {
  seed: number;
  difficulty: Difficulty;
  /** Names of those for whom the rules play. */
  rivals: readonly string[];
  week?: number;
  /** How often one has won before: rivals remember. */
  rank?: number;
}

export class BoardGame {
  readonly players: Player[];
  readonly difficulty: Difficulty;
  readonly week: number;
  round = 1;
  /**
   * While a perk is awaited endRound does nothing, so choosePerk has to come first.
   */
  phase: 'shop' | 'perk' | 'over' = 'shop';
  perkChoice: string[] = [];
  /** How the last round went for whoever plays here. */
  last: { clash: Clash; rival: number; isTurned: boolean } | undefined;
  readonly random: SavedRandom;

  constructor({ seed, difficulty, rivals, week = 0, rank = 0 }: BoardOptions) {
    // One generator serves shops, perks and the seeds of fights, so an extra draw anywhere changes
    // what follows.
    this.random = savedRandom(seed);
    this.difficulty = difficulty;
    this.week = week;
    const { skill, gold } = difficulties[difficulty];
    const make = (name: string, own: number): Player => ({
      name,
      skill: own,
      lives: startLives,
      gold: 4 + (own >= 0 ? gold + Math.min(2, rank / 3) : 0),
      board: Array.from({ length: places }, () => undefined),
      bench: [],
      shop: [],
      perks: [],
      streak: 0,
      place: 0,
    });
    // Whoever plays here is always first, which me relies on, and the −1 keeps the rules from
    // playing for them.
    this.players = [make('Вы', -1), ...rivals.map((name) => make(name, skill))];
    for (const player of this.players) this.deal(player);
  }

  get me(): Player {
    return this.players[0]!;
  }
  /**
   * Three seats in round 1, five in round 5, and one more with the perk, but never more than the
   * board has.
   */
  capacity = ({ perks }: Player): number =>
    Math.min(places, 2 + Math.ceil(this.round / 2) + (perks.includes('seat') ? 1 : 0));
  count = ({ board }: Player): number => board.filter(Boolean).length;

  /** Five who would sit down; dearer ones come later. */
  deal(player: Player): void {
    // Costs up to 2 in round 1, 3 from round 3, 4 from round 5 and 5 from round 8. Draws take
    // nothing out of the pool, so the same one can appear twice.
    const most = Math.min(5, 2 + Math.floor(this.round / 2.5));
    const open = POOL.filter((id) => costOf(id) <= most);
    player.shop = Array.from({ length: 5 }, () => open[Math.floor(this.random() * open.length)]);
  }
  rerollPrice = ({ perks }: Player): number => (perks.includes('fresh') ? 1 : 2);
  reroll(player: Player): boolean {
    const price = this.rerollPrice(player);
    if (player.gold < price) return false;
    player.gold -= price;
    this.deal(player);
    return true;
  }

  buy(player: Player, at: number): boolean {
    const id = player.shop[at];
    if (!id || player.gold < costOf(id)) return false;
    // A full bench is no hindrance when the purchase completes a set, since joining takes pieces
    // away again.
    const willJoin = this.twins(player, id, 1).length + 1 >= this.needed(player);
    if (player.bench.length >= benchSeats && !willJoin) return false;
    player.gold -= costOf(id);
    player.shop[at] = undefined;
    player.bench.push({ id, stars: 1 });
    this.join(player, id);
    return true;
  }
  private needed = ({ perks }: Player) => (perks.includes('thumb') ? 2 : 3);
  private twins = ({ board, bench }: Player, id: string, stars: number): Piece[] =>
    [...board, ...bench].filter((piece): piece is Piece => piece?.id === id && piece.stars === stars);

  /** Three equal ones are one with another star. */
  private join(player: Player, id: string): void {
    // One star is tried before two, so a piece that has just risen can complete the next set in
    // the same purchase. Three stars is the top.
    for (const stars of [1, 2]) {
      const same = this.twins(player, id, stars).slice(0, this.needed(player));
      if (same.length < this.needed(player)) continue;
      // Seated pieces come first in the list, so the one that gains the star keeps its seat where
      // any of them had one.
      const [kept, ...gone] = same as [Piece, ...Piece[]];
      kept.stars++;
      player.bench = player.bench.filter((piece) => !gone.includes(piece));
      player.board = player.board.map((piece) => (piece && gone.includes(piece) ? undefined : piece));
    }
  }

  sell(player: Player, piece: Piece): void {
    // A piece that cost 3 brings 3, 6 or 15 by its stars. It must belong to this player, as the
    // gold is paid without asking.
    player.gold += costOf(piece.id) * (piece.stars === 1 ? 1 : piece.stars === 2 ? 2 : 5);
    player.bench = player.bench.filter((one) => one !== piece);
    player.board = player.board.map((one) => (one === piece ? undefined : one));
  }

  /** Seats somebody; whoever sat there changes places. */
  put(player: Player, piece: Piece, at: number): boolean {
    const from = player.board.indexOf(piece);
    const there = player.board[at];
    // Only a newcomer from the bench to an empty seat raises the number on the board; moves and
    // exchanges are allowed at full capacity.
    if (from < 0 && !there && this.count(player) >= this.capacity(player)) return false;
    if (from >= 0) player.board[from] = there;
    else {
      player.bench = player.bench.filter((one) => one !== piece);
      if (there) player.bench.push(there);
    }
    player.board[at] = piece;
    return true;
  }
  rest(player: Player, piece: Piece): boolean {
    if (player.bench.length >= benchSeats || !player.board.includes(piece)) return false;
    player.board = player.board.map((one) => (one === piece ? undefined : one));
    player.bench.push(piece);
    return true;
  }

  income({ gold, streak, perks }: Player): { name: string; n: number }[] {
    const { stat, by, name } = WEEKS[this.week % WEEKS.length]!;
    // Listed line by line so that it can be shown; settle adds it up. With 23 gold and four losses
    // in a row this is 5 + 2 + 2 = 9, as a losing streak pays like a winning one.
    return [
      { name: 'За раунд', n: 5 },
      { name: 'С банка, по монете с десяти', n: Math.min(5, Math.floor(gold / 10)) },
      { name: 'За полосу', n: Math.min(3, Math.floor(Math.abs(streak) / 2)) },
      ...(perks.includes('tips') ? [{ name: 'Чаевые', n: 2 }] : []),
      ...(stat === 'gold' ? [{ name, n: by }] : []),
    ];
  }

  choosePerk(id: string): boolean {
    if (this.phase !== 'perk' || !this.perkChoice.includes(id)) return false;
    this.me.perks.push(id);
    this.perkChoice = [];
    this.phase = 'shop';
    return true;
  }

  /** The rules play for the others, then everybody meets somebody. */
  endRound(): void {
    this.last = undefined;
    if (this.phase !== 'shop') return;
    for (const player of this.players) if (player.skill >= 0 && player.lives > 0) playFor(this, player);
    const here = this.players.filter(({ lives }) => lives > 0);
    // Turning the list by the round changes who meets whom: four players pair up as 1–2 and 3–0 in
    // round 1, then as 2–3 and 0–1 in round 2.
    const turned = here.map((_, index) => here[(index + this.round) % here.length]!);
    const met = new Set<Player>();
    for (const player of turned) {
      if (met.has(player)) continue;
      const rival = turned.find((one) => one !== player && !met.has(one)) ?? here.find((one) => one !== player);
      if (!rival) break;
      const isShadow = met.has(rival); // An odd one meets a copy, which loses nothing.
      met.add(player);
      met.add(rival);
      this.fight(player, rival, isShadow);
    }
    this.settle();
  }

  private fight(one: Player, other: Player, isShadow: boolean): void {
    const result = clash(one, other, Math.floor(this.random() * 1e9) + 1, this.week);
    const lose = (player: Player) => {
      // A cost of 3 in round 9 takes 3 + 2 = 5 lives, or 3 with the cushion, and never less than
      // 1.
      player.lives -= Math.max(
        1,
        result.cost + Math.floor(this.round / 4) - (player.perks.includes('cushion') ? 2 : 0),
      );
      // A defeat ends a winning streak at once: from 3 it goes to −1, not to 2.
      player.streak = Math.min(0, player.streak) - 1;
    };
    const win = (player: Player) => {
      player.gold += 1;
      player.streak = Math.max(0, player.streak) + 1;
    };
    if (result.won === 0) {
      win(one);
      if (!isShadow) lose(other);
    } else if (result.won === 1) {
      lose(one);
      if (!isShadow) win(other);
    }
    if (one === this.me || (other === this.me && !isShadow))
      this.last = {
        clash: result,
        rival: this.players.indexOf(one === this.me ? other : one),
        isTurned: other === this.me,
      };
  }

  private settle(): void {
    const alive = this.players.filter(({ lives }) => lives > 0);
    // Those who fall in the same round share a place: with three left, both become fourth. Places
    // given earlier stay.
    for (const player of this.players) if (player.lives <= 0 && player.place === 0) player.place = alive.length + 1;
    // Counted up before the shops are dealt, so costs and perks below belong to the coming round.
    this.round++;
    if (alive.length <= 1 || this.me.lives <= 0 || this.round > mostRounds) {
      [...alive]
        .sort((one, other) => other.lives - one.lives)
        .forEach((player, index) => void (player.place = index + 1));
      this.phase = 'over';
      return;
    }
    for (const player of alive) {
      player.gold +=
        this.income(player).reduce((sum, { n }) => sum + n, 0) +
        (player.skill >= 0 ? difficulties[this.difficulty].gold : 0);
      this.deal(player);
    }
    if ([4, 8, 12].includes(this.round)) {
      const open = PERKS.map(({ id }) => id);
      const left = (player: Player) => open.filter((id) => !player.perks.includes(id));
      // Rivals get a perk at once, while whoever plays here is offered up to three different ones
      // not yet owned.
      for (const player of alive)
        if (player.skill >= 0) player.perks.push(left(player)[Math.floor(this.random() * left(player).length)]!);
      const own = left(this.me);
      while (this.perkChoice.length < 3 && own.length)
        this.perkChoice.push(...own.splice(Math.floor(this.random() * own.length), 1));
      this.phase = 'perk';
    }
  }
}

/** Somebody at the table for whom the rules play: buys, seats, and the better ones think about neighbours. */
export function playFor(game: BoardGame, player: Player, skill = player.skill): void {
  const worth = (id: string) => {
    const own = [...player.board, ...player.bench].filter((piece) => piece?.id === id).length;
    const linked = LINKS.some(
      ({ pair }) =>
        pair.includes(id) &&
        [...player.board, ...player.bench].some((piece) => piece && piece.id !== id && pair.includes(piece.id)),
    );
    // With skill 1, a cost of 2, one already owned and a linked partner make 2 + 4 + 2 = 8. Skill
    // 0 pays no heed to links.
    return costOf(id) + own * (3 + skill) + (linked ? skill * 2 : 0);
  };
  // The best rivals hold back ten gold in rounds 3 to 6 unless they are losing, which earns a coin
  // of income.
  const keep = skill > 1 && game.round > 2 && game.round < 7 && player.streak >= 0 ? 10 : 0;
  for (let tries = 0; tries < 3 + skill * 2; tries++) {
    const wanted = player.shop
      .map((id, at) => ({ id, at }))
      .filter(({ id }) => id && costOf(id) <= player.gold)
      .sort((one, other) => worth(other.id!) - worth(one.id!));
    for (const { id, at } of wanted) {
      // Buys freely until there is one more than can be seated, and after that only what is worth
      // more than its price. The reserve is ignored while seats are empty.
      const isUseful = game.count(player) + player.bench.length < game.capacity(player) + 1 || worth(id!) > costOf(id!);
      if (isUseful && player.gold - costOf(id!) >= (game.count(player) < game.capacity(player) ? 0 : keep))
        game.buy(player, at);
    }
    // The reroll stands last because it spends gold as soon as it is asked. Skill 0 stops before
    // it and sees one shop a round.
    if (player.gold < game.rerollPrice(player) + 3 + keep || skill === 0 || !game.reroll(player)) break;
  }
  // Seating rebuilds the bench, so it must come before the sale. The sale stops at four, and
  // pieces with more stars are kept.
  arrangeBoard(game, player, skill);
  for (const piece of [...player.bench]) if (player.bench.length > 4 && piece.stars === 1) game.sell(player, piece);
}

/**
 * Two stars at a cost of 2 make 2 × 3.0625 + 2 = 8.125.
 */
const strength = ({ id, stars }: Piece) => costOf(id) * 1.75 ** stars + stars;

function arrangeBoard(game: BoardGame, player: Player, skill: number): void {
  const pieces = [...player.board, ...player.bench]
    .filter((piece): piece is Piece => piece !== undefined)
    .sort((one, other) => strength(other) - strength(one));
  const seated = pieces.slice(0, game.capacity(player));
  player.bench = pieces.slice(game.capacity(player));
  player.board = Array.from({ length: places }, () => undefined);
  for (const piece of seated) {
    const isFront = GIFTS[CHARS[piece.id as keyof typeof CHARS].path].isFront;
    const free = player.board.flatMap((one, at) => (one ? [] : [at]));
    // The strongest choose first, each the leftmost free seat in its proper row, or any free seat
    // once that row is full.
    const right = free.filter((at) => at < seats.across === isFront);
    player.board[(right.length ? right : free)[0]!] = piece;
  }
  if (skill === 0) return;
  // Neighbours change places as long as somebody gains by it.
  const total = () =>
    player.board.reduce(
      (sum, piece, at) =>
        sum + giftsAt(player.board, at).reduce((own, { gift }) => own + gift.by * strength(piece!), 0),
      0,
    );
  for (let round = 0; round < skill; round++) {
    for (const row of [0, 1]) {
      for (let a = 0; a < seats.across; a++) {
        for (let b = a + 1; b < seats.across; b++) {
          const [x, y] = [row * seats.across + a, row * seats.across + b];
          const before = total();
          [player.board[x], player.board[y]] = [player.board[y], player.board[x]];
          // An exchange that gains nothing is undone. Only seats of one row are exchanged, so
          // nobody loses the right row here.
          if (total() <= before) [player.board[x], player.board[y]] = [player.board[y], player.board[x]];
        }
      }
    }
  }
}

/** Eight hexadecimal digits of whatever has happened. */
export function digest(value: unknown): string {
  let mixed = 0x811c9dc5;
  // Order matters: first the letter is mixed in, then multiplied, with Math.imul keeping to 32
  // bits. Empty seats become null in the JSON and so count as well.
  for (const letter of JSON.stringify(value)) mixed = Math.imul(mixed ^ letter.charCodeAt(0), 0x01000193);
  // Made unsigned first, or half of the values would come out with a minus sign.
  return (mixed >>> 0).toString(16).padStart(8, '0');
}

/** A whole game that the rules play for everybody, as others must get it as well. */
export function referenceRun(seed: number, rivals: number): string {
  const game = new BoardGame({
    seed,
    difficulty: 'normal',
    rivals: Array.from({ length: rivals }, (_, at) => `${at}`),
  });
  const trail: unknown[] = [];
  while (game.phase !== 'over') {
    // Without a choice endRound would do nothing and this loop would not end.
    if (game.phase === 'perk') game.choosePerk(game.perkChoice[0]!);
    // The skill is given outright, since the player's own is −1.
    playFor(game, game.me, 1);
    game.endRound();
    // Boards are held by reference and digested at the end, so a star gained later also shows in
    // earlier rounds. Copying the pieces here would change the digest.
    trail.push(game.players.map(({ lives, gold, board }) => [lives, gold, board]));
  }
  return digest(trail);
}
