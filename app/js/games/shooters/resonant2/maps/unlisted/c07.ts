/*
 * Builds a bath-house whose far door opens when enough furniture has been burnt. A hook counts the
 * burning things inside the stove's bounds and adds to the 'heat' flag as time passes. The script
 * reads that flag at 35, 70 and 100, speaks at the first two marks and opens the door at the last.
 * Nothing here lowers the heat, so pauses between loads cost no progress.
 */
import type { Game } from '../../rules/game.ts';
import type { Legend } from '../../rules/records.ts';
import { type Build, goal, hint, inArea, m, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  i: { f: 0.3, t: 'wood', w: 'wood', ct: 'wood', c: 3.4, walled: true },
  l: { f: 0.3, t: 'wood', w: 'wood_dark', ct: 'wood', c: 3.4, walled: true },
  x: { f: 0.3, t: 'concrete', w: 'rock', c: 3.2, walled: true },
};
/**
 * Worked out once for the hook, which compares these bounds with raw prop positions. They reach
 * somewhat past the fire hazard, 39.9 to 41.1 against 40.2 to 40.8, so wood lying at the edge of
 * the stove still counts.
 */
const stove = { x1: m(39.9), x2: m(41.1), z1: m(7), z2: m(8.05) };

/** The bath-house of the post: whoever wants to leave must heat it, with whatever burns. */
export function bathHouse(b: Build): void {
  // The rooms follow one another through openings at 34, 36 and 39 to the locked door at 42.
  // Around the fire a brick block forms the back and two narrow ones the sides, leaving the front
  // open to throw wood in. The fire hazard, the campfire and the stove bounds describe the same
  // spot and have to move together.
  b.gap(34, 8, 'w', { at: 2, wide: 2 })
    .lamp(35, 8.5, 2.9)
    .lamp(37.4, 8.5, 2.9)
    .lamp(39.8, 9.3, 2.7, { col: [1, 0.6, 0.3] })
    .unlisted(35, 8, 'n')
    .hand('БАНЯ. ДРОВА С СОБОЙ', 37.5, 7, 'n', { y: 2.4, w: 3.2, h: 0.6 })
    .gap(36, 8, 'w', { at: 2, wide: 2 })
    .gap(39, 8, 'w', { at: 2, wide: 2.6, high: 3 })
    .decor('coats', 36.8, 7.25)
    .decor('bench', 38.3, 9.85, { yaw: Math.PI })
    .prop('stool', 36.4, 9.6, { tag: 'log' })
    .prop('stool', 36.8, 9.7, { tag: 'log' })
    .prop('crate', 37.4, 9.7, { tag: 'log' })
    .prop('plank', 38.2, 7.6)
    .prop('crate', 38.6, 7.5, { tag: 'log' })
    .prop('chair', 37.6, 7.6, { tag: 'log' })
    .prop('chair', 37.9, 9.6, { tag: 'log' })
    .prop('bucket', 39.4, 9.7)
    .prop('bucket', 41.6, 9.7)
    .prop('books', 36.3, 7.5, {
      text: [
        ['На двери, химическим карандашом.', 'On the door, in indelible pencil.'],
        [
          '«Дверь на берег разбухла. Отпускает только пар. До ста не выйдешь».',
          '"Shore door\'s swollen. Only steam frees it. Below a hundred you stay."',
        ],
        ['«Погоны на гвоздь».', '"Hang your stripes on the nail."'],
      ],
    })
    .block(40.5, 7.12, 4, 0.8, 2.4, 'brick')
    .block(40.02, 7.5, 0.3, 2.4, 0.7, 'brick')
    .block(40.98, 7.5, 0.3, 2.4, 0.7, 'brick')
    .woodpile(37.5, 8.5, 22)
    .decor('campfire', 40.5, 7.55, { size: 1.2 })
    .hazard('stove', 'fire', 40.2, 7.3, 40.8, 7.75, 0.3, 1.3)
    .block(41.2, 9.7, 5, 1, 0.5, 'wood')
    .door(42, 8, 'w', {
      tag: 'steam',
      type: 'slide',
      locked: true,
      at: 2,
      tex: 'wood_dark',
      says: ['Разбухла. Нужен пар: сто градусов.', 'It has swollen. It wants steam: a hundred degrees.'],
    })
    .lamp(42.5, 8.5, 2.8, { reach: 7 });

  // The hook does not wait for this script, so wood burnt earlier counts as well. The last mark
  // equals the cap in the hook; raise the mark alone and the door would stay shut.
  b.script('bath', inArea(36, 7, 42, 10), [
    ['save'],
    ['music', 'canteen'],
    goal('Натопить баню до ста градусов', 'Heat the bath-house to a hundred degrees'),
    say(
      'radio',
      'Это их баня. Дверь на берег разбухла, пар её отпустит. Дрова вышли. Топи мебелью.',
      "Their bathhouse. Shore door's swollen, steam will free it. No logs left. Burn the furniture.",
      6,
    ),
    hint('Дерево в печь. Оно горит недолго.', 'Wood into the stove. It does not burn for long.', 5),
    ['until', ['flag', 'heat', 35]],
    say(
      'radio',
      'Тридцать пять… Я тёплой воды с зимы не видела.',
      "Thirty-five… I haven't seen warm water since winter.",
      3.4,
    ),
    ['until', ['flag', 'heat', 70]],
    say(
      'radio',
      'Семьдесят. Скребутся под полом. Тоже мёрзнут.',
      "Seventy. They're scratching under the floor. They get cold, too.",
      4,
    ),
    ['until', ['flag', 'heat', 100]],
    ['sound', 'hiss'],
    ['flash', 0.9, 0.9, 0.9, 1.5],
    ['open', 'steam'],
    ['save'],
    say(
      'radio',
      'Сто. С лёгким паром, Ночной. Остывай иди. Там море.',
      "A hundred. Enjoy it, Nights. Go and cool off. There's the sea.",
      4,
    ),
    goal('На берег', 'To the coast'),
  ])
    .script('leave', inArea(42, 8, 43, 9), [['next']])
    .hook(heat);
}

/** What burns in the stove warms the room; the heat stays. */
function heat(game: Game, dt: number): void {
  // A burning piece still in hand does not count until it is let go, and a dead one no longer
  // counts. The comparisons are strict and leave height out. The inner name burning is the prop's
  // own value, the outer one the number of such props.
  const burning = game.props.filter(
    ({ dead, held, burning, pos }) =>
      !dead && !held && burning > 0 && pos.x > stove.x1 && pos.x < stove.x2 && pos.z > stove.z1 && pos.z < stove.z2,
  ).length;
  // Heat grows with the number of pieces: two of them over a dt of 0.5 add 2 * 3.2 * 0.5 = 3.2.
  // The cap stops it at exactly 100, and with nothing burning the flag is left as it was.
  if (burning) game.flags.heat = Math.min(100, game.flag('heat') + burning * 3.2 * dt);
}
