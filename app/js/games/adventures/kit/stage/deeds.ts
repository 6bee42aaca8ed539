import type { Closeup, Handler, Hot, Script, Wait } from '../records.ts';
import type { Game } from './game.ts';
import { sayAll } from './lines.ts';

/** The player stretches out his arm. */
export const reach = (game: Game, seconds = 0.5): Wait => game.anim(game.player, 'reach', seconds);

/** Takes a thing, with a word about it. */
export const take = (item: string, line: string) =>
  function* (game: Game): Script {
    yield reach(game);
    game.give(item);
    game.sfx('pickup');
    yield game.say(game.player, line);
  };

/** One after the other, and then from the beginning: for what is heard often. */
export const round =
  (key: string, ...said: readonly Handler[]): Handler =>
  (game) =>
    game.exec(said[(game.count(key) - 1) % said.length], `${key}#`);

/** What ends a conversation; its words are the case's. */
export const bye = { id: 'bye', icon: 'bye', end: true } as const;

/** How one does things, for whoever has only walked so far. */
export const lesson = [
  'plimb: Ты подошёл! А теперь потрогай! Наверху слева глаз, рука и разговор!',
  'Или правая кнопка. Она у меня вместо характера.',
];

const pushed = [
  'Ой! Ты меня толкнул!',
  'Ты меня опять толкнул! Это игра?',
  'Я понял правила. Теперь моя очередь. Нет? Ладно.',
  'Четыре! Я считаю. Мне нравится считать.',
  'Дровик, я начинаю что-то подозревать.',
  'Ещё раз, и я обижусь. Я буду обижаться целую минуту.',
];

/** The partner, as he can be pushed in every case. */
export const partner = {
  name: 'Плимб',
  *use(game: Game): Script {
    const { times } = game.streak;
    yield reach(game, 0.25);
    game.sfx('squeak');
    if (times === 7) {
      yield game.say(game.player, '…прости.');
      yield game.say('plimb', 'За что? Мы же играли!');
    } else yield game.say('plimb', pushed[Math.min(times, pushed.length) - 1]!);
  },
} satisfies Hot;

// ── Scenes that every case has ──

export interface Visit {
  /** Noted once it has been said. */
  key: string;
  when(game: Game): unknown;
  say(game: Game): Script;
}

/** What somebody who comes in hears: the first that fits and has not been said yet. */
export function* greet(g: Game, visits: readonly Visit[]): Script {
  const visit = visits.find(({ key, when }) => !g.seen[key] && when(g));
  if (!visit) return;
  g.count(visit.key);
  yield* visit.say(g);
}

/** Something that one holds before one's eyes; a word about it stands below. */
export function* study(g: Game, closeup: Omit<Closeup, 't0'> & { kind: string }, ...said: readonly string[]): Script {
  g.closeup = { ...closeup, t0: g.time };
  yield 0.8;
  yield* sayAll(g, said, { x: 160, y: 198, width: 300 });
  g.closeup = null;
}

/** Something that takes the place of the room, between two fades, while the script goes on. */
export function* shown(g: Game, closeup: Omit<Closeup, 't0'> & { kind: string }, during: () => Script): Script {
  yield g.fadeOut(4);
  g.closeup = { ...closeup, t0: g.time };
  yield g.fadeIn(4);
  yield* during();
  yield g.fadeOut(4);
  g.closeup = null;
  yield g.fadeIn(4);
}
