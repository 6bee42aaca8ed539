/*
 * Raises a tower with stairs winding round it and an unlit pyre on top, and a fishermen's fire
 * with loose wood at its foot. The script starts from a button, waits until the pyre is lit, and
 * takes the next step itself after the closing lines. Tower, stairs and beacon share two heights,
 * so a change to either carries through the climb.
 */
import { type Build, goal, hint, say } from '../util.ts';

const top = 7;
const ground = 1;

/** A lighthouse without a bulb: the ferry will not come before it burns, and fire has to be carried up there. */
export function lighthouse(b: Build): void {
  // The climb is cut into three equal flights: (7 - 1) / 3 = 2, so they run from 1 to 3, 3 to 5
  // and 5 to 7.
  const step = (top - ground) / 3;
  const pad = (c: number, r: number, height: number) => b.block(c, r, 1.6, 1.6, height, 'rock', 0);
  b.block(47.9, 25, 4, 4, top, 'plaster', 0)
    .stairs(47, 24.5, 47.4, 25.5, 'z-', ground, ground + step, 'rock')
    .stairs(47.4, 24.1, 48.4, 24.5, 'x+', ground + step, ground + 2 * step, 'rock')
    .stairs(48.4, 24.5, 48.8, 25.5, 'z+', ground + 2 * step, top, 'rock')
    .block(47.9, 25.7, 4, 1.6, top, 'rock', 0);
  // Corner columns join the flights where the stairs turn. Their tops must match the end of one
  // flight and the start of the next, here 3, 5 and 7, or a step would be left in the way.
  pad(47.2, 24.3, ground + step);
  pad(48.6, 24.3, ground + 2 * step);
  pad(48.6, 25.7, top);
  for (const [c, r] of [
    [47.48, 24.58],
    [48.32, 24.58],
    [47.48, 25.42],
    [48.32, 25.42],
  ] as const)
    b.block(c, r, 0.2, 0.2, 3, 'metal_rust', top);
  // The roof rests on four posts 3 high that start at the tower's top, so it lies at 7 + 3 = 10;
  // the cap sits on its 0.3 of thickness at 10.3.
  b.block(47.9, 25, 4.2, 4.2, 0.3, 'metal_rust', top + 3)
    .block(47.9, 25, 2, 2, 0.8, 'metal_rust', top + 3.3)
    .woodpile(48.5, 26.9, 18)
    .pyre('beacon', 47.9, 25, top)
    .decor('campfire', 47.9, 26.9)
    .hazard('fishers', 'fire', 47.78, 26.78, 48.02, 27.02, 0, 2)
    .lamp(47.9, 26.9, 1.4, { bare: true, reach: 10, col: [1, 0.6, 0.25] })
    .prop('stool', 48.5, 26.6, { tag: 'match 1' })
    .prop('stool', 48.6, 27, { tag: 'match 2' })
    .prop('chair', 47.3, 26.5)
    .prop('crate', 48.8, 27.4)
    .prop('plank', 48.9, 26.3);

  // One pyre carries the tag 'beacon', so the wait needs no count. The pauses of 2 and 4 leave
  // time to look out before the next step is taken.
  b.script(
    'beacon',
    ['button', 'winch'],
    [
      ['sound', 'power_up'],
      goal('Зажечь маяк: огонь у рыбаков, дрова тоже', 'Light the beacon: the fishermen have fire, and wood'),
      ['save'],
      say(
        'rebel',
        'Пошла лебёдка! Паром берега не видит только. Маяк второй год тёмный. Зажги, а? Дрова у рыбаков.',
        "Winch is going! Only the ferry can't see the shore. Lighthouse has been dark two years. Light it, will you? Fishermen have wood.",
        7,
      ),
      hint(
        'Дерево горит четверть минуты. Наверх ведёт лестница вокруг башни.',
        'Wood burns for a quarter of a minute. Stairs lead up around the tower.',
        6,
      ),
      ['until', ['lit', 'beacon']],
      ['music', 'dawn'],
      ['sound', 'bell'],
      goal('Посмотреть на море', 'Look at the sea'),
      ['wait', 2],
      say(
        'rebel',
        'Горит! Идёт, вижу, идёт! …Постой минуту. Я его мальчишкой последний раз видел, с огнём.',
        "It's lit! She's coming, I can see her! …Stop a minute. I was a boy, last time I saw it burn.",
        5.6,
      ),
      ['wait', 4],
      say(
        'rebel',
        'На том берегу библиотека. Не было её. Вчера ещё не было.',
        "There's a library over there. There never was. Not yesterday there wasn't.",
        4.6,
      ),
      ['next'],
    ],
  );
}
