/*
 * Builds the railway yard mission in two halves: a function that fills one Builder with ground,
 * tracks, wagons, buildings, soldiers and trigger zones, and an exported record with the aims,
 * starting kit and texts. The station and yard helpers add to the builder they are handed and
 * return nothing, so build() has to come after both. Id strings tie the halves together: an aim
 * lists ids given here to a charge point, a task or a zone, and renaming one means renaming the
 * other. Which wagons matter is told to the player by the timetable page, so wagon positions and
 * that text must agree.
 */
import { Builder, house } from '../rules/builder.ts';
import type { Level, Mission, Text } from '../rules/records.ts';
import { weather } from './weather.ts';

/**
 * The z of each track; rails run along x, 8 apart. Code picks a track by index from 0 while the
 * timetable counts from 1: the shells have index 1, stand at z 42 and are announced on Track 2.
 */
const tracks = [34, 42, 50, 58] as const;

/** Wagons by track and place; three of them carry what the timetable says. */
const wagons: readonly { id: string; track: number; x: number; col: number; says: Text }[] = [
  {
    id: 'shells',
    track: 1,
    x: 62,
    col: 0x8a5a42,
    says: ['Снаряды. Теперь не долетят', 'Shells. They won’t arrive now'],
  },
  {
    id: 'potatoes',
    track: 0,
    x: 74,
    col: 0x7a6a4a,
    says: ['Картошка. Жалко', 'Potatoes. A pity'],
  },
  {
    id: 'fuses',
    track: 2,
    x: 92,
    col: 0x6a4438,
    says: [
      'Взрыватели. Руки дрожат от холода, только от холода',
      'Fuses. Your hands are shaking from the cold, only from the cold',
    ],
  },
  { id: 'boots', track: 1, x: 96, col: 0x5a6450, says: ['Сапоги. Ношеные', 'Boots. They have been worn before'] },
  { id: 'fuel', track: 3, x: 72, col: 0x4a4c50, says: ['Горючее. Дышите ртом', 'Fuel. Breathe through your mouth'] },
  {
    id: 'pianos',
    track: 2,
    x: 58,
    col: 0x7a4a30,
    says: ['Рояли. В одном кто-то оставил ноты', 'Pianos. Somebody left his music in one'],
  },
];

/** A railway yard in the rain that has just stopped: the timetable knows which wagons matter. */
function level(): Level {
  // Ground from x 18 to 150 and z 26 to 96 is levelled to height 1. The wagons, the station and
  // the linesman's cottage stand inside that rectangle, which is why fixed heights such as 1.35
  // and 1.15 work for them.
  const b = new Builder({
    id: 'railyard',
    env: weather.overcast,
    bounds: [0, 0, 160, 112],
    terrain: {
      seed: 31,
      amp: 0.8,
      scale: 44,
      base: 1,
      flats: [{ x0: 18, z0: 26, x1: 150, z1: 96, y: 1, edge: 10 }],
      hills: [
        { x: 10, z: 8, r: 20, h: 3 },
        { x: 150, z: 12, r: 26, h: 4 },
      ],
      roads: [
        {
          pts: [
            [2, 98],
            [40, 94],
            [90, 92],
            [158, 96],
          ],
          w: 5,
        },
      ],
    },
  });
  b.spawn('start', 12, 14, 0.9);
  // The start at 12, 14 lies inside this zone, so the warning about the labels belongs to the
  // first steps of the mission.
  b.zone('hint', 6, 8, 24, 24, {
    says: [
      'Надписи на вагонах ложные. Что где, знает расписание на станции',
      'The labels on the wagons are false. The timetable at the station knows',
    ],
  });
  // The rails run from x -40 to 200 while the bounds end at 0 and 160, so no track is seen to stop
  // at the edge of the map.
  for (const z of tracks)
    b.rails.push({
      pts: [
        [-40, z],
        [200, z],
      ],
      w: 1.6,
    });
  for (const { id, track, x, col, says } of wagons) {
    // The index must be 0 to 3. The exclamation mark only quiets the type checker, and a wrong
    // track would give an undefined z.
    const z = tracks[track]!;
    b.vehicle('wagon', x, z, Math.PI / 2, { col });
    // The charge point sits 2 along x and 2.1 towards lower z from the wagon's centre: the shells
    // at 62, 42 get theirs at 64, 39.9. Every wagon in the list has one, the harmless ones too,
    // but the aim counts just shells, fuses and fuel.
    b.plant(id, x + 2, z - 2.1, ['Заложить заряд под вагон', 'Lay a charge under the wagon'], { y: 1.5, says });
  }
  // Two wagons without a charge point. They stand on the outer tracks, whose timetable lines don't
  // speak of near and far wagons, so they do not spoil the directions for the two middle tracks.
  b.vehicle('wagon', 116, tracks[3], Math.PI / 2, { col: 0x5c5a40 });
  b.vehicle('wagon', 44, tracks[0], Math.PI / 2, { col: 0x6a5a48 });
  b.thing('locomotive', 124, tracks[1], [1.5, 5.6, 4], { rot: Math.PI / 2 });
  for (const z of tracks) b.thing('buffer', 20, z, [0.5, 1.4, 1.1], { rot: -Math.PI / 2 });
  // Each signal stands midway between two tracks, as z 38 does between 34 and 42. Those at x 108
  // and 86 are up, the one at 30 is not.
  for (const [x, z] of [
    [30, 38],
    [108, 46],
    [86, 54],
  ] as const)
    b.thing('signal', x, z, [0.15, 0.15, 5], { up: x > 80 });
  station(b);
  yard(b);
  b.forest(2, 2, 158, 24, 60, ['pine', 'oak', 'bush', 'birch']);
  b.forest(2, 100, 158, 110, 22, ['bush', 'oak']);
  return b.build();
}

function station(b: Builder): void {
  // The platform top is at 1.35 and the building starts at the same height and the same z 74, so
  // one walks from platform to rooms without a step. Change one and the other has to follow, along
  // with the pillars, benches and timetable.
  b.box(34, 68, 92, 74, 0, 1.35, 'concrete', { top: 'tiles' });
  const made = b.building(44, 74, 74, 86, {
    h: 3.6,
    tex: 'brick',
    floorTex: 'tiles',
    roof: 'gable',
    roofTex: 'slate',
    roofH: 3,
    y: 1.35,
    doors: [
      ['s', 8, 2],
      ['s', 20, 2],
      ['n', 14, 2],
    ],
    windows: [
      ['s', 3, 1.6],
      ['s', 13, 2.4],
      ['s', 25, 1.6],
      ['w', 4, 1.6],
      ['e', 4, 1.6],
    ],
  });
  // Furniture, lamps and people indoors take their height from what the building returns, so they
  // follow its floor. The partition at x 62 makes two rooms with a gap for passing, and each room
  // gets its own lamp.
  const { y, h } = made;
  b.wall('z', 74.3, 85.7, 62, 0.3, y, h, 'whitewall', [{ a: 4, b: 5.8 }]);
  for (const x of [38, 50, 66, 84]) {
    b.pillar(x, 69.5, 0.15, 1.35, 4.6, 'metaldoor');
  }
  b.box(34, 68.4, 92, 74, 4.6, 4.75, 'slate');
  for (const x of [40, 80]) b.thing('bench', x, 73.2, [1.3, 0.25, 0.9], { y: 1.35, rot: Math.PI });
  b.sign('KLEINWEICHE', 59, 4.1, 73.9, Math.PI, 4.4);
  b.prop('map', 56, 73.9, { y: 3, rot: Math.PI });
  // Reading happens 1.5 in front of the map on the wall. Near means the smaller x, the side the
  // player starts from: shells at 62 before boots at 96, pianos at 58 before fuses at 92. Moving a
  // wagon past its neighbour would make this page lie.
  b.work('timetable', 56, 72.4, ['Прочитать расписание', 'Read the timetable'], {
    seconds: 1,
    y: 2.4,
    page: [
      ['Путь 1 · 19:40 · картофель, 40 тонн', 'Track 1 · 19:40 · potatoes, 40 tons'],
      [
        'Путь 2 · 20:05 · ближний вагон: СНАРЯДЫ. Дальний: сапоги',
        'Track 2 · 20:05 · near wagon: SHELLS. Far one: boots',
      ],
      [
        'Путь 3 · 20:30 · ближний вагон: рояли для штаба. Дальний: ВЗРЫВАТЕЛИ',
        'Track 3 · 20:30 · near wagon: pianos for headquarters. Far one: FUSES',
      ],
      [
        'Путь 4 · 21:15 · ГОРЮЧЕЕ. Санитарный поезд ждёт, пока пройдут рояли',
        'Track 4 · 21:15 · FUEL. Hospital train to wait until the pianos are through',
      ],
    ],
  });
  b.prop('desk', 68, 82, { y });
  b.prop('stove', 72.6, 84.6, { y, rot: Math.PI });
  b.thing('bench', 50, 84.8, [1.3, 0.25, 0.9], { y, rot: Math.PI });
  b.lamp(53, y + 3.3, 80, 10);
  b.lamp(68, y + 3.3, 80, 9);
  b.soldier('officer', 67, 79, {
    yaw: Math.PI,
    says: [
      [
        'Двенадцать минут опоздания. За одиннадцать в Альбе сняли начальника.',
        'Twelve minutes late. At Albe they shot the station master for eleven.',
      ],
      [
        'Рояли вперёд. Раненые подождут. …Да, я читал. Я читал приказ.',
        'Pianos first. The wounded can wait. …Yes, I’ve read it. I have read the order.',
      ],
    ],
  });
  b.soldier('clerk', 70, 84, { yaw: -2.4 });
  b.good('medkit', 47, 76, { y: y + 0.05 });
  // The middle point is listed twice, so a walk that begins again after the last point goes there
  // and back along the platform, with no long leg from one end to the other.
  b.path('platform', [37, 70.5], [62, 70.5], [89, 70.5], [62, 70.5]);
  b.soldier('sentry', 50, 70.5, { path: 'platform' });
  b.siren(77, 78);
}

function yard(b: Builder): void {
  b.path('track1', [24, 30], [60, 30], [110, 30], [60, 30]);
  b.soldier('rifleman', 40, 30, { path: 'track1' });
  // This beat runs between the tracks at z 42 and 50 and turns at x 104, short of the signal that
  // stands on the same line at x 108.
  b.path('track2', [104, 46], [78, 46], [34, 46], [78, 46]);
  b.soldier('sentry', 78, 46, { path: 'track2' });
  b.path('track3', [36, 62.5], [80, 62.5], [132, 62.5], [80, 62.5]);
  b.soldier('gunner', 100, 62.5, { path: 'track3' });
  // The dog shares the gunner's path and starts close to him, so the two cover the same strip
  // beside the last track.
  b.dog(98, 64, { path: 'track3' });
  b.fire(112, 36);
  // He and the sentry below stand about 2 from the fire, on either side of it, each turned towards
  // it.
  b.soldier('rifleman', 113.4, 37.4, {
    yaw: -2.3,
    leash: 30,
    says: [
      [
        'Пальцы не гнутся. Лопату хоть не надо перезаряжать.',
        'Can’t bend my fingers. At least a shovel wants no loading.',
      ],
      ['У паровоза тепло. Минуту постою. Одну.', 'It’s warm by the engine. One minute. Just one.'],
    ],
  });
  b.soldier('sentry', 110.6, 37.2, { yaw: 2.1, leash: 30 });
  house(b, 132, 74, 142, 83, 'w', { tex: 'brick', shelf: false, roofTex: 'slate' });
  // The patrol on track3 goes as far as x 132 at z 62.5, so it passes within about 3.5 of the
  // points, and working them takes 2.5 seconds.
  b.work('points', 130, 66, ['Перевести стрелку', 'Switch the points'], {
    seconds: 2.5,
    y: 1.8,
    says: [
      'Рояли уйдут в тупик. Санитарный пойдёт первым',
      'The pianos will go to a siding. The hospital train goes first',
    ],
  });
  b.thing('signal', 131.4, 66.8, [0.15, 0.15, 5]);
  b.soldier('sentry', 131, 72, { yaw: -1.8 });
  b.siren(100, 67);
  // Lies inside the cottage placed above, just over its floor. The briefing and the map pin both
  // lead here, so they move together with the house.
  b.good('charges', 137, 77, { count: 3, y: 1.15 });
  b.good('rounds', 135.4, 80.4, { count: 2, y: 1.15 });
  for (const [x, z, s] of [
    [26, 66, 1.3],
    [27.6, 66.4, 1],
    [26.4, 68, 1.1],
    [100, 76, 1.4],
    [102, 75.4, 1.1],
    [101, 77.6, 1],
    [146, 50, 1.4],
  ] as const)
    b.crate(x, z, s);
  b.vehicle('truck', 104, 88, Math.PI / 2 + 0.1);
  b.vehicle('truck', 30, 80, 0.2);
  b.thing('hay', 148, 88, [1.3, 1.3, 1.6]);
  // Its item name is what the mission record gives as its secret.
  b.good('item', 148.8, 91, {
    item: 'whistle',
    name: ['Свисток начальника станции', 'The Station Master’s Whistle'],
    says: ['Сорок лет он провожал им людей домой', 'For forty years it sent people home'],
  });
  // Held back by the aim called wagons, so walking here early does not bring up the text. The id
  // is also that of the final aim, and the map pin at 153, 36 is the centre of this rectangle.
  b.zone('coal', 148, 28, 158, 44, {
    after: 'wagons',
    says: [
      'За углём темно. Пайк сжал вам плечо и считает до восьми',
      'Dark behind the coal. Pike grips your shoulder and counts to eight',
    ],
  });
  b.bags(146, 30, 147, 36);
  b.streetLamp(34, 66, 13, [1, 0.85, 0.6]);
  // These carry a group name, unlike the patrols above. The second group has its own name, which
  // keeps it apart from the first, and is posted further along, towards the coal corner.
  for (const [x, z] of [
    [120, 90],
    [80, 90],
    [36, 90],
  ] as const)
    b.soldier('gunner', x, z, { group: 'alarm' });
  // They cut off the way out.
  for (const [x, z] of [
    [140, 60],
    [132, 36],
    [152, 70],
    [110, 60],
  ] as const)
    b.soldier('gunner', x, z, { group: 'alarm later' });
}

/**
 * The level is given as a function, not as a finished map, so nothing is built when the module
 * loads. The kit holds three charges, as many as the first aim has wagons. Reading the timetable,
 * switching the points and staying quiet are optional; the coal aim is marked as the last and has
 * a text of its own for a player who is still being seen.
 */
export const railyard: Mission = {
  id: 'railyard',
  name: ['Расписание', 'The Timetable'],
  when: ['Станция Кляйнвайхе, 19:10', 'Kleinweiche station, 7:10 p.m.'],
  kit: { weapons: ['colt', 'mp40'], ammo: { acp: 28, para: 96, nades: 2, charges: 3 } },
  level,
  aims: [
    {
      id: 'wagons',
      type: 'do',
      ids: ['shells', 'fuses', 'fuel'],
      text: [
        'Заложить заряды под снаряды, взрыватели и горючее',
        'Lay charges under the shells, the fuses and the fuel',
      ],
    },
    {
      id: 'coal',
      type: 'reach',
      last: true,
      unseen: [
        'Пайк качает головой: приведёте их к нашим. Пусть сперва потеряют',
        'Pike shakes his head: you would lead them to our people. Lose them first',
      ],
      text: ['Уйти за угольный склад в конце путей', 'Leave behind the coal bunker at the end of the tracks'],
    },
    {
      id: 'timetable',
      type: 'do',
      ids: ['timetable'],
      optional: true,
      text: ['Прочитать расписание', 'Read the timetable'],
    },
    {
      id: 'points',
      type: 'do',
      ids: ['points'],
      optional: true,
      text: ['Перевести стрелку: пропустить раненых', 'Throw the points: let the wounded through'],
    },
    { id: 'quiet', type: 'stealth', optional: true, text: ['Не поднять тревоги', 'Raise no alarm'] },
  ],
  briefing: [
    [
      'Кляйнвайхе, 19:10. Подорвать снаряды, взрыватели, горючее. Надписям не верить, верить расписанию. Отход за угольный склад. Хейл.',
      'Kleinweiche, 1910. Blow up shells, fuses, fuel. Do not trust the labels, trust the timetable. Leave behind the coal store. Hale.',
    ],
    [
      'Запас взрывчатки в домике обходчика. Он наш. Сын у него был машинистом. Про сына не спрашивайте.',
      'Spare charges are in the linesman’s cottage. He is ours. His son drove trains. Don’t ask about the son.',
    ],
    [
      'Нора: «Ночью опять летали. Мы в подвале пели, чтобы не слышать. Мама сказала, от меня страшнее».',
      'Nora: “They flew over again last night. We sang in the cellar, so as not to hear. Mother said I was worse.”',
    ],
  ],
  pins: [
    { x: 12, z: 14, text: ['Вы', 'You'] },
    { x: 58, z: 80, text: ['Станция', 'Station'] },
    { x: 137, z: 78, text: ['Обходчик', 'Linesman'] },
    { x: 153, z: 36, text: ['Уголь', 'Coal'] },
  ],
  quiet: [
    'В 20:05 вагоны взорвались там, где стояли. Город за проливом в ту ночь спал.',
    'At 20:05 the wagons blew up where they stood. That night, the city across the strait slept.',
  ],
  loud: [
    'Составов больше нет. Обходчика взяли в полночь. Он сказал, что никого не видел.',
    'The trains are gone. They took the linesman at midnight. He told them he had seen nobody.',
  ],
  secret: 'whistle',
};
