/*
 * Describes one chapter as legend entries, placed things and four scripts that take the player
 * through it. The build chain gives doors, lifts and groups of enemies their names, and the
 * scripts refer to them by the same strings, so a name has to change in both places. The first
 * script holds the turnstile shut until the fare lies on the table. A button then starts the ride,
 * and entering rectangles further along sets off the arrival and the next chapter.
 */
import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, hint, inArea, m, say } from '../util.ts';

/**
 * Both `f` and `c` are heights on the map's own scale, not measured from each other: from -3 to
 * 1.6 the hall is 4.6 m high.
 */
const hall = { f: -3, t: 'tile', w: 'tile_green', c: 1.6, walled: true } as const;
/**
 * `l` and `t` share the room 'metro', which keeps `between` from putting a wall where they meet,
 * though their floors are half a metre apart.
 */
export const letters: Readonly<Record<string, Partial<Legend>>> = {
  j: { ...hall },
  l: { ...hall, t: 'cobble', room: 'metro' },
  t: { f: -3.5, t: 'rock', w: 'brick', c: 1.6, room: 'metro', walled: true },
  x: { ...hall, c: 0.2 },
};
/**
 * The table below is 2.6 by 1.2 m around column 15.5, row 22.15. This rectangle reaches 0.3 m past
 * it along x and 1.2 m along z, so if the table moves, the rectangle has to follow.
 */
const tray = area(15.1, 21.7, 15.9, 22.6);
/** What stands on the tunnel's wall, a word or two at a time. */
const verse = ['АСЯ', 'Я ДОЕХАЛ', 'ДО МОРЯ', 'ТУТ ТИХО', 'КОМНАТА', 'НА ДВОИХ', 'ПРИЕЗЖАЙ'];

/** The underground: no tokens since 1987, empties are accepted; then a trolley, a long tunnel, and a letter on its wall. */
export function underground(b: Build): void {
  // The turnstile is locked and the trolley stands still until a script opens them by name. The
  // trolley's top at -3.02 is 2 cm below the platform, and its move of 25.5 columns, 102 m, brings
  // it to columns 39.6 to 40.45, inside the rectangle that starts 'terminus'.
  b.gap(15, 20, 'n', { at: 2, wide: 3.4, high: 3.8 })
    .lamp(14, 21, 3.8)
    .lamp(16.8, 22, 3.8)
    .unlisted(13.8, 20, 'n')
    .sign('МЕТРО «ПЛОЩАДЬ»', 16.9, 20, 'n', { y: 3.2, w: 4.4, h: 0.6 })
    .prop('soda', 13.4, 21.6, { yaw: Math.PI / 2, frozen: true, id: 'change' })
    .prop('can', 17.5, 20.5, { tag: 'token' })
    .prop('bucket', 17.6, 22.6)
    .prop('stool', 13.5, 22.7)
    .block(15.5, 22.15, 2.6, 1.2, 0.8, 'metal')
    .sign('ЖЕТОНОВ НЕТ. РАДЫ ТРЁМ БАНКАМ', 13.9, 22, 's', { y: 2.4, w: 4.2, h: 0.6 })
    .door(16, 23, 'n', {
      tag: 'turnstile',
      type: 'slide',
      locked: true,
      at: 2.5,
      wide: 2,
      says: ['Три банки на стол.', 'Three cans on the table.'],
    })

    // ── The platform, and a trolley that somebody has left ──
    .lamp(15.5, 24, 3.8)
    .lamp(40.6, 24, 3.8, { col: [0.5, 0.8, 1] })
    .lift('trolley', 14.1, 25.1, 14.95, 25.9, -3.02, [m(25.5), 0, 0], 0.026, 'wood')
    .button('trolley', 14.5, 23, 'n', { label: ['Поехали', 'Off we go'] })
    .hand('ДРЕЗИНА. НАЖАЛ — БЕГИ', 14.2, 23, 'n', { y: 2.6, w: 3.4, h: 0.5 })
    .charger('health', 13.4, 23, 'n')
    .charger('suit', 17.4, 24, 's', 75)
    .prop('crate', 17.3, 23.4, { contains: ['ammo_cells', 'medkit'] })
    .prop('barrel', 13.4, 24.4)
    .npc('patrolhelm', 20.5, 24.4, { dropGroup: 'tunnel', hold: true })
    .npc('soldier', 26.5, 24.4, { dropGroup: 'tunnel', hold: true })
    .npc('patrolhelm', 32.4, 24.4, { dropGroup: 'tunnel', hold: true })
    .npc('patrolhelm', 32.7, 24.3, { dropGroup: 'tunnel', hold: true })
    .item('medkit', 41.5, 23.5)
    .gap(42, 24, 'w', { at: 2, wide: 2.4 })
    .lamp(42.5, 24.5, 2.7, { reach: 7 });
  // These hang over the places where the tunnel's enemies wait, near columns 20.5, 26.5 and 32.5.
  for (const c of [20.5, 26.5, 32.5]) b.lamp(c, 24.5, 3.6, { col: [1, 0.6, 0.4], reach: 11 });
  // Words go up every 3 columns from 18.5 to 36.5. That is 12 m apart, so two lamps with a reach
  // of 6 m just meet.
  for (const [at, words] of verse.entries())
    b.lamp(18.5 + at * 3, 25.7, 3.4, { reach: 6, col: [0.7, 0.75, 0.8] }).sign(words, 18.5 + at * 3, 25, 's', {
      y: 2,
      w: 3,
      h: 0.8,
      bg: 'card',
      fg: '#2a1a10',
    });

  // Steps run in order, and an `until` holds back what follows it. In 'ride', the wait of 4 comes
  // before the trolley is opened and leaves time to climb on, and the enemies hunt only once
  // column 17 is passed.
  b.script('metro', inArea(13, 18.4, 18, 23), [
    ['follow', 'squad', false],
    ['walk', 'squad', m(15), m(12.6)],
    ['save'],
    ['music', 'lift'],
    say(
      'rebel',
      'Дальше низом. Мы поверху пойдём, отвлечём. Увидимся. …Ну, увидимся же.',
      "You go under. We'll go over and keep them busy. See you. …Well, we will, won't we.",
      4.8,
    ),
    goal('Оплатить проезд: три банки на стол', 'Pay the fare: three cans on the table'),
    hint('Банки даёт автомат с газировкой, если его потрясти.', 'The soda machine gives cans when it is shaken.', 5),
    ['until', ['thing', 'can', ...tray, 3]],
    ['sound', 'soda'],
    ['open', 'turnstile'],
    ['save'],
    say(
      'radio',
      'Открылось. Там дрезина, Ночной. И на стенах… Говорят, написано что-то. Ты посмотри, а?',
      "It's open. There's a trolley, Nights. And on the walls… They say there's something written. Have a look, would you?",
      6.4,
    ),
    goal('Нажать кнопку и успеть на дрезину', 'Press the button, and catch the trolley'),
  ])
    .script(
      'ride',
      ['button', 'trolley'],
      [
        ['wait', 4],
        ['open', 'trolley'],
        ['sound', 'lift'],
        goal('Ехать. Читать стены', 'Ride. Read the walls'),
        ['until', inArea(17, 25, 42, 26)],
        ['group', 'tunnel'],
        ['hunt', 'tunnel'],
        ['music', 'machine'],
        say(
          'concord',
          'Дорогой пассажир! Вы едете без согласия. Позвольте о вас позаботиться.',
          'Dear passenger! You are travelling without consent. Allow us to take care of you.',
          4.8,
        ),
      ],
    )
    .script('terminus', inArea(39, 23, 42, 26), [
      ['music', 'square'],
      ['save'],
      say(
        'radio',
        'Доехал? Прочитал?.. Нет, не говори, услышат. Потом. Потом скажешь. Лифт за дверью.',
        "Did you make it? Did you read… No, don't say it, they'd hear. Later. Tell me later. The lift's outside.",
        5.8,
      ),
      goal('К лифту', 'To the lift'),
    ])
    .script('leave', inArea(42, 24, 43, 25), [['next']]);
}
