// How the tables of this tale are read: many short answers, each in one line of text.
import type { Handler, Script } from '../kit/records.ts';
import { take } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { sayAll } from '../kit/stage/lines.ts';

/** `Где вы это взяли?|-Нашёл.|И где?`: somebody speaks, and after a dash the hero does. */
export const exchange = (who: string, text: string): string[] =>
  text
    .split('|')
    .map((part) => (part.startsWith('-') ? part.slice(1) : /^\w+: /.test(part) ? part : `${who}: ${part}`));
export const answer =
  (who: string, text: string): Handler =>
  (g) =>
    sayAll(g, exchange(who, text));
export const answers = (who: string, ...texts: readonly string[]): Handler => texts.map((text) => answer(who, text));

/** What a thing tells, look after look: the hero alone. */
export const looks = (...texts: readonly string[]): Handler =>
  texts.map((text) => (g: Game) => sayAll(g, text.split('|')));

/** What the story itself puts into the pockets; never more than eight of it at a time. */
const needed = 'alarm tag notebook recorder paper hat bone drill rocket keys letter tie match bicycle reply'.split(' ');
/** Twenty-four things can be seen at once. */
const isFull = (g: Game): boolean => g.inv.filter((item) => !needed.includes(item)).length >= 16;

const sounds: Readonly<Record<string, string>> = {
  coin: 'cash',
  jar: 'glass',
  ice: 'glass',
  spring: 'spring',
  spoon: 'squeak',
  cube: 'flip',
  umbrella: 'whoosh',
  soup: 'slurp',
  nail: 'clang',
  ear: 'crash',
  recipe: 'rip',
  postcard: 'flip',
  player: 'click',
  reply: 'flip',
};
/** Takes something that one may have, but need not. */
export function* pocket(g: Game, item: string, line: string): Script {
  if (isFull(g) && !needed.includes(item)) {
    yield* sayAll(g, ['Карманы полные. Сначала кому-нибудь что-нибудь подарю.']);
    return;
  }
  g.flags[`had_${item}`] = true;
  if (sounds[item]) g.sfx(sounds[item]);
  yield* take(item, line)(g);
}
/** Whether it still lies where it was. */
export const lies =
  (item: string) =>
  ({ flags }: Pick<Game, 'flags'>): boolean =>
    !flags[`had_${item}`];
/** Given away for good. */
export function* gift(g: Game, item: string, who: string, text: string): Script {
  g.drop(item);
  g.flags[`gave_${item}`] = true;
  g.sfx('pickup');
  yield* sayAll(g, exchange(who, text));
}
export const gave = ({ flags }: Pick<Game, 'flags'>, item: string): boolean => Boolean(flags[`gave_${item}`]);
