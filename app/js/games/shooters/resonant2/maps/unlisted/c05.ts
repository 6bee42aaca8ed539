/*
 * Lays out two linked tasks, knocking stools over and then stacking a tower, with a locked door
 * after each. A hook compares the stools with their starting spots and keeps the result in the
 * 'pins' flag, and the first script waits on that flag before it opens the way to the yard. There
 * the second script waits for a tower on the pedestal and opens the last door. The stool positions
 * are computed once and shared by the placement and the count, so they must not be changed in
 * between.
 */
import type { Game } from '../../rules/game.ts';
import { distXZ } from '../../rules/math.ts';
import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, hint, inArea, m, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  n: { t: 'parquet', w: 'wood', c: 5, walled: true },
  m: { t: 'cobble', w: 'brick' },
  x: { t: 'concrete', w: 'brick', c: 3.2, walled: true },
};

/** Ten stools, set up like pins. */
const pins = [0, 1, 2, 3].flatMap((row) =>
  Array.from({ length: row + 1 }, (_, at) => ({ c: 15.4 + row * 0.24, r: 16.5 + (at - row / 2) * 0.28 })),
);
/**
 * The block and its inscription take their position from here, but the tower test further down has
 * its own literal numbers, 18.6 to 19.2 and 16.2 to 16.8, which is 0.3 either way. Move the
 * pedestal and that area must move too.
 */
const pedestal = { c: 18.9, r: 16.5 };

/** A bowling alley whose pins one can sit on, and a monument that is still missing. */
export function alleyAndMonument(b: Build): void {
  // The hazard blocks at 12.5 form the foul line: two of height 1 at the sides and a low one of
  // 0.35 between them, which leaves a window to throw through.
  b.gap(11, 15, 'n', { at: 2, wide: 3.4, high: 4.4 })
    .lamp(10.4, 16.4, 4.6)
    .lamp(13, 16.4, 4.6)
    .lamp(15.8, 16.5, 4.6, { reach: 10, col: [1, 0.9, 0.7] })
    .unlisted(9.8, 15, 'n', 2.6)
    .hand('КЕГЕЛЬБАН. КЕГЛИ СОЖГЛИ ЗИМОЙ', 13.4, 15, 'n', { y: 3.4, w: 4.4, h: 0.7 })
    .sign('ЗА ЧЕРТУ НЕ ЗАХОДИТЬ', 12.4, 17, 's', { y: 2.2, w: 3, h: 0.5 })
    .block(12.5, 15.55, 0.3, 3.4, 1, 'hazard')
    .block(12.5, 17.45, 0.3, 3.4, 1, 'hazard')
    .block(12.5, 16.5, 0.3, 4.3, 0.35, 'hazard')
    .prop('barrel', 11.8, 15.6, { tag: 'bowl 1' })
    .prop('barrel', 11.8, 16, { tag: 'bowl 2' })
    .prop('barrel', 11.8, 17, { tag: 'bowl 3' })
    .prop('melon', 11.5, 17.4)
    .prop('melon', 11.2, 17.5)
    .prop('tire', 10.6, 17.4)
    .prop('washer', 9.5, 16.2, { yaw: 1.57 })
    .prop('tv', 9.5, 17.4, { yaw: 2 })
    .prop('books', 9.6, 15.5, {
      text: [
        ['Счёт на стене, карандашом.', 'The score on the wall, in pencil.'],
        [
          '«Серёжа 10. Кира 9. Зоя 9. Фёдор Игнатьевич 2, но верно рассчитал».',
          '"Sergei 10. Kira 9. Zoya 9. Fyodor Ignatyevich 2, but he had calculated it correctly."',
        ],
        ['«Доиграем завтра. С.»', '"We\'ll finish it tomorrow. S."'],
      ],
    });
  // The index in the tag ties a stool to its spot, and countPins looks it up by the same number.
  // The triangle widens by one stool a row: 1 + 2 + 3 + 4 = 10, with the last row at 16.08, 16.36,
  // 16.64 and 16.92.
  for (const [index, { c, r }] of pins.entries()) b.prop('stool', c, r, { tag: `pin ${index}` });
  b.door(17, 17, 'w', {
    tag: 'alley',
    type: 'slide',
    locked: true,
    at: 2,
    wide: 2.4,
    high: 3.2,
    says: ['Восемь из десяти. Иначе не откроется.', "Eight out of ten. It won't open for less."],
  })

    // ── The monument ──
    .block(pedestal.c, pedestal.r, 2, 2, 0.5, 'rock')
    .sign('ТЕМ, КТО НЕ ВЕРНУЛСЯ', 18.9, 14, 's', { w: 0.1, h: 0.1 })
    .decor('streetlamp', 17.5, 15.5)
    .decor('streetlamp', 20.5, 17.5, { yaw: Math.PI })
    .decor('tree', 20.4, 15.6)
    .decor('bench', 17.6, 17.7, { yaw: Math.PI })
    .prop('crate', 17.6, 15.9, { tag: 'art' })
    .prop('crate', 17.5, 16.9, { tag: 'art' })
    .prop('crate', 20.4, 16.4)
    .prop('crate', 18.2, 17.6, { tag: 'art' })
    .prop('barrel', 19.8, 17.6)
    .prop('radiator', 19.6, 15.4)
    .prop('washer', 20.6, 17, { yaw: -1.57 })
    .prop('chair', 18.4, 15.4)
    .door(18, 18, 'n', { tag: 'monument', type: 'slide', locked: true, use: false, at: 2 })
    .lamp(18.5, 18.5, 2.8);
  // The pedestal is 2 wide, so its face lies 1 from the centre; the extra 0.03 holds the
  // inscription just clear of the stone. The quarter turn faces it towards the alley door.
  b.def.signs.push({
    text: 'ТЕМ, КТО НЕ ВЕРНУЛСЯ. 3 МЕТРА',
    bg: '#4a4a44',
    fg: '#f0e8d0',
    x: m(pedestal.c) - 1.03,
    y: 0.3,
    z: m(pedestal.r),
    yaw: -Math.PI / 2,
    w: 1.9,
    h: 0.3,
    glow: false,
  });

  // The door and this script are both called 'alley', but the open step means the door's tag. The
  // waits for 4 and 8 read the flag that countPins writes, so without the hook at the end of the
  // chain this script would stay at its first wait.
  b.script('alley', inArea(9, 15, 13, 18), [
    ['save'],
    ['music', 'canteen'],
    goal('Сбить восемь табуреток из десяти', 'Knock down eight of ten stools'),
    say(
      'kira',
      'Мы тут вечерами… Вон, счёт ещё на стене. Кегли сожгли. Табуретки стоят, сбивай.',
      "We used to come here, evenings… The score's still up. We burned the pins. There are stools, knock those down.",
      6.2,
    ),
    ['until', ['flag', 'pins', 4]],
    say('kira', 'Четыре. Серёжа бы уже смеялся.', 'Four. Sergei would be laughing by now.', 3),
    ['until', ['flag', 'pins', 8]],
    ['open', 'alley'],
    ['sound', 'ding'],
    ['save'],
    say(
      'kira',
      'Восемь. …Он бы сказал, везёт. За дверью двор. Там постамент пустой.',
      "Eight. …He'd have called it luck. There's a yard outside. With an empty pedestal.",
      4.8,
    ),
  ])
    .script('monument', inArea(17, 15, 21, 18), [
      goal('Поставить на постамент памятник в три метра', 'Put a monument of three metres on the pedestal'),
      ['save'],
      say(
        'kira',
        'Был памятник, нашим. Бронзу они увезли. Сложи три метра. Из того, что есть.',
        'There was a monument. To our people. They took the bronze. Make it three metres. Out of what there is.',
        5.8,
      ),
      hint('[fire2]: поставить мягко.', '[fire2]: put down gently.', 5),
      ['until', ['tower', ...area(18.6, 16.2, 19.2, 16.8), 3]],
      ['sound', 'bell'],
      ['open', 'monument'],
      say(
        'kira',
        'Стоит. …Спасибо. Лес открыт, иди. Я тут побуду.',
        "It's standing. …Thank you. The wood's open, go on. I'll stay a bit.",
        4,
      ),
      goal('К лесопилке', 'To the sawmill'),
      ['save'],
    ])
    .script('leave', inArea(18, 18.3, 19, 19), [['next']])
    .hook(countPins);
}

function countPins(game: Game): void {
  // A stool stands while it exists, is not in hand and lies within 0.3 of its own spot. Place
  // decides, not tilt, and height does not enter into it. Lifting a stool therefore counts it as
  // down, and so does one that can no longer be found, since an undefined result is filtered out.
  const standing = pins.filter(({ c, r }, index) => {
    const stool = game.propsOf(`pin ${index}`)[0];
    return stool && !stool.held && distXZ(stool.pos, { x: m(c), z: m(r) }) < 0.3;
  }).length;
  // The flag keeps the best count so far. With seven standing it becomes 10 - 7 = 3; put one stool
  // back and the new count is 2, but the flag remains 3, so progress is not lost.
  game.flags.pins = Math.max(game.flag('pins'), pins.length - standing);
}
