import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'resonant',
    title: 'Resonant',
    icon,
    size: [800, 600],
    load: async () => (await import('./resonant-app.ts')).Game,
    developer: 'Ostler',
    genre: ['Боевик', 'Action'],
    about: [
      'Институт, ночная смена, и никто не записал, какую кнопку нажали. Вы лаборант, вы вышли за чаем на четыре минуты.\nБесплатная демоверсия: коридор, лифт, чайник и то, что осталось от сектора C. Кто только за чаем, управится за четыре минуты. Остальные открывают шкафы.',
      'An institute, a night shift, and nobody wrote down which button was pressed. You are the lab assistant, and you went for tea, for four minutes.\nA free demo: a corridor, a lift, a kettle, and what is left of Sector C. Whoever only wants tea needs four minutes. Everybody else opens cupboards.',
    ],
    shots: [
      ['Коридор «Б». Лампа мигает по расписанию.', 'Corridor B. The lamp blinks to schedule.'],
      ['Склад образцов. Ничего не трогать. Особенно это.', 'The sample store. Touch nothing. Least of all this.'],
      ['Лифт приедет. Вопрос, с кем.', 'The lift will come. The question is with whom.'],
      ['Сектор C. Свет вышел раньше вас.', 'Sector C. The light left before you did.'],
    ],
    sizeKB: 14_200,
    cdDemo: true,
  });
