/*
 * Holds what is said in the film, with the second at which each line starts and its English, and
 * turns it into speech when the module loads. The picture and the sound both take their speech
 * from here, so mouth and voice keep to one clock. The times of gestures and elephants are written
 * to fit these lines, so a line that moves needs its gestures moved as well.
 */
import { type Speech, speak } from '#kits/films/speech.ts';

/**
 * Goes to speak with each line, so one change here alters the whole part.
 */
const harnel = { key: 45, pace: 0.9, range: 1.1 };

/** What Harnel says to the camera, and when. */
const lines: readonly [at: number, text: string, en: string][] = [
  [1.2, 'Так. Кра́сная ла́мпочка гори́т… Зна́чит, снима́ет.', 'Right. The little red lamp is on… So it’s filming.'],
  [6.4, 'Всем приве́т! Э́то Ха́рнел. Мы у слоно́в.', 'Hello everybody! This is Harnel. We are with the elephants.'],
  [11.2, 'Э́то са́мое пе́рвое ви́део на Зе́вво.', 'This is the very first video on Zevvo.'],
  [
    14.8,
    'Мы до́лго спо́рили, что снима́ть пе́рвым. Затме́ние? Конце́рт?',
    'We argued for a long time what to film first. An eclipse? A concert?',
  ],
  [21.0, 'А пото́м я пошёл в зоопа́рк.', 'And then I went to the zoo.'],
  [24.2, 'Вот слон. Слон — большо́й.', 'Here is an elephant. An elephant is big.'],
  [
    28.0,
    'Он ве́сит, как две́сти во́семьдесят ты́сяч диске́т. Я посчита́л.',
    'It weighs as much as two hundred and eighty thousand floppy disks. I have counted.',
  ],
  [
    34.6,
    'У́ши у него́ не для красоты́. Э́то вентиля́тор. Как в компью́тере.',
    'Its ears are not for beauty. They are a fan. As in a computer.',
  ],
  [
    41.2,
    'Пока́ вы кача́ли э́тот ро́лик, он съел ведро́ се́на.',
    'While you were downloading this, it has eaten a bucket of hay.',
  ],
  [
    46.2,
    'Вон тот, сза́ди, ест до сих по́р. Я его́ понима́ю.',
    'That one, at the back, is still eating. I know how he feels.',
  ],
  [
    51.6,
    'Хо́ботом слон поднима́ет бревно́. И моне́тку. Вот таку́ю.',
    'With its trunk an elephant lifts a log. And a coin. This big.',
  ],
  [
    57.8,
    'А я кассе́ту из ка́меры доста́ть не могу́. Второ́й день.',
    'And I can’t get the cassette out of the camera. For two days now.',
  ],
  [63.2, 'Ну… в о́бщем, всё.', 'Well… that’s it, I think.'],
  [66.2, 'Есть ка́мера — снима́йте! Хоть слона́, хоть кота́.', 'If you have a camera, film! An elephant, or your cat.'],
  [71.0, 'Та-а́к. А как она́ выключа́ется?', 'So-o. And how do I switch it off?'],
];

/**
 * In seconds. The button clicks at 75.35, the picture begins to fade at 75.5 and is gone at 75.9.
 */
export const duration = 76;
/** Somebody has found the button. */
export const switchedOff = 75.35;
/**
 * The name 'harnel' is also the key by which the stage finds his mouth and the sound finds his
 * voice.
 */
export const speech = lines.map(([at, text, en]) => speak({ at, who: 'harnel', text, en } satisfies Speech, harnel));
