import { speech } from './make.ts';

/** He was at the well of another town once. He does not talk about it. */
export const goose = speech({ hello: 'Га.', scathera2: 'Га! (Так ликуют боги. Прим. пер.)' }, [
  '(Гусь взирает прямо на тебя.)',
  'Га?',
  '(Гусь взирает на колодец, на тебя и вновь на колодец. В подлиннике это занимает три страницы. Прим. пер.)',
  'Га-га.',
  '(Гусь. Возвысить это я не сумел. Прим. пер.)',
]);
