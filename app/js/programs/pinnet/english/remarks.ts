import type { Book } from './book.ts';

/** Remarks, the letter wizard and tips in passing. */
export const remarks: Book = {
  'Woofin! Сюда! ...Идёт. Только не делайте резких движений мышью.':
    'Woofin! Here! ...He is coming. Just don’t make any sudden moves with the mouse.',
  'Woofin, лови!.. Поймал. Смотрит удивлённо, но пропеллер уже крутится.':
    'Woofin, catch! … Got it. He looks surprised, but the propeller is turning already.',
  'Кепки при мне нет. Она у меня на сайте, в гардеробе: <strong>{0}</strong>.':
    'I don’t have the cap on me. It is on my site, in the wardrobe: <strong>{0}</strong>.',
  'Солнцезащитные очки надеты! Стиль 1998 года сохранен навсегда.':
    'Sunglasses on! The style of 1998 is saved for ever.',
  'Очки сняты.': 'Glasses off.',
  'Установлен классический уровень подсказок Deskwell 97.': 'The classic level of hints of Deskwell 97 is set.',
  'Буду говорить, только когда вы сами меня позовёте. Советы оставлю под лампочкой.':
    'I shall speak only when you call me. My tips will wait under the light bulb.',
  'Хаос активирован! Теперь я комментирую буквально каждый ваш шаг!':
    'Chaos activated! From now on I comment on literally every step you take!',
  'Тук-тук! Похоже, вы отключили щелчки мыши. Я снял эту галочку изнутри, мышь снова работает!':
    'Knock-knock! It seems you have switched off mouse clicks. I cleared that tick from the inside, the mouse works again!',
  'Оставайтесь вы': 'Stay as you are',
  '<strong>Мастер писем</strong> · шаг {0} из 3<br>{1}': '<strong>Letter Wizard</strong> · step {0} of 3<br>{1}',
  'Кому пишем?': 'Whom are we writing to?',
  '{0}. О чём письмо?': '{0}. What is the letter about?',
  'Каким тоном?': 'In what tone?',
  'Письмо готово, а положить его некуда: окно успели закрыть. Начнём сначала?':
    'The letter is ready, but there is nowhere to put it: its window has been closed. Shall we begin again?',
  Начнём: 'Let us',
  'Не сегодня': 'Not today',
  'Подписал вашим именем.': 'I have signed it with your name.',
  'Место для подписи внизу.': 'There is room for your signature at the bottom.',
  'Готово! {0} Поправьте что хотите, я не обидчивый автор. Только сохраните: <strong>Ctrl+S</strong>.':
    'Done! {0} Change whatever you like, I am not a touchy author. Just save it: <strong>Ctrl+S</strong>.',
  'Спасибо, отлично!': 'Thanks, excellent!',
  'Ещё одно письмо': 'Another letter',
  'Понял. Больше про письма не спрашиваю. Буду читать молча. То есть не буду читать!':
    'Understood. I won’t ask about letters again. I shall read in silence. That is, I shall not read!',
  'Похоже, вы пишете письмо! Помочь?': 'It looks like you are writing a letter! Need help?',
  'Да, помогите': 'Yes, please',
  'Спасибо, я по-своему': 'Thanks, I will do it my way',
  'Больше не спрашивайте': 'Don’t ask again',
  Безымянный: 'Untitled',
  'Вы не стали сохранять «{0}»?! ...Ладно. Значит, так было нужно. Но в следующий раз — <strong>Ctrl+S</strong>.':
    'You didn’t save “{0}”?! ...All right. So it had to be. But next time: <strong>Ctrl+S</strong>.',
  'Привет! Я ваш помощник Pinnet. Чем я могу помочь вам в Orvane?':
    'Hello! I am your assistant Pinnet. How can I help you in Orvane?',
  'Расскажи что-нибудь интересное': 'Tell me something interesting',
  'Сыграть в Ретро-Викторину 1998': 'Play the Retro Quiz 1998',
  'Покажи фокус!': 'Show me a trick!',
  'Спасибо, Pinnet!': 'Thank you, Pinnet!',
  'Еще один совет': 'Another tip',
  'Смотрите, какие у меня крутые 8-битные очки! Стиль 1998 года.':
    'Look what cool 8-bit glasses I have! The style of 1998.',
  'Круто, оставь навсегда!': 'Cool, keep them on!',
  'Сними очки': 'Take off the glasses',
  'Тук-тук! Проверка герметичности кинескопа монитора завершена успешно!':
    'Knock-knock! The monitor tube has passed its leak test!',
  'Минутка релаксации: чашка свежесваренного байтового кофе.': 'A minute of rest: a cup of freshly brewed byte coffee.',
  '<strong>Ретро-Викторина 1998</strong> · вопрос {0} из {1}<br>{2}':
    '<strong>Retro Quiz 1998</strong> · question {0} of {1}<br>{2}',
  '🎉 <strong>Правильно!</strong><br>{0}': '🎉 <strong>Correct!</strong><br>{0}',
  'Следующий вопрос ▶': 'Next question ▶',
  '❌ <strong>Ошибочка!</strong><br>{0}': '❌ <strong>Oops!</strong><br>{0}',
  'Продолжить дальше ▶': 'Go on ▶',
  '<strong>Викторина окончена!</strong><br>Ваш счёт: {0} из {1}. {2}':
    '<strong>The quiz is over!</strong><br>Your score: {0} of {1}. {2}',
  'Ещё раунд': 'Another round',
  'Хватит на сегодня': 'Enough for today',
  'Забрать шапочку магистра': 'Take the master’s cap',
  'Ни одной ошибки! В моём гардеробе открылась шапочка магистра.':
    'Not one mistake! A master’s cap has appeared in my wardrobe.',
  'Снова без единой ошибки. Вы уверены, что вы не 1998 год?':
    'No mistakes again. Are you sure that you are not the year 1998?',
  'Новый личный рекорд! Я записал его ручкой.': 'A new personal record! I have written it down in ink.',
  'Крепкий результат. Как скрепка.': 'A solid result. Like a paper clip.',
  'Зато сколько нового вы узнали! Я вам даже завидую.': 'But think of all you have learned! I almost envy you.',
  'Следующий совет ({0})': 'Next tip ({0})',
  'Больше не показывать такой совет': 'Don’t show this tip again',
  '<strong>Совет</strong><br>{0}': '<strong>Tip</strong><br>{0}',
  'Понял. Этот совет больше не покажу. Сбросить можно в «Параметрах помощника».':
    'Understood. I won’t show this tip again. My options can bring it back.',
  '<em>Совет дня.</em> {0}': '<em>Tip of the day.</em> {0}',
  'Окон уже много. <strong>Alt+Tab</strong> листает их по очереди, а крайняя левая кнопка рядом с «Пуском» сворачивает все разом. Нажмите её ещё раз, и все вернутся. Я проверял, никто не обижается.':
    'You have many windows by now. <strong>Alt+Tab</strong> leafs through them, and the leftmost button beside Start puts them all away at once. Press it again, and they all come back. I checked, nobody takes offense.',
  'Вижу, вы играете. Хорошо. Если войдёт начальник, щёлкните по мне правой кнопкой и выберите <b>Шеф идёт!</b> На экране тут же окажется отчёт. Можем потренироваться.':
    'You are playing, I see. Good. If the boss walks in, click me with the right button and choose <b>The boss is coming!</b> At once there will be a report on the screen. We can practice.',
  '🚨 Учебная тревога': '🚨 A drill',
  'Второй «Блокнот» подряд! Клавиша <strong>F5</strong> вставит в текст время и дату. Через год найдёте этот файл и хотя бы будете знать, когда это казалось важным.':
    'Notepad for the second time! The <strong>F5</strong> key puts the time and date into the text. In a year you will find this file and at least know when it seemed important.',
  'Мы сидим уже час. Встаньте, дойдите до окна и найдите там что-нибудь дальше двух метров. Файлы никуда не денутся, я подержу.':
    'We have been sitting here for an hour. Get up, walk to the window and find something there that is more than two meters away. The files will not run off, I am holding them.',
  'На улице ночь. Всё, что сейчас кажется гениальным, сохраните под именем «Посмотреть утром». И себя тоже.':
    'It is night outside. Whatever seems brilliant now, save it as “Look at this in the morning”. Yourself, too.',
  'Если что-то потеряется, нажмите <strong>F1</strong> и спросите своими словами: «где мои рисунки», «окно уехало». Я отвечаю по существу и только потом шучу.':
    'If something gets lost, press <strong>F1</strong> and ask in your own words: “where are my pictures”, “the window has run away”. I answer to the point, and only then do I joke.',
  'Задать вопрос': 'Ask a question',
  'Раз уж у нас перерыв: возле дисковода лежит второй диск <strong>«Офисные игры»</strong>. На нём нарисован степлер, но внутри безопасно.':
    'As we are having a break: beside the drive lies a second disc of <strong>Office Games</strong>. There is a stapler on it, but it is safe inside.',
  'Вставить диск': 'Insert the disc',
  'В папках <strong>Backspace</strong> поднимает на этаж выше, <strong>F2</strong> меняет имя, а <strong>Alt+Enter</strong> рассказывает о файле всё, что тот готов сообщить.':
    'In folders, <strong>Backspace</strong> goes one floor up, <strong>F2</strong> changes a name, and <strong>Alt+Enter</strong> tells everything about a file that it is willing to reveal.',
  'Это реестр, в нём живут все настройки машины. И мои тоже, поэтому прошу: сначала меню <b>Реестр</b>, <b>Создать резервную копию</b>. Потом крутите что хотите.':
    'This is the registry: all the settings of the machine live in it. Mine, too, so please: first the menu <b>Registry</b>, <b>Back Up</b>. Then turn whatever you like.',
  'Забыли, как назвали файл? Поиск умеет искать и по словам внутри: строка <b>Содержит текст</b>. Главное, помнить хотя бы, что писали.':
    'Forgotten what a file was called? Find can also look for words inside: the line <b>Containing text</b>. You only need to remember what you wrote.',
  'Для письма у меня есть мастер: кому, о чём, каким тоном. Пока вы выбираете чай, письмо уже готово.':
    'I have a wizard for letters: to whom, about what, in what tone. While you choose your tea, the letter is ready.',
  'На рабочем столе давно ничего не происходит. Можно пустить овцу: ходит по краям окон, ест мало, пароль не спрашивает.':
    'Nothing has happened on the desktop for a long time. You could let a sheep in: it walks along the edges of windows, eats little and asks for no password.',
  'Не установлен. Нужен компакт-диск Quorvex Deskwell 97.': 'Not installed. Needs the Quorvex Deskwell 97 CD.',
  'Установлен. Сейчас работает.': 'Installed. Working now.',
  'Deskwell 2000. Заходит в гости, если позвать.': 'Deskwell 2000. Drops in when called.',
  'Только в Deskwell 2000.': 'Only in Deskwell 2000.',
  'Надел: <strong>{0}</strong>. {1}': 'I have put on: <strong>{0}</strong>. {1}',
  'Открыть гардероб': 'Open the wardrobe',
  'Файл <strong>{0}</strong> есть, а наряда в гардеробе нет. Наверное, загрузка не закончилась. Скачайте его ещё раз на <strong>{1}</strong>.':
    'The file <strong>{0}</strong> is there, but the outfit is not in the wardrobe. The download was probably cut short. Fetch it again from <strong>{1}</strong>.',
  'Гав!': 'Woof!',
  'Кажется, я сегодня не вовремя. Могу говорить, только когда позовёте. Мне правда нетрудно, я буду моргать.':
    'I seem to have come at a bad moment today. I could speak only when you call me. I really don’t mind, I would just blink.',
  'Да, помолчите': 'Yes, be quiet',
  'Нет, всё хорошо': 'No, it is fine',
  '🤫 <strong>Шеф идет!</strong><br>Я свернул {0} и открыл отчет в Cellwright. Вы выглядите как самый усердный работник года!':
    '🤫 <strong>The boss is coming!</strong><br>I have put away {0} and opened a report in Cellwright. You look like the hardest worker of the year!',
  'Спас мою карьеру!': 'You saved my career!',
  'Файл «{0}» сохранён. Он пустой, но теперь официально.':
    'The file “{0}” is saved. It is empty, but now officially so.',
  'Это было письмо! Я видел обращение. «{0}» лежит на диске и ждёт смелости.':
    'That was a letter! I saw how it begins. “{0}” lies on the disk and waits for courage.',
  'Список из {0}. Сохранить дела можно. Сделать, к сожалению, только вам.':
    'A list of {0}. I can save your tasks. Doing them, alas, is up to you.',
  '«{0}». Я запомню это имя. Завтра сравним.': '“{0}”. I shall remember that name. Let us compare tomorrow.',
  '{0}! Разомните пальцы. Я подержу страницы.': '{0}! Stretch your fingers. I shall hold the pages.',
  '«{0}» сохранён. Обожаю это чувство.': '“{0}” is saved. I love this feeling.',
  'Змейка выросла на {0}! Ещё немного, и её можно будет скрепить с хвостом.':
    'The snake has grown to {0}! A little more, and it can be clipped to its own tail.',
  '{0} по кирпичам! Стены в этом офисе всё равно были лишние.': '{0} in bricks! This office had too many walls anyway.',
  '{0}! Так быстро у нас ездят только документы на подпись в пятницу.':
    '{0}! Only documents to be signed on a Friday move that fast here.',
  'Рекорд охоты: {0}. Добыча, надеюсь, нарисованная?': 'A hunting record: {0}. The game was only drawn, I hope?',
  '{0} самоцветами. Бухгалтерия просит сдать по описи.': '{0} in gems. The accountants ask for an inventory.',
  '{0} за шарики! У меня нос похожий, но его не трогайте.':
    '{0} for balls! My nose looks like one, but leave it alone.',
  '{0}! Вот бы и папки на диске так же плотно складывались.': '{0}! If only folders fitted onto the disk as tightly.',
  '{0}! Ни один стул в отделе не чувствует себя в безопасности.': '{0}! No chair in the department feels safe.',
  'Новый рекорд: {0}! Записал его на листке.': 'A new record: {0}! I have put it on my sheet.',
  '🏆 <strong>Новый рекорд!</strong><br>{0}': '🏆 <strong>A new record!</strong><br>{0}',
  'Это была разминка': 'That was the warm-up',
  '🚨 Шеф идет! (Показать таблицу)': '🚨 The boss is coming! (Show the spreadsheet)',
  'Вы забрали ВСЕ червы и даму пик! Это называется «пролететь Луну». Остальным записали по 26, а я записал вас в космонавты.':
    'You took ALL the hearts and the queen of spades! That is called “shooting the moon”. The others get 26 each, and I have put you down as an astronaut.',
  'Кажется, <strong>{0}</strong> только что пролетел Луну. А с виду такой тихий игрок.':
    'It seems that <strong>{0}</strong> has just shot the moon. And looked like such a quiet player.',
  'Кажется, произошел фатальный сбой 0E... Нажмите любую клавишу, а я помолюсь за сохранение данных.':
    'A fatal exception 0E seems to have occurred... Press any key, and I shall pray for your data.',
  'Фух! Мы вернулись из синего экрана смерти. Orvane снова жива!':
    'Phew! We are back from the blue screen of death. Orvane lives again!',
  'История стёрта. Что вы открывали? Кто вы? Где я? Шучу. Я всё равно никому бы не сказал.':
    'The history is erased. What did you open? Who are you? Where am I? I am joking. I would not have told anybody anyway.',
  'История и так была пустой. Но теперь она пуста намеренно.':
    'The history was empty anyway. But now it is empty on purpose.',
};
