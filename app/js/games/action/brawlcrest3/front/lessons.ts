import type { Fighter } from '../rules/fighter.ts';
import type { Match } from '../rules/match.ts';
import type { Dummy } from './practice.ts';

export interface Lesson {
  title: string;
  text: string;
  dummy: Dummy;
  times: number;
  /** Names the deed while it is done, so that each one counts once. */
  watch(one: Fighter, other: Fighter, match: Match): string;
}

const landed = (f: Fighter, test: (id: string) => boolean) =>
  f.moveHit === 'hit' && f.move && test(f.move.id) ? `${f.moveSerial}` : '';

/** A minute each, from standing still to the first juggle. Keys are named as they are at first. */
export const LESSONS: readonly Lesson[] = [
  {
    title: 'Четыре кнопки',
    text: 'U и I это руки, J и K это ноги. Подойдите клавишей D и попадите пять раз чем угодно.',
    dummy: 'stand',
    times: 5,
    watch: (one) => landed(one, () => true),
  },
  {
    title: 'Защита это шаг назад',
    text: 'Держите от соперника (A, если вы слева). Пока держите, высокие и средние удары остаются в блоке. Удержите три.',
    dummy: 'fight',
    times: 3,
    watch: (one) => (one.state === 'block' ? `${one.dur} ${one.opp?.moveSerial}` : ''),
  },
  {
    title: 'Низ держат сидя',
    text: 'Удар по ногам проходит под стоячий блок. S вместе с A держит его. Удержите один такой удар.',
    dummy: 'fight',
    times: 1,
    watch: (one) => (one.state === 'block' && one.blockLow ? `${one.opp?.moveSerial}` : ''),
  },
  {
    title: 'Бейте по ногам',
    text: 'Партнёр стоит в блоке. Подсечка S+K проходит под ним. Три раза.',
    dummy: 'guard',
    times: 3,
    watch: (one) => (one.moveHit === 'hit' && one.move?.l === 'l' ? `${one.moveSerial}` : ''),
  },
  {
    title: 'Бросок',
    text: 'Кто всё время в блоке, того бросают: U и J вместе, вплотную. Два броска.',
    dummy: 'crouch',
    times: 2,
    watch: (one, _other, { throwS }) => (throwS?.a === one ? `${one.moveSerial}` : ''),
  },
  {
    title: 'Шаг вбок',
    text: 'Коротко нажмите W: шаг в глубину. Коротко S: шаг к нам. Прямые удары проходят мимо. Четыре шага.',
    dummy: 'stand',
    times: 4,
    watch: (one) => (one.state === 'ss' ? `${one.hist.frame - one.t}` : ''),
  },
  {
    title: 'Связка',
    text: 'Нажимайте, не дожидаясь: U, I, J. Три удара идут один за другим. Проведите такую связку дважды.',
    dummy: 'stand',
    times: 2,
    watch: (one) =>
      one.move?.chainOnly && one.move.id.split(',').length > 2 && one.moveHit ? `${one.moveSerial}` : '',
  },
  {
    title: 'Наказание',
    text: 'После промаха или блока соперник какое-то время открыт. Попадите по нему, пока он не вернулся в стойку.',
    dummy: 'fight',
    times: 2,
    watch: (one, other) =>
      one.moveHit === 'hit' && other.state === 'hit' && one.combo.hits === 1 && one.hist.frame > 0
        ? `${one.moveSerial}`
        : '',
  },
  {
    title: 'Снизу вверх',
    text: 'S и D вместе и кнопка I подбрасывают соперника. Подбросьте его дважды.',
    dummy: 'stand',
    times: 2,
    watch: (one) => (one.moveHit === 'hit' && one.move?.launch ? `${one.moveSerial}` : ''),
  },
  {
    title: 'Пока он в воздухе',
    text: 'Подбросьте и попадите ещё два раза, пока он не упал: лучше всего быстрыми U. Каждый следующий удар поднимает слабее.',
    dummy: 'stand',
    times: 1,
    watch: (one, other) => (one.combo.air >= 3 && other.state === 'air' ? 'air' : ''),
  },
];
