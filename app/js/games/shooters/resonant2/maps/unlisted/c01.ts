/*
 * Adds a side route to the first chapter's map: a room where three things must go back to their
 * places, a climb without stairs, and a vent blocked by a fan. The function draws on a builder it
 * is given, and the letters must be in that map's legend for the rooms to exist. Progress runs
 * through scripts: each thing put back adds to one count, the count opens the next door, and
 * something pushed into the fan clears the way to the exit.
 */
import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, hint, inArea, say } from '../util.ts';

/**
 * Heights are absolute. T and U share the room loft, so the ground and the upper floor at 2.7 are
 * one space. The vent h runs from 2.7 to 4, which leaves 1.3; the gaps into it are 1.3 high as
 * well, and the player has to duck.
 */
export const letters: Readonly<Record<string, Partial<Legend>>> = {
  F: { t: 'parquet', w: 'plaster_green', c: 3.6, walled: true },
  T: { t: 'concrete', w: 'brick', c: 6.4, room: 'loft', walled: true },
  U: { f: 2.7, t: 'wood', w: 'brick', c: 6.4, room: 'loft', walled: true },
  W: { f: 2.7, t: 'concrete', w: 'brick', c: 5.4, walled: true },
  h: { f: 2.7, t: 'metal', w: 'metal', ct: 'metal', c: 4, room: 'vent' },
  i: { f: 2.7, t: 'grate', w: 'metal_rust', c: 5.6, walled: true },
  o: { f: 2.4, t: 'grass', w: 'brick', closed: true },
};

/**
 * This and the two other places are 0.8 cells square, centred on 20.1, 21.5 and 22.9 at depth 4.6.
 * The floor marks and the names on the wall use the same centres, so they have to move together.
 */
const sat = area(19.7, 4.2, 20.5, 5);
const dripped = area(21.1, 4.2, 21.9, 5);
/**
 * Reaches a little past the blades themselves, which end at 21.4, so a thing wedged in front of
 * the fan is counted too.
 */
const blades = area(21, 8, 21.8, 9);
const talked = area(22.5, 4.2, 23.3, 5);

/** Behind the wrong door: three shelves on the floor, a heap of things, and then a flight of stairs that somebody has claimed. */
export function lostProperty(b: Build): void {
  // The way up is built from loose things: a fixed wooden block 0.9 high, and crates to stack
  // towards the floor at 2.7. The stool stands in the fan room itself, so a plug is at hand even
  // for a player who brought nothing. The tags given here are what the scripts below look for.
  b.gap(19, 5, 'w', { at: 2, wide: 1.8 })
    .lamp(20.4, 5.4, 3.2)
    .lamp(22.8, 5.6, 3.2)
    .unlisted(23.6, 4, 'n')
    .hand('ИХ ВЕЩИ', 21.5, 6, 's', { w: 2.6 })
    .hand('ГЕНА. СТУЛ', 20.1, 4, 'n', { y: 1.7, w: 2.7, h: 0.6 })
    .hand('ТЁТЯ ЛЮСЯ. ВЕДРО', 21.5, 4, 'n', { y: 1.7, w: 2.7, h: 0.6 })
    .hand('ДЕД. ТЕЛЕВИЗОР', 22.9, 4, 'n', { y: 1.7, w: 2.7, h: 0.6 })
    .prop('chair', 20.2, 6.3, { yaw: 1, tag: 'lost chair' })
    .prop('bucket', 21.8, 6, { tag: 'lost bucket' })
    .prop('tv', 23.2, 6.4, { yaw: -2.4, tag: 'lost tv' })
    .prop('melon', 21, 5.7)
    .prop('tire', 19.7, 6.6)
    .prop('bottle', 22.3, 6.5)
    .prop('radiator', 23.7, 5.4, { yaw: 1.57 })
    .prop('box', 20.9, 6.6, { contains: 'vial' })
    .prop('books', 22.5, 5.5, {
      text: [
        ['Тетрадь Нины.', "Nina's notebook."],
        [
          '«Кв. 8. Гена. Стул у окна. Ушёл за хлебом, сказал: десять минут».',
          '"Flat 8. Gena. Chair, by the window. Went for bread. Said ten minutes."',
        ],
        [
          '«Кв. 9. Люся. Ведро: потолок течёт. Придёт и первым делом спросит ведро».',
          '"Flat 9. Lyusya. Bucket, for the leak. She\'ll come back and ask for the bucket first thing."',
        ],
      ],
    })
    .door(24, 5, 'w', {
      tag: 'lost',
      type: 'slide',
      locked: true,
      at: 2,
      says: [
        'Сначала по местам. Вернутся, а тут всё не так…',
        "Put them back first. They'll come home and it'll all be wrong…",
      ],
    })

    // ── The stairs have been claimed; crates have not ──
    .lamp(25.4, 5, 5.6)
    .lamp(27.8, 5.4, 2.9, { col: [0.6, 0.7, 0.95], reach: 9 })
    .block(26.55, 5.5, 3.6, 1.9, 0.9, 'wood', 0)
    .hand('ЛЕСТНИЦУ СОЖГЛИ', 25.5, 4, 'n', { y: 3, w: 2.4 })
    .prop('crate', 24.6, 6.6, { tag: 'missing step' })
    .prop('crate', 24.5, 4.5, { contains: 'vial' })
    .prop('barrel', 25, 4.4)
    .prop('box', 25.4, 6.7)
    // ── Up there: a window, snow that has stopped, and a lamp that nobody turns off ──
    .window(28, 5, 'e', { wide: 3.7, at: 2, sill: 0.55, high: 2.8 })
    .door(28, 6, 's', { tag: 'attic stairs', at: 2 })
    .lamp(28.5, 7.4, 2.3, { reach: 7 })
    .prop('chair', 28.2, 5.4, { yaw: 1.57 })
    .decor('streetlamp', 30.6, 5.6, { yaw: -1.57 })
    .lamp(30.8, 5.6, 4, { bare: true, reach: 22, col: [1.2, 1, 0.7] })
    .decor('bench', 31.2, 4.8, { yaw: -1.57 })
    .decor('tree', 31.6, 3.4)
    .decor('deadtree', 32, 6.8)
    .decor('tree', 30.2, 7.6, { size: 0.8 })
    // ── The ventilation, with a fan that minds stools ──
    .gap(28, 7, 's', { at: 2, wide: 1.6, high: 1.3 })
    .gap(23, 8, 'e', { at: 2, wide: 2, high: 1.3 })
    .gap(21, 8, 'w', { at: 2, wide: 2, high: 1.3 })
    .lamp(26, 8.5, 1.1, { reach: 6, bare: true })
    .lamp(22.5, 9, 2.6, { reach: 9 })
    .decor('fan', 21.2, 8.5, { y: 2.7, tag: 'fan', size: 1 })
    .hazard('fan', 'blades', 21, 8, 21.4, 9, 2.7, 5)
    .prop('stool', 23.4, 9.6, { tag: 'plug' })
    .prop('bucket', 22.4, 9.7)
    .hand('РУКИ НЕ СОВАТЬ! ТАБУРЕТКУ МОЖНО', 22.5, 9, 's', { y: 1.8, w: 3.4, h: 0.6 })
    .hand('ОТСЮДА ВИДНО ДОМ', 27.5, 4, 'n', { y: 2.2, w: 2 });
  // Thin marks on the floor show where the three things go, one under each name.
  for (const c of [20.1, 21.5, 22.9]) b.block(c, 4.6, 2.2, 2, 0.04, 'hazard');

  // The first script also closes and locks the door wrong and removes patrol; neither is made
  // here, so the map that lends its builder must have them. Its area begins at 19.2, a little
  // inside the opening at 19, so the player is through before the door shuts. Each of the three
  // places counts once towards sorted. A stool may stand in for the chair and a bottle for the
  // bucket, and a broken chair or television counts as well, so a smashed thing doesn't bar the
  // way. The melon earns a remark and no count.
  b.script('lost property', inArea(19.2, 4, 24, 7), [
    ['close', 'wrong'],
    ['lock', 'wrong'],
    ['remove', 'patrol'],
    ['music', 'lodge'],
    goal('Поставить на места стул, ведро и телевизор', 'Put the chair, the bucket and the television back'),
    ['save'],
    say(
      'nina',
      'Дверь прикрой… Ты не из этих. Вот и помоги. Вещи тут людские. Мне их по местам надо.',
      "Shut the door… You're not one of them. Then help me. These are people's things. They need to go back.",
      5.8,
    ),
    hint('[use]: взять вещь и положить на её место.', '[use]: take a thing, and put it where it belongs.', 6),
  ])
    .script(
      'sat',
      ['any', ['thing', 'chair', ...sat], ['thing', 'stool', ...sat], ['broken', 'lost chair']],
      [
        ['sound', 'ding'],
        ['count', 'sorted'],
        say('nina', 'Генин. Он на нём курил. В форточку.', "Gena's. He used to smoke on that. Out the window.", 3.4),
      ],
    )
    .script(
      'dripped',
      ['any', ['thing', 'bucket', ...dripped], ['thing', 'bottle', ...dripped]],
      [
        ['sound', 'ding'],
        ['count', 'sorted'],
        say(
          'nina',
          'Люсино. Капает у неё сейчас, наверно. На голый пол.',
          "Lyusya's. It'll be dripping at her place now. On bare boards.",
          3.8,
        ),
      ],
    )
    .script(
      'talked',
      ['any', ['thing', 'tv', ...talked], ['broken', 'lost tv']],
      [
        ['sound', 'ding'],
        ['count', 'sorted'],
        say(
          'nina',
          'Дедов. Он не показывает. Дед всё равно смотрел.',
          "Grandad's. Doesn't work. He watched it anyway.",
          3.4,
        ),
      ],
    )
    .script(
      'silent melon',
      ['thing', 'melon', ...talked],
      [say('nina', 'Арбуз ничей. Съешь потом.', "Nobody's melon, that. Eat it later.", 2.8)],
    )
    .script(
      'sorted',
      ['flag', 'sorted', 3],
      [
        ['open', 'lost'],
        ['sound', 'unlock'],
        ['save'],
        say(
          'nina',
          'Вот. Теперь придут… Лестницу зимой сожгли, ставь ящики.',
          'There. Now they can come… We burned the stairs last winter. Use the crates.',
          4.6,
        ),
        goal('Наверх без лестницы', 'Up, without stairs'),
      ],
    )
    .script('loft', inArea(27.1, 4, 29, 7), [
      say(
        'nina',
        'Окно. Постой минуту. Вон тот, с балконом… Мой.',
        'The window. Stop a minute. That one, with the balcony… Mine.',
        3.8,
      ),
      goal('Дверь на площадке', 'The door on the landing'),
    ])
    .script('vent', inArea(28, 7.1, 29, 8.4), [
      goal('По вентиляции наружу', 'Out through the ventilation'),
      hint('[duck]: пригнуться.', '[duck]: duck.', 6),
      say(
        'nina',
        'Дальше труба. Пригнись. И… если Гену встретишь: стул цел.',
        "Pipe from here. Keep low. And… if you meet Gena: his chair's fine.",
        4.2,
      ),
    ])
    .script('fan', inArea(21, 8, 24, 10), [
      ['save'],
      say(
        'watchman',
        'Слышу, ты у вентилятора. Табуретку сунь, встанет. Руку не суй.',
        "You're at the fan, I can hear. Stick a stool in, it'll stop. Not your hand.",
        4.6,
      ),
    ])
    .script(
      'fan stops',
      [
        'any',
        ['button', 'one'],
        ...(['stool', 'bucket', 'barrel'] as const).map((type) => ['thing', type, ...blades] as const),
      ],
      [
        ['until', inArea(21, 8, 24, 10)],
        ['hazard', 'fan', false],
        ['flag', 'off:fan'],
        ['sound', 'clank'],
        say('watchman', 'Встал. …Лезь.', "It's stopped. …Go on.", 2.4),
      ],
    )
    .script('leave', inArea(18, 8, 19.2, 9), [['wait', 0.4], ['next']]);
}
