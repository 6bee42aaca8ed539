import type { TextPair } from '#shell/texts.ts';

/** What stands around the story; `{0}` is a number. */
export const t = {
  window: ['Blightrun - Cindervale (Текстовый квест)', 'Blightrun - Cindervale (Text Quest)'],
  answer: ['Ответ', 'Answer'],
  howToPlay: [
    'Выбирают цифрой или мышью. Можно и написать: Зона отвечает. F3 вернёт к последней точке, F6 напомнит, куда шли.',
    'Choose by number or with the mouse. You may also write: the zone answers. F3 takes you back to the last checkpoint, F6 reminds you where you were going.',
  ],
  noGoal: ['Цель: начать.', 'Goal: begin.'],
  dose: ['РАД {0}', 'RAD {0}'],
  moves: ['ХОД {0}', 'MOVE {0}'],
  newGame: ['Новая игра', 'New game'],
  goOnHere: ['Продолжить, где остановились', 'Continue where you left off'],
  goOn: ['Продолжить с контрольной точки', 'Continue from the checkpoint'],
  codex: ['Журнал концовок', 'Register of endings'],
  opening: [
    ['Текстовая альфа 0.98. Та же зона, но буквами.', 'Text alpha 0.98. The same zone, but in letters.'],
    [
      'Отвечайте номером. Можно мышью. Можно подумать, время есть: обед.',
      'Answer with a number. The mouse will do, too. You may think it over, there is time: it is lunchtime.',
    ],
  ],
  saved: ['контрольная точка', 'checkpoint'],
  found: ['Концовок в журнале: {0} из {1}', 'Endings in the register: {0} of {1}'],
  stillThere: ['Ты ещё там?', 'Are you still there?'],
  toCheckpoint: ['Вернуться к последней контрольной точке', 'Go back to the last checkpoint'],
  openCodex: ['Открыть журнал концовок', 'Open the register of endings'],
  again: ['Начать заново', 'Begin again'],
  notSaved: [
    'Путь не записался: на диске нет места. Пока открыто окно, он помнится.',
    'Your way was not saved: there is no room on the disk. It is remembered as long as the window is open.',
  ],
  noCheckpoint: ['Контрольных точек пока нет. Начните новую игру.', 'There are no checkpoints yet. Begin a new game.'],
  loaded: ['*** ЗАГРУЖЕНА КОНТРОЛЬНАЯ ТОЧКА ***', '*** CHECKPOINT LOADED ***'],
  unknown: ['запись не найдена', 'no entry found'],
  codexHead: ['ЖУРНАЛ КОНЦОВОК. Открыто {0} из {1}', 'REGISTER OF ENDINGS. Found: {0} of {1}'],
  reallyNew: [
    'Начать новую игру? Сохранённая контрольная точка будет потеряна.',
    'Begin a new game? The saved checkpoint will be lost.',
  ],
  reallyRestart: [
    'Начать игру сначала? Весь путь до этого места придётся пройти заново.',
    'Begin from the beginning? You will have to walk the whole way here again.',
  ],
  yesAgain: ['Да, начать сначала', 'Yes, from the beginning'],
  no: ['Нет', 'No'],
  noGoOn: ['Нет, играть дальше', 'No, play on'],
} as const satisfies Record<string, TextPair | readonly TextPair[]>;
