import type { Panels } from '#kits/games/panels.ts';
import type { Words } from '#kits/games/words.ts';

/** A question over the game's own menus. */
export interface Asked {
  text: string;
  answers: readonly { text: string; act(): void }[];
  /** The answer that Enter gives. */
  enter: number;
  /** What Escape answers. */
  escape(): void;
}

/** What the bookmark has to say and to ask, for games that draw their menus: `show` puts it on the picture. */
export const questions = (words: Words, show: (asked: Asked) => void): Pick<Panels, 'message' | 'question'> => ({
  message: (text) =>
    new Promise((resolve) => {
      const escape = () => resolve();
      show({ text: words.say(text), answers: [{ text: 'Понятно', act: escape }], enter: 0, escape });
    }),
  question: (text, { enter = 0 } = {}) =>
    new Promise((resolve) => {
      const answers = [
        { text: 'Да', act: () => resolve(true) },
        { text: 'Нет', act: () => resolve(false) },
      ];
      show({ text: words.say(text), answers, enter, escape: () => resolve(false) });
    }),
});
