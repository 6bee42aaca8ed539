/*
 * Story content for one origin, `dc`: a street, an arena and a prison, with their people, quest,
 * scripts and talks in a single StoryModule, plus a function that hands out the starting kit.
 * Control runs through shared flags and the stage of quest `dc`: a talk line sets a flag or runs a
 * script, the script moves the quest on, and map objects appear or vanish by the same flags. The
 * arena is a loop in which `proving_start` spawns a bout and either `proving_lost` or
 * `cleared_proving` leads back to it, until the third win opens the talk that ends in `dc_jail`.
 * From the prison the path goes over the talking door and the fight with `grask` to `dc_end`,
 * which closes the quest and leaves for Karnhold.
 */
import type { Game } from '../rules/game.ts';
import { isAlive } from '../rules/states.ts';
import type { StoryModule } from './format.ts';
import { dazeFoes, prologue, type Scene, slides, toKarnhold } from './help.ts';

/**
 * Foes by arena round: index 0 is round 1. The length of this list also decides how many wins end
 * the arena, since `cleared_proving` compares the round with it. The coordinates must lie on the
 * sand of `proving`. An entry without a name, like the champion, is spawned with no name of its
 * own.
 */
const bouts: readonly (readonly [template: string, x: number, z: number, name?: string][])[] = [
  [['fighter', 24, 14, 'Кривой Улль']],
  [
    ['fighter', 21, 14, 'Близнец Снорри'],
    ['fighter', 27, 14, 'Близнец Тоже Снорри'],
  ],
  [['champion', 24, 13]],
];

/**
 * The sections are joined by plain string ids, so the type checker won't notice a rename made in
 * one place only. For example, `grask_npc` is placed on the map, described in `people`, pointed at
 * by quest stage 2 and answered by a section in `talks`. The stages of `dc` move on from several
 * sides: talks set 2 to 5 and 7, scripts set 1, 6, 8 and 9.
 */
export const slum: StoryModule = {
  areas: {
    ashwarren: {
      name: 'Зольный ряд',
      theme: 'dwarf',
      music: 'town',
      art: 'ashwarren',
      size: [58, 44],
      wallH: 3.8,
      build: (b) => {
        // The order matters: the rock goes down over the whole map first and the later calls cut
        // the street, the yard and the three rooms out of it. A rectangle is x, z, width and
        // depth. The rooms reach down to z 16, where the street strip begins, so they join it
        // without a separate passage.
        b.ground('ash')
          .rock('rock', 4.4)
          .clear(3, 16, 52, 13, 'ash')
          .clear(20, 28, 18, 12, 'dirt')
          .clear(5, 5, 13, 12, 'planks')
          .clear(22, 5, 13, 12, 'dirt')
          .clear(39, 5, 14, 12, 'planks')
          .path(
            [
              [4, 22],
              [54, 22],
            ],
            3,
            'cobble',
          );
        // Puts a front wall across the three rooms and cuts one doorway in it, seven cells from
        // the left edge. For the first room, 5 + 6 gives x 11 and 5 + 9 gives z 14, which is where
        // `dc_home` hangs; the other two come out at 28,14 and 45,14. If a room moves, its door
        // further down must move with it.
        for (const [x, z, w, d] of [
          [5, 5, 13, 9],
          [22, 5, 13, 9],
          [39, 5, 14, 9],
        ] as const)
          b.wall(x, z + d, w, 1, 'wood', 2.8).clear(x + 6, z + d, 1, 1, 'planks');
        // A furniture map is drawn from the room's corner, one character for a cell along x and
        // one row for a cell along z. The rows must be as wide as the room: 13, 13 and 14
        // characters here. Seven rows fill z 5 to 11, which leaves 12 and 13 free in front of the
        // door wall at 14.
        b.furnish(
          5,
          5,
          'B..S..W..B.b.\n.............\n.............\n..TT......t..\n.............\n.............\nb...........c',
        )
          .furnish(
            22,
            5,
            'K.K.kkk.b.bb.\n.............\n..TT...TT....\n.............\n..TT...TT....\n.............\nc...........b',
          )
          .furnish(
            39,
            5,
            'W.B.K..FF..K.R\n..............\n..............\n...TT.........\n..............\n..............\ng...........cc',
          );
        b.props(
          'lantern 8,19 20,19 35,19 48,19;laundry 11,25 44,25;barrel 5,27 6,27 52,17 53,17;crate 30,26 31,26 25,37;campfire 27,34;bench 25,33 29,35;cart 38,25;stall 14,17/0;lavarock 54,27 4,17;pipe 19,17 36,17;gear 22,17;rubble 50,27 36,37;sack 22,30 35,30;washtub 46,23;minecart 33,38;chains 40,17;tent 33,31',
        );
        b.scatter('rubble puddle pebbles bones', 90, [4, 16, 50, 23]);
        // `start` lies inside the first room, two cells behind its door at 11,14, so the player
        // has to walk out through the `dc_first` trigger. `lift` stands beside the exit of the
        // same name.
        b.spot('start', 11, 12, Math.PI).spot('lift', 52, 23, -1.57).spot('street', 27, 24, Math.PI);
        // Conditions swap the cast as the story goes on. `shkvarka_npc` stands here only until her
        // talk sets `dc_friend` and has her join, so that she isn't on the map and in the party at
        // once. `shkvarka_late` is a separate person with a talk of her own, for a return after
        // `kh_done`. People without conditions stay for other origins too.
        b.npc('shkvarka_npc', 14, 8, 5, { if: 'origin=dc', unless: 'dc_friend' })
          .npc('dc_mom', 8, 9, 2)
          .npc('grask_npc', 46, 8, 0, { if: 'origin=dc', unless: 'origin_done' })
          .npc('dc_bard', 29, 32, 5)
          .npc('dc_everd', 27, 8, 0, { if: 'origin=dc', unless: 'dc_suit' })
          .npc('dc_bar', 31, 6, 0)
          .npc('dc_kid', 20, 23, 3)
          .npc('dc_beggar', 37, 21, 6)
          .npc('dc_tarh', 33, 9, 5, { if: 'origin=dc', unless: 'origin_done' })
          .npc('dc_shop', 15, 20, 4)
          .npc('fi_bets', 25, 25, 2, { if: 'origin=dc', unless: 'origin_done' })
          .npc('shkvarka_late', 14, 23, 3, { if: 'kh_done&origin=dc' });
        // The three doors sit in the doorways cut above. `dc_pub` is opened by its own talk, whose
        // `open:dc_pub` command names this id, so both must change together.
        b.door('dc_home', 11, 14, { open: true })
          .door('dc_pub', 28, 14, { dlg: 'dc_door', label: 'Дверь пивной' })
          .door('dc_boss', 45, 14, {});
        b.box('wardrobe', 17, 9)
          .box('crate', 52, 12, { lock: 1, loot: 'chest' })
          .box('barrel', 23, 38)
          .box('chest', 41, 7, { lock: 2, loot: 'rich', label: 'Касса Граска' });
        // The armour can be looked at before its time: the talk `dc_armour` turns the player away
        // below stage 3. Putting it on sets `dc_suit` and stage 4, and that one flag removes the
        // armour and the sleeping `dc_everd` and opens the way to the arena.
        b.use('dc_armour', 29, 10, 'Доспех Эверда', { dlg: 'dc_armour', if: 'origin=dc', unless: 'dc_suit' }).use(
          'dc_penny',
          26,
          22,
          'Полушка в щели',
          { dlg: 'dc_penny', unless: 't_dc_penny' },
        );
        // The two exits belong to different times. The arena is open from the moment the suit is
        // worn until `origin_done`; the lift works only after `kh_done`, for a party that comes
        // back.
        b.exit('arena', 53, 20, 'proving', 'start', { label: 'На арену', if: 'dc_suit', unless: 'origin_done' }).exit(
          'lift',
          54,
          23,
          'dunvelk',
          'low',
          { label: 'Клеть наверх', if: 'kh_done' },
        );
        // `dc_first` covers x 10 to 12 and z 15 to 17, right outside the door of the starting
        // room, so the lesson on the controls comes with the first steps into the street.
        // `dc_hear` and `dc_hear2` are street talk for the origin itself and for the later return.
        b.trig('dc_hear', 24, 20, 6, 5, { chat: 'dc_bets', if: 'origin=dc', unless: 'origin_done' })
          .trig('dc_first', 10, 15, 3, 3, { chat: 'dc_lesson', if: 'first_ever' })
          .trig('dc_hear2', 34, 19, 6, 5, { chat: 'dc_hungry', if: 'kh_done' });
      },
    },
    proving: {
      name: 'Арена Испытаний',
      theme: 'dwarf',
      music: 'fight',
      art: 'proving',
      size: [48, 38],
      wallH: 3,
      build: (b) => {
        b.ground('stone').rock('dwarf', 5);
        // Shapes the arena cell by cell; `at` is the index of the cell in the builder's flat
        // arrays. Whatever is 15 or farther from the centre stays rock.
        b.each(0, 0, 48, 38, (x, z, at) => {
          // Distance from the centre at 23.5,15.5 with x squeezed by 1.25, which turns the circles
          // below into ovals wider than deep. The limit of 15 reaches 18.75 cells to the sides but
          // only 15 up and down.
          const away = Math.hypot((x - 23.5) / 1.25, z - 15.5);
          if (away < 15) {
            b.solid[at] = 0;
            b.floor[at] = away < 9 ? 8 : 5;
          }
          // A low barrier one unit thick between the fighting floor and the stands. It has to come
          // after the block above, which has just marked these same cells as open.
          if (away >= 9 && away < 10) {
            b.solid[at] = 1;
            b.wallH[at] = 1.1;
          }
        });
        // Must follow the loop, because the first rectangle breaks the barrier: cell 23,25 is
        // about 9.5 from the centre and was made solid a moment ago. The other two are the
        // changing room and the passage from it, so that z 24 to 35 is one open way.
        b.clear(22, 24, 4, 3, 'sand').clear(20, 30, 8, 6, 'wood').clear(23, 27, 2, 4, 'wood');
        b.props(
          'brazier 9,10 38,10 9,21 38,21;banner 21,2/0 26,2/0;bench 8,14/1 8,16/1 39,14/1 39,16/1;column 14,5 33,5;bell 27,25;weaponrack 20,30 21,30;barrel 27,30;statue 23,1;bones 20,12 28,18;lantern 21,27 26,27',
        );
        // `proving_start` reads `ring` without a check, so this spot must exist under that name.
        // It is about 6.5 from the centre, well inside the barrier, while `start` is in the
        // changing room.
        b.spot('start', 23, 33, Math.PI).spot('ring', 23, 22, Math.PI);
        // The fans and the prince stand between 10 and 15 from the centre, behind the barrier and
        // out of the bout; `p_fan3` is the closest at about 10.2. `p_master` waits in the changing
        // room, where the talk after the last win finds him too.
        b.npc('p_master', 26, 32, 6)
          .npc('p_fan1', 10, 13, 2)
          .npc('p_fan2', 38, 17, 6)
          .npc('p_fan3', 12, 20, 2)
          .npc('p_prince', 24, 3, 0)
          .npc('p_fan4', 37, 11, 6);
        // The gong carries `fight: 1`, as does the lever in the prison, and the scripts behind
        // both have an effect only during combat. The gate, the door and the towel are for quiet
        // moments and open talks instead.
        b.use('p_gong', 24, 23, 'Гонг «Перерыв»', { run: 'p_gong', opts: { fight: 1 } })
          .use('p_gate', 23, 26, 'Калитка на песок', { dlg: 'p_gate' })
          .use('p_door', 20, 34, 'Дверь раздевалки', { dlg: 'p_door' })
          .use('p_towel', 27, 34, 'Полотенце чемпионки', { dlg: 'p_towel', unless: 't_p_towel' });
        b.box('wardrobe', 20, 33, { items: [['poultice_lesser', 2]] });
        b.trig('p_hear', 22, 27, 4, 3, { chat: 'p_crowd' });
      },
    },
    cells: {
      name: 'Долговая яма',
      theme: 'cave',
      music: 'deep',
      size: [48, 34],
      wallH: 3.4,
      build: (b) => {
        // Carves three cells, the corridor, the storehouse on the right and the upper room out of
        // brick. The cells begin at z 22 and the corridor ends at z 20, so row 21 stays solid and
        // parts them until the doorways are cut. The last rectangle links the upper room at z 12
        // with the corridor at z 16.
        b.ground('stone')
          .rock('brick', 3.4)
          .clear(3, 22, 7, 8, 'stone')
          .clear(13, 22, 7, 8, 'stone')
          .clear(23, 22, 7, 8, 'stone')
          .clear(3, 16, 34, 5, 'stone')
          .clear(33, 5, 12, 25, 'planks')
          .clear(5, 5, 22, 8, 'wood')
          .clear(15, 13, 2, 3, 'stone');
        // One doorway in the middle of each cell's front: the first cell spans x 3 to 9, hence 6.
        // Doors are hung at 6 and 16 only, so the third cell stands open.
        for (const x of [6, 16, 26]) b.clear(x, 21, 1, 1, 'stone');
        b.clear(36, 17, 1, 3, 'stone');
        b.furnish(
          5,
          5,
          'K.K.FF..W.R..RR.bb.bbb\n......................\n......................\n..TT.....TT.....t.....\n......................\n......................\nc....................b',
        ).furnish(
          33,
          5,
          'b.bb.c.cc.cc\n............\n............\nc..........b\n............\n............\nbb..........\n............\n............\n............\n............\n............\n............\n............\n...........c\n............\ncc.........b\n............\n............\n............\nb..........c\nbb........cc',
        );
        b.props(
          'lantern 10,17 24,17 34,14;chains 4,22 14,22 24,22;bed 8,26/0 18,26/0 28,26/0;bucket 4,28 14,28 24,28;puddle 5,25 20,18 30,19;torch 13,16 27,16',
        ).scatter('puddle rubble bones', 40);
        // Inside the first cell, behind `j_cell`. `cells_enter` places the friend one cell to the
        // right of the leader, so there must be free floor beside this spot.
        b.spot('start', 6, 26, Math.PI);
        b.use('fi_purse', 7, 27, 'Узелок между прутьями', { dlg: 'fi_purse', if: 'quest.fi_bet=1' });
        // `j_out` is set in two places: when the friend joins in `dc_rescue`, and when the guard
        // is talked into leaving. Either way he is gone from the corridor.
        b.npc('j_old', 16, 25, 0).npc('j_guard', 12, 18, 2, { unless: 'j_out' });
        // Two groups keep the fights apart: `j_one` holds the corridor and `j_boss` the
        // storehouse. Only the second matters to the plot, since the way out and the last script
        // hang on its being cleared. The health factor of 0.6 makes these foes weaker than the
        // arena's 0.85 would.
        b.foe('thug', 20, 18, 'j_one', { opts: { lvl: 1, hpMul: 0.6 } }).foe('thug', 25, 19, 'j_one', {
          opts: { lvl: 1, hpMul: 0.6 },
        });
        b.foe('grask', 39, 14, 'j_boss', { opts: { lvl: 1, hpMul: 0.6 } }).foe('thug', 37, 12, 'j_boss', {
          opts: { lvl: 1, hpMul: 0.6 },
        });
        // The talk `j_door` is the story's way through this lock: its `kasha` answer opens
        // `j_cell`, sets `j_open` and moves the quest to 7. The chest in the upper room always
        // lists a dagger and a mace, the two main weapons `slumSetup` chooses between, so either
        // class finds one it can use.
        b.door('j_cell', 6, 21, { lock: 9, dlg: 'j_door', label: 'Решётка' })
          .door('j_cell2', 16, 21, {})
          .box('chest', 26, 6, {
            loot: 'chest',
            items: [
              ['dagger_iron', 1],
              ['mace_iron', 1],
            ],
          })
          .box('crate', 43, 26);
        // `j_way` appears once `cleared_j_boss` is set, not at a quest stage, so the exit doesn't
        // depend on the farewell talk having taken place.
        b.use('j_lever', 38, 16, 'Рычаг «Бочки»', { run: 'j_lever', opts: { fight: 1 } })
          .use('j_bread', 20, 24, 'Чужая пайка', { dlg: 'j_bread', unless: 't_j_bread' })
          .use('j_way', 43, 7, 'Лаз за бочкой', { run: 'dc_end', if: 'cleared_j_boss' });
        // Spans the full depth of the corridor, z 16 to 20, between the first cell and the foes at
        // x 20 and 25. Nobody can walk from one to the other without hearing the hint about the
        // barrels.
        b.trig('j_hear', 10, 16, 5, 5, { chat: 'j_count' });
      },
    },
  },
  people: `
shkvarka_npc | Шкварка | f dwarf s5 h#c8541a c7 b1 e#5a6a2a t#6a5a3a tattoo=brand z0.95 | talk=dc_shkvarka_first main=dagger_iron chest=grask_leather | Не дыши громко, за это тоже берут.
shkvarka_late | Шкварка | f dwarf s5 h#c8541a c7 b1 e#5a6a2a t#8a3a4a tattoo=brand z0.95 | talk=dc_late | Ого. Живые деньги пришли.
dc_mom | Мама Гуля | f dwarf s1 h#a8a8a0 c7 b1 t#5a4a3a armor=apron w1.15 | talk | Ел кто-нибудь? Кроме пыли.
grask_npc | Граск Полушка | m dwarf s1 h#1a1412 c1 b5 t#6a1a3a w1.3 armor=noble | talk | Полушка к полушке. Зуб к зубу.
dc_bard | Слепой Хмуль | m dwarf s3 h#d8d8d0 c5 b5 t#4a4a5a | talk pose=sit steal=lute_string | Играю в темноте. Мне-то что.
dc_everd | Эверд Дубина | m dwarf s0 h#8a4a1a c2 b4 t#5a3a2a w1.2 | talk pose=sit | Хр-р-р. Я готов. Хр-р.
dc_bar | Барменша Ома | f dwarf s2 h#2a1a10 c4 b1 t#6a4a2a | talk steal=troll_brew dc=2 | В долг не наливаю. Но подвигаю ближе.
dc_kid | Мальчик Сверчок | m dwarf s2 h#c8761e c2 z0.66 t#5a5a3a tattoo=brand | talk wander | Дай полушку! Нет? Тогда возьми!
dc_beggar | Нищий Гудмунд | m dwarf s4 h#8a8a86 c2 b5 t#4a4034 | talk pose=sit | Подайте слово.
dc_tarh | Тарх Головня | m s3 h#6a6a66 c1 b3 t#8a3a1a armor=leather | talk main=longsword_grey chest=karn_chain | Хлеб у вас с золой. Привыкаешь.
dc_shop | Ящик Бруни | m dwarf s5 h#3a2a1a c1 b3 t#3a4a3a | talk | Лавки нет. Ящик есть.
p_master | Распорядитель Глум | m dwarf s1 h#e0e0d8 c5 b4 t#8a2a2a armor=noble | talk | Правил нет! Правило одно: всё по правилам!
p_fan1 | Болельщик | m dwarf s0 h#3a2a1a c1 b3 t#5a6a3a | pose=cheer | Дубина! Дубина!
p_fan2 | Болельщица | f dwarf s2 h#c8a04a c7 b1 t#6a3a5a | pose=cheer | Бей! Нет, не так! Так!
p_fan3 | Ставлю-на-всех | m dwarf s5 h#a8541a c0 b4 t#3a4a6a | pose=cheer steal=money:30 | Я поставил на обоих! Я не могу проиграть! Я не могу выиграть!
p_fan4 | Бабушка Хильды | f dwarf s1 h#f0f0e8 c7 b1 t#8a4a4a z0.9 armor=dress face=old | pose=cheer steal=honey_cake | Хильдочка, шарф!
p_prince | Принц Торлин | m dwarf s0 h#c8761e c1 b4 t#6a3a1a armor=dwarf | | Хорош, Дубина! Похудел!
j_old | Старый должник | m dwarf s1 h#f0f0e8 c2 b5 t#5a5044 z0.92 | talk pose=sit | Сорок лет. За шапку.
j_guard | Сторож Пим | m dwarf s0 h#8a4a1a c1 b2 t#5a4a3a | talk steal=bread | Я вас не слышу. Мне доплачивают.
`,
  quests: {
    dc: {
      name: 'Полушка долга',
      main: true,
      done: 9,
      xp: 250,
      stages: {
        1: ['Шкварка сидит у вас дома и делает вид, что ничего не случилось. Плохой знак.', 'ashwarren shkvarka_npc'],
        2: ['Граск Полушка хочет, чтобы Эверд Дубина сегодня выиграл. Пойти к Граску.', 'ashwarren grask_npc'],
        3: ['Эверд в пивной и спит лицом в луже. Разбудить или надеть его доспех.', 'ashwarren dc_armour'],
        4: ['Под шлемом никого не узнать. Арена в конце ряда. Распорядитель ждёт «Дубину».', 'proving p_master'],
        5: ['Выйти на песок. Три боя. Слушать, что кричат с трибун: там сидит бабушка чемпионки.', 'proving p_gate'],
        6: ['Вы победили, и шлем свалился. Долговая яма. Решётка хочет поговорить.', 'cells j_cell'],
        7: ['Шкварка пришла за вами. Граск стоит на складе, между вами и выходом.', 'cells grask j_way'],
        8: ['За бочкой лаз. Дальше воздух.', 'cells j_way'],
        9: 'Долг простили вам, потому что Шкварка взяла его на себя. «За двоих» на Зольном ряду значит «навсегда».',
      },
    },
  },
  scripts: {
    // Other origins, and this one after its end, walk in without the prologue and without the
    // quest being set back to 1. `yield*` runs the prologue to its end first, so the first stage
    // appears only after it.
    *ashwarren_enter(game): Scene {
      if (game.origin !== 'dc' || game.flags.origin_done) return;
      yield* prologue(
        game,
        'ashwarren',
        'В Зольном ряду рождаются с долгом. Ваш: сорок золотых и ухо. Отдавать сегодня. Есть план. План придумала Шкварка, она так говорит. Она говорит это про все планы и ни разу не сказала, чей был плохой.',
      );
      game.setQuest('dc', 1);
    },
    p_gong: (game) => {
      game.sound('bell');
      // One rest a round: `p_rest` keeps the number of the round in which the gong was last used.
      // After a rest in round 1 it is 1, and the gong works again when `proving_round` becomes 2.
      // A repeated bout has the same number, so its rest stays spent.
      if (!game.combat || game.flags.p_rest === game.flags.proving_round) {
        game.toast('Бом. «Перерыв был!» кричат трибуны.', 'plain');
        return;
      }
      game.flags.p_rest = game.flags.proving_round ?? 1;
      dazeFoes(game, 5, 'Перерыв! Боец честно садится. Вы тоже могли бы. Но вы слышали правила: их нет.');
    },
    // Starts the next bout, and also a repeated one: it knows only the stored number and adds one.
    // The talk at the gate runs it the first time, the two scripts below after that.
    *proving_start(game): Scene {
      const round = Number(game.flags.proving_round ?? 0) + 1;
      game.flags.proving_round = round;
      // Names the script that takes over when the party falls. It is written again for each bout
      // and removed after the last win, so that a later defeat elsewhere doesn't lead back to the
      // arena.
      game.flags.on_defeat = 'proving_lost';
      game.healParty();
      const at = game.L!.spots.ring!;
      // Lifts the party from wherever it stands onto the sand, side by side 1.2 apart: x 23, 24.2,
      // 25.4 and so on. This happens before the pause, so the foes appear opposite a party already
      // in place.
      for (const [index, c] of game.party.entries()) game.placeEnt(c, at.x + index * 1.2, at.z);
      game.toast(`Бой ${round}! Трибуны орут разное.`, 'area');
      yield 1;
      // Round 1 reads index 0 and round 3 index 2; the `Math.min` keeps a higher number on the
      // last bout instead of reading past the list. Round 3 alone raises the level to 2. Spreading
      // an undefined name adds no key, so the champion isn't given an empty one.
      for (const [template, x, z, name] of bouts[Math.min(round, bouts.length) - 1]!)
        game.spawn(template, x, z, { group: 'proving', lvl: round === 3 ? 2 : 1, hpMul: 0.85, ...(name && { name }) });
      // The group must be the one given to `spawn` above; `proving_lost` clears the sand by the
      // same string.
      game.fightGroup('proving');
    },
    // Turns a defeat into another try at the same bout. It puts the game back into play, clears
    // the field and ends combat before the restart, so that the new foes don't join the old ones.
    *proving_lost(game): Scene {
      game.mode = 'play';
      game.healParty();
      // Survivors of the lost bout are marked both gone and dead; left in the group, they would
      // stand beside the ones spawned next.
      for (const c of game.ents) if (c.group === 'proving') Object.assign(c, { gone: true, dead: true });
      // Steps back by one because `proving_start` adds one again. A loss in round 2 stores 1, the
      // restart makes it 2, and the twins come back. The floor of 0 keeps the first round from
      // going below the start.
      game.flags.proving_round = Math.max(0, Number(game.flags.proving_round ?? 1) - 1);
      // Foes removed by hand must not count as a win, so a mark of the group being cleared is
      // dropped before the next try.
      delete game.flags.cleared_proving;
      game.combat = false;
      game.emit('combat', { on: false });
      game.toast('Проиграно. Распорядитель Глум объявляет: «Это была репетиция!» Ещё раз.', 'warn');
      yield 2;
      game.runScript('proving_start');
    },
    // Runs on a won bout. The flag is deleted at once because the next bout uses the same group
    // name and has to be able to set it afresh. After round 1 or 2 the next bout follows; at 3 the
    // comparison with the list's length fails and the arena ends.
    *cleared_proving(game): Scene {
      delete game.flags.cleared_proving;
      if (Number(game.flags.proving_round) < bouts.length) {
        yield 2;
        game.runScript('proving_start');
        return;
      }
      delete game.flags.on_defeat;
      game.emit('achieve', { id: 'arena' });
      yield 1.5;
      game.startDialog('p_won', game.npcEnt('p_master'));
    },
    // Carries the party from the arena to the cell behind a dark screen. The cutscene is switched
    // off before `goto`, so that the scene in the new area starts from normal play.
    *dc_jail(game): Scene {
      game.cutscene(true);
      game.emit('fade', { out: 1, t: 1 });
      yield 1;
      game.showSlides([
        {
          img: 'ashwarren',
          text: 'Безымянным на арену нельзя. На щеке клеймо, а клеймо значит, что вас не было. Отвели туда, где держат тех, кого не было, вместе с теми, кто не заплатил.',
        },
      ]);
      yield 'slides';
      // The friend has to leave the party before the move: `cells_enter` puts her beside the cell
      // bed as a person on the map, and the talk there has her join again.
      game.leave('shkvarka');
      game.healParty();
      game.setQuest('dc', 6);
      game.emit('fade', { out: 0, t: 1 });
      game.cutscene(false);
      game.goto('cells', 'start');
    },
    // The rescue happens once. `j_rescue` is set before the first pause, so entering again during
    // the wait can't bring a second friend.
    *cells_enter(game): Scene {
      if (game.flags.j_rescue) return;
      game.set('j_rescue');
      yield 0.5;
      const lead = game.leader!;
      // A stand-alone figure used only for this talk. The talk's `join:shkvarka` brings the real
      // companion, and its last answer hides `shkvarka_npc`, so the two don't stay side by side.
      const friend = game.spawnNpc('shkvarka_npc', lead.x + 1, lead.z, 0);
      game.startDialog('dc_rescue', friend);
    },
    // Works like the gong but keeps no mark of its own use, so this script sets no limit on pulls
    // within a fight. Outside combat it only shows a line and the barrels stay where they are.
    j_lever: (game) => {
      game.sound('door');
      if (!game.combat) {
        game.toast('Рычаг «Бочки». Бочки смотрят на вас сверху и ждут.', 'plain');
        return;
      }
      dazeFoes(game, 6, 'Бочки едут! Люди Граска прыгают. Граск считает убытки.');
    },
    // The quest moves on before the check, so the way out is announced even when the friend has
    // fallen. The farewell needs her in the party and alive; without it the player can still leave
    // through `j_way`.
    cleared_j_boss: (game) => {
      game.setQuest('dc', 8);
      if (game.party.some((c) => c.key === 'shkvarka' && isAlive(c)))
        game.startDialog('dc_last', game.roster.shkvarka!);
    },
    // Run from `j_way`. Stage 9 is the quest's `done` value, so the debt is closed before the
    // slides tell of it, and the move to Karnhold waits until `slides` has finished.
    *dc_end(game): Scene {
      game.setQuest('dc', 9);
      yield* slides(game, [
        {
          img: 'ashwarren',
          text: 'Она не пошла. Сказала: «Кто-то же должен за двоих». Села на ступеньку у маминой двери и стала чистить репу, как будто вы вышли за солью.',
        },
        {
          img: 'road_south',
          text: 'Тарх Головня ждал у выхода с двумя лепёшками. Вы спросили, сколько должны. Он подумал и сказал: «Съешь».',
        },
      ]);
      toKarnhold(game);
    },
  },
  talks: `
=== dc_lesson
# a
@dc_mom Ноги поднимай! W, A, S, D, а то все лужи твои.
@dc_mom Головой верти, Q и E. Тут сзади всегда кто-нибудь с распиской.
@dc_mom Подойдёшь к кому, F нажми. Поздоровайся! Мы бедные, а не молчаливые.

=== dc_bets
# a
@dc_kid Десять на Дубину!
@dc_beggar У тебя нет десяти.
@dc_kid Так и Дубина спит!

=== dc_hungry
# a
@dc_beggar Наверху постятся. По закону.
@dc_kid А мы?
@dc_beggar А мы по привычке.

=== dc_shkvarka_first
-> a
# a
Доброе утро! Какое утро! Каша есть? Нет? И хорошо, я на диете!
* Что случилось, Шкварка? -> what
* Рассказывай. -> what
# what
Ничего! Немножко! Помнишь, мы у Граска заняли полушку? На свечку маме?
@dc_mom Хорошая была свечка.
Так вот, полушка выросла. Проценты. Теперь это сорок золотых и одно ухо. Он сказал, можно твоё.
* Моё?! -> ear
* Пойду к нему. -> go
# ear
Я торговалась! Было два!
* Пойду к нему. -> go
# go
! join:shkvarka; set:dc_friend; quest:dc:2
Я с тобой. Друг познаётся в дележе добычи.
@dc_mom В беде!
Это ты про папу.
[first_ever] И слушай, если начнётся. Пробел! Время останавливается, а мы нет, мы думаем. Я так всю жизнь, только без пробела.
* Идём. -> end

=== dc_shkvarka
? quest.dc>=8 -> last
? quest.dc>=6 -> jail
-> a
# a
Держись ко мне ближе. Если побегут, я крикну «мама», и мы в разные стороны.
* А встретимся где? -> where
* Хорошо. -> end
# where
У мамы.
* Хорошо. -> end !like:shkvarka:2
# jail
Я все расписки перечитала. Там знаешь что? «Отдать до среды». А какой среды, не сказано! Мы могли бы всю жизнь не опаздывать!
* Пошли отсюда. -> end
# last
Лаз за бочкой. Иди первым.
* А ты? -> you
# you
А я сумку забыла.
* У тебя нет сумки. -> talk
# talk
! talk:dc_last
Вот именно.

=== dc_rescue
-> a
# a
Тс! Это я! То есть меня тут нет! То есть тебя тут нет, клеймо же, а я по документам репа!
* Как ты вошла? -> how
* Открой решётку. -> open
# how
Сказала, что принесла долг. Меня все пускают с такими словами.
* Открой решётку. -> open
# open
! join:shkvarka; set:j_out
Я пробовала. Она не открывается. Она, говорит, с тобой хочет.
@j_old Поговори с ней. Она сорок лет ни с кем.
* С решёткой? -> end !hide:shkvarka_npc

=== dc_last
? dc_said -> bye
-> a
# a
Ты видал{g:|а}, как он считал? Бочки летят, а он: «Три… четыре… восемь медяков!»
* Всё. Мы свободны. -> free
# free
Ты да.
@pc Мы.
Граск не один. Книга осталась. Там твоё имя и моё. Одно кто-то должен носить. Я его… ну… поношу за двоих. Мне размер подойдёт.
* Нет! -> no
* Пойдём к маме вместе. -> mom
# no
Ой, не надо лица. Ты там, наверху, посмотри, какое оно. Фарин говорит, зелёное. Запомни оттенок. Я потом приду и проверю.
* Я вернусь за тобой. -> bye
# mom
К маме я сама. Кто-то ж должен сказать ей, что ты поел{g:|а}.
* Я вернусь за тобой. -> bye
# bye
! leave:shkvarka; set:dc_said; xp:60
Тогда до среды.
@pc Какой?
Не сказано.
* До среды. -> end

=== dc_late
? dc_free -> free
-> a
# a
Какая среда, а?
* Вот эта. -> this
* Сколько осталось? -> sum
# sum
Двести. Граска нет, а двести есть. Они, оказывается, без него умеют.
* Вот двести. -> pay ?gold>=200
* Пойдём, я просто заберу тебя. -> take ?quest_city
* Я вернусь. -> end
# this
! xp:20
Ишь. Запомнил{g:|а}. Мама каждую среду репу варит. На троих.
* Сколько осталось? -> sum
# pay
! gold:-200; set:dc_free; xp:150; likeall:4
Живые. Звенят. Слушай… а я не помню, как это. Вот стою, и никому.
@dc_mom И слава богу! Иди ешь!
* Какого оно цвета, знаешь? -> sky
# take
! set:dc_free; xp:150; likeall:4
Новый закон? Без клейма? Это ты? Ты {g:король|королева}?! Нет?! А говоришь, как будто!
* Какого оно цвета, знаешь? -> sky
# sky
Какого?
* Тёплого. -> warm
* Пойдём, сама посмотришь. -> go
# warm
Это не цвет.
@pc Я проверял{g:|а}.
Ну, раз проверял{g:|а}.
* Приходи в Карнхолд. -> go
# go
! set:shk_comes; xp:40
Приду! С мамой! С репой!
* Ждём. -> end
# free
Никому! Ничего! Хожу и никому ничего! Иногда занимаю полушку, чтоб не отвыкнуть.
* Увидимся. -> end

=== dc_mom
? kh_done&origin=dc -> back
-> a
# a
Ты ел{g:|а}? Не ври. Вижу по скулам.
* Ел{g:|а}. -> lie
* Нет. -> no
# lie
Врёшь. Хорошо врёшь, в отца. Садись, репа. Соль кончилась в прошлом году, но я помню вкус, могу рассказать.
* Расскажите. -> salt
* Мне пора. -> end
# no
Садись, репа. Немного, зато с разговором.
* Спасибо, мама Гуля. -> eat
# salt
! heal; xp:15
Сначала щиплет, потом хочется ещё, потом плачешь. Как замуж.
* Вкусно. -> end
# eat
! heal
Вот. Теперь иди. На сытый желудок и беда как гость.
* Спасибо. -> end
# back
! heal; xp:40
{g:Пришёл|Пришла}! Кто {g:пришёл|пришла}-то? {g:Наш! Худой!|Наша! Худая!} Соль {g:привёз|привезла}?
* {g:Привёз|Привезла}. -> yes ?item.salt
* Забыл{g:|а}. -> forgot
# yes
! take:salt; xp:60
@narr Она кладёт щепотку на язык и долго стоит с закрытыми глазами. «Вот так я и рассказывала, — говорит она. — Похоже вышло».
* Похоже. -> end
# forgot
Ну и ладно. Зато сам{g:|а}.
* Я ещё приду. -> end

=== grask_npc
? quest.dc>=3 -> go
? quest.dc=2 -> hi
-> early
# early
По записи. Запись платная.
* Ладно. -> end
# hi
А! Полушка моя! Выросла, похорошела! Сорок золотых и ухо.
@shkvarka Мы принесли… настроение!
Настроение принимаю по курсу. Слушай сюда. Сегодня на арене бьётся Эверд Дубина. Я на него поставил всё. А он, говорят, спит.
* Мы его разбудим. -> wake
* А если проиграет? -> lose
# lose
Тогда ухо отменяется. Тогда голова. Моя. А я к ней привык, и перед ней я возьму ваши.
* Мы его разбудим. -> wake
# wake
! quest:dc:3
Вот и умница. Выиграет Дубина, долга нет. Слово Граска. Записывать не будем, бумага денег стоит.
* Договорились. -> end
* Посмотрим. -> end
# go
Он ещё спит? Мои деньги спят вместе с ним!
* Идём, идём. -> end

=== dc_everd
-> a
# a
Хр-р… За ваше… Хр… Левой его…
* Эверд! Бой! -> wake
* Облить водой. -> water
# wake
Победа? Ура. Хр-р.
@dc_bar Не трожь. Он с утра празднует то, что будет вечером.
* Взять его доспех. -> idea
# water narr
Он слизывает воду и говорит: «Недолили».
* Взять его доспех. -> idea
# idea
@shkvarka Взять?! Надеть?! Ты?! На арену?! Гениально! Я первая это подумала, просто молчала!
* Где доспех? -> end

=== dc_armour
? quest.dc<3 -> no
-> a
# no narr
Доспех Эверда. Пахнет победой, старой.
* Отойти. -> end
# a narr
Доспех стоит в углу и держится на ногах лучше хозяина. Шлем с прорезью. Под ним может быть кто угодно.
@shkvarka Дыши ртом! Там внутри неделя!
* Надеть. -> wear
* Ещё подумать. -> end
# wear narr
! set:dc_suit; quest:dc:4; give:arena_pass; xp:30
Тесно. Темно. Где-то внутри перекатывается орех. Впервые в жизни на вас смотрят и не видят клейма.
* На арену. -> end

=== dc_bar
-> a
# a
Ома. Наливаю. Бесплатно только совет.
* Давай совет. -> tip
* Слышала что-нибудь? -> news
# tip
! xp:15
Хильду чемпионку бьют не силой. У неё на трибуне бабушка. Как крикнет «шарф!», Хильда оборачивается. Всегда. Воспитание.
* Спасибо. -> end
# news
Говорят, наверху три принца на один стул. А у меня один стул на тридцать пьяных, и ничего, живём.
* И верно. -> end

=== dc_bard
-> a
# a
Слепой я. Хмуль. Хочешь, спою про солнце?
* Ты его видел? -> seen
* Спой. -> sing
# seen
Нет. И ты нет. Но я честнее: я и не смотрел.
* Спой. -> sing
# sing narr
! xp:15
«Оно кругло, как хлеб, как рот у мамы, когда она поёт…» Дальше он забыл. Или дальше и не надо.
* Хорошая песня. -> end

=== dc_kid
-> a
# a
Дай полушку! Нет? Тогда возьми! Я уже взял, мне много!
* Откуда? -> where
* Оставь себе. -> keep
# where
Из щели! Они там растут! Я одну посадил!
* Поливай. -> end !xp:10
# keep
! xp:10
Тогда будем компаньоны! Ты {g:старший|старшая}, а я главный!
* Идёт. -> end

=== dc_beggar
-> a
# a
Подайте слово. Деньги я пропью, а слово останется.
* Здоровья. -> health
* Надежда. -> hope
* Каша. -> kasha
# health
Было. Спасибо. Положу к остальным.
* Пожалуйста. -> end
# hope
Дорогое. Не жалко? У вас самих-то?
* Не жалко. -> end !xp:15
# kasha
! xp:20
О-о-о. Каша. Горячая? …Спасибо. Вот это слово. Я его на ужин оставлю.
* Приятного аппетита. -> end

=== dc_tarh
-> a
# a
Сижу, слушаю. Хороший у вас ряд. Громкий. Бедные вообще громче, стены тонкие.
* Вы не здешний. -> who
* Чего вам надо? -> need
# who
Головня, Карнхолд. Людей ищу. Наверху искал, там все говорят «кхм».
* Чего от людей надо? -> need
# need
! xp:10
Чтоб слушали. И чтоб хлеб ломали пополам, когда его мало. Когда много, все умеют.
* Удачи. -> end

=== dc_shop
-> a
# a
Лавки нет. Лавка это налог. Ящик есть. Присядь, загляни.
* Заглянуть. -> shop
* Откуда товар? -> from
# from
Падает. Сверху много падает. Я стою и подставляю.
* Заглянуть. -> shop
* Пока. -> end
# shop
! shop:slum
Руку суй смело. Кусалось вчера, я продал.

=== dc_door
-> a
# a
Ик. Пивная. Меня сегодня уже три раза выносили вместе с гостем.
* Сочувствую. -> open
* Ты пьяна? -> drunk
# drunk
Я дверь! Я впитываю! Сорок лет облокачиваются!
* Сочувствую. -> open
# open
! open:dc_pub; xp:10
Заходи. Только не толкай, потяни. Нет. Толкни. Ой.

=== dc_penny
# a narr
! steal:dagger_grey
В щели блестит полушка. Вы тянете, и вместе с полушкой выезжает серый кинжал, к которому она прилипла. Полушку забирает Сверчок: он её сажал.

=== p_crowd
# a
@p_fan1 Дубина! Дубина!
@p_fan4 Хильдочка! Шарф надень!
@p_fan3 Ставлю на бабушку!

=== p_master
? quest.dc>=6 -> end_
? quest.dc=4 -> hi
-> go
# hi
Эверд! Красавец! Похудел! Что молчишь? А, настрой!
* Угу. -> uh
* Я не Эверд. -> not
# not
Ха-ха! Узнаю юмор! «Я не Эверд»! На песок!
> go
# uh
Мужской разговор!
> go
# go
! quest:dc:5
Три боя. Выйдешь в калитку, и понеслось. Кто упал, тот репетировал. Кто встал, тот артист! Устанешь, бей в гонг, по правилам перерыв. Правил нет!
* Понятно. -> end
# end_
Кто пустил?!
* Никто. -> end

=== p_gate
? quest.dc=5&p_on -> on
? quest.dc=5 -> a
-> no
# on narr
Калитка за вами заперта на честное слово. Следующий уже разминается и машет бабушке.
* Вернуться на песок. -> end
# no narr
За калиткой песок и шум.
* Отойти. -> end
# a narr
Песок. Шум, как обвал, который не кончается. Они кричат имя, и оно не ваше, и всё равно приятно.
* Выйти. -> go
* Поправить шлем. -> end
# go
! run:proving_start; set:p_on; quest:dc:5
@shkvarka Слушай трибуны! Там бабушка!

=== p_door
-> a
# a
Раздевалка. Мальчики направо, девочки направо, гномы вообще вперёд.
* Ты веришь в меня? -> trust
* Пока. -> end
# trust
Я верю в тех, кто меня закрывает. Тут сквозняк, а у всех спины мокрые.
* Закрыть дверь. -> close
# close
! xp:15; heal
Вот этот победит.

=== p_towel
# a narr
! steal:scarf_hood
Полотенце чемпионки. Под ним вязаный платок, бабушкин. Вы берёте платок. На трибуне кто-то строго кашляет.

=== p_won
-> a
# a
Победа! Эверд Дубина! Снимай шлем! Пусть Толща видит героя!
@p_fan1 Шлем! Шлем!
@p_prince Молодец, Дубина!
* Не снимать. -> no
* Снять. -> off
# no narr
Вы держите шлем. Хильда хлопает вас по плечу: «Хороший бой!» Шлем слетает.
> off
# off narr
! give:helmet_horn; xp:120
Тихо. Видно клеймо. Из пивной доносится: «Победа? Ура!» Там проснулся Эверд.
@self Это… Этого… Безымянным нельзя! Этого боя не было!
@p_fan4 А я видела! Хорошо дралась… дрался! И шарф мой узнал{g:|а}!
@p_prince Отпустите. Слышите? Это же лучший бой за…
@narr Но стража уже идёт. Принца не дослушали. Кажется, тут вообще не дослушивают.
* Беги, Шкварка! -> end !run:dc_jail
* Идти самому. -> end !run:dc_jail

=== j_door
? j_open -> open
-> a
# a
Ну вот. Опять хорош{g:ий|ая}, опять сюда. За что?
* За победу. -> win
* За полушку. -> penny
* Открой. -> why
# win
За победу ещё не было. За победу мне неловко.
* Открой, пожалуйста. -> why
# penny
Тут все за полушку. Вон дед сорок лет за шапку. Шапка давно сносилась, а он сидит.
* Открой, пожалуйста. -> why
# why
А зачем мне открываться? Что там такого?
* Там каша с друзьями. -> kasha
* Там небо. -> sky
* Там свобода. -> free
# free
Слышала. Все говорят и возвращаются.
* Там каша с друзьями. -> kasha
# sky
Зелёное?
* Говорят, тёплое. -> kasha
# kasha
! open:j_cell; set:j_open; quest:dc:7; xp:40
С друзьями. Хм. Меня вот всегда между людьми ставили. А чтоб рядом…
@j_old И мне открой, старая.
А ты и не просил никогда! Сорок лет! Молчун!
@j_old Я думал, нельзя.
* Спасибо тебе. -> end
# open
Иди, иди. Я постою. Открытой непривычно. Дует, а хорошо.
* Спасибо. -> end

=== j_count
# a
@shkvarka Их там четверо. Нет, трое и Граск. Граск за двоих, он в кольчуге.
@shkvarka Бочки видишь? Над складом? Кто их так поставил? Вот спасибо.

=== j_old
-> a
# a
Сорок лет. За шапку. Хорошая была шапка.
* Идите, открыто. -> go ?j_open
* Вас кто-нибудь ждёт? -> wait
# wait
Шапка. Больше никто. Хотя была одна, репу варила. Гуля.
* Мама Гуля?! -> gulya
# gulya
! xp:60; set:j_love
Мама? Чья? …Вот как. А я ей шапку ту и украл. Холодно ей было.
* Идите к ней. -> go
# go
! xp:30; hide:j_old
Прямо так? Без шапки? …А. Ну да. Теперь-то можно и без.
* Идите. -> end

=== j_guard
-> a
# a
Я вас не слышу. Мне за это доплачивают.
* А сколько? -> sum
* Мы просто выйдем. -> out
# sum
Полушку. За каждый крик. Я бы и рад слышать, а семья.
* Мы просто тихо выйдем. -> out
# out
! set:j_out; xp:15; hide:j_guard
Тихо? Тогда я и не потеряю ничего. Идите. А кричать будете, я отвернусь подальше.
* Спасибо. -> end

=== j_bread
# a narr
! steal:bread
Пайка завёрнута в бумажку «Тому, кто войдёт следующим». Следующий вошёл.
`,
};

/**
 * Fits out a new character of this origin. `Object.assign` overwrites just the three slots named
 * here and leaves other equipment as it was. Warriors get a mace and a buckler, any other class a
 * dagger in both hands; the chest piece is the same.
 */
export const slumSetup = (game: Game): void => {
  const isWarrior = game.pc.cls === 'warrior';
  Object.assign(
    game.pc.equip,
    isWarrior
      ? { main: 'mace_iron', off: 'buckler_iron', chest: 'grask_leather' }
      : { main: 'dagger_iron', off: 'dagger_iron', chest: 'grask_leather' },
  );
  game.give('poultice_lesser', 2);
  game.addGold(40);
  // Keep this last. It swaps the event list for an empty one, so whatever had gathered there by
  // now, including from the two calls above, is not carried into play.
  game.events = [];
};
