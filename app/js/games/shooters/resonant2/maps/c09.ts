/*
 * Builds a library map from a drawn plan, in which noise is what the player must manage. Rooms,
 * shelves and sleepers go onto one Build, and the scripts then watch loudness, the book and the
 * bell. The main line is a chain of locks: picking up the book frees the bell, and ringing the
 * bell opens the door tagged 'out'. Two noise scripts run beside it, both silent while the annexe
 * condition holds. otherHalls gets the same builder before the rooms are dressed and the map is
 * finished.
 */
import { annexe, letters, otherHalls } from './unlisted/c09.ts';
import { Build, goal, hint, inArea, m, say } from './util.ts';

/** The Library. Nobody remembers making it. It is to be played politely. */
export function c09() {
  // A character's place in its string is its column, and the string's place in the list is its
  // row, both from 0, so one lost space shifts all that follows in that row. Single letters are
  // the links between rooms: 'K' at column 6, row 2, 'W' at 9, 5, 'V' at 16, 6 and 'X' at 19, 9.
  // The gaps and doors below name these same cells. letters is spread last, so on a shared key its
  // entry would win.
  const b = new Build(
    [
      '                                 ',
      ' KKKKK QQQQQQQ                   ',
      ' KKKKKKQQQQQQQZZZZZZ             ',
      ' KKKKK QQQQQQQZZZZZZ             ',
      ' KKKKK QQQQQQQZZZZZZ             ',
      '         W    ZZZZZZ             ',
      '        WWW     V                ',
      '        WWW   VVVVV gggg   kkkk  ',
      '              VVVVV ggggssskkkk  ',
      '              VVVVVXggggssskkkke ',
      '                    ggggssskkkk  ',
      '                                 ',
    ],
    {
      K: { t: 'parquet', w: 'wood_dark', c: 4.4, walled: true },
      Q: { t: 'carpet', w: 'plaster', c: 6, walled: true },
      Z: { t: 'carpet', w: 'wood_dark', c: 6, walled: true },
      W: { t: 'wood', w: 'plaster_green', c: 3, walled: true },
      V: { t: 'parquet', w: 'wood_dark', c: 5, walled: true },
      X: { t: 'concrete', w: 'brick', c: 3 },
      ...letters,
    },
    'dusk',
    { x: 1.6, z: 3, yaw: 1.57 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun'] },
  );
  // Position is the centre in cells, while width, depth and height are in world units. Swapping w
  // and d turns a shelf: 13 by 1 in the catalogue, 0.8 by 3 beside the issue desk.
  const shelf = (c: number, r: number, w: number, d: number, h = 2.6) => b.block(c, r, w, d, h, 'bookcase');
  b.camera(10.4, 3.9, 2.6);

  // ── The catalogue ──
  for (const r of [1.35, 4.65]) shelf(3.4, r, 13, 1, 2.9);
  // These two counters are 1.3 high, and the books on them lie at 1.32, just clear of the top.
  // Change the one height and the other has to follow.
  b.block(3.6, 2.4, 5, 1, 1.3, 'wood_dark')
    .block(3.6, 3.6, 5, 1, 1.3, 'wood_dark')
    .lamp(3.4, 3, 4)
    .lamp(1.7, 2, 4, { reach: 8 })
    .prop('books', 3, 3.6, {
      y: 1.32,
      text: [
        ['Карточка № 1.', 'Card no. 1.'],
        [
          '«Тишина», том 2. Взята 14.03.1987, зал «Ещё тише», дальний стол. Ждём.',
          '"Silence", volume 2. Taken 14 March 1987, the Quieter Room, far table. We are waiting.',
        ],
        ['Возвращать на выдаче. Звонить один раз.', 'Return it at the issue desk. Ring once.'],
      ],
    })
    .prop('books', 3.9, 2.4, { y: 1.32 })
    .prop('stool', 5.3, 3)
    .sign('КАТАЛОГ', 5.9, 2, 'n', { w: 0.1, h: 0.1 })
    .sign('ТИШЕ', 5.6, 1, 'n', { y: 3.3, w: 2.2 })
    .gap(6, 2, 'w', { at: 2, wide: 2 })
    .door(7, 2, 'w', { tag: 'polite', type: 'slide', auto: true, autoTeam: 'player', at: 2, wide: 2, tex: 'door_wood' })
    .lamp(6.5, 2.5, 4)

    // ── The quiet hall: somebody is asleep over each book ──
    .lamp(9, 2.2, 5.4, { reach: 14 })
    .lamp(12.4, 3.8, 5.4, { reach: 14 })
    .sign('ТИХИЙ ЗАЛ', 10.4, 1, 'n', { y: 3.4, w: 2.4 });
  for (const [c, r] of [
    [8.4, 1.8],
    [8.4, 3.8],
    [10.5, 1.8],
    [10.5, 3.8],
    [12.6, 1.8],
    [12.6, 3.8],
  ] as const) {
    b.prop('table', c, r, { frozen: true })
      .prop('books', c + 0.05, r, { y: 0.78 })
      .prop('chair', c, r + 0.22, { yaw: Math.PI });
    // The middle column has books and chairs but no sleeper, so four of the six places are taken.
    // With the three in the next hall they share the tag 'reader', which the 'too loud' script
    // sends hunting and then waits to see cleared.
    if (c !== 10.5) b.npc('fastzombie', c, r - 0.24, { tag: 'reader', sleep: true, yaw: 0 });
  }
  // The shelves stand between the table columns: 9.4 parts 8.4 from 10.5, and 11.6 parts 10.5 from
  // 12.6.
  for (const c of [9.4, 11.6]) shelf(c, 1.3, 3, 0.8, 3.2);
  // The guard's tag is part of the flag 'talked:guard', on which a script waits for the value 3,
  // so renaming him would cut off the hint about the notebook.
  b.gap(9, 5, 'n', { at: 2, wide: 1.6 })
    .door(14, 3, 'w', {
      tag: 'polite',
      type: 'slide',
      auto: true,
      autoTeam: 'player',
      at: 2,
      wide: 2,
      tex: 'door_wood',
    })

    // ── The guard and his notebook ──
    .lamp(9.5, 6.8, 2.7)
    .prop('table', 9.5, 7.3, { frozen: true })
    .prop('tv', 10.6, 7.6, { yaw: -2.4 })
    .fridge(8.35, 7.6, { yaw: Math.PI / 2, light: true })
    .item('medkit', 10.7, 6.4)
    .cache(8, 6, 9, 7)
    .item('cell', 8.4, 6.4)
    .npc('person', 9.5, 7.55, {
      tag: 'guard',
      speaker: 'librarian',
      yaw: Math.PI,
      lines: [
        ['Не знаю я про эту главу.', "I don't know about this chapter."],
        ['(закрывает тетрадь)', '(closes his notebook)'],
        ['А что… понравилась?', 'Why… did you like it?'],
        [
          'Тут стойка была. Вёдра. Проснулся: библиотека. Я не спорю.',
          "There was a counter here. Buckets. I woke up, and it's a library. I don't argue.",
        ],
        ['Не беги. Проснутся.', "Don't run. They'll wake."],
        ['Не спится. Пишу вот.', "Can't sleep. So I write."],
      ],
    })
    .sign('СТОРОЖ', 9.4, 5, 's', { w: 0.1, h: 0.1 })

    // ── Quieter still ──
    .lamp(15.5, 3, 5.2, { col: [0.6, 0.6, 0.75], reach: 12 })
    .lamp(18.4, 4.6, 5.2, { col: [0.6, 0.6, 0.75], reach: 12 })
    .sign('ЕЩЁ ТИШЕ', 15.5, 2, 'n', { y: 3.6, w: 2 })
    .npc('zombie', 15.2, 5.2, { tag: 'reader', sleep: true })
    .npc('fastzombie', 17.4, 3.4, { tag: 'reader', sleep: true })
    .npc('fastzombie', 18.3, 5.6, { tag: 'reader', sleep: true })
    .lamp(19.5, 5.3, 2.6, { col: [1, 0.8, 0.5], reach: 8 })
    .block(19.62, 5.55, 0.9, 0.9, 0.8, 'wood_dark')
    .item('book', 19.56, 5.47, { y: 0.84, tag: 'book' })
    .prop('bucket', 15.6, 3.6)
    .prop('bottle', 16.6, 4.4)
    .prop('bottle', 16.9, 4.2)
    .prop('can', 17.8, 4.6)
    .cache(19, 2, 20, 3)
    .item('medkit', 19.6, 2.4)
    .item('ammo_shells', 19.4, 2.6);
  // These break up the hall between its west door, in column 14, and the book in the far corner,
  // near column 19.6 and row 5.5. Three sleepers lie along the way.
  for (const [c, r] of [
    [16, 2.7],
    [18, 2.7],
    [15, 4.4],
    [18.6, 4],
  ] as const)
    shelf(c, r, 4, 0.7, 3);

  // ── The issue desk ──
  b.door(16, 6, 'n', { tag: 'polite', type: 'slide', auto: true, autoTeam: 'player', at: 2, wide: 2, tex: 'door_wood' })
    .gap(16, 7, 'n', { at: 2, wide: 3 })
    .lamp(16.5, 7.6, 4.4)
    .lamp(15, 9, 4.4, { reach: 9 })
    .block(16.4, 9.4, 11, 0.8, 1.1, 'wood_dark')
    .sign('ВЫДАЧА. ЗВОНИТЬ ОДИН РАЗ', 16.5, 9, 's', { y: 2.4, w: 3 })
    .prop('stool', 14.6, 7.5)
    .prop('chair', 18.5, 7.4)
    .cache(14, 7, 15, 8)
    .item('vial', 14.4, 7.6)
    .door(19, 9, 'w', { tag: 'out', type: 'slide', locked: true, use: false, at: 1.2, wide: 1.6, tex: 'door_wood' })
    .lamp(19.5, 9.5, 2.7, { reach: 7 });
  // The desk is 0.8 deep, so its face is 0.4 from the centre line and 0.45 sets the bell just in
  // front of it, on the north side. At 1.3 it is also above the desk's 1.1. It is locked and asks
  // for the book until the 'book' script sends its press action.
  b.def.buttons.push({
    id: 'bell',
    x: m(16.5),
    y: 1.3,
    z: m(9.4) - 0.45,
    yaw: Math.PI,
    locked: true,
    says: ['Сначала книгу.', 'The book first.'],
  });
  shelf(14.2, 8.8, 0.8, 3, 2.8);
  // Kept at row 8, not 8.8 like its partner opposite, because the door 'out' is on this side in
  // row 9.
  shelf(18.7, 8, 0.8, 3, 2.8);

  // Two loudness limits work together. A noise of 7 passes only the limit of 5 and earns a hush;
  // one of 12 passes 11 as well and wakes the readers. The hush repeats, spaced by its closing
  // wait of 3, but is left out in the exit cell at column 19, row 9. Waking the readers is not
  // marked to repeat, and its music returns to 'library' once they are cleared.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'library'],
      goal('Найти второй том «Тишины» и вернуть его', 'Find the second volume of "Silence" and return it'),
      ['wait', 2],
      say('librarian', '…', '…', 2),
      hint('Идите шагом или пригнувшись.', 'Walk softly, or keep ducked down.', 6),
      ['wait', 5],
      say(
        'librarian',
        'Читают. Кто-то с восемьдесят седьмого.',
        "They're reading. Some of them since 'eighty-seven.",
        4,
      ),
    ],
  )
    .script(
      'shush',
      ['all', ['loud', 5], ['not', inArea(19, 9, 20, 10)], ['not', annexe]],
      [['sound', 'shush'], ['count', 'shushed'], say('librarian', 'Тише.', 'Hush.', 1.2), ['wait', 3]],
      { repeat: true },
    )
    .script(
      'too loud',
      ['all', ['loud', 11], ['not', annexe]],
      [
        ['hunt', 'reader'],
        ['music', 'fight'],
        say('librarian', 'Ну вот. Разбудил.', "There. You've woken them.", 2.5),
        ['until', ['clear', 'reader']],
        ['music', 'library'],
        say('librarian', 'Никого. Сорок мест, и никого.', 'Nobody. Forty seats, and nobody.', 3),
      ],
    )
    .script(
      'book',
      ['item', 'book'],
      [
        ['press', 'bell', false],
        goal('На выдачу. Не бегом', 'To the issue desk. No running'),
        ['save'],
        say(
          'librarian',
          'Второй том… Двенадцать лет. Я думал, не дождусь.',
          "Volume two… Twelve years. I thought I'd not live to see it.",
          3.8,
        ),
      ],
    )
    .script(
      'guard',
      ['flag', 'talked:guard', 3],
      [hint('Он закрыл тетрадь. На обложке: «Глава 9».', 'He has closed his notebook. On its cover: "Chapter 9".', 6)],
    )
    .script(
      'bell',
      ['button', 'bell'],
      [
        ['sound', 'bell'],
        ['wait', 2],
        say(
          'librarian',
          'Спасибо, сынок. Дверь справа. Придержи, чтоб не хлопнула.',
          "Thank you, son. Door on the right. Hold it, so it doesn't slam.",
          5,
        ),
        ['open', 'out'],
        goal('Выйти, не хлопнув', 'Leave without slamming'),
      ],
    );
  otherHalls(b);
  // Only the five reading and staff rooms are furnished; 'X', the one-cell way out, is not in the
  // list.
  b.dress('KQZVW', ['cabinet', 'heater', 'ficus', 'bench']);
  return b.done();
}
