import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, hint, inArea, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  F: { t: 'parquet', w: 'plaster_green', c: 3.6, walled: true },
  T: { t: 'concrete', w: 'brick', c: 6.4, room: 'loft', walled: true },
  U: { f: 2.7, t: 'wood', w: 'brick', c: 6.4, room: 'loft', walled: true },
  W: { f: 2.7, t: 'concrete', w: 'brick', c: 5.4, walled: true },
  h: { f: 2.7, t: 'metal', w: 'metal', ct: 'metal', c: 4, room: 'vent' },
  i: { f: 2.7, t: 'grate', w: 'metal_rust', c: 5.6, walled: true },
  o: { f: 2.4, t: 'grass', w: 'brick', closed: true },
};

const sat = area(19.7, 4.2, 20.5, 5);
const dripped = area(21.1, 4.2, 21.9, 5);
const blades = area(21, 8, 21.8, 9);
const talked = area(22.5, 4.2, 23.3, 5);

/** Behind the wrong door: three shelves on the floor, a heap of things, and then a flight of stairs that somebody has claimed. */
export function lostProperty(b: Build): void {
  b.gap(19, 5, 'w', { at: 2, wide: 1.8 })
    .lamp(20.4, 5.4, 3.2)
    .lamp(22.8, 5.6, 3.2)
    .unlisted(23.6, 4, 'n')
    .sign('БЮРО НАХОДОК', 21.5, 6, 's', { w: 2.6 })
    .sign('НА ЭТОМ СИДЕЛИ', 20.1, 4, 'n', { y: 1.7, w: 2.7, h: 0.6 })
    .sign('ИЗ ЭТОГО КАПАЛО', 21.5, 4, 'n', { y: 1.7, w: 2.7, h: 0.6 })
    .sign('ЭТО ГОВОРИЛО', 22.9, 4, 'n', { y: 1.7, w: 2.7, h: 0.6 })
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
        ['Книга находок.', 'The book of finds.'],
        [
          '«Зонт. Зонт. Зонт. Дождя в тот день не было. Ищем дождь».',
          '"Umbrella. Umbrella. Umbrella. It did not rain that day. Looking for the rain."',
        ],
        [
          '«Лестница деревянная, одна. Забрал владелец. Куда она вела, не сказал».',
          '"Stairs, wooden, one flight. Claimed by the owner. He did not say where they went."',
        ],
      ],
    })
    .door(24, 5, 'w', {
      tag: 'lost',
      type: 'slide',
      locked: true,
      at: 2,
      says: [
        'Сначала разложите находки. Порядок потеряли первым.',
        'Sort the finds first. Order was the first to be lost.',
      ],
    })

    // ── The stairs have been claimed; crates have not ──
    .lamp(25.4, 5, 5.6)
    .lamp(27.8, 5.4, 2.9, { col: [0.6, 0.7, 0.95], reach: 9 })
    .block(26.55, 5.5, 3.6, 1.9, 0.9, 'wood', 0)
    .sign('ЛЕСТНИЦА (ВЫДАНА)', 25.5, 4, 'n', { y: 3, w: 2.4 })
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
    .sign('НЕ СОВАТЬ. ОСОБЕННО ТАБУРЕТКУ', 22.5, 9, 's', { y: 1.8, w: 3.4, h: 0.6 })
    .sign('СМОТРЕТЬ РАЗРЕШЕНО', 27.5, 4, 'n', { y: 2.2, w: 2 });
  for (const c of [20.1, 21.5, 22.9]) b.block(c, 4.6, 2.2, 2, 0.04, 'hazard');

  b.script('lost property', inArea(19.2, 4, 24, 7), [
    ['close', 'wrong'],
    ['lock', 'wrong'],
    ['remove', 'patrol'],
    ['music', 'lodge'],
    goal('Разложить находки: сидели, капало, говорило', 'Sort the finds: sat on, dripped, talked'),
    ['save'],
    say(
      'nina',
      'Закрывайте, дует. Это не выход, это бюро находок. Выход тоже находка, но его ещё не сдали.',
      'Close it, there is a draught. This is not the exit but Lost Property. The exit is lost, too, but nobody has handed it in.',
      5,
    ),
    hint('[use]: взять вещь и положить на её место.', '[use]: take a thing, and put it where it belongs.', 6),
  ])
    .script(
      'sat',
      ['any', ['thing', 'chair', ...sat], ['thing', 'stool', ...sat], ['broken', 'lost chair']],
      [
        ['sound', 'ding'],
        ['count', 'sorted'],
        say('nina', 'Сидели. Судя по стулу, недолго.', 'Sat on. Not for long, by the look of it.', 2.6),
      ],
    )
    .script(
      'dripped',
      ['any', ['thing', 'bucket', ...dripped], ['thing', 'bottle', ...dripped]],
      [
        ['sound', 'ding'],
        ['count', 'sorted'],
        say('nina', 'Капало. Потолок пусть ищут отдельно.', 'Dripped. Let them look for the ceiling separately.', 2.8),
      ],
    )
    .script(
      'talked',
      ['any', ['thing', 'tv', ...talked], ['broken', 'lost tv']],
      [
        ['sound', 'ding'],
        ['count', 'sorted'],
        say('nina', 'Говорило. Всё время одно и то же, про погоду.', 'Talked. Always about the weather.', 2.8),
      ],
    )
    .script(
      'silent melon',
      ['thing', 'melon', ...talked],
      [say('nina', 'Арбуз молчит. Мы ждали с августа.', 'The melon is silent. We have waited since August.', 2.8)],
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
          'Порядок найден. Дальше была лестница, её забрали. Ящики не ищет никто.',
          'Order has been found. There were stairs behind it; they were claimed. Nobody is looking for the crates.',
          4.6,
        ),
        goal('Наверх без лестницы', 'Up, without stairs'),
      ],
    )
    .script('loft', inArea(27.1, 4, 29, 7), [
      say(
        'nina',
        'Это окно. Его никто не терял. Посмотрите, потом идите.',
        'That is a window. Nobody has lost it. Have a look, then go.',
        3.8,
      ),
      goal('Дверь на площадке', 'The door on the landing'),
    ])
    .script('vent', inArea(28, 7.1, 29, 8.4), [
      goal('По вентиляции наружу', 'Out through the ventilation'),
      hint('[duck]: пригнуться.', '[duck]: duck.', 6),
      say(
        'nina',
        'Дальше вентиляция. Головы берегите, у нас их уже сдавали.',
        'The ventilation is next. Mind your head; we have had some handed in.',
        3.6,
      ),
    ])
    .script('fan', inArea(21, 8, 24, 10), [
      ['save'],
      say(
        'watchman',
        'Слышу, вы у вентилятора. Он останавливается, если сунуть в него табуретку. Вас не надо.',
        'I hear you are by the fan. It stops when one puts a stool into it. Not you, please.',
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
        say('watchman', 'Вот. Это была вентиляция.', 'There. That was the ventilation.', 2.4),
      ],
    )
    .script('leave', inArea(18, 8, 19.2, 9), [['wait', 0.4], ['next']]);
}
