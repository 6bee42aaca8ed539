/*
 * Lays out a level as data and returns what `b.done()` gives. A `Build` is made from a character
 * map, a legend of cell kinds, the time of day, a start position and the starting weapons; one
 * long chain on that builder adds the things in the rooms, and a second chain adds the scripts.
 * The two chains meet through strings: a tag, group or path name written on an object is what a
 * script names later, so both sides must be renamed together. Horizontal positions passed to the
 * builder's calls count in map cells, while sizes, heights and whatever is pushed into `b.def` are
 * in metres.
 */
import { alleyAndMonument, letters } from './unlisted/c05.ts';
import { area, Build, goal, hint, inArea, say } from './util.ts';

/**
 * The catching area for the barrels, in map cells. The 'thrown' trigger spreads it into its own
 * numbers, so it must stay in step with the rails and the wooden back wall placed round x 15.5 to
 * 16.5 and z 6.4 to 7.6. In z it ends on the middle of the two side rails; in x it reaches 0.1 of
 * a cell, 0.4 m, past the middle of the front rail and of the back wall. If the fence moves, this
 * has to move too.
 */
const bin = area(15.4, 6.4, 16.6, 7.6);

/** The Grip. They hand it out here, and regret it at once: a fridge in the way, a box too high, a yard, and former gates. */
export function c05() {
  // One character is one cell of 4 m, with x as the column and z as the row, both from 0: the `G`
  // in row 12, column 11 is the gateway that the boards at x 11.18 to 11.82 close. The map's n, m
  // and x are not spelled out in the legend but left to `letters`, which is spread last, so a key
  // it shared with those above would replace them. M, C and S are walled, and the chain cuts a
  // `gap` or a `door` where one leads on to the next place.
  const b = new Build(
    [
      '                        ',
      ' MMMMM  SSSSSS          ',
      ' MMMMM  SSSSSS          ',
      ' MMMMMCCSSSSSS          ',
      ' MMMMM  SSSSSS          ',
      '    XXXXXXYXXXXXXXX     ',
      '    XYYYYYYYYYYYYYX     ',
      '    XYYYYYYYYYYYYYX     ',
      '    XYYYYYYYYYYYYYX     ',
      '    XYYYYYYYYYYYYYX     ',
      '    XYYYYYYYYYYYYYX     ',
      '    XYYYYYYYYYYYYYX     ',
      '    XXXXXXXGXXXXXXX     ',
      '         RRGRR          ',
      '         RRGRR          ',
      '         nnnnnnnnmmmm   ',
      '         nnnnnnnnmmmm   ',
      '         nnnnnnnnmmmm   ',
      '                  x     ',
      '                        ',
    ],
    {
      M: { t: 'concrete', w: 'brick', c: 4.4, walled: true },
      C: { t: 'metal', w: 'plaster_green', c: 3, walled: true },
      S: { t: 'concrete', w: 'metal_rust', c: 7, walled: true },
      Y: { t: 'asphalt', w: 'brick' },
      X: { f: 4.4, t: 'concrete', w: 'brick', closed: true },
      G: { t: 'asphalt', w: 'concrete' },
      R: { f: 6, t: 'grass', w: 'rock', closed: true },
      ...letters,
    },
    'day',
    { x: 1.7, z: 4.5, yaw: 2.6 },
    { weapons: ['crowbar', 'pistol'] },
  );
  // A thing that stands on a block gets the block's height plus 0.02 as its `y`: 0.97 on the 0.95
  // table, 3.82 on the 3.8 rack, 1.32 on the 1.3 concrete. Change a block's height and the things
  // on it need the same change. In the corridor the two blocks of 1 m at z 3.06 and 3.94 close the
  // sides and leave 15.26 - 12.74 = 2.52 m between them, which the fridge, washers and radiator
  // fill. The way on from the store is the locked door tagged 'pass', and `pass` lies in a box on
  // the rack.
  b.camera(7, 10.5, 2.5)

    // ── The workshop ──
    .lamp(2.4, 2, 4.1)
    .lamp(4.6, 3.6, 4.1)
    .block(3, 1.4, 7, 0.8, 0.95, 'metal')
    .item('w_gravgun', 3, 1.47)
    .item('suit', 1.5, 2.7)
    .npc('person', 4.4, 1.9, {
      tag: 'kira',
      speaker: 'kira',
      yaw: 3,
      lines: [
        [
          'Сто килограммов, больше не поднимет. Человека не берёт совсем. Это я так сделала.',
          "A hundred kilos, no more. It won't take a person at all. I built it that way.",
        ],
        [
          'Второй курок берёт, первый бросает. Возле окна сначала подумай.',
          'Second trigger takes, first one throws. By a window, think first.',
        ],
        ['Пилу держи от себя.', 'Keep a saw away from you.'],
        [
          'Мы его для завалов делали. Плиту поднять, человека достать. Семнадцать достали.',
          'We made it for cave-ins. Lift the slab, get the man out. We got seventeen out.',
        ],
      ],
    })
    .prop('radiator', 1.3, 1.6, { yaw: 1.57 })
    .prop('washer', 5.5, 1.4)
    .prop('tv', 2.1, 1.4, { y: 0.97 })
    .prop('bucket', 4.9, 4.6)
    .prop('stool', 3.2, 2.2)
    .prop('melon', 4, 1.4, { y: 0.97 })
    .prop('tire', 1.5, 3.9)
    .fridge(4.7, 4.75, { yaw: Math.PI })
    .hand('МАСТЕРСКАЯ. ТИШЕ, СПЯТ', 3, 1, 'n', { y: 3, w: 3.2 })
    .poster(2, 4, 's')
    .charger('suit', 2.5, 4, 's')
    .gap(5, 3, 'e', { at: 2, wide: 2.8 })

    // ── A corridor that somebody has filled ──
    .fridge(6.35, 3.5, { yaw: -Math.PI / 2 })
    .prop('washer', 6.38, 3.3)
    .prop('washer', 6.38, 3.7)
    .prop('radiator', 6.36, 3.5, { y: 1.66, yaw: 1.57 })
    .block(6.36, 3.06, 1, 1, 3, 'metal_rust')
    .block(6.36, 3.94, 1, 1, 3, 'metal_rust')
    .lamp(6.9, 3.5, 2.7)
    .gap(7, 3, 'e', { at: 2, wide: 2.8 })

    // ── The store: what one wants lies on top ──
    .lamp(9.5, 2.4, 6.4)
    .lamp(12.4, 2.4, 6.4)
    .block(11, 1.35, 12, 1.2, 3.8, 'metal_rust')
    .block(9.2, 4.6, 4, 1.2, 2, 'crate')
    .prop('box', 11, 1.46, { y: 3.82, tag: 'pass box', contains: 'pass' })
    .prop('box', 10.4, 1.46, { y: 3.82, contains: 'ammo_pistol' })
    .prop('box', 11.8, 1.46, { y: 3.82, contains: 'medkit' })
    .prop('crate', 12.6, 3.2)
    .prop('crate', 12.6, 3.5)
    .prop('crate', 9.2, 2.4)
    .prop('barrel', 12.7, 2.7)
    .prop('barrel', 9, 3.2)
    .fridge(13.5, 1.5, { yaw: -Math.PI / 2, light: true })
    .npc('turret', 10.5, 4.45, { tag: 'store turret', yaw: Math.PI })
    .sign('ПРОПУСК НА ПОЛИГОН ↑', 11, 1, 'n', { y: 5.6, w: 3 })
    .door(10, 4, 's', {
      tag: 'pass',
      type: 'slide',
      locked: true,
      at: 2,
      wide: 2.4,
      says: ['Нужен пропуск. Он наверху, в коробке.', 'It wants a pass. The pass is up there, in a box.'],
    })
    .cache(13, 4, 14, 5)
    .item('ammo_pistol', 13.5, 4.5)
    .prop('crate', 13.2, 4.3)
    .prop('crate', 13.3, 4.1, { y: 0.91 })

    // ── The yard ──
    .block(15.5, 7, 0.2, 5, 0.6, 'hazard')
    .block(16.5, 7, 0.3, 6, 3.4, 'wood')
    .block(16, 6.4, 4, 0.2, 1.1, 'hazard')
    .block(16, 7.6, 4, 0.2, 1.1, 'hazard')
    .block(7.5, 8.6, 1.6, 6, 1.3, 'concrete')
    .block(12.6, 9.4, 6, 1, 1.2, 'concrete')
    .decor('car', 6, 10.8, { yaw: 0.4 })
    .decor('streetlamp', 9, 6.2)
    .decor('streetlamp', 14.8, 11.7, { yaw: Math.PI })
    .prop('barrel', 9.2, 8, { tag: 'yard barrel 1' })
    .prop('barrel', 9.6, 8.2, { tag: 'yard barrel 2' })
    .prop('barrel', 10, 7.8, { tag: 'yard barrel 3' })
    .prop('saw', 7.5, 8, { y: 1.32 })
    .prop('saw', 7.5, 8.4, { y: 1.32 })
    .prop('saw', 7.5, 8.9, { y: 1.32 })
    .prop('crate', 11.4, 10.8)
    .prop('crate', 11.7, 10.6)
    .prop('melon', 8.4, 6.4)
    .prop('tire', 13.6, 11.4)
    .prop('radiator', 5.6, 7.4)
    .fridge(6, 6.3)
    .fridge(17.6, 11.4, { yaw: Math.PI })
    .charger('health', 9, 6, 'n')
    .charger('suit', 8.4, 6, 'n')
    .prop('canister', 13, 10.4, { tag: 'gate gas' })
    .prop('canister', 13.3, 10.5, { tag: 'gate gas 2' })
    .prop('canister', 14, 8.2)
    .prop('canister', 8.6, 11.2)
    .cache(5, 11, 6, 12)
    .item('medkit', 5.3, 11.6)
    .item('cell', 5.6, 11.7)
    .path('landing', [2, 20, 26], [11, 9, 9], [11, 9, 5.5], [24, -6, 30])
    .npc('patrolhelm', 9.6, 10.6, { dropGroup: 'squad' })
    .npc('patrolhelm', 12.4, 10.6, { dropGroup: 'squad' })
    .npc('soldier', 11, 8, { dropGroup: 'squad' })

    // ── The gates, still current ──
    .prop('boards', 11.18, 12.1, { tag: 'gates' })
    .prop('boards', 11.5, 12.1, { tag: 'gates' })
    .prop('boards', 11.82, 12.1, { tag: 'gates' })
    .sign('ВОРОТА', 11.5, 12, 'n', { y: 2.9, w: 2.4 })
    .cache(11, 14, 12, 15);

  // This goes straight into `b.def` because the sign hangs on a free-standing block and not on the
  // side of a cell, so its position is in metres. The wooden wall at x 16.5 is 66 m east and 0.3 m
  // thick, which puts its west face at 65.85; 65.83 leaves 2 cm so the two surfaces don't
  // coincide. The yaw of minus a quarter turn faces it west, towards the thrower.
  b.def.signs.push({
    text: 'СЮДА',
    bg: '#8a2a1a',
    fg: '#ffffff',
    x: 65.83,
    y: 2.5,
    z: 28,
    yaw: -Math.PI / 2,
    w: 3,
    h: 0.9,
    glow: false,
  });
  // 'thrown' is the script that leans most on the order of its steps. Two barrels inside `bin`
  // start it; the trigger names the kind 'barrel' and not a tag, and three stand in the yard, so
  // one may go astray. The squad is then sent in along the path 'landing', the first `until` holds
  // the hunt back until the flag 'group:squad' is up, and the second keeps the gate goal and the
  // save from coming before the squad is beaten. 'gates' waits on the tag that all three boards
  // share.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'studio'],
      goal('Взять захват со стола', 'Take the grip from the table'),
      ['wait', 1],
      say(
        'kira',
        'Ночной… Живой. Ты же за чаем тогда вышел, и я… Ладно. Захват на столе. И костюм надень.',
        "Nights… You're alive. You went for tea, that time, and I… Never mind. The grip's on the table. Put the suit on.",
        6.2,
      ),
    ],
  )
    .script(
      'grip',
      ['weapon', 'gravgun'],
      [
        goal('Разобрать завал в коридоре', 'Clear the corridor'),
        ['save'],
        hint('[fire2]: взять захватом. [fire1]: бросить.', '[fire2]: take with the grip. [fire1]: throw.', 8),
        say(
          'kira',
          'Осторожно, он сильнее тебя. В коридоре завал. Вот и попробуй.',
          "Careful, it's stronger than you. The corridor's blocked. Try it on that.",
          5,
        ),
      ],
    )
    .script('store', inArea(8, 1, 14, 5), [
      goal('Достать пропуск со стеллажа', 'Get the pass off the rack'),
      say(
        'kira',
        'Турель. Три ножки, и все тонкие. Урони на неё что-нибудь.',
        'A turret. Three legs, all thin. Drop something on it.',
        4,
      ),
    ])
    .script('yard', inArea(5, 6, 18, 12), [
      goal('Забросить две бочки в огороженное место', 'Throw two barrels into the fenced place'),
      ['save'],
      say(
        'kira',
        'Полигон. Две бочки туда, где «Сюда». Из-за загородки. Рука должна запомнить, потом будет некогда.',
        'The yard. Two barrels where it says "Here". From behind the rail. Let your hand learn it, there\'ll be no time later.',
        6.4,
      ),
    ])
    .script(
      'thrown',
      ['thing', 'barrel', ...bin, 2],
      [
        goal('Отбиться тем, что лежит', 'Fight them off with whatever lies about'),
        ['sound', 'ding'],
        say('kira', 'Хорошо. Ещё раз, и… Тихо. Это не наши.', "Good. Once more, and… Quiet. Those aren't ours.", 3.2),
        ['drop', 'landing', 'squad', 2],
        ['until', ['flag', 'group:squad']],
        ['hunt', 'squad'],
        ['until', ['clear', 'squad']],
        goal('Открыть ворота. Чем-нибудь громким', 'Open the gates. With something loud'),
        ['save'],
        say(
          'kira',
          'Заперли снаружи. Баллоны у стены. Только отойди. Пожалуйста, далеко отойди.',
          'Locked from outside. Gas bottles by the wall. Just get back. Please, well back.',
          5,
        ),
      ],
    )
    .script(
      'gates',
      ['broken', 'gates'],
      [say('kira', 'Всё, нет ворот. Иди. Я… догоню.', "That's the gate gone. Go on. I'll… catch up.", 3)],
    );
  // The result is dropped, so whatever this adds must be done to `b` itself, and before `done()`
  // is called.
  alleyAndMonument(b);
  // The first argument is a run of map letters, one cell kind each: M and S, the two furnished
  // rooms. The corridor's C is not among them.
  b.dress('MS', ['locker', 'shelf', 'pipes', 'rack', 'heater']);
  b.litter('YG', ['patch', 'papers', 'rubble', 'rubble', 'tuft', 'tuft', 'manhole'], { share: 0.4 });
  return b.done();
}
