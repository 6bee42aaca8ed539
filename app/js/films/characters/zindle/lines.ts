import { readingTime } from '#kits/films/captions.ts';
import { type Cast, dialogue, voice, withoutStress } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';

export const DURATION = 70;

export const cast = {
  tape: voice('announcer', { through: 'radio', pace: 0.9 }),
  woman: voice('lady', { pan: -0.25 }),
  dad: voice('man', { pan: -0.05, range: 1.25 }),
  boy: voice('child', { pan: 0.1, range: 0.7 }),
  girl: voice('girl', { pan: 0.3 }),
} satisfies Cast;

/** English as our voices can say it. Below stands the translation, which takes ever more liberties. */
export const speech = dialogue(cast, [
  [
    0.7,
    'tape',
    'Ле́ссон найн. Эт зэ ба́рберз.',
    { read: 'Урок девятый. В парикмахерской.', en: 'Lesson nine. At the barber’s.' },
  ],
  [3.8, 'dad', 'Ай эм э фа́зер.', { read: 'Я отец.', en: 'I am a father.' }],
  [5.7, 'boy', 'Ай эм э бой.', { way: 'bored', read: 'Я мальчик.', en: 'I am a boy.' }],
  [
    7.9,
    'woman',
    'Экскью́з ми! Вэр из зэ стэ́йшн?',
    { read: 'Извините! Где вокзал?', en: 'Excuse me! Where is the station?' },
  ],
  [10.9, 'boy', 'Зэр.', { way: 'bored', read: 'Там.', en: 'There.' }],
  [12.1, 'dad', 'Зис из э ба́рбершоп.', { way: 'excited', read: 'Это парикмахерская.', en: 'This is a barber’s shop.' }],
  [14.8, 'woman', 'Йес. Бат май трэйн…', { read: 'Да. Но мой поезд…', en: 'Yes. But my train…' }],
  [
    17.5,
    'girl',
    'Вэ́лкам! Ду ю хэв хэ́а?',
    { way: 'excited', read: 'Добро пожаловать! У вас есть волосы?', en: 'Welcome! Do you have hair?' },
  ],
  [20.4, 'woman', 'Йес, ай ду.', { read: 'Да, имеются.', en: 'I do. Some of it is my own.' }],
  [
    22.6,
    'dad',
    'Фифти́н па́ундз?',
    {
      way: 'shout',
      read: 'Пятнадцать фунтов?! И волосы они оставляют себе?!',
      en: 'Fifteen pounds?! And they keep the hair?!',
    },
  ],
  [
    26.2,
    'dad',
    'Лук! Ди́скаунт!',
    {
      way: 'excited',
      read: 'Сынок, скидки! А я говорил, что чтение пригодится.',
      en: 'Son, discounts! I told you reading would come in useful.',
    },
  ],
  [
    29.4,
    'dad',
    'Чи́лдрен. Энд чи́лдрен.',
    {
      read: 'Детям. И детям. Дети тут дважды. Значит, нужен второй ребёнок.',
      en: 'Children. And children. It says so twice. We need a second child.',
    },
  ],
  [
    33.8,
    'dad',
    'Ай эм э чайлд.',
    { way: 'solemn', read: 'Второй ребёнок — я. Просто крупный.', en: 'I am the second child. Big for my age.' },
  ],
  [36.8, 'boy', 'Па́па…', { way: 'sad', read: 'Папа…', en: 'Papa…' }],
  [
    38.7,
    'girl',
    'Хау олд а ю?',
    { way: 'sly', read: 'А дневник у ребёнка с собой?', en: 'Has the child brought his school report?' },
  ],
  [
    41.1,
    'dad',
    'Сэ́вен.',
    {
      way: 'whisper',
      read: 'Мне семь. Было трудное детство, вот и борода растёт.',
      en: 'I’m seven. I’ve had a hard childhood. Hence the chin.',
    },
  ],
  [
    44.6,
    'woman',
    'Стэ́йшн, плиз!',
    {
      way: 'tearful',
      read: 'Люди, поезд через четыре минуты! Я уже не помню, куда еду!',
      en: 'People, four minutes! I no longer know where I was going!',
    },
  ],
  [
    48.2,
    'dad',
    'Ши из э сту́дент!',
    {
      way: 'excited',
      read: 'Эта с нами. Студентка. Вечернее отделение, очень вечернее.',
      en: 'She’s with us. A student. Evening classes. Late evening.',
    },
  ],
  [
    51.9,
    'woman',
    'Но́у!',
    {
      way: 'shout',
      read: 'У меня красный диплом, двое внуков и нижняя полка!',
      en: 'I have a degree, two grandchildren and a window seat!',
    },
  ],
  [
    54.7,
    'girl',
    'Уо́ш энд стайл. Сикс па́ундз.',
    {
      way: 'sly',
      read: 'Поездов много, а голова одна. Помыть — шесть фунтов.',
      en: 'There are many trains, but only one head. Six pounds, washed.',
    },
  ],
  [60.9, 'woman', 'Вот э найс стэ́йшн.', { way: 'sly', read: 'Какой хороший вокзал.', en: 'What a nice station.' }],
  [
    65.2,
    'boy',
    'Ай эм э пе́ншенер.',
    { way: 'bored', read: 'А пенсионер, выходит, я.', en: 'Which makes me the pensioner.' },
  ],
]);
/** A short word may have a long translation: it stays until the next one is said. */
export const subtitles: Subtitle[] = speech.map(({ at, end, text, read = withoutStress(text), en = read }, index) => [
  at - 0.1,
  Math.min(Math.max(end + 0.8, at + readingTime(read) + 0.4), speech[index + 1]?.at ?? DURATION) - 0.1,
  [read, en],
]);
