/*
 * Adds a side route to the second chapter's map: a canteen with barnacles on the ceiling, a goods
 * lift that needs a load, and a roof where the player has to keep quiet. The function places
 * everything on the builder it is given, and the scripts then lead the player through the three
 * rooms in order. The lift answers to weight and position instead of a button, and the last door
 * answers to silence.
 */
import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, hint, inArea, say } from '../util.ts';

/**
 * Two levels matter here: the rooms stand at 4 and the roof at 9. The lift's travel and the base
 * of the house fronts are worked out from them.
 */
export const letters: Readonly<Record<string, Partial<Legend>>> = {
  q: { f: 4, t: 'tile', w: 'tile_green', c: 8.4, walled: true },
  x: { f: 4, t: 'concrete', w: 'brick', c: 13, walled: true },
  z: { f: 9, t: 'roof', w: 'brick' },
  Z: { f: 9, t: 'concrete', w: 'brick', c: 11.6, walled: true },
};

/**
 * The same square as the striped mark on the floor: 0.8 cells is 3.2 units, centred on 16.5 by
 * 11.5.
 */
const basket = area(16.1, 11.1, 16.9, 11.9);

/** The barnacles have their canteen here; then a lift that wants a counterweight, and a roof for somebody who sleeps. */
export function canteenAndRoof(b: Build): void {
  // The counters are 1.25 high on a floor of 4, so their tops are at 5.25 and the things on them
  // are set at 5.27. The barnacles hang at 8.4, exactly the ceiling. The lift goes from 4.25 up by
  // 4.78 to 9.03, just over the roof. The hut door is locked and can't be used by hand; the roof
  // script opens it.
  b.gap(17, 5, 'n', { at: 2, wide: 2 })
    .lamp(17.5, 5.5, 3.6)
    .lamp(17.5, 8.8, 3.6, { col: [0.6, 0.95, 0.75] })
    .unlisted(17.5, 5, 'n', 2.6)
    .sign('СТОЛОВАЯ. ПРИЯТНОГО АППЕТИТА', 17, 5.6, 'w', { y: 2.4, w: 3.4, h: 0.7, bg: '#5a2a1a' })
    .block(17.17, 7.6, 1.3, 11, 1.25, 'tile_green')
    .block(17.83, 7.6, 1.3, 11, 1.25, 'tile_green')
    .npc('barnacle', 17.5, 6.7, { y: 8.4 })
    .npc('barnacle', 17.5, 7.7, { y: 8.4 })
    .npc('barnacle', 17.5, 8.6, { y: 8.4 })
    .prop('barrel', 17.15, 5.4)
    .prop('melon', 17.8, 5.3)
    .prop('melon', 17.15, 7, { y: 5.27 })
    .prop('bottle', 17.8, 7.4, { y: 5.27 })
    .prop('bucket', 17.86, 8.2, { y: 5.27 })

    // ── The lift wants company ──
    .gap(17, 10, 'n', { at: 2, wide: 2 })
    .lamp(16.6, 11.5, 4)
    .lamp(13.8, 11.5, 7.6)
    .lift('balance', 13.05, 11.05, 13.95, 11.95, 4.25, [0, 4.78, 0], 0.16, 'metal')
    .block(16.5, 11.5, 3.2, 3.2, 0.08, 'hazard')
    .sign('ПРОТИВОВЕС: ОТ 60 КГ', 16.5, 12, 's', { y: 2.2, w: 4.4, h: 0.75 })
    .hand('ПОДЪЁМНИК. СНАЧАЛА ГРУЗ', 14.6, 10, 'n', { y: 2.4, w: 5.4, h: 0.7 })
    .prop('crate', 18.4, 10.5, { tag: 'ballast' })
    .prop('crate', 18.5, 12.4, { tag: 'ballast', contains: 'vial' })
    .prop('barrel', 15, 12.5, { tag: 'ballast' })
    .prop('washer', 18.5, 11.4, { yaw: -1.57 })
    .prop('books', 15.4, 10.4, {
      text: [
        ['Листок у подъёмника.', 'A note by the hoist.'],
        [
          '«Шестьдесят кило в корзину, сам на площадку. Поедет».',
          '"Sixty kilos in the basket, you on the platform. It\'ll go."',
        ],
        ['«Зоя! Не таскай одна. Позови, приду. К.»', '"Zoya! Don\'t carry it alone. Call me, I\'ll come. K."'],
      ],
    })

    // ── The roof ──
    .gap(12, 11, 'e', { at: 2, wide: 3, high: 2.8 })
    .decor('bench', 9.6, 10.6)
    .streetlamp(11.6, 13.4, Math.PI)
    .block(9.6, 14.95, 12, 0.2, 1.1, 'brick')
    .block(10.4, 10.05, 14, 0.2, 1.1, 'brick')
    .block(8.05, 12.5, 0.2, 19, 1.1, 'brick')
    .block(4.6, 10.6, 7, 6, 8, 'facade', 9)
    .block(3, 13.8, 8, 8, 12, 'facade2', 9)
    .block(14.6, 14.7, 9, 4, 7, 'facade3', 9)
    .block(6.4, 15.2, 5, 3, 4.6, 'facade', 9)
    .decor('mast', 5, 12.4, { y: 9, size: 1 })
    .block(12.95, 14, 0.2, 8, 1.1, 'brick')
    .fence(12.95, 14, 0.2, 8)
    .fence(10.9, 14.95, 16, 0.2)
    .fence(10.4, 10.05, 20, 0.2)
    .fence(8.05, 12, 0.2, 16)
    .prop('pippet', 9.2, 12.4, { tag: 'sleeper' })
    .prop('stool', 10.6, 11.3)
    .prop('tv', 10.6, 10.6, { yaw: 0.4 })
    .prop('melon', 9.6, 12.6)
    .hand('ПИППЕТ СПИТ', 8.5, 13, 's', { y: 2.4, w: 1.9 })
    .door(8, 14, 'n', { tag: 'roof hut', locked: true, use: false, at: 2, type: 'slide', tex: 'door_wood' })
    .lamp(8.5, 14.6, 2.2, { reach: 6 });

  // The lift rises when the basket holds 60 and the player stands on the platform, so the player
  // can't be the counterweight. It comes back down when the player is in the room again while it
  // is up, for instance after a fall; otherwise it would stay out of reach. That area starts at
  // 14.2, clear of the platform's edge at 14. The waits of 9 and 7 keep a repeating script from
  // firing again while the platform moves. On the roof, the door waits for a hush of 5.
  b.script('canteen', inArea(17, 5, 18, 10), [
    ['save'],
    goal('Пройти через столовую', 'Get through the canteen'),
    say(
      'zoya',
      'Ой, ты через столовую… Они с потолка хватают. Дай каждому по вещи, займутся.',
      'Oh, you went by the canteen… They grab from the ceiling. Give each of them something to hold.',
      5.4,
    ),
  ])
    .script('lift room', inArea(13, 10, 19, 13), [
      ['save'],
      goal('Нагрузить корзину и встать на лифт', 'Load the basket, and stand on the lift'),
      say(
        'zoya',
        'Подъёмник. Я корм возила, голубям. Шестьдесят кило в корзину, и вставай рядом.',
        'The hoist. I used to take feed up, for the pigeons. Sixty kilos in the basket, then step on.',
        5.4,
      ),
    ])
    .script(
      'lift up',
      ['all', ['weight', ...basket, 60], inArea(13, 11, 14, 12), ['not', ['open', 'balance']]],
      [
        ['sound', 'ding'],
        ['open', 'balance'],
        ['wait', 9],
      ],
      { repeat: true },
    )
    .script(
      'lift down',
      ['all', ['open', 'balance'], inArea(14.2, 10, 19, 13)],
      [
        ['close', 'balance'],
        ['wait', 7],
      ],
      {
        repeat: true,
      },
    )
    .script('roof', inArea(8, 10, 13, 15), [
      ['save'],
      goal('Постоять на крыше', 'Stand on the roof for a while'),
      say(
        'zoya',
        'Тсс. Уснул. Дверь в будке заедает, пока кто-нибудь топает. Постой.',
        "Shh. He's asleep. The hut door sticks while anyone's stamping about. Stand still.",
        4.8,
      ),
      hint('Стойте или идите шагом: [walk].', 'Stand still, or walk softly: [walk].', 6),
      ['until', ['hush', 5]],
      ['open', 'roof hut'],
      say('zoya', 'Слышишь? …И я ничего. Первый раз за год.', 'Hear that? …Me neither. First time this year.', 3.6),
      goal('В будку и вниз, к подвалу', 'Into the hut, and down to the cellar'),
    ])
    .script('leave', inArea(8, 14.1, 9, 15), [
      say(
        'zoya',
        'Внизу подвал. Был сухой. Ты… шею береги, миленький.',
        "Cellar's down there. It was dry. You… mind your neck, sweetheart.",
        4,
      ),
      ['next'],
    ]);
}
