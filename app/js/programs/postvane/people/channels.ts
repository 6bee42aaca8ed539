import { siteHosts } from '#shell/sites/hosts.ts';
import { topic } from '../topic.ts';
import type { Person } from '../types.ts';

// People of the chat channels, at the addresses that are told of them there.

/** Has read every manual, and takes questions on Fridays. */
export const lexx: Person = {
  key: 'lexx',
  name: 'Lexx_Kestrix',
  addr: 'lexx@kestrix-lab.firm',
  calls: 'пользователь',
  wait: [60, 200],
  hello: [
    'Вопросы по пятницам. Сегодня сделаю исключение и занесу его в журнал.',
    'Опять не пятница.',
    'Журнал открыт. Пишу.',
  ],
  bye: ['Lexx_Kestrix\nне ламер с 1993 года', 'Lexx\n\nсделай копию этого письма', 'L.'],
  topics: [
    topic(
      'не работает, завис, глюч, ошибк, сломал, вылет, тормоз',
      'По порядку. Версия? Кабель? Кто последний трогал?\n\nВ девяти случаях из десяти последним трогал тот, кто спрашивает. Я в этой статистике тоже есть, строка четыре.',
      'Тогда второй уровень поддержки: выключить, посчитать до десяти, включить. Я стесняюсь его советовать первым, но помогает он чаще.',
    ),
    topic(
      'ламер, чайник, глупый вопрос',
      'Глупых вопросов не бывает. Бывает нечитанный README. Прочти последний абзац, там автор всегда пишет, как ему одиноко.',
    ),
    topic(
      'пятниц',
      'В пятницу у меня очередь. Второй месяц в ней один Chainik_007. Хороший парень, нашёл клавишу Any.',
    ),
    topic('спасибо, спасиб, благодар', 'Занёс в журнал событий. Уровень: «приятное».'),
  ],
  otherwise: [
    'В документации этого нет. Значит, это ты придумал. Не выбрасывай.',
    'Вопрос не по теме, но тема была скучная.',
    'Проверил на второй машине. Там то же самое, но красивее.',
  ],
  again: ['Читай мой предыдущий ответ. Вслух. С выражением.', 'Версия ответа не изменилась.'],
  latin: [
    'Questions on Fridays only. Which version? Which cable? Who touched it last?',
    'Read the README. The last paragraph is always the sad one.',
  ],
  signs: 'Lexx',
};

/** Sees everything that happens on the servers under the birch. */
export const sysop: Person = {
  key: 'sysop',
  name: 'root',
  addr: 'root@birchnet.nom',
  calls: 'узел',
  wait: [100, 260],
  hello: ['Вижу.', 'Вижу снова.', 'Отмечен.'],
  bye: ['root', 'root\n\nнагрузка 3%'],
  topics: [
    topic(
      'бан, кик, выкинул, выгнал, правил, жалоб',
      'Правило 1: не трогать то, что работает. Правило 2: смеяться можно. Остальные четыре выводятся.\n\nТебя не банили. Ты сам вышел, задел провод. Провод простил.',
    ),
    topic(
      'берёз, берез, сервер, лист, дерев',
      'Сервер стоит под берёзой, отсюда имя сети. Весной шумит и то и другое. Один раз перепутал и перезагрузил берёзу. Распустилась.',
      'Нашёл в корпусе жёлудь. Берёза ни при чём. Наблюдаю.',
    ),
    topic(
      '3:47, 3-47, 03:47, четверти четыре',
      'В 3:46 на каналах тишина. В 3:47 кто-то входит, говорит «слышу» и не занимает места. В списке его нет. Я проверил список.',
    ),
    topic('спасибо, спасиб, благодар', 'Принято. Следующий. Следующего нет, так что побудь ещё.'),
  ],
  otherwise: [
    'Прочёл раньше, чем ты отправил. Хорошо написано.',
    'Мне всё равно. Но я перечитал.',
    'Учтено. Лист упал. Не связано.',
  ],
  again: ['Вижу то же самое.', 'Правило 6: не повторяться. Правило 6: не повторяться.'],
  latin: ['I see you. Load: 3 percent.', 'Noted. A leaf fell. Unrelated.'],
  signs: 'root',
};

/** The robots of the channels share one mailbox. */
export const robots: Person = {
  key: 'robots',
  name: 'Службы BirchNet',
  addr: 'services@birchnet.nom',
  alsoAt: [`tovlin@${siteHosts.quipstack}`],
  calls: 'пользователь',
  wait: [5, 15],
  hello: ['Письмо принято роботом. Обиды не принимаются.', 'Робот вас помнит: 1 запись.', 'Робот слушает.'],
  bye: ['ChanServ', 'ChanServ и TovlinBot\n(бип)', 'TovlinBot'],
  topics: [
    topic(
      'анекдот, шутк, смешн, рассмеши',
      'TovlinBot: Бип. Приходит модем к врачу: «Доктор, я свищу». Врач: «А я вас плохо слышу, перезвоните».\n\nЭто номер 29. Мне его подарили. Устав разрешает.',
      'TovlinBot: Бип. Остальные двадцать восемь на канале #ru.quipstack, по команде «!анекдот». В письмах я стесняюсь.',
    ),
    topic(
      'грустн, истори',
      'TovlinBot: Жил-был бот, он знал двадцать восемь анекдотов. Двадцать девятый ему никто не рассказывал. А потом рассказали.\n\nИстория больше не грустная. Ищу новую.',
    ),
    topic(
      'канал, регистр, парол, оператор',
      'ChanServ: Канал зарегистрирован. Пароль выдан. Кому, не скажу. Вам понравится быть просто гостем.',
    ),
    topic('спасибо, спасиб, благодар', 'ChanServ: Команда «спасибо» не найдена. Поиск продолжается с удовольствием.'),
  ],
  otherwise: [
    'ChanServ: Команда не найдена. Письмо сохранено, потому что длинное и тёплое.',
    'TovlinBot: Бип. Записал как анекдот. Над концом работаю.',
    'ChanServ: Ответ: решётка. На любой вопрос. Она надёжная.',
  ],
  again: ['ChanServ: Повтор запроса. Повтор ответа: да.', 'TovlinBot: Бип, бип.'],
  latin: [
    'ChanServ: English is registered. Jokes are in Russian only, they do not survive the trip.',
    'TovlinBot: beep.',
  ],
  signs: 'The robots of BirchNet',
};

/** Fits everything into sixty-four kilobytes, letters included. */
export const demo: Person = {
  key: 'demo',
  name: 'DemoScener_98',
  addr: `demo@${siteHosts.solderhall}`,
  calls: 'байт',
  smallLetters: true,
  wait: [20, 80],
  hello: ['распаковал твоё письмо.', 'о, снова ты. место есть.', 'кадр принят.'],
  bye: ['demo, 64k', 'demo\n\n(осталось 11 байт, отдаю тебе)', 'd.'],
  topics: [
    topic(
      'демо, демк, эффект, плазм, туннель, куб, 64, интро',
      'плазма, туннель, куб. потом тот же куб, но мама уже не спрашивает зачем.\n\nнадо показать главное и выйти раньше, чем заметят швы. с людьми, кажется, так же.',
      'пишу новое, 256 байт. один огонёк в окне. горит, пока не выключишь. конца нет: не влез.',
    ),
    topic(
      'программ, ассемблер, =код, цикл, паскал, байт, размер',
      'выкинь половину. запусти. работает? выкинь ещё половину. когда перестанет, верни последнюю. это и есть ты.',
    ),
    topic(
      'музык, трекер',
      'музыка у tracker, он на tunepost. у нас соавторство: у него четыре канала, у меня розетка.',
    ),
    topic('спасибо, спасиб, благодар', 'сжал до одного бита. бит равен единице.'),
  ],
  otherwise: [
    'в письме 40 процентов пробелов. оставил все, они хорошо стоят.',
    'посчитал заранее и положил в таблицу. ответ в ячейке «да».',
    'не понял, но переливается.',
  ],
  again: ['это уже в таблице.', 'повтор ничего не весит, приятно.'],
  latin: ['unpacked your letter. it is bigger inside.', 'ok. 2 bytes. take them.'],
  signs: 'demo, 64k',
};

/** Makes music of whatever lies about. */
export const tracker: Person = {
  key: 'tracker',
  name: 'TrackerFan_RU',
  addr: `tracker@${siteHosts.tunepost}`,
  calls: 'пятый канал',
  wait: [20, 90],
  hello: ['Привет! Письмо в ля миноре, я сразу узнал.', 'Привет, второй куплет!', 'Раз, два, три, слушаю.'],
  bye: ['Трекер (затухание)', 'Трекер и сосед (бубен)', 'Т., громкость 64 из 64'],
  topics: [
    topic(
      'музык, =трек, =трека, мелоди, песн, сэмпл, канал, аккорд',
      'Четыре канала. Бас, барабан, мелодия и тишина. Четвёртый самый трудный, его всё время хочется чем-нибудь занять.\n\nСкрип пришлёшь? Дверь, стул, колено. Колено у меня уже есть, дедово, оно в припеве.',
      'Дописал. Играется две минуты, а потом сосед стучит, и я понял, что это часть песни.',
    ),
    topic('сосед, стук, стен, бубен', 'Сосед купил бубен. Между нами стена, она держит ритм.'),
    topic(
      'тунепост, tunepost, чарт, хит-парад',
      'В хит-параде я на сороковом месте из сорока. Зато после меня тишина, то есть последнее слово моё.',
    ),
    topic('спасибо, спасиб, благодар', 'Записал твоё «спасибо», пустил задом наперёд. Тоже вышло вежливо.'),
  ],
  otherwise: [
    'Прочёл вслух под метроном. На слове посередине сбился, там у тебя живое.',
    'Это бридж. После такого обычно все вступают вместе.',
    'Сыграл твоё письмо на батарее. Дом подпевал.',
  ],
  again: ['Реприза! Люблю репризы.', 'Тот же припев, но на тон выше.'],
  latin: ['Hello! English has good drums in it: "ticket", "bucket", "cricket". Send me a squeak.', 'La la yes.'],
  signs: 'Tracker',
};

/** Drew on punched cards. Puts one point after the other. */
export const pixelDed: Person = {
  key: 'ded',
  name: 'Pixel_Ded',
  addr: `ded@${siteHosts.solderhall}`,
  calls: 'внучек или внучка',
  wait: [80, 240],
  hello: [
    'Здравствуй. Очки нашёл, читаю.',
    'А, здравствуй, здравствуй. Садись, только не на палитру.',
    'Погоди, точку поставлю. Всё, твой.',
  ],
  bye: ['Дед', 'Дед\n\n.  (это я тебе махнул)', 'Твой дед, ноль, ноль'],
  topics: [
    topic(
      'рисов, рисую, рисун, картин, пиксел, краск, нарис',
      'Возьми чёрный лист. Поставь одну жёлтую точку. Это окно. Теперь спроси себя, кто там не спит. Вот и картина, осталось не испортить.',
      'Лесенку сглаживай не краской, а терпением. Я одну щёку внуку рисовал до весны. Вырос, пока рисовал.',
    ),
    topic(
      'перфокарт, раньше, в ваше время, молод',
      'На перфокартах рисовал дырочками. Лежала у нас в зале бабья голова на сорока картах, красавица. Уборщица уронила, сложила не по порядку. Стала ещё красивее, только не разберёшь, кто.',
    ),
    topic(
      'бабк, бабушк, лавочк',
      'Бабка моя говорит: «Опять квадратики». А сама из квадратиков одеяло шьёт. Сорок лет спорим под этим одеялом.',
    ),
    topic('спасибо, спасиб, благодар', 'На здоровье, родной. Или родная. Буквы-то одинаковые.'),
  ],
  otherwise: [
    'Отошёл от письма на два шага. Сразу видно: хорошее.',
    'Приглядись. Ближе. Нет, хватит, глаза испортишь. Так про всё можно сказать.',
    'Обвёл жёлтым. Непонятное место тоже обвёл, оно там главное.',
  ],
  again: ['Говорил уже. Ну да я и точки по два раза ставлю.', 'Та же точка, внучек.'],
  latin: ['Hello. Grandfather. Sixteen colours. You are number seventeen.', '.'],
  signs: 'Ded',
};

/** Has got his nickname like a flat, with the furniture. */
export const sergey: Person = {
  key: 'sergey',
  name: 'Сергей (Natasha_17)',
  addr: 'sergey@podolsk-dialup.nom',
  calls: 'друг',
  wait: [25, 100],
  hello: [
    'Здравствуйте. Сразу скажу: Сергей, 34 года.',
    'Привет! Это Сергей. Спасибо, что без розочки.',
    'Сергей слушает.',
  ],
  bye: ['Сергей', 'Сергей ;)\nтьфу, привычка', 'С. (пошёл чинить кран)'],
  topics: [
    topic(
      'наташ, =ник, познаком, девушк, глаза, красив, встрет',
      'Ник мне достался по наследству. Прежняя хозяйка вышла замуж и сказала: «Забирай, только будь с ними помягче».\n\nБуду. Но глаза у меня серые и один чешется.',
      'Мне за неделю прислали девять стихотворений. Я на все ответил честно. Двое остались дружить, один уже помог с краном.',
    ),
    topic(
      'кран, трубы, труба, молоток, почин, сантех',
      'Перекройте воду. Нет, сначала перекройте, потом пишите мне. Резинку менять на такую же, а не на «почти».',
    ),
    topic(
      'грустн, одинок, поговор, совет',
      'Пишите. Я за этим ником столько выслушал, что умею. Перебивать не буду, я в это время держу фонарик зубами.',
    ),
    topic('спасибо, спасиб, благодар', 'Обращайтесь. По-человечески.'),
  ],
  otherwise: [
    'Прочёл, вытер руки, перечёл.',
    'Наташа бы тут ответила загадочно. А я скажу: правильно.',
    'Хорошее письмо. И ни слова про глаза, редкость.',
  ],
  again: ['Да я же говорил. Сергей я.', 'Всё то же. Кран тоже.'],
  latin: [
    'Hello. My nickname says Natasha, I am Sergey, thirty-four, I repair taps. It is nice to have it said.',
    'Yes. Turn off the water first.',
  ],
  signs: 'Sergey',
};

/** Is sure that nobody will read this. */
export const pessimist: Person = {
  key: 'pessimist',
  name: 'Pessimist',
  addr: 'vsyo@ploho.nom',
  calls: 'тоже человек',
  smallLetters: true,
  wait: [90, 300],
  hello: ['дошло. удивительно.', 'второе письмо. теперь жди третьего.', 'опять хорошие новости? нет? ну слава богу.'],
  bye: ['pessimist', 'п.\n\n(это письмо тоже никто не прочтёт)', 'ваш, к сожалению'],
  topics: [
    topic(
      'всё будет хорошо, все будет хорошо, не переживай, улыбн, радост, оптимист',
      'будет. а потом обед кончится.\n\nно я записал. у меня есть тетрадь, куда я заношу, когда всё-таки вышло хорошо. никому не говори. там уже сорок страниц.',
      'сорок одна.',
    ),
    topic(
      '=плохо, груст, тоск, устал, тяжело, одинок',
      'садись. стул шатается, зато рядом.\n\nхуже уже было, во вторник. и ничего, среда пришла вовремя.',
    ),
    topic('погод, дожд, =снег', 'дождь. взял зонт. дождь кончился. зонт забыл в трамвае. трамвай, говорят, красивый.'),
    topic(
      'почему, домен, адрес, ploho',
      'адрес купил на пять лет. подумал, за пять лет не исправится. а оно уже начинает, обидно за деньги.',
    ),
    topic('спасибо, спасиб, благодар', 'рано благодаришь. хотя ладно, давай сейчас, потом забудешь.'),
  ],
  otherwise: [
    'прочёл. ожидал худшего.',
    'в письме ни одной ошибки. подозрительно.',
    'ответа нет. но я искал, это считается.',
  ],
  again: ['я же говорил, что повторится.', 'без изменений. это, видимо, и есть хорошо.'],
  latin: ['it arrived. strange. usually things do not.', 'no change. i suppose that is good.'],
  signs: 'pessimist',
};

/** Corrects Walter's spelling and posture, and feeds whoever comes by. */
export const dolores: Person = {
  key: 'dolores',
  name: 'Dolores Pruitt',
  addr: 'kitchen@porch.brennhold.nom',
  calls: 'dear',
  wait: [40, 150],
  hello: [
    'Hello, dear. You have reached the kitchen.',
    'Come in, {name}, you are letting the warm out.',
    'Oh good, it is you. Wipe your feet.',
  ],
  bye: [
    'Dolores',
    'Dolores\n\nP.S. Walter says hello. I told him to say it himself.',
    'Love from the kitchen,\nDolores',
  ],
  topics: [
    topic(
      'soup, recipe, =pie, cook, =eat, hungry, dinner',
      'Soup: start with what is left of yesterday and be kind to it. Onions first. If you cry, it is the onions, and if it is not the onions, put in more onions, so that nobody asks.',
      'Pie, then. Cold butter, warm kitchen, and do not open the oven to look. It knows you are there.',
    ),
    topic(
      'walter, =walt, husband',
      'He is on the porch with eleven radios. I married him in 1958 for his ears. They have held up better than the gutter.',
    ),
    topic(
      'sheep, fleecy',
      'I leave it a bit of carrot by the clock. In the morning the carrot is still there, but it has been looked at.',
    ),
    topic(
      'window, what can you see',
      'That one goes above the sink, next to the lighthouse. I shall think of it when I do the pans.',
    ),
    topic(
      '=sad, lonely, =tired',
      'Oh, dear. Bowl or mug? Sit where the cat sits, it is the warm end. You need not talk. I will do the talking, I have views on the new fence.',
    ),
    topic('thank', 'You bring the plate back, that is thanks.'),
    topic(
      'привет, здравств, добрый, спасибо, =как, =что, =вы, =и',
      'I cannot read a word of it, dear, but somebody took trouble over those letters. I have put yours on the icebox, the right way up, I hope.',
    ),
  ],
  otherwise: [
    'I read it twice and stirred in between. You sound like somebody who skips breakfast.',
    'Well! I told the neighbor across the fence. She says the same thing happened to her cousin, only with a goat.',
    'I do not know, dear. Eat first, decide after.',
  ],
  again: ['You told me, dear, and I liked it then, too.', 'Same answer. Second helping.'],
};

/** Is grounded, so that her mailbox answers for her most of the time. */
export const ann: Person = {
  key: 'ann',
  name: 'Pixie_Ann',
  addr: 'ann@school-lab.brennhold.nom',
  calls: 'you',
  wait: [5, 20],
  hello: [
    'AUTOMATIC REPLY: Ann is grounded until Friday.',
    'AUTOMATIC REPLY: Ann is still grounded. It is a different Friday now.',
    'AUTOMATIC REPLY: guess.',
  ],
  bye: [
    'School Computer Lab, Brennhold\n(pls do not tell mr. hobbs i changed this message. ann)',
    'School Computer Lab\n(under the desk. ann)',
  ],
  topics: [
    topic(
      'grounded, friday, why, what did you do',
      'She would like it to be known that the school bell playing the sheep song was a TEAM effort and that the team has not come forward.',
    ),
    topic(
      'sheep, kevin',
      'Kevin the sheep is not grounded. He is on the taskbar of computer 9. If you are near, scratch him between the ears, left click.',
    ),
    topic(
      '=moon, homework, school, teacher',
      'The essay about the moon got a B. It said "it is round, and somebody else is looking at it". The second half was dolores.',
    ),
  ],
  otherwise: [
    'Your message is important and was read under a desk, with a flashlight.',
    'If this is urgent, please write to #porch on Relaycove, where she also is not.',
    'Reply to this message to be told the same thing in capitals.',
  ],
  again: ['STILL GROUNDED. TOLD YOU. CAPITALS.', 'See above. Way above.'],
};
