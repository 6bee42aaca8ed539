/*
 * Chooses what a townsperson says and moves quests along by it. `talk` looks for a fitting deed
 * first; if there is one, it sets the new step, runs what follows from it and speaks that step's
 * line. Otherwise it tries a quest line not yet heard, then a greeting, then the next chat line in
 * turn. What was heard is kept in `char.seen`, shared by all the people, and `hasErrand` makes the
 * same test as `talk` without moving anything.
 */
import { TALK } from '../tables/talk.ts';
import { invGrid } from './character.ts';
import { ev, msg } from './events.ts';
import { dropItem, hasItem, removeItem } from './ground.ts';
import { rollItem } from './item-chance.ts';
import { makeItem } from './items.ts';
import { q, setQ } from './progress.ts';
import type { Game, Item, Npc, NpcId, QuestId } from './types.ts';

/**
 * If the bag does not take the item, it falls at the hero's feet instead of being lost.
 */
export function reward(game: Game, item: Item): void {
  if (!invGrid(game.char).add(item)) dropItem(game, item, game.hero.x, game.hero.y);
}

/**
 * One move of a quest. Order within a person's list matters, as one deed at most is done per talk:
 * those that finish a quest stand before those that open one.
 */
interface Deed {
  quest: QuestId;
  /** The quest's step, before and after. */
  at: number;
  to: number;
  /**
   * A further condition besides the step, such as an item that must be carried.
   */
  mayBe?: (game: Game) => boolean;
  /**
   * Runs once the step is already set, and before the line is spoken.
   */
  after?: (game: Game) => void;
}

/** Quests that move when these people are spoken to; the first that fits. */
const deeds: Partial<Record<NpcId, readonly Deed[]>> = {
  orsela: [
    {
      quest: 'den',
      at: 2,
      to: 3,
      after: (game) => {
        game.char.skillPts++;
        msg(game, 'Орсела дарует тебе очко умений!', 'gold');
      },
    },
    {
      quest: 'elderan',
      at: 2,
      to: 3,
      // The scroll is checked here and swapped in `after` for the one that `elderan` later takes
      // back.
      mayBe: (game) => hasItem(game, 'q_scroll'),
      after: (game) => {
        removeItem(game, 'q_scroll');
        reward(game, makeItem('q_scroll2'));
      },
    },
    { quest: 'den', at: 0, to: 1 },
    { quest: 'elderan', at: 0, to: 1, mayBe: (game) => q(game, 'den') >= 3 },
  ],
  tarrin: [
    {
      quest: 'burial',
      at: 2,
      to: 3,
      after: (game) => {
        game.prog.freeMerc = true;
        msg(game, 'Дочь лука пойдёт за тобою без платы!', 'gold');
      },
    },
    { quest: 'burial', at: 0, to: 1 },
  ],
  kelmra: [
    {
      quest: 'tools',
      at: 2,
      to: 3,
      mayBe: (game) => hasItem(game, 'q_brakkum'),
      after: (game) => void removeItem(game, 'q_brakkum'),
    },
    { quest: 'tools', at: 0, to: 1, mayBe: (game) => q(game, 'elderan') >= 5 },
  ],
  dunmarl: [{ quest: 'scathera', at: 0, to: 1, mayBe: (game) => q(game, 'elderan') >= 5 }],
  elderan: [
    {
      quest: 'elderan',
      at: 5,
      to: 6,
      after: (game) => {
        // The ring's level is the area's at this difficulty plus 8, so 12 gives 20. It is marked
        // as identified before it is handed over.
        const ring = rollItem(game.rng, game.area.def.lvl[game.diff] + 8, { base: 'ring', quality: 'rare' });
        ring.idf = true;
        reward(game, ring);
        removeItem(game, 'q_scroll2');
        msg(game, 'Элдеран дарует тебе кольцо!', 'gold');
      },
    },
  ],
};

/** First what matters to a quest, then what is new about one, then whatever comes to mind. */
export function talk(game: Game, npc: Npc): string {
  const id = npc.npc;
  const lines = TALK[id];
  const { seen } = game.char;
  const say = (key: string): string => {
    // Must be read before the mark is set below. The greeting is put in front of the first line,
    // whatever that is, and is not repeated on another difficulty, because the `met` key does not
    // contain one.
    const isNew = !seen[`${id}:met`] && lines.hello && key !== 'hello';
    const text = `${isNew ? `${lines.hello} ` : ''}${lines[key] ?? ''}`;
    seen[`${id}:met`] = 1;
    seen[`${id}:${game.diff}:${key}`] = 1;
    ev(game, { k: 'talk', npc: id, text });
    return text;
  };
  const deed = (deeds[id] ?? []).find(({ quest, at, mayBe }) => q(game, quest) === at && (!mayBe || mayBe(game)));
  if (deed) {
    const { quest, to, after } = deed;
    // The line is named after the new step: moving `den` from 2 to 3 speaks `den3`.
    setQ(game, quest, to);
    after?.(game);
    return say(`${quest}${to}`);
  }
  // Keys are built from the present step of each quest, such as `tools2`. Ones without a line for
  // this person, or already heard at this difficulty, are passed over.
  const fresh = (Object.keys(game.prog.q) as QuestId[])
    .map((quest) => `${quest}${q(game, quest)}`)
    .find((key) => lines[key] && !seen[`${id}:${game.diff}:${key}`]);
  if (fresh) return say(fresh);
  if (!seen[`${id}:met`] && lines.hello) return say('hello');
  const count = Object.keys(lines).filter((key) => key.startsWith('chat')).length;
  // Goes round the chat lines: with three, it says 0, 1, 2 and then 0 again. The lower bound of 1
  // keeps the remainder from being NaN when there are none. The keys must run from `chat0` without
  // gaps.
  const next = (seen[`${id}:chat`] ?? 0) % Math.max(1, count);
  seen[`${id}:chat`] = next + 1;
  return say(`chat${next}`);
}

/** Whether a quest moves when one speaks to them now. */
export const hasErrand = (game: Game, id: NpcId): boolean =>
  (deeds[id] ?? []).some(({ quest, at, mayBe }) => q(game, quest) === at && (!mayBe || mayBe(game)));
