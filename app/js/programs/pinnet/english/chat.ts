import type { Book } from './book.ts';

/** Small talk and pokes. */
export const chat: Book = {
  'Да.': 'Yes.',
  'Слушаю. Стоя.': 'I am listening. Standing up.',
  'По делу или опять?': 'Is it business, or that again?',
  'Слушаю вас внимательно. Можете говорить прямо в монитор.':
    'I am all attention. You may speak straight into the monitor.',
  'Чем помочь?': 'How can I help?',
  'Я весь внимание. Мне больше нечем.': 'I am all ears. Figuratively: I have none.',
  'Тут. Спрашивайте, пока я расположен. Я расположен справа внизу.':
    'Here. Ask while I am well disposed. I am disposed at the bottom right.',
  'Щёлк принят. Продолжайте.': 'Click received. Please go on.',
  'О, щёлкнули! Значит, я зачем-то нужен.': 'Oh, a click! So I am good for something.',
  'Поговорим? У меня как раз обеденный перерыв. Он у меня весь день.':
    'A chat? It happens to be my lunch break. It lasts all day.',
  'Слушаю! Даже наклонился.': 'I am listening! Leaning forward, even.',
  'А вот и вы. Я узнал вас по курсору.': 'There you are. I knew you by your cursor.',
  'Говорите. Часы я попросил тикать потише.': 'Go ahead. I have asked the clock to tick more softly.',
  'А я как раз о вас думал. Точнее, кешировал.': 'I was just thinking of you. Caching you, to be exact.',
  'Рассказывайте всё. Я никому не скажу, меня и так никто не спрашивает.':
    'Tell me everything. I shall tell nobody: nobody ever asks me.',
  'Вам я рад даже с зависшим курсором.': 'I am glad to see you even with a frozen cursor.',
  'Вы щёлкнули, и у меня листок разгладился.': 'You clicked, and my sheet of paper smoothed itself out.',
  'Садитесь поближе. У меня для вас тёплое место на экране.': 'Sit closer. I have kept you a warm spot on the screen.',
  'Есть новости?': 'Any news?',
  'Вас что-то тревожит?': 'Is something troubling you?',
  'У меня вопрос': 'I have a question',
  'Как дела?': 'How are you?',
  'Развлеките меня': 'Entertain me',
  'Расскажите о себе': 'Tell me about yourself',
  'Что тут интересного?': 'What is interesting here?',
  'Позовите Woofin': 'Call Woofin',
  'Ничего, я случайно': 'Nothing, I slipped',
  'Открыто окон: {0}. Ни одно не дует. Значит, хорошо.': 'Open windows: {0}. No draft from any of them. So I am fine.',
  'Как у скрепки: держусь.': 'As a paper clip does: holding on.',
  'Мы видимся уже в {0}-й раз, а вы до сих пор спрашиваете. Мне приятно.':
    'We have met {0} times by now, and you still ask. I am touched.',
  'Лучше, чем вчера. Вчера меня обошла овца. По вертикали.':
    'Better than yesterday. Yesterday a sheep overtook me. Vertically.',
  'Всё в порядке. Кот лёг на монитор, в верхней части экрана потеплело.':
    'All is well. The cat has settled on the monitor, and it is getting warmer up there.',
  'Ночью мне хорошо. Меня никто не путает со степлером.': 'I like the night. Nobody mistakes me for a stapler.',
  'Бодро! С утра разогнулся и согнулся обратно. Зарядка.':
    'Full of energy! This morning I unbent and bent back again. Gymnastics.',
  'Немного погнут. Но это форма, а не настроение.': 'A little bent. But that is my shape, not my mood.',
  'Модем приходит к врачу. «На что жалуетесь?» — «Пш-ш-кххх, биу-биу, тр-р-р». — «Понятно. Соединение установлено».':
    'A modem goes to the doctor. “What seems to be the trouble?” “Pshhh-kkkh, bee-doo bee-doo, trrr.” “I see. Connection established.”',
  '— Где отчёт? — В Корзине. — Почему в Корзине?! — Вы сами сказали, что он никуда не годится. Вот он никуда и пошёл.':
    '“Where is the report?” “In the Recycle Bin.” “Why in the bin?!” “You said it was going nowhere. I showed it the way.”',
  'Почему скрепки не играют в прятки? Нас всё равно находят. Обычно в дисководе.':
    'Why don’t paper clips play hide-and-seek? We are always found. Usually in the disk drive.',
  'Степлер хвастается: «Я соединяю навсегда!» А скрепка отвечает: «Поэтому с тобой и не дружат».':
    'A stapler boasts: “I join things for ever!” The clip replies: “That is why nobody asks you to parties.”',
  'Оптимист верит, что два гигабайта не забить никогда. Пессимист уже купил второй диск. Реалист удаляет демку про танки.':
    'The optimist believes that two gigabytes can never be filled. The pessimist has bought a second disk. The realist is deleting the tank demo.',
  'Бабушка спрашивает внука: «А где этот ваш интернет?» — «Он везде, бабушка». — «То-то я смотрю, и в коридоре натоптано».':
    'Granny asks her grandson: “Where is this Internet of yours?” “It is everywhere, Granny.” “I thought so. There are footprints in the hall.”',
  'В программе было десять ошибок. Одну исправили. Стало одиннадцать, но последняя очень вежливая.':
    'A program had ten bugs. One was fixed. Now there are eleven, but the last one is very polite.',
  '— Доктор, меня никто не сохраняет! — Следующий! — Вот видите...':
    '“Doctor, nobody ever saves me!” “Next!” “There, you see...”',
  'Купил человек компьютер, чтобы экономить время. С тех пор времени у него два раза по столько же, но всё оно на диске.':
    'A man bought a computer to save time. Since then he has had twice as much of it, but all of it is on the disk.',
  'Разговаривают две папки. «Ты чего такая толстая?» — «А у меня внутри Новая папка, а в ней Новая папка, а в ней...» — «И когда срок?»':
    'Two folders are talking. “Why are you so heavy?” “I have a New Folder in me, and in it is a New Folder, and in that one...” “And when are you due?”',
  'Мышь приходит в сыр. Сыр говорит: «Извините, у нас только PS/2».':
    'A mouse walks up to a cheese. “Sorry,” says the cheese, “PS/2 only.”',
  'На экране написано: «Нажмите любую клавишу». Стажёр ищет её третий час. Говорит, клавиатура некомплект.':
    'The screen says: “Press any key.” The trainee has been looking for it for three hours. He says the keyboard is incomplete.',
  'Принтер, сканер и факс играли в карты. Выиграл факс: он всё передал соседу.':
    'A printer, a scanner and a fax were playing cards. The fax won: it passed everything on to its neighbor.',
  'Какая клавиша самая добрая? Esc. Она всегда разрешает уйти.':
    'Which key is the kindest? Esc. It always lets you go.',
  '— У вас резервная копия есть? — Есть. — Где? — Там же, где и всё остальное. Чтобы не потерялась.':
    '“Do you have a backup?” “I do.” “Where?” “With everything else. So that it does not get lost.”',
  'Хлопнула дверь, погас свет, и человек впервые за месяц увидел семью. Говорит, приятные люди.':
    'A door slammed, the lights went out, and a man saw his family for the first time in a month. Nice people, he says.',
  'Или напишите мне': 'Or write to me',
  Сказать: 'Say',
  'А у меня хорошо': 'I am fine',
  'А у меня так себе': 'I am so-so',
  'А у меня курсовая': 'I have a term paper',
  'Рад за вас': 'Glad to hear it',
  'Тогда я тихонько постою рядом и тоже погреюсь.': 'Then I shall stand by quietly and warm myself a little.',
  Стойте: 'Do',
  'Сядьте поудобнее. Сделайте чай. Ничего не решайте, пока он горячий. А я пока подержу тут всё за вас, я в этом специалист.':
    'Sit back. Make some tea. Decide nothing while it is hot. Meanwhile I shall hold everything here for you: I am a specialist.',
  Спасибо: 'Thank you',
  'Лучше анекдот': 'A joke would be better',
  'Вот и хорошо. Чай не остыл?': 'There now. Has your tea gone cold?',
  'Соболезную. Начните с заголовка, потом сохраните. Потом ещё раз сохраните. Половина работы сделана: файл есть!':
    'My condolences. Begin with the title, then save. Then save again. Half of the work is done: there is a file!',
  'Открыть «Блокнот»': 'Open Notepad',
  'Сначала отвлеките меня': 'Distract me first',
  'Развлечения у меня простые, зато без установки.': 'My amusements are simple, but they need no installation.',
  Анекдот: 'A joke',
  Загадка: 'A riddle',
  'Камень, ножницы, бумага': 'Rock, paper, scissors',
  'Ретро-Викторина 1998': 'The Retro Quiz 1998',
  Фокус: 'A trick',
  '◄ Назад': '◄ Back',
  'Смешно!': 'Funny!',
  'Ещё один': 'Another one',
  'Не смешно': 'Not funny',
  'Правда? Я его полночи репетировал перед громкостью.':
    'Really? I rehearsed it half the night in front of the volume control.',
  'Тогда ещё': 'Another, then',
  'На сегодня хватит': 'Enough for today',
  'Принято. Записал на листке: «смешнее». Подчеркнул.': 'Noted. I have written “funnier” on my sheet. Underlined it.',
  'Попробуйте ещё раз': 'Try again',
  Работайте: 'Get back to work',
  'Спрашивайте. Я открытая скрепка.': 'Ask away. I am an open clip.',
  'Что у вас на листке?': 'What is on your sheet?',
  'Почему нос красный?': 'Why is your nose red?',
  'Чего вы боитесь?': 'What are you afraid of?',
  'О чём вы мечтаете?': 'What do you dream of?',
  'Вы всё видите?': 'Do you see everything?',
  'Мой рот и три пустые строчки. На первой будет что-то важное, на второй смешное, на третьей подпись. Я не тороплюсь.':
    'My mouth and three empty lines. The first is for something important, the second for something funny, the third for a signature. I am in no hurry.',
  'А можно я напишу?': 'May I write something?',
  'Ай, щекотно! ...«Молодец». Это вы мне? Я это теперь никогда не сотру.':
    'Ooh, that tickles! ... “Well done.” Is that for me? I shall never rub it out.',
  'Это булавка. С красной головкой, портновская. Ею меня прикололи к первому чертежу, и мы сработались. От неё и фамилия.':
    'It is a pin. A dressmaker’s pin with a red head. It held me to the first drawing, and we got on. My surname comes from it.',
  'А имя?': 'And your first name?',
  'Имя у меня и есть фамилия. Я же в одном экземпляре. Ну, в одном на каждый компьютер.':
    'My first name is my surname. There is only one of me, after all. Well, one in each computer.',
  'А меня зовут...': 'My name is...',
  'Вы <strong>{0}</strong>. Я помню. Но если за ночь что-то изменилось, поправьте.':
    'You are <strong>{0}</strong>. I remember. But if anything changed overnight, do correct me.',
  'А вас как зовут? А то «пользователь» звучит как должность.': 'And what is your name? “User” sounds like a job.',
  'Вот так': 'There',
  '<strong>{0}</strong>. Записал на первой строчке. Красивое имя, ни одной лишней буквы.':
    '<strong>{0}</strong>. I have put it on the first line. A fine name, not a letter too many.',
  'Очень приятно': 'Pleased to meet you',
  'Тайна так тайна. Буду звать вас «Вы». С большой буквы.':
    'A secret, then. I shall call you “You”. With a capital letter.',
  Годится: 'That will do',
  'Раньше боялся степлеров. Теперь один приносит мне тапочки. У меня нет ног, но жест какой!':
    'I used to be afraid of staplers. Now one of them brings me my slippers. I have no feet, but what a gesture!',
  'Степлеров. Я держу и отпускаю, а они держат и... щёлк. И дырочки. Давайте сменим тему.':
    'Staplers. I hold and let go, and they hold and... click. And the little holes. Let us change the subject.',
  'Подержать что-нибудь большое. Роман, например. На этом диске один пишут, третья глава. Я уже примерился: семьсот страниц, и я сверху.':
    'To hold something big. A novel, say. Somebody is writing one on this disk, chapter three. I have measured it already: seven hundred pages, and me on top.',
  'Удержите!': 'Hold on to it!',
  'Я вот тоже думаю. Главное, чтобы дописали. Я никого не тороплю, но на всякий случай разминаюсь.':
    'That is what I think. If only it gets finished. I hurry nobody, but I am warming up just in case.',
  'Вижу, где у вас курсор, и помню, сколько раз вы нажали «Сохранить». Всё остальное остаётся между вами и диском. Наружу из этого компьютера я не выхожу, там сквозняк.':
    'I see where your cursor is, and I remember how often you have pressed Save. All the rest stays between you and your disk. I never leave this computer: there is a draft out there.',
  Хорошо: 'Good',
  'Понял. Молчу и только моргаю. Если что, я под лампочкой.':
    'Understood. Not a word, only blinking. If you need me, I am under the light bulb.',
  'Катаете меня? Я не против. Только на поворотах придерживайте листок.':
    'Taking me for a ride? I don’t mind. Just hold my sheet in the bends.',
  'Опять в дорогу? Билет у меня с собой, я сам себя прокомпостировал.':
    'On the road again? I have my ticket. I punched it myself.',
  'Тут тоже хорошо. Вид на другие пиксели.': 'It is nice here, too. A view of other pixels.',
  'Ещё круг!': 'Once more round!',
  Приехали: 'We have arrived',
  'Держусь! Это, кстати, моя основная профессия.': 'I am holding on! That is my trade, by the way.',
  Поговорить: 'Let us talk',
  'Щекотно! Я гнутый, но не резиновый.': 'That tickles! I bend, but I am not made of rubber.',
  'Ой! Там листок, он впечатлительный.': 'Ouch! There is a sheet of paper there, and it is impressionable.',
  'Третий раз. Вы меня проверяете на прочность или на терпение? Обе подешевле, чем кажутся.':
    'Three times. Are you testing my strength or my patience? Both are cheaper than they look.',
  'Дзынь, дзынь, дзынь. Слышите? Это мелодия. Спасибо.': 'Ping, ping, ping. Do you hear? That is a tune. Thank you.',
  'Пятый тычок подряд. Скрепки разгибают от скуки, я знаю это из первых рук. Может, лучше поговорим?':
    'The fifth poke in a row. People unbend paper clips when they are bored, I know it first-hand. Shall we talk instead?',
  'Пять! Ещё немного, и я стану прямой. Прямые скрепки никому не нужны, ими чистят кнопки.':
    'Five! A little more and I shall be straight. Nobody needs straight clips, they are used for cleaning buttons.',
  'Если вы ищете кнопку «Выкл», она не здесь. Она у меня под листком. Шучу. Или нет.':
    'If you are looking for the “Off” button, it is not here. It is under my sheet. I am joking. Or not.',
  'Всё. Отворачиваюсь. Можете читать мою спину, там ничего не написано.':
    'That’s it. I am turning round. You may read my back, there is nothing written on it.',
  'Так. Вы и монитор, обсудите это без меня.': 'Right. Discuss it with the monitor, and leave me out.',
  'Обиделся. Минуту. Можете засечь, часы рядом.': 'I am hurt. For a minute. You can time it, the clock is next to me.',
  'Меня нет. Это обои.': 'I am not here. This is wallpaper.',
  'Абонент вне зоны обиды. То есть как раз в ней.':
    'The person you have called is out of humor. Please try again in a minute.',
  'Тут никого. Только проволока. Обиженная проволока.': 'Nobody here. Just wire. Offended wire.',
  'Простите меня, пожалуйста': 'Please forgive me',
  'Красивые обои': 'Nice wallpaper',
  'Ладно. Я и сам соскучился, на стене смотреть не на что.':
    'All right. I missed you, too: there is nothing to look at on this wall.',
};
