/*
 * Builds a dark passage to be lit by carried fire, then an outdoor gorge with a hanging bridge.
 * The passage script counts lit pyres and opens its door at the third, which leads into the short
 * stretch before the gorge. There the bridge comes down once both of its supports are broken,
 * whichever goes first. Progress is passed on through shared tags, so a renamed tag has to be
 * changed in the scenery and in the script steps alike.
 */
import type { Legend } from '../../rules/records.ts';
import { type Build, goal, hint, inArea, say } from '../util.ts';

export const letters: Readonly<Record<string, Partial<Legend>>> = {
  n: { t: 'dirt', w: 'rock', ct: 'rock', c: 4, room: 'mine', walled: true },
  p: { t: 'grass', w: 'rock' },
  C: { f: -14, t: 'rock', w: 'rock', closed: true },
  x: { t: 'concrete', w: 'rock', c: 3.2, walled: true },
};

/** An adit without a single lamp: light is what one carries there, and it burns for a quarter of a minute. */
export function adit(b: Build): void {
  // The burning area reaches 0.12 either way from the campfire at 14.5, 13.4, so it covers the
  // flames and little else. Move the campfire and the hazard and its bare lamp must move with it.
  // The tag 'adit' is shared by the pyres, the sleepers and the far door, and the script's lit,
  // wake and open steps all go by it.
  b.gap(14, 11, 'n', { at: 2, wide: 3, high: 2.6 })
    .decor('campfire', 14.5, 13.4)
    .hazard('adit fire', 'fire', 14.38, 13.28, 14.62, 13.52, 0, 1.1)
    .lamp(14.5, 13.4, 1.4, { bare: true, reach: 10, col: [1, 0.6, 0.28] })
    .unlisted(14.5, 12, 'w', 2.2)
    .hand('СВЕТА НЕТ. ГРЕЙТЕСЬ', 13.4, 13, 'n', { y: 2.6, w: 3.4, h: 0.6 })
    .prop('stool', 13.4, 13.6, { tag: 'torch 1' })
    .prop('stool', 13.2, 13.9, { tag: 'torch 2' })
    .prop('stool', 15.6, 13.7, { tag: 'torch 3' })
    .prop('plank', 15.8, 13.3)
    .prop('chair', 13.1, 13.3)
    .prop('crate', 15.7, 14.3)
    .prop('crate', 12.6, 15.4)
    .prop('crate', 16.6, 15.4)
    .prop('box', 10.4, 14.6, { contains: 'medkit' })
    .decor('logs', 18.3, 13.6, { yaw: 0.4 })
    .block(18.3, 13.6, 1.2, 3.2, 1.2, '')
    .woodpile(15, 13.8, 40)
    .pyre('adit', 9.8, 16.9)
    .pyre('adit', 19.2, 16.7)
    .pyre('adit', 14.5, 16.2)
    .npc('fastzombie', 10.6, 16, { tag: 'adit', sleep: true })
    .npc('zombie', 18.4, 15.8, { tag: 'adit', sleep: true })
    .npc('leapmite', 12, 17.4, { tag: 'adit', sleep: true })
    .prop('canister', 17.4, 17.5)
    .prop('saw', 12.2, 13.6, { y: 0.02 })
    .prop('saw', 16.9, 14.2, { y: 0.02 })
    .item('medkit', 19.4, 14.4)
    .door(14, 18, 'n', { tag: 'adit', type: 'slide', locked: true, use: false, at: 2, tex: 'wood_dark' })
    .hand('ВЫХОД ВИДНО ПРИ ТРЁХ КОСТРАХ', 14.5, 17, 's', { y: 2.6, w: 3.6, h: 0.6 })
    .lamp(14.5, 18.6, 2.6, { reach: 7 });

  // The sleepers are woken after the first pyre is lit, so the first run with a torch is made
  // before they stir. The door has use: false and is opened by the script at the third pyre; fewer
  // than three 'adit' pyres would leave that wait unfulfilled.
  b.script('adit', inArea(9, 12.4, 20, 18), [
    ['save'],
    ['music', 'saws'],
    goal('Зажечь три костра', 'Light three fires'),
    say(
      'foreman',
      'Темень. Табуретку в огонь сунь, и бегом, пока горит. Три костра надо.',
      'Pitch dark. Stick a stool in the fire, then run while it burns. You need three fires.',
      5,
    ),
    hint(
      'Дерево горит недолго и зажигает то, чего касается.',
      'Wood burns for a while, and lights what it touches.',
      6,
    ),
    ['until', ['lit', 'adit', 1]],
    say('foreman', 'Один. Уже щёку греет.', "That's one. I can feel it on my cheek.", 2.8),
    ['wake', 'adit'],
    ['until', ['lit', 'adit', 2]],
    say('foreman', 'Два. Вижу тебя почти. Молодой какой…', 'Two. I can almost see you. So young…', 3),
    ['until', ['lit', 'adit', 3]],
    ['open', 'adit'],
    ['save'],
    say(
      'foreman',
      'Три. Вон дверь! Двадцать лет тут ходил…',
      "Three. There's the door! Twenty years I've walked here…",
      3.6,
    ),
    goal('На свет', 'Into the light'),
  ]);
  // The gorge joins on at row 18, the cell behind the door that the script above opens.
  bridge(b);
}

/** Dawn over a gorge. The bridge hangs above it on two boards, and somebody must disagree with them. */
function bridge(b: Build): void {
  // The bridge hangs at 5.2 and travels -5.18, which leaves it 0.02 above zero when lowered. It
  // runs from 21.95 to 25.05 and so overlaps both edges of the gorge, rows 22 to 25, by 0.05. The
  // two supports sit at height 5 on posts 5 high, and the saws at 0.82 lie just above a block of
  // 0.8.
  b.gap(14, 18, 's', { at: 2, wide: 2.4 })
    .lift('bridge', 13.8, 21.95, 15.2, 25.05, 5.2, [0, -5.18, 0], 0.7, 'wood')
    .hazard('gorge', 'kill', 8, 22, 21, 25, -14, -9)
    .prop('boards', 13.6, 21.7, { y: 5, tag: 'rope 1' })
    .prop('boards', 15.4, 21.7, { y: 5, tag: 'rope 2' })
    .block(13.6, 21.7, 0.24, 0.24, 5, 'bark', 0)
    .block(15.4, 21.7, 0.24, 0.24, 5, 'bark', 0)
    .decor('logs', 10.4, 20.6, { yaw: 1.2 })
    .decor('bench', 17.6, 21.3, { yaw: Math.PI })
    .block(12.4, 20.4, 2.4, 1.2, 0.8, 'wood')
    .prop('saw', 12.2, 20.4, { y: 0.82, tag: 'bridge saw' })
    .prop('saw', 12.5, 20.4, { y: 0.82, tag: 'bridge saw' })
    .prop('saw', 12.7, 20.5, { y: 0.82, tag: 'bridge saw' })
    .prop('crate', 16.8, 20.3)
    .prop('barrel', 17.4, 20.4)
    .prop('radiator', 11.2, 21)
    .hand('МОСТ НЕ ОПУСКАТЬ. ПРИДУТ', 13, 19, 'n', { y: 2.6, w: 4, h: 0.7 })
    .sign('К ПЕСКАМ', 14.5, 27, 's', { y: 2.6, w: 2.4, h: 0.6 });
  // Twelve trees are scattered without chance, so the place looks the same on each visit. Since 5
  // and 12 share no factor, (at * 5) % 12 gives twelve different offsets. For at = 3 it is 15 % 12
  // = 3, which puts a dead tree at 16.7 + 0.96 = 17.66 and 25.5. Even numbers stay at 11.8 or less
  // and odd ones start above 16.7, so the bridge's path between 13.8 and 15.2 is left open.
  for (let at = 0; at < 12; at++)
    b.decor(
      at % 4 === 3 ? 'deadtree' : 'tree',
      (at % 2 ? 16.7 : 8.6) + ((at * 5) % 12) * 0.32,
      at % 2 ? 25.5 + (at % 3) * 0.6 : 19.5 + (at % 3) * 0.3,
      {
        size: 0.9 + (at % 3) * 0.3,
      },
    );
  // This script sets the goal and the talk. The fall has a script of its own, waiting on the two
  // supports and not on this one, and the pause of 1.3 after the open step gives the bridge time
  // to drop before the shake and the crash.
  b.script('gorge', inArea(8, 19, 21, 22), [
    ['save'],
    ['music', 'dawn'],
    goal('Опустить мост', 'Lower the bridge'),
    say(
      'foreman',
      'Красиво, да… Мы сюда с бригадой курить ходили. Мост на двух досках висит. Пилой достанешь.',
      "Pretty, isn't it… We came up here to smoke, the crew and me. Two boards hold the bridge. A saw will reach.",
      6,
    ),
  ])
    .script(
      'bridge falls',
      ['all', ['broken', 'rope 1'], ['broken', 'rope 2']],
      [
        ['open', 'bridge'],
        ['wait', 1.3],
        ['shake', 0.5, 1],
        ['sound', 'break_wood'],
        ['save'],
        say('foreman', 'Лёг. Ну всё. Иди, сынок.', "She's down. That's it, then. Off you go, son.", 4),
        goal('Через мост, к пескам', 'Across the bridge, to the sands'),
      ],
    )
    .script('leave', inArea(8, 26.4, 21, 28), [['next']]);
}
