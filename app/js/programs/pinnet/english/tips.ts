import type { Book } from './book.ts';

/** Tips. */
export const tips: Book = {
  'Сохраняйтесь. <strong>Ctrl+S</strong> почти ничего не весит, а помещается туда вся ваша работа.':
    'Save. <strong>Ctrl+S</strong> weighs next to nothing, and all of your work fits into it.',
  'Между окнами прыгают по <strong>Alt+Tab</strong>. Если ваша клавиатура этого стесняется, есть <strong>Ctrl+F6</strong>.':
    '<strong>Alt+Tab</strong> jumps between windows. If your keyboard is shy about it, there is <strong>Ctrl+F6</strong>.',
  'В «Блокноте» клавиша <strong>F5</strong> вставляет время и дату. Очень удобно, если пишете дневник. Или алиби.':
    'In Notepad the <strong>F5</strong> key puts in the time and date. Very handy if you keep a diary. Or an alibi.',
  'Удалённые файлы ждут в Корзине. Щёлкните по файлу правой кнопкой и верните его домой.':
    'Deleted files wait in the Recycle Bin. Click a file with the right button and bring it home.',
  'Значки можно обвести рамкой: нажмите кнопку мыши на пустом месте стола и тяните. Лассо включено в комплект.':
    'You can draw a frame around icons: press the mouse button on an empty spot of the desktop and pull. The lasso is included.',
  'Щелчок по буквам <strong>Ru</strong> у часов переключает язык всей системы. Обратно тоже.':
    'A click on the letters <strong>En</strong> beside the clock changes the language of the whole system. And back.',
  'Двойной щелчок по часам открывает календарь. Им пользуются, чтобы узнать, почему завтра понедельник.':
    'A double click on the clock opens the calendar. People use it to find out why tomorrow is Monday.',
  'Правая кнопка мыши знает больше левой. Попробуйте её на рабочем столе, на панели задач и на мне.':
    'The right mouse button knows more than the left. Try it on the desktop, on the taskbar and on me.',
  'В «Свойствах экрана» есть темы оформления. Одна из них вам точно не нужна, но вы всё равно её включите.':
    'Display Properties has desktop themes. One of them you certainly do not need, but you will switch it on anyway.',
  'В окне «Выполнить» программы запускаются по имени. Наберите <code>notepad</code> и почувствуйте себя специалистом.':
    'In the Run box programs start by name. Type <code>notepad</code> and feel like a specialist.',
  'Если окно уехало за край, поймайте его за заголовок. Дальше заголовка они не убегают.':
    'If a window has slipped over the edge, catch it by its title. They never run further than that.',
  'Двойной щелчок по заголовку разворачивает окно на весь экран. Повторный возвращает всех по местам.':
    'A double click on the title makes a window fill the screen. Another one puts everybody back.',
  'Кнопка у левого края панели задач сворачивает всё разом. Незаменима, когда в комнату входит мама.':
    'The button at the left end of the taskbar puts everything away at once. Indispensable when Mom walks in.',
  'Громкость живёт в трее. Если стало тихо, а вы этого не просили, проверьте там.':
    'The volume lives in the tray. If it has gone quiet and you did not ask for it, look there.',
  'Диски меняют, щёлкнув по кружку в трее. Вставлять пальцами в монитор не нужно.':
    'Discs are changed by clicking the little disc in the tray. There is no need to put your fingers into the monitor.',
  'Меня можно взять мышью и переставить. Я лёгкий и не обидчивый. Почти.':
    'You can take me with the mouse and put me somewhere else. I am light and never offended. Almost.',
  'Если я разговорчив не по делу, нажмите на меня правой кнопкой и выберите, как часто мне говорить.':
    'If I chatter, click me with the right button and choose how often I may speak.',
  'Держите на диске хоть немного пустого места. Туда по ночам складывают мысли.':
    'Keep a little free space on the disk. Thoughts are put there at night.',
  'Папку можно отправить на рабочий стол ярлыком. Папка останется дома, а ярлык будет за неё отдуваться.':
    'A folder can send a shortcut to the desktop. The folder stays at home, and the shortcut has to stand in for it.',
  '<strong>Alt+F4</strong> закрывает окно. Если окон не осталось, закроет и рабочий день.':
    '<strong>Alt+F4</strong> closes a window. If no windows are left, it closes the working day, too.',
  'Перед выключением выберите «Завершение работы». Машина скажет до свидания. Это недолго и приятно.':
    'Before you switch off, choose Shut Down. The machine will say goodbye. It is quick and pleasant.',
  'Обои бывают растянутые, замощённые и по центру. Как и люди после обеда.':
    'Wallpaper can be stretched, tiled or centered. Like people after lunch.',
  'Имя файла может быть длинным. Но «Отчёт окончательный 2 исправленный ТОЧНО» не становится от этого окончательным.':
    'A file’s name may be long. But “Report final 2 corrected REALLY” does not become final by it.',
  'Овцы на рабочем столе не являются неисправностью. Это написано в документации.':
    'Sheep on the desktop are no malfunction. It says so in the documentation.',
};
