/*
 * Describes the film as an entry among videos: Russian texts with an English set beside them,
 * figures, stills and the viewers' talk. Nothing here draws or sounds; the film itself is fetched
 * when `load` is called. The comments form one flat list, and an `answer` does not say which
 * comment it belongs to, so the order of the rows is what holds a thread together.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * `duration` repeats the 30 of script.ts by hand, so a longer film needs both changed, and `sound`
 * repeats the Russian title as a file name. Read as seconds, the `stills` fall into the knight's
 * first shout, the bard's louder verse and the time after the landing. `english` covers the title,
 * the description and three of the notes; mood, tags and comments are given once.
 */
export const video: VideoEntry = {
  id: 'hBrn23Tixo0',
  title: 'Рыцарь и бард крадутся мимо босса',
  description:
    'Манифест, пункт 1: музыка в кадре должна кому-то мешать. Пункт 2: потолок есть у каждого. Пункт 3: потолок не наш. Студия «Двадцать три кадра».',
  tags: ['рыцарь', 'бард', 'замок', 'босс', 'лютня', 'тишина'],
  channel: 'dvadtsat_tri',
  category: 'games',
  added: '20.12.1999',
  duration: 30,
  favorited: 2911,
  views: 40230,
  rating: { average: 4.8, count: 1102 },
  sound: 'Рыцарь и бард крадутся мимо босса.mp3',
  stills: [12.6, 14.8, 24.4],
  notes: {
    mood: '🤫',
    line: 'Смотрите с <strong>тихим</strong> звуком. Я не шучу: у вас тоже есть потолок.',
    end: 'Четырнадцатый куплет лучший. Потому что шёпотом.',
    draft:
      'Уважаемый бард!\nОзнакомился с куплетами 9–14. Прошу прислать первые восемь почтой, обычной, не голосом.\nС уважением, зритель',
  },
  english: {
    title: 'A knight and a bard sneak past the boss',
    description:
      'Manifesto, point 1: music in a film must disturb somebody. Point 2: everybody has a ceiling. Point 3: the ceiling is not ours. Studio “Twenty-Three Frames”.',
    line: 'Watch it with the sound <strong>low</strong>. I am not joking: you have a ceiling, too.',
    end: 'The fourteenth verse is the best. Because it is whispered.',
    draft:
      'Dear bard,\nI have taken note of verses 9 to 14. Please send the first eight by post. Ordinary post, not by voice.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'bard_lyutnya',
      '20.12.1999',
      'Добры люди! Дописывайте куплеты! Размер простой: «Крадёмся мы тихо, никто нас не слышит».',
    ),
    answer('ne_rifma', '20.12.1999', 'Латает нас лихо / сосед наш по крыше'),
    answer(
      'slesar_poet',
      '20.12.1999',
      'Ключом на двенадцать / стучу я по трубам, / прошу не ругаться, / я родом из клуба',
    ),
    answer('tanya_m_17', '21.12.1999', 'Он спит за стеною / и даже не знает, / что рядом со мною / весна наступает'),
    answer('bard_lyutnya', '21.12.1999', 'Таня. Это лучший куплет. Можно я его буду петь?'),
    answer('tanya_m_17', '21.12.1999', 'можно. только имя не говорите. он вас смотрит'),
    answer('ne_rifma', '22.12.1999', 'КТО ОН'),
    comment(
      'zamok_ohrana',
      '22.12.1999',
      'Служу в таком замке, экскурсии вожу. Один совет: в башне не шумите не из-за босса. Там стрижи.',
    ),
    comment(
      'ignatiy_lvovich',
      '30.12.1999',
      'Про стрижей. В Кисловодске, как я уже начинал рассказывать под дамой с мечом, у Раисы под крышей жили ласточки, а не стрижи, многие путают, и супруга моя их каждое утро считала, вслух, и всегда выходило разное число, и она смеялась. Супруги нет уже восьмой год. Вот, собственно, про козу я к этому и вёл.',
    ),
    answer('tanya_m_17', '30.12.1999', 'Игнатий Львович, а сколько выходило?'),
    answer('ignatiy_lvovich', '31.12.1999', 'Когда семь, когда девять. Спасибо, что спросили.'),
  ],
  // The import stands inside the function, so that reading this entry does not pull in the film's
  // own code. film.ts has to keep exporting it under the name `film`.
  load: async () => (await import('./film.ts')).film,
};
