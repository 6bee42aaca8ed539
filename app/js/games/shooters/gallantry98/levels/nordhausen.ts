/*
 * Builds an underground works as a level and exports it with the kit, aims and texts of its
 * mission. A table of room rectangles is the plan: the mountain is filled with rock wherever no
 * rectangle lies, and the machines, lamps and people are then set by hand at coordinates that fit
 * those rooms. The key opens the sleeping hall, its captives are led out by the side gallery, and
 * the zone in the wood names 'people' as what comes before it. Changing a room therefore means
 * checking the fittings and patrols inside it.
 */
import { Builder } from '../rules/builder.ts';
import type { Level, Mission, Text } from '../rules/records.ts';
import { weather } from './weather.ts';

/**
 * Ceiling height of all the rooms. Rock, ceiling slabs, portals, inner walls and lamps are
 * measured from it, so change it here and not in one of them.
 */
const roof = 4.6;
/** What is cut out of the mountain: two long tunnels, five halls between them, and a side gallery that leads out. */
const rooms: readonly (readonly [x0: number, z0: number, x1: number, z1: number])[] = [
  [30, 22, 38, 116],
  [88, 22, 96, 116],
  [38, 32, 88, 42],
  [38, 50, 88, 62],
  [38, 70, 88, 80],
  [38, 88, 88, 98],
  [38, 106, 88, 114],
  [96, 54, 118, 60],
  [112, 60, 118, 122],
];

/**
 * One list shared by the guards in the yard and below, so a line added here may be heard from any
 * of them.
 */
const guards: readonly Text[] = [
  ['Не останавливаться.', 'Keep moving.'],
  ['Норма не выполнена.', 'The quota is not met.'],
  ['Тихо там.', 'Quiet over there.'],
  ['Два часа до подъёма.', 'Two hours till they’re woken.'],
  ['Здесь не разговаривают.', 'There is no talking here.'],
];

/** Tunnels under a mountain. People are made to work here; nobody jokes. */
function level(): Level {
  const b = new Builder({
    id: 'nordhausen',
    env: weather.tunnels,
    bounds: [0, 0, 128, 136],
    terrain: {
      seed: 71,
      amp: 0.3,
      scale: 40,
      base: 0,
      flats: [{ x0: -20, z0: -20, x1: 150, z1: 126, y: 0, edge: 6 }],
      roads: [
        {
          pts: [
            [34, -10],
            [34, 24],
          ],
          w: 6,
        },
        {
          pts: [
            [115, 122],
            [116, 140],
          ],
          w: 3,
        },
      ],
    },
  });
  b.spawn('start', 62, 8, -0.6);
  // Lies beyond the gallery's mouth at z 122 and inside the 'adit' zone, at the end of the way the
  // captives are said to run.
  b.spawn('refuge', 115, 130, 0);
  mountain(b);
  yard(b);
  works(b);
  people(b);
  b.forest(2, 2, 26, 18, 8, ['pine', 'bush']);
  b.forest(70, 2, 126, 18, 18, ['pine', 'pine', 'bush']);
  b.forest(92, 124, 112, 134, 8, ['pine', 'bush']);
  return b.build();
}

/** Rock wherever no room is, one metre strip after the other, joined into large blocks. */
function mountain(b: Builder): void {
  // The lower edge counts as inside and the upper one does not, so rooms that touch neither
  // overlap nor leave a seam: x 38 belongs to a hall and no longer to the tunnel that ends there.
  const isOpen = (x: number, z: number) => rooms.some(([x0, z0, x1, z1]) => x >= x0 && x < x1 && z >= z0 && z < z1);
  // Gathers each z at which a room starts or ends, with duplicates dropped, from 22 to 122.
  // Between two neighbouring edges no room begins or ends, so a test at the strip's start holds
  // for its whole depth.
  const edges = [...new Set([0, 22, 122, ...rooms.flatMap(([, z0, , z1]) => [z0, z1])])].filter(
    (z) => z >= 22 && z <= 122,
  );
  // Without a comparison by number, sort would order by text and put 106 before 22.
  edges.sort((one, other) => one - other);
  // Having dropped the first edge, the index points at the edge before: the first round has z1 =
  // 32 and z0 = 22.
  edges.slice(1).forEach((z1, at) => {
    const z0 = edges[at]!;
    for (let x = 0; x < 128; ) {
      const wasOpen = isOpen(x, z0);
      let end = x;
      // Walks on while the answer stays the same, so a run becomes one block. In the strip from 22
      // to 32 rock fills x 0 to 30, 38 to 88 and 96 to 128, with the tunnels left out. The first
      // test always holds, so end moves on and the outer loop finishes. Steps are whole metres: a
      // room edge at a fraction would be cut wrongly.
      while (end < 128 && isOpen(end, z0) === wasOpen) end++;
      if (!wasOpen) b.box(x, z0, end, z1, -1, roof, 'rock', { uvs: 5 });
      x = end;
    }
  });
  for (const [x0, z0, x1, z1] of rooms) {
    b.box(x0, z0, x1, z1, roof, roof + 1.5, 'concrete', { uvs: 5 });
    // The floor ends at 0.02, a little above the flat ground at 0, so the two surfaces don't fight
    // for the same place.
    b.box(x0, z0, x1, z1, -0.6, 0.02, 'concrete', { uvs: 5 });
  }
  // The bulk of the mountain begins where the ceiling slabs end, out of reach from the rooms, so
  // it does without collision.
  b.box(-30, 21, 158, 123, roof + 1.5, roof + 9, 'rock', { uvs: 7, collide: false });
  // The face of the mountain comes in three pieces. The gaps, x 29.6 to 38.4 and 87.6 to 96.4, are
  // 0.4 wider than the tunnels on each side, and the portals fill the difference.
  b.box(-30, 20.4, 29.6, 22, -1, roof + 9, 'rock', { uvs: 6 });
  b.box(38.4, 20.4, 87.6, 22, -1, roof + 9, 'rock', { uvs: 6 });
  b.box(96.4, 20.4, 158, 22, -1, roof + 9, 'rock', { uvs: 6 });
  // For 29.6 the posts stand at 29 to 30 and 38 to 39, leaving the tunnel's 8 metres clear. The
  // lintel starts at roof and joins them.
  for (const x of [29.6, 87.6]) {
    b.box(x - 0.6, 20, x + 0.4, 22.4, 0, roof + 1, 'concrete');
    b.box(x + 8.4, 20, x + 9.4, 22.4, 0, roof + 1, 'concrete');
    b.box(x - 0.6, 20, x + 9.4, 22.4, roof, roof + 1.6, 'concrete');
  }
}

function yard(b: Builder): void {
  // Both tracks follow the middle of a tunnel. The first comes in from the open at z -30, the
  // second begins and ends underground.
  b.rails.push(
    {
      pts: [
        [34, -30],
        [34, 116],
      ],
      w: 1.6,
    },
    {
      pts: [
        [92, 24],
        [92, 116],
      ],
      w: 1.6,
    },
  );
  b.vehicle('truck', 44, 15, 1.4);
  b.vehicle('truck', 78, 15, -1.5);
  for (const [x, z, s] of [
    [52, 17, 1.2],
    [53.4, 17.4, 1],
    [70, 18, 1.3],
    [66, 13, 1.1],
    [26, 16, 1.2],
  ] as const)
    b.crate(x, z, s);
  b.thing('searchlight', 41, 19, [0.4, 0.4, 1.2], { rot: 3 });
  b.streetLamp(40, 12, 12, [0.9, 0.95, 1]);
  b.streetLamp(85, 17, 10, [0.9, 0.95, 1]);
  b.soldier('sentry', 36.5, 19, { yaw: Math.PI, says: guards });
  b.soldier('sentry', 90, 19, { yaw: Math.PI, says: guards });
  b.path('yard', [24, 11], [48, 11], [80, 11], [48, 11]);
  b.soldier('rifleman', 24, 11, { path: 'yard', says: guards });
  b.siren(87, 13.5);
  b.good('rounds', 71.6, 16.4, { count: 2 });
}

function works(b: Builder): void {
  const cold = [0.75, 0.85, 1] as const;
  for (const x of [34, 92]) for (let z = 28; z < 116; z += 12) b.lamp(x, roof - 0.4, z, 10, cold);
  // The five z values are the middles of the halls, so a moved hall needs its lamps moved. The
  // hall at 93, where the generators stand, is lit warm and the others cold.
  for (const z of [37, 56, 75, 93, 110])
    for (const x of [46, 56, 70, 80]) b.lamp(x, roof - 0.4, z, 10, z === 93 ? [1, 0.7, 0.45] : cold);
  b.lamp(106, roof - 0.4, 57, 8, cold);
  b.lamp(115, roof - 0.4, 80, 8, cold);
  b.lamp(115, roof - 0.4, 106, 8, cold);
  for (const z of [45, 65, 84, 102]) b.prop('pipes', 37.4, z, { y: 3.4, length: 10 });
  for (const z of [46, 66, 84, 102]) b.prop('pipes', 95.4, z, { y: 3.4, length: 10 });
  // The remainder decides which machines are lit: 44, 56, 68 and 80 are, 50 and 74 are not. The
  // next row uses 3 instead, which lights 60 and 72.
  for (const x of [44, 50, 56, 68, 74, 80])
    b.thing('machine', x, 34.6, [0.8, 1.3, 1.8], { rot: Math.PI / 2, lit: x % 4 === 0 });
  for (const x of [44, 52, 60, 72, 80])
    b.thing('machine', x, 60, [0.8, 1.3, 1.8], { rot: Math.PI / 2, lit: x % 3 === 0 });
  for (const x of [46, 52, 58, 70, 76]) b.thing('nosecone', x, 53, [0.9, 0.9, 3]);
  b.thing('rocket', 63, 76.6, [1.2, 6, 2.3], { rot: Math.PI / 2 });
  b.thing('generator', 52, 92, [1.1, 2, 2.2], { rot: Math.PI / 2 });
  b.thing('generator', 62, 92, [1.1, 2, 2.2], { rot: Math.PI / 2 });
  b.thing('generator', 72, 92, [1.1, 2, 2.2], { rot: Math.PI / 2 });
  // The kit holds two charges, one for this and one for the pump, so doing both leaves none to
  // spare.
  b.plant('generator', 62, 94.2, ['Заложить заряд у генератора', 'Lay a charge at the generator']);
  b.plant('pump', 80, 36.6, ['Заложить заряд у насоса', 'Lay a charge at the pump']);
  for (const x of [42, 46, 50, 54]) for (const z of [108, 112]) b.thing('bed', x, z, [0.45, 1, 1.6], { bunk: true });
  // The sleeping hall is shut; its key hangs with the overseer.
  b.wall('z', 106, 114, 60.5, 0.4, 0, roof, 'concrete', [{ a: 3, b: 4.8 }]);
  // Fills the wall's opening: 3 and 4.8 from its start at 106 give 109 and 110.8. Shift one and
  // the other must follow. 'key' is the item on the overseer's side of the works.
  b.door('z', 109, 110.8, 60.5, 0.4, 0, 2.2, { tex: 'bars', locked: 'key', id: 'hall' });
  // Shuts the hall's west end, so the locked door is the way in and out for those who sleep there.
  b.wall('z', 106, 114, 38.5, 0.4, 0, roof, 'concrete');
  // The overseer's office.
  b.wall('x', 74, 88, 82.5, 0.4, 0, 0.1, 'concrete');
  b.prop('desk', 84, 78.4, { rot: Math.PI });
  b.prop('shelf', 87.6, 76, { rot: -Math.PI / 2 });
  // Without this item the door stays locked and the first aim can't be met, so it has to lie where
  // the player can reach it.
  b.good('item', 84.6, 77, { item: 'key', name: ['Ключ от спального зала', 'The Key to the Sleeping Hall'] });
  b.good('item', 82.2, 72, {
    item: 'list',
    name: ['Список имён', 'A List of Names'],
    says: ['Здесь все, кого сюда привезли. Его нужно сохранить', 'Everybody who was brought here. It must be kept'],
  });
  for (const [x, z, s] of [
    [32, 48, 1.2],
    [32, 66, 1.1],
    [36.6, 86, 1.2],
    [94.6, 48, 1.2],
    [90, 68, 1.2],
    [94.4, 88, 1.1],
    [42, 73, 1.3],
    [44, 74, 1],
    [86, 53, 1.2],
    [66, 109, 1.2],
    [72, 112, 1.1],
    [80, 108, 1.3],
  ] as const)
    b.crate(x, z, s);
  b.good('medkit', 40, 78);
  b.good('medkit', 86.4, 110);
  b.good('rounds', 40, 52, { count: 3 });
  b.siren(39.4, 66);
  b.siren(87, 86);
}

/**
 * Sets the guards on their beats, the captives in the locked hall and the guide in the wood, then
 * the zones that follow their way out.
 */
function people(b: Builder): void {
  // The middle stop is listed twice, so a walker who starts over goes back the way he came along
  // the tunnel.
  b.path('west', [34, 28], [34, 66], [34, 110], [34, 66]);
  b.soldier('gunner', 34, 66, { path: 'west', says: guards });
  b.path('eastern', [92, 110], [92, 66], [92, 30], [92, 66]);
  b.soldier('gunner', 92, 100, { path: 'eastern', says: guards });
  b.path('assembly', [42, 57], [64, 57], [84, 57], [64, 57]);
  b.soldier('stahl', 64, 57, { path: 'assembly', says: guards });
  b.soldier('stahl', 70, 96, { yaw: -1.5, says: guards, leash: 20 });
  b.soldier('officer', 80, 75, { yaw: 2.4, says: guards });
  b.soldier('sentry', 64, 110, { yaw: 1.5, says: guards });
  b.soldier('sentry', 46, 38.6, { yaw: 1.6, says: guards });
  // The ids must match those in the 'people' aim, which asks for five of the six, so one loss
  // still leaves it within reach. Each stands west of the door's wall at x 60.5.
  const captives: readonly (readonly [string, number, number])[] = [
    ['one', 44, 106.9],
    ['two', 48, 110],
    ['three', 52, 110],
    ['four', 56.4, 108],
    ['five', 57, 112],
    ['six', 58.6, 110],
  ];
  // The remainder turns them different ways without chance: 44 gives a yaw of 2, 48 gives 0 and 52
  // gives 1.
  for (const [id, x, z] of captives) b.soldier('worker', x, z, { id, beh: 'captive', yaw: x % 3 });
  // These workers have no id, so the aim doesn't count them.
  for (const [x, z] of [
    [47, 36.8],
    [72, 36.8],
    [54, 58],
    [74, 58],
  ] as const)
    b.soldier('worker', x, z);
  b.soldier('friend', 113.4, 128, { beh: 'waits', yaw: Math.PI, look: 'marta' });
  // Named after the last aim. 'people' is the aim before it, so arriving here belongs after the
  // rescue.
  b.zone('adit', 110, 124, 122, 134, {
    after: 'people',
    says: ['Воздух. Кто-то считает вполголоса: все', 'Air. Somebody is counting under their breath: everybody'],
  });
  b.zone('hall', 40, 106, 60, 114, {
    says: [
      'Они побегут по боковой штольне к лесу. Путь должен быть свободен',
      'They will run along the side gallery to the wood. The way must be clear',
    ],
  });
  for (const [x, z] of [
    [34, 100],
    [92, 40],
  ] as const)
    b.soldier('gunner', x, z, { group: 'alarm', says: guards });
  b.soldier('stahl', 92, 112, { group: 'alarm', says: guards });
}

/**
 * Four aims are tied to placed things by id: the captives, the generator, the list and the pump.
 * The two charges and the list of names can be handled in any order, but the people come first in
 * the briefing and in this list.
 */
export const nordhausen: Mission = {
  id: 'nordhausen',
  name: ['Под горой', 'Under the Mountain'],
  when: ['Подземный завод, ночная смена', 'The underground works, night shift'],
  kit: { weapons: ['colt', 'thompson'], ammo: { acp: 150, nades: 2, charges: 2 } },
  level,
  aims: [
    {
      id: 'people',
      type: 'saved',
      ids: ['one', 'two', 'three', 'four', 'five', 'six'],
      count: 5,
      text: ['Вывести людей из спального зала', 'Lead the people out of the sleeping hall'],
    },
    {
      id: 'generator',
      type: 'do',
      ids: ['generator'],
      text: ['Заминировать генератор', 'Lay a charge at the generator'],
    },
    { id: 'adit', type: 'reach', last: true, text: ['Уйти по боковой штольне', 'Leave by the side gallery'] },
    {
      id: 'list',
      type: 'item',
      ids: ['list'],
      optional: true,
      text: ['Сохранить список имён', 'Save the list of names'],
    },
    { id: 'pump', type: 'do', ids: ['pump'], optional: true, text: ['Заминировать насос', 'Lay a charge at the pump'] },
    { id: 'quiet', type: 'stealth', optional: true, text: ['Не поднять тревоги', 'Raise no alarm'] },
  ],
  briefing: [
    [
      'Завод под горой. Работают люди, которых привезли силой. Сначала вывести их. Потом взорвать. Хейл.',
      'A factory under the mountain. The people who work there were brought by force. Get them out first. Then blow it up. Hale.',
    ],
    [
      'Ключ от спального зала у надзирателя. Станки заглушают шаги. Боковая штольня ведёт к лесу, там проводница.',
      'The overseer has the key to the sleeping hall. The machines cover your steps. The side gallery leads to the wood, where a guide is waiting.',
    ],
    [
      'Писем нет. Пайк молча отдал вам свои рукавицы: там кто-нибудь будет без них.',
      'No letters. Pike gave you his mittens and said nothing: somebody in there will have none.',
    ],
  ],
  pins: [
    { x: 62, z: 8, text: ['Вы', 'You'] },
    { x: 84, z: 76, text: ['Надзиратель', 'Overseer'] },
    { x: 50, z: 110, text: ['Люди', 'The people'] },
    { x: 115, z: 128, text: ['Лес', 'The wood'] },
  ],
  quiet: [
    'Они шли до рассвета и дошли. Список имён прочитали вслух, и на каждое кто-нибудь отвечал.',
    'They walked until dawn, and they arrived. The list of names was read aloud, and for each of them somebody answered.',
  ],
  loud: [
    'Люди вышли. Утром прочитали вслух список имён. На некоторые никто не ответил.',
    'They are out. In the morning the list of names was read aloud. To some of them nobody answered.',
  ],
};
