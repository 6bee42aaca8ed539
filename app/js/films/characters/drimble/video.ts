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
  comments: [
    comment('vika_tantsuet', '31.12.1999', 'Шестнадцать секунд.'),
    answer('lera_ne_tantsuyu', '31.12.1999', 'Зато говорю.'),
    comment('dnevnik_kolodtsa', '31.12.1999', 'Это крышка от нашего колодца, верните, туда кот падает!!!'),
  ],
  load: async () => (await import('./film.ts')).film,
};
