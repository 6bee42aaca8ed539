import { type Random, shuffled } from '#lib/random.ts';
import type { Answer, Meeting, Page } from './talk.ts';
import { say } from './words.ts';

/** The right answer comes first; all of them hang on the walls of the shrine. */
const questions: readonly (readonly [question: string, right: string, wrong: string, wrong: string])[] = [
  ['Вы услышали сирену. Ваше первое действие?', 'Закрою форточку.', 'Заору.', 'Дам сирене в рыло.'],
  ['Куда надевают противогаз?', 'На лицо.', 'На бок.', 'На соседа. Покрепче.'],
  ['Дежурный неправ. Что это значит?', 'Что дежурит другой.', 'Что пора в зубы.', 'Что он пьян.'],
  ['Кто выходит из укрытия первым?', 'Самый любопытный.', 'Самый сильный.', 'Кого не жалко.'],
  ['Откуда жалит скорпион?', 'Сверху.', 'Снизу.', 'Откуда хочет.'],
  ['Заряд положен. На сколько шагов вы отходите?', 'На пять.', 'На два. Поглядеть охота.', 'Стою. Не боюсь.'],
];

const asked = 3;
const enough = 2;

/** Three questions about what hung on the walls; two right answers are enough. */
export function examination(random: Random, onEnd: (passed: boolean) => void): Meeting {
  let right = 0;
  const chosen = shuffled(random, questions).slice(0, asked);
  const pages: Record<string, Page> = {
    start: {
      says: 'СТОЯТЬ! ВЫПУСКНИК ОДИН! ОПОЗДАЛ НА 91 ГОД! ТРИ ВОПРОСА! ДВА ВЕРНЫХ, И ЖИВЁШЬ! ПОДСКАЗКИ ВИСЕЛИ НА СТЕНАХ!',
      answers: [{ text: 'Валяй, железяка.', to: 'question 0' }, { text: 'Пойду подучу.' }],
    },
    passed: {
      says: 'ГОДЕН! БЕРИ ЧТО ХОЧЕШЬ! 91 ГОД ЖДАЛ ХОТЬ ОДНОГО! ...ПРИХОДИ ЕЩЁ.',
      answers: [{ text: 'Вольно, старина.', act: () => onEnd(true) }],
    },
    failed: {
      says: 'НЕГОДЕН! КОМИССИЯ! РАЗОБРАТЬ ЕГО!',
      answers: [{ text: 'Ну, подходи. По одной.', act: () => onEnd(false) }],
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
