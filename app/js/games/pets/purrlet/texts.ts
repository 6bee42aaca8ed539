/*
 * Holds the wording for the cat as one flat table, with the Russian text first and the English
 * second in each pair. The dotted keys fall into groups: messages, the tray line, states, and menu
 * entries with the modes among them.
 */
import type { TextPair } from '#shell/texts.ts';

/**
 * The order within a pair carries the language, so swapping the two would show the wrong one.
 * Since the keys are plain strings to the compiler, a mistyped key is not caught here. The four
 * after "purrlet.mode." end in the same names as the modes in settings.ts, so a new mode needs its
 * line too. Both halves of the tray line must keep {0}, {1} and {2}, and the <br> in runMsg is
 * markup, not text.
 */
export const texts: Record<string, TextPair> = {
  'purrlet.title': ['Кот Purrlet', 'Purrlet the Cat'],
  'purrlet.sleepMsg': [
    'Кот ушёл в корзинку. Запустите программу ещё раз, и он сделает вид, что сам собирался вернуться.',
    'The cat has gone to its basket. Run the program again, and it will act as if it had meant to come back anyway.',
  ],
  'purrlet.runMsg': [
    'Кот на рабочем столе.<br>Щелчок: погладить. Двойной щелчок: корзинка. Правая кнопка: меню.<br>Мышь он не отдаст.',
    'The cat is on the desktop.<br>Click: pet it. Double-click: its basket. Right-click: menu.<br>It will not give the mouse back.',
  ],
  'purrlet.tray': [
    'Purrlet 98 ({0}) — {1} (ЛКМ: {2}, ПКМ: меню)',
    'Purrlet 98 ({0}) — {1} (Click: {2}, Right-click: menu)',
  ],
  'purrlet.toPet': ['погладить', 'pet'],
  'purrlet.toPraise': ['похвалить', 'praise'],

  'purrlet.state.sitting': ['сидит', 'sitting'],
  'purrlet.state.running': ['бежит', 'running'],
  'purrlet.state.crouching': ['целится', 'taking aim'],
  'purrlet.state.pouncing': ['прыгает', 'pouncing'],
  'purrlet.state.playing': ['играет', 'playing'],
  'purrlet.state.sleeping': ['спит', 'asleep'],
  'purrlet.state.purring': ['мурлычет', 'purring'],
  'purrlet.state.washing': ['умывается', 'washing'],
  'purrlet.state.yawning': ['зевает', 'yawning'],
  'purrlet.state.scratching': ['точит когти', 'sharpening its claws'],
  'purrlet.state.alert': ['насторожился', 'on the alert'],
  'purrlet.state.falling': ['падает', 'falling'],
  'purrlet.state.dragging': ['на руках', 'being carried'],
  'purrlet.state.off': ['в корзинке', 'in the basket'],

  'purrlet.pet': ['Погладить', 'Pet'],
  'purrlet.praise': ['Похвалить', 'Praise'],
  'purrlet.yarn': ['Бросить клубок', 'Throw a ball of yarn'],
  'purrlet.mode.chase': ['Гоняться за мышью', 'Chase the mouse'],
  'purrlet.mode.runaway': ['Убегать от мыши', 'Run from the mouse'],
  'purrlet.mode.wander': ['Гулять самому по себе', 'Walk by itself'],
  'purrlet.mode.pinnet': ['Сидеть с помощником', 'Keep the assistant company'],
  'purrlet.coat': ['Шубка', 'Coat'],
  'purrlet.pawprints': ['Оставлять следы', 'Leave paw prints'],
  'purrlet.sound': ['Мяукать и мурлыкать', 'Meow and purr'],
  'purrlet.basket': ['Корзинка...', 'Basket...'],
  'purrlet.home': ['Отправить в корзинку', 'Send to its basket'],
};
