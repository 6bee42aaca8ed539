import type { Book } from './book.ts';

/** Questions about the machine. */
export const help: Book = {
  'Как спрятать помощника?': 'How do I hide the assistant?',
  'Правая кнопка по мне, <b>Спрятаться</b>. Буду в значке у часов. Чтобы я не выходил и после включения, снимите галочку <b>Показывать помощника</b>. Я не обижусь. Я пойму.':
    'Right-click me, <b>Hide</b>. I shall be in the icon by the clock. So that I don’t come out after a restart either, clear <b>Show the assistant</b>. I won’t be offended. I shall understand.',
  'Спрятаться сейчас': 'Hide now',
  'Говорите, пожалуйста, поменьше': 'Please talk less',
  'Легко. Могу говорить, только когда позовёте. Советы тогда сложу под лампочку, и пусть они там посидят.':
    'Easily. I can speak only when you call me. My tips will then go under the light bulb, and let them sit there.',
  'Молчать, пока не позову': 'Keep quiet until I call',
  'Можно вас нарядить?': 'May I dress you up?',
  'Можно и нужно! Правая кнопка, <b>Гардероб</b>. Новые вещи лежат на моём сайте, бесплатно. Там меня любят. Я иногда захожу почитать гостевую.':
    'You may and you should! Right button, <b>Wardrobe</b>. New things lie on my site, free of charge. They speak Russian there, the hats speak for themselves. I sometimes drop in to read the guestbook.',
  'Есть ли другие помощники?': 'Are there other assistants?',
  'Есть... Вот тут целая коллекция. Посмотрите, конечно. Я пока постою отвернувшись. Не тороплю.':
    'There are... Here is the whole collection. Do look. Meanwhile I shall stand with my back to you. Take your time.',
  'Посмотреть других': 'Look at the others',
  'Что вы умеете?': 'What can you do?',
  'Отвечаю на вопросы, нахожу файлы по имени, открываю программы, сочиняю письма и прячу игры от начальника. Загадки и анекдоты идут в подарок. Просто напишите, что нужно.':
    'I answer questions, find files by name, open programs, compose letters and hide games from the boss. Riddles and jokes are thrown in. Just write what you need.',
  'Ой, много. Прежние хозяева оставили целый диск историй, а я знаю, где какая лежит.':
    'Oh, a lot. The previous owners left a whole disk of stories, and I know where each of them lies.',
  Показывайте: 'Show me',
  'Где ваш дневник?': 'Where is your diary?',
  'Какой дневник? Нет никакого дневника. И лежит он совсем не в папке <b>Deskwell\\Actors</b>.':
    'What diary? There is no diary. And it certainly does not lie in the folder <b>Deskwell\\Actors</b>.',
  'Поговорить о секретах': 'Talk about secrets',
  'Что тут за овца?': 'What is that sheep?',
  'Это не неисправность, так и в документации написано. Ходит по краям окон, иногда падает. Поднять её можно мышью, она не против.':
    'It is no malfunction, the documentation says so. It walks along the edges of windows and sometimes falls. You can pick it up with the mouse, it does not mind.',
  'Сейчас <strong>{0}</strong>, {1}. Год я бы не уточнял: по мне, так вечный девяносто восьмой. Календарь открывается двойным щелчком по часам.':
    'It is <strong>{0}</strong>, {1}. I would not insist on the year: for me it is always ninety-eight. A double click on the clock opens the calendar.',
  'Как сменить обои?': 'How do I change the wallpaper?',
  'Правая кнопка по столу, <b>Свойства</b>, страница <b>Фон</b>. Кнопка <b>Обзор</b> ставит любую вашу картинку. <b>Рядом</b> мостит ею стол, как плиткой в ванной.':
    'Right-click the desktop, <b>Properties</b>, the page <b>Background</b>. The button <b>Browse</b> puts up any picture of yours. <b>Tile</b> paves the desktop with it, like a bathroom.',
  'Открыть «Фон»': 'Open Background',
  'Как поменять цвета окон?': 'How do I change the colors of windows?',
  'На странице <b>Оформление</b> список <b>Схема</b> перекрашивает всё сразу. Если глазам трудно, там есть «Контрастная чёрная».':
    'On the page <b>Appearance</b> the list <b>Scheme</b> repaints everything at once. If your eyes find it hard, there is a black one with high contrast.',
  'Открыть «Оформление»': 'Open Appearance',
  'Как включить заставку?': 'How do I switch on the screen saver?',
  'Выберите её на странице <b>Заставка</b>, поставьте минуты и ничего не трогайте. Самое трудное третье. Кнопка <b>Просмотр</b> показывает сразу.':
    'Choose it on the page <b>Screen Saver</b>, set the minutes, and touch nothing. The third is the hardest. The button <b>Preview</b> shows it at once.',
  'Открыть «Заставка»': 'Open Screen Saver',
  'Всё слишком мелкое. Как сделать крупнее?': 'Everything is too small. How do I make it larger?',
  'На странице <b>Настройка</b> сдвиньте <b>Область экрана</b> к слову «Меньше». Экран спросит, оставить ли так. Не ответите за 15 секунд, вернётся прежний размер.':
    'On the page <b>Settings</b> move <b>Screen area</b> towards “Less”. The screen will ask whether to keep it. If you don’t answer within 15 seconds, the old size comes back.',
  'Открыть «Настройка»': 'Open Settings',
  'Почему экран в полоску?': 'Why is the screen striped?',
  'Это стекло кинескопа: у монитора выпуклый экран и видны строчки. Кому тепло на душе, кому рябит. Значок с монитором у часов включает его и выключает.':
    'That is the glass of the tube: the monitor bulges, and one sees its lines. Some find it cosy, others see spots. The monitor icon by the clock switches it on and off.',
  'Переключить стекло': 'Switch the glass',
  'Как навести порядок на столе?': 'How do I tidy the desktop?',
  'Правая кнопка по пустому месту: <b>Упорядочить значки</b> строит их по имени, а <b>Выстроить значки</b> убирает дыры между ними. Надолго не хватит, но первые полчаса красиво.':
    'Right-click an empty spot: <b>Arrange Icons</b> puts them in order by name, and <b>Line Up Icons</b> closes the gaps. It does not last long, but the first half hour is beautiful.',
  'Прочитать подробнее': 'Read more about it',
  'Как переключить язык?': 'How do I change the language?',
  'Щёлкните по буквам <b>Ru</b> или <b>En</b> у часов, и вся система заговорит иначе. И я тоже, с акцентом.':
    'Click the letters <b>Ru</b> or <b>En</b> by the clock, and the whole system speaks differently. So do I, with an accent.',
  'Переключить сейчас': 'Change it now',
  'Который час?': 'What time is it?',
  'Открыть календарь': 'Open the calendar',
  'Пропал звук': 'The sound has gone',
  'Звук выключен галочкой. Сейчас верну.': 'The sound was muted. I am putting it back.',
  'По моим сведениям, звук включён. Щёлкните по динамику у часов и двиньте ползунок: он пискнет, какая теперь громкость. Если не пискнул, дело в колонках.':
    'As far as I know, the sound is on. Click the loudspeaker by the clock and move the slider: it will squeak as loud as it is now. If it does not, it is the speakers.',
  'Проверить звук': 'Check the sound',
  'Окно пропало. Где оно?': 'My window has gone. Where is it?',
  'Открыто окон: {0}. Свёрнутое возвращает его кнопка внизу. Если окно уехало за край, поставим все окна каскадом, и никто не спрячется.':
    'Open windows: {0}. A minimized one comes back by its button below. If a window has slipped over the edge, let us cascade them all, and nobody can hide.',
  'Окна каскадом': 'Cascade the windows',
  'Как закрыть или развернуть окно?': 'How do I close or enlarge a window?',
  'Три кнопки в заголовке: свернуть, развернуть, закрыть. Двойной щелчок по заголовку тоже разворачивает. С клавиатуры закрывает <b>Alt+F4</b>, но не нажимайте его из любопытства дважды.':
    'Three buttons in the title: minimize, maximize, close. A double click on the title enlarges, too. On the keyboard <b>Alt+F4</b> closes, but don’t press it twice out of curiosity.',
  'Всё об окнах': 'All about windows',
  'Как настроить панель задач?': 'How do I set up the taskbar?',
  'Правая кнопка по панели, <b>Свойства</b>. Её можно научить прятаться. Часы тоже убираются, но тогда время объявляю я.':
    'Right-click the bar, <b>Properties</b>. It can learn to hide. The clock can be removed as well, but then I announce the time.',
  'Открыть свойства панели': 'Open the taskbar’s properties',
  'Как сделать снимок экрана?': 'How do I take a picture of the screen?',
  'Клавиша <b>Print Screen</b> снимает весь экран, а с <b>Alt</b> только окно. Снимок ждёт в буфере обмена: вставьте его в рисунок. Я обычно слева от часов, лицом к камере.':
    'The key <b>Print Screen</b> takes the whole screen, with <b>Alt</b> only the window. The picture waits on the clipboard: paste it into a drawing. I am usually left of the clock, facing the camera.',
  'Посмотреть буфер': 'Look at the clipboard',
  'Как свернуть все окна?': 'How do I minimize all windows?',
  'Первая кнопка рядом с «Пуском» сворачивает всё разом, а второе нажатие возвращает. Незаменима, когда кто-то входит в комнату.':
    'The first button beside Start puts everything away at once, and a second press brings it back. Indispensable when somebody walks in.',
  'Свернуть всё': 'Put everything away',
  'Как поставить окна рядом?': 'How do I put windows side by side?',
  'Правая кнопка по панели задач: <b>Окна слева направо</b> или <b>Окна сверху вниз</b>. Удобно переписывать из одного в другое. Я этого не видел.':
    'Right-click the taskbar: <b>Tile Windows Vertically</b> or <b>Tile Windows Horizontally</b>. Handy for copying from one into another. I have seen nothing.',
  'Какие есть быстрые клавиши?': 'Which shortcut keys are there?',
  'Четыре главные: <b>Ctrl+S</b> сохранить, <b>Ctrl+Z</b> передумать, <b>Alt+Tab</b> сменить окно, <b>F1</b> позвать меня. Остальные, а их {0} с лишним, в справке.':
    'The four main ones: <b>Ctrl+S</b> save, <b>Ctrl+Z</b> change your mind, <b>Alt+Tab</b> change windows, <b>F1</b> call me. The rest, and there are more than {0}, are in the help.',
  'Все клавиши': 'All keys',
  'Удалённое лежит в Корзине, пока её не очистят. Сейчас там {0}, сверху «{1}». Щёлкните по нему правой кнопкой и выберите <b>Восстановить</b>.':
    'What you delete lies in the Recycle Bin until it is emptied. It now holds {0}, with “{1}” on top. Right-click it and choose <b>Restore</b>.',
  'Удалённое лежит в Корзине, пока её не очистят. Сейчас она пуста, так что либо ничего не удаляли, либо удаляли уверенно.':
    'What you delete lies in the Recycle Bin until it is emptied. It is empty now, so either nothing was deleted, or somebody meant it.',
  'Где мои файлы?': 'Where are my files?',
  'Всё своё носите в папке <strong>«Мои документы»</strong>. Скачанное падает в <strong>Downloads</strong> внутри неё. Если файла нет и там, поищем.':
    'All that is yours lies in the folder <strong>My Documents</strong>. Downloads fall into <strong>Downloads</strong> inside it. If the file is not there either, let us search.',
  'Открыть «Мои документы»': 'Open My Documents',
  'Как найти файл?': 'How do I find a file?',
  '<b>Пуск</b>, <b>Найти</b>, <b>Файлы и папки</b>. Наберите кусочек имени. Имя забылось? Строка <b>Содержит текст</b> ищет по словам внутри.':
    '<b>Start</b>, <b>Find</b>, <b>Files or Folders</b>. Type a piece of the name. Forgotten the name? The line <b>Containing text</b> looks for words inside.',
  'Открыть поиск': 'Open Find',
  'Как вернуть удалённый файл?': 'How do I get back a deleted file?',
  'Открыть Корзину': 'Open the Recycle Bin',
  'Как удалить файл?': 'How do I delete a file?',
  'Выделите его и нажмите <b>Del</b>. Он уедет в Корзину и ещё подумает над своим поведением. Насовсем файлы стирает <b>Очистить корзину</b>.':
    'Select it and press <b>Del</b>. It goes to the Recycle Bin and has time to think about its behavior. <b>Empty Recycle Bin</b> removes files for good.',
  'Как создать папку?': 'How do I create a folder?',
  'Щёлкните правой кнопкой по пустому месту на столе или в папке: <b>Создать</b>, <b>Папку</b>. Назовите её сразу, иначе будет «Новая папка», а их у всех и так много.':
    'Right-click an empty spot on the desktop or in a folder: <b>New</b>, <b>Folder</b>. Name it at once, or it will be “New Folder”, and everybody has plenty of those.',
  'Как переименовать файл?': 'How do I rename a file?',
  'Выделите его и нажмите <b>F2</b>. Конец имени после точки лучше не трогать: по нему узнают, чем файл открывать.':
    'Select it and press <b>F2</b>. Better leave the end of the name after the dot alone: it tells which program opens the file.',
  'Как скопировать или перенести файл?': 'How do I copy or move a file?',
  'Выделите, нажмите <b>Ctrl+C</b> (копия) или <b>Ctrl+X</b> (переезд), откройте нужную папку и нажмите <b>Ctrl+V</b>. Можно и просто перетащить мышью.':
    'Select it, press <b>Ctrl+C</b> (copy) or <b>Ctrl+X</b> (move), open the other folder and press <b>Ctrl+V</b>. Or simply drag it with the mouse.',
  'Как выделить несколько файлов?': 'How do I select several files?',
  'Обведите их рамкой, начав с пустого места. Или щёлкайте по одному, удерживая <b>Ctrl</b>. <b>Ctrl+A</b> берёт всех, включая тех, кто не готов.':
    'Draw a frame around them, starting on an empty spot. Or click them one by one while holding <b>Ctrl</b>. <b>Ctrl+A</b> takes all, including those who are not ready.',
  'Как сделать ярлык?': 'How do I make a shortcut?',
  'Правая кнопка по файлу или папке, <b>Создать ярлык</b>. Сам файл остаётся дома, а ярлык стоит на столе и зовёт его, когда щёлкнут.':
    'Right-click a file or folder, <b>Create Shortcut</b>. The file stays at home, and the shortcut stands on the desktop and calls it when clicked.',
  'Как открыть архив ZIP?': 'How do I open a ZIP archive?',
  'Двойным щелчком: им займётся <strong>Cratewise</strong>. Кнопка <b>Извлечь всё</b> сложит содержимое в «Мои документы».':
    'With a double click: <strong>Cratewise</strong> takes care of it. The button <b>Extract All</b> puts the contents into My Documents.',
  'Открыть Cratewise': 'Open Cratewise',
  'Диск переполнен. Что делать?': 'The disk is full. What can I do?',
  'Старые файлы целы, не записался только новый. Очистите Корзину, потом загляните в <strong>Downloads</strong> и будьте с собой честны. После этого сохраните ещё раз.':
    'The old files are safe, only the new one was not written. Empty the Recycle Bin, then look into <strong>Downloads</strong> and be honest with yourself. After that, save again.',
  'Открыть Downloads': 'Open Downloads',
  'Сколько места на диске?': 'How much room is there on the disk?',
  'Откройте <b>Мой компьютер</b>, правая кнопка по диску, <b>Свойства</b>. Там круглый пирог: розовое ещё можно есть.':
    'Open <b>My Computer</b>, right-click the disk, <b>Properties</b>. There is a round pie: the pink part can still be eaten.',
  'Открыть «Мой компьютер»': 'Open My Computer',
  'Как увидеть скрытые файлы?': 'How do I see hidden files?',
  'В окне любой папки: меню <b>Вид</b>, <b>Свойства папки</b>, галочка <b>Показывать скрытые и системные файлы</b>. Они прятались не от вас. Просто стеснительные.':
    'In the window of any folder: the menu <b>View</b>, <b>Folder Options</b>, <b>Show hidden and system files</b>. They were not hiding from you. They are just shy.',
  'Что лежит в дисководе?': 'What is in the disc drive?',
  'В дисководе D: сейчас <strong>«{0}»</strong>.': 'Drive D: now holds <strong>“{0}”</strong>.',
  'В дисководе D: пусто.': 'Drive D: is empty.',
  '{0} Диски меняет значок с кружком у часов: щёлкните по нему. Дискета A: всегда на месте, её никто не забирает.':
    '{0} The icon with the disc by the clock changes discs: click it. The floppy A: is always there, nobody ever takes it out.',
  'Открыть диск D:': 'Open drive D:',
  'Программа «{0}»': 'The program “{0}”',
  'Дорога к ней такая: {0}. Но раз уж мы тут, открою сам.':
    'The way to it is: {0}. But as we are here, I can open it myself.',
  Открыть: 'Open',
  'Сайт «{0}»': 'The site “{0}”',
  'Открыть сайт': 'Open the site',
  'Игра «{0}»': 'The game “{0}”',
  'Она уже установлена.': 'It is installed already.',
  'Её можно взять в магазине Gantry.': 'You can get it in the Gantry store.',
  Играть: 'Play',
  'Показать в магазине': 'Show it in the store',
  Папка: 'Folder',
  Файл: 'File',
  'Нашёл! Лежит здесь: {0}.': 'Found it! It lies here: {0}.',
  'рабочий стол': 'the desktop',
  '«Мои документы»': 'My Documents',
  'дискета A:': 'floppy A:',
  ' Уже установлено: {0} и другие.': ' Already installed: {0} and others.',
  ' Уже установлено: {0}.': ' Already installed: {0}.',
  'Какие игры говорят по-английски?': 'Which games speak English?',
  'На английской машине магазин <strong>Gantry</strong> пишет у каждой игры, на каком языке она говорит. Маленькие игры из «Пуска» говорят на языке машины, даже во сне.':
    'Beside each price, the <strong>Gantry</strong> store says which language the game speaks. The small games in the Start menu speak that of the machine, even in their sleep.',
  'Как выйти из игры?': 'How do I leave a game?',
  '<b>Esc</b> открывает меню игры, и там есть дверь. Если игра вас не отпускает, <b>Alt+F4</b> закрывает любое окно. Без обид.':
    '<b>Esc</b> opens the menu of the game, and there is a door in it. Should the game hold on to you, <b>Alt+F4</b> closes any window. No hard feelings.',
  'Где игры?': 'Where are the games?',
  'Настоящие большие продаются в магазине <strong>Gantry</strong>, деньги там ненастоящие. Маленькие ждут в «Пуске», в папке <b>Игры</b>.{0}':
    'The real, large ones are sold in the <strong>Gantry</strong> store, where the money is not real. The small ones wait in Start, in the folder <b>Games</b>.{0}',
  'Открыть Gantry': 'Open Gantry',
  'Во что поиграть вечером?': 'What shall I play tonight?',
  'Сегодня советую <strong>«{0}»</strong>. {1}': 'Today I recommend <strong>“{0}”</strong>. {1}',
  'В магазине вы уже всё перебрали. Вернитесь к той, которую бросили: она вас помнит.':
    'You have been through the whole store. Play the one you never finished: it remembers you.',
  'Как сохранить игру?': 'How do I save a game?',
  'Обычно <b>Esc</b>, там в меню есть «Сохранить». Во многих играх короче: <b>F5</b> сохраняет, <b>F9</b> возвращает. Если за дверью подозрительно тихо, самое время.':
    'Usually <b>Esc</b>: the menu there has “Save”. Many games have a shorter way: <b>F5</b> saves, <b>F9</b> brings back. If it is suspiciously quiet behind the door, now is the time.',
  'Где взять коды к играм?': 'Where are cheats for games?',
  'На сайте <strong>Hintcrypt</strong>: коды, тайники и ответы для тех, кто третий вечер у одной двери. Я никому не скажу, я вообще не знаю, что такое пятый уровень.':
    'On the site <strong>Hintcrypt</strong>: codes, hiding places, and answers for whoever has spent three evenings at one door. I shall tell nobody. I do not even know what a fifth level is.',
  'Открыть Hintcrypt': 'Open Hintcrypt',
  'Застряли в игре «{0}»?': 'Stuck in “{0}”?',
  'Что в справке сказано про «{0}»?': 'What does Help say about {0}?',
  'В справке про неё есть страница. Я её заложил. Собой.':
    'Help has a page about it. I have marked the place. With myself.',
  'На сайте <strong>Hintcrypt</strong> про неё отдельная страница: подсказки, коды, тайники. Читайте спокойно, игру я посторожу. Если кто-нибудь пройдёт её без вас, это не я.':
    'The site <strong>Hintcrypt</strong> has a page about it: hints, codes, hiding places. Take your time, I shall guard the game. If somebody finishes it without you, it was not me.',
  'Показать подсказки': 'Show the hints',
  'Во что сыграть на работе?': 'What can I play at work?',
  'Для этого есть диск <strong>«Офисные игры ’98»</strong>: восемь штук, и в каждой клавиша <b>F12</b> мгновенно показывает таблицу. Её придумал человек, который однажды не успел.':
    'There is a disc for that, <strong>Office Games ’98</strong>: eight of them, and in each the key <b>F12</b> instantly shows a spreadsheet. It was invented by somebody who was once too slow.',
  'Вставить диск и открыть': 'Insert the disc and open it',
  'Как спрятать игру от начальника?': 'How do I hide a game from the boss?',
  'Щёлкните по мне правой кнопкой и выберите <b>Шеф идёт!</b> Я сверну все игры и открою отчёт. Дальше делайте лицо сами.':
    'Right-click me and choose <b>The boss is coming!</b> I put away all games and open a report. The facial expression is up to you.',
  'Учебная тревога': 'A drill',
  'Что на диске журнала?': 'What is on the magazine’s disc?',
  'На диске <strong>Playmoor</strong> демоверсии игр, обзоры и письма читателей. Дойдите до рассказа номера, он короткий и со страховкой.':
    'On the <strong>Playmoor</strong> disc there are demos of games, reviews and readers’ letters. Go as far as the story of the issue, it is short and insured.',
  'Как выключить компьютер?': 'How do I switch off the computer?',
  '<b>Пуск</b>, <b>Завершение работы</b>. Машина попрощается и спросит про несохранённое. Вилку дёргать не надо, мы на ней тоже держимся.':
    '<b>Start</b>, <b>Shut Down</b>. The machine says goodbye and asks about whatever is not saved. No need to pull the plug, we are hanging on to it, too.',
  'Завершить работу': 'Shut down',
  'Как перезагрузить?': 'How do I restart?',
  '<b>Пуск</b>, <b>Завершение работы</b>, <b>Перезагрузить</b>. Помогает от половины бед. От второй половины помогает чай.':
    '<b>Start</b>, <b>Shut Down</b>, <b>Restart</b>. It helps against half of all troubles. Against the other half, tea helps.',
  'Открыть «Завершение работы»': 'Open Shut Down',
  'Программа зависла': 'A program hangs',
  'Сначала подождите и поищите за окнами маленький вопрос: возможно, ждут вас. Не помогло? <strong>Диспетчер задач</strong> закроет любую. Только не путайте строчки. pinnet.exe — это я.':
    'First wait, and look behind the windows for a little question: perhaps you are being waited for. No use? The <strong>Task Manager</strong> closes anything. Just don’t mix up the lines. pinnet.exe is me.',
  'Открыть «Диспетчер задач»': 'Open the Task Manager',
  'Как открыть программу?': 'How do I open a program?',
  'Через <b>Пуск</b>, <b>Программы</b>. Или скажите мне её имя прямо здесь, в строке вопроса. Я сбегаю и открою.':
    'By <b>Start</b>, <b>Programs</b>. Or tell me its name right here, in the line for questions. I shall run and open it.',
  'Как установить или удалить программу?': 'How do I install or remove a program?',
  'Этим ведает окно <strong>«Установка и удаление программ»</strong>. Удалённое можно вернуть там же. У нас никого не выгоняют насовсем.':
    'That is the business of <strong>Add/Remove Programs</strong>. What was removed can be brought back there, too. Nobody is thrown out for good here.',
  'Что за компьютер у меня?': 'What kind of computer do I have?',
  'Крепкий. Память, процессор и все устройства перечислены в свойствах системы. Меня там нет, я не устройство, я характер.':
    'A sturdy one. Its memory, processor and all devices are listed in the system properties. I am not among them: I am not a device, I am a character.',
  'Открыть «Система»': 'Open System',
  'Как попасть в BIOS?': 'How do I get into the BIOS?',
  'При включении, пока считается память, нажмите <b>Del</b>. Пароль ставить не советую: прежний хозяин забыл его за четыре минуты. Можно и отсюда: <b>Завершение работы</b>, последняя строка.':
    'While the machine counts its memory at start-up, press <b>Del</b>. I would not set a password: the last owner forgot his within four minutes. You can go there from here, too: <b>Shut Down</b>, the last line.',
  'Что такое безопасный режим?': 'What is safe mode?',
  'Запуск, при котором система не делает резких движений. Нажмите <b>F8</b>, пока машина считает память. Обычная перезагрузка всё вернёт.':
    'A start in which the system makes no sudden moves. Press <b>F8</b> while the machine counts its memory. An ordinary restart puts everything back.',
  'Где командная строка?': 'Where is the command line?',
  'В окне <b>Выполнить</b> наберите <code>command</code>. Будет черно и строго. Если станет не по себе, напишите <code>exit</code>.':
    'In the <b>Run</b> box type <code>command</code>. It will be black and stern. If you feel uneasy, write <code>exit</code>.',
  'Как запустить программу по имени?': 'How do I start a program by name?',
  '<b>Пуск</b>, <b>Выполнить</b>. Годятся имена программ, папки и адреса. Наберите <code>games</code> и посмотрите, что будет.':
    '<b>Start</b>, <b>Run</b>. It takes names of programs, folders and addresses. Type <code>games</code> and see what happens.',
  'Открыть «Выполнить»': 'Open Run',
  'Как ускорить компьютер?': 'How do I speed up the computer?',
  'Запустите дефрагментацию: она раскладывает файлы по порядку. Быстрее не станет, но смотреть на цветные квадратики очень успокаивает.':
    'Start the defragmentation: it puts the files in order. It won’t get faster, but looking at the colored squares is very soothing.',
  'Запустить дефрагментацию': 'Defragment',
  'Как сделать резервную копию?': 'How do I make a backup?',
  'Программа архивации складывает файлы и настройки в один ящик. Делать копию надо вчера, но сегодня тоже годится.':
    'The backup program puts files and settings into one box. The time for a copy was yesterday, but today will do.',
  'Открыть архивацию': 'Open Backup',
  'Что такое реестр?': 'What is the registry?',
  'Большой шкаф, где система хранит привычки. Мои лежат в ящике <b>Assistant</b>. Прежде чем менять, сделайте копию: меню <b>Реестр</b>.':
    'A large cupboard in which the system keeps its habits. Mine lie in the drawer <b>Assistant</b>. Before you change anything, make a copy: the menu <b>Registry</b>.',
  'Открыть реестр': 'Open the registry',
  'Почему гаснет монитор?': 'Why does the monitor go dark?',
  'Он засыпает, если долго никто ничего не трогает. Минуты задаёт схема питания. Двиньте мышью, и он проснётся, даже не спросив, который час.':
    'It falls asleep when nobody touches anything for a long time. The power scheme sets the minutes. Move the mouse, and it wakes up without even asking what time it is.',
  'Открыть «Питание»': 'Open Power Management',
  'Как пользоваться мышью?': 'How do I use the mouse?',
  'Щелчок выбирает, двойной открывает, правая кнопка спрашивает: «А что ещё можно?» Если мышь доехала до края стола, поднимите её и переставьте. Так можно, все так делают.':
    'A click chooses, a double click opens, the right button asks: “What else can be done?” If the mouse has reached the edge of the table, lift it and put it back. That is allowed, everybody does it.',
  'На компьютере вирус?': 'Is there a virus on the computer?',
  'Проверим. Антивирус обойдёт диск и заглянет под каждую папку. Если найдёт меня, не пугайтесь, я такой от рождения.':
    'Let us check. The antivirus walks round the disk and looks under every folder. If it finds me, don’t be alarmed, I was born like this.',
  'Запустить антивирус': 'Start the antivirus',
  'Я левша. Можно поменять кнопки мыши?': 'I am left-handed. Can I swap the mouse buttons?',
  'Конечно: страница <b>Кнопки</b>, <b>Для левшей</b>. Там же скорость двойного щелчка, а на соседней странице новые указатели. Есть с динозаврами.':
    'Of course: the page <b>Buttons</b>, <b>Left-handed</b>. The speed of the double click is there, too, and on the next page are new pointers. Some have dinosaurs.',
  'Открыть «Мышь»': 'Open Mouse',
  'Как вернуть всё к заводскому состоянию?': 'How do I put everything back to the factory state?',
  'Можно. Но тогда машина забудет файлы, игры, настройки и <em>меня</em>. То есть я её не забуду, а вот вас придётся знакомить заново. Она сначала переспросит.':
    'You can. But then the machine forgets the files, the games, the settings and <em>me</em>. That is, I won’t forget it, but you two will have to be introduced again. It asks first.',
  'Прочитать и подумать': 'Read and think about it',
  'Чей это компьютер?': 'Whose computer is this?',
  'Теперь ваш. До вас тут жили Алексей, его сестра Катя и кот Байт. Они оставили записку на рабочем столе. Я к ней немного причастен: держал, пока сохла.':
    'Yours now. Before you Alexey, his sister Katya and Byte the cat lived here. They left a note on the desktop. I had a small part in it: I held it while it dried.',
  'Где кот?': 'Where is the cat?',
  'Кота зовут Байт. Он ушёл с хозяевами, но оставил дневник. Записано с его слов.':
    'The cat is called Byte. He has left with his owners, but he left a diary behind. Taken down from his words.',
  'Какая погода?': 'What is the weather like?',
  'У меня +24 и гудит вентилятор. Что у вас, знает «Вечерний Модем», на последней странице. Он честно предупреждает, что прогноз вчерашний.':
    'I have +24 degrees, and the fan is humming. What you have, the Evening Modem knows, on its last page. It warns honestly that the forecast is yesterday’s.',
  'Открыть газету': 'Open the newspaper',
  'Хочется отдохнуть': 'I want to rest',
  'Тогда погасим монитор. Он тоже устал, просто стесняется. Полежите, а когда вернётесь, двиньте мышью. Я никого не пущу.':
    'Then let us switch off the monitor. It is tired, too, just too shy to say so. Lie down, and when you are back, move the mouse. I won’t let anybody in.',
  'Погасить монитор': 'Switch off the monitor',
  'Где пароли?': 'Where are the passwords?',
  'В файле <strong>«ПАРОЛИ.txt»</strong>. Да. Так и называется. Не волнуйтесь, там всё хитрее, чем кажется.':
    'In the file <strong>ПАРОЛИ.txt</strong>. Yes. That means “passwords”. Don’t worry, it is more cunning than it looks.',
  'Что бывает в 3:47?': 'What happens at 3:47?',
  'Ничего особенного не происходит. Правда. Журнал модема говорит то же самое, только с паузами.':
    'Nothing special happens. Really. The modem’s log says the same, only with pauses.',
  'Ничего особенного не происходит. Правда.': 'Nothing special happens. Really.',
  'Открыть журнал модема': 'Open the modem’s log',
  'Где клавиша Any key?': 'Where is the Any key?',
  'Любая. Правда любая. Служба поддержки получила об этом 11 402 письма, и на каждое кто-то ответил вежливо.':
    'It is any of them. Really, any. The support line has received 11,402 letters about it, and somebody gave a polite answer to each.',
  'Послушать музыку': 'Listen to music',
  'Песни и MIDI играет <strong>Tunebarrel</strong>. Он умеет сворачиваться в полоску. Сосед за стеной так не умеет, но слушает с вами.':
    '<strong>Tunebarrel</strong> plays songs and MIDI. It can fold itself into a strip. The neighbor behind the wall cannot, but he is listening with you.',
  'Посмотреть видео': 'Watch a video',
  'Для фильмов есть <strong>Видеопроигрыватель</strong>. Места в первом ряду у меня забронированы, но я подвинусь.':
    'For films there is the <strong>Media Player</strong>. I have reserved the front row, but I can move over.',
  'Погасить свет и открыть': 'Lights out, and open it',
  'Как записать голос?': 'How do I record my voice?',
  'Откройте <strong>Звукозапись</strong>, нажмите красный кружок и говорите. Потом можно прокрутить задом наперёд. Я там бываю очень убедителен.':
    'Open <strong>Sound Recorder</strong>, press the red circle and speak. Afterwards you can play it backwards. I am very convincing in there.',
  'Открыть «Звукозапись»': 'Open Sound Recorder',
  'Почему компьютер шумит?': 'Why is the computer noisy?',
  'Это вентилятор. Он гудит ровно, пока всё хорошо, и замолкает, когда пора волноваться. Прислонитесь, он тёплый.':
    'That is the fan. It hums evenly while all is well, and falls silent when it is time to worry. Lean against it, it is warm.',
  'Что такое синий экран?': 'What is a blue screen?',
  'Так система говорит: «Дальше я сама не справлюсь». Нажмите любую клавишу, и она попробует ещё раз. Я обычно выхожу помолиться за несохранённое.':
    'It is how the system says: “I can’t manage any further by myself.” Press any key, and it will try again. I usually step out to pray for what was not saved.',
  'Почему пишет БОЛЬШИМИ БУКВАМИ?': 'Why does it write IN CAPITALS?',
  'Нажата клавиша <b>Caps Lock</b>, слева над Shift. Нажмите ещё раз, и все перестанут кричать. Знак у неё маленький, а последствия заметные.':
    'The <b>Caps Lock</b> key is on, on the left above Shift. Press it again, and everybody stops shouting. A small light, but great consequences.',
  'Мне скучно': 'I am bored',
  'Это лечится. Диск <strong>«Офисные игры 2»</strong>, загадка или прогулка по чужим папкам. Последнее, если что, прежние хозяева разрешили.':
    'That can be cured. The disc <strong>Office Games 2</strong>, a riddle, or a walk through other people’s folders. The last owners have allowed it, by the way.',
  'Вставить диск с играми': 'Insert the disc with games',
  'Как подключиться к Интернету?': 'How do I connect to the Internet?',
  'Мы сейчас не в Сети. Выберите провайдера, нажмите <b>Подключиться</b> и дайте модему допеть. По телефону в это время лучше не говорить.':
    'We are not on the Net now. Choose a provider, press <b>Connect</b> and let the modem finish its song. Better not use the telephone meanwhile.',
  'Мы уже в Сети. Если страницы всё равно не открываются, повесьте трубку и позвоните провайдеру заново. Пароль, говорят, на бумажке под клавиатурой.':
    'We are on the Net already. If pages won’t open all the same, hang up and call the provider again. The password is said to be on a slip of paper under the keyboard.',
  'Открыть «Удалённый доступ»': 'Open Dial-Up Connection',
  'Как открыть сайт?': 'How do I open a site?',
  'Запустите <strong>Voyant</strong> и наберите адрес. Адресов не знаете? Спросите поисковик Lookwell: он помнит почти всё, а остальное придумывает убедительно.':
    'Start <strong>Voyant</strong> and type the address. You know no addresses? Ask the search engine Lookwell: it remembers nearly everything, and invents the rest convincingly.',
  'Открыть Voyant': 'Open Voyant',
  'Как найти что-нибудь в Сети?': 'How do I find something on the Net?',
  'Поисковик <strong>Lookwell</strong> ищет по всем сайтам. Пишите коротко: он старенький и читает вслух.':
    'The search engine <strong>Lookwell</strong> looks through all sites. Write briefly: it is old and reads aloud.',
  'Открыть Lookwell': 'Open Lookwell',
  'Как отправить почту?': 'How do I send mail?',
  'В <strong>Postvane Express</strong> нажмите <b>Создать</b>, впишите адрес, тему и письмо. Могу и сочинить за вас: выбирайте, о чём.':
    'In <strong>Postvane Express</strong> press <b>New</b>, put in the address, the subject and the letter. I can also compose it for you: just choose what about.',
  'Открыть почту': 'Open the mail',
  'С кем тут можно поговорить?': 'Who can I talk to here?',
  'В чате <strong>Lanternroom</strong> всегда кто-нибудь есть, а в мессенджере <strong>Pingle</strong> живут знакомые прежнего хозяина. Они не кусаются. Мишка иногда, но по делу.':
    'In the chat <strong>Lanternroom</strong> there is always somebody, and in the messenger <strong>Pingle</strong> live the last owner’s friends. They don’t bite. Mishka sometimes does, but with reason.',
  'Зайти в чат': 'Go to the chat',
  'Как запомнить страницу?': 'How do I remember a page?',
  'В Voyant: меню <b>Избранное</b>, <b>Добавить в избранное</b>. А где вы уже побывали, помнит <b>Журнал</b>. И я, но я молчу.':
    'In Voyant: the menu <b>Favorites</b>, <b>Add to Favorites</b>. Where you have been is remembered by <b>History</b>. And by me, but I keep quiet.',
  'Где настоящий Интернет?': 'Where is the real Internet?',
  'Его показывает <strong>Skyglass</strong>. Любая страница приходит оттуда переодетой по моде 1998 года, чтобы не выделялась.':
    '<strong>Skyglass</strong> shows it. Every page from there arrives dressed in the fashion of 1998, so as not to stand out.',
  'Открыть Skyglass': 'Open Skyglass',
  'Как увидеть компьютеры друзей?': 'How do I see my friends’ computers?',
  'Они стоят в <strong>«Сетевом окружении»</strong>. Там есть приглашение в сеть друзей: примете, и вас станет видно. Ваши файлы останутся у вас.':
    'They stand in <strong>Network Neighborhood</strong>. There is an invitation to the network of friends: accept it, and they can see you. Your files stay with you.',
  'Открыть «Сетевое окружение»': 'Open Network Neighborhood',
  'Как написать письмо?': 'How do I write a letter?',
  'О! Моя любимая тема. Скажите мне, кому, о чём и каким тоном, и я принесу готовое. А если писать самому, тоже можно. Я отвернусь.':
    'Oh! My favorite subject. Tell me to whom, about what and in what tone, and I shall bring it ready-made. You may also write it yourself. I shall turn away.',
  'Позвать мастера писем': 'Call the letter wizard',
  'Как записать текст?': 'How do I write something down?',
  'Для заметок есть <strong>«Блокнот»</strong>: открыли, напечатали, нажали <b>Ctrl+S</b>. Ничего лишнего, даже меня там нет.':
    'For notes there is <strong>Notepad</strong>: open, type, press <b>Ctrl+S</b>. Nothing superfluous, not even me.',
  'Как оформить реферат?': 'How do I format an essay?',
  'В <strong>Quilldesk</strong> есть шрифты, размеры и отступы. Выделите слова и нажимайте кнопки над листом. Поля пошире, шрифт покрупнее, и три страницы становятся пятью. Но это вы придумали сами.':
    '<strong>Quilldesk</strong> has fonts, sizes and indents. Select the words and press the buttons above the sheet. Wider margins, larger letters, and three pages become five. But that was your own idea.',
  'Открыть Quilldesk': 'Open Quilldesk',
  'Как сохранить документ?': 'How do I save a document?',
  '<b>Ctrl+S</b>. Потом ещё раз <b>Ctrl+S</b>. Второй раз ничего не меняет, но на душе спокойнее. В первый раз спросят имя и папку.':
    '<b>Ctrl+S</b>. Then <b>Ctrl+S</b> again. The second time changes nothing but calms the soul. The first time you are asked for a name and a folder.',
  'Как отменить ошибку?': 'How do I undo a mistake?',
  'В текстах и рисунках помогает <b>Ctrl+Z</b>. В Quilldesk он помнит сколько угодно шагов назад. В жизни нажимайте реже.':
    'In texts and drawings <b>Ctrl+Z</b> helps. In Quilldesk it remembers any number of steps. In life, press it less often.',
  'Как вставить дату в текст?': 'How do I put the date into a text?',
  'В «Блокноте» клавиша <b>F5</b> вставляет время и дату. Получается почти судовой журнал.':
    'In Notepad the key <b>F5</b> puts in the time and date. It is almost a ship’s log.',
  'Как найти слово в тексте?': 'How do I find a word in a text?',
  'Нажмите <b>F3</b> в «Блокноте» или <b>Ctrl+F</b> в Quilldesk и на страницах Сети. Ещё раз, и покажется следующее.':
    'Press <b>F3</b> in Notepad or <b>Ctrl+F</b> in Quilldesk and on pages of the Net. Once more, and the next one is shown.',
  'Как напечатать документ?': 'How do I print a document?',
  '<b>Файл</b>, <b>Печать</b>. Машина честно отправит документ на принтер. Принтера, правда, никто никогда не видел, но кабель тёплый.':
    '<b>File</b>, <b>Print</b>. The machine honestly sends the document to the printer. It is true that nobody has ever seen the printer, but the cable is warm.',
  'Как нарисовать картинку?': 'How do I draw a picture?',
  'Возьмите <strong>Paint</strong>: кисти, заливка и баллончик. Готовое можно сразу повесить на рабочий стол.':
    'Take <strong>Paint</strong>: brushes, a paint can and a spray. What you have made can go straight onto the desktop.',
  Рисовать: 'Draw',
  'Как сделать таблицу?': 'How do I make a table?',
  'Для таблиц есть <strong>Cellwright</strong>. Пишите в клеточки, а сумму он сложит сам: поставьте знак <b>=</b>, и он насторожится.':
    'For tables there is <strong>Cellwright</strong>. Write into the little cells, and it adds them up itself: put down a <b>=</b>, and it pricks up its ears.',
  'Открыть Cellwright': 'Open Cellwright',
  'Как посчитать?': 'How do I calculate something?',
  'Небольшое считает калькулятор. Если колонок больше одной, зовите таблицу. Если больше десяти, зовите бухгалтера.':
    'The calculator does small things. If there is more than one column, call the spreadsheet. If there are more than ten, call an accountant.',
  'Открыть калькулятор': 'Open the calculator',
  '<strong>Что вы хотите сделать?</strong><br><span class="pinnet-hint">Напишите своими словами, например «найти файл» или «где игры».</span>':
    '<strong>What would you like to do?</strong><br><span class="pinnet-hint">Write it in your own words, such as “find a file” or “where are the games”.</span>',
  'Ваш вопрос': 'Your question',
  Найти: 'Find',
  Советы: 'Tips',
  Параметры: 'Options',
  Закрыть: 'Close',
  '<strong>Похоже, вы об этом:</strong>': '<strong>It seems to be about this:</strong>',
  'Про <strong>«{0}»</strong> у меня на листке ничего нет. Листок маленький. Спросите другими словами или давайте поищем вместе.':
    'My sheet says nothing about <strong>“{0}”</strong>. It is a small sheet. Ask in other words, or let us search together.',
  'Спросить Lookwell': 'Ask Lookwell',
  'Поискать на диске': 'Search the disk',
  'Открыть справку': 'Open the help',
  'Сделать это': 'Do it',
  'Назад к результатам': 'Back to the results',
  'Другой вопрос': 'Another question',
  'Файл «{0}»': 'The file “{0}”',
  'Папка «{0}»': 'The folder “{0}”',
  '{0}<br>Адрес: <b>{1}</b>.': '{0}<br>Address: <b>{1}</b>.',
  'Где посмотреть фильм?': 'Where can I watch a film?',
  'В Сети, на <strong>Zevvo</strong>: там их десятки, и за билет платит модем. А те, что уже лежат на диске, крутит <strong>Видеопроигрыватель</strong>. Попкорн на клавиатуру не сыпать, он там прорастает.':
    'On the Net, at <strong>Zevvo</strong>: they have dozens, and the modem pays for the ticket. Those that are on the disk already are played by the <strong>Media Player</strong>. No popcorn on the keyboard, please. It takes root.',
  'Открыть Zevvo': 'Open Zevvo',
  'Где посмотреть мультики?': 'Where can I watch cartoons?',
  'На <strong>Toonbarn</strong>: это сарай, в котором рисуют. Серии короткие, как раз пока закипает чайник. Руки у всех на месте, обе, я считал.':
    'At <strong>Toonbarn</strong>: it is a barn in which people draw. The episodes take as long as a kettle. Everybody has his hands, both of them, I counted.',
  'Открыть Toonbarn': 'Open Toonbarn',
  'Как научиться программировать?': 'How does one learn to program?',
  'С <strong>Stepbasic</strong>. Там уже лежит программа, которая здоровается первой. <b>F5</b> запускает её, <b>F1</b> объясняет слова. Поменяйте одну строчку, и вы программист. Дальше только кофе.':
    'With <strong>Stepbasic</strong>. A program that says hello first is in there already. <b>F5</b> runs it, <b>F1</b> explains the words. Change one line, and you are a programmer. The rest is coffee.',
  'Открыть Stepbasic': 'Open Stepbasic',
  'Какие игры самые новые?': 'Which games are the newest?',
  'Те, о которых ещё спорят. <strong>Playmoor</strong> каждую прошёл, поставил оценку и теперь не может спать. Рецензии у них на сайте, а сами игры в <strong>Gantry</strong>.':
    'Those that people still argue about. <strong>Playmoor</strong> has finished each, marked it and cannot sleep any more. The reviews are on their site, the games in <strong>Gantry</strong>.',
  'Читать рецензии': 'Read the reviews',
  'Во что поиграть вдвоём?': 'What can two people play?',
  '<strong>Brawlcrest</strong> сажает двоих за одну клавиатуру, локти берите с собой. А на приставке <strong>Romstead</strong> есть «Acorn Duo»: один бросает другого через пропасть, и оба потом делают вид, что так задумано.':
    '<strong>Brawlcrest</strong> seats two at one keyboard, bring your elbows. And the console <strong>Romstead</strong> has “Acorn Duo”: one throws the other across the abyss, and afterwards both pretend that it was meant.',
  'Почему всё по-русски?': 'Why is everything in Russian?',
  'Потому что машина московская. Она умеет и по-английски: переключить можно сейчас. А то, что писали прежние хозяева, их сестра перевела сама и сложила в папку <strong>In English</strong>, в «Моих документах».':
    'Because the machine is from Moscow. It speaks English, too: you can change it now. As for what the previous owners wrote, their sister translated the best of it and put it into the folder <strong>In English</strong>, in My Documents.',
  'Потому что машина московская. Сама она уже говорит по-английски, а комментарии, старые письма и часть игр остались, как их написали. Лучшее из записок прежних хозяев их сестра перевела и сложила в папку <strong>In English</strong>, в «Моих документах».':
    'Because the machine is from Moscow. It speaks English itself by now, but comments, old letters and some of the games stay as they were written. The best of what the previous owners wrote was translated by their sister: it is in the folder <strong>In English</strong>, in My Documents.',
  'Что лежит в папке In English?': 'What is in the folder In English?',
  'Двадцать страниц, которые Катя перевела для учительницы. Учительница поставила пять, словарь попросился в отпуск.':
    'Twenty pages that Katya translated for her teacher. The teacher gave her top marks, the dictionary asked for a holiday.',
  'Что делают в Meshwright 2.04?': 'What is Meshwright 2.04 for?',
  'Трёхмерные картинки и мультфильмы. Пробел открывает ящик с кубами, <b>F12</b> печёт готовую картинку, а уроки лежат на сайте Meshwright.':
    'Three-dimensional pictures and cartoons. Space opens a box of cubes, <b>F12</b> bakes the finished picture, and there are lessons on the Meshwright site.',
  'Что делают в Meshwright 1.60?': 'What is Meshwright 1.60 for?',
  'Лепят вещи из точек и поворачивают их во все стороны. Пробел открывает ящик с кубами, <b>G</b> двигает, <b>R</b> вертит, <b>S</b> растягивает. Если вышла табуретка, вы на верном пути.':
    'You build things out of points and turn them every way. Space opens a box of cubes, <b>G</b> moves, <b>R</b> rotates, <b>S</b> stretches. If it looks like a stool, you are doing well.',
  'Что делают в Tintforge?': 'What is Tintforge for?',
  'Рисуют слоями: испортили верхний, а нижний и не узнал. Выберите кисть слева, цвет под ней и ведите мышью. <b>История</b> справа помнит, где вы были правы.':
    'Painting in layers: you spoil the top one, and the bottom one never hears of it. Take a brush on the left and a color below it, and drag. <b>History</b> on the right remembers where you were right.',
  'Для чего программа архивации?': 'What is Backup for?',
  'Складывает файлы, настройки и сохранённые игры в один ящик, чтобы было откуда доставать. Отметьте галочками, что дорого, и нажмите кнопку. Остальное тоже отметьте.':
    'It puts files, settings and saved games into one drawer, so that there is somewhere to take them from. Tick whatever is dear to you and press the button. Then tick the rest as well.',
  'Для чего дефрагментация?': 'What is the Disk Defragmenter for?',
  'Файлы на диске лежат кусками, как носки после стирки, а она собирает их в пары. Выберите диск и смотрите на квадратики. Трогать ничего не нужно, это и есть самое приятное.':
    'Files lie about the disk in pieces, like socks after the wash, and it puts them into pairs. Choose a drive and watch the little squares. You need not touch anything, which is the best part.',
  'Что показывает Snapvale?': 'What does Snapvale show?',
  'Все картинки папки сразу, маленькими. Выберите папку слева, дважды щёлкните по картинке, и она вырастет. <b>Слайд-шоу</b> перелистывает само, можно сидеть с чаем.':
    'All pictures of a folder at once, in small. Choose a folder on the left, double-click a picture, and it grows. <b>Slide Show</b> turns the pages by itself, while you sit there with your tea.',
  'Что делает Ripwell?': 'What does Ripwell do?',
  'Переписывает песни с компакт-диска в файлы. Вставьте диск, выберите дорожку и нажмите <b>Извлечь</b>. Диск при этом не худеет, я проверял.':
    'It copies songs from a compact disc into files. Put a disc in, choose a track and press the left button at the bottom; the one beside it takes them all. It speaks Russian only. The disc loses no weight, I checked.',
  'Что делает Cratewise?': 'What does Cratewise do?',
  'Открывает архивы: это файлы, в которые сложили другие файлы и сели сверху, чтобы застегнулось. Выберите архив и нажмите <b>Извлечь всё</b>.':
    'It opens archives: files into which somebody packed other files, and then sat on them to close the lid. Choose an archive and press <b>Extract All</b>.',
};
