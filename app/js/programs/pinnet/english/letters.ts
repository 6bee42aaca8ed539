import type { Book } from './book.ts';

/** Letters that it writes. */
export const letters: Book = {
  Бабушке: 'To Granny',
  Другу: 'To a friend',
  'Тому, кто нравится': 'To somebody I like',
  Начальнику: 'To the boss',
  'В домоуправление': 'To the housing office',
  'В журнал': 'To a magazine',
  'Деду Морозу': 'To Father Frost',
  'Себе через десять лет': 'To myself in ten years',
  Официально: 'Formal',
  Тепло: 'Warm',
  Робко: 'Shy',
  Весело: 'Merry',
  'Уважаемая бабушка!': 'Dear Grandmother,',
  'Дорогая бабушка!': 'Dearest Granny,',
  'Бабушка, это я.': 'Granny, it is me.',
  'Главнокомандующей блинами!': 'To the Commander-in-Chief of Pancakes!',
  'Многоуважаемый друг!': 'Most esteemed friend,',
  'Привет, дружище!': 'Hello, old friend!',
  'Привет. Это я. Помнишь?': 'Hello. It is me. Remember?',
  'Здорово, пропажа!': 'There you are, stranger!',
  'Уважаемый адресат моих мыслей!': 'Dear addressee of my thoughts,',
  'Здравствуй, мой хороший человек!': 'Hello, my good one!',
  'Здравствуй. Только не смейся.': 'Hello. Only don’t laugh.',
  'Привет самому красивому окну на твоей улице!': 'Greetings to the most beautiful window in your street!',
  'Уважаемый начальник отдела!': 'Dear Head of Department,',
  'Здравствуйте. Я на минутку.': 'Hello. I won’t be a minute.',
  'Капитану нашего этажа!': 'To the captain of our floor!',
  'Уважаемое домоуправление!': 'Dear Housing Office,',
  'Здравствуйте, хранители труб и лестниц!': 'Hello, keepers of pipes and stairs!',
  'Простите, что опять отвлекаю.': 'Sorry to disturb you again.',
  'Повелителям вентилей и ключа от чердака!': 'To the rulers of the valves and of the key to the attic!',
  'Уважаемая редакция!': 'Dear Editors,',
  'Здравствуйте, дорогая редакция!': 'Hello, dear people of the magazine!',
  'Здравствуйте. Можно не печатать.': 'Hello. You need not print this.',
  'Привет людям, которые играют на работе!': 'Greetings to those who play at work!',
  'Уважаемый Дед Мороз!': 'Dear Father Frost,',
  'Здравствуйте, Дедушка Мороз!': 'Hello, Grandfather Frost!',
  'Дедушка Мороз, вы меня вряд ли помните.': 'Grandfather Frost, you will hardly remember me.',
  'Генеральному директору зимы!': 'To the Managing Director of Winter!',
  'Заявителю от заявителя.': 'To the applicant from the applicant.',
  'Здравствуй! Это снова мы.': 'Hello! It is us again.',
  'Привет. Узнаёшь почерк?': 'Hi. Do you know this handwriting?',
  'Эй, в будущем! Как слышно?': 'Hey, you in the future! Can you hear me?',
  'Прошу рассмотреть письмо в установленном порядке. Приложение: один чистый лист для ответа.':
    'Please consider this letter in due order. Enclosed: one blank sheet for the answer.',
  'Вот и всё, что хотелось сказать. Остальное лучше говорить вслух, за чаем.':
    'That is all I wanted to say. The rest is better said aloud, over tea.',
  'Если письмо пришло не вовремя, можно считать, что его потеряла почта. Почта поймёт.':
    'If this letter comes at a bad time, let us say that the post has lost it. The post will understand.',
  'Письмо проверено на ошибки, вирусы и крошки. Крошки найдены.':
    'This letter was checked for mistakes, viruses and crumbs. Crumbs were found.',
  'С уважением,': 'Yours faithfully,',
  'С теплом,': 'Warmly yours,',
  'Простите за почерк,': 'Forgive my handwriting,',
  'Жму руку, лапу и Ctrl+S,': 'I shake your hand, your paw and your Ctrl+S,',
  'Спасибо за варенье': 'Thanks for the jam',
  'Варенье доехало. Три банки целиком, четвёртая в виде воспоминания. Пробую по ложке, чтобы убедиться, потом ещё по одной, чтобы проверить первую. На кухне теперь пахнет твоим июлем, и все ходят туда за солью, хотя соль стоит в комнате. Банки верну чистыми. Одну, правда, занял кот: помещается в неё наполовину и этим гордится.':
    'The jam has arrived. Three jars whole, the fourth as a memory. I take a spoonful to make sure, and then another to check the first. Now the kitchen smells of your July, and everybody goes there for salt, though the salt stands in the living room. I shall return the jars clean. One of them, it is true, has been taken by the cat: half of him fits into it, and he is proud of it.',
  'Приеду в субботу': 'I am coming on Saturday',
  'Приеду к тебе в субботу утренней электричкой. Встречать не надо, дорогу помню: до магазина, а потом на запах блинов. Предупреждаю честно, что позавтракаю дома. Понимаю, что это ничего не изменит. Везу лампочку для крыльца, батарейки для приёмника и два часа терпения, чтобы настроить телевизор. Если останется время, просто посидим. Это и есть главный пункт.':
    'I am coming to see you on Saturday by the morning train. No need to meet me, I know the way: as far as the shop, and then follow the smell of pancakes. I warn you honestly that I shall have breakfast at home. I know that it will change nothing. I am bringing a bulb for the porch, batteries for the radio and two hours of patience to tune the television. If there is time left, we can simply sit. That is the main item.',
  'Что такое Интернет': 'What the Internet is',
  'Ты спрашиваешь, что можно целый день делать за компьютером. Объясняю. Представь большой буфет. В каждом ящике лежит письмо, картинка или рецепт, и к каждому можно подойти, не вставая со стула. Иногда ящик заедает. Тогда весь буфет выключают, ждут минуту и включают снова. Некоторым за это даже платят. А рецепта твоего пирога там нет, проверено. Он, оказывается, есть только у тебя.':
    'You ask what one can do at a computer all day. Let me explain. Imagine a large sideboard. In every drawer lies a letter, a picture or a recipe, and you can go up to each without leaving your chair. Sometimes a drawer gets stuck. Then the whole sideboard is switched off, one waits a minute and switches it on again. Some people are even paid for that. But the recipe for your pie is not in there, I have checked. It turns out that only you have it.',
  'Верни отвёртку': 'Give back the screwdriver',
  'Помнишь, моя отвёртка уехала к тебе на один вечер? Вечер был в марте. С тех пор компьютер открывается ножом для масла, а масло стоит и ждёт своей очереди. Не тороплю. Просто пусть отвёртка знает, что о ней здесь спрашивают. Если прижилась, оставляй, но тогда приезжайте вместе. Как раз есть что отвернуть и что съесть.':
    'Do you remember how my screwdriver went to stay with you for an evening? That evening was in March. Since then my computer has been opened with a butter knife, and the butter stands there waiting for its turn. There is no hurry. Just let the screwdriver know that people ask after it. If it has settled in, keep it, but then come over together. There happens to be something to unscrew, and something to eat.',
  'Приезжай в гости': 'Come and visit',
  'Приезжай в субботу. Соберём из двух компьютеров один, а из одного дивана два. Бери мышь, кассеты и что-нибудь к чаю: сам чай есть, а к нему только инструкция от модема. Будем играть до трёх ночи, потом спорить, кто выиграл, потом станет светло. Соседи предупреждены. Они сказали, что тоже придут.':
    'Come on Saturday. We shall make one computer out of two, and two sofas out of one. Bring your mouse, some cassettes and something to go with tea: I have the tea, but only a modem manual to go with it. We shall play until three in the morning, then argue about who won, and then it will get light. The neighbors have been warned. They said that they were coming, too.',
  'Давно не было писем': 'No letters for so long',
  'От меня давно не было писем. Сначала не хватало новостей, потом их стало слишком много, потом стало неловко. Молчание копится, как крошки в клавиатуре: вроде всё печатает, а буквы западают. Поэтому переворачиваю и трясу. У меня всё хорошо. Часто вспоминаю, как мы чинили радио и оно заговорило по-фински. Расскажи, как ты. Можно без подробностей. Лучше с подробностями.':
    'You have not had a letter from me for a long time. First there was too little news, then too much, and then it became awkward. Silence gathers like crumbs in a keyboard: everything still types, but the letters stick. So I am turning it over and shaking it. I am well. I often remember how we mended the radio and it began to speak Finnish. Tell me how you are. You may leave out the details. Better with the details.',
  Признаться: 'A confession',
  'Это письмо уже четвёртое. Первое вышло слишком длинным, второе слишком умным, третье съел принтер, и, кажется, с интересом. Поэтому коротко. Когда ты рядом, день устроен правильно: часы идут, чай горячий, и даже автобус приходит. Когда тебя нет, всё то же самое, только рассказать об этом некому. Вот. Сказано. Теперь пойду и очень внимательно посмотрю на чайник.':
    'This is the fourth letter. The first came out too long, the second too clever, the third was eaten by the printer, with interest, it seemed. So I shall be brief. When you are near, the day is arranged properly: the clock goes, the tea is hot, and even the bus comes. When you are not, everything is the same, only there is nobody to tell about it. There. It is said. Now I shall go and look at the kettle very attentively.',
  'Позвать в кино': 'An invitation to the cinema',
  'В пятницу показывают фильм про комету. Говорят, комета ненастоящая, зато кресла мягкие. Билетов почему-то два. Один мой, а второй весь день поворачивается в сторону твоего дома. Если фильм окажется плохим, будем шёпотом придумывать другой. Если хорошим, помолчим. В обоих случаях после него есть кафе, где дают какао и никого не торопят.':
    'On Friday they are showing a film about a comet. They say that the comet is not real, but the seats are soft. For some reason there are two tickets. One is mine, and the other has been turning towards your house all day. If the film is bad, we shall make up another one in whispers. If it is good, we shall be silent. In both cases there is a café afterwards where they have cocoa and hurry nobody.',
  'Просто так': 'For no reason',
  'Повода для письма нет. Сегодня обычный день: трамвай, хлеб, на подоконнике солнце размером с тетрадь. Просто захотелось, чтобы и у тебя об этом было записано. Когда-нибудь мы забудем, что было в этот день, а письмо будет помнить: хлеб, солнце и то, что о тебе думали безо всякого повода. Ответа не нужно. Хотя место для него на всякий случай оставляю.':
    'There is no reason for this letter. Today is an ordinary day: a tram, some bread, a patch of sun on the window sill the size of an exercise book. I just wanted you to have it in writing, too. Some day we shall have forgotten what there was on this day, but the letter will remember: the bread, the sun, and that somebody thought of you for no reason at all. No answer is needed. Though I leave room for one, just in case.',
  Отпуск: 'Holiday',
  'Прошу предоставить мне отпуск. За год мною составлено много отчётов, из которых следует, что человеку раз в год нужен отпуск (см. отчёт за май, страница 7, пятно от чая). На время отсутствия дела передам, цветок полью, скрепки пересчитаю. Обязуюсь вернуться с новыми силами и рассказывать о море не дольше одного рабочего дня.':
    'I request to be granted a holiday. In the course of the year I have written many reports, from which it follows that a person needs a holiday once a year (see the report for May, page 7, tea stain). For the time of my absence I shall hand over my work, water the plant and count the paper clips. I undertake to return with new strength and to talk about the sea for no longer than one working day.',
  Зарплата: 'Salary',
  'Прошу рассмотреть вопрос о моей заработной плате. Она хорошая, но очень быстро заканчивается и, судя по всему, скучает по себе подобным. За отчётный период с моей стороны не потеряно ни одного документа, а два чужих найдено. Кофеварка после моего ремонта работает тише и варит почти кофе. Прошу также учесть, что цены приходят на работу раньше меня, а уходят позже.':
    'I request that the matter of my salary be considered. It is a good one, but it ends very quickly and, by all appearances, misses others of its kind. In the period under report I have not lost a single document and have found two of other people’s. Since I repaired the coffee machine, it has worked more quietly and makes what is almost coffee. Please also take into account that prices come to work before me and leave after me.',
  Объяснительная: 'An explanation',
  'Объясняю своё опоздание. Будильник сегодня прозвонил вовремя, и это единственное, что сегодня было вовремя. Один автобус ушёл раньше, другой пришёл позже, а между ними стоял киоск с горячими пирожками, и время возле него идёт иначе. Свидетель: пирожок с капустой (не сохранился). Обязуюсь завтра прийти на сорок минут раньше и посмотреть, как выглядит это место без людей.':
    'I wish to explain why I was late. This morning the alarm clock rang on time, and it was the only thing today that was on time. One bus left early, another came late, and between them stood a stall with hot pies, near which time runs differently. Witness: a cabbage pie (not preserved). I undertake to come forty minutes early tomorrow and to see what this place looks like without people.',
  'Холодная батарея': 'A cold radiator',
  'Сообщаю, что батарея в моей квартире холодная. Она холодна третью неделю и, похоже, принципиально. Мастер приходил, потрогал и согласился. Кот перешёл с батареи на монитор и теперь греется чужой почтой. Прошу включить отопление или прислать справку о том, что зима в этом году отменяется. Копию прошу направить коту.':
    'I wish to report that the radiator in my flat is cold. It has been cold for three weeks and, it seems, on principle. A man came, touched it and agreed. The cat has moved from the radiator to the monitor and now warms himself on other people’s mail. Please turn on the heating, or send a certificate that winter has been canceled this year. Kindly send a copy to the cat.',
  'Сосед с дрелью': 'The neighbor with the drill',
  'Прошу обратить внимание на соседа сверху. Он сверлит с сентября. За это время можно было пройти дом насквозь и выйти к метро. По звуку мы уже различаем все его свёрла, у самого маленького есть имя. Прошу выяснить, что он строит. Если полку, то подъезд готов скинуться на готовую. Если машину времени, то пусть сверлит в те годы, когда нас тут ещё не было.':
    'I wish to draw your attention to the neighbor upstairs. He has been drilling since September. In that time one could have gone right through the house and come out at the underground. We can tell all his drills by their sound by now, and the smallest has a name. Please find out what he is building. If it is a shelf, the whole staircase is ready to club together for a finished one. If it is a time machine, let him drill in the years before we moved in.',
  'Спасибо за лампочку': 'Thanks for the light bulb',
  'В подъезде снова горит лампочка. Соседи встретились на лестнице и впервые увидели, кто есть кто. Оказалось, что на пятом этаже живёт очень приятный человек, а на третьем вовсе не собака. Просим лампочку не улучшать, не согласовывать и не переносить на следующий квартал. Пусть просто светит. Если для этого нужна подпись, вот она.':
    'There is a light on the stairs again. The neighbors met there and saw for the first time who was who. It turns out that a very pleasant person lives on the fifth floor, and that it is not a dog on the third. We ask you not to improve the bulb, not to have it approved and not to put it off until the next quarter. Let it simply shine. If that requires a signature, here it is.',
  'Игра не запускается': 'A game won’t start',
  'Читаю ваш журнал от первой страницы до крошек на последней. Помогите, пожалуйста. Игра с диска пишет, что ей не хватает 600 килобайт памяти. Из автозагрузки убрано всё, кроме совести. Просить вежливо не помогает, задёргивать шторы тоже. Может быть, у вас в редакции есть лишние 600 килобайт? Верну сразу после последнего чудовища.':
    'I read your magazine from the first page to the crumbs on the last. Please help. A game from the disc says that it lacks 600 kilobytes of memory. I have removed everything from start-up but my conscience. Asking politely does not help, nor does drawing the curtains. Perhaps you have 600 spare kilobytes at the office? I shall return them right after the last monster.',
  'Похвалить номер': 'Praise for the magazine',
  'Последний номер прочитан за один раз, стоя, в пальто. Обзоры такие хорошие, что после них можно не играть, а сразу спорить. Единственная просьба: печатайте коды на отдельной странице и вверх ногами. Иначе глаза успевают раньше силы воли. Диск тоже замечательный. Сейчас на нём стоит чашка, но это временно.':
    'I read the last issue in one go, standing up, in my coat. The reviews are so good that after them one need not play but can start arguing at once. One request only: print the cheats on a page of their own and upside down. Otherwise my eyes are quicker than my will power. The disc is splendid, too. At the moment a cup is standing on it, but that is temporary.',
  'Идея для игры': 'An idea for a game',
  'Предлагаю идею для игры. Главный герой почтальон. В городе погас свет, и письма приходится разносить по голосам, запахам и скрипу калиток. Стрелять не в кого. Зато собаки настоящие, и каждая охраняет что-то не просто так. В конце игрок приносит последнее письмо, а оно адресовано ему. Идею отдаю даром. Взамен прошу назвать одну собаку Штемпелем.':
    'I have an idea for a game. The hero is a postman. The lights have gone out in the town, and the letters have to be delivered by voices, smells and the creaking of gates. There is nobody to shoot at. But the dogs are real, and each guards something for a reason. In the end the player brings the last letter, and it is addressed to him. I give away the idea for nothing. In return, please name one of the dogs Postmark.',
  Желание: 'A wish',
  'Пишу на компьютере, потому что в прошлом году желание было написано от руки, сгорело под бой часов и исполнилось с опечаткой. Поэтому теперь печатными буквами. Хочется немного снега, одного дня без звонков и чтобы все, кого ждут, доехали. Если это не помещается в мешок, снег можно не класть.':
    'I am writing on a computer, because last year my wish was written by hand, was burned at the stroke of midnight and came true with a misprint. So now it is in block letters. I should like some snow, one day without calls, and that all who are waited for arrive. If that does not fit into the sack, you may leave out the snow.',
  'Отчёт за год': 'A report on the year',
  'Отчитываюсь о поведении за год. Хорошее: январь, половина марта, почти весь август. Бабушке звоню. Посуду мою в тот же день или хотя бы в том же месяце. Английский язык начат: the table, the window, the ещё раз с начала. Из плохого: съеден чужой йогурт, подписанный. Вину признаю полностью. Йогурт был вишнёвый.':
    'I hereby report on my behavior this year. The good: January, half of March, nearly all of August. I call Granny. I wash the dishes on the same day, or at least in the same month. I have begun to learn French: la table, la fenêtre, la once more from the beginning. The bad: I ate somebody else’s yoghurt, with a name on it. I fully admit my guilt. It was cherry.',
  'Спросить, как там': 'To ask how things are there',
  'Пишу из девяносто восьмого. Здесь тепло, шумит вентилятор, и на диске ещё есть место. Хочу спросить. Диски у вас теперь больше или меньше? Кто-нибудь ещё говорит по телефону или все только печатают? Пригодились ли провода, которые нельзя было выбрасывать? И главное: помнишь вечер, когда писалось это письмо? Он обыкновенный и поэтому очень хороший. Сохрани его там ещё раз.':
    'I am writing from ninety-eight. It is warm here, the fan is humming, and there is still room on the disk. I wanted to ask. Are your disks larger now or smaller? Does anybody still talk on the telephone, or does everybody just type? Did you ever need the cables that must not be thrown away? And above all: do you remember the evening when this letter was written? It is an ordinary one, and so it is very good. Save it once more over there.',
  'Дать совет': 'Some advice',
  'Оставляю записку, пока всё понятно. Не выбрасывай фотографии, на которых никто не успел приготовиться. Позвони тому, о ком подумалось прямо сейчас. Если компьютер стал быстрее, не беги за ним. И проверь, пожалуйста, зимнюю куртку, внутренний карман. Там должна быть скрепка. Она ни для чего. Просто держала что-то важное, пока руки были заняты.':
    'I am leaving a note while everything is clear. Don’t throw away the photographs for which nobody was ready. Call the person you thought of just now. If the computer has got faster, don’t run after it. And please check the winter coat, the inside pocket. There should be a paper clip. It is not for anything. It just held something important while your hands were full.',
};
