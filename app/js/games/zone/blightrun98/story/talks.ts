import { turnBetween } from '#kits/games/minds.ts';
import { Talk, type Tree } from '#kits/games/talk.ts';
import { actorHeight } from '../minds/actors.ts';
import type { Game } from '../rules/game.ts';
import { eye } from '../rules/hero.ts';
import type { Actor } from '../rules/records.ts';
import { DIALOGS } from './dialogs.ts';

export const ends = ['END', 'TRADE'];

/** How far one looks below somebody's eyes while he speaks. */
const belowFace = 0.3;
/** From the top of a head to its eyes. */
const crown = 0.13;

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

/** Whoever is spoken to goes on looking for a moment afterwards. */
export const noticePlayer = ({ player: { x, z } }: Game, { ai }: Actor): void => void (ai.lookAt = { x, z, t: 5 });

/** Both turn to each other, so that the face of whoever speaks stands above what is said. */
export function turnToEachOther({ player }: Game, actor: Actor, seconds: number): void {
  const { x, y, z } = actor;
  const [ex, ey, ez] = eye(player);
  const share = Math.min(1, seconds * 7);
  player.yaw += turnBetween(player.yaw, Math.atan2(x - ex, z - ez)) * share;
  const up = Math.atan2(y + actorHeight(actor) - crown - ey, Math.hypot(x - ex, z - ez)) - belowFace;
  player.pitch += (up - player.pitch) * share;
  if (!actor.wounded) actor.yaw += turnBetween(actor.yaw, Math.atan2(player.x - x, player.z - z)) * share;
}
