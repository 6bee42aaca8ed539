import { letters, lostProperty } from './unlisted/c01.ts';
import { area, Build, goal, hint, inArea, say } from './util.ts';

/** The Lodge. A door that will not open, a stool and a shelf; then a crowbar, a wrong door, and the first who disagree. */
export function c01() {
  const b = new Build(
    [
      '                                  ',
      ' LL  GGGGG   PPPP                 ',
      ' LL  GGGGG   PPPP            oooo ',
      ' LLHHHHHHHHHHHHHHH           oooo ',
      '   HHHHHHHHHHHHHHH FFFFFTTTUUoooo ',
      '   SS BBBBBB EEE NNFFFFFTTTUUoooo ',
      '   SS BBBBBB EEE NNFFFFFTTTUUoooo ',
      '      BBBBBB   E            Woooo ',
      '               V  hhhiiihhhhhoooo ',
      '                     iii          ',
      '                                  ',
      '                                  ',
    ],
    {
      L: { t: 'parquet', w: 'plaster_green', c: 5, walled: true },
      H: { t: 'tile', w: 'plaster_green', c: 3.6 },
      G: { t: 'parquet', w: 'plaster', c: 3.6, walled: true },
      S: { t: 'concrete', w: 'plaster', c: 3, walled: true },
      B: { t: 'tile', w: 'tile_green', c: 3.2, walled: true },
      P: { t: 'metal', w: 'dominion_wall', c: 3.4, walled: true },
      E: { t: 'tile', w: 'plaster_green', c: 3.2, walled: true },
      V: { t: 'tile', w: 'brick', c: 3.2, room: 'E' },
      N: { t: 'concrete', w: 'brick', c: 3, walled: true },
      ...letters,
    },
    'night',
    { x: 2.3, z: 3.7, yaw: 3.3 },
  );

  // ── The lodge: a locked door, a shelf too high, and a stool ──
  b.camera(1.35, 3.6, 2.5)
    .door(2, 3, 'e', {
      tag: 'key',
      locked: true,
      at: 1.5,
      says: ['Заперто. Ключ на полке. Полка наверху.', 'Locked. The key is on the shelf. The high one.'],
    })
    .block(1.9, 1.7, 2.2, 0.4, 3.8, 'bookcase')
    .prop('box', 1.9, 1.7, { tag: 'keybox', contains: 'key', y: 3.81 })
    .prop('stool', 2.3, 2.4, { tag: 'first stool' })
    .prop('chair', 1.4, 3.45, { yaw: 2.6 })
    .prop('tv', 1.3, 2.5, { y: 0.82, yaw: 1.57 })
    .block(1.3, 2.5, 0.9, 2.2, 0.8, 'wood')
    .prop('bottle', 1.25, 2.72, { y: 0.82 })
    .prop('bucket', 2.6, 1.3)
    .lamp(1.9, 2.3, 4.2)
    .sign('СПАСИБО, ЧТО СТОИТЕ', 2.6, 1, 'n', { y: 2.2, w: 2.4 })
    .lamp(2.6, 1.35, 3.6, { reach: 7, bare: true })
    .sign('КЛЮЧИ', 2.6, 1, 'n', { y: 3.6, w: 1.8, h: 0.6 });

  // ── The hall and the cloakroom: one coat short, and a crowbar behind the counter ──
  b.door(6, 2, 's', { tex: 'door_wood' })
    .lamps('H', 2, 3.3)
    .lamp(6.5, 2, 3.1)
    .lamp(8.5, 2, 3.1)
    .decor('coats', 5.6, 1.35)
    .decor('coats', 7.1, 1.35)
    .decor('coats', 8.6, 1.35)
    .block(7.5, 2.1, 11, 0.6, 1.05, 'wood')
    .item('w_crowbar', 8.8, 1.75)
    .prop('books', 6.6, 2.1, {
      y: 1.06,
      text: [
        ['Тетрадка в гардеробе.', 'A copybook in the cloakroom.'],
        [
          '«Халат лаборанта, ночная. Пропуск в кармане. Вышел за чаем, не вернулся. Не выдавать никому».',
          '"Lab coat, night assistant. Pass in the pocket. Went for tea, never came back. Give it to nobody."',
        ],
      ],
    })
    .sign('ГАРДЕРОБ', 6.5, 3, 'n', { w: 1.8 })
    .prop('stool', 9.4, 2.75)
    .prop('crate', 9.5, 1.3, { contains: 'vial' });

  // ── The cupboard under the stairs, which someone boarded up ──
  b.gap(4, 5, 'n', { at: 1.5, wide: 1.4 })
    .prop('boards', 4.375, 5, { yaw: 0, tag: 'closet boards' })
    .lamp(4, 6, 2.6, { col: [0.9, 0.45, 0.25], reach: 7 })
    .cache(3, 5, 5, 7)
    .item('medkit', 3.5, 6.4)
    .fridge(4.6, 6.6, { yaw: Math.PI, light: true })
    .prop('radiator', 3.2, 5.4, { yaw: 1.57 });

  // ── The canteen: what lives behind the counter jumps ──
  b.gap(7, 5, 'n', { at: 1.5, wide: 1.4 })
    .prop('boards', 7.375, 5, { tag: 'canteen boards' })
    .block(9, 5.7, 0.7, 5, 1.05, 'tile_green')
    .lamp(7.5, 6, 2.8)
    .lamp(10.5, 6.5, 2.8, { col: [0.5, 0.75, 0.6] })
    .prop('table', 7, 6.4)
    .prop('chair', 6.7, 6.7)
    .prop('chair', 7.3, 6.1)
    .prop('table', 8, 7.3, { yaw: 1.57 })
    .prop('soda', 6.3, 7.72, { yaw: Math.PI, frozen: true })
    .fridge(11.6, 5.4, { yaw: Math.PI })
    .fridge(11.6, 6.2, { yaw: -Math.PI / 2, light: true })
    .npc('leapmite', 10.5, 7.4, { tag: 'canteen', yaw: Math.PI })
    .npc('leapmite', 11, 5.6, { tag: 'canteen' })
    .item('vial', 10, 7.5)
    .item('fuse', 11.5, 7.5, { tag: 'fuse' })
    .sign('БУФЕТ', 7.5, 5, 'n', { w: 1.6 })
    .sign('СУП', 11.4, 5, 'n', { w: 0.8, h: 0.35, bg: '#5a2a1a' })
    .charger('health', 6.5, 5, 'n');

  // ── The control desk: three buttons, none of them labelled, as ever ──
  b.door(14, 2, 's', {
    tag: 'desk',
    type: 'slide',
    locked: true,
    says: ['Не горит. Нужен предохранитель, он в буфете.', 'Dead. It wants a fuse. There is one in the canteen.'],
  })
    .block(14.9, 1.3, 9, 0.7, 0.95, 'dominion')
    .lamp(14, 1.8, 3, { col: [0.55, 0.75, 0.95] })
    .lamp(16, 1.8, 3, { col: [0.55, 0.75, 0.95] })
    .button('one', 14, 1, 'n', { says: ['Не та.', 'Not this one.'] })
    .button('two', 15, 1, 'n')
    .button('three', 16, 1, 'n')
    .hand('КТО НАЖАЛ?', 15, 1, 'n', { y: 2.3, w: 2.8 })
    .prop('chair', 15, 2.1, { yaw: 3 })
    .prop('tv', 16.6, 1.4, { y: 0.97 })
    .item('cell', 16.7, 2.7)
    .sign('ПУЛЬТ', 14.9, 3, 'n', { w: 1.4 });

  // ── Two doors: the right one, and the other ──
  b.gap(13, 5, 'n', { at: 2.5, wide: 2 })
    .door(15, 7, 's', {
      tag: 'exit',
      type: 'slide',
      locked: true,
      says: ['Выход. Открывают с пульта.', 'The exit. Opened from the desk.'],
    })
    .door(17, 5, 'n', {
      tag: 'wrong',
      locked: true,
      tex: 'door_wood',
      says: ['Написано же: не та.', 'It says so: wrong one.'],
    })
    .sign('ВЫХОД', 15.4, 7, 's', { w: 1.4, bg: '#1c5a2c', glow: true })
    .sign('НЕ ТА ДВЕРЬ', 17.4, 5, 'n', { w: 0.1, h: 0.1 })
    .sign('НЕ ТА ДВЕРЬ', 16.4, 4, 's', { w: 1.5 })
    .lamp(14, 6, 2.8)
    .lamp(17.8, 6, 2.6, { col: [0.9, 0.5, 0.3] })
    .prop('barrel', 13.4, 6.6)
    .prop('crate', 13.5, 5.6, { contains: 'vial' })
    .prop('crate', 18.6, 6.7, { contains: ['vial', 'medkit'] })
    .block(17.8, 6.8, 1.8, 1, 0.5, 'concrete')
    .npc('patrolhelm', 14.6, 4.6, { dropGroup: 'patrol', weapon: 'pistol' })
    .npc('patrolhelm', 4, 4.2, { dropGroup: 'patrol', weapon: 'pistol' })
    .cache(13, 1, 14, 1.6)
    .cache(18, 6, 19, 7)
    .fridge(13.35, 2.7, { yaw: Math.PI / 2 });

  b.script(
    'wake up',
    ['start'],
    [
      ['music', 'lodge'],
      goal('Выйти из вахты', 'Get out of the lodge'),
      ['wait', 1.5],
      hint(
        '[fwd+] [side-] [fwd-] [side+]: идти. [jump]: прыгнуть.',
        '[fwd+] [side-] [fwd-] [side+]: walk. [jump]: jump.',
        6,
      ),
      say('watchman', 'Тише. Это я, Макар. Свет не зажигай.', "Quiet. It's me, Makar. Leave the light.", 4),
      ['wait', 1],
      say(
        'watchman',
        'Обход сейчас… Ключ наверху. Достанешь.',
        "They're coming round… Key's up top. You'll reach.",
        3.4,
      ),
      hint('[use]: взять и положить. [fire1]: бросить.', '[use]: take and put down. [fire1]: throw.', 8),
    ],
  )
    .script(
      'missed',
      ['flag', 'threw:stool', 2],
      [
        ['wait', 1.5],
        ['until', ['thing', 'keybox', ...area(1.3, 1.6, 2.5, 1.76)]],
        hint(
          'Коробка высоко: отойти на три шага и бросить выше неё.',
          'The box is high: three steps back, and throw above it.',
          8,
        ),
      ],
    )
    .script(
      'out',
      ['open', 'key'],
      [['save'], goal('Найти, чем открыть буфет', 'Find something that opens the canteen')],
    )
    .script(
      'crowbar',
      ['weapon', 'crowbar'],
      [
        say('watchman', 'Взял железку? Ну вот. Уже двое нас.', 'Got the iron? There. That makes two of us.', 3),
        goal('Взять предохранитель в буфете', 'Fetch the fuse from the canteen'),
      ],
    )
    .script(
      'fuse',
      ['item', 'fuse'],
      [
        ['unlock', 'desk'],
        ['sound', 'power_up'],
        goal('Открыть выход с пульта', 'Open the exit from the control desk'),
      ],
    )
    .script(
      'first button',
      ['button', 'one'],
      [
        ['sound', 'use_deny'],
        say(
          'watchman',
          'Не та. Это ты воздух вырубил. Ничего, подышим…',
          "Not that one. That was the air. Never mind, we'll breathe…",
          3.8,
        ),
      ],
    )
    .script(
      'third button',
      ['button', 'three'],
      [
        ['sound', 'soda'],
        say('watchman', 'О… Её пластинка. Оставь. Пусть крутится.', "Oh… That's her record. Leave it. Let it play.", 3),
        ['music', 'canteen'],
      ],
    )
    .script(
      'second button',
      ['button', 'two'],
      [
        ['open', 'exit'],
        ['save'],
        say(
          'concord',
          'Доброе утро! Согласие заботится о вас. Пожалуйста, оставайтесь на местах: мы уже идём.',
          'Good morning! The Concord cares for you. Please stay where you are: we are on our way.',
          5.6,
        ),
        goal('К выходу!', 'To the exit!'),
        ['group', 'patrol'],
        ['music', 'fight'],
      ],
    )
    .script(
      'brick wall',
      ['all', inArea(15, 7, 16, 9), ['button', 'two']],
      [
        ['unlock', 'wrong'],
        say(
          'watchman',
          'Заложили, в марте. Кирпичом. Давай в ту, где «не та». …И голос этот не слушай. Это не она.',
          "Bricked up. In March. Take the one marked wrong. …And don't listen to that voice. It isn't her.",
          5.8,
        ),
        goal('Не та дверь', 'The wrong door'),
      ],
    );
  lostProperty(b);
  b.dress('LHGSEFT', ['locker', 'bench', 'ficus', 'heater', 'cabinet']);
  return b.done();
}
