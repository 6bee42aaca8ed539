/*
 * Describes the video for whatever lists or plays it: texts in Russian and English, figures,
 * viewers' comments and a way to load the film. Only two helpers and a type are imported at once;
 * the film with its script and meshes comes in when load is called.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The duration repeats DURATION from script.ts by hand, so the two must change together. `line`
 * carries markup and `draft` line breaks, in both languages, which a new translation has to keep.
 * Among the comments each answer stands right after the one it replies to, and the dates never run
 * backwards.
 */
export const video: VideoEntry = {
  id: 'fD3VernBard',
  title: 'Фёдор смотрит рыцаря и барда',
  description:
    'Рыцарь говорит, бард поёт. Рыцарь кричит, бард поёт громче. Я судил честно и немного вмешался. Лютня, если что, у меня, пусть заберут.',
  tags: ['Фёдор смотрит', 'рыцарь', 'бард', 'лютня', 'замок'],
  channel: 'fedor_smotrit',
  category: 'games',
  added: '21.12.1999',
  duration: 18,
  favorited: 518,
  views: 8077,
  rating: { average: 4.6, count: 244 },
  sound: 'Фёдор смотрит рыцаря и барда.mp3',
  stills: [9.1, 7.5, 16.7],
  notes: {
    mood: '🎻',
    line: 'Двенадцать куплетов подряд. На тринадцатом <strong>бард</strong> сделал паузу, и не по своей воле.',
    end: 'Верните барда. Присоединяюсь. Без него в зале слышно, как капает.',
    draft:
      'Уважаемый Фёдор!\nПрошу впредь формулировать пожелания осторожнее. У меня над столом люстра.\nС уважением, зритель',
  },
  english: {
    title: 'Fyodor watches a knight and a bard',
    description:
      'The knight talks, the bard sings. The knight shouts, the bard sings louder. I judged fairly and interfered a little. The lute, by the way, is at my place, they can come and get it.',
    line: 'Twelve verses in a row. In the thirteenth the <strong>bard</strong> made a pause, and not of his own free will.',
    end: 'Give us back the bard. I second that. Without him one can hear the dungeon drip.',
    draft:
      'Dear Fyodor,\nPlease word your wishes more carefully in future. There is a chandelier over my desk.\nRespectfully, a viewer',
  },
  comments: [
    comment('masha_u_okna', '21.12.1999', 'Я одна была за барда с самого начала. Где ваши плюсики теперь?'),
    answer('svetlana_d', '21.12.1999', 'Маша, мы просили рояль. Рояль он бы обыграл.'),
    comment('prof_lomov', '21.12.1999', 'Тринадцатый куплет, судя по ритму, был о погоде.'),
    comment(
      'kapitan_tapok',
      '22.12.1999',
      'Написал жалобу в ЖЭК: «Верните барда». Ответили, что барды у них по вторникам, талоны с восьми.',
    ),
    comment(
      'fedor_smotrit',
      '23.12.1999',
      'Лютню никто не забрал. Играю потихоньку. Знаю один аккорд, соседи тоже его уже знают.',
    ),
    answer('kolyan99', '23.12.1999', 'Уберите Фёдора'),
    comment('zoo_vahta', '24.12.1999', 'Графу понравилось. Трубит в той же тональности.'),
  ],
  // The dynamic import keeps film.ts out of the modules loaded with this entry; later calls get
  // the same module and so the same film object.
  load: async () => (await import('./film.ts')).film,
};
