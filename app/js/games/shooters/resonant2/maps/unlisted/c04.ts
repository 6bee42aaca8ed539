/*
 * Builds a tyre-throwing room and the scripts that run in it. One table of pool positions drives
 * both the scenery and the win test, so the two stay aligned when a pool is moved. Entering the
 * near side starts the main script, which waits for one tyre in a pool, then for both, and then
 * opens the locked door. A further script starts behind that door and takes the next step.
 */
import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, hint, inArea, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  r: { f: 0.6, t: 'wood', w: 'wood', ct: 'wood', rt: 'metal_rust', c: 6, walled: true },
  x: { f: 0.6, t: 'concrete', w: 'brick', c: 3.6, walled: true },
};
const bins = [
  [64.9, 25],
  [65.2, 26.3],
] as const;

/** The rescue station: nobody drowns here, but the rings must be thrown all the same. */
export function rescueStation(b: Build): void {
  // The hazard block at 63.6 is the throwing rail. The remark for crossing it starts at 63.75,
  // just past the rail, so standing against it does not set it off.
  b.gap(61, 25, 'w', { at: 2, wide: 2.4 })
    .lamp(62, 25.6, 5)
    .lamp(65, 25.6, 5)
    .unlisted(61.8, 24, 'n')
    .sign('СПАСАТЕЛЬНАЯ СТАНЦИЯ. КРУГОВ НЕТ', 63.6, 24, 'n', { y: 3.6, w: 6, h: 0.7 })
    .block(63.6, 25.5, 0.12, 12, 1, 'hazard')
    .prop('tire', 62.8, 24.4, { tag: 'ring' })
    .prop('tire', 62.9, 24.8, { tag: 'ring' })
    .prop('tire', 62.4, 24.3, { tag: 'ring' })
    .prop('tire', 62.8, 26.7, { tag: 'ring' })
    .prop('tire', 62.4, 26.8, { tag: 'ring' })
    .prop('tire', 62, 26.7, { tag: 'ring' })
    .prop('stool', 61.4, 26.6)
    .prop('barrel', 61.3, 24.4)
    .prop('bucket', 61.7, 24.4)
    .door(63, 27, 'n', { tag: 'rescued', type: 'slide', locked: true, use: false, at: 1, wide: 1.6 })
    .lamp(63.3, 27.5, 3, { reach: 7 });
  // The four red sides stand w / 8 = 0.35 from the pool's centre, the same half-width the script
  // tests. Change the width here and the 0.35 in both waits must follow.
  for (const [c, r] of bins) {
    const [w, h] = [2.8, 0.75];
    b.block(c, r, w, w, 0.05, 'water')
      .block(c - w / 8, r, 0.12, w, h, 'cloth_red')
      .block(c + w / 8, r, 0.12, w, h, 'cloth_red')
      .block(c, r - w / 8, w, 0.12, h, 'cloth_red')
      .block(c, r + w / 8, w, 0.12, h, 'cloth_red');
  }
  // Both waits go by the kind 'tire' and not by the tag. The tested rows, 24.65 to 25.35 and 25.95
  // to 26.65, do not overlap, so the two pools need a tyre apiece.
  b.script('rescue', inArea(61, 24, 64, 27), [
    ['save'],
    goal('Закинуть по покрышке в оба бассейна', 'Throw a tyre into each of the two pools'),
    say(
      'captain',
      'Спасательная. Сын тут работал. Кинь по покрышке в каждый бассейн, тогда отопрёт.',
      'Lifeguard station. My son worked here. A tyre in each pool, and it unlocks.',
      5,
    ),
    hint('[fire1]: бросить. Выше целишься, дальше летит.', '[fire1]: throw. Aim higher, and it flies farther.', 5),
    [
      'until',
      ['any', ...bins.map(([c, r]) => ['thing', 'tire', ...area(c - 0.35, r - 0.35, c + 0.35, r + 0.35)] as const)],
    ],
    say('captain', 'Есть один. Он с первого раза кидал.', "That's one. He got it first throw, always.", 2.8),
    [
      'until',
      ['all', ...bins.map(([c, r]) => ['thing', 'tire', ...area(c - 0.35, r - 0.35, c + 0.35, r + 0.35)] as const)],
    ],
    ['sound', 'bell'],
    ['open', 'rescued'],
    ['save'],
    say(
      'captain',
      'Открыто. Лодку тут оставь. Пусть у воды стоит.',
      "It's open. Leave the boat here. She should be by the water.",
      3.8,
    ),
    goal('Дальше пешком', 'On foot from here'),
  ])
    .script('over the rail', inArea(63.75, 24, 66, 27), [
      say(
        'captain',
        'За загородку не ходят… Ладно. Он бы тоже пошёл.',
        "You don't go past the rail… All right. He'd have gone, too.",
        3.6,
      ),
    ])
    .script('leave', inArea(63, 27.2, 64, 28), [['next']]);
}
