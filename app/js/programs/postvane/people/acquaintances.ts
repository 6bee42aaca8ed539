import { topic } from '../topic.ts';
import type { Person } from '../types.ts';

/** Teaches calculus, and grades letters like everything else. */
export const krohin: Person = {
  key: 'krohin',
  name: 'Крохин А. А.',
  addr: 'krohin@mita-institut.arts',
  calls: 'Иванов',
  wait: [200, 600],
  hello: ['{name}.', '{name}, вы снова пишете. Это обнадёживает.', 'Получил.'],
  bye: ['Крохин', 'Крохин\n\nОценка за письмо: 3', 'Крохин\n\nОценка за письмо: 4. Не привыкайте.'],
  topics: [
    topic(
      'меня зовут, зовут меня, моё имя',
      'В ведомости такой фамилии нет. Впрочем, {name}, в ведомости нет и многих знаний, а они существуют.',
    ),
    topic(
      'зачет, экзамен, сдать, пересдач, допуск, сесси',
      'Приходите. Принесите зачётку и сомнение. Шпаргалки приносить не нужно, у меня их с 1974 года накопился полный шкаф, есть очень талантливые.',
    ),
    topic(
      '=ряд, =ряда, сходи, расходи, предел, эпсилон, дельт',
      'Всякий ряд сходится, если у него есть терпение. Вы проверьте признак Даламбера, а я проверю вас.',
    ),
    topic(
      'интеграл, производн, матан, функци, задач, уравнени',
      'Решение верное. Ищите ошибку.',
      'Ошибки нет. Вы искали и не нашли, то есть теперь вы знаете, что её нет, а раньше только надеялись. Разница между этими состояниями и называется математикой.',
    ),
    topic('=ноль, =нуль, на ноль, делить', 'Нельзя. Но вы первый за год, кто сначала спросил.'),
    topic('спасибо, спасиб, благодар', 'Не за что. Это не вежливость, а оценка величины: бесконечно малая.'),
    topic(
      'соколов, =дима, =диме',
      'Соколов был единственный, кто сдал мне на пять и извинился. Передайте, что я нашёл у него опечатку на третьем листе. Оценку не меняю.',
    ),
    topic(
      '=оля, =оле, =олю, =олей',
      'Единственная, кто на четырнадцатой лекции смотрел в окно. Правильно делал. Делала. Снег был замечательный, я сам еле довёл до доказательства.',
    ),
  ],
  otherwise: [
    'Из вашего письма следует либо всё, либо ничего. Уточните, что именно.',
    'Необходимо, но не достаточно.',
    'Прочёл. Местами изящно. Местами вы делите на то, чего не проверили.',
    'Верно в окрестности точки. Дальше не проверял, дальше каникулы.',
    'Прочёл ваше письмо доске. Доска промолчала, это у неё высшая форма согласия.',
  ],
  again: ['Доказано ранее.', 'Повторение не доказательство. Но запоминается лучше.'],
  latin: ['Q. E. D.', 'Quod erat dubitandum.'],
  signs: 'Krohin',
};

/** Makes tea at a quarter to four, because somebody always calls then. */
export const galina: Person = {
  key: 'galina',
  name: 'Галина',
  addr: 'galina@echomoss.rec',
  calls: 'неспящий',
  wait: [60, 240],
  hello: ['Здравствуйте, {name}.', '{name}, это Галина.', 'Чайник как раз закипел, отвечаю.'],
  bye: ['Галина\n\n * Origin: чайник со свистком', 'Г.', 'Галина, Калуга'],
  topics: [
    topic('меня зовут, зовут меня, моё имя', '{name}. Запомню. Я имена запоминаю по звуку, а ваше хорошо слышно.'),
    topic(
      '3:47, 3-47, 03:47, четверти четыре, 1420, фибоначч, звонит, слышу, сигнал, водород',
      'У меня с октября. Сначала боялась, потом стала к этому времени ставить чай. Оно считает: раз, раз, два, три, пять. А дальше ждёт, что продолжу я.\n\nЯ говорю: «Восемь». И слышно, как оно радуется. Не смейтесь.',
      'Я это уже слышала. В восемьдесят пятом, в кружке, мне было девять. Антенна из двух тазов, магнитофон, и все говорят «шум», а я говорю: «Он считает». Руководителя звали Сергей Павлович. Не знаете, что с ним стало?',
      { set: 'circle' },
    ),
    topic(
      'кружок, антенн, =папа, сергей, лампа',
      'Не может быть. Тот самый? С зонтом?!\n\nПередайте ему, пожалуйста: Галя Р. всё ещё слышит. И что это был не контакт.',
      {
        need: 'circle',
        later: [
          {
            after: 700,
            s: 'он ответил',
            r: '{name},\n\nон мне написал. По пунктам, как на доске. Пункт первый: «Галя, ты была права». Пункта второго нет.\n\nСижу, чай остыл, а я улыбаюсь. Спасибо вам за этот провод.\n\nГалина',
          },
        ],
      },
    ),
    topic(
      '=чай, =чая, =чаю, чайник',
      'Чёрный, с душицей. Свисток у чайника берёт чистое «ля», я по нему настраиваю приёмник.',
    ),
    topic(
      'бессон, не спи, =сплю, =спать, =сон, =ночь, =ночью',
      'Заходите на канал #noch, в Relaycove. Там нас трое, иногда четверо. Четвёртого мы не видим, но место ему оставляем.',
    ),
    topic(
      'стас, станислав, echomoss, эха',
      'Стас хороший, только засыпает на полуслове. Однажды заснул на «у меня есть доказа». Так и не узнали.',
    ),
    topic('спасибо, спасиб, благодар', 'Вам спасибо, что слышите.'),
  ],
  otherwise: [
    'Я прочитала ваше письмо молча, а потом вслух. Между строк у вас паузы. Хорошие, ровные.',
    'Не знаю. Но давайте не знать вместе, так теплее.',
    'Напишите мне ещё раз ночью. Дневные письма у меня почему-то звучат тише.',
    'Положила ваше письмо рядом с приёмником. Он весь вечер не шипел.',
    'Хорошо, что вы это написали. Вслух такое обычно не успевают.',
  ],
  again: ['Вы уже спрашивали. Я тогда ответила, а потом ещё долго думала, что не всё.', 'Да. Всё так же.'],
  latin: ['1 1 2 3 5 8. (I have no English. But you see, we understand each other.)', '13.'],
  signs: 'Galina',
};

/** Plays black by mail. At this speed the game will end in the summer of 2001. */
export const boris: Person = {
  key: 'boris',
  name: 'Борис (Новосибирск)',
  addr: 'boris.nsk@mail98.nom',
  calls: 'Сергей',
  wait: [300, 900],
  hello: ['{name}, здравствуйте.', '{name}, я думаю.', 'Здравствуйте. Отложил доску, отвечаю.'],
  bye: ['Борис', 'Б.\n(у нас уже завтра)'],
  topics: [
    topic(
      'поторопи, =ход, ходите, ваш ход, d4, шахмат, партия, думаете',
      'Думаю с 8 декабря. Почти надумал.\n\nХорошо, записывайте: 11... Фc7. Передайте Сергею, что позиция у него не лучше. Она у него спокойнее, это разные вещи.',
      'Жду двенадцатый ход белых. По моим расчётам, Кbd2. Если он пойдёт иначе, я попрошу отпуск.',
      {
        later: [
          {
            after: 8600,
            s: '12...',
            r: '{name}, здравствуйте.\n\nСергей прислал: 12. Кbd2. Я так и думал. Отвечаю: 12... cd 13. cd Кc6.\n\nОн думает. Снег идёт. Хорошо.\n\nБорис',
          },
        ],
      },
    ),
    topic(
      '=мат, ничья, сдаться, сдаёшься, выигр',
      'Ничью не предлагаю. Ничья это когда больше не о чем переписываться.',
    ),
    topic(
      'новосибирск, сибир, мороз, погод',
      'Минус тридцать четыре. Фигуры к доске примерзают, поэтому ходы у меня обдуманные.',
    ),
    topic('спасибо, спасиб, благодар', 'Пожалуйста. Ваш ход.'),
  ],
  otherwise: [
    'Это не по правилам, но интересно. Разложил на доске, получился этюд: белые пишут письмо и дают мат в неопределённый срок.',
    'Обдумаю. Не ждите раньше февраля.',
    'Интересный ход. Поставил чайник, сижу против него чёрными.',
    'Записал вашу мысль на бланк. В графе «время» поставил «не жалко».',
    'Сосед стучал в домино и спросил, что пишут. Я сказал: важное. Он перестал стучать.',
  ],
  again: ['Тот же ход повторять можно только дважды, потом ничья.', 'Позиция повторилась.'],
  latin: ['Qc7.', '1-0, 0-1 or 1/2-1/2: everything else is conversation.'],
  signs: 'Boris',
};

/** Place 214, by the post. Knows what a modem is worth, and what a new one is worth less. */
export const rustam: Person = {
  key: 'rustam',
  name: 'Рустам (место 214)',
  addr: 'rustam214@mail98.nom',
  calls: 'дорогой',
  wait: [30, 100],
  hello: ['Здравствуй, {name}!', '{name}, дорогой!', 'Рад, что ты написал. Или написала. Покупатель, в общем.'],
  bye: ['Рустам, место 214, у столба', 'Рустам\n\nсовет бесплатно, гарантия устно', 'Рустам (руки мёрзнут)'],
  topics: [
    topic(
      'от миши, мишк, отверт',
      '(Вздыхаю.) От Миши, значит. Скажи ему, что процессор зубами не вынимают. Скидка два доллара, чтобы больше про него не вспоминать.',
    ),
    topic(
      'модем',
      'Модем есть «почти новый» за 31 и «новый» за 29. Почему почти новый дороже? Он уже дозванивался. Это опыт.',
    ),
    topic(
      'памят, =64',
      'Шестьдесят четыре мегабайта, 74 у.е. Бери сейчас, весной подешевеет, но весной ты будешь уже без памяти.',
    ),
    topic(
      'винчестер, =диск, диска',
      'Четыре целых три десятых гигабайта, 139. Забьёшь за полгода. Все говорят «никогда в жизни», а потом приходят с такими глазами.',
    ),
    topic(
      'видео, ускорител, =3d',
      'Ускоритель есть. Игры станут быстрее, уроки нет. Бери два, один сломаешь из любопытства.',
    ),
    topic(
      'мышь, мышк, колесик, коврик',
      'Мышь с колёсиком 12, колёсико отдельно 5. Кому отдельно? Есть люди. Я вопросов не задаю.',
    ),
    topic(
      'разгон, разогн, вентил',
      'Совет «не разгоняй» стоит ноль. За него никто не платит, и никто им не пользуется.',
    ),
    topic(
      'рефера, курсов',
      '«Все рефераты» и «Все рефераты-2». Содержание одно, но второй диск лучше держит ножку стола.',
    ),
    topic(
      '=цена, =цену, =цены, сколько, дорого, скидк, =курс, купить, куплю, прайс',
      'Курс на сегодня на салфетке, салфетка у меня. Назови вещь, я назову цену, потом мы оба расстроимся, и ты возьмёшь.',
    ),
    topic(
      'спасибо, спасиб, благодар',
      'Тебе спасибо. Коробку не выбрасывай: с коробкой и обратно возьму, и кот доволен.',
    ),
  ],
  otherwise: [
    'Такого у меня нет, но завтра будет. Завтра будет всё, это рынок.',
    'Спросил у соседа, место 215. Он говорит, бывает, но не при нём. Приходи в субботу, термос возьми.',
    'Хорошо говоришь. Мышь купи.',
    'Ты так пишешь, что я чуть скидку не сделал. Взял себя в руки.',
    'Жена прочитала, говорит, зови в гости. Приходи в воскресенье, плов будет. Модем приноси, посмотрим.',
  ],
  again: ['Цена та же. Салфетка другая.', 'Говорил уже, дорогой. Но ради тебя ещё раз: бери.'],
  latin: ['My friend! For you special price. Bring thermos.', 'Yes. No. Saturday.'],
  signs: 'Rustam, place 214',
};

/** A retired radio amateur in Brennhold who has heard it, too. Writes only English. */
export const walter: Person = {
  key: 'walter',
  name: 'Walter Pruitt',
  addr: 'walter@solderhall.rec',
  alsoAt: ['walt@porch.brennhold.nom'],
  calls: 'friend',
  wait: [50, 200],
  hello: ['Hello {name},', 'Dear {name},', 'Evening, {name}.', 'Hello again.'],
  bye: [
    'Walt\nBrennhold, third house past the water tower',
    '73,\nWalt',
    'Walt\n\nP.S. Dolores says hello and that I type too loud.',
  ],
  topics: [
    topic('my name is', '{name}. Good name. Carries well over a bad line.'),
    topic(
      '3:47, 347, quarter to four, 1420, hydrogen, fibonacci, signal, phone rings, hydrogen line',
      'So you get it too. I had it in \'47 first, on a set I built from a toaster. One, one, two, three, five. I wrote to the Navy. The Navy wrote back "interference". I framed that.\n\nLast October it came up the telephone instead. I suppose they modernised.',
      'I answered it last week. Three short knocks on the receiver, the way an old linesman taught me over the air after the war, some fellow in the Urals. Never knew his name. He signed off with the same three.\n\nIt went quiet, and then it sort of laughed. In numbers.',
    ),
    topic(
      'ural, egor, grandfather, linesman, three knocks, three short',
      "Egor. Well. I had that man's fist in my ear for two winters and never his name. You can tell a person from the way he keys, you know, better than from a photograph.\n\nWould you tell his people that he was heard? Clear as a bell, the whole time.",
      {
        later: [
          {
            after: 1500,
            s: 'Three short ones',
            r: 'Dear {name},\n\nI told Dolores about Egor. She went to the kitchen and knocked on the wall. Three short ones. Forty years married and I never taught her that; she just used to hear me at it.\n\nI knocked back. The neighbors think we are hanging pictures.\n\nWalt',
          },
        ],
      },
    ),
    topic(
      'radio, antenna, solder, transmitter, aerial',
      'Two wash-basins and an umbrella make a fair dish for 21 centimeters. Do not laugh, somebody in Moscow did it in 1985 and I copied him at S5. Keep the umbrella dry.',
    ),
    topic(
      'computer, modem, internet, orvane, windows',
      'My grandson set it up. He said "just click it". I clicked it. Nine years of calling CQ into the dark, and now a sheep walks across my screen. I have stopped asking.',
    ),
    topic(
      'weather, snow, cold',
      'Four feet of it on the mast. The aerial sings. If you put your ear to the leg of it you would swear there was somebody.',
    ),
    topic(
      'quorvex, brennhold',
      'The Quorvex building is up the hill. There is one window that never goes dark. The night guard says there is no room behind it.',
    ),
    topic(
      'russia, moscow, russian',
      'I know forty words of it, all of them about reception. "Слышу" is the best one. I hear you. We do not have one word for that, and it shows.',
    ),
    topic('how are you, how do you do, how is it going', 'Knees bad, ears good. I would not trade.'),
    topic('thank', 'Any time. I mean that, I am up at all hours.'),
    topic(
      'привет, здравств, добрый, спасибо, как, что',
      'Your letter came in Russian. I held it up to the light and it looked kind, so I answer in the same spirit. English is better for me, but do not let that stop you.',
    ),
    topic(
      'joke, funny',
      'A photon checks into a hotel. The porter asks for the luggage. "None," says the photon, "I am traveling light." Dolores has left the room.',
    ),
  ],
  otherwise: [
    'Read your letter out on the porch, so the evening got some too. Tell me, what can you see from your window? I collect windows.',
    'I do not rightly know. In my trade, when you do not know, you say "say again", and the other fellow says it better the second time. So: say again?',
    'That is worth a pot of coffee. I will think it over and most likely agree.',
    'Dolores says you sound like a person who ought to have soup.',
  ],
  again: [
    'I believe I told you that one. It has got better since, but I will spare you.',
    'Same answer, stronger coffee.',
  ],
};

/** The other Dima Sokolov: seventeen, eleventh form, and the owner of a page with a dancing baby. */
export const dimaWeb: Person = {
  key: 'dimaweb',
  name: 'Дима-вебмастер',
  addr: 'dima@dima-web.nom',
  calls: 'странник Сети',
  wait: [15, 60],
  hello: ['Привет, {name}!!!', '{name}, здоров!!', 'О, письмо! Не от мамы!!'],
  bye: [
    'Дима, вебмастер\n*** страничка обновлена ВЧЕРА ***',
    'Дима\n(Соловей передаёт привет. Это модем)',
    'Д. С.[98]',
  ],
  topics: [
    topic('меня зовут, зовут меня, моё имя', '{name}, заношу в раздел «Мои друзья». Там пока кот и ты.'),
    topic(
      'страничк, сайт, =сайте, дизайн, вебмастер, html',
      'Спасибо!!! Я сделал там вторую полоску из огня. Друзья говорят, хватит, а я чувствую, что нужна третья.',
      'Хочешь, сделаю страничку тебе? Фон звёзды, буквы жёлтые, посередине ты. Бесплатно, мне нужно портфолио. И корпус.',
    ),
    topic('малыш, танцу', 'Качал три ночи! На «турбо» он танцует так, что у Килобайта лапы дёргаются.'),
    topic('музык, миди, midi', 'Музыку просили убрать 14 человек. Оставить просил один. Но это был я, а я автор.'),
    topic(
      '=света, =свете, =свету, круглов, люблю, девушк',
      'Тише!!! Она может читать эту почту. Хотя вряд ли: у неё нет компьютера. Поэтому она и не видела раздел, который я для неё сделал.',
    ),
    topic(
      'корпус, =комп, компьютер, железо, blazecard',
      'Корпус мне вернут, если исправлю физику. Второй Соколов (который из Питера, нам письма путают) уже объяснил мне три темы. Случайно: он думал, что пишет руководителю.',
    ),
    topic(
      'voltgrave, тактик, =балка, балку, клуб, играе',
      'Секрет: налево, броня, балка, ждать. ВСЕ бегут мимо. Я рассказываю об этом открыто, и всё равно работает!!!',
    ),
    topic(
      '=кот, =кота, килобайт',
      'Килобайт весит пять кило и не сжимается. Пробовал архиватор: ушёл обиженный, вернулся с запчастями.',
    ),
    topic(
      'школ, урок, физик, экзамен',
      'Осталось полгода. Потом институт. Или страничка прославится раньше, тогда институт придёт ко мне.',
    ),
    topic('спасибо, спасиб, благодар', 'Не за что! Пиши ещё, в ящике мало людей, кроме меня!!!'),
  ],
  otherwise: [
    'Круто!!! Можно я это повешу на страничку? Бегущей строкой?',
    'Не до конца понял, но поставил рядом мигающую звёздочку. Значит, важное.',
    'Отвечаю быстро, папа идёт: ДА!!!',
    'Я это распечатал!!! Принтер у папы на работе, так что папа тоже в курсе!!!',
    'Думал над письмом всю физику. Физика обиделась.',
  ],
  again: ['Это уже есть на страничке, раздел «Обо мне»!', 'Повторяю жёлтым по чёрному: да!!!'],
  latin: [
    'HELLO!!! welcome to my homepage!!! best viewed in 800x600 and in good mood!!!',
    'Cool!!! I put a burning line under your letter!!!',
  ],
  signs: 'Dima, webmaster',
};
