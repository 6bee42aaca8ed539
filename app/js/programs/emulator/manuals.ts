/*
 * Holds the printed help of nine cartridges in two languages, looked up by cartridge id. It is
 * text and nothing else: the buttons and codes themselves work in the cartridge classes, so a
 * change of controls there has to be repeated here by hand, in both languages. The ids are the
 * same ones under which the labels and the classes are registered. Some promises are checked by
 * the rules tests, such as the sound test numbers of `ringrush` and the secret sequence of
 * `bladeclash`, but these tests do not read the leaflets.
 */
import type { TextPair } from '#shell/texts.ts';

/** The leaflet of a cartridge: what the buttons do, and the code that a magazine printed. */
export interface Manual {
  /**
   * One pair for each line of the leaflet, Russian first and English second; a swapped pair still
   * fits the type, so the compiler would not notice. The leaflets have four to six lines and begin
   * with the arrows. Letters mean keys of the keyboard, not buttons of the pad: in `ringrush` the
   * key Z plays a sound, while its test sends the pad button `a` for the same thing. Cartridges
   * for two players name the keys of both.
   */
  buttons: readonly TextPair[];
  /**
   * What the cheat gives and, where there is one, the way to enter it by hand. It is not optional,
   * so a new leaflet needs a text here too. Sequences are told in pad buttons with the key added
   * in brackets, as in "B (key X)" or "Select (Backspace)". This matters in `bladeclash`, where
   * the pad's X is the key A, while "X: kick" among its buttons means the key X. Leaving out the
   * brackets would send the reader to the wrong keys.
   */
  code: TextPair;
}

/**
 * The type admits `undefined` because any string may be asked for, so a caller has to deal with an
 * id that has no leaflet. Numbers and orders in the texts must agree with the classes: `ringrush`
 * wants 28, 43, 71, 52 before 37, 58, 13, 42, and the second four open nothing when they are
 * played first. `bladeclash` wants X, left, Y, right, Z, left, X, Y. A slip in such a row makes a
 * code that the reader can't get to work.
 */
export const manuals: Readonly<Record<string, Manual | undefined>> = {
  tankyard: {
    buttons: [
      ['Стрелки: ехать', 'Arrows: drive'],
      ['Z или пробел: огонь', 'Z or Space: fire'],
      ['Enter: начать, пауза', 'Enter: start, pause'],
      [
        'Второй игрок: W A S D, огонь F. Если он молчит, танк ведёт приставка.',
        'Second player: W A S D, F fires. While he is silent, the console drives.',
      ],
      [
        'CONSTRUCTION: свой двор вместо первого. Z и X меняют клетку, Backspace очищает, Enter готово',
        'CONSTRUCTION: a yard of your own in place of the first. Z and X change a cell, Backspace clears, Enter is done',
      ],
    ],
    code: [
      'Следующий двор, тяжёлый танк и бетонный штаб. На заставке код открывает выбор двора.',
      'The next yard, a heavy tank, a concrete headquarters. On the title screen it opens the choice of yards.',
    ],
  },
  blockdash: {
    buttons: [
      ['Стрелки: идти, вниз: присесть', 'Arrows: walk, down: duck'],
      ['Z или пробел: прыжок', 'Z or Space: jump'],
      ['X: бежать, бросить заклёпку', 'X: run, throw a rivet'],
      ['Enter: начать, пауза', 'Enter: start, pause'],
    ],
    code: [
      'Продолжение с мира, где кончились жизни (или со следующего), огненная каска и звезда. Без каски и звезды: на заставке держать X и нажать Enter.',
      'Goes on in the world where the lives ran out, or in the next one, with the fiery helmet and a star. Without them: hold X on the title screen and press Enter.',
    ],
  },
  bladeclash: {
    buttons: [
      ['Стрелки: ходить, прыгать, приседать', 'Arrows: walk, jump, duck'],
      ['Z: удар рукой, вниз + Z: апперкот', 'Z: punch, down + Z: uppercut'],
      ['X: удар ногой, вниз + X: подсечка', 'X: kick, down + X: sweep'],
      ['C: блок. A: свой приём бойца', "C: block. A: the fighter's own move"],
      [
        'Когда судья кричит FINISH: два раза от противника, раз к нему, Z',
        'When they call FINISH: twice away from the other, once towards him, Z',
      ],
      [
        'Вдвоём у каждого одна кнопка, удар выбирают стрелкой, назад: блок. Первый: стрелки и пробел. Второй: W A S D и F.',
        'With two, each has one button, the arrow chooses the blow, back blocks. First: arrows and Space. Second: W A S D and F.',
      ],
    ],
    code: [
      'Добивание одной кнопкой A. В журнале печатали тайную последовательность на паде: X, влево, Y, вправо, Z, влево, X, Y (клавиши A, ←, S, →, D, ←, A, S).',
      'Finishing with the one key A. A magazine printed the secret sequence of pad buttons: X, left, Y, right, Z, left, X, Y (keys A, ←, S, →, D, ←, A, S).',
    ],
  },
  dropstack: {
    buttons: [
      ['Стрелки: двигать, вниз: быстрее', 'Arrows: move, down: faster'],
      ['Z, пробел или вверх: повернуть', 'Z, Space or up: turn'],
      ['X: уронить сразу', 'X: drop at once'],
      ['Enter: начать, пауза', 'Enter: start, pause'],
      [
        'На заставке влево и вправо: уровень. Из паузы к заставке: Backspace',
        'On the title screen left and right: level. From the pause to the title: Backspace',
      ],
    ],
    code: [
      'Режим сердца: пустой стакан и двойная скорость. На заставке: вверх, вверх, вниз, Select (Backspace).',
      'Heart mode: an empty shaft at double speed. On the title screen: up, up, down, Select (Backspace).',
    ],
  },
  ringrush: {
    buttons: [
      ['Стрелки: бежать, вниз на бегу: клубок', 'Arrows: run, down while running: roll up'],
      ['Z, X или C: прыжок', 'Z, X or C: jump'],
      ['Вниз + Z несколько раз: рывок с места', 'Down + Z a few times: a flying start'],
      ['Семь изумрудов и 50 колец: A', 'Seven emeralds and 50 rings: A'],
    ],
    code: [
      'Семь изумрудов и Супер Зефро. В журнале печатали числа для SOUND TEST: 28, 43, 71, 52 открывают выбор зоны, за ними 37, 58, 13, 42 дают изумруды. Влево и вправо меняют число на 1, A и S на 10, Z играет звук.',
      'Seven emeralds and Super Zephro. A magazine printed numbers for the SOUND TEST: 28, 43, 71, 52 open the choice of zones, then 37, 58, 13, 42 give the emeralds. Left and right change the number by 1, A and S by 10, Z plays the sound.',
    ],
  },
  islehop: {
    buttons: [
      ['Стрелки: ехать, на карте выбирать остров', 'Arrows: ride, on the map choose an island'],
      ['Z: прыжок, держать в воздухе: парить на плаще', 'Z: jump, hold in the air: glide on the cape'],
      ['X: язык хамелеона, держать: быстрее', "X: the chameleon's tongue, hold: faster"],
      ['A: спрыгнуть с хамелеона, даже в воздухе', 'A: leap off the chameleon, even in the air'],
    ],
    code: [
      'Открывает все острова и возвращает хамелеона и плащ.',
      'Opens all islands and brings back the chameleon and the cape.',
    ],
  },
  jungleguns: {
    buttons: [
      ['Стрелки: бежать и целиться, вниз: лечь', 'Arrows: run and aim, down: lie down'],
      ['Z: прыжок, вниз + Z: спрыгнуть с уступа', 'Z: jump, down + Z: drop off a ledge'],
      ['X: огонь, можно держать', 'X: fire, may be held'],
      ['Подстрелите капсулу, и упадёт оружие', 'Shoot a capsule and a weapon falls'],
      [
        'Вдвоём ружья стреляют сами. Первый: стрелки и Z. Второй: W A S D, прыжок F.',
        'With two, the guns fire by themselves. First: arrows and Z. Second: W A S D, F jumps.',
      ],
    ],
    code: [
      'Тридцать жизней, веерное ружьё и следующий фронт. На заставке: вверх, вверх, вниз, влево, влево, вправо, B (клавиша X).',
      'Thirty lives, the spread gun and the next front. On the title screen: up, up, down, left, left, right, B (key X).',
    ],
  },
  acornduo: {
    buttons: [
      ['Стрелки: ходить', 'Arrows: walk'],
      ['Z: прыжок', 'Z: jump'],
      ['X: поднять ящик или Раскеля, ещё раз: бросить', 'X: lift a crate or Raskel, again: throw'],
      ['Вниз с ящиком: спрятаться под ним', 'Down with a crate: hide under it'],
      ['Вниз + X с яблоком: съесть', 'Down + X with an apple: eat it'],
      [
        'Второй игрок, Раскель: A и D идти, F прыжок, S толкнуть плечом. Если он молчит, Раскель идёт за Чирой.',
        'Second player, Raskel: A and D walk, F jumps, S barges. While he is silent, Raskel follows Chira.',
      ],
    ],
    code: [
      'Командный бросок и шмель Физвинг, с которым ничего не страшно. Открывается и сам, если бросить Раскеля.',
      'The team throw, and Fizzwing the bumblebee, with whom nothing hurts. It also opens by itself when Raskel is thrown.',
    ],
  },
  inkpanel: {
    buttons: [
      ['Стрелки: ходить, вверх: прыжок', 'Arrows: walk, up: jump'],
      ['Z: удары, третий подряд бросает', 'Z: blows, the third in a row throws'],
      ['X: удар ногой. C: блок', 'X: kick. C: block'],
      [
        'A: бумажный самолёт из своей же страницы, стоит немного здоровья',
        'A: a paper plane made of his own page, costs a little health',
      ],
      ['Панель чиста: идите к правому краю', 'The panel is clear: walk to its right edge'],
    ],
    code: [
      'Следующая страница комикса. В журнале печатали порядок для JUKEBOX: 14, 3, 18, 7, каждый номер играть кнопкой Z. Тогда на обложке появится выбор страницы.',
      'The next page of the comic. A magazine printed an order for the JUKEBOX: 14, 3, 18, 7, each played with Z. Then the cover offers a choice of pages.',
    ],
  },
};
