import type { Text } from '../rules/records.ts';
import { lines } from './lines.ts';

/** What people say by themselves: one list for all, or one for each side. */
export const BARK: Readonly<Record<string, readonly Text[] | Readonly<Record<string, readonly Text[]>>>> & {
  toad: readonly Text[];
} = {
  spot: {
    blightrun: lines(`
      Вижу! Не нашего! | I see one! Not one of ours!
      Эй! Стоять! Хотя поздно. | Hey! Stop! Although it is late for that.
      Вон он, за своей тенью! | There he is, behind his own shadow!
      Работаем, граждане! | To work, citizens!
      Пришёл без квитанции! | He came without a receipt!
      Началось. Суп снимите! | Here we go. Take the soup off!
      По нему, а не по мне! | Shoot at him, not at me!
      Ну вот, а ведь вечер был. | And it was such an evening.`),
    bandit: lines(`
      О, клиент! | Oh, a customer!
      Вход платный! Выход тоже! | Admission is charged! So is leaving!
      Оплата по тарифу! | Payment by the tariff!
      Стой, тут досмотр карманов! | Halt! Pocket inspection!
      Пацаны, касса пришла! | Boys, the till has arrived!
      Скидок сегодня нет! | No discounts today!
      Чек выбить? | Would you like a receipt with that?
      Тариф «Прощальный»! | That is the Farewell rate!
      Куда без очереди?! | Where are you going without queueing?!
      Ботинки не пачкай, они уже мои! | Mind the boots, they are mine already!`),
    military: lines(`
      Цель вижу! Устав помню смутно! | I see the target! I vaguely recall the regulations!
      Огонь! То есть стой! То есть огонь! | Fire! I mean halt! I mean fire!
      Нарушитель в секторе! В каком, уточню! | Intruder in the sector! Which one, I will check!
      По одному, в порядке строя! | One at a time, in order of height!
      Докладываю: он там! | Reporting: he is over there!
      К бою! Кто снял табличку? | To arms! Who took down the sign?
      Товарищ лейтенант, он первый! | Lieutenant, he started it!
      Стрелять буду! Уже стреляю! | I will shoot! I am already shooting!`),
    vowkeep: lines(`
      Именем порядка! | In the name of order!
      Ты не записан! | You are not on the list!
      Закрыто! Для всех! | Closed! For everybody!
      Стража помнит тебя! | The Vowkeep remembers you!
      По пункту седьмому! | Under clause seven!
      Раздел «Исключения» не про тебя! | The section on exceptions does not mean you!`),
  },
  dogs: {
    blightrun: lines(`
      Зверьё! Спиной к спине! | Beasts! Back to back!
      Одна не бывает одна! | One is never just one!
      Кто её звал? | Who invited that?
      Патроны берегите, её не жалко! | Save the rounds; it is not worth them!
      Мясо идёт само! | Dinner walks in by itself!
      Не беги! Оно это любит! | Do not run! It likes that!`),
    bandit: lines(`
      Бесплатно пришла! Гони! | It came in for nothing! Chase it off!
      Собаку в кассу не поставишь! | You cannot put a dog in the till!
      Шеф, тут несогласные! | Boss, some objections here!
      Она кусает по льготе! | It bites at the reduced rate!`),
    military: lines(`
      Животное без пропуска! | Animal without a pass!
      По фауне! | At the fauna!
      Она не отвечает на пароль! | It does not know the password!
      Хвост вижу, остальное в траве! | I see a tail, the rest is grass!`),
    vowkeep: lines(`
      Тварь вне реестра! | Unregistered creature!
      Держать черту! | Hold the line!
      Оно нарушает тишину! | It is disturbing the peace!`),
  },
  warn: lines(`
    Стой. Мост платный. Считаю до четырнадцати, дальше не умею. | Halt. This is a toll bridge. I shall count to fourteen; beyond that I never learnt.
    Гражданин, вы стоите на государственной тайне! Сойдите с тайны! | Citizen, you are standing on a state secret! Step off the secret!
    Пять. Шесть. Это уже не шутка. Семь. | Five. Six. This is no longer a joke. Seven.
    Или пятьсот рублей, или пятьсот шагов назад. | Five hundred roubles, or five hundred steps back.`),
  idle: {
    blightrun: lines(`
      Тихо сегодня. Не к добру и не к обеду. | Quiet today. It bodes neither well nor lunch.
      Болт идёт первым. У болта нет мамы. | The bolt goes first. The bolt has no mother.
      Кто-нибудь видел мою тень? Вчера была. | Has anybody seen my shadow? I had it yesterday.
      Я тут временно. Двенадцатый год. | I am here temporarily. Twelfth year.
      Считай не шаги туда, а шаги обратно. | Do not count the steps there; count the steps back.
      Прямая дорога короче. Потому на ней никого. | The straight road is shorter. That is why nobody is on it.
      Мне квитанция пришла на зонт. Дождя с тех пор не было. | I got a receipt for an umbrella. It has not rained since.
      Сапоги промокли изнутри. Это как вообще? | My boots are wet from the inside. How is that even possible?
      Если ящик открыт, его уже открывали. | If a box is open, somebody has opened it.
      Вчера видел зайца. Он меня записал. | I saw a hare yesterday. It took my name.
      Ложка одна, зато почётная. | We have one spoon, but a spoon of honour.
      Детектор молчит. Обиделся. | The detector says nothing. I have hurt its feelings.
      Не спрашивай, как зовут. Спроси, куда не пошёл. | Do not ask a man’s name. Ask where he did not go.
      Говорят, в окне 4 обед до четырёх. Каких четырёх, не сказали. | They say window 4 has lunch until four. Four what, they did not say.
      Я бы ушёл домой, но дом пришёл сюда. | I would go home, but home has come here.
      Трава в ту сторону не растёт. И я не пойду. | The grass does not grow that way, and I shall not go.
      Опять лягушки спорят. Опять правы. | The frogs are arguing again, and are right again.
      Ветер с севера. Пахнет канцелярией. | Wind from the north. It smells of an office.
      Приснился потолок. Белый, ровный. Плакал. | I dreamt of a ceiling. White and even. I wept.
      Сапоги сушу третий день. Четвёртый день они сушат меня. | I have been drying my boots for three days. On the fourth they began drying me.
      Кто переставил холм? | Who has moved the hill?
      Тишина какая-то подержанная. | This silence sounds second-hand.
      Болт вернулся. Я его не бросал. | A bolt has come back. I never threw it.
      Хлеб вчерашний, вода позавчерашняя, новости завтрашние. | Yesterday’s bread, last week’s water, tomorrow’s news.
      У меня тут всё рассчитано. Кроме меня. | I have reckoned with everything here. Except myself.
      Забор стоит, а от кого, забыли оба. | The fence stands, and we have both forgotten against whom.
      Опять кто-то думает моими мыслями. | Somebody is thinking my thoughts again.
      Ворона посмотрела и записала. | A crow had a look, and wrote it down.
      Если вернусь, напомни мне, откуда. | If I come back, remind me from where.
      Патроны есть, соли нет. Вот и живи. | Plenty of rounds, no salt. Try living like that.`),
    bandit: lines(`
      Дышать пока бесплатно. Пока. | Breathing is still free. Still.
      Шеф велел брать за вход. А за вид? | The boss says charge for entry. What about the view?
      Я кассир по натуре. Просто без кассы. | I am a cashier by nature. I only lack the till.
      Кто взял мой кошелёк? Это была моя работа! | Who took my wallet? That was my job!
      Вчера ограбил зеркало. Не отдаёт. | Robbed a mirror yesterday. It will not hand it over.
      Скучно. Хоть бы ревизия. | Boring. Even an audit would do.
      Тариф поднял тариф. Инфляция. | Tariff has raised the tariff. Inflation.
      Квиллан просил кофе. Записали в счёт. | Quillan asked for coffee. It is on his bill.
      За сидение на бочке доплата. | Sitting on the barrel is extra.
      Кто наступил на мой долг? | Who has stepped on my debt?
      Стою тут за процент. За какой, не объяснили. | I stand here for a percentage. Of what, they did not explain.
      Раньше грабили за деньги. Теперь за идею денег. | We used to rob for money. Now it is for the idea of money.
      Шляпа шефа стоит дороже меня. Я узнавал. | The boss’s hat is worth more than I am. I asked.
      Курьер опять поёт. Запишите за концерт. | The courier is singing again. Put the concert on his bill.
      У меня отпуск с тысяча девятьсот никогда. | My holiday begins in nineteen-never.`),
    military: lines(`
      Смена через два часа. Уже третий год. | We are relieved in two hours. For the third year now.
      Мост стоит. Я стою. Всё по плану. | The bridge stands. I stand. All according to plan.
      Лейтенант опять меняет берег. | The lieutenant is changing banks again.
      Каша сегодня условная. | Today’s porridge is hypothetical.
      Рыбу ловить нельзя. Она при исполнении. | No fishing. The fish are on duty.
      Пароль «рыба». Отзыв забыл. Скажите любой. | The password is “fish”. I forgot the reply. Any will do.
      Вчера охранял туман. Весь на месте. | Guarded the fog yesterday. It is all there.
      Пуговкин опять ест за отсутствующих. | Pugovkin is eating on behalf of the absent again.
      Служу третьему мосту. Первые два уволились. | This is my third bridge. The first two resigned.
      По уставу тут должно быть сухо. | According to regulations it should be dry here.
      Флаг вверху. Мы внизу. Дисциплина. | The flag is up, we are down. That is discipline.
      Считаю машины. Пока ни одной. Сбился. | I am counting cars. None so far. I have lost count.
      Бабушка сказала не ходить в увольнение. Не пошёл. | Grandmother said not to go on leave. I did not.`),
    vowkeep: lines(`
      Порядок есть. Вопрос, чей. | There is order. The question is whose.
      Мы сторожим ворота. От кого, в приложении. | We guard the gate. Against whom is in the appendix.
      На поле опять пахали. Ночью. Без трактора. | The field was ploughed again. At night. With no tractor.
      Клятву помню до слова «обязуюсь». | I remember the vow up to “I undertake”.
      Без печати я и сам бы себя не пустил. | Without a stamp I should not let myself in.
      Борозда сегодня ровнее. Старается кто-то. | The furrow is straighter today. Somebody is making an effort.
      У ворот две стороны. Мы уполномочены на одну. | A gate has two sides. We are authorised for one.
      Записал закат. Подпись неразборчива. | I have entered the sunset. The signature is illegible.
      Кто вернётся с поля, тот пусть сперва уйдёт. | Whoever returns from the field must first have left.
      Устав велел молчать с выражением. | Ustav ordered an expressive silence.`),
  },
  rain: lines(`
    Дождь. Кто-то вышел без зонта, вот он и обрадовался. | Rain. Somebody went out without an umbrella, and it was delighted.
    Шагов не слышно. Ни моих, ни тех. | One cannot hear steps. Neither mine nor theirs.
    Крыша течёт по расписанию. | The roof leaks on schedule.
    Хороший дождь. Мокрый. | Good rain. Wet.
    Анекдоты в дождь короче. | Jokes are shorter in the rain.
    Сейчас бы под что-нибудь. | I could do with being under something.
    Тихони в дождь видно. Не смотри. | In the rain one sees the hushes. Do not look.
    Капля попала за воротник и осталась жить. | A drop got down my collar and has settled there.
    Дождь косой, зато взгляды прямые. | The rain is slanted, but people look straight ahead.
    Пахнет мокрой собакой. Надеюсь, это Кеша. | It smells of wet dog. I hope that is Kesha.`),
  hear: {
    blightrun: lines(`
      Слышал? | Did you hear that?
      Ветка. Или не ветка. | A twig. Or not a twig.
      Кто там? Ответь, если свой. Если чужой, тоже. | Who is there? Answer if you are a friend. If not, answer too.
      Опять оно. | There it is again.
      Посмотрю. Недалеко. | I shall have a look. Not far.`),
    bandit: lines(`
      Кто без билета? | Who has no ticket?
      Шуршит. Значит, с деньгами. | It rustles. So it has money.
      Выходи, пересчитаем! | Come out, we will count you!
      Звук не оплачен! | That sound has not been paid for!
      Если это кот, пусть скажет! | If you are a cat, say so!`),
    military: lines(`
      Стой, кто... кто идёт? | Halt! Who... who goes there?
      Разрешите посмотреть? Разрешаю. | Permission to look? Granted.
      Звук, доложите о себе! | Sound, report!
      Опять лягушка строевым. | That frog is marching again.`),
    vowkeep: lines(`
      Шум вне графика. | Unscheduled noise.
      Тишина нарушена. Проверить. | The silence has been broken. Investigate.
      Запишите: шорох, один. | Write down: rustle, one.`),
  },
  hurt: {
    blightrun: lines(`
      Ай! Это была моя нога! | Ow! That was my leg!
      Больно! И обидно! | It hurts! And it is rude!
      Мимо! Почти! | Missed! Nearly!
      Штаны новые! | These trousers are new!
      Бинт! Или хотя бы сочувствие! | A bandage! Or at least some sympathy!`),
    bandit: lines(`
      За это доплата! | That is extra!
      В кошелёк попал! | He hit my wallet!
      Компенсацию! | Compensation!
      Не по прейскуранту! | That is not on the price list!
      Шеф, больничный! | Boss, sick leave!`),
    military: lines(`
      Ранен! Где форма семь? | Wounded! Where is form seven?
      Попали! В казённое! | Hit! In government property!
      Мама! Товарищ мама! | Mum! Comrade Mum!
      Терплю согласно уставу! | Bearing it according to regulations!`),
    vowkeep: lines(`
      Клятва выдержит! | The vow will hold!
      Царапина. Третьей степени. | A scratch. Third degree.
      Занесу в журнал! | This goes into the log!`),
  },
  lost: {
    blightrun: lines(`
      Ушёл. Ну и ладно. Ну и хорошо. | Gone. Fine. Good, even.
      Куда он делся? | Where has he got to?
      Растворился. Тут это бывает. | Dissolved. It happens here.
      Может, его и не было? | Perhaps he was never there?`),
    bandit: lines(`
      Ушёл не заплатив! | He left without paying!
      Запишите ему в долг! | Put it on his account!
      Касса закрыта, расходимся! | The till is closed, gentlemen!
      Вернётся. Все возвращаются за сдачей. | He will be back. They all come back for the change.`),
    military: lines(`
      Цель потеряна. Акт составлю. | Target lost. I shall draw up a report.
      Нарушитель убыл в неизвестность! | The intruder has left for the unknown!
      Отбой. Кто хотел, тот спит. | Stand down. Whoever wants to may sleep.`),
    vowkeep: lines(`
      Порядок восстановлен. Временно. | Order is restored. For now.
      Запись закрыта. | Entry closed.`),
  },
  advance: {
    blightrun: lines(`
      Обхожу! Медленно! | I am going round! Slowly!
      Прикрой, я смелый! | Cover me, I feel brave!
      Вперёд! Не все сразу! | Forward! Not all at once!`),
    bandit: lines(`
      Обходи со стороны кармана! | Go round by his pocket!
      Сейчас он нам всё вернёт! | Now he will give it all back!
      Вперёд, за сверхурочные! | Forward, for the overtime!`),
    military: lines(`
      Перебежками! От меня! | By bounds! Away from me!
      Занимаю позицию! Чья она? | Taking up the position! Whose is it?`),
    vowkeep: lines(`
      Сужаем список! | We are narrowing the list!
      Шаг вперёд, пункт за пунктом! | One step forward, clause by clause!`),
  },
  reload: {
    blightrun: lines(`
      Перезаряжаю! Не подглядывай! | Reloading! No peeping!
      Кончились! Минутку! | Out! One moment!
      Где второй магазин? Это хлеб! | Where is the other magazine? That is bread!`),
    bandit: lines(`
      Технический перерыв! | Technical break!
      Касса не работает! | This till is closed!
      Ща, разменяю! | Wait, I need change!`),
    military: lines(`
      Магазин пуст согласно описи! | Magazine empty, as per inventory!
      Перезарядка! Рекорд части, сорок секунд! | Reloading! The unit’s record is forty seconds!`),
    vowkeep: lines(`
      Смена магазина. Протокол. | Changing magazine. On the record.`),
  },
  grenade: lines(`
    Граната! Это не я! | Grenade! Not mine!
    Расходимся, граждане! | Disperse, citizens!
    Чьё это тикает?! | Whose is that, ticking?!
    Ноги, за мной! | Legs, follow me!`),
  throws: lines(`
    Лови! | Catch!
    Держи, потом отдашь! | Here, give it back later!
    Посылка! | Parcel!
    С доставкой! | Delivery!`),
  wounded: lines(`
    Эй... аптечки не найдётся? | Hey... would you have a first-aid kit?
    Не проходи мимо. Хотя бы медленно. | Do not walk past. Or at least walk slowly.
    Я бы встал, но договорились лежать. | I would get up, but we agreed on lying down.
    Воды. Или анекдот. | Water. Or a joke.
    Скажи нашим, что я героически споткнулся. | Tell the others that I tripped heroically.`),
  captive: lines(`
    Тсс. Я тут по счёту. | Shh. I am here on account.
    Если ты спасать, то вовремя. Если грабить, занято. | If you have come to rescue me, good timing. If to rob me, that is taken.
    Мне выставили за верёвку. Отдельно. | They billed me for the rope. Separately.
    Развяжи. Фотографировать неудобно. | Untie me. It is awkward to take pictures.`),
  babushka: lines(`
    Не ходи туда. | Don’t go there.
    И туда тоже. | Nor there.
    Вон тот ушёл. Я ему говорила. | That one went. I told him.
    Сядь, посиди. Не пойти туда всегда успеешь. | Sit down a while. There is always time for not going there.
    С моста дует. Не к добру, к насморку. | A draught from the bridge. No omen, just a cold.`),
  rumour: lines(`
    На Свалке у каждой вещи бирка. У некоторых людей тоже. | On the Dump every thing has a tag. So have some people.
    Видели вертолёт. Он никого не видел. | Somebody saw a helicopter. It saw nobody.
    Говорят, за Плужным Знаком печки стоят без домов. Тёплые. | They say that beyond Ploughmark there are stoves without houses. Warm ones.
    Один дошёл до окна 4. Взял талон. Ждёт. | One man got to window 4. He took a number. He is waiting.
    Тариф берёт деньги даже с эха. | Tariff charges even the echo.
    Боркалин однажды сам у себя проверил документы. Нашёл ошибку. | Borkalin once checked his own papers. He found a mistake.
    В насосной вода течёт вверх. По четвергам. | At the pump house water runs uphill. On Thursdays.
    Кислый Сад опять зацвёл. Пчёл не было, были возражения. | The Sour Orchard is in bloom again. No bees, but objections.
    Почтальон принёс письмо человеку, которого ещё нет. | The Postman brought a letter for a man who does not exist yet.
    Говорят, левые сапоги собирают армию. Правых берут в плен. | They say that the left boots are raising an army. Right ones are taken prisoner.
    На Свалке нашли рояль. Он отказался назвать фамилию. | A piano was found on the Dump. It refused to give its name.
    Мельник видел почтальона. Почтальон Мельника нет, тот моргал. | The Miller saw the Postman. The Postman did not see him; he was blinking.
    Лифт на болоте сдали в эксплуатацию. Кому, не говорят. | The lift in the bog has gone into service. Whose, they do not say.
    В Печном Доле одна печка ждёт кого-то по имени. Молчи, если спросит. | In Kilnhollow a stove is waiting for somebody by name. Say nothing if it asks.
    Кто-то разгадал кроссворд на вышке. Там было одно слово. | Somebody solved the crossword in the tower. It had one word.`),
  toad: lines(`
    Внимание! | Attention, please!
    Говорит болото! | This is the bog speaking!
    Передаём сигналы точного времени! | At the third stroke...
    Просьба не расходиться! | Please remain where you are!
    Осадки местами! | Showers in places!
    Повторяю для глухих! | I repeat for the deaf!`),
  laugh: lines(`
    Ха. | Ha.
    Хорошо. Жизненно. | Good one. True to life.
    Не понял, но страшно. | I did not get it, but it is frightening.
    Это про меня. | That is about me.
    Давай другой. Хотя этот тоже другой. | Tell another. Although this one was another.
    Я его первым рассказал. В восемьдесят шестом. | I told it first. In ’86.
    Суп остынет. | The soup is getting cold.
    Смеёмся на три. | We laugh on three.`),
  aimed: lines(`
    Ящики не трогай, они считают. | Leave the boxes alone; they count.
    Руки на виду держи. И ноги. | Keep your hands where I can see them. And your feet.
    Оружие вниз. Оно тоже устало. | Lower the gun. It is tired, too.
    Убери ствол, он на меня смотрит! | Put that barrel away; it is looking at me!
    В деревне не целятся. В деревне здороваются. | In the village one does not aim. One says hello.`),
  hello: {
    blightrun: lines(`
      Здорово. Болты есть? Это не вопрос, это совет. | Hello. Got any bolts? That was not a question but advice.
      О, девяносто восьмая! | Oh, number ninety-eight!
      Садись, если не спешишь. Спешишь, тем более садись. | Sit down if you are in no hurry. If you are, all the more so.
      Живой? Хорошо. Многие начинают с этого. | Alive? Good. That is how many begin.
      Тише ходи. Трава слушает. | Walk softly. The grass is listening.
      Я тебя завтра видел. | I saw you tomorrow.
      Суп на огне, анекдот на середине. | The soup is on the fire, and the joke half told.
      Опять ты. И опять вовремя ни к чему. | You again. And again just in time for nothing.`),
    bandit: lines(`
      Здравствуй, кошелёк на ножках. | Hello, purse on legs.
      Проходи, раз оплачено. | Go on, since it has been paid for.
      За приветствие сдачи не даём. | We give no change for greetings.
      Руки из карманов. Из моих. | Hands out of the pockets. Out of mine.`),
    military: lines(`
      Гражданин, не задерживайте туман. | Citizen, do not hold up the fog.
      Здравия желаю. Себе. | I wish good health. To myself.
      Проходите. Не сюда. | Move along. Not this way.
      Вы к кому? Его тоже нет. | Whom do you want? He is out, too.`),
    vowkeep: lines(`
      Отметьте прибытие. Мысленно. | Register your arrival. In your head.
      День, час, цель. Ладно, хотя бы день. | Day, hour, purpose. All right, at least the day.
      Знак виден, поле ждёт. | The Mark is in sight, and the field is waiting.
      Громко не думай. | Do not think so loudly.`),
  },
  night: lines(`
    Ночь. Звёзды те же, но расставлены хуже. | Night. The same stars, but badly arranged.
    Не свети на меня, я экономлю. | Do not shine that at me; I am saving myself.
    Кто моргнул? Я один не моргал. | Who blinked? I am the only one who did not.
    Лягушки передают. Уверенно передают. | The frogs are broadcasting. With conviction.
    До утра доживём, а там посмотрим, чьё утро. | We shall live till morning, and then see whose morning it is.
    Ночью видно дальше. Только не то. | One sees farther at night. Just not the right things.
    Слышишь гитару? Значит, дом там. Если она не приближается. | Hear the guitar? Then home is that way. Unless it is coming closer.
    Спать по очереди. Моя очередь не спать прошла вчера. | We sleep in turns. My turn to stay awake was yesterday.`),
  wins: {
    blightrun: lines(`
      Готов. Запиши, кто-нибудь. | Done. Somebody write that down.
      Отдыхай, дорогой. | Have a rest, my friend.
      Это было громко. Простите все. | That was loud. Apologies to everybody.
      Чисто. Почти. | Clear. Nearly.
      И чего приходил? | What did he come for, anyway?`),
    bandit: lines(`
      Счёт закрыт! | Account closed!
      Спасибо за покупку! | Thank you for your custom!
      Наследники есть? Нет? Жаль! | Any heirs? No? What a pity!
      Оплачено полностью! | Paid in full!`),
    military: lines(`
      Цель поражена. И я поражён. | Target stunned. So am I.
      Докладываю: попал! | Reporting: I hit something!
      Одним вопросом меньше. | One question less.`),
    vowkeep: lines(`
      Вычеркнут. | Struck off.
      Порядок. | Order.`),
  },
  artifact: lines(`
    У тебя в поясе что-то гудит. Это тебе? | Something in your belt is humming. Is it for you?
    Артефакт? Не показывай Тарифу, он оценит. | An artifact? Do not show it to Tariff; he would value it.
    Светишься. Тебе идёт. | You glow. It suits you.
    С такой штукой я бы спал отдельно. | With a thing like that I would sleep elsewhere.
    Дай подержать. Нет, не давай. | Let me hold it. No, do not.`),
  gore: lines(`
    У тебя кровь. Свою побереги, чужую вытри. | You have blood on you. Mind your own; wipe off the rest.
    Перевяжись. Дорогу испачкаешь. | Put a bandage on. You will stain the road.
    Ты протекаешь, друг. | You are leaking, friend.
    Бледный какой. Рая! Суп! | How pale he is. Raya! Soup!`),
  thanks: lines(`
    Спасибо. Запомню, если вспомню. | Thank you. I will remember it, if I remember.
    Вот это по-человечески. Даже странно. | That was human of you. It feels odd.
    Буду должен. Не Тарифу, тебе. | I owe you. Not Tariff: you.`),
};

/** What the ravine answers. */
export const echoes: readonly Text[] = lines(`
  Как доехали? | How was your journey?
  Вы один? | Are you alone?
  А мы вас ждали вчера. | We expected you yesterday.
  Повторите, пожалуйста, шаг. | Please repeat that step.
  У нас уже есть такой. | We already have one of those.
  Нас шестеро. А вас? | There are six of us. And you?
  Присаживайтесь. Тут мягко. | Have a seat. It is soft here.
  Ваш голос очень важен для нас. | Your voice is very important to us.`);
