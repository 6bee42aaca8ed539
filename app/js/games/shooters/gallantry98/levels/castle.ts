/*
 * Describes the mission in which a professor is brought out of a castle tower. The level function
 * makes one Builder, has walls, court, tower and below add their parts, plants the trees and
 * returns what build makes of it; the mission record at the end supplies aims, kit and texts. The
 * parts depend on each other through ids and heights: the key lies in the court while its lock is
 * in the tower, and the professor is freed upstairs but awaited in the wood. Almost every height
 * is counted from one courtyard level.
 */
import { Builder, house } from '../rules/builder.ts';
import type { Level, Mission } from '../rules/records.ts';
import { weather } from './weather.ts';

/**
 * Ground level of the court, and also the height to which the terrain is flattened. Change it here
 * and walls, floors, doors and loot move along with the ground.
 */
const y = 4;

/** A castle in the snow: a cell above one staircase, a gate, and a door that the cook uses. */
function level(): Level {
  const b = new Builder({
    id: 'castle',
    env: weather.snow,
    bounds: [0, 0, 130, 136],
    terrain: {
      seed: 47,
      amp: 1.2,
      scale: 38,
      base: 0.5,
      flats: [{ x0: 34, z0: 46, x1: 98, z1: 108, y, edge: 17 }],
      hills: [
        { x: 12, z: 60, r: 26, h: 5 },
        { x: 120, z: 120, r: 24, h: 4 },
      ],
      roads: [
        {
          pts: [
            [20, 8],
            [44, 18],
            [64, 30],
            [66, 46],
          ],
          w: 4.5,
        },
      ],
    },
  });
  b.spawn('start', 20, 10, 0.7);
  walls(b);
  court(b);
  tower(b);
  below(b);
  // Four strips that do not overlap, one along each side of the map. The plateau with the castle,
  // x 34 to 98 and z 46 to 108, gets no trees.
  b.forest(2, 2, 128, 30, 66, ['snowpine', 'snowpine', 'deadbush']);
  b.forest(2, 32, 22, 132, 40, ['snowpine', 'deadbush']);
  b.forest(108, 32, 128, 132, 40, ['snowpine', 'deadbush']);
  b.forest(26, 118, 106, 134, 30, ['snowpine', 'deadbush']);
  return b.build();
}

function walls(b: Builder): void {
  // From 0 to 10. The walls start 4 below the court, so their feet stay buried where the ground
  // falls away outside.
  const [low, high] = [y - 4, y + 6];
  const tex = 'castle';
  // The front wall comes in two pieces that leave x 61 to 71 open. The third piece closes that
  // opening only from y + 4 upwards, so the gate has a lintel.
  b.box(40, 52, 61, 54, low, high, tex, { uvs: 5 });
  b.box(71, 52, 92, 54, low, high, tex, { uvs: 5 });
  b.box(61, 52, 71, 54, y + 4, high, tex, { uvs: 5 });
  b.box(40, 54, 42, 102, low, high, tex, { uvs: 5 });
  b.box(90, 54, 92, 102, low, high, tex, { uvs: 5 });
  // The back wall is split in the same way, here around the small door at x 47 to 49, with its
  // lintel starting 2.4 above the court.
  b.box(40, 100, 47, 102, low, high, tex, { uvs: 5 });
  b.box(49, 100, 92, 102, low, high, tex, { uvs: 5 });
  b.box(47, 100, 49, 102, y + 2.4, high, tex, { uvs: 5 });
  // Each line of merlons is 0.6 thick and centred 0.3 inside the outer face: 52.3 for a wall that
  // begins at 52, 101.7 for one that ends at 102. They therefore stand flush with the outside.
  for (const [dir, a0, a1, c] of [
    ['x', 40, 92, 52.3],
    ['x', 40, 92, 101.7],
    ['z', 54, 100, 40.3],
    ['z', 54, 100, 91.7],
  ] as const)
    b.merlons(dir, a0, a1, c, 0.6, high, { width: 1.4, gap: 1.1, h: 0.9, tex });
  for (const [x, z] of [
    [40, 53],
    [92, 53],
    [40, 101],
    [92, 101],
  ] as const) {
    // Corner towers rise 3 above the wall, to 13. The roof begins at that height and spans 3.4
    // each way from the centre against a radius of 3, which leaves eaves of 0.4.
    b.pillar(x, z, 3, low, high + 3, tex, { uvs: 5 });
    b.gables.push({ x0: x - 3.4, z0: z - 3.4, x1: x + 3.4, z1: z + 3.4, y: high + 3, h: 4, tex: 'snowroof' });
  }
  // The leaf is 8 wide in an opening of 10, and the two boxes below fill the remaining 1 on each
  // side. Its height of 4 has to agree with the lintel above it.
  b.door('x', 62, 70, 53, 0.5, y, 4, { tex: 'gate', gate: true, id: 'gate' });
  b.box(61, 52, 62, 54, y, y + 4, tex);
  b.box(70, 52, 71, 54, y, y + 4, tex);
  // The second way out. Neither this door nor the gate names a key; the cell is the only door here
  // with locked set.
  b.door('x', 47, 49, 101, 0.4, y, 2.4, { tex: 'metaldoor', id: 'postern' });
  // Hung 0.1 in front of the wall's outer face and 8 to either side of the gate's centre at x 66.
  for (const x of [58, 74]) b.prop('banner', x, 51.9, { y: y + 3.6, rot: Math.PI });
}

function court(b: Builder): void {
  // The guards' house, the kitchen, and a smithy that makes ladles.
  const guards = b.building(74, 58, 88, 70, {
    y: y + 0.1,
    h: 3.2,
    tex: 'stone',
    floorTex: 'floor',
    roof: 'gable',
    roofTex: 'snowroof',
    roofH: 3,
    doors: [['w', 5, 1.8]],
    windows: [
      ['n', 4, 1.4],
      ['s', 8, 1.4],
    ],
  });
  // Three bunks in a row along the wall at x 88, 2.8 apart, standing on the floor height that
  // building returned.
  for (const [x, z] of [
    [86.4, 60.2],
    [86.4, 63],
    [86.4, 65.8],
  ] as const)
    b.thing('bed', x, z, [0.45, 1, 0.6], { y: guards.y, rot: Math.PI / 2, bunk: true });
  b.prop('table', 79, 64, { y: guards.y, papers: true });
  b.prop('stove', 76, 68.6, { y: guards.y, rot: Math.PI });
  b.lamp(81, guards.y + 2.9, 64, 10, [1.2, 0.8, 0.45]);
  b.good('grenades', 81.6, 66, { y: guards.y + 0.05, count: 2 });
  b.soldier('alpine', 78, 66, {
    yaw: 2,
    says: [
      ['Опять не спит. Шесть шагов, поворот. Шесть шагов.', 'He’s not sleeping again. Six steps, turn. Six steps.'],
      ['Ключ теперь у повара. Нам, значит, не верят.', 'The cook’s got the key now. So they don’t trust us.'],
    ],
  });
  b.soldier('alpine', 84, 62, { yaw: -1.4 });
  house(b, 44, 84, 56, 95, 'e', { y: y + 0.1, tex: 'timber', roofTex: 'snowroof', shelf: false });
  b.soldier('clerk', 46.5, 91, {
    yaw: -1.6,
    eyes: 0,
    look: 'miller',
    says: [
      ['Не ест он. Говорит, не за что.', 'He won’t eat. Says he hasn’t earned it.'],
      [
        'Дверь за кухней я смазал. Мало ли кому выйти понадобится…',
        'I’ve oiled the door behind the kitchen. You never know who might need to get out…',
      ],
    ],
  });
  // The item name key is what the cell door asks for in locked. Rename one without the other and
  // the professor's door has no key on the map.
  b.good('item', 52.6, 92.4, {
    item: 'key',
    y: y + 0.15,
    name: ['Ключ от камеры', 'The Key to the Cell'],
    says: ['На бирке дата. Полгода назад', 'A date on the tag. Six months ago'],
  });
  b.good('medkit', 46, 87, { y: y + 0.15 });
  b.thing('well', 62, 72, [0.95, 0.95, 1]);
  b.thing('cart', 56, 60, [0.8, 1.5, 1.1], { rot: 0.8 });
  b.vehicle('halftrack', 48, 64, 0.3);
  b.thing('snowman', 58, 78, [0.5, 0.5, 1.7], { rot: 2.6 });
  b.fire(66, 62);
  b.soldier('alpine', 67.6, 63.2, { yaw: -2.4 });
  b.soldier('sentry', 64.4, 60.8, { yaw: 0.9 });
  b.path('court', [46, 58], [56, 66], [70, 75], [58, 67]);
  b.soldier('alpine', 56, 66, { path: 'court' });
  b.siren(72.5, 56);
  b.crate(45, 98, 1.2);
  b.crate(46.6, 97.4, 0.9);
  // Inside the kitchen, which covers x 44 to 56 and z 84 to 95. The optional aim finds it by the
  // id drawings.
  b.work('drawings', 53, 87, ['Сжечь чертежи в печи', 'Burn the drawings in the stove'], {
    seconds: 3,
    y: y + 1,
    says: ['Горят. Тепло от них, как от любой бумаги', 'They burn. As warm as any other paper'],
  });
}

function tower(b: Builder): void {
  // Floor of the upper room, at 8. The solid block under it reaches down to y - 1, so its foot is
  // sunk in the ground.
  const top = y + 4;
  // Solid below, so that there is only one way up.
  b.box(72, 82, 88, 98, y - 1, top, 'castle', { top: 'tiles', uvs: 5 });
  // The walls along x take the full width of 16, and those along z run only from 82.6 to 97.4,
  // between them, so the corners are not built twice.
  b.wall('x', 72, 88, 82.3, 0.6, top, 4.4, 'castle');
  b.wall('x', 72, 88, 97.7, 0.6, top, 4.4, 'castle');
  // Openings are measured from the start of the wall, not in map coordinates: 82.6 + 10.4 is 93
  // and 82.6 + 13.4 is 96, just the width of the stairs that arrive there. Shift the wall's start
  // and the doorway leaves the stairs.
  b.wall('z', 82.6, 97.4, 72.3, 0.6, top, 4.4, 'castle', [{ a: 10.4, b: 13.4, y1: 2.6 }]);
  // An opening with y0 set is a window: this one begins 1.2 above the floor, at z 88.6 to 89.6,
  // and so belongs to the cell.
  b.wall('z', 82.6, 97.4, 87.7, 0.6, top, 4.4, 'castle', [{ a: 6, b: 7, y0: 1.2, y1: 2.4 }]);
  b.box(72, 82, 88, 98, top + 4.4, top + 4.8, 'castle');
  b.gables.push({ x0: 71, z0: 81, x1: 89, z1: 99, y: top + 4.8, h: 7, tex: 'snowroof' });
  // Climbs 4 over a run of 14. The boxes that follow fill the space beneath, one per unit of x,
  // each with its top about 0.5 under the slope so that it does not poke through the steps: at x
  // 61 the slope is at 4.86 and the box ends at 4.37. They begin at 61, because nearer the foot
  // there is hardly any height to fill.
  b.stairs(58, 93, 72, 96, y, top, 'e', 'stone');
  // Below the steps the wall goes down to the ground.
  for (let x = 61; x < 72; x++) b.box(x, 93.2, x + 1, 95.8, y - 0.5, y + ((x - 58.6) / 14) * 4 - 0.32, 'castle');
  // Divides the cell, on the low z side, from the guarded room. The gap starts at 72.6 + 9 = 81.6
  // and ends at 83.4, with a height of 2.2; the barred door on the next line repeats these numbers
  // and must keep to them.
  b.wall('x', 72.6, 87.4, 90, 0.3, top, 4.4, 'castle', [{ a: 9, b: 10.8, y1: 2.2 }]);
  b.door('x', 81.6, 83.4, 90, 0.3, top, 2.2, { tex: 'bars', locked: 'key', id: 'cell' });
  b.thing('bed', 75, 84.4, [0.45, 1, 0.5], { y: top });
  b.prop('table', 79, 84, { y: top, papers: true });
  b.prop('chair', 79, 85, { y: top, rot: Math.PI });
  // The id professor is used by the aim to free him, by the aim to bring him to the sledge, and by
  // the zone that waits for him.
  b.soldier('agent', 79, 86, { yaw: 0, id: 'professor', look: 'professor' });
  b.lamp(80, top + 3, 86, 8, [0.9, 0.8, 0.6]);
  b.lamp(80, top + 3, 94, 8, [1.1, 0.75, 0.4]);
  b.soldier('officer', 84, 94, {
    yaw: 2.6,
    leash: 30,
    says: [
      ['Формулы на стене. Завтра приедут переписать.', 'Formulas on the wall. They’re coming to copy them tomorrow.'],
      [
        'Он спросил, есть ли у меня дети. Я сказал. Он отвернулся.',
        'He asked if I had children. I told him. He turned to the wall.',
      ],
    ],
  });
  // The mission's secret. It lies at z 96, on the stair side of the partition, so it can be picked
  // up without the key.
  b.good('item', 86.4, 96, {
    item: 'chalk',
    y: top + 0.05,
    name: ['Кусок мела', 'A Piece of Chalk'],
    says: ['Последний. Им он рисовал на стене окно', 'The last one. He drew a window with it, on the wall'],
  });
}

function below(b: Builder): void {
  b.streetLamp(60.5, 47, 10);
  b.soldier('sentry', 63, 48.5, { yaw: Math.PI });
  b.soldier('alpine', 70, 48.5, { yaw: Math.PI + 0.3 });
  // Lists 58, 26 a second time after the top, so the patrol goes back down the road it came up.
  b.path('road', [40, 18], [58, 26], [64, 38], [58, 26]);
  b.soldier('alpine', 48, 21, { path: 'road' });
  b.path('ring', [100, 46], [104, 76], [100, 92], [104, 70]);
  b.soldier('alpine', 104, 76, { path: 'ring' });
  b.dog(102, 80, { path: 'ring' });
  b.good('item', 26, 22, {
    item: 'sausage',
    name: ['Замёрзшая колбаса', 'A Frozen Sausage'],
    says: ['Твёрдая, как полено. Псу всё равно', 'Hard as a log. The dog won’t mind'],
  });
  b.good('rounds', 36, 112, { count: 2 });
  // Inactive until the professor has been freed. Cart and driver stand inside it, and the pin for
  // the sledge is its centre, 16, 118.
  b.zone('sledge', 8, 110, 24, 126, {
    after: 'professor',
    says: [
      '«Профессор, варежки». «Сейчас. Дайте постою под снегом»',
      '“Professor, your mittens.” “In a moment. Let me stand in the snow”',
    ],
  });
  b.thing('cart', 15, 119, [0.8, 1.5, 1.1], { rot: 0.4 });
  b.soldier('friend', 17.6, 117, { yaw: 1.2, beh: 'waits', look: 'grandad' });
  // Only gives a hint on the way up to the gate: no aim refers to it, and it waits for nothing.
  b.zone('climb', 26, 30, 50, 50, {
    says: [
      'Ворота одни, но с той стороны у кухни есть дверь. Её смазали',
      'There is only one gate, but the kitchen has a door on the far side. Somebody has oiled it',
    ],
  });
  // Two of these stand outside the gate and one in the court. The four after them have a group of
  // their own, alarm later, and are spread from x 24 to 50 around the way from the back door to
  // the sledge.
  for (const [x, z] of [
    [54, 44],
    [78, 44],
    [84, 74],
  ] as const)
    b.soldier('alpine', x, z, { group: 'alarm' });
  // They cut off the way out.
  for (const [x, z] of [
    [30, 96],
    [36, 100],
    [24, 100],
    [50, 104],
  ] as const)
    b.soldier('alpine', x, z, { group: 'alarm later' });
}

/**
 * The order of play rests on ids: professor is freed first, then sledge, marked last, names him
 * again in ids, since it is he who has to arrive. Its unseen text is the driver's refusal to leave
 * while the trail is still hot.
 */
export const castle: Mission = {
  id: 'castle',
  name: ['Гость в башне', 'The Guest in the Tower'],
  when: ['Замок Шнееберг, вьюга', 'Schneeberg castle, a blizzard'],
  kit: { weapons: ['colt', 'kar98'], ammo: { acp: 42, mauser: 30, nades: 2 } },
  level,
  aims: [
    {
      id: 'professor',
      type: 'free',
      ids: ['professor'],
      text: ['Вывести профессора Лемке из камеры', 'Get Professor Lemke out of his cell'],
    },
    {
      id: 'sledge',
      type: 'reach',
      ids: ['professor'],
      last: true,
      unseen: [
        'Дед не берёт вожжи: «Пусть сперва собьются со следа»',
        'Grandad leaves the reins alone: “Let them lose the trail first”',
      ],
      text: ['Довести его до саней в лесу', 'Bring him to the sledge in the wood'],
    },
    {
      id: 'drawings',
      type: 'do',
      ids: ['drawings'],
      optional: true,
      text: ['Сжечь чертежи на кухне', 'Burn the drawings in the kitchen'],
    },
    { id: 'quiet', type: 'stealth', optional: true, text: ['Не поднять тревоги', 'Raise no alarm'] },
  ],
  briefing: [
    [
      'Замок Шнееберг. Профессор Лемке, камера в башне. Довести до саней в лесу. Чертежи сжечь. Хейл.',
      'Schneeberg Castle. Professor Lemke, cell in the tower. Take him to the sledge in the wood. Burn the drawings. Hale.',
    ],
    [
      'Ключ от камеры у повара. Выходов два: ворота и дверь за кухней. Пайк говорит, с башни есть третий, но он короткий.',
      'The cook has the key to the cell. Two ways out: the gate, and the door behind the kitchen. Pike says there is a third, from the tower, but it’s a short one.',
    ],
    [
      'Лемке строил двигатель, чтобы почта доходила за час. Теперь на нём летает другое.',
      'Lemke built his engine so that letters would arrive within the hour. It carries other things now.',
    ],
  ],
  pins: [
    { x: 20, z: 10, text: ['Вы', 'You'] },
    { x: 66, z: 52, text: ['Ворота', 'Gate'] },
    { x: 80, z: 90, text: ['Башня', 'Tower'] },
    { x: 16, z: 118, text: ['Сани', 'Sledge'] },
  ],
  quiet: [
    'Лемке проспал в санях до границы. Проснулся и спросил, сколько их уже упало. Пайк ответил не сразу.',
    'Lemke slept in the sledge as far as the border. He woke and asked how many had fallen so far. Pike took a while to answer.',
  ],
  loud: [
    'Лемке жив. Всю дорогу он держал руку раненого возницы и вслух считал пульс. У границы перестал считать.',
    'Lemke is alive. All the way he held the wounded driver’s wrist and counted his pulse aloud. At the border he stopped counting.',
  ],
  secret: 'chalk',
};
