/** Everybody's car stands on somebody else's station. */
export interface Station {
  /**
   * The ids in the table below are all different, and a new station needs one of its own.
   */
  id: string;
  name: string;
  seed: number;
  /**
   * Beats per minute: at 132 one beat lasts 60 / 132, about 0.45 s.
   */
  bpm: number;
  /** Note numbers; the first is the ground note. */
  scale: readonly number[];
  /** What each of the four bars stands on, in semitones above the ground note. */
  bass: readonly number[];
  /**
   * An x is a hit and a dot a rest. All patterns written out below have sixteen places, so a new
   * one should keep that length to stay in line with the snare and the hat.
   */
  kick: string;
  snare: string;
  hat: string;
  /**
   * A waveform name of the Web Audio API. The type also allows 'custom', but an oscillator refuses
   * that as a plain assignment, so the stations keep to the built-in shapes.
   */
  lead: OscillatorType;
  chord: OscillatorType;
  /**
   * Runs from 0 for the silent entry up to 1 for the loudest setting in the table.
   */
  level: number;
  /** What the announcer says between two songs, which are one song. */
  says: readonly string[];
}

/**
 * Being off is an ordinary entry too: it still has one note and four bass bars, so reading
 * scale[0] or a bar gives a number. Bass steps add to the ground note: for 'rock', 57 with 0, 0,
 * 5, 7 gives 57, 57, 62, 64. At every station here those sums are also notes of its own scale,
 * which is worth checking after changing either list.
 */
export const RADIO: readonly Station[] = [
  {
    id: 'off',
    name: '',
    seed: 0,
    bpm: 100,
    scale: [57],
    bass: [0, 0, 0, 0],
    kick: '',
    snare: '',
    hat: '',
    lead: 'sine',
    chord: 'sine',
    level: 0,
    says: [],
  },
  {
    id: 'rock',
    name: 'Радио «Подвал»',
    seed: 1986,
    bpm: 132,
    scale: [57, 60, 62, 63, 64, 67],
    bass: [0, 0, 5, 7],
    kick: 'x.....x.x.x.....',
    snare: '....x.......x..x',
    hat: 'x.x.x.x.x.x.x.x.',
    lead: 'sawtooth',
    chord: 'sawtooth',
    level: 0.9,
    says: [
      'Группа репетирует под нами. Мы им стучим, они попадают в такт.',
      'Следующая песня о любви. Барабанщик против.',
      'Гитариста просят вернуть удлинитель. Эфир идёт через него.',
      'Это был припев. Куплет потеряли при переезде.',
    ],
  },
  {
    id: 'mayak',
    name: 'Вторая программа',
    seed: 1961,
    bpm: 84,
    scale: [60, 62, 64, 65, 67, 69, 71],
    bass: [0, 9, 5, 7],
    kick: 'x.......x.......',
    snare: '',
    hat: '....x.......x...',
    lead: 'triangle',
    chord: 'triangle',
    level: 0.8,
    says: [
      'Передаём сигналы точного времени. Пи. Остальные на складе.',
      'Погода: была.',
      'По заявкам. Слушатель из Свердловска просит тишину. К сожалению, её исполнитель в отпуске.',
      'Уровень воды в пруду: по краям мельче.',
    ],
  },
  {
    id: 'disco',
    name: 'Дискотека «Фойе»',
    seed: 1979,
    bpm: 122,
    scale: [57, 59, 60, 62, 64, 65, 67],
    bass: [0, 5, 3, 7],
    kick: 'x...x...x...x...',
    snare: '....x.......x...',
    hat: '..x...x...x...x.',
    lead: 'square',
    chord: 'sawtooth',
    level: 0.8,
    says: [
      'Белый танец. Дамы приглашают, кавалеры ищут номерок.',
      'Владелец шара с зеркалами, мы починили люстру. Верните люстру.',
      'Медленный танец отменяется: завхоз торопится.',
      'Кто пришёл в сапогах, танцует у входа.',
    ],
  },
  {
    id: 'market',
    name: 'Говорит рынок',
    seed: 1990,
    bpm: 148,
    scale: [62, 63, 66, 67, 69, 70],
    bass: [0, 0, 1, 0],
    kick: 'x..x..x.x..x..x.',
    snare: '..x...x...x...x.',
    hat: 'xxxxxxxxxxxxxxxx',
    lead: 'square',
    chord: 'triangle',
    level: 0.7,
    says: [
      'Меняю сапоги сорок первого на сапоги сорок второго. Нога выросла, дела пошли.',
      'Мужчина в третьем ряду, ваши весы опять худеют.',
      'Куплю гараж. Гараж, отзовись, я тебя помню.',
      'Потерялась сдача. Особые приметы: с рубля.',
    ],
  },
  {
    id: 'night',
    name: 'Кто не спит',
    seed: 313,
    bpm: 68,
    scale: [55, 58, 60, 62, 65, 67],
    bass: [0, 3, 5, 3],
    kick: 'x.........x.....',
    snare: '........x.......',
    hat: 'x..x..x..x..x..x',
    lead: 'sine',
    chord: 'sine',
    level: 1,
    says: [
      'Алло, вы в эфире. Алло. Хорошо молчит, не будем перебивать.',
      'В третьем доме на Антрактной горит окно. Мы с вами.',
      'Сторож музея гирь передаёт привет сторожу пруда. Обоим тихо.',
      'Следующую мелодию вы уже забыли. Поэтому она новая.',
    ],
  },
];
