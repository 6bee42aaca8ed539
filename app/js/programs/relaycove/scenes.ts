/** Nicks and what they say. `{nick}` is the user, who may answer: then the last text is said to it. */
export type Scene = readonly (readonly [nick: string, text: string, toAnswer?: string])[];

/** Conversations that the people of the channels have among themselves. */
export const scenes: Readonly<Record<string, readonly Scene[]>> = {
  '#ru.quipstack': [
    [
      ['Lampochka', 'народ, муж спросил, с кем я всё время переписываюсь'],
      ['Pessimist', 'и что ты сказала'],
      ['Lampochka', 'с пессимистом, ботом и наташей, которая сергей'],
      ['Natasha_17', 'и как он'],
      ['Lampochka', 'успокоился. говорит, так сочинить невозможно'],
    ],
    [
      ['Pessimist', 'бот рассказал новый анекдот'],
      ['Lampochka', 'смешной?'],
      ['Pessimist', 'пришлось улыбнуться. лицо до сих пор болит'],
    ],
    [
      ['Mishka', 'а если сделать сайт, где анекдоты голосуют сами за себя?'],
      ['Natasha_17', 'миша, иди спать'],
      ['Mishka', 'а если сделать сайт, где люди ложатся спать?'],
      ['Lampochka', 'он называется «выключи компьютер»'],
      ['Mishka', 'записал'],
    ],
    [
      ['Natasha_17', 'мне сейчас написали «какие у вас глаза»'],
      ['Pessimist', 'а ты?'],
      ['Natasha_17', 'ответил «уставшие». он сказал «у меня тоже»'],
      ['Natasha_17', 'сидим, молчим. хорошо сидим'],
    ],
    [
      ['Lampochka', 'вопрос залу: если чайник закипел, а страница ещё грузится, чай пить сейчас или ждать?'],
      ['Pessimist', 'остынет и то и другое'],
      ['Mishka', 'пей из двух кружек. вторая за страницу'],
    ],
    [
      ['Pessimist', 'сегодня у меня всё получилось'],
      ['Lampochka', '???'],
      ['Natasha_17', '?!'],
      ['Pessimist', 'сам в панике'],
    ],
    [
      ['Lampochka', 'кто-нибудь умеет включать стиральную машину без мужа?'],
      ['Pessimist', 'она всё равно сломается'],
      ['Natasha_17', 'розетка'],
      ['Lampochka', 'ЗАРАБОТАЛА'],
      ['Lampochka', 'муж пришёл. делаю вид, что всегда умела'],
    ],
    [
      ['Mishka', 'придумал будильник, который не звонит'],
      ['Pessimist', 'а зачем он тогда'],
      ['Mishka', 'вот за это и заплатят'],
      ['Lampochka', 'беру два'],
    ],
    [
      ['Natasha_17', 'мне подарили виртуальный букет'],
      ['Lampochka', 'и куда поставишь?'],
      ['Natasha_17', 'в папку. он там сорок третий'],
      ['Pessimist', 'завянут'],
    ],
    [
      ['Pessimist', 'нашёл в старой куртке десять рублей'],
      ['Lampochka', 'вот видишь!'],
      ['Pessimist', 'старыми'],
      ['Mishka', 'а куртку продаёшь?'],
    ],
    [
      ['Lampochka', 'бабушка спросила, что такое смайлик'],
      ['Natasha_17', 'и что ты ответила?'],
      ['Lampochka', 'человек лёг набок и рад'],
      ['Pessimist', 'первая половина мне близка'],
    ],
    [
      ['Mishka', 'спорим, {nick} сейчас улыбается?', 'ага! я же говорил!'],
      ['Pessimist', 'не угадал'],
      ['Lampochka', 'угадал. мне отсюда видно'],
    ],
    [
      ['Pessimist', 'дозвонился с первого раза'],
      ['Lampochka', '?!'],
      ['Pessimist', 'не туда. но поговорили хорошо'],
    ],
  ],
  '#orvane': [
    [
      ['Chainik_007', 'у меня система спрашивает «вы уверены?»'],
      ['Lexx_Kestrix', 'а ты?'],
      ['Chainik_007', 'раньше был уверен, а теперь задумался. вообще, по жизни'],
      ['Natasha_17', 'нажми «отмена» и погуляй'],
    ],
    [
      ['Lexx_Kestrix', 'нашёл в SYSTEM.INI строчку COM3=21cm. кто писал?'],
      ['SysOp_98', 'не трогать'],
      ['Lexx_Kestrix', 'я стёр'],
      ['Lexx_Kestrix', 'она вернулась'],
      ['SysOp_98', 'я же сказал'],
    ],
    [
      ['Chainik_007', 'подставка для кофе опять выехала сама!'],
      ['Lexx_Kestrix', 'это дисковод'],
      ['Chainik_007', 'а кофе?'],
      ['Lexx_Kestrix', 'кофе это кофе'],
      ['Chainik_007', 'всё сложнее, чем я думал'],
    ],
    [
      ['Natasha_17', 'поставил себе тему с морем. сижу, а спина в мурашках'],
      ['Lexx_Kestrix', 'форточку закрой'],
      ['Natasha_17', 'точно'],
    ],
    [
      ['Lexx_Kestrix', '2000 год близко. я перевёл часы вперёд, проверить'],
      ['Chainik_007', 'и что там??'],
      ['Lexx_Kestrix', 'то же самое, только борода длиннее'],
    ],
    [
      ['Chainik_007', 'как удалить программу?'],
      ['Lexx_Kestrix', 'панель управления, установка и удаление'],
      ['Chainik_007', 'удалил. можно вернуть? она так посмотрела'],
    ],
    [
      ['Chainik_007', 'я нашёл кнопку «Пуск»!'],
      ['Lexx_Kestrix', 'поздравляю'],
      ['Chainik_007', 'а выключение внутри неё. кто это придумал?'],
      ['SysOp_98', 'расследуем с девяносто пятого'],
    ],
    [
      ['Natasha_17', 'почистил мышь. внутри клубок'],
      ['Lexx_Kestrix', 'шарик'],
      ['Natasha_17', 'клубок. у нас кот'],
    ],
    [
      ['Lexx_Kestrix', 'дефрагментация, сорок семь процентов'],
      ['Chainik_007', 'можно посмотреть?'],
      ['Lexx_Kestrix', 'у тебя своя есть'],
      ['Chainik_007', 'я на свою уже два часа смотрю. СИНИЙ КВАДРАТИК ПОЕХАЛ'],
    ],
    [
      ['Chainik_007', 'пишет «мало места». кому жаловаться?'],
      ['Natasha_17', 'удали что-нибудь большое'],
      ['Chainik_007', 'удалил. теперь пишет «не найдена система»'],
      ['SysOp_98', 'минута молчания'],
    ],
    [
      ['SysOp_98', 'правило 4 нарушено одиннадцать раз за сутки'],
      ['Lexx_Kestrix', 'а что в нём?'],
      ['SysOp_98', 'не спрашивать, что в нём'],
      ['SysOp_98', 'двенадцать'],
    ],
    [
      ['Natasha_17', 'назвал компьютер Зиной, стал меньше зависать'],
      ['Lexx_Kestrix', 'совпадение'],
      ['Lexx_Kestrix', 'свой назвал Аркадием. наблюдаю'],
    ],
    [
      ['Chainik_007', '{nick}, у вас тоже овца на экране? или мне отдохнуть?', 'тогда она ходит между нами. красиво'],
      ['Lexx_Kestrix', 'овца у всех'],
      ['Chainik_007', 'фух'],
    ],
  ],
  '#noch': [
    [
      ['galina', 'чай у кого какой?'],
      ['stas', 'чёрный'],
      ['owlya', 'с вареньем'],
      ['galina', 'а у {nick}?', 'хороший выбор. у меня с душицей'],
    ],
    [
      ['stas', 'я понял, почему оно звонит в 3:47'],
      ['owlya', 'почему?'],
      ['stas', 'потому что в это время'],
      ['galina', 'стас?'],
      ['galina', 'уснул. в четвёртый раз на этом месте'],
    ],
    [
      ['owlya', 'слышите? снег перестал'],
      ['galina', 'слышу'],
      ['owlya', 'у вас же Калуга'],
      ['galina', 'у нас тоже перестал'],
    ],
    [
      ['tihaya', '1'],
      ['tihaya', '1'],
      ['tihaya', '2'],
      ['galina', '3'],
      ['tihaya', '5'],
      ['owlya', '8'],
      ['tihaya', 'слышу'],
    ],
    [
      ['stas', 'соседи сверху роняют что-то круглое уже час'],
      ['owlya', 'подшипник. это мишка'],
      ['stas', 'мы в разных городах'],
      ['owlya', 'он сильно роняет'],
    ],
    [
      ['galina', 'в детстве я думала, что ночью выключают звук, чтобы он отдохнул'],
      ['owlya', 'а оказалось?'],
      ['galina', 'а оказалось, что так и есть'],
    ],
    [
      ['owlya', 'в доме напротив тоже свет'],
      ['galina', 'помашите'],
      ['owlya', 'помахала. там моргнули'],
      ['stas', 'это я'],
      ['galina', 'стас, вы в Туле'],
      ['stas', 'а. тогда не я'],
    ],
    [
      ['stas', 'придумал, как не уснуть: считаю овец в обратную сторону'],
      ['owlya', 'и на какой вы?'],
      ['stas', 'на'],
      ['galina', 'спокойной ночи, стас'],
    ],
    [
      ['galina', 'починила приёмник. стало хуже'],
      ['owlya', 'почему?'],
      ['galina', 'раньше шум был живой'],
    ],
    [
      ['owlya', 'если разом выключить все холодильники, насколько станет тише?'],
      ['stas', 'на шесть децибел'],
      ['galina', 'стас, вы не спите?'],
      ['stas', 'я это во сне посчитал'],
    ],
    [
      ['tihaya', '...'],
      ['galina', 'да, слышу'],
      ['tihaya', '..'],
      ['owlya', 'что она сказала?'],
      ['galina', 'что у неё тоже снег'],
    ],
    [
      ['owlya', '{nick}, а ваше окно куда смотрит?', 'вижу) то есть представляю. пусть горит'],
      ['stas', 'моё на меня'],
      ['galina', 'не торопите человека'],
    ],
    [
      ['stas', 'я проснулся'],
      ['galina', 'поздравляем'],
      ['stas', 'я же не спал'],
      ['owlya', 'тогда тем более'],
    ],
  ],
  '#brennhold': [
    [
      ['Mishka', 'разбор матча. кто стрелял в своих?'],
      ['BOBR', 'стена'],
      ['Mishka', 'стена не играла'],
      ['BOBR', 'вот именно'],
    ],
    [
      ['Senya', 'я сегодня дожил до конца раунда!!!'],
      ['Mishka', 'как??'],
      ['Senya', 'забыл войти'],
      ['BOBR', 'сильно'],
    ],
    [
      ['Senyas_Mama', 'посмотрела вашу карту с двумя мостами'],
      ['Mishka', 'и что скажете?'],
      ['Senyas_Mama', 'под левым мостом можно пройти по воде. там мелко'],
      ['Mishka', '...'],
      ['BOBR', 'СИЛЬНО'],
    ],
    [
      ['Mishka', 'толик просил передать: чипсы не на коврик'],
      ['Senya', 'а куда?'],
      ['Mishka', 'в рот'],
    ],
    [
      ['Mishka', '{nick}, ты играешь в субботу?', 'ЗАПИСАЛ. сменку не забудь'],
      ['Senya', 'соглашайся, у нас весело, мы всё время проигрываем'],
    ],
    [
      ['Mishka', 'купил клубу новый коврик'],
      ['BOBR', 'чипсы?'],
      ['Mishka', 'уже'],
    ],
    [
      ['Senya', 'мама спрашивает, кто такой бобр и хорошо ли он учится'],
      ['BOBR', '...'],
      ['BOBR', 'сильно'],
      ['Senyas_Mama', 'Вот и молодец.'],
    ],
    [
      ['Senyas_Mama', 'Мальчики, я записалась на турнир.'],
      ['Mishka', 'за нас??'],
      ['Senyas_Mama', 'Против. Так честнее.'],
      ['Senya', 'я в субботу болею'],
    ],
    [
      ['BOBR', 'тень от стены'],
      ['Mishka', 'и что с ней?'],
      ['BOBR', 'длиннее стены'],
    ],
    [
      ['Mishka', 'стратегия: никто не бежит на правый мост'],
      ['Senya', 'а если я случайно?'],
      ['Mishka', 'тогда беги красиво, мы запомним'],
    ],
    [
      ['Mishka', 'толик закрыл клуб на учёт'],
      ['Senya', 'что учитывают?'],
      ['Mishka', 'нас. вышло одиннадцать. кто одиннадцатый, не знаем'],
      ['BOBR', 'стена'],
    ],
    [
      ['Senya', 'меня узнали в булочной!!'],
      ['Mishka', 'как игрока?'],
      ['Senya', 'как сына'],
    ],
  ],
  '#demoscene': [
    [
      ['TrackerFan_RU', 'записал барабан из табуретки'],
      ['DemoScener_98', 'сколько весит?'],
      ['TrackerFan_RU', 'табуретка 3 кило, сэмпл 2'],
    ],
    [
      ['DemoScener_98', 'у меня осталось 11 байт свободных. что туда положить?'],
      ['Pixel_Ded', 'имя мамы'],
      ['DemoScener_98', '...влезло'],
    ],
    [
      ['Pixel_Ded', 'нарисовал закат. 16 цветов, из них 14 оранжевые'],
      ['TrackerFan_RU', 'а остальные два?'],
      ['Pixel_Ded', 'мы с бабкой на лавочке'],
    ],
    [
      ['DemoScener_98', 'на пати у нас вырубило свет. прямо посреди туннеля'],
      ['TrackerFan_RU', 'и что жюри?'],
      ['DemoScener_98', 'дали первое место. сказали, сильная концовка'],
    ],
    [
      ['TrackerFan_RU', 'сосед опять стучит в стену'],
      ['DemoScener_98', 'в такт?'],
      ['TrackerFan_RU', 'уже да'],
    ],
    [
      ['DemoScener_98', 'сделал огонь в 256 байт'],
      ['Pixel_Ded', 'греет?'],
      ['DemoScener_98', 'процессор греет. я рядом сижу'],
    ],
    [
      ['TrackerFan_RU', 'у кого есть хороший скрип?'],
      ['Pixel_Ded', 'колено подойдёт?'],
      ['TrackerFan_RU', '...записал. дед, это припев'],
    ],
    [
      ['DemoScener_98', 'мама спросила, зачем куб крутится'],
      ['TrackerFan_RU', 'и зачем?'],
      ['DemoScener_98', 'вот с тех пор не сплю'],
    ],
    [
      ['Pixel_Ded', 'внук показал картинку, шестнадцать миллионов цветов'],
      ['DemoScener_98', 'и как?'],
      ['Pixel_Ded', 'насчитал одиннадцать. остальные прячутся'],
    ],
    [
      ['TrackerFan_RU', 'потерял четвёртый канал'],
      ['DemoScener_98', 'где видел в последний раз?'],
      ['TrackerFan_RU', 'в припеве'],
    ],
    [
      ['DemoScener_98', '{nick}, сколько байт в твоём имени?', 'сжал до одного. береги его'],
      ['TrackerFan_RU', 'не отвечай, он начнёт сжимать'],
    ],
    [
      ['Pixel_Ded', 'поставил одну точку. лучшая моя работа'],
      ['TrackerFan_RU', 'о чём она?'],
      ['Pixel_Ded', 'это я. машу издалека'],
    ],
  ],
  '#porch': [
    [
      ['Dolores', 'Walter, the neighbors want to know what the humming is.'],
      ['Walt', 'Which one?'],
      ['Dolores', 'That is what I told them you would say.'],
    ],
    [
      ['Pixie_Ann', 'ok who else has a sheep on their taskbar'],
      ['Walt', 'I thought that was my eyes.'],
      ['Dolores', 'I have been feeding it.'],
    ],
    [
      ['Walt', 'Clear night. I can hear Kaluga.'],
      ['Pixie_Ann', 'what is a kaluga'],
      ['Walt', 'A kettle, mostly.'],
    ],
    [
      ['Pixie_Ann', 'my teacher says nobody will need to write letters in ten years'],
      ['Dolores', 'Write and tell her she is wrong, dear.'],
      ['Pixie_Ann', 'oh that is GOOD'],
    ],
    [
      ['Dolores', 'What can you see from your window, {nick}?', 'Oh, that one goes above the sink.'],
      ['Walt', 'She collects them. Windows.'],
    ],
    [
      ['Dolores', 'Walter put the kettle on the radio again.'],
      ['Walt', 'It gets better reception warm.'],
      ['Pixie_Ann', 'does the tea taste like news'],
    ],
    [
      ['Pixie_Ann', 'i have to write two pages about the moon by tomorrow'],
      ['Walt', 'It is up there now. Go and look.'],
      ['Pixie_Ann', 'ok. it is round. that is half a line'],
      ['Dolores', 'Write who else is looking at it, dear.'],
    ],
    [
      ['Walt', 'Wrong number last night. A lady from up north.'],
      ['Dolores', 'He talked to her for an hour.'],
      ['Walt', 'It was a very good wrong number.'],
    ],
    [
      ['Pixie_Ann', 'my sheep ate the cursor'],
      ['Dolores', 'They get like that in winter.'],
      ['Walt', 'Mine ate a comma. The letter reads better now.'],
    ],
    [
      ['Dolores', 'There is one window lit on top of the hill again.'],
      ['Walt', 'Always is. Quorvex people.'],
      ['Dolores', 'Then somebody should bring them soup.'],
    ],
    [
      ['Pixie_Ann', '{nick} what time is it where you are', 'whoa. is the future ok'],
      ['Walt', 'Later. It is always later over there, nobody knows why.'],
    ],
  ],
};
