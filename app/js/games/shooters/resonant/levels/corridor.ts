/*
 * Builds one floor as data: rooms, doors, lamps, people, furniture, and a list of triggers that
 * carry the story. The function fills a `Level` and returns it; what it describes happens later,
 * in play. Flags tie the parts together, plain words such as 'button' or 'key': stations and
 * triggers raise them with `sets`, others wait for them with `when` or are held back by `unless`.
 * After the accident the story runs through 'sent', 'signed', 'key', 'called' and 'arrived', so a
 * flag must be spelt alike wherever it is raised and awaited.
 */
import { Level } from '../rules/level.ts';

/**
 * Yaw for things with their back to a wall: a cupboard at the west wall of the laboratory, x 3.5,
 * takes `east` and looks into the room. Yaw 0 looks south. The player's angle counts otherwise:
 * there 0 looks towards smaller z, as `angleTo` in bot.ts shows.
 */
const east = Math.PI / 2;
const north = Math.PI;
const west = -Math.PI / 2;
/**
 * Red, green and blue as shares of 1. `as const` keeps them a triple for the type checker; without
 * it they would widen to `number[]`.
 */
const day = [1, 0.98, 0.88] as const;
const red = [1, 0.16, 0.1] as const;

/** Corridor B at four minutes to four, and what becomes of it. */
export function corridor(): Level {
  // Number 0, 61 wide and 25 deep. The lift ends at x 57 + 3 = 60 and the sample store at z 16 + 8
  // = 24, which leaves one cell at the edge. The bot reads the number too and wants no lamp on
  // this floor.
  const level = new Level(0, 61, 25);
  level.title = ['Коридор «Б»', 'Corridor B'];
  level.objective = ['Сходить в буфет за чаем. Четыре минуты.', 'Fetch tea from the buffet. Four minutes.'];

  // The four numbers are x, z, width and depth. The corridor fills z 12 to 15 and the laboratory
  // ends at 3 + 8 = 11, so the strip from 11 to 12 is the wall that holds the doors. Doors,
  // furniture and signs have places of the level, not of their room: whoever moves a room must
  // move them as well.
  level.room('corridor', ['Коридор «Б»', 'Corridor B'], [3, 12, 44, 3], 'corridor');
  const lab = level.room('lab', ['Лаборатория 41', 'Laboratory 41'], [3, 3, 9, 8], 'lab');
  const lockers = level.room('lockers', ['Гардероб', 'Cloakroom'], [13, 4, 8, 7], 'office');
  const buffet = level.room('buffet', ['Буфет', 'Buffet'], [22, 5, 8, 6], 'wash', 2.8);
  const pantry = level.room('pantry', ['Кладовая', 'Storeroom'], [31, 5, 6, 6], 'concrete', 2.8);
  const store = level.room('store', ['Склад образцов', 'Sample store'], [12, 16, 11, 8], 'store', 3.4);
  const office = level.room('office', ['Кабинет 12', 'Office 12'], [3, 16, 8, 6], 'office');
  const post = level.room('post', ['Вахта', "Watchman's post"], [28, 16, 8, 5], 'office', 2.8);
  const lobby = level.room('lobby', ['Площадка лифта', 'Lift lobby'], [48, 9, 8, 9], 'concrete', 3.4);
  const lift = level.room('lift', ['Аварийный лифт', 'Emergency lift'], [57, 12, 3, 3], 'lift', 2.6);
  // The id of the room, not its title.
  level.exit = 'lift';

  // A door sits in the middle of its wall: 11.5 lies between 11 and 12. The last argument is the
  // axis along which one walks through. Keep the order of these calls, for the trigger on 'key'
  // opens a door by the bare index 1, together with the coat that it puts into the cloakroom.
  level.door('plain', 7.5, 11.5, 'z');
  level.door('plain', 16.5, 11.5, 'z');
  level.door('plain', 25.5, 11.5, 'z');
  // The accident opens this door by its index, while a leapmite appears in the store behind it.
  const storeDoor = level.door('plain', 17.5, 15.5, 'z');
  level.door('plain', 6.5, 15.5, 'z');
  // The wait for the lift is an arena that names this door and lasts until 'arrived'.
  const lobbyDoor = level.door('automatic', 47.5, 13.5, 'x');
  // The way to the exit. The trigger that sets 'arrived' unlocks it first and then opens it, with
  // a coat inside the lift.
  const liftDoor = level.door('locked', 56.5, 13.5, 'x');
  // An opening without a door, so nothing has to be opened on the way to the watchman, on whom the
  // lift key depends.
  level.gap(31.5, 15.5, 'z');
  // The storeroom has no door. These boards, in the wall between x 30 and 31, are its one
  // entrance, and it leads from the buffet.
  level.boards(30.5, 8.5);
  // The cell just west of the corridor, which begins at x 3. Kira and the watchman send the player
  // here after the accident, to break the glass.
  level.niche(2, 13, 'crowbar');

  // The sixth one has a schedule.
  for (const [at, x] of [6.1, 12.4, 18.7, 25, 31.3, 37.6, 43.9].entries())
    level.lamp(x, 13.5, 2.88, day, 7, at === 5 ? 'blink' : 'main', 'tube');
  // The word after the colour is the group of the lamp. The accident's trigger lists 'alarm',
  // 'pulse' and 'always'; 'main' is not among them, so a lamp meant to outlast the accident must
  // not be put into that group.
  level.light(lab, [2, 2], [0.92, 1, 0.96], 'main', 7);
  level.light(lockers, [2, 1], day, 'main', 7);
  level.light(buffet, [2, 1], [1, 0.9, 0.7], 'main', 7);
  level.light(pantry, [1, 1], day, 'main', 6);
  level.light(store, [2, 2], [0.85, 0.95, 0.78], 'main', 6);
  level.light(office, [2, 1], day, 'main', 7);
  level.light(post, [1, 1], [1, 0.86, 0.6], 'main', 7);
  level.light(lobby, [2, 2], [0.9, 0.95, 1], 'main', 7);
  level.light(lift, [1, 1], [1, 1, 0.9], 'always', 5);
  // `lamp` takes x, z and then the height, whereas `sign` further down takes x, height, z. These
  // bulbs hang 0.1 from the north wall.
  for (const x of [9, 20, 28.5, 39.5]) level.lamp(x, 12.1, 2.5, red, 8, 'pulse', 'bulb');
  // One lamp for the middle of each room: for the laboratory x is 3 + 9 / 2 = 7.5 and z is 3 + 8 /
  // 2 = 7. The height of 2.5 fits under the lowest of these rooms, at 2.8. The lift is left out,
  // since its own lamp is in the group 'always'.
  for (const { x, z, w, d } of [lab, lockers, buffet, store, office, post, lobby, pantry])
    level.lamp(x + w / 2, z + d / 2, 2.5, [0.75, 0.3, 0.2], 7, 'alarm', 'none');
  for (const x of [5, 14, 24, 34, 43]) level.lamp(x, 13.5, 2.2, [0.5, 0.26, 0.2], 8, 'alarm', 'none');
  // Green light at the very place of the pedestal, where the accident also sets its explosion; the
  // three belong together when one is moved.
  level.lamp(17.5, 20.5, 1.5, [0.28, 0.7, 0.22], 4.2, 'always', 'none');
  // Lights the niche with the crowbar, before the accident and after it.
  level.lamp(2.5, 13.5, 2, [1, 0.75, 0.45], 3.5, 'always', 'none');

  // Laboratory 41: somebody waits for tea.
  level.person('kira', 6.4, 4.6, 0, {
    prompt: ['E — поговорить с Кирой Львовной', 'E — talk to Kira'],
    says: [
      [
        'Кира Львовна: «За чаем? Да, идите, четыре минуты у него есть. Буфет по коридору, слева. Я без вас не начну. Я… почти не начну».',
        'Kira: "Tea? Yes, go, he can spare four minutes. The buffet is down the corridor, on the left. I won\'t start without you. I\'ll… hardly start."',
      ],
      [
        'Кира Львовна: «И кнопок не нажимайте. Никаких. Вторую, вы знаете… нет, вы не знаете. Тем более».',
        'Kira: "And press no buttons. None. The second one, you know which… no, you don\'t know. All the more so."',
      ],
      [
        'Кира Львовна: «Послушайте, как он держит! Двести двадцать и ни… Что вы стоите? Чай!»',
        'Kira: "Just listen to him hold! Two hundred and twenty, and not a… Why are you standing there? Tea!"',
      ],
    ],
    later: [
      { when: 'tea', prompt: ['E — отдать чай', 'E — hand over the tea'], sets: 'served', sound: 'clink' },
      {
        when: 'served',
        prompt: ['E — поговорить с Кирой Львовной', 'E — talk to Kira'],
        says: [
          [
            'Кира Львовна: «Сахар… Да, в буфете. Знаете, он ещё никогда так чисто не звучал. Не торопитесь».',
            'Kira: "Sugar… Yes, the buffet. You know, he has never rung so pure. Take your time."',
          ],
        ],
      },
      {
        when: 'accident',
        prompt: ['E — поговорить с Кирой Львовной', 'E — talk to Kira'],
        says: [
          [
            'Кира Львовна: «Я ничего не нажимала! Он просто замолчал. Сорок лет звучал, и я его… Спросите на вахте».',
            'Kira: "I pressed nothing! He simply stopped. Forty years he sounded, and I have… Ask the watchman."',
          ],
          [
            'Кира Львовна: «Монтировка за стеклом, в начале коридора. Стекло разобьёте кружкой, энергии хватает, я прикинула».',
            'Kira: "There is a crowbar behind glass, at the start of the corridor. A mug will break it. The energy suffices, I worked it out."',
          ],
        ],
      },
    ],
  });
  level.station('hood', 4.6, 3.5, {
    solid: true,
    prompt: ['E — послушать вытяжной шкаф', 'E — listen to the fume cupboard'],
    says: [
      [
        'Вытяжной шкаф гудит в ля миноре. На боку карандашом: 220, 262, 330. И дата, сегодняшняя.',
        "The fume cupboard hums in A minor. On its side, in pencil: 220, 262, 330. And a date. Today's.",
      ],
      [
        'Вы прижимаете ухо. Есть четвёртая частота, ниже слышимой. Её слышат зубы.',
        'You press your ear to it. There is a fourth frequency, below hearing. Your teeth hear it.',
      ],
    ],
    round: true,
  });
  // What lies on a table gets y 0.78 and `solid: false`. The table below is what stands in the
  // way, and the bot plans its walks round solid props.
  level.prop('table', 9, 5.4);
  level.prop('microscope', 8.6, 5.4, { y: 0.78, solid: false });
  level.prop('flasks', 9.5, 5.3, { y: 0.78, solid: false });
  level.prop('table', 9, 8.2);
  level.prop('monitor', 9.2, 8.1, { y: 0.78, solid: false, yaw: 0.3 });
  level.prop('papers', 8.5, 8.3, { y: 0.78, solid: false });
  level.prop('ficus', 11.4, 10.4);
  // Twenty-one cupboards are built on this floor, six of them by the loop in the cloakroom. The
  // description in app.ts speaks of thirty-three, so adding or dropping one concerns that text
  // too.
  level.cupboard(3.5, 6.2, east, {
    text: [
      'Двенадцать колб. Жидкость в них стоит под углом. Пол ровный, вы проверили.',
      'Twelve flasks. The liquid in them stands at an angle. The floor is level. You checked.',
    ],
  });
  // `loot` is what the cupboard holds besides its text. The bot doesn't look at it: when hurt or
  // short of rounds it tries cupboards that nobody has used yet.
  level.cupboard(3.5, 7.3, east, {
    text: [
      'Отчёты за сорок лет. Все кривые сходятся в одной точке. По оси времени это сегодня.',
      'Forty years of reports. All the curves meet at one point. On the time axis, it is today.',
    ],
    loot: 'health',
  });

  // The cloakroom, where the coats hang. For now.
  const coats: readonly (readonly [string, string])[] = [
    [
      'Пальто, шапка, лыжи. На лыжах снег. В комнате двадцать один градус.',
      'A coat, a hat, skis. There is snow on the skis. The room is at twenty-one degrees.',
    ],
    [
      'Защитный костюм. От альфа, бета, гамма и… Последнюю букву выскребли.',
      'A protective suit. Against alpha, beta, gamma and… The last letter has been scratched out.',
    ],
    [
      'Халат. Рукава сложены на груди. Так халаты не вешают.',
      'A lab coat. Its sleeves are folded on its breast. Nobody hangs a coat like that.',
    ],
    [
      'Ещё один шкаф, поменьше. Заперт изнутри. Ручка тёплая.',
      'Another cupboard, a smaller one. Locked from inside. The handle is warm.',
    ],
    [
      'Валенки. Бирка: «Коротков, опыт от 14.03.1987». В графе «окончание» пусто.',
      'Felt boots. A tag: "Korotkov, experiment of 14 March 1987." The space for "concluded" is blank.',
    ],
    [
      'Зеркало. Отражение опаздывает. Ненамного. На долю секунды.',
      'A mirror. The reflection is late. Not by much. By a fraction of a second.',
    ],
  ];
  // They stand 1.1 apart, from x 14 to 14 + 5 * 1.1 = 19.5, in a room that ends at 21. The order
  // of `coats` matters, since two of its entries are picked by index below.
  for (const [index, text] of coats.entries()) {
    // Index 2 is the lab coat with folded sleeves. After the accident its cupboard is empty, and
    // with 'key' a coat appears in this room as an enemy.
    const later =
      index === 2
        ? [
            {
              when: 'accident',
              says: [
                [
                  'Халата нет. Вешалка качается. Затухания… затухания не наблюдается.',
                  'The coat is gone. The hanger is swinging. Damping… no damping is observed.',
                ],
              ] as const,
            },
          ]
        : undefined;
    // Spreading `undefined` or `false` adds nothing, so the other cupboards have no `later` or
    // `loot` at all, rather than one that is undefined. Index 4 is the felt boots.
    level.cupboard(14 + index * 1.1, 4.5, 0, {
      text,
      ...(later && { later }),
      ...(index === 4 && { loot: 'health' as const }),
    });
  }
  level.prop('bench', 17, 8.2, { solid: false });

  // The buffet: tea, in theory.
  level.prop('table', 26.6, 5.7);
  // The entries of `later` stand in the order of the story, with the accident last because it can
  // come at any stage. Switching on sets 'boiling', and a trigger turns that into 'boiled' after
  // 135 s, the "something over two minutes" of the text. If a button is pressed meanwhile, that
  // trigger is held back and the entry for the accident takes over.
  level.station('kettle', 26.3, 5.7, {
    y: 0.78,
    prompt: ['E — поставить чайник', 'E — put the kettle on'],
    says: [
      [
        'Литр воды, киловатт: две минуты с лишним. Можно пока осмотреться.',
        'A litre of water, one kilowatt: something over two minutes. You may look around.',
      ],
    ],
    sets: 'boiling',
    sound: 'switch',
    later: [
      {
        when: 'boiling',
        prompt: ['E — поторопить чайник', 'E — hurry the kettle'],
        says: [
          [
            'Теплоёмкость воды постоянна. Вы это знаете. Вы всё равно смотрите.',
            'The specific heat of water is constant. You know that. You look all the same.',
          ],
          [
            'Когда вы смотрите, он шумит тише. Совпадение. Откройте пока какой-нибудь шкаф.',
            'It makes less noise while you look. A coincidence. Open some cupboard in the meantime.',
          ],
        ],
        round: true,
      },
      {
        when: 'boiled',
        prompt: ['E — налить чай', 'E — pour the tea'],
        sets: 'tea',
        sound: 'pour',
        says: [
          [
            'Чайник пустой. Он кипел, вы слышали. Вы наливаете. Кружка становится тяжелее.',
            'The kettle is empty. It boiled, you heard it. You pour. The mug grows heavier.',
          ],
        ],
      },
      {
        when: 'tea',
        prompt: ['E — заглянуть в чайник', 'E — look into the kettle'],
        says: [['Пусто. Дно сухое и горячее.', 'Empty. The bottom is dry, and hot.']],
      },
      {
        when: 'accident',
        prompt: ['E — заглянуть в чайник', 'E — look into the kettle'],
        says: [
          [
            'Чайник вскипел сам. Вилка лежит на столе.',
            'The kettle has boiled by itself. The plug is lying on the table.',
          ],
        ],
      },
    ],
  });
  level.prop('mugs', 27.1, 5.6, { y: 0.78, solid: false });
  level.prop('table', 24.5, 8.4);
  level.prop('papers', 24.7, 8.4, { y: 0.78, solid: false });
  level.prop('chair', 24.5, 9.5, { yaw: north, solid: false });
  // A cupboard like the others, with text and loot; `model` gives it another shape.
  level.cupboard(22.6, 5.5, 0, {
    text: [
      'Холодильник. Суп, кефир, дозиметр. Дозиметр завёрнут в полотенце, чтобы не щёлкал.',
      "A refrigerator. Soup, kefir, a dosimeter. The dosimeter is wrapped in a towel, so that it can't be heard clicking.",
    ],
    model: 'fridge',
    loot: 'health',
  });
  level.cupboard(28.9, 5.5, 0, {
    text: [
      'Сахар, один кусок. Почерк Сергея: «Не брать! Кире Львовне».',
      'Sugar, one lump. In Sergei\'s hand: "Do not take! For Kira Lvovna."',
    ],
  });
  level.cupboard(22.5, 9.5, east, {
    text: [
      'Чай, 1958 года. Банку открыли в ту ночь, когда его включили. Чтобы выпить потом.',
      'Tea, from 1958. They opened the tin on the night when it was switched on. To drink afterwards.',
    ],
  });

  // The storeroom behind boards.
  level.healthStation(36.75, 7.5, west);
  // The third argument is what falls out, and the crate at 33.1 names nothing. Together with the
  // health station on the east wall these are the reward for breaking the boards.
  level.crate(32, 5.6, 'health');
  level.crate(33.1, 5.6);
  level.crate(32.5, 10.4, 'health');
  level.crate(35.2, 10.4, 'ammo');
  level.cupboard(35.5, 5.5, 0, {
    text: [
      'Доски. Их напилили заранее, ровно по размеру этой двери.',
      'Planks. Cut beforehand, exactly to the size of this door.',
    ],
  });

  // The sample store. Touch nothing.
  const sergei = level.person('sergei', 15.4, 19.4, east, {
    prompt: ['E — поговорить с Сергеем', 'E — talk to Sergei'],
    says: [
      [
        'Сергей: «Я его не трогаю, я измеряю! Тридцать шесть и шесть. У него тридцать шесть и шесть, понимаете?»',
        'Sergei: "I\'m not touching it, I\'m measuring it! Thirty-six point six. It has thirty-six point six, do you see?"',
      ],
      [
        'Сергей: «Табличка из-за меня, да. Я один раз, пальцем. Термопара была занята!»',
        'Sergei: "The sign is about me, yes. It was only once, with a finger. The thermocouple was in use!"',
      ],
      [
        'Сергей: «Эта кнопка никуда не ведёт. Я прошёл по проводу. Он просто… уходит».',
        'Sergei: "That button isn\'t connected to anything. I followed the wire. It just… goes."',
      ],
    ],
    round: true,
    later: [
      {
        when: 'accident',
        prompt: ['E — поговорить с Сергеем', 'E — talk to Sergei'],
        says: [
          [
            'Сергей: «Он же был в банке! Крышка на месте. Крышка завинчена, а он…»',
            'Sergei: "It was in the jar! The lid\'s on. The lid\'s screwed down, and it…"',
          ],
          [
            'Сергей: «Я его держал. То есть он меня. Нет, не смотрите, там… там ничего нет».',
            "Sergei: \"I was holding it. That is, it held me. No, don't look, there's… there's nothing there.\"",
          ],
          [
            'Сергей: «Я посижу. Скажите Кире Львовне, что сахар… Нет. Ничего не говорите».',
            'Sergei: "I\'ll sit here. Tell Kira Lvovna the sugar is… No. Don\'t tell her anything."',
          ],
        ],
        round: true,
      },
    ],
  });
  level.prop('pedestal', 17.5, 20.5);
  // Shared by three stations: on the pedestal, on the watchman's table and at the lift. Whichever
  // is pressed first sets 'button'; the lights flicker 0.7 s later, and at 2.4 s comes the
  // accident. `as const` keeps the texts as pairs, where plain arrays would widen to `string[]`.
  const button = {
    says: [
      ['Кнопка ушла в панель чуть раньше, чем вы её коснулись.', 'The button went in slightly before you touched it.'],
    ],
    sets: 'button',
    sound: 'button',
    later: [{ when: 'button', prompt: '' }],
  } as const;
  // On the north side of the pedestal, 0.6 from its middle, so it meets whoever comes in by the
  // door at z 15.5.
  level.station('button', 17.5, 19.9, {
    y: 0.95,
    prompt: ['E — нажать кнопку без подписи', 'E — press the button without a label'],
    ...button,
  });
  // Two shelves on each side leave the middle of the south wall free for the sign 'glows' at x
  // 17.5, behind the pedestal.
  for (const x of [13.2, 14.4, 20.6, 21.8]) level.prop('shelf', x, 23.45, { yaw: north });
  // Only the eastern pair has a counterpart at the north wall. The western corner stays empty: the
  // accident moves Sergei there, to 13.4, 17.2.
  for (const x of [20.6, 21.8]) level.prop('shelf', x, 16.6);
  // This text changes with the accident, as the jars are then empty.
  level.cupboard(12.5, 21, east, {
    text: [
      'Образцы № 1–40. Спят. Дышат по очереди, слева направо.',
      'Samples 1 to 40. Asleep. They breathe in turn, from left to right.',
    ],
    later: [
      {
        when: 'accident',
        says: [
          [
            'Образцы № 1–40. Банки целы, крышки завинчены. Пусто.',
            'Samples 1 to 40. Jars whole, lids screwed down. Nothing in them.',
          ],
        ],
      },
    ],
  });
  level.cupboard(12.5, 22.2, east, {
    text: [
      'Место образца № 42. В пыли чистый круг. Он ещё тёплый.',
      'The place of sample 42. A clean circle in the dust. It is still warm.',
    ],
    loot: 'health',
  });
  level.cupboard(22.5, 19, west, {
    text: ['Пустая банка. Весит четыре килограмма.', 'An empty jar. It weighs four kilograms.'],
  });

  // Office 12.
  level.person('fedor', 8.2, 18.6, west, {
    prompt: ['E — поговорить с Фёдором Игнатьевичем', 'E — talk to Fyodor'],
    says: [
      [
        'Фёдор Игнатьевич: «Взрыва не будет, для взрыва нужна вторая производная, а она у нас, если отбросить малые… Который час?»',
        'Fyodor: "There will be no explosion. It would take a second derivative, and ours, if we neglect small… What time is it?"',
      ],
      [
        'Фёдор Игнатьевич: «Чай? Да, будьте добры. И, пожалуйста, до четырёх. После четырёх у меня нет решений».',
        'Fyodor: "Tea? Yes, if you would. And before four, please. After four I have no solutions."',
      ],
    ],
    round: true,
    later: [
      {
        when: 'accident',
        prompt: ['E — поговорить с Фёдором Игнатьевичем', 'E — talk to Fyodor'],
        says: [
          [
            'Фёдор Игнатьевич: «Сошлось! Тридцать лет, и до шестого знака! Сошлось… Господи. Значит, это уже не остановить».',
            'Fyodor: "It works out! Thirty years, and to the sixth place! It works… Dear God. Then there is no stopping it."',
          ],
          [
            'Фёдор Игнатьевич: «Прыгают? Они сначала приседают, запасают энергию. Бейте в этой фазе. Я бы сам, но я… считаю».',
            'Fyodor: "They jump? They crouch first, to store energy. Strike in that phase. I would do it, but I am… calculating."',
          ],
        ],
        round: true,
      },
    ],
  });
  level.prop('table', 6, 18.4);
  level.prop('monitor', 6.3, 18.3, { y: 0.78, solid: false, yaw: 0.2 });
  level.prop('papers', 5.5, 18.5, { y: 0.78, solid: false });
  level.prop('chair', 6, 19.5, { yaw: north, solid: false });
  level.prop('ficus', 3.6, 16.6);
  // At the south wall, z 22, hence `north`: it looks back into the office.
  level.cupboard(4.2, 21.5, north, {
    text: [
      'Диссертация. Обрывается на странице 212, на слове «однако».',
      'A thesis. It breaks off on page 212, at the word "however".',
    ],
  });
  level.cupboard(9.5, 21.5, north, {
    text: [
      'Полка с наградами. Последняя за работу, которая ещё не написана.',
      'A shelf of awards. The latest is for a paper that has not been written yet.',
    ],
    loot: 'health',
  });

  // The watchman, his chair and his book.
  const keys = { prompt: ['E — поговорить с вахтёром', 'E — talk to the watchman'] } as const;
  // He carries the middle of the story, and the steps can't be skipped. Talking to him after the
  // accident sets 'sent'; only then does the journal offer to be signed, which sets 'signed'; only
  // with that does he hand over the key and set 'key'. Each `...keys` repeats the same prompt.
  level.person('watchman', 29.3, 17.4, 0.6, {
    ...keys,
    says: [
      [
        'Вахтёр: «Ходят и ходят. Ночью спать надо».',
        'Watchman: "Back and forth, back and forth. Nights are for sleeping."',
      ],
      [
        'Вахтёр: «На стул не садись. Тридцать лет мой».',
        'Watchman: "Don\'t sit on that chair. Thirty years it\'s been mine."',
      ],
      [
        'Вахтёр: «Журнал вон лежит. Я в ваших герцах не понимаю. Что слышу, то и пишу».',
        'Watchman: "There\'s the log. I don\'t know about your hertz. I write what I hear."',
      ],
    ],
    round: true,
    later: [
      {
        when: 'accident',
        ...keys,
        sets: 'sent',
        says: [
          [
            'Вахтёр: «Авария. Записано, что ты. Распишись в журнале, дам ключ от лифта. Тут оставаться нельзя».',
            'Watchman: "An accident. It says you did it. Sign the log and I\'ll give you the lift key. You can\'t stay here."',
          ],
        ],
      },
      {
        when: 'sent',
        ...keys,
        says: [
          [
            'Вахтёр: «Сперва распишись. Меня вон тоже… за ногу. Ничего. Сижу».',
            'Watchman: "Sign first. They got me, too… by the leg. Never mind. I\'m sitting."',
          ],
          [
            'Вахтёр: «Монтировка за стеклом, в том конце. Бей стекло, не жалей».',
            'Watchman: "Crowbar\'s behind the glass, at the far end. Smash it, never mind the glass."',
          ],
        ],
        round: true,
      },
      {
        when: 'signed',
        ...keys,
        sets: 'key',
        sound: 'pickup',
        says: [
          [
            'Вахтёр: «Рука у тебя дрожит. На, ключ. Лифт гудит не так. Тридцать лет слушаю, не так он гудит».',
            "Watchman: \"Your hand's shaking. Here, the key. The lift hums wrong. Thirty years I've listened, and that's wrong.\"",
          ],
        ],
      },
      {
        when: 'key',
        ...keys,
        says: [
          [
            'Вахтёр: «Ключ вернёшь. Сам вернёшься и вернёшь, понял?»',
            'Watchman: "You\'ll bring the key back. You come back, and bring it. Understood?"',
          ],
        ],
      },
    ],
  });
  level.prop('table', 32, 18.2);
  // Before 'sent' the journal can be read but not signed: the entry for 'sent' is the only one
  // that sets 'signed'. It shows the same page as the entry before it, 'accident', and differs in
  // its prompt and its flag.
  level.station('journal', 31.6, 18.2, {
    y: 0.78,
    prompt: ['E — читать журнал дежурств', 'E — read the duty journal'],
    reads: 'journal',
    sound: 'page',
    later: [
      {
        when: 'accident',
        prompt: ['E — читать журнал дежурств', 'E — read the duty journal'],
        reads: 'accident',
        sound: 'page',
      },
      {
        when: 'sent',
        prompt: ['E — расписаться в журнале', 'E — sign the journal'],
        reads: 'accident',
        sets: 'signed',
        sound: 'page',
      },
      {
        when: 'signed',
        prompt: ['E — читать журнал дежурств', 'E — read the duty journal'],
        reads: 'signed',
        sound: 'page',
      },
    ],
  });
  // Lies on the table at 32, 18.2, beside the journal, and starts the same accident as the button
  // on the pedestal.
  level.station('button', 32.7, 18.1, {
    y: 0.78,
    prompt: ['E — нажать «Не нажимать»', 'E — press "Do not press"'],
    ...button,
  });
  level.station('chair', 32, 19.4, {
    yaw: north,
    prompt: ['E — сесть на стул вахтёра', "E — sit on the watchman's chair"],
    says: [
      [
        'Вы, голосом вахтёра: «Куда? Ночь на дворе».',
        'You, in the watchman\'s voice: "Where to? It\'s the middle of the night."',
      ],
      [
        'Вы, голосом вахтёра: «Стой. Я тебя сегодня уже видел».',
        'You, in the watchman\'s voice: "Stop. I\'ve seen you once tonight."',
      ],
      [
        'Вы, голосом вахтёра: «Лифт не трогай. Он гудит не так».',
        'You, in the watchman\'s voice: "Leave the lift. It hums wrong."',
      ],
      [
        'Вы, голосом вахтёра: «Тридцать лет сижу. А садился на одну ночь».',
        'You, in the watchman\'s voice: "Thirty years I\'ve sat here. I sat down for one night."',
      ],
      [
        'Вахтёр, своим голосом: «Встань. Встань, сынок. Там нельзя долго».',
        'The watchman, in his own voice: "Get up. Get up, son. You can\'t stay there long."',
      ],
    ],
    round: true,
  });
  level.cupboard(34.6, 20.5, north, {
    text: ['Ключи от всех шкафов. Ключей на один больше.', 'Keys to all the cupboards. There is one key too many.'],
    loot: 'health',
  });
  level.prop('ficus', 35.4, 16.6);

  // Along the corridor, and where the lift should be.
  level.cupboard(11, 12.5, 0, {
    text: [
      'Шланг, ведро, лопата. Песок в ведре сплавился в стекло.',
      'A hose, a bucket, a shovel. The sand in the bucket has fused into glass.',
    ],
  });
  level.cupboard(21, 14.5, north, {
    text: [
      'Счётчик. Показывает, сколько шкафов вы открыли. Провода к нему нет.',
      'A counter. It shows how many cupboards you have opened. No wire leads to it.',
    ],
  });
  level.cupboard(37.5, 12.5, 0, {
    text: ['Запасные лампы. Все перегорели, не вынутые из коробок.', 'Spare lamps. All burnt out, in their boxes.'],
  });
  level.prop('ficus', 45.9, 12.6);
  // Both rows keep 0.09 from their wall: 12.09 on the north side, and 14.91 below on the south
  // side, turned by `north`.
  for (const x of [13.2, 22, 29.8, 42.5]) level.prop('radiator', x, 12.09, { solid: false });
  for (const x of [12, 24, 38]) level.prop('radiator', x, 14.91, { yaw: north, solid: false });
  level.prop('extinguisher', 3.6, 12.15, { solid: false });
  level.prop('clock', 31.3, 12.04, { y: 2.2, solid: false });
  level.prop('phone', 36.3, 14.95, { y: 1.35, yaw: north, solid: false });
  level.prop('bench', 40.5, 14.6, { solid: false });
  // `later` must come after `...button`, or the shared list would replace this one. So the call
  // works as one more forbidden button at first, asks for a key after the accident, and with 'key'
  // sets 'called'.
  level.station('lift-call', 55.8, 11.2, {
    yaw: west,
    y: 1.2,
    prompt: ['E — вызвать лифт', 'E — call the lift'],
    ...button,
    later: [
      { when: 'button', prompt: '' },
      {
        when: 'accident',
        prompt: ['E — вызвать аварийный лифт', 'E — call the emergency lift'],
        sound: 'denied',
        says: [['Нужен ключ. Ключ на вахте.', 'It needs a key. The key is with the watchman.']],
      },
      {
        when: 'key',
        prompt: ['E — вызвать аварийный лифт', 'E — call the emergency lift'],
        sets: 'called',
        sound: 'button',
        says: [['Лифт идёт. Судя по звуку, гружёный.', 'The lift is coming. Loaded, to judge by the sound.']],
      },
      { when: 'called', prompt: '' },
    ],
  });
  // Both crates stand inside the lobby, in reach during the wait for the lift. Two leapmites come
  // with 'called', two more after 10 s, and after 19 s the lift arrives with a coat.
  level.crate(49, 17.3, 'health');
  level.crate(54.8, 9.7, 'ammo');
  level.prop('bench', 52, 9.5, { solid: false });

  // The second argument is the way a sign looks: 'south' for the north wall of the corridor at z
  // 12, 'north' for the other at z 15. The name of a room hangs 2.4 to 2.9 east of its door: the
  // laboratory has its door at 7.5 and its sign at 9.9.
  level.sign('lab41', 'south', [9.9, 1.9, 12], [0.9, 0.45]);
  level.sign('cloakroom', 'south', [18.9, 1.9, 12], [0.9, 0.45]);
  level.sign('buffet', 'south', [27.9, 1.9, 12], [0.9, 0.45]);
  level.sign('store', 'north', [20, 1.9, 15], [0.9, 0.45]);
  level.sign('office12', 'north', [8.9, 1.9, 15], [0.9, 0.45]);
  level.sign('watch', 'north', [34.4, 1.9, 15], [0.9, 0.45]);
  level.sign('fire', 'east', [3, 2.35, 13.5], [0.95, 0.4]);
  level.sign('news', 'north', [25.6, 1.6, 15], [1.9, 1]);
  level.sign('plan', 'south', [32.5, 1.6, 12], [1.5, 1]);
  level.sign('lamp', 'south', [35.4, 1.7, 12], [0.9, 0.9]);
  level.sign('sample', 'east', [12, 1.9, 18.5], [1.9, 0.95]);
  level.sign('glows', 'north', [17.5, 2.3, 24], [1.9, 0.95]);
  level.sign('tired', 'west', [56, 2.1, 16.2], [1.2, 0.6]);
  level.sign('liftname', 'west', [56, 2.75, 13.5], [2.2, 0.5]);
  // On the ceiling, looking down. The trigger with `gazesAt` names the same place, 42 and 13.5, so
  // the two must be moved together.
  level.sign('stains', 'down', [42, 2.98, 13.5], [2.6, 2.6]);
  level.sign('tea', 'south', [24.4, 1.7, 5], [1, 1.25]);
  level.sign('honour', 'north', [6.8, 1.7, 22], [1.9, 1]);

  // `when` lists the flags a trigger needs, `unless` those that hold it back, and `after` counts
  // seconds. If nobody touches a button or the kettle, the one with 240 sets 'button' itself: four
  // minutes, from 03:56 to four o'clock. Once the kettle is on, that trigger is held back, and the
  // accident waits for a button. It moves Sergei, by the index that `level.person` gave, from
  // about 2.4 to 5.3 away from the explosion.
  level.triggers = [
    {
      after: 1.2,
      unless: ['button'],
      actions: [
        {
          type: 'ShowMessage',
          text: [
            'Кира Львовна: «Вы за чаем? Дверь у вас за спиной. Четыре минуты, дольше он… В общем, четыре».',
            'Kira: "Are you going for tea? The door is behind you. Four minutes, he can\'t… Well, four."',
          ],
        },
      ],
    },
    {
      when: ['boiling'],
      unless: ['button'],
      objective: ['Подождать чайник. Кнопок не нажимать.', 'Wait for the kettle. Press no buttons.'],
    },
    {
      when: ['boiling'],
      unless: ['button'],
      after: 135,
      sets: 'boiled',
      objective: ['Чайник вскипел. Налить чай.', 'The kettle has boiled. Pour the tea.'],
      actions: [
        { type: 'PlaySound', sound: 'click' },
        { type: 'ShowMessage', text: ['В буфете щёлкнул чайник.', 'The kettle clicks in the buffet.'] },
      ],
    },
    {
      when: ['tea'],
      unless: ['button'],
      objective: ['Вернуться с чаем в лабораторию 41.', 'Return to laboratory 41 with the tea.'],
    },
    {
      after: 240,
      unless: ['boiling', 'button'],
      sets: 'button',
      actions: [
        {
          type: 'ShowMessage',
          text: [
            'Четыре часа. Гул прекратился. Только теперь вы замечаете, что он был всегда.',
            "Four o'clock. The hum has stopped. Only now do you notice that it was always there.",
          ],
        },
      ],
    },
    {
      gazesAt: [42, 13.5],
      actions: [
        { type: 'PlaySound', sound: 'accepted' },
        {
          type: 'ShowMessage',
          text: [
            'Пятна на потолке. Если отойти, это созвездие Ослика. Кто-то уже надписал координаты.',
            'Stains on the ceiling. From further off they are the constellation of the Donkey. Somebody has added the coordinates.',
          ],
        },
      ],
    },
    // The accident.
    { when: ['button'], after: 0.7, actions: [{ type: 'LightFlicker' }, { type: 'PlaySound', sound: 'power-down' }] },
    {
      when: ['button'],
      after: 2.4,
      sets: 'accident',
      lamps: ['alarm', 'pulse', 'always'],
      objective: ['Узнать на вахте, что произошло.', "Ask at the watchman's post what has happened."],
      saves: true,
      actions: [
        { type: 'MoveObject', index: sergei, position: [13.4, 17.2] },
        { type: 'Explosion', x: 17.5, z: 20.5 },
        { type: 'PlaySound', sound: 'alarm' },
        { type: 'OpenDoor', index: storeDoor },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'store', dx: 3, dz: 2 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'corridor', dx: 13 },
        {
          type: 'ShowMessage',
          text: [
            'Громкоговоритель: «Параметры в норме. Параметры в норме. Параметры… Кто-нибудь, ответьте».',
            'Loudspeaker: "Readings are normal. Readings are normal. Readings… Somebody, please answer."',
          ],
        },
      ],
    },
    { when: ['sent'], objective: ['Расписаться в журнале дежурств.', 'Sign the duty journal.'] },
    {
      when: ['signed'],
      objective: ['Взять у вахтёра ключ от лифта.', 'Get the lift key from the watchman.'],
      actions: [
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'corridor', dx: -6 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'corridor', dx: 18 },
      ],
    },
    {
      when: ['key'],
      saves: true,
      objective: ['Вызвать аварийный лифт в конце коридора.', 'Call the emergency lift at the end of the corridor.'],
      actions: [
        { type: 'SpawnEnemy', enemy: 'coat', room: 'lockers', dz: 1 },
        { type: 'OpenDoor', index: 1 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'corridor', dx: 15 },
      ],
    },
    // The lift comes. With somebody.
    {
      when: ['called'],
      arena: { room: 'lobby', doors: [lobbyDoor], until: 'arrived' },
      objective: ['Дождаться лифта.', 'Wait for the lift.'],
      actions: [
        { type: 'PlaySound', sound: 'lift' },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'lobby', dx: -3, dz: 3 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'lobby', dx: -3, dz: -3 },
      ],
    },
    {
      when: ['called'],
      after: 10,
      actions: [
        { type: 'LightFlicker' },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'lobby', dx: 2, dz: 3 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'lobby', dx: -3 },
      ],
    },
    {
      when: ['called'],
      after: 19,
      unlocks: [liftDoor],
      sets: 'arrived',
      objective: ['Войти в лифт, когда все выйдут.', 'Enter the lift once everybody has got off.'],
      actions: [
        { type: 'PlaySound', sound: 'ding' },
        { type: 'SpawnEnemy', enemy: 'coat', room: 'lift' },
        { type: 'OpenDoor', index: liftDoor },
      ],
    },
  ];
  // The player begins with his eyes on Kira: she is 0.5 to the west and 4 to the north, and the
  // angle for that is atan2(-0.5, 4) = -0.12. The door at z 11.5 is then behind him, as her first
  // message says.
  level.start = { x: 6.9, z: 8.6, angle: -0.12 };
  return level;
}
