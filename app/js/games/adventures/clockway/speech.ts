// How the tables of this tale are read: many short answers, each in one line of text.
import type { Handler, Script } from '../kit/records.ts';
import { take } from '../kit/stage/deeds.ts';
import type { Game, SayOptions } from '../kit/stage/game.ts';
import { sayAll, speakerOf } from '../kit/stage/lines.ts';

/** `Где вы это взяли?|-Нашёл.|И где?`: somebody speaks, and after a dash the hero does. */
export const exchange = (who: string, text: string): string[] =>
  text
    .split('|')
    .map((part) => (part.startsWith('-') ? part.slice(1) : /^\w+: /.test(part) ? part : `${who}: ${part}`));
/** Whoever has no body is heard from the thing that one has turned to: a telephone, a door, a bench. */
function fromThing(g: Game): SayOptions {
  const [room, id] = g.streak.deed.split('.');
  const rect = room === g.roomId && g.room?.hot.find((one) => one.id === id)?.rect;
  if (!rect) return {};
  const [x, y, w] = rect;
  return { x: Math.max(160, Math.min(480, x + w / 2 - g.camX)), y: y - 4, width: 300 };
}
export const answer = (who: string, text: string): Handler =>
  function* (g: Game): Script {
    for (const said of exchange(who, text)) {
      const speaker = speakerOf(said);
      yield* sayAll(g, [said], speaker && !g.actors[speaker] ? fromThing(g) : undefined);
    }
  };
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
