import type { Book } from './book.ts';

/** Sites that are looked at. */
export const sites: Book = {
  'Магазин программ. Берите всё, что нравится: диск у нас резиновый. Нет, я сейчас проверил. Обычный.':
    'The program store. Take whatever you like: our disk is made of rubber. No, I have just checked. It is an ordinary one.',
  '«Вечерний Модем». Читаю с конца: там погода и потерянные варежки.':
    'The “Evening Modem”, a newspaper. I read it from the end: that is where the weather and the lost mittens are.',
  'Это сайт моих родителей. Поздоровайтесь, пожалуйста, и не говорите им, сколько у нас открыто окон.':
    'This is my parents’ site. Say hello, please, and don’t tell them how many windows we have open.',
  'Гостевая книга! Напишите что-нибудь хорошее. Плохое там уже есть, его набрал кот.':
    'A guestbook! Write something nice. Something nasty is there already, the cat typed it.',
  'Анекдоты. Мне больше всего нравится тот, который я пока не понял.':
    'Jokes. I like best the one that I have not understood yet.',
  'Чат в два килобайта. Смайлики настоящие, ручной набор.':
    'A chat of two kilobytes. The smileys are real, set by hand.',
  'Чат! Порядок простой: сначала здороваются, потом спорят. Некоторые сразу прощаются, но остаются.':
    'A chat! The order is simple: first people say hello, then they argue. Some say goodbye at once, but stay.',
  'Однажды я искал здесь себя. Нашёл 214 скрепок. Все хорошие, но не я.':
    'I once looked for myself here. I found 214 paper clips. All of them nice, but none of them me.',
  'Тут ссорятся письмами. Поэтому одна ссора длится три дня и очень грамотно написана.':
    'Here people quarrel by letter. So one quarrel takes three days and has perfect spelling.',
  'Комета, дырка и тренер по баскетболу. Я бы сходил. Меня пускают бесплатно, я держу билеты.':
    'A comet, a hole and a basketball coach. I would go. They let me in for nothing: I hold the tickets.',
  'Проблема двухтысячного года. Спокойно: на моих часах 1998-й, и он никуда не собирается.':
    'The problem of the year 2000. Keep calm: my clock says 1998, and it is not going anywhere.',
  'Мой номер здесь 199898. Это не намёк. Хотя подождите. Это намёк.':
    'My number here is 199898. That is not a hint. Wait. It is a hint.',
  'Магазин игр. Если заглянет начальник, скажите, что выбираете подъёмный кран.':
    'A game store. If the boss looks in, say that you are choosing a crane.',
  'Здесь делают программы для людей. Про скрепок ни слова. Но шрифт приятный.':
    'Here they make programs for people. Not a word about paper clips. But the font is pleasant.',
  'Тут делают игру про Зону. Если в траве что-то шевельнулось, это не мышь. Мышь у вас в руке.':
    'They are making a game about the Zone here. If something moves in the grass, it is not a mouse. The mouse is in your hand.',
  'Здесь лепят из треугольников. Меня тоже можно. Попросите, чтобы спереди не экономили.':
    'Here they model with triangles. They could do me, too. Ask them not to save on my front.',
  'Ролевые игры! Моего персонажа звали Скреп Несгибаемый. Харизма 18, ног нет.':
    'Role-playing games! My character was called Clip the Unbending. Charisma 18, no feet.',
  'Приключения. Здесь принято трогать всё подряд и складывать в карман. Меня, пожалуйста, оставьте.':
    'Adventures. Here it is customary to touch everything and put it in your pocket. Leave me out, please.',
  'Антивирус меня проверил и сказал: «Безвреден». Я попросил справку. Храню её подшитой.':
    'The antivirus examined me and said: “Harmless.” I asked for a certificate. I keep it filed.',
  'Журнал о кино. Рецензии длиннее фильмов, зато в них не гаснет свет.':
    'A film magazine. The reviews are longer than the films, but the lights stay on.',
  'Музыкальный журнал. Звука нет, но если читать быстро, получается ритм.':
    'A music magazine. There is no sound, but if you read fast, you get a rhythm.',
  'Стихи и рассказы. Их полагается слушать стоя. Я, к счастью, готов всегда.':
    'Poems and stories. One is supposed to listen standing up. Luckily, I always am.',
  'Газета выходит каждый день, даже если ничего не случилось. Мужественная профессия.':
    'A newspaper appears every day, even if nothing has happened. A brave profession.',
  'Домашние странички! У каждой табличка «в разработке». Как у меня с танцами.':
    'Home pages! Each has a sign “under construction”. Like me and dancing.',
  'Портал о питомцах. Скрепок в списке нет. Я написал в редакцию. Вежливо.':
    'A portal about pets. Paper clips are not on the list. I have written to the editors. Politely.',
  'Панки! Меня звали в группу. Булавкой. Почти взяли.':
    'Punks! They wanted me in a band. As a safety pin. I nearly got in.',
  'Сайт поклонников. Понимаю этих людей: у меня тоже есть сайт поклонников.':
    'A fan site. I understand these people: I have a fan site, too.',
  'Бум. Бум. Бум. У меня листок резонирует. Можно чуть тише? Нет, можно громче.':
    'Boom. Boom. Boom. My sheet is vibrating. Could it be a little softer? No, make it louder.',
  'Глаза почти как у меня. Наконец-то художники, которые понимают красоту.':
    'The eyes are almost like mine. At last, artists who understand beauty.',
  'Английский фан-клуб. Перевожу: «Они очень рады. Они правда очень рады».':
    'An English fan club. I translate: “They are very glad. They really are very glad.”',
  'Форум игроков. Здесь не спорят. Здесь объясняют большими буквами.':
    'A players’ forum. Nobody argues here. They explain, in capital letters.',
  'Старые картриджи. Если не запустится, подуйте на экран. Мне тоже будет приятно.':
    'Old cartridges. If one won’t start, blow on the screen. I shall enjoy it, too.',
  'Видеоархив. Качается долго. Успеваешь соскучиться, посмотреть в окно и отрастить терпение.':
    'A video archive. Downloads take long. One has time to be bored, look out of the window and grow patience.',
  'Мастерская. Канифолью пахнет даже через модем.': 'A workshop. It smells of rosin, even through the modem.',
  'Хороший сайт: всё на своих местах. Экспрессу счастливого пути! И сохраняйтесь.':
    'A nice site: everything is in its place. A good journey to the express! And save often.',
  'Готово, я в гостевой книге. Теперь ваша очередь, если захотите.':
    'Done, I am in the guestbook. Now it is your turn, if you like.',
  'Здесь больше не подсказывайте': 'No more hints here',
  'Понял. Еду молча, смотрю в окно.': 'Understood. I travel in silence and look out of the window.',
  'Космический экспресс! Билет бесплатный, ремни не предусмотрены. Держаться можно за меня.':
    'A space express! The ticket is free, seat belts are not provided. You may hold on to me.',
  'Где скачать игру?': 'Where do I download the game?',
  'Игра уже установлена. Экспресс ждёт, и проводница смотрит на часы.':
    'The game is installed already. The express is waiting, and the conductor is looking at her watch.',
  'Поехали!': 'Off we go!',
  'На модеме 56K быстрее всех зеркало в Москве: 5,1 КБ/с, около десяти минут. Шанхай дальше, днём он перегружен.':
    'On a 56K modem the mirror in Moscow is the fastest: 5.1 KB/s, about ten minutes. Shanghai is further away, and busy by day.',
  'Загрузить с Москвы': 'Download from Moscow',
  'Я выберу сам': 'I will choose myself',
  'Гостевая книга! Можно я тоже распишусь? Я аккуратно.': 'A guestbook! May I sign it, too? I shall be careful.',
  Распишитесь: 'Do sign it',
  'Лучше не надо': 'Better not',
  'Похоже, загрузка закончилась. {0} в «Мои документы\\Downloads». Запустим установку?':
    'The download seems to be complete. {0} is in My Documents\\Downloads. Shall we install it?',
  Установить: 'Install',
  Позже: 'Later',
  'Не вышло: «Свойства экрана» сейчас недоступны.': 'It did not work: Display Properties is not available now.',
  'Дима сам собрал компьютер. Корпуса у него нет, поэтому всё видно. Посмотрим?':
    'Dima built his computer himself. It has no case, so one can see everything. Shall we look?',
  'Показать железо': 'Show the hardware',
  'Процессор 300, разогнан до 450, в плате ластик, сверху <strong>Blazecard 2</strong>! Voltgrave II на таком летает. Иногда вместе с винтиками.':
    'A 300 processor, pushed to 450, a rubber in the board, and on top a <strong>Blazecard 2</strong>! Voltgrave II flies on it. Sometimes together with the screws.',
  'А как он выигрывает?': 'And how does he win?',
  'Первая карта: сразу налево, берёте броню, прыгаете на балку и ждёте. Все побегут за рельсой мимо вас. Я записал на листке.':
    'The first map: left at once, take the armor, jump onto the beam and wait. Everybody will run past you for the railgun. I have it on my sheet.',
  'Энциклопедия! Здесь есть всё, даже я. Про меня писали долго: я всё время поправлял запятые.':
    'An encyclopedia! Everything is in it, even me. Writing about me took long: I kept correcting the commas.',
  'Статья об Orvane': 'The article on Orvane',
  'Открываю статью о лучшей операционной системе человечества — Quorvex Orvane!':
    'I am opening the article on the best operating system of mankind: Quorvex Orvane!',
  'Библиотека на чердаке. Книги простым текстом, загнутых уголков нет. Это я проследил.':
    'A library in the attic. Books as plain text, no dog-ears. I saw to that.',
  'Открыть текст в «Блокноте»': 'Open a text in Notepad',
  'Текст открыт в Блокноте! Теперь его можно редактировать или распечатать на матричном принтере!':
    'The text is open in Notepad! Now you can edit it or print it on a dot matrix printer!',
  'Журнал об играх. Держите лицо так, будто читаете про бухгалтерию.':
    'A games magazine. Look as if you were reading about bookkeeping.',
  'Ролик про динозавров': 'The clip about dinosaurs',
  '<strong>Fernhunt 2</strong>! Бур проходит и скалу, и план динозавра на вечер. А папоротник на Blazecard колышется каждым листиком отдельно.':
    '<strong>Fernhunt 2</strong>! The drill goes through rock, and through a dinosaur’s plans for the evening. And on a Blazecard every leaf of the ferns sways by itself.',
  'Коды к играм. Пользоваться ими нечестно. Вам какой?':
    'Cheats for games. It is dishonest to use them. Which one would you like?',
  'Для Gravemark 98': 'For Gravemark 98',
  'Код <strong>VOKRZ</strong> скопирован в буфер! Наберите его в Gravemark 98 прямо во время игры, в английской раскладке. Бесы будут очень разочарованы.':
    'The code <strong>VOKRZ</strong> is on the clipboard! Type it in Gravemark 98 while playing. The imps will be very disappointed.',
  'Я сам пройду': 'I will manage without',
  'Бочка музыки! А вы знали, что плеер можно позолотить?':
    'A barrel of music! Did you know that the player can be gilded?',
  'Позолотить и включить': 'Gild it and switch it on',
  'Золотой Hi-Fi плеер запущен! Звук льется с кристальной аудиофильской чистотой!':
    'The golden hi-fi player is running! The sound flows with crystal purity!',
  'Скромнее надо': 'Let us be modest',
  'Тут считают кадры в секунду. Я считаю проще: если не успел моргнуть, кадров хватает.':
    'Here they count frames per second. My way is simpler: if you had no time to blink, there are enough frames.',
  'Испытать видеокарту': 'Test the video card',
  'Верю на слово': 'I take your word for it',
  'Ой. Это сайт... про меня. Я тут ничего не трогал. Только перечитал. Восемь раз.':
    'Oh. This site is... about me. I touched nothing here. I only read it again. Eight times.',
  'Посмотреть гардероб': 'Look at the wardrobe',
  'Вы заслужили': 'You have earned it',
  'Обои и заставки! Глаза разбегаются. Мои собираются обратно минуты через две.':
    'Wallpaper and screen savers! Where to look first? My eyes need two minutes to come back together.',
  'Поставить зелёный дождь': 'Put on the green rain',
  'Готово! Заставка «The Glyphrain Code» выбрана. Оставьте мышь в покое, и пойдёт зелёный дождь.':
    'Done! The screen saver “The Glyphrain Code” is chosen. Leave the mouse alone, and green rain will fall.',
  'Повесить туманность': 'Hang up the nebula',
  'Обои «Nebulon» на рабочем столе. Туманность вместо бирюзы!':
    'The wallpaper “Nebulon” is on the desktop. A nebula in place of teal!',
  'Люблю бирюзу': 'I love teal',
  'Здесь переводят игры. Говорят, одного беса они перевели так, что он извинился.':
    'Here they translate games. They say that one imp was translated so well that he apologized.',
  'Русификатор Gravemark 98': 'The Russian patch for Gravemark 98',
  '{0} лежит в «Мои документы\\Downloads». Коды там по-английски, игра других не понимает.':
    '{0} lies in My Documents\\Downloads. The cheats in it are in English, the game understands no others.',
  'Переводчики не отвечают. Наверное, ищут рифму к слову «бензопила».':
    'The translators don’t answer. They must be looking for a rhyme for “chainsaw”.',
  'Аукцион! Я тут однажды почесался и купил шкаф.': 'An auction! I scratched myself here once and bought a cupboard.',
  'Поставить на Blazecard 2': 'Bid for the Blazecard 2',
  '{0} У других участников стоят роботы, они перебивают на шаг.':
    '{0} The other bidders have robots, they go one step higher.',
  'Аукцион не отвечает.': 'The auction does not answer.',
  'Сижу неподвижно': 'I am sitting still',
  'Журнал хакеров. Говорите шёпотом и печатайте громко.': 'The hackers’ magazine. Speak in a whisper and type loudly.',
  'Включить музыку': 'Switch on the music',
  'Восемь бит, три ноты, и я уже хакер!': 'Eight bits, three notes, and I am a hacker!',
  'Статья про модем': 'The article about modems',
  'Открыл. Строку инициализации вписывайте в свойства модема.':
    'Opened. Put the initialization string into the modem’s properties.',
  'Мультфильмы прямо в окне! Чур, я в первом ряду.': 'Cartoons right in the window! Bags I the front row.',
  'Включить серию': 'Play an episode',
  'Включаю. Звук погромче!': 'Here it comes. Turn up the sound!',
  'Пусть Пуфка что-нибудь скажет': 'Let Pufka say something',
  '«Всё, начальник при деле. Пошли пить чай.» Лучший план на понедельник.':
    '“There, the boss is busy. Let us go and have tea.” The best plan for a Monday.',
  'Повесить кухню на стол': 'Hang the kitchen on the desktop',
  'Готово! Вернуть старые обои можно в свойствах экрана.': 'Done! Display Properties brings back the old wallpaper.',
  'Обои не встали. Попробуйте кнопку на странице «Обои и звуки».':
    'The wallpaper did not stick. Try the button on the page with wallpaper and sounds.',
  'Секретный архив. Половина слов закрашена. Если хотите, я потру.':
    'A secret archive. Half of the words are blacked out. I could rub a little, if you like.',
  'Снять гриф': 'Declassify it',
  'Полосы сняты во всех делах. Открыта особая папка 1947-URALS.':
    'The bars are gone from all cases. The special file 1947-URALS is open.',
  'Открыть досье': 'Open the dossier',
  'Сначала снимите гриф: введите KAMPTUX в дешифраторе.': 'Declassify it first: enter KAMPTUX in the decoder.',
  'Досье открыто. Никому не показывайте!': 'The dossier is open. Don’t show it to anybody!',
  'Я ничего не видел': 'I have seen nothing',
  'Лаборатория оружия. Стойте за линией. Я стою за вами.':
    'A weapons laboratory. Stay behind the line. I am staying behind you.',
  'Опыт с дисковой пилой': 'The circular saw experiment',
  'Дисковая пила (18 кг) в нуль-гравитационном захвате разрезает мишень насквозь с одного пуска!':
    'A circular saw (18 kg) in a zero-gravity grip cuts through the target at one go!',
  'Обойдёмся без опытов': 'We can do without experiments',
  'Студия, где куют мечи. Меня один раз тоже ковали, на фабрике. Недолго, но запомнилось.':
    'A studio where swords are forged. I was forged once, too, in a factory. It was short, but memorable.',
  'Собрать рунное слово': 'Put together a runeword',
  'Руны <strong>Kesh, Brin, Yorl, Vask</strong>, строго в этом порядке, в меч или щит с четырьмя гнёздами. Получится +2 ко всем умениям, и колдовать будете быстрее, чем я моргаю.':
    'The runes <strong>Kesh, Brin, Yorl, Vask</strong>, in exactly this order, into a sword or shield with four sockets. That gives +2 to all skills, and you will cast faster than I blink.',
  'Мечей достаточно': 'Enough swords',
  'Переношу в место съёмки <strong>«{0}»</strong>. Кнопки под плеером делают то же самое.':
    'I am taking you to where <strong>“{0}”</strong> was shot. The buttons below the player do the same.',
  'На место съёмок!': 'To the location!',
  'Клип! Рисуется прямо сейчас, на этом самом компьютере. Слышите, как вентилятор подпевает?':
    'A music video! It is being drawn right now, on this very computer. Do you hear the fan singing along?',
  'Слушаем молча': 'We listen in silence',
  'Браво! Я хлопал. Одной загогулиной это выходит тихо.': 'Bravo! I clapped. With a single loop it comes out quietly.',
  'Уже всё? Я только выучил припев.': 'Over already? I had only just learned the chorus.',
  'Хороший клип. В конце я почти разогнулся.': 'A good video. At the end I nearly unbent.',
  'Стойте. Это же страница про нас! Про этот самый рабочий стол. Мы внутри того, на что смотрим. Мне надо моргнуть.':
    'Stop. This page is about us! About this very desktop. We are inside what we are looking at. I need to blink.',
  'Показать, где загрузка': 'Show me the download',
  Моргайте: 'Do blink',
  'Здесь раздают нас целиком, одним файлом. Если скачаете, будет второй такой стол. И второй я. Мы подружимся.':
    'Here they hand out all of us, in one file. If you download it, there will be another desktop like this. And another me. We shall be friends.',
  'Настоящий Интернет! Я представлял его тише. Если страница выглядит на 1998 год, это я попросил её переодеться.':
    'The real Internet! I had imagined it quieter. If a page looks like 1998, it is because I asked it to change its clothes.',
  '<strong>{0}</strong> на канале {1}.': '<strong>{0}</strong> on the channel {1}.',
  'Пароль никому не говорите. Даже мне. Хотя я бы никому не рассказал, честное скрепочное.':
    'Tell nobody your password. Not even me. Though I would not tell a soul, clip’s honor.',
  'Завести аккаунт': 'Get an account',
  '<strong>Zevvo</strong>! Сюда любой может выложить своё видео, а смотреть его можно прямо в окне браузера, без плагинов и скачивания .avi.':
    '<strong>Zevvo</strong>! Anybody can put a video of theirs here, and you can watch it right in the browser, without plug-ins and without downloading an .avi.',
  'Что посмотреть?': 'What is worth watching?',
  'Вот что сейчас есть на сайте:': 'This is on the site at the moment:',
  'Набросать комментарий': 'Draft a comment',
  'Что ещё посмотреть?': 'What else is there to watch?',
  'Тихо, смотрю': 'Quiet, I am watching',
  'Включить «{0}»': 'Play “{0}”',
  'Канал <strong>{0}</strong>. Видео: {1}. Автор, наверное, сидит сейчас и ждёт, что кто-нибудь зайдёт. А тут мы!':
    'The channel <strong>{0}</strong>. Videos: {1}. The author is probably sitting there waiting for somebody to drop in. And here we are!',
  'Просто посмотрю': 'I will just watch',
  '{0} Для этого нужен аккаунт на Zevvo. Открыть вход?': '{0} That takes an account on Zevvo. Open the log-in?',
  Войти: 'Log in',
  'Не сейчас': 'Not now',
  'Комментарии пишут только зрители с аккаунтом.': 'Only viewers with an account write comments.',
  'Похоже, вы пишете комментарий! Я набросал черновик по всем правилам делового письма. Поправьте его и нажмите «Отправить комментарий».':
    'It looks like you are writing a comment! I have drafted one by all the rules of a business letter. Change it and send it off.',
  'Письмо ушло! То есть комментарий. Деловой стиль на Zevvo пока редкость, <strong>{0}</strong> точно заметит.':
    'The letter is off! That is, the comment. Business style is still rare on Zevvo, <strong>{0}</strong> is sure to notice.',
  'Комментарий опубликован! В следующий раз могу набросать черновик: с письмами у меня большой опыт.':
    'The comment is published! Next time I could draft one: I have a lot of experience with letters.',
};
