import { type Speaker, type Spoken, speak } from '#kits/films/speech.ts';
import type { CastId } from './cast.ts';

export const duration = 140;

const speakers: Record<CastId, Speaker> = {
  lad: { key: 51, pace: 0.86, range: 0.9 },
  girl: { key: 60, pace: 0.9, range: 1.25 },
  pal: { key: 49, pace: 0.9, range: 1.3 },
  warlock: { key: 43, pace: 0.79, range: 1.2 },
  reader: { key: 58, pace: 0.85, range: 0.55 },
};

const script: readonly [at: number, who: CastId, text: string, en: string][] = [
  [
    0.9,
    'lad',
    'Меня́ зову́т Ти́хон. Мне пятна́дцать. И я — волше́бник.',
    'My name is Tikhon. I am fifteen. And I am a wizard.',
  ],
  [6.1, 'lad', 'Но кого́ э́то волну́ет в девя́том кла́ссе…', 'But who in year nine cares about that…'],
  [10.9, 'girl', 'Ти́хон! Нам на́до поговори́ть.', 'Tikhon! We need to talk.'],
  [14.1, 'lad', 'О нас?', 'About us?'],
  [15.9, 'girl', 'О зе́льях. Сего́дня контро́льная.', 'About potions. There’s a test today.'],
  [
    20.3,
    'pal',
    'А я всё слы́шал! Я под па́ртой с понеде́льника.',
    'And I heard everything! I’ve been under this desk since Monday.',
  ],
  [
    24.9,
    'reader',
    'Страни́ца со́рок. Поме́шивать, пока́ не попро́сит переста́ть.',
    'Page forty. Stir until it asks you to stop.',
  ],
  [30.2, 'lad', 'Мне никто́ не пи́шет. Да́же сова́.', 'Nobody writes to me. Not even the owl.'],
  [34, 'girl', 'Сова́ тебя́ бои́тся. Ты её в про́шлый раз о́бнял.', 'The owl is afraid of you. You hugged it last time.'],
  [38.7, 'pal', 'Смотри́те! Лети́т!', 'Look! It’s coming!'],
  [43.6, 'lad', 'Дорого́й Ти́хон! Ты — и́збранный…', 'Dear Tikhon! You are the chosen one…'],
  [47.7, 'girl', 'Опя́ть?', 'Again?'],
  [49.4, 'lad', '…дежу́рным по кла́ссу. До пя́тницы.', '…to wipe the board. Until Friday.'],
  [54.6, 'pal', 'Держи́сь, брат. Я зна́ю, где тря́пка.', 'Be strong, brother. I know where the cloth is.'],
  [60.9, 'warlock', 'Всем боя́ться! Я пришёл.', 'Be afraid, everybody! I have come.'],
  [64.9, 'girl', 'Ты же из девя́того «Вэ».', 'But you’re from class 9C.'],
  [
    68,
    'warlock',
    'Зло вы́ше кла́ссов! И у нас отмени́ли хи́мию.',
    'Evil knows no classes! Besides, our chemistry was cancelled.',
  ],
  [73.3, 'reader', 'При появле́нии зла — доба́вить со́ли.', 'On the appearance of evil, add salt.'],
  [77.3, 'pal', 'А э́то чьё? Тако́е пуши́стое…', 'And whose is this? So fluffy…'],
  [
    81,
    'girl',
    'Дорого́й дневни́к! Сего́дня я опя́ть хоте́л захвати́ть мир…',
    'Dear diary! Today I wanted to take over the world again…',
  ],
  [87, 'girl', '…но Ти́хон не поздоро́вался. И я расстро́ился.', '…but Tikhon didn’t say hello. And I got upset.'],
  [92, 'lad', 'Э́то… про меня́?', 'Is that… about me?'],
  [95, 'warlock', 'Отда́й! Э́то ли́чное зло!', 'Give it back! That’s private evil!'],
  [98.7, 'lad', 'Дай дочита́ть!', 'Let me finish reading!'],
  [101.4, 'warlock', 'Отда́й!', 'Give it back!'],
  [102.7, 'lad', 'Не отда́м!', 'I won’t!'],
  [104, 'warlock', 'Порвёшь!', 'You’ll tear it!'],
  [105.3, 'lad', 'Сам порвёшь!', 'You’ll tear it yourself!'],
  [108.7, 'pal', 'Разойди́тесь! Ма́нтии казённые!', 'Break it up! Those robes belong to the school!'],
  [114.4, 'warlock', 'Никто́ не здоро́вается с Тёмным Властели́ном…', 'Nobody ever says hello to the Dark Lord…'],
  [120.9, 'lad', 'Приве́т.', 'Hello.'],
  [123.4, 'warlock', 'Приве́т…', 'Hello…'],
  [127.2, 'reader', 'Извини́те. Контро́льная — уже́ де́сять мину́т.', 'Excuse me. The test began ten minutes ago.'],
  [133.1, 'lad', 'Бежи́м!', 'Run!'],
];

export const speech: readonly Spoken[] = script.map(([at, who, text, en]) =>
  speak({ at, who, text, en }, speakers[who]),
);
