/*
 * Builds the reactor chapter as one map: a reception, a lift shaft, an antechamber with two locks,
 * and the core room. The map is plain data, a grid of letters plus props, soldiers and scripts,
 * while react runs as a hook and judges where thrown balls end up. The two halves talk through
 * flags: react raises lock0, lock1 and hits, and the scripts wait on them to open the core door,
 * send in soldiers and start the ending. The ending raises finale, which switches react off.
 */
import type { Game } from '../rules/game.ts';
import { distXZ, vec } from '../rules/math.ts';
import { examination, letters } from './unlisted/c14.ts';
import { Build, dispensers, goal, grid, hint, inArea, m, say } from './util.ts';

/**
 * The middle of the K room: its columns run from 11 to 22 and its rows from 2 to 13, so the centre
 * is 16.5 by 7.5. The reactor decor and its block are placed with the same numbers written out, so
 * moving one means moving all of them.
 */
const core = { x: m(16.5), z: m(7.5) };
/**
 * Sets the last wait of the core script. The two waits before it are written as plain 2 and 4, and
 * the goal and the spoken lines say six in words, so a new value here has to be matched there.
 */
const enough = 6;
/** Two locks before the core want a ball each. */
const locks = [
  { x: m(9.5), z: m(5.4) },
  { x: m(9.5), z: m(10.6) },
];
/**
 * One ball place near each corner of the core room, already passed through m. The same list serves
 * twice: as pedestals while the map is built and as the places react gives to dispensers, so the
 * two can't drift apart.
 */
const spots = [
  { x: m(12.6), z: m(3.6) },
  { x: m(20.4), z: m(3.6) },
  { x: m(12.6), z: m(11.4) },
  { x: m(20.4), z: m(11.4) },
];

/** The Reactor. Balls into the core. Not into the ceiling; that has been checked. */
export function c14() {
  // Rectangles include both corners, so the last one is a single cell. It joins the reception to
  // the row of small rooms r, v, w, y and z above it. The player starts at x 10.7 in r and has to
  // walk west through them all to reach that cell.
  const cells = grid(24, 16, ' ')
    .rect('P', 1, 6, 5, 9)
    .rect('S', 6, 7, 7, 8)
    .rect('U', 8, 5, 10, 10)
    .rect('K', 11, 2, 21, 12)
    .rect('r', 9, 2, 10, 4)
    .rect('v', 7, 2, 8, 4)
    .rect('w', 5, 2, 6, 4)
    .rect('y', 3, 2, 4, 4)
    .rect('z', 1, 2, 2, 4)
    .rect('P', 2, 5, 2, 5);
  // Floors and ceilings are absolute heights, not room heights: K goes from 8 to 27, which leaves
  // 19 of space. The spread of letters stands last, so a letter defined there would win over one
  // of the same name here.
  const b = new Build(
    cells.rows(),
    {
      ' ': { f: 29, closed: true },
      P: { t: 'dominion_floor', w: 'dominion_wall', c: 5, ct: 'dominion', walled: true },
      S: { t: 'metal', w: 'dominion_wall', c: 16, ct: 'dominion', room: 'shaft' },
      U: { f: 8, t: 'dominion_floor', w: 'dominion_wall', c: 12, ct: 'dominion', room: 'shaft' },
      K: { f: 8, t: 'dominion_floor', w: 'dominion_wall', c: 27, ct: 'dominion', walled: true },
      ...letters,
    },
    'void',
    { x: 10.7, z: 3.4, yaw: -1.57 },
    { suit: true, superGG: true, weapons: ['gravgun'] },
  );
  const blue = { col: [0.45, 0.7, 1] as const };
  // Positions are in cells, sizes and heights in world units. The shaft lift starts at 0.25 and
  // travels 7.78, ending at 8.03, a hair above the floor of 8 it has to meet; change either floor
  // and the travel must follow. The core door is locked and refuses use, so it depends on the
  // locks script to open it.
  b.camera(12, 10.6, 1.6)
    // ── The reception ──
    .lamp(2.5, 7, 4.6, blue)
    .lamp(4.8, 9, 4.6, blue)
    .block(3.6, 7.2, 1, 5, 1.1, 'dominion')
    .prop('chair', 4.2, 7.2, { yaw: -1.57 })
    .prop('soda', 1.4, 9.4, { yaw: Math.PI / 2 })
    .prop('table', 2.2, 9.5)
    .fridge(5.6, 9.5, { yaw: -Math.PI / 2 })
    .poster(2, 6, 'n')
    .poster(1, 7.5, 'w', 'screen', 1.2, 1)
    .sign('ПРИЁМНАЯ. ВАС ЖДУТ', 3.6, 6, 'n', { y: 3, w: 3 })
    .npc('person', 4.6, 7.4, {
      tag: 'director',
      speaker: 'director',
      yaw: -1.57,
      lines: [
        ['Я только улыбаюсь. Меня для этого сюда посадили.', "I only smile. It's what they put me here for."],
        [
          'Вы очень важны для нас. Для них. Я тут один.',
          "You are very important to us. To them. There's just me here.",
        ],
        [
          'Реактор не трогайте, пожалуйста. У меня на пульте дочка. Фотография.',
          "Please don't touch the reactor. My daughter's on the console. Her photograph.",
        ],
        [
          'Хорошо, я подумаю. …Слушайте, а там ещё лето?',
          "All right, I'll think about it. …Tell me, is it still summer out there?",
        ],
      ],
    })
    .npc('soldier', 5.4, 6.6, { tag: 'reception', yaw: -1.57 })
    .npc('soldier', 5.4, 9, { tag: 'reception', yaw: -1.57 })
    .charger('suit', 2, 9, 's')
    .charger('health', 3, 9, 's')
    .gap(6, 7, 'w', { at: 3, wide: 3, high: 3.4 })
    .cache(1, 9, 2, 10)
    .item('cell', 1.8, 9.7)

    // ── The shaft ──
    .lift('shaft', 6.1, 7.05, 7.9, 8.95, 0.25, [0, 7.78, 0], 0.14, 'dominion')
    .button('lift', 6.5, 8, 's', { again: true })
    .lamp(7, 8, 14, { ...blue, reach: 16 })
    .lamp(9.5, 8, 3.4, blue)
    .lamp(9.5, 5.8, 3.6, blue)
    .lamp(9.5, 10.2, 3.6, blue)
    .block(9.5, 5.3, 1.6, 1, 1.4, 'synth_dark')
    .block(9.5, 10.7, 1.6, 1, 1.4, 'synth_dark')
    .sign('ШАР СЮДА', 9.5, 5, 'n', { y: 2.2, w: 1.8, glow: true })
    .sign('И СЮДА', 9.5, 10, 's', { y: 2.2, w: 1.8, glow: true })
    .door(11, 7, 'w', {
      tag: 'core',
      type: 'slide',
      locked: true,
      use: false,
      at: 4,
      wide: 4,
      high: 3.4,
      tex: 'dominion',
    })
    .npc('soldier', 9.6, 7.4, { tag: 'shaft', yaw: -1.57 })
    .npc('soldier', 9.8, 8.6, { tag: 'shaft', yaw: -1.57 })

    // ── The core ──
    .decor('reactor', 16.5, 7.5, { y: 8 })
    .block(16.5, 7.5, 4.6, 4.6, 1, '')
    .lamp(13, 4, 15, { ...blue, reach: 24, bare: true })
    .lamp(20, 4, 15, { ...blue, reach: 24, bare: true })
    .lamp(13, 11, 15, { ...blue, reach: 24, bare: true })
    .lamp(20, 11, 15, { ...blue, reach: 24, bare: true })
    .lamp(16.5, 7.5, 4, { ...blue, reach: 20, bare: true })
    .block(13.4, 6, 1, 5, 1.4, 'dominion')
    .block(19.6, 9, 1, 5, 1.4, 'dominion')
    .block(15, 10.6, 5, 1, 1.4, 'dominion')
    .block(18, 4.4, 5, 1, 1.4, 'dominion')
    .fridge(21.5, 2.5, { yaw: -1.57 })
    .charger('health', 14, 12, 's')
    .charger('suit', 19, 12, 's')
    .charger('health', 19, 2, 'n')
    .cache(21, 11.6, 22, 13)
    .item('medkit', 21.6, 12.6)
    .cache(11, 2, 12, 3)
    .item('medkit', 11.5, 2.5)
    .sign('НЕ В ПОТОЛОК', 16.5, 2, 'n', { y: 4, w: 3.4, h: 0.8, glow: true });
  // block wants cells, while spots holds world units, hence the division by 4. The base height 8
  // is the floor of the core room.
  for (const s of spots) b.block(s.x / 4, s.z / 4, 1.4, 1.4, 0.3, 'synth_dark', 8);
  // Three waves of 3, 4 and 5 soldiers. The group names must match the group, hunt and kill steps
  // of the core script, which names each wave separately; a wave added here needs its own steps
  // there.
  for (const [group, places] of [
    [
      'first',
      [
        [20, 5],
        [20.6, 9],
        [14, 11.4],
      ],
    ],
    [
      'second',
      [
        [12.6, 5],
        [20.6, 10.4],
        [18, 11.6],
        [15, 3],
      ],
    ],
    [
      'third',
      [
        [12.4, 9.6],
        [20.8, 6],
        [17, 11.8],
        [19.4, 3.2],
        [13.4, 3.4],
      ],
    ],
  ] as const)
    for (const [c, r] of places) b.npc('soldier', c, r, { dropGroup: group });

  // One button drives the lift both ways: the state of the shaft picks the script, and each script
  // puts button:lift back to 0. Left raised, the flag would suit the opposite script as soon as
  // the state flipped, and the lift would turn round. The called script helps a player who stands
  // below while the platform is up: it lowers it, then waits 8 before it may act again. In the
  // core script finale is raised before the soldiers are killed, so balls still in flight no
  // longer count.
  b.script('arrive', inArea(1, 6, 6, 10), [
    ['save'],
    goal('Подняться к ядру', 'Go up to the core'),
    ['wait', 1.2],
    say(
      'director',
      'Проходите! Вам здесь так… Проходите. Мне велели улыбаться.',
      'Come in! You are so very… Come in. They told me to smile.',
      4,
    ),
  ])
    .script(
      'lift up',
      ['all', ['flag', 'button:lift'], ['not', ['open', 'shaft']]],
      [
        ['open', 'shaft'],
        ['flag', 'button:lift', 0],
      ],
      { repeat: true },
    )
    .script(
      'lift down',
      ['all', ['flag', 'button:lift'], ['open', 'shaft']],
      [
        ['close', 'shaft'],
        ['flag', 'button:lift', 0],
      ],
      { repeat: true },
    )
    .script(
      'called',
      ['all', inArea(5, 7, 6, 9), ['open', 'shaft'], ['not', ['above', 3]]],
      [
        ['close', 'shaft'],
        ['wait', 8],
      ],
      { repeat: true },
    )
    .script('locks', inArea(8, 5, 11, 11), [
      ['save'],
      goal('Два шара в два замка', 'Two balls into two locks'),
      say(
        'kira',
        'Шары тут выдают сами. Один наверху, другой ниже по коридору. Я чертила. Я помню.',
        'It hands out the balls itself. One up there, one down the corridor. I drew this place. I remember.',
        5.6,
      ),
      ['until', ['all', ['flag', 'lock0'], ['flag', 'lock1']]],
      ['open', 'core'],
      ['save'],
      goal('К ядру', 'To the core'),
    ])
    .script('core', inArea(11.2, 2, 22, 13), [
      ['save'],
      ['music', 'charged'],
      goal('Шесть шаров в ядро', 'Six balls into the core'),
      say(
        'kira',
        'Вот оно. Шары по углам. Взял, прицелился, в ядро. Шесть раз. Я считать буду, чтоб не думать.',
        "There it is. Balls in the corners. Take, aim, into the core. Six times. I'll count, so I needn't think.",
        5.8,
      ),
      hint('Не в потолок.', 'Not the ceiling.', 5),
      ['group', 'first'],
      ['hunt', 'first'],
      ['until', ['flag', 'hits', 2]],
      say(
        'concord',
        'Ядро благодарит вас за внимание и просит перестать.',
        'The core thanks you for your interest and asks you to stop.',
        3.8,
      ),
      ['group', 'second'],
      ['hunt', 'second'],
      ['until', ['flag', 'hits', 4]],
      say(
        'concord',
        'Мы готовы обсудить любые ваши пожелания. Любые. Пожалуйста.',
        'We are ready to discuss any wishes you may have. Any. Please.',
        4.2,
      ),
      ['group', 'third'],
      ['hunt', 'third'],
      ['until', ['flag', 'hits', enough]],
      ['flag', 'finale'],
      ['flag', 'safe'],
      ['kill', 'first'],
      ['kill', 'second'],
      ['kill', 'third'],
      ['flash', 1, 1, 1, 2],
      ['shake', 1, 8],
      ['sound', 'explosion'],
      goal('Постоять', 'Stand there for a moment'),
      say(
        'concord',
        'Согласие всегда… всегда… Макар? Свет в коридоре не гаси.',
        'The Concord is always… always… Makar? Leave the hall light on.',
        4,
      ),
      ['flash', 0.5, 0.8, 1, 2],
      ['sound', 'ball_explode'],
      say(
        'kira',
        'Тихо. …Слышишь? Это просто тихо. Я забыла, как это.',
        "It's quiet. …Hear that? It's just quiet. I'd forgotten what it's like.",
        4.6,
      ),
      say(
        'watchman',
        'Слышал. Её голос… её. Горит свет, Тоня. Горит.',
        "I heard. That was her… that was her. The light's on, Tonya. It's on.",
        4.4,
      ),
      say(
        'watchman',
        'Халат твой тут висит, Ночной. Пропуск в кармане. Заходи.',
        "Your coat's here, Nights. The pass is in the pocket. Come on in.",
        4,
      ),
      ['wait', 1.5],
      say(
        'radio',
        'Ночной? Я на улицу вышла. Сама. …Теперь можно вслух. Что там было написано, на стене?',
        "Nights? I've gone outside. By myself. …You can say it out loud now. What was it, on the wall?",
        6,
      ),
      ['flash', 1, 1, 1, 3],
      ['wait', 1.5],
      ['credits'],
    ])
    .hook(react);
  // Fills the small rooms whose letters were spread into the legend above; both come from the same
  // module and belong together.
  examination(b);
  b.dress('PUK', ['rack', 'pipes']);
  return b.done();
}

/** What the player throws into the core stays there, and the core minds. */
function react(game: Game, dt: number): void {
  // Once the ending has begun no ball is counted and no dispenser is served.
  if (game.flag('finale')) return;
  // Height 7 lies between the reception floor and the upper floor at 8, so nothing is dispensed
  // until the player has come up. Past column 11 the four corners are served, before it the single
  // place between the two locks.
  if (game.player.superGG && game.player.pos.y > 7) {
    const isInside = game.player.pos.x > m(11);
    dispensers(game, dt, isInside ? spots : [{ x: m(9.5), z: m(8), y: 8 }]);
  }
  // The position in the list makes the flag name, lock0 and lock1, and the locks script waits for
  // exactly these two. A third lock would need its flag added to that wait.
  for (const [index, lock] of locks.entries()) {
    // A ball has to be thrown and let go to count; one still in the player's grip or waiting at
    // its dispenser does not. The distance is flat, so height makes no difference here.
    const ball = game.props.find(
      ({ type, dead, held, thrownBy, pos }) =>
        type === 'dominion_ball' && !dead && !held && thrownBy && distXZ(pos, lock) < 1.7,
    );
    // A lock that has had its ball takes no second one; the ball flies on.
    if (!ball || game.flag(`lock${index}`)) continue;
    ball.dead = true;
    game.flags[`lock${index}`] = 1;
    game.fx.sparks(ball.pos, 20, [0.7, 0.85, 1]);
    game.sound('ball_explode', ball.pos);
  }
  for (const ball of game.props) {
    if (ball.type !== 'dominion_ball' || ball.dead || ball.held || !ball.thrownBy || distXZ(ball.pos, core) > 2.4)
      continue;
    // Height is measured from the core room's floor, and 0.8 to 16 counts, ends included. A ball
    // at y 20 gives 12 and scores; one at y 25 gives 17 and doesn't, which keeps shots near the
    // ceiling at 27 out of the count.
    const height = ball.pos.y - 8;
    if (height < 0.8 || height > 16) continue;
    // Marked dead before anything else, or the same ball would score again on every tick it spent
    // inside the column.
    ball.dead = true;
    game.flags.hits = game.flag('hits') + 1;
    // The burst is drawn on the core's axis at the ball's own height, not at the edge where the
    // ball came in.
    const at = vec(core.x, ball.pos.y, core.z);
    game.fx.sparks(at, 30, [0.7, 0.85, 1]);
    game.addDynLight(at, [0.6, 0.8, 1.1], 20, 0.6);
    game.sound('ball_explode', at);
    game.emit({ type: 'shake', amount: 0.6, dur: 1 });
    game.emit({ type: 'flash', col: [0.7, 0.85, 1], dur: 0.4 });
  }
}
