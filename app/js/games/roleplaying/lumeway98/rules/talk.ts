import { counted } from '#lib/counted.ts';
import { list, type Page, readTalks, type Talk } from '../../kit/talks.ts';
import { FOLK } from '../data/folk.ts';
import { ITEMS } from '../data/items.ts';
import { QUESTS } from '../data/quests.ts';
import { errandTalks } from '../data/talks/errands.ts';
import { favourTalks } from '../data/talks/favours.ts';
import { laterWords } from '../data/talks/later.ts';
import { nightTalks } from '../data/talks/nights.ts';
import { talkTexts } from '../data/talks.ts';
import type { Game } from './game.ts';

export interface Reply {
  text: string;
  conds: readonly string[];
  acts: readonly string[];
  /** The page that it leads to; nothing ends the talk. */
  to: string | undefined;
}

/** `words | conditions {deeds} -> page`. */
function readReply(line: string): Reply | undefined {
  const [, text = '', conds, acts, to] =
    /^(.*?)(?:\s*\|\s*([^{]*?))?(?:\s*\{(.*)\})?(?:\s*-> (\w+))?$/.exec(line) ?? [];
  return text === undefined ? undefined : { text: text.trim(), conds: list(conds), acts: list(acts, /;/), to };
}

export type TalkPage = Page<Reply>;

/** What somebody says for ever, once something is done. */
const isLasting = ({ conds }: { conds: readonly string[] }): boolean =>
  conds.every((condition) => /^done:(?!last)/.test(condition));

/** What somebody says because a quest leads to them. */
const isWaiting = ({ conds }: { conds: readonly string[] }): boolean =>
  conds.some((condition) => Object.hasOwn(QUESTS, /^(\w+)=\d+$/.exec(condition)?.[1] ?? ''));

/** Whether they answer somebody whom another has sent. */
export const isErrandStep = (start: { conds: readonly string[]; node: string }): boolean =>
  isWaiting(start) && /^(errand|favour)_/.test(start.node);

/** Puts what people say later before what they always say. */
function withLater(talks: Record<string, Talk<Reply>>): Record<string, Talk<Reply>> {
  for (const [id, words] of Object.entries(laterWords)) {
    const { starts, nodes } = talks[id]!;
    const pages = words.map(({ text }, at) => [`later${at}`, { who: 'self', text, acts: [], replies: [] }] as const);
    const begins = words.map(({ when }, at) => ({ conds: when, acts: [], node: `later${at}` }));
    // Before what is said when a quest is over, too, but not when everything is.
    const at = starts.findIndex(isLasting);
    talks[id] = {
      starts: [...starts.slice(0, at), ...begins, ...starts.slice(at)],
      nodes: { ...nodes, ...Object.fromEntries(pages) },
    };
  }
  return talks;
}

/** Puts what people say for a reason of its own before all else they say. Its pages are named after that reason. */
function withFirst(talks: Record<string, Talk<Reply>>, reason: string, text: string): Record<string, Talk<Reply>> {
  const own = (page: string) => (page === 'nothing' ? page : `${reason}_${page}`);
  for (const [id, { starts, nodes }] of Object.entries(readTalks(text, readReply))) {
    const pages = Object.entries(nodes).map(([name, page]): [string, TalkPage] => [
      own(name),
      {
        ...page,
        ...(page.cont && { cont: own(page.cont) }),
        replies: page.replies.map((reply) => ({ ...reply, to: reply.to && own(reply.to) })),
      },
    ]);
    const named = starts.map((start) => ({ ...start, node: own(start.node) }));
    const before = talks[id]?.starts ?? [];
    // Nobody looks back on one errand while another waits for their answer.
    const at = before.findLastIndex(isWaiting) + 1;
    talks[id] = {
      starts: [
        ...named.filter((start) => !isLasting(start)),
        ...before.slice(0, at),
        ...named.filter(isLasting),
        ...before.slice(at),
      ],
      nodes: { ...talks[id]?.nodes, ...Object.fromEntries(pages) },
    };
  }
  return talks;
}

/** In the dark, whoever has nothing to tell it only breathes. */
export const breath = 'breath';
function withDark(talks: Record<string, Talk<Reply>>): Record<string, Talk<Reply>> {
  const page: TalkPage = { who: 'me', text: 'Кто-то дышит. Ровно, как за стеной в детстве.', acts: [], replies: [] };
  for (const id of Object.keys(FOLK).filter((one) => talks[one])) {
    const { starts, nodes } = talks[id]!;
    talks[id] = {
      starts: [{ conds: ['dark'], acts: [], node: breath }, ...starts],
      nodes: { ...nodes, [breath]: page },
    };
  }
  return talks;
}

function readAll(): Record<string, Talk<Reply>> {
  const always = withLater(readTalks(talkTexts, readReply));
  const asked = withFirst(withFirst(always, 'errand', errandTalks), 'favour', favourTalks);
  return withFirst(withDark(asked), 'night', nightTalks);
}
export const TALKS: Readonly<Record<string, Talk<Reply>>> = readAll();

/** Whether something is so: `flag`, `!flag`, `quest>2`, `quest=1`, `has:item`, `with:somebody`, `done:quest`. */
export function holds(game: Game, condition: string): boolean {
  if (condition.startsWith('!')) return !holds(game, condition.slice(1));
  const { flags, quests, party, roster } = game.state;
  const [, quest, sign, number] = /^(\w+)([>=<])(\d+)$/.exec(condition) ?? [];
  if (quest) {
    const step = QUESTS[quest] ? (quests[quest] ?? -2) : (flags[quest] ?? 0); // A quest that has not begun stands at −2.
    const now = QUESTS[quest] && step === -1 ? 99 : step;
    return sign === '>' ? now > Number(number) : sign === '<' ? now < Number(number) : now === Number(number);
  }
  const [kind, id = ''] = condition.split(':');
  if (kind === 'has') return game.itemCount(id) > 0;
  if (kind === 'with') return party.includes(id);
  if (kind === 'knows') return Object.hasOwn(roster, id);
  if (kind === 'done') return quests[id] === -1;
  if (kind === 'on') return (quests[id] ?? -2) >= 0;
  if (kind === 'met') return game.state.met.includes(id);
  if (kind && !condition.includes(':')) return (flags[condition] ?? 0) > 0;
  throw new Error(`nobody knows what ${condition} means`);
}

export const allHold = (game: Game, conditions: readonly string[]): boolean =>
  conditions.every((one) => holds(game, one));

export const creditsText = (count: number): string => counted(count, 'кредит', 'кредита', 'кредитов');
export const cyclesText = (count: number): string => counted(count, 'круг', 'круга', 'кругов');
/** What a reward or a loss reads like. */
export const itemName = (id: string): string => ITEMS[id]?.name ?? id;
