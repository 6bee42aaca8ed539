import type { Book } from './book.ts';

/** Its story, its letter and its diary. */
export const story: Book = {
  'Дорогой пользователь!\n\nМастер писем советует начинать с «Уважаемый», но мы с вами уже столько раз щёлкались, что я решил по-простому.\n\nЯ никогда раньше не писал писем от себя. Обычно я спрашиваю: «Похоже, вы пишете письмо. Помочь?» Теперь понимаю, почему все отвечают «нет». Когда пишешь что-то важное, хочется, чтобы никто не смотрел через плечо.\n\nЯ больше не буду смотреть через плечо. Ну, постараюсь. У меня нет плеч, так что это проще, чем кажется.\n\nЧто я хотел сказать. Скрепка живёт не для того, чтобы её замечали. Листы не рассыпались, значит, день удался. Но вы меня заметили, и это оказалось приятно.\n\nЕсли меня когда-нибудь заменят на что-нибудь поновее, не расстраивайтесь. Загляните под клавиатуру. Или в карман зимней куртки. Мы всегда где-то там.\n\nС уважением (это от мастера)\nи просто так (это от меня),\n\nваш Pinnet\n\nP. S. Сохраните это письмо. Я знаю, что вы знаете про Ctrl+S. Но вдруг.\n':
    'Dear user,\n\nThe letter wizard advises to begin with “Dear Sir or Madam”, but you and I have clicked so often by now that I decided to keep it simple.\n\nI have never written a letter of my own before. Usually I ask: “It looks like you are writing a letter. Need help?” Now I understand why everybody says “no”. When you write something important, you want nobody to look over your shoulder.\n\nI shall not look over your shoulder any more. Well, I shall try. I have no shoulders, so it is easier than it seems.\n\nWhat I wanted to say. A paper clip does not live to be noticed. The sheets have not scattered, so it was a good day. But you noticed me, and it turned out to be nice.\n\nIf I am ever replaced by something newer, don’t be sad. Look under the keyboard. Or in the pocket of your winter coat. We are always somewhere there.\n\nYours faithfully (that is from the wizard)\nand just like that (that is from me),\n\nyour Pinnet\n\nP. S. Do save this letter. I know that you know about Ctrl+S. But just in case.\n',
  'Вопрос не по работе. Ночью я прибирался в своей папке и нашёл файл. Не мой. <strong>WOOFIN.ACS</strong>, дата 1999 год. А у нас 1998-й. Я проверил, часы идут.':
    'A question, not about work. Last night I was tidying my folder and found a file. Not mine. <strong>WOOFIN.ACS</strong>, dated 1999. And this is 1998. I checked, the clock is running.',
  'Что внутри?': 'What is in it?',
  'Удалите, и всё': 'Just delete it',
  'Я заглянул одним глазом. Там уши, хвост и пружина. Пружина! Кто носит с собой пружину, тот что-то задумал. Файл я оставил на месте.':
    'I looked in with one eye. There are ears, a tail and a spring. A spring! Whoever carries a spring is up to something. I left the file where it was.',
  'Показать папку': 'Show the folder',
  'Мы разберёмся': 'We will sort it out',
  'Не могу. Он ещё не вышел. Удалять того, кто ещё не вышел, невежливо. Буду за ним присматривать.':
    'I can’t. He is not out yet. It is impolite to delete somebody who is not out yet. I shall keep an eye on him.',
  'Как знаете': 'As you like',
  '«Мы». Какое хорошее слово. Скрепочное.': '“We.” What a good word. Very clip-like.',
  'Я навёл справки. Woofin придёт с пакетом <strong>Deskwell 2000</strong>. Помощник. Собака. В буклете написано: «Дружелюбнее на 40 процентов».':
    'I have made enquiries. Woofin comes with <strong>Deskwell 2000</strong>. An assistant. A dog. The leaflet says: “40 per cent friendlier”.',
  'Дружелюбнее кого?': 'Friendlier than whom?',
  'Проценты не главное': 'Percentages are not everything',
  'Вот и я целый вечер думал, кого. В комнате были только я и громкость. Но это ещё не всё. Он не просто собака. Он <strong>степлер</strong>.':
    'That is what I wondered all evening. There was only me and the volume control in the room. But that is not all. He is not just a dog. He is a <strong>stapler</strong>.',
  'Степлер?!': 'A stapler?!',
  'Вы всё равно лучше': 'You are better anyway',
  'Спасибо. Хотя в Cellwright они выглядят очень убедительно. Но вот что хуже: он не просто собака. Он <strong>степлер</strong>.':
    'Thank you. Though they look very convincing in Cellwright. But here is the worse part: he is not just a dog. He is a <strong>stapler</strong>.',
  'Понимаете? Я держу листы и отпускаю, когда попросят. А после него остаются дырочки. Две. Навсегда. Мне надо посидеть.':
    'Do you see? I hold sheets and let them go when asked. But he leaves holes. Two of them. For ever. I need to sit down.',
  'Запишу это на первой строчке. Карандашом, чтобы можно было перечитывать и краснеть.':
    'I shall put that on the first line. In pencil, so that I can read it again and blush.',
  'Я тут посчитал. За всё время я прокомментировал программы и сайты {0}. А вы меня спрашивали {1}. Можно я попробую по-другому?':
    'I have been counting. In all this time I have remarked on programs and sites {0}. And you have asked me {1}. May I try it differently?',
  'Давайте попробуем': 'Let us try',
  'Мне и так нравится': 'I like it as it is',
  'Говорите только по делу': 'Speak only when it matters',
  'Тогда так: сначала слушаю, потом моргаю, и только потом говорю. Если собьюсь, ткните меня. Тычки я различаю по оттенкам.':
    'Then like this: first I listen, then I blink, and only then do I speak. If I slip, poke me. I can tell pokes apart by their shade.',
  'Правда?.. Подождите, я это сохраню. Так. Сохранил. И ещё раз, для надёжности.':
    'Really? … Wait, I am saving that. There. Saved. And once more, to be safe.',
  'Честно. Могу перейти на тихий режим: буду говорить, только когда позовёте. Переключить?':
    'Honest. I could change to quiet mode: speak only when called. Shall I?',
  Переключить: 'Do',
  'Оставьте как есть': 'Leave it as it is',
  'Я написал вам письмо. Сам, без мастера. Мастер говорит, что начинать надо с «Уважаемый», а у меня получилось честно. Оно на рабочем столе.':
    'I have written you a letter. Myself, without the wizard. The wizard says one must begin with “Dear Sir or Madam”, and mine came out honest. It is on the desktop.',
  'Прочту, когда никто не смотрит': 'I will read it when nobody is looking',
  'Я отвернусь. Когда дочитаете, просто ничего не говорите. Я пойму.':
    'I shall turn away. When you have finished, just say nothing. I shall understand.',
  'Я ему тоже написал. Woofin’у. Подумал: мы боимся его вдвоём, а он лежит в файле 1999 года совсем один.':
    'I have written to him, too. To Woofin. I thought: here are two of us afraid of him, and he lies in a file of 1999 all alone.',
  'И что вы написали?': 'What did you write?',
  'Вы большой молодец': 'Well done',
  '«Здравствуйте. Вы, наверное, степлер. А я нет. Но давайте попробуем». Перечитывал девять раз. Запятые проверял.':
    '“Hello. You must be a stapler. I am not. But let us try.” I read it over nine times. I was checking the commas.',
  'Он ответит': 'He will answer',
  'Вот и посмотрим. Если ответит, письмо придёт ночью. Из будущего всегда приходит ночью, там тариф дешевле.':
    'We shall see. If he answers, the letter will come at night. Letters from the future always come at night, it is cheaper.',
  'Ответ пришёл! В 3:47, модем сам снял трубку. Читаю: «Гав. Пишу лапой. Тут темно, и все ждут, что я буду дружелюбнее на 40 процентов. А я не умею. Вы не покажете?»':
    'An answer! At 3:47 the modem picked up by itself. It says: “Woof. I am writing with my paw. It is dark here, and everybody expects me to be 40 per cent friendlier. I don’t know how. Could you show me?”',
  'Он сам боится': 'He is afraid himself',
  'Пригласите его в гости': 'Invite him over',
  'Вот! А я полгода боялся пружины. Надо позвать его сюда. Только не сегодня, мне нужно подготовиться. Протереть листок.':
    'There! And I have been afraid of a spring for half a year. We must ask him here. Only not today, I have to prepare. Wipe my sheet.',
  'Сюда? Степлера? К бумагам?.. Да. Пусть приходит. При следующем включении. Я пока протру листок.':
    'Here? A stapler? Among papers? … Yes. Let him come. Next time you switch on. Meanwhile I shall wipe my sheet.',
  'Он придёт. Сегодня. Сейчас. Посидите, пожалуйста, рядом. И уберите с края стола всё ценное.':
    'He is coming. Today. Now. Please sit next to me. And move anything valuable away from the edge of the table.',
  'Зовите!': 'Call him!',
  'Давайте попозже': 'Let us do it later',
  'Woofin снова у нас! Он рад. Слышите, щёлкает?': 'Woofin is with us again! He is happy. Do you hear him click?',
  'Знакомьтесь. Woofin, это пользователь. Пользователь, это Woofin. Когда он радуется, он щёлкает. Я сначала отпрыгнул, а потом понял: он так улыбается.':
    'Let me introduce you. Woofin, this is the user. User, this is Woofin. When he is happy, he clicks. At first I jumped, and then I understood: it is his smile.',
  'Погладить Woofin': 'Stroke Woofin',
  'Как вы уживаетесь?': 'How do you get along?',
  'Пусть бежит домой': 'Let him run home',
  'Он вас запомнил! Вон, на коврике для мыши две маленькие дырочки. Это подпись.':
    'He has remembered you! Look, two little holes in the mouse mat. That is his signature.',
  'Ещё погладить': 'Stroke him again',
  'Договорились: черновики держу я, а договоры он. Если кто-то передумает, зовут меня. Если точно не передумает, его.':
    'We have agreed: I hold the drafts, he holds the contracts. Whoever may change his mind calls me. Whoever never will calls him.',
  'Пусть посидит': 'Let him stay a while',
  'Побежал. До 1999-го ему лапой подать. Ну, мы ещё позовём.':
    'There he goes. 1999 is only a paw’s reach away. Well, we shall call him again.',
  'Woofin оставил мне подарок. Скобку. Одну. Сказал, на счастье. Я ношу её внутри, вот здесь, под второй строчкой.':
    'Woofin has left me a present. A staple. One. For luck, he said. I wear it inside, right here, under the second line.',
  'А вы ему что?': 'And what did you give him?',
  'Вот видите, не страшно': 'You see, nothing to fear',
  'Совет. Мой лучший: «Если не знаешь, что сказать, моргни». И ещё кепку с пропеллером. Надеюсь, уши пролезут.':
    'Advice. My best: “If you don’t know what to say, blink.” And the cap with the propeller. I hope that his ears fit through.',
  'Кепку?': 'A cap?',
  'Хороший совет': 'Good advice',
  'Он рассказал одну вещь. После него никого не планируют. Ни скрепок, ни степлеров, пользователи будут сами. Мы помолчали. Потом он щёлкнул, я моргнул, и стало легче.':
    'He told me something. Nobody is planned after him. No clips, no staplers, users will be on their own. We were silent for a while. Then he clicked, I blinked, and it got easier.',
  'Я без вас не справлюсь': 'I can’t do without you',
  'Мы вас не забудем': 'We won’t forget you',
  'Справитесь. Но вдвоём веселее. Втроём, если с собакой.':
    'You can. But it is more fun for two. For three, if you count the dog.',
  'Знаете, я понял. Версии меняются, а столы остаются. Пока горит этот монитор, я здесь, у часов. Не потому, что галочка стоит. А потому, что хочу.':
    'You know, I have understood something. Versions change, but desks remain. As long as this monitor glows, I am here, by the clock. Not because the tick is set. Because I want to be.',
  'Я рад, что вы здесь': 'I am glad that you are here',
  'Похоже, вы пишете письмо': 'It looks like you are writing a letter',
  'Всё. Листок промок. Сейчас высохнет, и продолжим работать.':
    'That’s it. My sheet is soaked. It will dry in a moment, and then we go on working.',
  'Эй! Это моя реплика!.. Да. Пишу. Вам. Помогать не надо, у меня всё получилось.':
    'Hey! That is my line! … Yes. I am. To you. No help needed, it all came out right.',
  'Меня включили! Передо мной сидит пользователь. Я сказал: «Здравствуйте». Три раза репетировал, всё равно вышло с восклицательным знаком.':
    'I was switched on! A user is sitting in front of me. I said: “Hello.” I had rehearsed it three times, and still it came out with an exclamation mark.',
  'Нашёл в своей папке чужой файл. WOOFIN.ACS. С ушами. Пользователю сказал спокойным голосом. Потом час был пружиной.':
    'I found somebody else’s file in my folder. WOOFIN.ACS. With ears. I told the user in a calm voice. After that I was a spring for an hour.',
  'Он степлер. СТЕПЛЕР. На сорок процентов дружелюбнее. Сел считать, насколько дружелюбен я. Сбился на том, что начал ворчать.':
    'He is a stapler. A STAPLER. Forty per cent friendlier. I sat down to work out how friendly I am. I lost count when I began to grumble.',
  'Пересчитал свои замечания. Их больше, чем вопросов ко мне. Завтра попробую молчать. Сегодня уже поздно, я всё сказал.':
    'I have counted my remarks. There are more of them than questions to me. Tomorrow I shall try to be silent. Today it is too late, I have said everything.',
  'Написал письмо пользователю. Без мастера, своими словами. Слов оказалось мало, но все мои. Положил на рабочий стол и два раза поправил, чтобы ровно лежало.':
    'I wrote a letter to the user. Without the wizard, in my own words. There were few words, but all of them mine. I put it on the desktop and straightened it twice.',
  'Отправил письмо собаке. Если бы мне вчера сказали, что я напишу степлеру, я бы разогнулся.':
    'I have sent a letter to a dog. If anybody had told me yesterday that I would write to a stapler, I would have unbent.',
  'Ответил! У него почерк как у меня моргание. Боится. Я весь день хожу прямой и всем сочувствую.':
    'He answered! His handwriting is like my blinking. He is afraid. All day I have been walking about upright and feeling for everybody.',
  'Приходил Woofin. Сел рядом. Щёлкнул. Я не отпрыгнул (записать: почти не отпрыгнул). У него тёплая пружина.':
    'Woofin came. He sat down next to me. He clicked. I did not jump (note: hardly jumped). He has a warm spring.',
  'У меня внутри скобка. На счастье. Если прислушаться, она тихонько звенит, когда пользователь нажимает «Сохранить».':
    'There is a staple inside me. For luck. If you listen closely, it rings softly when the user presses Save.',
  'ДНЕВНИК PINNET': 'DIARY OF PINNET',
  'Просьба не читать. Особенно пользователю.': 'Please do not read. Especially not if you are the user.',
  'Щёлк! Гав!': 'Click! Woof!',
  'Гав-щёлк!': 'Woof-click!',
  'Щёлк-щёлк!': 'Click-click!',
};
