/*
 * Builds the help panel: the current goal, if there is one, and then four fixed passages. The
 * passages come from a function and not a plain table, so that key names are filled in when the
 * panel is made and follow the player's own bindings.
 */
import { keyLabel } from '#kits/games/key-label.ts';
import type { Panel } from '#kits/games/panels.ts';
import type { Game } from '../rules/game.ts';
import { subst } from '../rules/story.ts';
import { QUESTS } from '../story/index.ts';
import type { Action, UI } from '../ui.ts';
import { make } from './parts.ts';

type Tell = (key: (action: Action) => string) => readonly (readonly [head: string, text: string])[];

const told: Tell = (key) => [
  [
    'На берегу',
    `Щёлкните по мостовой, и вы пойдёте. По человеку — заговорите, по двери или сундуку — откроете. ${key('use')} делает то же с тем, что ближе всего. Правая кнопка поворачивает город, колесо приближает. У кого имя золотое, того вы ещё не слушали, а зря. Зелёные ворота ведут на другую улицу. Что обещано, записано в журнале: ${key('journal')}, а где вы стоите, помнит карта: ${key('map')}.`,
  ],
  [
    'В бою',
    `Сначала всё замирает: выберите, кого бить, щелчком, и нажмите ${key('pause')}. Дальше каждый бьёт раз в три секунды, бросает кубик на двадцать и надеется. Особые удары и пузырьки лежат внизу, под цифрами: приказ ждёт своей очереди. ${key('next')} даёт слово другому из отряда, остальные дерутся сами.`,
  ],
  [
    'Замах',
    'Над кем написано «ЗАМАХ!», тот сейчас уложит любого. Отойдите на три шага или сбейте его особым ударом. Обычный его не собьёт, многие проверяли.',
  ],
  [
    'После боя',
    `Кто упал, встанет, когда стихнет. ${key('rest')} — отдохнуть, если рядом нет врагов: здоровье и Сила вернутся. Плюс на портрете значит, что пора расти. Если легли все, история вернётся туда, где вы ещё стояли.`,
  ],
];

/** What was written down last and is not done yet. */
export function goalOf(game: Game): string | undefined {
  // Searches from the newest entry back and skips quests whose present stage is among their ends.
  // A quest with no stage recorded counts as being at 0.
  const open = game.journal.findLast(({ q }) => !QUESTS[q]?.end.includes(game.quests[q] ?? 0));
  // The text belongs to the stage noted in that entry, not to the one the quest has reached since.
  const goal = open && QUESTS[open.q]?.s[open.s];
  return goal && subst(game, goal);
}

/** What to do now, and how a fight goes, with the keys that the player has chosen. */
export function howTo(ui: UI): Panel {
  // An action may have several keys; only the first is named.
  const key = (action: Action) => ui.stage.words.say(keyLabel(ui.input.keys[action][0] ?? ''));
  // The goal is left out until there is a hero.
  const goal = ui.game?.player && goalOf(ui.game);
  const parts = [...(goal ? [['Последняя запись', goal] as const] : []), ...told(key)];
  return {
    title: 'Как тут живут',
    className: 'orb-how',
    // Each pair becomes a heading and a paragraph, flattened into one run of children.
    body: () => make('div', '', ...parts.flatMap(([head, text]) => [make('h3', '', head), make('p', '', text)])),
    actions: [
      { label: 'Понятно', act: () => {} },
      { label: 'Клавиши', stays: true, act: () => ui.menus.keys() },
    ],
    isRow: true,
  };
}
