import { dialogue, voice } from '#kits/films/speech.ts';

// A patient man wants to give back a cuckoo clock. He does it by telephone, and one hears only his half. The tune that he
// has to wait with he whistles by now himself.

export const duration = 94;

export const cast = {
  farsel: voice('announcer', { key: 45, pace: 0.96, range: 0.75, breath: 0.1 }),
  /** The photograph on his wall. */
  hulmar: voice('giant', { key: 38, pan: 0.3, level: 0.6, room: 0.3, through: 'wall' }),
};

export const speech = dialogue(cast, [
  [5, 'farsel', 'Я́ челове́к терпели́вый.', { en: 'I am a patient man.' }],
  [7.55, 'farsel', 'Пра́вда?', { en: 'Am I not?' }],
  [10.1, 'farsel', 'Во́т. Подтвержда́ет.', { en: 'There. He confirms it.' }],
  [14.5, 'farsel', 'До́брый де́нь. Хочу́ верну́ть часы́.', { en: 'Good day. I would like to return a clock.' }],
  [17.8, 'farsel', 'Не́т, иду́т.', { en: 'No, it runs.' }],
  [19.4, 'farsel', 'И куку́шка рабо́тает.', { en: 'The cuckoo works, too.' }],
  [21.35, 'farsel', 'Кру́глые су́тки.', { way: 'sad', en: 'Round the clock.' }],
  [26.9, 'hulmar', 'Ха́-ха́-ха́-ха́!', { read: 'Ха-ха-ха-ха!', en: 'Ha ha ha ha!' }],
  [27.75, 'farsel', 'Не смешно́.', { en: 'Not funny.' }],
  [28.65, 'farsel', 'Отде́л пти́ц?', { en: 'Birds department?' }],
  [30.2, 'farsel', 'Она́ деревя́нная.', { en: 'It is a wooden one.' }],
  [32, 'farsel', 'Отде́л древеси́ны?', { en: 'Timber department?' }],
  [33.8, 'farsel', 'Она́ поёт.', { en: 'It sings.' }],
  [35.1, 'farsel', 'Отде́л му́зыки?', { en: 'Music department?' }],
  [36.75, 'farsel', 'Она́-то попада́ет.', { en: 'Oh, it hits every time.' }],
  [38.55, 'farsel', 'А я́ — не́т.', { way: 'sad', en: 'I no longer do.' }],
  [41, 'farsel', 'Ка́к э́то обе́д?', { read: 'Как это — обед?', en: 'What do you mean, lunch?' }],
  [44, 'farsel', 'Прия́тного аппети́та.', { en: 'Enjoy your meal.' }],
  [57.5, 'farsel', 'Одо́брили? Наконе́ц-то.', { en: 'Approved? At last.' }],
  [59.8, 'farsel', 'Курье́р? Како́й курье́р?', { en: 'A courier? What courier?' }],
  [62.02, 'farsel', 'Никого́ здесь не́т.', { en: 'Nobody is here.' }],
  [64.75, 'farsel', 'Ва́ш курье́р упа́л.', { en: 'Your courier fell over.' }],
  [66.7, 'farsel', 'Возвра́т отменя́ю.', { en: 'I cancel the return.' }],
  [68.3, 'farsel', 'Причи́на?', { en: 'The reason?' }],
  [69.6, 'farsel', 'Привы́к.', { en: 'I have grown used to it.' }],
  [70.75, 'farsel', 'А вы́ где́ сиди́те?', { en: 'And where are you sitting?' }],
  [72.45, 'farsel', 'Ви́жу.', { way: 'whisper', en: 'I see.' }],
  [75.85, 'farsel', 'Бро́сили тру́бку.', { en: 'They hung up.' }],
]);

/** When it strikes: never when it suits him, and once when it does not suit somebody else. */
export const strikes = [12.3, 23.45, 55.15, 63.36, 75.05] as const;
