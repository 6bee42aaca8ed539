/*
 * Builds a town square map, with a marksman above it and an underpass as the way out. The plan is
 * painted onto a grid in layers, handed with a legend to one Build, then filled with people, cover
 * and stairs. The scripts carry the fight: once the marksman is cleared, a landing party comes,
 * then an armoured carrier, and clearing that opens the underpass. They refer to people, doors and
 * paths by name, so those names must agree across the whole chain. underground receives the same
 * builder before the last script and done.
 */
import { letters, underground } from './unlisted/c11.ts';
import { Build, goal, grid, hint, inArea, say } from './util.ts';

/** The Square. A squad, a marksman in the third window, and a refrigerator to wave at him. */
export function c11() {
  // Every cell starts as the roof 'B', and each later call paints over what is there, so order
  // matters: the flat 'k' must come after the house front 'F', or it would be covered. Both
  // corners of a rect are included, as the one-row flat from 9, 2 to 23, 2 shows. inArea counts
  // otherwise: the barber's room is painted 24 to 27 and 6 to 9, but its area is written 24, 6,
  // 28, 10.
  const cells = grid(44, 28, 'B')
    .rect('F', 6, 1, 23, 3)
    .rect('p', 6, 4, 23, 13)
    .rect('P', 2, 10, 5, 13)
    .rect('d', 2, 5, 5, 8)
    .rect('H', 24, 6, 27, 9)
    .rect('T', 24, 2, 27, 5)
    .rect('k', 9, 2, 23, 2)
    .rect('S', 8, 14, 12, 16)
    .rect('v', 14, 14, 16, 15)
    .rect('u', 14, 16, 16, 19)
    .rect('j', 13, 20, 17, 22)
    .rect('l', 13, 23, 17, 24)
    .rect('t', 13, 25, 41, 25)
    .rect('l', 39, 23, 41, 24)
    .set('t', 20, 24)
    .set('t', 26, 24)
    .set('t', 32, 24)
    .set('x', 42, 24);
  // Opens three windows from the flat in row 2 through the house front in row 3, onto the square
  // that begins at row 4. The third, column 18, is where the sniper stands, at 18.5 and 3.6; the
  // other two hold only a chair and a television. This has to be done before cells.rows() is read
  // below.
  for (const c of [10, 14, 18]) cells.set('k', c, 3);
  // Floors and ceilings are both measured from the same zero, not from each other. In 'u' the
  // floor is -3 and the ceiling 1.2, which leaves 4.2, just the height of the field doors set
  // there. The flat's floor at 4.5 is repeated by the sniper's y and by the top of the back
  // stairs, and its furniture rests at 4.52. Raise the flat and all of these must rise with it.
  const b = new Build(
    cells.rows(),
    {
      B: { f: 11, t: 'roof', w: 'facade2', closed: true },
      F: { f: 13, t: 'roof', w: 'facade', closed: true },
      S: { f: 9, t: 'roof', w: 'facade3', closed: true },
      p: { t: 'cobble', w: 'facade' },
      d: { t: 'asphalt', w: 'facade3' },
      P: { t: 'tile', w: 'plaster', c: 4, walled: true, room: 'post' },
      H: { t: 'tile_green', w: 'plaster', c: 3.6, walled: true },
      T: { t: 'concrete', w: 'brick', c: 8.2, walled: true },
      k: { f: 4.5, t: 'wood', w: 'plaster', c: 7.6, room: 'flat' },
      v: { f: -3, t: 'tile', w: 'tile_green', room: 'under' },
      u: { f: -3, t: 'tile', w: 'tile_green', c: 1.2 },
      ...letters,
    },
    'dusk',
    { x: 2.8, z: 12.6, yaw: 1 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun', 'pulsar', 'rpg'] },
  );
  // The back stairs join in steps that must meet: 0 to 2.4 going north, a landing of 2.4, then 2.4
  // to 4.5 going west, a landing of 4.5, and the gap into the flat at column 23, row 2. The
  // underpass is three cells wide, so three field doors stand side by side under one tag, and a
  // single open action clears them all. The 'rounds' path serves both the scanner and the carrier,
  // so changing it moves both. Squad members are set to follow from the start.
  b.camera(8, 12, 2.5)
    // ── The post office, and three who have waited there ──
    .lamp(3.4, 11, 3.6)
    .lamp(4.8, 13.2, 3.6)
    .block(3.4, 11.4, 6, 0.7, 1.1, 'wood')
    .prop('box', 3, 11.4, { y: 1.12 })
    .prop('box', 3.3, 11.4, { y: 1.12, contains: 'ammo_cells' })
    .prop('box', 2.3, 13.7, { contains: 'ammo_shells' })
    .prop('stool', 4.6, 12.4)
    .fridge(5.7, 13.75, { yaw: Math.PI })
    .charger('health', 3, 13, 's')
    .charger('suit', 4, 13, 's')
    .charger('ammo', 5, 10, 'n')
    .item('w_pulsar', 3.9, 13.2)
    .item('ammo_ball', 4.2, 13.4)
    .item('ammo_ball', 25.4, 9.6)
    .item('ammo_grenade', 2.4, 10.6)
    .item('ammo_grenade', 2.6, 10.6)
    .npc('scanner', 13, 7.4, { tag: 'eye', patrol: 'rounds' })
    .poster(2, 11.5, 'w')
    .sign('ПОЧТА', 4, 10, 'n', { y: 2.6, w: 1.8 })
    .door(5, 12, 'e', { at: 1.5 })
    .npc('rebel', 4.4, 10.8, { tag: 'squad', follow: true, yaw: 0 })
    .npc('rebel', 5.2, 11.6, { tag: 'squad', follow: true, yaw: -1 })
    .npc('medic', 4.8, 12.9, { tag: 'squad', follow: true, yaw: -1.5 })

    // ── The yard full of refrigerators ──
    .gap(5, 7, 'e', { at: 2, wide: 3 })
    .fridge(2.6, 5.5)
    .fridge(3, 5.5)
    .fridge(3.4, 5.5)
    .fridge(2.5, 8.6, { yaw: 1.57 })
    .fridge(3.8, 5.5)
    .prop('washer', 4.4, 5.6)
    .prop('radiator', 5.4, 8.4)
    .prop('tire', 4.2, 8.3)
    .decor('car', 4.2, 6.9, { yaw: 1.2 })
    .lamp(3.6, 6.8, 5, { bare: true })
    .cache(2, 7.4, 3, 9)
    .item('medkit', 2.3, 8)
    .sign('ПРИЁМ ХОЛОДИЛЬНИКОВ', 3.6, 5, 'n', { w: 3, y: 2.2 })

    // ── The square ──
    .decor('fountain', 14.5, 8.5)
    .block(14.5, 8.5, 5.4, 5.4, 0.6, '')
    .block(14.5, 8.5, 1, 1, 1.9, '')
    .decor('car', 9.4, 6.2, { yaw: 0.5 })
    .block(9.4, 6.2, 1.8, 3.6, 1.3, '')
    .decor('car', 19.6, 10.6, { yaw: 2.2 })
    .block(19.6, 10.6, 3.4, 2.4, 1.3, '')
    .block(11.4, 11.2, 5, 0.8, 1.2, 'concrete')
    .block(17.6, 7, 5, 0.8, 1.2, 'concrete')
    .block(9, 10, 0.8, 4, 1.2, 'concrete')
    .streetlamp(7, 5)
    .streetlamp(22.6, 5)
    .streetlamp(7, 12.8, Math.PI)
    .streetlamp(22.6, 12.8, Math.PI)
    .lamp(7.2, 5.2, 3.9, { bare: true, reach: 14 })
    .lamp(22.4, 5.2, 3.9, { bare: true, reach: 14 })
    .lamp(14.5, 8.5, 4, { bare: true, reach: 16 })
    .prop('canister', 12, 5.6)
    .prop('canister', 20.8, 8.2)
    .prop('canister', 16.8, 12.4)
    .prop('barrel', 10.6, 8)
    .prop('barrel', 18.4, 12)
    .prop('saw', 12.6, 12.6)
    .sign('ПРОДУКТЫ', 9.5, 13, 's', { y: 2.8, w: 2.6 })
    .poster(11, 13, 's', 'shopfront', 3.8, 3.4, 0)
    .poster(20, 13, 's', 'shopfront', 3.8, 3.4, 0)
    .npc('patrolhelm', 11, 6, { tag: 'square', yaw: 0 })
    .npc('patrolhelm', 17, 10, { tag: 'square', yaw: -1.5 })
    .npc('soldier', 20, 7, { tag: 'square', yaw: -1.5 })
    .npc('soldier', 14, 11.6, { tag: 'square', yaw: -1.5 })
    .npc('sniper', 18.5, 3.6, { tag: 'sniper', y: 4.5, yaw: 0 })
    .prop('chair', 10.5, 3.4, { y: 4.52 })
    .prop('tv', 14.5, 3.4, { y: 4.52 })
    .lamp(18.5, 2.5, 2.7, { reach: 8 })
    .lamp(11, 2.5, 2.7, { reach: 9 })
    .lamp(22, 2.5, 2.7, { reach: 9 })

    // ── The barber, and the back stairs ──
    .door(24, 7, 'w', { at: 1.5 })
    .lamp(25, 7, 3.2)
    .lamp(27, 7.2, 3.2)
    .lamp(26, 9.2, 3.2)
    .sign('ПАРИКМАХЕРСКАЯ', 24, 8.5, 'w', { w: 0.1, h: 0.1 })
    .prop('chair', 25.4, 7, { yaw: 1.57 })
    .prop('chair', 25.4, 8, { yaw: 1.57 })
    .fridge(27.6, 9.5, { yaw: -Math.PI / 2 })
    .prop('bottle', 26.5, 9.6)
    .npc('person', 26.4, 7.4, {
      speaker: 'barber',
      tag: 'barber',
      yaw: -1.5,
      lines: [
        ['Сядь. Голову ниже, из третьего окна видно.', 'Sit. Head down, he can see you from the third window.'],
        [
          'Лёнька там. Третий день. Я его первый раз стриг, ему три года было. Ревел…',
          "That's Lyonya. Three days now. I gave him his first haircut. Three years old. How he howled…",
        ],
        [
          'Чёрный ход вон. Через двор и к нему на кухню. Ты… поговори с ним сначала.',
          "Back way's there. Across the yard, into his kitchen. You… try talking to him first.",
        ],
        ['Касок не стригу.', "I don't do helmets."],
      ],
    })
    .item('medkit', 27.5, 6.5)
    .door(25, 6, 'n', { at: 1.5 })
    .stairs(27, 3, 28, 5.5, 'z-', 0, 2.4, 'concrete')
    .block(27.5, 2.5, 4, 4, 2.4, 'concrete', 0)
    .stairs(25, 2, 27, 3, 'x-', 2.4, 4.5, 'concrete')
    .block(24.5, 2.5, 4, 4, 4.5, 'concrete', 0)
    .gap(23, 2, 'e', { at: 2, wide: 3, high: 2.6 })
    .cache(24, 3.2, 25, 4.4)
    .item('ammo_cells', 24.4, 3.6)
    .lamp(26, 4.6, 7)
    .lamp(25, 5.4, 4)
    .lamp(27.4, 3.4, 6)

    // ── The underpass ──
    .stairs(14, 14, 17, 17, 'z-', -3, 0, 'tile')
    .door(14, 18, 'n', { type: 'field', tag: 'under', locked: true, use: false, at: 2, wide: 4, high: 4.2 })
    .door(15, 18, 'n', { type: 'field', tag: 'under', locked: true, use: false, at: 2, wide: 4, high: 4.2 })
    .door(16, 18, 'n', { type: 'field', tag: 'under', locked: true, use: false, at: 2, wide: 4, high: 4.2 })
    .lamp(15.5, 17.4, 3.6)
    .lamp(15.5, 19.4, 3.6, { col: [0.5, 0.8, 1] })
    .cache(14, 19, 15, 20)
    .item('cell', 14.4, 19.6)
    .path('fly', [30, 4, 30], [15, 6, 12], [15, 6, 8], [0, 0, 34])
    .path('rounds', [20, 12], [8, 12], [7.5, 5.4], [21.4, 5.6])
    .npc('soldier', 13, 6, { dropGroup: 'landing' })
    .npc('soldier', 17, 5.4, { dropGroup: 'landing' })
    .npc('soldier', 15, 10.8, { dropGroup: 'landing' })
    .npc('patrolhelm', 12, 10, { dropGroup: 'landing' })
    .npc('apc', 21.6, 11.8, { dropGroup: 'carrier', tag: 'carrier', patrol: 'rounds', yaw: -1.57 });

  // The 'sniper' script holds the rest of the level in one sequence, each until step keeping back
  // the next wave. The landing party is told to hunt only after the flag 'group:landing' is up,
  // and the carrier is called only when that party is cleared. It starts whoever brings the sniper
  // down. That is why the closing 'marksman' script tests both the barber's room and a sniper
  // still alive: if the squad has already won, its goal would otherwise replace 'Hold the square'.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'square'],
      goal('Перейти площадь к парикмахерской', "Cross the square to the barber's"),
      ['wait', 1.5],
      say(
        'rebel',
        'За письмами шли. Вторую неделю идём. Давай вместе.',
        'We were going for the post. Two weeks now. Come on, together.',
        3.6,
      ),
      say(
        'medic',
        'Третье окно, стрелок. Первые два пустые. Шапкой проверили. Хорошая была шапка.',
        'Third window, a marksman. First two are empty. We tried them with a hat. It was a good hat.',
        5.4,
      ),
      hint(
        'Во дворе холодильники. Держите такой перед собой.',
        'There are refrigerators in the yard. Hold one in front of you.',
        6,
      ),
    ],
  )
    .script(
      'fooled',
      ['flag', 'sniperFooled'],
      [say('rebel', 'В холодильник! За ним стой, за ним!', 'He hit the fridge! Stay behind it! Behind it!', 3.2)],
    )
    .script('barber', inArea(24, 6, 28, 10), [
      ['save'],
      say('barber', 'Закрыто. …А, ты. Открыто.', "Closed. …Oh. You. It's open.", 2.8),
    ])
    .script(
      'sniper',
      ['clear', 'sniper'],
      [
        ['save'],
        goal('Удержать площадь', 'Hold the square'),
        say('barber', 'Тихо в третьем. …Не говори мне ничего.', "It's quiet in the third. …Don't tell me.", 3),
        ['wait', 3],
        ['drop', 'fly', 'landing', 2],
        ['until', ['flag', 'group:landing']],
        ['hunt', 'landing'],
        say(
          'rebel',
          'Высаживаются! По одному! Мамочки, сколько…',
          "They're landing! One at a time! God, how many…",
          3.2,
        ),
        ['until', ['clear', 'landing']],
        ['save'],
        ['wait', 2],
        ['group', 'carrier'],
        ['hunt', 'carrier'],
        goal('Броневик. Три ракеты', 'An armoured carrier. Three rockets'),
        say(
          'rebel',
          'Броневик! Ракеты на почте, у посылок!',
          'Armour! Rockets are in the post office, by the parcels!',
          3.6,
        ),
        ['until', ['clear', 'carrier']],
        ['open', 'under'],
        ['save'],
        goal('В подземный переход', 'Into the underpass'),
        say(
          'medic',
          'Погасло поле. Броневик его держал. Вниз все. Вниз, вниз!',
          "Field's down. The carrier was holding it. Get below. Everybody, below!",
          4.4,
        ),
      ],
    );
  // Called with the square complete, on the same builder, so whatever it adds belongs to this one
  // map and shares its names.
  underground(b);
  // Only the cobbled square and the refrigerator yard get litter; the rooms, the roofs and the
  // stairs down are left out of the list.
  b.litter('pd', ['papers', 'papers', 'rubble', 'manhole'], { share: 0.4 });
  // Unless his friends have been quicker.
  b.script(
    'marksman',
    ['all', inArea(24, 6, 28, 10), ['not', ['clear', 'sniper']]],
    [goal('Снять стрелка: сверху или снизу', 'Deal with the marksman, from above or below')],
  );
  // Further placing or scripting goes above this line, since the builder's result is what c11
  // hands back.
  return b.done();
}
