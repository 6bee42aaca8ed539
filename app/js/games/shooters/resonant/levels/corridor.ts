import { Level } from '../rules/level.ts';

const east = Math.PI / 2;
const north = Math.PI;
const west = -Math.PI / 2;
const day = [1, 0.98, 0.88] as const;
const red = [1, 0.16, 0.1] as const;

/** Corridor B at four minutes to four, and what becomes of it. */
export function corridor(): Level {
  const level = new Level(0, 61, 25);
  level.title = ['Коридор «Б»', 'Corridor B'];
  level.objective = ['Сходить в буфет за чаем. Четыре минуты.', 'Fetch tea from the buffet. Four minutes.'];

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
  level.exit = 'lift';

  level.door('plain', 7.5, 11.5, 'z');
  level.door('plain', 16.5, 11.5, 'z');
  level.door('plain', 25.5, 11.5, 'z');
  const storeDoor = level.door('plain', 17.5, 15.5, 'z');
  level.door('plain', 6.5, 15.5, 'z');
  const lobbyDoor = level.door('automatic', 47.5, 13.5, 'x');
  const liftDoor = level.door('locked', 56.5, 13.5, 'x');
  level.gap(31.5, 15.5, 'z');
  level.boards(30.5, 8.5);
  level.niche(2, 13, 'crowbar');

  // The sixth one has a schedule.
  for (const [at, x] of [6.1, 12.4, 18.7, 25, 31.3, 37.6, 43.9].entries())
    level.lamp(x, 13.5, 2.88, day, 7, at === 5 ? 'blink' : 'main', 'tube');
  level.light(lab, [2, 2], [0.92, 1, 0.96], 'main', 7);
  level.light(lockers, [2, 1], day, 'main', 7);
  level.light(buffet, [2, 1], [1, 0.9, 0.7], 'main', 7);
  level.light(pantry, [1, 1], day, 'main', 6);
  level.light(store, [2, 2], [0.85, 0.95, 0.78], 'main', 6);
  level.light(office, [2, 1], day, 'main', 7);
  level.light(post, [1, 1], [1, 0.86, 0.6], 'main', 7);
  level.light(lobby, [2, 2], [0.9, 0.95, 1], 'main', 7);
  level.light(lift, [1, 1], [1, 1, 0.9], 'always', 5);
  for (const x of [9, 20, 28.5, 39.5]) level.lamp(x, 12.1, 2.5, red, 8, 'pulse', 'bulb');
  for (const { x, z, w, d } of [lab, lockers, buffet, store, office, post, lobby, pantry])
    level.lamp(x + w / 2, z + d / 2, 2.5, [0.75, 0.3, 0.2], 7, 'alarm', 'none');
  for (const x of [5, 14, 24, 34, 43]) level.lamp(x, 13.5, 2.2, [0.5, 0.26, 0.2], 8, 'alarm', 'none');
  level.lamp(17.5, 20.5, 1.5, [0.28, 0.7, 0.22], 4.2, 'always', 'none');
  level.lamp(2.5, 13.5, 2, [1, 0.75, 0.45], 3.5, 'always', 'none');

  // Laboratory 41: somebody waits for tea.
  level.person('kira', 6.4, 4.6, 0, {
    prompt: ['E — поговорить с Кирой Львовной', 'E — talk to Kira'],
    says: [
      [
        'Кира Львовна: «За чаем? Буфет по коридору, слева. Я без вас не начну».',
        'Kira: "Tea? The buffet is down the corridor, on your left. I won\'t start without you."',
      ],
      [
        'Кира Львовна: «Кнопок не нажимайте. Ни одной. Особенно ту, вторую».',
        'Kira: "Press no buttons. Not one. Least of all the second one."',
      ],
      ['Кира Львовна: «Вы ещё здесь? Чай сам себя не забудет».', 'Kira: "Still here? The tea won\'t forget itself."'],
    ],
    later: [
      { when: 'tea', prompt: ['E — отдать чай', 'E — hand over the tea'], sets: 'served', sound: 'clink' },
      {
        when: 'served',
        prompt: ['E — поговорить с Кирой Львовной', 'E — talk to Kira'],
        says: [
          [
            'Кира Львовна: «Сахар? В буфете. Там рядом столько интересных шкафов».',
            'Kira: "Sugar? In the buffet. There are such interesting cupboards on the way."',
          ],
        ],
      },
      {
        when: 'accident',
        prompt: ['E — поговорить с Кирой Львовной', 'E — talk to Kira'],
        says: [
          [
            'Кира Львовна: «Я ничего не нажимала. Я даже руки убрала в карманы. Спросите на вахте».',
            'Kira: "I pressed nothing. I even kept my hands in my pockets. Ask the watchman."',
          ],
          [
            'Кира Львовна: «Монтировка за стеклом, в начале коридора. Стекло бьётся кружкой, это проверено».',
            'Kira: "There is a crowbar behind glass at this end of the corridor. The glass breaks with a mug. Tested."',
          ],
        ],
      },
    ],
  });
  level.station(
    'hood',
    4.6,
    3.5,
    {
      prompt: ['E — послушать вытяжной шкаф', 'E — listen to the fume cupboard'],
      says: [
        [
          'Вытяжной шкаф гудит в ля миноре. На боку наклейка: «Собственность Тарвинского института. Вернуть».',
          'The fume cupboard hums in A minor. A sticker on its side: "Property of the Tarvin Institute. Return."',
        ],
        [
          'Если приложить ухо, слышно второй голос. Он просит мажор.',
          'With an ear to it you hear a second voice. It asks for major.',
        ],
      ],
      round: true,
    },
    { solid: true },
  );
  level.prop('table', 9, 5.4);
  level.prop('microscope', 8.6, 5.4, { y: 0.78, solid: false });
  level.prop('flasks', 9.5, 5.3, { y: 0.78, solid: false });
  level.prop('table', 9, 8.2);
  level.prop('monitor', 9.2, 8.1, { y: 0.78, solid: false, yaw: 0.3 });
  level.prop('papers', 8.5, 8.3, { y: 0.78, solid: false });
  level.prop('ficus', 11.4, 10.4);
  level.cupboard(3.5, 6.2, east, ['Колбы. Все чистые. Одна отвернулась.', 'Flasks. All clean. One has turned away.']);
  level.cupboard(
    3.5,
    7.3,
    east,
    ['Отчёты за сорок лет. Вывод везде один: «Продолжить».', 'Reports of forty years. They all conclude: "Continue."'],
    { loot: 'health' },
  );

  // The cloakroom, where the coats hang. For now.
  const coats: readonly (readonly [string, string])[] = [
    ['Пальто, шапка, лыжи. Лыжи сменные.', 'A coat, a hat, skis. The skis are the spare ones.'],
    [
      'Костюм для защиты от всего. Записка: «Кроме начальства».',
      'A suit that protects from everything. A note: "Except management."',
    ],
    ['Халат. Рукава сложены на груди. Ждёт.', 'A lab coat. Its sleeves are folded. It is waiting.'],
    ['Ещё один шкаф, поменьше. Он закрыт изнутри.', 'Another cupboard, a smaller one. It is locked from the inside.'],
    ['Валенки. Тёплые. Хозяин вышел в 1987 году.', 'Felt boots. Warm. Their owner stepped out in 1987.'],
    [
      'Зеркало. Вы выглядите как человек, который открывает чужие шкафы.',
      "A mirror. You look like somebody who opens other people's cupboards.",
    ],
  ];
  for (const [index, text] of coats.entries()) {
    const later =
      index === 2
        ? [
            {
              when: 'accident',
              says: [['Халата нет. Вешалка ещё качается.', 'The coat is gone. The hanger still swings.']] as const,
            },
          ]
        : undefined;
    level.cupboard(14 + index * 1.1, 4.5, 0, text, {
      ...(later && { later }),
      ...(index === 4 && { loot: 'health' as const }),
    });
  }
  level.prop('bench', 17, 8.2, { solid: false });

  // The buffet: tea, in theory.
  level.prop('table', 26.6, 5.7);
  level.station(
    'kettle',
    26.3,
    5.7,
    {
      prompt: ['E — поставить чайник', 'E — put the kettle on'],
      says: [
        [
          'Чайник думает. Это минуты на две с лишним. Можно пока осмотреться.',
          'The kettle is thinking. That will take a good two minutes. You could look around.',
        ],
      ],
      sets: 'boiling',
      sound: 'switch',
      later: [
        {
          when: 'boiling',
          prompt: ['E — поторопить чайник', 'E — hurry the kettle'],
          says: [
            ['Чайник на вас посмотрел.', 'The kettle has looked at you.'],
            [
              'Под взглядом он не закипает. Откройте пока какой-нибудь шкаф.',
              "It won't boil while watched. Go and open a cupboard.",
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
              'Чайник пустой. Кипел честно. Вы наливаете и несёте.',
              'The kettle is empty. It boiled in good faith. You pour, and carry it.',
            ],
          ],
        },
        {
          when: 'tea',
          prompt: ['E — заглянуть в чайник', 'E — look into the kettle'],
          says: [['Пусто. Наверное, это про жизнь.', 'Nothing. It is probably about life.']],
        },
        {
          when: 'accident',
          prompt: ['E — заглянуть в чайник', 'E — look into the kettle'],
          says: [['Чайник вскипел сам, от испуга. Пустой.', 'The kettle has boiled by itself, out of fright. Empty.']],
        },
      ],
    },
    { y: 0.78 },
  );
  level.prop('mugs', 27.1, 5.6, { y: 0.78, solid: false });
  level.prop('table', 24.5, 8.4);
  level.prop('papers', 24.7, 8.4, { y: 0.78, solid: false });
  level.prop('chair', 24.5, 9.5, { yaw: north, solid: false });
  level.cupboard(
    22.6,
    5.5,
    0,
    [
      'Холодильник. Внутри суп и записка: «В следующей игре нас будет сорок один».',
      'A fridge. Inside, soup and a note: "In the next game there will be forty-one of us."',
    ],
    { model: 'fridge', loot: 'health' },
  );
  level.cupboard(28.9, 5.5, 0, [
    'Сахар. Один кусок, подписан: «Последний. Чей-то».',
    'Sugar. One lump, labelled: "The last one. Somebody\'s."',
  ]);
  level.cupboard(22.5, 9.5, east, [
    'Чай. Сорок лет выдержки. На банке печать и извинения.',
    'Tea, aged forty years. The tin bears a seal and an apology.',
  ]);

  // The storeroom behind boards.
  level.healthStation(36.75, 7.5, west);
  level.crate(32, 5.6, 'health');
  level.crate(33.1, 5.6);
  level.crate(32.5, 10.4, 'health');
  level.crate(35.2, 10.4, 'ammo');
  level.cupboard(35.5, 5.5, 0, [
    'Доски для забивания этой двери. Запас на три двери.',
    'Boards for boarding up this door. Enough for three.',
  ]);

  // The sample store. Touch nothing.
  const sergei = level.person('sergei', 15.4, 19.4, east, {
    prompt: ['E — поговорить с Сергеем', 'E — talk to Sergei'],
    says: [
      [
        'Сергей: «Я его не трогаю. Я держу дистанцию. Вот такую».',
        'Sergei: "I\'m not touching it. I\'m keeping my distance. This much."',
      ],
      [
        'Сергей: «Табличку повесили из-за меня. Мама гордится».',
        'Sergei: "They put the sign up because of me. Mother is proud."',
      ],
      [
        'Сергей: «А кнопка ничья. Я спрашивал. Кнопка молчит».',
        'Sergei: "The button is nobody\'s. I asked. It doesn\'t say."',
      ],
    ],
    round: true,
    later: [
      {
        when: 'accident',
        prompt: ['E — поговорить с Сергеем', 'E — talk to Sergei'],
        says: [
          ['Сергей: «Ёлки-палки! Он же был в банке!»', 'Sergei: "Yolki-palki! It was in a jar!"'],
          [
            'Сергей: «Я его не трогал. Я его придержал. Он был не против».',
            'Sergei: "I didn\'t touch it. I held it back. It didn\'t mind."',
          ],
          [
            'Сергей: «Я посижу. Вы идите, вы герой, у вас кружка».',
            'Sergei: "I\'ll stay here. You go. You are the hero, you have a mug."',
          ],
        ],
        round: true,
      },
    ],
  });
  level.prop('pedestal', 17.5, 20.5);
  const button = {
    says: [['Кнопка нажалась очень охотно.', 'The button gave way very willingly.']],
    sets: 'button',
    sound: 'button',
    later: [{ when: 'button', prompt: '' }],
  } as const;
  level.station(
    'button',
    17.5,
    19.9,
    { prompt: ['E — нажать кнопку без подписи', 'E — press the button without a label'], ...button },
    { y: 0.95 },
  );
  for (const x of [13.2, 14.4, 20.6, 21.8]) level.prop('shelf', x, 23.45, { yaw: north });
  for (const x of [20.6, 21.8]) level.prop('shelf', x, 16.6);
  level.cupboard(12.5, 21, east, ['Образцы № 1–40. Спят.', 'Samples 1 to 40. Asleep.'], {
    later: [
      {
        when: 'accident',
        says: [['Образцы № 1–40. Вышли. Расписались.', 'Samples 1 to 40. They have left. They signed out.']],
      },
    ],
  });
  level.cupboard(
    12.5,
    22.2,
    east,
    ['Здесь полагается быть образцу № 42. Место греет швабра.', 'Sample 42 belongs here. A mop keeps its place warm.'],
    { loot: 'health' },
  );
  level.cupboard(22.5, 19, west, ['Пустая банка. На ней написано «Полная».', 'An empty jar. It says "Full".']);

  // Office 12.
  level.person('fedor', 8.2, 18.6, west, {
    prompt: ['E — поговорить с Фёдором Игнатьевичем', 'E — talk to Fyodor'],
    says: [
      [
        'Фёдор Игнатьевич: «По моим расчётам, взрыва не будет. Я считал до четырёх утра. Который час?»',
        'Fyodor: "By my reckoning there will be no explosion. I have reckoned up to four o\'clock. What time is it?"',
      ],
      [
        'Фёдор Игнатьевич: «Чай? Налейте и мне. Хотя бы в расчётах».',
        'Fyodor: "Tea? Pour me one, too. At least on paper."',
      ],
    ],
    round: true,
    later: [
      {
        when: 'accident',
        prompt: ['E — поговорить с Фёдором Игнатьевичем', 'E — talk to Fyodor'],
        says: [
          [
            'Фёдор Игнатьевич: «Сошлось! Впервые за тридцать лет сошлось! А почему темно?»',
            'Fyodor: "It works out! For the first time in thirty years it works out! Why is it dark?"',
          ],
          [
            'Фёдор Игнатьевич: «Прыгают? Бейте, когда присели. Перед прыжком они задумываются, это их губит».',
            'Fyodor: "They leap? Hit them when they crouch. They think before they leap, and that undoes them."',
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
  level.cupboard(4.2, 21.5, north, [
    'Диссертация. Глава вторая держит дверцу. Глава первая держит шкаф.',
    'A thesis. Chapter two holds the door. Chapter one holds the cupboard.',
  ]);
  level.cupboard(
    9.5,
    21.5,
    north,
    [
      'Полка, рассчитанная на сорок наград. Лежит отдельно от наград.',
      'A shelf built for forty awards. It lies apart from the awards.',
    ],
    { loot: 'health' },
  );

  // The watchman, his chair and his book.
  const keys = { prompt: ['E — поговорить с вахтёром', 'E — talk to the watchman'] } as const;
  level.person('watchman', 29.3, 17.4, 0.6, {
    ...keys,
    says: [
      [
        'Вахтёр: «Ходят и ходят. А обратно кто будет?»',
        'Watchman: "In and out, in and out. And who is going to come back?"',
      ],
      [
        'Вахтёр: «На стул не садиться. Я его тридцать лет грею».',
        'Watchman: "Don\'t sit on the chair. I have been warming it for thirty years."',
      ],
      [
        'Вахтёр: «Журнал на столе. Читать можно. Верить необязательно».',
        'Watchman: "The journal is on the desk. You may read it. You needn\'t believe it."',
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
            'Вахтёр: «Авария. В журнале записано, что вы. Ключ от лифта под роспись. Журнал на столе».',
            'Watchman: "An accident. The journal says it was you. The lift key is yours once you have signed. The journal is on the desk."',
          ],
        ],
      },
      {
        when: 'sent',
        ...keys,
        says: [
          [
            'Вахтёр: «Роспись. В журнале. Меня тоже кусают, но я на посту».',
            'Watchman: "Signature. In the journal. They bite me, too, but I am on duty."',
          ],
          [
            'Вахтёр: «Монтировка за стеклом в том конце коридора. На случай пожара и таких, как вы».',
            'Watchman: "The crowbar is behind glass at the far end of the corridor. In case of fire, and of people like you."',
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
            'Вахтёр: «Почерк виноватого. Вот ключ. Лифт поедет, но без радости».',
            'Watchman: "The handwriting of a guilty man. Here is the key. The lift will come, though without joy."',
          ],
        ],
      },
      {
        when: 'key',
        ...keys,
        says: [
          [
            'Вахтёр: «Ключ вернуть до семи. После семи меня нет, и до семи тоже».',
            'Watchman: "Return the key by seven. After seven I am not here, nor before."',
          ],
        ],
      },
    ],
  });
  level.prop('table', 32, 18.2);
  level.station(
    'journal',
    31.6,
    18.2,
    {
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
    },
    { y: 0.78 },
  );
  level.station(
    'button',
    32.7,
    18.1,
    { prompt: ['E — нажать «Не нажимать»', 'E — press "Do not press"'], ...button },
    { y: 0.78 },
  );
  level.station(
    'chair',
    32,
    19.4,
    {
      prompt: ['E — сесть на стул вахтёра', "E — sit on the watchman's chair"],
      says: [
        [
          'Вы, голосом вахтёра: «Куда? Там помыто».',
          'You, in the watchman\'s voice: "Where to? That floor has been washed."',
        ],
        [
          'Вы, голосом вахтёра: «Пропуск! Нет, не этот. Ладно, этот».',
          'You, in the watchman\'s voice: "Your pass! No, not that one. All right, that one."',
        ],
        [
          'Вы, голосом вахтёра: «Лифт не трогать. Он устал».',
          'You, in the watchman\'s voice: "Leave the lift alone. It is tired."',
        ],
        [
          'Вы, голосом вахтёра: «Тридцать лет сижу, и за мной ни разу не зашло».',
          'You, in the watchman\'s voice: "Thirty years in this chair, and nothing has ever come for me."',
        ],
        [
          'Вахтёр, своим голосом: «Сидит как влитой. Оформлять?»',
          'The watchman, in his own voice: "Sits like he was born to it. Shall I put him on the payroll?"',
        ],
      ],
      round: true,
    },
    { yaw: north },
  );
  level.cupboard(
    34.6,
    20.5,
    north,
    ['Ключи от всех шкафов. Все шкафы и так открыты.', 'The keys to all cupboards. All cupboards are open anyway.'],
    { loot: 'health' },
  );
  level.prop('ficus', 35.4, 16.6);

  // Along the corridor, and where the lift should be.
  level.cupboard(11, 12.5, 0, [
    'Шланг, ведро, лопата. Ведро расписалось за шланг.',
    'Hose, bucket, shovel. The bucket has signed for the hose.',
  ]);
  level.cupboard(21, 14.5, north, [
    'Счётчик. Считает шкафы, которые вы открыли. Не одобряет.',
    'A meter. It counts the cupboards that you have opened. It disapproves.',
  ]);
  level.cupboard(37.5, 12.5, 0, [
    'Лампы для этой лампы. Расписание миганий на январь.',
    'Bulbs for that lamp. Its blinking schedule for January.',
  ]);
  level.prop('ficus', 45.9, 12.6);
  for (const x of [13.2, 22, 29.8, 42.5]) level.prop('radiator', x, 12.09, { solid: false });
  for (const x of [12, 24, 38]) level.prop('radiator', x, 14.91, { yaw: north, solid: false });
  level.prop('extinguisher', 3.6, 12.15, { solid: false });
  level.prop('clock', 31.3, 12.04, { y: 2.2, solid: false });
  level.prop('phone', 36.3, 14.95, { y: 1.35, yaw: north, solid: false });
  level.prop('bench', 40.5, 14.6, { solid: false });
  level.station(
    'lift-call',
    55.8,
    11.2,
    {
      prompt: ['E — вызвать лифт', 'E — call the lift'],
      ...button,
      later: [
        { when: 'button', prompt: '' },
        {
          when: 'accident',
          prompt: ['E — вызвать аварийный лифт', 'E — call the emergency lift'],
          sound: 'denied',
          says: [
            ['Нужен ключ. Ключ на вахте, под роспись.', 'It needs a key. The watchman has it, against signature.'],
          ],
        },
        {
          when: 'key',
          prompt: ['E — вызвать аварийный лифт', 'E — call the emergency lift'],
          sets: 'called',
          sound: 'button',
          says: [['Лифт приедет. Вопрос, с кем.', 'The lift will come. The question is with whom.']],
        },
        { when: 'called', prompt: '' },
      ],
    },
    { yaw: west, y: 1.2 },
  );
  level.crate(49, 17.3, 'health');
  level.crate(54.8, 9.7, 'ammo');
  level.prop('bench', 52, 9.5, { solid: false });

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
  level.sign('stains', 'down', [42, 2.98, 13.5], [2.6, 2.6]);
  level.sign('tea', 'south', [24.4, 1.7, 5], [1, 1.25]);
  level.sign('honour', 'north', [6.8, 1.7, 22], [1.9, 1]);

  level.triggers = [
    {
      after: 1.2,
      unless: ['button'],
      actions: [
        {
          type: 'ShowMessage',
          text: [
            'Кира Львовна: «Вы за чаем? Дверь у вас за спиной. Четыре минуты!»',
            'Kira: "Off for tea? The door is behind you. Four minutes!"',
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
            'Четыре часа. Где-то кто-то нажал какую-то кнопку.',
            "Four o'clock. Somewhere somebody has pressed some button.",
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
            'Созвездие Ослика. Сначала это была протечка. Теперь она здесь нарочно.',
            'The Donkey, a constellation. It began as a leak. Now it is there on purpose.',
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
            'Громкоговоритель: «Ничего не произошло. Повторяю: ничего. Просьба не выходить из того, чего не произошло».',
            'Loudspeaker: "Nothing has happened. I repeat: nothing. Please do not leave what has not happened."',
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
  level.start = { x: 6.9, z: 8.6, angle: -0.12 };
  return level;
}
