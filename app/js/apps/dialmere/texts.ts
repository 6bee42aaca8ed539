import { addTexts } from '../../shell/texts.ts';

addTexts({
  'app.dialmere': ['Dialmere', 'Dialmere'],
  'dialmere.new': ['Новое подключение...', 'New Connection...'],
  'dialmere.call': ['Вызвать', 'Call'],
  'dialmere.hangUp': ['Отключиться', 'Hang Up'],
  'dialmere.book': ['Телефонная книга', 'Phone Book'],
  'dialmere.line': ['Связь', 'Call'],
  'dialmere.copyScreen': ['Копировать экран', 'Copy Screen'],
  'dialmere.speaker': ['Динамик модема', 'Modem Speaker'],
  'dialmere.name': ['Имя сеанса:', 'Session name:'],
  'dialmere.station': ['Станция:', 'Station:'],
  'dialmere.icon': ['Значок:', 'Icon:'],
  'dialmere.saved': ['Сеанс «{0}» сохранён в папке «Мои документы».', 'The session "{0}" was saved in My Documents.'],
  'dialmere.calling': ['Вызов {0}...', 'Calling {0}...'],
  'dialmere.connected': ['Подключено: {0}', 'Connected: {0}'],
  'dialmere.unknown': [
    'Станции из файла «{0}» нет в телефонной книге.',
    'The station of the file "{0}" is not in the phone book.',
  ],
});
