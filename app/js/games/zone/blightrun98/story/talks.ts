import { Talk, type Tree } from '#kits/games/talk.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { DIALOGS } from './dialogs.ts';

export const ends = ['END', 'TRADE'];

interface State {
  game: Game;
  actor: Actor;
}

/** A conversation under way, in the game's language. */
export function talkWith(game: Game, actor: Actor, id: string): Talk<State> {
  const { start, nodes } = DIALOGS[id]!;
  const side = () => (game.lang === 'en' ? 1 : 0);
  const word = (text: string) => text.split(' | ')[side()] ?? text;
  const tree: Tree<State> = Object.fromEntries(
    Object.entries(nodes).map(([name, [says, ...replies]]) => [
      name,
      {
        says: () => word(typeof says === 'function' ? says(game, actor) : says),
        answers: () =>
          replies.map(({ text, to, when, once, act }, index) => ({
            text: word(text),
            id: `${id}.${index}`,
            ...(to && { to }),
            ...(once && { once }),
            ...(when && { when: () => when(game, actor) }),
            ...(act && { act: () => act(game, actor) }),
          })),
      },
    ]),
  );
  return new Talk(tree, { game, actor }, { start: start(game, actor), ends, used: game.said });
}

/** Which conversation somebody has to offer now. */
export const dialogIdOf = ({ wounded, storyWound, dialog }: Actor): string =>
  wounded && !storyWound ? 'wounded' : (dialog ?? 'generic');
