/*
 * Registers the Russian and English texts of the report windows and their messages with the shell.
 * The work is done by one call when the module is loaded, and nothing is exported, so it is
 * imported for that effect alone. The windows then fetch a text by its key through `t`, inside
 * callbacks that run again when the language changes, and so they hold no copies of their own. The
 * names of the problem kinds are not here but in `kinds` in `collect.ts`, in the same order of
 * languages.
 */
import { addTexts } from '#shell/texts.ts';

// `{0}` takes the first value given to `t`: a count of 2 reads "Attachments: 2". Some texts
// contain markup, so a value put into them must be escaped by the caller, as the sent window does
// for `badAddress`. The `bugreport.status.` keys are put together from a `ReportStatus`, so a new
// status needs an entry here, and a search for the full key will not find its use. The sent window
// reuses `where` and `short` as column headings and cuts off the colon. `withLive` starts with a
// comma because it follows the size inside the brackets.
addTexts({
  'bugreport.title': ['Сообщение об ошибке', 'Report a Problem'],
  'bugreport.shell': ['Оболочка Orvane', 'Orvane shell'],

  'bugreport.where': ['Где:', 'Where:'],
  'bugreport.kind': ['Что не так:', 'Problem:'],
  'bugreport.short': ['Коротко:', 'In short:'],
  'bugreport.details': ['Подробно: что вы делали и что получилось', 'Details: what you did and what happened then'],
  'bugreport.attach': ['Приложить к отчёту', 'Send along'],
  'bugreport.shot': ['Снимок экрана', 'Picture of the screen'],
  'bugreport.noShot': ['Снимок экрана сделать не удалось.', 'No picture of the screen could be taken.'],
  'bugreport.saves': ['Сохранённые данные программы', 'Saved data of the program'],
  'bugreport.withLive': [', с текущим состоянием', ', with the current state'],
  'bugreport.mark': ['Указать...', 'Point Out...'],
  'bugreport.hide': ['Закрасить...', 'Black Out...'],
  'bugreport.retake': ['Снять заново', 'Take Again'],
  'bugreport.count': ['Приложений: {0}', 'Attachments: {0}'],
  'bugreport.data': ['Что в отчёте...', 'See the Report...'],
  'bugreport.sentList': ['Мои отчёты...', 'My Reports...'],
  'bugreport.send': ['Отправить', 'Send'],
  'bugreport.keep': ['Сохранить', 'Keep'],
  'bugreport.toFile': ['В файл...', 'To File...'],
  'bugreport.sending': ['Отправка...', 'Sending...'],
  'bugreport.collecting': ['Сбор данных...', 'Collecting data...'],

  'bugreport.askCancel': [
    'Отменить отчёт? Введённый текст пропадёт.',
    'Cancel the report? The text you typed will be lost.',
  ],
  'bugreport.onItsWay': [
    'Спасибо! Отчёт отправляется. Что с ним стало, видно в списке «Мои отчёты».',
    "Thank you! The report is on its way. The list 'My Reports' tells what becomes of it.",
  ],
  'bugreport.keptHere': [
    'Отчёт сохранён на этом компьютере: адрес для отправки не задан. Его можно найти в списке «Мои отчёты» и сохранить в файл.',
    "The report is kept on this computer, since there is no address to send it to. Find it in the list 'My Reports', where it can be saved to a file.",
  ],
  'bugreport.failed': [
    'Отчёт не сохранён: на диске не хватает места.',
    'The report was not kept: there is not enough room on the disk.',
  ],

  'bugreport.marksTitle': ['Снимок экрана', 'Picture of the Screen'],
  'bugreport.marksMark': ['Указать красным', 'Point out in red'],
  'bugreport.marksHide': ['Закрасить чёрным', 'Black out'],
  'bugreport.marksHint': [
    'Обведите место мышью. Закрашенное в отчёт не попадёт.',
    'Draw a frame with the mouse. What is blacked out is not in the report.',
  ],
  'bugreport.marksUndo': ['Убрать последнее', 'Remove Last'],

  'bugreport.crashTitle': ['Ошибка программы', 'Program Error'],
  'bugreport.crashText': [
    'В программе <b>{0}</b> произошла ошибка. Если она ведёт себя странно, сохраните документы и откройте её заново.<br><br>Рассказать об ошибке разработчикам?',
    'An error has occurred in <b>{0}</b>. If it behaves strangely, save your documents and open it again.<br><br>Tell its makers about the error?',
  ],
  'bugreport.crashReport': ['Рассказать...', 'Report...'],
  'bugreport.crashMute': ['Больше не спрашивать', "Don't Ask Again"],

  'bugreport.listTitle': ['Мои отчёты об ошибках', 'My Problem Reports'],
  'bugreport.dateColumn': ['Дата', 'Date'],
  'bugreport.statusColumn': ['Состояние', 'Status'],
  'bugreport.listEmpty': ['Вы ещё не отправили ни одного отчёта.', 'You have not sent any report yet.'],
  'bugreport.listFiles': ['Файлы этого отчёта уже удалены.', 'The files of this report have been deleted already.'],
  'bugreport.address': ['Адрес...', 'Address...'],
  'bugreport.askAddress': [
    'Куда отправлять отчёты (адрес http или https).<br>Пусто: отчёты остаются на этом компьютере.',
    'Where reports are sent (an http or https address).<br>Empty: reports stay on this computer.',
  ],
  'bugreport.badAddress': ['Это не адрес http или https: {0}', 'This is not an http or https address: {0}'],
  'bugreport.status.waiting': ['Ждёт отправки', 'Waiting to be sent'],
  'bugreport.status.local': ['Только на этом компьютере', 'Only on this computer'],
  'bugreport.status.received': ['Получен', 'Received'],
  'bugreport.status.rejected': ['Отклонён', 'Rejected'],
  'bugreport.status.dropped': ['Не доставлен', 'Not delivered'],
  'bugreport.status.fixed': ['Исправлено', 'Fixed'],
  'bugreport.fixedTip': ['Ваш отчёт об ошибке исправлен', 'Your problem report was fixed'],
});
