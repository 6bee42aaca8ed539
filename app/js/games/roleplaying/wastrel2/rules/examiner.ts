import { type Random, shuffled } from '#lib/random.ts';
import type { Answer, Meeting, Page } from './talk.ts';
import { say } from './words.ts';

/** The right answer comes first; all of them hang on the walls of the shrine. */
const questions: readonly (readonly [question: string, right: string, wrong: string, wrong: string])[] = [
  ['Вы услышали сирену. Ваше первое действие?', 'Закрою форточку.', 'Начну бояться.', 'Найду сирену и выключу.'],
  ['Куда надевают противогаз?', 'На лицо.', 'На товарища Крюкова.', 'На голову соседа, предварительно уведомив.'],
  ['Дежурный неправ. Что это значит?', 'Что дежурит другой.', 'Что пора писать жалобу.', 'Что дежурный устал.'],
  ['Кто выходит из укрытия первым?', 'Самый любопытный.', 'Дежурный, у него ключ.', 'Никто. Внутри теплее.'],
  ['Откуда жалит скорпион?', 'Сверху.', 'Снизу.', 'Исподтишка.'],
  ['Заряд положен. На сколько шагов вы отходите?', 'На пять.', 'На два, чтобы было видно.', 'Стою рядом и слежу.'],
];

const asked = 3;
const enough = 2;

/** Three questions about what hung on the walls; two right answers are enough. */
export function examination(random: Random, onEnd: (passed: boolean) => void): Meeting {
  let right = 0;
  const chosen = shuffled(random, questions).slice(0, asked);
  const pages: Record<string, Page> = {
    start: {
      says: 'АТТЕСТАТОР ПРИВЕТСТВУЕТ ВЫПУСКНИКА. ГРУППА: 1 ЧЕЛ. ОПОЗДАНИЕ: 91 ГОД 4 МЕС. ВОПРОСОВ: ТРИ. ДОСТАТОЧНО ДВУХ ВЕРНЫХ ОТВЕТОВ. ПОДСКАЗКИ ВИСЕЛИ НА СТЕНАХ.',
      answers: [{ text: 'Начинайте.', to: 'question 0' }, { text: 'Мне нужно повторить.' }],
    },
    passed: {
      says: 'АТТЕСТОВАН. СКЛАД ОТКРЫТ. КОМИССИЯ АПЛОДИРУЕТ ОДНОЙ РУКОЙ: ВТОРАЯ НЕ ПРЕДУСМОТРЕНА.',
      answers: [{ text: 'Служу форточке.', act: () => onEnd(true) }],
    },
    failed: {
      says: 'НЕ АТТЕСТОВАН. НАЗНАЧЕНА ПЕРЕСДАЧА ПРАКТИЧЕСКОЙ ЧАСТИ. КОМИССИЯ, ПРИСТУПАЙТЕ.',
      answers: [{ text: 'А можно устно?..', act: () => onEnd(false) }],
    },
  };
  const follow = (index: number) => (index < asked ? `question ${index}` : right >= enough ? 'passed' : 'failed');
  chosen.forEach(([question, ...options], index) => {
    const answers = shuffled(random, options).map((text): Answer => {
      const answer: Answer = {
        text,
        act: () => {
          if (text === options[0]) right++;
          answer.to = follow(index + 1);
        },
      };
      return answer;
    });
    pages[`question ${index}`] = { says: say`ВОПРОС ${index + 1}. ${say(question).toUpperCase()}`, answers };
  });
  return { name: 'Аттестатор АТ-1', portrait: 'examiner', start: 'start', pages };
}
