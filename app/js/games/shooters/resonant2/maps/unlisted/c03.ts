/*
 * Adds a flooded laundry to the third chapter's map: the player rides the rising water up to the
 * exit, while a load left on the bottom has to hold the door open. Two buttons set flags, scripts
 * turn those into water going up or down, and another script checks the load once the player has
 * risen.
 */
import type { Legend } from '../../rules/records.ts';
import type { Step } from '../../rules/scripts.ts';
import { area, type Build, goal, hint, inArea, say } from '../util.ts';

/**
 * The basin q and the ledge j are one room, laundry. The basin's floor is at -2.4 with water at
 * -2.3, a mere 0.1 deep until it is filled.
 */
export const letters: Readonly<Record<string, Partial<Legend>>> = {
  j: { f: 0, t: 'tile', w: 'tile', c: 5, room: 'laundry', walled: true },
  q: { f: -2.4, t: 'tile_green', w: 'tile', c: 5, room: 'laundry', walled: true, wl: -2.3 },
  x: { f: 0, t: 'metal', w: 'dominion_wall', c: 3.4, walled: true },
};
/**
 * Matches the striped mark on the basin floor, centred on 25.5 by 4.5.
 */
const plate = area(25.1, 4.1, 25.9, 4.9);
/**
 * Clears both buttons. The water scripts use it at their start and again at their end, so a press
 * made in between is dropped and doesn't send the water straight back.
 */
const again: readonly Step[] = [
  ['flag', 'button:rinse', 0],
  ['flag', 'button:spin', 0],
];

/** The laundry: water carries you up, and with you all that floats. What shall stay below must be heavy in the right way. */
export function laundry(b: Build): void {
  b.gap(23, 3, 'w', { at: 2, wide: 2.4 })
    .lamp(23.6, 3.5, 4.4)
    .lamp(26, 3.5, 4.4)
    .lamp(28.4, 4, 4.4)
    .unlisted(23.5, 3, 'n')
    .sign('ПРАЧЕЧНАЯ', 26, 2, 'n', { y: 5.6, w: 2.4 })
    .sign('ПОЛОСКАНИЕ', 24.5, 2, 'n', { y: 2, w: 2.2, h: 0.5 })
    .hand('НА ДНО 80 КГ. САМ НЕ НЫРЯЙ', 25.5, 5, 's', { y: 1.9, w: 4.6, h: 0.7 })
    .button('rinse', 24.5, 2, 'n', { again: true })
    .button('spin', 28.5, 4, 's', { again: true })
    .sign('ОТЖИМ', 28.5, 4, 's', { y: 2, w: 1.6, h: 0.45 })
    .block(25.5, 4.5, 3.2, 3.2, 0.06, 'hazard')
    .prop('block', 26.8, 3.2, { tag: 'sinker 1' })
    .prop('block', 24.8, 5, { tag: 'sinker 2' })
    .prop('block', 27, 4.9, { tag: 'sinker 3' })
    .prop('crate', 26.4, 2.5)
    .prop('crate', 24.4, 4.2, { contains: 'vial' })
    .prop('barrel', 27.5, 4.6)
    .prop('tire', 26.6, 5.5)
    .prop('stool', 25.2, 2.6)
    .prop('washer', 23.5, 4.7, { yaw: Math.PI, frozen: true })
    .prop('washer', 23.2, 4.7, { yaw: Math.PI, frozen: true })
    .prop('books', 23.8, 3.2, {
      text: [
        ['На стене, мылом.', 'On the wall, in soap.'],
        [
          '«Дерево всплывает. Простыни всплывают. Митю искали два дня».',
          '"Wood comes up. Sheets come up. We looked for Mitya two days."',
        ],
        ['«Шлакоблок лежит. Батарея лежит».', '"Cinder block stays down. Radiator stays down."'],
      ],
    })
    .door(29, 3, 'w', {
      tag: 'washed',
      type: 'slide',
      locked: true,
      at: 2,
      says: ['Дверь держит груз на дне.', 'A weight on the bottom holds the door.'],
    })
    .sign('К ЛОДКАМ →', 28.5, 3, 'n', { y: 2.8, w: 1.8, glow: true })
    .lamp(29.5, 3.5, 3, { reach: 8 });

  // Either button works either way: full decides whether the water rises to -0.2 or sinks to -2.3.
  // The buttons are cleared before full changes, or the opposite script would find its conditions
  // met at once. The door asks for 80 on the plate and for the player to be above -1, so standing
  // on the bottom beside the load isn't enough. The limit -2 lies between the basin floor and the
  // full water, which tells a sunk load from a floating one.
  b.script('laundry', inArea(23, 2, 28, 6), [
    ['save'],
    ['music', 'flood'],
    goal('Наверх по воде, а 80 кг оставить на дне', 'Up by water, and leave 80 kg on the bottom'),
    say(
      'radio',
      'Прачечная. Весь город тут простыни… Весы на дне держат дверь. Восемьдесят кило положи, я воду пущу.',
      "The laundry. The whole town's sheets, here… Scales on the bottom hold the door. Put eighty kilos on, I'll let the water in.",
      6.8,
    ),
  ])
    .script(
      'rinse',
      ['all', ['any', ['flag', 'button:rinse'], ['flag', 'button:spin']], ['not', ['flag', 'full']]],
      [['sound', 'valve'], ...again, ['flag', 'full'], ['water', 'q', -0.2, 0.45], ...again],
      { repeat: true },
    )
    .script(
      'spin',
      ['all', ['any', ['flag', 'button:rinse'], ['flag', 'button:spin']], ['flag', 'full']],
      [['sound', 'valve'], ...again, ['flag', 'full', 0], ['water', 'q', -2.3, 0.6], ...again],
      { repeat: true },
    )
    .script(
      'floated away',
      ['all', ['flag', 'full'], ['above', -0.4], inArea(28, 3, 29, 5), ['not', ['weight', ...plate, 80, -2]]],
      [
        hint(
          'Всплыло. На дне нужно то, что не плавает.',
          'It has floated away. The bottom wants something that does not.',
          5,
        ),
      ],
    )
    .script(
      'washed',
      ['all', ['weight', ...plate, 80, -2], ['above', -1]],
      [
        ['open', 'washed'],
        ['sound', 'ding'],
        ['save'],
        say(
          'radio',
          'Лежит. Всё, поднимайся. Как тут мылом пахло, Ночной…',
          "It's staying. Come on up. The smell of soap there used to be, Nights…",
          4.2,
        ),
        goal('К лодкам', 'To the boats'),
      ],
    )
    .script('leave', inArea(29.2, 3, 30, 4), [['next']]);
}
