/*
 * Builds a chapter that leads from a vault through a switch room, a gallery around a drop and a
 * bridge to a queue of enemies before the last door. Each stage ends in a script that opens the
 * next door and saves. The scripts and the hook feed talk through flags: the button of the switch
 * room sets 'button:gallery', which starts feed, and feed sets 'bridge' when a ball has been put
 * into the socket, which starts the script that moves the bridge.
 */
import type { Game } from '../rules/game.ts';
import { distXZ, vec } from '../rules/math.ts';
import { billiards, letters } from './unlisted/c13.ts';
import { Build, dispensers, goal, hint, inArea, m, say } from './util.ts';

/**
 * Must match the block at 20.5, 3.1 in the map below, which is what the player sees as the socket.
 * Here the place is already in world units, because feed compares it with the positions of props.
 */
const socket = { x: m(20.5), z: m(3.1) };
/**
 * Two places in the gallery, one beyond the bridge and one in the queue room, all in world units
 * for dispensers. They have to stay above row 15, where feed stops working.
 */
const spots = [
  { x: m(16.5), z: m(7.5) },
  { x: m(24.5), z: m(7.5) },
  { x: m(30.5), z: m(4.5) },
  { x: m(33.4), z: m(9.6) },
];

/** Overcharge. They take everything away, except for what turns blue. */
export function c13() {
  // The gallery G spans columns 15 to 26 and rows 1 to 8, with a pit of x cells in the middle
  // whose floor is at -14. Three B cells in row 4 are just as deep and part the gallery from the
  // room M, and that is the gap the bridge has to close. The map also uses the letter b, which has
  // no entry in the legend here and comes from letters, so the spread is needed for the lower
  // rows.
  const b = new Build(
    [
      '                                   ',
      ' VVVVV  WWWWW  GGGGGGGGGGGG        ',
      ' VVVVVCCWWWWWCCGGGGGGGGGGGG   MMMM ',
      ' VVVVV  WWWWW  GGGGGGGGGGGG   MMMM ',
      ' VVVVV  WWWWW  GGGxxxxxxGGGBBBMMMM ',
      '               GGGxxxxxxGGGxxxMMMM ',
      '               GGGxxxxxxGGGxxxMMMM ',
      '               GGGGGGGGGGGG   MMMM ',
      '               GGGGGGGGGGGG   QQQQ ',
      '                              QQQQ ',
      '                              QQQQ ',
      '                              QQQQ ',
      '                              QQQQ ',
      '                              QQQQ ',
      '                                 E ',
      '                            bbbbbb ',
      '                            bbbbbb ',
      '                            bbbbbb ',
      '                           xbbbbbb ',
      '                                   ',
    ],
    {
      V: { t: 'dominion_floor', w: 'dominion_wall', c: 5, ct: 'dominion', walled: true },
      C: { t: 'dominion_floor', w: 'dominion_wall', c: 3.4, ct: 'dominion' },
      W: { t: 'dominion_floor', w: 'dominion_wall', c: 4.4, ct: 'dominion', walled: true },
      G: { t: 'dominion_floor', w: 'dominion_wall', c: 9, ct: 'dominion' },
      x: { f: -14, t: 'synth_dark', w: 'dominion_wall', c: 9, ct: 'dominion', closed: true },
      B: { f: -14, t: 'synth_dark', w: 'dominion_wall', c: 9, ct: 'dominion' },
      M: { t: 'dominion_floor', w: 'dominion_wall', c: 9, ct: 'dominion' },
      Q: { t: 'dominion_floor', w: 'dominion_wall', c: 5, ct: 'dominion', walled: true },
      E: { t: 'metal', w: 'dominion_wall', c: 3.4, ct: 'dominion', walled: true },
      ...letters,
    },
    'void',
    { x: 1.7, z: 3, yaw: 1.57 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun', 'pulsar', 'rpg'] },
  );
  // Without 'as const' the colour would be typed as a list of numbers of any length instead of
  // three fixed ones. The large lamps spread this object and add a reach of their own.
  const blue = { col: [0.45, 0.7, 1] as const };
  // The bridge starts over the gallery floor, from 24.2 to 27.1, and slides by 2.95 cells, which
  // brings it to 27.15 and 30.05. That covers the gap between 27 and 30, so its size and its path
  // must be changed together. Tags tie the rest to the scripts: they wait for 'far', 'queue' and
  // 'queue front' to be cleared, whereas the soldiers tagged 'switch' and the gallery guards may
  // be passed by. The seven in the queue are passive and stand still for the 'hunt' steps to rouse
  // them.
  b.camera(16, 2, 1.1)
    // ── The vault ──
    .lamp(2.4, 2.2, 4.6, blue)
    .lamp(4.6, 4, 4.6, blue)
    .block(3.4, 3, 2.4, 2.4, 0.3, 'dominion')
    .decor('teleporter', 3.4, 3, { tag: 'charge', y: 0.02 })
    .prop('crate', 1.4, 1.5)
    .prop('crate', 1.4, 1.8)
    .prop('barrel', 5.4, 4.5)
    .fridge(1.4, 4.5, { yaw: Math.PI / 2, light: true })
    .sign('ХРАНИЛИЩЕ. СДАЙТЕ ВСЁ ДОРОГОЕ', 3.5, 1, 'n', { y: 3.4, w: 3.4 })
    .door(5, 2, 'e', { tag: 'vault', type: 'slide', locked: true, use: false, at: 2, wide: 2 })
    .lamp(7, 2.5, 3, blue)
    .charger('suit', 6.5, 2, 's')

    // ── The switch room: three who have not yet grown polite ──
    .gap(8, 2, 'w', { at: 2, wide: 2 })
    .lamp(10.5, 2.4, 4, blue)
    .lamp(10.5, 4.2, 4, blue)
    .block(10.5, 1.4, 12, 0.8, 2.2, 'synth_dark')
    .block(10.5, 3.4, 3, 1, 1.2, 'dominion')
    .prop('radiator', 8.4, 4.4)
    .prop('canister', 12.4, 1.9)
    .npc('soldier', 11.6, 2.2, { tag: 'switch', yaw: -1.57 })
    .npc('soldier', 11.8, 4.2, { tag: 'switch', yaw: -1.57 })
    .npc('soldier', 9.6, 4.4, { tag: 'switch', yaw: -1.57 })
    .button('gallery', 11.5, 4, 's')
    .sign('ЩИТОВАЯ', 10.5, 4, 's', { y: 2.6, w: 2 })
    .cache(8, 4, 9, 5)
    .item('medkit', 8.4, 4.8)
    .charger('health', 9, 4, 's')
    .gap(12, 2, 'e', { at: 2, wide: 2 })
    .door(14, 2, 'e', { tag: 'gallery', type: 'slide', locked: true, use: false, at: 2, wide: 3.6, high: 3.2 })
    .lamp(13.6, 2.5, 3, blue)

    // ── The gallery around the drop ──
    .lamp(16, 2.5, 7.5, { ...blue, reach: 18 })
    .lamp(20.5, 2, 7.5, { ...blue, reach: 18 })
    .lamp(25, 2.5, 7.5, { ...blue, reach: 18 })
    .lamp(16, 7.5, 7.5, { ...blue, reach: 18 })
    .lamp(20.5, 7.6, 7.5, { ...blue, reach: 18 })
    .lamp(25, 7.5, 7.5, { ...blue, reach: 18 })
    .block(17.6, 2.4, 1, 4, 1.3, 'dominion')
    .block(23.4, 2.4, 1, 4, 1.3, 'dominion')
    .block(20.5, 8, 6, 1, 1.3, 'dominion')
    .prop('barrel', 16, 4.6)
    .prop('barrel', 25.6, 5)
    .prop('canister', 19, 1.6)
    .prop('canister', 22.2, 8.4)
    .fridge(26.6, 1.5, { yaw: -1.57 })
    .npc('soldier', 18.6, 2, { tag: 'gallery guard' })
    .npc('soldier', 22.6, 1.8, { tag: 'gallery guard' })
    .npc('soldier', 25, 3, { tag: 'gallery guard' })
    .npc('soldier', 17, 7.6, { tag: 'gallery guard' })
    .npc('soldier', 24, 8, { tag: 'gallery guard' })
    .npc('patrolhelm', 20.5, 7.4, { tag: 'gallery guard' })
    .npc('turret', 26, 6.4, { tag: 'gallery turret', yaw: -2.4 })
    .cache(15, 7.6, 16, 9)
    .item('medkit', 15.5, 8.4)
    .item('cell', 15.8, 8.6)
    .charger('suit', 19, 8, 's')
    .charger('health', 22, 8, 's')
    // ── The socket that wants a ball, and the bridge ──
    .block(20.5, 3.1, 1.6, 1.6, 1.4, 'synth_dark')
    .sign('МОСТ: ВЛОЖИТЕ ШАР', 20.5, 1, 'n', { y: 3.2, w: 3, glow: true })
    .lift('bridge', 24.2, 4.1, 27.1, 4.9, 0, [m(2.95), 0, 0], 0.4, 'dominion')
    .lamp(31, 3, 7.5, { ...blue, reach: 18 })
    .lamp(33, 6, 7.5, { ...blue, reach: 18 })
    .npc('soldier', 32, 3, { tag: 'far', yaw: -1.57 })
    .npc('soldier', 32.4, 5.4, { tag: 'far', yaw: -1.57 })
    .npc('soldier', 31.4, 6.8, { tag: 'far', yaw: -1.57 })
    .cache(33, 7, 34, 8)
    .item('medkit', 33.6, 7.6)
    .sign('К РЕАКТОРУ. ВАМ ПОМОГУТ', 32, 7, 's', { y: 4.2, w: 3.6, glow: true })
    .door(31, 7, 's', { tag: 'far', type: 'slide', locked: true, use: false, at: 4, wide: 3 })

    // ── The queue: seven before you, and the door waits until there is none ──
    .lamp(31.2, 9.2, 4.6, blue)
    .lamp(33, 9.8, 4.6, blue)
    .lamp(31.2, 12.2, 4.6, blue)
    .lamp(33, 12.8, 4.6, blue)
    .block(31.4, 10.1, 11, 0.2, 1.1, 'hazard')
    .block(32.6, 11.9, 11, 0.2, 1.1, 'hazard')
    .block(33, 8.9, 2, 1, 1.4, 'dominion')
    .button('ticket', 30, 8, 'w')
    .sign('НАЖМИТЕ, И К ВАМ ВЫЙДУТ', 30, 8.5, 'w', { y: 2.4, w: 2, glow: true })
    .charger('health', 30, 9, 'w')
    .charger('suit', 33, 8, 'e')
    .npc('patrolhelm', 33.3, 10.8, { tag: 'queue', passive: true, yaw: -1.57 })
    .npc('patrolhelm', 32.6, 11, { tag: 'queue', passive: true, yaw: -1.57 })
    .npc('patrolhelm', 31.9, 10.8, { tag: 'queue', passive: true, yaw: -1.57 })
    .npc('patrolhelm', 31.2, 11, { tag: 'queue', passive: true, yaw: -1.57 })
    .npc('soldier', 30.6, 12.8, { tag: 'queue front', passive: true, yaw: 1.57 })
    .npc('soldier', 31.4, 12.9, { tag: 'queue front', passive: true, yaw: 1.57 })
    .npc('soldier', 32.2, 12.8, { tag: 'queue front', passive: true, yaw: 1.57 })
    .item('medkit', 30.4, 13.6)
    .door(33, 13, 's', { tag: 'turn', type: 'slide', locked: true, use: false, at: 2, wide: 2.4 })
    .sign('К РЕАКТОРУ', 33.5, 13, 's', { y: 3.6, w: 2.2, glow: true })
    .lamp(33.5, 14.5, 3);

  // The vault door opens after 'seize' and 'super', so nobody leaves before the device has been
  // changed, and the save that follows holds the new state. The area 3, 2.6 to 3.9, 3.5 lies
  // around the teleporter at 3.4, 3. In 'ticket' the four tagged 'queue' are roused first and the
  // three tagged 'queue front' after them; the spoken numbers, seven and then three, have to be
  // kept in step with the enemies placed above. The door 'turn' opens once both groups are
  // cleared.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'reactor'],
      goal('Встать на площадку и ждать', 'Stand on the platform and wait'),
      ['wait', 1.5],
      say(
        'concord',
        'Добро пожаловать в хранилище! Сдайте, пожалуйста, всё, что вам дорого.',
        'Welcome to the vault! Please hand in everything that is dear to you.',
        4.4,
      ),
      ['until', inArea(3, 2.6, 3.9, 3.5)],
      ['flag', 'on:charge'],
      ['sound', 'field'],
      ['seize'],
      ['shake', 0.3, 3],
      say(
        'concord',
        'Спасибо! Оранжевый прибор уничтожается. Уничтожается. Приносим извинения за ожидание.',
        'Thank you! The orange device is being destroyed. It is being destroyed. We apologize for the delay.',
        5.6,
      ),
      ['super'],
      ['flash', 0.4, 0.7, 1, 1],
      ['sound', 'ball_explode'],
      ['flag', 'on:charge', 0],
      ['music', 'charged'],
      ['open', 'vault'],
      ['save'],
      say(
        'kira',
        'Он синий… Нет. Нет-нет. Он теперь людей берёт. Я же это убирала, Ночной. Я это своими руками убирала!',
        "It's blue… No. No, no. It takes people now. I took that out, Nights. I took that out with my own hands!",
        6.4,
      ),
      goal('Выйти через щитовую', 'Leave through the switch room'),
      hint('Оба курка сразу. Солдат он теперь тоже берёт.', 'Both triggers. It takes soldiers now, too.', 6),
    ],
  )
    .script(
      'gallery',
      ['button', 'gallery'],
      [
        ['open', 'gallery'],
        ['save'],
        goal('Вложить шар в гнездо моста', 'Put a ball into the socket of the bridge'),
        say(
          'concord',
          'Просим вернуть прибор. Назовите любую сумму. Назовите любое имя.',
          'Kindly return the device. Name any sum. Name anyone.',
          4.4,
        ),
      ],
    )
    .script('hint', inArea(15, 1, 27, 9), [
      say(
        'kira',
        'Шары летят сами. Лови и в гнездо, у обрыва. А людей… Людей не надо, если сможешь.',
        'The balls fly by themselves. Catch them, put one in the socket at the edge. And people… Leave the people, if you can.',
        6.6,
      ),
    ])
    .script(
      'bridge',
      ['flag', 'bridge'],
      [
        ['open', 'bridge'],
        ['save'],
        goal('Через мост', 'Across the bridge'),
        say(
          'kira',
          'Пошёл мост. Вниз не смотри. Я один раз посмотрела.',
          "The bridge is moving. Don't look down. I did, once.",
          4,
        ),
      ],
    )
    .script(
      'far',
      ['all', inArea(30, 2, 34, 8), ['clear', 'far']],
      [
        ['open', 'far'],
        ['save'],
        say(
          'concord',
          'К реактору, пожалуйста! Нажмите кнопку, и вам помогут.',
          'This way to the reactor! Press the button, and somebody will help you.',
          4.4,
        ),
        goal('Нажать кнопку у входа', 'Press the button by the entrance'),
      ],
    )
    .script(
      'ticket',
      ['button', 'ticket'],
      [
        say(
          'concord',
          'Спасибо за обращение! К вам выходят семь специалистов.',
          'Thank you for getting in touch! Seven specialists are on their way out to you.',
          4.6,
        ),
        goal('Принять специалистов', 'Receive the specialists'),
        say('soldier', 'Чем можем помочь? Лежать!', 'How may we help you? Get down!', 2.4),
        ['music', 'machine'],
        ['hunt', 'queue'],
        ['until', ['clear', 'queue']],
        say('concord', 'Осталось трое. Благодарим за терпение.', 'Three remain. Thank you for your patience.', 3),
        ['hunt', 'queue front'],
        ['until', ['clear', 'queue front']],
        ['open', 'turn'],
        ['save'],
        say(
          'concord',
          'Специалисты закончились. Проходите, реактор вас примет.',
          'We have run out of specialists. Go ahead, the reactor will see you now.',
          4.4,
        ),
        goal('Дальше', 'Go on'),
      ],
    )
    .hook(feed);
  // Has to come before done, as it works on the same builder. The cells it belongs with are
  // described by letters from the same module.
  billiards(b);
  // The corridors C and E and the queue room Q are not named here, nor are the pit cells.
  b.dress('VWGM', ['rack', 'pipes', 'locker']);
  return b.done();
}

/** Balls come by themselves, and one of them belongs into the bridge. */
function feed(game: Game, dt: number): void {
  // Three conditions hold the balls back: the device must have been changed, the button in the
  // switch room pressed, and the player still above row 15, where the b cells of the map begin.
  // Past that row neither the dispensers nor the socket are looked after.
  if (!game.player.superGG || !game.flag('button:gallery') || game.player.pos.z > m(15)) return;
  // Comes before the test of the bridge, so the balls keep coming when the bridge is already out.
  // They are wanted beyond it too, as two of the four spots lie there.
  dispensers(game, dt, spots);
  // The socket takes one ball. Later ones that fly past it are left alone, and the effects below
  // are not repeated.
  if (game.flag('bridge')) return;
  // A ball counts when it has been thrown by somebody and let go, so one that merely drifts by
  // from a dispenser does not move the bridge. The distance is measured on the ground plane, which
  // is why height has a limit of its own: a ball 1.2 to the side at height 3.5 is taken, the same
  // ball at height 4.5 is not.
  const ball = game.props.find(
    ({ type, dead, held, thrownBy, pos }) =>
      type === 'dominion_ball' && !dead && !held && thrownBy && distXZ(pos, socket) < 1.9 && pos.y < 4,
  );
  // Nothing has been changed up to here, so the search simply starts afresh on the next call.
  if (!ball) return;
  // The ball is used up. Left alive, it would go on flying after the socket has accepted it.
  ball.dead = true;
  // The script 'bridge' waits for this very name and does the rest: it slides the bridge out,
  // saves and sets the new goal.
  game.flags.bridge = 1;
  // The block of the socket is 1.4 high, so the sparks, the light and the sound are placed a
  // little above its top, between 1.5 and 2, and not inside it.
  game.fx.sparks(vec(socket.x, 1.6, socket.z), 24, [0.6, 0.8, 1]);
  game.addDynLight(vec(socket.x, 2, socket.z), [0.5, 0.8, 1], 14, 0.6);
  game.sound('ball_explode', vec(socket.x, 1.5, socket.z));
}
