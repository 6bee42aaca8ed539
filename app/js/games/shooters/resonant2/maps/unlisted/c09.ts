/*
 * Lines up three halls from west to east, with a locked door after each and a different test in
 * them: noise, stillness and a stack of books. Their scripts start by area as the player walks in,
 * and each opens the door to the next stretch. The noise is gathered by a hook into the 'din'
 * flag, while the other two tests are conditions the scripts wait on directly. The first entrance,
 * at column 20, is not locked.
 */
import type { Game } from '../../rules/game.ts';
import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, inArea, m, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  g: { t: 'parquet', w: 'cloth_red', c: 6, walled: true },
  s: { t: 'carpet', w: 'cloth_blue', c: 4.4, walled: true },
  k: { t: 'parquet', w: 'wood_dark', c: 5, walled: true },
  e: { t: 'concrete', w: 'brick', c: 3, walled: true },
};
/** Everything east of the issue desk: the reading rooms hear nothing of it. */
export const annexe = inArea(20, 6, 34, 12);

/** The library's other half: one hall where noise is compulsory, one where nothing is, and a pile that waits to be read. */
export function otherHalls(b: Build): void {
  // The doors 'loud', 'still' and 'pile' at columns 24, 27 and 31 are the ones the scripts open;
  // 'loud door' is the way in and a separate tag. The first and third tell the player what is
  // wanted, while the middle one has use: false and no words of its own.
  b.door(20, 9, 'w', { tag: 'loud door', at: 2, tex: 'door_wood' })
    .lamp(21, 8.4, 5.4)
    .lamp(22.8, 10, 5.4, { col: [1, 0.6, 0.5] })
    .unlisted(20.6, 7, 'n', 2.4)
    .sign('ГРОМКИЙ ЗАЛ. ЗДЕСЬ МОЖНО', 22, 7, 'n', { y: 3.6, w: 5.4, h: 0.8, bg: '#7a2a1a' })
    .prop('bottle', 21, 7.4)
    .prop('bottle', 21.3, 7.35)
    .prop('bottle', 21.6, 7.4)
    .prop('bottle', 21.9, 7.35)
    .prop('bucket', 20.5, 10.6, { tag: 'drum 1' })
    .prop('bucket', 20.8, 10.7, { tag: 'drum 2' })
    .prop('tv', 23.5, 7.5, { yaw: -0.8 })
    .prop('radiator', 23.6, 9, { yaw: 1.57, tag: 'gong' })
    .prop('barrel', 22.6, 10.6, { tag: 'timpani' })
    .prop('washer', 21.6, 10.6, { yaw: Math.PI })
    .prop('melon', 20.4, 7.6)
    .prop('chair', 22, 9, { yaw: 1 })
    .door(24, 9, 'w', {
      tag: 'loud',
      type: 'slide',
      locked: true,
      at: 2,
      tex: 'door_wood',
      says: ['Не слышу. Громче.', 'I cannot hear you. Louder.'],
    })

    // ── Where one hears oneself ──
    .lamp(25.5, 9.5, 3.8, { col: [0.5, 0.55, 0.8], reach: 9 })
    .sign('ЗАЛ, ГДЕ СЛЫШНО СЕБЯ', 25.5, 8, 'n', { y: 2.6, w: 3.2, h: 0.6 })
    .prop('chair', 25.5, 9.5, { yaw: -1.57 })
    .decor('ficus', 26.6, 8.4)
    .decor('ficus', 24.4, 10.7)
    .prop('books', 26.4, 10.5, {
      text: [
        ['«Тишина», том 1.', '"Silence", volume 1.'],
        ['Страницы пустые. Между ними сухой клевер.', 'The pages are blank. Between them, dried clover.'],
        ['На последней, карандашом: «Ты где?»', 'On the last one, in pencil: "Where are you?"'],
      ],
    })
    .door(27, 9, 'w', { tag: 'still', type: 'slide', locked: true, use: false, at: 2, tex: 'door_wood' })

    // ── To be read ──
    .lamp(28.4, 8.4, 4.4)
    .lamp(30, 10, 4.4)
    .block(29, 9.4, 2.4, 1.6, 0.75, 'wood_dark')
    .hand('СТОПКА «К ПРОЧТЕНИЮ» НЕ НИЖЕ 2 М', 29, 7, 'n', { y: 3, w: 5.2, h: 0.7 })
    .door(31, 9, 'w', {
      tag: 'pile',
      type: 'slide',
      locked: true,
      at: 2,
      tex: 'door_wood',
      says: ['Сначала стопка.', 'The pile first.'],
    })
    .lamp(31.5, 9.5, 2.6, { reach: 7 });
  // The books start scattered round the hall, all of them outside the area where the tower is
  // measured, 28.6 to 29.4 by 9.1 to 9.7. Keep new ones out of it as well, so that the pile has to
  // be built by the player.
  for (const [index, [c, r]] of (
    [
      [27.6, 7.6],
      [27.5, 10.4],
      [28.4, 10.6],
      [30.4, 7.7],
      [30.5, 10.5],
      [29.6, 7.6],
    ] as const
  ).entries())
    b.prop('books', c, r, { tag: `volume ${index}` });
  // Bookcases 2.8 high line three sides of the hall. The eastern one, centred at 30.85 and 8,
  // stands beside the door at 31, 9, so mind the doorway when changing its length.
  for (const [c, r, w, d] of [
    [28.5, 7.15, 5, 0.7],
    [30.85, 8, 0.7, 4],
    [29.2, 10.87, 5, 0.7],
  ] as const)
    b.block(c, r, w, d, 2.8, 'bookcase');

  // The waits for 50 and 100 read the flag that the din hook fills. The second hall's script
  // starts at 24.2, beyond the hook's limit of 24, so the two tests do not mix. There the hush
  // wait comes after the librarian's instruction, and in the third hall the tower area lies round
  // the table at 29, 9.4.
  b.script('loud hall', inArea(20.3, 7, 24, 11), [
    ['remove', 'reader'],
    ['save'],
    ['music', 'canteen'],
    goal('Шуметь', 'Make a noise'),
    say(
      'librarian',
      'Я их домой отпустил. Здесь можно. Кричи, бросай. Я бы сам, да голос сел.',
      "I've sent them home. You can, here. Shout, throw things. I would, but my voice is gone.",
      5.2,
    ),
    ['until', ['flag', 'din', 50]],
    say(
      'librarian',
      'Громче! Я с восемьдесят седьмого шёпотом!',
      "Louder! I've been whispering since 'eighty-seven!",
      3.4,
    ),
    ['until', ['flag', 'din', 100]],
    ['open', 'loud'],
    ['sound', 'bell'],
    ['save'],
    say(
      'librarian',
      'Вот так!.. Вот так. …Всё. Дальше опять тихо.',
      "That's it! … That's it. …All right. Quiet again from here.",
      4,
    ),
    goal('В следующий зал', 'On to the next hall'),
  ])
    .script('still hall', inArea(24.2, 8, 27, 11), [
      ['save'],
      ['music', 'library'],
      goal('Постоять, пока не станет слышно себя', 'Stand still until you hear yourself'),
      ['wait', 1],
      say(
        'librarian',
        'Десять секунд постой. Что услышишь, то твоё.',
        'Stand ten seconds. Whatever you hear is yours.',
        3.6,
      ),
      ['until', ['hush', 10]],
      ['open', 'still'],
      say(
        'librarian',
        'Ну?.. Не говори. Мне там жена посуду моет.',
        "Well? … Don't tell me. I hear my wife, doing the dishes.",
        3.6,
      ),
    ])
    .script('pile hall', inArea(27.2, 7, 31, 11), [
      ['save'],
      goal('Сложить стопку «К прочтению» в два метра', 'Build a "to be read" pile of two metres'),
      say(
        'librarian',
        'Вот стопка. «Потом прочту». Упала, а я не согнусь. Сложи, до двух метров.',
        'There\'s my pile. "Some day." It fell, and I can\'t bend. Stack it up, two metres.',
        4.8,
      ),
      ['until', ['tower', ...area(28.6, 9.1, 29.4, 9.7), 2]],
      ['sound', 'ding'],
      ['open', 'pile'],
      ['save'],
      say(
        'librarian',
        'Почти до потолка. Успею, думаешь? …Телецентр за дверью.',
        "Nearly the ceiling. Will I get through it, you think? …The tower's outside.",
        4.6,
      ),
      goal('В телецентр', 'To the television centre'),
    ])
    .script('leave', inArea(31.2, 9, 32, 10), [['next']])
    .hook(din);
}

/** All noise in the loud hall adds up; steps do not count. */
function din(game: Game, dt: number): void {
  // Outside columns 20.2 to 24 the total is left alone, so walking out neither adds to it nor lets
  // it fade. Once it has reached 100 it is frozen too, and fading cannot take the result back.
  if (game.player.pos.x < m(20.2) || game.player.pos.x > m(24) || game.flag('din') >= 100) return;
  // Anything below 8 is treated as silence, and from 8 upwards the whole value counts, not just
  // the part above the limit.
  const loud = game.loud >= 8 ? game.loud : 0;
  // Noise is added in full and the fading is scaled by dt. From 30, a loudness of 12 with a dt of
  // 0.5 gives 30 + 12 - 1 = 41. Quiet lowers the total but not under zero, and a last loud blow
  // may carry it past 100.
  game.flags.din = Math.max(0, game.flag('din') + loud - 2 * dt);
}
