/*
 * Builds the Flood, a map whose puzzles are solved by moving water, weights and a raft. c03 draws
 * the grid, adds each room in one long chain on the builder, then the scripts, and hands the
 * builder to laundry before done closes it. Control runs from room to room: the valve starts the
 * water step for the a cells, the boiler room and the gangway save on entry, two buttons send the
 * raft across, and the wheel starts the water step for the z cells and opens the sluice. Scripts
 * reach the world by names alone, so tags, button names and grid letters are shared between both
 * halves.
 */
import type { Step } from '../rules/scripts.ts';
import { laundry, letters } from './unlisted/c03.ts';
import { Build, goal, hint, inArea, say } from './util.ts';

/** Both buttons pull the raft to the other side. */
const pull = (way: 'open' | 'close'): readonly Step[] => [
  [way, 'raft'],
  ['flag', 'button:rope', 0],
  ['flag', 'button:back', 0],
];

/** The Flood. Water rises, and everything that floats with it: the stool, the crates, and you, but worse. */
export function c03() {
  // Column is x and row is z, from 0. The a cells hold the start, b is the boiler room, L the
  // passage that runs beneath and joins those two, B the gangway, r the raft's basin, D the pier
  // and z the sluice with E behind its door. The letters j, q and x are not in this legend and
  // come from letters, which is spread last and would replace an equal key. The water steps below
  // address a and z by letter, so renaming a cell means changing its script as well.
  const b = new Build(
    [
      '                               ',
      ' aaaaa bbbbbb   zzzz           ',
      ' aaaaaBbbbbbb   zzzz    qqqq   ',
      ' aaaaaBbbbbbbBBBzzzzEEEjqqqqjx ',
      ' aaaaa bbbbbb  BzzzzEEEjqqqqj  ',
      '    L     L    B        qqqq   ',
      '    LLLLLLL    Brrrr           ',
      '               Brrrr           ',
      '                rrrr           ',
      '                rrrr           ',
      '              DDrrrr           ',
      '              DDBBBB           ',
      '                               ',
    ],
    {
      a: { f: 0, t: 'concrete', w: 'brick', c: 6, wl: 0.3 },
      B: { f: 3, t: 'metal_rust', w: 'brick', c: 6 },
      b: { f: 0, t: 'tile', w: 'metal_rust', c: 6 },
      L: { f: 0, t: 'concrete', w: 'brick', c: 2.6, walled: true },
      r: { f: -3, t: 'concrete', w: 'brick', c: 6.4, wl: 2.5 },
      D: { f: 3, t: 'concrete', w: 'plaster', c: 6, walled: true },
      z: { f: 0, t: 'concrete', w: 'brick', c: 6, wl: 2.4 },
      E: { f: 0, t: 'metal', w: 'dominion_wall', c: 4, walled: true },
      ...letters,
    },
    'night',
    { x: 1.8, z: 1.8, yaw: 0.6 },
    { weapons: ['crowbar', 'pistol'] },
  );
  // Rooms are one unbroken chain, so a new call goes before the semicolon at the end. Boards stand
  // in line with the gap they cover: 4.375 is 4 plus 1.5 / 4, where 1.5 is the gap's at and a cell
  // is 4 units. By the same measure the raft's travel of 15.4 is 3.85 cells, which takes its far
  // edge from 7.1 to 10.95, just short of the row with the button back. Each side thus has its own
  // button, and both are marked again because the raft may be called more than once.
  b.camera(1.6, 4.4, 2.4)
    // ── The cellar: the way out lies three metres up ──
    .lamp(2.2, 2.2, 4.6)
    .lamp(4.5, 3.6, 4.6)
    .prop('stool', 2.6, 2.2, { tag: 'stool' })
    .prop('crate', 3.4, 1.6, { contains: 'ammo_pistol' })
    .prop('crate', 1.6, 3.6)
    .prop('barrel', 4.2, 1.5)
    .prop('barrel', 1.5, 4.3)
    .prop('bucket', 3.1, 3.1)
    .prop('bottle', 2.8, 3.5)
    .fridge(5.6, 1.4, { yaw: -Math.PI / 2 })
    .button('valve', 3.5, 1, 'n', { label: ['Вентиль', 'Valve'] })
    .sign('ВЕНТИЛЬ. НЕ ТРОГАТЬ', 3.5, 1, 'n', { y: 1.9, w: 2.2, h: 0.4 })
    .sign('ВЫХОД ТАМ ↑', 5.4, 1, 'n', { y: 4.4, w: 1.8 })
    .npc('leapmite', 4.6, 4.4, { tag: 'cellar' })

    // ── A dry passage under it all ──
    .gap(4, 4, 's', { at: 1.5, wide: 1.4, high: 2 })
    .prop('boards', 4.375, 5, { tag: 'passage' })
    .gap(10, 5, 'n', { at: 1.5, wide: 1.4, high: 2 })
    .prop('boards', 10.375, 5)
    .lamp(7, 6.5, 2.3, { reach: 8, col: [0.9, 0.6, 0.3] })
    .npc('zombie', 7.5, 6.5, { tag: 'passage zombie', sleep: true })
    .cache(6, 6, 8, 7)
    .item('medkit', 6.4, 6.7)
    .item('ammo_pistol', 8.2, 6.6)

    // ── The boiler room: a board on a pivot, and things that weigh something ──
    .lamp(8, 2.5, 4.8, { col: [1, 0.6, 0.35] })
    .lamp(11.5, 2.5, 4.8, { col: [1, 0.6, 0.35] })
    .block(7.6, 1.5, 2.4, 2.4, 2.8, 'metal_rust', 0)
    .block(8.6, 1.4, 1.6, 1.6, 3.4, 'metal_rust', 0)
    .block(12.8, 3.92, 1.5, 1.1, 1.95, 'metal_rust', 0)
    .seesaw(12, 3.5, { id: 'board', yPivot: 1.15, axis: 'x', len: 7, width: 1.6, maxAngle: 0.3, tex: 'wood' })
    .prop('washer', 9, 3.4)
    .prop('radiator', 9.2, 4.4)
    .prop('block', 8, 4.2, { tag: 'w1' })
    .prop('block', 8.3, 4.4, { tag: 'w2' })
    .prop('block', 8, 4.5, { tag: 'w3' })
    .prop('block', 8.4, 4.1, { tag: 'w4' })
    .prop('crate', 11.3, 4.5, { contains: 'vial', tag: 'step' })
    .prop('crate', 10.9, 4.5, { tag: 'step' })
    .prop('canister', 7.4, 4.5)
    .fridge(7.2, 4.3, { yaw: Math.PI / 2, light: true })
    .npc('zombie', 10.6, 1.6, { tag: 'boiler' })
    .npc('zombie', 8.8, 2.6, { tag: 'boiler' })
    .sign('КОТЕЛЬНАЯ', 9.5, 1, 'n', { y: 4, w: 2 })
    .charger('health', 11.5, 1, 'n')

    // ── The raft: it goes where the rope goes ──
    .lamp(17.5, 6.6, 8.6)
    .lamp(17.5, 9.4, 8.6)
    .lift('raft', 16.05, 6.1, 17.1, 7.1, 2.72, [0, 0, 15.4], 0.055, 'wood')
    .hazard('wire', 'electric', 16, 6, 20, 11, -3, 2.45)
    .button('rope', 15.5, 7, 's', { again: true })
    .npc('barnacle', 16.6, 8.6, { y: 6.4 })
    .npc('leapmite', 17.4, 11.5, { tag: 'pier' })
    .npc('leapmite', 18.6, 11.5, { tag: 'pier' })
    .prop('barrel', 15.3, 5.4, { tag: 'bait' })
    .item('ammo_pistol', 15.5, 4.7)
    .item('vial', 15.6, 6)
    .prop('barrel', 14.6, 3.3)
    .prop('tire', 18.9, 8)
    .prop('plank', 17.8, 8.4)
    .hand('ТОК В ВОДЕ! САНЯ, НЕ ЛЕЗЬ', 15.5, 7, 's', { y: 2.2, w: 2.6 })
    .gap(16, 11, 'w', { at: 2, wide: 2 })
    .lamp(15, 11, 2.6)
    .fridge(14.4, 10.4, { yaw: Math.PI / 2 })
    .button('back', 16.5, 11, 's', { again: true })
    .button('wheel', 14.8, 11, 's')
    .sign('ЗАТВОР', 14.8, 11, 's', { y: 2.1, w: 1.4 })
    .cache(14, 10, 14.9, 10.9)
    .item('ammo_pistol', 14.3, 11.5)

    // ── The sluice: the door lies under the water ──
    .lamp(18, 2.5, 5.2)
    .lamp(21.5, 3.8, 3.4, { col: [0.5, 0.8, 1] })
    .door(19, 3, 'e', { tag: 'sluice', type: 'slide', locked: true, use: false, at: 2 })
    .prop('crate', 17, 2, { contains: 'vial' })
    .prop('barrel', 18.6, 1.6)
    .cache(19, 1, 20, 2)
    .item('medkit', 19.6, 1.4)
    .prop('crate', 21.6, 4.4)
    .sign('К ЛОДКАМ →', 20.5, 3, 'n', { w: 1.8, glow: true });

  // Either raft button may be pressed on either side, so the two repeating scripts share one
  // button test and differ in whether the raft is open: an open one is closed, a closed one
  // opened. pull sets both button flags to 0 as part of the move. Without that the press would
  // still count once the raft had changed state, the other script would answer it, and the raft
  // would be sent back. The wheel script unlocks the sluice before opening it, since that door is
  // built locked and with use set to false.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'flood'],
      goal('Выбраться наверх', 'Get up there'),
      ['wait', 1.2],
      say(
        'radio',
        'Ночной? Это Ася, на рации. Не отвечай, услышат. Вода по колено пока.',
        "Nights? It's Asya, on the radio. Don't answer, they'd hear. Water's knee-deep. So far.",
        5,
      ),
      ['wait', 12],
      hint('Вода поднимает всё, что плавает. И вас.', 'Water lifts whatever floats. You too.', 6),
    ],
  )
    .script(
      'fill',
      ['button', 'valve'],
      [
        goal('Наверх, по воде', 'Up, by water'),
        ['sound', 'valve'],
        say(
          'radio',
          'Пошла вода, слышу. Держись за деревянное.',
          "Water's coming, I can hear it. Hold on to something wooden.",
          3.8,
        ),
        ['water', 'a', 2.6, 0.22],
      ],
    )
    .script('boiler', inArea(6, 2, 12, 5), [
      ['save'],
      goal('Поднять себя на мостик', 'Raise yourself to the gangway'),
      say(
        'radio',
        'Котельная. Доска на трубе. Тяжёлое на один конец, сам на другой. Мы так во дворе… Ладно. Давай.',
        "Boiler room. There's a plank on a pipe. Something heavy one end, you on the other. We used to, in our yard… Never mind. Go.",
        6.8,
      ),
    ])
    .script('raft stop', inArea(15, 4, 16, 8), [
      ['save'],
      goal('Переправиться на плоту', 'Cross on the raft'),
      say(
        'radio',
        'Стой. Над водой висит один, язык свесил. Бочку ему дай. Пусть держит.',
        "Stop. One of them's hanging over the water, tongue down. Give him a barrel. Let him hold that.",
        5.4,
      ),
    ])
    .script(
      'rope back',
      ['all', ['any', ['flag', 'button:rope'], ['flag', 'button:back']], ['open', 'raft']],
      pull('close'),
      { repeat: true },
    )
    .script(
      'rope',
      ['all', ['any', ['flag', 'button:rope'], ['flag', 'button:back']], ['not', ['open', 'raft']]],
      pull('open'),
      { repeat: true },
    )
    .script(
      'wheel',
      ['button', 'wheel'],
      [
        ['sound', 'valve'],
        ['shake', 0.3, 2],
        say(
          'radio',
          'Уходит… Затвор внизу открылся. Ты там дышишь? Стукни.',
          "It's going down… The sluice is open, below. Are you breathing? Knock.",
          4.2,
        ),
        ['water', 'z', -0.1, 0.4],
        ['unlock', 'sluice'],
        ['open', 'sluice'],
        goal('К затвору, вниз', 'To the sluice, down there'),
        ['save'],
      ],
    );
  // Works on the same builder, so it has to come before done. The grid above already holds the
  // cells for it, drawn with letters from the same module.
  laundry(b);
  // Names the kinds of cell to dress by their grid letters. B, r and z are left out, so the
  // gangway, the raft's basin and the sluice get nothing from this call.
  b.dress('abLDE', ['pipes', 'locker', 'rack']);
  // Comes last, once the rooms, the scripts and the laundry are all on the builder; its result is
  // what the map function returns.
  return b.done();
}
