/*
 * Builds a mission that is played downwards: four storeys from one common plan, then a crypt with
 * a boss. Each storey closes a hole in its floor until its fights are won, and falling through it
 * enters the next area. While the player is on a storey, a hook runs toll, which strikes a bell at
 * fixed times and hurts those on the ground. The four storeys differ only in the data they pass to
 * storey and in what their more callback adds.
 */
import { Builder } from '../rules/builder.ts';
import { hurtPlayer, setState } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission, Spawn } from '../rules/records.ts';
import { around, cold, every, from, gate, line, north, rows, south, toEast, toWest, warm } from './parts.ts';

/**
 * Shared by the storeys unchanged; the crypt lays its own fog and air over it.
 */
const height: Partial<Env> = {
  fog: [0.2, 0.24, 0.38],
  far: 60,
  sun: [0.56, 0.62, 0.9],
  sunDir: [-0.4, -0.75, 0.4],
  sky: [0.4, 0.44, 0.62],
  ground: [0.2, 0.2, 0.28],
  music: 'tower',
  air: 'snow',
  far2: 'town',
};

/** How often the great bell is struck. Whoever then stands on the floor feels it in his teeth. */
const period = 13;
/**
 * Called from the hook of every storey; the crypt installs no such hook. Timing rests on game.t
 * alone, so warning and stroke keep in step without any stored state.
 */
export function toll(game: Game): void {
  const { player, foes } = game;
  const now = game.t % period;
  // True in the one tick where game.t passes a multiple of 13.
  if (every(game, period)) {
    game.sfx('bell');
    game.shake = 0.5;
    // Only for the eye: the ring is drawn around the player, but the stroke reaches everyone on
    // the floor, however far off.
    game.ev({ t: 'explode', x: player.x, y: player.y + 0.1, z: player.z, r: 12, kind: 'ring' });
    // Foes in the air are spared like the player, and a boss does not flinch.
    for (const foe of foes) if (!foe.dead && foe.ground && !foe.boss) setState(foe, 'hurt', 2);
    // Being off the ground is the whole defence. Standing costs 5 without knockback, while a jump
    // timed well earns style instead.
    if (player.ground) hurtPlayer(game, 5, undefined, { kb: 0 });
    else game.styleHit('bell', 22, true);
  } else if (now > period - 1.6 && now - 1 / 60 <= period - 1.6) {
    // The two comparisons let through a single tick, the first one past 11.4, so the warning comes
    // once per stroke and 1.6 seconds ahead of it.
    game.msg('БОМ сейчас… ПРЫГАЙТЕ!', 1.5);
    game.sfx('swell');
  }
}

/**
 * What one storey has to supply. The common plan in storey turns it into floor, walls, fights and
 * the way down.
 */
interface Storey {
  /**
   * Shown as the title and also built into the flags for fights and falls, so two storeys must not
   * share a name.
   */
  name: string;
  /**
   * Key of the next area in the mission, entered at its start.
   */
  to: string;
  back?: string;
  /** Where the hole in the floor lies through which one goes on down. */
  hole: readonly [x: number, z: number];
  waves: readonly (readonly Spawn[])[];
  /**
   * A second fight, which waits for the first. Without it the lid opens after waves.
   */
  second?: readonly (readonly Spawn[])[];
  /**
   * Runs last, on the same Builder, for props and finds of this storey alone.
   */
  more?(b: Builder): void;
}

/**
 * Half the edge of a storey: x runs from -13 to 13, but z from 0 to 26, so the middle is (0, 13).
 */
const side = 13;
/** One falls from storey to storey. A lid covers each hole until nobody is left to object. */
function storey({ name, to, hole: [hx, hz], waves, second, more }: Storey): AreaDef {
  const b = new Builder();
  // The start mirrors the hole through the middle of the storey. A hole at (6, 19) gives a start
  // at (-6, 7), so nobody arrives on top of the way out as long as the hole is off centre.
  b.env(height, name).start(-hx, side * 2 - hz, north);
  const far = side * 2;
  b.bounds(-side, 0, side, far);
  // A floor with a hole in it: four pieces around it.
  b.floor(-side, 0, side, hz - 2, 0, 'deck')
    .floor(-side, hz + 2, side, far, 0, 'deck')
    .floor(-side, hz - 2, hx - 2, hz + 2, 0, 'deck')
    .floor(hx + 2, hz - 2, side, hz + 2, 0, 'deck');
  // The ground seen deep below the hole. The trigger further down acts at -2, long before a fall
  // gets to -14.
  b.floor(hx - 2, hz - 2, hx + 2, hz + 2, -14, 'darkstone');
  // Openings 6 wide in the middle of each wall, here x -3 to 3 and in the side walls z 10 to 16.
  // The invisible blocks fill the same spans, so change both together.
  for (const z of [0, far]) b.wallX(z, -side, side, 8, 'stone', [[-3, 3, 1.2]]);
  for (const x of [-side, side]) b.wallZ(x, 0, far, 8, 'stone', [[side - 3, side + 3, 1.2]]);
  // Low parapets, or one would step out into the night.
  for (const z of [0, far]) b.block(-3, 0, z - 0.3, 3, 8, z + 0.3, 'stone', { render: false, invisible: true });
  for (const x of [-side, side])
    b.block(x - 0.3, 0, side - 3, x + 0.3, 8, side + 3, 'stone', { render: false, invisible: true });
  // Flags belong to the whole mission: each storey has its own.
  const [early, late] = [`${name} 1`, `${name} 2`];
  // The flag of the final fight, for instance fight_Звонница 2. Lid, trigger and hook all wait for
  // it, so it has to follow whether a second fight exists.
  const last = `fight_${second ? late : early}`;
  // The lid has the outline of the hole and lies about floor level, so it can be walked on while
  // it is shut.
  b.def.bars.push({ flag: last, zone: [hx - 2, hz - 2, hx + 2, hz + 2], h: 0.12, y: -0.06 });
  b.fight(early, [-side + 0.6, 0.6, side - 0.6, far - 0.6], waves);
  // Same zone as the first fight, so the need is what keeps the two from running together.
  if (second) b.fight(late, [-side + 0.6, 0.6, side - 0.6, far - 0.6], second, { need: `fight_${early}` });
  // The zone has no height, so it already answers at floor level, before anyone has fallen.
  b.on(
    [hx - 2, hz - 2, hx + 2, hz + 2],
    `down_${name}`,
    (game) => {
      // Below -2 the player is truly in the hole. Otherwise the trigger's own flag is taken back,
      // so that it can fire again and look anew; if it stayed, a first step at the edge would use
      // the trigger up.
      if (game.player.y < -2) game.enterArea(to, 'start');
      else game.flags.delete(`down_${name}`);
    },
    { need: last, isRepeated: true },
  );
  // Torches and lights sit on the side of the column that faces the middle: at z 4 the torch is at
  // 4.7 and looks north, at z 22 it is at 21.3 and looks south.
  for (const x of [-10, 10])
    for (const z of [4, far - 4])
      b.solid('stonecolumn', x, z, 0.6, 6)
        .prop('torch', x, z + (z < side ? 0.7 : -0.7), z < side ? 0 : south, { y: 2.6 })
        .light(x * 0.9, 3, z + (z < side ? 1.4 : -1.4), warm, 1.2);
  b.each((game) => {
    toll(game);
    // Tests the flag and not the moment of victory, so it holds on every later tick as well. It
    // switches off all barriers of the area, the lid among them, both their state and their
    // collision box.
    if (game.flags.has(last)) for (const barrier of game.barriers) Object.assign(barrier, { on: false }).box.off = true;
  });
  more?.(b);
  return b.def;
}

/**
 * The top storey, where the mission starts. Its hole at (6, 19) lies right above the start of
 * clock, which mirrors its own hole at (-6, 7).
 */
const belfry = () =>
  storey({
    name: 'Звонница',
    to: 'clock',
    hole: [6, 19],
    waves: [[...around('pugalo', 4, 0, 13, 6), ...around('strelok', 2, 0, 21, 6)], [...around('plasch', 4, 0, 13, 7)]],
    second: [
      [...around('hodul', 4, 0, 13, 7), { type: 'latnik', x: 0, z: 20 }],
      [...around('gladius', 5, 0, 13, 7), ...around('claw', 2, 0, 10, 4)],
    ],
    more(b) {
      // The zone takes in the start at (-6, 7), so the scene greets the player on arrival.
      b.scene('top', [-12, 1, 12, 25]).prop('bell', 0, 13, 0, { y: 5.4 }).prop('rope', 0, 13, 0, { y: 0 });
      b.breaks('crate', 10, [-11, 13], [11, 8]).breaks('vase', 9, [-8, 24], [3, 2]);
    },
  });
const clock = () =>
  storey({
    name: 'Часы',
    to: 'loft',
    hole: [-6, 7],
    waves: [
      [...around('balerina', 3, 0, 13, 7), ...around('strelok', 2, 0, 22, 6)],
      [...around('latnik', 3, 0, 13, 7), ...around('gladius', 3, 0, 13, 4)],
    ],
    second: [
      [{ type: 'mega', x: 0, z: 13 }, ...around('pugalo', 5, 0, 13, 8)],
      [...around('frost', 3, 0, 13, 7), { type: 'organ', x: 0, z: 22 }],
    ],
    more(b) {
      b.prop('clockface', 0, 25.4, south, { y: 5 })
        .prop('gears', -10, 14, toEast, { y: 0.4 })
        .prop('gears', 10, 14, toWest, { y: 0.4 });
      b.light(0, 5, 22, [1, 0.9, 0.6], 2).item('frag_m8_a', 11, 23).breaks('crate', 10, [11, 3], [-11, 23]);
    },
  });
/** Pigeons live here, and an organ that has flown in. */
const loft = () =>
  storey({
    name: 'Голубятня',
    to: 'archive',
    hole: [6, 19],
    waves: [
      [...around('gladius', 4, 0, 13, 8), ...around('pugalo', 3, 0, 13, 5)],
      [...around('strelok', 4, 0, 15, 9), ...around('hodul', 2, 0, 13, 4)],
      [...around('latnik', 3, 0, 13, 7)],
    ],
    second: [
      [...around('balerina', 3, 0, 13, 7), { type: 'organ', x: 0, z: 22 }],
      [...around('claw', 3, 0, 13, 6), ...around('plasch', 3, 0, 13, 8)],
    ],
    more(b) {
      rows(b, { kind: 'crates', half: 0.6, height: 1.6 }, [
        [-8, 6],
        [8, 5],
        [-9, 20],
      ] as const);
      b.light(0, 5, 13, warm, 1.8).breaks('crate', 10, [-10, 13], [11, 22]).breaks('vase', 10, [3, 3], [-3, 24]);
    },
  });
/**
 * The last storey of the common plan. It leads to crypt, which is not made by storey and so has to
 * set a start itself.
 */
const archive = () =>
  storey({
    name: 'Нотный архив',
    to: 'crypt',
    hole: [6, 19],
    waves: [[...around('plaksa', 6, 0, 13, 8)], [...around('claw', 4, 0, 13, 7), { type: 'horist', x: 0, z: 22 }]],
    second: [
      [...around('plasch', 4, 0, 13, 8), ...around('hodul', 3, 0, 13, 5)],
      [
        { type: 'mega', x: -5, z: 13 },
        { type: 'mega', x: 5, z: 13 },
        { type: 'horist', x: 0, z: 22 },
      ],
    ],
    more(b) {
      // The third number turns the shelf: the row at z 3 keeps 0 and the one at z 24 faces south,
      // so both look into the room.
      rows(b, { kind: 'shelf', half: 0.5, height: 2.4 }, [
        [-5, 3, 0],
        [0, 3, 0],
        [5, 3, 0],
        [-8, 24, south],
        [0, 24, south],
      ] as const);
      rows(b, { kind: 'posters' }, [
        [-4, 25.6, south],
        [12.6, 5, toWest],
      ] as const);
      b.item('frag_m8_b', -11, 3).breaks('chair', 8, [-11, 12], [9, 5], [-4, 8]);
      // Two, three and three make the eight of the title, and forgiven matches the four cuts the
      // text allows. The zone repeats that of the storey's fights.
      b.trial(
        'nobell',
        -11,
        21,
        [-side + 0.6, 0.6, side - 0.6, side * 2 - 0.6],
        [around('gladius', 2, 0, 13, 8), around('gladius', 3, 0, 13, 8), around('gladius', 3, 0, 13, 8)],
        {
          name: 'Восемь ничьих мечей',
          rule: 'untouched',
          text: 'Четыре пореза на весь номер, и ни одним больше. Колокол не в счёт.',
          seconds: 0,
          forgiven: 4,
        },
      );
    },
  });

/**
 * The bottom of the tower. Nothing leads back up, and the one door opens through a chain: boss
 * dead, scene seen, way free.
 */
function crypt(): AreaDef {
  const b = new Builder();
  b.env({ ...height, fog: [0.12, 0.12, 0.2], air: 'dust', far: 60 }, 'Под колоколом');
  // The start is needed because one arrives here by falling, and the trigger in storey enters at
  // start rather than at a door.
  b.room(-18, 0, 18, 36, 12, { wall: 'stone', floor: 'checker', gaps: { n: [gate(0)] } }).start(0, 4, north);
  b.door('n', 0, 35.3, south, 'end', { need: 'seen_silence' });
  for (const x of [-14, 14])
    for (const z of [7, 18, 29]) b.solid('stonecolumn', x, z, 0.6, 6).light(x * 0.8, 3, z, z === 18 ? cold : warm, 1.5);
  b.prop('bell', 0, 20, 0, { y: 8, s: 1.4 }).light(0, 6, 20, warm, 1.6);
  // The cut names the deaf scene below, and the type returns in the flag bossDead_zvonar that the
  // next scene waits for.
  b.boss({ type: 'zvonar', x: 0, z: 27, face: south, zone: [-16.6, 2, 16.6, 34], cut: 'deaf' });
  b.scene('silence', [-17, 1, 17, 35], 'bossDead_zvonar');
  return b.def;
}

/**
 * The keys of areas are what the to of each storey names. The top scene puts the player at (-6,
 * 7), the same spot storey works out as the start of belfry, so moving that hole means changing
 * the scene too.
 */
export const tower: Mission = {
  id: 'm8',
  name: 'Акт восьмой. Колокольня, сверху вниз',
  verse: 'Дверь на дне. Ключ под язык. Бьют — прыгай. Не бьют — слушай.',
  par: { time: 880, style: 12500, orbs: 1500 },
  start: 'belfry',
  areas: { belfry, clock, loft, archive, crypt },
  scenes: {
    top: {
      actors: { tarven: ['tarven', -3, 7, north], crow: ['crow', 0, 11, south, { y: 1.2 }] },
      lines: [
        line('tarven', 'Остановка «Звонница»! Какой вид! Вон наш дом! Вон наша дверь! ЗАКРЫ-Ы-ЫТА!', {
          ...from([-0.6, 1.4, 10], [-3, 1.6, 7]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line(
          'crow',
          'Кар. (Ключ внизу, у Гура. Он вставил его в колокол. Вместо языка.)',
          from([-1.6, 1.6, 8.6], [0, 1.4, 11]),
        ),
        line('hand', 'ВМЕСТО ЯЗЫКА? ЕМУ НЕ БОЛЬНО?', from([-1.4, 1.3, 8.8], [-2.8, 1.2, 7])),
        line(
          'tarven',
          'Ему громко. Сейчас будет и нам. Когда скажу «прыгай» — ПРЫ-Ы-ЫГАЙ!',
          from([-0.6, 1.4, 10], [-3, 1.6, 7]),
        ),
      ],
      player: [-6, 7, north],
    },
    deaf: {
      actors: { tarven: ['tarven', 0, 8, north, { combat: true }], zvonar: ['zvonar', 0, 25, south] },
      lines: [
        line('tarven', 'ГУ-У-УР! ОТДАЙ КЛЮ-Ю-ЮЧ!', {
          ...from([-1.8, 1.6, 11.4], [0, 1.6, 8]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('zvonar', 'А?', from([3.2, 2, 19], [0, 2.8, 25])),
        line('tarven', 'КЛЮЧ! ОТ ДВЕРИ! ДО-О-ОМ!', from([-1.8, 1.6, 11.4], [0, 1.6, 8])),
        line('zvonar', 'БОМ? Бом будет в семь. Сейчас сколько?', {
          ...from([3.2, 2, 19], [0, 2.8, 25]),
          acts: { zvonar: { pose: 'talk' } },
        }),
        line('hand', 'ДАЙ Я ЕМУ НАПИШУ.', from([-1.2, 1.4, 10.4], [0.2, 1.3, 8])),
        line('zvonar', 'О, рука! Машет! ЗДРА-А-АВСТВУЙ! Это вызов? ПРИНИМАЮ!', {
          ...from([3.2, 2, 19], [0, 2.8, 25]),
          acts: { zvonar: { pose: 'overhead' } },
        }),
      ],
    },
    silence: {
      actors: { tarven: ['tarven', 0, 18, north], zvonar: ['zvonar', 2.4, 22, south, { pose: 'sit' }] },
      lines: [
        line('zvonar', 'Тихо… А я думал, тишина — это когда я плохо слышу.', from([-1.4, 1.8, 18.6], [2.4, 1.8, 22])),
        line('tarven', 'Гур. Где ключ?', from([2.2, 1.6, 21.4], [0, 1.6, 18])),
        line(
          'zvonar',
          'Ключ? Капитан забрал. Калдор. Говорит: парому звонить нечем. Хороший человек. Злой.',
          from([-1.4, 1.8, 18.6], [2.4, 1.8, 22]),
        ),
        line('tarven', 'Калдор… Мы с ним пели. Дуэтом. Пока он не ушёл на «си».', {
          ...from([2.2, 1.6, 21.4], [0, 1.6, 18]),
          acts: { tarven: { pose: 'arms' } },
        }),
        line('hand', 'ТЫ НЕ РАССКАЗЫВАЛ.'),
        line('tarven', 'Он дверь закрыл. За собой. Я стоял и тянул ноту. Никто не открыл.'),
      ],
    },
  },
};
