/*
 * Registers the interface strings of the dial-up terminal with the shell's text table. It exports
 * nothing: importing it runs the one call, which has to happen before the strings are looked up.
 */
import { addTexts } from '../../shell/texts.ts';

// Every key carries a pair, Russian first and English second, and swapping the two would show the
// wrong language. A {0} marks the place of a value, such as a station or a file, so it has to
// stand in both strings of a pair. The keys are the link to the code that shows the text; a
// renamed key must be renamed there too. The help text is laid out in columns by runs of spaces
// and broken by \n, so a longer word in one row needs the spaces after it adjusted to keep the
// columns straight.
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
  'dialmere.hello': ['терминал для модема', 'a terminal for the modem'],
  'dialmere.hint': [
    'Наберите ATDT и номер или выберите станцию внизу. HELP покажет команды.',
    'Type ATDT and a number, or choose a station below. HELP shows the commands.',
  ],
  'dialmere.bookTitle': ['ТЕЛЕФОННАЯ КНИГА', 'PHONE BOOK'],
  'dialmere.crossedOut': [
    '(номер зачёркнут: «Не звонить. Он сам»)',
    '(crossed out: "Do not call. It calls by itself")',
  ],
  'dialmere.lineTaken': ['Линию занимает «{0}». Повесьте трубку там.', 'The line is held by "{0}". Hang up there.'],
  'dialmere.lineFree': ['Линия свободна.', 'The line is free.'],
  'dialmere.freeKey': ['[Отключить интернет]', '[Disconnect the Internet]'],
  'dialmere.hangUpKey': ['[ATH0] Повесить трубку', '[ATH0] Hang up'],
  'dialmere.tone': ['(гудок)', '(dial tone)'],
  'dialmere.shaking': ['(модемы здороваются)', '(the modems shake hands)'],
  'dialmere.error': [
    'Команды модема начинаются с AT. Список: HELP',
    'Commands of the modem begin with AT. For a list: HELP',
  ],
  'dialmere.helpTopic': ['Как звонить на станции', 'How to Call Stations'],
  'dialmere.help': [
    'ATDT номер  набрать        ATDT  набрать ещё раз     ATH0  повесить трубку\nATM0, ATM1  динамик        ATX3  не ждать гудка      ATI   кто ты\nBOOK        телефонная книга',
    'ATDT number  dial          ATDT  dial again          ATH0  hang up\nATM0, ATM1   speaker       ATX3  wait for no tone    ATI   who are you\nBOOK         phone book',
  ],
  'dialmere.unknown': [
    'Станции из файла «{0}» нет в телефонной книге.',
    'The station of the file "{0}" is not in the phone book.',
  ],
});
