/*
 * Lays out a night level round a saw hall and scripts a siege on its roof, then returns what
 * `b.done()` gives. The map and legend go into a `Build`, chained calls furnish it, two loops add
 * the trees and the attackers, and the scripts drive it all by tag and group name. The attackers
 * are declared along with everything else, but belong to the groups 'wave1' to 'wave3', which the
 * 'roof' script brings on one after another. `besiege` is spread into that script several times as
 * a block of three `hunt` steps. The way out is a locked door that the same script opens at the
 * end.
 */
import type { Step } from '../rules/scripts.ts';
import { adit, letters } from './unlisted/c06.ts';
import { Build, goal, hint, inArea, say } from './util.ts';

/** Those who have lost sight of the roof remember who stands there. */
const besiege: readonly Step[] = ['wave1', 'wave2', 'wave3'].map((wave) => ['hunt', wave]);

/** The Sawmill. At night, without a single round; saws lie on the tables, and those who are fast lie no longer. */
export function c06() {
  // The ring of `t` is closed rock 3.4 m up, broken in row 11 at column 14, where the road door
  // stands. H, the stair shaft, has no ceiling height `c`, unlike M, O and D, because the stairs
  // there climb 5.4 m, higher than the hall's 5 m ceiling. `letters` comes last in the legend and
  // would replace an equal key above it; n, p, C and x of the lower map are left to it.
  const b = new Build(
    [
      '                          ',
      ' tttttttttttttttttttttttt ',
      ' tyyyyyyyyyyyyyyyyyyyyyyt ',
      ' tyyyyyyyMMMMMMMMMHyyyyyt ',
      ' tyyyyyyyMMMMMMMMMHyyyyyt ',
      ' tyyyyyyyMMMMMMMMMHyyOOOt ',
      ' tyyyyyyyMMMMMMMMMMyyOOOt ',
      ' tyyyyyyyyyyyyyyyyyyyyyyt ',
      ' tyyDDDDyyyyyuuuuyyyyyyyt ',
      ' tyyDDDDyyyyyuuuuyyyyyyyt ',
      ' tyyyyyyyyyyyyyyyyyyyyyyt ',
      ' tttttttttttttntttttttttt ',
      '              n           ',
      '         nnnnnnnnnnn      ',
      '         nn nnnnn nn      ',
      '         nn nn nn nn      ',
      '         nnnnnnnnnnn      ',
      '         nnnn nnnnnn      ',
      '              x           ',
      '        ppppppppppppp     ',
      '        ppppppppppppp     ',
      '        ppppppppppppp     ',
      '        CCCCCCCCCCCCC     ',
      '        CCCCCCCCCCCCC     ',
      '        CCCCCCCCCCCCC     ',
      '        ppppppppppppp     ',
      '        ppppppppppppp     ',
      '        ppppppppppppp     ',
      '                          ',
    ],
    {
      t: { f: 3.4, t: 'grass', w: 'rock', closed: true },
      y: { t: 'dirt', w: 'wood_dark' },
      M: { t: 'sawdust', w: 'wood', c: 5, ct: 'wood', rt: 'metal_rust', walled: true },
      H: { t: 'sawdust', w: 'wood', room: 'mill', walled: true },
      O: { t: 'wood', w: 'wood_dark', c: 3, ct: 'wood', rt: 'metal_rust', walled: true },
      D: { t: 'concrete', w: 'brick', c: 3.4, ct: 'wood', rt: 'metal_rust', walled: true },
      u: { f: 0.8, t: 'sawdust', w: 'sawdust' },
      ...letters,
    },
    'night',
    { x: 2.6, z: 3, yaw: 1.5 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol'] },
  );
  // Heights follow what lies beneath: saws at 0.92 on the 0.9 tables, things on the sawdust heap
  // at 0.85 over its 0.8 floor, and those on the roof at 5.45, just above the stair top at 5.4.
  // The stairs rise towards smaller z and end at row 3.2, where a block 0.8 m deep fills the rest
  // of the way to the wall at row 3. The blades are declared with a final `false` and run once the
  // 'line' script switches them on, so the button, the hazard and the script step must keep that
  // same name.
  b.camera(4, 6.6, 1.2)
    // ── Logs along the fence, saws on them, and a lit yard to throw them across ──
    .decor('logs', 2.15, 5.4)
    .decor('logs', 2.15, 6.6)
    .block(2.15, 5.4, 0.9, 3.6, 1.2, '')
    .block(2.15, 6.6, 0.9, 3.6, 1.2, '')
    .block(4.6, 2.4, 2.4, 0.9, 0.8, 'wood')
    .prop('saw', 4.45, 2.4, { y: 0.82 })
    .prop('saw', 4.75, 2.4, { y: 0.82 })
    .streetlamp(5.2, 2.15)
    .streetlamp(7.4, 4.4, -Math.PI / 2)
    .streetlamp(8.6, 9.4, -Math.PI / 2)
    .streetlamp(19.6, 4.2, -Math.PI / 2)
    .streetlamp(19.4, 9.4, Math.PI)
    .prop('saw', 6.8, 3.4, { y: 0.02 })
    .prop('plank', 6, 5.2)
    .prop('plank', 6.2, 5.4, { yaw: 1.57 })
    .npc('fastzombie', 7, 7.4, { tag: 'first', sleep: true })
    .sign('ЛЕСОПИЛКА', 8.9, 3, 'n', { w: 0.1, h: 0.1 })

    // ── The hall ──
    .gap(9, 5, 'w', { at: 2, wide: 3, high: 3.2 })
    .gap(13, 6, 's', { at: 2, wide: 3, high: 3.2 })
    .lamp(11, 4.4, 4.6)
    .lamp(14.4, 4.4, 4.6)
    .lamp(17, 5.6, 4.6, { col: [0.9, 0.55, 0.3] })
    .block(11.5, 4.2, 6, 1.2, 0.9, 'wood')
    .block(14.5, 5.7, 6, 1.2, 0.9, 'wood')
    .block(15.4, 3.8, 4, 1.2, 0.9, 'metal_rust')
    .prop('saw', 11, 4.2, { y: 0.92, tag: 'saw 1' })
    .prop('saw', 11.5, 4.2, { y: 0.92, tag: 'saw 2' })
    .prop('saw', 12, 4.2, { y: 0.92, tag: 'saw 3' })
    .prop('saw', 14, 5.7, { y: 0.92 })
    .prop('saw', 14.5, 5.7, { y: 0.92 })
    .prop('saw', 15, 5.7, { y: 0.92 })
    .prop('canister', 16.9, 3.4)
    .prop('canister', 10, 6.4)
    .prop('barrel', 17, 6.5)
    .prop('crate', 9.6, 3.4, { contains: 'medkit' })
    .hazard('line', 'blades', 12.5, 4.9, 13.3, 5.5, 0.6, 1.1, false)
    .button('line', 10.4, 3, 'n')
    .hand('ПИЛОРАМА. ВИТЁК, РУКИ!', 10.8, 3, 'n', { y: 2.4, w: 3.4 })
    .npc('zombie', 16, 4.8, { tag: 'hall', sleep: true })
    .npc('zombie', 12.6, 6.4, { tag: 'hall', sleep: true })
    .npc('fastzombie', 14.6, 3.5, { tag: 'hall', sleep: true })
    .charger('health', 12.2, 3, 'n')

    // ── Up to the roof ──
    .stairs(18, 3.2, 19, 6, 'z-', 0, 5.4, 'wood')
    .block(18.5, 3.1, 4, 0.8, 5.4, 'wood')
    .gap(18, 6, 'n', { at: 2, wide: 3, high: 4.6 })
    .lamp(18.5, 5, 7.6, { bare: true, reach: 9 })
    .prop('boards', 18.4, 6, { tag: 'roof boards' })
    .prop('boards', 18.72, 6, { tag: 'roof boards' })

    // ── The dryer: hot, and not empty ──
    .gap(4, 8, 'n', { at: 1.5, wide: 1.6 })
    .lamp(5.2, 9, 3, { col: [1, 0.5, 0.25] })
    .hazard('stove', 'fire', 6.3, 8.1, 6.9, 8.7, 0, 1.2)
    .block(6.6, 8.4, 2.6, 2.6, 0.5, 'brick')
    .npc('fastzombie', 6, 9.6, { tag: 'dryer', sleep: true })
    .cache(6, 9, 7, 10)
    .item('medkit', 6.7, 9.7)
    .item('cell', 6.4, 9.8)
    .fridge(3.35, 9.6, { yaw: Math.PI / 2 })
    .prop('radiator', 3.4, 8.4, { yaw: 1.57 })
    .sign('СУШИЛКА', 4.9, 7, 's', { w: 1.8 })

    // ── The office ──
    .door(20, 5, 'w', { at: 2.5 })
    .lamp(21.6, 6, 2.6)
    .prop('table', 22, 5.8)
    .prop('chair', 22.2, 6.2)
    .prop('books', 21.9, 5.75, {
      y: 0.78,
      text: [
        ['Тетрадь бригады.', "The crew's notebook."],
        [
          '«23:00. Патроны отсырели. Витёк кашляет. Сидим в сушилке, семеро».',
          '"23:00. Cartridges are damp. Vitya\'s coughing. Seven of us, in the drying room."',
        ],
        [
          '«23:40. Юджин кричит во дворе. Звали. Не узнаёт».',
          '"23:40. Eugene\'s screaming in the yard. We called him. He doesn\'t know us."',
        ],
        [
          '«00:10. Витёк вышел к ним сам. Я на крышу. Рассвет в шесть».',
          '"00:10. Vitya went out to them. I\'m going up on the roof. Dawn\'s at six."',
        ],
      ],
    })
    .fridge(22.7, 6.7, { yaw: -Math.PI / 2 })
    .item('vial', 20.6, 6.7)
    .cache(20, 6.2, 21, 7)
    .prop('tv', 22.1, 5.8, { y: 0.78 })
    .npc('person', 21.4, 5.4, {
      speaker: 'foreman',
      yaw: -1.57,
      tag: 'foreman',
      lines: [
        ['Пилы бери. Хозяев у них нет.', 'Take the saws. Nobody owns them now.'],
        ['Быстрые… Саня и живой был быстрый.', 'Fast ones… Sanya was fast alive.'],
        ['На крышу не полезу. Нога. А ты лезь.', "I can't do the roof. My leg. You go up."],
      ],
    })

    // ── Sawdust, trees, and those who come ──
    .prop('plank', 14, 8.8, { y: 0.85 })
    .prop('bucket', 13, 9.4, { y: 0.85 })
    .cache(15, 9, 16, 10)
    .item('vial', 15.5, 9.5)
    .prop('saw', 12, 5.2, { y: 5.45 })
    .prop('saw', 14, 4.2, { y: 5.45 })
    .prop('saw', 15.6, 6, { y: 5.45 })
    .prop('saw', 10.6, 4, { y: 5.45 })
    .prop('barrel', 16.6, 3.6, { y: 5.45 })
    .prop('canister', 11.4, 6.4, { y: 5.45 })
    .prop('canister', 15, 3.5, { y: 5.45 })
    .prop('radiator', 13, 6.3, { y: 5.45 })
    .prop('washer', 17.4, 6.5, { y: 5.45 })
    .item('medkit', 13.4, 5, { y: 5.45 })
    .item('medkit', 16.4, 4.4, { y: 5.45 })
    .item('vial', 10, 6.2, { y: 5.45 });
  // Plants 44 trees on the raised rim: the first 24 along the north and south sides, the other 20
  // along the west and east.
  for (let at = 0; at < 44; at++) {
    // Odd and even turns go to opposite sides. Along the south, even turns give x 1.4, 3.4 and so
    // on, so 12 lands at 13.4 and 14 at 15.4, while 13, which would fall at 14.4 in the road
    // opening, goes north. Changing the parity or the starting x would put a tree in the gateway.
    // For the sides, the 0.48 step takes z from 2 at turn 24 to 2 + 19 * 0.48 = 11.12 at turn 43.
    const [c, r] = at < 24 ? [1.4 + at, at % 2 ? 1.4 : 11.5] : [at % 2 ? 1.5 : 24.5, 2 + (at - 24) * 0.48];
    // The 3.4 is the floor height of `t`; change it in the legend and the trees would float or
    // sink. Every third one is dead, starting with the first, and sizes go round through 1, 1.2,
    // 1.4 and 1.6.
    b.decor(at % 3 ? 'tree' : 'deadtree', c, r, { y: 3.4, size: 1 + (at % 4) * 0.2 });
  }
  // Each wave fills rows of three: x 19, 20.2 and 21.4 at z 8, then on to z 9.6, so the fifth of
  // 'wave3' stands at 20.2, 9.6. The waves reuse the same spots. The third body of the second and
  // third waves is a slow 'zombie', which makes ten fast ones and two slow in all. The wave's name
  // serves as both group and tag, and the 'roof' script calls on it to bring them in, set them
  // hunting and end them.
  for (const [wave, count] of [
    ['wave1', 3],
    ['wave2', 4],
    ['wave3', 5],
  ] as const)
    for (let at = 0; at < count; at++)
      b.npc(at === 2 && wave !== 'wave1' ? 'zombie' : 'fastzombie', 19 + (at % 3) * 1.2, 8 + Math.floor(at / 3) * 1.6, {
        dropGroup: wave,
        tag: wave,
      });

  // 'roof' starts above 5.2, a little under the 5.4 stair top, so arriving up there is enough.
  // From then on it is a fixed timetable and not a count of kills: the waits are 16, 10, 10, 12
  // and 12, or 60 together, and dawn comes whether or not anyone was beaten. The repeated
  // `besiege` steps renew the hunt between the waits. At dawn the three waves are killed by name,
  // which leaves out those tagged 'first', 'hall' and 'dryer'. The road opens after that, so the
  // way out stays shut during the siege.
  b.script(
    'arrive',
    ['start'],
    [
      ['wet'],
      ['music', 'saws'],
      goal('Войти в цех', 'Get into the hall'),
      hint('[flashlight]: фонарь.', '[flashlight]: torch.', 6),
      hint(
        '[slot2]: захват. [fire2]: взять пилу. [fire1]: бросить.',
        '[slot2]: the grip. [fire2]: take a saw. [fire1]: throw.',
        8,
      ),
      ['wait', 1.5],
      say(
        'foreman',
        'Стой. Скажи что-нибудь. …Ладно. Дышишь по-людски.',
        'Stop there. Say something. …All right. You breathe like a man.',
        4,
      ),
      say(
        'foreman',
        'Патроны сырые. Пилы сухие, на столах. Ты их только ровно бросай. Чтоб сразу.',
        "Cartridges are wet. Saws are dry, on the tables. Throw them level. So it's quick.",
        5,
      ),
    ],
  )
    .script('first', inArea(5, 3, 9, 7), [['hunt', 'first']])
    .script('hall', inArea(10, 3, 18, 7), [
      ['save'],
      ['wake', 'hall'],
      goal('Продержаться. Лучше всего наверху', 'Hold out. Best of all, up there'),
      ['wait', 3],
      say(
        'foreman',
        'Лестницу на крышу я заколотил. От своих. Ломай.',
        'I boarded up the roof ladder. Against my own. Break it.',
        4,
      ),
    ])
    .script(
      'line',
      ['button', 'line'],
      [
        ['hazard', 'line', true],
        ['sound', 'power_up'],
        say(
          'foreman',
          'Пилорама пошла! От стола отойди! От стола!',
          "The saw's running! Get off the table! Off the table!",
          3.4,
        ),
      ],
    )
    .script(
      'roof',
      ['above', 5.2],
      [
        goal('Дожить до рассвета', 'Live until dawn'),
        ['save'],
        ['music', 'fight2'],
        say(
          'foreman',
          'Вижу тебя. И их вижу. Это… это вся бригада.',
          "I see you. And I see them. That's… that's the whole crew.",
          3.6,
        ),
        ['group', 'wave1'],
        ['hunt', 'wave1'],
        ['wait', 16],
        ['group', 'wave2'],
        ...besiege,
        ['wait', 10],
        ...besiege,
        ['wait', 10],
        ['group', 'wave3'],
        ...besiege,
        ['wait', 12],
        ...besiege,
        ['wait', 12],
        ['weather', 'dawn'],
        ['kill', 'wave1'],
        ['kill', 'wave2'],
        ['kill', 'wave3'],
        ['music', 'dawn'],
        goal('Спуститься к дороге', 'Go down to the road'),
        ['open', 'road'],
        ['save'],
        say(
          'foreman',
          'Светает. Ложатся. Как дети, ей-богу.',
          "It's getting light. They're lying down. Like kids, I swear.",
          5,
        ),
        say(
          'foreman',
          'Дорога за опилками. Иди. Я их накрою чем-нибудь.',
          "Road's past the sawdust. You go. I'll find something to cover them.",
          4.2,
        ),
      ],
    );
  // Works on the builder it is given; nothing is taken from its result.
  adit(b);
  // Given in metres, as two opposite corners. The middle in x is 58, which is 14.5 cells of 4 m,
  // the centre of the opening in column 14, and z 43.8 to 44.1 straddles that row's north edge at
  // 44. It is locked and `use` is false, so the `open` step naming 'road' in the 'roof' script is
  // what lets one through; the tag must match there.
  b.def.doors.push({
    tag: 'road',
    type: 'slide',
    base: [56.5, -0.4, 43.8, 59.5, 2.6, 44.1],
    locked: true,
    use: false,
    tex: 'wood_dark',
  });
  // Hangs on the south side of the cell in front of the opening, at the door's own x of 14.5.
  b.sign('ДОРОГА', 14.5, 10, 's', { y: 2.9, w: 1.8 });
  b.dress('O', ['cabinet', 'heater', 'bench']);
  // Here too each character is a legend key: the yard's dirt and the grass on the rim.
  b.litter('yt', ['tuft', 'tuft', 'stones', 'sticks']);
  return b.done();
}
