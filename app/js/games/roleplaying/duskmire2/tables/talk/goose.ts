import { speech } from './make.ts';

/** He was at the well of another town once. He does not talk about it. */
export const goose = speech({ hello: 'Га.', scathera2: 'Га! (Кажется, это поздравление.)' }, [
  '(Гусь смотрит прямо на вас.)',
  'Га?',
  '(Гусь смотрит на колодец, потом на вас, потом опять на колодец.)',
  'Га-га.',
  '(Гусь делает вид, что он просто гусь.)',
]);
