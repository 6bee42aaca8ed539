/**
 * Holds the characters' names, voices and sample lines under the ids by which the drawings also
 * know them. The table is typed by CastId, so an id without an entry does not compile, and
 * isCastId checks plain strings against that same table.
 */
export type CastId = 'pufka' | 'tobrik' | 'boss' | 'seller' | 'modem';

export interface Member {
  name: string;
  /** Of the speaking voice. */
  pitch: number;
  rate: number;
  /** Hertz of the beep that stands in for it. */
  tone: number;
  about: string;
  line: string;
}

export const cast: Readonly<Record<CastId, Member>> = {
  pufka: {
    name: 'Pufka',
    pitch: 1.9,
    rate: 1.5,
    tone: 620,
    about: 'Младший специалист. В причёске хранит ластик, карандаш и оптимизм.',
    line: 'Всё, начальник при деле. Пошли пить чай.',
  },
  tobrik: {
    name: 'Tobrik',
    pitch: 1.2,
    rate: 1.4,
    tone: 330,
    about: 'Тоже младший, но длиннее. Удивляется за двоих, ест за одного.',
    line: 'Мы же за хлебом вышли.',
  },
  boss: {
    name: 'Начальник',
    pitch: 0.7,
    rate: 1.1,
    tone: 180,
    about: 'Строгий. Внутри у него живёт мальчик, который хочет лепить снеговика.',
    line: 'Единица. Двойка. Флажок!',
  },
  seller: {
    name: 'Продавец',
    pitch: 0.9,
    rate: 1.3,
    tone: 240,
    about: 'Продаёт всё с запасом. Запаса чего, не говорит.',
    line: 'Берите! Он с запасом.',
  },
  modem: {
    name: 'Модем',
    pitch: 2,
    rate: 2,
    tone: 1200,
    about: 'Говорит непонятно, но от души.',
    line: 'Пииии! Кхрррр! Тю-тю-тю!',
  },
};

/**
 * `hasOwn` looks at the table's own keys only, so inherited names such as `toString` are turned
 * down.
 */
export const isCastId = (id: string): id is CastId => Object.hasOwn(cast, id);
