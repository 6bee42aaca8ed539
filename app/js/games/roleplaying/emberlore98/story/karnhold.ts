/*
 * Holds the middle of the main story: the fortress yard, the wild forest, the signal tower and the
 * witch's hut, with their people, quests, scenes and talks. Control passes between these parts by
 * name. A talk's deeds set flags, move quest stages or run a script; a script moves people about,
 * waits, and starts the next talk; and the conditions on people, doors and exits read the same
 * flags. The flags kh_wild, kh_joined, kh_tower, kh_battle, kh_done and kh_summon are set in that
 * order and mark how far the fortress has come, so a change to one of them has to be followed
 * through areas, scripts and talks alike.
 */
import type { StoryModule } from './format.ts';
import { allAgree, move, noise, quarter, type Scene, slides } from './help.ts';

/**
 * The keys of areas, people, quests, scripts and talks go into tables shared with the other story
 * modules, where a repeated key throws. In quests, a stage is either a text or a text with a
 * target such as 'karnhold vilda', an area followed by the ids of people or things in it, so
 * renaming an id in a build function also means changing the stage that points to it. Stage
 * numbers may have gaps: main goes from 15 straight to 20, its done value.
 */
export const karnhold: StoryModule = {
  areas: {
    karnhold: {
      name: 'Карнхолд',
      theme: 'autumn',
      music: 'road',
      art: 'karnhold',
      size: [62, 52],
      // Lays out the fortress on a grid of 62 by 52, with the hall in the north, the kitchen in
      // the west, the command house in the east, the kennel in the south-west and the way in at
      // the south. Positions are absolute, so moving a building means moving its door, furniture,
      // people and boxes by the same amount.
      build: (b) => {
        b.ground('grass').uneven(0.5, 0.1).patches('dirt', 0.36, 4).edgeCliffs(2, 6);
        // Three roads that share one trunk. The main one runs straight up x = 31 from the south
        // edge to the hall; the second leaves it at y = 32 and ends at (50, 18), just before the
        // command house door; the third leaves at y = 28 and runs to the kitchen.
        b.path(
          [
            [31, 50],
            [31, 38],
            [31, 20],
          ],
          3,
          'cobble',
        )
          .path(
            [
              [31, 32],
              [48, 32],
              [50, 18],
            ],
            2,
            'cobble',
          )
          .path(
            [
              [31, 28],
              [14, 28],
              [12, 16],
            ],
            2,
            'cobble',
          );
        // The old hall has lost its roof and kept its fire.
        b.wall(21, 5, 21, 1, 'stone', 4.5)
          .wall(21, 5, 1, 14, 'stone', 4)
          .wall(41, 5, 1, 9, 'stone', 3)
          .wall(41, 16, 1, 3, 'stone', 1.6)
          .wall(21, 18, 8, 1, 'stone', 2.6)
          .wall(34, 18, 8, 1, 'stone', 1.5);
        // The floor covers x 22 to 40 and y 6 to 17, the inside of the walls above. The two
        // southern wall pieces end at x = 28 and begin again at x = 34, and the ramp, 5 wide from
        // x = 29, fills exactly that gap. The hall is raised by 0.5 and the ramp is given the same
        // 0.5; change one and the step at the entrance no longer matches.
        b.rect(22, 6, 19, 12, 'stone').level(21, 5, 21, 14, 0.5).ramp(29, 18, 5, 3, 'z', 0.5, 0.2);
        // The text lists kinds separated by semicolons, each followed by its x,y positions, so one
        // call places many things. These stay inside the hall's walls and leave the middle around
        // x = 31 open, where the rite is held.
        b.prop('greatpot', 30, 9).props(
          'column 24,8 24,14 38,8 38,14;broken 23,16 39,16;longtable 25,11 34,11;banner 26,6 36,6;bench 26,13 27,13 35,13 36,13;brazier 22,6 40,6',
        );
        // Door offsets count from the house's corner: 4 + 8 and 12 + 7 give (12, 19), where the
        // door kh_kitchen is placed further down. Furniture starts one cell in from the corner, at
        // (5, 13), because the outer ring is wall. An 11 by 8 house therefore takes a plan of 9
        // characters by 6 rows.
        b.house(4, 12, 11, 8, { wall: 'stone', floor: 'tiles', doors: [[8, 7]], roof: 'shingle' }).furnish(
          5,
          13,
          'S.S.K.b.b\n.........\n.TT..TT..\n.........\ng.......c\ngg..u...c',
        );
        // The command house follows the same arithmetic: the door offset (3, 7) from (47, 9) gives
        // (50, 16), the place of kh_command, and the 9 by 8 outline leaves 7 by 6 cells for the
        // plan.
        b.house(47, 9, 9, 8, { wall: 'stone', floor: 'wood', doors: [[3, 7]], roof: 'slate' }).furnish(
          48,
          10,
          'RR.FF.W\n.......\n.T.....\n.......\nB......\n......c',
        );
        // The kennel's door is in its east wall, not the south one: offset (8, 3) from (4, 30)
        // gives (12, 33). That is why kh_kennel below is given rot: 1 while the other two doors
        // are not. The plan is 6 characters wide in a 7 wide room, which leaves the column next to
        // the door free.
        b.house(4, 30, 9, 7, { floor: 'dirt', doors: [[8, 3]], roof: 'thatch' }).furnish(
          5,
          31,
          'g.g...\n......\n......\n......\nb.u..g',
        );
        // Loose things of the yard, outside the three houses. Some of them mark where people
        // stand: the campfire at (23, 36) has kh_savva and kh_tihon beside it, and the stall at
        // (44, 26) has kh_lavr.
        b.props(
          'tent 17,34 20,38 44,36 48,39 43,42;campfire 23,36 46,34;log 22,39/0 24,33/0;cart 40,24;stall 44,26/0;signpost 33,44;well 18,24;lantern 28,40 35,40 28,26 35,24;anvil 45,20;weaponrack 46,24 49,24;statue 31,22;bell 37,21',
        );
        // The optional last argument is a rectangle that limits the scattering. Trees and rocks
        // are held to the southern strip from y = 38 to 47, and rubble to the surroundings of the
        // ruined hall, while the grass goes without a limit.
        b.scatter('tree birch rock boulder', 24, [4, 38, 54, 10])
          .scatter('grass tallgrass flowers leaves pebbles', 150)
          .scatter('rubble broken', 9, [16, 4, 34, 18]);
        // Spots are the names by which exits and scenes put the party somewhere. The forest
        // returns to start, kh_join moves to joining inside the hall, and both kh_drink and the
        // tower's way down lead to after_joining in the yard. A renamed spot has to be renamed in
        // those callers too.
        b.spot('arrive', 31, 46, Math.PI)
          .spot('start', 31, 44, Math.PI)
          .spot('joining', 31, 14, Math.PI)
          .spot('after_joining', 31, 24, Math.PI)
          .spot('council', 51, 21)
          .spot('hatch', 35, 16, 0);
        // The first argument is a key of the people table, and the condition decides whether the
        // person is there. kh_savva and kh_tihon go once kh_wild is set, because kh_go then takes
        // them into the party as savva and tihon; otherwise they would be by the fire and in the
        // party at once. kh_tarh goes with kh_battle, when the fortress falls.
        b.npc('kh_tarh', 33, 27, 4, { unless: 'kh_battle' })
          .npc('vilda', 9, 16, 0)
          .npc('kh_lavr', 45, 28, 4)
          .npc('kh_savva', 24, 35, 7, { unless: 'kh_wild' })
          .npc('kh_tihon', 22, 37, 3, { unless: 'kh_wild' });
        // The same exchange of a person for a companion: the talk kh_dog sets dog_in as it makes
        // the dog join, and kh_free as it makes Soroka join. Crut has a window with two ends,
        // present from kh_joined until kh_battle, so he is not there when the player first meets
        // the king.
        b.npc('soroka_npc', 17, 22, 2, { unless: 'kh_free' })
          .npc('kh_dog', 9, 33, 2, { unless: 'dog_in' })
          .npc('kh_king', 51, 13, 0, { unless: 'kh_battle' })
          .npc('crut', 53, 13, 0, { if: 'kh_joined', unless: 'kh_battle' });
        // Ilda has two records, ilda_npc here and ilda_tower in the tower, because each opens a
        // different talk. Both disappear with kh_ilda, set when she joins. She is first seen here
        // only after kh_joined, when the tower is about to matter.
        b.npc('kh_guard', 29, 41, 4)
          .npc('kh_guard2', 34, 41, 4)
          .npc('ilda_npc', 31, 20, 0, { if: 'kh_joined', unless: 'kh_ilda' })
          .npc('kh_boy', 6, 17, 2)
          .npc('kh_priest', 26, 15, 1);
        // The guests of the great supper. They wait for kh_summon, which Vilda's page summon sets
        // as it moves the main quest from 13 to 14. crut_guest is a person apart from crut, whose
        // own condition keeps him away for good after kh_battle.
        b.npc('crut_guest', 40, 29, 5, { if: 'kh_summon', unless: 'crut_duel' })
          .npc('g_elder', 36, 31, 3, { if: 'kh_summon' })
          .npc('g_gran', 38, 33, 4, { if: 'kh_summon' })
          .npc('g_pelageya', 35, 33, 2, { if: 'kh_summon' })
          .npc('g_torvi', 13, 24, 2, { if: 'kh_summon' })
          .npc('g_balder', 18, 26, 1, { if: 'kh_summon' })
          .npc('g_frol', 27, 33, 1, { if: 'kh_summon' });
        // An ampersand means that both parts must hold. origin has a single value in a game, so at
        // most one of the first three comes; g_mara depends on the flag clan_comes instead.
        b.npc('g_count', 21, 29, 1, { if: 'kh_summon&origin=hn' })
          .npc('g_askold', 42, 33, 4, { if: 'kh_summon&origin=ce' })
          .npc('g_grask', 43, 30, 5, { if: 'kh_summon&origin=dc' })
          .npc('g_mara', 20, 33, 2, { if: 'kh_summon&clan_comes' });
        // Guests earned by side stories. A plain = asks for exactly that stage: with quest.lift=6
        // the guest is present at stage 6, but not at 5 and not at 7. If such a quest gets a
        // further stage, its condition here has to follow, or the guest drops out of the supper.
        b.npc('g_judge', 30, 36, 3, { if: 'kh_summon&court_just' })
          .npc('g_bride', 44, 34, 4, { if: 'kh_summon&wr_over' })
          .npc('g_groom', 45, 35, 4, { if: 'kh_summon&wr_over' })
          .npc('g_can', 29, 38, 3, { if: 'kh_summon&queue_soup' })
          .npc('g_boy', 28, 37, 2, { if: 'kh_summon&q_boy_home' })
          .npc('g_dunya', 11, 18, 2, { if: 'kh_summon&quest.pie=2' })
          .npc('g_magister', 34, 35, 2, { if: 'kh_summon&quest.dispute=2' })
          .npc('li_guest', 19, 30, 1, { if: 'kh_summon&quest.lift=6' })
          .npc('g_mama', 33, 38, 4, { if: 'kh_summon&quest.clinic=4' })
          .npc('as_captain', 24, 33, 3, { if: 'kh_summon&quest.aspen=3' })
          .npc('ex_guest', 38, 35, 4, { if: 'kh_summon&quest.exam=5' });
        // g_savva is kept away by savva_drank alone. The rite ends in one of three flags,
        // savva_free, savva_drank or savva_brave, so he comes to the table in two of the three
        // endings.
        b.npc('g_toller', 24, 30, 1, { if: 'kh_summon&toller_comes' })
          .npc('g_marfa', 40, 36, 1, { if: 'kh_summon&marfa_comes' })
          .npc('g_savva', 26, 37, 2, { if: 'kh_summon', unless: 'savva_drank' })
          .npc('g_grozny', 37, 26, 5, { if: 'kh_summon&grozny_comes' });
        // The positions repeat the door offsets of the three houses. kh_kitchen has a talk, and
        // the page vilda in kh_door opens it by this id through open:kh_kitchen; the other two
        // doors have no talk.
        b.door('kh_kitchen', 12, 19, { dlg: 'kh_door', label: 'Дверь кухни' })
          .door('kh_kennel', 12, 33, { rot: 1 })
          .door('kh_command', 50, 16);
        // The gate is two things, a prop to look at and a use to talk to, and both carry the
        // condition door_home. They must stay equal, or there would be a gate that cannot be
        // addressed or a talk with empty air.
        b.prop('gate', 30, 43, { if: 'door_home' }).use('kh_gate', 33, 43, 'Дверь, теперь ворота', {
          dlg: 'kh_gate',
          if: 'door_home',
        });
        // The sheet lies in the command house after kh_done and is gone as soon as the quest
        // speech has reached stage 1, so it cannot begin that quest a second time.
        b.use('kh_speech', 53, 12, 'Лист с гербом', { dlg: 'sp_first', if: 'kh_done', unless: 'quest.speech>=1' });
        // Three things that answer with a talk. The pot's talk has its own condition for trembling
        // history: its crack is described once kh_battle is set. The nail's text depends on
        // spoon_back, and the pie vanishes with pie_gone, which the page take sets when it is
        // stolen.
        b.use('kh_table', 31, 13, 'Котёл Первого Костра', { dlg: 'kh_pot' })
          .use('kh_spoonrack', 5, 15, 'Гвоздь для ложки', { dlg: 'kh_nail' })
          .use('kh_pie', 11, 15, 'Пирог на подоконнике', { dlg: 'kh_pie', unless: 'pie_gone' });
        // The chest in the command house is the one box here with a lock and with loot of its own
        // kind; the others are given a kind and a place and nothing more.
        b.box('chest', 53, 10, { loot: 'rich', lock: 1 })
          .box('crate', 44, 23)
          .box('barrel', 14, 13)
          .box('sack', 5, 35)
          .box('wardrobe', 55, 15);
        // The forest opens with kh_wild, and its second condition shuts it for one stretch of the
        // story. Before kh_battle it is open; with kh_battle but not yet kh_done it is closed;
        // with both it is open again. The road to the map waits for kh_done, while the way up to
        // the tower exists from kh_tower until kh_done, so the tower cannot be climbed again after
        // the fall.
        b.exit('forest', 31, 49, 'wilds', 'start', {
          label: 'В Дикий лес',
          if: 'kh_wild',
          unless: 'kh_battle&!kh_done',
        })
          .exit('road', 29, 49, 'map', '', { label: 'Дорога', if: 'kh_done' })
          .exit('cellar', 36, 15, 'cellar', 'start', { label: 'Люк в погреб', if: 'quest.spoons>=1' })
          .exit('up', 56, 24, 'tower', 'start', { label: 'К сигнальной башне', if: 'kh_tower', unless: 'kh_done' });
        // A trigger is a rectangle of x, y, width and depth. The first covers x 27 to 35 and y 40
        // to 44, which takes in both guards and the spot start at (31, 44), so their chat belongs
        // to the arrival. The second waits for kh_joined, since the soldiers speak of Crut's
        // orders.
        b.trig('kh_hear', 27, 40, 9, 5, { chat: 'kh_guards' }).trig('kh_camp', 40, 32, 10, 8, {
          chat: 'kh_soldiers',
          if: 'kh_joined',
        });
      },
    },
    wilds: {
      name: 'Дикий лес',
      theme: 'fog',
      music: 'deep',
      art: 'forest',
      size: [58, 56],
      // The forest is one long walk from the south edge to a ruin in the north, with side paths to
      // the east. The fights, flowers and chest are set along it so that the ruin, where the main
      // quest goes on, comes last.
      build: (b) => {
        // The main path bends west at (18, 34), where the first fight waits, and ends at (30, 8)
        // in the ruin. The second path leads from near (24, 38) to (46, 24), the goblins' camp,
        // and the third leaves just below the ruin for the big pot at (41, 18).
        b.ground('leaves')
          .patches('grass', 0.5, 6)
          .patches('moss', 0.28, 9)
          .uneven(0.9, 0.13)
          .path(
            [
              [28, 54],
              [28, 42],
              [18, 34],
              [22, 22],
              [30, 16],
              [30, 8],
            ],
            3,
            'dirt',
          )
          .path(
            [
              [24, 38],
              [40, 36],
              [46, 24],
            ],
            2,
            'dirt',
          )
          .path(
            [
              [30, 18],
              [44, 14],
            ],
            2,
            'dirt',
          );
        // The pond at (40, 44) lies south-east of the main path and below the side path, so
        // neither of the two runs through it.
        b.edgeTrees(4, 'pine tree deadtree', 0.42).pond(40, 44, 5, -0.1, 'mud', 3);
        // The ruin has a north, a west and an east wall and no south one: the path comes in from
        // below. The moss floor fills x 25 to 35, exactly between the side walls at x = 24 and x =
        // 36, and the chest stands on it at (30, 7).
        b.wall(24, 4, 12, 1, 'stone', 2.5)
          .wall(24, 4, 1, 7, 'stone', 3)
          .wall(36, 4, 1, 7, 'stone', 1.8)
          .rect(25, 5, 11, 6, 'moss');
        // The same list form as in the yard. The campfire, tent and cart near (45, 24) make the
        // goblins' camp, and the altar, statue and broken pieces furnish the ruin.
        b.props(
          'broken 26,9 34,9 26,6;altar 30,5/0;statue 34,6;signpost 26,44;stump 20,30 33,33;log 15,36/0 42,39/1;campfire 45,24;tent 47,21;greatpot 41,18/0;cart 43,27/1;boulder 12,24 36,28 50,34;rootarch 21,27/0;mushroom 16,32 17,33 24,21 33,12 39,35 38,41',
        );
        // No rectangle is given, so the scattering is not tied to one part of the map as the trees
        // of the yard are.
        b.scatter('tree pine deadtree birch bush rock', 95).scatter('fern mushroom grass roots leaves tallgrass', 190);
        // Arriving parties stand at (28, 51), two cells above the way back at (28, 53), so arrival
        // and exit do not share a cell.
        b.spot('start', 28, 51, Math.PI);
        // Leads to the spot start in the yard, close to the exit that brought the party here. It
        // has no condition, so the player can go back for supplies before reaching the chest.
        b.exit('back', 28, 53, 'karnhold', 'start', { label: 'В Карнхолд' });
        // The last word names the group a foe belongs to. w_first stands around the bend of the
        // path at (18, 34), three in front and the archer further on at (22, 30), so the party
        // meets the close fighters first.
        b.foe('mute', 21, 35, 'w_first')
          .foe('mute', 19, 33, 'w_first')
          .foe('mute', 17, 35, 'w_first')
          .foe('mute_bow', 22, 30, 'w_first');
        // The goblins sit round their campfire at the end of the side path, so the main quest can
        // be finished without meeting them. Their chief is raised to level 3 by opts.
        b.foe('goblin', 44, 22, 'w_gob')
          .foe('goblin', 46, 26, 'w_gob')
          .foe('goblin_bow', 48, 24, 'w_gob')
          .foe('goblin_chief', 43, 19, 'w_gob', { opts: { lvl: 3 } });
        // w_last guards the ruin, with the whisperer at (33, 7) a few cells from the chest. The
        // wolves are their own group in the west, around (12, 21), well off the path; keeping the
        // group names apart keeps these two fights apart.
        b.foe('mute', 31, 9, 'w_last')
          .foe('mute_bow', 27, 7, 'w_last')
          .foe('whisperer', 33, 7, 'w_last', { opts: { lvl: 3 } })
          .foe('wolf', 13, 20, 'w_wolf')
          .foe('alpha', 11, 21, 'w_wolf', { opts: { lvl: 3 } })
          .foe('wolf', 12, 22, 'w_wolf');
        // The first chest is given an id and a script in place of loot. The id wilds_chest is what
        // stage 6 of the main quest points to, and run starts the script of the same name. The
        // other boxes hold small finds: the ball near the goblins, the whistle on the body beside
        // the first fight.
        b.box('chest', 30, 7, { id: 'wilds_chest', run: 'wilds_chest', label: 'Старый сундук' })
          .box('crate', 48, 26, { items: [['ball_rag', 1]] })
          .box('corpse', 22, 33, { items: [['neck_whistle', 1]] })
          .box('sack', 42, 25);
        // Each flower's id is also the name of the flag that removes it. The script w_flower1
        // calls pick with 'w_f1', pick sets that flag, and the condition here takes the flower
        // away, so it can be picked once. Stage 1 of the quest flowers lists the same three ids.
        b.use('w_f1', 14, 30, 'Угольник', { run: 'w_flower1', unless: 'w_f1' })
          .use('w_f2', 42, 37, 'Угольник', { run: 'w_flower2', unless: 'w_f2' })
          .use('w_f3', 25, 12, 'Угольник', { run: 'w_flower3', unless: 'w_f3' });
        // The door can be talked to until quest.gate reaches 2, which its own page two brings
        // about when it walks off to the fortress. The trousers use the flag t_w_pants, the id of
        // the talk with t_ in front; t_t_bread and t_h_jar are formed the same way, so a renamed
        // talk needs its condition renamed too.
        b.use('w_door', 51, 36, 'Дверь, просто дверь', { dlg: 'w_door', unless: 'quest.gate>=2' }).use(
          'w_pants',
          47,
          27,
          'Чужие штаны на ветке',
          { dlg: 'w_pants', unless: 't_w_pants' },
        );
        // w_hear covers x 36 to 41 and y 33 to 38, across the side path, so the goblins' quarrel
        // is overheard well before their camp. w_cold lies across the main path soon after the
        // start. The talk behind it uses the speakers savva and tihon, the names they have as
        // companions, not kh_savva and kh_tihon.
        b.trig('w_hear', 36, 33, 6, 6, { chat: 'w_goblins' }).trig('w_cold', 24, 44, 9, 4, { chat: 'w_way' });
      },
    },
    tower: {
      name: 'Сигнальная башня',
      theme: 'hall',
      music: 'deep',
      art: 'tower',
      size: [44, 38],
      wallH: 3.6,
      // The tower is carved out of solid rock. From the entrance hall in the south a passage leads
      // to a cross-corridor between two side rooms, and each side room has its own way up to the
      // top room with the beacon. Either side is enough to get there, so the player chooses which
      // group to face.
      build: (b) => {
        // The rock is 3.6 high, the same as wallH of this area and as the single wall piece below,
        // so the edges line up.
        b.ground('stone').rock('stone', 3.6);
        // Each call opens a rectangle of x, y, width and depth. The passage covers x 21 and 22
        // from y 21 to 27; the wall piece then closes (22, 27), which leaves one cell, (21, 27),
        // for the stair door. The pairs at the end are bent corridors: x 12 to 13 going up and x
        // 12 to 15 going across join the left room to the top room, whose floor begins at x = 15.
        // The right side does the same by way of x = 30.
        b.clear(16, 28, 12, 8, 'stone')
          .clear(8, 16, 12, 10, 'wood')
          .clear(24, 16, 12, 10, 'wood')
          .clear(15, 3, 14, 11, 'stone')
          .clear(21, 21, 2, 7, 'stone')
          .wall(22, 27, 1, 1, 'stone', 3.6)
          .clear(20, 20, 4, 2, 'wood')
          .clear(12, 13, 2, 3, 'stone')
          .clear(12, 10, 4, 2, 'stone')
          .clear(30, 10, 2, 6, 'stone')
          .clear(29, 10, 2, 2, 'stone');
        // These plans start at the room's own corner, not one cell in as in the houses, because an
        // opened rectangle has no wall ring inside it. So the 12 by 8 hall takes 8 rows of 12
        // characters, and the 12 by 10 room takes 10 rows.
        b.furnish(
          16,
          28,
          'Z..R....R..Z\n............\n............\nc..........b\ncc.........b\n............\n............\nZ..........Z',
        ).furnish(
          8,
          16,
          'B.B..K..W...\n............\n............\n....TT......\n............\n............\n............\nc..........b\ncc..........\n............',
        );
        // The right-hand room, again 12 by 10. The torches flank the way out of the entrance hall
        // and light the upper edge of both side rooms, and the braziers mark the four sides of the
        // top room.
        b.furnish(
          24,
          16,
          'bb.........c\nb..........c\n............\n.....TT.....\n............\n............\n............\n............\n............\n.l.........l',
        ).props(
          'brazier 16,4 27,4 16,12 27,12;banner 19,3 24,3;rubble 18,7;torch 18,28/0 25,28/0 14,16/0 30,16/0;greatpot 20,6',
        );
        // In the entrance hall, next to the way down and south of Ilda and the stair door, so she
        // is met before any fight.
        b.spot('start', 21, 34, Math.PI);
        // The way down exists until kh_ilda is set, that is, until Ilda has joined; from then on
        // this exit is gone and the story goes on to the beacon. It leads to after_joining in the
        // middle of the yard, not to the southern gate.
        b.exit('down', 22, 35, 'karnhold', 'after_joining', { label: 'Вниз', unless: 'kh_ilda' });
        // Ilda stands at (22, 29), right before the door she is holding. The two kitchen boys hide
        // in the right-hand room and are gone after boys_free, which both answers of their talk
        // t_boys set.
        b.npc('ilda_tower', 22, 29, 0, { unless: 'kh_ilda', opts: {} })
          .npc('kh_cook1', 33, 18, 5, { unless: 'boys_free' })
          .npc('kh_cook2', 34, 19, 5, { unless: 'boys_free' });
        // t_one holds the left room and t_two the right one. As each room has its own way up, a
        // party can reach the top having beaten one of the two groups.
        b.foe('mute', 12, 21, 't_one')
          .foe('mute', 14, 23, 't_one')
          .foe('mute_bow', 10, 18, 't_one')
          .foe('mute', 29, 21, 't_two')
          .foe('digger', 31, 22, 't_two')
          .foe('mute_bow', 33, 24, 't_two');
        // The name of this group matters beyond the fight: the beacon's talk asks for
        // cleared_t_top and otherwise stays on the page wait. A foe moved into another group no
        // longer counts for the beacon. The knight and the whisperer are the two foes of this
        // module with hpMul, both below 1.
        b.foe('mute_knight', 22, 9, 't_top', { opts: { lvl: 4, hpMul: 0.65 } })
          .foe('whisperer', 18, 5, 't_top', { opts: { lvl: 3, hpMul: 0.8 } })
          .foe('mute', 25, 8, 't_top');
        // The stair door starts closed, and its talk opens it by the id t_stair on the page then.
        // Both first answers lead to that page, one of them by way of loud, so no choice of words
        // leaves the party locked in below. The lock of the last chest is 2, against 1 for the
        // chest in the yard.
        b.door('t_stair', 21, 27, { dlg: 't_door', label: 'Дверь на лестницу', open: false })
          .box('chest', 9, 24, { loot: 'rich' })
          .box('wardrobe', 18, 17)
          .box('crate', 35, 25)
          .box('chest', 27, 10, { lock: 2, loot: 'rich' });
        // The pot runs a script instead of a talk. That script comes from noise(), which dazes the
        // foes in a fight and shows a remark in peace, so fight: 1 is what goes with its stronger
        // half. The sandwich is removed by t_t_bread, the flag formed from its talk's id.
        b.use('beacon', 21, 10, 'Сигнальный костёр', { dlg: 't_beacon' })
          .use('t_pot', 21, 9, 'Котёл сигнальщиков', { run: 't_pot', opts: { fight: 1 } })
          .use('t_letter', 13, 20, 'Письмо под кружкой', { dlg: 't_letter' })
          .use('t_bread', 28, 20, 'Чужой бутерброд', { dlg: 't_bread', unless: 't_t_bread' });
        // The rectangle is the same as the cross-corridor, x 20 to 23 and y 20 to 21. Whoever
        // leaves the stairs for either side room passes through it, so the chat comes before the
        // first blow.
        b.trig('t_hear', 20, 20, 4, 2, { chat: 't_steps' });
      },
    },
    hexmira: {
      name: 'Избушка Хексмиры',
      theme: 'fog',
      music: 'sad',
      art: 'hexmira',
      size: [38, 34],
      // A small clearing round the witch's hut. The party does not walk in from the road the first
      // time but wakes inside, so the hut's door and the exit are laid out to be passed from the
      // inside outwards.
      build: (b) => {
        // The path runs along x = 19 from the southern edge to y = 20, in line with the hut's door
        // at (19, 16) and the exit at (19, 31).
        b.ground('grass')
          .patches('leaves', 0.3, 5)
          .patches('mud', 0.26, 8)
          .uneven(0.6, 0.15)
          .path(
            [
              [19, 32],
              [19, 20],
            ],
            2,
            'dirt',
          )
          .edgeTrees(4, 'deadtree pine tree', 0.5)
          .pond(28, 24, 4.5, -0.1, 'mud', 2.6);
        // Offset (7, 8) from (12, 8) gives the door at (19, 16), in the south wall. The 13 by 9
        // outline leaves 11 by 7 cells inside, starting at (13, 9), which is the size of the plan.
        b.house(12, 8, 13, 9, { wall: 'wood', floor: 'planks', doors: [[7, 8]], roof: 'thatch', peak: 4.5 }).furnish(
          13,
          9,
          'FF.K.K.B.Bw\n...........\n.TT.....T..\n...........\n...........\nS........pp\npp.......gg',
        );
        // The garden lies to the west, with beds, scarecrow and fence between x = 7 and 12, and
        // leaves the path at x = 19 clear.
        b.props(
          'cauldron 23,19;laundry 8,19;beetbed 9,24 12,24 9,26 12,26;scarecrow 11,22;fence 7,28 8,28 9,28 10,28 11,28 12,28;woodpile 26,16/0;stump 22,21 24,22;beehive 28,14;nest 6,12',
        )
          .scatter('mushroom fern reeds grass tallgrass', 120)
          .scatter('deadtree stump bush', 16);
        // start is outside before the door, bed inside the hut. t_light uses bed, so the party
        // wakes indoors.
        b.spot('start', 19, 22, Math.PI).spot('bed', 20, 14, 0);
        // All three are placed without a condition. t_light relies on this for the witch: it asks
        // for her by key right after the arrival and makes her the speaker of h_wake.
        b.npc('hexmira', 15, 12, 1).npc('mirka', 11, 21, 3).npc('h_crow', 24, 21, 6);
        // The door is opened by its talk, on the page out, and each line of answers there ends on
        // that page. The chest stands within the hut; the pot is an ordinary box that holds soup.
        b.door('h_door', 19, 16, { dlg: 'h_door', label: 'Дверь избушки' })
          .box('chest', 23, 14, { items: [['hood_shadow', 1]] })
          .box('cauldron', 15, 18, { items: [['soup_mushroom', 2]] });
        // The sheet under the cat is there for exactly stage 1 of the quest speech: from 1 on, and
        // gone at 2. The exit uses req together with a talk where other exits use if: until
        // kh_done it answers with h_notyet, which sends the player back to the witch. Her page
        // begin sets kh_done, and with it the quarrel outside can be overheard.
        b.use('h_sheet', 21, 14, 'Бумага под котом', {
          dlg: 'h_sheet',
          if: 'quest.speech>=1',
          unless: 'quest.speech>=2',
        })
          .use('h_jar', 13, 15, 'Банка «Не нюхать»', { dlg: 'h_jar', unless: 't_h_jar' })
          .exit('out', 19, 31, 'map', '', { label: 'На дорогу', req: 'kh_done', dlg: 'h_notyet' })
          .trig('h_hear', 16, 18, 8, 5, { chat: 'h_quarrel', if: 'kh_done' });
      },
    },
  },
  people: `
kh_tarh | Тарх Головня | m s3 h#6a6a66 c1 b3 t#8a3a1a armor=leather | talk main=longsword_grey chest=karn_chain boots=leather_boots | Хлеб есть? А если найду?
vilda | Тётушка Вильда | f s1 h#a8a8a4 c7 t#b04a2a w1.35 z0.96 armor=apron | talk steal=pie dc=3 | Руки мыли?
kh_lavr | Интендант Лавр | m s0 h#2a2018 c5 b2 t#4a5a3a w1.1 | talk steal=money:25 dc=2 | Распишитесь здесь, здесь и за меня.
kh_savva | Савва Ножик | m s1 h#2a2018 c3 b1 t#5a4a3a | talk chest=leather_chest main=dagger_steel boots=leather_boots | Я просто мимо шёл. Год назад.
kh_tihon | Тихон Дубрава | m s2 h#a8642a c2 b3 t#3a5a4a z1.08 w1.15 | talk chest=chain_chest main=axe_steel boots=chain_boots | Жена просила писать. Я умею только рисовать корову.
soroka_npc | Сорока | f elf s2 h#1a1a22 c8 e#2a3a5a t#2a2a3a w0.92 z0.96 | talk chest=leather_chest boots=leather_boots | Это не моё. И это. А вот это моё, отдайте.
kh_dog | Собака Сумка | f kind=dog col=#b0743a | talk | Гав.
kh_king | Король Велемир Речистый | m s2 h#c89a4a c3 b3 t#6a2a5a w1.2 armor=noble hat=crown | talk | Я буду краток!
crut | Генерал Осмол Крут | m s1 h#7a7a7e c1 b2 t#3a3a44 z1.08 | talk chest=plate_crut boots=boots_plate main=greatsword_steel | Тише.
kh_guard | Часовой Пётр | m s0 h#4a2e1a c1 t#8a3a1a | talk=kh_gatemen chest=chain_chest head=helmet_iron main=mace_iron off=buckler_iron | Стой, кто идёт! А, идите.
kh_guard2 | Часовой Павел | m s5 h#1a1412 c1 b1 t#8a3a1a | talk=kh_gatemen chest=chain_chest head=helmet_iron main=mace_iron off=buckler_iron | Пётр, ты запер? Я думал, ты.
ilda_npc | Ильда Порог | f s#e0b08a h#8a4a22 c7 e#4a6a7a t#7a2a2a w1.12 z1.04 | talk=ilda_first main=longsword_iron off=shield_oak chest=chain_chest boots=chain_boots | Ноги.
ilda_tower | Ильда Порог | f s#e0b08a h#8a4a22 c7 e#4a6a7a t#7a2a2a w1.12 z1.04 | talk=ilda_join main=longsword_iron off=shield_oak chest=chain_chest boots=chain_boots | Держу.
kh_boy | Поварёнок Гриш | m s2 h#c89a4a c2 z0.7 hat=chef armor=apron | steal=salt | Я только попробовал! Один раз! С каждой тарелки!
kh_priest | Отец Пафнутий | m s1 h#d8d8d0 c5 b4 t#3a3a44 armor=robe | talk steal=candles_none | Благословите… то есть это я.
kh_cook1 | Поварёнок Гриш | m s2 h#c89a4a c2 z0.7 hat=chef armor=apron | talk=t_boys | Мы под столом. Нас тут нет.
kh_cook2 | Поварёнок Проша | m s1 h#2a1a10 c2 z0.68 hat=chef armor=apron | talk=t_boys | Мы котлеты спасаем!
hexmira | Хексмира | f s5 h#e8e8e0 c4 e#c88a2a t#3a4a3a z0.9 armor=robe hat=mage | talk | Сядь. Не туда. Там кот.
mirka | Мирка | f s2 h#2a1a22 c2 t#6a3a4a z0.95 | talk | Мама говорит, вы умрёте. Она всем говорит.
h_crow | Кот Подожди | m kind=cat col=#2a2a30 | | Мяу. Возможно, это цитата.
`.replace('steal=candles_none', 'steal=honey'),
  quests: {
    main: {
      name: 'Место за столом',
      main: true,
      done: 20,
      stages: {
        1: ['Тарх Головня зовёт в костровые. Он ждёт в Карнхолде, посреди двора, и жуёт.', 'karnhold kh_tarh'],
        2: ['Посвящают после ужина, а ужина нет: у тётушки Вильды пропала ложка, и кухня встала.', 'karnhold vilda'],
        3: [
          'За ложку в колодки посадили Сороку. Она говорит, что не брала. Она всегда так говорит, но сейчас обиделась.',
          'karnhold soroka_npc',
        ],
        4: ['Следы мокрые, круглые, по четыре. Ведут на псарню.', 'karnhold kh_dog'],
        5: ['Ложка нашлась. Вернуть её тётушке, пока никто не умер с голоду или от неё.', 'karnhold vilda'],
        6: [
          'Для посвящения нужны три угольника и старые договоры из сундука в Диком лесу. Савва и Тихон идут тоже.',
          'wilds wilds_chest',
        ],
        7: [
          'Сундук пуст, договоры у ведьмы под кастрюлей. Они у вас. Вернуться к Тарху с цветами и бумагами.',
          'karnhold kh_tarh',
        ],
        8: ['Чаша полна. Тарх ждёт у Первого Костра.', 'karnhold kh_tarh'],
        9: [
          'Вы пили и не умолкли. Ночью военный совет. Король хочет сказать речь, и его надо остановить.',
          'karnhold kh_king',
        ],
        10: [
          'Зажечь сигнал на башне, чтобы генерал Крут ударил вовремя. У лестницы кто-то держит дверь.',
          'tower ilda_tower beacon',
        ],
        11: ['Крут не пришёл. Карнхолд пал. Вы проснулись в избушке, где пахнет грибами и спором.', 'hexmira hexmira'],
        12: 'Три старых договора: деревня, Башня и город под горой обещали прийти, если позовут к столу. Звать можно в любом порядке.',
        13: [
          'Все три согласились. Сбор в Карнхолде, у холодного костра. Тётушка Вильда уже командует.',
          'karnhold vilda',
        ],
        14: [
          'Армии не ужинали вместе тысячу лет. Рассадить их так, чтобы не подрались, и выслушать Крута.',
          'karnhold crut_guest',
        ],
        15: [
          'Король-Змей ждёт на востоке, в Пустом Чертоге. Там накрыто на одного. Кто ещё не заходил перед дорогой к тётушке Вильде, пусть зайдёт: она что-то разглядела на ложке.',
          'wyrmhall wyrm',
        ],
        20: 'Сели.',
      },
    },
    flowers: {
      name: 'Три угольника',
      main: true,
      done: 2,
      xp: 60,
      stages: {
        1: [
          'Красные, злые, цветут на пожарищах. Надо три. Тихон обещал нести, Савва обещал не нюхать.',
          'wilds w_f1 w_f2 w_f3',
        ],
        2: 'Три. Тёплые. Один укусил Савву.',
      },
    },
    spoon: {
      name: 'Ложка тётушки Вильды',
      done: 3,
      xp: 150,
      stages: {
        1: ['«Верните ложку. Я всё прощу, но ложку верните».', 'karnhold kh_dog'],
        2: ['Ложку принесла собака Сумка. Из-под земли, где закопала. Слову «верни» её не учили.', 'karnhold vilda'],
        3: 'Ложка на гвозде. Тётушка простила всех, кроме собаки, а собаку просто любит.',
      },
    },
    pen_pal: {
      name: 'Корова для жены Тихона',
      done: 3,
      xp: 120,
      stages: {
        1: 'Тихон не умеет писать и рисует жене коров. Одна недорисована.',
        2: ['Тихон замолчал, и рисунок остался у вас. Жена его живёт в Трёх Бродах.', 'brevarth v_marfa'],
        3: 'Марфа посмотрела на корову и сказала, что рогов у неё было два. Потом дорисовала сама.',
      },
    },
  },
  scripts: {
    t_pot: noise(
      'bell',
      'Котёл пуст и гулок. Внутри живёт маленькое «бом».',
      'БОМ по котлу! Они помнят этот звук: им звали ужинать.',
    ),
    // Brings the yard in line with the state of the story. It can run many times in a game, so
    // both steps depend on flags and stages and add nothing when repeated.
    karnhold_enter: (game) => {
      // Between the rite and the battle the yard has the dark music in place of the area's own
      // 'road'. Before kh_joined and after kh_battle the area's choice stands.
      if (game.flags.kh_joined && !game.flags.kh_battle) game.music = 'deep';
      // The three promises can come in any order, so the check is made here, on the return to the
      // yard. It moves the main quest to 13 only if kh_done and the condition all hold and the
      // stage is still below 13; later stages are not set back.
      allAgree(game);
    },
    // Sends the party to the forest. Vilda's page forest runs it, after her page give has already
    // moved the main quest to 6.
    kh_go: (game) => {
      // One flag with two effects: it opens the forest exit and takes kh_savva and kh_tihon out of
      // the yard.
      game.set('kh_wild');
      // The list is set before the two recruits join, so they are added to Soroka and not to a
      // party that still includes the dog. The dog comes back in kh_leaves.
      game.setActiveParty(['soroka']); // Sumka keeps the kennel.
      game.join('savva');
      game.join('tihon');
      // The flowers are a quest of their own beside stage 6 of the main one, because they can be
      // picked before or after the chest.
      game.setQuest('flowers', 1);
    },
    // The three scripts differ in the flag alone; the counting is left to pick, so the flowers can
    // be taken in any order.
    w_flower1: (game) => pick(game, 'w_f1'),
    w_flower2: (game) => pick(game, 'w_f2'),
    w_flower3: (game) => pick(game, 'w_f3'),
    // The scene at the empty chest: the daughter appears, then the witch, and the treaties change
    // hands. The scene itself does not move the main quest. That is done by the page board of
    // w_hexmira, to which all answers of that talk lead, and which gives the treaties and sets
    // stage 7.
    *wilds_chest(game): Scene {
      // Opening the chest again gives only a remark. Without this the two women would appear a
      // second time and the treaties would be handed out twice.
      if (game.flags.w_chest) {
        game.toast('Сундук всё ещё пуст. Он не нарочно.', 'plain');
        return;
      }
      // Set before the first pause, so that a second click while the scene is still running
      // already takes the short way out above.
      game.set('w_chest');
      game.toast('Пусто. Печать сломана давно, и паук внутри уже дедушка.', 'plain');
      // A short pause so that the remark can be read before the girl speaks.
      yield 0.8;
      // spawnNpc returns the person it placed, and that is handed to startDialog as the speaker.
      // mirka and hexmira are the same records that live in the hut, put here for this scene.
      const mirka = game.spawnNpc('mirka', 27, 8, 0);
      game.startDialog('w_mirka', mirka);
      // Waits until the talk is over. Without it the witch would arrive and her talk would start
      // while the girl is still speaking.
      yield 'dlg';
      // The witch appears at (34, 10), at the open southern side of the ruin near its eastern
      // wall, and turned a quarter round.
      const witch = game.spawnNpc('hexmira', 34, 10, -quarter);
      // The girl walks to (33, 10), the cell next to her mother, turned the opposite way so that
      // the two are set as a pair.
      game.walkNpc(mirka, 33, 10, quarter, 1);
      // Gives the walk time to show before the second talk takes over the screen.
      yield 1;
      game.startDialog('w_hexmira', witch);
      yield 'dlg';
      // Both are taken away at the end, since their home is the hut and they are met there after
      // the battle.
      game.hideNpc('mirka');
      game.hideNpc('hexmira');
    },
    // Brings the party to the rite, run from Tarh's page go. The place changes behind a dark
    // screen: fade out, move, set the people, fade in, and only then the talk. The order matters,
    // because anything placed before the screen is dark or after it is light would be seen to
    // jump.
    *kh_join(game): Scene {
      game.cutscene(true);
      game.emit('fade', { out: 1, t: 1 });
      // As long as the fade takes, t: 1, so the move begins when the screen is fully dark.
      yield 1;
      // yield* hands the waiting over to move, which goes on only when no change of place is
      // pending and loading is over. The people below have to be placed in the new state of the
      // area, so they come after it.
      yield* move(game, 'karnhold', 'joining');
      // Tarh is put at (31, 12.5), just before the spot joining at (31, 14) where the party
      // stands, and is kept to open the talk.
      const tarh = game.spawnNpc('kh_tarh', 31, 12.5, 0);
      game.leave('savva');
      game.leave('tihon');
      // Savva to the left and Tihon to the right, at equal distance from x = 31 and with opposite
      // quarter turns, so the three candidates form a row.
      game.spawnNpc('kh_savva', 28, 14, quarter);
      game.spawnNpc('kh_tihon', 34, 14, -quarter);
      game.emit('fade', { out: 0, t: 1 });
      yield 1;
      // The cutscene ends before the talk starts. The scene does not wait for kh_rite: the talk's
      // last page hero runs kh_drink, which takes over from here.
      game.cutscene(false);
      game.startDialog('kh_rite', tarh);
    },
    // What the player sees in the cup and what follows from it, run from the last page of kh_rite.
    // By then that talk has settled the fate of Savva in one of three flags, which this scene does
    // not read; the talk kh_wake does.
    *kh_drink(game): Scene {
      game.cutscene(true);
      // The pictures are shown directly and not through slides(), which would fade out, fade in
      // and end the cutscene by itself; here it must last until the people are cleared away.
      game.showSlides([
        {
          img: 'joining',
          text: 'Вкус свекольный, потом железный, потом никакой. Потом вы слышите, как тихо. Тишина, оказывается, идёт. У неё ноги, и много.',
        },
        {
          img: 'wyrmking',
          text: 'А за тишиной он. Сидит за столом длиной в гору. Накрыто на одного. Ложки нет. Он поднимает голову и смотрит прямо на вас, как смотрят, когда позвали по имени и ошиблись.',
        },
      ]);
      // Nothing below may happen before the last picture is closed, or the rewards would appear
      // over the vision.
      yield 'slides';
      // Both men are removed whatever the player chose, as Tihon has walked off and Savva has
      // left, drunk or stepped aside.
      game.hideNpc('kh_savva');
      game.hideNpc('kh_tihon');
      // The turning point for much of the yard: Tarh, Vilda and the king switch to their night
      // pages, and crut, ilda_npc and the soldiers' chat become possible. It is set before
      // kh_wake, so that talk already runs in the new state.
      game.set('kh_joined');
      game.emit('achieve', { id: 'joining' });
      game.giveXp(600);
      game.cutscene(false);
      // A breath between the end of the cutscene and the talk.
      yield 0.3;
      // Tarh is looked up by key, because the person placed in kh_join was known only inside that
      // scene. This works as long as the party has not left the hall between the two.
      game.startDialog('kh_wake', game.npcEnt('kh_tarh'));
      // The darkness below must not cut off Tarh's words, so the scene waits for the end of the
      // talk.
      yield 'dlg';
      // The second change of place follows the same pattern as in kh_join: cutscene on, fade for
      // one second, move in the dark, fade in, cutscene off.
      game.cutscene(true);
      game.emit('fade', { out: 1, t: 1 });
      yield 1;
      // From the hall out to the yard, at (31, 24), where the council in the command house is a
      // short walk away.
      yield* move(game, 'karnhold', 'after_joining');
      game.emit('fade', { out: 0, t: 1 });
      game.cutscene(false);
      // Set after the arrival, when the new target, the king, can be reached. His page council
      // needs kh_joined, which has been set above.
      game.setQuest('main', 9);
      game.toast('Ночь. В командирском доме собирается совет. Слышно, как король набирает воздух.', 'plain');
    },
    // Ends the council, run by either closing answer of the king. King, general and Tarh walk out
    // of the command house, vanish, and stand ready in the yard, while the way to the tower opens.
    *kh_leaves(game): Scene {
      // All three are sent to the same point outside the house, whose door is at (50, 16). The
      // walks run side by side, as nothing is waited for inside the loop.
      for (const key of ['kh_king', 'crut', 'kh_tarh']) game.walkNpc(key, 50, 20, 0, 1.2);
      // A fixed time for the walk. It is not tied to the arrival, so a longer way or a slower pace
      // needs a larger number here.
      yield 4;
      // Hidden first and placed again afterwards, which spares them the long walk across the yard.
      for (const key of ['kh_king', 'crut', 'kh_tarh']) game.hideNpc(key);
      game.spawnNpc('kh_king', 30, 37, 0);
      game.spawnNpc('crut', 32, 37, 0);
      game.spawnNpc('kh_tarh', 37, 30, -quarter);
      // Opens the exit to the tower and switches Tarh to his page battle and the king to go. Both
      // lists of conditions ask for kh_tower before kh_joined, since from now on both flags are
      // set.
      game.set('kh_tower');
      // The dog was left behind in kh_go and comes along again for the tower; the talks there
      // count on her voice.
      game.join('dog');
      // Stage 10 points to ilda_tower and the beacon, so it follows the flag that makes the tower
      // reachable.
      game.setQuest('main', 10);
      game.toast('Дорога к сигнальной башне открыта, на востоке двора.', 'plain');
    },
    // The beacon is lit and the fortress falls, run from the page fire of t_beacon. From the tower
    // the party comes straight to the witch's hut, without seeing the yard in between.
    *t_light(game): Scene {
      // Empties the yard of Tarh, king and general and shuts the forest until kh_done. Set before
      // the pictures, so the fall is on record however the rest is shown.
      game.set('kh_battle');
      game.set('kh_ilda');
      // slides() wraps the three pictures in a fade and a cutscene and returns after the last one,
      // with the light on again.
      yield* slides(game, [
        {
          img: 'tower',
          text: 'Огонь взялся сразу, будто ждал. Его видно на двадцать вёрст. Его видно было и с холма, где стоял Крут.',
        },
        {
          img: 'battle',
          text: 'Король как раз дошёл до «и в заключение». Тарх дрался молча, с хлебом за пазухой. Все смотрели на холм. С холма ушли. Без барабана, на цыпочках, десять тысяч человек.',
        },
        {
          img: 'castle_fire',
          text: 'Последнее, что вы помните: Ильда подпирает дверь, Сорока считает стрелы вслух и врёт в большую сторону, собака тащит вас за ворот. «Неси» она умеет.',
        },
      ]);
      // The party may come out of the top fight badly hurt and is to wake up whole, so it is
      // healed before it is moved.
      game.healParty();
      // Stage 11 points to the witch. The next step, 12, comes from the page begin at the end of
      // h_wake, together with kh_done.
      game.setQuest('main', 11);
      // Waits for the arrival, because the next line looks the witch up among the people of the
      // area just entered.
      yield* move(game, 'hexmira', 'bed');
      // The exit of the hut asks for kh_done, which this talk sets on its last page; until then
      // the player is sent back to her.
      game.startDialog('h_wake', game.npcEnt('hexmira'));
    },
  },
  talks: talks(),
};

/**
 * Takes one flower: marks it as gone, gives the herb and counts what is left. The flag must be one
 * of the three names listed below, or the count would never change.
 */
function pick(game: import('../rules/game.ts').Game, flag: string): void {
  // Set before counting, so the flower just taken is already left out. It is also the flag that
  // removes the flower from the forest.
  game.set(flag);
  // One herb for each flower adds up to the three that Tarh's page got asks for with
  // item.herb_ember>=3 and then takes.
  game.give('herb_ember', 1, true);
  // Counts the flags still unset and so needs no counter of its own. After w_f3 and w_f1, for
  // example, only w_f2 passes the filter and left is 1, whichever of them was picked first.
  const left = ['w_f1', 'w_f2', 'w_f3'].filter((one) => !game.flags[one]).length;
  // As 0 counts as false, the third flower brings the closing remark and the first two the number
  // still missing, 2 and then 1.
  game.toast(
    left
      ? `Угольник тёплый и цепляется за рукав. Осталось: ${left}`
      : 'Три угольника. Пахнет потухшим костром и упрямством.',
    'plain',
  );
  // Finishes the quest, as 2 is its done value. The main quest does not move here; that happens
  // when Tarh takes the flowers.
  if (left === 0) game.setQuest('flowers', 2);
}

/**
 * Returns the talks as one text, which readDialogs cuts into dialogues. A function declaration can
 * stand below the object that calls it while loading, where a const would not be ready yet; this
 * lets the long text come last.
 */
function talks(): string {
  return `
=== kh_guards
# a
@kh_guard Ты ворота запер?
@kh_guard2 Какие ворота? Их лет триста как нет.
@kh_guard А что мы тогда охраняем?
@kh_guard2 Место, где они были. Это ответственнее. Ворота сами стоят.

=== kh_soldiers
# a
@kh_lavr Слышали? Крут велел обмотать ложки тряпками.
@kh_guard Чтоб не звенели?
@kh_lavr Чтоб не ели. Он говорит, чавканье выдаёт позицию.

=== kh_tarh
? kh_tower -> battle
? kh_joined -> night
? quest.main=8&quest.spoons=4 -> shown
? quest.main=8&quest.spoons>=1&quest.spoons<4 -> carving
? quest.main=8 -> ready
? quest.main=7&item.herb_ember>=3 -> got
? quest.main=7 -> more
? quest.main=6 -> goon
? quest.main>=2 -> eat
-> hi
# hi
{g:Дошёл|Дошла}. Хорошо. Хлеба хочешь? Последний. Из тех, что вчера.
[origin=hn] За отца твоего я вчера доел. Он бы не простил, если б пропало.
[origin=mg] Башня отпустила. Они людей отпускают легко, книги хуже.
[origin=ce] С Ветки до земли далеко. Но ты, я смотрю, ничего не уронил{g:|а}.
[origin=se] Род твой ушёл дальше. А ты сиди, где посадили. Дерево вон тоже не ходит, а его все уважают.
[origin=dn] Принц{g:|есса}, значит. У нас все принцы. Чистят картошку.
[origin=dc] Снизу {g:пришёл|пришла}. Это хорошо. Сверху все приходят и падают.
* Что мне делать? -> what
* Почему я? -> why once
* Что такое Немота? -> mute once
# why
Потому что ты слушал{g:|а}, когда все говорили. И говорил{g:|а}, когда надо было слушать, но это лечится.
* Что мне делать? -> what
* Что такое Немота? -> mute once
# mute
Сидит семья, ест. Один замолчал на полуслове. Все ждут. А он встаёт и уходит. На восток. Потом второй. Стол стоит, суп тёплый, а есть некому.
Доходят до гор и там теряют рот. За ненадобностью.
* Кто их зовёт? -> who
* Что мне делать? -> what
# who
В том и дело. Никто не зовёт. Там сидит один, которого не позвали. Тыщу лет назад. Он и молчит, а они слышат.
* Что мне делать? -> what
# what
! quest:main:2
Посвящать тебя. Костровой, он не бояться должен, а чашу выпить. Чашу дают после ужина. А ужина нет.
@pc Почему?
Ложка пропала. Иди к Вильде. Только поздоровайся. Последний, кто не поздоровался, до сих пор чистит свёклу.
@kh_boy Я поздоровался! Я просто тихо!
* Из-за ложки стоит вся крепость? -> spoon
* Посмотрим. -> end
# spoon
Армия идёт на желудке. Желудок идёт на Вильде. А Вильда без ложки не идёт.
* Понятно. -> end
# eat
Голодный костровой хуже волка. Волк хоть не вздыхает. Что там с ложкой?
* Ищу. -> end
# goon
Угольники цветут на пожарищах, красные, злые. Сундук в развалинах, прямо по тропе. Савву далеко не отпускай, Тихону про жену не напоминай, он сам.
* Мы пошли. -> end
# more
Договоры вижу. А трёх угольников не вижу. Два вижу? Не вижу.
* Вернусь с цветами. -> end
# got
! take:herb_ember:3; quest:main:8
Три. Красные. Живые. Вот это и кладём. Свёкла, угольник, капля.
@kh_tihon Капля чего?
Тихон, ты ел сегодня?
@kh_tihon Ел.
Вот и не спрашивай.
* Я готов{g:|а}. -> nospoon
* Капля чего? -> drop
# drop
Его. Змея. У первого костра он сидел за дверью, и кто-то вынес ему миску. Он не доел. Одна капля упала обратно. С тех пор в чаше всегда одна.
* Я готов{g:|а}. -> nospoon
# nospoon
! quest:spoons:1
Готов{g:|а}. А ложка?
@pc Чашу же пьют.
Пьют чашу. А расхлёбывать чем? Костровой без своей ложки это просто человек, который зашёл погреться. Сами режете, из липы. В старом зале люк, внизу Макар, у Макара всё.
@kh_savva А если я не умею?
Никто не умеет. Это единственное, что мы все сделали плохо, и ни один не выбросил.
* Идём в погреб. -> end
# carving
Режете? Пальцы целы? Не торопитесь. Чаша тысячу лет ждёт, ещё полчаса не скиснет.
* Скоро. -> end
# shown narr
! quest:spoons:5
Вы протягиваете ложки. Тарх берёт каждую, взвешивает, нюхает и пробует на зуб.
@self Эта с коровой. Половина. Значит, вторая где-то есть, это хорошо, с целой коровой сюда не ходят. Эта… «мимо не шёл». Ну, Савва. Ну и врун же ты был.
[sp_guest] А на твоей «Гостю». …Кто тебе сказал?
[sp_guest] @pc Никто. Само вырезалось.
[sp_guest] @narr Он держит её дольше других и возвращает черенком вперёд, как подают нож.
[sp_name] На твоей имя. Правильно. Хоть кто-то с первого раза будет знать, чья.
[sp_home] На твоей дом. Вижу. Ешь из него каждый день, тогда не остынет.
[sp_plain] Твоя гладкая. Моя тоже такая была. Пока я её не съел.
* Мы готовы. -> ready
# ready
Пути назад не будет. Там, правда, и так овраг.
* Начинаем. -> go
* Мне надо доделать дела. -> end
# go
! run:kh_join
Тогда идём к котлу. И вытрите рты, все трое.
# night
Слышишь теперь? Как идут?
* Слышу. -> hear
* Лучше бы не слышал{g:|а}. -> hear
# hear
Это навсегда. Зато тебя не позовут. Кто слышит тишину, того она не берёт. Кто не слышит, тот думает, что просто задумался.
* Что с Тихоном? -> tihon
* Пойду на совет. -> end
# tihon
Ушёл. На восток, как все. Я его до моста проводил. Он мне руку пожал. Сам не понял зачем, а пожал.
[sp_done] Ложку оставил. На столе. Черенком к двери.
* Его можно вернуть? -> back
# back
Никто не пробовал. Все сразу хоронили. Так быстрее.
* А я попробую. -> end !set:will_try !xp:40
* Посмотрим. -> end
# battle
Иди на башню. Зажжёшь, и Крут ударит с холма. Если он ещё там.
* А вы? -> you
* Иду. -> end
# you
Я у короля справа. Кто-то же должен говорить ему «ваше величество, сзади».
@narr Он отдаёт вам половину хлеба. Раньше он всегда ломал так, чтобы себе досталось больше.
* До ужина, Тарх. -> end !give:bread

=== vilda
? quest.main>=14 -> hall
? quest.main=13 -> summon
? kh_done -> after
? kh_joined -> night
? quest.main=5 -> spoon
? quest.main=6 -> go
? quest.main>=3 -> look
? quest.main=2 -> hi
-> early
# early
[fn_bread_first] А, это ты первым словом про хлеб спросил{g:|а}? Тарх рассказал. Значит, жить будешь.
Ты кто? {g:Тощий какой-то|Тощая какая-то}. Иди сначала к Тарху, потом ко мне, потом опять к Тарху, он всё перепутает.
* Хорошо, тётушка. -> end
# hi
! quest:spoon:1
Стой. Руки. Другие. Теперь здоровайся.
@pc Здравствуйте.
Вот. А остальные как в хлев. Ну, что смотришь? Видишь гвоздь? Пустой гвоздь видишь?
* Вижу гвоздь. -> nail
* Вам нужна ложка? Вот ложка. -> other ?item.silver_spoon
* Можно сварить другой. -> heresy
# other
Это серебро. Серебром лекарство мерят и покойников кормят. Мне мою.
> nail
# heresy
@kh_boy Ой, зря.
Другой? Другой! А мужа другого тебе не подать? А руку? Сорок лет я этой ложкой мешаю, она знает, где у котла правда!
* Простите. -> nail
# nail
Липовая. Щербатая. С буквой «В». Висела вчера, а сегодня гвоздь.
Верните ложку. Я всё прощу, но ложку верните.
@kh_lavr Вора поймали! В колодках сидит!
Птица-то эта? Она бы и гвоздь унесла. А гвоздь вот он.
* Я поговорю с ней. -> talk
* А что вы ею такого мешаете? -> stir once
# stir
Всё. Каша без неё каша, а с ней разговор. Вот дашь человеку миску, помешаешь три раза, и он тебе сам всё расскажет. Тарх однажды заплакал. Правда, он говорит, что лук.
@kh_tarh Лук!
Через весь двор слышит, а как дрова колоть, глухой.
* Я поговорю с воровкой. -> talk
# talk
! quest:main:3
Поговори. Хлеб ей отнеси. Колодки колодками, а обед обедом.
* Отнесу. -> end !give:bread
# look
Гвоздь пустой. Я пустая. Котёл пустой. {g:Один|Одна} ты {g:полный|полная} вопросов.
* Ищу, тётушка. -> end
# spoon
Ну?
* Вот ваша ложка. -> give ?item.spoon
* Ещё нет. -> end
* Посмотрим. -> end
# give narr
! take:spoon; quest:spoon:3; quest:main:6; like:soroka:10; set:spoon_back
Она берёт ложку. Нюхает. Прикладывает к уху. Вытирает о передник, потом передником глаза, потом опять ложку.
@vilda Погрызенная. Вот тут. И тут. Это кто же?
@kh_dog Гав.
@vilda Ах ты моя… Ах ты поганка… Ах ты худая какая! Гриш! Костей собаке!
@kh_boy А нам?
@vilda И вам костей! То есть супу! Всем супу! Садись, спасител{g:ь|ьница}. Три раза по часовой, и рассказывай.
* Рассказать. -> tell
* Просто поесть. -> food
# tell narr
! xp:60; give:soup_beet:3; set:told_vilda
Вы не собирались рассказывать. Вы собирались поесть. Но ложка идёт по кругу, и слова идут за ней: дом, дорога, кто остался. Вильда кивает и подливает.
@vilda Вот. Теперь легче. Горе, оно как соль: на всех разделить, и никому не пересолено.
* Спасибо, тётушка. -> forest
# food
! give:soup_beet:3
Ешь, ешь. Слова потом сами придут. Они всегда приходят к сытым.
> forest
# forest
Теперь Тарх вас в лес погонит. За цветочками. Мужики! Посвящать им чашу, а воды из колодца принести некому.
@kh_tihon Я могу!
Сиди, Тихон, ты уже третью миску можешь.
* Мы скоро. -> end !run:kh_go
# go
Шарф взял{g:|а}? Там сыро, и гоблины. Гоблинов не обижать! Они с утра не кормлены!
* Хорошо, тётушка. -> end
# night
Не спишь? И я не сплю. Тихона миска стоит. Я налила по привычке.
* Он вернётся. -> back
* Давайте я посижу. -> sit
# back
Вот пусть и стоит тогда. Чтобы не искал.
* Да. -> end !set:tihon_bowl
# sit narr
! xp:30; likeall:2
Вы сидите. Она чистит свёклу. За час никто ничего не говорит, и это совсем другая тишина, не та.
* Спокойной ночи. -> end
# after
Жива я, жива! Меня в погреб закатили, с огурцами. Два дня сидела, всё рассортировала. Иди, зови людей. Я пока котёл отскребу.
[quest_village] Деревня, говоришь, придёт? А чем они обедают?
[quest_tower] И маги! Этих за дальний стол, они руками машут.
[quest_city] И гномы! Ох, картошки-то!
* Тётушка, а ложка цела? -> cela
* Я дальше. -> end
# cela
[tihon_bowl] И Тихонова миска цела. Полная стоит. Я меняю, чтоб не остыла.
На гвозде. Всё сгорело, а гвоздь стоит. Вот что значит вовремя вбить.
* Я дальше. -> end
# summon
! quest:main:14; set:kh_summon
Пришли! Все! Разом! И каждый спрашивает, где он сидит! Я говорю: на чём всегда!
@pc Сколько их?
Тысячи три. И один дракончик. Он с кем?
@pc [met_dragonchild] Он со мной.
@pc [dragon_pie] Его зовут Пирожок.
@self [dragon_pie] Пирожок?! Тогда от пирогов подальше, а то люди перепутают!
@pc [dragon_coal] Его зовут Уголёк.
@self [dragon_coal] К печке его, к своим!
@pc [dragon_mr] Его зовут Мр.
@self [dragon_mr] Через «эм»? Садись, Мр, руки потом покажешь!
@self [met_dragonchild] С краю его, с краю.
@self Иди, рассаживай. Там уже твой этот пришёл, в железе, тихий. Стоит у стены и портит людям аппетит.
* Крут? Здесь?! -> crut
* Иду. -> end
# crut
Я ему табуретку дала. Он не сел. Боится, что скрипнет.
* Поговорю с ним. -> end
# hall
[told_vilda] Ты мне тогда рассказывал{g:|а}, кто у тебя остался. Помнишь, три раза по часовой? Я на них тоже поставила. Мало ли.
Ложку возьми.
@pc Вашу?
Мою. То есть не мою. Я тут буковку оттёрла, когда пожар отмывала. Смотри. Под сажей ещё три. «Вельм».
* Кто такой Вельм? -> velm ?!item.spoon
* Я уже взял{g:|а}. -> end ?item.spoon
# velm
А я почём знаю? Я сорок лет думала, «Вильда». Вроде как судьба. А на ней чужое имя. Старая ложка, из стола вырезана, из того самого. Кому-то резали, а не отдали.
@dog Гав.
@vilda Что «гав»? Собаки, говорю, всю жизнь ложки таскали. Небось и тогда какая-то унесла. «Неси» их учат. А «верни»…
* …не учат. -> lend
# lend
! give:spoon; xp:100; set:knows_velm
Вот и верните ложку. Кому положено. Я всё прощу. Но верните.
* Верну, тётушка. -> soup
# soup
! set:soup_on; give:ladle_vilda
Стой! С пустыми руками в гости?! Суп бери! Котёл-то треснул, течёт, в чём повезёшь? Ведро у тебя? Дай сюда ведро!
@soroka Третий акт!
@vilda Какой акт, это свёкла! С горкой налила. Не расплескай.
@vilda И половник мой возьми. Чем разливать будешь, мечом? Одним концом разливают, другим по рукам, кто без очереди!
* Не расплескаю. -> end

=== kh_rite
-> a
# a
Трое стоят. Чаша одна. Слова короткие, я длинных не запомнил.
«Сел к огню, так подвинься». Всё.
@kh_savva Это всё?
Ещё «пей».
* Кто первый? -> first
# first
@kh_tihon Давайте я. У меня жена. Она скажет: ты почему не первый?
@narr Тихон пьёт двумя руками, как молоко. Ставит чашу. Вытирает бороду.
@kh_tihon Свекольный. Марфа лучше варит, но для казённого… Я вот ей напишу, что…
@narr Он останавливается. Все ждут. Ждут ещё. Тихон вежливо кивает, будто его позвали из соседней комнаты, и идёт к двери.
* Тихон! -> call
* Что ему писать жене? -> wife
# call
! quest:pen_pal:2
@kh_tarh Не надо. Он уже не здесь.
@narr На полу остался листок. Корова. Один рог нарисован, второго ещё нет. Вы поднимаете.
> savva
# wife narr
! quest:pen_pal:2
Из-за его пояса выпадает листок. Там корова. Один рог нарисован, второго ещё нет.
> savva
# savva
@kh_savva Нет. Нет-нет-нет. Я пошёл. Я вообще мимо шёл!
@kh_tarh Савва. Чаша не ждёт.
@kh_savva У меня нож!
@kh_tarh У меня тоже. Мы оба будем очень жалеть, и оба голодные.
@narr Тарх смотрит на вас. Кажется, впервые он не знает.
* Пусть идёт. Никто не садится к огню силой. -> free
* Пей, Савва. Так надо. -> drink
* Смотри на меня. Сначала я, потом ты решишь. -> me
# free
! set:savva_free; likeall:3
@kh_savva Правда? Я могу? Я… а обед можно с собой?
@kh_tarh Бери. Только помни, откуда хлеб.
@kh_savva Я всем расскажу! Я скажу, что вы меня отпустили! Я привру!
* Теперь я. -> hero
# drink
! set:savva_drank; likeall:-3
@kh_savva Ты же видел{g:|а}! Ты же сам{g:|а} видел{g:|а}!
@narr Он пьёт, потому что вы сказали. Он смотрит на вас всё время, пока пьёт. И потом ещё немного. И уходит туда же, куда Тихон.
* Теперь я. -> hero
# me
! set:savva_brave; likeall:4
@kh_savva А если ты тоже… того?
@pc Тогда скажешь всем, что мимо шёл.
@kh_savva Годится. Хорошо придумано. Ты давай тогда, а я тут постою. Близко постою.
* Теперь я. -> hero
# hero narr
! run:kh_drink
Чаша тяжёлая и тёплая. На дне буква, стёртая.

=== kh_wake
-> a
# a
Дышишь? Скажи что-нибудь. Любое.
* Свекольный. -> ok
* Там стол. Накрыто на одного. -> saw
* Передайте соль. -> salt
# ok
Вот и хорошо. Вот и есть костровой.
> end_
# saw
Да. Я тоже видел. Каждый видит. Потом ешь со всеми и всё оглядываешься, нет ли пустого места.
> end_
# salt
@narr Тарх смеётся. Он смеётся долго, и это, кажется, не совсем смех.
Передам. Тебе теперь все передадут.
> end_
# end_
@kh_savva [savva_brave] Я тоже выпил! Гадость! И ничего! Я говорю! Слышите? Я всё время говорю!
@self [savva_brave] Слышим, Савва. Теперь навсегда.
@self [savva_free] Нож твой ушёл кухонной дверью. Взял два пирога и сказал «спасибо». Я не ждал второго.
[savva_drank] Савву я тоже проводил. Не сейчас. Потом поговорим. Или не поговорим.
Вставай. Королю неймётся.
* Встаю. -> end

=== kh_savva
-> a
# a
Ты в костровые? Я тоже. То есть я бежал, а тут костёр. А они: садись. А я сел. А они: поздравляем!
* От кого бежал? -> from
* Почему «Ножик»? -> knife
# from
От одной лавки. Там не хватало кошелька, и они решили, что я как раз.
@kh_tihon Он хороший. Он мне кошелёк вернул.
Вот видишь. Два раза!
* Увидимся за ужином. -> end
# knife
Потому что хлебом делюсь. Смешно? Отец был Топор, брат Пила, а я вот.
* Семья столяров? -> carp
* Увидимся. -> end
# carp
Семья разбойников. Но мебель у нас была хорошая.
* Увидимся. -> end

=== kh_tihon
-> a
# a
! quest:pen_pal:1
Здравствуй. Ты не знаешь, сколько у коровы рогов, если она задумалась?
* Два. -> two
* Смотря о чём. -> about
# two
Вот и Марфа так говорит. А я один нарисовал и устал.
> letter
# about
! xp:10
О доме. Тогда, наверное, все два. Чтобы дорогу щупать.
> letter
# letter
Писать я не умею. Я жене рисую корову. Раз в неделю. Корова весёлая, значит, и я ничего.
@kh_savva А в ту пятницу?
В ту пятницу она лежала.
* Хорошие письма. -> end !xp:10
* А если дождь? -> rain
# rain
Тогда корова с зонтом. Марфа их на стенку вешает. Говорит, стадо.
* Привет ей. -> end

=== soroka_npc
? quest.main=4 -> go
? quest.main=3 -> hi
-> early
# early
Проходи, проходи. Не задерживай очередь из желающих посмотреть.
* Тут никого. -> none
# none
Так ты задержал{g:|а}!
* За что тебя? -> for
# for
За ложку! Меня! За деревянную! Я что, по-твоему, ем?
* Посмотрим. -> end
* Я узнаю, в чём дело. -> end
# hi
А, следствие. Садись. Я вот сижу, и ничего.
* Ты взяла ложку? -> took
* Вот хлеб, от Вильды. -> bread ?item.bread
# bread
! take:bread; like:soroka:1; set:fed_soroka
От неё? Мне? Которая украла её ложку? Ну всё. Теперь я точно не крала. Теперь это дело чести.
* А раньше не дело чести? -> took
# took
Я взяла у Лавра печать, у Петра ремень, у Павла второй ремень, для пары. У короля пуговицу, она сама на меня смотрела. А ложку нет!
@kh_guard То-то я иду и поправляю!
@kh_guard2 И я!
Вот видишь, как честно. Мне что, врать, чтоб ты поверил{g:|а}?
* Верю. -> believe
* Докажи. -> prove
* А кто тогда? -> who
# believe
! like:soroka:5; set:believed
…
Что, прямо так? Без «посмотрим»?
* Прямо так. -> who
# prove
Пуговицу верну. Одну. Я тебе так скажу: доказательства это когда тебя уже не любят.
* Ладно. А кто тогда? -> who
# who
Смотри под ноги. Не под свои. Я же следопыт, ёлки. От кухни до псарни кто шёл? Четыре лапы. Мокрые. И полоска. Это ложка волочилась.
[dog_owned] И знаю я эту собаку. Она с тобой пришла, между прочим.
* Сумка! -> dog
* Ты всё это видела и молчала? -> silent
# silent
А меня спросили? Меня поймали! Это разное!
* Спасибо. -> dog
# dog
! quest:main:4
Только не говори ей «отдай». Она это слово считает игрой. Скажи «неси». Скажи семь раз. На восьмой принесёт.
* Почему на восьмой? -> eight
* Спасибо, Сорока. -> end
# eight
Потому что до ложки она всё остальное принесёт.
* Спасибо, Сорока. -> end
# go
[fed_soroka] Хлеб я съела. Непривычный вкус. Я его ни у кого не брала.
Ну что, {g:нашёл|нашла}? Что ты стоишь тогда?
* Иду на псарню. -> end

=== kh_dog
? quest.main>=6 -> friend
? quest.main=4 -> hunt
-> a
# a narr
Рыжая собака с двумя сумками на боках. На сумках надпись «ОБЩЕЕ», половина букв зачёркнута и сверху выцарапано лапой.
[dog_owned] Она узнаёт вас и бьёт хвостом по ведру, и по стене, и опять по ведру: получается марш.
* Погладить. -> pet
* Пройти мимо. -> end
# pet narr
! achieve:pet
Она ложится. Потом ложится ещё раз, удобнее. Мир на минуту перестаёт воевать.
* Хорошая собака. -> end
# hunt narr
Сумка сидит на свежей куче земли с видом человека, который тут просто сидит.
* Отдай. -> give
* Неси! -> one
* Погладить. -> pet2
# pet2 narr
! achieve:pet
Вы гладите. Куча земли под ней подозрительно мешает лечь.
* Неси! -> one
# give narr
Слова «отдай» она не знает. Но голос у вас хороший, продолжайте.
* Неси! -> one
# one narr
Она приносит сапог.
* Неси! -> two
# two narr
Она приносит второй сапог. Не от той же пары.
* Неси! -> oath
* Это твой сапог, Лавр? -> lavr
# lavr
@kh_lavr Это казённый сапог! Он уже списан! Закопайте обратно!
* Неси! -> oath
# oath narr
Чья-то присяга, в рамке. Стекло цело. Хозяин, судя по дате, тоже давно списан.
* Неси! -> three
# three narr
! give:bone:2; give:ball_rag
Кость. Кость побольше. Тряпичный мяч. Она кладёт мяч вам на ногу и ждёт, что вы поймёте намёк.
* Бросить мяч. -> throw
* Неси! -> four
# throw narr
! like:dog:3
Мяч летит. Сумка летит. Мяч остаётся у неё навсегда. «Неси» она умеет, «верни» не проходили.
* Неси! -> four
# four narr
Королевская перчатка. Левая. Правую, видимо, ещё носят.
* Неси! -> pan
# pan narr
Сковорода. Тёплая.
* Неси! -> boy
# boy narr
Поварёнок Гриш, за шиворот.
@kh_boy Я спал!
* Неси! Последний раз! -> five
# five narr
! give:spoon; quest:main:5; quest:spoon:2; join:dog; set:dog_in; achieve:fetch
Она долго смотрит вам в глаза. Потом вздыхает, роет и приносит. Липовая. Щербатая. С буквой «В». Держит её не зубами, а губами, осторожно, как щенка.
@soroka_npc Я же говорила! Восьмой раз! Выпустите меня уже!
@kh_guard2 А ремень?
@soroka_npc Сначала свобода, потом ремень!
* Выпустить Сороку. -> free
# free
! set:kh_free; join:soroka; like:soroka:8
@soroka Хожу я с тобой теперь. Не благодари. Мне просто в ту сторону.
@pc В какую?
@soroka А ты в какую?
* Идём к Вильде. -> end
# friend narr
Сумка занята: она охраняет двор от вчерашнего дня.
* Погладить. -> end !like:dog:1

=== kh_king
? kh_tower -> go
? kh_joined -> council
-> hi
# hi
А! Новый лик! Новое плечо! Позвольте сказать по этому поводу несколько слов!
@kh_tarh Ваше величество, суп.
Суп! Вот именно! Суп есть метафора!
* Ваше величество. -> maj
* Сколько слов? -> how
# how
Восемьсот. Но каких!
* Я потом дослушаю. -> end
# maj
Видите, как он{g:|а} сказал{g:|а}! Коротко! С душой! Я сам хотел так сказать, но не мог остановиться!
* Я потом дослушаю. -> end
# council
Итак! Враг идёт с востока! В тишине! Что это означает? Это означает…
@crut Что нам следует помолчать.
…что нам следует петь! Три тысячи глоток!
@crut На звук они и идут. Я три года воюю. Уцелели только те, кто молчал.
@kh_tarh Уцелели? Или не вернулись сказать?
@crut Я вернулся.
@kh_tarh Вот и я смотрю. Ты когда последний раз смеялся, Осмол?
@crut Это к делу не относится.
@vilda Кто будет добавку?!
@narr Никто не слышал, как она вошла. Генерал вздрогнул, и стало видно, что рука у него на мече.
* Я за короля: с песней. -> sing
* Я за генерала: тихо. -> quiet
* Дайте генералу супу. -> soup %listen:4:nosoup
# sing
! set:sang
Слышите, Осмол! Молодёжь за нас! А вы ударите с холма, когда увидите огонь!
@crut Когда увижу.
> plan
# quiet
! set:was_quiet
@crut Разумно. Жаль, что поздно.
А вы ударите с холма, когда увидите огонь! Тихо ударите, хорошо! Но сильно!
> plan
# soup narr
! set:crut_soup; xp:80
Вы ставите перед ним миску. Он смотрит в неё. Очень давно он так не сидел. На секунду кажется, что он скажет. Он отодвигает миску на ширину ладони, аккуратно, чтобы не стукнула.
@crut Благодарю. Я поем, когда всё кончится.
> plan
# nosoup
@crut Уберите. Пахнет громко.
> plan
# plan
@kh_tarh Значит, огонь на башне. Кто пойдёт? {name} пойдёт. Там внизу Ильда дверь держит, скажи, что смена.
Превосходно! А я тем временем скажу войскам несколько…
@kh_tarh Несколько.
@narr Король открывает рот. Закрывает. Кладёт вам руку на плечо и вдруг говорит совсем другим голосом: «Я болтаю, чтобы не бояться. Вы не говорите никому».
* Не скажу. -> end !run:kh_leaves
* Все так делают, ваше величество. -> end !run:kh_leaves !xp:30
# go
Огонь! Зажгите огонь! А я начну издалека!
* Иду. -> end

=== crut
-> a
# a
Говорите тише.
* Я ещё ничего не сказал{g:|а}. -> nothing
* Почему вы не поёте с королём? -> sing
# nothing
Вот и хорошо получалось.
* До свидания, генерал. -> end
# sing
У меня была рота. Пела лучше всех. Я единственный, кто помнит слова.
@narr Он говорит это ровно, как рапорт. Потом долго поправляет перчатку, которая и так сидит.
* Какие слова? -> words %listen:3:no
* Мне жаль. -> end !xp:15
# words
! set:crut_song; xp:60
«Эй, котелок, закипай поскорей»… Дальше глупости. Идите.
* Хорошая песня. -> end
# no
Идите.

=== ilda_first
-> a
# a
Стой. Ноги вытер{g:|ла}? Это внутренний двор.
* Здесь нет дверей. -> doors
* Вытер{g:|ла}. -> ok
# doors
Двери нет, а порог есть. Порог первый признак порядка. Я, между прочим, Порог. По отцу.
* Ильда? -> name
* Спокойной службы. -> end
# ok
Молодец. Один из сорока.
* Ты Ильда? -> name
# name
Старшая щитоносица. На башню сегодня я. Сказали, подержать дверь до смены.
@pc Надолго?
Мне прошлый раз тоже сказали «до смены».
* И что? -> end
* Увидимся на башне. -> end

=== ilda_join
-> a
# a
Пароль!
* Какой пароль? -> what
* Суп. -> soup
* Смена. -> shift
# what
Не знаю. Мне не сказали. Я у всех спрашиваю, вдруг кто знает.
* Смена пришла, Ильда. -> shift
# soup
Не то. Но заходи, раз суп.
* Смена пришла, Ильда. -> shift
# shift
Смена? Правда? Кто?
* Я. -> me
* Никто. Но мы можем пойти вместе. -> us
# me
Тебя на дверь поставить, её продует. Кто наверху? Я слышала, как они прошли. Сотня ног и ни одного слова. Они прошли мимо меня. Я держу дверь, а они, оказывается, уже внутри.
@soroka Так ты не ту сторону держишь!
Я держу дверь! Сторону мне не приказывали!
* Пойдём наверх. Я отвечаю за дверь. -> join
# us
! like:ilda:5
Вместе. А дверь?
@dog Гав.
@soroka Собака говорит, дверь постоит.
Дверь всегда говорит, что постоит. Потом приходишь, а там другой гарнизон.
* Оставим записку. -> note
* Идём, Ильда. -> join
# note narr
! like:ilda:5
Ильда пишет на двери мелом: «Вернусь. Порог». Отходит, смотрит, ставит точку жирнее.
* Идём. -> join
# join
! join:ilda; set:kh_ilda; xp:50
Я впереди. Вы за мной. Кто упал, тот говорит «упал», а не лежит молча и геройски.
[first_ever] Ильду можно поставить впереди, у неё щит. А лекаря у нас нет, так что припарки держать под рукой.
@soroka А если я убила?
Говори «убила». Я запишу.
* Пошли. -> end

=== t_door
-> a
# a narr
Дверь на лестницу. На ней следы плеча: кто-то прижимался к ней долго и много раз.
@self Это она. Мы с ней трое суток простояли. Я ей говорю: я открыта, милая. А она: держись!
* Ты ей не сказала громче? -> loud
* И что потом? -> then
# loud
Сказала. А она: не бойся, я с тобой. Ну кто после этого скажет правду?
* И что потом? -> then
# then
! open:t_stair; xp:20; set:knows_door
На четвёртый день пришёл мальчик с молоком, толкнул и вошёл. Она так на него посмотрела… Ты не говори ей, что я рассказала.
* Не скажу. -> end
* Ей надо знать, что ты её любишь. -> love
# love
! set:door_loves
Она знает. Она меня смазывает по праздникам.

=== t_steps
# a
@ilda Тихо. Слышите?
@soroka Ничего.
@ilda Вот. Раньше здесь скрипела третья доска. Они её починили!
@soroka Звери.

=== t_letter
# a narr
Под кружкой письмо: «Мама, у нас всё хорошо, только вчера за ужином никто не сказал "передай". Я сам взял. Мама, я замечаю, что мне больше не хочется рассказы».
* Дописать «вать». -> add
* Положить обратно. -> end
# add narr
! xp:25
Вы дописываете. Без этого слова слишком холодно.

=== t_bread
# a narr
! steal:cheese
Бутерброд с сыром. На нём записка: «НЕ ТВОЙ. Проша». Вы забираете сыр. Хлеб с запиской честно остаётся.

=== t_boys
-> a
# a
@kh_cook1 Не ешьте нас! Мы пересоленные!
@kh_cook2 Мы котлеты наверх несли, для духа! А тут они! Стоят и не просят!
* Бегите вниз, там чисто. -> run
* Покажите короткий ход. -> way
# run
! set:boys_free; xp:60; likeall:3
@kh_cook1 А котлеты?
@kh_cook2 Котлеты вам! Вы вернётесь, а они вот!
* Спасибо. Бегом! -> end !give:pie:2
# way
! set:boys_free; xp:40; give:bomb_pepper:2
@kh_cook2 Нет хода. Есть перец! Много! Мы его уронили, и они чихали! Молча, но чихали!
* Перец пригодится. Бегите. -> end

=== t_beacon
? cleared_t_top -> light
-> wait
# wait narr
У костра стоят те, кому не нужен свет.
* Сначала они. -> end
# light narr
Дрова сложены. Масло есть. Внизу поле, и в нём огоньки: это наши, они сидят и поют. Дальше темнота, и она ближе, чем была.
@ilda Зажигай. Я держу… а что тут держать?
@soroka Меня. Я высоты боюсь.
* Зажечь сигнал. -> fire
* Посмотреть на холм. -> hill
# hill narr
Холм стоит. На холме Крут, десять тысяч человек. Ни огонька, ни голоса. Тихо, как на кладбище, где всех уже простили.
* Зажечь сигнал. -> fire
# fire narr
! run:t_light
Искра. Ещё искра.

=== w_way
# a
@savva А гоблины тут какие?
@tihon Разные. Ни один на другого не похож. Марфа говорит, как картошка.
@soroka Картошка стрелами не кидается.
@tihon Это ты нашу не видела.

=== w_goblins
# a
@savva Слышите? Спорят.
@tihon «Чья очередь быть страшным?» «Я вчера был!» «Тогда Бублиг!» «Бублиг ест!»
@savva Может, обойдём?
@soroka Может, возьмём что-нибудь?

=== w_pants
# a narr
! steal:boots_felt
Под штанами стоят валенки. Судя по размеру, гоблин их берёг на вырост. Вы берёте валенки и оставляете штаны: есть же границы.

=== w_door
-> a
# a narr
Посреди леса стоит дверь. Ни стен, ни дома. За дверью тот же лес, но, кажется, прибранный.
@self Стучать надо.
* Постучать. -> knock
* Пойдёшь в Карнхолд? Воротами? -> gate ?quest.gate=1
* Обойти. -> round
# round
Ну вот. Все обходят. А потом жалуются, что их нигде не ждут.
* Постучать. -> knock
* Извини. -> end
# gate
Воротами?! Я?! У меня же ни высоты, ни… А стены там есть?
* Нет. -> nowall
* Там двое стоят и ждут. -> two
# nowall
Вот и у меня нет. Значит, никто не будет сравнивать.
* Там двое стоят и ждут. -> two
# two narr
! quest:gate:2; xp:60; likeall:2
Двое? Ждут? Меня? Дверь выдирается из земли с корнями, отряхивается и идёт. Вы бы и не поверили, но Сумка её уже обнюхала и одобрила.
@soroka Я двери открывала, выносила и обходила. Но чтоб они сами ходили на работу!
* В Карнхолд. -> end
# knock
Кто там?
* Свои. -> own
* А где твой дом? -> home
# own
«Свои»! Двести лет никто не говорил «свои»! Заходи!
@narr Вы проходите насквозь. Лес тот же. Но почему-то хочется вытереть ноги и рассказать, как прошёл день.
* Рассказать. -> tell
* Спасибо. -> end
# tell narr
! heal; xp:40; set:door_friend
Вы рассказываете двери, как прошёл день. Она скрипит, где надо. Синяки проходят.
# home
Сгорел. Люди вышли, а я осталась. Они ещё вернутся, а открыть некому.
* Ты хорошая дверь. -> tell

=== w_mirka
-> a
# a
Пустой. Я уже смотрела.
* Ты кто? -> who
* Здесь были договоры. -> deeds
# who
Мирка. Ведьмина дочь. Мама говорит, я на отца похожа, а кто отец, не говорит, вот я и хожу, смотрю, на кого бы.
@tihon На меня не похожа. У меня девочки рыжие.
@mirka Жалко. Вы добрый.
* Здесь были договоры. -> deeds
# deeds
Были. Четыре бумажки, с печатями. Мама их взяла лет тридцать назад, когда тут всё разваливалось. Она говорит: кто зовёт в гости, а сам приглашение теряет, тот недостоин, но мы сохраним.
@savva Бесплатно?
@mirka Мама! Они спрашивают, бесплатно?
* Ой. -> end

=== w_hexmira
-> a
# a
Кто кричит? Я на болоте в доме сижу и слышу: «бесплатно». Слово это я слышу за три версты.
* Здравствуйте. -> hello
* Нам нужны договоры. -> need
# hello
Здоровается! Мирка, смотри, какие бывают! Запомни и не приводи, он{g:|а} сегодня же уйдёт воевать.
* Нам нужны договоры. -> need
# need
Нужны. А кастрюлю я на что ставить буду? Они у меня под кастрюлей. Дубовая бумага, не горит.
* Обменяем на дощечку. -> board
* Там написано, что они придут. -> written
# written
Там написано: «Придём, если позовут к столу». К столу! А вы всё в бой зовёте. Вот они и не идут. Я бы тоже не пошла.
@pc Я позову к столу.
> board
# board
! give:treaties; quest:main:7; xp:100
Держи. Четыре. Деревня, Башня, гора. И четвёртая, без имени, печать не разобрать. Дракон какой-то.
@savva Дракон тоже обещал прийти?!
@hexmira Нет. Его обещали позвать.
* Спасибо. -> thanks
# thanks
Спасибо на хлеб не намажешь. Хотя я пробовала. Иди. Увидимся, когда умрёшь.
@mirka Она всем так говорит!

=== h_wake
-> a
# a
Очнул{g:ся|ась}. Мирка, ты проиграла. С тебя картошка.
@mirka Я ставила, что он{g:|а} проснётся!
@hexmira А я что завтра. Сегодня уже завтра.
* Что случилось? -> what
* Где остальные? -> who
# who
@ilda Здесь. Дверь держу.
@soroka Она опять. Дверь открыта, Ильда.
@ilda Тем более!
@dog Гав.
* Что случилось с Карнхолдом? -> what
# what
Упал твой Карнхолд. Король договорить не успел, но до «в заключение» дошёл. Тарх…
@narr Хексмира тянется за солонкой. Солонка рядом, а она тянется долго.
@hexmira Передай соль.
* Передать. -> salt
# salt
! give:longsword_grey
Тарх стоял, пока было кому за спиной стоять. Собака принесла. Не отдаёт. Скажи ей что-нибудь.
@dog Ууу.
@narr Сумка кладёт вам на колени серый меч. Первый раз в жизни она что-то отдала. Потом ложится сверху, чтобы вы не подумали, что это теперь правило.
* Кто его предал? -> crut
* Я доем его хлеб. -> bread ?item.bread
# bread narr
! take:bread; xp:60; likeall:4
Половина, которую он дал. Вы ломаете на всех. Кому-то достаётся больше. Никто не смотрит кому.
* Кто его предал? -> crut
# crut
@soroka Крут! Ушёл! До супа!
@ilda Десять тысяч человек. На цыпочках. Я слышала. Вернее, вот именно что нет.
@hexmira Он теперь по всему королевству велит молчать. За слово штраф, за песню яма. Думает, спасает.
* И что нам делать? -> do
# do
Сам{g:|а} сказал{g:|а}: к столу звать. Вот бумаги, суше не стали. Три Брода, им платить нечем. Башня, там говорят все и сразу. Толща, там третью неделю не едят, короля выбирают.
@ilda Три похода, три цели, один котелок.
@soroka А четвёртая бумага?
@hexmira А четвёртая подождёт. Она тыщу лет ждёт.
* С чего начать? -> begin
# begin
! quest:main:12; quest:village:1; quest:tower:1; quest:city:1; set:kh_done; join:dog; xp:200
С каши. Потом с чего хочешь. Они друг про друга всё равно не знают, пока ты не расскажешь.
[first_ever] Дорога за плетнём. Там карта, ткнёшь в место, ноги сами донесут.
* Мы позовём всех. -> end
* Посмотрим. -> end

=== hexmira
? quest.main>=12 -> later
-> a
# a
Каша стынет.
* Иду. -> end
# later
{g:Живой|Живая}. Опять. Ты портишь мне статистику.
* Можно отдохнуть? -> rest
* Расскажи про четвёртую бумагу. -> fourth once
* Про Мирку и её отца. -> father ?quest.father=2
* Просто {g:зашёл|зашла}. -> just
# father
! talk:hexmira_father
# rest
! rest
Ложись. Не туда, там кот.
# fourth
Был Первый Стол. Сели все, кто был на свете. Люди, эльфы, гномы. И место ему было, и миска. А ложки не хватило. Искали, искали, суп остыл, и все решили: ну, значит, не судьба. И начали без него.
@pc Из-за ложки?
Из-за ложки, {g:милый|милая}. Мир всегда рушится из-за ложки. Это потом говорят: из-за гордости.
* Куда она делась? -> where
# where
! codex:velm; xp:40
Собака унесла. Там под столом была собака. Первая. Её только вчера научили слову «неси».
* А «верни»? -> end
# just
Просто! Мирка, ставь чайник, он{g:|а} просто! Это самое страшное, когда просто. Потом не выгонишь.
* Я ненадолго. -> end !xp:10

=== mirka
-> a
# a
Вы {g:живой|живая}! Я же говорила! А вы на кого похожи?
* Всё ищешь отца? -> father
* На маму. -> mom
* На себя. -> self_
# father
! talk:mirka_father
# mom
Все хорошие на маму. А я вот на маму тоже, а она говорит, что я в отца. Наверное, она в него.
* Может быть. -> end
* А что делает твоя мама? -> does
# self_
Как это у вас получается?
* Не знаю, само. -> end !xp:10
# does
Варит, ругается и всех спасает. Она говорит, последнее случайно.
* Передай ей спасибо. -> end

=== h_door
-> a
# a
Чего топчешься? Входишь или выходишь?
* Выхожу. -> out
* А ты как думаешь? -> think
# think
Я думаю, что у меня ноги есть. Куриные. Мать честная, никто не спросит, каково двери, когда дом встаёт размяться.
* Каково? -> how
* Выхожу. -> out
# how
! xp:15
Сверху красиво. А садится он на левую, и меня клинит.
* Потерпи. -> out
# out
! open:h_door
Ну и ступай. Дверью не хлопай, я не барабан.

=== h_jar
# a narr
Банка «Не нюхать». Крышка приоткрыта: кто-то не удержался.
* Понюхать. -> smell
* Взять банку. -> take
# smell narr
! heal; xp:10
Пахнет тем днём, когда вам было шесть и вас не искали, потому что знали, где вы.
# take narr
! steal:owl_brew
Вы берёте банку. Хексмира из другой комнаты говорит: «Вторую тоже бери, они парные». Второй нет.

=== h_notyet
# a narr
Ноги ещё не держат, а в избушке кто-то гремит ложками. Лучше сначала поговорить с хозяйкой.
* Вернуться. -> end

=== h_quarrel
# a
@soroka Я нашла тебе шнурок.
@ilda Это мой шнурок.
@soroka Вот! А если бы не я, ты бы и не знала!
@ilda Я бы в нём стояла.

=== kh_lavr
? quest.mail=2 -> mail
? quest.speech=3 -> sheet
-> a
# a
Карнхолд, склад. Выдаю под расписку, принимаю под вздох.
* Покажите товар. -> shop
* Что берут чаще всего? -> most
# most
Шнурки. Война войной, а шнурки рвутся. Ещё соль. Ещё спрашивают, нет ли писем. Писем нет. Я говорю «завтра». Уже год говорю.
* Покажите товар. -> shop
* Хороший вы человек. -> good once
* Я узнаю, где письма. -> ask ?kh_done ?!quest.mail
# ask
! quest:mail:1
Правда? Не сегодня? Не «завтра», а вот прямо… Грифон у Башни заведует. Скажите, что Карнхолд ещё стоит. Он, может, не знает.
* Скажу. -> end
# mail
! talk:kh_mail
Что это у вас за мешок?
# sheet
! talk:kh_lavr_sheet
# good
! xp:15
Я интендант. Не путайте.
* Покажите товар. -> shop
# shop
! shop:karnhold
Прошу.

=== kh_priest
-> a
# a
Сын мой. Дочь моя. Кто там?
* Дочь. -> d ?sex=f
* Сын. -> d ?sex=m
# d
Неважно. Я без очков. Благословляю на ужин.
* А на битву? -> war
* Спасибо, отец. -> end
# war
На битву не умею. Там всё время перебивают. Ты поешь, и само благословится.
* И то верно. -> end !heal

=== kh_door
-> a
# a
Кухня! Без дела не входить! Дело показать!
* Я {g:голоден|голодна}. -> hungry
* Я к Вильде. -> vilda
# hungry
Это не дело. Это состояние. У меня полкрепости в таком состоянии.
* Я к Вильде. -> vilda
# vilda
! open:kh_kitchen
Все к Вильде. Никто не к двери. А я, между прочим, тоже тёплая, с той стороны.
* И правда тёплая. -> end !xp:10
* Спасибо. -> end

=== kh_pot
? quest.speech=4&kh_summon -> speech
-> a
# speech
! talk:kh_read
# a narr
Котёл Первого Костра. В него поместится бык, и в прежние времена, говорят, помещался. Внутри бурлит красное и пахнет так, что забываешь, зачем пришёл.
[kh_battle] Трещина от края до дна. Огонь под ним тлеет одним угольком, упрямым.
* Попробовать. -> try
* Отойти. -> end
# try narr
Ложки нет.

=== kh_nail
# a narr
[!spoon_back] Гвоздь. Вокруг него светлое пятно в форме ложки. Сорок лет стена темнела, а тут берегла.
[spoon_back] Ложка на месте. Вокруг неё почему-то тише кричат.
* Потрогать гвоздь. -> end

=== kh_pie
# a narr
Пирог. Он стоит на окне, остывает и всем своим видом ничей.
* Стащить. -> take
* Не трогать. -> no
# take narr
! steal:pie; set:pie_gone
Вы берёте пирог. «С капустой следующий будет», — говорит тётушка Вильда, не оборачиваясь.
# no narr
! xp:15
Вы проходите мимо. Это самый длинный подвиг за сегодня.
`;
}
