/*
 * Lays out one level and hands it back: rooms first, then doors, lamps, furniture and foes, and
 * last a list of steps that fire during play. Everything goes into one fresh Level, and the
 * handles that some calls return for rooms and doors are passed to later calls and to the steps.
 * Progress hangs on named flags, raised by stations and steps and awaited by other steps, arenas
 * and station states. Two fuses and a handle give 'fuses', the panel then gives 'running', and 42
 * seconds later 'power' is set and the way out unlocked.
 */
import { Level } from '../rules/level.ts';

/**
 * Radians, with 0 facing south, towards growing z. South has no constant, so cupboards along a
 * north wall pass a plain 0. East is towards growing x: the player starts at x 3.4 with this angle
 * and looks at the door at x 5.5.
 */
const east = Math.PI / 2;
const north = Math.PI;
const west = -Math.PI / 2;
const cold = [0.8, 0.92, 1] as const;

/** Sector C, where the light went out first. */
export function sector(): Level {
  const level = new Level(1, 61, 46);
  level.title = ['Сектор C', 'Sector C'];
  level.objective = ['Осмотреть сектор C. Фонарь: {lamp}.', 'Look around sector C. Torch: {lamp}.'];
  level.lit = ['always', 'pulse'];
  level.ambient = [0.045, 0.055, 0.075];
  level.fog = [0.012, 0.016, 0.024];

  // A rectangle is x, z, width, depth, and a gap of one cell is left wherever a door goes: the
  // lift covers x 2 to 5, reception begins at 6, and their door stands at 5.5. Doors, lamps and
  // furniture have absolute coordinates, so a room that is moved leaves them behind.
  const arrival = level.room('arrival', ['Лифт', 'Lift'], [2, 20, 3, 3], 'lift', 2.6);
  const hall = level.room('hall', ['Приёмная сектора C', 'Sector C reception'], [6, 17, 9, 9], 'concrete', 3.2);
  const tunnel = level.room('tunnel', ['Технический коридор', 'Service corridor'], [16, 20, 12, 3], 'concrete', 2.8);
  // The ducts touch the rooms at both ends, with no gap and no door: this one runs from z 9, where
  // the cable room stops, to z 20, where the corridor starts. Its ceiling is 1.15, against 2.8 in
  // the corridor.
  level.room('shaft', ['Короб', 'Duct'], [20, 9, 3, 11], 'duct', 1.15);
  const cable = level.room('cable', ['Кабельная', 'Cable room'], [16, 2, 12, 7], 'machine', 3);
  const wash = level.room('wash', ['Мойка', 'Wash-up'], [16, 24, 11, 9], 'wash', 3);
  const pantry = level.room('pantry', ['Кладовая', 'Storeroom'], [8, 27, 7, 6], 'concrete', 2.8);
  const pump = level.room('pump', ['Насосная', 'Pump room'], [29, 16, 10, 11], 'machine', 3.6);
  level.room('crawl', ['Короб', 'Duct'], [33, 27, 3, 11], 'duct', 1.15);
  const coats = level.room('coats', ['Гардероб сектора C', 'Sector C cloakroom'], [29, 2, 10, 13], 'office', 3);
  const home = level.room(
    'home',
    ['Этой комнаты нет на плане', 'This room is on no plan'],
    [31, 38, 7, 6],
    'home',
    2.7,
  );
  level.room('engine', ['Генераторный зал', 'Generator hall'], [40, 13, 16, 17], 'machine', 4.6);
  level.room('out', ['Выход', 'Way out'], [57, 20, 3, 3], 'lift', 2.6);
  level.exit = 'out';

  level.door('automatic', 5.5, 21.5, 'x');
  // Kept because the step for entering the corridor opens this door by index. No step refers to
  // the lift or wash-up doors, so their results are dropped.
  const hallDoor = level.door('plain', 15.5, 21.5, 'x');
  // One of three doors in the pump room arena, which lasts until 'pumped'. A separate step raises
  // that flag six seconds after entry, along with the last foe, so the doors wait for the clock
  // and not for kills. Rename the flag in one place only, and nothing in this level would end the
  // arena.
  const pumpDoor = level.door('plain', 28.5, 21.5, 'x');
  level.door('plain', 21.5, 23.5, 'z');
  const coatDoor = level.door('plain', 34.5, 15.5, 'z');
  // Entering the pump room unlocks this door and also lists it in the arena there, so the way on
  // still waits for 'pumped'. It serves the generator hall arena too, from 'running' until
  // 'power'.
  const engineDoor = level.door('locked', 39.5, 21.5, 'x');
  const outDoor = level.door('locked', 56.5, 21.5, 'x');
  // The storeroom has no door. The boards fill the gap between its east edge at x 15 and the
  // wash-up at x 16. No fuse or handle lies behind them, so the level can be finished without
  // going in.
  level.boards(15.5, 29.5);
  // Placed halfway along each duct, so neither may be solid: this duct is the only way to the
  // cable room, and a solid vent would cut off the first fuse.
  level.prop('vent', 21.5, 14.5, { solid: false });
  level.prop('vent', 34.5, 32.5, { solid: false });

  level.light(arrival, [1, 1], [1, 0.95, 0.8], 'always', 5);
  // These seven rooms hang on 'power', a group missing from `level.lit` and first named by the
  // very last step. Until then they have only the lamps placed by hand below, and the torch.
  for (const room of [hall, tunnel, cable, wash, pantry, pump, coats]) level.light(room, [2, 1], cold, 'power', 8);
  // Three rows of three tubes, one group to a row: 'main' at z 15.8, 'alarm' at 21.5, 'power' at
  // 27.2. The steps at 14, 28 and 42 seconds add one group each, so the light spreads from north
  // to south. Reorder the names and it spreads differently.
  for (const [row, group] of (['main', 'alarm', 'power'] as const).entries())
    for (const x of [42.7, 48, 53.3]) level.lamp(x, 15.8 + row * 5.7, 4.4, [1, 1.1, 1.15], 13, group, 'tube');
  level.lamp(10.5, 19.2, 1.5, [1, 0.7, 0.35], 5, 'always', 'none');
  // The red bulbs sit 0.1 inside a wall, here x 6.1 against the room's edge at 6. All of them
  // belong to 'pulse', which the last step leaves out of its `lamps`, so they go dark when the
  // power returns.
  level.lamp(6.1, 24, 2.4, [1, 0.2, 0.1], 6, 'pulse', 'bulb');
  level.lamp(27, 20.1, 2.3, [1, 0.2, 0.1], 6, 'pulse', 'bulb');
  level.lamp(21.5, 8, 2.4, [0.35, 0.5, 1], 6, 'always', 'none');
  level.lamp(17, 3, 1.8, [0.3, 1, 0.5], 4.5, 'always', 'none');
  level.lamp(21.5, 31.5, 1.6, [0.4, 1, 0.4], 6, 'always', 'none');
  level.lamp(29.1, 24, 2.6, [1, 0.2, 0.1], 7, 'pulse', 'bulb');
  level.lamp(34, 17, 2.4, [0.3, 0.55, 0.9], 6, 'always', 'none');
  level.lamp(34.5, 37, 0.7, [1, 0.75, 0.45], 7, 'always', 'none');
  level.light(home, [1, 1], [1, 0.86, 0.62], 'always', 9);
  level.lamp(48, 21.5, 2, [0.25, 0.6, 1], 7, 'always', 'none');
  for (const [x, z] of [
    [40.1, 15],
    [40.1, 28],
    [55.9, 15],
    [55.9, 28],
  ] as const)
    level.lamp(x, z, 3, [1, 0.2, 0.1], 8, 'pulse', 'bulb');
  level.lamp(58.5, 21.5, 2.3, [0.6, 1, 0.7], 5, 'always', 'bulb');

  // Reception: a pistol, and whose coat is that?
  level.prop('table', 10.5, 19.4);
  level.pickup('pistol', 10.2, 19.5, 0.8);
  level.pickup('ammo', 9.7, 25.3);
  level.pickup('ammo', 26.6, 20.6);
  level.pickup('ammo', 27.3, 8.3);
  level.prop('lamp', 11, 19.2, { y: 0.78, solid: false });
  level.prop('bench', 8, 25.4, { solid: false });
  level.prop('ficus', 6.6, 17.6);
  level.healthStation(14.75, 24.5, west);
  level.cupboard(12.5, 17.5, 0, {
    text: [
      'Журнал посетителей. Последняя строка: «04:02. Вошёл. Внутри никого не было».',
      'The visitors\' book. Its last line: "04:02. Came in. There was nobody inside."',
    ],
    loot: 'ammo',
  });
  level.cupboard(13.6, 17.5, 0, {
    text: [
      'Картонный охранник, для учений. На фотографии рядом у него опущены руки.',
      'A cardboard guard, for drills. In the photograph beside him his hands are down.',
    ],
  });
  level.crate(6.6, 25.3, 'health');
  level.crate(14.4, 18.9, 'ammo');

  // The cable room can only be reached on all fours.
  level.station('fuse', 17.2, 3.2, {
    y: 0.95,
    prompt: ['E — взять предохранитель', 'E — take the fuse'],
    sets: 'fuseA',
    sound: 'pickup',
    says: [
      ['Предохранитель № 1. Цел. Тёплый, хотя тока нет.', 'Fuse no. 1. Intact. Warm, though there is no current.'],
    ],
    later: [{ when: 'fuseA', prompt: '' }],
  });
  // The console is scenery; the player uses the fuse station in front of it, at z 3.2. Taking the
  // fuse raises 'fuseA', which blanks that station's prompt and fires a step that brings a
  // leapmite in here and a coat into the corridor, on the way back.
  level.prop('console', 17.2, 3);
  level.prop('generator', 26.8, 3);
  level.prop('generator', 26.8, 5.4);
  level.cupboard(23.2, 2.5, 0, {
    text: [
      'Кабели. По схеме их сорок. Вы считаете ещё раз.',
      'Cables. Forty, according to the diagram. You count again.',
    ],
    loot: 'ammo',
  });
  level.cupboard(24.3, 2.5, 0, {
    text: [
      '«При аварии двигаться на север». Ниже, ручкой: «Компас вращается. Ползите на тишину».',
      '"In an emergency, go north." Below, in ink: "The compass is spinning. Crawl towards the silence."',
    ],
    loot: 'health',
  });
  for (const [x, z] of [
    [19, 4.5],
    [24.5, 6],
    [26, 7.6],
  ] as const)
    level.enemy('leapmite', x, z);

  // Wash-up, where the dishes wash back.
  level.station('fuse', 25.5, 31.8, {
    y: 0.82,
    prompt: ['E — взять предохранитель', 'E — take the fuse'],
    sets: 'fuseB',
    sound: 'pickup',
    says: [
      [
        'Предохранитель № 2. Лежал в сушилке, между кружками. Вымытый.',
        'Fuse no. 2. It lay in the drying rack, among the mugs. Washed.',
      ],
    ],
    later: [{ when: 'fuseB', prompt: '' }],
  });
  level.prop('table', 25.4, 32);
  level.prop('table', 21.5, 32);
  level.prop('flasks', 21.2, 32, { y: 0.78, solid: false });
  level.prop('flasks', 22, 32.1, { y: 0.78, solid: false, yaw: 2 });
  level.prop('table', 19, 28.4);
  level.prop('flasks', 18.7, 28.4, { y: 0.78, solid: false, yaw: 1 });
  // Her lines carry hints found nowhere else as plainly: where both fuses lie, that coats fear
  // wet, that something is behind the pump room crates. She sets no flag, so progress does not
  // depend on talking to her.
  level.person('zoya', 17, 25, 0.7, {
    prompt: ['E — поговорить с Зоей', 'E — talk to Zoya'],
    says: [
      [
        'Зоя: «Тридцать лет я их мою. А эта меня сегодня взяла за палец. Как ребёнок берёт».',
        'Zoya: "Thirty years I\'ve washed them. And tonight that one took hold of my finger. The way a baby does."',
      ],
      [
        'Зоя: «Предохранитель в сушилке, вон в углу. Второй в кабельной, туда ползком. Я не пойду, ноги не идут».',
        "Zoya: \"There's a fuse in the drying rack, in that corner. The other's in the cable room, you have to crawl. I can't. My legs won't.\"",
      ],
      [
        'Зоя: «Подойдёт халат, ты колбу бей, которая рядом. Мокрого они боятся. Я стирала, я знаю».',
        'Zoya: "If a coat comes close, smash the flask beside it. They\'re afraid of wet. I\'ve laundered them, I know."',
      ],
      [
        'Зоя: «В насосной, за ящиками, чаем пахнет. Свежим. А там стена, милый. Там всегда была стена».',
        'Zoya: "In the pump room, behind the crates, it smells of tea. Fresh tea. And it\'s a wall, dear. It was always a wall."',
      ],
    ],
    round: true,
  });
  level.enemy('flask', 22.5, 30);
  level.enemy('flask', 18.2, 31);
  level.cupboard(26.5, 26, west, {
    text: ['Кружки. Среди них ваша. Ваша у вас в руке.', 'Mugs. Yours is among them. Yours is in your hand.'],
    loot: 'health',
  });
  level.cupboard(26.5, 27.1, west, {
    text: [
      'Губка. Сухая. Если сжать, сжимается ещё раз, сама.',
      'A sponge. Dry. Squeeze it, and it squeezes once more by itself.',
    ],
  });

  level.crate(9, 27.7, 'ammo');
  level.crate(10.1, 27.7, 'health');
  level.crate(9, 32.4, 'ammo');
  level.cupboard(12, 32.5, north, {
    text: [
      'Шкаф с надписью «Не шкаф». Задней стенки нет. Судя по эху, далеко нет.',
      'A cupboard marked "Not a cupboard". It has no back. To judge by the echo, it has none for a long way.',
    ],
    loot: 'health',
  });
  level.cupboard(13.1, 32.5, north, {
    text: [
      'Ослик из папье-маше, с институтской ёлки. В мешке овёс и карта пятен на потолке.',
      "A papier-mâché donkey, from the institute's New Year party. In its sack, oats and a map of the stains on the ceiling.",
    ],
    loot: 'ammo',
  });

  // The pump room: fight, then look behind the crates.
  level.prop('reactor', 34, 20);
  level.prop('generator', 30, 16.9);
  level.prop('generator', 37.9, 16.9);
  // Side by side the three fill the mouth of the duct, x 33 to 36, which is the only way to the
  // room with the tea. They are given no contents, unlike the two below.
  for (const x of [33.5, 34.5, 35.5]) level.crate(x, 26.5);
  level.crate(30, 25.9, 'ammo');
  level.crate(38.2, 25.9, 'health');
  level.cupboard(31.8, 16.5, 0, {
    text: ['Насос. Обесточен. Качает.', 'A pump. Disconnected. It is pumping.'],
    loot: 'ammo',
  });

  // The cloakroom, where they sleep. No torches, no running.
  for (const x of [30, 31.4, 36.6, 38]) for (const z of [5.5, 9.5]) level.enemy('coat', x, z, true);
  // Each rail stands midway between two sleepers: 30.7 between 30 and 31.4, 37.3 between 36.6 and
  // 38. The aisle left between x 31.4 and 36.6 lines up with the door at 34.5 and leads to the
  // handle.
  for (const z of [5.5, 9.5]) for (const x of [30.7, 37.3]) level.prop('rail', x, z, { solid: false });
  level.prop('table', 34.5, 2.8);
  level.prop('lamp', 35.2, 2.7, { y: 0.78, solid: false });
  level.lamp(34.9, 3.2, 1.4, [1, 0.72, 0.4], 6.5, 'always', 'none');
  level.lamp(34.5, 13.2, 2.3, [0.3, 0.5, 0.85], 5, 'always', 'none');
  // The step that sets 'fuses' waits for 'fuseA', 'fuseB' and 'handle' together, so the three may
  // be collected in any order. Taking this one brings a flicker and a sound 1.2 seconds later, but
  // that step spawns nobody.
  level.station('handle', 34.3, 2.9, {
    y: 0.78,
    prompt: ['E — взять рукоятку рубильника', 'E — take the handle of the switch'],
    sets: 'handle',
    sound: 'pickup',
    says: [
      [
        'Рукоятка рубильника. За спиной у вас кто-то поправил рукав.',
        'The handle of the switch. Behind your back, somebody straightened a sleeve.',
      ],
    ],
    later: [{ when: 'handle', prompt: '' }],
  });
  level.pickup('ammo', 33.8, 2.8, 0.8);
  level.sign('sleep', 'south', [37.2, 1.9, 16], [1.7, 0.85]);
  level.sign('sleep', 'south', [34.5, 2, 2], [1.7, 0.85]);

  // Nobody has made this room.
  level.prop('table', 34.5, 41);
  // Drinking raises 'warm', which in this level only changes the station's own prompt and lines.
  // No step waits for it, nor for 'found', set on entering, so the room can be missed without
  // blocking the exit.
  level.station('tea', 34.5, 40.9, {
    y: 0.78,
    prompt: ['E — выпить чай', 'E — drink the tea'],
    sets: 'warm',
    sound: 'sip',
    says: [
      [
        'Чай тёплый, с одним куском сахара. Вы никому не говорили, что пьёте с одним.',
        'The tea is warm, with one lump of sugar. You have never told anybody that you take one.',
      ],
    ],
    later: [
      {
        when: 'warm',
        prompt: ['E — посидеть с кружкой', 'E — hold the mug for a while'],
        says: [
          [
            'Тихо. Слышно, как остывает печка. Печки здесь нет.',
            'Silence. You can hear the stove cooling. There is no stove.',
          ],
          [
            'Два воробья. Рядом кто-то набрал воздуха, чтобы сказать. И не сказал.',
            'Two sparrows. Close by, somebody drew breath to speak. And did not speak.',
          ],
        ],
        round: true,
      },
    ],
  });
  // The time agrees with the journal, where the assistant goes out for tea at 03:56. Change both
  // or neither.
  level.station('chair', 34.5, 42.2, {
    yaw: north,
    prompt: ['E — сесть', 'E — sit down'],
    says: [['Часы здесь показывают 03:56. Они идут.', 'The clock in here says 03:56. It is running.']],
  });
  level.prop('ficus', 37.3, 38.7);
  level.prop('lamp', 35.2, 41, { y: 0.78, solid: false });
  level.cupboard(31.5, 42.5, east, {
    text: ['Чистые полотенца. Ещё тёплые от утюга.', 'Clean towels. Still warm from the iron.'],
    loot: 'health',
  });

  // The generator hall.
  level.prop('reactor', 48, 21.5);
  // The steps at 14 and 28 seconds set off explosions at (53, 16) and (43, 16), the places of the
  // two northern generators. The numbers are written out twice, so move a generator and its blast
  // has to be moved as well.
  for (const [x, z] of [
    [43, 16],
    [53, 16],
    [43, 27],
    [53, 27],
  ] as const)
    level.prop('generator', x, z);
  level.prop('console', 48, 25.2, { yaw: 0 });
  // Shared by two states of the panel, refusing and ready, so the prompt alone does not tell the
  // player whether the parts are complete. Inside this function the name hides the global
  // `console`.
  const console = ['E — включить аварийное питание', 'E — switch on auxiliary power'] as const;
  // Without 'fuses' the panel refuses, lists the parts and sets nothing. With it, the panel sets
  // 'running', which starts the siege. Nothing here clears 'fuses', so after that both later
  // entries match; the one with the blank prompt stands last.
  level.station('panel', 48, 25.5, {
    y: 1.05,
    prompt: console,
    sound: 'denied',
    says: [
      [
        'Нужны два предохранителя, из кабельной и мойки, и рукоятка. Рукоятку унесли в гардероб, за насосную.',
        'It needs two fuses, from the cable room and the wash-up, and a handle. The handle was taken to the cloakroom, beyond the pump room.',
      ],
    ],
    later: [
      {
        when: 'fuses',
        prompt: console,
        sets: 'running',
        sound: 'button',
        says: [
          [
            'Генератор набирает обороты. Позади зашуршала ткань. Много ткани.',
            'The generator is gathering speed. Behind you, cloth rustled. A great deal of cloth.',
          ],
        ],
      },
      { when: 'running', prompt: '' },
    ],
  });
  level.crate(41, 14, 'ammo');
  level.crate(42, 14, 'ammo');
  level.crate(54.9, 29, 'health');
  level.crate(54.9, 14, 'ammo');
  level.crate(41, 29, 'health');
  level.healthStation(40.25, 24.5, east);
  level.cupboard(47.5, 13.5, 0, {
    text: [
      'Рубильник. Положение «Вкл.». Положения «Выкл.» нет и на чертеже.',
      'A switch. Position "On". There is no "Off", not in the drawing either.',
    ],
  });
  level.cupboard(48.6, 13.5, 0, {
    text: [
      'Последний шкаф. В нём ваш халат. На вас тоже ваш.',
      'The last cupboard. Your coat is in it. You are wearing it.',
    ],
    loot: 'health',
  });

  level.sign('sectorC', 'south', [8.5, 2.2, 17], [2.2, 0.9]);
  level.sign('crawl', 'south', [18.6, 1.7, 20], [1.1, 0.55]);
  level.sign('volts', 'south', [25.5, 1.8, 20], [1.2, 0.6]);
  level.sign('washup', 'north', [24.6, 1.8, 23], [0.9, 0.45]);
  level.sign('glows', 'south', [18.9, 2.1, 24], [1.6, 0.8]);
  level.sign('cable', 'south', [20.2, 2.1, 2], [1.8, 0.6]);
  level.sign('pump', 'east', [29, 2.6, 19], [1.2, 0.6]);
  level.sign('power', 'north', [48, 3, 30], [3.2, 1.2]);
  // Hangs over the mouth of the duct, on the room's side. If 1.65 is its middle and 1 its height,
  // the lower edge is at 1.65 − 0.5 = 1.15, exactly the duct's ceiling; any lower and it would
  // hang into the opening.
  level.sign('picture', 'south', [34.5, 1.65, 38], [1.5, 1]);

  // A step may wait for a room, for flags or just for time, and `after` adds a delay. The seven
  // steps on 'running' count from the switch, not from one another: at 0, 7, 14, 21, 28 and 34
  // seconds they bring 3, 2, 2, 3, 4 and 3 foes, 17 in all, and at 42 none. Each `lamps` list
  // repeats the groups that stay lit. 'power' is both a lamp group and the flag that ends the last
  // arena, and the final step needs it in both places.
  level.triggers = [
    {
      after: 1,
      actions: [
        {
          type: 'ShowMessage',
          text: [
            'Сектор C. Темнота плотнее, чем… Фонарь: {lamp}.',
            'Sector C. The darkness is denser than… Torch: {lamp}.',
          ],
        },
      ],
    },
    {
      room: 'hall',
      saves: true,
      objective: [
        'Найти, чем отбиваться, и включить аварийное питание.',
        'Find something to fight with, and switch on auxiliary power.',
      ],
    },
    {
      when: ['pistol'],
      actions: [
        { type: 'LightFlicker' },
        { type: 'SpawnEnemy', enemy: 'coat', room: 'hall', dx: -1, dz: 3.2 },
        {
          type: 'ShowMessage',
          text: [
            'Халат поднялся со скамьи. В нём никого.',
            'The lab coat has got up from the bench. There is nobody in it.',
          ],
        },
      ],
      objective: [
        'Найти предохранители в кабельной и в мойке, рукоятку в гардеробе.',
        'Find the fuses in the cable room and the wash-up, and the handle in the cloakroom.',
      ],
    },
    {
      room: 'tunnel',
      actions: [
        { type: 'OpenDoor', index: hallDoor },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'shaft', dz: 3 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'shaft', dz: 0 },
      ],
    },
    { room: 'shaft', actions: [{ type: 'PlaySound', sound: 'duct' }] },
    { room: 'wash', saves: true, actions: [{ type: 'PlaySound', sound: 'flask-wakes' }] },
    {
      when: ['fuseA'],
      saves: true,
      actions: [
        { type: 'LightFlicker' },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'cable', dx: 4, dz: 1 },
        { type: 'SpawnEnemy', enemy: 'coat', room: 'tunnel', dx: 3 },
      ],
    },
    { when: ['fuseB'], saves: true, actions: [{ type: 'SpawnEnemy', enemy: 'coat', room: 'wash', dx: -1, dz: -2 }] },
    {
      when: ['fuseA', 'fuseB', 'handle'],
      sets: 'fuses',
      objective: [
        'Вставить предохранители в генераторном зале, за насосной.',
        'Put the fuses in: generator hall, beyond the pump room.',
      ],
    },
    {
      room: 'pump',
      arena: { room: 'pump', doors: [pumpDoor, engineDoor, coatDoor], until: 'pumped' },
      unlocks: [engineDoor],
      actions: [
        { type: 'SpawnEnemy', enemy: 'coat', room: 'pump', dx: 3.4, dz: -3 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'pump', dx: 3.4, dz: 3 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'pump', dx: 0, dz: 3.4 },
      ],
    },
    {
      when: [],
      room: 'pump',
      after: 6,
      sets: 'pumped',
      actions: [{ type: 'SpawnEnemy', enemy: 'flask', room: 'pump', dx: 3.6, dz: 0 }],
    },
    {
      room: 'coats',
      saves: true,
      actions: [
        {
          type: 'ShowMessage',
          text: [
            'Халаты спят. Фонарь погасить, не бегать, не стрелять.',
            'The coats are asleep. Torch off, no running, no shots.',
          ],
        },
      ],
    },
    {
      when: ['handle'],
      after: 1.2,
      actions: [{ type: 'LightFlicker' }, { type: 'PlaySound', sound: 'coat-winds' }],
    },
    {
      room: 'home',
      sets: 'found',
      saves: true,
      actions: [
        {
          type: 'ShowMessage',
          text: [
            'Чисто. Стол, кружка, от кружки пар. На плане здесь грунт.',
            'It is clean. A table, a mug, steam from the mug. The plan shows solid ground here.',
          ],
        },
      ],
    },
    { room: 'engine', saves: true, actions: [{ type: 'PlaySound', sound: 'duct' }] },
    // Until the generator runs, the lamps come back row by row, and so does everybody else.
    {
      when: ['running'],
      saves: true,
      arena: { room: 'engine', doors: [engineDoor], until: 'power' },
      objective: ['Продержаться, пока генератор набирает обороты.', 'Hold out until the generator is up to speed.'],
      actions: [
        { type: 'PlaySound', sound: 'spin' },
        { type: 'LightFlicker' },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: -6, dz: -6 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: 6, dz: -6 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: 6, dz: 2 },
      ],
    },
    {
      when: ['running'],
      after: 7,
      actions: [
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: -6, dz: 2 },
        { type: 'SpawnEnemy', enemy: 'flask', room: 'engine', dx: 6, dz: -6 },
      ],
    },
    {
      when: ['running'],
      after: 14,
      lamps: ['always', 'pulse', 'main'],
      actions: [
        { type: 'Explosion', x: 53, z: 16 },
        { type: 'LightFlicker' },
        { type: 'SpawnEnemy', enemy: 'coat', room: 'engine', dx: -6, dz: -6 },
        { type: 'SpawnEnemy', enemy: 'coat', room: 'engine', dx: 6, dz: -6.5 },
      ],
    },
    {
      when: ['running'],
      after: 21,
      actions: [
        { type: 'LightFlicker' },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: -6, dz: -6 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: 6, dz: 5 },
        { type: 'SpawnEnemy', enemy: 'flask', room: 'engine', dx: -6, dz: 5 },
      ],
    },
    {
      when: ['running'],
      after: 28,
      lamps: ['always', 'pulse', 'main', 'alarm'],
      actions: [
        { type: 'Explosion', x: 43, z: 16 },
        { type: 'LightFlicker' },
        { type: 'SpawnEnemy', enemy: 'flask', room: 'engine', dx: 0, dz: -6 },
        { type: 'SpawnEnemy', enemy: 'flask', room: 'engine', dx: -6, dz: 0 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: 6, dz: 0 },
        { type: 'SpawnEnemy', enemy: 'coat', room: 'engine', dx: 2, dz: -6 },
      ],
    },
    {
      when: ['running'],
      after: 34,
      actions: [
        { type: 'SpawnEnemy', enemy: 'coat', room: 'engine', dx: -6, dz: -6 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: 6, dz: -6 },
        { type: 'SpawnEnemy', enemy: 'leapmite', room: 'engine', dx: -2, dz: -6.5 },
      ],
    },
    {
      when: ['running'],
      after: 42,
      sets: 'power',
      lamps: ['always', 'main', 'alarm', 'power'],
      unlocks: [outDoor],
      objective: [
        'Питание включено. Выход на востоке зала.',
        'Power is on. The way out is at the east end of the hall.',
      ],
      actions: [
        { type: 'PlaySound', sound: 'power-up' },
        { type: 'ShowMessage', text: 'AUXILIARY POWER ONLINE' },
      ],
    },
  ];
  // Has to lie inside the lift, x 2 to 5 and z 20 to 23; 21.5 is the middle, in line with the
  // door.
  level.start = { x: 3.4, z: 21.5, angle: east };
  return level;
}
