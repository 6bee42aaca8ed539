/*
 * Lays out a desert level and adds a rule that runs during play: standing on sand calls up
 * sandmites. The map is drawn by rectangles on a grid, and its `sand` cells are what `listen`
 * later looks up in the world; stones, boards and the wagon floor are blocks raised above them,
 * which is how one crosses unheard. `c07` registers `listen` as a hook, so it is handed the game
 * and the time step. The scripts and that hook share the flag 'noSandmites', set when the guard of
 * the rock is beaten, and from then on `listen` does nothing.
 */
import type { Game } from '../rules/game.ts';
import { distXZ, forward, vadd } from '../rules/math.ts';
import { bathHouse, letters } from './unlisted/c07.ts';
import { Build, goal, grid, hint, inArea, m, say } from './util.ts';

/** West of this the sand listens; the rock where one begins is safe. */
const eastLimit = m(26);
/**
 * At 4 m a cell this is 12, 32, on the starting rock, and `listen` leaves a circle of 9 m round it
 * alone. Eastwards that ends at x 21, one metre past the rock's edge at 20, so a step off the rock
 * there is forgiven but the sand before the first stone is not.
 */
const safeSpot = { x: m(3), z: m(8) };

/** The Sands. Keep off them: somebody lives there, and hears well. */
export function c07() {
  // Later calls paint over earlier ones, so the order matters. The two frames make a rock border
  // two cells thick; the `i` at columns 34 and 35 then cuts a passage through it, and `i`, `l` and
  // `x` carve on into the solid rock drawn first. Corners are inclusive: 45 and 17 are the last
  // column and row of a 46 by 18 grid. The two `R` strips in column 30 leave rows 7 to 9 open as
  // the way into the post.
  const cells = grid(46, 18, 's')
    .rect('R', 36, 0, 45, 17)
    .frame('R', 0, 0, 35, 17)
    .frame('R', 1, 1, 34, 16)
    .rect('r', 2, 6, 4, 10)
    .rect('d', 8, 2, 13, 4)
    .rect('d', 16, 12, 21, 14)
    .rect('r', 24, 5, 28, 11)
    .rect('R', 30, 2, 30, 6)
    .rect('R', 30, 10, 30, 15)
    .rect('c', 30, 7, 33, 9)
    .rect('c', 31, 5, 33, 11)
    .rect('i', 34, 8, 35, 8)
    .rect('i', 36, 7, 38, 9)
    .rect('l', 39, 7, 41, 9)
    .set('x', 42, 8);
  const b = new Build(
    cells.rows(),
    {
      s: { f: 0, t: 'sand', smooth: true, sand: true },
      d: { f: 1.3, t: 'sand', smooth: true, sand: true },
      r: { f: 0.9, t: 'rock', w: 'rock' },
      R: { f: 8, t: 'rock', w: 'rock', closed: true },
      c: { f: 0.3, t: 'concrete', w: 'concrete' },
      ...letters,
    },
    'day',
    { x: 2.8, z: 8.5, yaw: 1.6 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun'] },
  );
  b.camera(3, 7.4, 1.4)
    .decor('logs', 2.6, 6.6)
    .block(2.6, 6.6, 4, 1, 1.2, '')
    .item('w_shotgun', 3.6, 9.6)
    .item('ammo_shells', 3.8, 9.8)
    .fridge(2.4, 10.2, { yaw: Math.PI / 2 })
    .prop('plank', 4.2, 7.2, { tag: 'plank 1' })
    .prop('plank', 4.2, 7.4, { tag: 'plank 2' })
    .prop('barrel', 3.4, 6.7)
    .prop('tire', 2.3, 9.3)
    .sign('ПО ПЕСКУ НЕ ХОДИТЬ', 5, 8, 'w', { y: 1.4, w: 0.1, h: 0.1 });
  // In metres, since it hangs on a thin post and not on a cell's side. The post at 4.92 cells has
  // its west face at 19.63 and the board is at 19.6, turned west to face whoever starts out.
  b.def.signs.push({
    text: 'ПО ПЕСКУ НЕ ХОДИТЬ. ТАМ ЖИВУТ',
    bg: '#e0c890',
    fg: '#402010',
    x: m(4.9),
    y: 2.3,
    z: m(7.1),
    yaw: -Math.PI / 2,
    w: 2.6,
    h: 0.6,
    glow: false,
  });
  // The last argument is the height of the foot, 0.9, equal to the floor of the `r` rock it stands
  // on.
  b.block(4.92, 7.1, 0.1, 0.1, 2, 'wood', 0.9);

  // ── Stones, each a jump from the next ──
  for (const [c, r, size] of [
    [5.9, 8.2, 2.6],
    [6.9, 7.8, 2.4],
    [7.9, 8.3, 2.4],
    [8.9, 8, 2.6],
  ] as const)
    b.block(c, r, size, size, 1.1, 'rock', -0.4);

  // ── The wagon and its thumper ──
  b.block(11, 8, 12, 7, 0.9, 'wood', -0.2).box(m(9.9), 0.7, m(7.35), m(12.1), 3.5, m(7.4), 'car_paint');
  // The south wall comes in two pieces so that x 10.5 to 10.95 stays open, a doorway of 1.8 m. The
  // walls start at 0.7 because the floor block is 0.9 high from a foot at -0.2; the furniture
  // stands at 0.72 for the same reason.
  b.box(m(9.9), 0.7, m(8.6), m(10.5), 3.5, m(8.65), 'car_paint');
  b.box(m(10.95), 0.7, m(8.6), m(12.1), 3.5, m(8.65), 'car_paint');
  b.box(m(9.9), 3.5, m(7.35), m(12.1), 3.65, m(8.65), 'metal_rust');
  // The east wall is split the same way, open from z 7.8 to 8.25. The west end gets no wall and
  // stays open towards the stones.
  b.box(m(12.1), 0.7, m(7.35), m(12.14), 3.5, m(7.8), 'car_paint');
  b.box(m(12.1), 0.7, m(8.25), m(12.14), 3.5, m(8.65), 'car_paint');
  b.lamp(11, 8, 3.3)
    .fridge(10.2, 7.58, { y: 0.72 })
    .prop('chair', 10.5, 7.7, { y: 0.72 })
    .prop('table', 11, 7.6, { y: 0.72 })
    .prop('books', 11, 7.6, {
      y: 1.5,
      text: [
        ['Дневник геолога.', "The geologist's diary."],
        [
          '«Они не злые. Они слышат, куда ступила нога. Больше они ничего не умеют».',
          '"They aren\'t wicked. They hear where a foot comes down. It\'s all they can do."',
        ],
        [
          '«Колотушку включаю на ночь. Под неё сплю. Как под поезд в детстве».',
          '"I leave the thumper on at night. I sleep to it. Like the trains, when I was a boy."',
        ],
      ],
    })
    .item('medkit', 10.1, 8.4, { y: 0.8 })
    .item('ammo_shells', 11.6, 8.4, { y: 0.8 })
    .decor('thumper', 14, 8, { tag: 't1' })
    .block(14, 8, 1.6, 1.6, 0.4, '', 0);
  // Set on the inner face of the northern piece of the east wall, facing into the wagon. The id
  // 't1' ties together the button, the thumper's tag, the script trigger and the flag 'off:t1'.
  b.def.buttons.push({ id: 't1', x: m(12.06), y: 2, z: m(7.6), yaw: -Math.PI / 2 });

  // ── Boards over the sand, of which some are missing ──
  for (const [c1, c2] of [
    [16.4, 18],
    [18.6, 20],
    [20.7, 22.2],
    [22.7, 24.05],
  ] as const)
    b.box(m(c1), -0.3, m(7.8), m(c2), 0.5, m(8.2), 'wood');
  // Both caches lie in the dunes, whose cells `d` carry `sand: true` as well, so fetching them
  // means being heard.
  b.decor('deadtree', 18.2, 6.6)
    .decor('deadtree', 7, 12)
    .decor('deadtree', 20.4, 10.6, { size: 1.3 })
    .decor('deadtree', 12.6, 12.4)
    .cache(9, 2, 11, 4)
    .item('medkit', 10, 3)
    .item('ammo_shells', 10.3, 3.2)
    .prop('crate', 10.5, 2.8, { contains: 'cell' })
    .cache(18, 12, 20, 14)
    .item('cell', 19, 13)
    .item('ammo_shells', 19.3, 13.2);

  // ── The rock, and its owner ──
  b.block(25.2, 6.2, 3, 3, 5, 'rock')
    .block(27.6, 10, 3.4, 3, 5, 'rock')
    .block(25.4, 9.8, 2.4, 2.4, 4, 'rock')
    .block(27.4, 6.6, 2.4, 2.6, 4.4, 'rock')
    .prop('canister', 26.4, 5.5)
    .prop('canister', 26.6, 10.6)
    .prop('barrel', 24.6, 8.8)
    .prop('block', 28.4, 8.2)
    .prop('barrel', 26.2, 7.2)
    .prop('barrel', 26.5, 9.4)
    .prop('radiator', 24.5, 7)
    .prop('washer', 28.5, 9)
    .prop('canister', 24.6, 10.6)
    .item('medkit', 24.5, 6.4)
    .item('medkit', 28.3, 6.2)
    .item('vial', 26, 8.8)
    .chargerAt('health', 27.6, 9.6, Math.PI)
    .item('ammo_shells', 24.6, 10)
    .item('ammo_shells', 28.4, 7.4)
    .prop('crate', 28.5, 5.5, { contains: 'medkit' })
    .chargerAt('ammo', 25.2, 6.6, 0)
    .cache(28, 10.7, 29, 12)
    .item('medkit', 28.6, 11.6)
    .npc('sandguard', 27.6, 8.2, { tag: 'guard', dropGroup: 'guard' });

  // ── The Concord's post: now the sand is on your side ──
  b.block(31.2, 6.6, 0.8, 5, 1.2, 'concrete')
    .block(31.2, 9.4, 0.8, 5, 1.2, 'concrete')
    .lamp(32, 8, 4.2)
    .npc('soldier', 32, 6.4, { tag: 'post', yaw: -1.57, passive: true, hold: true })
    .npc('soldier', 32.2, 9.6, { tag: 'post', yaw: -1.57, passive: true, hold: true })
    .npc('patrolhelm', 33, 8, { tag: 'post', yaw: -1.57, passive: true })
    .prop('canister', 32.6, 5.6)
    .sign('БЕРЕГ →', 33, 9, 's', { w: 0.1, h: 0.1 })
    .npc('sandmite', 25, 12.6, { team: 'pet', dropGroup: 'pets', tag: 'pets' })
    .npc('sandmite', 26.2, 12.8, { team: 'pet', dropGroup: 'pets', tag: 'pets' })
    .npc('sandmite', 27.2, 12.5, { team: 'pet', dropGroup: 'pets', tag: 'pets' });

  // The 'rock' script waits until the guard is beaten before it wakes the post and brings in the
  // tame sandmites. Their team is 'pet', so they don't count towards the limit in `listen`. 'post
  // taken' needs both the place and a cleared post, so running through is not enough.
  b.script(
    'arrive',
    ['start'],
    [
      ['flag', 'off:t1'],
      ['music', 'sands'],
      goal('Дойти до вагончика, не ступая на песок', 'Reach the caravan without treading on the sand'),
      ['wait', 1.5],
      say(
        'radio',
        'Песок. Слушай. По нему не ходи. Пошёл, так не беги. Побежал… беги.',
        "Sand. Listen. Don't walk on it. If you do, don't run. If you've run… run.",
        5.5,
      ),
      hint('Камни, доски и ящики не звучат.', 'Stones, boards and crates make no sound.', 6),
    ],
  )
    .script('wagon', inArea(9.7, 7, 12.2, 9), [
      ['save'],
      goal('Включить колотушку', 'Start the thumper'),
      say(
        'radio',
        'Вагончик. Паша тут жил, геолог. Колотушка рядом, кнопка внутри.',
        "The caravan. Pasha lived here, the geologist. Thumper's beside it, button's inside.",
        5,
      ),
    ])
    .script(
      'thumper',
      ['button', 't1'],
      [
        ['flag', 'off:t1', 0],
        ['sound', 'power_up'],
        goal('По мосткам к большому камню', 'Along the boards to the great rock'),
        say(
          'radio',
          'Стучит. Пятнадцать метров вокруг твои. Мне сюда слышно, представляешь?',
          "It's thumping. Fifteen metres round it are yours. I can hear it from here, you know?",
          5,
        ),
      ],
    )
    .script('rock', inArea(24, 5, 29, 12), [
      ['save'],
      ['wait', 1],
      ['shake', 0.4, 1.5],
      ['sound', 'sandguard_roar', m(27), m(8)],
      goal('На камне большой. Заставьте его врезаться', 'A big one has the rock. Make it run into something'),
      ['group', 'guard'],
      ['hunt', 'guard'],
      say(
        'radio',
        'Большой… Он только прямо бежит. Камень ему подставь.',
        'A big one… He only runs straight. Put a rock in his way.',
        4,
      ),
      ['until', ['clear', 'guard']],
      ['flag', 'noSandmites'],
      ['wake', 'post'],
      ['item', 'ammo_pods', m(26.5), m(8.2)],
      ['group', 'pets'],
      goal('Взять манки и познакомиться', 'Take the lure pods, and make friends'),
      ['save'],
      say(
        'radio',
        'Всё. Теперь они за тобой. Манок пахнет старшим. Кинешь, и побегут, куда скажешь.',
        "That's it. They follow you now. The pod smells of their big one. Throw it, and they'll go where you say.",
        6,
      ),
      hint('Манок. [fire1]: бросить. [fire2]: позвать назад.', 'Lure pod. [fire1]: throw. [fire2]: call them back.', 6),
      goal('Взять пост на востоке', 'Take the post in the east'),
    ])
    .script(
      'post taken',
      ['all', inArea(32.5, 7, 34, 10), ['clear', 'post']],
      [
        say(
          'radio',
          'Молчит пост. Впереди берег. Багги там был, Гвоздь клялся.',
          "The post's gone quiet. Shore's ahead. There was a buggy, Nails swore to it.",
          4.6,
        ),
        goal('Через баню на берег', 'Through the bath-house to the coast'),
      ],
    )
    .hook(listen);
  bathHouse(b);
  b.litter('sdr', ['stones', 'tuft', 'sticks'], { share: 0.35 });
  return b.done();
}

/**
 * Runs a countdown in `game.flags.sand` that moves while the player is heard, and tries to raise
 * one hostile sandmite each time it runs out.
 */
function listen(game: Game, dt: number): void {
  if (game.flag('noSandmites')) return;
  const { player, world } = game;
  // In a vehicle its position counts instead of the player's.
  const feet = player.vehicle?.pos ?? player.pos;
  // Feet must be within 0.12 m of the ground to be heard. A board's top at 0.5 over sand at 0 is
  // quiet, and so is a jump while it lasts.
  const isOnSand = world.cellAt(feet.x, feet.z).sand && feet.y < world.terrainH(feet.x, feet.z) + 0.12;
  if (player.dead || !isOnSand || feet.x > eastLimit || distXZ(feet, safeSpot) <= 9) return;
  // The first countdown is 1. Leaving the sand pauses it and doesn't refill it, so short steps add
  // up.
  const left = (game.flags.sand ?? 1) - dt;
  game.flags.sand = left;
  if (left > 0) return;
  // Refilled before the checks below, so a full pack or a bad spot costs a whole interval and
  // isn't tried again at the next call. A roll of 0.5 gives 2.95.
  game.flags.sand = 2.2 + 1.5 * game.rng();
  // Six living hostile sandmites are the limit; dead ones and pets don't count.
  if (game.npcs.filter(({ alive, type, team }) => alive && type === 'sandmite' && team === 'insect').length >= 6)
    return;
  // Any direction, 9 m away plus up to 8 more, so a roll of 0.5 for the distance gives 13 m.
  const at = vadd(feet, forward(game.rng() * 2 * Math.PI), 9 + 8 * game.rng());
  // A spot off the sand or under water is given up with no second try, which makes attacks rarer
  // near rock.
  if (!world.cellAt(at.x, at.z).sand || world.waterAt(at.x, at.z) > world.terrainH(at.x, at.z)) return;
  const mite = game.spawnNpc('sandmite', at.x, at.z, { burrow: true, hate: true });
  game.sound('sandmite_alert', mite.pos);
}
