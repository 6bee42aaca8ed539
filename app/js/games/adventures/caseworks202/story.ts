// What several rooms ask of the story.
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** Three papers that came before anybody had written them. Each must be written and posted after all. */
export const PAPERS = ['receipt', 'thanks', 'order'] as const;
export type Paper = (typeof PAPERS)[number];
export const posted = ({ flags }: Pick<Game, 'flags'>): number =>
  PAPERS.filter((paper) => flags[`${paper}Sent`]).length;

/** What lies on the mat: whoever has been asked for a paper finds it there. */
export const waiting = ({ flags }: Pick<Game, 'flags'>): Paper | undefined =>
  PAPERS.find((paper) => flags[`${paper}Asked`] && !flags[`${paper}Came`] && !flags[`${paper}Used`]);

const HEADS = ['billy', 'bernie', 'mort'] as const;
export const votes = ({ flags }: Pick<Game, 'flags'>): number => HEADS.filter((head) => flags[`${head}Yes`]).length;

/** Through the triangle; on the way nobody gets older. */
export function* warp(g: Game, room: string, x: number, y: number): Script {
  g.sfx('whoosh');
  g.closeup = { kind: 'warp22', t0: g.time };
  yield 2.2;
  g.closeup = null;
  yield* g.goRoom(room, { x, y, dir: 's' });
}

/** A head agrees, and says so to the other two. */
export function* agree(g: Game, head: (typeof HEADS)[number]): Script {
  if (g.flags[`${head}Yes`]) return;
  g.flags[`${head}Yes`] = true;
  g.sfx('thud');
  const yes = votes(g);
  if (yes < 3)
    yield* lines`drovik: Голосов «за»: ${yes}. Осталось сдвинуть ещё ${3 - yes === 1 ? 'одно лицо' : 'два лица'}.`(g);
  else
    yield* lines`
      billy: …единогласно. Дорога к вулкану открыта. Мы стояли не поперёк, мы стояли на своём.
      plimb: Они подвинулись! На сантиметр! Все вместе! Какие молодцы!
    `(g);
}
