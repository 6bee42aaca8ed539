import type { Actor } from '../../records.ts';
import { addItem, hasItem, removeItem } from '../../rules/bag.ts';
import type { Game } from '../../rules/game.ts';
import type { DialogNode, DialogOption, DialogTree } from '../../rules/story.ts';

/**
 * How conversations are written:
 *
 *     sailor: talk('hello', {
 *       hello: say('Стоим.', reply('Давно?', 'long'), bye),
 *       long: say('Нормально стоим.', bye),
 *     }),
 */
type Test = (game: Game, actor: Actor) => boolean;
type Deed = (game: Game, actor: Actor) => void;
export type Tree = (game: Game, actor: Actor) => DialogTree;

export const say = (text: DialogNode['text'], ...opts: DialogOption[]): DialogNode => ({ text, opts });
export const reply = (text: string, next = 'end', cond?: Test, act?: Deed): DialogOption => ({
  text,
  next,
  ...(cond && { cond }),
  ...(act && { act }),
});
/** What he says once that is so, and what he has said before. */
export const since =
  (test: Test, then: string, before: DialogNode['text']): DialogNode['text'] =>
  (actor, game) =>
    test(game, actor) ? then : typeof before === 'function' ? before(actor, game) : before;
export const bye = reply('Пойду.');
export const back = reply('Ещё вопрос.', 'hello');
export const trade = reply('Что есть на продажу?', 'trade');

export const talk =
  (start: string | ((game: Game, actor: Actor) => string), nodes: DialogTree['nodes'], ...errands: Errand[]): Tree =>
  (game, actor) => ({
    start: typeof start === 'string' ? start : start(game, actor),
    nodes: errands.reduce((all, errand) => withErrand(all, errand), nodes),
  });

export const has =
  (...ids: string[]): Test =>
  (game) =>
    ids.every((id) => hasItem(game, id));
export const on =
  (flag: string): Test =>
  (game) =>
    game.flag(flag) > 0;
export const off =
  (flag: string): Test =>
  (game) =>
    !game.flag(flag);
export const active =
  (quest: string): Test =>
  (game) =>
    game.isActive(quest);
export const done =
  (quest: string): Test =>
  (game) =>
    game.isDone(quest);
export const undone =
  (quest: string): Test =>
  (game) =>
    !game.isDone(quest);
export const fresh =
  (quest: string): Test =>
  (game) =>
    !game.quests.has(quest);
export const pays =
  (sum: number): Test =>
  (game) =>
    game.player.money >= sum;
export const both =
  (...tests: Test[]): Test =>
  (game, actor) =>
    tests.every((test) => test(game, actor));
export const mark =
  (flag: string): Deed =>
  (game) =>
    game.setFlag(flag);
export const begins =
  (quest: string): Deed =>
  (game) =>
    game.startQuest(quest);

export function pay(game: Game, sum: number): void {
  game.player.money -= sum;
  game.sound2d('money');
}

/** Something to be brought: how one asks, what he wants, what he says when he has it. */
export interface Errand {
  id: string;
  /** The player's question, the offer, and what he answers to it. */
  ask: string;
  offer: string;
  yes: string;
  /** Only then does he speak of it. */
  when?: Test;
  /** What is handed over, and how; without an item `ready` says when it is done. */
  item?: string;
  ready?: Test;
  give: string;
  thanks: string;
  money?: number;
  rep?: number;
  gifts?: readonly (readonly [id: string, count: number])[];
  begins?: Deed;
  ends?: Deed;
}

/** Puts the errand's answers into the node `hello`, and its two nodes beside it. */
function withErrand(nodes: DialogTree['nodes'], errand: Errand): DialogTree['nodes'] {
  const { id, item, when, ready = has(item!), money = 0, rep = 1, gifts = [] } = errand;
  const { hello } = nodes;
  const settle: Deed = (game, actor) => {
    if (item) removeItem(game, item);
    for (const [gift, count] of gifts) addItem(game, gift, count);
    game.completeQuest(id, money, rep);
    errand.ends?.(game, actor);
  };
  // Whoever has found the thing before anybody asked for it may hand it over at once.
  const isReady: Test = (game, actor) => !game.isDone(id) && ready(game, actor) && (!item || hasItem(game, item));
  return {
    ...nodes,
    hello: {
      ...hello!,
      opts: [
        reply(errand.give, `${id}_thanks`, isReady, settle),
        reply(
          errand.ask,
          `${id}_offer`,
          (game, actor) => !game.quests.has(id) && !isReady(game, actor) && (!when || when(game, actor)),
        ),
        ...hello!.opts,
      ],
    },
    [`${id}_offer`]: say(
      errand.offer,
      reply(errand.yes, 'end', undefined, (game, actor) => {
        game.startQuest(id);
        errand.begins?.(game, actor);
      }),
      reply('Не сейчас.', 'hello'),
    ),
    [`${id}_thanks`]: say(errand.thanks, reply('Бывайте.', 'end'), reply('Ещё вопрос.', 'hello')),
  };
}
