import { wordingOf } from '#kits/films/wording.ts';

/** Cards, signs and credits. */
export const said = wordingOf({
  'Дубляж выполнен студией «Пульмок»': 'Dubbed by the studio “Pulmok”',
  'Роли озвучивали артисты студии': 'Voices: the studio’s own actors',
  Сабрель: 'Sabrel',
  ПУЛЬМОК: 'PULMOK',
  'студия дубляжа': 'dubbing studio',
  'дорога найдётся': 'a road will be found',
  Антракт: 'Interval',
  'буфет закрыт': 'the buffet is closed',
  ВНИМАНИЕ: 'ATTENTION',
  'дворец временно разрушен': 'palace temporarily in ruins',
  'гардероб работает': 'cloakroom open',
  Администрация: 'The management',
  'за зонты не отвечает': 'is not liable for umbrellas',
  ГАРДЕРОБ: 'CLOAKROOM',
  'до 18:00': 'until 18:00',
  'работает до шести': 'open until six',
  Г: 'C',
  'ОДНА ДАМА': 'ONE LADY',
  'ОДИН НОМЕР': 'ONE NUMBER',
  'ДО ШЕСТИ': 'UNTIL SIX',
  ШЕСТЬ: 'SIX',
  'Никто не пострадал.': 'Nobody was hurt.',
  'Все устали.': 'Everybody is tired.',
  'НЕ КОНЕЦ': 'NOT THE END',
});
