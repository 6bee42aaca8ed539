/*
 * Holds the practice lessons as a table: what to tell the learner, how the partner behaves and how
 * to recognise the deed. The watch functions only read the fighters and the match, and give an
 * empty string while there is nothing to count. Otherwise they mostly build a string from a serial
 * number, so one deed seen over many frames keeps one name and the next gets another.
 */
import type { Fighter } from '../rules/fighter.ts';
import type { Match } from '../rules/match.ts';
import type { Keys } from '../rules/save.ts';
import type { Dummy } from './practice.ts';

export interface Lesson {
  title: string;
  /** For the fighter who learns it, with what stands on his keys. */
  text(keys: Keys, f: Fighter): string;
  dummy: Dummy;
  /**
   * The texts state this number in words, so change both together. The last lesson is different:
   * it counts its hits inside watch.
   */
  times: number;
  /** Names the deed while it is done, so that each one counts once. */
  watch(one: Fighter, other: Fighter, match: Match): string;
}

/**
 * Putting the serial into a string keeps even a serial of 0 from looking like no deed.
 */
const landed = (f: Fighter, test: (id: string) => boolean) =>
  f.moveHit === 'hit' && f.move && test(f.move.id) ? `${f.moveSerial}` : '';

/**
 * Turns "1,2,4" into the labels of b1, b2 and b4. Steps must be plain digits from 1 to 4, which
 * the pattern in longString ensures; anything else would leave a gap between the commas.
 */
const keysOf = (command: string, { b1, b2, b3, b4 }: Keys) =>
  command
    .split(',')
    .map((step) => [b1, b2, b3, b4][Number(step) - 1])
    .join(', ');
/** The shortest string of three blows that needs no direction. */
export const longString = (f: Fighter): string =>
  f.ms.list.find(({ id }) => /^[1-4],[1-4],[1-4]$/.test(id))?.id ?? '1,2,3';

/** A minute each, from standing still to the first juggle. */
export const LESSONS: readonly Lesson[] = [
  {
    title: 'Четыре кнопки',
    text: ({ b1, b2, b3, b4, right }) =>
      `${b1} и ${b2} это руки, ${b3} и ${b4} это ноги. Подойдите клавишей ${right} и попадите пять раз чем угодно.`,
    dummy: 'stand',
    times: 5,
    watch: (one) => landed(one, () => true),
  },
  {
    title: 'Защита это шаг назад',
    text: ({ left }) =>
      `Кто отступает (${left}, если вы слева) или просто стоит, тот закрыт. Кто идёт вперёд или бьёт, открыт. Удержите три удара.`,
    dummy: 'hands',
    times: 3,
    // The name joins the length of the block with the serial of the opponent's move, so a change
    // in either makes a new deed.
    watch: (one) => (one.state === 'block' ? `${one.dur} ${one.opp?.moveSerial}` : ''),
  },
  {
    title: 'Низ держат сидя',
    text: ({ down }) => `Удар по ногам проходит под стоячий блок. Его держат сидя: ${down}. Удержите один такой удар.`,
    dummy: 'feet',
    times: 1,
    watch: (one) => (one.state === 'block' && one.blockLow ? `${one.opp?.moveSerial}` : ''),
  },
  {
    title: 'Бейте по ногам',
    text: ({ down, b4 }) =>
      `Партнёр держит верх, а низ угадывает. Подсечка ${down} и ${b4} пройдёт, когда он ошибётся. Дважды.`,
    dummy: 'rguard',
    times: 2,
    watch: (one) => (one.moveHit === 'hit' && one.move?.l === 'l' ? `${one.moveSerial}` : ''),
  },
  {
    title: 'Бросок',
    text: ({ b1, b3 }) => `Кто всё время в блоке, того бросают: ${b1} и ${b3} вместе, вплотную. Два броска.`,
    dummy: 'guard',
    times: 2,
    // Only the thrower counts, which is why the a of throwS is compared with the learner.
    watch: (one, _other, { throwS }) => (throwS?.a === one ? `${one.moveSerial}` : ''),
  },
  {
    title: 'Шаг вбок',
    text: ({ up, down }) =>
      `Коротко нажмите ${up}: шаг в глубину. Коротко ${down}: шаг к нам. Прямые удары проходят мимо. Четыре шага.`,
    dummy: 'stand',
    times: 4,
    // Frame minus time in the state gives the frame the step began: 500 - 3 and 501 - 4 are both
    // 497, so one step keeps one name.
    watch: (one) => (one.state === 'ss' ? `${one.hist.frame - one.t}` : ''),
  },
  {
    title: 'Связка',
    text: (keys, f) =>
      `Нажимайте, не дожидаясь: ${keysOf(longString(f), keys)}. Три удара идут один за другим. Проведите такую связку дважды.`,
    dummy: 'stand',
    times: 2,
    // Any string with three or more parts in its id counts, not just the one the text suggests,
    // and any set moveHit will do, not only 'hit'.
    watch: (one) =>
      one.move?.chainOnly && one.move.id.split(',').length > 2 && one.moveHit ? `${one.moveSerial}` : '',
  },
  {
    title: 'Наказание',
    text: () =>
      'Кто бил снизу вверх и не попал, долго открыт. Удержите такой удар и сразу ответьте, пока он не вернулся в стойку. Дважды.',
    dummy: 'slow',
    times: 2,
    watch: (one) => (one.punishes ? `${one.punishes}` : ''),
  },
  {
    title: 'Снизу вверх',
    // Forward depends on where the opponent stands: the left key if he is further left, otherwise
    // the right one.
    text: ({ down, right, left, b2 }, { pos, opp }) =>
      `${down} и ${opp && opp.pos.x < pos.x ? left : right} вместе и кнопка ${b2} подбрасывают соперника. Подбросьте его дважды.`,
    dummy: 'stand',
    times: 2,
    watch: (one) => (one.moveHit === 'hit' && one.move?.launch ? `${one.moveSerial}` : ''),
  },
  {
    title: 'Пока он в воздухе',
    text: ({ b1 }) =>
      `Подбросьте и попадите ещё два раза, пока он не упал: лучше всего быстрыми ${b1}. Каждый следующий удар поднимает слабее.`,
    dummy: 'stand',
    times: 1,
    // A fixed name is enough here, since the lesson asks for one deed.
    watch: (one, other) => (one.combo.air >= 3 && other.state === 'air' ? 'air' : ''),
  },
];
