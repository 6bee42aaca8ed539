/*
 * Builds a chapter that takes place in one hall and one cabin, yet passes for a ride through nine
 * floors. The script 'journey' runs from top to bottom: ride shuts the cabin and sets the flag
 * 'floor', doUp notices the flag and redecorates the hall, further steps bring in props and
 * enemies, stop opens the door, and on frees the button for the next ride. The script does not
 * call doUp; the flag is the link between them, so a floor number must appear both in a ride and
 * in looks to change the hall.
 */
import type { Game } from '../rules/game.ts';
import type { Step } from '../rules/scripts.ts';
import { area, Build, goal, hint, inArea, m, say } from './util.ts';

/** Between two floors: the door closes, there is music, somebody speaks, and the same hall is another one. */
const ride = (floor: number, seconds: number, words: readonly Step[]): readonly Step[] => [
  ['close', 'cabin'],
  ['press', 'up', true],
  ['music', 'lift'],
  ['sound', 'lift'],
  ['wait', 1.2],
  ['remove', 'dressing'],
  ['flag', 'floor', floor],
  ['shake', 0.12, seconds + 2],
  ...words,
  ['wait', seconds],
  ['sound', 'ding'],
  ['hint', [`Этаж ${floor}`, `Floor ${floor}`], 3],
];
/**
 * Belongs after the props and the 'group' step of a floor, so that the hall is furnished and
 * manned before the door opens and the save is made. Props tagged 'dressing' last until the next
 * ride removes them. The fridge of floor 13 is tagged 'thinker' instead, so that step leaves it
 * standing.
 */
const stop: readonly Step[] = [['open', 'cabin'], ['save']];
/**
 * Arms the button again once a floor is done. The ride has left 'up' pressed and its flag set, and
 * both must be undone: with 'button:up' still set, the next 'until' in 'journey' would pass for
 * anyone standing in the cabin, and the lift would leave without a press. Before the first ride a
 * plain 'press' step is enough, as the flag has not been set yet.
 */
const on: readonly Step[] = [
  ['press', 'up', false],
  ['flag', 'button:up', 0],
  ['music', 'lift'],
  goal('Ехать дальше', 'Ride on'),
];

/**
 * The ground goes into t and the walls into w of the hall's legend entry, while light is the red,
 * green and blue of its lamps. Two floors in a row must differ in ground or walls, because doUp
 * tells by that pair whether the change has been made; the light is not compared.
 */
type Look = readonly [ground: string, walls: string, light: readonly [number, number, number]];
/** Each floor has been done up by somebody else. */
const looks: Readonly<Record<number, Look>> = {
  7: ['carpet', 'plaster', [0.85, 0.78, 0.6]],
  13: ['tile', 'tile_green', [0.5, 0.78, 0.68]],
  17: ['parquet', 'plaster_green', [0.9, 0.82, 0.62]],
  21: ['carpet', 'wood', [0.9, 0.58, 0.36]],
  25: ['concrete', 'brick', [0.85, 0.8, 0.72]],
  28: ['parquet', 'wood_dark', [1, 0.85, 0.6]],
  33: ['metal', 'metal_rust', [0.6, 0.76, 0.86]],
  36: ['carpet', 'plaster_green', [0.3, 0.36, 0.6]],
  40: ['dominion_floor', 'dominion_wall', [0.5, 0.8, 1]],
};

/** While the cabin is shut, the hall before it becomes the one of the next floor. */
function doUp(game: Game): void {
  // Nothing tells this hook that a ride has begun. It compares the floor wanted by the script with
  // the state of the hall each time it is called, and does the work on the first call that finds a
  // difference.
  const { world, flags, fx } = game;
  // Before the first ride the flag is unset, so the key is 0, which has no entry in looks, and the
  // hall stays as it was built. A ride to a floor without an entry would likewise keep the old
  // decoration.
  const look = looks[flags.floor ?? 0];
  // This entry doubles as the record of what the hall looks like now. The exclamation mark holds
  // as long as the map in c12 has the letter H.
  const hall = world.legend.H!;
  // Makes the change happen once per ride. On the way to 13 the hall is still 'carpet' and
  // 'plaster', so the work is done; on the next call it is 'tile' and 'tile_green', which equals
  // the entry, and the function ends here.
  if (!look || (hall.t === look[0] && hall.w === look[1])) return;
  const [ground, walls, light] = look;
  // A box keeps its side textures in one string, parted by bars. Comparing whole names matters: a
  // plain text replacement of 'plaster' would also hit the beginning of 'plaster_green'. The loop
  // covers every box of the world, not just the hall, so a floor whose walls share a texture with
  // the cabin or the last corridor would drag those along at the following change. Floor 40 does
  // share 'dominion_wall' with the corridor, but no ride comes after it.
  for (const box of world.boxes)
    box.tex = box.tex
      .split('|')
      .map((side) => (side === hall.w ? walls : side))
      .join('|');
  // Has to wait until the boxes are done, since the loop above looks for the old hall.w. From here
  // on the guard at the top takes the floor as finished.
  Object.assign(hall, { t: ground, w: walls });
  // The hall covers columns 1 to 8 and rows 1 to 4, so its far edges are 9 and 5 in cells, which m
  // turns into world units. Both tests are needed: the cabin lies beyond x 9, and the corridor
  // behind the last door lies beyond z 5. These numbers must follow the map if the hall is
  // resized.
  const isInHall = ({ x, z }: { x: number; z: number }) => x < m(9) && z < m(5);
  // Three lamps pass the test. The one at 9.8 belongs to the cabin and the two at z 6 and 6.5 to
  // the corridor, so they keep their own colours. The lamps share one tuple with looks, so a
  // colour should be replaced as a whole and not edited in place.
  for (const lamp of world.def.lamps) if (isInHall(lamp)) lamp.col = light;
  // Whoever fell on the floor below stays there.
  game.npcs = game.npcs.filter(({ alive, pos }) => alive || !isInHall(pos));
  // Marks go by place alone, while the filter above spares the living. Those in the cabin and the
  // corridor remain, because these rooms are the same on every floor.
  fx.decals = fx.decals.filter(({ pos }) => !isInHall(pos));
  // The list has just been replaced, so its version number has to move along with it.
  fx.decalVersion++;
  // Stands last because the textures and the lamp colours must both be in place by then.
  world.darken();
}

/** The Lift. Forty floors, with music. There was no other chapter that month. */
export function c12() {
  // Places are given in cells, column first and then row, counted from 0 at the upper left. H is
  // the hall, C the cabin to the right of it, and E the corridor that begins below column 3. The
  // cabin is therefore 9, 2 to 11, 4, the very area the scripts test before a ride. Moving a room
  // means changing those areas, the spots of the props and the limits in doUp as well.
  const b = new Build(
    [
      '                  ',
      ' HHHHHHHH         ',
      ' HHHHHHHHCC       ',
      ' HHHHHHHHCC       ',
      ' HHHHHHHH         ',
      '   E              ',
      '   EEEE           ',
      '                  ',
    ],
    {
      H: { t: 'carpet', w: 'plaster', c: 4, walled: true },
      C: { t: 'metal', w: 'metal', c: 3, ct: 'metal', walled: true },
      E: { t: 'dominion_floor', w: 'dominion_wall', c: 4, walled: true },
    },
    'night',
    { x: 1.8, z: 3, yaw: 1.57 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun', 'pulsar', 'rpg'] },
  );
  // The hook can run from the start, since it does nothing until 'journey' has set a floor.
  b.hook(doUp);
  // Enemies with a dropGroup belong to the 'group' step of the same name, so the names here and in
  // 'journey' must agree to the letter. Floors 13, 17 and 25 have none, and 'nap' is the group of
  // floor 36. The doors 'cabin' and 'top' have use set to false and are moved by the script. The
  // button begins locked and is freed by the first 'press' step; again is needed because it serves
  // nine rides.
  b.camera(2, 3.6, 1.9)
    .lamp(2.6, 2.4, 3.6)
    .lamp(5, 3.6, 3.6)
    .lamp(7.6, 2.4, 3.6)
    .lamp(9.8, 3, 2.7, { col: [1, 0.9, 0.7] })
    .door(8, 2, 'e', { tag: 'cabin', type: 'slide', use: false, at: 3, wide: 2, open: true })
    .button('up', 10, 3, 's', { again: true, locked: true })
    .sign('ЛИФТ', 8.8, 1, 'n', { y: 2.8, w: 1.6 })
    .sign('НЕ БОЛЕЕ ВОСЬМИ ДОВОЛЬНЫХ', 10, 2, 'n', { y: 2.2, w: 2.4 })
    .poster(9.3, 2, 'n', 'screen', 0.7, 0.6, 1.3)
    .poster(3, 1, 'n')
    .poster(6, 4, 's')
    .charger('health', 5, 1, 'n')
    .charger('suit', 6, 1, 'n')
    .charger('ammo', 7, 1, 'n')
    .prop('soda', 1.4, 1.6, { yaw: Math.PI / 2, frozen: true })
    .prop('table', 4, 4.5)
    .prop('chair', 3.7, 4.2)
    .prop('books', 4, 4.5, {
      y: 0.78,
      text: [
        ['Книга отзывов.', "The visitors' book."],
        [
          '«Ехала сорок этажей. Голос приятный. Как будто я её знаю».',
          '"Rode forty floors. A pleasant voice. As if I knew her."',
        ],
        [
          '«Это Тоня Макарова из третьего подъезда. Только Тоня смеялась».',
          '"That\'s Tonya, Makar\'s wife, from the third entrance. Only Tonya laughed."',
        ],
      ],
    })
    .fridge(2.6, 1.4)
    .fridge(8.7, 4.6, { yaw: Math.PI })
    .prop('barrel', 6.4, 4.4)
    .prop('crate', 5.4, 1.5)
    .prop('radiator', 1.3, 4.4, { yaw: 1.57 })
    .cache(1, 4.4, 2, 5)
    .item('cell', 1.6, 4.7)
    .cache(8, 1, 9, 1.9)
    .item('ammo_cells', 8.5, 1.4)
    // ── The last floor ──
    .door(3, 4, 's', { tag: 'top', type: 'slide', locked: true, use: false, at: 1.5, wide: 2 })
    .lamp(3.5, 6, 3.6, { col: [0.5, 0.8, 1] })
    .lamp(6, 6.5, 3.6, { col: [0.5, 0.8, 1] })
    .cache(6, 6, 7, 7)
    .item('medkit', 6.6, 6.4)
    .prop('mine', 4.2, 6.4)
    .sign('ЭТАЖ 40', 3.5, 5, 's', { w: 0.1, h: 0.1 })
    // ── Who waits on which floor ──
    .npc('patrolhelm', 3, 2.4, { dropGroup: 'floor 7' })
    .npc('patrolhelm', 3.4, 3.8, { dropGroup: 'floor 7' })
    .npc('soldier', 1.8, 3, { dropGroup: 'floor 7' })
    .npc('zombie', 3, 2, { dropGroup: 'floor 21' })
    .npc('zombie', 4, 3.6, { dropGroup: 'floor 21' })
    .npc('fastzombie', 1.8, 2.4, { dropGroup: 'floor 21' })
    .npc('fastzombie', 2.2, 4, { dropGroup: 'floor 21' })
    .npc('leapmite', 5, 2, { dropGroup: 'floor 21' })
    .npc('whirlpin', 2, 2.4, { dropGroup: 'floor 28' })
    .npc('whirlpin', 3, 3.8, { dropGroup: 'floor 28' })
    .npc('whirlpin', 1.8, 3.4, { dropGroup: 'floor 28' })
    .npc('patrolhelm', 2.4, 3, { dropGroup: 'floor 28' })
    .npc('roller', 2, 2, { dropGroup: 'floor 33' })
    .npc('roller', 3, 4, { dropGroup: 'floor 33' })
    .npc('roller', 2.6, 3, { dropGroup: 'floor 33' })
    .npc('fastzombie', 3.2, 2.2, { dropGroup: 'nap', sleep: true })
    .npc('fastzombie', 5.6, 3.8, { dropGroup: 'nap', sleep: true })
    .npc('zombie', 6.8, 1.7, { dropGroup: 'nap', sleep: true })
    .npc('soldier', 2, 2, { dropGroup: 'floor 40' })
    .npc('soldier', 2, 4, { dropGroup: 'floor 40' })
    .npc('roller', 4, 3, { dropGroup: 'floor 40' })
    .npc('roller', 3, 2, { dropGroup: 'floor 40' })
    .npc('whirlpin', 3.6, 3.4, { dropGroup: 'floor 40' });

  // A floor ends when its 'until' is met: a cleared group, a chore, or on 13 just the next press.
  // On 17 five stools are put out and four must lie in the area 3, 3.4 to 5, 5; the second, at
  // 3.1, 4.5, starts inside, so three are to be carried and one is spare. Floor 36 does not ask
  // for a cleared group, and 'woken' may set the sleepers hunting meanwhile. Hence 'nap' is
  // removed before the ride to 40: doUp sweeps out the dead but keeps the living.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'lift'],
      goal('Войти в лифт', 'Enter the lift'),
      ['wait', 1.5],
      say(
        'lift',
        'Добро пожаловать! Сорок этажей заботы. Музыка входит в стоимость.',
        'Welcome aboard! Forty floors of care. Music is included.',
        3.4,
      ),
    ],
  )
    .script('journey', inArea(9, 2, 11, 4), [
      ['press', 'up', false],
      goal('Нажать «Вверх»', 'Press "Up"'),
      ['until', ['flag', 'button:up']],
      ...ride(7, 4, [
        say(
          'lift',
          'Первый этаж мы миновали. Благодарим, что не остались там жить.',
          'We have passed the first floor. Thank you for not staying to live there.',
          3.6,
        ),
        say('lift', 'Следующую остановку мы выбрали за вас.', 'Your next stop has been chosen for you.', 2.6),
      ]),
      ['group', 'floor 7'],
      ...stop,
      ['hunt', 'floor 7'],
      say(
        'lift',
        'Проверка. Она займёт остаток вашего дня.',
        'An inspection. It will take up the rest of your day.',
        2,
      ),
      ['until', ['clear', 'floor 7']],
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ...ride(13, 5, [
        say(
          'lift',
          'Лифт едет вбок, чтобы вам было спокойнее.',
          'This lift travels sideways for your peace of mind.',
          3.6,
        ),
        say(
          'lift',
          'Эту мелодию выбрали жильцы. Жильцов больше ничто не беспокоит.',
          'Residents chose this tune. Nothing troubles the residents now.',
          3.8,
        ),
      ]),
      ['prop', 'fridge', m(4.5), 0.05, m(3), 'thinker'],
      ['prop', 'stool', m(3.6), 0.05, m(3), 'dressing'],
      ['prop', 'melon', m(3.4), 0.05, m(2.6), 'dressing'],
      ...stop,
      say(
        'lift',
        'Тринадцатый. Семья отсюда переехала к лучшему. Холодильник вас дождался.',
        'Thirteen. The family here has moved on to better things. The refrigerator stayed for you.',
        4.4,
      ),
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ...ride(17, 4, [
        say(
          'lift',
          'Семнадцатый. Собрание жильцов. Для решения нужны четыре табуретки: сами жильцы прийти не смогли.',
          "Seventeen. The residents' meeting. Four stools are needed for a vote: the residents were unable to attend.",
          4.4,
        ),
      ]),
      ...[1.6, 3.1, 5.6, 7.2, 7.6].map(
        (c, at): Step => ['prop', 'stool', m(c), 0.05, m(at % 2 ? 4.5 : 1.7), 'dressing'],
      ),
      ...stop,
      goal('Собрать четыре табуретки у стола', 'Gather four stools by the table'),
      ['until', ['thing', 'stool', ...area(3, 3.4, 5, 5), 4]],
      ['sound', 'ding'],
      say('lift', 'Единогласно. Благодарим каждую.', 'Unanimous. Our thanks to each of them.', 3.4),
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ...ride(21, 4, [
        say(
          'lift',
          'Двадцать первый. Отдел расчётов. Сегодня сотрудники особенно рады гостям.',
          'Twenty-one. Accounts. Our staff are especially glad of visitors today.',
          3.8,
        ),
        say(
          'lift',
          'Мы могли бы проехать мимо. Но вы так ценны для нас.',
          'We could have gone straight past. But you mean so much to us.',
          3.4,
        ),
      ]),
      ['group', 'floor 21'],
      ...stop,
      ['hunt', 'floor 21'],
      ['until', ['clear', 'floor 21']],
      say('lift', 'Вы в расчёте.', 'Your account is settled.', 2),
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ...ride(25, 4, [
        say(
          'lift',
          'Двадцать пятый. Отдел роста. Показатели упали. Поднимите их, и мы порадуемся вместе.',
          'Twenty-five. Growth. The figures have fallen. Raise them, and let us rejoice together.',
          4,
        ),
      ]),
      ...[2, 4.6, 6.6].map((c, at): Step => ['prop', 'barrel', m(c), 0.05, m(2 + at), 'dressing']),
      ['prop', 'radiator', m(2.6), 0.05, m(3.8), 'dressing'],
      ['prop', 'washer', m(6), 0.05, m(1.8), 'dressing'],
      ...stop,
      goal('Поднять показатели выше холодильника', 'Raise the figures above the refrigerator'),
      hint('Показатели ставят друг на друга. Где угодно.', 'Figures go on top of each other. Anywhere.', 5),
      ['until', ['tower', ...area(1, 1, 9, 5), 1.7]],
      ['sound', 'ding'],
      say(
        'lift',
        'Рост превзошёл ожидания! Спасибо, что верите в нас.',
        'Growth has exceeded expectations! Thank you for believing in us.',
        4,
      ),
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ...ride(28, 4, [
        say(
          'lift',
          'Двадцать восьмой. Музей частной жизни. Трогать можно: хозяева не возражают.',
          'Twenty-eight. The Museum of Private Life. You may touch: the owners no longer mind.',
          4,
        ),
        say(
          'lift',
          'Так раньше сидели. Дома. Кто где хотел.',
          'This is how people used to sit. At home. Wherever they liked.',
          3.2,
        ),
      ]),
      ...[2, 3, 4, 5, 6].flatMap((c): Step[] => [
        ['prop', 'stool', m(c), 0.05, m(2.2), 'dressing'],
        ['prop', 'stool', m(c + 0.5), 0.05, m(3.9), 'dressing'],
      ]),
      ['group', 'floor 28'],
      ...stop,
      ['hunt', 'floor 28'],
      ['until', ['clear', 'floor 28']],
      say('lift', 'Музей закрыт. Посетителей больше нет.', 'The museum is closed. There are no more visitors.', 3),
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ...ride(33, 4, [
        say(
          'lift',
          'На тридцать третьем вас встретят круглые и быстрые друзья.',
          'On thirty-three you will be met by round and rapid friends.',
          3.6,
        ),
        say(
          'lift',
          'Рекомендуем держать перед собой что-нибудь крепкое.',
          'We recommend holding something solid in front of you.',
          3.2,
        ),
      ]),
      ['prop', 'radiator', m(5), 0.05, m(2.4), 'dressing'],
      ['prop', 'washer', m(4.4), 0.05, m(3.8), 'dressing'],
      ['prop', 'barrel', m(6), 0.05, m(3), 'dressing'],
      ['group', 'floor 33'],
      ...stop,
      ['hunt', 'floor 33'],
      ['until', ['clear', 'floor 33']],
      say('lift', 'Друзья выкатились.', 'Your friends have rolled away.', 2),
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ...ride(36, 4, [
        say(
          'lift',
          'Тридцать шестой. Сотрудники спят. Принесите мне ведро, пожалуйста: в нём будильник. Он вот-вот зазвонит.',
          'Thirty-six. Our staff are asleep. Please bring me the bucket: the alarm clock is in it. It is about to ring.',
          4.6,
        ),
      ]),
      ['group', 'nap'],
      ['prop', 'bucket', m(1.7), 0.05, m(2.2), 'alarm'],
      ...stop,
      goal('Принести ведро в кабину. Не топать', 'Bring the bucket into the cabin. No stomping'),
      hint('[walk]: идти тихо.', '[walk]: walk softly.', 6),
      ['until', ['thing', 'alarm', ...area(8.9, 1.9, 11, 4.1)]],
      ['sound', 'ding'],
      say(
        'lift',
        'Спасибо. Их подняли бы в шесть. …Я тоже вставала в шесть.',
        'Thank you. They would have been up at six. …I used to get up at six.',
        3.4,
      ),
      ...on,
      ['until', ['all', ['flag', 'button:up'], inArea(9, 2, 11, 4)]],
      ['remove', 'nap'],
      ['remove', 'alarm'],
      ...ride(40, 6, [
        say(
          'lift',
          'Последний этаж. Музыка кончается, и мы пускаем… Простите. Это место я читала с температурой.',
          "The last floor. The music ends, and we start it… I'm sorry. I read this bit with a fever.",
          5.8,
        ),
        say(
          'lift',
          'Мне дали прочесть четыреста фраз. «Вернусь к ужину» среди них не было.',
          'They gave me four hundred phrases to read. "I\'ll be home for supper" wasn\'t one of them.',
          5.2,
        ),
      ]),
      ['group', 'floor 40'],
      ...stop,
      ['hunt', 'floor 40'],
      ['music', 'fight2'],
      ['until', ['clear', 'floor 40']],
      ['open', 'top'],
      goal('Дверь в конце холла', 'The door at the end of the hall'),
      ['save'],
      say(
        'lift',
        'Дверь в конце холла. Всего вам наи… Не оборачивайся. Иди.',
        "The door is at the end of the hall. We wish you every… Don't look round. Go.",
        4,
      ),
    ])
    .script(
      'woken',
      ['all', ['flag', 'group:nap'], ['loud', 8], inArea(1, 1, 9, 5)],
      [
        ['hunt', 'nap'],
        say('lift', 'Вы их разбудили. Нам очень жаль вас.', 'You have woken them. We are so very sorry for you.', 2.6),
      ],
    )
    .script('leave', inArea(5, 6, 7, 7), [['next']])
    .script(
      'use hint',
      ['all', inArea(9, 2, 11, 4), ['not', ['flag', 'button:up']]],
      [hint('Кнопка на стене кабины.', 'The button is on the wall of the cabin.', 4)],
    );
  // The first argument picks rooms by their letter in the map. H is the one given, which leaves
  // the narrow cabin and the corridor out of it.
  b.dress('H', ['ficus', 'bench', 'heater', 'cabinet']);
  return b.done();
}
