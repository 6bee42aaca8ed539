/*
 * Sets up five questions in a row of rooms, walked from column 10 down to column 2, and judges the
 * answers. The builder lays out what each task needs and locks a door behind it; a single script,
 * running from the start of the map, waits for one condition after another and opens the matching
 * `answer` door. The script tests rectangles and tags, not the plates themselves, so layout and
 * conditions have to be changed together.
 */
import type { Legend } from '../../rules/records.ts';
import { area, type Build, goal, hint, inArea, say } from '../util.ts';

/**
 * No `room` is given, so each of the letters below is closed off from the others.
 */
const room = { t: 'dominion_floor', w: 'dominion_wall', c: 4, ct: 'dominion', walled: true } as const;
/**
 * Four entries are alike but cannot be merged into one letter: `between` puts up walls just where
 * letters differ.
 */
export const letters: Readonly<Record<string, Partial<Legend>>> = {
  r: { ...room },
  v: { ...room },
  w: { ...room },
  y: { ...room },
  z: { ...room, t: 'carpet' },
};

/** An examination in agreement: everything that one has ever done with things, a question each. */
export function examination(b: Build): void {
  const blue = { col: [0.45, 0.7, 1] as const };
  // The middle column of a room and its question, two columns apart: column = 12 - 2 × number.
  for (const [c, number] of [
    [10, 1],
    [8, 2],
    [6, 3],
    [4, 4],
    [2, 5],
  ] as const) {
    b.lamp(c, 3.4, 3.5, blue).sign(`ВОПРОС ${number}`, c, 2, 'n', { y: 2.8, w: 1.8, h: 0.5, glow: true });
    // The first four doors stand on the left edge of their room: for column 10 that is the line at
    // column 9. The fifth leads out through another wall and is placed at the end of the chain
    // below.
    if (number < 5)
      b.door(c - 1, 3, 'w', {
        tag: `answer ${number}`,
        type: 'slide',
        locked: true,
        at: 2,
        says: ['Ответ неполный. Мы подождём.', 'The answer is incomplete. We can wait.'],
      });
  }
  // The plates only show where to put things. The script's rectangles reach 0.2 m further on each
  // side: the first plate spans x 37.4 to 39.4, its rectangle 37.2 to 39.6. In the third room one
  // fire burns already and the pyre 'exam' waits to be lit from it. Both lie about 5.7 m from the
  // woodpile's centre, within its reach of 6.
  b.unlisted(9.5, 4, 's')
    // 1: higher
    .block(9.6, 3.5, 2, 2, 0.06, 'hazard')
    .prop('barrel', 10.6, 2.4, { tag: 'answer' })
    .prop('barrel', 10.6, 4.6, { tag: 'answer' })
    .prop('barrel', 10.2, 4.7)
    .prop('stool', 9.3, 2.3)
    // 2: heavier
    .block(7.6, 3.5, 2.4, 2.4, 0.06, 'hazard')
    .prop('washer', 8.6, 2.4, { tag: 'weight 1' })
    .prop('washer', 8.6, 4.6, { tag: 'weight 2' })
    .prop('radiator', 7.3, 4.7, { tag: 'weight 3' })
    .prop('radiator', 7.3, 2.3, { tag: 'weight 4' })
    .prop('box', 8.2, 4.7)
    // 3: hotter
    .decor('campfire', 5.5, 2.5)
    .hazard('exam fire', 'fire', 5.38, 2.38, 5.62, 2.62, 0, 1.1)
    .lamp(5.5, 2.6, 1.4, { bare: true, reach: 8, col: [1, 0.6, 0.28] })
    .woodpile(6.5, 3.5, 6)
    .pyre('exam', 5.5, 4.5)
    .prop('books', 6.6, 2.4, { tag: 'paper 1' })
    .prop('books', 6.6, 4.6, { tag: 'paper 2' })
    .prop('chair', 6.3, 4.6)
    .prop('stool', 6.7, 3.2, { tag: 'paper 3' })
    // 4: louder
    .prop('bucket', 4.6, 2.4, { tag: 'noise' })
    .prop('barrel', 4.6, 4.6, { tag: 'noise' })
    .prop('radiator', 3.3, 4.7)
    .prop('bottle', 3.3, 2.3)
    // 5: nothing at all
    .prop('stool', 2, 3.5)
    .decor('ficus', 1.25, 2.25)
    .decor('ficus', 2.75, 2.25)
    .door(2, 5, 'n', { tag: 'answer 5', type: 'slide', locked: true, use: false, at: 2 })
    .lamp(2, 5.5, 3, blue);

  // Conditions that the player could meet by accident are tied to a place. The scales want 100 on
  // the plate and the player off it, so standing there cannot complete the answer, and a loud
  // noise counts only while the player is in the fourth room, columns 3 to 5. The game is saved
  // after the second, fourth and fifth doors open, so a return to a save can repeat the first
  // question or the third.
  b.script(
    'examination',
    ['start'],
    [
      ['music', 'reactor'],
      goal('Сдать экзамен на согласие', 'Pass the examination in agreement'),
      ['wait', 1.5],
      say(
        'concord',
        'Пять вопросов, чтобы узнать вас ближе! Первый: что для вас высоко?',
        'Five questions, to know you better! The first: what do you look up to?',
        4.4,
      ),
      hint('Две бочки друг на друга, на жёлтую площадку.', 'Two barrels on top of each other, on the yellow plate.', 6),
      ['until', ['tower', ...area(9.3, 3.2, 9.9, 3.8), 1.7]],
      ['sound', 'ding'],
      ['open', 'answer 1'],
      say(
        'concord',
        'Прекрасный ответ! Второй: что у вас на сердце? Мы взвесим.',
        'A lovely answer! The second: what weighs on your heart? We have scales.',
        4.4,
      ),
      goal('Сто килограммов на площадку. Вы не в счёт', 'A hundred kilos on the plate. You do not count'),
      ['until', ['all', ['weight', ...area(7.25, 3.15, 7.95, 3.85), 100], ['not', inArea(7.25, 3.15, 7.95, 3.85)]]],
      ['sound', 'ding'],
      ['open', 'answer 2'],
      ['save'],
      say(
        'concord',
        'Так много! Третий: что в вас не горит?',
        'So much! The third: what is there in you that does not burn?',
        3.6,
      ),
      goal('Проверить. Зажечь второй костёр', 'Find out. Light the second fire'),
      ['until', ['lit', 'exam']],
      ['sound', 'ding'],
      ['open', 'answer 3'],
      say(
        'concord',
        'Горит всё. Спасибо за откровенность! Четвёртый: умеете ли вы повышать голос?',
        'It all burns. Thank you for being open! The fourth: are you able to raise your voice?',
        5,
      ),
      goal('Бросить что-нибудь с чувством', 'Throw something, with feeling'),
      ['until', ['all', ['loud', 10], inArea(3, 2, 5, 5)]],
      ['sound', 'ding'],
      ['open', 'answer 4'],
      ['save'],
      say(
        'concord',
        'Вас услышали. И записали. Пятый вопрос.',
        'You have been heard. And recorded. The fifth question.',
        3.6,
      ),
      ['until', inArea(1, 2, 3, 5)],
      goal('Присесть на дорожку', 'Sit for a moment before the journey'),
      say(
        'kira',
        'Это не вопрос. Это перед дорогой. Сядь со мной.',
        "That isn't a question. That's for the road. Sit with me.",
        4,
      ),
      ['until', ['hush', 5]],
      ['open', 'answer 5'],
      ['save'],
      say('kira', 'Всё. Пора.', "That's it. Time.", 2),
      goal('Через приёмную к ядру', 'Through the reception to the core'),
    ],
  );
}
