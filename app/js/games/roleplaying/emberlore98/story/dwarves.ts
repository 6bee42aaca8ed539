/*
 * Holds the dwarven chapter of the story: two areas, their people, the quest `dn`, its scripts and
 * talks, and the starting kit of the noble dwarf. The parts find each other by string ids: a map
 * places a person or a thing, its talk moves the quest or runs a script, and scripts and talks set
 * flags that the `if` and `unless` of the maps read. The court serves two times, the `dn` origin
 * and the hungry weeks after `kh_done`. The origin runs in a fixed order, from `dunvelk_enter`
 * through `dn_body`, `dn_exile` and `dn_recruiter` to `dn_end`.
 */
import type { Game } from '../rules/game.ts';
import type { StoryModule } from './format.ts';
import { dazeFoes, prologue, quarter, type Scene, slides, toKarnhold } from './help.ts';

/**
 * Quest `dn` is moved from several places: `dunvelk_enter` sets 1, the king's talk 2, Thorlin's 3,
 * Grimm's 4, the seal's 5, `dn_exile` 6 and `dn_end` 9, which is `done`. Conditions such as
 * `quest.dn>=3` compare these numbers, so renumbering a stage means going through maps, talks and
 * scripts. The second string of a stage names an area and an id in it, as in `stoneways s_end`,
 * and that id must stay on the map.
 */
export const dwarves: StoryModule = {
  areas: {
    dunvelk: {
      name: 'Толща, верхние палаты',
      theme: 'dwarf',
      music: 'deep',
      art: 'dunvelk',
      size: [60, 56],
      wallH: 4.4,
      // Gets just the builder and no game: `waysFrom` in rules/ways.ts calls it on a bare builder
      // to read the exits. Whatever depends on the state of play therefore goes in as an `if` or
      // `unless` string, not as a test made here.
      build: (b) => {
        // Solid rock comes first and the rooms are then cut out of it, so what no `clear` below
        // touches stays wall. The height 4.4 is the same as `wallH` and as the walls beside the
        // court door; change them together.
        b.ground('stone').rock('dwarf', 4.4);
        // The numbers are left x, top z, width and depth. Neighbours overlap by one tile so that
        // they join: the hall covers z 3 to 21, the neck starts at 20 and runs to 28, the gallery
        // starts at 27. Side rooms hang on short passages in the same way: the west room ends at x
        // 16, its passage spans 15 to 20, and the hall begins at 19. Move a room and its passage
        // must follow.
        b.clear(19, 3, 22, 18, 'marble')
          .clear(27, 20, 6, 8, 'marble')
          .clear(6, 27, 48, 15, 'stone')
          .clear(27, 41, 6, 11, 'stone')
          .clear(6, 8, 10, 14, 'carpet')
          .clear(15, 12, 5, 3, 'carpet')
          .clear(44, 8, 11, 14, 'wood')
          .clear(40, 12, 5, 3, 'wood')
          .clear(8, 44, 13, 9, 'stone')
          .clear(13, 41, 3, 4, 'stone')
          .clear(40, 44, 13, 9, 'tiles')
          .clear(45, 41, 3, 4, 'tiles');
        // Laid after the rooms, over their floors: x 28 to 32 and z 5 to 45, one strip from the
        // throne through the neck and the gallery into the entrance.
        b.rect(28, 5, 4, 40, 'carpet');
        // Lava runs along z 34 in two pieces, x 6 to 22 and x 38 to 54, and the gap between them
        // keeps the carpet free. The bridges start at z 32 and are 5 deep, reaching 37, so they
        // stick out over both banks of a stream 2 wide.
        b.river(
          [
            [6, 34],
            [22, 34],
          ],
          2,
          -0.5,
          'lava',
        )
          .river(
            [
              [38, 34],
              [54, 34],
            ],
            2,
            -0.5,
            'lava',
          )
          .bridge(12, 32, 2, 5, 0)
          .bridge(46, 32, 2, 5, 0);
        // One string holds the decor: a kind, then its places as x,z parted by spaces, then a
        // semicolon before the next kind. Some places carry one more number after a slash. The
        // coordinates are those of the whole map, so moving a room leaves its props behind.
        b.props(
          'throne 29,4/0;column 21,6 21,11 21,16 38,6 38,11 38,16 24,29 35,29 24,39 35,39;brazier 26,5 33,5 26,18 33,18;banner 23,3 36,3;greatpot 22,3/0;statue 34,8 25,8;longtable 23,13 33,13;forge 9,51/0;anvil 12,49;weaponrack 18,45 19,45;minecart 9,45;stall 17,29/0 39,29/0 17,39/0;chandelier 29,12;gear 41,28 50,28;lavarock 8,29 52,29;scales 43,40;bell 28,30;lantern 27,42 32,42 27,49 32,49;rubble 7,40;keg 53,45',
        );
        // Each character stands for one tile, counted from the corner given first: column c of row
        // r lands on (6 + c, 8 + r). This plan has 14 rows of 10, just as the west room is 10 by
        // 14, and the east room's 14 rows of 11 fit likewise. The third plan is 11 wide in a room
        // of 13, so it says nothing about the two columns on the right. A dropped character shifts
        // the rest of its row.
        b.furnish(
          6,
          8,
          'W.B..B.K.K\n..........\n..........\n..........\n..TT......\n..........\n..........\n..........\nK........l\n..........\n..TT......\n..........\n..........\nb........c',
        )
          .furnish(
            44,
            8,
            'K.KK.FF.K.W\n...........\n...........\n..TT..TT...\n...........\n...........\n...........\n..B..B..B..\n...........\n...........\n...........\n.T........l\n...........\nc.........b',
          )
          .furnish(
            40,
            44,
            'S.S.bbb.kk.\n...........\n...........\n..TT..TT...\n...........\n...........\n...........\ngg........c\nggg......cc',
          );
        // Arrival points are called up by name: the exit of the Stone Ways leads to `gallery`, so
        // renaming it here breaks that exit. `gallery` lies on the entrance side of the court
        // door, at z 38 against 27, which lets `dn_body` play before anyone has opened the door.
        b.spot('start', 30, 49, Math.PI)
          .spot('throne', 30, 15, Math.PI)
          .spot('gallery', 30, 38, Math.PI)
          .spot('low', 9, 38, 1.57);
        // Who stands at court hangs on flags. Thorlin goes with `dn_gone`, set in `dn_exile`.
        // Grimm goes with `dn_grimm_in`, which his talk sets in the same step that joins `bofur`
        // to the party, so that he does not stand here and walk along as well. Balder and Torvi
        // have no condition and are there for any origin.
        b.npc('d_king', 29, 6, 0, { if: 'origin=dn', unless: 'origin_done' })
          .npc('d_thorlin', 26, 10, 2, { if: 'origin=dn', unless: 'dn_gone' })
          .npc('d_balder', 33, 10, 6, {})
          .npc('d_torvi', 45, 47, 0)
          .npc('d_grimm', 30, 23, 0, { if: 'origin=dn', unless: 'dn_grimm_in' })
          .npc('gamza_npc', 48, 18, 0, { if: 'kh_done', unless: 'has_gamza' });
        // The last two guests share the window of the hunger, from `kh_done` until `quest_city`.
        // The trigger `d_hungry` below uses the same pair, so shift them together.
        b.npc('d_guard', 28, 46, 0)
          .npc('d_guard2', 32, 46, 0)
          .npc('d_shop', 18, 31, 4)
          .npc('d_smith', 11, 48, 2)
          .npc('d_sky1', 39, 31, 4)
          .npc('d_sky2', 41, 32, 6)
          .npc('d_cook', 43, 48, 2)
          .npc('d_historian', 8, 18, 1)
          .npc('d_child', 36, 36, 5)
          .npc('ds_nanny', 21, 36, 0, { if: 'kh_done', unless: 'quest_city' })
          .npc('ds_nose', 16, 40, 0, { if: 'kh_done', unless: 'quest_city' });
        // Painter and canvas have separate conditions. He leaves with `origin_done`, while the
        // canvas asks for its own quest at stage 1 and goes once `fi_canvas_seen` is set, whether
        // he is there or not.
        b.npc('fi_painter', 34, 33, 5, { if: 'origin=dn', unless: 'origin_done' }).use(
          'fi_canvas',
          37,
          32,
          'Холст лицом к стене',
          {
            dlg: 'fi_canvas',
            if: 'quest.fi_portrait=1',
            unless: 'fi_canvas_seen',
          },
        );
        // `=` asks for exactly that stage: the pot is in the forge while `quest.smuggle` is 1, and
        // gone again at 2.
        b.use('ds_pot', 17, 47, 'Котелок в горне', { dlg: 'ds_pot', if: 'quest.smuggle=1' });
        // Door and walls close the neck, which spans x 27 to 33: the walls take 27 to 29 and 30 to
        // 33 and leave tile 29 for the door. The hall and the two rooms beside it lie behind, so
        // the king can't be reached until it opens. That happens in the talk `d_door`, where the
        // answers all lead to the node `open` and its `open:d_court`; the id there has to match
        // this one.
        b.door('d_court', 29, 27, { dlg: 'd_door', label: 'Парадная дверь' })
          .wall(27, 27, 2, 1, 'dwarf', 4.4)
          .wall(30, 27, 3, 1, 'dwarf', 4.4);
        b.box('chest', 8, 8, { lock: 2, loot: 'rich' })
          .box('barrel', 52, 52)
          .box('wardrobe', 53, 20)
          .box('crate', 19, 52)
          .box('chest', 53, 8, { lock: 3, loot: 'hoard', label: 'Сундук казны' });
        // The pan is taken away in its talk, so it must vanish afterwards. Its flag is `t_` plus
        // the id of the talk, and no talk or script here sets it by hand: rename the talk and the
        // `unless` must follow. The same goes for `s_lunch` in the Stone Ways.
        b.use('d_throne', 30, 6, 'Пустой трон', { dlg: 'd_throne', if: 'kh_done' })
          .use('d_pan', 51, 47, 'Пустая сковорода', { dlg: 'd_pan', unless: 't_d_pan' })
          .use('d_will', 46, 16, 'Завещание под стеклом', { dlg: 'd_will', if: 'kh_done' });
        // Conditions open and shut these ways as the story goes. At stage 2, after the king's
        // talk, the Stone Ways are still shut; Thorlin's mug brings stage 3 and opens them, and
        // `kh_done` shuts them again and opens the sky instead. `waysFrom` reads just the targets,
        // so it counts a way that is shut at the moment, too.
        b.exit('out', 30, 51, 'map', '', { label: 'Наверх, к небу', if: 'kh_done' })
          .exit('ways', 53, 38, 'stoneways', 'start', {
            label: 'В Каменные Пути',
            if: 'quest.dn>=3',
            unless: 'kh_done',
          })
          .exit('deep', 53, 36, 'deeps', 'start', { label: 'В Глубокие Пути', if: 'deep_open' })
          .exit('lifthall', 52, 50, 'lift', 'start', { label: 'К Большому подъёмнику', if: 'quest.lift>=1' })
          .exit('lift', 7, 39, 'ashwarren', 'lift', { label: 'Клеть в Зольный ряд', if: 'kh_done' });
        // `d_hear` spans x 38 to 44 and z 29 to 35, so it holds both old dwarves who speak in
        // `d_sky`; move them and the trigger goes along. `d_first` covers the spot `throne` at
        // (30, 15), and the `&` in its condition needs both sides to hold.
        b.trig('d_hear', 38, 29, 6, 6, { chat: 'd_sky' })
          .trig('d_first', 27, 12, 7, 7, { chat: 'd_lesson', if: 'first_ever&origin=dn' })
          .trig('d_hungry', 28, 40, 5, 4, { chat: 'd_hunger', if: 'kh_done', unless: 'quest_city' });
      },
    },
    stoneways: {
      name: 'Каменные Пути',
      theme: 'cave',
      music: 'deep',
      art: 'stoneways',
      size: [62, 42],
      wallH: 4.2,
      // The map is a loop walked on two visits: first from `start` in the west to the seal, then,
      // after the exile, from `far` to the trigger `s_end` in the north-west. The flag `dn_exiled`
      // tells the two visits apart.
      build: (b) => {
        // The long path strings the five caves together, through or near their middles: (8, 30),
        // (24, 28), (42, 30), up to (46, 12) and back west to (18, 10). The narrower path from
        // (24, 28) to (18, 12) closes the loop, so the north-west cave has two ways in. Move a
        // cave and its path point has to move as well, or it may end up walled off.
        b.ground('stone')
          .rock('rock', 4.2)
          .cave(8, 30, 6, 7, 'stone')
          .cave(24, 28, 9, 7, 'dirt')
          .cave(42, 30, 9, 7, 'stone')
          .cave(44, 11, 12, 6.5, 'moss')
          .cave(17, 10, 9, 6, 'dirt')
          .path(
            [
              [8, 30],
              [24, 28],
              [42, 30],
              [46, 12],
              [18, 10],
            ],
            3,
            'dirt',
          )
          .path(
            [
              [24, 28],
              [18, 12],
            ],
            2,
            'dirt',
          );
        b.props(
          'column 12,27 12,33 20,23 31,23 31,33;minecart 22,31 45,33;lavarock 38,26 48,34;mushroom 40,10 50,9 52,13 14,8 21,13 35,12 26,33;brazier 9,26 27,24;rubble 29,30 36,31 30,11;chains 24,22;crystal 53,10 12,6;bones 46,15 50,14 40,14;lantern 16,29;tent 42,27;campfire 45,28;barrel 20,32 21,33',
        );
        b.scatter('rubble pebbles bones mushroom', 90).scatter('crystal rock', 12);
        // `start` is for those who come down from the court, `far` for the exile: `dn_exile` sends
        // the party there by name, to the south-east cave, with the loop still to walk before
        // `s_end`.
        b.spot('start', 7, 31, 1.57).spot('seal', 45, 12, Math.PI).spot('far', 46, 31, Math.PI);
        b.npc('s_child', 21, 25, 3).npc('s_echo', 51, 11, 6);
        // The shared name makes the three one group. They wait around (24, 28), where both paths
        // meet, so the party runs into them on its way from `start` to the seal.
        b.foe('digger', 26, 27, 's_first', { opts: { lvl: 2, hpMul: 1.1 } })
          .foe('digger', 28, 30, 's_first', { opts: { lvl: 2, hpMul: 1.1 } })
          .foe('mute', 24, 31, 's_first', { opts: { lvl: 2, hpMul: 1.1 } });
        b.foe('spider', 44, 31, 's_deep', { opts: { lvl: 2, hpMul: 1.1 } }).foe('spider', 41, 33, 's_deep', {
          opts: { lvl: 2, hpMul: 1.1 },
        });
        // The name `s_last` ties three places together: these foes, `dn_recruiter`, which waits
        // until none of them lives, and `cleared_s_last`. They come with the exile and stand in or
        // right beside the trigger `s_end`, so the way out has to be fought for.
        b.foe('mute', 17, 9, 's_last', { if: 'dn_exiled', opts: { lvl: 3, hpMul: 1.4 } })
          .foe('mute', 15, 11, 's_last', { if: 'dn_exiled', opts: { lvl: 3, hpMul: 1.2 } })
          .foe('digger', 19, 12, 's_last', { if: 'dn_exiled', opts: { lvl: 3, hpMul: 1.2 } });
        // The pillar runs a script instead of a talk, and `fight: 1` goes with it because
        // `s_pillar` has an answer for use in combat. The seal wants stage 4, so without Grimm's
        // talk, at stage 3, it only shows its name. It is gone after the exile, when its talk
        // would set the quest back from 6 to 5.
        b.use('s_pillar', 25, 24, 'Столб, который гудит', { run: 's_pillar', opts: { fight: 1 } })
          .use('s_seal', 46, 9, 'Печать на камне', { dlg: 's_seal', if: 'origin=dn', unless: 'dn_exiled' })
          .use('s_door', 34, 14, 'Каменная дверь', { dlg: 's_door' })
          .use('s_lunch', 43, 29, 'Шахтёрский обед', { dlg: 's_lunch', unless: 't_s_lunch' });
        b.box('chest', 50, 31, { loot: 'chest' })
          .box('crate', 20, 28)
          .box('corpse', 48, 10, { items: [['poultice_lesser', 2]] });
        // Shut after the exile, when the story has the entrance buried. From then on the way
        // forward is `s_end`, so a `dn_recruiter` that fails to finish leaves the player stuck
        // down here.
        b.exit('up', 5, 30, 'dunvelk', 'gallery', { label: 'Наверх', unless: 'dn_exiled' });
        // `s_end` covers x 11 to 18 and z 7 to 14. Two scripts look it up by this id to set its
        // `fired` back, and stage 6 of the quest points to it, so the id has to stay the same in
        // all these places.
        b.trig('s_hear', 15, 26, 5, 7, { chat: 's_knock' }).trig('s_end', 11, 7, 7, 7, {
          run: 'dn_recruiter',
          if: 'dn_exiled',
        });
      },
    },
  },
  people: `
d_king | Король Брунд Седьмой | m dwarf s1 h#e0dcd0 c0 b5 t#8a2a2a w1.2 armor=noble hat=crown | talk | Кхм.
d_thorlin | Принц Торлин | m dwarf s0 h#c8761e c1 b4 t#6a3a1a armor=dwarf | talk main=axe_dwarf boots=chain_boots | Младшие, не толкайтесь.
d_balder | Принц Бальдр | m dwarf s2 h#2a1c14 c3 b2 t#3a3a6a armor=noble | talk steal=money:60 dc=3 | Я всё слышу. Я записываю.
d_torvi | Леди Торви | f dwarf s1 h#c8a04a c7 b1 t#8a4a2a armor=apron w1.1 | talk | Котлы чистые. От этого и плачу.
d_grimm | Дядя Гримм | m dwarf s1 h#d8d0c0 c0 b5 t#5a4a2a w1.2 | talk=dn_grimm_first main=axe_iron off=buckler_iron chest=dwarf_heavy_chest | Колени к обвалу.
gamza_npc | Гамза Полтроля | f troll s#8a9a7a h#3a4a2a c6 e#c88a2a t#4a4a3a w1.35 z1.2 | talk main=axe_steel off=buckler_iron chest=leather_studded boots=leather_boots head=hat_notary | Пункт первый.
d_guard | Страж Дор | m dwarf s0 h#3a2a1a c1 b4 t#6a3a1a | chest=dwarf_heavy_chest head=helmet_iron main=axe_iron | Кто там? Не пирог?
d_guard2 | Страж Бор | m dwarf s5 h#a8541a c1 b5 t#6a3a1a | chest=dwarf_heavy_chest head=helmet_horn main=axe_iron | Я бы и бороду… Нет. Нет!
d_shop | Торговец Нюд | m dwarf s1 h#8a8a86 c5 b4 t#4a5a3a | talk steal=ring_copper | Продаю. Вынес бы кто на свет, поглядел.
d_smith | Кузнечиха Хельга | f dwarf s3 h#c8541a c7 b1 t#6a3a2a armor=apron | talk steal=coal:3 | Бум. Это работа. А вот это живот.
d_sky1 | Старый Фарин | m dwarf s0 h#f0ece0 c0 b5 t#5a5a6a | talk=d_skytalk steal=ring_cun | Зелёное оно. Зелёное!
d_sky2 | Старая Нарин | f dwarf s5 h#e0dcd0 c7 b1 t#6a4a5a | talk=d_skytalk | Тёплое. А цвет это уже придирки.
d_cook | Поварёнок Тук | m dwarf s2 h#c8761e c2 z0.8 armor=apron hat=chef | talk steal=pepper | Нам нельзя! А пахнет откуда?!
d_historian | Летописец Оин | m dwarf s1 h#a8a8a0 c5 b5 t#3a4a5a armor=robe | talk steal=law_book dc=1 | Записываю: третий день недели, живот урчит.
d_child | Малышка Фрея | f dwarf s2 h#c8a04a c4 z0.66 t#a85a6a | talk wander | А у тебя есть небо?
s_child | Потерявшийся рудокоп | m dwarf s4 h#2a1c14 c2 b2 t#5a4a3a | talk steal=coal | Я не потерялся. Я углубился.
s_echo | Эхо | m kind=wisp col=#a0b8d8 | talk | …кто тут… тут…
`,
  quests: {
    dn: {
      name: 'Три кружки и один стул',
      main: true,
      done: 9,
      xp: 250,
      stages: {
        1: ['Сегодня король объявит наследника. Он у трона и прочищает горло с полудня.', 'dunvelk d_king'],
        2: [
          'Отец не объявил. Сначала проверка: кто закроет печать в Каменных Путях. Старший брат Торлин хочет что-то сказать наедине.',
          'dunvelk d_thorlin',
        ],
        3: ['Торлин отдал вам свою кружку: «Подержи до ужина». Взять дядю Гримма и идти вниз.', 'dunvelk d_grimm'],
        4: [
          'В Каменных Путях печать, дальше за провалом. Столбы гудят. Гримм говорит, слушай столбы.',
          'stoneways s_seal',
        ],
        5: ['Печать закрыта, но кто-то закрыл её до вас. Вернуться ко двору.', 'dunvelk d_king'],
        6: [
          'Изгнание. Вас вывели в дальний конец Путей и завалили вход. Гримм остался держать свод. Идти на сквозняк.',
          'stoneways s_end',
        ],
        9: 'Торлина убили вашим ножом. Бальдр плакал громче всех. Отец так и не нашёл слов.',
      },
    },
  },
  scripts: {
    // With no `dn` quest yet, a dwarf hero gets the prologue, and stage 1, set once it is through,
    // keeps it from playing again. Later visits fall through to the second test, which starts the
    // accusation at stage 5. One visit can't do both, since the first branch leaves the quest at
    // 1.
    *dunvelk_enter(game): Scene {
      if (game.origin === 'dn' && !game.flags.origin_done && !game.quests.dn) {
        yield* prologue(
          game,
          'dunvelk',
          'У короля гномов трое детей и один стул. Мать слепила детям три одинаковые кружки, чтобы не спорили, чья больше. Про стул она сказала: «Сами разберутся, они же добрые». И все поверили. И она тоже.',
        );
        game.setQuest('dn', 1);
      }
      // Stage 5 stays on until `dn_exile` sets 6, so the stage alone would lay out the body at
      // each entry in between. The flag, raised by `dn_body` itself, prevents that.
      if (game.quests.dn === 5 && !game.flags.dn_body) game.runScript('dn_body');
    },
    // Three cases: the first knock brings the rubble down, in a fight or not; a later one during a
    // fight does so again; a later one in peace just hums and returns before `dazeFoes`.
    s_pillar: (game) => {
      game.sound('bell');
      if (game.flags.s_hit && !game.combat) {
        game.toast('Столб гудит: «м-м-м». Как дед после обеда.', 'plain');
        return;
      }
      game.set('s_hit');
      dazeFoes(game, 6, 'Вы стучите два раза. Свод отвечает щебнем. Копатели падают, они же слушают стены!');
    },
    // Lays out the accusation in the gallery, six tiles ahead of where the party comes in: the
    // spot is (30, 38), the body (30, 32). The flag goes up before the first yield, so that a
    // second entry during the wait finds it set.
    *dn_body(game): Scene {
      game.set('dn_body');
      // Switched off again after the wait and before the talk. A new way out of this script in
      // between would have to switch it off as well.
      game.cutscene(true);
      const brother = game.spawnNpc('d_thorlin', 30, 32, 0);
      // No fight has killed Thorlin, so the pose and the state of a dead man are set by hand on a
      // freshly placed one.
      Object.assign(brother, { anim: 'dead', animT: 1, dead: true });
      game.spawnNpc('d_balder', 31, 30, 0);
      game.spawnNpc('d_king', 28, 30, 0.4);
      game.spawnNpc('d_guard', 33, 33, -1);
      yield 1;
      game.cutscene(false);
      // The three branches of `dn_accuse` meet in `judge`, and both choices there run `dn_exile`,
      // so no answer avoids the exile. Balder is passed in because lines without a speaker, such
      // as the reply about the knife, are his.
      game.startDialog('dn_accuse', game.npcEnt('d_balder'));
    },
    // Both flags have to be up before `goto`, because the Stone Ways look different for an exile:
    // no way up, no seal, three more foes and the trigger `s_end`. `dn_exiled` also turns Grimm's
    // talk to its node `last`, and `dn_gone` takes Thorlin from his place at court.
    *dn_exile(game): Scene {
      game.set('dn_gone');
      game.set('dn_exiled');
      yield* slides(game, [
        {
          img: 'dunvelk',
          text: 'Король Брунд открыл рот. Весь зал ждал. Он держал вашу кружку, маленькую, детскую, с отбитой ручкой. И ничего не сказал. Тишину записали как приговор.',
        },
        {
          img: 'stoneways',
          text: 'Вас увели вниз, туда, где карты кончаются словами «дальше скучно». Гримм пошёл следом, хотя его не изгоняли. Сказал, забыл там колени.',
        },
      ]);
      game.setQuest('dn', 6);
      game.goto('stoneways', 'far');
    },
    // The trigger `s_end` may call this several times, but the scene plays once. With a foe of
    // `s_last` still alive it arms the trigger again and leaves; once the scene has begun,
    // `dn_met` makes it leave without arming. Step in with one of the three alive and nothing
    // happens; step in after he has fallen and Tarh comes.
    *dn_recruiter(game): Scene {
      // Asks for the living, since a fallen foe can still be listed among the ents. A group with
      // nobody in it counts as beaten, because `some` then finds no match and gives false.
      const isAlive = (group: string) => game.ents.some((c) => c.group === group && !c.dead);
      if (game.flags.dn_met || isAlive('s_last')) {
        if (!game.flags.dn_met) for (const obj of game.objs) if (obj.id === 's_end') obj.fired = false;
        return;
      }
      // Set before the first yield: the scene takes time from here on, and another call in the
      // meantime must find the flag up.
      game.set('dn_met');
      yield 1;
      // Who holds the vault up says so himself, before somebody else says it.
      const { bofur } = game.roster;
      // Without Grimm in the party his farewell is skipped. With him, the talk opens at `last`,
      // and both answers end in `bye`, which takes him out of the party and sets `dn_grimm_held`.
      // Tarh's talk has a line that needs this flag, so Grimm has to speak first.
      if (bofur && game.party.includes(bofur)) {
        game.startDialog('dn_grimm', bofur);
        // A yielded function is a condition to wait for, here that no dialog is open. Without it
        // Tarh would walk in and start his talk while Grimm is still speaking.
        yield () => !game.dialog;
      }
      // Read here and not at the top, so that the places below are measured from whoever leads,
      // and where, once Grimm's talk is over.
      const lead = game.leader!;
      // With the leader at (14, 10), Tarh appears at (22, 10) and the guard at (23, 11); then Tarh
      // walks 6 tiles to (16, 10) and stops 2 short of the leader. The wait of 2.5 gives him time
      // for that, so a longer walk needs a longer wait. `-quarter` turns them toward smaller x,
      // where the leader stands.
      const tarh = game.spawnNpc('kh_tarh', lead.x + 8, lead.z, -quarter);
      game.spawnNpc('kh_guard', lead.x + 9, lead.z + 1, -quarter);
      game.walkNpc(tarh, lead.x + 2, lead.z, -quarter, 1.2);
      yield 2.5;
      game.startDialog('dn_tarh', tarh);
    },
    // Arms `s_end` again when the group is beaten, for a party that set it off during the fight.
    // If the scene has already begun this changes nothing, since `dn_recruiter` sees `dn_met` and
    // returns.
    cleared_s_last: (game) => {
      for (const obj of game.objs) if (obj.id === 's_end') obj.fired = false;
    },
    // Reached from Tarh's talk, whose branches join in `grimm` and leave it by `run:dn_end`. Stage
    // 9 equals `done`, so the quest is closed before the slides tell how it ended.
    *dn_end(game): Scene {
      game.setQuest('dn', 9);
      yield* slides(game, [
        {
          img: 'stoneways',
          text: 'За спиной свод вздохнул и сел. Гримм кричал вам что-то до последнего камня. Кажется: «Шапку!»',
        },
        {
          img: 'road_south',
          text: 'Вы вышли и впервые увидели небо. Оно было большое и ничьё. «Ну, какого цвета?» — спросил Тарх Головня. Вы подумали и сказали: «Тёплого».',
        },
      ]);
      // Comes last because `yield*` returns when the slides are through; called sooner, the move
      // would happen underneath them.
      toKarnhold(game);
    },
  },
  talks: `
=== d_lesson
# a
@d_thorlin Мелочь! Помнишь, как ходят? W, A, S, D, и не наступать на ковёр, он старше тебя.
@d_balder Q и E, если хочешь оглянуться. Я бы оглядывался.
@d_thorlin Кто с ромбиком, с тем говорят. F. Отец вон весь в ромбиках.

=== d_sky
# a
@d_sky1 Небо зелёное. Мне купец сказал.
@d_sky2 Мне другой сказал, серое.
@d_sky1 Так это он зимой ходил!
@d_sky2 А что такое зима?

=== d_hunger
# a
@d_guard Бор. Ты на мою бороду не смотри.
@d_guard2 Там крошка.
@d_guard Где?! Где?!
@d_guard2 Показалось.

=== d_king
? quest.dn=1 -> hi
? quest.dn=5 -> dead
-> wait
# wait
Кхм. Иди, иди. Дело. Потом скажу.
* Что скажете, отец? -> what
* Иду. -> end
# what
Потом. Я… готовлю слова.
* Хорошо. -> end
# hi
Дети. Кхм. Все трое. Стойте прямо. Я стар. Стул один.
@d_thorlin Отец, сядь.
@d_balder Отец, не торопись.
@d_torvi Отец, суп!
Торви, ты мне сестра!
@d_torvi А суп всё равно!
Кхм. Значит, так. Наследник…
@narr Он смотрит на вас дольше, чем на других. Потом берёт солонку и вертит.
…тот, кто закроет печать в Каменных Путях. Там скребутся. Раньше скреблись и пели, а теперь просто скребутся.
* Я пойду. -> go
* А если вместе? -> three
# three
! xp:20
@d_thorlin Я за!
@d_balder Втроём? На одном стуле?
Кхм. Мать ваша тоже говорила: вместе. Три кружки вам слепила. Одинаковые. Бальдр свою разбил.
@d_balder Она сама!
* Я пойду. -> go
# go
! quest:dn:2; give:bread
Иди. И… {name}. Ты, когда маленьк{g:ий|ая} был{g:|а}…
@d_guard Государь, посол!
Потом. Потом доскажу.
* Я подожду, отец. -> end
* Посмотрим. -> end
# dead narr
Король сидит на полу. Никто не видел, чтобы он сидел на полу.
* Отец. -> end

=== d_thorlin
? quest.dn=2 -> hi
? quest.dn>=3 -> go
-> early
# early
Потом, мелочь. Отец сейчас будет говорить. Запасись терпением и сухарём.
* Ладно. -> end
# hi
Стой. Иди сюда. Слушай, я не хочу.
@pc Чего?
Стула. Жёсткий он. Я хочу на рудник, к Хельге, она смеётся, как обвал. Садись ты. Из нас троих ты {g:один|одна} дослушиваешь до конца.
* А Бальдр? -> balder
* Отец не поймёт. -> father
# balder
Бальдр хочет стул с пяти лет. Он его по ночам меряет. Линейкой. Я боюсь не за стул.
* Я закрою печать, и скажем отцу вместе. -> mug
# father
Отец поймёт всё, если успеть до «кхм».
* Я закрою печать, и скажем вместе. -> mug
# mug
! quest:dn:3; xp:20
Вот. Моя кружка. Мамина. Подержи до ужина, а то я её на рудник возьму и забуду. Мы ж с тобой не разлей… не разбей…
@pc …не разлей вода.
Вот. Не разлей. Там ещё осталось.
* До ужина, Торлин. -> end
# go
Гримма возьми. Он помнит, где что падает.
* Возьму. -> end

=== d_balder
? quest_city -> after
? quest.city>=2 -> waits
? quest.city=1 -> city
? quest.dn>=1&!origin_done -> dn
-> idle
# idle
Вы по записи?
* Нет. -> end
# dn
Ты вниз? {g:Один|Одна}? Дай нож посмотреть. Красивый. Отец подарил? Мне отец подарил линейку.
* Держи, посмотри. -> knife
* Некогда. -> no
# knife
@narr Он взвешивает нож на ладони, возвращает. Потом просит ещё раз.
Спасибо. Теперь я знаю, как он выглядит.
* Странный ты, Бальдр. -> end
# no
Всем некогда. Я вот посчитал: за год мне сказали «потом» двести шесть раз.
* Вернусь, поговорим. -> end !set:dn_promised_b
# city
Подданные голодают, потому что упрямятся. По закону ни крошки, пока нет короля. Я готов. Я уже сел один раз. Мне сказали встать.
[origin=dn] Ты жив{g:|а}. Конечно. Ты всегда возвращаешься к десерту.
* А что ты сделаешь королём? -> plan
* Ты убил Торлина. -> killer ?origin=dn
* Кто ещё хочет на трон? -> who
# plan
Порядок. Тишину. Генерал Крут писал: молчите, и вас не тронут. Очень разумные письма. Без приветствий.
* А поговорить? -> talk
* Кто ещё хочет на трон? -> who
# killer
! xp:60
@narr Он не спорит. Он смотрит на свои руки так, будто надеялся, что вы спросите раньше.
Он сказал мне: «Да бери ты свой стул». Смеясь. Я двадцать лет… А он смеясь.
@gamza Признание. Без принуждения. Записано в сердце и в книгу.
* Почему ты не сказал отцу? -> dad
# dad
Отцу? «Потом», сказал отец.
* Мы решим это при всех. -> who
# talk
О чём?
@narr Он правда спрашивает.
* О чём угодно. -> who !xp:15
# who
! quest:city:2
Тётка Торви. Она хочет, чтобы все ели. Это не программа, это меню.
* Поговорю с ней. -> end
# waits
Жду. Я умею ждать. Это единственное, чему меня учили всей семьёй.
* Мы скоро. -> end
# after
[city_balder] Я сижу. Жёстко. Вчера спросил всех, как у них дела. Сорок семь человек. Устал. Ещё спрошу.
[city_torvi] Тётка посадила меня чистить картошку. Я режу по линейке. Говорит, красиво.
[city_table] Трон распилили на табуретки. Моя третья слева. Рядом со мной садятся.
* Рад{g:|а} за тебя. -> end

=== dn_grimm_first
? quest.dn>=3 -> a
-> early
# early
Вниз? Сперва к отцу, потом к Торлину. Колени у меня одни, я их ради недосказанного не поведу.
* Схожу, дядя. -> end
# a
Вниз? Дело. Колени ноют, значит, свод живой. Это когда колени молчат, беги.
* Идём, дядя. -> join
* Что там внизу? -> what
# what
Скребутся. Раньше мы с ними перестукивались: тук-тук, а они тук. А теперь я стучу, а там слушают.
* Идём. -> join
# join
! join:bofur; set:dn_grimm_in; quest:dn:4
Слушай столбы. Столб, он как старый гном: гудит, значит, держит. Два раза стукнешь, он щебень скинет. Только не под себя!
[first_ever] А полезут, не маши сразу! Пробел нажми, постой. Кого первым, кого потом, где припарка. Я двести лет дерусь стоя, и вот живой.
* Запомнил{g:|а}. -> end

=== dn_grimm
? dn_exiled -> last
-> a
# a
Ты кушал{g:|а}? А кружку чью несёшь?
* Торлина. -> thorlin
* Всё хорошо, дядя. -> end
# thorlin
Не урони. Мать ваша их лепила, когда уже не вставала. Три штуки. Говорит, чтоб не спорили, чья больше.
* Не уроню. -> end
# last
Свод садится. Слышишь? Он старый, он устал. Ну, я тоже. Мы с ним подержимся.
* Бросай, бежим! -> run
* Я тоже буду держать. -> stay
# run
Куда мне бежать, у меня колени тут. Иди на сквозняк. Там наверху это… Фарин говорит, зелёное. Ты мне потом… то есть им потом расскажешь.
* Расскажу. -> bye
# stay
! like:bofur:5
Ты держал{g:|а} кружку. Этого хватит. У каждого своя тяжесть, и в чужую не лезь без спросу.
* Дядя Гримм. -> bye
# bye
! leave:bofur; set:dn_grimm_held; xp:50
Шапку надень! Там, говорят, дует!
* Надену. -> end

=== dn_accuse
-> a
# a
Вот нож. Чей нож? Все узнали?
@d_king Это… Это я дарил.
@d_guard Печать закрыли до них, государь. Кто-то был там раньше.
* Торлин?! -> thorlin
* Это не я! -> not
* Бальдр, ты брал мой нож. -> took
# thorlin narr
Торлин лежит на боку, как спал в детстве. Вы ставите рядом его кружку. Больше некуда.
@self Трогательно. Запишите: {g:принёс|принесла} кружку убитого.
> judge
# not
@d_balder Никто и не говорит. Нож говорит.
> judge
# took
! xp:40
Я? Брал? Кто видел?
@d_child Я.
@d_guard Дети не считаются.
@d_child Почему?
> judge
# judge
@d_king Кхм.
@d_torvi Брунд, скажи что-нибудь! Брунд! Это же {name}! {g:Он|Она} и мышей отпускал{g:|а}!
@narr Король открывает рот. Слова у него были. Он их весь день готовил. Они были про другое.
@d_balder Молчание государя есть закон. Изгнать.
* Отец, вы не досказали. -> father
* Я вернусь, Бальдр. -> back
# father
! run:dn_exile
@narr Он кивает. Он кивает и кивает.
# back
! run:dn_exile
Возвращайся. Только потише.

=== dn_tarh
-> a
# a
Живой гном. А мне сказали, тут скучно. Головня, из Карнхолда. Хлеб будешь?
* У меня убили брата. -> brother
* Буду. -> eat
# brother
Да. Я был наверху, когда объявляли. Тихо объявляли. Я таких тихих дел не люблю, от них потом громко.
@kh_guard Тарх, свод!
* Там Гримм! -> grimm
# eat narr
! heal
Вы едите. Руки трясутся. Тарх смотрит на свод и жуёт медленнее, чем обычно.
> grimm
# grimm
[dn_grimm_held] Держит. Я слышу. Он поёт.
Пошли. Пока поёт.
@pc О чём он поёт?
Про какие-то колени.
* Идём. -> end !run:dn_end

=== s_knock
# a
@bofur Тук-тук.
@narr Тишина. Потом очень вежливо никто не отвечает.
@bofur Слыхал? Раньше хоть ругались.

=== s_seal
? quest.dn<4 -> no
-> a
# no narr
Печать Брундаков.
* Отойти. -> end
# a narr
Печать повёрнута. Закрыта. Камень ещё тёплый, как будто его только что трогали. На полу крошка: королевский пирог с тмином, такой пекут только на праздник.
@bofur Кто тут был до нас? С пирогом?
* Забрать крошку. -> crumb
* Наверх. -> up
# crumb narr
! xp:30
Вы заворачиваете крошку в платок. Глупо. Но вдруг.
* Наверх. -> up
# up
! quest:dn:5; xp:40
@bofur Не нравится мне. Колени замолчали.

=== s_door
-> a
# a
Кто идёт? А, вижу: ноги. Давно не было ног.
* Ты каменная? -> stone
* Открываешься? -> open
# stone
Сланец. По характеру гранит.
* Открываешься? -> open
# open
! xp:15
Раз в сто лет. Я бы чаще, но за мной стена. Строители поссорились. Один делал дверь, другой не верил.
* Обидно. -> hurt
# hurt
Зато никто не хлопает.
* И то верно. -> end

=== s_lunch
# a narr
! steal:pie
Обед рудокопа: пирог и записка жены «Доешь, проверю». Вы доедите. Она проверит.

=== s_child
-> a
# a
Углубился. Второй год. Наверху как?
* Плохо. -> bad
* Как обычно. -> usual
# bad
Вот! А я говорил: отойду на минутку, пересижу.
* Выходи. Там небо обсуждают. -> sky
# usual
Опять про небо спорят?
* Опять. -> sky
# sky
! xp:15; give:coal:2
Скажи им: оно сверху. Это я точно вычислил. Держи уголь, на дорожку.
* Скажу. -> end

=== s_echo
-> a
# a
…кто тут… тут…
* Я. -> me
* Молчать. -> silent
# me
…я… я… Нет, это я «я»! Ты будь «ты»!
* Хорошо. Ты. -> you
# you
! xp:20
…ты… Ой. Приятно. Меня всегда звали мной.
* Пока, ты. -> end
# silent
…
@narr Эхо повторяет молчание очень точно, с чувством. Потом обижается.
* Прости. -> you

=== d_door
-> a
# a
Парадная. Пароль, чин, размер сапога.
* Сорок третий. -> size
* Мне к королю. -> king
* Ты голодная? -> hungry ?kh_done
# size
Для гнома много. Для горы мало. Проходи, середина это дипломатично.
> open
# king
[!kh_done] Всем к королю. А он, между прочим, через меня ходит и ни разу не постучал. Хоть бы для вида.
[kh_done] Короля нет. Я есть. Могу принять.
> open
# hungry
! xp:20
Я дубовая. Я жёлуди помню. Третью неделю снятся.
* Держи жёлудь. -> acorn ?item.acorn
* Потерпи. -> open
# acorn
! take:acorn; xp:30
Мама…
> open
# open narr
! open:d_court
Дверь открывается с таким видом, будто объявляет вас по титулам.

=== d_shop
-> a
# a
Торг Толщи! Всё крепкое, всё тяжёлое. Чек выбит на камне, возврату не подлежит.
* Показывай. -> shop
* Как торговля? -> trade
# trade
[kh_done] Голодные не торгуются. Скучно. Я вчера сам с собой торговался и уступил.
[!kh_done] Сверху купцы приходят. Хвастаются небом. А унести хоть кусочек, так нет.
* Показывай. -> shop
* Понятно. -> end
# shop
! shop:dwarf
Гляди. Руками. Глаза врут, руки нет.

=== d_smith
-> a
# a
Хельга. Кую. Если ты от Торлина, скажи, что я не плачу, это окалина.
* Он хотел на рудник. К вам. -> know ?origin=dn
* Соболезную. -> sorry
* Просто смотрю. -> look
# know
! xp:60; give:belt_wide
Знаю. Он мне сказал. А я ему: потом поговорим, железо стынет. Железо, понимаешь? Оно каждый день стынет.
@narr Она снимает с гвоздя пояс, широкий, мужской.
Сделала. Бери. Ему бы понравилось, что не на стенке.
* Спасибо, Хельга. -> end
# sorry
Спасибо. Подай клещи. Нет, не эти. А, всё равно.
* Вот. -> end !xp:10
# look
Смотри. За погляд у нас благодарят.
* Благодарю. -> end

=== d_skytalk
-> a
# a
Вот! Пришёл человек! Рассуди! Какого оно цвета?
* Разного. -> diff
* Тёплого. -> warm
* Я не видел{g:|а}. -> no ?origin=dn ?!origin_done
# diff
@d_sky1 Трус!
@d_sky2 Политик!
@d_sky1 Но в субботу приходи.
* Приду. -> end
# warm
! xp:20; set:sky_warm
@d_sky2 Я же говорила!
@d_sky1 Тёплое это не цвет!
@d_sky2 Это лучше!
* До субботы. -> end
# no
@d_sky1 И мы не видели. Это не мешает. Это даже помогает.
* Я запомню. -> end

=== d_cook
? quest_city -> fed
-> a
# a
Мы не готовим! Мы репетируем! Вот я режу воздух. Кубиком.
* Зачем? -> why
* Держи хлеб. -> bread ?item.bread
# why
Чтобы, когда разрешат, руки помнили. Леди Торви говорит, повар без еды, как король без подданных, только хуже, потому что без еды.
* Держись, Тук. -> end
# bread
Нельзя! Закон! Спрячь! Дай понюхать. Ещё. Всё. Спрячь. Дай ещё раз.
* Нюхай. -> end !xp:15
# fed
Я три дня режу! По-настоящему! Кубиком! Кубик съедобный!
* Молодец, Тук. -> end

=== d_historian
-> a
# a
Пишу историю. Дошёл до сегодняшнего утра. Что было утром?
* Пришли мы. -> we
* Ничего. -> nothing
# we
«Пришли они». Хорошо. Как назвать главу? «Гости»?
* «Ужин». -> dinner
* «Гости». -> end
# nothing
! xp:10
«Ничего не произошло». Знаете, это самая редкая запись. Я обведу рамочкой.
* Красиво. -> end
# dinner
! xp:15
Оптимист! Так и запишем, а вы уж соответствуйте.
* Постараемся. -> end

=== d_child
-> a
# a
А у тебя есть небо?
* С собой нет. -> no
* Есть кусочек. -> bit ?item.neck_mirror
# no
Жалко. Дедушка говорит, его наливают сверху.
* Я принесу. -> promise
# promise
! quest:sky:1
Только не расплескай.
* Не расплескаю. -> end
# bit narr
! quest:sky:2; achieve:sky
Вы показываете осколок зеркала. В нём, если повернуть, отражается дырочка вентиляции, а в ней очень далеко голубое. Малышка смотрит и перестаёт дышать.
@self Оно… круглое?
* Нет. Это дырка круглая. -> end

=== d_pan
# a narr
! steal:frying_pan
Сковорода блестит пустотой. Три недели её никто не жарил. Она пойдёт с вами, хоть посмотрит на яичницу.
`,
};

/**
 * Dresses a new hero of this origin. `Object.assign` replaces four slots, main, off, chest and
 * boots, and leaves the others as they were. The test knows just the warrior: any other class gets
 * the second set, with a dagger in each hand.
 */
export const nobleDwarfSetup = (game: Game): void => {
  const isWarrior = game.pc.cls === 'warrior';
  Object.assign(
    game.pc.equip,
    isWarrior
      ? { main: 'brundak_blade', off: 'kite_iron', chest: 'dwarf_heavy_chest', boots: 'chain_boots' }
      : { main: 'brundak_dagger', off: 'dagger_grey', chest: 'brundak_leather', boots: 'leather_boots' },
  );
  // These two add to what the hero already carries, while the equipment above replaces what was in
  // its slots.
  game.give('poultice_lesser', 3);
  game.addGold(3000);
  // Has to stay last: it empties the event list, so that nothing queued by the gifts above is left
  // to play out when the game opens.
  game.events = [];
};
