/*
 * Builds the Nursery map and drives Pippet, the prop whose weight on a scale opens the way on. c02
 * gives a grid of letters and a legend to Build, hangs rooms, props, doors and scripts on that
 * builder, and returns what done gives back. Scripts and the hook talk through game flags: a
 * script raises jump, the hook answers with pippetJumped, and the script that opens the pets door
 * waits for that second flag too. The hook then leaves him alone unless a melon lies near the
 * scale, and hop and wayOf turn that into movement.
 */
import type { Game } from '../rules/game.ts';
import { wake } from '../rules/held.ts';
import { distXZ, vec } from '../rules/math.ts';
import { canteenAndRoof, letters } from './unlisted/c02.ts';
import { area, Build, goal, hint, inArea, m, say } from './util.ts';

/** Where Pippet thinks. */
const cupboard = { x: m(5.5), z: m(8.6), top: 2.3 };
/**
 * A square of side 1 around 10.7, 4.8, which is also the middle of the hazard plate and of the
 * melon test in pippet. Those two repeat the numbers by hand, so move all three together.
 */
const scale = area(10.2, 4.3, 11.2, 5.3);

/** The Nursery. A door that opens for pets only, one pet, and the top of a cupboard. */
export function c02() {
  // Column is x and row is z, both counted from 0: the start at 2, 1.8 falls in column 2 of row 1,
  // a K cell. The letters q, x, z and Z have no entry in this legend and must come from the spread
  // letters, which stands last and so would win over an equal key above it.
  const b = new Build(
    [
      '                    ',
      ' KKKK VVVVVV        ',
      ' KKKK VVVVVV   AAAA ',
      ' KKKK VVVVVV   AAAA ',
      ' HHHHHHHHHHHSSSAAAA ',
      ' HHHHHHHHHHHSSS  q  ',
      '   PWWWWW   SSS  q  ',
      '   PWWWWW        q  ',
      '    WWWWW        q  ',
      '                 q  ',
      '        zzzzzxxxxxx ',
      '        zzzzzxxxxxx ',
      '        zzzzzxxxxxx ',
      '        zzzzz       ',
      '        Zzzzz       ',
      '                    ',
    ],
    {
      K: { t: 'concrete', w: 'brick', c: 3.2, walled: true },
      V: { t: 'tile', w: 'tile_green', c: 4, walled: true },
      H: { t: 'tile', w: 'plaster_green', c: 3.4 },
      W: { t: 'parquet', w: 'plaster', c: 4.6, walled: true },
      P: { t: 'concrete', w: 'plaster', c: 2.6, walled: true },
      S: { t: 'concrete', w: 'brick', c: 7.6, walled: true },
      A: { f: 4, t: 'wood', w: 'wood_dark', ct: 'wood_dark', c: 7, walled: true },
      ...letters,
    },
    'night',
    { x: 2, z: 1.8, yaw: 0 },
    { weapons: ['crowbar'] },
  );
  b.camera(5, 7.2, 0.4);

  // ── The storeroom ──
  b.lamp(2.5, 2, 2.8)
    .decor('shelf', 1.3, 1.7, { yaw: Math.PI / 2 })
    .decor('shelf', 1.3, 2.3, { yaw: Math.PI / 2 })
    .prop('crate', 3.6, 1.4, { contains: 'vial' })
    .prop('crate', 3.6, 1.65)
    .prop('crate', 3.62, 1.5, { y: 0.91, contains: 'ammo_pistol' })
    .prop('bucket', 3.2, 3.4)
    .prop('washer', 1.5, 3.6, { yaw: Math.PI / 2 })
    .fridge(4.65, 3.5, { yaw: -Math.PI / 2 })
    .block(4, 2.6, 1.4, 0.7, 0.85, 'wood')
    .item('w_pistol', 4, 2.6)
    .hand('КОРМ. КОНЧИЛСЯ В МАЕ', 2.6, 1, 'n', { w: 2.2 })
    .door(2, 3, 's');

  // ── The corridor: something hangs from its ceiling ──
  b.lamps('H', 3, 3.1)
    .npc('barnacle', 6.5, 4.6, { y: 3.4 })
    .prop('barrel', 4.9, 5.6)
    .prop('barrel', 5.2, 5.4)
    .poster(4, 4, 'n')
    .poster(9.8, 5, 's')
    .sign('← ВОЛЬЕРЫ', 6.2, 4, 'n', { w: 1.6 })
    .sign('ШКАФ →', 4.6, 5, 's', { w: 1.2 })
    .charger('health', 9, 5, 's');

  // ── The kennels: some of them are open ──
  b.gap(7, 3, 's', { wide: 2, at: 2.5 })
    .lamp(7.5, 2.4, 3.6, { col: [0.6, 0.95, 0.75] })
    .lamp(10.5, 2.4, 3.6, { col: [0.6, 0.95, 0.75] })
    .decor('cage', 7, 2)
    .decor('cage', 8, 2)
    .decor('cage', 10, 2)
    .decor('cage', 11.5, 2)
    .npc('leapmite', 7, 1.5, { tag: 'kennel' })
    .npc('leapmite', 9.6, 1.5, { tag: 'kennel' })
    .npc('zombie', 11.3, 3.2, { tag: 'kennel', yaw: -1.5 })
    .prop('melon', 9.1, 1.4, { tag: 'melon' })
    .prop('melon', 9.3, 1.55, { tag: 'melon 2' })
    .prop('box', 11.6, 1.3, { contains: 'medkit' })
    .item('ammo_pistol', 8.6, 1.4)
    .hand('ПИППЕТ ЛЮБИТ АРБУЗ', 9.1, 1, 'n', { w: 2.4, y: 2.2 })
    .cache(11, 1, 12, 1.9);

  // ── The cupboard ──
  b.door(6, 6, 'n', { at: 1.5 })
    .block(5.5, 8.6, 2.4, 1, cupboard.top, 'bookcase')
    .prop('stool', 7.4, 7.6)
    .prop('crate', 7.9, 8.4)
    .prop('crate', 8.2, 8.1)
    .prop('table', 6.2, 7.2)
    .prop('tv', 6.2, 7.2, { y: 0.77 })
    .prop('pippet', 6, 8, { tag: 'pippet' })
    .lamp(6, 7.6, 4.2)
    .poster(7, 6, 'n')
    .poster(4, 7.6, 'w', 'screen', 0.8, 0.7)
    .fridge(8.7, 6.4, { yaw: -Math.PI / 2 })
    .item('vial', 5.6, 8.6, { y: cupboard.top })
    .hand('НЕ СГОНЯТЬ', 5.5, 8, 's', { y: 3.3, w: 1.8 });

  // ── A closet behind the cupboard room ──
  b.gap(4, 6, 'w', { at: 1.5, wide: 1.4, high: 2 })
    .prop('boards', 4, 6.375, { yaw: Math.PI / 2 })
    .cache(3, 6, 4, 8)
    .item('medkit', 3.5, 7.6)
    .item('ammo_pistol', 3.4, 7.2)
    .lamp(3.5, 7, 2.4, { reach: 6 });

  // ── The scale, and the door that it opens ──
  b.block(10.7, 4.8, 2.4, 2.4, 0.08, 'hazard')
    .sign('ДЛЯ НАШИХ ПИТОМЦЕВ', 10.8, 4, 'n', { w: 2.6, bg: '#5a2a1a' })
    .door(12, 5, 'w', { type: 'field', tag: 'pets', locked: true, use: false, wide: 2.4, at: 2 });

  // ── Stairs ──
  b.stairs(12.5, 6, 14, 7, 'x+', 0, 2.4, 'concrete')
    .block(14.5, 6.5, 4, 4, 2.4, 'concrete', 0)
    .stairs(14, 4.9, 15, 6, 'z-', 2.4, 4, 'concrete')
    .block(14.5, 4.45, 4, 3.6, 4, 'concrete', 0)
    .lamp(13.5, 5.5, 6.8)
    .npc('zombie', 12.6, 5.6, { tag: 'stairs', sleep: true })
    .npc('zombie', 13.6, 4.6, { tag: 'stairs', sleep: true })
    .prop('radiator', 12.3, 4.2)
    .prop('bucket', 13.4, 4.3);

  // ── The attic: the same scale, another riddle ──
  b.gap(15, 4, 'w', { wide: 2, at: 2 })
    .lamp(16, 3.5, 2.6)
    .lamp(17.8, 4.4, 2.6, { col: [0.9, 0.5, 0.3] })
    .block(16.5, 2.7, 2, 2, 0.08, 'hazard')
    .sign('ОТ 20 КГ. КРОМЕ ЛЮДЕЙ', 16.5, 2, 'n', { w: 2.8 })
    .prop('crate', 15.5, 3.3, { tag: 'attic crate', contains: 'vial' })
    .prop('chair', 17, 4.6)
    .prop('books', 17.3, 4.4)
    .prop('tv', 18.5, 2.4, { yaw: -1.5 })
    .prop('radiator', 18.3, 3.4, { yaw: 1.57 })
    .fridge(15.3, 2.35)
    .npc('leapmite', 18.4, 4.5, { tag: 'attic' })
    .npc('leapmite', 15.4, 2.9, { tag: 'attic' })
    .door(17, 4, 's', { tag: 'hatch', type: 'slide', locked: true, use: false, at: 2 })
    .cache(18, 2, 19, 2.9)
    .item('cell', 18.7, 2.2);

  // Scripts find their targets by tag, so the names here must match those given above: pets and
  // hatch are doors, stairs is the pair of sleeping zombies. Both doors are locked with use set to
  // false, hence unlock followed by open. The open script wants Pippet on the scale and
  // pippetJumped together, so a chance landing there before his leap does nothing. The attic scale
  // asks for a weight of 20 inside a square around 16.5, 2.7, the middle of its plate.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'saws'],
      ['wait', 1.5],
      say(
        'zoya',
        'Кто?.. Нет, молчи. По шагам слышу: свой.',
        "Who's… No, don't speak. I know by the steps. One of ours.",
        4,
      ),
      say(
        'zoya',
        'Лестницу весы держат. Их под зверей делали. А зверь один остался.',
        "Scales hold the stairs. Made for the animals. There's one animal left.",
        4.4,
      ),
      goal('Найти Пиппета', 'Find Pippet'),
    ],
  )
    .script('jump', inArea(4, 6, 9, 9), [
      ['flag', 'jump'],
      say(
        'zoya',
        'Не беги за ним… На шкаф полез. Он там с мая спит. Пиппет! Иди к нему, миленький, он добрый.',
        "Don't chase him… Up on the cupboard. Sleeps there since May. Pippet! Go to him, sweetheart, he's kind.",
        5.8,
      ),
      goal('Пиппет на весы: руками или арбузом', 'Pippet to the scale: by hand, or by melon'),
      hint('В кладовой вольеров есть арбуз.', 'There is a melon in the kennels.', 5),
    ])
    .script(
      'open',
      ['all', ['thing', 'pippet', ...scale], ['flag', 'pippetJumped']],
      [
        ['unlock', 'pets'],
        ['open', 'pets'],
        ['wake', 'stairs'],
        ['save'],
        say(
          'zoya',
          'Признал тебя. Вот и хорошо, вот и умница… Ты через чердак иди. Там весы попроще, им всё равно что.',
          "He's taken to you. There, there's a clever boy… You go by the attic. Those scales aren't choosy.",
          6,
        ),
        goal('На чердак', 'To the attic'),
      ],
    )
    .script('attic', inArea(14, 2, 19, 5), [
      say(
        'zoya',
        'Двадцать кило, любых. Людей не берут. Людей уже взяли.',
        "Twenty kilos of anything. They won't take people. People have been taken.",
        5,
      ),
    ])
    .script(
      'hatch',
      ['weight', ...area(16.2, 2.4, 16.8, 3), 20],
      [
        ['unlock', 'hatch'],
        ['open', 'hatch'],
        ['sound', 'ding'],
      ],
      {},
    )
    .hook(pippet);
  // Gets the same builder and must run before done. Its module also supplies the letters that the
  // lower part of the grid is drawn with.
  canteenAndRoof(b);
  b.dress('KHWSx', ['locker', 'heater', 'cabinet', 'pipes', 'shelf']);
  return b.done();
}

/**
 * Runs as the map's hook with the time step dt, in three stages: random hops until jump is raised,
 * one leap to the cupboard, and after that hops towards a melon or none at all.
 */
function pippet(game: Game, dt: number): void {
  const pet = game.propsOf('pippet')[0];
  // While he is held nothing below runs, so the hop countdown stands still and a leap that falls
  // due waits until he is let go.
  if (!pet || pet.held) return;
  if (!game.flag('pippetJumped')) {
    if (game.flag('jump')) {
      // Up there nobody disturbs him.
      game.flags.pippetJumped = 1;
      // The same x, z and top built the bookcase, so he lands on it wherever it is moved. The
      // extra 0.01 puts him at 2.31, just clear of the surface at 2.3.
      pet.pos = vec(cupboard.x, cupboard.top + 0.01, cupboard.z);
      pet.vel = vec(0, 2, 0);
      wake(pet);
      game.sound('pippet', pet.pos);
      return;
    }
    hop(game, pet, dt, undefined);
    // Keeps the melon search out of the first stage: a melon laid by the scale too early draws
    // nobody.
    return;
  }
  // A melon counts once it is put down within 2.4 of the scale's middle, measured on the ground
  // plane. The first match wins, not the nearest, so with both in reach he goes for the one tagged
  // melon.
  const melon = [...game.propsOf('melon'), ...game.propsOf('melon 2')].find(
    ({ pos, held }) => !held && distXZ(pos, { x: m(10.7), z: m(4.8) }) < 2.4,
  );
  // Within 1.2 of the melon he stops hopping, and the countdown stops with him. With no melon he
  // also stays where he was put, so he can be carried to the scale and left there.
  if (melon && distXZ(melon.pos, pet.pos) > 1.2) hop(game, pet, dt, melon.pos);
}

/** He hops when he feels like it; towards a melon he feels like it more often. */
function hop(
  game: Game,
  pet: ReturnType<Game['propsOf']>[0],
  dt: number,
  to: { x: number; z: number } | undefined,
): void {
  // The countdown lives in game.flags, so it lasts between calls; a missing value means the first
  // hop comes after 3.
  const left = (game.flags.hop ?? 3) - dt;
  game.flags.hop = left;
  // In the air the countdown runs on below zero, so a hop that fell due in flight starts on the
  // first call that finds him on the ground.
  if (left > 0 || !pet.onGround) return;
  // A new wait is drawn at takeoff: 0.5 towards a melon, otherwise 2.5 plus up to 3, so an rng of
  // 0.5 gives 4. A long wait already running is not cut short when a melon appears.
  game.flags.hop = to ? 0.5 : 2.5 + 3 * game.rng();
  const way = to ? wayOf(game, pet.pos, to) : game.rng() * 2 * Math.PI;
  const speed = to ? 4 : 2.5;
  wake(pet);
  // Sine goes to x and cosine to z, the match of the atan2 in wayOf: a way of π/2 with speed 4
  // gives 4 along x and nothing along z.
  pet.vel = vec(Math.sin(way) * speed, 3.5, Math.cos(way) * speed);
  pet.yaw = way;
  pet.moved = true;
  game.sound('leapmite_alert', pet.pos, 0.4); // One takes him for something worse at first.
}

function wayOf(game: Game, from: { x: number; y: number; z: number }, to: { x: number; z: number }): number {
  // From the cupboard his height is about 2.3; capping it at 0.5 starts the path search near the
  // floor instead of up there.
  const path = game.world.walks.findPath({ ...from, y: Math.min(from.y, 0.5) }, vec(to.x, 0, to.z));
  // Points within 0.8 are passed over, as they give a poor heading: with points 0.3, 0.9 and 2
  // away he takes the one at 0.9. With no path, or no point that far, he heads straight for the
  // target.
  const next = path?.find((point) => distXZ(point, from) > 0.8) ?? to;
  return Math.atan2(next.x - from.x, next.z - from.z);
}
