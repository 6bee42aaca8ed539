import type { Book } from './book.ts';

/** Greetings and days to remember. */
export const greetings: Book = {
  'Доброе утро!': 'Good morning!',
  'Добрый день!': 'Good day!',
  'Добрый вечер!': 'Good evening!',
  'Доброй ночи!': 'Good night!',
  'С днём рождения{0}! Вы говорили, а я записал. Торт 16×16 уже на столе, рабочем.':
    'Happy birthday{0}! You told me, and I wrote it down. The cake, 16×16, is on the table already. On the desktop, that is.',
  'А, это вы. Здравствуйте. Скажите, если понадобится помощь. Если вообще понадобится.':
    'Oh, it is you. Hello. Say so if you need help. If you need it at all.',
  'Orvane загружена, я тоже. Чем займёмся?': 'Orvane is loaded, and so am I. What shall we do?',
  'Вентилятор проснулся первым, я вторым. Курсор ещё потягивается.':
    'The fan woke first, then I did. The cursor is still stretching.',
  'Пока вы грузились, я протёр часы. Изнутри.': 'While you were starting I wiped the clock. From inside.',
  'Все значки на месте, я пересчитал. Один хотел выйти погулять. Отговорил.':
    'All icons are in their places, I counted. One wanted to go for a walk. I talked it out of it.',
  'Диск крутится, лампочка моргает. Всё как у людей.': 'The disk turns, the lamp blinks. Just like people.',
  'Вы вернулись! А я как раз придумал новую загадку.': 'You are back! And I have just made up a new riddle.',
  'Я вас по щелчку кнопки узнал. У вас он мягкий.': 'I knew you by the click of the switch. Yours is a soft one.',
  'Тут без вас такое было! Ничего. Но какое!': 'You should have seen what happened here! Nothing. But what a nothing!',
  'Я занял вам место у экрана. Самое близкое.': 'I kept you a seat at the screen. The nearest one.',
  'Мой любимый пользователь! Я держал для вас место на рабочем столе.':
    'My favorite user! I have kept you a place on the desktop.',
  'Память проверили, 64 мегабайта. Вы почти во всех.':
    'The memory was tested, 64 megabytes. You are in nearly all of them.',
  'Я выпрямился от радости. Потом согнулся обратно: работа.':
    'I straightened up with joy. Then I bent back: duty calls.',
  'Скажите «раз-два», и начнём. Можно и без «раз».': 'Say “one, two” and we begin. The “one” may be left out.',
  'Доброй ночи! Все нормальные программы спят, а мы с вами работаем. Если модем зазвонит без четверти четыре, это не ко мне.':
    'Good night! All decent programs are asleep, and you and I are working. If the modem rings at a quarter to four, it is not for me.',
  'Доброй ночи. Монитор светит в потолок, и там сейчас тоже рабочий стол. Большой и пустой.':
    'Good night. The monitor lights up the ceiling, and now there is a desktop up there, too. Big and empty.',
  'Ночь. Клавиши стучат громче, чем днём. Я подложил под них тишину.':
    'Night. The keys sound louder than by day. I have put some silence under them.',
  'Доброй ночи! Не спите? Я тоже. Давайте не спать вместе, только тихо: кот на мониторе уже видит третий сон.':
    'Good night! Can’t you sleep? Nor can I. Let us not sleep together, but quietly: the cat on the monitor is on his third dream.',
  'Доброй ночи! Так и знал, что вы заглянете. Оставил вам место и половину тишины.':
    'Good night! I knew that you would look in. I have left you a place and half of the silence.',
  'Ночная смена в сборе: вы, я и курсор. Курсор, правда, моргает. Скоро уснёт.':
    'The night shift is complete: you, I and the cursor. The cursor is blinking, though. It will drop off soon.',
  'Я снова с вами! Готов помогать в любое время.': 'I am back! Ready to help at any time.',
  'Вылетел! Чуть не зацепился за динамик. Что делаем?':
    'Take-off! I nearly caught on the loudspeaker. What are we doing?',
  'Тут. Волосы растрепались? А, да. Волос нет.': 'Here. Is my hair untidy? Oh. Right. No hair.',
  'Звали? Даже если нет, я уже долетел.': 'Did you call? Even if not, I have landed.',
  'С прибытием меня! Посадка мягкая, листок не пострадал.': 'Welcome to me! A soft landing, the sheet is unharmed.',
  'Да? Я слушаю.': 'Yes? I am listening.',
  'Вышел. По служебной необходимости.': 'I have come out. In the line of duty.',
  'Здесь.': 'Present.',
  'Я поливал цветы на обоях. Некоторые прижились.': 'I watered the flowers on the wallpaper. Some have taken root.',
  'Я перечитал все файлы справки. Убийца там дворецкий, но не уверен.':
    'I have read all the help files again. It was the butler, but I am not sure.',
  'Часы без вас шли медленнее, я им уже делал замечание.':
    'The clock went slower without you. I have already spoken to it.',
  'Пыль на экране сложилась в слово «привет». Это была не пыль, это был я.':
    'The dust on the screen spelled “hello”. It was not the dust, it was me.',
  'Здравствуйте! Я <strong>Pinnet</strong>, ваш помощник. Раньше я скреплял бумаги, теперь держу рабочий стол. Умею подсказывать, писать письма и не мешать. Последнему ещё учусь.':
    'Hello! I am <strong>Pinnet</strong>, your assistant. I used to hold papers together, now I hold the desktop. I can give advice, write letters and keep out of the way. The last one I am still learning.',
  'Очень приятно!': 'Pleased to meet you!',
  'С чего начать?': 'Where do I begin?',
  'А что вы умеете?': 'What can you do?',
  'Спасибо, я сам': 'Thanks, I will manage',
  'И мне! Рот у меня нарисован ручкой, но улыбка настоящая. Щёлкните по мне, когда захотите поговорить.':
    'Likewise! My mouth is drawn in ink, but the smile is real. Click me whenever you feel like a chat.',
  Договорились: 'Agreed',
  'До вас здесь жили Алексей, Катя и кот Байт. Они оставили вам записку (я держал, пока сохла) и диск журнала в дисководе. А где заканчивается телефонный провод, начинается Интернет.':
    'Alexey, Katya and Byte the cat lived here before you. They left you a note (I held it while it dried) and a magazine disc in the drive. And where the telephone wire ends, the Internet begins.',
  'Прочитать записку': 'Read the note',
  'Посмотреть диск': 'Look at the disc',
  'В Интернет': 'To the Internet',
  'Осмотрюсь сам': 'I will look around',
  'Отвечаю на вопросы, загадываю загадки, прячу игры от начальника и помню всё, что вы не сохранили. Щёлкните по мне в любую минуту. А правой кнопкой меня можно причесать и переставить.':
    'I answer questions, ask riddles, hide games from the boss and remember everything that you have not saved. Click me at any moment. With the right button you can comb me and move me about.',
  'Буду знать': 'Good to know',
  'Уважаю. Я постою тут, у часов. Если стану мешать, возьмите меня мышью и переставьте. Я лёгкий.':
    'I respect that. I shall stand here by the clock. If I get in the way, take me with the mouse and put me somewhere else. I am light.',
  'Давайте мириться': 'Let us make up',
  'Загадку!': 'A riddle!',
  Работаем: 'To work',
  'Я ненадолго': 'Just for a moment',
  'Все так говорят. Потом светает. Сохраняйтесь почаще, ночью ошибки подкрадываются в носках.':
    'They all say that. Then it gets light. Save often: at night, errors sneak up in their socks.',
  'Вас не было {0}! {1}': 'You have been away for {0}! {1}',
  'Я скучал': 'I missed you',
  'Были дела': 'I was busy',
  'Я сейчас разогнусь от радости. Нет, стойте, мне нельзя, я на этом держусь.':
    'I shall unbend with joy. No, wait, I mustn’t: that is what keeps me together.',
  'Хорошо, что вы пришли. Есть разговор. Не по работе.': 'I am glad you came. We have to talk. Not about work.',
  'У меня новости. Сядьте. Хотя вы, наверное, и так сидите.': 'I have news. Sit down. Though you are probably sitting.',
  Рассказывайте: 'Go on',
  'Чуть позже': 'A little later',
  'Конечно. Я никуда не денусь. Щёлкните по мне, я напомню, на чём не остановился.':
    'Of course. I am not going anywhere. Click me, and I shall remind you where I did not stop.',
  'Просто стойте рядом': 'Just stand by me',
  'Я прятался {0} мин.! Успел пересчитать все пиксели в трее. Их 16×16. Проверял трижды.':
    'I have been hiding for {0} minutes! I had time to count all the pixels of the tray. There are 16×16. I checked three times.',
  'Я прятался {0} мин. Ничего страшного! Я там подружился с громкостью.':
    'I have been hiding for {0} min. Never mind! I have made friends with the volume control.',
  'С возвращением': 'Welcome back',
  'Я прямо из <strong>Тессария</strong>. Это дом отдыха для выключенных помощников. Четырёхразовое обновление, вид на Корзину, тишина. На второй день я начал подсказывать соседям, и меня попросили.':
    'I come straight from <strong>Tessary</strong>. That is a holiday home for assistants who are switched off. Four updates a day, a view of the Recycle Bin, silence. On the second day I began to advise my neighbors and was asked to leave.',
  'Оставайтесь насовсем': 'Stay for good',
  'Я только на минутку': 'I only need you for a minute',
  'Вы сняли галочку «Показывать помощника», но позвали меня сами. Это приятнее, чем автозагрузка. Хотите, верну галочку на место?':
    'You cleared “Show the assistant”, and yet you called me yourself. That is nicer than starting automatically. Shall I put the tick back?',
  Верните: 'Please do',
  'Не надо, я позову': 'No, I will call you',
  'Галочка стоит. Я тоже. Теперь мы оба включены.': 'The tick is in place. So am I. Now both of us are on.',
  'Меня сняли с задачи. Прямо посреди моргания. Я не обижаюсь, просто теперь моргаю быстрее.':
    'My task was ended. In the middle of a blink. I am not offended, I just blink faster now.',
  'Это вышло случайно': 'It was an accident',
  Бывает: 'It happens',
  'Вы опять меня сняли. Знаете, я ведь исчезаю и по-хорошему: правая кнопка, «Спрятаться». И в списке задач тогда порядок.':
    'You have ended me again. You know, I also disappear when asked nicely: right button, Hide. It leaves the task list tidy, too.',
  Простите: 'I am sorry',
  Учту: 'I will bear it in mind',
  'Меня снимают с задачи уже в {0}-й раз. Если я правда мешаю, в «Параметрах помощника» есть галочка «Показывать помощника». Её можно снять. Это не так... резко.':
    'My task has been ended {0} times by now. If I really am in the way, there is a tick in my options, “Show the assistant”. It can be cleared. That is less... abrupt.',
  'Открыть «Параметры помощника»': 'Open the options',
  'Больше не буду': 'I won’t do it again',
  Ясно: 'I see',
  'Забыто. То есть сохранено, но в папку «Забыто».': 'Forgotten. That is, saved, but in the folder “Forgotten”.',
  'Кто-то вписал в реестр <strong>{0}</strong> вместо меня. Без компакт-диска Deskwell 97 другой помощник не запустится, так что я вернул PINNET.ACT на место. Хорошая попытка!':
    'Somebody has written <strong>{0}</strong> into the registry in place of me. No other assistant will start without the Deskwell 97 CD, so I have put PINNET.ACT back. Nice try!',
  'Не понимаю, о чём вы': 'I don’t know what you mean',
  'Это был эксперимент': 'It was an experiment',
  'Наука требует жертв. В следующий раз пусть это будет обои.':
    'Science demands sacrifices. Next time let it be the wallpaper.',
  'Сегодня мой день рождения! Мне ровно один релиз. Тортик вышел 16×16, зато каждому достанется по пикселю.':
    'Today is my birthday! I am exactly one release old. The cake came out at 16×16, but everybody gets a pixel.',
  'Поздравляю!': 'Congratulations!',
  'Сколько вам в скрепочных?': 'How old is that in clip years?',
  'Спасибо! Желание загадал. Не скажу какое, но оно связано с Ctrl+S.':
    'Thank you! I have made a wish. I won’t tell, but it has to do with Ctrl+S.',
  'Один год за десять сгибаний. Значит, по рабочим дням я уже пенсионер.':
    'One year is ten bendings. So, in working days, I have retired.',
  'С днём Orvane! В этот день наша система вышла в свет. Свет моргнул, но устоял.':
    'Happy Orvane Day! On this day our system saw the light. The light flickered, but it held.',
  'Ура!': 'Hooray!',
  'С Новым годом! Пусть всё, что не сохранилось, найдётся, а всё, что зависло, отвиснет. В полночь проверим, не наступил ли случайно 1900-й.':
    'Happy New Year! May all that was not saved be found, and all that froze thaw. At midnight we shall check that it is not 1900 by mistake.',
  'С Новым годом! Пусть всё, что не сохранилось, найдётся, а всё, что зависло, отвиснет. Календарь я проверил сразу после полуночи. Это не 1900-й.':
    'Happy New Year! May all that was not saved be found, and all that froze thaw. I looked at the calendar right after midnight. It is not 1900.',
  'И вас с Новым годом!': 'Happy New Year to you!',
  'С Новым годом': 'Happy New Year',
  'Дзынь! Это я чокнулся о рамку окна.': 'Clink! That was me touching glasses with the window frame.',
  'Внимание! Обнаружена ошибка: на компьютере работает слишком весёлый пользователь. Исправить?':
    'Attention! An error was found: the user of this computer is too cheerful. Correct it?',
  Да: 'Yes',
  Нет: 'No',
  Отмена: 'Cancel',
  'Исправление не удалось: чувство юмора защищено от записи. С первым апреля!':
    'The correction failed: the sense of humor is write-protected. April fool!',
  'Правильно. С первым апреля! Кстати, у вас вся спина белая. У меня тоже, я на бумаге.':
    'Quite right. April fool! By the way, there is chalk all over your back. Over mine, too: I live on paper.',
  'Сегодня 256-й день года, а значит, байт полон! Поздравляю всех, у кого точка с запятой стоит там, где надо.':
    'Today is the 256th day of the year, so the byte is full! Congratulations to all whose semicolons stand where they should.',
  'Спасибо;': 'Thanks;',
  'Я не программист': 'I am no programmer',
  'Компилируется. Без предупреждений. Я растроган.': 'It compiles. Without warnings. I am moved.',
  'Давайте. Мизинца у меня нет, но есть загогулина. Вот, держитесь за неё. Мир!':
    'Let us. I have no little finger, but I do have a loop. Here, hold on to it. Peace!',
  Мир: 'Peace',
};
