/*
 * Builds a television centre map and runs the storm over its roof. c10 draws the plan, fills it
 * and writes the scripts; storm is hooked in and counts down with the game's time. The two halves
 * meet in a flag: storm sets struck when lightning finds iron on the plate, and the script waiting
 * for that flag opens the field before the hut. rod and plate, kept at module level, tell storm
 * where to look and where to hit. noiseStudio receives the same builder before the map is
 * finished.
 */
import type { Game } from '../rules/game.ts';
import { vec } from '../rules/math.ts';
import { explode } from '../rules/phys.ts';
import { letters, noiseStudio } from './unlisted/c10.ts';
import { area, Build, goal, hint, inArea, m, say } from './util.ts';

/**
 * The middle of cell column 20, row 9, in world units. The painted hazard block in c10 is centred
 * on the same 20.5 and 9.5, so the mark, the plate and the point of impact have to move together.
 */
const rod = { x: m(20.5), z: m(9.5) };
/**
 * The same cell as bounds, which storm unpacks as least x, least z, greatest x, greatest z and
 * compares with prop positions.
 */
const plate = area(20, 9, 21, 10);

/** The Television Centre. The forecast is right. Remember it: lightning strikes the highest iron, and one may choose which. */
export function c10() {
  // Columns and rows count from 0 and match the numbers used below, so each string must keep its
  // 26 characters. The way to the roof runs from the cutting room 'E' through the gap at column
  // 14, row 5, down the passage in column 13, to the south door of cell 13, 7. The hut 'T' is
  // entered from the roof at column 22, row 11.
  const b = new Build(
    [
      '                          ',
      ' LLLSSSSSSSS              ',
      ' LLLSSSSSSSS  EEEE        ',
      ' LLLSSSSSSSSHHEEEE        ',
      ' LLLSSSSSSSS  EEEE        ',
      '   H         HEEEE        ',
      '   H         H            ',
      '   HHHHHHHHHHHrrrrrrrrrr  ',
      '             rrrrrrrrrrr  ',
      '             rrrrrrrrrrr  ',
      '             rrrrrrrrrrr  ',
      '             rrrrrrrrrTr  ',
      '                      T   ',
      '                  ffffff  ',
      '                  ffffff  ',
      '                  ffffff  ',
      '                  ffffff  ',
      '                     x    ',
      '                          ',
    ],
    {
      L: { t: 'tile', w: 'plaster', c: 4, walled: true },
      S: { t: 'parquet', w: 'cloth_blue', c: 6, walled: true },
      H: { t: 'carpet', w: 'plaster_green', c: 3.2, walled: true },
      E: { t: 'carpet', w: 'synth_dark', c: 3.2, walled: true },
      r: { f: 0, t: 'roof', w: 'concrete' },
      T: { f: 0, t: 'metal', w: 'dominion_wall', c: 4, walled: true },
      ...letters,
    },
    'storm',
    { x: 1.7, z: 2, yaw: 1.2 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun'] },
  );
  // Four locked doors pace the level, and scripts free them by tag: 'air' and 'staff' after the
  // studio fight, 'roof' once the tape is played, 'field' after the strike. The groups 'censors'
  // and 'storm' are likewise called up by script, so their names must match. The radiators and the
  // washer tagged as iron are there to be carried to the plate. The mast's position is written out
  // again in storm.
  b.camera(5, 3.9, 1.9)
    // ── The entrance ──
    .lamp(2.4, 2.6, 3.6)
    .prop('soda', 1.4, 4, { yaw: Math.PI / 2, frozen: true })
    .prop('chair', 3.2, 1.4)
    .prop('table', 2.6, 4.4)
    .fridge(3.6, 4.7, { yaw: Math.PI })
    .poster(2, 1, 'n')
    .poster(3, 1, 'n', 'screen', 1, 0.8, 1.4)
    .sign('ТЕЛЕЦЕНТР', 2.5, 1, 'n', { y: 3, w: 2.4 })
    .door(3, 2, 'e', { at: 1.5 })
    .door(3, 4, 's', {
      at: 1.5,
      tag: 'staff',
      type: 'slide',
      locked: true,
      says: ['Служебный ход. На время эфира закрыт.', 'Staff only. Closed while on the air.'],
    })

    // ── The studio, on the air ──
    .lamp(6, 2.4, 5.4, { reach: 15 })
    .lamp(9.6, 3, 5.4, { reach: 15 })
    .decor('weathermap', 9, 1.2)
    .decor('camera', 8.2, 3.2, { yaw: 2.9 })
    .decor('camera', 9.8, 3.4, { yaw: -2.9 })
    .block(6, 1.8, 5, 1.6, 1, 'wood')
    .npc('person', 9.4, 1.7, {
      tag: 'announcer',
      speaker: 'announcer',
      yaw: 0,
      passive: true,
      lines: [
        ['(одними губами) Камера. Слушай погоду.', '(lips only) Camera. Listen to the weather.'],
        [
          'Самое высокое железо. Туда и ударит. Второй раз не дадут сказать.',
          "The tallest iron. That's where it'll strike. They won't let me say it twice.",
        ],
        ['Прогноз верный. Первый за год.', "It's a true forecast. First this year."],
      ],
    })
    .prop('tv', 5.4, 1.8, { y: 1.02 })
    .prop('tv', 6.6, 1.8, { y: 1.02 })
    .prop('radiator', 11.3, 4.4, { yaw: 1.57, tag: 'iron 1' })
    .prop('crate', 4.6, 4.6, { contains: 'ammo_shells' })
    .prop('barrel', 11.4, 1.6)
    .npc('soldier', 6, 2.6, { dropGroup: 'censors' })
    .npc('soldier', 7.6, 4, { dropGroup: 'censors' })
    .npc('patrolhelm', 10.6, 3.8, { dropGroup: 'censors' })
    .npc('patrolhelm', 5, 4, { dropGroup: 'censors' })
    .door(11, 3, 'e', {
      at: 1.5,
      tag: 'air',
      type: 'slide',
      locked: true,
      says: ['Идёт эфир. Дослушайте прогноз.', 'On the air. Hear the forecast out.'],
    })
    .cache(4, 1, 5, 2)
    .item('medkit', 4.4, 1.4)
    .charger('health', 7, 4, 's')
    .charger('suit', 8, 4, 's')

    // ── The cutting room ──
    .lamp(12.8, 3.5, 2.8)
    .gap(14, 3, 'w', { at: 2, wide: 2 })
    .lamp(15.4, 3, 2.8, { col: [0.5, 0.65, 0.9] })
    .lamp(16.6, 5.2, 2.8, { col: [0.5, 0.65, 0.9] })
    .block(16, 2.3, 10, 1, 0.9, 'synth_dark')
    .prop('tv', 14.8, 2.3, { y: 0.92 })
    .prop('tv', 15.6, 2.3, { y: 0.92 })
    .prop('tv', 16.4, 2.3, { y: 0.92 })
    .prop('tv', 17.2, 2.3, { y: 0.92 })
    .item('tape', 16, 2.38, { y: 0.95, tag: 'tape' })
    .fridge(17.65, 5.6, { yaw: -Math.PI / 2 })
    .npc('person', 15, 4.6, {
      tag: 'editor',
      speaker: 'editor',
      yaw: 1,
      lines: [
        [
          'Тебя я вырезал. Одиннадцать секунд. Искать не будут.',
          "I cut you out. Eleven seconds. They won't come looking.",
        ],
        ['Плёнку возьми. Там погода, чистая.', "Take the tape. The weather's on it, clean."],
        [
          'Голос этот… Антонина её звали. Два дня читала, простуженная. Остальное я склеил. Попросили.',
          'That voice… Antonina, her name was. Read for two days, with a cold. I spliced the rest. I was asked to.',
        ],
        [
          'На крыше поле. Его будка держит. Будку держит молниеотвод. Сообразишь.',
          "There's a field on the roof. The hut holds it. The rod holds the hut. You'll work it out.",
        ],
      ],
    })
    .gap(14, 5, 'w', { at: 2, wide: 2 })
    .cache(17, 2, 18, 3)
    .item('ammo_shells', 17.6, 2.7)
    .item('ammo_grenade', 17.5, 2.9)
    .sign('МОНТАЖНАЯ', 15.5, 2, 'n', { w: 1.8, y: 2.4 })

    // ── The roof and its mast ──
    .door(13, 7, 's', { tag: 'roof', type: 'slide', locked: true, use: false, at: 2, wide: 2 })
    .button('player', 13.3, 5, 'n', {
      locked: true,
      says: ['Проигрыватель пуст. Кассета в монтажной.', 'The player is empty. The tape is in the cutting room.'],
    })
    .lamp(3.5, 6, 2.8)
    .lamp(5, 7.5, 2.8)
    .lamp(8, 7.5, 2.8)
    .lamp(13.5, 6, 2.8)
    .lamp(12, 7.5, 2.8)
    .decor('mast', 16.5, 9.6)
    .block(16.5, 9.6, 2.6, 2.6, 1.2, 'concrete')
    .block(20.5, 9.5, 3, 3, 0.12, 'hazard')
    .sign('НЕ КЛАСТЬ МЕТАЛЛ В ГРОЗУ', 20.5, 7, 'n', { w: 3, y: 2 })
    .prop('radiator', 15, 8.4, { tag: 'iron 2' })
    .prop('washer', 18, 10.8, { tag: 'iron 3' })
    .prop('barrel', 14.4, 10.4)
    .prop('barrel', 19, 8.2)
    .prop('canister', 17.8, 8.3)
    .prop('canister', 22.6, 8.4)
    .fridge(14.2, 11.4)
    .block(18.6, 9.2, 1, 5, 1.3, 'concrete')
    .block(15, 10, 5, 1, 1.3, 'concrete')
    .npc('whirlpin', 18, 8, { dropGroup: 'storm' })
    .npc('whirlpin', 20, 10.6, { dropGroup: 'storm' })
    .npc('whirlpin', 15.6, 11, { dropGroup: 'storm' })
    .npc('scanner', 16, 8.6, { dropGroup: 'storm' })
    .npc('soldier', 21.6, 8.6, { dropGroup: 'storm' })
    .npc('soldier', 19.4, 11.3, { dropGroup: 'storm' })
    .door(22, 11, 'n', { tag: 'field', type: 'field', locked: true, use: false, at: 2, wide: 2.4 })
    .lamp(22.5, 11.6, 3.6, { col: [0.5, 0.8, 1] })
    .cache(23, 7, 24, 8)
    .item('medkit', 23.5, 7.5)
    .item('medkit', 14.6, 7.4)
    .item('medkit', 15.4, 11.4)
    .item('cell', 14.8, 7.6);
  // Pushed straight into the definition, so the position is in world units, unlike the cells that
  // lamp() takes. It hangs over the middle of the roof and gives it a dim bluish light.
  b.def.lamps.push({ x: m(18), y: 5, z: m(9.4), reach: 24, col: [0.3, 0.35, 0.45], bare: true });

  // Each stage waits for what the last one leaves behind: the studio area, the cleared group, the
  // tape, the player's button, the roof, and at last the struck flag. The studio script does not
  // unlock 'air' until the censors are cleared, so the cutting room stays shut during the fight.
  // Taking the tape sends the press action to the locked player, and pressing that button opens
  // the roof.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'studio'],
      goal('Войти в студию', 'Enter the studio'),
      ['wait', 1.5],
      say(
        'radio',
        'Телецентр. Отсюда он и говорит, на весь город. Мне отсюда сказки читали…',
        "The tower. That's where it talks from, to the whole town. They read me stories from there, once…",
        5.6,
      ),
    ],
  )
    .script('forecast', inArea(4, 1, 12, 5), [
      goal('Дослушать прогноз', 'Hear the forecast out'),
      ['save'],
      say(
        'announcer',
        'Добрый вечер, дорогие жители! Сейчас к нам в студию войдут люди в касках. Не беспокойтесь.',
        'Good evening, dear residents! Some men in helmets are about to join us. There is no cause for concern.',
        5.8,
      ),
      ['group', 'censors'],
      ['hunt', 'censors'],
      say(
        'announcer',
        'А пока о погоде. Над крышей гроза, каждые четырнадцать секунд.',
        'Meanwhile, the weather. A storm above the roof, every fourteen seconds.',
        4.4,
      ),
      say(
        'announcer',
        'Молния предпочтёт железо на жёлтой площадке. Если кто-нибудь его туда положит.',
        'The lightning will prefer iron on the yellow plate. Should anybody put it there.',
        5.2,
      ),
      ['until', ['clear', 'censors']],
      ['unlock', 'air'],
      ['open', 'air'],
      ['unlock', 'staff'],
      say(
        'announcer',
        'Это был прогноз. …Это был прогноз, слышишь? Иди!',
        'That was the forecast. …That was the forecast, do you hear? Go!',
        4,
      ),
      goal('Взять кассету в монтажной', 'Fetch the tape from the cutting room'),
    ])
    .script(
      'tape',
      ['item', 'tape'],
      [
        say(
          'editor',
          'Береги. На той стороне мы с Лидой танцуем. Восемь секунд.',
          "Mind that. Other side's me and Lida, dancing. Eight seconds.",
          4,
        ),
        ['press', 'player', false],
        goal('Вставить кассету в проигрыватель у двери на крышу', 'Put the tape in the player by the roof door'),
      ],
    )
    .script(
      'forecast',
      ['button', 'player'],
      [
        ['sound', 'power_up'],
        say(
          'announcer',
          'Молния ударит в самое высокое железо. Сегодня это мачта. Повторяем: самое высокое.',
          'Lightning will strike the highest iron. Today that is the mast. We repeat: the highest.',
          5.4,
        ),
        ['unlock', 'roof'],
        ['open', 'roof'],
        goal('На крышу, к вышке', 'To the roof, to the mast'),
      ],
    )
    .script('roof', inArea(14, 7, 24, 12), [
      goal('Отключить поле. Прогноз помните?', 'Shut down the field. Remember the forecast?'),
      ['save'],
      ['group', 'storm'],
      ['hunt', 'storm'],
      ['music', 'machine'],
      hint('Железо на жёлтую площадку, и отойти.', 'Iron on the yellow plate, then step back.', 6),
    ])
    .script(
      'struck',
      ['flag', 'struck'],
      [
        ['open', 'field'],
        ['sound', 'power_up'],
        ['save'],
        say('announcer', 'Как мы и обещали.', 'As we promised.', 2.4),
        goal('В будку', 'Into the hut'),
      ],
    )
    .hook(storm);
  noiseStudio(b);
  b.dress('LSHE', ['ficus', 'bench', 'rack', 'heater', 'cabinet']);
  // Litter falls on the open roof only; the indoor letters were given furniture just above.
  b.litter('r', ['rubble', 'papers', 'patch'], { share: 0.4 });
  return b.done();
}

/** Every fourteen seconds, and where it was foretold. */
function storm(game: Game, dt: number): void {
  // On the first call no time is stored, so the count begins at 14. A step of 0.02 leaves 13.98.
  const left = (game.flags.lightning ?? 14) - dt;
  // Stored before the early return; otherwise the count would start from the same value at every
  // call and never run out.
  game.flags.lightning = left;
  if (left > 0) return;
  // Starts again from a full 14 and drops any overshoot, so a strike at -0.01 does not shorten the
  // next wait. A remainder of exactly 0 strikes too.
  game.flags.lightning = 14;
  const [x1, z1, x2, z2] = plate;
  // One match is enough, and the first in the list is taken. The prop has to be let go of, since a
  // held one is passed over, and its centre must be strictly inside the plate. Metal itself is not
  // tested: a mass of 30 or more counts, with crates barred by type, so a new heavy prop would
  // draw lightning as well.
  const iron = game.props.find(
    ({ dead, held, pos, mass, type }) =>
      !dead && !held && mass >= 30 && type !== 'crate' && pos.x > x1 && pos.x < x2 && pos.z > z1 && pos.z < z2,
  );
  // With iron on the plate the bolt goes to the plate's middle at height 0.4, not to the prop's
  // own position. Otherwise it takes the mast, at height 18; these cells repeat the mast's place
  // in c10.
  const at = iron ? vec(rod.x, 0.4, rod.z) : vec(m(16.5), 18, m(9.6));
  game.fx.tracer(vec(at.x + 6, 60, at.z + 4), at, [0.8, 0.9, 1], 0.25, 0.35);
  // The light is 3 above the point of impact: 3.4 over the plate, 21 at the mast.
  game.addDynLight(vec(at.x, at.y + 3, at.z), [1, 1.1, 1.4], 40, 0.4);
  game.sound('thunder', at);
  // The flash is for a player beyond the north edge of row 7, which takes in the roof and the long
  // corridor. The studio, entrance and cutting room lie further north and get only the sound,
  // light and bolt.
  if (game.player.pos.z > m(7)) game.emit({ type: 'flash', col: [0.8, 0.85, 1], dur: 0.25 });
  // A strike on the mast ends here, as mere show: no blast and no flag.
  if (!iron) return;
  // Centred on the plate, whoever dropped the iron, so standing beside it is a bad idea; the roof
  // script's hint says to step back.
  explode(game, at, 90, 5);
  // This is what the 'struck' script waits for. The storm goes on afterwards, and later hits on
  // the plate merely set the same 1 again.
  game.flags.struck = 1;
}
