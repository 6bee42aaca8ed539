/*
 * Builds the help panel: four short chapters on walking, fighting, losing and what comes after,
 * with the player's own keys set into the text. The chapters are a function of a key lookup, howTo
 * supplies that lookup from ui.input, and the panel lays out the pairs as headings and paragraphs.
 */
import { keyLabel } from '#kits/games/key-label.ts';
import type { Panel } from '#kits/games/panels.ts';
import type { Action, UI } from '../ui.ts';
import { make } from './parts.ts';

/**
 * The text takes the lookup as an argument, because keys can be bound anew and a fixed string
 * would go on naming the old ones.
 */
type Tell = (key: (action: Action) => string) => readonly (readonly [head: string, text: string])[];

const told: Tell = (key) => [
  [
    'Куда идти',
    `Под круглой картой написано, чего от вас ждут, а жёлтая стрелка на её краю знает дорогу. Над кем ромбик, у того новости. Подойдите и нажмите ${key('use')} или просто щёлкните: так же открывают двери и сундуки. ${key('show')} показывает всё, что можно взять.`,
  ],
  [
    'Как драться',
    `Щёлкните по врагу, и вас от него не оттащить. ${key('pause')} останавливает время: враг ждёт с открытым ртом, а вы раздаёте приказы. ${key('next')} или портрет слева передаёт слово другому. Внизу умения: цифра, потом щелчок по цели. С ⇧ врага бьют всем столом.`,
  ],
  [
    'Если побили',
    'Припарка лежит внизу, в конце ряда. Кто упал, встанет после боя, с травмой на память. Если упали все, история вернётся к минуте перед дракой, и её можно рассказать иначе. Дойти до боя словами тоже считается.',
  ],
  [
    'После боя',
    `Плюс на портрете значит, что человек вырос и сам не знает куда. Подскажите ему: ${key('char')}. Что нашли, лежит в сумке: ${key('inv')}. Меч в сумке никого не бьёт, его надевают.`,
  ],
];

/** What to do here and how a fight goes, with the keys that the player has chosen. */
export function howTo(ui: UI): Panel {
  // Only the first key bound to an action is named; with none bound, an empty string goes to
  // keyLabel.
  const key = (action: Action) => ui.stage.words.say(keyLabel(ui.input.keys[action][0] ?? ''));
  return {
    title: 'Как тут живут',
    className: 'ember-how',
    // The chapters are put together when the body is asked for, not when howTo is called, so they
    // name the keys bound at that moment.
    body: () => make('div', '', ...told(key).flatMap(([head, text]) => [make('h3', '', head), make('p', '', text)])),
    actions: [
      { label: 'Понятно', act: () => {} },
      { label: 'Клавиши', stays: true, act: () => ui.menus.keys() },
    ],
    isRow: true,
  };
}
