/*
 * Gives the catalogue entry of one film as plain data, with the Russian texts at the top level and
 * under notes, and their English counterparts under english. Tags and viewer comments have Russian
 * text only. The film itself is not part of the data and comes through load.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

export const video: VideoEntry = {
  id: 'driMbL3ring',
  title: 'Алло, бюро находок?',
  description:
    'Лера позвонила по телефону, мы сняли. Лера говорит, что у неё роль больше, чем у Вики. Секундомер говорит, что нет.',
  tags: ['телефон', 'кольцо', 'находка', 'двор', 'воробей', 'киноклуб', 'девятый в'],
  channel: 'kinoklub9v',
  category: 'humour',
  added: '31.12.1999',
  duration: 16,
  favorited: 518,
  views: 7742,
  rating: { average: 4.5, count: 231 },
  sound: 'Алло, бюро находок.mp3',
  stills: [8.25, 1.7, 13.8],
  notes: {
    mood: '☎️',
    line: 'Короткий звонок. <strong>Слышно только одну сторону</strong>, вторую вы додумаете сами.',
    end: 'Положила трубку. Кольцо осталось, воробей нет.',
    draft:
      'В бюро находок.\nПредмет подтверждаю: круглый, внутри пусто, сквозь него виден двор. Хозяину лучше приходить в перчатках.\nОчевидец',
  },
  english: {
    title: 'Hello, lost property?',
    description:
      'Lera made a phone call, we filmed it. Lera says that her part is bigger than Vika’s. The stopwatch says no.',
    line: 'A short call. <strong>You hear one end only</strong>, the other you will make up yourself.',
    end: 'She hung up. The ring has stayed, the sparrow has not.',
    draft:
      'To the lost property office.\nI confirm the item: round, empty inside, one can see the yard through it. The owner had better come in gloves.\nAn eyewitness',
  },
  comments: [
    comment('vika_tantsuet', '31.12.1999', 'Шестнадцать секунд.'),
    answer('lera_ne_tantsuyu', '31.12.1999', 'Зато говорю.'),
    comment('dnevnik_kolodtsa', '31.12.1999', 'Это крышка от нашего колодца, верните, туда кот падает!!!'),
  ],
  // The import runs only when load is called, so listing this entry does not pull in the film's
  // code. A module is evaluated once, so a second call yields the same film object.
  load: async () => (await import('./film.ts')).film,
};
